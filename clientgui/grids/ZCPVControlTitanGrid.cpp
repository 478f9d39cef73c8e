/*
 * Shows a list in a Qtitan grid and ties the grid's signals to the editing, selection and menus of
 * the base classes. CreaVista builds the grid in a fixed order, and ConectaVista then routes
 * focus, clicks and editors. Three kinds of number run through the code: the row as shown, the row
 * of the model, which is the position in the list, and the zdir of the record. Grouping, sorting
 * and filtering make the first two differ, so each step has to convert. A refresh of a view that
 * is not visible is put off until it is shown or exported.
 */
#include "clientgui/grids/ZCPVControlTitanGrid.h"

#include "basegui/grid/Grid.h"
#include "basegui/grid/GridEditorDelegate.h"
#include "clientgui/grids/ColumnasTitan.h"
#include "clientgui/grids/CopiaFilas.h"
#include "clientgui/grids/ZCTitanGridModel.h"
#include "clientgui/lists/EdicionFicha.h"
#include "clientgui/lists/EditorCampo.h"
#include "clientgui/lists/Posiciones.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/script/ClasesVista.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/formula/TextosFormula.h"
#include "core/kinds/TitanGrid.h"
#include "core/values/Textos.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/shell/ZCEsperaServidor.h"
#include "devgui/widgets/AspectoTitanGrid.h"
#include "devgui/widgets/RetiraVista.h"
#include "devgui/widgets/ZCMenuListas.h"

#include <QApplication>
#include <QBuffer>
#include <QMenu>
#include <QTimer>

#include <algorithm>

using namespace Qtitan;

// The registration happens during static initialisation, so the view can be created by its object
// type without this class being named elsewhere.
static const RegistraVista registraTitanGrid({moTitanGrid}, [](const ZCMapObjeto*, QWidget* padre) -> ZCPVControl* {
    return new ZCPVControlTitanGrid(padre);
});
static const RegistraClaseVista<ZCPVControlTitanGrid> claseTitanGrid("ZAdvandedGridListDataView");

namespace {
/// Qt asks this one about every editor whose row has gone, and somebody may be at work in a view.
class DelegadoGeneral : public Qtitan::GridEditorDelegate
{
public:
    using GridEditorDelegate::GridEditorDelegate;
    // The implementation of the base class is not called, so the end of the editor is left
    // entirely to RetiraVista.
    void destroyEditor(QWidget* editor, const QModelIndex&) const override { RetiraVista(editor); }
};
} // namespace

ZCPVControlTitanGrid::ZCPVControlTitanGrid(QWidget* padre)
    : ZCPVControlCeldas(DataViewAdvancedGrid, padre), m_rejilla(new Grid(this)),
      m_modelo(new ZCTitanGridModel(m_rejilla)), m_original(new QBuffer(this))
{
    // The function is static and therefore shared by all grids. It captures nothing, so it stays
    // valid after the view that set it is gone.
    GridModelController::claveDeTexto = [](const QString& texto) {
        QString igual = texto;
        IgualaLetras(igual, nullptr); // a pasted filter has hard spaces
        return ClaveDeOrden(igual);
    };
    SetMainWidget(m_rejilla, 1);
}

