/*
 * Offers swatches in a small popup, the user's own colours first if there are any, and a button
 * that leads to the full dialog. Either way the choice goes into m_color, colorSelected is emitted
 * and the popup closes; when the full dialog is cancelled the popup closes without the signal.
 * Both lists are members because the swatch widgets receive pointers to them.
 */
#include "devgui/widgets/colores/ZCDlgColorPopup.h"

#include "basegui/editors/ZCPaletaWidget.h"
#include "devgui/widgets/colores/ZCDlgColor.h"

#include <QGroupBox>
#include <QLabel>
#include <QPointer>
#include <QPushButton>
#include <QVBoxLayout>

/// Greys, then each pure colour in four steps.
static QList<QColor> ColoresDelPopup()
{
    QList<QColor> colores = {QColor(0, 0, 0), QColor(128, 128, 128), QColor(192, 192, 192), QColor(255, 255, 255)};
    // Bits choose the channels: 6 is red and green, so with 192 it gives (192, 192, 0). Six
    // mixtures of four steps and the four greys make 28 colours, 4 by 7 as the constructor lays
    // them out.
    for (int mezcla : {4, 6, 2, 3, 1, 5}) // bits: red, green, blue
        for (int tono : {255, 192, 128, 64})
            colores << QColor(mezcla & 4 ? tono : 0, mezcla & 2 ? tono : 0, mezcla & 1 ? tono : 0);
    return colores;
}

ZCDlgColorPopup::ZCDlgColorPopup(QWidget* padre, const ZCColor& color)
    : ZCDlgPopup(padre), m_color(color), m_tipicos(ColoresDelPopup()),
      m_personalizados(ZCDlgColor::getCustomColorList())
{
    auto* exterior = new QVBoxLayout(this);
    exterior->setContentsMargins(0, 0, 0, 0);
    exterior->setSizeConstraint(QLayout::SetFixedSize);
    auto* caja = new QGroupBox;
    exterior->addWidget(caja);
    auto* columna = new QVBoxLayout(caja);
    columna->setContentsMargins(2, 2, 2, 2);
    if (!m_personalizados.isEmpty()) {
        columna->addWidget(new QLabel(tr("Personalizados:")));
        // Rounded up to full columns of four: 5 colours give (5 + 3) / 4 = 2.
        PonMuestras(columna, &m_personalizados, (m_personalizados.size() + 3) / 4);
        columna->addWidget(new QLabel(tr("Típicos:")));
    }
    PonMuestras(columna, &m_tipicos, 7);
    auto* otros = new QPushButton(tr("Otros"));
    otros->setAutoDefault(false);
    connect(otros, &QPushButton::clicked, this, &ZCDlgColorPopup::OnOtrosColores);
    columna->addWidget(otros);
    AdjustAtMousePosition();
}

void ZCDlgColorPopup::PonMuestras(QVBoxLayout* columna, QList<QColor>* colores, int columnas)
{
    auto* muestras = new ZCPaletaWidget(colores, nullptr, false, true);
    muestras->setVertical(4);
    muestras->setHorizontal(columnas);
    muestras->setFocusPolicy(Qt::StrongFocus);
    muestras->setFocoEnColor(m_color.getColor());
    // colorFoco is not connected, so a mere move of the focus does not close the popup.
    connect(muestras, &ZCPaletaWidget::colorSelected, this, &ZCDlgColorPopup::OnCambiaColor);
    columna->addWidget(muestras);
}

void ZCDlgColorPopup::OnCambiaColor(QColor color)
{
    m_color = ZCColor(color);
    // A receiver may delete the popup during the signal; yo is null then, and accept is not
    // called.
    const QPointer<ZCDlgColorPopup> yo(this);
    emit colorSelected(m_color);
    if (yo)
        accept();
}

void ZCDlgColorPopup::OnOtrosColores()
{
    const QPointer<ZCDlgColorPopup> yo(this);
    const int resultado = ZCDlgColor::getColor(m_color, this, nullptr);
    if (yo && resultado == QDialog::Accepted)
        emit colorSelected(m_color);
    // The popup ends with the dialog's own result, so cancelling there rejects the popup as well.
    if (yo)
        done(resultado);
}

#include "moc_ZCDlgColorPopup.cpp"
