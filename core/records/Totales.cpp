/*
 * Works out what records add to the fields of their masters, and whether those fields have room
 * for it. GetSumandos pairs each component of an update with the master's field that it feeds, and
 * GetAporte and SumaAporte turn a value into what that field can take and add it. SumasDeMaestro
 * does this for numeric totals over many records: it keeps the unlimited sum beside what the field
 * could hold, so room is judged once, after the last call of Acumula.
 */
#include "core/records/Totales.h"

#include "core/formula/ResultadoFormula.h"
#include "core/kinds/Actualizacion.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/records/ValorCampo.h"
#include "core/records/ZCRegistro.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCDecimalPartes.h"

namespace {

/// `valor` is what it was given last.
bool CabeSuma(const ZCDisenoTabla::Campo& campo, const ZCDecimal& total, const ZCDecimal& valor)
{
    const i128 ilimitado = MaximoEntero(sizeof(i128), true);
    i128 suma;
    if (!EnteroDeNumero(total, campo.decimales, -ilimitado, ilimitado, suma))
        return true;
    // Only the limit towards which the value pushes is looked at. With a `minimo` of 0, giving -8
    // to a total of 5 passes, and giving 10 is held against `maximo` alone.
    return valor < ZCDecimal(0) ? suma >= campo.minimo || campo.minimo >= 0 : suma <= campo.maximo;
}

bool SeSumaEn(EMITipoCampo tipo) { return tipo >= tcNumerico && tipo <= tcTiempo; }
bool SeAsignaEn(EMITipoCampo tipo) { return tipo <= tcBooleano; }

ZCDecimal ConDecimales(const ZCDecimal& valor, int decimales)
{
    u128 c;
    return ZCDecimalPartes::EsFinito(valor) && ZCDecimalPartes::Entera(valor, decimales, c)
               ? ZCDecimalPartes::Redondeado(ZCDecimalPartes::Negativo(valor), c, -decimales)
               : ZCDecimal();
}

} // namespace

QVector<Sumando> GetSumandos(const ZCMapObjeto* tabla,
                             const std::function<const ZCMapObjeto*(const ZCIdentificadorRef&)>& busca,
                             EMIModoComponenteActualizacion modo)
{
    QVector<Sumando> sumandos;
    for (int a = 0; a < NumeroActualizaciones(tabla); ++a) {
        const ZCMapObjeto* actualizacion = GetActualizacion(tabla, a);
        const ZCMapObjeto* enlace = tabla->GetObjeto(moCampo, GetCampoEnlazadoActualizacion(actualizacion));
        const EMITipoCampoPuntero tipo = enlace ? GetTipoCampoPuntero(enlace) : cpNinguno;
        // Other kinds of link feed no total, and neither does an update whose link field is not
        // found.
        if (tipo != cpMaestro && tipo != cpIndirectoReal)
            continue;
        const ZCIdentificadorRef ref = GetIDTablaEnlazada(enlace);
        const ZCMapObjeto* maestra = busca ? busca(ref) : GetEstibador()->GetObjeto(moTabla, ref);
        for (int c = 0; maestra && c < NumeroComponentesActualizacion(actualizacion); ++c) {
            const ZCMapObjeto* componente = GetComponenteActualizacion(actualizacion, c);
            const ZCMapObjeto* total = maestra->GetObjeto(moCampo, GetIDCampoComponenteActualizacion(componente));
            // Adding needs a type that can be counted on, while setting a value takes any type up
            // to tcBooleano.
            if (total && GetModoComponenteActualizacion(componente) == modo &&
                (modo == actAcumular ? SeSumaEn(GetTipoCampo(total)) : SeAsignaEn(GetTipoCampo(total))))
                sumandos.append({tabla, enlace, componente, total});
        }
    }
    return sumandos;
}

bool LeeAlguno(const Sumando& sumando, const QSet<const ZCMapObjeto*>& campos)
{
    const auto lee = [&](const ZCFormula& formula) {
        const QVector<const ZCMapObjeto*> leidos = GetLeidos(sumando.tabla, formula.GetCompilada());
        return std::any_of(leidos.cbegin(), leidos.cend(),
                           [&campos](const ZCMapObjeto* leido) { return campos.contains(leido); });
    };
    return !campos.isEmpty() && (lee(GetCondicionComponenteActualizacion(sumando.componente)) ||
                                 lee(GetFormulaValorComponenteActualizacion(sumando.componente)));
}

