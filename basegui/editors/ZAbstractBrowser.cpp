/*
 * Puts an editor and up to two buttons, one to choose and one for a menu, into a frame that looks
 * and behaves like a single field. `SetWidget` brings in the editor, makes it the focus proxy and
 * watches the widget that really receives the keys; `eventFilter` then turns its keys and clicks
 * into calls of `onPressBrowser` or opens the menu. The frame is drawn here for line edits and
 * spin boxes, around the buttons too. After `SetCaptureAndSendTabs` it works as an editor in a
 * cell: without that frame, and passing on Tab and changes of focus as its own.
 */
#include "basegui/editors/ZAbstractBrowser.h"

#include "basegui/app/ZCAccesible.h"
#include "basegui/app/ZCVentanas.h"
#include "basegui/drawing/Lineas.h"
#include "basegui/drawing/ZCIconos.h"
#include "basegui/drawing/ZCTonos.h"
#include "basegui/editors/ZCTecleado.h"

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
QToolButton* CreaBoton(ZCIconos::EIcono icono, const QString& nombre, const QString& tecla)
{
    auto* boton = new QToolButton;
    boton->setIcon(ZCIconos::Get(icono));
    NombraSinTexto(boton, nombre, tecla);
    // A click must not take the keyboard from the editor, which would count as leaving it.
    boton->setFocusPolicy(Qt::NoFocus);
    boton->setAutoRaise(true);
    boton->setIconSize(QSize(18, 18));
    // As high as the widget beside it, never higher.
    boton->setSizePolicy(QSizePolicy::Fixed, QSizePolicy::Ignored);
    return boton;
}
} // namespace

ZAbstractBrowser::ZAbstractBrowser(QWidget* parent) : QFrame(parent), m_tecla(Qt::Key_F4)
{
    m_pLayout = new QHBoxLayout(this);
    PonMarco(false);
    m_boton = CreaBoton(ZCIconos::Examinar, tr("Elegir"), QStringLiteral("F4"));
    m_botonMenu = CreaBoton(ZCIconos::Abajo, tr("Menú"), tr("Alt+Abajo"));
    m_botonMenu->setPopupMode(QToolButton::InstantPopup);
    // The icon is an arrow already; the one that Qt adds for a menu would be a second.
    m_botonMenu->setStyleSheet(QStringLiteral("QToolButton::menu-indicator { image: none; }"));
    connect(m_boton, &QToolButton::clicked, this, [this] { onPressBrowser(); });
    // The buttons have no parent until the layout takes them in here; from then on the frame owns
    // them.
    ColocaBotones();
    m_botonMenu->hide();
    setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Fixed);
}

// Takes over the editor. Its own focus proxy has to be set by now, as the filter goes to the end
// of that chain as it is at this moment.
void ZAbstractBrowser::SetWidget(QWidget* widget, bool espacioPulsa)
{
    if (m_widget && m_widget != widget)
        m_widget->deleteLater();
    m_widget = widget;
    m_espacioPulsa = espacioPulsa;
    ColocaBotones();
    widget->show();
    setFocusProxy(widget);
    setSizePolicy(widget->sizePolicy());
    // Calling this again with the same widget does no harm: Qt moves a filter that is already
    // installed instead of adding it twice.
    WidgetConFoco()->installEventFilter(this);
    // The editor gives its border to the outer frame, so that the buttons lie inside it. One that
    // has no border, as in a cell, stays without, and so does the frame.
    if ((qobject_cast<QLineEdit*>(widget) || qobject_cast<QAbstractSpinBox*>(widget)) &&
        widget->property("frame").toBool()) {
        widget->setProperty("frame", false);
        PonMarco(true);
    }
}

void ZAbstractBrowser::PonMarco(bool marco)
{
    m_marco = marco;
    // Room for the border that `paintEvent` draws; the gap between the parts goes, so that they
    // look like one field.
    if (marco)
        m_pLayout->setContentsMargins(4, 2, 2, 2);
    else
        m_pLayout->setContentsMargins(0, 0, 0, 0);
    m_pLayout->setSpacing(marco ? 0 : 2);
    update();
}

