/*
 * Shows a list of records through a QML page and keeps the list's current record and the page's
 * current row in step. PreparaVista builds the page object; CreaVista then publishes the models,
 * loads the page and connects its signals, in that order. A choice in the page comes in through
 * onSelectChanged, and one made elsewhere goes out through MuestraActual. Auxiliary models are
 * kept by name for the whole view in m_modelos, or by name and record in m_porFicha, and Carga
 * fills both.
 */
#include "clientgui/lists/ZCPVControlListaQML.h"

#include "clientgui/forms/qml/PaginaQml.h"
#include "clientgui/forms/qml/ZCQmlView.h"
#include "clientgui/forms/qml/ZQmlListModel.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/script/ClasesVista.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/AuxModel.h"
#include "core/kinds/PVCListaQML.h"
#include "core/script/ScriptDeObjeto.h"
#include "core/store/ZCMapEstibador.h"

#include <QBoxLayout>
#include <QContextMenuEvent>
#include <QQuickItem>

static const RegistraVista registraListaQml({moPVCListaQML}, [](const ZCMapObjeto*, QWidget* padre) -> ZCPVControl* {
    return new ZCPVControlListaQML(padre);
});
static const RegistraClaseVista<ZCPVControlListaQML> claseListaQml("ZQmlListDataView");

ZCPVControlListaQML::ZCPVControlListaQML(QWidget* padre) : ZCPVControlLista(DataViewQmlList, padre) {}

ZCPVControlListaQML::~ZCPVControlListaQML()
{
    // The page first: it looks at all the others.
    m_pagina.reset();
    qDeleteAll(m_porFicha);
    qDeleteAll(m_modelos);
    if (m_modelo) {
        const PrestaProcesador prestado(*GetLista()); // the model would delete it
        delete m_modelo;
    }
}

bool ZCPVControlListaQML::PreparaVista()
{
    m_pagina = std::make_unique<PaginaQml>(
        *this, *GetLista(), *GetLista()->GetSucursal(),
        SendaSinMacro(GetObjetoMain(), GetPathFileScriptPVCListaQML(GetObjetoMain())),
        [this] { return GetLista()->GetProcesadorPrincipal()->m_nTransaccion && !GetTransaccionEnCurso(); });
    FiltraEventos(m_pagina->GetHost().GetWidget());
    return true;
}

// Needs m_pagina from PreparaVista. The models become context properties before the page loads, so
// that its bindings find them when first evaluated.
bool ZCPVControlListaQML::CreaVista()
{
    m_modelo = new ZQmlListModel(this);
    m_modelo->Init(GetLista());
    // The page itself may sort or filter the list.
    connect(m_modelo, &QAbstractItemModel::modelAboutToBeReset, this, [this] {
        // Those that QML still holds go later.
        for (ZQmlListModel* modelo : std::exchange(m_porFicha, {}))
            modelo->deleteLater();
    });
    // Settled before anything below reads the position.
    if (GetLista()->GetPosicion() < 0)
        GetLista()->SetPosicion(0);
    InitAuxModels();
    ZCQmlView& host = m_pagina->GetHost();
    m_pagina->PonObjetos();
    host.setRootContextProperty(QStringLiteral("theListModel"), m_modelo);
    const EMIResizeModeQML modo = GetResizeModeListaQML(GetObjetoMain());
    m_pagina->Carga(modo);
    layout()->removeWidget(host.GetWidget());
    SetMainWidget(host.GetWidget(), 0, modo == rqOriginal ? Qt::AlignCenter : Qt::Alignment());

    QObject* raiz = host.rootObject();
    // The root is null when the page could not be loaded. Without an object called theListView the
    // page still gets its models, but no selection goes either way.
    m_listView = raiz ? raiz->findChild<QObject*>(QStringLiteral("theListView")) : nullptr;
    if (m_listView) {
        // Sent before the signals are connected, so that the page's answer to its first index does
        // not come back as a choice. The connections go by text because the signals belong to a
        // QML object; the compiler cannot check them.
        MuestraActual(GetLista()->GetPosicion());
        connect(m_listView, SIGNAL(selectionChanged(int)), this, SLOT(onSelectChanged(int)));
        connect(m_listView, SIGNAL(itemActivated(int)), this, SLOT(onItemActivated(int)));
    }
    // Noted before cambiada is connected, so that the page's first change is compared with the
    // record shown at the start.
    m_avisada = GetDirActual();
    CargaLosDelSeleccionado();
    connect(m_modelo, &ZQmlListModel::cambiada, this, &ZCPVControlListaQML::SigueALaPagina);
    return true;
}

