/*
 * Joins a combo box to the shared rows of MaestrosEnLista: SetFicha shows the master of a record,
 * opening the list refreshes the rows, and Elige reports a changed choice.
 */
#include "clientgui/forms/lookup/ZBoundFieldComboBox.h"

#include "clientgui/forms/widgets/SinElegir.h"
#include "clientgui/runner/Puerta.h"

#include <QListView>

ZBoundFieldComboBox::ZBoundFieldComboBox(QWidget* padre, const ZCIdentificadorPrimario& enlace,
                                         const ZCIdentificadorPrimario& visible, const ZCMapObjeto* objeto)
    : ZComboBox(padre), MaestrosEnLista(enlace, visible, objeto)
{
    // Neither the size nor the list asks for more rows than are in sight.
    setSizeAdjustPolicy(AdjustToMinimumContentsLengthWithIcon);
    auto* lista = new QListView(this);
    lista->setUniformItemSizes(true);
    setView(lista);
    PuedeQuedarSinElegir(this);
    // Follows the choices of the user. Muestra blocks the signals of the widget and therefore sets
    // m_elegida itself.
    connect(this, QOverload<int>::of(&QComboBox::currentIndexChanged), this,
            [this](int fila) { m_elegida = m_modelo ? m_modelo->GetDir(fila) : 0; });
}

void ZBoundFieldComboBox::SetFicha(ZCFicha* ficha) { Muestra(*this, ficha); }

void ZBoundFieldComboBox::showPopup()
{
    Puerta([this] { TraeMaestros(); });
    ZComboBox::showPopup();
}

bool ZBoundFieldComboBox::Elige(ZCFicha& con)
{
    const unsigned int antes = m_elegida;
    SetFicha(&con);
    const bool esta = m_elegida;
    // SetFicha changes the row silently, so the signals are sent by hand. From record 7 to 9 both
    // go out; from 7 to 7 none does, yet the result is true.
    if (esta && m_elegida != antes) {
        emit currentIndexChanged(currentIndex());
        emit activated(currentIndex());
    }
    return esta;
}

#include "moc_ZBoundFieldComboBox.cpp"
