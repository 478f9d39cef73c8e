#pragma once

#include "basegui/models/ZCModelIndexSource.h"
#include "core/model/ZCMapObjeto.h"
#include "devgui/editors/ZCMapModel.h"

/// Which property of which object a cell of any view shows, as its source model tells.
struct CeldaPropiedad
{
    explicit CeldaPropiedad(const QModelIndex& deVista)
        : index(deVista), modelo(qobject_cast<const ZCMapModel*>(index.model()))
    {
        if (!modelo)
            return;
        clase = modelo->GetTipoDato(index);
        if (clase >= 0)
            objeto = modelo->GetMapObjeto(index);
        if (clase == 0) {
            comun = modelo->GetPropiedadComun(index);
        } else if (clase == 1) {
            propiedad = modelo->GetPropiedadMapInfo(index);
            declarado = objeto->GetTipoDeDatoPropiedad(propiedad);
            tipo = declarado == tdParametro ? objeto->ResuelveTipoDeDatoPropiedad(propiedad) : declarado;
            editor = objeto->ResuelveTipoEditorPropiedad(propiedad);
        }
    }

    QVariant GetValor() const { return index.data(Qt::EditRole); }

    ZCModelIndexSource index; ///< in the source model
    const ZCMapModel* modelo;
    int clase = -1; ///< as ZCMapModel::GetTipoDato
    const ZCMapObjeto* objeto = nullptr;
    EPropiedadComun comun = EPropiedadComun(-1);
    int propiedad = -1;
    EMITipoDeDato declarado = tdNinguno;
    EMITipoDeDato tipo = tdNinguno; ///< with the parameters of instructions resolved
    EMITipoEditor editor = teNormal;
};
