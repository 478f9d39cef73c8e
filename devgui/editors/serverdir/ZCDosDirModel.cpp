#include "devgui/editors/serverdir/ZCDosDirModel.h"

#include "basegui/app/ZCWaitCursor.h"
#include "core/protocol/RemotoDisco.h"
#include "core/protocol/ZCDosDir.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QLocale>

#include <algorithm>

static ZCCarpetaCompartida* CarpetaDe(const ZCTreeItem* item)
{
    return static_cast<ZCCarpetaCompartida*>(item->GetData());
}

static ZCDosFileInfo* EntradaDe(const ZCTreeItem* item) { return static_cast<ZCDosFileInfo*>(item->GetData()); }

ZCDosDirModel::ZCDosDirModel(QObject* parent) : ZCTreeModel(parent) { m_titulosColumnas << tr("Nombre"); }

ZCDosDirModel::~ZCDosDirModel() = default;

void ZCDosDirModel::ClearInfo()
{
    GetRoot()->ReinitRoot(nullptr);
    m_carpetas.clear();
    m_listados.clear();
    m_fallidos.clear();
}

void ZCDosDirModel::SetInfo(const QString& servidor, const QString& enganche, unsigned char tipoCarpeta,
                            QDir::Filters filtros, QDir::SortFlags orden)
{
    const ZCWaitCursor espera;
    beginResetModel();
    ClearInfo();
    const bool soloDirectorios = filtros != QDir::Filters() && !(filtros & QDir::Files);
    m_titulosColumnas = soloDirectorios ? QStringList{tr("Directorio")}
                                        : QStringList{tr("Nombre"), tr("Tamaño"), tr("Fecha modificación")};
    m_servidor = servidor;
    m_enganche = enganche;
    m_tipoCarpeta = tipoCarpeta;
    // "." and ".." would lead on without end.
    m_filtros = filtros == QDir::Filters() ? filtros : filtros | QDir::NoDotAndDotDot;
    m_orden = orden;
    QList<ZCCarpetaCompartida*> carpetas;
    m_sinCarpetas = !RemotoDiscoLoadCarpetas(m_servidor, m_enganche, m_tipoCarpeta, carpetas);
    for (ZCCarpetaCompartida* carpeta : qAsConst(carpetas))
        m_carpetas.emplace_back(carpeta);
    endResetModel();
}

// Reading

const ZCDosDir* ZCDosDirModel::LeeDirectorio(ZCTreeItem* item) const
{
    const ZCWaitCursor espera;
    auto listado = std::make_unique<ZCDosDir>();
    const bool porSenda =
        item->GetTipo() == NodoCarpeta && CarpetaDe(item)->m_nAtributos & ZCCarpetaCompartida::AtributoGuardar;
    listado->m_sPath = porSenda ? CarpetaDe(item)->m_sPath : GetPath(item);
    if (!RemotoDiscoLoadDir(m_servidor, m_enganche, *listado, m_filtros, m_orden)) {
        m_fallidos.insert(item);
        return nullptr;
    }
    m_fallidos.remove(item);
    m_listados.push_back(std::move(listado));
    return m_listados.back().get();
}

void ZCDosDirModel::Llena(ZCTreeItem* item, const ZCDosDir* listado) const
{
    for (ZCDosFileInfo* entrada : listado->m_listaFileInfo) {
        const bool esDirectorio = entrada->m_nAtributos & ZCDosFileInfo::Directorio;
        item->AddChild(entrada, esDirectorio ? NodoDirectorio : NodoFichero)->SetCargado(!esDirectorio);
    }
}

void ZCDosDirModel::CargarNodo(ZCTreeItem* item) const
{
    item->SetCargado(true);
    if (item == GetRoot()) {
        for (const auto& carpeta : m_carpetas)
            item->AddChild(carpeta.get(), NodoCarpeta);
    } else if (item->GetTipo() != NodoFichero) {
        if (const ZCDosDir* listado = LeeDirectorio(item))
            Llena(item, listado);
    }
}

