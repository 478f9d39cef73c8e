#pragma once

#include "core/values/ZCIdentificadorPrimario.h"

#include <QList>
#include <QSet>

#include <functional>
#include <vector>

enum EMITipoCampoPuntero : int;
class ZCClientFicha;
class ZCFormula;
class ZCMapObjeto;

/// The records of other tables and the contents that a formula reads, worked out once. A cell asks whether the caches
/// hold them before it computes the formula, so that painting never waits for the server.
class CaminoCampo
{
public:
    enum EEstado {
        Listo, ///< computing it asks nobody
        Falta, ///< something has to be read first, and has been asked for
        Server ///< the server has to be asked in any case: for plural records, or for what was not found
    };
    /// What is missing: a record by a key of an index, or without an index the content of an object field. False when
    /// it has been looked for already.
    using Pide =
        std::function<bool(ZCClientFicha& ficha, const ZCIdentificadorPrimario& indice, const QByteArray& clave)>;

    CaminoCampo() = default;
    CaminoCampo(const ZCFormula&, const ZCMapObjeto* tabla);

    /// For this record, whose masters are read from the caches on the way.
    EEstado Mira(ZCClientFicha&, const Pide&) const;
    /// Whose records it reads behind its own; an empty name when nobody knows.
    const QSet<QString>& GetTablas() const { return m_tablas; }
    bool LeeVariablesGlobales() const { return m_variables; }

private:
    /// What is read of one record.
    struct Nodo
    {
        ZCIdentificadorPrimario campo; ///< the link that leads here
        EMITipoCampoPuntero enlace{};
        ZCIdentificadorPrimario indice;
        QList<ZCIdentificadorPrimario> objetos; ///< fields whose content is read
        std::vector<Nodo> detras;
    };
    struct Analisis;

    static EEstado Mira(const Nodo&, ZCClientFicha&, const Pide&);

    Nodo m_raiz;
    bool m_server = false;
    bool m_variables = false;
    QSet<QString> m_tablas;
};
