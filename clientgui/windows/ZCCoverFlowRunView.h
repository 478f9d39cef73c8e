#pragma once

#include "clientgui/windows/ZCRunView.h"
#include "core/values/ZCIdentificadorPrimario.h"

class ModeloDeFichas;
class ZCCoverFlow;

/// The records of a list as a row of pictures, each with its name.
class ZCCoverFlowRunView : public ZCRunView
{
    Q_OBJECT
public:
    explicit ZCCoverFlowRunView(QWidget* padre, Qt::WindowFlags flags = {});

    /// `dibujo` is the field with the picture.
    void Init(ZCProcesadorListaClient*, const ZCIdentificadorPrimario& dibujo);
    void Refrescar() override;

protected:
    void Reinit() override;
    void MuestraActual(int posicion) override;
    /// All of the list.
    ZCTabladir GetFichasDeProceso() override;

private:
    void Pinta(int posicion);

    ZCCoverFlow* m_fila;
    ModeloDeFichas* m_modelo;
    QVector<bool> m_vistas; ///< items that have been in sight
};
