#pragma once

#include <QObject>
#include <QPointer>
#include <QScreen>

/// A screen in the hands of scripts. Sizes are in pixels of the desktop; all 0 once the screen has gone.
class ZScreen : public QObject
{
    Q_OBJECT
public:
    explicit ZScreen(QScreen* pantalla, QObject* padre = nullptr) : QObject(padre), m_pantalla(pantalla) {}

    const QScreen* GetPantalla() const { return m_pantalla; }

public slots:
    QString name() const { return m_pantalla ? m_pantalla->name() : QString(); }
    int depth() const { return m_pantalla ? m_pantalla->depth() : 0; }
    double devicePixelRatio() const { return m_pantalla ? m_pantalla->devicePixelRatio() : 0; }
    double dotsPerInch() const { return m_pantalla ? m_pantalla->logicalDotsPerInch() : 0; }
    double refreshRate() const { return m_pantalla ? m_pantalla->refreshRate() : 0; }
    int width() const { return Todo().width(); }
    int height() const { return Todo().height(); }
    // What panels of the desktop leave free
    int availableX() const { return Libre().x(); }
    int availableY() const { return Libre().y(); }
    int availableWidth() const { return Libre().width(); }
    int availableHeight() const { return Libre().height(); }
    // With the screens beside it
    int virtualWidth() const { return m_pantalla ? m_pantalla->virtualSize().width() : 0; }
    int virtualHeight() const { return m_pantalla ? m_pantalla->virtualSize().height() : 0; }
    // In millimetres
    double physicalWidth() const { return m_pantalla ? m_pantalla->physicalSize().width() : 0; }
    double physicalHeight() const { return m_pantalla ? m_pantalla->physicalSize().height() : 0; }

private:
    QRect Todo() const { return m_pantalla ? m_pantalla->geometry() : QRect(0, 0, 0, 0); }
    QRect Libre() const { return m_pantalla ? m_pantalla->availableGeometry() : QRect(0, 0, 0, 0); }

    const QPointer<QScreen> m_pantalla;
};
