/*
 * Gives each command of an action from eight places, such as the menus, a button or a list in a
 * dialog, and compares what can be seen with a table of texts. One action object stands in all
 * those places, and PreparaAccion turns it into the command of the current row. Da gives the
 * command, Observa compares the state before and after, and a timer lets Contesta answer dialogs
 * while the command is still blocked in them. These share m_accion, m_debajo and m_visto. Three
 * smaller tests look at an empty search, a navigation title and a lone date as a filter.
 */
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/lists/ListaComandos.h"
#include "clientgui/lists/ZCPVControlLista.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/runner/dialogs/ZCFormularioDlg.h"
#include "clientgui/runner/script/ZCViewPVC.h"
#include "clientgui/runner/script/ZCZintraMainWindowForScript.h"
#include "clientgui/session/background/ZCGestorMultitareaClient.h"
#include "clientgui/session/background/ZCGestorMultitareaClientWidget.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/ComponenteBusqueda.h"
#include "core/kinds/Dock.h"
#include "core/kinds/EventoConnect.h"
#include "core/kinds/EventoSlot.h"
#include "core/kinds/Menu.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/Rejilla.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"
#include "devgui/formula/ZCEditorFormulasDlg.h"
#include "devgui/web/ZCWebView.h"
#include "examples/ribera/Vistas.h"
#include "programs/zclient/ZCClientApplication.h"
#include "programs/zclient/ZCClientWindow.h"
#include "tests/clientgui/ClienteRibera.h"

#include <QAbstractItemView>
#include <QClipboard>
#include <QDockWidget>
#include <QInputDialog>
#include <QLineEdit>
#include <QMenu>
#include <QMenuBar>
#include <QMessageBox>
#include <QPushButton>
#include <QScopeGuard>
#include <QStatusBar>
#include <QTimer>
#include <QToolBar>
#include <QToolButton>
#include <QWhatsThis>
#include <QtTest>

// The answer of commands that follow a field of an invoice when they are given from the panel,
// which has no record.
static const char* const sinFactura =
    "says «Orden» trabaja con una ficha de «Facturas». Elíjala antes en una lista o ábrala.";
static const char* const enPestanas = "says Así se ordenan ventanas sueltas. Elija antes «MDI» en el menú «Ventana».";

/// Every command that a solution can give, from every place from which it can be given: it has its effect, or says what
/// it lacks, and it works on the list that stands there, never on the one behind.
class tst_cada_orden : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase();
    void ordenes_data();
    void ordenes();
    void unaBusquedaSinNadaLoDice();
    void losDeUnaFichaDicenDeQuien();
    void unaFechaSueltaPideSuCampo();

private:
    // The values index the expected texts of a row, from 0 for DeMenu to 7 for DeListaEnDialogo,
    // so Lugares comes last and is their number.
    enum ELugar { DeMenu, DeBarra, DeGuion, DeBoton, DeLista, DePanel, DeDialogo, DeListaEnDialogo, Lugares };

    void CreaObjetos(ZCMapCaja*);
    void PreparaAccion(EMIComandoAction);
    ZCProcesadorFichaClient* FacturaEnFormulario() const;
    /// In the window or dialog around a view.
    void Da(ELugar, ZCPVControl* formulario);
    /// With the keyboard in the list, or in a field of the form.
    QString Observa(ZCPVControl* formulario, bool enCampo, const std::function<void()>& da);
    void Contesta(QWidget* modal);
    static void Clic(QWidget*, const QPoint&);
    static void ClicEnMenu(QMenu*, QAction*);

    // Each of these needs the ones above it. Members are destroyed in reverse order, which is also
    // the order in which cleanupTestCase resets them.
    std::unique_ptr<ZCClientApplication> m_aplicacion;
    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<ClienteRun> m_cliente;
    std::unique_ptr<ZCClientWindow> m_ventana;
    // One object for all rows. Whoever runs it gets the command and table that PreparaAccion set
    // last.
    ZCMapObjeto* m_accion = nullptr;
    QWidget* m_debajo = nullptr; ///< the dialog from which the command is given
    // Filled by Contesta while the command runs and by Observa afterwards, so dialogs come first
    // in the joined text.
    QStringList m_visto;
};

// The solution gets one action, which stands everywhere and has the command of the row.

