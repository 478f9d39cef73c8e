/*
 * Drives the client's main window with simulated clicks and keys, then checks open views, list
 * contents, docks and the place that has the keyboard. The server, session and window are started
 * once in initTestCase and shared by the tests, so cleanup goes back to tabs and closes the views
 * between them. Abre, AbrePaneles and Acepta carry the steps that tests have in common. Orders
 * that open a modal dialog do not return until it closes, so the answer to it is left with
 * m_yo.Despues beforehand and Pendiente is asked afterwards whether it was given.
 */
#include "clientgui/grids/ZCPVControlRejilla.h"
#include "clientgui/lists/containers/ZCPVControlMultiPanel.h"
#include "clientgui/runner/CampoEnUso.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Dock.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/widgets/ZTreeMenu.h"
#include "examples/ribera/Sesion.h"
#include "examples/ribera/Vistas.h"
#include "tests/core/values/Semillas.h"
#include "tests/programs/zclient/BancoCliente.h"

#include <QDockWidget>
#include <QGraphicsView>
#include <QMdiSubWindow>
#include <QScrollArea>
#include <QScrollBar>
#include <QStatusBar>

/// Somebody works in the lists, panels and windows of the client's main window: they stay where he leaves them, and
/// hold what belongs there.
class tst_paneles_cliente : public QObject, private BancoCliente
{
    Q_OBJECT
private slots:
    void initTestCase();
    void laFacturaDeOtroNoSeQueda();
    void unPanelFlotanteEsDeLaVentana();
    void loEnviadoVaALaCestaQueSeVe();
    void unaVentanaMinimizadaNoRecibeOrdenes();
    void otroCambiaFamiliasSinParar();
    void laPrimeraFichaSeAnade();
    void unFormularioAltoCabeEnUnaPantallaBaja();
    void cleanup()
    {
        // Qt calls this after a failed test too, where the slot has returned early. Without it
        // unaVentanaMinimizadaNoRecibeOrdenes would leave the window in MDI mode for the tests
        // that follow.
        m_ventana->changeModoMarcoToTAB();
        CierraVistas();
    }
    void cleanupTestCase() { Termina(); }

private:
    /// Articles by family.
    ZCPVControlMultiPanel* AbrePaneles(const ZCTabladir& articulos);
    /// The first record of a list.
    ZCPVControlFormulario* Abre(const QString& lista);
    void Acepta();
};

void tst_paneles_cliente::initTestCase()
{
    // An empty text means success. Any other text becomes the failure message, and a failure in
    // initTestCase keeps Qt from running the tests.
    const QString motivo = ArrancaYEntra();
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    Atiende();
}

ZCPVControlFormulario* tst_paneles_cliente::Abre(const QString& lista)
{
    m_yo.Pulsa(lista);
    QWidget* vista = m_ventana->GetCurrentView();
    auto* tabla = vista->findChild<QTableView*>();
    // Cells read "..." until their data has come, so the click waits for the cell it is going to
    // hit.
    QTest::qWaitFor([&] { return tabla->model()->index(0, 2).data() != QVariant("..."); }, Persona::mucho);
    Persona::ClicEnFila(tabla, 0, 2);
    m_yo.Tecla(Qt::Key_Return);
    // Enter opens the form in a view of its own. The form can be looked up once the current view
    // is no longer the list.
    QTest::qWaitFor([&] { return m_ventana->GetCurrentView() != vista; }, Persona::mucho);
    return m_yo.Formulario();
}

ZCPVControlMultiPanel* tst_paneles_cliente::AbrePaneles(const ZCTabladir& articulos)
{
    // release() gives the record up from its unique_ptr, so from here on the processor has it as a
    // bare pointer. Object and records are set before the view is made. An empty articulos is
    // allowed and gives no panels, as laPrimeraFichaSeAnade expects.
    auto* procesador = new ZCProcesadorListaClient(m_cliente->NuevaFicha("ARTICULOS").release());
    procesador->InitObjetoMain(GetEstibador()->GetCaja("ribera.zca")->GetObjeto(moMultipanel, Id("REPONER")));
    procesador->SetTabladir(articulos);
    m_ventana->addNewViewPVC(procesador, nullptr);
    return m_ventana->GetCurrentView()->findChild<ZCPVControlMultiPanel*>();
}

