#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/records/ZCDisenoTabla.h"
#include "core/store/ZCMapEstibador.h"

#include <QMap>
#include <QScopedValueRollback>
#include <QSet>

#include <functional>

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

/// By project file, but what a box inherits comes before it. So two heirs of one box keep their order, whatever else
/// they inherit, and whatever other solutions are loaded.
QList<ZCMapCaja*> PorHerencia(const QList<ZCMapCaja*>& cajas)
{
    QMap<QString, ZCMapCaja*> porFichero;
    for (ZCMapCaja* caja : cajas)
        porFichero.insert(caja->GetIdentificador(), caja);
    QSet<const ZCMapCaja*> vistas;
    QList<ZCMapCaja*> orden;
    const std::function<void(ZCMapCaja*)> pon = [&](ZCMapCaja* caja) {
        if (vistas.contains(caja))
            return;
        vistas.insert(caja);
        QList<const ZCMapCaja*> heredadas;
        caja->GetAllCajasHeredadas(heredadas);
        for (ZCMapCaja* otra : qAsConst(porFichero))
            if (heredadas.contains(otra))
                pon(otra);
        orden.append(caja);
    };
    for (ZCMapCaja* caja : qAsConst(porFichero))
        pon(caja);
    return orden;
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
    QList<const ZCMapObjeto*> tablas;
    for (ZCMapCaja* caja : cajas) {
        static_cast<ZCMapCajaDatos*>(caja)->LimpiarHistoricos();
        caja->GetObjetos(moTabla, tablas);
    }
    DaFormaALosEnlaces(tablas, [this](const ZCIdentificadorRef& id) { return GetObjeto(moTabla, id); });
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
