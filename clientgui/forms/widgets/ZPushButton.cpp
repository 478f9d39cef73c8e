/*
 * Hangs a menu of the solution on the button; the nearest ZCPVControl above it makes the menu.
 */
#include "clientgui/forms/widgets/ZPushButton.h"

#include "clientgui/runner/ZCPVControl.h"
#include "core/store/ZCMapEstibador.h"

void ZPushButton::setMenu(QString szIdRefMenu)
{
    ZCIdentificadorRef id;
    const ZCMapObjeto* menu =
        GetEstibador()->ConvertStringToIdRef(szIdRefMenu, id) ? GetEstibador()->GetObjeto(moMenu, id) : nullptr;
    ZCPVControl* vista = nullptr;
    // The button must already have its place in the form: without a ZCPVControl among its parents,
    // nothing is set.
    for (QWidget* w = parentWidget(); w && !vista; w = w->parentWidget())
        vista = qobject_cast<ZCPVControl*>(w);
    if (menu && vista)
        QPushButton::setMenu(vista->CreateMenu(menu));
}

#include "moc_ZPushButton.cpp"
