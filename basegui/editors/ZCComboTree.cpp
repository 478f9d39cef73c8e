#include "basegui/editors/ZCComboTree.h"

#include "basegui/models/ZCTreeView.h"

#include <QHeaderView>
#include <QKeyEvent>
#include <QStylePainter>

ZCComboTree::ZCComboTree(QWidget* pParent) : QComboBox(pParent), m_pTreeView(new ZCTreeView)
{
    setFocusPolicy(Qt::StrongFocus);
    setView(m_pTreeView);
    m_pTreeView->header()->hide();
}

void ZCComboTree::SetModel(QAbstractItemModel* pModel)
{
    m_indexActual = QModelIndex();
    setModel(pModel);
    for (int i = 1; i < pModel->columnCount(); ++i)
        m_pTreeView->hideColumn(i);
    setCurrentIndex(-1);
}

void ZCComboTree::SetCurrentModelIndex(const QModelIndex& index)
{
    m_indexActual = index.sibling(index.row(), 0);
    update();
}

bool ZCComboTree::SePuedeElegir(const QModelIndex& index) const
{
    return index.isValid() && (index.flags() & Qt::ItemIsSelectable) &&
           !(m_bSoloHojas && index.model()->hasChildren(index));
}

void ZCComboTree::Elige(const QModelIndex& index)
{
    const QModelIndex primera = index.sibling(index.row(), 0);
    const bool bCambia = primera != m_indexActual;
    SetCurrentModelIndex(primera);
    hidePopup();
    if (bCambia)
        emit modelIndexSelected(primera);
}

void ZCComboTree::showPopup()
{
    for (QModelIndex padre = QModelIndex(m_indexActual).parent(); padre.isValid(); padre = padre.parent())
        m_pTreeView->expand(padre);
    QComboBox::showPopup();
    // The list of a combo box filters its view too; the last filter is asked first.
    m_pTreeView->viewport()->installEventFilter(this);
    m_pTreeView->installEventFilter(this);
    const QModelIndex inicial = m_indexActual.isValid() ? QModelIndex(m_indexActual) : model()->index(0, 0);
    m_pTreeView->setCurrentIndex(inicial);
    m_pTreeView->scrollTo(inicial);
}

bool ZCComboTree::eventFilter(QObject* pObject, QEvent* pEvent)
{
    if (pObject == m_pTreeView->viewport() &&
        (pEvent->type() == QEvent::MouseButtonPress || pEvent->type() == QEvent::MouseButtonRelease)) {
        const QPoint punto = static_cast<QMouseEvent*>(pEvent)->pos();
        const QModelIndex index = m_pTreeView->indexAt(punto);
        const bool bEnTexto = index.isValid() && m_pTreeView->visualRect(index).contains(punto);
        if (pEvent->type() == QEvent::MouseButtonRelease && index.isValid()) {
            if (bEnTexto && SePuedeElegir(index))
                Elige(index);
            else if (bEnTexto)
                m_pTreeView->setExpanded(index, !m_pTreeView->isExpanded(index));
            return true;
        }
    }
    if (pEvent->type() == QEvent::KeyPress || pEvent->type() == QEvent::ShortcutOverride) {
        const int nKey = static_cast<QKeyEvent*>(pEvent)->key();
        if (nKey == Qt::Key_Return || nKey == Qt::Key_Enter) {
            // A combo box would choose already when it is asked for shortcuts.
            pEvent->accept();
            if (pEvent->type() == QEvent::ShortcutOverride)
                return true;
            const QModelIndex index = m_pTreeView->currentIndex();
            if (SePuedeElegir(index))
                Elige(index);
            else if (index.isValid())
                m_pTreeView->setExpanded(index, !m_pTreeView->isExpanded(index));
            return true;
        }
    }
    return QComboBox::eventFilter(pObject, pEvent);
}

void ZCComboTree::keyPressEvent(QKeyEvent* pEvent)
{
    // The rows of a combo box are those of one level; here the tree itself is the way to choose.
    switch (pEvent->key()) {
    case Qt::Key_Up:
    case Qt::Key_Down:
    case Qt::Key_Space:
    case Qt::Key_F4: showPopup(); break;
    default: pEvent->ignore();
    }
}

void ZCComboTree::wheelEvent(QWheelEvent* pEvent) { pEvent->ignore(); }

QString ZCComboTree::Texto() const
{
    QString szTexto = m_indexActual.data().toString();
    for (QModelIndex padre = QModelIndex(m_indexActual).parent(); m_bMuestraCamino && padre.isValid();
         padre = padre.parent())
        szTexto.prepend(padre.data().toString() + QStringLiteral(" / "));
    return szTexto;
}

void ZCComboTree::paintEvent(QPaintEvent*)
{
    QStylePainter painter(this);
    QStyleOptionComboBox opcion;
    initStyleOption(&opcion);
    opcion.currentText = Texto();
    opcion.currentIcon = m_indexActual.data(Qt::DecorationRole).value<QIcon>();
    painter.drawComplexControl(QStyle::CC_ComboBox, opcion);
    painter.drawControl(QStyle::CE_ComboBoxLabel, opcion);
}
