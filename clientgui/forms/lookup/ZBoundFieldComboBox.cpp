#include "clientgui/forms/lookup/ZBoundFieldComboBox.h"

#include "clientgui/forms/lookup/MaestrosEnLista.h"

#include <QListView>

ZBoundFieldComboBox::ZBoundFieldComboBox(QWidget* padre, const ZCIdentificadorPrimario& enlace,
                                         const ZCIdentificadorPrimario& visible)
    : ZComboBox(padre), m_enlace(enlace), m_visible(visible), m_modelo(new ZCListProModel(this))
{
    // Neither the size nor the list asks for more rows than are in sight.
    setSizeAdjustPolicy(AdjustToMinimumContentsLengthWithIcon);
    auto* lista = new QListView(this);
    lista->setUniformItemSizes(true);
    setView(lista);
    setModel(m_modelo);
}

void ZBoundFieldComboBox::SetFicha(ZCFicha* ficha)
{
    // A new list would choose its first row.
    const QSignalBlocker callado(this);
    setCurrentIndex(ficha ? PonMaestros(*m_modelo, *ficha, m_enlace, m_visible) : -1);
}

void ZBoundFieldComboBox::GetFicha(ZCFicha* ficha, int fila) { EligeMaestro(*m_modelo, *ficha, m_enlace, fila); }

#include "moc_ZBoundFieldComboBox.cpp"
