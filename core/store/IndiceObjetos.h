#pragma once

#include "core/model/emi.h"

#include <QByteArray>
#include <QHash>

#include <array>
#include <atomic>
#include <mutex>

class ZCMapObjeto;

/// The main objects that have been found by their whole reference, so that the next search is a single look-up. Any
/// thread looks up at any time without a lock. When one is taken away or renamed, all count as not found yet.
class IndiceObjetos
{
public:
    struct Busqueda
    {
        const QByteArray& ref;
        const EMITipoMapObjeto kind;
        const uint hash;
        const quint64 generacion; ///< what is found later is only worth remembering in the same one
    };

    Busqueda Empieza(EMITipoMapObjeto kind, const QByteArray& ref) const
    {
        // With a seed of 0 Qt hashes byte by byte.
        return {ref, kind, qHash(ref, uint(kind) + 1), m_generacion.load(std::memory_order_acquire)};
    }

    /// Null when it has not been found yet.
    ZCMapObjeto* Busca(const Busqueda& busqueda) const
    {
        const Entrada* entrada = BuscaEntrada(busqueda);
        return entrada && entrada->generacion.load(std::memory_order_acquire) == busqueda.generacion
                   ? entrada->objeto.load(std::memory_order_relaxed)
                   : nullptr;
    }

    void Recuerda(const Busqueda& busqueda, ZCMapObjeto* objeto)
    {
        const std::lock_guard<std::mutex> cierre(m_mutex);
        if (busqueda.generacion != m_generacion)
            return;
        if (Entrada* entrada = BuscaEntrada(busqueda)) {
            entrada->objeto.store(objeto, std::memory_order_relaxed);
            entrada->generacion.store(busqueda.generacion, std::memory_order_release);
            return;
        }
        std::atomic<Entrada*>& lista = m_listas[busqueda.hash % NumeroListas];
        lista.store(new Entrada{busqueda.ref, busqueda.kind, busqueda.hash, lista, {objeto}, {busqueda.generacion}},
                    std::memory_order_release);
    }

    void Olvida() { m_generacion.fetch_add(1, std::memory_order_acq_rel); }

private:
    struct Entrada
    {
        const QByteArray ref;
        const EMITipoMapObjeto kind;
        const uint hash;
        Entrada* const siguiente;
        std::atomic<ZCMapObjeto*> objeto;
        std::atomic<quint64> generacion;
    };

    Entrada* BuscaEntrada(const Busqueda& busqueda) const
    {
        Entrada* entrada = m_listas[busqueda.hash % NumeroListas].load(std::memory_order_acquire);
        while (entrada &&
               (entrada->hash != busqueda.hash || entrada->kind != busqueda.kind || entrada->ref != busqueda.ref))
            entrada = entrada->siguiente;
        return entrada;
    }

    static constexpr size_t NumeroListas = 8192;
    std::atomic<quint64> m_generacion{1};
    std::array<std::atomic<Entrada*>, NumeroListas> m_listas{};
    std::mutex m_mutex;
};

/// That of the box store. Boxes tell it when a main object goes or gets another identifier.
IndiceObjetos& GetIndiceObjetos();
