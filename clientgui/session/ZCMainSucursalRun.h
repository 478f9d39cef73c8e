#pragma once

#include "clientgui/session/EstadoTransaccion.h"
#include "core/protocol/ZUser.h"
#include "core/records/ZCTabladir.h"
#include "core/values/ZCDato.h"
#include "core/values/ZCIdentificadorPrimario.h"

#include <QHash>
#include <QMap>
#include <QMapIterator>
#include <QObject>
#include <QSet>
#include <QString>

#include <atomic>
#include <functional>
#include <memory>
#include <mutex>

class ZCDatosProceso;
class ZCIdentificadorRef;
class ZCInstancia;
class ZCMainSucursalRunApp;
class ZCMainSucursalRunData;
class ZCProgressModalDialog;
class ZCRegistro;
class ZCRunVariables;
struct ConexionInstancia;

/// The client's session with one installed instance of a solution. The sessions form a graph under that of the
/// application which the user has opened: each knows the root, and its children, which are the instances that its own
/// one inherits. The registry (ZCGestorSucursalesRun) owns them all, and alone deletes them.
///
/// An operation is one request to the server. It answers false after having told what went wrong, and throws nothing.
/// Any thread may call them once the whole graph is connected.
class ZCMainSucursalRun : public QObject
{
    Q_OBJECT
public:
    /// Logs the session off.
    ~ZCMainSucursalRun() override;

    virtual const ZCInstancia* GetInstancia() const = 0;
    bool EsDatos() const { return m_esDatos; }
    /// This one when it is the root itself.
    ZCMainSucursalRun* GetRaiz() { return m_raiz ? m_raiz : this; }
    const ZCMainSucursalRun* GetRaiz() const { return m_raiz ? m_raiz : this; }
    bool EsRaiz() const { return !m_raiz; }

    /// What processors that work in this session reach.
    ZCDatosProceso& GetDatosProceso() const { return *m_datosProceso; }

    /// "zatp://" or "zatps://", without user or password.
    const QString& GetServidor() const { return m_servidor; }
    /// The session's identifier, which goes with every request. A copy: a new login changes it.
    QString GetEnganche() const;
    const QString& GetIPRemota() const { return m_ipRemota; }
    const QString& GetIPLocal() const { return m_ipLocal; }

    /// For this session and all below it.
    void SetUsuario(const QString& nombre, const ZUser&);
    const QString& GetNombreUsuario() const { return m_nombreUsuario; }
    const ZUser& GetUsuario() const { return m_usuario; }
    /// As the server has said last. Any thread.
    bool EsAdministrador() const { return m_administrador; }
    /// The folder with the server's boxes and attached files, as formulas see it.
    const QString& GetPathCache() const { return m_pathCache; }

    // The graph. Null when the instance is neither this one's nor below it.
    ZCMainSucursalRun* GetSucursalHija(unsigned int instancia);
    ZCMainSucursalRun* GetSucursalHija(const QString& idCaja);
    /// From the root; null when no data session runs the box of the reference. `id` receives what the reference names.
    ZCMainSucursalRunData* GetSucursalDatos(const ZCIdentificadorRef&, ZCIdentificadorPrimario& id);
    ZCMainSucursalRunApp* GetSucursalCesta(const ZCIdentificadorRef&, ZCIdentificadorPrimario& id);
    QMapIterator<unsigned int, ZCMainSucursalRun*> GetIteratorSucursalesHijas() const { return {m_hijas}; }
    /// Not connected yet.
    ZCMainSucursalRunData* CreaSucursalDatosHija(unsigned int instancia);
    ZCMainSucursalRunApp* CreaSucursalAppHija(unsigned int instancia);

    // Global variables, of any data box of the solution. Reading one that the server keeps is a request each time.
    /// The stored value itself: for one thread, or for variables that nobody else writes. Null when there is none.
    ZCDato* GetVariableGlobal(const ZCIdentificadorRef&);
    ZCDato* GetVariableGlobal(const ZCIdentificadorRef&, int indice);
    /// A copy; an element of an array by its index, any other variable with -1. False when there is none.
    bool LeeVariableGlobal(const ZCIdentificadorRef&, int indice, ZCDato&);
    void SetVariableGlobal(const ZCIdentificadorRef&, const ZCDato&);
    bool SetVariableGlobal(const ZCIdentificadorRef&, int indice, const ZCDato&);
    int GetVariableGlobal_ArraySize(const ZCIdentificadorRef&);
    /// Appends those of this session and of all below it, each once.
    void GetAllRunVariables(QList<ZCRunVariables*>&);

