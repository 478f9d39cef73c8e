/*
 * Shows the sub-objects of one object as a tree of two levels, folders for the kinds and rows for
 * the objects. SetMapObjeto reads everything at once; later, new objects get single rows, from the
 * methods that make them or from PonAlDia. Deleting goes the other way round: the container is
 * asked to delete the object, and the store's signal then removes the row, whoever caused it.
 * EsActual compares the rows with the lists of the object and so tells when only another
 * SetMapObjeto will do.
 */
#include "devgui/editors/ZCMapObjetoModel.h"

#include "basegui/models/ZCModelIndexSource.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/Edicion.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QFont>

#include <algorithm>

static EMITipoMapObjeto KindDeCarpeta(const ZCTreeItem* item)
{
    // A folder keeps its kind, as a number, in the place where other items keep a pointer; it must
    // not be followed.
    return EMITipoMapObjeto(reinterpret_cast<quintptr>(item->GetData()));
}

ZCMapObjetoModel::ZCMapObjetoModel(QObject* parent) : ZCMapModel(parent)
{
    connect(GetEstibador(), &ZCMapEstibador::signalObjetoDeleted, this, &ZCMapObjetoModel::OnObjetoDeleted);
}

void ZCMapObjetoModel::SetMapObjeto(ZCMapObjeto* objeto)
{
    beginResetModel();
    m_objeto = objeto;
    // The list points to items of the old tree, so it is emptied before the root is made anew;
    // CargarNodo fills it again.
    m_carpetas.clear();
    m_raizArbol->ReinitRoot(nullptr);
    CargarNodo(m_raizArbol);
    endResetModel();
}

void ZCMapObjetoModel::CargarNodo(ZCTreeItem* item) const
{
    // Set even without an object, so that an empty tree counts as read.
    item->SetCargado(true);
    if (!m_objeto)
        return;
    if (item->GetTipo() == ZCTreeItem::TipoRaiz) {
        for (int i = 0; i < m_objeto->GetNumeroTiposSubObjetos(); ++i) {
            const EMITipoMapObjeto kind = m_objeto->GetTipoSubObjeto(i);
            if (!m_kinds.isEmpty() && !m_kinds.contains(kind))
                continue;
            ZCTreeItem* carpeta = item->AddChild(reinterpret_cast<void*>(quintptr(kind)), itemCarpeta);
            m_carpetas.append(carpeta);
            // Folders are read at once and not on demand, since EsActual and PonAlDia compare
            // their rows with the object's lists.
            CargarNodo(carpeta);
        }
    } else if (item->GetTipo() == itemCarpeta) {
        QList<const ZCMapObjeto*> objetos;
        m_objeto->GetObjetos(KindDeCarpeta(item), objetos);
        // Objects are leaves in this tree; marked as loaded, they are not asked for children.
        for (const ZCMapObjeto* objeto : qAsConst(objetos))
            item->AddChild(const_cast<ZCMapObjeto*>(objeto), itemObjeto)->SetCargado(true);
    }
}

bool ZCMapObjetoModel::EsActual() const
{
    // Without an object the answer is false, although all_of would be true for no folders. The
    // comparison is by address and takes both ends, so rows A, B against objects A, B, C differ,
    // as do A, C, B.
    return m_objeto && std::all_of(m_carpetas.cbegin(), m_carpetas.cend(), [this](const ZCTreeItem* carpeta) {
               QList<const ZCMapObjeto*> objetos;
               m_objeto->GetObjetos(KindDeCarpeta(carpeta), objetos);
               const QList<ZCTreeItem*>& filas = carpeta->GetChilds();
               return std::equal(
                   filas.begin(), filas.end(), objetos.begin(), objetos.end(),
                   [](const ZCTreeItem* fila, const ZCMapObjeto* objeto) { return fila->GetData() == objeto; });
           });
}

