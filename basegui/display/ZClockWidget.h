#pragma once

#include "basegui/app/ZCAccesible.h"

#include <QBasicTimer>
#include <QColor>
#include <QTime>
#include <QWidget>

/// A clock with hands that shows the local time, or that of an offset from universal time.
class ZClockWidget : public QWidget, public ZCAccesible
{
    Q_OBJECT
    Q_PROPERTY(QColor colorBase READ GetColorBase WRITE SetColorBase)
    Q_PROPERTY(QColor colorTexto READ GetColorTexto WRITE SetColorTexto)
public:
    explicit ZClockWidget(QWidget* parent = nullptr);

    /// Colours of the face and of what stands on it; invalid ones follow the palette.
    QColor GetColorBase() const { return m_colorBase; }
    QColor GetColorTexto() const { return m_colorTexto; }
    void SetColorBase(const QColor& color);
    void SetColorTexto(const QColor& color);

    /// The time that it shows now.
    QTime hora() const;
    QAccessible::Role RolAccesible() const override { return QAccessible::Clock; }
    QString ValorAccesible() const override;
    QSize sizeHint() const override;

public slots:
    /// Hours from universal time.
    void setUTC(int horas);
    void setLocal();

protected:
    void paintEvent(QPaintEvent* event) override;
    void timerEvent(QTimerEvent* event) override;
    void showEvent(QShowEvent* event) override;
    void hideEvent(QHideEvent* event) override;

private:
    QColor m_colorBase;
    QColor m_colorTexto;
    bool m_local = true;
    int m_utc = 0;
    QBasicTimer m_timer;
};
