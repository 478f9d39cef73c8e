/*
 * Opens forms for the records of a list view and tells the view what became of them. Adding,
 * modifying and deleting all go through AbreFormulario, which prepares a processor with the record
 * and gives it either to the main window or to a modal dialog. The dialog's outcome comes back as
 * a FormularioHecho, from which the callers notify the view. A form in the main window stays open
 * after the call, so its outcome is empty and nothing is notified here.
 */
#include "clientgui/lists/ListaFormularios.h"

#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/lists/ZCPVControlLista.h"
#include "clientgui/runner/OrdenesDeLista.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/TransaccionVista.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/dialogs/ZCFormularioDlg.h"
#include "clientgui/session/MotivoRechazo.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Control.h"
#include "core/kinds/Formulario.h"
#include "core/values/ErroresZatp.h"
#include "core/values/Lectura.h"
#include "devgui/shell/ZCEsperaServidor.h"
#include "devgui/shell/ZCMainWindowMapVision.h"

#include <QAbstractButton>
#include <QStatusBar>

bool LeeParaFormulario(ZCClientFicha& ficha, zdir dir)
{
    bool leida = false;
    Puerta([&] {
        const Lectura lectura; // of what the server refuses the session tells
        leida = ficha.Leer(dir);
        // A phrase is made just for a reading that was completed and found no record. After an
        // incomplete one the user has been told already, and a second message would name the wrong
        // reason.
        const QString frase =
            leida || !lectura.Completa() ? QString() : MotivoRechazo(ErrorZatp::errorFichaInexistente, ficha).frase;
        if (!frase.isEmpty())
            SendMensajeError(frase);
    });
    return leida;
}

void AvisaAlPasar(ZCPVControl* formulario, ZCPVControlLista* lista)
{
    if (!qobject_cast<ZCPVControlFormulario*>(formulario))
        return;
    // The list is the context of the connection, so the connection ends with the list and the
    // lambda cannot reach a deleted one. The static_cast relies on the check above.
    QObject::connect(static_cast<ZCPVControlFormulario*>(formulario), &ZCPVControlFormulario::signalGuardadaAlPasar,
                     lista, [lista](zdir dir, bool nueva) {
                         if (nueva)
                             lista->onFichaAgregada(dir);
                         else
                             lista->onFichaModificada(dir);
                         emit lista->contenidoChanged();
                     });
}

void VeAEliminar(ZCPVControl* vista)
{
    const auto* formulario = qobject_cast<ZCPVControlFormulario*>(vista);
    if (!formulario)
        return;
    for (const ControlDeFormulario& c : formulario->GetControles()) {
        auto* boton = qobject_cast<QAbstractButton*>(c.widget);
        const int comando = boton ? GetComandoControl(c.objeto) : -1;
        if (comando != cmdEliminar && comando != cmdEliminarControlado)
            continue;
        // The first button with a delete command decides. If it is disabled the search ends with
        // the notice, without looking for another one.
        if (!boton->isEnabled())
            return ZCEsperaServidor::Despues(
                vista, [] { DiQueFalta(ZCPVControlLista::tr("Esta ficha no se puede eliminar.")); });
        // Behind what the form does as it opens: it may begin at a field.
        ZCEsperaServidor::Despues(boton, [boton] { boton->setFocus(Qt::OtherFocusReason); });
        // The ampersand marks the shortcut key, so "&Eliminar" is shown as "Eliminar". It is
        // removed from a copy of the text, and the button keeps its own.
        const QString pulse = ZCPVControlLista::tr("Para eliminar la ficha pulse «%1».").arg(boton->text().remove('&'));
        DiEnLaBarra(pulse);
        if (QStatusBar* barra = GetMainWindow() ? GetMainWindow()->statusBar() : nullptr)
            QObject::connect(boton, &QObject::destroyed, barra, [barra, pulse] {
                // Another message may have taken the place of this one in the meantime, and that
                // one has to stay.
                if (barra->currentMessage() == pulse)
                    barra->clearMessage(); // it would seem to be about the next record
            });
        return;
    }
}

