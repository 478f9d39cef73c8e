/*
 * Shows one box as a tree of four levels: the box, its kinds, the objects of each kind, and their
 * sub-objects with windows of their own. SetCaja makes the first two levels at once, and
 * CargarNodo fills the others when they are needed. Changes find their row through GetItemObjeto
 * and Busca, which may load nodes on the way, and then insert or remove rows with the usual model
 * signals. An item's data is a pointer or a kind number, so its type has to be known before the
 * data is read.
 */
#include "devgui/explorer/objects/ZCMapCajaModel.h"

#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "core/values/Textos.h"
#include "devgui/editors/Edicion.h"
#include "devgui/explorer/objects/FilaObjeto.h"
#include "devgui/widgets/ZCGestorRecursos.h"

// A kind has no object to point to: its number is stored in the pointer itself, so kind 5 becomes
// address 5. GetKind turns it back; it must not be dereferenced.
static void* ComoDato(int kind) { return reinterpret_cast<void*>(quintptr(kind)); }
static EMITipoMapObjeto GetKind(const ZCTreeItem* item) { return EMITipoMapObjeto(quintptr(item->GetData())); }

// QString's operator< compares character codes, where accented letters come after z. The key
// without accents keeps such names near their plain letters.
static QString NombreParaOrdenar(int kind)
{
    QString nombre;
    ZCMapObjeto::GetMapInfoNombrePlural(EMITipoMapObjeto(kind), nombre);
    QuitarAcentos(nombre);
    return nombre;
}

/// Those with windows of their own, kind by kind.
static QList<ZCMapObjeto*> GetSubObjetosVIP(const ZCMapObjeto* objeto)
{
    QList<ZCMapObjeto*> hijos;
    for (int i = 0; i < objeto->GetNumeroTiposSubObjetos(); ++i) {
        const EMITipoMapObjeto kind = objeto->GetTipoSubObjeto(i);
        // Null stands both for a kind that is not wanted and for one without a list, so a single
        // test skips either.
        if (const ZCSubcaja* subcaja = ZCMapObjeto::EsSubObjetoVIP(kind) ? objeto->GetSubcaja(kind) : nullptr)
            hijos += subcaja->values();
    }
    return hijos;
}

ZCMapCajaModel::ZCMapCajaModel(QObject* parent) : ZCTreeModel(parent)
{
    m_titulosColumnas = QStringList{ZCMapObjeto::GetNombrePropiedadComun(pcIdentificador),
                                    ZCMapObjeto::GetNombrePropiedadComun(pcNombre)};
    m_raizArbol->SetCargado(true);
}

QModelIndex ZCMapCajaModel::SetCaja(const ZCMapCaja* caja)
{
    beginResetModel();
    m_caja = caja;
    // Cleared before the root is emptied, since it points to one of the root's items. With a null
    // box CargarNodo returns before it sets the pointer again, which gives the invalid index at
    // the end.
    m_itemCaja = nullptr;
    m_raizArbol->ReinitRoot(nullptr);
    CargarNodo(m_raizArbol);
    endResetModel();
    return m_itemCaja ? GetIndex(m_itemCaja) : QModelIndex();
}

