/*
 * Makes, opens, packages, describes and deletes solutions and their projects on behalf of the main
 * window. An operation usually begins with a dialog or a question, goes through the store behind
 * GetEstibador(), and ends by bringing the start page, the diagrams and the chosen box up to date.
 * New boxes pass through AbreNueva, which opens, announces and chooses them. The deletions first
 * ask the server what it runs, then the user, and only then save, close and delete, so that a
 * refusal at an early step leaves the project as it was. Dialogs and rereading can replace boxes,
 * which is why pointers are guarded and identifiers or paths are kept across them.
 */
#include "core/kinds/Marco.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoRun.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCSitio.h"
#include "core/protocol/ZUserGroup.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/ZCMapObjetoEditView.h"
#include "devgui/editors/undo/ZCUndoCommandProyecto.h"
#include "devgui/editors/undo/ZCUndoStacker.h"
#include "devgui/explorer/choosers/ZCMapCajaHerenciaDlg.h"
#include "devgui/explorer/diagram/ZCSolucionScene.h"
#include "devgui/explorer/diagram/ZCSolucionView.h"
#include "devgui/explorer/solutions/ZCCajaDialog.h"
#include "devgui/explorer/solutions/ZCSitioDialog.h"
#include "devgui/widgets/ZCGestorRecursos.h"
#include "devgui/wizards/Asistentes.h"
#include "programs/zdevelop/PaginaInicio.h"
#include "programs/zdevelop/VentanasScript.h"
#include "programs/zdevelop/ZCMainWindowDevelop.h"

#include <QFile>
#include <QFileDialog>
#include <QMessageBox>

#include <algorithm>
#include <memory>

// Solutions

void ZCMainWindowDevelop::NuevaSolucion()
{
    // Only servers with a session are offered; a local solution needs none and keeps its
    // `servidor` empty.
    QStringList servidores;
    GetGestorEnganchesClient()->GetServidoresConectados(servidores);
    ZCSitioDialog dialogo(this);
    dialogo.AddServidores(servidores);
    if (dialogo.exec() != QDialog::Accepted)
        return;
    // Owned here until the store has accepted it: a failed CrearSitio deletes it on return, and
    // release() gives up that ownership after success.
    auto sitio = std::make_unique<ZCSitio>();
    sitio->nombre = dialogo.GetNombre();
    sitio->version = dialogo.GetVersion();
    sitio->estilo = (dialogo.EsLocal() ? ZCSitio::esLocal : 0) | (dialogo.EsCompartida() ? ZCSitio::esCompartido : 0);
    if (!dialogo.EsLocal())
        sitio->servidor = dialogo.GetServidor();
    if (!GetEstibador()->CrearSitio(sitio.get()))
        return;
    m_inicio->Reinit();
    AbreSolucion(sitio.release());
}

void ZCMainWindowDevelop::NuevaSolucionConAsistente()
{
    // The global function is called with ::, since the member of the same name would hide it. It
    // calls back with a server to be connected: a session left behind is taken up first, with no
    // user or password, and the login is asked for only when there is none. The answer is the
    // state of the connection itself, not the mere fact that the login was completed.
    ZCSitio* sitio = ::NuevaSolucion(this, GetUrlServidor(), [this](const QString& servidor) {
        if (!RetomaSesion(servidor, {}, {})) {
            if (!PideSesion(servidor))
                return false;
            OnConectado(servidor);
        }
        return GetGestorEnganchesClient()->GetEnganche(servidor).m_bConectado;
    });
    if (!sitio)
        return;
    m_inicio->Reinit();
    // The boxes are found in the store below, so locking them has to wait until the solution is
    // open.
    if (!AbreSolucion(sitio))
        return;
    // Whoever has just made them goes on with them.
    for (ZCMapCaja* caja : GetEstibador()->GetCajasDatos() + GetEstibador()->GetCajasAplicacion())
        if (caja->GetSitio() == sitio)
            Edita(caja);
}

void ZCMainWindowDevelop::Empaqueta(const ZCSitio* sitio)
{
    // The package is made from what is saved, so pending changes are settled first; giving up
    // there also gives up the package.
    if (GuardaModificadasDe(sitio))
        EmpaquetaSolucion(sitio, this);
}

