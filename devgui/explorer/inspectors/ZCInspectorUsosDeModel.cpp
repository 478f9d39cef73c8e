/*
 * Searches the store for the users of an object and takes their rows out of the tree when they are
 * deleted. A deletion that does not touch the inspected object reaches OnBorrado, which collects
 * the rows concerned, including those not opened yet, and removes the outermost ones.
 */
#include "devgui/explorer/inspectors/ZCInspectorUsosDeModel.h"

#include "core/kinds/Historico.h"
#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"

#include <algorithm>

void ZCInspectorUsosDeModel::Busca(const ZCMapObjeto* objeto, Lista& lista) const
{
    // An object inside another is searched for by its pointer, one without an owner by its type
    // and full ID.
    if (objeto->GetObjetoPadre())
        GetEstibador()->GetObjetosQueLoUsan(objeto, lista);
    else
        GetEstibador()->GetObjetosQueLoUsan(ZCIdentificadorTotal(objeto->GetTipo(), objeto->GetFullID()), lista);
}

void ZCInspectorUsosDeModel::FindMapObjetoAndDescendencia(const ZCMapObjeto* objeto, QList<ZCTreeItem*>& filas,
                                                          ZCTreeItem* item) const
{
    if (!item)
        item = m_raizArbol;
    const ZCMapObjeto* suyo = getMapObjeto(item);
    if (suyo && (suyo == objeto || suyo->EsDescendienteDe(objeto)))
        filas.append(item);
    if (!item->GetCargado())
        rowCount(GetIndex(item));
    for (ZCTreeItem* hijo : item->GetChilds())
        FindMapObjetoAndDescendencia(objeto, filas, hijo);
}

void ZCInspectorUsosDeModel::QuitaFila(ZCTreeItem* item)
{
    // Parent and position are read first, since DeleteChild destroys the item.
    ZCTreeItem* padre = item->GetParent();
    const int row = item->GetRow();
    beginRemoveRows(GetIndex(padre), row, row);
    padre->DeleteChild(row);
    endRemoveRows();
}

/// Whether the system made it, or a part of it, from a link.
static bool EsDeEnlace(const ZCMapObjeto* objeto)
{
    const ZCSubcaja* partes = objeto->GetSubcaja(moParteIndice);
    return objeto->GetEnlaceHistorico() ||
           (partes && std::any_of(partes->begin(), partes->end(),
                                  [](const ZCMapObjeto* parte) { return parte->GetEnlaceHistorico(); }));
}

void ZCInspectorUsosDeModel::OnBorrado(const ZCMapObjeto* objeto)
{
    // For a moHistorico no single rows are removed: either the whole tree is emptied or it stays
    // as it is.
    if (m_objeto->GetTipo() == moHistorico) {
        const ZCMapObjeto* tabla = GetEstibador()->GetObjeto(moTabla, GetIDTablaHistorico(m_objeto));
        if (tabla && objeto->EsDescendienteDe(tabla) && EsDeEnlace(objeto))
            setMapObjeto(nullptr); // the link goes with it
        return;
    }
    QList<ZCTreeItem*> filas;
    FindMapObjetoAndDescendencia(objeto, filas);
    QList<ZCTreeItem*> sueltas;
    // Deleting a row destroys those below it, so they must not be deleted again. If A, A1, A2 and
    // B are found, with A1 and A2 inside A, then A and B remain. Comparing with the last one kept
    // is enough, because what lies inside a row follows it directly.
    for (ZCTreeItem* fila : qAsConst(filas)) // in pre-order, so that those inside another come after it
        if (sueltas.isEmpty() || !fila->EsDescendienteDe(sueltas.last()))
            sueltas.append(fila);
    for (ZCTreeItem* fila : qAsConst(sueltas)) {
        ZCTreeItem* padre = fila->GetParent();
        QuitaFila(fila);
        // A row left without children goes with its last child, one level up and no further; the
        // root stays.
        if (padre != m_raizArbol && padre->GetNumChilds() == 0)
            QuitaFila(padre);
    }
}

#include "moc_ZCInspectorUsosDeModel.cpp"
