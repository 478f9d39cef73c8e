#pragma once

#include "basegui/models/ZCTreeModel.h"
#include "core/records/ZCTabladir.h"

#include <QPointer>
#include <QSet>

#include <memory>
#include <vector>

class ContenidoDeFichas;
class ZCMapObjeto;
class ZCProcesadorListaClient;

/// The records of several tables as the levels of one tree: below each record stand those that a process makes of it.
/// Each item's data is the number of its record, its type the level. What is below a record is made by Carga.
class ZCMultiVistaArbolProModel : public ZCTreeModel
{
    Q_OBJECT
public:
    explicit ZCMultiVistaArbolProModel(QWidget* vista);
    ~ZCMultiVistaArbolProModel() override;

    /// The list is that of the first level; it stays the caller's.
    void Init(ZCProcesadorListaClient*);
    /// The records of the list, with nothing below them yet.
    void Reinit();
    /// Records have changed.
    void Refresca();
    /// Runs the process for what is below a record, unless that is open.
    void Carga(const QModelIndex&);
    /// A branch has been closed: who opens it again sees what there is by then.
    void Cierra(const QModelIndex& rama) { m_cargados.remove(GetItem(rama)); }

    /// A new last one below a record; below none, of the first level.
    QModelIndex AddDir(const QModelIndex& padre, zdir);
    void Quita(const QModelIndex&);

    zdir GetDir(const QModelIndex&) const;
    /// -1 for an invalid index.
    int GetNivel(const QModelIndex&) const;
    /// Null for a level that is not there or has no list. Its main object is that of the level.
    ZCProcesadorListaClient* GetProcesador(int nivel) const;
    QModelIndex LocalizarDir(zdir) const; ///< on the first level
    /// Where a record stands; below its master, if nobody has opened that yet.
    QModelIndex Busca(int nivel, zdir);

    int rowCount(const QModelIndex& padre = {}) const override;
    bool hasChildren(const QModelIndex& padre = {}) const override;
    QVariant data(const QModelIndex& indice, int rol = Qt::DisplayRole) const override;
    QModelIndexList match(const QModelIndex& desde, int rol, const QVariant& valor, int cuantas,
                          Qt::MatchFlags) const override;

signals:
    /// What is in sight has come.
    void leidas();

protected:
    void CargarNodo(ZCTreeItem*) const override {} // Carga makes them

private:
    struct Nivel
    {
        std::unique_ptr<ZCProcesadorListaClient> propio; ///< with all records that the level shows
        ZCProcesadorListaClient* procesador = nullptr;
        ContenidoDeFichas* contenido = nullptr;
        int formulas = 0; ///< that make the text
    };
    void AddNivel(ZCProcesadorListaClient*);
    ZCTabladir GetFichasDebajo(int nivel, zdir);
    ZCTreeItem* Cuelga(ZCTreeItem* padre, int fila, zdir, int nivel);

    QPointer<QWidget> m_vista;
    const ZCMapObjeto* m_objeto = nullptr;
    std::vector<Nivel> m_niveles;
    QSet<const ZCTreeItem*> m_cargados;
};
