/*
 * Turns the commands of menus and lists into work on the view that suits them. An action reaches
 * RunAction, which checks that the main window still offers it, brings pending edits to rest where
 * the command needs stored data, and then looks for a source, climbing from this view through its
 * parents. What it finds goes to object launching, a process, an event slot or a master-record
 * handler; list and window commands end in EjecutaComando. New records take a path of their own:
 * their master links are filled in from the surrounding views before a form opens, and the
 * transaction in course decides whether that form may be a window of its own.
 */
#include "clientgui/runner/FichasMarcadas.h"
#include "clientgui/runner/LanzarObjeto.h"
#include "clientgui/runner/OrdenesDeLista.h"
#include "clientgui/runner/OrdenesDeSesion.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/TransaccionVista.h"
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCMetralleta.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/dialogs/ZCFormularioDlg.h"
#include "clientgui/session/ZCMainSucursalRun.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/records/ZCFicha.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/SinPedir.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/shell/ZCMainWindowMapVision.h"

#include <QAction>
#include <QActionGroup>
#include <QDialog>

#include <algorithm>

// Gathers the actions of this view in one group, so that a single connection serves them all.
// Enabled and visible states are copied from the main window's actions at this moment; later
// changes there are caught by EstaActiva when the command runs.
void ZCPVControl::ConnectActions()
{
    m_grupoAcciones = new QActionGroup(this);
    // Left exclusive, which is Qt's default, the group would let only one checkable action stay
    // checked at a time.
    m_grupoAcciones->setExclusive(false);
    const auto* ventana = qobject_cast<ZCMainWindowMap*>(GetMainWindow());
    for (auto i = m_acciones.cbegin(); i != m_acciones.cend(); ++i) {
        m_grupoAcciones->addAction(i.value());
        // An action that the main window lacks, or a main window of another class, leaves the
        // view's own state untouched.
        if (const QAction* suya = ventana ? ventana->GetAction(i.key()) : nullptr) {
            i.value()->setEnabled(suya->isEnabled());
            i.value()->setVisible(suya->isVisible());
        }
    }
    // The menu closes first.
    connect(m_grupoAcciones, &QActionGroup::triggered, this, &ZCPVControl::onActionRun, Qt::QueuedConnection);
}

void ZCPVControl::onActionRun(QAction* accion)
{
    // The action carries its command object in its data; one without it yields null and is
    // ignored.
    const auto* objeto = accion->data().value<const ZCMapObjeto*>();
    if (objeto)
        RunAction(objeto);
}

/// A command that the program's window does not offer now is not run from a view either.
static bool EstaActiva(const ZCMapObjeto* accion)
{
    const auto* ventana = qobject_cast<ZCMainWindowMap*>(GetMainWindow());
    const QAction* suya = ventana ? ventana->GetAction(accion->GetFullID()) : nullptr;
    // A command unknown to the main window counts as active, since nothing there can have switched
    // it off.
    return !suya || suya->isEnabled();
}

/// Whether the first view that the list opens wants to be a dialog. What comes before it is decided by nobody.
static bool PideDialogo(const QList<ZCIdentificadorTotal>& objetos)
{
    for (const ZCIdentificadorTotal& id : objetos) {
        const ZCMapObjeto* objeto = id.GetMapObjeto();
        // Objects that cannot be parked are skipped, and the first that can decides for the whole
        // list. With a report-like object first and a parkable form second, the answer is the
        // form's. An id that resolves to nothing ends the search with false.
        if (!objeto || objeto->EsAparcable())
            return objeto && GetSiempreCuadroDeDialogo(objeto);
    }
    return false;
}

