/*
 * Drives the client's window as a person would while the server behind it is held, killed or
 * restarted, and checks how often he is disturbed and whether his text survives. The tests share
 * one client, one window and one server: m_ribera makes the falls, m_yo presses and types, and
 * m_mensajes and m_entradas are compared afterwards. Where a test answers the dialogs itself, it
 * stops m_mira first. The order of the slots counts: initTestCase reads the customers while the
 * server still answers, and the test after which nothing more can be stored comes last.
 */
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "core/kinds/Control.h"
#include "core/model/ZCMapCaja.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Sesion.h"
#include "tests/programs/zclient/BancoCliente.h"

#include <QStatusBar>

/// The server goes away and comes back while somebody writes a customer. He is told once, when he next asks for
/// something, gives his password once, and goes on where he was.
class tst_una_vez : public QObject, private BancoCliente
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cadaCaidaSeDiceUnaVez_data();
    void cadaCaidaSeDiceUnaVez();
    void quienNoEntraPuedeHacerloLuego_data();
    void quienNoEntraPuedeHacerloLuego();
    void siSeVaMientrasEntraSePideOtraVez();
    void loQueSeEscribeSigueAbierto();
    void unaSolaEntrada();
    void sinSusTablasNadaSeGuardaYSeDice();
    void cleanupTestCase() { Termina(); }

private:
    /// Whatever asks the server for something.
    void Pide(const QString& quien);

    // Read once in initTestCase, because Pide("cola") needs the list when the server may be gone.
    ZCTabladir m_todos; ///< all customers
};

void tst_una_vez::initTestCase()
{
    // An empty text means that all went well; otherwise it is the reason, and the test shows it.
    const QString motivo = ArrancaYEntra();
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    auto* datos = static_cast<ZCMainSucursalRunData*>(m_cliente->GetRaiz()->GetSucursalHija("ribera.zcd"));
    QVERIFY(datos->BusAll(ZCIdentificadorPrimario("CLIENTES"), m_todos));
    Atiende();
}

void tst_una_vez::cadaCaidaSeDiceUnaVez_data()
{
    // "vuelve" kills the server and restarts it at once, "falta" restarts it only after the first
    // message, and "calla" holds it for a second with a request under way before it is killed and
    // restarted.
    QTest::addColumn<QString>("como");
    QTest::addColumn<QStringList>("quienes");
    QTest::newRow("vuelve enseguida, y nadie hace nada") << "vuelve" << QStringList();
    QTest::newRow("cae antes de contestar") << "calla" << QStringList{"guardar"};
    QTest::newRow("falta un rato") << "falta" << QStringList{"cola", "guardar", "lista", "factura", "buscar"};
}

void tst_una_vez::Pide(const QString& quien)
{
    if (quien == "guardar") {
        m_yo.Pulsa("Aceptar");
    } else if (quien == "lista") {
        m_yo.Pulsa("Artículos"); // no view opens for what cannot be read
    } else if (quien == "factura") {
        m_yo.Pulsa("Nueva factura"); // whose record is locked
    } else if (quien == "buscar") {
        m_yo.Escribe(m_yo.Control("FORMA_PAGO_NAME"), "Transferencia");
    } else if (quien == "cola") {
        // This one goes past the window: it hands the process to its queue directly, with the
        // customers read beforehand, so it works whatever view is open.
        const ZCMapCaja* caja = m_cliente->GetRaiz()->GetInstancia()->m_caja;
        auto* datos = static_cast<ZCMainSucursalRunData*>(m_cliente->GetRaiz()->GetSucursalHija("ribera.zcd"));
        ZCProcesadorListaClient lista(datos, ZCIdentificadorPrimario("CLIENTES"));
        lista.SetTabladir(m_todos);
        lista.EjecutarProcesoPlano2(caja->GetObjeto(moProceso, ZCIdentificadorPrimario("CLASIFICAR_CLIENTES")),
                                    caja->GetObjeto(moCola, ZCIdentificadorPrimario("NOCHE"))->GetFullID());
    }
}

