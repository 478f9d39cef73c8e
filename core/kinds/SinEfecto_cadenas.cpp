/*
 * Checks chains of objects, processes run from lines, and actions, looking for objects that get
 * nothing, get what they cannot work on, or find records that nobody takes. What a place gives is
 * held as a kind and a table, and SirveA weighs that against the origin an object declares; a
 * process that fails there may still pass if its lines would do the same. Errors go to the given
 * ZCMapErrorInfo, on the property that holds the object in question, and tell a remedy. Where the
 * origin cannot be known, no error is raised.
 */
#include "core/formula/FormulaCompilada.h"
#include "core/kinds/Action.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Control.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/LoQueHace.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/SinEfecto.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCIdentificadorTotalConUsos.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"

#include <QSet>

#include <algorithm>

// Objects that are there, but get nothing, or not what they work on, or give what nobody takes.

namespace {

/// What a place gives to an object: nothing, or a record or a list of a table.
struct LoQueHay
{
    // The order of these two fields matters, since callers build the struct with braces, as in
    // {odFicha, tabla}.
    EMIOrigenDeDatos tipo = odNinguno;
    ZCIdentificadorRef tabla;

    /// In doubt it does. What lacks its table has an error of its own.
    bool SirveA(const ZCMapObjeto* objeto) const
    {
        ZCIdentificadorRef suya;
        const EMIOrigenDeDatos suyo = objeto->GetOrigen(suya);
        // A record of A serves an object made for a record of A, but not one for a list of A, nor
        // one for a record of B. A kind without a table passes as doubtful, whereas odNinguno
        // fails any object that names both a kind and a table.
        return suyo == odNinguno || suya.IsEmpty() || (tipo != odNinguno && tabla.IsEmpty()) ||
               (suyo == tipo && suya == tabla);
    }
};

/// Whether a line finds all that it names in a table which is not its own.
bool HallaSusCampos(const ZCMapObjeto* linea, const ZCMapObjeto* tabla)
{
    const EMIComandoInstruccion comando = GetComandoInstruccion(linea);
    for (int n = 1; n <= GetNumeroParametrosComandoInstruccion(comando); ++n) {
        const QString& texto = GetParamInstruccion(linea, n);
        const EMITipoMapObjeto kind = GetTipoMapObjetoParamInstruccion(comando, n);
        const bool esFormula = GetTipoDeDatoParamInstruccion(comando, n) == tdFormula;
        const QList<ZCIdentificadorPrimario> campos =
            esFormula ? ZCFormula(texto).GetCampos() : QList<ZCIdentificadorPrimario>();
        // With a null table any name of a field or moHistorico fails, in a parameter or in a
        // formula, so a line passes then only if it names none.
        if (((kind == moCampo || kind == moHistorico) &&
             !(tabla && tabla->GetObjeto(kind, ZCIdentificadorPrimario(texto)))) ||
            std::any_of(campos.begin(), campos.end(), [tabla](const ZCIdentificadorPrimario& campo) {
                return !tabla || !tabla->GetObjeto(moCampo, campo);
            }))
            return false;
    }
    return true;
}

/// Whether the lines of a process do the same with what is there, though they are made for something else: other
/// records with such fields, or for lines that need none. `iguales`: both are records, or lists.
bool HaceLoMismo(const ZCMapObjeto* dueno, const LoQueHay& aqui, bool iguales)
{
    // Names are looked up only where a record stands in for a record, or a list for a list.
    // Otherwise the table stays null, and HallaSusCampos refuses the lines that name fields.
    const ZCMapObjeto* tabla = iguales ? GetEstibador()->GetObjeto(moTabla, aqui.tabla) : nullptr;
    const ZCSublista lineas = GetSubObjetos(dueno, moInstruccion);
    return std::all_of(lineas.begin(), lineas.end(), [&](const ZCMapObjeto* linea) {
        const EMIComandoInstruccion comando = GetComandoInstruccion(linea);
        if (GetDesactivadaInstruccion(linea))
            return true;
        if (!AceptaOrigenComandoInstruccion(comando, aqui.tipo) || !HallaSusCampos(linea, tabla))
            return false;
        // The block below a line is checked against what the line hands to it: with a list of A
        // here, the block of a diFichaDelOrigen line is checked against {odFicha, A}. What a
        // diCalculado line gives cannot be told beforehand, so the process is not accepted.
        switch (GetDestinoInstruccion(comando)) {
        case diMismoOrigen: return HaceLoMismo(linea, aqui, iguales);
        case diFichaDelOrigen: return HaceLoMismo(linea, {odFicha, aqui.tabla}, iguales);
        case diListaDelOrigen: return HaceLoMismo(linea, {odLista, aqui.tabla}, iguales);
        case diCalculado: return false;
        default: return true; // its block has records of its own
        }
    });
}

/// Whether a process runs with what is there as it is meant to. Views are more strict.
bool SirveAlProceso(const ZCMapObjeto* proceso, const LoQueHay& aqui)
{
    ZCIdentificadorRef tabla;
    // The lines are read only if the declared origin does not fit, and only for language 0; a
    // process in another language has to match by its origin. Of GetOrigen just the kind is used
    // here, and the table it fills in is dropped.
    return aqui.SirveA(proceso) ||
           (GetLenguajeProceso(proceso) == 0 && HaceLoMismo(proceso, aqui, proceso->GetOrigen(tabla) == aqui.tipo));
}

QString IdDeTabla(const ZCIdentificadorRef& ref)
{
    QString caja;
    ZCIdentificadorPrimario tabla;
    ref.Partir(caja, tabla);
    return tabla.GetTexto();
}

QString DiParaQueEs(const ZCMapObjeto* objeto)
{
    ZCIdentificadorRef tabla;
    // Whatever is not a list is worded as a record, so the object must have an origin. Callers
    // come here after SirveA has failed, which ensures that.
    const QString texto = objeto->GetOrigen(tabla) == odLista
                              ? ZCMapObjeto::tr("%1 es para una lista de %2, que aquí no hay.")
                              : ZCMapObjeto::tr("%1 es para una ficha de %2, que aquí no hay.");
    // The blank at the end lets callers append the remedy directly.
    return texto.arg(objeto->GetIdentificador().GetTexto(), IdDeTabla(tabla)) + QLatin1Char(' ');
}

QString NombraComando(EMIComandoInstruccion comando) { return GetDescripcionComandoInstruccion(comando); }

} // namespace