ZCDecimal GetAporte(const ZCDisenoTabla::Campo& total, const ZCDecimal& valor)
{
    return total.tipo == tcNumerico ? ConDecimales(valor, total.decimales) : ZCDecimal(valor.toInt32());
}

bool SumaAporte(const ZCDisenoTabla::Campo& total, ZCDato& valor, const ZCDecimal& aporte)
{
    switch (total.tipo) {
    case tcNumerico: valor = ZCDato(valor.GetValor() + aporte); return true;
    case tcFecha: valor = ZCDato(valor.GetFecha().addDays(aporte.toInt32())); return true;
    // Whole days leave an hour as it is, so 90000 seconds add just 3600.
    case tcHora: valor += ZCDato(aporte % 86400); return true; // many of them are more than an int holds
    case tcTiempo: valor = ZCDato(valor.GetTiempo().addDays(aporte.toInt32())); return true;
    default: return false;
    }
}

ZCDato SumaEncima(const ZCDato& total, const ZCDato& antes, const ZCDato& despues)
{
    // The other one's change is carried over as a difference: if `antes` was 10 and `despues` is
    // 15, a total that now stands at 100 becomes 105. Dates move by days, and hours and times by
    // seconds.
    switch (total.GetTipo()) {
    case ZCDato::Fecha: return ZCDato(total.GetFecha().addDays(antes.GetFecha().daysTo(despues.GetFecha())));
    case ZCDato::Hora: return ZCDato(total.GetHora().addSecs(antes.GetHora().secsTo(despues.GetHora())));
    case ZCDato::Tiempo: return ZCDato(total.GetTiempo().addSecs(antes.GetTiempo().secsTo(despues.GetTiempo())));
    default: return ZCDato(total.GetValor() + despues.GetValor() - antes.GetValor());
    }
}

bool CabeEnTotal(const ZCRegistro& maestro, int i, const ZCDecimal& valor)
{
    const ZCDisenoTabla::Campo* campo = maestro.GetDiseno().BuscaCampo(i);
    if (!campo || campo->tipo != tcNumerico)
        return true;
    ZCDecimal total;
    maestro.GetCampo(i, total);
    return CabeSuma(*campo, total + valor, valor);
}

bool CabeEnTotal(const ZCDisenoTabla::Campo& total, const ZCDecimal& suma)
{
    return total.tipo != tcNumerico || CabeSuma(total, suma, suma);
}

void SumasDeMaestro::Acumula(ZCRegistro& maestro, int i, const ZCDecimal& valor, bool deshacer)
{
    const ZCDecimal cantidad = GetAporte(maestro.GetDiseno().GetCampo(i), valor);
    ZCDecimal total;
    maestro.GetCampo(i, total);
    Suma& suma = m_sumas[i];
    // What the field holds is compared with what it held after the last call. If a field that
    // stops at 0 holds 5 and loses 8, `valor` is -3 and `escrita` 0. A gift of 10 then finds the 0
    // unchanged and leads to 7, not 10. A new entry takes its start from the field in the same
    // way.
    if (total != suma.escrita) // somebody else has written it
        suma.valor = total;
    suma.valor += deshacer ? -cantidad : cantidad;
    // Only gifts count here, so a total from which values are merely taken back is not refused
    // later.
    if (!deshacer)
        suma.dado += valor;
    maestro.SetCampo(i, suma.valor);
    // It has to be read back after writing, since the field may hold less than it was given.
    maestro.GetCampo(i, suma.escrita);
}

int SumasDeMaestro::BuscaSinSitio(const ZCRegistro& maestro) const
{
    // The sign of all the gifts together chooses the limit to check. Gifts of 5 and -5 cancel out,
    // and that total is passed over.
    for (auto suma = m_sumas.cbegin(); suma != m_sumas.cend(); ++suma)
        if (!suma->dado.IsZero() && !CabeSuma(maestro.GetDiseno().GetCampo(suma.key()), suma->valor, suma->dado))
            return suma.key();
    return -1;
}
