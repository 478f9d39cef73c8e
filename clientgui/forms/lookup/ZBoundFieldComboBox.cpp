#include "clientgui/forms/lookup/ZBoundFieldComboBox.h"

#include <QListView>

ZBoundFieldComboBox::ZBoundFieldComboBox(QWidget* padre, const ZCIdentificadorPrimario& enlace,
                                         const ZCIdentificadorPrimario& visible)
    : ZComboBox(padre), m_enlace(enlace), m_visible(visible)
{
    // Neither the size nor the list asks for more rows than are in sight.
    setSizeAdjustPolicy(AdjustToMinimumContentsLengthWithIcon);
    auto* lista = new QListView(this);
    lista->setUniformItemSizes(true);
    setView(lista);
}

void ZBoundFieldComboBox::SetFicha(ZCFicha* ficha)
{
    const QSignalBlocker callado(this);
    if (ficha && !m_modelo && (m_modelo = GetModeloDeMaestros(*ficha, m_enlace, m_visible)))
        MuestraMaestros(*this, *m_modelo);
    PonFila(ficha && m_modelo ? GetFilaDeMaestro(*m_modelo, *ficha, m_enlace) : -1);
}

void ZBoundFieldComboBox::GetFicha(ZCFicha* ficha, int fila)
{
    if (m_modelo)
        EligeMaestro(*m_modelo, *ficha, m_enlace, fila);
}

#include "moc_ZBoundFieldComboBox.cpp"