/// A process for the list of such records, which nobody else runs.
static bool BastaCambiarOrigen(const ZCMapObjeto* proceso, const ZCIdentificadorRef& tabla)
{
    QList<ZCIdentificadorTotalConUsos> usuarios;
    GetEstibador()->GetObjetosQueLoUsan(proceso, usuarios);
    // A new origin would affect every user of the process, so it is advised with one user at most,
    // and only if the process already belongs to that table.
    return usuarios.size() < 2 && GetIdTablaAsociada(proceso) == tabla;
}

// Picks the remedy by what is there: with nothing, something that needs no origin; otherwise a
// change of the process's own «Origen» if BastaCambiarOrigen allows it, or else another process
// for the table at hand.
static void DiLoQueRecibe(const ZCMapObjeto* objeto, int propiedad, EMIOrigenDeDatos tipo,
                          const ZCIdentificadorRef& tabla, ZCMapErrorInfo* info)
{
    const bool esProceso = objeto->GetTipo() == moProceso;
    QString remedio;
    if (tipo == odNinguno)
        remedio =
            (esProceso
                 ? ZCMapObjeto::tr("Ponga un proceso sin «Tabla asociada»")
                 : ZCMapObjeto::tr(
                       "Ponga antes una búsqueda, o un proceso sin «Tabla asociada», que la cargue y la entregue"));
    else if (esProceso && BastaCambiarOrigen(objeto, tabla))
        remedio = ZCMapObjeto::tr("Ponga «Ficha» en su «Origen»");
    else
        remedio =
            (esProceso ? ZCMapObjeto::tr("Ponga un proceso de %1, con «Ficha» en su «Origen»")
                       : ZCMapObjeto::tr(
                             "Ponga antes un proceso de %1, con «Ficha» en su «Origen», que la cargue y la entregue"))
                .arg(IdDeTabla(tabla));
    info->AddErrorPropiedad(propiedad, DiParaQueEs(objeto) + remedio);
}

