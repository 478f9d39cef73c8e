#pragma once

#include "core/connectors/ZCDllRun.h"

#include <atomic>

class ZCIdentificadorRef;

/// The bindings to outside libraries, by the reference of their project object. Whoever loads the boxes of a solution
/// fills it then, before anything runs; from there on it is only read.
class ZCGestorDllRun
{
public:
    /// Binds the libraries of all loaded boxes anew. `servidor` is where they come from; empty on a server,
    /// which has libraries of its own.
    void InitFromEstibador(const QString& servidor);

    /// Null for a library without binding.
    ZCDllRun* GetDllRun(const ZCIdentificadorRef& libreria) const;
    void SetDllRun(const ZCIdentificadorRef& libreria, std::unique_ptr<ZCDllRun>);
    /// Another number after each change: what was found before counts no more.
    unsigned int GetGeneracion() const { return m_generacion.load(std::memory_order_relaxed); }

private:
    std::unordered_map<QByteArray, std::unique_ptr<ZCDllRun>, HashNombreDll> m_mapDllRun;
    std::atomic<unsigned int> m_generacion{1};
};

ZCGestorDllRun* GetGestorRunDll();
