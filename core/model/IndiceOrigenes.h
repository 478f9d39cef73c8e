#pragma once

#include "core/model/ZCContenedorMapObjetos.h"
#include "core/values/ZCIdentificadorRef.h"

#include <QHash>
#include <QPair>

/// The objects of one kind in a box by what they work on, so that a choice list asks none of them. Each list is in the
/// order of the identifiers.
class IndiceOrigenes
{
public:
    enum EExtremo { porOrigen, porDestino, porTabla, numeroDeExtremos };

    IndiceOrigenes(EMITipoMapObjeto kind, const ZCSubcaja& objetos);

    /// By table, `datos` is always odNinguno.
    QList<const ZCMapObjeto*> Busca(EExtremo extremo, EMIOrigenDeDatos datos, const ZCIdentificadorRef& tabla) const
    {
        return m_objetos[extremo].value(Clave(datos, tabla));
    }

    /// A main object of the kind has changed: the indexes of its kind are old.
    static void Olvida(EMITipoMapObjeto kind);
    bool EsActual() const;

private:
    using Clave = QPair<int, ZCIdentificadorRef>;

    const EMITipoMapObjeto m_kind;
    const quint64 m_version;
    QHash<Clave, QList<const ZCMapObjeto*>> m_objetos[numeroDeExtremos];
};
