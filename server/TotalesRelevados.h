#pragma once

#include "core/records/VersionSiguiente.h"
#include "server/AportesDeRegistros.h"
#include "server/ZCRelevo.h"

class ZCAccesoDatos;

/// Whether a table that an earlier installation has taken away added to it.
bool SumabaUnaTablaIda(ZCConexion&, const ZCMapObjeto* total);
/// What tables that come back with their records begin to add, as the total has nothing of them.
QVector<Sumando> GetSumandosQueVuelven(ZCConexion&, const ZCRelevo&, const VersionSiguiente&);

/// The totals of the records over a new version. What people and processes have written in one is its own part: it is
/// what the total holds less what records add by the installed version, which alone can say so. From then on the total
/// is that and what records add by the next one.
///
/// A total that goes keeps what it holds. When it goes, or a table that adds to it, it is noted how much of it that
/// table has added, unless another one begins to add in its place. When both are there again, that is taken out, and
/// the records add what they say by now. So it does not matter who goes and comes back first.
class TotalesRelevados
{
public:
    /// While the installed version is loaded, and before anything has its next name.
    TotalesRelevados(ZCAccesoDatos&, const ZCRelevo&, const VersionSiguiente&);

    /// Puts aside what goes, when everything has its next name.
    void Aparta(ZCConexion&, bool conserva) const;
    /// The fields of a table, by their next names, that nobody else may put aside or give back.
    QSet<QString> GetCampos(quint32 tabla) const;

    /// Works them out when the next version is loaded with its records and indexes. Answers with the fields whose
    /// content has changed anywhere. Throws NoSeInstala for a sum that does not fit.
    QSet<const ZCMapObjeto*> Pon(ZCAccesoDatos&, bool conserva) const;

private:
    struct Total
    {
        quint32 tabla;
        QString campo;              ///< by its next name
        QHash<zdir, ZCDato> propia; ///< by record; what is not there is nothing
        QSet<quint32> yaSumaron;    ///< tables of which the own part holds what they have added
    };

    class Examen;

    /// What the field has no room for of its own part.
    static void ConservaDecimales(ZCConexion&, const Total&, const ZCMapObjeto* tabla);

    std::vector<Total> m_totales;
    /// Totals that stay as they are, and have no room for all of their own part.
    QVector<QPair<quint32, QString>> m_siguen;
    /// ...and that begin to add up now, with what they hold: it may have all of these records.
    QSet<QPair<quint32, QString>> m_empiezan;
    struct Dejado
    {
        QString enlaces; ///< their marks
        AportesDeRegistros::PorMaestro aportes;
    };
    /// What tables have added until one of the two goes now, by table and the mark of the total.
    QMap<quint32, QMap<QString, Dejado>> m_dejan;
    QVector<QPair<quint32, QString>> m_vuelven; ///< ...and where both are there again
};
