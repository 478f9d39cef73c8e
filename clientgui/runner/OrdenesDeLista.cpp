#include "clientgui/runner/OrdenesDeLista.h"

#include "clientgui/runner/ZCPVControl.h"
#include "devgui/widgets/ZCMenuListas.h"

void ConectaOrdenesDeLista(ZCMenuListas* menu, const std::function<ZCPVControl*()>& vista)
{
    static const QMap<int, void (*)(ZCPVControl*)> ordenes = {
        {ZCMenuListas::Alta, [](ZCPVControl* pvc) { pvc->onFormularioAlta(); }},
        {ZCMenuListas::Modificacion, [](ZCPVControl* pvc) { pvc->onFormularioModificacion(); }},
        {ZCMenuListas::Baja, [](ZCPVControl* pvc) { pvc->onFormularioBaja(); }},
        {ZCMenuListas::Invertir, [](ZCPVControl* pvc) { pvc->onInvertirOrden(); }},
        {ZCMenuListas::Filtrar, [](ZCPVControl* pvc) { pvc->onFiltrar(); }},
        {ZCMenuListas::Ordenar, [](ZCPVControl* pvc) { pvc->onOrdenar(); }},
        {ZCMenuListas::ModificaCampo, [](ZCPVControl* pvc) { pvc->onModificarCampo(); }},
        {ZCMenuListas::ModificaCampoSi, [](ZCPVControl* pvc) { pvc->onModificarCampoSi(); }},
        {ZCMenuListas::Quitar, [](ZCPVControl* pvc) { pvc->onQuitar(); }},
    };
    for (auto i = menu->m_mpActions.cbegin(); i != menu->m_mpActions.cend(); ++i) {
        const auto orden = ordenes.value(i.key());
        i.value()->setVisible(orden);
        if (!orden)
            continue;
        QObject::connect(i.value(), &QAction::triggered, menu, [orden, vista] {
            if (ZCPVControl* pvc = vista())
                orden(pvc);
        });
    }
}
