/*
 * Lets the user choose what a menu or toolbar launches, from a list of available entries on the
 * left to the ordered launchers on the right. FillActions gathers the left list if it is out of
 * date, colours the entries already launched and refills the model on the right. Adding and
 * removing change the moLanzadorAction subobjects of m_objeto, each as one undo step followed by
 * MapObjetoModified. Each available entry carries its mode and value in its item data, and both
 * the colouring and the adding read them from there.
 */
#include "devgui/editors/windows/ZCMapLanzadoresActionEditor.h"

#include "basegui/drawing/ZCTonos.h"
#include "core/kinds/Comun.h"
#include "core/kinds/LanzadorAction.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/LugarArbol.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"
#include "devgui/process/ZCOrdenFisicoLanzadoresActionModel.h"
#include "devgui/process/ZCOrdenFisicoView.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QBoxLayout>
#include <QGroupBox>
#include <QPushButton>
#include <QSet>
#include <QShortcut>
#include <QSignalBlocker>
#include <QStyle>
#include <QTreeWidget>
#include <QUndoStack>

namespace {

// What the entry launches: a ZCIdentificadorRef for an action or a menu, an int for a stock menu,
// nothing for the separator. RolModoLanzador tells which of these to expect.
constexpr int RolValor = Qt::UserRole;
constexpr int RolModoLanzador = Qt::UserRole + 1;

/// Its key holds in the editor alone: one of the button itself would in the whole window, panels included.
QPushButton* BotonLanzadores(QWidget* editor, const char* tecla, ZCGestorRecursos::EIdIcono icono,
                             const QString& titulo)
{
    auto* boton = new QPushButton;
    const auto* atajo = new QShortcut(QKeySequence(QString::fromLatin1(tecla)), editor, nullptr, nullptr,
                                      Qt::WidgetWithChildrenShortcut);
    // The key goes through click(), which does nothing on a disabled button, so the keys obey
    // UpdateUserInterface as the mouse does.
    QObject::connect(atajo, &QShortcut::activated, boton, &QPushButton::click);
    boton->setIcon(GetGestorRecursos()->GetIcono(icono));
    // The title "Añadir" with the key "Ins" gives "Añadir (Ins)".
    boton->setToolTip(QStringLiteral("%1 (%2)").arg(titulo, atajo->key().toString(QKeySequence::NativeText)));
    boton->setAccessibleName(titulo);
    return boton;
}

// Widgets made without a parent get one only when the layout, or the one it is added to, is
// installed with setLayout. Until then nothing owns them.
QBoxLayout* CajaDe(QBoxLayout::Direction direccion, const QList<QWidget*>& widgets, int margen, int espacio)
{
    auto* layout = new QBoxLayout(direccion);
    layout->setContentsMargins(margen, margen, margen, margen);
    layout->setSpacing(espacio);
    for (QWidget* widget : widgets)
        layout->addWidget(widget);
    return layout;
}

} // namespace

