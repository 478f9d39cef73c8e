/*
 * Runs small scripts inside the client and judges them by the text they return, by the messages
 * they cause and by what is left in the window or the basket. Evalua writes each script to a file,
 * wraps it in a process over a customer record and executes it, with a view or with none. Messages
 * for the error output arrive in m_dicho, which Evalua empties before each run, so its content
 * belongs to the latest script. Scripts block the caller while they run, so timers started
 * beforehand play the user and answer the modal windows. The application box, the script folder
 * and the window are made once in initTestCase and shared by the tests.
 */
#include "tests/clientgui/runner/VistaDePrueba.h"

#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/script/ZCZintraAppClientObjectForScript.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Proceso.h"
#include "core/script/AppGlobalForJavaScript.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/shell/ZCEsperaServidor.h"
#include "devgui/widgets/RetiraVista.h"
#include "examples/ribera/Piezas.h"
#include "programs/zclient/ZCClientApplication.h"
#include "programs/zclient/ZCClientWindow.h"
#include "tests/clientgui/BancoRibera.h"

#include <QFileDialog>
#include <QInputDialog>
#include <QLabel>
#include <QMenuBar>
#include <QMessageBox>
#include <QPushButton>
#include <QTemporaryDir>
#include <QtTest>

/// Scripts in the client of the sample solution, with a record of a customer: each is run as a process, and its value
/// is what is looked at.
class tst_guion_client : public QObject, private BancoRibera
{
    Q_OBJECT
public slots:
    // Receives the messages of the error output. It is a public slot because Qt Test runs the
    // private ones as tests, and its signature has to match the SLOT text in initTestCase.
    void dicho(const QString& texto, int) { m_dicho += texto; }

private slots:
    void initTestCase();
    void cleanupTestCase()
    {
        // The window was built on the client, so it goes before Termina ends the bench.
        m_ventana.reset();
        Termina();
    }
    void hace_data();
    void hace();
    void cadaFuncionDeLaVentana();
    void cualquierArgumento();
    void elFicheroSeEligeUnaVez();
    void precioTecleado_data();
    void precioTecleado();
    void laCestaVuelveConElGuion_data();
    void laCestaVuelveConElGuion();
    void sinFin();
    void quienCierraSuVistaSigue();

private:
    /// Runs a script over a record, for a view or for none.
    QString Evalua(const QString& texto, ZCPVControl* vista);

    ZCClientApplication m_aplicacion;
    std::unique_ptr<ZCClientWindow> m_ventana;
    // Application box made for these tests; it holds the processes that Evalua creates.
    ZCMapCaja* m_caja = nullptr;
    // Folder in the bank of m_caja where the script files are written.
    ZCBankDir* m_guiones = nullptr;
    // Messages of the latest run only, as Evalua clears the list.
    QStringList m_dicho;
};

void tst_guion_client::initTestCase()
{
    const QString motivo = ArrancaRibera();
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->NewCajaAplicacion();
    m_caja->SetIdentificador("prueba.zca");
    // The processes live in prueba.zca but work on tables of the sample solution, which is why it
    // is inherited.
    m_caja->AddCajaHeredada(GetEstibador()->GetCaja("ribera.zca"));
    m_guiones = m_caja->GetBank().NewItemDir(QStringLiteral("scripts"));
    // Must be set before any script runs, since it is built with the root and the application that
    // scripts work on.
    SetAppGlobalForJavaScript(new ZCZintraAppClientObjectForScript(*m_cliente->GetRaiz(), &m_aplicacion));
    m_ventana = std::make_unique<ZCClientWindow>(m_cliente.get());
    m_ventana->show();
    // From here on a form that the client opens is a VistaDePrueba, so dialogs need no real form.
    RegistraVista({moFormulario},
                  [](const ZCMapObjeto*, QWidget* padre) -> ZCPVControl* { return new VistaDePrueba(padre, false); });
    // Stands for the user of a dialog: he changes NAME to "Otro" and accepts. The case of the
    // accepted dialog in hace_data expects that very name.
    VistaDePrueba::usuario = [](ZCProcesador& p) {
        p.GetFicha()->SetCampo(p.GetFicha()->GetRegistro()->GetDiseno().PosicionCampo(Id("NAME")),
                               ZCDato(QString("Otro")));
        return true;
    };
    GetGestorMensajes()->Init(ZCGestorMensajes::SalidaErrores, QString());
    // Connected by name, so a change in the slot's signature would only show at run time.
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(dicho(const QString&, int)));
}