void tst_paneles_cliente::Acepta()
{
    // Counted before the button is pressed, since the view may be gone by the time Pulsa returns.
    // A QVERIFY that fails in here leaves just this method: the test is marked as failed, but its
    // caller goes on.
    const int abiertas = m_ventana->GetNumeroViews();
    m_yo.Pulsa("Aceptar");
    QVERIFY(QTest::qWaitFor([=] { return m_ventana->GetNumeroViews() < abiertas; }, Persona::mucho));
}

/// One that begins with a customer, or lies in his list, and is given to another one.
void tst_paneles_cliente::laFacturaDeOtroNoSeQueda()
{
    // A QPointer turns null when the form is deleted, which lets the end of the test see whether
    // the customer's form has survived the invoices opened from it.
    const QPointer<ZCPVControlFormulario> cliente(Abre("Clientes"));
    const auto listas = cliente->findChildren<ZCPVControlRejilla*>();
    const auto suya = std::find_if(listas.cbegin(), listas.cend(), [](ZCPVControlRejilla* lista) {
        return lista->GetObjetoMain()->GetNombre() == "Facturas del cliente";
    });
    QVERIFY(suya != listas.cend());
    ZCPVControlRejilla* facturas = *suya;
    const int antes = facturas->listSize();
    // Makes an invoice from the customer's form. CLIENTE_NAME must come filled in; with a name in
    // de it is written over before accepting, with nullptr the customer stays. Tab leaves the
    // field, so that the new name is taken in before "Aceptar".
    const auto nueva = [this](const char* de) {
        m_yo.Pulsa("Nueva factura");
        QTRY_COMPARE(Titulo(), QString("Factura por emitir"));
        QVERIFY(!m_yo.Muestra("CLIENTE_NAME").isEmpty());
        if (de) {
            m_yo.Escribe(m_yo.Control("CLIENTE_NAME"), de);
            m_yo.Tecla(Qt::Key_Tab);
        }
        Acepta();
    };
    nueva("Hotel");
    // With 5 invoices at first, the list still has 5 after the one for "Hotel", 6 after the one
    // that keeps its customer, and 5 again once that one is given away too.
    QCOMPARE(facturas->listSize(), antes);
    nueva(nullptr);
    QCOMPARE(facturas->listSize(), antes + 1);
    // Rows count from 0, so antes is the row of the invoice just added: with 5 before, rows 0 to 4
    // are old and row 5 is new.
    facturas->setCurrentSelect(antes);
    facturas->onFormularioModificacion();
    QTRY_VERIFY(Titulo().startsWith("Factura por emitir"));
    m_yo.Escribe(m_yo.Control("CLIENTE_NAME"), "Hotel");
    m_yo.Tecla(Qt::Key_Tab);
    Acepta();
    QVERIFY(cliente);
    QTRY_COMPARE(facturas->listSize(), antes);
}

