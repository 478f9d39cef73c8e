/*
 * Keeps one record of the list under edit and its row up to date: its own row if it is stored, an
 * extra one below the list if it is new. A value from the grid comes in through setData, which
 * asks by signal for the row to be put under edit, writes the field into the record and has the
 * row painted anew. All of it rests on m_editada and m_filaNueva, which change here only in
 * SetFichaEnEdicion, so that the views hear of rows that come and go.
 */
#include "clientgui/grids/ZCTitanGridModel.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Campo.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/TitanCol.h"
#include "core/records/ValorCampo.h"

// The record under edit in its row.

void ZCTitanGridModel::SetFichaEnEdicion(ZCClientFicha* ficha, bool nueva)
{
    // With 5 stored records the extra row is row 5, and both announcements below name 5, 5. The
    // state changes between the begin and end calls, as Qt asks of a model.
    const int n = m_procesador ? int(m_procesador->GetTabladir().count()) : 0;
    const int antes = GetFilaEnEdicion();
    const auto cambia = [&] {
        OlvidaAparte(GetDir(antes));
        m_editada = ficha;
        m_filaNueva = nueva;
        Olvida();
    };
    if (nueva && !m_filaNueva) {
        beginInsertRows({}, n, n);
        cambia();
        endInsertRows();
    } else if (!nueva && m_filaNueva) {
        beginRemoveRows({}, n, n);
        cambia();
        endRemoveRows();
    } else {
        cambia();
        // When the edit ends there is no such row any more, so the one from before the change is
        // painted.
        const int fila = ficha ? GetFilaEnEdicion() : antes;
        if (fila >= 0)
            emit dataChanged(index(fila, 0), index(fila, columnCount() - 1));
    }
}

int ZCTitanGridModel::NuevaGuardada(zdir dir)
{
    // The extra row goes first, or it would count among the rows compared below. When AddDir
    // leaves their number as it was, no insertion is announced.
    SetFichaEnEdicion(nullptr);
    const int n = rowCount();
    const int fila = m_procesador->AddDir(dir);
    if (rowCount() > n) {
        beginInsertRows({}, fila, fila);
        endInsertRows();
    }
    return fila;
}

int ZCTitanGridModel::GetFilaEnEdicion() const
{
    if (!m_editada)
        return -1;
    const ZCTabladir& lista = m_procesador->GetTabladir();
    return m_filaNueva ? int(lista.count()) : lista.LocalizarDir(m_editada->GetDir());
}

void ZCTitanGridModel::OlvidaAparte(zdir dir)
{
    for (int i = 0; !m_aparte.isEmpty() && i < m_columnas.size(); ++i)
        m_aparte.remove({dir, i});
}

void ZCTitanGridModel::RepintaFichaEnEdicion()
{
    // Setting the same record again neither adds nor removes a row, but drops its cached values
    // and reports the row as changed.
    if (m_editada)
        SetFichaEnEdicion(m_editada, m_filaNueva);
}

void ZCTitanGridModel::ValorEscrito()
{
    RepintaFichaEnEdicion();
    emit valorEscrito();
}

bool ZCTitanGridModel::PideEdicion(const QModelIndex& indice)
{
    // Whoever answers the signal may reload or move rows, so a yes counts only while the cell
    // exists in the same row. With nobody connected the answer stays no.
    const QPersistentModelIndex sigue(indice);
    const int fila = indice.row();
    bool acepta = false;
    emit pideEditar(fila, &acepta);
    return acepta && sigue.isValid() && sigue.row() == fila && m_editada;
}

const ZCMapObjeto* ZCTitanGridModel::GetCampoEditado(int columna) const
{
    QList<ZCMapObjeto*> camino;
    if (const ColumnaResuelta* resuelta = GetResuelta(columna))
        GetCampoDescompuestoFormula(resuelta->cuerpo.formula, m_procesador->GetTabla(), camino);
    return camino.value(0);
}

Qt::ItemFlags ZCTitanGridModel::flags(const QModelIndex& indice) const
{
    const Qt::ItemFlags base = ZCModel::flags(indice);
    if (!indice.isValid())
        return base;
    // A view of its own needs a stored record, and no field.
    const ColumnaResuelta* columna = GetResuelta(indice.column());
    const bool vista = columna && GetEditorTitanCol(columna->objeto) == edtVistaDeDatos && GetDir(indice.row());
    return vista || EsEditable(indice.column()) ? base | Qt::ItemIsEditable : base;
}

bool ZCTitanGridModel::EsEditable(int n) const
{
    const ColumnaResuelta* columna = GetResuelta(n);
    const EMIEditorTitalCol editor = columna ? GetEditorTitanCol(columna->objeto) : edtNinguno;
    if (editor == edtNinguno || editor == edtVistaDeDatos || columna->cuerpo.ruta.isEmpty())
        return false;
    // Of a linked record only its name can be written, which chooses another one.
    const int partes = columna->cuerpo.formula.GetTextoCompacto().count(QLatin1Char('.')) + 1;
    const bool nombre = columna->cuerpo.especial == 1 || (!columna->cuerpo.especial && columna->cuerpo.campo &&
                                                          EsCampoAlfabetico(GetTipoCampo(columna->cuerpo.campo)));
    // A formula A has 1 part and can be written, A.B has 2 and needs nombre, A.B.C has 3 and is
    // refused.
    return partes == 1 || (partes == 2 && nombre);
}

bool ZCTitanGridModel::setData(const QModelIndex& indice, const QVariant& valor, int rol)
{
    const ZCMapObjeto* campo = indice.isValid() && rol == Qt::EditRole ? GetCampoEditado(indice.column()) : nullptr;
    if (!campo)
        return false;
    // From here on m_editada is set, since PideEdicion says yes only with a record under edit.
    if (!PideEdicion(indice))
        return false;
    const int i = m_editada->GetRegistro()->GetDiseno().PosicionCampo(campo->GetIdentificador());
    const bool escrito = Puerta([&] {
        if (GetTipoCampo(campo) == tcNumerico) {
            // As a text: a double would lose digits.
            ZCDecimal numero;
            numero.setFromString(valor.toString());
            m_editada->SetCampo(i, ZCDato(numero));
        } else if (valor.type() == QVariant::Image) {
            m_editada->SetCampo(i, valor.value<QImage>());
        } else {
            m_editada->SetCampo(i, valor.isValid() ? ConLaOtraMitad(valor, m_editada->GetValorCampo(i))
                                                   : ZCDato(QString()));
        }
    });
    // Called after a failed write too, so that the row shows what the record holds.
    ValorEscrito();
    return escrito;
}
