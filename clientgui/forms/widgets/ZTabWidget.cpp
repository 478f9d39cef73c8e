/*
 * Makes forms from references as pages behind tabs, and takes them out again.
 */
#include "clientgui/forms/widgets/ZTabWidget.h"

#include "devgui/widgets/RetiraVista.h"

QWidget* ZTabWidget::insertForm(int nIndex, QString szIdRefForm, QString szText, ZCImagen* pImagen)
{
    QWidget* formulario = CreaFormularioEnContenedor(this, szIdRefForm);
    if (formulario)
        insertTab(nIndex, formulario, IconoDeImagen(pImagen), szText);
    return formulario;
}

void ZTabWidget::removeForm(int nIndex)
{
    QWidget* formulario = widget(nIndex);
    if (!formulario)
        return;
    // removeTab doesn't delete the page. The pointer had to be fetched before, as nIndex now means
    // the next tab.
    removeTab(nIndex);
    RetiraVista(formulario);
}

#include "moc_ZTabWidget.cpp"
