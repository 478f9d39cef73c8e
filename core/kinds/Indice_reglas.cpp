/*
 * Holds the rules of a table's index: how its properties adjust to each other, how long its keys
 * are and which designs are reported as errors. Lengths come from adding up the parts, except that
 * the first parts of a multiple-key index are alternatives sharing one place. Many checks look at
 * the master links with which the keys begin, and they often ask about all the indexes of the
 * table, since one good index is enough for a link. The checks add their findings to the
 * ZCMapErrorInfo and leave the design as it is; corrections are made when a property is set.
 */
#include "core/formula/ResultadoFormula.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Indice.h"
#include "core/kinds/ParteIndice.h"
#include "core/kinds/SinEfecto.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/records/ZCDisenoTabla.h"

#include <algorithm>

// Hooks

void OnInitIndice(ZCMapObjeto* indice) { SetNumeroClavesIndice(indice, 1); }

bool IsVisiblePropiedadIndice(int i, ZCMapObjeto* indice)
{
    switch (i) {
    case Indice_ListaNegra: return GetTipoIndice(indice) == tiPalabras;
    case Indice_NumeroClaves: return GetTipoIndice(indice) == tiMultiplesClaves;
    default: return true;
    }
}

void PostSetPropiedadIndice(int i, ZCMapObjeto* indice)
{
    // A count of 0 becomes 1, the value a new index starts with, since the search count and the
    // key sums rely on at least one leading part.
    if (i == Indice_NumeroClaves && GetNumeroClavesIndice(indice) == 0)
        SetNumeroClavesIndice(indice, 1);
    // Indexes of words take whole fields, so a part that had another mode loses it as soon as the
    // type changes.
    if (i == Indice_TipoIndice && EsDePalabrasIndice(indice))
        for (ZCMapObjeto* parte : GetSubObjetos(indice, moParteIndice))
            SetModoParteIndice(parte, mpiCampoCompleto);
    // Comes last, so that it works with the corrected key count and part modes.
    if (i == Indice_TipoIndice || i == Indice_NumeroClaves)
        AjustaEnlacesIndirectos(indice);
}

void GetTablaPropiedadIndice(int i, ZCMapObjeto* indice, ZCIdentificadorRef& ref)
{
    const ZCMapObjeto* tabla = GetTablaDelSubObjeto(indice);
    if (tabla && i == Indice_CondicionParaIndexar)
        ref = tabla->GetFullID();
}

void AutoCalculaPropiedadIndice(int i, ZCMapObjeto* indice)
{
    switch (i) {
    // Both values are derived from the parts, not typed in, and are stored in 16 bits.
    case Indice_NumeroPartes: indice->SetDataPropiedad(i, quint16(NumeroPartesIndice(indice))); break;
    case Indice_LongitudClave: indice->SetDataPropiedad(i, quint16(GetLongitudClaveIndice(indice))); break;
    }
}

// Keys

static int SumaLongitudPartes(const ZCMapObjeto* indice, int desde, int hasta)
{
    int longitud = 0;
    // The range is half open and cut to the parts that exist: with 3 parts, 1 to 5 adds parts 1
    // and 2, and 3 to 5 gives 0.
    for (int i = desde; i < std::min(hasta, NumeroPartesIndice(indice)); ++i)
        longitud += GetLongitudRealParte(GetParteIndice(indice, i));
    return longitud;
}

// Length of the first n parts when the leading ones are alternatives. With 2 keys and parts of 10,
// 10 and 4, n = 3 gives 10 for the shared place plus 4, that is 14; n = 1 and n = 2 both give 10.
int SumaLongitudPartesIndiceMultiplesClaves(const ZCMapObjeto* indice, int n)
{
    // Cut to n and to the parts that exist, as an index may have fewer parts than the keys it
    // declares.
    const int alternativas = std::min(GetNumeroClavesIndice(indice), std::min(n, NumeroPartesIndice(indice)));
    int lugar = 0; // which the alternatives share
    // The widest alternative sets the size of the place. GetErroresIndice asks for equal lengths,
    // but this sum also has to serve a design that still breaks that rule.
    for (int i = 0; i < alternativas; ++i)
        lugar = std::max(lugar, GetLongitudRealParte(GetParteIndice(indice, i)));
    return lugar + SumaLongitudPartes(indice, alternativas, n);
}