void ZCMapCajaModel::CargarNodo(ZCTreeItem* item) const
{
    // Set before anything can return, so a node that turns out to be empty counts as loaded too.
    item->SetCargado(true);
    if (!m_caja)
        return;
    if (item == m_raizArbol) {
        m_itemCaja = item->AddChild(const_cast<ZCMapCaja*>(m_caja), Caja);
        m_itemCaja->SetCargado(true);
        const bool datos = m_caja->GetTipo() == ZCMapCaja::cajaDatos;
        for (int i = 0; i < moNumeroDeTipos; ++i) {
            const auto kind = EMITipoMapObjeto(i);
            // A kind gets a row if it is a main one, has at least one object and suits the type of
            // the box. A kind that is still empty gets its row later, from AddObjeto.
            if (ZCMapObjeto::EsMainObjeto(kind) && m_caja->GetNumeroObjetos(kind) > 0 &&
                (datos ? ZCMapObjeto::EsParaCajaDeDatos(kind) : ZCMapObjeto::EsParaCajaDeObjetos(kind)))
                m_itemCaja->AddChild(ComoDato(kind), Clase);
        }
        sortCarpetas();
    } else if (item->GetTipo() == Clase) {
        if (const ZCSubcaja* objetos = m_caja->GetSubcaja(GetKind(item)))
            for (ZCMapObjeto* objeto : *objetos)
                item->AddChild(objeto, Objeto);
    } else if (item->GetTipo() == Objeto) {
        const auto* objeto = static_cast<const ZCMapObjeto*>(item->GetData());
        // A sub-object is contained in its main object, not in the box, so it gets no children and
        // the tree ends there.
        if (objeto->GetContenedor() == m_caja)
            for (ZCMapObjeto* hijo : GetSubObjetosVIP(objeto))
                item->AddChild(hijo, Objeto);
    }
}

// Insertion sort by the plural names: C, A, B becomes A, C, B in the first round and A, B, C in
// the second. It sends no signals for moved rows, so it has to run inside the reset of SetCaja.
void ZCMapCajaModel::sortCarpetas() const
{
    // Few, and the order of equal names holds.
    for (int i = 1; i < m_itemCaja->GetNumChilds(); ++i)
        for (int j = i; j > 0 && NombreParaOrdenar(GetKind(m_itemCaja->GetChildAt(j))) <
                                     NombreParaOrdenar(GetKind(m_itemCaja->GetChildAt(j - 1)));
             --j)
            m_itemCaja->swapChilds(j, j - 1);
}

// The first row whose name sorts after the new one: between A and C, a B gets row 1. An equal name
// is passed, so the new kind goes behind it. The rows must be sorted already, and m_itemCaja must
// not be null.
int ZCMapCajaModel::GetPosInsertCarpeta(int kind) const
{
    const QString nombre = NombreParaOrdenar(kind);
    int row = 0;
    while (row < m_itemCaja->GetNumChilds() && !(nombre < NombreParaOrdenar(GetKind(m_itemCaja->GetChildAt(row)))))
        ++row;
    return row;
}

ZCTreeItem* ZCMapCajaModel::GetItemCarpeta(int kind) const
{
    if (m_itemCaja)
        for (ZCTreeItem* grupo : m_itemCaja->GetChilds())
            if (GetKind(grupo) == kind)
                return grupo;
    return nullptr;
}

ZCTreeItem* ZCMapCajaModel::Busca(const ZCTreeItem* padre, const ZCMapObjeto* objeto) const
{
    rowCount(GetIndex(padre)); // makes the children of a node that nobody has opened
    // The test of the parent accepts direct children alone, however deep FindData looks.
    ZCTreeItem* item = padre->FindData(const_cast<ZCMapObjeto*>(objeto), Objeto);
    return item && item->GetParent() == padre ? item : nullptr;
}

// An object of the box is looked up under its kind, a sub-object under the row of its main object,
// which is found by calling this method again. Null means that there is no row for it.
ZCTreeItem* ZCMapCajaModel::GetItemObjeto(ZCMapObjeto* objeto)
{
    if (!objeto || !m_caja)
        return nullptr;
    if (objeto->GetContenedor() == m_caja) {
        const ZCTreeItem* grupo = GetItemCarpeta(objeto->GetTipo());
        return grupo ? Busca(grupo, objeto) : nullptr;
    }
    ZCMapObjeto* principal = objeto->GetObjetoPrincipal();
    // An object that is its own main object but lies outside this box would call itself without
    // end; the comparison stops that.
    const ZCTreeItem* item = principal && principal != objeto ? GetItemObjeto(principal) : nullptr;
    return item ? Busca(item, objeto) : nullptr;
}

ZCMapObjeto* ZCMapCajaModel::GetObjeto(const QModelIndex& index) const
{
    const ZCTreeItem* item = index.isValid() ? GetItem(index) : nullptr;
    return item && item->GetTipo() == Objeto ? static_cast<ZCMapObjeto*>(item->GetData()) : nullptr;
}

