#pragma once

#include "basegui/editors/ZCLetras.h"
#include "basegui/editors/ZCTecleado.h"

#include <QLineEdit>

/// Editor of one line of text. When it knows what its field can hold, everything else stays, marked as wrong.
class ZLineEdit : public QLineEdit, public ZCTecleado
{
    Q_OBJECT
public:
    explicit ZLineEdit(QWidget* parent = nullptr) : QLineEdit(parent) {}

    void SetLetras(const ZCLetras&);
    /// None for what an input mask has asked for.
    QString GetMotivo() const override;

public slots:
    /// Also for Qt's menu. What the validator changes in a text is changed before: afterwards nothing could be undone.
    void paste();

protected:
    void keyPressEvent(QKeyEvent*) override;
    void mousePressEvent(QMouseEvent*) override;

private:
    /// Behind all that is written, a mask would drop what is typed: the cursor goes back to where that ends.
    void VuelveALoEscrito();

    ZCLetras m_letras;
};
