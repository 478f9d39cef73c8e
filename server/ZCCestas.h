#pragma once

#include "core/records/ZCTabladir.h"
#include "core/values/ZCIdentificadorRef.h"

#include <QMap>

#include <mutex>

/// Global baskets by their references. Any thread.
class ZCCestas
{
public:
    /// Hands the basket's list over, and keeps what becomes of it.
    template<class F>
    auto Usa(const ZCIdentificadorRef& cesta, F f)
    {
        const std::lock_guard<std::mutex> cierre(m_mutex);
        return f(m_cestas[cesta]);
    }

private:
    std::mutex m_mutex;
    QMap<ZCIdentificadorRef, ZCTabladir> m_cestas;
};