void tst_paneles_cliente::unPanelFlotanteEsDeLaVentana()
{
    m_yo.Pulsa("Clientes");
    auto* lista = m_ventana->GetCurrentView()->findChild<QTableView*>();
    QDockWidget* tareas = m_ventana->m_mpDocks.value(Id("TAREAS"));
    QDockWidget* cesta = m_ventana->m_mpDocks.value(Id("POR_PEDIR"));
    // Floating docks are windows of their own, so a click in them takes activation away from the
    // main window. That is the case tested here.
    for (QDockWidget* panel : {tareas, cesta}) {
        panel->setFloating(true);
        panel->show();
    }
    // What it opens is a view as any other, and has the keyboard.
    auto* arbol = tareas->findChild<ZTreeMenu*>();
    const int abiertas = m_ventana->GetNumeroViews();
    arbol->expandAll();
    // The first entry below the first branch. The tree has to be expanded before, because
    // visualRect is empty for an entry in a closed branch and the click would miss it.
    const QModelIndex primera = arbol->model()->index(0, 0, arbol->model()->index(0, 0));
    QVERIFY(primera.isValid());
    tareas->activateWindow();
    Persona::Clic(arbol->viewport(), arbol->visualRect(primera).center());
    QTRY_COMPARE(m_ventana->GetNumeroViews(), abiertas + 1);
    QVERIFY(!QApplication::activeModalWidget());
    QTRY_COMPARE(QApplication::activeWindow(), m_ventana.get());
    // Being active is not enough: the place in use must lie within the view just opened, and not
    // in the tree that was clicked.
    QVERIFY(m_ventana->GetCurrentView()->isAncestorOf(GetCampoEnUso(m_ventana.get())));

    // Commands are meant for where he has clicked last, and not for what gets the keyboard back with a menu.
    auto* enCesta = cesta->findChild<QAbstractItemView*>();
    cesta->activateWindow();
    Persona::Clic(enCesta->viewport());
    QTRY_VERIFY(cesta->isAncestorOf(GetCampoEnUso(m_ventana.get())));
    // Activating the main window without a click in it stands for what happens when a menu is
    // used. The basket must remain the place in use.
    m_ventana->activateWindow();
    QTRY_COMPARE(QApplication::activeWindow(), m_ventana.get());
    QVERIFY(cesta->isAncestorOf(GetCampoEnUso(m_ventana.get())));
    // Back from the view that the tree has opened to the list of customers, which must be in front
    // to be clicked. The click moves the place in use from the basket to the list.
    m_ventana->prevView();
    Persona::ClicEnFila(lista, 1, 1);
    QCOMPARE(GetCampoEnUso(m_ventana.get()), lista);
    cesta->hide();

    // Also for who clicks twice where once is enough.
    tareas->setFloating(false);
    // mapTo below needs the main window to be an ancestor of the tree, which holds once the dock
    // is back inside it.
    QTRY_COMPARE(arbol->window(), m_ventana.get());
    QTest::mouseDClick(m_ventana->windowHandle(), Qt::LeftButton, {},
                       arbol->viewport()->mapTo(m_ventana.get(), arbol->visualRect(primera).center()));
    // The first click in the tree gave one view and the double click may give just one more.
    // Starting from 1 view there are 3 now; 4 would mean that both halves of the double click had
    // opened something.
    QTRY_COMPARE(m_ventana->GetNumeroViews(), abiertas + 2);
    QVERIFY(m_ventana->GetCurrentView()->isAncestorOf(m_ventana->focusWidget()));
}

void tst_paneles_cliente::loEnviadoVaALaCestaQueSeVe()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    // A second basket for the same table, so that there is a choice to make. What is sent has to
    // go to the basket whose panel is on the screen.
    Nuevo(caja, moCesta, "ETIQUETAS", "Artículos para etiquetar", Busca(caja, moTabla, "ARTICULOS"));
    m_yo.Pulsa("Artículos");
    auto* lista = m_ventana->GetCurrentView()->findChild<ZCPVControlRejilla*>();
    QDockWidget* panel = m_ventana->m_mpDocks.value(Id("POR_PEDIR"));
    panel->show();
    lista->SelectDir(lista->GetLista()->GetTabladir().at(2));
    lista->selectedToBasket();
    const auto* enElPanel = panel->findChild<ZCPVControlRejilla*>();
    // The whole content is compared, so a record too many fails as well as a missing one. The
    // status bar must also name the panel where the record went.
    QTRY_COMPARE(enElPanel->GetLista()->GetTabladir().GetDirs(), QVector<quint32>{lista->GetDirActual()});
    QVERIFY(m_ventana->statusBar()->currentMessage().contains(panel->windowTitle()));
    panel->hide();
}

void tst_paneles_cliente::unaVentanaMinimizadaNoRecibeOrdenes()
{
    m_ventana->changeModoMarcoToMDI();
    m_yo.Pulsa("Clientes");
    ZCViewMapVision* detras = m_ventana->GetCurrentView();
    m_yo.Pulsa("Artículos");
    // In MDI mode a view has a frame that can be minimised by itself. The current view must then
    // be the one behind it, which is where orders go.
    m_ventana->GetMdiFrame(m_ventana->GetCurrentView())->showMinimized();
    QTRY_COMPARE(m_ventana->GetCurrentView(), detras);
}

