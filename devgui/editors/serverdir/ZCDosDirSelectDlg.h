#pragma once

#include "basegui/app/ZCDialog.h"

#include <QDir>
#include <QStringList>

class ZCDosDirModel;
class ZCTreeView;

/// A directory, or a file, chosen among those that a server shares.
class ZCDosDirSelectDlg : public ZCDialog
{
    Q_OBJECT
public:
    ZCDosDirSelectDlg(bool conCrearDirectorio, QWidget* parent = nullptr);

    void SetInfo(const QString& servidor, const QString& enganche, unsigned int tipoCarpeta, QDir::Filters filtros);
    /// Of a new session with the same server; the tree stays.
    void SetEnganche(const QString& enganche);

    // Of the last time that it was accepted.
    QString Path;
    bool EsFichero = false;
    QStringList Ficheros; ///< those of the chosen directory, if it had been opened

public slots:
    void accept() override;
    void createDir();

protected:
    void showEvent(QShowEvent*) override;

private:
    QModelIndex GetElegida() const;

    ZCDosDirModel* m_model;
    ZCTreeView* m_arbol;
};
