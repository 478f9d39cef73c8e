#pragma once

#include <QList>
#include <QMap>
#include <QMapIterator>
#include <QString>

#include <mutex>

class ZCCacheRegistrosTabla;
class ZCMainSucursalRun;
class ZCMainSucursalRunApp;
class ZCMainSucursalRunData;

/// The program's sessions with running instances, each once, by the number of the instance. It owns them. They come and
/// go only while no other thread works with them.
class ZCGestorSucursalesRun
{
public:
    virtual ~ZCGestorSucursalesRun() = default;

    /// The session with the application that the user has opened. Who connects it sets it.
    ZCMainSucursalRun* m_raiz = nullptr;

    void AddSucursalRunApp(ZCMainSucursalRunApp*);
    void AddSucursalRunData(ZCMainSucursalRunData*);
    QMapIterator<unsigned int, ZCMainSucursalRunData*> GetIteratorSucursalesDatos() const { return {m_datos}; }
    QMapIterator<unsigned int, ZCMainSucursalRunApp*> GetIteratorSucursalesApp() const { return {m_aplicaciones}; }
    ZCMainSucursalRunData* GetSucursalDatos(unsigned int instancia) const { return m_datos.value(instancia); }
    ZCMainSucursalRunApp* GetSucursalApp(unsigned int instancia) const { return m_aplicaciones.value(instancia); }
    // They log off, for at most a second in all.
    void DeleteAllSucursalesRun();
    void DeleteServerSucursalesRun(const QString& servidor);
    /// Tells the server that a session ends, unless it has not answered the one before.
    void Despide(const QString& servidor, const QString& enganche);

    // Refresh. True when records in the caches have changed.
    bool RunControlRefrescoSucursalRaiz();
    /// All but the root. After a transaction those without anything in their caches are left out; the control thread
    /// asks them all, because the server closes sessions that are silent for long.
    bool RunControlRefrescoSucursalesDatos(bool todas = false);
    void RunControlRefrescoSucursalesApp();
    /// In every data session, or where a cache has something: the next read that it would answer asks for the changes
    /// first.
    void AnotaPorRefrescar(bool dondeHayAlgo = false);
    void LiberarCache(int porCiento);
    void LiberarCache();
    /// For so many records that are about to be read in passing, those of other tables go.
    void HazSitioDePaso(const ZCCacheRegistrosTabla&, int cuantos);
    /// Those that the calling thread shares among its requests.
    void CierraSocketsAllSucursales();

    // Transactions that have written to tables in memory
    void AddTrnConTablasMemoria(unsigned int trn);
    /// Forgets it.
    bool CheckTrnConTablasMemoria(unsigned int trn);

    /// There was no line to undo it, and nobody else will: the server keeps all that it has written and locked, for
    /// everybody to see.
    void AnotaPorDeshacer(const ZCMainSucursalRun&, unsigned int trn);
    /// Undoes those, as soon as the server answers. True when it has.
    bool DeshaceAnotadas();
    /// Their session has ended, and they with it.
    void OlvidaAnotadas();

private:
    struct PorDeshacer
    {
        QString servidor, enganche; ///< a server that was started anew may have given its number to another one
        unsigned int trn;
    };
    void Borra(const QString* servidor);

    bool m_sinRespuesta = false; ///< to the last goodbye
    QMap<unsigned int, ZCMainSucursalRunData*> m_datos;
    QMap<unsigned int, ZCMainSucursalRunApp*> m_aplicaciones;
    std::mutex m_mutex; ///< for the lists below
    QList<unsigned int> m_trnConTablasMemoria;
    QList<PorDeshacer> m_porDeshacer;
};

ZCGestorSucursalesRun* GetGestorSucursalesRun();
