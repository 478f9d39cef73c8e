#include "clientgui/grids/delegates/ZCTitanGridDelegateDoubleSpinBox.h"

#include "basegui/editors/ZNumberSpinBox.h"

#include <QPainter>

static const char* const propiedadCifra = "cifraMostrada";

void ZCTitanGridDelegateDoubleSpinBox::paint(QPainter* pintor, const QStyleOptionViewItem& opcion,
                                             const QModelIndex& indice) const
{
    constexpr int margen = 5;
    const QVariant valor = indice.data();
    const QRect sitio = opcion.rect.adjusted(margen, 0, -margen, -1);
    const int donde = int(m_alineamiento) | Qt::TextSingleLine;
    // Font and pen are those of the cell. What is still on its way is a text.
    if (valor.type() == QVariant::Double)
        pintor->drawText(sitio, donde, opcion.locale.toString(valor.toDouble(), 'f', m_decimales));
    else if (valor.type() == QVariant::String)
        pintor->drawText(sitio, donde, valor.toString());
}

QWidget* ZCTitanGridDelegateDoubleSpinBox::createEditor(QWidget* padre, const QStyleOptionViewItem&,
                                                        const QModelIndex&) const
{
    constexpr int masDecimales = 6;
    auto* numero = new ZNumberSpinBox(padre);
    if (m_minimo != 0 || m_maximo != 0)
        numero->setRange(m_minimo, m_maximo);
    numero->setDecimals(qMin(m_decimales, masDecimales));
    numero->setFrame(false);
    numero->setAlignment(m_alineamiento);
    numero->setFont(m_fuente);
    return numero;
}

void ZCTitanGridDelegateDoubleSpinBox::setEditorData(QWidget* editor, const QModelIndex& indice) const
{
    auto* numero = qobject_cast<ZNumberSpinBox*>(editor);
    if (!numero)
        return;
    numero->setValueText(QString::number(indice.data(Qt::EditRole).toDouble(), 'f', m_decimales));
    numero->setProperty(propiedadCifra, numero->valueText());
}

void ZCTitanGridDelegateDoubleSpinBox::setModelData(QWidget* editor, QAbstractItemModel* modelo,
                                                    const QModelIndex& indice) const
{
    const auto* numero = qobject_cast<ZNumberSpinBox*>(editor);
    if (numero && numero->valueText() != numero->property(propiedadCifra).toString())
        modelo->setData(indice, numero->valueText());
}

#include "moc_ZCTitanGridDelegateDoubleSpinBox.cpp"
