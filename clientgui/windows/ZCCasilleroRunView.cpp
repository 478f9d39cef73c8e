/*
 * Shows the cell model in a table and ties its current cell to the position of the list. This goes
 * both ways: a cell that becomes current sets the position, and MuestraActual makes the cell of a
 * position current. Row heights follow the contents, as the model reports rows whose contents have
 * been read.
 */
#include "clientgui/windows/ZCCasilleroRunView.h"

#include "basegui/models/ZCTableView.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/windows/ZCCasilleroDelegate.h"
#include "clientgui/windows/ZCCasilleroModel.h"
#include "devgui/widgets/ZCMenuListas.h"

#include <QAction>
#include <QHeaderView>

ZCCasilleroRunView::ZCCasilleroRunView(QWidget* padre, Qt::WindowFlags flags)
    : ZCRunView(padre, flags), m_tabla(new ZCTableView(this)), m_modelo(new ZCCasilleroModel(m_tabla))
{
    m_tabla->horizontalHeader()->setSectionResizeMode(QHeaderView::Stretch);
    // Columns share the width of the window; heights change only by program, in OnResizeRow.
    m_tabla->verticalHeader()->setSectionResizeMode(QHeaderView::Fixed);
    m_tabla->horizontalHeader()->hide();
    m_tabla->verticalHeader()->hide();
    m_tabla->setVerticalScrollMode(QAbstractItemView::ScrollPerPixel);
    m_tabla->setModel(m_modelo);
    m_tabla->setItemDelegate(new ZCCasilleroDelegate(m_tabla));
    // Queued, so that a row is measured after the model has finished its report and not in the
    // middle of it.
    connect(m_modelo, &ZCCasilleroModel::resizeRow, this, &ZCCasilleroRunView::OnResizeRow, Qt::QueuedConnection);
    connect(m_tabla->selectionModel(), &QItemSelectionModel::currentChanged, this, [this](const QModelIndex& actual) {
        // An empty cell, or no cell at all, gives -1 here.
        if (GetLista())
            GetLista()->SetPosicion(m_modelo->GetPosicion(actual));
    });
    const ZCMenuListas* menu = CreaMenuContexto(m_tabla, ZCMenuListas::ContextoLista);
    for (const int accion : {ZCMenuListas::Alta, ZCMenuListas::Modificacion, ZCMenuListas::Baja})
        if (QAction* una = menu->m_mpActions.value(accion))
            una->setEnabled(false); // there is no form
    setCentralWidget(m_tabla);
}

void ZCCasilleroRunView::Init(ZCProcesadorListaClient* lista, const ZCIdentificadorPrimario& campo, int columnas)
{
    SetLista(lista);
    m_modelo->Init(lista, campo, columnas);
}

// Paints again what the model holds; Reinit is the one that has the contents reloaded.
void ZCCasilleroRunView::Refrescar() { m_tabla->viewport()->update(); }
void ZCCasilleroRunView::Reinit() { m_modelo->Reinit(); }

void ZCCasilleroRunView::OnResizeRow(int nRow)
{
    // The call has waited in the queue, and the list may have become shorter since.
    if (nRow < m_modelo->rowCount())
        m_tabla->resizeRowToContents(nRow);
}

unsigned int ZCCasilleroRunView::GetCurrentIndex() const
{
    return unsigned(m_modelo->GetPosicion(m_tabla->currentIndex()));
}

bool ZCCasilleroRunView::GetMultiSeleccion(ZCTabladir& lista) const
{
    lista.LiberarAllBloques();
    // Cells without a record are passed over. A position of 0 or more also means that Init has
    // run, on which the use of GetLista() relies.
    for (const QModelIndex& indice : m_tabla->selectionModel()->selectedIndexes())
        if (m_modelo->GetPosicion(indice) >= 0)
            lista.Add(GetLista()->GetTabladir().at(unsigned(m_modelo->GetPosicion(indice))));
    return lista.count() > 0;
}

ZCTabladir ZCCasilleroRunView::GetFichasDeProceso()
{
    ZCTabladir lista;
    GetMultiSeleccion(lista);
    return lista;
}

void ZCCasilleroRunView::MuestraActual(int posicion)
{
    // For -1 the index is invalid, which clears the selection and leaves no current cell.
    m_tabla->selectionModel()->setCurrentIndex(m_modelo->GetIndex(posicion), QItemSelectionModel::ClearAndSelect);
}

void ZCCasilleroRunView::SelectFicha(unsigned int nPundir)
{
    if (GetLista() && nPundir < GetLista()->GetTabladir().count())
        MuestraActual(int(nPundir));
}

void ZCCasilleroRunView::SelectFichaLast()
{
    if (GetLista())
        SelectFicha(GetLista()->GetTabladir().count() - 1);
}

#include "moc_ZCCasilleroRunView.cpp"
