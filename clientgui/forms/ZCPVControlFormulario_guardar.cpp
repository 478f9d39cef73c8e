/*
 * Stores, deletes, cancels and closes the record of a form, and asks the user what has to be
 * decided on the way. Saving runs from accept through GuardaYSuelta: Guarda takes over rows and
 * controls, checks them and writes with DaDeAlta or Modifica, and Suelta then commits the
 * transaction of the lock. Opera leaves the outcome of a write in m_sinEscribir; OperaTodo joins
 * several writes, puts the records back if they fail and lets DiRechazo tell why. On closing,
 * PreguntaSiDeja asks first and hands what is to be done to RespuestasAlCerrar, so a later refusal
 * can still stop it.
 */
#include "basegui/editors/ZCTecleado.h"
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/forms/lookup/ZBoundFieldEdit.h"
#include "clientgui/runner/PreguntaSobreFicha.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/RespuestasAlCerrar.h"
#include "clientgui/runner/TransaccionVista.h"
#include "clientgui/runner/TurnoDeReloj.h"
#include "clientgui/session/ClienteRun.h"
#include "clientgui/session/DiarioTransaccion.h"
#include "clientgui/session/MotivoRechazo.h"
#include "clientgui/session/ZCMainSucursalRun.h"
#include "clientgui/session/records/TodoEnMemoria.h"
#include "clientgui/session/records/ValorTecleado.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Control.h"
#include "core/kinds/LoQueHace.h"
#include "core/kinds/Tabla.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/records/Mezcla.h"
#include "core/records/ZCFicha.h"
#include "core/values/ErroresZatp.h"
#include "core/values/FraseErrorZatp.h"
#include "core/values/Lectura.h"
#include "devgui/shell/AplicacionEnOrden.h"
#include "devgui/widgets/SelectAllText.h"

#include <QAbstractButton>
#include <QApplication>
#include <QFocusEvent>
#include <QScopedValueRollback>
#include <QTextEdit>

#include <algorithm>
#include <functional>

// Saving, deleting and leaving. What was typed stays in the form until the record is stored or the user gives it up.

/// It works on a record that is neither that of the form nor one that extends it.
static bool EsDeOtraFicha(ZCPVControl& vista, const ZCPVControlFormulario& formulario)
{
    // A view without a processor or without a record counts as part of the form, and is not asked
    // about.
    const ZCProcesador* procesador = vista.GetProcesadorInterno();
    return procesador && procesador->GetFicha() && !formulario.TienesLaFicha(procesador->GetFicha());
}

// Settles what is being edited in the views inside the form. With alCerrar they are asked and
// their answers collected; without it a grid accepts its row and another view must be able to
// close. It stops at the first refusal, and rows accepted before that stay accepted.
bool ZCPVControlFormulario::GuardaFilas(RespuestasAlCerrar* alCerrar)
{
    QList<QPointer<ZCPVControl>> vistas, preguntadas;
    for (ZCPVControl* vista : findChildren<ZCPVControl*>())
        vistas.append(vista); // while one is asked about, another one may go
    for (const QPointer<ZCPVControl>& vista : qAsConst(vistas)) {
        auto* rejilla = dynamic_cast<VistaDeRejilla*>(vista.data());
        // Other lists show forms of their own, and ask about them; so does whoever works on another record.
        if (!vista || !(rejilla ? rejilla->EstaEditando() : vista->EsTipoLista() || EsDeOtraFicha(*vista, *this)))
            continue;
        // Whoever is asked answers for the views in it.
        if (std::any_of(preguntadas.cbegin(), preguntadas.cend(),
                        [&](const auto& otra) { return otra && otra->isAncestorOf(vista); }))
            continue;
        // A clock that stores the form does so once nobody writes in its rows: it will strike again.
        if (rejilla && TurnoDeReloj::Vuelve())
            return false;
        // A grid that merely accepts its row does not speak for the views inside it, so it is left
        // out of this list and they get their own turn.
        if (alCerrar || !rejilla)
            preguntadas.append(vista);
        const bool bien = alCerrar  ? vista->PreguntaSiCierra(*alCerrar)
                          : rejilla ? rejilla->AceptaEdicion()
                                    : vista->PuedeCerrarse();
        if (!bien) {
            // The pointer is tested once more because the view may have been destroyed while it
            // was asked.
            if (vista && rejilla && !alCerrar)
                rejilla->DiQueFaltaEnFila();
            return false;
        }
    }
    return true;
}

// A subform passes the request outwards until it reaches the main form or one that is there for
// editing alone, since it is the form around it that stores the record.
bool ZCPVControlFormulario::doAltaModificacion()
{
    if (!m_soloEdicion && EsSubformulario())
        return static_cast<ZCPVControlFormulario*>(GetParentPVC())->doAltaModificacion();
    // Has to be read before Guarda, which gives a new record its dir.
    const bool nueva = !m_soloEdicion && GetFicha() && !GetDir();
    const bool bien = Guarda();
    if (bien) {
        // The record now exists although nobody has accepted the form, so cancelling must settle
        // whether it stays. The flag is kept through later saves until the form is accepted or the
        // record is let go.
        m_sinAceptar |= nueva;
        ReleePaginas();
        DiOtroCodigo();
    }
    return bien;
}

void ZCPVControlFormulario::DiOtroCodigo()
{
    // The text is taken out before it is sent, so it is told once even if the form is saved again
    // meanwhile.
    if (!m_otroCodigo.isEmpty())
        GetGestorMensajes()->Send(std::exchange(m_otroCodigo, {}), ZCGestorMensajes::Aviso);
}

void ZCPVControlFormulario::ReleePaginas()
{
    if (!m_modificada)
        return;
    const bool extendida = !m_extensiones.GetTodas().isEmpty();
    if (extendida)
        LeeExtensiones();
    // RenuevaPaginas stands first so that it runs in either case. The controls are filled once,
    // when it or the extensions have brought something new.
    if (RenuevaPaginas() || extendida)
        FichaToControles();
}

// Takes over what was typed and writes it, without committing the transaction of the lock. With
// muestra the caller is told to fill the controls itself, later; without it that is done here. An
// early return leaves muestra untouched, so it must come in as false.
bool ZCPVControlFormulario::Guarda(bool* muestra)
{
    // Nor does a clock take over half a word, or tell people that it is none.
    const QList<ZEditorMaestro*> enlaces = findChildren<ZEditorMaestro*>();
    if (TurnoDeReloj::Vuelve() &&
        (GetIlegible() || std::any_of(enlaces.cbegin(), enlaces.cend(), std::mem_fn(&ZEditorMaestro::EstaTecleando))))
        return false;
    if (!GuardaFilas())
        return false;
    AvisaEdicionPendiente();
    ControlesToFicha();
    VaciaLoDeDebajo();
    // Cleared before the checks, so that a save that stops at one of them does not leave the marks
    // of an earlier one.
    m_modificada = false;
    m_otroCodigo.clear();
    if (!DiIlegible() || !DiTocayas())
        return false;
    // A form without a record of its own to store ends here: its values have been taken over and
    // checked, and that is its success.
    if (m_soloEdicion || !GetFicha())
        return true;
    if (!DiSinElegir())
        return false;
    // What the form shows as stored may be lost, and what it does not, be there.
    if (!TransaccionVista::Aclara(*this))
        return false;
    // What was already written in the transaction of the lock counts as a change, so the form is
    // shown anew even if its own record needs no writing.
    m_modificada = m_bloqueo && m_bloqueo->GetEscritas();
    const bool bien = GetDir() ? Modifica() : DaDeAlta();
    // After a refusal it is kept, because the next try needs it in Modifica to calculate with the
    // stored record again.
    if (bien)
        m_calculado.Olvida();
    // It comes back with its code, and with what others have changed.
    const bool otra = m_modificada || !bien;
    if (muestra)
        *muestra = otra;
    else if (otra)
        FichaToControles();
    return bien;
}

