/*
 * Decides which properties of an action are shown, which values they offer and what is emptied
 * when another one changes. The command steers most of it: it settles whether a field, a target, a
 * form or a chain of objects applies, and which kinds of object fit. The table of the action is
 * the other input, since the origin, the fields and the matching processes depend on it. After a
 * property is set, PostSetPropiedadAction clears what no longer fits, so the visibility rules and
 * the clearing rules have to agree.
 */
#include "core/kinds/Action.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Dibujo.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/values/ZCEnumList.h"

namespace {

/// As people choose them.
constexpr EMIComandoAction comandosOfrecidos[] = {
    accDispararObjetos,
    accDispararSignal,
    accEjecutarProceso,
    accFichaAlta,
    accFichaModificacion,
    accFichaBaja,
    accAltaDeMaestro,
    accEdicionDeMaestro,
    accLocalizarMaestro,
    accListaFiltrar,
    accListaModificarCampo,
    accListaModificarCampoCondicionado,
    accListaMultipartir,
    accListaPartir,
    accListaReordenar,
    accListaInvertir,
    accListaConSeleccionados,
    accListaQuitarSeleccionado,
    accListaCamposDuplicados,
    accListaOtroVisor,
    accNavegarPluralesDeUno,
    accNavegarPluralesDeTodos,
    accNavegarMaestros,
    accMultitarea,
    accCacheDeFichas,
    accModificarPassword,
    accImpresorasLogicas,
    accSalir,
    accCortar,
    accCopiar,
    accPegar,
    accVentanaCerrar,
    accVentanaCerrarTodas,
    accVentanaCascada,
    accVentanaMosaico,
    accVentanaAnterior,
    accVentanaSiguiente,
    accPantallaCompleta,
    accPaginaWeb,
    accPaginaWebConInspector,
    accMensajesYAlertas,
    accAcercaDe,
};

/// Valid where a solution has them, but not offered any more.
constexpr EMIComandoAction comandosDeAntes[] = {accFichaFundir, accListaRebuscar, accListaCombinar, accAyuda};
// Only the sizes are compared, 42 + 4 = 46 at present, so a new command must go into exactly one
// of the lists. comandosDeAntes serves for this count alone.
static_assert(std::size(comandosOfrecidos) + std::size(comandosDeAntes) == accNumeroDeComandos,
              "a command is missing in both lists");

bool UsaCampo(EMIComandoAction comando) { return comando >= accAltaDeMaestro && comando <= accLocalizarMaestro; }

// Whether Action_Objeto applies: a form or locator for the commands with a field, a constant for
// the web pages, a process for accEjecutarProceso. AddObjetosAccion must offer something for the
// same commands.
bool UsaObjeto(EMIComandoAction comando)
{
    return UsaCampo(comando) || comando == accPaginaWeb || comando == accPaginaWebConInspector ||
           comando == accEjecutarProceso;
}

// Covers indexes 12 to 27; Action_Objeto, 11, is left out because it does not belong to the chain.
bool EsObjetoDeCadena(int i) { return i >= Action_Objeto1 && i <= Action_Objeto16; }

/// Empties what the new command cannot use.
void AjustaAComando(ZCMapObjeto* o)
{
    // The command has already been stored at this point, so this is the new one.
    const EMIComandoAction comando = GetComandoAction(o);
    // Slot 0 is an object to set off under one command and a queue under accEjecutarProceso.
    // Emptying it keeps a former object from being taken for the queue.
    if (comando != accDispararObjetos)
        SetIdObjetoAction(o, 0, ZCIdentificadorTotal());
    if (comando != accFichaAlta)
        SetFormularioAction(o, ZCIdentificadorRef());
    if (!UsaCampo(comando))
        SetIDCampoComandoAction(o, ZCIdentificadorPrimario());
    // The target survives only between commands that need the same kind. From accAltaDeMaestro to
    // accEdicionDeMaestro a form is kept; on to accLocalizarMaestro it is emptied, as a locator is
    // needed there. A target that cannot be resolved is kept under a command with a field. The
    // commands without a field start with none, so a constant for a web page is not left where a
    // process is expected.
    const ZCMapObjeto* objeto = GetIDObjetoComandoAction(o).GetMapObjeto();
    const EMITipoMapObjeto kind = comando == accLocalizarMaestro ? moLocalizador : moFormulario;
    if (!UsaCampo(comando) || (objeto && objeto->GetTipo() != kind))
        SetIDObjetoComandoAction(o, ZCIdentificadorTotal());
}

// Shows the identifier but stores the kind with the full ID, because the property that receives it
// can point to different kinds of object and must be resolvable later.
void AddItemTotalID(const ZCMapObjeto* objeto, ZCEnumList& items)
{
    items.addItem(objeto->GetIdentificador().GetTexto(),
                  QVariant::fromValue(ZCIdentificadorTotal(objeto->GetTipo(), objeto->GetFullID())));
}

/// What fills a record of the table that the field links to: its forms or its locators.
void AddObjetosDeMaestro(const ZCMapObjeto* o, EMITipoMapObjeto kind, ZCEnumList& items)
{
    // Until a field has been chosen there is no linked table to search by, so the list stays
    // empty.
    const ZCMapCaja* caja = o->GetCaja();
    const ZCMapObjeto* campo = GetMapCampoComandoAction(o);
    if (!caja || !campo)
        return;
    QList<const ZCMapObjeto*> objetos;
    const ZCIdentificadorRef tabla = GetIDTablaEnlazada(campo);
    // A locator ends at a record, so its destination is matched with the linked table; a form
    // starts from a record, so its origin is.
    if (kind == moLocalizador)
        caja->GetAllObjetosSegunDestino(kind, odFicha, tabla, objetos);
    else
        caja->GetAllObjetosSegunOrigen(kind, odFicha, tabla, objetos);
    // qAsConst keeps the loop from detaching the Qt list and copying it.
    for (const ZCMapObjeto* objeto : qAsConst(objetos))
        AddItemTotal(objeto, items);
}

void AddObjetosAccion(const ZCMapObjeto* o, ZCEnumList& items)
{
    switch (GetComandoAction(o)) {
    case accAltaDeMaestro:
    case accEdicionDeMaestro: AddObjetosDeMaestro(o, moFormulario, items); break;
    case accLocalizarMaestro: AddObjetosDeMaestro(o, moLocalizador, items); break;
    case accPaginaWeb:
    case accPaginaWebConInspector:
        for (const ZCMapObjeto* constante : GetObjetosVisibles(o, moConstante))
            AddItemTotalID(constante, items);
        break;
    case accEjecutarProceso: {
        // A process fits if it needs no origin or works on the table of the action. An action on
        // table A is offered the processes without origin and those of A, but not those of B.
        const ZCIdentificadorRef tabla = GetIdTablaAsociada(o);
        for (const ZCMapObjeto* proceso : GetObjetosVisibles(o, moProceso))
            if (GetTipoOrigenProceso(proceso) == odNinguno || GetIdTablaAsociada(proceso) == tabla)
                AddItemTotalID(proceso, items);
        break;
    }
    default: break;
    }
}

// Choices for Action_Objeto1 in its two roles: the queue of a process, or the first object to set
// off. Other commands get nothing.
void AddPrimerosObjetosAccion(const ZCMapObjeto* o, ZCEnumList& items)
{
    const ZCMapCaja* caja = o->GetCaja();
    if (GetComandoAction(o) == accEjecutarProceso) {
        for (const ZCMapObjeto* cola : GetObjetosVisibles(o, moCola))
            AddItemTotalID(cola, items);
    } else if (GetComandoAction(o) == accDispararObjetos && caja) {
        // GetOrigenAction also fills tabla, so it is called in a statement of its own: inside the
        // argument list below, the order of evaluation would not be fixed.
        ZCIdentificadorRef tabla;
        const EMIOrigenDeDatos origen = GetOrigenAction(o, tabla);
        caja->GetAllObjetosDisparablesSegunOrigen(origen, tabla, items, false);
    }
}

void AddFormulariosAction(const ZCMapObjeto* o, ZCEnumList& items)
{
    // The empty reference is a real choice here, the same value that AjustaAComando puts back.
    items.addItem(QCoreApplication::translate("ZCMapInfoAction", ".Genérico"),
                  QVariant::fromValue(ZCIdentificadorRef()));
    // Forms without a table are left out.
    for (const ZCMapObjeto* formulario : GetObjetosVisibles(o, moFormulario))
        if (!GetIdTablaAsociada(formulario).IsEmpty())
            AddItemRef(formulario, items);
    items.Sort();
}

} // namespace

