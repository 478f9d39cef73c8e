/*
 * Opens other forms from a form, at the wish of a button or a script. One half adds, edits or
 * finds the record to which a link field points: its routes meet in EligeMaestro, which lets the
 * choice be made on a copy and then carries the result into the real record, through a control if
 * one takes it. The other half opens further forms over the same records, as a modal dialogue or
 * as a popup kept by its button. Both take a snapshot of the records with AbreDetras at the
 * opening, and a cancel puts it back with DejaDetras.
 */
#include "clientgui/forms/MaestroDeCampo.h"
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/forms/lookup/ZBoundFieldEdit.h"
#include "clientgui/runner/TransaccionVista.h"
#include "clientgui/runner/dialogs/ZCFormularioDlg.h"
#include "clientgui/runner/dialogs/ZCFormularioPopup.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/store/ZCMapEstibador.h"

#include <QPushButton>
#include <QScopedValueRollback>

#include <algorithm>

// The forms that a form opens: for the records to which its own links, and for more of its own.

void ZCPVControlFormulario::onButtonMaestroAlta() { OrdenaMaestro(&ZCPVControl::onMaestroAlta); }
void ZCPVControlFormulario::onButtonMaestroEdicion() { OrdenaMaestro(&ZCPVControl::onMaestroEdicion); }
void ZCPVControlFormulario::onButtonMaestroLocalizar() { OrdenaMaestro(&ZCPVControl::onMaestroLocalizar); }

// The three button slots differ only in the member function that they pass. The record is that of
// the pressed button's control, which need not be the form's own. Nothing happens unless the
// button, its record and the link field of its command are all found.
void ZCPVControlFormulario::OrdenaMaestro(OrdenMaestro orden)
{
    const ControlDeFormulario* c = GetControlPulsado();
    ZCFicha* ficha = c ? GetFichaDelControl(GetNumeroDeControl(c->objeto)) : nullptr;
    const ZCMapObjeto* campo = c ? GetMapCampoComandoControl(c->objeto) : nullptr;
    if (ficha && campo)
        Puerta([&] { (this->*orden)(ficha, campo->GetIdentificador(), GetIdObjetoComandoControl(c->objeto)); });
}

void ZCPVControlFormulario::onMaestroAlta(const ZCIdentificadorPrimario& campo, const ZCIdentificadorTotal& objeto)
{
    onMaestroAlta(GetFicha(), campo, objeto);
}
void ZCPVControlFormulario::onMaestroEdicion(const ZCIdentificadorPrimario& campo, const ZCIdentificadorTotal& objeto)
{
    onMaestroEdicion(GetFicha(), campo, objeto);
}
void ZCPVControlFormulario::onMaestroLocalizar(const ZCIdentificadorPrimario& campo, const ZCIdentificadorTotal& objeto)
{
    onMaestroLocalizar(GetFicha(), campo, objeto);
}

/// Null when the text names none.
static ZCIdentificadorTotal ObjetoDeScript(EMITipoMapObjeto tipo, const QString& referencia)
{
    ZCIdentificadorRef id;
    return GetEstibador()->ConvertStringToIdRef(referencia, id) ? ZCIdentificadorTotal(tipo, id)
                                                                : ZCIdentificadorTotal();
}
// A script gives texts and means this form's own record, as the call goes through the overload
// without one. A reference that cannot be read still goes on, as a null object, so the choice
// function has to cope with it.
void ZCPVControlFormulario::execNewMaster(QString szIdCampoMaes, QString szIdRefForm)
{
    onMaestroAlta(ZCIdentificadorPrimario(szIdCampoMaes), ObjetoDeScript(moFormulario, szIdRefForm));
}
void ZCPVControlFormulario::execEditMaster(QString szIdCampoMaes, QString szIdRefForm)
{
    onMaestroEdicion(ZCIdentificadorPrimario(szIdCampoMaes), ObjetoDeScript(moFormulario, szIdRefForm));
}
void ZCPVControlFormulario::execFindMaster(QString szIdCampoMaes, QString szIdRefLocalizador)
{
    onMaestroLocalizar(ZCIdentificadorPrimario(szIdCampoMaes), ObjetoDeScript(moLocalizador, szIdRefLocalizador));
}

void ZCPVControlFormulario::onMaestroAlta(ZCFicha* ficha, const ZCIdentificadorPrimario& campo,
                                          const ZCIdentificadorTotal& objeto)
{
    EligeMaestro(DaDeAltaMaestro, ficha, campo, objeto);
}

void ZCPVControlFormulario::onMaestroEdicion(ZCFicha* ficha, const ZCIdentificadorPrimario& campo,
                                             const ZCIdentificadorTotal& objeto)
{
    EligeMaestro(EditaMaestro, ficha, campo, objeto);
}

