/*
 * Carries totals, fields to which records of other tables add, over to the next version of a
 * solution without losing what people wrote in them. While the installed version is in place,
 * Examen finds the totals whose sums must be made anew and splits what they hold into the sum of
 * the records and an own part. Aparta then clears and writes the rows in aportes that remember
 * what was added while a table or a total is away. With the next version in place, Pon joins new
 * sums and own parts and passes the changes on to the totals above.
 */
#include "server/TotalesRelevados.h"

#include "core/kinds/TablaEstructura.h"
#include "core/model/Marcas.h"
#include "core/records/ValorCampo.h"
#include "core/store/ZCMapEstibador.h"
#include "server/AportesDeRegistros.h"
#include "server/CambiosDeRegistros.h"
#include "server/NoSeInstala.h"
#include "server/ZCAccesoDatos.h"
#include "server/ZCServerTabla.h"
#include "server/ZCServidor.h"

#include <QCoreApplication>

#include <algorithm>

namespace {

/// By which a total, or a link to it, is known while one of them is away.
QString MarcaDeCampo(const ZCMapObjeto* campo)
{
    return MarcaCompleta(campo->GetObjetoPadre()) + QLatin1Char('.') + MarcaONombre(campo);
}

// A field that nobody has filled gives 0, and by that MiraTotal knows that it may take the whole
// sum.
int CuentaEscritos(const QHash<zdir, ZCDato>& valores)
{
    return int(std::count_if(valores.cbegin(), valores.cend(), [](const ZCDato& valor) { return !valor.IsEmpty(); }));
}

} // namespace

// Changes are kept by table and wording, so the same finding on a field is there once, with its
// last count. A table 12, a total whose id reads 5 and the mark + give 12.5++ as what was before;
// the mark keeps different findings on one field apart.
void TotalesRelevados::Anota(quint32 tabla, const ZCMapObjeto* total, const QString& campo, int registros,
                             const QString& marca)
{
    ZCCambioInstalacion cambio;
    cambio.tipo = ZCCambioInstalacion::CampoQueSigue;
    cambio.marca = marca;
    cambio.antes = QStringLiteral("%1.%2+%3").arg(tabla).arg(total->GetIdentificador().GetTexto(), marca);
    cambio.ahora = total->GetObjetoPadre()->GetFullID().GetTexto() + '.' + total->GetIdentificador().GetTexto();
    cambio.tabla = NombreVisible(total->GetObjetoPadre());
    cambio.campo = campo;
    cambio.registros = quint32(registros);
    m_cambios.insert(cambio.tabla + ' ' + campo, cambio);
}

// With the installed version

class TotalesRelevados::Examen
{
public:
    // The order matters. MiraLoQueVuelve fills m_hay, which MiraSumandos needs to judge links.
    // MiraSumandos collects the sums of tables that stay or come, and MiraLoQueSeVa then compares
    // those before it decides what stays behind, and adds that to m_dejado. MiraFormas must be
    // through before MiraTotal asks whether a sum reads fields of another form. With soloMira the
    // own parts are not read, so such an object serves for a report but not for Pon.
    Examen(TotalesRelevados& relevados, ZCAccesoDatos& acceso, const ZCRelevo& relevo, const VersionSiguiente& version,
           bool soloMira)
        : m_relevados(relevados), m_acceso(acceso), m_version(version)
    {
        // The row with n=0 has no amount: it holds the links by which the table added to that
        // total. Under the empty name it holds formulas instead.
        ZCConsulta filas(acceso.GetConexion(), QStringLiteral("SELECT tabla, total, valor FROM aportes WHERE n=0"));
        while (filas.Siguiente())
            m_dejado[filas.Numero(0)].insert(filas.Texto(1), ValorConservado::De(filas.Bytes(2)).valor.GetTexto());
        for (const ZCRelevo::Tabla& tabla : relevo.GetTablas())
            for (const ZCMapObjeto* version : {tabla.vieja, tabla.nueva})
                if (version && !tabla.sobra)
                    m_tablas[version] = &tabla;
        MiraLoQueVuelve(relevo);
        for (const ZCRelevo::Tabla& tabla : relevo.GetTablas())
            if (!tabla.sobra && tabla.nueva)
                MiraSumandos(tabla);
        for (const ZCRelevo::Tabla& tabla : relevo.GetTablas())
            if (!tabla.sobra && tabla.vieja)
                MiraLoQueSeVa(tabla);
        for (const ZCRelevo::Tabla& tabla : relevo.GetTablas())
            MiraFormas(tabla);
        for (const auto& suma : m_sumas) {
            const auto maestra = m_tablas.find(suma.first->GetObjetoPadre());
            if (maestra == m_tablas.end()) // it is new, and has no records
                continue;
            MiraTotal(*maestra->second, suma.first, suma.second);
            MiraLoQueConserva(*maestra->second, suma.first, suma.second);
        }
        // This rests on the totals that the loop has collected, not on their own parts, so it can
        // be told with soloMira too.
        relevados.m_puedenCambiar = PuedenCambiar();
        if (!soloMira)
            LeePropias();
    }

private:
    struct Suma
    {
        // The first are sums of the installed version, the second those of the next one from
        // tables that have left nothing in this total.
        QVector<Sumando> antes, ahora;
        QVector<Sumando> vuelven; ///< of tables whose records have changed since they added to it
        QSet<quint32> yaSumaron;  ///< tables of which it keeps that: they come back as they went, or by a new link
        QMap<QString, AportesDeRegistros::PorMaestro> conserva; ///< what those have added that go, by their names
    };
    /// A total that holds its own part and what records had added.
    struct PorLeer
    {
        // The place in m_totales, and not a pointer, as that list still grows while these are
        // collected.
        size_t cual;
        const ZCRelevo::Tabla* maestra;
        const ZCMapObjeto* total;            ///< of the next version
        const ZCMapObjeto* viejo;            ///< the installed one; null for one that comes back
        int lugar;                           ///< in the stored records; -1 for what is kept beside them
        QString nombre;                      ///< in the database
        AportesDeRegistros::PorMaestro suma; ///< ...by tables that come back, or have waited for it
    };

