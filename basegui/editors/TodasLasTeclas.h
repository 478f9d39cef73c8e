#pragma once

#include <QString>
#include <QValidator>

class QFocusEvent;

/// A spin box of Qt in which every key arrives. It would swallow those after which there is no number: "2,5" would
/// become 25, and 300 the number 30 where 255 is the last. What is none when it is left gives the former value back.
template<class Caja>
class TodasLasTeclas : public Caja
{
public:
    using Caja::Caja;

protected:
    QValidator::State validate(QString& texto, int& cursor) const override
    {
        return qMax(Caja::validate(texto, cursor), QValidator::Intermediate);
    }
    void fixup(QString& texto) const override { texto = m_antes; }
    void focusInEvent(QFocusEvent* evento) override
    {
        m_antes = this->text();
        Caja::focusInEvent(evento);
    }

private:
    QString m_antes;
};
