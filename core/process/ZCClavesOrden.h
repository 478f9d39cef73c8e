#pragma once

#include "core/records/ZCTabladir.h"
#include "core/values/ZCDato.h"

#include <QVector>

#include <vector>

class ZCRegistro;

/// The keys by which a list is sorted. A key is made of values, one behind the other, and as long as these need; its
/// bytes compare as the values do. Equal keys keep the order of their positions.
class ZCClavesOrden
{
public:
    explicit ZCClavesOrden(unsigned int cuantas) { m_entradas.reserve(cuantas); }

    // What belongs to the next key.
    void PonBytes(const char* bytes, int n) { m_bytes.insert(m_bytes.end(), bytes, bytes + n); }
    /// As people look for it (ClaveDeOrden), then by itself, so that equal texts lie together.
    void PonTexto(const QString&);
    /// The same, of a field that is stored as a text.
    void PonTexto(const ZCRegistro&, int campo);
    /// With all its digits, converted to that type; what shows nothing comes first.
    void PonValor(const ZCDato&, int tipo);

    /// Ends the key of a record, which stood at that position.
    void Add(unsigned int pos, zdir n);

    QVector<quint32> Ordena();

private:
    struct Entrada
    {
        quint64 trozo; ///< the piece of the key that is being compared
        size_t desde;
        zdir n;
    };

    void PonEntero(qint64);
    void PonNumero(const ZCDecimal&);

    std::vector<Entrada> m_entradas;
    std::vector<char> m_bytes;
    QString m_texto;    ///< keeps its memory from record to record
    size_t m_desde = 0; ///< of the next key
};
