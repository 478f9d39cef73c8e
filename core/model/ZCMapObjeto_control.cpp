#include "core/model/ZCMapObjeto.h"

#include "core/records/ZCDisenoTabla.h"

const ZCMapObjeto* ZCMapObjeto::ObtenerObjetosFromIdCompuestoControl(const QString&, QList<const ZCMapObjeto*>&) const { return nullptr; }
const ZCMapObjeto* ZCMapObjeto::ObtenerObjetosFromIdCompuestoControl(const QStringList&, QList<const ZCMapObjeto*>&) const { return nullptr; }
const ZCMapObjeto* ZCMapObjeto::SigueSendaControl(const QStringList&, QList<const ZCMapObjeto*>&) const { return nullptr; }
const ZCMapObjeto* ZCMapObjeto::AnalizarIdCompuestoControl(const QString&, QList<const ZCMapObjeto*>&, QString&) const { return nullptr; }
ZCMapObjeto* ZCMapObjeto::GetEventoConnect(EMISignalEventoConnect) const { return nullptr; }
ZCMapObjeto* ZCMapObjeto::GetEventoConnect(EMISignalEventoConnect, const QString&) const { return nullptr; }
ZCMapObjeto* ZCMapObjeto::GetEventoConnect(const ZCIdentificadorRef&) const { return nullptr; }
ZCMapObjeto* ZCMapObjeto::GetEventoSlot(EMISignalEventoConnect) const { return nullptr; }
ZCMapObjeto* ZCMapObjeto::GetEventoSlot(EMISignalEventoConnect, const QString&) const { return nullptr; }
ZCMapObjeto* ZCMapObjeto::GetEventoSlotAction(const ZCIdentificadorRef&) const { return nullptr; }
bool ZCMapObjeto::PuedeCrearVariablesEventParam() const { return false; }
bool ZCMapObjeto::CreaVariablesEventParam(QList<ZCMapObjeto*>&) { return false; }
bool ZCMapObjeto::ManejaProgressBar() const { return false; }

void ZCMapObjeto::OlvidaDerivado() const
{
    const ZCMapObjeto* principal = this;
    for (const ZCMapObjeto* objeto = this; objeto; objeto = objeto->GetObjetoPadre()) {
        if (objeto->m_estadoRun & progresoVisto)
            objeto->m_estadoRun &= estadoPropio;
        principal = objeto;
    }
    if (principal->GetTipo() == moTabla)
        ZCDisenoTabla::Olvida(principal);
}
