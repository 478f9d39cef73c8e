/*
 * Lets people choose a node at any depth from a tree that drops down, and keeps that node in
 * m_indexActual, as the current row of the base class belongs to one level only. showPopup runs
 * the loader, unfolds the way to the current node and puts the event filter ahead of that of Qt.
 * The filter turns clicks and Return into Elige, which stores the node, closes the list and emits.
 * Texto serves both painting and accessibility.
 */
#include "basegui/editors/ZCComboTree.h"

#include "basegui/editors/ZCTecleado.h"
#include "basegui/models/ZCTreeView.h"

#include <QHeaderView>
#include <QKeyEvent>
#include <QLayout>
#include <QScreen>
#include <QScrollBar>
#include <QStylePainter>

#include <utility>

static const QLatin1String marcaCampo("#");

ZCComboTree::ZCComboTree(QWidget* parent) : QComboBox(parent), m_pTreeView(new ZCTreeView)
{
    setFocusPolicy(Qt::StrongFocus);
    setView(m_pTreeView);
    m_pTreeView->header()->hide();
    // Names come into sight as branches open.
    connect(m_pTreeView, &QTreeView::expanded, this, &ZCComboTree::EnsanchaLista, Qt::QueuedConnection);
}

void ZCComboTree::SetModel(QAbstractItemModel* model)
{
    // Before the models are exchanged, as this index points into the old one.
    m_indexActual = QModelIndex();
    setModel(model);
    for (int i = 1; i < model->columnCount(); ++i)
        m_pTreeView->hideColumn(i);
    // Qt makes a first row current when it gets a model; the base class is to stay without one, as
    // the choice is in m_indexActual.
    setCurrentIndex(-1);
}

void ZCComboTree::SetCurrentModelIndex(const QModelIndex& index)
{
    // Column 0 stands for the whole row, so the comparison in Elige holds whichever column an
    // index comes from. An invalid index has an invalid sibling, and so clears the choice.
    m_indexActual = index.sibling(index.row(), 0);
    AvisaValorAccesible();
    update();
}

bool ZCComboTree::SePuedeElegir(const QModelIndex& index) const
{
    // With m_bRaicesTitulos alone, a top node with children is refused, a top node without them is
    // accepted, and so is a branch on the second level.
    const bool titulo = m_bSoloHojas || (m_bRaicesTitulos && !index.parent().isValid());
    return index.isValid() && (index.flags() & Qt::ItemIsSelectable) && !(titulo && index.model()->hasChildren(index));
}

void ZCComboTree::Elige(const QModelIndex& index)
{
    const QModelIndex primera = index.sibling(index.row(), 0);
    // Choosing the current node again only closes the list. The signal goes last, so its receivers
    // already read the new node.
    const bool cambia = primera != m_indexActual;
    SetCurrentModelIndex(primera);
    hidePopup();
    if (cambia)
        emit modelIndexSelected(primera);
}

void ZCComboTree::showPopup()
{
    // Emptied before the call, so that it runs once even if it leads back here. It may bring the
    // model, so whatever reads the model comes after it.
    if (const auto trae = std::exchange(m_alAbrir, nullptr))
        trae();
    for (QModelIndex padre = QModelIndex(m_indexActual).parent(); padre.isValid(); padre = padre.parent())
        m_pTreeView->expand(padre);
    const QModelIndex primera = model()->index(0, 0);
    if (!m_indexActual.isValid() && model()->rowCount() == 1)
        m_pTreeView->expand(primera);
    // Room for what is unfolded in it.
    constexpr int FilasAlMenos = 10;
    bool seDespliega = false;
    for (int i = 0; i < model()->rowCount() && !seDespliega; ++i)
        seDespliega = model()->hasChildren(model()->index(i, 0));
    // With rows of 20 pixels and a frame of 1 this is 10 * 20 + 2 = 202. A flat model gets 0,
    // which also lifts a minimum set at an earlier opening.
    m_pTreeView->setMinimumHeight(
        seDespliega ? FilasAlMenos * m_pTreeView->sizeHintForRow(0) + 2 * m_pTreeView->frameWidth() : 0);
    m_pTreeView->parentWidget()->layout()->activate(); // the list asks its window how small it may be
    m_enFlecha = false;
    QComboBox::showPopup();
    // The list of a combo box filters its view too; the last filter is asked first.
    m_pTreeView->viewport()->installEventFilter(this);
    // Installing a filter again moves it to the front and does not double it, so this can run at
    // each opening.
    m_pTreeView->installEventFilter(this);
    const QModelIndex inicial = m_indexActual.isValid() ? QModelIndex(m_indexActual) : primera;
    // After the base class has opened the list, as it marks its own current row there, which is
    // not the node.
    m_pTreeView->setCurrentIndex(inicial);
    m_pTreeView->scrollTo(inicial);
    EnsanchaLista();
}

