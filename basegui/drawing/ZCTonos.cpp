#include "basegui/drawing/ZCTonos.h"

namespace ZCTonos {
namespace {
QColor ConSentido(const QPalette& paleta, const QColor& claro, const QColor& oscuro)
{
    const QColor color = EsOscura(paleta) ? oscuro : claro;
    return paleta.currentColorGroup() == QPalette::Disabled ? Mezcla(color, paleta.color(QPalette::Window), 0.6)
                                                            : color;
}
} // namespace

QColor Mezcla(const QColor& a, const QColor& b, qreal parte)
{
    const auto mezcla = [parte](qreal x, qreal y) { return x + (y - x) * parte; };
    return QColor::fromRgbF(mezcla(a.redF(), b.redF()), mezcla(a.greenF(), b.greenF()), mezcla(a.blueF(), b.blueF()),
                            mezcla(a.alphaF(), b.alphaF()));
}

bool EsOscura(const QPalette& paleta)
{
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
    return paleta.color(QPalette::Active, QPalette::Highlight);
}

QColor TextoSobre(const QColor& fondo)
{
    const qreal luz = 0.299 * fondo.redF() + 0.587 * fondo.greenF() + 0.114 * fondo.blueF();
    return luz > 0.6 ? QColor(32, 33, 36) : QColor(Qt::white);
}

QColor Aviso(const QPalette& paleta) { return ConSentido(paleta, QColor(214, 140, 20), QColor(240, 180, 70)); }
QColor Error(const QPalette& paleta) { return ConSentido(paleta, QColor(200, 50, 47), QColor(240, 105, 98)); }
} // namespace ZCTonos
