/*
 * Takes a report from records to painted pages: the records are sorted, the design is prepared,
 * the pages are laid out, and a painting function handed in by the caller comes last. Run and
 * RunPageVariable differ in that function; both go through Imprime, which keeps a second run out
 * and turns thrown errors into messages. Layout and painting share the processor's current record
 * and one set of calculation variables. SituaEn therefore puts both in place before a section is
 * painted, and m_leida and m_calculada remember what is there already.
 */
#include "clientgui/reports/ZCImpresorInformes.h"

#include "clientgui/reports/ProgresoInforme.h"
#include "clientgui/reports/ZCPrintOutput.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/ZCMainSucursalRun.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/AgrupamientoInforme.h"
#include "core/kinds/CalculoInforme.h"
#include "core/kinds/Informe.h"
#include "core/model/ZCImagen.h"
#include "core/process/CalculaOFalla.h"
#include "core/values/Lectura.h"
#include "core/values/ZCGestorMensajes.h"

#include <QScopedValueRollback>

#include <algorithm>
#include <utility>

ZCImpresorInformes::ZCImpresorInformes(ZCProcesadorListaClient* procesador, bool suyo)
    : m_procesador(procesador), m_informe(procesador->m_pMOMain), m_suyo(suyo)
{
}

ZCImpresorInformes::~ZCImpresorInformes()
{
    m_salida.reset();
    if (m_suyo)
        LiberaProcesador(m_procesador);
}

std::unique_ptr<ZCPrintOutput> ZCImpresorInformes::SetOutput(std::unique_ptr<ZCPrintOutput> salida)
{
    std::swap(m_salida, salida);
    return salida;
}

// The answer is false in every case, so that callers can return it directly. An empty reason stays
// silent. With m_error set, the text goes there even when motivo.dicho is set; that flag only
// holds back the message to the user.
bool ZCImpresorInformes::Dice(const Fallo& motivo) const
{
    if (motivo.isEmpty() || (m_sinPedir && FaltanDatos()))
        return false;
    const QString error = tr("Informe %1: %2").arg(m_informe->GetNombre(), motivo);
    if (m_error)
        *m_error = error;
    else if (!motivo.dicho)
        SendMensajeError(error);
    return false;
}

QString ZCImpresorInformes::GetTitulo() const { return m_informe->GetNombre(); }

void ZCImpresorInformes::SetRangoPaginas(int primera, int ultima)
{
    m_primera = primera;
    m_ultima = ultima;
}

bool ZCImpresorInformes::Run()
{
    // Rectangles left by RunPageVariable would otherwise shape the pages of this run too.
    m_rectangulos.clear();
    const bool impreso = Imprime([this] { return ImprimirPaginas(); });
    if (impreso)
        ConectaElegida();
    return impreso;
}

bool ZCImpresorInformes::RunPageVariable(const QList<QRect>& rectangulos)
{
    if (rectangulos.isEmpty())
        return false;
    m_rectangulos = rectangulos;
    return Imprime([this] {
        // With 3 rectangles and 5 pages, the page at index 2 is painted; with only 2 pages there
        // is nothing to paint, and that counts as success.
        if (m_rectangulos.size() > GetNumeroPaginas())
            return true;
        QString error;
        m_pintor = m_salida->Empieza(GetTitulo(), error);
        if (!m_pintor)
            return Dice(error);
        const bool bien = Pinta(m_paginas[size_t(m_rectangulos.size() - 1)]);
        m_pintor = nullptr;
        return m_salida->Termina(error) ? bien : Dice(error);
    });
}

