/*
 * Warns when a new record starts with a total taken from another record and its own lines are then
 * added to it: a copied total of 100 plus copied lines worth 100 would give 200. GetCopiados pairs
 * the fields that pass unchanged through a copy in memory or a pipe, and ControlaTotalCopiado
 * keeps the pairs in which both fields are sums. A pipe is reported only if another line of the
 * process copies the records that add up.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/LoEscrito.h"
#include "core/kinds/SinEfecto.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/TuboFicha.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/store/ZCMapEstibador.h"

#include <algorithm>

// A process copies a record together with its lines. What others have added up in it must not come along.

namespace {

bool EsDe(const ZCMapObjeto* linea, EMIComandoInstruccion comando, const QString& parametro1)
{
    return GetComandoInstruccion(linea) == comando && GetParamInstruccion(linea, 1) == parametro1;
}

/// A field of a new record, and the one from which it takes its value.
using Pareja = QPair<const ZCMapObjeto*, const ZCMapObjeto*>;

/// What a copy in memory, or a pipe, takes over as it is.
QList<Pareja> GetCopiados(const ZCMapObjeto* linea, const ZCMapObjeto* dueno)
{
    const ZCMapObjeto* origen = GetTablaOrigenInstruccion(linea);
    const QString& nombre = GetParamInstruccion(linea, 1);
    QList<Pareja> copiados;
    if (!origen)
        return copiados;
    if (GetComandoInstruccion(linea) == ciTuboFicha) {
        ZCIdentificadorRef ref;
        ref.SetID(nombre);
        const ZCMapObjeto* tubo = GetEstibador()->GetObjeto(moTuboFicha, ref);
        const ZCMapObjeto* destino =
            tubo ? GetEstibador()->GetObjeto(moTabla, GetTablaDestinoTuboFicha(tubo)) : nullptr;
        if (destino)
            for (const auto& capilar : GetFormulasResolucionCamposEnDestinoTuboFicha(tubo))
                if (capilar.second.GetTipo() == ZCFormula::campo)
                    copiados.append(Pareja(destino->GetObjeto(moCampo, capilar.first),
                                           origen->GetObjeto(moCampo, capilar.second.GetCampos().value(0))));
        return copiados;
    }
    // A copy that this process does not store with ciAltaFicha under the same name yields no
    // pairs.
    if (!BuscaLinea(dueno, [&](const ZCMapObjeto* otra) { return EsDe(otra, ciAltaFicha, nombre); }))
        return copiados;
    for (const ZCMapObjeto* campo : GetSubObjetos(origen, moCampo)) {
        const QString id = campo->GetIdentificador().GetTexto();
        // With fields A, B and C and a block that sets B, the pairs are A with A and C with C. A
        // ciEjecutarProceso in that block counts as setting any field, so no pairs remain.
        const auto loPone = [&](const ZCMapObjeto* otra) {
            return EsDe(otra, ciModificarCampo, id) || EsDe(otra, ciModificarCampoOnly, id) ||
                   GetComandoInstruccion(otra) == ciEjecutarProceso; // which may do so
        };
        if (!BuscaLinea(dueno, [&](const ZCMapObjeto* otra) {
                return EsDe(otra, ciProcesarFichaMemoria, nombre) && BuscaLinea(otra, loPone);
            }))
            copiados.append(Pareja(campo, campo));
    }
    return copiados;
}

bool SumaEnTabla(const ZCMapObjeto* sumandos, const ZCMapObjeto* tabla)
{
    const ZCSublista campos = GetSubObjetos(tabla, moCampo);
    return std::any_of(campos.begin(), campos.end(),
                       [sumandos](const ZCMapObjeto* campo) { return SumaEnCampo(sumandos, campo); });
}

/// Whether the line makes records that add up in the new one from others that do so in the old one.
bool CopiaSumandos(const ZCMapObjeto* linea, const ZCMapObjeto* antes, const ZCMapObjeto* ahora)
{
    switch (GetComandoInstruccion(linea)) {
    case ciAltaFicha:
    case ciTuboFicha:
    case ciTuboLista:
    case ciTuboListaInducido: break;
    default: return false;
    }
    ZCIdentificadorRef ref;
    GetTablaDestinoInstruccion(linea, ref);
    const ZCMapObjeto* destino = GetEstibador()->GetObjeto(moTabla, ref);
    const ZCMapObjeto* origen = GetTablaOrigenInstruccion(linea);
    // Both sides are needed: the source must add up in the old record's table and the destination
    // in the new one's. Otherwise the amounts are not those already in the copied total.
    return origen && destino && SumaEnTabla(origen, antes) && SumaEnTabla(destino, ahora);
}

} // namespace

void ControlaTotalCopiado(const ZCMapObjeto* linea, ZCMapErrorInfo* info)
{
    const EMIComandoInstruccion comando = GetComandoInstruccion(linea);
    if (comando != ciCrearCopiaFichaMemoria && comando != ciTuboFicha)
        return;
    const ZCMapObjeto* dueno = GetProcesoInstruccion(linea);
    QStringList totales, sumandos;
    const ZCMapObjeto *antes = nullptr, *ahora = nullptr;
    for (const Pareja& campos : GetCopiados(linea, dueno)) {
        // The source field must be a sum too, since a plain value copied into a total holds no
        // lines that could be counted twice.
        const ZCMapObjeto* suma = campos.first && campos.second && GetTablaQueSumaCampo(campos.second)
                                      ? GetTablaQueSumaCampo(campos.first)
                                      : nullptr;
        if (!suma)
            continue;
        // The pairs of one line share the same two tables, so overwriting these is harmless. They
        // are null only while `totales` is empty, which is tested before they are used.
        ahora = GetTablaDelSubObjeto(campos.first);
        antes = GetTablaDelSubObjeto(campos.second);
        totales.append(campos.first->GetIdentificador().GetTexto());
        if (!sumandos.contains(suma->GetNombre()))
            sumandos.append(suma->GetNombre());
    }
    // A pipe without lines may carry a balance over.
    if (totales.isEmpty() || (comando == ciTuboFicha && !BuscaLinea(dueno, [&](const ZCMapObjeto* otra) {
                                  // The pipe under check is left out, so a second line has to copy
                                  // the amounts. A copy in memory is reported without this test.
                                  return otra != linea && CopiaSumandos(otra, antes, ahora);
                              })))
        return;
    const QString texto =
        comando == ciTuboFicha
            ? ZCMapObjeto::tr("La ficha nueva empieza en %1 con lo que suma la otra (%2), y lo suyo se añade a eso. "
                              "Quítelo del tubo")
            : ZCMapObjeto::tr("La copia empieza en %1 con lo que suma la otra ficha (%2), y lo suyo se añade a eso. "
                              "Antes de su «Alta de ficha», póngalo a 0 dentro de «Procesar ficha en memoria»");
    info->AddErrorPropiedad(Instruccion_Comando,
                            texto.arg(totales.join(QLatin1String(", ")), sumandos.join(QLatin1String(", "))));
}