void ControlaProcesoDeFicha(const ZCMapObjeto* proceso, int propiedad, const ZCIdentificadorRef& tabla,
                            ZCMapErrorInfo* info)
{
    // An empty table means that there is no record. Passing odFicha without a table instead would
    // count as doubtful in SirveA and hide the error.
    const EMIOrigenDeDatos tipo = tabla.IsEmpty() ? odNinguno : odFicha;
    if (!SirveAlProceso(proceso, {tipo, tabla}))
        DiLoQueRecibe(proceso, propiedad, tipo, tabla, info);
}

// Gives true only when it has reported an error, so false covers other commands, a process that is
// not found, one that fits, and an origin that cannot be known.
bool ControlaProcesoAjeno(const ZCMapObjeto* linea, ZCMapErrorInfo* info)
{
    if (GetComandoInstruccion(linea) != ciEjecutarProceso)
        return false;
    const ZCMapObjeto* proceso = GetObjetoPropiedadInstruccion(Instruccion_Parametro1, linea);
    const ZCMapObjeto* dador = GetDadorInstruccion(linea);
    LoQueHay aqui, suyo;
    aqui.tipo = GetOrigenInstruccion(linea, aqui.tabla);
    // odNinguno can mean that nothing is there, or that the giver is a diCalculado line whose
    // result is not known beforehand. The check holds back in the second case.
    const bool seSabe = aqui.tipo != odNinguno || dador->GetTipo() != moInstruccion ||
                        GetDestinoInstruccion(GetComandoInstruccion(dador)) != diCalculado; // by what is found there
    if (!proceso || !seSabe || SirveAlProceso(proceso, aqui))
        return false;
    suyo.tipo = proceso->GetOrigen(suyo.tabla);
    // With the same table the kinds must differ, as equal ones would have passed SirveA. A process
    // for a record then needs one picked from what is there; with another table the record has to
    // be loaded first.
    const bool mismaTabla = aqui.tipo != odNinguno && aqui.tabla == suyo.tabla;
    QString remedio;
    if (suyo.tipo == odLista)
        remedio = ZCMapObjeto::tr("Meta esta línea en «%1»").arg(NombraComando(ciCargarLista));
    else if (mismaTabla)
        remedio = ZCMapObjeto::tr("Meta esta línea en «%1» para la ficha elegida, o en «%2» para todas las de la lista")
                      .arg(NombraComando(ciModificarFichaSeleccionada), NombraComando(ciRecorrerListaLecturaEscritura));
    else
        remedio = ZCMapObjeto::tr("Meta esta línea en «%1», y eso en «%2» con el código de la ficha")
                      .arg(NombraComando(ciRecorrerListaLecturaEscritura), NombraComando(ciCargarLista));
    if (mismaTabla) // its maker may have chosen the wrong one
        remedio += ZCMapObjeto::tr(". O cambie el «Origen» del proceso");
    info->AddErrorPropiedad(Instruccion_Parametro1, DiParaQueEs(proceso) + remedio);
    return true;
}

// Chains

static bool AnadeALaSalida(const ZCMapObjeto* dueno)
{
    return BuscaLinea(dueno, [](const ZCMapObjeto* linea) {
        return GetComandoInstruccion(linea) == ciAddFichaSalida || GetComandoInstruccion(linea) == ciAddListaSalida;
    });
}

