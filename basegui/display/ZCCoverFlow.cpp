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
const qreal g_dReflejo = 0.28; // height of the reflection, in heights of the picture
}

ZCCoverFlow::ZCCoverFlow(QWidget* pParent) : ZCCoverFlow(0, 0, pParent) {}

ZCCoverFlow::ZCCoverFlow(int nAncho, int nAlto, QWidget* pParent) : QWidget(pParent), m_size(nAncho, nAlto)
{
    setFocusPolicy(Qt::StrongFocus);
    m_animacion.setEasingCurve(QEasingCurve::OutCubic);
    connect(&m_animacion, &QVariantAnimation::valueChanged, this, [this](const QVariant& valor) {
        m_dPosicion = valor.toReal();
        update();
    });
}

void ZCCoverFlow::InitSizes(int nAncho, int nAlto)
{
    m_size = QSize(nAncho, nAlto);
    for (Item& item : m_aItems)
        item.dibujo = QPixmap();
    updateGeometry();
    update();
}

void ZCCoverFlow::InitFont(const QFont& fuente, const QColor& color)
{
    setFont(fuente);
    m_colorTitulo = color;
    update();
}

void ZCCoverFlow::AddItems(int nItems)
{
    if (nItems <= 0)
        return;
    m_aItems.resize(m_aItems.size() + nItems);
    if (m_nActual < 0)
        SelectAtIndex(0);
    update();
}

void ZCCoverFlow::RemoveItemAt(int nIndex)
{
    if (nIndex < 0 || nIndex >= m_aItems.size())
        return;
    m_aItems.removeAt(nIndex);
    m_animacion.stop();
    if (nIndex < m_nActual || m_nActual >= m_aItems.size())
        --m_nActual;
    m_dPosicion = qMax(0, m_nActual);
    update();
}

void ZCCoverFlow::RemoveAllItems()
{
    m_animacion.stop();
    m_aItems.clear();
    m_nActual = -1;
    m_dPosicion = 0;
    update();
}

void ZCCoverFlow::SetImageItem(int nIndex, const QImage& imagen)
{
    if (nIndex < 0 || nIndex >= m_aItems.size())
        return;
    Item& item = m_aItems[nIndex];
    item.imagen = imagen;
    item.bPedida = true;
    item.dibujo = QPixmap();
    update();
}

void ZCCoverFlow::SetTituloItem(int nIndex, const QString& szTitulo)
{
    if (nIndex >= 0 && nIndex < m_aItems.size()) {
        m_aItems[nIndex].szTitulo = szTitulo;
        update();
    }
}

void ZCCoverFlow::SetTituloVisible(bool bVisible)
{
    m_bTituloVisible = bVisible;
    update();
}

void ZCCoverFlow::SelectAtIndex(int nIndex)
{
    if (nIndex < 0 || nIndex >= m_aItems.size() || nIndex == m_nActual)
        return;
    const int nAnterior = std::exchange(m_nActual, nIndex);
    m_animacion.stop();
    const int nDuracion = style()->styleHint(QStyle::SH_Widget_Animation_Duration, nullptr, this);
    if (isVisible() && nDuracion > 0 && nAnterior >= 0) {
        // From far away only the last part of the way is shown.
        m_dPosicion = qBound(nIndex - 6.0, m_dPosicion, nIndex + 6.0);
        m_animacion.setStartValue(m_dPosicion);
        m_animacion.setEndValue(qreal(nIndex));
        m_animacion.setDuration(260);
        m_animacion.start();
    } else {
        m_dPosicion = nIndex;
        update();
    }
    emit currentSelChanged(m_nActual, nAnterior);
}

QSize ZCCoverFlow::sizeHint() const
{
    const QSize size = m_size.isEmpty() ? QSize(160, 160) : m_size;
    return QSize(size.width() * 4, qRound(size.height() * (1 + g_dReflejo)) + fontMetrics().height() * 2);
}