// Launches the objects of a command in one of two ways: handed to the main control by signal, or
// run here by a launcher that opens dialogs over the right parent. The signal way returns before
// any of the dialog preparation.
void ZCPVControl::DisparaObjetos(const ZCMapObjeto* accion, ZCProcesador* origen)
{
    QList<ZCIdentificadorTotal> objetos;
    GetIdObjetosAction(accion, objetos);
    const unsigned int trn = GetTransaccionEnCurso();
    QWidget* padre = GetParentWidgetForDialogs();
    // All four conditions are needed to leave the work to the main control: no dialog around this
    // view, no transaction in course (0), no other parent for dialogs, and no first view that
    // insists on being a dialog.
    if (!EstaEnCuadroDialogo() && !trn && padre == this && !PideDialogo(objetos)) {
        GetPVControlPrincipal()->EmitSignalDispararObjetos(objetos, origen);
        return;
    }
    // Behind a dialog nobody could use them.
    AntesDelManejador();
    Puerta([&] {
        ZCMetralletaLanzaDialogos metralleta(padre, ProcesadorClient_GetSucursal(origen));
        // The transaction is lent before anything is launched, so that what opens works inside the
        // one in course.
        metralleta.SetTransaccionPrestada(trn);
        TransaccionVista::Vigila(*this, [&] { metralleta.DispararObjetos(objetos, origen); });
    });
}

/// Whether a command works on what is stored.
static bool QuiereLoGuardado(EMIComandoAction comando)
{
    // Commands not named here count as working on stored data, so a new one gets the pending edits
    // settled first unless it is added to the exceptions.
    switch (comando) {
    case accAltaDeMaestro: // for the record that is being written
    case accEdicionDeMaestro:
    case accLocalizarMaestro:
    case accSalir: // ask before they close
    case accVentanaCerrar:
    case accVentanaCerrarTodas: return false;
    default: return true;
    }
}

// Where a command finds what it works on

ZCPVControl* ZCPVControl::GetListaDeOrdenes()
{
    for (ZCPVControl* vista = this; vista; vista = vista->m_padre) {
        if (ZCPVControl* lista = vista->GetListaActiva())
            return lista;
    }
    return nullptr;
}

// At each level the view itself is tried before its active list, and only then its parent. A form
// that meets the condition thus wins over a list inside it, and a near list over a form further
// out.
ZCPVControl* ZCPVControl::BuscaCercana(const std::function<bool(ZCPVControl&)>& cumple)
{
    for (ZCPVControl* vista = this; vista; vista = vista->m_padre) {
        if (vista->GetProcesadorInterno() && cumple(*vista))
            return vista;
        ZCPVControl* lista = vista->GetListaActiva();
        if (lista && lista != vista && cumple(*lista))
            return lista;
    }
    return nullptr;
}

static void DiQueFaltaOrigen(const ZCMapObjeto* objeto, EMIOrigenDeDatos origen, const ZCIdentificadorRef& idTabla)
{
    // If the table cannot be found, the message is still shown, with an empty name in its place.
    const ZCMapObjeto* tabla = GetEstibador()->GetObjeto(moTabla, idTabla);
    DiQueFalta((origen == odFicha
                    ? ZCPVControl::tr("«%1» trabaja con una ficha de «%2». Elíjala antes en una lista o ábrala.")
                    : ZCPVControl::tr("«%1» trabaja con una lista de «%2». Ábrala antes."))
                   .arg(objeto->GetNombre(), tabla ? tabla->GetNombre() : QString()));
}

