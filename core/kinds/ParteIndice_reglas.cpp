/*
 * Holds the rules of the parts of an index: which properties can be edited or seen, what changes
 * along with them, and how much each part takes in the key. When a property is set,
 * PostSetPropiedadParteIndice first brings mode, length and conversion into agreement and then
 * tells the index, which adjusts its indirect links. Parts of complex indexes come through here
 * too, and GetMapCampoParte is where the two kinds separate to find their field.
 */
#include "core/kinds/Campo.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Indice.h"
#include "core/kinds/IndiceComplejo.h"
#include "core/kinds/ParteIndice.h"
#include "core/kinds/ParteIndiceComplejo.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/model/ZCMapCaja.h"
#include "core/values/ZCEnumList.h"

#include <algorithm>

namespace {

// Climbs two levels, from part to index to table, and gives null if either is absent. It serves
// simple parts only: those of complex indexes take their table from a property of the index.
const ZCMapObjeto* GetTablaDeParte(const ZCMapObjeto* parte)
{
    const ZCMapObjeto* indice = parte->GetObjetoPadre();
    return indice ? indice->GetObjetoPadre() : nullptr;
}

/// The conversions of a text go to narrower alphabets only.
QList<int> GetConversionesPosibles(const ZCMapObjeto* parte)
{
    const ZCMapObjeto* campo = GetMapCampoParte(parte);
    // A formula, or a part whose field is not found, gets no cpiNinguna: one of the real
    // conversions has to be chosen.
    if (!campo || IsModoFormulaParteIndice(parte))
        return {cpiNumero, cpiFecha, cpiHora, cpiTiempo, cpiAlfa256, cpiAlfa128, cpiAlfa64, cpiAlfa40};
    switch (GetTipoCampo(campo)) {
    case tcAlfa40: return {cpiNinguna};
    case tcAlfa64: return {cpiNinguna, cpiAlfa40};
    // For example, a field of tcAlfa128 can stay as it is or go down to 64 or 40, but not up to
    // 256.
    case tcAlfa128: return {cpiNinguna, cpiAlfa64, cpiAlfa40};
    case tcAlfa256: return {cpiNinguna, cpiAlfa128, cpiAlfa64, cpiAlfa40};
    case tcAlfaLatin1:
    case tcAlfaUtf16: return {cpiNinguna, cpiAlfa256, cpiAlfa128, cpiAlfa64, cpiAlfa40};
    default: return {cpiNinguna, cpiNumero, cpiFecha, cpiHora, cpiTiempo, cpiAlfa256, cpiAlfa128, cpiAlfa64, cpiAlfa40};
    }
}

void TrasCambiarCampo(ZCMapObjeto* parte)
{
    // Read before anything is changed, and enough by itself to send the signal, even when the new
    // field is not found.
    bool afecta = parte->GetEnlaceHistorico();
    if (const ZCMapObjeto* campo = GetMapCampoParte(parte)) {
        // A new field starts whole and unconverted, as the portion and conversion chosen for the
        // former one may not suit it.
        SetModoParteIndice(parte, mpiCampoCompleto);
        SetLongitudPorcionParte(parte, GetLongitudCampo(campo));
        SetConversionParteIndice(parte, cpiNinguna);
        afecta = afecta || AfectaMapHistorico(parte);
    }
    ZCMapCaja* caja = parte->GetCaja();
    if (afecta && caja)
        emit caja->signalMapHistoricoAfectado();
}

void TrasCambiarLongitud(ZCMapObjeto* parte)
{
    // A portion or a formula takes at least 1. A whole field may keep a 0 here, since its length
    // in the key comes from the field.
    if (GetLongitudPorcionParte(parte) == 0 && GetModoParteIndice(parte) != mpiCampoCompleto)
        SetLongitudPorcionParte(parte, 1);
    const ZCMapObjeto* campo = IsModoFormulaParteIndice(parte) ? nullptr : GetMapCampoParte(parte);
    // A portion that covers the field becomes the whole field. With a field of 20, a length of 25
    // turns into mpiCampoCompleto with 20, while 12 stays a portion. With a field of 1, a length
    // of 0 is first raised to 1 and then becomes the whole field.
    if (campo && GetLongitudPorcionParte(parte) >= GetLongitudCampo(campo)) {
        SetModoParteIndice(parte, mpiCampoCompleto);
        SetLongitudPorcionParte(parte, GetLongitudCampo(campo));
    }
}

/// What the part takes in the key may have changed.
void AvisaAlIndice(const ZCMapObjeto* parte)
{
    if (const ZCMapObjeto* indice = parte->GetObjetoPadre())
        AjustaEnlacesIndirectos(indice);
}

} // namespace

