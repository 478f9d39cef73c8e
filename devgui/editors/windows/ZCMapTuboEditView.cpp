/*
 * Edits the list that pairs fields of the destination table with formulas. Each kind of pipe
 * passes a Clase with its property, functions and texts, and the rest is shared. reInit fills
 * m_lista from the pipe. Changes go back through Guarda, which onItemModificado, CambiaLista and
 * onCapilaresAutomaticos call within a PasoEdicion, so that a refused step stores nothing.
 */
#include "devgui/editors/windows/ZCMapTuboEditView.h"

#include "basegui/app/ZCAction.h"
#include "basegui/app/ZCKeySequence.h"
#include "core/kinds/Campo.h"
#include "core/kinds/LoEscrito.h"
#include "core/kinds/ResolucionTubo.h"
#include "core/kinds/TablaEstructura.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"
#include "devgui/editors/LugarArbol.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"
#include "devgui/formula/ZCEditFormulaIdentificadorListTubos.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QMessageBox>
#include <QToolBar>

#include <algorithm>

static QString NombrePropiedadTubo(const ZCMapObjeto* tubo, int propiedad)
{
    QString nombre;
    tubo->GetNombrePropiedad(propiedad, nombre);
    return nombre;
}

// The pipe must not be null, as its type and property name are read here. The Clase is kept by
// reference and must outlive the view. m_lugar looks for the tree inside m_lista, so m_lista has
// to stay declared before it.
ZCMapTuboEditView::ZCMapTuboEditView(const Clase& clase, ZCMapObjeto* tubo, QWidget* parent, Qt::WindowFlags flags)
    : ZCMapObjetoEditView(tubo, parent, flags), m_clase(clase),
      m_lista(new ZCEditFormulaIdentificadorListTubos(NombrePropiedadTubo(tubo, clase.capilares),
                                                      GetGestorRecursos()->GetIcono(tubo->GetTipo()), this)),
      m_lugar(new LugarArbol(m_lista->findChild<QTreeView*>()))
{
    // Comes before reInit, which ends in onChangeSelection and there uses the actions made here.
    createActionsAndToolbar();
    setCentralWidget(m_lista);
    connect(m_lista, &ZCEditFormulaIdentificadorList::itemModificado, this, &ZCMapTuboEditView::onItemModificado);
    // The actions belong to the list as well, which gives it its context menu and lets their
    // shortcuts work while the focus is inside it.
    m_lista->addActions({m_nuevo, m_borrar, m_automaticos, m_subir, m_bajar});
    m_lista->setContextMenuPolicy(Qt::ActionsContextMenu);
    reInit();
    connect(m_lista, &ZCEditFormulaIdentificadorList::currentItemChanged, this, &ZCMapTuboEditView::onChangeSelection);
    // When the box of this pipe changes, only the right to edit is worked out again; the rows are
    // not reloaded.
    connect(GetEstibador(), &ZCMapEstibador::signalCajaModified, this, [this](const ZCMapCaja* caja) {
        if (m_objeto && m_objeto->GetCaja() == caja)
            m_lista->SetEditable(SePuedeEditar(m_objeto));
    });
}

void ZCMapTuboEditView::createActionsAndToolbar()
{
    // The texts in the Clase are marked for translation in the context of this class, where tr()
    // looks them up.
    auto* barra = new QToolBar(tr(m_clase.titulo), this);
    barra->setObjectName(QLatin1String(m_clase.nombreBarra));
    const auto accion = [&](ZCGestorRecursos::EIdIcono icono, const QString& texto, const QKeySequence& tecla,
                            void (ZCMapTuboEditView::*hace)()) {
        auto* nueva = new ZCAction(GetGestorRecursos()->GetIcono(icono), texto, this);
        if (!tecla.isEmpty())
            nueva->SetShortcut(tecla, Qt::WidgetWithChildrenShortcut, true);
        connect(nueva, &QAction::triggered, this, hace);
        barra->addAction(nueva);
        return nueva;
    };
    m_nuevo = accion(ZCGestorRecursos::tg_add, tr("Nuevo capilar"), QKeySequence::New, &ZCMapTuboEditView::onNuevoItem);
    m_borrar = accion(ZCGestorRecursos::tg_delete, tr("Borrar capilar"), QKeySequence::Delete,
                      &ZCMapTuboEditView::onDeleteItem);
    m_automaticos = accion(ZCGestorRecursos::tg_auto_fix, tr(m_clase.automaticos), QKeySequence(),
                           &ZCMapTuboEditView::onCapilaresAutomaticos);
    m_subir = accion(ZCGestorRecursos::tg_arrow_up, tr("Subir en la lista"), ZCKeySequence(ZCKeySequence::Subir),
                     &ZCMapTuboEditView::onSubirItem);
    m_bajar = accion(ZCGestorRecursos::tg_arrow_down, tr("Bajar en la lista"), ZCKeySequence(ZCKeySequence::Bajar),
                     &ZCMapTuboEditView::onBajarItem);
    addToolBar(Qt::TopToolBarArea, barra);
}

