/*
 * Shows a record form in a dialog, for callers that manage the dialog themselves or for PideFicha,
 * which lends a processor for a single question. InitProcesador settles what PreparaVista needs to
 * know before the base class sets the view up, and then takes title and icon from the form.
 * Accepting goes through an optional check that can keep the dialog open.
 */
#include "clientgui/runner/dialogs/ZCFormularioDlg.h"

#include "clientgui/runner/TransaccionVista.h"
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/session/records/TextoVisible.h"
#include "core/kinds/Formulario.h"
#include "core/process/LoContestado.h"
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
    VistaDeFicha* deFicha = GetVistaDeFicha();
    if (deFicha)
        deFicha->SetSoloEdicion(m_soloEdicion);
    if (deFicha && m_soloSuFicha)
        deFicha->SetSoloSuFicha();
}

bool ZCFormularioDlg::InitProcesador(ZCProcesador* procesador)
{
    // A record that is lent keeps what is written beside it.
    const auto* deFicha = qobject_cast<ZCProcesadorFicha*>(procesador);
    // Worked out before the base class is called, because PreparaVista reads it.
    m_soloSuFicha = m_soloEdicion && deFicha && !deFicha->m_fichaExterna;
    const bool bien = ZCPVCDlg::InitProcesador(procesador);
    // Without a view there is nothing to take a title from, and SetTiTuloIconoMarco relies on one.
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
    // The text of the field with the focus is selected, so that typing replaces it. Without such a
    // field the dialog itself takes the keyboard.
    if (focusWidget() && focusWidget() != this)
        selectAllText(focusWidget());
    else
        setFocus(Qt::OtherFocusReason);
}

void ZCFormularioDlg::accept()
{
    if (!m_comprueba || m_comprueba())
        ZCPVCDlg::accept();
}

bool PideFicha(ZCProcesador& quien, ZCProcesadorFicha* procesador, QWidget* padre,
               const std::function<bool()>& comprueba)
{
    // Lent: the form does not delete it.
    const QScopedValueRollback<bool> prestado(procesador->m_bObjetoMemoria, true);
    // Taken before exec(), whose event loop lets other things happen; CompruebaLaDelRun gets it
    // afterwards.
    const unsigned int trn = procesador->GetProcesadorPrincipal()->m_nTransaccion;
    LoContestado::EnFormulario contestado(quien, *procesador->GetFicha());
    bool aceptada = false;
    {
        // The block destroys the dialog while the processor is still marked as lent. If it lived
        // on until the flag is restored, the form could delete what belongs to the caller.
        ZCFormularioDlg dialogo(padre, true);
        dialogo.SetComprueba(comprueba);
        // A form that cannot be set up counts as not accepted, and exec() is not reached.
        aceptada = dialogo.InitProcesador(procesador) && dialogo.exec() == QDialog::Accepted;
    }
    CompruebaLaDelRun(*procesador, trn);
    if (!aceptada)
        contestado.Olvida();
    return aceptada;
}

#include "moc_ZCFormularioDlg.cpp"
