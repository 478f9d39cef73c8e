#include "clientgui/forms/lookup/ZBoundFieldListBox.h"

#include "clientgui/forms/widgets/SinElegir.h"
#include "clientgui/runner/Puerta.h"

ZBoundFieldListBox::ZBoundFieldListBox(QWidget* padre, const ZCIdentificadorPrimario& enlace,
                                       const ZCIdentificadorPrimario& visible, const ZCMapObjeto* objeto)
    : QListView(padre), m_enlace(enlace), m_visible(visible), m_objeto(objeto)
{
    setUniformItemSizes(true);
    PuedeQuedarSinElegir(this);
}

void ZBoundFieldListBox::SetFicha(ZCFicha* ficha)
{
    const QSignalBlocker callado(this);
    const QByteArray padre = ficha ? GetPadreElegido(*ficha, m_enlace, m_objeto) : m_padre;
    if (ficha && (!m_modelo || padre != m_padre)) {
        const auto anterior = std::exchange(m_modelo, GetModeloDeMaestros(*ficha, m_enlace, m_visible, padre));
        m_padre = padre;
        if (m_modelo) {
            MuestraMaestros(*this, *m_modelo, anterior.get());
            connect(selectionModel(), &QItemSelectionModel::currentRowChanged, this,
                    &ZBoundFieldListBox::onCurrentRowChanged);
        }
    }
    PonFila(ficha && m_modelo ? GetFilaDeMaestro(*m_modelo, *ficha, m_enlace, m_padre) : -1);
    m_elegida = m_modelo ? m_modelo->GetDir(GetFila()) : 0;
}

void ZBoundFieldListBox::showEvent(QShowEvent* evento)
{
    // Somebody may have been away to add the one that he needs. Under a click no row may move.
    if (m_modelo)
        Puerta([this] { TraeMaestros(*m_modelo, m_padre); });
    QListView::showEvent(evento);
}

void ZBoundFieldListBox::onCurrentRowChanged(QModelIndex indexCurrent, QModelIndex)
{
    if (!signalsBlocked())
        m_elegida = m_modelo->GetDir(indexCurrent.row());
    emit currentRowChanged(indexCurrent.row());
}

void ZBoundFieldListBox::GetFicha(ZCFicha* ficha, int fila)
{
    if (m_modelo)
        EligeMaestro(*m_modelo, *ficha, m_enlace, fila);
}

#include "moc_ZBoundFieldListBox.cpp"
