/*
 * Resolves a formula once for its cell; when `especial` is set, the path loses its last part, so
 * "a.b.c" becomes "a.b".
 */
#include "clientgui/session/records/ContenidoResuelto.h"

#include "core/kinds/TablaEstructura.h"

ContenidoResuelto::ContenidoResuelto(const ZCFormula& f, const ZCMapObjeto* tabla)
    : formula(f), camino(f, tabla), campo(GetCampoFormula(f, tabla, especial))
{
    if (f.GetTipo() == ZCFormula::campo || f.GetTipo() == ZCFormula::ruta)
        ruta = f.GetTextoCompacto().mid(1);
    if (especial)
        ruta.truncate(ruta.lastIndexOf(QLatin1Char('.')));
}
