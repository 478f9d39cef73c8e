/*
 * Reads and writes the plain text of values, converts values between types and packs lists into
 * one text. `ConvierteArgumento` picks the conversion by a letter, and the conversions read texts
 * with the `Lee` functions, which accept a text only as a whole. `ParteLista` splits a text into
 * items, finds one type that suits them all and converts them by the same letters. `TextoPlano`
 * writes forms that these readers take back.
 */
#include "core/formula/ArgumentosFormula.h"

#include "core/values/Momento.h"
#include "core/values/ZCDecimalPartes.h"
#include "core/values/ZCStringsMapIdiomas.h"

#include <QStringList>

#include <algorithm>

namespace {

// QChar::isDigit would also take the digits of other scripts, which the arithmetic with '0' in
// `Cifras` cannot handle.
bool EsCifra(QChar c) { return c >= QLatin1Char('0') && c <= QLatin1Char('9'); }

/// Reads a text from its start, piece by piece.
struct Lector
{
    const QChar* p;
    const QChar* fin;

    explicit Lector(const QString& texto) : p(texto.constData()), fin(p + texto.size()) {}
    bool Signo(char c) { return p < fin && *p == QLatin1Char(c) && ++p; }
    // Takes at most `maximo` digits and leaves the rest. Even when there are too few, `p` has
    // moved past those read. Callers ask for four at most, so `n` cannot overflow.
    bool Cifras(int minimo, int maximo, int& n)
    {
        const QChar* const inicio = p;
        for (n = 0; p < fin && p - inicio < maximo && EsCifra(*p); ++p)
            n = n * 10 + (p->unicode() - '0');
        return p - inicio >= minimo;
    }
    bool Fecha(QDate& fecha)
    {
        const QChar* const inicio = p;
        int a = 0, m = 0, d = 0;
        if (!(Cifras(4, 4, a) && Signo('-') && Cifras(1, 2, m) && Signo('-') && Cifras(1, 2, d))) {
            // Goes back to the start, as the first form may have eaten digits: of 5/3/2024, the
            // 5th of March, it has taken the 5.
            p = inicio;
            if (!(Cifras(1, 2, d) && Signo('/') && Cifras(1, 2, m) && Signo('/') && Cifras(4, 4, a)))
                return false;
        }
        fecha = QDate(a, m, d);
        return fecha.isValid();
    }
    bool Hora(QTime& hora)
    {
        int h = 0, m = 0, s = 0;
        // Seconds may be left out, but a second colon demands them: 9:05 is read, 9:05: is not.
        if (!(Cifras(1, 2, h) && Signo(':') && Cifras(2, 2, m)) || (Signo(':') && !Cifras(2, 2, s)))
            return false;
        hora = QTime(h, m, s);
        return hora.isValid();
    }
};

/// No sign but "-", no leading zero, and not more digits than a number holds.
bool EsNumeroPlano(const QString& texto)
{
    constexpr int MaximasCifras = 34;
    int i = texto.startsWith(QLatin1Char('-')) ? 1 : 0;
    const int inicio = i;
    while (i < texto.size() && EsCifra(texto.at(i)))
        ++i;
    const int enteras = i - inicio;
    // 007 is refused and stays a text in `ParteLista`, so a code keeps its zeros; 0 and 0.5 pass.
    if (enteras == 0 || (enteras > 1 && texto.at(inicio) == QLatin1Char('0')))
        return false;
    if (i != texto.size() && (texto.at(i) != QLatin1Char('.') || i + 1 == texto.size() ||
                              !std::all_of(texto.begin() + i + 1, texto.end(), EsCifra)))
        return false;
    if (texto.size() <= MaximasCifras)
        return true;
    // The zeros at both ends take no room.
    const auto cuenta = [](QChar c) { return c != QLatin1Char('0') && c != QLatin1Char('.'); };
    const auto primera = std::find_if(texto.begin() + inicio, texto.end(), cuenta);
    const auto ultima = std::find_if(texto.rbegin(), texto.rend(), cuenta).base();
    // Counts from the first digit other than 0 to the last, without the point: 1 and forty zeros
    // count as one digit. A text of zeros alone has no such digit and passes.
    return primera == texto.end() || ultima - primera - std::count(primera, ultima, QLatin1Char('.')) <= MaximasCifras;
}

QString NumeroPlano(const ZCDecimal& numero)
{
    QString texto = numero.toString();
    const int e = texto.indexOf(QLatin1Char('E'));
    if (e > 0) {
        const int exponente = texto.midRef(e + 1).toInt();
        const bool negativo = texto.startsWith(QLatin1Char('-'));
        QString cifras = texto.mid(negativo, e - negativo);
        int punto = cifras.indexOf(QLatin1Char('.'));
        if (punto < 0)
            punto = cifras.size();
        else
            cifras.remove(punto, 1);
        // Moves the point by the exponent. 1.25E-3 has the digits 125 and the point at 1 - 3 = -2,
        // so three zeros go in front and give 0.00125. 1.25E+4 has it at 5, which fills up to
        // 12500.
        punto += exponente;
        if (punto <= 0) {
            cifras.prepend(QString(1 - punto, QLatin1Char('0')));
            punto = 1;
        } else if (punto > cifras.size()) {
            cifras = cifras.leftJustified(punto, QLatin1Char('0'));
        }
        if (punto < cifras.size())
            cifras.insert(punto, QLatin1Char('.'));
        texto = negativo ? QLatin1Char('-') + cifras : cifras;
    }
    // Only zeros behind a point are dropped: 2.50 becomes 2.5 and 3.00 becomes 3, while 100 stays.
    // The point ends the loop at the latest.
    if (texto.contains(QLatin1Char('.'))) {
        int fin = texto.size();
        while (texto.at(fin - 1) == QLatin1Char('0'))
            --fin;
        texto.truncate(texto.at(fin - 1) == QLatin1Char('.') ? fin - 1 : fin);
    }
    return texto;
}

bool EsCero(const ZCDato& dato)
{
    const ZCDecimal* numero = dato.GetNumero();
    return numero && numero->IsZero();
}

bool EsFinito(const ZCDato& dato)
{
    const ZCDecimal* numero = dato.GetNumero();
    return !numero || ZCDecimalPartes::EsFinito(*numero);
}

bool ConvierteANumero(ZCDato& dato)
{
    if (const ZCDecimal* numero = dato.GetNumero())
        return ZCDecimalPartes::EsFinito(*numero);
    if (dato.GetTipo() != ZCDato::Texto)
        return false;
    const QString texto = dato.GetTexto();
    ZCDecimal numero;
    // An empty text becomes 0, the value that `numero` has from the start.
    if (!texto.isEmpty() && !LeeNumero(texto, numero))
        return false;
    dato.SetValor(numero);
    return true;
}

bool ConvierteAFecha(ZCDato& dato)
{
    switch (dato.GetTipo()) {
    case ZCDato::Fecha: return true;
    case ZCDato::Tiempo: dato.SetFecha(dato.GetTiempo().date()); return true;
    case ZCDato::Texto: {
        const QString texto = dato.GetTexto();
        QDate fecha;
        if (!texto.isEmpty() && !LeeFecha(texto, fecha))
            return false;
        dato.SetFecha(fecha);
        return true;
    }
    case ZCDato::Numero: {
        const ZCDecimal numero = dato.GetValor();
        const int n = numero.toInt32();
        // 20240315 is read as 15 March 2024. A fraction, or a number beyond int, fails the
        // comparison with `n`; 0 stands for the empty date.
        const QDate fecha(n / 10000, n / 100 % 100, n % 100);
        if (numero != ZCDecimal(n) || (n != 0 && !fecha.isValid()))
            return false;
        dato.SetFecha(n ? fecha : QDate());
        return true;
    }
    default: return false;
    }
}

bool ConvierteAHora(ZCDato& dato)
{
    switch (dato.GetTipo()) {
    case ZCDato::Hora: return true;
    case ZCDato::Tiempo: dato.SetHora(dato.GetTiempo().time()); return true;
    case ZCDato::Texto: {
        const QString texto = dato.GetTexto();
        QTime hora;
        if (!texto.isEmpty() && !LeeHora(texto, hora))
            return false;
        dato.SetHora(hora);
        return true;
    }
    case ZCDato::Numero: {
        const ZCDecimal numero = dato.GetValor();
        const int n = numero.toInt32();
        // Counts seconds from midnight: 3661 is 01:01:01. 86400 is refused, since `addSecs` would
        // wrap round to 00:00.
        if (numero != ZCDecimal(n) || n < 0 || n >= 86400)
            return false;
        dato.SetHora(QTime(0, 0).addSecs(n));
        return true;
    }
    default: return false;
    }
}

bool ConvierteATiempo(ZCDato& dato)
{
    switch (dato.GetTipo()) {
    case ZCDato::Tiempo: return true;
    case ZCDato::Fecha: dato.SetTiempo(dato.GetFecha().isValid() ? dato.GetTiempo() : QDateTime()); return true;
    case ZCDato::Texto: {
        const QString texto = dato.GetTexto();
        QDateTime tiempo;
        if (!texto.isEmpty() && !LeeTiempo(texto, tiempo))
            return false;
        dato.SetTiempo(EnElReloj(tiempo));
        return true;
    }
    default:
        // Of what is left only the number 0 is taken, as an empty date-time; an hour alone has no
        // date.
        if (!EsCero(dato))
            return false;
        dato.SetTiempo(QDateTime());
        return true;
    }
}

/// A text becomes what its form says.
bool ConvierteAInstante(ZCDato& dato)
{
    if (dato.GetTipo() == ZCDato::Texto && !dato.IsEmpty()) {
        const QString texto = dato.GetTexto();
        QDate fecha;
        QTime hora;
        // The date is tried first, because `LeeTiempo` also takes a date alone, as midnight:
        // 2024-03-15 must stay a date.
        if (LeeFecha(texto, fecha)) {
            dato.SetFecha(fecha);
            return true;
        }
        if (LeeHora(texto, hora)) {
            dato.SetHora(hora);
            return true;
        }
        return ConvierteATiempo(dato);
    }
    if (dato.GetTipo() == ZCDato::Texto || EsCero(dato))
        dato.SetFecha(QDate());
    return dato.GetTipo() == ZCDato::Fecha || dato.GetTipo() == ZCDato::Hora || dato.GetTipo() == ZCDato::Tiempo;
}

} // namespace

