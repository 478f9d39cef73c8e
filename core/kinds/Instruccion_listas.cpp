/*
 * Fills the lists from which the command of an instruction and its parameters are chosen, explains
 * why a command cannot be used at a place, and turns an instruction into readable text.
 * GetItemsPropiedadInstruccion is the entry for the lists: AddComandos filters commands through
 * Lugar, which gathers where the instruction stands, while AddItems picks a helper by the declared
 * type of the parameter and leaves the rest to AddItemsParametro. The descriptions go through
 * GetTextoParametro, which shares the enumeration table of GetNombresParametro with the lists, so
 * a value reads as it was chosen. The helpers add nothing when the table, box or object they
 * depend on is not there.
 */
#include "core/connectors/ZCSqlDataBaseRun.h"
#include "core/kinds/AlternadorLista.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Control.h"
#include "core/kinds/Dock.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/ProtocoloTCP.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/Trigger.h"
#include "core/kinds/Variable.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"

#include <QCoreApplication>
#include <QTextCodec>

// What can be chosen for the command of an instruction and for its parameters, and how an instruction reads.

namespace {

/// Where an instruction stands.
struct Lugar
{
    // The main object is asked for only when there is a parent; Permite takes a null `principal`
    // as "place unknown" and then does not restrict by kind of object.
    explicit Lugar(const ZCMapObjeto* o) : principal(o && o->GetObjetoPadre() ? o->GetObjetoPrincipal() : nullptr)
    {
        // Without an instruction the defaults stay: no origin, no destination, empty tables.
        // Permite then refuses just the giPendientes group.
        if (!o)
            return;
        const ZCMapObjeto* dueno = GetProcesoInstruccion(o);
        // A trigger with no type chosen is not counted as late, so it does not lose
        // ciSetRetornoProcesoNo.
        esTardio = dueno->GetTipo() == moTrigger && GetTipoTrigger(dueno) != trgNinguno && !EsTriggerAnterior(dueno);
        origen = GetOrigenInstruccion(o, tabla);
        destino = GetDestinoProcesoInstruccion(o, tablaDestino);
    }

    bool Permite(EMIComandoInstruccion) const;