bool ZCDosDirModel::hasChildren(const QModelIndex& parent) const
{
    const ZCTreeItem* item = GetItem(parent);
    if (item == GetRoot())
        return !m_carpetas.empty();
    return item->GetTipo() != NodoFichero &&
           (!item->GetCargado() || item->GetNumChilds() > 0 || m_fallidos.contains(item));
}

bool ZCDosDirModel::Reintenta(const QModelIndex& index)
{
    if (!index.isValid()) {
        if (!m_sinCarpetas)
            return false;
        SetInfo(m_servidor, m_enganche, m_tipoCarpeta, m_filtros, m_orden);
        return true;
    }
    if (!m_fallidos.remove(GetItem(index)))
        return false;
    GetItem(index)->SetCargado(false);
    return true;
}

// What the rows show

/// Null without a server.
const ZCTreeItem* ZCDosDirModel::Item(const QModelIndex& index) const
{
    return index.isValid() && !m_servidor.isEmpty() ? GetItem(index) : nullptr;
}

static QString IconoCarpeta(const ZCCarpetaCompartida* carpeta)
{
    unsigned char tipo = ZCCarpetaCompartida::Normal;
    if (carpeta->m_nAtributos & ZCCarpetaCompartida::AtributoGuardar)
        tipo = ZCCarpetaCompartida::Guardar;
    else if (carpeta->m_nAtributos & ZCCarpetaCompartida::AtributoDatos)
        tipo = ZCCarpetaCompartida::ConDatos;
    else if (carpeta->m_nAtributos & ZCCarpetaCompartida::AtributoCopias)
        tipo = ZCCarpetaCompartida::DestinoDeCopias;
    QString ruta;
    ZCCarpetaCompartida::GetMimeSourceIcos(tipo, ruta);
    return ruta;
}

QVariant ZCDosDirModel::data(const QModelIndex& index, int role) const
{
    const ZCTreeItem* item = Item(index);
    if (!item)
        return {};
    const int column = index.column();
    const bool esCarpeta = item->GetTipo() == NodoCarpeta;
    if (role == Qt::DecorationRole && column == 0) {
        QString ruta;
        if (esCarpeta)
            ruta = IconoCarpeta(CarpetaDe(item));
        else
            EntradaDe(item)->GetMimeSourceIcos(ruta);
        return GetGestorRecursos()->GetIconoDeRuta(ruta);
    }
    const bool tamano = column == 1 && item->GetTipo() == NodoFichero;
    if (role == Qt::TextAlignmentRole)
        return tamano ? QVariant(int(Qt::AlignRight | Qt::AlignVCenter)) : QVariant();
    if (role != Qt::DisplayRole)
        return {};
    if (column == 0)
        return esCarpeta ? CarpetaDe(item)->m_sNombre : EntradaDe(item)->m_sNombre;
    if (tamano)
        return ZCTreeModel::tr("%1 KB").arg((EntradaDe(item)->m_nSize + 1023) / 1024);
    if (column == 2 && !esCarpeta)
        return QLocale::system().toString(EntradaDe(item)->m_dtModificacion, QLocale::ShortFormat);
    return {};
}

QString ZCDosDirModel::GetPath(const ZCTreeItem* item) const
{
    return item->GetTipo() == NodoCarpeta ? CarpetaDe(item)->m_sNombre : EntradaDe(item)->GetAbsolutePath();
}

bool ZCDosDirModel::GetPath(const QModelIndex& index, QString& path) const
{
    const ZCTreeItem* item = Item(index);
    path = item ? GetPath(item) : QString();
    return item;
}

bool ZCDosDirModel::EsFichero(const QModelIndex& index) const
{
    const ZCTreeItem* item = Item(index);
    return item && item->GetTipo() == NodoFichero;
}

bool ZCDosDirModel::GetNombreCarpetaCompartida(const QModelIndex& index, QString& nombre) const
{
    const ZCTreeItem* item = Item(index);
    const bool es = item && item->GetTipo() == NodoCarpeta;
    nombre = es ? CarpetaDe(item)->m_sNombre : QString();
    return es;
}