void ZCMainWindowDevelop::InstalaUnPaquete()
{
    const QString fichero = QFileDialog::getOpenFileName(this, tr("Instalar un paquete"), QString(),
                                                         tr("Paquetes de instalación (*.zpi);;Todos (*)"));
    // A cancelled file dialog leaves the server empty without asking for one, so the single test
    // below covers both ways of giving up.
    const QString servidor = fichero.isEmpty() ? QString() : EligeServidor();
    if (servidor.isEmpty())
        return;
    InstalaPaquete(fichero, servidor, GetGestorEnganchesClient()->GetEnganche(servidor).m_sEnganche, this);
    RecargaSitios(servidor); // it may have arrived without being installed
    GetEstibador()->Refresh();
}

void ZCMainWindowDevelop::PropiedadesSolucion(ZCSitio* sitio)
{
    // Kept because the dialog works on the solution itself: when the store refuses the change, the
    // object in memory has to agree again with what is stored.
    const QString version = sitio->version;
    const quint8 estilo = sitio->estilo;
    ZCSitioDialog dialogo(this);
    dialogo.SetSolucion(sitio);
    if (dialogo.exec() != QDialog::Accepted)
        return;
    if (!GetEstibador()->ModificarSitio(sitio)) {
        sitio->version = version;
        sitio->estilo = estilo;
    }
    m_inicio->Reinit();
}

void ZCMainWindowDevelop::AbreDiagrama(ZCSitio* sitio)
{
    // One diagram for each solution. The table holds guarded pointers, so a diagram that was
    // closed reads as null here and is made again, its entry being replaced by the insert below.
    if (ZCSolucionView* abierto = m_diagramas.value(sitio)) {
        SetCurrentVistaMDI(abierto);
        return;
    }
    auto* vista = new ZCSolucionView(nullptr, nullptr, nullptr, this);
    m_diagramas.insert(sitio, vista);
    vista->InitFromSitioEnMemoria(sitio, 0);
    // Activating a project in the diagram chooses its box and also takes its edit lock.
    connect(vista, &ZCSolucionView::signalProyectoActivado, this, [this](const ZCMapCaja* caja) {
        EligeCaja(const_cast<ZCMapCaja*>(caja));
        Edita(const_cast<ZCMapCaja*>(caja));
    });
    // The store announces boxes of any solution, hence the comparison. With the view as context
    // object, the connection ends when the view is destroyed, and the captured pointer is not used
    // after that.
    connect(GetEstibador(), &ZCMapEstibador::signalCajaAdded, vista, [vista, sitio](ZCMapCaja* caja) {
        if (caja->GetSitio() == sitio)
            vista->onAddCaja(caja);
    });
    connect(GetEstibador(), &ZCMapEstibador::signalCajaDeleted, vista, &ZCSolucionView::ReinitOnCajaDeleted);
    connect(GetEstibador(), &ZCMapEstibador::signalCajaModified, vista, &ZCSolucionView::ReinitOnCajaModified);
    connect(GetEstibador(), &ZCMapEstibador::signalCajaReleida, vista, &ZCSolucionView::ReinitOnCajaModified);
    // Locks and modifications change only how projects are drawn, so a repaint is enough; the
    // scene is not rebuilt.
    connect(this, &ZCMainWindowDevelop::estadoCambiado, vista, [vista] { vista->GetScene()->update(); });
    QString ruta;
    ZCSitio::GetMimeSourceIcos(sitio->estilo, ruta);
    AbreVentana(vista, GetGestorRecursos()->GetIconoDeRuta(ruta), sitio->nombre);
}

ZCSitio* ZCMainWindowDevelop::GetSitioElegido() const
{
    // The test for null comes first: the entry of a closed diagram would otherwise equal a missing
    // current page, and its solution would pass for the chosen one.
    for (auto i = m_diagramas.begin(); i != m_diagramas.end(); ++i)
        if (*i && *i == GetCurrentVistaMDI())
            return const_cast<ZCSitio*>(i.key());
    return nullptr;
}

ZCMapCaja* ZCMainWindowDevelop::GetPrimeraCaja(const ZCSitio* sitio)
{
    // Data boxes come before application boxes, so an open data box wins whenever the solution has
    // one.
    for (ZCMapCaja* caja : GetEstibador()->GetCajasDatos() + GetEstibador()->GetCajasAplicacion())
        if (caja->GetSitio() == sitio && caja->EstaAbierta())
            return caja;
    return nullptr;
}

