#pragma once

#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/store/IndiceCajas.h"
#include "core/values/ZCIdentificadorRef.h"

#include <QHash>
#include <QList>
#include <QMap>
#include <QObject>
#include <QPointer>
#include <QSet>
#include <QStringList>

#include <atomic>
#include <functional>
#include <mutex>

class QThread;
class ZCBankItem;
class ZCIdentificadorTotal;
class ZCIdentificadorTotalConUsos;
class ZCInstalacionInfo;
class ZCInstanciaApp;
class ZCInstanciaDatos;
class ZCProgressModalDialog;
class ZCSitio;
class ZCZatpClientSocket;

/// The store of loaded boxes and known sites. Objects name each other by text; the store turns that text into objects.
/// There is one box object for each identifier, and everybody holds plain pointers into it. Look-ups and scripts run on
/// any thread; what loads, locks, saves, renames or closes runs on the thread that edits or connects.
class ZCMapEstibador : public QObject
{
    Q_OBJECT
public:
    // Look-up. Nothing here touches disk or network, waits for a lock, or searches inherited boxes.
    ZCMapCaja* GetCaja(const QString& id) const;
    ZCMapCaja* GetCajaByAlias(const QString& alias) const;
    /// The box part is an identifier, never an alias. A dotted path is followed from owner to owner.
    ZCMapObjeto* GetObjeto(EMITipoMapObjeto, const ZCIdentificadorRef&) const;
    /// By "box/identifier", as scripts write it; the box by alias or identifier.
    ZCMapObjeto* GetObjeto(EMITipoMapObjeto, const QString& senda) const;
    ZCMapObjeto* GetObjeto(EMITipoMapObjeto, const QString& caja, const QString& id) const;
    /// The full reference of "box/identifier". The object need not exist.
    bool ConvertStringToIdRef(const QString& senda, ZCIdentificadorRef&) const;
    ZCMapObjeto* GetControl(ZCMapObjeto* principal, const QString& senda) const;
    /// "identifier@name of the box", with "?" for a box that is not loaded.
    QString ObtenerIDLegible(const QString& ref) const;
    QString ObtenerIDLegible(const ZCIdentificadorRef&) const;
    /// A file or folder of a bank, by box identifier, "/" and its path there.
    ZCBankItem* GetFileScript(const QString& senda, ZCMapCaja** caja = nullptr) const;
    QString ObtenerPathLegibleFileScript(const QString& senda) const;
    QList<ZCMapCaja*> GetCajasDatos() const;
    QList<ZCMapCaja*> GetCajasAplicacion() const;
    std::recursive_mutex& GetMutex() const { return m_mutex; }
    /// Whether private objects are offered too. Programs that edit switch it on.
    bool GetModoEdicion() const { return m_modoEdicion; }
    void SetModoEdicion(bool b) { m_modoEdicion = b; }

    // Uses in all loaded boxes, appended
    void GetObjetosQueLoUsan(const ZCIdentificadorTotal&, QList<ZCIdentificadorTotalConUsos>&) const;
    void GetObjetosQueLoUsan(const ZCMapObjeto*, QList<ZCIdentificadorTotalConUsos>&) const;
    void GetObjetosQueUsanElScript(const QString& senda, QList<ZCIdentificadorTotal>&) const;

    // Scripts ready to run: includes and the macro "(CurrentProject)" resolved. The banks keep what people wrote.
    /// Returned and left in `salida`; empty when the path names no file.
    QByteArray GetFileScriptConIncludesResueltos(const QString& senda, QByteArray& salida);
    /// Of a text that is no file; `caja` is what "(CurrentProject)" stands for.
    QByteArray ResolverIncludesFileScript(const QByteArray& texto, const ZCMapCaja* caja = nullptr);
    /// For checking a text while it is edited: the macro stays.
    QByteArray ResolverIncludesFileScript_ModoEdicion(const QByteArray& texto) const;