    static int Lugar(const DisenoGuardadoTabla& diseno, const ZCMapObjeto* campo)
    {
        const auto suyo = std::find_if(diseno.cbegin(), diseno.cend(), [campo](const CampoGuardado& guardado) {
            return guardado.nombre == campo->GetIdentificador().GetTexto();
        });
        return suyo == diseno.cend() ? -1 : int(suyo - diseno.cbegin());
    }

    /// By which a field of the next version has been known, also one that is made anew and gets back what it had.
    QString MarcaDeAntes(const ZCMapObjeto* campo) const
    {
        // What was left in aportes is known by the mark that the installed field had, so a total
        // that gets another mark must still be looked up by the old one. A parked field has no
        // installed counterpart, and its mark comes out of the parked name.
        const auto tabla = m_tablas.find(campo->GetObjetoPadre());
        if (tabla == m_tablas.end())
            return MarcaDeCampo(campo);
        const QString nombre = GetNombreDeAntes(*tabla->second, campo);
        if (Aparcado::Es(nombre))
            return tabla->second->marca + QLatin1Char('.') + Aparcado(nombre).marca;
        const ZCMapObjeto* viejo = ZCRelevo::GetCampo(tabla->second->vieja, nombre);
        return MarcaDeCampo(viejo ? viejo : campo);
    }
    /// In the database; empty when it has none.
    static QString GetNombreDeAntes(const ZCRelevo::Tabla& tabla, const ZCMapObjeto* campo)
    {
        // Both layouts run in parallel: a field at place 3 of the next one is stored under the
        // name at place 3 of the present one. Without a place, its values may still wait under a
        // parked name.
        const int lugar = Lugar(tabla.disenoAhora, campo);
        return lugar < 0 ? GetApartado(tabla, campo->GetIdentificador().GetTexto()) : tabla.diseno.at(lugar).nombre;
    }

    /// The links by which a table adds to a total.
    static QString GetEnlaces(const QVector<Sumando>& sumandos, const ZCMapObjeto* total)
    {
        QStringList marcas;
        for (const Sumando& sumando : sumandos)
            if (sumando.total == total)
                marcas.append(MarcaDeCampo(sumando.enlace));
        return marcas.join(QLatin1Char(' '));
    }
    /// By which it does, behind the mark of the total.
    static QString GetFormulas(const QVector<Sumando>& sumandos, const ZCMapObjeto* total, const QString& marca)
    {
        // The text serves to tell whether a table comes back with the same conditions and values.
        // simplified also takes out line breaks, which MiraLoQueSeVa needs, as it joins several of
        // these texts with a line break and MiraSumandos splits them there.
        QStringList textos{marca};
        for (const Sumando& sumando : sumandos)
            if (sumando.total == total)
                textos << GetCondicionComponenteActualizacion(sumando.componente).GetTexto()
                       << GetFormulaValorComponenteActualizacion(sumando.componente).GetTexto();
        return textos.join(QLatin1Char(' ')).simplified();
    }
    /// Else its records do not say any more to whom they have added.
    bool EstanTodos(const QString& enlaces) const
    {
        // Split at the blank that GetEnlaces puts between the marks. One link that is missing is
        // enough to make the answer false.
        const QStringList marcas = enlaces.split(QLatin1Char(' '));
        return std::all_of(marcas.cbegin(), marcas.cend(),
                           [this](const QString& marca) { return m_hay.contains(marca); });
    }

    // Sorts the sums of a table of the next version by what it left in each total. With no row
    // there, the sum is new or has gone on all the time. With a row, and formulas like those at
    // its leaving or a link that is gone, what it added stays in the total and must not be added
    // again. Otherwise the old amount has to come out and the new one go in, and the sum goes to
    // vuelven.
    void MiraSumandos(const ZCRelevo::Tabla& tabla)
    {
        const QMap<QString, QString> dejado = m_dejado.value(tabla.id);
        const QStringList sinCambios = dejado.value(QStringLiteral("")).split(QLatin1Char('\n'));
        const QVector<Sumando> sumandos = m_version.GetSumandos(tabla.nueva);
        for (const Sumando& sumando : sumandos) {
            Suma& suma = m_sumas[sumando.total];
            const QString total = MarcaDeAntes(sumando.total);
            const auto suyo = dejado.constFind(total);
            if (suyo != dejado.cend() &&
                (sinCambios.contains(GetFormulas(sumandos, sumando.total, total)) || !EstanTodos(*suyo)))
                suma.yaSumaron.insert(tabla.id);
            else
                (suyo == dejado.cend() ? suma.ahora : suma.vuelven).append(sumando);
        }
        // Sums of the installed version are filed under the successor of their total, so that
        // MiraTotal can compare both sides in one place.
        for (const Sumando& sumando : tabla.vieja ? GetSumandos(tabla.vieja) : QVector<Sumando>())
            if (const ZCMapObjeto* ahora = GetTotalAhora(sumando))
                m_sumas[ahora].antes.append(sumando);
    }
    // A total that goes and one that becomes a formula both give null: a computed field stores
    // nothing in which a sum could stay.
    const ZCMapObjeto* GetTotalAhora(const Sumando& sumando) const
    {
        const ZCMapObjeto* ahora = m_version.GetSucesor(sumando.total);
        return ahora && !EsCampoFormula(GetTipoCampo(ahora)) ? ahora : nullptr;
    }

    /// Tables that are there with a total: from now on their records tell what it has of them.
    void MiraLoQueVuelve(const ZCRelevo& relevo)
    {
        // This loop must be through before the next one, as a total may lie in a table further on
        // in the list. When nothing has been left anywhere, nobody asks for m_hay, and the fields
        // need not be gone through.
        for (const ZCRelevo::Tabla& tabla : relevo.GetTablas())
            if (tabla.nueva && !m_dejado.isEmpty())
                for (const ZCMapObjeto* campo : GetSubObjetos(tabla.nueva, moCampo))
                    if (!EsCampoFormula(GetTipoCampo(campo)))
                        m_hay.insert(MarcaDeAntes(campo));
        // Lists the rows that Aparta will delete. The empty name stands for the formulas of the
        // table itself, which have served once the table is back; rows for a total that is still
        // away remain.
        for (const ZCRelevo::Tabla& tabla : relevo.GetTablas())
            for (const QString& total : tabla.nueva ? m_dejado.value(tabla.id).keys() : QStringList())
                if (total.isEmpty() || m_hay.contains(total))
                    m_relevados.m_vuelven.append({tabla.id, total});
    }