/// Whether the object is among those that can be chosen there, behind the one before it.
static bool SeOfreceEnCadena(const ZCMapObjeto* o, int primera, int i)
{
    ZCEnumList ofrecidos;
    AddSiguientesCadena(o, primera, i, ofrecidos);
    const auto& suyo = o->Propiedad<ZCIdentificadorTotal>(i);
    return std::any_of(ofrecidos.valores.cbegin(), ofrecidos.valores.cend(),
                       [&suyo](const QVariant& valor) { return valor.value<ZCIdentificadorTotal>() == suyo; });
}

/// The chain ends at an object that hands nothing to the one behind it, or not what that one works on.
static void ControlaCadena(const ZCMapObjeto* o, int primera, int total, ZCMapErrorInfo* info)
{
    QList<ZCIdentificadorTotal> ids;
    GetIdObjetosCadena(o, primera, ids, total);
    // Looks at neighbours in pairs, so a chain of one has nothing to check and the last object
    // need not hand anything on. ids.at(n) is taken to sit in property primera + n: with n = 1, an
    // error about the giver goes to primera + 1 and one about the taker to primera + 2.
    for (int n = 0; n + 1 < ids.size(); ++n) {
        const ZCMapObjeto* objeto = ids.at(n).GetMapObjeto();
        const ZCMapObjeto* siguiente = ids.at(n + 1).GetMapObjeto();
        const ZCMapObjeto* proceso = objeto && objeto->GetTipo() == moProceso ? objeto : nullptr;
        ZCIdentificadorRef tabla;
        // A pair gets one error at most, and the order decides which: a missing destination, then
        // a next object that is not offered, then a process that adds nothing to the output. The
        // last test reads lines, so it is kept to language 0.
        if (proceso && proceso->GetDestino(tabla) == odNinguno)
            info->AddErrorPropiedad(
                primera + n,
                ZCMapObjeto::tr("%1 no entrega nada al objeto siguiente: le faltan «Tabla destino» y «Destino»")
                    .arg(proceso->GetIdentificador().GetTexto()));
        else if (objeto && siguiente && !SeOfreceEnCadena(o, primera, primera + n + 1))
            info->AddErrorPropiedad(
                primera + n + 1,
                ZCMapObjeto::tr("%1 no hace nada: no trabaja con lo que le entrega %2")
                    .arg(siguiente->GetIdentificador().GetTexto(), objeto->GetIdentificador().GetTexto()));
        else if (proceso && GetLenguajeProceso(proceso) == 0 && !AnadeALaSalida(proceso))
            info->AddErrorPropiedad(primera + n,
                                    ZCMapObjeto::tr("%1 no entrega nada al objeto siguiente: le falta una línea "
                                                    "«Añadir lista a la salida» o «Añadir ficha a la salida»")
                                        .arg(proceso->GetIdentificador().GetTexto()));
    }
}

/// The table of a form that stands alone in a view may extend that of the form around it.
static bool EsDeSuExtension(const QList<ZCIdentificadorTotal>& ids, const ZCIdentificadorRef& tabla)
{
    const ZCMapObjeto* unico = ids.size() == 1 ? ids.constFirst().GetMapObjeto() : nullptr;
    const ZCMapObjeto* suya = unico && (unico->GetTipo() == moFormulario || unico->GetTipo() == moFormularioQML)
                                  ? GetTablaAsociada(unico)
                                  : nullptr;
    return suya && GetTipoTabla(suya) == ttExtension && GetIDTablaDatosPadre(suya) == tabla;
}

static bool HayVista(const QList<ZCIdentificadorTotal>& ids)
{
    // A view anywhere in the chain is enough; it need not be the last object.
    return std::any_of(ids.cbegin(), ids.cend(),
                       [](const ZCIdentificadorTotal& id) { return ZCMapObjeto::EsAparcable(id.GetTipo()); });
}

