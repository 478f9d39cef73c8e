/*
 * Gives the local variables of an object three columns: identifier, name and type, with an icon
 * for the type in the first. ZCOrdenFisicoModel finds the sub-object behind an index; here only
 * the titles and the contents of the cells are settled.
 */
#include "devgui/process/ZCOrdenFisicoVariablesModel.h"

#include "core/kinds/Variable.h"
#include "devgui/process/FilaSubobjeto.h"

ZCOrdenFisicoVariablesModel::ZCOrdenFisicoVariablesModel(QObject* parent) : ZCOrdenFisicoModel(parent)
{
    m_titulosColumnas = QStringList{ZCMapObjeto::GetNombrePropiedadComun(pcIdentificador), tr("Nombre"), tr("Tipo")};
}

QVariant ZCOrdenFisicoVariablesModel::data(const QModelIndex& index, int role) const
{
    // An index without a sub-object gives an empty value in every role.
    const ZCMapObjeto* o = GetSubobjeto(index);
    if (!o)
        return {};
    if (role == Qt::DecorationRole) {
        if (index.column() == 0)
            return IconoDeParte(
                [o](QString& ruta) { GetMimeSourceIcosTipoVariable(GetTipoVariable(o), ruta, GetArrayVariable(o)); });
        return {};
    }
    if (role != Qt::DisplayRole)
        return {};
    switch (index.column()) {
    case 0: return o->GetIdentificador().GetTexto();
    case 1: return o->GetNombre();
    case 2: return GetDescripcionTipoVariable(o);
    }
    return {};
}

#include "moc_ZCOrdenFisicoVariablesModel.cpp"
