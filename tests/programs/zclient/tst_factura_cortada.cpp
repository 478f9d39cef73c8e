/*
 * Plays a person at the desktop client while the server it talks to is killed, restarted with
 * planned failures, halted or made to undo the open transaction, and then checks through a
 * separate Sesion what was really stored. Corta brings the disturbance about. EnCalma then waits
 * until the password dialogs that follow have been answered, by comparing m_debidas with the count
 * m_entradas, and only then does a test go on. Client and server are started once and shared, so a
 * test that leaves planned failures behind has to restart the server, and views are closed after
 * each test.
 */
#include "basegui/editors/ZCTecleado.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/session/DiarioTransaccion.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Comun.h"
#include "core/kinds/EventoConnect.h"
#include "core/model/ZCMapCaja.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/records/ZCFicha.h"
#include "examples/ribera/Jornada.h"
#include "examples/ribera/Sesion.h"
#include "tests/core/values/Semillas.h"
#include "tests/programs/zclient/BancoCliente.h"

#include <QClipboard>
#include <QProcess>

#include <csignal>

/// Somebody writes an invoice with two lines while the server dies and comes back, or undoes what is open because it
/// has heard nothing for long, at each step. He gives his password when he is asked, and goes on. Everything he has
/// typed is stored, once.
class tst_factura_cortada : public QObject, private BancoCliente
{
    Q_OBJECT
private slots:
    void initTestCase();
    void init();
    void cleanup();
    void todoSeGuardaUnaVez_data();
    void todoSeGuardaUnaVez();
    void loQueNadieHaContestado();
    void laFotoVaConSuArticulo_data();
    void laFotoVaConSuArticulo();
    void elCobroSeQueda();
    void loRehusadoSeDice_data();
    void loRehusadoSeDice();
    void laLineaQuitadaVuelve_data();
    void laLineaQuitadaVuelve();
    void seCancelaSinElServidor();
    void seAbreEnteraONoSeAbre();
    void mientrasSeEspera();
    void seCierraMientrasGuarda_data();
    void seCierraMientrasGuarda();
    void elClienteYaNoEsta();
    void cleanupTestCase() { Termina(); }

private:
    // Looked up anew at each call, so it follows the form that is open now. There must be one with
    // a LINEAS control, since the result of Control is used unchecked.
    QTableView* Lineas() const { return m_yo.Control("LINEAS")->findChild<QTableView*>(); }
    /// What happens to the server before the next step.
    void Corta(const QString& como);
    /// Until nothing is asked or told any more.
    bool EnCalma() const
    {
        // A password is due but no dialog is open, so the client may not have touched its
        // connection since the restart. This call makes it do so; otherwise the wait below could
        // run out.
        if (m_entradas < m_debidas && !QApplication::activeModalWidget())
            m_cliente->GetRaiz()->IsEngancheActivo(); // somebody notices
        // Both conditions are needed: a dialog may still be open after the last password, and
        // there may be none yet although a password is still due.
        return QTest::qWaitFor([this] { return !QApplication::activeModalWidget() && m_entradas >= m_debidas; },
                               Persona::mucho);
    }
    /// A draft that somebody else has made, with one line; its number.
    QString Vende() const
    {
        // Runs in a session of its own and not through the client under test. The tests here drop
        // the number and open the draft from the list instead.
        return Ejecuta(m_ribera->GetAcceso(), "VENDER", {ZCDato(3), ZCDato(QString("GRA001")), ZCDato(1)}).GetTexto();
    }
    /// Opens the first record of a list.
    bool AbrePrimera(const char* menu, const char* titulo);

    // Set to m_entradas + 1 whenever the server is restarted, because the new process asks for the
    // password again. If m_entradas is 2, EnCalma holds only once it has reached 3.
    int m_debidas = 0; ///< how often the password must have been asked by now
};

void tst_factura_cortada::initTestCase()
{
    const QString motivo = ArrancaYEntra();
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_yo.PonFotos(qEnvironmentVariable("FOTOS"), "cortada");
    Atiende();
    // This restart passes no failure options, so a planned end happens once and not again in the
    // new process. While a test has m_mira stopped, nothing here revives the server.
    connect(&m_mira, &QTimer::timeout, this, [this] {
        if (!m_ribera->GetProceso()) { // it has ended at the request at which it was to
            m_debidas = m_entradas + 1;
            m_ribera->Reinicia();
        }
    });
}

void tst_factura_cortada::init()
{
    // Messages and a password still due from an earlier test would otherwise count against this
    // one.
    m_mensajes.clear();
    m_debidas = m_entradas;
}

// Runs after a failed test as well, so a half-written invoice does not stay open for the next one.
void tst_factura_cortada::cleanup() { CierraVistas(); }

