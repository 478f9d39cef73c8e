/*
 * Shows the columns of a grid as they are designed, not with data: body cells give the formula of
 * their column, one movable row gives the widths, and header and foot give name and foot formula.
 * Columns are created and deleted in the grid object between Qt's begin and end calls, so that
 * attached views follow. Roles other than display go to the base class.
 */
#include "devgui/datamodel/ZCMapRejillaEdicionModel.h"

#include "core/kinds/Columna.h"
#include "core/kinds/Rejilla.h"
#include "core/store/ZCMapEstibador.h"

ZCMapRejillaEdicionModel::ZCMapRejillaEdicionModel(QObject* parent) : ZCMapRejillaModel(parent)
{
    connect(GetEstibador(), &ZCMapEstibador::signalObjetoDeleted, this, [this](const ZCMapObjeto* objeto) {
        // Lets go of a grid that is deleted elsewhere, so that no view asks for its columns
        // afterwards.
        if (objeto == m_mapaRejilla)
            SetMapRejilla(nullptr);
    });
}

void ZCMapRejillaEdicionModel::SetMapRejilla(ZCMapObjeto* rejilla)
{
    m_rejilla = rejilla;
    ZCMapRejillaModel::SetMapRejilla(rejilla);
}

QVariant ZCMapRejillaEdicionModel::data(const QModelIndex& index, int role) const
{
    const ZCMapObjeto* columna = index.isValid() ? GetColumna(index.column()) : nullptr;
    if (!columna)
        return QVariant();
    if (role != Qt::DisplayRole)
        return ZCMapRejillaModel::data(index, role);
    if (index.row() != m_filaAnchos)
        return GetContenidoCuerpoColumna(columna).GetTexto();
    // The number is padded to four characters: a width of 80 gets two leading spaces, so that the
    // descriptions line up.
    return QStringLiteral("%1 - %2")
        .arg(GetAnchoColumna(columna), 4)
        .arg(GetDescripcionTipoAnchoColumna(GetTipoAnchoColumna(columna)));
}

QVariant ZCMapRejillaEdicionModel::headerData(int section, Qt::Orientation orientacion, int role) const
{
    const ZCMapObjeto* columna =
        orientacion == Qt::Horizontal && role == Qt::DisplayRole ? GetColumna(section) : nullptr;
    return columna ? columna->GetNombre() : ZCMapRejillaModel::headerData(section, orientacion, role);
}

QVariant ZCMapRejillaEdicionModel::GetPieData(int columna, int role) const
{
    const ZCMapObjeto* objeto = role == Qt::DisplayRole ? GetColumna(columna) : nullptr;
    return objeto ? GetContenidoPieColumna(objeto).GetTexto() : ZCMapRejillaModel::GetPieData(columna, role);
}

void ZCMapRejillaEdicionModel::EmitHeaderDataChanged()
{
    // Without columns the last section would be -1, which is no valid range.
    if (const int columnas = columnCount())
        emit headerDataChanged(Qt::Horizontal, 0, columnas - 1);
}

void ZCMapRejillaEdicionModel::SetAlturaHeader(int alto)
{
    if (!m_rejilla)
        return;
    SetAltoCabeceraRejilla(m_rejilla, alto);
    EmitHeaderDataChanged();
}

void ZCMapRejillaEdicionModel::SetFilaAnchoColumnas(int fila)
{
    if (fila == m_filaAnchos)
        return;
    // Two rows change: the old one returns to formulas and the new one takes the widths. From 0 to
    // 3, rows 0 and 3 are repainted; a -1 fails the range test and is skipped.
    const int antes = m_filaAnchos;
    m_filaAnchos = fila;
    for (int cambiada : {antes, fila})
        if (cambiada >= 0 && cambiada < rowCount() && columnCount())
            emit dataChanged(index(cambiada, 0), index(cambiada, columnCount() - 1));
}

ZCMapObjeto* ZCMapRejillaEdicionModel::NuevaColumna(int posicion)
{
    if (!m_rejilla)
        return nullptr;
    const int destino = posicion == -1 ? columnCount() : posicion;
    // Announces the final place. NewObjeto and the move both happen before endInsertColumns, so
    // views see a single insertion. With three columns, -1 becomes 3.
    beginInsertColumns(QModelIndex(), destino, destino);
    ZCMapObjeto* nueva = m_rejilla->NewObjeto(moColumna);
    if (posicion != -1)
        m_rejilla->MoverObjeto(nueva, destino);
    endInsertColumns();
    return nueva;
}

void ZCMapRejillaEdicionModel::DeleteMapObjeto(const QModelIndex& index)
{
    ZCMapObjeto* columna = m_rejilla && index.isValid() ? GetColumnaRejilla(m_rejilla, index.column()) : nullptr;
    if (!columna)
        return;
    // The column has to leave the grid between these two calls, or the views would count wrongly.
    beginRemoveColumns(QModelIndex(), index.column(), index.column());
    m_rejilla->DeleteObjeto(columna);
    endRemoveColumns();
}

#include "moc_ZCMapRejillaEdicionModel.cpp"
