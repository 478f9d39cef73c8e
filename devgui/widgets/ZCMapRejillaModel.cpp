/*
 * Answers Qt's role queries from the column objects of a Rejilla. `GetColumna()` is the common
 * gate: without a Rejilla or a column there is no answer, or the base class gives it. Cell texts
 * are not supplied here.
 */
#include "devgui/widgets/ZCMapRejillaModel.h"

#include "core/kinds/Columna.h"
#include "core/kinds/Rejilla.h"

void ZCMapRejillaModel::SetMapRejilla(const ZCMapObjeto* rejilla)
{
    // The reset makes attached views ask again for columns and looks, since all of them may
    // change.
    beginResetModel();
    m_mapaRejilla = rejilla;
    endResetModel();
}

int ZCMapRejillaModel::columnCount(const QModelIndex&) const
{
    return m_mapaRejilla ? NumeroColumnasRejilla(m_mapaRejilla) : 0;
}

const ZCMapObjeto* ZCMapRejillaModel::GetColumna(int columna) const
{
    return m_mapaRejilla ? GetColumnaRejilla(m_mapaRejilla, columna) : nullptr;
}

QVariant ZCMapRejillaModel::headerData(int seccion, Qt::Orientation orientacion, int rol) const
{
    if (const ZCMapObjeto* columna = GetColumna(seccion)) {
        if (orientacion == Qt::Vertical) {
            // Rows are titled with their number, counted from 0.
            if (rol == Qt::DisplayRole)
                return QString::number(seccion);
        } else if (rol == Qt::ForegroundRole) {
            return GetColorTextoCabeceraColumna(columna).getColor();
        } else if (rol == Qt::TextAlignmentRole) {
            // Alignments travel as int, the form in which Qt's delegates and headers read this
            // role.
            return int(GetAlineamientoTextoCabecera(columna));
        } else if (rol == Qt::FontRole) {
            return GetFuenteCabeceraColumna(columna).getFont();
        }
    }
    return ZCModel::headerData(seccion, orientacion, rol);
}

QVariant ZCMapRejillaModel::data(const QModelIndex& indice, int rol) const
{
    // An invalid index has column -1, so it is sorted out before asking for a column.
    const ZCMapObjeto* columna = indice.isValid() ? GetColumna(indice.column()) : nullptr;
    if (!columna)
        return {};
    switch (rol) {
    case Qt::ForegroundRole: return GetColorCuerpoColumna(columna).getColor();
    case Qt::TextAlignmentRole: return int(GetAlineamientoTextoCuerpo(columna));
    case Qt::FontRole: return GetFuenteCuerpoColumna(columna).getFont();
    default: return {};
    }
}

QVariant ZCMapRejillaModel::GetPieData(int columna, int rol) const
{
    const ZCMapObjeto* objeto = GetColumna(columna);
    if (!objeto)
        return {};
    switch (rol) {
    // The background belongs to the whole Rejilla, unlike alignment and font. The pointer is not
    // null here, because `GetColumna()` found a column through it.
    case Qt::BackgroundRole: return GetColorFondoPieRejilla(m_mapaRejilla).getColor();
    case Qt::TextAlignmentRole: return int(GetAlineamientoTextoPie(objeto));
    case Qt::FontRole: return GetFuentePieColumna(objeto).getFont();
    default: return {};
    }
}

#include "moc_ZCMapRejillaModel.cpp"
