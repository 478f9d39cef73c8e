#pragma once

#include "devgui/editors/ZCMapObjetoModel.h"

class QUndoStack;
class ZCView;

/// The components of a search, each cell one of their properties. Every edit is one undo step.
class ZCMapBusquedaModel : public ZCMapObjetoModel
{
    Q_OBJECT
public:
    explicit ZCMapBusquedaModel(QObject* parent = nullptr);

    void SetUndoStack(QUndoStack* pila) { m_pila = pila; }
    /// Who tells the other views what is edited here.
    void SetVista(ZCView* vista) { m_vista = vista; }
    ZCMapObjeto* newItem() { return NewMapObjeto(moComponenteBusqueda); }

    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;
    bool setData(const QModelIndex&, const QVariant&, int role = Qt::EditRole) override;
    int GetTipoDato(const QModelIndex&) const override;
    EPropiedadComun GetPropiedadComun(const QModelIndex&) const override;
    int GetPropiedadMapInfo(const QModelIndex&) const override;

private:
    const ZCMapObjeto* GetComponente(const QModelIndex&) const;
    static QVariant Muestra(const ZCMapObjeto* componente, const QModelIndex&);
    static QVariant Edita(const ZCMapObjeto* componente, int columna);

    QUndoStack* m_pila = nullptr;
    ZCView* m_vista = nullptr;
};
