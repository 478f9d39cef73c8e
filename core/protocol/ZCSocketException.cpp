/*
 * Copies the error and its text, so later socket changes don't alter them.
 */
#include "core/protocol/ZCSocketException.h"

#include <QAbstractSocket>

ZCSocketException::ZCSocketException(const QAbstractSocket* socket)
    : m_error(socket->error()), m_texto(socket->errorString())
{
}
