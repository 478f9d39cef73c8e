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

/// What a run has deleted, as long as it may come back.
class Borrado
{
public:
    explicit Borrado(const QFileInfo& info)
        : m_ruta(info.absoluteFilePath()), m_fecha(info.lastModified()), m_permisos(info.permissions())
    {
    }
    Borrado(const Borrado&) = delete;
    Borrado& operator=(const Borrado&) = delete;
    ~Borrado()
    {
        guardados -= m_bytes.size();
        if (m_borrado)
            ZCProcesador::AnotaHecho();
    }

    bool Guarda()
    {
        QFile fichero(m_ruta);
        if (guardados + fichero.size() > caben || !fichero.open(QIODevice::ReadOnly))
            return false;
        m_bytes = fichero.readAll();
        guardados += m_bytes.size();
        return fichero.error() == QFileDevice::NoError;
    }
    void AnotaBorrado() { m_borrado = true; }
    /// With its date, or the next attempt would take it for its own. Its folder may have gone, too, and somebody may
    /// have put another file there.
    void Repon()
    {
        if (QFile::exists(m_ruta) || !QDir().mkpath(QFileInfo(m_ruta).path()) ||
            !EscribeFichero(m_ruta, [this](QIODevice& f) { return f.write(m_bytes) == m_bytes.size(); }))
            return;
        m_borrado = false;
        QFile fichero(m_ruta);
        if (fichero.open(QIODevice::ReadOnly))
            fichero.setFileTime(m_fecha, QFileDevice::FileModificationTime);
        fichero.setPermissions(m_permisos);
    }

private:
    const QString m_ruta;
    const QDateTime m_fecha;
    const QFile::Permissions m_permisos;
    QByteArray m_bytes;
    bool m_borrado = false;
};

/// Not what the run itself has made, and nothing once it may have stored what it has read there.
bool PuedeVolver(const QFileInfo& info)
{
    constexpr qint64 msDesfase = 100; // by which a disk or a file server may date it too early
    const ZCProcesador* const run = GetRunDelHilo();
    const ZCProcesador* const raiz = run ? run->GetProcesadorPrincipal() : nullptr;
    return raiz && raiz->m_nTransaccion && !raiz->m_bTransaccionFinalizada && info.isFile() && !info.isSymLink() &&
           info.lastModified().toMSecsSinceEpoch() + msDesfase < VariablesDeRun::GetComienzo().ms;
}

} // namespace

bool FicherosDeRun::Borra(QFile& fichero)
{
    const QFileInfo info(fichero);
    const auto borrado = PuedeVolver(info) ? std::make_shared<Borrado>(info) : nullptr;
    const bool vuelve = borrado && borrado->Guarda();
    if (!fichero.remove())
        return false;
    if (vuelve) {
        borrado->AnotaBorrado();
        VariablesDeRun::Anota([borrado, hechos = VariablesDeRun::GetComienzo().hechos] {
            if (ZCProcesador::GetHechos() == hechos)
                borrado->Repon();
        });
    } else {
        ZCProcesador::AnotaHecho();
    }
    return true;
}
