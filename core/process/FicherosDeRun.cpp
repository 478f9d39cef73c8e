#include "core/process/FicherosDeRun.h"

#include "core/process/VariablesDeRun.h"
#include "core/process/ZCDatosProceso.h"
#include "core/process/ZCProcesador.h"
#include "core/values/EscribeFichero.h"

#include <QDateTime>
#include <QDir>

#include <atomic>
#include <memory>

namespace {

constexpr qint64 caben = 64 << 20;
std::atomic<qint64> guardados{0}; ///< bytes, of all runs together

/// What a run has done to a file, as long as it may go back.
struct EnElDisco
{
    explicit EnElDisco(const QFileInfo& info)
        : ruta(info.absoluteFilePath()), fecha(info.lastModified()), permisos(info.permissions())
    {
    }
    EnElDisco(const EnElDisco&) = delete;
    EnElDisco& operator=(const EnElDisco&) = delete;
    ~EnElDisco()
    {
        guardados -= bytes.size();
        if (hecho)
            ZCProcesador::AnotaHecho();
    }

    bool Guarda()
    {
        QFile fichero(ruta);
        if (guardados + fichero.size() > caben || !fichero.open(QIODevice::ReadOnly))
            return false;
        bytes = fichero.readAll();
        guardados += bytes.size();
        return fichero.error() == QFileDevice::NoError;
    }
    /// Its folder may have gone, too, and somebody may have put another file there.
    bool Escribe() const
    {
        return !QFile::exists(ruta) && QDir().mkpath(QFileInfo(ruta).path()) &&
               EscribeFichero(ruta, [this](QIODevice& fichero) { return fichero.write(bytes) == bytes.size(); });
    }
    /// With its date, or the next attempt would take it for its own.
    void PonComoEstaba() const
    {
        QFile fichero(ruta);
        if (fichero.open(QIODevice::ReadOnly))
            fichero.setFileTime(fecha, QFileDevice::FileModificationTime);
        fichero.setPermissions(permisos);
    }

    const QString ruta;
    const QDateTime fecha;
    const QFile::Permissions permisos;
    QByteArray bytes;
    bool hecho = false;
};

/// Null when it does not go back, as what the run itself has made.
std::shared_ptr<EnElDisco> CambioEnElDisco(const QFile& fichero)
{
    constexpr qint64 msDesfase = 100; // by which a disk or a file server may date it too early
    const QFileInfo info(fichero);
    const ZCProcesador* const run = GetRunDelHilo();
    const bool vuelve = run && run->GetProcesadorPrincipal()->m_nTransaccion && info.isFile() && !info.isSymLink() &&
                        info.lastModified().toMSecsSinceEpoch() + msDesfase < VariablesDeRun::Comienzo();
    return vuelve ? std::make_shared<EnElDisco>(info) : nullptr;
}

template<class F>
void AnotaEnElRun(const std::shared_ptr<EnElDisco>& cambio, F deshaz)
{
    if (!cambio) {
        ZCProcesador::AnotaHecho();
        return;
    }
    cambio->hecho = true;
    VariablesDeRun::Anota([cambio, deshaz] {
        if (!deshaz(*cambio))
            return;
        cambio->hecho = false;
        cambio->PonComoEstaba();
    });
}

} // namespace

bool FicherosDeRun::Borra(QFile& fichero)
{
    std::shared_ptr<EnElDisco> cambio = CambioEnElDisco(fichero);
    if (cambio && !cambio->Guarda())
        cambio.reset();
    if (!fichero.remove())
        return false;
    AnotaEnElRun(cambio, [](const EnElDisco& suyo) { return suyo.Escribe(); });
    return true;
}

bool FicherosDeRun::Renombra(QFile& fichero, const QString& destino)
{
    const std::shared_ptr<EnElDisco> cambio = CambioEnElDisco(fichero);
    if (!fichero.rename(destino))
        return false;
    AnotaEnElRun(cambio, [ahora = QFileInfo(destino).absoluteFilePath()](const EnElDisco& suyo) {
        return QFile::rename(ahora, suyo.ruta);
    });
    return true;
}