QString tst_guion_client::Evalua(const QString& texto, ZCPVControl* vista)
{
    // Counts over the whole program run, so no two scripts share an identifier: the first is G1,
    // stored as G1.js and found as prueba.zca/scripts/G1.js.
    static int n = 0;
    const QString id = QStringLiteral("G%1").arg(++n);
    m_guiones->NewItemFile(id + ".js")->SetContenido(texto.toUtf8());
    ZCMapObjeto* proceso = Nuevo(m_caja, moProceso, qPrintable(id), "Prueba", Busca(m_caja, moTabla, "CLIENTES"));
    // The process is given a record as its origin, which matches the record processor used below.
    SetTipoOrigenProceso(proceso, odFicha);
    SetLenguajeProceso(proceso, 1);
    SetPathFileScriptProceso(proceso, QStringLiteral("prueba.zca/scripts/%1.js").arg(id));

    // Cleared before the run and not after it, so that a test can still look at the messages.
    m_dicho.clear();
    ZCProcesadorFichaClient procesador(m_cliente->NuevaFicha("CLIENTES"));
    // Reads a stored customer, so that theRegisterIn is a real record that scripts can modify and
    // other sessions can lock.
    procesador.GetFicha()->Leer(1);
    procesador.InitObjetoMain(proceso);
    // May be null. The view stays with the caller and has to outlive this call.
    procesador.m_pPlano = vista;
    procesador.EjecutarProceso(proceso, nullptr, nullptr);
    // The value of the last expression as text. Scripts with several results join them with
    // commas, where null and undefined leave an empty place.
    return procesador.m_datoRetorno.GetTexto();
}

