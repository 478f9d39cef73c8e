/*
 * Passes a script's requests on to the view of its procesador. Vista looks the view up anew for
 * each request and keeps no pointer, so each method tests for null: commands then do nothing and
 * viewType gives -1.
 */
#include "clientgui/runner/script/ZCZintraRootPVCObjectForScript.h"

#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCPVControl.h"

ZCPVControl* ZCZintraRootPVCObjectForScript::Vista() const { return GetVistaDelProcesador(GetProcesador()); }

int ZCZintraRootPVCObjectForScript::viewType() { return Vista() ? Vista()->GetTipo() : -1; }

void ZCZintraRootPVCObjectForScript::accept()
{
    if (ZCPVControl* vista = Vista())
        vista->accept();
}

void ZCZintraRootPVCObjectForScript::acceptNoClose()
{
    if (ZCPVControl* vista = Vista())
        vista->acceptNoClose();
}

void ZCZintraRootPVCObjectForScript::cancel()
{
    if (ZCPVControl* vista = Vista())
        vista->cancel();
}

void ZCZintraRootPVCObjectForScript::LoadAuxModel(const QString& szNameModel)
{
    // Auxiliary models belong to VistaQml; for another kind of view, or none, the cast gives null.
    if (auto* vista = dynamic_cast<VistaQml*>(Vista()))
        vista->CargaModeloAuxiliar(szNameModel);
}

QObject* ZCZintraRootPVCObjectForScript::GetAuxModelFromArray(const QString& szNameModel, int nIndex)
{
    auto* vista = dynamic_cast<VistaQml*>(Vista());
    return vista ? vista->GetModeloAuxiliar(szNameModel, nIndex) : nullptr;
}

#include "moc_ZCZintraRootPVCObjectForScript.cpp"
