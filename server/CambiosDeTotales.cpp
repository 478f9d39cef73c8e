/*
 * Tells which totals will come out different with the next version, and in how many records.
 * GetCambiosDeTotales drafts one change for each total concerned and, if asked to count, has the
 * sums worked out by the installed definitions. GetCambiados then works them out by the next ones,
 * with the addends that GetSiguientes finds in the loaded tables, and follows the differences
 * upwards through totals that feed other totals. CuentaEscritos finds what a field holds beyond
 * its sums. The records are altered only in copies in memory.
 */
#include "server/CambiosDeTotales.h"

#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/TablaEstructura.h"
#include "core/records/VersionSiguiente.h"
#include "server/AportesDeRegistros.h"
#include "server/CambiosDeRegistros.h"
#include "server/TotalesRelevados.h"
#include "server/ZCAccesoDatos.h"
#include "server/ZCServerTabla.h"
#include "server/ZCServidor.h"

#include <QCoreApplication>

#include <algorithm>

using TotalQueCambia = VersionSiguiente::Total;

using PorMaestro = AportesDeRegistros::PorMaestro;

/// What will add to a total, as the loaded records can tell it. Where they cannot, and where another table takes the
/// place of one that goes, all whom they name by the links of either version; then it is one of `otros`.
static QVector<Sumando> GetSiguientes(const TotalQueCambia& total, const VersionSiguiente& version,
                                      QSet<const ZCMapObjeto*>& otros, ZCDatosServidor::Formulas& calculadas)
{
    // A loaded link field whose successor is the link of a next addend stands in for it: table and
    // link are the installed ones, component and total those of the next version.
    QVector<Sumando> siguientes;
    for (const ZCMapObjeto* tabla : total.tablas)
        for (const ZCMapObjeto* enlace : GetSubObjetos(tabla, moCampo))
            for (const Sumando& sumando : total.suma)
                if (version.GetSucesor(enlace) == sumando.enlace)
                    siguientes.append({tabla, enlace, sumando.componente, total.ahora});
    // An addend can be computed from the loaded records if its link leads to the same master in
    // both versions, and if its condition and its amount can be calculated already.
    const auto seSabe = [&](const Sumando& sumando) {
        const auto da = [&](const ZCFormula& formula) {
            return version.SeCalculaYa(sumando.tabla, formula, otros, calculadas);
        };
        return version.DaElMismoMaestro(sumando.enlace, version.GetSucesor(sumando.enlace)) &&
               da(GetCondicionComponenteActualizacion(sumando.componente)) &&
               da(GetFormulaValorComponenteActualizacion(sumando.componente));
    };
    const auto sigue = [&](const Sumando& sumando) { return version.GetSucesor(sumando.tabla); };
    // One addend without a loaded counterpart, one that cannot be computed, or one former table
    // without a successor is enough to give up computing this total.
    if (siguientes.size() != total.suma.size() || !std::all_of(siguientes.cbegin(), siguientes.cend(), seSabe) ||
        !std::all_of(total.sumaba.cbegin(), total.sumaba.cend(), sigue)) {
        // Without a component there is no amount, and the links only name the masters concerned.
        // The new entry in `otros` also makes the caller go round again.
        otros.insert(total.antes);
        for (Sumando& sumando : siguientes += total.sumaba)
            sumando = {sumando.tabla, sumando.enlace, nullptr, total.ahora};
    }
    for (const Sumando& sumando : total.quedan)
        siguientes.append({sumando.tabla, sumando.enlace, sumando.componente, total.ahora});
    return siguientes;
}

