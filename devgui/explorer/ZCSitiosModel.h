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

    bool HaySoluciones() const { return m_haySoluciones; }
    /// Null for a row that is no solution.
    ZCSitio* GetSitioAt(const QModelIndex& index) const;

    QVariant data(const QModelIndex& index, int role) const override;

protected:
    void CargarNodo(ZCTreeItem* pItem) const override;

private:
    enum Tipo { Servidor = 0, GrupoLocal = 1, Solucion = 2 };

    void Anade(ZCTreeItem* padre, void* dato, Tipo nTipo, const QList<ZCSitio*>& sitios) const;
    bool SeMuestra(const ZCSitio* sitio) const;

    const int m_nModo;
    const QStringList m_servidores;
    mutable bool m_haySoluciones = false;
};
