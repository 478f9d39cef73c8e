#include "core/records/Parecido.h"

#include "core/values/Empaqueta.h"
#include "core/values/Textos.h"

static QString PlegadoEnAlfabeto(QString texto, EMITipoCampo alfabeto)
{
    QuitarAcentos(texto);
    texto = texto.toUpper();
    switch (alfabeto) {
    case tcAlfa40: AjustaStringToAlfa40(texto); break;
    case tcAlfa64: AjustaStringToAlfa64(texto); break;
    case tcAlfa128: AjustaStringToAlfa128(texto); break;
    case tcAlfa256: AjustaStringToAlfa256(texto); break;
    default: texto = texto.trimmed();
    }
    return texto;
}

EParecido Parecido(const QString& buscado, const QString& hallado, EMITipoCampo alfabeto)
{
    const QString uno = buscado.trimmed(), otro = hallado.trimmed();
    if (uno == otro)
        return parecidoIgual;
    if (!uno.compare(otro, Qt::CaseInsensitive))
        return parecidoMayusculas;
    const QString buscadoPlegado = PlegadoEnAlfabeto(uno, alfabeto), halladoPlegado = PlegadoEnAlfabeto(otro, alfabeto);
    return buscadoPlegado == halladoPlegado            ? parecidoPlegado
           : halladoPlegado.startsWith(buscadoPlegado) ? parecidoComienzo
                                                       : parecidoNada;
}
