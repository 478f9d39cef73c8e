/*
 * Shows the contents of an archive folder as a tree, with sizes and dates. setRootItem takes the
 * folder to start from, and CargarNodo turns the entries of one folder at a time into nodes that
 * point to the archive's items. getItem leads from an index to its item and getItemIndex from a
 * path to its index. FormatFileSize writes the sizes.
 */
#include "devgui/explorer/solutions/ZCMultiFileDirModel.h"

#include "core/connectors/ZCMultiFileDirItem.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QCoreApplication>
#include <QFont>
#include <QLocale>

ZCMultiFileDirModel::ZCMultiFileDirModel(QObject* parent) : ZCTreeModel(parent)
{
    m_titulosColumnas = QStringList{tr("Nombre"), tr("Tamaño comprimido"), tr("Tamaño real"), tr("Modificado")};
    m_raizArbol->SetCargado(true);
}

// A null folder leaves the model empty, with no pointers into the archive.
void ZCMultiFileDirModel::setRootItem(const ZCMultiFileDirItem* carpeta)
{
    beginResetModel();
    m_carpeta = carpeta;
    m_raizArbol->ReinitRoot(nullptr);
    CargarNodo(m_raizArbol);
    endResetModel();
}

// The root node carries no data, so its folder comes from m_carpeta; other nodes carry their own
// item.
void ZCMultiFileDirModel::CargarNodo(ZCTreeItem* item) const
{
    item->SetCargado(true);
    const auto* carpeta = item == m_raizArbol ? m_carpeta : static_cast<const ZCMultiFileDirItem*>(item->GetData());
    if (carpeta)
        for (ZCMultiFileDirItem* dentro : carpeta->GetItems())
            item->AddChild(dentro, dentro->EsCarpeta() ? Carpeta : Fichero);
}

const ZCMultiFileDirItem* ZCMultiFileDirModel::getItem(const QModelIndex& index) const
{
    return index.isValid() ? static_cast<const ZCMultiFileDirItem*>(GetItem(index)->GetData()) : nullptr;
}

// Looks up the path in the archive first and then the node that holds the item found; if either is
// missing the index is invalid.
QModelIndex ZCMultiFileDirModel::getItemIndex(const QString& ruta) const
{
    ZCMultiFileDirItem* item = m_carpeta ? m_carpeta->GetItemFromPath(ruta) : nullptr;
    const ZCTreeItem* nodo = item ? m_raizArbol->FindData(item) : nullptr;
    return nodo ? GetIndex(nodo) : QModelIndex();
}

QVariant ZCMultiFileDirModel::data(const QModelIndex& index, int role) const
{
    const ZCMultiFileDirItem* item = getItem(index);
    if (!item)
        return {};
    const int columna = index.column();
    switch (role) {
    case Qt::DisplayRole:
        if (columna == 0)
            return item->m_nombre;
        // Folders show nothing but their name. For files, column 1 is the stored size, column 2
        // the real one and column 3 the date.
        if (item->EsCarpeta())
            return {};
        return columna == 3 ? QVariant(item->m_fecha)
                            : FormatFileSize(quint64(columna == 1 ? item->m_guardado : item->m_tamano));
    case Qt::DecorationRole:
        if (columna != 0)
            return {};
        return GetGestorRecursos()->GetIcono(item->EsCarpeta() ? ZCGestorRecursos::tg_carpeta
                                             : item->m_estilos & ZCMultiFileDirItem::esComprimido
                                                 ? ZCGestorRecursos::tg_copiar
                                                 : ZCGestorRecursos::tg_fecha,
                                             0);
    case Qt::FontRole: return QFont(QString(), -1, item->EsCarpeta() ? QFont::Bold : QFont::Normal);
    case Qt::TextAlignmentRole:
        // Right-aligned, so that the digits of the sizes stand below each other; headerData
        // centres the titles of the same two columns.
        return columna == 1 || columna == 2 ? QVariant(Qt::AlignRight | Qt::AlignVCenter) : QVariant();
    default: return {};
    }
}

QVariant ZCMultiFileDirModel::headerData(int seccion, Qt::Orientation orientacion, int role) const
{
    if (role == Qt::TextAlignmentRole && orientacion == Qt::Horizontal && (seccion == 1 || seccion == 2))
        return Qt::AlignCenter;
    return ZCTreeModel::headerData(seccion, orientacion, role);
}

// Uses the largest unit of which there is at least one whole, with two decimals in the format of
// the default locale. 1536 bytes are 1.5 KB, while 1023 stay in bytes.
QString FormatFileSize(unsigned long long bytes)
{
    // Must run from large to small, because the loop returns at the first unit that fits.
    constexpr struct
    {
        int potencia;
        const char* texto;
    } unidades[] = {{40, "%1 TB"}, {30, "%1 GB"}, {20, "%1 MB"}, {10, "%1 KB"}};
    const QLocale locale;
    // The shift only tests the size: 1536 >> 10 is 1, so KB fits, while 1536 >> 20 is 0. The
    // division is done in double to keep the fraction that the shift drops.
    for (const auto& unidad : unidades)
        if (bytes >> unidad.potencia)
            return QString(QLatin1String(unidad.texto))
                .arg(locale.toString(double(bytes) / double(1ULL << unidad.potencia), 'f', 2));
    // Looked up in the translation context of Qt's own QFileSystemModel, so a translation loaded
    // for that class serves here too.
    return QCoreApplication::translate("QFileSystemModel", "%1 byte(s)").arg(locale.toString(bytes));
}

#include "moc_ZCMultiFileDirModel.cpp"
