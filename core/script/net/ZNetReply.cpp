/*
 * Answers a handler's questions about a download from the reply, for headers, and from the output,
 * for contents. Either may be gone or not yet there, and then the values are empty.
 */
#include "core/script/net/ZNetReply.h"

#include "core/model/ZCImagen.h"

#include <QBuffer>
#include <QFile>

QVariant ZNetReply::attribute(int attributeCode) const
{
    return m_respuesta ? m_respuesta->attribute(QNetworkRequest::Attribute(attributeCode)) : QVariant();
}

QVariant ZNetReply::header(int knowHeaderNumber) const
{
    return m_respuesta ? m_respuesta->header(QNetworkRequest::KnownHeaders(knowHeaderNumber)) : QVariant();
}

bool ZNetReply::hasRawHeader(QString szHeaderName) const
{
    return m_respuesta && m_respuesta->hasRawHeader(szHeaderName.toLatin1());
}

QByteArray ZNetReply::rawHeader(QString szHeaderName) const
{
    return m_respuesta ? m_respuesta->rawHeader(szHeaderName.toLatin1()) : QByteArray();
}

// Without an output this is false, and fileName is empty too.
bool ZNetReply::isInMemory() const { return qobject_cast<QBuffer*>(m_salida); }

QString ZNetReply::fileName() const
{
    const auto* fichero = qobject_cast<QFile*>(m_salida);
    return fichero ? fichero->fileName() : QString();
}

QByteArray ZNetReply::getBuffer() const
{
    if (const auto* memoria = qobject_cast<QBuffer*>(m_salida))
        return memoria->data();
    // The receiver only writes it.
    QFile fichero(fileName());
    // A second handle reads the file by its name, and sees only what the receiver has flushed so
    // far. Without a name nothing is opened.
    return !fichero.fileName().isEmpty() && fichero.open(QIODevice::ReadOnly) ? fichero.readAll() : QByteArray();
}

bool ZNetReply::getImage(ZCImagen* pImg) const
{
    return pImg && m_salida && pImg->loadFromData(getBuffer(), QString());
}

#include "moc_ZNetReply.cpp"
