#include "basegui/app/ZCView.h"

#include <QList>
#include <QSet>

namespace {
struct ZCVistas
{
    QList<ZCView*> aOrden;
    QSet<ZCView*> aVivas;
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
    Vistas().aVivas.insert(this);
}

ZCView::~ZCView()
{
    Vistas().aOrden.removeOne(this);
    Vistas().aVivas.remove(this);
}

void ZCView::NotificaUpdate(ZCView* pSender, int nCode, void* a1, void* a2, void* a3, void* a4, void* a5,
                            void* a6) const
{
    NotificaVistas(pSender, nCode, a1, a2, a3, a4, a5, a6);
}

void ZCView::NotificaVistas(ZCView* pSender, int nCode, void* a1, void* a2, void* a3, void* a4, void* a5, void* a6)
{
    const QList<ZCView*> aDestinos = Vistas().aOrden;
    for (ZCView* pView : aDestinos) {
        if (pView != pSender && Vistas().aVivas.contains(pView))
            pView->OnUpdateView(pSender, nCode, a1, a2, a3, a4, a5, a6);
    }
}

void ZCView::OnUpdateView(ZCView*, int, void*, void*, void*, void*, void*, void*) {}
