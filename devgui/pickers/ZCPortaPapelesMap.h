#pragma once

#include <QList>

class ZCContenedorMapObjetos;
class ZCMapCaja;
class ZCMapObjeto;
class ZCProyectoCarpeta;

/// Project objects and folders on the system's clipboard. It keeps nothing itself: whoever needs it makes one. There is
/// nothing to paste yet.
class ZCPortaPapelesMap
{
public:
    bool CopiarFrom(ZCMapObjeto*);
    bool CopiarFrom(const QList<ZCMapObjeto*>&);
    bool CopiarFrom(const QList<ZCMapObjeto*>&, const QList<ZCProyectoCarpeta*>&, ZCMapCaja*);
    /// After a position in the container's list of each kind; -1 is the end. `adaptar` fits references to the new
    /// place.
    bool PegarTo(ZCContenedorMapObjetos*, int posicion, QList<ZCMapObjeto*>* pegados, ZCProyectoCarpeta*,
                 QList<ZCProyectoCarpeta*>* carpetas, bool adaptar) const;
    bool PegarTo(ZCContenedorMapObjetos*, const ZCMapObjeto& junto, QList<ZCMapObjeto*>* pegados, ZCProyectoCarpeta*,
                 QList<ZCProyectoCarpeta*>* carpetas, bool adaptar) const;
    bool EsValidoParaContenedor(ZCContenedorMapObjetos*, bool adaptar) const;
};