// Finds the processor that an object works on, in three steps: this view's own if the object needs
// no source, then the nearest view whose processor fits, then a record read from the selected row
// of a near list. In the last case the caller's "leida" owns the result and must outlive its use;
// otherwise the view keeps ownership. Null means that the command cannot go on.
ZCProcesador* ZCPVControl::GetOrigenPara(const ZCMapObjeto* objeto, std::unique_ptr<ZCProcesador>& leida)
{
    ZCIdentificadorRef tabla;
    const EMIOrigenDeDatos origen = objeto->GetOrigen(tabla);
    if (origen == odNinguno)
        return GetProcesadorInterno();
    if (ZCPVControl* vista =
            BuscaCercana([&](ZCPVControl& una) { return EncajaEnProcesador(objeto, *una.GetProcesadorInterno()); }))
        return vista->GetProcesadorInterno();
    // Only an object that wants a record can be served from a list row. The row must be selected
    // and also among those shown, so that a command does not act on a record that people cannot
    // see.
    ZCPVControl* vista = origen != odFicha ? nullptr : BuscaCercana([&](ZCPVControl& una) {
        const auto* lista = qobject_cast<ZCProcesadorLista*>(una.GetProcesadorInterno());
        auto* deLista = dynamic_cast<VistaDeLista*>(&una);
        return lista && deLista && lista->EsTuTablaOrigen(tabla) && lista->GetDirSeleccionado() &&
               deLista->GetMostradas().contains(lista->GetPosicion());
    });
    if (!vista) {
        DiQueFaltaOrigen(objeto, origen, tabla);
        return nullptr;
    }
    // A row under edit is stored first.
    auto* rejilla = dynamic_cast<VistaDeRejilla*>(vista);
    // Where nothing may be asked, the row under edit is left as it is and the stored record is
    // read. Otherwise a row that is not accepted stops the command.
    if (rejilla && !SinPedir::EnEsteHilo() && !rejilla->AceptaEdicion())
        return nullptr;
    // The cast needs no check, because the search above only accepts views whose processor is a
    // list.
    auto* lista = static_cast<ZCProcesadorLista*>(vista->GetProcesadorInterno());
    std::unique_ptr<ZCProcesadorFicha> ficha(lista->CrearProcesadorFichaMismaTabla());
    bool esta = false;
    if (ficha)
        Puerta([&] {
            // The selected record is asked for again after this call, not kept from the search, so
            // the read follows what the list holds by now.
            lista->TomaLoDeAhora();
            esta = ficha->GetFicha()->Leer(lista->GetDirSeleccionado());
        });
    // A record that can no longer be read ends the command without the message about a missing
    // source.
    if (!esta)
        return nullptr;
    // The new processor is tied to the list's view before it passes to the caller.
    ficha->m_pPlano = vista;
    leida = std::move(ficha);
    return leida.get();
}

