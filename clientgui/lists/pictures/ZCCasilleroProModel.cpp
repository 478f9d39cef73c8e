/*
 * Lays the records of a list out on a grid with m_numero places across each line, where a line is
 * a row, or a column if the view scrolls sideways. The records stay in the processor; the model
 * holds only the direction and the count, and works out cells and positions from them. Whatever
 * changes either of them, or the list, goes between beginResetModel and endResetModel, so views
 * then lose their selection and current cell.
 */
#include "clientgui/lists/pictures/ZCCasilleroProModel.h"

#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Casillero.h"
#include "core/kinds/Formulario.h"
#include "core/store/ZCMapEstibador.h"

void ZCCasilleroProModel::Init(ZCProcesadorListaClient* procesador)
{
    beginResetModel();
    m_procesador = procesador;
    m_casillero = procesador->m_pMOMain;
    m_horizontal = GetBarraScrollCasillero(m_casillero) == scrHorizontal;
    int numero = 0;
    if (TieneFormulaColumnasCasillero(m_casillero))
        Puerta([&] {
            numero = procesador->CalcularFormula(GetFormulaColumnasCasillero(m_casillero)).GetValor().toInt32();
        });
    // Without a formula numero is still 0, so the count follows the room. m_numero is never below
    // 1, because GetLineas and GetIndex divide by it.
    m_automatico = numero < 1;
    m_numero = qMax(1, numero);
    endResetModel();
}

void ZCCasilleroProModel::Reinit()
{
    beginResetModel();
    endResetModel();
}

ZCProcesadorListaClient* ZCCasilleroProModel::onPartir(unsigned int posicion)
{
    // The -1 of an empty place arrives here as the largest unsigned number and is turned away.
    if (!m_procesador || posicion > m_procesador->GetTabladir().count())
        return nullptr;
    auto* resto = qobject_cast<ZCProcesadorListaClient*>(m_procesador->DuplicarProcesador());
    beginResetModel();
    resto->SetTabladir(m_procesador->Partir(posicion));
    endResetModel();
    return resto;
}

int ZCCasilleroProModel::Caben(const QSize& sitio) const
{
    const ZCMapObjeto* formulario =
        m_casillero ? GetEstibador()->GetObjeto(moFormulario, GetFormularioCasillero(m_casillero)) : nullptr;
    if (!formulario || !m_automatico)
        return m_numero;
    // Only the side that lies across the lines counts. With forms 200 wide, a width of 640 holds 3
    // and a width of 150 still gets 1.
    const int suyo = m_horizontal ? GetAltoFormulario(formulario) : GetAnchoFormulario(formulario);
    return suyo < 1 ? m_numero : qMax(1, (m_horizontal ? sitio.height() : sitio.width()) / suyo);
}

bool ZCCasilleroProModel::RecalcularFilasColumnas(const QSize& sitio)
{
    const int numero = Caben(sitio);
    if (numero == m_numero)
        return false;
    beginResetModel();
    m_numero = numero;
    endResetModel();
    return true;
}

void ZCCasilleroProModel::SetHorizontal(bool horizontal, const QSize& sitio)
{
    if (horizontal == m_horizontal)
        return;
    beginResetModel();
    // Caben reads the direction, so this has to come first.
    m_horizontal = horizontal;
    m_numero = Caben(sitio);
    endResetModel();
}

void ZCCasilleroProModel::SetNumeroColsOrRows(int numero)
{
    if (numero < 0)
        return;
    beginResetModel();
    m_automatico = !numero;
    m_numero = qMax(1, numero);
    endResetModel();
}

int ZCCasilleroProModel::GetLineas() const
{
    const int fichas = m_procesador ? int(m_procesador->GetTabladir().count()) : 0;
    // Rounds up: 10 records at 4 to a line give 13 / 4 = 3 lines, and no records give 3 / 4 = 0.
    return (fichas + m_numero - 1) / m_numero;
}

int ZCCasilleroProModel::GetPosicion(const QModelIndex& indice) const
{
    if (!indice.isValid() || !m_procesador)
        return -1;
    // With 4 to a line, row 2 and column 1 is position 9; sideways, that is row 1 and column 2. If
    // there are 10 records, the last two cells of that line answer -1.
    const int posicion =
        m_horizontal ? m_numero * indice.column() + indice.row() : m_numero * indice.row() + indice.column();
    return unsigned(posicion) < m_procesador->GetTabladir().count() ? posicion : -1;
}

QModelIndex ZCCasilleroProModel::GetIndex(int posicion) const
{
    if (posicion < 0)
        return {};
    const int linea = posicion / m_numero, lugar = posicion % m_numero;
    return m_horizontal ? index(lugar, linea) : index(linea, lugar);
}

int ZCCasilleroProModel::rowCount(const QModelIndex& padre) const
{
    // Sideways, an empty list would otherwise still have m_numero rows.
    return padre.isValid() || !GetLineas() ? 0 : m_horizontal ? m_numero : GetLineas();
}

int ZCCasilleroProModel::columnCount(const QModelIndex& padre) const
{
    return padre.isValid() ? 0 : m_horizontal ? GetLineas() : m_numero;
}

QVariant ZCCasilleroProModel::data(const QModelIndex& indice, int rol) const
{
    const int posicion = rol == Qt::AccessibleTextRole ? GetPosicion(indice) : -1;
    if (posicion < 0)
        return {};
    QString nombre;
    Puerta([&] {
        ZCClientFicha* ficha = m_procesador->GetClientFicha();
        if (ficha->LeerFromCache(m_procesador->GetTabladir().at(unsigned(posicion))))
            ficha->GetCampo(ficha->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario("NAME")), nombre);
    });
    return nombre;
}

#include "moc_ZCCasilleroProModel.cpp"