/// Somebody works in panels by family while a colleague gives articles other families: nothing closes or jumps, and all
/// that he does counts.
void tst_paneles_cliente::otroCambiaFamiliasSinParar()
{
    // In milliseconds. With a change every 200 ms there is time for up to 15 of them in one pause.
    constexpr int rato = 3000; // in which the panels are divided anew several times
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    HazEditable(caja->GetObjeto(moRejilla, Id("POR_PEDIR")), {"#MINIMO"});
    Sesion companero(m_ribera->GetAcceso());
    const auto articulos = [&] { return companero.Lee("ARTICULOS", "ID"); };
    ZCTabladir todos;
    for (Ficha& articulo : articulos())
        todos.Add(articulo.GetRegistro().GetDir());
    // These are QPointers because the panels are divided anew while the test runs: one that has
    // been deleted turns null and fails a check, instead of leaving a dangling pointer.
    const QPointer<ZCPVControlMultiPanel> paneles(AbrePaneles(todos));
    QVERIFY(paneles);
    const QPointer<ZCPVControlLista> panel(qobject_cast<ZCPVControlLista*>(paneles->GetPVCPanel(0)));
    QVERIFY(panel);

    QStringList familias;
    for (const Ficha& familia : companero.Lee("FAMILIAS", "ID"))
        familias << familia.Texto("ID");
    int cambios = 0;
    QTimer cambia;
    // The timer also fires inside the event loops of dialogs and of qWait, so changes arrive in
    // the middle of his work. With 10 articles and 3 families, change 1 gives article 1 family 1,
    // and change 11 gives the same article family 2. Neither list may be empty, as both sizes
    // divide.
    connect(&cambia, &QTimer::timeout, this, [&] {
        QList<Ficha> todas = articulos();
        Ficha& una = todas[++cambios % todas.size()];
        try {
            companero.Bloquea(una);
            companero.Modifica(una.Pon("FAMILIA", familias.at(cambios % familias.size())));
        } catch (const Aviso&) { // it is in use
        }
        companero.Confirma();
    });
    m_mensajes.clear();
    cambia.start(200);

    // Dialogs of a panel.
    using Orden = void (ZCPVControlMultiPanel::*)();
    // Pairs of an order that opens a dialog and the text typed into it.
    for (const auto& [orden, escribe] : {std::pair<Orden, const char*>{&ZCPVControlMultiPanel::onFiltrar, "#MINIMO>0"},
                                         {&ZCPVControlMultiPanel::onOrdenar, "Mi"}}) {
        paneles->setCurrentSelect(0);
        QPointer<QWidget> dialogo;
        bool sigue = false;
        // Must be prepared before the order is given, since that call returns after the dialog has
        // closed. escribe is copied by name because a structured binding cannot be captured by [&]
        // in C++17.
        m_yo.Despues({{[] { return Persona::EnDialogo<QDialog>(); },
                       [&, escribe = escribe] {
                           dialogo = QApplication::activeModalWidget();
                           QTest::qWait(rato);
                           // The same dialog must still be the modal one after the pause. One
                           // closed by a change turns dialogo null.
                           sigue = dialogo && QApplication::activeModalWidget() == dialogo;
                           m_yo.Teclea(escribe);
                           m_yo.Pulsa("Aceptar");
                       }}});
        (paneles->*orden)();
        QCOMPARE(m_yo.Pendiente(), QString());
        QVERIFY(sigue && paneles && panel);
    }
    // A row.
    auto* tabla = panel->findChild<QTableView*>();
    QTRY_VERIFY(tabla->model()->rowCount() > 0 && tabla->model()->index(0, 0).data().toString() != "...");
    // Kept by record and not by row, because the rows may move to other panels while he types.
    const zdir escrita = panel->GetLista()->GetTabladir().at(0);
    tabla->setCurrentIndex(tabla->model()->index(0, 2));
    m_yo.Tecla(Qt::Key_F2);
    // The digits are typed on either side of a pause. They arrive as 78 in this record only if the
    // editor has stayed open on it through the changes.
    m_yo.Teclea("7");
    QTest::qWait(rato);
    m_yo.Teclea("8");
    m_yo.Tecla(Qt::Key_Return);
    QTest::qWait(500);
    for (Ficha& una : articulos())
        if (una.GetRegistro().GetDir() == escrita)
            QCOMPARE(una.Texto("MINIMO"), QString("78"));
    QVERIFY(paneles && panel);

    // A new record.
    paneles->setCurrentSelect(0);
    m_yo.Despues({{[this] { return m_yo.Control("ID"); },
                   [&] {
                       m_yo.Escribe(m_yo.Control("ID"), "ENTRE");
                       // In a long test 60000 ms, which is up to 300 changes while the form stays
                       // half filled.
                       QTest::qWait(EsPruebaLarga() ? 60000 : rato);
                       m_yo.Escribe(m_yo.Control("NAME"), "Entre tantos cambios");
                       m_yo.Pulsa("Aceptar");
                   }}});
    paneles->onFormularioAlta();
    QCOMPARE(m_yo.Pendiente(), QString());
    // No more changes are made from here on, but those already sent may still arrive, hence the
    // QTRY below.
    cambia.stop();
    const zdir dir = companero.LeeUna("ARTICULOS", "ID", "ENTRE").GetRegistro().GetDir();
    // The active panel is asked for on every try and not kept, as it may be replaced meanwhile. It
    // must hold the new record.
    const auto esta = [&] {
        const auto* activa = qobject_cast<ZCPVControlLista*>(paneles->GetPVCPanelActivo());
        return activa && activa->GetLista()->GetTabladir().Contiene(dir);
    };
    QTRY_VERIFY(esta());
    QCOMPARE(m_mensajes, QStringList());
}