    const ZCMapObjeto* principal;
    bool esTardio = false; ///< in a trigger that runs when the change has been made
    EMIOrigenDeDatos origen = odNinguno;
    ZCIdentificadorRef tabla;
    EMIOrigenDeDatos destino = odNinguno; ///< what the process hands over
    ZCIdentificadorRef tablaDestino;
};

// Judges the place alone. Whether the command can work with the record or list at hand is a
// separate test, AceptaOrigenComandoInstruccion, which callers have to add.
bool Lugar::Permite(EMIComandoInstruccion comando) const
{
    if (GetGrupoInstrucciones(comando) == giPendientes)
        return false;
    switch (comando) {
    case ciTCPEnviarBuffer:
    case ciTCPEnviarFichero:
    case ciTCPEnviarLinea:
    case ciTCPRecibirBuffer:
    case ciTCPRecibirFichero:
    case ciTCPRecibirHasta:
    case ciTCPRecibirLinea:
    case ciTCPEnviarByte:
    case ciTCPRecibirByte:
    case ciTCPEnviarUInt16:
    case ciTCPRecibirUInt16:
    case ciTCPEnviarUInt32:
    case ciTCPRecibirUInt32:
    case ciTCPEnviarUInt64:
    case ciTCPRecibirUInt64: return !principal || principal->GetTipo() == moProtocoloTCP;
    case ciInterfazAceptar:
    case ciInterfazCancelar:
    case ciInterfazActivateSubcontrol:
    case ciInterfazIsActivatedSubcontrol:
    case ciInterfazSetEnabledSubcontrol:
    case ciInterfazIsEnabledSubcontrol:
    case ciInterfazDoAltaModificacion: return !principal || principal->GetTipo() == moFormulario;
    case ciInterfazPVCEjecutarEventoSlot:
    case ciInterfazPVCGetFichaEdicion: return !principal || principal->EsAparcable();
    case ciSetRetornoProcesoNo: // later it is too late to refuse
        return !esTardio;
    // A single record can be handed over whenever the tables agree. A list also needs the
    // destination to be of the same sort as the origin, as the next case asks.
    case ciAddFichaSalida: return tablaDestino == tabla;
    case ciAddListaSalida: return tablaDestino == tabla && destino == origen;
    default: return true;
    }
}

/// The parameters whose choices are the values of an enumeration.
const ZCNombresEnum* GetNombresParametro(EMIComandoInstruccion comando, int n)
{
    struct Fila
    {
        EMIComandoInstruccion comando;
        int n;
        const ZCNombresEnum* nombres;
    };
    // Serves both to fill a list and to read a stored value, so one row gives a parameter its
    // choices and its text. A pair that is not here returns null, and the callers then go on to
    // their other ways of finding choices or text.
    static const Fila filas[] = {
        {ciArrayOrdenar, 2, &_apszMOInstruccionOrdenes},
        {ciMensaje, 2, &_apszMOInstruccionIconosMensaje},
        {ciPedirDato, 3, &_apszMOInstruccionTiposDato},
        {ciCrearDirectorio, 2, &_apszMOInstruccionSendaCompleta},
        {ciEliminarDirectorio, 2, &_apszMOInstruccionSendaCompleta},
        {ciFicheroAbrir, 3, &_apszMOInstruccionModosAperturaFichero},
        {ciRecorrerDirectorio, 3, &_apszMOInstruccionRecursivo},
        {ciEjecutarProceso, 2, &_apszMOInstruccionModosEjecucion},
        {ciUDPEnviarDatagrama, 4, &_apszMOInstruccionEsperarRespuesta},
        {ciLanzarAplicacion, 1, &_apszMOInstruccionModosLanzarAplicacion},
        {ciInterfazProcesarPVC, 2, &_apszMOInstruccionFichasProcesar},
        {ciTCPEnviarUInt16, 2, &_apszMOInstruccionOrdenBytes},
        {ciTCPRecibirUInt16, 2, &_apszMOInstruccionOrdenBytes},
        {ciTCPEnviarUInt32, 2, &_apszMOInstruccionOrdenBytes},
        {ciTCPRecibirUInt32, 2, &_apszMOInstruccionOrdenBytes},
        {ciTCPEnviarUInt64, 2, &_apszMOInstruccionOrdenBytes},
        {ciTCPRecibirUInt64, 2, &_apszMOInstruccionOrdenBytes},
        {ciSDZRecorrerCarpetas, 1, &_apszMOInstruccionTiposCarpetasSDZ},
        {ciInformeExternoImprimir, 1, &_apszMOInstruccionTipoOrigenDefinicionInfExt},
        {ciInformeExternoExportarAFichero, 1, &_apszMOInstruccionTipoOrigenDefinicionInfExt},
        {ciInformeExternoExportarAFichero, 3, &_apszMOInstruccionTipoFicheroExportarInfExt},
        {ciInformeExternoPrevisualizar, 1, &_apszMOInstruccionTipoOrigenDefinicionInfExt},
        {ciInformeExternoExportarAFicheroTexto, 1, &_apszMOInstruccionTipoOrigenDefinicionInfExt},
        {ciInformeExternoExportarAFicheroTexto, 3, &_apszMOInstruccionTipoOrigenDefinicionInfExt},
    };
    for (const Fila& fila : filas)
        if (fila.comando == comando && fila.n == n)
            return fila.nombres;
    return nullptr;
}

void AddComandos(ZCMapObjeto* o, ZCEnumList& items)
{
    const Lugar lugar(o);
    const auto vale = [&lugar](EMIComandoInstruccion comando) {
        return lugar.Permite(comando) && AceptaOrigenComandoInstruccion(comando, lugar.origen);
    };
    // When the current command no longer fits its place, the loop below leaves it out, so an entry
    // for "none" is added with value 0.
    if (!vale(GetComandoInstruccion(o)))
        items.addItemNinguna(0);
    for (int i = 0; i < ciNumeroDeComandos; ++i)
        if (vale(EMIComandoInstruccion(i)))
            items.addItem(GetDescripcionComandoInstruccion(EMIComandoInstruccion(i)), i);
}

void AddVariablesDeclarables(const ZCMapObjeto* o, int n, ZCEnumList& items)
{
    // With no variables the list stays empty, without even the blank entry that otherwise lets the
    // user clear the parameter.
    const ZCSubcaja* variables = o->GetVariablesLocales();
    if (!variables || variables->isEmpty())
        return;
    const EMITipoVariable tipo = GetTipoVariableParamInstruccion(GetComandoInstruccion(o), n);
    items.addItem(QString(), QVariant::fromValue(ZCIdentificadorPrimario()));
    // A type of -1 means that the command takes a variable of any type.
    for (const ZCMapObjeto* variable : *variables)
        if (tipo == EMITipoVariable(-1) || GetTipoVariable(variable) == tipo)
            AddItemID(variable, items);
}

/// The variables of another object: its arrays, or the others.
void AddVariablesDe(const ZCMapObjeto* objeto, bool arrays, ZCEnumList& items)
{
    const ZCSubcaja* variables = objeto ? objeto->GetSubcaja(moVariable) : nullptr;
    if (!variables)
        return;
    // Comparing with the flag gives exactly one of the two groups, so array commands do not offer
    // plain variables, nor the others arrays.
    for (const ZCMapObjeto* variable : *variables)
        if (GetArrayVariable(variable) == arrays)
            AddItemID(variable, items);
}

void AddSubObjetos(const ZCMapObjeto* objeto, EMITipoMapObjeto kind, ZCEnumList& items)
{
    if (const ZCSubcaja* subobjetos = objeto ? objeto->GetSubcaja(kind) : nullptr)
        for (const ZCMapObjeto* sub : *subobjetos)
            AddItemID(sub, items);
}

/// The names that earlier instructions of a command declare in their parameter n, where `vale` accepts the instruction.
template<class F>
void AddNombresDeclarados(const ZCMapObjeto* o, EMIComandoInstruccion comando, int n, ZCEnumList& items, F vale)
{
    // Walks backwards from the instruction, each search starting at the line found before, until
    // there is none. Lines that come later are not offered, since their names would not exist yet
    // when this one runs.
    ZCMapObjeto* previa = BuscaInstruccionPrevia(comando, o, -1, QString(), nullptr);
    for (; previa; previa = BuscaInstruccionPrevia(comando, previa, -1, QString(), nullptr))
        if (vale(previa))
            items.addItem(GetParamInstruccion(previa, n), GetParamInstruccion(previa, n));
}

void AddNombresDeclarados(const ZCMapObjeto* o, EMIComandoInstruccion comando, ZCEnumList& items)
{
    AddNombresDeclarados(o, comando, 1, items, [](const ZCMapObjeto*) { return true; });
}

/// The handlers of records in memory, with a table only those of its records.
void AddFichasMemoria(const ZCMapObjeto* o, const ZCIdentificadorRef* tabla, ZCEnumList& items)
{
    const auto vale = [tabla](ZCMapObjeto* creadora) {
        // The table of the creating line is looked up only when there is one to compare with; a
        // null `tabla` accepts each handler.
        ZCIdentificadorRef suya;
        if (tabla)
            GetTablaDestinoInstruccion(creadora, suya);
        return !tabla || suya == *tabla;
    };
    AddNombresDeclarados(o, ciCrearNuevaFichaMemoria, 1, items, vale);
    AddNombresDeclarados(o, ciCrearCopiaFichaMemoria, 1, items, vale);
}

/// The record that a process was dropped on, for one that hands over records.
constexpr QLatin1String fichaDrop("drop");
// The parameter stores the fixed word "drop", and this translated text is merely shown, so what is
// stored does not depend on the language.
QString GetTextoFichaDrop() { return QCoreApplication::translate("ZCMapInfoInstruccion", "Ficha drop"); }
bool HayFichaDrop(const ZCMapObjeto* o)
{
    ZCIdentificadorRef tabla;
    return GetComandoInstruccion(o) == ciProcesarFichaMemoria && GetDestinoProcesoInstruccion(o, tabla) != odNinguno;
}

void AddCestas(const ZCMapObjeto* o, const ZCIdentificadorRef* tabla, ZCEnumList& items)
{
    for (const ZCMapObjeto* cesta : GetObjetosVisibles(o, moCesta)) {
        // A null `tabla` lets each visible basket through. The item shows the descriptor but
        // stores the full identifier, which GetTextoNombre later resolves back to the same
        // descriptor.
        if (tabla && GetIdTablaAsociada(cesta) != *tabla)
            continue;
        QString texto;
        cesta->GetFullDescriptor(texto);
        items.addItem(texto, cesta->GetFullID().GetTexto());
    }
}

// Three cases: ciCestaMensaje takes visible baskets but no local ones; clearing and processing
// take local and visible ones of any table; the commands that put in, take out or compare records
// take just those of the origin's table.
void AddCestasParametro(ZCMapObjeto* o, ZCEnumList& items)
{
    const ZCIdentificadorRef* restriccion = nullptr;
    ZCIdentificadorRef tabla;
    switch (GetComandoInstruccion(o)) {
    case ciCestaMensaje: AddCestas(o, nullptr, items); return;
    case ciCestaLimpiar:
    case ciCestaProcesar: break;
    case ciCestaAddFicha:
    case ciCestaAddLista:
    case ciCestaExisteFicha:
    case ciCestaQuitarFicha:
    case ciCestaQuitarLista:
    case ciCestaCruzarLista:
    case ciCestaAddListaCurso:
    case ciCestaQuitarListaCurso:
    case ciCestaCruzarListaCurso:
        GetOrigenInstruccion(o, tabla);
        // Without an origin table no basket could match, so nothing is offered rather than all of
        // them.
        if (tabla.IsEmpty())
            return;
        restriccion = &tabla;
        break;
    default: return;
    }
    // A local basket has its name in parameter 2 of the line that creates it, unlike the handlers,
    // which use 1. `restriccion` points to a local of this function, which is fine because the
    // search ends before the function does.
    AddNombresDeclarados(o, ciCestaCrearLocal, 2, items, [restriccion](ZCMapObjeto* creadora) {
        ZCIdentificadorRef suya;
        GetTablaDestinoInstruccion(creadora, suya);
        return !restriccion || suya == *restriccion;
    });
    AddCestas(o, restriccion, items);
}

void AddFormulariosInstruccion(ZCMapObjeto* o, const ZCMapCaja* caja, ZCEnumList& items)
{
    // The table stays empty for a command without a case here, and then no form is offered. For a
    // new master record the form must belong to the table where the record is made, for the other
    // cases to the table at hand.
    ZCIdentificadorRef tabla;
    switch (GetComandoInstruccion(o)) {
    case ciAltaFichaMaestroFormulario: GetTablaDestinoInstruccion(o, tabla); break;
    case ciPedirFormulario:
    case ciModificarFichaSeleccionadaFormulario:
    case ciFormularioSubproceso: GetOrigenInstruccion(o, tabla); break;
    default: break;
    }
    if (!tabla.IsEmpty())
        caja->GetAllObjetos(moFormulario, tabla, items, false);
}

void AddProcesosInstruccion(ZCMapObjeto* o, const ZCMapCaja* caja, ZCEnumList& items)
{
    if (GetComandoInstruccion(o) != ciEjecutarProceso)
        return;
    // Processes without an origin can be run from anywhere. Those that need one are added when the
    // instruction has the same origin and table; with odNinguno the second call would list the
    // first group again.
    caja->GetAllObjetosSegunOrigen(moProceso, odNinguno, ZCIdentificadorRef(), items, false);
    ZCIdentificadorRef tabla;
    const EMIOrigenDeDatos origen = GetOrigenInstruccion(o, tabla);
    if (origen != odNinguno)
        caja->GetAllObjetosSegunOrigen(moProceso, origen, tabla, items, false);
}

void AddReferencias(ZCMapObjeto* o, EMITipoMapObjeto kind, ZCEnumList& items)
{
    const ZCMapCaja* caja = o->GetCaja();
    if (!caja)
        return;
    switch (kind) {
    case moTabla:
    case moIndiceComplejo:
    case moVariable:
    case moDibujo:
    case moBusqueda:
    case moLocalizador:
    case moAction:
    case moProtocoloTCP:
    case moProtocoloUDP:
    case moDispositivoSerie: caja->GetAllObjetos(kind, items, false); break;
    case moImpresoraLogica: caja->GetAllObjetos(kind, items, true); break;
    // These kinds work on the records of one table, so they are offered for the table of the
    // instruction's origin, and not at all when it has none.
    case moRejilla:
    case moInforme:
    case moTuboLista:
    case moTuboFicha: {
        ZCIdentificadorRef tabla;
        GetOrigenInstruccion(o, tabla);
        if (!tabla.IsEmpty())
            caja->GetAllObjetos(kind, tabla, items, false);
        break;
    }
    case moFormulario: AddFormulariosInstruccion(o, caja, items); break;
    case moProceso: AddProcesosInstruccion(o, caja, items); break;
    case moCola:
        if (GetComandoInstruccion(o) != ciEjecutarProceso)
            break;
        // A queue makes sense just when parameter 2, the execution mode, is meLocalMultitarea. In
        // the other modes "none" is the one choice, so the queue list depends on a parameter
        // filled in before.
        if (GetParamInstruccion(o, 2).toInt() == meLocalMultitarea)
            caja->GetAllObjetos(kind, items, true);
        else
            items.addItemNinguno(QVariant::fromValue(ZCIdentificadorRef()));
        break;
    default: break;
    }
}

// The command decides which sort of field is useful: any field, object fields, pointers to
// masters, or objects of one content type. A command that is not listed gets no fields, so a new
// one that takes a field has to be added here.
void AddCampos(ZCMapObjeto* o, const ZCMapObjeto* tabla, ZCEnumList& items)
{
    switch (GetComandoInstruccion(o)) {
    case ciAPIZINGetCampoNombrePorID:
    case ciAPIZINGetNumeroCampoPorID:
    case ciGetCampo:
    case ciHaCambiadoCampo:
    case ciModificarCampo:
    case ciModificarCampoOnly:
    case ciMultipartirLista: GetAllCamposTabla(tabla, items); break;
    case ciEmailAdjuntarFichero:
    case ciEmailEliminarFicheroAdjunto:
    case ciEmailEnviar:
    case ciEmailGetAsunto:
    case ciEmailGetBCC:
    case ciEmailGetCC:
    case ciEmailGetCuerpo:
    case ciEmailGetDestinatario:
    case ciEmailGetFechaHora:
    case ciEmailGetNumFicherosAdjuntos:
    case ciEmailGetRemitente:
    case ciEmailGuardarFicheroAdjunto:
    case ciEmailSetAsunto:
    case ciEmailSetBCC:
    case ciEmailSetCC:
    case ciEmailSetCuerpo:
    case ciEmailSetDestinatario:
    case ciEmailSetFechaHora:
    case ciEmailSetRemitente:
    case ciLimpiarCampoObjeto: GetCamposPorTipo(tabla, tcObjeto, items); break;
    case ciAltaFichaMaestroFormulario:
    case ciLeerFichaMaestro:
    case ciModificarFichaMaestro:
    case ciCargarMaestros: GetCamposPunteroTabla(tabla, items); break;
    case ciComprobarFormulaDinamica: GetCamposObjetoPorTipo(tabla, coFormula, items); break;
    case ciExportarBinario:
    case ciImportarBinario: GetCamposObjetoPorTipo(tabla, coBinario, items); break;
    case ciExportarDibujo:
    case ciImportarDibujo:
    case ciGetAtributosDibujo:
    case ciEditorDibujo: GetCamposObjetoPorTipo(tabla, coDibujo, items); break;
    // Plain and rich text are two content types, and both can be exported and imported, hence the
    // two calls.
    case ciExportarTexto:
    case ciImportarTexto:
        GetCamposObjetoPorTipo(tabla, coTexto, items);
        GetCamposObjetoPorTipo(tabla, coTextoEnriquecido, items);
        break;
    default: break;
    }
}

/// Fields, indexes and plural links of the table that the parameter refers to.
void AddPartesDeTabla(ZCMapObjeto* o, int n, EMITipoMapObjeto kind, ZCEnumList& items)
{
    // The table is resolved for this parameter, because two parameters of one command may refer to
    // different tables.
    ZCIdentificadorRef ref;
    GetTablaPropiedadInstruccion(n, o, ref);
    const ZCMapObjeto* tabla = GetEstibador()->GetObjeto(moTabla, ref);
    if (!tabla)
        return;
    const EMIComandoInstruccion comando = GetComandoInstruccion(o);
    if (kind == moCampo)
        AddCampos(o, tabla, items);
    else if (kind == moHistorico)
        GetAllHistoricosTabla(tabla, items);
    else if (comando == ciCargarLista || comando == ciExisteEnIndice)
        GetAllIndicesTabla(tabla, items);
}

void AddObjetosDisparables(const ZCMapObjeto* o, int n, ZCEnumList& items)
{
    if (GetComandoInstruccion(o) == ciCrearManejadorObjeto) {
        if (const ZCMapCaja* caja = o->GetCaja())
            caja->GetAllObjetosManejadorCreable(items, false);
        return;
    }
    const ZCMapObjeto* alternador = GetMapObjetoByIdCompuestoControl(o);
    // Past ciCrearManejadorObjeto just one parameter is served: the view to which a list
    // alternator changes. The alternator comes from the control named in the instruction, and must
    // be found and be of that kind.
    if (GetComandoInstruccion(o) != ciInterfazCambiarVistaAlternador || n != 2 || !alternador ||
        alternador->GetTipo() != moAlternadorLista)
        return;
    QList<ZCIdentificadorTotal> vistas;
    GetIdObjetosAlternadorLista(alternador, vistas);
    for (const ZCIdentificadorTotal& total : qAsConst(vistas)) {
        // The alternator stores identifiers, and one whose object no longer exists is left out.
        if (const ZCMapObjeto* vista = total.GetMapObjeto()) {
            QString texto;
            vista->GetFullDescriptor(texto);
            items.addItem(texto, QVariant::fromValue(total));
        }
    }
}

void AddContenedoresFormularios(const ZCMapObjeto* principal, ZCEnumList& items)
{
    if (principal->GetTipo() != moFormulario)
        return;
    for (const ZCMapObjeto* control : GetSubObjetos(principal, moControl))
        if (EsTipoContenedorFormulariosControl(control))
            AddItemID(control, items);
}

void AddSubcontroles(const ZCMapObjeto* o, ZCEnumList& items)
{
    // The control in parameter 1 has to be chosen first. If it is empty, or its control has gone,
    // there are no subcontrols to offer.
    const ZCIdentificadorPrimario id(GetParamInstruccion(o, 1));
    if (!id.IsEmpty())
        AddSubObjetos(o->GetObjetoPrincipal()->GetObjeto(moControl, id), moSubcontrol, items);
}

/// The docks of the start frame; `moviles`: only those that can leave their place.
void AddDocks(const ZCMapObjeto* o, bool moviles, ZCEnumList& items)
{
    const ZCMapCaja* caja = o->GetCaja();
    const ZCMapObjeto* marco = caja ? caja->GetObjeto(moMarco, ZCIdentificadorPrimario("AUTOEXEC")) : nullptr;
    if (!marco)
        return;
    for (const ZCMapObjeto* dock : GetSubObjetos(marco, moDock)) {
        // The kind is that of the object shown in the dock, not of the dock. A form placed as a
        // toolbar is left out of the movable ones.
        const EMITipoMapObjeto kind = GetIdObjetoDock(dock).GetTipo();
        if (!moviles || kind == moCesta || (kind == moFormulario && GetTipoWidgetDock(dock) != wdkToolbar))
            AddItemID(dock, items);
    }
}

void AddCodificaciones(ZCEnumList& items)
{
    // Starts the list anew, so anything a caller had added before is lost. The entry for "none"
    // stores an empty text.
    items = {};
    items.addItemNinguno(QString());
    for (const QByteArray& nombre : QTextCodec::availableCodecs())
        items.addItem(QString::fromLatin1(nombre), nombre);
}

/// A process can be run in all ways but the one that needs a queue; other objects have no mode.
void AddModosDisparo(const ZCMapObjeto* o, ZCEnumList& items)
{
    const ZCMapObjeto* objeto = GetObjetoManejadorInstruccion(o);
    // No object found counts like an object of another kind: the single entry has value 0.
    if (!objeto || objeto->GetTipo() != moProceso) {
        items.addItem(QCoreApplication::translate("MapInstruccionModosEjecucion", "No aplicable"), 0);
        return;
    }
    // The mode left out is meLocalMultitarea, the same one for which AddReferencias offers queues.
    for (int modo : {meLocal, meServidor, meServidorAsincrono})
        _apszMOInstruccionModosEjecucion.AddItem(modo, items);
}

void AddVariablesClienteTCP(const ZCMapObjeto* o, ZCEnumList& items)
{
    // Parameter 1 names the protocol, and the variables offered are those of its client side, so
    // nothing is listed until a protocol with a client is chosen.
    const ZCMapObjeto* protocolo = GetObjetoPropiedadInstruccion(1, o);
    const ZCMapObjeto* cliente = protocolo ? GetIntercomunicadorProtocoloTCP(protocolo, comCliente) : nullptr;
    if (!cliente)
        return;
    QList<ZCIdentificadorPrimario> variables;
    GetIdVariablesIntercomunicador(cliente, variables);
    for (const ZCIdentificadorPrimario& id : qAsConst(variables))
        items.addItem(id.GetTexto(), QVariant::fromValue(id));
}

/// The lists that belong to one parameter of one command.
void AddItemsParametro(ZCMapObjeto* o, int n, ZCEnumList& items)
{
    const EMIComandoInstruccion comando = GetComandoInstruccion(o);
    // The enumeration table goes first and ends the search, so a case below has no effect for a
    // pair that has a row there.
    if (const ZCNombresEnum* nombres = GetNombresParametro(comando, n)) {
        nombres->AddItems(items);
        return;
    }
    switch (comando) {
    case ciBDConectar:
    case ciBDFinalizarRecorrerLista:
    case ciBDGetColumnaPorNombre:
    case ciBDGetColumnaPorNum:
    case ciBDGetNombreColumnaPorNum:
    case ciBDGetNumColumnas:
    case ciBDRecorrerLista:
    case ciBDSql:
        if (n == 1)
            AddNombresDeclarados(o, ciBDCrearManejador, items);
        break;
    case ciBDCrearManejador:
        if (n == 2)
            ZCSqlDataBaseRun::GetAllDriverList(items);
        break;
    case ciAltaFicha:
    case ciProcesarFichaMemoria:
    case ciAddFichaToLista:
        if (n != 1)
            break;
        AddFichasMemoria(o, nullptr, items);
        // HayFichaDrop accepts ciProcesarFichaMemoria alone, so the other two commands of this
        // case do not get the entry.
        if (HayFichaDrop(o))
            items.addItem(GetTextoFichaDrop(), QString(fichaDrop));
        break;
    case ciTuboListaInducido:
        if (n == 2)
            AddFichasMemoria(o, nullptr, items);
        break;
    case ciFicheroAbrir:
        if (n == 5)
            AddCodificaciones(items);
        break;
    case ciSerialPortAbrir:
        if (n == 3)
            AddCodificaciones(items);
        break;
    case ciFicheroGrabarLinea:
    case ciFicheroLeerLinea:
        if (n == 1)
            AddNombresDeclarados(o, ciFicheroAbrir, items);
        break;
    case ciTCPEjecutarFuncionCliente:
        if (n == 3)
            AddVariablesClienteTCP(o, items);
        break;
    case ciJSSetProperty:
    case ciJSEvaluarInterprete:
    case ciJSEvaluarInterprete_FileScript:
        if (n == 1)
            AddNombresDeclarados(o, ciJSCrearInterprete, items);
        break;
    case ciDispararObjeto:
        if (n == 2)
            AddModosDisparo(o, items);
        // Falls through on purpose: parameter 2 was the mode, and parameter 1 is the handler, as
        // in the commands below.
        Q_FALLTHROUGH();
    case ciAddFichaObjeto:
    case ciAddListaObjeto:
        if (n == 1)
            AddNombresDeclarados(o, ciCrearManejadorObjeto, items);
        break;
    case ciGetVariableLocalObjeto:
    case ciSetVariableLocalObjeto:
    case ciGetVariableLocalObjeto_ItemArray:
    case ciSetVariableLocalObjeto_ItemArray:
        if (n == 1)
            AddNombresDeclarados(o, ciCrearManejadorObjeto, items);
        // Falls through on purpose: with a handler, parameter 1 is its name and parameter 2 the
        // variable, and the interface commands below share that second list.
        Q_FALLTHROUGH();
    case ciInterfazGetVariableLocal:
    case ciInterfazSetVariableLocal:
    case ciInterfazGetVariableLocal_ItemArray:
    case ciInterfazSetVariableLocal_ItemArray:
        if (n == 2) {
            const bool arrays =
                comando == ciGetVariableLocalObjeto_ItemArray || comando == ciSetVariableLocalObjeto_ItemArray ||
                comando == ciInterfazGetVariableLocal_ItemArray || comando == ciInterfazSetVariableLocal_ItemArray;
            AddVariablesDe(GetObjetoDeVariablesInstruccion(o), arrays, items);
        }
        break;
    case ciInterfazPVCAddFichaMultisel:
    case ciInterfazPVCRemoveFichaMultisel: {
        ZCIdentificadorRef tabla;
        // The record must belong to the table of the list whose selection changes, so without that
        // table no handler is offered.
        GetTablaDestinoInstruccion(o, tabla);
        if (n == 2 && !tabla.IsEmpty())
            AddFichasMemoria(o, &tabla, items);
        break;
    }
    case ciInterfazPVCEjecutarEventoSlot:
        if (n == 1)
            AddSubObjetos(o->GetObjetoPrincipal(), moEventoSlot, items);
        break;
    case ciInterfazMainWindowDockIsVisible:
    case ciInterfazMainWindowDockShow:
    case ciInterfazMainWindowDockHide:
    case ciInterfazMainWindowDockIsFloating:
        if (n == 1)
            AddDocks(o, false, items);
        break;
    case ciInterfazMainWindowDockSetFloating:
    case ciInterfazMainWindowDockSetFeatures:
        if (n == 1)
            AddDocks(o, true, items);
        else if (comando == ciInterfazMainWindowDockSetFeatures && n == 2)
            for (int bit = 0; bit < _apszMOInstruccionDockFeatures.numero; ++bit)
                items.addItem(_apszMOInstruccionDockFeatures.Texto(bit), 1 << bit);
        break;
    default: break;
    }
}

void AddItems(ZCMapObjeto* o, int n, ZCEnumList& items)
{
    const EMIComandoInstruccion comando = GetComandoInstruccion(o);
    const EMITipoDeDato tipo = GetTipoDeDatoParamInstruccion(comando, n);
    const EMITipoMapObjeto kind = GetTipoMapObjetoParamInstruccion(comando, n);
    // The order matters. A parameter that declares or names a local variable is settled before its
    // data type is looked at, and AddItemsParametro, which goes by command and number, gets what
    // no earlier test has claimed.
    if (EsParamVariableLocal(o, n))
        AddVariablesDeclarables(o, n, items);
    else if (tipo == tdReferencia)
        AddReferencias(o, kind, items);
    else if (tipo == tdTexto && kind == moCesta)
        AddCestasParametro(o, items);
    else if (tipo == tdIdentificador && (kind == moCampo || kind == moIndice || kind == moHistorico))
        AddPartesDeTabla(o, n, kind, items);
    else if (tipo == tdReferenciaTotal && kind == moNinguno)
        AddObjetosDisparables(o, n, items);
    else if (tipo == tdIdentificador && kind == moControl)
        AddContenedoresFormularios(o->GetObjetoPrincipal(), items);
    else if (tipo == tdIdentificador && kind == moSubcontrol)
        AddSubcontroles(o, items);
    else
        AddItemsParametro(o, n, items);
}

} // namespace