void ZCMainWindowDevelop::CierraDiagrama(const ZCSitio* sitio)
{
    // Taking the entry out first means that a later AbreDiagrama starts afresh. A solution without
    // a diagram yields null, and nothing happens.
    if (ZCSolucionView* vista = m_diagramas.take(sitio)) {
        vista->disconnect(GetEstibador());
        DeleteVistaMDI(GetIndexOfVistaMDI(vista));
    }
}

// Boxes

void ZCMainWindowDevelop::AbreNueva(ZCMapCaja* caja)
{
    // Opened before the signal, so that whoever listens already finds it among the open ones, as
    // GetPrimeraCaja does; chosen last, once they know of it.
    caja->SetAbierta(true);
    emit cajasCambiadas();
    EligeCaja(caja);
}

void ZCMainWindowDevelop::NuevoProyecto(const ZCSitio* sitio, ZCMapCaja::ECajaTipo tipo)
{
    // Asked before the dialog, so that nobody fills it in for nothing.
    if (!sitio->puedeCrearCajas) {
        SendMensajeError(tr("No tiene permiso para crear proyectos en %1.").arg(sitio->nombre));
        return;
    }
    ZCCajaDialog dialogo(sitio, tipo, this);
    if (dialogo.exec() != QDialog::Accepted)
        return;
    ZCMapCaja* caja = nullptr;
    if (tipo == ZCMapCaja::cajaDatos)
        caja = GetEstibador()->NewCajaDatos(sitio);
    else
        caja = GetEstibador()->NewCajaAplicacion(sitio);
    if (!caja)
        return;
    // The order matters: the dialog's data go into the box first, then the inherited projects are
    // loaded, and only then is a start frame looked for. An application that has none by then gets
    // the standard one; a data project never does.
    dialogo.GetInfoCaja(caja);
    GetEstibador()->LoadCajasHeredadas(caja, nullptr);
    if (tipo == ZCMapCaja::cajaAplicacion && !GetMarcoInicio(caja))
        mapwizard_createMarcoEstandar(caja, caja->GetNombre());
    AbreNueva(caja);
}

void ZCMainWindowDevelop::AnadeFicheroProyecto(const ZCSitio* sitio)
{
    const QString ruta =
        QFileDialog::getOpenFileName(this, tr("Añadir fichero de proyecto"), QString(), tr("Proyectos (*.zcd *.zca)"));
    if (ruta.isEmpty())
        return;
    QFile fichero(ruta);
    // A file that cannot be opened and one whose content is rejected end in the same message;
    // AnadeProyecto runs only if the opening worked.
    if (!fichero.open(QIODevice::ReadOnly) || !AnadeProyecto(fichero.readAll(), sitio))
        SendMensajeError(
            tr("No se puede añadir %1: no es un fichero de proyecto, está dañado, o ya está abierto.").arg(ruta));
}

ZCMapCaja* ZCMainWindowDevelop::AnadeProyecto(const QByteArray& datos, const ZCSitio* sitio)
{
    ZCMapCaja* caja = GetEstibador()->LoadCajaFromData(datos);
    if (!caja)
        return nullptr;
    // The data come without their place in an open solution: the box is assigned to it here, and
    // marked as locked directly instead of through BloquearCaja.
    caja->SetSitio(sitio);
    caja->SetBloqueada(true);
    GetEstibador()->LoadCajasHeredadas(caja, nullptr);
    caja->SetModified(); // the solution has it once it is saved
    AbreNueva(caja);
    // The diagram's own filter compares solutions, and the box had none of its own until
    // LoadCajaFromData returned. An announcement made while loading would not have passed it, so
    // the diagram is told here.
    if (ZCSolucionView* diagrama = m_diagramas.value(sitio))
        diagrama->onAddCaja(caja);
    return caja;
}

