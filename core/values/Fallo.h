#pragma once

#include <QString>

#include <functional>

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
    /// Says which record was busy, and who has it. It may ask the server.
    std::function<QString()> ocupada;

    /// Empty when no record was, or nobody knows which one.
    QString NombraOcupada() const { return ocupada ? ocupada() : QString(); }
    /// That of whoever has told it himself.
    static Fallo YaDicho() { return {QString(), 0, true}; }
    /// For who has just caught a text: what was thrown.
    static Fallo Lanzado();
};
