/*
 * Ties the buttons of a form to their commands and gives the keyboard back once a command is done.
 * ConectaBotonPulsado joins a click to a member function picked by command code; the onButton
 * slots then learn from sender() which control was pressed. Where the keyboard was is noted in
 * antesDePulsar before the button takes it, so AnotaAntesDePulsar has to run ahead of the click,
 * which takes the note out and hands it to VuelveDe. PulsaConTeclado goes the same way for a key.
 * CreaMenuBoton and CreaMenuContexto hang menus on editors.
 */
#include "basegui/editors/ZAbstractBrowser.h"
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/forms/lookup/ZBoundFieldEdit.h"
#include "clientgui/runner/TransaccionVista.h"
#include "core/kinds/LoQueHace.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/records/ZCFicha.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/widgets/AccionesEnStock.h"

#include <QApplication>
#include <QMenu>
#include <QPushButton>
#include <QTimer>

#include <functional>
#include <limits>
#include <utility>

// What the buttons of a form do.

namespace {

// The field that had the keyboard and the nearest view around it. Both are QPointers because the
// command that runs in between may delete either of them.
struct AntesDePulsar
{
    QPointer<QWidget> campo;
    QPointer<ZCPVControl> vista; ///< around it
};
// One for the whole program. Those who use it take it out with std::exchange, so a click that
// nobody has noted finds it empty and not the field of an earlier one.
AntesDePulsar antesDePulsar;

/// Whoever types on does so where he was, as if he had been in another window, and sees it.
void VuelveDe(const QPointer<QAbstractButton>& boton, const AntesDePulsar& antes, const ZCPVControl* formulario)
{
    // The command may have deleted its own button.
    if (!boton)
        return;
    if (!boton->isVisible()) { // it has opened another view, and gets the keyboard back from that
        // As a child of the button it goes when the button goes, and its connection with it.
        auto* vigia = new QObject(boton);
        QObject::connect(qApp, &QApplication::focusChanged, vigia, [=](QWidget*, const QWidget* ahora) {
            if (!boton->isVisible() || !formulario->isAncestorOf(ahora))
                return;
            // Deleted before the call, because the setFocus in there raises focusChanged again and
            // would come back in here.
            delete vigia;
            VuelveDe(boton, antes, formulario);
        });
        return;
    }
    // After a message the window has no keyboard yet.
    const auto vuelve = [boton](QWidget* donde) {
        // Only a button that still has the keyboard gives it up; if the command has put it
        // elsewhere, it stays there. The reason matters, too: with a Tab reason a line edit would
        // select its whole text.
        if (boton && boton->window()->focusWidget() == boton)
            donde->setFocus(Qt::ActiveWindowFocusReason);
    };
    // A field that is still visible gets the keyboard at once. If it is gone and stood in a list,
    // the list gets it one turn of the event loop later, and not at all if the list has been
    // deleted by then.
    if (antes.campo && antes.campo->isVisible())
        vuelve(antes.campo);
    else if (antes.vista && antes.vista->EsTipoLista()) // the cell has closed
        QTimer::singleShot(0, antes.vista, [=] { vuelve(antes.vista); });
}

} // namespace

// Climbs from the field through its parents to the first ZCPVControl, starting with the field
// itself. A null field leaves both pointers empty, and VuelveDe then moves nothing.
void ZCPVControlFormulario::AnotaAntesDePulsar(QWidget* campo)
{
    antesDePulsar = {campo, {}};
    for (QWidget* w = campo; w && !antesDePulsar.vista; w = w->parentWidget())
        antesDePulsar.vista = qobject_cast<ZCPVControl*>(w);
}

