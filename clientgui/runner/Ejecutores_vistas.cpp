/*
 * Acts on views, from closing or saving the run's own form to running a block over another view's
 * records. Views are found either through the run's processor or by the path in parameter 1, then
 * cast to the interface that the instruction needs; one that lacks it is passed over. Blocks over
 * a view's data work on a copy of its processor, and what they change is carried back afterwards.
 * Since a block, a form or a reload may destroy a view, pointers are guarded with QPointer or
 * looked up again after such calls.
 */
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCPVControl.h"
#include "core/process/CursorNormal.h"
#include "core/process/Ejecutores.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/records/SigueLista.h"
#include "core/records/ZCFicha.h"
#include "core/values/Fallo.h"

#include <QCoreApplication>

#include <utility>

// Instructions on views: that from which the run was started, and those that a path names from there. Views may go
// while a block runs or a form is open, so they are asked for anew.

namespace {

// Guarded, so that a caller which opens a form or runs a block can see afterwards whether the view
// is still there.
QPointer<ZCPVControl> Vista(ZCPaso& paso) { return ProcesadorClient_GetPVC(&paso.procesador, paso.texto(1)); }

template<class T>
T* VistaQuePuede(ZCPaso& paso)
{
    // Null both when no view has that path and when the view isn't of the kind asked for. The
    // result is a plain pointer, so it must not be kept across a block.
    return dynamic_cast<T*>(ProcesadorClient_GetPVC(&paso.procesador, paso.texto(1)));
}

/// Of the run itself.
template<class T>
T* VistaDelRun(ZCPaso& paso)
{
    // Takes no path: the view is the one that the processor was started from.
    return paso.procesador.HayInterfaz() ? dynamic_cast<T*>(GetVistaDelProcesador(&paso.procesador)) : nullptr;
}

// The run's own view

void Termina(ZCPaso& paso, void (ZCPVControl::*como)(), bool recarga)
{
    const QPointer<ZCPVControl> vista = VistaDelRun<ZCPVControl>(paso);
    // Reloading may take the view away, hence the second check. Without a view the run is not
    // ended either, and goes on with its next instruction.
    if (vista && recarga)
        vista->ResetModel();
    if (!vista)
        return;
    paso.principal().m_bFinalizar = true;
    (vista->*como)();
}

// Accepting reloads the model first, so that the view closes on the data as the run left them;
// cancelling has no need of it.
void InterfazAceptar(ZCPaso& paso) { Termina(paso, &ZCPVControl::accept, true); }
void InterfazCancelar(ZCPaso& paso) { Termina(paso, &ZCPVControl::cancel, false); }

void InterfazActivateSubcontrol(ZCPaso& paso)
{
    if (auto* formulario = VistaDelRun<VistaDeFicha>(paso))
        formulario->ActivateSubFormulario(paso.id(1), paso.id(2));
}

void InterfazIsActivatedSubcontrol(ZCPaso& paso)
{
    const auto* formulario = VistaDelRun<VistaDeFicha>(paso);
    // Answers false, too, when the run's view is not a form.
    paso.escribe(3, formulario && formulario->IsActivatedSubFormulario(paso.id(1), paso.id(2)));
}

void InterfazSetEnabledSubcontrol(ZCPaso& paso)
{
    if (auto* formulario = VistaDelRun<VistaDeFicha>(paso))
        formulario->SetEnabledSubFormulario(paso.id(1), paso.id(2), !paso.valor(3).GetValor().IsZero());
}

void InterfazIsEnabledSubcontrol(ZCPaso& paso)
{
    const auto* formulario = VistaDelRun<VistaDeFicha>(paso);
    paso.escribe(3, formulario && formulario->IsEnabledSubFormulario(paso.id(1), paso.id(2)));
}

void InterfazDoAltaModificacion(ZCPaso& paso)
{
    if (!VistaDelRun<VistaDeFicha>(paso))
        return;
    // The form is brought up to date with what the run has changed before it is saved. It is then
    // looked up again, as the reload may have removed it; if so, nothing is saved and nothing is
    // thrown.
    GetVistaDelProcesador(&paso.procesador)->ResetModel();
    auto* formulario = VistaDelRun<VistaDeFicha>(paso);
    if (!formulario || formulario->doAltaModificacion())
        return;
    // The form has told why. What comes next would work on the record as it was.
    throw Fallo(QCoreApplication::translate("ZCProcesador", "No se ha guardado la ficha"), 0, true);
}

void InterfazPVCEjecutarEventoSlot(ZCPaso& paso)
{
    ZCProcesador& raiz = paso.principal();
    // The handler runs on the root processor, whose return flag the caller is also using. It
    // starts as true, so a handler that sets nothing answers true. If the caller had false and the
    // handler leaves true, suyo is true and the caller gets its false back.
    const bool retorno = std::exchange(raiz.m_bRetorno, true);
    raiz.LlamaEventoSlot(paso.id(1), raiz.m_pPlano);
    const bool suyo = std::exchange(raiz.m_bRetorno, retorno);
    // The end of the handler is not that of who called it.
    raiz.m_bFinalizar = false;
    paso.escribe(2, suyo);
    // A stop that is pending on the root is passed on to the instruction's processor, so that
    // stepping goes on in the caller once the handler is done.
    if (ZCProcesador::m_bDebugMode && (raiz.m_bDebugStopNext || raiz.m_pMODebugStop))
        paso.procesador.debugSetStopNext(true);
}

// Views by their path

void InterfazRecalculaPVC(ZCPaso& paso)
{
    ZCPVControl* vista = Vista(paso);
    // The recalculation is done by the container and not by the view itself; a view without such a
    // parent is left as it is.
    auto* contenedora = dynamic_cast<VistaContenedora*>(vista ? vista->GetParentPVC() : nullptr);
    if (!contenedora)
        return;
    const CursorDeUsuario cursor(paso.procesador);
    contenedora->RecalculaHijo(vista);
}

/// A copy of what a view works on, as a child of the instruction's processor.
std::unique_ptr<ZCProcesador> CopiaParaBloque(ZCPaso& paso, ZCPVControl& vista)
{
    // Null when the view has no processor to copy. The caller owns the copy, which must go before
    // the processor that becomes its parent here.
    ZCProcesador* suyo = vista.GetProcesadorInterno();
    std::unique_ptr<ZCProcesador> copia(suyo ? suyo->DuplicarProcesador() : nullptr);
    if (copia) {
        copia->InitObjetoMain(nullptr);
        copia->SetProcesadorPadre(&paso.procesador);
    }
    return copia;
}

/// The view's current position when it lies in the list.
void PonPosicion(ZCProcesadorLista& lista, const ZCPVControl& vista)
{
    // To be called after the copy has its final list, since the position refers to it.
    lista.SetPosicion(int(vista.GetCurrentPundir()));
}

// Runs the block over a copy of the view's list, then brings the view up to date with what the
// block did to the list and to its position.
void ProcesaLista(ZCPaso& paso, const QPointer<ZCPVControl>& vista, ZCProcesadorLista& lista)
{
    // A 1 in parameter 2 means only the selected records; any other value means the whole list.
    const bool todas = paso.entero(2) != 1;
    auto* deLista = dynamic_cast<VistaDeLista*>(vista.data());
    if (!todas) {
        ZCTabladir seleccion;
        // With no selection the list is emptied, so the block finds no records instead of going
        // through all of them.
        if (!deLista || !deLista->GetMultiSeleccion(seleccion))
            seleccion = ZCTabladir();
        lista.SetTabladir(seleccion);
    }
    PonPosicion(lista, *vista);
    // List and position as they were before the block, to tell later what it changed.
    const ZCTabladir antes = lista.GetTabladir();
    const int posicion = lista.GetPosicion();
    paso.ejecutaBloque(lista);
    // Looked up again because the block may have closed the view. A block over a selection carries
    // nothing back: its short list would otherwise count as records removed from the view.
    deLista = dynamic_cast<VistaDeLista*>(vista.data());
    if (!deLista || !todas)
        return;
    if (lista.GetTabladir() != antes) {
        // The view's list is read now and not before the block, which may itself have changed it.
        // The difference between the two states of the copy is applied to it, instead of putting
        // the copy's list in its place.
        ZCTabladir suya = static_cast<ZCProcesadorLista*>(vista->GetProcesadorInterno())->GetTabladir();
        SigueLista(suya, antes, lista.GetTabladir());
        deLista->SetTabladir(suya);
        // Setting the list may already have cost the view its life, so it is checked before the
        // signal and again before the selection.
        if (vista)
            emit vista->tabladirChanged();
    } else if (lista.GetPosicion() == posicion) {
        // Neither the list nor the position has changed, so the user's current row is not touched.
        return;
    }
    if (vista && lista.GetDirSeleccionado())
        deLista->SelectDir(lista.GetDirSeleccionado());
}

void InterfazProcesarPVC(ZCPaso& paso)
{
    const QPointer<ZCPVControl> vista = Vista(paso);
    const std::unique_ptr<ZCProcesador> copia(vista ? CopiaParaBloque(paso, *vista) : nullptr);
    // A list has its changes carried over by ProcesaLista. With other data the block works on the
    // copy, and the view then reloads its model if it is still there.
    if (auto* lista = qobject_cast<ZCProcesadorLista*>(copia.get())) {
        ProcesaLista(paso, vista, *lista);
    } else if (copia) {
        paso.ejecutaBloque(*copia);
        if (vista)
            vista->ResetModel();
    }
}

/// The list that the instruction works on, when the view shows records of the same table.
ZCProcesadorLista* ListaDeLaMismaTabla(ZCPaso& paso, ZCPVControl& vista)
{
    // Null unless the run itself works on a list, the view is of list type and both have the same
    // table; only then do record numbers of one mean anything in the other.
    auto* lista = qobject_cast<ZCProcesadorLista*>(&paso.principal());
    return lista && vista.EsTipoLista() &&
                   ProcesadorClient_GetMapTabla(vista.GetProcesadorInterno()) == lista->GetTabla()
               ? lista
               : nullptr;
}

void InterfazPVCFormularioAlta(ZCPaso& paso)
{
    const QPointer<ZCPVControl> vista = Vista(paso);
    bool hecho = false;
    if (vista) {
        const EnDialogo dialogo(paso.procesador);
        // The form runs its own event loop, so the view may be gone when it returns; the answer is
        // still written.
        hecho = vista->onFormularioAlta();
    }
    if (ZCProcesadorLista* lista = hecho && vista ? ListaDeLaMismaTabla(paso, *vista) : nullptr) {
        // The new record is taken to be the last one in the view's list, and is added to the run's
        // list too. The count comes first because an empty list has no last position, and a number
        // 0 is not added.
        const ZCTabladir& suya = static_cast<ZCProcesadorLista*>(vista->GetProcesadorInterno())->GetTabladir();
        if (suya.count() && suya.at(suya.count() - 1))
            lista->AddDir(suya.at(suya.count() - 1));
    }
    paso.escribe(2, hecho);
}

void InterfazPVCFormularioBaja(ZCPaso& paso)
{
    const QPointer<ZCPVControl> vista = Vista(paso);
    auto* deLista = vista ? qobject_cast<ZCProcesadorLista*>(vista->GetProcesadorInterno()) : nullptr;
    // The number has to be read before the form opens, since a deleted record is no longer at the
    // current position. It is 0 when the view has no list, and the run's list then stays as it is.
    const zdir n = deLista ? deLista->GetTabladir().at(vista->GetCurrentPundir()) : 0;
    bool hecho = false;
    if (vista) {
        const EnDialogo dialogo(paso.procesador);
        hecho = vista->onFormularioBaja();
    }
    if (ZCProcesadorLista* lista = hecho && n && vista ? ListaDeLaMismaTabla(paso, *vista) : nullptr) {
        // The run's list may have the record elsewhere, or not at all. With 5, 8 and 11 in it and
        // 8 deleted, the position is 1 and one entry goes from there.
        const int pos = lista->GetTabladir().LocalizarDir(n);
        if (pos >= 0)
            lista->RemoveDirAt(unsigned(pos), 1);
    }
    paso.escribe(2, hecho);
}

void InterfazPVCFormularioModificacion(ZCPaso& paso)
{
    const QPointer<ZCPVControl> vista = Vista(paso);
    const EnDialogo dialogo(paso.procesador);
    // Unlike a creation or a deletion, a modification leaves the run's list untouched.
    paso.escribe(2, vista && vista->onFormularioModificacion());
}

// Selections

void InterfazPVCGetMultisel(ZCPaso& paso)
{
    const QPointer<ZCPVControl> vista = Vista(paso);
    auto* deLista = dynamic_cast<VistaDeLista*>(vista.data());
    ZCTabladir seleccion;
    // Without a selection the block is not run at all.
    if (!deLista || !deLista->GetMultiSeleccion(seleccion))
        return;
    const std::unique_ptr<ZCProcesador> copia = CopiaParaBloque(paso, *vista);
    if (auto* lista = qobject_cast<ZCProcesadorLista*>(copia.get())) {
        // The block gets the selected records alone, and what it does to this list is not carried
        // back to the view.
        lista->SetTabladir(seleccion);
        PonPosicion(*lista, *vista);
        paso.ejecutaBloque(*lista);
    }
}

void InterfazPVCClearMultisel(ZCPaso& paso)
{
    if (auto* lista = VistaQuePuede<VistaDeLista>(paso))
        lista->ClearMultiSeleccion();
}

/// The number of the record in memory that parameter 2 names, when it is one of the view's table.
zdir FichaDeLaVista(ZCPaso& paso)
{
    // Gives 0, which callers take as no record, when the view or the record is missing or their
    // tables differ. This keeps numbers of another table out of the selection.
    ZCPVControl* vista = Vista(paso);
    const ZCFicha* ficha = paso.procesador.GetFichaMemoria(paso.texto(2));
    return vista && ficha && ficha->GetTabla() == ProcesadorClient_GetMapTabla(vista->GetProcesadorInterno())
               ? ficha->GetRegistro()->GetDir()
               : 0;
}

void InterfazPVCAddFichaMultisel(ZCPaso& paso)
{
    const zdir n = FichaDeLaVista(paso);
    if (auto* lista = n ? VistaQuePuede<VistaDeLista>(paso) : nullptr)
        lista->AddToMultiSeleccion(n);
}

void InterfazPVCRemoveFichaMultisel(ZCPaso& paso)
{
    const zdir n = FichaDeLaVista(paso);
    if (auto* lista = n ? VistaQuePuede<VistaDeLista>(paso) : nullptr)
        lista->RemoveFromMultiSeleccion(n);
}

void InterfazCambiarVistaAlternador(ZCPaso& paso)
{
    ZCIdentificadorTotal id;
    auto* alternador = VistaQuePuede<VistaAlternador>(paso);
    // An empty parameter, or a text that doesn't form an identifier, leaves the present view in
    // place.
    if (alternador && !paso.vacio(2) && id.SetIDCompuesto(paso.texto(2)))
        alternador->ChangeToPVCHijo(id);
}

void InterfazPVCGetFichaEdicion(ZCPaso& paso)
{
    auto* rejilla = VistaQuePuede<VistaDeRejilla>(paso);
    ZCFicha* ficha = rejilla ? rejilla->GetFichaEnEdicion() : nullptr;
    ZCProcesadorFicha* hijo = ficha ? paso.procesador.CrearSubProcesadorFicha(ficha) : nullptr;
    if (!hijo)
        return;
    // The block works on the very record that the grid is editing, not on a copy, so its changes
    // are there without being carried back.
    hijo->SetFichaDeTrabajo(ficha);
    paso.ejecutaBloqueEnHijo(hijo);
    // The grid may have gone during the block, so it is found again by its path before being told
    // that its record has changed.
    if ((rejilla = VistaQuePuede<VistaDeRejilla>(paso)))
        rejilla->FichaEnEdicionCambiada();
}

// Variables of a view's run

ZCRunVariables* Variables(ZCPaso& paso)
{
    // What is returned belongs to the view's processor and is good only while the view lives, so
    // it is used at once and not stored.
    ZCPVControl* vista = Vista(paso);
    const ZCProcesador* suyo = vista ? vista->GetProcesadorInterno() : nullptr;
    return suyo ? suyo->m_pRunVariables : nullptr;
}

void InterfazGetVariableLocal(ZCPaso& paso)
{
    // Parameter 3 is written in any case: without view or variables it gets this value as
    // constructed.
    ZCDato valor;
    if (const ZCRunVariables* variables = Variables(paso))
        variables->LeeDato(paso.id(2), valor);
    paso.escribe(3, valor);
}

void InterfazSetVariableLocal(ZCPaso& paso)
{
    // Worked out before the view is looked up, so that no pointer into it is held while a formula
    // is evaluated.
    const ZCDato valor = paso.valor(3);
    ZCRunVariables* variables = Variables(paso);
    if (!variables)
        return;
    variables->SetDato(paso.id(2), valor);
    ZCPVControl* vista = Vista(paso);
    // A form has to reload its model to take in the new value; for other views a refresh is
    // enough.
    if (dynamic_cast<VistaDeFicha*>(vista))
        vista->ResetModel();
    else
        vista->Refrescar();
}

void InterfazGetVariableLocal_ItemArray(ZCPaso& paso)
{
    // The position goes on as the run gave it, with no check or shift here.
    const int pos = paso.entero(3);
    ZCDato valor;
    if (ZCRunVariables* variables = Variables(paso))
        variables->LeeDato(paso.id(2), pos, valor);
    paso.escribe(4, valor);
}

void InterfazSetVariableLocal_ItemArray(ZCPaso& paso)
{
    const int pos = paso.entero(3);
    const ZCDato valor = paso.valor(4);
    // Setting one item doesn't reload or refresh the view, unlike setting a whole variable, so a
    // loop can fill an array without redrawing at each step.
    if (ZCRunVariables* variables = Variables(paso))
        variables->SetDato(paso.id(2), pos, valor);
}

// Each entry pairs an instruction code with its function; a new instruction needs its line here
// besides the function.
const RegistraEjecutores
    vistas({{ejSoloCliente, ciInterfazAceptar, InterfazAceptar},
            {ejSoloCliente, ciInterfazCancelar, InterfazCancelar},
            {ejSoloCliente, ciInterfazActivateSubcontrol, InterfazActivateSubcontrol},
            {ejSoloCliente, ciInterfazIsActivatedSubcontrol, InterfazIsActivatedSubcontrol},
            {ejSoloCliente, ciInterfazSetEnabledSubcontrol, InterfazSetEnabledSubcontrol},
            {ejSoloCliente, ciInterfazIsEnabledSubcontrol, InterfazIsEnabledSubcontrol},
            {ejSoloCliente, ciInterfazDoAltaModificacion, InterfazDoAltaModificacion},
            {ejSoloCliente, ciInterfazPVCEjecutarEventoSlot, InterfazPVCEjecutarEventoSlot},
            {ejSoloCliente, ciInterfazRecalculaPVC, InterfazRecalculaPVC},
            {ejSoloCliente, ciInterfazProcesarPVC, InterfazProcesarPVC},
            {ejSoloCliente, ciInterfazPVCFormularioAlta, InterfazPVCFormularioAlta},
            {ejSoloCliente, ciInterfazPVCFormularioBaja, InterfazPVCFormularioBaja},
            {ejSoloCliente, ciInterfazPVCFormularioModificacion, InterfazPVCFormularioModificacion},
            {ejSoloCliente, ciInterfazPVCGetMultisel, InterfazPVCGetMultisel},
            {ejSoloCliente, ciInterfazPVCClearMultisel, InterfazPVCClearMultisel},
            {ejSoloCliente, ciInterfazPVCAddFichaMultisel, InterfazPVCAddFichaMultisel},
            {ejSoloCliente, ciInterfazPVCRemoveFichaMultisel, InterfazPVCRemoveFichaMultisel},
            {ejSoloCliente, ciInterfazCambiarVistaAlternador, InterfazCambiarVistaAlternador},
            {ejSoloCliente, ciInterfazPVCGetFichaEdicion, InterfazPVCGetFichaEdicion},
            {ejSoloCliente, ciInterfazGetVariableLocal, InterfazGetVariableLocal},
            {ejSoloCliente, ciInterfazSetVariableLocal, InterfazSetVariableLocal},
            {ejSoloCliente, ciInterfazGetVariableLocal_ItemArray, InterfazGetVariableLocal_ItemArray},
            {ejSoloCliente, ciInterfazSetVariableLocal_ItemArray, InterfazSetVariableLocal_ItemArray}});

} // namespace