void ZCPVControlFormulario::onMaestroLocalizar(ZCFicha* ficha, const ZCIdentificadorPrimario& campo,
                                               const ZCIdentificadorTotal& objeto)
{
    EligeMaestro(LocalizaMaestro, ficha, campo, objeto);
}

void ZCPVControlFormulario::EligeMaestro(EleccionMaestro elige, ZCFicha* ficha, const ZCIdentificadorPrimario& campo,
                                         const ZCIdentificadorTotal& objeto)
{
    // A null record and one of another class both end here, since the cast gives null for either.
    const auto* suya = qobject_cast<ZCClientFicha*>(ficha);
    if (!suya)
        return;
    // The choice is made on a copy, so a refusal leaves nothing to undo in the record.
    ZCClientFicha elegida(*suya);
    // Other code may run while the user chooses, and the record may be gone afterwards. Below,
    // ficha is used only once this guard has been asked.
    const QPointer<ZCFicha> sigue(ficha);
    if (!elige(*this, *m_procesador, elegida, campo, objeto) || !sigue)
        return;
    // Best the one beside the button; but of the code and the name of the same customer that to which handlers listen.
    QList<const ControlDeFormulario*> controles;
    // Takes the controls with a live widget that show this link of this very record; the same
    // field of another record does not count. This form is walked first and the main form second.
    // If they are the same form, each match is listed twice.
    const auto recoge = [&](const ControlDeFormulario& c) {
        const ZCMapObjeto* enlace = c.widget ? GetCampoPunteroContenidoControl(c.objeto, nullptr) : nullptr;
        if (enlace && enlace->GetIdentificador() == campo &&
            c.formulario->GetFichaDelControl(c.formulario->GetNumeroDeControl(c.objeto)) == ficha)
            controles.append(&c);
    };
    RecorreControles(recoge);
    GetFormularioPrincipal()->RecorreControles(recoge);
    // Those with a sgValueChanged handler go first, and each group keeps its order. If A, B and C
    // were gathered and only B has a handler, the order becomes B, A, C, and B is the first to be
    // offered the choice.
    std::stable_partition(controles.begin(), controles.end(), [](const ControlDeFormulario* c) {
        return c->formulario->BuscaMapEventoSlot(sgValueChanged, c->objeto->GetIdentificador().GetTexto());
    });
    // What was mistyped in any of them has been answered.
    for (const ControlDeFormulario* c : qAsConst(controles))
        if (auto* editor = qobject_cast<ZEditorMaestro*>(c->editor))
            editor->UpdateControl();
    const int i = ficha->GetRegistro()->GetDiseno().PosicionCampo(campo);
    // Tells where a link leads by what PadresDelEnlace gives and then its own value. A code 5
    // below 28 and a code 5 below 8 make different lists, so the same code under another parent
    // counts as another choice.
    const auto enlace = [i](ZCFicha& una) {
        return ZBoundFieldEdit::PadresDelEnlace(*una.GetRegistro(), i) << una.GetValorCampo(i).GetTexto();
    };
    ZCFicha* maestro = elegida.TicarMaestro(campo);
    if (enlace(*ficha) == enlace(elegida)) {
        // It may have been changed.
        if (ZCFicha* suyo = maestro ? ficha->TicarMaestro(campo) : nullptr)
            suyo->CopyFrom(maestro);
    } else if (std::none_of(controles.cbegin(), controles.cend(),
                            [&](const ControlDeFormulario* c) { return EligeEnControl(*c, elegida); })) {
        // No control took the choice, so the record is written directly. The search stops at the
        // first control that accepts, and then this is skipped. Where the other links stand has to
        // be noted before the write, while the old value is still there.
        RecuerdaLoDeDebajo();
        EscribeEnRepetidas(*ficha, [&](ZCFicha& una) { una.SetMaestro(i, maestro); });
        emit contenidoChanged();
    }
    // Links that hang on this one may no longer fit it and are emptied first; the controls are
    // filled last, so that they show that too.
    VaciaLoDeDebajo();
    FichaToControles();
}

// More forms on the same record

ZCProcesador* ZCPVControlFormulario::CreaProcesadorDelBoton(const ControlDeFormulario& c)
{
    const ZCMapObjeto* formulario = GetIdObjetoComandoControl(c.objeto).GetMapObjeto();
    if (!formulario || formulario->GetTipo() != moFormulario)
        return nullptr;
    ZCFicha* ficha = GetFichaDelControl(GetNumeroDeControl(c.objeto));
    // Without a record of its own, or with that of the form, the new form builds on m_procesador.
    // A control bound to another record needs a processor that works on that one.
    if (!ficha || ficha == GetFicha())
        return CreaProcesadorSubFormulario(formulario, m_procesador, nullptr);
    ZCProcesadorFicha* procesador = m_procesador->CrearProcesadorFicha(ficha);
    procesador->SetFichaDeTrabajo(ficha);
    procesador->InitObjetoMain(formulario);
    return procesador;
}

