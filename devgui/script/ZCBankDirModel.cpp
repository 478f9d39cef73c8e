/*
 * Shows script banks as a tree of folders and files, and edits them when a single one is set.
 * Nodes get their children when first asked for and point to the bank's items, which they do not
 * own. Changes reach the tree through the signals of GetAvisosBanco or a direct call of
 * Sincroniza, which matches one loaded folder with its node. Editing methods ask SePuedeEditar
 * before they touch the bank, and renaming or moving ends in SigueScript so that references follow
 * the path.
 */
#include "devgui/script/ZCBankDirModel.h"

#include "devgui/script/EditorCodigo.h"

#include "core/model/AvisosBanco.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/RutaSegura.h"
#include "devgui/editors/Edicion.h"
#include "devgui/script/SigueScript.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QColor>
#include <QDir>
#include <QFont>
#include <QGuiApplication>
#include <QHeaderView>
#include <QLocale>

using RecursosBanco = ZCGestorRecursos;

ZCBankDirModel::ZCBankDirModel(QObject* parent) : ZCTreeModel(parent)
{
    m_titulosColumnas << tr("Nombre") << tr("Modificado") << tr("Tamaño");
    connect(GetAvisosBanco(), &AvisosBanco::modificado, this, &ZCBankDirModel::OnModificado);
    connect(GetAvisosBanco(), &AvisosBanco::borrado, this, &ZCBankDirModel::OnBorrado);
    // Even without a bank the root is marked as loaded.
    CargarNodo(m_raizArbol);
}

// Shows one bank, which can be edited. With conRaiz its top folder is a row of its own; without
// it, the contents stand directly at the top. A null bank leaves the tree empty.
void ZCBankDirModel::setBankDir(ZCBankDir* raiz, bool conRaiz)
{
    beginResetModel();
    m_raiz = raiz;
    m_bancos.clear();
    m_conRaiz = conRaiz;
    if (m_raiz)
        m_raiz->sort();
    // Sizes are kept by the address of the item, and a later item may get the same address.
    m_tamanos.clear();
    // Points to a node that ReinitRoot drops, so it is cleared along with the tree.
    m_primero = nullptr;
    m_raizArbol->ReinitRoot(nullptr);
    CargarNodo(m_raizArbol);
    endResetModel();
}

void ZCBankDirModel::setBankDir(const QList<const ZCBankDir*>& bancos)
{
    beginResetModel();
    // Without m_raiz the editing methods refuse: several banks are only for looking at.
    m_raiz = nullptr;
    m_bancos = bancos;
    m_conRaiz = true;
    m_tamanos.clear();
    m_primero = nullptr;
    m_raizArbol->ReinitRoot(nullptr);
    CargarNodo(m_raizArbol);
    endResetModel();
}

// Loads one level. The root holds either the contents of the bank, when its top folder is hidden,
// or one folder node for each bank; a folder node holds its items.
void ZCBankDirModel::CargarNodo(ZCTreeItem* nodo) const
{
    if (nodo->GetTipo() == nodoCarpeta) {
        CargarHijosNodoDir(nodo, nullptr);
    } else if (nodo->GetTipo() == ZCTreeItem::TipoRaiz && m_raiz && !m_conRaiz) {
        CargarHijosNodoDir(nodo, m_raiz);
    } else if (nodo->GetTipo() == ZCTreeItem::TipoRaiz) {
        if (m_raiz)
            m_primero = nodo->AddChild(m_raiz, nodoCarpeta);
        for (const ZCBankDir* banco : m_bancos) {
            ZCTreeItem* suyo = nodo->AddChild(const_cast<ZCBankDir*>(banco), nodoCarpeta);
            if (!m_primero)
                m_primero = suyo;
        }
    }
    // Set for files and empty folders too, so that they are not loaded again.
    nodo->SetCargado(true);
}

void ZCBankDirModel::CargarHijosNodoDir(ZCTreeItem* nodo, const ZCBankDir* carpeta) const
{
    // Null stands for the folder of the node itself. The root node carries no data, so its folder
    // is passed in.
    if (!carpeta)
        carpeta = static_cast<const ZCBankDir*>(nodo->GetData());
    for (ZCBankItem* item : carpeta->GetItems())
        nodo->AddChild(item, item->EsCarpeta() ? nodoCarpeta : nodoFichero);
}

