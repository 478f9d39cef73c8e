/*
 * Declares the list of constants, which leaves reading on demand and removal to its base and adds
 * only the choice of objects.
 */
#pragma once

#include "devgui/formula/catalogues/ListaObjetosModel.h"

/// The constants that an object sees, by identifier.
class ZCMapConstantesModel : public ListaObjetosModel
{
    Q_OBJECT
public:
    ZCMapConstantesModel(bool conNombre, QObject* parent) : ListaObjetosModel(conNombre, parent) {}

    void SetOrigen(const ZCMapObjeto* origen) { PonOrigen(origen); }

protected:
    QList<const ZCMapObjeto*> Lee(const ZCMapObjeto* origen) const override;
};
