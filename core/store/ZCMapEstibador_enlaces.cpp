#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/records/ZCDisenoTabla.h"
#include "core/store/ZCMapEstibador.h"

#include <QScopedValueRollback>
#include <QSet>

#include <algorithm>

// Plural links follow from the tables of all data boxes together. They are automatic objects: deriving them asks for no
// edit lock and marks nothing.

namespace {

QList<ZCMapObjeto*> GetTablas(const ZCMapCaja* caja)
{
    const ZCSubcaja* tablas = caja->GetSubcaja(moTabla);
    return tablas ? tablas->values() : QList<ZCMapObjeto*>();
}

void CreaLosDe(const ZCMapCaja* caja)
{
    for (const ZCMapObjeto* tabla : GetTablas(caja))
        CrearHistoricosEnLosMaestrosDe(tabla);
}

/// A parent before its extensions.
void Hereda(ZCMapObjeto* tabla, QSet<const ZCMapObjeto*>& hechas)
{
    if (!tabla || GetTipoTabla(tabla) != ttExtension || hechas.contains(tabla))
        return;
    hechas.insert(tabla);
    Hereda(GetMapTablaDatosPadre(tabla), hechas);
    HeredarHistoricosTablaExtension(tabla);
}

} // namespace

void ZCMapEstibador::CreaHistoricos(ZCMapCajaDatos*) { ReinitHistoricos(); }

void ZCMapEstibador::HeredarHistoricos_TablasExtension(ZCMapCajaDatos* caja)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    const QScopedValueRollback<int> derivando(m_derivando, m_derivando + 1);
    QList<const ZCMapCaja*> cajas{caja}; // the parents of its extensions may just have gained links
    caja->GetAllCajasHeredadas(cajas);
    QSet<const ZCMapObjeto*> hechas;
    for (const ZCMapCaja* otra : qAsConst(cajas))
        for (ZCMapObjeto* tabla : GetTablas(otra))
            Hereda(tabla, hechas);
    for (const ZCMapObjeto* tabla : qAsConst(hechas))
        ZCDisenoTabla::Olvida(tabla);
}

void ZCMapEstibador::ReinitHistoricos()
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    const QScopedValueRollback<int> derivando(m_derivando, m_derivando + 1);
    m_derivaPendiente = false;
    QList<ZCMapCaja*> cajas = m_cajasDatos; // the result does not depend on which was loaded first
    std::sort(cajas.begin(), cajas.end(),
              [](const ZCMapCaja* a, const ZCMapCaja* b) { return a->GetIdentificador() < b->GetIdentificador(); });
    for (ZCMapCaja* caja : qAsConst(cajas))
        static_cast<ZCMapCajaDatos*>(caja)->LimpiarHistoricos();
    for (const ZCMapCaja* caja : qAsConst(cajas))
        CreaLosDe(caja);
    QSet<const ZCMapObjeto*> hechas;
    for (const ZCMapCaja* caja : qAsConst(cajas))
        for (ZCMapObjeto* tabla : GetTablas(caja))
            Hereda(tabla, hechas);
    for (const ZCMapCaja* caja : qAsConst(cajas))
        for (const ZCMapObjeto* tabla : GetTablas(caja))
            ZCDisenoTabla::Olvida(tabla);
    emit signalHistoricosDerivados();
}

void ZCMapEstibador::OnHistoricoAfectado()
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    if (m_derivando || m_derivaPendiente)
        return;
    m_derivaPendiente = true;
    QMetaObject::invokeMethod(
        this,
        [this] {
            if (m_derivaPendiente)
                ReinitHistoricos();
        },
        Qt::QueuedConnection);
}
