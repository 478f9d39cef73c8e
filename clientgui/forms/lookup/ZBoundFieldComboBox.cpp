#include "clientgui/forms/lookup/ZBoundFieldComboBox.h"

#include "clientgui/forms/widgets/SinElegir.h"
#include "clientgui/runner/Puerta.h"

#include <QListView>

ZBoundFieldComboBox::ZBoundFieldComboBox(QWidget* padre, const ZCIdentificadorPrimario& enlace,
                                         const ZCIdentificadorPrimario& visible, const ZCMapObjeto* objeto)
    : ZComboBox(padre), m_enlace(enlace), m_visible(visible), m_objeto(objeto)
{
    // Neither the size nor the list asks for more rows than are in sight.
    setSizeAdjustPolicy(AdjustToMinimumContentsLengthWithIcon);
    auto* lista = new QListView(this);
    lista->setUniformItemSizes(true);
    setView(lista);
    PuedeQuedarSinElegir(this);
    connect(this, QOverload<int>::of(&QComboBox::currentIndexChanged), this,
            [this](int fila) { m_elegida = m_modelo ? m_modelo->GetDir(fila) : 0; });
}

void ZBoundFieldComboBox::SetFicha(ZCFicha* ficha)
{
    const QSignalBlocker callado(this);
    const QByteArray padre = ficha ? GetPadreElegido(*ficha, m_enlace, m_objeto) : m_padre;
    if (ficha && (!m_modelo || padre != m_padre)) {
        const auto anterior = std::exchange(m_modelo, GetModeloDeMaestros(*ficha, m_enlace, m_visible, padre));
        m_padre = padre;
        if (m_modelo)
            MuestraMaestros(*this, *m_modelo, anterior.get());
    }
    PonFila(ficha && m_modelo ? GetFilaDeMaestro(*m_modelo, *ficha, m_enlace, m_padre) : -1);
    m_elegida = m_modelo ? m_modelo->GetDir(GetFila()) : 0;
}

void ZBoundFieldComboBox::showPopup()
{
    if (m_modelo)
        Puerta([this] { TraeMaestros(*m_modelo, m_padre); });
    ZComboBox::showPopup();
}

bool ZBoundFieldComboBox::Elige(ZCFicha& con)
{
    const unsigned int antes = m_elegida;
    SetFicha(&con);
    const bool esta = m_elegida;
    if (esta && m_elegida != antes) {
        emit currentIndexChanged(currentIndex());
        emit activated(currentIndex());
    }
    return esta;
}

void ZBoundFieldComboBox::GetFicha(ZCFicha* ficha, int fila)
{
    if (m_modelo)
        EligeMaestro(*m_modelo, *ficha, m_enlace, fila);
}

#include "moc_ZBoundFieldComboBox.cpp"