// Takes "cae", "duerme", "calla" or a failure of the form request=effect; with another word it
// does nothing. Only the branches that restart the server raise m_debidas, as the others leave the
// process and its session in place. "calla" needs an open form.
void tst_factura_cortada::Corta(const QString& como)
{
    if (como == "cae") {
        m_debidas = m_entradas + 1;
        m_ribera->Mata();
        m_ribera->Reinicia();
        m_cliente->GetRaiz()->IsEngancheActivo(); // somebody notices
    } else if (como.contains('=')) {
        // The server reads its failures from the command line, so planning one costs a restart,
        // and the client loses its session even before the failure strikes.
        m_debidas = m_entradas + 1;
        m_ribera->Reinicia({"--fail", como});
        m_cliente->GetRaiz()->IsEngancheActivo();
    } else if (como == "duerme") {
        // As a closed laptop.
        QProcess::startDetached("sh",
                                {"-c", QString("sleep 80; kill -CONT %1").arg(QCoreApplication::applicationPid())});
        // SIGSTOP cannot be caught and halts this whole process, so the shell that wakes it has to
        // be started first. Its 80 seconds outlast the minute of silence after which the server
        // undoes a transaction.
        raise(SIGSTOP);
    } else if (como == "calla") {
        // As it does after a minute of silence.
        const unsigned int trn = m_yo.Formulario()->GetTransaccionEnCurso();
        // The abort goes to the server over the client's own connection, but the form is not told
        // here. It goes on with a transaction number that no longer stands for anything.
        const ZCMainSucursalRun* raiz = m_cliente->GetRaiz();
        RemotoRunTrnAbort(raiz->GetServidor(), raiz->GetEnganche(), trn);
    }
}

// The short run has 23 rows: 8 for a cut before a step, 10 for lost answers and 5 for a server
// that ends. The long run adds the remaining steps, the sleep and answers lost three times.
void tst_factura_cortada::todoSeGuardaUnaVez_data()
{
    // Either a word that Corta knows or a failure for the server's command line. "R1a" with 3
    // gives "R1a=antes*3", and 44 gives "44=muere".
    QTest::addColumn<QString>("como");
    // Counts from 0 in the list of steps of the test. The failures with "=" use 0, since they are
    // planned before the first step and strike later by themselves.
    QTest::addColumn<int>("paso"); // -1: before each
    QTest::addColumn<bool>("guardaLineas");
    const bool todas = EsPruebaLarga();
    for (const bool guarda : {true, false})
        for (const char* como : {"calla", "cae"})
            for (const int paso : todas ? QList<int>{-1, 0, 1, 2, 3, 4, 5, 6} : QList<int>{-1, 3})
                QTest::addRow("%s, %d, %s", como, paso, guarda ? "con manejador" : "sin manejador")
                    << QString(como) << paso << guarda;
    for (const bool guarda : {true, false})
        if (todas) // more than a minute
            QTest::addRow("duerme, %s", guarda ? "con manejador" : "sin manejador") << QString("duerme") << 3 << guarda;
    // The answer to one request is lost: a new record, the begin and the end of a transaction, a lock, a change.
    for (const bool guarda : {true, false})
        for (const char* peticion : {"R0d", "R19", "R1a", "R0b", "R0f"})
            for (const int veces : todas ? QList<int>{1, 3} : QList<int>{1})
                QTest::addRow("%s, %d, %s", peticion, veces, guarda ? "con manejador" : "sin manejador")
                    << QString("%1=antes*%2").arg(peticion).arg(veces) << 0 << guarda;
    // The server ends at one request of the dialogue.
    for (const bool guarda : {true, false})
        for (int peticion = guarda ? 31 : 36; peticion < 60; peticion += 13)
            QTest::addRow("muere en la %d, %s", peticion, guarda ? "con manejador" : "sin manejador")
                << QString("%1=muere").arg(peticion) << 0 << guarda;
}

