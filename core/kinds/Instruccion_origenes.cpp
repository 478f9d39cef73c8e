/*
 * Works out which table and which kind of data, record or list, an instruction receives and hands
 * to its block, and finds the objects its parameters name. Origin and destination call each other:
 * the origin of a nested line is the destination of its parent, and so on upwards until the
 * enclosing object answers with its own origin. Some destinations depend on names given in earlier
 * lines, so those are looked up by a backward search. The table travels in a reference argument
 * and the kind in the return value, so a caller must look at both.
 */
#include "core/kinds/BlocFormularios.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Control.h"
#include "core/kinds/Historico.h"
#include "core/kinds/IndiceComplejo.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/Subcontrol.h"
#include "core/kinds/TuboFicha.h"
#include "core/kinds/TuboLista.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"

// What an instruction works on, what its block works on, and the objects that its parameters name.

namespace {

/// The object of a kind whose reference is the text of parameter 1.
ZCMapObjeto* GetObjetoParametro1(const ZCMapObjeto* o, EMITipoMapObjeto kind)
{
    ZCIdentificadorRef ref;
    ref.SetID(GetParamInstruccion(o, 1));
    return GetEstibador()->GetObjeto(kind, ref);
}

/// The field or plural link of the table of the place that parameter 1 names.
ZCMapObjeto* GetSubObjetoTablaParametro1(const ZCMapObjeto* o, EMITipoMapObjeto kind)
{
    const ZCMapObjeto* tabla = GetTablaOrigenInstruccion(o);
    // The origin table comes from the lines around this one, so a field name means nothing until
    // that table is known; without one the result is null.
    return tabla ? tabla->GetObjeto(kind, ZCIdentificadorPrimario(GetParamInstruccion(o, 1))) : nullptr;
}

/// What `objeto` hands over, or without a table what the instruction works on itself.
EMIOrigenDeDatos GetDestinoOrOrigen(const ZCMapObjeto* o, const ZCMapObjeto* objeto, ZCIdentificadorRef& tabla)
{
    if (!objeto)
        return odNinguno;
    // The answer goes into a separate reference first, so that `tabla` is not touched while it is
    // unclear whether `objeto` has a table at all.
    ZCIdentificadorRef destino;
    const EMIOrigenDeDatos tipo = objeto->GetDestino(destino);
    if (destino.IsEmpty())
        return GetOrigenInstruccion(o, tabla);
    tabla = destino;
    return tipo;
}

} // namespace

// Origins and destinations

EMIOrigenDeDatos GetOrigenInstruccion(const ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    // A nested line receives what its parent hands over, not what the parent itself received. Each
    // round of this recursion climbs one level, so it ends at the outermost line, where the object
    // that holds it gives the origin.
    if (const ZCMapObjeto* padre = GetInstruccionPadreInstruccion(o))
        return GetDestinoInstruccion(padre, tabla);
    const ZCMapObjeto* proceso = o->GetObjetoPadre();
    return proceso ? proceso->GetOrigen(tabla) : odNinguno;
}

// Kind and table are settled separately. The class of the command fixes the kind, while the table
// is inherited from the origin, named by a parameter or calculated. `tabla` may stay as it was
// when nothing is found, so pass an empty reference if emptiness is to mean unknown.
EMIOrigenDeDatos GetDestinoInstruccion(const ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    switch (GetDestinoInstruccion(GetComandoInstruccion(o))) {
    case diSinBloque: break;
    case diMismoOrigen: return GetOrigenInstruccion(o, tabla);
    // Called for the table alone: the kind of the origin is dropped, since a record taken from a
    // list keeps the table but is now a record.
    case diFichaDelOrigen: GetOrigenInstruccion(o, tabla); return odFicha;
    case diListaDelOrigen: GetOrigenInstruccion(o, tabla); return odLista;
    case diFicha: GetTablaDestinoInstruccion(o, tabla); return odFicha;
    case diLista: GetTablaDestinoInstruccion(o, tabla); return odLista;
    case diCalculado: return GetDestinoCalculadoInstruccion(o, tabla);
    }
    return odNinguno;
}

