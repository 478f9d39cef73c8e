/*
 * Decides what may be written for a field and turns it into the field's value. LetrasDeCampo
 * serves editors with a length, a test for single letters or a reader of whole texts, while
 * HazValorDeCampo converts a value in place. Both take the reader of numbers, dates and times from
 * LectorDeCampo, so an editor and the final conversion judge such texts alike. Throughout, an
 * empty string means that the value is accepted, and any other is the reason to tell, which
 * FraseIlegible can put into a full message.
 */
#include "clientgui/forms/LetrasDeCampo.h"

#include "basegui/editors/ZCFormatoFecha.h"
#include "basegui/editors/ZCNumeroTexto.h"
#include "core/kinds/Campo.h"
#include "core/values/Empaqueta.h"
#include "core/values/ZCDato.h"

#include <QCoreApplication>

/// Capitals and accents that an alphabet folds are no loss.
template<void Ajusta(QString&)>
static bool CabePlegada(QChar c)
{
    QString letra(c);
    Ajusta(letra);
    // A letter fits when folding leaves something of it. A space fits even if nothing is left.
    return !letra.isEmpty() || c == QLatin1Char(' ');
}

// Refusals of the notation or the decimals leave the text in `escrito`; one for the range comes
// when it is already a number.
static QString NumeroEscrito(int decimales, double minimo, double maximo, ZCDato& escrito)
{
    const auto motivo = [](const char* texto) { return QCoreApplication::translate("ZNumberSpinBox", texto); };
    const QLocale idioma;
    if (escrito.GetTipo() == ZCDato::Texto) {
        // Programs write a point, people what their language has.
        const QString texto = escrito.GetTexto().trimmed();
        ZCNumeroTexto numero = ZCNumeroTexto::DeTexto(texto);
        const ZCNumeroTexto dePersona = ZCNumeroTexto::DeEscrito(texto, idioma);
        if (numero.EsNulo())
            numero = dePersona;
        // "1.000" is one or a thousand; only where there are so many decimals can it be meant as a program writes it.
        const bool dudoso = decimales < 3 && !dePersona.EsNulo() && numero != dePersona;
        // With 2 decimals and a German locale, "1.000" reads as 1 and as 1000, so it is refused;
        // with 3 decimals it counts as 1. The sample in the message would be "1.234,50" there.
        if (numero.EsNulo() || dudoso)
            return motivo("No es un número escrito como %1.").arg(idioma.toString(1234.5, 'f', qMin(decimales, 2)));
        // Surplus decimals are refused, not rounded: 1.234 does not go into a field with 2.
        if (numero.GetDecimales() > decimales)
            return decimales ? motivo("Decimales, como mucho: %1.").arg(decimales) : motivo("No admite decimales.");
        escrito = ZCDecimal(numero.GetTexto().toLatin1().constData());
    }
    // Values that were no text come straight here, so only their range is tested. Both limits are
    // allowed.
    const double numero = escrito.GetValor().toDouble();
    if (minimo <= numero && numero <= maximo)
        return {};
    const auto limite = [&idioma](double n) { return idioma.toString(n, 'f', QLocale::FloatingPointShortest); };
    return motivo("Tiene que estar entre %1 y %2.").arg(limite(minimo), limite(maximo));
}

static QString FechaEscrita(EMITipoCampo tipo, ZCDato& escrito)
{
    if (escrito.GetTipo() != ZCDato::Texto)
        return {};
    // A date field has no time part, an hour field no date part, and tcTiempo has both.
    const ZCFormatoFecha formato(ZCFormatoFecha::DeLocale(tipo != tcHora, tipo != tcFecha), QLocale());
    const QDateTime leida = formato.Lee(escrito.GetTexto(), QDate::currentDate());
    if (leida.isValid()) {
        // Also a date or an hour alone is stored as a date with time.
        escrito = QDateTime(leida.date(), leida.time());
        return {};
    }
    // As programs write them.
    const bool vale = tipo == tcFecha  ? escrito.GetFecha().isValid()
                      : tipo == tcHora ? escrito.GetHora().isValid()
                                       : escrito.GetTiempo().isValid();
    // 31 cannot be taken for a month, nor 18 for an hour of a 12-hour clock, so the example shows
    // the order of the parts.
    const QDateTime ejemplo(QDate(QDate::currentDate().year(), 12, 31), QTime(18, 30));
    return vale ? QString()
                : QCoreApplication::translate("ZCEditFechaHora", tipo == tcHora
                                                                     ? "No hay tal hora. Se escriben así: %1"
                                                                     : "No hay tal fecha. Se escriben así: %1")
                      .arg(formato.Escribe(ejemplo));
}

