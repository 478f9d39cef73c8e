/*
 * Lays out a tree above accept and cancel buttons; derived dialogs supply the model.
 */
#include "devgui/explorer/choosers/DialogoArbol.h"

#include "basegui/models/ZCTreeView.h"
#include "devgui/pickers/PieDialogo.h"

DialogoArbol::DialogoArbol(QWidget* parent) : QDialog(parent), m_arbol(new ZCTreeView(this))
{
    m_aceptar = PonPieDialogo(this, m_arbol, nullptr, tr("Aceptar"), tr("Cancelar"));
}

// Needs a model in the tree; gives an invalid index when no row is marked.
QModelIndex DialogoArbol::GetElegida() const { return m_arbol->selectionModel()->selectedRows().value(0); }

#include "moc_DialogoArbol.cpp"
