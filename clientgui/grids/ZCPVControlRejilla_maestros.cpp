/*
 * Runs orders on the record to which a cell of the row under edit links, and keeps the row in step
 * afterwards. The three slots differ only in the function they hand to OrdenaMaestro, which runs
 * it, opens the editor again and reports a changed link as a typed one. FilaCambiada works from
 * the other side: when the row has changed, it clears links that no longer fit. The last two
 * methods create the menus of the columns and recognise their actions. The first four depend on an
 * edit in progress.
 */
#include "clientgui/forms/MaestroDeCampo.h"
#include "clientgui/forms/lookup/ZBoundFieldEdit.h"
#include "clientgui/grids/ZCPVControlRejilla.h"
#include "clientgui/grids/ZCRejillaModel.h"
#include "clientgui/lists/EdicionFicha.h"
#include "clientgui/lists/EditorCampo.h"
#include "clientgui/runner/OrdenesDeLista.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Columna.h"
#include "core/kinds/EventoConnect.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/widgets/ZCMapRejillaTableView.h"

#include <QMenu>

// The records to which the cells of the row under edit link, and the menus of its editors.

void ZCPVControlRejilla::onMaestroAlta(const ZCIdentificadorPrimario& campo, const ZCIdentificadorTotal& objeto)
{
    OrdenaMaestro(DaDeAltaMaestro, campo, objeto);
}

void ZCPVControlRejilla::onMaestroEdicion(const ZCIdentificadorPrimario& campo, const ZCIdentificadorTotal& objeto)
{
    OrdenaMaestro(EditaMaestro, campo, objeto);
}

void ZCPVControlRejilla::onMaestroLocalizar(const ZCIdentificadorPrimario& campo, const ZCIdentificadorTotal& objeto)
{
    OrdenaMaestro(LocalizaMaestro, campo, objeto);
}

void ZCPVControlRejilla::OrdenaMaestro(OrdenMaestro orden, const ZCIdentificadorPrimario& campo,
                                       const ZCIdentificadorTotal& objeto)
{
    if (!EstaEditando()) {
        DiQueFalta(tr("Empiece antes a escribir en la fila cuyo maestro busca."));
        return;
    }
    Puerta([&] {
        // The column is noted before the order runs, because the editor does not survive the
        // dialog. With -1 no editor was open, and none is opened at the end.
        const int editada = GetEditor() ? m_tabla->currentIndex().column() : -1;
        const std::unique_ptr<ZCProcesadorFicha> origen(GetLista()->CrearProcesadorFichaMismaTabla());
        // The order starts from the record as it stands in the row, with what has been written
        // there so far.
        origen->SetFichaDeTrabajo(m_edicion->GetFicha());
        const auto enlazada = [&] {
            ZCFicha& ficha = *m_edicion->GetFicha();
            return ficha.GetValorCampo(ficha.GetRegistro()->GetDiseno().PosicionCampo(campo)).GetTexto();
        };
        const QString antes = enlazada();
        const bool cambiada = orden(*this, *origen, *m_edicion->GetFicha(), campo, objeto);
        // The edit can end while the order runs, so nothing of m_edicion or of the row may be read
        // before this is asked again.
        if (!EstaEditando())
            return;
        if (cambiada)
            m_modelo->RepintaFichaEnEdicion();
        // The dialog has closed the editor.
        if (editada >= 0)
            AbreEditor(m_modelo->GetFilaEnEdicion(), editada);
        QWidget* editor = GetEditor();
        if (!cambiada)
            return;
        const ZCIdentificadorPrimario abierta(editor ? editor->objectName() : QString());
        ZCIdentificadorPrimario suya;
        // One pass refreshes the open editor and looks for the column that edits campo. The first
        // such column is kept unless the one with the open editor edits it too: with columns 2 and
        // 5 both on campo and the editor in 5, suya ends as column 5.
        for (int i = 0; i < m_modelo->columnCount(); ++i) {
            const ZCIdentificadorPrimario& columna = m_modelo->GetObjetoColumna(i)->GetIdentificador();
            const ZCMapObjeto* editado = m_modelo->GetCampoEditado(i);
            if (editor && columna == abierta)
                MuestraEnEditorCampo(editor, *m_edicion->GetFicha(), editado);
            if (editado && editado->GetIdentificador() == campo && (suya.IsEmpty() || columna == abierta))
                suya = columna;
        }
        // The same follows as from another one that is typed.
        if (!suya.IsEmpty() && enlazada() != antes)
            m_edicion->Avisa(sgValueChanged, suya);
    });
}

/// What is chosen below another one, as a town below its province, goes with that.
void ZCPVControlRejilla::FilaCambiada(const ZCRegistro& antes)
{
    // EstaEditando is asked again for each column, because whoever receives the notice of an
    // earlier one could end the edit.
    for (int i = 0; EstaEditando() && i < m_modelo->columnCount(); ++i) {
        const ZCMapObjeto* columna = m_modelo->GetObjetoColumna(i);
        if (GetSubObjetos(columna, moSubindexador).isEmpty())
            continue;
        bool vaciada = false;
        Puerta([&] {
            ZCClientFicha& ficha = *m_edicion->GetFicha();
            // The field is first tied to a copy with the former values, where RecuerdaDonde takes
            // note, and then to the current record, where VaciaSiNoEsta decides. The copy is
            // declared before enlace, so it outlives it.
            ZCClientFicha vieja(ficha);
            *vieja.GetRegistro() = antes;
            ZBoundFieldEdit enlace(nullptr);
            enlace.Init(columna, GetLista());
            enlace.SetFicha(&vieja);
            enlace.RecuerdaDonde();
            enlace.SetFicha(&ficha);
            vaciada = enlace.VaciaSiNoEsta();
            if (vaciada)
                enlace.GetFichaMaestro(&ficha);
        });
        if (!vaciada)
            continue;
        m_modelo->RepintaFichaEnEdicion();
        m_edicion->Avisa(sgValueChanged, columna->GetIdentificador());
    }
}

bool ZCPVControlRejilla::EsDeMenuDeCelda(QAction* accion) const
{
    // An action knows all the widgets it was added to, so being in one column menu is enough, even
    // if it is in other menus as well.
    const QList<QWidget*> donde = accion->associatedWidgets();
    return std::any_of(m_menusDeColumna.cbegin(), m_menusDeColumna.cend(),
                       [&donde](QMenu* menu) { return donde.contains(menu); });
}

void ZCPVControlRejilla::CreaMenusDeColumna()
{
    // The menus are stored by column object and not by number. A column without a menu gets no
    // entry.
    for (int i = 0; i < m_modelo->columnCount(); ++i) {
        const ZCMapObjeto* columna = m_modelo->GetObjetoColumna(i);
        const ZCMapObjeto* menu = GetTipoMenuEdicionCuerpoColumna(columna) == mecNinguno
                                      ? nullptr
                                      : GetEstibador()->GetObjeto(moMenu, GetMenuEdicionCuerpoColumna(columna));
        if (menu)
            m_menusDeColumna.insert(columna, CreateMenu(menu));
    }
}
