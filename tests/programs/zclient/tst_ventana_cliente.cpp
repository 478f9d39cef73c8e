/*
 * Drives the client's real window with simulated keys, clicks and scrolling, and checks what its
 * widgets show and what has reached the server. A ClienteRibera supplies the server, m_cliente is
 * the one client session that the tests share, and short-lived Sesion objects act as colleagues
 * who write to the same data. Qt Test runs the slots in the order of their declaration, and what a
 * test adds to m_caja, such as forms, processes and docks in the AUTOEXEC frame, is still there
 * for the windows of later tests. Changes arrive through the event loop, so most checks wait with
 * QTRY macros, often after RunControlRefrescoSucursalesDatos(true) has made the client ask for
 * what others have written.
 */
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/lists/ZCPVControlLista.h"
#include "clientgui/reports/ZCPVControlPrintPreview.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/runner/dialogs/ZCPVCDlg.h"
#include "clientgui/runner/script/ZCViewPVC.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/background/ZCGestorMultitareaClient.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Dock.h"
#include "core/kinds/EventoConnect.h"
#include "core/kinds/EventoSlot.h"
#include "core/kinds/Proceso.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"
#include "examples/ribera/Sesion.h"
#include "examples/ribera/Vistas.h"
#include "programs/zclient/ZCClientApplication.h"
#include "programs/zclient/ZCClientWindow.h"
#include "tests/clientgui/ClienteRibera.h"
#include "tests/clientgui/OtroDia.h"

#include <QAbstractButton>
#include <QHeaderView>
#include <QLabel>
#include <QLineEdit>
#include <QMessageBox>
#include <QScopeGuard>
#include <QScrollBar>
#include <QTableView>
#include <QTemporaryDir>
#include <QtTest>

/// The client's window while it opens, works and closes, with a real server and a second session.
class tst_ventana_cliente : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase();
    void loQueCambiaSeVe();
    void laListaNoSeMueve();
    void loNuevoVieneEnSuOrden_data();
    void loNuevoVieneEnSuOrden();
    void loDeUnPanelSeGuardaAlCerrar();
    void alAbrirsePuedeDecirAlgo();
    void muchasAsignaciones();
    void unaListaLentaNoDetieneUnProceso();
    void sucesosDelMarco();
    void trabajoEnMarcha();
    void otroDiaSePintaDeNuevo();
    void laListaTieneLoGuardado_data();
    void laListaTieneLoGuardado();
    void laFichaEnLaQueSeEstaSeQueda();
    void loQueSeImprimeSeBuscaDeNuevo();
    void loQueSeVeSeImprime();
    void laFacturaSinEmpezarEsDeHoy();
    void laHoraEsDeQuienEmpieza();
    void quienVuelveAlInicioSigueEnSuFila();

private:
    // Reads the article at dir 1 and attaches the form named by its argument. The processor is a
    // bare pointer: callers hand it straight on to a view or a dialog.
    ZCProcesadorFichaClient* Articulo(const char* formulario) const;
    void PonPizarra(const QString& valor) const;

    // Declared in the order in which they depend on one another, so that destruction in reverse
    // takes the session first, then the server, then the application.
    std::unique_ptr<ZCClientApplication> m_aplicacion;
    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<ClienteRun> m_cliente;
    // Not owned here: it comes from GetEstibador() and is valid once initTestCase has filled it.
    ZCMapCaja* m_caja = nullptr;
};

// Builds what the later tests share: application, server, session, the global variable PIZARRA and
// the form PRECIO, which shows that variable as its title above two fields of an article.
void tst_ventana_cliente::initTestCase()
{
    m_aplicacion = std::make_unique<ZCClientApplication>();
    m_ribera = std::make_unique<ClienteRibera>();
    m_cliente = m_ribera->Entra();
    QVERIFY(m_cliente);
    ZCMapCaja* datos = GetEstibador()->GetCaja(QStringLiteral("ribera.zcd"));
    datos->SetBloqueada(true); // to be changed
    // The variable lives in memory only, so setting it writes no record. Tests use it as the
    // cheapest change that views have to notice.
    ZCMapObjeto* variable = Nuevo(datos, moVariable, "PIZARRA", "Pizarra");
    SetTipoVariable(variable, tvAlfabetico);
    SetPersistenciaVariable(variable, perMemoria);
    // The session was opened before PIZARRA was added to the data project, so its global variables
    // are created from the definitions after that.
    static_cast<ZCMainSucursalRunData*>(m_cliente->GetRaiz()->GetSucursalHija("ribera.zcd"))->CreaVariablesGlobales();

    m_caja = GetEstibador()->GetCaja(QStringLiteral("ribera.zca"));
    m_caja->SetBloqueada(true);
    Formulario formulario(m_caja, "PRECIO", "Precio", "ARTICULOS", "ARTICULO", 400, 200);
    // The title takes its text from the variable, and that is what SeLee later looks for among the
    // labels.
    formulario.Titulo("$ribera.zcd@PIZARRA", {8, 8, 380, 30}, 4);
    formulario.Columna(8, 60, 100, 200);
    formulario.Campo("#NAME");
    formulario.Campo("#PRECIO");
}

// Undone in the reverse order of initTestCase: the session goes while its server still runs, and
// the application goes last.
void tst_ventana_cliente::cleanupTestCase()
{
    m_cliente.reset();
    m_ribera.reset();
    m_aplicacion.reset();
}

// The record is read before the form is attached, so the form starts with its values. It is dir 1
// on purpose for loQueCambiaSeVe, where a colleague changes that same record.
ZCProcesadorFichaClient* tst_ventana_cliente::Articulo(const char* formulario) const
{
    auto* procesador = new ZCProcesadorFichaClient(m_cliente->NuevaFicha("ARTICULOS"));
    procesador->GetFicha()->Leer(1);
    procesador->InitObjetoMain(Busca(m_caja, moFormulario, formulario));
    return procesador;
}

// Sets the variable through the root of the shared session. It is also called from a second
// thread, so it must touch no widget.
void tst_ventana_cliente::PonPizarra(const QString& valor) const
{
    ZCIdentificadorRef variable;
    variable.SetID("ribera.zcd@PIZARRA");
    m_cliente->GetRaiz()->SetVariableGlobal(variable, ZCDato(valor));
}

// The control of a field may be the line edit itself or a wrapper that has one inside, and both
// are handled. The view must be a form and the id must name one of its controls, since neither is
// checked.
static QLineEdit* CampoEnVista(ZCPVControl* vista, const char* id)
{
    QWidget* control = static_cast<ZCPVControlFormulario*>(vista)->GetControl(Id(id));
    auto* linea = qobject_cast<QLineEdit*>(control);
    return linea ? linea : control->findChild<QLineEdit*>();
}

// Searches the labels at any depth and compares the whole text, so a label that merely contains
// the text does not count.
static bool SeLee(const QWidget* donde, const QString& texto)
{
    const auto rotulos = donde->findChildren<QLabel*>();
    return std::any_of(rotulos.cbegin(), rotulos.cend(), [&](QLabel* rotulo) { return rotulo->text() == texto; });
}