bool ZCPVControlTitanGrid::CreaVista()
{
    const ZCMapObjeto* rejilla = GetObjetoMain();
    InitVistaTitan(*m_rejilla, rejilla);
    InitBandsTitan(*m_rejilla, rejilla, *GetLista());
    m_modelo->Init(GetLista());
    // The delegate is a child of the root view and goes with it.
    m_rejilla->rootView()->setItemDelegate(new DelegadoGeneral(m_rejilla->rootView()));
    m_rejilla->rootView()->setModel(m_modelo, {});
    InitOpcionesTitan(*m_rejilla, rejilla);
    m_rejilla->rootView()->options()->setColumnAutoWidth(EsAutoWidthTitanGrid(rejilla));
    InitColumnasTitan(*m_rejilla, rejilla, *this);
    // The answer travels back through the pointer, so the slot must run before the signal returns.
    // A queued connection would answer too late.
    connect(m_modelo, &ZCTitanGridModel::pideEditar, this,
            [this](int fila, bool* acepta) { *acepta = PreparaEdicion(fila); });
    ConectaVista();
    // The copy has no headings of groups.
    const auto columnas = [vista = m_rejilla->rootView()](bool filas) {
        // With filas the grouped columns are added behind the shown ones: columns 0 and 2 shown
        // and 1 grouped give 0, 2, 1. Without it only the shown ones are copied.
        QVector<int> todas = vista->GetColumnasMostradas();
        for (const GridTableColumn* grupo : filas ? vista->GetColumnasDeGrupo() : QList<GridTableColumn*>())
            todas << grupo->index();
        return todas;
    };
    new CopiaFilas(*this, *m_rejilla->rootView(), columnas, [this](int fila, int columna) {
        // The mode is on for this single read and off again before the text is returned, so the
        // painting of cells does not run under it.
        m_modelo->SetLeeDeVerdad(true);
        const QString texto = GridModelController::TextoDe(m_modelo->index(fila, columna).data());
        m_modelo->SetLeeDeVerdad(false);
        return texto;
    });
    PonTeclasDeMenu(this);
    // The layout as built is kept before a stored one is loaded over it. In the other order
    // m_original would hold the user's layout.
    m_original->open(QIODevice::WriteOnly);
    m_rejilla->saveLayoutToDevice(m_original);
    m_original->close();
    const QString guardada = GetPathLayoutFile();
    if (!guardada.isEmpty())
        m_rejilla->loadLayoutFromFile(guardada);
    // The first record that is shown is current.
    const GridTableView* vista = m_rejilla->rootView();
    // Runs only while the list has no position, and stops at the first row that has a record. If
    // row 0 has none and row 1 stands for model row 7, the position becomes 7. An empty grid
    // leaves it as it was.
    for (int i = 0; GetLista()->GetPosicion() < 0 && vista->getRow(i); ++i)
        if (vista->getRow(i)->modelRowIndex() >= 0)
            GetLista()->SetPosicion(vista->getRow(i)->modelRowIndex());
    return true;
}

QModelIndex ZCPVControlTitanGrid::GetIndiceDeFila(int mostrada, int columna) const
{
    // Turns a shown row into a model index. A row that does not exist or has no record gives an
    // invalid index, whose row() is -1; callers rely on that.
    const GridRow* fila = m_rejilla->rootView()->getRow(mostrada);
    return fila && fila->modelRowIndex() >= 0 ? m_modelo->index(fila->modelRowIndex(), columna) : QModelIndex();
}