const ControlDeFormulario* ZCPVControlFormulario::GetIlegible() const
{
    const ControlDeFormulario* ilegible = nullptr;
    for (const ControlDeFormulario& c : m_controles) {
        // isHidden, unlike isVisible, is false for a control on a tab that is not in front, so
        // such a control still counts. Those that are disabled or hidden on purpose could not be
        // corrected by the user and are passed over.
        if (!ilegible && c.widget && c.widget->isEnabled() && !c.widget->isHidden() && !c.GetMotivo().isEmpty())
            ilegible = &c;
    }
    RecorreFormularios([&ilegible](const ZCPVControlFormulario* hijo) {
        if (!ilegible)
            ilegible = hijo->GetIlegible();
    });
    return ilegible;
}

// Finds the first link that must not be empty and is. Controls that are read-only, disabled or
// hidden are left out, since the user could not choose anything in them.
const ControlDeFormulario* ZCPVControlFormulario::GetSinElegir() const
{
    for (const ControlDeFormulario& c : m_controles) {
        const auto* enlace = qobject_cast<const ZBoundFieldEdit*>(c.editor);
        if (enlace && c.widget->isEnabled() && !c.widget->isHidden() && !enlace->isReadOnly() && !enlace->IsValid() &&
            GetModoValidarEnlazadoControl(c.objeto) == veNoPermitiendoVacio)
            return &c;
    }
    const QList<ZCFicha*> extensiones = m_extensiones.GetPorEscribir();
    const ControlDeFormulario* falta = nullptr;
    RecorreFormularios([&](const ZCPVControlFormulario* hijo) {
        // A child form counts if it shows this record or an extension that is about to be written.
        // Forms of other records answer for themselves when GuardaFilas asks them.
        if (!falta && (hijo->GetFicha() == GetFicha() || extensiones.contains(hijo->GetFicha())))
            falta = hijo->GetSinElegir();
    });
    return falta;
}

bool ZCPVControlFormulario::DiSinElegir()
{
    const ControlDeFormulario* falta = GetSinElegir();
    if (!falta)
        return true;
    const QPointer<QWidget> editor(falta->editor);
    // The message names the field that the control shows, and falls back on the name of the
    // control if its contents are no field.
    const ZCMapObjeto* campo = GetCampoPunteroContenidoControl(falta->objeto, nullptr);
    GetGestorMensajes()->Send(
        tr("\"%1\" no puede quedar vacío: elija uno.").arg(campo ? campo->GetNombre() : falta->objeto->GetNombre()),
        ZCGestorMensajes::Aviso);
    PonFocoALaVista(editor);
    return false;
}

QList<QPointer<ZEditorMaestro>> ZCPVControlFormulario::GetEnlaces() const
{
    QList<QPointer<ZEditorMaestro>> editores; // a handler may close the form
    RecorreControles([&editores](const ControlDeFormulario& c) {
        if (auto* editor = qobject_cast<ZEditorMaestro*>(c.editor))
            editores.append(editor);
    });
    return editores;
}

bool ZCPVControlFormulario::DiTocayas()
{
    // Who types ahead does not look, and what follows is meant for elsewhere.
    if (TurnoDeReloj::Vuelve() || AplicacionEnOrden::HayMasTeclas())
        return true;
    const QList<QPointer<ZEditorMaestro>> enlaces = GetEnlaces();
    // The search stops at the first link that reports something, so the user is led to one editor
    // at a time.
    const auto sinLeer = std::find_if(enlaces.cbegin(), enlaces.cend(), std::mem_fn(&ZEditorMaestro::TomaSinLeer));
    if (sinLeer == enlaces.cend())
        return true;
    PonFocoALaVista(*sinLeer);
    // Moving the focus can run code that closes the form, so the editor is looked at again before
    // its reason is shown.
    if (*sinLeer)
        ZCTecleado::MuestraMotivo(*sinLeer);
    return false;
}

bool ZCPVControlFormulario::DiIlegible()
{
    // Declared before the links are searched, so that it covers the reads they make and can tell a
    // server that does not answer from a text that means nothing.
    const Lectura lectura;
    for (const QPointer<ZEditorMaestro>& enlace : GetEnlaces())
        if (enlace)
            enlace->BuscaSiFaltaba();
    const ControlDeFormulario* ilegible = GetIlegible();
    if (!ilegible)
        return true;
    const QPointer<QWidget> editor(ilegible->editor);
    // QTextEdit keeps its text in another property than the one-line editors, and reading it by
    // name serves both.
    const QString texto = editor->property(qobject_cast<QTextEdit*>(editor) ? "plainText" : "text").toString();
    if (!lectura.FaltaServidor()) // of which the session tells
        GetGestorMensajes()->Send(FraseIlegible(texto, GetNombreDeCampo(ilegible->objeto), ilegible->GetMotivo()),
                                  ZCGestorMensajes::Aviso);
    PonFocoALaVista(editor);
    if (editor) {
        ZCTecleado::MuestraMotivo(editor);
        selectAllText(editor); // what is typed next takes its place
    }
    return false;
}

// Does one write and leaves its title, reason and record in m_sinEscribir, after a success too.
// DiRechazo therefore speaks of the last write that was tried, and ficha must live until then.
bool ZCPVControlFormulario::Opera(ZCFicha& ficha, const QString& titulo, const EnTransaccion& escribe)
{
    TransaccionVista transaccion(*this);
    const bool habia = GetTransaccionEnCurso();
    const bool bien = transaccion.Haz(ficha, escribe);
    m_sinEscribir = {titulo, transaccion.GetFallo(), &ficha, false};
    // A transaction that was open before and is gone afterwards has taken the lock with it. The
    // lock is ended here, and sinBloqueo reminds DiRechazo to open another once the user has been
    // told.
    if (habia && !GetTransaccionEnCurso()) {
        m_sinEscribir.sinBloqueo = bool(m_bloqueo);
        m_bloqueo.Termina();
    }
    return bien;
}

// Gives the function with which m_extensiones and the form write one record. It holds a pointer to
// the form, so it must not be kept longer than that.
ExtensionesFicha::Escritor ZCPVControlFormulario::GetEscritor(ExtensionesFicha::Operacion operacion)
{
    return [this, operacion](ZCFicha& ficha, const QString& titulo, const EnTransaccion& escribe) {
        if (operacion == ExtensionesFicha::Baja)
            return Opera(ficha, titulo, escribe);
        // A record that is written forgets its masters, and with them the pages that show them.
        QList<ZCFicha*> pendientes;
        for (ZCFicha* extension : m_extensiones.GetPorEscribir(operacion)) {
            // The record being written is left out: it has to keep what the write gives it, and
            // putting back its earlier contents would undo that.
            if (extension != &ficha && extension->GetRegistro()->GetDir())
                pendientes.append(extension);
        }
        const FichasAntes escritas(pendientes);
        const QList<ZCFicha*> repetidas = GetRepetidas(ficha);
        if (!Opera(ficha, titulo, escribe))
            return false;
        escritas.Repon();
        // The records that GetRepetidas found before the write take over the changes, or they
        // would go on holding what was there before.
        for (ZCFicha* otra : repetidas)
            MezclaCambios(*otra->GetRegistro(), *ficha.GetRegistro());
        // An extension shares the code of the main record, which may just have been given by the
        // write, so it has to be passed on before the extensions are written.
        if (&ficha == GetFicha())
            ficha.LlevaExtensionesAlCodigo();
        return true;
    };
}

