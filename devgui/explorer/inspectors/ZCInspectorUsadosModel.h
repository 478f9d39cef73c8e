/*
 * Turns the common tree of uses towards what the inspected object uses.
 */
#pragma once

#include "devgui/explorer/inspectors/ZCInspectorUsosModel.h"

/// What an object and its sub-objects use.
class ZCInspectorUsadosModel : public ZCInspectorUsosModel
{
    Q_OBJECT
public:
    explicit ZCInspectorUsadosModel(QObject* parent = nullptr) : ZCInspectorUsosModel(parent) {}

protected:
    void Busca(const ZCMapObjeto*, Lista&) const override;
    // A use held by the inspected object itself thus shows just the property; one held by a
    // sub-object names that sub-object first.
    const ZCMapObjeto* GetReferencia(const ZCTreeItem*) const override { return m_objeto; }
    bool MuestraCadenaDeUsos() const override { return false; }
};
