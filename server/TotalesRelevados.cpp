#include "server/TotalesRelevados.h"

#include "core/kinds/TablaEstructura.h"
#include "core/model/Marcas.h"
#include "core/records/ValorCampo.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "server/AportesDeRegistros.h"
#include "server/CambiosDeRegistros.h"
#include "server/NoSeInstala.h"
#include "server/ZCAccesoDatos.h"
#include "server/ZCServerTabla.h"
#include "server/ZCServidor.h"

#include <QCoreApplication>

#include <algorithm>

namespace {

/// In the row for no record of a field that has gone: its values are own parts, each with the whole.
const ZCDato deTotal(1);

/// By which a total is known while it is away.
QString MarcaTotal(const ZCMapObjeto* total)
{
    const QString& marca = total->GetMarca();
    return MarcaCompleta(total->GetObjetoPadre()) + QLatin1Char('.') +
           (marca.isEmpty() ? total->GetIdentificador().GetTexto() : marca);
}

bool EsDeTotal(ZCConexion& conexion, quint32 tabla, const QString& campo)
{
    ZCConsulta fila(conexion, QStringLiteral("SELECT valor FROM conservados WHERE tabla=? AND campo=? AND n=0"), tabla,
                    campo);
    return fila.Siguiente() && ValorConservado::De(fila.Bytes(0)).valor.GetValor() == deTotal.GetValor();
}

QHash<zdir, ValorConservado> LeeDeCampo(ZCConexion& conexion, quint32 tabla, const QString& campo)
{
    QHash<zdir, ValorConservado> valores;
    ZCConsulta filas(conexion, QStringLiteral("SELECT n, valor FROM conservados WHERE tabla=? AND campo=? AND n<>0"),
                     tabla, campo);
    while (filas.Siguiente())
        valores.insert(filas.Numero(0), ValorConservado::De(filas.Bytes(1)));
    return valores;
}

void Conserva(ZCConexion& conexion, quint32 tabla, const QString& campo, zdir n, const ValorConservado& valor)
{
    ZCConsulta(conexion, QStringLiteral("INSERT INTO conservados (tabla, campo, n, valor) VALUES (?, ?, ?, ?)"), tabla,
               campo, n, valor.GetBytes());
}

void OlvidaConservado(ZCConexion& conexion, quint32 tabla, const QString& campo)
{
    ZCConsulta(conexion, QStringLiteral("DELETE FROM conservados WHERE tabla=? AND campo=?"), tabla, campo);
}

} // namespace

bool SumabaUnaTablaIda(ZCConexion& conexion, const ZCMapObjeto* total)
{
    return ZCConsulta(conexion, QStringLiteral("SELECT tabla FROM aportes WHERE n=0 AND total=?"), MarcaTotal(total))
        .Siguiente();
}

/// Whether a table that went has nothing in the total. What an older server has put aside tells nothing, and is in it.
static bool NoSumaba(ZCConexion& conexion, quint32 tabla, const ZCMapObjeto* total)
{
    const QString marca = MarcaTotal(total);
    QSet<QString> dejado;
    for (ZCConsulta filas(conexion, QStringLiteral("SELECT total FROM aportes WHERE n=0 AND tabla=?"), tabla);
         filas.Siguiente();)
        dejado.insert(filas.Texto(0));
    return !dejado.isEmpty() && !dejado.contains(marca);
}

QVector<Sumando> GetSumandosQueVuelven(ZCConexion& conexion, const ZCRelevo& relevo, const VersionSiguiente& version)
{
    QVector<Sumando> vuelven;
    for (const ZCRelevo::Tabla& tabla : relevo.GetTablas())
        for (const Sumando& sumando : tabla.Vuelve() ? version.GetSumandos(tabla.nueva) : QVector<Sumando>())
            if (NoSumaba(conexion, tabla.id, sumando.total))
                vuelven.append(sumando);
    return vuelven;
}

// With the installed version

