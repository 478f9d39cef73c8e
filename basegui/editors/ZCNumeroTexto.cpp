/*
 * Does decimal arithmetic on strings of digits, with a sign and a count of decimals beside them.
 * The readers build on each other: DeTecleado settles a separator of another language, DeEscrito
 * takes out the grouping, and DeTexto parses the plain text that results. Sums and comparisons
 * first bring both numbers to one scale with DigitosCon and then work on the digits alone. Text
 * that cannot be read gives a null number, which is not the same as zero.
 */
#include "basegui/editors/ZCNumeroTexto.h"

#include <QLocale>

#include <algorithm>
#include <utility>

namespace {
/// Compares two numbers without signs, given as digits.
int Compara(const QString& a, const QString& b) { return a.size() != b.size() ? a.size() - b.size() : a.compare(b); }

// Keeps the last digit, so "000" becomes "0". Compara needs this, because a longer string is the
// greater number only without leading zeros.
QString SinCeros(QString digitos)
{
    int n = 0;
    while (n < digitos.size() - 1 && digitos.at(n) == QLatin1Char('0'))
        ++n;
    return digitos.mid(n);
}

/// a + nSigno * b for digits of the same scale, where a is not the smaller one when the sign is -1.
QString Suma(const QString& a, const QString& b, int signo)
{
    // One place more than the longer number, for the last carry.
    const int largo = qMax(a.size(), b.size()) + 1;
    QString suma(largo, QLatin1Char('0'));
    int llevo = 0;
    for (int i = 1; i <= largo; ++i) {
        const auto digito = [i](const QString& sz) { return i <= sz.size() ? sz.at(sz.size() - i).digitValue() : 0; };
        const int n = digito(a) + signo * digito(b) + llevo;
        // Carry or borrow for the next place. In 12 - 5 the units give -3, so the digit is 7 and
        // -1 is carried; the tens then give 1 - 0 - 1 = 0.
        llevo = n < 0 ? -1 : n / 10;
        suma[largo - i] = QChar('0' + (n + 10) % 10);
    }
    return SinCeros(suma);
}
} // namespace

ZCNumeroTexto ZCNumeroTexto::DeTexto(const QString& texto)
{
    ZCNumeroTexto numero;
    bool punto = false;
    int i = 0;
    if (texto.startsWith(QLatin1Char('-')) || texto.startsWith(QLatin1Char('+')))
        numero.m_negativo = texto.at(i++) == QLatin1Char('-');
    for (; i < texto.size(); ++i) {
        const QChar c = texto.at(i);
        if (c == QLatin1Char('.') && !punto) {
            punto = true;
        } else if (c >= QLatin1Char('0') && c <= QLatin1Char('9')) {
            numero.m_digitos += c;
            // Adds 1 for each digit once the point has been passed: "-1.50" gives digits 150 with
            // 2 decimals, which Normaliza turns into 15 with 1.
            numero.m_decimales += punto;
        } else {
            return ZCNumeroTexto();
        }
    }
    if (numero.m_digitos.isEmpty())
        return ZCNumeroTexto();
    numero.Normaliza();
    return numero;
}

ZCNumeroTexto ZCNumeroTexto::DeCientifico(const QString& texto)
{
    constexpr int maximo = 6176;
    const int e = texto.indexOf(QLatin1Char('E'));
    ZCNumeroTexto numero = DeTexto(texto.left(e));
    // Zero returns here, before an exponent could append zeros to its single "0".
    if (e < 0 || numero.EsNulo() || numero.m_digitos == QLatin1String("0"))
        return numero;
    bool bien = false;
    const int exponente = texto.midRef(e + 1).toInt(&bien);
    // The limit also bounds how many zeros are appended below.
    if (!bien || qAbs(exponente) > maximo)
        return ZCNumeroTexto();
    // The exponent only moves the point: 1.5E-7 is 15 with 1 + 7 = 8 decimals. For 1.5E3 the count
    // falls to -2, so two zeros are appended, giving 1500.
    numero.m_decimales -= exponente;
    if (numero.m_decimales < 0)
        numero.m_digitos += QString(-std::exchange(numero.m_decimales, 0), QLatin1Char('0'));
    return numero;
}