void tst_guion_client::hace_data()
{
    QTest::addColumn<bool>("vista");
    QTest::addColumn<QString>("guion");
    QTest::addColumn<QString>("valor");
    // Texts are given as UTF-8 and copied into the row, so they need to last only for the call.
    // The view is off unless a case asks for it.
    const auto caso = [](const char* nombre, const char* guion, const char* valor, bool vista = false) {
        QTest::newRow(nombre) << vista << QString::fromUtf8(guion) << QString::fromUtf8(valor);
    };
    // The query has to run and to find something; how many records it finds is left open.
    caso("búsqueda",
         "importClass('ZQuery'); var b = new ZQuery(theRoot); b.setQuery('ribera.zca/VENCIDAS');"
         "[b.exec(), b.result().size() > 0].join()",
         "true,true");
    // Without a view theRoot lacks viewType altogether, hence "undefined"; the case with a view
    // further down calls it and gets 1.
    caso("clases",
         "[ZAbstractDataView.DataViewQmlForm, ZMdiView.TypeForm, typeof ZLineEdit, typeof theRoot.viewType].join()",
         "15,1,function,undefined");
    // Keeps the names that are not constructors, or that throw when evaluated. The expected value
    // is therefore empty, and a failure lists the missing classes.
    caso("nombres de clases",
         "'ZMainWindow ZMdiView ZCWebView ZLineEdit ZTextEdit ZDateTimeEdit ZDateEdit ZTimeEdit ZNumberSpinBox"
         " ZBoundFieldEdit ZCheckBox ZImageWidget ZImageEdit ZLineEditBrowser ZFormulaEditBrowser ZProgressBar ZSlider"
         " ZDial ZLabel ZComboBox ZListBox ZBoundFieldComboBox ZBoundFieldListBox ZGroupBox ZThumbWheel"
         " ZDataCatcherEdit ZBoundFieldEditBrowser ZDataCatcherEditBrowser ZNumberSpinBoxBrowser ZDateTimeEditBrowser"
         " ZDateEditBrowser ZTimeEditBrowser ZTreeWidget ZTreeItem ZTreeItemRegister ZItemRegisterPattern"
         " ZAbstractDataView ZFormDataView ZQmlFormDataView ZAbstractListDataView ZQmlListDataView ZGridListDataView"
         " ZMultiDataView ZFormBlockListDataView ZAlternatorListDataView ZTreeListDataView ZSlotListDataView"
         " ZReportListDataView ZCoverFlowListDataView ZComboListDataView ZListDataView ZAdvandedGridListDataView"
         " ZTreeMultiTableListDataView ZDataViewDialog'.split(' ').filter(function(clase) {"
         " try { return typeof eval(clase) != 'function'; } catch (error) { return true; } }).join()",
         "");
    // One dialog has no view set and the other is made with a number instead of theRoot; both must
    // answer false and not fail.
    caso("diálogo sin vista",
         "var d = new ZDataViewDialog(theRoot), n = new ZDataViewDialog(5); n.setDataView(18, 'ribera.zca/CLIENTE');"
         "[d.exec(), d.setRegister(theRegisterIn), n.exec(), n.setRegister(null)].join()",
         "false,false,false,false");
    // A list and a null are refused for a form, and the record is taken. NAME is not yet "Otro"
    // before exec, which gives the fourth value, and is afterwards, through the user set in
    // initTestCase.
    caso("diálogo aceptado",
         "var d = new ZDataViewDialog(theRoot); d.setDataView(18, 'ribera.zca/CLIENTE');"
         "[d.setRegisterList(new ZRegisterList(theRoot)), d.setRegister(null), d.setRegister(theRegisterIn),"
         " theRegisterIn.fieldToString('NAME') == 'Otro', d.exec(), theRegisterIn.fieldToString('NAME')].join()",
         "false,false,true,false,true,Otro");
    // The empty middle value is the auxiliary model that was never found, joined as nothing.
    caso("vista del proceso",
         "theRoot.LoadAuxModel('m'); theRoot.acceptNoClose();"
         "[theRoot.viewType(), theRoot.GetAuxModelFromArray('m', 0), theRoot.dataView().viewType()].join()",
         "1,,1", true);

    // Opening of the scripts that need a list: a list of the given table to which the customer of
    // the process is appended.
    const char* const lista = "var l = new ZRegisterList(theRoot); l.setTable('%1'); l.append(theRegisterIn); ";
    const auto conLista = [&](const char* nombre, const char* tabla, const char* guion, const char* valor) {
        // The table is put in before the script is added, so a percent sign in the script is left
        // alone. The temporary bytes last until caso has copied them.
        caso(nombre, (QString(lista).arg(tabla) + guion).toUtf8().constData(), valor);
    };
    // Read in order: one view more, of type 2; nothing for a list of another table nor for a form
    // given a list; the list is current, widget type 0 for its centre and -1 for the window
    // itself. The web view has no root, and after closing both views the difference is 0.
    conLista(
        "vistas de la ventana", "ribera.zcd/CLIENTES",
        "var m = theMainWindow, n = m.viewsCount(), v = m.addDataView(14, 'ribera.zca/CLIENTES', l), s = "
        "[m.viewsCount() - n, v.type()];"
        "s.push(m.addDataView(14, 'ribera.zca/FACTURAS', l), m.addDataView(18, 'ribera.zca/CLIENTE', l),"
        " m.currentView() == v, m.widgetType(v.centralWidget()), m.widgetType(m), m.bootMode() == ZMainWindow.ModeTAB);"
        "s.push(v.root().dataView() == v.centralWidget(), m.addWebView('about:blank').root()); m.closeCurrentView();"
        "m.closeView(v); s.push(m.viewsCount() - n); s.join()",
        "1,2,,,true,0,-1,true,true,,0");
    // Five values: the title, the message, a dock that does not exist and is not visible, its
    // missing view, and the message again after it was cleared. The last two are empty.
    caso("ventana",
         "var m = theMainWindow; m.setTitle('Café'); m.showMessageStatusBar('Hola'); var s = [m.title(),"
         " m.currentMessageStatusBar(), m.isDockVisible('NADA'), m.dockDataView('NADA')]; m.clearMessageStatusBar();"
         "m.insertSeparatorToMenuBar(0); m.addMenuToMenuBar('ribera.zca/NADA'); s.push(m.currentMessageStatusBar());"
         "s.join()",
         "Café,Hola,false,,");
    // Unknown names must give neutral values: an empty constant, 0 for a variable that is also
    // reported as empty, and false for indexes of a path that does not exist.
    caso("programa",
         "[theApp.userName() == theRoot.userName(), theApp.constant('ribera.zcd/TEXTO_FACTURA'),"
         " theApp.constant('ribera.zcd/NADA'), theApp.globalVarToInt('NADA/X'), theApp.isGlobalVarEmpty('NADA/X'),"
         " theApp.mainProjectInfo().id(), theApp.regenIndexes('a/b/c', true), theApp.sslInfo(),"
         " theApp.screen().width() > 0, theApp.getUserMessages(), ZApp.AppLocalDataPath].join()",
         "true,Factura,,0,true,ribera.zca,false,,true,,9");
    // The list is of articles, so the customer does not enter it and the basket holds 1. A null
    // list is refused. Appending the customer changes nothing and a second article makes 2;
    // removing the list leaves 1. The last removal empties the basket for the tests that follow.
    conLista("cestas", "ribera.zcd/ARTICULOS",
             "var c = 'ribera.zca/POR_PEDIR', n = new ZRegisterList(theRoot), r = new ZRegister(theRoot);"
             "r.setTable('ribera.zcd/ARTICULOS'); r.readFirstRegister('ID'); l.append(r);"
             "var s = [theApp.setBasket(c, l), theApp.getBasket(c, n), n.size(), theApp.setBasket(c, null)];"
             "theApp.appendToBasket(c, theRegisterIn); r.readNextRegister('ID'); theApp.appendToBasket(c, r);"
             "theApp.getBasket(c, n); s.push(n.size()); theApp.removeFromBasket(c, l); theApp.getBasket(c, n);"
             "s.push(n.size(), theApp.getBasket('ribera.zca/NADA', n)); theApp.removeFromBasket(c, r); s.join()",
             "true,true,1,false,2,1,false");
}

