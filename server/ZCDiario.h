#pragma once

#include <QObject>

/// The server's log, on its standard error output: a line with its time for whatever anybody tells
/// `GetGestorMensajes()`, and for what Qt has to say. The same text is written ten times a minute at most, and then how
/// often it has come. One at a time, for as long as the server runs.
class ZCDiario : public QObject
{
    Q_OBJECT
public:
    ZCDiario();
    ~ZCDiario() override;

protected:
    void timerEvent(QTimerEvent*) override;

private slots:
    void Anota(const QString& texto, int tipo);
};
