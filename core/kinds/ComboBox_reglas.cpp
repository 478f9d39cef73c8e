/*
 * Sets the starting colour and context menu type of a combo view, and finds the picture of its
 * empty icon.
 */
#include "core/kinds/ComboBox.h"
#include "core/kinds/Dibujo.h"
#include "core/store/ZCMapEstibador.h"

void OnInitComboBox(ZCMapObjeto* o)
{
    SetColorTextComboBox(o, ZCColor(QColor(Qt::black)));
    SetTipoDeMenupopupComboBox(o, mpPorDefecto);
}

ZCMapObjeto* GetMapDibujoIconoVacioComboBox(const ZCMapObjeto* o)
{
    return GetEstibador()->GetObjeto(moDibujo, GetIconoVacioComboBox(o));
}
QSize GetQtSizeIconoComboBox(const ZCMapObjeto* o) { return GetSizeDibujo(GetIconoVacioComboBox(o)); }
