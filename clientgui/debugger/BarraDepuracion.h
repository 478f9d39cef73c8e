#pragma once

#include <QToolBar>

/// Stops the next process or script that starts, so that it can be looked at before any line has a breakpoint. In the
/// main window of a client in debug mode, and in the debugger for what follows.
class BarraDepuracion : public QToolBar
{
    Q_OBJECT
public:
    explicit BarraDepuracion(QWidget* parent = nullptr);

private:
    void Muestra(bool pedida);

    QAction* m_parar;
};
