#pragma once

#include <QPlainTextEdit>

/// What the libraries have to tell. Warnings bring the panel to the front; texts for the moment, such as a link under
/// the mouse, go to the status bar.
class PanelMensajes : public QPlainTextEdit
{
    Q_OBJECT
public:
    explicit PanelMensajes(QWidget* parent);

private slots:
    void onMensaje(const QString& mensaje, int tipo);
    void onMensajeDePaso(const QString& mensaje, int tipo);
};