    // Loading. A loaded box is never read again; null comes after a message. `nombre` is only shown, and `progreso` may
    // be null.
    /// With everything that the box inherits. Null also for a box of this identifier that has another type or site.
    ZCMapCajaDatos* LoadCajaDatos(const ZCSitio*, const QString& id, const QString& nombre,
                                  ZCProgressModalDialog* progreso);
    ZCMapCajaAplicacion* LoadCajaAplicacion(const ZCSitio*, const QString& id, const QString& nombre,
                                            ZCProgressModalDialog* progreso);
    ZCMapCajaDatos* LoadCajaDatosSinHerencia(const ZCSitio*, const QString& id, const QString& nombre,
                                             ZCProgressModalDialog* progreso);
    ZCMapCajaAplicacion* LoadCajaAplicacionSinHerencia(const ZCSitio*, const QString& id, const QString& nombre,
                                                       ZCProgressModalDialog* progreso);
    /// From the solution or else from a shared one, of its own server first. None has it: null without a message.
    ZCMapCaja* LoadCajaConRastreo(const ZCSitio*, const QString& id, const QString& nombre,
                                  ZCProgressModalDialog* progreso);
    /// True when all were found. Those missing are told once for the whole load.
    bool LoadCajasHeredadas(ZCMapCaja*, ZCProgressModalDialog* progreso);
    /// Takes over the box that stands next in a reply, with neither solution nor inherited boxes. When it is loaded
    /// already, that one counts. One that comes without content has no identifier: who fills it calls UnificaCaja.
    ZCMapCajaDatos* LoadCajaDatosFromZatp(ZCZatpClientSocket&, ZCProgressModalDialog* progreso);
    ZCMapCajaAplicacion* LoadCajaAplicacionFromZatp(ZCZatpClientSocket&, ZCProgressModalDialog* progreso);
    /// The one box of this identifier: another that was loaded before, and then this one is deleted, or this one.
    ZCMapCaja* UnificaCaja(ZCMapCaja*);
    /// Takes over a box from its uncompressed stream; null when that is bad or the box is loaded already.
    ZCMapCaja* LoadCajaFromData(const QByteArray& datos);
    /// Appends a header for each box of a solution. The caller owns them.
    bool LoadDirSitio(ZCSitio*, QList<ZCMapCaja*>& cajas);
    /// False for a modified box.
    bool CerrarCaja(ZCMapCaja*);
    /// Closes all boxes, modified or not.
    void CerrarAllCajas();

    // Editing
    ZCMapCajaDatos* NewCajaDatos(const ZCSitio* sitio = nullptr);
    ZCMapCajaAplicacion* NewCajaAplicacion(const ZCSitio* sitio = nullptr);
    /// Obtains the edit lock. With `mensaje` a refusal is told here. `releida`: a newer box was read into this one, and
    /// all its objects are others.
    bool BloquearCaja(ZCMapCaja*, bool mensaje, bool& releida);
    /// The same for a box that only follows a change of another one, until somebody asks for it by BloquearCaja.
    bool BloquearDePaso(ZCMapCaja*, bool mensaje, bool& releida);
    /// Whether nobody has asked to edit this locked box: the lock should go back once its changes are saved.
    bool EstaBloqueadaDePaso(const ZCMapCaja*) const;
    /// False for a modified box.
    bool DesbloquearCaja(ZCMapCaja*);
    /// Reads a newer version in, if the server has one, without taking the lock. False after a message.
    bool Actualiza(ZCMapCaja*);
    /// The same for all boxes of the solution's server, with one question: whoever decides by what is loaded, such as
    /// who uses an object, asks first. It runs events. False when the server does not answer within seconds: what is
    /// loaded has to do then, and the server is left alone until it has answered anybody.
    bool PonAlDia(const ZCSitio*);
    /// The files with unsaved versions of the box that had to give way to another one, the latest first.
    QStringList GetApartadas(const ZCMapCaja*) const;
    /// Puts one of them into the locked box, which is then modified. What was there is put aside in its turn.
    bool Repon(ZCMapCaja*, const QString& fichero);
    /// Signs in again with the password that the registry keeps, and obtains the locks again. Who has none, or whose
    /// password is refused, is asked for it by the program, unless `pregunta` is false.
    bool RenuevaSesion(const QString& servidor, bool pregunta = true);
    void SendMensajeErrorBloqueoCaja(const ZCMapCaja*, const QString& motivo);
    /// After a lost session: obtains the locks again that this program had on the server's boxes. False when one was
    /// refused; the unsaved changes of that box are put aside when somebody else has it.
    bool RepararBloqueosCajas(const QString& servidor);
    /// For programs that run a solution and change boxes in memory only.
    void SetBloqueoAllCajas();
    bool SaveCajaDatos(ZCMapCajaDatos*, bool desbloquear);
    bool SaveCajaAplicacion(ZCMapCajaAplicacion*, bool desbloquear);
    void RefreshNombreAndVersionHerenciasAllCajasModificadas();
    /// One rename or move has changed all of these. They belong together until they are saved; the first one is saved
    /// before the others.
    void AnotaCambiadas(const QList<ZCMapCaja*>&);
    /// The box, and all that have to be saved with it, in the order in which that is done.
    QList<ZCMapCaja*> GetCambiadasCon(ZCMapCaja*) const;
    /// Puts a main object into another box and carries its new reference through all boxes. Both boxes are locked.
    /// Null, and nothing changed, when that cannot be.
    ZCMapObjeto* MoverMapObjeto(ZCMapObjeto*, ZCMapCaja* destino);

