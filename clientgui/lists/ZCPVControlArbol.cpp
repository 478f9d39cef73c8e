/*
 * Shows a list of records as a tree. The list itself is flat, so places in the tree and positions
 * in the list are translated through the dir of the record, one way in GetPundir and the other in
 * GetIndice. CreaVista fills the model, has the list put in the order of the tree and then hands
 * the model to the widget. After a later change the base class calls ListaCambiada, which sorts
 * the list, and then ResetModel, which builds the rows anew.
 */
#include "clientgui/lists/ZCPVControlArbol.h"

#include "basegui/models/ZCDragTreeView.h"
#include "clientgui/lists/ZCArbolProModel.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/script/ClasesVista.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Arbol.h"

#include <QHeaderView>

static const RegistraVista registraArbol({moArbol}, [](const ZCMapObjeto*, QWidget* padre) -> ZCPVControl* {
    return new ZCPVControlArbol(padre);
});
static const RegistraClaseVista<ZCPVControlArbol> claseArbol("ZTreeListDataView");

ZCPVControlArbol::ZCPVControlArbol(QWidget* padre)
    : ZCPVControlRamas(DataViewTree, padre), m_modelo(new ZCArbolProModel(m_arbol))
{
}

bool ZCPVControlArbol::CreaVista()
{
    const ZCMapObjeto* objeto = GetObjetoMain();
    m_arbol->setRootIsDecorated(EsVerBotonesArbol(objeto));
    m_modelo->Init(GetLista());
    // The sort below moves records, so the current one is kept by its dir and its position is
    // looked up again afterwards.
    const zdir actual = GetDirActual();
    ListaCambiada();
    if (actual)
        GetLista()->SetPosicion(GetLista()->GetTabladir().LocalizarDir(actual));
    m_modelo->Reinit();
    m_arbol->setModel(m_modelo);
    m_arbol->header()->resizeSection(0, 240);

    connect(m_modelo, &ZCArbolProModel::leidas, m_arbol->viewport(), QOverload<>::of(&QWidget::update));
    ConectaArbol(objeto->TieneEstilo(eoSimpleClickDispara));
    PonTeclasDeMenu(m_arbol);
    return true;
}

void ZCPVControlArbol::ListaCambiada()
{
    Puerta([this] {
        // The list is written back if the order differs and there is no external processor; with
        // one, it is left as it was.
        const ZCTabladir ordenada = m_modelo->Ordena(GetLista()->GetTabladir());
        // Other views of the same list keep their order.
        if (!GetLista()->GetProcesadorExterno() && !(ordenada == GetLista()->GetTabladir()))
            GetLista()->SetTabladir(ordenada);
    });
}

void ZCPVControlArbol::ResetModel()
{
    // Indexes do not outlive Reinit, so the open branches are kept by dir. The walk goes down into
    // open branches alone and notes a parent before what hangs under it.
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
    return m_modelo->LocalizarDir(GetLista()->GetTabladir().at(unsigned(posicion)));
}

int ZCPVControlArbol::GetSustituta(zdir ficha, int posicion) const
{
    // What hangs under it moves up; then the next one beside it, the one before, and the one above.
    const ZCTabladir& lista = GetLista()->GetTabladir();
    // Aplica asks this before it has the rows rebuilt: the list has lost the record, but the model
    // still knows where it hung. The first neighbour that the new list still holds is taken.
    const QModelIndex indice = m_modelo->LocalizarDir(ficha);
    for (const QModelIndex& otra : {m_modelo->index(0, 0, indice), indice.sibling(indice.row() + 1, 0),
                                    indice.sibling(indice.row() - 1, 0), indice.parent()}) {
        const int suya = indice.isValid() && otra.isValid() ? lista.LocalizarDir(m_modelo->GetDir(otra)) : -1;
        if (suya >= 0)
            return suya;
    }
    return ZCPVControlLista::GetSustituta(ficha, posicion);
}

void ZCPVControlArbol::selectAll() { m_arbol->selectAll(); }

#include "moc_ZCPVControlArbol.cpp"
