#include "clientgui/grids/ZCPVControlRejilla.h"

#include "clientgui/grids/ZCRejillaModel.h"
#include "clientgui/runner/OrdenesDeLista.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/dialogs/ZCFormularioDlg.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/Rejilla.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/shell/ZCMainWindowMapVision.h"
#include "devgui/widgets/ZCMapRejillaTableView.h"
#include "devgui/widgets/ZCMenuListas.h"

#include <QVBoxLayout>

static const RegistraVista registraRejilla({moRejilla}, [](const ZCMapObjeto*, QWidget* padre) -> ZCPVControl* {
    return new ZCPVControlRejilla(padre);
});

ZCPVControlRejilla::ZCPVControlRejilla(QWidget* padre)
    : ZCPVControl(DataViewGrid, padre), m_tabla(new ZCMapRejillaTableView(this)), m_modelo(new ZCRejillaModel(this))
{
    auto* layout = new QVBoxLayout(this);
    layout->setContentsMargins(0, 0, 0, 0);
    layout->addWidget(m_tabla);
    setFocusProxy(m_tabla);
    connect(m_tabla, &QAbstractItemView::doubleClicked, this, [this](const QModelIndex& indice) {
        const QPointer<ZCPVControlRejilla> vive(this);
        if (!EsSelector())
            onFormularioModificacion();
        if (vive)
            emit activated(indice);
    });
    m_tabla->setContextMenuPolicy(Qt::CustomContextMenu);
    connect(m_tabla, &QWidget::customContextMenuRequested, this, &ZCPVControlRejilla::MuestraMenu);
}

ZCPVControlRejilla::~ZCPVControlRejilla()
{
    delete m_modelo;
    if (m_procesador)
        LiberaProcesador(m_procesador);
}

bool ZCPVControlRejilla::InitProcesador(ZCProcesador* procesador)
{
    m_procesador = qobject_cast<ZCProcesadorListaClient*>(procesador);
    if (!m_procesador)
        return false;
    m_procesador->m_pPlano = this;
    initObjectName();
    const QPointer<ZCPVControlRejilla> vive(this);
    if (!runPreInitPVC() || !vive)
        return false;
    m_modelo->SetProcesador(m_procesador);
    m_tabla->setModel(m_modelo);
    m_tabla->Init(GetObjetoMain());
    m_tabla->RedimensionaColumnas(true);
    connect(m_tabla->selectionModel(), &QItemSelectionModel::currentRowChanged, this,
            [this](const QModelIndex& actual, const QModelIndex& anterior) {
                m_procesador->SetPosicion(actual.row());
                emitSignalCurrentChanged(m_tabla, actual, anterior);
                emit currentChanged(actual, anterior);
            });
    InitEventoConnect();
    if (m_modelo->rowCount())
        m_tabla->selectRow(0);
    emitSignalInitPVC();
    if (!vive)
        return false;
    InitTimer(int(GetTimerRejilla(GetObjetoMain())));
    return true;
}

ZCProcesador* ZCPVControlRejilla::GetProcesadorInterno() { return m_procesador; }
ZCProcesador* ZCPVControlRejilla::GetProcesadorActivo() { return m_procesador; }
QWidget* ZCPVControlRejilla::GetWidgetMain() { return m_tabla; }

void ZCPVControlRejilla::ResetModel()
{
    const unsigned int posicion = GetCurrentPundir();
    m_modelo->Recarga();
    if (posicion != sinPundir)
        SetCurrentPundir(qMin(posicion, unsigned(m_modelo->rowCount()) - 1));
}

void ZCPVControlRejilla::Refrescar() { ResetModel(); }

unsigned int ZCPVControlRejilla::GetPundir(const QModelIndex& indice) const
{
    return indice.isValid() ? unsigned(indice.row()) : sinPundir;
}

unsigned int ZCPVControlRejilla::GetCurrentPundir() const { return GetPundir(m_tabla->currentIndex()); }

void ZCPVControlRejilla::SetCurrentPundir(unsigned int posicion)
{
    if (posicion < unsigned(m_modelo->rowCount()))
        m_tabla->selectRow(int(posicion));
}

int ZCPVControlRejilla::GetFila(zdir dir) const { return m_procesador->GetTabladir().LocalizarDir(dir); }

void ZCPVControlRejilla::Cambiada()
{
    ResetModel();
    emit tabladirChanged();
}

void ZCPVControlRejilla::SetTabladir(const ZCTabladir& lista)
{
    m_procesador->SetTabladir(lista);
    Cambiada();
}

void ZCPVControlRejilla::AddDir(unsigned int n)
{
    if (m_procesador->AddDir(n) >= 0)
        Cambiada();
}

void ZCPVControlRejilla::RemoveTabladir(const ZCTabladir& lista)
{
    m_procesador->Quitar(lista);
    Cambiada();
}

void ZCPVControlRejilla::SelectDir(unsigned int n)
{
    if (GetFila(n) >= 0)
        m_tabla->selectRow(GetFila(n));
}

void ZCPVControlRejilla::selectAll() { m_tabla->selectAll(); }

bool ZCPVControlRejilla::GetMultiSeleccion(ZCTabladir& lista)
{
    const QModelIndexList filas = m_tabla->selectionModel()->selectedRows();
    for (const QModelIndex& fila : filas)
        lista.Add(m_modelo->GetDir(fila.row()));
    return !filas.isEmpty();
}