// Each row writes a new customer, lets the server fall in its own way and sends its requests.
// Whatever the way, the end must be the same: one message, one sign-in and one stored record.
void tst_una_vez::cadaCaidaSeDiceUnaVez()
{
    QFETCH(QString, como);
    QFETCH(QStringList, quienes);
    // It outlives the rows, so the first writes "Vez1 de ahora" and the second "Vez2 de ahora".
    // With a shared name, the count of stored records at the end would include those of earlier
    // rows.
    static int vez;
    const QString nombre = QString("Vez%1 de ahora").arg(++vez);
    QVERIFY(m_yo.Pulsa("Clientes"));
    auto* tabla = m_ventana->GetCurrentView()->findChild<QTableView*>();
    QVERIFY(tabla);
    // The cell shows "..." until its record has come, and the row is clicked only after that.
    QTRY_VERIFY_WITH_TIMEOUT(tabla->model()->index(0, 1).data() != QVariant("..."), Persona::mucho);
    Persona::ClicEnFila(tabla, 0, 1);
    m_yo.Tecla(Qt::Key_Insert);
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Cliente nuevo"), Persona::mucho);
    m_yo.Escribe(m_yo.Control("NAME"), nombre);
    // Both are emptied just before the fall, so that what is counted below belongs to this fall
    // alone.
    m_mensajes.clear();
    m_entradas = 0;

    if (como == "calla") {
        m_ribera->Detiene();
        // Set before the request goes out, so that the server ends with the request still
        // unanswered.
        QTimer::singleShot(1000, this, [this] {
            m_ribera->Mata();
            m_ribera->Reinicia();
        });
    } else {
        m_ribera->Mata();
        if (como == "vuelve")
            m_ribera->Reinicia();
    }
    for (const QString& quien : quienes)
        Pide(quien);
    // All five requests have been made by now and still there may be only one message. The server
    // comes back after this check, so none of them can have been served by the new one.
    if (como == "falta") {
        QTest::qWaitFor([this] { return !m_mensajes.isEmpty(); }, Persona::mucho);
        QVERIFY2(m_mensajes.size() == 1, qPrintable(m_mensajes.join(" | ")));
        m_ribera->Reinicia();
    }
    if (como != "calla") {
        // The status bar alone says so, until he wants to store it.
        QTRY_VERIFY_WITH_TIMEOUT(m_ventana->statusBar()->currentMessage().startsWith("La sesión con el servidor ha"),
                                 Persona::mucho);
        // None for "vuelve", where nobody has asked for anything, and one for "falta". The total
        // at the end is one for both: in "vuelve" the next Aceptar brings the message, in "falta"
        // it must not bring a second.
        QCOMPARE(m_mensajes.size(), quienes.isEmpty() ? 0 : 1);
        QVERIFY(m_entradas == 0 && !QApplication::activeModalWidget());
        Persona::Clic(m_yo.Control("NAME")); // of what is being looked up a list has dropped down
        QVERIFY(m_yo.Pulsa("Aceptar"));
    }
    QTRY_VERIFY_WITH_TIMEOUT(m_entradas == 1 && !QApplication::activeModalWidget(), Persona::mucho);
    // Signing in leads back to the same form with its text, and the customer is not stored yet.
    // That is why Aceptar is pressed once more below.
    QCOMPARE(Titulo(), QString("Cliente nuevo"));
    QCOMPARE(m_yo.Muestra("NAME"), nombre);
    QVERIFY(m_yo.Pulsa("Aceptar"));
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Clientes"), Persona::mucho);
    QVERIFY2(m_mensajes.size() == 1, qPrintable(m_mensajes.join(" | ") + " # " + m_yo.Pendiente()));
    QCOMPARE(m_entradas, 1);
    m_ventana->closeView();
    // A session of its own, opened after the restart, asks the server itself. One record means
    // that the customer was neither lost nor stored twice.
    const Sesion sesion(m_ribera->GetAcceso());
    QCOMPARE(sesion.Lee("CLIENTES", "NAME", nombre).size(), 1);
}

void tst_una_vez::quienNoEntraPuedeHacerloLuego_data()
{
    QTest::addColumn<QString>("quien");
    QTest::newRow("guarda") << "guardar";
    QTest::newRow("lanza un proceso en segundo plano") << "cola";
}