class TotalesRelevados::Examen
{
public:
    Examen(TotalesRelevados& relevados, ZCAccesoDatos& acceso, const ZCRelevo& relevo, const VersionSiguiente& version)
        : m_relevados(relevados), m_acceso(acceso), m_version(version)
    {
        ZCConsulta filas(acceso.GetConexion(), QStringLiteral("SELECT tabla, total FROM aportes WHERE n=0"));
        while (filas.Siguiente())
            m_dejado[filas.Numero(0)].insert(filas.Texto(1));
        for (const ZCRelevo::Tabla& tabla : relevo.GetTablas())
            if (!tabla.sobra)
                MiraSumandos(tabla);
        for (const ZCRelevo::Tabla& tabla : relevo.GetTablas())
            if (!tabla.sobra && tabla.SeVa())
                MiraTablaIda(tabla);
        for (const ZCRelevo::Tabla& tabla : relevo.GetTablas())
            MiraFormas(tabla);
        for (const ZCRelevo::Tabla& tabla : relevo.GetTablas())
            MiraCamposIdos(tabla);
        for (const auto& suma : m_sumas) {
            const auto maestra = m_tablas.find(suma.first->GetObjetoPadre());
            if (maestra != m_tablas.end()) // else it is new, and has no records
                MiraTotal(*maestra->second, suma.first, suma.second);
        }
        for (const auto& ido : m_idos) {
            const auto maestra = m_tablas.find(ido.first->GetObjetoPadre());
            const int i = maestra == m_tablas.end() ? -1 : Lugar(maestra->second->diseno, ido.first);
            if (i < 0)
                continue;
            Total& suyo = Anade(*maestra->second, maestra->second->disenoAhora.at(i).nombre, ido.first, ido.second);
            suyo.seVa = true;
            suyo.conSuTabla = maestra->second->SeVa();
        }
        for (const ZCRelevo::Tabla& tabla : relevo.GetTablas())
            MiraDevueltos(tabla);
        LeePropias();
    }

private:
    struct Suma
    {
        QVector<Sumando> antes, ahora;
        QSet<quint32> yaSumaron; ///< tables that come back, and of which it has what they have added
    };
    /// A total of which the installed version knows the sum.
    struct PorLeer
    {
        size_t cual;
        const ZCMapObjeto* campo;
        const ZCRelevo::Tabla* maestra;
    };

    static int Lugar(const DisenoGuardadoTabla& diseno, const ZCMapObjeto* campo)
    {
        const auto suyo = std::find_if(diseno.cbegin(), diseno.cend(), [campo](const CampoGuardado& guardado) {
            return guardado.nombre == campo->GetIdentificador().GetTexto();
        });
        return suyo == diseno.cend() ? -1 : int(suyo - diseno.cbegin());
    }

    void MiraSumandos(const ZCRelevo::Tabla& tabla)
    {
        if (tabla.nueva) {
            m_tablas[tabla.nueva] = &tabla;
            for (const Sumando& sumando : m_version.GetSumandos(tabla.nueva)) {
                if (tabla.vieja || NoSumaba(m_acceso.GetConexion(), tabla.id, sumando.total))
                    m_sumas[sumando.total].ahora.append(sumando);
                else
                    m_sumas[sumando.total].yaSumaron.insert(tabla.id);
            }
        }
        if (!tabla.vieja)
            return;
        m_tablas[tabla.vieja] = &tabla;
        for (const Sumando& sumando : tabla.nueva ? GetSumandos(tabla.vieja) : QVector<Sumando>()) {
            const ZCMapObjeto* ahora = m_version.GetSucesor(sumando.total);
            if (ahora && !EsCampoFormula(GetTipoCampo(ahora)))
                m_sumas[ahora].antes.append(sumando);
            else
                m_idos[sumando.total].append(sumando);
        }
    }

    /// What it has added stays in a total, unless another one takes its place there.
    void MiraTablaIda(const ZCRelevo::Tabla& tabla)
    {
        QVector<Sumando> quedan;
        for (const Sumando& sumando : GetSumandos(tabla.vieja)) {
            const auto suma = m_sumas.find(m_version.GetSucesor(sumando.total));
            const bool releva = suma != m_sumas.end() && m_version.EmpiezaOtra(suma->second.antes, suma->second.ahora);
            (releva ? suma->second.antes : quedan).append(sumando);
        }
        AportesDeRegistros aportes(m_acceso, quedan);
        aportes.SumaTodos();
        auto& deja = m_relevados.m_dejan[tabla.id];
        deja.insert(QStringLiteral(""), {}); // tells it from one that an older server has put aside
        for (const Sumando& sumando : qAsConst(quedan))
            deja.insert(MarcaTotal(sumando.total), aportes.Get().value(sumando.total));
        m_dejado[tabla.id] = QSet<QString>(deja.keyBegin(), deja.keyEnd());
    }

