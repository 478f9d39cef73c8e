/*
 * Installs the catalogue solution on a sample server, enters it with a client and checks both that
 * it is complete and that its pages open quietly. The installation and the login happen once, in
 * initTestCase, which leaves the loaded box in m_caja for the two tests to read. Messages raised
 * after that collect in m_mensajes, and the opening test demands that the list stays empty.
 */
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "examples/catalogo/Catalogo.h"
#include "examples/ribera/Solucion.h"
#include "tests/programs/zclient/Paseo.h"

#include <QTemporaryDir>

/// The catalogue of views and controls: it has a page for each kind, and all of them open.
class tst_catalogo : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase();
    void everyKindHasItsPage();
    void everyPageOpens();

    // Qt Test runs only the private slots without parameters, so this one is not taken for a test.
    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    std::unique_ptr<ZCClientApplication> m_aplicacion;
    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<ClienteRun> m_cliente;
    // Not owned: it comes from the stevedore, and is set only once the client has entered.
    const ZCMapCaja* m_caja = nullptr;
    QTemporaryDir m_carpeta;
    QStringList m_mensajes;
};

void tst_catalogo::initTestCase()
{
    m_aplicacion = std::make_unique<ZCClientApplication>();
    m_aplicacion->SetCurrentLocale(QLocale(QLocale::Spanish, QLocale::Spain), false);
    m_ribera = std::make_unique<ClienteRibera>();
    QFile pelicula(m_carpeta.filePath(QStringLiteral("pelicula.gif")));
    QVERIFY(pelicula.open(QIODevice::WriteOnly));
    pelicula.write(PeliculaDeMuestra());
    pelicula.close();
    GetEstibador()->CerrarAllCajas(); // those of the server, which are made anew
    QTextStream salida(stdout);
    QStringList errores;
    Instala(m_ribera->GetAcceso(), salida, [&](const Solucion& solucion) {
        const QList<ZCMapCaja*> cajas = CreaCatalogo(solucion.aplicacion, pelicula.fileName());
        // The errors leave by reference because the callback has to return the boxes. QCOMPARE
        // could not stand here, as it leaves a failed function with a plain return.
        errores = ErroresSolucion({cajas.first(), cajas.last()});
        return cajas;
    });
    QCOMPARE(errores.join('\n'), QString());
    const Acceso& acceso = m_ribera->GetAcceso();
    QString motivo;
    m_cliente = ClienteRun::Entra(acceso.url, acceso.usuario, acceso.password, QStringLiteral("catalogo.zca"), &motivo);
    QVERIFY2(m_cliente, qPrintable(motivo));
    m_caja = GetEstibador()->GetCaja(QStringLiteral("catalogo.zca"));
    QVERIFY(m_caja);
    // Connected last, so that messages from the installation and the login do not count against
    // the pages.
    GetGestorMensajes()->Init(ZCGestorMensajes::Salida1, QString());
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::Salida1 | ZCGestorMensajes::SalidaErrores, this,
                                       SLOT(onMensaje(QString, int)));
}

void tst_catalogo::cleanupTestCase()
{
    // The reverse of the order of creation: the client goes while its server and the application
    // still exist.
    m_cliente.reset();
    m_ribera.reset();
    m_aplicacion.reset();
}

void tst_catalogo::everyKindHasItsPage()
{
    QSet<int> controles, vistas;
    for (const ZCMapObjeto* formulario : *m_caja->GetSubcaja(moFormulario))
        for (const ZCMapObjeto* control : GetSubObjetos(formulario, moControl)) {
            controles.insert(GetTipoControl(control));
            if (GetTipoControl(control) == ctVistaDeDatos)
                vistas.insert(GetMapObjetoPVCFinalControl(control)->GetTipo());
        }
    // Walks the enumeration by number, so a kind added between these two ends needs a control in
    // the catalogue, while one added after ctTreeWidget goes unchecked until the limit is moved.
    for (int tipo = ctDibujo; tipo <= ctTreeWidget; ++tipo)
        QVERIFY2(controles.contains(tipo), qPrintable(GetDescripcionTipoControl(EMITipoControl(tipo))));
    for (const EMITipoMapObjeto kind :
         {moRejilla, moTitanGrid, moListView, moAlternadorLista, moBlocFormularios, moMultiVista, moMultipanel,
          moComboBox, moCoverFlow, moCasillero, moPVCListaQML, moArbol, moInforme, moFormulario, moFormularioQML}) {
        QString nombre;
        ZCMapObjeto::GetMapInfoNombreSingular(kind, nombre);
        QVERIFY2(vistas.contains(kind), qPrintable(nombre));
    }
}

void tst_catalogo::everyPageOpens()
{
    Paseo paseo(m_cliente.get());
    QStringList vistas;
    paseo.m_mira = [&vistas](const QString& donde, QWidget*) { vistas.append(donde); };
    paseo.Mira(QStringLiteral("portada"), &paseo.GetVentana());
    QList<const ZCMapObjeto*> acciones;
    m_caja->GetObjetos(moAction, acciones);
    for (const ZCMapObjeto* accion : qAsConst(acciones)) {
        paseo.Abre(accion);
        // If opening an action noted nothing, the last name would still be that of the page
        // before, and the comparison would fail.
        QCOMPARE(vistas.last(), accion->GetIdentificador().GetTexto().toLower());
        // The list is not emptied between pages: the first message stops the test at the page that
        // raised it.
        QVERIFY2(m_mensajes.isEmpty(), qPrintable(vistas.last() + ": " + m_mensajes.join('\n')));
    }
}

QTEST_MAIN(tst_catalogo)
#include "tst_catalogo.moc"
