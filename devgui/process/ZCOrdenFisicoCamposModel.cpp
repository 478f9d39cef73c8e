#include "devgui/process/ZCOrdenFisicoCamposModel.h"

#include "core/kinds/Campo.h"
#include "devgui/process/FilaSubobjeto.h"

ZCOrdenFisicoCamposModel::ZCOrdenFisicoCamposModel(QObject* parent) : ZCOrdenFisicoModel(parent)
{
    m_titulosColumnas = QStringList{ZCMapObjeto::GetNombrePropiedadComun(pcIdentificador), tr("Tipo"), tr("Longitud")};
}

QVariant ZCOrdenFisicoCamposModel::data(const QModelIndex& index, int role) const
{
    const ZCMapObjeto* o = GetSubobjeto(index);
    if (!o)
        return {};
    if (role == Qt::DecorationRole) {
        if (index.column() == 0)
            return IconoDeParte([o](QString& ruta) { GetMimeSourceIcosCampo(o, ruta); });
        return {};
    }
    if (role == Qt::TextAlignmentRole && index.column() == 2)
        return int(Qt::AlignRight | Qt::AlignVCenter);
    if (role != Qt::DisplayRole)
        return {};
    switch (index.column()) {
    case 0: return o->GetIdentificador().GetTexto();
    case 1: return GetDescripcionTipoCampo(o);
    case 2: return GetLongitudCampo(o);
    }
    return {};
}

#include "moc_ZCOrdenFisicoCamposModel.cpp"