void ZCPVControlTitanGrid::ConectaVista()
{
    GridTableView* vista = m_rejilla->rootView();
    connect(vista, &GridTableView::focusRowChanged, this, [this](int, int fila) {
        const int destino = GetIndiceDeFila(fila, 0).row();
        // The record is noted before AceptaEdicion, since accepting may move rows. Its position is
        // looked up again at the end by dir, because destino may then be out of date.
        const zdir dir = m_modelo->GetDir(destino);
        // Refused, its row is the current one again.
        if (EstaEditando() && !m_cerrando && destino != m_modelo->GetFilaEnEdicion() && !AceptaEdicion())
            return;
        if (!m_vistasFijas.isEmpty() && m_vistasFijas.first().isValid() && m_vistasFijas.first().row() != destino &&
            !PuedenIrseVistasFijas()) {
            // The focus goes back only after this signal has been dealt with, not from within it.
            // The position is read at that moment.
            QTimer::singleShot(0, this, [this] { MuestraActual(GetLista()->GetPosicion()); });
            return;
        }
        PonVistasFijas();
        MarcadasCambiadas(dir ? GetLista()->GetTabladir().LocalizarDir(dir) : -1);
    });
    connect(vista, &GridTableView::chosenRowsChanged, this,
            [this, vista] { MarcadasCambiadas(GetIndiceDeFila(vista->focusedRowIndex(), 0).row()); });
    connect(vista, &GridTableView::tabPastLastCell, this, [this] {
        if (!m_edicion->EsNueva())
            return;
        // Asked before accepting, because the edit is over afterwards. A new row in which nothing
        // was written is still accepted, but no further one is begun, so tabbing does not pile up
        // empty rows.
        const bool otra = m_edicion->HaCambiado();
        if (AceptaEdicion() && otra)
            NuevaEnLinea();
    });
    VigilaCeldas(vista);
    connect(vista, &GridTableView::editorOpened, this, [this](QWidget* editor, const QModelIndex& celda) {
        if (qobject_cast<ZCPVControl*>(editor))
            return; // a view of its own
        // The editor carries the identifier of its field as its name. It is set before
        // EditorAbierto, so the name is there for whatever that call does.
        editor->setObjectName(m_modelo->GetResuelta(celda.column())->objeto->GetIdentificador().GetTexto());
        IgnoraOtraMitadDelClic(editor);
        EditorAbierto(editor, celda);
    });
    connect(vista, &GridTableView::editorCommitted, this, &ZCPVControlTitanGrid::VigilaEditor);
    connect(vista, &GridTableView::editorLeaving, this,
            [this](bool* ok) { *ok = DejaCelda(Qt::MouseFocusReason) && PuedeIrseVistaAbierta(); });
    connect(m_modelo, &ZCTitanGridModel::valorEscrito, this, [this] {
        if (GetEditor())
            AvisaValorDeEditor(GetEditor());
    });
    connect(m_modelo, &ZCTitanGridModel::pideSoltar, this, &ZCPVControlTitanGrid::CancelaEdicion);
    connect(vista, &GridTableView::editorStarting, this, [this](EditorEventArgs* args) {
        // The activation is a set of flags, and only Enter and the double click go on from here.
        // Other ways of starting an editor are left to the grid.
        if (!(args->activation() & (EnterKey | DblClickNoFocused | DblClickFocused)))
            return;
        // A form opens, and no editor.
        if (!EsSelector() && GetRasgos().formularioModificacion.GetMapObjeto())
            args->setHandled();
        // Activada is called whether or not the editor was stopped above, but not for a row
        // without a record.
        const QModelIndex indice = GetIndiceDeFila(args->row(), args->column());
        if (indice.isValid())
            Activada(indice);
    });
    connect(vista, &GridTableView::rowClicked, this, [this](RowClickEventArgs* args) {
        if (!args->row() || args->row()->modelRowIndex() < 0)
            return;
        // The click belongs to the whole row, so column 0 stands for it.
        const QModelIndex indice = m_modelo->index(args->row()->modelRowIndex(), 0);
        Pulsada(indice);
        // A single click fires the record only with this style, and never in a selector, where a
        // click serves to choose.
        if (!EsSelector() && GetObjetoMain()->TieneEstilo(eoSimpleClickDispara))
            Dispara(GetPundir(indice));
    });
    connect(vista, &GridTableView::rowDblClicked, this, [this](RowClickEventArgs* args) {
        if (args->row() && args->row()->modelRowIndex() >= 0)
            DoblePulsada(m_modelo->index(args->row()->modelRowIndex(), 0));
    });
    // Footer and group sums share one function, so both are written in the same way.
    const auto suma = [this](SummaryTextEventArgs* args) {
        TextoSumaTitan(*args, GetObjetoMain(), GetLista()->GetTabla());
    };
    connect(vista, &GridTableView::summaryFooterTextChanging, this, suma);
    connect(vista, &GridTableView::summaryGroupTextChanging, this, suma);
    connect(vista, &GridTableView::contextMenu, this,
            [this](ContextMenuEventArgs* args) { MuestraMenuContexto(*args); });
    // Prepara and Preparado enclose each recalculation of the controller and have to stay paired.
    connect(vista->modelController(), &GridModelController::aboutToBeChanged, m_modelo,
            [this, vista] { m_modelo->Prepara(*vista); });
    connect(vista->modelController(), &GridModelController::changed, m_modelo, [this] { m_modelo->Preparado(); });
}