void tst_cada_orden::CreaObjetos(ZCMapCaja* caja)
{
    m_accion = Nuevo(caja, moAction, "ORDEN", "Orden", Busca(caja, moTabla, "ARTICULOS"));
    ZCMapObjeto* menu = Nuevo(caja, moMenu, "ORDEN", "Orden");
    Lanzador(menu, "ORDEN");
    // Hangs the menu with the action into the main menu of the solution. Da later finds it there
    // as the first of two titles.
    ZCMapObjeto* principal = caja->GetObjeto(moMenu, QLatin1String("PRINCIPAL"))->NewObjeto(moLanzadorAction);
    SetEstiloLanzadorAction(principal, lanMenu);
    SetMenuLanzadorAction(principal, menu->GetFullID());
    Lanzador(caja->GetObjeto(moToolbar, QLatin1String("PRINCIPAL")), "ORDEN");

    // The list that stands inside the forms. Its context menu is the menu with the action, so that
    // the command can be given from the list itself.
    ZCMapObjeto* rejilla = Rejilla(caja, "CON_ORDEN", "Artículos con orden", "ARTICULOS", "ARTICULO",
                                   {{"#ID", "Código", 80}, {"#NAME", "Nombre", 200}});
    SetTipoDeMenupopupRejilla(rejilla, mpPersonalizado);
    SetMenupopupRejilla(rejilla, menu->GetFullID());

    const QList<ZCIdentificadorTotal> lista = {Total(caja, moProceso, "TODOS_LOS_ARTICULOS"), Total(rejilla)};
    // Builds the same layout twice: once on an invoice, and once without a table for the dock.
    for (const char* tabla : {"FACTURAS", ""}) {
        Formulario formulario(caja, *tabla ? "FACTURA_CON_ORDEN" : "PANEL_CON_ORDEN", "Con orden",
                              *tabla ? tabla : nullptr, "LOGO", 500, 300);
        formulario.Vista("LISTA", {10, 10, 480, 200}, lista);
        formulario.Boton("ORDEN", "Orden", {10, 220, 100, 28}, cmdAccion, Total(m_accion));
        // Fields need a record, so the panel ends here. Without a text field, cutting and pasting
        // have no effect from there.
        if (!*tabla)
            continue;
        formulario.Columna(10, 254, 100, 200);
        formulario.Campo("#NUMERO");
    }
    // A handler of the list.
    ZCMapObjeto* manejador = Nuevo(rejilla, moEventoSlot, "AL_MANDAR", "Al mandar");
    SetLenguajeEventoSlot(manejador, 1);
    SetFileScriptEventoSlot(manejador, QStringLiteral("theMainWindow.showMessageStatusBar(\"signal\");"));
    ZCMapObjeto* conexion = rejilla->NewObjeto(moEventoConnect);
    SetSignalEventoConnect(conexion, sgAccionDisparada);
    SetActionEventoConnect(conexion, m_accion->GetFullID());
    SetIDSlotEventoConnect(conexion, Id("AL_MANDAR"));

    // The test finds this dock in the window by the identifier CON_ORDEN, so both places have to
    // keep the same name.
    ZCMapObjeto* dock = Nuevo(caja->GetObjeto(moMarco, QLatin1String("AUTOEXEC")), moDock, "CON_ORDEN", "Con orden");
    SetIdObjetoDock(dock, Total(caja, moFormulario, "PANEL_CON_ORDEN"));
    SetPosicionDock(dock, pdkDerecha);
    // A blank page, so that the web commands open their view without needing a network.
    Nuevo(caja, moConstante, "PAGINA", "about:blank");
    // A process without steps: it can be started and seen to run, but changes no data.
    ZCMapObjeto* nada = Nuevo(caja, moProceso, "NADA", "Nada", Busca(caja, moTabla, "ARTICULOS"));
    SetTipoOrigenProceso(nada, odFicha);
    PonPasos(nada, {});
}

void tst_cada_orden::initTestCase()
{
    m_aplicacion = std::make_unique<ZCClientApplication>();
    m_ribera = std::make_unique<ClienteRibera>();
    m_cliente = m_ribera->Entra();
    QVERIFY(m_cliente);
    ZCMapCaja* caja = GetEstibador()->GetCaja(QStringLiteral("ribera.zca"));
    caja->SetBloqueada(true); // to be changed
    // Before the window is built, because it takes its menus, toolbar and docks from the solution.
    CreaObjetos(caja);
    m_ventana = std::make_unique<ZCClientWindow>(m_cliente.get());
    m_ventana->show();
    // Views that the solution opens by itself would upset the tests that count views or rely on
    // the first one.
    m_ventana->closeAllViews();
    // Puts the same menu into the bar a second time, by the way that scripts use. This is the
    // title that DeGuion clicks.
    ZCZintraMainWindowForScript(*m_ventana).addMenuToMenuBar(QStringLiteral("ribera.zca/ORDEN"));
}

