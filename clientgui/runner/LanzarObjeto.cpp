/*
 * Runs an object by looking up a function for its kind; the table is filled by static objects when
 * the program starts. `EjecutarObjeto` is the way in: it calls that function, or shows the object
 * as a view when there is none, and turns exceptions into messages unless an outer run has to hear
 * of them. `Muestra` is the common path for dialogs, behind plain showing, new records and
 * choosing from a list. It borrows the processor while the dialog lives and has destroyed the
 * dialog before the processor goes back.
 */
#include "clientgui/runner/LanzarObjeto.h"

#include "basegui/app/ZCMainWindow.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/TransaccionVista.h"
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/dialogs/ZCFormularioDlg.h"
#include "clientgui/runner/dialogs/ZCMultiVistaWizard.h"
#include "core/kinds/Lupa.h"
#include "core/kinds/MultiVista.h"
#include "core/process/CalculaOFalla.h"
#include "core/process/CursorNormal.h"
#include "core/process/LlamadaProceso.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/process/ZCTransaccionException.h"
#include "core/records/ZCFicha.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/FraseErrorZatp.h"
#include "core/values/Lectura.h"
#include "core/values/ZCGestorMensajes.h"

#include <QCoreApplication>
#include <QHash>

#include <optional>

namespace {

// Built at the first call, since static objects in other sources may register before those of this
// one exist.
QHash<int, Lanzador>& Lanzadores()
{
    static QHash<int, Lanzador> lanzadores;
    return lanzadores;
}

ZCProcesador* EjecutarObjetoProceso(const ZCMapObjeto* proceso, ZCProcesador* procesador, bool& ok, QWidget* padre)
{
    // The output is taken even when the process fails, and the raw pointer passes to the caller.
    ok = procesador->EjecutarProceso(proceso, padre, nullptr);
    return procesador->TomaSalida().release();
}

const RegistraLanzador procesos({moProceso}, EjecutarObjetoProceso);
const RegistraLanzador busquedas({moBusqueda}, EjecutarObjetoBusqueda);
const RegistraLanzador lupas({moLupa}, EjecutarObjetoLupa);
const RegistraLanzador tubosFicha({moTuboFicha}, EjecutarObjetoTuboFicha);
const RegistraLanzador tubosLista({moTuboLista}, EjecutarObjetoTuboLista);

} // namespace

bool (*ImprimeInforme)(ZCProcesadorListaClient*, const ZCMapObjeto*, const DestinoInforme&, QWidget*) = nullptr;

RegistraLanzador::RegistraLanzador(std::initializer_list<EMITipoMapObjeto> tipos, Lanzador lanzador)
{
    // Static objects of different sources are built in no fixed order, so two of them should not
    // register the same kind.
    for (const EMITipoMapObjeto tipo : tipos)
        Lanzadores().insert(tipo, lanzador);
}

// A kind that is not in the table gives null and adds no row.
Lanzador GetLanzador(EMITipoMapObjeto tipo) { return Lanzadores().value(tipo); }

ZCProcesador* EjecutarObjeto(const ZCMapObjeto* objeto, ZCProcesador* procesador, bool& ok, QWidget* padre)
{
    ok = false;
    const Lanzador lanza = GetLanzador(objeto->GetTipo());
    if (!lanza) {
        // Without a function of its own the object is shown only if it is the processor's main
        // one; otherwise `ok` stays false.
        ok = procesador->m_pMOMain == objeto && LanzarObjetoPVC(procesador, padre);
        return nullptr;
    }
    const ZCProcesador* raiz = procesador->GetProcesadorPrincipal();
    // Noted before the launch, which may change these states. A running root, a caller above it or
    // an open transaction each mean that somebody outside depends on the result.
    const bool enUnRun = raiz->EstaEnMarcha() || raiz->m_llamador || raiz->m_nTransaccion;
    // Stands outside the `try`, so that the handler can still ask whether everything was read.
    const Lectura lectura;
    try {
        return lanza(objeto, procesador, ok, padre);
    } catch (const ZCTransaccionException& excepcion) {
        // The outer run must learn that its transaction is gone, or it would go on writing as if
        // it stood.
        if (enUnRun)
            throw;
        // The function may have set it before it threw.
        ok = false;
        QString mensaje =
            QCoreApplication::translate("ZCProcesador", "La transacción %1 ha sido deshecha").arg(objeto->GetNombre());
        const Fallo& fallo = excepcion.GetFallo();
        // Without a reason in words the record in use is named; if that is empty too, the first
        // sentence stands alone.
        const QString porque = fallo.isEmpty() ? fallo.NombraOcupada() : QString(fallo);
        if (!porque.isEmpty())
            mensaje += QLatin1String("\n\n") + porque;
        if (!excepcion.GetFallo().dicho)
            SendMensajeError(mensaje);
    } catch (const QString&) {
        ok = false;
        const Fallo fallo = Fallo::Lanzado();
        if (!fallo.dicho && lectura.Completa()) // else the session tells it
            SendMensajeError(fallo);
    }
    return nullptr;
}

