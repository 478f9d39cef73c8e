/*
 * Shows the known solutions on the left and, for the chosen one, its boxes as a list or a diagram
 * on the right. A change of row or tab leads to Elige, which fills the view in front and empties
 * the other. Reinit reads the solutions anew and selects the first; it has to run before GetSitio
 * is used, as that needs the model made there. Opening and connecting are only signalled to the
 * owner.
 */
#include "programs/zdevelop/PaginaInicio.h"

#include "basegui/models/ZCFechaDelegate.h"
#include "basegui/models/ZCTreeView.h"
#include "core/model/ZCMapCaja.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCSitio.h"
#include "devgui/explorer/ZCSitiosModel.h"
#include "devgui/explorer/diagram/ZCSolucionScene.h"
#include "devgui/explorer/diagram/ZCSolucionView.h"
#include "devgui/explorer/solutions/ZCDirSitioModel.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QHeaderView>
#include <QLabel>
#include <QPushButton>
#include <QSplitter>
#include <QTabWidget>
#include <QVBoxLayout>

PaginaInicio::PaginaInicio(QWidget* parent)
    : QWidget(parent), m_soluciones(new ZCTreeView(this)), m_cajas(new ZCTreeView(this)),
      m_vistas(new QTabWidget(this)), m_diagrama(new ZCSolucionView(nullptr, nullptr, nullptr, this)),
      m_modeloCajas(new ZCDirSitioModel(this)),
      m_vacia(new QLabel(tr("Todavía no hay ninguna solución. Se crea con «Nueva solución...», en el menú «Archivo»."),
                         this))
{
    m_modeloCajas->SetMarcaCargadas(true);
    m_modeloCajas->SetIconosBloqueo(true);
    m_cajas->setModel(m_modeloCajas);
    m_cajas->header()->resizeSection(0, 220);
    for (QTreeView* arbol : {m_soluciones, m_cajas}) // both have a date there
        arbol->setItemDelegateForColumn(2, new ZCFechaDelegate(arbol));
    m_cajas->header()->resizeSection(2, 150);
    auto* conectar = new QPushButton(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_conexion, 0),
                                     tr("Conectar con un servidor..."), this);
    auto* abrir = new QPushButton(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_abrir, 0), tr("Abrir"), this);
    connect(conectar, &QPushButton::clicked, this, &PaginaInicio::conecta);
    const auto abreElegida = [this] {
        // The current row may not be a solution; then there is nothing to open.
        if (ZCSitio* sitio = GetSitio())
            emit abre(sitio);
    };
    connect(abrir, &QPushButton::clicked, this, abreElegida);
    connect(m_soluciones, &QTreeView::activated, this, abreElegida);
    auto* botones = new QHBoxLayout;
    botones->addWidget(conectar);
    botones->addWidget(abrir);
    botones->addStretch();
    auto* partes = new QSplitter(this);
    partes->addWidget(m_soluciones);
    m_vistas->setDocumentMode(true);
    m_vistas->addTab(m_cajas, tr("Lista"));
    m_vistas->addTab(m_diagrama, tr("Esquema"));
    partes->addWidget(m_vistas);
    connect(m_vistas, &QTabWidget::currentChanged, this, &PaginaInicio::Elige);
    // What the signal carries is ignored: activating a project in the diagram opens the whole
    // chosen solution.
    connect(m_diagrama, &ZCSolucionView::signalProyectoActivado, this, abreElegida);
    m_vacia->setWordWrap(true);
    auto* layout = new QVBoxLayout(this);
    layout->addLayout(botones);
    layout->addWidget(m_vacia);
    layout->addWidget(partes, 1);
    // Last, because it ends in Elige, which uses both views and the tabs.
    Reinit();
}

void PaginaInicio::Reinit()
{
    // List and diagram are emptied before the solutions they show are replaced.
    m_modeloCajas->SetSitio(nullptr, ZCDirSitioModel::Todas);
    m_diagrama->GetScene()->Limpiar();
    auto* modelo = new ZCSitiosModel(ZCSitiosModel::Todas, this);
    m_soluciones->setModel(modelo);
    // Deleted only after the view has the new model. At the first call the pointer must be null,
    // which delete accepts.
    delete m_modeloSoluciones;
    m_modeloSoluciones = modelo;
    m_soluciones->expandAll();
    m_vacia->setVisible(!modelo->HaySoluciones());
    m_soluciones->header()->resizeSection(0, 220);
    // Made again each time, because setModel gives the view a new selection model.
    connect(m_soluciones->selectionModel(), &QItemSelectionModel::currentChanged, this, &PaginaInicio::Elige);
    // indexBelow visits only rows that are laid out open, so the tree has to be expanded before
    // this search.
    for (QModelIndex index = modelo->index(0, 0); index.isValid(); index = m_soluciones->indexBelow(index))
        if (modelo->GetSitioAt(index)) {
            // The change of row calls Elige through the connection above, hence the return.
            m_soluciones->setCurrentIndex(index);
            return;
        }
    // Without any solution no row changes, so the views are brought up to date directly.
    Elige();
}

ZCSitio* PaginaInicio::GetSitio() const { return m_modeloSoluciones->GetSitioAt(m_soluciones->currentIndex()); }

void PaginaInicio::Elige()
{
    ZCSitio* sitio = GetSitio();
    // The boxes of a server can only be listed while somebody is signed in there.
    const bool legible =
        sitio && (sitio->EsLocal() || GetGestorEnganchesClient()->GetEnganche(sitio->servidor).m_bConectado);
    const bool enLista = m_vistas->currentWidget() == m_cajas;
    // With a readable solution and "Esquema" in front, the list gets null and the diagram is
    // loaded; with "Lista" it is the other way round. An unreadable one leaves both empty.
    m_modeloCajas->SetSitio(legible && enLista ? sitio : nullptr, ZCDirSitioModel::Todas);
    if (legible && !enLista)
        m_diagrama->InitFromSitioEnDisco(sitio, 0);
    else
        m_diagrama->GetScene()->Limpiar();
}

#include "moc_PaginaInicio.cpp"