// What a node is

int ZCBankDirModel::getTipoNodo(const QModelIndex& index) const
{
    // The invalid index is the root of the tree.
    return index.isValid() ? GetItem(index)->GetTipo() : ZCTreeItem::TipoRaiz;
}

ZCBankItem* ZCBankDirModel::getBankItem(const QModelIndex& index) const
{
    return index.isValid() ? static_cast<ZCBankItem*>(GetItem(index)->GetData()) : nullptr;
}

const ZCMapCaja* ZCBankDirModel::GetCaja() const
{
    return m_raiz ? qobject_cast<const ZCMapCaja*>(m_raiz->GetCaja()) : nullptr;
}

// The first top folder shown, which is neither renamed, moved nor deleted. It is null when the top
// folder is hidden.
bool ZCBankDirModel::EsPrimero(const QModelIndex& index) const { return m_primero && GetItem(index) == m_primero; }

QString ZCBankDirModel::GetPathIconItem(ZCBankItem* item)
{
    static const QStringList conIcono{QStringLiteral("svg"), QStringLiteral("qml"), QStringLiteral("html"),
                                      QStringLiteral("jpg"), QStringLiteral("js"),  QStringLiteral("png")};
    const QString extension = item->GetExtension();
    // A "js" file gives sf_js, while a "css" file, which is not in the list, gives sf_defecto.
    return GetGestorRecursos()->GetPathResource(
        QLatin1String("sf_") + (conIcono.contains(extension) ? extension : QStringLiteral("defecto")), 0);
}

QIcon ZCBankDirModel::getIconItem(ZCBankItem* item) const
{
    const QString ruta = GetPathIconItem(item);
    return ruta.isEmpty() ? GetGestorRecursos()->GetIcono(RecursosBanco::sf_defecto, 0)
                          : GetGestorRecursos()->GetIconoDeRuta(ruta);
}

QIcon ZCBankDirModel::getIconItem(const QModelIndex& index) const
{
    ZCBankItem* item = getBankItem(index);
    if (!item)
        return GetGestorRecursos()->GetIcono(RecursosBanco::sf_defecto, 0);
    if (!item->EsCarpeta())
        return getIconItem(item);
    // Only a top folder, one without a parent, can stand for a box; it is looked up by its name
    // and shown with the icon of its type.
    const ZCMapCaja* caja = m_conRaiz && !item->GetPadre() ? GetEstibador()->GetCaja(item->GetNombre()) : nullptr;
    if (!caja)
        return GetGestorRecursos()->GetIcono(RecursosBanco::tg_carpeta, 0);
    return GetGestorRecursos()->GetIcono(
        caja->GetTipo() == ZCMapCaja::cajaAplicacion ? RecursosBanco::mc_app : RecursosBanco::mc_db, 0);
}

static QString TextoDeFecha(const QDateTime& fecha) { return QLocale::system().toString(fecha, QLocale::ShortFormat); }

void ZCBankDirModel::ReparteAncho(QHeaderView* cabecera)
{
    constexpr int margenes = 16;
    // A sample with two digits in every field, so that real dates in the system's format fit the
    // column.
    const QString larga = TextoDeFecha(QDateTime(QDate(2028, 12, 28), QTime(20, 58, 58)));
    cabecera->setStretchLastSection(false);
    // The name takes the width that is left; date and size get at least 110 and 60 pixels.
    cabecera->setSectionResizeMode(0, QHeaderView::Stretch);
    cabecera->resizeSection(1, qMax(110, cabecera->fontMetrics().horizontalAdvance(larga) + margenes));
    cabecera->resizeSection(2, qMax(60, cabecera->sectionSizeHint(2)));
}

