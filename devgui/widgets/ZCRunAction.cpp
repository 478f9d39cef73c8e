#include "devgui/widgets/ZCRunAction.h"

#include "core/kinds/Action.h"

#include <QIcon>

ZCRunAction::ZCRunAction(const ZCMapObjeto* accion, QObject* padre) : QAction(accion->GetNombre(), padre)
{
    QIcon icono;
    GetIconoAction(accion, icono);
    if (!icono.isNull())
        setIcon(icono);
    setData(QVariant::fromValue(accion));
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

void ZCRunAction::onSignalRun(int nSignal)
{
    switch (nSignal) {
    case 0: setEnabled(SePuedeElegirAction(data().value<const ZCMapObjeto*>())); break;
    case 1: setEnabled(false); break;
    case 2: setVisible(true); break;
    case 3: setVisible(false); break;
    default: break;
    }
}

#include "moc_ZCRunAction.cpp"