/// A global variable of this client and a record of another one, in a tab, a panel and a dialog. What is being typed
/// stays as it is.
void tst_ventana_cliente::loQueCambiaSeVe()
{
    // The dock has to be in the frame before the window is built, because the window makes its
    // panels from the frame. m_mpVistasDocks then finds the panel by the dock's id.
    ZCMapObjeto* dock = Nuevo(m_caja->GetObjeto(moMarco, QLatin1String("AUTOEXEC")), moDock, "PIZARRA", "Pizarra");
    Formulario pizarra(m_caja, "PIZARRA", "Pizarra", nullptr, "ARTICULO", 200, 100);
    pizarra.Titulo("$ribera.zcd@PIZARRA", {8, 8, 180, 30}, 4);
    SetIdObjetoDock(dock, Total(pizarra.Objeto()));
    ZCClientWindow ventana(m_cliente.get());
    ventana.show();
    auto* pestana = qobject_cast<ZCViewPVC*>(ventana.addNewViewPVC(Articulo("PRECIO"), nullptr));
    QVERIFY(pestana);
    ZCPVCDlg dialogo(&ventana, false);
    QVERIFY(dialogo.InitProcesador(Articulo("PRECIO")));
    dialogo.show();
    ventana.activateWindow();
    QVERIFY(QTest::qWaitForWindowActive(&ventana));
    QLineEdit* nombre = CampoEnVista(pestana->GetPVControl(), "NAME");
    nombre->setFocus();
    nombre->selectAll();
    // Leaves a half-typed name in the tab: the selection is replaced, and neither Enter nor Tab
    // follows. From here on the tab has an edit in progress and the dialog, with the same article,
    // has none.
    QTest::keyClicks(nombre, QStringLiteral("Cafe "));

    // The assignment comes from another thread and is finished after join(). The labels can still
    // be old then, as they change when the window's event loop runs, hence the waiting below.
    std::thread([this] { PonPizarra(QStringLiteral("Hoy, torrefacto")); }).join();
    for (const QWidget* donde : {static_cast<QWidget*>(pestana), static_cast<QWidget*>(&dialogo),
                                 ventana.m_mpVistasDocks.value(Id("PIZARRA"))})
        QTRY_VERIFY(SeLee(donde, QStringLiteral("Hoy, torrefacto")));
    QCOMPARE(nombre->text(), QStringLiteral("Cafe "));

    Sesion otra(m_ribera->GetAcceso());
    Ficha articulo = otra.Nueva("ARTICULOS");
    // The same record that Articulo reads. It is locked before it is modified, and other sessions
    // can see it after Confirma.
    articulo.GetRegistro().SetDir(1);
    otra.Bloquea(articulo);
    otra.Modifica(articulo.Pon("NAME", "Café de otro").Pon("PRECIO", 77));
    otra.Confirma();
    // No refresh is forced here: the client has to find the change by asking in its own time,
    // which can take longer than the five seconds that QTRY macros wait by default.
    constexpr int ms = 30000;
    QTRY_COMPARE_WITH_TIMEOUT(CampoEnVista(dialogo.GetPVC(), "NAME")->text(), QStringLiteral("Café de otro"), ms);
    // The record is renewed field by field: the tab takes the new price, 77 shown as 77.00,
    // although its name field keeps what is being typed.
    QTRY_COMPARE(CampoEnVista(pestana->GetPVControl(), "PRECIO")->text(), QStringLiteral("77.00"));
    QCOMPARE(nombre->text(), QStringLiteral("Cafe "));
    // Takes the view with the half-typed name out of the window and deletes it by hand, so that
    // the window goes without it.
    ventana.RemoveView(pestana);
    delete pestana;
}

/// A list that looks again by itself stays where its user has scrolled to, with its selection, also while a colleague
/// adds others before them.
void tst_ventana_cliente::laListaNoSeMueve()
{
    ZCClientWindow ventana(m_cliente.get());
    ventana.resize(900, 700);
    ventana.show();
    ventana.RunAction(Busca(m_caja, moAction, "CLIENTES"));
    auto* tabla = ventana.GetCurrentView()->findChild<QTableView*>();
    // The scroll bar must reach beyond 5, since setValue would cut a larger value down to the
    // maximum and the comparison below would mean nothing.
    QVERIFY(tabla && tabla->verticalScrollBar()->maximum() > 5);
    // Row 1 is selected and then scrolled out of sight. A list that brought its current row back
    // into view after reading would lose the position 5.
    tabla->selectRow(1);
    tabla->verticalScrollBar()->setValue(5);
    // The model's reset is the sign that the list has read again. The spy is set up after the
    // scrolling, so that it holds only what the assignment brings about.
    QSignalSpy leida(tabla->model(), &QAbstractItemModel::modelReset);
    PonPizarra(QStringLiteral("Otra vez"));
    QTRY_VERIFY(!leida.isEmpty());
    HazLoAplazado();
    QCOMPARE(tabla->verticalScrollBar()->value(), 5);
    QCOMPARE(tabla->currentIndex().row(), 1);

    auto* lista = ventana.GetCurrentView()->findChild<ZCPVControlLista*>();
    // The record, not the row number, at the top edge of the viewport. When rows come in above,
    // the number changes while the record should stay.
    const auto primera = [&] { return lista->GetLista()->GetTabladir().at(unsigned(tabla->rowAt(0))); };
    const zdir arriba = primera();
    // A colleague adds customers and the lambda waits until the table has them. By default they
    // are 40 called Abacería, a name near the start of the alphabet, so they come in above the
    // others and are enough to push a row off the screen.
    const auto anade = [&](const char* nombre = "Abacería", int nuevos = 40) {
        const int eran = tabla->model()->rowCount();
        Sesion colega(m_ribera->GetAcceso());
        for (int i = 0; i < nuevos; ++i) {
            Ficha cliente = colega.Nueva("CLIENTES");
            colega.Agrega(cliente.Pon("NAME", nombre));
        }
        colega.Confirma();
        GetGestorSucursalesRun()->RunControlRefrescoSucursalesDatos(true);
        QTRY_COMPARE(tabla->model()->rowCount(), eran + nuevos);
    };
    // With 40 rows more above, the scroll position has to grow with them for the same record to
    // stay at the top edge.
    anade();
    QCOMPARE(primera(), arriba);
    // The row at which somebody is, also with all above it in sight.
    tabla->verticalScrollBar()->setValue(0);
    tabla->selectRow(4);
    const zdir suya = lista->GetDirActual();
    // The rectangle is in viewport coordinates, so an equal one afterwards means that the row has
    // not moved on the screen, whatever its number is by then.
    const QRect sitio = tabla->visualRect(tabla->currentIndex());
    QVERIFY(tabla->viewport()->rect().contains(sitio));
    anade();
    QCOMPARE(lista->GetDirActual(), suya);
    QCOMPARE(tabla->visualRect(tabla->currentIndex()), sitio);
    // Who comes back sees what is new at the top, unless his row would go out of sight.
    const auto vuelve = [&] {
        // Opens another view and closes it again, so that the list is hidden and comes back into
        // sight.
        ventana.RunAction(Busca(m_caja, moAction, "COBROS"));
        ventana.closeView();
    };
    tabla->verticalScrollBar()->setValue(0);
    vuelve();
    anade();
    QCOMPARE(tabla->verticalScrollBar()->value(), 0);
    // The last row but one of those in sight. Forty rows added above would push it out below, so
    // this time the list has to scroll instead of staying at the top.
    tabla->selectRow(tabla->rowAt(tabla->viewport()->height() - 1) - 1);
    vuelve();
    anade();
    QVERIFY(tabla->viewport()->rect().contains(tabla->visualRect(tabla->currentIndex())));
    // Who is at the very end sees what is new there, and at the top when he has turned the list round.
    tabla->scrollToBottom();
    tabla->selectRow(tabla->model()->rowCount() - 1);
    // Zapatería belongs after the names used so far, so these three come in at the end, where the
    // user is.
    anade("Zapatería", 3);
    QCOMPARE(tabla->verticalScrollBar()->value(), tabla->verticalScrollBar()->maximum());
    // What he has added himself stands at the end until the list has looked again.
    tabla->selectRow(tabla->model()->rowCount() - 1);
    Sesion colega(m_ribera->GetAcceso());
    // Read in the order of NAME, the last one is the customer at the end of the list, the row that
    // has just been selected. As Abacera it sorts before Abacería, so the current row has to
    // travel from the last place to row 0 and stay in sight.
    Ficha ultimo = colega.Lee("CLIENTES", "NAME").back();
    colega.Bloquea(ultimo);
    colega.Modifica(ultimo.Pon("NAME", "Abacera"));
    colega.Confirma();
    GetGestorSucursalesRun()->RunControlRefrescoSucursalesDatos(true);
    QTRY_COMPARE(tabla->currentIndex().row(), 0);
    QVERIFY(tabla->viewport()->rect().contains(tabla->visualRect(tabla->currentIndex())));
    tabla->scrollToBottom();
    lista->onInvertirOrden();
    anade("Jamonería"); // it comes between the others
    // A copy of the records before the next ones come. In the inverted order Zumos belongs at the
    // top, so the first record must be one that this copy does not contain.
    const ZCTabladir alReves = lista->GetLista()->GetTabladir();
    anade("Zumos");
    QVERIFY(!alReves.Contiene(lista->GetLista()->GetTabladir().at(0)));
    // Who is at the very top sees what is new there.
    tabla->verticalScrollBar()->setValue(0);
    tabla->selectRow(0);
    anade();
    QCOMPARE(tabla->verticalScrollBar()->value(), 0);
    // Nothing comes between the two halves of a double click.
    constexpr int msDoble = 3000;
    // The interval belongs to the whole application. The guard puts it back also when a failed
    // check leaves the test early.
    const auto repone =
        qScopeGuard([ms = QApplication::doubleClickInterval()] { QApplication::setDoubleClickInterval(ms); });
    QApplication::setDoubleClickInterval(msDoble);
    QElapsedTimer desdeElClic;
    desdeElClic.start();
    QTest::mouseClick(tabla->viewport(), Qt::LeftButton, {}, tabla->visualRect(tabla->model()->index(0, 0)).center());
    // The refresh is asked for right after a single click, while a second click could still
    // follow. anade returns when the rows are there, so the 3000 ms must have passed by then; they
    // also fit into the 5000 ms that QTRY_COMPARE waits.
    anade();
    QVERIFY(desdeElClic.hasExpired(msDoble));
}

