/*
 * Walks the records in list order and turns them into laid-out sections, appended to m_secciones
 * as they are to be printed. OrdenarSegunAgrupamientos brings records with equal group values
 * together; CalculaSecciones finds the beginning of a group by comparing a record with the values
 * kept from the group before. At each change it closes the ended groups, resets their sums and
 * opens the new ones. The calculations are stored for each record in m_guardados.
 */
#include "clientgui/reports/ProgresoInforme.h"
#include "clientgui/reports/ZCImpresorInformes.h"
#include "clientgui/reports/ZCPrintOutput.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCThreadLectorClientLista.h"
#include "core/kinds/AgrupamientoInforme.h"
#include "core/kinds/Informe.h"
#include "core/kinds/TablaEstructura.h"
#include "core/values/ZCDecimalPartes.h"

#include <algorithm>

// From records to laid-out sections.

std::vector<ZCFormula> ZCImpresorInformes::CodigoDelGrupo(const ZCMapObjeto* grupo) const
{
    if (!TieneCampoAgrupamientoInforme(grupo))
        return {};
    const ZCFormula& campo = GetCampoAgrupamientoInforme(grupo);
    // A formula that is neither a field nor a path is one value, taken as it is. A field or path
    // may stand for several paths, and each becomes a part of its own.
    if (campo.GetTipo() != ZCFormula::campo && campo.GetTipo() != ZCFormula::ruta)
        return {campo};
    std::vector<ZCFormula> codigo;
    for (const QString& camino : GetCaminosDelCodigo(m_procesador->GetTabla(), campo.GetTextoCompacto().mid(1)))
        codigo.emplace_back(QLatin1Char('#') + camino);
    return codigo;
}

std::vector<ZCDato> ZCImpresorInformes::ValoresDelGrupo(const Nivel& nivel)
{
    std::vector<ZCDato> valores;
    for (const ZCFormula& parte : nivel.codigo)
        valores.push_back(Calcula(parte));
    return valores;
}

bool ZCImpresorInformes::OrdenarSegunAgrupamientos()
{
    struct Tramo // neighbours in the same direction are sorted in one go
    {
        EMIOrdenAgrupamientoInforme orden;
        QStringList campos;
    };
    std::vector<Tramo> tramos;
    for (const ZCMapObjeto* grupo : GetSubObjetos(m_informe, moAgrupamientoInforme)) {
        const EMIOrdenAgrupamientoInforme orden = GetOrdenAgrupamientoInforme(grupo);
        for (const ZCFormula& parte : CodigoDelGrupo(grupo)) {
            // Ascending A, ascending B and descending C give two stretches, {A, B} and {C}.
            if (tramos.empty() || tramos.back().orden != orden)
                tramos.push_back({orden, {}});
            tramos.back().campos << parte.GetTextoCompacto().mid(1);
        }
    }
    const auto ordena = [this](const Tramo& tramo) {
        const auto invierte = [&] {
            if (tramo.orden == ordDescendente)
                m_procesador->InvertirOrden();
        };
        // Descending, b1 a1 b2 is reversed to b2 a1 b1, sorted to a1 b2 b1 and reversed again to
        // b1 b2 a1. The second call also runs when sorting has failed.
        invierte(); // twice, as equal records keep their order
        const bool hecho = m_procesador->Ordenar(tramo.campos, false, nullptr);
        invierte();
        return hecho;
    };
    // Unless somebody has changed the list since it was sorted, its equal records have the order in which it came.
    if (m_procesador->GetTabladir() == m_ordenada)
        m_procesador->Recoloca([this](ZCTabladir& lista) { lista = m_comoVino; });
    else
        m_comoVino = m_procesador->GetTabladir();
    if (!tramos.empty() && m_comoVino.count() > 1) {
        // The innermost stretch is sorted first. Equal records keep their order in each pass, so
        // the outermost, sorted last, rules and the others decide among its equals.
        if (!std::all_of(tramos.rbegin(), tramos.rend(), ordena))
            return Dice(tr("Error de lectura al calcular informe"));
        // Records that nobody could read are not in the list any more. Deleted ones stay out; without a server all of
        // them would be missing.
        if (m_procesador->GetTabladir().count() == 0) {
            m_procesador->SetTabladir(m_comoVino);
            return Dice(tr("Error de lectura al calcular informe"));
        }
    }
    // Lets the next call recognise this result and start again from m_comoVino.
    m_ordenada = m_procesador->GetTabladir();
    return true;
}

