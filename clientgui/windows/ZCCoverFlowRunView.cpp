/*
 * Shows a list as a row of pictures that are filled in on demand. Reinit makes one blank item for
 * each record; when the row asks for an item, Pinta fetches its title and picture from the model
 * and marks it in m_vistas. Later changes repaint marked items only, so m_vistas and the items
 * have to be renewed together.
 */
#include "clientgui/windows/ZCCoverFlowRunView.h"

#include "basegui/display/ZCCoverFlow.h"
#include "clientgui/lists/ModeloDeFichas.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "core/model/ZCFormula.h"
#include "devgui/widgets/ZCMenuListas.h"

ZCCoverFlowRunView::ZCCoverFlowRunView(QWidget* padre, Qt::WindowFlags flags)
    : ZCRunView(padre, flags), m_fila(new ZCCoverFlow(this)), m_modelo(new ModeloDeFichas(m_fila))
{
    connect(m_fila, &ZCCoverFlow::needImage, this, &ZCCoverFlowRunView::Pinta);
    connect(m_fila, &ZCCoverFlow::currentSelChanged, this, [this](int actual) {
        if (GetLista())
            GetLista()->SetPosicion(actual);
    });
    connect(m_modelo, &QAbstractItemModel::dataChanged, this,
            [this](const QModelIndex& primera, const QModelIndex& ultima) {
                // Contents may arrive after an item was painted. Items not asked for yet wait for
                // needImage, and value() gives false for rows beyond m_vistas.
                for (int i = primera.row(); i <= ultima.row(); ++i)
                    if (m_vistas.value(i))
                        Pinta(i);
            });
    CreaMenuContexto(m_fila, ZCMenuListas::ContextoSinEdicion);
    setCentralWidget(m_fila);
}

void ZCCoverFlowRunView::Init(ZCProcesadorListaClient* lista, const ZCIdentificadorPrimario& dibujo)
{
    SetLista(lista);
    m_modelo->Init(lista, ZCFormula(QStringLiteral("#NAME")), ZCFormula('#' + dibujo.GetTexto()), nullptr, {});
    // The items have to exist before MuestraActual can select one of them.
    Reinit();
    lista->SetPosicion(0);
    MuestraActual(lista->GetPosicion());
}

void ZCCoverFlowRunView::Pinta(int posicion)
{
    if (posicion < 0 || posicion >= m_vistas.size())
        return;
    m_vistas[posicion] = true;
    const QModelIndex indice = m_modelo->index(posicion);
    m_fila->SetTituloItem(posicion, indice.data().toString());
    m_fila->SetImageItem(posicion, indice.data(ModeloDeFichas::RolImagen).value<QImage>());
}

void ZCCoverFlowRunView::Reinit()
{
    m_modelo->Recarga();
    const int fichas = GetLista() ? int(GetLista()->GetTabladir().count()) : 0;
    // This also sets the size. It comes before the items are added, as Pinta drops a request for a
    // position that m_vistas does not have.
    m_vistas.fill(false, fichas);
    m_fila->RemoveAllItems();
    m_fila->AddItems(fichas);
}

void ZCCoverFlowRunView::Refrescar()
{
    // Items and marks stay, so this suits changed contents; a changed number of records needs
    // Reinit.
    m_modelo->Recarga();
    for (int i = 0; i < m_vistas.size(); ++i)
        if (m_vistas.at(i))
            Pinta(i);
}

void ZCCoverFlowRunView::MuestraActual(int posicion) { m_fila->SelectAtIndex(posicion); }

ZCTabladir ZCCoverFlowRunView::GetFichasDeProceso() { return GetLista() ? GetLista()->GetTabladir() : ZCTabladir(); }

#include "moc_ZCCoverFlowRunView.cpp"