// Remembers the last invoice, writes a new one in seven steps with the disturbance before one or
// each of them, and compares what is stored at the end. Every step repeats its key or button a few
// times, but looks first whether it has already worked, so that the repetition itself does not add
// a line.
void tst_factura_cortada::todoSeGuardaUnaVez()
{
    QFETCH(QString, como);
    QFETCH(int, paso);
    QFETCH(bool, guardaLineas);
    PonGuardaLineas(guardaLineas);
    QString ultima;
    {
        // The block ends this session before the client begins its invoice. At least one invoice
        // must already be stored, as last() needs one.
        const Sesion sesion(m_ribera->GetAcceso());
        ultima = sesion.Lee("FACTURAS", "ID").last().Texto("ID");
    }
    QVERIFY(m_yo.Pulsa("Nueva factura"));
    QTRY_VERIFY_WITH_TIMEOUT(Titulo().startsWith("Factura por emitir"), Persona::mucho);
    // Fills the open line from its first Tab on: code, then quantity. Column 4 is reached only
    // when the code has been accepted; until then the focus stays in the code.
    const auto linea = [this](const char* codigo, int cantidad) {
        m_yo.Tecla(Qt::Key_Tab);
        m_yo.Teclea(codigo);
        m_yo.Tecla(Qt::Key_Tab);
        // A code that nobody could look up stays, and is looked up again.
        const auto sigue = [this] { return Lineas()->currentIndex().column() == 4; };
        // The editor in the current cell carries a reason why its content was not taken. That
        // tells a refused code from a lookup that is still under way.
        const auto queda = [this] {
            return !ZCTecleado::MotivoDe(Lineas()->indexWidget(Lineas()->currentIndex())).isEmpty();
        };
        // Waits for one of the two outcomes and presses Tab again only after a refusal, once the
        // dialogs are gone. If neither comes, the loop ends and the comparison below reports it.
        for (int i = 0; i < 4 && QTest::qWaitFor([&] { return sigue() || queda(); }, Persona::mucho) && !sigue(); ++i)
            if (EnCalma())
                m_yo.Tecla(Qt::Key_Tab);
        QTRY_COMPARE_WITH_TIMEOUT(Lineas()->currentIndex().column(), 4, Persona::mucho);
        m_yo.Teclea(QString::number(cantidad));
    };
    const auto empieza = [this](int filas) {
        for (int i = 0; i < 4 && EnCalma() && Lineas()->model()->rowCount() < filas; ++i) {
            m_yo.Pulsa("Añadir línea");
            QTest::qWaitFor([&] { return Lineas()->model()->rowCount() == filas; }, 2000);
        }
        QTRY_COMPARE_WITH_TIMEOUT(Lineas()->model()->rowCount(), filas, Persona::mucho);
    };
    const auto editando = [this] {
        return dynamic_cast<VistaDeRejilla*>(m_yo.Formulario()->GetControlPVC(QString("LINEAS")))->EstaEditando();
    };
    // Until it is done: what could not be sent stays, and is accepted again.
    const auto acepta = [&](int filas) {
        // A line is done when the next one has opened or no editor is left. For acepta(1) that
        // means two rows, or one row that is no longer being edited.
        const auto hecho = [&] { return Lineas()->model()->rowCount() > filas || !editando(); };
        for (int i = 0; i < 4 && EnCalma() && !hecho(); ++i) {
            m_yo.Tecla(Qt::Key_Return);
            QTest::qWaitFor(hecho, 2000);
        }
    };
    // Their positions, 0 to 6, are the values of the column "paso". The 3 of the short run
    // therefore cuts while the first line is filled in but not yet accepted. Whoever adds a step
    // must extend the list in the data function.
    const QList<std::function<void()>> pasos = {
        [&] {
            m_yo.Escribe(m_yo.Control("CLIENTE_NAME"), "Cafetería El");
            m_yo.Tecla(Qt::Key_Tab);
        },
        [&] { empieza(1); },
        [&] { linea("GRA001", 3); },
        [&] { acepta(1); },
        [&] {
            empieza(2);
            linea("GRA002", 5);
        },
        [&] {
            acepta(2);
            // Accepting the second line may have opened an empty third one, which Escape takes
            // away again.
            if (EnCalma() && editando()) // without an open line, Escape gives up the invoice
                m_yo.Tecla(Qt::Key_Escape);
        },
        [&] {
            for (int i = 0; i < 4 && EnCalma() && Titulo().startsWith("Factura por emitir"); ++i) {
                m_yo.Pulsa("Aceptar");
                QTest::qWaitFor([this] { return !Titulo().startsWith("Factura por emitir"); }, 2000);
            }
        }};
    for (int i = 0; i < pasos.size(); ++i) {
        // The disturbance comes first and the wait after it, so each step meets a client that is
        // logged in again but may have lost its transaction.
        if (paso < 0 || paso == i)
            Corta(como);
        QVERIFY(EnCalma());
        pasos[i]();
        // A failed check inside a lambda leaves only that lambda, so the failure has to be asked
        // for here. Otherwise the remaining steps would run on in a broken form.
        if (QTest::currentTestFailed()) {
            m_yo.Foto("fallo");
            qInfo("step %d: %s", i, qPrintable(m_mensajes.join(" | ")));
            return;
        }
    }
    QVERIFY(EnCalma());
    QVERIFY2(!Titulo().startsWith("Factura por emitir"), qPrintable(m_mensajes.join(" | ")));
    if (como.endsWith("muere")) { // who looks now must not meet the end that is still to come
        m_ribera->Reinicia();
        m_debidas = m_entradas + 1;
        QVERIFY(EnCalma());
    }
    const Sesion sesion(m_ribera->GetAcceso());
    const QList<Ficha> facturas = sesion.Lee("FACTURAS", "ID");
    QVERIFY(facturas.size() > 1);
    // Exactly one invoice has been added. If the last was 41, the list now ends in 41, 42 and the
    // last but one is 41; with a second copy it would be 42. This relies on the newest standing
    // last.
    QCOMPARE(facturas[facturas.size() - 2].Texto("ID"), ultima);
    const QList<Ficha> lineas = sesion.Lee("LINEAS", "ID", facturas.last().Texto("ID"));
    QStringList escritas;
    for (const Ficha& una : lineas)
        escritas << una.Texto("ARTICULO") + ' ' + una.Texto("CANTIDAD");
    QCOMPARE(escritas.join(", "), QString("GRA001 3, GRA002 5"));
    // Whoever types is not to be told that something was undone, since all of it has been written
    // again.
    QVERIFY2(m_mensajes.filter("deshecho").isEmpty(), qPrintable(m_mensajes.join(" | ")));
}

