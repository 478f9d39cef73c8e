/*
 * Runs actions of the ribera solution in a client window and looks at what they open, change or
 * refuse. One client session serves all the tests, while each makes its own window. Where a test
 * needs an action, process or panel of its own, it writes it into the shared box between
 * SetBloqueada(true) and SetBloqueada(false) and does not take it away again, so later tests find
 * it there. A modal dialog holds up the call that opens it, so its answer is set up beforehand
 * with a timer.
 */
#include "basegui/grid/Grid.h"
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/lists/ZCPVControlLista.h"
#include "clientgui/reports/ZCPVControlPrintPreview.h"
#include "clientgui/reports/ZConfigImpresorasLogicasDlg.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/runner/script/ZCViewPVC.h"
#include "clientgui/runner/script/ZCZintraMainWindowForScript.h"
#include "clientgui/session/background/ZCGestorMultitareaClient.h"
#include "clientgui/session/background/ZCGestorMultitareaClientWidget.h"
#include "core/kinds/Dock.h"
#include "core/kinds/EventoConnect.h"
#include "core/kinds/LanzadorAction.h"
#include "core/kinds/Proceso.h"
#include "core/model/ZCMapCaja.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/explorer/choosers/ZCListaMapObjetosDlg.h"
#include "devgui/widgets/ZCMenuListas.h"
#include "devgui/widgets/ZTreeMenu.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Sesion.h"
#include "programs/zclient/ZCClientApplication.h"
#include "programs/zclient/ZCClientWindow.h"
#include "tests/clientgui/ClienteRibera.h"

#include <QAbstractButton>
#include <QAbstractItemView>
#include <QDockWidget>
#include <QLineEdit>
#include <QMenu>
#include <QMenuBar>
#include <QMessageBox>
#include <QSignalSpy>
#include <QStatusBar>
#include <QTimer>
#include <QToolBar>
#include <QToolButton>
#include <QtTest>

/// What the commands of a solution's menus open in the client.
class tst_ordenes_cliente : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase();
    void multitarea();
    void aparcados();
    void deLaVista();
    void loDeUnaFichaSigueALaVista();
    void loFiltradoSeQuedaEnSuLista();
    void loMarcadoOTodo();
    void informes();
    void teclasDeLista();
    void arbolDeOrdenes();
    void menusDelPrograma();
    void vistaRechazada();

private:
    std::unique_ptr<ZCClientApplication> m_aplicacion;
    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<ClienteRun> m_cliente;
};

void tst_ordenes_cliente::initTestCase()
{
    m_aplicacion = std::make_unique<ZCClientApplication>();
    m_ribera = std::make_unique<ClienteRibera>();
    m_cliente = m_ribera->Entra();
    QVERIFY(m_cliente);
}

void tst_ordenes_cliente::cleanupTestCase()
{
    // The reverse of the order in initTestCase: the client came from m_ribera, and both were made
    // while the application existed.
    m_cliente.reset();
    m_ribera.reset();
    m_aplicacion.reset();
}

/// A panel of the window, which looks only while it is seen; over a dialog, one more dialog.
void tst_ordenes_cliente::multitarea()
{
    ZCClientWindow ventana(m_cliente.get());
    ventana.show();
    const auto* monitor = ventana.findChild<ZCGestorMultitareaClientWidget*>();
    // Looking means that some timer below the widget is running.
    const auto mira = [](const QWidget* w) {
        const auto relojes = w->findChildren<QTimer*>();
        return std::any_of(relojes.cbegin(), relojes.cend(), [](QTimer* reloj) { return reloj->isActive(); });
    };
    // The panel is made together with the window, though hidden, so it can be found before the
    // action is run.
    QVERIFY(monitor && !monitor->isVisible() && !mira(monitor));
    const ZCMapObjeto* accion =
        m_cliente->GetRaiz()->GetInstancia()->m_caja->GetObjeto(moAction, QLatin1String("MULTITAREA"));
    // On a busy machine the server is waited for, in a dialog.
    QTRY_VERIFY_WITH_TIMEOUT(!QApplication::activeModalWidget(), 60000);
    ventana.RunAction(accion);
    QVERIFY(monitor->isVisible() && mira(monitor));
    ventana.hideDockBackgroundProcesses();
    QVERIFY(!monitor->isVisible() && !mira(monitor));
    ventana.toggleDockBackgroundProcesses();
    QVERIFY(monitor->isVisible());

    QDialog encima(&ventana);
    // The outer call runs once encima.exec() has its event loop. The inner one is queued before
    // RunAction, which stays in the second dialog, so that it fires inside that dialog and closes
    // it; only then does encima.reject() let exec() return.
    QTimer::singleShot(0, this, [&] {
        QTimer::singleShot(0, this, [&] {
            auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget());
            // Had nothing new opened, encima itself would be the modal widget found here.
            QVERIFY(dialogo && dialogo != &encima && dialogo->findChild<ZCGestorMultitareaClientWidget*>());
            dialogo->reject();
        });
        ventana.RunAction(accion);
        encima.reject();
    });
    encima.exec();
}

