#pragma once

#include "basegui/editors/ZCEditorPopup.h"

class ZCPVControl;
class ZCProcesador;

/// A form that pops up at a button and writes into the record of the form below. Accepted or cancelled, it closes.
class ZCFormularioPopup : public ZCEditorPopup
{
    Q_OBJECT
public:
    explicit ZCFormularioPopup(QWidget* boton) : ZCEditorPopup(boton) {}

    /// The form takes the processor over.
    bool InitProcesador(ZCProcesador*, ZCPVControl* vistaPadre);
    ZCPVControl* GetPVC() const { return m_pvc; }

signals:
    void seHaAceptado();

public slots:
    void onAceptarPulsado() { onAceptar(); }

protected:
    void onAceptar() override;

private:
    QPointer<ZCPVControl> m_pvc;
};