// Climbs to the object that really supplies the data of the line, passing over instructions that
// merely hand on their own origin. For a line inside a diMismoOrigen block inside a diFicha block,
// the result is the diFicha block. The first step up is unconditional, so the line itself is never
// returned, and the chain of parents has to end in something other than an instruction.
const ZCMapObjeto* GetDadorInstruccion(const ZCMapObjeto* o)
{
    do
        o = o->GetObjetoPadre();
    while (o->GetTipo() == moInstruccion && GetDestinoInstruccion(GetComandoInstruccion(o)) == diMismoOrigen);
    return o;
}

EMIOrigenDeDatos GetDestinoCalculadoInstruccion(const ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    switch (GetComandoInstruccion(o)) {
    // The block gets what the called process hands over. If that process exists but names no
    // table, the block goes on with the data of this line; if it does not exist, there is no
    // destination.
    case ciEjecutarProceso: return GetDestinoOrOrigen(o, GetObjetoParametro1(o, moProceso), tabla);
    case ciDispararObjeto: return GetDestinoOrOrigen(o, GetObjetoManejadorInstruccion(o), tabla);
    case ciInterfazProcesarPVC:
    case ciInterfazPVCGetMultisel: return GetOrigenIdCompuestoControl(o, tabla);
    // The table is that of the object shown, but the kind is a record even when that object hands
    // over a list.
    case ciInterfazPVCGetFichaEdicion: GetOrigenIdCompuestoControl(o, tabla); return odFicha;
    default: return odNinguno;
    }
}

// Fills in the table alone; the kind is decided by the callers. When a name cannot be resolved
// `tabla` mostly keeps its former value, whereas the ciInterfaz commands clear it first.
void GetTablaDestinoInstruccion(const ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    const QString& param1 = GetParamInstruccion(o, 1);
    switch (GetComandoInstruccion(o)) {
    case ciCestaCrearLocal:
    case ciCargarLista: tabla.SetID(param1); break;
    case ciCrearNuevaFichaMemoria: tabla.SetID(GetParamInstruccion(o, 2)); break;
    case ciCestaProcesar:
        // A local basket hides a stored one of the same name, so it is searched for first. Its
        // name is in parameter 2 and its table in parameter 1: after a ciCestaCrearLocal with
        // "CLI" and "tmp", a ciCestaProcesar of "tmp" works on table "CLI".
        if (ZCMapObjeto* local = BuscaInstruccionPrevia(ciCestaCrearLocal, o, 2, param1, nullptr))
            GetTablaDestinoInstruccion(local, tabla);
        else if (const ZCMapObjeto* cesta = GetObjetoParametro1(o, moCesta))
            tabla = GetIdTablaAsociada(cesta);
        break;
    case ciAltaFicha:
    case ciProcesarFichaMemoria:
        // The name "drop" is reserved for the record that the process hands over. Any other name
        // has to match an earlier line that created the record, and that line is asked for its
        // table: parameter 2 for a new record, the table of its own origin for a copy.
        if (param1 == QLatin1String("drop"))
            GetDestinoProcesoInstruccion(o, tabla);
        else if (ZCMapObjeto* creadora = BuscaInstruccionesPrevias({ciCrearNuevaFichaMemoria, ciCrearCopiaFichaMemoria},
                                                                   o, 1, param1, nullptr))
            GetTablaDestinoInstruccion(creadora, tabla);
        break;
    case ciAltaFichaMaestroFormulario:
    case ciLeerFichaMaestro:
    case ciModificarFichaMaestro:
    case ciCargarMaestros:
        if (const ZCMapObjeto* campo = GetSubObjetoTablaParametro1(o, moCampo))
            tabla = GetIDTablaEnlazada(campo);
        break;
    case ciCrearCopiaFichaMemoria:
        if (const ZCMapObjeto* origen = GetTablaOrigenInstruccion(o))
            tabla = origen->GetFullID();
        break;
    case ciBusqueda:
    case ciLocalizador:
        if (const ZCMapObjeto* objeto =
                GetObjetoParametro1(o, GetTipoMapObjetoParamInstruccion(GetComandoInstruccion(o), 1)))
            tabla = GetIdTablaAsociada(objeto);
        break;
    case ciCargarHistorico:
        if (const ZCMapObjeto* plural = GetSubObjetoTablaParametro1(o, moHistorico))
            tabla = GetIDTablaHistorico(plural);
        break;
    case ciTuboFicha:
        if (const ZCMapObjeto* tubo = GetObjetoParametro1(o, moTuboFicha))
            tabla = GetTablaDestinoTuboFicha(tubo);
        break;
    case ciTuboLista:
    case ciTuboListaInducido:
        if (const ZCMapObjeto* tubo = GetObjetoParametro1(o, moTuboLista))
            tabla = GetTablaDestinoTuboLista(tubo);
        break;
    case ciInterfazProcesarPVC:
    case ciInterfazPVCGetMultisel:
    case ciInterfazPVCClearMultisel:
    case ciInterfazPVCAddFichaMultisel:
    case ciInterfazPVCRemoveFichaMultisel:
    case ciInterfazPVCGetFichaEdicion: GetOrigenIdCompuestoControl(o, tabla); break;
    case ciCargarListaIndiceComplejo:
        if (const ZCMapObjeto* indice = GetObjetoParametro1(o, moIndiceComplejo))
            tabla = GetTablaBusquedasIndiceComplejo(indice);
        break;
    default: break;
    }
}

