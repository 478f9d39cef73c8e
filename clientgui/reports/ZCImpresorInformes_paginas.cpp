#include "basegui/drawing/ZCDrawer.h"
#include "clientgui/reports/ProgresoInforme.h"
#include "clientgui/reports/ZCImpresorInformes.h"
#include "clientgui/reports/ZCPrintOutput.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/Informe.h"

#include <QPainter>

#include <algorithm>

// From laid-out sections to pages, and from pages to paper.

void ZCImpresorInformes::DeleteAllPages()
{
    m_paginas.clear();
    m_secciones.clear();
    m_guardados.clear();
    m_leida = m_calculada = -1;
}

bool ZCImpresorInformes::CalcularPaginas()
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
        if (!pagina && !(pagina = CrearPagina(posicion)))
            return falla();
        while (s.alto > pagina->libre) {
            std::unique_ptr<ZCInformeSectionInfo> resto;
            if (s.seccion->seParte) {
                if (!SituaEn(posicion, pagina->indice))
                    return falla();
                resto = s.Parte(pagina->libre, *m_procesador, m_salida->GetPaintDevice());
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
            if (!(pagina = CrearPagina(posicion)))
                return falla();
        }
        const ZCMapObjeto* seccion = s.seccion->objeto;
        pagina->AddSection(std::move(s));
        if (TieneSaltoDePaginaSeccionInforme(seccion)) {
            if (!SituaEn(posicion, pagina->indice))
                return falla();
            if (!Calcula(GetSaltoDePaginaSeccionInforme(seccion)).GetValor().IsZero())
                pagina = nullptr;
        }
    }
    m_secciones.clear();
    m_secciones.shrink_to_fit();
    for (ZCInformePageInfo& hecha : m_paginas)
        hecha.CerrarPies();
    return true;
}

/// With its headers and footers; null when the record cannot be read.
ZCInformePageInfo* ZCImpresorInformes::CrearPagina(unsigned int posicion)
{
    const int n = GetNumeroPaginas();
    if (!SituaEn(posicion, n))
        return nullptr;
    m_paginas.emplace_back(n, n < m_rectangulos.size() ? m_rectangulos.at(n) : m_salida->GetPageRect());
    ZCInformePageInfo& pagina = m_paginas.back();
    for (const SeccionImpresa* seccion : SeccionesDe(secCabeceraDePagina, 0)) {
        if (auto info = CalculaSeccion(posicion, *seccion, 0))
            pagina.AddSection(std::move(*info));
    }
    for (const SeccionImpresa* seccion : SeccionesDe(secPieDePagina, 0)) {
        if (auto info = CalculaSeccion(posicion, *seccion, 0))
            pagina.AddSectionPiePagina(std::move(*info));
    }
    return &pagina;
}

bool ZCImpresorInformes::ImprimirPaginas()
{
    const int n = GetNumeroPaginas();
    m_procesador->m_pCalculador->SetVariableSistema(3, unsigned(n));
    const int primera = std::max(0, m_primera - 1);
    const int ultima = m_ultima <= 0 ? n - 1 : std::min(n, m_ultima) - 1;
    if (primera > ultima)
        return true;
    QString error;
    m_pintor = m_salida->Empieza(GetTitulo(), error);
    if (!m_pintor)
        return Dice(error);
    bool bien = true;
    for (int k = primera; bien && k <= ultima; ++k) {
        if (!m_progreso->Sigue(tr("Página %1 de %2").arg(k + 1).arg(n), k - primera, ultima - primera + 1)) {
            m_cancelado = true;
            bien = false;
        } else if (k > primera && !m_salida->NewPage()) {
            const QString corte = m_salida->GetCorte();
            bien = Dice(corte.isEmpty() ? tr("no se ha podido imprimir desde la página %1").arg(k + 1) : corte);
        } else if (!Pinta(m_paginas[size_t(k)]) || FaltanDatos()) {
            bien = Dice(tr("Error de lectura al imprimir informe. Falta desde la página %1").arg(k + 1));
        }
    }
    m_pintor = nullptr;
    if (!bien) {
        m_salida->Abandona();
        return false;
    }
    return m_salida->Termina(error) || Dice(error);
}

bool ZCImpresorInformes::Pinta(const ZCInformePageInfo& pagina)
{
    if (!m_fondo.isNull())
        ZCDrawer::DrawImage(m_pintor, pagina.rect, GetAspectoDibujoInforme(m_informe), m_fondo);
    return std::all_of(pagina.secciones.begin(), pagina.secciones.end(), [&](const ZCInformeSectionInfo& seccion) {
        if (!SituaEn(seccion.posicion, pagina.indice))
            return false;
        seccion.Pinta(*m_procesador, m_pintor, pagina.rect.left());
        return true;
    });
}

void ZCImpresorInformes::ImprimirPagina(int n)
{
    if (m_pintor && n >= 0 && n < GetNumeroPaginas())
        Pinta(m_paginas[size_t(n)]);
}
