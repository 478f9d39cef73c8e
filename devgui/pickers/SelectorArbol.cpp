/*
 * Runs the choosing in a dialog around one tree. PonModelo has to come before the other calls,
 * since they read the choice from the selection model that the view gets with its model. Selection
 * changes and model resets go through Actualiza, which sets the button by SePuedeElegir and then
 * tells the subclass through CambiaElegido. Double click and Return meet in TomaOAbre, which ends
 * in accept or opens and closes the row.
 */
#include "devgui/pickers/SelectorArbol.h"

#include "basegui/models/ZCModelIndexSource.h"
#include "basegui/models/ZCTreeView.h"

#include <QAbstractProxyModel>
#include <QHeaderView>
#include <QKeyEvent>
#include <QPushButton>
#include <QVBoxLayout>

SelectorArbol::SelectorArbol(const QString& titulo, const QString& nombreSettings, QWidget* parent)
    : ZCDialog(titulo, parent, nombreSettings), m_arbol(new ZCTreeView(this))
{
    // TomaOAbre already opens and closes on a double click; if the view did so too, one would undo
    // the other.
    m_arbol->setExpandsOnDoubleClick(false);
    m_arbol->header()->setResizeContentsPrecision(0); // the rows in sight, not a thousand
    m_arbol->installEventFilter(this);
    connect(m_arbol, &QAbstractItemView::doubleClicked, this, [this] { TomaOAbre(); });
    AseguraMainLayout()->addWidget(m_arbol);
    AddBotonesAceptarCancelar();
    setFocusProxy(m_arbol);
    setFocus(Qt::OtherFocusReason);
}

void SelectorArbol::PonModelo(QAbstractItemModel* modelo)
{
    m_arbol->setModel(modelo);
    m_arbol->expandToDepth(0);
    connect(m_arbol->selectionModel(), &QItemSelectionModel::selectionChanged, this, [this] { Actualiza(); });
    // A reset empties the selection without selectionChanged, so the button would stay enabled for
    // a row that is gone.
    connect(modelo, &QAbstractItemModel::modelReset, this, [this] { Actualiza(); });
    Actualiza();
}

void SelectorArbol::Actualiza()
{
    const QModelIndex elegido = GetElegido();
    m_pBotonAceptar->setEnabled(elegido.isValid() && SePuedeElegir(elegido));
    CambiaElegido();
}

void SelectorArbol::Elige(const QModelIndex& indice)
{
    const auto* proxy = qobject_cast<const QAbstractProxyModel*>(m_arbol->model());
    // The index may be one of the source or of the proxy. A row that the proxy filters out comes
    // back invalid and changes nothing.
    const QModelIndex fila = proxy && indice.model() != proxy ? proxy->mapFromSource(indice) : indice;
    if (!fila.isValid())
        return;
    m_arbol->scrollTo(fila);
    if (fila.flags() & Qt::ItemIsEnabled)
        m_arbol->selectionModel()->setCurrentIndex(fila,
                                                   QItemSelectionModel::ClearAndSelect | QItemSelectionModel::Rows);
    else
        m_arbol->selectionModel()->clearSelection();
}

QModelIndex SelectorArbol::GetElegido() const
{
    const QModelIndex marcado = m_arbol->selectionModel()->selectedIndexes().value(0);
    return marcado.isValid() ? QModelIndex(ZCModelIndexSource(marcado.sibling(marcado.row(), 0))) : QModelIndex();
}

void SelectorArbol::accept()
{
    const QModelIndex elegido = GetElegido();
    if (elegido.isValid() && SePuedeElegir(elegido))
        ZCDialog::accept();
}

void SelectorArbol::TomaOAbre()
{
    const QModelIndex elegido = GetElegido();
    if (!elegido.isValid())
        return;
    if (SePuedeElegir(elegido)) {
        accept();
        return;
    }
    // GetElegido gives an index of the source, but the view can open only its own, and children
    // hang from column 0.
    const QModelIndex fila = m_arbol->selectionModel()->selectedIndexes().value(0);
    const QModelIndex primera = fila.sibling(fila.row(), 0);
    m_arbol->setExpanded(primera, !m_arbol->isExpanded(primera));
}

void SelectorArbol::showEvent(QShowEvent* event)
{
    ZCDialog::showEvent(event);
    // Elige may have scrolled before the tree had its final size, so the row is brought into sight
    // again.
    const QModelIndex marcado = m_arbol->selectionModel()->selectedIndexes().value(0);
    if (marcado.isValid())
        m_arbol->scrollTo(marcado);
}

bool SelectorArbol::eventFilter(QObject* objeto, QEvent* event)
{
    if (event->type() == QEvent::KeyPress) {
        const int tecla = static_cast<QKeyEvent*>(event)->key();
        if (tecla == Qt::Key_Return || tecla == Qt::Key_Enter) {
            // Taken here, so that Return does not go on to the default button of the dialog.
            TomaOAbre();
            return true;
        }
    }
    return ZCDialog::eventFilter(objeto, event);
}

#include "moc_SelectorArbol.cpp"
