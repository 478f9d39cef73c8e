#pragma once

#include "core/connectors/ZCSerialPort.h"
#include "core/values/ZCIdentificadorRef.h"

#include <QByteArray>
#include <QString>

class QTextCodec;
class ZCMapObjeto;

/// The device that a serial-device object of a solution stands for: its settings, its port, and what it sent last. New
/// settings count from the next `open` on. The five indexes are those of the lists of `ZCGestorDispositivosSerie`.
class ZCRunDispositivoSerie
{
public:
    explicit ZCRunDispositivoSerie(const ZCMapObjeto* objeto = nullptr);

    QString m_puerto = QStringLiteral("/dev/ttyS0");
    quint8 m_baudios = 12;
    quint8 m_bits = 3;
    quint8 m_paridad = 0;
    quint8 m_parada = 0;
    quint8 m_flujo = 0;
    /// Of each exchange.
    quint32 m_segundos = 10;
    quint32 m_milisegundos = 0;
    /// Of texts; without one they leave as UTF-8 and are read as Latin-1.
    QTextCodec* m_codec = nullptr;
    QByteArray m_recibido;

    /// The settings of a new device.
    void InitBasico();
    /// The same settings and the object's reference; the device keeps its own object.
    bool LoadBinary(QDataStream&);
    void SaveBinary(QDataStream&) const;
    /// The eight settings in the order above, joined by commas. What is missing or no number counts as 0.
    void setStringConfig(const QString&);
    QString getStringConfig() const;
    /// /dev/ttyS0, 9600, 8, None, 1, None
    QString getDescripcion() const;

    // What this user has set on this computer, over the settings of the solution.
    void LoadSettings();
    void SaveSettings() const;

    bool open();
    bool isOpen() const { return m_serie.isOpen(); }
    void close() { m_serie.close(); }
    bool sendData(const QByteArray&);
    bool sendData(const QString&);
    /// Listens for the whole timeout, or until the device hangs up. False when the port was closed before.
    bool receiveDataSincrono();
    /// Without a codec up to the first NUL.
    bool getDataReceived(QString&) const;

private:
    int GetTimeout() const;

    QString m_clave; ///< of the user's settings; empty without an object
    ZCIdentificadorRef m_objeto;
    ZCSerialPort m_serie;
};
