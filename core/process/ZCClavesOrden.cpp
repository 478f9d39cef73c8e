/*
 * Sorts records by turning their values into byte strings whose plain order is the order wanted.
 * The Pon methods append to one shared buffer, Add closes the key of a record, and Ordena, called
 * after the last Add, sorts the small entries that point into the buffer and returns their record
 * numbers. The kinds and order of values must be the same for each key, or bytes of different
 * meaning would be compared.
 */
#include "core/process/ZCClavesOrden.h"

#include "core/formula/TextosFormula.h"
#include "core/records/ZCRegistro.h"
#include "core/values/ZCDecimalPartes.h"

#include <QtEndian>

#include <algorithm>
#include <limits>

void ZCClavesOrden::Add(unsigned int pos, zdir n)
{
    // The position goes in big-endian as the last part: as long as positions differ, so do the
    // keys, and ties are settled by position.
    char bytes[4];
    qToBigEndian<quint32>(pos, bytes);
    PonBytes(bytes, sizeof bytes);
    m_entradas.push_back({0, m_desde, n});
    m_desde = m_bytes.size();
    // The others will be about as long.
    constexpr size_t muestra = 500;
    // If 500 keys take 10000 bytes, that is 20 per key; with room for 10000 entries this reserves
    // 250000 bytes, a quarter more than estimated.
    if (m_entradas.size() == muestra)
        m_bytes.reserve(m_desde / muestra * m_entradas.capacity() * 5 / 4);
}

void ZCClavesOrden::PonTexto(const QString& texto) { PonEnOrden(texto, m_bytes); }

void ZCClavesOrden::PonTexto(const ZCRegistro& registro, int campo)
{
    registro.GetCampo(campo, m_texto);
    PonTexto(m_texto);
}

void ZCClavesOrden::PonEntero(qint64 n)
{
    char bytes[8];
    // Flipping the sign bit puts negatives first when the bytes are compared as unsigned: -1
    // begins with 7F, 0 with 80.
    qToBigEndian(quint64(n) ^ quint64(1) << 63, bytes);
    PonBytes(bytes, sizeof bytes);
}

/// Its sign, the place of its first digit, and all digits from there on.
void ZCClavesOrden::PonNumero(const ZCDecimal& numero)
{
    using Partes = ZCDecimalPartes;
    // The values rise in sorting order and start at 1, which leaves 0 to PonValor for an empty
    // text.
    enum : char { nada = 1, negativo, cero, positivo };
    if (Partes::EsNaN(numero) || numero.IsZero()) {
        m_bytes.push_back(Partes::EsNaN(numero) ? nada : cero);
        return;
    }
    const bool menor = Partes::Negativo(numero);
    m_bytes.push_back(menor ? negativo : positivo);
    char bytes[18];
    // Infinity keeps these bytes and so lies beyond the finite numbers; inverted for a negative,
    // it comes before them.
    std::fill(std::begin(bytes), std::end(bytes), '\xFF');
    if (Partes::EsFinito(numero)) {
        const u128 coeficiente = Partes::Coeficiente(numero);
        const int cifras = Partes::Cifras(coeficiente);
        // Zeros fill the digits up, so 15 with exponent -1 and 150 with exponent -2 give the same
        // bytes: both have their first digit at place 1.
        const u128 todas = coeficiente * Partes::Potencia(Partes::kCifras - cifras);
        qToBigEndian(quint16(Partes::Exponente(numero) - Partes::kMinExponente + cifras), bytes);
        qToBigEndian(quint64(todas >> 64), bytes + 2);
        qToBigEndian(quint64(todas), bytes + 10);
    }
    if (menor)
        std::transform(std::begin(bytes), std::end(bytes), bytes, [](char c) { return char(~c); });
    PonBytes(bytes, sizeof bytes);
}

void ZCClavesOrden::PonValor(const ZCDato& valor, int tipo)
{
    // The smallest integer becomes eight zero bytes, so an invalid date or time comes first.
    constexpr qint64 vacio = std::numeric_limits<qint64>::min();
    const bool nada = valor.GetTipo() == ZCDato::Texto && valor.IsEmpty();
    switch (tipo) {
    case ZCDato::Texto: PonTexto(valor.GetTexto()); break;
    case ZCDato::Fecha: {
        const QDate fecha = valor.GetFecha();
        PonEntero(fecha.isValid() ? fecha.toJulianDay() : vacio);
        break;
    }
    case ZCDato::Hora: {
        const QTime hora = valor.GetHora();
        PonEntero(hora.isValid() ? hora.msecsSinceStartOfDay() : vacio);
        break;
    }
    case ZCDato::Tiempo: {
        const QDateTime tiempo = valor.GetTiempo();
        PonEntero(tiempo.isValid() ? tiempo.toMSecsSinceEpoch() : vacio);
        break;
    }
    default:
        if (nada)
            m_bytes.push_back('\0');
        else
            PonNumero(valor.GetValor());
        break;
    }
}

QVector<quint32> ZCClavesOrden::Ordena()
{
    constexpr size_t trozo = sizeof(quint64);
    m_bytes.resize(m_bytes.size() + trozo); // the last key may end within its piece
    // Piece by piece: names begin alike, and to compare whole keys is to wait for the memory. No two keys are the same,
    // nor is one the beginning of another, so all differ before they end.
    struct Tramo
    {
        size_t desde, hasta;
        size_t iguales; ///< bytes that all its keys share
    };
    std::vector<Tramo> tramos{{0, m_entradas.size(), 0}};
    while (!tramos.empty()) {
        const Tramo tramo = tramos.back();
        tramos.pop_back();
        const auto primera = m_entradas.begin() + std::ptrdiff_t(tramo.desde);
        const auto fin = m_entradas.begin() + std::ptrdiff_t(tramo.hasta);
        for (auto i = primera; i != fin; ++i)
            i->trozo = qFromBigEndian<quint64>(m_bytes.data() + i->desde + tramo.iguales);
        std::sort(primera, fin, [](const Entrada& a, const Entrada& b) { return a.trozo < b.trozo; });
        for (auto i = primera; i != fin;) {
            const auto j = std::find_if(i, fin, [i](const Entrada& otra) { return otra.trozo != i->trozo; });
            // Keys that still tie form a new range, which is compared eight bytes further on; a
            // single key already has its place.
            if (j - i > 1)
                tramos.push_back(
                    {size_t(i - m_entradas.begin()), size_t(j - m_entradas.begin()), tramo.iguales + trozo});
            i = j;
        }
    }
    QVector<quint32> orden;
    orden.reserve(int(m_entradas.size()));
    for (const Entrada& entrada : m_entradas)
        orden.append(entrada.n);
    return orden;
}
