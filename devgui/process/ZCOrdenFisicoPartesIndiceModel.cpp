/*
 * Shows each part of an index as a row of three columns: identifier, mode and field. The base
 * model finds the object behind a row, and data turns it into a text, an icon or an alignment,
 * depending on the role asked for.
 */
#include "devgui/process/ZCOrdenFisicoPartesIndiceModel.h"

#include "core/kinds/ParteIndice.h"
#include "devgui/process/FilaSubobjeto.h"
#include "devgui/widgets/ZCGestorRecursos.h"

ZCOrdenFisicoPartesIndiceModel::ZCOrdenFisicoPartesIndiceModel(QObject* parent) : ZCOrdenFisicoModel(parent)
{
    m_titulosColumnas = QStringList{ZCMapObjeto::GetNombrePropiedadComun(pcIdentificador), tr("Modo"), tr("Campo")};
}

QVariant ZCOrdenFisicoPartesIndiceModel::data(const QModelIndex& index, int role) const
{
    // Without a part behind the index the answer is an invalid QVariant, which a view draws as an
    // empty cell.
    const ZCMapObjeto* o = GetSubobjeto(index);
    if (!o)
        return {};
    if (role == Qt::DecorationRole) {
        if (index.column() == 0)
            return GetGestorRecursos()->GetIcono(moParteIndice);
        return {};
    }
    if (role == Qt::TextAlignmentRole && index.column() == 2)
        return Qt::AlignCenter;
    if (role != Qt::DisplayRole)
        return {};
    switch (index.column()) {
    case 0: return o->GetIdentificador().GetTexto();
    case 1: return GetDescripcionModoParteIndice(o);
    case 2: return GetMapCampoParte(o) ? GetMapCampoParte(o)->GetIdentificador().GetTexto() : QStringLiteral("?");
    }
    return {};
}

#include "moc_ZCOrdenFisicoPartesIndiceModel.cpp"
