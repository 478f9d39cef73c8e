/*
 * Restarts the server with options that make it refuse chosen commands, works the client like a
 * user, and checks how often and in which words the client complains. A refusal is there from the
 * start with EntraSin, or comes into an open session with Rearranca, which can also end it again.
 * Both clear `m_mensajes`, so a test counts only what its own actions bring about. Several tests
 * then let the server answer and expect the missing data to appear.
 */
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "tests/programs/zclient/BancoCliente.h"

#include <QClipboard>
#include <QFileDialog>
#include <QGraphicsView>
#include <QTemporaryDir>
#include <QTreeView>

/// The server refuses to read. Whoever wanted to see something is told once, and no process goes on with nothing.
class tst_lecturas_rechazadas : public QObject, private BancoCliente
{
    Q_OBJECT
private slots:
    void initTestCase();
    void seDicen_data();
    void seDicen();
    void quienEligeUnMaestroLoSabe();
    void lasListasDeUnaFicha();
    void loQueOtrosAnadenVieneDespues();
    void cadaLetraNoLoRepite();
    void unaFichaSinLeerNoHaDesaparecido();
    void loQueFaltabaSeLeeDespues();
    void unaRamaSinLeerSeAbreOtraVez();
    void losPanelesSalenDespues();
    void ningunaListaSaleDeLoQueFalta_data();
    void ningunaListaSaleDeLoQueFalta();
    void loQueFaltaNoSeLleva();
    void losCambiosDeOtros();
    // Runs after a failed check too, which leaves a test function early. Those without a Sale of
    // their own at the end rely on it to close the session.
    void cleanup() { Sale(); }
    void cleanupTestCase() { Termina(); }

private:
    /// Signs in to a server that refuses these commands; so many times with "*4" behind one.
    void EntraSin(const QStringList& comandos);
    /// Another server in place of the one at work, which knows him again when he goes on.
    void Rearranca(const QStringList& opciones);
};

void tst_lecturas_rechazadas::initTestCase()
{
    const QString motivo = Arranca();
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    Atiende();
}

void tst_lecturas_rechazadas::EntraSin(const QStringList& comandos)
{
    QStringList opciones;
    for (const QString& comando : comandos)
        opciones << "--fail" << QString(comando).insert(3, "=24");
    m_ribera->Reinicia(opciones);
    const QString motivo = Entra();
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    // The start page has lists of its own, of which the client tells first.
    for (int dichos = -1; dichos != m_mensajes.size(); QTest::qWait(700))
        dichos = m_mensajes.size();
    m_mensajes.clear();
}

void tst_lecturas_rechazadas::Rearranca(const QStringList& opciones)
{
    // Taken before the restart, so that a renewed entry is noticed however quickly it comes.
    const int entradas = m_entradas;
    m_ribera->Reinicia(opciones);
    // Asks something of the server, because a client at rest would not find out that the old one
    // is gone.
    m_cliente->GetRaiz()->IsEngancheActivo(); // somebody notices
    // A higher count tells that the client has entered again. No modal window may be left either,
    // as it would take the clicks that follow.
    QTRY_VERIFY_WITH_TIMEOUT(m_entradas > entradas && !QApplication::activeModalWidget(), Persona::mucho);
    m_mensajes.clear();
}

void tst_lecturas_rechazadas::seDicen_data()
{
    QTest::addColumn<QString>("comando");
    QTest::addColumn<QString>("menu");
    QTest::addColumn<QString>("orden");
    QTest::addColumn<QString>("que");
    // The command and the order together name the row, since either of them occurs more than once.
    const auto fila = [](const char* comando, const char* menu, const char* orden, const char* que) {
        QTest::addRow("%s %s", comando, orden) << comando << menu << orden << que;
    };
    fila("R16", "Ventas", "Clientes", "Clientes");
    fila("R09", "Ventas", "Clientes", "Clientes");      // the records in sight
    // The message has to name the table that was refused, Artículos, and not the list that was
    // opened.
    fila("R15", "Almacén", "Movimientos", "Artículos"); // masters of rows
    fila("R16", "Almacén", "Artículos", "Artículos");
    fila("R16", "Informes", "Saldos de clientes", "Clientes");
    fila("R16", "Informes", "Remesa de recibos", "Facturas"); // a process
}

