#include "devgui/process/ZCOrdenFisicoDockMarcoModel.h"

#include "core/kinds/Dock.h"
#include "devgui/process/FilaSubobjeto.h"
#include "devgui/widgets/ZCGestorRecursos.h"

ZCOrdenFisicoDockMarcoModel::ZCOrdenFisicoDockMarcoModel(QObject* parent) : ZCOrdenFisicoModel(parent)
{
    m_titulosColumnas =
        QStringList{ZCMapObjeto::GetNombrePropiedadComun(pcIdentificador), tr("Objeto"), tr("Posición")};
}

QVariant ZCOrdenFisicoDockMarcoModel::data(const QModelIndex& index, int role) const
{
    const ZCMapObjeto* o = GetSubobjeto(index);
    if (!o)
        return {};
    if (role == Qt::DecorationRole) {
        if (index.column() == 0)
            return GetGestorRecursos()->GetIcono(moDock);
        if (index.column() == 1 && EsTipoMapObjeto(GetIdObjetoDock(o).GetTipo()))
            return GetGestorRecursos()->GetIcono(GetIdObjetoDock(o).GetTipo());
        return {};
    }
    if (role != Qt::DisplayRole)
        return {};
    switch (index.column()) {
    case 0: return o->GetIdentificador().GetTexto();
    case 1: return TextoRef(GetIdObjetoDock(o));
    case 2: return GetDescripcionPosicionDock(o);
    }
    return {};
}

#include "moc_ZCOrdenFisicoDockMarcoModel.cpp"