QModelIndex ZCMapCajaModel::AddObjeto(ZCMapObjeto* objeto)
{
    if (!m_itemCaja || objeto->GetContenedor() != m_caja)
        return {};
    ZCTreeItem* grupo = GetItemCarpeta(objeto->GetTipo());
    if (!grupo) {
        const int row = GetPosInsertCarpeta(objeto->GetTipo());
        beginInsertRows(GetIndex(m_itemCaja), row, row);
        grupo = m_itemCaja->InsertChild(row, ComoDato(objeto->GetTipo()), Clase);
        // Counts as loaded, so that Busca does not fill it from the box and the object enters as
        // an announced row.
        grupo->SetCargado(true);
        endInsertRows();
    }
    // Busca fills a kind that was not loaded yet, and the box may already hold the new object.
    // Returning that row avoids a second one.
    if (const ZCTreeItem* item = Busca(grupo, objeto))
        return GetIndex(item);
    beginInsertRows(GetIndex(grupo), grupo->GetNumChilds(), grupo->GetNumChilds());
    const ZCTreeItem* item = grupo->AddChild(objeto, Objeto);
    endInsertRows();
    return GetIndex(item);
}

void ZCMapCajaModel::QuitaFila(const ZCTreeItem* item)
{
    if (item)
        removeRows(item->GetRow(), 1, GetIndex(item->GetParent()));
}

void ZCMapCajaModel::DelObjeto(ZCMapObjeto* objeto)
{
    const ZCTreeItem* grupo = GetItemCarpeta(objeto->GetTipo());
    // Without the loaded test, Busca would fill the kind just to take one row out again. An
    // unloaded kind has no row to remove.
    if (grupo && grupo->GetCargado())
        QuitaFila(Busca(grupo, objeto));
}

QModelIndex ZCMapCajaModel::onAddedSubObjetoVIP(ZCMapObjeto* pSubObjetoVIP)
{
    ZCMapObjeto* principal = pSubObjetoVIP->GetObjetoPrincipal();
    // A null main object gives a null item. In the condition below, GetCargado has to come before
    // Busca, which would itself load the node.
    ZCTreeItem* item = GetItemObjeto(principal);
    // A node that nobody has opened finds it by itself; only direct sub-objects are shown.
    if (!item || !item->GetCargado() || pSubObjetoVIP->GetContenedor() != principal || Busca(item, pSubObjetoVIP))
        return {};
    beginInsertRows(GetIndex(item), item->GetNumChilds(), item->GetNumChilds());
    const ZCTreeItem* nuevo = item->AddChild(pSubObjetoVIP, Objeto);
    endInsertRows();
    return GetIndex(nuevo);
}

void ZCMapCajaModel::onDeletedSubObjetoVIP(ZCMapObjeto* pSubObjetoVIP)
{
    const ZCTreeItem* item = GetItemObjeto(pSubObjetoVIP->GetObjetoPrincipal());
    if (item && item->GetCargado())
        QuitaFila(Busca(item, pSubObjetoVIP));
}