ZCMapObjeto* GetTablaOrigenInstruccion(const ZCMapObjeto* o)
{
    // Starts empty on purpose: the functions below may leave the reference alone, and only then
    // does an empty one tell that there is no table.
    ZCIdentificadorRef tabla;
    GetOrigenInstruccion(o, tabla);
    return tabla.IsEmpty() ? nullptr : GetEstibador()->GetObjeto(moTabla, tabla);
}

EMIOrigenDeDatos GetDestinoProcesoInstruccion(const ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    // Instructions can also live in objects that are not processes; those have no process
    // destination, and `tabla` is left alone.
    const ZCMapObjeto* proceso = o->GetObjetoPrincipal();
    if (proceso->GetTipo() != moProceso)
        return odNinguno;
    tabla = GetTablaDestinoProceso(proceso);
    return GetTipoDestinoProceso(proceso);
}

// Earlier instructions

namespace {

/// The last instruction before position `fin`, or in the block of one of them, that `vale` accepts.
template<class F>
ZCMapObjeto* BuscaHaciaAtras(const ZCContenedorMapObjetos* contenedor, int fin, F vale)
{
    const ZCSublista* instrucciones = contenedor->GetSublista(moInstruccion);
    // Position `fin` itself is excluded. With `fin` 3 the order is 2, the block of 2, 1, the block
    // of 1, 0, the block of 0. An instruction is tried before its own block, so it wins over a
    // match nested in it. With `fin` 0 nothing is searched.
    for (int i = fin - 1; i >= 0; --i) {
        ZCMapObjeto* instruccion = instrucciones->at(i);
        if (vale(instruccion))
            return instruccion;
        if (ZCMapObjeto* interior = BuscaHaciaAtras(instruccion, instruccion->GetNumeroObjetos(moInstruccion), vale))
            return interior;
    }
    return nullptr;
}

} // namespace

ZCMapObjeto* BuscaInstruccionPrevia(EMIComandoInstruccion comando, const ZCMapObjeto* o, int n, const QString& texto,
                                    const ZCContenedorMapObjetos* contenedor)
{
    return BuscaInstruccionesPrevias({comando}, o, n, texto, contenedor);
}

// Looks for the nearest earlier line with one of the commands whose parameter `n` equals `texto`;
// an `n` of -1 accepts any text. With an instruction in `o` the search starts there and
// `contenedor` is ignored; with a null `o` all of `contenedor` is searched from its end.
ZCMapObjeto* BuscaInstruccionesPrevias(const QList<EMIComandoInstruccion>& comandos, const ZCMapObjeto* o, int n,
                                       const QString& texto, const ZCContenedorMapObjetos* contenedor)
{
    const auto vale = [&](const ZCMapObjeto* instruccion) {
        return comandos.contains(GetComandoInstruccion(instruccion)) &&
               (n == -1 || GetParamInstruccion(instruccion, n) == texto);
    };
    if (!o)
        return contenedor ? BuscaHaciaAtras(contenedor, contenedor->GetNumeroObjetos(moInstruccion), vale) : nullptr;
    while (o && o->GetContenedor()) {
        if (ZCMapObjeto* previa = BuscaHaciaAtras(o->GetContenedor(), o->GetContenedor()->LocalizaObjeto(o), vale))
            return previa;
        ZCMapObjeto* padre = GetInstruccionPadreInstruccion(o);
        if (padre && vale(padre))
            return padre;
        o = padre;
    }
    return nullptr;
}