// Returns true when the command has been dealt with, which includes being disabled, refused or
// without a source. Only a command that fires a signal can give another answer, the one of its
// event slot.
bool ZCPVControl::RunAction(const ZCMapObjeto* accion)
{
    if (!EstaActiva(accion))
        return true;
    const EMIComandoAction comando = GetComandoAction(accion);
    // A clock works on what is stored, and leaves alone what is being written.
    const bool pedida = !SinPedir::EnEsteHilo();
    // The rows are finished first, and the view is checked only if that succeeds. A failure in
    // either drops the command.
    if (pedida && QuiereLoGuardado(comando) && (!TerminaFilas() || !EstaAlDia()))
        return true;
    // Runs a master handler on the nearest form or grid of the command's table, which need not be
    // this view. Lists of other kinds are passed over, even on that table.
    const auto conMaestro =
        [this, accion](void (ZCPVControl::*orden)(const ZCIdentificadorPrimario&, const ZCIdentificadorTotal&)) {
            const ZCIdentificadorRef tabla = GetIdTablaAsociada(accion);
            ZCPVControl* vista = BuscaCercana([&tabla](ZCPVControl& una) {
                return una.GetProcesadorInterno()->EsTuTablaOrigen(tabla) &&
                       (dynamic_cast<VistaDeFicha*>(&una) || dynamic_cast<VistaDeRejilla*>(&una));
            });
            if (vista)
                (vista->*orden)(GetIDCampoComandoAction(accion), GetIDObjetoComandoAction(accion));
            else
                DiQueFaltaOrigen(accion, odFicha, tabla);
        };
    std::unique_ptr<ZCProcesador> leida;
    switch (comando) {
    case accDispararObjetos: {
        // The first object alone picks the source for all that the command launches; if it does
        // not resolve, nothing is launched.
        const ZCMapObjeto* primero = GetIdObjetoAction(accion, 0).GetMapObjeto();
        if (ZCProcesador* origen = primero ? GetOrigenPara(primero, leida) : nullptr)
            DisparaObjetos(accion, origen);
        break;
    }
    case accFichaAlta:
        if (GetFormularioAction(accion).IsEmpty())
            EjecutaComando(comando);
        else
            AltaConFormulario(accion);
        break;
    case accAltaDeMaestro: conMaestro(&ZCPVControl::onMaestroAlta); break;
    case accEdicionDeMaestro: conMaestro(&ZCPVControl::onMaestroEdicion); break;
    case accLocalizarMaestro: conMaestro(&ZCPVControl::onMaestroLocalizar); break;
    case accDispararSignal: {
        ZCPVControl* vista = BuscaCercana(
            [accion](ZCPVControl& una) { return una.BuscaMapEventoSlotAction(accion->GetFullID()) != nullptr; });
        if (!vista) {
            DiQueFalta(tr("«%1» no hace nada en esta ventana.").arg(accion->GetNombre()));
            return true;
        }
        // While the view is already inside a handler, the event parameters in place are left
        // alone.
        if (!vista->m_enManejador)
            PonParametrosEvento(vista->GetProcesadorInterno(), sgAccionDisparada, {});
        return vista->EjecutarEventoSlot(vista->BuscaMapEventoSlotAction(accion->GetFullID()), vista->GetWidgetMain(),
                                         false);
    }
    case accEjecutarProceso: {
        const ZCMapObjeto* proceso = GetIDObjetoComandoAction(accion).GetMapObjeto();
        ZCProcesador* origen = proceso ? GetOrigenPara(proceso, leida) : nullptr;
        std::unique_ptr<ZCProcesador> copia;
        // A process over a list runs on a copy, not on the processor that the view is using, and
        // the copy takes over the variable data. If no copy can be made, the source becomes null
        // and the process does not run.
        if (origen && origen->m_eOrigen == odLista) {
            copia = CopiaParaObjetos(*origen, {GetIDObjetoComandoAction(accion)});
            if (copia)
                copia->SetDatosVariablesFrom(origen);
            origen = copia.get();
        }
        if (origen)
            origen->EjecutarProcesoPlano2(proceso, GetIDColaComandoAction(accion));
        break;
    }
    case accPaginaWeb:
    case accPaginaWebConInspector: GetPVControlPrincipal()->EmitActionRun(accion, this); break;
    default: EjecutaComando(comando); break;
    }
    return true;
}

// Commands that have a list order go to the nearest list. Without such an order, or with no list
// around, they fall through to the window commands and finally to the main control.
void ZCPVControl::EjecutaComando(EMIComandoAction comando)
{
    const OrdenDeLista orden = GetOrdenDeLista(comando);
    ZCPVControl* lista = orden ? GetListaDeOrdenes() : nullptr;
    if (lista) {
        orden(*lista);
        return;
    }
    QWidget* const modal = GetVentanaModal();
    QWidget* const encima = modal ? modal : GetMainWindow();
    switch (comando) {
    case accSalir: {
        QWidget* marco = GetParentFrame();
        // Inside a dialog, leaving closes that dialog only; elsewhere it closes the main window.
        if (QWidget* cierra = qobject_cast<QDialog*>(marco) ? marco : GetMainWindow())
            cierra->close();
        break;
    }
    case accVentanaCerrar:
    case accVentanaCerrarTodas:
        // While a modal window is open, both commands close just that one, even the command for
        // all windows.
        if (modal)
            modal->close();
        else
            GetPVControlPrincipal()->EmitSignalComandoRun(comando, this);
        break;
    case accCacheDeFichas: MuestraCacheDeFichas(encima); break;
    case accModificarPassword:
        if (const ZCMainSucursalRun* sucursal = ProcesadorClient_GetSucursal(GetProcesadorInterno()))
            CambiaPassword(*sucursal, encima);
        break;
    default: GetPVControlPrincipal()->EmitSignalComandoRun(comando, this); break;
    }
}

