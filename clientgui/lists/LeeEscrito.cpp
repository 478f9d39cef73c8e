/*
 * Turns written text into a value of a field's type and tells whether the field can take it.
 * LeeEscrito clears the value, accepts empty text as no value and then goes by type, leaving
 * numbers to LeeNumero. The value may be set even when the answer is false.
 */
#include "clientgui/lists/LeeEscrito.h"

#include "basegui/editors/ZCNumeroTexto.h"
#include "clientgui/forms/LetrasDeCampo.h"
#include "core/kinds/Campo.h"
#include "core/values/ZCDato.h"

#include <QCoreApplication>
#include <QLocale>

// The limits belong to the range: with 0 to 100, "100" is accepted, while "150" gives false with
// 150 in `valor`.
static bool LeeNumero(const ZCMapObjeto* campo, const QString& texto, ZCDato& valor)
{
    const ZCNumeroTexto numero = ZCNumeroTexto::DeTecleado(texto, QLocale(), GetDecimalesCampo(campo));
    // All digits count.
    valor = ZCDecimal(numero.GetTexto().toLatin1().constData());
    double minimo = 0, maximo = 0;
    GetRangosMinimoMaximoCampo(campo, minimo, maximo);
    return !numero.EsNulo() && numero.GetDecimales() <= GetDecimalesCampo(campo) && minimo <= numero.GetDouble() &&
           numero.GetDouble() <= maximo;
}

bool LeeEscrito(const ZCMapObjeto* campo, const QString& escrito, ZCDato& valor)
{
    const QString texto = escrito.trimmed();
    valor = ZCDato();
    if (texto.isEmpty())
        return true;
    switch (GetTipoCampo(campo)) {
    case tcNumerico: return LeeNumero(campo, texto, valor);
    case tcBooleano: {
        const QString si = QCoreApplication::translate("LeeEscrito", "sí");
        const QString no = QCoreApplication::translate("LeeEscrito", "no");
        const bool afirma = !texto.compare(si, Qt::CaseInsensitive) || texto == QLatin1String("1");
        // Other words also leave false here; only the result tells them from a real no.
        valor = afirma;
        return afirma || !texto.compare(no, Qt::CaseInsensitive) || texto == QLatin1String("0");
    }
    case tcFecha:
    case tcHora:
    case tcTiempo: {
        valor = texto;
        // HazValorDeCampo converts `valor` in place and returns the reason against it.
        const bool vale = HazValorDeCampo(campo, valor).isEmpty();
        valor = GetTipoCampo(campo) == tcFecha  ? ZCDato(valor.GetFecha())
                : GetTipoCampo(campo) == tcHora ? ZCDato(valor.GetHora())
                                                : ZCDato(valor.GetTiempo());
        return vale;
    }
    default: {
        const ZCLetras letras = LetrasDeCampo(campo);
        // Taken untrimmed, so blanks around a text are kept.
        QString cabe = escrito;
        letras.Iguala(cabe);
        valor = cabe;
        return letras.Motivo(cabe).isEmpty();
    }
    }
}
