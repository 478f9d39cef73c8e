#pragma once

#include <QDialog>

class QTreeWidget;
class ZCEngancheInfo;

/// Says for whom an installation has to wait, and whether to try again. Accepted means now, rejected later.
class ZCQuienTrabajaDlg : public QDialog
{
    Q_OBJECT
public:
    /// An older server does not tell who it is, and the list is empty.
    ZCQuienTrabajaDlg(const QString& solucion, const QList<ZCEngancheInfo>& quienes, QWidget* parent);
};
