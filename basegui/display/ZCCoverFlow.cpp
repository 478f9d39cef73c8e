/*
 * Shows a row of pictures in perspective and lets keys, wheel and mouse choose one. `m_actual` is
 * the chosen item and changes at once, while `m_posicion` is a fraction that the animation moves
 * after it; painting and hit testing follow `m_posicion`. Each paint works out which items are in
 * sight and has `needImage` emitted for new ones, to be answered with `SetImageItem`. `Dibujo`
 * keeps a flat drawing of each item with its reflection, and `Silueta` gives the four corners onto
 * which it is projected.
 */
#include "basegui/display/ZCCoverFlow.h"

#include "basegui/drawing/ZCIconos.h"
#include "basegui/drawing/ZCTonos.h"

#include <QApplication>
#include <QMouseEvent>
#include <QPainter>
#include <QStyle>
#include <QTimer>
#include <QtMath>

namespace {
const qreal g_reflejo = 0.28; // height of the reflection, in heights of the picture
}

ZCCoverFlow::ZCCoverFlow(QWidget* parent) : ZCCoverFlow(0, 0, parent) {}

ZCCoverFlow::ZCCoverFlow(int ancho, int alto, QWidget* parent) : QWidget(parent), m_size(ancho, alto)
{
    setFocusPolicy(Qt::StrongFocus);
    m_animacion.setEasingCurve(QEasingCurve::OutCubic);
    connect(&m_animacion, &QVariantAnimation::valueChanged, this, [this](const QVariant& valor) {
        m_posicion = valor.toReal();
        update();
    });
}

void ZCCoverFlow::InitSizes(int ancho, int alto)
{
    m_size = QSize(ancho, alto);
    for (Item& item : m_items)
        item.dibujo = QPixmap();
    // `sizeHint` depends on the picture size, so the layout has to ask again.
    updateGeometry();
    update();
}

void ZCCoverFlow::InitFont(const QFont& fuente, const QColor& color)
{
    setFont(fuente);
    m_colorTitulo = color;
    update();
}

void ZCCoverFlow::AddItems(int items)
{
    if (items <= 0)
        return;
    // Grown before the selection, since `SelectAtIndex` refuses an index outside the row. The
    // first items added to an empty row select item 0 and so emit `currentSelChanged(0, -1)`.
    m_items.resize(m_items.size() + items);
    if (m_actual < 0)
        SelectAtIndex(0);
    update();
}

void ZCCoverFlow::RemoveItemAt(int index)
{
    if (index < 0 || index >= m_items.size())
        return;
    m_items.removeAt(index);
    m_animacion.stop();
    // Keeps the same item current where possible. With 3 current, removing 1 makes it 2; removing
    // 3 itself leaves 3, now the item that followed, or 2 if it was the last. Removing the sole
    // item gives -1. No `currentSelChanged` is emitted here.
    if (index < m_actual || m_actual >= m_items.size())
        --m_actual;
    m_posicion = qMax(0, m_actual);
    update();
}

void ZCCoverFlow::RemoveAllItems()
{
    m_animacion.stop();
    m_items.clear();
    m_actual = -1;
    m_posicion = 0;
    // The next items have not been seen yet, so the first selection among them jumps into place
    // without an animation.
    m_vista = false;
    update();
}

void ZCCoverFlow::SetImageItem(int index, const QImage& imagen)
{
    if (index < 0 || index >= m_items.size())
        return;
    Item& item = m_items[index];
    item.imagen = imagen;
    // A picture that was set early is not asked for any more. This holds for a null image too,
    // which shows the placeholder.
    item.pedida = true;
    // `Dibujo` compares sizes alone and would go on showing the old picture.
    item.dibujo = QPixmap();
    update();
}

void ZCCoverFlow::SetTituloItem(int index, const QString& titulo)
{
    if (index >= 0 && index < m_items.size()) {
        m_items[index].titulo = titulo;
        update();
    }
}

void ZCCoverFlow::SetTituloVisible(bool visible)
{
    m_tituloVisible = visible;
    update();
}

