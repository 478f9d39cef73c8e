#pragma once

#include <QDialog>

/// What the client keeps of the records that it has read, table by table.
class ZCCachesRegistrosDlg : public QDialog
{
    Q_OBJECT
public:
    explicit ZCCachesRegistrosDlg(QWidget* padre = nullptr);
};
