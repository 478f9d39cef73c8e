/*
 * Edits the choices of the tree with combo boxes whose lists are built once per kind of object and
 * then shared by the rows. Taking an entry runs emitCommitData, which marks the combo in m_elegido
 * and emits commitData; the view answers by calling setModelData, which stores the entry because
 * of that mark. Keys that move to another row go past a closed combo to the tree.
 */
#include "devgui/pickers/clipboard/ZCResolucionIdsDelegate.h"

#include "basegui/editors/ZCComboLista.h"
#include "basegui/editors/ZCTecleado.h"
#include "core/model/ZCMapCaja.h"
#include "core/values/ZCEnumList.h"
#include "devgui/pickers/clipboard/ZCResolucionIdsModel.h"

#include <QAbstractItemView>
#include <QCoreApplication>
#include <QKeyEvent>
#include <QScopedValueRollback>
#include <QStandardItemModel>

namespace {

// Null for an index of another model, an invalid one or the first column. It does not look at the
// kind of node: the model's flags keep the rows of users from being edited.
const ZCResolucionIdsModel* ModeloSiEdita(const QModelIndex& index)
{
    const auto* model = qobject_cast<const ZCResolucionIdsModel*>(index.model());
    return model && model->GetTipoDato(index) == 1 ? model : nullptr;
}

bool EsParaElArbol(const QEvent* event)
{
    if (event->type() != QEvent::KeyPress)
        return false;
    const auto* tecla = static_cast<const QKeyEvent*>(event);
    return !(tecla->modifiers() & Qt::AltModifier) && VaAOtraFila(tecla->key()); // Alt opens the list
}

} // namespace

QWidget* ZCResolucionIdsDelegate::createEditor(QWidget* parent, const QStyleOptionViewItem&,
                                               const QModelIndex& index) const
{
    if (!ModeloSiEdita(index))
        return nullptr;
    auto* combo = new ZCComboLista(parent);
    // Keeps the width independent of the texts, so a long list need not be measured.
    combo->setSizeAdjustPolicy(QComboBox::AdjustToMinimumContentsLengthWithIcon);
    combo->setMaxVisibleItems(20);
    // activated comes from the user's choice, even of the entry already shown, and not from
    // setCurrentIndex, so filling the editor stores nothing.
    connect(combo, QOverload<int>::of(&QComboBox::activated), this,
            [this, combo] { const_cast<ZCResolucionIdsDelegate*>(this)->emitCommitData(combo); });
    return combo;
}

/// Texts that several objects share tell in the tool tip which is which.
QStandardItemModel* ZCResolucionIdsDelegate::GetLista(const ZCResolucionIdsModel* model, EMITipoMapObjeto kind) const
{
    // A reference into the hash: a new kind gets a null entry, which the assignment below fills.
    // The container is not part of the key, so a delegate serves one container.
    QStandardItemModel*& lista = m_listas[kind];
    if (lista)
        return lista;
    lista = new QStandardItemModel(const_cast<ZCResolucionIdsDelegate*>(this));
    ZCEnumList objetos;
    if (const ZCMapCaja* caja = GetCajaDeContenedor(model->GetContenedor()))
        caja->GetAllObjetos(kind, objetos, true);
    objetos.Sort();
    for (int i = 0; i < objetos.textos.size(); ++i) {
        auto* fila = new QStandardItem(objetos.textos.at(i));
        fila->setData(objetos.valores.at(i), Qt::UserRole);
        // Relies on equal texts being neighbours after Sort. With A, B, B the last two rows get a
        // tool tip; value() gives an empty text beyond either end, so the ends need no check.
        if (objetos.textos.value(i - 1) == fila->text() || objetos.textos.value(i + 1) == fila->text())
            fila->setToolTip(objetos.valores.at(i).value<ZCIdentificadorRef>().ObtenerIDLegible());
        lista->appendRow(fila);
    }
    return lista;
}

void ZCResolucionIdsDelegate::setEditorData(QWidget* editor, const QModelIndex& index) const
{
    if (!index.isValid())
        QItemDelegate::setEditorData(editor, index);
    const ZCResolucionIdsModel* model = ModeloSiEdita(index);
    auto* combo = qobject_cast<QComboBox*>(editor);
    if (!model || !combo)
        return;
    const QStandardItemModel* lista = GetLista(model, model->GetIdTotal(index)->GetTipo());
    // The list belongs to the delegate and not to the combo, so it survives the editor.
    combo->setModel(const_cast<QStandardItemModel*>(lista));
    const QVariant valor = index.data(Qt::EditRole);
    // -1 leaves the combo without an entry, which is how an undecided row looks. It must be set
    // after setModel, which picks a current row by itself.
    int actual = -1;
    if (valor.isValid()) {
        const auto ref = valor.value<ZCIdentificadorRef>();
        for (int i = 0; i < lista->rowCount() && actual == -1; ++i)
            if (lista->item(i)->data(Qt::UserRole).value<ZCIdentificadorRef>() == ref)
                actual = i;
    }
    combo->setCurrentIndex(actual);
}

// Views also commit an editor when the user moves on; m_elegido is then not this editor and the
// map stays as it was.
void ZCResolucionIdsDelegate::setModelData(QWidget* editor, QAbstractItemModel* model, const QModelIndex& index) const
{
    if (!ModeloSiEdita(index)) {
        QItemDelegate::setModelData(editor, model, index);
        return;
    }
    const auto* combo = qobject_cast<QComboBox*>(editor);
    if (editor == m_elegido && combo && combo->currentIndex() >= 0) // a row that is only left keeps what it has
        model->setData(index, combo->currentData(Qt::UserRole), Qt::EditRole);
}

void ZCResolucionIdsDelegate::emitCommitData(QWidget* editor)
{
    if (!editor)
        editor = qobject_cast<QWidget*>(sender());
    if (!editor)
        return;
    // The view handles the signal within the emit, so the mark holds just long enough and then
    // returns to its former value.
    const QScopedValueRollback<QWidget*> elegido(m_elegido, editor);
    emit commitData(editor);
}

bool ZCResolucionIdsDelegate::eventFilter(QObject* editor, QEvent* event)
{
    auto* combo = qobject_cast<QComboBox*>(editor);
    auto* vista = combo && EsParaElArbol(event) ? qobject_cast<QAbstractItemView*>(parent()) : nullptr;
    // While the list is open the keys walk through its entries, so they stay with the combo.
    if (!vista || combo->view()->isVisible())
        return QItemDelegate::eventFilter(editor, event);
    QCoreApplication::sendEvent(vista, event);
    // Stops the combo from also acting on the key and changing its entry.
    return true;
}

QSize ZCResolucionIdsDelegate::sizeHint(const QStyleOptionViewItem& option, const QModelIndex& index) const
{
    const QSize suyo = QItemDelegate::sizeHint(option, index);
    // With a font 16 high, a hint of 18 becomes 24.
    return {suyo.width(), qMax(suyo.height(), option.fontMetrics.height() + 8)};
}

#include "moc_ZCResolucionIdsDelegate.cpp"