bool SePuedeElegirAction(const ZCMapObjeto* o)
{
    // These three are refused whatever the state of the object. accAyuda is not offered any more
    // either, but still depends on IsActionEnabled like the rest.
    switch (GetComandoAction(o)) {
    case accFichaFundir:
    case accListaRebuscar:
    case accListaCombinar: return false;
    default: return o->IsActionEnabled();
    }
}

bool IsVisiblePropiedadAction(int i, ZCMapObjeto* o)
{
    const EMIComandoAction comando = GetComandoAction(o);
    switch (i) {
    // The pointer serves as a condition: without a table there is no origin to choose.
    case Action_Origen: return GetTablaAsociada(o);
    case Action_Formulario: return comando == accFichaAlta;
    case Action_Campo: return UsaCampo(comando);
    case Action_Objeto: return UsaObjeto(comando);
    case Action_Objeto1: return comando == accDispararObjetos || comando == accEjecutarProceso;
    default:
        // Properties outside the chain are always shown. From Action_Objeto2 on, a slot appears
        // only while the command sets off objects and the slots before it are filled, so the chain
        // grows one slot at a time.
        return !EsObjetoDeCadena(i) || (comando == accDispararObjetos && EstaLlenaCadenaHasta(o, Action_Objeto1, i));
    }
}

