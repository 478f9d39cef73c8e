#include "devgui/process/ZCOrdenFisicoControlesModel.h"

#include "core/kinds/Control.h"
#include "devgui/process/FilaSubobjeto.h"

ZCOrdenFisicoControlesModel::ZCOrdenFisicoControlesModel(QObject* parent) : ZCOrdenFisicoModel(parent)
{
    m_titulosColumnas = QStringList{ZCMapObjeto::GetNombrePropiedadComun(pcIdentificador), tr("Contenido"),
                                    tr("Posición"), tr("Tamaño")};
}

QVariant ZCOrdenFisicoControlesModel::data(const QModelIndex& index, int role) const
{
    const ZCMapObjeto* o = GetSubobjeto(index);
    if (!o)
        return {};
    switch (role) {
    case Qt::TextAlignmentRole: return index.column() >= 2 ? QVariant(Qt::AlignRight | Qt::AlignVCenter) : QVariant();
    case Qt::DecorationRole:
        return index.column() == 0
                   ? IconoDeParte([o](QString& ruta) { GetMimeSourceIcosTipoControl(GetTipoControl(o), ruta); })
                   : QVariant();
    case Qt::DisplayRole:
        switch (index.column()) {
        case 0: return o->GetIdentificador().GetTexto();
        case 1: return ContenidoONombre(o, GetContenidoControl(o));
        case 2: return Pareja(GetXControl(o), GetYControl(o));
        case 3: return Pareja(GetAnchoControl(o), GetAltoControl(o));
        }
    }
    return {};
}

#include "moc_ZCOrdenFisicoControlesModel.cpp"