// Runs pasos as a whole: either the writes are committed and the memory of the tables confirmed,
// or the records of the form and its extensions go back to what they held and the user is told.
// The form must have a record. una chooses between the two ways of starting the transaction.
bool ZCPVControlFormulario::OperaTodo(const QString& transaccion, const std::function<bool()>& pasos, bool una)
{
    const QList<ZCFicha*> fichas = QList<ZCFicha*>{GetFicha()} + m_extensiones.GetTodas();
    QList<const ZCMapObjeto*> tablas;
    for (const ZCFicha* ficha : fichas)
        tablas.append(ficha->GetTabla());
    const FichasAntes anteriores(fichas);
    bool bien = false;
    {
        // Inside its own block so that the transaction, and after it this guard, end before the
        // records are put back. DiRechazo then reads from the server with neither of them in the
        // way.
        TodoEnMemoria enMemoria(tablas);
        TransaccionVista suya(*this);
        // If the transaction does not start, pasos has not run and there is nothing to put back.
        if (!(una ? suya.Empieza(transaccion) : suya.EmpiezaEntera(transaccion)))
            return false;
        bien = pasos();
        if (bien && suya.Confirma() != Confirmacion::Hecha) {
            // Here the single writes went well and the commit did not, so the reason is replaced
            // while the title and record of the last write stay.
            m_sinEscribir.motivo = suya.GetFallo();
            bien = false;
        }
        if (bien)
            enMemoria.Confirma();
    }
    if (!bien) {
        ReponFichas(anteriores);
        DiRechazo();
    }
    return bien;
}

void ZCPVControlFormulario::ReponFichas(const FichasAntes& anteriores)
{
    // Comes before the loop so that EsNueva judges the records as they were before the attempt,
    // and not by a dir they got in it.
    anteriores.Repon();
    // Of those that were new nobody knows any longer that they are being filled in: they begin once more.
    for (ZCFicha* extension : m_extensiones.GetTodas())
        if (ExtensionesFicha::EsNueva(*extension))
            m_extensiones.DaPorNueva(*extension);
    // Once more, because DaPorNueva has changed the records it was given, and what the user typed
    // in them must survive the refusal.
    anteriores.Repon();
}

// Writes the main record and its extensions in one go. m_extensiones settles the order and calls
// back for the main record at the point where its turn comes.
bool ZCPVControlFormulario::EscribeConExtensiones(ExtensionesFicha::Operacion operacion, const QString& error)
{
    const auto guarda = GetEscritor(operacion);
    ZCFicha& ficha = *GetFicha();
    return m_extensiones.Escribe(operacion, guarda, [&] {
        const bool nueva = !GetDir();
        const QList<ZCFicha*> siguen = m_extensiones.GetPorEscribir(operacion);
        const bool extendida = std::any_of(siguen.cbegin(), siguen.cend(), [](const ZCFicha* extension) {
            return GetTipoTabla(extension->GetTabla()) == ttExtension; // which has its code
        });
        // True without writing means that the main record needs none. A new one that is empty is
        // skipped unless an extension of type ttExtension waits for its code, and an existing one
        // is skipped if it has not changed.
        if (nueva ? ficha.GetRegistro()->IsEmpty() && !extendida : !HaCambiadoFicha())
            return true;
        return guarda(ficha, error,
                      [&](unsigned int trn) { return nueva ? ficha.Agregar(trn) : ficha.Modificar(trn); });
    });
}

// Before a new row of a list can be stored, the new record that owns the list must be. A second
// record is linked to the owner, which stores it, and what it receives is merged into the row.
// Without a list around the form or a new owner there is nothing to do.
bool ZCPVControlFormulario::GuardaDuena()
{
    ZCFicha& ficha = *GetFicha();
    if (!GetParentPVC() || !GetParentPVC()->EsTipoLista() || !GetDuenaNueva(ficha, false))
        return true;
    const std::unique_ptr<ZCProcesadorFicha> otro(m_procesador->CrearProcesadorFicha(ficha.GetTabla()->GetFullID()));
    ZCFicha& enlazada = *otro->GetFicha();
    enlazada.InitContenidos();
    bool bien = false;
    {
        // While this is set HayPorGuardar answers no for this form, which would otherwise be asked
        // about although it is being stored right now.
        const QScopedValueRollback<bool> marca(m_guardaDuena, true);
        bien = InducirMaestrosTo(&enlazada, false);
    }
    if (!bien)
        return false;
    ZCRegistro& registro = *ficha.GetRegistro();
    const QByteArray leida = registro.GetOldBuffer();
    // For the merge, the old contents are those with which the form opened, so what was typed
    // since then is told apart from what the link brings. The old buffer that was there is put
    // back straight afterwards, since later writes compare with it.
    registro.SetBufferOnlyVie(m_alAbrir->GetBuffer());
    MezclaCambios(registro, *enlazada.GetRegistro());
    registro.SetBufferOnlyVie(leida);
    ficha.CheckAllFichasMaestros();
    return true;
}

bool ZCPVControlFormulario::SeHaDejadoLaDuena()
{
    const ZCPVControl* lista = GetParentPVC();
    // The owner matters here when it is a form in which the user has just given up his changes:
    // Deja sets m_dejada for as long as the answers are being carried out.
    auto* duena = !GetDir() && lista && lista->EsTipoLista()
                      ? qobject_cast<ZCPVControlFormulario*>(GetDuenaNueva(*GetFicha(), false))
                      : nullptr;
    return duena && duena->GetFormularioPrincipal()->m_dejada;
}

bool ZCPVControlFormulario::DaDeAlta()
{
    const QString tabla = GetNombreTablaFicha();
    ZCFicha& ficha = *GetFicha();
    // An empty record may still be added for the sake of its extensions, so it is refused when
    // none of them is waiting to be written.
    if (ficha.GetRegistro()->IsEmpty() && m_extensiones.GetPorEscribir().isEmpty()) {
        GetGestorMensajes()->Send(tr("La ficha de %1 está vacía.\n\nRellene algún campo..").arg(tabla),
                                  ZCGestorMensajes::Aviso);
        return false;
    }
    if (!GuardaDuena())
        return false;
    const auto codigo = [](const ZCRegistro& registro) {
        QString suyo;
        registro.GetCampoCodigo(suyo);
        return suyo;
    };
    const QString pedido = codigo(*ficha.GetRegistro());
    // The user typed a code if it is not empty and differs from the one the form opened with.
    // Opened with 57, changed to 60 and stored as 61, he is told; opened with 57, left alone and
    // stored as 58, he is not.
    const bool tecleado = !pedido.isEmpty() && m_alAbrir && pedido != codigo(*m_alAbrir);
    const bool bien = OperaTodo(tr("Alta ficha %1").arg(tabla), [&] {
        return EscribeConExtensiones(ExtensionesFicha::Alta, tr("Error al dar alta de ficha de: %1").arg(tabla));
    });
    if (bien) {
        // From now on the stored record is what later typing is compared with, so a form just
        // saved does not count as typed in.
        m_alAbrir = std::make_unique<ZCRegistro>(*ficha.GetRegistro());
        m_modificada = true;
        if (GetParentPVC() && GetParentPVC()->EsTipoLista())
            AnotaAnadida(ficha.GetTabla(), GetDir());
        const QString dado = codigo(*ficha.GetRegistro());
        if (tecleado && dado != pedido) // that is taken, and its table gives the next one
            m_otroCodigo = tr("La ficha de %1 se ha guardado con el código %2, y no con %3.").arg(tabla, dado, pedido);
    }
    return bien;
}

// Chooses how to write an existing record. Unchanged and without extensions it is a success with
// no write; alone and outside a transaction it is written directly; otherwise OperaTodo joins the
// steps.
bool ZCPVControlFormulario::Modifica()
{
    const QString tabla = GetNombreTablaFicha();
    const QString error = tr("Error al modificar ficha de: %1").arg(tabla);
    ZCFicha& ficha = *GetFicha();
    const bool conExtensiones = !m_extensiones.GetPorEscribir().isEmpty();
    if (!HaCambiadoFicha() && !conExtensiones)
        return true;
    // Extensions must not be written for a main record that somebody has deleted meanwhile.
    if (conExtensiones && !SigueEstando())
        return false;
    m_modificada = true;
    // With a lock nobody else has changed the record, so there is no need to calculate again with
    // what is stored now.
    const bool calcula = !m_bloqueo && m_calculado.HayAvisos();
    if (!GetTransaccionEnCurso() && !conExtensiones && !calcula) {
        auto* procesador = static_cast<ZCProcesadorFicha*>(m_procesador);
        const bool bien = GetEscritor(ExtensionesFicha::Modificacion)(
            ficha, error, [procesador](unsigned int) { return procesador->ModificarFichaNoAsegurada(); });
        // This path does not pass through OperaTodo, so the refusal has to be told from here.
        if (!bien)
            DiRechazo();
        return bien;
    }
    // The stored record is read and merged first, in the same transaction as the write, so the
    // lock taken by that read still holds when the write comes.
    const auto pasos = [&] {
        return (!calcula || CalculaConLoGuardado(error)) &&
               EscribeConExtensiones(ExtensionesFicha::Modificacion, error);
    };
    // The last argument is true when the record goes alone into a transaction that is already
    // running. Extensions or a calculation make several steps of it, which must stand or fall
    // together.
    return OperaTodo(tr("Modificación ficha %1").arg(tabla), pasos, !conExtensiones && !calcula);
}

