#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "core/kinds/CalculoInforme.h"
#include "core/kinds/ControlInforme.h"
#include "core/model/ZCMapCaja.h"
#include "tests/clientgui/reports/BancoInformes.h"

#include <csignal>
#include <sys/resource.h>

/// Everything else that the sample solution prints.
class tst_impresos : public QObject, private BancoInformes
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void cleanup() { QCOMPARE(m_mensajes, QStringList()); }
    void cadaInforme_data();
    void cadaInforme();
    void unaRemesaParaElBanco();
    void conUnaFormulaRotaNoSeImprime_data();
    void conUnaFormulaRotaNoSeImprime();
    void sinDiscoQuedaElFicheroAnterior();
    void sinServidorQuedaElFicheroAnterior();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }
};

void tst_impresos::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
}

void tst_impresos::cadaInforme_data()
{
    QTest::addColumn<QString>("tabla");
    QTest::addColumn<QString>("contiene");
    QTest::addColumn<int>("fichasPorPagina"); // 0: as many as fit
    QTest::newRow("ALBARAN") << "LINEAS"
                             << "Recibido por" << 0;
    QTest::newRow("ETIQUETAS") << "ARTICULOS"
                               << "€" << 1;
    QTest::newRow("TARIFA") << "ARTICULOS"
                            << "de IVA" << 0;
    QTest::newRow("INVENTARIO") << "ARTICULOS"
                                << "Existencias" << 0;
    QTest::newRow("SALDOS") << "CLIENTES"
                            << "Saldo" << 0;
}

void tst_impresos::cadaInforme()
{
    QFETCH(QString, tabla);
    QFETCH(QString, contiene);
    QFETCH(int, fichasPorPagina);
    const auto lista = Lista(tabla.toLatin1().constData(), "ID");
    const QByteArray informe = QTest::currentDataTag();
    const QString ruta = Ruta(QByteArray(informe + ".pdf").constData());
    QVERIFY(EnPdf(informe.constData(), *lista, ruta));
    const QString texto = Texto(ruta);
    QVERIFY2(texto.contains(contiene), qPrintable(texto.left(2000)));
    if (fichasPorPagina)
        QCOMPARE(texto.count('\f'), int(lista->GetTabladir().count()));
    if (tabla != "LINEAS") {
        for (Ficha& ficha : m_otro->Lee(tabla.toLatin1().constData(), "ID"))
            QVERIFY2(texto.contains(ficha.Texto("NAME")), qPrintable(ficha.Texto("NAME")));
    }
}

void tst_impresos::unaRemesaParaElBanco()
{
    const QString carpeta = QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation);
    QVERIFY(QDir().mkpath(carpeta));
    const auto lista = Lista("FACTURAS", "FECHA");
    ZCIdentificadorRef id;
    id.Componer("ribera.zca", ZCIdentificadorPrimario("REMESA"));
    const ZCMapObjeto* remesa = GetEstibador()->GetObjeto(moProceso, id);
    lista->InitObjetoMain(remesa);
    QVERIFY(lista->EjecutarProceso(remesa, nullptr, nullptr));
    QCOMPARE(m_mensajes.size(), 1);
    QFile fichero(m_mensajes.takeFirst().section("La remesa está en ", 1));
    QVERIFY2(fichero.open(QIODevice::ReadOnly), qPrintable(fichero.fileName()));
    const QStringList lineas = QString::fromUtf8(fichero.readAll()).split('\n');
    int recibos = 0;
    for (Ficha& factura : m_otro->Lee("FACTURAS", "PENDIENTES"))
        recibos += factura.Texto("FORMA_PAGO").startsWith('R');
    QVERIFY(recibos > 0);
    QCOMPARE(lineas.size(), recibos + 3);
    QVERIFY2(lineas.first().startsWith("REMESA;ES91 2100"), qPrintable(lineas.first()));
    QVERIFY2(lineas.at(recibos + 1).startsWith(QString("FIN;%1;").arg(recibos)), qPrintable(lineas.at(recibos + 1)));
}

void tst_impresos::conUnaFormulaRotaNoSeImprime_data()
{
    QTest::addColumn<bool>("calculo");
    QTest::newRow("of a total") << true;
    QTest::newRow("of what is printed") << false;
}