void ZCPVControlRejilla::ClearMultiSeleccion() { m_tabla->clearSelection(); }

void ZCPVControlRejilla::AddToMultiSeleccion(unsigned int n)
{
    m_tabla->selectionModel()->select(m_modelo->index(GetFila(n), 0),
                                      QItemSelectionModel::Select | QItemSelectionModel::Rows);
}

void ZCPVControlRejilla::RemoveFromMultiSeleccion(unsigned int n)
{
    m_tabla->selectionModel()->select(m_modelo->index(GetFila(n), 0),
                                      QItemSelectionModel::Deselect | QItemSelectionModel::Rows);
}

// The forms of a record

bool ZCPVControlRejilla::onFormularioAlta()
{
    const QPointer<ZCPVControlRejilla> vive(this);
    emit doInsert();
    return vive && AbreFormulario(Alta, GetFormularioAltaRejilla(GetObjetoMain()));
}

bool ZCPVControlRejilla::onFormularioModificacion()
{
    return AbreFormulario(Modificacion, GetFormularioModificacionRejilla(GetObjetoMain()));
}

bool ZCPVControlRejilla::onFormularioBaja() { return AbreFormulario(Baja, GetFormularioBajaRejilla(GetObjetoMain())); }

bool ZCPVControlRejilla::AbreFormulario(Orden orden, const ZCIdentificadorTotal& formulario)
{
    const ZCMapObjeto* objeto = formulario.GetMapObjeto();
    const zdir dir = orden == Alta ? 0 : m_modelo->GetDir(m_tabla->currentIndex().row());
    if (!objeto || (orden != Alta && !dir))
        return false;
    std::unique_ptr<ZCProcesadorFichaClient> procesador(
        static_cast<ZCProcesadorFichaClient*>(m_procesador->CrearProcesadorFichaMismaTabla()));
    procesador->InitObjetoMain(objeto);
    const QPointer<ZCPVControlRejilla> vive(this);
    bool preparada = false;
    Puerta([&] {
        ZCFicha* ficha = procesador->GetFicha();
        if (orden == Alta)
            ficha->InitContenidos();
        preparada = orden == Alta ? InducirMaestrosTo(ficha, false) : ficha->Leer(dir);
    });
    if (!preparada || !vive)
        return false;

    auto* marco = qobject_cast<ZCMainWindowMapVision*>(GetMainWindow());
    if (marco && !GetSiempreCuadroDeDialogo(objeto) && !EstaEnCuadroDialogo() && !GetTransaccionEnCurso()) {
        ZCProcesadorFichaClient* suyo = procesador.release();
        switch (orden) {
        case Alta: marco->addNewViewFichaAlta(suyo, this); break;
        case Modificacion: marco->addNewViewFichaModificacion(suyo, this); break;
        case Baja: marco->addNewViewFichaBaja(suyo, this); break;
        }
        return false;
    }
    const PrestaProcesador prestado(*procesador);
    procesador->m_nTransaccion = GetTransaccionEnCurso();
    ZCFormularioDlg dialogo(GetParentWidgetFormularios());
    if (!dialogo.InitProcesador(procesador.get()) || dialogo.exec() != QDialog::Accepted || !vive)
        return false;
    if (orden == Alta)
        m_procesador->AddDir(procesador->GetFicha()->GetRegistro()->GetDir());
    else if (dialogo.GetVistaDeFicha()->SeHaEliminado())
        m_procesador->RemoveDirAt(GetCurrentPundir(), 1);
    Cambiada();
    SelectDir(procesador->GetFicha()->GetRegistro()->GetDir());
    return true;
}

// The list

void ZCPVControlRejilla::MuestraMenu(const QPoint& lugar)
{
    const ZCMapObjeto* rejilla = GetObjetoMain();
    const EMITipoDeMenupopupGeneric tipo = rejilla ? GetTipoDeMenupopupRejilla(rejilla) : mpNinguno;
    QPointer<QMenu> menu;
    if (tipo == mpPersonalizado) {
        if (const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(moMenu, GetMenupopupRejilla(rejilla)))
            menu = CreateMenu(objeto);
    } else if (tipo != mpNinguno) {
        auto* propio = new ZCMenuListas(ZCMenuListas::ContextoLista, 0, this);
        const QPointer<ZCPVControl> vista(this);
        ConectaOrdenesDeLista(propio, [vista] { return vista.data(); });
        menu = propio;
    }
    if (!menu)
        return;
    menu->exec(m_tabla->viewport()->mapToGlobal(lugar));
    if (menu)
        menu->deleteLater();
}

void ZCPVControlRejilla::onInvertirOrden()
{
    const zdir dir = m_modelo->GetDir(m_tabla->currentIndex().row());
    m_procesador->InvertirOrden();
    m_modelo->Recarga();
    SelectDir(dir);
    emit tabladirChanged();
}

void ZCPVControlRejilla::onQuitar()
{
    if (GetCurrentPundir() == sinPundir)
        return;
    m_procesador->RemoveDirAt(GetCurrentPundir(), 1);
    Cambiada();
}

#include "moc_ZCPVControlRejilla.cpp"
