/*
 * Functions that prepare text for other formats and read it back, plus hashes, checksums, random
 * codes and the alphabets of text fields. Escaping and reading are done on QString, while hashes
 * and checksums first turn the text into bytes through Codifica, since their result depends on the
 * encoding. CsvField and CsvItem follow the same rules for separators and quotes, shared through
 * SeparadorCsv. The alphabet functions pick their set by its size in AlfabetoDe and then call the
 * helpers held there.
 */
#include "core/formula/Argumentos.h"
#include "core/formula/ArgumentosFormula.h"
#include "core/formula/BuscaJson.h"
#include "core/formula/TextosFormula.h"
#include "core/values/Empaqueta.h"
#include "core/values/StripHtml.h"

#include <QCryptographicHash>
#include <QJsonArray>
#include <QJsonDocument>
#include <QRandomGenerator>
#include <QUrl>
#include <QUuid>

#include <algorithm>
#include <iterator>

namespace {

ZCDato TextoDeHtml(const Argumentos& a)
{
    QString texto;
    StripHtml(a.Texto(0), texto);
    return texto;
}

ZCDato EscapeHtml(const Argumentos& a)
{
    // Qt escapes the ampersand, angle brackets and double quotes but not the single quote, which
    // would end an attribute written in single quotes. It is replaced last, so that its own
    // ampersand is not escaped again.
    return a.Texto(0).toHtmlEscaped().replace(QLatin1Char('\''), QLatin1String("&#39;"));
}

// The text is encoded as UTF-8 bytes and the result is plain ASCII, so fromLatin1 loses nothing:
// "a b/ñ" becomes "a%20b%2F%C3%B1".
ZCDato UrlEncode(const Argumentos& a) { return QString::fromLatin1(QUrl::toPercentEncoding(a.Texto(0))); }

ZCDato JsonText(const Argumentos& a)
{
    const QString texto = TextoPlano(a[0]);
    // Numbers go out without quotes, other values as a JSON string.
    if (a[0].GetNumero())
        return texto;
    // A document holds an array or an object at its top, so the text is wrapped in an array of one
    // and Qt does the escaping. Cutting the first and last byte removes the brackets and leaves
    // the quoted string.
    const QByteArray lista = QJsonDocument(QJsonArray{texto}).toJson(QJsonDocument::Compact);
    return QString::fromUtf8(lista.mid(1, lista.size() - 2));
}

ZCDato JsonValue(const Argumentos& a)
{
    ZCDato valor;
    const QString ruta = a.Texto(1);
    // Splitting an empty path would give one empty step, so it is turned into an empty list. A
    // path such as a.0.b gives three steps.
    if (!BuscaJson(a.Texto(0), ruta.isEmpty() ? QStringList() : ruta.split(QLatin1Char('.')), valor))
        throw ErrorParametro{0};
    return valor;
}

QString SeparadorCsv(const Argumentos& a, int i)
{
    const QString separador = a.Texto(i, ";");
    // The quote has a meaning of its own in CSV and cannot separate. The index is passed in
    // because the separator is the second argument of csvField and the third of csvItem, and the
    // error must name the right one.
    if (separador.size() != 1 || separador == QLatin1String("\""))
        throw ErrorParametro{i};
    return separador;
}

ZCDato CsvField(const Argumentos& a)
{
    const QString separador = SeparadorCsv(a, 1);
    QString texto = TextoPlano(a[0]);
    // These characters would be taken for the end of the field, of the line or of a quoted part; a
    // text without them is left unquoted.
    const auto pideComillas = [&separador](QChar c) {
        return c == separador.at(0) || c == QLatin1Char('"') || c == QLatin1Char('\n') || c == QLatin1Char('\r');
    };
    if (std::none_of(texto.cbegin(), texto.cend(), pideComillas))
        return texto;
    // Quotes inside are doubled so that the reader can tell them from the closing one: a;"b
    // becomes "a;""b".
    return QLatin1Char('"') + texto.replace(QLatin1Char('"'), QLatin1String("\"\"")) + QLatin1Char('"');
}

ZCDato CsvItem(const Argumentos& a)
{
    const QChar separador = SeparadorCsv(a, 2).at(0);
    const QString linea = a.Texto(0);
    QString campo;
    int posicion = 1;
    // citado is true inside a quoted part, where separators are plain text. comienzo is true until
    // the first character of a field has been read. In a;"b;c";d position 2 therefore gives b;c.
    bool citado = false, comienzo = true;
    for (int i = 0; i < linea.size(); ++i) {
        const QChar c = linea.at(i);
        if (citado && c == QLatin1Char('"')) {
            // Two quotes inside are one, a single one ends the quoted part.
            citado = i + 1 < linea.size() && linea.at(i + 1) == QLatin1Char('"');
            // The second quote of a pair is added and skipped here; a lone quote is dropped and
            // closes the part.
            if (citado)
                campo += linea.at(++i);
        } else if (comienzo && c == QLatin1Char('"')) {
            // A quote opens a quoted part only as the first character of a field; later in an
            // unquoted field it is kept as text.
            citado = true;
        } else if (!citado && c == separador) {
            // Positions count from 1. The field is returned as soon as its separator is met,
            // without reading the rest of the line.
            if (posicion == a.Cuenta(1))
                return campo;
            ++posicion;
            campo.clear();
            comienzo = true;
            // Skips the line at the end of the loop, which would clear comienzo for the new field.
            continue;
        } else {
            campo += c;
        }
        comienzo = false;
    }
    // Takes the line ending off the last field, unless a quote is still open and the break belongs
    // to the text.
    while (!citado && (campo.endsWith(QLatin1Char('\n')) || campo.endsWith(QLatin1Char('\r'))))
        campo.chop(1);
    // The last field has no separator after it and is decided here. A position beyond it gives an
    // empty text.
    return posicion == a.Cuenta(1) ? campo : QString();
}

ZCDato CalcHash(const Argumentos& a)
{
    // In the order of Qt's numbers, which scripts use as well.
    static const char* const nombres[] = {"MD4",       "MD5",     "SHA1",      "SHA224",    "SHA256",
                                          "SHA384",    "SHA512",  "KECCAK224", "KECCAK256", "KECCAK384",
                                          "KECCAK512", "SHA3224", "SHA3256",   "SHA3384",   "SHA3512"};
    // The place of a name in the list is used directly as the number of the algorithm, so the
    // build stops if Qt's numbers do not match at these two points.
    static_assert(QCryptographicHash::Keccak_512 == 10 && QCryptographicHash::RealSha3_512 == 14);
    // Case, hyphens and underscores do not matter: "sha-256" and "SHA_256" both become "SHA256".
    const QString algoritmo = a.Texto(1, "SHA256").toUpper().remove(QLatin1Char('-')).remove(QLatin1Char('_'));
    bool esNumero = false;
    // A number is taken as the algorithm itself: 4 is the same as SHA256.
    int n = algoritmo.toInt(&esNumero);
    // For an unknown name find_if returns the end, so n becomes 15 and the range check below
    // rejects it.
    if (!esNumero)
        n = int(std::find_if(std::begin(nombres), std::end(nombres),
                             [&algoritmo](const char* nombre) { return algoritmo == QLatin1String(nombre); }) -
                std::begin(nombres));
    if (n < 0 || n >= int(std::size(nombres)))
        throw ErrorParametro{1};
    QByteArray bytes;
    // If the encoding was given, a failure is reported against it, otherwise against the text.
    if (!Codifica(a.Compuesto(0), a.Texto(2, "ISO-8859-1"), bytes))
        throw ErrorParametro{a.Hay(2) ? 2 : 0};
    return QString::fromLatin1(QCryptographicHash::hash(bytes, QCryptographicHash::Algorithm(n)).toHex().toUpper());
}

/// A cyclic redundancy check whose bits come lowest first.
quint32 Crc(const QByteArray& bytes, quint32 inicio, quint32 polinomio)
{
    // Each byte is mixed into the low end and its 8 bits are shifted out to the right; a 1 that
    // falls out applies the polynomial. The shift binds tighter than ^, so it is done first. An
    // empty input returns inicio.
    quint32 crc = inicio;
    for (const char byte : bytes) {
        // Without uchar, a negative char would be widened with ones and disturb the upper bits.
        crc ^= uchar(byte);
        for (int bit = 0; bit < 8; ++bit)
            crc = crc & 1 ? crc >> 1 ^ polinomio : crc >> 1;
    }
    return crc;
}

ZCDato Checksum(const Argumentos& a)
{
    QByteArray bytes;
    if (!Codifica(a.Compuesto(0), QStringLiteral("ISO-8859-1"), bytes))
        throw ErrorParametro{0};
    const QString metodo = a.Texto(1).trimmed().toUpper();
    // Both checks share the loop and differ in start value and polynomial. CRC16 is returned as it
    // comes out, CRC32 with its bits inverted.
    if (metodo == QLatin1String("CRC16"))
        return Crc(bytes, 0xFFFF, 0xA001);
    if (metodo == QLatin1String("CRC32"))
        return ~Crc(bytes, 0xFFFFFFFF, 0xEDB88320);
    const bool suma = metodo == QLatin1String("SUM8");
    if (!suma && metodo != QLatin1String("XOR8"))
        throw ErrorParametro{1};
    uint control = 0;
    // SUM8 keeps the sum within one byte: 200 + 100 = 300 leaves 44. XOR8 needs no mask, as bytes
    // combined this way stay below 256. An empty text gives 0.
    for (const char byte : bytes)
        control = suma ? (control + uchar(byte)) & 0xFF : control ^ uchar(byte);
    return control;
}

ZCDato Uuid(const Argumentos&) { return QUuid::createUuid().toString(QUuid::WithoutBraces); }

ZCDato RandomCode(const Argumentos& a)
{
    constexpr int MaximoLargo = 1000;
    // In UCS-4 a character outside the basic plane is one element and cannot be cut in half. The
    // default set leaves out I, L, O, 0 and 1, which are easily confused when read or typed.
    const QVector<uint> caracteres = a.Texto(1, "ABCDEFGHJKMNPQRSTUVWXYZ23456789").toUcs4();
    const int largo = a.Entero(0, 0, MaximoLargo);
    // There must be something to choose from, as the bound below may not be 0.
    if (caracteres.isEmpty())
        throw ErrorParametro{1};
    QVector<uint> codigo(largo);
    // Each place is drawn on its own from the generator of the operating system. A character given
    // twice in the set comes up twice as often.
    for (uint& c : codigo)
        c = caracteres.at(QRandomGenerator::system()->bounded(caracteres.size()));
    return QString::fromUcs4(codigo.constData(), largo);
}

/// The functions of the alphabets of text fields.
struct AlfabetoBase
{
    // The size both identifies the alphabet in AlfabetoDe and is passed to the functions that test
    // a text against it.
    int caracteres;
    int (*codigo)(QChar);
    QChar (*caracter)(int);
    void (*ajusta)(QString&);
};

const AlfabetoBase& AlfabetoDe(const Argumentos& a)
{
    // Static, so the reference returned stays valid after the call.
    static const AlfabetoBase alfabetos[] = {
        {40, GetCodeCharAlfa40, GetCharAlfa40, AjustaStringToAlfa40},
        {64, GetCodeCharAlfa64, GetCharAlfa64, AjustaStringToAlfa64},
        {128, GetCodeCharAlfa128, GetCharAlfa128, AjustaStringToAlfa128},
        {256, GetCodeCharAlfa256, GetCharAlfa256, AjustaStringToAlfa256},
    };
    for (const AlfabetoBase& alfabeto : alfabetos) {
        // Compared as a decimal, so 40.5 is refused instead of being cut to 40.
        if (a.Numero(1) == alfabeto.caracteres)
            return alfabeto;
    }
    // The index is fixed, so a function that calls this must take the alphabet as its second
    // argument.
    throw ErrorParametro{1};
}

ZCDato IsInAlphabet(const Argumentos& a) { return IsCharDelSet(AlfabetoDe(a).caracteres, a.Compuesto(0)); }
// The helper's index is raised by 1, so that positions count from 1 as in csvItem.
ZCDato FirstInAlphabet(const Argumentos& a) { return GetFirstCharDelSet(AlfabetoDe(a).caracteres, a.Compuesto(0)) + 1; }

ZCDato FitAlphabet(const Argumentos& a)
{
    QString texto = a.Compuesto(0);
    // ajusta changes the text in place, hence the local copy.
    AlfabetoDe(a).ajusta(texto);
    return texto;
}

ZCDato AlphabetCode(const Argumentos& a)
{
    // Looked up first, so an unknown alphabet is reported even when the text is empty.
    const AlfabetoBase& alfabeto = AlfabetoDe(a);
    const QString caracter = a.Compuesto(0);
    // Counted in UTF-16 units, so a character made of two of them is refused as well.
    if (caracter.size() > 1)
        throw ErrorParametro{0};
    // An empty text has no character to look up and gives -1.
    return caracter.isEmpty() ? -1 : alfabeto.codigo(caracter.at(0));
}

// Here the code is the first argument; the alphabet stays second, as AlfabetoDe expects.
ZCDato AlphabetChar(const Argumentos& a) { return QString(AlfabetoDe(a).caracter(a.Cuenta(0))); }

} // namespace

