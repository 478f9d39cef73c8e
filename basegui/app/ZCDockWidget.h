#pragma once

#include <QDockWidget>

/// A dock that shows its window icon in its tab when it shares a place with other docks.
class ZCDockWidget : public QDockWidget
{
    Q_OBJECT
public:
    ZCDockWidget(const QString& szTitulo, QWidget* pParent = nullptr, Qt::WindowFlags flags = Qt::WindowFlags());

protected:
    void changeEvent(QEvent* pEvent) override;

private:
    void PonIconoEnPestana();
};
