#pragma once

#include "core/records/ZCTablaRegistros.h"

#include <map>

/// A record gets another code, and all that names it goes with it: the records of its plurals, those that extend it,
/// and on from each whose own code changes by that. First every record says the new code. Only then does anybody run,
/// add up or look: to them, a link that leads to the same record in other words has not changed.
///
/// Each step is false, with the error in the new record, when the change is refused.
class ZCTablaRegistros::Traslado
{
public:
    /// `nuevo` is about to be stored, and its old bytes are those that are. With `dispara` the triggers run of those
    /// that go with it.
    Traslado(ZCTablaRegistros& tabla, unsigned int trn, ZCRegistro& nuevo, bool dispara)
        : m_tabla(tabla), m_trn(trn), m_nuevo(nuevo), m_dispara(dispara)
    {
    }

    /// Finds, locks and reads them by the old code, and writes nothing. Where the record names itself, it does so by
    /// its new code from here on.
    bool Busca();
    /// Once the record itself is stored.
    bool Guarda();
    /// Tells their masters.
    bool Suma();
    /// Runs the triggers of those that are still there. Then those follow that another store keeps.
    bool Dispara();

private:
    struct Ficha
    {
        ZCTablaRegistros* tabla; ///< null in another store
        ZCRegistro registro;     ///< with the old bytes of before
    };
    /// The codes that records of one table had, with their numbers.
    struct Codigos
    {
        ZCDisenoTabla::Puntero diseno;
        QHash<QByteArray, zdir> antes;
    };

    bool SiguenA(const Ficha& maestra);
    bool SiguenExtensiones(const Ficha& maestra, ZCFicha& antes);
    /// Null when it is gone. `ficha` is one of its table, to read it with.
    Ficha* Toma(ZCFicha& ficha, zdir n);
    void Nombra(Ficha&, const Ficha& maestra, const QByteArray& codigo) const;
    /// As in ZCFicha. Most of those that go with a record name it in the same words.
    QByteArray GetClaveDelMaestro(const ZCRegistro&, int i, const ZCDisenoTabla::Puntero& maestro) const;
    /// The number of the record that a link named, if that has got another code since; else 0.
    zdir GetMaestroDeAntes(const ZCRegistro& antes, int i) const;
    bool LlevaClaves(Ficha&);

    ZCTablaRegistros& m_tabla;
    const unsigned int m_trn;
    ZCRegistro& m_nuevo;
    const bool m_dispara;
    std::vector<std::unique_ptr<Ficha>> m_fichas;
    QHash<QPair<const ZCMapObjeto*, zdir>, Ficha*> m_tomadas;
    std::map<ZCIdentificadorRef, Codigos> m_codigos;
    /// The last key that has been worked out, and of what.
    struct Clave
    {
        ZCDisenoTabla::Puntero diseno, maestro;
        int campo = -1;
        QByteArray dice, clave;
    };
    mutable Clave m_clave;
};
