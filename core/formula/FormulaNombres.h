#pragma once

#include "core/formula/LexicoFormula.h"
#include "core/values/ZCIdentificadorPrimario.h"
#include "core/values/ZCIdentificadorRef.h"

#include <QStringList>

/// The names in a formula's text as it is written, and how to change them: only the name is replaced, blanks and
/// everything else stay byte for byte. JavaScript has no names.
///
///     FormulaNombres nombres(texto);
///     while (nombres.Siguiente())
///         if (nombres.GetClase() == LexicoFormula::constante && nombres.GetReferencia() == vieja)
///             nombres.Cambia(nueva.GetTexto());
class FormulaNombres
{
public:
    explicit FormulaNombres(const QString& texto);

    /// Goes on to the next name; false at the end.
    bool Siguiente();
    LexicoFormula::Clase GetClase() const { return m_pieza.clase; }
    /// The name without prefix and blanks.
    QString GetNombre() const { return m_lexico.GetTexto(m_pieza).toString(); }
    /// Of constants, global variables and process functions; empty when it cannot name anything.
    ZCIdentificadorRef GetReferencia() const;
    /// Of a function in a library: the library's reference.
    ZCIdentificadorRef GetLibreria() const;
    /// Of a word that may be a variable.
    ZCIdentificadorPrimario GetVariable() const;
    /// Of a field: the elements of its path. After "##" the first is the extension.
    QStringList GetRuta() const { return GetNombre().split(QLatin1Char('.')); }

    void Cambia(const QString& nuevo) { Cambia(0, m_pieza.largo, nuevo); }
    /// A part of the name, counted in GetNombre.
    void Cambia(int desde, int largo, const QString& nuevo);

    bool HaCambiado() const { return m_copiado > 0; }
    /// The whole text with its changes.
    QString GetTexto() const { return m_salida + m_texto.midRef(m_copiado); }

    /// False when a text cannot hold a name: the quick test before it is read.
    static bool PuedeNombrar(const QString& texto, const QByteArray& id);
    /// The same for the stream of an object or value, with texts in UTF-16 and identifiers in Latin-1.
    static bool PuedeNombrar(const QByteArray& flujo, const QByteArray& id);

private:
    QString m_texto;
    LexicoFormula m_lexico;
    LexicoFormula::Pieza m_pieza;
    QString m_salida;
    int m_copiado = 0; ///< how far the text has gone into m_salida
};