bool ZCImpresorInformes::CalculaSecciones()
{
    const auto cabecera = SeccionesDe(secCabeceraDeInforme, 0);
    const auto detalle = SeccionesDe(secDetalle, 0);
    const auto pie = SeccionesDe(secPieDeInforme, 0);
    unsigned int n = m_procesador->GetTabladir().count();
    std::vector<std::vector<ZCDato>> valores(m_niveles.size());
    m_guardados.resize(size_t(n) * m_calculos.size());

    // Inner groups close before outer ones: with three levels and hasta 1, the footers of level 2
    // come before those of level 1.
    const auto cierra = [&](size_t hasta, unsigned int posicion) {
        for (size_t k = m_niveles.size(); k-- > hasta;)
            CalculaAndSaveSeccion(posicion, m_niveles[k].pies, int(k));
    };
    unsigned int preparadas = 0;
    for (unsigned int i = 0; i < n; ++i) {
        if (i >= preparadas)
            preparadas = m_procesador->OptimizaLecturas(i);
        if (!m_progreso->Sigue(tr("Leyendo %1 registros...").arg(n), int(i), int(n))) {
            m_cancelado = true;
            return false;
        }
        if (!LeePosicion(i)) {
            // Deleted ones stay out, also where no group has sorted the list.
            if (FaltanDatos() || n == 1)
                return Dice(tr("Error de lectura al calcular informe"));
            ZCTabladir quedan = m_procesador->GetTabladir();
            quedan.RemoveAt(i, 1);
            m_procesador->SetTabladir(quedan);
            // The records behind have moved up, so reading ahead starts again here. For i = 0 the
            // unsigned index wraps round and ++i brings it back to 0.
            preparadas = i--; // the next one has its place
            --n;
            continue;
        }
        size_t desde = 0; // the outermost group that begins here
        if (i == 0) {
            DoCalculosReinit(-1);
            CalculaAndSaveSeccion(0, cabecera, 0);
        } else {
            // A change in one level also ends those inside it: of three levels, a new value in
            // level 1 gives desde = 1, and level 2 begins anew even if its value is the same.
            while (desde < m_niveles.size() && ValoresDelGrupo(m_niveles[desde]) == valores[desde])
                ++desde;
            for (size_t k = desde; k < m_niveles.size(); ++k)
                m_niveles[k].ultimas.push_back(i - 1);
            // Footers are calculated with the last record of their group loaded, so the reader
            // goes one back and returns. Without footers these reads are saved.
            if (std::any_of(m_niveles.begin() + std::ptrdiff_t(desde), m_niveles.end(),
                            [](const Nivel& nivel) { return !nivel.pies.empty(); })) {
                if (!LeePosicion(i - 1))
                    return Dice(tr("Error de lectura al calcular informe"));
                cierra(desde, i - 1);
                if (!LeePosicion(i))
                    return Dice(tr("Error de lectura al calcular informe"));
            }
        }
        for (size_t j = desde; j < m_niveles.size(); ++j) {
            valores[j] = ValoresDelGrupo(m_niveles[j]);
            // After the footers have used the old sums, and before the headers of the new group.
            DoCalculosReinit(int(j));
            CalculaAndSaveSeccion(i, m_niveles[j].cabeceras, int(j));
        }
        // Before the detail, so that its sums include its own record.
        DoCalculosLinea(i);
        CalculaAndSaveSeccion(i, detalle, 0);
    }
    // An empty list gives no sections, not even the report header.
    if (n > 0) {
        cierra(0, n - 1);
        CalculaAndSaveSeccion(n - 1, pie, 0);
    }
    return true;
}

void ZCImpresorInformes::CalculaAndSaveSeccion(unsigned int posicion,
                                               const std::vector<const SeccionImpresa*>& secciones, int nivel)
{
    for (const SeccionImpresa* seccion : secciones) {
        if (auto info = CalculaSeccion(posicion, *seccion, nivel))
            m_secciones.push_back(std::move(*info));
    }
}

std::unique_ptr<ZCInformeSectionInfo>
ZCImpresorInformes::CalculaSeccion(unsigned int posicion, const SeccionImpresa& seccion, int nivel, int sitio)
{
    // While room is being reserved, such a page header or footer is laid out without asking its
    // condition, so that its space is kept.
    const bool reservada = m_reserva && (seccion.tipo == secCabeceraDePagina || seccion.tipo == secPieDePagina) &&
                           DependeDePaginas(seccion.objeto);
    if (!reservada && TieneCondicionVisibleSeccionInforme(seccion.objeto) &&
        Calcula(GetVisibleSeccionInforme(seccion.objeto)).GetValor().IsZero())
        return nullptr;
    std::unique_ptr<ZCInformeSectionInfo> info;
    // A section that nearly fills the room is laid out again with half of it as the limit: with
    // sitio 1000, a height of 960 is not below 950, and growth then stops at 500.
    for (const int tope : {sitio, sitio / 2}) {
        info = std::make_unique<ZCInformeSectionInfo>(seccion, posicion, nivel);
        if (seccion.crece)
            info->Crece(*m_procesador, m_salida->GetPaintDevice(), tope);
        if (info->alto < sitio - sitio / 20) // there is room for a line below
            break;
    }
    return info;
}

/// Before the report (-1) everything begins anew, with a group what is summed up in it.
void ZCImpresorInformes::DoCalculosReinit(int nivel)
{
    for (const Calculo& calculo : m_calculos) {
        // Comparing the exact level is enough, as CalculaSecciones calls this for the outermost
        // group that begins and for each one inside it.
        if (nivel < 0 || (calculo.acumula && calculo.reinicia == nivel))
            calculo.variable->SetValorOnly(ZCDato());
    }
}

void ZCImpresorInformes::DoCalculosLinea(unsigned int posicion)
{
    for (size_t i = 0; i < m_calculos.size(); ++i) {
        const Calculo& calculo = m_calculos[i];
        if (!calculo.formula->isEmpty()) {
            const bool numero = calculo.variable->GetNumero();
            const ZCDato ninguna = numero ? ZCDato(ZCDecimalPartes::NaN()) : ZCDato(QStringLiteral("—"));
            // Where LeeSinSuma holds, the formula is not calculated; NaN or a dash takes its
            // place.
            const ZCDato valor = LeeSinSuma(*m_procesador, *calculo.formula) ? ninguna : Calcula(*calculo.formula);
            if (calculo.acumula)
                *calculo.variable += numero ? ZCDato(Sumando(valor)) : valor;
            else
                calculo.variable->SetValorOnly(valor);
        }
    }
    // One row per record: with 3 calculations, record 2 fills places 6 to 8.
    for (size_t i = 0; i < m_calculos.size(); ++i)
        m_guardados[posicion * m_calculos.size() + i] = *m_calculos[i].variable;
    m_calculada = posicion;
}