// Run for a button when it is set up: it connects the click, then sets focus policy, key repeat,
// enabled state and menu as the command needs. The connection has this form as its context, which
// is what lets sender() work in the slots called through the table.
void ZCPVControlFormulario::ConectaBotonPulsado(const ZCMapObjeto* control, QAbstractButton* boton)
{
    using Orden = std::function<void(ZCPVControlFormulario*)>;
    // Built at the first call and shared by the forms. A command without an entry, such as
    // cmdMenu, yields an empty function, which the click tests for before it calls.
    static const QHash<int, Orden> ordenes = {
        {cmdAceptar, &ZCPVControlFormulario::accept},
        {cmdAceptarSinCerrar, &ZCPVControlFormulario::acceptNoClose},
        {cmdAceptarControlado, &ZCPVControlFormulario::acceptConfirm},
        {cmdCancelar, &ZCPVControlFormulario::cancel},
        {cmdCancelarControlado, &ZCPVControlFormulario::cancelConfirm},
        {cmdEliminar, &ZCPVControlFormulario::eliminate},
        {cmdEliminarControlado, &ZCPVControlFormulario::eliminateConfirm},
        {cmdDeshacer, &ZCPVControlFormulario::undo},
        {cmdDeshacerControlado, &ZCPVControlFormulario::undoConfirm},
        {cmdFocoSiguiente, &ZCPVControlFormulario::setFocusToNext},
        {cmdFocoAnterior, &ZCPVControlFormulario::setFocusToPrev},
        {cmdAltaDeMaestro, &ZCPVControlFormulario::onButtonMaestroAlta},
        {cmdEdicionDeMaestro, &ZCPVControlFormulario::onButtonMaestroEdicion},
        {cmdLocalizarMaestro, &ZCPVControlFormulario::onButtonMaestroLocalizar},
        {cmdSubformularioModal, &ZCPVControlFormulario::onButtonSubFormularioModal},
        {cmdSubformularioPopup, &ZCPVControlFormulario::onButtonSubFormularioPopup},
        {cmdAccion, &ZCPVControlFormulario::onButtonAction},
        {cmdEjecutarProceso, &ZCPVControlFormulario::onButtonEjecutarProceso},
        {cmdEjecutarManejador, &ZCPVControlFormulario::onButtonEjecutarEvento},
        {cmdMoverseAHermano, &ZCPVControlFormulario::onButtonMoverseHermano},
    };
    const EMIComandosControl comando = GetComandoControl(control);
    connect(boton, &QAbstractButton::clicked, this, [this, boton, orden = ordenes.value(comando)] {
        // The handlers of the click come first, and may keep it from its command.
        const QPointer<QAbstractButton> sigue(boton);
        ZCPVControlFormulario* principal = GetFormularioPrincipal();
        // Taken out before the handlers run, for one of them may press another button that brings
        // its own note.
        const AntesDePulsar antes = std::exchange(antesDePulsar, {});
        // Cleared before the handlers and read after the command: if it has been set in between,
        // the keyboard is not given back.
        principal->m_seCierra = false;
        bool acepta = true;
        emit signalPVC(sgBotonPulsado, boton, &acepta);
        if (acepta && sigue && orden)
            orden(this);
        if (!principal->m_seCierra)
            VuelveDe(sigue, antes, principal);
    });

    ZCMapObjeto* objeto = GetIdObjetoComandoControl(control).GetMapObjeto();
    // These are meant for the field that has the keyboard, and for what is selected there.
    const int orden = comando == cmdAccion && objeto && objeto->GetTipo() == moAction ? GetComandoAction(objeto) : -1;
    // With Qt::NoFocus a click leaves the keyboard in the field. Otherwise the next field would be
    // counted from the button, and cutting would find the button in place of the selected text.
    // The range test relies on the codes from accCortar to accPegar lying together.
    if (comando == cmdFocoSiguiente || comando == cmdFocoAnterior || (orden >= accCortar && orden <= accPegar))
        boton->setFocusPolicy(Qt::NoFocus);
    // Who holds its key leafs. Who is slow with the mouse has pressed it once.
    if (comando == cmdMoverseAHermano || comando == cmdFocoSiguiente || comando == cmdFocoAnterior) {
        // The delay is 2147483647 ms, nearly 25 days, so a mouse button held down does not get to
        // repeat although the flag is set.
        boton->setAutoRepeat(true);
        boton->setAutoRepeatDelay(std::numeric_limits<int>::max());
    }
    if (comando == cmdAccion && objeto) {
        // EnDisableControles asks the same two questions later on; the connection below has it ask
        // again when the action has run.
        boton->setEnabled(SePuedeElegirAction(objeto) && objeto->IsActionVisible());
        connect(objeto, &ZCMapObjeto::signalRun, this, &ZCPVControlFormulario::EnDisableControles);
    }
    QMenu* menu = nullptr;
    if (comando == cmdMenu && objeto && objeto->GetTipo() == moMenu)
        menu = CreateMenu(objeto);
    else if (comando == cmdAltaExtension || comando == cmdAltaExtensionControlada)
        menu = GetMenuExtension(comando == cmdAltaExtensionControlada);
    if (auto* conMenu = qobject_cast<QPushButton*>(boton)) {
        // A null menu takes off one that was there before.
        conMenu->setMenu(menu);
        if (menu) // it is never clicked
            connect(menu, &QMenu::aboutToHide, boton, [this, boton] {
                // A menu hides before it triggers the chosen action. One turn later that action
                // has run, and m_seCierra tells whether it closes the form. The note is taken out
                // now, though, before another press can replace it.
                QTimer::singleShot(0, boton, [this, boton, antes = std::exchange(antesDePulsar, {})] {
                    if (!GetFormularioPrincipal()->m_seCierra)
                        VuelveDe(boton, antes, GetFormularioPrincipal());
                });
            });
    } else if (menu) // one that is a drawing has no menu of its own
        connect(boton, &QAbstractButton::clicked, menu,
                [menu, boton] { menu->popup(boton->mapToGlobal(QPoint(0, boton->height()))); });
}

