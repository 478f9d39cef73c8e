#pragma once

#include "examples/ribera/Sesion.h"

#include <QDir>
#include <QLockFile>
#include <QProcess>

#include <memory>

/// A server of one's own on this computer, with all that it keeps in one folder. Whoever comes first starts it; others
/// that come while it runs work with the same one, and it does not stop before they have left.
class ServidorLocal
{
public:
    /// Starts the server, or finds the one that runs. Without a port it gets its last one. Throws an Aviso.
    ServidorLocal(const QString& carpeta, const QString& puerto, const QStringList& opciones = {});
    /// Stops the server when it is ours and nobody else works with it any more.
    ~ServidorLocal();
    ServidorLocal(const ServidorLocal&) = delete;
    ServidorLocal& operator=(const ServidorLocal&) = delete;

    bool EsPropio() const { return m_anfitrion.isLocked(); }
    const Acceso& GetAcceso() const { return m_acceso; }
    /// 0 when it is not ours.
    qint64 GetProceso() const { return m_proceso.processId(); }
    QString GetFicheroPassword() const { return m_carpeta.filePath(QStringLiteral("clave")); }
    /// Whoever has changed the password in the client is asked for it on the terminal, once. Throws an Aviso when it
    /// lets nobody in.
    void CompruebaPassword();
    /// The solution is there: others may come in.
    void Abre();
    /// The days of work follow one another. Free again when this object goes, or by `unlock`.
    QLockFile& EsperaTurno();
    /// Until Ctrl+C, or until the server ends by itself: false then.
    bool EsperaOrden();

private:
    class Proceso : public QProcess
    {
        void setupChildProcess() override;
    };

    void GuardaPassword(const QByteArray&) const;
    void LeePassword();
    bool Entra();
    void Arranca(const QString& puerto, const QStringList& opciones);

    QDir m_carpeta;
    Acceso m_acceso;
    QLockFile m_anfitrion;
    QLockFile m_turno;
    std::unique_ptr<QLockFile> m_invitado;
    Proceso m_proceso;
};
