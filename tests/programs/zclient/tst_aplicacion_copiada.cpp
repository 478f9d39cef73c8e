/*
 * Copies the application box of the sample through the map clipboard into a new box, installs that
 * on the test server and works with it through a client. initTestCase does all this once, and the
 * three tests share its client and server. The errors found in the copy are kept in m_errores for
 * the first test. Messages for the error output gather in m_mensajes and are never cleared, so one
 * that comes while the windows open also fails the test of the working day.
 */
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "core/model/ZCBankDir.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/store/InstaladorSolucion.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/pickers/ZCPortaPapelesMap.h"
#include "examples/ribera/Jornada.h"
#include "examples/ribera/Solucion.h"
#include "programs/zclient/ZCClientApplication.h"
#include "programs/zclient/ZCClientWindow.h"
#include "tests/clientgui/ClienteRibera.h"

#include <QApplication>
#include <QDialog>
#include <QDir>
#include <QMenuBar>
#include <QStandardPaths>
#include <QTimer>
#include <QtTest>

/// The sample application, copied whole into an empty box over the same data, in place of the original.
class TestAplicacionCopiada : public QObject
{
    Q_OBJECT
public slots:
    // Public because QtTest runs private slots without arguments as tests, and this one only
    // receives messages.
    void Anota(const QString& texto, int) { m_mensajes += texto; }

private slots:
    void initTestCase();
    void cleanupTestCase();
    void itHasNoError();
    void itsWindowsOpen();
    void aDayIsWorkedWithIt();

private:
    ZCMapCaja* Copia();
    void Instala(ZCMapCaja* copia);

    // Members are destroyed from the last to the first, so the client goes before the server and
    // the application goes last.
    std::unique_ptr<ZCClientApplication> m_aplicacion;
    std::unique_ptr<ClienteRibera> m_servidor;
    std::unique_ptr<ClienteRun> m_cliente;
    // Starts with an entry, so that a copy that was never checked cannot pass for one without
    // errors.
    QStringList m_errores{QStringLiteral("?")};
    QStringList m_mensajes;
};

static const auto idCopia = QStringLiteral("copia.zca");

// Goes through the objects of all kinds and then into each of them. Only the box at the front of a
// script's path changes: with "abc.zca" as the old one, "abc.zca/x/y" becomes "copia.zca/x/y". The
// slash in the test keeps a box whose name merely begins alike, such as "abc.zca2", out of it.
static void CambiaCajaDeScripts(ZCContenedorMapObjetos* en, const QString& vieja)
{
    for (const EMITipoMapObjeto kind : en->GetTiposSubcajas())
        for (int n = 0; n < en->GetNumeroObjetos(kind); ++n) {
            ZCMapObjeto* objeto = en->GetObjetoEn(kind, n);
            for (int i = 0; i < objeto->GetNumeroPropiedades(); ++i) {
                if (objeto->GetTipoDeDatoPropiedad(i) != tdScript)
                    continue;
                const QString senda = qAsConst(*objeto).Propiedad<QString>(i);
                if (senda.startsWith(vieja + QLatin1Char('/')))
                    objeto->SetDataPropiedad(i, idCopia + senda.mid(vieja.size()));
            }
            CambiaCajaDeScripts(objeto, vieja);
        }
}

ZCMapCaja* TestAplicacionCopiada::Copia()
{
    // Begins with no open boxes, so that only those of the new solution are there.
    GetEstibador()->CerrarAllCajas();
    const Solucion solucion = CreaSolucion();
    ZCMapCaja* copia = GetEstibador()->NewCajaAplicacion();
    copia->SetIdentificador(idCopia);
    copia->SetNombre(QStringLiteral("Copia"));
    copia->SetAlias(QStringLiteral("COPIA"));
    // The tables are inherited and not copied, so both applications work over the same data box.
    copia->AddCajaHeredada(solucion.datos);

    QList<ZCMapObjeto*> todos;
    QList<ZCProyectoCarpeta*> carpetas;
    for (const EMITipoMapObjeto kind : solucion.aplicacion->GetTiposSubcajas())
        todos += solucion.aplicacion->GetSubcaja(kind)->values();
    ZCProyectoCarpeta& proyecto = solucion.aplicacion->GetProyecto();
    for (int i = 0; i < proyecto.count(); ++i)
        if (proyecto.GetItem(i)->EsCarpeta())
            carpetas.append(static_cast<ZCProyectoCarpeta*>(proyecto.GetItem(i)));
    // Two separate clipboard objects, so what is copied has to pass through the clipboard itself.
    // If either step fails the result is null, and initTestCase stops there.
    if (!ZCPortaPapelesMap().CopiarFrom(todos, carpetas, solucion.aplicacion) ||
        !ZCPortaPapelesMap().PegarTo(copia, -1, nullptr, &copia->GetProyecto(), nullptr, false))
        return nullptr;

    // Scripts in the file bank are no objects: whoever copies brings them, and says where they are now.
    copia->GetBank() = solucion.aplicacion->GetBank();
    CambiaCajaDeScripts(copia, solucion.aplicacion->GetIdentificador());
    // Checked last, when the scripts already point to the new box, and together with the data box
    // that the copy needs.
    m_errores = ErroresSolucion({solucion.datos, copia});
    return copia;
}