/// What the frame places at the edges: a basket, and a form as panel and as toolbar.
void tst_ordenes_cliente::aparcados()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja(QStringLiteral("ribera.zca"));
    ZCMapObjeto* marco = caja->GetObjeto(moMarco, QLatin1String("AUTOEXEC"));
    const ZCMapObjeto* inicio = caja->GetObjeto(moFormulario, QLatin1String("INICIO"));
    caja->SetBloqueada(true); // to be changed
    // The same form twice, as the panel PANEL and as the toolbar BARRA, both at the left edge.
    for (const EMITiposWidgetDock tipo : {wdkDock, wdkToolbar}) {
        ZCMapObjeto* dock = Nuevo(marco, moDock, tipo == wdkDock ? "PANEL" : "BARRA", "Inicio");
        SetIdObjetoDock(dock, ZCIdentificadorTotal(moFormulario, inicio->GetFullID()));
        SetPosicionDock(dock, pdkIzquierda);
        SetTipoWidgetDock(dock, tipo);
    }
    caja->SetBloqueada(false);

    ZCClientWindow ventana(m_cliente.get());
    ventana.show();
    QVERIFY(ventana.m_mpToolBars.value(Id("PRINCIPAL"))->isVisible());
    QVERIFY(ventana.m_mpToolBars.value(Id("BARRA"))->findChild<ZCPVControl*>()->isVisible());
    QCOMPARE(ventana.dockWidgetArea(ventana.m_mpDocks.value(Id("PANEL"))), Qt::LeftDockWidgetArea);

    // The basket starts hidden, and is shown here by the action that Qt gives a dock for this.
    QDockWidget* cesta = ventana.m_mpDocks.value(Id("POR_PEDIR"));
    QVERIFY(cesta && !cesta->isVisible());
    cesta->toggleViewAction()->trigger();
    QVERIFY(cesta->isVisible());
    const ZCMapObjeto* objeto = caja->GetObjeto(moCesta, QLatin1String("POR_PEDIR"));
    ZCTabladir articulos;
    articulos.SetDirs({1, 2, 3});
    // The basket is filled from outside the window, through a processor that lives for this
    // statement only. The panel has to notice by itself, hence the wait for its 3 rows.
    ZCProcesadorSinOrigenClient(m_cliente->GetRaiz(), objeto).SetTabladirCestaGlobal(objeto->GetFullID(), articulos);
    QTRY_COMPARE(cesta->findChild<QAbstractItemView*>()->model()->rowCount(), 3);

    // A button in a panel opens its view in the middle.
    const int vistas = ventana.GetNumeroViews();
    // What a dock shows is found in m_mpVistasDocks under the same id as the dock itself.
    const auto botones = ventana.m_mpVistasDocks.value(Id("PANEL"))->findChildren<QAbstractButton*>();
    const auto nueva = std::find_if(botones.cbegin(), botones.cend(), [](QAbstractButton* boton) {
        return boton->text() == QLatin1String("Nueva factura");
    });
    QVERIFY(nueva != botones.cend());
    (*nueva)->click();
    QTRY_COMPARE(ventana.GetNumeroViews(), vistas + 1);
}

