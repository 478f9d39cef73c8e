#pragma once

#include <QByteArray>
#include <QList>
#include <QString>

#include <atomic>
#include <mutex>
#include <thread>
#include <vector>

/// A server that plays what a test has written by hand, byte by byte, and knows nothing of the protocol. Each
/// connection takes the next script; one that comes after the last is cut at once. At the end of its script a link
/// stays open.
class ServidorDePrueba
{
public:
    struct Paso
    {
        enum { Recibe, RecibeValor, Envia, Calla, Corta } que;
        QByteArray bytes;
        int ms = 0;
    };
    using Guion = std::vector<Paso>;

    /// `certificado` 1 and 2 speak TLS, each with its own self-signed certificate.
    explicit ServidorDePrueba(std::vector<Guion> guiones, int certificado = 0);
    ~ServidorDePrueba();

    QString Url() const { return m_url; }
    int Conexiones() const { return m_conexiones; }
    /// Until so many links have done all that their scripts say, and what they have sent is there.
    void Espera(int acabados) const;
    /// What did not come as its script says. Waits until the links are closed; nobody can connect after it.
    QByteArray Errores();

private:
    void Escucha();
    void Atiende(int descriptor, const Guion& guion);
    void Para();

    const std::vector<Guion> m_guiones;
    const int m_certificado;
    int m_escucha = -1;
    QString m_url;
    std::atomic<int> m_conexiones = 0;
    std::atomic<int> m_acabados = 0;
    std::thread m_hilo;
    std::vector<std::thread> m_hilos; ///< of the listening thread until it ends
    std::mutex m_mutex;
    QByteArray m_errores;
};

// Steps of a script
ServidorDePrueba::Paso Recibe(const QByteArray& bytes);
/// A length of four bytes and what it announces, whatever that is.
ServidorDePrueba::Paso RecibeValor();
ServidorDePrueba::Paso Envia(const QByteArray& bytes);
ServidorDePrueba::Paso Calla(int ms);
ServidorDePrueba::Paso Corta();

/// Bytes from hexadecimal digits; blanks do not count.
QByteArray Hex(const char* cifras);
