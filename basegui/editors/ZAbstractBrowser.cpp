#include "basegui/editors/ZAbstractBrowser.h"

#include "basegui/app/ZCVentanas.h"
#include "basegui/drawing/ZCIconos.h"

#include <QAbstractSpinBox>
#include <QCoreApplication>
#include <QHBoxLayout>
#include <QKeyEvent>
#include <QLineEdit>
#include <QMenu>
#include <QPainter>
#include <QStyleOptionFrame>
#include <QToolButton>

namespace {
QToolButton* CreaBoton(ZCIconos::EIcono icono, const QString& szToolTip)
{
    auto* pBoton = new QToolButton;
    pBoton->setIcon(ZCIconos::Get(icono));
    pBoton->setToolTip(szToolTip);
    pBoton->setFocusPolicy(Qt::NoFocus);
    pBoton->setAutoRaise(true);
    pBoton->setIconSize(QSize(18, 18));
    // As high as the widget beside it, never higher.
    pBoton->setSizePolicy(QSizePolicy::Fixed, QSizePolicy::Ignored);
    return pBoton;
}
} // namespace

ZAbstractBrowser::ZAbstractBrowser(QWidget* pParent) : QFrame(pParent), m_tecla(Qt::Key_F4)
{
    m_pLayout = new QHBoxLayout(this);
    PonMarco(false);
    m_pBoton = CreaBoton(ZCIconos::Examinar, tr("Elegir (F4)"));
    m_pBotonMenu = CreaBoton(ZCIconos::Abajo, tr("Menú (Alt+Abajo)"));
    m_pBotonMenu->setPopupMode(QToolButton::InstantPopup);
    m_pBotonMenu->setStyleSheet(QStringLiteral("QToolButton::menu-indicator { image: none; }"));
    connect(m_pBoton, &QToolButton::clicked, this, [this] { onPressBrowser(); });
    ColocaBotones();
    m_pBotonMenu->hide();
    setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Fixed);
}

void ZAbstractBrowser::SetWidget(QWidget* pWidget, bool bEspacioPulsa)
{
    if (m_pWidget && m_pWidget != pWidget)
        m_pWidget->deleteLater();
    m_pWidget = pWidget;
    m_bEspacioPulsa = bEspacioPulsa;
    ColocaBotones();
    pWidget->show();
    setFocusProxy(pWidget);
    setSizePolicy(pWidget->sizePolicy());
    WidgetConFoco()->installEventFilter(this);
    if ((qobject_cast<QLineEdit*>(pWidget) || qobject_cast<QAbstractSpinBox*>(pWidget)) &&
        pWidget->property("frame").toBool()) {
        pWidget->setProperty("frame", false);
        PonMarco(true);
    }
}

void ZAbstractBrowser::PonMarco(bool bMarco)
{
    m_bMarco = bMarco;
    if (bMarco)
        m_pLayout->setContentsMargins(4, 2, 2, 2);
    else
        m_pLayout->setContentsMargins(0, 0, 0, 0);
    m_pLayout->setSpacing(bMarco ? 0 : 2);
    update();
}

void ZAbstractBrowser::paintEvent(QPaintEvent* pEvent)
{
    if (!m_bMarco) {
        QFrame::paintEvent(pEvent);
        return;
    }
    QPainter painter(this);
    QStyleOptionFrame opcion;
    opcion.initFrom(this);
    opcion.lineWidth = style()->pixelMetric(QStyle::PM_DefaultFrameWidth, &opcion, m_pWidget);
    opcion.state |= QStyle::State_Sunken;
    opcion.state.setFlag(QStyle::State_HasFocus, WidgetConFoco()->hasFocus());
    opcion.state.setFlag(QStyle::State_ReadOnly, m_bReadOnly);
    style()->drawPrimitive(QStyle::PE_PanelLineEdit, &opcion, &painter, m_pWidget);
}

/// As high as a field without buttons.
QSize ZAbstractBrowser::ConAltoDeCampo(const QSize& size) const
{
    if (!m_bMarco)
        return size;
    QStyleOptionFrame opcion;
    opcion.initFrom(this);
    opcion.lineWidth = style()->pixelMetric(QStyle::PM_DefaultFrameWidth, &opcion, m_pWidget);
    const QSize texto(0, qMax(fontMetrics().height(), 14) + 2);
    return QSize(size.width(), style()->sizeFromContents(QStyle::CT_LineEdit, &opcion, texto, m_pWidget).height());
}

QSize ZAbstractBrowser::sizeHint() const { return ConAltoDeCampo(QFrame::sizeHint()); }
QSize ZAbstractBrowser::minimumSizeHint() const { return ConAltoDeCampo(QFrame::minimumSizeHint()); }

void ZAbstractBrowser::clear()
{
    if (m_pWidget)
        QMetaObject::invokeMethod(m_pWidget, "clear");
}

/// The widget that the keys really go to.
QWidget* ZAbstractBrowser::WidgetConFoco() const
{
    QWidget* pWidget = m_pWidget;
    while (pWidget && pWidget->focusProxy())
        pWidget = pWidget->focusProxy();
    return pWidget;
}

