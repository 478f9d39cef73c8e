/*
 * Writes a decimal number as text by rounding it once with toString and then working only on the
 * characters. For money, a sample of how the locale writes 1 gives the number of decimals and the
 * layout around the digits, and the grouped digits then take the place of the "1" in it.
 */
#include "core/values/FormatoNumero.h"

#include "core/values/ZCDecimal.h"

#include <QLocale>

#include <algorithm>

namespace {

constexpr QChar espacioFijo(0x00A0), espacioFino(0x202F);

/// Blanks between groups are hard to see in a table.
QString SeparadorDeGrupos(const QLocale& idioma)
{
    const QChar separador = idioma.groupSeparator();
    if (separador != espacioFijo && separador != espacioFino)
        return separador;
    return idioma.decimalPoint() == QLatin1Char('.') ? QStringLiteral(",") : QStringLiteral(".");
}

/// Without its sign.
QString CifrasLocales(QString cifras, const QLocale& idioma)
{
    int punto = cifras.indexOf(QLatin1Char('.'));
    if (punto >= 0)
        cifras[punto] = idioma.decimalPoint();
    else
        punto = cifras.size();
    const QString separador = SeparadorDeGrupos(idioma);
    // Goes from right to left, so the places still to come do not move: 1234567 gets a separator
    // at 4 and then at 1, as in 1.234.567.
    for (int i = punto - 3; i > 0; i -= 3)
        cifras.insert(i, separador);
    return cifras;
}

/// How the language writes an amount, with "1" in the place of its digits.
QString MuestraDeMoneda(const QLocale& idioma, bool negativo, int& decimales)
{
    QString muestra = idioma.toCurrencyString(negativo ? -1.0 : 1.0, QStringLiteral(" ")).trimmed();
    const int uno = muestra.indexOf(idioma.toString(1));
    int fin = uno + 1;
    while (fin < muestra.size() && (muestra.at(fin) == idioma.decimalPoint() || muestra.at(fin).isDigit()))
        ++fin;
    // Takes off the digit 1 and the point: "1.00" is 4 long and gives 2, while a bare "1" gives
    // -1, raised to 0.
    decimales = std::max(0, fin - uno - 2);
    return muestra.replace(uno, fin - uno, QStringLiteral("1"));
}

} // namespace

QString FormatoNumero(const ZCDecimal& numero, int formato, int decimales)
{
    decimales = std::max(decimales, 0);
    const QLocale idioma;
    QString muestra;
    if (formato == 2)
        muestra = MuestraDeMoneda(idioma, false, decimales);
    QString texto = numero.toString(decimales, false);
    const bool negativo = texto.startsWith(QLatin1Char('-'));
    // Text with anything else in it is no plain number and is returned as it is.
    const bool cifras = std::all_of(texto.cbegin() + negativo, texto.cend(),
                                    [](QChar c) { return c == QLatin1Char('.') || c.isDigit(); });
    if (formato == 0 || !cifras)
        return texto;
    const QString valor = CifrasLocales(texto.mid(negativo), idioma);
    if (formato == 1)
        return negativo ? idioma.negativeSign() + valor : valor;
    if (negativo)
        muestra = MuestraDeMoneda(idioma, true, decimales);
    return muestra.replace(QLatin1Char('1'), valor).trimmed();
}
