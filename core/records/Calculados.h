#pragma once

#include "core/records/ZCTabladir.h"
#include "core/values/Fallo.h"
#include "core/values/Lectura.h"
#include "core/values/ZCDato.h"
#include "core/values/ZCIdentificadorPrimario.h"

#include <map>
#include <optional>
#include <tuple>

class ZCMapObjeto;

/// What the computed fields of stored records have given. While a thread has one, it works each of them out once: what
/// is shown in one go shows one moment, and a balance needs that of the record before, which needs the one before it.
struct Calculados
{
    using Campo = std::tuple<const ZCMapObjeto*, zdir, ZCIdentificadorPrimario, quint64>; ///< and `escrituras`

    std::map<Campo, std::pair<ZCDato, Fallo>> hechos;
    std::optional<Campo> sinSitio; ///< the innermost, when there were more inside each other than fit
    bool dentro = false;           ///< one is being worked out
    const int nivel = NivelDeSucesos();

    static inline thread_local Calculados* delHilo = nullptr;
    static inline thread_local quint64 escrituras = 0; ///< of this thread: each makes an end to what was known
};
