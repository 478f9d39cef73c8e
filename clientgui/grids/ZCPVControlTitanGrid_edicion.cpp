/*
 * Carries one record at a time through editing in the cells of the grid. PreparaEdicion and
 * NuevaEnLinea open a copy in m_edicion and hand it to the model, GuardaFila stores it, and
 * CancelaEdicion and SueltaEdicion let it go. VuelveAEditar takes people back to a cell when the
 * row may not be left. The events emitted on the way may end the edit themselves, so EstaEditando
 * is asked again after them before m_edicion is used. Views that stand in cells are asked before
 * the row is.
 */
#include "basegui/grid/Grid.h"
#include "clientgui/grids/ZCPVControlTitanGrid.h"
#include "clientgui/grids/ZCTitanGridModel.h"
#include "clientgui/lists/EdicionFicha.h"
#include "clientgui/lists/EditorCampo.h"
#include "clientgui/runner/RespuestasAlCerrar.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/TitanCol.h"
#include "core/process/ZCProcesadorFicha.h"
#include "devgui/shell/ZCEsperaServidor.h"

#include <QApplication>
#include <QKeyEvent>

#include <utility>

using namespace Qtitan;

// Editing in the cells: when the row is stored, or dropped.

void ZCPVControlTitanGrid::FichaEnEdicionCambiada() { m_modelo->RepintaFichaEnEdicion(); }

void ZCPVControlTitanGrid::EditaColumna(const ZCIdentificadorPrimario& columna)
{
    // The identifier compared is that of the column's object, not that of the field it edits.
    for (int i = 0; i < m_modelo->columnCount(); ++i)
        if (m_modelo->GetResuelta(i)->objeto->GetIdentificador() == columna)
            m_rejilla->rootView()->setFocusedColumnIndex(i, {}, F2Key);
}

bool ZCPVControlTitanGrid::PreparaEdicion(int fila)
{
    // Another cell of the same row goes on with the same copy, so what has been typed in it stays.
    if (EstaEditando() && m_modelo->GetFilaEnEdicion() == fila)
        return true;
    const zdir dir = m_modelo->GetDir(fila);
    // The order matters: the row left behind has to be accepted before Abre takes the next record,
    // as m_edicion holds one at a time. A row without a record has dir 0 and stops here.
    if (!dir || !AceptaEdicion() || !m_edicion->Abre(dir))
        return false;
    // The event may refuse, and then the copy is dropped, or end the edit, and then there is
    // nothing left to drop. The model gets the copy after that, so a refused edit is not shown in
    // the cells.
    const bool acepta = Emite(sgEdicionIniciada);
    if (!EstaEditando())
        return false;
    if (acepta)
        m_modelo->SetFichaEnEdicion(m_edicion->GetFicha());
    else
        m_edicion->Suelta();
    return acepta;
}

int ZCPVControlTitanGrid::GetPrimeraEditable(int fila) const
{
    return m_rejilla->rootView()->GetColumnaEditable(-1, 1, fila);
}

bool ZCPVControlTitanGrid::SeEscribeEnLinea() const
{
    for (int i = 0; i < m_modelo->columnCount(); ++i)
        if (m_modelo->EsEditable(i))
            return true;
    return false;
}

// Takes the values from a record that is already in the group: that of the focused row or, on the
// row of a group, the first one of the group. It is read through a processor of its own, apart
// from that of the list.
void ZCPVControlTitanGrid::PonEnSuGrupo(ZCFicha& nueva) const
{
    const GridTableView* vista = m_rejilla->rootView();
    const GridRow* fila = vista->focusedRow();
    QList<GridTableColumn*> columnas = vista->GetColumnasDeGrupo();
    if (!fila || columnas.isEmpty())
        return;
    int actual = fila->modelRowIndex();
    if (actual < 0) { // on a group: what its records have in common
        // Levels count from 0. On a group of level 1 in a grid grouped by three columns, mid(0, 2)
        // keeps the first two, since the records inside may differ in the third.
        const GridModelController::DatosGrupo& grupo = vista->modelController()->GetGrupo(fila->n);
        actual = vista->modelController()->GetRegistros().value(grupo.primera, -1);
        columnas = columnas.mid(0, grupo.nivel + 1);
    }
    const std::unique_ptr<ZCProcesadorFicha> procesador(GetLista()->CrearProcesadorFichaMismaTabla());
    ZCFicha& suya = *procesador->GetFicha();
    if (!suya.Leer(m_modelo->GetDir(actual)))
        return;
    const ZCDisenoTabla::Puntero diseno = nueva.GetRegistro()->GetPunteroDiseno();
    nueva.CambiaJuntos([&] {
        for (const GridTableColumn* columna : qAsConst(columnas)) {
            const ZCMapObjeto* campo =
                m_modelo->EsEditable(columna->index()) ? m_modelo->GetCampoEditado(columna->index()) : nullptr;
            const int i = campo ? diseno->PosicionCampo(campo->GetIdentificador()) : -1;
            // Left out are columns that cannot be edited, fields that the table of the new record
            // does not have (position -1) and fields that already hold something.
            if (i < 0 || !nueva.IsEmpty(i))
                continue;
            // A link to a master is handed over as the record it points to, not as a plain value.
            // Without a master the field stays empty.
            if (diseno->GetCampo(i).enlace == cpMaestro) {
                if (ZCFicha* maestro = suya.TicarMaestro(campo->GetIdentificador()))
                    nueva.SetMaestro(i, maestro);
            } else {
                ZCDato valor;
                suya.GetCampo(i, valor);
                nueva.SetCampo(i, valor);
            }
        }
    });
}