/// Beside the original, which the server has installed.
void TestAplicacionCopiada::Instala(ZCMapCaja* copia)
{
    const Acceso& acceso = m_servidor->GetAcceso();
    QString enganche, motivo;
    QList<ZCSitio*> sitios;
    QCOMPARE(
        GetGestorEnganchesClient()->RemotoDevConectar(acceso.url, acceso.usuario, acceso.password, enganche, sitios),
        ErrorZatp::OK);
    // The sites come back as pointers that are ours to delete. Nothing here needs them.
    qDeleteAll(sitios);
    SitioImportado nueva;
    nueva.sitio.nombre = QStringLiteral("ribera");
    nueva.sitio.version = QStringLiteral("1.0");
    // Set before DatosDeCaja writes the box out, so that the build is in what gets installed.
    copia->SetBuild(1, QDateTime::currentDateTime());
    nueva.cajas.append({idCopia, qCompress(DatosDeCaja(copia))});
    QVERIFY2(InstaladorSolucion(acceso.url, enganche, nueva).Instala(&motivo), qPrintable(motivo));
    GetGestorEnganchesClient()->RemotoDevDesconectar(acceso.url, enganche, false);
}

void TestAplicacionCopiada::initTestCase()
{
    m_aplicacion = std::make_unique<ZCClientApplication>();
    QDir().mkpath(QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation)); // where receipts are written
    m_servidor = std::make_unique<ClienteRibera>();
    ZCMapCaja* copia = Copia();
    QVERIFY(copia);
    Instala(copia);
    // The client must get its boxes from the server and not find those that were just built here.
    // `copia` is not used after this.
    GetEstibador()->CerrarAllCajas();
    QString motivo;
    const Acceso& acceso = m_servidor->GetAcceso();
    m_cliente = ClienteRun::Entra(acceso.url, acceso.usuario, acceso.password, idCopia, &motivo);
    QVERIFY2(m_cliente, qPrintable(motivo));
    // The original application must not have been loaded along with the copy, or something in the
    // copy would still lead to it.
    QVERIFY(!GetEstibador()->GetCaja(QStringLiteral("ribera.zca")));
    // Connected only now, so messages from copying, installing and logging in are not counted.
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Anota(QString, int)));
}

void TestAplicacionCopiada::cleanupTestCase()
{
    m_cliente.reset();
    m_servidor.reset();
}

void TestAplicacionCopiada::itHasNoError() { QCOMPARE(m_errores, QStringList()); }

void TestAplicacionCopiada::itsWindowsOpen()
{
    ZCClientWindow ventana(m_cliente.get());
    ventana.show();
    QVERIFY(QTest::qWaitForWindowActive(&ventana));
    QCOMPARE(ventana.windowTitle(), QStringLiteral("Tostadero La Ribera, S.L."));
    QCOMPARE(ventana.menuBar()->actions().value(0)->text().remove('&'), QStringLiteral("Ventas"));

    // Searches, wizards and reports ask before they do anything.
    int preguntas = 0;
    // A modal dialog keeps RunAction waiting in an event loop of its own. The timer also fires in
    // that loop and rejects the dialog, which lets the action return.
    QTimer persona;
    connect(&persona, &QTimer::timeout, [&preguntas] {
        if (auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget())) {
            ++preguntas;
            dialogo->reject();
        }
    });
    persona.start(20);
    int vistas = 0;
    const QMap<ZCIdentificadorRef, QAction*>& acciones = *ventana.GetActions();
    // Keeps the loop below from passing merely because there is hardly anything to open.
    QVERIFY(acciones.size() > 30);
    for (auto i = acciones.begin(); i != acciones.end(); ++i) {
        const ZCMapObjeto* accion = GetEstibador()->GetObjeto(moAction, i.key());
        QVERIFY2(accion, qPrintable(i.key().GetTexto()));
        if (accion->GetIdentificador() == ZCIdentificadorPrimario("EMITIR"))
            continue; // without a question
        const int antes = ventana.GetNumeroViews();
        ventana.RunAction(accion);
        // Adds one for an action that opened anything, however many views it opened. The loop then
        // closes them down to the old number, so that each action starts from the same state.
        vistas += ventana.GetNumeroViews() > antes;
        while (ventana.GetNumeroViews() > antes)
            ventana.closeView();
        // Asked after each action, so that a failure names the one that caused it.
        QVERIFY2(m_mensajes.isEmpty(), qPrintable(i.key().GetTexto() + ": " + m_mensajes.join('|')));
    }
    QVERIFY2(vistas > 15, qPrintable(QString::number(vistas)));
    QVERIFY2(preguntas > 3, qPrintable(QString::number(preguntas)));
}

void TestAplicacionCopiada::aDayIsWorkedWithIt()
{
    // Trabaja calls the application's functions through this. The reference is composed with the
    // copy's box, so it is the copied function that runs, over the client's connection.
    const auto ejecuta = [this](const char* id, const QList<ZCDato>& parametros) {
        ZCIdentificadorRef ref;
        ref.Componer(idCopia, ZCIdentificadorPrimario(id));
        const ZCMapObjeto* funcion = GetEstibador()->GetObjeto(moFuncion, ref);
        ZCDato valor;
        ZCProcesadorSinOrigenClient(m_cliente->GetRaiz(), funcion).EjecutaFuncion(parametros, valor);
        return valor;
    };
    QString dicho;
    QTextStream salida(&dicho);
    Resumen dia;
    try {
        dia = Trabaja(m_servidor->GetAcceso(), salida, ejecuta);
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    QCOMPARE(dia.facturas.size(), 4);
    QVERIFY(!dia.cobrada.isEmpty() && !dia.recontado.isEmpty());
    QVERIFY2(!dicho.contains(QStringLiteral("lo hacen 0 clientes")), qPrintable(dicho)); // the script has run
    // Also holds what the actions of the test before have said, if that one has run.
    QCOMPARE(m_mensajes, QStringList());
}

QTEST_MAIN(TestAplicacionCopiada)
#include "tst_aplicacion_copiada.moc"
