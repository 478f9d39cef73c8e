/*
 * Builds the tool bars and dock widgets that the frame object asks for. MontaDocks goes through
 * the docks of the frame, has CreaAparcado make the widget for what is not a tool bar, and puts
 * the result at the edge that AreaBarra or AreaDock gives. What it places is kept in maps under
 * the identifier of the dock. A dock whose object or widget cannot be had is left out, and the
 * others still get their place.
 */
#include "programs/zclient/ZCClientWindow.h"

#include "clientgui/runner/AreaFormulario.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/runner/dialogs/ZCCestaDock.h"
#include "clientgui/session/ClienteRun.h"
#include "clientgui/session/records/ZCClientCalculador.h"
#include "core/kinds/Dock.h"
#include "core/kinds/Toolbar.h"
#include "core/model/Marcas.h"
#include "devgui/widgets/MenusDeObjetos.h"

#include <QDockWidget>
#include <QScrollBar>
#include <QToolBar>

// What the frame object places at the edges of the window.

static Qt::ToolBarArea AreaBarra(EMIPosicionDock posicion)
{
    switch (posicion) {
    case pdkAbajo: return Qt::BottomToolBarArea;
    case pdkIzquierda: return Qt::LeftToolBarArea;
    case pdkDerecha: return Qt::RightToolBarArea;
    default: return Qt::TopToolBarArea;
    }
}

static Qt::DockWidgetArea AreaDock(EMIPosicionDock posicion)
{
    switch (posicion) {
    case pdkAbajo: return Qt::BottomDockWidgetArea;
    case pdkIzquierda: return Qt::LeftDockWidgetArea;
    case pdkDerecha: return Qt::RightDockWidgetArea;
    default: return Qt::TopDockWidgetArea;
    }
}

/// Large letters leave no room for all of a form on a small screen: it can be scrolled along its edge of the window.
/// Across, it keeps its whole size, also beside the scroll bar.
static QWidget* ConBarra(QWidget* formulario, bool alLado)
{
    auto* area = new AreaFormulario(formulario);
    const QScrollBar* barra = alLado ? area->verticalScrollBar() : area->horizontalScrollBar();
    // Only the side that does not scroll is held. With a hint of 300 and a scroll bar 16 wide at
    // the left edge, the minimum width is 316 while there is something to scroll and 300 once all
    // fits.
    const auto ajusta = [area, barra, alLado] {
        const QSize todo = area->sizeHint() + (barra->maximum() > 0 ? barra->sizeHint() : QSize(0, 0));
        if (alLado)
            area->setMinimumWidth(todo.width());
        else
            area->setMinimumHeight(todo.height());
    };
    QObject::connect(barra, &QScrollBar::rangeChanged, area, ajusta);
    ajusta();
    return area;
}

/// Whether an object gets a row or column of its own, or a place in the one that is there.
static bool EnLineaNueva(const ZCMapObjeto* dock) { return GetModoAparcamientoDock(dock) == adkAnadir; }

void ZCClientWindow::MontaDocks(const ZCMapObjeto* marco)
{
    QList<const ZCMapObjeto*> docks;
    marco->GetObjetos(moDock, docks);
    for (const ZCMapObjeto* dock : qAsConst(docks)) {
        const ZCMapObjeto* objeto = GetIdObjetoDock(dock).GetMapObjeto();
        const ZCIdentificadorPrimario id = dock->GetIdentificador();
        // A tool bar object has no widget of its own here, so null means failure only for the
        // other types. The next condition keeps the two cases apart.
        QWidget* aparcado = objeto && objeto->GetTipo() != moToolbar ? CreaAparcado(objeto) : nullptr;
        if (!objeto || (objeto->GetTipo() != moToolbar && !aparcado))
            continue;
        if (aparcado)
            m_mpVistasDocks.insert(id, aparcado);

        QWidget* lugar = nullptr;
        // Tool bar objects and forms that ask for it become a QToolBar. Everything else, also a
        // basket with that widget type, goes into a QDockWidget.
        if (!aparcado || (objeto->GetTipo() == moFormulario && GetTipoWidgetDock(dock) == wdkToolbar)) {
            QToolBar* barra =
                aparcado ? new QToolBar(dock->GetNombre(), this) : createToolbar(objeto, this, m_acciones);
            if (aparcado)
                barra->addWidget(aparcado);
            // The break has to come before the bar, as it ends the line of those already there.
            if (EnLineaNueva(dock))
                addToolBarBreak(AreaBarra(GetPosicionDock(dock)));
            addToolBar(AreaBarra(GetPosicionDock(dock)), barra);
            m_mpToolBars.insert(id, barra);
            lugar = barra;
        } else {
            auto* ventana = new QDockWidget(dock->GetNombre(), this);
            const Qt::DockWidgetArea area = AreaDock(GetPosicionDock(dock));
            const bool alLado = area == Qt::LeftDockWidgetArea || area == Qt::RightDockWidgetArea;
            ventana->setWidget(objeto->GetTipo() == moFormulario ? ConBarra(aparcado, alLado) : aparcado);
            // At the left or right, Horizontal makes a new column and Vertical stacks in the one
            // there. At the top or bottom it is the other way round: a new row is Vertical, since
            // false == true gives false.
            addDockWidget(area, ventana, alLado == EnLineaNueva(dock) ? Qt::Horizontal : Qt::Vertical);
            m_mpDocks.insert(id, ventana);
            lugar = ventana;
        }
        lugar->setObjectName(PrimerNombre(dock).second); // by which the window remembers its place
        const ZCFormula& visible = GetCondicionVisibleDock(dock);
        // Without a formula the visibility stays as it is. Otherwise a value of zero hides the bar
        // or dock.
        if (!visible.isEmpty())
            lugar->setVisible(!ZCClientCalculador(m_cliente->GetRaiz(), marco).Calcular(visible).GetValor().IsZero());
    }
}

// Gives null when the widget cannot be made, and MontaDocks then skips the dock.
QWidget* ZCClientWindow::CreaAparcado(const ZCMapObjeto* objeto)
{
    if (objeto->GetTipo() == moCesta) {
        ZCIdentificadorPrimario id;
        ZCMainSucursalRunApp* aplicacion = m_cliente->GetRaiz()->GetSucursalCesta(objeto->GetFullID(), id);
        auto cesta = std::make_unique<ZCCestaDock>();
        if (!aplicacion || !cesta->Init(objeto, aplicacion))
            return nullptr;
        return cesta.release();
    }
    auto procesador = std::make_unique<ZCProcesadorSinOrigenClient>(m_cliente->GetRaiz(), objeto);
    // The processor is let go only when there is a control to go on using it. Without one, it is
    // deleted here.
    ZCPVControl* pvc = ZCPVControl::CrearPVC(procesador.get(), false, nullptr, this);
    if (pvc)
        procesador.release();
    return pvc;
}
