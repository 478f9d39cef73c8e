#pragma once

#include "core/script/net/ZNetReceiver.h"

class ZCPVControl;
class ZNetReply;

/// Tells the handlers of a view how a download goes. It ends with the download, or with its view.
class ZNetReceiver_PVC : public ZNetReceiver
{
    Q_OBJECT
public:
    explicit ZNetReceiver_PVC(ZCPVControl*);

protected slots:
    void downloadProgress(qint64 bytesReceived, qint64 bytesTotal) override;
    void downloadFinished() override;
    void downloadReadyRead() override;
    void downloadError(QNetworkReply::NetworkError) override;

private:
    /// Tells the end, as soon as its view is in no handler: it hears nothing of another one meanwhile.
    void Acaba();
    /// False when the handler has ended the receiver.
    bool Avisa(const ZCIdentificadorPrimario& manejador, qint64 recibidos, qint64 total, int error = 0);

    ZCPVControl* const m_vista; // its parent
    QNetworkReply::NetworkError m_error = QNetworkReply::NoError;
};