/// How a field that is no text reads what is written for it; null for all others. It outlives the field.
static std::function<QString(ZCDato&)> LectorDeCampo(const ZCMapObjeto* campo)
{
    const EMITipoCampo tipo = GetTipoCampo(campo);
    if (tipo == tcFecha || tipo == tcHora || tipo == tcTiempo)
        return [tipo](ZCDato& escrito) { return FechaEscrita(tipo, escrito); };
    // Numeric fields with a pointer type get no reader, and their values pass through here
    // unconverted.
    if (tipo != tcNumerico || GetTipoCampoPuntero(campo) != cpNinguno)
        return nullptr;
    double minimo = 0, maximo = 0;
    GetRangosMinimoMaximoCampo(campo, minimo, maximo);
    // Decimals and limits are copied into the reader, which therefore needs no `campo` later.
    return [decimales = GetDecimalesCampo(campo), minimo, maximo](ZCDato& escrito) {
        return NumeroEscrito(decimales, minimo, maximo, escrito);
    };
}

ZCLetras LetrasDeCampo(const ZCMapObjeto* campo)
{
    if (!campo)
        return {};
    if (const auto lector = LectorDeCampo(campo))
        return {0, nullptr, [lector](const QString& texto) {
                    ZCDato escrito(texto);
                    // The reader would refuse an empty text, but a field may be left empty. It
                    // works on a local value here, so the editor gets the reason and its text is
                    // not changed.
                    return escrito.IsEmpty() ? QString() : lector(escrito);
                }};
    if (!EsCampoAlfabetico(GetTipoCampo(campo)))
        return {};
    ZCLetras letras{GetLongitudCampoEnMemoria(campo), nullptr, nullptr};
    // The two smallest alphabets are tested by folding the letter, the next two by looking up its
    // code, which is negative for a letter they lack. Other alphabetic types get no test of single
    // letters.
    switch (GetTipoCampo(campo)) {
    case tcAlfa40: letras.admite = CabePlegada<AjustaStringToAlfa40>; break;
    case tcAlfa64: letras.admite = CabePlegada<AjustaStringToAlfa64>; break;
    case tcAlfa128: letras.admite = [](QChar c) { return GetCodeCharAlfa128(c) >= 0; }; break;
    case tcAlfa256: letras.admite = [](QChar c) { return GetCodeCharAlfa256(c) >= 0; }; break;
    case tcAlfaLatin1: letras.admite = [](QChar c) { return c.unicode() < 256; }; break;
    default: break;
    }
    return letras;
}

QString HazValorDeCampo(const ZCMapObjeto* campo, ZCDato& escrito)
{
    if (!campo || escrito.IsEmpty())
        return {};
    if (const auto lector = LectorDeCampo(campo))
        return lector(escrito);
    if (escrito.GetTipo() != ZCDato::Texto)
        return {};
    const ZCLetras letras = LetrasDeCampo(campo);
    QString texto = escrito.GetTexto();
    // The text is adapted first and judged afterwards, and `escrito` keeps the adapted one even
    // when a reason is returned.
    letras.Iguala(texto);
    escrito = texto;
    return letras.Motivo(texto);
}

QString FraseIlegible(QString texto, const QString& campo, const QString& motivo)
{
    constexpr int letras = 60;
    if (texto.size() > letras)
        texto = texto.left(letras) + QStringLiteral("...");
    // The three texts go in with one call, so a "%2" that somebody has typed is shown as it is and
    // not replaced by the field's name.
    return QCoreApplication::translate("ZCPVControlFormulario",
                                       "\"%1\" no es un valor para \"%2\". %3\n\nCorríjalo o déjelo vacío.")
        .arg(texto, campo, motivo);
}