    // Searches by the full reference of a complex index, as those of ZCMainSucursalRunData.
    zdir BusKeyIC(const ZCIdentificadorRef& indice, const QByteArray& clave);
    bool BusLeeIC(const ZCIdentificadorRef& indice, const QByteArray& clave, ZCRegistro*);
    bool BusLockLeeIC(unsigned int trn, const ZCIdentificadorRef& indice, const QByteArray& clave, ZCRegistro*);
    zdir BusKeyCualIC(int posicion, const ZCIdentificadorRef& indice, const QByteArray& clave, QByteArray* hallada);
    bool BusLeeCualIC(int posicion, const ZCIdentificadorRef& indice, const QByteArray& clave, ZCRegistro*);
    bool BusTdLimitesIC(const ZCIdentificadorRef& indice, const QByteArray& desde, const QByteArray& hasta,
                        ZCTabladir&);
    bool BusTdParteIC(const ZCIdentificadorRef& indice, const QByteArray& parte, ZCTabladir&);
    bool BusTdPalabrasIC(const ZCIdentificadorRef& indice, const QString& texto, bool todas, ZCTabladir&);
    bool BusTdTrozosPalabrasIC(const ZCIdentificadorRef& indice, const QString& texto, ZCTabladir&);

    // Transactions. After the end of one the caches of all sessions are brought up to date.
    bool IniciarTransaccion(const QString& nombre, unsigned int* trn);
    /// One that has been begun ahead, in whatever session of the login; 0 without one. The server may have forgotten it
    /// since, so it is only for who can write again what is lost. Whoever takes one will soon want another.
    unsigned int TomaPreparada();
    /// Of the root, in a thread for which nobody waits: begins that.
    void PreparaTransaccion();
    bool FinalizarTransaccion(unsigned int trn);
    bool AbortarTransaccion(unsigned int trn);
    unsigned int GetNumeroDataOperacionesTransaccion(unsigned int trn);
    /// Takes back what has been written since the transaction had so many operations. False when the server cannot.
    bool VuelveTransaccion(unsigned int trn, unsigned int operaciones);
    bool IsEngancheActivo();

    // Runs a process of the session's box on the server and waits for its end. `variables` is the block of modified
    // variables, which may be null; it comes back changed, as do result, record and list if the process gives them.
    // `codigo` tells why a run has failed: 30 and 51 say that the server has undone the transaction.
    bool ServerRunProcesoSinOrigen(const ZCIdentificadorPrimario& proceso, unsigned int trn, QByteArray* variables,
                                   ZCDato& resultado, ZCRegistro* ficha, ZCTabladir* lista,
                                   unsigned short* codigo = nullptr);
    bool ServerRunProcesoFicha(const ZCIdentificadorPrimario& proceso, unsigned int trn, ZCRegistro* origen,
                               QByteArray* variables, ZCDato& resultado, ZCRegistro* ficha, ZCTabladir* lista,
                               unsigned short* codigo = nullptr);
    bool ServerRunProcesoLista(const ZCIdentificadorPrimario& proceso, unsigned int trn, ZCTabladir* origen,
                               QByteArray* variables, ZCDato& resultado, ZCRegistro* ficha, ZCTabladir* lista,
                               unsigned short* codigo = nullptr);
    // Leaves it with the server. True when it was accepted.
    bool ServerRunProcesoSinOrigen_Asincrono(const ZCIdentificadorPrimario& proceso, QByteArray* variables);
    bool ServerRunProcesoFicha_Asincrono(const ZCIdentificadorPrimario& proceso, ZCRegistro* origen,
                                         QByteArray* variables);
    bool ServerRunProcesoLista_Asincrono(const ZCIdentificadorPrimario& proceso, ZCTabladir* origen,
                                         QByteArray* variables);

    /// The operations by the names that messages give them, in the order of these.
    enum EFuncion {
        fnIniciarTransaccion,
        fnFinalizarTransaccion,
        fnAbortarTransaccion,
        fnIsEngancheActivo,
        fnLoadInfoTabla,
        fnLeerRegistro,
        fnMultiLeerRegistros,
        fnAgregarRegistro,
        fnLockLeerRegistro,
        fnModificarRegistro,
        fnBorrarRegistro,
        fnBorrarRegistroSinDesactualizar,
        fnModificarRegistroNoAsegurado,
        fnExisteEnIndicesClaveUnica,
        fnLoadCampoObjeto,
        fnLoadCampoObjetoACache,
        fnLoadMultiCampoObjeto,
        fnBusKey,
        fnBusLee,
        fnBusLockLee,
        fnBusKeyCual,
        fnBusLeeCual,
        fnBusTdLimites,
        fnBusTdPalabras,
        fnBusTdTrozosPalabras,
        fnBusTkLimites,
        fnBusKeyMulti,
        fnBusKeyMultiLeerRegistros,
        fnBusAll,
        fnBusCampoIgual,
        fnBusCampoLimites,
        fnRunControlRefrescoDat,
        fnRunControlRefrescoApp,
        fnServerRunProcesoSinOrigen,
        fnServerRunProcesoFicha,
        fnServerRunProcesoLista,
        fnBusKeyIC,
        fnBusLeeIC,
        fnBusLockLeeIC,
        fnBusKeyCualIC,
        fnBusLeeCualIC,
        fnBusTdLimitesIC,
        fnBusTdPalabrasIC,
        fnBusTdTrozosPalabrasIC,
        fnServerRunProcesoSinOrigenAsincrono,
        fnServerRunProcesoFichaAsincrono,
        fnServerRunProcesoListaAsincrono
    };
    static QString GetNombreFuncion(int funcion);

