#include "core/kinds/Esquema.h"

void OnInitEsquema(ZCMapObjeto*) {}
bool IsVisiblePropiedadEsquema(int, ZCMapObjeto*) { return true; }
void GetItemsPropiedadEsquema(int, ZCMapObjeto*, ZCEnumList&) {}

void GetIconoEsquema(const ZCMapObjeto*, QIcon&) {}
void SetSizeEsquema(ZCMapObjeto*, const QSizeF&) {}
const ZCImagen* GetImagenFondoEsquema(const ZCMapObjeto*) { return nullptr; }
ZCMapObjeto* GetNodoTablaEnEsquema(const ZCMapObjeto*, const ZCIdentificadorRef&) { return nullptr; }
ZCMapObjeto* GetNodoTablaEnEsquema(const ZCMapObjeto*, const ZCMapObjeto*) { return nullptr; }
void GetAllEsquemasConNodoTabla(const ZCIdentificadorRef&, bool, QList<const ZCMapObjeto*>&) {}
void GetAllEsquemasConNodoTabla(const ZCMapObjeto*, bool, QList<const ZCMapObjeto*>&) {}
void AddEsquemasConNodoTabla(ZCMapCaja*, const ZCIdentificadorRef&, bool, QList<const ZCMapObjeto*>&) {}
int GetSendaEntreTablas(const ZCMapObjeto*, const ZCMapObjeto*, const ZCMapObjeto*, QList<QList<const ZCMapObjeto*>>&)
{
    return 0;
}
void BuscaSenda(const ZCMapObjeto*, const ZCMapObjeto*, QList<const ZCMapObjeto*>&, QList<QList<const ZCMapObjeto*>>&,
                QList<const ZCMapObjeto*>&)
{
}
