/*
 * Builds a tree of two levels, libraries and their functions, whose children CargarNodo() adds
 * node by node. Each node carries the pointer of its object: GetMapObjeto() returns it, and
 * ArbolVivo searches for it when an object is deleted.
 */
#include "devgui/formula/catalogues/ZCFuncionesDllModel.h"

#include "core/kinds/Comun.h"
#include "core/model/ZCMapCaja.h"
#include "devgui/formula/catalogues/ObjetosOfrecidos.h"
#include "devgui/widgets/ZCGestorRecursos.h"

ZCFuncionesDllModel::ZCFuncionesDllModel(QObject* parent) : ArbolVivo<ZCTreeModel>(parent)
{
    m_titulosColumnas.append(tr("ID"));
    m_titulosColumnas.append(ZCMapObjeto::GetNombrePropiedadComun(pcNombre));
}

void ZCFuncionesDllModel::Init(const ZCMapCaja* caja)
{
    beginResetModel();
    m_caja = caja;
    // The old nodes belong to the former box; with a fresh root the tree is loaded again from
    // `m_caja`.
    m_raizArbol->ReinitRoot(nullptr);
    endResetModel();
}

void ZCFuncionesDllModel::CargarNodo(ZCTreeItem* nodo) const
{
    QList<const ZCMapObjeto*> objetos;
    if (nodo == m_raizArbol && m_caja)
        m_caja->GetAllObjetos(moDll, objetos);
    else if (nodo->GetTipo() == NodoDll)
        static_cast<const ZCMapObjeto*>(nodo->GetData())->GetObjetos(moDllFuncion, objetos);
    // A function node matches neither branch above, so its list is empty and it stays a leaf. The
    // const_cast is needed only to store the pointer; GetMapObjeto() hands it out as const again.
    for (const ZCMapObjeto* o : qAsConst(objetos))
        if (SeOfreceEnFormulas(o))
            nodo->AddChild(const_cast<ZCMapObjeto*>(o), nodo == m_raizArbol ? NodoDll : NodoFuncion);
}

const ZCMapObjeto* ZCFuncionesDllModel::GetMapObjeto(const QModelIndex& indice) const
{
    // The cast relies on CargarNodo() storing a ZCMapObjeto pointer in every node it adds.
    return indice.isValid() ? static_cast<const ZCMapObjeto*>(GetItem(indice)->GetData()) : nullptr;
}

QVariant ZCFuncionesDllModel::data(const QModelIndex& indice, int role) const
{
    const ZCMapObjeto* o = GetMapObjeto(indice);
    if (o && role == Qt::DisplayRole)
        return indice.column() ? o->GetNombre() : o->GetIdentificador().GetTexto();
    if (o && role == Qt::DecorationRole && indice.column() == 0)
        return GetGestorRecursos()->GetIcono(o->GetTipo());
    return {};
}

#include "moc_ZCFuncionesDllModel.cpp"
