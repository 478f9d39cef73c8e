#include "basegui/grid/Grid.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/ZCGestorMensajes.h"
#include "examples/catalogo/Catalogo.h"
#include "examples/ribera/Solucion.h"
#include "tests/programs/zclient/Paseo.h"

#include <QTableView>

/// Every kind of view, while the server refuses to read.
class tst_vistas_sin_leer : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase();
    void cadaVistaLoDice_data();
    void cadaVistaLoDice();
    void loQueFaltaNoEsNada_data();
    void loQueFaltaNoEsNada();
    void nadieInsiste();
    void unGuionSinSuMaestroNoAcabaElPrograma();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    /// Somebody who works in the catalogue, with a server that refuses these commands.
    std::unique_ptr<ClienteRun> EntraSin(const QString& comandos, int error);
    static void Abre(Paseo& paseo, const QString& pagina)
    {
        QTest::keyClick(&paseo.GetVentana(), Qt::Key_F35); // nothing opens by itself
        paseo.Abre(GetEstibador()
                       ->GetCaja(QStringLiteral("catalogo.zca"))
                       ->GetObjeto(moAction, Id(pagina.toLatin1().constData())));
    }

    std::unique_ptr<ZCClientApplication> m_aplicacion;
    std::unique_ptr<ClienteRibera> m_ribera;
    QStringList m_mensajes;
};

void tst_vistas_sin_leer::initTestCase()
{
    m_aplicacion = std::make_unique<ZCClientApplication>();
    m_aplicacion->SetCurrentLocale(QLocale(QLocale::Spanish, QLocale::Spain), false);
    m_ribera = std::make_unique<ClienteRibera>();
    GetEstibador()->CerrarAllCajas(); // those of the server, which are made anew
    QTextStream salida(stdout);
    Instala(m_ribera->GetAcceso(), salida, [](const Solucion& solucion) {
        ZCMapObjeto* columna = solucion.aplicacion->GetObjeto(moRejilla, Id("CLIENTES"))->NewObjeto(moColumna);
        columna->SetIdentificadorOnly(Id("PAGO"), true);
        ZCFormula formula;
        formula.SetFormulaJavaScript("theRegister.isFieldEmpty('FORMA_PAGO.NAME') ? 'sin' : 'con'");
        SetContenidoCuerpoColumna(columna, formula);
        return CreaCatalogo(solucion.aplicacion, QString());
    });
    GetGestorMensajes()->Init(ZCGestorMensajes::Salida1, QString());
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::Salida1 | ZCGestorMensajes::SalidaErrores, this,
                                       SLOT(onMensaje(QString, int)));
}

void tst_vistas_sin_leer::cleanupTestCase()
{
    m_ribera.reset();
    m_aplicacion.reset();
}

std::unique_ptr<ClienteRun> tst_vistas_sin_leer::EntraSin(const QString& comandos, int error)
{
    QStringList opciones;
    for (const QString& comando : comandos.split(' '))
        opciones << QStringLiteral("--fail") << QStringLiteral("%1=%2").arg(comando).arg(error);
    m_ribera->Reinicia(opciones);
    const Acceso& acceso = m_ribera->GetAcceso();
    return ClienteRun::Entra(acceso.url, acceso.usuario, acceso.password, QStringLiteral("catalogo.zca"));
}

void tst_vistas_sin_leer::cadaVistaLoDice_data()
{
    QTest::addColumn<QString>("comandos");
    QTest::addColumn<int>("error");
    QTest::addColumn<QString>("paginas");
    const auto fila = [](const char* que, const char* comandos, int error, const char* paginas) {
        QTest::newRow(que) << comandos << error << paginas;
    };
    fila("searches", "R16", ErrorZatp::errorNoAutorizado,
         "ALTERNADOR ARBOL BLOC COMBO COVERFLOW FICHAS FORMULARIO FORMULARIO_QML INFORME LISTA LISTA_QML MULTIPANEL "
         "MULTIVISTA MULTIVISTA_ARBOL REJILLA REJILLA_AVANZADA");
    fila("records of lists", "R09", ErrorZatp::errorDiscoLectura,
         "ALTERNADOR ARBOL COMBO COVERFLOW FICHAS INFORME LISTA LISTA_QML MULTIPANEL MULTIVISTA MULTIVISTA_ARBOL "
         "REJILLA REJILLA_AVANZADA");
    fila("all records", "R08 R09 R0b R13 R14 R15", ErrorZatp::errorDiscoEscritura,
         "ALTERNADOR ARBOL BLOC COMBO COVERFLOW FICHAS FORMULARIO FORMULARIO_QML INFORME LISTA LISTA_QML MULTIPANEL "
         "MULTIVISTA MULTIVISTA_ARBOL REJILLA REJILLA_AVANZADA");
    fila("masters of rows", "R15", ErrorZatp::errorDiscoLectura, "REJILLA_AVANZADA");
    fila("masters", "R13", ErrorZatp::errorDiscoLectura, "BLOC COMBO_BOX LOCALIZADOR");
    fila("pictures and texts", "R11 R27", ErrorZatp::errorDiscoLectura, "ALTERNADOR BLOC FOTO TEXTO_ENRIQUECIDO");
}