// Hooks

/// The key is made without it from now on, and may begin with a link that it stood before.
bool OnDeleteParteIndice(ZCMapObjeto* parte)
{
    if (ZCMapCaja* caja = parte->GetCaja())
        emit caja->signalMapHistoricoAfectado();
    // Clearing comes before AvisaAlIndice, so that the index no longer counts this part: a whole
    // field that is not found falls back on the stored length, now 0. The part must still have its
    // parent at this point, or the index would not be told.
    parte->SetDataPropiedadOnly(ParteIndice_Modo, qint8(mpiCampoCompleto));
    parte->SetDataPropiedadOnly(ParteIndice_Campo, ZCIdentificadorPrimario());
    parte->SetDataPropiedadOnly(ParteIndice_Longitud, quint16(0));
    AvisaAlIndice(parte);
    return true;
}

bool IsEnablePropiedadParteIndice(int i, ZCMapObjeto* parte)
{
    switch (i) {
    // In an index of words the mode is fixed, and PostSetPropiedadParteIndice sets it back to the
    // whole field.
    case ParteIndice_Modo: return !EsMultiClaveParteIndice(parte);
    // The length is locked only for a formula converted to date, hour or time, whose length
    // follows from the conversion. A portion of a field stays editable.
    case ParteIndice_Longitud: return !IsModoFormulaParteIndice(parte) || !IsPorcionFijaDeFormulaParte(parte);
    case ParteIndice_Conversion: {
        const ZCMapObjeto* campo = GetMapCampoParte(parte);
        // A field of tcAlfa40 is left out because cpiNinguna is its only choice in
        // GetConversionesPosibles.
        return !campo || IsModoFormulaParteIndice(parte) ||
               (EsCampoAlfabetico(GetTipoCampo(campo)) && GetTipoCampo(campo) != tcAlfa40);
    }
    default: return true;
    }
}

bool IsVisiblePropiedadParteIndice(int i, ZCMapObjeto* parte)
{
    const EMIModoParteIndice modo = GetModoParteIndice(parte);
    const bool palabras = EsMultiClaveParteIndice(parte);
    switch (i) {
    // An index of words shows its field even if a formula mode is still stored.
    case ParteIndice_Campo: return modo != mpiFormula || palabras;
    case ParteIndice_Formula: return modo == mpiFormula && !palabras;
    case ParteIndice_Longitud:
    case ParteIndice_Conversion: return modo != mpiCampoCompleto && !palabras;
    // Takes the place of ParteIndice_Longitud for a whole field, so the two lengths are not shown
    // together.
    case ParteIndice_LongitudReal: return modo == mpiCampoCompleto && !palabras;
    case ParteIndice_Decimales:
    case ParteIndice_Signo: return modo == mpiFormula && GetConversionParteIndice(parte) == cpiNumero;
    default: return true;
    }
}

void PostSetPropiedadParteIndice(int i, ZCMapObjeto* parte)
{
    switch (i) {
    case ParteIndice_Modo:
        if (EsMultiClaveParteIndice(parte))
            SetModoParteIndice(parte, mpiCampoCompleto);
        // Goes on because a change to formula mode may bring back a stored conversion with a fixed
        // length, which must then be applied as if it had just been chosen.
        Q_FALLTHROUGH();
    case ParteIndice_Conversion:
        if (IsModoFormulaParteIndice(parte) && IsPorcionFijaDeFormulaParte(parte))
            SetLongitudPorcionParte(parte, GetPorcionFijaDeFormulaParte(parte));
        break;
    case ParteIndice_Campo: TrasCambiarCampo(parte); break;
    case ParteIndice_Longitud: TrasCambiarLongitud(parte); break;
    }
    // Comes after the adjustments above, so that the index finds the final mode and length.
    if (i == ParteIndice_Modo || i == ParteIndice_Campo || i == ParteIndice_Longitud)
        AvisaAlIndice(parte);
}

void GetTablaPropiedadParteIndice(int i, ZCMapObjeto* parte, ZCIdentificadorRef& ref)
{
    const ZCMapObjeto* tabla = GetTablaDeParte(parte);
    if (tabla && i == ParteIndice_Formula)
        ref = tabla->GetFullID();
}