QSize ZCPVControlListaQML::sizeHint() const
{
    // The larger of each dimension: 200x100 and 150x300 give 200x300. Before PreparaVista there is
    // no page to ask.
    const QSize suya = ZCPVControlLista::sizeHint();
    return m_pagina ? suya.expandedTo(m_pagina->GetHost().GetWidget()->sizeHint()) : suya;
}

// List and current record

void ZCPVControlListaQML::ResetModel() { m_modelo->ResetModel(); }

void ZCPVControlListaQML::MuestraActual(int posicion)
{
    if (m_listView)
        m_listView->setProperty("currentIndex", posicion);
}

QModelIndex ZCPVControlListaQML::GetIndice(int posicion) const { return m_modelo->index(posicion, 0); }

void ZCPVControlListaQML::onSelectChanged(int nCurrent)
{
    // With 5 records, 4 passes and 5 becomes -1, which means no row.
    Elegida(nCurrent >= 0 && unsigned(nCurrent) < GetNumeroFichas() ? nCurrent : -1);
}

void ZCPVControlListaQML::onItemActivated(int nSelect)
{
    onSelectChanged(nSelect);
    // What it opens runs events, and the page would not survive that its row goes while this is the row's handler.
    m_pagina->GetHost().TrasManejador([this, n = GetDirActual()] {
        // The record is compared, not the row: if another has become current in the meantime,
        // nothing is opened.
        if (GetDirActual() == n)
            Activada(GetIndice(GetLista()->GetPosicion()));
    });
}

/// The row of a page's list that is seen at a point of the page; -1 for none.
static int FilaEn(const QPointF& punto, QQuickItem* lista)
{
    // The point is turned into the list's coordinates, but indexAt counts from the start of the
    // content, so the scroll offset is added: 40 down a list scrolled by 300 asks for 340. If the
    // call fails, the row stays -1.
    const QPointF dentro = lista ? lista->mapFromScene(punto) : QPointF();
    int fila = -1;
    if (lista && lista->isVisible() && lista->contains(dentro))
        QMetaObject::invokeMethod(lista, "indexAt", Q_RETURN_ARG(int, fila),
                                  Q_ARG(qreal, dentro.x() + lista->property("contentX").toReal()),
                                  Q_ARG(qreal, dentro.y() + lista->property("contentY").toReal()));
    return fila;
}

bool ZCPVControlListaQML::eventFilter(QObject* objeto, QEvent* evento)
{
    // Changing the current row may run code that destroys the object. The event then counts as
    // handled and goes no further.
    const QPointer<QObject> sigue(objeto);
    const bool esMenu = evento->type() == QEvent::ContextMenu && objeto == GetWidgetMain();
    const auto* menu = esMenu ? static_cast<QContextMenuEvent*>(evento) : nullptr;
    // A menu opened from the keyboard keeps the current row.
    if (menu && menu->reason() == QContextMenuEvent::Mouse) {
        const int fila = FilaEn(menu->pos(), qobject_cast<QQuickItem*>(m_listView.data()));
        if (fila >= 0) // pages hear only the left button
            SetCurrentPundir(unsigned(fila));
    }
    return !sigue || ZCPVControlLista::eventFilter(objeto, evento);
}

void ZCPVControlListaQML::SigueALaPagina()
{
    SetCurrentPundir(GetCurrentPundir());
    const int posicion = GetLista()->GetPosicion();
    // After a sort the same position may hold another record. If row 2 held record 17 and now
    // holds 40, m_avisada is still 17 and the change is told. If SetCurrentPundir has already told
    // it, both are equal and it is not told twice.
    if (GetDirActual() != m_avisada)
        AvisaActual(posicion, posicion);
    emit tabladirChanged();
}

void ZCPVControlListaQML::AvisaActual(int posicion, int anterior)
{
    // Noted before the others are told, so that a list change they cause does not tell the same
    // record again through SigueALaPagina.
    m_avisada = GetDirActual();
    ZCPVControlLista::AvisaActual(posicion, anterior);
    CargaLosDelSeleccionado();
}

// Auxiliary models

