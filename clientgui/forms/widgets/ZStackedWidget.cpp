#include "clientgui/forms/widgets/ZStackedWidget.h"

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
    removeWidget(formulario);
    // Its own button may have asked.
    formulario->hide();
    formulario->deleteLater();
}

#include "moc_ZStackedWidget.cpp"
