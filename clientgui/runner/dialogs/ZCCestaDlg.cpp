/*
 * Runs a dialog over one or more baskets and turns the selection into a list processor for the
 * caller. EjecutarObjetoCesta fills it with AddCesta, calls NoMoreCestas once to lay it out, and
 * builds the result after exec() while the dialog still exists. Moving and copying give the same
 * result and differ only in m_mueve: accept() sets it, done() drops it if the dialog has to stay
 * open, and the destructor reads it to take the records out of the basket.
 */
#include "clientgui/runner/dialogs/ZCCestaDlg.h"

#include "clientgui/runner/LanzarObjeto.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/dialogs/CestaEnVista.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRunApp.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/process/CursorNormal.h"
#include "core/values/Lectura.h"
#include "devgui/widgets/RetiraVista.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QAction>
#include <QPointer>
#include <QStatusBar>
#include <QTabWidget>
#include <QToolBar>
#include <QVBoxLayout>

#include <utility>

// `ok` is true exactly when a processor is returned. Cancelling, having no basket that can be
// shown and accepting without a selection all give null. `mueve` decides only what activating a
// record does, since the toolbar offers both moving and copying.
ZCProcesador* EjecutarObjetoCesta(const QList<const ZCMapObjeto*>& cestas, bool& ok, QWidget* padre, bool mueve)
{
    ok = false;
    ZCMainSucursalRun* raiz = GetGestorSucursalesRun()->m_raiz;
    ZCCestaDlg dialogo(padre, mueve);
    bool hay = false;
    for (const ZCMapObjeto* cesta : cestas) {
        ZCIdentificadorPrimario id;
        ZCMainSucursalRunApp* aplicacion = raiz ? raiz->GetSucursalCesta(cesta->GetFullID(), id) : nullptr;
        // `|=` doesn't short-circuit, so the remaining baskets are still added once one has
        // succeeded. The && keeps AddCesta from getting a null application.
        hay |= aplicacion && dialogo.AddCesta(cesta, aplicacion);
    }
    if (!hay)
        return nullptr;
    dialogo.NoMoreCestas();
    dialogo.setProperty(propiedadNivel, NivelDeSucesos() + 1);
    // The selection has to be read here: when `dialogo` goes out of scope, its destructor may
    // remove those records from the basket.
    ZCProcesador* elegidos = dialogo.exec() == QDialog::Accepted ? dialogo.CrearProcesadorListaSelect() : nullptr;
    ok = elegidos;
    return elegidos;
}

// Gives up when the processor has no interface. `dialogo` lives until the return, so it spans the
// whole modal run.
static ZCProcesador* LanzaCesta(const ZCMapObjeto* cesta, ZCProcesador* procesador, bool& ok, QWidget* padre)
{
    ok = false;
    if (!procesador->HayInterfaz())
        return nullptr;
    const EnDialogo dialogo(*procesador);
    return EjecutarObjetoCesta({cesta}, ok, padre, true);
}

static const RegistraLanzador cestasLanzables({moCesta}, LanzaCesta);

// The toolbar and the status bar take layout positions 0 and 1. NoMoreCestas later inserts the
// baskets at 1, between them.
ZCCestaDlg::ZCCestaDlg(QWidget* padre, bool activarMueve)
    : QDialog(padre), m_estado(new QStatusBar), m_activarMueve(activarMueve)
{
    setWindowFlag(Qt::WindowContextHelpButtonHint, false);
    auto* barra = new QToolBar;
    const auto accion = [&](ZCGestorRecursos::EIdIcono icono, const QString& texto, auto haz) {
        connect(barra->addAction(GetGestorRecursos()->GetIcono(icono), texto), &QAction::triggered, this, haz);
    };
    accion(ZCGestorRecursos::tg_mano, tr("Mover los seleccionados"), [this] { accept(); });
    accion(ZCGestorRecursos::tg_copiar, tr("Copiar los seleccionados"), [this] { onCopiar(); });
    barra->addSeparator();
    accion(ZCGestorRecursos::tce_vaciarcesta, tr("Quita de la cesta los seleccionados"), [this] {
        if (CestaEnVista* cesta = GetActual())
            cesta->Quita(cesta->GetSeleccion());
    });
    barra->addSeparator();
    accion(ZCGestorRecursos::tg_seleccionartodo, tr("Seleccionar todos"), [this] {
        if (CestaEnVista* cesta = GetActual())
            cesta->SeleccionaTodos();
    });
    barra->addSeparator();
    accion(ZCGestorRecursos::tg_salir, tr("Salir"), [this] { reject(); });
    auto* columna = new QVBoxLayout(this);
    columna->setContentsMargins(0, 0, 0, 0);
    columna->setSpacing(0);
    columna->addWidget(barra);
    columna->addWidget(m_estado);
    // Room for a list as people have it elsewhere.
    const int letra = fontMetrics().averageCharWidth();
    resize(letra * 100, letra * 60);
}

