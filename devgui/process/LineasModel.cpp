/*
 * Loads the instructions of an object and those nested in them as a tree, and keeps breakpoints as
 * a style bit of the instructions themselves. The nodes point to the map objects, so a mark
 * changed here is seen wherever the object is shown. Searching and clearing marks walk the loaded
 * nodes.
 */
#include "devgui/process/LineasModel.h"

#include "basegui/models/ZCModelIndexSource.h"
#include "devgui/editors/Edicion.h"

#include <algorithm>

void LineasModel::CargarNodo(ZCTreeItem* item) const
{
    item->SetCargado(true);
    // The root carries no instruction and stands for the model's own object; any other node lists
    // its own block.
    const ZCMapObjeto* dueno =
        item->GetTipo() == itemObjeto ? static_cast<const ZCMapObjeto*>(item->GetData()) : m_objeto.data();
    const ZCSublista* lista = dueno ? dueno->GetSublista(moInstruccion) : nullptr;
    if (!lista)
        return;
    for (ZCMapObjeto* instruccion : *lista)
        CargarNodo(item->AddChild(instruccion, itemObjeto));
}

ZCMapObjeto* LineasModel::GetInstruccion(const QModelIndex& deVista) const
{
    const ZCModelIndexSource index(deVista);
    // The index may come from a view over a proxy, so it is unwrapped first; one that still
    // belongs to another model gives null.
    const ZCTreeItem* item = index.isValid() && index.model() == this ? GetItem(index) : nullptr;
    return item && item->GetTipo() == itemObjeto ? static_cast<ZCMapObjeto*>(item->GetData()) : nullptr;
}

QModelIndex LineasModel::GetIndexInstruccion(const ZCMapObjeto* instruccion, int columna) const
{
    const ZCTreeItem* item = instruccion ? GetItem(instruccion) : nullptr;
    return item ? GetIndex(item, columna) : QModelIndex();
}

bool LineasModel::PuedeMarcar() const { return SePuedeEditar(m_objeto, true); }

void LineasModel::toggleBreakPoint(const QModelIndex& index)
{
    ZCMapObjeto* o = GetInstruccion(index);
    // PuedeMarcar tells the user why not, so it is asked last: a row without an instruction raises
    // no message.
    if (!o || !PuedeMarcar())
        return;
    // Flips this one bit and leaves the other styles alone.
    o->SetEstilos(o->GetEstilos() ^ eoPuntoInterrupcion);
    emit dataChanged(index, index);
}

void LineasModel::removeAllBreakPoint()
{
    // With no marks to remove, PuedeMarcar is not asked and gives no message.
    if (hasBreakPoints() && PuedeMarcar())
        removeAllBreakPointChilds(GetRoot());
}

void LineasModel::removeAllBreakPointChilds(ZCTreeItem* item)
{
    for (ZCTreeItem* hijo : item->GetChilds()) {
        auto* o = static_cast<ZCMapObjeto*>(hijo->GetData());
        if (o->TieneEstilo(eoPuntoInterrupcion)) {
            o->SetEstilos(o->GetEstilos() & ~eoPuntoInterrupcion);
            const QModelIndex celda = GetIndex(hijo, m_columnaPunto);
            emit dataChanged(celda, celda);
        }
        // Goes down whether or not the parent had a mark, as blocks may hide marked lines.
        removeAllBreakPointChilds(hijo);
    }
}

bool LineasModel::hasBreakPoints() const { return hasBreakPointsChilds(GetRoot()); }

bool LineasModel::hasBreakPointsChilds(const ZCTreeItem* item)
{
    const QList<ZCTreeItem*>& hijos = item->GetChilds();
    return std::any_of(hijos.begin(), hijos.end(), [](const ZCTreeItem* hijo) {
        return static_cast<const ZCMapObjeto*>(hijo->GetData())->TieneEstilo(eoPuntoInterrupcion) ||
               hasBreakPointsChilds(hijo);
    });
}

#include "moc_LineasModel.cpp"
