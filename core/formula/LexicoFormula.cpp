/*
 * Turns a formula into pieces in two passes. The constructor builds the compact text once, then
 * each call of Siguiente reads one piece at m_pos and moves past it. Both passes find the end of a
 * literal with BuscaCierreLiteral, so they agree on which blanks belong to it. GetTexto returns
 * views into m_texto, so they must not outlive the lexer.
 */
#include "core/formula/LexicoFormula.h"

#include <cstring>

bool LexicoFormula::EsDelimitador(QChar c)
{
    // strchr also finds the closing zero of its list, so a zero character, or one that toLatin1
    // turns into zero, would pass as a delimiter without the range test.
    return c.unicode() > 0 && c.unicode() < 128 && std::strchr("+-*/%=!><&|),:[]", c.toLatin1());
}

int LexicoFormula::BuscaCierreLiteral(const QString& texto, int comilla)
{
    for (int i = comilla + 1; i < texto.size(); ++i) {
        if (texto.at(i) == QLatin1Char('"'))
            return i;
        // The character after a backslash is skipped, so an escaped quote does not close: in
        // "a\"b" the closing quote is at 5, not 3.
        if (texto.at(i) == QLatin1Char('\\'))
            ++i;
    }
    return -1;
}

LexicoFormula::LexicoFormula(const QString& texto, bool conPosiciones)
{
    m_texto.reserve(texto.size());
    for (int i = 0; i < texto.size(); ++i) {
        int hasta = i;
        if (texto.at(i) == QLatin1Char('"')) {
            hasta = BuscaCierreLiteral(texto, i);
            if (hasta < 0)
                hasta = texto.size() - 1;
        } else if (EsBlanco(texto.at(i))) {
            continue;
        }
        m_texto.append(texto.midRef(i, hasta - i + 1));
        // Stores one position for each compact character and none for the end: a "b c" gives 0, 2,
        // 3, 4, 5, 6.
        for (; i <= hasta && conPosiciones; ++i)
            m_posiciones.append(i);
        // The loop above leaves i one too far, or untouched when no positions are kept; both must
        // end on the last character copied.
        i = hasta;
    }
}

int LexicoFormula::FinDePalabra(int desde) const
{
    // The signs "#", "$" and "~" do not end a word: a#b is one piece.
    while (desde < m_texto.size() && m_texto.at(desde) != QLatin1Char('(') && m_texto.at(desde) != QLatin1Char('"') &&
           !EsDelimitador(m_texto.at(desde)))
        ++desde;
    return desde;
}

LexicoFormula::Pieza LexicoFormula::Nombre(Clase clase, int desde)
{
    // The name may be empty, as in "#+"; the prefix has still been passed, so reading goes on.
    m_pos = FinDePalabra(desde);
    return {clase, desde, m_pos - desde};
}

LexicoFormula::Pieza LexicoFormula::Siguiente()
{
    if (m_pos >= m_texto.size())
        return {fin, m_texto.size(), 0};

    const int inicio = m_pos;
    const QChar c = m_texto.at(inicio);
    const auto signo = [this, inicio](Clase clase, int largo) {
        m_pos = inicio + largo;
        return Pieza{clase, inicio, largo};
    };
    const QChar siguiente = inicio + 1 < m_texto.size() ? m_texto.at(inicio + 1) : QChar();
    switch (c.unicode()) {
    case '(': return signo(abre, 1);
    case ')': return signo(cierra, 1);
    case ',': return signo(coma, 1);
    case ':': return signo(dosPuntos, 1);
    case '[': return signo(abreCorchete, 1);
    case ']': return signo(cierraCorchete, 1);
    case '>':
    // Blanks are already gone, so "> =" is one sign too, while "<>" comes as two.
    case '<': return signo(operador, siguiente == QLatin1Char('=') ? 2 : 1);
    case '#': return siguiente == QLatin1Char('#') ? Nombre(campoExtension, inicio + 2) : Nombre(campo, inicio + 1);
    case '$': return Nombre(variableGlobal, inicio + 1);
    case '~': return Nombre(constante, inicio + 1);
    case '"': {
        const int cierre = BuscaCierreLiteral(m_texto, inicio);
        // Unlike a closed literal, this piece includes its opening quote and runs to the end.
        if (cierre < 0)
            return signo(literalAbierto, m_texto.size() - inicio);
        m_pos = cierre + 1;
        return {literal, inicio + 1, cierre - inicio - 1};
    }
    default: break;
    }
    if (EsDelimitador(c))
        return signo(operador, 1);

    const Pieza nombre = Nombre(palabra, inicio);
    const QChar tras = m_pos < m_texto.size() ? m_texto.at(m_pos) : QChar();
    // Only these three prefixes, in lower case, join with the colon. In a:b the word ends here and
    // the colon is the next piece.
    if (tras == QLatin1Char(':')) {
        const QStringRef prefijo = GetTexto(nombre);
        if (prefijo == QLatin1String("fun"))
            return Nombre(funcionProceso, m_pos + 1);
        if (prefijo == QLatin1String("dll"))
            return Nombre(funcionDll, m_pos + 1);
        if (prefijo == QLatin1String("rfc"))
            return Nombre(funcionRemota, m_pos + 1);
    }
    return {tras == QLatin1Char('(') ? llamada : palabra, nombre.inicio, nombre.largo};
}