void ZCMapCajaModel::OnUpdateView(ZCView*, int code, void* a1, void* a2, void* a3, void*, void*, void*)
{
    const AvisoVista aviso(code, a1, a2, a3);
    if (!aviso.objeto || !m_caja)
        return;
    const bool vip = ZCMapObjeto::EsSubObjetoVIP(aviso.objeto->GetTipo());
    if (code == NotificacionInsertado && vip) {
        onAddedSubObjetoVIP(aviso.objeto);
    } else if (code == NotificacionPreBorrar && vip) {
        onDeletedSubObjetoVIP(aviso.objeto);
    } else if (code == NotificacionModificado) {
        // Columns 0 and 1, because a change may concern the identifier or the name.
        if (ZCTreeItem* item = GetItemObjeto(aviso.objeto))
            emit dataChanged(GetIndex(item, 0), GetIndex(item, 1));
    } else if (code == NotificacionPreRecargaObjeto || code == NotificacionRecargaObjeto) {
        // All its sub-objects become others: nobody may look at their rows in between.
        ZCMapObjeto* principal = aviso.objeto->GetObjetoPrincipal();
        ZCTreeItem* item = GetItemObjeto(principal);
        if (!item || !item->GetCargado())
            return;
        // Both notices pass here. With three sub-objects the first removes rows 0 to 2 and
        // returns, as its list is empty; the node still counts as loaded, so it is not refilled
        // meanwhile. The second finds no rows to remove and inserts the new sub-objects.
        removeRows(0, item->GetNumChilds(), GetIndex(item));
        const QList<ZCMapObjeto*> hijos =
            code == NotificacionRecargaObjeto ? GetSubObjetosVIP(principal) : QList<ZCMapObjeto*>();
        if (hijos.isEmpty())
            return;
        beginInsertRows(GetIndex(item), 0, hijos.size() - 1);
        for (ZCMapObjeto* hijo : hijos)
            item->AddChild(hijo, Objeto);
        endInsertRows();
    }
}

bool ZCMapCajaModel::removeRows(int row, int count, const QModelIndex& parent)
{
    ZCTreeItem* padre = GetItem(parent);
    // Clamped to the existing rows: with 5 children, row 3 and count 4 give a last row of 4, so
    // two rows go. An empty range sends no signals and still returns true.
    const int ultima = qMin(row + count, padre->GetNumChilds()) - 1;
    if (row < 0 || ultima < row)
        return true;
    beginRemoveRows(parent, row, ultima);
    // From the last to the first, so that a deletion does not shift the rows still to be deleted.
    for (int i = ultima; i >= row; --i)
        padre->DeleteChild(i);
    endRemoveRows();
    return true;
}

QVariant ZCMapCajaModel::data(const QModelIndex& index, int role) const
{
    if (!index.isValid() || !m_caja)
        return {};
    const int columna = index.column();
    const ZCTreeItem* item = GetItem(index);
    // Object rows are answered completely here. What remains is the box or a kind, which is why
    // GetKind may read the item's data further down.
    if (const ZCMapObjeto* objeto = GetObjeto(index))
        return DatoObjeto(objeto, columna, role);
    if (role == Qt::FontRole && item == m_itemCaja)
        return FuenteNegrita();
    if (columna != 0)
        return {};
    QString texto;
    if (item == m_itemCaja) {
        if (role == Qt::DecorationRole)
            return GetIconoCaja(m_caja);
        m_caja->GetNombreAndVersion(texto);
    } else {
        if (role == Qt::DecorationRole)
            return GetGestorRecursos()->GetIcono(GetKind(item));
        ZCMapObjeto::GetMapInfoNombrePlural(GetKind(item), texto);
    }
    return role == Qt::DisplayRole ? QVariant(texto) : QVariant();
}

Qt::ItemFlags ZCMapCajaModel::flags(const QModelIndex& index) const
{
    if (!index.isValid())
        return Qt::ItemIsEnabled;
    // Without SetEditable the object stays null, and the cell is read-only whatever
    // SeEscribeObjeto would say.
    const ZCMapObjeto* objeto = m_editable ? GetObjeto(index) : nullptr;
    const bool editable = objeto && SeEscribeObjeto(objeto, index.column());
    return ZCTreeModel::flags(index) | (editable ? Qt::ItemIsEditable : Qt::NoItemFlags);
}

bool ZCMapCajaModel::setData(const QModelIndex& index, const QVariant& value, int role)
{
    ZCMapObjeto* objeto = GetObjeto(index);
    const QPersistentModelIndex celda(index); // a rename may read other boxes, and fill the tree anew
    if (role != Qt::EditRole || !objeto || !EscribeObjeto(objeto, index.column(), value.toString(), this))
        return false;
    // This model is passed as the view that the notice leaves out, so it has to tell its own
    // views. The persistent index becomes invalid if the cell has gone in the meantime.
    if (celda.isValid())
        emit dataChanged(celda, celda);
    return true;
}

#include "moc_ZCMapCajaModel.cpp"