void ZCComboTree::EnsanchaLista()
{
    QWidget* lista = m_pTreeView->window();
    // The call from expanded is queued, and may arrive when the list has closed again.
    if (!lista->isVisible() || lista == window())
        return;
    // What surrounds the names: a list of 200 with a viewport of 196 and a scroll bar of 16 gives
    // 20, so names of 260 ask for 280.
    int ancho =
        lista->width() - m_pTreeView->viewport()->width() + m_pTreeView->verticalScrollBar()->sizeHint().width();
    for (int i = 0; i < model()->columnCount(); ++i)
        if (!m_pTreeView->isColumnHidden(i))
            ancho += view()->sizeHintForColumn(i);
    const QRect pantalla = screen()->availableGeometry();
    QRect sitio = lista->geometry();
    // The present width is the lower bound: this widens the list or leaves it.
    sitio.setWidth(qBound(sitio.width(), ancho, pantalla.width()));
    if (sitio.right() > pantalla.right())
        sitio.moveRight(pantalla.right());
    lista->setGeometry(sitio);
}

bool ZCComboTree::eventFilter(QObject* object, QEvent* event)
{
    if (object == m_pTreeView->viewport() &&
        (event->type() == QEvent::MouseButtonPress || event->type() == QEvent::MouseButtonRelease)) {
        const QPoint punto = static_cast<QMouseEvent*>(event)->pos();
        const QModelIndex index = m_pTreeView->indexAt(punto);
        // The rectangle of an item begins after its indentation, so a point in the row but outside
        // it counts as the arrow.
        const bool enFlecha = index.isValid() && !m_pTreeView->visualRect(index).contains(punto);
        // A branch that opens may widen the list, and so move its arrow away under the pressed button, or below the
        // second half of a double click, which is no press of its own.
        if (event->type() == QEvent::MouseButtonPress)
            m_enFlecha = enFlecha;
        else if (index.isValid()) {
            // Swallowed, or the combo box would take the release as a choice and close.
            if (enFlecha || m_enFlecha)
                return true;
            if (SePuedeElegir(index))
                Elige(index);
            else
                m_pTreeView->setExpanded(index, !m_pTreeView->isExpanded(index));
            return true;
        }
    }
    if (event->type() == QEvent::KeyPress || event->type() == QEvent::ShortcutOverride) {
        const auto* tecla = static_cast<QKeyEvent*>(event);
        const int codigo = tecla->key();
        if (event->type() == QEvent::KeyPress && tecla->text() == marcaCampo)
            return true;
        if (codigo == Qt::Key_Return || codigo == Qt::Key_Enter) {
            // A combo box would choose already when it is asked for shortcuts.
            event->accept();
            // An accepted override comes back as a KeyPress, and only that one chooses; acting on
            // both would toggle a branch twice.
            if (event->type() == QEvent::ShortcutOverride)
                return true;
            const QModelIndex index = m_pTreeView->currentIndex();
            if (SePuedeElegir(index))
                Elige(index);
            else if (index.isValid())
                m_pTreeView->setExpanded(index, !m_pTreeView->isExpanded(index));
            return true;
        }
    }
    return QComboBox::eventFilter(object, event);
}

void ZCComboTree::keyPressEvent(QKeyEvent* event)
{
    // The rows of a combo box are those of one level; here the tree itself is the way to choose.
    switch (event->key()) {
    case Qt::Key_Up:
    case Qt::Key_Down:
    case Qt::Key_Space:
    case Qt::Key_F4: showPopup(); return;
    default: break;
    }
    if (!EscribeAlgo(event))
        return event->ignore();
    // Opened before the search, as opening may load the model and sets the current row, which
    // would undo what the search found.
    showPopup();
    if (event->text() != marcaCampo)
        m_pTreeView->keyboardSearch(event->text());
}

QString ZCComboTree::Texto() const
{
    if (!m_indexActual.isValid())
        return placeholderText();
    QString texto = m_indexActual.data().toString();
    // Goes upwards and puts each name in front: "Nombre" becomes "Cliente / Nombre".
    for (QModelIndex padre = QModelIndex(m_indexActual).parent(); m_bMuestraCamino && padre.isValid();
         padre = padre.parent())
        texto.prepend(padre.data().toString() + QStringLiteral(" / "));
    return texto;
}

void ZCComboTree::paintEvent(QPaintEvent*)
{
    QStylePainter painter(this);
    QStyleOptionComboBox opcion;
    initStyleOption(&opcion);
    // The base class has no current row to paint, so text and icon come from the node; without a
    // node the icon is null.
    opcion.currentText = Texto();
    opcion.currentIcon = m_indexActual.data(Qt::DecorationRole).value<QIcon>();
    painter.drawComplexControl(QStyle::CC_ComboBox, opcion);
    painter.drawControl(QStyle::CE_ComboBoxLabel, opcion);
}
