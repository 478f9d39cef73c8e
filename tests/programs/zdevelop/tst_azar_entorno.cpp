/*
 * Lets a second process run the development environment under random input, against a local server
 * with the sample installed, and afterwards reads every project back from that server. The same
 * executable plays both parts, and main() asks Manos which one it is. The server lives as long as
 * the test object, so a later seed meets what an earlier one has saved. The hands start from a
 * hook that runs when the application object is made, as the environment's own main makes it out
 * of reach of this code.
 */
#include "basegui/models/ZCDragTreeView.h"
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCSitio.h"
#include "core/values/ErroresZatp.h"
#include "examples/ribera/Instalacion.h"
#include "examples/ribera/ServidorLocal.h"
#include "tests/programs/Manos.h"

#include <QDockWidget>
#include <QScrollBar>
#include <QTemporaryDir>
#include <QTreeView>

// The program's main is renamed, so that it can be compiled in here and called as EmpiezaEntorno.
// The name must be free again before this test's own main.
#define main EmpiezaEntorno
#include "programs/zdevelop/main.cpp"
#include "tests/core/values/Semillas.h"
#undef main

/// Somebody presses anything in the development environment. It neither ends nor stands still, and what has been saved
/// can be read.
class tst_azar_entorno : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void savedProjectsCanBeRead_data();
    void savedProjectsCanBeRead();

private:
    // Declared before the server and so destroyed after it: the folder is not removed under a
    // running server.
    QTemporaryDir m_carpeta;
    std::unique_ptr<ServidorLocal> m_servidor;
};