    /// They may hold what only tables have added that are not there.
    void MiraCamposIdos(const ZCRelevo::Tabla& tabla)
    {
        if (tabla.Vuelve() && m_dejado.contains(tabla.id))
            m_relevados.m_vuelven.append(tabla.id);
        for (int i = 0; tabla.vieja && tabla.nueva && i < tabla.diseno.size(); ++i) {
            const ZCMapObjeto* campo =
                Aparcado::Es(tabla.disenoAhora.at(i).nombre)
                    ? tabla.vieja->GetObjeto(moCampo, ZCIdentificadorPrimario(tabla.diseno.at(i).nombre))
                    : nullptr;
            if (campo && SeDejoEn(MarcaTotal(campo)))
                m_idos[campo];
        }
    }
    bool SeDejoEn(const QString& total) const
    {
        return std::any_of(m_dejado.cbegin(), m_dejado.cend(),
                           [&total](const QSet<QString>& dejado) { return dejado.contains(total); });
    }

    /// What tables that are not there have added to a total; without those that come back if they `siguenFuera`.
    AportesDeRegistros::PorMaestro GetDejado(const QString& total, bool siguenFuera)
    {
        AportesDeRegistros::PorMaestro suma;
        for (auto tabla = m_dejado.cbegin(); tabla != m_dejado.cend(); ++tabla) {
            if (!tabla->contains(total) || (siguenFuera && m_relevados.m_vuelven.contains(tabla.key())))
                continue;
            AportesDeRegistros::PorMaestro suya = m_relevados.m_dejan.value(tabla.key()).value(total);
            if (!m_relevados.m_dejan.contains(tabla.key())) {
                ZCConsulta filas(m_acceso.GetConexion(),
                                 QStringLiteral("SELECT n, valor FROM aportes WHERE tabla=? AND total=? AND n<>0"),
                                 tabla.key(), total);
                while (filas.Siguiente())
                    suya.insert(filas.Numero(0), ValorConservado::De(filas.Bytes(1)).valor.GetValor());
            }
            for (auto aporte = suya.cbegin(); aporte != suya.cend(); ++aporte)
                suma[aporte.key()] += *aporte;
        }
        return suma;
    }

    Total& Anade(const ZCRelevo::Tabla& maestra, const QString& campo, const ZCMapObjeto* viejo = nullptr,
                 const QVector<Sumando>& sumandos = {})
    {
        if (viejo)
            m_porLeer.append({m_relevados.m_totales.size(), viejo, &maestra});
        m_sumandos += sumandos;
        m_relevados.m_totales.push_back({maestra.id, campo, false, false, {}, {}, {}});
        return m_relevados.m_totales.back();
    }