    /// What every operation does with the code of its request: true for 0; else it tells the user, once, what has not
    /// been told yet. `objeto` is the table, index or process concerned.
    bool Informa(unsigned short codigo, int funcion, const ZCIdentificadorPrimario& objeto = {});
    bool Informa(unsigned short codigo, const QString& operacion, const ZCIdentificadorPrimario& objeto = {});
    /// The same where a refusal of the server is no news: only the link and the session's end are told.
    bool InformaEnlace(unsigned short codigo, const QString& operacion);

signals:
    /// Records in the caches, or in tables in memory, may have changed: views look again.
    void refrescoCache();
    /// Of the root, once: the server does not know the session any more. `ClienteRun::Renueva` goes on.
    void engancheCaducado();
    /// Of the root, after that: somebody has asked the server for something all the same, or a run that he has started.
    void faltaSesion();
    /// Of the root, from any thread, for each request that finds no server. No message need have told of it yet.
    void servidorAusente();
    /// The same for those that nobody has ordered, and find no session.
    void sesionAcabada();
    /// Of the root, from any thread: the server is to be asked at once for what has changed.
    void hayQuePreguntar();
    /// Of the root, from any thread: what was written in the transaction is not stored, and nobody writes it again.
    void transaccionDeshecha(unsigned int trn);

protected:
    explicit ZCMainSucursalRun(ZCMainSucursalRun* raiz, bool esDatos = false);

    /// Asks the server for the instance, as ZCMainSucursalRunApp::Conectar and that of the data session tell.
    using PideInstancia = std::function<unsigned short(const QString& enganche, bool nuevoEnganche, unsigned int build,
                                                       const QString& carpetaAdjuntos, ConexionInstancia&)>;
    /// Connects this session alone and loads the box of its instance. After a failure it has nothing to log off from.
    bool ConectaInstancia(const QString& url, const QString& enganche, const QString& caja, unsigned short* error,
                          bool nuevoEnganche, ZCInstancia&, const PideInstancia&);
    /// Those that the instance inherits, unless the registry has them.
    bool ConectaHijas(unsigned short* error, ZCProgressModalDialog*);
    /// Once the whole graph stands: what boxes and records of one instance need of the others.
    bool CompletaConexion();
    /// Connects this session anew and all below it, with the boxes that are loaded. A code of the protocol;
    /// errorCajaDesconocida when the server keeps the records otherwise than a loaded box says, or has other ones.
    unsigned short RenuevaConexion(const QString& enganche, bool nuevoEnganche, QSet<ZCMainSucursalRun*>& renovadas);
    /// What follows the end of a transaction: true when records here have changed, and then views have been told.
    bool RefrescaTrasTransaccion(unsigned int trn);
    /// The same after something has been stored, without a wait: another thread asks what has changed, and tells the
    /// views. `anota`: other records may have changed with it, and who reads one from a cache waits for the answer.
    void RefrescaSinEsperar(bool anota = true);
    /// What follows a process on the server; inside a transaction it is only noted.
    bool TerminaProceso(unsigned short codigo, int funcion, const ZCIdentificadorPrimario& proceso, unsigned int trn,
                        unsigned short* aQuien);

    QMap<unsigned int, ZCMainSucursalRun*> m_hijas;
    QMap<QString, ZCMainSucursalRun*> m_hijasPorCaja;

private:
    void AvisaAusencia(unsigned short codigo);
    bool HaCaducado() const;
    friend class ClienteRun;
    friend class ZCGestorSucursalesRun;

    Confirmacion AveriguaFinal(unsigned int trn);
    void SetConexion(const QString& servidor, const QString& enganche);
    void SetEnganche(const QString&);

    const bool m_esDatos;
    ZCMainSucursalRun* const m_raiz;
    const std::unique_ptr<ZCDatosProceso> m_datosProceso;
    QString m_servidor;
    mutable std::mutex m_mutexEnganche;
    QString m_enganche;
    std::atomic<bool> m_porPreparar{false}; ///< of the root, as the next one
    std::atomic<unsigned int> m_preparada{0};
    std::atomic<bool> m_caducado{false};          ///< of the root: that the session has ended has been told
    QHash<QString, ZCMainSucursalRun*> m_porCaja; ///< of the root: all sessions
    QString m_nombreUsuario;
    ZUser m_usuario;
    std::atomic<bool> m_administrador{false};
    QString m_pathCache;
    QString m_ipRemota, m_ipLocal;
};
