#include "devgui/shell/ZCMailDlg.h"

ZCMailDlg::ZCMailDlg(const QString&, const QString&, const QString&, QWidget* parent) : QDialog(parent)
{
    setWindowTitle(tr("Mensajes y alertas"));
}

ZCMailDlg::~ZCMailDlg() = default;

#include "moc_ZCMailDlg.cpp"
