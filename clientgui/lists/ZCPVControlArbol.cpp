#include "clientgui/lists/ZCPVControlArbol.h"

#include "basegui/models/ZCDragTreeView.h"
#include "clientgui/lists/ZCArbolProModel.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/script/ClasesVista.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Arbol.h"
#include "devgui/widgets/ZCMenuListas.h"

#include <QHeaderView>
#include <QShortcut>

static const RegistraVista registraArbol({moArbol}, [](const ZCMapObjeto*, QWidget* padre) -> ZCPVControl* {
    return new ZCPVControlArbol(padre);
});
static const RegistraClaseVista<ZCPVControlArbol> claseArbol("ZTreeListDataView");

ZCPVControlArbol::ZCPVControlArbol(QWidget* padre)
    : ZCPVControlLista(DataViewTree, padre), m_arbol(new ZCDragTreeView(this)), m_modelo(new ZCArbolProModel(m_arbol))
{
    SetMainWidget(m_arbol, 1);
}

RasgosVista ZCPVControlArbol::GetRasgos() const
{
    const ZCMapObjeto* objeto = GetLista()->m_pMOMain;
    RasgosVista rasgos;
    rasgos.formularioAlta = GetFormularioAltaArbol(objeto);
    rasgos.formularioModificacion = GetFormularioModificacionArbol(objeto);
    rasgos.formularioBaja = GetFormularioBajaArbol(objeto);
    rasgos.tipoMenu = GetTipoDeMenupopupArbol(objeto);
    rasgos.menu = GetMenupopupArbol(objeto);
    rasgos.toolbar = GetToolbarArbol(objeto);
    rasgos.posicionToolbar = GetPosicionToolbarArbol(objeto);
    return rasgos;
}

bool ZCPVControlArbol::CreaVista()
{
    const ZCMapObjeto* objeto = GetObjetoMain();
    m_arbol->setRootIsDecorated(EsVerBotonesArbol(objeto));
    m_modelo->Init(GetLista());
    const zdir actual = GetDirActual();
    ListaCambiada();
    if (actual)
        GetLista()->SetPosicion(GetLista()->GetTabladir().LocalizarDir(actual));
    m_modelo->Reinit();
    m_arbol->setModel(m_modelo);
    m_arbol->header()->resizeSection(0, 240);

    connect(m_modelo, &ZCArbolProModel::leidas, m_arbol->viewport(), QOverload<>::of(&QWidget::update));
    SigueFilas(m_arbol->selectionModel());
    connect(m_arbol, &QAbstractItemView::activated, this, &ZCPVControlArbol::Activada);
    connect(m_arbol, &QAbstractItemView::clicked, this, &ZCPVControlArbol::Pulsada);
    connect(m_arbol, &QAbstractItemView::doubleClicked, this, &ZCPVControlArbol::DoblePulsada);
    connect(m_arbol, &ZCDragTreeView::iniciarDrag, this, &ZCPVControl::startDrag);
    if (objeto->TieneEstilo(eoSimpleClickDispara)) {
        SetDisparaAlPulsar(!EsSelector());
        connect(m_arbol, &QAbstractItemView::pressed, this, &ZCPVControlArbol::PulsadaDispara);
    }
    if (objeto->TieneEstilo(eoUnaRamaAbierta))
        connect(m_arbol, &QTreeView::expanded, this, &ZCPVControlArbol::CierraHermanas);
    // The standard menu brings these keys.
    const EMITipoDeMenupopupGeneric menu = GetTipoDeMenupopupArbol(objeto);
    if (menu != mpPorDefecto && menu != mpPorDefectoExtendido) {
        auto* ins = new QShortcut(QKeySequence(tr("Ins")), m_arbol, nullptr, nullptr, Qt::WidgetWithChildrenShortcut);
        auto* del = new QShortcut(QKeySequence(tr("Del")), m_arbol, nullptr, nullptr, Qt::WidgetWithChildrenShortcut);
        connect(ins, &QShortcut::activated, this, [this] { onFormularioAlta(); });
        connect(del, &QShortcut::activated, this, [this] { onFormularioBaja(); });
    }
    return true;
}

ZCMenuListas* ZCPVControlArbol::CreaMenuPorDefecto(bool extendido)
{
    auto* menu = new ZCMenuListas(HayCestas() ? ZCMenuListas::ContextoArbolConCestas : ZCMenuListas::ContextoArbol,
                                  extendido ? ZCMenuListas::ModificarCampo : 0, GetWidgetMain());
    ConectSignalsMenuFicha(menu);
    ConectSignalsMenuArbol(menu);
    if (extendido)
        ConectSignalsMenuModCampo(menu);
    ConectSignalCestas(menu);
    return menu;
}

void ZCPVControlArbol::ListaCambiada()
{
    Puerta([this] {
        const ZCTabladir ordenada = m_modelo->Ordena(GetLista()->GetTabladir());
        // Other views of the same list keep their order.
        if (!GetLista()->GetProcesadorExterno() && !(ordenada == GetLista()->GetTabladir()))
            GetLista()->SetTabladir(ordenada);
    });
}

