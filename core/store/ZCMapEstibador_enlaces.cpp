#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/records/ZCDisenoTabla.h"
#include "core/store/ZCMapEstibador.h"

#include <QMap>
#include <QScopedValueRollback>
#include <QSet>

// Plural links follow from the tables of all data boxes together. They are automatic objects: deriving them asks for no
// edit lock and marks nothing.

namespace {

QList<ZCMapObjeto*> GetTablas(const ZCMapCaja* caja)
{
    const ZCSubcaja* tablas = caja->GetSubcaja(moTabla);
    return tablas ? tablas->values() : QList<ZCMapObjeto*>();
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

/// What a box inherits comes before it, and else the older one: in an order that does not depend on which was loaded
/// first, nor on what other solutions are loaded.
QList<ZCMapCaja*> PorHerencia(const QList<ZCMapCaja*>& cajas)
{
    QMultiMap<QPair<int, QString>, ZCMapCaja*> orden;
    for (ZCMapCaja* caja : cajas) {
        QList<const ZCMapCaja*> heredadas;
        caja->GetAllCajasHeredadas(heredadas);
        orden.insert({heredadas.size(), caja->GetIdentificador()}, caja);
    }
    return orden.values();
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
    const QList<ZCMapCaja*> cajas = PorHerencia(m_cajasDatos);
    for (ZCMapCaja* caja : cajas)
        static_cast<ZCMapCajaDatos*>(caja)->LimpiarHistoricos();
    // Links of the same name are numbered. A box's own come first, so that no other box changes what they are called.
    for (const bool soloPropios : {true, false}) {
        for (const ZCMapCaja* caja : cajas)
            for (const ZCMapObjeto* tabla : GetTablas(caja))
                CrearHistoricosEnLosMaestrosDe(tabla, soloPropios);
        QSet<const ZCMapObjeto*> hechas;
        for (const ZCMapCaja* caja : cajas)
            for (ZCMapObjeto* tabla : GetTablas(caja))
                Hereda(tabla, hechas);
    }
    for (const ZCMapCaja* caja : cajas)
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
