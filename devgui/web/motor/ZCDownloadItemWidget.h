#pragma once

#include <QElapsedTimer>
#include <QFile>
#include <QNetworkReply>
#include <QPointer>
#include <QWidget>

#include <memory>

class QLabel;
class QProgressBar;
class QPushButton;

/// One download, and its row in the window of downloads. What arrives is written beside its destination, under the name
/// with ".part": under the name itself stands the whole file, or what stood there before.
class ZCDownloadItemWidget : public QWidget
{
    Q_OBJECT
public:
    enum EEstado { Bajando, Parada, Terminada };

    /// Without a reply it shows a download of former days.
    ZCDownloadItemWidget(QNetworkReply* reply, bool requestFileName, QWidget* parent);
    ~ZCDownloadItemWidget() override;

    EEstado GetEstado() const { return m_estado; }
    bool downloading() const { return m_estado == Bajando; }
    bool downloadedSuccessfully() const { return m_estado == Terminada; }
    const QUrl& GetUrl() const { return m_urlSource; }
    const QString& GetFichero() const { return m_fichero; }
    QString GetInfo() const;
    void SetIcono(const QPixmap&);
    void Restaura(const QUrl& url, const QString& fichero, bool terminada);

    static QString dataString(qint64 size);

signals:
    void statusChanged();

private slots:
    void stop();
    void tryAgain();
    void open();
    void downloadReadyRead();
    void error(QNetworkReply::NetworkError code);
    void downloadProgress(qint64 bytesReceived, qint64 bytesTotal);
    void finished();

private:
    void init();
    /// A free one in the folder for downloads.
    QString saveFileName() const;
    bool getFileName();
    bool AbreParte();
    void Falla(const QString& motivo);
    bool PonEnSuSitio(QString& motivo);
    void PonEstado(EEstado);
    QString TextoInfo() const;
    void updateInfoLabel();
    void PonFichero(const QString&);
    void QuitaParte();

    QUrl m_urlSource;
    QString m_fichero;
    QFile m_parte;
    bool m_mia = false;       ///< this one has created the part, and it still stands
    bool m_reemplaza = false; ///< the user has chosen a file that exists
    QPointer<QNetworkReply> m_pReply;
    bool m_bAskFileName;
    bool m_preguntando = false;
    bool m_acabada = false; ///< while the name was being asked for
    EEstado m_estado = Parada;
    qint64 m_nBytesReceived = 0;
    qint64 m_total = 0; ///< 0 when the server does not say
    QElapsedTimer m_timeStart;
    QString m_motivo; ///< why it has stopped

    QLabel* m_pLabelIcon;
    QLabel* m_pLabelFileName;
    QProgressBar* m_pProgressBar;
    QLabel* m_pLabelInfo;
    QPushButton* m_pButtonStop;
    QPushButton* m_pButtonOpen;
    QPushButton* m_pButtonRetry;
};
