/*
 * Lays a view without margins into a dialog and hands it the focus; the constructor takes one at
 * once, or SetPVC does later.
 */
#include "clientgui/lists/containers/ZCMPIDialog.h"

#include "clientgui/runner/ZCPVControl.h"

#include <QVBoxLayout>

ZCMPIDialog::ZCMPIDialog(ZCPVControl* vista) : QDialog(nullptr, Qt::Dialog)
{
    auto* colocada = new QVBoxLayout(this);
    colocada->setContentsMargins(0, 0, 0, 0);
    if (vista)
        SetPVC(vista);
}

void ZCMPIDialog::SetPVC(ZCPVControl* vista)
{
    m_vista = vista;
    layout()->addWidget(vista);
    setFocusProxy(vista);
    vista->show();
}

#include "moc_ZCMPIDialog.cpp"