// Answers for the place alone, not for the origin; a command may be allowed here and still get a
// reason from GetImpedimentoComandoInstruccion.
bool GetPermiteComandoInstruccion(const ZCMapObjeto* o, EMIComandoInstruccion comando)
{
    return Lugar(o).Permite(comando);
}

// Returns an empty text when nothing stands in the way. The origin is tested before the place, so
// a command that fails both gets the reason about records and lists.
QString GetImpedimentoComandoInstruccion(const ZCMapObjeto* o, EMIComandoInstruccion comando)
{
    const Lugar lugar(o);
    const auto di = [](const char* texto) { return QCoreApplication::translate("ZCMapInfoInstruccion", texto); };
    if (!AceptaOrigenComandoInstruccion(comando, lugar.origen)) {
        const bool deFicha = AceptaOrigenFichaInstruccion(comando);
        // The command has already refused this origin, so with a single record at hand what it
        // wants is a list, and with a list at hand it wants a record.
        if (lugar.origen == odFicha)
            return di(QT_TRANSLATE_NOOP("ZCMapInfoInstruccion", "Trabaja con una lista, y aquí hay una sola ficha"));
        if (lugar.origen == odLista)
            return di(QT_TRANSLATE_NOOP("ZCMapInfoInstruccion", "Trabaja con una ficha, y aquí hay una lista: póngalo "
                                                                "dentro de «%1» o de otro comando que dé una"))
                .arg(GetDescripcionComandoInstruccion(ciModificarFichaSeleccionada));
        return deFicha ? di(QT_TRANSLATE_NOOP("ZCMapInfoInstruccion", "Trabaja con una ficha, y aquí no hay ninguna"))
                       : di(QT_TRANSLATE_NOOP("ZCMapInfoInstruccion", "Trabaja con una lista, y aquí no hay ninguna"));
    }
    if (lugar.Permite(comando))
        return {};
    // Commands with a reason of their own come first; the rest are told apart by group after the
    // switch.
    switch (comando) {
    case ciSetRetornoProcesoNo:
        return di(
            QT_TRANSLATE_NOOP("ZCMapInfoInstruccion",
                              "Aquí no impide nada, y el cambio se hace igual: póngalo en el trigger «Anterior»"));
    case ciAddFichaSalida:
    case ciAddListaSalida:
        return di(QT_TRANSLATE_NOOP("ZCMapInfoInstruccion", "El proceso no entrega esto: elija su «Tabla destino» y su "
                                                            "«Destino»"));
    case ciInterfazPVCEjecutarEventoSlot:
    case ciInterfazPVCGetFichaEdicion:
        return di(QT_TRANSLATE_NOOP("ZCMapInfoInstruccion", "Va en los eventos de un formulario o de una lista"));
    default: break;
    }
    return GetGrupoInstrucciones(comando) == giProtocoloTCP
               ? di(QT_TRANSLATE_NOOP("ZCMapInfoInstruccion", "Va en las funciones de un protocolo TCP"))
               : di(QT_TRANSLATE_NOOP("ZCMapInfoInstruccion", "Va en los eventos de un formulario"));
}