// An index outside the row is ignored, which is why Left on the first item and Right on the last
// need no check of their own. The current index is ignored too, without a signal.
void ZCCoverFlow::SelectAtIndex(int index)
{
    if (index < 0 || index >= m_items.size() || index == m_actual)
        return;
    const int anterior = std::exchange(m_actual, index);
    m_animacion.stop();
    // Zero where the style has animations turned off; the row then jumps.
    const int duracion = style()->styleHint(QStyle::SH_Widget_Animation_Duration, nullptr, this);
    if (isVisible() && m_vista && duracion > 0) {
        // From far away only the last part of the way is shown.
        m_posicion = qBound(index - 6.0, m_posicion, index + 6.0);
        // Starts from where the row is now, so a new choice during a movement goes on smoothly. A
        // jump from 0 to 100 starts at 94.
        m_animacion.setStartValue(m_posicion);
        // Qt interpolates between values of one type, so the whole number has to become a `qreal`
        // like the start.
        m_animacion.setEndValue(qreal(index));
        m_animacion.setDuration(260);
        m_animacion.start();
    } else {
        m_posicion = index;
        update();
    }
    AvisaValorAccesible();
    // Comes last, when the index is already the new one for whoever asks in a slot.
    emit currentSelChanged(m_actual, anterior);
}

QString ZCCoverFlow::ValorAccesible() const
{
    if (m_actual < 0)
        return QString();
    // People count from 1: index 2 of 10 items reads as 3 of 10, after the title if there is one.
    const QString lugar = tr("%1 de %2").arg(m_actual + 1).arg(m_items.size());
    const QString& titulo = m_items.at(m_actual).titulo;
    return titulo.isEmpty() ? lugar : titulo + QLatin1String(", ") + lugar;
}

QSize ZCCoverFlow::sizeHint() const
{
    const QSize size = m_size.isEmpty() ? QSize(160, 160) : m_size;
    return QSize(size.width() * 4, qRound(size.height() * (1 + g_reflejo)) + fontMetrics().height() * 2);
}

QSize ZCCoverFlow::SizeItem() const
{
    const int titulo = m_tituloVisible ? fontMetrics().height() * 2 : 8;
    // Half the width at most, and the height that the title and the reflection leave. The floor of
    // 16 keeps both limits positive in a tiny widget.
    const QSize maximo(qMax(16, width() / 2), qMax(16, qRound((height() - titulo) / (1 + g_reflejo)) - 8));
    if (m_size.isEmpty())
        return QSize(qMin(maximo.width(), maximo.height()), qMin(maximo.width(), maximo.height()));
    // A given size is shrunk to fit but never enlarged: 800 by 600 within 400 by 376 becomes 400
    // by 300.
    return m_size.width() <= maximo.width() && m_size.height() <= maximo.height()
               ? m_size
               : m_size.scaled(maximo, Qt::KeepAspectRatio);
}

int ZCCoverFlow::Alcance() const
{
    // How many items to each side can come into sight, from the spacing in `Silueta`. With a width
    // of 800 and items of 200: (400 - 120) / 54 = 5.2, rounded up to 6, plus 2 to spare gives 8.
    return qCeil((width() / 2.0 - SizeItem().width() * 0.6) / (SizeItem().width() * 0.27)) + 2;
}

QPolygonF ZCCoverFlow::Silueta(qreal distancia) const
{
    const QSizeF size = SizeItem();
    // The turn is complete one place from the middle; items further out keep it and just move
    // sideways.
    const qreal giro = qBound(-1.0, distancia, 1.0);
    const qreal lado = qAbs(giro);
    // The first place takes 0.64 of a width, each further one 0.27. An item 200 wide at distance 3
    // has its middle 128 + 108 = 236 to the right.
    const qreal x = width() / 2.0 + giro * size.width() * 0.64 + (distancia - giro) * size.width() * 0.27;
    const qreal medio = size.width() * (1 - 0.6 * lado) / 2;
    // The edge that points to the middle lies further back.
    const qreal cerca = 1 - 0.1 * lado;
    const qreal lejos = 1 - 0.26 * lado;
    const qreal izquierda = giro > 0 ? lejos : cerca;
    const qreal derecha = giro > 0 ? cerca : lejos;
    const qreal titulo = m_tituloVisible ? fontMetrics().height() * 2 : 8;
    // The line on which the pictures stand, with picture and reflection centred in the space above
    // the title.
    const qreal suelo = (height() - titulo - size.height() * (1 + g_reflejo)) / 2 + size.height();
    // Height 1 is the top, 0 the ground, and below 0 the reflection. Edges further back stand
    // slightly higher: at scale 0.74 and a height of 200 the ground rises by about 3.
    const auto y = [&](qreal escala, qreal altura) {
        return suelo - size.height() * (0.06 * (1 - escala) + altura * escala);
    };
    // Clockwise from the upper left. `paintEvent` pairs these corners with those of the drawing
    // and picks some by number, so the order must stay.
    return QPolygonF({QPointF(x - medio, y(izquierda, 1)), QPointF(x + medio, y(derecha, 1)),
                      QPointF(x + medio, y(derecha, -g_reflejo)), QPointF(x - medio, y(izquierda, -g_reflejo))});
}

