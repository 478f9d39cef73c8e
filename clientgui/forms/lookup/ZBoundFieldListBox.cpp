#include "clientgui/forms/lookup/ZBoundFieldListBox.h"

#include "clientgui/forms/lookup/MaestrosEnLista.h"

ZBoundFieldListBox::ZBoundFieldListBox(QWidget* padre, const ZCIdentificadorPrimario& enlace,
                                       const ZCIdentificadorPrimario& visible)
    : QListView(padre), m_enlace(enlace), m_visible(visible), m_modelo(new ZCListProModel(this))
{
    setUniformItemSizes(true);
    setModel(m_modelo);
    connect(selectionModel(), &QItemSelectionModel::currentRowChanged, this, &ZBoundFieldListBox::onCurrentRowChanged);
}

void ZBoundFieldListBox::SetFicha(ZCFicha* ficha)
{
    const QSignalBlocker callado(this);
    setCurrentRow(ficha ? PonMaestros(*m_modelo, *ficha, m_enlace, m_visible) : -1);
}

void ZBoundFieldListBox::GetFicha(ZCFicha* ficha, int fila) { EligeMaestro(*m_modelo, *ficha, m_enlace, fila); }

#include "moc_ZBoundFieldListBox.cpp"
