#pragma once

#include "core/kinds/Campo.h"
#include "core/values/Empaqueta.h"
#include "core/values/ZCDato.h"
#include "core/values/ZCDecimalPartes.h"

#include <algorithm>

// How one value becomes the bytes of a field or of a part of a key, and how values are converted on the way. All bytes
// are written.

__extension__ typedef __int128 i128;

class ZCRegistro;

/// The hours of a new record, which nobody has filled in: empty ones instead of 0:00. That is no change.
void VaciaHoras(ZCRegistro&);

/// What an editor that shows the day alone, or the hour, makes of a moment. For all else, and over an empty one, the
/// value as it is.
ZCDato ConLaOtraMitad(const ZCDato& editado, const ZCDato& antes);

/// What a formula has given, as a calculated field of that type holds it: a date, a moment or a number, also when it
/// has come as one of the others or as text. Numbers keep all their decimals, and what the type cannot hold stays as it
/// is.
ZCDato ValorCalculado(EMITipoCampo tipo, ZCDato&& valor);

/// Dates and times in the ISO form, which reads back wherever the record goes.
QString TextoDeValor(const ZCDato&);
/// Dates and times by a format of Qt's, null ones as an empty text; everything else as above.
QString TextoConFormato(const ZCDato&, const QString& formato);
/// A number that is not zero, or a text that begins as "sí", "true", "verdadero" or "yes" do.
bool EsCierto(const ZCDato&);

/// In the alphabet of a text field. The last group of characters is cut where the bytes end.
void EmpaquetaTextoCampo(EMITipoCampo tipo, const QString& texto, char* destino, int n);
void DesempaquetaTextoCampo(EMITipoCampo tipo, const char* bytes, int n, QString& texto);

// Null values, and those that the bytes cannot hold, leave zeros; a null time has bytes of its own.
void EmpaquetaFechaCampo(const QDate& fecha, char* destino);
void EmpaquetaTiempoCampo(const QDateTime& tiempo, char* destino);

/// What fits into that many bytes: the largest number, of which the smallest is the opposite, or 0 without a sign.
i128 MaximoEntero(int bytes, bool signo);

// Most fields are short numbers. Their way is inline, and in 64 bits.

/// As EnteroDeNumero, for any number.
bool EnteroDeNumeroLargo(const ZCDecimal& numero, int decimales, i128 minimo, i128 maximo, i128& entero);

/// The stored whole number of a value with its decimals, cut to the limits; false for what is no number.
inline bool EnteroDeNumero(const ZCDecimal& numero, int decimales, i128 minimo, i128 maximo, i128& entero)
{
    using Partes = ZCDecimalPartes;
    const int exponente = Partes::Exponente(numero) + decimales;
    if (!Partes::EsFinito(numero) || exponente < 0 || exponente > 9 || !Partes::EsCorto(numero) ||
        Partes::Corto(numero) >= 1000000000)
        return EnteroDeNumeroLargo(numero, decimales, minimo, maximo, entero);
    const auto n = qint64(Partes::Corto(numero) * quint64(Partes::Potencia(exponente)));
    entero = std::min(std::max<i128>(Partes::Negativo(numero) ? -n : n, minimo), maximo);
    return true;
}

inline void EmpaquetaEntero(i128 entero, bool signo, char* destino, int n)
{
    if (n <= 8) {
        for (quint64 bajo = quint64(entero); n--; bajo >>= 8)
            destino[n] = char(bajo);
    } else {
        for (; n--; entero >>= 8)
            destino[n] = char(entero);
    }
    if (signo)
        destino[0] = char(destino[0] ^ 0x80);
}

inline ZCDecimal DesempaquetaNumeroCampo(const char* bytes, int n, int decimales, bool signo)
{
    if (n > 7) {
        ZCDecimal numero;
        DesempaquetaNumero(numero, bytes, n, decimales, signo);
        return numero;
    }
    qint64 entero = 0;
    for (int i = 0; i < n; ++i)
        entero = entero << 8 | uchar(bytes[i]);
    if (signo && entero)
        entero -= qint64(1) << (8 * n - 1);
    if (!decimales || !entero)
        return entero;
    // Only the decimals that the number needs.
    if (decimales == 2 && entero % 100 == 0)
        return entero / 100;
    while (decimales && entero % 10 == 0) {
        entero /= 10;
        --decimales;
    }
    return ZCDecimalPartes::Exacto(entero < 0, quint64(qAbs(entero)), -decimales);
}