    void MiraTotal(const ZCRelevo::Tabla& maestra, const ZCMapObjeto* total, const Suma& suma)
    {
        if (suma.ahora.isEmpty() && suma.yaSumaron.isEmpty() && m_version.GetSumandosDeNuevas(total).isEmpty())
            return; // nobody adds to it any more, and it stays as it is
        const QString campo = total->GetIdentificador().GetTexto(), marca = MarcaTotal(total);
        const int lugar = Lugar(maestra.disenoAhora, total);
        const QString apartado = GetApartado(maestra, campo);
        if (lugar < 0 || !maestra.vieja) {
            const QHash<zdir, ValorConservado> propias = LeeDeCampo(m_acceso.GetConexion(), maestra.id, apartado);
            const bool esDeTotal = EsDeTotal(m_acceso.GetConexion(), maestra.id, apartado);
            if (!esDeTotal && (lugar >= 0 || !propias.isEmpty()))
                return; // an older server has put it aside, or nobody else added to it: it comes back as it was
            Total& suyo = Anade(maestra, campo);
            for (auto propia = propias.cbegin(); propia != propias.cend(); ++propia)
                suyo.propia.insert(propia.key(), propia->valor);
            const AportesDeRegistros::PorMaestro dejado =
                esDeTotal ? GetDejado(marca, true) : AportesDeRegistros::PorMaestro();
            const ZCDisenoTabla::Puntero diseno = ZCDisenoTabla::De(maestra.nueva);
            for (auto aporte = dejado.cbegin(); aporte != dejado.cend(); ++aporte)
                SumaAporte(diseno->GetCampo(diseno->PosicionCampo(total->GetIdentificador())),
                           suyo.propia[aporte.key()], *aporte);
            return;
        }
        const ZCMapObjeto* viejo =
            maestra.vieja->GetObjeto(moCampo, ZCIdentificadorPrimario(maestra.diseno.at(lugar).nombre));
        if (!viejo)
            return;
        const bool sumaba = !suma.antes.isEmpty() || SeDejoEn(marca);
        if (sumaba ? m_version.SonLosMismos(suma.antes, suma.ahora) && !LeeDeOtraForma(viejo, suma.antes)
                   : TieneAlgo(maestra, viejo)) {
            if (sumaba && maestra.conservados.contains(viejo->GetIdentificador().GetTexto()))
                m_relevados.m_siguen.append({maestra.id, campo});
            return;
        }
        Anade(maestra, campo, viejo, suma.antes).yaSumaron = suma.yaSumaron;
    }

    /// Under which name the values wait that a field gets back; empty when there are none.
    static QString GetApartado(const ZCRelevo::Tabla& tabla, const QString& campo)
    {
        for (auto it = tabla.conservados.cbegin(); it != tabla.conservados.cend(); ++it)
            if (it.value() == campo && Aparcado::Es(it.key()))
                return it.key();
        return QString();
    }

    void MiraFormas(const ZCRelevo::Tabla& tabla)
    {
        if (!tabla.vieja || !tabla.nueva || tabla.vieja == tabla.nueva)
            return;
        const auto forma = [](const ZCMapObjeto* campo) {
            return CampoGuardado{
                {}, GetTipoCampo(campo), GetLongitudCampo(campo), GetDecimalesCampo(campo), GetSignoCampo(campo)};
        };
        for (const ZCMapObjeto* campo : GetSubObjetos(tabla.vieja, moCampo)) {
            const ZCMapObjeto* ahora = m_version.GetSucesor(campo);
            if (ahora && !forma(campo).MismaForma(forma(ahora)))
                m_deOtraForma.insert(campo);
        }
    }

    /// What records add may be another number when fields that are read have other types or lengths.
    bool LeeDeOtraForma(const ZCMapObjeto* total, const QVector<Sumando>& sumandos) const
    {
        if (m_deOtraForma.isEmpty() || m_deOtraForma.contains(total))
            return !m_deOtraForma.isEmpty();
        return std::any_of(sumandos.cbegin(), sumandos.cend(), [&](const Sumando& sumando) {
            for (const ZCMapObjeto* enlace = sumando.enlace; enlace; enlace = GetMapCampoPadre(enlace))
                if (m_deOtraForma.contains(enlace))
                    return true;
            return LeeAlguno(sumando, m_deOtraForma);
        });
    }

    bool TieneAlgo(const ZCRelevo::Tabla& maestra, const ZCMapObjeto* campo)
    {
        bool tiene = false;
        ZCRegistro registro(maestra.vieja);
        const int i = registro.GetDiseno().PosicionCampo(campo->GetIdentificador());
        m_acceso.Tabla(maestra.vieja).RecorreAlmacenados([&](zdir, const QByteArray& bytes) {
            ZCDato valor;
            registro.SetBuffer(bytes);
            if (!registro.IsEmpty(i))
                registro.GetCampo(i, valor);
            tiene = tiene || !valor.IsEmpty();
        });
        if (tiene)
            GetGestorMensajes()->Send(
                QCoreApplication::translate("zserver", "%1, %2 tiene algo escrito, y no empieza por lo que suman las "
                                                       "fichas que hay. Un campo nuevo sí lo haría")
                    .arg(NombreVisible(maestra.nueva), NombreVisible(campo)));
        return tiene;
    }

