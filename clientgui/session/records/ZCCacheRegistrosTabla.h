#pragma once

#include "core/records/ZCCampoObjeto.h"
#include "core/records/ZCDisenoTabla.h"
#include "core/records/ZCTabladir.h"

#include <QHash>
#include <QMap>
#include <QMultiHash>
#include <QSet>

#include <atomic>
#include <mutex>

class ZCRegistro;

/// What the client has read of one table on a server: records, by number and by their unique keys, numbers that have no
/// record, and the contents of object fields, by the keys that the records hold. Any thread.
///
/// Records that somebody has only walked through, in their thousands, are kept by number alone, as long as there is
/// room for them.
///
/// What arrives from the server goes in through a `Respuesta`, so that an answer that was long on its way never covers
/// something newer.
class ZCCacheRegistrosTabla
{
public:
    /// A request that is under way, made before it is sent. A record that has been written or dropped since then is not
    /// kept when it arrives.
    class Respuesta
    {
    public:
        /// Without a cache nothing is kept.
        explicit Respuesta(ZCCacheRegistrosTabla*);
        ~Respuesta();
        Respuesta(const Respuesta&) = delete;
        Respuesta& operator=(const Respuesta&) = delete;

        void Leido(ZCRegistro&);
        void LeidoDePaso(const ZCRegistro&);
        void NoExiste(zdir n);
        /// The record as this client has just stored it.
        void Escrito(ZCRegistro&);

    private:
        ZCCacheRegistrosTabla* const m_cache;
        quint64 m_desde = 0;
    };

    explicit ZCCacheRegistrosTabla(const ZCMapObjeto* tabla);
    ~ZCCacheRegistrosTabla();
    ZCCacheRegistrosTabla(const ZCCacheRegistrosTabla&) = delete;
    ZCCacheRegistrosTabla& operator=(const ZCCacheRegistrosTabla&) = delete;

    const ZCMapObjeto* GetTabla() const { return m_diseno->GetTabla(); }

    /// Replaces the copy with that number.
    void AddRegistro(ZCRegistro&);
    /// The record has changed or is gone. Whether it was here.
    bool RemoveRegistro(zdir n);
    /// False, and the record empty, when it is not here.
    bool GetRegistro(zdir n, ZCRegistro&) const;
    /// By a key of a unique index; false, and the record as it was, when it is not here.
    bool GetRegistro(const ZCIdentificadorPrimario& indice, const QByteArray& clave, ZCRegistro&) const;
    /// The bytes of many, in their order: none for one that is not here. Those of which nobody knows go to `faltan`.
    QVector<QByteArray> GetBytes(const QVector<quint32>& numeros, QVector<quint32>& faltan) const;
    /// The number alone; 0 when it is not here.
    zdir BuscaClave(const ZCIdentificadorPrimario& indice, const QByteArray& clave) const;
    void AddRegistroLibre(zdir n);
    /// The server has said that there is no record with that number.
    bool EsRegistroLibre(zdir n) const;
    /// Whether nobody has to be asked for that number: it is here, or known as free.
    bool Conoce(zdir n) const;
    unsigned int GetNumeroRegistros() const;

    void RemoveAllRegistros();
    /// Another number each time when all records have been dropped. Nobody knows then which of them have changed.
    quint64 GetVaciado() const;
    /// Makes room: what was read in passing, all at once, or else that many, going on where the last time ended.
    void RemoveAlgunosRegistros(int cuantos);
    /// Whether so many more can be kept that are read in passing. All tables share that room.
    bool CabenDePaso(int cuantos) const;
    void OlvidaDePaso();

    /// One of more than 32 MiB is not kept.
    void AddCampoObjeto(const QString& clave, const ZCCampoObjeto&);
    /// Of any size.
    void InsertNewCampoObjeto(const QString& clave, const ZCCampoObjeto&);
    bool GetCampoObjeto(const QString& clave, ZCCampoObjeto&) const;
    bool ContieneCampoObjeto(const QString& clave) const;
    unsigned int GetNumeroCampoObjetos() const;
    bool RemoveCampoObjeto(const QString& clave);
    void RemoveAllCampoObjetos();
    /// Makes room: one in a hundred.
    void RemoveAlgunCampoObjeto();

    void RemoveAll();
    /// Whether a change on the server could make anything here old. Contents never are.
    bool PuedeEnvejecer() const;

    // Bytes, estimated from the layout of the table.
    qint64 GetSizeMemoriaAreaRegistros() const;
    qint64 GetSizeMemoriaAreaObjetos() const;

private:
    /// An index of unique keys. Its key stands in the block of each record, behind a byte that says whether there is
    /// one.
    struct Indice
    {
        int k;
        int lugar;
        int longitud;
        QMultiHash<uint, zdir> numeros; ///< by the hash of the key
    };
    using Cerrojo = std::lock_guard<std::mutex>;

    QByteArray Bloque(ZCRegistro&) const;
    QByteArray Bytes(zdir n) const;
    void Pon(zdir n, const QByteArray& bloque);
    bool Quita(zdir n);
    void Vacia();
    void VaciaDePaso();
    void Copia(zdir n, const QByteArray& bloque, ZCRegistro&) const;
    zdir Busca(const ZCIdentificadorPrimario& indice, const QByteArray& clave) const;
    void Toca(zdir n);
    bool Tocado(zdir n, quint64 desde) const;
    void PonObjeto(const QString& clave, const ZCCampoObjeto&);
    bool QuitaObjeto(const QString& clave);

    const ZCDisenoTabla::Puntero m_diseno;
    int m_bytesPorRegistro;
    const int m_bytesDePaso; ///< of each record that was read in passing
    static std::atomic<qint64> ocupadoDePaso;
    mutable std::mutex m_cerrojo;
    QMap<zdir, QByteArray> m_registros; ///< the bytes of each record and its unique keys, in one block
    QHash<zdir, QByteArray> m_dePaso;   ///< the bytes of others, which somebody has walked through
    QMap<ZCIdentificadorPrimario, Indice> m_indices;
    QSet<zdir> m_libres;
    QMap<QString, ZCCampoObjeto> m_objetos;
    qint64 m_bytesObjetos = 0;
    zdir m_cursor = 0;
    QString m_cursorObjetos;

    int m_enCurso = 0;              ///< requests under way
    quint64 m_paso = 0;             ///< counts what is touched
    quint64 m_vaciado = 0;          ///< when everything was
    QHash<zdir, quint64> m_tocados; ///< when each number was last touched, while somebody has to know
};
