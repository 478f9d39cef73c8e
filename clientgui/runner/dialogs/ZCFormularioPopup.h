#pragma once

#include "basegui/editors/ZCEditorPopup.h"

#include <memory>

class ZCPVControl;
class ZCProcesador;
class ZCRegistro;

/// A form that pops up at a button and writes into the record of the form below. Accepted or cancelled, it closes; its
/// cancel button and Escape take back what was typed, a click elsewhere does not.
class ZCFormularioPopup : public ZCEditorPopup
{
    Q_OBJECT
public:
    explicit ZCFormularioPopup(QWidget* boton);
    ~ZCFormularioPopup() override;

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
    void showEvent(QShowEvent*) override;
    void keyPressEvent(QKeyEvent*) override;

private:
    void Devuelve();

    QPointer<ZCPVControl> m_pvc;
    std::unique_ptr<ZCRegistro> m_antes; ///< the record as it was when the form popped up
};
