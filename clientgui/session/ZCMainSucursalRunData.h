#pragma once

#include "clientgui/session/ZCMainSucursalRun.h"
#include "core/records/ZCMultiTabladir.h"
#include "core/store/ZCInstanciaDatos.h"

#include <QStringList>

#include <atomic>
#include <mutex>

class QWidget;
class ZCCacheRegistrosTabla;
class ZCDecimal;
class ZCKeyArray;
class ZCKeydirArray;
class ZCMapCajaDatos;
class ZCMapObjeto;
class ZCMultiTabladir;
class ZCRegFileInfo;
class ZCRunTablaMemClient;
class ZCRunVariablesGlobalesClient;

/// The session with a data instance: the records of its tables, wherever they are kept. A table in memory answers here;
/// any other is asked of the server, with a cache in front of it. Arguments, codes and positions are the same for both.
///
/// Operations that take a record leave the code of a failure in it: 31 without a link, 1 for a lost one, 22 for a
/// record that does not exist, else the server's.
class ZCMainSucursalRunData : public ZCMainSucursalRun
{
    Q_OBJECT
public:
    explicit ZCMainSucursalRunData(ZCMainSucursalRun* raiz);
    ~ZCMainSucursalRunData() override;

    const ZCInstanciaDatos* GetInstancia() const override { return &m_instancia; }
    /// Null until the session is connected.
    const ZCMapCajaDatos* GetCaja() const;

    /// Connects this session and, after it, one for each instance that it inherits. `error` is the code of the last
    /// exchange with the server. With `nuevoEnganche` the session asks for an identifier of its own.
    bool Conectar(const QString& url, const QString& enganche, unsigned int instancia, const QString& caja,
                  unsigned short* error, bool nuevoEnganche, ZCProgressModalDialog*);
    // What a session gets when it connects, and loses at its end.
    void CreaCachesRegistros();
    void CreaVariablesGlobales();
    void CreaTablasEnMemoria();
    void RegistrateComoHistoricoEnMaestros();
    void DestruyeCachesRegistros();
    void DestruyeVariablesGlobales();
    void DestruyeTablasEnMemoria();

    // Tables
    /// Of any data box of the solution; null when none of its sessions runs it.
    ZCMapObjeto* GetMapTabla(const ZCIdentificadorRef&);
    bool EsTablaEnMemoria(const ZCIdentificadorPrimario& tabla) const;
    ZCRunTablaMemClient* GetTablaEnMemoria(const ZCIdentificadorPrimario& tabla) const
    {
        return m_tablasMemoria.value(tabla);
    }
    bool LoadInfoTabla(const ZCIdentificadorPrimario& tabla, ZCRegFileInfo&);
    ZCRunVariablesGlobalesClient* GetVariablesGlobales() const { return m_variables; }

    // Records. The table is that of the record; its number says which one where one is read, changed or deleted.
    bool LeerRegistro(ZCRegistro*);
    /// Asks nobody.
    bool LeerRegistroFromCache(ZCRegistro*);
    /// Brings the records of a list into the cache, with one request for those that are missing there.
    bool MultiLeerRegistros(ZCRegistro*, const ZCTabladir* lista);
    bool AgregarRegistro(unsigned int trn, ZCRegistro*);
    bool LockLeerRegistro(unsigned int trn, ZCRegistro*);
    bool ModificarRegistro(unsigned int trn, ZCRegistro*);
    bool BorrarRegistro(unsigned int trn, ZCRegistro*);
    /// Its masters keep what it has added to them.
    bool BorrarRegistroSinDesactualizar(unsigned int trn, ZCRegistro*);
    /// Without a lock: the server merges it with what others have changed since it was read.
    bool ModificarRegistroNoAsegurado(ZCRegistro*);
    /// Appends the unique-key indexes that hold a key of the record.
    bool ExisteEnIndicesClaveUnica(ZCRegistro*, QList<ZCMapObjeto*>& indices);

    // Contents of object fields, each under the key that the record holds
    bool LoadCampoObjeto(ZCRegistro*, const ZCIdentificadorPrimario& campo);
    /// Asks nobody. `clave` is what to ask for.
    bool LoadCampoObjetoFromCache(ZCRegistro*, const ZCIdentificadorPrimario& campo, QString& clave);
    // Into the cache
    bool LoadCampoObjeto(const ZCIdentificadorPrimario& tabla, const QString& clave);
    bool LoadMultiCampoObjeto(const ZCIdentificadorPrimario& tabla, const QStringList& claves);

    // Builds indexes and data anew. With `progreso` a dialog shows it, which only the thread of the interface may ask.
    bool RegenerarIndicesTabla(const ZCIdentificadorPrimario& tabla, bool progreso, QWidget* padre);
    bool RegenerarDatosTabla(const ZCIdentificadorPrimario& tabla, bool progreso, QWidget* padre);
    bool RegenerarIndiceComplejo(const ZCIdentificadorPrimario& indice, bool progreso, QWidget* padre);