void tst_cada_orden::cleanupTestCase()
{
    // The window works on the client and the client on the sample solution, so they go in this
    // order, with the application last.
    m_ventana.reset();
    m_cliente.reset();
    m_ribera.reset();
    m_aplicacion.reset();
}

void tst_cada_orden::PreparaAccion(EMIComandoAction comando)
{
    const ZCMapCaja* caja = m_accion->GetCaja();
    // Relies on these commands standing next to each other in the enum.
    const bool deMaestro = comando >= accAltaDeMaestro && comando <= accLocalizarMaestro;
    // The commands about a master start from an invoice and follow its CLIENTE field. The others
    // work on the articles of the list.
    static_cast<ZCMapObjDeTabla*>(m_accion)->SetIdTabla(Ref(caja, moTabla, deMaestro ? "FACTURAS" : "ARTICULOS"));
    SetComandoAction(m_accion, comando);
    // Objects set for an earlier row are not cleared, so a command that needs an object or a field
    // has to get its own case here.
    switch (comando) {
    case accDispararObjetos: SetIdObjetosAction(m_accion, {Total(caja, moFormulario, "ARTICULO")}); break;
    case accAltaDeMaestro:
    case accEdicionDeMaestro:
    case accLocalizarMaestro:
        SetIDCampoComandoAction(m_accion, Id("CLIENTE"));
        // Locating opens a locator, while adding and editing open the customer's form.
        SetIDObjetoComandoAction(m_accion, Total(caja, comando == accLocalizarMaestro ? moLocalizador : moFormulario,
                                                 comando == accLocalizarMaestro ? "CLIENTES" : "CLIENTE"));
        break;
    case accPaginaWeb:
    case accPaginaWebConInspector: SetIDObjetoComandoAction(m_accion, Total(caja, moConstante, "PAGINA")); break;
    case accEjecutarProceso: SetIDObjetoComandoAction(m_accion, Total(caja, moProceso, "NADA")); break;
    default: break;
    }
}

// Returns a new processor with invoice 1 read in. The caller takes care of it: ordenes hands it to
// a new view, or keeps it in a unique_ptr around a dialog.
ZCProcesadorFichaClient* tst_cada_orden::FacturaEnFormulario() const
{
    const ZCMapCaja* caja = m_accion->GetCaja();
    const ZCMapObjeto* formulario = Busca(caja, moFormulario, "FACTURA_CON_ORDEN");
    auto* factura = static_cast<ZCProcesadorFichaClient*>(ZCProcesadorSinOrigenClient(m_cliente->GetRaiz(), formulario)
                                                              .CrearProcesadorFicha(Ref(caja, moTabla, "FACTURAS")));
    factura->InitObjetoMain(formulario);
    factura->GetFicha()->Leer(1);
    return factura;
}

// Mouse

void tst_cada_orden::Clic(QWidget* widget, const QPoint& lugar)
{
    // Goes through the native window, not straight to the widget, so that Qt applies focus, popups
    // and modal blocking as for a real mouse. The widget has to be on screen, or its window has no
    // handle.
    QTest::mouseClick(widget->window()->windowHandle(), Qt::LeftButton, {}, widget->mapTo(widget->window(), lugar));
}

void tst_cada_orden::ClicEnMenu(QMenu* menu, QAction* accion) { Clic(menu, menu->actionGeometry(accion).center()); }

