#include "clientgui/runner/dialogs/ZCFormularioPopup.h"

#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCPVControl.h"
#include "core/process/ZCProcesador.h"
#include "core/records/ZCFicha.h"

#include <QKeyEvent>

ZCFormularioPopup::ZCFormularioPopup(QWidget* boton) : ZCEditorPopup(boton) {}
ZCFormularioPopup::~ZCFormularioPopup() = default;

bool ZCFormularioPopup::InitProcesador(ZCProcesador* procesador, ZCPVControl* vistaPadre)
{
    const CreadorVista crea = GetCreadorVista(procesador->m_pMOMain->GetTipo());
    if (!crea)
        return false;
    m_pvc = crea(procesador->m_pMOMain, this);
    m_pvc->SetParentPVC(vistaPadre);
    if (auto* ficha = dynamic_cast<VistaDeFicha*>(m_pvc.data()))
        ficha->SetSoloEdicion(true);
    SetVerBotones(false);
    setEditor(m_pvc);
    connect(m_pvc, &ZCPVControl::aceptado, this, &ZCFormularioPopup::onAceptarPulsado, Qt::QueuedConnection);
    connect(m_pvc, &ZCPVControl::cancelado, this, &ZCFormularioPopup::Devuelve);
    connect(m_pvc, &ZCPVControl::cancelado, this, &ZCFormularioPopup::onAceptarPulsado, Qt::QueuedConnection);
    return m_pvc->InitProcesador(procesador);
}

void ZCFormularioPopup::onAceptar()
{
    emit seHaAceptado();
    hide();
}

void ZCFormularioPopup::onCancelar() { emit seHaAceptado(); }

void ZCFormularioPopup::showEvent(QShowEvent* evento)
{
    const ZCFicha* ficha = m_pvc ? m_pvc->GetProcesadorInterno()->GetFicha() : nullptr;
    m_antes.reset(ficha ? new ZCRegistro(*ficha->GetRegistro()) : nullptr);
    ZCEditorPopup::showEvent(evento);
}

void ZCFormularioPopup::keyPressEvent(QKeyEvent* evento)
{
    if (evento->key() == Qt::Key_Escape && m_pvc)
        emit m_pvc->cancelado();
    else
        ZCEditorPopup::keyPressEvent(evento);
}

void ZCFormularioPopup::Devuelve()
{
    ZCFicha* ficha = m_pvc ? m_pvc->GetProcesadorInterno()->GetFicha() : nullptr;
    if (!ficha || !m_antes)
        return;
    *ficha->GetRegistro() = *m_antes;
    ficha->CheckAllFichasMaestros();
    m_pvc->ResetModel(); // its fields must not write again what they show
}

#include "moc_ZCFormularioPopup.cpp"
