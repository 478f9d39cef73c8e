/*
 * Carries out the commands on lines: add, insert, delete, switch on and off, breakpoints,
 * clipboard and print. Adding, deleting, switching and pasting each open a PasoEdicion, stop if it
 * is refused, and announce the change so that other views can follow. A reload, as after an undo,
 * replaces the objects of all lines: PreparaRecarga keeps place and breakpoints before it, and
 * TrasRecarga puts the breakpoints back on the new lines.
 */
#include "basegui/app/ZCAction.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/Trigger.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/ImprimeListado.h"
#include "devgui/editors/LugarArbol.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"
#include "devgui/pickers/ZCPortaPapelesMap.h"
#include "devgui/process/ListadoProceso.h"
#include "devgui/process/ZCInstruccionesTreeView.h"
#include "devgui/process/ZCMapInstruccionEditor.h"
#include "devgui/process/ZCMapInstruccionesEditView.h"
#include "devgui/process/ZCMapInstruccionesModel.h"

#include <algorithm>

// What people do with lines.

QList<ZCMapObjeto*> ZCMapInstruccionesEditView::GetSeleccionadas() const
{
    QList<ZCMapObjeto*> objetos;
    m_modelo->GetMapObjetos(m_arbol->selectionModel()->selectedIndexes(), objetos, false);
    return objetos;
}

void ZCMapInstruccionesEditView::NuevaLinea(const QAction* accion, const QModelIndex& hermana, int posicion)
{
    // Lives to the end of the method, so that all that follows belongs to one undo step.
    const PasoEdicion paso(m_undoStack, m_objeto, accion->text());
    if (!paso)
        return;
    const ZCMapObjeto* junto = m_modelo->GetInstruccion(hermana);
    // Made before the line exists and told of it by SetNuevo. Declared after the step, it is
    // destroyed before it, while the step is still open.
    Anuncio anuncio = Anuncio::Insercion(junto ? junto->GetObjetoPadre() : m_objeto.data(), moInstruccion, this);
    ZCMapObjeto* nueva = junto ? m_modelo->NewInstruccionHermana(hermana, posicion) : m_modelo->NewInstruccion();
    anuncio.SetNuevo(nueva);
    Select(nueva);
}

void ZCMapInstruccionesEditView::OnNuevaInstruccion() { NuevaLinea(m_nueva, m_arbol->currentIndex(), -1); }

void ZCMapInstruccionesEditView::OnInsertaInstruccion()
{
    const QModelIndex actual = m_arbol->currentIndex();
    // The new line takes the row of the current one and pushes it down: with row 3 current, the
    // new line gets row 3 and the former goes to 4.
    if (actual.isValid())
        NuevaLinea(m_insertar, actual, actual.row());
    else
        OnNuevaInstruccion();
}

void ZCMapInstruccionesEditView::OnDeleteObjetoSelect()
{
    const QList<ZCMapObjeto*> lineas = GetSeleccionadas();
    if (lineas.isEmpty())
        return;
    const PasoEdicion paso(m_undoStack, m_objeto, m_borrar->text());
    if (!paso)
        return;
    // Before anything goes, or the panel would still hold text typed for a line that no longer
    // exists.
    m_panel->Suelta();
    // The line to select afterwards. It may be marked too and deleted in the next round, which
    // clears a QPointer. With B and C marked among A to D, the first round picks C and the second
    // D.
    QPointer<ZCMapObjeto> elegir;
    for (ZCMapObjeto* linea : lineas) {
        const QModelIndex index = m_modelo->GetIndexInstruccion(linea);
        // Asked before the deletion, after which the index no longer tells where the line was.
        elegir = m_modelo->GetInstruccion(index.siblingAtRow(index.row() + 1));
        const Anuncio anuncio = Anuncio::Borrado(linea, this);
        if (!m_modelo->DeleteMapObjeto(index))
            elegir = linea; // emptied, as the only one of its block
    }
    // Nothing follows when the last line of a block goes; then whatever the tree has made current
    // is selected, and without any line the panel is emptied.
    if (elegir)
        Select(elegir);
    else if (m_arbol->currentIndex().isValid())
        Select(m_arbol->currentIndex());
    else
        OnChangeSelection(QModelIndex());
    ActualizaPuntos();
}