void tst_guion_client::hace()
{
    QFETCH(bool, vista);
    QFETCH(QString, guion);
    // Lives on the stack for the whole run, since the processor keeps only a pointer to it.
    VistaDePrueba formulario(nullptr, false);
    const QString valor = Evalua(guion, vista ? &formulario : nullptr);
    // A script that returned the right value but caused a message fails here.
    QCOMPARE(m_dicho, QStringList());
    QTEST(valor, "valor");
}

/// What scripts do to the window and its views is to be seen in what they ask afterwards.
void tst_guion_client::cadaFuncionDeLaVentana()
{
    // The helper es notes the name of each function whose effect cannot be read back, and the
    // script returns those names. Steps depend on those before: the views a and b are opened after
    // switching to MDI mode, and the checks on positions and current view need both of them open.
    // The boot mode is put back at the end because later tests use the same window.
    const QString guion = QStringLiteral(R"(
        var m = theMainWindow, mal = [], antes = m.bootMode();
        function es(que, bien) { if (!bien) mal.push(que); }
        m.closeAllViews(); m.showNormal(); m.resize(1000, 700); es('resize', m.width() == 1000 && m.height() == 700);
        m.move(30, 40); es('move', m.x() == 30 && m.y() == 40);
        m.setStyleSheet('QLabel {}'); es('setStyleSheet', m.styleSheet() == 'QLabel {}'); m.setStyleSheet('');
        m.hideStatusBar(); es('hideStatusBar', !m.isStatusBarVisible());
        m.showStatusBar(); es('showStatusBar', m.isStatusBarVisible());
        m.setSizeGripEnabledStatusBar(false); es('setSizeGrip', !m.isSizeGripEnabledStatusBar());
        m.setSizeGripEnabledStatusBar(true);
        m.hideMenuBar(); es('hideMenuBar', !m.isMenuBarVisible());
        m.showMenuBar(); es('showMenuBar', m.isMenuBarVisible());
        m.hideDock('TAREAS'); es('hideDock', !m.isDockVisible('TAREAS'));
        m.showDock('TAREAS'); es('showDock', m.isDockVisible('TAREAS'));
        m.setDockFloating('TAREAS', true); es('setDockFloating', m.isDockFloating('TAREAS'));
        m.setDockFloating('TAREAS', false);
        es('dockDataView', m.dockDataView('TAREAS')); es('dockToolbar', m.dockToolbar('PRINCIPAL'));

        m.setBootMode(ZMainWindow.ModeMDI); es('setBootMode', m.bootMode() == ZMainWindow.ModeMDI);
        m.runAction('ribera.zca/CLIENTES'); var a = m.currentView(); es('runAction', m.viewsCount() == 1);
        var b = m.addWebView('about:blank'); es('currentView', m.currentView() == b && m.getViewAt(0) == a);
        m.prevView(); es('prevView', m.currentView() == a); m.nextView(); es('nextView', m.currentView() == b);
        m.setCurrentView(a); es('setCurrentView', m.currentView() == a);
        a.resize(400, 300); es('view.resize', a.width() == 400 && a.height() == 300);
        a.move(11, 12); es('view.move', a.x() == 11 && a.y() == 12);
        a.showMaximized(); es('view.showMaximized', a.isMaximized()); a.showNormal(); es('view.showNormal', !a.isMaximized());
        a.showMinimized(); es('view.showMinimized', a.isMinimized()); a.showNormal();
        a.hide(); es('view.hide', !a.isVisible()); a.show(); es('view.show', a.isVisible());
        a.setTitle('Una'); es('view.setTitle', a.title() == 'Una');
        a.setStyleSheet('QLabel {}'); es('view.setStyleSheet', a.styleSheet() == 'QLabel {}');
        m.mdiTile(); es('mdiTile', a.x() != b.x() || a.y() != b.y()); var x = a.width();
        m.mdiCascade(); es('mdiCascade', a.x() != b.x() && a.y() != b.y());
        b.close(); es('view.close', m.viewsCount() == 1);
        m.closeViewAt(0); es('closeViewAt', m.viewsCount() == 0);
        m.setBootMode(antes); m.showMaximized(); es('showMaximized', m.isMaximized());
        m.showFullScreen(); es('showFullScreen', m.isFullScreen()); m.showNormal();
        mal.join())");
    // Empty means that each check held; otherwise the comparison shows the names that failed.
    QCOMPARE(Evalua(guion, nullptr), QString());
    QCOMPARE(m_dicho, QStringList());
    const int menus = m_ventana->menuBar()->actions().size();
    Evalua(
        "var m = theMainWindow; m.addActionToMenuBar('ribera.zca/CLIENTES'); m.addMenuToMenuBar('ribera.zca/VENDER');"
        "m.insertStockMenuToMenuBar(0, ZMainWindow.StockMenuPersonalizeStyle); m.addSeparatorToMenuBar();",
        nullptr);
    // One entry each for the action, the menu, the stock menu and the separator.
    QCOMPARE(m_ventana->menuBar()->actions().size(), menus + 4);
    Evalua("theMainWindow.clearMenuBar()", nullptr);
    QVERIFY(m_ventana->menuBar()->actions().isEmpty());
}