/// A customer is committed, and no answer comes for a while: he is not stored twice.
void tst_factura_cortada::loQueNadieHaContestado()
{
    const QString nombre("Horno sin respuesta");
    // Done here and not with Corta, which can pass only one failure.
    m_debidas = m_entradas + 1;
    m_ribera->Reinicia({"--fail", "R1a=antes*1", "--fail", "R1b=antes*4"});
    m_cliente->GetRaiz()->IsEngancheActivo();
    QVERIFY(EnCalma());
    QVERIFY(m_yo.Pulsa("Clientes"));
    auto* tabla = m_ventana->GetCurrentView()->findChild<QTableView*>();
    // The cells show "..." until their record is there, so the click waits for a real row.
    QTRY_VERIFY_WITH_TIMEOUT(tabla->model()->index(0, 1).data() != QVariant("..."), Persona::mucho);
    Persona::ClicEnFila(tabla, 0, 1);
    m_yo.Tecla(Qt::Key_Insert);
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Cliente nuevo"), Persona::mucho);
    m_yo.Escribe(m_yo.Control("NAME"), nombre);
    m_mensajes.clear();
    int veces = 0;
    // Leaves at the first press that brings the list back; each of the others is somebody who
    // tries again after hearing nothing.
    for (; veces < 6 && EnCalma() && Titulo() != "Clientes"; ++veces) {
        m_yo.Pulsa("Aceptar");
        QTest::qWaitFor([this] { return Titulo() == "Clientes"; }, 1000);
    }
    QVERIFY2(Titulo() == "Clientes", qPrintable(m_mensajes.join(" | ")));
    // With a single press the lost answer would not have been met at all, and the count below
    // would prove nothing.
    QVERIFY(veces > 1);
    const Sesion sesion(m_ribera->GetAcceso());
    QCOMPARE(sesion.Lee("CLIENTES", "NAME", nombre).size(), 1);
}

void tst_factura_cortada::laFotoVaConSuArticulo_data()
{
    QTest::addColumn<QString>("como");
    for (const char* como : {"cae", "R0d=antes*1", "R0d=despues*1", "R1a=antes*1"})
        QTest::newRow(como) << QString(como);
}

void tst_factura_cortada::laFotoVaConSuArticulo()
{
    QFETCH(QString, como);
    static int vez = 0;
    // Each row of data takes a code of its own, FOTO1 to FOTO4, because the articles of the
    // earlier rows stay in the shared server and would spoil the count.
    const QString codigo = QString("FOTO%1").arg(++vez);
    QVERIFY(m_yo.Pulsa("Artículos"));
    auto* tabla = m_ventana->GetCurrentView()->findChild<QTableView*>();
    QTRY_VERIFY_WITH_TIMEOUT(tabla->model()->index(0, 1).data() != QVariant("..."), Persona::mucho);
    Persona::ClicEnFila(tabla, 0, 1);
    m_yo.Tecla(Qt::Key_Insert);
    QTRY_VERIFY_WITH_TIMEOUT(m_yo.Control("FOTO"), Persona::mucho);
    m_yo.Escribe(m_yo.Control("ID"), codigo);
    m_yo.Escribe(m_yo.Control("NAME"), "Con su foto");
    QImage foto(60, 40, QImage::Format_RGB32);
    foto.fill(Qt::darkGreen);
    QGuiApplication::clipboard()->setImage(foto);
    // The click gives the field the focus; without it Ctrl+V would paste elsewhere.
    Persona::Clic(m_yo.Control("FOTO"));
    m_yo.Tecla(Qt::Key_V, Qt::ControlModifier);
    // Cuts when the photo is in the form but nothing has been accepted yet, so article and photo
    // both have to survive it.
    Corta(como);
    for (int i = 0; i < 6 && EnCalma() && Titulo() != "Artículos"; ++i) {
        m_yo.Pulsa("Aceptar");
        QTest::qWaitFor([this] { return Titulo() == "Artículos"; }, 1000);
    }
    QVERIFY2(Titulo() == "Artículos", qPrintable(m_mensajes.join(" | ")));
    QVERIFY(EnCalma());
    QCOMPARE(Sesion(m_ribera->GetAcceso()).Lee("ARTICULOS", "ID", codigo).size(), 1);
    // Read back through a new record of the client. The photo is loaded by a call of its own after
    // the record has been found, and its size of 60 by 40 shows that it came along.
    const std::unique_ptr<ZCClientFicha> articulo = m_cliente->NuevaFicha("ARTICULOS");
    QVERIFY(articulo->BuscaLeeCodigo(codigo.toLatin1().constData(), 0));
    const ZCIdentificadorPrimario campo("FOTO");
    QVERIFY(articulo->LoadCampoObjeto(campo));
    QCOMPARE(articulo->GetRegistro()->GetCampoObjeto(campo)->GetImage().size(), foto.size());
    m_ventana->closeView();
}

