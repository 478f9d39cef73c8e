#pragma once

#include "core/connectors/ZCDllRun.h"

class ZCIdentificadorRef;

/// The bindings to outside libraries, by the reference of their project object. Whoever loads the boxes of a solution
/// fills it then, before anything runs; from there on it is only read.
class ZCGestorDllRun
{
public:
    /// Binds the libraries of all loaded application boxes anew. `servidor` is where they come from; empty on a server,
    /// which has libraries of its own.
    void InitFromEstibador(const QString& servidor);

    /// Null for a library without binding.
    ZCDllRun* GetDllRun(const ZCIdentificadorRef& libreria) const;
    void SetDllRun(const ZCIdentificadorRef& libreria, std::unique_ptr<ZCDllRun>);

private:
    std::unordered_map<QByteArray, std::unique_ptr<ZCDllRun>, HashNombreDll> m_mapDllRun;
};

ZCGestorDllRun* GetGestorRunDll();
