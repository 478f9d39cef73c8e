/*
 * Shows the lines of one process as a tree with three columns: the line itself, the arrow of the
 * line at which the run stands, and the breakpoint. The debugger sets the current line at each
 * stop, and data() compares each line with it. Marks are changed while a CambioPasajero for the
 * box is held.
 */
#include "clientgui/debugger/ZCDebugInstruccionesModel.h"

#include "core/kinds/Instruccion.h"
#include "core/model/ZCMapCaja.h"
#include "devgui/process/FilaInstruccion.h"
#include "devgui/widgets/ZCGestorRecursos.h"

ZCDebugInstruccionesModel::ZCDebugInstruccionesModel(QObject* parent) : LineasModel(colStop, parent)
{
    m_titulosColumnas = QStringList{tr("Descripcion"), tr("Estado"), tr("Stop")};
}

void ZCDebugInstruccionesModel::SetInstruccionActual(const ZCMapObjeto* instruccion)
{
    // The old cell is looked up before m_actual changes, so that the row that loses the arrow is
    // repainted too.
    const QModelIndex antes = GetIndexInstruccion(m_actual, colEstado);
    m_actual = instruccion;
    const QModelIndex ahora = GetIndexInstruccion(m_actual, colEstado);
    for (const QModelIndex& celda : {antes, ahora})
        if (celda.isValid())
            emit dataChanged(celda, celda);
}

const ZCMapObjeto* ZCDebugInstruccionesModel::getNextOverInstruccion() const
{
    // Looks for a following sibling and climbs while there is none: from the last child of a block
    // in row 4 it goes to the block and returns row 5.
    const ZCTreeItem* item = m_actual ? GetItem(m_actual) : nullptr;
    for (; item && item->GetParent(); item = item->GetParent())
        if (const ZCTreeItem* siguiente = item->GetParent()->GetChildAt(item->GetRow() + 1))
            return static_cast<const ZCMapObjeto*>(siguiente->GetData());
    return nullptr;
}

QVariant ZCDebugInstruccionesModel::data(const QModelIndex& index, int role) const
{
    const ZCMapObjeto* o = GetInstruccion(index);
    if (!o)
        return {};
    switch (index.column()) {
    case colDescripcion: return GetFilaInstruccion(o, role);
    case colEstado:
        if (role == Qt::DecorationRole)
            return o == m_actual ? GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_buscar_sig) : QVariant();
        return role == Qt::DisplayRole ? QVariant() : GetPuntoInstruccion(o, role);
    case colStop: return GetPuntoInstruccion(o, role);
    }
    return {};
}

void ZCDebugInstruccionesModel::toggleBreakPoint(const QModelIndex& index)
{
    // Named, so that it lasts until the base class has made the change.
    const CambioPasajero pasajero(m_objeto ? m_objeto->GetCaja() : nullptr);
    LineasModel::toggleBreakPoint(index);
}

void ZCDebugInstruccionesModel::removeAllBreakPoint()
{
    const CambioPasajero pasajero(m_objeto ? m_objeto->GetCaja() : nullptr);
    LineasModel::removeAllBreakPoint();
}

void ZCDebugInstruccionesModel::toggleActivaInstruccion(const QModelIndex& index)
{
    ZCMapObjeto* o = GetInstruccion(index);
    if (!o)
        return;
    const CambioPasajero pasajero(o->GetCaja());
    SetDesactivadaInstruccion(o, !GetDesactivadaInstruccion(o));
    // The lines below change with their block, and one dataChanged covers cells of a single
    // parent, so AvisaBloque goes down level by level.
    AvisaBloque(index.siblingAtColumn(0));
}

void ZCDebugInstruccionesModel::AvisaBloque(const QModelIndex& linea)
{
    emit dataChanged(linea, linea.siblingAtColumn(colStop));
    for (int row = 0; row < rowCount(linea); ++row)
        AvisaBloque(index(row, 0, linea));
}

#include "moc_ZCDebugInstruccionesModel.cpp"
