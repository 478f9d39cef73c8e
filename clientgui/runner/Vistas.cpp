#include "clientgui/runner/Vistas.h"

#include "clientgui/runner/ZCPVControl.h"
#include "core/process/ZCProcesador.h"

#include <QHash>

namespace {

QHash<int, CreadorVista>& Creadores()
{
    static QHash<int, CreadorVista> creadores;
    return creadores;
}

} // namespace

RegistraVista::RegistraVista(std::initializer_list<EMITipoMapObjeto> tipos, CreadorVista crea)
{
    for (const EMITipoMapObjeto tipo : tipos)
        Creadores().insert(tipo, crea);
}

CreadorVista GetCreadorVista(EMITipoMapObjeto tipo) { return Creadores().value(tipo); }

QList<ZCMapObjeto*> GetObjetosPorID(const ZCMapObjeto* objeto, EMITipoMapObjeto tipo)
{
    const ZCSubcaja* objetos = objeto->GetSubcaja(tipo);
    return objetos ? objetos->values() : QList<ZCMapObjeto*>();
}

ZCPVControl* GetVistaDelProcesador(ZCProcesador* procesador)
{
    return qobject_cast<ZCPVControl*>(procesador->GetProcesadorPrincipal()->m_pPlano);
}

QWidget* BuscaWidget(ZCPVControl* vista, const QString& senda)
{
    if (senda.isEmpty())
        return vista ? vista->GetWidgetMain() : nullptr;
    const auto* contenedora = dynamic_cast<const VistaContenedora*>(vista);
    return contenedora ? contenedora->GetControl(senda) : nullptr;
}

ZCPVControl* BuscaPVC(ZCPVControl* vista, const QString& senda)
{
    if (senda.isEmpty())
        return vista;
    const auto* contenedora = dynamic_cast<const VistaContenedora*>(vista);
    return contenedora ? contenedora->GetControlPVC(senda) : vista;
}