// Rows A, C with objects A, B, C: at row 1 stands C, B has no row yet and is inserted there, and C
// then matches at row 2. With rows A, B, C and objects A, C, B nothing is inserted, as both have
// rows already, and EsActual reports the wrong order. Rows are not moved or removed here.
bool ZCMapObjetoModel::PonAlDia()
{
    for (ZCTreeItem* carpeta : qAsConst(m_carpetas)) {
        QList<const ZCMapObjeto*> objetos;
        if (m_objeto)
            m_objeto->GetObjetos(KindDeCarpeta(carpeta), objetos);
        int row = 0;
        for (const ZCMapObjeto* objeto : qAsConst(objetos)) {
            const ZCTreeItem* fila = carpeta->GetChildAt(row);
            // Past the last row no search is needed: the objects before this one account for all
            // the rows there are.
            if (!fila || (fila->GetData() != objeto && !GetItem(carpeta, objeto)))
                InsertMapObjeto(objeto, carpeta, row);
            ++row;
        }
    }
    return EsActual();
}

// Rows and objects

ZCMapObjeto* ZCMapObjetoModel::GetMapObjeto(const QModelIndex& index) const
{
    const ZCTreeItem* item = index.isValid() ? GetItem(index) : nullptr;
    // The type is asked first, because the data of a folder is a kind and no object.
    return item && item->GetTipo() == itemObjeto ? static_cast<ZCMapObjeto*>(item->GetData()) : m_objeto.data();
}

ZCTreeItem* ZCMapObjetoModel::GetItemCarpeta(EMITipoMapObjeto kind) const
{
    return m_objeto ? m_carpetas.value(m_objeto->GetIndexTipoSubObjeto(kind), nullptr) : nullptr;
}

ZCTreeItem* ZCMapObjetoModel::GetItem(ZCTreeItem* desde, const ZCMapObjeto* objeto) const
{
    // Without an object the root is the answer, whatever the item to start from.
    return objeto ? desde->FindData(const_cast<ZCMapObjeto*>(objeto), itemObjeto) : m_raizArbol;
}

ZCTreeItem* ZCMapObjetoModel::InsertMapObjeto(const ZCMapObjeto* objeto, ZCTreeItem* parent, int row)
{
    if (!parent)
        return nullptr;
    // A negative row appends: with three children the new one gets row 3. The number must be known
    // before beginInsertRows.
    const int fila = row < 0 ? parent->GetNumChilds() : row;
    beginInsertRows(GetIndex(parent), fila, fila);
    ZCTreeItem* item = parent->InsertChild(fila, const_cast<ZCMapObjeto*>(objeto), itemObjeto);
    item->SetCargado(true);
    endInsertRows();
    return item;
}

ZCMapObjeto* ZCMapObjetoModel::NewMapObjeto(EMITipoMapObjeto kind)
{
    ZCMapObjeto* nuevo = m_objeto ? m_objeto->NewObjeto(kind) : nullptr;
    ZCTreeItem* carpeta = GetItemCarpeta(kind);
    // Where there is no folder for the kind, the row goes directly below the root.
    if (nuevo)
        InsertMapObjeto(nuevo, carpeta ? carpeta : m_raizArbol, -1);
    return nuevo;
}

// The owner is that of the sibling, which need not be the shown object. The new object is made
// first and moved afterwards, and only where its owner keeps a list for the kind.
ZCMapObjeto* ZCMapObjetoModel::NewMapObjetoHermano(const ZCMapObjeto* hermano, int posicion)
{
    const EMITipoMapObjeto kind = hermano->GetTipo();
    ZCMapObjeto* dueno = hermano->GetObjetoPadre();
    ZCMapObjeto* nuevo = dueno ? dueno->NewObjeto(kind) : nullptr;
    if (!nuevo)
        return nullptr;
    if (posicion != -1 && dueno->HaySublista(kind))
        dueno->MoverObjeto(nuevo, posicion);
    // A sibling without a row here leaves the new object without one, too.
    if (const ZCTreeItem* item = GetItem(hermano))
        InsertMapObjeto(nuevo, item->GetParent(), posicion);
    return nuevo;
}

bool ZCMapObjetoModel::DeleteMapObjeto(const QModelIndex& index)
{
    const ZCTreeItem* item = index.isValid() ? GetItem(index) : nullptr;
    // For a folder GetMapObjeto would answer with the shown object, and deleting a folder would
    // then delete that.
    if (!item || item->GetTipo() != itemObjeto)
        return false;
    ZCMapObjeto* objeto = GetMapObjeto(index);
    return objeto->GetContenedor()->DeleteObjeto(objeto); // its row goes with it
}

