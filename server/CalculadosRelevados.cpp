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
    ZCFormula formula;
    int decimales = -1; ///< of its numbers, as people see them; below 0 they have all
    zdir desde = 0;     ///< the first record that begins so: to those before it the field comes back with what it held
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

} // namespace

CalculadosRelevados::CalculadosRelevados(ZCAccesoDatos& acceso, const ZCRelevo& relevo, const VersionSiguiente& version)
{
    for (const ZCRelevo::Tabla& tabla : relevo.GetTablas()) {
        if (!tabla.vieja || !tabla.nueva || tabla.vieja == tabla.nueva)
            continue;
        QVector<Origen> campos;
        for (int i = 0; i < ::NumeroCampos(tabla.vieja); ++i) {
            const ZCMapObjeto* campo = ::GetCampo(tabla.vieja, i);
            const ZCMapObjeto* ahora = EsCampoFormula(GetTipoCampo(campo)) ? version.GetSucesor(campo) : nullptr;
            if (ahora && relevo.SeEscribe(ahora))
                campos.append({ahora->GetIdentificador().GetTexto(), i, {}, GetDecimalesDe(ahora, campo)});
        }
        const auto lugar = [&tabla](const ZCMapObjeto* campo) {
            return campo ? tabla.vieja->LocalizaIdObjeto(moCampo, campo->GetIdentificador()) : -1;
        };
        for (auto estreno = tabla.estrenan.cbegin(); estreno != tabla.estrenan.cend(); ++estreno) {
            const ZCMapObjeto* campo = tabla.nueva->GetObjeto(moCampo, ZCIdentificadorPrimario(estreno.key()));
            Origen origen{estreno.key(), lugar(estreno->viejo), estreno->formula,
                          GetDecimalesDe(campo, estreno->viejo)};
            const QString conservado = estreno->antes ? QString() : tabla.conservados.key(origen.nombre);
            if (!conservado.isEmpty())
                origen.desde = GetPrimeraSinCampo(acceso.GetConexion(), tabla.id, conservado);
            if (estreno->falta.isEmpty())
                campos.append(origen);
            else if (!origen.desde)
                m_vacios[tabla.id].insert(origen.nombre, estreno->falta);
            if (estreno->antes && EsCampoFormula(GetTipoCampo(estreno->antes)))
                campos.append({estreno->aparte, lugar(estreno->antes), {}, GetDecimalesDe(campo, estreno->antes)});
        }
        for (const Origen& origen : qAsConst(campos))
            if (origen.campo >= 0 && !origen.desde)
                m_origenes[tabla.id].insert(origen.nombre,
                                            ::GetCampo(tabla.vieja, origen.campo)->GetIdentificador().GetTexto());
        if (campos.isEmpty())
            continue;
        ZCServerFicha ficha(acceso, tabla.vieja);
        auto& valores = m_valores[tabla.id];
        acceso.Tabla(tabla.vieja).RecorreAlmacenados([&](zdir n, const QByteArray& bytes) {
            PonLeida(ficha, n, bytes);
            for (const Origen& origen : qAsConst(campos)) {
                if (n < origen.desde)
                    continue;
                ZCDato& valor = valores[n][origen.nombre];
                if (origen.campo < 0)
                    valor = ficha.GetCalculador()->Calcular(origen.formula);
                else
                    ficha.GetCampo(origen.campo, valor);
                if (valor.GetNumero())
                    valor = origen.decimales >= 0 ? Redondea(*valor.GetNumero(), origen.decimales)
                                                  : SinCerosFinales(*valor.GetNumero()); // as a text would keep them
                else if (valor.GetTipo() == ZCDato::Tiempo && !valor.GetTiempo().toTime_t())
                    valor.ResetTo(ZCDato::Tiempo); // an empty one reads as 1970
            }
        });
    }
}
