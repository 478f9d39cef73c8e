/*
 * Shows an SVG object of the solution, found by its reference.
 */
#include "clientgui/forms/widgets/ZSvgWidget.h"

#include "core/kinds/Svg.h"
#include "core/store/ZCMapEstibador.h"

bool ZSvgWidget::loadResource(QString szIdRefSvg)
{
    ZCIdentificadorRef id;
    const ZCMapObjeto* svg =
        GetEstibador()->ConvertStringToIdRef(szIdRefSvg, id) ? GetEstibador()->GetObjeto(moSvg, id) : nullptr;
    // After a failed lookup the former picture stays.
    if (svg)
        load(GetImagenSvg(svg));
    return svg;
}

#include "moc_ZSvgWidget.cpp"
