#include "basegui/editors/ZCEditorPopup.h"

#include "basegui/app/ZCVentanas.h"
#include "basegui/drawing/ZCTonos.h"

#include <QApplication>
#include <QHBoxLayout>
#include <QKeyEvent>
#include <QPainter>
#include <QPushButton>
#include <QScopedValueRollback>
#include <QSizeGrip>

ZCEditorPopup::ZCEditorPopup(QWidget* ancla) : QFrame(ancla, Qt::Popup)
{
    m_pLayout = new QVBoxLayout(this);
    m_pLayout->setContentsMargins(1, 1, 1, 1);
    m_pLayout->setSpacing(0);
    m_pLayout->addWidget(m_pie = new QWidget);

    auto* layoutPie = new QHBoxLayout(m_pie);
    layoutPie->setContentsMargins(6, 4, 6, 4);
    layoutPie->addStretch();
    layoutPie->addWidget(m_pBotonAceptar = new QPushButton(tr("&Aceptar")));
    layoutPie->addWidget(m_botonCancelar = new QPushButton(tr("&Cancelar")));
    layoutPie->addWidget(m_sizeGrip = new QSizeGrip(this), 0, Qt::AlignBottom | Qt::AlignRight);
    m_sizeGrip->hide();
    m_pBotonAceptar->setDefault(true);
    connect(m_pBotonAceptar, &QPushButton::clicked, this, &ZCEditorPopup::onClickAceptar);
    connect(m_botonCancelar, &QPushButton::clicked, this, &ZCEditorPopup::onClickCancelar);
}

void ZCEditorPopup::setEditor(QWidget* editor)
{
    if (m_editor)
        m_editor->deleteLater();
    m_editor = editor;
    m_pLayout->insertWidget(0, editor, 1);
    editor->show();
    if (!m_mantenerFoco)
        setFocusProxy(editor);
}

void ZCEditorPopup::SetVerBotones(bool ver)
{
    m_verBotones = ver;
    m_pBotonAceptar->setVisible(ver);
    m_botonCancelar->setVisible(ver);
    m_pie->setVisible(ver || !m_sizeGrip->isHidden());
    // Only a size grip: it needs no room around it.
    m_pie->layout()->setContentsMargins(ver ? 6 : 0, ver ? 4 : 0, ver ? 6 : 0, ver ? 4 : 0);
}

void ZCEditorPopup::SetSizeGripEnabled(bool enabled)
{
    m_sizeGrip->setVisible(enabled);
    SetVerBotones(m_verBotones);
}

void ZCEditorPopup::SetWidgetMantenerFoco(QWidget* widget)
{
    if (m_mantenerFoco)
        m_mantenerFoco->removeEventFilter(this);
    m_mantenerFoco = widget;
    if (widget)
        widget->installEventFilter(this);
    setFocusProxy(widget ? widget : m_editor.data());
    setAttribute(Qt::WA_InputMethodEnabled, widget);
}

/// What belongs to a window behind a question or a sign-in.
static bool EstaDetras(const QWidget* widget)
{
    const QWidget* delante = QApplication::activeModalWidget();
    while (widget && widget != delante)
        widget = widget->parentWidget();
    return delante && !widget;
}

void ZCEditorPopup::setVisible(bool visible)
{
    if (visible && !isVisible() && EstaDetras(this))
        return; // it would lie above what has come meanwhile
    if (visible && !isVisible()) {
        m_decidido = false;
        ensurePolished();
        if (parentWidget())
            ColocaVentanaJuntoA(this, parentWidget());
        // A click in it must not take the keyboard, either.
        if (m_mantenerFoco && m_editor) {
            m_editor->setFocusPolicy(Qt::NoFocus);
            const auto partes = m_editor->findChildren<QWidget*>();
            for (QWidget* parte : partes)
                parte->setFocusPolicy(Qt::NoFocus);
            if (focusWidget())
                focusWidget()->clearFocus();
        }
    }
    const QSize antes = size();
    QFrame::setVisible(visible);
    // It grows as it is shown when somebody has made it too small for its contents.
    if (visible && size() != antes && parentWidget())
        ColocaVentanaJuntoA(this, parentWidget());
    if (visible && m_editor && !m_mantenerFoco)
        m_editor->setFocus(Qt::PopupFocusReason);
}