// Opens something that cannot be read and expects exactly one message, with the name of what is
// missing and the advice to call the administrator.
void tst_lecturas_rechazadas::seDicen()
{
    QFETCH(QString, comando);
    QFETCH(QString, menu);
    QFETCH(QString, orden);
    QFETCH(QString, que);
    EntraSin({comando});
    QVERIFY(m_yo.Menu(menu, orden));
    QTRY_VERIFY_WITH_TIMEOUT(!m_mensajes.isEmpty(), Persona::mucho);
    // Views that look again by themselves say nothing new. Nothing tells that they have looked.
    for (int i = 0; i < 3; ++i) {
        // Makes the views look again three times, for about a second in all. A view that
        // complained at each attempt would bring the count above 1.
        emit m_cliente->refrescoCache();
        QTest::qWait(300);
    }
    QVERIFY2(m_mensajes.size() == 1 && m_mensajes.first().startsWith("No se ha podido leer") &&
                 m_mensajes.first().contains(que) && m_mensajes.first().contains("Avise al administrador"),
             qPrintable(m_mensajes.join(" | ")));
    Sale();
}

void tst_lecturas_rechazadas::quienEligeUnMaestroLoSabe()
{
    // The list is not opened here. The refusal comes when the name typed into an invoice is looked
    // up, and leaving the field with Tab sets that off.
    EntraSin({"R13"});
    QVERIFY(m_yo.Menu("Ventas", "Nueva factura"));
    QTRY_VERIFY_WITH_TIMEOUT(m_yo.Control("CLIENTE_NAME"), Persona::mucho);
    m_yo.Escribe(m_yo.Control("CLIENTE_NAME"), "Hotel");
    m_yo.Tecla(Qt::Key_Tab);
    QTRY_VERIFY_WITH_TIMEOUT(!m_mensajes.isEmpty(), Persona::mucho);
    QVERIFY2(m_mensajes.first().startsWith("No se ha podido leer \"Clientes\""), qPrintable(m_mensajes.first()));
    Sale();
}

void tst_lecturas_rechazadas::lasListasDeUnaFicha()
{
    m_ribera->Reinicia();
    QVERIFY2(Entra().isEmpty(), "no session");
    QVERIFY(m_yo.Menu("Ventas", "Facturas"));
    QTRY_VERIFY_WITH_TIMEOUT(Titulo() == "Facturas", Persona::mucho);
    // Only now, so that the list of invoices is there to be clicked and the refusal meets the
    // lists inside the invoice.
    Rearranca({"--fail", "R16=24"});
    Persona::ClicEnFila(m_ventana->GetCurrentView()->findChild<QTableView*>(), 0, 1);
    m_yo.Tecla(Qt::Key_Return);
    QTRY_VERIFY_WITH_TIMEOUT(!m_mensajes.isEmpty(), Persona::mucho);
    QTest::qWait(500); // another message would come when the first one is closed
    // The list of invoices looks anew by itself, and tells of itself.
    QVERIFY2(m_mensajes.first().startsWith("No se ha podido leer") && m_mensajes.first().contains("Líneas") &&
                 m_mensajes.size() == 1 + m_mensajes.filter("leer \"Facturas\"").size() && m_mensajes.size() <= 2,
             qPrintable(m_mensajes.join(" | ")));
    Sale();
}

/// Colleagues write invoices all day, and the form of the customer looks for them each time.
void tst_lecturas_rechazadas::loQueOtrosAnadenVieneDespues()
{
    m_ribera->Reinicia();
    QVERIFY2(Entra().isEmpty(), "no session");
    QVERIFY(m_yo.Menu("Ventas", "Clientes"));
    QTRY_VERIFY_WITH_TIMEOUT(Titulo() == "Clientes", Persona::mucho);
    Persona::ClicEnFila(m_ventana->GetCurrentView()->findChild<QTableView*>(), 0, 1);
    m_yo.Tecla(Qt::Key_Return);
    QTRY_VERIFY_WITH_TIMEOUT(m_yo.Control("TELEFONO"), Persona::mucho);
    const QList<QTableView*> listas = m_ventana->GetCurrentView()->findChildren<QTableView*>();
    // The form may hold tables that are not in sight, and their row counts would say nothing about
    // what he sees.
    const auto facturas =
        std::find_if(listas.cbegin(), listas.cend(), [](const QTableView* lista) { return lista->isVisible(); });
    QVERIFY(facturas != listas.cend());
    const int antes = (*facturas)->model()->rowCount();
    const QString cliente = m_yo.Control("ID")->property("text").toString();
    Rearranca({"--fail", "R16=24"});
    // A colleague with a session of his own adds an invoice for this customer, and then the client
    // is made to look for changes at once instead of at its own time. The refusal concerns reading
    // the list, so the invoice itself is stored.
    const auto otroAnade = [&] {
        Sesion otra(m_ribera->GetAcceso());
        Ficha factura = otra.Nueva("FACTURAS");
        factura.Pon("CLIENTE", cliente).Pon("FECHA", QDate::currentDate()).Pon("ESTADO", "P");
        otra.Agrega(factura);
        otra.Confirma();
        GetGestorSucursalesRun()->RunControlRefrescoSucursalesDatos(true);
        QTest::qWait(1500);
    };
    otroAnade();
    // What the first invoice brought about may have been told. From here on the same refusal must
    // stay silent.
    m_mensajes.clear();
    Persona::Clic(m_yo.Control("TELEFONO"));
    otroAnade();
    QCOMPARE(m_mensajes, QStringList());
    // The rows already read stay in sight while no new ones can be had.
    QCOMPARE((*facturas)->model()->rowCount(), antes);
    Rearranca({});
    // Both invoices come without his doing anything, the one that was announced and the one that
    // was not.
    QTRY_COMPARE_WITH_TIMEOUT((*facturas)->model()->rowCount(), antes + 2, Persona::mucho);
    Sale();
}