void ZCPVControlArbol::ResetModel()
{
    QVector<zdir> abiertas;
    const std::function<void(const QModelIndex&)> mira = [&](const QModelIndex& padre) {
        for (int i = 0; i < m_modelo->rowCount(padre); ++i) {
            const QModelIndex indice = m_modelo->index(i, 0, padre);
            if (m_arbol->isExpanded(indice)) {
                abiertas.append(m_modelo->GetDir(indice));
                mira(indice);
            }
        }
    };
    mira({});
    m_modelo->Reinit();
    for (zdir dir : qAsConst(abiertas))
        m_arbol->setExpanded(m_modelo->LocalizarDir(dir), true);
}

unsigned int ZCPVControlArbol::GetPundir(const QModelIndex& indice) const
{
    const zdir dir = m_modelo->GetDir(indice);
    return dir ? unsigned(GetLista()->GetTabladir().LocalizarDir(dir)) : sinPundir;
}

QModelIndex ZCPVControlArbol::GetIndice(int posicion) const
{
    return posicion >= 0 && unsigned(posicion) < GetNumeroFichas()
               ? m_modelo->LocalizarDir(GetLista()->GetTabladir().at(unsigned(posicion)))
               : QModelIndex();
}

void ZCPVControlArbol::MuestraActual(int posicion)
{
    const QModelIndex indice = GetIndice(posicion);
    if (!indice.isValid()) {
        m_arbol->selectionModel()->clear();
        return;
    }
    m_arbol->selectionModel()->setCurrentIndex(indice, QItemSelectionModel::ClearAndSelect | QItemSelectionModel::Rows);
    m_arbol->scrollTo(indice);
}

int ZCPVControlArbol::GetSustituta(zdir ficha, int posicion) const
{
    // What hangs under it moves up; then the next one beside it, the one before, and the one above.
    const ZCTabladir& lista = GetLista()->GetTabladir();
    const QModelIndex indice = m_modelo->LocalizarDir(ficha);
    for (const QModelIndex& otra : {m_modelo->index(0, 0, indice), indice.sibling(indice.row() + 1, 0),
                                    indice.sibling(indice.row() - 1, 0), indice.parent()}) {
        const int suya = indice.isValid() && otra.isValid() ? lista.LocalizarDir(m_modelo->GetDir(otra)) : -1;
        if (suya >= 0)
            return suya;
    }
    return ZCPVControlLista::GetSustituta(ficha, posicion);
}

void ZCPVControlArbol::CierraHermanas(const QModelIndex& abierta)
{
    for (int i = 0; i < m_modelo->rowCount(abierta.parent()); ++i)
        if (i != abierta.row())
            m_arbol->collapse(abierta.sibling(i, 0));
}

ZCFicha* ZCPVControlArbol::GetFichaAtPoint(const QPoint& punto)
{
    const zdir dir = m_modelo->GetDir(m_arbol->indexAt(m_arbol->viewport()->mapFrom(this, punto)));
    bool leida = false;
    Puerta([&] { leida = dir && GetLista()->LeerFicha(dir); });
    return leida ? GetLista()->GetClientFicha() : nullptr;
}

// For scripts

void ZCPVControlArbol::selectAll() { m_arbol->selectAll(); }
bool ZCPVControlArbol::expandsOnDoubleClick() { return m_arbol->expandsOnDoubleClick(); }
void ZCPVControlArbol::setExpandsOnDoubleClick(bool bEnable) { m_arbol->setExpandsOnDoubleClick(bEnable); }
bool ZCPVControlArbol::isHeaderHidden() { return m_arbol->isHeaderHidden(); }
void ZCPVControlArbol::setHeaderHidden(bool bHide) { m_arbol->setHeaderHidden(bHide); }
int ZCPVControlArbol::indentation() { return m_arbol->indentation(); }
void ZCPVControlArbol::setIndentation(int nPixels) { m_arbol->setIndentation(nPixels); }
bool ZCPVControlArbol::itemsExpandable() { return m_arbol->itemsExpandable(); }
void ZCPVControlArbol::setItemsExpandable(bool bEnable) { m_arbol->setItemsExpandable(bEnable); }
bool ZCPVControlArbol::rootIsDecorated() { return m_arbol->rootIsDecorated(); }
void ZCPVControlArbol::setRootIsDecorated(bool bShow) { m_arbol->setRootIsDecorated(bShow); }
bool ZCPVControlArbol::uniformRowHeights() { return m_arbol->uniformRowHeights(); }
void ZCPVControlArbol::setUniformRowHeights(bool bUniform) { m_arbol->setUniformRowHeights(bUniform); }
void ZCPVControlArbol::collapseAll() { m_arbol->collapseAll(); }
void ZCPVControlArbol::expandAll() { m_arbol->expandAll(); }
void ZCPVControlArbol::expandToDepth(int nDepth) { m_arbol->expandToDepth(nDepth); }

#include "moc_ZCPVControlArbol.cpp"
