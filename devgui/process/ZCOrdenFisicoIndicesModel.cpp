#include "devgui/process/ZCOrdenFisicoIndicesModel.h"

#include "core/kinds/Indice.h"
#include "devgui/process/FilaSubobjeto.h"

ZCOrdenFisicoIndicesModel::ZCOrdenFisicoIndicesModel(QObject* parent) : ZCOrdenFisicoModel(parent)
{
    m_titulosColumnas = QStringList{ZCMapObjeto::GetNombrePropiedadComun(pcIdentificador), tr("Tipo"), tr("Partes")};
}

QVariant ZCOrdenFisicoIndicesModel::data(const QModelIndex& index, int role) const
{
    const ZCMapObjeto* o = GetSubobjeto(index);
    if (!o)
        return {};
    if (role == Qt::DecorationRole) {
        if (index.column() == 0)
            return IconoDeParte([o](QString& ruta) { GetMimeSourceIcosIndice(o, ruta); });
        return {};
    }
    if (role == Qt::TextAlignmentRole && index.column() == 2)
        return int(Qt::AlignRight | Qt::AlignVCenter);
    if (role != Qt::DisplayRole)
        return {};
    switch (index.column()) {
    case 0: return o->GetIdentificador().GetTexto();
    case 1: return GetDescripcionTipoIndice(o);
    case 2: return NumeroPartesIndice(o);
    }
    return {};
}

#include "moc_ZCOrdenFisicoIndicesModel.cpp"
