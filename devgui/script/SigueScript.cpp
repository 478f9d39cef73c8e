/*
 * Carries a changed script path over to the objects that name it, waiting for boxes in use, then
 * ends stale undo steps and tells the views. RenombraSendaScript does the renaming and calls back
 * here about a box it has to wait for.
 */
#include "devgui/script/SigueScript.h"

#include "core/model/ZCMapCaja.h"
#include "core/store/RenombraScript.h"
#include "core/values/Espera.h"
#include "core/values/Lectura.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"

#include <QCoreApplication>
#include <QElapsedTimer>
#include <QThread>

/// Somebody else is editing the box: a second more, unless the user gives up.
static bool EsperaQueLaDejen(const ZCMapCaja* caja, const QElapsedTimer& desde, const Lectura& lectura)
{
    // False stops the waiting: the user has given up, or nobody holds the box, so more time would
    // not help.
    if (lectura.Abandonada() || caja->GetQuienBloquea().isEmpty())
        return false;
    const QString que = QCoreApplication::translate("SigueScript", "que %1 deje de modificar el proyecto %2")
                            .arg(caja->GetQuienBloquea(), caja->GetNombre());
    // The second is cut into short steps, so that the user can give up in between. The time passed
    // on counts from the start of the whole job, not of this round.
    for (int ms = 0; ms < 1000; ms += msPasoEspera) {
        if (!SigueEsperando(que, int(desde.elapsed())))
            return false;
        QThread::msleep(msPasoEspera);
    }
    return true;
}

void SigueScript(const QString& vieja, const QString& nueva)
{
    const Lectura lectura;
    QElapsedTimer desde;
    desde.start();
    const QList<ZCMapObjeto*> cambiados = RenombraSendaScript(
        vieja, nueva, [&](const ZCMapCaja* caja) { return EsperaQueLaDejen(caja, desde, lectura); });
    QList<const ZCMapObjeto*> objetos;
    // A list of pointers does not convert to one of const pointers, so it is copied.
    for (const ZCMapObjeto* objeto : cambiados)
        objetos.append(objeto);
    // The undo steps end before any view hears of the change.
    ZCUndoCommandMO::Caduca(objetos);
    int ninguna = -1;
    for (ZCMapObjeto* objeto : cambiados)
        ZCView::NotificaVistas(nullptr, NotificacionModificado, objeto, &ninguna, &ninguna, nullptr, nullptr, nullptr);
}
