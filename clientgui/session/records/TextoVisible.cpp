/*
 * Turns values and fields of records into text for people. Dates and times take the format of the
 * locale, other values give their own text, and some fields are asked of their record instead. The
 * TextoLeido pair also gives numbers the decimal sign of the locale.
 */
#include "clientgui/session/records/TextoVisible.h"

#include "basegui/editors/ZCFormatoFecha.h"
#include "core/formula/NumerosFormula.h"
#include "core/records/ZCFicha.h"

static bool EsFechaOHora(const ZCDato& valor)
{
    const int tipo = valor.GetTipo();
    return tipo == ZCDato::Fecha || tipo == ZCDato::Hora || tipo == ZCDato::Tiempo;
}

QString TextoVisible(const ZCDato& valor)
{
    if (!EsFechaOHora(valor))
        return valor.GetTexto();
    // A moment of zero seconds since 1970 counts as none, so it shows nothing, as an empty value
    // does.
    if (valor.IsEmpty() || (valor.GetTipo() == ZCDato::Tiempo && !valor.GetTiempo().toTime_t()))
        return QString();
    const bool fecha = valor.GetTipo() != ZCDato::Hora, hora = valor.GetTipo() != ZCDato::Fecha;
    const QString formato = ZCFormatoFecha::DeLocale(fecha, hora);
    return fecha ? QLocale().toString(valor.GetTiempo(), formato) : QLocale().toString(valor.GetHora(), formato);
}

static QString EnSuIdioma(QString numero) { return numero.replace(QLatin1Char('.'), QLocale().decimalPoint()); }

QString TextoLeido(const ZCDato& valor)
{
    return valor.GetNumero() ? EnSuIdioma(TextoSinExponente(valor.GetValor())) : TextoVisible(valor);
}

QString TextoLeido(ZCFicha& ficha, int campo)
{
    ZCDato valor;
    ficha.GetCampo(campo, valor);
    return valor.GetNumero() ? EnSuIdioma(TextoVisible(ficha, campo)) : TextoVisible(ficha, campo);
}

QString TextoVisible(ZCFicha& ficha, int campo)
{
    ZCDato valor;
    ficha.GetCampo(campo, valor);
    const ZCDisenoTabla::Campo* definido =
        ficha.GetRegistro() ? ficha.GetRegistro()->GetDiseno().BuscaCampo(campo) : nullptr;
    // Texts that are stored and no result of a formula come straight from the value, as dates do;
    // for the rest the record makes the text.
    if (EsFechaOHora(valor) || (definido && !definido->EsFormula() && valor.GetTipo() == ZCDato::Texto))
        return TextoVisible(valor);
    QString texto;
    ficha.GetCampo(campo, texto);
    return texto;
}
