#include "devgui/pickers/ZCPortaPapelesMap.h"

bool ZCPortaPapelesMap::CopiarFrom(ZCMapObjeto* objeto) { return CopiarFrom(QList<ZCMapObjeto*>{objeto}); }
bool ZCPortaPapelesMap::CopiarFrom(const QList<ZCMapObjeto*>& objetos) { return CopiarFrom(objetos, {}, nullptr); }
bool ZCPortaPapelesMap::CopiarFrom(const QList<ZCMapObjeto*>&, const QList<ZCProyectoCarpeta*>&, ZCMapCaja*)
{
    return false;
}

bool ZCPortaPapelesMap::PegarTo(ZCContenedorMapObjetos*, int, QList<ZCMapObjeto*>*, ZCProyectoCarpeta*,
                                QList<ZCProyectoCarpeta*>*, bool) const
{
    return false;
}

bool ZCPortaPapelesMap::PegarTo(ZCContenedorMapObjetos*, const ZCMapObjeto&, QList<ZCMapObjeto*>*, ZCProyectoCarpeta*,
                                QList<ZCProyectoCarpeta*>*, bool) const
{
    return false;
}

bool ZCPortaPapelesMap::EsValidoParaContenedor(ZCContenedorMapObjetos*, bool) const { return false; }