// What the pipe holds

const ZCMapObjeto* ZCMapTuboEditView::GetTablaOrigen() const
{
    // Reads m_objeto untested, as do GetTablaDestino and GetCapilares, so callers check first that
    // the pipe still exists. An empty reference gives null.
    ZCIdentificadorRef ref;
    m_objeto->GetTablaPropiedad(m_clase.capilares, ref);
    return ref.IsEmpty() ? nullptr : GetEstibador()->GetObjeto(moTabla, ref);
}

const ZCMapObjeto* ZCMapTuboEditView::GetTablaDestino() const
{
    return GetEstibador()->GetObjeto(moTabla, m_clase.GetTablaDestino(m_objeto));
}

ZCListaCampoFormula ZCMapTuboEditView::GetCapilares() const
{
    ZCListaCampoFormula capilares = m_clase.GetCapilares(m_objeto);
    // The first entry decides for the whole list: if it has no field, only the formulas are kept,
    // in their order, and ReparteFormulas pairs them with fields of the destination. Without a
    // destination table there is nothing to pair them with and the list is empty.
    if (!capilares.isEmpty() && capilares.first().first.IsEmpty()) {
        QList<ZCFormula> formulas;
        for (const auto& capilar : qAsConst(capilares))
            formulas.append(capilar.second);
        capilares =
            GetTablaDestino() ? ReparteFormulas(m_clase.GetTablaDestino(m_objeto), formulas) : ZCListaCampoFormula();
    }
    return capilares;
}

void ZCMapTuboEditView::Guarda(const ZCListaCampoFormula& capilares)
{
    const Anuncio anuncio = Anuncio::Modificacion(m_objeto, m_clase.capilares, this);
    m_clase.SetCapilares(m_objeto, capilares);
}

void ZCMapTuboEditView::reInit()
{
    if (!m_objeto)
        return;
    ZCEnumList campos;
    m_objeto->GetItemsPropiedad(m_clase.capilares, campos);
    // Guarda has to come before the refill and Repone after it. onChangeSelection runs last so
    // that the buttons fit the row that is current by then.
    m_lugar->Guarda();
    m_lista->reInit(GetCapilares(), m_objeto, GetTablaOrigen(), campos.valores, GetTablaDestino());
    m_lista->SetEditable(SePuedeEditar(m_objeto));
    m_lugar->Repone();
    onChangeSelection();
}

void ZCMapTuboEditView::Reset() { reInit(); }

void ZCMapTuboEditView::focusInEvent(QFocusEvent* event)
{
    ZCMapObjetoEditView::focusInEvent(event);
    m_lista->setFocus();
}

// What people do

void ZCMapTuboEditView::onChangeSelection()
{
    // Negative when no row is current. With three rows, row 0 can only go down, row 1 both ways
    // and row 2 only up, since 2 < 3 - 1 is false.
    const int actual = m_lista->GetCurrentItem();
    m_borrar->setEnabled(actual >= 0);
    m_subir->setEnabled(actual >= 1);
    m_bajar->setEnabled(actual >= 0 && actual < m_lista->m_aFormulas.size() - 1);
}

