#pragma once

#include <QString>

/// Tells what a scanner reads from what people type: letters and digits up to Return or Tab, one behind the other as
/// nobody types them. What else comes in one go is a text, which another program types or a slow line has held up.
class RafagaDeTeclas
{
public:
    /// A key has been pressed: the symbol that it writes, and when, by the X server.
    void Anade(quint32 simbolo, quint32 hora);
    /// How long the next one may take, in milliseconds.
    int GetEspera() const;
    /// Whether a key of that time comes without a pause.
    bool Sigue(quint32 hora) const { return hora - m_ultima <= quint32(GetEspera()); }
    /// Whether the keys since the last pause may be codes.
    bool PuedeSerLectura() const { return m_posible; }
    /// Whether they are, when no other key follows.
    bool EsLectura() const { return m_posible && m_letras.isEmpty(); }
    /// The one that the last key has ended.
    QString GetCodigo() const { return m_codigo; }
    /// No other key belongs to them.
    void Termina() { m_posible = false; }

private:
    quint32 m_ultima = 0;
    bool m_posible = false;
    bool m_parado = false; ///< the computer has stood still in the midst of them, which it does once
    QString m_letras;      ///< since the last Return or Tab
    QString m_codigo;
};
