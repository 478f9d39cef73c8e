#pragma once

#include "core/records/ZCFichaEnlaces.h"

class ZCMainSucursalRun;
class ZCMainSucursalRunData;

/// The client's record at work: forms, lists, processes and scripts read and write through it, wherever the record is
/// kept. It belongs to one table of one data session, which outlives it, and to one thread.
///
/// Writing, and reading with a lock, throw ZCTransaccionException when the server has undone the transaction; reading
/// with a lock also when it is refused. The session has told the user what else went wrong.
class ZCClientFicha : public ZCFichaEnlaces
{
    Q_OBJECT
public:
    /// Without a stored record when there is no such table.
    ZCClientFicha(ZCMainSucursalRunData*, const ZCIdentificadorPrimario& tabla);
    /// Of any data box of the solution to which the session belongs.
    ZCClientFicha(ZCMainSucursalRun*, const ZCIdentificadorRef& tabla);
    /// With the other's contents.
    ZCClientFicha(const ZCClientFicha&);
    ~ZCClientFicha() override;

    /// Null when no data session runs the table.
    ZCMainSucursalRunData* GetSucursal() const { return m_sucursal; }
    const ZCIdentificadorPrimario& GetIDTabla() const { return m_idTabla; }
    /// Of the record; 0 without one.
    zdir GetDir() const { return GetRegistro() ? GetRegistro()->GetDir() : 0; }

    ZCCalculador* NuevoCalculador() override;
    void Init() override;

    bool Agregar(unsigned int trn) override;
    bool Leer(unsigned int n) override;
    /// Keeps the masters that are being filled in.
    bool LeerForRefresh(unsigned int n);
    bool LockLeer(unsigned int n, unsigned int trn) override;
    /// Whether the transaction has locked the record that it holds.
    bool EstaCerrada(unsigned int trn) const { return trn && m_cerrada.trn == trn && m_cerrada.n == GetDir(); }
    /// The other one has locked the record, and this one holds what has been read there.
    void TomaCerrada(const ZCClientFicha& otra);
    /// Locks the record that it holds, unless the transaction has done so and nothing has been written since. What has
    /// been changed in it stays, all else is as it is stored now. Throws as LockLeer does.
    bool CierraLeida(unsigned int trn);
    /// A record that nobody has locked is locked now, and merged with what others have written since it was read.
    bool Modificar(unsigned int trn) override;
    bool Eliminar(unsigned int trn) override;
    bool EliminarSinDesactualizar(unsigned int trn) override;
    bool ModificarNoAsegurada() override;
    /// Reads the record again, unless the cache still holds it as it is. True when it was read.
    bool Refresh();
    /// Reads the masters that it keeps again, and theirs, where the cache no longer holds them as they are. What
    /// somebody has typed in one stays. Whether any has changed.
    bool RefrescaMaestros();

    using ZCFichaEnlaces::LoadCampoObjeto;
    bool LoadCampoObjeto(const ZCIdentificadorPrimario& campo) override;

    bool ExisteEnIndicesClaveUnica(QList<ZCMapObjeto*>& indices) override;
    bool BuscaLeeKey(const ZCIdentificadorPrimario& indice, const char* clave, int posicion) override;
    /// By the code that the record holds, or by another, which is written into it first.
    bool BuscaLeeCodigo(const char* codigo, int posicion);
    /// The number alone; the record only takes the code.
    zdir BuscaCodigo(const char* codigo, int posicion);
    /// By the code that the record holds; false when it cannot be locked.
    bool BuscaLockLeeCodigo(unsigned int trn);
    bool BuscaLeeKeyCodigo(const QByteArray& clave);
    bool BuscaMultiLeeKeyCodigo(const ZCKeyArray& claves, ZCTabladir& halladas, ZCKeyArray& noHalladas) override;

