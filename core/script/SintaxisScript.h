#pragma once

#include <QString>

/// What the script engine makes of a text that it reads without running it. The engine alone decides whether it can be
/// read.
struct SintaxisScript
{
    enum EEstado { correcto, incompleto, error };

    EEstado estado = correcto;
    QString motivo;  ///< in the engine's words
    int linea = 0;   ///< from 1
    int columna = 1; ///< from 1; 1 also when nobody knows
};

/// Any thread.
SintaxisScript CompruebaSintaxis(const QString& script);
