#pragma once

#include "basegui/editors/ZCTecleado.h"

#include <QAbstractSpinBox>

/// A field in which people type a value: a number, a date, a link. What they have typed counts when they leave the
/// field or press Return, and not while a message, a menu or another program has the keyboard. The wheel scrolls what
/// lies around it.
///
/// What is typed replaces the whole value, unless people have put the cursor into it: their first click marks all of
/// it, wherever it falls, and the next one puts the cursor there.
class ZCCampoTecleado : public QAbstractSpinBox, public ZCTecleado
{
    Q_OBJECT
public:
    /// Something is being typed that is not taken yet.
    bool EstaTecleando() const { return m_tecleando; }
    /// The click that has opened this editor of a cell was the first one. For any other widget it does nothing.
    static void CuentaClic(QWidget* editor);

protected:
    explicit ZCCampoTecleado(QWidget* padre);

    /// Takes what was typed, if it is a value. Whoever hears of that may destroy the field.
    virtual void Interpreta() = 0;
    /// Shows its value, as people edit it while the keyboard is there.
    virtual void Muestra() = 0;
    /// People choose a part of it by a click, and go on with the arrows.
    virtual bool TienePartes() const { return false; }
    /// They have done so.
    bool EstaEnUnaParte() const;

    bool event(QEvent*) override;
    bool eventFilter(QObject*, QEvent*) override;
    void keyPressEvent(QKeyEvent*) override;
    void focusInEvent(QFocusEvent*) override;
    void focusOutEvent(QFocusEvent*) override;
    void wheelEvent(QWheelEvent*) override;

    bool m_tecleando = false;

private:
    /// People go on somewhere else.
    void Deja();

    QMetaObject::Connection m_vuelve; ///< while they look at something from which the keyboard comes back
    bool m_pulsado = false;           ///< they have clicked into it since they came
    int m_desde = 0;                  ///< where the mouse button went down
    int m_holgura = 0;                ///< all is marked when it goes up, unless it has moved so far
};
