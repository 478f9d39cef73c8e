/*
 * Stacks sections on a page from the top and page footers from the bottom, with libre as the room
 * left between them. CerrarPies comes last: it moves the footers behind the other sections.
 */
#include "clientgui/reports/ZCInformePageInfo.h"

#include "clientgui/reports/SeccionImpresa.h"

#include <algorithm>

ZCInformePageInfo::ZCInformePageInfo(int i, const QRect& r, qint64 s)
    : indice(i), rect(r), cursor(r.top()), libre(r.height()), sumadaAntes(s), sumada(s)
{
}

void ZCInformePageInfo::AddSection(ZCInformeSectionInfo&& seccion)
{
    seccion.y = cursor;
    cursor += seccion.alto;
    libre -= seccion.alto;
    const EMITipoSeccionInforme tipo = seccion.seccion->tipo;
    sinCuerpo = sinCuerpo && (tipo == secCabeceraDePagina || tipo == secPieDePagina);
    // Group headers do not count: the record they announce may only be summed on the next page.
    if (tipo == secDetalle || tipo == secPieDeAgrupamiento || tipo == secPieDeInforme)
        sumada = seccion.posicion;
    secciones.push_back(std::move(seccion));
}

void ZCInformePageInfo::AddSectionPiePagina(ZCInformeSectionInfo&& seccion)
{
    // The first one stands on top of the others.
    for (ZCInformeSectionInfo& pie : pies)
        pie.y -= seccion.alto;
    // With heights 20 and then 10, the first footer ends up 30 above the bottom and the second 10.
    seccion.y = rect.bottom() - seccion.alto;
    libre -= seccion.alto;
    pies.push_back(std::move(seccion));
}

void ZCInformePageInfo::CerrarPies()
{
    // A group header at the end already belongs to the next record, so it is passed over.
    const auto ultima = std::find_if(secciones.rbegin(), secciones.rend(), [](const ZCInformeSectionInfo& s) {
        return s.seccion->tipo != secCabeceraDeAgrupamiento;
    });
    const unsigned int posicion = ultima == secciones.rend() ? 0 : ultima->posicion;
    for (ZCInformeSectionInfo& pie : pies) {
        pie.posicion = posicion;
        secciones.push_back(std::move(pie));
    }
    pies.clear();
}
