/*
 * Holds keys and record numbers as entries of equal length in one byte array, and sorts, merges
 * and streams them as raw bytes. Numbers are stored with the high byte first, so an entry reads
 * the same on any machine. Sorting works on a small list of entry indexes and copies the entries
 * once at the end; QuitaComunes relies on it to walk two arrays side by side.
 */
#include "core/records/ZCKeydirArray.h"

#include "core/protocol/ZCZatpBlockingSocket.h"
#include "core/values/Flujo.h"

#include <QtEndian>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <vector>

zdir ZCKeydirArray::GetDir(unsigned int i) const
{
    return i < count() ? qFromBigEndian<quint32>(at(i) + m_longitud) : 0;
}

char* ZCKeydirArray::Add()
{
    const int antes = m_bloque.size();
    // Doubling keeps a long run of additions from copying the block each time: with entries of 16
    // bytes room is asked for 64 bytes, then 128, then 256.
    if (m_bloque.capacity() < antes + LongitudEntrada())
        m_bloque.reserve(std::max(2 * antes, 4 * LongitudEntrada()));
    m_bloque.append(LongitudEntrada(), '\0');
    return m_bloque.data() + antes;
}

// The entry must not lie in this array, as making room may move the block.
void ZCKeydirArray::Add(const char* entrada) { std::copy_n(entrada, LongitudEntrada(), Add()); }

void ZCKeydirArray::Add(const char* clave, zdir n)
{
    char* entrada = Add();
    std::copy_n(clave, m_longitud, entrada);
    qToBigEndian<quint32>(n, entrada + m_longitud);
}

void ZCKeydirArray::Ordenar(const std::function<void(int)>& avisa)
{
    if (count() < 2)
        return;
    /// An entry by its number and the first bytes of its key, which decide most comparisons.
    struct Entrada
    {
        quint64 principio;
        quint32 i;
    };
    const char* bloque = m_bloque.constData();
    const size_t largo = size_t(LongitudEntrada());
    const size_t principio = size_t(std::min(m_longitud, 8));
    const size_t resto = size_t(m_longitud) - principio;
    std::vector<Entrada> orden(count());
    for (quint32 i = 0; i < orden.size(); ++i) {
        char bytes[8] = {};
        std::copy_n(bloque + i * largo, principio, bytes);
        // Read with the high byte first, eight bytes compare as one number just as memcmp would
        // order them; shorter keys are filled up with zeros.
        orden[i] = {qFromBigEndian<quint64>(bytes), i};
    }
    const auto menor = [=](const Entrada& a, const Entrada& b) {
        if (a.principio != b.principio)
            return a.principio < b.principio;
        const int n = resto ? std::memcmp(bloque + a.i * largo + 8, bloque + b.i * largo + 8, resto) : 0;
        // std::sort may swap equal elements; the index as last criterion keeps equal keys in their
        // order.
        return n ? n < 0 : a.i < b.i;
    };
    if (avisa && orden.size() > 1) {
        // A sort of n entries takes some n * log n comparisons.
        const double previstas = 1.3 * double(orden.size()) * std::log2(double(orden.size()));
        double hechas = 0;
        int dicho = 0;
        std::sort(orden.begin(), orden.end(), [&](const Entrada& a, const Entrada& b) {
            // For 1024 entries 13312 comparisons are expected, so 1 per cent is told at the 134th.
            // The real count may exceed the estimate, hence the limit of 99.
            const int ahora = int(std::min(99.0, ++hechas * 100 / previstas));
            if (ahora != dicho)
                avisa(dicho = ahora);
            return menor(a, b);
        });
    } else {
        std::sort(orden.begin(), orden.end(), menor);
    }
    QByteArray ordenado(m_bloque.size(), Qt::Uninitialized);
    char* destino = ordenado.data();
    for (const Entrada& entrada : orden)
        destino = std::copy_n(bloque + entrada.i * largo, largo, destino);
    m_bloque = ordenado;
}

void ZCKeydirArray::Ordenar(ZCZatpBlockingSocket* socket)
{
    if (!socket) {
        Ordenar();
        return;
    }
    Ordenar([socket](int porciento) {
        socket->IniciarEnvio();
        socket->AddToEnvio(ZCZatpBlockingSocket::EstadoProgreso, 1);
        socket->AddToEnvio(static_cast<unsigned short>(porciento));
        socket->AddToEnvio(QString());
        socket->FinalizarEnvio();
    });
}

void ZCKeydirArray::QuitaComunes(ZCKeydirArray& a, ZCKeydirArray& b)
{
    a.Ordenar();
    b.Ordenar();
    ZCKeydirArray soloA(a.GetTipo(), a.m_longitud);
    ZCKeydirArray soloB(b.GetTipo(), b.m_longitud);
    unsigned int i = 0, j = 0;
    while (i < a.count() || j < b.count()) {
        // Whole entries are compared, so the same key with another number is a different entry. A
        // side that has run out gives way to the other; of a repeated entry one copy is dropped
        // for each copy on the other side.
        const int orden = i == a.count()   ? 1
                          : j == b.count() ? -1
                                           : std::memcmp(a.at(i), b.at(j), size_t(a.LongitudEntrada()));
        if (orden < 0)
            soloA.Add(a.at(i));
        else if (orden > 0)
            soloB.Add(b.at(j));
        i += orden <= 0;
        j += orden >= 0;
    }
    a = soloA;
    b = soloB;
}

void ZCKeydirArray::LlenaTabladir(ZCTabladir* lista) const
{
    const int n = int(count());
    QVector<quint32> dirs(n);
    for (int i = 0; i < n; ++i)
        dirs[i] = GetDir(unsigned(i));
    lista->SetOrdenado(false);
    lista->SetDirs(dirs);
}

bool ZCKeydirArray::LoadBinary(QDataStream& entrada)
{
    quint8 tipo = 0;
    quint32 longitud = 0;
    entrada >> tipo >> longitud;
    *this = ZCKeydirArray();
    if (longitud > 0xFFFF)
        entrada.setStatus(QDataStream::ReadCorruptData);
    const qint64 bytes = qint64(longitud + 4) * LeeCuenta<quint32>(entrada, int(longitud + 4));
    const QByteArray bloque = LeeBytes(entrada, bytes);
    // Nothing has been taken over yet, so after a failure the array stays empty with key length 0.
    if (entrada.status() != QDataStream::Ok)
        return false;
    m_tipo = tipo;
    m_longitud = int(longitud);
    m_bloque = bloque;
    return true;
}

void ZCKeydirArray::SaveBinary(QDataStream& salida) const
{
    salida << m_tipo << quint32(m_longitud) << quint32(count());
    salida.writeRawData(m_bloque.constData(), m_bloque.size());
}