void ZAbstractBrowser::ColocaBotones()
{
    m_pLayout->removeWidget(m_pBoton);
    m_pLayout->removeWidget(m_pBotonMenu);
    if (m_pWidget && m_pLayout->indexOf(m_pWidget) < 0)
        m_pLayout->insertWidget(0, m_pWidget, 1);
    m_pLayout->insertWidget(m_alineacionBoton & Qt::AlignLeft ? 0 : m_pLayout->count(), m_pBoton);
    m_pLayout->insertWidget(m_alineacionMenu & Qt::AlignLeft ? 0 : m_pLayout->count(), m_pBotonMenu);
}

void ZAbstractBrowser::ShowButton(bool bShow) { m_pBoton->setVisible(bShow); }
void ZAbstractBrowser::SetIcono(const QIcon& icono) { m_pBoton->setIcon(icono); }

void ZAbstractBrowser::SetAlignBoton(Qt::Alignment alineacion)
{
    m_alineacionBoton = alineacion;
    ColocaBotones();
}

void ZAbstractBrowser::SetTeclaAceleradora(const QKeySequence& tecla)
{
    m_tecla = tecla;
    m_pBoton->setToolTip(tr("Elegir (%1)").arg(tecla.toString(QKeySequence::NativeText)));
}

void ZAbstractBrowser::SetMenu(QMenu* pMenu) { m_pBotonMenu->setMenu(pMenu); }
QMenu* ZAbstractBrowser::GetMenu() const { return m_pBotonMenu->menu(); }
void ZAbstractBrowser::ShowBotonMenu(bool bShow) { m_pBotonMenu->setVisible(bShow); }

void ZAbstractBrowser::SetAlignBotonMenu(Qt::Alignment alineacion)
{
    m_alineacionMenu = alineacion;
    ColocaBotones();
}

void ZAbstractBrowser::setBotonMenuReadOnly(bool bReadOnly) { m_pBotonMenu->setEnabled(!bReadOnly); }

void ZAbstractBrowser::setReadOnly(bool bReadOnly)
{
    m_bReadOnly = bReadOnly;
    m_pBoton->setEnabled(!bReadOnly);
    setBotonMenuReadOnly(bReadOnly);
    if (m_pWidget && m_pWidget->metaObject()->indexOfProperty("readOnly") >= 0)
        m_pWidget->setProperty("readOnly", bReadOnly);
}

void ZAbstractBrowser::SetCaptureAndSendTabs()
{
    m_bCapturaTabs = true;
    PonMarco(false);
    setBackgroundRole(QPalette::Base);
    setAutoFillBackground(true);
}

void ZAbstractBrowser::setSizePolicyFullExpanding()
{
    setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Expanding);
    if (m_pWidget)
        m_pWidget->setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Expanding);
}

void ZAbstractBrowser::PosicionaVentanaRespectoPadre(QWidget* pVentana) const { ColocaVentanaJuntoA(pVentana, this); }

void ZAbstractBrowser::PulsaBoton()
{
    if (!m_pBoton->isHidden() && m_pBoton->isEnabled())
        onPressBrowser();
}

bool ZAbstractBrowser::eventFilter(QObject* pObject, QEvent* pEvent)
{
    const bool bBoton = !m_pBoton->isHidden() && m_pBoton->isEnabled();
    const bool bMenu = !m_pBotonMenu->isHidden() && m_pBotonMenu->isEnabled() && m_pBotonMenu->menu();
    switch (pEvent->type()) {
    case QEvent::ShortcutOverride:
    case QEvent::KeyPress: {
        auto* pKey = static_cast<QKeyEvent*>(pEvent);
        const bool bTecla =
            bBoton && m_tecla == QKeySequence(pKey->key() | int(pKey->modifiers() & ~Qt::KeypadModifier));
        const bool bAltAbajo = bMenu && pKey->key() == Qt::Key_Down && pKey->modifiers() == Qt::AltModifier;
        if (bTecla || bAltAbajo) {
            pEvent->accept();
            if (pEvent->type() == QEvent::KeyPress) {
                if (bTecla)
                    onPressBrowser();
                else
                    m_pBotonMenu->showMenu();
            }
            return true;
        }
        if (pEvent->type() == QEvent::ShortcutOverride)
            break;
        if (m_bEspacioPulsa && bBoton && pKey->key() == Qt::Key_Space && pKey->modifiers() == Qt::NoModifier) {
            onPressBrowser();
            return true;
        }
        if (m_bCapturaTabs && (pKey->key() == Qt::Key_Tab || pKey->key() == Qt::Key_Backtab)) {
            QKeyEvent copia(*pKey);
            QCoreApplication::sendEvent(this, &copia);
            return true;
        }
        break;
    }
    case QEvent::MouseButtonDblClick:
        if (m_bEspacioPulsa && bBoton && static_cast<QMouseEvent*>(pEvent)->button() == Qt::LeftButton) {
            onPressBrowser();
            return true;
        }
        break;
    case QEvent::FocusIn:
    case QEvent::FocusOut:
        update();
        if (m_bCapturaTabs) {
            const bool bEntra = pEvent->type() == QEvent::FocusIn;
            QCoreApplication::postEvent(this, new QEvent(QEvent::Type(bEntra ? EventoFocoEntra : EventoFocoSale)));
        }
        break;
    default: break;
    }
    return QFrame::eventFilter(pObject, pEvent);
}
