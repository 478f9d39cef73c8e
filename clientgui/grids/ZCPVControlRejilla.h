#pragma once

#include "clientgui/lists/ZCPVControlLista.h"

class ZCMapRejillaTableView;
class ZCRejillaModel;

/// A list of records as a table.
class ZCPVControlRejilla : public ZCPVControlLista
{
    Q_OBJECT
public:
    explicit ZCPVControlRejilla(QWidget* padre);
    ~ZCPVControlRejilla() override;

    void ResetModel() override;

    bool EsMultiSeleccion() const override { return true; }
    bool GetMultiSeleccion(ZCTabladir& lista) override;
    void ClearMultiSeleccion() override;
    void AddToMultiSeleccion(unsigned int n) override;
    void RemoveFromMultiSeleccion(unsigned int n) override;

public slots:
    void selectAll() override;

protected:
    RasgosVista GetRasgos() const override;
    bool CreaVista() override;
    void MuestraActual(int posicion) override;
    QModelIndex GetIndice(int posicion) const override;

private:
    void Selecciona(unsigned int n, bool si);

    ZCMapRejillaTableView* m_tabla;
    ZCRejillaModel* m_modelo;
};
