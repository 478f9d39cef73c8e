/*
 * Wraps the tree of elements in a picker dialog and translates between the selected row and its
 * dotted path, leaving both directions of that translation to the model.
 */
#include "devgui/pickers/ZCControlesTreeDlg.h"

#include "basegui/models/ZCTreeView.h"
#include "devgui/pickers/ZCControlesTreeModel.h"

#include <QHeaderView>

ZCControlesTreeDlg::ZCControlesTreeDlg(const ZCMapObjeto* objeto, bool soloContenedores, bool columnas, QWidget* parent)
    : SelectorArbol(tr("Controles"), QStringLiteral("DlgCtrlTree"), parent),
      m_modelo(new ZCControlesTreeModel(objeto, soloContenedores, columnas, this))
{
    PonModelo(m_modelo);
    // Column modes can be set only after PonModelo, because the header has no sections until it
    // has a model.
    m_arbol->header()->setSectionResizeMode(0, QHeaderView::ResizeToContents);
    m_arbol->header()->setSectionResizeMode(2, QHeaderView::ResizeToContents);
    m_arbol->header()->resizeSection(1, 180);
    resize(sizeHint().width() * 3, sizeHint().height() * 2);
    LoadSettings();
}

QString ZCControlesTreeDlg::GetControlSelect() const
{
    QString control;
    m_modelo->GetIDCompuesoAt(GetElegido(), control);
    return control;
}

void ZCControlesTreeDlg::SetControlSelect(const QString& control)
{
    // Cleared first, so that a path that leads nowhere does not leave the former row selected.
    m_arbol->setCurrentIndex(QModelIndex());
    Elige(m_modelo->GetIndexIDCompuesto(control));
}

#include "moc_ZCControlesTreeDlg.cpp"
