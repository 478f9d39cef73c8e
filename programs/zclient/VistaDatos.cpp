/*
 * Searches the list of a view again when its records or the day change, and keeps the user from
 * waiting for it. Triggers go through Envejece, which marks the view as old; BuscaLuego waits
 * until it is idle and seen, Busca starts the Buscador thread, and Muestra puts the result in,
 * back in the thread of the view. Reports are searched in the calling thread instead, when shown
 * again or printed. None of this runs before SigueLoGuardado has stored the objects and made the
 * Buscador.
 */
#include "programs/zclient/VistaDatos.h"

#include "clientgui/reports/ZCPVControlPrintPreview.h"
#include "clientgui/runner/AreaFormulario.h"
#include "clientgui/runner/ListaHallada.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/TurnoDeReloj.h"
#include "clientgui/runner/ZCMetralleta.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/script/ZMdiView.h"
#include "clientgui/session/LecturasRechazadas.h"
#include "clientgui/session/background/HiloCliente.h"
#include "core/process/ZCGestorProcesadores.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/values/Lectura.h"
#include "devgui/shell/ZCEsperaServidor.h"

#include <QTimer>

#include <algorithm>
#include <optional>

struct VistaDatos::Hallazgo
{
    std::optional<ZCTabladir> lista; ///< null when nobody knows
    bool faltaServidor;
};

/// Nobody waits for a search that he has not asked for: over a slow line that of a long list takes seconds.
class VistaDatos::Buscador : public HiloCliente
{
public:
    // Objects and branch are copied while the view's thread is here, so that Halla reads nothing
    // of the view from another thread.
    explicit Buscador(VistaDatos& vista)
        : m_vista(vista), m_objetos(vista.m_objetos),
          m_sucursal(ProcesadorClient_GetSucursal(vista.GetProcesadorInterno()))
    {
    }
    // Called here and not left to the base class: when its destructor runs, the members that Halla
    // reads are already gone.
    ~Buscador() override { Acaba(); }

    /// Of any thread.
    Hallazgo Halla() const
    {
        const Lectura lectura;
        ZCMetralletaPegaControles metralleta(nullptr, m_sucursal);
        const std::unique_ptr<ZCProcesador> salida(metralleta.DispararObjetosSinWidgets(m_objetos, nullptr));
        const auto* lista = qobject_cast<const ZCProcesadorLista*>(salida.get());
        // A list from an incomplete reading counts as none. Muestra then keeps the old one instead
        // of showing a list with records missing.
        return {lista && lectura.Completa() ? std::optional(lista->GetTabladir()) : std::nullopt,
                lectura.FaltaServidor()};
    }

private:
    void Trabaja() override
    {
        // The capture runs Halla at once, in this thread; only the body of the lambda waits for
        // the thread of the view.
        const auto muestra = [&vista = m_vista, hallazgo = Halla()] {
            const LecturasRechazadas::Refresco refresco;
            vista.m_pvc->CuandoNadieTrabaje("muestra", [&vista, hallazgo] { vista.Muestra(hallazgo); });
        };
        // With the view as context, Qt drops the call if the view is destroyed before its turn.
        QMetaObject::invokeMethod(&m_vista, muestra, Qt::QueuedConnection);
    }

    VistaDatos& m_vista;
    const QList<ZCIdentificadorTotal> m_objetos;
    ZCMainSucursalRun* const m_sucursal;
};

/// How scripts count the kinds of views.
static int TipoParaScripts(ZCPVControl::Tipo tipo)
{
    switch (tipo) {
    case ZCPVControl::DataViewGrid: return ZMdiView::TypeGrid;
    case ZCPVControl::DataViewForm: return ZMdiView::TypeForm;
    case ZCPVControl::DataViewSlot: return ZMdiView::TypeCasillero;
    default: return tipo + 1; // from the tree on both go the same way
    }
}

VistaDatos::VistaDatos(ZCPVControl* pvc, QWidget* padre) : ZCViewPVC(padre), m_pvc(pvc)
{
    m_nTipo = TipoParaScripts(pvc->GetTipo());
    if (pvc->GetTipo() == ZCPVControl::DataViewForm)
        setCentralWidget(new AreaFormulario(pvc, this));
    else
        setCentralWidget(pvc);
}

VistaDatos::~VistaDatos() = default;

ZCProcesador* VistaDatos::GetProcesadorActivo() { return m_pvc ? m_pvc->GetProcesadorActivo() : nullptr; }
ZCProcesador* VistaDatos::GetProcesadorInterno() { return m_pvc ? m_pvc->GetProcesadorInterno() : nullptr; }