// Reports failure through its result, so callers wrap it in QVERIFY. The list's title must equal
// the menu entry, whereas the form's title need only begin with the given text, because a number
// may follow.
bool tst_factura_cortada::AbrePrimera(const char* menu, const char* titulo)
{
    if (!m_yo.Menu("Ventas", menu) || !QTest::qWaitFor([=] { return Titulo() == menu; }, Persona::mucho))
        return false;
    auto* tabla = m_ventana->GetCurrentView()->findChild<QTableView*>();
    if (!QTest::qWaitFor([tabla] { return tabla->model()->index(0, 2).data() != QVariant("..."); }, Persona::mucho))
        return false;
    Persona::ClicEnFila(tabla, 0, 2);
    m_yo.Tecla(Qt::Key_Return);
    return QTest::qWaitFor([=] { return Titulo().startsWith(titulo); }, Persona::mucho);
}

/// A payment is accepted in a dialog over the invoice, which is only closed afterwards.
void tst_factura_cortada::elCobroSeQueda()
{
    // The transaction is undone once while the dialog is still open, before its Aceptar, and once
    // after the dialog has closed but before the invoice is closed.
    for (const bool enDialogo : {true, false}) {
        Vende();
        Ejecuta(m_ribera->GetAcceso(), "EMITIR_FACTURAS", {ZCDato(QDate::currentDate())});
        const auto cobros = [this] { return Sesion(m_ribera->GetAcceso()).Lee("COBROS", "ID").size(); };
        const int antes = cobros();
        QVERIFY(AbrePrimera("Facturas", "Factura 2"));
        // The one without payments stands last.
        m_yo.Despues({{[this] { return QApplication::activeModalWidget() && m_yo.Control("IMPORTE"); },
                       [&] {
                           m_yo.Teclea("1");
                           if (enDialogo)
                               Corta("calla");
                           m_yo.Pulsa("Aceptar");
                       }}});
        QVERIFY(m_yo.Pulsa("Cobrar"));
        // Nothing is left of what Despues had queued, so the dialog did appear and was filled in.
        // Otherwise the test could pass without any payment.
        QCOMPARE(m_yo.Pendiente(), QString());
        if (!enDialogo)
            Corta("calla");
        QVERIFY(m_yo.Pulsa("Cerrar"));
        QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Facturas"), Persona::mucho);
        QCOMPARE(cobros(), antes + 1);
        // The loss is made good without a word to the user.
        QVERIFY2(m_mensajes.isEmpty(), qPrintable(m_mensajes.join(" | ")));
        m_ventana->closeView();
    }
}

void tst_factura_cortada::loRehusadoSeDice_data()
{
    QTest::addColumn<bool>("acepta");
    QTest::newRow("acepta otra vez") << true;
    QTest::newRow("cancela") << false;
}

/// Somebody else has the invoice when its changes are to be written again.
void tst_factura_cortada::loRehusadoSeDice()
{
    QFETCH(bool, acepta);
    PonGuardaLineas(false);
    Vende();
    QVERIFY(AbrePrimera("Por emitir", "Factura por emitir"));
    QString codigo;
    m_yo.Formulario()->GetFicha()->GetRegistro()->GetCampoCodigo(codigo);
    const int antes = Lineas()->model()->rowCount();
    m_yo.Escribe(m_yo.Control("OBSERVACIONES"), "Urgente");
    QVERIFY(m_yo.Pulsa("Añadir línea"));
    QTRY_COMPARE_WITH_TIMEOUT(Lineas()->model()->rowCount(), antes + 1, Persona::mucho);
    m_yo.Tecla(Qt::Key_Tab);
    m_yo.Teclea("GRA002");
    m_yo.Tecla(Qt::Key_Tab);
    auto* lineas = dynamic_cast<VistaDeRejilla*>(m_yo.Formulario()->GetControlPVC(QString("LINEAS")));
    for (int i = 0; i < 4 && lineas->EstaEditando(); ++i) {
        m_yo.Tecla(Qt::Key_Return);
        QTest::qWaitFor([lineas] { return !lineas->EstaEditando(); }, 2000);
    }
    QVERIFY(!lineas->EstaEditando());
    // With the transaction its locks are gone too, which is what lets the other session take the
    // invoice below.
    Corta("calla");
    Sesion otra(m_ribera->GetAcceso());
    Ficha suya = otra.LeeUna("FACTURAS", "ID", codigo);
    // The lock is held until otra confirms or ends, so the client's first Aceptar must meet it.
    otra.Bloquea(suya);
    m_mensajes.clear();
    QVERIFY(m_yo.Pulsa("Aceptar"));
    QTRY_VERIFY_WITH_TIMEOUT(!m_mensajes.isEmpty(), Persona::mucho);
    QVERIFY(EnCalma());
    // Counted only once all is calm, so that a second message coming late would be noticed.
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY2(m_mensajes.first().contains("Facturas") && m_mensajes.first().contains("ocupada"),
             qPrintable(m_mensajes.first()));
    QVERIFY(Titulo().startsWith("Factura por emitir"));
    if (acepta) {
        // Releases the invoice, so the same button now succeeds with what was typed before.
        otra.Confirma();
        QVERIFY(m_yo.Pulsa("Aceptar"));
    } else {
        // The test answers this question itself, so the handlers on the timer must not get to the
        // dialog first. The invoice is still locked by otra here: giving up has to work without
        // it.
        m_mira.stop();
        m_yo.Despues({m_yo.Responde(QMessageBox::Yes)});
        QVERIFY(m_yo.Pulsa("Cancelar"));
        QCOMPARE(m_yo.Pendiente(), QString());
        m_mira.start();
    }
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Por emitir"), Persona::mucho);
    const Sesion sesion(m_ribera->GetAcceso());
    // The bool counts as 1 or 0. A draft with one line ends with two if the user accepted again,
    // and with one if he cancelled.
    QCOMPARE(sesion.Lee("LINEAS", "ID", codigo).size(), antes + acepta);
    m_ventana->closeView();
}

