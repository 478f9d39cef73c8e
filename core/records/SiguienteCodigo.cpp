/*
 * Counts a code forward in base 36, with the digits before the letters. The code is first padded
 * with zeros, then lengthened for as long as the steps lead past the last code of its length, and
 * what is left of them is added from the right with carry.
 */
#include "core/records/SiguienteCodigo.h"

#include <algorithm>
#include <climits>

static int ValorDeCifra(QChar c)
{
    return c >= QLatin1Char('0') && c <= QLatin1Char('9')   ? c.unicode() - '0'
           : c >= QLatin1Char('A') && c <= QLatin1Char('Z') ? c.unicode() - 'A' + 10
                                                            : -1;
}

int GetAnchoCodigo(const ZCDisenoTabla::Campo& campo)
{
    const int n = campo.longitud;
    // Dividing first drops a group that is not full: a `longitud` of 15 in tcAlfa128 gives 16
    // characters, not 17.
    return campo.tipo == tcAlfa128     ? n / 7 * 8
           : campo.tipo == tcAlfa64    ? n / 3 * 4
           : campo.tipo == tcAlfa40    ? n / 2 * 3
           : campo.tipo == tcAlfaUtf16 ? n / 2
                                       : n;
}

bool SiguienteCodigo(const ZCDisenoTabla::Campo& campo, int ancho, QString& codigo, unsigned int pasos)
{
    constexpr quint64 base = 36;
    const int tope = GetAnchoCodigo(campo);
    codigo = codigo.toUpper();
    if (std::any_of(codigo.cbegin(), codigo.cend(), [](QChar c) { return ValorDeCifra(c) < 0; })) {
        codigo.clear();
        ancho = tope;
    }
    codigo = codigo.rightJustified(ancho, QLatin1Char('0'));
    for (;;) {
        quint64 detras = 0; // codes of this length, as far as they matter
        for (const QChar c : qAsConst(codigo))
            detras = std::min<quint64>(detras * base + (base - 1 - quint64(ValorDeCifra(c))), UINT_MAX);
        if (pasos <= detras)
            break;
        if (codigo.size() >= tope)
            return false;
        // One step more than `detras` leads to the first longer code. ZY with 3 steps has 1 code
        // behind it, so 2 steps go on reaching ZZ0, and the last one makes it ZZ1.
        pasos -= uint(detras) + 1;
        codigo = QString(codigo.size(), QLatin1Char('Z')) + QLatin1Char('0');
    }
    quint64 resto = pasos;
    for (int i = codigo.size() - 1; i >= 0 && resto; --i) {
        resto += quint64(ValorDeCifra(codigo.at(i)));
        const int cifra = int(resto % base);
        codigo[i] = QLatin1Char(char(cifra < 10 ? '0' + cifra : 'A' + cifra - 10));
        resto /= base;
    }
    return true;
}