// Reads the record as it is stored now, locked and into a second object, and merges that into the
// one of the form. What the form holds is not touched if the read fails.
bool ZCPVControlFormulario::CalculaConLoGuardado(const QString& error)
{
    ZCFicha& ficha = *GetFicha();
    const std::unique_ptr<ZCProcesadorFicha> otro(m_procesador->CrearProcesadorFicha(&ficha));
    ZCFicha& ahora = *otro->GetFicha();
    const bool bien = Opera(ahora, error, [&](unsigned int trn) { return ahora.LockLeer(GetDir(), trn); });
    // Opera has noted the second record, which is destroyed on return, so DiRechazo must be
    // pointed to the one of the form.
    m_sinEscribir.ficha = &ficha;
    if (bien)
        AlMezclar([&] { MezclaAlEscribir(*ficha.GetRegistro(), *ahora.GetRegistro()); });
    return bien;
}

bool ZCPVControlFormulario::SigueEstando()
{
    if (m_bloqueo) // nobody else can have deleted it
        return true;
    const std::unique_ptr<ZCProcesadorFicha> ahora(m_procesador->CrearProcesadorFicha(GetFicha()));
    const Lectura lectura;
    // A read that fails proves that the record is gone if the reading was complete. When the
    // server did not answer, it is taken to exist and the write itself will tell.
    if (ahora->GetFicha()->Leer(GetDir()) || !lectura.Completa())
        return true;
    GetGestorMensajes()->Send(tr("La ficha de %1 ya no existe.").arg(GetNombreTablaFicha()), ZCGestorMensajes::Aviso);
    return false;
}

/// Another view of the same window has stored the record as it is now.
static bool SeHaGuardadoAlLado(ZCPVControl& formulario, const ZCRegistro& registro)
{
    const QWidgetList todas = QApplication::allWidgets();
    return std::any_of(todas.cbegin(), todas.cend(), [&](QWidget* una) {
        auto* otro = qobject_cast<ZCPVControlFormulario*>(una);
        const bool alLado =
            otro && otro != &formulario && otro->GetPVControlPrincipal() == formulario.GetPVControlPrincipal();
        const ZCFicha* ficha = alLado && !otro->EsSubformulario() ? otro->GetFicha() : nullptr;
        // Equal old buffers mean that both forms start from the same stored contents, which is how
        // a save made in the other one is recognised.
        return ficha && ficha->GetTabla() == registro.GetTabla() && otro->GetDir() == registro.GetDir() &&
               ficha->GetRegistro()->GetOldBuffer() == registro.GetOldBuffer();
    });
}

// Tells the user why the last write failed and leaves the form ready for another try: it may turn
// an added extension into a changed one, or a lost one into a new one, then reopens the lock and
// puts the focus in the first field concerned.
void ZCPVControlFormulario::DiRechazo()
{
    // Taken out at once, so a refusal is told one time and a second call finds no record and
    // returns.
    const SinEscribir escritura = std::exchange(m_sinEscribir, {});
    if (!escritura.ficha)
        return;
    Fallo fallo = escritura.motivo;
    ZCFicha& ficha = *escritura.ficha;
    std::unique_ptr<ZCProcesadorFicha> ahora;
    // Two have written the first record of an extension: there is one for both.
    const bool yaHay = fallo.codigo == ErrorZatp::errorCodigoYaExiste && !ficha.GetRegistro()->GetDir() &&
                       GetTipoTabla(ficha.GetTabla()) == ttExtension;
    const bool puedeFaltar =
        fallo.codigo == ErrorZatp::errorFichaInexistente && &ficha != GetFicha() && ficha.GetRegistro()->GetDir();
    if (yaHay || puedeFaltar)
        ahora.reset(m_procesador->CrearProcesadorFicha(&ficha));
    auto* otra = ahora ? qobject_cast<ZCClientFicha*>(ahora->GetFicha()) : nullptr;
    const Lectura lectura;
    // An extension that somebody else added is looked up by the code it shares with the main
    // record, as its dir is not known here. One that may have been deleted is looked up by its own
    // dir.
    const bool leida =
        otra && (yaHay ? ExtensionesFicha::PonCodigo(*GetFicha(), *otra) && otra->BuscaLeeCodigo(nullptr, clIgual)
                       : otra->Leer(ficha.GetRegistro()->GetDir()));
    const bool falta = puedeFaltar && !leida && lectura.Completa();
    const bool yaExiste = yaHay && leida && !ExtensionesFicha::SeHaEscrito(ficha); // and nothing is lost
    // With the dir of the stored extension the next save changes that record instead of adding a
    // second one. From here on it is treated as two people changing the same fields.
    if (yaHay && leida) {
        ficha.GetRegistro()->SetDir(otra->GetDir());
        fallo = FalloDe(ErrorZatp::errorFichaColisionCampo);
    }
    Rechazo rechazo;
    const auto busca = [&] { rechazo = MotivoParaInsistir(fallo, ficha); };
    if (fallo.codigo == ErrorZatp::errorFichaColisionCampo && &ficha == GetFicha())
        AlMezclar(busca);
    else
        busca();
    // The usual words speak of a change from elsewhere. If it was made in another pane of the same
    // window, that phrase is replaced and the rest of the message stays.
    if (fallo.codigo == ErrorZatp::errorFichaColisionCampo &&
        (DiarioTransaccion::EscritaAlLado(ficha) || SeHaGuardadoAlLado(*this, *ficha.GetRegistro())))
        rechazo.frase.replace(GetFraseErrorZatp(fallo.codigo), tr("Ha cambiado la misma ficha en otro panel."));
    if (yaExiste)
        rechazo.frase = tr("Ya existe en %1").arg(ficha.GetTabla()->GetNombre());
    if (falta) { // it is told once, and the rest can be stored
        m_extensiones.DaPorNueva(ficha);
        populateMenuTablasExtension();
        EnDisabledSubFormulariosTablasExtension();
    }
    if (!rechazo.frase.isEmpty())
        GetGestorMensajes()->Send(escritura.titulo + "\n\n" + rechazo.frase, ZCGestorMensajes::Aviso);
    // Opera ended the lock when its transaction broke off, so the form would otherwise go on
    // without one.
    if (escritura.sinBloqueo)
        OpenBloqueoDuro();
    if (!rechazo.campos.isEmpty())
        PonFocoEnCampo(rechazo.campos.first());
}

// Puts the focus in the first control that may be edited and whose contents are this field, its
// own controls before those of the child forms. False means that no control offers it.
bool ZCPVControlFormulario::PonFocoEnCampo(const ZCIdentificadorPrimario& campo)
{
    for (const ControlDeFormulario& c : m_controles) {
        const ZCFormula& contenido = GetFormulaContenidoControl(c.objeto);
        if (c.widget && PuedeEditarCampoOrVariableControl(c.objeto) && contenido.GetTipo() == ZCFormula::campo &&
            contenido.GetCampos().contains(campo)) {
            PonFocoALaVista(c.editor);
            return true;
        }
    }
    bool puesto = false;
    // Once one form has taken the focus the others are skipped, so it is not moved again.
    RecorreFormularios([&](ZCPVControlFormulario* hijo) { puesto = puesto || hijo->PonFocoEnCampo(campo); });
    return puesto;
}