void tst_factura_cortada::laLineaQuitadaVuelve_data()
{
    QTest::addColumn<QString>("como");
    for (const char* como : {"calla", "cae"})
        QTest::newRow(como) << QString(como);
}

/// A script has taken it out, and nobody writes that again: people see the invoice that they issue.
void tst_factura_cortada::laLineaQuitadaVuelve()
{
    QFETCH(QString, como);
    Vende();
    QVERIFY(AbrePrimera("Por emitir", "Factura por emitir"));
    QString codigo;
    m_yo.Formulario()->GetFicha()->GetRegistro()->GetCampoCodigo(codigo);
    const auto* lineas = Lineas()->model();
    const int antes = lineas->rowCount();
    const QString total = m_yo.Muestra("TOTAL");
    Persona::ClicEnFila(Lineas(), 0, 2);
    m_mira.stop();
    m_yo.Despues({m_yo.Responde(QMessageBox::Yes)});
    QVERIFY(m_yo.Pulsa("Quitar línea"));
    QCOMPARE(m_yo.Pendiente(), QString());
    m_mira.start();
    QTRY_COMPARE_WITH_TIMEOUT(lineas->rowCount(), antes - 1, Persona::mucho);
    // Waits until the total has followed the removal; only then does the return of the old total
    // further down mean anything.
    QTRY_VERIFY_WITH_TIMEOUT(m_yo.Muestra("TOTAL") != total, Persona::mucho);
    Corta(como);
    // Calls the notification by hand, so the loss is dealt with now and not at the next request of
    // the user.
    DiarioTransaccion::alPerder(true); // somebody notices
    QTRY_VERIFY_WITH_TIMEOUT(!m_mensajes.filter("Compruébelo antes de aceptar").isEmpty(), Persona::mucho);
    QVERIFY(EnCalma());
    QTRY_COMPARE_WITH_TIMEOUT(lineas->rowCount(), antes, Persona::mucho);
    QTRY_COMPARE_WITH_TIMEOUT(m_yo.Muestra("TOTAL"), total, Persona::mucho);
    m_yo.Foto(como.toLatin1().constData());
    QVERIFY(m_yo.Pulsa("Emitir"));
    QTRY_VERIFY_WITH_TIMEOUT(!m_yo.Muestra("NUMERO").isEmpty(), Persona::mucho);
    QCOMPARE(m_yo.Muestra("TOTAL"), total);
    // The stored invoice has as many lines as the one that was shown when it was issued.
    QCOMPARE(Sesion(m_ribera->GetAcceso()).Lee("LINEAS", "ID", codigo).size(), antes);
    m_ventana->closeView();
}

/// It has lost the invoice, and takes no new one. Who gives it up needs nothing of it.
void tst_factura_cortada::seCancelaSinElServidor()
{
    const int vistas = m_ventana->GetNumeroViews();
    QVERIFY(m_yo.Pulsa("Nueva factura"));
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Factura por emitir"), Persona::mucho);
    m_yo.Escribe(m_yo.Control("CLIENTE_NAME"), "Cafetería El");
    m_yo.Tecla(Qt::Key_Tab);
    QVERIFY(m_yo.Pulsa("Añadir línea"));
    QTRY_COMPARE_WITH_TIMEOUT(Lineas()->model()->rowCount(), 1, Persona::mucho);
    m_yo.Tecla(Qt::Key_Tab);
    m_yo.Teclea("GRA002");
    // Comes while a code is typed but not yet accepted, so there is an open line as well as a lost
    // invoice to give up.
    Corta("R0d=25");
    QVERIFY(EnCalma());
    m_mensajes.clear();
    m_mira.stop();
    m_yo.Despues({m_yo.Responde(QMessageBox::Yes)});
    QVERIFY(m_yo.Pulsa("Cancelar"));
    QCOMPARE(m_yo.Pendiente(), QString());
    m_mira.start();
    QTRY_COMPARE_WITH_TIMEOUT(m_ventana->GetNumeroViews(), vistas, Persona::mucho);
    // Cancelling writes nothing again, so the server's refusal must not show up as a message.
    QCOMPARE(m_mensajes, QStringList());
    // The planned failure would go on for the next tests, so the server is started again without
    // it.
    m_debidas = m_entradas + 1;
    m_ribera->Reinicia();
    m_cliente->GetRaiz()->IsEngancheActivo();
    QVERIFY(EnCalma());
}

