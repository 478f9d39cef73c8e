#include "core/records/Totales.h"

#include "core/records/ValorCampo.h"
#include "core/records/ZCRegistro.h"

bool CabeEnTotal(const ZCRegistro& maestro, int i, const ZCDecimal& valor)
{
    const ZCDisenoTabla::Campo* campo = maestro.GetDiseno().BuscaCampo(i);
    if (!campo || campo->tipo != tcNumerico)
        return true;
    ZCDecimal total;
    maestro.GetCampo(i, total);
    const i128 ilimitado = MaximoEntero(sizeof(i128), true);
    i128 suma;
    if (!EnteroDeNumero(total + valor, campo->decimales, -ilimitado, ilimitado, suma))
        return true;
    return valor < ZCDecimal(0) ? suma >= campo->minimo || campo->minimo >= 0 : suma <= campo->maximo;
}
