#include "devgui/shell/RafagaDeTeclas.h"

#include <QChar>

namespace {

constexpr int minimoDeLetras = 8;
constexpr int msEscribiendo = 150; ///< since the last letter

// As X calls them.
constexpr quint32 tab = 0xff09, retorno = 0xff0d, enter = 0xff8d;
constexpr quint32 nivel3 = 0xfe03, primerMando = 0xffe1, ultimoMando = 0xffee; ///< Shift and the like
constexpr quint32 sinLetra = 0xfe00, unicode = 0x1000000;                      ///< from here on, and again letters

} // namespace

void RafagaDeTeclas::Anota(quint32 hora, bool escribe)
{
    if (!Sigue(hora)) {
        m_posible = !m_escribe || hora - m_ultima > quint32(msEscribiendo);
        m_cifra = false;
        m_letras = m_leidos = 0;
    }
    m_ultima = hora;
    m_escribe = escribe;
}

void RafagaDeTeclas::Anade(quint32 simbolo, quint32 hora)
{
    if (simbolo == nivel3 || (simbolo >= primerMando && simbolo <= ultimoMando))
        return;
    const bool fin = simbolo == tab || simbolo == retorno || simbolo == enter;
    Anota(hora, simbolo && (simbolo < sinLetra || simbolo >= unicode));
    if (fin) {
        // Some scanners send two.
        m_posible = m_posible && (m_letras ? m_letras >= minimoDeLetras && m_cifra : m_leidos > 0);
        m_leidos += m_letras > 0;
        m_letras = 0;
        m_cifra = false;
        return;
    }
    const QChar letra(simbolo < 0x80 ? ushort(simbolo) : ushort(0));
    ++m_letras;
    m_cifra = m_cifra || letra.isDigit();
    m_posible = m_posible && (letra.isLetterOrNumber() || letra == '-');
}

void RafagaDeTeclas::AnadeTexto(quint32 hora)
{
    Anota(hora, true);
    m_posible = false;
}
