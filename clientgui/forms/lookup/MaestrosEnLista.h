#pragma once

#include "clientgui/forms/lookup/ZCListProModel.h"

class ZCFicha;
class ZCMapObjeto;

// What the combo box and the list box over the records of a linked table have in common.

/// With what the codes of the records begin that a widget offers: whoever has chosen a parent beside the control or
/// column `objeto` means one below it. Empty for all records.
QByteArray GetPadreElegido(ZCFicha& ficha, const ZCIdentificadorPrimario& enlace, const ZCMapObjeto* objeto);
/// All records of the table to which a link leads, or those below a parent, by one of its fields and in its order: by
/// their names when none is asked for, and by their codes when they have no names. Every widget over them shares the
/// model while there is one, and a new one brings it up to date. Null when the link leads nowhere.
std::shared_ptr<ZCListProModel> GetModeloDeMaestros(ZCFicha& ficha, const ZCIdentificadorPrimario& enlace,
                                                    ZCIdentificadorPrimario visible, const QByteArray& padre);
/// Has the model offer also those that have been added since. Nothing changes when the server does not answer.
void TraeMaestros(ZCListProModel&, const QByteArray& padre);
/// The row of the record's master, also of one that has been added since; -1 for none.
int GetFilaDeMaestro(ZCListProModel&, ZCFicha& ficha, const ZCIdentificadorPrimario& enlace, const QByteArray& padre);
/// Links the record to the one in a row; -1 clears the link. It stays when that one cannot be read.
void EligeMaestro(const ZCListProModel&, ZCFicha& ficha, const ZCIdentificadorPrimario& enlace, int fila);

/// Has a widget show the model in place of the one before. When another one brings it up to date, its row stays with
/// its record, and nobody hears of a choice that the user has not made.
template<class W>
void MuestraMaestros(W& widget, ZCListProModel& modelo, const ZCListProModel* anterior)
{
    widget.setModel(&modelo);
    if (anterior)
        QObject::disconnect(anterior, nullptr, &widget, nullptr);
    struct Antes
    {
        unsigned int dir;
        bool callado;
    };
    const auto antes = std::make_shared<Antes>();
    QObject::connect(&modelo, &QAbstractItemModel::modelAboutToBeReset, &widget, [&widget, &modelo, antes] {
        *antes = {modelo.GetDir(widget.GetFila()), widget.blockSignals(true)};
    });
    QObject::connect(&modelo, &QAbstractItemModel::modelReset, &widget, [&widget, &modelo, antes] {
        widget.PonFila(modelo.GetFila(antes->dir));
        widget.blockSignals(antes->callado);
    });
}