void ZCMapInstruccionesEditView::OnActivaDesactivaInstruccion()
{
    const QList<ZCMapObjeto*> lineas = GetSeleccionadas();
    if (lineas.isEmpty())
        return;
    const PasoEdicion paso(m_undoStack, m_objeto, m_activar->text());
    if (!paso)
        return;
    // Switches on only if every marked line is off. Of two active lines and one inactive, all
    // three are switched off; the next call finds all off and switches them on.
    const bool activa = std::all_of(lineas.begin(), lineas.end(), GetDesactivadaInstruccion);
    for (ZCMapObjeto* linea : lineas) {
        const Anuncio anuncio = Anuncio::Modificacion(linea, Instruccion_Desactivada, this);
        m_modelo->ActivaInstruccion(m_modelo->GetIndexInstruccion(linea), activa);
    }
}

// Breakpoints

void ZCMapInstruccionesEditView::ActualizaPuntos() { m_quitarPuntos->setEnabled(m_modelo->hasBreakPoints()); }

void ZCMapInstruccionesEditView::onClickedInstruccion(const QModelIndex& index)
{
    // The other columns have no breakpoint. F9 comes this way as well, with the current index
    // moved to colPunto.
    if (index.column() != ZCMapInstruccionesModel::colPunto)
        return;
    m_modelo->toggleBreakPoint(index);
    ActualizaPuntos();
    const ZCMapObjeto* linea = m_modelo->GetInstruccion(index);
    // Shared by all windows: the hint is given once per run of the program, and only when the
    // click has set a breakpoint, not when it has removed one.
    static bool dicho = false;
    if (!dicho && linea && linea->TieneEstilo(eoPuntoInterrupcion) && SePuedeEditar(linea)) {
        dicho = true;
        GetGestorMensajes()->Send(ZCGestorMensajes::Salida2,
                                  tr("Aquí parará el cliente en modo depuración (zclient --debug), una vez que la "
                                     "solución esté guardada e instalada."));
    }
}

void ZCMapInstruccionesEditView::onBreakPointToggle()
{
    const QModelIndex actual = m_arbol->currentIndex();
    if (actual.isValid())
        onClickedInstruccion(actual.siblingAtColumn(ZCMapInstruccionesModel::colPunto));
}

void ZCMapInstruccionesEditView::onBreakPointRemoveAll()
{
    m_modelo->removeAllBreakPoint();
    ActualizaPuntos();
}

// Clipboard

void ZCMapInstruccionesEditView::Copiar() const { ZCPortaPapelesMap().CopiarFrom(GetSeleccionadas()); }

void ZCMapInstruccionesEditView::Cortar()
{
    // Lines are deleted only after they have reached the clipboard; if copying fails, they stay.
    if (ZCPortaPapelesMap().CopiarFrom(GetSeleccionadas()))
        OnDeleteObjetoSelect();
}

void ZCMapInstruccionesEditView::Pegar(bool adaptar)
{
    if (!m_objeto)
        return;
    QList<ZCMapObjeto*> pegadas;
    {
        // The inner block closes the undo step before Reset builds the rows anew.
        const PasoEdicion paso(m_undoStack, m_objeto, ZCUndoCommandMO::cambioPegar);
        if (!paso)
            return;
        const ZCMapObjeto* actual = m_modelo->GetInstruccion(m_arbol->currentIndex());
        const ZCPortaPapelesMap portapapeles;
        if (actual)
            portapapeles.PegarTo(actual->GetContenedor(), *actual, &pegadas, nullptr, nullptr, adaptar);
        else
            portapapeles.PegarTo(m_objeto, -1, &pegadas, nullptr, nullptr, adaptar);
        for (ZCMapObjeto* pegada : qAsConst(pegadas))
            NotificaUpdate(this, NotificacionInsertado, pegada);
    }
    // The clipboard puts lines into the object and not into the model, so they have no rows until
    // the model is filled again; Select would not find them before.
    Reset();
    Select(pegadas);
}

bool ZCMapInstruccionesEditView::IsCopiarEnabled() const { return m_arbol->selectionModel()->hasSelection(); }

bool ZCMapInstruccionesEditView::IsPegarEnabled() const
{
    return m_objeto && ZCPortaPapelesMap().EsValidoParaContenedor(m_objeto, false);
}

// An undo makes all lines anew. Breakpoints are those of before it.