    /// What it has added stays in a total when either goes, unless another table takes its place there.
    void MiraLoQueSeVa(const ZCRelevo::Tabla& tabla)
    {
        // Takes the sums that lose their table or their total. Where another sum starts in that
        // total, they go to antes, and their amounts are taken out with the rest. The others go to
        // quedan: their amounts stay in the total, and are remembered by master record.
        QVector<Sumando> quedan;
        for (const Sumando& sumando : GetSumandos(tabla.vieja)) {
            const ZCMapObjeto* ahora = GetTotalAhora(sumando);
            if (ahora && tabla.nueva)
                continue;
            const auto suma = m_sumas.find(ahora);
            const bool releva = suma != m_sumas.end() && m_version.EmpiezaOtra(suma->second.antes, suma->second.ahora);
            (releva ? suma->second.antes : quedan).append(sumando);
        }
        // A table that goes passes on even without sums, as its row with the formulas tells later
        // that it has been away.
        if (tabla.nueva && quedan.isEmpty())
            return;
        AportesDeRegistros aportes(m_acceso, quedan);
        aportes.SumaTodos();
        // The amounts are read now, while the records and the layout are still those that made
        // them.
        auto& deja = m_relevados.m_dejan[tabla.id];
        QStringList sinCambios;
        for (const Sumando& sumando : qAsConst(quedan)) {
            const AportesDeRegistros::PorMaestro suyos = aportes.Get().value(sumando.total);
            deja.insert(MarcaDeCampo(sumando.total), {GetEnlaces(quedan, sumando.total), suyos});
            sinCambios.append(GetFormulas(quedan, sumando.total, MarcaDeCampo(sumando.total)));
            const auto suma = m_sumas.find(GetTotalAhora(sumando));
            if (suma != m_sumas.end())
                suma->second.conserva.insert(NombreVisible(tabla.vieja), suyos);
        }
        if (!tabla.nueva) // until it comes back, its records add to these what they add now
            deja.insert(QStringLiteral(""), {sinCambios.join(QLatin1Char('\n')), {}});
        // MiraTotal asks m_dejado by way of SeDejoEn, so what is left in this installation must be
        // seen there like what was left earlier.
        for (auto total = deja.cbegin(); total != deja.cend(); ++total)
            m_dejado[tabla.id].insert(total.key(), total->enlaces);
    }

    bool SeDejoEn(const QString& total) const
    {
        return std::any_of(m_dejado.cbegin(), m_dejado.cend(),
                           [&total](const QMap<QString, QString>& dejado) { return dejado.contains(total); });
    }

    /// What tables had added to a total that was not there since.
    AportesDeRegistros::PorMaestro GetDejado(const QString& total, const QVector<Sumando>& sumandos) const
    {
        // Adds up by master record: if two tables had added 30 and 12 to record 5, it gives 42 for
        // it. The tables go through a set, as one with two sums in the same total has its amounts
        // stored together and would count twice. The row with n=0 is left out because it holds
        // links.
        AportesDeRegistros::PorMaestro suma;
        QSet<quint32> tablas;
        for (const Sumando& sumando : sumandos)
            tablas.insert(m_tablas.at(sumando.tabla)->id);
        for (quint32 tabla : qAsConst(tablas)) {
            ZCConsulta filas(m_acceso.GetConexion(),
                             QStringLiteral("SELECT n, valor FROM aportes WHERE tabla=? AND total=? AND n<>0"), tabla,
                             total);
            while (filas.Siguiente())
                suma[filas.Numero(0)] += ValorConservado::De(filas.Bytes(1)).valor.GetValor();
        }
        return suma;
    }

    // Decides whether a total stays as it is, starts to add from now on, or is made anew. Those
    // made anew get an entry in m_totales and one in m_porLeer, from which LeePropias works out
    // their own parts.
    void MiraTotal(const ZCRelevo::Tabla& maestra, const ZCMapObjeto* total, const Suma& suma)
    {
        if (suma.ahora.isEmpty() && suma.vuelven.isEmpty() && suma.yaSumaron.isEmpty() &&
            m_version.GetSumandosDeNuevas(total).isEmpty())
            return; // nobody adds to it any more, and it stays as it is
        const QString campo = total->GetIdentificador().GetTexto(), marca = MarcaDeAntes(total);
        const int lugar = Lugar(maestra.disenoAhora, total);
        // The size is the place that the push_back further down will fill; nothing may be added to
        // m_totales between the two.
        PorLeer suyo{m_relevados.m_totales.size(),     &maestra, total, nullptr, lugar,
                     GetNombreDeAntes(maestra, total), {}};
        const bool vuelve = !maestra.vieja || lugar < 0; // its table, or the field itself, was not there
        const bool sumaba = !suma.antes.isEmpty() || SeDejoEn(marca);
        if (!vuelve) {
            suyo.viejo = ZCRelevo::GetCampo(maestra.vieja, suyo.nombre);
            if (!suyo.viejo)
                return;
        }
        // Counting reads the whole table, so it is done just for a field that has not been a sum
        // so far.
        const int escritos = sumaba ? 0 : CuentaEscritos(LeeLoQueTenia(suyo, {}));
        // A sum stays untouched if it has not been away, no table comes back to it with changes,
        // its sums are the same and the fields they read have kept their form. A field that was no
        // sum is left with its values when something is written in it: with 3 records filled it
        // keeps those and adds what comes later, with none it gets the whole sum.
        if (sumaba ? !vuelve && suma.vuelven.isEmpty() && m_version.SonLosMismos(suma.antes, suma.ahora) &&
                         !LeeDeOtraForma(suyo.viejo, suma.antes)
                   : escritos != 0) {
            if (!sumaba) {
                m_relevados.m_empiezan.insert({maestra.id, campo});
                m_relevados.Anota(maestra.id, total,
                                  QCoreApplication::translate("zserver", "%1, que sigue con lo que tiene y solo suma "
                                                                         "lo nuevo (un campo nuevo empezaría con la "
                                                                         "suma)")
                                      .arg(NombreVisible(total)),
                                  escritos, QStringLiteral("+"));
            } else if (maestra.conservados.contains(suyo.nombre))
                m_relevados.m_siguen.append({maestra.id, campo});
            return;
        }
        // The last value tells Pon whether a change is worth a note: one that is new as a sum, or
        // was away, had no sum there with which people could compare.
        m_relevados.m_totales.push_back({maestra.id, campo, {}, suma.yaSumaron, sumaba && !vuelve});
        suyo.suma = GetDejado(marca, suma.vuelven);
        // LeePropias adds these up in one pass for the totals together, and then picks out the
        // amounts by installed field.
        m_sumandos += suma.antes;
        m_porLeer.append(suyo);
    }

