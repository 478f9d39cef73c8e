#pragma once

#include "basegui/editors/ZCEditorPopup.h"

class ZCPVControl;
class ZCProcesador;

/// A form that pops up at a button and writes into the records of the form below. Accepted or cancelled, it closes; its
/// cancel button and Escape say that it is cancelled, a click elsewhere does not.
class ZCFormularioPopup : public ZCEditorPopup
{
    Q_OBJECT
public:
    explicit ZCFormularioPopup(QWidget* boton);

    /// The form takes the processor over.
    bool InitProcesador(ZCProcesador*, ZCPVControl* vistaPadre);
    ZCPVControl* GetPVC() const { return m_pvc; }

signals:
    void seHaAceptado();

public slots:
    void onAceptarPulsado() { onAceptar(); }

protected:
    void onAceptar() override;
    void onCancelar() override;
    void keyPressEvent(QKeyEvent*) override;

private:
    QPointer<ZCPVControl> m_pvc;
};