    // Searches in an index. Keys have its length. `posicion` is an EPosicionClave seen from the key, which may be empty
    // where there is a position.
    /// The record's number, 0 when there is none.
    zdir BusKey(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& indice, const QByteArray& clave);
    /// Reads the record. Only this one looks into the cache first.
    bool BusLee(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& indice, const QByteArray& clave,
                ZCRegistro*);
    bool BusLockLee(unsigned int trn, const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& indice,
                    const QByteArray& clave, ZCRegistro*);
    zdir BusKeyCual(int posicion, const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& indice,
                    const QByteArray& clave, QByteArray* hallada = nullptr);
    bool BusLeeCual(int posicion, const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& indice,
                    const QByteArray& clave, ZCRegistro*);

    // Searches for lists, which are replaced. True when the search was made, whatever it found.
    bool BusTdLimites(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& indice,
                      const QByteArray& desde, const QByteArray& hasta, ZCTabladir&);
    bool BusTdParte(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& indice,
                    const QByteArray& parte, ZCTabladir&);
    bool BusTdPalabras(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& indice,
                       const QString& texto, bool todas, ZCTabladir&);
    bool BusTdTrozosPalabras(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& indice,
                             const QString& texto, ZCTabladir&);
    bool BusTkLimites(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& indice,
                      const QByteArray& desde, const QByteArray& hasta, ZCKeydirArray&);
    bool BusTkParte(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& indice,
                    const QByteArray& parte, ZCKeydirArray&);
    bool BusKeyMulti(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& indice,
                     const ZCKeyArray& claves, ZCTabladir&);
    /// Brings the records into the cache, too. The table is that of the record, which is used to read them.
    bool BusKeyMultiLeerRegistros(ZCRegistro*, const ZCIdentificadorPrimario& indice, const ZCKeyArray& claves,
                                  ZCTabladir&, ZCKeyArray& noHalladas);
    bool BusAll(const ZCIdentificadorPrimario& tabla, ZCTabladir&);
    // By the value of a field, with or without an index: as the record stores it, or as a text or number.
    bool BusCampoIgual(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& campo,
                       const QByteArray& valor, ZCTabladir&);
    bool BusCampoIgual(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& campo, const QString& valor,
                       ZCTabladir&);
    bool BusCampoIgual(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& campo,
                       const ZCDecimal& valor, ZCTabladir&);
    bool BusCampoLimites(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& campo,
                         const QByteArray& desde, const QByteArray& hasta, ZCTabladir&);
    bool BusCampoLimites(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& campo,
                         const QString& desde, const QString& hasta, ZCTabladir&);
    bool BusCampoLimites(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& campo,
                         const ZCDecimal& desde, const ZCDecimal& hasta, ZCTabladir&);

    // The same in a complex index, which finds records of its search table. The server alone has these keys.
    using ZCMainSucursalRun::BusKeyCualIC;
    using ZCMainSucursalRun::BusKeyIC;
    using ZCMainSucursalRun::BusLeeCualIC;
    using ZCMainSucursalRun::BusLeeIC;
    using ZCMainSucursalRun::BusLockLeeIC;
    using ZCMainSucursalRun::BusTdLimitesIC;
    using ZCMainSucursalRun::BusTdPalabrasIC;
    using ZCMainSucursalRun::BusTdParteIC;
    using ZCMainSucursalRun::BusTdTrozosPalabrasIC;
    zdir BusKeyIC(const ZCIdentificadorPrimario& indice, const QByteArray& clave);
    bool BusLeeIC(const ZCIdentificadorPrimario& indice, const QByteArray& clave, ZCRegistro*);
    bool BusLockLeeIC(unsigned int trn, const ZCIdentificadorPrimario& indice, const QByteArray& clave, ZCRegistro*);
    zdir BusKeyCualIC(int posicion, const ZCIdentificadorPrimario& indice, const QByteArray& clave,
                      QByteArray* hallada);
    bool BusLeeCualIC(int posicion, const ZCIdentificadorPrimario& indice, const QByteArray& clave, ZCRegistro*);
    bool BusTdLimitesIC(const ZCIdentificadorPrimario& indice, const QByteArray& desde, const QByteArray& hasta,
                        ZCTabladir&);
    bool BusTdParteIC(const ZCIdentificadorPrimario& indice, const QByteArray& parte, ZCTabladir&);
    bool BusTdPalabrasIC(const ZCIdentificadorPrimario& indice, const QString& texto, bool todas, ZCTabladir&);
    bool BusTdTrozosPalabrasIC(const ZCIdentificadorPrimario& indice, const QString& texto, ZCTabladir&);

