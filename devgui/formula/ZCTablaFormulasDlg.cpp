/*
 * Keeps keyboard work inside a table of cells. Showing the dialog opens the first editable cell;
 * the hint with which an editor closes then decides whether the dialog is accepted, rejected or
 * goes on. Derived classes hand over a delegate, fill the cells and build their result in
 * Recoge(), which accept() calls before the dialog closes.
 */
#include "devgui/formula/ZCTablaFormulasDlg.h"

#include <QFocusEvent>
#include <QHeaderView>
#include <QPushButton>
#include <QTableWidget>
#include <QTimer>
#include <QVBoxLayout>

ZCTablaFormulasDlg::ZCTablaFormulasDlg(const QString& titulo, QWidget* parent, const QString& nombreSettings, int filas,
                                       const QStringList& titulos, int columnaInicial)
    : ZCDialog(titulo, parent, nombreSettings), m_tabla(new QTableWidget(filas, titulos.size())),
      m_columnaInicial(columnaInicial)
{
    m_tabla->setHorizontalHeaderLabels(titulos);
    m_tabla->horizontalHeader()->setStretchLastSection(true);
    m_tabla->horizontalHeader()->setSectionsClickable(false);
    m_tabla->verticalHeader()->hide();
    m_tabla->setFocusPolicy(Qt::NoFocus);
    m_tabla->setEditTriggers(QAbstractItemView::AllEditTriggers);
    // This also fires while the cells are being filled, which is why showEvent() clears the flag
    // again.
    connect(m_tabla, &QTableWidget::itemChanged, this, [this] { m_escrita = true; });
    AseguraMainLayout()->addWidget(m_tabla);
    AseguraMainLayout()->addSpacing(3);
    AddBotonesAceptarCancelar();
    m_botonCancelar->installEventFilter(this);
}

void ZCTablaFormulasDlg::PonDelegado(QAbstractItemDelegate* delegado)
{
    // The view acts on closeEditor by itself, but only for the cell; the second connection lets
    // the same signal end the dialog.
    m_tabla->setItemDelegate(delegado);
    connect(delegado, &QAbstractItemDelegate::closeEditor, this, &ZCTablaFormulasDlg::onCloseEditor);
}

void ZCTablaFormulasDlg::PonCelda(int row, int column, const QString& texto, bool editable)
{
    auto* item = new QTableWidgetItem(texto);
    // Without any flags a cell can be neither selected nor edited.
    item->setFlags(editable ? Qt::ItemIsSelectable | Qt::ItemIsEditable | Qt::ItemIsEnabled
                            : Qt::ItemFlags(Qt::NoItemFlags));
    m_tabla->setItem(row, column, item);
}

// Making a cell current that already is so changes nothing and opens no editor, so that case calls
// editItem() itself. A table without rows is left alone.
void ZCTablaFormulasDlg::EditaPrimera()
{
    // A cell that becomes current opens by itself.
    if (m_tabla->currentRow() == 0 && m_tabla->currentColumn() == m_columnaInicial)
        m_tabla->editItem(m_tabla->currentItem());
    else if (m_tabla->rowCount() > 0)
        m_tabla->setCurrentCell(0, m_columnaInicial);
}

void ZCTablaFormulasDlg::showEvent(QShowEvent* event)
{
    ZCDialog::showEvent(event);
    // Spontaneous events come from the window system, as when a minimised window is restored; what
    // was changed before must then still count.
    if (!event->spontaneous())
        m_escrita = false;
    EditaPrimera();
}

void ZCTablaFormulasDlg::onCloseEditor(QWidget*, QAbstractItemDelegate::EndEditHint hint)
{
    // Submitting accepts. Reverting rejects, unless something has been changed: then the same cell
    // opens again. Other hints, such as EditNextItem, are left to the view.
    if (hint == QAbstractItemDelegate::SubmitModelCache)
        accept();
    else if (hint != QAbstractItemDelegate::RevertModelCache)
        return;
    else if (HayTrabajo())
        m_tabla->editItem(m_tabla->currentItem());
    else
        reject();
}

bool ZCTablaFormulasDlg::eventFilter(QObject* object, QEvent* event)
{
    // Only Tab leads back to the first cell, not a click elsewhere or Shift+Tab. The timer lets
    // the focus change finish first, so that it does not take the focus from the editor just
    // opened.
    if (object == m_botonCancelar && event->type() == QEvent::FocusOut &&
        static_cast<QFocusEvent*>(event)->reason() == Qt::TabFocusReason)
        QTimer::singleShot(0, this, &ZCTablaFormulasDlg::EditaPrimera);
    return ZCDialog::eventFilter(object, event);
}

void ZCTablaFormulasDlg::accept()
{
    if (m_pBotonAceptar)
        m_pBotonAceptar->setFocus(); // stores the open cell
    // This has to follow the change of focus, or the text of the cell still open would be missing
    // from the result.
    Recoge();
    ZCDialog::accept();
}

#include "moc_ZCTablaFormulasDlg.cpp"