void ZCMainWindowDevelop::PropiedadesProyecto(ZCMapCaja* caja)
{
    // The box may be reread or closed while the dialog runs, and the guarded pointer then turns
    // null. It is tested before anything else touches the box.
    const QPointer<ZCMapCaja> esta = caja;
    ZCCajaDialog dialogo(caja, this);
    if (dialogo.exec() != QDialog::Accepted || !esta || !dialogo.HaCambiado())
        return;
    if (!PideClave(caja) || !caja->EstaBloqueada()) { // which may go meanwhile
        GetEstibador()->DesbloquearCaja(caja);        // the dialog has locked it
        return;
    }
    // Taken before GetInfoCaja overwrites it: the scripts are told of the old alias once the box
    // has the new one.
    const QString alias = caja->GetAlias();
    dialogo.GetInfoCaja(caja);
    AvisaAliasEnScripts(caja, alias);
    // The dialog may have changed what the project inherits, so the inherited boxes are loaded
    // again before the diagram is rebuilt from them.
    GetEstibador()->LoadCajasHeredadas(caja, nullptr);
    if (ZCSolucionView* diagrama = m_diagramas.value(caja->GetSitio()))
        diagrama->GetScene()->Reconstruye();
    emit cajasCambiadas();
}

// For good

namespace {

/// What the server runs of a solution.
struct Instalado
{
    QList<ZCInstanciaDatos> datos;
    QList<ZCInstanciaApp> apps;

    /// False when it cannot be asked, which has been told.
    bool Lee(const ZCSitio& sitio)
    {
        // A local solution counts as read with both lists empty, which callers take as not
        // installed. On a server the applications are asked for only if the data instances could
        // be read.
        const QString enganche = GetGestorEnganchesClient()->GetEnganche(sitio.servidor).m_sEnganche;
        return sitio.EsLocal() || (RemotoRunGetInstanciasDatos(sitio.servidor, enganche, sitio.nombre, datos, false) &&
                                   RemotoRunGetInstanciasApp(sitio.servidor, enganche, sitio.nombre, apps));
    }
};

/// A line for each project elsewhere that inherits one of these.
QString FraseHerederos(const ZCSitio& sitio, const QStringList& ids)
{
    QStringList herederos;
    for (ZCSitio* otro : GetEstibador()->GetSitios()) {
        QList<ZCMapCaja*> cabeceras;
        // Only solutions in the same place count: local ones for a local solution, those of the
        // same server otherwise. For the rest the list stays empty.
        if (otro->EsLocal() == sitio.EsLocal() && (sitio.EsLocal() || otro->servidor == sitio.servidor))
            GetEstibador()->LoadDirSitio(otro, cabeceras);
        // Projects that go as well are left out, and each heir gets one line however many it
        // inherits. With ids {A, B}, a B that inherits A is not named, while a C that inherits
        // both is named once.
        for (const ZCMapCaja* caja : qAsConst(cabeceras))
            if (!ids.contains(caja->GetIdentificador()) &&
                std::any_of(ids.begin(), ids.end(), [caja](const QString& id) { return caja->HeredasDeLaCaja(id); }))
                herederos += ZCMainWindowDevelop::tr("%1, de %2").arg(caja->GetNombre(), otro->nombre);
        // The headers read by LoadDirSitio belong to this function; the names have been copied
        // into the lines by now.
        qDeleteAll(cabeceras);
    }
    // Empty without heirs, so callers can append it to their question unconditionally.
    return herederos.isEmpty()
               ? QString()
               : QStringLiteral("\n\n") + ZCMainWindowDevelop::tr("Lo echarán en falta, pues lo heredan:") +
                     QLatin1Char('\n') + herederos.join(QLatin1Char('\n'));
}

bool PreguntaSiElimina(QWidget* ventana, const QString& titulo, const QString& pregunta)
{
    // Plain text keeps names that look like markup as they are. No is the default button, and
    // anything but Yes counts as a refusal.
    QMessageBox caja(QMessageBox::Question, titulo, pregunta, QMessageBox::Yes | QMessageBox::No, ventana);
    caja.setTextFormat(Qt::PlainText);
    caja.setDefaultButton(QMessageBox::No);
    return caja.exec() == QMessageBox::Yes;
}

} // namespace