bool LeeNumero(const QString& texto, ZCDecimal& numero)
{
    int i = texto.startsWith(QLatin1Char('-')) || texto.startsWith(QLatin1Char('+')) ? 1 : 0;
    int cifras = 0, puntos = 0;
    for (; i < texto.size(); ++i) {
        if (EsCifra(texto.at(i)))
            ++cifras;
        else if (texto.at(i) != QLatin1Char('.') || ++puntos > 1)
            return false;
    }
    // ".5" and "5." pass, but a sign or a point alone has no digit. Exponents, commas and spaces
    // have been refused in the loop.
    if (cifras == 0)
        return false;
    numero.setFromString(texto);
    return true;
}

bool LeeFecha(const QString& texto, QDate& fecha)
{
    Lector lector(texto);
    QDate leida;
    // Characters left over refuse the text, and then `fecha` keeps its old value: 2024-03-155
    // leaves a 5.
    if (!lector.Fecha(leida) || lector.p != lector.fin)
        return false;
    fecha = leida;
    return true;
}

bool LeeHora(const QString& texto, QTime& hora)
{
    Lector lector(texto);
    QTime leida;
    if (!lector.Hora(leida) || lector.p != lector.fin)
        return false;
    hora = leida;
    return true;
}

bool LeeTiempo(const QString& texto, QDateTime& tiempo)
{
    Lector lector(texto);
    QDate fecha;
    QTime hora(0, 0);
    if (!lector.Fecha(fecha))
        return false;
    // A date alone is midnight. Otherwise a T or one space must follow, and an hour that ends the
    // text.
    if (lector.p != lector.fin &&
        (!(lector.Signo('T') || lector.Signo(' ')) || !lector.Hora(hora) || lector.p != lector.fin))
        return false;
    tiempo = QDateTime(fecha, hora);
    return true;
}

