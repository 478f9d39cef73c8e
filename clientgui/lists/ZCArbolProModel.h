#pragma once

#include "basegui/models/ZCTreeModel.h"
#include "core/records/ZCTabladir.h"

class ContenidoDeFichas;
class ZCMapObjeto;
class ZCProcesadorListaClient;

/// The records of a list as a tree, by their codes: below "1" stand "11" and "12". A record whose direct parent is not
/// in the list hangs under the nearest one that is. Each item's data is the number of its record.
class ZCArbolProModel : public ZCTreeModel
{
    Q_OBJECT
public:
    explicit ZCArbolProModel(QObject* padre);

    void Init(ZCProcesadorListaClient*);
    /// Sorts the records of a list by their codes, as texts, and keeps them for the next Reinit. Asks the server for
    /// what the caches lack.
    ZCTabladir Ordena(const ZCTabladir&);
    /// Builds the tree anew.
    void Reinit();

    zdir GetDir(const QModelIndex&) const;
    QModelIndex LocalizarDir(zdir) const;

    QVariant data(const QModelIndex& indice, int rol = Qt::DisplayRole) const override;
    QModelIndexList match(const QModelIndex& desde, int rol, const QVariant& valor, int cuantas,
                          Qt::MatchFlags) const override;

signals:
    /// What is in sight has come.
    void leidas();

protected:
    void CargarNodo(ZCTreeItem*) const override {} // Reinit makes them all

private:
    struct Ficha
    {
        QString codigo, nombre;
        zdir dir;
    };
    void Cuelga(ZCTreeItem*, const QVector<QVector<int>>& hijas, int de);

    ZCProcesadorListaClient* m_procesador = nullptr;
    const ZCMapObjeto* m_arbol = nullptr;
    ContenidoDeFichas* m_contenido;
    QVector<Ficha> m_fichas; ///< by code
};
