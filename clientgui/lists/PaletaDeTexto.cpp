/*
 * Puts a text colour into a copy of a palette. A system colour changes just the active group,
 * other colours change all three, and an explicit black leaves a dark palette as it is.
 */
#include "clientgui/lists/PaletaDeTexto.h"

#include "basegui/drawing/ZCTonos.h"
#include "core/model/ZCColor.h"

QPalette PaletaDeTexto(QPalette paleta, const ZCColor& color)
{
    if (color.modo == ZCColor::colorSistema) {
        paleta.setColor(QPalette::Active, QPalette::Text, color.getColor());
        return paleta;
    }
    // Black is what nobody has chosen.
    if (color.modo == ZCColor::colorExplicito && color.getColor() == Qt::black && ZCTonos::EsOscura(paleta))
        return paleta;
    for (const QPalette::ColorGroup grupo : {QPalette::Active, QPalette::Inactive, QPalette::Disabled})
        paleta.setColor(grupo, QPalette::Text, color.getColor(grupo));
    // Has to follow the loop, which writes the disabled group too.
    if (color.modo == ZCColor::colorExplicito)
        paleta.setColor(QPalette::Disabled, QPalette::Text, color.getColor().darker());
    return paleta;
}
