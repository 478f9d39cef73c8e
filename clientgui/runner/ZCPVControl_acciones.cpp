#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/TransaccionVista.h"
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCMetralleta.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/dialogs/ZCFormularioDlg.h"
#include "core/kinds/Comun.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/records/ZCFicha.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/shell/ZCMainWindowMapVision.h"

#include <QAction>
#include <QActionGroup>
#include <QDialog>

void ZCPVControl::ConnectActions()
{
    m_grupoAcciones = new QActionGroup(this);
    m_grupoAcciones->setExclusive(false);
    const auto* ventana = qobject_cast<ZCMainWindowMap*>(GetMainWindow());
    for (auto i = m_acciones.cbegin(); i != m_acciones.cend(); ++i) {
        m_grupoAcciones->addAction(i.value());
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
    const auto* objeto = accion->data().value<const ZCMapObjeto*>();
    if (objeto)
        RunAction(objeto);
}

/// A command that the program's window does not offer now is not run from a view either.
static bool EstaActiva(const ZCMapObjeto* accion)
{
    const auto* ventana = qobject_cast<ZCMainWindowMap*>(GetMainWindow());
    const QAction* suya = ventana ? ventana->GetAction(accion->GetFullID()) : nullptr;
    return !suya || suya->isEnabled();
}

/// The view or dialog around that the user means when he closes something; null when it is the program's window.
static QWidget* VentanaModalDe(QWidget* desde)
{
    for (QWidget* w = desde; w; w = w->parentWidget()) {
        if (w->windowModality() != Qt::NonModal)
            return w;
    }
    return nullptr;
}

/// Whether the first view that the list opens wants to be a dialog. What comes before it is decided by nobody.
static bool PideDialogo(const QList<ZCIdentificadorTotal>& objetos)
{
    for (const ZCIdentificadorTotal& id : objetos) {
        const ZCMapObjeto* objeto = id.GetMapObjeto();
        if (!objeto || objeto->EsAparcable())
            return objeto && GetSiempreCuadroDeDialogo(objeto);
    }
    return false;
}

void ZCPVControl::DisparaObjetos(const ZCMapObjeto* accion, ZCProcesador* origen)
{
    QList<ZCIdentificadorTotal> objetos;
    GetIdObjetosAction(accion, objetos);
    const unsigned int trn = GetTransaccionEnCurso();
    QWidget* padre = GetParentWidgetForDialogs();
    if (!EstaEnCuadroDialogo() && !trn && padre == this && !PideDialogo(objetos)) {
        GetPVControlPrincipal()->EmitSignalDispararObjetos(objetos, origen);
        return;
    }
    // Behind a dialog nobody could use them.
    const QPointer<ZCPVControl> vive(this);
    AntesDelManejador();
    if (!vive)
        return;
    Puerta([&] {
        ZCMetralletaLanzaDialogos metralleta(padre, ProcesadorClient_GetSucursal(origen));
        metralleta.SetTransaccionPrestada(trn);
        try {
            metralleta.DispararObjetos(objetos, origen);
        } catch (const ZCTransaccionException& excepcion) {
            if (vive && excepcion.EstaDeshecha())
                TransaccionVista::HaAcabado(*this, trn);
            throw;
        }
    });
}

/// Whether a command works on what is stored. Others are for the record that is being written, or ask before they
/// close.
static bool QuiereLoGuardado(EMIComandoAction comando)
{
    return (comando < accAltaDeMaestro || comando > accLocalizarMaestro) && comando != accSalir &&
           comando != accVentanaCerrar && comando != accVentanaCerrarTodas;
}

bool ZCPVControl::RunAction(const ZCMapObjeto* accion)
{
    if (!EstaActiva(accion))
        return true;
    const EMIComandoAction comando = GetComandoAction(accion);
    const QPointer<ZCPVControl> vive(this);
    if (QuiereLoGuardado(comando) && (!TerminaFilas() || !vive))
        return true;
    const auto conMaestro =
        [this, accion](void (ZCPVControl::*orden)(const ZCIdentificadorPrimario&, const ZCIdentificadorTotal&)) {
            if (GetProcesadorInterno()->EsTuTablaOrigen(GetIdTablaAsociada(accion)))
                (this->*orden)(GetIDCampoComandoAction(accion), GetIDObjetoComandoAction(accion));
        };
    switch (comando) {
    case accDispararObjetos: DisparaObjetos(accion, GetProcesadorInterno()); break;
    case accFichaAlta: AltaConFormulario(accion); break;
    case accFichaModificacion: onFormularioModificacion(); break;
    case accFichaBaja: onFormularioBaja(); break;
    case accAltaDeMaestro: conMaestro(&ZCPVControl::onMaestroAlta); break;
    case accEdicionDeMaestro: conMaestro(&ZCPVControl::onMaestroEdicion); break;
    case accLocalizarMaestro: conMaestro(&ZCPVControl::onMaestroLocalizar); break;
    case accListaFiltrar: onFiltrar(); break;
    case accListaModificarCampo: onModificarCampo(); break;
    case accListaModificarCampoCondicionado: onModificarCampoSi(); break;
    case accListaReordenar: onOrdenar(); break;
    case accListaInvertir: onInvertirOrden(); break;
    case accListaQuitarSeleccionado: onQuitar(); break;
    case accSalir: {
        QWidget* marco = GetParentFrame();
        if (QWidget* cierra = qobject_cast<QDialog*>(marco) ? marco : marco ? GetMainWindow() : nullptr)
            cierra->close();
        break;
    }
    case accVentanaCerrar:
    case accVentanaCerrarTodas:
        if (QWidget* ventana = VentanaModalDe(GetPVControlPrincipal()))
            ventana->close();
        else
            GetPVControlPrincipal()->EmitSignalComandoRun(comando);
        break;
    case accDispararSignal: {
        ZCMapObjeto* manejador = BuscaMapEventoSlotAction(accion->GetFullID());
        if (!manejador)
            return true;
        if (!m_enManejador)
            PonParametrosEvento(GetProcesadorInterno(), sgAccionDisparada, {});
        return EjecutarEventoSlot(manejador, GetWidgetMain(), false);
    }
    case accEjecutarProceso:
        if (const ZCMapObjeto* proceso = GetIDObjetoComandoAction(accion).GetMapObjeto()) {
            ZCProcesador* procesador = GetProcesadorInterno();
            std::unique_ptr<ZCProcesador> copia;
            if (procesador->m_eOrigen == odLista && (copia = CopiaMostrada(*procesador))) {
                copia->SetDatosVariablesFrom(procesador);
                procesador = copia.get();
            }
            procesador->EjecutarProcesoPlano2(proceso, GetIDColaComandoAction(accion));
        }
        break;
    case accPaginaWeb:
    case accPaginaWebConInspector: GetPVControlPrincipal()->EmitActionRun(accion); break;
    default:
        if (comando >= 0 && comando < accNumeroDeComandos)
            GetPVControlPrincipal()->EmitSignalComandoRun(comando);
        break;
    }
    return true;
}

void ZCPVControl::AltaConFormulario(const ZCMapObjeto* accion)
{
    const ZCIdentificadorRef& idFormulario = GetFormularioAction(accion);
    if (idFormulario.IsEmpty()) {
        onFormularioAlta();
        return;
    }
    const ZCMapObjeto* formulario = GetEstibador()->GetObjeto(moFormulario, idFormulario);
    ZCIdentificadorRef tabla;
    if (!formulario || formulario->GetOrigen(tabla) != odFicha || tabla.IsEmpty())
        return;
    std::unique_ptr<ZCProcesadorFicha> procesador(GetProcesadorInterno()->CrearProcesadorFicha(tabla));
    if (!procesador)
        return;
    procesador->InitObjetoMain(formulario);
    procesador->GetFicha()->InitContenidos();
    const QPointer<ZCPVControl> vive(this);
    if (!InducirMaestrosTo(procesador->GetFicha(), true) || !vive)
        return;
    auto* propio = dynamic_cast<ZCProcesadorLista*>(GetProcesadorInterno());
    const QPointer<ZCPVControl> lista(
        propio && propio->EsTuTablaOrigen(tabla) ? this : BuscarPVCListaHijo(procesador->GetTabla()));
    auto* marco = qobject_cast<ZCMainWindowMapVision*>(GetMainWindow());
    auto* deMarco = qobject_cast<ZCProcesadorFichaClient*>(procesador.get());
    if (marco && deMarco && !GetSiempreCuadroDeDialogo(formulario) && !EstaEnCuadroDialogo() &&
        !GetTransaccionEnCurso()) {
        procesador.release();
        marco->addNewViewFichaAlta(deMarco, lista);
        return;
    }
    procesador->m_bObjetoMemoria = true;
    PrestaTransaccion(*procesador, GetTransaccionEnCurso());
    ZCFormularioDlg dialogo(GetParentWidgetFormularios());
    if (!dialogo.InitProcesador(procesador.get()) || dialogo.exec() != QDialog::Accepted || !lista)
        return;
    auto* vista = dynamic_cast<VistaDeLista*>(lista.data());
    const zdir dir = procesador->GetFicha()->GetRegistro()->GetDir();
    if (vista && dir) {
        vista->AddDir(dir);
        vista->SelectDir(dir);
    }
}

bool ZCPVControl::RunAction(ZCFicha* ficha, const ZCMapObjeto* accion)
{
    if (!ficha || !EstaActiva(accion))
        return true;
    const auto conMaestro = [this, accion, ficha](void (ZCPVControl::*orden)(ZCFicha*, const ZCIdentificadorPrimario&,
                                                                             const ZCIdentificadorTotal&)) {
        if (ficha->EsTuTabla(GetIdTablaAsociada(accion)))
            (this->*orden)(ficha, GetIDCampoComandoAction(accion), GetIDObjetoComandoAction(accion));
    };
    switch (GetComandoAction(accion)) {
    case accDispararObjetos: {
        const std::unique_ptr<ZCProcesadorFicha> procesador(GetProcesadorInterno()->CrearProcesadorFicha(ficha));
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

bool ZCPVControl::InducirMaestrosTo(ZCFicha* ficha, bool desdeEsta)
{
    ZCPVControl* vista = desdeEsta ? this : m_padre.data();
    bool bien = true;
    if (vista) {
        // A form around it whose record is new is stored first, or nothing could point to it.
        ZCPVControl* formulario = vista;
        while (formulario && (formulario->m_tipo == DataViewListAlternator || formulario->m_tipo == DataViewMultiView))
            formulario = formulario->m_padre;
        if (!formulario)
            formulario = vista;
        const auto* procesador = dynamic_cast<ZCProcesadorFicha*>(formulario->GetProcesadorInterno());
        auto* deFicha = dynamic_cast<VistaDeFicha*>(formulario);
        if (procesador && deFicha && !procesador->GetFicha()->GetRegistro()->GetDir() &&
            TieneAlgunCampoPunteroMaestroA(ficha->GetTabla(), procesador->GetTabla()->GetFullID()))
            bien = deFicha->doAltaModificacion();
    }
    const auto induce = [ficha](ZCPVControl* de) {
        ZCProcesador* procesador = de->GetProcesadorInterno();
        if (auto* lista = dynamic_cast<ZCProcesadorLista*>(procesador)) {
            const zdir dir = lista->GetDirSeleccionado();
            if (dir && lista->LeerFicha(dir))
                ficha->InducirMaestro(lista->GetFicha());
        } else if (procesador && procesador->GetFicha()) {
            ficha->InducirMaestro(procesador->GetFicha());
        }
    };
    for (ZCPVControl* hija = this; vista && bien; hija = vista, vista = vista->m_padre) {
        // Before it stand those whose details it shows.
        if (const auto* contenedora = dynamic_cast<VistaContenedora*>(vista))
            while ((hija = contenedora->GetHijoAnterior(hija)))
                induce(hija);
        induce(vista);
    }
    return bien;
}
