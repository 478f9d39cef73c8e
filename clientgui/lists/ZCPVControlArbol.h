#pragma once

#include "clientgui/lists/ZCPVControlRamas.h"

class ZCArbolProModel;

/// A list of records as a tree, by their codes.
class ZCPVControlArbol : public ZCPVControlRamas
{
    Q_OBJECT
public:
    explicit ZCPVControlArbol(QWidget* padre);

    void ResetModel() override;
    unsigned int GetPundir(const QModelIndex&) const override;

public slots:
    void selectAll() override;
    // A tree has its own order.
    void onInvertirOrden() override {}
    void onOrdenar() override {}

protected:
    bool CreaVista() override;
    QModelIndex GetIndice(int posicion) const override;
    void ListaCambiada() override;
    int GetSustituta(zdir ficha, int posicion) const override;

private:
    ZCArbolProModel* m_modelo;
};
