#include "basegui/app/ZCView.h"

#include <QHash>
#include <QList>

namespace {
struct ZCVistas
{
    QList<ZCView*> aOrden;
    QHash<ZCView*, quint64> anNacimientos; ///< an address can come back with another view
    quint64 nNacidas = 0;
};

ZCVistas& Vistas()
{
    static ZCVistas vistas;
    return vistas;
}
} // namespace

ZCView::ZCView()
{
    Vistas().aOrden.append(this);
    Vistas().anNacimientos.insert(this, Vistas().nNacidas++);
}

ZCView::~ZCView()
{
    Vistas().aOrden.removeOne(this);
    Vistas().anNacimientos.remove(this);
}

void ZCView::NotificaUpdate(ZCView* pSender, int nCode, void* a1, void* a2, void* a3, void* a4, void* a5,
                            void* a6) const
{
    NotificaVistas(pSender, nCode, a1, a2, a3, a4, a5, a6);
}

void ZCView::NotificaVistas(ZCView* pSender, int nCode, void* a1, void* a2, void* a3, void* a4, void* a5, void* a6)
{
    const QList<ZCView*> aDestinos = Vistas().aOrden;
    const quint64 nNacidas = Vistas().nNacidas;
    for (ZCView* pView : aDestinos) {
        if (pView != pSender && Vistas().anNacimientos.value(pView, nNacidas) < nNacidas)
            pView->OnUpdateView(pSender, nCode, a1, a2, a3, a4, a5, a6);
    }
}

void ZCView::OnUpdateView(ZCView*, int, void*, void*, void*, void*, void*, void*) {}
