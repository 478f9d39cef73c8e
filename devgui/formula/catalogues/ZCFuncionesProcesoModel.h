#pragma once

#include "devgui/formula/catalogues/ListaObjetosModel.h"

/// The functions of the solution that an object sees, by identifier.
class ZCFuncionesProcesoModel : public ListaObjetosModel
{
    Q_OBJECT
public:
    explicit ZCFuncionesProcesoModel(QObject* parent) : ListaObjetosModel(true, parent) {}

    void SetOrigen(const ZCMapObjeto* origen) { PonOrigen(origen); }

protected:
    QList<const ZCMapObjeto*> Lee(const ZCMapObjeto* origen) const override;
};
