/*
 * Lets one object be chosen from a list. Activating a row and accepting the dialog both lead to
 * OnObjetoSelected, which closes it only if the row has an object.
 */
#include "devgui/explorer/choosers/ZCListaMapObjetosDlg.h"

#include "devgui/explorer/choosers/ZCListaMapObjetosModel.h"
#include "devgui/pickers/PieDialogo.h"

#include <QHeaderView>
#include <QTreeView>

ZCListaMapObjetosDlg::ZCListaMapObjetosDlg(const QList<const ZCMapObjeto*>& objetos, QWidget* parent)
    : DialogoArbol(parent), m_modelo(new ZCListaMapObjetosModel(this))
{
    setWindowTitle(tr("Objetos"));
    m_modelo->Init(objetos);
    m_arbol->setRootIsDecorated(false);
    m_arbol->setModel(m_modelo);
    // Must follow setModel(), as the header has no section 0 before.
    m_arbol->header()->setSectionResizeMode(0, QHeaderView::ResizeToContents);
    AceptaLoMarcado(m_aceptar, m_arbol, [this](const QModelIndex& fila) { return m_modelo->getObjeto(fila); });
    connect(m_arbol, &QTreeView::activated, this, &ZCListaMapObjetosDlg::OnObjetoSelected);
    resize(sizeHint() * 7 / 5);
}

void ZCListaMapObjetosDlg::OnObjetoSelected(const QModelIndex& index)
{
    m_objeto = m_modelo->getObjeto(index);
    // Calls the base class by name, because the accept() of this class would come straight back
    // here.
    if (m_objeto)
        QDialog::accept();
}

void ZCListaMapObjetosDlg::accept() { OnObjetoSelected(GetElegida()); }

#include "moc_ZCListaMapObjetosDlg.cpp"
