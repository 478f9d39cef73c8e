/*
 * Lets a list or combo box go back to having nothing chosen. An event filter clears the choice on
 * the Delete key, and in item views a click that deselects the current row clears it too.
 */
#include "clientgui/forms/widgets/SinElegir.h"

#include <QAbstractItemView>
#include <QComboBox>
#include <QKeyEvent>

namespace {

class Suprimir : public QObject
{
public:
    using QObject::QObject;

    bool eventFilter(QObject* lista, QEvent* evento) override
    {
        // A shortcut of the view around it would come first, and delete a line.
        if (evento->type() != QEvent::KeyPress && evento->type() != QEvent::ShortcutOverride)
            return false;
        const auto* tecla = static_cast<QKeyEvent*>(evento);
        if (tecla->key() != Qt::Key_Delete || tecla->modifiers())
            return false;
        evento->accept();
        // An accepted override makes Qt deliver the key as an ordinary KeyPress, and only that one
        // clears the choice.
        if (evento->type() == QEvent::ShortcutOverride)
            return true;
        if (auto* combo = qobject_cast<QComboBox*>(lista))
            combo->setCurrentIndex(-1);
        else if (auto* vista = qobject_cast<QAbstractItemView*>(lista))
            vista->setCurrentIndex({});
        return true;
    }
};

} // namespace

void PuedeQuedarSinElegir(QWidget* lista)
{
    // The list is the parent of the filter, so both go together.
    lista->installEventFilter(new Suprimir(lista));
    // With single selection, Ctrl and a click deselect a row but leave it current, so the current
    // index is cleared to match.
    if (auto* vista = qobject_cast<QAbstractItemView*>(lista))
        QObject::connect(vista, &QAbstractItemView::clicked, vista, [vista](const QModelIndex& fila) {
            // A handler of the click may have chosen another row.
            if (vista->selectionMode() == QAbstractItemView::SingleSelection && vista->currentIndex() == fila &&
                !vista->selectionModel()->isSelected(fila))
                vista->setCurrentIndex({});
        });
}
