#include "basegui/editors/ZCEditorPopup.h"

#include "basegui/app/ZCVentanas.h"
#include "basegui/drawing/ZCTonos.h"

#include <QApplication>
#include <QHBoxLayout>
#include <QKeyEvent>
#include <QPainter>
#include <QPushButton>
#include <QSizeGrip>

ZCEditorPopup::ZCEditorPopup(QWidget* pAncla) : QFrame(pAncla, Qt::Popup)
{
    m_pLayout = new QVBoxLayout(this);
    m_pLayout->setContentsMargins(1, 1, 1, 1);
    m_pLayout->setSpacing(0);
    m_pLayout->addWidget(m_pPie = new QWidget);

    auto* pLayoutPie = new QHBoxLayout(m_pPie);
    pLayoutPie->setContentsMargins(6, 4, 6, 4);
    pLayoutPie->addStretch();
    pLayoutPie->addWidget(m_pBotonAceptar = new QPushButton(tr("&Aceptar")));
    pLayoutPie->addWidget(m_pBotonCancelar = new QPushButton(tr("&Cancelar")));
    pLayoutPie->addWidget(m_pSizeGrip = new QSizeGrip(this), 0, Qt::AlignBottom | Qt::AlignRight);
    m_pSizeGrip->hide();
    m_pBotonAceptar->setDefault(true);
    connect(m_pBotonAceptar, &QPushButton::clicked, this, &ZCEditorPopup::onClickAceptar);
    connect(m_pBotonCancelar, &QPushButton::clicked, this, &ZCEditorPopup::onClickCancelar);
}

void ZCEditorPopup::setEditor(QWidget* pEditor)
{
    if (m_pEditor)
        m_pEditor->deleteLater();
    m_pEditor = pEditor;
    m_pLayout->insertWidget(0, pEditor, 1);
    pEditor->show();
    if (!m_pMantenerFoco)
        setFocusProxy(pEditor);
}

void ZCEditorPopup::SetVerBotones(bool bVer)
{
    m_bVerBotones = bVer;
    m_pBotonAceptar->setVisible(bVer);
    m_pBotonCancelar->setVisible(bVer);
    m_pPie->setVisible(bVer || !m_pSizeGrip->isHidden());
    // Only a size grip: it needs no room around it.
    m_pPie->layout()->setContentsMargins(bVer ? 6 : 0, bVer ? 4 : 0, bVer ? 6 : 0, bVer ? 4 : 0);
}

void ZCEditorPopup::SetSizeGripEnabled(bool bEnabled)
{
    m_pSizeGrip->setVisible(bEnabled);
    SetVerBotones(m_bVerBotones);
}

void ZCEditorPopup::SetWidgetMantenerFoco(QWidget* pWidget)
{
    if (m_pMantenerFoco)
        m_pMantenerFoco->removeEventFilter(this);
    m_pMantenerFoco = pWidget;
    if (pWidget)
        pWidget->installEventFilter(this);
    setFocusProxy(pWidget ? pWidget : m_pEditor.data());
}

void ZCEditorPopup::setVisible(bool bVisible)
{
    if (bVisible && !isVisible()) {
        m_bDecidido = false;
        ensurePolished();
        if (parentWidget())
            ColocaVentanaJuntoA(this, parentWidget());
    }
    QFrame::setVisible(bVisible);
    if (bVisible && m_pEditor && !m_pMantenerFoco)
        m_pEditor->setFocus(Qt::PopupFocusReason);
}

void ZCEditorPopup::onClickAceptar()
{
    m_bDecidido = true;
    onAceptar();
    emit accepted();
    hide();
}

void ZCEditorPopup::onClickCancelar()
{
    m_bDecidido = true;
    onCancelar();
    emit rejected();
    hide();
}

void ZCEditorPopup::hideEvent(QHideEvent* pEvent)
{
    QFrame::hideEvent(pEvent);
    if (!m_bDecidido && !pEvent->spontaneous())
        onClickCancelar();
}

bool ZCEditorPopup::eventFilter(QObject* pObject, QEvent* pEvent)
{
    // The widget that keeps the keyboard does not learn that the pop-up took it.
    if (pObject == m_pMantenerFoco && pEvent->type() == QEvent::FocusOut && isVisible() &&
        static_cast<QFocusEvent*>(pEvent)->reason() == Qt::PopupFocusReason)
        return true;
    return QFrame::eventFilter(pObject, pEvent);
}

void ZCEditorPopup::keyPressEvent(QKeyEvent* pEvent)
{
    if (m_pMantenerFoco) {
        QKeyEvent copia(*pEvent);
        QCoreApplication::sendEvent(m_pMantenerFoco, &copia);
        if (copia.isAccepted() || !isVisible())
            return;
    }
    if (pEvent->key() == Qt::Key_Escape)
        onClickCancelar();
    else if ((pEvent->key() == Qt::Key_Return || pEvent->key() == Qt::Key_Enter) && m_bVerBotones)
        onClickAceptar();
    else
        pEvent->ignore();
}

bool ZCEditorPopup::focusNextPrevChild(bool bSiguiente)
{
    if (!m_pMantenerFoco)
        return QFrame::focusNextPrevChild(bSiguiente);
    // The keyboard was elsewhere all the time: Tab leaves that widget, and with it the pop-up.
    const QPointer<QWidget> pFoco = m_pMantenerFoco;
    hide();
    if (pFoco) {
        QKeyEvent tecla(QEvent::KeyPress, bSiguiente ? Qt::Key_Tab : Qt::Key_Backtab,
                        bSiguiente ? Qt::NoModifier : Qt::ShiftModifier);
        QCoreApplication::sendEvent(pFoco, &tecla);
    }
    return true;
}

void ZCEditorPopup::mousePressEvent(QMouseEvent* pEvent)
{
    NoRepitasPulsacionEn(this, parentWidget(), pEvent->globalPos());
    QFrame::mousePressEvent(pEvent);
}

void ZCEditorPopup::paintEvent(QPaintEvent*)
{
    QPainter painter(this);
    painter.fillRect(rect(), ZCTonos::Linea(palette()));
    painter.fillRect(rect().adjusted(1, 1, -1, -1), palette().window());
}
