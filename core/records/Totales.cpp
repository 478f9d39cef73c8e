#include "core/records/Totales.h"

#include "core/records/ValorCampo.h"
#include "core/records/ZCRegistro.h"
#include "core/values/ZCDecimalPartes.h"

namespace {

/// `valor` is what it was given last.
bool CabeSuma(const ZCDisenoTabla::Campo& campo, const ZCDecimal& total, const ZCDecimal& valor)
{
    const i128 ilimitado = MaximoEntero(sizeof(i128), true);
    i128 suma;
    if (!EnteroDeNumero(total, campo.decimales, -ilimitado, ilimitado, suma))
        return true;
    return valor < ZCDecimal(0) ? suma >= campo.minimo || campo.minimo >= 0 : suma <= campo.maximo;
}

/// As the field will store it, so that taking a value back leaves what was there before.
ZCDecimal ConDecimales(const ZCDecimal& valor, int decimales)
{
    u128 c;
    return ZCDecimalPartes::EsFinito(valor) && ZCDecimalPartes::Entera(valor, decimales, c)
               ? ZCDecimalPartes::Redondeado(ZCDecimalPartes::Negativo(valor), c, -decimales)
               : ZCDecimal();
}

} // namespace

bool CabeEnTotal(const ZCRegistro& maestro, int i, const ZCDecimal& valor)
{
    const ZCDisenoTabla::Campo* campo = maestro.GetDiseno().BuscaCampo(i);
    if (!campo || campo->tipo != tcNumerico)
        return true;
    ZCDecimal total;
    maestro.GetCampo(i, total);
    return CabeSuma(*campo, total + valor, valor);
}

void SumasDeMaestro::Acumula(ZCRegistro& maestro, int i, const ZCDecimal& valor, bool deshacer)
{
    const ZCDecimal cantidad = ConDecimales(valor, maestro.GetDiseno().GetCampo(i).decimales);
    ZCDecimal total;
    maestro.GetCampo(i, total);
    Suma& suma = m_sumas[i];
    if (total != suma.escrita) // somebody else has written it
        suma.valor = total;
    suma.valor += deshacer ? -cantidad : cantidad;
    if (!deshacer)
        suma.dado += valor;
    maestro.SetCampo(i, suma.valor);
    maestro.GetCampo(i, suma.escrita);
}

int SumasDeMaestro::BuscaSinSitio(const ZCRegistro& maestro) const
{
    for (auto suma = m_sumas.cbegin(); suma != m_sumas.cend(); ++suma)
        if (!suma->dado.IsZero() && !CabeSuma(maestro.GetDiseno().GetCampo(suma.key()), suma->valor, suma->dado))
            return suma.key();
    return -1;
}
