/*
 * Looks up one SVG control object and appends the bytes of its pictures to the caller's list.
 */
#include "clientgui/forms/widgets/ImagenesSvgcontrol.h"

#include "core/kinds/Svg.h"
#include "core/kinds/Svgcontrol.h"
#include "core/store/ZCMapEstibador.h"

bool GetImagenesSvgcontrol(const QString& idRef, QList<QByteArray>& imagenes)
{
    ZCIdentificadorRef id;
    const ZCMapObjeto* objeto =
        GetEstibador()->ConvertStringToIdRef(idRef, id) ? GetEstibador()->GetObjeto(moSvgcontrol, id) : nullptr;
    // Slots count from 1, and an unset one still takes a place, so in a list passed empty slot 3
    // is at index 2.
    for (int i = 1; objeto && i <= GetNumeroImagenesSvgcontrol(objeto); ++i) {
        const ZCMapObjeto* svg = GetMapObjetoSvgSvgcontrol(objeto, i);
        imagenes.append(svg ? GetImagenSvg(svg) : QByteArray());
    }
    return objeto;
}
