#pragma once

#include "basegui/models/ZCTreeModel.h"

class ZCMapCaja;
class ZCProyectoCarpeta;

/// The loaded boxes that a box inherits, and their folders.
class ZCMapCajaHerenciaModel : public ZCTreeModel
{
    Q_OBJECT
public:
    ZCMapCajaHerenciaModel(const ZCMapCaja*, bool soloDirectas, bool conCarpetas, QObject* parent);

    /// 1: the box itself with its first folders.
    void SetModo(int modo) { m_modo = modo; }
    void Reinit();
    /// The box at a row; of a folder, the box that has it.
    ZCMapCaja* GetCajaAt(const QModelIndex&) const;
    ZCProyectoCarpeta* GetCarpetaAt(const QModelIndex&) const;

    QVariant data(const QModelIndex&, int role) const override;

protected:
    void CargarNodo(ZCTreeItem*) const override;

private:
    enum Tipo { Caja = 0, Carpeta = 1 };

    const ZCMapCaja* m_caja;
    int m_modo = 0;
    const bool m_soloDirectas;
    const bool m_conCarpetas;
};