    /// Fields that come back as plain ones hold what they held, and not only their own part of it.
    void MiraDevueltos(const ZCRelevo::Tabla& tabla)
    {
        for (auto it = tabla.conservados.cbegin(); it != tabla.conservados.cend(); ++it) {
            const bool esTotal =
                std::any_of(m_relevados.m_totales.cbegin(), m_relevados.m_totales.cend(),
                            [&](const Total& total) { return total.tabla == tabla.id && total.campo == it.value(); });
            if (Aparcado::Es(it.key()) && !Aparcado::Es(it.value()) && !esTotal &&
                EsDeTotal(m_acceso.GetConexion(), tabla.id, it.key()))
                m_relevados.m_devueltos.append({tabla.id, it.value()});
        }
    }

    void LeePropias()
    {
        AportesDeRegistros aportes(m_acceso, m_sumandos);
        aportes.SumaTodos();
        for (const PorLeer& porLeer : qAsConst(m_porLeer)) {
            Total& total = m_relevados.m_totales[porLeer.cual];
            const ZCMapObjeto* tabla = porLeer.maestra->vieja;
            const QHash<zdir, ValorConservado> enteras =
                LeeDeCampo(m_acceso.GetConexion(), total.tabla, porLeer.campo->GetIdentificador().GetTexto());
            AportesDeRegistros::PorMaestro sumas = aportes.Get().value(porLeer.campo);
            const AportesDeRegistros::PorMaestro dejado =
                total.seVa ? GetDejado(MarcaTotal(porLeer.campo), false) : AportesDeRegistros::PorMaestro();
            for (auto aporte = dejado.cbegin(); aporte != dejado.cend(); ++aporte)
                sumas[aporte.key()] += *aporte;
            ZCRegistro registro(tabla);
            const int i = registro.GetDiseno().PosicionCampo(porLeer.campo->GetIdentificador());
            const ZCDisenoTabla::Campo& campo = registro.GetDiseno().GetCampo(i);
            m_acceso.Tabla(tabla).RecorreAlmacenados([&](zdir n, const QByteArray& bytes) {
                ZCDato valor;
                registro.SetBuffer(bytes);
                registro.GetCampo(i, valor);
                const ZCDecimal suma = sumas.value(n);
                if (suma.IsZero() && (campo.tipo == tcHora ? valor.IsEmpty() : registro.IsEmpty(i)))
                    return;
                if (total.seVa)
                    total.tenia.insert(n, valor);
                if (!suma.IsZero())
                    SumaAporte(campo, valor, -suma);
                const auto entera = enteras.constFind(n);
                if (entera != enteras.cend() && entera->queda == valor)
                    valor = entera->valor;
                if (campo.tipo != tcNumerico || !valor.GetValor().IsZero())
                    total.propia.insert(n, valor);
            });
        }
    }

    TotalesRelevados& m_relevados;
    ZCAccesoDatos& m_acceso;
    const VersionSiguiente& m_version;
    std::map<const ZCMapObjeto*, const ZCRelevo::Tabla*> m_tablas; ///< by either version
    QMap<quint32, QSet<QString>> m_dejado;      ///< to which totals tables have added that are not there, or go
    std::map<const ZCMapObjeto*, Suma> m_sumas; ///< by the field of the next one
    std::map<const ZCMapObjeto*, QVector<Sumando>> m_idos; ///< totals that go, by the installed field
    QSet<const ZCMapObjeto*> m_deOtraForma;                ///< installed fields that get another type or length
    QVector<PorLeer> m_porLeer;
    QVector<Sumando> m_sumandos;
};

TotalesRelevados::TotalesRelevados(ZCAccesoDatos& acceso, const ZCRelevo& relevo, const VersionSiguiente& version)
{
    Examen(*this, acceso, relevo, version);
}