/// Every function of the objects that scripts see, with nothing, null and things of another kind.
void tst_guion_client::cualquierArgumento()
{
    // Walks the enumerable names of five objects and calls each function with seven argument
    // lists. Exceptions are swallowed, as the point is that the program survives. Calls are
    // counted before they are made, so one that throws counts too. Names that begin with dialog,
    // fileDialog, destroyed or objectName are left out.
    const QString guion = QStringLiteral(R"(
        var clientes = new ZRegisterList(theRoot), llamadas = 0;
        clientes.setTable('ribera.zcd/CLIENTES');
        var objetos = [theApp, theMainWindow, theMainWindow.addDataView(14, 'ribera.zca/CLIENTES', clientes), theRoot,
                       new ZDataViewDialog(theRoot)];
        theMainWindow.closeAllViews();
        function prueba(objeto, nombre) {
            if (typeof objeto[nombre] != 'function' || /^(fileDialog|dialog|destroyed|objectName)/.test(nombre))
                return;
            var listas = [[], [null], [theMainWindow], [null, null, null, null], [theRoot, theRoot, theRoot],
                          [-1, 'x', clientes], ['ribera.zca/CLIENTES', clientes]];
            for (var i in listas)
                try { ++llamadas; objeto[nombre].apply(objeto, listas[i]); } catch (error) {}
        }
        for (var i in objetos)
            for (var nombre in objetos[i])
                prueba(objetos[i], nombre);
        llamadas)");
    // Some of them work with files.
    const QTemporaryDir carpeta;
    const QString antes = QDir::currentPath();
    // Relative names given to file functions end up in the temporary folder.
    QVERIFY(QDir::setCurrent(carpeta.path()));
    VistaDePrueba formulario(nullptr, false);
    int llamadas = 0;
    EnElPrograma([&] { llamadas = Evalua(guion, &formulario).toInt(); });
    // With seven calls to a function, at least 143 functions must have been reached (143 x 7 =
    // 1001). A script that broke off would return no number and give 0.
    QVERIFY(llamadas > 1000);
    // Restored while the temporary folder still exists; it is deleted at the end of this function.
    QVERIFY(QDir::setCurrent(antes));
    // Some of the calls may have changed the state of the window, which the next tests share.
    m_ventana->showNormal();
    // The window must still answer scripts after all that.
    QCOMPARE(Evalua("theMainWindow.closeAllViews(); theMainWindow.viewsCount()", nullptr), QString("0"));
}