void tst_ventana_cliente::loNuevoVieneEnSuOrden_data()
{
    QTest::addColumn<QString>("accion");
    QTest::newRow("una lista") << "CLIENTES";
    QTest::newRow("con otras al lado") << "COMPRAS";
}

/// In a list that people have sorted, whoever looks for a customer finds him where he belongs, also when they have
/// added and deleted others there. One whose name has changed stays between his neighbours.
void tst_ventana_cliente::loNuevoVieneEnSuOrden()
{
    // The action's name goes into the names of customers too, so that the two rows of data do not
    // create the same ones. In the second run Zzzz COMPRAS sorts after Zzzz CLIENTES and is again
    // the first in descending order.
    QFETCH(QString, accion);
    Sesion colega(m_ribera->GetAcceso());
    Ficha repetido = colega.Nueva("CLIENTES");
    colega.Agrega(repetido.Pon("NAME", "Bar Repetido"));
    colega.Confirma();
    ZCClientWindow ventana(m_cliente.get());
    ventana.show();
    ventana.RunAction(Busca(m_caja, moAction, accion.toLatin1().constData()));
    auto* lista = ventana.GetCurrentView()->findChild<ZCPVControlLista*>();
    const auto tablas = ventana.GetCurrentView()->findChildren<QTableView*>();
    // The view may hold several tables, and the one wanted is recognised by having as many rows as
    // the list has records. The result is dereferenced at once, so one of them must match.
    QTableView* tabla = *std::find_if(tablas.cbegin(), tablas.cend(), [lista](const QTableView* una) {
        return una->model()->rowCount() == int(lista->GetNumeroFichas());
    });
    // Finds the column by its heading, as its place differs between views. The check inside the
    // loop ends the test if no column has that heading.
    int nombre = 0;
    while (tabla->model()->headerData(nombre, Qt::Horizontal).toString() != "Nombre")
        QVERIFY(++nombre < tabla->model()->columnCount());
    tabla->sortByColumn(nombre, Qt::DescendingOrder);
    colega.Elimina(repetido);
    colega.Confirma();
    // The list is told directly of the deletion and, below, of the addition, as happens when its
    // own user does it. No refresh from the server is involved yet.
    lista->onFichaBorrada(repetido.GetRegistro().GetDir());
    Ficha propio = colega.Nueva("CLIENTES");
    colega.Agrega(propio.Pon("NAME", "Bodega " + accion));
    colega.Confirma();
    lista->onFichaAgregada(propio.GetRegistro().GetDir());
    // Where the list has put the new customer. Sorting again must leave the position as it is,
    // which shows that he was inserted at his sorted place and not just appended.
    const int posicion = lista->GetLista()->GetPosicion();
    tabla->sortByColumn(nombre, Qt::DescendingOrder);
    QCOMPARE(lista->GetLista()->GetPosicion(), posicion);
    QVector<zdir> eran = lista->GetLista()->GetTabladir().GetDirs();
    // The second customer by name stands near the end in descending order. As Zzz he would belong
    // near the top, but he is expected to keep his place.
    Ficha cambiado = colega.Lee("CLIENTES", "NAME").at(1);
    Ficha primero = colega.Nueva("CLIENTES"), otro = colega.Nueva("CLIENTES");
    colega.Bloquea(cambiado);
    colega.Modifica(cambiado.Pon("NAME", "Zzz"));
    colega.Agrega(primero.Pon("NAME", "Zzzz " + accion));
    colega.Agrega(otro.Pon("NAME", "Aaaa"));
    colega.Confirma();
    GetGestorSucursalesRun()->RunControlRefrescoSucursalesDatos(true);
    // Two more and not three: one of the three changes is a modification.
    QTRY_COMPARE(tabla->model()->rowCount(), eran.size() + 2);
    // The expected order is the old one with Zzzz in front and Aaaa behind. Anything that had
    // moved in between, the renamed customer included, would make the comparison fail.
    eran.prepend(primero.GetRegistro().GetDir());
    eran.append(otro.GetRegistro().GetDir());
    QCOMPARE(lista->GetLista()->GetTabladir().GetDirs(), eran);
    QCOMPARE(tabla->horizontalHeader()->sortIndicatorSection(), nombre);
}