void ZAbstractBrowser::paintEvent(QPaintEvent* event)
{
    if (!m_marco)
        QFrame::paintEvent(event);
    QPainter painter(this);
    if (!m_marco) {
        // In a cell, where the editor inside shows no frame either.
        if (m_capturaTabs && !ZCTecleado::MotivoDe(m_widget).isEmpty())
            PintaRecuadro(&painter, rect(), ZCTonos::Error(palette()));
        return;
    }
    // Draws the panel of a line edit around everything. Focus and read-only are taken from the
    // editor and the own flag, since this widget never holds the keyboard itself while it has a
    // proxy.
    QStyleOptionFrame opcion;
    opcion.initFrom(this);
    opcion.lineWidth = style()->pixelMetric(QStyle::PM_DefaultFrameWidth, &opcion, m_widget);
    opcion.state |= QStyle::State_Sunken;
    opcion.state.setFlag(QStyle::State_HasFocus, WidgetConFoco()->hasFocus());
    opcion.state.setFlag(QStyle::State_ReadOnly, m_readOnly);
    style()->drawPrimitive(QStyle::PE_PanelLineEdit, &opcion, &painter, m_widget);
}

/// As high as a field without buttons.
QSize ZAbstractBrowser::ConAltoDeCampo(const QSize& size) const
{
    if (!m_marco)
        return size;
    QStyleOptionFrame opcion;
    opcion.initFrom(this);
    opcion.lineWidth = style()->pixelMetric(QStyle::PM_DefaultFrameWidth, &opcion, m_widget);
    // Repeats the measure of a line edit, at least 14 plus a margin of 1 above and below: a font
    // 17 high gives 19, one of 12 gives 16. The style adds the border. The width is 0 because only
    // the height is used.
    const QSize texto(0, qMax(fontMetrics().height(), 14) + 2);
    return QSize(size.width(), style()->sizeFromContents(QStyle::CT_LineEdit, &opcion, texto, m_widget).height());
}

QSize ZAbstractBrowser::sizeHint() const { return ConAltoDeCampo(QFrame::sizeHint()); }
QSize ZAbstractBrowser::minimumSizeHint() const { return ConAltoDeCampo(QFrame::minimumSizeHint()); }

void ZAbstractBrowser::clear()
{
    // Called by name, as QWidget has no `clear`; an editor without such a slot stays as it is.
    if (m_widget)
        QMetaObject::invokeMethod(m_widget, "clear");
}

/// The widget that the keys really go to.
QWidget* ZAbstractBrowser::WidgetConFoco() const
{
    QWidget* widget = m_widget;
    while (widget && widget->focusProxy())
        widget = widget->focusProxy();
    return widget;
}

// Builds the order anew from the two alignments; the editor is put in only once and takes all the
// spare width. The menu button comes second and so ends outermost: both on the right give editor,
// button, menu, both on the left give menu, button, editor.
void ZAbstractBrowser::ColocaBotones()
{
    m_pLayout->removeWidget(m_boton);
    m_pLayout->removeWidget(m_botonMenu);
    if (m_widget && m_pLayout->indexOf(m_widget) < 0)
        m_pLayout->insertWidget(0, m_widget, 1);
    m_pLayout->insertWidget(m_alineacionBoton & Qt::AlignLeft ? 0 : m_pLayout->count(), m_boton);
    m_pLayout->insertWidget(m_alineacionMenu & Qt::AlignLeft ? 0 : m_pLayout->count(), m_botonMenu);
}

// Hiding the button also switches off its key, Space and the double click, as `eventFilter` asks
// for it.
void ZAbstractBrowser::ShowButton(bool show) { m_boton->setVisible(show); }
void ZAbstractBrowser::SetIcono(const QIcon& icono) { m_boton->setIcon(icono); }

void ZAbstractBrowser::SetAlignBoton(Qt::Alignment alineacion)
{
    m_alineacionBoton = alineacion;
    ColocaBotones();
}

void ZAbstractBrowser::SetTeclaAceleradora(const QKeySequence& tecla)
{
    // `eventFilter` compares with this at each key; below, only what the button says about itself
    // is renewed.
    m_tecla = tecla;
    NombraSinTexto(m_boton, tr("Elegir"), tecla.toString(QKeySequence::NativeText));
}

// The button does not become the owner of the menu; who sets it has to keep it alive.
void ZAbstractBrowser::SetMenu(QMenu* menu) { m_botonMenu->setMenu(menu); }
QMenu* ZAbstractBrowser::GetMenu() const { return m_botonMenu->menu(); }
void ZAbstractBrowser::ShowBotonMenu(bool show) { m_botonMenu->setVisible(show); }

void ZAbstractBrowser::SetAlignBotonMenu(Qt::Alignment alineacion)
{
    m_alineacionMenu = alineacion;
    ColocaBotones();
}

void ZAbstractBrowser::setBotonMenuReadOnly(bool readOnly) { m_botonMenu->setEnabled(!readOnly); }

