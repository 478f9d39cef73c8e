/*
 * Answers what scripts ask of a form: its controls, the outermost form, the storing of its record,
 * and copies of that record to and from a register of the script. Copies between different tables
 * are refused.
 */
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/records/ZCFicha.h"
#include "core/script/ZRegister.h"

// What scripts ask of a form.

/// Null without a table.
static ZCFicha* FichaDeScript(const ZRegister* registro)
{
    return registro && registro->GetProcesador() ? registro->GetProcesador()->GetFicha() : nullptr;
}

QObject* ZCPVControlFormulario::control(QString szId) { return GetControl(szId); }

QObject* ZCPVControlFormulario::control(int nCtrl)
{
    return nCtrl >= 0 && nCtrl < controlCount() ? m_controles[size_t(nCtrl)].widget.data() : nullptr;
}

QObject* ZCPVControlFormulario::mainForm()
{
    // Climbs only while the parent is itself a form, so a form inside another kind of view is its
    // own main form.
    ZCPVControl* formulario = this;
    while (formulario->GetParentPVC() && formulario->GetParentPVC()->GetTipo() == DataViewForm)
        formulario = formulario->GetParentPVC();
    return formulario;
}

bool ZCPVControlFormulario::saveRegister()
{
    const bool bien = doAltaModificacion();
    if (bien)
        GetFormularioPrincipal()->m_sinAceptar = false; // the solution wants it to stay
    return bien;
}

bool ZCPVControlFormulario::getRegister(ZRegister* pRegister)
{
    // A text box with more than 10000 characters reports only after a pause of 100 ms. Without
    // this the script would miss what was typed just before.
    TomaTextoPendiente();
    if (!pRegister || !GetFicha())
        return false;
    if (!FichaDeScript(pRegister))
        pRegister->InitTable(GetFicha()->GetTabla()->GetFullID());
    ZCFicha* suya = FichaDeScript(pRegister);
    if (!suya || suya->GetTabla() != GetFicha()->GetTabla())
        return false;
    suya->CopyFrom(GetFicha());
    return true;
}

bool ZCPVControlFormulario::setRegister(ZRegister* pRegister)
{
    ZCFicha* suya = FichaDeScript(pRegister);
    if (!suya || !GetFicha() || suya->GetTabla() != GetFicha()->GetTabla())
        return false;
    const zdir antes = GetDir();
    GetFicha()->CopyFrom(suya);
    // The copy may have brought another dir. A record without one is new, and there is nothing to
    // lock.
    if (GetDir())
        OpenBloqueoDuro();
    else
        CloseBloqueoDuro();
    MuestraFicha(GetDir() != antes); // what was typed on the pages of the same one stays
    return true;
}
