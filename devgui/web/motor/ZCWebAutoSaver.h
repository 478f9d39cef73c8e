#pragma once

#include <QBasicTimer>
#include <QElapsedTimer>
#include <QObject>

/// Turns many changes of its parent into few calls of the parent's slot `save()`: three seconds after the last one, or
/// when the first one has waited for fifteen.
class ZCWebAutoSaver : public QObject
{
    Q_OBJECT
public:
    explicit ZCWebAutoSaver(QObject* parent);
    ~ZCWebAutoSaver() override;

    /// Saves now what is due. Whoever owns one calls it when it goes.
    void saveIfNeccessary();

public slots:
    void changeOccurred();

protected:
    void timerEvent(QTimerEvent*) override;

private:
    QBasicTimer m_timer;
    QElapsedTimer m_primero;
};
