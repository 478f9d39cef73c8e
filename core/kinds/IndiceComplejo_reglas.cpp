/*
 * Holds the rules of the complex index: when its properties can be edited or seen, which values
 * they take, how long its keys are and what counts as an error. Two tables run through them: the
 * primary table, whose records are keyed, and the search table, whose records are found. Both are
 * kept as references and looked up in the estibador when needed. GetResolucion is the one test of
 * the resolution formula, shared by the setter hook, the field lookup and the error report.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/IndiceComplejo.h"
#include "core/kinds/ParteIndiceComplejo.h"
#include "core/kinds/SinEfecto.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/records/ZCDisenoTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"
#include "core/values/ZCGestorMensajes.h"

#include <QCoreApplication>
#include <QSet>

#include <algorithm>

namespace {

// Null when the reference finds no table; the hooks for enabling and for listing choices rely on
// that.
ZCMapObjeto* GetMapTablaPrimaria(const ZCMapObjeto* indice)
{
    return GetEstibador()->GetObjeto(moTabla, GetTablaPrimariaIndiceComplejo(indice));
}

/// The link of the primary table that a formula names, if it leads to the search table.
ZCMapObjeto* GetResolucion(const ZCMapObjeto* indice, const ZCFormula& formula)
{
    int especial;
    // The formula is resolved against the primary table. The field counts only if especial comes
    // back as 0 and its linked table equals the search table; otherwise the result is null.
    ZCMapObjeto* campo = GetCampoFormula(formula, GetMapTablaPrimaria(indice), especial);
    return campo && !especial && GetIDTablaEnlazada(campo) == GetTablaBusquedasIndiceComplejo(indice) ? campo : nullptr;
}

// Links of these two kinds are not followed when GetAllTablasMaestras walks from table to table.
bool LlevaATabla(EMITipoCampoPuntero enlace) { return enlace != cpNinguno && enlace != cpEstatica; }

} // namespace

// Hooks

void OnInitIndiceComplejo(ZCMapObjeto* indice) { SetNumeroClavesIndiceComplejo(indice, 1); }

bool IsEnablePropiedadIndiceComplejo(int i, ZCMapObjeto* indice)
{
    // The search table, the type and the condition need an existing primary table; the later
    // properties do not. The comparison leans on the enum order, so moving entries there changes
    // what is enabled.
    return i > IndiceComplejo_CondicionParaIndexar || GetMapTablaPrimaria(indice);
}

bool IsVisiblePropiedadIndiceComplejo(int i, ZCMapObjeto* indice)
{
    switch (i) {
    // Narrower than EsDePalabrasIndiceComplejo: an index of pieces of words does not show the
    // list.
    case IndiceComplejo_ListaNegra: return GetTipoIndiceComplejo(indice) == tiPalabras;
    case IndiceComplejo_NumeroClaves: return GetTipoIndiceComplejo(indice) == tiMultiplesClaves;
    case IndiceComplejo_ResolucionDir: {
        const ZCIdentificadorRef& primaria = GetTablaPrimariaIndiceComplejo(indice);
        const ZCIdentificadorRef& busquedas = GetTablaBusquedasIndiceComplejo(indice);
        // A way from one table to the other matters only when they differ and both are named.
        // GetErroresIndiceComplejo asks for this visibility before it demands a valid field.
        return primaria != busquedas && NombraObjeto(primaria) && NombraObjeto(busquedas);
    }
    default: return true;
    }
}

// The type behind valor depends on i: quint8 for the number of keys and ZCFormula for the
// resolution, so a change of property type must be followed in these casts.
bool PreSetPropiedadIndiceComplejo(int i, ZCMapObjeto* indice, void* valor)
{
    if (i == IndiceComplejo_NumeroClaves) {
        auto& claves = *static_cast<quint8*>(valor);
        // Corrected in place through the reference: 0 becomes 1, the value OnInit gives, and 3
        // stays 3.
        claves = std::max<quint8>(claves, 1);
    } else if (i == IndiceComplejo_ResolucionDir && !GetResolucion(indice, *static_cast<const ZCFormula*>(valor))) {
        SendMensajeError(
            QCoreApplication::translate("Map", "El campo resolución dir ha de apuntar a la tabla para busquedas"),
            ZCGestorMensajes::Aviso);
        return false;
    }
    return true;
}

void GetTablaPropiedadIndiceComplejo(int i, ZCMapObjeto* indice, ZCIdentificadorRef& ref)
{
    // Both formulas are written from the point of view of a record of the primary table. For other
    // properties ref is left untouched.
    if (i == IndiceComplejo_CondicionParaIndexar || i == IndiceComplejo_ResolucionDir)
        ref = GetTablaPrimariaIndiceComplejo(indice);
}

void GetItemsPropiedadIndiceComplejo(int i, ZCMapObjeto* indice, ZCEnumList& items)
{
    const ZCMapObjeto* primaria = i == IndiceComplejo_TablaParaBusquedas ? GetMapTablaPrimaria(indice) : nullptr;
    if (!primaria)
        return;
    // Starting with the primary table offers it as a search table too, and marks it as seen, so
    // links that lead back to it do not add it twice.
    QList<ZCIdentificadorRef> tablas{GetTablaPrimariaIndiceComplejo(indice)};
    GetAllTablasMaestras(primaria, tablas);
    // The walk also returns references whose table is not found; those are not offered.
    for (const ZCIdentificadorRef& ref : qAsConst(tablas))
        if (const ZCMapObjeto* tabla = GetEstibador()->GetObjeto(moTabla, ref))
            AddItemRef(tabla, items);
    items.Sort();
}

void AutoCalculaPropiedadIndiceComplejo(int i, ZCMapObjeto* indice)
{
    switch (i) {
    case IndiceComplejo_NumeroPartes: indice->SetDataPropiedad(i, quint16(NumeroPartesIndiceComplejo(indice))); break;
    case IndiceComplejo_LongitudClave:
        indice->SetDataPropiedad(i, quint16(GetLongitudClaveIndiceComplejo(indice)));
        break;
    }
}

// Keys

int GetLongitudClaveIndiceComplejo(const ZCMapObjeto* indice) { return ZCDisenoIndice::DeComplejo(indice).longitud; }

int GetParteLongitudClaveIndiceComplejo(const ZCMapObjeto* indice, int n)
{
    return ZCDisenoIndice::DeComplejo(indice).LongitudPartes(n);
}

int PartesRealesParaBuscarIndiceComplejo(const ZCMapObjeto* indice)
{
    return ZCDisenoIndice::DeComplejo(indice).PartesParaBuscar();
}

// Bytes taken by the first n parts when the index has alternative keys. With parts of 10, 10, 10
// and 4 bytes, 3 keys and n = 4, part 0 adds 10, parts 1 and 2 are skipped and part 3 adds 4,
// which gives 14. With 1 key no part is skipped and the sum is 34.
int SumaLongitudPartesIndiceComplejoMultiplesClaves(const ZCMapObjeto* indice, int n)
{
    // An n beyond the last part is cut down, so the loop does not ask for parts that are not
    // there.
    n = std::min(n, NumeroPartesIndiceComplejo(indice));
    const int alternativas = std::min(GetNumeroClavesIndiceComplejo(indice), n);
    int longitud = 0;
    for (int i = 0; i < n; ++i)
        if (i == 0 || i >= alternativas) // the alternatives share the place of the first
            longitud += GetLongitudRealParte(GetParteIndiceComplejo(indice, i));
    return longitud;
}

// The way to the search table

bool EsEstadisticoIndiceComplejo(const ZCMapObjeto* indice)
{
    // A unique key does not count, even when it joins two different tables.
    return GetTipoIndiceComplejo(indice) != tiClaveUnica &&
           GetTablaPrimariaIndiceComplejo(indice) != GetTablaBusquedasIndiceComplejo(indice);
}

ZCMapObjeto* GetCampoResolucionDirIndiceComplejo(const ZCMapObjeto* indice)
{
    return GetResolucion(indice, GetFormulaResolucionDirIndiceComplejo(indice));
}

QList<const ZCMapObjeto*> GetIndicesComplejosParaBuscar(const ZCMapObjeto* o)
{
    const ZCIdentificadorRef tabla = GetIdTablaAsociada(o);
    QList<const ZCMapObjeto*> indices;
    // The match is on the search table, not the primary one: an index keyed on another table is
    // included if it finds records of this one.
    for (const ZCMapObjeto* indice : GetObjetosVisibles(o, moIndiceComplejo))
        if (GetTablaBusquedasIndiceComplejo(indice) == tabla)
            indices.append(indice);
    return indices;
}

// Walks the links with a stack instead of recursion. If A links to B and C, and B links to D, the
// result is B, D, C. The starting table is not marked as seen, so a caller that does not want it
// appended must put it in the list beforehand, as GetItemsPropiedadIndiceComplejo does.
void GetAllTablasMaestras(const ZCMapObjeto* tabla, QList<ZCIdentificadorRef>& tablas)
{
    QSet<ZCIdentificadorRef> vistas;
    for (const ZCIdentificadorRef& ref : qAsConst(tablas))
        vistas.insert(ref);
    // Depth first: what a table leads to comes before its next link.
    QList<const ZCMapObjeto*> pendientes;
    const auto apila = [&pendientes](const ZCMapObjeto* t) {
        const ZCSubcaja* campos = t->GetSubcaja(moCampo);
        const QList<ZCMapObjeto*> enlaces = campos ? campos->values() : QList<ZCMapObjeto*>();
        // Pushed in reverse because takeLast takes from the end; the first link of a table is thus
        // the first to be followed.
        std::copy_if(enlaces.crbegin(), enlaces.crend(), std::back_inserter(pendientes),
                     [](const ZCMapObjeto* campo) { return LlevaATabla(GetTipoCampoPuntero(campo)); });
    };
    apila(tabla);
    while (!pendientes.isEmpty()) {
        const ZCIdentificadorRef ref = GetIDTablaEnlazada(pendientes.takeLast());
        // Besides avoiding duplicates, this ends the walk when links form a circle, including a
        // table that links to itself.
        if (vistas.contains(ref))
            continue;
        vistas.insert(ref);
        tablas.append(ref);
        // The reference is already in the list at this point; a table that is not found just adds
        // no further links.
        if (const ZCMapObjeto* enlazada = GetEstibador()->GetObjeto(moTabla, ref))
            apila(enlazada);
    }
}

void GetErroresIndiceComplejo(const ZCMapObjeto* indice, ZCMapErrorInfo* info)
{
    const auto existe = [info](int i, const ZCIdentificadorRef& tabla) {
        if (!GetEstibador()->GetObjeto(moTabla, tabla))
            info->AddErrorPropiedad(i, ZCMapObjeto::tr("Tabla inexistente %1").arg(tabla.GetTexto()));
    };
    // The primary table is not one of the properties numbered in the enum, so its error is
    // reported under origen.
    existe(ZCMapErrorInfo::origen, GetTablaPrimariaIndiceComplejo(indice));
    existe(IndiceComplejo_TablaParaBusquedas, GetTablaBusquedasIndiceComplejo(indice));
    // With one table for both roles the property is hidden, and a missing field is then no error.
    if (indice->IsVisiblePropiedad(IndiceComplejo_ResolucionDir) && !GetCampoResolucionDirIndiceComplejo(indice))
        info->AddErrorPropiedad(IndiceComplejo_ResolucionDir,
                                ZCMapObjeto::tr("El campo ha de apuntar a la tabla %1")
                                    .arg(GetTablaBusquedasIndiceComplejo(indice).GetTexto()));
    ControlaReloj(GetMapTablaPrimaria(indice), IndiceComplejo_CondicionParaIndexar,
                  GetCondicionParaIndexarComplejo(indice), info);
    if (!NumeroPartesIndiceComplejo(indice))
        info->AddErrorPropiedad(IndiceComplejo_NumeroPartes, ZCMapObjeto::tr("Ninguna"));
    ControlaLongitudPartes(indice, IndiceComplejo_NumeroPartes, info);
}