/// Commands of the window's menus that mean the view in front.
void tst_ordenes_cliente::deLaVista()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja(QStringLiteral("ribera.zca"));
    ZCClientWindow ventana(m_cliente.get());
    ventana.show();
    caja->SetBloqueada(true); // to be changed
    // Gives only the command. CLASIFICA and ALTA_CLIENTE still need the process and the form they
    // are about, which are set below.
    const auto accion = [&](const char* id, EMIComandoAction comando) {
        ZCMapObjeto* nueva = Nuevo(caja, moAction, id, id);
        SetComandoAction(nueva, comando);
        return nueva;
    };
    const ZCMapObjeto* invierte = accion("INVIERTE", accListaInvertir);
    const ZCMapObjeto* otroVisor = accion("OTRO_VISOR", accListaOtroVisor);
    const ZCMapObjeto* copia = accion("COPIA", accCopiar);
    const ZCMapObjeto* pega = accion("PEGA", accPegar);
    ZCMapObjeto* clasifica = accion("CLASIFICA", accEjecutarProceso);
    SetIDObjetoComandoAction(clasifica, Total(caja, moProceso, "CLASIFICAR_CLIENTES"));
    ZCMapObjeto* alta = accion("ALTA_CLIENTE", accFichaAlta);
    SetFormularioAction(alta, Ref(caja, moFormulario, "CLIENTE"));
    caja->SetBloqueada(false);
    QTRY_VERIFY_WITH_TIMEOUT(!QApplication::activeModalWidget(), 60000); // the server is waited for
    ventana.RunAction(invierte);                                         // of the start page: nothing

    ventana.RunAction(caja->GetObjeto(moAction, QLatin1String("CLIENTES")));
    auto* vista = qobject_cast<ZCViewPVC*>(ventana.GetCurrentView());
    // Asked anew at each call, from the clients' view and not from the one in front, so it works
    // while other views cover it.
    const auto fichas = [&] {
        return static_cast<ZCProcesadorLista*>(vista->GetPVControl()->GetProcesadorInterno())->GetTabladir().GetDirs();
    };
    QVector<quint32> alReves = fichas();
    // A list of one record is the same in reverse and would prove nothing.
    QVERIFY(alReves.size() > 1);
    std::reverse(alReves.begin(), alReves.end());
    ventana.RunAction(invierte);
    QCOMPARE(fichas(), alReves);

    // A closed list gets no record by the menu, but by what its maker has put into the view.
    const int abiertas = ventana.GetNumeroViews();
    vista->GetPVControl()->setEnabled(false);
    // Without a control the command means the view in front, and opens nothing because its list is
    // disabled; with the control given, as below, it goes through.
    ventana.EjecutaComando(accFichaAlta);
    QCOMPARE(ventana.GetNumeroViews(), abiertas);
    ventana.EjecutaComando(accFichaAlta, vista->GetPVControl());
    QCOMPARE(ventana.GetNumeroViews(), abiertas + 1);
    // Closes the view of the new record, so that the list is in front again when ALTA_CLIENTE
    // runs.
    ventana.closeView();
    vista->GetPVControl()->setEnabled(true);

    // A new record gets a view of its own, and then a place in the list.
    ventana.RunAction(alta);
    auto* nuevo = qobject_cast<ZCViewPVC*>(ventana.GetCurrentView());
    auto* formulario = nuevo ? qobject_cast<ZCPVControlFormulario*>(nuevo->GetPVControl()) : nullptr;
    QVERIFY(formulario);
    auto* nombre = formulario->GetControl(ZCIdentificadorPrimario("NAME"))->findChild<QLineEdit*>();
    // The control of a field may hold its editor inside or be the editor itself, so both are
    // tried.
    if (!nombre)
        nombre = qobject_cast<QLineEdit*>(formulario->GetControl(ZCIdentificadorPrimario("NAME")));
    QVERIFY(nombre);
    QTest::keyClicks(nombre, QStringLiteral("Bar del Menu"));
    formulario->accept();
    // Accepting closes the form's view, and the window goes back to the list it came from.
    QTRY_COMPARE(ventana.GetCurrentView(), vista);
    QCOMPARE(fichas().size(), alReves.size() + 1);

    // The same list in another viewer. None that shows what it has chosen itself.
    ventana.RunAction(caja->GetObjeto(moAction, QLatin1String("ARTICULOS")));
    const int vistas = ventana.GetNumeroViews();
    QStringList nombres;
    // Queued before RunAction, which waits in the chooser. Column 1 holds the names, and the row
    // is found by name: Catálogo is the fourth of eight, so indexOf gives 3.
    QTimer::singleShot(0, this, [&nombres] {
        auto* dialogo = qobject_cast<ZCListaMapObjetosDlg*>(QApplication::activeModalWidget());
        QVERIFY(dialogo);
        auto* visores = dialogo->findChild<QAbstractItemView*>();
        for (int i = 0; i < visores->model()->rowCount(); ++i)
            nombres << visores->model()->index(i, 1).data().toString();
        visores->setCurrentIndex(visores->model()->index(nombres.indexOf(QStringLiteral("Catálogo")), 0));
        dialogo->accept();
    });
    ventana.RunAction(otroVisor);
    // The whole list is compared, order included, so a new viewer of articles in the solution has
    // to be added here too.
    QCOMPARE(nombres, (QStringList{"Artículos con su foto", "Artículos en fichas", "Artículos, con su foto o en lista",
                                   "Catálogo", "Etiquetas de artículos", "Existencias del almacén", "Revisar artículos",
                                   "Tarifa de precios"}));
    QCOMPARE(ventana.GetNumeroViews(), vistas + 1);
    auto* nueva = qobject_cast<ZCViewPVC*>(ventana.GetCurrentView());
    QCOMPARE(nueva->GetPVControl()->GetObjetoMain(), caja->GetObjeto(moCoverFlow, QLatin1String("CATALOGO")));
    // CLASIFICA works on clients, and the view in front now shows articles.
    ventana.setCurrentView(vista);

    // Listens before the process starts, since it can begin and end before the next line looks.
    // The wait after it keeps the window alive until no process is running.
    QSignalSpy procesos(GetGestorMultitarea(), &ZCGestorMultitareaClient::procesosChanged);
    ventana.RunAction(clasifica);
    QVERIFY(!procesos.isEmpty());
    QTRY_VERIFY_WITH_TIMEOUT(!GetGestorMultitarea()->HayThreadsEjecutandose(), 60000);

    QLineEdit campo(QStringLiteral("dos"), &ventana);
    campo.show();
    ventana.activateWindow();
    QVERIFY(QTest::qWaitForWindowActive(&ventana));
    campo.setFocus();
    campo.selectAll();
    ventana.RunAction(copia);
    // Drops the selection and goes to the end of the text. Otherwise the paste would replace the
    // selected "dos" with itself, and the field would not read "dosdos".
    campo.end(false);
    ventana.RunAction(pega);
    QCOMPARE(campo.text(), QStringLiteral("dosdos"));
}