static void DiQueNadieLoVe(const ZCMapObjeto* ultimo, int propiedad, ZCMapErrorInfo* info)
{
    info->AddErrorPropiedad(
        propiedad,
        ZCMapObjeto::tr(
            "Nadie ve lo que encuentra %1. Ponga como objeto siguiente una lista o un formulario, que lo muestre")
            .arg(ultimo->GetIdentificador().GetTexto()));
}

/// By its views, or by those of forms that these show.
static bool MuestraDentro(const ZCMapObjeto* formulario, const ZCMapObjeto* otro, QSet<const ZCMapObjeto*>& vistos)
{
    // `vistos` ends the search where forms show each other in a circle, which would otherwise
    // recurse without end.
    if (!formulario || formulario->GetTipo() != moFormulario || vistos.contains(formulario))
        return false;
    vistos.insert(formulario);
    const ZCSublista controles = GetSubObjetos(formulario, moControl);
    // If a view in form A ends in form B, and a view in B ends in A, the search for A starts at B,
    // reaches A and gives true. Only the last object of each chain is followed.
    return formulario == otro || std::any_of(controles.begin(), controles.end(), [&](const ZCMapObjeto* control) {
               QList<ZCIdentificadorTotal> ids;
               if (GetTipoControl(control) == ctVistaDeDatos)
                   GetIdObjetosCadena(control, Control_Objeto1, ids);
               return !ids.isEmpty() && MuestraDentro(ids.constLast().GetMapObjeto(), otro, vistos);
           });
}

void ControlaCadenaVista(const ZCMapObjeto* o, int primera, ZCMapErrorInfo* info)
{
    ControlaCadena(o, primera, numeroObjetosCadena, info);
    const ZCMapObjeto* padre = o->GetObjetoPadre();
    QList<ZCIdentificadorTotal> ids;
    GetIdObjetosCadena(o, primera, ids);
    const ZCMapObjeto* primero = ids.isEmpty() ? nullptr : ids.constFirst().GetMapObjeto();
    const ZCMapObjeto* ultimo = ids.isEmpty() ? nullptr : ids.constLast().GetMapObjeto();
    // The last of the chain sits ids.size() - 1 properties after the first, so with three objects
    // the error goes to primera + 2.
    if (ultimo && !HayVista(ids))
        DiQueNadieLoVe(ultimo, primera + ids.size() - 1, info);
    QSet<const ZCMapObjeto*> vistos;
    if (padre && o->GetTipo() == moControl && MuestraDentro(ultimo, padre, vistos))
        info->AddErrorPropiedad(primera + ids.size() - 1,
                                ZCMapObjeto::tr("%1 no se puede ver dentro de sí mismo. Elija otro objeto")
                                    .arg(padre->GetIdentificador().GetTexto()));
    if (!padre || !primero)
        return;
    LoQueHay aqui;
    aqui.tipo = padre->GetOrigen(aqui.tabla);
    // A column keeps the table of its parent's origin but works on a single row, so a list of A
    // counts as a record of A.
    if (o->GetTipo() == moTitanCol) {
        aqui.tipo = odFicha; // that of the row
    } else {
        // The first object may instead work on the record of an extension table, or be a lone form
        // whose table extends the parent's. Either is enough to skip the comparison with the
        // parent's origin, which would fail on the table.
        LoQueHay enExtension{odFicha, {}};
        GetIDTablaDelControl(o, enExtension.tabla);
        if ((GetMapFichaExtensionControl(o) && enExtension.SirveA(primero)) || EsDeSuExtension(ids, aqui.tabla))
            return;
    }
    if (!aqui.SirveA(primero))
        DiLoQueRecibe(primero, primera, aqui.tipo, aqui.tabla, info);
}

// Actions

/// What its lines change, and lose, is told there.
static bool PierdeCambios(const ZCMapObjeto* dueno)
{
    return BuscaLinea(dueno, [](const ZCMapObjeto* linea) {
        // This error list serves as a probe: it matters only whether ControlaCambioPerdido adds
        // something, and the messages are dropped with it.
        ZCMapErrorInfo suyos(linea->GetTipo(), linea->GetIdentificador(), nullptr);
        ControlaCambioPerdido(linea, &suyos);
        return suyos.TieneErrores();
    });
}

