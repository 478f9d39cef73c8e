#pragma once

#include <QList>

class ZCContenedorMapObjetos;
class ZCMapCaja;
class ZCMapObjeto;
class ZCProyectoCarpeta;

/// Project objects and folders on the system's clipboard, also between two programs. It keeps nothing itself: whoever
/// needs it makes one.
class ZCPortaPapelesMap
{
public:
    // False after saying why, with the clipboard as it was.
    bool CopiarFrom(ZCMapObjeto*);
    bool CopiarFrom(const QList<ZCMapObjeto*>&);
    /// With all objects in the folders of the box, none of which lies in another one.
    bool CopiarFrom(const QList<ZCMapObjeto*>&, const QList<ZCProyectoCarpeta*>&, ZCMapCaja*);
    /// After a position in the container's list of each kind, -1 for the end, or after one of its objects. What came is
    /// appended to the lists, which may be null. Into a box the objects are filed in the folder; folders come only with
    /// one. With `adaptar` identifiers and names follow the tables that are chosen in place of the copied ones. May
    /// ask, which runs an event loop. False when nothing was pasted: cancelled, or refused after saying why.
    bool PegarTo(ZCContenedorMapObjetos*, int posicion, QList<ZCMapObjeto*>* pegados, ZCProyectoCarpeta*,
                 QList<ZCProyectoCarpeta*>* carpetas, bool adaptar) const;
    bool PegarTo(ZCContenedorMapObjetos*, const ZCMapObjeto& junto, QList<ZCMapObjeto*>* pegados, ZCProyectoCarpeta*,
                 QList<ZCProyectoCarpeta*>* carpetas, bool adaptar) const;
    /// Whether there is something to paste that the container may hold and its box is locked. `aMano`: because somebody
    /// wants it, not the system. May be asked at every step through a tree.
    bool EsValidoParaContenedor(ZCContenedorMapObjetos*, bool aMano) const;
};
