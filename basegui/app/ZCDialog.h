#pragma once

#include <QDialog>

class QHBoxLayout;
class QPushButton;
class QVBoxLayout;
class ZCHeaderBox;

/// Base of the dialogs: a main layout, accept and cancel buttons, a header band, and a size and place that are kept
/// under the dialog's settings name.
class ZCDialog : public QDialog
{
    Q_OBJECT
public:
    explicit ZCDialog(const QString& titulo = QString(), QWidget* parent = nullptr,
                      const QString& nombreSettings = QString(), Qt::WindowFlags flags = Qt::WindowFlags());

    /// The main vertical layout, made on the first call.
    QVBoxLayout* AseguraMainLayout();
    /// Adds the row of buttons below what the main layout holds so far.
    void AddBotonesAceptarCancelar();
    /// A band with title and icon (a path, empty for none) above the main layout.
    void EnableGradientHeader(const QString& titulo, const QString& icono);

    /// Restores size and place; from then on they are saved whenever the dialog closes. Nothing without a settings
    /// name.
    void LoadSettings();
    void SaveSettings();

    void done(int resultado) override;

protected:
    /// Whether people have made something here. Escape then does nothing: the buttons decide what becomes of it.
    virtual bool HayTrabajo() const { return false; }
    void keyPressEvent(QKeyEvent*) override;

    /// Row of the buttons; other widgets go in at position 0, left of the buttons.
    QHBoxLayout* m_pLayoutBotones = nullptr;
    QPushButton* m_pBotonAceptar = nullptr;
    QPushButton* m_botonCancelar = nullptr;
    ZCHeaderBox* m_headerBox = nullptr;

private:
    QVBoxLayout* m_mainLayout = nullptr;
    QString m_nombreSettings;
    bool m_guardarAlCerrar = false;
};