/// The server cannot begin a transaction for a new invoice for a moment.
void tst_factura_cortada::seAbreEnteraONoSeAbre()
{
    const int vistas = m_ventana->GetNumeroViews();
    Corta("R19=24*1");
    QVERIFY(EnCalma());
    QVERIFY(m_yo.Pulsa("Nueva factura"));
    QVERIFY(EnCalma());
    // Either no view has been added, or the one that was added has its lines. A form with only
    // half of its controls is what must not remain.
    QVERIFY(m_ventana->GetNumeroViews() == vistas || m_yo.Formulario()->GetControlPVC(QString("LINEAS")));
    // At the second try it is there.
    if (m_ventana->GetNumeroViews() == vistas)
        QVERIFY(m_yo.Pulsa("Nueva factura"));
    // Formulario may be null while the view is still being opened, so it is asked first.
    QTRY_VERIFY_WITH_TIMEOUT(m_yo.Formulario() && m_yo.Formulario()->GetControlPVC(QString("LINEAS")), Persona::mucho);
}

/// What was lost is being written again, and the server takes its time. Meanwhile somebody notices the silence, too.
void tst_factura_cortada::mientrasSeEspera()
{
    PonGuardaLineas(false);
    QVERIFY(m_yo.Pulsa("Nueva factura"));
    QTRY_VERIFY_WITH_TIMEOUT(Titulo().startsWith("Factura por emitir"), Persona::mucho);
    m_yo.Escribe(m_yo.Control("CLIENTE_NAME"), "Cafetería El");
    m_yo.Tecla(Qt::Key_Tab);
    QVERIFY(m_yo.Pulsa("Añadir línea"));
    QTRY_COMPARE_WITH_TIMEOUT(Lineas()->model()->rowCount(), 1, Persona::mucho);
    m_yo.Tecla(Qt::Key_Tab);
    m_yo.Teclea("GRA001");
    m_yo.Tecla(Qt::Key_Tab);
    m_yo.Tecla(Qt::Key_Return);
    const auto* lineas = dynamic_cast<VistaDeRejilla*>(m_yo.Formulario()->GetControlPVC(QString("LINEAS")));
    QTRY_VERIFY_WITH_TIMEOUT(!lineas->EstaEditando(), Persona::mucho);
    Corta("calla");
    // Marks the transaction as lost in the client too, so that Aceptar has to write the invoice
    // again from the start.
    DiarioTransaccion::Pierde(m_yo.Formulario()->GetTransaccionEnCurso());
    // The result is dropped on purpose: the invoice was already created once above, and the count
    // further down is to take in only the requests from here on.
    m_ribera->Peticiones();
    m_ribera->Detiene();
    bool avisado = false;
    // Fires at 1.5 seconds, in the middle of the wait: Aceptar is pressed at once and the server
    // is only woken after 3. The notification then arrives while the rewriting is under way and
    // must not start a second one.
    QTimer::singleShot(1500, this, [&] {
        avisado = true;
        DiarioTransaccion::alPerder(true);
    });
    QProcess::startDetached("sh", {"-c", QString("sleep 3; kill -CONT %1").arg(m_ribera->GetProceso())});
    QVERIFY(m_yo.Pulsa("Aceptar"));
    // Asks for avisado as well, since an Aceptar that finished before the notification would not
    // have tested the overlap.
    QTRY_VERIFY_WITH_TIMEOUT(avisado && !Titulo().startsWith("Factura por emitir"), Persona::mucho);
    QVERIFY2(m_mensajes.isEmpty(), qPrintable(m_mensajes.join(" | ")));
    // Once. Another thread may begin a transaction ahead meanwhile.
    QCOMPARE(m_ribera->Peticiones().filter(QRegularExpression("^R0d .* FACTURAS")).size(), 1);
    const Sesion sesion(m_ribera->GetAcceso());
    const QString codigo = sesion.Lee("FACTURAS", "ID").last().Texto("ID");
    QCOMPARE(sesion.Lee("LINEAS", "ID", codigo).size(), 1);
}

void tst_factura_cortada::seCierraMientrasGuarda_data()
{
    QTest::addColumn<bool>("escribe");
    QTest::newRow("lo escrito") << true;
    QTest::newRow("el fin de la transacción") << false;
}

