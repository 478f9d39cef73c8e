#pragma once

#include "basegui/models/ZCTreeModel.h"

/// The built-in functions of formulas, in their folders or in one list.
class ZCFuncionesModel : public ZCTreeModel
{
    Q_OBJECT
public:
    ZCFuncionesModel(bool conDescripcion, QObject* parent);

    /// At first they stand in folders.
    void SetVistaLineal(bool lineal);
    /// The number that ZCCalculador has for a function; -1 for a folder.
    int GetFuncion(const QModelIndex&) const;

    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;

protected:
    void CargarNodo(ZCTreeItem*) const override;

private:
    enum ENodo { NodoCarpeta = 0, NodoFuncion };

    bool m_lineal = false;
};
