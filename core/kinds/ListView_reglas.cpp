/*
 * Sets the initial values of a list view and resolves its empty icon.
 */
#include "core/kinds/Dibujo.h"
#include "core/kinds/ListView.h"
#include "core/store/ZCMapEstibador.h"

void OnInitListView(ZCMapObjeto* o)
{
    // Set explicitly because the zero value of the mode would mean visLista.
    SetViewModeListView(o, visIconos);
    SetColorTextListView(o, ZCColor(QColor(Qt::black)));
    SetWrappingListView(o, true);
    SetTipoDeMenupopupListView(o, mpPorDefecto);
}

ZCMapObjeto* GetMapDibujoIconoVacioListView(const ZCMapObjeto* o)
{
    return GetEstibador()->GetObjeto(moDibujo, GetIconoVacioListView(o));
}
QSize GetQtSizeIconoListView(const ZCMapObjeto* o) { return GetSizeDibujo(GetIconoVacioListView(o)); }