// Saves, and commits the transaction of the lock if that went well. With cierra the lock ends for
// good; without it the form stays open, and the locks of the forms inside it that ended on the way
// are opened again.
bool ZCPVControlFormulario::GuardaYSuelta(bool cierra)
{
    // Forms of other records that stay in it are stored, and end their locks, as if they were closed.
    QList<QPointer<ZCPVControlFormulario>> bloqueados;
    for (ZCPVControlFormulario* dentro : findChildren<ZCPVControlFormulario*>())
        if (!cierra && dentro->m_bloqueo)
            bloqueados.append(dentro);
    if (!m_soloEdicion && m_bloqueo && !cierra)
        m_bloqueo->PreparaSiguiente();
    // Others wait for what has been written until it is committed. The controls ask for more.
    bool muestra = false;
    // Suelta is not reached after a failed save, so a refused record is not followed by a commit.
    // The controls are filled in either case, since a refusal may have changed the record too.
    const bool bien = Guarda(&muestra) && Suelta(cierra);
    if (muestra)
        FichaToControles();
    for (const QPointer<ZCPVControlFormulario>& dentro : qAsConst(bloqueados)) {
        // The second test is needed because opening the lock may close the form inside.
        if (dentro && !dentro->m_bloqueo && dentro->OpenBloqueoDuro() && dentro)
            dentro->FichaToControles();
    }
    if (bien)
        DiOtroCodigo();
    return bien;
}

// Commits what was written under the lock. If the form stays, the records that were locked in it
// and in its views are noted first and locked again afterwards, as a commit ends their locks. With
// cierra the lists stay empty and the lock is ended.
bool ZCPVControlFormulario::Suelta(bool cierra)
{
    // The transaction of the lock ends before anybody hears that the record is stored.
    if (!m_soloEdicion && m_bloqueo) {
        QList<QPointer<ZCPVControl>> vistas;
        QList<QPointer<ZCFicha>> bloqueadas;
        if (!cierra) {
            vistas.append(this);
            for (ZCPVControl* dentro : findChildren<ZCPVControl*>())
                vistas.append(dentro);
        }
        for (ZCPVControl* vista : qAsConst(vistas))
            if (auto* deFicha = dynamic_cast<VistaDeFicha*>(vista))
                bloqueadas += deFicha->GetBloqueadas();
        // What is not committed stays in it, for the next time.
        if (m_bloqueo->Confirma(bloqueadas) != Confirmacion::Hecha) {
            // No single write has failed here, so what DiRechazo needs is filled in by hand.
            m_sinEscribir = {tr("Error al modificar ficha de: %1").arg(GetNombreTablaFicha()), m_bloqueo->GetFallo(),
                             GetFicha(), false};
            DiRechazo();
            return false;
        }
        if (cierra)
            TerminaBloqueo();
        for (const QPointer<ZCPVControl>& vista : qAsConst(vistas)) {
            auto* deFicha = dynamic_cast<VistaDeFicha*>(vista.data());
            if (deFicha && !deFicha->GetBloqueadas().isEmpty())
                deFicha->BloqueaOtraVez(bloqueadas);
        }
    }
    // The record now counts as accepted: cancelling later must neither offer to delete it nor
    // remove what was added to it.
    m_sinAceptar = false;
    m_anadidas.clear();
    if (!cierra)
        ReleePaginas();
    return true;
}

bool ZCPVControlFormulario::Acepta(bool cierra)
{
    return cierra ? GuardaYSuelta(true) && DiAceptado(true) : AceptaSinCerrar(false);
}

// Accepts and leaves the form open. With otraVez it is the retry after the server was away: the
// writing has been done already, so the commit alone is tried again.
bool ZCPVControlFormulario::AceptaSinCerrar(bool otraVez)
{
    const Lectura lectura;
    // A retry that is still waiting is dropped, because this attempt takes its place.
    if (m_bloqueo)
        m_bloqueo->ConfirmaLuego({});
    bool bien = false;
    {
        const DiarioTransaccion::AceptaFormulario acepta;
        Puerta([&] { bien = otraVez ? Suelta(false) : GuardaYSuelta(false); });
    }
    // Other refusals have been told on the way. What follows is for a server that does not answer.
    if (bien || !lectura.FaltaServidor())
        return bien && DiAceptado(false);
    const bool luego = m_bloqueo && m_bloqueo->ConfirmaLuego([this] { AceptaSinCerrar(true); });
    // The retry itself stays silent, or the same message would come up with each attempt.
    if (!otraVez)
        GetGestorMensajes()->Send(luego ? tr("El servidor no contesta. Lo que ya ha añadido aquí se guardará en cuanto "
                                             "vuelva: no hace falta repetirlo.")
                                        : tr("No se ha podido guardar. Lo que ha escrito sigue en la pantalla."),
                                  ZCGestorMensajes::Aviso);
    return false;
}

bool ZCPVControlFormulario::DiAceptado(bool cierra)
{
    m_sinCerrar = !cierra;
    // Read before the signals, because whoever hears the first one may put another record in the
    // form.
    const zdir dir = GetDir();
    emit aceptado();
    emit signalAceptado(dir);
    return true;
}

void ZCPVControlFormulario::accept()
{
    // Comprueba is running the handler of a button to learn whether it would accept. That it does
    // is noted, and nothing is stored yet.
    if (GetFormularioPrincipal()->m_comprobando) {
        GetFormularioPrincipal()->m_aceptaria = true;
        return;
    }
    if (!m_soloEdicion && EsSubformulario())
        GetParentPVC()->accept();
    else if (DejaElCampo())
        Puerta([this] { Acepta(true); });
}

void ZCPVControlFormulario::acceptNoClose()
{
    if (!m_soloEdicion && EsSubformulario())
        GetParentPVC()->acceptNoClose();
    else if (DejaElCampo())
        Puerta([this] { Acepta(false); });
}

void ZCPVControlFormulario::cancel()
{
    // Who thinks better of it has his lock still.
    RespuestasAlCerrar respuestas;
    // The question about a new record comes first but is not acted on until Cumple. If the user
    // then refuses to lose what was written, the record is still there and the form stays open.
    if (DejaNueva(respuestas, true) && DejaLoEscrito() && respuestas.Cumple())
        emit cancelado();
}

/// What was accepted in the transaction of the lock, such as a payment, does not go with the form unless he says so.
bool ZCPVControlFormulario::DejaLoEscrito()
{
    if (m_soloEdicion || !m_bloqueo || !m_bloqueo->GetEscritas())
        return true;
    bool guardado = false;
    // Committing is tried before asking, so the question about losing it comes up when that has
    // failed.
    Puerta([&] { guardado = m_bloqueo->Confirma() == Confirmacion::Hecha; });
    if (!guardado && !PreguntaSiCancela())
        return false;
    m_bloqueo.Termina();
    return true;
}

void ZCPVControlFormulario::AnotaAnadida(const ZCMapObjeto* tabla, zdir n)
{
    // Noted while the new record is not accepted, in the order of adding, so that EliminaNueva can
    // remove these records together with it.
    if (m_sinAceptar)
        m_anadidas.append({tabla, n});
    ZCPVControl::AnotaAnadida(tabla, n);
}

// Settles what becomes of a new record that was stored but not accepted. queda says whether it
// outlives the form; if it does not, there is nothing to ask. False means that the user wants to
// stay.
bool ZCPVControlFormulario::DejaNueva(RespuestasAlCerrar& respuestas, bool queda)
{
    if (!m_sinAceptar)
        return true;
    auto respuesta = QMessageBox::No;
    if (queda && GetDir())
        respuesta = PreguntaSobreFicha(*this, GetFicha(),
                                       tr("La ficha nueva de %1 ya existe, porque se le ha añadido algo. ¿Eliminarla "
                                          "con todo lo que se le ha añadido?"),
                                       QMessageBox::Yes | QMessageBox::No | QMessageBox::Cancel, QMessageBox::No);
    if (respuesta == QMessageBox::Cancel)
        return false;
    // The answer is handed over and not carried out, since another view may still refuse to close.
    respuestas.Suelta([this, queda, elimina = respuesta == QMessageBox::Yes] { SueltaNueva(elimina, queda); });
    return true;
}