QSet<QString> TotalesRelevados::GetCampos(quint32 tabla) const
{
    QSet<QString> campos;
    for (const Total& total : m_totales)
        if (total.tabla == tabla)
            campos.insert(total.campo);
    for (const auto& [suya, campo] : m_siguen)
        if (suya == tabla)
            campos.insert(campo);
    return campos;
}

void TotalesRelevados::Aparta(ZCConexion& conexion, bool conserva) const
{
    for (const auto& [tabla, campo] : m_devueltos) {
        const QHash<zdir, ValorConservado> suyos = LeeDeCampo(conexion, tabla, campo);
        OlvidaConservado(conexion, tabla, campo);
        for (auto suyo = suyos.cbegin(); suyo != suyos.cend(); ++suyo)
            Conserva(conexion, tabla, campo, suyo.key(), {suyo->queda, ZCDato()});
    }
    for (const Total& total : m_totales) {
        OlvidaConservado(conexion, total.tabla, total.campo);
        if (!total.seVa)
            continue;
        if (!conserva) {
            if (!total.conSuTabla)
                RecuerdaCampoIdo(conexion, total.tabla, total.campo);
            continue;
        }
        Conserva(conexion, total.tabla, total.campo, 0, {deTotal, ZCDato()});
        for (auto entero = total.tenia.cbegin(); entero != total.tenia.cend(); ++entero)
            Conserva(conexion, total.tabla, total.campo, entero.key(), {total.propia.value(entero.key()), *entero});
    }
    for (quint32 tabla : m_vuelven)
        ZCConsulta(conexion, QStringLiteral("DELETE FROM aportes WHERE tabla=?"), tabla);
    if (!conserva)
        return;
    const auto deja = [&conexion](quint32 tabla, const QString& total, zdir n, const ZCDecimal& aporte) {
        ZCConsulta(conexion, QStringLiteral("INSERT INTO aportes (tabla, total, n, valor) VALUES (?, ?, ?, ?)"), tabla,
                   total, n, ValorConservado{ZCDato(aporte), ZCDato()}.GetBytes());
    };
    for (auto tabla = m_dejan.cbegin(); tabla != m_dejan.cend(); ++tabla)
        for (auto total = tabla->cbegin(); total != tabla->cend(); ++total) {
            deja(tabla.key(), total.key(), 0, {});
            for (auto aporte = total->cbegin(); aporte != total->cend(); ++aporte)
                deja(tabla.key(), total.key(), aporte.key(), *aporte);
        }
}

// With the next one

namespace {

/// Writes totals, and lets those follow that add them.
class Puesta
{
public:
    Puesta(ZCAccesoDatos& acceso, const QVector<Sumando>& sumandos) : m_acceso(acceso), m_aportes(acceso, sumandos)
    {
        for (const Sumando& sumando : sumandos)
            m_suman.insert(sumando.tabla);
    }

