#pragma once

#include <QPlainTextEdit>
#include <QPointer>
#include <QTimer>

class QPushButton;

/// What the libraries have to tell. While nobody sees the panel, the status bar has the last warning, and a click there
/// opens it: by itself it would move what is under the mouse. Texts for the moment, such as a link there, go to the
/// status bar, too.
class PanelMensajes : public QPlainTextEdit
{
    Q_OBJECT
public:
    explicit PanelMensajes(QWidget* parent);

protected:
    void showEvent(QShowEvent*) override;

private slots:
    void onMensaje(const QString& mensaje, int tipo);
    void onMensajeDePaso(const QString& mensaje, int tipo);

private:
    void Avisa(const QString& mensaje, int tipo);
    void Abre();

    QPointer<QPushButton> m_aviso;
    QTimer m_pasado; ///< until the warning is no news any more
};
