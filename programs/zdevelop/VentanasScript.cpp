/*
 * Opens, finds, closes and follows the windows in which scripts are written, and warns of scripts
 * that still use an old name. A path, a file or an object first leads to a search among the open
 * pages; a window is made just when none shows that text, so two windows never edit the same one.
 * New windows pass through Presenta, which ties them to the status bar, the undo history and the
 * main window. When another page comes forward, SigueScriptDelante adapts the status labels, the
 * search panel and the chosen project to it.
 */
#include "programs/zdevelop/VentanasScript.h"

#include "core/kinds/EventoSlot.h"
#include "core/kinds/Proceso.h"
#include "core/script/ScriptDeObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/script/ZCBankDirModel.h"
#include "devgui/script/ZCEditScript.h"
#include "devgui/script/ZCPanelBanco.h"
#include "devgui/script/ZCPanelBuscar.h"
#include "devgui/widgets/ZCGestorRecursos.h"
#include "programs/zdevelop/Historial.h"
#include "programs/zdevelop/ZCMainWindowDevelop.h"

#include <QDockWidget>
#include <QLabel>
#include <QMenu>
#include <QStatusBar>

namespace {

// The first script window for which `es` is true, or null. The pages themselves are asked, so no
// list of open scripts has to be kept in step with them; pages of other kinds fail the cast and
// are passed over.
template<class F>
ZCEditScript* BuscaAbierta(const ZCMainWindowDevelop& ventana, F es)
{
    for (int i = 0; i < ventana.GetNumeroVistasMDI(); ++i) {
        auto* script = qobject_cast<ZCEditScript*>(ventana.GetVistaMDI(i));
        if (script && es(script))
            return script;
    }
    return nullptr;
}

/// Line and column of the script in front.
QLabel* PanelEstado(ZCMainWindowDevelop& ventana, const QString& nombre)
{
    // Made at the first call and found by its object name afterwards, so that all script windows
    // write into the same label.
    auto* panel = ventana.findChild<QLabel*>(nombre);
    if (!panel) {
        panel = new QLabel(&ventana);
        panel->setObjectName(nombre);
        panel->setMinimumWidth(70);
        ventana.statusBar()->addPermanentWidget(panel);
    }
    return panel;
}

/// A panel with all that lies around it.
template<class Panel>
Panel* MuestraPanel(ZCMainWindowDevelop& ventana)
{
    // Climbs from the panel to the top, as docks may lie within docks. raise() is needed for one
    // that shares its place with others as a tab. Without such a panel the loop does nothing and
    // null is returned.
    auto* panel = ventana.findChild<Panel*>();
    for (QWidget* w = panel; w; w = w->parentWidget())
        if (auto* marco = qobject_cast<QDockWidget*>(w)) {
            marco->show();
            marco->raise();
        }
    return panel;
}

// The connections, the labels and the undo history are in place before AbreVentana makes a page of
// the script; the keyboard comes last, when there is a page to receive it.
ZCEditScript* Presenta(ZCMainWindowDevelop& ventana, ZCEditScript* script, const QIcon& icono, const QString& titulo)
{
    QObject::connect(script, &ZCEditScript::openScript, &ventana,
                     [&ventana](const QString& senda) { AbreScript(ventana, senda); });
    // The icon is captured as a copy: the reference belongs to the caller and is gone by the time
    // a name changes.
    QObject::connect(script, &ZCEditScript::nombreCambiado, &ventana, [&ventana, script, icono](const QString& nombre) {
        ventana.ModificaVistaMDI(script, icono, nombre);
    });
    script->SetPanelesStatusBar(PanelEstado(ventana, QStringLiteral("linea")),
                                PanelEstado(ventana, QStringLiteral("columna")));
    // A script without an undo stack has nothing that the history could follow.
    if (script->GetUndoStack())
        ventana.GetHistorial()->Sigue(script->GetUndoStack());
    ventana.AbreVentana(script, icono, titulo);
    script->setFocus();
    return script;
}

/// With the keyboard: people go on typing there.
ZCEditScript* Adelanta(ZCMainWindowDevelop& ventana, ZCEditScript* abierta)
{
    ventana.SetCurrentVistaMDI(abierta);
    abierta->setFocus();
    return abierta;
}

} // namespace

// Files are compared by their address, so a second call for the same file brings its window
// forward with whatever has been typed there.
ZCEditScript* AbreFichero(ZCMainWindowDevelop& ventana, const ZCMapCaja* caja, ZCBankFile* fichero)
{
    if (auto* abierta =
            BuscaAbierta(ventana, [fichero](const ZCEditScript* s) { return s->GetFichero() == fichero; })) {
        return Adelanta(ventana, abierta);
    }
    return Presenta(ventana, new ZCEditScript(caja, fichero, &ventana),
                    GetGestorRecursos()->GetIconoDeRuta(ZCBankDirModel::GetPathIconItem(fichero)),
                    fichero->GetNombre());
}

