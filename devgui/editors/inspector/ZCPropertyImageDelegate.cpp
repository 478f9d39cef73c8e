/*
 * Offers a combo box for the format row and leaves the other rows to QItemDelegate's own editors.
 * The class of the editor carries the choice on: setEditorData and setModelData treat a QComboBox
 * as the format and pass anything else to the base.
 */
#include "devgui/editors/inspector/ZCPropertyImageDelegate.h"

#include "core/model/ZCImagen.h"

#include <QComboBox>

QWidget* ZCPropertyImageDelegate::createEditor(QWidget* parent, const QStyleOptionViewItem& option,
                                               const QModelIndex& index) const
{
    // The format alone shows something else than its value.
    const bool formato = index.data(Qt::DisplayRole).type() == QVariant::String;
    return formato ? new QComboBox(parent) : QItemDelegate::createEditor(parent, option, index);
}

void ZCPropertyImageDelegate::setEditorData(QWidget* editor, const QModelIndex& index) const
{
    auto* combo = qobject_cast<QComboBox*>(editor);
    if (!combo) {
        QItemDelegate::setEditorData(editor, index);
        return;
    }
    combo->clear();
    // A position in the list serves as the format's value, here and in setModelData, so the
    // entries must follow the enum from formatoMono on.
    for (int formato = ZCImagen::formatoMono; formato <= ZCImagen::formatoArgb; ++formato)
        combo->addItem(ZCImagen::getNombreFormato(ZCImagen::EFormatoImagen(formato)));
    combo->setCurrentIndex(index.data(Qt::EditRole).toInt());
}

void ZCPropertyImageDelegate::setModelData(QWidget* editor, QAbstractItemModel* model, const QModelIndex& index) const
{
    // An unchanged choice is not stored, so it causes no dataChanged.
    const auto* combo = qobject_cast<const QComboBox*>(editor);
    if (!combo)
        QItemDelegate::setModelData(editor, model, index);
    else if (combo->currentIndex() != index.data(Qt::EditRole).toInt())
        model->setData(index, combo->currentIndex(), Qt::EditRole);
}

#include "moc_ZCPropertyImageDelegate.cpp"
