#pragma once

#include "basegui/editors/ZCTecleado.h"

#include <QAbstractSpinBox>

/// A field in which people type a value: a number, a date, a link. What they have typed counts when they leave the
/// field or press Return, and not while a message, a menu or another program has the keyboard. The wheel scrolls what
/// lies around it.
class ZCCampoTecleado : public QAbstractSpinBox, public ZCTecleado
{
    Q_OBJECT
public:
    /// Something is being typed that is not taken yet.
    bool EstaTecleando() const { return m_tecleando; }

protected:
    explicit ZCCampoTecleado(QWidget* padre);

    /// Takes what was typed, if it is a value. Whoever hears of that may destroy the field.
    virtual void Interpreta() = 0;
    /// Shows its value, as people edit it while the keyboard is there.
    virtual void Muestra() = 0;

    void keyPressEvent(QKeyEvent*) override;
    void focusInEvent(QFocusEvent*) override;
    void focusOutEvent(QFocusEvent*) override;
    void wheelEvent(QWheelEvent*) override;

    bool m_tecleando = false;

private:
    /// People go on somewhere else.
    void Deja();

    QMetaObject::Connection m_vuelve; ///< while they look at something from which the keyboard comes back
};
