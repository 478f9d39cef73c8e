/*
 * Folds the records of a list into a grid, from left to right and then down, so that a position is
 * columns * row + column. The contents come from a ContenidoDeFichas, which reports the positions
 * it has read; these become rows to be painted and measured again. Until Init has run there is no
 * list and the model has no rows.
 */
#include "clientgui/windows/ZCCasilleroModel.h"

#include "clientgui/runner/ContenidoDeFichas.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "core/kinds/Campo.h"
#include "core/model/ZCFormula.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QImage>
#include <QTextDocument>

ZCCasilleroModel::ZCCasilleroModel(QObject* padre) : QAbstractTableModel(padre) {}

void ZCCasilleroModel::Init(ZCProcesadorListaClient* procesador, const ZCIdentificadorPrimario& campo, int columnas)
{
    beginResetModel();
    m_procesador = procesador;
    m_columnas = qMax(1, columnas);
    m_campo = procesador->GetTabla() ? procesador->GetTabla()->GetObjeto(moCampo, campo) : nullptr;
    // The old reader takes its connection with it, so Init can be called again for another list or
    // field.
    delete m_contenido;
    m_contenido = new ContenidoDeFichas(this);
    m_contenido->SetTextosEnteros();
    // The order has to match the enum Campo, Nombre, by which data() asks for them.
    m_contenido->Init(procesador, {ZCFormula('#' + campo.GetTexto()), ZCFormula(QStringLiteral("#NAME"))});
    connect(m_contenido, &ContenidoDeFichas::leidas, this, [this](int primera, int ultima) {
        // Whole rows are reported: with 3 columns, positions 4 to 7 touch rows 1 to 2.
        const int desde = primera / m_columnas, hasta = ultima / m_columnas;
        emit dataChanged(index(desde, 0), index(hasta, m_columnas - 1));
        for (int fila = desde; fila <= hasta; ++fila)
            emit resizeRow(fila);
    });
    endResetModel();
}

void ZCCasilleroModel::Reinit()
{
    beginResetModel();
    if (m_contenido)
        m_contenido->Recarga();
    endResetModel();
}

int ZCCasilleroModel::GetPosicion(const QModelIndex& indice) const
{
    const int posicion = indice.isValid() ? m_columnas * indice.row() + indice.column() : -1;
    // The last row may reach beyond the list: with 3 columns and 7 records, row 2 and column 1
    // give 7, which is no record, hence -1.
    return posicion >= 0 && m_procesador && unsigned(posicion) < m_procesador->GetTabladir().count() ? posicion : -1;
}

QModelIndex ZCCasilleroModel::GetIndex(int posicion) const
{
    return posicion < 0 ? QModelIndex() : index(posicion / m_columnas, posicion % m_columnas);
}

int ZCCasilleroModel::rowCount(const QModelIndex& padre) const
{
    const int fichas = m_procesador && !padre.isValid() ? int(m_procesador->GetTabladir().count()) : 0;
    // Rounded up: 7 records in 3 columns need (7 + 2) / 3 = 3 rows, none need (0 + 2) / 3 = 0.
    return (fichas + m_columnas - 1) / m_columnas;
}

int ZCCasilleroModel::columnCount(const QModelIndex& padre) const { return padre.isValid() ? 0 : m_columnas; }

Qt::ItemFlags ZCCasilleroModel::flags(const QModelIndex& indice) const
{
    // Cells after the last record can be neither selected nor made current by the user.
    return GetPosicion(indice) < 0 ? Qt::NoItemFlags : QAbstractTableModel::flags(indice);
}

QVariant ZCCasilleroModel::data(const QModelIndex& indice, int rol) const
{
    const int posicion = GetPosicion(indice);
    // A field is set only by Init, which also makes m_contenido, so that pointer needs no test
    // below.
    if (posicion < 0 || !m_campo)
        return {};
    const bool dibujo = GetTipoCampoObjeto(m_campo) == coDibujo;
    if (rol == RolEnriquecido)
        return GetTipoCampoObjeto(m_campo) == coTextoEnriquecido;
    switch (rol) {
    case Qt::DisplayRole: return dibujo ? QVariant() : m_contenido->Get(posicion, Campo);
    case Qt::DecorationRole: return dibujo ? m_contenido->Get(posicion, Campo).value<QImage>() : QVariant();
    case Qt::ToolTipRole: {
        const QString nombre = m_contenido->Get(posicion, Nombre).toString();
        // A name that looks like HTML is escaped, or the tooltip would show it formatted instead
        // of as written.
        return Qt::mightBeRichText(nombre) ? Qt::convertFromPlainText(nombre) : nombre;
    }
    case Qt::AccessibleTextRole: return m_contenido->Get(posicion, Nombre);
    case Qt::TextAlignmentRole: return int(dibujo ? Qt::AlignCenter : Qt::AlignLeft | Qt::AlignTop);
    default: return {};
    }
}

#include "moc_ZCCasilleroModel.cpp"
