/*
 * Spells a decimal number in Spanish, as a plain number or as an amount of money. NumeroEnLetra
 * sets the sign aside and hands the rest either to Importe, which adds the currency and its cents,
 * or to EnteroEnLetra and Decimales. Whole numbers are split from the top down into millions,
 * thousands, hundreds and what lies below 30. Two settings travel down with the number: `femenino`
 * turns the hundreds, and EUno picks the ending of a final one. The limit of 10^12 is checked
 * once, at the entrance, and the lower levels rely on it.
 */
#include "core/formula/EnLetra.h"

#include "core/formula/ArgumentosFormula.h"
#include "core/formula/NumerosFormula.h"

#include <algorithm>
#include <iterator>

namespace {

/// How a number ends in one: veintiuno, veintiún euros, veintiuna libras.
enum EUno { Uno, Un, Una };

constexpr int Mil = 1000;
constexpr int Millon = 1000000;

struct Moneda
{
    const char* codigo;
    const char* una;
    const char* varias;
    bool femenina;
    const char* centimo;
    const char* centimos;
};

// Empty cent names belong to currencies written without cents; Importe reaches them only if
// DecimalesDeMoneda gives such a code decimals.
const Moneda monedas[] = {
    {"EUR", "euro", "euros", false, "céntimo", "céntimos"},
    {"USD", "dólar", "dólares", false, "centavo", "centavos"},
    {"GBP", "libra", "libras", true, "penique", "peniques"},
    {"MXN", "peso", "pesos", false, "centavo", "centavos"},
    {"ARS", "peso", "pesos", false, "centavo", "centavos"},
    {"AUD", "dólar", "dólares", false, "centavo", "centavos"},
    {"BOB", "boliviano", "bolivianos", false, "centavo", "centavos"},
    {"BRL", "real", "reales", false, "centavo", "centavos"},
    {"CAD", "dólar", "dólares", false, "centavo", "centavos"},
    {"CHF", "franco", "francos", false, "céntimo", "céntimos"},
    {"CLP", "peso", "pesos", false, "", ""},
    {"COP", "peso", "pesos", false, "centavo", "centavos"},
    {"CRC", "colón", "colones", false, "céntimo", "céntimos"},
    {"CUP", "peso", "pesos", false, "centavo", "centavos"},
    {"DOP", "peso", "pesos", false, "centavo", "centavos"},
    {"GTQ", "quetzal", "quetzales", false, "centavo", "centavos"},
    {"HNL", "lempira", "lempiras", false, "centavo", "centavos"},
    {"JPY", "yen", "yenes", false, "", ""},
    {"MAD", "dírham", "dírhams", false, "céntimo", "céntimos"},
    {"NIO", "córdoba", "córdobas", false, "centavo", "centavos"},
    {"PAB", "balboa", "balboas", false, "centésimo", "centésimos"},
    {"PEN", "sol", "soles", false, "céntimo", "céntimos"},
    {"PYG", "guaraní", "guaraníes", false, "", ""},
    {"UYU", "peso", "pesos", false, "centésimo", "centésimos"},
    {"VES", "bolívar", "bolívares", false, "céntimo", "céntimos"},
};

QString Menor30(int n, EUno uno)
{
    // The position is the number, so n must lie between 0 and 29.
    static const char* const nombres[] = {"cero",        "uno",        "dos",         "tres",       "cuatro",
                                          "cinco",       "seis",       "siete",       "ocho",       "nueve",
                                          "diez",        "once",       "doce",        "trece",      "catorce",
                                          "quince",      "dieciséis",  "diecisiete",  "dieciocho",  "diecinueve",
                                          "veinte",      "veintiuno",  "veintidós",   "veintitrés", "veinticuatro",
                                          "veinticinco", "veintiséis", "veintisiete", "veintiocho", "veintinueve"};
    // Only 1 and 21 change with what follows. Higher numbers arrive here as their last part: 41
    // comes as 1 and ends in "cuarenta y un".
    if (n == 1 && uno != Uno)
        return QLatin1String(uno == Un ? "un" : "una");
    if (n == 21 && uno != Uno)
        return QString::fromUtf8(uno == Un ? "veintiún" : "veintiuna");
    return QString::fromUtf8(nombres[n]);
}

/// 1 to 999
QString Menor1000(int n, bool femenino, EUno uno)
{
    static const char* const decenas[] = {"treinta", "cuarenta", "cincuenta", "sesenta",
                                          "setenta", "ochenta",  "noventa"};
    static const char* const centenas[] = {"ciento",      "doscientos",  "trescientos", "cuatrocientos", "quinientos",
                                           "seiscientos", "setecientos", "ochocientos", "novecientos"};
    // Only 100 itself is "cien"; 101 is "ciento uno".
    if (n == 100)
        return QStringLiteral("cien");
    QString texto;
    if (n > 100) {
        texto = QLatin1String(centenas[n / 100 - 1]);
        // Changes the last letter but one, "doscientos" to "doscientas". "ciento" has no feminine,
        // so this starts at 200.
        if (femenino && n >= 200)
            texto.replace(texto.size() - 2, 1, QLatin1Char('a'));
        n %= 100;
        if (n)
            texto += QLatin1Char(' ');
    }
    // From 30 on, tens and units are separate words: 45 takes decenas[1] and leaves 5, "cuarenta y
    // cinco".
    if (n >= 30) {
        texto += QLatin1String(decenas[n / 10 - 3]);
        n %= 10;
        if (n)
            texto += QLatin1String(" y ");
    }
    // With nothing left, the text ends here; otherwise 300 would become "trescientos" with a
    // "cero" behind it.
    return n ? texto + Menor30(n, uno) : texto;
}

/// Below a million.
QString MenorMillon(int n, bool femenino, EUno uno)
{
    QString texto;
    // 1000 is "mil" without "un". The thousands take feminine hundreds but end in Un, as "mil"
    // follows: 201000 pounds are "doscientas un mil libras".
    if (n >= Mil)
        texto = n / Mil == 1 ? QStringLiteral("mil") : Menor1000(n / Mil, femenino, Un) + QLatin1String(" mil");
    if (n % Mil)
        texto += (n >= Mil ? QLatin1String(" ") : QLatin1String("")) + Menor1000(n % Mil, femenino, uno);
    return texto;
}

// Needs 0 <= n < 10^12. Zero is answered first, because the levels below leave out empty parts and
// would give no text at all.
QString EnteroEnLetra(qint64 n, bool femenino, EUno uno)
{
    if (n == 0)
        return Menor30(0, uno);
    // Below 10^12 there are at most 999999 millions, which fits both int and the range of
    // MenorMillon.
    const int millones = int(n / Millon), resto = int(n % Millon);
    QString texto;
    // "millón" is masculine whatever is counted: "doscientos millones de libras". For 10^9 the
    // count is 1000, hence "mil millones".
    if (millones)
        texto = MenorMillon(millones, false, Un) + QString::fromUtf8(millones == 1 ? " millón" : " millones");
    if (resto)
        texto += (millones ? QLatin1String(" ") : QLatin1String("")) + MenorMillon(resto, femenino, uno);
    return texto;
}

QString Importe(const ZCDecimal& x, int decimales, const QString& codigo, bool femenino)
{
    const auto moneda = std::find_if(std::begin(monedas), std::end(monedas),
                                     [&codigo](const Moneda& m) { return codigo == QLatin1String(m.codigo); });
    const bool conocida = moneda != std::end(monedas);
    // A currency in the table brings its own gender; the caller's counts only for other codes.
    const bool suya = conocida ? moneda->femenina : femenino;
    const qint64 n = x.toInt64();
    QString texto = EnteroEnLetra(n, suya, suya ? Una : Un);
    // Full millions need "de" before the noun: "dos millones de euros", but "dos millones un
    // euros". Zero also divides evenly and must be kept out.
    if (n && n % Millon == 0)
        texto += QLatin1String(" de");
    texto += QLatin1Char(' ') + (conocida ? QString::fromUtf8(n == 1 ? moneda->una : moneda->varias) : codigo);
    // x is already rounded to `decimales` places, so the product is whole: 1021.50 with two places
    // leaves 0.50 and gives 50.
    const int centimos = ((x - n) * PotenciaDeDiez(decimales)).toInt32();
    if (centimos) {
        // With three decimals the parts are thousandths, whatever the table says.
        const char* nombre = decimales == 3 ? (centimos == 1 ? "milésimo" : "milésimos")
                             : conocida     ? (centimos == 1 ? moneda->centimo : moneda->centimos)
                                            : (centimos == 1 ? "céntimo" : "céntimos");
        texto +=
            QLatin1String(" con ") + EnteroEnLetra(centimos, false, Un) + QLatin1Char(' ') + QString::fromUtf8(nombre);
    }
    return texto;
}

/// The figures behind the decimal sign: its zeros one by one, then the number that they lead to.
QString Decimales(const QString& cifras)
{
    // Twelve figures make at most 999999999999, the highest number that EnteroEnLetra takes.
    constexpr int MaximasJuntas = 12;
    int i = 0;
    QString texto;
    // Leading zeros are read singly, since a number would lose them: "05" is "cero cinco", "25" is
    // "veinticinco". Above twelve figures, every figure is read singly.
    for (; i < cifras.size() && (cifras.at(i) == QLatin1Char('0') || cifras.size() > MaximasJuntas); ++i)
        texto += QLatin1Char(' ') + Menor30(cifras.at(i).unicode() - '0', Uno);
    return i < cifras.size() ? texto + QLatin1Char(' ') + EnteroEnLetra(cifras.midRef(i).toLongLong(), false, Uno)
                             : texto;
}

} // namespace

bool NumeroEnLetra(const ZCDecimal& x, const QString& moneda, bool femenino, QString& texto)
{
    const QString codigo = moneda.trimmed().toUpper();
    const int decimales = DecimalesDeMoneda(codigo);
    // Rounding comes before the limit and the sign are tested, so both see the number that will be
    // written.
    const ZCDecimal numero = abs(codigo.isEmpty() ? x : Redondea(x, decimales));
    // `texto` stays as it was when the number is too large.
    if (numero >= Q_INT64_C(1000000000000))
        return false;
    if (codigo.isEmpty()) {
        texto = EnteroEnLetra(numero.toInt64(), femenino, femenino ? Una : Uno);
        // Each word from Decimales brings its own blank in front, so "coma" needs none behind it:
        // 3.05 is "tres coma cero cinco".
        if (const QString cifras = TextoPlano(numero).section(QLatin1Char('.'), 1); !cifras.isEmpty())
            texto += QLatin1String(" coma") + Decimales(cifras);
    } else {
        texto = Importe(numero, decimales, codigo, femenino);
    }
    // An amount that rounds to zero gets no sign: -0.001 with two decimals is plain "cero".
    if (x < 0 && !numero.IsZero())
        texto.prepend(QLatin1String("menos "));
    return true;
}