QVariant ZCBankDirModel::data(const QModelIndex& index, int role) const
{
    ZCBankItem* item = getBankItem(index);
    if (!item)
        return {};
    const int columna = index.column();
    // Comes before folders and files part ways, as the colour and the icon apply to both.
    if (role == Qt::ForegroundRole)
        return item->EsParaDiscoCliente() ? ColorCodigo(QColor(32, 128, 192), QGuiApplication::palette()) : QVariant();
    if (role == Qt::DecorationRole)
        return columna == 0 ? QVariant(getIconItem(index)) : QVariant();

    if (item->EsCarpeta()) {
        if (columna != 0)
            return {};
        if (role == Qt::FontRole && item == m_raiz) {
            QFont fuente;
            fuente.setWeight(QFont::Bold);
            return fuente;
        }
        if (role != Qt::DisplayRole && role != Qt::EditRole)
            return {};
        QString nombre = item->GetNombre();
        // A top folder that stands for a box shows the text that the box gives for name and
        // version; elsewhere the plain name stays.
        if (const ZCMapCaja* caja = m_conRaiz && !item->GetPadre() ? GetEstibador()->GetCaja(nombre) : nullptr)
            caja->GetNombreAndVersion(nombre);
        return nombre;
    }

    if (role == Qt::TextAlignmentRole && columna == 2)
        return int(Qt::AlignRight | Qt::AlignVCenter);
    if (role != Qt::DisplayRole && role != Qt::EditRole)
        return {};
    switch (columna) {
    case 0: return item->GetNombre();
    case 1: return TextoDeFecha(item->GetFechaHora());
    case 2: {
        auto tamano = m_tamanos.constFind(item);
        // The size needs the contents, so it is read once and kept until OnModificado or OnBorrado
        // drops it.
        if (tamano == m_tamanos.constEnd())
            tamano = m_tamanos.insert(item, static_cast<ZCBankFile*>(item)->GetContenido().size());
        // Rounded up: 0 bytes are 0 KB, 1 to 1024 are 1 KB, 1025 are 2 KB. In 64 bits the addition
        // cannot overflow.
        return tr("%1 KB").arg((qint64(*tamano) + 1023) / 1024);
    }
    default: return {};
    }
}

// Goes down one name at a time and stops at the last one found: for "a/b/c" where b holds no c,
// the index is that of b. When the top folder is shown, the path has to begin with its name.
QModelIndex ZCBankDirModel::GetIndexByPath(const QString& path)
{
    ZCTreeItem* nodo = m_raizArbol;
    for (const QString& nombre : path.split(QLatin1Char('/'))) {
        rowCount(GetIndex(nodo)); // makes the children
        ZCTreeItem* hallado = nullptr;
        for (ZCTreeItem* hijo : nodo->GetChilds())
            if (static_cast<ZCBankItem*>(hijo->GetData())->GetNombre() == nombre) {
                hallado = hijo;
                break;
            }
        if (!hallado)
            break;
        nodo = hallado;
    }
    return GetIndex(nodo);
}

QModelIndex ZCBankDirModel::GetIndexItem(const ZCBankItem* item)
{
    // The hidden top folder has no row; its place is the invalid index.
    if (!item || (item == m_raiz && !m_conRaiz))
        return {};
    // FindData knows only nodes that exist, so the parents are loaded first, from the top down, by
    // calling this method for each. It ends at an item without a parent.
    rowCount(GetIndexItem(item->GetPadre()));
    const ZCTreeItem* nodo = m_raizArbol->FindData(const_cast<ZCBankItem*>(item));
    return nodo ? GetIndex(nodo) : QModelIndex();
}

// Changes made by others

