#pragma once

#include "devgui/editors/ZCMapObjetoModel.h"

#include "core/kinds/Campo.h"
#include "core/kinds/Indice.h"
#include "core/kinds/Trigger.h"

class QUndoStack;
class ZCView;

/// What a table consists of. Identifiers, names, types and lengths are edited in place, each edit one undo step. New
/// parts come with their rows; their undo steps and notices are the business of the editor.
class ZCMapTablaModel : public ZCMapObjetoModel
{
    Q_OBJECT
public:
    explicit ZCMapTablaModel(QObject* parent = nullptr);

    void SetUndoStack(QUndoStack* pila) { m_pila = pila; }
    /// Who tells the other views what is edited here.
    void SetVista(ZCView* vista) { m_vista = vista; }

    // Null when the object has no such parts.
    ZCMapObjeto* newCampo(EMITipoCampo);
    ZCMapObjeto* newIndice(EMITipoIndice);
    /// Of the record that a link field of the table points to.
    ZCMapObjeto* newActualizacion(const ZCMapObjeto* campo);
    /// The one that is there already, if the table has that type.
    ZCMapObjeto* newTrigger(EMITipoTrigger);

    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;
    bool setData(const QModelIndex&, const QVariant&, int role = Qt::EditRole) override;
    Qt::ItemFlags flags(const QModelIndex&) const override;
    int GetTipoDato(const QModelIndex&) const override;
    EPropiedadComun GetPropiedadComun(const QModelIndex&) const override;
    int GetPropiedadMapInfo(const QModelIndex&) const override;

private:
    /// Null for what is no row of a part.
    const ZCMapObjeto* GetParte(const QModelIndex&) const;
    /// With its row where a window opened anew would show it.
    ZCMapObjeto* AnadeFila(ZCMapObjeto* nuevo);

    QUndoStack* m_pila = nullptr;
    ZCView* m_vista = nullptr;
};
