#pragma once

#include <QByteArray>
#include <QString>

/// A serial line of this computer, opened with all its settings at once and used for a given time. The settings are the
/// indexes that a device stores. Any thread, one at a time.
class ZCSerialPort
{
public:
    ZCSerialPort() = default;
    ZCSerialPort(const ZCSerialPort&) = delete;
    ZCSerialPort& operator=(const ZCSerialPort&) = delete;
    ~ZCSerialPort() { close(); }

    /// False when the port is missing or is no serial line, or when it does not know the settings.
    bool open(const QString& nombre, int baudios, int bits, int paridad, int parada, int flujo);
    bool isOpen() const { return m_fd >= 0; }
    void close();
    /// The same, but also whether the line is still there, or has left something to be read. Closes the port otherwise.
    bool HayLinea();

    /// Everything that arrives in that time, or until the line is gone. Events go on meanwhile, but for what the user
    /// types.
    QByteArray ReadAllSincro(int milisegundos);
    /// False when the port took no more bytes for that time, or the user has given up. They need not have left it.
    bool WriteAllSincro(const QByteArray& bytes, int milisegundos);

    /// Bits in a second by index; 0 for another index.
    static int GetBaudios(int indice);

private:
    int m_fd = -1;
};