void tst_cada_orden::Da(ELugar lugar, ZCPVControl* formulario)
{
    // The entries and buttons made from an action carry its object in their data, so they are
    // recognised by that and not by their text.
    const auto esLaOrden = [this](const QAction* accion) {
        return accion && accion->data().value<const ZCMapObjeto*>() == m_accion;
    };
    switch (lugar) {
    case DeMenu:
    case DeGuion: {
        QMenuBar* barra = m_ventana->menuBar();
        QList<QAction*> titulos;
        for (QAction* titulo : barra->actions())
            if (titulo->menu() && esLaOrden(titulo->menu()->actions().value(0)))
                titulos.append(titulo);
        // One title comes from the main menu and one from the script call in initTestCase. They
        // stand in the bar in that order, which the index below relies on.
        QCOMPARE(titulos.size(), 2);
        QMenu* menu = titulos[lugar == DeMenu ? 0 : 1]->menu();
        // popup() returns at once, unlike exec(), so the click can follow on the next line.
        menu->popup(barra->mapToGlobal(barra->rect().bottomLeft()));
        ClicEnMenu(menu, menu->actions().value(0));
        break;
    }
    case DeBarra:
        for (QToolButton* boton : m_ventana->findChildren<QToolButton*>())
            if (boton->isVisible() && esLaOrden(boton->defaultAction()))
                Clic(boton, boton->rect().center());
        break;
    case DeBoton:
    case DePanel:
    case DeDialogo: {
        auto* boton = formulario->findChild<QPushButton*>();
        Clic(boton, boton->rect().center());
        break;
    }
    case DeLista:
    case DeListaEnDialogo: {
        auto* lista = formulario->findChild<QAbstractItemView*>();
        // Queued beforehand, because sendEvent may not return until the context menu is closed.
        // The timer fires inside the menu's own loop and clicks its first entry.
        QTimer::singleShot(0, this, [&] {
            auto* menu = qobject_cast<QMenu*>(QApplication::activePopupWidget());
            if (menu)
                ClicEnMenu(menu, menu->actions().value(0));
        });
        // Observa has clicked on the second row before, so the current index is that record, and
        // the menu is asked for on top of it.
        const QPoint celda = lista->visualRect(lista->currentIndex()).center();
        QContextMenuEvent pide(QContextMenuEvent::Mouse, celda, lista->viewport()->mapToGlobal(celda));
        QApplication::sendEvent(lista->viewport(), &pide);
        break;
    }
    default: break;
    }
}

// What is to be seen afterwards

void tst_cada_orden::Contesta(QWidget* modal)
{
    // Some dialogs are told apart by class name, which spares this test their headers.
    const QString clase = QString::fromLatin1(modal->metaObject()->className());
    const auto* deVista = qobject_cast<ZCPVCDlg*>(modal);
    const auto* caja = qobject_cast<QMessageBox*>(modal);
    // The sequence matters: a dialog around a view is named by its object, a message box by its
    // text, and class and title are left for those that nothing else describes.
    if (deVista && deVista->GetPVC())
        m_visto << "view " + deVista->GetPVC()->GetObjetoMain()->GetIdentificador().GetTexto();
    else if (caja)
        m_visto << "says " + caja->text();
    else if (modal->findChild<ZCWebView*>())
        m_visto << "web";
    else if (modal->findChild<ZCGestorMultitareaClientWidget*>())
        m_visto << "processes";
    else
        m_visto << clase + ' ' + modal->windowTitle();

    // This dialog is accepted below, so it needs a chosen entry first. The first one is taken.
    auto* vista = modal->findChild<QAbstractItemView*>();
    if (clase == "ZCListaMapObjetosDlg" && vista)
        vista->setCurrentIndex(vista->model()->index(0, 0));
    auto* dialogo = qobject_cast<QDialog*>(modal);
    // A question is answered with No before anything else is tried. The three classes below are
    // accepted, because their rows also expect what follows, such as the view that a navigator
    // opens. Other dialogs are refused.
    QAbstractButton* no = caja ? caja->button(QMessageBox::No) : nullptr;
    if (no)
        no->click();
    else if (clase == "ZCListaMapObjetosDlg" || clase == "ZCNaveganteDlg" || clase == "QInputDialog")
        dialogo->accept();
    else if (dialogo)
        dialogo->reject();
    else
        modal->close();
}