// Waits until the dialogue is closed. Each click makes a new one; an accepted one is kept below
// the button in place of the last, and a refused one is deleted after the records have been put
// back.
void ZCPVControlFormulario::onButtonSubFormularioModal()
{
    const ControlDeFormulario* c = GetControlPulsado();
    ZCProcesador* procesador = c ? CreaProcesadorDelBoton(*c) : nullptr;
    if (!procesador)
        return;
    // exec runs an event loop of its own, in which the button and the dialogue may be destroyed.
    // Both pointers are therefore asked before anything else is touched.
    const QPointer<QWidget> boton(c->widget);
    // It writes into the records of this form, which stores them later.
    const QPointer<ZCFormularioDlg> dialogo(new ZCFormularioDlg(GetParentWidgetFormularios(), true, this));
    const bool bien = dialogo->InitProcesador(procesador);
    auto* hijo = qobject_cast<ZCPVControlFormulario*>(dialogo->GetPVC());
    if (!bien || !hijo) {
        delete dialogo;
        return;
    }
    AbreDetras(*hijo);
    const bool aceptado = dialogo->exec() == QDialog::Accepted;
    if (!dialogo || !boton) {
        delete dialogo;
        return;
    }
    if (aceptado) { // it knows what is to be stored with the record
        // The one kept from the last time goes before the new one moves in, else the search could
        // find the new one.
        delete boton->findChild<ZCFormularioDlg*>(QString(), Qt::FindDirectChildrenOnly);
        // The flags are passed because setParent with the parent alone would turn the dialogue
        // from a window into an ordinary child widget.
        dialogo->setParent(boton, dialogo->windowFlags());
        FichaToControles();
    } else {
        // hijo comes from the dialogue, so it is used before that is deleted.
        DejaDetras(*hijo);
        delete dialogo;
    }
}

// Lists the child, so that RecorreFormularios reaches it, fills it and then keeps the state of the
// main form's records for DejaDetras. As the snapshot comes last, whatever the filling did to them
// outlives a cancel. A popup that opens again is not listed twice but gets a new snapshot.
void ZCPVControlFormulario::AbreDetras(ZCPVControlFormulario& hijo)
{
    m_detras.removeAll(nullptr);
    if (!m_detras.contains(&hijo))
        m_detras.append(&hijo);
    hijo.FichaToControles();
    m_antesDeAbrir = std::make_unique<FichasAntes>(GetFormularioPrincipal()->GetFichasEnMano());
}

void ZCPVControlFormulario::DejaDetras(ZCPVControlFormulario& hijo)
{
    // The snapshot is taken out of the member, so a second cancel for the same opening finds null
    // and does nothing.
    const auto antes = std::move(m_antesDeAbrir);
    if (!antes)
        return;
    ZCPVControlFormulario* principal = GetFormularioPrincipal();
    // This has to come before the restoring: a timer of the child that ran out later would write
    // the discarded text into the restored records.
    hijo.OlvidaPendiente();
    principal->ReponFichas(*antes);
    hijo.ClearControles(); // also of texts that made no value
    principal->FichaToControles();
    principal->m_vieja = true; // others may have written meanwhile
    principal->RefrescaFicha();
}

// The popup is made at the first click and then found again below the button. As show returns at
// once, its end is heard of through signals, not through a result as in the modal case.
void ZCPVControlFormulario::onButtonSubFormularioPopup()
{
    const ControlDeFormulario* c = GetControlPulsado();
    if (!c || !c->widget)
        return;
    auto* popup = c->widget->findChild<ZCFormularioPopup*>(QString(), Qt::FindDirectChildrenOnly);
    if (!popup) {
        ZCProcesador* procesador = CreaProcesadorDelBoton(*c);
        if (!procesador)
            return;
        popup = new ZCFormularioPopup(c->widget);
        if (!popup->InitProcesador(procesador, this)) {
            // Left below the button, it would be found by the next click and shown without having
            // been initialised.
            delete popup;
            return;
        }
        // Connected only when the popup is made; done at each click, one cancel would call
        // DejaDetras several times.
        connect(popup, &ZCFormularioPopup::seHaAceptado, this, [this] { FichaToControles(); });
        if (auto* hijo = qobject_cast<ZCPVControlFormulario*>(popup->GetPVC()))
            connect(hijo, &ZCPVControl::cancelado, this, [this, hijo] { DejaDetras(*hijo); });
    }
    auto* hijo = qobject_cast<ZCPVControlFormulario*>(popup->GetPVC());
    // Done at each opening, so a cancel undoes only what has happened since this click.
    if (hijo)
        AbreDetras(*hijo);
    popup->show();
    if (hijo)
        hijo->setFocusToFirst();
}
