#pragma once

#include "core/records/ZCDisenoTabla.h"
#include "server/TablaGuardada.h"
#include "server/ZCBaseDatos.h"
#include "server/ZCSesiones.h"

#include <QSet>

#include <map>

class ZCAccesoDatos;
class ZCServidor;

/// The complex indexes of the data boxes. A key of theirs may read records of many tables, and whoever changes one of
/// those knows nothing of the index. So a change only notes its record, in the same write; the next search brings the
/// keys up to date, of all records whose keys had read that one.
///
/// Used under the server's lock for boxes.
class ZCIndicesComplejos
{
public:
    struct Indice
    {
        std::shared_ptr<const ZCDisenoIndice> diseno;
        QString caja;
        const ZCMapObjeto* primaria;
        const ZCMapObjeto* buscada;
        IndiceGuardado guardado;
    };
    using Progreso = std::function<void(int porCiento)>;

    explicit ZCIndicesComplejos(ZCServidor& servidor) : m_servidor(servidor) {}

    /// Makes the indexes of all loaded boxes ready. For who loads them.
    void Prepara(ZCConexion&);

    /// Refuses an index that the instance does not have.
    const Indice& Busca(quint32 instancia, const ZCIdentificadorPrimario&) const;
    /// Null when the server does not keep it.
    const Indice* Busca(const ZCMapObjeto* indice) const;
    /// To be called before a search, without a connection in hand.
    void PonAlDia(const Progreso& = {});
    /// The same inside a write.
    void PonAlDia(ZCAccesoDatos&);
    /// Computes all keys of an index anew.
    void Regenera(const Indice&, const Progreso&);

    /// A record has changed, or has changed back. Any thread, also without the lock for boxes.
    void Cambiada(ZCConexion&, quint32 tabla, quint32 n);
    /// The same for all records of a table; `Prepara` has to follow.
    void CambianTodas(ZCConexion&, quint32 tabla);

private:
    /// Whether keys may depend on its records.
    bool LaLeen(quint32 tabla);
    void AnotaTodas(ZCConexion&, quint32 tabla);
    /// Brings the keys of some changed records up to date, and answers how many.
    int PonAlgunas(ZCAccesoDatos&);
    void Vacia(ZCConexion&, const Indice&);
    void PonClaves(ZCAccesoDatos&, const Indice&, quint32 n);

    ZCServidor& m_servidor;
    std::map<quint32, Indice> m_indices;
    std::mutex m_mutex;                 ///< for the set
    QSet<quint32> m_tablas;             ///< that keys may read
    bool m_preparados = false;          ///< before that any may be
    std::atomic<bool> m_atrasado{true}; ///< set by each write that notes something, and until all of it is stored
};
