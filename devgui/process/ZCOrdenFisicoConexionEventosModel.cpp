#include "devgui/process/ZCOrdenFisicoConexionEventosModel.h"

#include "core/kinds/EventoConnect.h"
#include "devgui/process/FilaSubobjeto.h"
#include "devgui/widgets/ZCGestorRecursos.h"

ZCOrdenFisicoConexionEventosModel::ZCOrdenFisicoConexionEventosModel(QObject* parent) : ZCOrdenFisicoModel(parent)
{
    m_titulosColumnas = QStringList{ZCMapObjeto::GetNombrePropiedadComun(pcIdentificador), tr("Control"), tr("Señal"),
                                    tr("Manejador de evento")};
}

QVariant ZCOrdenFisicoConexionEventosModel::data(const QModelIndex& index, int role) const
{
    const ZCMapObjeto* o = GetSubobjeto(index);
    if (!o)
        return {};
    if (role == Qt::DecorationRole) {
        if (index.column() == 0)
            return GetGestorRecursos()->GetIcono(moEventoConnect);
        if (index.column() == 3 && !GetIDSlotEventoConnect(o).IsEmpty())
            return GetGestorRecursos()->GetIcono(moEventoSlot);
        return {};
    }
    if (role != Qt::DisplayRole)
        return {};
    switch (index.column()) {
    case 0: return o->GetIdentificador().GetTexto();
    case 1: return GetIDCompuestoControlEventoConnect(o);
    case 2: return GetDescripcionSignalEventoConnect(o);
    case 3: return GetIDSlotEventoConnect(o).GetTexto();
    }
    return {};
}

#include "moc_ZCOrdenFisicoConexionEventosModel.cpp"