QSize ZCCoverFlow::SizeItem() const
{
    const int nTitulo = m_bTituloVisible ? fontMetrics().height() * 2 : 8;
    const QSize maximo(qMax(16, width() / 2), qMax(16, qRound((height() - nTitulo) / (1 + g_dReflejo)) - 8));
    if (m_size.isEmpty())
        return QSize(qMin(maximo.width(), maximo.height()), qMin(maximo.width(), maximo.height()));
    return m_size.width() <= maximo.width() && m_size.height() <= maximo.height()
               ? m_size
               : m_size.scaled(maximo, Qt::KeepAspectRatio);
}

int ZCCoverFlow::Alcance() const
{
    return qCeil((width() / 2.0 - SizeItem().width() * 0.6) / (SizeItem().width() * 0.27)) + 2;
}

QPolygonF ZCCoverFlow::Silueta(qreal dDistancia) const
{
    const QSizeF size = SizeItem();
    const qreal dGiro = qBound(-1.0, dDistancia, 1.0);
    const qreal dLado = qAbs(dGiro);
    const qreal dX = width() / 2.0 + dGiro * size.width() * 0.64 + (dDistancia - dGiro) * size.width() * 0.27;
    const qreal dMedio = size.width() * (1 - 0.6 * dLado) / 2;
    // The edge that points to the middle lies further back.
    const qreal dCerca = 1 - 0.1 * dLado;
    const qreal dLejos = 1 - 0.26 * dLado;
    const qreal dIzquierda = dGiro > 0 ? dLejos : dCerca;
    const qreal dDerecha = dGiro > 0 ? dCerca : dLejos;
    const qreal dTitulo = m_bTituloVisible ? fontMetrics().height() * 2 : 8;
    const qreal dSuelo = (height() - dTitulo - size.height() * (1 + g_dReflejo)) / 2 + size.height();
    const auto y = [&](qreal dEscala, qreal dAltura) {
        return dSuelo - size.height() * (0.06 * (1 - dEscala) + dAltura * dEscala);
    };
    return QPolygonF({QPointF(dX - dMedio, y(dIzquierda, 1)), QPointF(dX + dMedio, y(dDerecha, 1)),
                      QPointF(dX + dMedio, y(dDerecha, -g_dReflejo)),
                      QPointF(dX - dMedio, y(dIzquierda, -g_dReflejo))});
}