void tst_lecturas_rechazadas::cadaLetraNoLoRepite()
{
    EntraSin({"R16"});
    QVERIFY(m_yo.Menu("Ventas", "Nueva factura"));
    QTRY_VERIFY_WITH_TIMEOUT(m_yo.Control("CLIENTE_NAME"), Persona::mucho);
    // The first letter already sets off a search, and the five that follow would each repeat the
    // complaint if it were not remembered.
    m_yo.Escribe(m_yo.Control("CLIENTE_NAME"), "H");
    for (const char letra : {'o', 's', 't', 'a', 'l'}) {
        QTest::qWait(300); // the message of the last one has been closed
        m_yo.Teclea(QString(letra));
    }
    QTest::qWait(300);
    // Other lists on the form may complain for themselves, so only the messages about customers
    // count. The copy is made before leaving, which could add more.
    const QStringList dichos = m_mensajes.filter("\"Clientes\"");
    Sale();
    QVERIFY2(dichos.size() == 1, qPrintable(dichos.join(" | ")));
}

void tst_lecturas_rechazadas::unaFichaSinLeerNoHaDesaparecido()
{
    EntraSin({"R08", "R09"});
    QVERIFY(m_yo.Menu("Ventas", "Clientes"));
    QTRY_VERIFY_WITH_TIMEOUT(!m_mensajes.isEmpty(), Persona::mucho);
    auto* tabla = m_ventana->GetCurrentView()->findChild<QTableView*>();
    // The list knows how many rows it has although their contents were refused, so there is a row
    // to open.
    QVERIFY(tabla && tabla->model()->rowCount() > 0);
    m_mensajes.clear();
    Persona::ClicEnFila(tabla, 0, 1);
    m_yo.Tecla(Qt::Key_Return);
    QTRY_VERIFY_WITH_TIMEOUT(!m_mensajes.isEmpty(), Persona::mucho);
    QTest::qWait(500); // another message would come when the first one is closed
    // A record that could not be read must not be reported as one that no longer exists. The two
    // call for different things from the user.
    QVERIFY2(m_mensajes.filter("no existe").isEmpty() && m_mensajes.size() == 1, qPrintable(m_mensajes.join(" | ")));
    Sale();
}

/// What is in sight may be old, which is said once, and looked at anew as soon as the server answers.
void tst_lecturas_rechazadas::losCambiosDeOtros()
{
    // Refused nine times and answered after that, so the recovery comes within the test without
    // another restart.
    EntraSin({"R25*9"});
    QVERIFY(m_yo.Menu("Ventas", "Clientes"));
    const auto hayQueMirar = [] { return GetGestorSucursalesRun()->RunControlRefrescoSucursalesDatos(true); };
    // While the server refuses, the client must not claim that there are changes.
    QVERIFY(!hayQueMirar());
    m_yo.Tecla(Qt::Key_F5);
    // Asks again and again and so gets through the refusals that are left. The first answer
    // reports a change, since what is in sight may be out of date by then.
    QVERIFY(QTest::qWaitFor(hayQueMirar, 10000));
    // Told once and then done with; otherwise the views would be read again at every look.
    QVERIFY(!hayQueMirar());
    // One message for the whole series of refusals.
    QVERIFY2(m_mensajes.size() == 1 && m_mensajes.first().startsWith("No se ha podido leer \"los cambios de otros\""),
             qPrintable(m_mensajes.join(" | ")));
    Sale();
}

