#pragma once

#include "basegui/models/ZCTreeModel.h"

#include <QStringList>

class ZCSitio;

/// The solutions that the box store knows, below their servers, the local ones last. It lists them once, when it is
/// made.
class ZCSitiosModel : public ZCTreeModel
{
    Q_OBJECT
public:
    enum Modo { Todas = 0, Cargadas = 1, NoCargadas = 2 };
    ZCSitiosModel(int nModo, QObject* parent);

    bool HaySoluciones() const { return m_bHaySoluciones; }
    /// Null for a row that is no solution.
    ZCSitio* GetSitioAt(const QModelIndex& index) const;

    QVariant data(const QModelIndex& index, int nRole) const override;

protected:
    void CargarNodo(ZCTreeItem* pItem) const override;

private:
    enum Tipo { Servidor = 0, GrupoLocal = 1, Solucion = 2 };

    void Anade(ZCTreeItem* pPadre, void* pData, Tipo nTipo, const QList<ZCSitio*>& sitios) const;
    bool SeMuestra(const ZCSitio* pSitio) const;

    const int m_nModo;
    const QStringList m_aServidores;
    mutable bool m_bHaySoluciones = false;
};
