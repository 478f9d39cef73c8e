/*
 * Stores the settings of columns and bands and tells the view what they touch. Recoloca() is for
 * what changes the layout. The controller's Pide() asks for work on the rows: with true when their
 * grouping changes, with false when only sums do.
 */
#include "basegui/grid/GridTableColumn.h"

#include "basegui/grid/GridModelController.h"
#include "basegui/grid/GridTableView.h"

#include <QAbstractItemDelegate>

namespace Qtitan {

void GridColumnBase::setWidth(int ancho)
{
    constexpr int minimo = 12;
    m_ancho = qMax(minimo, ancho);
    m_vista.Recoloca();
}

void GridColumnBase::setTextAlignment(Qt::Alignment alineamiento)
{
    m_alineamiento = alineamiento;
    m_vista.Recoloca();
}

void GridColumnBase::setTextElideMode(Qt::TextElideMode modo) { m_elipsis = modo; }

void GridColumnBase::setIcon(const QIcon& icono)
{
    m_icono = icono;
    m_vista.Recoloca();
}

void GridColumnBase::setIconApperance(int aspecto)
{
    m_aspecto = aspecto;
    m_vista.Recoloca();
}

GridTableBand::GridTableBand(GridTableView& vista, int indice, const QString& titulo)
    : GridColumnBase(vista, indice, 0), m_titulo(titulo)
{
}

// Walks up from the new mother through the bands around it. With 2 inside 1 and 1 inside 0,
// putting 0 into 2 meets 0 itself on the way, and the call changes nothing. For -1 there is no
// band to walk from, and it becomes an outermost one.
void GridTableBand::setBandIndex(int madre)
{
    // A band inside itself would have no end.
    for (const GridTableBand* banda = m_vista.GetBanda(madre); banda; banda = m_vista.GetBanda(banda->m_madre))
        if (banda == this)
            return;
    m_madre = madre;
    m_vista.Recoloca();
}

GridDelegateAdapterEditorRepository::~GridDelegateAdapterEditorRepository() { delete m_delegado; }

void GridDelegateAdapterEditorRepository::setDelegate(QAbstractItemDelegate* delegado)
{
    if (delegado == m_delegado)
        return;
    // The view gets the new delegate before the old one is deleted, so it lets go of the old one
    // while that still exists.
    m_vista.setItemDelegateForColumn(m_columna, delegado);
    delete m_delegado;
    m_delegado = delegado;
}

GridTableColumn::GridTableColumn(GridTableView& vista, int indice)
    : GridColumnBase(vista, indice, 100), m_repositorio(vista, indice)
{
}

void GridTableColumn::setFixedKind(int lado)
{
    // An unknown side counts as not fixed.
    m_fija = lado >= FixedNone && lado <= FixedRight ? lado : FixedNone;
    m_vista.Recoloca();
}

void GridTableColumn::setGroupIndex(int grupo)
{
    if (grupo == m_grupo)
        return;
    m_grupo = qMax(-1, grupo);
    m_vista.Recoloca();
    m_vista.modelController()->Pide(true);
}

void GridTableColumn::setFooterSummary(int suma)
{
    m_sumaPie = suma;
    m_vista.modelController()->Pide(false);
}

void GridTableColumn::setDefaultGroupSummary(int suma)
{
    m_sumaGrupo = suma;
    m_vista.modelController()->Pide(false);
}

void GridTableColumn::setEditorType(int tipo) { m_editor = tipo; }

void GridTableColumn::setBandIndex(int banda)
{
    m_banda = banda;
    m_vista.Recoloca();
}

void GridTableColumn::setRowIndex(int linea)
{
    m_linea = qMax(0, linea);
    m_vista.Recoloca();
}

void GridTableColumn::setRowSpan(int lineas)
{
    m_lineas = qMax(1, lineas);
    m_vista.Recoloca();
}

} // namespace Qtitan