    // Plural links: derived from the tables of all data boxes, never saved
    /// Those that a new box calls for. Boxes can use the same names, so that all links are derived anew: what they are
    /// called does not depend on which box came first.
    void CreaHistoricos(ZCMapCajaDatos*);
    void HeredarHistoricos_TablasExtension(ZCMapCajaDatos*);
    void ReinitHistoricos();

    // Solutions. The store owns those that it knows.
    QStringList GetServidores() const;
    QList<ZCSitio*> GetSitios() const;
    void GetSitiosDelServidor(const QString& servidor, QList<ZCSitio*>&) const;
    void GetSitiosCargados(QList<ZCSitio*>&) const;
    /// False when there is no readable list. Each folder with boxes counts as a local solution.
    bool LoadSitios();
    bool SaveSitios() const;
    /// What a server has told: known solutions are brought up to date, vanished ones go unless one of their boxes is
    /// loaded. The list stays the caller's.
    void SetSitiosDelServidor(const QString& servidor, const QList<ZCSitio*>&);
    /// The store takes the solution over when this succeeds.
    bool CrearSitio(ZCSitio*);
    bool ModificarSitio(ZCSitio*);
    /// Deletes the solution with all its boxes. False while one is loaded.
    bool EliminarSitio(ZCSitio*);
    bool EliminarCaja(const ZCSitio*, const QString& id);
    /// Copies a solution from the server `origen`, with a session for imports, to where `nuevo` says.
    bool ImportarSitio(const QString& origen, const QString& enganche, const ZCSitio& fuente, ZCSitio& nuevo);
    bool AdjuntarFichero(ZCSitio*, const QString& fichero);
    bool LoadFicheroAdjunto(const ZCSitio*, const QString& nombre, const QString& destino);
    /// Packs a solution, as it is stored, into one file with which it can be installed elsewhere (InstaladorSolucion).
    /// Both lists are for who reads the package. False after a message, and for a cancelled one; the old file stays.
    bool CrearInstalacion(const ZCInstalacionInfo&, const ZCSitio*, const QList<ZCInstanciaDatos>&,
                          const QList<ZCInstanciaApp>&, const QString& fichero, ZCProgressModalDialog*);
    /// Unpacks such a file into a folder. False after a message.
    bool LeerInstalacion(const QString& fichero, const QString& carpeta, ZCInstalacionInfo&);
    /// Keeps the sessions alive and learns who holds the locks, and of newer versions. Returns at once and says
    /// nothing: each server is asked on a thread of its own, and the event loop brings the answer.
    void Refresh();

    // Renames, carried through the loaded boxes. A box that has to change is locked first. True when one changed.
    bool OnChangeIDMapObjeto(EMITipoMapObjeto, const ZCIdentificadorRef& viejo, const ZCIdentificadorRef& nuevo);
    bool OnChangeIDMapObjeto(ZCMapObjeto*, const ZCIdentificadorPrimario& nuevo);
    bool OnChangeIDCampo(const ZCIdentificadorRef&, const ZCIdentificadorPrimario& nuevo);
    bool OnChangeIDIndice(const ZCIdentificadorRef&, const ZCIdentificadorPrimario& nuevo);
    bool OnChangeIDHistorico(const ZCIdentificadorRef&, const ZCIdentificadorPrimario& nuevo);
    bool OnChangeIDFuncionDll(const ZCIdentificadorRef&, const ZCIdentificadorPrimario& nuevo);

