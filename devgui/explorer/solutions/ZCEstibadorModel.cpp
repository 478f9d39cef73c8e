/*
 * Shows the open boxes of the store and, below each, the ones it inherits, to any depth. The nodes
 * point to the store's own boxes, so changes show without copying, but Vacia has to empty the tree
 * before a box goes and Reinit fills it again. One box can stand in several places, so Refresca
 * searches the whole tree. Typed names and versions go through setData straight into the box.
 */
#include "devgui/explorer/solutions/ZCEstibadorModel.h"

#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/Edicion.h"
#include "devgui/explorer/objects/FilaObjeto.h"
#include "devgui/widgets/ZCGestorRecursos.h"

ZCEstibadorModel::ZCEstibadorModel(QObject* parent) : ZCTreeModel(parent)
{
    m_titulosColumnas = QStringList{tr("Proyecto"), tr("Versión"), tr("Solución"), tr("Usuario")};
    rowCount();
}

void ZCEstibadorModel::Reinit()
{
    beginResetModel();
    m_raizArbol->ReinitRoot(nullptr);
    CargarNodo(m_raizArbol);
    endResetModel();
}

// Data boxes come before applications at the top. If A inherits B and B inherits A, the tree shows
// A, B, A, and the second A gets no children. The node is marked as loaded first, so that this
// early return leaves it finished as well.
void ZCEstibadorModel::CargarNodo(ZCTreeItem* item) const
{
    item->SetCargado(true);
    if (item == m_raizArbol) {
        const QList<ZCMapCaja*> cajas = GetEstibador()->GetCajasDatos() + GetEstibador()->GetCajasAplicacion();
        for (ZCMapCaja* caja : cajas)
            if (caja->EstaAbierta())
                item->AddChild(caja, Abierta);
    } else if (const auto* caja = static_cast<const ZCMapCaja*>(item->GetData())) {
        // A box further up that inherits this one would go on for ever.
        for (const ZCTreeItem* arriba = item->GetParent(); arriba; arriba = arriba->GetParent())
            if (arriba->GetData() == caja)
                return;
        // The store may not have the box; the child then holds null, gets no children of its own
        // and shows as "?".
        for (const QString& id : caja->GetIDCajasHeredadas())
            item->AddChild(GetEstibador()->GetCaja(id), Heredada);
    }
}

// The empty root is marked as loaded, so that it does not count as still to be filled.
void ZCEstibadorModel::Vacia()
{
    beginResetModel();
    m_raizArbol->ReinitRoot(nullptr);
    m_raizArbol->SetCargado(true);
    endResetModel();
}

// The new row goes last, whatever the type of the box, until Reinit sorts data boxes first again.
// With 3 rows it is announced as row 3 before the node exists, as Qt requires.
ZCTreeItem* ZCEstibadorModel::AddCaja(ZCMapCaja* caja)
{
    beginInsertRows(QModelIndex(), m_raizArbol->GetNumChilds(), m_raizArbol->GetNumChilds());
    ZCTreeItem* item = m_raizArbol->AddChild(caja, Abierta);
    endInsertRows();
    return item;
}

ZCMapCaja* ZCEstibadorModel::GetCaja(const QModelIndex& index) const
{
    return index.isValid() ? static_cast<ZCMapCaja*>(GetItem(index)->GetData()) : nullptr;
}

void ZCEstibadorModel::Refresca(const ZCMapCaja* caja) { Refresca(m_raizArbol, caja); }

// Goes on below a match too, since nodes further down may hold the same box. Only nodes that exist
// are visited, and none are added or removed.
void ZCEstibadorModel::Refresca(const ZCTreeItem* padre, const ZCMapCaja* caja)
{
    for (const ZCTreeItem* item : padre->GetChilds()) {
        if (item->GetData() == caja)
            emit dataChanged(GetIndex(item, 0), GetIndex(item, columnCount() - 1));
        Refresca(item, caja);
    }
}

/// Whoever edits the box; the server names nobody when it is oneself.
static QString QuienEdita(const ZCMapCaja* caja)
{
    // An own lock on a server is shown with the user name of the connection to that server. In a
    // local solution, or without a lock, the name stays as the box gives it, which may be empty.
    const QString otro = caja->GetQuienBloquea();
    const ZCSitio* sitio = caja->GetSitio();
    return otro.isEmpty() && caja->EstaBloqueada() && sitio && !sitio->EsLocal()
               ? GetGestorEnganchesClient()->GetEnganche(sitio->servidor).m_sUsuario
               : otro;
}

QVariant ZCEstibadorModel::data(const QModelIndex& index, int role) const
{
    if (!index.isValid())
        return {};
    const ZCMapCaja* caja = GetCaja(index);
    const int columna = index.column();
    // An inherited box that is not loaded has a "?" in the first column and nothing else.
    if (!caja)
        return role == Qt::DisplayRole && columna == 0 ? QVariant(QStringLiteral("?")) : QVariant();
    const ZCSitio* sitio = caja->GetSitio();
    QString ruta;
    switch (role) {
    case Qt::CheckStateRole:
        // Ticked while there is something to save.
        return columna == 0 ? QVariant(caja->IsModified() ? Qt::Checked : Qt::Unchecked) : QVariant();
    case Qt::DecorationRole:
        if (columna == 0)
            caja->GetNameMimeSourceCajaTipoConLocks(ruta, 0);
        else if (columna == 2 && sitio)
            ZCSitio::GetMimeSourceIcos(sitio->estilo, ruta);
        // The path stays empty in columns 1 and 3, and in column 2 for a box without a solution;
        // those cells have no icon.
        return ruta.isEmpty() ? QVariant() : GetGestorRecursos()->GetIconoDeRuta(ruta);
    // With build 12 on the server and 10 here, the whole row is bold, and the tooltip tells why.
    case Qt::FontRole: return caja->GetBuildServidor() > caja->GetBuild() ? QVariant(FuenteNegrita()) : QVariant();
    case Qt::ToolTipRole:
        return caja->GetBuildServidor() > caja->GetBuild() ? QVariant(tr("El servidor tiene una versión más nueva."))
                                                           : QVariant();
    case Qt::DisplayRole:
    case Qt::EditRole:
        return columna == 0   ? caja->GetNombre()
               : columna == 1 ? caja->GetVersion()
               : columna == 2 ? (sitio ? sitio->nombre : QString())
                              : QuienEdita(caja);
    default: return {};
    }
}

// Only name and version can be typed, and only after SetEditable(true); for other columns the box
// is not even looked up.
Qt::ItemFlags ZCEstibadorModel::flags(const QModelIndex& index) const
{
    if (!index.isValid())
        return Qt::ItemIsEnabled;
    const ZCMapCaja* caja = m_editable && index.column() <= 1 ? GetCaja(index) : nullptr;
    return ZCTreeModel::flags(index) | (caja && SePuedeEditar(caja) ? Qt::ItemIsEditable : Qt::NoItemFlags);
}

// SePuedeEditar is asked again here, as flags only decides whether an editor opens. A text that
// did not change is accepted without calling a setter on the box.
bool ZCEstibadorModel::setData(const QModelIndex& index, const QVariant& value, int role)
{
    ZCMapCaja* caja = GetCaja(index);
    if (role != Qt::EditRole || !caja || !SePuedeEditar(caja, true))
        return false;
    const QString texto = value.toString();
    if (texto != data(index, Qt::EditRole).toString()) {
        if (index.column() == 0)
            caja->SetNombre(texto);
        else if (index.column() == 1)
            caja->SetVersion(texto);
    }
    emit dataChanged(index, index);
    return true;
}

#include "moc_ZCEstibadorModel.cpp"