/// It would go on counting in the record. Who makes a command of his own for it may have his reasons.
void tst_ordenes_cliente::loDeUnaFichaSigueALaVista()
{
    ZCClientWindow ventana(m_cliente.get());
    ventana.show();
    ventana.RunAction(
        GetEstibador()->GetCaja(QStringLiteral("ribera.zca"))->GetObjeto(moAction, QLatin1String("ARTICULOS")));
    // With no control given it opens an article of the list in front.
    ventana.EjecutaComando(accFichaModificacion);
    auto* vista = qobject_cast<ZCViewPVC*>(ventana.GetCurrentView());
    auto* articulo = qobject_cast<ZCPVControlFormulario*>(vista->GetPVControl());
    QVERIFY(articulo);
    // A list inside the form of the article, not a view of its own.
    auto* movimientos = qobject_cast<ZCPVControlLista*>(articulo->GetControlPVC(QStringLiteral("MOVIMIENTOS")));
    const int suyos = movimientos->listSize();
    QVERIFY(suyos > 0);
    movimientos->setCurrentSelect(0);
    const auto* menu = qobject_cast<ZCMenuListas*>(ventana.getStockMenuForMenuBar(stkLista));
    // Accepts whatever dialog appears, so a question would be agreed to and the rows really lost.
    // The size stays the same only if the command does not reach them.
    QTimer acepta;
    connect(&acepta, &QTimer::timeout, &ventana, [] {
        if (auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget()))
            dialogo->accept();
    });
    acepta.start(50);
    for (const int orden : {ZCMenuListas::Partir, ZCMenuListas::Quitar}) {
        menu->m_mpActions.value(orden)->trigger();
        QCOMPARE(movimientos->listSize(), suyos);
    }
    // The mouse is on the toolbar when the menu has closed.
    const auto dice = [&] {
        // The tip that a toolbar button sends when the mouse enters it. It must not wipe out the
        // refusal while that is shown, or nobody could read it.
        QStatusTipEvent consejo(QStringLiteral("Todos los clientes"));
        QApplication::sendEvent(&ventana, &consejo);
        return ventana.statusBar()->currentMessage();
    };
    QVERIFY(dice().startsWith("Esta lista es de una ficha"));
    ventana.statusBar()->clearMessage();
    // Each try sends the tip again, until the bar lets it through.
    QTRY_COMPARE(dice(), QStringLiteral("Todos los clientes"));
    // Given the list itself, the command counts as one made on purpose for it, and takes one row
    // away.
    ventana.EjecutaComando(accListaQuitarSeleccionado, movimientos);
    QCOMPARE(movimientos->listSize(), suyos - 1);
}