// Length taken by the first n parts, 0 when n is below 1. The two types of words have a fixed
// length, whatever n and the parts are.
int GetParteLongitudClaveIndice(const ZCMapObjeto* indice, int n)
{
    if (n < 1)
        return 0;
    switch (GetTipoIndice(indice)) {
    case tiClaveUnica:
    case tiAceptaRepetidas: return SumaLongitudPartes(indice, 0, n);
    case tiPalabras: return 10;
    case tiMultiplesClaves: return SumaLongitudPartesIndiceMultiplesClaves(indice, n);
    case tiTrozosDePalabras: return 6;
    default: return 0;
    }
}

int GetLongitudClaveIndice(const ZCMapObjeto* indice)
{
    const EMITipoIndice tipo = GetTipoIndice(indice);
    const int partes = NumeroPartesIndice(indice);
    // Four more bytes follow the parts where several records may have the same key. Parts of 8 and
    // 6 make 14 in a tiClaveUnica index and 18 in a tiAceptaRepetidas one.
    const int registro = tipo == tiMultiplesClaves || tipo == tiAceptaRepetidas ? 4 : 0; // tells equal keys apart
    // An index of words asks for one part even if it has none yet; with 0 it would lose its fixed
    // length.
    return GetParteLongitudClaveIndice(indice, EsDePalabrasIndice(indice) ? 1 : partes) + registro;
}

int PartesRealesParaBuscarIndice(const ZCMapObjeto* indice)
{
    switch (GetTipoIndice(indice)) {
    case tiClaveUnica:
    case tiAceptaRepetidas: return NumeroPartesIndice(indice);
    // The alternatives are filled in as one part: 4 parts with 2 keys leave 4 - 2 + 1 = 3 to
    // search by.
    case tiMultiplesClaves: return NumeroPartesIndice(indice) - GetNumeroClavesIndice(indice) + 1;
    case tiPalabras:
    case tiTrozosDePalabras: return 1;
    default: return 0;
    }
}

void GetMimeSourceIcosIndice(const ZCMapObjeto* indice, QString& ruta)
{
    if (EsIndiceCodigo(indice))
        ruta = QStringLiteral(":/Resources/mtc_codigo.png");
    else
        indice->GetMapInfoMimeSourceIcos(ruta, 0);
}

/// Keys are made of a record alone, when it is stored.
static void ControlaLecturasIndice(const ZCMapObjeto* tabla, int propiedad, const ZCFormula& formula,
                                   ZCMapErrorInfo* info)
{
    // The reads that are refused, as bits of one mask. The search gives the class and the name of
    // what it finds, and class 0 when it finds none.
    constexpr int nadieLee = LecturaAjena::otraFicha | LecturaAjena::variable | LecturaAjena::funcion;
    const LecturaAjena lectura = BuscaLecturaAjena(tabla, formula.GetCompilada(), nadieLee);
    if (!lectura.clase) {
        // The clock is looked at just when the formula reads nothing foreign, so a formula with a
        // foreign read is reported for that alone.
        ControlaReloj(tabla, propiedad, formula, info);
        return;
    }
    QString texto = ZCMapObjeto::tr(
        "El índice no puede leer %1: le faltarían fichas, o no estarían en su orden. Guarde su valor en un campo");
    // Data of another record has a remedy the other reads lack, a complex index, and so gets its
    // own text.
    if (lectura.clase == LecturaAjena::otraFicha)
        texto = ZCMapObjeto::tr("El índice no puede leer %1, que es de otra ficha: le faltarían fichas, o no estarían "
                                "en su orden. Guarde su valor en un campo, o haga un índice complejo");
    info->AddErrorPropiedad(propiedad, texto.arg(lectura.nombre));
}

/// The links with which the keys begin. By them a record finds those that name it, when it is to be deleted or gets
/// another code.
static QList<ZCIdentificadorPrimario> GetEnlacesIndice(const ZCMapObjeto* indice)
{
    // Each part must be a master link whose parent is the link just taken, and the first must have
    // no parent. With B depending on A, parts A, B and a plain field give A, B; parts B, A give
    // nothing, because B has a parent that does not come before it.
    QList<ZCIdentificadorPrimario> enlaces;
    for (const ZCMapObjeto* parte : GetSubObjetos(indice, moParteIndice)) {
        const ZCMapObjeto* campo = GetMapCampoParte(parte);
        // The first part that breaks the chain ends the walk: links after it are not at the
        // beginning of the key and cannot be searched by.
        if (!campo || GetTipoCampoPuntero(campo) != cpMaestro ||
            GetIDCampoPadre(campo) != (enlaces.isEmpty() ? ZCIdentificadorPrimario() : enlaces.last()))
            break;
        enlaces.append(campo->GetIdentificador());
    }
    return enlaces;
}