    /// Others go on adding to it, and nobody can know whether they have the same records.
    void MiraLoQueConserva(const ZCRelevo::Tabla& maestra, const ZCMapObjeto* total, const Suma& suma)
    {
        // A set, because several tables that go may have added to the same record, which should
        // count once. Amounts of zero leave nothing behind and do not count.
        QSet<zdir> registros;
        for (const AportesDeRegistros::PorMaestro& dejado : suma.conserva)
            for (auto aporte = dejado.cbegin(); aporte != dejado.cend(); ++aporte)
                if (!aporte->IsZero())
                    registros.insert(aporte.key());
        if (!registros.isEmpty() && !suma.ahora.isEmpty())
            m_relevados.Anota(
                maestra.id, total,
                QCoreApplication::translate("zserver", "%1, que conserva lo que sumaba %2")
                    .arg(NombreVisible(total), QStringList(suma.conserva.keys()).join(QStringLiteral(", "))),
                registros.size(), QStringLiteral("="));
    }

    /// Also one that nobody reads as a sum yet may be added up by others.
    bool PuedenCambiar() const
    {
        // True as soon as a total that was a sum is made anew. Otherwise the fields made anew are
        // collected, and it is true if an installed sum reads one of them, since its result may
        // change along with it.
        QSet<const ZCMapObjeto*> otros;
        for (const PorLeer& suyo : m_porLeer) {
            if (m_relevados.m_totales[suyo.cual].sumaba)
                return true;
            otros.insert(suyo.viejo);
        }
        return std::any_of(m_sumas.begin(), m_sumas.end(), [&otros](const auto& suma) {
            return std::any_of(suma.second.antes.cbegin(), suma.second.antes.cend(),
                               [&otros](const Sumando& sumando) { return LeeAlguno(sumando, otros); });
        });
    }

    /// Under which name the values wait that a field gets back; empty when there are none.
    static QString GetApartado(const ZCRelevo::Tabla& tabla, const QString& campo)
    {
        const QString nombre = tabla.conservados.key(campo); // such names come first
        return Aparcado::Es(nombre) ? nombre : QString();
    }

    void MiraFormas(const ZCRelevo::Tabla& tabla)
    {
        if (!tabla.vieja || !tabla.nueva)
            return;
        // A field without a successor is left out: that it goes is seen by other means, and there
        // is no new form to compare.
        for (const ZCMapObjeto* campo : GetSubObjetos(tabla.vieja, moCampo)) {
            const ZCMapObjeto* ahora = m_version.GetSucesor(campo);
            if (ahora && !m_version.TieneLaMismaForma(campo, ahora))
                m_deOtraForma.insert(campo);
        }
    }

    /// What records add may be another number when fields that are read have other types or lengths.
    bool LeeDeOtraForma(const ZCMapObjeto* total, const QVector<Sumando>& sumandos) const
    {
        // Two answers share this return: with no changed fields at all it gives false, and if the
        // total itself is among them it gives true.
        if (m_deOtraForma.isEmpty() || m_deOtraForma.contains(total))
            return !m_deOtraForma.isEmpty();
        return std::any_of(sumandos.cbegin(), sumandos.cend(), [&](const Sumando& sumando) {
            // Climbs from the link through the fields that contain it, as a change in one of those
            // may alter where the link leads.
            for (const ZCMapObjeto* enlace = sumando.enlace; enlace; enlace = GetMapCampoPadre(enlace))
                if (m_deOtraForma.contains(enlace))
                    return true;
            return LeeAlguno(sumando, m_deOtraForma);
        });
    }

    /// By record; without those that have nothing, unless records have added to them.
    QHash<zdir, ZCDato> LeeLoQueTenia(const PorLeer& suyo, const AportesDeRegistros::PorMaestro& sumas) const
    {
        QHash<zdir, ZCDato> tenia;
        if (suyo.lugar < 0) {
            // Records with a sum get an empty entry first, and values that were kept then replace
            // it. So a record that had a sum but no kept value is not lost.
            for (auto suma = sumas.cbegin(); suma != sumas.cend(); ++suma)
                tenia.insert(suma.key(), ZCDato());
            const QHash<zdir, ValorConservado> valores =
                LeeConservados(m_acceso.GetConexion(), suyo.maestra->id, suyo.nombre);
            for (auto valor = valores.cbegin(); valor != valores.cend(); ++valor)
                tenia.insert(valor.key(), valor->valor);
            return tenia;
        }
        ZCRegistro registro(DisenoDeLectura(suyo.maestra->diseno));
        const bool esHora = registro.GetDiseno().GetCampo(suyo.lugar).tipo == tcHora;
        ZCConsulta filas(m_acceso.GetConexion(), QStringLiteral("SELECT n, datos FROM r%1").arg(suyo.maestra->id));
        while (filas.Siguiente()) {
            registro.SetBuffer(filas.Bytes(1));
            const ZCDato valor = registro.GetCampo(suyo.lugar);
            // A record that looks empty must still be listed when records have added to it. If it
            // shows 0 and they added 50, its own part is -50, and without the entry that would be
            // taken for nothing; with a new sum of 70 it has to become 20.
            if (!sumas.value(filas.Numero(0)).IsZero() || !(esHora ? valor.IsEmpty() : registro.IsEmpty(suyo.lugar)))
                tenia.insert(filas.Numero(0), valor);
        }
        return tenia;
    }