/// What the window and its menus do with a list, they do with what people see of it.
void tst_ordenes_cliente::loFiltradoSeQuedaEnSuLista()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja(QStringLiteral("ribera.zca"));
    caja->SetBloqueada(true); // to be changed
    // Opens the LINEAS grid with the records of the view in front.
    ZCMapObjeto* lanza = Nuevo(caja, moAction, "VER_LINEAS", "Ver líneas");
    SetComandoAction(lanza, accDispararObjetos);
    SetIdObjetosAction(lanza, {Total(caja, moRejilla, "LINEAS")});
    ZCMapObjeto* otroVisor = Nuevo(caja, moAction, "VER_DE_OTRO_MODO", "Ver de otro modo");
    SetComandoAction(otroVisor, accListaOtroVisor);
    caja->SetBloqueada(false);

    ZCClientWindow ventana(m_cliente.get());
    ventana.show();
    ventana.RunAction(caja->GetObjeto(moAction, QLatin1String("VENTAS")));
    auto* ventas = qobject_cast<ZCViewPVC*>(ventana.GetCurrentView());
    // Of the view in front at the time of the call, while ventas stays the filtered one.
    const auto lista = [&] {
        auto* vista = qobject_cast<ZCViewPVC*>(ventana.GetCurrentView());
        return static_cast<ZCProcesadorLista*>(vista->GetPVControl()->GetProcesadorInterno())->GetTabladir();
    };
    const unsigned int todas = lista().count();
    constexpr int cantidad = 5;
    Qtitan::GridTableView* tabla = ventas->findChild<Qtitan::Grid*>()->rootView();
    // Keeps the rows with 1 in column 5. Some must remain and some must go, or the filtered count
    // could not be told from the whole.
    tabla->modelController()->filter()->Pon({cantidad, Qtitan::GridFilterValueCondition::Igual, 1});
    const int vistas = tabla->GetFiltradas().size();
    QVERIFY(vistas > 0 && vistas < int(todas));
    QStringList nombres;
    for (const ZCMapObjeto* accion : {lanza, otroVisor}) {
        ventana.setCurrentView(ventas);
        // Acts only where a chooser is open. It takes the first viewer, as the test asks for the
        // number of records and not for how they are shown.
        QTimer::singleShot(0, this, [&nombres] {
            auto* dialogo = qobject_cast<ZCListaMapObjetosDlg*>(QApplication::activeModalWidget());
            if (!dialogo)
                return;
            auto* visores = dialogo->findChild<QAbstractItemView*>();
            for (int i = 0; i < visores->model()->rowCount(); ++i)
                nombres << visores->model()->index(i, 1).data().toString();
            visores->setCurrentIndex(visores->model()->index(0, 0));
            dialogo->accept();
        });
        ventana.RunAction(accion);
        QVERIFY(ventana.GetCurrentView() != ventas);
        QCOMPARE(int(lista().count()), vistas);
    }
    ventana.setCurrentView(ventas);
    // The filter belongs to the grid. The list behind it keeps all its records, so the other view
    // was given a list of its own with fewer.
    QCOMPARE(lista().count(), todas);
    // None in which lines that have been issued could be written.
    QCOMPARE(nombres, (QStringList{"Albarán", "Factura", "Líneas"}));
}