void tst_ventana_cliente::loDeUnPanelSeGuardaAlCerrar()
{
    ZCMapObjeto* telefonos =
        Rejilla(m_caja, "TELEFONOS", "Teléfonos", "CLIENTES", "CLIENTE", {{"#TELEFONO", "Teléfono", 100}});
    HazEditable(telefonos, {"#TELEFONO"});
    Formulario panel(m_caja, "TELEFONOS", "Teléfonos", nullptr, "CLIENTE", 300, 200);
    panel.Vista("LISTA", {0, 0, 300, 200}, {Total(m_caja, moProceso, "TODOS_LOS_CLIENTES"), Total(telefonos)});
    ZCMapObjeto* dock = Nuevo(m_caja->GetObjeto(moMarco, QLatin1String("AUTOEXEC")), moDock, "TELEFONOS", "Teléfonos");
    SetIdObjetoDock(dock, Total(panel.Objeto()));
    ZCClientWindow ventana(m_cliente.get());
    ventana.show();
    // Without an active window there is no focus widget to receive the keys that are typed below.
    QVERIFY(QTest::qWaitForWindowActive(&ventana));
    auto* tabla = ventana.m_mpVistasDocks.value(Id("TELEFONOS"))->findChild<QTableView*>();
    QVERIFY(tabla);
    tabla->setFocus();
    tabla->setCurrentIndex(tabla->model()->index(0, 0));
    // F2 opens the cell's editor, which takes the focus, so the digits go to the focus widget and
    // not to the table. Nothing confirms the entry: it is still in the editor when the window
    // closes.
    QTest::keyClick(tabla, Qt::Key_F2);
    QTest::keyClicks(QApplication::focusWidget(), QStringLiteral("600123123"));
    QVERIFY(ventana.close());
    QStringList guardados;
    // Read through a new session, so this is what the server has and not what the client
    // remembers.
    for (const Ficha& cliente : Sesion(m_ribera->GetAcceso()).Lee("CLIENTES", "ID"))
        guardados << cliente.Texto("TELEFONO");
    QVERIFY(guardados.contains(QStringLiteral("600123123")));
}

/// Handlers that run when a view or control is shown or gets its size: the window is there before anybody reads them.
void tst_ventana_cliente::alAbrirsePuedeDecirAlgo()
{
    Formulario panel(m_caja, "AVISOS", "Avisos", nullptr, "CLIENTE", 300, 200);
    panel.Boton("BOTON", "Botón", {8, 8, 100, 28}, cmdAceptar);
    // The first handler belongs to the view itself, the second to its button. Both show a message
    // box, which stops whatever was going on until somebody answers.
    panel.Al("", sgOnShow, "SALUDA", "Saluda", {{ciMensaje, {"\"vista\"", "0"}, {}}});
    panel.Al("BOTON", sgVentanaRedimensionada, "MIDE", "Mide", {{ciMensaje, {"\"control\"", "0"}, {}}});
    ZCMapObjeto* dock = Nuevo(m_caja->GetObjeto(moMarco, QLatin1String("AUTOEXEC")), moDock, "AVISOS", "Avisos");
    SetIdObjetoDock(dock, Total(panel.Objeto()));
    ZCClientWindow ventana(m_cliente.get());
    // A child that is neither hidden nor visible is waiting for its parent to be shown. One such
    // child among the direct children means that the window is not open yet; those that are
    // windows themselves do not count.
    const auto abierta = [&ventana] {
        const auto partes = ventana.findChildren<QWidget*>(QString(), Qt::FindDirectChildrenOnly);
        return std::all_of(partes.cbegin(), partes.cend(),
                           [](QWidget* parte) { return parte->isWindow() || parte->isHidden() || parte->isVisible(); });
    };
    QStringList leidos;
    QTimer lee;
    // A message box runs an event loop of its own, and the timer fires inside it. It notes the
    // text and accepts the box; without it the first message would block the test for good.
    connect(&lee, &QTimer::timeout, this, [&] {
        auto* mensaje = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
        if (!mensaje)
            return;
        leidos << mensaje->text() + (abierta() ? QString() : QStringLiteral(" too early"));
        mensaje->accept();
    });
    lee.start(20);
    ventana.show();
    QTRY_VERIFY(leidos.size() >= 2);
    // Time for further messages. A size may be given more than once, so repeated texts are
    // dropped, but one marked as too early is a different text and would remain.
    QTest::qWait(200);
    leidos.removeDuplicates();
    leidos.sort();
    QCOMPARE(leidos, (QStringList{"control", "vista"}));
    SetIdObjetoDock(dock, {}); // the other windows say nothing
}

/// Views look once a second at most, while a process writes a hundred thousand times.
void tst_ventana_cliente::muchasAsignaciones()
{
    ZCMapObjeto* cuenta = Nuevo(m_caja, moProceso, "CUENTA", "Cuenta");
    PonVariable(cuenta, "N", tvNumerico);
    // Assigns N to PIZARRA for N from 1 to 100000, so the last value that views have to show is
    // 100000.
    PonPasos(cuenta, {{ciFor, {"N", "1", "N<=100000", "1"}, {{ciModificarVariableGlobal, {"PIZARRA", "N"}, {}}}}});
    ZCClientWindow ventana(m_cliente.get());
    ventana.show();
    QSignalSpy avisos(m_cliente.get(), &ClienteRun::refrescoVariableGlobal);
    // Times one run of the process, in this thread or in the background. The variable is set to
    // another text first, so that the count begins with a real change. Events are handled while
    // background threads run, so the views can work meanwhile.
    const auto tarda = [&](bool aparte) {
        PonPizarra(QStringLiteral("Cuenta"));
        QElapsedTimer reloj;
        reloj.start();
        ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), cuenta);
        if (aparte)
            procesador.EjecutarProcesoPlano2(cuenta, {});
        else
            procesador.EjecutarProceso(cuenta, nullptr, nullptr);
        while (GetGestorMultitarea()->HayThreadsEjecutandose())
            QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents, 20);
        return reloj.elapsed();
    };
    // The two runs are sequenced, as each initialiser is complete before the next begins. They
    // serve as a measure for the same runs with views open.
    const qint64 sin = tarda(false), sinAparte = tarda(true);
    for (int i = 0; i < 5; ++i) {
        QVERIFY(ventana.addNewViewPVC(Articulo("PRECIO"), nullptr));
        ventana.RunAction(Busca(m_caja, moAction, "CLIENTES"));
    }
    // Five rounds with two views make ten, and the start page is one more.
    QVERIFY(ventana.GetNumeroViews() > 10);
    QElapsedTimer reloj;
    reloj.start();
    avisos.clear();
    const qint64 con = tarda(false), conAparte = tarda(true);
    // The times are printed and not compared, as they depend on the machine.
    qInfo("without views %lld ms, and %lld in the background; with ten views %lld ms and %lld", sin, sinAparte, con,
          conAparte);
    // The last view opened is a list of customers. The one before it is a PRECIO form, whose title
    // shows the variable.
    ventana.prevView();
    QTRY_VERIFY(SeLee(ventana.GetCurrentView(), QStringLiteral("100000")));
    // At most one notice for each full second and one more: after 4500 ms, for instance, 4 + 1 = 5
    // are allowed, against the 200000 assignments of the two runs.
    QVERIFY(avisos.count() <= reloj.elapsed() / 1000 + 1);

    // What changes nothing is no news: views that write what they read would go on for ever. News are told together,
    // once a second, so that a later one would hide this one.
    QTest::qWait(1100);
    avisos.clear();
    PonPizarra(QStringLiteral("100000"));
    QTest::qWait(1500);
    QCOMPARE(avisos.count(), 0);
}