void ZCMapTuboEditView::onItemModificado()
{
    // The list has already taken the edit when it signals, so a refusal has to load the stored
    // state again.
    const PasoEdicion paso(m_undoStack, m_objeto, ZCUndoCommandMO::cambioModificar);
    if (paso)
        Guarda(m_lista->m_aFormulas);
    else
        PideReset(); // shows what is stored
}

void ZCMapTuboEditView::onNuevoItem()
{
    // Names the step after the action; onItemModificado opens its own inside it and does the
    // storing.
    const PasoEdicion paso(m_undoStack, m_objeto, m_nuevo->text());
    if (paso)
        m_lista->NewItem(); // and so onItemModificado
}

// Deletes or moves the current row. The step is opened before the list is touched, so a refusal
// needs no reset here, unlike in onItemModificado.
void ZCMapTuboEditView::CambiaLista(const QAction* accion, void (ZCEditFormulaIdentificadorListTubos::*que)(int))
{
    const int actual = m_lista->GetCurrentItem();
    // The slots are public and can be called without the action. Its enabled state carries the row
    // limits set by onChangeSelection, such as no moving up from row 0.
    if (!accion->isEnabled() || actual < 0)
        return;
    const PasoEdicion paso(m_undoStack, m_objeto, accion->text());
    if (!paso)
        return;
    (m_lista->*que)(actual);
    Guarda(m_lista->m_aFormulas);
    onChangeSelection();
}

void ZCMapTuboEditView::onDeleteItem() { CambiaLista(m_borrar, &ZCEditFormulaIdentificadorListTubos::DeleteItem); }
void ZCMapTuboEditView::onSubirItem() { CambiaLista(m_subir, &ZCEditFormulaIdentificadorListTubos::SubirItem); }
void ZCMapTuboEditView::onBajarItem() { CambiaLista(m_bajar, &ZCEditFormulaIdentificadorListTubos::BajarItem); }

void ZCMapTuboEditView::onCapilaresAutomaticos()
{
    if (!m_objeto)
        return;
    const ZCMapObjeto* origen = GetTablaOrigen();
    const ZCMapObjeto* destino = GetTablaDestino();
    if (!origen || !destino) {
        QMessageBox::information(this, QString(), tr("No existe la tabla asociada o la tabla de destino"));
        return;
    }
    setFocus(); // an open cell is stored first
    // Read only after the focus has moved, so that the cell just stored is in it. Existing entries
    // stay as they are and new ones go to the end.
    ZCListaCampoFormula capilares = GetCapilares();
    // A total would count twice, and all later records would be numbered on from a code that was copied.
    const auto seRellenaSolo = [destino](const ZCIdentificadorPrimario& id) {
        // A code field stays a candidate if its mode is gclNo. An id that is not found in the
        // destination is not held back here.
        const ZCMapObjeto* campo = GetCampoByIDPrimario(destino, id);
        return campo && (SeEscribeSoloCampo(campo) || (EsCampoCodigo(campo) && GetModoGenerarClave(campo) != gclNo));
    };
    ZCEnumList campos;
    m_objeto->GetItemsPropiedad(m_clase.capilares, campos);
    for (const QVariant& campo : qAsConst(campos.valores)) {
        const auto id = campo.value<ZCIdentificadorPrimario>();
        const auto esSuyo = [&](const auto& capilar) { return capilar.first == id; };
        // A field is added if the source table has one with the same id, it does not fill itself
        // and no entry names it yet. With A listed, candidates A, B and C, and only A and B in the
        // source, just B is added, with "#" and the text of its id as formula.
        if (origen->GetObjeto(moCampo, id) && !seRellenaSolo(id) &&
            std::none_of(capilares.cbegin(), capilares.cend(), esSuyo))
            capilares.append({id, ZCFormula(QLatin1Char('#') + id.GetTexto())});
    }
    const PasoEdicion paso(m_undoStack, m_objeto, m_automaticos->text());
    if (!paso)
        return;
    // m_lista still holds the former rows, so reInit has to follow to show the new ones.
    Guarda(capilares);
    reInit();
}

#include "moc_ZCMapTuboEditView.cpp"