bool ZCImpresorInformes::Imprime(const std::function<bool()>& pinta)
{
    // Progress runs events, and a preview may then ask for its pages.
    if (m_enMarcha || !m_salida)
        return false;
    const QScopedValueRollback<bool> enMarcha(m_enMarcha, true);
    ProgresoInforme progreso(*m_procesador, GetTitulo());
    const QScopedValueRollback<ProgresoInforme*> enProgreso(m_progreso, &progreso);
    m_cancelado = false;
    const Lectura lectura;
    const QScopedValueRollback<const Lectura*> deEsta(m_lectura, &lectura);
    try {
        return PreparaYPinta(pinta);
    } catch (const QString&) {
        const Fallo fallo = Fallo::Lanzado();
        // A painter that is set means that a job has begun and has to be abandoned. Clearing it
        // keeps ImprimirPagina from painting with it.
        const bool pintaba = std::exchange(m_pintor, nullptr);
        if (pintaba)
            m_salida->Abandona();
        if (lectura.Completa())
            return Dice(fallo);
        // The session says what could not be read, and why.
        return Dice(pintaba && !m_salida->EsPreliminar()
                        ? tr("Error de lectura al imprimir informe. No se ha impreso nada")
                        : tr("Error de lectura al calcular informe"));
    }
}

bool ZCImpresorInformes::PreparaYPinta(const std::function<bool()>& pinta)
{
    // The processor may have moved since the last run, so nothing it holds is taken as read.
    m_leida = m_calculada = -1;
    if (!OrdenarSegunAgrupamientos())
        return false;
    PreparaDiseno();
    if (!CalcularPaginas())
        return false;
    return FaltanDatos() ? Dice(tr("Error de lectura al calcular informe")) : pinta();
}

ZCDato ZCImpresorInformes::Calcula(const ZCFormula& formula)
{
    return CalculaOFalla(*m_procesador, formula, m_informe);
}

/// How far to the right a printer writes, from where the sections begin. Few reach the last five millimetres of their
/// paper, but the margins of the report may.
static int GetBorde(const ZCPrintOutput& salida)
{
    const QRect hoja = salida.GetPageRect();
    const int dpi = salida.GetResolution();
    const QPageLayout pagina = static_cast<const QPagedPaintDevice*>(salida.GetPaintDevice())->pageLayout();
    const int izquierda = pagina.mode() == QPageLayout::FullPageMode ? hoja.left() : pagina.marginsPixels(dpi).left();
    // At 600 dpi, paper 4961 pixels wide with margins of 600 on both sides has a page rect of
    // 3761, and the border comes to 4961 - 600 - 600 / 5 = 4241. With a very narrow right margin
    // the page rect is the wider one and counts.
    return qMax(hoja.width(), pagina.fullRectPixels(dpi).width() - izquierda - dpi / 5);
}

void ZCImpresorInformes::PreparaDiseno()
{
    const int dpi = m_salida->GetResolution();
    const int borde = GetBorde(*m_salida);
    m_diseno.clear();
    for (const ZCMapObjeto* seccion : GetSubObjetos(m_informe, moSeccionInforme))
        m_diseno.push_back(std::make_unique<SeccionImpresa>(seccion, dpi, borde));

    // The levels keep plain pointers into m_diseno, so they can be built only after it is filled.
    m_niveles.clear();
    QList<ZCIdentificadorPrimario> grupos;
    for (int n = 0; n < NumeroAgrupamientosInforme(m_informe); ++n) {
        const ZCMapObjeto* grupo = GetAgrupamientoInforme(m_informe, n);
        grupos << grupo->GetIdentificador();
        m_niveles.push_back({CodigoDelGrupo(grupo),
                             SeccionesDe(secCabeceraDeAgrupamiento, n),
                             SeccionesDe(secPieDeAgrupamiento, n),
                             {}});
    }

    m_calculos.clear();
    for (const ZCMapObjeto* calculo : GetSubObjetos(m_informe, moCalculoInforme)) {
        // A calculation without a run variable is left out. Its reset level is the index of its
        // group: with groups A and B, a reset at B gives 1, and a group not found gives -1.
        ZCDato* variable = m_procesador->m_pRunVariables->GetDato(GetVariableCalculoInforme(calculo));
        if (variable)
            m_calculos.push_back({&GetFormulaCalculoInforme(calculo), variable,
                                  GetModoCalculoInforme(calculo) == calAcumulado,
                                  grupos.indexOf(GetReiniciarAgrupamientoCalculoInforme(calculo))});
    }

    m_fondo = DibujoDeInforme();
    if (const ZCImagen* fondo = GetImagenDibujoFondoInforme(m_informe)) {
        QImage imagen = fondo->GetImage();
        // One image pixel counts as 1/96 inch: at 600 dpi the ratio is 0.16, and an image 96
        // pixels wide covers 96 / 0.16 = 600 device pixels.
        imagen.setDevicePixelRatio(96.0 / dpi);
        m_fondo = DibujoDeInforme(imagen);
    }
}

