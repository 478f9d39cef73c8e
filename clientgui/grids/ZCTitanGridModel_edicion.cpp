#include "clientgui/grids/ZCTitanGridModel.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Campo.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/TitanCol.h"

// The record under edit in its row.

void ZCTitanGridModel::SetFichaEnEdicion(ZCClientFicha* ficha)
{
    const zdir dir = ficha ? ficha->GetDir() : m_editada ? m_editada->GetDir() : 0;
    m_editada = ficha;
    Olvida();
    const int fila = dir ? m_procesador->GetTabladir().LocalizarDir(dir) : -1;
    if (fila >= 0)
        emit dataChanged(index(fila, 0), index(fila, columnCount() - 1));
}

void ZCTitanGridModel::RepintaFichaEnEdicion()
{
    if (m_editada)
        SetFichaEnEdicion(m_editada);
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
    const ColumnaResuelta* columna = indice.isValid() ? GetResuelta(indice.column()) : nullptr;
    if (!columna || GetEditorTitanCol(columna->objeto) == edtNinguno || columna->cuerpo.ruta.isEmpty())
        return base;
    // Of a linked record only its name can be written, which chooses another one.
    const int partes = columna->cuerpo.formula.GetTextoCompacto().count(QLatin1Char('.')) + 1;
    const bool nombre = columna->cuerpo.especial == 1 || (!columna->cuerpo.especial && columna->cuerpo.campo &&
                                                          EsCampoAlfabetico(GetTipoCampo(columna->cuerpo.campo)));
    return partes == 1 || (partes == 2 && nombre) ? base | Qt::ItemIsEditable : base;
}

bool ZCTitanGridModel::setData(const QModelIndex& indice, const QVariant& valor, int rol)
{
    const ZCMapObjeto* campo = indice.isValid() && rol == Qt::EditRole ? GetCampoEditado(indice.column()) : nullptr;
    if (!campo)
        return false;
    bool acepta = false;
    emit pideEditar(indice.row(), &acepta);
    if (!acepta || !m_editada || m_editada->GetDir() != GetDir(indice.row()))
        return false;
    const int i = m_editada->GetRegistro()->GetDiseno().PosicionCampo(campo->GetIdentificador());
    const bool escrito = Puerta([&] {
        if (GetTipoCampo(campo) == tcNumerico) {
            // As a text: a double would lose digits.
            ZCDecimal numero;
            numero.setFromString(valor.toString());
            m_editada->SetCampo(i, ZCDato(numero));
        } else {
            m_editada->SetCampo(i, valor);
        }
    });
    RepintaFichaEnEdicion();
    return escrito;
}