void ZCPVControlFormulario::SueltaNueva(bool elimina, bool queda)
{
    m_sinAceptar = false;
    const zdir dir = GetDir();
    // If the deletion fails the method goes on, and the record is reported as stored like one that
    // the user chose to keep.
    if (elimina && dir && EliminaNueva())
        return;
    m_anadidas.clear();
    if (queda && dir)
        emit signalGuardadaAlPasar(dir, true);
}

bool ZCPVControlFormulario::EliminaNueva()
{
    const zdir dir = GetDir();
    bool eliminada = false;
    Puerta([&] {
        // The list is emptied as it is passed on, so nothing that happens during the deletion can
        // add to the one being walked.
        eliminada = Elimina(std::exchange(m_anadidas, {}));
        if (eliminada)
            EmpiezaNueva(*GetFicha()); // or it would be added again
    });
    if (!eliminada)
        return false;
    // The empty record is the new starting point, so the form does not count as typed in after the
    // deletion.
    m_alAbrir = std::make_unique<ZCRegistro>(*GetFicha()->GetRegistro());
    emit signalEliminado(dir);
    return true;
}

// Gives up the changes without asking. If ending the lock takes away what was written, the new
// record is merely forgotten. If not, it is deleted, but without a lock that is done just when the
// form works in the transaction of an outer one.
void ZCPVControlFormulario::undo()
{
    const bool seVa = m_bloqueo && m_bloqueo->SeLlevaLoEscrito();
    // Without a lock somebody may have stored it on purpose.
    if (m_sinAceptar)
        SueltaNueva(!seVa && (m_bloqueo || TrabajaEnLaDeFuera()), !seVa);
    m_bloqueo.Termina();
    emit cancelado();
}

bool ZCPVControlFormulario::Elimina(const QList<QPair<const ZCMapObjeto*, zdir>>& antes)
{
    const QString tabla = GetNombreTablaFicha();
    const zdir dir = GetDir();
    ZCFicha& ficha = *GetFicha();
    QList<const ZCMapObjeto*> tablas;
    for (const auto& una : antes)
        tablas.append(una.first);
    TodoEnMemoria enMemoria(tablas);
    std::unique_ptr<ZCProcesadorFicha> otra; // what refuses is asked why afterwards
    const bool bien = OperaTodo(tr("Elimina ficha %1").arg(tabla), [&] {
        // Walked backwards, so that what was added last goes first: a payment added after a line
        // is removed before that line, and nothing is deleted while a later one may still hang
        // from it.
        for (int i = antes.size() - 1; i >= 0; --i) {
            otra.reset(m_procesador->CrearProcesadorFicha(antes.at(i).first->GetFullID()));
            ZCFicha& suya = *otra->GetFicha();
            const zdir n = antes.at(i).second;
            // Some may be gone already.
            if (suya.Leer(n) && !Opera(suya, tr("Error al eliminar ficha de: %1").arg(suya.GetTabla()->GetNombre()),
                                       [&](unsigned int trn) { return suya.LockLeer(n, trn) && suya.Eliminar(trn); }))
                return false;
        }
        return m_extensiones.Elimina(GetEscritor(ExtensionesFicha::Baja), [&] {
            return Opera(ficha, tr("Error al eliminar ficha de: %1").arg(tabla), [&](unsigned int trn) {
                // Under a lock the record is held already. Without one it is read and locked in
                // this transaction first, and a failure of that stops the deletion.
                return (m_bloqueo || ficha.LockLeer(dir, trn)) && ficha.Eliminar(trn);
            });
        });
    });
    if (bien)
        enMemoria.Confirma();
    return bien;
}

// Gives the form around this one if its record has a pointer to the table shown here, which makes
// this record an extension of it. In other cases, also for the main form, it is null.
ZCPVControlFormulario* ZCPVControlFormulario::GetExtendido() const
{
    auto* fuera = !m_soloEdicion && GetFicha() && EsSubformulario()
                      ? static_cast<ZCPVControlFormulario*>(GetParentPVC())
                      : nullptr;
    return fuera && !fuera->GetFicha()
                         ->GetIdCampoPunteroParaTablaExtension(GetFicha()->GetTabla()->GetFullID())
                         .IsEmpty()
               ? fuera
               : nullptr;
}

// A subform depends on the forms around it. If it shows an extension, that must be stored as well
// and be one that PuedeTeclearse admits.
bool ZCPVControlFormulario::PuedeEliminar()
{
    if (m_soloEdicion || !EsSubformulario())
        return !m_soloEdicion;
    return static_cast<ZCPVControlFormulario*>(GetParentPVC())->PuedeEliminar() &&
           (!GetExtendido() || (GetDir() && GetFormularioPrincipal()->m_extensiones.PuedeTeclearse(*GetFicha())));
}

void ZCPVControlFormulario::eliminate()
{
    if (ZCPVControlFormulario* extendido = GetExtendido()) {
        // Kept beforehand, as EliminaExtension empties the record and the signal has to name the
        // one that went.
        const zdir suya = GetDir();
        bool bien = false;
        Puerta([&] { bien = extendido->EliminaExtension(*GetFicha()); });
        if (bien) {
            emit eliminado();
            emit signalEliminado(suya);
        }
        return;
    }
    // What goes is the record of the form around it, which may not be the one that is seen here.
    if (!m_soloEdicion && EsSubformulario()) {
        auto* fuera = static_cast<ZCPVControlFormulario*>(GetParentPVC());
        // With the same record the user has seen what he is deleting. If it is another one, the
        // outer form asks first with its name.
        if (fuera->GetFicha() == GetFicha())
            fuera->eliminate();
        else
            fuera->eliminateConfirm();
        return;
    }
    const zdir dir = GetDir();
    if (!m_soloEdicion && dir) {
        bool bien = false;
        Puerta([&] {
            // What the server has lost of it does not come back only to be deleted.
            const bool perdida = m_bloqueo && m_bloqueo->EstaPerdida();
            if (perdida)
                m_bloqueo.Termina();
            const std::unique_ptr<ZCProcesadorFicha> ahora(perdida ? m_procesador->CrearProcesadorFicha(GetFicha())
                                                                   : nullptr);
            const Lectura lectura;
            const bool yaNoEsta = ahora && !ahora->GetFicha()->Leer(dir) && lectura.Completa();
            if (yaNoEsta)
                GetFicha()->GetRegistro()->SetDir(0); // nobody looks for it any more
            bien = yaNoEsta || Elimina();
        });
        if (!bien)
            return;
        m_eliminada = true;
        m_alAbrir = std::make_unique<ZCRegistro>(*GetFicha()->GetRegistro()); // nobody has typed it
        emit eliminado();
        emit signalEliminado(dir);
    } else {
        // There is no stored record to delete, so the form just hands over its values and ends as
        // accepted.
        ControlesToFicha();
    }
    emit aceptado();
}

// guarda makes it a question about saving, with Cancel as a third way and Yes proposed. The others
// are about losing something, and propose No.
QMessageBox::StandardButton ZCPVControlFormulario::Pregunta(const QString& texto, bool guarda)
{
    QMessageBox::StandardButtons botones = QMessageBox::Yes | QMessageBox::No;
    botones.setFlag(QMessageBox::Cancel, guarda);
    return PreguntaSobreFicha(*this, GetFicha(), texto, botones, guarda ? QMessageBox::Yes : QMessageBox::No);
}

bool ZCPVControlFormulario::PreguntaSiCancela()
{
    return Pregunta(tr("La ficha de %1 ha cambiado. ¿Está seguro de cancelarla?"), false) == QMessageBox::Yes;
}

QString ZCPVControlFormulario::GetPreguntaGuardar() const
{
    return GetDir() ? tr("La ficha de %1 ha cambiado. ¿Guardar los cambios?") : tr("¿Confirma alta de %1?");
}