void ZCBankDirModel::Sincroniza(ZCBankDir* carpeta)
{
    // The hidden top folder is stood for by the root node. A folder whose children were never
    // loaded needs nothing: it will read the current items when it is opened.
    ZCTreeItem* nodo = carpeta == m_raiz && !m_conRaiz ? m_raizArbol : m_raizArbol->FindData(carpeta);
    if (!nodo || !nodo->GetCargado())
        return;
    const QModelIndex index = GetIndex(nodo);
    const QList<ZCBankItem*>& items = carpeta->GetItems();
    // Removes rows whose item has left the folder. Going from the last to the first keeps the
    // remaining row numbers right.
    for (int row = nodo->GetNumChilds() - 1; row >= 0; --row) {
        if (items.contains(static_cast<ZCBankItem*>(nodo->GetChildAt(row)->GetData())))
            continue;
        beginRemoveRows(index, row, row);
        nodo->DeleteChild(row);
        endRemoveRows();
    }
    // What is new stands at the end, unless the folder was sorted meanwhile.
    int hay = nodo->GetNumChilds();
    bool ordenados = true;
    // What is left must match the beginning of the items. With rows a, b and items a, b, c it
    // does, and only c is added; with items c, a, b it does not, so both rows go and all three
    // come in anew.
    for (int row = 0; row < hay; ++row)
        ordenados &= nodo->GetChildAt(row)->GetData() == items.at(row);
    if (!ordenados) {
        beginRemoveRows(index, 0, hay - 1);
        while (nodo->GetNumChilds() > 0)
            nodo->DeleteChild(nodo->GetNumChilds() - 1);
        endRemoveRows();
        hay = 0;
    }
    // Nothing to add; beginInsertRows must not get a last row before the first.
    if (items.size() <= hay)
        return;
    beginInsertRows(index, hay, items.size() - 1);
    for (ZCBankItem* item : items.mid(hay))
        nodo->AddChild(item, item->EsCarpeta() ? nodoCarpeta : nodoFichero);
    endInsertRows();
}

void ZCBankDirModel::OnModificado(ZCBankItem* item)
{
    // Dropped before the view is told, which would otherwise draw the old size.
    m_tamanos.remove(item);
    if (item->EsCarpeta())
        Sincroniza(static_cast<ZCBankDir*>(item));
    else if (item->GetPadre())
        Sincroniza(static_cast<ZCBankDir*>(item->GetPadre()));
    if (const ZCTreeItem* nodo = m_raizArbol->FindData(item))
        emit dataChanged(GetIndex(nodo, 0), GetIndex(nodo, columnCount() - 1));
}

void ZCBankDirModel::OnBorrado(ZCBankItem* item)
{
    m_tamanos.remove(item);
    const ZCTreeItem* nodo = m_raizArbol->FindData(item);
    // It lies in a folder that was not loaded, or in a bank that is not shown.
    if (!nodo)
        return;
    // Parent and row are taken now, since DeleteChild ends the node.
    ZCTreeItem* padre = nodo->GetParent();
    const int row = nodo->GetRow();
    beginRemoveRows(GetIndex(padre), row, row);
    padre->DeleteChild(row);
    endRemoveRows();
}

// Changes made here

Qt::ItemFlags ZCBankDirModel::flags(const QModelIndex& index) const
{
    Qt::ItemFlags flags = ZCTreeModel::flags(index);
    // Only the name can be edited, and only in a single bank whose box allows it.
    if (m_raiz && index.isValid() && index.column() == 0 && !EsPrimero(index) && SePuedeEditar(GetCaja()))
        flags |= Qt::ItemIsEditable;
    return flags;
}

bool ZCBankDirModel::setData(const QModelIndex& index, const QVariant& valor, int role)
{
    ZCBankItem* item = getBankItem(index);
    const QString nombre = valor.toString();
    QString ruta;
    // Refuses an empty place, the top folder, a name that RutaSegura does not accept and one that
    // the folder has already. SePuedeEditar comes last, once everything else holds.
    if (!m_raiz || !item || item == m_raiz || role != Qt::EditRole || index.column() != 0 ||
        !RutaSegura(QString(), nombre, ruta) || static_cast<ZCBankDir*>(item->GetPadre())->ExisteItemName(nombre) ||
        !SePuedeEditar(GetCaja(), true))
        return false;
    // Taken before the new name, as SigueScript needs both paths.
    const QString vieja = item->GetFullPath();
    item->SetNombre(nombre);
    item->SetModified();
    SigueScript(vieja, item->GetFullPath());
    return true;
}