void ZCMainWindowDevelop::EliminaProyecto(ZCMapCaja* caja)
{
    // PonAlDia and the question below can make the box vanish. The solution and the name are taken
    // beforehand, the box itself is used only after testing the guard.
    const QPointer<ZCMapCaja> esta(caja);
    auto* sitio = const_cast<ZCSitio*>(caja->GetSitio());
    const QString nombre = caja->GetNombre();
    GetEstibador()->PonAlDia(sitio);
    Instalado instalado;
    if (!esta || !instalado.Lee(*sitio))
        return;
    // The server answers for the whole solution, so its instances are matched to this project by
    // the identifier of the box.
    const auto esSuya = [id = caja->GetIdentificador()](const ZCInstancia& instancia) {
        return instancia.m_idCaja == id;
    };
    // Installed data block the deletion because records hang on them; an installed application
    // only adds a warning to the question and is removed further down.
    if (std::any_of(instalado.datos.cbegin(), instalado.datos.cend(), esSuya)) {
        SendMensajeError(
            tr("%1 no se elimina: está instalado en el servidor, con sus registros. «zadmin desinstala %2» "
               "quita de allí la solución, y los borra.")
                .arg(nombre, sitio->nombre));
        return;
    }
    const QString enganche = GetGestorEnganchesClient()->GetEnganche(sitio->servidor).m_sEnganche;
    if (!sitio->EsLocal() &&
        !RemotoAdminCheckPermisoSolucion(sitio->servidor, enganche, sitio->nombre, ZUserGroup::SolutionFlagDelete)) {
        SendMensajeError(tr("No tiene permiso para eliminar proyectos de %1.").arg(sitio->nombre));
        return;
    }
    // Points into `instalado.apps`, which must stay unchanged until the instance has been removed.
    const auto app = std::find_if(instalado.apps.cbegin(), instalado.apps.cend(), esSuya);
    QString pregunta = tr("¿Eliminar %1 para siempre, con todo lo que contiene?").arg(nombre);
    if (app != instalado.apps.cend())
        pregunta += QLatin1Char(' ') + tr("Nadie podrá abrirlo ya en el cliente.");
    if (!PreguntaSiElimina(this, tr("Eliminar proyecto"),
                           pregunta + FraseHerederos(*sitio, {caja->GetIdentificador()})))
        return;
    // Nobody else edits it then, and what does not go after all is as it was.
    bool releida = false;
    // Remembered before the lock is taken, so that a failed removal gives back only a lock that
    // was taken here, not one the developer already held.
    const bool seEditaba = esta && caja->EstaBloqueada();
    if (!esta || !GetEstibador()->BloquearCaja(caja, true, releida) || (caja->IsModified() && !Guarda(caja)))
        return;
    unsigned short error = ErrorZatp::OK;
    // The instance goes before the project, so a failure here still leaves the project whole.
    // Local solutions have no instances and skip the call.
    if (app != instalado.apps.cend() && !RemotoAdminDelInstanciaApp(sitio->servidor, enganche, app->m_numero, &error)) {
        if (!seEditaba)
            GetEstibador()->DesbloquearCaja(caja);
        return;
    }
    // Copied because the box is closed before it is deleted, and EliminarCaja needs only the
    // identifier. Its windows go first, as they show objects of the box.
    const QString id = caja->GetIdentificador();
    CierraVentanasDe(caja);
    GetEstibador()->CerrarCaja(caja);
    // The box is closed by now; if the store does not delete it, opening the solution again brings
    // it back to the user.
    if (!GetEstibador()->EliminarCaja(sitio, id))
        AbreSolucion(sitio);
    m_inicio->Reinit();
}

void ZCMainWindowDevelop::EliminaSolucion(ZCSitio* sitio)
{
    const QString nombre = sitio->nombre;
    Instalado instalado;
    QList<ZCMapCaja*> cabeceras;
    GetEstibador()->PonAlDia(sitio);
    if (!instalado.Lee(*sitio) || !GetEstibador()->LoadDirSitio(sitio, cabeceras))
        return;
    QStringList ids, nombres;
    // Identifiers and names are copied out because the headers are freed right after, while the
    // question and the closing of boxes still need them.
    for (const ZCMapCaja* caja : qAsConst(cabeceras)) {
        ids += caja->GetIdentificador();
        nombres += caja->GetNombre();
    }
    qDeleteAll(cabeceras);
    // Stricter than for a single project: an installed application alone is enough to refuse.
    if (!instalado.datos.isEmpty() || !instalado.apps.isEmpty()) {
        SendMensajeError(
            tr("%1 no se elimina: está instalada en el servidor, con sus registros. «zadmin desinstala %1» "
               "la quita de allí, y los borra.")
                .arg(nombre));
        return;
    }
    // Evaluated in this order: the question, the unsaved changes, the closing. The first one that
    // fails or is declined ends the deletion with the solution still stored.
    if (!PreguntaSiElimina(this, tr("Eliminar solución"),
                           tr("¿Eliminar %1 para siempre, con todos sus proyectos?").arg(nombre) + QLatin1Char('\n') +
                               nombres.join(QLatin1Char('\n')) + FraseHerederos(*sitio, ids)) ||
        !GuardaModificadasDe(sitio) || !CierraSolucion(sitio))
        return;
    // CierraSolucion can leave such boxes in the store; they must not outlive the solution they
    // point to. Those already closed give null and are passed over.
    for (const QString& id : qAsConst(ids)) // those that another open solution inherits
        if (ZCMapCaja* caja = GetEstibador()->GetCaja(id); caja && caja->GetSitio() == sitio)
            GetEstibador()->CerrarCaja(caja);
    if (!GetEstibador()->EliminarSitio(sitio))
        AbreSolucion(sitio);
    m_inicio->Reinit();
}