    // Caches
    /// Of any table of the solution; null when none of its data sessions has it.
    ZCCacheRegistrosTabla* GetCacheRegistros(const ZCIdentificadorRef& tabla);
    /// Of a table of this session's box
    ZCCacheRegistrosTabla* GetCacheRegistros(const ZCIdentificadorPrimario& tabla) const
    {
        return m_caches.value(tabla);
    }
    QMapIterator<ZCIdentificadorPrimario, ZCCacheRegistrosTabla*> GetIteratorCachesRegistros() const
    {
        return {m_caches};
    }
    /// Asks the server what has changed since the last time, and exchanges the internal mail.
    bool RunControlRefresco(ZCMultiTabladir& cambios);
    /// Drops the records from the caches. True when one was there.
    bool RefrescaCacheRegistros(ZCMultiTabladir& cambios);
    /// Both, one thread at a time. True when the caches have changed, now or by `RefrescaSiHaceFalta` since the last
    /// call. Whoever shows a record that this program has written hears of it now, too.
    bool Refresca();
    /// Nobody names a record to its writer, but others may show it in this program: they hear of it by the next call of
    /// `AvisaEscritas`, as a refresh makes it.
    void AnotaEscrita(const ZCIdentificadorPrimario& tabla, zdir);
    void AvisaEscritas();
    /// Others may have written in any table, and no answer will name it.
    void AvisaDeTodas() const;
    /// Something that this program has done may have changed records that the caches hold. The next read that a cache
    /// would answer asks the server first.
    void AnotaPorRefrescar() { ++m_anotadas; }
    /// Views could not read what they show: they look again when a server answers.
    void AnotaPorMostrar() { m_haCambiado = true; }
    /// False when the server has not answered: nobody knows what the caches hold that is old.
    bool RefrescaSiHaceFalta();
    /// Whether a refresh could find anything old, or has found something that nobody has been told of.
    bool TieneAlgoEnCache() const;
    void VaciaCaches();
    /// When at least so much of the machine's memory is in use
    void LiberarCache(int porCiento);
    /// When the caches themselves have become too big
    void LiberarCache();

    // Plural records, whose tables may lie in a box that inherits this one
    ZCMainSucursalRunData* GetSucursalHistorica(const QString& idCaja);
    /// The session, table and index behind a plural link.
    ZCMainSucursalRunData* GetInfoHistorico(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& plural,
                                            ZCIdentificadorPrimario& tablaHistorico,
                                            ZCIdentificadorPrimario& indiceHistorico);
    void RegistralaComoHistoricoEnMaestros(ZCMainSucursalRunData*);

signals:
    void refrescoVariableGlobal(ZCIdentificadorPrimario idVariable);

private:
    friend class ClienteRun;

    /// Of a write or a lock on the server, which may have left other records changed, or undone.
    unsigned short CodigoEscritura(unsigned short codigo, unsigned int trn);
    bool TerminaEscritura(unsigned short codigo, int funcion, unsigned int trn, ZCRegistro*);
    /// What a lock has brought goes into the cache behind all that the server is telling of changes.
    void GuardaBloqueado(ZCRegistro&);
    bool Borra(unsigned int trn, ZCRegistro*, bool actualizaMaestros);
    zdir BuscaNumero(int posicion, int funcion, const ZCIdentificadorPrimario& tabla,
                     const ZCIdentificadorPrimario& indice, const QByteArray& clave, QByteArray* hallada);
    bool BuscaYLee(int posicion, int funcion, const ZCIdentificadorPrimario& tabla,
                   const ZCIdentificadorPrimario& indice, const QByteArray& clave, ZCRegistro*);
    bool PideCambios();
    bool HayQuePreguntar() const { return m_anotadas != m_preguntadas; }

    ZCInstanciaDatos m_instancia;
    QMap<ZCIdentificadorPrimario, ZCCacheRegistrosTabla*> m_caches;      ///< one for each table; owned
    QMap<QString, ZCMainSucursalRunData*> m_historicas;                  ///< by the boxes that inherit this one
    ZCRunVariablesGlobalesClient* m_variables = nullptr;                 ///< owned
    QMap<ZCIdentificadorPrimario, ZCRunTablaMemClient*> m_tablasMemoria; ///< owned
    std::recursive_mutex m_mutexRefresco;                                ///< who hears of new mail may read at once
    std::mutex m_mutexEscritas;
    ZCMultiTabladir m_escritas;                 ///< of which nobody has been told
    std::atomic<unsigned int> m_anotadas{0};    ///< reasons to ask for changes
    std::atomic<unsigned int> m_preguntadas{0}; ///< those that had been there when the last answer was asked for
    bool m_preguntando = false;                 ///< under `m_mutexRefresco`
    std::atomic<bool> m_haFaltado{false};       ///< the last question for what others have changed got no answer
    std::atomic<bool> m_haCambiado{false};      ///< a refresh that nobody has been told of has dropped something
};
