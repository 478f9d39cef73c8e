/*
 * Brings names to the small alphabet of identifiers, counts them up and streams them. Setting an
 * identifier always passes through `CorregirCharsBuffer`, while `LoadBinary` stores the bytes
 * unchanged.
 */
#include "core/values/ZCIdentificadorPrimario.h"

#include "core/values/Textos.h"

#include <QDataStream>

#include <algorithm>
#include <limits>

namespace {

constexpr char CedillaMayuscula = char(0xC7), EnyeMayuscula = char(0xD1);
constexpr char Cedilla = char(0xE7), Enye = char(0xF1);

/// The byte of an identifier that stands for a byte of a text, or 0 when it has none.
char Normaliza(char c)
{
    switch (c) {
    case ' ':
    case ',':
    case '-':
    case '.':
    case '/':
    case ':':
    case ';': return '_';
    // Handled before `QuitarAcentos`, so that these two keep their own capitals.
    case Cedilla: return CedillaMayuscula;
    case Enye: return EnyeMayuscula;
    default: break;
    }
    c = QuitarAcentos(c);
    if (c >= 'a' && c <= 'z')
        return char(c - 'a' + 'A');
    return ZCIdentificadorPrimario::IsCharValido(c) ? c : '\0';
}

} // namespace

bool ZCIdentificadorPrimario::IsCharValido(char c)
{
    return (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_' || c == CedillaMayuscula || c == EnyeMayuscula;
}

// An empty text passes.
bool ZCIdentificadorPrimario::IsOK(const QString& texto)
{
    const QByteArray id = texto.toLatin1();
    return std::all_of(id.begin(), id.end(), IsCharValido);
}

void ZCIdentificadorPrimario::SetID(const QByteArray& texto)
{
    m_id = texto;
    CorregirCharsBuffer();
}

// Blanks are trimmed and joined first, then each byte is mapped, and those mapped to 0 are
// squeezed out. " año,  2" becomes "AÑO__2": the comma and the remaining blank give one "_" each.
void ZCIdentificadorPrimario::CorregirCharsBuffer()
{
    if (std::all_of(m_id.constBegin(), m_id.constEnd(), IsCharValido))
        return;
    QByteArray id = m_id.simplified();
    auto fin = std::transform(id.begin(), id.end(), id.begin(), Normaliza);
    fin = std::remove(id.begin(), fin, '\0');
    id.truncate(int(fin - id.begin()));
    m_id = id;
}

void ZCIdentificadorPrimario::AddNumerador()
{
    int inicio = m_id.size();
    while (inicio > 0 && m_id.at(inicio - 1) >= '0' && m_id.at(inicio - 1) <= '9')
        --inicio;
    // Leading zeros are lost: A007 becomes A8. An empty identifier becomes 1, and a number at or
    // beyond the largest int starts again at 1.
    const int n = m_id.mid(inicio).toInt(); // 0 when there is no number or one that is too long
    m_id = m_id.left(inicio) + QByteArray::number(n == std::numeric_limits<int>::max() ? 1 : n + 1);
}

void ZCIdentificadorPrimario::LoadBinary(QDataStream& s) { s >> m_id; }
void ZCIdentificadorPrimario::SaveBinary(QDataStream& s) const { s << m_id; }

QDataStream& operator<<(QDataStream& s, const ZCIdentificadorPrimario& id)
{
    id.SaveBinary(s);
    return s;
}

QDataStream& operator>>(QDataStream& s, ZCIdentificadorPrimario& id)
{
    id.LoadBinary(s);
    return s;
}