void GetItemsPropiedadInstruccion(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    if (i == Instruccion_Comando)
        AddComandos(o, items);
    else if (i >= Instruccion_Parametro1 && i <= Instruccion_Parametro6)
        AddItems(o, i, items);
    // Sorting comes after all helpers have run, so the order in which they add items does not
    // decide what is shown.
    items.Sort();
}

namespace {

/// Names read as they are: looking for who declares them would make long processes slow to show.
QString GetTextoNombre(const ZCMapObjeto* o, int n, const QString& texto)
{
    const EMIComandoInstruccion comando = GetComandoInstruccion(o);
    if (comando == ciBDCrearManejador)
        return ZCSqlDataBaseRun::GetDescriptionDriverSql(texto);
    // Just where the dropped record can be chosen does the word stand for it; in any other command
    // a handler that happens to be called "drop" reads as its own name.
    if (texto == fichaDrop && HayFichaDrop(o))
        return GetTextoFichaDrop();
    if (GetTipoMapObjetoParamInstruccion(comando, n) == moCesta) {
        // The text may be the identifier of a basket of the map or the name of a local one. A
        // local name finds no object, and falls through to be shown as it is.
        ZCIdentificadorRef ref;
        ref.SetID(texto);
        if (const ZCMapObjeto* cesta = GetEstibador()->GetObjeto(moCesta, ref)) {
            QString descriptor;
            cesta->GetFullDescriptor(descriptor);
            return descriptor;
        }
    }
    return texto;
}

// The editor of the parameter is tried first, then its data type, and text that fits neither is
// returned as stored. An empty parameter gives an empty text before any conversion, so it does not
// read as value 0 of an enumeration.
QString GetTextoParametro(const ZCMapObjeto* o, int n)
{
    const EMIComandoInstruccion comando = GetComandoInstruccion(o);
    const QString& texto = GetParamInstruccion(o, n);
    if (texto.isEmpty())
        return {};
    const EMITipoDeDato tipo = GetTipoDeDatoParamInstruccion(comando, n);
    switch (GetTipoEditorParamInstruccion(comando, n)) {
    case teLista:
        if (const ZCNombresEnum* nombres = GetNombresParametro(comando, n))
            return nombres->Texto(texto.toInt());
        return o->GetDataPropiedadTextoEnum(n);
    case teListaTextos: return GetTextoNombre(o, n, texto);
    // Shown in base 2, one digit for each flag: 5 reads "101". The cast keeps the lowest eight
    // bits.
    case teBits: return QString::number(quint8(texto.toInt()), 2);
    default: break;
    }
    if (tipo == tdScript)
        return GetEstibador()->ObtenerPathLegibleFileScript(texto);
    if (tipo == tdReferenciaTotal) {
        ZCIdentificadorTotal total;
        // Text that cannot be parsed as an identifier is shown raw, so a damaged reference stays
        // visible instead of turning blank.
        return total.SetIDCompuesto(texto) ? total.ObtenerIDLegibleConTipoObjeto() : texto;
    }
    if (tipo == tdReferencia) {
        ZCIdentificadorRef ref;
        return ref.SetID(texto) ? ref.ObtenerIDLegible() : texto;
    }
    return texto;
}

} // namespace

