/*
 * Links a view of the main window to the data view inside it: window buttons, root object and
 * focus all follow what GetPVControl() returns, and a null there is tolerated.
 */
#include "clientgui/runner/script/ZCViewPVC.h"

#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/script/ZMdiView.h"
#include "core/model/ZCMapObjeto.h"

#include <QMdiSubWindow>

void ZCViewPVC::Create_JS_ZMdiView() { m_pMdiView = new ZMdiView(this); }

void ZCViewPVC::SetStyleHints()
{
    auto* ventana = qobject_cast<QMdiSubWindow*>(parentWidget());
    const ZCMapObjeto* objeto = m_nTipo && GetPVControl() ? GetPVControl()->GetObjetoMain() : nullptr;
    // Outside an MDI subwindow, or without an object, the flags stay as they are.
    if (!ventana || !objeto)
        return;
    Qt::WindowFlags flags = ventana->windowFlags();
    // Qt takes the separate title bar hints below into account once this one is set.
    flags.setFlag(Qt::CustomizeWindowHint);
    flags.setFlag(Qt::WindowTitleHint, !objeto->TieneEstilo(eoSinBarraDeTitulo));
    flags.setFlag(Qt::WindowSystemMenuHint, !objeto->TieneEstilo(eoSinMenuDeSistema));
    flags.setFlag(Qt::WindowMinimizeButtonHint, !objeto->TieneEstilo(eoSinMinimizar));
    flags.setFlag(Qt::WindowMaximizeButtonHint, !objeto->TieneEstilo(eoSinMaximizar));
    flags.setFlag(Qt::WindowCloseButtonHint, !objeto->TieneEstilo(eoSinCerrar));
    ventana->setWindowFlags(flags);
}

QObject* ZCViewPVC::root() { return GetPVControl() ? GetPVControl()->root() : nullptr; }

void ZCViewPVC::focusInEvent(QFocusEvent* pEvent)
{
    ZCViewMapVision::focusInEvent(pEvent);
    // Passes the focus on, so that the keyboard works in the data and not in the frame around it.
    if (GetPVControl())
        GetPVControl()->setFocus(Qt::OtherFocusReason);
}

#include "moc_ZCViewPVC.cpp"
