/*
 * Distributes laid-out sections over pages and paints those pages on the output. CalcularPaginas
 * repeats the distribution while conditions depend on the number of pages, and each RepartePaginas
 * begins by discarding the result of the one before. CrearPagina gives a page its headers and
 * footers first, so that the body gets the room that is left. Painting needs the finished pages:
 * ImprimirPaginas opens the job, goes through the range asked for and either finishes or abandons
 * it, while Pinta restores the record and sums of each section just before drawing it.
 */
#include "clientgui/reports/ProgresoInforme.h"
#include "clientgui/reports/ZCImpresorInformes.h"
#include "clientgui/reports/ZCPrintOutput.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/Informe.h"

#include <QPainter>

#include <algorithm>
#include <iterator>

// From laid-out sections to pages, and from pages to paper.

void ZCImpresorInformes::DeleteAllPages()
{
    m_paginas.clear();
    m_secciones.clear();
    m_guardados.clear();
    for (Nivel& nivel : m_niveles)
        nivel.ultimas.clear();
    m_leida = m_calculada = -1;
}

static bool SabePaginas(const ZCFormula& formula)
{
    // A plain text search: the name counts wherever it stands in the formula.
    return formula.GetTextoCompacto().contains(QLatin1String("sysPageLast"));
}

bool ZCImpresorInformes::DependeDePaginas(const ZCMapObjeto* seccion) const
{
    return TieneCondicionVisibleSeccionInforme(seccion) && SabePaginas(GetVisibleSeccionInforme(seccion));
}

bool ZCImpresorInformes::CalcularPaginas()
{
    const bool otraVez = std::any_of(m_diseno.begin(), m_diseno.end(), [this](const auto& seccion) {
        return DependeDePaginas(seccion->objeto) || (TieneSaltoDePaginaSeccionInforme(seccion->objeto) &&
                                                     SabePaginas(GetSaltoDePaginaSeccionInforme(seccion->objeto)));
    });
    constexpr int maximo = 4;
    int antes = 0;
    // Each pass lays out with the page count of the one before, until both agree: 0 gives 3 pages,
    // 3 gives 3 again, done. If 3 gives 4 and 4 gives 3, it would never settle, so the fifth pass
    // reserves room instead and DecideReservadas removes what is not to be seen.
    for (int vez = 0; vez <= maximo; ++vez) {
        // What is seen on the last page alone may itself make it the last but one.
        m_reserva = vez == maximo;
        m_procesador->m_pCalculador->SetVariableSistema(3, unsigned(antes));
        if (!RepartePaginas())
            return false;
        if (!otraVez || GetNumeroPaginas() == antes)
            break;
        antes = GetNumeroPaginas();
    }
    m_procesador->m_pCalculador->SetVariableSistema(3, unsigned(GetNumeroPaginas()));
    if (m_reserva && !DecideReservadas())
        return false;
    // Only after the decision, because DecideReservadas looks for footers in their own list, while
    // Pinta goes through secciones alone.
    for (ZCInformePageInfo& hecha : m_paginas)
        hecha.CerrarPies();
    return true;
}

bool ZCImpresorInformes::DecideReservadas()
{
    for (ZCInformePageInfo& pagina : m_paginas) {
        for (auto* secciones : {&pagina.secciones, &pagina.pies}) {
            for (auto s = secciones->begin(); s != secciones->end();) {
                const EMITipoSeccionInforme tipo = s->seccion->tipo;
                const bool reservada =
                    (tipo == secCabeceraDePagina || tipo == secPieDePagina) && DependeDePaginas(s->seccion->objeto);
                if (reservada && !SituaEn(*s, pagina))
                    return Dice(tr("Error de lectura al calcular informe"));
                // The condition now sees the final number of pages. A section removed here leaves
                // its room empty; nothing is laid out again, so that number stays true.
                const bool sobra =
                    reservada && Calcula(GetVisibleSeccionInforme(s->seccion->objeto)).GetValor().IsZero();
                s = sobra ? secciones->erase(s) : std::next(s);
            }
        }
    }
    return true;
}

bool ZCImpresorInformes::RepartePaginas()
{
    DeleteAllPages();
    if (!CalculaSecciones()) {
        m_secciones.clear();
        return false;
    }
    const auto falla = [this] { return Dice(tr("Error de lectura al calcular informe")); };
    ZCInformePageInfo* pagina = nullptr;
    for (ZCInformeSectionInfo& s : m_secciones) {
        const unsigned int posicion = s.posicion;
        // A page is begun only when a section needs it, so a page break after the last section
        // adds no empty page.
        if (!pagina && !(pagina = CrearPagina(posicion)))
            return falla();
        // Only now are its sums known.
        if (s.EsCabecera() && s.seccion->crece) {
            if (!SituaEn(s, *pagina))
                return falla();
            s.Crece(*m_procesador, m_salida->GetPaintDevice(), std::numeric_limits<int>::max());
        }
        // Take a section of 1500 with 600 left here and 1000 on a fresh page. If it may be split,
        // a part stays here and the rest goes round again. If not, it moves whole to the fresh
        // page, where it still does not fit and is split after all, because that page has no body
        // yet.
        while (s.alto > pagina->libre) {
            std::unique_ptr<ZCInformeSectionInfo> resto;
            if (s.seccion->seParte || pagina->sinCuerpo) {
                if (!SituaEn(s, *pagina))
                    return falla();
                resto = s.Parte(pagina->libre, pagina->sinCuerpo, *m_procesador, m_salida->GetPaintDevice());
            }
            if (resto && resto->EstaVacia())
                break;
            // What has no room on an empty page will not find it on another.
            if (!resto && pagina->sinCuerpo)
                break;
            if (resto) {
                pagina->AddSection(std::move(s));
                s = std::move(*resto);
            }
            // CrearPagina can move the pages in memory, so the old pointer must not be used after
            // it. It also changes the sums, which is why SituaEn comes again before the next
            // split.
            if (!(pagina = CrearPagina(posicion)))
                return falla();
        }
        const ZCMapObjeto* seccion = s.seccion->objeto;
        pagina->AddSection(std::move(s));
        if (TieneSaltoDePaginaSeccionInforme(seccion)) {
            // The break condition gets the values of the record itself, even after a header, which
            // was laid out with the sums of its group.
            if (!SituaEn(posicion, pagina->indice))
                return falla();
            if (!Calcula(GetSaltoDePaginaSeccionInforme(seccion)).GetValor().IsZero())
                pagina = nullptr;
        }
    }
    m_secciones.clear();
    m_secciones.shrink_to_fit();
    return true;
}