QAbstractItemModel* ZCPVControlTitanGrid::GetModeloExportable()
{
    // A view that was hidden during a change still has a refresh pending. Without this an export
    // would take the old contents.
    if (m_porRefrescar)
        RefrescaYa();
    return m_modelo;
}

void ZCPVControlTitanGrid::Refrescar()
{
    // However many refreshes arrive while the view is hidden, the flag makes a single one of them.
    if (isVisible())
        RefrescaYa();
    else
        m_porRefrescar = true;
}

void ZCPVControlTitanGrid::showEvent(QShowEvent* suceso)
{
    ZCPVControlCeldas::showEvent(suceso);
    // The refresh waits for ZCEsperaServidor. By then the view may be hidden again or already
    // refreshed, so both conditions are tested once more.
    if (m_porRefrescar)
        ZCEsperaServidor::Despues(this, [this] {
            if (m_porRefrescar && isVisible())
                RefrescaYa();
        });
}

void ZCPVControlTitanGrid::RefrescaYa()
{
    // The flag is cleared first and may be set again below. The model is lent the controller's
    // former values for the length of the refresh; if it fell back on them, the view counts as
    // still to be refreshed and the user is told. HaUsadoAnteriores is read before the values are
    // taken away.
    m_porRefrescar = false;
    m_modelo->PonAnteriores(m_rejilla->rootView()->modelController()->GetValores());
    ZCPVControlCeldas::Refrescar();
    m_porRefrescar = m_modelo->HaUsadoAnteriores();
    m_modelo->PonAnteriores({});
    if (m_porRefrescar)
        GetGestorMensajes()->Send(
            tr("Se ha dejado de calcular \"%1\": sus grupos y sumas son los de antes. Se calculan "
               "de nuevo al volver a esta vista.")
                .arg(GetObjetoMain()->GetNombre()));
}

void ZCPVControlTitanGrid::ResetModel()
{
    m_modelo->Recarga();
    m_rejilla->rootView()->modelController()->Asegura();
}

void ZCPVControlTitanGrid::MuestraActual(int posicion)
{
    GridTableView* vista = m_rejilla->rootView();
    // A position below 0 takes the focus away. A record that the filter or a closed group hides
    // has no shown row either, and then nothing is scrolled.
    const int fila = posicion < 0 ? -1 : vista->FilaDeModelo(posicion);
    vista->setFocusedRowIndex(fila, {}, 0);
    if (fila >= 0)
        vista->scrollTo(GetIndice(posicion));
}

void ZCPVControlTitanGrid::onFichaAgregada(unsigned int n)
{
    // The base class goes first, so that the record has its place in the list when it is looked
    // up. It has to be uncovered before SelectDir can bring the focus to it.
    ZCPVControlCeldas::onFichaAgregada(n);
    // Who has just written it looks for it, though the filter or a closed group would hide it.
    m_rejilla->rootView()->modelController()->Descubre(GetLista()->GetTabladir().LocalizarDir(n));
    SelectDir(n);
}

QModelIndex ZCPVControlTitanGrid::GetIndice(int posicion) const
{
    // Without a focused column the number is negative, and qMax makes it column 0.
    return m_modelo->index(posicion, qMax(0, m_rejilla->rootView()->focusedColumnIndex()));
}