// Runs after a cancel too, so merely looking at a basket makes it the table's current one. Only
// the basket in the visible tab loses its selected records, and selections in other tabs are left
// alone. The tabs can still be asked here, because the base class deletes child widgets after this
// body.
ZCCestaDlg::~ZCCestaDlg()
{
    CestaEnVista* actual = GetActual();
    if (!actual)
        return;
    if (m_mueve)
        actual->Quita(actual->GetSeleccion());
    SetCestaCurrentDeLaTabla(GetTablaAsociada(actual->GetCesta()), actual->GetCesta());
}

// A basket without a view is deleted by the unique_ptr and leaves no trace in m_cestas. The view
// isn't placed in the layout until NoMoreCestas.
bool ZCCestaDlg::AddCesta(const ZCMapObjeto* objeto, ZCMainSucursalRunApp* aplicacion)
{
    auto cesta = std::make_unique<CestaEnVista>(objeto, aplicacion, this);
    if (!cesta->GetVista())
        return false;
    connect(cesta->GetVista(), &ZCPVControl::activated, this,
            m_activarMueve ? &ZCCestaDlg::accept : &ZCCestaDlg::onCopiar);
    connect(cesta.get(), &CestaEnVista::mensaje, m_estado,
            [this](const QString& texto) { m_estado->showMessage(texto); });
    m_cestas.append(cesta.release());
    return true;
}

// Call it after the last AddCesta. A single basket goes straight into the layout and m_pestanas
// stays null; several get one tab each, in the order of m_cestas, which GetActual relies on. The
// title and the current basket are looked up by the first basket's table, so all baskets must
// belong to that one.
void ZCCestaDlg::NoMoreCestas()
{
    constexpr int altoMinimo = 370;
    if (m_cestas.isEmpty())
        return;
    setWindowIcon(GetGestorRecursos()->GetIcono(moCesta));
    auto* columna = static_cast<QVBoxLayout*>(layout());
    const ZCMapObjeto* tabla = GetTablaAsociada(m_cestas.constFirst()->GetCesta());
    if (m_cestas.size() == 1) {
        setWindowTitle(m_cestas.constFirst()->GetCesta()->GetNombre());
        columna->insertWidget(1, m_cestas.constFirst()->GetVista());
    } else {
        setWindowTitle(tr("Cestas de %1").arg(tabla ? tabla->GetNombre() : QString()));
        m_pestanas = new QTabWidget;
        for (const CestaEnVista* cesta : qAsConst(m_cestas)) {
            m_pestanas->addTab(cesta->GetVista(), cesta->GetCesta()->GetNombre());
            // Opens on the basket last remembered for the table. If none matches, the first tab
            // stays in front.
            if (tabla && cesta->GetCesta() == GetCestaCurrentDeLaTabla(tabla))
                m_pestanas->setCurrentWidget(cesta->GetVista());
        }
        columna->insertWidget(1, m_pestanas);
    }
    // A hint 300 high gives a dialog of the hinted width and 370 high, replacing the constructor's
    // size. From 370 up, that size stays.
    if (sizeHint().height() < altoMinimo)
        resize(sizeHint().width(), altoMinimo);
}

// value() yields null for an index outside the list, so callers get null when no basket was added.
CestaEnVista* ZCCestaDlg::GetActual() const { return m_cestas.value(m_pestanas ? m_pestanas->currentIndex() : 0); }

ZCProcesadorListaClient* ZCCestaDlg::CrearProcesadorListaSelect()
{
    const CestaEnVista* actual = GetActual();
    return actual ? actual->CrearProcesadorListaSelect() : nullptr;
}

// The flag goes first because QDialog::accept() calls done(), which may still clear it.
void ZCCestaDlg::accept()
{
    m_mueve = true;
    QDialog::accept();
}

void ZCCestaDlg::onCopiar() { QDialog::accept(); }

// Accepting and rejecting both pass through here. m_mueve is set aside as false until every view
// agrees to close. If the user chose to move and a view refuses, a later copy or cancel then
// removes nothing.
void ZCCestaDlg::done(int resultado)
{
    // A cell may be open there. Only what has closed has moved anything.
    const QPointer<ZCCestaDlg> vive(this);
    const bool mueve = std::exchange(m_mueve, false);
    // Asking a view may run code that destroys the dialog. The loop therefore walks a copy of the
    // list and returns as soon as `vive` is null, without touching a member.
    const QList<CestaEnVista*> cestas = m_cestas;
    for (const CestaEnVista* cesta : cestas)
        if (!cesta->GetVista()->PuedeCerrarse() || !vive)
            return;
    m_mueve = mueve;
    QDialog::done(resultado);
}

#include "moc_ZCCestaDlg.cpp"
