/*
 * Bodies of the formula functions that check, build and read codes: Spanish tax and social
 * security numbers, accounts, article and card numbers, addresses, telephones and logistic labels.
 * Limpio first strips what people add for reading, except in IsEmail and Gs1Field, so lengths and
 * places can be tested on the bare code. The helpers with control digits then decide: EsNif serves
 * three functions, and the remainder by 97 serves both IBAN and creditor codes. The checks answer
 * false to a wrong code, while functions that build one throw ErrorParametro with the place of the
 * argument, though PhoneNumber answers a wrong number with empty text.
 */
#include "core/formula/Argumentos.h"
#include "core/formula/TextosFormula.h"

#include <QRegularExpression>

#include <algorithm>
#include <iterator>

namespace {

/// Without blanks, points and hyphens, in capitals: people write codes with them.
QString Limpio(const QString& texto)
{
    QString limpio;
    for (const QChar c : texto) {
        // Other signs, such as bars or brackets, stay and make the later checks fail.
        if (!c.isSpace() && c != QLatin1Char('.') && c != QLatin1Char('-'))
            limpio += c;
    }
    return limpio.toUpper();
}

// Plain 0 to 9, because Cifra subtracts '0' and digits of other scripts would give nonsense.
bool EsCifraLatina(QChar c) { return c >= QLatin1Char('0') && c <= QLatin1Char('9'); }
// True for an empty text, so callers that need digits must also look at the length.
bool SonCifras(const QString& texto) { return std::all_of(texto.begin(), texto.end(), EsCifraLatina); }
bool EsLetra(QChar c) { return c >= QLatin1Char('A') && c <= QLatin1Char('Z'); }
bool SonCifrasOLetras(const QString& texto)
{
    return std::all_of(texto.begin(), texto.end(), [](QChar c) { return EsCifraLatina(c) || EsLetra(c); });
}
// The character must have passed EsCifraLatina or SonCifras.
int Cifra(QChar c) { return c.unicode() - '0'; }

/// The remainder by 97 of a text whose letters count as 10 to 35.
int Modulo97(const QString& texto)
{
    int resto = 0;
    for (const QChar c : texto)
        resto = EsCifraLatina(c) ? (resto * 10 + Cifra(c)) % 97 : (resto * 100 + c.unicode() - 'A' + 10) % 97;
    return resto;
}

/// The two control digits of codes that start with a country.
QString Control97(const QString& codigo, const QString& pais)
{
    // The country goes behind the code with 00 where the control digits will be. Taking the
    // remainder from 98 makes the finished code leave 1, which is what IsIban looks for. The
    // result goes from 2 to 98, hence the zero in front.
    return QString::number(98 - Modulo97(codigo + pais + QLatin1String("00"))).rightJustified(2, QLatin1Char('0'));
}

/// A number written without its letter; a null character when it is none.
QChar LetraDeNif(QString numero)
{
    // The place is the remainder by 23: 12345678 leaves 14, which is Z.
    static const char letras[] = "TRWAGMYFPDXBNJZSQVHLCKE";
    if (numero.isEmpty())
        return QChar();
    const QChar primera = numero.at(0);
    if (!EsCifraLatina(primera)) {
        // X, Y and Z stand for 0, 1 and 2 in front of seven digits; K, L and M count as 0. So
        // Y1234567 is reckoned as 11234567, leaves 10 and gets X.
        const int extranjero = QStringLiteral("XYZ").indexOf(primera);
        if (numero.size() != 8 || (extranjero < 0 && !QStringLiteral("KLM").contains(primera)))
            return QChar();
        numero[0] = QLatin1Char(char('0' + std::max(extranjero, 0)));
    }
    // A number without a letter in front may have fewer than 8 digits, which NifLetter accepts;
    // EsNif passes exactly 8 characters.
    return numero.size() > 8 || !SonCifras(numero) ? QChar() : QChar(QLatin1Char(letras[numero.toInt() % 23]));
}

// The text must have 9 characters, which EsNif has already checked.
bool EsNifDeEmpresa(const QString& nif)
{
    const QString numero = nif.mid(1, 7);
    if (!QStringLiteral("ABCDEFGHJNPQRSUVW").contains(nif.at(0)) || !SonCifras(numero))
        return false;
    int suma = 0;
    for (int i = 0; i < numero.size(); ++i) {
        const int cifra = Cifra(numero.at(i));
        // The first, third, fifth and seventh digits are doubled and the digits of the result
        // added, so 7 gives 14 and then 5. For 1234567 the sum is 26 and the control 4, or D as a
        // letter.
        suma += i % 2 ? cifra : cifra * 2 / 10 + cifra * 2 % 10;
    }
    // The second remainder turns 10 into 0.
    const int control = (10 - suma % 10) % 10;
    const bool esCifra = nif.at(8) == QLatin1Char(char('0' + control));
    const bool esLetra = nif.at(8) == QLatin1Char("JABCDEFGHI"[control]);
    // The first letter decides whether the control is a digit, a letter or either of them.
    return QStringLiteral("ABEH").contains(nif.at(0))  ? esCifra
           : QStringLiteral("PQS").contains(nif.at(0)) ? esLetra
                                                       : esCifra || esLetra;
}

bool EsNif(const QString& nif)
{
    if (nif.size() != 9)
        return false;
    const QChar letra = LetraDeNif(nif.left(8));
    // No letter means that the first eight characters are not the number of a person. The initials
    // of companies are not among those LetraDeNif takes, so the two kinds do not overlap.
    return letra.isNull() ? EsNifDeEmpresa(nif) : nif.at(8) == letra;
}

ZCDato IsNif(const Argumentos& a) { return EsNif(Limpio(a.Texto(0))); }

ZCDato NifLetter(const Argumentos& a)
{
    const QString numero = Limpio(a.Texto(0));
    const QChar letra = LetraDeNif(numero);
    // An empty argument gives an empty result; one that is written but wrong is an error.
    if (letra.isNull() && !numero.isEmpty())
        throw ErrorParametro{0};
    return letra.isNull() ? QString() : QString(letra);
}

// Spanish numbers have their control character checked by EsNif; for the other countries the form
// of the number is compared, without its control digits. A country that is not in the table gives
// false.
ZCDato IsVatNumber(const Argumentos& a)
{
    static const struct
    {
        const char* pais;
        const char* forma;
    } formas[] = {
        {"AT", "U[0-9]{8}"},
        {"BE", "[0-9]{10}"},
        {"BG", "[0-9]{9,10}"},
        {"CY", "[0-9]{8}[A-Z]"},
        {"CZ", "[0-9]{8,10}"},
        {"DE", "[0-9]{9}"},
        {"DK", "[0-9]{8}"},
        {"EE", "[0-9]{9}"},
        {"EL", "[0-9]{9}"},
        {"FI", "[0-9]{8}"},
        {"FR", "[0-9A-Z]{2}[0-9]{9}"},
        {"HR", "[0-9]{11}"},
        {"HU", "[0-9]{8}"},
        {"IE", "[0-9]{7}[A-Z]{1,2}|[0-9][0-9A-Z][0-9]{5}[A-Z]"},
        {"IT", "[0-9]{11}"},
        {"LT", "[0-9]{9}|[0-9]{12}"},
        {"LU", "[0-9]{8}"},
        {"LV", "[0-9]{11}"},
        {"MT", "[0-9]{8}"},
        {"NL", "[0-9]{9}B[0-9]{2}"},
        {"PL", "[0-9]{10}"},
        {"PT", "[0-9]{9}"},
        {"RO", "[0-9]{2,10}"},
        {"SE", "[0-9]{12}"},
        {"SI", "[0-9]{8}"},
        {"SK", "[0-9]{10}"},
        {"XI", "[0-9]{9}|[0-9]{12}"},
    };
    QString numero = Limpio(a.Texto(0));
    QString pais = Limpio(a.Texto(1, ""));
    // Greece has one code for its numbers and another for everything else.
    if (pais == QLatin1String("GR"))
        pais = QStringLiteral("EL");
    // With no country given, the number has to bring its own in front.
    if (pais.isEmpty())
        pais = numero.left(2);
    if (numero.startsWith(pais))
        numero.remove(0, pais.size());
    if (pais == QLatin1String("ES"))
        return EsNif(numero);
    const auto hallada = std::find_if(std::begin(formas), std::end(formas),
                                      [&pais](const auto& forma) { return pais == QLatin1String(forma.pais); });
    return hallada != std::end(formas) && Patron(QLatin1String(hallada->forma), true).match(numero).hasMatch();
}

/// Whether an IBAN of that country may have that length.
bool EsLargoDeIban(const QString& pais, int largo)
{
    // Each country is followed at once by its length. Digits and blanks stand between the
    // countries, so a search for two capitals can land only at the beginning of one.
    static const QString largos =
        QStringLiteral("AD24 AT20 BE16 BG22 CH21 CY28 CZ24 DE22 DK18 EE20 ES24 FI18 FR27 GB22 GI23 GR27 HR21 HU28 IE22 "
                       "IS26 IT27 LI21 LT20 LU20 LV21 MC27 MT31 NL18 NO15 PL28 PT25 RO24 SE24 SI19 SK24 SM27 VA22");
    constexpr int Minimo = 15, Maximo = 34;
    // The country must have passed EsPais, because an empty text would be found at 0.
    const int i = largos.indexOf(pais);
    // Countries that are not in the list are allowed from 15 to 34 characters.
    return i < 0 ? largo >= Minimo && largo <= Maximo : largo == largos.midRef(i + 2, 2).toInt();
}

bool EsPais(const QString& pais) { return pais.size() == 2 && EsLetra(pais.at(0)) && EsLetra(pais.at(1)); }

ZCDato IsIban(const Argumentos& a)
{
    const QString iban = Limpio(a.Texto(0));
    // The first four characters go to the end before taking the remainder. The checks before it
    // also ensure that Modulo97 gets nothing but digits and capitals.
    return EsPais(iban.left(2)) && EsLargoDeIban(iban.left(2), iban.size()) && SonCifrasOLetras(iban) &&
           SonCifras(iban.mid(2, 2)) && Modulo97(iban.mid(4) + iban.leftRef(4)) == 1;
}

/// One of the two control digits of a Spanish account.
int ControlDeCuenta(const QString& diezCifras)
{
    static const int pesos[] = {1, 2, 4, 8, 5, 10, 9, 7, 3, 6};
    int suma = 0;
    for (int i = 0; i < 10; ++i)
        suma += Cifra(diezCifras.at(i)) * pesos[i];
    // The subtraction gives 1 to 11, and the next line turns 10 into 1 and 11 into 0. For
    // 1234567890 the weighted sum is 280, which leaves 5 and gives 6.
    const int control = 11 - suma % 11;
    return control < 10 ? control : 11 - control;
}

bool EsCuentaEspanola(const QString& cuenta)
{
    // Eight digits of bank and branch, two of control and ten of account. The first control covers
    // the eight, filled up to ten with zeros in front, and the second covers the account. Length
    // and digits are tested first because the rest reads by place.
    return cuenta.size() == 20 && SonCifras(cuenta) &&
           Cifra(cuenta.at(8)) == ControlDeCuenta(QLatin1String("00") + cuenta.leftRef(8)) &&
           Cifra(cuenta.at(9)) == ControlDeCuenta(cuenta.mid(10));
}

ZCDato MakeIban(const Argumentos& a)
{
    const QString pais = Limpio(a.Texto(0)), cuenta = Limpio(a.Texto(1));
    if (!EsPais(pais))
        throw ErrorParametro{0};
    // An empty account gives an empty result, but a wrong country has already been reported.
    if (cuenta.isEmpty())
        return cuenta;
    // The 4 are the country and the control digits that are still to be added.
    if (!SonCifrasOLetras(cuenta) || !EsLargoDeIban(pais, cuenta.size() + 4) ||
        (pais == QLatin1String("ES") && !EsCuentaEspanola(cuenta)))
        throw ErrorParametro{1};
    return pais + Control97(cuenta, pais) + cuenta;
}

ZCDato CreditorId(const Argumentos& a)
{
    constexpr int LargoSufijo = 3, MaximoNif = 28;
    const QString nif = Limpio(a.Texto(0)), pais = Limpio(a.Texto(2, "ES"));
    // A short suffix is filled with zeros, "1" to "001", and a missing one becomes "000". A longer
    // one is not cut, so the next check rejects it.
    const QString sufijo = Limpio(a.Texto(1, "")).rightJustified(LargoSufijo, QLatin1Char('0'));
    if (sufijo.size() > LargoSufijo || !SonCifrasOLetras(sufijo))
        throw ErrorParametro{1};
    if (!EsPais(pais))
        throw ErrorParametro{2};
    // Suffix and country are checked before this, so they are reported even when the number is
    // empty.
    if (nif.isEmpty())
        return nif;
    if (nif.size() > MaximoNif || !SonCifrasOLetras(nif) || (pais == QLatin1String("ES") && !EsNif(nif)))
        throw ErrorParametro{0};
    // The suffix takes no part in the control digits, so changing it leaves them as they are.
    return pais + Control97(nif, pais) + sufijo + nif;
}

/// The digit that makes the sum of a code, whose digits weigh 3 and 1 from the last one on, end in 0.
int DigitoEan(const QString& cifras)
{
    int suma = 0;
    for (int i = 0; i < cifras.size(); ++i)
        suma += Cifra(cifras.at(cifras.size() - 1 - i)) * (i % 2 ? 1 : 3);
    return (10 - suma % 10) % 10;
}

bool EsEan(const QString& codigo)
{
    // Lengths with the control digit included.
    static const int largos[] = {8, 12, 13, 14, 18};
    return std::find(std::begin(largos), std::end(largos), codigo.size()) != std::end(largos) && SonCifras(codigo) &&
           DigitoEan(codigo.left(codigo.size() - 1)) == Cifra(codigo.back());
}

ZCDato IsEan(const Argumentos& a) { return EsEan(Limpio(a.Texto(0))); }

ZCDato EanDigit(const Argumentos& a)
{
    const QString cifras = Limpio(a.Texto(0));
    // The 0 only fills the place when there is something other than digits; EsEan then rejects the
    // text. It also rejects wrong lengths, so 7, 11, 12, 13 or 17 digits are accepted here.
    const int digito = SonCifras(cifras) ? DigitoEan(cifras) : 0;
    if (!EsEan(cifras + QString::number(digito)))
        throw ErrorParametro{0};
    return digito;
}

ZCDato IsLuhn(const Argumentos& a)
{
    const QString numero = Limpio(a.Texto(0));
    // A single 0 would otherwise pass.
    if (numero.size() < 2 || !SonCifras(numero))
        return false;
    int suma = 0;
    for (int i = 0; i < numero.size(); ++i) {
        // From the right, the second digit and every other one after it are doubled, and the
        // digits of the result added: 18 gives 8 + 2 = 10, which is correct.
        const int cifra = Cifra(numero.at(numero.size() - 1 - i)) * (i % 2 ? 2 : 1);
        suma = (suma + cifra / 10 + cifra % 10) % 10;
    }
    return suma == 0;
}

ZCDato IsSocialSecurity(const Argumentos& a)
{
    // In 64 bits, as a province times a hundred million does not fit in an int.
    constexpr qint64 DiezMillones = 10000000;
    const QString afiliacion = Limpio(a.Texto(0));
    if (afiliacion.size() != 12 || !SonCifras(afiliacion))
        return false;
    const qint64 provincia = afiliacion.leftRef(2).toInt(), numero = afiliacion.midRef(2, 8).toInt();
    // Province and number are joined as if written together, the number with 7 digits when it is
    // below ten million and with 8 otherwise. Province 28 with 01234567 makes 281234567, which
    // leaves 42 by 97, so the code must end in 42.
    const qint64 total = provincia * (numero < DiezMillones ? DiezMillones : DiezMillones * 10) + numero;
    return total % 97 == afiliacion.rightRef(2).toInt();
}

ZCDato IsEmail(const Argumentos& a)
{
    // The look ahead limits the part before the @ to 64 characters and the one behind it to 255.
    // Points may not be doubled or stand at either end. The domain needs at least two parts, none
    // with a hyphen at its ends, and the last begins with a letter and has two characters or more.
    // Letters of other alphabets are accepted in it.
    static const QRegularExpression forma(
        QStringLiteral("\\A(?=.{1,64}@.{1,255}\\z)[^\\s@.,;:<>()\\[\\]\"\\\\]+(?:\\.[^\\s@.,;:<>()\\[\\]\"\\\\]+)*@"
                       "(?:[\\p{L}\\p{N}](?:[\\p{L}\\p{N}-]*[\\p{L}\\p{N}])?\\.)+\\p{L}[\\p{L}\\p{N}-]*[\\p{L}\\p{N}]"
                       "\\z"));
    return forma.match(a.Texto(0).trimmed()).hasMatch();
}

ZCDato PhoneNumber(const Argumentos& a)
{
    constexpr int Minimas = 8, Maximas = 15, CifrasEspanolas = 9;
    QString prefijo = Limpio(a.Texto(1, "34"));
    if (prefijo.startsWith(QLatin1Char('+')))
        prefijo.remove(0, 1);
    if (prefijo.isEmpty() || !SonCifras(prefijo))
        throw ErrorParametro{1};
    QString numero = Limpio(a.Texto(0));
    // A number with + or 00 already has its country, so the prefix is added only to the others.
    // With 00 the two zeros go and what follows is read as after a +.
    if (numero.startsWith(QLatin1Char('+')))
        numero.remove(0, 1);
    else if (numero.startsWith(QLatin1String("00")))
        numero.remove(0, 2);
    else
        numero.prepend(prefijo);
    // The limits count the country too. A sign that Limpio leaves, such as a bracket, ends here
    // with empty text.
    if (numero.size() < Minimas || numero.size() > Maximas || !SonCifras(numero))
        return QString();
    // Behind the 34 there must be nine digits, the first of them from 6 to 9.
    if (numero.startsWith(QLatin1String("34")) &&
        (numero.size() != 2 + CifrasEspanolas || numero.at(2) < QLatin1Char('6')))
        return QString();
    return QLatin1Char('+') + numero;
}

ZCDato ProvinceName(const Argumentos& a)
{
    // The order is that of the first two digits of the postal code, starting at 01; moving a name
    // breaks the others.
    static const char* const provincias[] = {"Álava",       "Albacete",
                                             "Alicante",    "Almería",
                                             "Ávila",       "Badajoz",
                                             "Baleares",    "Barcelona",
                                             "Burgos",      "Cáceres",
                                             "Cádiz",       "Castellón",
                                             "Ciudad Real", "Córdoba",
                                             "A Coruña",    "Cuenca",
                                             "Girona",      "Granada",
                                             "Guadalajara", "Gipuzkoa",
                                             "Huelva",      "Huesca",
                                             "Jaén",        "León",
                                             "Lleida",      "La Rioja",
                                             "Lugo",        "Madrid",
                                             "Málaga",      "Murcia",
                                             "Navarra",     "Ourense",
                                             "Asturias",    "Palencia",
                                             "Las Palmas",  "Pontevedra",
                                             "Salamanca",   "Santa Cruz de Tenerife",
                                             "Cantabria",   "Segovia",
                                             "Sevilla",     "Soria",
                                             "Tarragona",   "Teruel",
                                             "Toledo",      "Valencia",
                                             "Valladolid",  "Bizkaia",
                                             "Zamora",      "Zaragoza",
                                             "Ceuta",       "Melilla"};
    const QString codigo = Limpio(a.Texto(0));
    // Whatever is not five digits becomes 0, which is no province and gives empty text. 28001
    // gives 28, the place of Madrid.
    const int provincia = codigo.size() == 5 && SonCifras(codigo) ? codigo.leftRef(2).toInt() : 0;
    return provincia >= 1 && provincia <= int(std::size(provincias)) ? QString::fromUtf8(provincias[provincia - 1])
                                                                     : QString();
}

/// The identifiers of GS1 fields that begin with two digits: how long they are, and their value when that is fixed.
struct CampoGs1
{
    int desde, hasta; ///< the first two digits
    // Length of the identifier itself, from 2 to 4 digits, with the first two included.
    int identificador;
    int valor; ///< 0: up to the separator
};

// The ranges do not overlap, so the first one that fits is the right one. Two digits outside them,
// such as 03, stop the reading, because the length of that field would be unknown.
const CampoGs1 camposGs1[] = {
    {0, 0, 2, 18},  {1, 2, 2, 14},  {10, 10, 2, 0}, {11, 17, 2, 6}, {20, 20, 2, 2}, {21, 22, 2, 0},  {23, 25, 3, 0},
    {30, 30, 2, 0}, {31, 36, 4, 6}, {37, 37, 2, 0}, {39, 39, 4, 0}, {40, 40, 3, 0}, {41, 41, 3, 13}, {42, 42, 3, 0},
    {43, 43, 4, 0}, {70, 70, 4, 0}, {71, 71, 3, 0}, {72, 82, 4, 0}, {90, 99, 2, 0},
};

ZCDato Gs1Field(const Argumentos& a)
{
    constexpr QChar Separador(29);
    QString codigo = a.Texto(0).trimmed();
    // A field may be asked for without its zero: "1" becomes "01".
    const QString campo = a.Texto(1).trimmed().rightJustified(2, QLatin1Char('0'));
    if (campo.size() > 4 || !SonCifras(campo))
        throw ErrorParametro{1};

    static const QRegularExpression entreParentesis(QStringLiteral("\\(([0-9]{2,4})\\)"));
    // Written for people, with the identifiers in brackets: a value goes from its bracket to the
    // next identifier or to the end, and its length is not checked.
    if (codigo.startsWith(QLatin1Char('('))) {
        for (auto i = entreParentesis.globalMatch(codigo); i.hasNext();) {
            const QRegularExpressionMatch hallado = i.next();
            if (hallado.capturedRef(1) != campo)
                continue;
            const int fin = i.hasNext() ? i.peekNext().capturedStart() : codigo.size();
            return codigo.mid(hallado.capturedEnd(), fin - hallado.capturedEnd()).trimmed();
        }
        return QString();
    }

    // A reader may put the kind of the code in front: ]C1
    int i = codigo.startsWith(QLatin1Char(']')) ? 3 : 0;
    // Fields must be read in order from the beginning, since the digits of a value may look like
    // an identifier. Looking for 10 in 01, fourteen digits and 10ABC, the first field ends at 16
    // and the second gives "ABC".
    while (i < codigo.size()) {
        // Separators are skipped wherever a field could begin, so one behind a field of fixed
        // length does no harm.
        if (codigo.at(i) == Separador) {
            ++i;
            continue;
        }
        const QString dos = codigo.mid(i, 2);
        if (dos.size() < 2 || !SonCifras(dos))
            throw ErrorParametro{0};
        const auto tipo = std::find_if(std::begin(camposGs1), std::end(camposGs1),
                                       [n = dos.toInt()](const CampoGs1& c) { return n >= c.desde && n <= c.hasta; });
        if (tipo == std::end(camposGs1))
            throw ErrorParametro{0};
        const int inicio = i + tipo->identificador;
        const int separador = codigo.indexOf(Separador, inicio);
        // A fixed length wins over the separator; without one, the value runs to the separator or
        // to the end.
        const int fin = tipo->valor ? inicio + tipo->valor : separador < 0 ? codigo.size() : separador;
        // A field of fixed length that has been cut short is an error, even when another one was
        // asked for.
        if (fin > codigo.size())
            throw ErrorParametro{0};
        if (codigo.midRef(i, tipo->identificador) == campo)
            return codigo.mid(inicio, fin - inicio);
        i = fin;
    }
    // A well formed label without the field gives empty text, not an error.
    return QString();
}

} // namespace