/// The transaction around a view, for new records of a table that may lead to what is being written there. All others
/// would only be lost with it, and keep people waiting until it ends.
static unsigned int GetTransaccionDe(ZCPVControl* vista, const ZCMapObjeto* tabla)
{
    const unsigned int trn = vista->GetTransaccionEnCurso();
    const ZCSublista campos = GetSubObjetos(tabla, moCampo);
    // A view counts as linked when the table has a master pointer field that leads to the table of
    // the view's processor.
    const auto enlazaCon = [&campos](ZCPVControl* una) {
        const ZCProcesador* procesador = una->GetProcesadorInterno();
        return procesador && std::any_of(campos.cbegin(), campos.cend(), [procesador](const ZCMapObjeto* campo) {
                   return GetTipoCampoPuntero(campo) == cpMaestro &&
                          procesador->EsTuTablaOrigen(GetIDTablaEnlazada(campo));
               });
    };
    // Climbs only while the views share the transaction: if this view and its parent are in 7 and
    // the grandparent in none, the grandparent is not looked at. In a container, the siblings that
    // stand before the child are tried too, since they may be its masters. A transaction of 0
    // skips the loop.
    for (ZCPVControl* hija = vista; trn && vista && vista->GetTransaccionEnCurso() == trn;
         hija = vista, vista = vista->GetParentPVC()) {
        if (const auto* contenedora = dynamic_cast<VistaContenedora*>(vista))
            while ((hija = contenedora->GetHijoAnterior(hija)))
                if (enlazaCon(hija))
                    return trn;
        if (enlazaCon(vista))
            return trn;
    }
    return 0;
}

// Creates a record with the form that the command names. Its links are set first, then it opens
// either as a view of the main window or, where that is not possible, as a dialog that this
// function waits for.
void ZCPVControl::AltaConFormulario(const ZCMapObjeto* accion)
{
    std::unique_ptr<ZCProcesadorFicha> procesador = CreaFichaPara(GetFormularioAction(accion), *GetProcesadorInterno());
    if (!procesador)
        return;
    // Nothing is opened if the view is not up to date or the owner of the new record cannot be
    // stored.
    if (!EstaAlDia() || !InducirMaestrosTo(procesador->GetFicha(), true))
        return;
    auto* propio = dynamic_cast<ZCProcesadorLista*>(GetProcesadorInterno());
    // The list that will receive the new record: this view if it lists that table, otherwise a
    // child list found for it, which may be null.
    ZCPVControl* lista = propio && propio->EsTuTablaOrigen(procesador->GetTabla()->GetFullID())
                             ? this
                             : BuscarPVCListaHijo(procesador->GetTabla());
    // Behind a dialog nobody could finish what keeps another transaction waiting.
    const unsigned int trn =
        EstaEnCuadroDialogo() ? GetTransaccionEnCurso() : GetTransaccionDe(this, procesador->GetTabla());
    auto* marco = qobject_cast<ZCMainWindowMapVision*>(GetMainWindow());
    auto* deMarco = qobject_cast<ZCProcesadorFichaClient*>(procesador.get());
    if (marco && deMarco && !GetSiempreCuadroDeDialogo(procesador->m_pMOMain) && !EstaEnCuadroDialogo() && !trn) {
        // Ownership is given up here, so that the processor is not deleted on return while the new
        // view uses it.
        procesador.release();
        marco->addNewViewFichaAlta(deMarco, lista);
        return;
    }
    procesador->m_bObjetoMemoria = true;
    PrestaTransaccion(*procesador, trn);
    // Declared after the processor, so the dialog is destroyed first and never outlives what it
    // shows.
    ZCFormularioDlg dialogo(GetParentWidgetFormularios());
    if (!dialogo.InitProcesador(procesador.get()) || dialogo.exec() != QDialog::Accepted)
        return;
    auto* vista = dynamic_cast<VistaDeLista*>(lista);
    // The list is told only of a record that has an address; 0 means that nothing was stored to
    // show.
    const zdir dir = procesador->GetFicha()->GetRegistro()->GetDir();
    if (vista && dir)
        vista->onFichaAgregada(dir);
}

