/*
 * Embeds a form in a popup that hides its own buttons and leaves closing to the form. The form's
 * aceptado and cancelado both end in onAceptar, which emits seHaAceptado and hides; to tell them
 * apart one listens to the form's cancelado.
 */
#include "clientgui/runner/dialogs/ZCFormularioPopup.h"

#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCPVControl.h"
#include "core/process/ZCProcesador.h"

#include <QKeyEvent>

ZCFormularioPopup::ZCFormularioPopup(QWidget* boton) : ZCEditorPopup(boton) {}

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
    // Queued, so that the form has finished handling its own signal before the popup hides.
    connect(m_pvc, &ZCPVControl::aceptado, this, &ZCFormularioPopup::onAceptarPulsado, Qt::QueuedConnection);
    connect(m_pvc, &ZCPVControl::cancelado, this, &ZCFormularioPopup::onAceptarPulsado, Qt::QueuedConnection);
    return m_pvc->InitProcesador(procesador);
}

void ZCFormularioPopup::onAceptar()
{
    emit seHaAceptado();
    hide();
}

void ZCFormularioPopup::onCancelar() { emit seHaAceptado(); }

void ZCFormularioPopup::keyPressEvent(QKeyEvent* evento)
{
    // Escape takes the same way as the form's cancel button, so whoever listens to cancelado hears
    // of it too.
    if (evento->key() == Qt::Key_Escape && m_pvc)
        emit m_pvc->cancelado();
    else
        ZCEditorPopup::keyPressEvent(evento);
}

#include "moc_ZCFormularioPopup.cpp"
