#include "clientgui/runner/dialogs/ZCFormularioDlg.h"

#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/session/records/TextoVisible.h"
#include "core/kinds/Formulario.h"
#include "core/process/ZCProcesadorFicha.h"
#include "devgui/widgets/SelectAllText.h"

#include <QIcon>
#include <QScopedValueRollback>

ZCFormularioDlg::ZCFormularioDlg(QWidget* padre, bool soloEdicion, ZCPVControl* vistaPadre)
    : ZCPVCDlg(padre, false), m_soloEdicion(soloEdicion), m_vistaPadre(vistaPadre)
{
}

void ZCFormularioDlg::PreparaVista(ZCPVControl* vista)
{
    vista->SetParentPVC(m_vistaPadre);
    if (VistaDeFicha* deFicha = GetVistaDeFicha())
        deFicha->SetSoloEdicion(m_soloEdicion);
}

bool ZCFormularioDlg::InitProcesador(ZCProcesador* procesador)
{
    const bool bien = ZCPVCDlg::InitProcesador(procesador);
    if (GetPVC())
        SetTiTuloIconoMarco();
    return bien;
}

VistaDeFicha* ZCFormularioDlg::GetVistaDeFicha() const { return dynamic_cast<VistaDeFicha*>(GetPVC()); }

void ZCFormularioDlg::SetTiTuloIconoMarco()
{
    const ZCMapObjeto* formulario = GetPVC()->GetObjetoMain();
    if (!formulario || formulario->GetTipo() != moFormulario)
        return;
    const ZCFormula& titulo = GetTituloOpcionalFormulario(formulario);
    if (!titulo.isEmpty())
        setWindowTitle(TextoLeido(GetPVC()->GetProcesadorInterno()->CalcularFormula(titulo)));
    QIcon icono;
    GetIconoFormulario(formulario, icono);
    if (!icono.isNull())
        setWindowIcon(icono);
}

void ZCFormularioDlg::setVisible(bool visible)
{
    ZCPVCDlg::setVisible(visible);
    if (!visible)
        return;
    if (focusWidget() && focusWidget() != this)
        selectAllText(focusWidget());
    else
        setFocus(Qt::OtherFocusReason);
}

bool PideFicha(ZCProcesadorFicha* procesador, QWidget* padre, const std::function<bool()>& guarda)
{
    // Lent: the form does not delete it.
    const QScopedValueRollback<bool> prestado(procesador->m_bObjetoMemoria, true);
    ZCFormularioDlg dialogo(padre, true);
    if (!dialogo.InitProcesador(procesador))
        return false;
    while (dialogo.exec() == QDialog::Accepted) {
        if (!guarda || guarda())
            return true;
    }
    return false;
}

#include "moc_ZCFormularioDlg.cpp"