void ZCEditorPopup::onClickAceptar()
{
    if (m_decidido)
        return; // Return in a cell of the editor arrives here a second time
    m_decidido = true;
    const QPointer<QWidget> vive(this); // what is accepted may close the form around it
    onAceptar();
    emit accepted();
    if (vive)
        hide();
}

void ZCEditorPopup::onClickCancelar()
{
    if (m_decidido)
        return;
    m_decidido = true;
    onCancelar();
    emit rejected();
    hide();
}

void ZCEditorPopup::hideEvent(QHideEvent* event)
{
    QFrame::hideEvent(event);
    if (m_decidido || event->spontaneous())
        return;
    if (m_verBotones)
        onClickAceptar(); // people leave it as they leave any field
    else
        onClickCancelar();
}

bool ZCEditorPopup::eventFilter(QObject* object, QEvent* event)
{
    // The widget that keeps the keyboard does not learn that the pop-up took it.
    if (object == m_mantenerFoco && event->type() == QEvent::FocusOut && isVisible() &&
        static_cast<QFocusEvent*>(event)->reason() == Qt::PopupFocusReason)
        return true;
    return QFrame::eventFilter(object, event);
}

/// Accents and whatever else is composed of several keys comes to the window that is in front.
bool ZCEditorPopup::event(QEvent* event)
{
    const bool pregunta = event->type() == QEvent::InputMethodQuery;
    if (!m_mantenerFoco || !isVisible() || !(pregunta || event->type() == QEvent::InputMethod))
        return QFrame::event(event);
    const QPointer<QWidget> foco = m_mantenerFoco;
    const bool atendido = QCoreApplication::sendEvent(foco, event);
    if (pregunta && foco) {
        auto* consulta = static_cast<QInputMethodQueryEvent*>(event);
        const QPoint sitio = mapFromGlobal(foco->mapToGlobal(QPoint()));
        for (const Qt::InputMethodQuery que : {Qt::ImCursorRectangle, Qt::ImAnchorRectangle})
            if (consulta->queries() & que)
                consulta->setValue(que, consulta->value(que).toRectF().translated(sitio));
    }
    return atendido;
}

void ZCEditorPopup::keyPressEvent(QKeyEvent* event)
{
    // While it closes, keys are no longer meant for what it belonged to.
    // One that the editor has no use for comes back, and would go round for ever.
    if (m_mantenerFoco && isVisible() && !m_dandoTecla) {
        QKeyEvent copia(*event);
        const QScopedValueRollback<bool> dando(m_dandoTecla, true);
        QCoreApplication::sendEvent(m_mantenerFoco, &copia);
        if (copia.isAccepted() || !isVisible())
            return;
    }
    if (event->key() == Qt::Key_Escape)
        onClickCancelar();
    else if ((event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter) && m_verBotones)
        onClickAceptar();
    else
        event->ignore();
}

bool ZCEditorPopup::focusNextPrevChild(bool siguiente)
{
    if (!m_mantenerFoco)
        return QFrame::focusNextPrevChild(siguiente);
    // The keyboard was elsewhere all the time: Tab leaves that widget, and with it the pop-up.
    const QPointer<QWidget> foco = m_mantenerFoco;
    hide();
    if (foco) {
        QKeyEvent tecla(QEvent::KeyPress, siguiente ? Qt::Key_Tab : Qt::Key_Backtab,
                        siguiente ? Qt::NoModifier : Qt::ShiftModifier);
        QCoreApplication::sendEvent(foco, &tecla);
    }
    return true;
}

void ZCEditorPopup::mousePressEvent(QMouseEvent* event)
{
    NoRepitasPulsacionEn(this, parentWidget(), event->globalPos());
    QFrame::mousePressEvent(event);
}

void ZCEditorPopup::paintEvent(QPaintEvent*)
{
    QPainter painter(this);
    painter.fillRect(rect(), ZCTonos::Linea(palette()));
    painter.fillRect(rect().adjusted(1, 1, -1, -1), palette().window());
}