/// Where several rows are marked, a process that changes records asks whether it is about these.
void tst_ordenes_cliente::loMarcadoOTodo()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja(QStringLiteral("ribera.zca"));
    caja->SetBloqueada(true); // to be changed
    const auto proceso = [caja](const char* id, const Paso& paso) {
        ZCMapObjeto* nuevo = Nuevo(caja, moProceso, id, id, Busca(caja, moTabla, "CLIENTES"));
        SetTipoOrigenProceso(nuevo, odLista);
        PonPasos(nuevo, {paso});
        return nuevo;
    };
    // Adds one "!" to the address of each record it is given, so the marks in the table tell how
    // many were changed.
    const ZCMapObjeto* senala = proceso(
        "SENALA", {ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"DIRECCION", "#DIRECCION+\"!\""}, {}}}});
    const ZCMapObjeto* mira = proceso("MIRA", {ciRecorrerListaSoloLectura, {}, {}});
    const auto accion = [caja](const char* id, EMIComandoAction comando, const ZCMapObjeto* suyo) {
        ZCMapObjeto* nueva = Nuevo(caja, moAction, id, id);
        SetComandoAction(nueva, comando);
        if (comando == accEjecutarProceso) // whose first object is a queue
            SetIDObjetoComandoAction(nueva, Total(suyo));
        else
            SetIdObjetosAction(nueva, {Total(suyo)});
        return nueva;
    };
    const ZCMapObjeto* dispara = accion("SENALA", accDispararObjetos, senala);
    const ZCMapObjeto* ejecuta = accion("SENALA_APARTE", accEjecutarProceso, senala);
    const ZCMapObjeto* soloMira = accion("MIRA", accDispararObjetos, mira);
    caja->SetBloqueada(false);

    Sesion otro(m_ribera->GetAcceso());
    // Read through a second session, so only stored changes count. The marks pile up from case to
    // case, and each case compares the total before and after.
    const auto senales = [&otro] {
        int todas = 0;
        for (const Ficha& cliente : otro.Lee("CLIENTES", "ID"))
            todas += cliente.Texto("DIRECCION").count('!');
        return todas;
    };
    ZCClientWindow ventana(m_cliente.get());
    ventana.show();
    ventana.RunAction(caja->GetObjeto(moAction, QLatin1String("CLIENTES")));
    auto* vista = qobject_cast<ZCViewPVC*>(ventana.GetCurrentView());
    auto* lista = vista ? qobject_cast<ZCPVControlLista*>(vista->GetPVControl()) : nullptr;
    QVERIFY(lista);
    const int todos = lista->listSize();
    ZCTabladir dos;
    // The second and the fourth record: not neighbours, and neither is the one that
    // SelectPundir(0) chooses.
    dos.Add(lista->GetLista()->GetTabladir().at(1));
    dos.Add(lista->GetLista()->GetTabladir().at(3));

    // responde is the text of the button to press, empty where no question may come, and "neither"
    // for Cancel. With two rows marked, "Con las 2 marcadas" has to change 2 records, the other
    // answer all of them, and Cancel none.
    const struct
    {
        const ZCMapObjeto* accion;
        bool marca;
        QString responde;
        int cambian;
    } casos[] = {{dispara, true, "Con las 2 marcadas", 2},
                 {dispara, true, QStringLiteral("Con las %1").arg(todos), todos},
                 {dispara, true, "neither", 0},
                 {dispara, false, {}, todos},
                 {soloMira, true, {}, 0},
                 {ejecuta, true, "Con las 2 marcadas", 2},
                 {ejecuta, true, "neither", 0}};
    for (const auto& caso : casos) {
        // Back to a single row, so that the two marked for one case are not still marked in a case
        // without marca.
        lista->SelectPundir(0);
        if (caso.marca)
            lista->SetMultiSeleccion(dos);
        QString respondido;
        QTimer contesta;
        connect(&contesta, &QTimer::timeout, this, [&] {
            // Looks every 10 ms. If no question comes, respondido stays empty, which is just what
            // the cases without an answer expect.
            const auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
            for (QAbstractButton* boton : pregunta ? pregunta->buttons() : QList<QAbstractButton*>())
                if (boton->text() == caso.responde ||
                    (caso.responde == "neither" && boton == pregunta->button(QMessageBox::Cancel))) {
                    // Noted before the click, which closes the question.
                    respondido = caso.responde;
                    return boton->click();
                }
        });
        contesta.start(10);
        const int antes = senales();
        ventana.RunAction(caso.accion);
        QCOMPARE(respondido, caso.responde);
        // SENALA_APARTE may still be running in the background when RunAction returns; counted too
        // early, its changes would be missed.
        QTRY_VERIFY_WITH_TIMEOUT(!GetGestorMultitarea()->HayThreadsEjecutandose(), 60000);
        QCOMPARE(senales() - antes, caso.cambian);
    }
}

void tst_ordenes_cliente::informes()
{
    ZCClientWindow ventana(m_cliente.get());
    ventana.show();
    const ZCMapCaja* caja = GetEstibador()->GetCaja(QStringLiteral("ribera.zca"));
    // From the menu a report shows its pages in the window.
    ventana.RunAction(caja->GetObjeto(moAction, QLatin1String("SALDOS")));
    auto* vista = qobject_cast<ZCViewPVC*>(ventana.GetCurrentView());
    QVERIFY(vista);
    auto* informe = qobject_cast<ZCPVControlPrintPreview*>(vista->GetPVControl());
    QVERIFY(informe);
    // The pages may be made after the view has opened.
    QTRY_VERIFY(informe->pageCount() > 0);
    // With FOTOS set to a directory, a picture of the window is left there; without it nothing is
    // written.
    if (!qEnvironmentVariableIsEmpty("FOTOS"))
        ventana.grab().save(qEnvironmentVariable("FOTOS") + "/informe_en_ventana.png");

    bool visto = false;
    // visto stays false if the action opens no dialog; a check inside the timer alone could then
    // come too late.
    QTimer::singleShot(0, this, [&] {
        auto* dialogo = qobject_cast<ZConfigImpresorasLogicasDlg*>(QApplication::activeModalWidget());
        visto = dialogo;
        if (dialogo)
            dialogo->reject();
    });
    ventana.RunAction(caja->GetObjeto(moAction, QLatin1String("IMPRESORAS")));
    QVERIFY(visto);
}

