/*
 * Holds the rules of a report control: its initial values, which properties it shows, what changes
 * when one is set, and which objects can be chosen. Nearly all of them depend on the type, through
 * a set of bits per property. The object slots add a second condition, since each link needs the
 * one before it and a report ends the chain. Choosing an object in one slot empties the later
 * ones, so the remaining links never hang from a replaced object. The last functions convert
 * measures, alignment and image for those who draw the control.
 */
#include "core/kinds/ControlInforme.h"
#include "core/kinds/Dibujo.h"
#include "core/kinds/SeccionInforme.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/values/ZCEnumList.h"

namespace {

/// A set of types of control, a bit for each.
template<class... T>
constexpr int SonDeInforme(T... tipos)
{
    // A fold over |, so at least one type is required. For text, bar code and escape sequence,
    // values 0, 6 and 7, the set is 1 + 64 + 128 = 193. The types must not be negative, as they
    // are shift counts.
    return ((1 << tipos) | ...);
}

/// The types of control that show a property.
int GetTiposInformeConPropiedad(int i)
{
    // Three kinds of answer: a set of types, 0 for a property that no type shows, and ~0, with
    // every bit set, for those common to all. A new property without a case falls into the default
    // and is shown for every control.
    switch (i) {
    case ControlInforme_Contenido: return SonDeInforme(tciTexto, tciCodigoDeBarras, tciSecuenciaDeEscape);
    case ControlInforme_CampoObjetoTexto: return SonDeInforme(tciTextoEnriquecido);
    case ControlInforme_CampoObjetoDibujo: return SonDeInforme(tciCampoDibujo);
    case ControlInforme_Dibujo: return SonDeInforme(tciDibujoEstatico);
    case ControlInforme_ColorFondo:
    case ControlInforme_ColorPrimerPlano:
        return SonDeInforme(tciTexto, tciDibujoEstatico, tciCampoDibujo, tciFigura, tciCodigoDeBarras);
    case ControlInforme_FondoOpaco:
        return SonDeInforme(tciTexto, tciDibujoEstatico, tciCampoDibujo, tciFigura, tciSubInforme, tciCodigoDeBarras);
    case ControlInforme_ColorTexto:
    case ControlInforme_TamanoBorde:
    case ControlInforme_BordeIzquierdo:
    case ControlInforme_BordeDerecho:
    case ControlInforme_BordeArriba:
    case ControlInforme_BordeAbajo:
    case ControlInforme_Orientacion:
    case ControlInforme_EstilosAvanzados: return 0;
    case ControlInforme_Fuente:
    case ControlInforme_AlineamientoHorizontal:
    case ControlInforme_AlineamientoVertical:
    case ControlInforme_Multilineas: return SonDeInforme(tciTexto);
    case ControlInforme_AlturaVariable: return SonDeInforme(tciTexto, tciTextoEnriquecido, tciSubInforme);
    case ControlInforme_PuedePartirse:
    case ControlInforme_EvitarSerUltimoAlPartirSeccion: return SonDeInforme(tciTexto, tciSubInforme);
    case ControlInforme_AspectoDibujo: return SonDeInforme(tciDibujoEstatico, tciCampoDibujo);
    case ControlInforme_ColorBase:
    case ControlInforme_TipoFigura:
    case ControlInforme_TamanoLinea: return SonDeInforme(tciFigura);
    case ControlInforme_Objeto1:
    case ControlInforme_Objeto2:
    case ControlInforme_Objeto3:
    case ControlInforme_Objeto4:
    case ControlInforme_Objeto5: return SonDeInforme(tciSubInforme);
    case ControlInforme_TipoCodigoBarras:
    case ControlInforme_Zoom: return SonDeInforme(tciCodigoDeBarras);
    // Reached by the type, the four measures and the visibility condition.
    // IsVisiblePropiedadControlInforme compares with this exact value, so it cannot be replaced by
    // a list of the current types.
    default: return ~0;
    }
}

// Here i is a property index, from ControlInforme_Objeto1 to ControlInforme_Objeto5, and not a
// slot number.
const ZCIdentificadorTotal& GetObjeto(const ZCMapObjeto* o, int i) { return o->Propiedad<ZCIdentificadorTotal>(i); }

// Makes the identifier from the text of the type, so a figure is called after "Figura".
ZCIdentificadorPrimario GetIdSegunTipo(const ZCMapObjeto* o)
{
    return ZCIdentificadorPrimario(GetDescripcionTipoControlInforme(GetTipoControlInforme(o)));
}

/// Leaves what may lead to a sub-report, and the other reports; no other view.
void QuitaVistas(const ZCMapObjeto* o, ZCEnumList& items)
{
    // The report that holds this control, which is taken out of the list so that it is not offered
    // as its own sub-report.
    const ZCIdentificadorTotal propio(moInforme, o->GetObjetoPrincipal()->GetFullID());
    // Goes backwards because removeAt moves the later items down; going forwards, the item after a
    // removed one would be skipped.
    for (int i = items.valores.size() - 1; i >= 0; --i) {
        const auto id = items.valores.at(i).value<ZCIdentificadorTotal>();
        // Reports are set apart from the other types that pass EsAparcable, since a report is the
        // proper end of the chain.
        const bool esVista = ZCMapObjeto::EsAparcable(id.GetTipo()) && id.GetTipo() != moInforme;
        // An empty identifier stays, as does whatever is neither a view nor the own report.
        if (id.IsEmpty() || (!esVista && id != propio))
            continue;
        // Texts and values are parallel lists, so both lose the same position.
        items.textos.removeAt(i);
        items.valores.removeAt(i);
    }
}

} // namespace

