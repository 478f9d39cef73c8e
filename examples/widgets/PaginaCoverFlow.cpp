#include "examples/widgets/Paginas.h"

#include "basegui/display/ZCCoverFlow.h"
#include "basegui/display/ZCPaginadorToolbar.h"

#include <QVBoxLayout>

QWidget* PaginaCoverFlow()
{
    auto* pPagina = new QWidget;
    auto* pLayout = new QVBoxLayout(pPagina);
    pLayout->setContentsMargins(24, 20, 24, 20);
    pLayout->addWidget(Titulo(QStringLiteral("Fila de imágenes")));
    auto* pFila = new ZCCoverFlow(260, 200, nullptr);
    // Every tenth item has no picture.
    QObject::connect(pFila, &ZCCoverFlow::needImage, pFila, [pFila](int n) {
        pFila->SetImageItem(n, n % 10 == 9 ? QImage() : Paisaje(n % 3 == 1 ? 360 : 520, 400, n * 37 % 360));
    });
    pFila->AddItems(120);
    for (int i = 0; i < pFila->GetNumItems(); ++i)
        pFila->SetTituloItem(i, QStringLiteral("Finca número %1").arg(i + 1));
    pFila->SelectAtIndex(7);
    pLayout->addWidget(pFila, 1);

    auto* pPaginador = new ZCPaginadorToolbar(quint32(pFila->GetNumItems()), pPagina);
    pPaginador->SetPaginaActual(8);
    QObject::connect(pPaginador, &ZCPaginadorToolbar::numPaginaChanged, pFila,
                     [pFila](quint32 n) { pFila->SelectAtIndex(int(n) - 1); });
    QObject::connect(pFila, &ZCCoverFlow::currentSelChanged, pPaginador,
                     [pPaginador](int n) { pPaginador->SetPaginaActual(quint32(n) + 1); });
    pLayout->addWidget(pPaginador, 0, Qt::AlignHCenter);
    return pPagina;
}