/// A number below nobody finds no record of a sub-master: those that name it would be left behind.
static void ControlaPadreDelEnlace(const ZCMapObjeto* tabla, const ZCMapObjeto* indice, ZCMapErrorInfo* info)
{
    // Concerns an index whose first part is a master link that depends on another field. Such an
    // index contributes no links itself, so a different index of the table has to hold the link
    // after its parents.
    const ZCMapObjeto* campo = NumeroPartesIndice(indice) ? GetMapCampoParte(GetParteIndice(indice, 0)) : nullptr;
    if (!tabla || !campo || GetTipoCampoPuntero(campo) != cpMaestro || GetIDCampoPadre(campo).IsEmpty())
        return;
    const ZCSublista indices = GetSubObjetos(tabla, moIndice);
    if (std::none_of(indices.begin(), indices.end(), [campo](const ZCMapObjeto* otro) {
            return GetEnlacesIndice(otro).contains(campo->GetIdentificador());
        }))
        info->AddErrorPropiedad(Indice_NumeroPartes,
                                ZCMapObjeto::tr("Quien está en %1 se puede eliminar, o recibir otro código, sin que lo "
                                                "sigan estas fichas. Ponga %2, del que depende, como parte anterior")
                                    .arg(campo->GetIdentificador().GetTexto(), GetIDCampoPadre(campo).GetTexto()));
}

/// If there is a condition, it reads these fields and nothing else, to leave out records that have nothing there.
static bool CondicionanSolo(const ZCMapObjeto* indice, const QList<ZCIdentificadorPrimario>& campos)
{
    // The inequality accepts an index with no condition and no reads, or a condition that reads at
    // least one field. A condition that reads no field fails, as it has nothing to do with the
    // links being empty, and so does one with global variables.
    const FormulaCompilada& condicion = GetCondicionParaIndexar(indice).GetCompilada();
    return condicion.variablesGlobales.isEmpty() && condicion.rutas.isEmpty() != HayCondicionParaIndexar(indice) &&
           std::all_of(condicion.rutas.begin(), condicion.rutas.end(),
                       [&](const FormulaCompilada::Ruta& ruta) { return campos.contains(ruta.campo); });
}

// Whether this index finds every record that names something through the link. The condition may
// read the links up to it and no later ones: in an index on A, B, C, a condition on C spoils it
// for B, but not for C.
bool HallaTodas(const ZCMapObjeto* indice, const ZCIdentificadorPrimario& enlace)
{
    const QList<ZCIdentificadorPrimario> enlaces = GetEnlacesIndice(indice);
    // A link that is not there gives indexOf -1, so mid takes 0 elements and the answer is false.
    const QList<ZCIdentificadorPrimario> hastaEl = enlaces.mid(0, enlaces.indexOf(enlace) + 1);
    return !hastaEl.isEmpty() && CondicionanSolo(indice, hastaEl);
}

/// Records that do not meet the condition would be left behind, and belong to whoever gets the code next.
static void ControlaEnlacesIndice(const ZCMapObjeto* tabla, const ZCMapObjeto* indice, ZCMapErrorInfo* info)
{
    // An index without a condition leaves no record out, so there is nothing to look for.
    if (!tabla || !HayCondicionParaIndexar(indice))
        return;
    const ZCSublista indices = GetSubObjetos(tabla, moIndice);
    // Each link is judged by itself, and this index counts among the candidates: a condition that
    // reads nothing but A is enough for A and for the links after it.
    for (const ZCIdentificadorPrimario& enlace : GetEnlacesIndice(indice))
        if (std::none_of(indices.begin(), indices.end(),
                         [&enlace](const ZCMapObjeto* otro) { return HallaTodas(otro, enlace); }))
            info->AddErrorPropiedad(
                Indice_CondicionParaIndexar,
                ZCMapObjeto::tr("Quien está en %1 se puede eliminar, o recibir otro código, sin que lo sigan las "
                                "fichas que no cumplen la condición: serían de quien tenga ese código después. Haga "
                                "otro índice por %1, sin condición")
                    .arg(enlace.GetTexto()));
}

