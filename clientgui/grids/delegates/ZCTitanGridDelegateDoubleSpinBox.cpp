#include "clientgui/grids/delegates/ZCTitanGridDelegateDoubleSpinBox.h"

#include "basegui/editors/ZNumberSpinBox.h"

#include "clientgui/grids/ZCTitanGridModel.h"
#include "core/values/ZCDecimal.h"

#include <QSignalBlocker>

static const char* const propiedadCifra = "cifraMostrada"; ///< by the editor
static const char* const propiedadValor = "valorMostrado"; ///< of the model

QString ZCTitanGridDelegateDoubleSpinBox::displayText(const QVariant& valor, const QLocale& locale) const
{
    // What is still on its way is a text.
    if (valor.type() != QVariant::Double)
        return valor.toString();
    // Its shortest digits are the number that was stored; the double itself may lie a little below a half.
    ZCDecimal exacto;
    exacto.setFromString(QString::number(valor.toDouble(), 'f', QLocale::FloatingPointShortest));
    return locale.toString(exacto.toString(m_decimales, false).toDouble(), 'f', m_decimales);
}

QWidget* ZCTitanGridDelegateDoubleSpinBox::createEditor(QWidget* padre, const QStyleOptionViewItem&,
                                                        const QModelIndex& indice) const
{
    if (!ZCTitanGridModel::PuedeEscribirse(indice))
        return nullptr;
    auto* numero = new ZNumberSpinBox(padre);
    if (m_minimo != 0 || m_maximo != 0)
        numero->setRange(m_minimo, m_maximo);
    numero->setDecimals(m_decimales);
    numero->setFrame(false);
    numero->setAlignment(m_alineamiento);
    numero->setFont(m_fuente);
    connect(numero, SIGNAL(valueTextChanged(QString)), this, SLOT(commitDataEditor()));
    return numero;
}

void ZCTitanGridDelegateDoubleSpinBox::setEditorData(QWidget* editor, const QModelIndex& indice) const
{
    auto* numero = qobject_cast<ZNumberSpinBox*>(editor);
    // As a text where there is one: a double loses digits.
    const QVariant exacto = indice.data(ZCTitanGridModel::RolExportar);
    const QString valor = exacto.isValid() ? exacto.toString() : indice.data(Qt::EditRole).toString();
    if (!numero || valor == numero->property(propiedadValor).toString())
        return;
    const QSignalBlocker callado(numero);
    numero->setValueText(valor);
    numero->setProperty(propiedadValor, valor);
    numero->setProperty(propiedadCifra, numero->valueText());
}

void ZCTitanGridDelegateDoubleSpinBox::setModelData(QWidget* editor, QAbstractItemModel* modelo,
                                                    const QModelIndex& indice) const
{
    auto* numero = qobject_cast<ZNumberSpinBox*>(editor);
    if (!numero || !numero->hasAcceptableInput() || numero->valueText() == numero->property(propiedadCifra).toString())
        return;
    numero->setProperty(propiedadCifra, numero->valueText());
    // What comes back from the record is not shown again while somebody types.
    ZCDecimal escrito;
    escrito.setFromString(numero->valueText());
    numero->setProperty(propiedadValor, escrito.toString());
    modelo->setData(indice, numero->valueText());
}

#include "moc_ZCTitanGridDelegateDoubleSpinBox.cpp"