    /// Called by a box that has got another identifier or alias.
    void OnCajaIdentificada(const ZCMapCaja*);
    void OnObjetoDeleted(ZCMapObjeto* objeto) { emit signalObjetoDeleted(objeto); }

signals:
    /// Listeners compare the pointer and never follow it.
    void signalObjetoDeleted(ZCMapObjeto*);
    void signalCajaAdded(ZCMapCaja*);
    void signalCajaDeleted(const ZCMapCaja*);
    /// The lock has changed, or who has it, or the box was saved, or the server has a newer one.
    void signalCajaModified(const ZCMapCaja*);
    /// All objects of the box are about to go, and others have come. Whoever shows them lets go of them in between.
    void signalCajaPorReleer(ZCMapCaja*);
    void signalCajaReleida(ZCMapCaja*);
    /// The server has ended the session, and there is no password for another one. Who signs in does it in the slot.
    void signalPideSesion(const QString& servidor);
    /// All plural links, and the fields that lead to extension tables, are others.
    void signalHistoricosDerivados();

private:
    friend ZCMapEstibador* GetEstibador();

    ZCMapEstibador() = default;

    QList<ZCMapCaja*> GetCajas() const; ///< data boxes first
    void Reindexa();
    /// False, and the box deleted, when one of its identifier is there.
    bool Archiva(ZCMapCaja*);
    void Desarchiva(ZCMapCaja*);
    /// Puts a box in wherever a loaded one misses it.
    void LlenaHuecos(ZCMapCaja*);
    /// Reads and files; without a message.
    ZCMapCaja* LeeCaja(const ZCSitio*, const QString& id, const QString& nombre, ZCProgressModalDialog*,
                       unsigned short& error);
    ZCMapCaja* CargaCaja(ZCMapCaja::ECajaTipo, const ZCSitio*, const QString& id, const QString& nombre,
                         ZCProgressModalDialog*, bool conHerencia);
    void CompletaCarga(ZCMapCaja*, ZCProgressModalDialog*);
    /// At the end of the outermost load: derives the plural links, and tells what is missing.
    void TerminaCarga();
    ZCMapCaja* AceptaRecibida(ZCMapCaja*);

    bool Toma(ZCMapCaja*, bool mensaje, bool& releida);
    /// A code of the protocol. `aparte` says where the unsaved changes of a box are that was read anew.
    unsigned short Bloquea(ZCMapCaja*, bool& releida, QString& aparte);
    bool Relee(ZCMapCaja*, const QByteArray& datos, QString& aparte);
    void PonContenido(ZCMapCaja*, const QByteArray& datos);
    void AnotaBloqueo(const ZCMapCaja*);
    /// What a server has told of boxes, but for those that were locked or given back after `cuando`.
    void AnotaRefresco(quint64 cuando, const QStringList& ids, const QStringList& quienes,
                       const QList<unsigned int>& builds);
    void OlvidaCambiada(const ZCMapCaja*);
    void OnRefrescada(const QString& servidor, quint64 cuando, unsigned short error, const QStringList& ids,
                      const QStringList& quienes, const QList<unsigned int>& builds);
    bool SaveCaja(ZCMapCaja*, bool desbloquear);
    bool Propaga(const ZCMapCaja* origen, const std::function<bool(ZCMapCaja*)>& cambia);

    void OnHistoricoAfectado();
    void OlvidaScripts();

    mutable std::recursive_mutex m_mutex; ///< for the lists, not for look-ups
    QList<ZCMapCaja*> m_cajasDatos;
    QList<ZCMapCaja*> m_cajasAplicacion;
    QStringList m_servidores;
    QList<ZCSitio*> m_sitios;
    IndiceCajas m_porId;
    IndiceCajas m_porAlias;
    std::atomic<bool> m_modoEdicion{false};

    int m_cargando = 0;                ///< loads within each other
    QMap<QString, QString> m_ausentes; ///< boxes that this load has not found, with their names
    int m_renombrando = 0;
    QPointer<ZCMapCaja> m_renombrada;     ///< the box of what was renamed last, from which derived names follow
    QList<QList<ZCMapCaja*>> m_cambiadas; ///< together, the latest last
    QSet<const ZCMapCaja*> m_dePaso;
    int m_derivando = 0;            ///< the plural links are being derived
    bool m_derivaPendiente = false; ///< and will be on return to the event loop

    QHash<QString, QThread*> m_preguntas;   ///< by server
    QHash<QString, quint64> m_bloqueoDesde; ///< when the lock of a box changed last, by the clock below
    quint64 m_reloj = 0;
    bool m_renovando = false;

    std::mutex m_mutexScripts;
    QHash<QString, QByteArray> m_scripts; ///< resolved, by path
    quint64 m_generacionScripts = 0;      ///< a result begun in an earlier one is out of date
};

/// Never null, never destroyed: every project object's destructor calls it.
ZCMapEstibador* GetEstibador();