// Runs a command on a record given by the caller instead of searching the views for a source.
// Commands that do not depend on that record go to the other overload. A null record does nothing
// and counts as handled.
bool ZCPVControl::RunAction(ZCFicha* ficha, const ZCMapObjeto* accion)
{
    if (!ficha || !EstaActiva(accion))
        return true;
    const auto conMaestro = [this, accion, ficha](void (ZCPVControl::*orden)(ZCFicha*, const ZCIdentificadorPrimario&,
                                                                             const ZCIdentificadorTotal&)) {
        // A record of another table is passed over without a message.
        if (ficha->EsTuTabla(GetIdTablaAsociada(accion)))
            (this->*orden)(ficha, GetIDCampoComandoAction(accion), GetIDObjetoComandoAction(accion));
    };
    switch (GetComandoAction(accion)) {
    case accDispararObjetos: {
        const std::unique_ptr<ZCProcesadorFicha> procesador(GetProcesadorInterno()->CrearProcesadorFicha(ficha));
        // The processor works on the caller's record, and exists only for the length of this call.
        procesador->SetFichaDeTrabajo(ficha);
        DisparaObjetos(accion, procesador.get());
        return true;
    }
    case accAltaDeMaestro: conMaestro(&ZCPVControl::onMaestroAlta); return true;
    case accEdicionDeMaestro: conMaestro(&ZCPVControl::onMaestroEdicion); return true;
    case accLocalizarMaestro: conMaestro(&ZCPVControl::onMaestroLocalizar); return true;
    case accEjecutarProceso:
        if (const ZCMapObjeto* proceso = GetIDObjetoComandoAction(accion).GetMapObjeto()) {
            const std::unique_ptr<ZCProcesadorFicha> procesador(GetProcesadorInterno()->CrearProcesadorFicha(ficha));
            procesador->SetFichaDeTrabajo(ficha);
            procesador->EjecutarProcesoPlano2(proceso, GetIDColaComandoAction(accion));
        }
        return true;
    default: return RunAction(accion);
    }
}

/// Whether a new record can belong to the one of a form. That has just been stored, unless the form only fills it in
/// for somebody else: then it can by a code that people have typed, and where nobody but this client keeps it. What
/// extends a record has that one's code from the start.
static bool PuedeSerDe(const ZCFicha& nueva, const ZCFicha& maestro)
{
    const ZCRegistro& registro = *maestro.GetRegistro();
    const int codigo = registro.GetDiseno().GetCampoCodigo();
    // With an address of 0, a filled code field is enough unless the table is an extension; with
    // that code empty, only a new record kept in memory is accepted. The test for a code field of
    // 0 or more comes before IsEmpty, as a table may have none.
    if (registro.GetDir() ||
        (codigo >= 0 && !registro.IsEmpty(codigo) && GetTipoTabla(maestro.GetTabla()) != ttExtension) ||
        GetResidenciaTabla(nueva.GetTabla()) == rtMemoria)
        return true;
    ZCPVControl::DiSinGuardar();
    return false;
}

void ZCPVControl::DiSinGuardar()
{
    GetGestorMensajes()->Send(tr("Esta ficha todavía no está guardada: lo que añada aquí no sería de nadie"),
                              ZCGestorMensajes::Aviso);
}