bool ZCDosDirModel::GetFicherosHijos(const QModelIndex& index, QStringList& ficheros) const
{
    ficheros.clear();
    const ZCTreeItem* item = Item(index);
    if (!item)
        return false;
    for (const ZCTreeItem* hijo : item->GetChilds())
        if (hijo->GetTipo() == NodoFichero)
            ficheros.append(GetPath(hijo));
    return true;
}

QModelIndex ZCDosDirModel::GetIndexDirectorioHijo(const QString& nombre, const QModelIndex& parent) const
{
    for (int i = 0; parent.isValid() && i < rowCount(parent); ++i) {
        const QModelIndex hijo = index(i, 0, parent);
        if (GetItem(hijo)->GetTipo() == NodoDirectorio && EntradaDe(GetItem(hijo))->m_sNombre == nombre)
            return hijo;
    }
    return {};
}

// Changes on the server

/// The listings whose entries stand below a node, which is forgotten with all that is below it.
static void JuntaListados(const ZCTreeItem* item, QSet<const ZCTreeItem*>& fallidos, QSet<const ZCDosDir*>& listados)
{
    fallidos.remove(item);
    if (item->GetNumChilds() > 0)
        listados.insert(EntradaDe(item->GetChildAt(0))->m_pDir);
    for (const ZCTreeItem* hijo : item->GetChilds())
        JuntaListados(hijo, fallidos, listados);
}

void ZCDosDirModel::Vacia(const QModelIndex& index)
{
    ZCTreeItem* item = GetItem(index);
    QSet<const ZCDosDir*> sobran;
    JuntaListados(item, m_fallidos, sobran);
    const int filas = item->GetNumChilds();
    if (filas > 0)
        beginRemoveRows(index, 0, filas - 1);
    item->DeleteAllChilds();
    if (filas > 0)
        endRemoveRows();
    const auto sobra = [&](const auto& listado) { return sobran.contains(listado.get()); };
    m_listados.erase(std::remove_if(m_listados.begin(), m_listados.end(), sobra), m_listados.end());
}

void ZCDosDirModel::Recarga(const QModelIndex& index)
{
    Vacia(index);
    ZCTreeItem* item = GetItem(index);
    item->SetCargado(true);
    const ZCDosDir* listado = LeeDirectorio(item);
    if (!listado || listado->m_listaFileInfo.isEmpty())
        return;
    beginInsertRows(index, 0, listado->m_listaFileInfo.size() - 1);
    Llena(item, listado);
    endInsertRows();
}

void ZCDosDirModel::QuitaFila(const QModelIndex& index)
{
    Vacia(index);
    ZCTreeItem* item = GetItem(index);
    const std::unique_ptr<ZCDosFileInfo> entrada(EntradaDe(item)); // leaves its listing
    beginRemoveRows(index.parent(), index.row(), index.row());
    item->GetParent()->DeleteChild(index.row());
    endRemoveRows();
}

bool ZCDosDirModel::AddDirectorio(const QModelIndex& parent, const QString& nombre)
{
    QString path, creado;
    if (nombre.isEmpty() || !GetPath(parent, path) || EsFichero(parent) ||
        !RemotoDiscoCreateDir(m_servidor, m_enganche, path + QLatin1Char('/') + nombre, true, creado))
        return false;
    Recarga(parent);
    return true;
}

bool ZCDosDirModel::ModDirectorio(const QModelIndex& index, const QString& nombre)
{
    ZCTreeItem* item = const_cast<ZCTreeItem*>(Item(index));
    if (!item || item->GetTipo() != NodoDirectorio)
        return true;
    if (!RemotoDiscoRenameDir(m_servidor, m_enganche, GetPath(item), nombre))
        return false;
    Vacia(index); // what is known of it has other paths now
    EntradaDe(item)->m_sNombre = nombre;
    emit dataChanged(index, index);
    return true;
}

bool ZCDosDirModel::DelDirectorio(const QModelIndex& index)
{
    const ZCTreeItem* item = Item(index);
    if (!item || item->GetTipo() != NodoDirectorio || !RemotoDiscoDeleteDir(m_servidor, m_enganche, GetPath(item)))
        return false;
    QuitaFila(index);
    return true;
}