// The text before the colon has one letter for each argument that the body can read, optional ones
// included.
static const FuncionFormula filasCodigos[] = {
    {"isNif", 1, "t:n", Pura, Cuerpo<IsNif>, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si es un NIF, NIE o CIF correcto")},
    {"nifLetter", 1, "t:t", Pura, Cuerpo<NifLetter>, QT_TRANSLATE_NOOP("ZCCalculador", "número"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Letra de un DNI o NIE")},
    {"isVatNumber", 1, "tt:n", Pura, Cuerpo<IsVatNumber>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, país"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si es un NIF-IVA europeo")},
    {"isIban", 1, "t:n", Pura, Cuerpo<IsIban>, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si es un IBAN correcto")},
    {"makeIban", 2, "tt:t", Pura, Cuerpo<MakeIban>, QT_TRANSLATE_NOOP("ZCCalculador", "país, cuenta"),
     QT_TRANSLATE_NOOP("ZCCalculador", "IBAN de una cuenta nacional")},
    {"creditorId", 1, "ttt:t", Pura, Cuerpo<CreditorId>, QT_TRANSLATE_NOOP("ZCCalculador", "nif, sufijo, país"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Identificador de acreedor para recibos")},
    {"isEan", 1, "t:n", Pura, Cuerpo<IsEan>, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si es un código EAN o GTIN correcto")},
    {"eanDigit", 1, "t:n", Pura, Cuerpo<EanDigit>, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Dígito de control de un código EAN o GTIN")},
    {"isLuhn", 1, "t:n", Pura, Cuerpo<IsLuhn>, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si es un número de tarjeta correcto (Luhn)")},
    {"isSocialSecurity", 1, "t:n", Pura, Cuerpo<IsSocialSecurity>, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si es un número de afiliación correcto")},
    {"isEmail", 1, "t:n", Pura, Cuerpo<IsEmail>, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si es una dirección de correo")},
    {"phoneNumber", 1, "tt:t", Pura, Cuerpo<PhoneNumber>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, prefijo"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Teléfono en forma internacional")},
    {"provinceName", 1, "t:t", Pura, Cuerpo<ProvinceName>, QT_TRANSLATE_NOOP("ZCCalculador", "códigoPostal"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Provincia de un código postal")},
    {"gs1Field", 2, "tt:t", Pura, Cuerpo<Gs1Field>, QT_TRANSLATE_NOOP("ZCCalculador", "código, campo"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Dato de una etiqueta logística: lote, caducidad")},
};

extern const CarpetaFunciones FuncionesCodigos = {QT_TRANSLATE_NOOP("ZCCalculador", "Documentos y códigos"),
                                                  filasCodigos};