void tst_guion_client::precioTecleado_data()
{
    // The name of each row is itself the end of the script that precioTecleado runs, with t
    // holding the typed text.
    QTest::addColumn<QString>("seDice"); ///< how it ends
    QTest::newRow("r.setField('PRECIO', t)") << ": 1. El primero: 24,95";
    // The comma is the character that the field does not take, and the message names it in
    // brackets.
    QTest::newRow("r.setField('EAN', t)") << "y han quedado en blanco: 1 (,)";
    QTest::newRow("r.setField('NAME', t)") << "";
    // With a point instead of the comma the whole number is read, so there is nothing to tell.
    QTest::newRow("r.setField('PRECIO', t.replace(',', '.'))") << "";
    // The maker's own matter
    QTest::newRow("r.setField('PRECIO', '12,50'); r.setField('NAME', new Array(99).join(t))") << "";
}

/// Scripts read a number up to its comma, a field lacks a letter, and who has typed them would not know.
void tst_guion_client::precioTecleado()
{
    QFETCH(QString, seDice);
    QTimer usuario;
    // Fires inside the event loop of the prompt and accepts the text it offers, so t is "24,95".
    connect(&usuario, &QTimer::timeout, this, [] {
        if (auto* pregunta = qobject_cast<QInputDialog*>(QApplication::activeModalWidget()))
            pregunta->accept();
    });
    usuario.start(20);
    Evalua("var t = prompt('Precio', '24,95'), r = new ZRegister(theRoot); r.setTable('ribera.zcd/ARTICULOS');" +
               QString::fromLatin1(QTest::currentDataTag()),
           nullptr);
    // One message or none. This is the check that matters for the rows with an empty text, as the
    // next one then compares nothing with nothing.
    QCOMPARE(m_dicho.size(), seDice.isEmpty() ? 0 : 1);
    // Only the end of the message is compared, so its beginning may change freely.
    QCOMPARE(m_dicho.join('|').right(seDice.size()), seDice);
}

/// A record turns out to be busy after the choice.
void tst_guion_client::elFicheroSeEligeUnaVez()
{
    // Keeps the first customer locked until the end of the test. It is the record that the script
    // modifies last, after the file dialog and after adding another customer.
    Sesion otro(m_ribera->GetAcceso());
    Ficha cliente = otro.Lee("CLIENTES", "ID").first();
    otro.Bloquea(cliente);
    int ficheros = 0, preguntas = 0;
    QTimer persona;
    connect(&persona, &QTimer::timeout, this, [&] {
        QWidget* modal = QApplication::activeModalWidget();
        // Both kinds of window are counted: the question about the busy record is answered with
        // No, and the file dialog is cancelled.
        if (auto* pregunta = qobject_cast<QMessageBox*>(modal)) {
            ++preguntas;
            pregunta->button(QMessageBox::No)->click();
        } else if (auto* fichero = qobject_cast<QFileDialog*>(modal)) {
            ++ficheros;
            fichero->reject();
        }
    });
    persona.start(20);
    VistaDePrueba vista(nullptr, false);
    Evalua("theMainWindow.fileDialogGetExistingDirectory('', '', 0); theRoot.beginTrans('');"
           "var otro = new ZRegister(theRoot); otro.setTable('ribera.zcd/CLIENTES'); otro.setField('NAME', 'Nuevo');"
           "otro.addRegister(); theRegisterIn.setField('NAME', 'Otro'); theRegisterIn.modifyRegister()",
           &vista);
    // A script started again from its beginning after the lock was met would have opened the
    // dialog a second time.
    QCOMPARE(ficheros, 1);
    QCOMPARE(preguntas, 1);
}

void tst_guion_client::laCestaVuelveConElGuion_data()
{
    // Script text that goes before the main part, and whether the question must then warn that
    // something is not undone.
    QTest::addColumn<QString>("antes");
    QTest::addColumn<bool>("queda");
    QTest::newRow("sola") << "" << false;
    QTest::newRow("con una carta") << "theApp.sendUserMessage(theApp.userName(), 'a', 'b');" << true;
}