bool ZCPVControlFormulario::acceptConfirm()
{
    // If nothing was typed it accepts without a question. The result says that accepting was
    // chosen, not that the record has been stored.
    const auto respuesta = SeHaTecleado() ? Pregunta(GetPreguntaGuardar(), true) : QMessageBox::Yes;
    if (respuesta == QMessageBox::Yes)
        accept();
    else if (respuesta == QMessageBox::No)
        cancel();
    return respuesta == QMessageBox::Yes;
}

/// Whether somebody has typed in a row of its grids, or in another record's form, that is not stored yet.
static bool HayOtraEscrita(const ZCPVControl& formulario)
{
    const auto vistas = formulario.findChildren<ZCPVControl*>();
    return std::any_of(vistas.cbegin(), vistas.cend(), [](ZCPVControl* vista) {
        const auto* rejilla = dynamic_cast<VistaDeRejilla*>(vista);
        auto* otro = qobject_cast<ZCPVControlFormulario*>(vista);
        return (rejilla && rejilla->HaCambiadoFila()) || (otro && otro->SeHaTecleado());
    });
}

bool ZCPVControlFormulario::cancelConfirm()
{
    if ((SeHaTecleado() || HayOtraEscrita(*this)) && !PreguntaSiCancela())
        return false;
    cancel();
    return true;
}

bool ZCPVControlFormulario::eliminateConfirm()
{
    // An extension asks for itself because it can be deleted alone. Another subform leaves the
    // question to the form around it.
    if (!m_soloEdicion && EsSubformulario() && !GetExtendido())
        return static_cast<ZCPVControlFormulario*>(GetParentPVC())->eliminateConfirm();
    if (Pregunta(tr("¿Eliminar %1?"), false) != QMessageBox::Yes)
        return false;
    eliminate();
    return true;
}

// Counts what would be lost with the running transaction, without the operations that the lock
// reports through GetDelRun. Without a transaction it is 0.
unsigned int ZCPVControlFormulario::GetOperaciones()
{
    const unsigned int trn = GetTransaccionEnCurso();
    if (!trn)
        return 0;
    // It will be written again, or never.
    if (m_bloqueo && (m_bloqueo->EstaPerdida() || ClienteRun::HayQueReabrir()))
        return unsigned(m_bloqueo->GetEscritas());
    const Lectura lectura;
    const unsigned int operaciones =
        ProcesadorClient_GetSucursal(m_procesador)->GetNumeroDataOperacionesTransaccion(trn);
    // If the server cannot be asked but something was written, the answer is at least 1, so that
    // the user is still warned.
    if (lectura.FaltaServidor() && m_bloqueo && m_bloqueo->HayEscrito())
        return unsigned(qMax(1, m_bloqueo->GetEscritas()));
    // qMin keeps the unsigned subtraction from wrapping round: 3 operations less 1 give 2, and 1
    // less 2 gives 0.
    return operaciones - qMin(operaciones, m_bloqueo ? m_bloqueo->GetDelRun() : 0);
}

// Builds the question from what applies: a line about the changed record, a line with the number
// of operations, a blank line and the question. If neither of the first two applies, the question
// stands alone.
void ZCPVControlFormulario::undoConfirm()
{
    QString texto;
    if (GetDir() ? HaCambiadoFicha() : SeHaTecleado())
        texto = tr("La ficha de %1 ha cambiado.");
    if (const unsigned int operaciones = GetOperaciones()) {
        if (!texto.isEmpty())
            texto += '\n';
        texto += operaciones == 1
                     ? tr("Hay 1 operación en la transacción.")
                     : tr("Hay %1 operaciones en la transacción.").replace("%1", QString::number(operaciones));
    }
    if (!texto.isEmpty())
        texto += "\n\n";
    texto += tr("¿Está seguro de deshacer todos los cambios?");
    if (Pregunta(texto, false) == QMessageBox::Yes)
        undo();
}

// Whether there is something typed to save. It takes the controls over into the record first, so
// it is no mere query. Subforms answer no, as the main form answers for them.
bool ZCPVControlFormulario::SeHaTecleado()
{
    if (m_soloEdicion || !GetFicha() || EsSubformulario())
        return false;
    ControlesToFicha();
    // A new record has its initial contents from the start.
    const ZCRegistro& registro = *GetFicha()->GetRegistro();
    // A new record is compared with what it held on opening, so its initial contents do not count
    // as typing. Text that could not be read does count, although it never reached the record.
    return GetIlegible() || !m_extensiones.GetPorEscribir().isEmpty() ||
           (GetDir() ? HaCambiadoFicha()
                     : registro.IsModifiedAlgunCampoObjeto() || (m_alAbrir && registro != *m_alAbrir));
}

void ZCPVControlFormulario::VuelveALoGuardado(ZCRegistro& registro)
{
    registro.SetBufferOnlyNew(registro.GetOldBuffer());
    // The keys are gathered first, because removing a field while the iterator walks over them
    // would disturb it.
    QList<ZCIdentificadorPrimario> cambiados;
    for (auto i = registro.GetIteratorCamposObjeto(); i.hasNext();) {
        i.next();
        if (i.value()->IsModified())
            cambiados.append(i.key());
    }
    for (const ZCIdentificadorPrimario& campo : qAsConst(cambiados))
        registro.EliminarCampoObjeto(campo);
}

// Puts the form back to the stored record, or a new one to what it opened with, and ends the lock.
// Pending edits are forgotten first, or they could be written into the record that has just been
// restored.
void ZCPVControlFormulario::DescartaCambios()
{
    ZCFicha* ficha = GetFicha();
    if (!ficha)
        return;
    OlvidaPendiente();
    m_calculado.Olvida();
    TerminaBloqueo();
    if (GetDir())
        VuelveALoGuardado(*ficha->GetRegistro());
    else if (m_alAbrir)
        *ficha->GetRegistro() = *m_alAbrir;
    // The masters belong to the contents that were given up, so they are checked against the
    // restored ones before the controls are filled.
    ficha->CheckAllFichasMaestros();
    Puerta([this] { m_extensiones.Descarta(); });
    ClearControles(); // also of texts that made no value
    FichaToControles();
    MarcaValor();
}

void ZCPVControlFormulario::VuelveAEmpezar()
{
    DescartaCambios();
    Puerta([this] { OpenBloqueoDuro(); });
}

bool ZCPVControlFormulario::HayPorGuardar()
{
    if (m_guardaDuena) // it comes next
        return false;
    // Lines and payments that were added in the transaction of the lock belong to what is left, by whoever began that.
    return SeHaTecleado() || (m_bloqueo && !m_soloEdicion && !TrabajaEnLaDeFuera() && GetOperaciones());
}

// Like SeHaTecleado, but without taking anything over into the record: it looks at the controls as
// they are, and can be asked in the middle of a word.
bool ZCPVControlFormulario::SeEscribe() const
{
    if (m_soloFoto || !m_procesador)
        return false;
    // Nothing is taken over for that: half a name would become a record, or vanish.
    const auto seTeclea = [this](const ControlDeFormulario& c) {
        if (!c.widget || !c.widget->isVisible() || !c.widget->isEnabled())
            return false;
        const auto* enlace = qobject_cast<const ZEditorMaestro*>(c.editor);
        // A control that was filled and now shows something other than what was put in it has been
        // typed in, even if its editor has not been left.
        return (enlace && enlace->EstaTecleando()) || !c.GetMotivo().isEmpty() ||
               (c.lleno && EsEditable(c) && c.tipo->muestra(c) != c.mostrado);
    };
    if (m_textoPendiente || std::any_of(m_controles.cbegin(), m_controles.cend(), seTeclea))
        return true;
    // A subform answers for the typing in its own controls. Whether the record has changed is for
    // the main form to say.
    if (!GetFicha() || EsSubformulario())
        return false;
    const ZCRegistro& registro = *GetFicha()->GetRegistro();
    return (GetDir() ? HaCambiadoFicha()
                     : registro.IsModifiedAlgunCampoObjeto() || (m_alAbrir && registro != *m_alAbrir)) ||
           !m_extensiones.GetPorEscribir().isEmpty() ||
           (m_bloqueo && !TrabajaEnLaDeFuera() && DiarioTransaccion::HaEscrito(GetTransaccionEnCurso()));
}