ZCMapLanzadoresActionEditor::ZCMapLanzadoresActionEditor(ZCMapObjeto* objeto, QWidget* parent)
    : QWidget(parent), m_objeto(objeto), m_model(new ZCOrdenFisicoLanzadoresActionModel(this)),
      m_lanzadores(new ZCOrdenFisicoView), m_disponibles(new QTreeWidget),
      m_anadir(BotonLanzadores(this, "Ins", ZCGestorRecursos::tg_arrow_right, tr("Añadir"))),
      m_quitar(BotonLanzadores(this, "Del", ZCGestorRecursos::tg_arrow_left, tr("Quitar"))),
      m_subir(BotonLanzadores(this, "Ctrl+Up", ZCGestorRecursos::tg_arrow_up, tr("Subir"))),
      m_bajar(BotonLanzadores(this, "Ctrl+Down", ZCGestorRecursos::tg_arrow_down, tr("Bajar")))
{
    m_lanzadores->setModel(m_model);
    m_disponibles->setFrameShape(QFrame::NoFrame);
    m_disponibles->setUniformRowHeights(true);
    // The casts give the braced list a single element type, which the loop needs to deduce it.
    for (QTreeView* lista : {static_cast<QTreeView*>(m_lanzadores), static_cast<QTreeView*>(m_disponibles)}) {
        lista->setSelectionMode(QAbstractItemView::ExtendedSelection);
        lista->setRootIsDecorated(false);
        lista->setHeaderHidden(true);
    }
    // Focus given to the editor goes to the available entries, so the keys of the buttons work at
    // once.
    setFocusProxy(m_disponibles);
    // Runs before the connections below, so the first fill calls none of the slots. It needs the
    // four buttons, since it ends in UpdateUserInterface.
    FillActions();

    // With an icon 16 high, a frame of 1 and a button margin of 6 this gives 16 + 2 * 1 + 4 * 6 =
    // 42.
    const int alto = m_anadir->iconSize().height() + 2 * style()->pixelMetric(QStyle::PM_DefaultFrameWidth) +
                     4 * style()->pixelMetric(QStyle::PM_ButtonMargin);
    for (QPushButton* boton : {m_anadir, m_quitar})
        boton->setFixedHeight(alto);
    // These two grow with the layout and share the height beside the launchers, while the other
    // two keep the fixed height.
    for (QPushButton* boton : {m_subir, m_bajar})
        boton->setSizePolicy(QSizePolicy::Preferred, QSizePolicy::Expanding);

    connect(m_anadir, &QPushButton::clicked, this, &ZCMapLanzadoresActionEditor::AddSelectedItem);
    connect(m_quitar, &QPushButton::clicked, this, &ZCMapLanzadoresActionEditor::DelSelectedItem);
    connect(m_subir, &QPushButton::clicked, this, &ZCMapLanzadoresActionEditor::OnSubirAccion);
    connect(m_bajar, &QPushButton::clicked, this, &ZCMapLanzadoresActionEditor::OnBajarAccion);
    // Activating an entry, by double click or Enter depending on the platform, does the same as
    // the button: it adds on the left and removes on the right.
    connect(m_disponibles, &QTreeView::activated, this, &ZCMapLanzadoresActionEditor::AddSelectedItem);
    connect(m_lanzadores, &QTreeView::activated, this, &ZCMapLanzadoresActionEditor::DelSelectedItem);
    // Qt calls slots in the order of connection. OnLanzadorChanged may first select the current
    // row, and UpdateUserInterface then judges by the completed selection.
    connect(m_lanzadores, &ZCOrdenFisicoView::selectionHasChanged, this,
            &ZCMapLanzadoresActionEditor::OnLanzadorChanged);
    connect(m_lanzadores, &ZCOrdenFisicoView::selectionHasChanged, this,
            &ZCMapLanzadoresActionEditor::UpdateUserInterface);

    auto* disponibles = new QGroupBox(tr("Acciones disponibles"));
    disponibles->setLayout(CajaDe(QBoxLayout::LeftToRight, {m_disponibles}, 1, 2));
    auto* elegidas = new QGroupBox(tr("Acciones seleccionadas"));
    QBoxLayout* dentro = CajaDe(QBoxLayout::LeftToRight, {m_lanzadores}, 1, 2);
    dentro->addLayout(CajaDe(QBoxLayout::TopToBottom, {m_subir, m_bajar}, 1, 2));
    elegidas->setLayout(dentro);
    QBoxLayout* layout = CajaDe(QBoxLayout::LeftToRight, {disponibles}, 5, 2);
    layout->addLayout(CajaDe(QBoxLayout::TopToBottom, {m_anadir, m_quitar}, 1, 2));
    layout->addWidget(elegidas);
    layout->setStretchFactor(disponibles, 1);
    layout->setStretchFactor(elegidas, 1);
    setLayout(layout);
    UpdateUserInterface();
}

void ZCMapLanzadoresActionEditor::SetMapObjeto(ZCMapObjeto* objeto)
{
    m_objeto = objeto;
    // The gathered entries depend on the object, through its box and because it is left out
    // itself, so they have to be dropped before the refill.
    OlvidaDisponibles();
    FillActions();
}

// What can be launched

