/*
 * Shows the progress of an operation without covering another modal dialog that has come up since.
 * Showing passes through `setVisible`, which either shows the dialog or puts the request off with
 * a timer that calls it again.
 */
#include "core/protocol/ZCProgressModalDialog.h"
#include "core/values/Lectura.h"

#include <QApplication>

ZCProgressModalDialog::ZCProgressModalDialog(const QString& etiqueta, const QString& cancelar, int maximo,
                                             QWidget* padre, Qt::WindowFlags flags)
    : QProgressDialog(etiqueta, cancelar, 0, maximo, padre, flags), m_debajo(QApplication::activeModalWidget())
{
    m_espera.setSingleShot(true);
    connect(&m_espera, &QTimer::timeout, this, [this] { setVisible(true); });
    setWindowModality(Qt::WindowModal);
    setMinimumDuration(1000);
    const QSize tamano = sizeHint();
    // A third wider than the hint: 300 by 100 becomes 400 by 100.
    resize(tamano.width() * 4 / 3, tamano.height());
}

void ZCProgressModalDialog::presentar()
{
    setMinimumDuration(0);
    // With auto-reset on, reaching the maximum would reset the dialog and could hide it.
    setAutoReset(false);
    forceShow();
}

void ZCProgressModalDialog::setValue(int valor)
{
    const EntreSucesos otros;
    QProgressDialog::setValue(valor);
}

void ZCProgressModalDialog::setDescripcion(const QString& texto)
{
    setLabelText(m_prefijo.isEmpty() ? texto : QStringLiteral("%1 -> %2").arg(m_prefijo, texto));
}

void ZCProgressModalDialog::setVisible(bool visible)
{
    constexpr int msHastaMirar = 200;
    const QWidget* encima = QApplication::activeModalWidget();
    // The dialog that was modal at construction may be covered; another one makes this try again
    // every 200 ms.
    if (visible && encima && encima != this && encima != m_debajo) {
        m_espera.start(msHastaMirar);
        return;
    }
    // Hiding also drops a pending retry, which would otherwise bring the dialog back.
    m_espera.stop();
    QProgressDialog::setVisible(visible);
}
