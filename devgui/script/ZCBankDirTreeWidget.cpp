/*
 * Shows a bank in a tree where names are edited in place and items are moved by dragging. A drag
 * goes from the mouse press to startDrag(), whose exec() runs until the drop; meanwhile
 * m_arrastrado says what is moving, and dragMoveEvent() and dropEvent() rely on it. They accept
 * only drags that come from this same widget. While a name is edited, edit() and commitData() look
 * after its ending.
 */
#include "devgui/script/ZCBankDirTreeWidget.h"

#include "core/model/ZCBankDir.h"
#include "core/values/Flujo.h"
#include "devgui/script/ZCBankDirModel.h"

#include <QApplication>
#include <QDrag>
#include <QHeaderView>
#include <QLineEdit>
#include <QMimeData>
#include <QMouseEvent>
#include <QResizeEvent>

ZCBankDirTreeWidget::ZCBankDirTreeWidget(ZCBankDirModel* model, QWidget* parent) : ZCTreeView(parent), m_modelo(model)
{
    setModel(model);
    setAcceptDrops(true);
    setSelectionMode(SingleSelection);
    ZCBankDirModel::ReparteAncho(header());
    connect(model, &QAbstractItemModel::modelReset, this, &ZCBankDirTreeWidget::onResetModel);
    connect(model, &QAbstractItemModel::rowsInserted, this, &ZCBankDirTreeWidget::onRowsInserted);
}

// After a reset only the top level is opened.
void ZCBankDirTreeWidget::onResetModel() { expandToDepth(0); }

void ZCBankDirTreeWidget::onRowsInserted(QModelIndex indexParent, int nRowInicio, int nRowFin)
{
    for (int row = nRowInicio; row <= nRowFin; ++row)
        expand(m_modelo->index(row, 0, indexParent));
}

QString ZCBankDirTreeWidget::GetFinal(const QModelIndex& index) const
{
    const ZCBankItem* item = m_modelo->getBankItem(index);
    // Only the last point counts: "a.b.js" gives ".js", while a folder or a name without a point
    // gives an empty string.
    const int punto = item && !item->EsCarpeta() ? item->GetNombre().lastIndexOf(QLatin1Char('.')) : -1;
    return punto < 0 ? QString() : item->GetNombre().mid(punto);
}

bool ZCBankDirTreeWidget::edit(const QModelIndex& index, EditTrigger como, QEvent* event)
{
    const bool abierto = ZCTreeView::edit(index, como, event);
    auto* nombre = abierto ? qobject_cast<QLineEdit*>(indexWidget(index)) : nullptr;
    // The selection is narrowed only if the whole name is selected, as on opening. For "menu.js",
    // 7 characters less 3 leave "menu" selected, so typing replaces just that.
    if (nombre && nombre->selectedText() == nombre->text())
        nombre->setSelection(0, nombre->text().size() - GetFinal(index).size());
    return abierto;
}

void ZCBankDirTreeWidget::commitData(QWidget* editor)
{
    auto* nombre = qobject_cast<QLineEdit*>(editor);
    // The ending must be added before the base class passes the text to the model. "lista" typed
    // over "menu.js" becomes "lista.js"; "lista.txt" has a point and stays as typed, and an empty
    // text is left alone.
    if (nombre && !nombre->text().isEmpty() && !nombre->text().contains(QLatin1Char('.')))
        nombre->setText(nombre->text() + GetFinal(currentIndex()));
    ZCTreeView::commitData(editor);
}

void ZCBankDirTreeWidget::mousePressEvent(QMouseEvent* event)
{
    if (event->button() == Qt::LeftButton)
        m_pulsado = event->pos();
    ZCTreeView::mousePressEvent(event);
}

void ZCBankDirTreeWidget::mouseMoveEvent(QMouseEvent* event)
{
    // The distance is the sum of both axes: where the limit is 10, a move of 6 across and 4 down
    // starts the drag. Shorter moves go on to the base class.
    if ((event->buttons() & Qt::LeftButton) &&
        (event->pos() - m_pulsado).manhattanLength() >= QApplication::startDragDistance())
        startDrag();
    else
        ZCTreeView::mouseMoveEvent(event);
}

void ZCBankDirTreeWidget::startDrag()
{
    // The row is reduced to its first column, because dragMoveEvent() compares indexes of that
    // column.
    const QModelIndex actual = currentIndex().sibling(currentIndex().row(), 0);
    const ZCBankItem* item = m_modelo->getBankItem(actual);
    if (!item)
        return;
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    item->SaveBinary(s);
    auto* datos = new QMimeData;
    datos->setData(QStringLiteral("Scripts/item"), bytes);
    auto* arrastre = new QDrag(this);
    arrastre->setMimeData(datos);
    arrastre->setPixmap(m_modelo->getIconItem(actual).pixmap(16, 16));
    // Set before exec(), which returns only when the drag has ended, and cleared afterwards. Being
    // persistent, the index still points to the item if rows shift in between.
    m_arrastrado = actual;
    arrastre->exec(Qt::CopyAction | Qt::MoveAction, Qt::MoveAction);
    m_arrastrado = QModelIndex();
}

void ZCBankDirTreeWidget::dragEnterEvent(QDragEnterEvent* event)
{
    if (event->source() == this)
        event->acceptProposedAction();
}

void ZCBankDirTreeWidget::dragMoveEvent(QDragMoveEvent* event)
{
    if (event->source() != this)
        return;
    event->acceptProposedAction();
    // Climbs from the row under the mouse to the top. Dragging folder "a" over "a/b/x.js" meets
    // "x.js", "b" and then "a", so the drop is refused: a folder cannot go inside itself.
    for (QModelIndex sobre = indexAt(event->pos()); sobre.isValid(); sobre = sobre.parent())
        if (sobre.sibling(sobre.row(), 0) == m_arrastrado)
            event->setDropAction(Qt::IgnoreAction);
}

void ZCBankDirTreeWidget::dropEvent(QDropEvent* event)
{
    if (event->source() != this)
        return;
    // Over the empty area the index is invalid, which MoverItem() takes as the top of the tree.
    const QModelIndex sobre = indexAt(event->pos());
    const QModelIndex movido = m_modelo->MoverItem(m_arrastrado, sobre.sibling(sobre.row(), 0));
    scrollTo(movido);
    setCurrentIndex(movido);
    event->acceptProposedAction();
}

void ZCBankDirTreeWidget::resizeEvent(QResizeEvent* event)
{
    // With characters 7 pixels wide on average the limit is 25 * 7 + 170 = 345 pixels; below that,
    // columns 1 and 2 are hidden. They are touched only when their state changes.
    const bool estrecho = event->size().width() < 25 * fontMetrics().averageCharWidth() + 170;
    for (int columna : {1, 2})
        if (isColumnHidden(columna) != estrecho)
            setColumnHidden(columna, estrecho);
    ZCTreeView::resizeEvent(event);
}

#include "moc_ZCBankDirTreeWidget.cpp"