const QPixmap& ZCCoverFlow::Dibujo(Item& item) const
{
    const QSize size = SizeItem();
    const qreal dRatio = devicePixelRatioF();
    const QSize total(size.width(), qRound(size.height() * (1 + g_dReflejo)));
    if (!item.dibujo.isNull() && item.dibujo.size() == (QSizeF(total) * dRatio).toSize())
        return item.dibujo;

    item.dibujo = QPixmap((QSizeF(total) * dRatio).toSize());
    item.dibujo.setDevicePixelRatio(dRatio);
    item.dibujo.fill(Qt::transparent);
    QPainter painter(&item.dibujo);
    painter.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
    QRectF cuadro(0, 0, size.width(), size.height());
    if (item.imagen.isNull()) {
        painter.setPen(ZCTonos::Linea(palette()));
        painter.setBrush(ZCTonos::Fondo(palette()));
        painter.drawRoundedRect(cuadro.adjusted(1, 1, -1, -1), 4, 4);
        const qreal dLado = size.height() * 0.3;
        ZCIconos::Dibuja(&painter, QRectF(cuadro.center() - QPointF(dLado, dLado) / 2, QSizeF(dLado, dLado)),
                         ZCIconos::Imagen, ZCTonos::Linea(palette()));
    } else {
        // The picture stands on the ground.
        const QSize dibujada = (QSizeF(item.imagen.size()).scaled(QSizeF(size) * dRatio, Qt::KeepAspectRatio)).toSize();
        QImage escalada = item.imagen.scaled(dibujada, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
        cuadro = QRectF((size.width() - dibujada.width() / dRatio) / 2, size.height() - dibujada.height() / dRatio,
                        dibujada.width() / dRatio, dibujada.height() / dRatio);
        painter.drawImage(cuadro, escalada);
    }
    painter.end();

    // The reflection is the lower end upside down, fading away.
    const int nReflejo = item.dibujo.height() - qRound(size.height() * dRatio);
    const int nSuelo = item.dibujo.height() - nReflejo;
    QImage reflejo = item.dibujo.copy(0, nSuelo - nReflejo, item.dibujo.width(), nReflejo).toImage().mirrored();
    reflejo = reflejo.convertToFormat(QImage::Format_ARGB32_Premultiplied);
    reflejo.setDevicePixelRatio(1);
    QPainter mascara(&reflejo);
    QLinearGradient degradado(0, 0, 0, nReflejo);
    degradado.setColorAt(0, QColor(0, 0, 0, 80));
    degradado.setColorAt(1, QColor(0, 0, 0, 0));
    mascara.setCompositionMode(QPainter::CompositionMode_DestinationIn);
    mascara.fillRect(reflejo.rect(), degradado);
    mascara.end();
    reflejo.setDevicePixelRatio(dRatio);
    // On the colour of the ground, so that reflections cover one another as the pictures do.
    QPainter final(&item.dibujo);
    final.fillRect(QRectF(cuadro.left(), nSuelo / dRatio, cuadro.width(), nReflejo / dRatio),
                   palette().color(backgroundRole()));
    final.drawImage(QPointF(0, nSuelo / dRatio), reflejo);
    return item.dibujo;
}

void ZCCoverFlow::PideImagenes(int nPrimero, int nUltimo)
{
    QVector<int> anPedidas;
    for (int i = nPrimero; i <= nUltimo; ++i) {
        if (!m_aItems.at(i).bPedida) {
            m_aItems[i].bPedida = true;
            anPedidas.append(i);
        }
    }
    if (anPedidas.isEmpty())
        return;
    // Not while painting: the answer may come at once.
    QTimer::singleShot(0, this, [this, anPedidas] {
        for (const int n : anPedidas) {
            if (n < m_aItems.size())
                emit needImage(n);
        }
    });
}

void ZCCoverFlow::paintEvent(QPaintEvent*)
{
    if (m_aItems.isEmpty())
        return;
    QPainter painter(this);
    painter.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
    painter.setOpacity(isEnabled() ? 1 : 0.45);

    const int nCentro = qBound(0, qRound(m_dPosicion), m_aItems.size() - 1);
    const int nPrimero = qMax(0, nCentro - Alcance());
    const int nUltimo = qMin(m_aItems.size() - 1, nCentro + Alcance());
    PideImagenes(nPrimero, nUltimo);

    const auto dibuja = [&](int n) {
        const QPixmap& dibujo = Dibujo(m_aItems[n]);
        const QSizeF size = QSizeF(dibujo.size()) / dibujo.devicePixelRatio();
        QTransform perspectiva;
        if (!QTransform::quadToQuad(QPolygonF({QPointF(0, 0), QPointF(size.width(), 0),
                                               QPointF(size.width(), size.height()), QPointF(0, size.height())}),
                                    Silueta(n - m_dPosicion), perspectiva))
            return;
        painter.save();
        painter.setTransform(perspectiva, true);
        painter.drawPixmap(QPointF(), dibujo);
        painter.restore();
    };
    for (int n = nPrimero; n < nCentro; ++n)
        dibuja(n);
    for (int n = nUltimo; n > nCentro; --n)
        dibuja(n);
    dibuja(nCentro);

    const QPolygonF silueta = Silueta(nCentro - m_dPosicion);
    if (hasFocus() && !m_animacion.state()) {
        const QRectF cuadro(silueta.at(0), QPointF(silueta.at(1).x(), silueta.at(0).y() + SizeItem().height()));
        painter.setPen(QPen(ZCTonos::Acento(palette()), 2));
        painter.setBrush(Qt::NoBrush);
        painter.drawRoundedRect(cuadro.adjusted(-2, -2, 2, 2), 3, 3);
    }
    if (m_bTituloVisible && m_nActual >= 0) {
        const QRectF area(8, silueta.at(2).y() + 2, width() - 16, fontMetrics().height() * 1.6);
        painter.setPen(m_colorTitulo.isValid() ? m_colorTitulo : palette().color(QPalette::WindowText));
        painter.drawText(area, Qt::AlignCenter,
                         fontMetrics().elidedText(m_aItems.at(m_nActual).szTitulo, Qt::ElideRight, int(area.width())));
    }
}

int ZCCoverFlow::ItemEn(const QPoint& punto) const
{
    // The nearer to the middle, the further in front.
    const int nCentro = qRound(m_dPosicion);
    for (int i = 0; i <= Alcance(); ++i) {
        for (const int n : {nCentro - i, nCentro + i}) {
            if (n >= 0 && n < m_aItems.size() && Silueta(n - m_dPosicion).containsPoint(punto, Qt::OddEvenFill))
                return n;
        }
    }
    return -1;
}

void ZCCoverFlow::keyPressEvent(QKeyEvent* pEvent)
{
    const int nUltimo = m_aItems.size() - 1;
    switch (pEvent->key()) {
    case Qt::Key_Left: SelectAtIndex(m_nActual - 1); break;
    case Qt::Key_Right: SelectAtIndex(m_nActual + 1); break;
    case Qt::Key_PageUp: SelectAtIndex(qMax(0, m_nActual - 5)); break;
    case Qt::Key_PageDown: SelectAtIndex(qMin(nUltimo, m_nActual + 5)); break;
    case Qt::Key_Home: SelectAtIndex(0); break;
    case Qt::Key_End: SelectAtIndex(nUltimo); break;
    case Qt::Key_Return:
    case Qt::Key_Enter:
        if (m_nActual >= 0)
            emit activated(m_nActual);
        break;
    // A record can be inserted into an empty row too.
    case Qt::Key_Insert: emit insertPressed(m_nActual); break;
    case Qt::Key_Delete:
        if (m_nActual >= 0)
            emit deletePressed(m_nActual);
        break;
    default: QWidget::keyPressEvent(pEvent);
    }
}

void ZCCoverFlow::mousePressEvent(QMouseEvent* pEvent)
{
    m_puntoPulsado = pEvent->pos();
    m_nPulsado = ItemEn(pEvent->pos());
    if (m_nPulsado < 0)
        return;
    const int nItem = m_nPulsado;
    SelectAtIndex(nItem);
    emit pressed(nItem);
}

void ZCCoverFlow::mouseMoveEvent(QMouseEvent* pEvent)
{
    if (m_nPulsado >= 0 && (pEvent->buttons() & Qt::LeftButton) &&
        (pEvent->pos() - m_puntoPulsado).manhattanLength() >= QApplication::startDragDistance()) {
        m_nPulsado = -1;
        emit iniciarDrag(this);
    }
}

void ZCCoverFlow::mouseReleaseEvent(QMouseEvent* pEvent)
{
    const int nItem = std::exchange(m_nPulsado, -1);
    if (nItem >= 0 && nItem < m_aItems.size() && pEvent->button() == Qt::LeftButton)
        emit clicked(nItem);
}

void ZCCoverFlow::mouseDoubleClickEvent(QMouseEvent* pEvent)
{
    const int nItem = ItemEn(pEvent->pos());
    if (nItem < 0 || pEvent->button() != Qt::LeftButton)
        return;
    emit doubleClicked(nItem);
    emit activated(nItem);
}

void ZCCoverFlow::wheelEvent(QWheelEvent* pEvent)
{
    const int nGiro = pEvent->angleDelta().y() != 0 ? pEvent->angleDelta().y() : pEvent->angleDelta().x();
    if (nGiro != 0)
        SelectAtIndex(m_nActual + (nGiro > 0 ? -1 : 1));
    pEvent->accept();
}

void ZCCoverFlow::changeEvent(QEvent* pEvent)
{
    QWidget::changeEvent(pEvent);
    if (pEvent->type() == QEvent::PaletteChange) {
        for (Item& item : m_aItems)
            item.dibujo = QPixmap();
    }
}