/// These keys stand in the window's menus, and belong to the list that has the keyboard.
void tst_ordenes_cliente::teclasDeLista()
{
    ZCClientWindow ventana(m_cliente.get());
    ventana.show();
    const ZCMapCaja* caja = GetEstibador()->GetCaja(QStringLiteral("ribera.zca"));
    QStringList vistos;
    QTimer reloj;
    // Closes whatever dialog a key opens and keeps its class name, in the order of the keys.
    connect(&reloj, &QTimer::timeout, this, [&] {
        if (auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget())) {
            vistos << dialogo->metaObject()->className();
            dialogo->reject();
        }
    });
    reloj.start(10);
    for (const char* accion : {"ARTICULOS", "VENTAS", "CATALOGO"}) { // a plain grid, an advanced one, and covers
        vistos.clear();
        ventana.RunAction(caja->GetObjeto(moAction, QLatin1String(accion)));
        auto* vista = qobject_cast<ZCViewPVC*>(ventana.GetCurrentView());
        auto* lista = vista ? qobject_cast<ZCPVControlLista*>(vista->GetPVControl()) : nullptr;
        QVERIFY(lista);
        // Without a display nobody gives it the keyboard back when a dialog closes.
        const auto pulsa = [&](Qt::Key tecla, Qt::KeyboardModifiers con) {
            ventana.activateWindow();
            QVERIFY(QTest::qWaitForWindowActive(&ventana));
            lista->setFocus();
            // Sent to the window and not to the list, so the key takes the way of a real one,
            // through the shortcuts of the menus.
            QTest::keyClick(ventana.windowHandle(), tecla, con);
        };
        lista->SelectPundir(0);
        // Ctrl+F5 gives the first dialog and F4 the second, which is why entries 0 and 1 are
        // looked at.
        pulsa(Qt::Key_F5, Qt::ControlModifier);
        pulsa(Qt::Key_F4, {});
        QCOMPARE(vistos.value(0), QStringLiteral("QInputDialog"));
        // Lines of an invoice have no plurals.
        if (qstrcmp(accion, "VENTAS"))
            QCOMPARE(vistos.value(1), QStringLiteral("ZCNaveganteDlg"));
        else
            QVERIFY(ventana.statusBar()->currentMessage().contains(QStringLiteral("plurales")));
        // VENTAS gets a message instead of the second dialog, so the number so far differs between
        // the lists and is taken afresh.
        const int antes = vistos.size();
        pulsa(Qt::Key_F3, Qt::ControlModifier);
        QTRY_COMPARE(vistos.size(), antes + 1); // what to filter by
    }
}

/// A panel with a tree of commands: they mean the list in the middle.
void tst_ordenes_cliente::arbolDeOrdenes()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja(QStringLiteral("ribera.zca"));
    caja->SetBloqueada(true); // to be changed
    // Puts the program's own list menu into TAREAS, with a launcher that names a stock menu
    // instead of an action.
    ZCMapObjeto* stock = caja->GetObjeto(moMenu, QLatin1String("TAREAS"))->NewObjeto(moLanzadorAction);
    SetEstiloLanzadorAction(stock, lanMenuEnStock);
    SetMenuEnStockLanzadorAction(stock, stkLista);
    caja->SetBloqueada(false);

    ZCClientWindow ventana(m_cliente.get());
    ventana.resize(1200, 1600); // the tree is in sight whole, whatever lies below it
    ventana.show();
    ventana.RunAction(caja->GetObjeto(moAction, QLatin1String("CLIENTES")));
    auto* vista = qobject_cast<ZCViewPVC*>(ventana.GetCurrentView());
    const auto fichas = [&] {
        return static_cast<ZCProcesadorLista*>(vista->GetPVControl()->GetProcesadorInterno())->GetTabladir().GetDirs();
    };
    QVector<quint32> alReves = fichas();
    std::reverse(alReves.begin(), alReves.end());
    auto* arbol = ventana.m_mpVistasDocks.value(Id("TAREAS"))->findChild<ZTreeMenu*>();
    QVERIFY(arbol);
    // An entry under a closed branch has no rectangle to click on.
    arbol->expandAll();
    // Searches the branches too and takes the first exact match; if there is none, value(0) gives
    // an invalid index.
    const QModelIndex invertir = arbol->model()
                                     ->match(arbol->model()->index(0, 0), Qt::DisplayRole, QStringLiteral("Invertir"),
                                             1, Qt::MatchExactly | Qt::MatchRecursive)
                                     .value(0);
    QVERIFY(invertir.isValid());
    arbol->scrollTo(invertir);
    // visualRect counts from the tree's viewport, but the click is sent to the window, so the
    // point is translated.
    const QPoint lugar = arbol->viewport()->mapTo(&ventana, arbol->visualRect(invertir).center());
    // The tree decides whether one click is enough or two are needed; the test follows its
    // setting.
    if (arbol->GetActivarOnClick())
        QTest::mouseClick(ventana.windowHandle(), Qt::LeftButton, {}, lugar);
    else
        QTest::mouseDClick(ventana.windowHandle(), Qt::LeftButton, {}, lugar);
    QTRY_COMPARE(fichas(), alReves);
}

