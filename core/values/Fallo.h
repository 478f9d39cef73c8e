#pragma once

#include <QString>

/// Why something has not been done, and whether the user knows it already. It is handed on with the result, or thrown:
/// who catches a thrown text, such as the error of a formula, catches this one, too.
struct Fallo : QString
{
    Fallo() = default;
    Fallo(const QString& texto, unsigned short codigo = 0, bool dicho = false)
        : QString(texto), codigo(codigo), dicho(dicho)
    {
    }

    unsigned short codigo = 0; ///< of the protocol (ErrorZatp)
    bool dicho = false;        ///< nobody tells it once more

    /// For who has just caught a text: what was thrown.
    static Fallo Lanzado();
};
