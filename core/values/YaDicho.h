#pragma once

#include <QString>

// What the user has read in a question and answered with "No" comes back as the error of whatever had asked for it, and
// of all around that. `SendMensajeError` does not tell him once more. Each thread has one such text, until it runs
// something else; that of the interface, until it turns to what comes next.

void AnotaDicho(const QString& texto);
/// The error says no more than that text and where it came up.
bool EstaDicho(const QString& error);