/// By total the records in which it will be another one.
static QHash<const ZCMapObjeto*, QSet<zdir>> GetCambiados(ZCAccesoDatos& acceso, const VersionSiguiente& version,
                                                          const QVector<TotalQueCambia>& totales,
                                                          AportesDeRegistros& antes)
{
    ZCDatosServidor::Formulas calculadas;
    QSet<const ZCMapObjeto*> otros, suman;
    QVector<Sumando> sumandos;
    // Repeats until `otros` stops growing, because a total that joins it can make a formula of
    // another one unknowable. If B uses A and is looked at before it, the first round adds A, the
    // second adds B, and the third finds 2 before and after and ends. Sums and formulas are built
    // anew each time, as those of an earlier round may rest on too much.
    for (int sabidos = -1; sabidos != otros.size();) {
        sabidos = otros.size();
        sumandos.clear();
        calculadas.clear();
        for (const TotalQueCambia& total : totales)
            sumandos += GetSiguientes(total, version, otros, calculadas);
    }
    for (const Sumando& sumando : qAsConst(sumandos))
        suman.insert(sumando.tabla);
    // A second access on the same connection, so that the replaced formulas do not reach `acceso`,
    // which still reads by the installed version.
    ZCAccesoDatos siguiente(acceso.GetServidor(), acceso.GetConexion(), {});
    siguiente.SetFormulas(calculadas);
    AportesDeRegistros ahora(siguiente, sumandos);
    ahora.SumaTodos();
    QHash<const ZCMapObjeto*, QSet<zdir>> cambiados;
    for (const TotalQueCambia& total : totales) {
        cambiados.insert(total.antes, ahora.GetNombrados(total.ahora));
        const PorMaestro sumaba = antes.Get().value(total.antes);
        // Turns the new sums into differences: 12 now against 10 before leaves 2, and a master
        // that gets nothing any more is left with -10.
        for (auto suma = sumaba.cbegin(); suma != sumaba.cend(); ++suma)
            ahora.Get()[total.ahora][suma.key()] -= *suma;
    }
    // Totals add to totals.
    std::map<QPair<const ZCMapObjeto*, zdir>, ZCRegistro> maestras;
    constexpr int maximo = 100; // one may be above itself, and the installation says so
    for (int vez = 0; vez < maximo && !ahora.Get().isEmpty(); ++vez) {
        // Takes the differences of this round and leaves the container empty. What Suma adds below
        // is the next round, one level higher, and the loop ends when nothing was added.
        const auto diferencias = std::exchange(ahora.Get(), {});
        for (const TotalQueCambia& total : totales) {
            const ZCMapObjeto* tabla = total.antes->GetObjetoPadre();
            const PorMaestro suyas = diferencias.value(total.ahora);
            for (auto suya = suyas.cbegin(); suya != suyas.cend(); ++suya) {
                if (suya->IsZero())
                    continue;
                cambiados[total.antes].insert(suya.key());
                // A table that adds to none of these totals passes the difference no further.
                if (!suman.contains(tabla))
                    continue;
                ZCRegistro& maestra = maestras.try_emplace({tabla, suya.key()}, tabla).first->second;
                // Read once only: for later differences the record has to keep the amounts already
                // put into it here.
                if (!maestra.GetDir())
                    acceso.Tabla(tabla).LeeAlmacenado(suya.key(), maestra);
                const int i = maestra.GetDiseno().PosicionCampo(total.antes->GetIdentificador());
                ZCDato valor;
                maestra.GetCampo(i, valor);
                // Takes away what the record gives with its old contents; the second Suma adds
                // what it gives with the new ones. If its total goes from 10 to 12 and is passed
                // on as it is, -10 and 12 leave 2 for its own master.
                ahora.Suma(tabla, suya.key(), maestra.GetBuffer(), true);
                SumaAporte(maestra.GetDiseno().GetCampo(i), valor, *suya);
                maestra.SetCampo(i, valor);
                ahora.Suma(tabla, suya.key(), maestra.GetBuffer());
            }
        }
    }
    return cambiados;
}

/// The records in which it holds anything besides these sums.
static int CuentaEscritos(const ZCServerTabla& tabla, const ZCMapObjeto* total, const PorMaestro& sumas)
{
    int escritos = 0;
    ZCRegistro registro(tabla.GetDiseno());
    const int i = registro.GetDiseno().PosicionCampo(total->GetIdentificador());
    tabla.RecorreAlmacenados([&](zdir n, const QByteArray& bytes) {
        ZCDato valor;
        registro.SetBuffer(bytes);
        const ZCDecimal suma = sumas.value(n);
        // A field with 15 and a sum of 10 keeps 5 and is counted. With empty `sumas` whatever the
        // field holds counts.
        if (!suma.IsZero()) {
            registro.GetCampo(i, valor);
            SumaAporte(registro.GetDiseno().GetCampo(i), valor, -suma);
            registro.SetCampo(i, valor);
        }
        registro.GetCampo(i, valor);
        escritos += !registro.IsEmpty(i) && !valor.IsEmpty();
    });
    return escritos;
}