/// The code and its parents, outermost first.
static QList<ZCIdentificadorPrimario> GetCodigoEntero(const ZCMapObjeto* campo)
{
    // The parents are filled in first and the field itself goes last, the order in which an index
    // must have them as parts.
    QList<ZCIdentificadorPrimario> campos;
    GetIDCamposAscendientes(campo, campos);
    return campos << campo->GetIdentificador();
}

static QString Enumera(const QList<ZCIdentificadorPrimario>& campos)
{
    QStringList textos;
    for (const ZCIdentificadorPrimario& campo : campos)
        textos.append(campo.GetTexto());
    return textos.join(QLatin1String(", "));
}

void ControlaIndiceCodigo(const ZCMapObjeto* tabla, ZCMapErrorInfo* info)
{
    const ZCMapObjeto* codigo = GetCampoCodigo(tabla);
    // Without a field that really is a code there is no ID index to demand.
    if (!codigo || !EsCampoCodigo(codigo))
        return;
    const ZCMapObjeto* indice = GetIndiceCodigo(tabla);
    // Ends here, since the check of type, condition and parts needs an index to look at.
    if (!indice) {
        info->AddErrorPropiedad(Tabla_NumeroIndices,
                                ZCMapObjeto::tr("Falta el índice ID: elija el campo ID y «Nuevo índice del campo». Por "
                                                "él se encuentran las fichas desde los enlaces, y se sabe qué códigos "
                                                "están cogidos"));
        return;
    }
    const QList<ZCIdentificadorPrimario> campos = GetCodigoEntero(codigo);
    const ZCSublista partes = GetSubObjetos(indice, moParteIndice);
    // Given both ends, std::equal compares the counts too, so an extra part fails just as a
    // missing or misplaced one. For a code B that depends on A, the parts must be exactly A and B,
    // in that order and each the complete field.
    if (GetTipoIndice(indice) != tiClaveUnica || !CondicionanSolo(indice, campos) ||
        !std::equal(partes.begin(), partes.end(), campos.begin(), campos.end(),
                    [](const ZCMapObjeto* parte, const ZCIdentificadorPrimario& campo) {
                        return GetModoParteIndice(parte) == mpiCampoCompleto && GetCampoParte(parte) == campo;
                    }))
        info->AddErrorPropiedad(Tabla_NumeroIndices,
                                ZCMapObjeto::tr("El índice ID ha de ser de clave única, con %1 completo y nada más, y "
                                                "sin condición que lea otro campo: si no, los enlaces no encuentran "
                                                "estas fichas, o dos reciben el mismo código")
                                    .arg(Enumera(campos)));
}

// The question asked from the side of the field: whether any index of its table serves the link.
// It reports what checking each index cannot, that there is none at all.
void ControlaEnlaceSinIndice(const ZCMapObjeto* campo, ZCMapErrorInfo* info)
{
    const ZCMapObjeto* tabla = GetTablaDelSubObjeto(campo);
    const EMITipoCampoPuntero enlace = GetTipoCampoPuntero(campo);
    // Fields whose linked table is not found, and tables that reside in memory, are left out.
    if (!tabla || !GetMapTablaEnlazada(campo) || GetResidenciaTabla(tabla) == rtMemoria)
        return;
    // An indirect real link matters when the table updates something through it. The index must
    // then be complete, as records missing from it would be missing from the totals.
    if (enlace == cpIndirectoReal && GetActualizacionDelCampo(tabla, campo) &&
        !GetIndiceCompletoDelCampo(tabla, campo->GetIdentificador()))
        info->AddErrorPropiedad(
            Campo_TablaEnlazada,
            ZCMapObjeto::tr("Quien se dé de alta después que estas fichas no las tendrá en sus totales. Haga un índice "
                            "que empiece por %1, sin condición: elija este campo y «Nuevo índice del campo»")
                .arg(campo->GetIdentificador().GetTexto()));
    if (enlace != cpMaestro)
        return;
    for (const ZCMapObjeto* indice : GetSubObjetos(tabla, moIndice)) {
        // In a multiple-key index each of the first parts begins a key of its own. With 2 keys,
        // parts 0 and 1 are looked at; in the other types just part 0.
        const int claves = GetTipoIndice(indice) == tiMultiplesClaves ? GetNumeroClavesIndice(indice) : 1;
        const ZCSublista partes = GetSubObjetos(indice, moParteIndice).mid(0, claves);
        const bool empieza = std::any_of(partes.begin(), partes.end(), [campo](const ZCMapObjeto* parte) {
            return GetMapCampoParte(parte) == campo;
        });
        // A link further on also counts when its parents come before it.
        if (empieza || GetEnlacesIndice(indice).contains(campo->GetIdentificador())) // what it lacks is told there
            return;
    }
    info->AddErrorPropiedad(
        Campo_TablaEnlazada,
        ZCMapObjeto::tr("Quien está en %1 se puede eliminar, o recibir otro código, sin que lo sigan estas fichas. "
                        "Haga un índice que empiece por %2: elija este campo y «Nuevo índice del campo»")
            .arg(campo->GetIdentificador().GetTexto(), Enumera(GetCodigoEntero(campo))));
}

