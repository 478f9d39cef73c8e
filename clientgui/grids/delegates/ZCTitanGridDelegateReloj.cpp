/*
 * Opens a clock as the editor of a cell and sets it from the cell's number.
 */
#include "clientgui/grids/delegates/ZCTitanGridDelegateReloj.h"

#include "basegui/display/ZClockWidget.h"

QWidget* ZCTitanGridDelegateReloj::createEditor(QWidget* padre, const QStyleOptionViewItem&, const QModelIndex&) const
{
    auto* reloj = new ZClockWidget(padre);
    reloj->setAutoFillBackground(true);
    return reloj;
}

void ZCTitanGridDelegateReloj::setEditorData(QWidget* editor, const QModelIndex& indice) const
{
    bool numero = false;
    const double horas = indice.data().toDouble(&numero);
    if (numero)
        static_cast<ZClockWidget*>(editor)->setUTC(int(horas));
}

void ZCTitanGridDelegateReloj::updateEditorGeometry(QWidget* editor, const QStyleOptionViewItem& opcion,
                                                    const QModelIndex&) const
{
    PonGrande(editor, opcion.rect, editor->sizeHint());
}

#include "moc_ZCTitanGridDelegateReloj.cpp"
