#pragma once

#include "core/model/Marcas.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/model/ZCMapObjeto.h"

#include <QRandomGenerator>
#include <QUndoStack>

class ZCSitio;

/// Two data projects, one of which inherits the other, under somebody who changes tables, fields and variables. Each of
/// these has a comment of its own, which travels with it: by that a test knows who is who.
struct ProyectosAlAzar
{
    explicit ProyectosAlAzar(const ZCSitio*);

    ZCMapObjeto* Crea(ZCContenedorMapObjetos* en, EMITipoMapObjeto kind, const char* id);
    /// Renames, adds, deletes, moves, undoes or redoes something.
    void Cambia(QRandomGenerator&);
    /// Calls `f(object, mark)`.
    template<class F>
    void CadaUno(F f) const
    {
        for (ZCMapCaja* caja : {base, datos})
            for (EMITipoMapObjeto kind : {moTabla, moVariable})
                if (const ZCSubcaja* subcaja = caja->GetSubcaja(kind))
                    for (ZCMapObjeto* objeto : ZCSubcaja(*subcaja)) {
                        f(objeto, MarcaCompleta(objeto));
                        if (const ZCSubcaja* campos = objeto->GetSubcaja(moCampo))
                            for (ZCMapObjeto* campo : ZCSubcaja(*campos))
                                f(campo, campo->GetMarca());
                    }
    }

    ZCMapCajaDatos* base;
    ZCMapCajaDatos* datos;
    QUndoStack pila;
    int creados = 0;
};