bool ZCPVControlFormulario::GuardaAlPasar()
{
    bool bien = false;
    Puerta([&] {
        bien = GuardaYSuelta(true);
        // GuardaYSuelta(true) treats the form as closing and does not read the pages again, so
        // this is done here for a form that stays after all.
        if (bien)
            ReleePaginas(); // somebody else may keep it from going on
    });
    if (bien)
        emit signalGuardadaAlPasar(GetDir(), m_nueva);
    return bien;
}

// Makes the focused field finish as if the focus had moved on, since a key that accepts does not
// move it. False means that the field keeps the user, and the form must not be stored.
bool ZCPVControlFormulario::DejaElCampo()
{
    QWidget* campo = window()->focusWidget();
    // Climbs to the nearest view that holds the field. If that is a grid or lies outside this
    // form, there is nothing to finish here.
    QWidget* w = campo;
    while (w && !qobject_cast<ZCPVControl*>(w))
        w = w->parentWidget();
    // Who presses a button has left it, and rows are stored by their grids.
    auto* formulario = qobject_cast<ZCPVControlFormulario*>(w);
    if (!formulario || qobject_cast<QAbstractButton*>(campo) || (formulario != this && !isAncestorOf(formulario)))
        return true;
    // The filter of that form gets the event directly and checks the field without the focus
    // really moving. If it swallows the event, the value was not accepted.
    QFocusEvent sale(QEvent::FocusOut, Qt::OtherFocusReason);
    return !SeDevuelveFoco() && !formulario->eventFilter(campo, &sale);
}

// Runs the checks that the default button would make, without storing. Where that button does not
// accept, or its handler does more than check, there is nothing to find out and the answer is yes.
bool ZCPVControlFormulario::Comprueba()
{
    const auto boton = std::find_if(m_controles.cbegin(), m_controles.cend(), [](const ControlDeFormulario& c) {
        return GetDefaultControl(c.objeto) && qobject_cast<QAbstractButton*>(c.widget) && !c.widget->isHidden();
    });
    if (boton == m_controles.cend())
        return true;
    const EMIComandosControl comando = GetComandoControl(boton->objeto);
    ZCMapObjeto* manejador = comando == cmdEjecutarManejador ? GetMapEventoComandoControl(boton->objeto) : nullptr;
    if (manejador ? !SoloComprueba(manejador, true)
                  : comando != cmdAceptar && comando != cmdAceptarSinCerrar && comando != cmdAceptarControlado)
        return true;
    // isEnabledTo asks about the button within this form, so a window disabled from outside, as
    // during a question, does not make it look unavailable.
    if (!boton->widget->isEnabledTo(this)) {
        const QString texto = qobject_cast<QAbstractButton*>(boton->widget)->text().remove('&');
        GetGestorMensajes()->Send(tr("Así no se puede guardar: falta algo para que se pueda pulsar \"%1\".").arg(texto),
                                  ZCGestorMensajes::Aviso);
        return false;
    }
    const QString id = boton->objeto->GetIdentificador().GetTexto();
    const auto corre = [&](ZCMapObjeto* suyo) {
        // Turns accept into a note in m_aceptaria for as long as the handler runs, and is undone
        // on leaving, whatever the handler returns.
        const QScopedValueRollback<bool> marca(m_comprobando, true);
        PonParametrosEvento(m_procesador, sgBotonPulsado, {}, id);
        return EjecutarEventoSlot(suyo, boton->widget, false);
    };
    // Inside a handler no other one is started just for checking.
    if (EstaEnManejador())
        return true;
    ZCMapObjeto* pulsado = BuscaMapEventoSlot(sgBotonPulsado, id);
    if (pulsado && SoloComprueba(pulsado, false) && !corre(pulsado))
        return false;
    // Without a handler the command of the button accepts by itself. With one, the answer stays no
    // unless it calls accept while it runs.
    m_aceptaria = !manejador;
    if (manejador)
        corre(manejador);
    return m_aceptaria;
}

// Hands over what follows from the answer, saving or giving up, without doing it. False means that
// the form cannot be saved as it is and closing has to stop.
bool ZCPVControlFormulario::Deja(RespuestasAlCerrar& respuestas, bool guarda, bool cierra)
{
    if (!guarda) {
        respuestas.Suelta(
            [this] {
                DescartaCambios();
                // Lets a new row whose owner was given up find out, through SeHaDejadoLaDuena,
                // that it must not be stored. It is taken back once the answers have been carried
                // out.
                m_dejada = true;
            },
            [this] { emit cancelado(); });
        respuestas.AlAcabar([this] { m_dejada = false; });
        return true;
    }
    // Before anything else is given up for it.
    ControlesToFicha();
    if (!DejaElCampo() || !DiIlegible() || !DiSinElegir() || !Comprueba())
        return false;
    respuestas.Guarda([this, cierra] {
        bool bien = false;
        // Asked when the answers are carried out, as the owner may have been given up only then.
        // The row goes with it, and that counts as done.
        if (SeHaDejadoLaDuena()) {
            DescartaCambios();
            return true;
        }
        if (cierra)
            Puerta([&] { bien = Acepta(true); });
        else
            bien = GuardaAlPasar();
        return bien;
    });
    return true;
}

bool ZCPVControlFormulario::PreguntaSiCierra(RespuestasAlCerrar& respuestas)
{
    return PreguntaSiDeja(respuestas, true);
}

// Asks what is to become of the form before it is left, its rows and inner views first. It returns
// false if somebody wants to stay; what was answered is carried out later by respuestas.
bool ZCPVControlFormulario::PreguntaSiDeja(RespuestasAlCerrar& respuestas, bool cierra)
{
    if (!GuardaFilas(&respuestas))
        return false;
    AvisaEdicionPendiente();
    // With nothing to save there may still be a new record that was stored on the way and never
    // accepted.
    if (!HayPorGuardar())
        return DejaNueva(respuestas, !m_bloqueo || !m_bloqueo->EsPropia());
    // While the connection has to be opened again there is no offer to save, just the question
    // whether what was written may be lost.
    if (ClienteRun::HayQueReabrir())
        return PreguntaSiPierdeLoEscrito(*this, GetFicha()) && Deja(respuestas, false, cierra);
    QMessageBox::StandardButton respuesta;
    {
        const QScopedValueRollback<bool> marca(m_preguntando, true);
        respuesta = Pregunta(GetPreguntaGuardar(), true);
    }
    // After Yes a new record is accepted along with the rest. After No the user is also asked
    // about one already stored, unless the lock takes it away when it ends.
    return respuesta != QMessageBox::Cancel && Deja(respuestas, respuesta == QMessageBox::Yes, cierra) &&
           (respuesta == QMessageBox::Yes || DejaNueva(respuestas, !m_bloqueo || !m_bloqueo->SeLlevaLoEscrito()));
}

// Does what the active cancel or undo button would do. The result says that such a button exists,
// not that the form has closed.
bool ZCPVControlFormulario::CancelaConBoton()
{
    auto* boton = qobject_cast<QAbstractButton*>(GetFirstBotonCancelarActivo());
    const bool deshace = !boton && GetFirstBotonDeshacerActivo();
    if (!boton && !deshace)
        return false;
    const QPointer<QAbstractButton> sigue(boton);
    // This command has its own question, so the button is pressed without asking here first.
    if (boton && GetComandoControl(m_controles[size_t(GetControlNumber(boton))].objeto) == cmdCancelarControlado) {
        boton->click();
        return true;
    }
    bool cerrada = false;
    // If the user chooses to save during PuedeCerrarse, the form is accepted there. Pressing
    // cancel after that would act on a form that is already done.
    const auto conexion = connect(this, &ZCPVControl::aceptado, this, [&cerrada] { cerrada = true; });
    const bool puede = PuedeCerrarse();
    disconnect(conexion);
    if (puede && !cerrada && deshace)
        undo(); // its button would ask once more
    else if (puede && !cerrada && sigue)
        boton->click();
    return true;
}
