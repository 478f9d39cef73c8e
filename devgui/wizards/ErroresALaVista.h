#pragma once

#include <QObject>
#include <QStringList>

#include <functional>

class QWidget;

/// Does something for a modal window, and shows over it what went wrong: the panel that hears of errors lies behind.
bool ConErroresALaVista(QWidget* ventana, const std::function<bool()>& haz);

/// Hears of errors while it lives.
class OyenteDeErrores : public QObject
{
    Q_OBJECT
public:
    OyenteDeErrores();
    ~OyenteDeErrores() override;

    QStringList m_mensajes;

public slots:
    void Anota(const QString& mensaje, int) { m_mensajes += mensaje; }
};
