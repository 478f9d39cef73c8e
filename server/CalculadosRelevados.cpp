#include "server/CalculadosRelevados.h"

#include "core/formula/NumerosFormula.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/TablaEstructura.h"
#include "core/process/ZCDatosProceso.h"
#include "server/ZCAccesoDatos.h"
#include "server/ZCServerFicha.h"
#include "server/ZCServerTabla.h"

namespace {

/// Where a field of the next version has its first value from, in records of the installed one.
struct Origen
{
    QString nombre; ///< of the field
    int campo = -1; ///< or else a formula
    ZCFormula formula = {};
    int decimales = -1; ///< of its numbers, as people see them; below 0 they have all
    const ZCRelevo::Estreno* estreno = nullptr;
    int guarda = -1; ///< decimals that the field has for a formula
    zdir desde = 0;  ///< the first record that begins so: to those before it the field comes back with what it held
    QHash<zdir, bool> tenian = {}; ///< ...or only what another transfer has put there

    bool Empieza(zdir n) const { return tenian.value(n, n >= desde); }
};

/// A stored field cuts what is left over, which people have not seen in a number that was computed for them. What a
/// formula gives, without a `viejo`, has its cents, so that their loss can be told.
int GetDecimalesDe(const ZCMapObjeto* nuevo, const ZCMapObjeto* viejo)
{
    constexpr int centimos = 2;
    if (viejo && GetTipoCampo(viejo) != tcFormulaNumerica)
        return -1;
    const int suyos = viejo ? GetDecimalesCampo(viejo) : centimos;
    if (GetTipoCampo(nuevo) == tcNumerico)
        return std::max(suyos, GetDecimalesCampo(nuevo));
    return viejo && suyos ? suyos : -1;
}

ZCDato ConDecimales(ZCDato valor, int decimales)
{
    if (valor.GetNumero())
        return decimales >= 0 ? Redondea(*valor.GetNumero(), decimales)
                              : SinCerosFinales(*valor.GetNumero()); // as a text would keep them
    if (valor.GetTipo() == ZCDato::Tiempo && !valor.GetTiempo().toTime_t())
        valor.ResetTo(ZCDato::Tiempo); // an empty one reads as 1970
    return valor;
}

} // namespace

CalculadosRelevados::CalculadosRelevados(ZCAccesoDatos& acceso, const ZCRelevo& relevo, const VersionSiguiente& version)
{
    for (const ZCRelevo::Tabla& tabla : relevo.GetTablas()) {
        if (!tabla.vieja || !tabla.nueva || tabla.vieja == tabla.nueva)
            continue;
        QVector<Origen> campos;
        const auto muestra = [&](const QString& nombre, const ZCMapObjeto* ahora, int campo) {
            campos.append({nombre, campo, {}, GetDecimalesDe(ahora, ::GetCampo(tabla.vieja, campo))});
        };
        for (int i = 0; i < ::NumeroCampos(tabla.vieja); ++i) {
            const ZCMapObjeto* campo = ::GetCampo(tabla.vieja, i);
            const ZCMapObjeto* ahora = EsCampoFormula(GetTipoCampo(campo)) ? version.GetSucesor(campo) : nullptr;
            if (ahora && relevo.SeEscribe(ahora))
                muestra(ahora->GetIdentificador().GetTexto(), ahora, i);
        }
        const auto lugar = [&tabla](const ZCMapObjeto* campo) {
            return campo ? tabla.vieja->LocalizaIdObjeto(moCampo, campo->GetIdentificador()) : -1;
        };
        for (const Origen& origen : qAsConst(campos))
            m_origenes[tabla.id].insert(origen.nombre,
                                        ::GetCampo(tabla.vieja, origen.campo)->GetIdentificador().GetTexto());
        for (auto estreno = tabla.estrenan.cbegin(); estreno != tabla.estrenan.cend(); ++estreno) {
            const ZCMapObjeto* campo = tabla.nueva->GetObjeto(moCampo, ZCIdentificadorPrimario(estreno.key()));
            Origen origen{estreno.key(), lugar(estreno->viejo), estreno->formula, GetDecimalesDe(campo, estreno->viejo),
                          &*estreno};
            if (!estreno->viejo && GetTipoCampo(campo) == tcNumerico)
                origen.guarda = GetDecimalesCampo(campo);
            if (!estreno->vuelve.isEmpty()) {
                const ZCDecimal desde = LeeDelCampo(acceso.GetConexion(), tabla.id, estreno->vuelve).queda.GetValor();
                if (!estreno->antes) // else it has shown something in all of them
                    origen.desde = desde.IsZero() ? std::numeric_limits<zdir>::max() : zdir(desde.toInt64());
                const auto valores = LeeConservados(acceso.GetConexion(), tabla.id, estreno->vuelve);
                for (auto valor = valores.cbegin(); valor != valores.cend(); ++valor)
                    origen.tenian.insert(valor.key(), valor->deTraspaso && !estreno->otraVez);
            }
            if (!origen.desde && !estreno->falta.isEmpty())
                m_vacios[tabla.id].insert(origen.nombre, estreno->falta);
            else if (!origen.desde && estreno->viejo)
                m_origenes[tabla.id].insert(origen.nombre, estreno->viejo->GetIdentificador().GetTexto());
            if (estreno->antes && EsCampoFormula(GetTipoCampo(estreno->antes)))
                muestra(origen.nombre, campo, lugar(estreno->antes));
            campos.append(origen);
        }
        if (campos.isEmpty())
            continue;
        ZCServerFicha ficha(acceso, tabla.vieja);
        auto& comienzos = m_comienzos[tabla.id];
        acceso.Tabla(tabla.vieja).RecorreAlmacenados([&](zdir n, const QByteArray& bytes) {
            PonLeida(ficha, n, bytes);
            Comienzos& suyos = comienzos[n];
            for (const Origen& origen : qAsConst(campos)) {
                if (!origen.Empieza(n))
                    continue;
                ZCDato valor{QString()};
                if (origen.campo >= 0)
                    ficha.GetCampo(origen.campo, valor);
                else if (origen.estreno->falta.isEmpty())
                    valor = ficha.GetCalculador()->Calcular(origen.formula);
                const ZCDato seLee = ConDecimales(valor, origen.decimales);
                if (origen.estreno)
                    suyos.traspasos.insert(origen.nombre,
                                           {seLee, origen.guarda < 0 ? seLee : ConDecimales(valor, origen.guarda)});
                else
                    suyos.calculados.insert(origen.nombre, seLee);
            }
        });
    }
}