void GetItemsPropiedadParteIndice(int i, ZCMapObjeto* parte, ZCEnumList& items)
{
    switch (i) {
    case ParteIndice_Campo:
        if (const ZCMapObjeto* tabla = GetTablaDeParte(parte))
            for (const ZCMapObjeto* campo : GetSubObjetos(tabla, moCampo))
                if (EsCampoIndexable(GetTipoCampo(campo)))
                    AddItemID(campo, items);
        break;
    case ParteIndice_Conversion:
        for (int conversion : GetConversionesPosibles(parte))
            _apszMOParteConversiones.AddItem(conversion, items);
        break;
    }
}

void AutoCalculaPropiedadParteIndice(int i, ZCMapObjeto* parte)
{
    if (i == ParteIndice_LongitudReal)
        parte->SetDataPropiedad(i, quint16(GetLongitudRealParte(parte)));
}

ZCMapObjeto* GetObjetoPropiedadParteIndice(int i, const ZCMapObjeto* parte)
{
    // The property holds just the name of the field, which has to be looked up in the table of the
    // index.
    if (i == ParteIndice_Campo)
        return GetMapCampoParte(parte);
    return GetObjetoPropiedad(i, parte);
}

// Its field

bool SetCampoParte(ZCMapObjeto* parte, const ZCIdentificadorPrimario& campo)
{
    parte->SetIdentificador(campo, true);
    return parte->SetDataPropiedad(ParteIndice_Campo, campo);
}

ZCMapObjeto* GetMapCampoParte(const ZCMapObjeto* parte)
{
    // Must come first: in a complex part "Campo" is a formula, and GetCampoParte below would read
    // it as an identifier.
    if (parte->GetTipo() == moParteIndiceComplejo)
        return GetMapCampoParteIndiceComplejo(parte);
    const ZCMapObjeto* tabla = GetTablaDeParte(parte);
    return tabla ? tabla->GetObjeto(moCampo, GetCampoParte(parte)) : nullptr;
}

bool EsMultiClaveParteIndice(const ZCMapObjeto* parte)
{
    const ZCMapObjeto* indice = parte->GetObjetoPadre();
    if (!indice)
        return false;
    return indice->GetTipo() == moIndiceComplejo ? EsDePalabrasIndiceComplejo(indice) : EsDePalabrasIndice(indice);
}

// What it takes in the key

EMIConversionParteIndice GetConversionParteIndice(const ZCMapObjeto* parte)
{
    // The stored conversion is ignored, not erased, so it counts again if the mode goes back to a
    // portion or a formula.
    if (GetModoParteIndice(parte) == mpiCampoCompleto)
        return cpiNinguna;
    return EMIConversionParteIndice(parte->Propiedad<qint8>(ParteIndice_Conversion));
}

int GetPorcionFijaDeFormulaParte(const ZCMapObjeto* parte)
{
    // Does not look at whether the part is a formula: a portion of a field converted to a date
    // gives a length too. Callers that mean formulas only must ask IsModoFormulaParteIndice as
    // well.
    switch (GetConversionParteIndice(parte)) {
    case cpiFecha: return GetDefaultLongitudCampo(tcFecha);
    case cpiHora: return GetDefaultLongitudCampo(tcHora);
    case cpiTiempo: return GetDefaultLongitudCampo(tcTiempo);
    default: return 0;
    }
}

bool IsPorcionFijaDeFormulaParte(const ZCMapObjeto* parte) { return GetPorcionFijaDeFormulaParte(parte) > 0; }

int GetLongitudRealParte(const ZCMapObjeto* parte)
{
    // For a whole field the length is read from the field itself, so it follows later changes to
    // the field. If the field is not found, the stored length answers.
    const ZCMapObjeto* campo = GetModoParteIndice(parte) == mpiCampoCompleto ? GetMapCampoParte(parte) : nullptr;
    return campo ? GetLongitudCampo(campo) : GetLongitudPorcionParte(parte);
}

int GetLongitudMaxParte(const ZCMapObjeto* parte)
{
    const ZCMapObjeto* indice = parte->GetObjetoPadre();
    return indice ? std::max(0, 255 - GetLongitudClaveIndice(indice) - GetLongitudPorcionParte(parte)) : 0;
}