QString GetDescripcionInstruccion(const ZCMapObjeto* o)
{
    const QString descripcion = GetDescripcionComandoInstruccion(o);
    QStringList parametros;
    // Empty parameters are kept, so that positions can still be told: with x and then nothing, the
    // text ends in "( x,  )". A command that takes no parameters is shown without brackets.
    for (int n = 1; n <= GetNumeroParametrosComandoInstruccion(o); ++n)
        parametros.append(GetTextoParametro(o, n));
    return parametros.isEmpty() ? descripcion : descripcion + " ( " + parametros.join(QStringLiteral(", ")) + " )";
}

QString GetDescripcionPublicaInstruccion(const ZCMapObjeto* o)
{
    QString descripcion = GetDescripcionInstruccion(o);
    // Masks by value: the stored text is replaced wherever it occurs in the finished description,
    // even outside its own parameter. The test for empty is needed because QString::replace with
    // an empty search text would put *** between all the characters.
    for (int n = 1; n <= GetNumeroParametrosComandoInstruccion(o); ++n)
        if (EsContrasenaParamInstruccion(GetComandoInstruccion(o), n) && !IsEmptyParamInstruccion(o, n))
            descripcion.replace(GetParamInstruccion(o, n), QLatin1String("***"));
    return descripcion;
}
