#include "devgui/shell/ZCViewMapVision.h"

ZCViewMapVision::ZCViewMapVision(QWidget* pParent, Qt::WindowFlags flags) : QMainWindow(pParent, flags) {}

ZCViewMapVision::~ZCViewMapVision() = default;

void ZCViewMapVision::SetStyleHints() {}

ZMdiView* ZCViewMapVision::Get_JS_ZMdiView()
{
    if (!m_pMdiView)
        Create_JS_ZMdiView();
    return m_pMdiView;
}

#include "moc_ZCViewMapVision.cpp"