// Finds the form whose record is still unsaved and would be master of the new one. Lists are
// climbed over, and only the first view that is not a list is judged: if its record has an address
// or its table is not a master, the answer is null and no further view is tried.
ZCPVControl* ZCPVControl::GetDuenaNueva(const ZCFicha& nueva, bool desdeEsta)
{
    ZCPVControl* vista = desdeEsta ? this : m_padre.data();
    while (vista && vista->EsTipoLista())
        vista = vista->m_padre;
    const auto* procesador = vista ? dynamic_cast<ZCProcesadorFicha*>(vista->GetProcesadorInterno()) : nullptr;
    return procesador && dynamic_cast<VistaDeFicha*>(vista) && !procesador->GetFicha()->GetRegistro()->GetDir() &&
                   TieneAlgunCampoPunteroMaestroA(nueva.GetTabla(), procesador->GetTabla()->GetFullID())
               ? vista
               : nullptr;
}

// Stores the owner first if it is still new, then fills in the links. On false no link has been
// made, and the caller must give up the new record.
bool ZCPVControl::InducirMaestrosTo(ZCFicha* ficha, bool desdeEsta)
{
    ZCPVControl* duena = GetDuenaNueva(*ficha, desdeEsta);
    // The order matters: the form is stored first, so that PuedeSerDe can find the address that
    // storing gave its record. The cast holds because GetDuenaNueva only returns forms.
    if (duena && !(dynamic_cast<VistaDeFicha*>(duena)->GuardaParaOtras() &&
                   PuedeSerDe(*ficha, *duena->GetProcesadorInterno()->GetFicha())))
        return false;
    EnlazaConAlrededor(*ficha, desdeEsta);
    return true;
}

// Links a new record to the records around it, from the nearest view outwards. In each view the
// siblings before the child come first and the view itself last.
void ZCPVControl::EnlazaConAlrededor(ZCFicha& ficha, bool desdeEsta)
{
    ZCPVControl* vista = desdeEsta ? this : m_padre.data();
    QList<const ZCMapObjeto*> porLista; // the tables to which a list has led: no other link leads there
    const auto induce = [&](ZCPVControl* de, const QList<ZCIdentificadorTotal>& cadena, bool detalla) {
        ZCProcesador* procesador = de->GetProcesadorInterno();
        auto* lista = dynamic_cast<ZCProcesadorLista*>(procesador);
        // A record belongs to none that stands beside it in a list.
        if (!procesador || (lista && !detalla && lista->GetTabla() == ficha.GetTabla()))
            return;
        const zdir dir = lista ? lista->GetDirSeleccionado() : 0;
        // A list offers its selected row, once it has been read into the processor; with nothing
        // selected or a failed read it offers no master. A form offers its record directly.
        ZCFicha* maestro = !lista || (dir && lista->LeerFicha(dir)) ? procesador->GetFicha() : nullptr;
        if (!maestro || porLista.contains(maestro->GetTabla()))
            return;
        // The link through the list's chain is tried first, and the general search for a master
        // field serves only when that fails.
        if (EnlazaPorLista(ficha, *maestro, cadena))
            porLista.append(maestro->GetTabla());
        else
            ficha.InducirMaestro(maestro);
    };
    // What one of them gives stays, whatever follows from another one.
    ficha.CambiaJuntos([&] {
        // "hija" trails one level behind "vista", so that each container knows from which child
        // the climb came. It starts as this view even when the climb starts at the parent.
        for (ZCPVControl* hija = this; vista; hija = vista, vista = vista->m_padre) {
            // Each view prepares the record before any link from its level is added.
            vista->PreparaNueva(ficha, hija);
            const auto* contenedora = dynamic_cast<VistaContenedora*>(vista);
            QList<ZCIdentificadorTotal> cadena;
            if (contenedora)
                cadena = contenedora->GetCadenaDelHijo(hija);
            // Before it stand those whose details it shows.
            while (contenedora && (hija = contenedora->GetHijoAnterior(hija))) {
                // Each sibling is used with the chain of the child after it. For a record in C,
                // after A and B, B is linked with C's chain, A with B's, and the container itself
                // with A's.
                induce(hija, cadena, true);
                cadena = contenedora->GetCadenaDelHijo(hija);
            }
            induce(vista, cadena, false);
        }
    });
}
