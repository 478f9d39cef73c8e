#include "devgui/process/ZCOrdenFisicoControlInformeModel.h"

#include "core/kinds/ControlInforme.h"
#include "devgui/process/FilaSubobjeto.h"

ZCOrdenFisicoControlInformeModel::ZCOrdenFisicoControlInformeModel(QObject* parent) : ZCOrdenFisicoModel(parent)
{
    m_titulosColumnas = QStringList{ZCMapObjeto::GetNombrePropiedadComun(pcIdentificador), tr("Contenido"),
                                    tr("Posición"), tr("Tamaño")};
}

QVariant ZCOrdenFisicoControlInformeModel::data(const QModelIndex& index, int role) const
{
    const ZCMapObjeto* o = GetSubobjeto(index);
    if (!o)
        return {};
    switch (role) {
    case Qt::TextAlignmentRole: return index.column() >= 2 ? QVariant(Qt::AlignRight | Qt::AlignVCenter) : QVariant();
    case Qt::DecorationRole:
        return index.column() == 0 ? IconoDeParte([o](QString& ruta) {
            GetMimeSourceIcosTipoControlInforme(GetTipoControlInforme(o), ruta);
        })
                                   : QVariant();
    case Qt::DisplayRole:
        switch (index.column()) {
        case 0: return o->GetIdentificador().GetTexto();
        case 1: return ContenidoONombre(o, GetContenidoControlInforme(o));
        case 2: return Pareja(GetXControlInforme(o), GetYControlInforme(o));
        case 3: return Pareja(GetAnchoControlInforme(o), GetAltoControlInforme(o));
        }
    }
    return {};
}

#include "moc_ZCOrdenFisicoControlInformeModel.cpp"
