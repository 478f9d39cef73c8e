#pragma once

#include "core/connectors/ZCDllRun.h"

#include <QByteArray>

#include <map>
#include <memory>

class ZCIdentificadorRef;

/// The bindings to outside libraries, by the reference of their project object. The host fills it after it has loaded a
/// solution and before anything runs; from then on it is only read.
class ZCGestorDllRun
{
public:
    /// Null for a library without binding.
    ZCDllRun* GetDllRun(const ZCIdentificadorRef& libreria) const;
    void SetDllRun(const ZCIdentificadorRef& libreria, std::unique_ptr<ZCDllRun>);

private:
    std::map<QByteArray, std::unique_ptr<ZCDllRun>> m_mapDllRun;
};

ZCGestorDllRun* GetGestorRunDll();
