#include "basegui/grid/Grid.h"
#include "clientgui/grids/ZCPVControlTitanGrid.h"
#include "clientgui/grids/ZCTitanGridModel.h"
#include "clientgui/grids/delegates/EditorCampoTitan.h"
#include "clientgui/lists/EdicionFicha.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/TitanCol.h"

#include <QApplication>
#include <QKeyEvent>
#include <QTimer>

using namespace Qtitan;

// Editing in the cells: when the row is stored, or dropped.

ZCClientFicha* ZCPVControlTitanGrid::GetFichaCliente() const { return m_edicion->GetFicha(); }
ZCFicha* ZCPVControlTitanGrid::GetFichaEnEdicion() { return m_edicion->GetFicha(); }
void ZCPVControlTitanGrid::FichaEnEdicionCambiada() { m_modelo->RepintaFichaEnEdicion(); }

void ZCPVControlTitanGrid::PonEditores()
{
    constexpr int siempre = EatingKeyEvents - 1; // whatever somebody does in the cell
    GridTableView* vista = m_rejilla->rootView();
    for (int i = 0; i < m_modelo->columnCount(); ++i) {
        GridTableColumn* columna = vista->getColumn(i);
        const ZCMapObjeto* objeto = m_modelo->GetResuelta(i)->objeto;
        if (GetEditorTitanCol(objeto) == edtNinguno)
            continue;
        columna->editorRepository()->setEditorActivationPolicy(
            GetEditorAlwaysShowTitanCol(objeto) ? siempre : GetEditorFocusPolicyTitanCol(objeto));
        columna->editorRepository()->setAutoSelect(GetEditorAutoSelectTitanCol(objeto));
        if (columna->editorType() != EditorDelegate && columna->editorType() != EditorCheckBox)
            columna->editorRepository()->setDelegate(new EditorCampoTitan(*this));
    }
    connect(m_modelo, &ZCTitanGridModel::pideEditar, this,
            [this](int fila, bool* acepta) { *acepta = PreparaEdicion(fila); });
}

bool ZCPVControlTitanGrid::Emite(EMISignalEventoConnect signal)
{
    bool acepta = true;
    emit signalPVC(signal, m_rejilla, &acepta);
    return acepta;
}

void ZCPVControlTitanGrid::EditaColumna(const ZCIdentificadorPrimario& columna)
{
    for (int i = 0; i < m_modelo->columnCount(); ++i)
        if (m_modelo->GetResuelta(i)->objeto->GetIdentificador() == columna)
            m_rejilla->rootView()->setFocusedColumnIndex(i, {}, F2Key);
}

bool ZCPVControlTitanGrid::PreparaEdicion(int fila)
{
    const zdir dir = m_modelo->GetDir(fila);
    if (dir && EstaEditando() && m_edicion->GetDir() == dir)
        return true;
    const QPointer<ZCPVControlTitanGrid> vive(this);
    if (!dir || !AceptaEdicion() || !vive || !m_edicion->Abre(dir))
        return false;
    const bool acepta = Emite(sgEdicionIniciada);
    if (!vive || !EstaEditando())
        return false;
    if (acepta)
        m_modelo->SetFichaEnEdicion(m_edicion->GetFicha());
    else
        m_edicion->Suelta();
    return acepta;
}

void ZCPVControlTitanGrid::SueltaEdicion()
{
    m_modelo->SetFichaEnEdicion(nullptr);
    m_edicion->Suelta();
}

bool ZCPVControlTitanGrid::AceptaEdicion()
{
    if (!EstaEditando())
        return true;
    if (m_cerrando)
        return false;
    const QPointer<ZCPVControlTitanGrid> vive(this);
    m_cerrando = true;
    m_rejilla->rootView()->endEdit(true);
    const bool acepta = vive && EstaEditando() && Emite(sgEdicionAceptada);
    const bool guardada = acepta && vive && EstaEditando() && m_edicion->Guarda();
    if (!vive)
        return false;
    m_cerrando = false;
    if (guardada)
        SueltaEdicion();
    return guardada;
}

void ZCPVControlTitanGrid::CancelaEdicion()
{
    if (!EstaEditando() || m_cerrando)
        return;
    const QPointer<ZCPVControlTitanGrid> vive(this);
    m_cerrando = true;
    const bool acepta = Emite(sgEdicionCancelada);
    if (!vive)
        return;
    m_cerrando = false;
    if (acepta)
        SueltaEdicion();
}

void ZCPVControlTitanGrid::keyPressEvent(QKeyEvent* tecla)
{
    if (tecla->key() == Qt::Key_Escape && EstaEditando())
        CancelaEdicion();
    else
        ZCPVControlLista::keyPressEvent(tecla);
}
