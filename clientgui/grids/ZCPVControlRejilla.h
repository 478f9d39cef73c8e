#pragma once

#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCPVControl.h"

class ZCMapRejillaTableView;
class ZCProcesadorFichaClient;
class ZCProcesadorListaClient;
class ZCRejillaModel;

/// A list of records as a table. A double click opens the record in its form.
class ZCPVControlRejilla : public ZCPVControl, public VistaDeLista
{
    Q_OBJECT
public:
    explicit ZCPVControlRejilla(QWidget* padre);
    ~ZCPVControlRejilla() override;

    bool InitProcesador(ZCProcesador* procesador) override;

    bool EsTipoLista() const override { return true; }
    ZCProcesador* GetProcesadorInterno() override;
    ZCProcesador* GetProcesadorActivo() override;
    void ResetModel() override;
    void Refrescar() override;
    QWidget* GetWidgetMain() override;
    unsigned int GetPundir(const QModelIndex& indice) const override;
    unsigned int GetCurrentPundir() const override;
    void SetCurrentPundir(unsigned int posicion) override;

    void SetTabladir(const ZCTabladir& lista) override;
    void AddDir(unsigned int n) override;
    void RemoveTabladir(const ZCTabladir& lista) override;
    void SelectDir(unsigned int n) override;
    void selectAll() override;
    void setBasketEnabled(bool) override {} // it has no baskets
    bool GetMultiSeleccion(ZCTabladir& lista) override;
    void ClearMultiSeleccion() override;
    void AddToMultiSeleccion(unsigned int n) override;
    void RemoveFromMultiSeleccion(unsigned int n) override;

public slots:
    bool onFormularioAlta() override;
    bool onFormularioBaja() override;
    bool onFormularioModificacion() override;
    void onInvertirOrden() override;
    void onFiltrar() override {}
    void onOrdenar() override {}
    void onQuitar() override;
    void onModificarCampo() override {}
    void onModificarCampoSi() override {}

private:
    void MuestraMenu(const QPoint& lugar);

    enum Orden { Alta, Modificacion, Baja };
    bool AbreFormulario(Orden orden, const ZCIdentificadorTotal& formulario);
    /// -1 when it is not in the list.
    int GetFila(zdir dir) const;
    void Cambiada();

    ZCProcesadorListaClient* m_procesador = nullptr;
    ZCMapRejillaTableView* m_tabla;
    ZCRejillaModel* m_modelo;
};