/// With its headers and footers; null when the record cannot be read.
ZCInformePageInfo* ZCImpresorInformes::CrearPagina(unsigned int posicion)
{
    const int n = GetNumeroPaginas();
    if (!SituaEn(posicion, n))
        return nullptr;
    const qint64 sumada = m_paginas.empty() ? -1 : m_paginas.back().sumada;
    // Pages beyond the list of rectangles take the page of the output: with 2 rectangles, the page
    // at index 2 is the first to do so.
    m_paginas.emplace_back(n, n < m_rectangulos.size() ? m_rectangulos.at(n) : m_salida->GetPageRect(), sumada);
    ZCInformePageInfo& pagina = m_paginas.back();
    PonSumas(sumada);
    for (const SeccionImpresa* seccion : SeccionesDe(secCabeceraDePagina, 0)) {
        if (auto info = CalculaSeccion(posicion, *seccion, 0, pagina.libre))
            pagina.AddSection(std::move(*info));
    }
    // The headers were calculated with the sums from before the page. Footers start from the
    // record again, since the end of this page is not known yet; painting gives them its sums.
    if (!SituaEn(posicion, n))
        return nullptr;
    for (const SeccionImpresa* seccion : SeccionesDe(secPieDePagina, 0)) {
        if (auto info = CalculaSeccion(posicion, *seccion, 0, pagina.libre))
            pagina.AddSectionPiePagina(std::move(*info));
    }
    return &pagina;
}

bool ZCImpresorInformes::ImprimirPaginas()
{
    const int n = GetNumeroPaginas();
    m_procesador->m_pCalculador->SetVariableSistema(3, unsigned(n));
    // The range counts from 1 and the loop from 0: pages 2 to 9 of 5 become 1 to 4, and a range of
    // 0 and 0 becomes 0 to 4.
    const int primera = std::max(0, m_primera - 1);
    const int ultima = m_ultima <= 0 ? n - 1 : std::min(n, m_ultima) - 1;
    if (primera > ultima && n > 0)
        return Dice(tr("su última página es la %1").arg(n));
    // Who finds no records has a file that says so, not one of yesterday.
    if (n == 0 && !m_salida->EsFichero())
        return true;
    QString error;
    m_pintor = m_salida->Empieza(GetTitulo(), error);
    if (!m_pintor)
        return Dice(error);
    bool bien = true;
    for (int k = primera; bien && k <= ultima; ++k) {
        // A cancelled run fails without a message, so Dice is not called here.
        if (!m_progreso->Sigue(tr("Página %1 de %2").arg(k + 1).arg(n), k - primera, ultima - primera + 1)) {
            m_cancelado = true;
            bien = false;
        } else if (k > primera && !m_salida->NewPage()) {
            const QString corte = m_salida->GetCorte();
            bien = Dice(corte.isEmpty() ? tr("no se ha podido preparar la página %1. No se ha impreso nada").arg(k + 1)
                                        : corte);
        } else if (!Pinta(m_paginas[size_t(k)]) || FaltanDatos()) {
            bien = Dice(
                m_salida->EsPreliminar()
                    ? tr("Error de lectura al imprimir informe. Falta desde la página %1").arg(k + 1)
                    : tr("Error de lectura en la página %1 al imprimir informe. No se ha impreso nada").arg(k + 1));
        }
    }
    // Cleared before the job is finished or abandoned, so that ImprimirPagina does nothing from
    // here on.
    m_pintor = nullptr;
    if (!bien) {
        m_salida->Abandona();
        return false;
    }
    return m_salida->Termina(error) || Dice(error);
}

bool ZCImpresorInformes::Pinta(const ZCInformePageInfo& pagina)
{
    m_fondo.Pinta(m_pintor, pagina.rect, GetAspectoDibujoInforme(m_informe));
    // Sections of many records share a page and the same variables, so each is put in place before
    // it is drawn. The first that cannot be read ends the page.
    return std::all_of(pagina.secciones.begin(), pagina.secciones.end(), [&](const ZCInformeSectionInfo& seccion) {
        if (!SituaEn(seccion, pagina))
            return false;
        seccion.Pinta(*m_procesador, m_pintor, pagina.rect.left());
        return true;
    });
}

void ZCImpresorInformes::ImprimirPagina(int n)
{
    // Counts from 0 and works only while a run has its painter.
    if (m_pintor && n >= 0 && n < GetNumeroPaginas())
        Pinta(m_paginas[size_t(n)]);
}
