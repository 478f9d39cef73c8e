/*
 * A status bar that paints its own message wrapped over several lines and raises its minimum
 * height whenever the message or the width changes.
 */
#include "devgui/formula/BarraVerificacion.h"

#include <QPainter>
#include <QStyleOption>

static constexpr int margenMensaje = 6, formatoMensaje = Qt::AlignLeading | Qt::AlignVCenter | Qt::TextWordWrap;

BarraVerificacion::BarraVerificacion(QWidget* parent) : QStatusBar(parent)
{
    setSizeGripEnabled(false);
    connect(this, &QStatusBar::messageChanged, this, &BarraVerificacion::AjustaAlto);
}

void BarraVerificacion::paintEvent(QPaintEvent*)
{
    QPainter pinta(this);
    QStyleOption opcion;
    opcion.initFrom(this);
    style()->drawPrimitive(QStyle::PE_PanelStatusBar, &opcion, &pinta, this);
    pinta.drawText(rect().adjusted(margenMensaje, 0, 0, 0), formatoMensaje, currentMessage());
}

void BarraVerificacion::resizeEvent(QResizeEvent* evento)
{
    QStatusBar::resizeEvent(evento);
    AjustaAlto();
}

void BarraVerificacion::AjustaAlto()
{
    // Must use the same margin and flags as paintEvent, otherwise the measured wrapping differs
    // from the painted one and lines are cut off.
    const QRect ancho(0, 0, width() - margenMensaje, 0);
    setMinimumHeight(fontMetrics().boundingRect(ancho, formatoMensaje, currentMessage()).height());
}
