#pragma once

#include "devgui/editors/ZCMapObjetoModel.h"

class QUndoStack;
class ZCView;

/// The items of a static table, edited in place; each edit is one undo step.
class ZCMapTablaEstaticaModel : public ZCMapObjetoModel
{
    Q_OBJECT
public:
    explicit ZCMapTablaEstaticaModel(QObject* parent = nullptr);

    void SetUndoStack(QUndoStack* pila) { m_pila = pila; }
    /// Who tells the other views what is edited here.
    void SetVista(ZCView* vista) { m_vista = vista; }
    /// Null when all identifiers of one character are taken.
    ZCMapObjeto* newItem();

    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;
    bool setData(const QModelIndex&, const QVariant&, int role = Qt::EditRole) override;
    int GetTipoDato(const QModelIndex&) const override;
    EPropiedadComun GetPropiedadComun(const QModelIndex&) const override;
    int GetPropiedadMapInfo(const QModelIndex&) const override;
    void EditorCreado(QWidget*, const QModelIndex&) const override;

private:
    const ZCMapObjeto* GetItemEstatica(const QModelIndex&) const;

    QUndoStack* m_pila = nullptr;
    ZCView* m_vista = nullptr;
};