static ZCCambioInstalacion DeTotal(const TotalQueCambia& total, const ZCInstancias& instancias)
{
    const ZCMapObjeto* tabla = total.antes->GetObjetoPadre();
    ZCCambioInstalacion cambio;
    cambio.tipo = ZCCambioInstalacion::CampoQuitado; // older programs know no other that says how many
    cambio.marca = total.conserva ? QStringLiteral("=") : QString();
    // For total `t` of table 7 this gives "7.t+", or "7.t+=" if it keeps what it had.
    cambio.antes =
        QStringLiteral("%1.%2+").arg(instancias.GetTabla(tabla)->id).arg(total.antes->GetIdentificador().GetTexto()) +
        cambio.marca;
    cambio.ahora =
        total.ahora->GetObjetoPadre()->GetFullID().GetTexto() + '.' + total.ahora->GetIdentificador().GetTexto();
    cambio.tabla = NombreVisible(total.ahora->GetObjetoPadre());
    cambio.campo = NombreVisible(total.ahora);
    return cambio;
}

CambiosInstalacion GetCambiosDeTotales(ZCAccesoDatos& acceso, const ZCRelevo& relevo, VersionSiguiente version,
                                       bool cuenta)
{
    const ZCInstancias& instancias = acceso.GetServidor().instancias;
    // Comes before the totals are asked for, and alters only the copy passed by value.
    version.SetSumandosQueVuelven(GetSumandosQueVuelven(acceso.GetConexion(), relevo, version));
    QVector<TotalQueCambia> cambian, conservan;
    QVector<Sumando> sumaban, quedan;
    CambiosInstalacion cambios;
    for (const TotalQueCambia& total : version.GetTotalesQueCambian() + version.GetTotalesQueConservan()) {
        // A new one begins as the sum, and one to which nobody adds any more stays as it is.
        if (!total.antes || total.suma.isEmpty() || !instancias.GetTabla(total.antes->GetObjetoPadre()))
            continue;
        // Here `cambios` gets the order of the changing totals followed by the kept ones, on which
        // the last loop relies.
        cambios.append(DeTotal(total, instancias));
        (total.conserva ? conservan : cambian).append(total);
        (total.conserva ? quedan : sumaban) += total.quedan;
        // Addends that stay are in both sums and cancel out; the former ones are only in this one.
        if (!total.conserva)
            sumaban += total.sumaba;
    }
    if (!cuenta)
        return cambios;
    AportesDeRegistros suman(acceso, sumaban), dejan(acceso, quedan);
    suman.SumaTodos();
    dejan.SumaTodos();
    const QHash<const ZCMapObjeto*, QSet<zdir>> cambiados = GetCambiados(acceso, version, cambian, suman);
    const auto texto = [](const char* que) { return QCoreApplication::translate("zserver", que); };
    auto cambio = cambios.begin();
    for (const TotalQueCambia& total : cambian + conservan) {
        const auto escritos = [&](const PorMaestro& sumas) {
            return CuentaEscritos(acceso.Tabla(total.antes->GetObjetoPadre()), total.antes, sumas);
        };
        int registros = cambiados.value(total.antes).size();
        if (total.conserva) { // nobody can know whether the others have the same records
            QStringList tablas;
            for (const Sumando& sumando : total.quedan)
                tablas.append(NombreVisible(sumando.tabla));
            tablas.removeDuplicates();
            const PorMaestro dejado = dejan.Get().value(total.antes);
            registros = int(
                std::count_if(dejado.cbegin(), dejado.cend(), [](const ZCDecimal& suma) { return !suma.IsZero(); }));
            cambio->campo =
                texto("%1, que conserva lo que sumaba %2").arg(cambio->campo, tablas.join(QStringLiteral(", ")));
        } else if (total.sumaba.isEmpty() && !SumabaUnaTablaIda(acceso.GetConexion(), total.ahora)) {
            // Somebody has kept it in another way, perhaps by counting.
            registros = escritos({});
            cambio->marca = QLatin1Char('+');
            cambio->campo = texto("%1, que sigue con lo que tiene y solo suma lo nuevo (un campo nuevo empezaría con "
                                  "la suma)")
                                .arg(cambio->campo);
        } else if (registros) {
            const int suyos = escritos(suman.Get().value(total.antes));
            cambio->campo =
                suyos ? texto("%1, que suma otra cosa, y en %2 hay algo escrito").arg(cambio->campo).arg(suyos)
                      : texto("%1, que suma otra cosa").arg(cambio->campo);
        }
        cambio->registros = quint32(registros);
        // A total with no record concerned is not reported. erase() returns the next entry, so
        // `cambio` stays in step with `total` either way.
        cambio = registros ? cambio + 1 : cambios.erase(cambio);
    }
    return cambios;
}
