/*
 * Fills the list of choices for one property of a control. GetItemsPropiedadControl goes by the
 * number of the property: it adds entries of an enumeration, asks the form or the box for objects,
 * or hands over to a helper. The helpers read the command, the content and the tables of the
 * control at the time of the call, so the choices depend on what was set before them. Where
 * something needed is not there yet, the list gets no entries.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/Control.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"

// The choices of a control that are more than the values of an enumeration.

namespace {

/// "Opciones" means something else for each type of control.
const ZCNombresEnum* GetOpciones(EMITipoControl tipo)
{
    // Null tells the caller that the type has no options, and the list stays empty.
    switch (tipo) {
    case ctCalendario: return &_apszMOControlIniciosSemana;
    case ctSeparadorDeFormularios: return &_apszMOControlPosicionesTabs;
    case ctVisorHtml: return &_apszMOControlOpcionesVisorHtml;
    case ctEdicionFechaHora:
    case ctEdicionFecha: return &_apszMOControlOpcionesEditFecha;
    case ctSplitter: return &_apszMOControlOpcionesSplitter;
    default: return nullptr;
    }
}

void AddCamposComando(const ZCMapObjeto* o, ZCEnumList& items)
{
    const EMIComandosControl comando = GetComandoControl(o);
    // A command that takes no field leaves the table null, so no fields are offered for it.
    const ZCMapObjeto* tabla = UsaCampoComando(comando) ? GetMapTablaDelControl(o) : nullptr;
    if (!tabla)
        return;
    for (const ZCMapObjeto* campo : GetSubObjetos(tabla, moCampo)) {
        const EMITipoCampoPuntero enlace = GetTipoCampoPuntero(campo);
        // Moving to a sibling takes just the pointers of kind cpHermanoContiguo; the other
        // commands that use a field take what EsPunteroATabla accepts.
        if (comando == cmdMoverseAHermano ? enlace == cpHermanoContiguo : EsPunteroATabla(enlace))
            AddItemID(campo, items);
    }
}

void AddObjetosComando(const ZCMapObjeto* o, const ZCMapCaja* caja, ZCEnumList& items)
{
    const EMIComandosControl comando = GetComandoControl(o);
    // The kind serves twice, for the search and for the identifier stored with each entry, so the
    // two cannot disagree.
    const EMITipoMapObjeto kind = GetTipoObjetoComando(comando);
    ZCIdentificadorRef tabla;
    QList<const ZCMapObjeto*> objetos;
    switch (comando) {
    case cmdAltaDeMaestro:
    case cmdEdicionDeMaestro:
    case cmdLocalizarMaestro:
        // These commands act through a pointer field, so there is nothing to offer until
        // Control_CampoComando names one that exists.
        if (const ZCMapObjeto* campo = GetMapCampoComandoControl(o)) {
            // A locator is sought by the table it leads to, a form by the table it starts from.
            if (comando == cmdLocalizarMaestro)
                caja->GetAllObjetosSegunDestino(kind, odFicha, GetIDTablaEnlazada(campo), objetos);
            else
                caja->GetAllObjetosSegunOrigen(kind, odFicha, GetIDTablaEnlazada(campo), objetos);
        }
        break;
    case cmdEjecutarProceso:
    case cmdSubformularioModal:
    case cmdSubformularioPopup:
        // tabla is still empty here, for the search with origin odNinguno. It is filled just
        // after, for the second search by the table of the control, so the order of these lines
        // matters.
        caja->GetAllObjetosSegunOrigen(kind, odNinguno, tabla, objetos);
        GetIDTablaDelControl(o, tabla);
        if (!tabla.IsEmpty())
            caja->GetAllObjetosSegunOrigen(kind, odFicha, tabla, objetos);
        break;
    case cmdAccion:
    case cmdMenu: caja->GetAllObjetos(kind, objetos); break;
    // Other commands leave the list of objects empty, and the loop below adds nothing.
    default: break;
    }
    for (const ZCMapObjeto* objeto : qAsConst(objetos)) {
        QString texto;
        objeto->GetFullDescriptor(texto);
        items.addItem(texto, QVariant::fromValue(ZCIdentificadorTotal(kind, objeto->GetFullID())));
    }
}

/// What can be opened from the record of the form, or from that of the record extension.
void AddPrimerosObjetos(const ZCMapObjeto* o, const ZCMapCaja* caja, ZCEnumList& items)
{
    const ZCMapObjeto* formulario = o->GetObjetoPadre();
    if (!formulario)
        return;
    ZCIdentificadorRef tabla;
    EMIOrigenDeDatos origen = odFicha;
    // With a record extension that can be found, its table counts and the origin stays odFicha.
    // Otherwise the form gives both, its origin as the result and its table through the argument.
    if (GetMapFichaExtensionControl(o))
        GetIDTablaDelControl(o, tabla);
    else
        origen = formulario->GetOrigen(tabla);
    caja->GetAllObjetosDisparablesSegunOrigen(origen, tabla, items, false);
}

void AddVistasDeLista(const ZCMapObjeto* o, ZCEnumList& items)
{
    if (GetTipoControl(o) == ctDataCatcherEdit) {
        AddObjetosAparcables(o, odLista, GetTablaApuntadaControl(o), items);
        return;
    }
    // Unlike the ctDataCatcherEdit, which names its table itself, other editors reach one through
    // the pointer in their content, and that must be of kind cpMaestro. IsVisiblePropiedadControl
    // shows the property under the same terms.
    const ZCMapObjeto* puntero = GetCampoPunteroContenidoControl(o, nullptr);
    if (puntero && GetTipoCampoPuntero(puntero) == cpMaestro)
        AddObjetosAparcables(o, odLista, GetIDTablaEnlazada(puntero), items);
}

} // namespace

void GetItemsPropiedadControl(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    const EMITipoControl tipo = GetTipoControl(o);
    const ZCMapObjeto* formulario = o->GetObjetoPadre();
    // The form and the box may both be null, so the cases that use them test them first.
    const ZCMapCaja* caja = o->GetCaja();
    switch (i) {
    case Control_Tipo:
        for (int t = 0; t < _apszMOControlTipos.numero; ++t)
            if (t != ctPelicula)
                _apszMOControlTipos.AddItem(t, items);
        // Sorting has to wait until the types are all in.
        items.Sort();
        break;
    case Control_FichaExtension:
        if (!formulario)
            break;
        // The entry for no extension goes in ahead of those of the form.
        items.addItemNinguna(QString());
        formulario->GetIDObjetos(moFichaExtension, items, false);
        break;
    case Control_Dibujo:
    case Control_Icono: AddObjetosVisibles(o, moDibujo, items, true); break;
    case Control_TeclaAceleradora: CargaEnumConTeclasAceleradoras(items); break;
    case Control_Opciones:
        if (const ZCNombresEnum* opciones = GetOpciones(tipo))
            opciones->AddItems(items);
        break;
    case Control_BarraHerramientas:
        // ctVisorHtml gets two of the four bars, brhNinguna and brhIconos.
        for (int barra : {brhNinguna, brhTexto, brhIconos, brhTextoEIconos})
            if (tipo != ctVisorHtml || barra == brhNinguna || barra == brhIconos)
                _apszMOControlBarrasHerramientas.AddItem(barra, items);
        break;
    case Control_CampoComando: AddCamposComando(o, items); break;
    case Control_Evento:
        if (formulario && GetComandoControl(o) == cmdEjecutarManejador)
            formulario->GetIDObjetos(moEventoSlot, items, false);
        break;
    case Control_ObjetoComando:
        if (!caja)
            break;
        // Two types have one fixed kind of object; for the rest the command decides.
        if (tipo == ctImagenSvg)
            caja->GetAllObjetosIdTotal(moSvg, items, false);
        else if (tipo == ctMenuArbolado)
            caja->GetAllObjetosIdTotal(moMenu, items, false);
        else
            AddObjetosComando(o, caja, items);
        break;
    case Control_Objeto1:
        if (!caja)
            break;
        // The first object is the Svgcontrol for these controls, which GetSvgcontrolControl reads
        // back, and the head of the chain of objects for others.
        if (EsSvgExtControl(o))
            caja->GetAllObjetosIdTotal(moSvgcontrol, items, false);
        else
            AddPrimerosObjetos(o, caja, items);
        break;
    case Control_TipoLayout:
        // A ctLayout cannot do without a layout, so its list starts at tlHorizontal and skips
        // tlNinguno. The loop counts on consecutive values up to tlGrid.
        for (int layout = tipo == ctLayout ? tlHorizontal : tlNinguno; layout <= tlGrid; ++layout)
            _apszMOTiposLayout.AddItem(layout, items);
        break;
    case Control_MenuContexto:
    case Control_MenuBoton: AddObjetosVisibles(o, moMenu, items); break;
    case Control_VistaDatosLista: AddVistasDeLista(o, items); break;
    case Control_TablaApuntada: AddObjetosVisibles(o, moTabla, items); break;
    case Control_CampoVisible:
        if (const ZCMapObjeto* tabla = GetEstibador()->GetObjeto(moTabla, GetTablaApuntadaControl(o)))
            tabla->GetIDObjetos(moCampo, items, false);
        break;
    default:
        // The first object of the chain has its own case above; the later ones come here, and a
        // property outside the chain gets no choices.
        if (EsDeCadena(i, Control_Objeto1))
            AddSiguientesCadena(o, Control_Objeto1, i, items);
        break;
    }
}
