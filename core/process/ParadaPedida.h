#pragma once

#include <QObject>

#include <atomic>

/// Somebody who does not know yet which lines to look at wants the next process or script that starts to stop at its
/// first one. Changed on the GUI thread; any thread may ask.
class ParadaPedida : public QObject
{
    Q_OBJECT
public:
    static ParadaPedida& Una();

    bool Hay() const { return m_hay; }

public slots:
    void Pon(bool hay);

signals:
    void cambia(bool hay);

private:
    std::atomic<bool> m_hay{false};
};