// Draws only if nothing fits in store. The reference points into the item and lasts no longer than
// the item stays where it is.
const QPixmap& ZCCoverFlow::Dibujo(Item& item) const
{
    const QSize size = SizeItem();
    const qreal ratio = devicePixelRatioF();
    const QSize total(size.width(), qRound(size.height() * (1 + g_reflejo)));
    // Compared in device pixels, so a screen with another ratio also leads to a new drawing.
    if (!item.dibujo.isNull() && item.dibujo.size() == (QSizeF(total) * ratio).toSize())
        return item.dibujo;

    item.dibujo = QPixmap((QSizeF(total) * ratio).toSize());
    item.dibujo.setDevicePixelRatio(ratio);
    item.dibujo.fill(Qt::transparent);
    QPainter painter(&item.dibujo);
    painter.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
    QRectF cuadro(0, 0, size.width(), size.height());
    if (item.imagen.isNull()) {
        painter.setPen(ZCTonos::Linea(palette()));
        painter.setBrush(ZCTonos::Fondo(palette()));
        painter.drawRoundedRect(cuadro.adjusted(1, 1, -1, -1), 4, 4);
        const qreal lado = size.height() * 0.3;
        ZCIconos::Dibuja(&painter, QRectF(cuadro.center() - QPointF(lado, lado) / 2, QSizeF(lado, lado)),
                         ZCIconos::Imagen, ZCTonos::Linea(palette()));
    } else {
        // The picture stands on the ground.
        const QSize dibujada = (QSizeF(item.imagen.size()).scaled(QSizeF(size) * ratio, Qt::KeepAspectRatio)).toSize();
        QImage escalada = item.imagen.scaled(dibujada, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
        // Centred, with its lower edge on the ground. At ratio 1, a picture of 400 by 200 in an
        // item of 200 by 150 becomes 200 by 100 and starts at a height of 50.
        cuadro = QRectF((size.width() - dibujada.width() / ratio) / 2, size.height() - dibujada.height() / ratio,
                        dibujada.width() / ratio, dibujada.height() / ratio);
        painter.drawImage(cuadro, escalada);
    }
    painter.end();

    // The reflection is the lower end upside down, fading away.
    const int altoReflejo = item.dibujo.height() - qRound(size.height() * ratio);
    // At ratio 1 an item 100 high has a drawing of 128: the ground is at 100, and the rows 72 to
    // 99 are copied and turned over.
    const int suelo = item.dibujo.height() - altoReflejo;
    QImage reflejo = item.dibujo.copy(0, suelo - altoReflejo, item.dibujo.width(), altoReflejo).toImage().mirrored();
    // The fading needs an alpha channel, which this format provides.
    reflejo = reflejo.convertToFormat(QImage::Format_ARGB32_Premultiplied);
    // The gradient and the rectangle below are in device pixels; the ratio comes back before the
    // reflection is drawn.
    reflejo.setDevicePixelRatio(1);
    QPainter mascara(&reflejo);
    QLinearGradient degradado(0, 0, 0, altoReflejo);
    degradado.setColorAt(0, QColor(0, 0, 0, 80));
    degradado.setColorAt(1, QColor(0, 0, 0, 0));
    // Keeps the colours and multiplies their opacity by that of the gradient, from 80 of 255 at
    // the ground down to nothing.
    mascara.setCompositionMode(QPainter::CompositionMode_DestinationIn);
    mascara.fillRect(reflejo.rect(), degradado);
    mascara.end();
    reflejo.setDevicePixelRatio(ratio);
    // On the colour of the ground, so that reflections cover one another as the pictures do.
    QPainter final(&item.dibujo);
    // Just as wide as the picture, so the strips beside a narrow one stay transparent.
    final.fillRect(QRectF(cuadro.left(), suelo / ratio, cuadro.width(), altoReflejo / ratio),
                   palette().color(backgroundRole()));
    final.drawImage(QPointF(0, suelo / ratio), reflejo);
    return item.dibujo;
}

void ZCCoverFlow::PideImagenes(int primero, int ultimo)
{
    QVector<int> pedidas;
    for (int i = primero; i <= ultimo; ++i) {
        if (!m_items.at(i).pedida) {
            // Marked before the signal goes out, or each repaint until the answer would ask again.
            m_items[i].pedida = true;
            pedidas.append(i);
        }
    }
    if (pedidas.isEmpty())
        return;
    // Not while painting: the answer may come at once.
    QTimer::singleShot(0, this, [this, pedidas] {
        for (const int n : pedidas) {
            // Items may have been removed between the painting and this call.
            if (n < m_items.size())
                emit needImage(n);
        }
    });
}

void ZCCoverFlow::paintEvent(QPaintEvent*)
{
    if (m_items.isEmpty())
        return;
    m_vista = true;
    QPainter painter(this);
    painter.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
    painter.setOpacity(isEnabled() ? 1 : 0.45);

    // The item nearest to the middle at this moment; during an animation it can differ from
    // `m_actual`.
    const int centro = qBound(0, qRound(m_posicion), m_items.size() - 1);
    const int primero = qMax(0, centro - Alcance());
    const int ultimo = qMin(m_items.size() - 1, centro + Alcance());
    PideImagenes(primero, ultimo);

    const auto dibuja = [&](int n) {
        const QPixmap& dibujo = Dibujo(m_items[n]);
        const QSizeF size = QSizeF(dibujo.size()) / dibujo.devicePixelRatio();
        QTransform perspectiva;
        // Fails if no projection fits the corners; the item is then left out.
        if (!QTransform::quadToQuad(QPolygonF({QPointF(0, 0), QPointF(size.width(), 0),
                                               QPointF(size.width(), size.height()), QPointF(0, size.height())}),
                                    Silueta(n - m_posicion), perspectiva))
            return;
        painter.save();
        painter.setTransform(perspectiva, true);
        painter.drawPixmap(QPointF(), dibujo);
        painter.restore();
    };
    // From both ends towards the middle, so that each item covers its outer neighbour and the
    // middle one lies on top.
    for (int n = primero; n < centro; ++n)
        dibuja(n);
    for (int n = ultimo; n > centro; --n)
        dibuja(n);
    dibuja(centro);

    const QPolygonF silueta = Silueta(centro - m_posicion);
    // Drawn only at rest, when the picture in the middle is flat and fits a plain rectangle.
    if (hasFocus() && !m_animacion.state()) {
        const QRectF cuadro(silueta.at(0), QPointF(silueta.at(1).x(), silueta.at(0).y() + SizeItem().height()));
        painter.setPen(QPen(ZCTonos::Acento(palette()), 2));
        painter.setBrush(Qt::NoBrush);
        painter.drawRoundedRect(cuadro.adjusted(-2, -2, 2, 2), 3, 3);
    }
    // The title is that of the chosen item, so it changes at once while the row is still moving.
    if (m_tituloVisible && m_actual >= 0) {
        const QRectF area(8, silueta.at(2).y() + 2, width() - 16, fontMetrics().height() * 1.6);
        painter.setPen(m_colorTitulo.isValid() ? m_colorTitulo : palette().color(QPalette::WindowText));
        painter.drawText(area, Qt::AlignCenter,
                         fontMetrics().elidedText(m_items.at(m_actual).titulo, Qt::ElideRight, int(area.width())));
    }
}

int ZCCoverFlow::ItemEn(const QPoint& punto) const
{
    // The nearer to the middle, the further in front.
    const int centro = qRound(m_posicion);
    // The reverse of the painting order, so the first hit is the item in front. The reflection
    // counts as part of its item.
    for (int i = 0; i <= Alcance(); ++i) {
        for (const int n : {centro - i, centro + i}) {
            if (n >= 0 && n < m_items.size() && Silueta(n - m_posicion).containsPoint(punto, Qt::OddEvenFill))
                return n;
        }
    }
    return -1;
}

void ZCCoverFlow::keyPressEvent(QKeyEvent* event)
{
    const int ultimo = m_items.size() - 1;
    switch (event->key()) {
    case Qt::Key_Left: SelectAtIndex(m_actual - 1); break;
    case Qt::Key_Right: SelectAtIndex(m_actual + 1); break;
    // Cut off at the ends, so that a last jump of fewer than five still arrives. In an empty row
    // `SelectAtIndex` turns down the result.
    case Qt::Key_PageUp: SelectAtIndex(qMax(0, m_actual - 5)); break;
    case Qt::Key_PageDown: SelectAtIndex(qMin(ultimo, m_actual + 5)); break;
    case Qt::Key_Home: SelectAtIndex(0); break;
    case Qt::Key_End: SelectAtIndex(ultimo); break;
    case Qt::Key_Return:
    case Qt::Key_Enter:
        if (m_actual >= 0)
            emit activated(m_actual);
        break;
    // A record can be inserted into an empty row too.
    case Qt::Key_Insert: emit insertPressed(m_actual); break;
    case Qt::Key_Delete:
        if (m_actual >= 0)
            emit deletePressed(m_actual);
        break;
    default: QWidget::keyPressEvent(event);
    }
}

void ZCCoverFlow::mousePressEvent(QMouseEvent* event)
{
    m_puntoPulsado = event->pos();
    m_primero = m_pulsado = ItemEn(event->pos());
    if (m_pulsado < 0)
        return;
    // A copy, because slots called by the selection may change `m_pulsado`. The item was found
    // before the row starts to move.
    const int item = m_pulsado;
    SelectAtIndex(item);
    emit pressed(item);
}

void ZCCoverFlow::mouseMoveEvent(QMouseEvent* event)
{
    if (m_pulsado >= 0 && (event->buttons() & Qt::LeftButton) &&
        (event->pos() - m_puntoPulsado).manhattanLength() >= QApplication::startDragDistance()) {
        // Cleared first: the press has become a drag, so it starts no second one and its release
        // is no click.
        m_pulsado = -1;
        emit iniciarDrag(this);
    }
}

void ZCCoverFlow::mouseReleaseEvent(QMouseEvent* event)
{
    // The click goes to the item that was pressed, even if the row has since moved another one
    // under the pointer.
    const int item = std::exchange(m_pulsado, -1);
    if (item >= 0 && item < m_items.size() && event->button() == Qt::LeftButton)
        emit clicked(item);
}

void ZCCoverFlow::mouseDoubleClickEvent(QMouseEvent* event)
{
    // The first press may have moved the row, so looking under the pointer now could find a
    // neighbour. Qt sends this event in place of the second press, so `m_primero` still holds the
    // item of the first.
    const int item = std::exchange(m_primero, -1);
    if (item < 0 || item >= m_items.size() || event->button() != Qt::LeftButton)
        return;
    emit doubleClicked(item);
    emit activated(item);
}

void ZCCoverFlow::wheelEvent(QWheelEvent* event)
{
    // Wheels that turn sideways work too, if there is no vertical part.
    const int giro = event->angleDelta().y() != 0 ? event->angleDelta().y() : event->angleDelta().x();
    if (giro != 0)
        SelectAtIndex(m_actual + (giro > 0 ? -1 : 1));
    event->accept();
}

void ZCCoverFlow::changeEvent(QEvent* event)
{
    QWidget::changeEvent(event);
    if (event->type() == QEvent::PaletteChange) {
        // The stored drawings contain colours of the palette, in the placeholder and under the
        // reflection.
        for (Item& item : m_items)
            item.dibujo = QPixmap();
    }
}
