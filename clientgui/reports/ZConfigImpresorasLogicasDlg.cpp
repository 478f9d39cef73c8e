/*
 * Shows the logical printers in a tree that is edited in place, with a row of buttons below it.
 * The model holds the connections and the delegate serves the cells. Moving to another row goes
 * through onChangeSel to the state of the connect button, and activating a cell goes through
 * activatedItemPrinter to an editor. No button stores anything: saving is left to the destructor,
 * so it happens however the dialog is closed.
 */
#include "clientgui/reports/ZConfigImpresorasLogicasDlg.h"

#include "basegui/models/ZCTreeView.h"
#include "clientgui/reports/ZCGestorImpresorasLogicas.h"
#include "clientgui/reports/ZCImpresorasLogicasTreeDelegate.h"
#include "clientgui/reports/ZCImpresorasLogicasTreeModel.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QHBoxLayout>
#include <QPushButton>

ZConfigImpresorasLogicasDlg::ZConfigImpresorasLogicasDlg(QWidget* padre)
    : ZCDialog(tr("Conexiones a impresoras"), padre), m_modelo(new ZCImpresorasLogicasTreeModel(this)),
      m_arbol(new ZCTreeView)
{
    EnableGradientHeader(tr("Impresoras lógicas"), QStringLiteral(":/Resources/mo_impresora_g.png"));
    m_arbol->setRootIsDecorated(false);
    m_arbol->setModel(m_modelo);
    m_arbol->setItemDelegate(new ZCImpresorasLogicasTreeDelegate(this));
    m_arbol->expandAll();
    constexpr int aire = 64;
    // The tree is expanded before this, so that the texts of the inner rows count for the width
    // too. Contents of 120 pixels give a column of 184.
    for (const int columna : {ZCImpresorasLogicasTreeModel::Nombre, ZCImpresorasLogicasTreeModel::Conexion}) {
        m_arbol->resizeColumnToContents(columna);
        m_arbol->setColumnWidth(columna, m_arbol->columnWidth(columna) + aire);
    }
    m_arbol->setEditTriggers(QAbstractItemView::AllEditTriggers);
    m_arbol->hideColumn(ZCImpresorasLogicasTreeModel::Origen);
    AseguraMainLayout()->addWidget(m_arbol);
    connect(m_arbol, &QAbstractItemView::activated, this, &ZConfigImpresorasLogicasDlg::activatedItemPrinter);
    // setModel() gives the view a new selection model, so this connection has to come after it.
    connect(m_arbol->selectionModel(), &QItemSelectionModel::currentRowChanged, this,
            &ZConfigImpresorasLogicasDlg::onChangeSel);
    // m_conectar is null until this call, and onChangeSel uses it unchecked: no row may be
    // selected earlier.
    AddBotonesConectarSalir();
    resize(sizeHint().width() + 200, sizeHint().height() * 11 / 10);
}

ZConfigImpresorasLogicasDlg::~ZConfigImpresorasLogicasDlg()
{
    if (!GetGestorImpresorasLogicas()->SaveAll())
        SendMensajeError(
            tr("No se han podido guardar las conexiones a impresoras: valen hasta que salga del programa"));
}

void ZConfigImpresorasLogicasDlg::AddBotonesConectarSalir()
{
    m_conectar =
        new QPushButton(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_imprimir), tr("Conectar impresora"));
    m_conectar->setEnabled(false);
    m_conectar->setDefault(true);
    // A button hidden explicitly stays hidden when the dialog shows its children.
    m_conectar->hide();
    m_salir = new QPushButton(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_salir), tr("Salir"));
    connect(m_conectar, &QPushButton::clicked, this, &ZConfigImpresorasLogicasDlg::accept);
    connect(m_salir, &QPushButton::clicked, this, &QDialog::reject);
    auto* botones = new QHBoxLayout;
    botones->addStretch();
    botones->addWidget(m_conectar);
    botones->addWidget(m_salir);
    AseguraMainLayout()->addLayout(botones);
}

void ZConfigImpresorasLogicasDlg::onChangeSel(const QModelIndex& actual)
{
    m_conectar->setEnabled(m_modelo->EsImpresora(actual));
}

void ZConfigImpresorasLogicasDlg::activatedItemPrinter(const QModelIndex& indice)
{
    // The activated cell need not be the one that is edited; the model's buddy() names that one.
    m_arbol->edit(m_modelo->buddy(indice));
}

#include "moc_ZConfigImpresorasLogicasDlg.cpp"
