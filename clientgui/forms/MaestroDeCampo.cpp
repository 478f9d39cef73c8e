/*
 * Lets people create, change or pick the record behind a link field. Each command takes its form
 * or locator from the object it was given and gives up when that is of another type. Creating and
 * changing work on a processor of their own, whose form runs in a modal dialog, and picking runs
 * the locator. The field is touched only after that has ended well and the record that holds it is
 * known to exist still.
 */
#include "clientgui/forms/MaestroDeCampo.h"

#include "clientgui/runner/LanzarObjeto.h"
#include "clientgui/runner/TransaccionVista.h"
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/dialogs/ZCFormularioDlg.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/records/ZCFicha.h"

#include <QScopedValueRollback>

// The processor gets its form and the view's running transaction before the dialog is given the
// processor.
bool AceptaFichaEnDialogo(ZCPVControl& vista, ZCProcesadorFicha& procesador, const ZCMapObjeto* formulario,
                          bool* eliminada)
{
    procesador.InitObjetoMain(formulario);
    PrestaTransaccion(procesador, vista.GetTransaccionEnCurso());
    // Declared before the dialog, so it is destroyed after it: the flag stays true for the
    // dialog's whole life and then gets its old value back, on whichever path the function ends.
    const QScopedValueRollback<bool> prestado(procesador.m_bObjetoMemoria, true);
    ZCFormularioDlg dialogo(vista.GetParentWidgetFormularios());
    // When the processor cannot be set up, exec() is not run and the answer is that of a cancelled
    // dialog.
    const bool aceptada = dialogo.InitProcesador(&procesador) && dialogo.exec() == QDialog::Accepted;
    // Written on both outcomes. The view of the dialog is asked only after acceptance, so a
    // cancelled form reports no deletion.
    if (eliminada)
        *eliminada = aceptada && dialogo.GetVistaDeFicha()->SeHaEliminado();
    return aceptada;
}

static const ZCMapObjeto* ObjetoDeTipo(const ZCIdentificadorTotal& objeto, EMITipoMapObjeto tipo)
{
    return objeto.GetTipo() == tipo ? objeto.GetMapObjeto() : nullptr;
}

// A null master is a legal argument: EditaMaestro passes it when the record was deleted. False
// when the table has no such field.
static bool PonMaestroEnCampo(ZCFicha& ficha, const ZCIdentificadorPrimario& campo, ZCFicha* maestro)
{
    const int i = ficha.GetRegistro()->GetDiseno().PosicionCampo(campo);
    if (i >= 0)
        ficha.SetMaestro(i, maestro);
    return i >= 0;
}

bool DaDeAltaMaestro(ZCPVControl& vista, ZCProcesador& origen, ZCFicha& ficha, const ZCIdentificadorPrimario& campo,
                     const ZCIdentificadorTotal& objeto)
{
    const ZCMapObjeto* formulario = ObjetoDeTipo(objeto, moFormulario);
    // The dialog runs an event loop in which the record may be destroyed, so `ficha` must not be
    // touched afterwards until this pointer has been tested.
    const QPointer<ZCFicha> sigue(&ficha);
    const ZCFicha* maestro = formulario ? ficha.GetFichaMaestro(campo) : nullptr;
    if (!maestro)
        return false;
    const std::unique_ptr<ZCProcesadorFicha> procesador(origen.CrearProcesadorFicha(maestro));
    ZCFicha& nuevo = *procesador->GetFicha();
    nuevo.InitContenidos();
    // It is filed under what has been chosen beside the link.
    const QVector<int>& padres = nuevo.GetRegistro()->GetDiseno().GetPadresCodigo();
    const ZCDisenoTabla& diseno = ficha.GetRegistro()->GetDiseno();
    const QVector<int> suyos = diseno.GetCampo(diseno.PosicionCampo(campo)).ascendientes;
    // Ancestors are paired by position. With ascendants {3, 4} here and parents {0, 1} there,
    // field 3 goes into field 0 and field 4 into field 1. An empty one is skipped, and lists of
    // different lengths copy nothing.
    for (int i = 0; suyos.size() == padres.size() && i < padres.size(); ++i)
        if (!ficha.IsEmpty(suyos.at(i)))
            nuevo.SetCampo(padres.at(i), ficha.GetValorCampo(suyos.at(i)));
    // The order matters: first the dialog, then whether the record still exists, then whether the
    // new one has a dir. One accepted with dir 0 is not linked.
    return AceptaFichaEnDialogo(vista, *procesador, formulario) && sigue &&
           procesador->GetFicha()->GetRegistro()->GetDir() && PonMaestroEnCampo(ficha, campo, procesador->GetFicha());
}

bool EditaMaestro(ZCPVControl& vista, ZCProcesador& origen, ZCFicha& ficha, const ZCIdentificadorPrimario& campo,
                  const ZCIdentificadorTotal& objeto)
{
    const ZCMapObjeto* formulario = ObjetoDeTipo(objeto, moFormulario);
    const QPointer<ZCFicha> sigue(&ficha);
    const ZCFicha* maestro = formulario ? ficha.TicarMaestro(campo) : nullptr;
    // A link that leads nowhere and a master with dir 0 end alike: there is nothing to edit.
    const zdir dir = maestro ? maestro->GetRegistro()->GetDir() : 0;
    if (!dir)
        return false;
    const std::unique_ptr<ZCProcesadorFicha> procesador(origen.CrearProcesadorFicha(maestro));
    bool eliminada = false;
    // The dialog works on a fresh reading of the record in its own processor, so cancelling leaves
    // the master held by the field as it was.
    if (!procesador->GetFicha()->Leer(dir) || !AceptaFichaEnDialogo(vista, *procesador, formulario, &eliminada) ||
        !sigue)
        return false;
    ZCFicha* editado = eliminada ? nullptr : procesador->GetFicha();
    // A deleted record empties the link, and one that the field does not take for its master is
    // set anew. Otherwise the link stands, and just the copy that the field holds is brought up to
    // date below.
    if (!editado || !ficha.EsFichaMaestroDelCampo(ficha.GetRegistro()->GetDiseno().PosicionCampo(campo), editado))
        return PonMaestroEnCampo(ficha, campo, editado);
    if (ZCFicha* guardado = ficha.TicarMaestro(campo))
        guardado->CopyFrom(editado);
    return true;
}

bool LocalizaMaestro(ZCPVControl& vista, ZCProcesador& origen, ZCFicha& ficha, const ZCIdentificadorPrimario& campo,
                     const ZCIdentificadorTotal& objeto)
{
    const ZCMapObjeto* localizador = ObjetoDeTipo(objeto, moLocalizador);
    const QPointer<ZCFicha> sigue(&ficha);
    if (!localizador)
        return false;
    bool bien = false;
    const std::unique_ptr<ZCProcesador> elegida(EjecutarObjeto(localizador, &origen, bien, &vista));
    // `sigue` is tested after the locator has run. The processor it returned is owned here, so its
    // record lives until the field has been set.
    return sigue && elegida && elegida->GetFicha() && PonMaestroEnCampo(ficha, campo, elegida->GetFicha());
}