void ZAbstractBrowser::setReadOnly(bool readOnly)
{
    m_readOnly = readOnly;
    m_boton->setEnabled(!readOnly);
    setBotonMenuReadOnly(readOnly);
    // Asked first, because `setProperty` with an unknown name would quietly create a dynamic
    // property without effect.
    if (m_widget && m_widget->metaObject()->indexOfProperty("readOnly") >= 0)
        m_widget->setProperty("readOnly", readOnly);
}

void ZAbstractBrowser::SetCaptureAndSendTabs()
{
    m_capturaTabs = true;
    // Takes back the frame that `SetWidget` may have put on. A later `SetWidget` with a bordered
    // editor would bring it again.
    PonMarco(false);
    setBackgroundRole(QPalette::Base);
    // Without a filled ground, the cell that is being edited would shine through between the
    // parts.
    setAutoFillBackground(true);
}

void ZAbstractBrowser::setSizePolicyFullExpanding()
{
    setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Expanding);
    if (m_widget)
        m_widget->setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Expanding);
}

void ZAbstractBrowser::PosicionaVentanaRespectoPadre(QWidget* ventana) const { ColocaVentanaJuntoA(ventana, this); }

void ZAbstractBrowser::PulsaBoton()
{
    if (!m_boton->isHidden() && m_boton->isEnabled())
        onPressBrowser();
}

// Sees the events of the editor before the editor does. What returns true does not reach it.
bool ZAbstractBrowser::eventFilter(QObject* object, QEvent* event)
{
    const bool boton = !m_boton->isHidden() && m_boton->isEnabled();
    const bool hayMenu = !m_botonMenu->isHidden() && m_botonMenu->isEnabled() && m_botonMenu->menu();
    switch (event->type()) {
    // Qt asks with ShortcutOverride first. Accepting it keeps a shortcut of the window from taking
    // the key, which then comes as KeyPress; only there something happens, or it would happen
    // twice.
    case QEvent::ShortcutOverride:
    case QEvent::KeyPress: {
        auto* pulsacion = static_cast<QKeyEvent*>(event);
        // Keys of the number pad count like the others, so their modifier is taken out before
        // comparing.
        const bool tecla =
            boton && m_tecla == QKeySequence(pulsacion->key() | int(pulsacion->modifiers() & ~Qt::KeypadModifier));
        const bool altAbajo = hayMenu && pulsacion->key() == Qt::Key_Down && pulsacion->modifiers() == Qt::AltModifier;
        if (tecla || altAbajo) {
            event->accept();
            if (event->type() == QEvent::KeyPress) {
                if (tecla)
                    onPressBrowser();
                else
                    m_botonMenu->showMenu();
            }
            return true;
        }
        // Space and Tab below are not claimed in advance; they act only as real key presses.
        if (event->type() == QEvent::ShortcutOverride)
            break;
        if (m_espacioPulsa && boton && pulsacion->key() == Qt::Key_Space && pulsacion->modifiers() == Qt::NoModifier) {
            onPressBrowser();
            return true;
        }
        if (m_capturaTabs && (pulsacion->key() == Qt::Key_Tab || pulsacion->key() == Qt::Key_Backtab)) {
            // Goes to the frame, which is what a view knows as the editor of its cell, so that it
            // can move on to the next one. The editor inside does not get the key and cannot move
            // the focus itself.
            QKeyEvent copia(*pulsacion);
            QCoreApplication::sendEvent(this, &copia);
            return true;
        }
        break;
    }
    case QEvent::MouseButtonDblClick:
        if (m_espacioPulsa && boton && static_cast<QMouseEvent*>(event)->button() == Qt::LeftButton) {
            onPressBrowser();
            return true;
        }
        break;
    case QEvent::Show: NombraPorSuMarco(this, static_cast<QWidget*>(object)); break;
    case QEvent::FocusIn:
        NombraPorSuMarco(this, static_cast<QWidget*>(object)); // its label may have changed
        Q_FALLTHROUGH();
    case QEvent::FocusOut:
        // The border shows the focus, and this widget gets no focus event of its own that would
        // repaint it.
        update();
        if (m_capturaTabs) {
            const bool entra = event->type() == QEvent::FocusIn;
            // Posted, not sent, so that it arrives when the change of focus is complete and the
            // receiver finds the final state.
            QCoreApplication::postEvent(this, new QEvent(QEvent::Type(entra ? EventoFocoEntra : EventoFocoSale)));
        }
        break;
    default: break;
    }
    return QFrame::eventFilter(object, event);
}

void ZAbstractBrowser::keyPressEvent(QKeyEvent* event)
{
    // A letter that the editor in a cell has no use for would lead the view around it to another row.
    if (!m_capturaTabs || !EscribeAlgo(event))
        QFrame::keyPressEvent(event);
}