/// A total of 0 would be a wrong one.
void tst_impresos::conUnaFormulaRotaNoSeImprime()
{
    QFETCH(bool, calculo);
    const QString ruta = Ruta("rota.pdf");
    const auto clientes = Lista("CLIENTES", "NAME");
    QVERIFY(EnPdf("SALDOS", *clientes, ruta));
    const QDateTime antes = QFileInfo(ruta).lastModified();
    const ZCMapObjeto* informe = Informe("SALDOS");
    ZCMapObjeto* objeto = nullptr;
    if (calculo)
        objeto = GetSubObjetos(informe, moCalculoInforme).value(0);
    for (const ZCMapObjeto* seccion : GetSubObjetos(informe, moSeccionInforme))
        for (ZCMapObjeto* control : GetSubObjetos(seccion, moControlInforme))
            if (!objeto && TieneContenidoControlInforme(control))
                objeto = control;
    QVERIFY(objeto);
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    const ZCFormula buena = calculo ? GetFormulaCalculoInforme(objeto) : GetContenidoControlInforme(objeto);
    const auto pon = [&](const ZCFormula& formula) {
        caja->SetBloqueada(true); // to be changed
        const bool puesta =
            calculo ? SetFormulaCalculoInforme(objeto, formula) : SetContenidoControlInforme(objeto, formula);
        caja->SetBloqueada(false);
        return puesta;
    };
    QVERIFY(pon(Formula("#NADA")));
    QVERIFY(!EnPdf("SALDOS", *clientes, ruta));
    QVERIFY(pon(buena));
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY2(m_mensajes.first().contains("#NADA"), qPrintable(m_mensajes.first()));
    m_mensajes.clear();
    QCOMPARE(QFileInfo(ruta).lastModified(), antes);
}

/// No file grows beyond this, as on a disk that is full.
class DiscoLleno
{
public:
    explicit DiscoLleno(qint64 bytes)
    {
        signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &m_antes);
        rlimit ahora = m_antes;
        ahora.rlim_cur = rlim_t(bytes);
        setrlimit(RLIMIT_FSIZE, &ahora);
    }
    ~DiscoLleno() { setrlimit(RLIMIT_FSIZE, &m_antes); }

private:
    rlimit m_antes{};
};

void tst_impresos::sinDiscoQuedaElFicheroAnterior()
{
    const QString ruta = Ruta("disco.pdf");
    const auto clientes = Lista("CLIENTES", "NAME");
    QVERIFY(EnPdf("SALDOS", *clientes, ruta));
    const qint64 bytes = QFileInfo(ruta).size();
    const auto lineas = Lista("LINEAS", "ID");
    QVERIFY(EnPdf("FACTURA", *lineas, Ruta("entera.pdf")));
    const qint64 entera = QFileInfo(Ruta("entera.pdf")).size();
    // From the first byte to the last.
    for (const qint64 sitio : {qint64(0), qint64(1000), entera / 2, entera - 1000, entera - 5}) {
        {
            const DiscoLleno lleno(sitio);
            QVERIFY(!EnPdf("FACTURA", *lineas, ruta));
        }
        QCOMPARE(m_mensajes.size(), 1);
        QVERIFY2(m_mensajes.first().contains("disco.pdf"), qPrintable(m_mensajes.first()));
        m_mensajes.clear();
        QCOMPARE(QFileInfo(ruta).size(), bytes);
        QCOMPARE(QDir(QFileInfo(ruta).path()).entryList({".*.pdf"}, QDir::Files | QDir::Hidden), QStringList());
    }
    QVERIFY(EnPdf("FACTURA", *lineas, ruta));
}

void tst_impresos::sinServidorQuedaElFicheroAnterior()
{
    // The lines themselves are in the cache, what they lead to is not.
    const QString ruta = Ruta("anterior.pdf");
    const auto clientes = Lista("CLIENTES", "NAME");
    QVERIFY(EnPdf("SALDOS", *clientes, ruta));
    const qint64 bytes = QFileInfo(ruta).size();
    const auto lineas = Lista("LINEAS", "ARTICULO");
    GetGestorSucursalesRun()->LiberarCache(100);
    for (unsigned int i = 0; i < lineas->GetTabladir().count(); ++i)
        QVERIFY(lineas->LeerFicha(lineas->GetTabladir().at(i)));
    m_ribera->Mata();
    QVERIFY(!EnPdf("FACTURA", *lineas, ruta));
    QCOMPARE(QFileInfo(ruta).size(), bytes);
    QVERIFY(!m_mensajes.isEmpty());
    m_mensajes.clear();
    QCOMPARE(QDir(QFileInfo(ruta).path()).entryList({".*.pdf"}, QDir::Files | QDir::Hidden), QStringList());
}

QTEST_MAIN(tst_impresos)
#include "tst_impresos.moc"