/// The invoices of a customer, beside the list of customers.
void tst_lecturas_rechazadas::loQueFaltabaSeLeeDespues()
{
    m_ribera->Reinicia();
    QVERIFY2(Entra().isEmpty(), "no session");
    QVERIFY(m_yo.Menu("Ventas", "Compras"));
    // Finds the view by its identifier and gives the table inside it, or null while the view does
    // not exist. The wait below depends on that for the customers.
    const auto tabla = [this](const char* rejilla) {
        auto* vista = m_ventana->GetCurrentView()->findChild<ZCPVControl*>(rejilla);
        return qobject_cast<QTableView*>(vista ? vista->GetWidgetMain() : nullptr);
    };
    const auto facturas = [&] { return tabla("FACTURAS_DEL_CLIENTE")->model()->rowCount(); };
    QTRY_VERIFY_WITH_TIMEOUT(tabla("CLIENTES") && facturas() > 0, Persona::mucho);
    Rearranca({"--fail", "R16=24"});
    Persona::ClicEnFila(tabla("CLIENTES"), 2, 1);
    QTRY_VERIFY_WITH_TIMEOUT(!m_mensajes.filter("No se ha podido leer").isEmpty(), Persona::mucho);
    // The rows of the customer chosen before must go, or they would pass for purchases of this
    // one.
    QTRY_COMPARE(facturas(), 0);
    Rearranca({});
    // No second click: the list has to remember that it still owes these rows.
    QTRY_VERIFY_WITH_TIMEOUT(facturas() > 0, Persona::mucho);
    Sale();
}

/// The same in a tree: a customer without a mark would have bought nothing.
void tst_lecturas_rechazadas::unaRamaSinLeerSeAbreOtraVez()
{
    m_ribera->Reinicia();
    QVERIFY2(Entra().isEmpty(), "no session");
    QVERIFY(m_yo.Menu("Ventas", "Árbol de compras"));
    QTreeView* arbol = nullptr;
    // The tree is looked for anew at each attempt and kept by the assignment as soon as it exists.
    QTRY_VERIFY_WITH_TIMEOUT((arbol = m_ventana->GetCurrentView()->findChild<QTreeView*>()), Persona::mucho);
    const QModelIndex cliente = arbol->model()->index(0, 0);
    Rearranca({"--fail", "R16=24"});
    Persona::Clic(arbol->viewport(), arbol->visualRect(cliente).center());
    m_yo.Tecla(Qt::Key_Right);
    QTRY_VERIFY_WITH_TIMEOUT(!m_mensajes.filter("No se ha podido leer").isEmpty(), Persona::mucho);
    Rearranca({});
    // Closing and opening makes the branch ask again. If the refusal had been remembered as an
    // empty branch, it would stay without rows.
    m_yo.Tecla(Qt::Key_Left);
    m_yo.Tecla(Qt::Key_Right);
    QTRY_VERIFY_WITH_TIMEOUT(arbol->model()->rowCount(cliente) > 0, Persona::mucho);
    Sale();
}

/// A panel for each family, of which nobody could say which there are.
void tst_lecturas_rechazadas::losPanelesSalenDespues()
{
    EntraSin({"R08", "R09"});
    QVERIFY(m_yo.Menu("Almacén", "Por reponer, por familias"));
    QTRY_VERIFY_WITH_TIMEOUT(!m_mensajes.filter("No se ha podido leer").isEmpty(), Persona::mucho);
    const auto paneles = [this] { return m_ventana->GetCurrentView()->findChild<QGraphicsView*>()->items().size(); };
    // Without the families there is nothing to make a panel for. The view has to stay empty, and
    // fill by itself once they can be read.
    QCOMPARE(paneles(), 0);
    Rearranca({});
    QTRY_VERIFY_WITH_TIMEOUT(paneles() > 0, Persona::mucho);
}