void OnInitControlInforme(ZCMapObjeto* o)
{
    // Text and base are given as palette roles, while background and foreground are fixed at white
    // and black.
    SetColorTextControlInforme(o, ZCColor(QPalette::Text));
    SetColorBackgroundControlInforme(o, ZCColor(QColor(Qt::white)));
    SetColorForegroundControlInforme(o, ZCColor(QColor(Qt::black)));
    SetColorBaseControlInforme(o, ZCColor(QPalette::Base));
    SetLineaSizeControlInforme(o, 1);
    SetZoomControlInforme(o, 100);
    // Comes from the type the object has at this moment; a later change of type renames it in
    // PostSetPropiedadControlInforme.
    o->SetIdentificadorOnly(GetIdSegunTipo(o), true); // nothing names it yet
}

// The type is shown but cannot be edited; everything else can.
bool IsEnablePropiedadControlInforme(int i, ZCMapObjeto*) { return i != ControlInforme_Tipo; }

bool IsVisiblePropiedadControlInforme(int i, ZCMapObjeto* o)
{
    const int tipo = GetTipoControlInforme(o);
    const int tipos = GetTiposInformeConPropiedad(i);
    // Must come before the shift below, which is undefined for a negative count. With an unknown
    // type only the properties common to all are shown.
    if (tipo < tciTexto || tipo > tciSecuenciaDeEscape)
        return tipos == ~0;
    // For a tciCampoDibujo, value 3, the bit is 8; the set of ControlInforme_Contenido is 193, the
    // two share no bit, and the content stays hidden.
    if (!(tipos & SonDeInforme(tipo)))
        return false;
    // The type decides alone for the first slot and for properties outside the chain.
    if (i <= ControlInforme_Objeto1 || i > ControlInforme_Objeto5)
        return true;
    // A later slot appears once the previous one is filled with something other than a report.
    // With a list in slot 1 and a report in slot 2, slot 3 is hidden.
    const ZCIdentificadorTotal& anterior = GetObjeto(o, i - 1);
    return !anterior.IsEmpty() && anterior.GetTipo() != moInforme;
}

void PostSetPropiedadControlInforme(int i, ZCMapObjeto* o)
{
    // Renames the control after its new type, replacing the identifier it had. For the slots, the
    // last one is left out because i + 1 would be the bar code type, not an object. Changing slot
    // 2 clears slot 3, which in turn clears slot 4, until the next slot leads to no object.
    if (i == ControlInforme_Tipo)
        o->SetIdentificador(GetIdSegunTipo(o), true);
    else if (i >= ControlInforme_Objeto1 && i < ControlInforme_Objeto5 && GetObjeto(o, i + 1).GetMapObjeto())
        o->SetDataPropiedad(i + 1, ZCIdentificadorTotal()); // which empties the rest
}