ZCNumeroTexto ZCNumeroTexto::DeEscrito(const QString& escrito, const QLocale& idioma)
{
    const QChar miles = idioma.groupSeparator();
    QString texto = escrito.trimmed().replace(QChar(0x2212), QLatin1Char('-')); // as typographers write it
    // Where thousands are parted by some kind of space, such as a no-break one, the plain space of
    // the keyboard counts as well.
    if (miles.isSpace())
        texto.replace(QLatin1Char(' '), miles);
    const int coma = texto.indexOf(idioma.decimalPoint());
    QString entero = texto.left(coma);
    QString signo;
    // The sign comes off first, or it would count as a character of the first group and "-123.456"
    // would be refused.
    if (entero.startsWith(QLatin1Char('-')) || entero.startsWith(QLatin1Char('+'))) {
        signo = entero.left(1);
        entero.remove(0, 1);
    }
    const QStringList grupos = entero.split(miles);
    for (int i = 0; grupos.size() > 1 && i < grupos.size(); ++i) {
        const QString& grupo = grupos.at(i);
        // The first group has one to three characters and no leading zero, the others exactly
        // three. A number without separators is a single group and skips this check.
        if (i ? grupo.size() != 3 : grupo.isEmpty() || grupo.size() > 3 || grupo.startsWith(QLatin1Char('0')))
            return ZCNumeroTexto();
    }
    return DeTexto(signo + grupos.join(QString()) + (coma < 0 ? QString() : QLatin1Char('.') + texto.mid(coma + 1)));
}

ZCNumeroTexto ZCNumeroTexto::DeTecleado(const QString& escrito, const QLocale& idioma, int decimales)
{
    const ZCNumeroTexto numero = DeEscrito(escrito, idioma);
    const auto esSigno = [](QChar c) { return c == QLatin1Char('.') || c == QLatin1Char(','); };
    const auto signo = std::find_if(escrito.begin(), escrito.end(), esSigno);
    if (signo == escrito.end() || std::count_if(escrito.begin(), escrito.end(), esSigno) > 1)
        return numero;
    // The separator and three characters after it. With two decimals allowed, English "1,000" is a
    // thousand, while "1.000" gives null.
    if (escrito.end() - signo == 4)
        return *signo == (decimales >= 3 ? idioma.decimalPoint() : idioma.groupSeparator()) ? numero : ZCNumeroTexto();
    // English "3,5" fails as a grouping, so its comma is tried as the decimal point and gives 3.5.
    return numero.EsNulo() ? DeEscrito(QString(escrito).replace(*signo, idioma.decimalPoint()), idioma) : numero;
}

ZCNumeroTexto ZCNumeroTexto::DeDouble(double valor)
{
    // The shortest digits that read back as the same double, so 0.1 stays "0.1"; the 'f' format
    // avoids exponents, which DeTexto refuses.
    return DeTexto(QString::number(valor, 'f', QLocale::FloatingPointShortest));
}

void ZCNumeroTexto::Normaliza()
{
    while (m_decimales > 0 && m_digitos.endsWith(QLatin1Char('0'))) {
        m_digitos.chop(1);
        --m_decimales;
    }
    // The loop above can use up all digits, as with ".00", and zero must still be "0". It also
    // carries no sign, so that "-0" equals "0".
    m_digitos = m_digitos.isEmpty() ? QStringLiteral("0") : SinCeros(m_digitos);
    if (m_digitos == QLatin1String("0"))
        m_negativo = false;
}

// The digits scaled to more decimals: 1.5 with 3 decimals gives "1500". `decimales` must not be
// below m_decimales, since nothing is cut off here.
QString ZCNumeroTexto::DigitosCon(int decimales) const
{
    return SinCeros(m_digitos + QString(decimales - m_decimales, QLatin1Char('0')));
}