    void LeePropias()
    {
        // What a total holds, less what records have added to it, is its own part. The sum that is
        // taken off has two sources: amounts remembered in aportes, which are in suyo.suma
        // already, and those that the installed sums give now. It is stored in the total as well,
        // since Pon needs it to tell what the field was before.
        AportesDeRegistros aportes(m_acceso, m_sumandos);
        aportes.SumaTodos();
        for (const PorLeer& suyo : qAsConst(m_porLeer)) {
            Total& total = m_relevados.m_totales[suyo.cual];
            AportesDeRegistros::PorMaestro& sumas = total.aportes = suyo.suma;
            const AportesDeRegistros::PorMaestro suman = aportes.Get().value(suyo.viejo);
            for (auto suma = suman.cbegin(); suma != suman.cend(); ++suma)
                sumas[suma.key()] += *suma;
            const QHash<zdir, ZCDato> tenia = LeeLoQueTenia(suyo, sumas);
            const QHash<zdir, ValorConservado> enteras =
                suyo.lugar < 0 ? QHash<zdir, ValorConservado>()
                               : LeeConservados(m_acceso.GetConexion(), suyo.maestra->id, suyo.nombre);
            // One that comes back has no installed field, so its layout is taken from the next
            // version.
            const ZCMapObjeto* leido = suyo.viejo ? suyo.viejo : suyo.total;
            const ZCDisenoTabla::Puntero diseno = ZCDisenoTabla::De(leido->GetObjetoPadre());
            const ZCDisenoTabla::Campo& campo = diseno->GetCampo(diseno->PosicionCampo(leido->GetIdentificador()));
            for (auto tenido = tenia.cbegin(); tenido != tenia.cend(); ++tenido) {
                ZCDato valor = *tenido;
                const ZCDecimal suma = sumas.value(tenido.key());
                if (!suma.IsZero())
                    SumaAporte(campo, valor, -suma);
                // The field may have cut the decimals of the own part, and then the whole one is
                // kept beside it. If 1.234 was kept as 1.23 and the field shows 11.23 with a sum
                // of 10, the difference of 1.23 is what was left then, so 1.234 is taken. If the
                // difference is another, somebody has changed the field, and the kept value no
                // longer holds.
                const auto entera = enteras.constFind(tenido.key());
                if (entera != enteras.cend() && entera->queda == valor)
                    valor = entera->valor;
                // Numeric zeros are left out, as GetTotal takes a missing entry for zero. Other
                // types are stored with whatever value they have.
                if (campo.tipo != tcNumerico || !valor.GetValor().IsZero())
                    total.propia.insert(tenido.key(), valor);
            }
        }
    }

    TotalesRelevados& m_relevados;
    ZCAccesoDatos& m_acceso;
    const VersionSiguiente& m_version;
    std::map<const ZCMapObjeto*, const ZCRelevo::Tabla*> m_tablas; ///< by either version
    /// To which totals a table has added while either is not there, or goes, and by which links.
    QMap<quint32, QMap<QString, QString>> m_dejado;
    QSet<QString> m_hay;                        ///< stored fields of the next one, where something has been left
    std::map<const ZCMapObjeto*, Suma> m_sumas; ///< by the field of the next one
    QSet<const ZCMapObjeto*> m_deOtraForma;     ///< installed fields that get another type or length
    // Filled by MiraTotal; LeePropias and PuedenCambiar go through it afterwards.
    QVector<PorLeer> m_porLeer;
    // Installed sums whose amounts must be taken out of the totals in m_porLeer.
    QVector<Sumando> m_sumandos;
};

TotalesRelevados::TotalesRelevados(ZCAccesoDatos& acceso, const ZCRelevo& relevo, const VersionSiguiente& version,
                                   bool soloMira)
{
    // The constructor of Examen does all the work and writes its results into this object; the
    // temporary is gone at the end of the statement.
    Examen(*this, acceso, relevo, version, soloMira);
}

QSet<QString> TotalesRelevados::GetCampos(quint32 tabla) const
{
    // Besides the totals made anew, those in m_siguen count: their sums are the same as before,
    // and values are kept beside their fields.
    QSet<QString> campos;
    for (const Total& total : m_totales)
        if (total.tabla == tabla)
            campos.insert(total.campo);
    for (const auto& [suya, campo] : m_siguen)
        if (suya == tabla)
            campos.insert(campo);
    return campos;
}

// To be called when the examination has read what it needs, since this deletes the kept values and
// the amounts from which own parts are made. Pon writes the kept values of its totals again from
// memory.
void TotalesRelevados::Aparta(ZCConexion& conexion, bool conserva) const
{
    for (const Total& total : m_totales)
        OlvidaConservados(conexion, total.tabla, total.campo);
    const auto olvida = [&conexion](quint32 tabla, const QString& total) {
        ZCConsulta(conexion, QStringLiteral("DELETE FROM aportes WHERE tabla=? AND total=?"), tabla, total);
    };
    for (const auto& [tabla, total] : m_vuelven)
        olvida(tabla, total);
    // The rows that have served are gone by now in either case; without conserva nothing new is
    // left behind.
    if (!conserva)
        return;
    const auto deja = [&conexion](quint32 tabla, const QString& total, zdir n, const ZCDato& valor) {
        ZCConsulta(conexion, QStringLiteral("INSERT INTO aportes (tabla, total, n, valor) VALUES (?, ?, ?, ?)"), tabla,
                   total, n, ValorConservado{valor, ZCDato()}.GetBytes());
    };
    for (auto tabla = m_dejan.cbegin(); tabla != m_dejan.cend(); ++tabla)
        for (auto total = tabla->cbegin(); total != tabla->cend(); ++total) {
            // Old rows under the same total go first, or amounts of an earlier leaving would mix
            // with the new ones. If table 12 had added 30 to record 5, two rows come in: one with
            // n=0 for the links, and one with n=5 for the 30.
            olvida(tabla.key(), total.key());
            deja(tabla.key(), total.key(), 0, ZCDato(total->enlaces));
            for (auto aporte = total->aportes.cbegin(); aporte != total->aportes.cend(); ++aporte)
                deja(tabla.key(), total.key(), aporte.key(), ZCDato(*aporte));
        }
}

// With the next one

namespace {

/// Writes totals, and lets those follow that add them.
class Puesta
{
public:
    // Takes the sums that are to be followed. Only a table that adds by one of them needs to have
    // its changed records counted again.
    Puesta(ZCAccesoDatos& acceso, const QVector<Sumando>& sumandos) : m_acceso(acceso), m_aportes(acceso, sumandos)
    {
        for (const Sumando& sumando : sumandos)
            m_suman.insert(sumando.tabla);
    }

