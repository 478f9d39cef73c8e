/*
 * Holds the rules of the SVG control: its type sets the number of images, and that number and the
 * type set which properties are visible.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/Svgcontrol.h"
#include "core/store/ZCMapEstibador.h"

bool IsVisiblePropiedadSvgcontrol(int i, ZCMapObjeto* control)
{
    // Slot and index are the same number, so a type with 2 images shows indexes 1 and 2 and hides
    // 3 to 16.
    if (i >= Svgcontrol_SVG1 && i <= Svgcontrol_SVG16)
        return i <= GetNumeroImagenesSvgcontrol(control);
    if (i >= Svgcontrol_OrigenX && i <= Svgcontrol_AnguloFinal)
        return GetTipoControlSvgcontrol(control) == ctRelojIndicadorSvg;
    return true;
}

void GetItemsPropiedadSvgcontrol(int i, ZCMapObjeto* control, ZCEnumList& items)
{
    // The loop offers all values between the two ends, both included, so the SVG types must stay
    // together in the enum.
    if (i == Svgcontrol_TipoControl)
        for (int tipo = ctBotonSvg; tipo <= ctRelojIndicadorSvg; ++tipo)
            _apszMOControlTipos.AddItem(tipo, items);
    else if (i >= Svgcontrol_SVG1 && i <= Svgcontrol_SVG16)
        AddObjetosVisibles(control, moSvg, items);
}

ZCMapObjeto* GetMapObjetoSvgSvgcontrol(const ZCMapObjeto* control, int i)
{
    if (i < Svgcontrol_SVG1 || i > Svgcontrol_SVG16)
        return nullptr;
    return GetEstibador()->GetObjeto(moSvg, GetSvgSvgcontrol(control, i));
}

int GetNumeroImagenesSvgcontrol(const ZCMapObjeto* control)
{
    switch (GetTipoControlSvgcontrol(control)) {
    case ctBotonSvg: return 3;
    case ctInterruptorSvg: return 2;
    case ctSwitchSvg:
    case ctRelojIndicadorSvg: return 4;
    // A type that is not listed uses no images, and all sixteen slots are then hidden.
    default: return 0;
    }
}
