#pragma once

#include <QPointer>
#include <QProgressDialog>
#include <QTimer>

/// The progress of a long operation, modal to its window and shown only by `presentar`.
class ZCProgressModalDialog : public QProgressDialog
{
public:
    ZCProgressModalDialog(const QString& etiqueta, const QString& cancelar, int maximo, QWidget* padre,
                          Qt::WindowFlags flags = {});

    void presentar();
    /// Lets events through.
    void setValue(int valor);
    /// Says on what the operation is working: the text, after the prefix when there is one.
    void setDescripcion(const QString& texto);

    /// What the operation is called in `setDescripcion`.
    QString m_prefijo;

    /// A message or question that has come up meanwhile is not covered: it waits until that is closed.
    void setVisible(bool visible) override;

private:
    const QPointer<QWidget> m_debajo; ///< the dialog in which the operation was begun
    QTimer m_espera;
};