/// It looks again now and then, and not for each of the records that the process has written. Before a wait people see
/// what has been done.
void tst_ventana_cliente::unaListaLentaNoDetieneUnProceso()
{
    ZCClientWindow ventana(m_cliente.get());
    ventana.show();
    ventana.RunAction(Busca(m_caja, moAction, "CLIENTES"));
    // How many records have been written, how many of them the list had seen when it last looked,
    // how often it has looked, and how many writes found it behind.
    int escritas = 0, vistas = 0, miradas = 0, atrasadas = 0;
    // The pause makes the list slow, so that a look after each write would cost far more than the
    // writing itself.
    connect(ventana.GetCurrentView()->findChild<QTableView*>()->model(), &QAbstractItemModel::modelReset, this, [&] {
        QThread::msleep(100);
        vistas = escritas;
        ++miradas;
    });
    const auto escribe = [&](const char* id, const char* veces, const std::vector<Paso>& pasos) {
        ZCMapObjeto* proceso = Nuevo(m_caja, moProceso, id, "Escribe");
        PonVariable(proceso, "N", tvNumerico);
        PonPasos(proceso, {{ciFor, {"N", "1", veces, "1"}, pasos}});
        ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), proceso);
        // Each step that sets the percentage emits progressChanged, and this handler stands for
        // the writing of a record. It first notes whether the list has seen the earlier ones, then
        // announces a change and counts it.
        connect(&procesador, &ZCProcesador::progressChanged, this, [&] {
            atrasadas += vistas != escritas;
            QThread::msleep(3);
            emit m_cliente->refrescoCache();
            ++escritas;
        });
        procesador.EjecutarProceso(proceso, &ventana, nullptr);
    };
    const Paso uno{ciSetPorcentajeHecho, {"N"}, {}};
    // A hundred writes of 3 ms take about 0.3 s, while a hundred looks of 100 ms would take 10 s.
    // Ten looks at most are allowed, but the last one must come after the last write, so that
    // vistas reaches 100.
    escribe("ESCRIBE", "N<=100", {uno});
    QTRY_COMPARE(vistas, 100);
    QVERIFY2(miradas <= 10, qPrintable(QString::number(miradas)));
    atrasadas = 0;
    // With a wait after each write, the list must have caught up when the next one comes, so no
    // write may find it behind. The counts go on from the 100 before, where both are equal.
    escribe("ENSENA", "N<=4", {uno, {ciEsperar, {"200"}, {}}});
    QCOMPARE(atrasadas, 0);
    miradas = 0;
    // Short waits count as well: ten writes with 20 ms between them must give at least nine looks.
    escribe("MUEVE", "N<=10", {uno, {ciEsperar, {"20"}, {}}});
    QVERIFY2(miradas >= 9, qPrintable(QString::number(miradas)));
}

/// All that a frame offers, in the order in which people meet it. The title takes notes.
void tst_ventana_cliente::sucesosDelMarco()
{
    ZCMapObjeto* marco = m_caja->GetObjeto(moMarco, QLatin1String("AUTOEXEC"));
    ZCEnumList sucesos;
    GetSignalsDisponibles(marco, sucesos);
    // The notes expected below contain seven different numbers, 23, 37, 11, 36, 38, 39 and 31, so
    // each signal offered is seen at least once.
    QCOMPARE(sucesos.valores.size(), 7);
    QList<ZCMapObjeto*> variables;
    marco->CreaVariablesEventParam(variables);
    // One script answers all the signals: it appends the signal's number to the window's title. On
    // 39 with no view left it also opens the list of customers.
    ZCMapObjeto* anota = Nuevo(marco, moEventoSlot, "ANOTA", "Anota");
    SetLenguajeEventoSlot(anota, 1);
    // Who leaves gets a new start page.
    SetFileScriptEventoSlot(anota, QStringLiteral("var suceso = theRoot.varToInt('EVENT_PARAMS', 0);"
                                                  "theSender.setTitle(theSender.title() + ' ' + suceso);"
                                                  "if (suceso == 39 && !theMainWindow.viewsCount())"
                                                  "    theMainWindow.runAction('ribera.zca/CLIENTES');"));
    for (int i = 0; i < sucesos.valores.size(); ++i) {
        ZCMapObjeto* conexion = marco->NewObjeto(moEventoConnect);
        SetSignalEventoConnect(conexion, EMISignalEventoConnect(sucesos.valores.at(i).toInt()));
        SetIDSlotEventoConnect(conexion, Id("ANOTA"));
    }
    ZCClientWindow ventana(m_cliente.get());
    ventana.show();
    // Returns the numbers noted since the last call: it takes what follows S.L. in the title and
    // then cuts the title back to that point.
    const auto anotado = [&] {
        const QStringList partes = ventana.windowTitle().split(QStringLiteral("S.L."));
        ventana.setWindowTitle(partes.first() + QStringLiteral("S.L."));
        return partes.last().trimmed();
    };
    QCOMPARE(anotado(), QStringLiteral("23 37 11"));
    ventana.RunAction(Busca(m_caja, moAction, "CLIENTES"));
    QCOMPARE(anotado(), QStringLiteral("37"));
    ventana.prevView();
    QCOMPARE(anotado(), QStringLiteral("36"));
    ventana.closeView();
    // Two views were open and one is left, so the script opens no new page and no 37 appears.
    QCOMPARE(anotado(), QStringLiteral("38 36 39"));
    ventana.close();
    QVERIFY(!ventana.isVisible());
    // Closing the window closes the last view too, and the script then asks for a new page. A 37
    // would be noted if one were opened.
    QCOMPARE(anotado(), QStringLiteral("38 39 31"));
}