/// Also when somebody has thought better of it before.
void tst_paneles_cliente::laPrimeraFichaSeAnade()
{
    const QString familia = "Libros";
    const QPointer<ZCPVControlMultiPanel> paneles(AbrePaneles({}));
    QVERIFY(paneles);
    QCOMPARE(paneles->GetNumeroPaneles(), 0);
    Persona::Clic(paneles->findChild<QGraphicsView*>()->viewport());
    // The first round cancels with nothing written and the second one accepts. The cancelled
    // record must neither count nor hinder the next.
    for (const bool acepta : {false, true}) {
        m_yo.Despues({{[this] { return m_yo.Control("ID"); },
                       [&] {
                           const QString texto = "PRIMERA";
                           for (const auto& [campo, valor] :
                                {std::pair("ID", texto), {"NAME", texto}, {"FAMILIA_NAME", familia}})
                               if (acepta) {
                                   m_yo.Escribe(m_yo.Control(campo), valor);
                                   m_yo.Tecla(Qt::Key_Tab);
                               }
                           m_yo.Pulsa(acepta ? "Aceptar" : "Cancelar");
                       }}});
        QVERIFY(m_yo.Menu("Ficha", "Alta de ficha"));
        QTRY_COMPARE(m_yo.Pendiente(), QString());
    }
    // One record in all, from the accepted round, in a panel made for its family and titled with
    // the family's name.
    QTRY_COMPARE(paneles->listSize(), 1);
    const auto esta = [&] {
        auto* activa = qobject_cast<ZCPVControlLista*>(paneles->GetPVCPanelActivo());
        return activa && activa->listSize() == 1 && activa->window()->windowTitle() == familia;
    };
    QTRY_VERIFY(esta());
}

/// At the edge of the window, as with large letters.
void tst_paneles_cliente::unFormularioAltoCabeEnUnaPantallaBaja()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    Formulario alto(caja, "ALTO", "Alto", nullptr, "LOGO", 220, 610);
    ZCMapObjeto* dock = Nuevo(caja->GetObjeto(moMarco, Id("AUTOEXEC")), moDock, "ALTO", "Alto");
    SetIdObjetoDock(dock, Total(alto.Objeto()));
    SetPosicionDock(dock, pdkDerecha);
    // The window standing so far was built without the new dock, so it is closed and opened again
    // to get it.
    m_ventana.reset();
    QCOMPARE(AbreVentana(), QString());
    const auto* area = m_ventana->m_mpDocks.value(Id("ALTO"))->findChild<QScrollArea*>();
    QVERIFY(area);
    const auto barras = [area] {
        return QList<bool>{area->verticalScrollBar()->isVisible(), area->horizontalScrollBar()->isVisible()};
    };
    m_ventana->resize(1366, 1000);
    QTRY_COMPARE(barras(), (QList<bool>{false, false}));
    m_ventana->resize(1366, 500);
    // Vertical bar first, then horizontal. The form is 610 high: it fits into a window of 1000,
    // but in one of 500 it has to scroll, and without needing a horizontal bar as well. The height
    // checked last shows that the dock has not pushed the window up.
    QTRY_COMPARE(barras(), (QList<bool>{true, false}));
    QCOMPARE(m_ventana->height(), 500);
}

QTEST_MAIN(tst_paneles_cliente)
#include "tst_paneles_cliente.moc"
