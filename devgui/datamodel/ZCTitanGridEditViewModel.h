#pragma once

#include "basegui/models/ZCModel.h"

#include <QPointer>

class ZCMapObjeto;

/// An advanced grid as it is designed: every row shows the formulas of its columns. It makes and deletes columns; undo
/// steps, notices and the edit lock are the business of whoever calls it.
class ZCTitanGridEditViewModel : public ZCModel
{
    Q_OBJECT
public:
    explicit ZCTitanGridEditViewModel(QObject* parent = nullptr) : ZCModel(parent) {}

    void SetTitanGrid(ZCMapObjeto*);

    QModelIndex parent(const QModelIndex&) const override { return QModelIndex(); }
    using QObject::parent;
    int rowCount(const QModelIndex& = QModelIndex()) const override { return 500; }
    int columnCount(const QModelIndex& parent = QModelIndex()) const override;
    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;
    QVariant headerData(int section, Qt::Orientation, int role = Qt::DisplayRole) const override;

    /// At a position; -1 is the end. Null without a grid.
    ZCMapObjeto* NuevaColumna(int posicion);
    void DeleteColumna(int columna);

private:
    const ZCMapObjeto* GetColumna(int columna) const;

    QPointer<ZCMapObjeto> m_rejilla;
};
