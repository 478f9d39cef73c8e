/*
 * Turns fonts and colours of a solution into ones for print, with pixel sizes made points and
 * system colours taken from a fixed light palette.
 */
#include "devgui/widgets/colores/Papel.h"

#include "core/model/ZCColor.h"
#include "core/model/ZCFont.h"

#include <QPalette>

QFont FuenteDePapel(const ZCFont& fuente)
{
    constexpr qreal dpiPantalla = 96;
    QFont papel = fuente.getFont(QFont(QStringLiteral("Sans Serif"), 10)); // as most desktops have it
    // A font set in points has pixel size -1 and stays as it is; 16 pixels become 16 * 72 / 96 =
    // 12 points.
    if (papel.pixelSize() > 0)
        papel.setPointSizeF(papel.pixelSize() * 72 / dpiPantalla);
    return papel;
}

QColor ColorDePapel(const ZCColor& color)
{
    static const QPalette clara(QColor(239, 239, 239));
    return color.modo == ZCColor::colorSistema ? clara.color(QPalette::Active, QPalette::ColorRole(color.rol))
                                               : color.getColor();
}