/// Who has given up signing in is asked again as soon as he wants something of the server, and not before.
void tst_una_vez::quienNoEntraPuedeHacerloLuego()
{
    QFETCH(QString, quien);
    const auto entrada = [] { return Persona::EnDialogo<ZCDlgServerConnect>(); };
    QVERIFY(m_yo.Pulsa("Clientes"));
    m_yo.Tecla(Qt::Key_Insert);
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Cliente nuevo"), Persona::mucho);
    m_yo.Escribe(m_yo.Control("NAME"), "Llega tarde");
    m_ribera->Mata();
    m_ribera->Reinicia();
    // From here on the steps given to Despues answer the dialogs: first Ok to the message, then
    // Escape to the sign-in. If m_mira went on, it could sign in before the Escape.
    m_mira.stop();
    m_yo.Despues({m_yo.Responde(QMessageBox::Ok), {entrada, [this] { m_yo.Tecla(Qt::Key_Escape); }}});
    QVERIFY(m_yo.Pulsa("Aceptar"));
    QCOMPARE(m_yo.Pendiente(), QString());
    // Leaves time for a dialog that would come back by itself.
    QTest::qWait(500);
    QVERIFY(!QApplication::activeModalWidget());
    // Counts from zero again, so that the sign-in he gave up plays no part. The click that follows
    // asks nothing of the server and must open nothing.
    m_entradas = 0;
    Persona::Clic(m_yo.Control("NAME"));
    QTest::qWait(100);
    QVERIFY(!QApplication::activeModalWidget());
    // m_mira starts again only when the sign-in is open, and this time it is completed.
    m_yo.Despues({{entrada, [this] { m_mira.start(100); }}});
    Pide(quien);
    QTRY_VERIFY_WITH_TIMEOUT(m_entradas == 1 && !QApplication::activeModalWidget(), 20000);
    QVERIFY(m_yo.Pulsa("Aceptar"));
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Clientes"), Persona::mucho);
}

/// The server ends once more when it has just taken his password. Nothing that he does would ask for it again.
void tst_una_vez::siSeVaMientrasEntraSePideOtraVez()
{
    QVERIFY(m_yo.Pulsa("Clientes"));
    m_yo.Tecla(Qt::Key_Insert);
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Cliente nuevo"), Persona::mucho);
    m_yo.Escribe(m_yo.Control("NAME"), "Entra dos veces");
    m_entradas = 0;
    m_ribera->Mata();
    m_ribera->Reinicia({"--fail", "R03=muere"});
    QTimer arranca;
    // When the server ends depends on the sign-in, so its process is looked for every 100 ms. The
    // new one starts without the failure and therefore stays.
    connect(&arranca, &QTimer::timeout, this, [this] {
        if (!m_ribera->GetProceso())
            m_ribera->Reinicia();
    });
    arranca.start(100);
    QVERIFY(m_yo.Pulsa("Aceptar"));
    // A single press of Aceptar has to lead to both sign-ins.
    QTRY_VERIFY_WITH_TIMEOUT(m_entradas == 2 && !QApplication::activeModalWidget(), Persona::mucho);
    arranca.stop();
    QVERIFY(m_yo.Pulsa("Aceptar"));
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Clientes"), Persona::mucho);
}

/// Whether a field may be written in follows from another record, which nobody can read now.
void tst_una_vez::loQueSeEscribeSigueAbierto()
{
    ZCMapCaja* caja = m_cliente->GetRaiz()->GetInstancia()->m_caja;
    caja->SetBloqueada(true); // to be changed
    ZCMapObjeto* nombre = caja->GetObjeto(moFormulario, ZCIdentificadorPrimario("CLIENTE"))
                              ->GetObjeto(moControl, ZCIdentificadorPrimario("NAME"));
    // Gives 0 if the total of the last invoice is 0 and 1 otherwise: a total of 250 gives 1, and
    // the field is open.
    SetCondicionActivoControl(nombre, Formula("if(#ULTIMA_FACTURA.TOTAL=0,0,1)"));
    // A failed check leaves the function at once, and the changed map would stay for the tests
    // that follow. The guard takes the condition away on every way out.
    const auto deVuelta = qScopeGuard([nombre] { SetCondicionActivoControl(nombre, ZCFormula()); });
    QVERIFY(m_yo.Pulsa("Clientes"));
    auto* tabla = m_ventana->GetCurrentView()->findChild<QTableView*>();
    QTRY_VERIFY_WITH_TIMEOUT(tabla->model()->index(0, 1).data() != QVariant("..."), Persona::mucho);
    Persona::ClicEnFila(tabla, 0, 1);
    m_yo.Tecla(Qt::Key_Return);
    QTRY_VERIFY_WITH_TIMEOUT(m_yo.Control("NAME"), Persona::mucho);
    QVERIFY(m_yo.Control("NAME")->isEnabled());
    m_ribera->Mata();
    // Emptied after the server has gone and before he types. Otherwise the condition could be
    // answered from memory, and the test would prove nothing.
    static_cast<ZCMainSucursalRunData*>(m_cliente->GetRaiz()->GetSucursalHija("ribera.zcd"))->VaciaCaches();
    m_yo.Escribe(m_yo.Control("NAME"), "Sigue abierto");
    QVERIFY(m_yo.Control("NAME")->isEnabled());
    QCOMPARE(m_yo.Muestra("NAME"), QString("Sigue abierto"));
    m_entradas = 0;
    m_ribera->Reinicia();
    QVERIFY(m_yo.Pulsa("Aceptar"));
    QTRY_VERIFY_WITH_TIMEOUT(m_entradas == 1 && !QApplication::activeModalWidget(), Persona::mucho);
    QVERIFY(m_yo.Pulsa("Aceptar"));
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Clientes"), Persona::mucho);
    QCOMPARE(Sesion(m_ribera->GetAcceso()).Lee("CLIENTES", "NAME", "Sigue abierto").size(), 1);
}

