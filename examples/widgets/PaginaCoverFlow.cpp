/*
 * Joins a row of 120 generated pictures with a pager, so that moving one moves the other. Pictures
 * are made only when the row asks for them.
 */
#include "examples/widgets/Paginas.h"

#include "basegui/display/ZCCoverFlow.h"
#include "basegui/display/ZCPaginadorToolbar.h"

#include <QVBoxLayout>

QWidget* PaginaCoverFlow()
{
    auto* pagina = new QWidget;
    auto* layout = new QVBoxLayout(pagina);
    layout->setContentsMargins(24, 20, 24, 20);
    layout->addWidget(Titulo(QStringLiteral("Fila de imágenes")));
    auto* fila = new ZCCoverFlow(260, 200, nullptr);
    // Every tenth item has no picture.
    QObject::connect(fila, &ZCCoverFlow::needImage, fila, [fila](int n) {
        // Item 10 asks for 360 by 400, as 10 % 3 is 1, with 370 % 360 = 10 as last argument.
        fila->SetImageItem(n, n % 10 == 9 ? QImage() : Paisaje(n % 3 == 1 ? 360 : 520, 400, n * 37 % 360));
    });
    // Comes after the connection, so that a needImage sent from here on finds its handler.
    fila->AddItems(120);
    for (int i = 0; i < fila->GetNumItems(); ++i)
        fila->SetTituloItem(i, QStringLiteral("Finca número %1").arg(i + 1));
    fila->SelectAtIndex(7);
    layout->addWidget(fila, 1);

    auto* paginador = new ZCPaginadorToolbar(quint32(fila->GetNumItems()), pagina);
    // Pages count from 1 and items from 0, so page 8 is item 7.
    paginador->SetPaginaActual(8);
    QObject::connect(paginador, &ZCPaginadorToolbar::numPaginaChanged, fila,
                     [fila](quint32 n) { fila->SelectAtIndex(int(n) - 1); });
    // The two connections answer each other; they come to rest only if setting the current value
    // again sends no signal.
    QObject::connect(fila, &ZCCoverFlow::currentSelChanged, paginador,
                     [paginador](int n) { paginador->SetPaginaActual(quint32(n) + 1); });
    layout->addWidget(paginador, 0, Qt::AlignHCenter);
    return pagina;
}