    /// Of a record that has been read; what does not fit is remembered. With all its decimals it was `entero`.
    void Pon(ZCRegistro& registro, const ZCMapObjeto* total, const ZCDato& valor, const ZCDato* entero = nullptr)
    {
        // Sets the value and reads it back, since the field may hold less than it was given. If it
        // reads the same as before, the old bytes are put back, so that writing the same amount
        // does not alter the record.
        const int i = registro.GetDiseno().PosicionCampo(total->GetIdentificador());
        const bool numero = registro.GetDiseno().GetCampo(i).tipo == tcNumerico;
        QByteArray bytes;
        registro.GetCampoBuffer(i, bytes);
        const ZCDato antes = registro.GetCampo(i);
        registro.SetCampo(i, valor);
        const ZCDato queda = registro.GetCampo(i);
        if (queda == antes) { // nobody's zero becomes somebody's
            registro.SetCampoFromBuffer(i, bytes);
        } else {
            // The first value of the pair stays from the first change, and the second one follows
            // the last. A total that goes from 10 to 15 and then to 20 is noted as 10 and 20.
            Cambios& cambios = m_cambios[total];
            cambios.insert(registro.GetDir(),
                           {cambios.value(registro.GetDir(), {entero ? *entero : antes, {}}).first, queda});
        }
        // While the field cannot show the number as it is, the exact one is kept for the next
        // amount. As soon as one fits, the remembered one must go, or Suma would start from an old
        // value.
        if (numero && queda != valor)
            m_exactos[total].insert(registro.GetDir(), valor.GetValor());
        else if (numero)
            m_exactos[total].remove(registro.GetDir());
    }
    // The bytes from before the change are remembered for tables that add to others, and
    // SiguenLosDemas later takes out what those bytes added. A record may be saved once in a
    // round: a second time would replace the remembered bytes, and the first difference would be
    // lost.
    void Guarda(const ZCRegistro& registro)
    {
        if (registro.GetBuffer() == registro.GetOldBuffer())
            return;
        m_acceso.Tabla(registro.GetTabla()).GuardaSinReglas(registro);
        if (m_suman.contains(registro.GetTabla()))
            m_porContar[registro.GetTabla()].insert(registro.GetDir(), registro.GetOldBuffer());
    }

    // Works in rounds: the records changed in one round have their old amounts subtracted and
    // their new ones added, and the masters that this alters are the changed records of the next.
    // If lines add to orders and orders to customers, a changed order alters its customer in the
    // first round, and the second finds nothing more above. It ends when no changed record is
    // waiting.
    void SiguenLosDemas()
    {
        constexpr int maximo = 100; // or a record that is above itself would add up without end
        for (int vez = 0; !m_porContar.isEmpty(); ++vez) {
            if (vez == maximo) {
                const auto [tabla, n] = BuscaAnillo();
                throw NoSeInstala{
                    {Impide(tabla,
                            QCoreApplication::translate("zserver", "donde %1 se suma a sí misma a través de otras "
                                                                   "fichas (cambie antes a cuál enlaza una de ellas)")
                                .arg(m_acceso.Tabla(tabla).GetTextoFicha(n)),
                            1)}};
            }
            // The amounts of the last round are still in there and would be added a second time.
            m_aportes.Get().clear();
            for (auto tabla = m_porContar.cbegin(); tabla != m_porContar.cend(); ++tabla) {
                ZCRegistro ahora(tabla.key());
                for (auto antes = tabla->cbegin(); antes != tabla->cend(); ++antes) {
                    m_acceso.Tabla(tabla.key()).LeeAlmacenado(antes.key(), ahora);
                    m_aportes.Suma(tabla.key(), antes.key(), *antes, true);
                    m_aportes.Suma(tabla.key(), antes.key(), ahora.GetBuffer());
                }
            }
            // Must be emptied before the masters are saved, as Guarda puts the records of the next
            // round into it.
            m_porContar.clear();
            // Gathers the totals by master record, so that a record with several changed totals is
            // read once, gets them all and is saved once. Zero differences are left out, and so a
            // branch on which nothing changes ends here.
            QMap<const ZCMapObjeto*, QMap<zdir, QVector<const ZCMapObjeto*>>> maestros;
            for (auto total = m_aportes.Get().cbegin(); total != m_aportes.Get().cend(); ++total)
                for (auto suma = total->cbegin(); suma != total->cend(); ++suma)
                    if (!suma->IsZero())
                        maestros[total.key()->GetObjetoPadre()][suma.key()].append(total.key());
            for (auto tabla = maestros.cbegin(); tabla != maestros.cend(); ++tabla)
                for (auto maestro = tabla->cbegin(); maestro != tabla->cend(); ++maestro) {
                    ZCRegistro registro(tabla.key());
                    m_acceso.Tabla(tabla.key()).LeeAlmacenado(maestro.key(), registro);
                    for (const ZCMapObjeto* total : *maestro)
                        Suma(registro, total, m_aportes.Get()[total].value(maestro.key()));
                    Guarda(registro);
                }
        }
    }

    /// Those of which a record has no room for its sum.
    CambiosInstalacion GetSinSitio() const
    {
        // Asked after the last round, as a sum that was too long for a while may have become
        // shorter again. m_exactos also has sums that merely lost decimals, and CabeEnTotal sorts
        // those out.
        CambiosInstalacion sinSitio;
        for (auto total = m_exactos.cbegin(); total != m_exactos.cend(); ++total) {
            const ZCDisenoTabla::Puntero diseno = ZCDisenoTabla::De(total.key()->GetObjetoPadre());
            const ZCDisenoTabla::Campo& campo =
                diseno->GetCampo(diseno->PosicionCampo(total.key()->GetIdentificador()));
            quint32 registros = 0;
            QString ficha;
            // The counter is raised just for a sum that does not fit, and its value before that is
            // 0 for the first one, whose record is then named as the example.
            for (auto exacto = total->cbegin(); exacto != total->cend(); ++exacto)
                if (!CabeEnTotal(campo, *exacto) && !registros++)
                    ficha = m_acceso.Tabla(total.key()->GetObjetoPadre()).GetTextoFicha(exacto.key());
            if (registros)
                sinSitio.append(
                    Impide(total.key()->GetObjetoPadre(),
                           QCoreApplication::translate("zserver", "%1, que no tiene sitio para lo que suman las "
                                                                  "fichas, como en %2 (dé más longitud a ese campo)")
                               .arg(NombreVisible(total.key()), ficha),
                           registros));
        }
        return sinSitio;
    }