void ZCPVControlTitanGrid::NuevaEnLinea()
{
    // A request that comes while a row is being let go is noted here and turned away by the next
    // test. At other times the note is cleared.
    m_pideOtra = m_cerrando;
    // AceptaEdicion comes after the plain tests because it may store the row under edit, which
    // must not happen for a request that is refused anyway.
    if (!SeEscribeEnLinea() || m_cerrando || SeEscribeNueva() || !AceptaEdicion() ||
        !m_edicion->AbreNueva([this](ZCFicha& nueva) { PonEnSuGrupo(nueva); }))
        return;
    const bool acepta = Emite(sgEdicionIniciada);
    if (!EstaEditando())
        return;
    if (!acepta) {
        m_edicion->Suelta();
        return;
    }
    GridModelController* control = m_rejilla->rootView()->modelController();
    // Switched on just around the call that brings in the new row, and off again at once, so that
    // rows arriving later are treated as usual.
    control->SetMuestraNuevas(true);
    m_modelo->SetFichaEnEdicion(m_edicion->GetFicha(), true);
    control->SetMuestraNuevas(false);
    // Without an editable column the answer may be negative, which VuelveAEditar would take for
    // the column of the last editor. Hence at least 0.
    VuelveAEditar(qMax(0, GetPrimeraEditable(m_modelo->GetFilaEnEdicion())));
}

// Puts people back into the row under edit; a negative column means the one where the editor is or
// was. It runs later, so the edit, the visibility and the place of the row are looked up then and
// not now.
void ZCPVControlTitanGrid::VuelveAEditar(int columna)
{
    // The grid may be in the middle of going to another row.
    ZCEsperaServidor::Despues(this, [this, columna] {
        // Who has gone on to another view types there.
        if (!EstaEditando() || !isVisible())
            return;
        GridTableView* vista = m_rejilla->rootView();
        // A new filter or a closed group hides it, and nobody could mend it there.
        vista->modelController()->Descubre(m_modelo->GetFilaEnEdicion());
        const int fila = vista->FilaDeModelo(m_modelo->GetFilaEnEdicion());
        if (fila < 0)
            return;
        // An editor that is still open is kept as it is, instead of being opened anew over what
        // was typed.
        if (columna < 0 && GetEditor()) {
            SigueDondeEstaba(GetEditor());
            return;
        }
        // The row goes first, since moving there may end the edit. Scrolling and opening the
        // editor come after that has been checked.
        vista->setFocusedRowIndex(fila, {}, 0);
        if (!EstaEditando())
            return;
        const int destino = columna < 0 ? GetColumnaDelEditor() : columna;
        vista->scrollTo(m_modelo->index(m_modelo->GetFilaEnEdicion(), destino));
        vista->setFocus(Qt::OtherFocusReason);
        vista->EditaCelda(destino);
    });
}

void ZCPVControlTitanGrid::SueltaEdicion()
{
    // When a new row goes, people come to another one. That does not store what they have given up.
    const bool antes = std::exchange(m_cerrando, true);
    // The model lets go of the copy before m_edicion does, so it is not left pointing to a record
    // that is gone.
    m_modelo->SetFichaEnEdicion(nullptr);
    // The former value comes back, not false, because the call may come from within another
    // closing.
    m_cerrando = antes;
    m_edicion->Suelta();
}

bool ZCPVControlTitanGrid::AceptaEdicion() { return PuedenIrseVistasFijas() && ZCPVControlCeldas::AceptaEdicion(); }

bool ZCPVControlTitanGrid::PreguntaSiCierra(RespuestasAlCerrar& respuestas)
{
    return PuedenIrseVistasFijas(respuestas) && ZCPVControlCeldas::PreguntaSiCierra(respuestas);
}

