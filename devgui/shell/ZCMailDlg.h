#pragma once

#include <QDialog>

class QAction;
class QModelIndex;
class QTabWidget;
class QTableView;
class ZCMailModel;
class ZCZatpMail;

/// The internal mail: what has been received, read, written and sent, a tab each. Whoever has seen the received
/// messages has read them once the dialog closes.
class ZCMailDlg : public QDialog
{
    Q_OBJECT
public:
    ZCMailDlg(const QString& szServidor, const QString& szUsuario, const QString& szEnganche, QWidget* parent);
    ~ZCMailDlg() override;
};
