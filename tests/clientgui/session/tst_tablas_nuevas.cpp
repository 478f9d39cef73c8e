#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/store/ZCInstanciaDatos.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/wizards/table/DatosTabla.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"
#include "tests/clientgui/ClienteRibera.h"
#include "tests/clientgui/session/InstalaCajas.h"

#include <QtTest>

/// Tables as the wizard makes them, with everything ticked, on a server: people add, find, change and delete records.
class tst_tablas_nuevas : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { m_cliente.reset(); }
    void recordsOfEachKind_data();
    void recordsOfEachKind();
    void twoOfAHouseholdInTheirOrder();

private:
    using Valores = QMap<QByteArray, QString>;
    static void CreaTablas(ZCMapCaja*);
    /// The number of the record; 0 after a refusal.
    zdir Agrega(const char* tabla, const Valores&) const;
    static void Pon(ZCClientFicha&, const Valores&);
    zdir Busca(const char* tabla, const char* campo, const QString& valor) const;

    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<ClienteRun> m_cliente;
};

void tst_tablas_nuevas::CreaTablas(ZCMapCaja* caja)
{
    const struct
    {
        int clase;
        const char* nombre;
        int longitud;
    } tablas[] = {{DatosTabla::claseMaestro, "Maestros", 3},
                  {DatosTabla::claseSubmaestro, "Submaestros", 2},
                  {DatosTabla::claseArbol, "Arbolados", 4},
                  {DatosTabla::claseHistorico, "Historicos", 0},
                  {DatosTabla::claseExtension, "Extensiones", 0}};
    ZCIdentificadorRef maestros;
    for (const auto& tabla : tablas) {
        DatosTabla datos;
        datos.clase = tabla.clase;
        datos.plural = datos.singular = Textos(tabla.nombre);
        datos.nombresCodigo = datos.nombresIndiceCodigo = datos.nombresNombre = Textos("Código");
        datos.numeracion = true;
        datos.longitudClave = tabla.longitud;
        datos.alfabetico = datos.palabras = datos.trozos = {true, Textos("Índice")};
        datos.fecha = datos.indiceFecha = datos.observaciones = datos.foto = true;
        datos.telefono = datos.indiceTelefono = true;
        datos.padre = maestros;
        if (tabla.clase == DatosTabla::claseArbol || tabla.clase == DatosTabla::claseHistorico)
            datos.maestras = {maestros};
        QList<ZCMapObjeto*> otros;
        const ZCMapObjeto* hecha = datos.Crea(caja, otros);
        if (tabla.clase == DatosTabla::claseMaestro)
            maestros = hecha->GetFullID();
    }
}

void tst_tablas_nuevas::initTestCase()
{
    QString motivo;
    try {
        m_ribera = std::make_unique<ClienteRibera>();
        InstalaCajas(m_ribera->GetAcceso(), "nueva", CreaTablas);
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    const Acceso& acceso = m_ribera->GetAcceso();
    m_cliente = ClienteRun::Entra(acceso.url, acceso.usuario, acceso.password, "nueva.zca", &motivo);
    QVERIFY2(m_cliente, qPrintable(motivo));
    QVERIFY(Agrega("MAESTROS", {{"NAME", "Ana"}}));
    QVERIFY(Agrega("MAESTROS", {{"NAME", "Blas"}})); // neither has a telephone
}

void tst_tablas_nuevas::Pon(ZCClientFicha& ficha, const Valores& valores)
{
    for (auto i = valores.begin(); i != valores.end(); ++i)
        ficha.SetCampo(ficha.GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario(i.key())), i.value());
}

zdir tst_tablas_nuevas::Agrega(const char* tabla, const Valores& valores) const
{
    const auto ficha = m_cliente->NuevaFicha(tabla);
    ficha->InitContenidos();
    Pon(*ficha, valores);
    return ficha->Agregar(0) ? ficha->GetDir() : 0;
}

