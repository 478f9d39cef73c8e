#include "clientgui/grids/ZCPVControlRejilla.h"

#include "clientgui/grids/ZCRejillaModel.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "core/kinds/Rejilla.h"
#include "devgui/widgets/ZCMapRejillaTableView.h"

static const RegistraVista registraRejilla({moRejilla}, [](const ZCMapObjeto*, QWidget* padre) -> ZCPVControl* {
    return new ZCPVControlRejilla(padre);
});

ZCPVControlRejilla::ZCPVControlRejilla(QWidget* padre)
    : ZCPVControlLista(DataViewGrid, padre), m_tabla(new ZCMapRejillaTableView(this)),
      m_modelo(new ZCRejillaModel(m_tabla))
{
    SetMainWidget(m_tabla);
}

ZCPVControlRejilla::~ZCPVControlRejilla() = default;

RasgosVista ZCPVControlRejilla::GetRasgos() const
{
    const ZCMapObjeto* rejilla = GetLista()->m_pMOMain;
    RasgosVista rasgos;
    rasgos.formularioAlta = GetFormularioAltaRejilla(rejilla);
    rasgos.formularioModificacion = GetFormularioModificacionRejilla(rejilla);
    rasgos.formularioBaja = GetFormularioBajaRejilla(rejilla);
    rasgos.tipoMenu = GetTipoDeMenupopupRejilla(rejilla);
    rasgos.menu = GetMenupopupRejilla(rejilla);
    rasgos.toolbar = GetToolbarRejilla(rejilla);
    rasgos.posicionToolbar = GetPosicionToolbarRejilla(rejilla);
    rasgos.timer = int(GetTimerRejilla(rejilla));
    return rasgos;
}

bool ZCPVControlRejilla::CreaVista()
{
    m_modelo->SetProcesador(GetLista());
    m_tabla->setModel(m_modelo);
    m_tabla->Init(GetObjetoMain());
    m_tabla->RedimensionaColumnas(true);
    connect(m_tabla->selectionModel(), &QItemSelectionModel::currentRowChanged, this,
            [this](const QModelIndex& actual) { Elegida(actual.isValid() ? actual.row() : -1); });
    connect(m_tabla, &QAbstractItemView::activated, this, &ZCPVControlRejilla::Activada);
    connect(m_tabla, &QAbstractItemView::clicked, this, &ZCPVControlRejilla::Pulsada);
    connect(m_tabla, &QAbstractItemView::doubleClicked, this, &ZCPVControlRejilla::DoblePulsada);
    return true;
}

void ZCPVControlRejilla::ResetModel() { m_modelo->Recarga(); }

QModelIndex ZCPVControlRejilla::GetIndice(int posicion) const
{
    return m_modelo->index(posicion, qMax(0, m_tabla->currentIndex().column()));
}

void ZCPVControlRejilla::MuestraActual(int posicion)
{
    if (posicion < 0)
        m_tabla->setCurrentIndex({});
    else
        m_tabla->selectRow(posicion);
}

bool ZCPVControlRejilla::GetMultiSeleccion(ZCTabladir& lista)
{
    lista.LiberarAllBloques();
    const QModelIndexList filas =
        m_tabla->selectionModel() ? m_tabla->selectionModel()->selectedRows() : QModelIndexList();
    for (const QModelIndex& fila : filas)
        if (m_modelo->GetDir(fila.row()))
            lista.Add(m_modelo->GetDir(fila.row()));
    return lista.count() > 0;
}

void ZCPVControlRejilla::ClearMultiSeleccion() { m_tabla->clearSelection(); }
void ZCPVControlRejilla::AddToMultiSeleccion(unsigned int n) { Selecciona(n, true); }
void ZCPVControlRejilla::RemoveFromMultiSeleccion(unsigned int n) { Selecciona(n, false); }
void ZCPVControlRejilla::selectAll() { m_tabla->selectAll(); }

void ZCPVControlRejilla::Selecciona(unsigned int n, bool si)
{
    const int fila = GetLista()->GetTabladir().LocalizarDir(n);
    if (fila >= 0)
        m_tabla->selectionModel()->select(m_modelo->index(fila, 0),
                                          QItemSelectionModel::Rows |
                                              (si ? QItemSelectionModel::Select : QItemSelectionModel::Deselect));
}

#include "moc_ZCPVControlRejilla.cpp"