// Puts the form into a known state, notes what can change, gives the command and returns the
// differences as one line. An empty line means that nothing was seen.
QString tst_cada_orden::Observa(ZCPVControl* formulario, bool enCampo, const std::function<void()>& da)
{
    // Held weakly, since commands that close views or the window may delete the form and its list.
    const QPointer<ZCPVControlLista> lista = formulario->findChild<ZCPVControlLista*>();
    auto* tabla = lista->findChild<QAbstractItemView*>();
    // The first view has to be the list that ordenes opened before the form. It is the one that no
    // command may touch by mistake.
    const auto* detras =
        qobject_cast<ZCPVControlLista*>(qobject_cast<ZCViewPVC*>(m_ventana->GetView(0))->GetPVControl());
    // Gives the list a current record and the keyboard. The commands on one record then work on
    // this second row.
    Clic(tabla->viewport(), tabla->visualRect(tabla->model()->index(1, 0)).center());
    // Known words make the three clipboard commands distinct. The field holds "dos", selected, and
    // the clipboard "tres". Cutting puts "dos" in the clipboard and empties the field, copying
    // changes only the clipboard, and pasting leaves "tres" in the field.
    auto* campo = enCampo ? formulario->findChild<QLineEdit*>() : nullptr;
    if (campo) {
        Clic(campo, campo->rect().center());
        campo->setText(QStringLiteral("dos"));
        campo->selectAll();
    }
    const QVector<quint32> antes = lista->GetLista()->GetTabladir().GetDirs();
    const QVector<quint32> otras = detras->GetLista()->GetTabladir().GetDirs();
    QList<ZCViewMapVision*> vistas, ahora;
    m_ventana->GetAllViews(vistas);
    const QPointer<ZCViewMapVision> actual = m_ventana->GetCurrentView();
    const QPointer<QWidget> dialogo = m_debajo;
    const Qt::WindowStates estado = m_ventana->windowState();
    m_ventana->statusBar()->clearMessage();
    QApplication::clipboard()->setText(QStringLiteral("tres"));
    QSignalSpy procesos(GetGestorMultitarea(), &ZCGestorMultitareaClient::procesosChanged);
    // Cleared after the preparations, so that the text holds what came of the command alone.
    m_visto.clear();

    da();
    for (int i = 0; i < 5; ++i)
        QCoreApplication::processEvents();

    // In this mode the next click would ask for help instead of doing its work, so it has to be
    // left before another place is tried.
    if (QWhatsThis::inWhatsThisMode()) {
        m_visto << "what's this";
        QWhatsThis::leaveWhatsThisMode();
    }
    // The window hides when it is closed, and so does the dialog. From the other places m_debajo
    // is null and only the window counts.
    if (!m_ventana->isVisible() || (dialogo && !dialogo->isVisible()))
        m_visto << "closed";
    m_ventana->GetAllViews(ahora);
    for (ZCViewMapVision* vista : qAsConst(ahora)) {
        auto* deDatos = qobject_cast<ZCViewPVC*>(vista);
        // The button with the focus is part of the text: the row for deleting expects the form to
        // open with the keyboard on «Eliminar».
        const auto* boton = qobject_cast<QAbstractButton*>(vista->focusWidget());
        if (!vistas.contains(vista))
            m_visto << (deDatos ? "view " + deDatos->GetPVControl()->GetObjetoMain()->GetIdentificador().GetTexto()
                                : QStringLiteral("web")) +
                           (boton ? " on " + boton->text() : QString());
    }
    // With the list and the invoice open, leaving gives "2 gone". From the panel only the list is
    // open, which gives "1 gone".
    if (ahora.size() < vistas.size())
        m_visto << QString::number(vistas.size() - ahora.size()) + " gone";
    // Only asked when the number is unchanged, because opening or closing a view changes the
    // current one anyway.
    if (ahora.size() == vistas.size() && m_ventana->GetCurrentView() != actual)
        m_visto << "other view";
    if (m_ventana->windowState() != estado)
        m_visto << "state";
    if (!procesos.isEmpty())
        m_visto << "process";
    if (QApplication::clipboard()->text() != QLatin1String("tres"))
        m_visto << "copied";
    if (campo && campo->text() != QLatin1String("dos"))
        m_visto << "text \"" + campo->text() + '"';
    // The monitor may stand in a dock instead of a dialog. Contesta uses the same word, so one
    // expected text fits both.
    for (const auto* monitor : m_ventana->findChildren<ZCGestorMultitareaClientWidget*>())
        if (monitor->isVisible())
            m_visto << "processes";
    // Hidden again, or it would still be visible and reported at the next place.
    m_ventana->hideDockBackgroundProcesses();
    // Skipped when the list went away with its form; "gone" or "closed" has told that already.
    if (lista && lista->GetLista()->GetTabladir().GetDirs() != antes) {
        const QVector<quint32> queda = lista->GetLista()->GetTabladir().GetDirs();
        m_visto << (queda.size() == antes.size() ? QStringLiteral("order")
                                                 : QString::number(antes.size() - queda.size()) + " fewer");
    }
    // No row expects this text, so it makes any row fail. The list is read only while a first view
    // is still there.
    if (ahora.contains(m_ventana->GetView(0)) && detras->GetLista()->GetTabladir().GetDirs() != otras)
        m_visto << "THE LIST BEHIND";
    if (!m_ventana->statusBar()->currentMessage().isEmpty())
        m_visto << "says " + m_ventana->statusBar()->currentMessage();
    return m_visto.join("; ");
}