/// Several find that the session has ended while a question is open.
void tst_una_vez::unaSolaEntrada()
{
    m_mira.stop();
    QMessageBox pregunta(m_ventana.get());
    pregunta.show();
    QVERIFY(QTest::qWaitForWindowActive(&pregunta, Persona::mucho));
    int abiertas = 0;
    // Three notices arrive while the question is open, and a fourth comes below when the sign-in
    // is already there. Together they may open one dialog.
    for (int i = 0; i < 3; ++i) {
        emit m_cliente->engancheCaducado();
        QTest::qWait(150);
    }
    m_yo.Despues({{[] { return Persona::EnDialogo<ZCDlgServerConnect>(); },
                   [&] {
                       emit m_cliente->engancheCaducado();
                       QTest::qWait(500);
                       // The list of top-level widgets has hidden ones too, so only visible
                       // dialogs count.
                       for (const QWidget* ventana : QApplication::topLevelWidgets())
                           abiertas += qobject_cast<const ZCDlgServerConnect*>(ventana) && ventana->isVisible();
                       m_mira.start(100);
                   }}});
    pregunta.reject();
    // Between the question and the sign-in there may be a moment without any dialog. Waiting for
    // abiertas as well keeps that moment from passing for the end.
    QTRY_VERIFY_WITH_TIMEOUT(abiertas && !QApplication::activeModalWidget(), Persona::mucho);
    QCOMPARE(abiertas, 1);
}

void tst_una_vez::sinSusTablasNadaSeGuardaYSeDice()
{
    QVERIFY(m_yo.Pulsa("Clientes"));
    m_yo.Tecla(Qt::Key_Insert);
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Cliente nuevo"), Persona::mucho);
    m_yo.Escribe(m_yo.Control("NAME"), "Con otras tablas");
    m_mensajes.clear();
    m_ribera->Mata();
    m_ribera->Reinicia({"--fail", "R03=7*5"});
    QVERIFY(m_yo.Pulsa("Aceptar"));
    // With no messages the index is -1, and value() then gives an empty text instead of failing.
    const auto ultimo = [this] { return m_mensajes.value(m_mensajes.size() - 1); };
    QTRY_VERIFY_WITH_TIMEOUT(ultimo().contains("Cierre el programa") && !QApplication::activeModalWidget(),
                             Persona::mucho);
    // Each attempt to store must be answered, and by one message. The second round shows that he
    // is told again, and the second of waiting lets a surplus message appear.
    for (int vez = 0; vez < 2; ++vez) {
        m_mensajes.clear();
        QVERIFY(m_yo.Pulsa("Aceptar"));
        QTRY_VERIFY_WITH_TIMEOUT(!m_mensajes.isEmpty() && !QApplication::activeModalWidget(), Persona::mucho);
        QTest::qWait(1000);
        QVERIFY2(m_mensajes.size() == 1 && ultimo().contains("ya no se puede guardar"),
                 qPrintable(m_mensajes.join(" | ")));
    }
    // Closing offers to stay and copy, or to go without it.
    m_mira.stop();
    // Cancel has to come first, as it leaves the form open for the second round. Discard closes
    // it, and the list of customers is in front again.
    for (const auto boton : {QMessageBox::Cancel, QMessageBox::Discard}) {
        QString pregunta;
        m_yo.Despues({m_yo.Responde(boton, &pregunta)});
        m_ventana->closeView();
        QCOMPARE(m_yo.Pendiente(), QString());
        QVERIFY2(pregunta.contains("ya no se puede guardar"), qPrintable(pregunta));
        QCOMPARE(Titulo(), QString(boton == QMessageBox::Cancel ? "Cliente nuevo" : "Clientes"));
    }
    QTest::qWait(1000);
    QVERIFY(!QApplication::activeModalWidget());
}

QTEST_MAIN(tst_una_vez)
#include "tst_una_vez.moc"
