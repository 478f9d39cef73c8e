#pragma once

#include <QDockWidget>

/// A dock that shows its window icon in its tab when it shares a place with other docks.
class ZCDockWidget : public QDockWidget
{
    Q_OBJECT
public:
    ZCDockWidget(const QString& titulo, QWidget* parent = nullptr, Qt::WindowFlags flags = Qt::WindowFlags());

protected:
    void changeEvent(QEvent* event) override;

private:
    void PonIconoEnPestana();
};
