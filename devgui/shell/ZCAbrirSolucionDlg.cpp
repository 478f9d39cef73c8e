/*
 * Shows the solutions of the model in a tree and keeps `m_pSitio` in step with the selected row. A
 * new selection, an activated row and the accept button all go through CapturaSitioSelect, which
 * reads the selection from the view. EndisableOK looks at `m_pSitio` alone, so it has to come
 * after that.
 */
#include "devgui/shell/ZCAbrirSolucionDlg.h"

#include "basegui/models/ZCFechaDelegate.h"
#include "basegui/models/ZCTreeView.h"
#include "core/protocol/ZCSitio.h"
#include "devgui/explorer/ZCSitiosModel.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QHeaderView>
#include <QPushButton>
#include <QVBoxLayout>

ZCAbrirSolucionDlg::ZCAbrirSolucionDlg(int nModo, QWidget* parent)
    : QDialog(parent), m_pTreeView(new ZCTreeView(this)), m_pModel(new ZCSitiosModel(nModo, this)),
      m_pButtonAceptar(new QPushButton(tr("Aceptar")))
{
    QString icono;
    ZCSitio::GetMimeSourceIcos(0, icono);
    setWindowIcon(GetGestorRecursos()->GetIconoDeRuta(icono));

    m_pTreeView->setRootIsDecorated(false);
    m_pTreeView->setModel(m_pModel);
    m_pTreeView->setItemDelegateForColumn(2, new ZCFechaDelegate(m_pTreeView));
    m_pTreeView->header()->setStretchLastSection(false);
    // The mode for all columns goes first, as it would undo the one for column 0. Both need the
    // model's columns to be there.
    m_pTreeView->header()->setSectionResizeMode(QHeaderView::ResizeToContents);
    m_pTreeView->header()->setSectionResizeMode(0, QHeaderView::Stretch);
    m_pTreeView->expandAll();
    connect(m_pTreeView, &QAbstractItemView::activated, this, &ZCAbrirSolucionDlg::OnItemActivated);
    // A tree that gets the keyboard makes its first row current, which nobody has chosen.
    connect(m_pTreeView->selectionModel(), &QItemSelectionModel::selectionChanged, this,
            [this] { OnItemSelectChanged(m_pTreeView->currentIndex(), QModelIndex()); });

    m_pButtonAceptar->setDefault(true);
    connect(m_pButtonAceptar, &QPushButton::clicked, this, &ZCAbrirSolucionDlg::accept);
    auto* cancelar = new QPushButton(tr("Cancelar"));
    connect(cancelar, &QPushButton::clicked, this, &ZCAbrirSolucionDlg::reject);
    auto* botones = new QHBoxLayout;
    botones->addStretch(1);
    botones->addWidget(m_pButtonAceptar);
    botones->addWidget(cancelar);
    auto* todo = new QVBoxLayout(this);
    todo->addWidget(m_pTreeView);
    todo->addSpacing(6);
    todo->addLayout(botones);
    // Nothing is chosen yet, so the button starts disabled.
    EndisableOK();
    resize(sizeHint() * 7 / 4);
}

bool ZCAbrirSolucionDlg::Init() const { return m_pModel->HaySoluciones(); }

void ZCAbrirSolucionDlg::CapturaSitioSelect()
{
    // Without a selected row this gives an invalid index, and an earlier choice is cleared rather
    // than kept.
    const QModelIndex elegida = m_pTreeView->selectionModel()->selectedRows().value(0);
    m_pSitio = elegida.isValid() ? m_pModel->GetSitioAt(elegida) : nullptr;
}

void ZCAbrirSolucionDlg::EndisableOK() { m_pButtonAceptar->setEnabled(m_pSitio); }

void ZCAbrirSolucionDlg::accept()
{
    CapturaSitioSelect();
    QDialog::accept();
}

void ZCAbrirSolucionDlg::OnItemActivated(QModelIndex)
{
    CapturaSitioSelect();
    // Activating a row without a site leaves the dialog open. The base is called directly because
    // the choice has just been read.
    if (m_pSitio)
        QDialog::accept();
}

void ZCAbrirSolucionDlg::OnItemSelectChanged(QModelIndex, QModelIndex)
{
    CapturaSitioSelect();
    EndisableOK();
}

#include "moc_ZCAbrirSolucionDlg.cpp"
