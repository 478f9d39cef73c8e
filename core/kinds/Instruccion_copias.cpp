/*
 * Warns when a process copies a record with a total in it and also copies the records that add up
 * to that total, so that it would be counted twice. ControlaTotalCopiado takes from GetCopiados
 * the pairs of new and old field that the copy takes over, and searches the process with HayBajo
 * for another active line that GetTablaQueSumaOtraVez recognises as adding to the same field. The
 * fields found are gathered into one error on the command.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/LoEscrito.h"
#include "core/kinds/SinEfecto.h"
#include "core/kinds/TuboFicha.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/store/ZCMapEstibador.h"

#include <algorithm>

// A process copies a record together with its lines. What the lines add up to must not come along: they add it again.

namespace {

// Depth first, and it stops at the first line that `es` accepts. ControlaTotalCopiado relies on
// that stop: its predicate leaves the table it found in a captured variable, and a further call
// would overwrite it. A disabled line hides the lines inside it.
template<class F>
bool HayBajo(const ZCMapObjeto* dueno, F es)
{
    const ZCSublista lineas = GetSubObjetos(dueno, moInstruccion);
    return std::any_of(lineas.begin(), lineas.end(), [&](const ZCMapObjeto* linea) {
        return !GetDesactivadaInstruccion(linea) && (es(linea) || HayBajo(linea, es));
    });
}

bool EsDe(const ZCMapObjeto* linea, EMIComandoInstruccion comando, const QString& parametro1)
{
    return GetComandoInstruccion(linea) == comando && GetParamInstruccion(linea, 1) == parametro1;
}

/// A field of a new record, and the one from which it takes its value.
using Pareja = QPair<const ZCMapObjeto*, const ZCMapObjeto*>;

/// What a copy in memory, or a pipe, takes over as it is.
QList<Pareja> GetCopiados(const ZCMapObjeto* linea, const ZCMapObjeto* dueno)
{
    const ZCMapObjeto* origen = GetTablaOrigenInstruccion(const_cast<ZCMapObjeto*>(linea));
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
        // A target field counts when its formula is a plain field; a computed value is not the old
        // total. Either half of the pair can be null, which the caller tests.
        if (destino)
            for (const auto& capilar : GetFormulasResolucionCamposEnDestinoTuboFicha(tubo))
                if (capilar.second.GetTipo() == ZCFormula::campo)
                    copiados.append(Pareja(destino->GetObjeto(moCampo, capilar.first),
                                           origen->GetObjeto(moCampo, capilar.second.GetCampos().value(0))));
        return copiados;
    }
    // Without an active ciAltaFicha for the same name the copy stays in memory, so there is
    // nothing to warn about.
    if (!HayBajo(dueno, [&](const ZCMapObjeto* otra) { return EsDe(otra, ciAltaFicha, nombre); }))
        return copiados;
    for (const ZCMapObjeto* campo : GetSubObjetos(origen, moCampo)) {
        const QString id = campo->GetIdentificador().GetTexto();
        const auto loPone = [&](const ZCMapObjeto* otra) {
            return EsDe(otra, ciModificarCampo, id) || EsDe(otra, ciModificarCampoOnly, id);
        };
        // The assignment has to stand, at any depth, inside a ciProcesarFichaMemoria of this copy.
        // Elsewhere it would not show that this copy's field was changed.
        if (!HayBajo(dueno, [&](const ZCMapObjeto* otra) {
                return EsDe(otra, ciProcesarFichaMemoria, nombre) && HayBajo(otra, loPone);
            }))
            copiados.append(Pareja(campo, campo));
    }
    return copiados;
}

/// The table from whose records the line makes others that add up in the new field, as they do in the old one.
const ZCMapObjeto* GetTablaQueSumaOtraVez(const ZCMapObjeto* linea, const Pareja& campos)
{
    switch (GetComandoInstruccion(linea)) {
    case ciAltaFicha:
    case ciTuboFicha:
    case ciTuboLista:
    case ciTuboListaInducido: break;
    default: return nullptr;
    }
    ZCIdentificadorRef ref;
    GetTablaDestinoInstruccion(const_cast<ZCMapObjeto*>(linea), ref);
    const ZCMapObjeto* destino = GetEstibador()->GetObjeto(moTabla, ref);
    const ZCMapObjeto* origen = GetTablaOrigenInstruccion(const_cast<ZCMapObjeto*>(linea));
    // Both ends must add up: the old records into the old field, which makes its value a total,
    // and the new records into the new field, which makes it grow again.
    return origen && destino && SumaEnCampo(origen, campos.second) && SumaEnCampo(destino, campos.first) ? destino
                                                                                                         : nullptr;
}

} // namespace

void ControlaTotalCopiado(const ZCMapObjeto* linea, ZCMapErrorInfo* info)
{
    const EMIComandoInstruccion comando = GetComandoInstruccion(linea);
    if (comando != ciCrearCopiaFichaMemoria && comando != ciTuboFicha)
        return;
    const ZCMapObjeto* dueno = GetProcesoInstruccion(const_cast<ZCMapObjeto*>(linea));
    const QString& nombre = GetParamInstruccion(linea, 1);
    QStringList totales;
    QString lineas;
    for (const Pareja& campos : GetCopiados(linea, dueno)) {
        const ZCMapObjeto* tabla = nullptr;
        const auto suma = [&](const ZCMapObjeto* otra) {
            // The line itself and the ciAltaFicha that stores the copy make the record that holds
            // the total, not the ones that add to it. Example: an old total of 100 is copied, a
            // ciTuboLista then copies its lines, and the new record ends with 200.
            tabla = otra == linea || EsDe(otra, ciAltaFicha, nombre) ? nullptr : GetTablaQueSumaOtraVez(otra, campos);
            return bool(tabla);
        };
        // The null test comes first because `suma` passes both fields on to SumaEnCampo.
        if (!campos.first || !campos.second || !HayBajo(dueno, suma))
            continue;
        totales.append(campos.first->GetIdentificador().GetTexto());
        lineas = tabla->GetNombre();
    }
    if (totales.isEmpty())
        return;
    // Each text names a remedy that GetCopiados recognises: a field taken out of the pipe, or set
    // inside ciProcesarFichaMemoria, is no longer among the pairs, and the error goes away.
    const QString texto =
        comando == ciTuboFicha
            ? TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "La ficha nueva recibe en %1 lo que suman %2, y las que se "
                                                          "copian con ella lo suman otra vez. Quítelo del tubo"))
            : TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "La copia lleva en %1 lo que suman %2, y las que se copian "
                                                          "con ella lo suman otra vez. Antes de su «Alta de ficha», "
                                                          "póngalo a 0 dentro de «Procesar ficha en memoria»"));
    info->AddErrorPropiedad(Instruccion_Comando, texto.arg(totales.join(QLatin1String(", ")), lineas));
}
