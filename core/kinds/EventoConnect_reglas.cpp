/*
 * Decides what a connection can watch, which signals, actions and handlers it offers, and which
 * settings are reported as mistakes. The choices build on one another: the control leads to the
 * watched object, that object determines the signals, and the signal decides whether an action is
 * asked for. The error check uses the same lists of signals to propose another one when a button
 * press is expected from something that is not a button. Signals are gathered by group and by
 * type, then sorted once at the end.
 */
#include "core/kinds/EventoConnect.h"

#include "core/kinds/Action.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Control.h"
#include "core/kinds/SinEfecto.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"

namespace {

/// What the connection watches: a control of its view, or the view itself.
ZCMapObjeto* GetObservado(const ZCMapObjeto* o)
{
    // The search starts at the main object, not at the direct parent, because the identifier is
    // composite. The const_cast is there because GetControl takes a pointer to a non-const object.
    return GetEstibador()->GetControl(const_cast<ZCMapObjeto*>(o->GetObjetoPrincipal()),
                                      GetIDCompuestoControlEventoConnect(o));
}

// Keeps the order of the braces; sorting is left to GetSignalsDisponibles.
void AddSignals(std::initializer_list<EMISignalEventoConnect> signalsDelObjeto, ZCEnumList& items)
{
    for (EMISignalEventoConnect signal : signalsDelObjeto)
        AddSignal(signal, items);
}

} // namespace

bool IsVisiblePropiedadEventoConnect(int i, ZCMapObjeto* o)
{
    switch (i) {
    // A connection that has no parent yet shows the control too; otherwise the parent decides.
    case EventoConnect_Control: return !o->GetObjetoPadre() || o->GetObjetoPadre()->EsDisparable();
    // The action tells apart connections that share the signal sgAccionDisparada; with another
    // signal it has no use, so it is hidden.
    case EventoConnect_AccionDisparada: return GetSignalEventoConnect(o) == sgAccionDisparada;
    default: return true;
    }
}

void GetItemsPropiedadEventoConnect(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    // Null while the object is not inside another; the cases below that use it test it first.
    const ZCMapObjeto* padre = o->GetObjetoPadre();
    switch (i) {
    case EventoConnect_Control:
        if (padre && padre->GetTipo() == moFormulario) {
            QString formulario;
            o->GetObjetoPrincipal()->GetMapInfoNombreSingular(formulario);
            // The form itself is offered with an empty identifier, which is how
            // GetErroresEventoConnect recognises that no control was chosen. The dot before its
            // name sets it apart from the controls.
            items.addItem('.' + formulario, QVariant::fromValue(ZCIdentificadorPrimario()));
            for (const ZCMapObjeto* control : GetSubObjetos(padre, moControl))
                AddItemID(control, items);
        }
        break;
    case EventoConnect_Senal:
        // The signals depend on the control already chosen. If that control can't be found, the
        // list stays empty.
        if (const ZCMapObjeto* observado = GetObservado(o))
            GetSignalsDisponibles(observado, items);
        break;
    case EventoConnect_AccionDisparada:
        // An action qualifies if its command is accDispararSignal; the rest do not raise the
        // signal that a connection waits for.
        for (const ZCMapObjeto* accion : GetObjetosVisibles(o, moAction))
            if (GetComandoAction(accion) == accDispararSignal)
                AddItemRef(accion, items);
        items.Sort();
        break;
    case EventoConnect_ManejadorEvento: {
        QList<const ZCMapObjeto*> manejadores;
        // Handlers are taken from the parent, the same place where GetObjetoPropiedadEventoConnect
        // looks up the chosen one.
        if (padre)
            padre->GetObjetos(moEventoSlot, manejadores);
        for (const ZCMapObjeto* manejador : qAsConst(manejadores))
            AddItemID(manejador, items);
        break;
    }
    default: break;
    }
}

ZCMapObjeto* GetObjetoPropiedadEventoConnect(int i, const ZCMapObjeto* o)
{
    // The control and the handler are stored as identifiers that mean something just within their
    // view, so they are resolved from there. The other properties go through the common lookup.
    switch (i) {
    case EventoConnect_Control: return GetObservado(o);
    case EventoConnect_ManejadorEvento:
        return o->GetObjetoPadre() ? o->GetObjetoPadre()->GetObjeto(moEventoSlot, GetIDSlotEventoConnect(o)) : nullptr;
    default: return GetObjetoPropiedad(i, o);
    }
}