void ZCMainWindowDevelop::MueveAHeredado()
{
    // Held in a variable because the chosen box can change while the dialog and the locks are
    // under way, and the move must keep to the one it began with.
    ZCMapCaja* caja = m_caja;
    if (!GetObjeto())
        return;
    // A path instead of a pointer, as the object may be made anew before the move. It names the
    // principal object, so choosing a part of it moves the whole.
    const CaminoObjeto camino(GetObjeto()->GetObjetoPrincipal());
    ZCMapCajaHerenciaDlg dialogo(caja, false, false, this);
    dialogo.setWindowTitle(tr("Mover %1").arg(camino.GetObjeto()->GetIdentificador().GetTexto()));
    // Both boxes change, the one that loses the object and the one that receives it, so both locks
    // are needed before going on.
    if (dialogo.exec() != QDialog::Accepted || !dialogo.GetCaja() || !Edita(caja) || !Edita(dialogo.GetCaja()))
        return;
    GetEstibador()->PonAlDia(caja->GetSitio()); // whoever uses it has to follow
    ZCMapObjeto* objeto = camino.GetObjeto();   // a lock may have brought another one
    if (!objeto || !SePuedeEditar(caja, true) || !SePuedeEditar(dialogo.GetCaja(), true))
        return;
    // Kind, identifier and window are noted now, since the old object cannot be asked after the
    // move.
    const EMITipoMapObjeto kind = objeto->GetTipo();
    const ZCIdentificadorPrimario antes = objeto->GetIdentificador();
    const bool tieneVentana = ZCMapObjetoEditView::GetVentana(objeto);
    dialogo.GetCaja()->SetCarpetaActual(nullptr); // nobody has chosen one there
    // The undo step is set up before the move and completed after it: with the new object and the
    // old identifier on success, or thrown away when nothing moved.
    auto* paso = new ZCUndoCommandProyecto(caja, ZCUndoCommandProyecto::cambioMover);
    ZCUndoStacker apila(GetUndoStack(), paso);
    ZCMapObjeto* nuevo = nullptr;
    {
        // The block ends the life of the deletion's announcement before the insertion is
        // announced, so the two do not overlap.
        const Anuncio anuncio = Anuncio::Borrado(objeto);
        nuevo = GetEstibador()->MoverMapObjeto(objeto, dialogo.GetCaja());
    }
    if (nuevo)
        paso->SetMOMovido(nuevo, antes);
    else
        apila.Descarta();
    if (!nuevo) {
        SendMensajeError(tr("%1 no cabe en %2, o allí hay otro que se llama igual.")
                             .arg(objeto->GetIdentificador().GetTexto(), dialogo.GetCaja()->GetNombre()));
        // The views have already heard of a deletion that did not take place, so they are made to
        // load the project again.
        UpdateAllViews(nullptr, NotificacionPreRecargaProyecto, caja);
        UpdateAllViews(nullptr, NotificacionRecargaProyecto, caja);
        return;
    }
    Anuncio::Insercion(nullptr, kind).SetNuevo(nuevo);
    if (tieneVentana)
        Abre(nuevo);
    // Windows that it had close a moment later, and others come forward.
    QMetaObject::invokeMethod(
        this, [this, movido = CaminoObjeto(nuevo)] { EligeObjeto(movido.GetObjeto()); }, Qt::QueuedConnection);
    // Chosen at once as well as in the queued call above, which runs when control is back in the
    // event loop and finds the object again by its path.
    EligeObjeto(nuevo);
}