// Each conversion that answers false does so before it writes, so `dato` is then unchanged.
bool ConvierteArgumento(char letra, ZCDato& dato)
{
    switch (letra) {
    case 'n': return ConvierteANumero(dato);
    case 't':
        if (!EsFinito(dato))
            return false;
        if (dato.GetTipo() != ZCDato::Texto)
            dato.SetTexto(TextoPlano(dato));
        return true;
    case 'd': return ConvierteAFecha(dato);
    case 'h': return ConvierteAHora(dato);
    case 'm': return ConvierteATiempo(dato);
    case 'i': return ConvierteAInstante(dato);
    case 'c':
        if (!EsFinito(dato))
            return false;
        dato.SetValor(dato.GetValor().IsZero() ? 0 : 1);
        return true;
    default: return EsFinito(dato);
    }
}

const QLocale& IdiomaDeFormulas()
{
    static const QLocale castellano(QLocale::Spanish);
    const QLocale& actual = ZCStringsMapIdiomas::m_localeCurrent;
    return actual.language() == QLocale::C ? castellano : actual;
}

// These forms do not depend on the language; `ParteLista` knows dates, hours and date-times again
// by their lengths of 10, 8 and 19 characters.
QString TextoPlano(const ZCDato& dato)
{
    switch (dato.GetTipo()) {
    case ZCDato::Numero: return NumeroPlano(dato.GetValor());
    case ZCDato::Texto: return dato.GetTexto();
    case ZCDato::Fecha: return dato.GetFecha().toString(Qt::ISODate);
    case ZCDato::Hora: return dato.GetHora().toString(QStringLiteral("HH:mm:ss"));
    case ZCDato::Tiempo: return dato.GetTiempo().toString(QStringLiteral("yyyy-MM-ddTHH:mm:ss"));
    default: return QString();
    }
}

