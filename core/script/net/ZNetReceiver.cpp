/*
 * Holds the reply to a download and offers a buffer or a file for its contents, opened on first
 * need. Recibe ties the reply's signals to slots that a derived class fills in.
 */
#include "core/script/net/ZNetReceiver.h"

#include <QBuffer>
#include <QFile>

ZNetReceiver::ZNetReceiver(QObject* padre) : QObject(padre) {}

ZNetReceiver::~ZNetReceiver()
{
    if (!m_respuesta)
        return;
    // First, because abort emits signals, and the derived part with their slots is already gone.
    m_respuesta->disconnect(this);
    m_respuesta->abort();
    m_respuesta->deleteLater();
}

void ZNetReceiver::Recibe(QNetworkReply* respuesta)
{
    m_respuesta = respuesta;
    connect(respuesta, SIGNAL(downloadProgress(qint64, qint64)), SLOT(downloadProgress(qint64, qint64)));
    connect(respuesta, SIGNAL(finished()), SLOT(downloadFinished()));
    connect(respuesta, SIGNAL(readyRead()), SLOT(downloadReadyRead()));
    connect(respuesta, SIGNAL(error(QNetworkReply::NetworkError)), SLOT(downloadError(QNetworkReply::NetworkError)));
}

void ZNetReceiver::setOutputInMemory()
{
    m_enMemoria = true;
    m_ruta.clear();
}

void ZNetReceiver::setOutputFile(QString szPath)
{
    m_enMemoria = false;
    m_ruta = szPath;
}

// A failed opening is remembered and not tried again.
bool ZNetReceiver::isOkOutput() { return m_salida ? m_abierta : createOutput(); }

bool ZNetReceiver::createOutput()
{
    m_salida = m_enMemoria ? static_cast<QIODevice*>(new QBuffer(this)) : new QFile(m_ruta, this);
    m_abierta = m_salida->open(QIODevice::WriteOnly);
    return m_abierta;
}

bool ZNetReceiver::closeOutput()
{
    if (!isOkOutput())
        return false;
    auto* fichero = qobject_cast<QFile*>(m_salida);
    // Flushing tells whether the last bytes reached the file, which close does not report; a
    // buffer has nothing to flush.
    const bool entero = !fichero || fichero->flush();
    m_salida->close();
    return entero;
}

#include "moc_ZNetReceiver.cpp"
