#pragma once

#include "core/model/ZCIdentificadorTotal.h"

#include <QList>

/// One place where an object is used: who uses it, and through which of its properties (-1: through none).
struct ZCInspectorUsoItem
{
    ZCInspectorUsoItem(const ZCMapObjeto* o, int p) : objeto(o), propiedad(p) {}

    const ZCMapObjeto* objeto; ///< not owned
    int propiedad;
};

/// An object that uses another one, with the places where it does. The places are not streamed.
class ZCIdentificadorTotalConUsos : public ZCIdentificadorTotal
{
public:
    ZCIdentificadorTotalConUsos() = default;
    ZCIdentificadorTotalConUsos(EMITipoMapObjeto kind, const ZCIdentificadorRef& ref) : ZCIdentificadorTotal(kind, ref)
    {
    }
    explicit ZCIdentificadorTotalConUsos(const ZCIdentificadorTotal& total) : ZCIdentificadorTotal(total) {}

    QList<ZCInspectorUsoItem> usos;
};
