/*
 * Paints a colour on a push button and lets a click replace it. A click leads to selectColor,
 * which shows the swatches if a list was given and otherwise runs the colour dialog. Both ways end
 * in onColorSelected, which stores the colour and emits colorSelected; setColor stores and
 * repaints without a signal.
 */
#include "devgui/widgets/colores/ZCBotonColor.h"

#include "basegui/editors/ZCPaletaWidget.h"
#include "devgui/widgets/colores/ZCDlgColor.h"

#include <QPainter>
#include <QPointer>
#include <QStyleOptionButton>

ZCBotonColor::ZCBotonColor(QWidget* padre, QList<QColor>* colores, bool flecha) : QPushButton(padre), m_flecha(flecha)
{
    setSizePolicy(QSizePolicy::Minimum, QSizePolicy::Fixed);
    connect(this, &QPushButton::clicked, this, &ZCBotonColor::onClick);
    setColorList(colores);
}

void ZCBotonColor::setColorList(QList<QColor>* colores)
{
    // The old swatches work on the old list, so they go first. A null list brings the button back
    // to the dialog.
    delete m_muestras;
    m_muestras = colores ? new ZCPaletaWidget(colores, this, true, true) : nullptr;
    if (m_muestras)
        connect(m_muestras, &ZCPaletaWidget::colorSelected, this,
                [this](const QColor& color) { onColorSelected(ZCColor(color)); });
}

void ZCBotonColor::setColor(const ZCColor& color)
{
    m_color = color;
    update();
}

void ZCBotonColor::setShowFlecha(bool flecha)
{
    m_flecha = flecha;
    update();
}

void ZCBotonColor::selectColor()
{
    if (m_muestras) {
        m_muestras->setFocoEnColor(m_color.getColor());
        m_muestras->show();
        return;
    }
    const QPointer<ZCBotonColor> yo(this);
    // The dialog works on a copy. When it is cancelled the copy still equals m_color, so
    // onColorSelected changes nothing but emits all the same.
    ZCColor color = m_color;
    ZCDlgColor::getColor(color, this, &m_paletas);
    if (yo)
        onColorSelected(color);
}

void ZCBotonColor::onColorSelected(ZCColor clrSelected)
{
    if (clrSelected != m_color)
        setColor(clrSelected);
    emit colorSelected(m_color);
}

void ZCBotonColor::paintEvent(QPaintEvent* evento)
{
    QPushButton::paintEvent(evento);
    QStyleOptionButton opcion;
    initStyleOption(&opcion);
    const int margen = style()->pixelMetric(QStyle::PM_ButtonMargin, &opcion, this);
    QRect zona = rect().adjusted(margen, margen, -margen - 1, -margen - 1);
    QPainter pintor(this);
    if (m_flecha) {
        // The arrow gets a strip at the right edge, and the colour field ends just before it.
        zona.setRight(zona.right() - style()->pixelMetric(QStyle::PM_MenuButtonIndicator, &opcion, this));
        QStyleOption flecha;
        flecha.initFrom(this);
        flecha.rect = QRect(QPoint(zona.right() + 1, 0), rect().bottomRight());
        flecha.state |= QStyle::State_DownArrow;
        style()->drawPrimitive(QStyle::PE_IndicatorArrowDown, &flecha, &pintor, this);
    }
    QColor color = m_color.getColor();
    // A disabled button shows the colour at 40 % of its own opacity: 0.5 becomes 0.2.
    color.setAlphaF(isEnabled() ? color.alphaF() : color.alphaF() * 0.4);
    pintor.setPen(palette().color(QPalette::Shadow));
    pintor.setBrush(color);
    // A one-pixel pen draws one pixel beyond width and height, hence the -1.
    pintor.drawRect(zona.adjusted(0, 0, -1, -1));
}

#include "moc_ZCBotonColor.cpp"
