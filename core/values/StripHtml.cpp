/*
 * Turns HTML into plain text by going from one "<" to the next. The text before each tag passes
 * through AppendTexto, which has AppendReferencia replace the character references; FinDeTag then
 * tells where the tag ends, and the tag's name decides between nothing, a line feed and the start
 * of contents to drop. "a<p>b &lt; c<br>" gives "a", a line feed, "b < c" and a line feed. The "<"
 * from a reference is never taken for a tag, because tags are looked for in the source only.
 */
#include "core/values/StripHtml.h"

#include <algorithm>
#include <iterator>

namespace {

// A name without "&" and ";", and its character, which has to fit in one UTF-16 unit.
struct Referencia
{
    const char* nombre;
    char16_t codigo;
};

/// By name, capitals first.
constexpr Referencia referencias[] = {
    {"AElig", 198},   {"AMP", 38},       {"Aacute", 193},   {"Acirc", 194},   {"Agrave", 192},  {"Alpha", 913},
    {"Aring", 197},   {"Atilde", 195},   {"Auml", 196},     {"Beta", 914},    {"Ccedil", 199},  {"Chi", 935},
    {"Dagger", 8225}, {"Delta", 916},    {"ETH", 208},      {"Eacute", 201},  {"Ecirc", 202},   {"Egrave", 200},
    {"Epsilon", 917}, {"Eta", 919},      {"Euml", 203},     {"GT", 62},       {"Gamma", 915},   {"Iacute", 205},
    {"Icirc", 206},   {"Igrave", 204},   {"Iota", 921},     {"Iuml", 207},    {"Kappa", 922},   {"LT", 60},
    {"Lambda", 923},  {"Mu", 924},       {"Ntilde", 209},   {"Nu", 925},      {"OElig", 338},   {"Oacute", 211},
    {"Ocirc", 212},   {"Ograve", 210},   {"Omega", 937},    {"Omicron", 927}, {"Oslash", 216},  {"Otilde", 213},
    {"Ouml", 214},    {"Phi", 934},      {"Pi", 928},       {"Prime", 8243},  {"Psi", 936},     {"QUOT", 34},
    {"Rho", 929},     {"Scaron", 352},   {"Sigma", 931},    {"THORN", 222},   {"Tau", 932},     {"Theta", 920},
    {"Uacute", 218},  {"Ucirc", 219},    {"Ugrave", 217},   {"Upsilon", 933}, {"Uuml", 220},    {"Xi", 926},
    {"Yacute", 221},  {"Yuml", 376},     {"Zeta", 918},     {"aacute", 225},  {"acirc", 226},   {"acute", 180},
    {"aelig", 230},   {"agrave", 224},   {"alefsym", 8501}, {"alpha", 945},   {"amp", 38},      {"and", 8743},
    {"ang", 8736},    {"apos", 39},      {"aring", 229},    {"asymp", 8776},  {"atilde", 227},  {"auml", 228},
    {"bdquo", 8222},  {"beta", 946},     {"brvbar", 166},   {"bull", 8226},   {"cap", 8745},    {"ccedil", 231},
    {"cedil", 184},   {"cent", 162},     {"chi", 967},      {"circ", 710},    {"clubs", 9827},  {"cong", 8773},
    {"copy", 169},    {"crarr", 8629},   {"cup", 8746},     {"curren", 164},  {"dArr", 8659},   {"dagger", 8224},
    {"darr", 8595},   {"deg", 176},      {"delta", 948},    {"diams", 9830},  {"divide", 247},  {"eacute", 233},
    {"ecirc", 234},   {"egrave", 232},   {"empty", 8709},   {"emsp", 8195},   {"ensp", 8194},   {"epsilon", 949},
    {"equiv", 8801},  {"eta", 951},      {"eth", 240},      {"euml", 235},    {"euro", 8364},   {"exist", 8707},
    {"fnof", 402},    {"forall", 8704},  {"frac12", 189},   {"frac14", 188},  {"frac34", 190},  {"frasl", 8260},
    {"gamma", 947},   {"ge", 8805},      {"gt", 62},        {"hArr", 8660},   {"harr", 8596},   {"hearts", 9829},
    {"hellip", 8230}, {"iacute", 237},   {"icirc", 238},    {"iexcl", 161},   {"igrave", 236},  {"image", 8465},
    {"infin", 8734},  {"int", 8747},     {"iota", 953},     {"iquest", 191},  {"isin", 8712},   {"iuml", 239},
    {"kappa", 954},   {"lArr", 8656},    {"lambda", 955},   {"lang", 9001},   {"laquo", 171},   {"larr", 8592},
    {"lceil", 8968},  {"ldquo", 8220},   {"le", 8804},      {"lfloor", 8970}, {"lowast", 8727}, {"loz", 9674},
    {"lrm", 8206},    {"lsaquo", 8249},  {"lsquo", 8216},   {"lt", 60},       {"macr", 175},    {"mdash", 8212},
    {"micro", 181},   {"middot", 183},   {"minus", 8722},   {"mu", 956},      {"nabla", 8711},  {"nbsp", 160},
    {"ndash", 8211},  {"ne", 8800},      {"ni", 8715},      {"not", 172},     {"notin", 8713},  {"nsub", 8836},
    {"ntilde", 241},  {"nu", 957},       {"oacute", 243},   {"ocirc", 244},   {"oelig", 339},   {"ograve", 242},
    {"oline", 8254},  {"omega", 969},    {"omicron", 959},  {"oplus", 8853},  {"or", 8744},     {"ordf", 170},
    {"ordm", 186},    {"oslash", 248},   {"otilde", 245},   {"otimes", 8855}, {"ouml", 246},    {"para", 182},
    {"part", 8706},   {"percnt", 37},    {"permil", 8240},  {"perp", 8869},   {"phi", 966},     {"pi", 960},
    {"piv", 982},     {"plusmn", 177},   {"pound", 163},    {"prime", 8242},  {"prod", 8719},   {"prop", 8733},
    {"psi", 968},     {"quot", 34},      {"rArr", 8658},    {"radic", 8730},  {"rang", 9002},   {"raquo", 187},
    {"rarr", 8594},   {"rceil", 8969},   {"rdquo", 8221},   {"real", 8476},   {"reg", 174},     {"rfloor", 8971},
    {"rho", 961},     {"rlm", 8207},     {"rsaquo", 8250},  {"rsquo", 8217},  {"sbquo", 8218},  {"scaron", 353},
    {"sdot", 8901},   {"sect", 167},     {"shy", 173},      {"sigma", 963},   {"sigmaf", 962},  {"sim", 8764},
    {"spades", 9824}, {"sub", 8834},     {"sube", 8838},    {"sum", 8721},    {"sup", 8835},    {"sup1", 185},
    {"sup2", 178},    {"sup3", 179},     {"supe", 8839},    {"szlig", 223},   {"tau", 964},     {"there4", 8756},
    {"theta", 952},   {"thetasym", 977}, {"thinsp", 8201},  {"thorn", 254},   {"tilde", 732},   {"times", 215},
    {"trade", 8482},  {"uArr", 8657},    {"uacute", 250},   {"uarr", 8593},   {"ucirc", 251},   {"ugrave", 249},
    {"uml", 168},     {"upsih", 978},    {"upsilon", 965},  {"uuml", 252},    {"weierp", 8472}, {"xi", 958},
    {"yacute", 253},  {"yen", 165},      {"yuml", 255},     {"zeta", 950},    {"zwj", 8205},    {"zwnj", 8204},
};

/// What Windows writes for the codes 128 to 159.
constexpr char16_t windows1252[] = {
    0x20AC, 0x0081, 0x201A, 0x0192, 0x201E, 0x2026, 0x2020, 0x2021, 0x02C6, 0x2030, 0x0160,
    0x2039, 0x0152, 0x008D, 0x017D, 0x008F, 0x0090, 0x2018, 0x2019, 0x201C, 0x201D, 0x2022,
    0x2013, 0x2014, 0x02DC, 0x2122, 0x0161, 0x203A, 0x0153, 0x009D, 0x017E, 0x0178,
};

/// Elements that disappear with their contents.
constexpr const char* g_aszTagsSinTexto[] = {"HEAD", "SCRIPT", "NOSCRIPT", "STYLE", "NOFRAMES"};

/// Elements whose tags become a line feed each.
constexpr const char* g_aszTagsBloque[] = {
    "ADDRESS", "BLOCKQUOTE", "DIV",   "DL", "FIELDSET", "FORM",  "H1",  "H2",  "H3",     "H4",     "H5",    "H6",
    "HR",      "NOSCRIPT",   "OL",    "P",  "PRE",      "TABLE", "UL",  "DD",  "DT",     "LI",     "TBODY", "TD",
    "TFOOT",   "TH",         "THEAD", "TR", "BUTTON",   "DEL",   "INS", "MAP", "OBJECT", "SCRIPT", "BR",    "IMG",
};

// Compares exactly, so `nombre` must come in capitals like the lists; StripHtml sees to that.
template<size_t N>
bool EstaEn(const char* const (&tags)[N], const QString& nombre)
{
    return std::any_of(tags, tags + N, [&](const char* tag) { return nombre == QLatin1String(tag); });
}

/// Appends what the reference between "&" and ";" stands for; false when it stands for nothing.
bool AppendReferencia(const QStringRef& nombre, QString& texto)
{
    // Searches by halving, so the table must stay sorted by character code: a new entry in the
    // wrong place would not be found. Case counts, as "dagger" and "Dagger" are different signs.
    const auto it =
        std::lower_bound(std::begin(referencias), std::end(referencias), nombre,
                         [](const Referencia& r, const QStringRef& n) { return n > QLatin1String(r.nombre); });
    // The search yields the first entry that is not smaller, which may be another name.
    if (it != std::end(referencias) && nombre == QLatin1String(it->nombre)) {
        texto += QChar(it->codigo);
        return true;
    }
    if (nombre.size() < 2 || nombre.at(0) != QLatin1Char('#'))
        return false;
    const bool hexadecimal = nombre.at(1).toLower() == QLatin1Char('x');
    bool ok = false;
    // "#8364" is read from its second character as decimal, "#x20AC" from its third as
    // hexadecimal; both give the euro sign. A bare "#x" leaves no digits and fails.
    const uint codigo = nombre.mid(hexadecimal ? 2 : 1).toUInt(&ok, hexadecimal ? 16 : 10);
    if (!ok)
        return false;
    // Codes 128 to 159 are control characters in Unicode, but pages mean the Windows signs: 150
    // takes entry 22, the dash 0x2013. Codes from 65536 need two units: 128512 gives 55232 + 125 =
    // 55357 and 56320 + 512 = 56832, the surrogates D83D and DE00.
    if (codigo >= 128 && codigo < 160)
        texto += QChar(windows1252[codigo - 128]);
    else if (codigo >= 65536)
        texto.append(QChar(ushort(55232 + codigo / 1024))).append(QChar(ushort(56320 + codigo % 1024)));
    else
        texto += QChar(ushort(codigo));
    return true;
}

/// Appends a piece of text without tags, its character references replaced.
void AppendTexto(const QStringRef& trozo, QString& texto)
{
    // Everything before `inicio` has been written. In "a &amp; b & c" the first "&" is at 2 and
    // its ";" at 6, so "&" is appended and `inicio` becomes 7. The second, at 10, names nothing:
    // `inicio` stays on it, and the last line writes "& c" unchanged.
    int inicio = 0;
    int fin = 0; // the next ";"
    for (int i = trozo.indexOf(QLatin1Char('&')); i != -1;) {
        texto += trozo.mid(inicio, i - inicio);
        inicio = i;
        const int siguiente = trozo.indexOf(QLatin1Char('&'), i + 1);
        // Looked for again only once it has been passed, and never after a search has failed;
        // otherwise a text full of "&" would be searched to its end for each of them.
        if (fin != -1 && fin <= i)
            fin = trozo.indexOf(QLatin1Char(';'), i);
        // Without a ";" the name runs to the end, where only the last "&" can have one.
        const bool posible = fin == -1 ? siguiente == -1 : fin - i <= 10;
        // At most nine characters may stand between "&" and ";". A name that is recognised holds
        // no "&" itself, so `inicio` never gets beyond `siguiente`.
        if (posible && AppendReferencia(trozo.mid(i + 1, fin == -1 ? -1 : fin - i - 1), texto))
            inicio = fin == -1 ? trozo.size() : fin + 1;
        i = siguiente;
    }
    texto += trozo.mid(inicio);
}

/// Position of the ">" that ends the tag that begins before `i`, or -1. One within a quoted value does not end it. When
/// a quote is left open, or another tag begins before the end, the first ">" counts: text must not get lost.
int FinDeTag(const QString& html, int i)
{
    // The fallback for malformed tags. In <a title="x > y"> it is the ">" inside the quotes, while
    // the loop returns the last one.
    const int primero = html.indexOf(QLatin1Char('>'), i);
    bool trasIgual = false;
    for (; i < html.size(); ++i) {
        const QChar c = html.at(i);
        if (c == QLatin1Char('>'))
            return i;
        if (c == QLatin1Char('<'))
            return primero;
        // Leaves `trasIgual` as it is, so that a quote after "= " still opens a value.
        if (c.isSpace())
            continue;
        // A quote opens a value only after "=", so a stray apostrophe in a tag hides nothing.
        if (trasIgual && (c == QLatin1Char('"') || c == QLatin1Char('\''))) {
            i = html.indexOf(c, i + 1);
            // A closing quote must be followed by a space, ">", "/" or the end of the text.
            // Anything else suggests that the quote found belongs to something later, and the
            // fallback applies.
            const QStringRef sigue = html.midRef(i + 1, 1);
            if (i == -1 || !(sigue.isEmpty() || sigue.at(0).isSpace() || sigue == QLatin1String(">") ||
                             sigue == QLatin1String("/")))
                return primero;
        }
        trasIgual = c == QLatin1Char('=');
    }
    return primero;
}

} // namespace