FormularioHecho AbreFichaEnDialogo(ZCPVControlLista& vista, ZCProcesadorFichaClient& procesador, bool paraEliminar)
{
    const PrestaProcesador prestado(procesador);
    const zdir dir = procesador.GetFicha()->GetRegistro()->GetDir();
    PrestaTransaccion(procesador, vista.GetTransaccionEnCurso());
    ZCFormularioDlg dialogo(vista.GetParentWidgetFormularios());
    // The dialog gets the address of the caller's processor, which therefore has to live until
    // this function returns.
    if (!dialogo.InitProcesador(&procesador))
        return {};
    // Starts as the record the form was opened on. The signal replaces it with the one really
    // deleted, which differs when the user has gone on to another record inside the form.
    zdir borrada = dir;
    QObject::connect(dialogo.GetPVC(), &ZCPVControl::signalEliminado, &dialogo, [&borrada](zdir n) { borrada = n; });
    AvisaAlPasar(dialogo.GetPVC(), &vista);
    if (paraEliminar)
        VeAEliminar(dialogo.GetPVC());
    // Leaving the dialog gives an empty outcome even if records were stored on the way; the view
    // has heard of those through AvisaAlPasar.
    if (dialogo.exec() != QDialog::Accepted || !dialogo.GetVistaDeFicha())
        return {};
    VistaDeFicha& forma = *dialogo.GetVistaDeFicha();
    FormularioHecho hecho;
    hecho.ficha = forma.SeHaEliminado() ? borrada : procesador.GetFicha()->GetRegistro()->GetDir();
    hecho.nueva = forma.EraNueva();
    hecho.otra = forma.TomaAceptadoSinCerrar();
    // Deletion goes before modification: a record changed and then deleted has to leave the list,
    // not be refreshed in it.
    hecho.resultado = forma.SeHaEliminado()    ? FormularioHecho::Borrada
                      : forma.SeHaModificado() ? FormularioHecho::Guardada
                                               : FormularioHecho::SinCambios;
    return hecho;
}

