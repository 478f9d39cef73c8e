#pragma once

#include "core/values/ZCDato.h"

/// What people read in a field: its value or, where that is a code, the name that belongs to it.
struct LoQueSeLee
{
    ZCDato valor;
    QString nombre{};  ///< of the item of a list, or of the record behind a link; a yes and a no have theirs
    QString quien{};   ///< by which that is the same under another name, too
    bool siNo = false; ///< 0 and 1 are a no and a yes, whatever they are called
    int decimales = 0; ///< that a number has at least

    /// As the server's language writes it.
    QString GetTexto() const;
};

/// Whether people read afterwards what they read before.
bool SeLeeIgual(const LoQueSeLee& antes, const LoQueSeLee& ahora);

/// What is to be read before and afterwards, a line each; of long texts the part in which they differ.
QString GetDiferencia(const LoQueSeLee& antes, const LoQueSeLee& ahora);