/// Whether nothing remains of an object once nobody takes what it has found.
static bool SoloEncuentra(const ZCMapObjeto* objeto)
{
    // A null object is treated as moNinguno and gives false, so a chain with an object that is not
    // found draws no complaint from ControlaSinVista.
    switch (objeto ? objeto->GetTipo() : moNinguno) {
    case moBusqueda:
    case moLupa:
    case moLocalizador:
    case moCesta: return true;
    case moProceso: return SoloEntrega(objeto) && !GetCambioSinGuardar(objeto, true) && !PierdeCambios(objeto);
    default: return false;
    }
}

/// People click, and nothing happens. In locators and baskets they can look at the records.
static void ControlaSinVista(const QList<ZCIdentificadorTotal>& ids, int propiedad, ZCMapErrorInfo* info)
{
    // `ids` must not be empty, which GetErroresAction makes sure of. A single object in the chain
    // that does more than find records is enough to raise no error.
    const ZCMapObjeto* ultimo = ids.constLast().GetMapObjeto();
    const EMITipoMapObjeto kind = ids.constLast().GetTipo();
    if (!ultimo || (kind != moProceso && kind != moBusqueda && kind != moLupa) ||
        !std::all_of(ids.cbegin(), ids.cend(),
                     [](const ZCIdentificadorTotal& id) { return SoloEncuentra(id.GetMapObjeto()); }))
        return;
    const QString id = ultimo->GetIdentificador().GetTexto();
    // On Action_Objeto there is no chain in which to put a view, so the advice begins with another
    // command. In a chain, a process without output lines must first get them, or a view behind it
    // would receive nothing.
    if (propiedad == Action_Objeto)
        info->AddErrorPropiedad(propiedad, ZCMapObjeto::tr("%1 no cambia ni muestra nada. Para ver lo que carga, elija "
                                                           "el comando «%2», y detrás del proceso una lista")
                                               .arg(id, GetDescripcionComandoAction(accDispararObjetos)));
    else if (kind == moProceso && !AnadeALaSalida(ultimo))
        info->AddErrorPropiedad(
            propiedad,
            ZCMapObjeto::tr(
                "%1 no cambia ni muestra nada. Para ver lo que carga, póngale «Tabla destino», «Lista» en «Destino» y "
                "al final una línea «%2». Y aquí, como objeto siguiente, una lista, que se abrirá")
                .arg(id, NombraComando(ciAddListaSalida)));
    else
        DiQueNadieLoVe(ultimo, propiedad, info);
}

void GetErroresAction(const ZCMapObjeto* accion, ZCMapErrorInfo* info)
{
    const EMIComandoAction comando = GetComandoAction(accion);
    if (comando == accDispararObjetos)
        ControlaCadena(accion, Action_Objeto1, 16, info);
    // What comes behind a process takes what that has changed.
    QList<ZCIdentificadorTotal> ids{GetIDObjetoComandoAction(accion)};
    if (comando == accDispararObjetos)
        GetIdObjetosAction(accion, ids);
    if (ids.isEmpty())
        return;
    const ZCMapObjeto* ultimo = ids.constLast().GetMapObjeto();
    // With accDispararObjetos the chain starts at Action_Objeto1, so the last of three objects is
    // at Action_Objeto1 + 2. The other commands have their one object in Action_Objeto.
    const int propiedad = comando == accDispararObjetos ? Action_Objeto1 + ids.size() - 1 : int(Action_Objeto);
    if (ultimo && ultimo->GetTipo() == moProceso)
        ControlaTrabajoEnCopia(ultimo, ids.size() == 1, propiedad, info);
    if (comando == accDispararObjetos || comando == accEjecutarProceso)
        ControlaSinVista(ids, propiedad, info);
}
