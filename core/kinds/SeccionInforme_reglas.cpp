/*
 * Carries out the rules of a report section: initial size, visible properties, place among its
 * sisters and shared widths. A change of type or grouping moves the section through
 * OrdenaSeccionInforme, which sorts with VaAntes, and a change of width goes to ReparteAncho.
 * Setting widths there would call the same rule again, so the flag repartiendo holds it back for
 * the current thread.
 */
#include "core/kinds/Informe.h"
#include "core/kinds/SeccionInforme.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/values/ZCEnumList.h"

#include <QCoreApplication>
#include <QScopedValueRollback>

namespace {

/// The order of the sections: by type; headers with the outermost grouping first, footers with the innermost.
bool VaAntes(const ZCMapObjeto* a, const ZCMapObjeto* b)
{
    const EMITipoSeccionInforme tipo = GetTipoSeccionInforme(a), otro = GetTipoSeccionInforme(b);
    if (tipo != otro)
        return tipo < otro;
    // Both are -1 for types without grouping, so two sections of such a type tie and neither goes
    // before the other.
    const int posicion = GetPosAgrupamientoSeccionInforme(a), otra = GetPosAgrupamientoSeccionInforme(b);
    // With groupings 0 and 1 the headers stand 0, 1 and the footers 1, 0. A section with no
    // grouping yet has -1, which puts it first among the headers and last among the footers.
    return tipo == secCabeceraDeAgrupamiento ? posicion < otra : tipo == secPieDeAgrupamiento && posicion > otra;
}

/// While widths are handed out they set off nothing.
thread_local bool repartiendo = false;

/// All sections are as wide as the page, but the details as wide as one of its columns.
void ReparteAncho(const ZCMapObjeto* seccion)
{
    const ZCMapObjeto* informe = GetInformeSeccionInforme(seccion);
    if (!informe || repartiendo)
        return;
    // Put back on leaving the function, whichever way it is left.
    const QScopedValueRollback<bool> guarda(repartiendo, true);
    // At least one column, since the page is divided by this number below.
    const int columnas = qMax(1, GetColumnasDeDetalleInforme(informe));
    const bool esDetalle = GetTipoSeccionInforme(seccion) == secDetalle;
    const int ancho = GetAnchoSeccionInforme(seccion);
    // Limited to what the 16 bits of a stored width can hold. With 3 columns, a detail of 250
    // makes the page 750.
    const int pagina = esDetalle ? qMin(ancho * columnas, 0xFFFF) : ancho;
    // Whole division drops the rest: a page of 800 in 3 columns gives details of 266.
    const int columna = esDetalle ? ancho : ancho / columnas;
    for (ZCMapObjeto* otra : GetSubObjetos(informe, moSeccionInforme))
        if (otra != seccion)
            SetAnchoSeccionInforme(otra, GetTipoSeccionInforme(otra) == secDetalle ? columna : pagina);
}

} // namespace

void OnInitSeccionInforme(ZCMapObjeto* o)
{
    if (const ZCMapObjeto* informe = GetInformeSeccionInforme(o)) {
        // The width comes from the report already, so it must not be handed out to the other
        // sections again.
        const QScopedValueRollback<bool> guarda(repartiendo, true);
        SetAnchoSeccionInforme(o, CalculaAnchoInforme(informe));
        // Half an inch.
        SetAltoSeccionInforme(o, 50);
    }
    OrdenaSeccionInforme(o);
}

bool IsVisiblePropiedadSeccionInforme(int i, ZCMapObjeto* o)
{
    const EMITipoSeccionInforme tipo = GetTipoSeccionInforme(o);
    switch (i) {
    case SeccionInforme_SaltoPagina:
        return tipo != secCabeceraDePagina && tipo != secPieDePagina && tipo != secPieDeInforme;
    case SeccionInforme_Agrupamiento: return EsSeccionAgrupamiento(tipo);
    default: return true;
    }
}

void PostSetPropiedadSeccionInforme(int i, ZCMapObjeto* o)
{
    switch (i) {
    case SeccionInforme_TipoSeccion:
        // A grouping left behind would still be stored under a type that cannot show it. Going
        // back to a grouping type therefore starts without one.
        if (!EsSeccionAgrupamiento(GetTipoSeccionInforme(o)))
            SetAgrupamientoSeccionInforme(o, {});
        OrdenaSeccionInforme(o);
        break;
    case SeccionInforme_Agrupamiento: OrdenaSeccionInforme(o); break;
    case SeccionInforme_Ancho: ReparteAncho(o); break;
    default: break;
    }
}

void GetTablaPropiedadSeccionInforme(int i, ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    // Both formulas and the grouping refer to the table associated with the section; for other
    // properties the argument is left as it was.
    if (i == SeccionInforme_CondicionVisible || i == SeccionInforme_SaltoPagina || i == SeccionInforme_Agrupamiento)
        tabla = GetIdTablaAsociada(o);
}