/// Something that the solution does by itself, as when a mail comes, closes the view whose write waits for the server.
void tst_factura_cortada::seCierraMientrasGuarda()
{
    QFETCH(bool, escribe);
    PonGuardaLineas(false);
    Vende();
    QVERIFY(AbrePrimera("Por emitir", "Factura por emitir"));
    QString codigo;
    m_yo.Formulario()->GetFicha()->GetRegistro()->GetCampoCodigo(codigo);
    // Becomes null when the view is destroyed, which is how the test sees that it is really gone
    // and not merely hidden.
    const QPointer<QWidget> vista(m_ventana->GetCurrentView());
    // With a changed field Aceptar has a record to write and waits there; without one it waits at
    // the end of the transaction.
    if (escribe)
        m_yo.Escribe(m_yo.Control("OBSERVACIONES"), "Deprisa");
    m_ribera->Detiene();
    // Closes the view 1.5 seconds after the server was halted and as long before it goes on, so
    // while Aceptar is still waiting inside that view.
    QTimer::singleShot(1500, m_ventana.get(), [this] { m_ventana->closeView(); });
    QProcess::startDetached("sh", {"-c", QString("sleep 3; kill -CONT %1").arg(m_ribera->GetProceso())});
    QVERIFY(m_yo.Pulsa("Aceptar"));
    QTRY_VERIFY_WITH_TIMEOUT(!vista, Persona::mucho);
    QVERIFY(EnCalma());
    // Nobody has it any more.
    Sesion otra(m_ribera->GetAcceso());
    // Reading and locking from another session shows that the closed view has left no lock on the
    // invoice behind.
    Ficha suya = otra.LeeUna("FACTURAS", "ID", codigo);
    otra.Bloquea(suya);
    otra.Confirma();
    m_ventana->closeView();
}

/// While the invoice is lost, somebody deletes its customer.
void tst_factura_cortada::elClienteYaNoEsta()
{
    PonGuardaLineas(false);
    Sesion otra(m_ribera->GetAcceso());
    Ficha cliente = otra.Nueva("CLIENTES");
    otra.Agrega(cliente.Pon("NAME", "Efímero"));
    // Must be committed before the client can find the new customer by name.
    otra.Confirma();
    QVERIFY(m_yo.Pulsa("Nueva factura"));
    QTRY_VERIFY_WITH_TIMEOUT(Titulo().startsWith("Factura por emitir"), Persona::mucho);
    m_yo.Escribe(m_yo.Control("CLIENTE_NAME"), "Efímero");
    m_yo.Tecla(Qt::Key_Tab);
    QVERIFY(m_yo.Pulsa("Añadir línea"));
    QTRY_COMPARE_WITH_TIMEOUT(Lineas()->model()->rowCount(), 1, Persona::mucho);
    m_yo.Tecla(Qt::Key_Escape);
    // Also frees the customer from whatever the open transaction held, so that otra can lock and
    // delete it.
    Corta("calla");
    otra.Bloquea(cliente);
    otra.Elimina(cliente);
    otra.Confirma();
    m_mensajes.clear();
    QVERIFY(m_yo.Pulsa("Aceptar"));
    QTRY_VERIFY_WITH_TIMEOUT(!m_mensajes.isEmpty(), Persona::mucho);
    QVERIFY2(m_mensajes.first().contains("ya no existe"), qPrintable(m_mensajes.first()));
    QVERIFY(Titulo().startsWith("Factura por emitir"));
    // Each further try must give the same answer and leave the form open, not store an invoice
    // without its customer.
    for (int i = 0; i < 2; ++i) { // he may insist
        m_mensajes.clear();
        QVERIFY(m_yo.Pulsa("Aceptar"));
        QTRY_VERIFY_WITH_TIMEOUT(!m_mensajes.isEmpty(), Persona::mucho);
        QVERIFY2(m_mensajes.first().contains("ya no existe"), qPrintable(m_mensajes.first()));
        QVERIFY(Titulo().startsWith("Factura por emitir"));
    }
    // Emptied once more, because the check at the end wants no message at all after another
    // customer has been chosen.
    m_mensajes.clear();
    m_yo.Escribe(m_yo.Control("CLIENTE_NAME"), "Cafetería El");
    m_yo.Tecla(Qt::Key_Tab);
    QVERIFY(m_yo.Pulsa("Aceptar"));
    QTRY_VERIFY_WITH_TIMEOUT(!Titulo().startsWith("Factura por emitir"), Persona::mucho);
    QVERIFY2(m_mensajes.isEmpty(), qPrintable(m_mensajes.join(" | ")));
    // Follows the stored reference from the newest invoice to its customer, so the choice is
    // checked in the server and not on the screen.
    const QString elegido = otra.Lee("FACTURAS", "ID").last().Texto("CLIENTE");
    QVERIFY(otra.LeeUna("CLIENTES", "ID", elegido).Texto("NAME").startsWith("Cafetería El"));
}

// Runs the slots in the order in which they are declared, all in one process. The moc file has to
// be included below because the class with Q_OBJECT is declared in this source file.
QTEST_MAIN(tst_factura_cortada)
#include "tst_factura_cortada.moc"