void GetItemsPropiedadControlInforme(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    if (i == ControlInforme_Dibujo) {
        AddObjetosVisibles(o, moDibujo, items, true);
    } else if (i == ControlInforme_Objeto1) {
        // The first link starts from the table associated with the control, which needs a box and
        // a parent section that belongs to a report. Without them the list stays as it came.
        const ZCMapCaja* caja = o->GetCaja();
        const ZCMapObjeto* seccion = o->GetObjetoPadre();
        if (!caja || !seccion || !GetInformeSeccionInforme(seccion))
            return;
        caja->GetAllObjetosDisparablesSegunOrigen(odLista, GetIdTablaAsociada(o), items, false);
        QuitaVistas(o, items);
    } else if (i > ControlInforme_Objeto1 && i <= ControlInforme_Objeto5) {
        // Later links are offered according to the chain so far, then filtered like the first.
        AddSiguientesCadena(o, ControlInforme_Objeto1, i, items);
        QuitaVistas(o, items);
    }
}

ZCMapObjeto* GetMapObjetoInformeFinalControlInforme(const ZCMapObjeto* o)
{
    // Stops at the first empty slot, so anything beyond a gap is ignored. With a list in slot 1
    // and a report in slot 2 it returns the report of slot 2; a chain with no report gives
    // nullptr.
    for (int i = ControlInforme_Objeto1; i <= ControlInforme_Objeto5 && !GetObjeto(o, i).IsEmpty(); ++i)
        if (GetObjeto(o, i).GetTipo() == moInforme)
            return GetObjeto(o, i).GetMapObjeto();
    return nullptr;
}

QRect GetRectPixelsControlInforme(const ZCMapObjeto* o, int dpi)
{
    return {GetXPixelsControlInforme(o, dpi), GetYPixelsControlInforme(o, dpi), GetAnchoPixelsControlInforme(o, dpi),
            GetAltoPixelsControlInforme(o, dpi)};
}

int GetAnchoPixelsControlInforme(const ZCMapObjeto* o, int dpi)
{
    return GetPixelsInforme(GetAnchoControlInforme(o), dpi);
}
int GetAltoPixelsControlInforme(const ZCMapObjeto* o, int dpi)
{
    return GetPixelsInforme(GetAltoControlInforme(o), dpi);
}
int GetXPixelsControlInforme(const ZCMapObjeto* o, int dpi) { return GetPixelsInforme(GetXControlInforme(o), dpi); }
int GetYPixelsControlInforme(const ZCMapObjeto* o, int dpi) { return GetPixelsInforme(GetYControlInforme(o), dpi); }

bool SetAnchoPixelsControlInforme(ZCMapObjeto* o, int pixels, int dpi)
{
    // Several stored widths can share one pixel width: at 96 dpi, the 101 values from 0 to 100
    // hundredths fall on at most 97 pixel values. Comparing in pixels first keeps a width that was
    // merely read and written back from drifting.
    return pixels == GetAnchoPixelsControlInforme(o, dpi) ||
           SetAnchoControlInforme(o, GetCentesimasInforme(pixels, dpi));
}
bool SetAltoPixelsControlInforme(ZCMapObjeto* o, int pixels, int dpi)
{
    return pixels == GetAltoPixelsControlInforme(o, dpi) || SetAltoControlInforme(o, GetCentesimasInforme(pixels, dpi));
}
bool SetXPixelsControlInforme(ZCMapObjeto* o, int pixels, int dpi)
{
    return pixels == GetXPixelsControlInforme(o, dpi) || SetXControlInforme(o, GetCentesimasInforme(pixels, dpi));
}
bool SetYPixelsControlInforme(ZCMapObjeto* o, int pixels, int dpi)
{
    return pixels == GetYPixelsControlInforme(o, dpi) || SetYControlInforme(o, GetCentesimasInforme(pixels, dpi));
}

int GetAlineamientoQtControlInforme(const ZCMapObjeto* o)
{
    const int alineamiento =
        AlineacionGenericToQt(GetAlineamientoHorizontalControlInforme(o), GetAlineamientoVerticalControlInforme(o));
    // Only a plain text gets the line flag; the other types return the alignment alone.
    if (GetTipoControlInforme(o) != tciTexto)
        return alineamiento;
    // Qt keeps alignment and text flags in separate bits, so they fit in one int, as
    // QPainter::drawText expects.
    return alineamiento | (GetMultilineaControlInforme(o) ? Qt::TextWordWrap : Qt::TextSingleLine);
}

const ZCImagen* GetImagenDibujoControlInforme(const ZCMapObjeto* o)
{
    // Follows the static drawing reference whatever the type of control, so the caller has to tell
    // a tciDibujoEstatico from a tciCampoDibujo first.
    return GetImagenDibujo(GetDibujoControlInforme(o));
}
