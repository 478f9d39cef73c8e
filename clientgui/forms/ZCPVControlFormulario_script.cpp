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
    ZCPVControl* formulario = this;
    while (formulario->GetParentPVC() && formulario->GetParentPVC()->GetTipo() == DataViewForm)
        formulario = formulario->GetParentPVC();
    return formulario;
}

bool ZCPVControlFormulario::getRegister(ZRegister* pRegister)
{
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
    GetFicha()->CopyFrom(suya);
    CloseBloqueoDuro();
    if (GetDir())
        OpenBloqueoDuro();
    FichaToControles(-1);
    const QPointer<ZCPVControlFormulario> vive(this);
    for (size_t n = 0; vive && n < m_controles.size(); ++n)
        RecalculaControlPVC(int(n));
    if (vive)
        RecorreFormularios([this](ZCPVControlFormulario* f) { f->onDirChangedFichaExtension_Aux(GetFicha()); });
    if (vive)
        emitSignalCurrentChanged(this, -1);
    if (vive)
        emit currentChanged(QModelIndex(), QModelIndex());
    return true;
}
