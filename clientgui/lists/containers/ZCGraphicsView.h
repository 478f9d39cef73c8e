#pragma once

#include <QElapsedTimer>
#include <QGraphicsProxyWidget>
#include <QTimeLine>

/// A panel of a scene: a widget with a title bar and a shadow. It grows to be read while the pointer is on it, or when
/// its title bar is pressed, and goes back to its place. What somebody presses as it grows is what he has seen before.
/// Qt looks for shortcuts in real windows only: here the panel does.
class ZCGraphicsView : public QGraphicsProxyWidget
{
    Q_OBJECT
public:
    enum { Type = UserType + 40 };

    explicit ZCGraphicsView(QGraphicsItem* padre = nullptr, Qt::WindowFlags flags = {});

    int type() const override { return Type; }
    QRectF boundingRect() const override;
    void paintWindowFrame(QPainter*, const QStyleOptionGraphicsItem*, QWidget*) override;

    void SetEfectoAutoLupa(bool activo);
    void SetEfectoClickLupa(bool activo) { m_clickLupa = activo; }

    /// Where it is now is where it goes back to.
    void GuardaInitPosSize();
    void GoToPosSizeInicial();

public slots:
    void zoomIn();
    void zoomOut();

signals:
    void activado();

protected:
    bool event(QEvent*) override;
    QVariant itemChange(GraphicsItemChange, const QVariant&) override;
    bool windowFrameEvent(QEvent*) override;
    void focusInEvent(QFocusEvent*) override;
    void keyPressEvent(QKeyEvent*) override;
    void hoverEnterEvent(QGraphicsSceneHoverEvent*) override;
    void hoverLeaveEvent(QGraphicsSceneHoverEvent*) override;
    bool sceneEventFilter(QGraphicsItem*, QEvent*) override;

protected slots:
    void updateStep(qreal step);
    void stateChanged(QTimeLine::State);

private:
    bool EsAtajo(const QKeyEvent&);
    void PonDondeSeVeia(QGraphicsSceneMouseEvent&);

    bool m_clickLupa = false;
    bool m_autoLupa = true;
    bool m_ampliado = false;
    QTimeLine m_zoom{250};
    bool m_popupAbierto = false;
    QElapsedTimer m_desdeCrece;
    QTransform m_alPulsar; ///< what the panel looked like to whoever holds the button, or clicks twice
    QPointF m_sitio;
    QSizeF m_tamano;
};