/// The first one runs.
static void ControlaRepetida(const ZCMapObjeto* o, ZCMapErrorInfo* info)
{
    const ZCMapObjeto* padre = o->GetObjetoPadre();
    // Two connections clash if they have the same action, for sgAccionDisparada, or else the same
    // signal and control. So two action connections with different actions can live together, and
    // so can two sgTimer ones on different controls.
    const ZCMapObjeto* corre =
        GetSignalEventoConnect(o) == sgAccionDisparada
            ? padre->GetEventoConnect(GetActionEventoConnect(o))
            : padre->GetEventoConnect(GetSignalEventoConnect(o), GetIDCompuestoControlEventoConnect(o));
    // The lookup gives back the connection that would run. For the first of two equal ones that is
    // the object itself, so the error appears on the second and not on both.
    if (corre && corre != o)
        info->AddErrorPropiedad(EventoConnect_Senal,
                                ZCMapObjeto::tr("Su manejador no se ejecuta nunca: %1 ya atiende lo mismo. Haga en un "
                                                "solo manejador lo de los dos")
                                    .arg(GetIDSlotEventoConnect(corre).GetTexto()));
}

/// Only buttons have it. What people mean elsewhere has another name.
void GetErroresEventoConnect(const ZCMapObjeto* o, ZCMapErrorInfo* info)
{
    ControlaRepetida(o, info);
    // For other signals this stays null, and the function ends at the test below: the rest
    // concerns sgBotonPulsado alone.
    const ZCMapObjeto* observado = GetSignalEventoConnect(o) == sgBotonPulsado ? GetObservado(o) : nullptr;
    const bool esControl = observado && observado->GetTipo() == moControl;
    // GetTipoControl is asked of controls only. For a view, ctVistaDeDatos merely serves as a type
    // that is not a button.
    const EMITipoControl tipo = esControl ? GetTipoControl(observado) : ctVistaDeDatos;
    if (!observado || tipo == ctBoton || tipo == ctBotonSvg)
        return;
    // When the form itself is watched, the signal may be right and the button be missing, so the
    // error goes to the control property instead of the signal.
    if (observado->GetTipo() == moFormulario && GetIDCompuestoControlEventoConnect(o).isEmpty()) {
        info->AddErrorPropiedad(EventoConnect_Control, ZCMapObjeto::tr("Esto no ocurre nunca: elija aquí el botón"));
        return;
    }
    ZCEnumList suyas;
    GetSignalsDisponibles(observado, suyas);
    EMISignalEventoConnect otra = sgRatonPulsado;
    // The last match wins, so the order runs from the weakest proposal to the strongest. A
    // ctComboBox has just sgItemCambio and gets that; a moArbol view has sgItemCambio and
    // sgItemSimpleClick and gets the second; a ctEdicionNumerica gets sgValueChanged. With none of
    // them, sgRatonPulsado remains.
    for (EMISignalEventoConnect signal : {sgItemCambio, sgItemSimpleClick, sgValueChanged})
        if (suyas.valores.contains(int(signal)))
            otra = signal;
    // Both texts go in a single call to arg, so a percent mark followed by a digit inside the
    // identifier is not taken for a placeholder.
    info->AddErrorPropiedad(EventoConnect_Senal, ZCMapObjeto::tr("Esto no ocurre nunca: %1 no es un botón. Elija «%2»")
                                                     .arg(observado->GetIdentificador().GetTexto(),
                                                          _apszMOEventoConnectSignals.Texto(otra)));
}

// Signals

void AddSignal(EMISignalEventoConnect signal, ZCEnumList& items) { _apszMOEventoConnectSignals.AddItem(signal, items); }