void StripHtml(const QString& html, QString& texto)
{
    // Gathered apart and assigned at the end, so `texto` may be the same string as `html`.
    QString plano;
    QString omitido; // the element whose contents are being dropped
    // `pendiente` is where the text not yet handled begins, `busca` where the next "<" is looked
    // for. They part while contents are being dropped: `busca` then moves past each "<" that does
    // not end them.
    int pendiente = 0;
    int busca = 0;
    for (;;) {
        const int tag = html.indexOf(QLatin1Char('<'), busca);
        QString nombre;
        bool cierre = false;
        if (tag != -1) {
            // No name is longer than ten characters.
            const int largo = html.midRef(tag + 1, 1) == QLatin1String("/") ? 11 : 10;
            // Works on a short piece instead of the rest of the text. For "<b>bold</b>" the piece
            // is "b>bold</b>"; in capitals and with ">" as a blank it is cut at the first blank to
            // "B". Without a blank, left(-1) keeps the whole piece.
            nombre = html.mid(tag + 1, largo).simplified().toUpper().replace(QLatin1Char('>'), QLatin1Char(' '));
            nombre = nombre.left(nombre.indexOf(QLatin1Char(' ')));
            // The slash may stand at either end: "<br/>" counts as closing too, which is harmless
            // for a line feed, and "<script/>" starts no dropping.
            cierre = nombre.contains(QLatin1Char('/'));
            nombre.remove(QLatin1Char('/'));
            busca = tag + 1;
            // Within a dropped element only its own closing tag counts, so a "<" in a script's
            // comparison is passed over. Nesting is not counted: the first such tag ends it.
            if (!omitido.isEmpty() && !(cierre && nombre == omitido))
                continue;
        }
        // Must come before `omitido` changes below, since it still describes the text in front of
        // this tag.
        if (omitido.isEmpty())
            AppendTexto(html.midRef(pendiente, tag == -1 ? -1 : tag - pendiente), plano);
        if (tag == -1)
            break;

        const bool comentario = html.midRef(tag, 4) == QLatin1String("<!--");
        // Comments need their own search, as a ">" inside one does not end it.
        int fin = comentario ? html.indexOf(QLatin1String("-->"), tag) : FinDeTag(html, tag + 1);
        if (fin == -1)
            break;
        // The order of the cases matters. SCRIPT and NOSCRIPT are in both lists, and the dropping
        // goes first, so such an element leaves no line feed at either tag; only a closing tag
        // with nothing to close gets as far as the second list.
        if (comentario)
            fin += 2;
        else if (!omitido.isEmpty())
            omitido.clear();
        else if (!cierre && EstaEn(g_aszTagsSinTexto, nombre))
            omitido = nombre;
        else if (EstaEn(g_aszTagsBloque, nombre))
            plano += QLatin1Char('\n');
        pendiente = busca = fin + 1;
    }
    texto = plano;
}
