#include "devgui/shell/RafagaDeTeclas.h"

#include <algorithm>

namespace {

constexpr int minimoDeLetras = 8;
constexpr int msEntreTeclas = 40;  ///< slow scanners have 35
constexpr int letrasDeAparato = 4; ///< nobody types so many as fast
constexpr int msParado = 200;
constexpr int msEscribiendo = 150; ///< between two of a text, which is to be seen at once

// As X calls them.
constexpr quint32 tab = 0xff09, retorno = 0xff0d, enter = 0xff8d;
constexpr quint32 nivel3 = 0xfe03, primerMando = 0xffe1, ultimoMando = 0xffee; ///< Shift and the like

/// No name or word, and no amount.
bool EsCodigo(const QString& letras)
{
    return letras.size() >= minimoDeLetras &&
           std::any_of(letras.begin(), letras.end(), [](QChar letra) { return letra.isDigit(); });
}

} // namespace

int RafagaDeTeclas::GetEspera() const
{
    return m_posible && !m_parado && m_letras.size() >= letrasDeAparato ? msParado : msEntreTeclas;
}

void RafagaDeTeclas::Anade(quint32 simbolo, quint32 hora)
{
    m_codigo.clear();
    if (simbolo == nivel3 || (simbolo >= primerMando && simbolo <= ultimoMando))
        return;
    const bool sigue = Sigue(hora);
    const QChar letra(simbolo < 0x80 ? ushort(simbolo) : ushort(0));
    if (!sigue) {
        m_posible = letra.isDigit() || m_letras.isEmpty() || hora - m_ultima > quint32(msEscribiendo);
        m_letras.clear();
    }
    m_parado = sigue && (m_parado || hora - m_ultima > quint32(msEntreTeclas));
    m_ultima = hora;
    if (simbolo == tab || simbolo == retorno || simbolo == enter) {
        // Some scanners send two.
        m_posible = m_posible && (m_letras.isEmpty() ? sigue : EsCodigo(m_letras));
        m_letras.swap(m_codigo);
        return;
    }
    m_letras += letra;
    m_posible = m_posible && (letra.isLetterOrNumber() || letra == '-');
}
