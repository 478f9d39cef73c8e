#pragma once

#include <QtGlobal>

/// Tells what a scanner reads from what people type: letters and digits up to Return or Tab, one behind the other as
/// nobody types them. What else comes in one go is a text, which another program types or a slow line has held up.
class RafagaDeTeclas
{
public:
    static constexpr int msEntreTeclas = 40; ///< slow scanners have 35

    /// A key has been pressed: the symbol that it writes, and when, by the X server.
    void Anade(quint32 simbolo, quint32 hora);
    /// It was, and belongs to a text.
    void AnadeTexto(quint32 hora);
    /// Whether a key of that time comes without a pause.
    bool Sigue(quint32 hora) const { return hora - m_ultima <= quint32(msEntreTeclas); }
    /// Whether the keys since the last pause may be codes.
    bool PuedeSerLectura() const { return m_posible; }
    /// Whether they are, when no other key follows.
    bool EsLectura() const { return m_posible && m_leidos && !m_letras; }
    /// No other key belongs to them.
    void Termina() { m_posible = false; }

private:
    /// A pause begins another burst, unless somebody is writing.
    void Anota(quint32 hora, bool escribe);

    quint32 m_ultima = 0;
    bool m_escribe = false; ///< the last one was a letter, digit or sign
    bool m_posible = false, m_cifra = false;
    int m_letras = 0; ///< since the last Return or Tab
    int m_leidos = 0; ///< codes before that
};
