/*
 * Runs a list of objects as a chain: the processor that one object leaves behind is the input of
 * the next, and the chain ends at the first object that does not fit what is held. Dispara has the
 * loop and owns the current processor; both public entries call it and differ in whether views are
 * shown and who gets the result. Views go through the virtual LanzarPVC, which one subclass
 * answers with dialogs and the other with child views that queue up until CapturarControl takes
 * them. Records moved out of a basket are remembered on the way, so that a cancelled chain can put
 * them back.
 */
#include "clientgui/runner/ZCMetralleta.h"

#include "clientgui/runner/FichasMarcadas.h"
#include "clientgui/runner/LanzarObjeto.h"
#include "clientgui/runner/OrdenesDeLista.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/TransaccionVista.h"
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "core/kinds/Informe.h"
#include "core/process/ZCDatosProceso.h"
#include "core/process/ZCProcesadorLista.h"

#include <QScopeGuard>

namespace {

bool EsFormulario(const ZCMapObjeto* objeto)
{
    return objeto->GetTipo() == moFormulario || objeto->GetTipo() == moFormularioQML;
}

/// Whether the object is a view. A report is one when it is to be looked at.
bool SeMuestra(const ZCMapObjeto* objeto)
{
    return objeto->GetTipo() == moInforme ? GetSalidaInforme(objeto) == salPreliminar
                                          : GetCreadorVista(objeto->GetTipo()) != nullptr;
}

bool SinOrigenDeDatos(const ZCMapObjeto* objeto)
{
    ZCIdentificadorRef tabla;
    return objeto->GetOrigen(tabla) == odNinguno;
}

} // namespace

bool EncajaEnProcesador(const ZCMapObjeto* objeto, const ZCProcesador& procesador)
{
    ZCIdentificadorRef tabla;
    const EMIOrigenDeDatos origen = objeto->GetOrigen(tabla);
    const ZCMapObjeto* suya = ProcesadorClient_GetMapTabla(&procesador);
    // An object without a data source fits any processor. One with a source needs the same kind of
    // origin and the same table, compared by full ID, so a processor without a table fits none of
    // these.
    return origen == odNinguno || (origen == procesador.m_eOrigen && suya && suya->GetFullID() == tabla);
}

void ZCMetralleta::DispararObjetos(const QList<ZCIdentificadorTotal>& objetos, ZCProcesador* origen)
{
    Dispara(objetos, origen, true);
}

ZCProcesador* ZCMetralleta::DispararObjetosSinWidgets(const QList<ZCIdentificadorTotal>& objetos, ZCProcesador* origen)
{
    return Dispara(objetos, origen, false).release();
}

