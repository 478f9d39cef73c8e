#include "devgui/process/ZCOrdenFisicoDropModel.h"

#include "core/kinds/Drop.h"
#include "devgui/process/FilaSubobjeto.h"
#include "devgui/widgets/ZCGestorRecursos.h"

ZCOrdenFisicoDropModel::ZCOrdenFisicoDropModel(QObject* parent) : ZCOrdenFisicoModel(parent)
{
    m_titulosColumnas = QStringList{ZCMapObjeto::GetNombrePropiedadComun(pcIdentificador), tr("Origen"), tr("Proceso")};
}

QVariant ZCOrdenFisicoDropModel::data(const QModelIndex& index, int role) const
{
    const ZCMapObjeto* o = GetSubobjeto(index);
    if (!o)
        return {};
    if (role == Qt::DecorationRole) {
        if (index.column() == 0)
            return GetGestorRecursos()->GetIcono(moEventoConnect);
        if (index.column() == 1 && !GetTablaOrigenDrop(o).IsEmpty())
            return GetGestorRecursos()->GetIcono(moTabla);
        if (index.column() == 2 && !GetProcesoDrop(o).IsEmpty())
            return GetGestorRecursos()->GetIcono(moProceso);
        return {};
    }
    if (role != Qt::DisplayRole)
        return {};
    switch (index.column()) {
    case 0: return o->GetIdentificador().GetTexto();
    case 1: return TextoRef(GetTablaOrigenDrop(o));
    case 2: return TextoRef(GetProcesoDrop(o));
    }
    return {};
}

#include "moc_ZCOrdenFisicoDropModel.cpp"