// True means that the row may be left: it was stored, or it was a new one that nobody had touched.
// False means that it was refused or that the edit ended on the way.
bool ZCPVControlTitanGrid::GuardaFila()
{
    GridTableView* vista = m_rejilla->rootView();
    // The open editor ends before HaCambiado and Guarda look at the copy.
    vista->endEdit(true);
    if (!EstaEditando())
        return false;
    const bool nueva = m_edicion->EsNueva();
    if (nueva && !m_edicion->HaCambiado()) {
        SueltaEdicion();
        return true;
    }
    const bool acepta = m_edicion->Avisa(sgEdicionAceptada);
    if (!EstaEditando())
        return false;
    const bool guardada = acepta && m_edicion->Guarda();
    if (!guardada) {
        int columna = -1;
        // The column is looked for when Guarda failed, as that names a field. If the event
        // refused, or no column shows the field, columna stays at -1.
        for (int i = 0; acepta && i < m_modelo->columnCount(); ++i) {
            const ZCMapObjeto* campo = m_modelo->GetCampoEditado(i);
            if (campo && campo->GetIdentificador() == m_edicion->GetCampoRechazado())
                columna = i;
        }
        Rechaza(columna);
        return false;
    }
    RefrescaForma();
    if (!nueva) {
        SueltaEdicion();
        return true;
    }
    // It stays current, unless people are on their way to another row.
    const zdir dir = m_edicion->GetFicha()->GetDir();
    // Asked before NuevaGuardada, which changes the row under edit; dir is likewise taken before
    // Suelta drops the copy.
    const bool actual = vista->currentIndex().row() == m_modelo->GetFilaEnEdicion();
    vista->modelController()->SetMuestraNuevas(true);
    const int fila = m_modelo->NuevaGuardada(dir);
    vista->modelController()->SetMuestraNuevas(false);
    m_edicion->Suelta();
    if (actual)
        SelectDir(GetLista()->GetTabladir().at(unsigned(fila)));
    emit tabladirChanged();
    return true;
}

// Does nothing while a row is already being let go. If the event refuses, the edit goes on in the
// cell where it was.
void ZCPVControlTitanGrid::CancelaEdicion()
{
    if (!EstaEditando() || m_cerrando)
        return;
    m_soltando = true;
    const bool acepta = Emite(sgEdicionCancelada);
    m_soltando = false;
    if (!EstaEditando())
        return;
    if (acepta)
        SueltaEdicion();
    else
        VuelveAEditar(-1);
}

void ZCPVControlTitanGrid::PonVistasFijas()
{
    GridTableView* vista = m_rejilla->rootView();
    const int fila = vista->focusedRow() ? vista->focusedRow()->modelRowIndex() : -1;
    // The list is emptied before the views close, so whatever runs meanwhile does not find cells
    // that are on their way out.
    const QList<QPersistentModelIndex> antes = std::exchange(m_vistasFijas, {});
    for (const QPersistentModelIndex& celda : antes)
        if (celda.isValid())
            vista->closePersistentEditor(celda);
    // The record is asked for in each round because opening a view may change the rows. A cell
    // that is no longer valid after that ends the work.
    for (int i = 0; m_modelo->GetDir(fila) && i < m_modelo->columnCount(); ++i) {
        const ZCMapObjeto* columna = m_modelo->GetResuelta(i)->objeto;
        if (GetEditorTitanCol(columna) != edtVistaDeDatos || !GetEditorAlwaysShowTitanCol(columna))
            continue;
        const QPersistentModelIndex celda(m_modelo->index(fila, i));
        vista->openPersistentEditor(celda);
        if (!celda.isValid())
            return;
        m_vistasFijas << celda;
    }
}

bool ZCPVControlTitanGrid::PuedenIrseVistasFijas()
{
    RespuestasAlCerrar respuestas;
    // Cumple is reached when all views have agreed; one refusal leaves the answers gathered so far
    // without effect.
    return PuedenIrseVistasFijas(respuestas) && respuestas.Cumple();
}

bool ZCPVControlTitanGrid::PuedenIrseVistasFijas(RespuestasAlCerrar& respuestas)
{
    // Goes through a copy, as the questions may lead to PonVistasFijas, which replaces the list.
    const QList<QPersistentModelIndex> celdas = m_vistasFijas;
    for (const QPersistentModelIndex& celda : celdas) {
        auto* vista = celda.isValid() ? qobject_cast<ZCPVControl*>(m_rejilla->rootView()->indexWidget(celda)) : nullptr;
        if (vista && !vista->PreguntaSiCierra(respuestas))
            return false;
    }
    return !GetVistaAbierta() || GetVistaAbierta()->PreguntaSiCierra(respuestas);
}

ZCPVControl* ZCPVControlTitanGrid::GetVistaAbierta() const
{
    const QModelIndex actual = m_rejilla->rootView()->currentIndex();
    // The fixed views are left out because PuedenIrseVistasFijas has already asked them one by
    // one.
    return m_vistasFijas.contains(actual) ? nullptr
                                          : qobject_cast<ZCPVControl*>(m_rejilla->rootView()->indexWidget(actual));
}

bool ZCPVControlTitanGrid::PuedeIrseVistaAbierta() { return !GetVistaAbierta() || GetVistaAbierta()->PuedeCerrarse(); }
