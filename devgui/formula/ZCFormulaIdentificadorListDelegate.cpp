/*
 * Provides the editors for a table of identifiers and formulas: a combo box in column 0 and a
 * ZFormulaEditBrowser in column 1. The stored formula travels through Qt::UserRole, while
 * Qt::DisplayRole receives a one-line form of it. The delegate also filters the events of the
 * formula's line edit, so that arrow keys, Enter and a dialog opened from the editor do not get
 * the usual treatment of an item delegate.
 */
#include "devgui/formula/ZCFormulaIdentificadorListDelegate.h"

#include "basegui/editors/ZCComboLista.h"
#include "core/model/ZCMapObjeto.h"
#include "devgui/formula/ZCTextoFormula.h"
#include "devgui/formula/ZFormulaEditBrowser.h"

#include <QApplication>
#include <QKeyEvent>
#include <QSet>

ZCFormulaIdentificadorListDelegate::ZCFormulaIdentificadorListDelegate(const ZCMapObjeto* origen,
                                                                       const ZCMapObjeto* destino,
                                                                       const QList<QVariant>& valores, QObject* parent)
    : ZCItemDelegate(parent), m_pMapOrigen(origen), m_pMapTabla(destino), Valores(valores)
{
}

QWidget* ZCFormulaIdentificadorListDelegate::createEditor(QWidget* parent, const QStyleOptionViewItem&,
                                                          const QModelIndex& index) const
{
    // Installing an event filter needs a non-const object, but createEditor is const.
    auto* yo = const_cast<ZCFormulaIdentificadorListDelegate*>(this);
    if (index.column() == 1) {
        auto* editor = new ZFormulaEditBrowser(parent);
        editor->m_pMapOrigen = m_pMapOrigen;
        editor->m_pMapTabla = m_pMapTabla;
        editor->SetCaptureAndSendTabs();
        editor->setSizePolicyFullExpanding();
        connect(editor, &ZFormulaEditBrowser::editingFinished, this,
                &ZCFormulaIdentificadorListDelegate::commitDataEditor);
        // The keyboard focus is in the inner line edit, so its events are watched; eventFilter
        // goes from there to the widget around it.
        editor->lineEdit()->installEventFilter(yo);
        return editor;
    }
    if (index.column() != 0)
        return nullptr;
    QSet<QString> usados;
    // The row's own identifier is left out of the used ones so that it stays on offer. With A, B
    // and C in the rows and A to D to choose from, the row of B offers B and D.
    for (int i = 0; index.sibling(i, 0).isValid(); ++i)
        if (i != index.row())
            usados.insert(index.sibling(i, 0).data(Qt::EditRole).toString());
    auto* combo = new ZCComboLista(parent);
    if (ConVacio)
        combo->addItem(QString());
    for (const QVariant& valor : Valores) {
        const QString texto = valor.value<ZCIdentificadorPrimario>().GetTexto();
        if (!usados.contains(texto))
            combo->addItem(texto, valor);
    }
    return combo;
}

void ZCFormulaIdentificadorListDelegate::setEditorData(QWidget* editor, const QModelIndex& index) const
{
    if (auto* combo = qobject_cast<QComboBox*>(editor)) {
        const QString texto = index.data(Qt::EditRole).toString();
        // An identifier that is not on offer gives index -1 below, and the placeholder then still
        // shows it.
        combo->setPlaceholderText(texto);
        combo->setCurrentIndex(combo->findText(texto, Qt::MatchExactly | Qt::MatchCaseSensitive));
    } else if (auto* formula = qobject_cast<ZFormulaEditBrowser*>(editor)) {
        formula->setFormula(index.data(Qt::UserRole).toString());
    }
}

void ZCFormulaIdentificadorListDelegate::setModelData(QWidget* editor, QAbstractItemModel* model,
                                                      const QModelIndex& index) const
{
    if (auto* combo = qobject_cast<QComboBox*>(editor)) {
        // Without a choice the identifier is one that is not offered: it stays.
        if (combo->currentIndex() >= 0 && combo->currentText() != index.data(Qt::EditRole).toString())
            model->setData(index, combo->currentText(), Qt::EditRole);
    } else if (auto* browser = qobject_cast<ZFormulaEditBrowser*>(editor)) {
        ZCFormula formula;
        browser->getFormula(formula);
        if (formula.GetTexto() == index.data(Qt::UserRole).toString())
            return;
        // The model may move or remove the row in answer to the first setData. The persistent
        // index follows the cell, or becomes invalid, and the display text does not land in
        // another row.
        const QPersistentModelIndex celda(index);
        model->setData(index, formula.GetTexto(), Qt::UserRole);
        if (celda.isValid())
            model->setData(celda, ZCTextoFormula::EnUnaLinea(formula), Qt::DisplayRole);
    }
}

bool ZCFormulaIdentificadorListDelegate::eventFilter(QObject* object, QEvent* event)
{
    auto* editor = qobject_cast<QWidget*>(object);
    // Signals such as commitData must name the widget that the view knows as the editor, not the
    // line edit inside it.
    if (editor && qobject_cast<ZLineEditBrowser*>(editor->parentWidget()))
        editor = editor->parentWidget();
    if (!editor)
        return false;
    switch (event->type()) {
    case QEvent::FocusOut: {
        // The dialog that the editor has opened has the keyboard.
        const QWidget* modal = QApplication::activeModalWidget();
        // Such a loss of focus is kept from QItemDelegate, which could commit and close the editor
        // while its dialog is open. A modal dialog that contains the table is an ancestor of the
        // editor and does not count.
        if (modal && !modal->isAncestorOf(editor))
            return false;
        break;
    }
    case QEvent::KeyPress:
    case QEvent::KeyRelease: {
        const auto* tecla = static_cast<QKeyEvent*>(event);
        const bool vertical = tecla->key() == Qt::Key_Up || tecla->key() == Qt::Key_Down;
        if (vertical && !(tecla->modifiers() & (Qt::ControlModifier | Qt::AltModifier))) {
            // The line edit does not get the key; as the event is ignored, Qt offers it to the
            // parent widget next. With Ctrl or Alt the key takes the normal way.
            event->ignore();
            return true;
        }
        if (tecla->key() == Qt::Key_Return || tecla->key() == Qt::Key_Enter) {
            // Only the press commits, otherwise the release would do it a second time.
            // QItemDelegate is not asked, since it would close the editor as well.
            if (event->type() == QEvent::KeyPress)
                emit commitData(editor);
            return false;
        }
        break;
    }
    default: break;
    }
    return QItemDelegate::eventFilter(editor, event);
}

void ZCFormulaIdentificadorListDelegate::commitDataEditor()
{
    if (auto* editor = qobject_cast<QWidget*>(sender()))
        emit commitData(editor);
}

#include "moc_ZCFormulaIdentificadorListDelegate.cpp"
