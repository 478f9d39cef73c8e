/*
 * Lets a process show, hide, enable, focus and restyle widgets of the view, or ask about their
 * state. Parameter 1 is a path that is resolved to a widget; Haz then acts on it, while Responde
 * writes a yes or no into parameter 2. Setting the focus goes its own way, because its path may
 * also name a column of a grid. The functions are registered for the client only, where there are
 * widgets.
 */
#include "clientgui/runner/PreguntaSobreFicha.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCPVControl.h"
#include "core/model/ZCBankFile.h"
#include "core/model/ZCMapCaja.h"
#include "core/process/Ejecutores.h"
#include "core/script/ScriptDeObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCIdentificadorRef.h"
#include "devgui/shell/ZCEsperaServidor.h"
#include "devgui/widgets/SelectAllText.h"

#include <QPointer>

// Instructions on the widgets of the view from which a run was started. A path that leads nowhere does nothing, and
// answers no.

namespace {

// Resolved anew for each instruction, so no pointer to a widget is kept between two of them, when
// the view may have gone.
QWidget* Widget(ZCPaso& paso) { return ProcesadorClient_GetWidget(&paso.procesador, paso.texto(1)); }

// The function is called at once and only with an existing widget. What it calculates itself, such
// as the text of a style sheet, is not calculated when the path leads nowhere.
template<class F>
void Haz(ZCPaso& paso, F f)
{
    if (QWidget* widget = Widget(paso))
        f(*widget);
}

template<class F>
void Responde(ZCPaso& paso, F f)
{
    const QWidget* widget = Widget(paso);
    // False can thus mean either that the widget says no or that there is none; the process cannot
    // tell them apart.
    paso.escribe(2, widget && f(*widget));
}

void InterfazShow(ZCPaso& paso)
{
    Haz(paso, [](QWidget& w) { w.show(); });
}
void InterfazHide(ZCPaso& paso)
{
    Haz(paso, [](QWidget& w) { w.hide(); });
}
void InterfazEnable(ZCPaso& paso)
{
    Haz(paso, [](QWidget& w) { w.setEnabled(true); });
}
void InterfazDisable(ZCPaso& paso)
{
    Haz(paso, [](QWidget& w) { w.setEnabled(false); });
}
void InterfazClearFocus(ZCPaso& paso)
{
    Haz(paso, [](QWidget& w) { w.clearFocus(); });
}
void InterfazIsEnabled(ZCPaso& paso)
{
    // Qt also answers no when a parent is disabled, even if the widget itself was not.
    Responde(paso, [](const QWidget& w) { return w.isEnabled(); });
}
void InterfazIsVisible(ZCPaso& paso)
{
    // Likewise false while a parent is hidden, so it can be false right after InterfazShow.
    Responde(paso, [](const QWidget& w) { return w.isVisible(); });
}
void InterfazHasFocus(ZCPaso& paso)
{
    Responde(paso, [](const QWidget& w) { return w.hasFocus(); });
}

void InterfazSetFocus(ZCPaso& paso)
{
    // Moving the focus runs event handlers, and these may destroy the widget. The QPointer notices
    // that, hence the second test before the text is selected.
    if (const QPointer<QWidget> widget = Widget(paso)) {
        ZCPVControl* vista = GetVistaDelProcesador(&paso.procesador);
        PonFocoALaVista(widget, vista ? vista->GetPVControlPrincipal() : nullptr);
        if (widget)
            selectAllText(widget);
        return;
    }
    // The last part may be a column of a grid.
    QStringList partes;
    PartirIDCampo(paso.texto(1), partes);
    if (partes.isEmpty())
        return;
    // Of a path with three parts, the first two are joined again as the path of the view, and the
    // third is the column.
    const ZCIdentificadorPrimario columna(partes.takeLast());
    QString senda;
    ComponerIDCampo(partes, senda);
    ZCPVControl* vista = ProcesadorClient_GetPVC(&paso.procesador, senda);
    // Only a grid has columns to edit. For another view, or none, the instruction ends here.
    if (!dynamic_cast<VistaDeRejilla*>(vista))
        return;
    // The editing is put off through Despues, with the view as its context. The lambda holds the
    // general type and has to cast again; the result needs no test because the type was checked
    // just above.
    ZCEsperaServidor::Despues(vista, [vista, columna] { dynamic_cast<VistaDeRejilla*>(vista)->EditaColumna(columna); });
}

const ZCMapCaja* Caja(const ZCPaso& paso)
{
    // Palettes and fonts come from the box of the run's principal processor, not from that of the
    // processor at work, which may be another one inside a block.
    const ZCMapObjeto* principal = paso.principal().m_pMOMain;
    return principal ? principal->GetCaja() : nullptr;
}

void InterfazSetPalette(ZCPaso& paso)
{
    const ZCMapCaja* caja = Caja(paso);
    // A name that the box does not define leaves the widget as it is. The pointer may be captured
    // because Haz uses it before returning.
    const QPalette* paleta = caja ? caja->GetPaletas().getPaleta(paso.texto(2)) : nullptr;
    if (paleta)
        Haz(paso, [paleta](QWidget& w) { w.setPalette(*paleta); });
}

void InterfazSetFont(ZCPaso& paso)
{
    const ZCMapCaja* caja = Caja(paso);
    const QFont* fuente = caja ? caja->findDefineFont(paso.texto(2)) : nullptr;
    if (fuente)
        Haz(paso, [fuente](QWidget& w) { w.setFont(*fuente); });
}

void InterfazSetStyleSheet(ZCPaso& paso)
{
    Haz(paso, [&](QWidget& w) { w.setStyleSheet(paso.valor(2).GetTexto()); });
}

void InterfazSetStyleSheet_ToFileScript(ZCPaso& paso)
{
    const QString senda = SendaSinMacro(paso.GetInstruccion(), paso.valor(2).GetTexto());
    // The style sheet is set only if the path, once its macro is resolved, leads to a file that
    // holds its contents as a ZCBankFile. These are read as UTF-8.
    const auto* fichero = dynamic_cast<const ZCBankFile*>(GetEstibador()->GetFileScript(senda));
    if (fichero)
        Haz(paso, [fichero](QWidget& w) { w.setStyleSheet(QString::fromUtf8(fichero->GetContenido())); });
}

const RegistraEjecutores
    interfaz({{ejSoloCliente, ciInterfazShow, InterfazShow},
              {ejSoloCliente, ciInterfazHide, InterfazHide},
              {ejSoloCliente, ciInterfazEnable, InterfazEnable},
              {ejSoloCliente, ciInterfazDisable, InterfazDisable},
              {ejSoloCliente, ciInterfazSetFocus, InterfazSetFocus},
              {ejSoloCliente, ciInterfazClearFocus, InterfazClearFocus},
              {ejSoloCliente, ciInterfazSetPalette, InterfazSetPalette},
              {ejSoloCliente, ciInterfazSetFont, InterfazSetFont},
              {ejSoloCliente, ciInterfazIsEnabled, InterfazIsEnabled},
              {ejSoloCliente, ciInterfazIsVisible, InterfazIsVisible},
              {ejSoloCliente, ciInterfazHasFocus, InterfazHasFocus},
              {ejSoloCliente, ciInterfazSetStyleSheet, InterfazSetStyleSheet},
              {ejSoloCliente, ciInterfazSetStyleSheet_ToFileScript, InterfazSetStyleSheet_ToFileScript}});

} // namespace
