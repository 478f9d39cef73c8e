/*
 * Puts a slider over a writable cell and stores its position while it moves. Each change is
 * committed through setModelData, which skips a position equal to the last one shown or written,
 * kept as a property of the editor.
 */
#include "clientgui/grids/delegates/ZCTitanGridDelegateSlider.h"

#include "basegui/display/ZSlider.h"
#include "clientgui/grids/ZCTitanGridModel.h"

#include <QSignalBlocker>

static const char* const propiedadPosicion = "posicionMostrada";

QWidget* ZCTitanGridDelegateSlider::createEditor(QWidget* padre, const QStyleOptionViewItem&,
                                                 const QModelIndex& indice) const
{
    if (!ZCTitanGridModel::PuedeEscribirse(indice))
        return nullptr;
    auto* barra = new ZSlider(padre);
    barra->setOrientation(Qt::Horizontal);
    barra->setRange(m_minimo, m_maximo);
    barra->setAutoFillBackground(true);
    connect(barra, SIGNAL(valueChanged(int)), this, SLOT(commitDataEditor()));
    return barra;
}

void ZCTitanGridDelegateSlider::setEditorData(QWidget* editor, const QModelIndex& indice) const
{
    auto* barra = static_cast<ZSlider*>(editor);
    // Otherwise setValue would emit valueChanged, and merely showing a cell would commit it.
    const QSignalBlocker callada(barra);
    barra->setValue(qRound(indice.data(Qt::EditRole).toDouble()));
    // Read back from the slider, which clamps to its range: 130 on 0 to 100 is remembered as 100,
    // so closing does not write 100 over the 130.
    barra->setProperty(propiedadPosicion, barra->value());
}

void ZCTitanGridDelegateSlider::setModelData(QWidget* editor, QAbstractItemModel* modelo,
                                             const QModelIndex& indice) const
{
    const int valor = static_cast<ZSlider*>(editor)->value();
    if (valor == editor->property(propiedadPosicion).toInt())
        return;
    editor->setProperty(propiedadPosicion, valor);
    modelo->setData(indice, double(valor));
}

#include "moc_ZCTitanGridDelegateSlider.cpp"
