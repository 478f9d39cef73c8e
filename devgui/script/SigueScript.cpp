#include "devgui/script/SigueScript.h"

#include "core/store/RenombraScript.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"

void SigueScript(const QString& vieja, const QString& nueva)
{
    const QList<ZCMapObjeto*> cambiados = RenombraSendaScript(vieja, nueva);
    QList<const ZCMapObjeto*> objetos;
    for (const ZCMapObjeto* objeto : cambiados)
        objetos.append(objeto);
    ZCUndoCommandMO::Caduca(objetos);
    int ninguna = -1;
    for (ZCMapObjeto* objeto : cambiados)
        ZCView::NotificaVistas(nullptr, NotificacionModificado, objeto, &ninguna, &ninguna, nullptr, nullptr, nullptr);
}
