/*
 * Keeps a register of living views and passes each notice to them in the order of their
 * construction, directly and one after another.
 */
#include "basegui/app/ZCView.h"

#include <QHash>
#include <QList>

namespace {
struct ZCVistas
{
    QList<ZCView*> orden;
    QHash<ZCView*, quint64> nacimientos; ///< an address can come back with another view
    quint64 nacidas = 0;
};

ZCVistas& Vistas()
{
    static ZCVistas vistas;
    return vistas;
}
} // namespace

ZCView::ZCView()
{
    Vistas().orden.append(this);
    Vistas().nacimientos.insert(this, Vistas().nacidas++);
}

ZCView::~ZCView()
{
    Vistas().orden.removeOne(this);
    Vistas().nacimientos.remove(this);
}

void ZCView::NotificaUpdate(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4, void* a5, void* a6) const
{
    NotificaVistas(sender, code, a1, a2, a3, a4, a5, a6);
}

void ZCView::NotificaVistas(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4, void* a5, void* a6)
{
    // A copy, because a view may add or remove views while it handles the notice.
    const QList<ZCView*> destinos = Vistas().orden;
    const quint64 nacidas = Vistas().nacidas;
    for (ZCView* view : destinos) {
        // With 3 births so far, numbers 0 to 2 pass. A destroyed view yields the default 3 and one
        // made meanwhile has 3 or more, so both are skipped.
        if (view != sender && Vistas().nacimientos.value(view, nacidas) < nacidas)
            view->OnUpdateView(sender, code, a1, a2, a3, a4, a5, a6);
    }
}

void ZCView::OnUpdateView(ZCView*, int, void*, void*, void*, void*, void*, void*) {}