void tst_cada_orden::ordenes_data()
{
    QTest::addColumn<int>("comando");
    QTest::addColumn<QStringList>("espera");
    // One text holds for all eight places, and salvo names those that differ. Closing a view gives
    // "1 gone" from six places, but from DeDialogo and DeListaEnDialogo it gives "closed", because
    // the dialog goes and the views stay.
    const struct
    {
        EMIComandoAction comando;
        const char* espera;
        std::vector<std::pair<ELugar, const char*>> salvo;
    } filas[] = {
        {accDispararObjetos, "view ARTICULO"},
        {accFichaAlta, "view ARTICULO"},
        {accFichaModificacion, "view ARTICULO"},
        {accFichaBaja,
         "view ARTICULO on Eliminar; says Para eliminar la ficha pulse «Eliminar».",
         {{DeDialogo, "view ARTICULO"}, {DeListaEnDialogo, "view ARTICULO"}}}, // closed again, and nothing to press
        {accFichaFundir, ""}, // grey, as those that follow without an effect
        {accAltaDeMaestro, "view CLIENTE", {{DePanel, sinFactura}}},
        {accEdicionDeMaestro, "view CLIENTE", {{DePanel, sinFactura}}},
        {accLocalizarMaestro, "ZCLocalizadorDlg Localizar un cliente", {{DePanel, sinFactura}}},
        {accListaFiltrar, "ZCEditorFormulasDlg Condición: qué Artículos se ven"},
        {accListaRebuscar, ""},
        {accListaModificarCampo, "ZCDlgSubObjetos Artículos: Modificar campo"},
        {accListaModificarCampoCondicionado, "ZCDlgSubObjetos Artículos: Modificar campo si..."},
        {accListaMultipartir, "ZCDlgSubObjetos Artículos: Una lista para cada valor"},
        {accListaPartir, "QInputDialog Partir; view CON_ORDEN; 15 fewer"},
        {accListaReordenar, "ZCDlgCamposTree Artículos: Ordenar"},
        {accListaInvertir, "order"},
        {accListaConSeleccionados, "view CON_ORDEN"},
        {accListaQuitarSeleccionado,
         "1 fewer; says Quitar solo acorta esta lista. Lo que sale de ella sigue guardado."},
        {accListaCamposDuplicados, "ZCDlgSubObjetos Artículos: Campos duplicados"},
        {accListaCombinar, ""},
        {accNavegarPluralesDeUno, "ZCNaveganteDlg Navegante plurales de uno: Artículo; view AVISOS"},
        {accNavegarPluralesDeTodos, "ZCNaveganteDlg Navegante plurales de todos: Artículos; view AVISOS"},
        {accNavegarMaestros, "ZCNaveganteDlg Navegante maestros: Artículos; view FAMILIAS"},
        {accMultitarea, "processes"},
        {accSalir,
         "closed; 2 gone",
         {{DePanel, "closed; 1 gone"}, {DeDialogo, "closed"}, {DeListaEnDialogo, "closed"}}},
        {accCortar, "copied; text \"\"", {{DeLista, ""}, {DePanel, ""}, {DeListaEnDialogo, ""}}},
        {accCopiar, "copied"},
        {accPegar, "text \"tres\"", {{DeLista, ""}, {DePanel, ""}, {DeListaEnDialogo, ""}}},
        {accVentanaCerrar, "1 gone", {{DeDialogo, "closed"}, {DeListaEnDialogo, "closed"}}},
        {accVentanaCerrarTodas, "2 gone", {{DePanel, "1 gone"}, {DeDialogo, "closed"}, {DeListaEnDialogo, "closed"}}},
        {accVentanaCascada, enPestanas},
        {accVentanaMosaico, enPestanas},
        {accVentanaAnterior, "other view", {{DePanel, ""}, {DeDialogo, ""}, {DeListaEnDialogo, ""}}}, // a single one
        {accVentanaSiguiente, "other view", {{DePanel, ""}, {DeDialogo, ""}, {DeListaEnDialogo, ""}}},
        {accPantallaCompleta, "state"},
        {accAyuda, "what's this"},
        {accAcercaDe, "ZCDlgAcercaDe Acerca de Zintra zClient"},
        {accDispararSignal, "says signal"},
        {accCacheDeFichas, "ZCCachesRegistrosDlg Caché de fichas en memoria"},
        {accPaginaWeb, "web"},
        {accEjecutarProceso, "process"},
        {accListaOtroVisor, "ZCListaMapObjetosDlg Ver esta lista como; view ARTICULOS"},
        {accModificarPassword, "ZCCambiarPasswordDlg Cambiar contraseña; says Cambio de contraseña cancelado"},
        {accImpresorasLogicas, "ZConfigImpresorasLogicasDlg Conexiones a impresoras"},
        {accPaginaWebConInspector, "web"},
        {accMensajesYAlertas, "ZCMailDlg Mensajes y alertas"},
    };
    // A command added to the enum stops the build here until it gets its row.
    static_assert(std::size(filas) == accNumeroDeComandos, "a command is missing");
    for (const auto& fila : filas) {
        // Spreads the common text over the places and then overwrites the exceptions by their
        // index. The literals hold accents and quotation marks, hence fromUtf8.
        QStringList espera;
        for (int i = 0; i < Lugares; ++i)
            espera << QString::fromUtf8(fila.espera);
        for (const auto& [lugar, otra] : fila.salvo)
            espera[lugar] = QString::fromUtf8(otra);
        QTest::newRow(qPrintable(GetDescripcionComandoAction(fila.comando))) << int(fila.comando) << espera;
    }
}