void ZCMapObjetoModel::OnObjetoDeleted(ZCMapObjeto* objeto)
{
    // With the shown object gone there is nothing left to show. Resetting to null also drops the
    // folders, whose kinds came from it.
    if (objeto == m_objeto) {
        SetMapObjeto(nullptr);
        return;
    }
    ZCTreeItem* item = m_raizArbol->FindData(objeto, itemObjeto);
    if (!item)
        return;
    ZCTreeItem* padre = item->GetParent();
    const int fila = item->GetRow();
    beginRemoveRows(GetIndex(padre), fila, fila);
    padre->DeleteChild(fila);
    endRemoveRows();
}

void ZCMapObjetoModel::GetMapObjetos(const QList<QModelIndex>& indices, QList<ZCMapObjeto*>& objetos,
                                     bool descendientes) const
{
    for (const QModelIndex& index : indices) {
        ZCMapObjeto* objeto = GetMapObjeto(ZCModelIndexSource(index));
        // Folders answer with the shown object and drop out here. A row marked in three columns
        // comes as three indices but is appended once.
        if (objeto && objeto != m_objeto && !objeto->EsObjetoAuto() && !objetos.contains(objeto))
            objetos.append(objeto);
    }
    if (descendientes)
        return;
    // A copy, because remove_if moves the elements about while the test still has to see all of
    // them. Each object is compared with itself as well, so EsDescendienteDe has to be false for
    // that. Objects that the caller had in the list before are tested, too.
    const QList<ZCMapObjeto*> todos = objetos;
    const auto sobra = [&todos](const ZCMapObjeto* objeto) {
        return std::any_of(todos.begin(), todos.end(),
                           [objeto](const ZCMapObjeto* otro) { return objeto->EsDescendienteDe(otro); });
    };
    objetos.erase(std::remove_if(objetos.begin(), objetos.end(), sobra), objetos.end());
}

// Cells

QVariant ZCMapObjetoModel::data(const QModelIndex& index, int role) const
{
    const ZCTreeItem* item = index.isValid() ? GetItem(index) : nullptr;
    if (!item || !m_objeto)
        return QVariant();
    // Texts of object rows are left to derived models; from here comes just the icon in the first
    // column.
    if (item->GetTipo() == itemObjeto)
        return role == Qt::DecorationRole && index.column() == 0
                   ? GetGestorRecursos()->GetIcono(GetMapObjeto(index)->GetTipo())
                   : QVariant();
    // Asked before the column, so that the whole folder row is bold.
    if (role == Qt::FontRole) {
        QFont fuente;
        fuente.setBold(true);
        return fuente;
    }
    if (index.column() != 0)
        return QVariant();
    if (role == Qt::DecorationRole)
        return GetGestorRecursos()->GetIcono(KindDeCarpeta(item));
    if (role != Qt::DisplayRole)
        return QVariant();
    QString nombre;
    ZCMapObjeto::GetMapInfoNombrePlural(KindDeCarpeta(item), nombre);
    return nombre;
}

Qt::ItemFlags ZCMapObjetoModel::flags(const QModelIndex& index) const
{
    const ZCTreeItem* item = index.isValid() ? GetItem(index) : nullptr;
    if (!item)
        return Qt::ItemIsEnabled;
    const Qt::ItemFlags base = QAbstractItemModel::flags(index);
    if (item->GetTipo() != itemObjeto)
        return base;
    const ZCMapObjeto* objeto = GetMapObjeto(index);
    const int clase = GetTipoDato(index);
    // Type 0, a common property, is open to editing as such; type 1 depends on whether the object
    // has that property enabled; other cells are not editable. In both cases the object itself
    // must be editable, too.
    const bool admite = clase == 0 || (clase == 1 && objeto->IsEnablePropiedad(GetPropiedadMapInfo(index)));
    return admite && SePuedeEditar(objeto) ? base | Qt::ItemIsEditable : base;
}

#include "moc_ZCMapObjetoModel.cpp"
