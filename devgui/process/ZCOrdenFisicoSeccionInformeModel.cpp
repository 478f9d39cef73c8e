/*
 * Shows the sections of a report in three columns: identifier, type and size. The base model finds
 * the section behind a row, and data answers for two roles, the text and the icon beside the
 * identifier.
 */
#include "devgui/process/ZCOrdenFisicoSeccionInformeModel.h"

#include "core/kinds/SeccionInforme.h"
#include "devgui/process/FilaSubobjeto.h"
#include "devgui/widgets/ZCGestorRecursos.h"

ZCOrdenFisicoSeccionInformeModel::ZCOrdenFisicoSeccionInformeModel(QObject* parent) : ZCOrdenFisicoModel(parent)
{
    m_titulosColumnas = QStringList{ZCMapObjeto::GetNombrePropiedadComun(pcIdentificador), tr("Tipo"), tr("Tamaño")};
}

QVariant ZCOrdenFisicoSeccionInformeModel::data(const QModelIndex& index, int role) const
{
    const ZCMapObjeto* o = GetSubobjeto(index);
    if (!o)
        return {};
    if (role == Qt::DecorationRole) {
        if (index.column() == 0)
            return GetGestorRecursos()->GetIcono(moSeccionInforme);
        return {};
    }
    if (role != Qt::DisplayRole)
        return {};
    switch (index.column()) {
    case 0: return o->GetIdentificador().GetTexto();
    case 1: return GetDescripcionTipoSeccionInforme(o);
    // A section 210 wide and 40 high reads "(210, 40)" unless a translation changes the pattern.
    case 2: return tr("(%1, %2)").arg(GetAnchoSeccionInforme(o)).arg(GetAltoSeccionInforme(o));
    }
    return {};
}

#include "moc_ZCOrdenFisicoSeccionInformeModel.cpp"