std::unique_ptr<ZCProcesadorFicha> CreaFichaPara(const ZCIdentificadorRef& idFormulario, ZCProcesador& origen)
{
    const ZCMapObjeto* formulario = GetEstibador()->GetObjeto(moFormulario, idFormulario);
    ZCIdentificadorRef tabla;
    // `GetOrigen` fills `tabla`, so it must come before the test for an empty one.
    const bool deFicha = formulario && formulario->GetOrigen(tabla) == odFicha && !tabla.IsEmpty();
    std::unique_ptr<ZCProcesadorFicha> procesador(deFicha ? origen.CrearProcesadorFicha(tabla) : nullptr);
    if (procesador) {
        procesador->InitObjetoMain(formulario);
        procesador->GetFicha()->InitContenidos();
    }
    return procesador;
}

bool EsWizard(const ZCMapObjeto* objeto)
{
    return objeto->GetTipo() == moMultiVista && GetModoMultiVista(objeto) == mviWizard;
}

/// Shows the main object of a processor, which stays the caller's. `alAceptar` sees the view before it goes.
static bool Muestra(ZCProcesador& procesador, QWidget* padre, bool selector,
                    const std::function<void(ZCPVControl&)>& alAceptar = {})
{
    const ZCMapObjeto* objeto = procesador.m_pMOMain;
    // False here looks to the caller just like a dialog that was cancelled.
    if (!objeto || !GetCreadorVista(objeto->GetTipo()) || !procesador.HayInterfaz())
        return false;
    const bool formulario = objeto->GetTipo() == moFormulario || objeto->GetTipo() == moFormularioQML;
    // A form shows one record, so a processor over a list is refused.
    if (formulario && procesador.m_eOrigen == odLista)
        return false;
    if (!padre && GetMainWindow() && GetMainWindow()->isVisible())
        padre = GetMainWindow();
    const EnDialogo enDialogo(procesador);
    const PrestaProcesador prestado(procesador);
    // Kept from before the dialog, for the check of the run's transaction after it.
    const unsigned int trn = procesador.GetProcesadorPrincipal()->m_nTransaccion;
    // Whatever handlers do, the dialog goes before the processor is the caller's again.
    QPointer<ZCPVCDlg> dialogo = formulario         ? new ZCFormularioDlg(padre)
                                 : EsWizard(objeto) ? new ZCMultiVistaWizard(padre)
                                                    : new ZCPVCDlg(padre, selector);
    // Handlers can destroy the dialog during either call, so the guarded pointer is asked again
    // before each use.
    const bool aceptado = dialogo->InitProcesador(&procesador) && dialogo && dialogo->exec() == QDialog::Accepted;
    // The view is still alive here; its current row could not be read after the `delete`.
    if (aceptado && alAceptar && dialogo && dialogo->GetPVC())
        alAceptar(*dialogo->GetPVC());
    delete dialogo;
    CompruebaLaDelRun(procesador, trn);
    return aceptado;
}

bool LanzarObjetoPVC(ZCProcesador* procesador, QWidget* padre) { return Muestra(*procesador, padre, false); }

bool DaDeAltaEnFormulario(ZCProcesadorFicha& nueva, ZCProcesador& lanzador, QWidget* padre)
{
    const EnDialogo dialogo(lanzador);
    const ZCProcesador& raiz = *lanzador.GetProcesadorPrincipal();
    // Lives to the end of the function, so the new record's processor stays tied to the run while
    // the form is open. Outside a run it only gets the transaction number.
    std::optional<LlamadaProceso> llamada;
    if (raiz.EstaEnMarcha() || raiz.m_llamador)
        llamada.emplace(lanzador, nueva);
    else
        PrestaTransaccion(nueva, raiz.m_nTransaccion);
    // Accepting is not enough: the record must also have a number other than 0.
    return LanzarObjetoPVC(&nueva, padre) && nueva.GetFicha()->GetRegistro()->GetDir(); // it may be deleted there
}

zdir EligeEnVista(ZCProcesadorLista& lista, QWidget* padre)
{
    zdir n = 0;
    // Called only when the dialog is accepted, so leaving it keeps 0. The row is turned into a
    // record number while the view exists.
    Muestra(lista, padre, true, [&](ZCPVControl& vista) { n = lista.GetTabladir().at(vista.GetCurrentPundir()); });
    return n;
}

ZCProcesador* EjecutarObjetoLupa(const ZCMapObjeto* lupa, ZCProcesador* procesador, bool& ok, QWidget* padre)
{
    ok = false;
    auto* lista = qobject_cast<ZCProcesadorLista*>(procesador);
    if (!lista)
        return nullptr;
    // Only with a form is the user asked first, and cancelling there ends the launch before the
    // list is copied.
    if (const ZCMapObjeto* formulario = GetEstibador()->GetObjeto(moFormulario, GetFormularioLupa(lupa))) {
        const std::unique_ptr<ZCProcesadorFicha> pedida(lista->CrearProcesadorFichaMismaTabla());
        if (!pedida)
            return nullptr;
        pedida->InitObjetoMain(formulario);
        if (!PideFicha(*procesador, pedida.get(), padre))
            return nullptr;
    }
    // The filter works on a duplicate, so the caller's list keeps its records.
    std::unique_ptr<ZCProcesador> filtrada(lista->DuplicarProcesador());
    const ZCFormula& filtro = GetFormulaFiltroLupa(lupa);
    // An empty filter lets the whole duplicate through. When filtering fails, the duplicate is
    // destroyed here and the caller gets null.
    ok = filtrada &&
         (filtro.isEmpty() || FiltraOFalla(static_cast<ZCProcesadorLista&>(*filtrada), filtro, lupa, true, padre));
    return ok ? filtrada.release() : nullptr;
}