// Named objects

ZCMapObjeto* GetObjetoManejadorInstruccion(const ZCMapObjeto* o)
{
    // Parameter 1 is a handle name, which gets its meaning from the nearest earlier
    // ciCrearManejadorObjeto with the same name. Parameter 2 of that line identifies the object;
    // without such a line, or if the text cannot be parsed, the result is null.
    const ZCMapObjeto* creadora =
        BuscaInstruccionPrevia(ciCrearManejadorObjeto, o, 1, GetParamInstruccion(o, 1), nullptr);
    ZCIdentificadorTotal total;
    return creadora && total.SetIDCompuesto(GetParamInstruccion(creadora, 2)) ? total.GetMapObjeto() : nullptr;
}

namespace {

/// The view or form that a control of a form shows. A control that holds forms takes the next element of the path too.
ZCMapObjeto* GetObjetoMostrado(const ZCMapObjeto* control, QStringList& partes)
{
    switch (GetTipoControl(control)) {
    case ctSeparadorDeFormularios:
    case ctCajaDeFormularios:
    case ctPilaDeFormularios:
    case ctSplitter: {
        // The control alone does not tell which of its forms is meant, so a path that ends here
        // leads to nothing. The element is removed from the caller's list, which then continues
        // inside the form.
        if (partes.isEmpty())
            return nullptr;
        const ZCMapObjeto* subcontrol = control->GetObjeto(moSubcontrol, ZCIdentificadorPrimario(partes.takeFirst()));
        return subcontrol ? GetMapObjetoFormularioSubcontrol(subcontrol) : nullptr;
    }
    case ctVistaDeDatos: return GetMapObjetoPVCFinalControl(control);
    default: return nullptr;
    }
}

} // namespace

/// Unlike the paths of events, this one ends at what a control shows, may start at any frame of the box, and passes
/// over controls and docks that do not exist.
const ZCMapObjeto* GetMapObjetoByIdCompuestoControl(const ZCMapObjeto* o)
{
    const ZCMapObjeto* objeto = o->GetObjetoPrincipal();
    const QString& senda = GetParamInstruccion(o, 1);
    // An empty path means the main object itself, provided that it belongs to a table.
    if (senda.isEmpty())
        return objeto->EsObjetoAsociadoTabla() ? objeto : nullptr;

    QStringList partes;
    const bool desdeMarco = senda.startsWith(QLatin1Char('.'));
    PartirIDCampo(desdeMarco ? senda.mid(1) : senda, partes);
    if (desdeMarco) {
        const ZCMapCaja* caja = objeto->GetCaja();
        objeto =
            caja && !partes.isEmpty() ? caja->GetObjeto(moMarco, ZCIdentificadorPrimario(partes.takeFirst())) : nullptr;
    }
    // Each round removes at least one element, so the loop ends even when the object stays the
    // same. With the elements X and V, where the form has no control X, V is looked up in that
    // same form. A control that exists but shows nothing makes the object null and ends the walk.
    while (objeto && !partes.isEmpty()) {
        const QString parte = partes.takeFirst();
        const ZCIdentificadorPrimario id(parte);
        switch (objeto->GetTipo()) {
        case moFormulario:
            if (const ZCMapObjeto* control = objeto->GetObjeto(moControl, id))
                objeto = GetObjetoMostrado(control, partes);
            break;
        case moMarco:
            // Checked beforehand because following the path with an unknown dock would replace the
            // frame; leaving here keeps it for the next element.
            if (!objeto->GetObjeto(moDock, id))
                break;
            Q_FALLTHROUGH();
        case moMultiVista: {
            QList<const ZCMapObjeto*> nombrados;
            objeto = objeto->SigueSendaControl({parte}, nombrados);
            break;
        }
        case moBlocFormularios:
            objeto = GetEstibador()->GetObjeto(moFormulario, GetFormularioBlocFormularios(objeto));
            break;
        default: break;
        }
    }
    return objeto;
}