ZCBankDir* ZCBankDirModel::GetCarpeta(const QModelIndex& donde, bool juntoAFichero) const
{
    // No place means the top folder, or null when no single bank is shown; callers take null as a
    // refusal.
    if (!m_raiz || !donde.isValid())
        return m_raiz;
    ZCBankItem* item = getBankItem(donde);
    if (item->EsCarpeta())
        return static_cast<ZCBankDir*>(item);
    // For a file, importing and moving use the folder it is in, while creating something new gets
    // null and does nothing.
    return juntoAFichero ? static_cast<ZCBankDir*>(item->GetPadre()) : nullptr;
}

QModelIndex ZCBankDirModel::NuevaCarpeta(const QModelIndex& donde)
{
    ZCBankDir* carpeta = GetCarpeta(donde, false);
    if (!carpeta || !SePuedeEditar(GetCaja(), true))
        return {};
    // The index of the new folder, so that the caller can go on from there.
    return GetIndexItem(carpeta->NewItemDir(tr("Nueva carpeta")));
}

QModelIndex ZCBankDirModel::NuevoFichero(const QModelIndex& donde, const char* extension)
{
    ZCBankDir* carpeta = GetCarpeta(donde, false);
    if (!carpeta || !SePuedeEditar(GetCaja(), true))
        return {};
    // With "js" the name asked for is "Nuevo.js" in Spanish.
    return GetIndexItem(carpeta->NewItemFile(tr("Nuevo") + QLatin1Char('.') + QString::fromLatin1(extension)));
}

QModelIndex ZCBankDirModel::ImportarDir(const QModelIndex& donde, const QDir& dir)
{
    ZCBankDir* carpeta = GetCarpeta(donde, true);
    if (!carpeta || !dir.exists() || !SePuedeEditar(GetCaja(), true))
        return {};
    carpeta->ImportDirFromDisco(dir); // it tells whether there was a file; the folder is there
    // Has to come before the index is asked for, which needs a node for the new folder. The folder
    // imported is the last of the items.
    Sincroniza(carpeta);
    return GetIndexItem(carpeta->GetItems().last());
}

QModelIndex ZCBankDirModel::ImportarFichero(const QModelIndex& donde, const QString& ruta)
{
    ZCBankDir* carpeta = GetCarpeta(donde, true);
    if (!carpeta || !SePuedeEditar(GetCaja(), true) || !carpeta->ImportFileFromDisco(ruta))
        return {};
    // Forgets any size kept for this item, so that it is read from the imported contents.
    m_tamanos.remove(carpeta->GetItems().last());
    return GetIndexItem(carpeta->GetItems().last());
}

bool ZCBankDirModel::EliminarItemAt(const QModelIndex& index)
{
    ZCBankItem* item = getBankItem(index);
    if (!m_raiz || !item || EsPrimero(index) || !SePuedeEditar(GetCaja(), true))
        return false;
    // The item is deleted through its folder, by its place there. No row is removed in this
    // method: OnBorrado does that when the deletion is announced.
    auto* carpeta = static_cast<ZCBankDir*>(item->GetPadre());
    carpeta->DeleteItem(unsigned(carpeta->GetIndexItem(item)));
    return true;
}

QModelIndex ZCBankDirModel::MoverItem(const QModelIndex& origen, const QModelIndex& destino)
{
    ZCBankItem* item = getBankItem(origen);
    // Dropping on a file means the folder of that file, and dropping outside the rows means the
    // top folder. A folder dropped on itself is refused.
    ZCBankDir* carpeta = GetCarpeta(destino, true);
    if (!m_raiz || !item || EsPrimero(origen) || !carpeta || item == carpeta || !SePuedeEditar(GetCaja(), true))
        return {};
    auto* suya = static_cast<ZCBankDir*>(item->GetPadre());
    // The path changes with the move, so the old one is kept for SigueScript.
    const QString vieja = item->GetFullPath();
    if (!suya->MoverItem(suya->GetIndexItem(item), carpeta))
        return {};
    // Gives the item its row in the new folder, if that is loaded, before its index is looked up.
    Sincroniza(carpeta);
    SigueScript(vieja, item->GetFullPath());
    return GetIndexItem(item);
}

#include "moc_ZCBankDirModel.cpp"
