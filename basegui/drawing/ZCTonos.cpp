/*
 * Derives the tones by mixing colours of the palette that is passed in. `Mezcla` does the
 * arithmetic and `EsOscura` tells light palettes from dark ones; most of the others rest on these
 * two. The colour group that is current in the palette counts too, so callers have to set it to
 * the state of what they draw.
 */
#include "basegui/drawing/ZCTonos.h"

#include <cmath>

namespace ZCTonos {
namespace {
// Picks the variant for the desktop; while disabled, 60 percent of the window colour goes into it,
// so that it fades but can still be told apart.
QColor ConSentido(const QPalette& paleta, const QColor& claro, const QColor& oscuro)
{
    const QColor color = EsOscura(paleta) ? oscuro : claro;
    return paleta.currentColorGroup() == QPalette::Disabled ? Mezcla(color, paleta.color(QPalette::Window), 0.6)
                                                            : color;
}
} // namespace

QColor Mezcla(const QColor& a, const QColor& b, qreal parte)
{
    // Linear in each channel: from 0.2 to 1.0 with a part of 0.25 gives 0.4. A part outside 0 to 1
    // would leave the range of colours.
    const auto mezcla = [parte](qreal x, qreal y) { return x + (y - x) * parte; };
    return QColor::fromRgbF(mezcla(a.redF(), b.redF()), mezcla(a.greenF(), b.greenF()), mezcla(a.blueF(), b.blueF()),
                            mezcla(a.alphaF(), b.alphaF()));
}

bool EsOscura(const QPalette& paleta)
{
    // Compares the two instead of using a fixed limit, so a medium grey window counts as dark when
    // its text is lighter.
    return paleta.color(QPalette::Window).lightnessF() < paleta.color(QPalette::WindowText).lightnessF();
}

QColor Linea(const QPalette& paleta)
{
    return Mezcla(paleta.color(QPalette::Window), paleta.color(QPalette::WindowText), EsOscura(paleta) ? 0.24 : 0.2);
}

QColor TextoTenue(const QPalette& paleta)
{
    return Mezcla(paleta.color(QPalette::WindowText), paleta.color(QPalette::Window), 0.36);
}

QColor Fondo(const QPalette& paleta)
{
    return Mezcla(paleta.color(QPalette::Window), paleta.color(QPalette::WindowText), 0.06);
}

QColor Acento(const QPalette& paleta)
{
    if (paleta.currentColorGroup() == QPalette::Disabled)
        return Mezcla(paleta.color(QPalette::Window), paleta.color(QPalette::WindowText), 0.3);
    // Active also for windows in the background, so that the accent does not change with the
    // focus.
    return paleta.color(QPalette::Active, QPalette::Highlight);
}

/// As the eye sees it, from 0 to 1.
static qreal Luz(const QColor& color)
{
    // Undoes the gamma curve of sRGB, since only linear light may be added up with these weights.
    const auto lineal = [](qreal v) { return v <= 0.04045 ? v / 12.92 : std::pow((v + 0.055) / 1.055, 2.4); };
    return 0.2126 * lineal(color.redF()) + 0.7152 * lineal(color.greenF()) + 0.0722 * lineal(color.blueF());
}

qreal Contraste(const QColor& a, const QColor& b)
{
    constexpr qreal reflejo = 0.05; // of the screen
    const qreal luzA = Luz(a) + reflejo, luzB = Luz(b) + reflejo;
    // The lighter one goes on top, so the order of the arguments does not matter. White on black
    // gives 1.05 / 0.05 = 21, equal colours give 1.
    return qMax(luzA, luzB) / qMin(luzA, luzB);
}

QColor TextoSobre(const QColor& fondo)
{
    const QColor oscuro(32, 33, 36);
    return Contraste(fondo, oscuro) > Contraste(fondo, Qt::white) ? oscuro : QColor(Qt::white);
}

QColor Aviso(const QPalette& paleta) { return ConSentido(paleta, QColor(214, 140, 20), QColor(240, 180, 70)); }
QColor Error(const QPalette& paleta) { return ConSentido(paleta, QColor(200, 50, 47), QColor(240, 105, 98)); }
} // namespace ZCTonos