QString ZCNumeroTexto::GetTexto() const { return EsNulo() ? QString() : GetTexto(m_decimales); }

QString ZCNumeroTexto::GetTexto(int decimales) const
{
    if (EsNulo())
        return QString();
    if (decimales < m_decimales)
        return Redondeado(decimales).GetTexto(decimales);
    // Leaves at least one digit before the point: 0.05 is kept as "5" with 2 decimals, and is
    // padded to "005" to give "0.05".
    QString texto = DigitosCon(decimales).rightJustified(decimales + 1, QLatin1Char('0'));
    if (decimales > 0)
        texto.insert(texto.size() - decimales, QLatin1Char('.'));
    return m_negativo ? QLatin1Char('-') + texto : texto;
}

ZCNumeroTexto ZCNumeroTexto::Redondeado(int decimales) const
{
    if (EsNulo() || decimales >= m_decimales)
        return *this;
    ZCNumeroTexto numero = *this;
    const int sobran = m_decimales - decimales;
    // Padding keeps a digit in front of those dropped. For 0.005 with 2 decimals, "5" becomes
    // "05"; the 0 stays, and the dropped 5 raises it to 0.01.
    const QString digitos = m_digitos.rightJustified(sobran + 1, QLatin1Char('0'));
    numero.m_digitos = digitos.left(digitos.size() - sobran);
    numero.m_decimales = decimales;
    if (digitos.at(digitos.size() - sobran) >= QLatin1Char('5'))
        numero.m_digitos = Suma(numero.m_digitos, QStringLiteral("1"), 1);
    numero.Normaliza();
    return numero;
}

ZCNumeroTexto ZCNumeroTexto::operator-() const
{
    ZCNumeroTexto numero = *this;
    if (m_digitos != QLatin1String("0"))
        numero.m_negativo = !m_negativo;
    return numero;
}

ZCNumeroTexto ZCNumeroTexto::operator+(const ZCNumeroTexto& otro) const
{
    // Null adds nothing: the result is the other number.
    if (EsNulo() || otro.EsNulo())
        return EsNulo() ? otro : *this;
    ZCNumeroTexto suma;
    suma.m_decimales = qMax(m_decimales, otro.m_decimales);
    const QString a = DigitosCon(suma.m_decimales);
    const QString b = otro.DigitosCon(suma.m_decimales);
    if (m_negativo == otro.m_negativo) {
        suma.m_negativo = m_negativo;
        suma.m_digitos = Suma(a, b, 1);
    } else {
        // With different signs the smaller size is taken from the larger, as Suma requires, and
        // the larger gives the sign: 1.5 + -2.25 is 225 - 150 = 75, so -0.75.
        const bool ganaEste = Compara(a, b) >= 0;
        suma.m_negativo = ganaEste ? m_negativo : otro.m_negativo;
        suma.m_digitos = ganaEste ? Suma(a, b, -1) : Suma(b, a, -1);
    }
    suma.Normaliza();
    return suma;
}

bool ZCNumeroTexto::operator<(const ZCNumeroTexto& otro) const
{
    // Null comes before every number, and not before another null.
    if (EsNulo() || otro.EsNulo())
        return EsNulo() && !otro.EsNulo();
    if (m_negativo != otro.m_negativo)
        return m_negativo;
    const int decimales = qMax(m_decimales, otro.m_decimales);
    const int compara = Compara(DigitosCon(decimales), otro.DigitosCon(decimales));
    return m_negativo ? compara > 0 : compara < 0;
}

bool ZCNumeroTexto::operator==(const ZCNumeroTexto& otro) const
{
    // Comparing field by field relies on the normalised form, in which "1.5" and "1.50" are stored
    // alike.
    return m_negativo == otro.m_negativo && m_decimales == otro.m_decimales && m_digitos == otro.m_digitos;
}