int ZCPVControlTitanGrid::GetSustituta(zdir ficha, int posicion) const
{
    // The next one as shown, or the one before: what the widget shows is the old list.
    const GridTableView* vista = m_rejilla->rootView();
    // Looks for the neighbour in the order shown. If the rows stand for positions 2, 4 and 7 and 4
    // has gone, the next is 7, which is now 6. Had 4 been the last one shown, the walk back would
    // give 2. A result beyond the shortened list is passed over. The walk back ends because getRow
    // gives null for -1. If nothing is found, the base class decides.
    const int fila = vista->FilaDeModelo(posicion);
    for (const int paso : {1, -1})
        for (int i = fila + paso; fila >= 0 && vista->getRow(i); i += paso) {
            const int antes = vista->getRow(i)->modelRowIndex();
            // One record has gone, or many: those before it are still at their places, those behind have moved up.
            const int ahora = antes > posicion ? antes - 1 : antes;
            if (antes >= 0 && ahora < int(GetNumeroFichas()))
                return ahora;
        }
    return ZCPVControlLista::GetSustituta(ficha, posicion);
}

unsigned int ZCPVControlTitanGrid::GetPundirEn(const QPoint& punto) const
{
    const GridTableView* vista = m_rejilla->rootView();
    // The point is in the coordinates of this view, whereas indexAt expects those of the viewport,
    // without headers and borders.
    return GetPundir(vista->indexAt(vista->viewport()->mapFrom(this, punto)));
}

QSize ZCPVControlTitanGrid::sizeHint() const
{
    constexpr int altoGrupos = 40, altoPie = 30;
    QSize tamano = m_rejilla->sizeHint();
    // Room is added for the parts switched on in the definition: 40 for the group header, 30 for
    // the footer, 70 for both. Before there is a list nothing is added.
    if (const ZCMapObjeto* rejilla = GetLista() ? GetLista()->m_pMOMain : nullptr)
        tamano.rheight() +=
            TieneGroupsHeaderTitanGrid(rejilla) * altoGrupos + EsFooterSummaryVisibleTitanGrid(rejilla) * altoPie;
    return tamano;
}

void ZCPVControlTitanGrid::changeEvent(QEvent* evento)
{
    ZCPVControlLista::changeEvent(evento);
    // Such events can arrive before the view has a list, and then there is nothing to repaint.
    if ((evento->type() == QEvent::PaletteChange || evento->type() == QEvent::LanguageChange) && GetLista()) {
        m_modelo->PonAspecto();
        m_rejilla->rootView()->viewport()->update();
    }
}

QVector<int> ZCPVControlTitanGrid::GetMostradas()
{
    // These are positions in the list, in the order shown. With 10 records, a row 10 that is still
    // being written is left out.
    QVector<int> filas = m_rejilla->rootView()->GetFiltradas();
    // A new record has a row before it has a place in the list.
    filas.erase(std::remove_if(filas.begin(), filas.end(), [this](int fila) { return fila >= int(GetNumeroFichas()); }),
                filas.end());
    return filas;
}

// Selected records

bool ZCPVControlTitanGrid::GetMultiSeleccion(ZCTabladir& lista)
{
    // The caller's list is emptied first, so it never mixes with an earlier selection. Rows whose
    // dir is 0 are skipped, and the result tells whether anything remains.
    lista.LiberarAllBloques();
    for (const int fila : m_rejilla->rootView()->FilasElegidas())
        if (m_modelo->GetDir(fila))
            lista.Add(m_modelo->GetDir(fila));
    return lista.count() > 0;
}

void ZCPVControlTitanGrid::SetMultiSeleccion(const ZCTabladir& lista)
{
    GridTableView* vista = m_rejilla->rootView();
    const QVector<int> posiciones = GetPosiciones(GetLista()->GetTabladir(), lista);
    // If none of the records is in this list, the present selection stays. Otherwise it is
    // replaced, not extended.
    if (!posiciones.isEmpty())
        vista->deselectAll();
    for (const int posicion : posiciones)
        vista->selectRow(vista->FilaDeModelo(posicion), QItemSelectionModel::Select);
}

bool ZCPVControlTitanGrid::EstaMarcada(int posicion) const { return m_rejilla->rootView()->EstaElegida(posicion); }
int ZCPVControlTitanGrid::GetLugar(int posicion) const
{
    const GridTableView* vista = m_rejilla->rootView();
    const int fila = vista->FilaDeModelo(posicion);
    // While the controller has work pending, the position in the list is returned instead of the
    // shown row.
    return vista->modelController()->HayTrabajo() ? posicion : fila;
}