EMIOrigenDeDatos GetOrigenIdCompuestoControl(const ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    // Cleared first, so that a path that leads nowhere does not leave the caller with an earlier
    // table.
    tabla.SetID(QByteArray());
    const ZCMapObjeto* objeto = GetMapObjetoByIdCompuestoControl(o);
    return objeto ? objeto->GetDestino(tabla) : odNinguno;
}

namespace {

/// Where the sub-object lives that parameter i names.
const ZCMapObjeto* GetContenedorParametro(int i, const ZCMapObjeto* o, EMITipoMapObjeto kind)
{
    switch (kind) {
    case moDock: {
        const ZCMapCaja* caja = o->GetCaja();
        return caja ? caja->GetObjeto(moMarco, ZCIdentificadorPrimario("AUTOEXEC")) : nullptr;
    }
    case moCampo:
    case moIndice:
    case moHistorico: {
        ZCIdentificadorRef tabla;
        o->GetTablaPropiedad(i, tabla);
        return GetEstibador()->GetObjeto(moTabla, tabla);
    }
    case moVariable:
        if (EsParamVariableLocal(o, i))
            return o->GetObjetoPrincipal();
        return GetObjetoDeVariablesInstruccion(o);
    // A subcontrol is named within its control, which the parameter just before it names. This
    // calls back with a smaller index, and parameter 1 has none before it.
    case moSubcontrol: return i >= 2 ? GetObjetoPropiedadInstruccion(i - 1, o) : nullptr;
    default: return o->GetObjetoPrincipal();
    }
}

} // namespace

// Finds the object whose variables the line reads or sets: through a handle for the
// ciGetVariableLocalObjeto family, through a control of the main object for the ciInterfaz one.
// Other commands give null.
ZCMapObjeto* GetObjetoDeVariablesInstruccion(const ZCMapObjeto* o)
{
    switch (GetComandoInstruccion(o)) {
    case ciGetVariableLocalObjeto:
    case ciSetVariableLocalObjeto:
    case ciGetVariableLocalObjeto_ItemArray:
    case ciSetVariableLocalObjeto_ItemArray: return GetObjetoManejadorInstruccion(o);
    case ciInterfazGetVariableLocal:
    case ciInterfazSetVariableLocal:
    case ciInterfazGetVariableLocal_ItemArray:
    case ciInterfazSetVariableLocal_ItemArray: {
        ZCMapObjeto* principal = const_cast<ZCMapObjeto*>(o->GetObjetoPrincipal());
        ZCMapObjeto* control = GetEstibador()->GetControl(principal, GetParamInstruccion(o, 1));
        // The variables belong to the view that the control shows, not to the control. Anything
        // else that the lookup finds is taken as it is.
        return control && control->GetTipo() == moControl ? GetMapObjetoPVCFinalControl(control) : control;
    }
    default: return nullptr;
    }
}

// Resolves parameter `i`, counted from 1, according to its data type. A total reference carries
// its own kind, a plain reference needs the kind that the command declares, and an identifier is
// unique only within a container, which has to be found first. Out of range, of another type or
// without a container, the result is null.
ZCMapObjeto* GetObjetoPropiedadInstruccion(int i, const ZCMapObjeto* o)
{
    if (i < 1 || i > GetNumeroParametrosComandoInstruccion(o))
        return nullptr;
    const EMITipoMapObjeto kind = GetTipoMapObjetoParamInstruccion(GetComandoInstruccion(o), i);
    const QString& texto = GetParamInstruccion(o, i);
    switch (GetTipoDeDatoParamInstruccion(GetComandoInstruccion(o), i)) {
    case tdReferenciaTotal: {
        ZCIdentificadorTotal total;
        return total.SetIDCompuesto(texto) ? total.GetMapObjeto() : nullptr;
    }
    case tdReferencia: {
        ZCIdentificadorRef ref;
        ref.SetID(texto);
        return kind == moNinguno ? nullptr : GetEstibador()->GetObjeto(kind, ref);
    }
    case tdIdentificador: {
        const ZCMapObjeto* contenedor = GetContenedorParametro(i, o, kind);
        return contenedor ? contenedor->GetObjeto(kind, ZCIdentificadorPrimario(texto)) : nullptr;
    }
    default: return nullptr;
    }
}
