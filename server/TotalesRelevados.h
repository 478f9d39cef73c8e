#pragma once

#include "core/protocol/ZCCambioInstalacion.h"
#include "core/records/VersionSiguiente.h"
#include "server/AportesDeRegistros.h"
#include "server/ZCRelevo.h"

class ZCAccesoDatos;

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
    /// While the installed version is loaded, and before anything has its next name. With `soloMira` it is only good
    /// for what is said before `Pon`, and nothing is written.
    TotalesRelevados(ZCAccesoDatos&, const ZCRelevo&, const VersionSiguiente&, bool soloMira = false);

    /// Whether people may read something else in one than they do; `Pon` knows.
    bool PuedenCambiar() const { return m_puedenCambiar; }
    /// What people have to know of totals that go on: where they will be others, those that keep what a table has added
    /// that goes, while others go on, and those that begin to add up with what they hold.
    CambiosInstalacion GetCambios() const { return m_cambios.values(); }

    /// Puts aside what goes, when everything has its next name.
    void Aparta(ZCConexion&, bool conserva) const;
    /// The fields of a table, by their next names, that nobody else may put aside or give back.
    QSet<QString> GetCampos(quint32 tabla) const;

    /// Works them out when the next version is loaded with its records and indexes. Answers with the fields whose
    /// content has changed anywhere. Throws NoSeInstala for a sum that does not fit.
    QSet<const ZCMapObjeto*> Pon(ZCAccesoDatos&, bool conserva);

private:
    struct Total
    {
        quint32 tabla;
        QString campo;              ///< by its next name
        QHash<zdir, ZCDato> propia; ///< by record; what is not there is nothing
        QSet<quint32> yaSumaron;    ///< tables of which the own part holds what they have added
        bool sumaba = false;        ///< people have read it as the sum of this and `aportes`
        AportesDeRegistros::PorMaestro aportes = {};
    };

    class Examen;

    /// A line about a total of the next version; `marca` tells which.
    void Anota(quint32 tabla, const ZCMapObjeto* total, const QString& campo, int registros, const QString& marca = {});
    /// What the field has no room for of its own part.
    static void ConservaDecimales(ZCConexion&, const Total&, const ZCMapObjeto* tabla);

    std::vector<Total> m_totales;
    bool m_puedenCambiar = false;
    QMap<QString, ZCCambioInstalacion> m_cambios; ///< by what they say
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
