#include "devgui/process/ZCOrdenFisicoComponentesBusquedaModel.h"

#include "core/kinds/ComponenteBusqueda.h"
#include "devgui/process/FilaSubobjeto.h"
#include "devgui/widgets/ZCGestorRecursos.h"

ZCOrdenFisicoComponentesBusquedaModel::ZCOrdenFisicoComponentesBusquedaModel(QObject* parent)
    : ZCOrdenFisicoModel(parent)
{
    m_titulosColumnas = QStringList{ZCMapObjeto::GetNombrePropiedadComun(pcIdentificador), tr("Indice"), tr("Modo")};
}

QVariant ZCOrdenFisicoComponentesBusquedaModel::data(const QModelIndex& index, int role) const
{
    const ZCMapObjeto* o = GetSubobjeto(index);
    if (!o)
        return {};
    if (role == Qt::DecorationRole) {
        if (index.column() == 0)
            return GetGestorRecursos()->GetIcono(moComponenteBusqueda);
        return {};
    }
    if (role != Qt::DisplayRole)
        return {};
    switch (index.column()) {
    case 0: return o->GetIdentificador().GetTexto();
    case 1:
        return int(GetComplejidadIndiceComponenteBusqueda(o)) == 1 ? GetIndiceComplejoComponenteBusqueda(o).GetTexto()
                                                                   : GetIndiceComponenteBusqueda(o).GetTexto();
    case 2: return GetDescripcionModoComponenteBusqueda(o);
    }
    return {};
}

#include "moc_ZCOrdenFisicoComponentesBusquedaModel.cpp"
