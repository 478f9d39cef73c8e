#pragma once

#include <QColor>
#include <QPalette>

/// The few tones with which the library's own widgets draw, all derived from a palette, so that they fit light and
/// dark desktops alike.
namespace ZCTonos {
/// `a` with `parte` (0 to 1) of `b` in it.
QColor Mezcla(const QColor& a, const QColor& b, qreal parte);

bool EsOscura(const QPalette& paleta);

/// Hairlines and borders between areas.
QColor Linea(const QPalette& paleta);
/// Text that steps back: captions, units, scales.
QColor TextoTenue(const QPalette& paleta);
/// Area that stands out a little from the window: grooves, strips, headers.
QColor Fondo(const QPalette& paleta);
/// The accent colour of the desktop, grey while disabled.
QColor Acento(const QPalette& paleta);
/// From 1 to 21; text is read without effort from 4.5 on.
qreal Contraste(const QColor& a, const QColor& b);
/// Black or white, whichever is read better on `fondo`.
QColor TextoSobre(const QColor& fondo);

/// Colours with a meaning, lightened on dark desktops.
QColor Aviso(const QPalette& paleta);
QColor Error(const QPalette& paleta);
} // namespace ZCTonos
