#include "basegui/app/ZCAction.h"

#include "basegui/app/ZCVentanas.h"
#include "basegui/drawing/ZCIconos.h"

#include <QKeyEvent>
#include <QToolBar>

void SetShortcutToAction(QAction* pAction, const QKeySequence& secuencia, Qt::ShortcutContext eContexto,
                         bool bEnToolTip)
{
    pAction->setShortcut(secuencia);
    pAction->setShortcutContext(eContexto);
    if (bEnToolTip && !secuencia.isEmpty()) {
        const QString szTexto = pAction->text().remove(QStringLiteral("...")).remove(QLatin1Char('&'));
        pAction->setToolTip(QStringLiteral("%1 (%2)").arg(szTexto, secuencia.toString(QKeySequence::NativeText)));
    }
}

void setupActionIconQtPrintPreview(QAction* pAction, const QLatin1String& szNombre)
{
    static const struct
    {
        const char* pszNombre;
        ZCIconos::EIcono icono;
    } aIconos[] = {{"print", ZCIconos::Imprimir},   {"view-page-one", ZCIconos::PaginaUnica},
                   {"go-first", ZCIconos::Primero}, {"go-previous", ZCIconos::Izquierda},
                   {"go-next", ZCIconos::Derecha},  {"go-last", ZCIconos::Ultimo}};
    for (const auto& icono : aIconos) {
        if (szNombre == QLatin1String(icono.pszNombre))
            pAction->setIcon(ZCIconos::Get(icono.icono));
    }
}

ZCAction::ZCAction(QObject* pParent) : QAction(pParent) {}
ZCAction::ZCAction(const QString& szTexto, QObject* pParent) : QAction(szTexto, pParent) {}
ZCAction::ZCAction(const QIcon& icono, const QString& szTexto, QObject* pParent) : QAction(icono, szTexto, pParent) {}

void ZCAction::SetShortcut(const QKeySequence& secuencia, Qt::ShortcutContext eContexto, bool bEnToolTip)
{
    SetShortcutToAction(this, secuencia, eContexto, bEnToolTip);
}

void ZCAction::SetWidgetPopup(QWidget* pWidget, QToolBar* pToolBar)
{
    disconnect(this, &QAction::triggered, this, &ZCAction::MuestraPopup);
    if (m_pWidgetPopup)
        m_pWidgetPopup->removeEventFilter(this);
    m_pWidgetPopup = pWidget;
    m_pToolBar = pToolBar;
    if (!pWidget)
        return;
    if (pWidget->windowType() != Qt::Popup)
        pWidget->setWindowFlags(Qt::Popup);
    pWidget->installEventFilter(this);
    connect(this, &QAction::triggered, this, &ZCAction::MuestraPopup);
}

void ZCAction::MuestraPopup()
{
    if (!m_pWidgetPopup)
        return;
    if (m_pWidgetPopup->isVisible()) {
        m_pWidgetPopup->hide();
        return;
    }
    const QWidget* pBoton = m_pToolBar ? m_pToolBar->widgetForAction(this) : nullptr;
    if (pBoton)
        ColocaVentanaJuntoA(m_pWidgetPopup, pBoton);
    const QPoint lugar = m_pWidgetPopup->pos();
    m_pWidgetPopup->show();
    // A ZCEditorPopup has gone to its own anchor.
    if (pBoton)
        m_pWidgetPopup->move(lugar);
    m_pWidgetPopup->setFocus(Qt::PopupFocusReason);
}

/// Trees and lists do not close by themselves, neither by a click outside nor by Escape.
bool ZCAction::eventFilter(QObject* pObject, QEvent* pEvent)
{
    if (pObject != m_pWidgetPopup || !m_pWidgetPopup->isVisible())
        return QAction::eventFilter(pObject, pEvent);
    if (pEvent->type() == QEvent::MouseButtonPress) {
        const auto* pMouse = static_cast<QMouseEvent*>(pEvent);
        if (!m_pWidgetPopup->rect().contains(pMouse->pos())) {
            NoRepitasPulsacionEn(m_pWidgetPopup, m_pToolBar ? m_pToolBar->widgetForAction(this) : nullptr,
                                 pMouse->globalPos());
            m_pWidgetPopup->hide();
            return true;
        }
    } else if (pEvent->type() == QEvent::KeyPress && static_cast<QKeyEvent*>(pEvent)->matches(QKeySequence::Cancel)) {
        m_pWidgetPopup->hide();
        return true;
    }
    return QAction::eventFilter(pObject, pEvent);
}
