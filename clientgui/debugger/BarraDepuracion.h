#pragma once

#include <QToolBar>

/// In the main window of a client in debug mode: stops the next process or script that somebody starts, so that it can
/// be looked at before any line has a breakpoint.
class BarraDepuracion : public QToolBar
{
    Q_OBJECT
public:
    explicit BarraDepuracion(QWidget* parent = nullptr);
    ~BarraDepuracion() override;

private:
    void Cambia(bool pedida);

    QAction* m_parar;
};
