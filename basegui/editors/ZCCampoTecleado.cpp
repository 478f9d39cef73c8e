#include "basegui/editors/ZCCampoTecleado.h"

#include <QApplication>
#include <QKeyEvent>
#include <QLineEdit>
#include <QMenuBar>
#include <QPointer>

ZCCampoTecleado::ZCCampoTecleado(QWidget* padre) : QAbstractSpinBox(padre)
{
    setFocusPolicy(Qt::StrongFocus);
    connect(lineEdit(), &QLineEdit::textEdited, this, [this] {
        m_tecleando = true;
        update(); // the frame tells whether it is a value
    });
}

void ZCCampoTecleado::keyPressEvent(QKeyEvent* tecla)
{
    const QPointer<QWidget> vive(this);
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
    if (razon == Qt::OtherFocusReason || (razon == Qt::ActiveWindowFocusReason && !m_tecleando && !vuelve))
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
    Interpreta();
    if (vive && !m_tecleando)
        Muestra();
}

void ZCCampoTecleado::wheelEvent(QWheelEvent* evento) { evento->ignore(); }
