#pragma once

#include <QString>
#include <QStringRef>
#include <QVector>

/// Cuts a formula's text into signs, names and literals. Blanks outside literals count for nothing, not even between
/// two words, so the pieces lie in the compact text, which has none; PosicionOriginal leads back to the text as
/// written.
class LexicoFormula
{
public:
    enum Clase : quint8 {
        fin,
        operador, ///< a comparison with "=" behind it is one sign
        abre,
        cierra,
        coma,
        dosPuntos,
        abreCorchete,
        cierraCorchete,
        literal,        ///< without its quotes, escapes not yet converted
        literalAbierto, ///< a quote that nothing closes
        campo,          ///< after "#"
        campoExtension, ///< after "##"
        variableGlobal, ///< after "$"
        constante,      ///< after "~"
        funcionProceso, ///< after "fun:"
        funcionDll,     ///< after "dll:"
        funcionRemota,  ///< after "rfc:"
        llamada,        ///< a word before "("
        palabra         ///< any other word: a number or a variable
    };
    /// Where the piece stands in the compact text. Names come without the prefix that tells their class.
    struct Pieza
    {
        Clase clase = fin;
        int inicio = 0;
        int largo = 0;
    };

    /// Positions are kept only when asked for.
    explicit LexicoFormula(const QString& texto, bool conPosiciones = false);

    /// The next piece; from the end on always `fin`.
    Pieza Siguiente();

    const QString& GetCompacto() const { return m_texto; }
    QStringRef GetTexto(const Pieza& p) const { return QStringRef(&m_texto, p.inicio, p.largo); }
    QChar GetSigno(const Pieza& p) const { return m_texto.at(p.inicio); }
    int PosicionOriginal(int compacta) const { return m_posiciones.at(compacta); }

    /// Tab, line feed, vertical tab, return and space.
    static bool EsBlanco(QChar c)
    {
        return c == QLatin1Char(' ') || c == QLatin1Char('\t') || c == QLatin1Char('\n') || c == QLatin1Char('\v') ||
               c == QLatin1Char('\r');
    }
    static bool EsDelimitador(QChar);
    /// Position of the quote that closes the literal opened at `comilla`; -1 when there is none.
    static int BuscaCierreLiteral(const QString& texto, int comilla);

private:
    int FinDePalabra(int desde) const;
    Pieza Nombre(Clase clase, int desde);

    QString m_texto;
    QVector<int> m_posiciones;
    int m_pos = 0;
};