void ZCPVControlListaQML::InitAuxModels()
{
    for (const ZCMapObjeto* objeto : GetSubObjetos(GetObjetoMain(), moAuxModel)) {
        const QString nombre = GetModelNameAuxModel(objeto);
        // Only the object is remembered here; GetAuxModelFromArray creates the models when a row
        // asks for them.
        if (GetModoSincroAuxModel(objeto) == sincPorItem) {
            m_objetosPorFicha.insert(nombre, objeto);
            continue;
        }
        ZQmlListModel* modelo = ZQmlListModel::CreaAuxiliar(objeto, GetLista()->GetSucursal(), this);
        if (!modelo)
            continue;
        // Of two objects with the same name the later one stays, and its context property takes
        // the place of the earlier one.
        delete m_modelos.value(nombre);
        m_modelos.insert(nombre, modelo);
        m_pagina->GetHost().setRootContextProperty(nombre, modelo);
        if (GetModoSincroAuxModel(objeto) == sincAlInicio)
            Carga(*modelo, 0);
    }
}

void ZCPVControlListaQML::Carga(ZQmlListModel& modelo, int posicion)
{
    const ZCMapObjeto* proceso = GetEstibador()->GetObjeto(moProceso, GetIdProcesoAuxModel(modelo.GetObjeto()));
    ZCIdentificadorRef tabla;
    const EMIOrigenDeDatos origen = proceso ? proceso->GetOrigen(tabla) : odNinguno;
    // A process with an origin must take it from the table of this list; otherwise the model keeps
    // what it has.
    if (!proceso || (origen != odNinguno && !GetLista()->EsTuTablaOrigen(tabla)))
        return;
    // Without an origin, or with one other than a single record, the process gets the whole list
    // and the position does not matter.
    if (origen != odFicha) {
        modelo.Carga(*GetLista());
        return;
    }
    const bool hay = posicion >= 0 && unsigned(posicion) < GetNumeroFichas();
    const std::unique_ptr<ZCProcesadorFicha> ficha(GetLista()->CrearProcesadorFichaMismaTabla());
    bool leida = false;
    if (hay)
        Puerta([&] { leida = ficha->GetFicha()->Leer(GetLista()->GetTabladir().at(unsigned(posicion))); });
    if (leida)
        modelo.Carga(*ficha);
    else if (modelo.Count()) // those of another record
        modelo.Clear();
}

void ZCPVControlListaQML::CargaLosDelSeleccionado()
{
    // values() gives a copy, so the loop does not walk the map itself while processes run.
    for (ZQmlListModel* modelo : m_modelos.values())
        if (GetModoSincroAuxModel(modelo->GetObjeto()) == sincAlCambiarSeleccionado)
            Carga(*modelo, GetLista()->GetPosicion());
}

void ZCPVControlListaQML::LoadAuxModel(QString szNameModel)
{
    if (ZQmlListModel* modelo = m_modelos.value(szNameModel))
        Carga(*modelo, GetLista()->GetPosicion());
}

QObject* ZCPVControlListaQML::GetAuxModelFromArray(QString szNameModel, int nIndex)
{
    const ZCMapObjeto* objeto = m_objetosPorFicha.value(szNameModel);
    if (!objeto || nIndex < 0 || unsigned(nIndex) >= GetNumeroFichas())
        return nullptr;
    // The key holds the record, not the row, so two rows with the same record share a model. The
    // main model's reset empties this store, and after it the models are created and filled anew.
    const QPair<QString, zdir> clave(szNameModel, GetLista()->GetTabladir().at(unsigned(nIndex)));
    if (ZQmlListModel* modelo = m_porFicha.value(clave))
        return modelo;
    const QPointer<ZQmlListModel> modelo(ZQmlListModel::CreaAuxiliar(objeto, GetLista()->GetSucursal(), this));
    if (!modelo)
        return nullptr;
    // Stored before it is filled, so that a request for the same record during the process finds
    // this model. The QPointer returns null if the model is destroyed meanwhile.
    m_porFicha.insert(clave, modelo);
    Carga(*modelo, nIndex);
    return modelo;
}

bool ZCPVControlListaQML::SetTabladirModeloAuxiliar(const ZCIdentificadorPrimario& modelo, const ZCTabladir& lista)
{
    // Looks only at the models of the whole view, not at those of single records.
    for (ZQmlListModel* uno : qAsConst(m_modelos)) {
        if (uno->GetObjeto()->GetIdentificador() == modelo) {
            uno->SetTabladir(lista);
            return true;
        }
    }
    return false;
}

#include "moc_ZCPVControlListaQML.cpp"
