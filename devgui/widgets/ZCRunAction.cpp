/*
 * Mirrors an Action object as a QAction: the constructor copies its texts, icon, key and state,
 * and onSignalRun follows later changes of state. When a key is ambiguous, event() looks upwards
 * from the focused widget for the action that is meant.
 */
#include "devgui/widgets/ZCRunAction.h"

#include "core/kinds/Action.h"

#include <QApplication>
#include <QIcon>
#include <QShortcutEvent>

#include <algorithm>

ZCRunAction::ZCRunAction(const ZCMapObjeto* accion, QObject* padre) : QAction(accion->GetNombre(), padre)
{
    QIcon icono;
    GetIconoAction(accion, icono);
    if (!icono.isNull())
        setIcon(icono);
    setData(QVariant::fromValue(accion));
    // Empty texts are skipped so that Qt's own defaults, taken from the action's text, stay in
    // force.
    const auto pon = [this](void (QAction::*setter)(const QString&), const QString& texto) {
        if (!texto.isEmpty())
            (this->*setter)(texto);
    };
    pon(&QAction::setToolTip, GetTextoDeTooltipAction(accion));
    pon(&QAction::setStatusTip, GetTextoDeEstadoAction(accion));
    pon(&QAction::setIconText, GetTextoDeIconoAction(accion));
    pon(&QAction::setWhatsThis, GetTextoDeAyudaAction(accion));
    if (TieneTeclaAceleradoraAction(accion))
        setShortcut(GetKeySequenceQtAction(accion));
    setAutoRepeat(false);
    setEnabled(SePuedeElegirAction(accion));
    setVisible(accion->IsActionVisible());
    connect(accion, &ZCMapObjeto::signalRun, this, &ZCRunAction::onSignalRun);
}

bool ZCRunAction::event(QEvent* evento)
{
    // Any action with the key may receive this event, so the one triggered below need not be this
    // one.
    if (evento->type() != QEvent::Shortcut || !static_cast<QShortcutEvent*>(evento)->isAmbiguous())
        return QAction::event(evento);
    // Views have the command, and the window may have it, too: it is meant for where the keyboard is.
    for (const QWidget* w = QApplication::focusWidget(); w; w = w->parentWidget()) {
        // Only direct children count, so an action is found through the widget that is its parent.
        QList<ZCRunAction*> suyas = w->findChildren<ZCRunAction*>(QString(), Qt::FindDirectChildrenOnly);
        suyas.erase(std::remove_if(suyas.begin(), suyas.end(),
                                   [this](const ZCRunAction* una) {
                                       return !una->isEnabled() || !una->isVisible() || una->shortcut() != shortcut();
                                   }),
                    suyas.end());
        // Two or more candidates at the same level trigger nothing, and the search ends there too.
        if (suyas.size() == 1)
            suyas.first()->trigger();
        if (!suyas.isEmpty() || (w->isWindow() && w->windowType() != Qt::Tool)) // such as a floating panel
            break;
    }
    return true;
}

void ZCRunAction::onSignalRun(int nSignal)
{
    switch (nSignal) {
    // Asks the object again instead of simply enabling, since it may still not be eligible.
    case 0: setEnabled(SePuedeElegirAction(data().value<const ZCMapObjeto*>())); break;
    case 1: setEnabled(false); break;
    case 2: setVisible(true); break;
    case 3: setVisible(false); break;
    default: break;
    }
}

#include "moc_ZCRunAction.cpp"