    /// Of a record that has been read; what does not fit is remembered.
    void Pon(ZCRegistro& registro, const ZCMapObjeto* total, const ZCDato& valor)
    {
        const int i = registro.GetDiseno().PosicionCampo(total->GetIdentificador());
        const bool numero = registro.GetDiseno().GetCampo(i).tipo == tcNumerico;
        QByteArray bytes;
        ZCDato antes, queda;
        registro.GetCampoBuffer(i, bytes);
        registro.GetCampo(i, antes);
        registro.SetCampo(i, valor);
        registro.GetCampo(i, queda);
        if (queda == antes) // nobody's zero becomes somebody's
            registro.SetCampoFromBuffer(i, bytes);
        else
            m_cambiados.insert(total);
        if (numero && queda != valor)
            m_exactos[total].insert(registro.GetDir(), valor.GetValor());
        else if (numero)
            m_exactos[total].remove(registro.GetDir());
    }
    void Guarda(const ZCRegistro& registro)
    {
        if (registro.GetBuffer() == registro.GetOldBuffer())
            return;
        m_acceso.Tabla(registro.GetTabla()).GuardaSinReglas(registro);
        if (m_suman.contains(registro.GetTabla()))
            m_porContar[registro.GetTabla()].insert(registro.GetDir(), registro.GetOldBuffer());
    }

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
            m_aportes.Get().clear();
            for (auto tabla = m_porContar.cbegin(); tabla != m_porContar.cend(); ++tabla) {
                ZCRegistro ahora(tabla.key());
                for (auto antes = tabla->cbegin(); antes != tabla->cend(); ++antes) {
                    m_acceso.Tabla(tabla.key()).LeeAlmacenado(antes.key(), ahora);
                    m_aportes.Suma(tabla.key(), antes.key(), *antes, true);
                    m_aportes.Suma(tabla.key(), antes.key(), ahora.GetBuffer());
                }
            }
            m_porContar.clear();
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
        CambiosInstalacion sinSitio;
        for (auto total = m_exactos.cbegin(); total != m_exactos.cend(); ++total) {
            const ZCDisenoTabla::Puntero diseno = ZCDisenoTabla::De(total.key()->GetObjetoPadre());
            const ZCDisenoTabla::Campo& campo =
                diseno->GetCampo(diseno->PosicionCampo(total.key()->GetIdentificador()));
            quint32 registros = 0;
            QString ficha;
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

    const QSet<const ZCMapObjeto*>& GetCambiados() const { return m_cambiados; }

private:
    using Ficha = QPair<const ZCMapObjeto*, zdir>;

    static ZCCambioInstalacion Impide(const ZCMapObjeto* tabla, const QString& porque, quint32 registros)
    {
        ZCCambioInstalacion cambio;
        cambio.tipo = ZCCambioInstalacion::CampoQuitado;
        cambio.marca = ZCCambioInstalacion::SinSitio();
        cambio.tabla = NombreVisible(tabla);
        cambio.campo = porque;
        cambio.registros = registros;
        return cambio;
    }

    /// What it adds comes back to it, through its masters and theirs.
    bool SeSumaASiMisma(const Ficha& ficha)
    {
        QSet<Ficha> vistas;
        for (QVector<Ficha> pendientes{ficha}; !pendientes.isEmpty();) {
            const Ficha una = pendientes.takeLast();
            ZCRegistro registro(una.first);
            m_acceso.Tabla(una.first).LeeAlmacenado(una.second, registro);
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
        for (auto tabla = m_porContar.cbegin(); tabla != m_porContar.cend(); ++tabla)
            for (auto ficha = tabla->cbegin(); ficha != tabla->cend(); ++ficha)
                if (SeSumaASiMisma({tabla.key(), ficha.key()}))
                    return {tabla.key(), ficha.key()};
        return {m_porContar.firstKey(), m_porContar.first().firstKey()};
    }

    void Suma(ZCRegistro& registro, const ZCMapObjeto* total, const ZCDecimal& aporte)
    {
        const int i = registro.GetDiseno().PosicionCampo(total->GetIdentificador());
        ZCDato valor;
        registro.GetCampo(i, valor);
        const AportesDeRegistros::PorMaestro& exactos = m_exactos[total];
        const auto exacto = exactos.constFind(registro.GetDir());
        if (exacto != exactos.cend())
            valor = ZCDato(*exacto);
        SumaAporte(registro.GetDiseno().GetCampo(i), valor, aporte);
        Pon(registro, total, valor);
    }

    ZCAccesoDatos& m_acceso;
    AportesDeRegistros m_aportes;
    QSet<const ZCMapObjeto*> m_suman;                                    ///< tables whose records add to others
    QMap<const ZCMapObjeto*, QMap<zdir, QByteArray>> m_porContar;        ///< what they held before, by table
    QHash<const ZCMapObjeto*, AportesDeRegistros::PorMaestro> m_exactos; ///< sums of which a field holds only a part
    QSet<const ZCMapObjeto*> m_cambiados;
};

} // namespace

/// With what people have written there, and what records add.
static ZCDato GetTotal(const ZCRegistro& vacio, int i, const ZCDato* propia, const ZCDecimal& suma)
{
    const ZCDisenoTabla::Campo& campo = vacio.GetDiseno().GetCampo(i);
    if (campo.tipo == tcNumerico) // the field need not have room for its own part alone
        return ZCDato((propia ? GetAporte(campo, propia->GetValor()) : ZCDecimal()) + suma);
    ZCRegistro registro(vacio);
    ZCDato valor;
    if (propia)
        registro.SetCampo(i, *propia);
    registro.GetCampo(i, valor);
    if (!suma.IsZero())
        SumaAporte(campo, valor, suma);
    return valor;
}

QSet<const ZCMapObjeto*> TotalesRelevados::Pon(ZCAccesoDatos& acceso, bool conserva) const
{
    const ZCInstancias& instancias = acceso.GetServidor().instancias;
    QMap<const ZCMapObjeto*, QMap<const ZCMapObjeto*, const Total*>> maestras; // by table and field
    for (const Total& total : m_totales) {
        const ZCMapObjeto* tabla = total.seVa ? nullptr : instancias.GetTablaGuardada(total.tabla);
        if (tabla)
            maestras[tabla].insert(tabla->GetObjeto(moCampo, ZCIdentificadorPrimario(total.campo)), &total);
    }
    if (maestras.isEmpty())
        return {};
    QList<const ZCMapObjeto*> tablas;
    for (const ZCMapCaja* caja : GetEstibador()->GetCajasDatos())
        caja->GetObjetos(moTabla, tablas);
    QVector<Sumando> todos, deNuevo;
    for (const ZCMapObjeto* tabla : qAsConst(tablas)) {
        const TablaGuardada* guardada = instancias.GetTabla(tabla);
        for (const Sumando& sumando : guardada ? GetSumandos(tabla) : QVector<Sumando>()) {
            const Total* total = maestras.value(sumando.total->GetObjetoPadre()).value(sumando.total);
            todos.append(sumando);
            if (total && !total->yaSumaron.contains(guardada->id))
                deNuevo.append(sumando);
        }
    }
    AportesDeRegistros aportes(acceso, deNuevo);
    aportes.SumaTodos();
    Puesta puesta(acceso, todos);
    for (auto maestra = maestras.cbegin(); maestra != maestras.cend(); ++maestra) {
        ZCRegistro registro(maestra.key()), vacio(maestra.key());
        VaciaHoras(vacio);
        QVector<ZCRegistro> cambiados; // not written while the table is read
        acceso.Tabla(maestra.key()).RecorreAlmacenados([&](zdir n, const QByteArray& bytes) {
            registro.SetDir(n);
            registro.SetBuffer(bytes);
            for (auto total = maestra->cbegin(); total != maestra->cend(); ++total) {
                const int i = registro.GetDiseno().PosicionCampo(total.key()->GetIdentificador());
                const auto propia = (*total)->propia.constFind(n);
                puesta.Pon(registro, total.key(),
                           GetTotal(vacio, i, propia == (*total)->propia.cend() ? nullptr : &*propia,
                                    aportes.Get().value(total.key()).value(n)));
            }
            if (registro.GetBuffer() != bytes)
                cambiados.append(registro);
        });
        for (const ZCRegistro& cambiado : qAsConst(cambiados))
            puesta.Guarda(cambiado);
        for (const Total* total : qAsConst(*maestra))
            if (conserva)
                ConservaDecimales(acceso.GetConexion(), *total, maestra.key());
    }
    puesta.SiguenLosDemas();
    const CambiosInstalacion sinSitio = puesta.GetSinSitio();
    if (!sinSitio.isEmpty())
        throw NoSeInstala{sinSitio};
    return puesta.GetCambiados();
}

void TotalesRelevados::ConservaDecimales(ZCConexion& conexion, const Total& total, const ZCMapObjeto* tabla)
{
    const ZCDisenoTabla::Puntero diseno = ZCDisenoTabla::De(tabla);
    const ZCDisenoTabla::Campo& campo = diseno->GetCampo(diseno->PosicionCampo(ZCIdentificadorPrimario(total.campo)));
    for (auto propia = total.propia.cbegin(); campo.tipo == tcNumerico && propia != total.propia.cend(); ++propia) {
        const ZCDecimal queda = GetAporte(campo, propia->GetValor());
        if (queda != propia->GetValor())
            Conserva(conexion, total.tabla, total.campo, propia.key(), {*propia, ZCDato(queda)});
    }
}