// Works only in a slot that a signal has called; otherwise sender() is null and so is the result.
// It points into m_controles and lasts no longer than that vector stays unchanged.
const ControlDeFormulario* ZCPVControlFormulario::GetControlPulsado() const
{
    const int n = GetControlNumber(qobject_cast<QWidget*>(sender()));
    return n < 0 ? nullptr : &m_controles[size_t(n)];
}

void ZCPVControlFormulario::onButtonAction()
{
    const ControlDeFormulario* c = GetControlPulsado();
    const ZCMapObjeto* accion = c ? GetIdObjetoComandoControl(c->objeto).GetMapObjeto() : nullptr;
    if (!accion || accion->GetTipo() != moAction)
        return;
    // A control may show a record other than the form's own, such as an extension. The action then
    // gets that record; without one it runs as an action of the form.
    ZCFicha* ficha = GetFichaDelControl(GetNumeroDeControl(c->objeto));
    if (ficha && ficha != GetFicha())
        Puerta([&] { RunAction(ficha, accion); });
    else
        Puerta([&] { RunAction(accion); });
}

void ZCPVControlFormulario::onButtonEjecutarProceso()
{
    const ControlDeFormulario* c = GetControlPulsado();
    const ZCMapObjeto* proceso = c ? GetIdObjetoComandoControl(c->objeto).GetMapObjeto() : nullptr;
    if (!proceso || proceso->GetTipo() != moProceso)
        return;
    // Nothing is run while the form cannot be brought up to date.
    if (!EstaAlDia())
        return;
    ZCFicha* ficha = GetFichaDelControl(GetNumeroDeControl(c->objeto));
    bool haEscrito = false;
    Puerta([&] {
        // It works on the record of the form.
        std::unique_ptr<ZCProcesador> procesador;
        if (ficha) {
            // Held by its own type first, because SetFichaDeTrabajo is called on the derived
            // class.
            std::unique_ptr<ZCProcesadorFicha> deFicha(m_procesador->CrearProcesadorFicha(ficha));
            deFicha->SetFichaDeTrabajo(ficha);
            procesador = std::move(deFicha);
        } else {
            procesador.reset(m_procesador->CrearProcesadorSinOrigen(proceso));
        }
        procesador->InitObjetoMain(proceso);
        procesador->m_pPlano = this;
        EjecutaEnVista(*this, *procesador, proceso, this);
        // Read here, since the processor is destroyed when the block ends. Any count other than 0
        // becomes true and leads to Refrescar below.
        haEscrito = procesador->m_nOperacionesTransaccion;
    });
    GetFormularioPrincipal()->FichaToControles();
    if (haEscrito)
        Refrescar();
}

void ZCPVControlFormulario::onButtonEjecutarEvento()
{
    const ControlDeFormulario* c = GetControlPulsado();
    ZCMapObjeto* manejador = c ? GetMapEventoComandoControl(c->objeto) : nullptr;
    if (!manejador)
        return;
    // PonAlDia may run handlers that delete or disable the button, and then its own handler must
    // not start.
    const QPointer<QWidget> boton(c->widget);
    PonAlDia();
    if (!boton || !boton->isEnabled())
        return;
    // It would take a text that makes no value for an empty field. Links may only lack an answer of the server.
    const ControlDeFormulario* ilegible = SoloComprueba(manejador, true) ? GetIlegible() : nullptr;
    // A ZBoundFieldEdit passes without a question; for another kind of field the user is told, and
    // DiIlegible decides whether to go on.
    if (ilegible && !qobject_cast<ZBoundFieldEdit*>(ilegible->editor) && !DiIlegible())
        return;
    // Inside a running handler the parameters are still that handler's and are left alone.
    if (!EstaEnManejador())
        PonParametrosEvento(m_procesador, sgBotonPulsado, {}, c->objeto->GetIdentificador().GetTexto());
    EjecutarEventoSlot(manejador, c->widget, false);
}

