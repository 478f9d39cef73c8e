/*
 * Shows a widget in a graphics scene as a framed panel that grows and shrinks by a transform.
 * Hovering, a press on the title bar or the closing of a popup call zoomIn or zoomOut, which set
 * the direction of one time line; its ticks scale the panel in updateStep and its state changes
 * switch the cache. Mouse positions are mapped anew before the base class sees them, and keys are
 * first tried as shortcuts. GuardaInitPosSize has to be called before the first zoomOut, which
 * moves the panel to the stored place and size.
 */
#include "clientgui/lists/containers/ZCGraphicsView.h"

#include <QAction>
#include <QCoreApplication>
#include <QGraphicsScene>
#include <QGraphicsSceneMouseEvent>
#include <QKeyEvent>
#include <QPainter>
#include <QShortcut>
#include <QStyleOptionGraphicsItem>

static constexpr int anchoSombra = 10;

ZCGraphicsView::ZCGraphicsView(QGraphicsItem* padre, Qt::WindowFlags flags) : QGraphicsProxyWidget(padre, flags)
{
    connect(&m_zoom, &QTimeLine::valueChanged, this, &ZCGraphicsView::updateStep);
    connect(&m_zoom, &QTimeLine::stateChanged, this, &ZCGraphicsView::stateChanged);
}

QRectF ZCGraphicsView::boundingRect() const
{
    // The shadow lies right of and below the frame. Without this margin the scene would not
    // repaint it when the panel moves or changes.
    return QGraphicsProxyWidget::boundingRect().adjusted(0, 0, anchoSombra, anchoSombra);
}

void ZCGraphicsView::paintWindowFrame(QPainter* painter, const QStyleOptionGraphicsItem* opcion, QWidget* widget)
{
    const QColor color(0, 0, 0, 64);
    const QRectF marco = windowFrameRect();
    // The two strips meet without overlapping, as the colour is translucent and would be darker
    // where it is laid twice. For a frame from (0, -20) to (200, 100) the right one covers y -10
    // to 100 at x 200 to 210, and the lower one x 10 to 210 at y 100 to 110, corner included.
    const QRectF derecha(marco.right(), marco.top() + anchoSombra, anchoSombra, marco.height() - anchoSombra);
    const QRectF abajo(marco.left() + anchoSombra, marco.bottom(), marco.width(), anchoSombra);
    for (const QRectF& franja : {derecha, abajo})
        if (franja.intersects(opcion->exposedRect))
            painter->fillRect(franja, color);
    QGraphicsProxyWidget::paintWindowFrame(painter, opcion, widget);
}

// Growing

void ZCGraphicsView::updateStep(qreal step)
{
    constexpr double aumento = 1.5;
    // Scales about a point half the width and height from the origin, from 1 at step 0 to 2.5 at
    // step 1. With a width of 400 the point x = 200 stays where it is and x = 0 ends at 200 - 2.5
    // * 200 = -300.
    const QRectF r = boundingRect();
    setTransform(QTransform()
                     .translate(r.width() / 2, r.height() / 2)
                     .scale(1 + aumento * step, 1 + aumento * step)
                     .translate(-r.width() / 2, -r.height() / 2));
}

void ZCGraphicsView::stateChanged(QTimeLine::State estado)
{
    // A device coordinate cache holds the pixels of one scale and would be rendered again at each
    // step. It comes back once the panel has finished shrinking, not when it has finished growing.
    if (estado == QTimeLine::Running && m_zoom.direction() == QTimeLine::Forward)
        setCacheMode(NoCache);
    else if (estado == QTimeLine::NotRunning && m_zoom.direction() == QTimeLine::Backward)
        setCacheMode(DeviceCoordinateCache);
}

void ZCGraphicsView::zoomIn()
{
    m_zoom.setDirection(QTimeLine::Forward);
    // While the line runs, changing its direction is enough, and the panel turns round from the
    // size it has. A start would jump to the end of the line from which that direction begins.
    if (m_zoom.state() == QTimeLine::NotRunning)
        m_zoom.start();
    m_desdeCrece.start();
    m_ampliado = true;
}

void ZCGraphicsView::zoomOut()
{
    m_zoom.setDirection(QTimeLine::Backward);
    if (m_zoom.state() == QTimeLine::NotRunning)
        m_zoom.start();
    // Place and size return at once; the scale follows as the time line runs back.
    GoToPosSizeInicial();
    m_ampliado = false;
}

void ZCGraphicsView::GuardaInitPosSize()
{
    m_sitio = pos();
    m_tamano = size();
}

void ZCGraphicsView::GoToPosSizeInicial()
{
    setPos(m_sitio);
    resize(m_tamano);
}

void ZCGraphicsView::SetEfectoAutoLupa(bool activo)
{
    if (m_autoLupa == activo)
        return;
    m_autoLupa = activo;
    if (m_popupAbierto)
        zoomOut();
}

// What the user does

void ZCGraphicsView::PonDondeSeVeia(QGraphicsSceneMouseEvent& raton)
{
    constexpr int msMira = 500; // it grows for half of them
    if (raton.type() == QEvent::GraphicsSceneMousePress) {
        // Soon after growing began, a press inside the panel's small outline is taken to aim at
        // the small picture. rect() leaves out the title bar, so presses there use the present
        // scale.
        const bool antes = m_ampliado && m_desdeCrece.isValid() && m_desdeCrece.elapsed() < msMira &&
                           rect().contains(raton.scenePos() - pos());
        m_alPulsar = antes ? QTransform() : transform();
    }
    // Moves, releases and double clicks go through the transform kept at the last press, so a drag
    // does not jump while the scale changes. With a width of 400, a point 10 right of pos() is x =
    // 10 in the small picture, but (10 - 200) / 2.5 + 200 = 124 in the grown one. Subtracting
    // pos() from a scene position presumes a panel without a parent item.
    raton.setPos(m_alPulsar.inverted().map(raton.scenePos() - pos()));
}