/// Somebody may have chosen another month since.
static bool LeeVariables(const QList<ZCIdentificadorTotal>& objetos)
{
    // One object that uses a variable is enough: its list may depend on a value that has changed
    // since, so SigueLoGuardado does not follow it.
    return std::any_of(objetos.cbegin(), objetos.cend(), [](const ZCIdentificadorTotal& id) {
        QList<ZCIdentificadorRef> variables;
        if (!ZCMapObjeto::EsAparcable(id.GetTipo()))
            id.GetMapObjeto()->GetObjetosQueUsas(moVariable, variables);
        return !variables.isEmpty();
    });
}

void VistaDatos::SigueLoGuardado(const QList<ZCIdentificadorTotal>& objetos, const ZCTabladir& hallada)
{
    const ZCProcesadorLista* lista = GetLista(m_pvc);
    if (!lista || !lista->GetTabla() || !SeBuscaSinPreguntar(objetos) || LeeVariables(objetos))
        return;
    // Set before the Buscador is made, which copies them.
    m_objetos = objetos;
    m_hallada = hallada;
    m_buscador = std::make_unique<Buscador>(*this);
    connect(GetGestorProcesadores(), &ZCGestorProcesadores::fichasCambiadas, this,
            [this, tabla = lista->GetTabla()->GetIdentificador().GetTexto()](const QStringList& tablas) {
                if (tablas.contains(tabla))
                    Envejece();
            });
    // Once the user leaves the record that was kept only for him, a new search takes it out of the
    // list.
    connect(m_pvc, &ZCPVControl::currentChanged, this, [this] {
        if (m_queda && GetDirActual() != m_queda)
            Envejece();
    });
    if (auto* informe = qobject_cast<ZCPVControlPrintPreview*>(m_pvc.data()))
        connect(informe, &ZCPVControlPrintPreview::signalSeImprime, this, &VistaDatos::Busca);
}

bool VistaDatos::EsInforme() const { return m_pvc->GetTipo() == ZCPVControl::DataViewPrintPreview; }

bool VistaDatos::EmpiezaHoy()
{
    // Who has just clicked means what was there.
    if (TurnoDeReloj::Este() && !m_objetos.isEmpty())
        Envejece();
    return true;
}

zdir VistaDatos::GetDirActual() const
{
    const ZCProcesadorLista* lista = GetLista(m_pvc);
    // Each panel has its own.
    const auto* suya = qobject_cast<const ZCProcesadorLista*>(m_pvc->GetProcesadorActivo());
    // The active panel counts only if it shows the same table; the number of a record of another
    // table would mean nothing in this list.
    return (suya && suya->GetTabla() == lista->GetTabla() ? suya : lista)->GetDirSeleccionado();
}

void VistaDatos::Envejece()
{
    // Marked even when nothing is searched now: a hidden view or a report catches up in showEvent.
    m_vieja = true;
    // A long report would begin anew while it is read.
    if (isVisible() && !EsInforme())
        BuscaLuego();
}

void VistaDatos::showEvent(QShowEvent* suceso)
{
    ZCViewPVC::showEvent(suceso);
    ZCEsperaServidor::Despues(this, [this] {
        if (m_vieja)
            BuscaLuego();
    });
}

void VistaDatos::BuscaLuego()
{
    // Whether the view can be seen is asked when its turn comes, not now. A covered or minimized
    // one queues itself again; a hidden one stops, and showEvent takes it up because m_vieja is
    // still set.
    const auto busca = [this] {
        // Another window may cover this one, which counts as shown.
        if (!visibleRegion().isEmpty() && !window()->isMinimized())
            Busca();
        else if (isVisible())
            BuscaLuego();
    };
    m_pvc->CuandoNadieTrabaje("busca", busca, !EsInforme());
}

void VistaDatos::Busca()
{
    if (m_pvc->SeTrabaja())
        return;
    // Cleared before the search begins, so that a change that arrives during it marks the view
    // again.
    m_vieja = false;
    if (EsInforme()) // who prints it waits
        Muestra(m_buscador->Halla());
    else
        m_buscador->start();
}

void VistaDatos::Muestra(const Hallazgo& hallazgo)
{
    constexpr int ms = 15000;
    // Joined with the old value, which a change during the search may have set.
    m_vieja = m_vieja || hallazgo.faltaServidor;
    if (hallazgo.faltaServidor)
        QTimer::singleShot(ms, this, &VistaDatos::Envejece);
    if (!hallazgo.lista || !GetLista(m_pvc))
        return;
    const zdir actual = GetDirActual();
    // Somebody at record 7 of a list 5, 7, 9 keeps it when the new search finds only 5 and 9:
    // m_queda becomes 7. If he is at 9, or at a record that the old list did not have, it is 0 and
    // the new list goes in as found.
    m_queda = m_hallada.Contiene(actual) && !hallazgo.lista->Contiene(actual) ? actual : 0;
    RenuevaHallada(*m_pvc, m_hallada, m_queda ? ConLaQueQueda(*hallazgo.lista, m_hallada, m_queda) : *hallazgo.lista);
}

#include "moc_VistaDatos.cpp"