// Keeps the chain free of gaps. If Action_Objeto3 (14) is emptied, Action_Objeto4 (15) is no
// longer visible and is emptied too; setting it comes back here for 16, and so on to 27. The test
// for Action_Objeto16 ends this, as 27 + 1 = 28 is no longer a property but their number.
void PostSetPropiedadAction(int i, ZCMapObjeto* o)
{
    if (i == Action_Comando)
        AjustaAComando(o);
    else if (EsObjetoDeCadena(i) && i != Action_Objeto16 && !IsVisiblePropiedadAction(i + 1, o))
        o->SetDataPropiedad(i + 1, ZCIdentificadorTotal()); // which empties the rest
}

// Only the field is looked up in a table; for other properties the reference is left as it came.
void GetTablaPropiedadAction(int i, ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    if (i == Action_Campo && UsaCampo(GetComandoAction(o)))
        tabla = GetIdTablaAsociada(o);
}

void GetItemsPropiedadAction(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    switch (i) {
    case Action_Origen:
        if (GetTablaAsociada(o))
            for (int origen : {odFicha, odLista})
                _apszMOGenericOrigenDeDatos.AddItem(origen, items);
        break;
    case Action_Icono: AddObjetosVisibles(o, moDibujo, items, true); break;
    case Action_TeclaAceleradora: CargaEnumConTeclasAceleradoras(items); break;
    // Offers only the current commands, so an action that holds an older one has a valid value
    // that is not in this list.
    case Action_Comando:
        for (EMIComandoAction comando : comandosOfrecidos)
            _apszMOActionComandos.AddItem(comando, items);
        break;
    case Action_Formulario: AddFormulariosAction(o, items); break;
    case Action_Campo:
        // Null when the command takes no field or the action has no table; the list then stays
        // empty.
        if (const ZCMapObjeto* tabla = UsaCampo(GetComandoAction(o)) ? GetTablaAsociada(o) : nullptr)
            GetCamposPunteroTabla(tabla, items);
        break;
    case Action_Objeto: AddObjetosAccion(o, items); break;
    case Action_Objeto1: AddPrimerosObjetosAccion(o, items); break;
    default:
        if (EsObjetoDeCadena(i))
            AddSiguientesCadena(o, Action_Objeto1, i, items);
        break;
    }
}

ZCMapObjeto* GetObjetoPropiedadAction(int i, const ZCMapObjeto* o)
{
    // The general lookup goes first. A field needs the second step when that finds nothing,
    // because its identifier is looked up within the table of the action.
    ZCMapObjeto* objeto = GetObjetoPropiedad(i, o);
    return !objeto && i == Action_Campo ? GetMapCampoComandoAction(o) : objeto;
}

EMIOrigenDeDatos GetOrigenAction(const ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    tabla = GetIdTablaAsociada(o);
    // The stored origin counts only if the table can be found; otherwise the answer is odNinguno,
    // even if tabla has been given an identifier.
    return GetTablaAsociada(o) ? EMIOrigenDeDatos(o->Propiedad<qint8>(Action_Origen)) : odNinguno;
}

QString GetDescripcionOrigenAction(const ZCMapObjeto* o)
{
    // Needed only for the call; the table itself is not used.
    ZCIdentificadorRef tabla;
    return GetDescripcionOrigenDeDatos(GetOrigenAction(o, tabla));
}

void GetIconoAction(const ZCMapObjeto* o, QIcon& icono) { GetIconoDibujo(GetIconoAction(o), icono); }
const ZCImagen* GetImagenIconoAction(const ZCMapObjeto* o) { return GetImagenDibujo(GetIconoAction(o)); }

// Null without a table, so callers must check the result.
ZCMapObjeto* GetMapCampoComandoAction(const ZCMapObjeto* o)
{
    const ZCMapObjeto* tabla = GetTablaAsociada(o);
    return tabla ? tabla->GetObjeto(moCampo, GetIDCampoComandoAction(o)) : nullptr;
}
