#pragma once

#include <QByteArray>

/// Whether a text of a script can stand in the head of a request: the end of a line in it would begin another header.
inline bool CabeEnCabecera(const QByteArray& texto)
{
    return !texto.contains('\r') && !texto.contains('\n') && !texto.contains('\0');
}