// A change to a group reaches all the types that use it below. Signals must not be repeated
// between a group and the extra ones of a type, or the list would be given them twice.
void AddSignalGroup(ESignalsGroups grupo, ZCEnumList& items)
{
    switch (grupo) {
    case gsTeclado: AddSignals({sgGanaFoco, sgPierdeFoco, sgTeclaPulsada, sgTeclaSoltada}, items); break;
    case gsRaton: AddSignals({sgRatonDobleClick, sgRatonPulsado, sgRatonSoltado, sgRatonMovimiento}, items); break;
    case gsGeometria: AddSignals({sgVentanaMovida, sgVentanaRedimensionada}, items); break;
    case gsItems: AddSignals({sgItemCambio, sgItemActivado, sgItemSimpleClick, sgItemDobleClick}, items); break;
    // Through this group the dockable views can answer actions; moMarco lists its two
    // initialisation signals by hand and so leaves sgAccionDisparada out.
    case gsVista: AddSignals({sgPreInicializacion, sgPostInicializado, sgAccionDisparada}, items); break;
    case gsWeb:
        AddSignals({sgLinkClicked, sgLoadStarted, sgLoadProgress, sgLoadFinished, sgUrlChanged, sgContentsChanged},
                   items);
        break;
    case gsVisibilidad: AddSignals({sgOnShow, sgOnHide}, items); break;
    case gsEdicion:
        AddSignals(
            {sgEdicionIniciada, sgEdicionAceptada, sgEdicionCancelada, sgPreEdicionAceptada, sgPreEdicionCancelada},
            items);
        break;
    case gsOtras:
        AddSignals({sgItemPreCambio, sgTimer, sgDropFinalizado, sgBotonPulsado, sgValueChanged, sgOnClose}, items);
        break;
    }
}

void GetSignalsDisponibles(const ZCMapObjeto* o, ZCEnumList& items)
{
    // A control that shows a data view offers the signals of that view instead of its own. If the
    // view can't be found, the control is kept and is treated as any other control further down.
    if (o->GetTipo() == moControl && GetTipoControl(o) == ctVistaDeDatos)
        if (const ZCMapObjeto* vista = GetMapObjetoPVCFinalControl(o))
            o = vista;
    // This test comes before those on the type because it covers many kinds at once, which
    // GetSignalsDisponiblesPVC then tells apart.
    if (o->EsAparcable()) {
        GetSignalsDisponiblesPVC(o, items);
    } else if (o->GetTipo() == moColumna) {
        for (ESignalsGroups grupo : {gsTeclado, gsRaton, gsVisibilidad})
            AddSignalGroup(grupo, items);
        AddSignal(sgValueChanged, items);
    } else if (o->GetTipo() == moMarco) {
        AddSignals({sgOnClose, sgPreInicializacion, sgPostInicializado, sgVistaActivada, sgVistaAnadida,
                    sgPreVistaCerrada, sgVistaCerrada},
                   items);
    } else if (o->GetTipo() == moControl) {
        GetSignalsDisponiblesControl(o, items);
    }
    // Sorts the whole list, including whatever the caller had put in it before.
    items.Sort();
}

void GetSignalsDisponiblesPVC(const ZCMapObjeto* o, ZCEnumList& items)
{
    // The base for all views: 3 + 2 + 2 = 7 signals. A moFormulario adds three more and reaches
    // 10; a type without a case below keeps the 7.
    for (ESignalsGroups grupo : {gsVista, gsVisibilidad, gsGeometria})
        AddSignalGroup(grupo, items);
    switch (o->GetTipo()) {
    case moRejilla:
        for (ESignalsGroups grupo : {gsTeclado, gsItems, gsEdicion})
            AddSignalGroup(grupo, items);
        AddSignals({sgDropFinalizado, sgTimer}, items);
        break;
    case moArbol:
        AddSignalGroup(gsTeclado, items);
        AddSignalGroup(gsItems, items);
        AddSignal(sgDropFinalizado, items);
        break;
    // Falls through on purpose: it has the mouse signals besides those of moCasillero and
    // moListView.
    case moCoverFlow: AddSignalGroup(gsRaton, items); Q_FALLTHROUGH();
    case moCasillero:
    case moListView:
        AddSignalGroup(gsTeclado, items);
        AddSignalGroup(gsItems, items);
        AddSignals({sgTimer, sgDropFinalizado}, items);
        break;
    case moFormulario: AddSignals({sgTimer, sgItemPreCambio, sgItemCambio}, items); break;
    case moMultiVista: AddSignalGroup(gsItems, items); break;
    case moBlocFormularios: AddSignal(sgItemCambio, items); break;
    // Gets the keyboard signals and then, by falling through, the items and the timer of
    // moAlternadorLista.
    case moMultipanel: AddSignalGroup(gsTeclado, items); Q_FALLTHROUGH();
    case moAlternadorLista:
        AddSignalGroup(gsItems, items);
        AddSignal(sgTimer, items);
        break;
    // Adds the drop and falls through to share the rest with moPVCListaQML.
    case moComboBox: AddSignal(sgDropFinalizado, items); Q_FALLTHROUGH();
    case moPVCListaQML:
        AddSignalGroup(gsTeclado, items);
        AddSignals({sgItemCambio, sgItemActivado, sgTimer}, items);
        break;
    case moTitanGrid:
        AddSignalGroup(gsTeclado, items);
        AddSignals({sgItemCambio, sgItemSimpleClick, sgItemDobleClick}, items);
        break;
    case moFormularioQML:
        AddSignalGroup(gsTeclado, items);
        AddSignal(sgTimer, items);
        break;
    default: break;
    }
}

