#pragma once

#include "basegui/models/ZCTreeModel.h"

class ZCMultiFileDirItem;

/// The folders and files of an archive. The archive must outlive the model, or another one is set first.
class ZCMultiFileDirModel : public ZCTreeModel
{
    Q_OBJECT
public:
    explicit ZCMultiFileDirModel(QObject* parent = nullptr);

    void setRootItem(const ZCMultiFileDirItem* carpeta);
    const ZCMultiFileDirItem* getItem(const QModelIndex&) const;
    /// By a path with "/" between its parts. Invalid for what is in a folder that has not been opened yet.
    QModelIndex getItemIndex(const QString& ruta) const;

    QVariant data(const QModelIndex&, int role) const override;
    QVariant headerData(int seccion, Qt::Orientation, int role = Qt::DisplayRole) const override;

protected:
    void CargarNodo(ZCTreeItem*) const override;

private:
    enum Tipo { Carpeta = 0, Fichero = 1 };

    const ZCMultiFileDirItem* m_carpeta = nullptr;
};

/// "1,50 MB"
QString FormatFileSize(unsigned long long bytes);