    /// What fields held, and hold by now, by record.
    using Cambios = QHash<zdir, QPair<ZCDato, ZCDato>>;
    const QHash<const ZCMapObjeto*, Cambios>& GetCambios() const { return m_cambios; }

private:
    using Ficha = QPair<const ZCMapObjeto*, zdir>;

    static ZCCambioInstalacion Impide(const ZCMapObjeto* tabla, const QString& porque, quint32 registros)
    {
        ZCCambioInstalacion cambio;
        cambio.tipo = ZCCambioInstalacion::TotalSinSitio;
        cambio.tabla = NombreVisible(tabla);
        cambio.campo = porque;
        cambio.registros = registros;
        return cambio;
    }

    /// What it adds comes back to it, through its masters and theirs.
    bool SeSumaASiMisma(const Ficha& ficha)
    {
        // Walks upwards from the record over those it adds to. The record itself is not put among
        // the seen ones at the start, so it is found there at the end only if the walk has come
        // back to it. A master is queued when it is first seen, so the walk ends even where there
        // are other rings.
        QSet<Ficha> vistas;
        for (QVector<Ficha> pendientes{ficha}; !pendientes.isEmpty();) {
            const Ficha una = pendientes.takeLast();
            ZCRegistro registro(una.first);
            m_acceso.Tabla(una.first).LeeAlmacenado(una.second, registro);
            // The amounts are used here as a list of masters, so those of the record before must
            // go. This spoils the sums of a round and is fit only for when they are not needed any
            // more.
            m_aportes.Get().clear();
            m_aportes.Suma(una.first, una.second, registro.GetBuffer());
            for (auto total = m_aportes.Get().cbegin(); total != m_aportes.Get().cend(); ++total)
                for (auto suma = total->cbegin(); suma != total->cend(); ++suma) {
                    const Ficha maestra{total.key()->GetObjetoPadre(), suma.key()};
                    if (!vistas.contains(maestra))
                        pendientes.append(maestra);
                    vistas.insert(maestra);
                }
        }
        return vistas.contains(ficha);
    }

    /// Among those that go on changing. Others may be above the ring.
    Ficha BuscaAnillo()
    {
        // Needs at least one waiting record. If none of them comes back to itself, the first one
        // is named, so that the message still has a record to show.
        for (auto tabla = m_porContar.cbegin(); tabla != m_porContar.cend(); ++tabla)
            for (auto ficha = tabla->cbegin(); ficha != tabla->cend(); ++ficha)
                if (SeSumaASiMisma({tabla.key(), ficha.key()}))
                    return {tabla.key(), ficha.key()};
        return {m_porContar.firstKey(), m_porContar.first().firstKey()};
    }

    // Goes on from the exact sum where the field could not hold it. If 1050 did not fit in three
    // digits and -100 follows, the result is 950, whatever the field showed meanwhile, and Pon
    // then forgets the exact one.
    void Suma(ZCRegistro& registro, const ZCMapObjeto* total, const ZCDecimal& aporte)
    {
        const int i = registro.GetDiseno().PosicionCampo(total->GetIdentificador());
        ZCDato valor = registro.GetCampo(i);
        const AportesDeRegistros::PorMaestro& exactos = m_exactos[total];
        const auto exacto = exactos.constFind(registro.GetDir());
        if (exacto != exactos.cend())
            valor = ZCDato(*exacto);
        SumaAporte(registro.GetDiseno().GetCampo(i), valor, aporte);
        Pon(registro, total, valor);
    }

    ZCAccesoDatos& m_acceso;
    // Holds the amounts of the round at hand; it is emptied before new ones are counted.
    AportesDeRegistros m_aportes;
    QSet<const ZCMapObjeto*> m_suman;                                    ///< tables whose records add to others
    QMap<const ZCMapObjeto*, QMap<zdir, QByteArray>> m_porContar;        ///< what they held before, by table
    QHash<const ZCMapObjeto*, AportesDeRegistros::PorMaestro> m_exactos; ///< sums of which a field holds only a part
    // By total, also of those that changed only because something below them did.
    QHash<const ZCMapObjeto*, Cambios> m_cambios;
};

} // namespace

/// With what people have written there, and what records add.
static ZCDato GetTotal(const ZCRegistro& vacio, int i, const ZCDato* propia, const ZCDecimal& suma)
{
    const ZCDisenoTabla::Campo& campo = vacio.GetDiseno().GetCampo(i);
    // Added as numbers, without passing the own part through a record: 1200 would not go into
    // three digits, but with a sum of -300 the result is 900, which does. No own part counts as
    // zero.
    if (campo.tipo == tcNumerico) // the field need not have room for its own part alone
        return ZCDato((propia ? GetAporte(campo, propia->GetValor()) : ZCDecimal()) + suma);
    // Other types go through an empty record first, which gives the own part the form that the
    // field has in this version.
    ZCRegistro registro(vacio);
    if (propia)
        registro.SetCampo(i, *propia);
    ZCDato valor = registro.GetCampo(i);
    if (!suma.IsZero())
        SumaAporte(campo, valor, suma);
    return valor;
}

