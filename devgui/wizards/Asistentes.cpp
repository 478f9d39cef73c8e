/*
 * Runs the wizard for a new table, form or grid and turns the result into one undo step.
 * NuevoConAsistente and the function installed for diagrams both go through CreaConAsistente,
 * which checks the box, prepares the undo command, asks through one of the Pide functions, and
 * only then records, announces and stacks what was made. The command has to exist before the
 * wizard runs, because it captures the state from before the change. Pregunta holds the loop that
 * the three wizards share.
 */
#include "devgui/wizards/Asistentes.h"

#include "basegui/app/ZCMainWindow.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/datamodel/schema/CrearTabla.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/undo/ZCUndoCommandProyecto.h"
#include "devgui/editors/undo/ZCUndoStacker.h"
#include "devgui/wizards/form/ZCNuevoFormularioWizard.h"
#include "devgui/wizards/grid/ZCNuevaRejillaWizard.h"
#include "devgui/wizards/table/ZCNuevaTablaWizard.h"

#include <QCoreApplication>
#include <QPointer>

#include <memory>

namespace {

struct Textos
{
    Q_DECLARE_TR_FUNCTIONS(Asistentes)
};

/// True once the wizard is accepted and the box can still be edited. Without the edit lock the wizard comes back with
/// its answers. When a box is read anew, what the wizard shows has gone, and so does the wizard.
bool Pregunta(ZCBaseWizard& wizard, const ZCMapCaja* caja)
{
    QString releida;
    const QObject mientrasPregunta; // the connection ends with it
    QObject::connect(GetEstibador(), &ZCMapEstibador::signalCajaPorReleer, &mientrasPregunta,
                     [&](const ZCMapCaja* otra) {
                         // A change in a box that this one inherits from, at whatever depth, makes
                         // the wizard's contents just as stale as a change in the box itself.
                         if (otra != caja && !caja->HeredasDeLaCaja_Recursivo(otra->GetIdentificador()))
                             return;
                         releida = otra->GetNombre();
                         // Makes exec() return Rejected, which ends the loop below. The name kept
                         // in `releida` then tells this case from a cancel by the user, who gets
                         // no message.
                         wizard.reject();
                     });
    while (wizard.exec() == QDialog::Accepted)
        if (SePuedeEditar(caja, true))
            return true;
    if (!releida.isEmpty())
        SendMensajeError(
            Textos::tr("Hay una versión nueva de %1, y el asistente mostraba la anterior. Ábralo otra vez.")
                .arg(releida));
    return false;
}

ZCMapObjeto* PideTabla(ZCMapCaja* caja, QWidget* parent, QList<ZCMapObjeto*>& otros)
{
    ZCNuevaTablaWizard wizard(caja, parent);
    while (Pregunta(wizard, caja)) {
        // Null means that the parent table has gone in the meantime. The same wizard is shown
        // again, so the loop ends with a table or when Pregunta gives up.
        if (ZCMapObjeto* tabla = wizard.CreateTabla(otros))
            return tabla;
        SendMensajeError(Textos::tr("La tabla de datos padre ya no existe. Vuelva atrás y elija otra."));
    }
    return nullptr;
}

ZCMapObjeto* PideFormulario(ZCMapCaja* caja, QWidget* parent, const ZCIdentificadorRef& tabla, bool fija)
{
    ZCNuevoFormularioWizard wizard(caja, tabla, !fija, parent);
    return Pregunta(wizard, caja) ? wizard.CreateFormulario() : nullptr;
}

ZCMapObjeto* PideRejilla(ZCMapCaja* caja, QWidget* parent, const ZCIdentificadorRef& tabla, bool fija)
{
    ZCNuevaRejillaWizard wizard(caja, tabla, !fija, parent);
    return Pregunta(wizard, caja) ? wizard.GetNewRejilla() : nullptr;
}

/// `anuncia`: tells the views.
ZCMapObjeto* CreaConAsistente(EMITipoMapObjeto kind, ZCMapCaja* caja, QWidget* parent, const ZCIdentificadorRef& tabla,
                              bool fija, QList<ZCMapObjeto*>& otros, bool anuncia)
{
    const bool esTabla = kind == moTabla;
    // Tables go only into data boxes, forms and grids only into application boxes. SePuedeEditar
    // comes last, so the user hears about editing only when the kind and the box fit.
    if ((!esTabla && kind != moFormulario && kind != moRejilla) || !caja ||
        caja->GetTipo() != (esTabla ? ZCMapCaja::cajaDatos : ZCMapCaja::cajaAplicacion) || !SePuedeEditar(caja, true))
        return nullptr;

    // It takes a picture of the folders, and the grid's wizard files the grid itself.
    auto paso = std::make_unique<ZCUndoCommandProyecto>(caja, ZCUndoCommandProyecto::cambioCrear);
    ZCMapObjeto* nuevo = esTabla                ? PideTabla(caja, parent, otros)
                         : kind == moFormulario ? PideFormulario(caja, parent, tabla, fija)
                                                : PideRejilla(caja, parent, tabla, fija);
    // `paso` is destroyed here unused, so a cancelled wizard leaves no undo step.
    if (!nuevo)
        return nullptr;
    const QList<ZCMapObjeto*> todos = QList<ZCMapObjeto*>{nuevo} + otros;
    paso->AddMOCreados(todos);
    if (anuncia)
        for (ZCMapObjeto* objeto : todos)
            Anuncio::Insercion(nullptr, objeto->GetTipo()).SetNuevo(objeto);
    // release() hands the command over to the undo stack. Without a main window `paso` deletes it,
    // and the new object is returned with no step stacked.
    if (ZCMainWindow* ventana = GetMainWindow())
        ZCUndoStacker::Apila(ventana->GetUndoStack(), paso.release());
    return nuevo;
}

/// Diagrams announce what they are given.
[[maybe_unused]] const bool diagramasCreanTablas = [] {
    // The variable exists for its initializer, which sets this hook at program start. The hook
    // passes false for `anuncia`, or new tables would be announced twice.
    CrearTablaConAsistente = [](ZCMapCaja* caja, QWidget* parent) {
        TablaCreada creada;
        creada.tabla = CreaConAsistente(moTabla, caja, parent, {}, false, creada.otros, false);
        return creada;
    };
    return true;
}();

} // namespace

ZCMapObjeto* NuevoConAsistente(EMITipoMapObjeto kind, ZCMapCaja* caja, QWidget* parent, const ZCIdentificadorRef& tabla,
                               bool fija, QList<ZCMapObjeto*>* otros)
{
    // A list of its own keeps what the caller's `otros` already held out of the undo step and the
    // announcements.
    QList<ZCMapObjeto*> propios;
    ZCMapObjeto* nuevo = CreaConAsistente(kind, caja, parent, tabla, fija, propios, true);
    if (otros)
        *otros += propios;
    return nuevo;
}
