#pragma once

#include <QString>
#include <QThread>

#include <condition_variable>
#include <mutex>

/// Exchanges the internal mail with the server of the chosen solution: at once when somebody has written, and every few
/// seconds. A server that does not answer keeps nobody waiting.
class HiloCorreo : public QThread
{
    Q_OBJECT
public:
    explicit HiloCorreo(QObject* padre);
    ~HiloCorreo() override;

    /// Empty for none.
    void SetServidor(const QString& servidor);
    /// Exchanges what waits once more, and ends; not later than in a moment.
    void Acaba();

protected:
    void run() override;

private:
    void Despierta();

    std::mutex m_mutex;
    std::condition_variable m_cambio;
    QString m_servidor;
    bool m_ahora = false;
    bool m_acaba = false;
};
