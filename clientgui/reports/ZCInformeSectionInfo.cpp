/*
 * Holds one printed instance of a section: which record it belongs to, its height and, once
 * something differs from the design, the rectangles of its controls. Crece makes room for long
 * texts and Parte splits the section at a page edge. Crece has to come before Parte, because it
 * finds items by the index of their control, which no longer holds after a split. Pinta draws what
 * is left.
 */
#include "clientgui/reports/ZCInformeSectionInfo.h"

#include "clientgui/reports/SeccionImpresa.h"

#include <QPainter>

#include <algorithm>

ZCInformeSectionInfo::ZCInformeSectionInfo(const SeccionImpresa& s, unsigned int pos, int n)
    : seccion(&s), posicion(pos), nivel(n), alto(s.alto)
{
}

bool ZCInformeSectionInfo::EsCabecera() const
{
    return seccion->tipo == secCabeceraDeInforme || seccion->tipo == secCabeceraDeAgrupamiento;
}

std::vector<ZCInformeItemInfo>& ZCInformeSectionInfo::GetItems()
{
    // Made on first need: while items is null, the rectangles of the design apply. At first there
    // is one item per control, in the same order.
    if (!items) {
        items = std::make_unique<std::vector<ZCInformeItemInfo>>();
        for (size_t i = 0; i < seccion->controles.size(); ++i)
            items->push_back({int(i), seccion->controles[i].rect});
    }
    return *items;
}

void ZCInformeSectionInfo::Crece(ZCProcesadorListaClient& procesador, QPaintDevice* dispositivo, int tope)
{
    for (size_t i = 0; i < seccion->controles.size(); ++i) {
        const ControlImpreso& control = seccion->controles[i];
        if (!control.crece)
            continue;
        // Growth stops at tope: with alto 100, tope 150 and 80 missing, the control gets 50. At or
        // above tope nothing grows.
        const int falta = std::min(tope - alto, control.GetAltoNecesario(procesador, dispositivo) -
                                                    (items ? (*items)[i].rect.height() : control.rect.height()));
        if (falta > 0) {
            // Called for its effect, as CambiaAltura needs items to exist.
            GetItems();
            CambiaAltura(i, falta);
            alto += falta;
        }
    }
}

/// What lies below the item moves down, and keeps its distance.
void ZCInformeSectionInfo::CambiaAltura(size_t i, int cuanto)
{
    std::vector<ZCInformeItemInfo>& todos = *items;
    todos[i].rect.setBottom(todos[i].rect.bottom() + cuanto);
    const auto& controles = seccion->controles;
    std::vector<bool> debajo(todos.size());
    std::vector<size_t> pendientes{i};
    // Spreads from the grown control to those below it that overlap it sideways, then to those
    // below these. The design's rectangles are compared, so earlier moves do not change who is
    // below whom.
    while (!pendientes.empty()) {
        const QRect de = controles[pendientes.back()].rect;
        pendientes.pop_back();
        for (size_t j = 0; j < todos.size(); ++j) {
            const QRect otro = controles[j].rect;
            if (j == i || debajo[j] || otro.top() < de.bottom() || otro.left() > de.right() || otro.right() < de.left())
                continue;
            debajo[j] = true;
            pendientes.push_back(j);
        }
    }
    for (size_t j = 0; j < todos.size(); ++j) {
        // The distance of the design is added to the present bottom: with a design bottom of 20, a
        // top of 30 and a bottom now at 50, the item goes to 60. Items are never moved up.
        const int arriba = controles[j].rect.top() - controles[i].rect.bottom() + todos[i].rect.bottom();
        if (debajo[j] && arriba > todos[j].rect.top())
            todos[j].rect.moveTop(arriba);
    }
}

