/*
 * Builds a tree of the objects that a property can refer to: boxes, then kinds when grouping is
 * on, then the objects, with a row of its own for an empty reference. SetMapObjeto gathers the
 * values and starts the root again; CargarNodo later makes all levels in one pass over them. The
 * other methods go by the type of a node, which also tells what its data pointer holds: a box, a
 * number for the kind, an object or null.
 */
#include "devgui/editors/values/ZCMapItemsPropiedadModel.h"

#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QFont>

ZCMapItemsPropiedadModel::ZCMapItemsPropiedadModel(QObject* parent) : ZCTreeModel(parent)
{
    m_titulosColumnas << ZCMapObjeto::GetNombrePropiedadComun(pcIdentificador)
                      << ZCMapObjeto::GetNombrePropiedadComun(pcNombre);
}

// The object is used at once, so it must not be null. Its pointer is also kept for later tests,
// while the values are copied into m_items between the two reset calls.
void ZCMapItemsPropiedadModel::SetMapObjeto(const ZCMapObjeto* objeto, int propiedad, bool agrupar,
                                            const QVariant& solo)
{
    beginResetModel();
    m_objeto = objeto;
    m_agrupar = agrupar;
    m_tipoDato = objeto->ResuelveTipoDeDatoPropiedad(propiedad);
    m_tipoReferido = objeto->ResuelveTipoMapObjetoPropiedad(propiedad);
    m_items = ZCEnumList();
    // A valid value is the whole list, and the property is not asked for its own.
    if (solo.isValid())
        m_items.addItem(QString(), solo);
    else
        objeto->GetItemsPropiedad(propiedad, m_items);
    GetRoot()->ReinitRoot(nullptr);
    endResetModel();
}

// Gives the child with this data and type and adds it when there is none, so two objects of the
// same box share one node. The type is compared too, because the pointer alone does not say what
// it stands for.
static ZCTreeItem* AseguraHijo(ZCTreeItem* padre, void* data, int tipo)
{
    for (ZCTreeItem* hijo : padre->GetChilds())
        if (hijo->GetTipo() == tipo && hijo->GetData() == data)
            return hijo;
    ZCTreeItem* hijo = padre->AddChild(data, tipo);
    hijo->SetCargado(true);
    return hijo;
}

void ZCMapItemsPropiedadModel::CargarNodo(ZCTreeItem* item) const
{
    item->SetCargado(true);
    // Only the root is filled, and only for a property that holds references. The nodes below it
    // are made in the same pass and marked as loaded.
    if (item != GetRoot() || !m_objeto || (m_tipoDato != tdReferencia && m_tipoDato != tdReferenciaTotal))
        return;
    for (const QVariant& valor : m_items.valores) {
        // A plain reference does not name its kind, so the one found for the property is added; a
        // total one is taken as it is.
        const ZCIdentificadorTotal total = m_tipoDato == tdReferencia
                                               ? ZCIdentificadorTotal(m_tipoReferido, valor.value<ZCIdentificadorRef>())
                                               : valor.value<ZCIdentificadorTotal>();
        if (total.IsEmpty()) {
            item->AddChild(nullptr, NodoNinguno)->SetCargado(true);
            continue;
        }
        ZCMapObjeto* objeto = total.GetMapObjeto();
        // A reference that leads to no object gets no row, and no box is made for it.
        if (!objeto)
            continue;
        ZCTreeItem* padre = AseguraHijo(item, objeto->GetCaja(), NodoCaja);
        // The kind is a number put into the pointer, so this data must not be dereferenced; data()
        // casts it back.
        if (m_agrupar)
            padre = AseguraHijo(padre, reinterpret_cast<void*>(qintptr(objeto->GetTipo())), NodoTipo);
        padre->AddChild(objeto, NodoObjeto)->SetCargado(true);
    }
}

ZCMapObjeto* ZCMapItemsPropiedadModel::GetObjeto(const QModelIndex& index) const
{
    // The type is tested before the cast, because the data of other rows is not an object.
    const ZCTreeItem* item = index.isValid() ? GetItem(index) : nullptr;
    return item && item->GetTipo() == NodoObjeto ? static_cast<ZCMapObjeto*>(item->GetData()) : nullptr;
}

bool ZCMapItemsPropiedadModel::EsNinguno(const QModelIndex& index) const
{
    return index.isValid() && GetItem(index)->GetTipo() == NodoNinguno;
}

QModelIndex ZCMapItemsPropiedadModel::GetIndexObjeto(const ZCMapObjeto* objeto) const
{
    rowCount(); // makes the nodes
    const ZCTreeItem* item = objeto ? GetRoot()->FindData(const_cast<ZCMapObjeto*>(objeto), NodoObjeto) : nullptr;
    return item ? GetIndex(item) : QModelIndex();
}

QVariant ZCMapItemsPropiedadModel::data(const QModelIndex& index, int role) const
{
    if (!index.isValid() || !m_objeto)
        return {};
    const ZCTreeItem* item = GetItem(index);
    const int nodo = item->GetTipo();
    if (role == Qt::FontRole) {
        QFont fuente;
        fuente.setBold(nodo == NodoCaja);
        return fuente;
    }
    if (index.column() == 1)
        return nodo == NodoObjeto && role == Qt::DisplayRole ? GetObjeto(index)->GetNombre() : QVariant();
    if (index.column() != 0 || (role != Qt::DisplayRole && role != Qt::DecorationRole))
        return {};
    const bool icono = role == Qt::DecorationRole;
    QString texto;
    switch (nodo) {
    case NodoCaja: {
        const auto* caja = static_cast<const ZCMapCaja*>(item->GetData());
        // One string serves both roles: the path of the icon for the decoration, the name with its
        // version for the display.
        if (icono)
            caja->GetNameMimeSourceCajaTipo(texto, 0);
        else
            caja->GetNombreAndVersion(texto);
        return icono ? QVariant(GetGestorRecursos()->GetIconoDeRuta(texto)) : texto;
    }
    case NodoTipo: {
        const auto kind = EMITipoMapObjeto(reinterpret_cast<qintptr>(item->GetData()));
        ZCMapObjeto::GetMapInfoNombrePlural(kind, texto);
        return icono ? QVariant(GetGestorRecursos()->GetIcono(kind)) : texto;
    }
    case NodoObjeto: {
        const ZCMapObjeto* objeto = GetObjeto(index);
        return icono ? QVariant(GetGestorRecursos()->GetIcono(objeto->GetTipo()))
                     : objeto->GetIdentificador().GetTexto();
    }
    default: return icono ? QVariant(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_delete)) : tr(".Ninguno");
    }
}

#include "moc_ZCMapItemsPropiedadModel.cpp"