std::unique_ptr<ZCProcesador> ZCMetralleta::Dispara(const QList<ZCIdentificadorTotal>& objetos, ZCProcesador* origen,
                                                    bool conVistas)
{
    const ZCMapObjeto* primero = objetos.isEmpty() ? nullptr : objetos.constFirst().GetMapObjeto();
    std::unique_ptr<ZCProcesador> actual;
    // Starts without data when there is no origin, or when the origin holds data but the first
    // object wants none. In all other cases with an origin a copy is made, also for an empty list;
    // an empty list without an origin leaves actual null.
    if (primero && (!origen || (origen->m_eOrigen != odNinguno && SinOrigenDeDatos(primero))))
        actual = std::make_unique<ZCProcesadorSinOrigenClient>(m_sucursal, primero);
    else if (origen)
        actual = CopiaParaObjetos(*origen, objetos);
    ZCIdentificadorRef cesta;
    ZCTabladir movidas; // out of the basket; they belong in there again when nothing has come of it
    // Works on the early returns below, too. It is declared after actual and so destroyed before
    // it, which is why the processor is still there to reach the basket.
    const auto devuelve = qScopeGuard([&] {
        if (movidas.count() && actual && !actual->m_bTransaccionFinalizada)
            actual->GetDatosDelRun()->UsaCesta(cesta, [&](ZCTabladir& lista) { lista.Anadir(movidas, false); });
    });
    for (const ZCIdentificadorTotal& id : objetos) {
        // An object may run well and yet leave no processor; actual is null then, and the list
        // ends here.
        const ZCMapObjeto* objeto = actual ? id.GetMapObjeto() : nullptr;
        if (!objeto || !EncajaEnProcesador(objeto, *actual))
            break;
        // Repeated in each round, as actual may be another processor than in the round before.
        if (m_transaccion)
            PrestaTransaccion(*actual, m_transaccion);
        if (SeMuestra(objeto) || (!conVistas && objeto->GetTipo() == moInforme)) {
            if (!conVistas)
                continue;
            // A form without data has a processor of its own, and the list goes on with what there was.
            if (EsFormulario(objeto) && SinOrigenDeDatos(objeto)) {
                ZCProcesadorSinOrigenClient suyo(m_sucursal, objeto);
                PrestaTransaccion(suyo, actual->m_nTransaccion);
                LanzarPVC(suyo); // goes on whatever the answer
                continue;
            }
            actual->InitObjetoMain(objeto);
            if (!LanzarPVC(*actual))
                return nullptr;
            continue;
        }
        actual->InitObjetoMain(objeto);
        bool ok = false;
        // Nobody goes on with what is chosen in a basket behind which nothing comes.
        const bool soloSeMira = conVistas && objeto->GetTipo() == moCesta && &id == &objetos.constLast();
        std::unique_ptr<ZCProcesador> salida(soloSeMira ? EjecutarObjetoCesta({objeto}, ok, m_widget, false)
                                                        : EjecutarObjeto(objeto, actual.get(), ok, m_widget));
        // Here actual is still the processor from before this object, so the guard can use it to
        // give the basket its records back.
        if (!ok)
            return nullptr;
        const auto* hallada = qobject_cast<const ZCProcesadorLista*>(salida.get());
        if (conVistas && objeto->GetTipo() == moBusqueda && hallada && !hallada->GetTabladir().count())
            DiEnLaBarra(ZCPVControl::tr("«%1» no ha encontrado nada.").arg(objeto->GetNombre()));
        // Once the transaction is finished, what left the basket stays out. The flag belongs to
        // the old processor, so it has to be read before actual is replaced.
        if (actual->m_bTransaccionFinalizada)
            movidas = ZCTabladir();
        actual = std::move(salida);
        if (actual && objeto->GetTipo() == moCesta) {
            cesta = objeto->GetFullID();
            // Only what has really left the basket counts: with 1, 2 and 3 chosen and 2 still in
            // the basket, movidas ends as 1 and 3. Without a copy of the basket all three count.
            movidas = static_cast<ZCProcesadorLista&>(*actual).GetTabladir();
            if (const std::unique_ptr<ZCTabladir> quedan = actual->CrearCopiaCestaGlobal(cesta))
                movidas.Quitar(*quedan);
        }
    }
    // Whoever gets here was not cancelled, even after a break, so the guard is left with nothing
    // to do.
    movidas = ZCTabladir();
    return actual;
}

bool ZCMetralletaLanzaDialogos::LanzarPVC(ZCProcesador& procesador)
{
    // A failed launch ends the list only for a wizard; after any other view the next object still
    // has its turn.
    return LanzarObjetoPVC(&procesador, m_widget) || !EsWizard(procesador.m_pMOMain);
}

ZCMetralletaPegaControles::ZCMetralletaPegaControles(ZCPVControl* anfitriona, ZCMainSucursalRun* sucursal)
    : ZCMetralleta(anfitriona, sucursal), m_anfitriona(anfitriona)
{
}

ZCMetralletaPegaControles::~ZCMetralletaPegaControles()
{
    // A view that has been destroyed elsewhere has left a null pointer here, and deleting that
    // does nothing. Views already captured are no longer in the list.
    for (const QPointer<ZCPVControl>& vista : qAsConst(m_vistas))
        delete vista;
}

ZCPVControl* ZCMetralletaPegaControles::CapturarControl()
{
    // Takes from the front, so views come in the order in which they were made, and passes over
    // those destroyed meanwhile. A view taken here is the caller's: the destructor no longer knows
    // it.
    while (!m_vistas.isEmpty()) {
        if (ZCPVControl* vista = m_vistas.takeFirst())
            return vista;
    }
    return nullptr;
}

bool ZCMetralletaPegaControles::LanzarPVC(ZCProcesador& procesador)
{
    // The view keeps what it is given.
    std::unique_ptr<ZCProcesador> suyo(m_anfitriona ? procesador.DuplicarProcesador() : nullptr);
    // Without a host no view can be made, but the answer stays true, as this subclass never ends
    // the list.
    if (!suyo)
        return true;
    suyo->InitObjetoMain(procesador.m_pMOMain);
    suyo->SetDatosVariablesFrom(&procesador);
    if (ZCPVControl* vista = ZCPVControl::CrearPVC(suyo.get(), false, m_anfitriona, m_anfitriona)) {
        suyo.release();
        m_vistas.append(vista);
    }
    return true;
}
