#pragma once

#include "core/protocol/ZTarea.h"
#include "server/ZCAlmacenCajas.h"
#include "server/ZCBaseDatos.h"
#include "server/ZCCambios.h"
#include "server/ZCCarpetas.h"
#include "server/ZCCopias.h"
#include "server/ZCCorreo.h"
#include "server/ZCEncargos.h"
#include "server/ZCEnlace.h"
#include "server/ZCHilos.h"
#include "server/ZCIndicesComplejos.h"
#include "server/ZCInstancias.h"
#include "server/ZCMarchas.h"
#include "server/ZCProgramador.h"
#include "server/ZCSesiones.h"
#include "server/ZCTransacciones.h"
#include "server/ZCUsuarios.h"

#include <QElapsedTimer>
#include <QSslConfiguration>
#include <QTcpServer>

#include <condition_variable>
#include <list>
#include <shared_mutex>
#include <thread>

/// The database has been written by a newer server.
struct BaseMasNueva
{
};

/// The application server: what its parts share, and the port at which it listens. It is made and closed by the thread
/// of the program; each link has a thread of its own, so that a client holds up nobody but himself.
class ZCServidor : public QTcpServer
{
    Q_OBJECT
public:
    explicit ZCServidor(const QString& carpeta);
    /// Ends all links and sessions.
    ~ZCServidor() override;

    /// Opens the database, makes what is missing, and undoes what was left half done. Throws ErrorBase and
    /// BaseMasNueva.
    void Carga();

    const QString carpeta;
    ZCBaseDatos base;
    ZCSesiones sesiones;
    ZCUsuarios usuarios;
    ZCAlmacenCajas cajas;
    ZCInstancias instancias;
    ZCIndicesComplejos complejos;
    ZCTransacciones transacciones;
    ZCCambios cambios;
    ZCCorreo correo;
    AlmacenPorCodigo<ZTarea> tareas;
    ZCCarpetas carpetas;
    ZCMarchas marchas;
    ZCHilos hilos;
    ZCEncargos encargos;
    ZCCopias copias;
    ZCProgramador programador;

    /// For new links. Without a certificate there is no TLS. Any thread.
    QSslConfiguration GetTls() const
    {
        const std::lock_guard<std::mutex> cierre(m_mutexTls);
        return m_tls;
    }
    void SetTls(const QSslConfiguration& tls)
    {
        const std::lock_guard<std::mutex> cierre(m_mutexTls);
        m_tls = tls;
    }

    /// Why nothing may run in a session, as a code of the protocol: its account, or the right on which it relies, has
    /// been taken away. OK when it may.
    quint16 GetImpedimento(const ZCSesion&) const;
    /// To be called when accounts or groups have changed: ends what has lost its right. Any thread.
    void RevisaDerechos();

    /// Whether what solutions run here may touch this computer; with a path, that file or folder. The data folder is
    /// out of reach of all of them.
    bool PuedeSalir(const QString& ruta = {}) const;

    QList<FalloDePrueba> fallos;
    QString registroPeticiones; ///< a file that receives the bytes of all requests

    // The loaded boxes: whoever reads them holds the first, whoever loads or closes one the second. That one is refused
    // while a process runs, which may take its time.
    enum ELector { Peticion, Proceso };
    std::shared_lock<std::shared_mutex> LeeCajas(ELector lector = Peticion);
    /// Before a process lets go of its lock.
    void AcabaProceso() { --m_procesos; }
    std::unique_lock<std::shared_mutex> CambiaCajas();

protected:
    void incomingConnection(qintptr descriptor) override;

private:
    struct Hilo
    {
        std::thread hilo;
        qintptr descriptor;
        std::atomic<bool> terminado{false};
        std::atomic<quint32> cuenta{0}; ///< who is at its other end; 0 as long as nobody has shown a session
        bool despedido = false;
    };
    /// Refuses the database of a newer server.
    void CompruebaVersion();
    void RecogeHilos(bool todos);
    /// Ends a link, so that anybody can come in: of an account that has more than its share, or else one whose other
    /// end has not said who he is. False when all are about to end.
    bool HazSitio();
    /// Tells it, but not for each one.
    void CuentaRechazado();
    /// Until the server ends.
    void CadaSegundo(const std::function<void(int segundos)>& f);
    void Vigila();

    bool m_equipo = true; ///< solutions may touch this computer

    mutable std::mutex m_mutexTls;
    QSslConfiguration m_tls;
    std::mutex m_puertaCajas; ///< closed while somebody waits for the second lock, or readers would never let him in
    std::shared_mutex m_cajas;
    std::atomic<int> m_procesos{0}; ///< that hold the first lock
    std::list<Hilo> m_hilos;
    int m_rechazados = 0; ///< links, since the log has told it
    QElapsedTimer m_relojRechazados;

    std::thread m_vigilante; ///< looks after the sessions, and may have to wait for the database
    std::thread m_parador;   ///< ends what nobody waits for any more, and so waits for nobody itself
    std::mutex m_mutexVigilante;
    std::condition_variable m_despierta;
    bool m_termina = false;
};
