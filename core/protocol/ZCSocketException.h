#pragma once

#include <QString>

class QAbstractSocket;

/// What a blocking socket throws when the link fails, falls silent for too long, brings what cannot be, or is cancelled
/// by the user. It ends in the remote call that was using the socket.
class ZCSocketException
{
public:
    /// Takes the socket's present error.
    explicit ZCSocketException(const QAbstractSocket*);
    ZCSocketException(int error, const char* texto) : m_error(error), m_texto(QString::fromUtf8(texto)) {}

    /// A QAbstractSocket::SocketError.
    int GetError() const { return m_error; }
    const QString& GetTexto() const { return m_texto; }

private:
    int m_error;
    QString m_texto;
};
