/*
 * Filters the events of the cell editors, so that a text is stored when the keyboard leaves and
 * the pop-up learns of Return and Escape.
 */
#include "devgui/editors/values/ZCEditIdiomasDelegate.h"

#include <QApplication>
#include <QKeyEvent>

bool ZCEditIdiomasDelegate::eventFilter(QObject* object, QEvent* event)
{
    auto* editor = qobject_cast<QWidget*>(object);
    if (!editor)
        return false;
    if (event->type() == QEvent::FocusOut) {
        if (!editor->isActiveWindow() || QApplication::focusWidget() != editor)
            emit commitData(editor);
        return false;
    }
    if (event->type() == QEvent::KeyPress) {
        switch (static_cast<QKeyEvent*>(event)->key()) {
        case Qt::Key_Escape: emit escapePressed(); return false;
        case Qt::Key_Return:
        case Qt::Key_Enter:
            // The order matters: the text must be in the model before the slots behind
            // returnPressed hand it on.
            emit commitData(editor);
            emit returnPressed();
            return false;
        default: break;
        }
    }
    return QItemDelegate::eventFilter(object, event);
}

#include "moc_ZCEditIdiomasDelegate.cpp"
