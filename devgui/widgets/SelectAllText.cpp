/*
 * Marks or unmarks the text of an input widget; selecting looks through a `ZAbstractBrowser` at
 * the widget it wraps.
 */
#include "devgui/widgets/SelectAllText.h"

#include "basegui/editors/ZAbstractBrowser.h"

#include <QAbstractSpinBox>
#include <QLineEdit>

void selectAllText(QWidget* widget)
{
    if (auto* envoltura = qobject_cast<ZAbstractBrowser*>(widget))
        widget = envoltura->GetWidget();
    if (auto* linea = qobject_cast<QLineEdit*>(widget))
        linea->selectAll();
    else if (auto* editor = qobject_cast<QAbstractSpinBox*>(widget))
        editor->selectAll();
}

void deselectText(QWidget* widget)
{
    auto* linea = qobject_cast<QLineEdit*>(widget);
    // A spin box is no line edit itself, but holds one that this search finds.
    if (!linea && widget)
        linea = widget->findChild<QLineEdit*>();
    if (linea && linea->hasSelectedText())
        linea->setCursorPosition(linea->selectionEnd());
}