/// Three long processes in a queue: who closes reads their names, and may stay.
void tst_ventana_cliente::trabajoEnMarcha()
{
    ZCMapObjeto* proceso = Nuevo(m_caja, moProceso, "ESPERA", "Remesa del mes");
    // The wait is far longer than the test, so the first process is still at work whenever the
    // window is asked to close.
    PonPasos(proceso, {{ciEsperar, {"600000"}, {}}});
    ZCClientWindow ventana(m_cliente.get());
    ventana.show();
    const int vistas = ventana.GetNumeroViews();
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), proceso);
    // They share the queue NOCHE, so one runs and the other two wait, which is what the question
    // must say further down.
    for (int i = 0; i < 3; ++i)
        QVERIFY(procesador.EjecutarProcesoPlano2(proceso, Ref(m_caja, moCola, "NOCHE")));

    QString leido;
    // The timer is started before close(), because close() does not return while its question is
    // open. The answer is chosen by the button's role, so it does not depend on the button's text.
    const auto cierra = [&](QMessageBox::ButtonRole papel) {
        QTimer::singleShot(200, this, [&leido, papel] {
            auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
            if (!pregunta)
                return;
            leido = pregunta->text();
            // If the variable FOTOS names a folder, a picture of the question is saved there.
            if (!qEnvironmentVariableIsEmpty("FOTOS"))
                pregunta->grab().save(qEnvironmentVariable("FOTOS") + "/trabajo_en_marcha.png");
            const auto botones = pregunta->buttons();
            for (QAbstractButton* boton : botones)
                if (pregunta->buttonRole(boton) == papel)
                    QTest::mouseClick(boton, Qt::LeftButton);
        });
        ventana.close();
    };
    cierra(QMessageBox::RejectRole);
    QCOMPARE(leido.count(QStringLiteral("Remesa del mes")), 3);
    QCOMPARE(leido.count(QStringLiteral("(en espera)")), 2);
    // After a refusal nothing may be lost: the window is there, the work goes on and, below, no
    // view has been closed.
    QVERIFY(ventana.isVisible() && GetGestorMultitarea()->HayThreadsEjecutandose());
    QCOMPARE(ventana.GetNumeroViews(), vistas);
    // The same question, now answered with the button that gives up the work, lets the window
    // close although processes are left.
    cierra(QMessageBox::DestructiveRole);
    QVERIFY(!ventana.isVisible());
}

/// How often a list is painted.
class CuentaPinturas : public QObject
{
public:
    int pintadas = 0;

private:
    // Only counts: returning false lets the event go on to the viewport, which paints as usual.
    bool eventFilter(QObject*, QEvent* evento) override
    {
        pintadas += evento->type() == QEvent::Paint;
        return false;
    }
};

/// What a list says may depend on the date; no record has to be read for that.
void tst_ventana_cliente::otroDiaSePintaDeNuevo()
{
    OtroDia dia;
    ZCClientWindow ventana(m_cliente.get());
    ventana.show();
    QVERIFY(QTest::qWaitForWindowExposed(&ventana));
    ventana.RunAction(Busca(m_caja, moAction, "VENCIDAS"));
    auto* tabla = ventana.GetCurrentView()->findChild<QTableView*>();
    // The rows come first and their texts later. Counting may start once the third column shows
    // something other than its placeholder.
    QTRY_VERIFY(tabla && tabla->model()->rowCount() && tabla->model()->index(0, 2).data() != QVariant("..."));
    QTest::qWait(500);
    // Asking for the requests also starts their record afresh, so that only those made from here
    // on are compared at the end.
    m_ribera->Peticiones();
    CuentaPinturas cuenta;
    tabla->viewport()->installEventFilter(&cuenta);
    // Makes the window look at the date every 10 ms instead of at its usual interval. In 200 ms it
    // looks many times, and on the same day none of that may paint the list.
    ventana.findChild<QTimer*>("Dia")->start(10);
    QTest::qWait(200);
    QCOMPARE(cuenta.pintadas, 0);
    dia.Amanece();
    // One painting for the new day, and not one for each tick of the timer that follows.
    QTRY_COMPARE(cuenta.pintadas, 1);
    QTest::qWait(1000);
    QStringList pedidas = m_ribera->Peticiones();
    pedidas.removeAll("R16 CLIENTES NAME"); // by the panel of another function: lists in forms are filled anew
    pedidas.removeAll("R25");               // what others have changed is asked now and then
    QCOMPARE(pedidas, QStringList("R16 FACTURAS PENDIENTES")); // who belongs there by now
}

// DeColega has no case of its own in the test and takes the default branch, as do DeOtraTabla and,
// after its removal, Quitada.
enum Ocasion { DeColega, Propia, OtroDiaEmpieza, DetrasDeOtra, ConMenu, Quitada, DeOtraTabla };
Q_DECLARE_METATYPE(Ocasion)

void tst_ventana_cliente::laListaTieneLoGuardado_data()
{
    // llegan is the change expected in the number of rows, and busquedas is how many times the
    // list may search for it.
    QTest::addColumn<Ocasion>("ocasion");
    QTest::addColumn<int>("llegan");
    QTest::addColumn<int>("busquedas");
    QTest::newRow("a colleague has added one") << DeColega << 1 << 1;
    QTest::newRow("people have added one elsewhere") << Propia << 1 << 1;
    QTest::newRow("another day has begun") << OtroDiaEmpieza << 1 << 1;
    QTest::newRow("in another tab, and they come back") << DetrasDeOtra << 1 << 1;
    QTest::newRow("a menu was open") << ConMenu << 1 << 1;
    // With eran at 5, AddDir makes 6 and the removal makes 5 again. The expected total is 5 + 1 -
    // 1 = 5, so the count stays there after the colleague's invoice has been written and the
    // search has been made.
    QTest::newRow("people have taken one out") << Quitada << -1 << 1;
    QTest::newRow("another table has changed") << DeOtraTabla << 0 << 0;
}

