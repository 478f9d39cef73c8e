#include "devgui/process/ZCOrdenFisicoIndicesLocalizadorModel.h"

#include "core/kinds/IndiceLocalizador.h"
#include "devgui/process/FilaSubobjeto.h"
#include "devgui/widgets/ZCGestorRecursos.h"

ZCOrdenFisicoIndicesLocalizadorModel::ZCOrdenFisicoIndicesLocalizadorModel(QObject* parent) : ZCOrdenFisicoModel(parent)
{
    m_titulosColumnas =
        QStringList{ZCMapObjeto::GetNombrePropiedadComun(pcIdentificador), tr("Indice"), tr("Formulario")};
}

QVariant ZCOrdenFisicoIndicesLocalizadorModel::data(const QModelIndex& index, int role) const
{
    const ZCMapObjeto* o = GetSubobjeto(index);
    if (!o)
        return {};
    if (role == Qt::DecorationRole) {
        if (index.column() == 0)
            return GetGestorRecursos()->GetIcono(moIndiceLocalizador);
        return {};
    }
    if (role != Qt::DisplayRole)
        return {};
    switch (index.column()) {
    case 0: return o->GetIdentificador().GetTexto();
    case 1: return GetIndiceIndiceLocalizador(o).GetTexto();
    case 2: return TextoRef(GetFormularioIndiceLocalizador(o));
    }
    return {};
}

#include "moc_ZCOrdenFisicoIndicesLocalizadorModel.cpp"
