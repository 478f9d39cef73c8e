#include "clientgui/forms/widgets/ZSplitter.h"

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
    // Its own button may have asked.
    formulario->hide();
    formulario->setParent(nullptr);
    formulario->deleteLater();
}

#include "moc_ZSplitter.cpp"
