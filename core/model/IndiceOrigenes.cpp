/*
 * Groups the objects of one kind by source, by destination and by table, and tells through a
 * counter for each kind whether the groups still hold. The constructor keeps the counter's value,
 * Olvida raises it and EsActual compares the two, so one call of Olvida outdates all indexes of
 * that kind without knowing them.
 */
#include "core/model/IndiceOrigenes.h"

#include "core/model/ZCMapObjDeTabla.h"

#include <atomic>

/// How often the main objects of each kind have changed.
static std::atomic<quint64> versiones[moNumeroDeTipos];

void IndiceOrigenes::Olvida(EMITipoMapObjeto kind) { versiones[kind].fetch_add(1, std::memory_order_relaxed); }

bool IndiceOrigenes::EsActual() const { return m_version == versiones[m_kind].load(std::memory_order_relaxed); }

// The counter is read before the objects, so a change that is reported while the lists are being
// filled leaves this index old.
IndiceOrigenes::IndiceOrigenes(EMITipoMapObjeto kind, const ZCSubcaja& objetos)
    : m_kind(kind), m_version(versiones[kind].load(std::memory_order_relaxed))
{
    for (const ZCMapObjeto* objeto : objetos) {
        ZCIdentificadorRef origen;
        ZCIdentificadorRef destino;
        const EMIOrigenDeDatos datosOrigen = objeto->GetOrigen(origen);
        const EMIOrigenDeDatos datosDestino = objeto->GetDestino(destino);
        m_objetos[porOrigen][Clave(datosOrigen, origen)].append(objeto);
        m_objetos[porDestino][Clave(datosDestino, destino)].append(objeto);
        if (objeto->EsObjetoAsociadoTabla())
            m_objetos[porTabla][Clave(odNinguno, static_cast<const ZCMapObjDeTabla*>(objeto)->GetIdTabla())].append(
                objeto);
    }
}
