#pragma once

#include <QNetworkReply>
#include <QPointer>
#include <QUrl>
#include <QVariant>

class ZCImagen;

/// What a handler is told of a download: how far it is, its headers, and at the end what has come.
class ZNetReply : public QObject
{
    Q_OBJECT
public:
    explicit ZNetReply(QNetworkReply* respuesta) : m_respuesta(respuesta) {}

    // Given by the receiver
    QPointer<QIODevice> m_salida;
    qint64 m_recibidos = 0;
    qint64 m_total = 0;
    int m_error = 0;

public slots:
    qlonglong bytesReceived() const { return m_recibidos; }
    qlonglong bytesTotal() const { return m_total; }
    int error() const { return m_error; }
    QUrl url() const { return m_respuesta ? m_respuesta->url() : QUrl(); }
    int operation() const { return m_respuesta ? m_respuesta->operation() : 0; }
    QVariant attribute(int attributeCode) const;
    QVariant header(int knowHeaderNumber) const;
    bool hasRawHeader(QString szHeaderName) const;
    QByteArray rawHeader(QString szHeaderName) const;
    bool isInMemory() const;
    /// Empty for an answer in memory.
    QString fileName() const;
    QByteArray getBuffer() const;
    bool getImage(ZCImagen* pImg) const;

private:
    QPointer<QNetworkReply> m_respuesta;
};
