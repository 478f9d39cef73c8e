/*
 * Edits a formula cell of an item view in a ZFormulaEditBrowser, with Qt::EditRole as the source
 * and target of the text. When the editor reports editingFinished, commitDataEditor emits
 * commitData, and the view answers by calling setModelData.
 */
#include "devgui/formula/ZCFormulaDelegate.h"

#include "core/model/ZCMapObjeto.h"
#include "devgui/formula/ZFormulaEditBrowser.h"

// Both objects are kept as plain pointers and handed to editors made later, so they must outlive
// their use here.
ZCFormulaDelegate::ZCFormulaDelegate(const ZCMapObjeto* origen, const ZCMapObjeto* destino, QObject* parent)
    : ZCItemDelegate(parent), m_origen(origen), m_destino(destino)
{
}

QWidget* ZCFormulaDelegate::createEditor(QWidget* parent, const QStyleOptionViewItem&, const QModelIndex&) const
{
    auto* editor = new ZFormulaEditBrowser(parent);
    editor->m_pMapOrigen = m_origen;
    editor->m_pMapTabla = m_destino;
    editor->SetCaptureAndSendTabs();
    editor->setSizePolicyFullExpanding();
    connect(editor, &ZFormulaEditBrowser::editingFinished, this, &ZCFormulaDelegate::commitDataEditor);
    return editor;
}

void ZCFormulaDelegate::setEditorData(QWidget* editor, const QModelIndex& index) const
{
    static_cast<ZFormulaEditBrowser*>(editor)->setFormula(index.data(Qt::EditRole).toString());
}

void ZCFormulaDelegate::setModelData(QWidget* editor, QAbstractItemModel* model, const QModelIndex& index) const
{
    const QString formula = static_cast<ZFormulaEditBrowser*>(editor)->getFormula();
    // An unchanged formula is not written, so opening and leaving a cell does not touch the model.
    if (formula != index.data(Qt::EditRole).toString())
        model->setData(index, formula, Qt::EditRole);
}

void ZCFormulaDelegate::updateEditorGeometry(QWidget* editor, const QStyleOptionViewItem& option,
                                             const QModelIndex&) const
{
    editor->setGeometry(option.rect);
}

void ZCFormulaDelegate::commitDataEditor()
{
    // The editor is known only as the sender of the signal; a direct call finds none and does
    // nothing.
    if (auto* editor = qobject_cast<QWidget*>(sender()))
        emit commitData(editor);
}

#include "moc_ZCFormulaDelegate.cpp"
