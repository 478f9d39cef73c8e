#pragma once

#include "clientgui/lists/ZCPVControlRamas.h"

class ZCMultiVistaArbolProModel;

/// A multi-view as one tree: customers, below each its invoices, below those their lines. The list is that of the first
/// level; its current record is the one that is highlighted or that stands above it.
class ZCPVControlMultiVistaArbol : public ZCPVControlRamas
{
    Q_OBJECT
public:
    explicit ZCPVControlMultiVistaArbol(QWidget* padre);

    void ResetModel() override;
    void Renueva(const ZCTabladir&) override;
    void Refrescar() override;
    unsigned int GetPundir(const QModelIndex&) const override;
    ZCFicha* GetFichaAtPoint(const QPoint&) override;
    bool GetMultiSeleccion(ZCTabladir&) override { return false; }

public slots:
    /// Beside the highlighted record.
    bool onFormularioAlta() override { return DoFormularioAlta(false); }
    /// Of the highlighted record, whatever its level.
    bool onFormularioModificacion() override;
    bool onFormularioBaja() override { return false; }
    // Each level has the order of its process.
    void onInvertirOrden() override {}
    void onFiltrar() override {}
    void onOrdenar() override {}
    void onQuitar() override {}
    void onModificarCampo() override {}
    void onModificarCampoSi() override {}

    void expandAll() override;
    void expandToDepth(int nDepth) override;

protected:
    bool CreaVista() override;
    QModelIndex GetIndice(int posicion) const override;

private:
    bool DoFormularioAlta(bool hija);
    /// From the first level on.
    QVector<zdir> GetCamino(QModelIndex) const;
    /// What stands at the end of a way, which is opened up to there.
    QModelIndex Sigue(const QVector<zdir>& camino);
    /// Down to a level.
    void Abre(const QModelIndex& padre, int niveles);

    ZCMultiVistaArbolProModel* m_modelo;
};
