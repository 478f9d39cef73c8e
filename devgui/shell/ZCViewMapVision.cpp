/*
 * Remembers which field had the keyboard when the view is hidden, so that TomaTeclado can give it
 * back, and makes the script object on demand.
 */
#include "devgui/shell/ZCViewMapVision.h"

#include <QHideEvent>

ZCViewMapVision::ZCViewMapVision(QWidget* pParent, Qt::WindowFlags flags) : QMainWindow(pParent, flags) {}

ZCViewMapVision::~ZCViewMapVision() = default;

void ZCViewMapVision::SetStyleHints() {}

void ZCViewMapVision::hideEvent(QHideEvent* evento)
{
    // Qt is about to look for another field.
    if (!evento->spontaneous()) {
        m_conTeclado.clear();
        // From the focused widget outwards, so TomaTeclado tries the innermost first; the central
        // widget itself is left out.
        for (QWidget* w = focusWidget(); w && w != this && w != centralWidget(); w = w->parentWidget())
            m_conTeclado.append(w);
    }
    QMainWindow::hideEvent(evento);
}

bool ZCViewMapVision::TomaTeclado()
{
    for (const QPointer<QWidget>& w : qAsConst(m_conTeclado)) {
        // A deleted widget reads as null here and is passed over.
        if (w && w->isVisible() && w->isEnabled() && w->focusPolicy() != Qt::NoFocus) {
            w->setFocus(Qt::OtherFocusReason);
            return true;
        }
    }
    return false;
}

ZMdiView* ZCViewMapVision::Get_JS_ZMdiView()
{
    if (!m_pMdiView)
        Create_JS_ZMdiView();
    return m_pMdiView;
}

#include "moc_ZCViewMapVision.cpp"
