#include "core/protocol/EncriptaPassword.h"

#include <QCryptographicHash>

/// Stands for the empty password. Nobody can type it.
static constexpr char marcaPasswordVacia = '\x7f';

QByteArray EncriptaPassword(const QString& password)
{
    const QByteArray texto = password.isEmpty() ? QByteArray(1, marcaPasswordVacia) : password.toLatin1();
    return QCryptographicHash::hash(texto, QCryptographicHash::Sha1).toHex();
}