void GetItemsPropiedadSeccionInforme(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    if (i == SeccionInforme_Agrupamiento)
        AddItemsID(GetInformeSeccionInforme(o), moAgrupamientoInforme, items);
}

ZCMapObjeto* GetObjetoPropiedadSeccionInforme(int i, const ZCMapObjeto* o)
{
    // The general lookup goes first; only when it finds nothing is the grouping sought in the
    // report.
    if (ZCMapObjeto* objeto = GetObjetoPropiedad(i, o))
        return objeto;
    const ZCMapObjeto* informe = GetInformeSeccionInforme(o);
    return informe && i == SeccionInforme_Agrupamiento
               ? informe->GetObjeto(moAgrupamientoInforme, GetAgrupamientoSeccionInforme(o))
               : nullptr;
}

QString GetDescripcionTipoSeccionInforme(const ZCMapObjeto* o)
{
    const EMITipoSeccionInforme tipo = GetTipoSeccionInforme(o);
    const ZCMapObjeto* nombrado =
        EsSeccionAgrupamiento(tipo) ? GetObjetoPropiedadSeccionInforme(SeccionInforme_Agrupamiento, o) : nullptr;
    // Falls back to the section itself, both for types without grouping and for a grouping that
    // cannot be found.
    if (!nombrado)
        nombrado = o;
    const QString nombre = nombrado->GetNombre();
    // A detail without a name and with identifier SECCION reads "Detalle (SECCION)". Passing both
    // texts to one arg call keeps a percent sign in the first from being taken as a placeholder
    // for the second.
    return QCoreApplication::translate("MapSeccionInforme", "%1 (%2)")
        .arg(_apszMOSeccionInformeTipos.Texto(tipo),
             nombre.isEmpty() ? nombrado->GetIdentificador().GetTexto() : nombre);
}

int GetPosAgrupamientoSeccionInforme(const ZCMapObjeto* o)
{
    const ZCMapObjeto* informe = GetInformeSeccionInforme(o);
    // The type is tested first, so an identifier stored under another type has no effect.
    return informe && EsSeccionAgrupamiento(GetTipoSeccionInforme(o))
               ? informe->LocalizaIdObjeto(moAgrupamientoInforme, GetAgrupamientoSeccionInforme(o))
               : -1;
}

void OrdenaSeccionInforme(const ZCMapObjeto* o)
{
    ZCMapObjeto* informe = GetInformeSeccionInforme(o);
    if (!informe)
        return;
    const ZCSublista secciones = GetSubObjetos(informe, moSeccionInforme);
    const int desde = informe->LocalizaObjeto(o);
    // Stays the last position if no other section has to follow this one.
    int hasta = secciones.size() - 1;
    for (int i = 0; i < secciones.size(); ++i) {
        // Looks for the first section that must come after this one. Ties do not count, so the
        // section ends up behind its equals.
        if (secciones.at(i) == o || !VaAntes(o, secciones.at(i)))
            continue;
        // The target is the position after the section has been taken out. Moving from 0 to before
        // the one at 3 gives 2, since that one slides down; moving from 3 to before the one at 1
        // gives 1.
        hasta = desde < i ? i - 1 : i;
        break;
    }
    // No move is made when the section is in place already.
    if (hasta != desde)
        informe->MoverObjeto(o, hasta);
}

// Dividing by 100.0 keeps the fraction until the final rounding: 50 hundredths at 96 dpi are 48
// pixels.
int GetPixelsInforme(int centesimas, int dpi) { return qRound(dpi * (centesimas / 100.0)); }
int GetCentesimasInforme(int pixels, int dpi) { return dpi > 0 ? qRound(double(pixels) / dpi * 100.0) : 0; }

int GetAnchoPixelsSeccionInforme(const ZCMapObjeto* o, int dpi)
{
    return GetPixelsInforme(GetAnchoSeccionInforme(o), dpi);
}
bool SetAnchoPixelsSeccionInforme(ZCMapObjeto* o, int pixels, int dpi)
{
    // Writing back an unchanged pixel value would make sizes drift. At 96 dpi a width of 12 shows
    // as 12 pixels, from 11.52, but 12 pixels convert to 12.5 and would be stored as 13.
    return pixels == GetAnchoPixelsSeccionInforme(o, dpi) ||
           SetAnchoSeccionInforme(o, GetCentesimasInforme(pixels, dpi));
}
int GetAltoPixelsSeccionInforme(const ZCMapObjeto* o, int dpi)
{
    return GetPixelsInforme(GetAltoSeccionInforme(o), dpi);
}
bool SetAltoPixelsSeccionInforme(ZCMapObjeto* o, int pixels, int dpi)
{
    // Unlike the width, a height concerns this section alone and is not passed on.
    return pixels == GetAltoPixelsSeccionInforme(o, dpi) || SetAltoSeccionInforme(o, GetCentesimasInforme(pixels, dpi));
}