ZCEditScript* AbreScript(ZCMainWindowDevelop& ventana, const QString& senda)
{
    // Filled by GetFileScript along with the item: the path alone decides which box the window or
    // the panel belongs to.
    ZCMapCaja* caja = nullptr;
    ZCBankItem* item = GetEstibador()->GetFileScript(senda, &caja);
    if (!item) {
        SendMensajeError(ZCMainWindowDevelop::tr("No existe ningún script en %1.")
                             .arg(GetEstibador()->ObtenerPathLegibleFileScript(senda)));
        return nullptr;
    }
    // What is no folder is taken to be a file; the cast relies on that.
    if (!item->EsCarpeta())
        return AbreFichero(ventana, caja, static_cast<ZCBankFile*>(item));
    // The box is chosen first, and then the panel is brought forward and led to the folder.
    ventana.EligeCaja(caja);
    MuestraPanel<ZCPanelBanco>(ventana)->Muestra(senda);
    return nullptr;
}

// A process has its script in a file of a bank, so its path decides and AbreScript does the rest;
// an event handler is edited as an object, and its window is found by that object. Null for a
// process without a file lets the caller say how to choose one.
ZCEditScript* AbreScriptDe(ZCMainWindowDevelop& ventana, ZCMapObjeto* objeto)
{
    if (objeto->GetTipo() == moProceso && GetLenguajeProceso(objeto) == 1 &&
        !GetPathFileScriptProceso(objeto).isEmpty()) {
        return AbreScript(ventana, GetSendaScript(objeto));
    }
    if (objeto->GetTipo() != moEventoSlot || GetLenguajeEventoSlot(objeto) != 1)
        return nullptr;
    if (auto* abierta = BuscaAbierta(ventana, [objeto](const ZCEditScript* s) { return s->GetEvento() == objeto; })) {
        return Adelanta(ventana, abierta);
    }
    return Presenta(ventana, new ZCEditScript(objeto, &ventana), GetGestorRecursos()->GetIcono(objeto->GetTipo(), 0),
                    objeto->GetIdentificador().GetTexto());
}

void CierraScripts(ZCMainWindowDevelop& ventana, const ZCMapCaja* caja)
{
    // Backwards, as closing a page moves those behind it: when page 3 of five goes, page 4 becomes
    // 3, which has been dealt with already.
    for (int i = ventana.GetNumeroVistasMDI() - 1; i >= 0; --i) {
        const auto* script = qobject_cast<ZCEditScript*>(ventana.GetVistaMDI(i));
        // A script that has no box is closed along with any box.
        if (script && (!caja || !script->GetCaja() || script->GetCaja() == caja))
            ventana.DeleteVistaMDI(i);
    }
}

// A window with an event handler leads to that object, one with a file just to its box. Nothing is
// chosen again when the handler is the chosen object already, which spares the panels a needless
// notice.
void EligeLoDelScript(ZCMainWindowDevelop& ventana, const ZCEditScript* script)
{
    ZCMapObjeto* evento = script->GetEvento();
    if (evento && evento != ventana.GetObjeto())
        ventana.EligeObjeto(evento);
    else if (!evento && script->GetCaja())
        ventana.EligeCaja(const_cast<ZCMapCaja*>(script->GetCaja()));
}

void SigueScriptDelante(ZCMainWindowDevelop& ventana)
{
    // Null when a page of another kind is in front: the labels are hidden then and the choice is
    // left alone.
    auto* script = qobject_cast<ZCEditScript*>(ventana.GetCurrentVistaMDI());
    const bool hayTexto = script && script->GetEditor();
    PanelEstado(ventana, QStringLiteral("linea"))->setVisible(hayTexto);
    PanelEstado(ventana, QStringLiteral("columna"))->setVisible(hayTexto);
    if (script) {
        script->UpdatePanelesStatusBar();
        EligeLoDelScript(ventana, script);
    }
    // Told of null, too, so that the panel does not go on searching in a script that is no longer
    // in front.
    if (auto* buscar = ventana.findChild<ZCPanelBuscar*>())
        buscar->SetEditor(script);
}