/// What belongs there by now, with one search for each change, and none for a list that nobody sees.
void tst_ventana_cliente::laListaTieneLoGuardado()
{
    QFETCH(Ocasion, ocasion);
    QFETCH(int, llegan);
    QFETCH(int, busquedas);
    const auto seEntera = [] { GetGestorSucursalesRun()->RunControlRefrescoSucursalesDatos(true); };
    // Writes one pending invoice of today, or a customer, which has nothing to do with this list.
    // It does not tell the client: seEntera does that where a case needs it.
    const auto escribe = [this](bool factura = true) {
        Sesion colega(m_ribera->GetAcceso());
        Ficha ficha = colega.Nueva(factura ? "FACTURAS" : "CLIENTES");
        factura ? ficha.Pon("CLIENTE", "00001").Pon("FECHA", QDate::currentDate()).Pon("ESTADO", "P")
                : ficha.Pon("NAME", "Taberna");
        colega.Agrega(ficha);
        colega.Confirma();
    };
    // Counts the searches for this list since the last call. That is why it is also called with
    // its result thrown away, to begin a count.
    const auto buscadas = [this] {
        return m_ribera->Peticiones().filter(QRegularExpression("^R16 FACTURAS POR_EMITIR")).size();
    };
    // The list needs at least one invoice to begin with. The refresh and the wait after the window
    // opens let the client digest this one before the count in eran is taken.
    escribe();
    OtroDia dia;
    ZCClientWindow ventana(m_cliente.get());
    ventana.show();
    ventana.RunAction(Busca(m_caja, moAction, "POR_EMITIR"));
    auto* lista = ventana.GetCurrentView()->findChild<ZCPVControlLista*>();
    QVERIFY(lista && lista->GetNumeroFichas());
    seEntera();
    QTest::qWait(1500);
    const int eran = int(lista->GetNumeroFichas());
    // A row that the search itself would not return. Later totals include it, so a new search must
    // not sweep away what people have added by hand.
    lista->AddDir(1); // an issued one, which people have put there
    QCOMPARE(int(lista->GetNumeroFichas()), eran + 1);
    buscadas();
    QMenu menu(&ventana);
    switch (ocasion) {
    // Written through the client's own session and in a transaction of its own. seEntera is not
    // called, as the client must know of its own writing without asking the server.
    case Propia: {
        const auto factura = m_cliente->NuevaFicha("FACTURAS");
        factura->SetCampo(factura->GetRegistro()->GetDiseno().PosicionCampo(Id("ESTADO")), QStringLiteral("P"));
        unsigned int trn = 0;
        QVERIFY(m_cliente->GetRaiz()->IniciarTransaccion("otra ventana", &trn) && factura->Agregar(trn) &&
                m_cliente->GetRaiz()->FinalizarTransaccion(trn));
        break;
    }
    // The client is not told of the invoice here. The change of day alone has to lead to the
    // search that finds it.
    case OtroDiaEmpieza:
        escribe();
        ventana.findChild<QTimer*>("Dia")->start(10);
        dia.Amanece();
        break;
    // While another tab covers the list the news must cause no search, and coming back must cause
    // exactly one.
    case DetrasDeOtra:
        ventana.RunAction(Busca(m_caja, moAction, "CLIENTES"));
        escribe();
        seEntera();
        QTest::qWait(1500);
        QCOMPARE(buscadas(), 0);
        ventana.closeView();
        break;
    // An open menu holds the search back as well, and closing it lets the search go ahead.
    case ConMenu:
        menu.addAction("Abrir");
        menu.popup(ventana.pos());
        escribe();
        seEntera();
        QTest::qWait(1500);
        QCOMPARE(buscadas(), 0);
        menu.close();
        break;
    case Quitada: lista->RemoveAt(0); Q_FALLTHROUGH();
    default: escribe(ocasion != DeOtraTabla); seEntera();
    }
    QTRY_COMPARE(int(lista->GetNumeroFichas()), eran + 1 + llegan);
    // The right number may be only a passing state. After another pause it must still be the same,
    // and the searches counted below then include any that came late.
    QTest::qWait(1500);
    QCOMPARE(int(lista->GetNumeroFichas()), eran + 1 + llegan);
    const int hechas = buscadas();
    // The client may ask by itself just then what the colleague has written.
    QVERIFY2(hechas == busquedas || (ocasion == OtroDiaEmpieza && hechas == 2), qPrintable(QString::number(hechas)));
}

/// Who is at a record that a colleague issues meanwhile does not find another one below his hands. It leaves with him.
void tst_ventana_cliente::laFichaEnLaQueSeEstaSeQueda()
{
    // Three invoices that belong to the list, of which the user will stand on the second. All
    // three are then changed to the state E, with which they no longer belong there.
    Sesion colega(m_ribera->GetAcceso());
    Ficha facturas[] = {colega.Nueva("FACTURAS"), colega.Nueva("FACTURAS"), colega.Nueva("FACTURAS")};
    for (Ficha& factura : facturas)
        colega.Agrega(factura.Pon("CLIENTE", "00001").Pon("FECHA", QDate(2020, 1, 1)).Pon("ESTADO", "P"));
    colega.Confirma();
    ZCClientWindow ventana(m_cliente.get());
    ventana.show();
    ventana.RunAction(Busca(m_caja, moAction, "POR_EMITIR"));
    auto* lista = ventana.GetCurrentView()->findChild<ZCPVControlLista*>();
    QVERIFY(lista);
    const zdir suya = facturas[1].GetRegistro().GetDir();
    const int eran = int(lista->GetNumeroFichas()), posicion = lista->GetLista()->GetTabladir().LocalizarDir(suya);
    QVERIFY(posicion > 0);
    lista->SelectDir(suya);
    for (Ficha& factura : facturas) {
        colega.Bloquea(factura);
        colega.Modifica(factura.Pon("ESTADO", "E"));
    }
    colega.Confirma();
    GetGestorSucursalesRun()->RunControlRefrescoSucursalesDatos(true);
    // Two of the three leave at once. The one with the user on it stays, although it no longer
    // fits the search.
    QTRY_COMPARE(int(lista->GetNumeroFichas()), eran - 2);
    QCOMPARE(lista->GetDirActual(), suya);
    const int queda = lista->GetLista()->GetTabladir().LocalizarDir(suya);
    // Moves to the row below, or to the one above when there is none. With eran at 8 there are 6
    // rows left: from row 2 he goes to 3, and from row 5, the last, to 4.
    lista->SelectPundir(unsigned(queda) + (queda + 1 < eran - 2 ? 1 : -1));
    const zdir siguiente = lista->GetDirActual();
    // No further refresh is asked for: leaving the row is enough for it to go, and the user stays
    // on the record to which he has moved.
    QTRY_COMPARE(int(lista->GetNumeroFichas()), eran - 3);
    QCOMPARE(lista->GetDirActual(), siguiente);
}

/// The value of the stock has the articles that came while its report stood open.
void tst_ventana_cliente::loQueSeImprimeSeBuscaDeNuevo()
{
    ZCClientWindow ventana(m_cliente.get());
    ventana.show();
    ventana.RunAction(Busca(m_caja, moAction, "INVENTARIO"));
    auto* informe = ventana.GetCurrentView()->findChild<ZCPVControlPrintPreview*>();
    QVERIFY(informe);
    const unsigned int eran = informe->GetNumeroFichas();
    Sesion colega(m_ribera->GetAcceso());
    Ficha articulo = colega.Nueva("ARTICULOS");
    // The client is not told of the new article, so the report can only have it by searching again
    // when it prints.
    colega.Agrega(articulo.Pon("ID", "NUEVO"));
    colega.Confirma();
    const QTemporaryDir carpeta;
    informe->printToFile(carpeta.filePath("hoy.pdf"));
    QCOMPARE(informe->GetNumeroFichas(), eran + 1);
    // Takes the article out again, so that later tests find the stock as it was.
    colega.Elimina(articulo);
    colega.Confirma();
}

/// Who has asked for another month since then still prints the one that he sees.
void tst_ventana_cliente::loQueSeVeSeImprime()
{
    const QTemporaryDir carpeta;
    PonPizarra("GRA002");
    ZCMapObjeto* carga = Nuevo(m_caja, moProceso, "CARGA_UNO", "Carga uno");
    SetTablaDestinoProceso(carga, Ref(m_caja, moTabla, "ARTICULOS"));
    SetTipoDestinoProceso(carga, odLista);
    // Puts into the list the articles whose ID equals PIZARRA at the moment the process runs.
    // Running it again after the variable has changed would therefore give another article.
    PonPasos(carga, {{ciCargarLista, {"ARTICULOS", "ID", "$ribera.zcd@PIZARRA"}, {{ciAddListaSalida, {}, {}}}}});
    ZCClientWindow ventana(m_cliente.get());
    ventana.show();
    ventana.RunAction(
        Accion(m_caja, "VER_UNO", "Ver uno", "LOGO", {Total(carga), Total(m_caja, moInforme, "INVENTARIO")}));
    auto* informe = ventana.GetCurrentView()->findChild<ZCPVControlPrintPreview*>();
    QVERIFY(informe);
    // The processor behind the preview must be one for lists, as the cast does not check it. The
    // records themselves are compared, since their number would be 1 for either article.
    const auto fichas = [informe] {
        return static_cast<const ZCProcesadorLista*>(informe->GetProcesadorInterno())->GetTabladir().GetDirs();
    };
    const QVector<quint32> eran = fichas();
    QCOMPARE(eran.size(), 1);
    // Changes the input of the process after the report has been opened. Printing must still use
    // GRA002, which is what the page shows.
    PonPizarra("GRA001");
    informe->printToFile(carpeta.filePath("hoy.pdf"));
    QCOMPARE(fichas(), eran);
}