/// Files and the clipboard get all of a list, or nothing.
void tst_lecturas_rechazadas::loQueFaltaNoSeLleva()
{
    m_ribera->Reinicia();
    QVERIFY2(Entra().isEmpty(), "no session");
    QVERIFY(m_yo.Menu("Ventas", "Clientes"));
    QTRY_VERIFY_WITH_TIMEOUT(Titulo() == "Clientes", Persona::mucho);
    Rearranca({"--fail", "R08=24", "--fail", "R09=24"});
    // A known text, so that a clipboard left alone can be told from one that was emptied or half
    // filled.
    QApplication::clipboard()->setText("antes");
    Persona::ClicEnFila(m_ventana->GetCurrentView()->findChild<QTableView*>(), 0, 1);
    m_yo.Tecla(Qt::Key_A, Qt::ControlModifier);
    m_yo.Tecla(Qt::Key_C, Qt::ControlModifier);
    QTRY_VERIFY_WITH_TIMEOUT(!m_mensajes.filter("No se ha podido leer").isEmpty(), Persona::mucho);
    QCOMPARE(QApplication::clipboard()->text(), QString("antes"));

    const QTemporaryDir carpeta;
    const QString fichero = carpeta.filePath("clientes.xml");
    QTimer elige;
    // The export waits inside its file dialog, so the name has to be given from a timer, which
    // goes on running there. Until the dialog is up each tick does nothing.
    connect(&elige, &QTimer::timeout, this, [&] {
        auto* dialogo = qobject_cast<QFileDialog*>(QApplication::activeModalWidget());
        if (!dialogo)
            return;
        dialogo->findChild<QLineEdit*>()->setText(fichero);
        // QFileDialog declares accept as protected, while it is public in QDialog. The call is
        // virtual and still reaches the file dialog.
        static_cast<QDialog*>(dialogo)->accept();
    });
    elige.start(100);
    m_mensajes.clear();
    m_ventana->GetCurrentView()->findChild<ZCPVControl*>()->onExportarXml();
    QVERIFY2(!m_mensajes.filter("No se ha podido guardar").isEmpty(), qPrintable(m_mensajes.join(" | ")));
    // Not even the part that could be read may be left behind, since a file cut short looks like a
    // complete one.
    QVERIFY(!QFile::exists(fichero));
}

void tst_lecturas_rechazadas::ningunaListaSaleDeLoQueFalta_data()
{
    QTest::addColumn<QString>("rechaza");
    QTest::addColumn<int>("orden");
    // A command of the view and the server command it cannot do without. The action travels as an
    // int and is turned back before use.
    QTest::newRow("plurals of all") << "R16=24" << int(accNavegarPluralesDeTodos);
    QTest::newRow("masters") << "R15=24" << int(accNavegarMaestros);
    QTest::newRow("equal values") << "R09=24" << int(accListaCamposDuplicados);
}

void tst_lecturas_rechazadas::ningunaListaSaleDeLoQueFalta()
{
    QFETCH(QString, rechaza);
    QFETCH(int, orden);
    m_ribera->Reinicia();
    QVERIFY2(Entra().isEmpty(), "no session");
    QVERIFY(m_yo.Menu("Almacén", "Artículos"));
    QTRY_VERIFY_WITH_TIMEOUT(Titulo() == "Artículos", Persona::mucho);
    Rearranca({"--fail", rechaza});
    const int antes = m_ventana->GetNumeroViews();
    QTimer elige;
    // Chooses something in whatever dialog the command opens, as the command itself does not
    // return before that. Message boxes are left alone, for they belong to the counting of
    // messages.
    connect(&elige, &QTimer::timeout, this, [] {
        auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget());
        auto* vista = dialogo ? dialogo->findChild<QAbstractItemView*>() : nullptr;
        if (!vista || qobject_cast<QMessageBox*>(dialogo))
            return;
        const QModelIndex raiz = vista->model()->index(0, 0); // of a tree
        // In a tree the first entry is a heading, so the second entry below it is taken. In a
        // plain list there is nothing below, and the first entry itself is chosen.
        vista->setCurrentIndex(vista->model()->rowCount(raiz) ? vista->model()->index(1, 0, raiz) : raiz);
        dialogo->accept();
    });
    elige.start(100);
    m_ventana->GetCurrentView()->findChild<ZCPVControl*>()->EjecutaComando(EMIComandoAction(orden));
    QTRY_VERIFY_WITH_TIMEOUT(!m_mensajes.filter("No se ha podido leer").isEmpty(), Persona::mucho);
    QTest::qWait(300); // another message would come when the first one is closed
    // A list made from incomplete data would open as another view.
    QCOMPARE(m_ventana->GetNumeroViews(), antes);
    // "No hay" would tell him that there is nothing, when in truth nobody knows.
    QVERIFY2(m_mensajes.filter("No hay").isEmpty(), qPrintable(m_mensajes.join(" | ")));
    Sale();
}

QTEST_MAIN(tst_lecturas_rechazadas)
#include "tst_lecturas_rechazadas.moc"
