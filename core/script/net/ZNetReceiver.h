#pragma once

#include "core/values/ZCIdentificadorPrimario.h"

#include <QNetworkReply>
#include <QPointer>
#include <QUrl>

/// Where the answer to one request of a script goes, in memory or in a file, and which handlers hear of it. Whoever can
/// run handlers derives the receiver that scripts get.
class ZNetReceiver : public QObject
{
    Q_OBJECT
public:
    explicit ZNetReceiver(QObject* padre = nullptr);
    /// Gives up what is still on its way.
    ~ZNetReceiver() override;

    bool EstaOcupado() const { return m_respuesta; }
    /// Follows the answer to a request, once.
    void Recibe(QNetworkReply*);
    QUrl url() const { return m_respuesta ? m_respuesta->url() : QUrl(); }
    int operation() const { return m_respuesta ? m_respuesta->operation() : 0; }

public slots:
    bool isOutputInMemory() const { return m_enMemoria; }
    void setOutputInMemory();
    void setOutputFile(QString szPath);
    QString idSlotDownloadProgress() const { return m_alProgresar.GetTexto(); }
    QString idSlotDownloadFinished() const { return m_alAcabar.GetTexto(); }
    QString idSlotDownloadError() const { return m_alFallar.GetTexto(); }
    void setIdSlotDownloadProgress(QString szId) { m_alProgresar = ZCIdentificadorPrimario(szId); }
    void setIdSlotDownloadFinished(QString szId) { m_alAcabar = ZCIdentificadorPrimario(szId); }
    void setIdSlotDownloadError(QString szId) { m_alFallar = ZCIdentificadorPrimario(szId); }

protected slots:
    virtual void downloadProgress(qint64 bytesReceived, qint64 bytesTotal) = 0;
    virtual void downloadFinished() = 0;
    virtual void downloadReadyRead() = 0;
    virtual void downloadError(QNetworkReply::NetworkError) = 0;

protected:
    /// Whether the output takes data; opens it when it is first needed.
    bool isOkOutput();
    bool createOutput();
    /// An answer without contents leaves an empty output. False when it has not taken all that was written.
    bool closeOutput();

    QPointer<QNetworkReply> m_respuesta;
    QIODevice* m_salida = nullptr; ///< a QBuffer or a QFile
    ZCIdentificadorPrimario m_alProgresar, m_alAcabar, m_alFallar;

private:
    bool m_enMemoria = true;
    QString m_ruta;
    bool m_abierta = true;
};
