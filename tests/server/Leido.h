#pragma once

#include "core/values/ZCDato.h"

/// What people read in a field, in whatever form that is stored. It is written from what they see, and shares nothing
/// with what the server tells them before an installation.
struct Leido
{
    enum Clase { nada, numero, texto, dia, hora, momento, nombre } clase = nada;
    QString dice;   ///< 12.5, 2024-02-01, 10:20:00, or the name that belongs to a code
    QString codigo; ///< ...and that
    ZCDato valor;   ///< as it was stored

    static Leido De(const ZCDato&);
    /// A "yes" has the code 1, and a "no" none.
    static Leido De(bool si);

    /// A 0 or a "no" is what a field says that nobody has filled in; 0:00, and a "no" from a list, somebody has
    /// written.
    bool EsNada() const;
    /// As people see a computed number in a field with these decimals.
    Leido Redondeado(int decimales) const;
    /// Whether a line for those who install means that, in their language.
    bool EsEjemplo(const QString& linea) const;
};

/// Whether somebody who has read the one reads the same in the other. Of a code that gets a name, or a 0 where nothing
/// was, one may say both.
enum Parecido { igual, dudoso, distinto };
Parecido Compara(const Leido& antes, const Leido& ahora);