/// One for which somebody has chosen the customer is of that day.
void tst_ventana_cliente::laFacturaSinEmpezarEsDeHoy()
{
    OtroDia dia;
    const QDate hoy = QDate::currentDate();
    ZCClientWindow ventana(m_cliente.get());
    ventana.show();
    QVERIFY(QTest::qWaitForWindowExposed(&ventana));
    // Each action opens an invoice of its own, which the comparison after the loop makes sure of.
    // QPointer turns null if a form is destroyed meanwhile.
    QPointer<ZCPVControlFormulario> facturas[2];
    for (auto& factura : facturas) {
        ventana.RunAction(Busca(m_caja, moAction, "NUEVA_FACTURA"));
        factura = ventana.GetCurrentView()->findChild<ZCPVControlFormulario*>();
        QVERIFY(factura && factura->GetFicha());
    }
    QVERIFY(facturas[0] != facturas[1]);
    const auto fecha = [&](int cual, const char* campo) {
        QDate valor;
        ZCFicha* ficha = facturas[cual]->GetFicha();
        ficha->GetCampo(ficha->GetRegistro()->GetDiseno().PosicionCampo(Id(campo)), valor);
        return valor;
    };
    // Only the first invoice is begun, by choosing its customer. The second stays as it was
    // opened, and the rest of the test compares the two.
    ZCFicha* empezada = facturas[0]->GetFicha();
    empezada->SetCampo(empezada->GetRegistro()->GetDiseno().PosicionCampo(Id("CLIENTE")), QStringLiteral("00001"));
    QCOMPARE(fecha(1, "VENCIMIENTO"), hoy);
    ventana.findChild<QTimer*>("Dia")->start(10);
    dia.Amanece();
    // The empty invoice moves on to the new day with both of its dates, and filling it anew must
    // not count as typing by the user.
    QTRY_COMPARE(fecha(1, "FECHA"), hoy.addDays(1));
    QCOMPARE(fecha(1, "VENCIMIENTO"), hoy.addDays(1));
    QVERIFY(!facturas[1]->SeHaTecleado());
    // Enough time for several more ticks of the timer, any of which could wrongly change the
    // invoice that has been begun.
    QTest::qWait(100);
    QCOMPARE(fecha(0, "FECHA"), hoy);
    // Without its changes the first invoice counts as not begun, so it takes the new date as well.
    facturas[0]->DescartaCambios();
    QTRY_COMPARE(fecha(0, "FECHA"), hoy.addDays(1));
}

/// And not that of the clock, which has seen the day change.
void tst_ventana_cliente::laHoraEsDeQuienEmpieza()
{
    // Gives the field PAGO the current time as its initial content. The definition is shared with
    // the other tests, so the guard takes it back however this one ends.
    ZCMapObjeto* campo =
        Busca(GetEstibador()->GetCaja("ribera.zcd"), moTabla, "FACTURAS")->GetObjeto(moCampo, Id("PAGO"));
    SetContenidoInicialCampo(campo, Formula("now()"));
    const auto repon = qScopeGuard([campo] { SetContenidoInicialCampo(campo, {}); });
    OtroDia dia;
    ZCClientWindow ventana(m_cliente.get());
    ventana.show();
    QVERIFY(QTest::qWaitForWindowExposed(&ventana));
    ventana.RunAction(Busca(m_caja, moAction, "NUEVA_FACTURA"));
    auto* factura = ventana.GetCurrentView()->findChild<ZCPVControlFormulario*>();
    QVERIFY(factura && factura->GetFicha());
    const auto tiene = [factura](const char* campo) {
        QString valor;
        const ZCRegistro& registro = *factura->GetFicha()->GetRegistro();
        registro.GetCampo(registro.GetDiseno().PosicionCampo(Id(campo)), valor);
        return valor;
    };
    auto* vence = factura->GetControl(QString("VENCIMIENTO"));
    QVERIFY(vence);
    vence->setFocus(Qt::TabFocusReason);
    ventana.findChild<QTimer*>("Dia")->start(10);
    dia.Amanece();
    // The day has changed with the invoice still empty, so it was filled anew just after midnight
    // and holds that hour for the moment.
    QTRY_VERIFY(tiene("PAGO").contains("T00:"));
    dia.Abren();
    // The first key begins the invoice, hours after it was last filled. PAGO must now have the
    // hour at which the user begins, T08, and no longer T00. The digits 31122030 become 2030-12-31
    // once Tab leaves the field.
    QTest::keyClicks(vence, "31122030");
    QTest::keyClick(vence, Qt::Key_Tab);
    QVERIFY2(tiene("PAGO").contains("T08:"), qPrintable(tiene("PAGO")));
    QCOMPARE(tiene("FECHA"), QDate::currentDate().toString(Qt::ISODate));
    QCOMPARE(tiene("VENCIMIENTO"), QString("2030-12-31"));
    // Drops what has been typed, so that the invoice is not left half done when the window goes.
    factura->DescartaCambios();
}

/// Its lists are filled anew whenever it comes into sight.
void tst_ventana_cliente::quienVuelveAlInicioSigueEnSuFila()
{
    ZCClientWindow ventana(m_cliente.get());
    ventana.show();
    QVERIFY(QTest::qWaitForWindowExposed(&ventana));
    const auto* inicio = ventana.GetCurrentView()->findChild<ZCPVControlFormulario*>();
    // This list is a control inside the start page's form, so it is reached through the form and
    // not as a view of its own.
    auto* vencidas = qobject_cast<ZCPVControlLista*>(inicio->GetControlPVC(Id("LISTA_VENCIDAS")));
    QTRY_VERIFY(vencidas && vencidas->GetNumeroFichas() > 2);
    // After the inversion the first row is a different record from the one that comes first when
    // the list is filled. Keeping row 0 would then not be enough: the record itself has to be
    // found again.
    vencidas->invert(); // another order than that in which they come
    vencidas->SelectPundir(0);
    const zdir elegida = vencidas->GetDirActual();
    // Set up before the page is left. Only once the signal has come has the list been filled anew,
    // and only then does the comparison of the records mean anything.
    QSignalSpy renovada(vencidas, &ZCPVControl::tabladirChanged);
    ventana.RunAction(Busca(m_caja, moAction, "VENCIDAS"));
    ventana.closeView();
    QTRY_VERIFY(!renovada.isEmpty());
    QTRY_COMPARE(vencidas->GetDirActual(), elegida);
}

// Provides main(), which runs the private slots; initTestCase comes before them and
// cleanupTestCase after.
QTEST_MAIN(tst_ventana_cliente)
#include "tst_ventana_cliente.moc"