/// A customer is busy after the basket has been emptied. A letter that has gone out is not written again.
void tst_guion_client::laCestaVuelveConElGuion()
{
    QFETCH(QString, antes);
    QFETCH(bool, queda);
    // Holds the lock that makes the last step of the script fail, after the article has been
    // changed and the basket emptied.
    Sesion otro(m_ribera->GetAcceso());
    Ficha cliente = otro.Lee("CLIENTES", "ID").first();
    otro.Bloquea(cliente);
    QStringList preguntas;
    QTimer persona;
    connect(&persona, &QTimer::timeout, this, [&] {
        if (auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget())) {
            // The text is kept before the click, since the box closes with it.
            preguntas += pregunta->text();
            pregunta->button(QMessageBox::No)->click();
        }
    });
    persona.start(20);
    VistaDePrueba vista(nullptr, false);
    const QString cesta = "var c = 'ribera.zca/POR_PEDIR', l = new ZRegisterList(theRoot);"
                          "l.setTable('ribera.zcd/ARTICULOS');";
    // Fills the basket in a run of its own. It is kept between runs, which is how the later
    // scripts find it.
    Evalua(cesta + "l.load('ID', []); theApp.setBasket(c, l)", nullptr);
    const QString llena = Evalua(cesta + "theApp.getBasket(c, l); l.size()", nullptr);
    // An empty basket would make the main script skip its block, and nothing would be tested.
    QVERIFY(llena.toInt() > 0);
    // The order matters: the basket is emptied inside the transaction and before the busy customer
    // is touched, so giving up has to bring back something already removed.
    Evalua(cesta + antes +
               "theApp.getBasket(c, l); if (l.size()) { theRoot.beginTrans(''); var a = l.readLockingAt(0);"
               "a.setField('MINIMO', 7); a.modifyRegister(); theApp.removeFromBasket(c, l);"
               "theRegisterIn.setField('NAME', 'Otro'); theRegisterIn.modifyRegister(); }",
           &vista);
    QCOMPARE(preguntas.size(), 1);
    QCOMPARE(preguntas.first().contains("no se deshace"), queda);
    // The same count as before the script: the removal was undone along with the rest.
    QCOMPARE(Evalua(cesta + "theApp.getBasket(c, l); l.size()", nullptr), llena);
}

/// The user gives it up in the window that comes after a second.
void tst_guion_client::sinFin()
{
    QString dicho;
    QTimer mira;
    connect(&mira, &QTimer::timeout, this, [&] {
        // The waiting window does not come at once, so the timer keeps looking until it is the
        // active one.
        auto* espera = qobject_cast<ZCEsperaServidor*>(QApplication::activeModalWidget());
        if (!espera)
            return;
        // Stopped first so that the button is not clicked twice; the label is read before the
        // click closes the window.
        mira.stop();
        dicho = espera->findChild<QLabel*>()->text();
        QTest::mouseClick(espera->findChild<QPushButton*>(), Qt::LeftButton);
    });
    mira.start(100);
    // The loop never ends by itself: the call returns only because the click gives the script up.
    Evalua("theRoot.beginTrans(''); while (true) {}", nullptr);
    QCOMPARE(dicho, QString("Esperando a que acabe un guion"));
    // Giving up is the user's own choice and must not be reported as an error.
    QCOMPARE(m_dicho, QStringList());
    QTRY_VERIFY(!QApplication::activeModalWidget());
}

/// The engine lets events through in long scripts.
void tst_guion_client::quienCierraSuVistaSigue()
{
    // Becomes null by itself when the widget is destroyed, which is how the test tells whether the
    // view is still there.
    const QPointer<QWidget> vista(new VistaDePrueba(m_ventana.get(), false));
    bool sigue = false;
    EnElPrograma([&] {
        // The view is withdrawn first, and then a script of 300 ms gives pending events time to
        // run. The view must outlast the script that is running.
        RetiraVista(vista);
        Evalua("for (var t = Date.now(); Date.now() - t < 300;) ;", nullptr);
        sigue = vista;
    });
    QVERIFY(sigue);
    // Once control is back in the event loop the view does go, so it was only put off.
    QTRY_VERIFY(!vista);
}

QTEST_MAIN(tst_guion_client)
#include "tst_guion_client.moc"