void CreaOrdenesBuscar(ZCMainWindowDevelop& ventana, QMenu* menu)
{
    using R = ZCGestorRecursos;
    // `haz` is the method of the panel that the command calls. Abre alone brings the panel
    // forward; F3 and Shift+F3 use it as it is, so the search goes on even while it is hidden. The
    // panel is looked up when the command runs, and without one nothing happens.
    const auto orden = [&](R::EIdIcono icono, const QString& texto, const QKeySequence& tecla,
                           void (ZCPanelBuscar::*haz)()) {
        QAction* accion = menu->addAction(GetGestorRecursos()->GetIcono(icono, 0), texto, &ventana, [&ventana, haz] {
            if (auto* panel = haz == &ZCPanelBuscar::Abre ? MuestraPanel<ZCPanelBuscar>(ventana)
                                                          : ventana.findChild<ZCPanelBuscar*>())
                (panel->*haz)();
        });
        accion->setShortcut(tecla);
    };
    menu->addSeparator();
    orden(R::tg_buscar, ZCMainWindowDevelop::tr("Buscar..."), QKeySequence(Qt::CTRL + Qt::Key_F), &ZCPanelBuscar::Abre);
    orden(R::tg_buscar_sig, ZCMainWindowDevelop::tr("Buscar siguiente"), QKeySequence(Qt::Key_F3),
          &ZCPanelBuscar::Siguiente);
    orden(R::tg_buscar_ant, ZCMainWindowDevelop::tr("Buscar anterior"), QKeySequence(Qt::SHIFT + Qt::Key_F3),
          &ZCPanelBuscar::Anterior);
}

// `otros` comes as a copy because it is shortened here: of seven names five remain, followed by
// "...". If it is empty, the message proposes replacing the old name; otherwise it asks to look at
// each place, as the word may rightly mean one of the others.
static void AvisaDeScripts(const QString& viejo, const QString& nuevo, const QStringList& scripts,
                           QStringList otros = {})
{
    if (scripts.isEmpty())
        return;
    constexpr int maximos = 5;
    if (otros.size() > maximos)
        otros = otros.mid(0, maximos) << QStringLiteral("...");
    const QString cuales = scripts.join(QLatin1String(", "));
    GetGestorMensajes()->Send(
        ZCGestorMensajes::Salida2,
        otros.isEmpty()
            ? ZCMainWindowDevelop::tr("%1 se llama ahora %2, pero estos scripts todavía dicen %1: "
                                      "%3. «Ver > Buscar» lo reemplaza, salvo en fórmulas.")
                  .arg(viejo, nuevo, cuales)
            : ZCMainWindowDevelop::tr("%1 se llama ahora %2. Estos scripts dicen %1: %3. Puede ser el de otros que "
                                      "siguen llamándolo así (%4): mire cada lugar antes de cambiarlo.")
                  .arg(viejo, nuevo, cuales, otros.join(QLatin1String(", "))),
        ZCGestorMensajes::Aviso);
}

// Called when the object already bears its new name, so the old one has to be handed in. The two
// lists must have the same length and order, as the name at a place in `antes` is paired with the
// one at that place in `ahora`.
void AvisaNombreEnScripts(const ZCMapObjeto* renombrado, const ZCIdentificadorPrimario& viejo)
{
    const ZCIdentificadorPrimario& nuevo = renombrado->GetIdentificador();
    const QStringList antes = GetNombresEnScripts(renombrado, viejo);
    const QStringList ahora = GetNombresEnScripts(renombrado, nuevo);
    QStringList viejos;
    QStringList nuevos;
    QStringList scripts;
    // Just the spellings that some script really contains go into the message, each with its new
    // form.
    for (int i = 0; i < antes.size(); ++i)
        if (const QStringList suyos = GetScriptsQueDicen({antes.at(i)}); !suyos.isEmpty()) {
            viejos.append(antes.at(i));
            nuevos.append(ahora.at(i));
            scripts += suyos;
        }
    // A script that uses two of the spellings has been added twice.
    scripts.removeDuplicates();
    // Replaced without what stands around it, a field's name would change in longer ones, too.
    const bool solo = !renombrado->GetObjetoPadre();
    AvisaDeScripts(solo ? viejo.GetTexto() : viejos.join(QLatin1String(", ")),
                   solo ? nuevo.GetTexto() : nuevos.join(QLatin1String(", ")), scripts,
                   GetOtrosConNombre(renombrado, viejo));
}

void AvisaAliasEnScripts(const ZCMapCaja* caja, const QString& viejo)
{
    // Nobody can have written an alias that was empty, and one that is still the same needs no
    // warning.
    if (viejo.isEmpty() || viejo == caja->GetAlias())
        return;
    // A box that has the old alias now: scripts may mean that one, and the message then warns
    // against replacing blindly.
    const ZCMapCaja* otra = GetEstibador()->GetCajaByAlias(viejo);
    // Without a new alias the identifier stands in for it. An old alias "ventas" is searched with
    // its opening quote and the slash behind it, so the mere word elsewhere in a script does not
    // count.
    AvisaDeScripts(viejo, caja->GetAlias().isEmpty() ? caja->GetIdentificador() : caja->GetAlias(),
                   GetScriptsQueDicen({QStringLiteral("\"%1/").arg(viejo)}),
                   otra ? QStringList(otra->GetNombre()) : QStringList());
}