bool ZCDosDirModel::DelFichero(const QModelIndex& index)
{
    const ZCTreeItem* item = Item(index);
    if (!item || item->GetTipo() != NodoFichero || !RemotoDiscoDeleteFile(m_servidor, m_enganche, GetPath(item)))
        return false;
    QuitaFila(index);
    return true;
}

void ZCDosDirModel::DelNodos(const QList<QModelIndex>& nodos, QModelIndex& refresco)
{
    QStringList ficheros, directorios;
    const ZCTreeItem* comun = refresco.isValid() ? GetItem(refresco) : nullptr;
    for (const QModelIndex& nodo : nodos) {
        const ZCTreeItem* item = Item(nodo);
        if (!item || item->GetTipo() == NodoCarpeta)
            continue;
        // What lies in another one of them goes with that.
        const bool incluido = std::any_of(nodos.cbegin(), nodos.cend(), [&](const QModelIndex& otro) {
            return item->EsDescendienteDe(GetItem(otro)) && GetItem(otro)->GetTipo() == NodoDirectorio;
        });
        if (incluido)
            continue;
        (item->GetTipo() == NodoFichero ? ficheros : directorios).append(GetPath(item));
        while (comun && !item->EsDescendienteDe(comun))
            comun = comun->GetParent();
        if (!comun)
            comun = item->GetParent();
    }
    if (ficheros.isEmpty() && directorios.isEmpty())
        return;
    if (!ficheros.isEmpty())
        RemotoDiscoDeleteFileList(m_servidor, m_enganche, ficheros);
    for (const QString& directorio : qAsConst(directorios))
        RemotoDiscoDeleteDir(m_servidor, m_enganche, directorio);
    refresco = comun == GetRoot() ? QModelIndex() : GetIndex(comun);
    if (refresco.isValid()) {
        Recarga(refresco);
        return;
    }
    for (int i = 0; i < rowCount(); ++i)
        if (GetItem(index(i, 0))->GetNumChilds() > 0)
            Recarga(index(i, 0));
}

// The shared folders

bool ZCDosDirModel::ExisteCarpetaCompartida(const QString& nombre) const
{
    return std::any_of(m_carpetas.begin(), m_carpetas.end(), [&](const auto& c) { return c->m_sNombre == nombre; });
}

void ZCDosDirModel::GetCarpetasDestinoCopias(QList<ZCCarpetaCompartida*>& carpetas) const
{
    for (const auto& carpeta : m_carpetas)
        if (carpeta->m_nAtributos & ZCCarpetaCompartida::AtributoCopias)
            carpetas.append(carpeta.get());
}

void ZCDosDirModel::AddCarpetaCompartida(const ZCCarpetaCompartida& carpeta)
{
    const int row = rowCount(); // makes the rows of the others
    m_carpetas.push_back(std::make_unique<ZCCarpetaCompartida>(carpeta));
    beginInsertRows(QModelIndex(), row, row);
    GetRoot()->AddChild(m_carpetas.back().get(), NodoCarpeta);
    endInsertRows();
}

void ZCDosDirModel::DelCarpetaCompartida(const QModelIndex& index)
{
    const ZCTreeItem* item = Item(index);
    if (!item || item->GetTipo() != NodoCarpeta)
        return;
    Vacia(index);
    const auto* carpeta = CarpetaDe(item);
    beginRemoveRows(QModelIndex(), index.row(), index.row());
    GetRoot()->DeleteChild(index.row());
    const auto es = [carpeta](const auto& c) { return c.get() == carpeta; };
    m_carpetas.erase(std::find_if(m_carpetas.begin(), m_carpetas.end(), es));
    endRemoveRows();
}

void ZCDosDirModel::ModCarpetaCompartida(const QString& nombre, const ZCCarpetaCompartida& nueva)
{
    for (int i = 0; i < rowCount(); ++i) {
        ZCCarpetaCompartida* carpeta = CarpetaDe(GetItem(index(i, 0)));
        if (carpeta->m_sNombre == nombre) {
            *carpeta = nueva;
            emit dataChanged(index(i, 0), index(i, 0));
            return;
        }
    }
}

#include "moc_ZCDosDirModel.cpp"
