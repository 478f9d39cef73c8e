#include "core/protocol/ZCProgressModalDialog.h"

ZCProgressModalDialog::ZCProgressModalDialog(const QString& etiqueta, const QString& cancelar, int maximo,
                                             QWidget* padre, Qt::WindowFlags flags)
    : QProgressDialog(etiqueta, cancelar, 0, maximo, padre, flags)
{
    setWindowModality(Qt::WindowModal);
    setMinimumDuration(1000);
    const QSize tamano = sizeHint();
    resize(tamano.width() * 4 / 3, tamano.height());
}

void ZCProgressModalDialog::presentar()
{
    setMinimumDuration(0);
    setAutoReset(false);
    forceShow();
}

void ZCProgressModalDialog::setDescripcion(const QString& texto)
{
    setLabelText(m_prefijo.isEmpty() ? texto : QStringLiteral("%1 -> %2").arg(m_prefijo, texto));
}