bool ZCGraphicsView::event(QEvent* evento)
{
    switch (evento->type()) {
    case QEvent::GraphicsSceneMousePress:
    case QEvent::GraphicsSceneMouseDoubleClick:
    case QEvent::GraphicsSceneMouseMove:
    case QEvent::GraphicsSceneMouseRelease: PonDondeSeVeia(*static_cast<QGraphicsSceneMouseEvent*>(evento)); break;
    default: break;
    }
    return QGraphicsProxyWidget::event(evento);
}

void ZCGraphicsView::hoverEnterEvent(QGraphicsSceneHoverEvent* evento)
{
    QGraphicsProxyWidget::hoverEnterEvent(evento);
    if (!m_autoLupa)
        return;
    // It comes in front of the others. The keyboard and commands stay where somebody has clicked.
    constexpr double encima = 0.001;
    // The height only rises: with others at 0 and 0.002 a panel at 0 ends at 0.003.
    for (const QGraphicsItem* otro : scene()->items())
        if (otro != this && otro->isWindow())
            setZValue(qMax(zValue(), otro->zValue() + encima));
    // Starting the line at full size would make the panel drop to its small size and grow again.
    if (m_zoom.currentValue() != 1.0)
        zoomIn();
}

void ZCGraphicsView::hoverLeaveEvent(QGraphicsSceneHoverEvent* evento)
{
    QGraphicsProxyWidget::hoverLeaveEvent(evento);
    // A panel already small is left alone, since starting the line backwards would first show it
    // at full size. While a popup is open, sceneEventFilter takes over the shrinking.
    if (m_autoLupa && !m_popupAbierto && (m_zoom.direction() != QTimeLine::Backward || m_zoom.currentValue() != 0.0))
        zoomOut();
}

bool ZCGraphicsView::windowFrameEvent(QEvent* evento)
{
    if (m_clickLupa && evento->type() == QEvent::GraphicsSceneMousePress &&
        windowFrameSectionAt(static_cast<QGraphicsSceneMouseEvent*>(evento)->pos()) == Qt::TitleBarArea) {
        // The base class is passed over here, so the press does not begin to drag the window.
        m_ampliado ? zoomOut() : zoomIn();
        return evento->isAccepted();
    }
    return QGraphicsProxyWidget::windowFrameEvent(evento);
}

void ZCGraphicsView::focusInEvent(QFocusEvent*) { emit activado(); }

bool ZCGraphicsView::EsAtajo(const QKeyEvent& tecla)
{
    QWidget* const foco = widget() ? widget()->focusWidget() : nullptr;
    if (!foco)
        return false;
    // Who is writing may want it for the text.
    QKeyEvent quiere(QEvent::ShortcutOverride, tecla.key(), tecla.modifiers(), tecla.text());
    // A new event counts as accepted. Without this, every key would seem to be wanted by the focus
    // widget and no shortcut would ever run.
    quiere.ignore();
    QCoreApplication::sendEvent(foco, &quiere);
    if (quiere.isAccepted())
        return false;
    // Keys of the number pad carry a modifier of their own, which would keep them from matching.
    const QKeySequence teclas(tecla.key() | int(tecla.modifiers() & ~Qt::KeypadModifier));
    // Goes from the focus widget outwards, so the nearest match wins, and stops at the first.
    // Shortcuts limited to their own widget count on the focus widget alone.
    for (QWidget* w = foco; w; w = w->parentWidget()) {
        for (QShortcut* atajo : w->findChildren<QShortcut*>(QString(), Qt::FindDirectChildrenOnly)) {
            if (atajo->isEnabled() && atajo->key() == teclas && (w == foco || atajo->context() != Qt::WidgetShortcut)) {
                emit atajo->activated();
                return true;
            }
        }
        for (QAction* accion : w->actions()) {
            if (accion->isEnabled() && accion->shortcuts().contains(teclas) &&
                (w == foco || accion->shortcutContext() != Qt::WidgetShortcut)) {
                accion->trigger();
                return true;
            }
        }
    }
    return false;
}

void ZCGraphicsView::keyPressEvent(QKeyEvent* evento)
{
    if (EsAtajo(*evento))
        evento->accept();
    else
        QGraphicsProxyWidget::keyPressEvent(evento);
}

QVariant ZCGraphicsView::itemChange(GraphicsItemChange cambio, const QVariant& valor)
{
    // The proxy makes child items for popups of its widget; filtering them is how sceneEventFilter
    // gets to see their mouse grabs.
    if (cambio == ItemChildAddedChange)
        valor.value<QGraphicsItem*>()->installSceneEventFilter(this);
    else if (cambio == ItemChildRemovedChange)
        valor.value<QGraphicsItem*>()->removeSceneEventFilter(this);
    return QGraphicsProxyWidget::itemChange(cambio, valor);
}

bool ZCGraphicsView::sceneEventFilter(QGraphicsItem* vigilado, QEvent* evento)
{
    // The list of a combo box lies outside the panel, which stays large while it is open.
    if (vigilado->isWindow() && (evento->type() == QEvent::GrabMouse || evento->type() == QEvent::UngrabMouse)) {
        m_popupAbierto = vigilado->isVisible();
        // The pointer may have left while the popup was open, when hoverLeaveEvent did nothing, so
        // the shrinking is made up for here.
        if (!m_popupAbierto && !isUnderMouse())
            zoomOut();
    }
    return QGraphicsProxyWidget::sceneEventFilter(vigilado, evento);
}

#include "moc_ZCGraphicsView.cpp"
