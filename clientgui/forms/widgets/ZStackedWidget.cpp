/*
 * Makes forms from references for the pages of a stack, and takes them out again.
 */
#include "clientgui/forms/widgets/ZStackedWidget.h"

#include "devgui/widgets/RetiraVista.h"

QWidget* ZStackedWidget::insertForm(int nIndex, QString szIdRefForm)
{
    QWidget* formulario = CreaFormularioEnContenedor(this, szIdRefForm);
    if (formulario)
        insertWidget(nIndex, formulario);
    return formulario;
}

void ZStackedWidget::removeForm(int nIndex)
{
    QWidget* formulario = widget(nIndex);
    if (!formulario)
        return;
    // removeWidget takes the page out without deleting it, so the pointer is still good for
    // RetiraVista.
    removeWidget(formulario);
    RetiraVista(formulario);
}

#include "moc_ZStackedWidget.cpp"