void tst_vistas_sin_leer::cadaVistaLoDice()
{
    QFETCH(QString, comandos);
    QFETCH(int, error);
    QFETCH(QString, paginas);
    const auto cliente = EntraSin(comandos, error);
    QVERIFY(cliente);
    Paseo paseo(cliente.get());
    QStringList callan;
    paseo.m_mira = [&](const QString& donde, QWidget*) {
        const auto dicho = [this] { return !m_mensajes.filter(QStringLiteral("No se ha podido leer")).isEmpty(); };
        if (!QTest::qWaitFor(dicho, 10000))
            callan << donde;
    };
    const QString porque = error == ErrorZatp::errorNoAutorizado ? "No tiene permiso" : "no puede leer sus datos";
    for (const QString& pagina : paginas.split(' ')) {
        m_mensajes.clear();
        Abre(paseo, pagina);
        // A process that has failed opens nothing.
        const auto dicho = [&] { return !m_mensajes.filter(porque).isEmpty(); };
        if (!QTest::qWaitFor(dicho, 10000) && !callan.contains(pagina.toLower()))
            callan << pagina;
    }
    QVERIFY2(callan.isEmpty(), qPrintable(callan.join(' ')));
}

void tst_vistas_sin_leer::loQueFaltaNoEsNada_data()
{
    QTest::addColumn<QString>("comandos");
    QTest::addColumn<bool>("hayTotal");
    QTest::newRow("masters") << "R0b R13 R14 R15" << true;
    QTest::newRow("all records") << "R08 R09 R0b R13 R14 R15" << false;
}

/// Records whose master could not be read do not stand among those that have none, and there is no total without them.
void tst_vistas_sin_leer::loQueFaltaNoEsNada()
{
    QFETCH(QString, comandos);
    QFETCH(bool, hayTotal);
    const auto cliente = EntraSin(comandos, ErrorZatp::errorDiscoLectura);
    QVERIFY(cliente);
    Paseo paseo(cliente.get());
    QStringList grupos;
    QVariant total;
    paseo.m_mira = [&](const QString&, QWidget* ventana) {
        const auto* rejilla = ventana->findChild<Qtitan::Grid*>();
        if (!rejilla)
            return;
        Qtitan::GridModelController& control = *rejilla->rootView()->modelController();
        control.Asegura();
        constexpr int importe = 7;
        total = control.GetSuma(importe, Qtitan::SummarySum);
        for (const Qtitan::GridRow& fila : control.GetFilas())
            if (fila.tipo == Qtitan::GridRow::Grupo)
                grupos << Qtitan::GridModelController::TextoDe(control.GetGrupo(fila.n).valor);
    };
    Abre(paseo, QStringLiteral("REJILLA_AVANZADA"));
    QCOMPARE(grupos, QStringList("..."));
    QCOMPARE(total.toDouble() > 0, hayTotal);
    QCOMPARE(total == Qtitan::GridModelController::SinLeer(), !hayTotal);
}

/// What is painted is asked for, and painted again when that has come.
void tst_vistas_sin_leer::nadieInsiste()
{
    const auto cliente = EntraSin(QStringLiteral("R09"), ErrorZatp::errorDiscoLectura);
    QVERIFY(cliente);
    m_ribera->Peticiones();
    Paseo paseo(cliente.get());
    int veces = 0;
    paseo.m_mira = [&](const QString&, QWidget*) {
        QTest::qWait(3000);
        veces = m_ribera->Peticiones().filter(QStringLiteral("R09 ARTICULOS")).size();
    };
    Abre(paseo, QStringLiteral("ALTERNADOR"));
    QVERIFY2(veces > 0 && veces < 8, qPrintable(QString::number(veces)));
}

/// A cell's script asks for what the server refuses. The list stays, says so once, and does not ask without end.
void tst_vistas_sin_leer::unGuionSinSuMaestroNoAcabaElPrograma()
{
    const auto cliente = EntraSin(QStringLiteral("R0b R13 R14 R15"), ErrorZatp::errorDiscoLectura);
    QVERIFY(cliente);
    Paseo paseo(cliente.get());
    QString celda;
    int peticiones = 0;
    paseo.m_mira = [&](const QString&, QWidget* ventana) {
        const auto* tabla = ventana->findChild<QTableView*>();
        if (!tabla)
            return;
        // As if it were painted all the time.
        const auto lee = [tabla] {
            return tabla->model()->index(0, tabla->model()->columnCount() - 1).data().toString();
        };
        QTest::qWaitFor([&] { return lee().isEmpty(); }, 1500);
        m_ribera->Peticiones();
        QTest::qWaitFor([&] { return lee().isEmpty(); }, 1500);
        peticiones = m_ribera->Peticiones().size();
        celda = lee();
    };
    m_mensajes.clear();
    Abre(paseo, QStringLiteral("REJILLA"));
    QCOMPARE(celda, QString("..."));
    QVERIFY2(peticiones < 20, qPrintable(QString::number(peticiones)));
    QVERIFY2(m_mensajes.filter(QStringLiteral("No se ha podido leer")).size() == 1, qPrintable(m_mensajes.join(" | ")));
}

QTEST_MAIN(tst_vistas_sin_leer)
#include "tst_vistas_sin_leer.moc"