void ZCPVControlTitanGrid::ClearMultiSeleccion() { m_rejilla->rootView()->deselectAll(); }
void ZCPVControlTitanGrid::selectAll() { m_rejilla->rootView()->selectAll(); }

void ZCPVControlTitanGrid::AddToMultiSeleccion(unsigned int n)
{
    GridTableView* vista = m_rejilla->rootView();
    // The record is converted twice, from dir to position and from position to shown row, because
    // selectRow counts rows as shown.
    vista->selectRow(vista->FilaDeModelo(GetLista()->GetTabladir().LocalizarDir(n)), QItemSelectionModel::Select);
}

void ZCPVControlTitanGrid::RemoveFromMultiSeleccion(unsigned int n)
{
    GridTableView* vista = m_rejilla->rootView();
    vista->selectRow(vista->FilaDeModelo(GetLista()->GetTabladir().LocalizarDir(n)), QItemSelectionModel::Deselect);
}

// Menus

ZCMenuListas* ZCPVControlTitanGrid::CreaMenuPorDefecto(bool extendido)
{
    // Printing, PDF and the two layout actions are in both menus. Changing a field and exporting
    // XML come only with the extended one.
    const unsigned char opciones = ZCMenuListas::ImprimirYPdf | ZCMenuListas::RestaurarConfiguracion |
                                   ZCMenuListas::GuardarConfiguracion |
                                   (extendido ? ZCMenuListas::ModificarCampo | ZCMenuListas::ExportarXml : 0);
    auto* menu = new ZCMenuListas(HayCestas() ? ZCMenuListas::ContextoListaConCestas : ZCMenuListas::ContextoLista,
                                  opciones, m_rejilla);
    // The keyboard is in the table inside, or in one of its cells.
    for (QAction* accion : qAsConst(menu->m_mpActions))
        accion->setShortcutContext(Qt::WidgetWithChildrenShortcut);
    ConectSignalsMenuFicha(menu);
    ConectSignalsMenuLista(menu);
    ConectSignalCestas(menu);
    if (extendido)
        ConectSignalsMenuModCampo(menu);
    // An action that the chosen options left out is null here and is skipped, so one list of
    // connections serves both menus. The connections are queued: the slot runs from the event
    // loop, after the triggering of the action has finished.
    const auto conecta = [&](ZCMenuListas::EAccion id, auto ranura) {
        if (QAction* accion = menu->m_mpActions.value(id))
            connect(accion, &QAction::triggered, this, ranura, Qt::QueuedConnection);
    };
    conecta(ZCMenuListas::Xml, [this] { onExportarXml(); });
    conecta(ZCMenuListas::Imprimir, [this] { onPrint(); });
    conecta(ZCMenuListas::Pdf, [this] { onExportToPDF(); });
    conecta(ZCMenuListas::Restaurar, [this] { resetLayoutToDefault(); });
    conecta(ZCMenuListas::Guardar, [this] { saveLayoutToFile(); });
    return menu;
}

void ZCPVControlTitanGrid::MuestraMenuContexto(ContextMenuEventArgs& args)
{
    const int donde = args.hitInfo().info();
    // Elsewhere, as on a heading, the method returns without marking the event as handled, and the
    // grid shows its own menu. The same happens when there are no actions to offer.
    if (m_rejilla->actions().isEmpty() || (donde != HitNone && donde != HitCell && donde != HitGroup))
        return;
    args.setHandled();
    QMenu menu;
    menu.addActions(m_rejilla->actions());
    menu.addSeparator();
    args.contextMenu()->setTitle(tr("Opciones avanzadas"));
    // The grid's own menu hangs below ours as a submenu. Neither addMenu nor addActions takes
    // ownership, and exec does not return until the menu closes, so the local menu lives long
    // enough.
    menu.addMenu(args.contextMenu());
    menu.exec(args.globalPos());
}

#include "moc_ZCPVControlTitanGrid.cpp"
