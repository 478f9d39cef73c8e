#pragma once

#include "clientgui/grids/delegates/DelegadoValorTitan.h"
#include "devgui/widgets/RetiraVista.h"

class ZCMapObjeto;
class ZCPVControlTitanGrid;

/// Cells that open a data view on their record: the one that the column's objects make.
class ZCTitanGridDelegateVistaDatos : public DelegadoValorTitan
{
    Q_OBJECT
public:
    ZCTitanGridDelegateVistaDatos(const ZCMapObjeto* columna, ZCPVControlTitanGrid* vista);

    QWidget* createEditor(QWidget* padre, const QStyleOptionViewItem&, const QModelIndex&) const override;
    /// The view was made for this record.
    void setEditorData(QWidget*, const QModelIndex&) const override {}
    /// The view stores what was typed in it, as it does before it closes.
    void setModelData(QWidget* editor, QAbstractItemModel*, const QModelIndex&) const override;
    void destroyEditor(QWidget* editor, const QModelIndex&) const override { RetiraVista(editor); }
    void updateEditorGeometry(QWidget* editor, const QStyleOptionViewItem&, const QModelIndex&) const override;

private:
    const ZCMapObjeto* m_columna;
    ZCPVControlTitanGrid* m_vista;
};