std::unique_ptr<ZCInformeSectionInfo>
ZCInformeSectionInfo::Parte(int corte, bool paginaVacia, ZCProcesadorListaClient& procesador, QPaintDevice* dispositivo)
{
    const auto pasaDelBorde = [&](const ZCInformeItemInfo& item) {
        return item.rect.bottom() >= corte && seccion->controles[size_t(item.control)].EsTexto();
    };
    // A section that is not meant to be split stays whole unless it has a page to itself and a
    // text still reaches the cut; moving it to another page would not help then.
    if (!seccion->seParte && (!paginaVacia || std::none_of(GetItems().begin(), GetItems().end(), pasaDelBorde)))
        return nullptr;
    std::vector<ZCInformeItemInfo> quedan;
    std::vector<ZCInformeItemInfo> enteros;  // these go on as they are,
    std::vector<ZCInformeItemInfo> cortados; // and these with the lines that are left
    int holgura = 0;                         // what a cut text needs more than its rectangle had below the cut
    const auto reparte = [&](bool cortaTodos) {
        // quedan and cortados need no clearing: a second round runs only if nothing stayed, and a
        // cut item leaves something in both or in quedan alone.
        enteros.clear();
        for (const ZCInformeItemInfo& item : GetItems()) {
            const ControlImpreso& control = seccion->controles[size_t(item.control)];
            const int sitio = corte - item.rect.top();
            const bool enNinguna = paginaVacia && item.rect.height() > corte; // of the pages has it room
            // Something other than text that is taller than an empty page stays here uncut, as it
            // would not fit on the following pages either.
            if (item.rect.bottom() < corte || (enNinguna && sitio > 0 && !control.EsTexto())) {
                quedan.push_back(item);
                continue;
            }
            const bool seCorta =
                (seccion->seParte && control.seParte) || (control.EsTexto() && (enNinguna || cortaTodos));
            int caben = 0;
            if (seCorta && sitio > 0) {
                const TextoCortado texto = control.Corta(procesador, dispositivo, item.primeraLinea, sitio, cortaTodos);
                caben = texto.caben;
                if (caben > 0) {
                    ZCInformeItemInfo primera = item;
                    primera.lineas = caben;
                    primera.rect.setHeight(texto.alto);
                    quedan.push_back(primera);
                }
                if (caben > 0 && texto.quedan > 0) {
                    ZCInformeItemInfo resto = item;
                    resto.primeraLinea += caben;
                    // The rest gets what remains of the rectangle or what its text needs,
                    // whichever is more: of 100 with 60 used and 50 needed, it gets 50 and not 40.
                    resto.rect.setHeight(std::max(item.rect.height() - texto.alto, texto.altoResto));
                    cortados.push_back(resto);
                }
            }
            if (caben == 0)
                enteros.push_back(item);
        }
        return !quedan.empty();
    };
    // On an empty page a second round may cut any text, so that something stays and the report
    // moves on. If nothing stays, the section keeps its items and height.
    if (!reparte(false) && !(paginaVacia && reparte(true)))
        return nullptr;

    auto resto = std::make_unique<ZCInformeSectionInfo>(*seccion, posicion, nivel);
    resto->items = std::make_unique<std::vector<ZCInformeItemInfo>>();
    // How far the whole items move up. Without cut texts, items at 120 and 150 go to 0 and 30;
    // with them, the distance from the cut is kept.
    int sube = cortados.empty() ? alto : corte;
    for (const ZCInformeItemInfo& item : enteros)
        sube = std::min(sube, item.rect.top());
    resto->alto = 0;
    const auto anade = [&](ZCInformeItemInfo item, int y) {
        item.rect.moveTop(y);
        resto->alto = std::max(resto->alto, item.rect.bottom() + 1);
        resto->items->push_back(item);
    };
    for (const ZCInformeItemInfo& item : cortados) {
        const auto antes = std::find_if(items->begin(), items->end(),
                                        [&](const ZCInformeItemInfo& i) { return i.control == item.control; });
        // If a cut text had 40 below sube and its rest needs 50, the whole items move down by 10
        // to make room.
        holgura = std::max(holgura, item.rect.height() - (antes->rect.bottom() + 1 - sube));
        anade(item, 0);
    }
    for (const ZCInformeItemInfo& item : enteros)
        anade(item, item.rect.top() - sube + holgura);
    // Controls are painted in their order.
    std::sort(resto->items->begin(), resto->items->end(),
              [](const ZCInformeItemInfo& a, const ZCInformeItemInfo& b) { return a.control < b.control; });

    // The old items are replaced only now, as the search above still needs their rectangles.
    alto = 0;
    for (const ZCInformeItemInfo& item : quedan)
        alto = std::max(alto, item.rect.bottom() + 1);
    *items = std::move(quedan);
    return resto;
}

void ZCInformeSectionInfo::Pinta(ZCProcesadorListaClient& procesador, QPainter* pintor, int x) const
{
    // Without items the controls stand as designed, with their full text.
    if (!items) {
        for (const ControlImpreso& control : seccion->controles)
            control.Pinta(procesador, pintor, control.rect.translated(x, y), 0, -1);
        return;
    }
    for (const ZCInformeItemInfo& item : *items)
        seccion->controles[size_t(item.control)].Pinta(procesador, pintor, item.rect.translated(x, y),
                                                       item.primeraLinea, item.lineas);
}
