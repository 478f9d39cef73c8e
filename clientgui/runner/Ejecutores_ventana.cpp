/*
 * Lets a run press, enable, hide and query what the main window offers. Actions are changed in
 * their map object, but queried and run through the window's QAction. Docks and toolbars are
 * looked up by the same parameter, the dock first, so most instructions treat them alike. What
 * isn't found is passed over in silence, and questions about it answer false.
 */
#include "clientgui/runner/Vistas.h"
#include "core/kinds/Action.h"
#include "core/process/CursorNormal.h"
#include "core/process/Ejecutores.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/shell/ZCMainWindowMap.h"

#include <QAction>
#include <QDockWidget>
#include <QToolBar>

// Instructions on what the main window has: its actions, docks and toolbars. A run without interface finds none.

namespace {

// Null also when the main window is of another class, so callers have one case to check.
ZCMainWindowMap* Ventana(const ZCPaso& paso)
{
    return paso.procesador.HayInterfaz() ? qobject_cast<ZCMainWindowMap*>(GetMainWindow()) : nullptr;
}

QAction* Accion(const ZCPaso& paso)
{
    const ZCMainWindowMap* ventana = Ventana(paso);
    return ventana ? ventana->GetAction(paso.ref(1)) : nullptr;
}

/// The dialog in which the run takes place; null when the main window is free.
QWidget* VentanaModal(QWidget* widget)
{
    // Climbs from the widget through its parents until one is both a window and modal; a plain
    // window on the way doesn't stop it.
    while (widget && !(widget->isWindow() && widget->isModal()))
        widget = widget->parentWidget();
    return widget;
}

void InterfazActionRun(ZCPaso& paso)
{
    const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(moAction, paso.ref(1));
    if (!objeto || !paso.procesador.HayInterfaz())
        return;
    const EMIComandoAction comando = GetComandoAction(objeto);
    QWidget* dialogo = VentanaModal(paso.principal().m_pParentWidget);
    // The two closing commands go to the modal dialog instead of the main window, which it blocks.
    // Other commands follow the usual path even from a dialog.
    if (dialogo && (comando == accVentanaCerrar || comando == accVentanaCerrarTodas)) {
        dialogo->close();
        return;
    }
    const QAction* accion = Accion(paso);
    // A disabled action can't be run from here either, just as the user couldn't press it.
    if (!accion || !accion->isEnabled())
        return;
    const CursorDeUsuario cursor(paso.procesador);
    // The window can't be null here, since the action was found through it.
    Ventana(paso)->RunAction(objeto, GetVistaDelProcesador(&paso.procesador));
}

template<class F>
void CambiaAccion(ZCPaso& paso, F cambia)
{
    // The change is made in the map object, so it needs an interface but not that the main window
    // has a QAction for it.
    ZCMapObjeto* objeto = paso.procesador.HayInterfaz() ? GetEstibador()->GetObjeto(moAction, paso.ref(1)) : nullptr;
    if (objeto)
        cambia(*objeto);
}

void InterfazActionEnabled(ZCPaso& paso)
{
    CambiaAccion(paso, [](ZCMapObjeto& o) { o.SetActionEnabled(true); });
}
void InterfazActionDisabled(ZCPaso& paso)
{
    CambiaAccion(paso, [](ZCMapObjeto& o) { o.SetActionEnabled(false); });
}
void InterfazActionVisible(ZCPaso& paso)
{
    CambiaAccion(paso, [](ZCMapObjeto& o) { o.SetActionVisible(true); });
}
void InterfazActionInvisible(ZCPaso& paso)
{
    CambiaAccion(paso, [](ZCMapObjeto& o) { o.SetActionVisible(false); });
}

void InterfazActionIsEnabled(ZCPaso& paso)
{
    const QAction* accion = Accion(paso);
    // Tells the state of the QAction in the window, not the flag kept in the map object.
    paso.escribe(2, accion && accion->isEnabled());
}

void InterfazActionIsVisible(ZCPaso& paso)
{
    const QAction* accion = Accion(paso);
    paso.escribe(2, accion && accion->isVisible());
}

// Docks and toolbars

QDockWidget* Dock(const ZCPaso& paso)
{
    const ZCMainWindowMap* ventana = Ventana(paso);
    // value() gives null for an identifier that the window doesn't have.
    return ventana ? ventana->m_mpDocks.value(paso.id(1)) : nullptr;
}

QToolBar* Barra(const ZCPaso& paso)
{
    const ZCMainWindowMap* ventana = Ventana(paso);
    return ventana ? ventana->m_mpToolBars.value(paso.id(1)) : nullptr;
}

QWidget* DockOBarra(const ZCPaso& paso)
{
    QDockWidget* dock = Dock(paso);
    // Should a dock and a toolbar share an identifier, the dock is the one meant.
    return dock ? static_cast<QWidget*>(dock) : Barra(paso);
}

void InterfazMainWindowDockIsVisible(ZCPaso& paso)
{
    const QWidget* dock = DockOBarra(paso);
    paso.escribe(2, dock && dock->isVisible());
}

void InterfazMainWindowDockShow(ZCPaso& paso)
{
    if (QWidget* dock = DockOBarra(paso))
        dock->show();
}

void InterfazMainWindowDockHide(ZCPaso& paso)
{
    if (QWidget* dock = DockOBarra(paso))
        dock->hide();
}

void InterfazMainWindowDockIsFloating(ZCPaso& paso)
{
    const QDockWidget* dock = Dock(paso);
    const QToolBar* barra = Barra(paso);
    // The toolbar is asked only when there is no dock; with neither, the answer is false.
    paso.escribe(2, dock ? dock->isFloating() : barra && barra->isFloating());
}

void InterfazMainWindowDockSetFloating(ZCPaso& paso)
{
    // Docks only: Qt lets a toolbar be asked whether it floats, but has no call to make it do so.
    if (QDockWidget* dock = Dock(paso))
        dock->setFloating(!paso.valor(2).GetValor().IsZero());
}

void InterfazMainWindowDockSetFeatures(ZCPaso& paso)
{
    // The mask drops bits that are not features of a dock. A 19, which is 16 + 2 + 1, becomes 3:
    // closable and movable.
    if (QDockWidget* dock = Dock(paso))
        dock->setFeatures(QDockWidget::DockWidgetFeatures(paso.entero(2)) & QDockWidget::DockWidgetFeatureMask);
}

// Built at program start, when it hands over the pairs of code and function; an instruction
// missing here would have no function from this table.
const RegistraEjecutores
    ventana({{ejSoloCliente, ciInterfazActionRun, InterfazActionRun},
             {ejSoloCliente, ciInterfazActionEnabled, InterfazActionEnabled},
             {ejSoloCliente, ciInterfazActionDisabled, InterfazActionDisabled},
             {ejSoloCliente, ciInterfazActionVisible, InterfazActionVisible},
             {ejSoloCliente, ciInterfazActionInvisible, InterfazActionInvisible},
             {ejSoloCliente, ciInterfazActionIsEnabled, InterfazActionIsEnabled},
             {ejSoloCliente, ciInterfazActionIsVisible, InterfazActionIsVisible},
             {ejSoloCliente, ciInterfazMainWindowDockIsVisible, InterfazMainWindowDockIsVisible},
             {ejSoloCliente, ciInterfazMainWindowDockShow, InterfazMainWindowDockShow},
             {ejSoloCliente, ciInterfazMainWindowDockHide, InterfazMainWindowDockHide},
             {ejSoloCliente, ciInterfazMainWindowDockIsFloating, InterfazMainWindowDockIsFloating},
             {ejSoloCliente, ciInterfazMainWindowDockSetFloating, InterfazMainWindowDockSetFloating},
             {ejSoloCliente, ciInterfazMainWindowDockSetFeatures, InterfazMainWindowDockSetFeatures}});

} // namespace
