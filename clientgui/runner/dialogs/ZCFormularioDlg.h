#pragma once

#include "clientgui/runner/dialogs/ZCPVCDlg.h"

#include <functional>

class VistaDeFicha;
class ZCProcesador;
class ZCProcesadorFicha;

/// A record form, also one in QML, in a dialog. The form takes the processor over, and works in the transaction of its
/// run, if there is one.
class ZCFormularioDlg : public ZCPVCDlg
{
    Q_OBJECT
public:
    /// `soloEdicion`: who opens the form stores the record. `vistaPadre`: the form whose record it shows.
    explicit ZCFormularioDlg(QWidget* padre, bool soloEdicion = false, ZCPVControl* vistaPadre = nullptr);

    bool InitProcesador(ZCProcesador*);
    /// Null without a form.
    VistaDeFicha* GetVistaDeFicha() const;
    /// The form's own title and icon, or the name of the object.
    void SetTiTuloIconoMarco();

    /// Asked when the form is accepted; false keeps it open.
    void SetComprueba(const std::function<bool()>& comprueba) { m_comprueba = comprueba; }

    void setVisible(bool) override;

public slots:
    void accept() override;

protected:
    void PreparaVista(ZCPVControl*) override;

private:
    const bool m_soloEdicion;
    bool m_soloSuFicha = false;
    std::function<bool()> m_comprueba;
    const QPointer<ZCPVControl> m_vistaPadre;
};

/// Has the record of a processor filled in by the form that is its main object. It is not stored. When the user
/// accepts, `comprueba` is asked, if given: false keeps the form open. The processor stays the caller's. `quien` asks:
/// when its run is tried again, the form has what was typed in it.
bool PideFicha(ZCProcesador& quien, ZCProcesadorFicha*, QWidget* padre, const std::function<bool()>& comprueba = {});