void GetSignalsDisponiblesControl(const ZCMapObjeto* o, ZCEnumList& items)
{
    const EMITipoControl tipo = GetTipoControl(o);
    // These two return before the common signals are added, so they offer none.
    if (tipo == ctLayout || tipo == ctEspaciador)
        return;
    AddSignalGroup(gsVisibilidad, items);
    AddSignalGroup(gsGeometria, items);
    // Mouse signals are the rule and the types listed here the exception. A new type gets them
    // unless it is added to this list.
    switch (tipo) {
    case ctComboBox:
    case ctListBox:
    case ctCajaDeTexto:
    case ctCajaDeTextoEnriquecido:
    case ctPilaDeFormularios:
    case ctMenuArbolado:
    case ctTreeWidget: break;
    default: AddSignalGroup(gsRaton, items); break;
    }
    // What depends on the type comes on top of the common signals. A type without a case here,
    // such as ctVistaDeDatos when its view is not found, keeps 2 + 2 + 4 = 8.
    switch (tipo) {
    case ctEdicionAlfabetica:
    case ctBotonDeRadio:
    case ctBotonDeCheck:
    case ctEdicionNumerica:
    case ctCalendario:
    case ctDeslizador:
    case ctDial:
    case ctCajaDeTexto:
    case ctObjetoDibujo:
    case ctEdicionFechaHora:
    case ctEdicionFecha:
    case ctEdicionHora:
    case ctCajaDeTextoEnriquecido:
    case ctRueda:
    case ctInterruptorSvg:
    case ctSwitchSvg:
    case ctEdicionFormula:
    case ctEdicionSendaDeFichero:
    case ctEdicionSendaDeDirectorio:
    case ctDataCatcherEdit:
        AddSignalGroup(gsTeclado, items);
        AddSignal(sgValueChanged, items);
        break;
    // The same two types that GetErroresEventoConnect accepts for sgBotonPulsado. A new kind of
    // button has to be added in both places, or it would be reported as a mistake.
    case ctBoton:
    case ctBotonSvg:
        AddSignalGroup(gsTeclado, items);
        AddSignal(sgBotonPulsado, items);
        break;
    case ctSeparadorDeFormularios:
    case ctCajaDeFormularios:
    case ctPilaDeFormularios: AddSignal(sgItemCambio, items); break;
    case ctComboBox:
        AddSignalGroup(gsTeclado, items);
        AddSignals({sgItemCambio, sgItemActivado}, items);
        break;
    case ctListBox:
        AddSignalGroup(gsTeclado, items);
        AddSignal(sgItemCambio, items);
        break;
    case ctVisorHtml:
        AddSignalGroup(gsTeclado, items);
        AddSignalGroup(gsWeb, items);
        break;
    case ctTreeWidget:
        // Named one by one because gsTeclado would also bring the two key signals.
        AddSignals({sgGanaFoco, sgPierdeFoco}, items);
        AddSignalGroup(gsItems, items);
        break;
    default: break;
    }
}
