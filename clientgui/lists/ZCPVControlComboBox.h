#pragma once

#include "clientgui/lists/ZCPVControlLista.h"

class ModeloDeFichas;
class ZCDragComboBox;

/// A list of records as the entries of a combo box. One of them is always current.
class ZCPVControlComboBox : public ZCPVControlLista
{
    Q_OBJECT
public:
    explicit ZCPVControlComboBox(QWidget* padre);

    void ResetModel() override;

public slots:
    void showPopup();
    void hidePopup();

protected:
    bool CreaVista() override;
    void MuestraActual(int posicion) override;
    QModelIndex GetIndice(int posicion) const override;
    unsigned int GetPundirEn(const QPoint&) const override { return GetCurrentPundir(); }
    int GetPosicionInicial() const override { return 0; }
    bool eventFilter(QObject*, QEvent*) override;

private:
    ZCDragComboBox* m_combo;
    ModeloDeFichas* m_modelo;
    bool m_recienCerrada = false; ///< the open list, by who chose in it
};
