#include "programs/zdevelop/PaginaInicio.h"

#include "basegui/models/ZCTreeView.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCSitio.h"
#include "devgui/explorer/ZCSitiosModel.h"
#include "devgui/explorer/solutions/ZCDirSitioModel.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QHeaderView>
#include <QPushButton>
#include <QSplitter>
#include <QVBoxLayout>

PaginaInicio::PaginaInicio(QWidget* parent)
    : QWidget(parent), m_soluciones(new ZCTreeView(this)), m_cajas(new ZCTreeView(this)),
      m_modeloCajas(new ZCDirSitioModel(this))
{
    m_modeloCajas->SetMarcaCargadas(true);
    m_cajas->setModel(m_modeloCajas);
    m_cajas->header()->resizeSection(0, 220);
    auto* conectar = new QPushButton(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_conexion, 0),
                                     tr("Conectar con un servidor..."), this);
    auto* abrir = new QPushButton(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_abrir, 0), tr("Abrir"), this);
    connect(conectar, &QPushButton::clicked, this, &PaginaInicio::conecta);
    const auto abreElegida = [this] {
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
    partes->addWidget(m_cajas);
    auto* layout = new QVBoxLayout(this);
    layout->addLayout(botones);
    layout->addWidget(partes, 1);
    Reinit();
}

void PaginaInicio::Reinit()
{
    m_modeloCajas->SetSitio(nullptr, ZCDirSitioModel::Todas);
    auto* modelo = new ZCSitiosModel(ZCSitiosModel::Todas, this);
    m_soluciones->setModel(modelo);
    delete m_modeloSoluciones;
    m_modeloSoluciones = modelo;
    m_soluciones->expandAll();
    m_soluciones->header()->resizeSection(0, 220);
    connect(m_soluciones->selectionModel(), &QItemSelectionModel::currentChanged, this,
            [this](const QModelIndex& index) { Elige(m_modeloSoluciones->GetSitioAt(index)); });
}

ZCSitio* PaginaInicio::GetSitio() const { return m_modeloSoluciones->GetSitioAt(m_soluciones->currentIndex()); }

void PaginaInicio::Elige(ZCSitio* sitio)
{
    // The boxes of a server can only be listed while somebody is signed in there.
    const bool legible =
        sitio && (sitio->EsLocal() || GetGestorEnganchesClient()->GetEnganche(sitio->servidor).m_bConectado);
    m_modeloCajas->SetSitio(legible ? sitio : nullptr, ZCDirSitioModel::Todas);
}

#include "moc_PaginaInicio.cpp"
