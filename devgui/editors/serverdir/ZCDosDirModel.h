#pragma once

#include "basegui/models/ZCTreeModel.h"
#include "core/protocol/ZCCarpetaCompartida.h"

#include <QDir>
#include <QSet>

#include <memory>
#include <vector>

class ZCDosDir;
class ZCDosFileInfo;

/// The folders that a server shares, with what lies in them. A directory is asked for once, when it is opened; what is
/// created, renamed or deleted through the model is done on the server first. Failures are told by the remote calls,
/// and leave the tree as it was.
class ZCDosDirModel : public ZCTreeModel
{
    Q_OBJECT
public:
    enum ENodo { NodoCarpeta = 0, NodoDirectorio = 1, NodoFichero = 2 };

    explicit ZCDosDirModel(QObject* parent = nullptr);
    ~ZCDosDirModel() override;

    /// Reads the shared folders of the kinds in the mask `tipoCarpeta`.
    void SetInfo(const QString& servidor, const QString& enganche, unsigned char tipoCarpeta, QDir::Filters filtros,
                 QDir::SortFlags orden);
    /// Of a new session with the same server; the tree stays.
    void SetEnganche(const QString& enganche) { m_enganche = enganche; }
    void ClearInfo();

    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;
    /// True for a directory that has not been read: to draw its arrow asks nobody.
    bool hasChildren(const QModelIndex& parent = QModelIndex()) const override;
    /// Whether the last reading of a directory failed, or of the shared folders. If so it is read again when it is next
    /// opened.
    bool Reintenta(const QModelIndex&);

    /// False without a server or row. A shared folder's path is its name.
    bool GetPath(const QModelIndex&, QString& path) const;
    bool EsFichero(const QModelIndex&) const;
    bool GetNombreCarpetaCompartida(const QModelIndex&, QString& nombre) const;
    /// The paths of the files of a directory that has been opened.
    bool GetFicherosHijos(const QModelIndex&, QStringList& ficheros) const;
    QModelIndex GetIndexDirectorioHijo(const QString& nombre, const QModelIndex& parent) const;

    bool AddDirectorio(const QModelIndex& parent, const QString& nombre);
    /// Does nothing, and succeeds, for anything but a directory.
    bool ModDirectorio(const QModelIndex&, const QString& nombre);
    bool DelDirectorio(const QModelIndex&);
    bool DelFichero(const QModelIndex&);
    /// Directories and files at once. `refresco` becomes the directory that held them all.
    void DelNodos(const QList<QModelIndex>& nodos, QModelIndex& refresco);

    // The list of shared folders alone; nothing is sent.
    bool ExisteCarpetaCompartida(const QString& nombre) const;
    void GetCarpetasDestinoCopias(QList<ZCCarpetaCompartida*>&) const;
    void AddCarpetaCompartida(const ZCCarpetaCompartida&);
    void DelCarpetaCompartida(const QModelIndex&);
    void ModCarpetaCompartida(const QString& nombre, const ZCCarpetaCompartida&);

protected:
    void CargarNodo(ZCTreeItem*) const override;

private:
    const ZCTreeItem* Item(const QModelIndex&) const;
    QString GetPath(const ZCTreeItem*) const;
    const ZCDosDir* LeeDirectorio(ZCTreeItem*) const;
    void Llena(ZCTreeItem*, const ZCDosDir*) const;
    void Vacia(const QModelIndex&);
    void Recarga(const QModelIndex&);
    void QuitaFila(const QModelIndex&);

    QString m_servidor;
    QString m_enganche;
    unsigned char m_tipoCarpeta = 23;
    QDir::Filters m_filtros;
    QDir::SortFlags m_orden;
    bool m_sinCarpetas = false; ///< the shared folders could not be read
    std::vector<std::unique_ptr<ZCCarpetaCompartida>> m_carpetas;
    mutable std::vector<std::unique_ptr<ZCDosDir>> m_listados; ///< the data of the nodes below the folders
    mutable QSet<const ZCTreeItem*> m_fallidos;
};