std::vector<const SeccionImpresa*> ZCImpresorInformes::SeccionesDe(EMITipoSeccionInforme tipo, int nivel)
{
    QList<ZCMapObjeto*> objetos;
    GetSeccionesInforme(m_informe, tipo, objetos, nivel);
    std::vector<const SeccionImpresa*> secciones;
    for (const ZCMapObjeto* objeto : objetos) {
        for (const auto& seccion : m_diseno) {
            if (seccion->objeto == objeto)
                secciones.push_back(seccion.get());
        }
    }
    return secciones;
}

bool ZCImpresorInformes::LeePosicion(unsigned int posicion)
{
    if (m_leida == posicion)
        return true;
    // Forgotten before the attempt, so that a failed read does not leave the old position marked
    // as current.
    m_leida = -1;
    const zdir n = m_procesador->GetTabladir().at(posicion);
    if (n == 0 || !m_procesador->LeerFicha(n))
        return false;
    m_leida = posicion;
    return true;
}

bool ZCImpresorInformes::FaltanDatos() const { return !m_lectura->Completa() || m_lectura->FaltaServidor(); }

bool ZCImpresorInformes::SituaEn(unsigned int posicion, int pagina)
{
    if (!LeePosicion(posicion))
        return false;
    const size_t n = m_calculos.size();
    // The row of a record may not be saved yet while the layout is still calculating. With 3
    // calculations, position 4 owns the values 12 to 14 and needs a size of at least 15.
    if (m_calculada != posicion && m_guardados.size() >= (posicion + 1) * n) {
        for (size_t i = 0; i < n; ++i)
            *m_calculos[i].variable = m_guardados[posicion * n + i];
        m_calculada = posicion;
    }
    m_procesador->m_pCalculador->SetVariableSistema(2, unsigned(pagina + 1));
    return true;
}

bool ZCImpresorInformes::SituaEn(const ZCInformeSectionInfo& seccion, const ZCInformePageInfo& pagina)
{
    if (!SituaEn(seccion.posicion, pagina.indice))
        return false;
    const EMITipoSeccionInforme tipo = seccion.seccion->tipo;
    // The record's own values are in place by now. Page headers take the sums from before the
    // page, page footers those of its end, and other headers those of the end of their group or
    // report; the remaining sections keep what their record has.
    if (tipo == secCabeceraDePagina || tipo == secPieDePagina)
        PonSumas(tipo == secPieDePagina ? pagina.sumada : pagina.sumadaAntes);
    else if (seccion.EsCabecera())
        PonSumas(GetUltima(seccion));
    return true;
}

unsigned int ZCImpresorInformes::GetUltima(const ZCInformeSectionInfo& cabecera) const
{
    if (cabecera.seccion->tipo == secCabeceraDeAgrupamiento) {
        const auto& ultimas = m_niveles[size_t(cabecera.nivel)].ultimas;
        // The ends are in ascending order, and the first one at or after the header's record is
        // its own. With ends 3 and 7 in a list of 12 records, position 5 gives 7, and position 9
        // finds none and gives 11.
        const auto suya = std::lower_bound(ultimas.begin(), ultimas.end(), cabecera.posicion);
        if (suya != ultimas.end())
            return *suya;
    }
    return m_procesador->GetTabladir().count() - 1;
}

void ZCImpresorInformes::PonSumas(qint64 posicion)
{
    const size_t n = m_calculos.size();
    for (size_t i = 0; i < n; ++i) {
        if (!m_calculos[i].acumula)
            continue;
        if (posicion < 0)
            m_calculos[i].variable->SetValorOnly(ZCDato());
        else
            *m_calculos[i].variable = m_guardados[size_t(posicion) * n + i];
    }
    // The variables may now mix two positions. Without this, SituaEn would take them for those of
    // the record and a later section would show the wrong sums.
    m_calculada = -1;
}
