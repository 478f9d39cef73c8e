/*
 * A tool bar with one checkable button that stays in step with ParadaPedida: a click sets or
 * clears the request there, and each change of the request comes back to the button through
 * Muestra.
 */
#include "clientgui/debugger/BarraDepuracion.h"

#include "core/process/ParadaPedida.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QAction>

BarraDepuracion::BarraDepuracion(QWidget* parent) : QToolBar(tr("Depuración"), parent)
{
    setObjectName(QStringLiteral("BarraDepuracion"));
    setToolButtonStyle(Qt::ToolButtonTextBesideIcon);
    m_parar = addAction(GetGestorRecursos()->GetIcono(ZCGestorRecursos::td_depurar), QString());
    m_parar->setCheckable(true);
    connect(m_parar, &QAction::toggled, &ParadaPedida::Una(), &ParadaPedida::Pon);
    connect(&ParadaPedida::Una(), &ParadaPedida::cambia, this, &BarraDepuracion::Muestra);
    Muestra(ParadaPedida::Una().Hay());
}

void BarraDepuracion::Muestra(bool pedida)
{
    // toggled is emitted only when the state really changes, so the round trip from the button to
    // ParadaPedida and back ends here.
    m_parar->setChecked(pedida);
    m_parar->setText(pedida ? tr("Parará en la primera línea de lo próximo que se ejecute")
                            : tr("Depurar el próximo proceso"));
    m_parar->setToolTip(tr("Abre el depurador en cuanto empiece un proceso o un script. Allí se ven sus líneas y sus "
                           "datos, se ponen puntos de interrupción y se sigue paso a paso."));
}

#include "moc_BarraDepuracion.cpp"