namespace {

enum EFormulario { FormularioAlta, FormularioModificacion, FormularioBaja };

/// Null, and the user knows why, when the record cannot be read. One that is gone leaves the list, but not before:
/// whoever has deleted it may yet take that back.
std::unique_ptr<ZCProcesadorFichaClient> PreparaFicha(ZCPVControlLista& vista, const ZCMapObjeto* formulario, zdir dir)
{
    std::unique_ptr<ZCProcesadorFichaClient> procesador(
        static_cast<ZCProcesadorFichaClient*>(vista.GetLista()->CrearProcesadorFichaMismaTabla()));
    procesador->InitObjetoMain(formulario);
    bool preparada = false, borrada = false;
    Puerta([&] {
        ZCClientFicha* ficha = procesador->GetClientFicha();
        // Zero stands for a new record. Its contents are initialised first, and what the view's
        // masters prescribe is put on top of them; if the view is not up to date or the masters
        // fail, no form opens.
        if (!dir) {
            ficha->InitContenidos();
            preparada = vista.EstaAlDia() && vista.InducirMaestrosTo(ficha, false);
        } else {
            const Lectura lectura;
            preparada = LeeParaFormulario(*ficha, dir);
            // Just a completed reading without a result shows that the record is gone. After an
            // interrupted one it may still exist, so it stays in the list.
            borrada = !preparada && lectura.Completa();
        }
    });
    if (borrada)
        vista.onFichaBorrada(dir);
    return preparada ? std::move(procesador) : nullptr;
}

FormularioHecho AbreFormulario(ZCPVControlLista& vista, EFormulario tipo, const ZCMapObjeto* formulario, zdir dir)
{
    std::unique_ptr<ZCProcesadorFichaClient> procesador = PreparaFicha(vista, formulario, dir);
    if (!procesador)
        return {};
    auto* marco = qobject_cast<ZCMainWindowMapVision*>(GetMainWindow());
    if (marco && !GetSiempreCuadroDeDialogo(formulario) && !vista.EstaEnCuadroDialogo() &&
        !vista.GetTransaccionEnCurso()) {
        // The main window takes over the processor, hence release: keeping the pointer here would
        // delete it under the open form. The view goes along as an argument, since the empty
        // outcome returned below tells the callers nothing.
        switch (tipo) {
        case FormularioAlta: marco->addNewViewFichaAlta(procesador.release(), &vista); break;
        case FormularioModificacion: marco->addNewViewFichaModificacion(procesador.release(), &vista); break;
        case FormularioBaja: marco->addNewViewFichaBaja(procesador.release(), &vista); break;
        }
        return {};
    }
    return AbreFichaEnDialogo(vista, *procesador, tipo == FormularioBaja);
}

bool EnFicha(ZCPVControlLista& vista, EFormulario tipo, const ZCIdentificadorTotal& formulario, zdir ficha)
{
    const ZCMapObjeto* objeto = formulario.GetMapObjeto();
    // Without a form, or in a child of a multiple view, no form opens and the empty outcome makes
    // the rest of the function do nothing.
    const FormularioHecho hecho =
        objeto && !vista.EsHijoMultiVista() ? AbreFormulario(vista, tipo, objeto, ficha) : FormularioHecho();
    if (hecho.resultado == FormularioHecho::Borrada)
        vista.onFichaBorrada(hecho.ficha);
    else if (hecho.resultado == FormularioHecho::Guardada)
        vista.onFichaModificada(hecho.ficha);
    if (hecho.resultado != FormularioHecho::SinCambios)
        emit vista.contenidoChanged();
    // A form opened for deletion can also end with the record stored. The view is told of the
    // change, but the answer is false, because nothing was deleted.
    return hecho.resultado == FormularioHecho::Borrada ||
           (tipo != FormularioBaja && hecho.resultado == FormularioHecho::Guardada);
}

} // namespace

void DiSinFormulario(const ZCPVControlLista& vista, const ZCMapObjeto* formulario)
{
    if (!formulario && !vista.EsHijoMultiVista())
        DiQueFalta(ZCPVControlLista::tr("Esta lista no tiene formulario para eso."));
}

bool AltaEnFormulario(ZCPVControlLista& vista, const ZCIdentificadorTotal& formulario)
{
    const ZCMapObjeto* objeto = formulario.GetMapObjeto();
    DiSinFormulario(vista, objeto);
    bool alguna = false;
    // Each round opens a form on a new record with a processor of its own. A form in the main
    // window gives an empty outcome, so the loop ends after the first round.
    for (bool otra = objeto && !vista.EsHijoMultiVista(); otra;) {
        const FormularioHecho hecho = AbreFormulario(vista, FormularioAlta, objeto, 0);
        // Set before the checks below, because continue goes straight to the loop condition. A
        // round that stored nothing can thus still be followed by another.
        otra = hecho.otra;
        if (hecho.resultado != FormularioHecho::Guardada || !hecho.ficha)
            continue;
        alguna = true;
        // The form may have gone on to a record that existed before, which the list must refresh
        // rather than add.
        if (hecho.nueva)
            vista.onFichaAgregada(hecho.ficha);
        else
            vista.onFichaModificada(hecho.ficha);
        emit vista.contenidoChanged();
    }
    return alguna;
}

bool ModificaEnFormulario(ZCPVControlLista& vista, const ZCIdentificadorTotal& formulario, zdir ficha)
{
    // A missing form passes without a message here, unlike in deletion.
    return EnFicha(vista, FormularioModificacion, formulario, ficha);
}

bool BajaEnFormulario(ZCPVControlLista& vista, const ZCIdentificadorTotal& formulario, zdir ficha)
{
    DiSinFormulario(vista, formulario.GetMapObjeto());
    return EnFicha(vista, FormularioBaja, formulario, ficha);
}
