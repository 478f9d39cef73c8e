/*
 * Keeps one record under edit in a row of the grid and decides which cells can be edited.
 * SetFichaEnEdicion starts and ends the edit, setData writes into that record, and submit asks the
 * view to store it. A new record sits below the list until NuevaGuardada makes its row one of the
 * list. The caches of the row are dropped at each of these changes of the record, as its cells may
 * depend on it.
 */
#include "clientgui/grids/ZCRejillaModel.h"

#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Columna.h"
#include "core/kinds/Rejilla.h"
#include "core/kinds/TablaEstructura.h"

// The record under edit in its row.

void ZCRejillaModel::SetFichaEnEdicion(ZCClientFicha* ficha, bool nueva)
{
    const int n = int(m_procesador->GetTabladir().count());
    const auto cambia = [&] {
        // Comes first, while m_dirEditado still names the record that is being left.
        OlvidaAparte(m_dirEditado);
        m_editada = ficha;
        m_filaNueva = nueva;
        m_dirEditado = ficha && !nueva ? ficha->GetDir() : 0;
        Olvida();
    };
    // A new record takes row n: with 10 records in rows 0 to 9 it is row 10. The state changes
    // between begin and end, as Qt wants it for views to keep up.
    if (nueva && !m_filaNueva) {
        beginInsertRows({}, n, n);
        cambia();
        endInsertRows();
    } else if (!nueva && m_filaNueva) {
        beginRemoveRows({}, n, n);
        cambia();
        endRemoveRows();
    } else {
        // Asked before the change: once m_editada is null there is no row to find, and the one
        // just left has to be repainted.
        const int antes = GetFilaEnEdicion();
        cambia();
        const int fila = ficha ? GetFilaEnEdicion() : antes;
        if (fila >= 0)
            emit dataChanged(index(fila, 0), index(fila, columnCount() - 1));
    }
}

int ZCRejillaModel::NuevaGuardada(zdir dir)
{
    const int n = int(m_procesador->GetTabladir().count());
    const int fila = m_procesador->AddDir(dir);
    m_editada = nullptr;
    m_filaNueva = false;
    Olvida();
    // With 10 records the new one was row 10 already. If AddDir answers 10 the number of rows
    // stays 11 and a repaint will do; another answer means that rows have moved, so the model is
    // reset.
    if (fila == n) {
        emit dataChanged(index(fila, 0), index(fila, columnCount() - 1));
    } else {
        beginResetModel();
        endResetModel();
    }
    return fila;
}

int ZCRejillaModel::GetFilaEnEdicion() const
{
    if (!m_editada)
        return -1;
    return m_filaNueva ? int(m_procesador->GetTabladir().count())
                       : m_procesador->GetTabladir().LocalizarDir(m_dirEditado);
}

void ZCRejillaModel::RepintaFichaEnEdicion()
{
    Olvida();
    OlvidaAparte(m_dirEditado);
    const int fila = GetFilaEnEdicion();
    if (fila >= 0)
        emit dataChanged(index(fila, 0), index(fila, columnCount() - 1));
}

const ZCMapObjeto* ZCRejillaModel::GetCampoEditado(int columna) const
{
    const ZCMapObjeto* objeto = GetColumna(columna);
    // A field set in the column itself wins. Otherwise it is the first one on the path of the
    // body's formula, or null when the formula gives no path.
    if (objeto && objeto->IsEnablePropiedad(Columna_CampoModificable) &&
        !GetIDCampoModificableColumna(objeto).IsEmpty())
        return m_procesador->GetTabla()->GetObjeto(moCampo, GetIDCampoModificableColumna(objeto));
    QList<ZCMapObjeto*> camino;
    if (const ContenidoResuelto* contenido = GetContenido(columna))
        GetCampoDescompuestoFormula(contenido->formula, m_procesador->GetTabla(), camino);
    return camino.value(0);
}

int ZCRejillaModel::GetSinElegir(const QList<int>& sin) const
{
    for (int i = 0; m_editada && i < columnCount(); ++i) {
        const ZCMapObjeto* columna = GetColumna(i);
        const ZCMapObjeto* campo = columna && columna->IsEnablePropiedad(Columna_ModoValidarEnlazado) &&
                                           GetModoValidarEnlazadoColumna(columna) == veNoPermitiendoVacio
                                       ? GetCampoEditado(i)
                                       : nullptr;
        // Cells that cannot be edited in this row are passed over, as nobody could choose a link
        // there.
        if (campo && !sin.contains(i) && flags(index(GetFilaEnEdicion(), i)) & Qt::ItemIsEditable &&
            m_editada->IsEmpty(m_editada->GetRegistro()->GetDiseno().PosicionCampo(campo->GetIdentificador())))
            return i;
    }
    return -1;
}

int ZCRejillaModel::GetFirstEditableCol(int fila, const QList<int>& sin) const
{
    for (int i = 0; i < columnCount(); ++i)
        if (!sin.contains(i) && flags(index(fila, i)) & Qt::ItemIsEditable)
            return i;
    return -1;
}

Qt::ItemFlags ZCRejillaModel::flags(const QModelIndex& indice) const
{
    const ZCMapObjeto* columna = indice.isValid() ? GetColumna(indice.column()) : nullptr;
    if (!columna || !EsEditableRejilla(m_mapaRejilla))
        return ZCMapRejillaModel::flags(indice);
    // While a row is under edit the keys stop at what can be edited.
    const Qt::ItemFlags fija = m_editada ? Qt::ItemIsSelectable : Qt::ItemIsSelectable | Qt::ItemIsEnabled;
    if (!EsEditableCuerpoColumna(columna))
        return fija;
    bool editable = true;
    if (TieneCondicionEdicionCuerpoColumna(columna))
        Puerta([&] {
            const Fila& fila = GetFila(indice.row());
            const ZCFormula& condicion = GetCondicionEdicionCuerpoColumna(columna);
            // A row that has not been read yet cannot be edited: without its record the condition
            // cannot be calculated.
            editable = fila.leida && !Calcula(condicion).GetValor().IsZero();
        });
    return editable ? Qt::ItemIsSelectable | Qt::ItemIsEnabled | Qt::ItemIsEditable : fija;
}

bool ZCRejillaModel::setData(const QModelIndex& indice, const QVariant& valor, int rol)
{
    const ZCMapObjeto* campo = indice.isValid() ? GetCampoEditado(indice.column()) : nullptr;
    if (rol != Qt::EditRole || !campo || !m_editada || indice.row() != GetFilaEnEdicion())
        return false;
    const int i = m_editada->GetRegistro()->GetDiseno().PosicionCampo(campo->GetIdentificador());
    const bool escrito = Puerta([&] {
        if (valor.type() == QVariant::Image)
            m_editada->SetCampo(i, valor.value<QImage>());
        else
            m_editada->SetCampo(i, valor);
    });
    // The whole row, since formulas in other cells may read this field.
    RepintaFichaEnEdicion();
    return escrito;
}

bool ZCRejillaModel::submit()
{
    bool guardada = true;
    // The slot writes through a pointer to a local variable, so it must be connected directly and
    // answer before emit returns. If nobody answers, the row counts as stored.
    emit pideGuardar(&guardada);
    return guardada;
}
