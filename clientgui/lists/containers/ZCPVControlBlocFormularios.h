#pragma once

#include "clientgui/lists/ZCPVControlLista.h"

class ZCPaginadorToolbar;
class ZCPVControlFormulario;

/// Leafs through a list of records, each in the same form. What was typed is stored before another record comes, or the
/// form stays where it is.
class ZCPVControlBlocFormularios : public ZCPVControlLista, public VistaContenedora
{
    Q_OBJECT
public:
    explicit ZCPVControlBlocFormularios(QWidget* padre);

    // The first part of a path stands for the form.
    QWidget* GetControl(const QString& senda) const override;
    ZCPVControl* GetControlPVC(const QString& senda) const override;
    /// The form shows the current record anyway.
    void RecalculaHijo(ZCPVControl*) override {}

    bool PreguntaSiCierra(RespuestasAlCerrar&) override;
    QWidget* GetWidgetMain() override { return this; }
    void ResetModel() override;
    void Refrescar() override;
    void RefrescarVariableGlobal(const ZCIdentificadorPrimario&) override;
    void SetCurrentPundir(unsigned int posicion) override;
    void SelectDir(unsigned int n) override;
    bool GetMultiSeleccion(ZCTabladir&) override { return false; }

public slots:
    QObject* form();

protected:
    /// A list inside the form, when the keyboard is there.
    ZCPVControl* GetVistaActiva() const override;
    bool CreaVista() override;
    void MuestraActual(int posicion) override;
    int GetPosicionInicial() const override { return 0; }
    bool AceptaEdicion() override;

private:
    /// Stores what is written in the form, or asks, as the object says.
    bool DejaFicha(RespuestasAlCerrar&, bool cierra);

    QWidget* m_marco;
    QPointer<ZCPVControlFormulario> m_formulario;
    ZCPaginadorToolbar* m_paginas = nullptr;
};