// Follows a field of the record to the record it points to and puts the main form there, but only
// within the same table. If the field points to record 7 of that table, SetDir(7) follows; 0 means
// there is none, and the form stays.
void ZCPVControlFormulario::onButtonMoverseHermano()
{
    const ControlDeFormulario* c = GetControlPulsado();
    const ZCMapObjeto* campo = c ? GetMapCampoComandoControl(c->objeto) : nullptr;
    if (!campo || !GetFicha())
        return;
    zdir hermano = 0;
    Puerta([&] {
        const ZCFicha* ficha = GetFicha()->TicarMaestro(campo->GetIdentificador());
        if (ficha && ficha->GetTabla() == GetFicha()->GetTabla())
            hermano = ficha->GetRegistro()->GetDir();
    });
    if (hermano)
        GetFormularioPrincipal()->SetDir(hermano);
}

void ZCPVControlFormulario::onTreeMenuActivated(ZCMapObjeto* pMO)
{
    if (pMO && pMO->GetTipo() == moAction)
        Puerta([&] { RunAction(pMO); });
}

void ZCPVControlFormulario::onTreeMenuActionStockActivated(int nStockActionCode)
{
    // accNumeroDeComandos is the answer for a code that has no command.
    const EMIComandoAction comando = GetStockActionComando(nStockActionCode);
    if (comando != accNumeroDeComandos)
        EjecutaComando(comando);
}

void ZCPVControlFormulario::setFocusToNext() { focusNextPrevChild(true); }
void ZCPVControlFormulario::setFocusToPrev() { focusNextPrevChild(false); }

// Does for a key what the mouse does by itself: note the field, move the keyboard to the button,
// then click.
void ZCPVControlFormulario::PulsaConTeclado(QAbstractButton* boton)
{
    const QPointer<QAbstractButton> sigue(boton);
    // For the program a panel is no window of its own.
    AnotaAntesDePulsar(boton->window()->graphicsProxyWidget() ? boton->window()->focusWidget()
                                                              : QApplication::focusWidget());
    const AntesDePulsar antes = antesDePulsar;
    // As with the mouse: the field is left first, and may refuse. Buttons that lead to the next field stay out of it.
    if (boton->focusPolicy() != Qt::NoFocus)
        boton->setFocus(Qt::OtherFocusReason);
    if (!sigue || ImpidePulsar())
        return;
    // Put back from the copy, because leaving the field may have run handlers that pressed
    // something else and used up the note.
    antesDePulsar = antes;
    boton->click();
}

// The actions are added to the editor as well as to its menu, so that their keys work even with
// btnOculto, where the button is not shown. Without a menu the button stays hidden.
void ZCPVControlFormulario::CreaMenuBoton(const ZCMapObjeto* control, ZAbstractBrowser* editor)
{
    editor->ShowButton(false);
    const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(moMenu, GetMenuBotonControl(control));
    QMenu* menu = objeto ? CreateMenu(objeto) : nullptr;
    if (!menu)
        return;
    // Their keys work wherever the keyboard is inside, also when the button is not shown.
    for (QAction* accion : menu->actions())
        accion->setShortcutContext(Qt::WidgetWithChildrenShortcut);
    editor->SetMenu(menu);
    editor->ShowBotonMenu(GetTipoMenuBotonControl(control) != btnOculto);
    editor->SetAlignBotonMenu(GetTipoMenuBotonControl(control) == btnIzquierda ? Qt::AlignLeft : Qt::AlignRight);
    editor->addActions(menu->actions());
}

void ZCPVControlFormulario::CreaMenuContexto(const ControlDeFormulario& c)
{
    const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(moMenu, GetMenuContextoControl(c.objeto));
    const QMenu* menu = objeto ? CreateMenu(objeto) : nullptr;
    if (!menu)
        return;
    // Narrower than in CreaMenuBoton: these keys work only while the editor itself has the
    // keyboard, not a child of it.
    for (QAction* accion : menu->actions())
        accion->setShortcutContext(Qt::WidgetShortcut);
    c.editor->addActions(menu->actions());
    // Qt builds this menu from the actions of the editor, so others that have been added to the
    // same editor appear in it, too.
    c.editor->setContextMenuPolicy(Qt::ActionsContextMenu);
}
