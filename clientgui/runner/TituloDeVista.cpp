/*
 * Answers which tab, dock, dialog or object title belongs to the view that works in a given
 * transaction. The last line hands the search to FichaOcupada during static initialisation, so
 * nothing has to call it.
 */
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/session/FichaOcupada.h"
#include "core/model/ZCMapObjeto.h"
#include "devgui/shell/ZCViewMapVision.h"

#include <QApplication>
#include <QDialog>
#include <QDockWidget>
#include <QThread>

// Where the user finds the view that holds a record.

/// As it stands on the tab, the dock or the dialog.
static QString TituloDe(ZCPVControl& vista)
{
    for (const QWidget* w = vista.parentWidget(); w; w = w->parentWidget()) {
        if (const auto* pestana = qobject_cast<const ZCViewMapVision*>(w))
            return pestana->m_szTitulo;
        if (qobject_cast<const QDialog*>(w) || qobject_cast<const QDockWidget*>(w))
            return w->windowTitle();
    }
    const ZCMapObjeto* objeto = vista.GetObjetoMain();
    return objeto ? objeto->GetNombre() : QString();
}

static QString TituloDeTransaccion(unsigned int trn)
{
    // Widgets may only be touched in the GUI thread of a QApplication. Anywhere else the answer is
    // an empty title, as it is when no view has that number.
    if (!qobject_cast<QApplication*>(qApp) || QThread::currentThread() != qApp->thread())
        return {};
    const QWidgetList widgets = QApplication::allWidgets();
    for (QWidget* w : widgets) {
        auto* vista = qobject_cast<ZCPVControl*>(w);
        if (vista && vista->GetTransaccionEnCurso() == trn)
            return TituloDe(*vista->GetPVControlPrincipal());
    }
    return {};
}

static const bool tituloPuesto = FichaOcupada::PonTitulo(TituloDeTransaccion);