/// Calls `hace` with each line, those of blocks included.
template<class F>
static void RecorreLineas(const ZCMapObjeto* dueno, const F& hace)
{
    const ZCSublista* lineas = dueno ? dueno->GetSublista(moInstruccion) : nullptr;
    for (int i = 0; lineas && i < lineas->size(); ++i) {
        hace(lineas->at(i));
        RecorreLineas(lineas->at(i), hace);
    }
}

void ZCMapInstruccionesEditView::PreparaRecarga()
{
    m_lugar->Guarda();
    // Keeps paths instead of pointers, because the reload destroys the lines and makes others in
    // their place.
    m_puntos = std::make_unique<QList<CaminoObjeto>>();
    RecorreLineas(m_objeto, [&](const ZCMapObjeto* linea) {
        if (linea->TieneEstilo(eoPuntoInterrupcion))
            m_puntos->append(CaminoObjeto(linea));
    });
    m_panel->Suelta();
}

void ZCMapInstruccionesEditView::TrasRecarga()
{
    // Moved out first, so that m_puntos is empty on every way out. Left set, it would keep
    // ReInitModelo from noting the place and make the next reload restore old breakpoints.
    const std::unique_ptr<QList<CaminoObjeto>> puntos = std::move(m_puntos);
    if (!m_objeto || !SePuedeEditar(m_objeto))
        return;
    QSet<const ZCMapObjeto*> marcadas;
    for (const CaminoObjeto& camino : qAsConst(*puntos))
        marcadas.insert(camino.GetObjeto());
    RecorreLineas(m_objeto, [&](ZCMapObjeto* linea) {
        if (linea->TieneEstilo(eoPuntoInterrupcion) != marcadas.contains(linea))
            linea->SetEstilos(linea->GetEstilos() ^ eoPuntoInterrupcion);
    });
    // Styles set directly send no dataChanged, so the tree has to be told to paint.
    m_arbol->viewport()->update();
    ActualizaPuntos();
}

void ZCMapInstruccionesEditView::OnUpdateView(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4,
                                              void* a5, void* a6)
{
    // a1 is read as an object for this code alone; what it holds depends on the code.
    const ZCMapObjeto* recargado = code == NotificacionPreRecargaObjeto ? static_cast<ZCMapObjeto*>(a1) : nullptr;
    // A reload of any object above this one replaces the lines, too. This has to come before the
    // base class is called, and the restoring after it; m_puntos says that the reload concerned
    // this view.
    if (recargado && m_objeto && (recargado == m_objeto || m_objeto->EsDescendienteDe(recargado)))
        PreparaRecarga();
    ZCMapObjetoEditView::OnUpdateView(sender, code, a1, a2, a3, a4, a5, a6);
    if (code == NotificacionRecargaObjeto && m_puntos)
        TrasRecarga();
}

// On paper

QString ZCMapInstruccionesEditView::GetTituloListado(QString& documento) const
{
    documento = m_objeto->GetIdentificador().GetTexto();
    if (m_objeto->GetTipo() == moTrigger) {
        // Triggers of different tables may share a name, so the file gets that of the table as
        // well: ALTA of CLIENTES is called CLIENTES_ALTA.
        const QString tabla = m_objeto->GetObjetoPrincipal()->GetIdentificador().GetTexto();
        documento = tabla + QLatin1Char('_') + documento;
        return QStringLiteral("%1 %2").arg(tabla, GetDescripcionTipoTrigger(m_objeto));
    }
    QString kind;
    m_objeto->GetMapInfoNombreSingular(kind);
    return QStringLiteral("%1: %2").arg(kind, documento);
}

void ZCMapInstruccionesEditView::Imprime(bool pdf)
{
    if (!m_objeto)
        return;
    QString documento, icono;
    // Also fills documento, which is used two lines below.
    const QString html = printModelProceso(m_modelo, GetTituloListado(documento));
    m_objeto->GetMapInfoMimeSourceIcos(icono, 0);
    (pdf ? ExportaListadoAPdf : ImprimeListadoEnPapel)(this, html, documento, {{QStringLiteral("icono"), icono}});
}

void ZCMapInstruccionesEditView::onPrint() { Imprime(false); }
void ZCMapInstruccionesEditView::onExportToPDF() { Imprime(true); }
