#include "clientgui/forms/lookup/ZBoundFieldListBox.h"

ZBoundFieldListBox::ZBoundFieldListBox(QWidget* padre, const ZCIdentificadorPrimario& enlace,
                                       const ZCIdentificadorPrimario& visible)
    : QListView(padre), m_enlace(enlace), m_visible(visible)
{
    setUniformItemSizes(true);
}

void ZBoundFieldListBox::SetFicha(ZCFicha* ficha)
{
    const QSignalBlocker callado(this);
    if (ficha && !m_modelo && (m_modelo = GetModeloDeMaestros(*ficha, m_enlace, m_visible))) {
        MuestraMaestros(*this, *m_modelo);
        connect(selectionModel(), &QItemSelectionModel::currentRowChanged, this,
                &ZBoundFieldListBox::onCurrentRowChanged);
    }
    PonFila(ficha && m_modelo ? GetFilaDeMaestro(*m_modelo, *ficha, m_enlace) : -1);
}

void ZBoundFieldListBox::GetFicha(ZCFicha* ficha, int fila)
{
    if (m_modelo)
        EligeMaestro(*m_modelo, *ficha, m_enlace, fila);
}

#include "moc_ZBoundFieldListBox.cpp"