// Gathers every complaint about one index: links first, then what the condition and the parts
// read, then lengths, and last the alternatives of a multiple-key index. A finding does not stop
// the later checks.
void GetErroresIndice(const ZCMapObjeto* indice, ZCMapErrorInfo* info)
{
    const ZCMapObjeto* tabla = GetTablaDelSubObjeto(indice);
    ControlaPadreDelEnlace(tabla, indice, info);
    ControlaEnlacesIndice(tabla, indice, info);
    ControlaLecturasIndice(tabla, Indice_CondicionParaIndexar, GetCondicionParaIndexar(indice), info);
    for (const ZCMapObjeto* parte : GetSubObjetos(indice, moParteIndice)) {
        const ZCMapObjeto* campo = tabla ? GetCampoByIDPrimario(tabla, GetCampoParte(parte)) : nullptr;
        // What goes into the key may be worked out by the part's own formula or by a formula
        // field. Both meet the same limits as the condition, and both are reported at the number
        // of parts.
        if (GetModoParteIndice(parte) == mpiFormula)
            ControlaLecturasIndice(tabla, Indice_NumeroPartes, GetFormulaParte(parte), info);
        else if (campo && EsCampoFormula(GetTipoCampo(campo)))
            ControlaLecturasIndice(tabla, Indice_NumeroPartes, GetFormulaCampo(campo), info);
    }
    ControlaLongitudPartes(indice, Indice_NumeroPartes, info);
    if (!NumeroPartesIndice(indice))
        info->AddErrorPropiedad(Indice_NumeroPartes, ZCMapObjeto::tr("Ninguna"));
    const int claves = GetNumeroClavesIndice(indice);
    // With a single key there are no alternatives to compare.
    if (GetTipoIndice(indice) != tiMultiplesClaves || claves < 2)
        return;
    // The alternatives occupy the same place in the key, so each is compared with part 0. The 0
    // used when there are no parts is never compared, because the loop then does not run.
    const int primera = NumeroPartesIndice(indice) ? GetLongitudRealParte(GetParteIndice(indice, 0)) : 0;
    for (int j = 1; j < claves && j < NumeroPartesIndice(indice); ++j)
        if (GetLongitudRealParte(GetParteIndice(indice, j)) != primera)
            info->AddErrorPropiedad(
                Indice_NumeroClaves,
                ZCMapObjeto::tr("Las %1 primeras partes han de ser de la misma longitud").arg(claves));
    // Who searches writes one key for all of them.
    const ZCDisenoTabla::Puntero diseno = ZCDisenoTabla::De(indice->GetObjetoPadre());
    // The types are taken from the table's design, not from the properties. Null when the design
    // lacks this index, and then the loop is skipped.
    const ZCDisenoIndice* hecho = diseno->BuscaIndice(indice->GetIdentificador());
    for (int j = 1; hecho && j < std::min(claves, hecho->partes.size()); ++j)
        if (hecho->partes.at(j).tipo != hecho->partes.constFirst().tipo) {
            // Reported once, at the first part whose type differs.
            info->AddErrorPropiedad(Indice_NumeroClaves,
                                    ZCMapObjeto::tr("Las %1 primeras partes han de ser del mismo tipo").arg(claves));
            break;
        }
}