void ZCMapLanzadoresActionEditor::ReuneDisponibles()
{
    // Without a box no actions or menus are gathered, and only the separator and the stock menus
    // are offered.
    const ZCMapCaja* caja = m_objeto ? m_objeto->GetCaja() : nullptr;
    // An action and a menu may be called the same.
    LugarArbol lugar(m_disponibles, [](const QModelIndex& index) {
        return index.data(RolModoLanzador).toString() + index.data().toString();
    });
    // Recorded before clear() destroys the items, and put back once the new ones are in the tree.
    lugar.Guarda();
    m_disponibles->clear();
    QList<QTreeWidgetItem*> items;
    const auto anade = [&items](const QString& texto, EMIEstiloLanzadorAction modo, const QVariant& valor,
                                const QIcon& icono) {
        auto* item = new QTreeWidgetItem(QStringList(texto));
        item->setData(0, RolValor, valor);
        item->setData(0, RolModoLanzador, modo);
        if (!icono.isNull())
            item->setIcon(0, icono);
        items.append(item);
    };
    const QIcon iconoMenu = GetGestorRecursos()->GetIcono(moMenu);
    // The separator has no value, and PintaYaLanzados does not colour it however many are in use.
    anade(tr("Separador"), lanSeparador, QVariant(), QIcon());
    for (EMITipoMapObjeto kind : {moAction, moMenu}) {
        QList<const ZCMapObjeto*> objetos;
        if (caja)
            caja->GetAllObjetos(kind, objetos);
        const QIcon icono = GetGestorRecursos()->GetIcono(kind);
        for (const ZCMapObjeto* objeto : qAsConst(objetos)) {
            if (objeto == m_objeto)
                continue; // a menu cannot open itself
            const ZCIdentificadorRef ref = objeto->GetFullID();
            anade(ref.ObtenerIDLegible(), kind == moAction ? lanAccion : lanMenu, QVariant::fromValue(ref), icono);
        }
    }
    ZCEnumList stock;
    GetMenusEnStockLanzadorAction(stock);
    stock.Sort();
    // Both lists are read at the same position, so each value must belong to the text with its
    // number.
    for (int i = 0; i < stock.textos.size(); ++i)
        anade(stock.textos.at(i), lanMenuEnStock, stock.valores.at(i).toInt(), iconoMenu);
    // The items are inserted in one call instead of one at a time, and the tree owns them from
    // here on.
    m_disponibles->addTopLevelItems(items);
    lugar.Repone();
}

void ZCMapLanzadoresActionEditor::PintaYaLanzados()
{
    // Each launcher becomes a pair of mode and text, so that one lookup serves the different
    // kinds. A stock menu with value 3 gives its mode and "3". The mode also keeps apart an action
    // and a menu whose references read the same.
    QSet<QPair<int, QString>> lanzados;
    if (m_objeto) {
        for (const ZCMapObjeto* lanzador : GetSubObjetos(m_objeto, moLanzadorAction)) {
            const EMIEstiloLanzadorAction modo = GetEstiloLanzadorAction(lanzador);
            lanzados.insert({modo, modo == lanAccion ? GetActionLanzadorAction(lanzador).GetTexto()
                                   : modo == lanMenu ? GetMenuLanzadorAction(lanzador).GetTexto()
                                                     : QString::number(GetMenuEnStockLanzadorAction(lanzador))});
        }
    }
    // On a dark palette the colour is lightened by a factor of 1.6; 100 leaves it unchanged.
    const QColor usado = QColor(Qt::darkCyan).lighter(ZCTonos::EsOscura(m_disponibles->palette()) ? 160 : 100);
    for (int i = 0; i < m_disponibles->topLevelItemCount(); ++i) {
        QTreeWidgetItem* item = m_disponibles->topLevelItem(i);
        const int modo = item->data(0, RolModoLanzador).toInt();
        const QVariant valor = item->data(0, RolValor);
        // Must build the same text as the set above: the int 3 of a stock menu turns into "3" here
        // as well.
        const QString texto = modo == lanMenuEnStock ? valor.toString() : valor.value<ZCIdentificadorRef>().GetTexto();
        const bool lanzado = modo != lanSeparador && lanzados.contains({modo, texto});
        // The empty QVariant takes the colour away again once the last launcher of the entry is
        // gone.
        item->setData(0, Qt::ForegroundRole, lanzado ? QVariant(QBrush(usado)) : QVariant());
    }
}

void ZCMapLanzadoresActionEditor::FillActions()
{
    // Gathering walks through the objects of the box and is done only when needed. The colours
    // depend on the launchers, so they are renewed on every call.
    if (!m_disponiblesAlDia)
        ReuneDisponibles();
    m_disponiblesAlDia = true;
    PintaYaLanzados();
    {
        // Nobody has chosen anything: the inspector stays where it is.
        const QSignalBlocker callada(m_lanzadores);
        LugarArbol lugar(m_lanzadores, [](const QModelIndex& index) {
            return index.data(Qt::UserRole).value<ZCIdentificadorPrimario>().GetTexto();
        });
        // Rows are recognised by their identifier, because the model builds them anew between
        // Guarda and Repone.
        lugar.Guarda();
        m_model->SetMapObjeto(m_objeto, moLanzadorAction);
        lugar.Repone();
    }
    // Called by hand because the blocked view has not reported its changed selection to the slot.
    UpdateUserInterface();
}