void tst_azar_entorno::initTestCase()
{
    QString dicho;
    QTextStream salida(&dicho);
    try {
        m_servidor =
            std::make_unique<ServidorLocal>(m_carpeta.filePath(QStringLiteral("muestra")), QStringLiteral("0"));
        // A failure here comes as an Aviso. QFAIL in initTestCase keeps the test functions from
        // running without a server.
        Instala(m_servidor->GetAcceso(), salida);
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
}

/// How many there are; -1 when one cannot be read.
static int LeeProyectos(const Acceso& acceso)
{
    const QString sesion = EntraADesarrollar(acceso, QStringLiteral("lee"));
    QList<ZCSitio*> sitios;
    if (RemotoDevSitiosCargar(acceso.url, sesion, sitios) != ErrorZatp::OK)
        return -1;
    int leidos = 0;
    for (const ZCSitio* sitio : qAsConst(sitios)) {
        bool crea = false;
        std::vector<std::unique_ptr<ZCMapCaja>> cajas;
        if (RemotoDevSitioLoadDir(acceso.url, sesion, sitio->nombre, crea, cajas) != ErrorZatp::OK)
            return -1;
        for (const auto& caja : cajas) {
            QByteArray datos;
            const QString id = caja->GetIdentificador();
            if (RemotoDevCajaAbrir(acceso.url, sesion, sitio->nombre, id, datos) != ErrorZatp::OK)
                return -1;
            // Both are new for each box, so nothing read from one project can hide what is lacking
            // in the next. The identifier decides which of them reads.
            ZCMapCajaAplicacion aplicacion;
            ZCMapCajaDatos deDatos;
            ZCMapCaja& guardada = ZCMapCaja::GetTipoCajaFromID(id) == ZCMapCaja::cajaDatos
                                      ? static_cast<ZCMapCaja&>(deDatos)
                                      : aplicacion;
            QDataStream s(datos);
            // Bytes left over count as unreadable too: a box that stops early has not understood
            // what was written.
            if (!guardada.LoadBinary(s) || s.status() != QDataStream::Ok || !s.atEnd())
                return -1;
            ++leidos;
        }
    }
    qDeleteAll(sitios);
    GetGestorEnganchesClient()->RemotoDevDesconectar(acceso.url, sesion, false);
    return leidos;
}

void tst_azar_entorno::savedProjectsCanBeRead_data() { PonSemillas(2); }

void tst_azar_entorno::savedProjectsCanBeRead()
{
    QFETCH(uint, semilla);
    const Acceso& acceso = m_servidor->GetAcceso();
    QUrl url(acceso.url);
    url.setUserName(acceso.usuario);
    // DecodedMode takes the password literally, and FullyEncoded escapes it below: "50%25" travels
    // as "50%2525" and comes out unchanged, where the default mode would have read it as "50%".
    url.setPassword(acceso.password, QUrl::DecodedMode);
    QProcessEnvironment entorno = QProcessEnvironment::systemEnvironment();
    entorno.insert("ZDEVELOP_DIRECCION", url.toString(QUrl::FullyEncoded));
    // The folder is named after the seed, so that runs with different seeds share none.
    const auto programa =
        Manos::Pon(semilla, EsPruebaLarga() ? 1500 : 150, m_carpeta.filePath(QString::number(semilla)), entorno);
    const QString mal = Manos::Espera(*programa);
    QVERIFY2(mal.isEmpty(), qPrintable(mal));
    // The -1 of an unreadable project fails here as well as too low a count.
    QVERIFY(LeeProyectos(acceso) >= 2);
}

/// A project is taken to be edited, or one of its objects opened.
static void AbreAlgo(Manos& manos, QWidget* ventana)
{
    const auto enPanel = [ventana](const char* panel) {
        auto* dock = ventana->findChild<QDockWidget*>(QString::fromUtf8(panel));
        return dock && dock->isVisible() ? dock->findChild<QTreeView*>() : nullptr;
    };
    // Azar(5) is 0 once in five times on average, so "Objetos" is taken far more often than
    // "Proyectos".
    QTreeView* arbol = enPanel(manos.Azar(5) ? "Objetos" : "Proyectos");
    // A panel may count as visible and still be covered by others; no click would reach it.
    if (!arbol || !arbol->model() || arbol->visibleRegion().isEmpty())
        return;
    QModelIndex fila;
    // Goes down at random until a row has no children. With an empty tree the loop does not run
    // and `fila` stays invalid.
    while (const int hijas = arbol->model()->rowCount(fila)) {
        arbol->expand(fila);
        fila = arbol->model()->index(manos.Azar(hijas), 0, fila);
    }
    if (!fila.isValid())
        return;
    arbol->scrollTo(fila);
    manos.Anota("opens " + fila.data().toString());
    const QRect lugar = arbol->visualRect(fila);
    // Near the left edge, since the middle of a wide row may lie out of sight. In a viewport 300
    // wide, a row that starts at 40 is clicked at 52, and one that starts at 310 at 299.
    manos.Clic(arbol->viewport(), {qMin(lugar.left() + 12, arbol->viewport()->width() - 1), lugar.center().y()},
               Qt::LeftButton, true);
}

static void EmpiezanLasManos()
{
    // Whoever has no solution any more does little.
    if (Manos::SonDeEsteProceso())
        Manos::Empieza(
            {QRegularExpression(
                 "Salir|ontraseña|dioma|Español|English|Conectar|(Cerrar|Eliminar) solución|Eliminar proyecto"),
             {"CLIENTE",         "NUEVO",    "A",   "",      "0",       "-1",      "999999999999",
              "#CLIENTE.NOMBRE", "today()+", "1,5", "Ñandú", "FACTURA", "x y",     "\"",
              "15/01",           "CODIGO",   "#",   "(((",   "%1",      "ARTICULO"},
             AbreAlgo});
}
// Qt calls this when a QCoreApplication is constructed. The test process makes one too, hence the
// question at the top of the function.
Q_COREAPP_STARTUP_FUNCTION(EmpiezanLasManos)

int main(int argc, char** argv)
{
    if (Manos::SonDeEsteProceso())
        return Manos::Acaba(EmpiezaEntorno(argc, argv));
    const QCoreApplication aplicacion(argc, argv);
    tst_azar_entorno prueba;
    return QTest::qExec(&prueba, argc, argv);
}
#include "tst_azar_entorno.moc"
