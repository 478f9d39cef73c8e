/*
 * Lets the user pick one field from the tree of a table, by activating a row or by accepting the
 * dialog. Both ways end in OnCampoSelected, which checks the row, stores the result in the public
 * members and closes the dialog.
 */
#include "devgui/pickers/ZCDlgCamposTree.h"

#include "basegui/models/ZCTreeView.h"
#include "core/model/ZCMapObjeto.h"
#include "devgui/pickers/PieDialogo.h"
#include "devgui/pickers/ZCCamposTreeModel.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QCheckBox>
#include <QHeaderView>

ZCDlgCamposTree::ZCDlgCamposTree(bool conInvertir, const ZCMapObjeto* tabla, bool enlaces, bool ninguno,
                                 unsigned int camposOn, unsigned int camposOff, unsigned int estilosOn,
                                 unsigned int estilosOff, QWidget* padre)
    : QDialog(padre), m_tabla(tabla), m_arbol(new ZCTreeView(this)), m_modelo(new ZCCamposTreeModel(this))
{
    setWindowIcon(GetGestorRecursos()->GetIcono(moTabla));
    setWindowTitle(tabla->GetNombre());
    m_modelo->setMapTabla(tabla, enlaces, ninguno, camposOn, camposOff, estilosOn, estilosOff);
    m_arbol->setModel(m_modelo);
    m_arbol->setHeaderHidden(true);
    m_arbol->header()->setStretchLastSection(false);
    m_arbol->header()->setSectionResizeMode(QHeaderView::Stretch);
    m_arbol->expand(m_modelo->index(0, 0));
    m_arbol->setCurrentIndex(m_modelo->index(0, 0));
    connect(m_arbol, &QAbstractItemView::activated, this, &ZCDlgCamposTree::OnCampoSelected);
    // Without this option m_invertir stays null, which the footer call below receives and
    // OnCampoSelected checks.
    if (conInvertir)
        m_invertir = new QCheckBox(tr("Invertir orden"), this);
    // The footer is given the same test that OnCampoSelected applies, so both agree on which rows
    // count as a choice.
    AceptaLoMarcado(PonPieDialogo(this, m_arbol, m_invertir, tr("Aceptar"), tr("Cancelar")), m_arbol,
                    [this](const QModelIndex& fila) { return EsCampo(fila); });
    resize(sizeHint().width() * 7 / 5, sizeHint().height() * 6 / 5);
}

void ZCDlgCamposTree::SetTitulo(const QString& titulo, bool conTabla)
{
    setWindowTitle(conTabla ? m_tabla->GetNombre() + QLatin1String(": ") + titulo : titulo);
}

bool ZCDlgCamposTree::EsCampo(const QModelIndex& index) const
{
    const ZCMapObjeto* objeto = m_modelo->getMapObjeto(index);
    return objeto && (objeto->GetTipo() == moCampo || objeto->GetTipo() == moTablaEstatica);
}

void ZCDlgCamposTree::OnCampoSelected(const QModelIndex& index)
{
    // Activating a row that is not a field leaves the dialog open and the previous result
    // untouched.
    if (!EsCampo(index))
        return;
    IdCampoSeleccionado = QString::fromLatin1(m_modelo->getIdCampo(index, false));
    InvertirOrden = m_invertir && m_invertir->isChecked();
    // The base method is named explicitly because accept of this class calls back into this one
    // and would never end. The results are stored before it, so they are ready when the accepted
    // signal is emitted.
    QDialog::accept();
}

void ZCDlgCamposTree::accept() { OnCampoSelected(m_arbol->currentIndex()); }

#include "moc_ZCDlgCamposTree.cpp"
