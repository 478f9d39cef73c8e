#pragma once

#include <QQmlError>
#include <QQuickView>
#include <QWidget>

/// A QML page in a window of its own, which stands inside a widget.
class ZCQuickView : public QWidget
{
    Q_OBJECT
public:
    explicit ZCQuickView(QWidget* parent);

    QQmlEngine* engine() const { return m_vista->engine(); }
    QList<QQmlError> errors() const { return m_vista->errors(); }
    void setRootContextProperty(const QString& szNombre, QObject* pObjeto);
    void setSource(const QUrl& url) { m_vista->setSource(url); }
    QSize initialSize() const { return m_vista->initialSize(); }
    void setResizeMode(QQuickView::ResizeMode modo) { m_vista->setResizeMode(modo); }
    QQuickItem* rootObject() const { return m_vista->rootObject(); }

    /// The stored size, or that of the widget when there is none.
    QSize sizeHint() const override;

    QSize m_sizeHint = {0, 0};

signals:
    void statusChanged(QQuickView::Status status);

private:
    QQuickView* const m_vista; ///< the container's
};
