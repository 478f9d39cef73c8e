#pragma once

#include <QStringList>

class ZCConexion;

/// What a solution that has come back from its copy no longer shares with the others, a line for each.
struct EnlacesRestaurados
{
    QStringList perdidos; ///< links to records that are not there
    QStringList totales;  ///< that add up records of the other side: they may have to be computed anew
    QStringList sinMirar; ///< what could not be read

    /// Looks through the links between what has come from the attached database `copia` and all others, both ways. The
    /// write that has restored it is still open, and the loaded boxes are those from before.
    EnlacesRestaurados(ZCConexion&, const QString& solucion);
};
