#pragma once

#include <QAuthenticator>
#include <QBuffer>
#include <QNetworkAccessManager>
#include <QNetworkReply>

#include <memory>
#include <utility>

/// What a request sends that must not arrive twice. When the other side hangs up without an answer, Qt would send it
/// again by itself; it asks the body first whether that can go back.
class CuerpoDeUnaVez : public QIODevice
{
public:
    /// Takes a device that is open, at its beginning.
    CuerpoDeUnaVez(std::unique_ptr<QIODevice> cuerpo, QObject* padre) : QIODevice(padre), m_cuerpo(std::move(cuerpo))
    {
        open(QIODevice::ReadOnly | QIODevice::Unbuffered);
    }

    /// Who asks for a password, or sends it elsewhere, has not taken the request yet: it is sent once more.
    void DejaVolver() { m_vuelve = true; }
    /// Does so whenever that happens.
    void Atiende(QNetworkAccessManager& red, const QNetworkReply* respuesta)
    {
        connect(&red, &QNetworkAccessManager::authenticationRequired, this, [this, respuesta](QNetworkReply* suya) {
            if (suya == respuesta)
                DejaVolver();
        });
        connect(&red, &QNetworkAccessManager::proxyAuthenticationRequired, this, [this] { DejaVolver(); });
        connect(respuesta, &QNetworkReply::metaDataChanged, this, [this, respuesta] {
            const int estado = respuesta->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
            if (estado == 307 || estado == 308) // others are asked without the body
                DejaVolver();
        });
    }

    qint64 size() const override { return m_cuerpo->size(); }
    bool seek(qint64 posicion) override
    {
        const bool sinLeer = size() && posicion == pos(); // nothing of it has gone since it was asked last
        return sinLeer || (std::exchange(m_vuelve, false) && QIODevice::seek(posicion) && m_cuerpo->seek(posicion));
    }

protected:
    qint64 readData(char* datos, qint64 cuantos) override { return m_cuerpo->read(datos, cuantos); }
    qint64 writeData(const char*, qint64) override { return -1; }

private:
    const std::unique_ptr<QIODevice> m_cuerpo;
    bool m_vuelve = false;
};

/// A body that lies in memory.
inline std::unique_ptr<QIODevice> EnMemoria(const QByteArray& bytes)
{
    auto memoria = std::make_unique<QBuffer>();
    memoria->setData(bytes);
    memoria->open(QIODevice::ReadOnly);
    return memoria;
}
