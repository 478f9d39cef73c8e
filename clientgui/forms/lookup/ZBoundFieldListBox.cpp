/*
 * Shows the masters of a link field as a list, filled by SetFicha, and passes each change of the
 * current row through onCurrentRowChanged to m_elegida and to the listeners.
 */
#include "clientgui/forms/lookup/ZBoundFieldListBox.h"

#include "clientgui/forms/widgets/SinElegir.h"
#include "clientgui/runner/Puerta.h"

ZBoundFieldListBox::ZBoundFieldListBox(QWidget* padre, const ZCIdentificadorPrimario& enlace,
                                       const ZCIdentificadorPrimario& visible, const ZCMapObjeto* objeto)
    : QListView(padre), MaestrosEnLista(enlace, visible, objeto)
{
    setUniformItemSizes(true);
    PuedeQuedarSinElegir(this);
}

void ZBoundFieldListBox::SetFicha(ZCFicha* ficha)
{
    // A view has no selection model until it has a model, so this cannot be connected in the
    // constructor.
    if (Muestra(*this, ficha))
        connect(selectionModel(), &QItemSelectionModel::currentRowChanged, this,
                &ZBoundFieldListBox::onCurrentRowChanged);
}

void ZBoundFieldListBox::showEvent(QShowEvent* evento)
{
    // Somebody may have been away to add the one that he needs. Under a click no row may move.
    Puerta([this] { TraeMaestros(); });
    QListView::showEvent(evento);
}

void ZBoundFieldListBox::onCurrentRowChanged(QModelIndex indexCurrent, QModelIndex)
{
    // Blocking the signals of the list does not keep the selection model from calling this slot,
    // so the check keeps m_elegida while code moves the row.
    if (!signalsBlocked())
        m_elegida = m_modelo->GetDir(indexCurrent.row());
    emit currentRowChanged(indexCurrent.row());
}

#include "moc_ZBoundFieldListBox.cpp"
