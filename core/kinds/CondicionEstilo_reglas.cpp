/*
 * Starts a style condition with the palette's text and base colours.
 */
#include "core/kinds/CondicionEstilo.h"

void OnInitCondicionEstilo(ZCMapObjeto* o)
{
    SetColorTextoCondicionEstilo(o, ZCColor(QPalette::Text));
    SetColorFondoCondicionEstilo(o, ZCColor(QPalette::Base));
}