/// Among the records that the index of the field holds.
zdir tst_tablas_nuevas::Busca(const char* tabla, const char* campo, const QString& valor) const
{
    const auto ficha = m_cliente->NuevaFicha(tabla);
    ZCTabladir lista;
    ficha->GetSucursal()->BusTdParte(ficha->GetIDTabla(), ZCIdentificadorPrimario(campo), {}, lista);
    for (unsigned int i = 0; i < lista.count(); ++i) {
        ZCDato dato;
        if (ficha->Leer(lista.at(i)) && ficha->GetCampo(QString::fromLatin1(campo), dato) && dato.GetTexto() == valor)
            return lista.at(i);
    }
    return 0;
}

void tst_tablas_nuevas::recordsOfEachKind_data()
{
    QTest::addColumn<QByteArray>("tabla");
    QTest::addColumn<QByteArray>("campo"); // by which it is found
    QTest::addColumn<QByteArray>("clave");
    QTest::addColumn<QString>("codigo");
    QTest::newRow("master") << QByteArray("MAESTROS") << QByteArray("NAME") << QByteArray() << QString();
    QTest::newRow("sub-master") << QByteArray("SUBMAESTROS") << QByteArray("NAME") << QByteArray("MAESTROS") << "1";
    QTest::newRow("tree") << QByteArray("ARBOLADOS") << QByteArray("NAME") << QByteArray("ID") << "A1";
    QTest::newRow("history") << QByteArray("HISTORICOS") << QByteArray("TELEFONO") << QByteArray("MAESTROS") << "1";
    QTest::newRow("extension") << QByteArray("EXTENSIONES") << QByteArray("TELEFONO") << QByteArray("ID") << "1";
}

void tst_tablas_nuevas::recordsOfEachKind()
{
    QFETCH(QByteArray, tabla);
    QFETCH(QByteArray, campo);
    QFETCH(QByteArray, clave);
    QFETCH(QString, codigo);
    Valores valores{{campo, "777"}, {"FECHA", "01/02/2027"}};
    if (!clave.isEmpty())
        valores.insert(clave, codigo);
    const zdir dir = Agrega(tabla.constData(), valores);
    QVERIFY(dir);
    QCOMPARE(Busca(tabla.constData(), campo.constData(), "777"), dir);

    const auto ficha = m_cliente->NuevaFicha(tabla.constData());
    QVERIFY(ficha->Leer(dir));
    Pon(*ficha, {{campo, "888"}});
    QVERIFY(ficha->Modificar(0));
    QCOMPARE(Busca(tabla.constData(), campo.constData(), "777"), zdir(0));
    QCOMPARE(Busca(tabla.constData(), campo.constData(), "888"), dir);
    QVERIFY(ficha->Eliminar(0));
    QCOMPARE(Busca(tabla.constData(), campo.constData(), "888"), zdir(0));
}

/// They share a telephone, and only the end of their long names differs.
void tst_tablas_nuevas::twoOfAHouseholdInTheirOrder()
{
    const QString telefono = QStringLiteral("+34 600 123 456");
    const zdir segunda = Agrega("MAESTROS", {{"NAME", "Conservas de los Hermanos Zuazo"}, {"TELEFONO", telefono}});
    const zdir primera = Agrega("MAESTROS", {{"NAME", "Conservas de los Hermanos Arana"}, {"TELEFONO", telefono}});
    QVERIFY(primera && segunda);
    QVERIFY(Busca("MAESTROS", "TELEFONO", telefono));
    const auto ficha = m_cliente->NuevaFicha("MAESTROS");
    ZCTabladir lista;
    ficha->GetSucursal()->BusTdParte(ficha->GetIDTabla(), ZCIdentificadorPrimario("NAME"), {}, lista);
    const QVector<zdir> orden = lista.GetDirs();
    QVERIFY(orden.contains(primera) && orden.indexOf(primera) < orden.indexOf(segunda));
}

QTEST_MAIN(tst_tablas_nuevas)
#include "tst_tablas_nuevas.moc"
