#include "clientgui/forms/widgets/ZSplitter.h"

#include "devgui/widgets/RetiraVista.h"

QWidget* ZSplitter::insertForm(int nIndex, QString szIdRefForm)
{
    QWidget* formulario = CreaFormularioEnContenedor(this, szIdRefForm);
    if (formulario)
        insertWidget(nIndex, formulario);
    return formulario;
}

void ZSplitter::removeForm(int nIndex)
{
    QWidget* formulario = widget(nIndex);
    if (!formulario)
        return;
    formulario->setParent(nullptr);
    formulario->setParent(this, Qt::Window); // which is no part of it, and goes before the record of the form
    RetiraVista(formulario);
}

#include "moc_ZSplitter.cpp"