void tst_cada_orden::ordenes()
{
    QFETCH(int, comando);
    QFETCH(QStringList, espera);
    PreparaAccion(EMIComandoAction(comando));
    QTimer reloj;
    // Runs inside the event loop of whatever dialog the command opens. The dialog from which the
    // command was given is passed over, since it has to stay open for Observa.
    connect(&reloj, &QTimer::timeout, this, [this] {
        QWidget* modal = QApplication::activeModalWidget();
        if (modal && modal != m_debajo && modal->isVisible())
            Contesta(modal);
    });
    constexpr int ms = 10;
    reloj.start(ms);
    QStringList visto;
    for (int i = 0; i < Lugares; ++i) {
        const auto lugar = ELugar(i);
        // The clipboard commands, which stand together in the enum, are given with the keyboard in
        // the text field, except from the list, where the list keeps it.
        const bool enCampo =
            comando >= accCortar && comando <= accPegar && lugar != DeLista && lugar != DeListaEnDialogo;
        // Shown in each round, because the command for leaving closes the window and the next
        // place needs it again.
        m_ventana->show();
        m_ventana->activateWindow();
        // Opens the customers as the first view. This is the list behind, against which Observa
        // checks.
        m_ventana->RunAction(m_accion->GetCaja()->GetObjeto(moAction, QLatin1String("CLIENTES")));
        if (lugar == DeDialogo || lugar == DeListaEnDialogo) {
            // Declared before the dialog, so the processor outlives it.
            const std::unique_ptr<ZCProcesadorFichaClient> factura(FacturaEnFormulario());
            factura->m_bObjetoMemoria = true; // lent
            ZCFormularioDlg dialogo(m_ventana.get());
            QVERIFY(dialogo.InitProcesador(factura.get()));
            // exec() blocks, so the work is queued and runs once the dialog has its own loop.
            // Closing it there lets exec() return, also when the command left it open.
            QTimer::singleShot(0, this, [&] {
                // Set before the command is given, or the timer would take this dialog for an
                // answer and refuse it.
                m_debajo = &dialogo;
                visto << Observa(dialogo.GetPVC(), enCampo, [&] { Da(lugar, dialogo.GetPVC()); });
                dialogo.close();
                m_debajo = nullptr;
            });
            dialogo.exec();
        } else {
            ZCPVControl* formulario = nullptr;
            // The panel is in the window from the beginning and is looked up. For the other places
            // an invoice opens as a second view, in front of the customers.
            if (lugar == DePanel)
                formulario = qobject_cast<ZCPVControl*>(m_ventana->m_mpVistasDocks.value(Id("CON_ORDEN")));
            else if (auto* vista = qobject_cast<ZCViewPVC*>(m_ventana->addNewViewPVC(FacturaEnFormulario(), nullptr)))
                formulario = vista->GetPVControl();
            QVERIFY(formulario);
            visto << Observa(formulario, enCampo, [&] { Da(lugar, formulario); });
        }
        // Full screen would otherwise last into the next place, and its "state" would not be seen
        // again.
        m_ventana->setWindowState(Qt::WindowNoState);
        m_ventana->closeAllViews();
        // Delivers the pending deletions now, so that Da does not find buttons of closed views
        // among the children of the window.
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    }
    // The eight texts are compared together, after the last place, so a failure at one does not
    // hide the others' run.
    QCOMPARE(visto, espera);
    // A process still running could report itself during the next row, where the spy would take it
    // for an effect.
    QTRY_VERIFY_WITH_TIMEOUT(!GetGestorMultitarea()->HayThreadsEjecutandose(), 60000);
}