QSet<const ZCMapObjeto*> TotalesRelevados::Pon(ZCAccesoDatos& acceso, bool conserva)
{
    const ZCInstancias& instancias = acceso.GetServidor().instancias;
    // The pointers lead into m_totales, which must not change while they are in use.
    QMap<const ZCMapObjeto*, QMap<const ZCMapObjeto*, const Total*>> maestras; // by table and field
    for (const Total& total : m_totales) {
        // A table that is no longer found is passed over, and its totals with it.
        if (const ZCMapObjeto* tabla = instancias.GetTablaGuardada(total.tabla))
            maestras[tabla].insert(tabla->GetObjeto(moCampo, ZCIdentificadorPrimario(total.campo)), &total);
    }
    if (maestras.isEmpty())
        return {};
    QList<const ZCMapObjeto*> tablas;
    for (const ZCMapCaja* caja : GetEstibador()->GetCajasDatos())
        caja->GetObjetos(moTabla, tablas);
    // The first list is for following changes upwards, the second for making the sums anew. A sum
    // may be in both, in one or in neither.
    QVector<Sumando> todos, deNuevo;
    for (const ZCMapObjeto* tabla : qAsConst(tablas)) {
        const TablaGuardada* guardada = instancias.GetTabla(tabla);
        for (const Sumando& sumando : guardada ? GetSumandos(tabla) : QVector<Sumando>()) {
            const Total* total = maestras.value(sumando.total->GetObjetoPadre()).value(sumando.total);
            const TablaGuardada* maestra = instancias.GetTabla(sumando.total->GetObjetoPadre());
            // Fields that were filled when they became totals are left out, so that a change from
            // the installation itself is not added to what people had written.
            if (maestra && !m_empiezan.contains({maestra->id, sumando.total->GetIdentificador().GetTexto()}))
                todos.append(sumando);
            // What these tables added has not been taken out of the own part, so counting their
            // records again would double it.
            if (total && !total->yaSumaron.contains(guardada->id))
                deNuevo.append(sumando);
        }
    }
    AportesDeRegistros aportes(acceso, deNuevo);
    // The sums are taken before a master is written. If an order goes from 10 to 15, its customer
    // is first made with 10, and SiguenLosDemas brings the other 5; read later, the 5 could be
    // counted twice.
    aportes.SumaTodos();
    Puesta puesta(acceso, todos);
    for (auto maestra = maestras.cbegin(); maestra != maestras.cend(); ++maestra) {
        ZCRegistro registro(maestra.key()), vacio(maestra.key());
        VaciaHoras(vacio);
        ZCRegistro antes(vacio);
        QVector<ZCRegistro> cambiados; // not written while the table is read
        acceso.Tabla(maestra.key()).RecorreAlmacenados([&](zdir n, const QByteArray& bytes) {
            registro.SetDir(n);
            registro.SetBuffer(bytes);
            for (auto total = maestra->cbegin(); total != maestra->cend(); ++total) {
                const int i = registro.GetDiseno().PosicionCampo(total.key()->GetIdentificador());
                const auto propia = (*total)->propia.constFind(n);
                const auto da = [&](const AportesDeRegistros::PorMaestro& suma) {
                    return GetTotal(vacio, i, propia == (*total)->propia.cend() ? nullptr : &*propia, suma.value(n));
                };
                // Makes the total as it was, from the own part and the old amounts, but in the
                // form of the field in this version. So a number that differs just because the
                // field now has other decimals does not count as a changed sum.
                antes.SetCampo(i, da((*total)->aportes));
                const ZCDato entero = antes.GetCampo(i);
                puesta.Pon(registro, total.key(), da(aportes.Get().value(total.key())), &entero);
            }
            if (registro.GetBuffer() != bytes)
                cambiados.append(registro);
        });
        for (const ZCRegistro& cambiado : qAsConst(cambiados))
            puesta.Guarda(cambiado);
        // The own parts as they are go into the database again, where a field cannot keep their
        // decimals, since Aparta has deleted what was there.
        for (const Total* total : qAsConst(*maestra))
            if (conserva)
                ConservaDecimales(acceso.GetConexion(), *total, maestra.key());
    }
    // Only after the masters of all the tables are saved, as the changed records that it starts
    // from are collected by those calls.
    puesta.SiguenLosDemas();
    const CambiosInstalacion sinSitio = puesta.GetSinSitio();
    // By now records have been written, so the caller has to undo them if the installation does
    // not go on.
    if (!sinSitio.isEmpty())
        throw NoSeInstala{sinSitio};
    QSet<const ZCMapObjeto*> cambiados;
    for (auto cambios = puesta.GetCambios().cbegin(); cambios != puesta.GetCambios().cend(); ++cambios) {
        // Put in before the tests below, which decide on the note alone: the caller also learns of
        // fields that are not reported.
        cambiados.insert(cambios.key());
        const ZCMapObjeto* tabla = cambios.key()->GetObjetoPadre();
        const Total* total = maestras.value(tabla).value(cambios.key());
        // A total that changed and came back to its first value has an equal pair and is not
        // counted.
        const auto registros =
            std::count_if(cambios->cbegin(), cambios->cend(), [](const auto& uno) { return uno.first != uno.second; });
        // Without an entry in m_totales, the total was reached from below and is reported like one
        // that was a sum before.
        if (!registros || (total && !total->sumaba))
            continue;
        const int escritos = total ? CuentaEscritos(total->propia) : 0;
        const QString nombre = NombreVisible(cambios.key());
        const QString campo =
            escritos ? QCoreApplication::translate("zserver", "%1, que suma otra cosa, y en %2 hay algo escrito")
                           .arg(nombre)
                           .arg(escritos)
                     : QCoreApplication::translate("zserver", "%1, que suma otra cosa").arg(nombre);
        Anota(instancias.GetTabla(tabla)->id, cambios.key(), campo, int(registros));
    }
    return cambiados;
}

// Has an effect on numeric fields alone: for others the condition of the loop is false from the
// start.
void TotalesRelevados::ConservaDecimales(ZCConexion& conexion, const Total& total, const ZCMapObjeto* tabla)
{
    const ZCDisenoTabla::Puntero diseno = ZCDisenoTabla::De(tabla);
    const ZCDisenoTabla::Campo& campo = diseno->GetCampo(diseno->PosicionCampo(ZCIdentificadorPrimario(total.campo)));
    for (auto propia = total.propia.cbegin(); campo.tipo == tcNumerico && propia != total.propia.cend(); ++propia) {
        // What remains of the own part in this field is stored next to the whole one. LeePropias
        // compares it at a later installation to see whether somebody has written there since; a
        // part that loses nothing needs no row.
        const ZCDecimal queda = GetAporte(campo, propia->GetValor());
        if (queda != propia->GetValor())
            GuardaConservado(conexion, total.tabla, total.campo, propia.key(), {*propia, ZCDato(queda)});
    }
}