/// Those of the program stand wherever a solution or a script wants them, and work there.
void tst_ordenes_cliente::menusDelPrograma()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja(QStringLiteral("ribera.zca"));
    caja->SetBloqueada(true); // to be changed
    ZCMapObjeto* enBarra = caja->GetObjeto(moToolbar, QLatin1String("PRINCIPAL"))->NewObjeto(moLanzadorAction);
    SetEstiloLanzadorAction(enBarra, lanMenuEnStock);
    SetMenuEnStockLanzadorAction(enBarra, stkVer);
    caja->SetBloqueada(false);
    ZCClientWindow ventana(m_cliente.get());
    ventana.show();
    QMenu* ver = ventana.getStockMenuForMenuBar(stkVer);
    QVERIFY(ver);
    const auto botones = ventana.m_mpToolBars.value(Id("PRINCIPAL"))->findChildren<QToolButton*>();
    // The pointers are compared: the toolbar has the very menu that the window hands out, not a
    // copy.
    QVERIFY(std::any_of(botones.cbegin(), botones.cend(), [ver](QToolButton* boton) { return boton->menu() == ver; }));

    // What every solution needs, and this one offers nowhere; processes have an entry of its own.
    QStringList entradas;
    // The & that marks the access key is not part of the name compared.
    for (const QAction* accion : ver->actions())
        entradas << accion->text().remove('&');
    QVERIFY(entradas.contains(QStringLiteral("Acerca de...")));
    QVERIFY(entradas.contains(QStringLiteral("Modificar contraseña...")));
    QVERIFY(!entradas.contains(QStringLiteral("Procesos, colas y servicios")));

    ZCZintraMainWindowForScript guion(ventana);
    // Emptied first, so that the nine actions at the end are the nine menus added here.
    guion.clearMenuBar();
    for (const int menu : {stkFicha, stkLista, stkNavegante, stkVentana, stkVer, stkEstilo, stkIdioma,
                           stkBarraDeHerramientas, stkListaExtendida})
        guion.addStockMenuToMenuBar(menu);
    QCOMPARE(ventana.menuBar()->actions().size(), 9);
}

// A view can say no before it is shown. The grid FAMILIAS gets a slot that returns no, tied to its
// signal before initialisation, and the action then leaves the number of views as it was. The
// change stays in the box, but Qt runs the tests in the order declared, so none comes after this
// one to find FAMILIAS refused.
void tst_ordenes_cliente::vistaRechazada()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja(QStringLiteral("ribera.zca"));
    caja->SetBloqueada(true); // to be changed
    ZCMapObjeto* rejilla = caja->GetObjeto(moRejilla, QLatin1String("FAMILIAS"));
    PonPasos(Nuevo(rejilla, moEventoSlot, "HOY_NO", "Hoy no"), {{ciSetRetornoProcesoNo, {}, {}}});
    ZCMapObjeto* conexion = rejilla->NewObjeto(moEventoConnect);
    SetSignalEventoConnect(conexion, sgPreInicializacion);
    SetIDSlotEventoConnect(conexion, Id("HOY_NO"));
    caja->SetBloqueada(false);
    ZCClientWindow ventana(m_cliente.get());
    ventana.show();
    const int vistas = ventana.GetNumeroViews();
    ventana.RunAction(caja->GetObjeto(moAction, QLatin1String("FAMILIAS")));
    QCOMPARE(ventana.GetNumeroViews(), vistas);
}

QTEST_MAIN(tst_ordenes_cliente)
#include "tst_ordenes_cliente.moc"
