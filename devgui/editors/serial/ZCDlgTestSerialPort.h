#pragma once

#include "core/connectors/ZCGestorDispositivosSerie.h"

#include <QDialog>

class QComboBox;
class QLabel;
class QLineEdit;
class QTextEdit;

/// A small terminal to try the settings of a serial device: a line is sent, and what answers within the device's
/// timeout is shown in a codec that can be chosen afterwards. The port is open as long as the terminal lives.
class ZCDlgTestSerialPort : public QDialog
{
    Q_OBJECT
public:
    explicit ZCDlgTestSerialPort(QWidget* parent);
    ~ZCDlgTestSerialPort() override;

    /// False, and told, when the port does not open.
    bool Init(const ZCMapObjeto* objeto);

public slots:
    void slot_send();
    /// Shows the last answer anew, and nothing else.
    void updatetextEditReceive();

private:
    void PonCodecs();
    QString Descodifica() const;

    ZCGestorDispositivosSerie::Dispositivo m_dispositivo;
    QByteArray m_ultimo;
    QLabel* m_estado;
    QLineEdit* m_linea;
    QTextEdit* m_recibido;
    QComboBox* m_codecs;
};
