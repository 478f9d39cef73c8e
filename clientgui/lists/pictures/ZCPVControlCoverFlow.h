#pragma once

#include "clientgui/lists/ZCPVControlLista.h"

class FotoFormulario;
class ModeloDeFichas;
class ZCCoverFlow;

/// A list of records as a row of pictures, with the current one in front.
class ZCPVControlCoverFlow : public ZCPVControlLista
{
    Q_OBJECT
public:
    explicit ZCPVControlCoverFlow(QWidget* padre);

    void ResetModel() override;

public slots:
    bool isTitleVisible();
    void setTitleVisible(bool bVisible);

protected:
    bool CreaVista() override;
    void MuestraActual(int posicion) override;
    QModelIndex GetIndice(int posicion) const override;
    unsigned int GetPundirEn(const QPoint&) const override;
    int GetPosicionInicial() const override { return 0; }

private:
    void Pinta(int posicion);

    ZCCoverFlow* m_fila;
    ModeloDeFichas* m_modelo;
    FotoFormulario* m_fotos = nullptr; ///< where the pictures are those of a form
    QVector<bool> m_vistas;            ///< items that have been in sight
};