    /// As BuscaLeeEntera, for what people have typed: capitals and accents do not count, also where the keys of the
    /// index differ in them.
    bool BuscaLeeTecleada(const ZCIdentificadorPrimario& indice, const QList<ZCDato>& valores, bool comienzo);
    /// Those among which people can mean a record by some values, when what they have typed answers so well to the best
    /// one (an EParecido).
    ZCTabladir BuscaTocayas(const ZCIdentificadorPrimario& indice, const QList<ZCDato>& valores, int parecido);

    // What the caches hold; these ask nobody. `clave` is what has to be read when it is not there.
    bool LeerFromCache(unsigned int n);
    bool BuscaLeeCodigoFromCache(QByteArray& clave);
    bool BuscaLeeKeyFromCache(const ZCIdentificadorPrimario& indice, const QByteArray& clave);
    /// Null for links without a way through the caches.
    ZCFicha* TicarMaestroFromCache(const ZCIdentificadorPrimario& campo, QByteArray& clave, bool& hallada);

    /// The master whose own field has this value, by the position in the index, which is looked for when none is given.
    /// Then the link field takes its code.
    ZCFicha* TicarMaestroOC(const ZCIdentificadorPrimario& campo, const ZCIdentificadorPrimario& campoMaestro,
                            const QString* valor, int posicion, const ZCMapObjeto* indice);
    /// With link and field of the master as one path.
    ZCFicha* TicarMaestroOC(const QString& ruta, const QString* valor, int posicion, const ZCMapObjeto* indice);

    /// The session, table and index of a plural link.
    ZCMainSucursalRunData* GetInfoHistorico(const ZCIdentificadorPrimario& plural, ZCIdentificadorPrimario& tabla,
                                            ZCIdentificadorPrimario& indice);

    // For ZCFichaEnlaces
    ZCFichaEnlaces* CrearFicha(const ZCIdentificadorRef& tabla) override;
    zdir BusKeyCual(int posicion, const ZCIdentificadorPrimario& indice, const char* clave,
                    QByteArray* hallada = nullptr) override;
    bool BusTdParte(const ZCIdentificadorPrimario& indice, const QByteArray& parte, ZCTabladir& lista) override;
    bool BuscaLockLeeKey(const ZCIdentificadorPrimario& indice, const char* clave, unsigned int trn) override;
    void PreparaLectura(const ZCTabladir&) override;

    /// The calling thread has had records changed that a transaction of its own may hold: a process on the server has
    /// run.
    static void AnotaEscritura();

signals:
    /// The record has another number than before.
    void dirChanged();

private:
    class Aviso;

    void Inicia(ZCMainSucursalRunData*, const ZCIdentificadorPrimario& tabla);
    bool EstaEnMemoria() const;
    QByteArray Clave(const ZCIdentificadorPrimario& indice, const char* clave) const;
    /// Runs a write. Masters change with it, and an undone transaction is an exception.
    template<class F>
    bool Escribe(F f);
    /// Makes sure that the transaction holds the record, and that it is up to date but for its own changes.
    bool Asegura(unsigned int trn);
    void AnotaCerrada(unsigned int trn);
    /// Sets the index when there is one; the record's key in it, or none when it cannot be computed.
    QByteArray ClaveCodigo(ZCIdentificadorPrimario& indice);
    /// Where the keys of an index differ in capitals and accents, all whose last value begins with the same letter.
    ZCTabladir BuscaMismaLetra(const ZCIdentificadorPrimario& indice, const QList<ZCDato>& valores);

    ZCMainSucursalRunData* m_sucursal = nullptr;
    ZCIdentificadorPrimario m_idTabla;
    int m_avisos = 0; ///< operations inside each other: the outermost one tells
    /// The transaction in which this object has locked its record, and what the thread had written by then.
    struct
    {
        unsigned int trn = 0;
        zdir n = 0;
        unsigned int escrituras = 0;
        bool deOtra = false; ///< another object has; what is written after that may meet what was typed here
    } m_cerrada;
};
