#include "basegui/editors/ZCCampoTecleado.h"

#include <QApplication>
#include <QKeyEvent>
#include <QLineEdit>
#include <QMenuBar>
#include <QPointer>

#include <utility>

ZCCampoTecleado::ZCCampoTecleado(QWidget* padre) : QAbstractSpinBox(padre)
{
    setFocusPolicy(Qt::StrongFocus);
    lineEdit()->installEventFilter(this);
    connect(lineEdit(), &QLineEdit::textEdited, this, [this] {
        m_tecleando = true;
        update(); // the frame tells whether it is a value
    });
}

void ZCCampoTecleado::CuentaClic(QWidget* editor)
{
    QWidget* dentro = editor->focusProxy() ? editor->focusProxy() : editor;
    if (auto* campo = qobject_cast<ZCCampoTecleado*>(dentro))
        campo->m_pulsado = true;
}

bool ZCCampoTecleado::event(QEvent* evento) { return RechazaSinNumeros(evento) || QAbstractSpinBox::event(evento); }

bool ZCCampoTecleado::eventFilter(QObject* objeto, QEvent* evento)
{
    const auto* raton = objeto == lineEdit() && !TienePartes() ? dynamic_cast<QMouseEvent*>(evento) : nullptr;
    if (!raton)
        return QAbstractSpinBox::eventFilter(objeto, evento);
    const bool izquierdo = raton->button() == Qt::LeftButton && !(raton->modifiers() & Qt::ShiftModifier);
    const auto marca = [&] {
        lineEdit()->event(evento); // first: it would copy what is marked, for the middle button
        selectAll();
        return true;
    };
    switch (raton->type()) {
    case QEvent::MouseButtonPress:
        // Who sweeps over a part has that part. A hand that slips passes over less than a digit.
        m_holgura = izquierdo && !m_pulsado && !m_tecleando ? fontMetrics().horizontalAdvance('0') : 0;
        m_pulsado = m_pulsado || izquierdo;
        m_desde = raton->x();
        return false;
    case QEvent::MouseButtonDblClick: m_holgura = izquierdo ? width() : 0; return izquierdo && marca();
    case QEvent::MouseMove:
        if (qAbs(raton->x() - m_desde) >= m_holgura)
            m_holgura = 0;
        return m_holgura;
    case QEvent::MouseButtonRelease: return std::exchange(m_holgura, 0) && marca();
    default: return false;
    }
}

bool ZCCampoTecleado::EstaEnUnaParte() const
{
    return TienePartes() && !isReadOnly() && !m_tecleando && lineEdit()->selectedText() != text();
}

void ZCCampoTecleado::keyPressEvent(QKeyEvent* tecla)
{
    if (PasaDeLargo(tecla) && !EstaEnUnaParte())
        return tecla->ignore();
    PasoAPaso(tecla);
    const QPointer<QWidget> vive(this);
    // Into a cell that has just opened, and whose window has not got the keyboard yet.
    if (!hasFocus() && !m_tecleando && EscribeAlgo(tecla))
        selectAll();
    if (tecla->key() == Qt::Key_Return || tecla->key() == Qt::Key_Enter)
        Interpreta();
    if (vive)
        QAbstractSpinBox::keyPressEvent(tecla);
}

void ZCCampoTecleado::focusInEvent(QFocusEvent* evento)
{
    const bool vuelve = disconnect(m_vuelve);
    if (!m_tecleando)
        Muestra();
    QAbstractSpinBox::focusInEvent(evento);
    // What is typed replaces what is there, as in a cell that opens. Not where somebody was before he looked at another
    // window, nor what he has typed while his own was on its way to the front.
    const Qt::FocusReason razon = evento->reason();
    const bool llega = razon == Qt::ActiveWindowFocusReason ? !vuelve : razon == Qt::MouseFocusReason && !TienePartes();
    if (razon == Qt::OtherFocusReason || (llega && !m_tecleando))
        selectAll();
}

void ZCCampoTecleado::focusOutEvent(QFocusEvent* evento)
{
    const QPointer<QWidget> vive(this);
    disconnect(m_vuelve);
    if (HaSalido(evento))
        Deja();
    else // Qt does not tell the field when they go on in another one
        m_vuelve = connect(qApp, &QApplication::focusChanged, this, [this](QWidget*, const QWidget* conTeclado) {
            if (conTeclado && conTeclado->window() == window() && !hasFocus() &&
                !qobject_cast<const QMenuBar*>(conTeclado)) {
                disconnect(m_vuelve);
                Deja();
            }
        });
    if (vive)
        QAbstractSpinBox::focusOutEvent(evento);
}

void ZCCampoTecleado::Deja()
{
    const QPointer<QWidget> vive(this);
    m_pulsado = false;
    Interpreta();
    if (vive && !m_tecleando)
        Muestra();
}

void ZCCampoTecleado::wheelEvent(QWheelEvent* evento) { evento->ignore(); }
