/*
 * Gives actions their shortcuts, their print preview icons and a widget that opens as a pop-up.
 * `SetWidgetPopup` makes the action the event filter of the widget and connects its trigger to
 * `MuestraPopup`, which opens and closes it; the filter closes it on an outside click or Escape.
 * Widget and toolbar are held by `QPointer`, so either may be destroyed first and then reads as
 * null.
 */
#include "basegui/app/ZCAction.h"

#include "basegui/app/ZCVentanas.h"
#include "basegui/drawing/ZCIconos.h"

#include <QKeyEvent>
#include <QToolBar>

void SetShortcutToAction(QAction* action, const QKeySequence& secuencia, Qt::ShortcutContext contexto, bool enToolTip)
{
    action->setShortcut(secuencia);
    action->setShortcutContext(contexto);
    if (enToolTip && !secuencia.isEmpty()) {
        // "&Abrir..." with Ctrl+O becomes the tool tip "Abrir (Ctrl+O)".
        const QString texto = action->text().remove(QStringLiteral("...")).remove(QLatin1Char('&'));
        action->setToolTip(QStringLiteral("%1 (%2)").arg(texto, secuencia.toString(QKeySequence::NativeText)));
    }
}

void setupActionIconQtPrintPreview(QAction* action, const QLatin1String& nombre)
{
    static const struct
    {
        const char* nombre;
        ZCIconos::EIcono icono;
    } iconos[] = {{"print", ZCIconos::Imprimir},   {"view-page-one", ZCIconos::PaginaUnica},
                  {"go-first", ZCIconos::Primero}, {"go-previous", ZCIconos::Izquierda},
                  {"go-next", ZCIconos::Derecha},  {"go-last", ZCIconos::Ultimo}};
    // A name that is not in the table leaves the action's icon as it was.
    for (const auto& icono : iconos) {
        if (nombre == QLatin1String(icono.nombre))
            action->setIcon(ZCIconos::Get(icono.icono));
    }
}

ZCAction::ZCAction(QObject* parent) : QAction(parent) {}
ZCAction::ZCAction(const QString& texto, QObject* parent) : QAction(texto, parent) {}
ZCAction::ZCAction(const QIcon& icono, const QString& texto, QObject* parent) : QAction(icono, texto, parent) {}

void ZCAction::SetShortcut(const QKeySequence& secuencia, Qt::ShortcutContext contexto, bool enToolTip)
{
    SetShortcutToAction(this, secuencia, contexto, enToolTip);
}

void ZCAction::SetWidgetPopup(QWidget* widget, QToolBar* toolBar)
{
    // The earlier widget is let go first. Connected twice, one trigger would show the pop-up and
    // hide it at once. A null widget ends here, with the action detached.
    disconnect(this, &QAction::triggered, this, &ZCAction::MuestraPopup);
    if (m_widgetPopup)
        m_widgetPopup->removeEventFilter(this);
    m_widgetPopup = widget;
    m_pToolBar = toolBar;
    if (!widget)
        return;
    // Setting window flags hides a widget and replaces its flags, so one that is a pop-up already
    // is left alone.
    if (widget->windowType() != Qt::Popup)
        widget->setWindowFlags(Qt::Popup);
    widget->installEventFilter(this);
    connect(this, &QAction::triggered, this, &ZCAction::MuestraPopup);
}

void ZCAction::MuestraPopup()
{
    if (!m_widgetPopup)
        return;
    if (m_widgetPopup->isVisible()) {
        m_widgetPopup->hide();
        return;
    }
    const QWidget* boton = m_pToolBar ? m_pToolBar->widgetForAction(this) : nullptr;
    if (boton)
        ColocaVentanaJuntoA(m_widgetPopup, boton);
    // Kept from before `show`, which may move a widget that places itself, and put back afterwards
    // when there is a button to stand at.
    const QPoint lugar = m_widgetPopup->pos();
    m_widgetPopup->show();
    // A ZCEditorPopup has gone to its own anchor.
    if (boton)
        m_widgetPopup->move(lugar);
    // With the keyboard in the pop-up, its Escape reaches the event filter.
    m_widgetPopup->setFocus(Qt::PopupFocusReason);
}

/// Trees and lists do not close by themselves, neither by a click outside nor by Escape.
bool ZCAction::eventFilter(QObject* object, QEvent* event)
{
    // A destroyed pop-up is null and differs from any object, so the second test never follows a
    // null pointer.
    if (object != m_widgetPopup || !m_widgetPopup->isVisible())
        return QAction::eventFilter(object, event);
    if (event->type() == QEvent::MouseButtonPress) {
        const auto* mouse = static_cast<QMouseEvent*>(event);
        // An open pop-up receives presses from outside too, in its own coordinates: one just above
        // it has a negative y and is not in the rectangle.
        if (!m_widgetPopup->rect().contains(mouse->pos())) {
            NoRepitasPulsacionEn(m_widgetPopup, m_pToolBar ? m_pToolBar->widgetForAction(this) : nullptr,
                                 mouse->globalPos());
            m_widgetPopup->hide();
            // Eaten, so that the widget does not take the closing click for one on itself.
            return true;
        }
    } else if (event->type() == QEvent::KeyPress && static_cast<QKeyEvent*>(event)->matches(QKeySequence::Cancel)) {
        m_widgetPopup->hide();
        return true;
    }
    return QAction::eventFilter(object, event);
}