// What is launched

void ZCMapLanzadoresActionEditor::AddSelectedItem()
{
    const QList<QTreeWidgetItem*> items = m_disponibles->selectedItems();
    if (items.isEmpty() || !m_objeto)
        return;
    // Ends up with the last object created, so of three added entries the third is selected. It is
    // a QPointer because the listeners to MapObjetoModified run before it is used again.
    QPointer<ZCMapObjeto> nuevo;
    {
        // A single step spans the whole loop, so entries added together are undone together.
        const PasoEdicion paso(m_pila, m_objeto, ZCUndoCommandMO::cambioCrear, moLanzadorAction);
        if (!paso)
            return;
        for (const QTreeWidgetItem* item : items) {
            Anuncio anuncio = Anuncio::Insercion(m_objeto, moLanzadorAction);
            const auto modo = EMIEstiloLanzadorAction(item->data(0, RolModoLanzador).toInt());
            const QVariant valor = item->data(0, RolValor);
            nuevo = m_objeto->NewObjeto(moLanzadorAction);
            SetEstiloLanzadorAction(nuevo, modo);
            if (modo == lanAccion)
                SetActionLanzadorAction(nuevo, valor.value<ZCIdentificadorRef>());
            else if (modo == lanMenu)
                SetMenuLanzadorAction(nuevo, valor.value<ZCIdentificadorRef>());
            else if (modo == lanMenuEnStock)
                SetMenuEnStockLanzadorAction(nuevo, EMIMenuStockLanzadorAction(valor.toInt()));
            // Handed over only now, when the new launcher already has its mode and its target. The
            // announcement ends with this pass of the loop, and the next entry gets its own.
            anuncio.SetNuevo(nuevo);
        }
    }
    // Sent after the step has closed. The window answers it by refilling the lists, so the new
    // launcher is selected afterwards, among the refreshed rows.
    emit MapObjetoModified();
    if (nuevo)
        SelectMapObjeto(nuevo);
}

void ZCMapLanzadoresActionEditor::DelSelectedItem()
{
    if (!m_objeto || m_lanzadores->selectionModel()->selectedRows().isEmpty())
        return;
    {
        const PasoEdicion paso(m_pila, m_objeto, ZCUndoCommandMO::cambioBorrar, moLanzadorAction);
        // If nothing is deleted, the method leaves without telling the window of a change.
        if (!paso || !m_lanzadores->BorraSubobjetosSelect())
            return;
    }
    emit MapObjetoModified();
}

// An offset of -1 moves the selected launchers up one place and 1 moves them down.
void ZCMapLanzadoresActionEditor::OnSubirAccion() { m_lanzadores->DesplazaSubobjetosSelect(-1); }
void ZCMapLanzadoresActionEditor::OnBajarAccion() { m_lanzadores->DesplazaSubobjetosSelect(1); }

void ZCMapLanzadoresActionEditor::OnLanzadorChanged()
{
    emit SeleccionChanged(m_objeto);
    const QModelIndex actual = m_lanzadores->currentIndex();
    // A current row can be left without any selection, and the commands work on the selection, so
    // that row is selected again. If this makes the view report a change once more, the next pass
    // finds a selection and stops.
    if (actual.isValid() && !m_lanzadores->selectionModel()->hasSelection())
        m_lanzadores->selectionModel()->select(actual, QItemSelectionModel::ClearAndSelect);
}

void ZCMapLanzadoresActionEditor::UpdateUserInterface()
{
    m_subir->setEnabled(m_lanzadores->PermiteDesplazar(ZCOrdenFisicoView::direccionArriba));
    m_bajar->setEnabled(m_lanzadores->PermiteDesplazar(ZCOrdenFisicoView::direccionAbajo));
}

void ZCMapLanzadoresActionEditor::SelectMapObjeto(ZCMapObjeto* lanzador)
{
    // A launcher that the model does not know gives an invalid index and leaves the selection
    // alone.
    const QModelIndex index = m_model->GetIndex(lanzador);
    if (!index.isValid())
        return;
    m_lanzadores->selectionModel()->select(index, QItemSelectionModel::ClearAndSelect | QItemSelectionModel::Rows);
    // NoUpdate moves only the current row and keeps the selection just made. Selecting first means
    // that OnLanzadorChanged already finds one.
    m_lanzadores->selectionModel()->setCurrentIndex(index, QItemSelectionModel::NoUpdate);
}

#include "moc_ZCMapLanzadoresActionEditor.cpp"