/// An empty list alone might be one that is still on its way.
void tst_cada_orden::unaBusquedaSinNadaLoDice()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja(QStringLiteral("ribera.zca"));
    ZCMapObjeto* busqueda = Nuevo(caja, moBusqueda, "DE_ANTES", "De antes", Busca(caja, moTabla, "FACTURAS"));
    ZCMapObjeto* fecha = Nuevo(busqueda, moComponenteBusqueda, "FECHA", "Fecha");
    SetIndiceComponenteBusqueda(fecha, Id("FECHA"));
    // Searches between two limits that lie in 1900, a range in which the sample has no invoices.
    SetModoComponenteBusqueda(fecha, busEntreLimites);
    SetFormulasLimiteInicialComponenteBusqueda(fecha, {Formula("date(1900,1,1)")});
    SetFormulasLimiteFinalComponenteBusqueda(fecha, {Formula("date(1900,1,2)")});
    m_ventana->DisparaObjetos({Total(busqueda), Total(caja, moRejilla, "FACTURAS")}, nullptr);
    // The empty list is opened all the same, and the message goes with it.
    QCOMPARE(m_ventana->GetNumeroViews(), 1);
    QCOMPARE(m_ventana->statusBar()->currentMessage(), QString("«De antes» no ha encontrado nada."));
    m_ventana->closeAllViews();
}

void tst_cada_orden::losDeUnaFichaDicenDeQuien()
{
    m_ventana->RunAction(m_accion->GetCaja()->GetObjeto(moAction, QLatin1String("CLIENTES")));
    auto* lista = qobject_cast<ZCPVControlLista*>(qobject_cast<ZCViewPVC*>(m_ventana->GetView(0))->GetPVControl());
    // The command works on one record, so the list needs a current one. The title checked below
    // names it.
    lista->SelectDir(lista->GetLista()->GetTabladir().at(0));
    PreparaAccion(accNavegarPluralesDeUno);
    // RunAction does not return while the navigator is open, so the answer is queued first.
    // Contesta accepts the entry that is already chosen there.
    QTimer::singleShot(0, this, [this] { Contesta(QApplication::activeModalWidget()); });
    m_ventana->RunAction(m_accion);
    // The customers and the invoices that the navigator opened.
    QCOMPARE(m_ventana->GetNumeroViews(), 2);
    QCOMPARE(m_ventana->GetCurrentView()->m_szTitulo, QString("Facturas: Cliente 28 (Albergue La Sierra)"));
    m_ventana->closeAllViews();
}

/// Written as the client shows it.
void tst_cada_orden::unaFechaSueltaPideSuCampo()
{
    // The capture keeps the locale from before the next line, and the guard restores it on any way
    // out, also when a check fails.
    const auto vuelve = qScopeGuard([antes = QLocale()] { QLocale::setDefault(antes); });
    // Month before day, with a day of 27 below, which cannot be read as a month.
    QLocale::setDefault(QLocale(QLocale::English, QLocale::UnitedStates));
    // release() gives up the record, which from here on is in the hands of the processor.
    ZCProcesadorListaClient facturas(m_cliente->NuevaFicha("FACTURAS").release());
    // Has to follow setDefault, because QLocale() takes the default of that moment. The quotation
    // marks make it a text in the formula.
    const QString fecha = QStringLiteral("\"") + QLocale().toString(QDate(2026, 12, 27), QLocale::ShortFormat) + '"';
    m_visto.clear();
    QTimer persona;
    connect(&persona, &QTimer::timeout, this, [&] {
        auto* formula = qobject_cast<ZCEditorFormulasDlg*>(QApplication::activeModalWidget());
        // The first time, a lone date is entered and accepted. The next dialog goes to Contesta,
        // which notes what it says. If the editor comes back after that, m_visto is no longer
        // empty, so it is refused and the call below can end.
        if (formula && m_visto.isEmpty()) {
            formula->SetFormulaEditable(false, fecha, 0);
            formula->accept();
        } else if (QWidget* otro = QApplication::activeModalWidget()) {
            Contesta(otro);
        }
    });
    persona.start(10);
    // Blocks until the dialogs are done, which the timer sees to.
    PideYFiltra(facturas, nullptr);
    // The message has to offer the whole condition, with the field in front of the same date.
    // value(0) yields an empty text if nothing was said, so the check fails instead of asserting.
    QVERIFY2(m_visto.value(0).contains("#FECHA=" + fecha), qPrintable(m_visto.join('/')));
}

QTEST_MAIN(tst_cada_orden)
#include "tst_cada_orden.moc"
