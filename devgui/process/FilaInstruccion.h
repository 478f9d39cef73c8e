#pragma once

#include <QColor>
#include <QVariant>

class ZCMapObjeto;

// What lists of instructions show of one.

/// In one line, without its passwords.
QString GetTextoFila(const ZCMapObjeto* instruccion);
/// Text, icon, font and colour, by role.
QVariant GetFilaInstruccion(const ZCMapObjeto* instruccion, int role);
/// What the column of breakpoints shows beside an instruction.
QVariant GetPuntoInstruccion(const ZCMapObjeto* instruccion, int role);

// The colours tell a listing what a line is, so they are the same on every desktop.
inline QColor GetColorDesactivada() { return QColor(0, 128, 0); }
inline QColor GetColorDepuracion() { return QColor(240, 0, 0); }
