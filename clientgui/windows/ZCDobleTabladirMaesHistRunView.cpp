/*
 * Joins two list views in a splitter, the right one showing the records linked to the current one
 * on the left. Llena does the work: it runs at the end of Init and whenever the current row on the
 * left changes, fetches the linked records and puts them into the right grid. Table and session of
 * the right side are settled once by Init; afterwards only its records change.
 */
#include "clientgui/windows/ZCDobleTabladirMaesHistRunView.h"

#include "clientgui/grids/ZCPVControlRejilla.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "clientgui/windows/ZCTabladirRunView.h"

#include <QCloseEvent>
#include <QSplitter>

ZCDobleTabladirMaesHistRunView::ZCDobleTabladirMaesHistRunView(QWidget* padre, Qt::WindowFlags flags)
    : ZCRunView(padre, flags), m_marco(new QSplitter(this)), m_maestros(new ZCTabladirRunView(m_marco, Qt::Widget)),
      m_historicos(new ZCTabladirRunView(m_marco, Qt::Widget)), m_conFoco(m_maestros)
{
    m_marco->addWidget(m_maestros);
    m_marco->addWidget(m_historicos);
    setCentralWidget(m_marco);
    for (ZCTabladirRunView* lado : {m_maestros, m_historicos}) {
        lado->setWindowFlags(Qt::Widget); // a main window is born as one
        // Remembered so that focusInEvent can give the keyboard back to the same side; at first it
        // is the left one.
        connect(lado, &ZCRunView::focusIn, this, [this, lado] { m_conFoco = lado; });
        connect(lado, &ZCRunView::onProcesadorDeSalida, this, &ZCRunView::onProcesadorDeSalida);
    }
    connect(m_maestros, &ZCTabladirRunView::currentRowChanged, this, &ZCDobleTabladirMaesHistRunView::Llena);
}

// Left to QObject, the sides would be deleted after the members of this class are gone, and a late
// focusIn would still write to m_conFoco.
ZCDobleTabladirMaesHistRunView::~ZCDobleTabladirMaesHistRunView()
{
    delete m_marco; // both sides tell this one until their end
}

void ZCDobleTabladirMaesHistRunView::Init(ZCMainSucursalRunData* sucursal, const ZCIdentificadorPrimario& tabla,
                                          const ZCTabladir& lista, const ZCIdentificadorPrimario& historico)
{
    auto* procesador = new ZCProcesadorListaClient(sucursal, tabla);
    procesador->SetTabladir(lista);
    Init(procesador, historico);
}

void ZCDobleTabladirMaesHistRunView::Init(ZCProcesadorListaClient* lista, const ZCIdentificadorPrimario& historico)
{
    // The link and the right side are set before the left one is filled, since a first current row
    // there may already call Llena, which uses both.
    m_historico = historico;
    ZCIdentificadorPrimario tabla, indice;
    ZCMainSucursalRunData* sucursal = nullptr;
    Puerta([&] {
        sucursal = lista->GetClientFicha()->GetSucursal()->GetInfoHistorico(lista->GetTabla()->GetIdentificador(),
                                                                            historico, tabla, indice);
    });
    // The linked table may belong to another session than the left one. With none the right view
    // is not initialised, and Llena tests for its missing grid.
    if (sucursal)
        m_historicos->Init(sucursal, tabla, ZCTabladir());
    m_maestros->Init(lista);
    setWindowTitle(m_maestros->windowTitle());
    Llena();
}

void ZCDobleTabladirMaesHistRunView::Llena()
{
    ZCPVControlRejilla* historicos = m_historicos->GetVista();
    ZCPVControlRejilla* maestros = m_maestros->GetVista();
    if (!historicos || !maestros)
        return;
    const unsigned int posicion = maestros->GetCurrentPundir();
    // While a new record is being entered the right side keeps what it shows; without a current
    // row otherwise, it is emptied below.
    if (posicion == ZCPVControl::sinPundir && maestros->EstaEditando())
        return; // a new record has none yet
    std::unique_ptr<ZCTabladir> lista;
    if (posicion != ZCPVControl::sinPundir)
        Puerta([&] { lista = maestros->GetLista()->CargarHistoricoTabladirOnly(posicion, m_historico, true); });
    // An empty list also replaces the old one when nothing could be fetched, or the records of the
    // previous row would seem to belong to this one.
    historicos->SetTabladir(lista ? *lista : ZCTabladir());
}

void ZCDobleTabladirMaesHistRunView::Refrescar()
{
    m_maestros->Refrescar();
    m_historicos->Refrescar();
}

void ZCDobleTabladirMaesHistRunView::focusInEvent(QFocusEvent* evento)
{
    QMainWindow::focusInEvent(evento);
    m_conFoco->setFocus(Qt::OtherFocusReason);
}

void ZCDobleTabladirMaesHistRunView::closeEvent(QCloseEvent* evento)
{
    // The window closes only if both sides do; when the left one refuses, the right one is not
    // asked.
    evento->setAccepted(m_maestros->close() && m_historicos->close());
}

#include "moc_ZCDobleTabladirMaesHistRunView.cpp"