// uuid and randomCode are Impura because each call gives a new value. The v in a signature accepts
// or returns a value of varying type, as jsonText and jsonValue need.
static const FuncionFormula filasIntercambio[] = {
    {"stripHtml", 1, "t:t", Pura, Cuerpo<TextoDeHtml>, QT_TRANSLATE_NOOP("ZCCalculador", "html"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Texto de un HTML, sin etiquetas")},
    {"escapeHtml", 1, "t:t", Pura, Cuerpo<EscapeHtml>, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Prepara un texto para HTML o XML")},
    {"urlEncode", 1, "t:t", Pura, Cuerpo<UrlEncode>, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Prepara un texto para una URL")},
    {"jsonText", 1, "v:t", Pura, Cuerpo<JsonText>, QT_TRANSLATE_NOOP("ZCCalculador", "valor"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Valor en JSON")},
    {"jsonValue", 2, "tt:v", Pura, Cuerpo<JsonValue>, QT_TRANSLATE_NOOP("ZCCalculador", "json, ruta"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Dato de un JSON")},
    {"csvField", 1, "vt:t", Pura, Cuerpo<CsvField>, QT_TRANSLATE_NOOP("ZCCalculador", "valor, separador"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Prepara un dato para CSV")},
    {"csvItem", 2, "tnt:t", Pura, Cuerpo<CsvItem>, QT_TRANSLATE_NOOP("ZCCalculador", "linea, posición, separador"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Dato de una línea CSV")},
    {"calcHash", 1, "ttt:t", Pura, Cuerpo<CalcHash>,
     QT_TRANSLATE_NOOP("ZCCalculador", "texto, algoritmo, codificación"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Resumen criptográfico (hash)")},
    {"checksum", 2, "tt:n", Pura, Cuerpo<Checksum>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, método"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Suma de control para dispositivos")},
    {"uuid", 0, ":t", Impura, Cuerpo<Uuid>, "", QT_TRANSLATE_NOOP("ZCCalculador", "Identificador único nuevo (UUID)")},
    {"randomCode", 1, "nt:t", Impura, Cuerpo<RandomCode>, QT_TRANSLATE_NOOP("ZCCalculador", "longitud, caracteres"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Código secreto al azar: claves, vales")},
    {"isInAlphabet", 2, "tn:n", Pura, Cuerpo<IsInAlphabet>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, alfabeto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si el texto cabe en el alfabeto de un campo")},
    {"firstInAlphabet", 2, "tn:n", Pura, Cuerpo<FirstInAlphabet>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, alfabeto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Posición del primer carácter del alfabeto")},
    {"fitAlphabet", 2, "tn:t", Pura, Cuerpo<FitAlphabet>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, alfabeto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Texto como quedará en el campo")},
    {"alphabetCode", 2, "tn:n", Pura, Cuerpo<AlphabetCode>, QT_TRANSLATE_NOOP("ZCCalculador", "carácter, alfabeto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Código de un carácter en el alfabeto")},
    {"alphabetChar", 2, "nn:t", Pura, Cuerpo<AlphabetChar>, QT_TRANSLATE_NOOP("ZCCalculador", "código, alfabeto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Carácter de un código del alfabeto")},
};

// The heading is only marked for translation here and stored untranslated, like the texts of the
// rows.
extern const CarpetaFunciones FuncionesIntercambio = {QT_TRANSLATE_NOOP("ZCCalculador", "Intercambio y seguridad"),
                                                      filasIntercambio};
