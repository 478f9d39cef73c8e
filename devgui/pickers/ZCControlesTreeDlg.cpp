#include "devgui/pickers/ZCControlesTreeDlg.h"

ZCControlesTreeDlg::ZCControlesTreeDlg(const ZCMapObjeto*, bool, bool, QWidget* parent)
    : ZCDialog(tr("Controles"), parent, QStringLiteral("DlgCtrlTree"))
{
}

QString ZCControlesTreeDlg::GetControlSelect() const { return m_control; }
void ZCControlesTreeDlg::SetControlSelect(const QString& control) { m_control = control; }

#include "moc_ZCControlesTreeDlg.cpp"
