/*
 * Keeps a grid and a basket of the session in step, the grid working on a copy of the basket's
 * list. What changes in the grid is written to the basket as a difference from m_vistas, the state
 * both had last; what changes in the basket replaces the list of the grid. m_poniendo is set
 * during either transfer, so that its echo does not start the other one.
 */
#include "clientgui/runner/dialogs/CestaEnVista.h"

#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/ZCMainSucursalRunApp.h"

#include <QScopedValueRollback>

CestaEnVista::CestaEnVista(const ZCMapObjeto* cesta, ZCMainSucursalRunApp* aplicacion, QWidget* padre)
    : QObject(padre), m_cesta(cesta), m_aplicacion(aplicacion)
{
    std::unique_ptr<ZCProcesadorListaClient> lista(aplicacion->CreaCopiaProcesadorCesta(cesta->GetIdentificador()));
    const CreadorVista crea = lista ? GetCreadorVista(lista->m_pMOMain->GetTipo()) : nullptr;
    if (!crea)
        return;
    lista->m_bObjetoMemoria = false; // the view's
    m_lista = lista.get();
    m_vista = crea(lista->m_pMOMain, padre);
    m_vista->SetHijoMultiVista(true);
    if (auto* deLista = dynamic_cast<VistaDeLista*>(m_vista.data()))
        deLista->setBasketEnabled(true);
    // The processor is handed over whatever the outcome. After the delete the guarded pointer
    // m_vista is null, by which GetVista tells the failure.
    if (!m_vista->InitProcesador(lista.release())) {
        delete m_vista;
        return;
    }
    m_vistas = m_lista->GetTabladir();
    connect(m_vista, &ZCPVControl::tabladirChanged, this, &CestaEnVista::OnTabladirChanged);
    connect(aplicacion, &ZCMainSucursalRunApp::cestaChanged, this, &CestaEnVista::OnCestaChanged);
    connect(aplicacion, &ZCMainSucursalRunApp::cestaMensaje, this,
            [this](const ZCIdentificadorPrimario& id, const QString& texto) {
                if (id == m_cesta->GetIdentificador())
                    emit mensaje(texto);
            });
}

ZCPVControl* CestaEnVista::GetVista() const { return m_vista; }

ZCTabladir CestaEnVista::GetSeleccion() const
{
    // Empty without a view, with one that is no list, and when GetMultiSeleccion gives nothing.
    ZCTabladir seleccion;
    auto* vista = dynamic_cast<VistaDeLista*>(m_vista.data());
    return vista && vista->GetMultiSeleccion(seleccion) ? seleccion : ZCTabladir();
}

void CestaEnVista::SeleccionaTodos()
{
    if (auto* vista = dynamic_cast<VistaDeLista*>(m_vista.data()))
        vista->selectAll();
}

// The grid is not touched here: m_poniendo is not set, so cestaChanged brings the new list to it.
void CestaEnVista::Quita(const ZCTabladir& lista)
{
    ZCTabladir fuera = lista;
    if (lista.count())
        m_aplicacion->QuitarTabladirDeCesta(m_cesta->GetIdentificador(), fuera);
}

ZCProcesadorListaClient* CestaEnVista::CrearProcesadorListaSelect() const
{
    const ZCTabladir seleccion = GetSeleccion();
    if (!m_lista || !seleccion.count())
        return nullptr;
    auto* elegidos = static_cast<ZCProcesadorListaClient*>(m_lista->DuplicarProcesador());
    elegidos->SetTabladir(seleccion);
    return elegidos;
}

/// Only the difference is written: others may have changed the basket since.
void CestaEnVista::OnTabladirChanged()
{
    if (m_poniendo || !m_lista)
        return;
    const ZCTabladir ahora = m_lista->GetTabladir();
    const auto* vista = dynamic_cast<VistaDeLista*>(m_vista.data());
    // With {1,2,3} before and {2,3,4} now, 1 leaves the basket and 4 goes in. While the view is
    // setting rows apart, what is lacking in it stays in the basket.
    ZCTabladir fuera = vista && vista->EstaApartando() ? ZCTabladir() : m_vistas, nuevas = ahora;
    fuera.Quitar(ahora);
    nuevas.Quitar(m_vistas);
    m_vistas = ahora;
    const QScopedValueRollback<bool> poniendo(m_poniendo, true);
    if (fuera.count())
        m_aplicacion->QuitarTabladirDeCesta(m_cesta->GetIdentificador(), fuera);
    if (nuevas.count())
        m_aplicacion->AddTabladirToCesta(m_cesta->GetIdentificador(), nuevas);
}

void CestaEnVista::OnCestaChanged(const ZCIdentificadorPrimario& id)
{
    if (m_poniendo || !m_vista || id != m_cesta->GetIdentificador())
        return;
    // Who writes in a cell here has not asked for it.
    m_vista->CuandoNadieTrabaje("cesta", [this] {
        // This may run later than the signal, so the basket is read only now and has its latest
        // state.
        auto* vista = dynamic_cast<VistaDeLista*>(m_vista.data());
        const std::unique_ptr<ZCTabladir> lista(
            vista ? m_aplicacion->CreaCopiaTabladirCesta(m_cesta->GetIdentificador()) : nullptr);
        if (!lista)
            return;
        // Renueva changes the list of the view; without this line and the next, that would be
        // written back as if the user had done it.
        m_vistas = *lista;
        const QScopedValueRollback<bool> poniendo(m_poniendo, true);
        vista->Renueva(*lista);
    });
}

#include "moc_CestaEnVista.cpp"