// The items a;b and c are joined as a\;b;c, which `ParteTextos` undoes, except for spaces at the
// ends of items. One empty item gives the same empty text as no items at all.
QString UneTextos(const QStringList& elementos)
{
    QString lista;
    for (int i = 0; i < elementos.size(); ++i) {
        if (i > 0)
            lista += QLatin1Char(';');
        for (const QChar c : elementos.at(i)) {
            if (c == QLatin1Char('\\') || c == QLatin1Char(';'))
                lista += QLatin1Char('\\');
            lista += c;
        }
    }
    return lista;
}

QString UneLista(const QList<ZCDato>& elementos)
{
    QStringList textos;
    textos.reserve(elementos.size());
    for (const ZCDato& elemento : elementos)
        textos.append(TextoPlano(elemento));
    return UneTextos(textos);
}

QStringList ParteTextos(const QString& lista)
{
    QStringList textos;
    if (lista.isEmpty())
        return textos;
    QString texto;
    for (int i = 0; i < lista.size(); ++i) {
        const QChar siguiente = i + 1 < lista.size() ? lista.at(i + 1) : QChar();
        // A backslash before any other character, or at the end, is kept: C:\dir stays as it is.
        if (lista.at(i) == QLatin1Char('\\') && (siguiente == QLatin1Char('\\') || siguiente == QLatin1Char(';'))) {
            texto += lista.at(++i);
        } else if (lista.at(i) == QLatin1Char(';')) {
            textos.append(texto.trimmed());
            texto.clear();
        } else {
            texto += lista.at(i);
        }
    }
    // The last item has no semicolon behind it; "a;" therefore gives two, the second blank.
    textos.append(texto.trimmed());
    return textos;
}

QList<ZCDato> ParteLista(const QString& lista)
{
    const QStringList textos = ParteTextos(lista);
    const auto todos = [&textos](auto esUno) {
        return std::all_of(textos.begin(), textos.end(), [&](const QString& t) { return t.isEmpty() || esUno(t); });
    };
    char letra = 't';
    QDate fecha;
    QTime hora;
    QDateTime tiempo;
    // One item that does not fit makes the whole list text: 1;x gives two texts. Blank items fit
    // every type. The forms are narrower than those of the `Lee` functions, so 15/03/2024 stays
    // text.
    if (todos(EsNumeroPlano))
        letra = 'n';
    else if (todos(
                 [&](const QString& t) { return t.size() == 10 && t.at(4) == QLatin1Char('-') && LeeFecha(t, fecha); }))
        letra = 'd';
    else if (todos([&](const QString& t) { return t.size() == 8 && LeeHora(t, hora); }))
        letra = 'h';
    else if (todos([&](const QString& t) {
                 return t.size() == 19 && t.at(10) == QLatin1Char('T') && LeeTiempo(t, tiempo);
             }))
        letra = 'm';

    QList<ZCDato> elementos;
    elementos.reserve(textos.size());
    for (const QString& t : textos) {
        elementos.append(ZCDato(t));
        // A blank stays an empty text, for a conversion would make it 0 or an empty date and
        // `EsBlanco` would miss it.
        if (!t.isEmpty())
            ConvierteArgumento(letra, elementos.last());
    }
    return elementos;
}
