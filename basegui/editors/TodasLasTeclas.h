#pragma once

#include "basegui/editors/ZCNumeroTexto.h"
#include "basegui/editors/ZCTecleado.h"

#include <QKeyEvent>
#include <QLocale>
#include <QPointer>
#include <QValidator>

/// A spin box of Qt in which every key counts. It would swallow those after which there is no number, and separators
/// anywhere: "2,5" would become 25, and 300 the number 30 where 255 is the last. What is no number when it is left
/// gives back what stood there before, or after the last Return or step.
template<class Caja>
class TodasLasTeclas : public Caja
{
public:
    using Caja::Caja;

    void stepBy(int pasos) override
    {
        const QPointer<TodasLasTeclas> vive(this);
        Caja::stepBy(pasos);
        if (vive)
            m_antes = this->text();
    }

protected:
    QValidator::State validate(QString& texto, int& cursor) const override
    {
        const bool vale = Caja::validate(texto, cursor) == QValidator::Acceptable;
        QString cifra = texto;
        if (cifra.endsWith(this->suffix()))
            cifra.chop(this->suffix().size());
        const bool escrito =
            texto == this->specialValueText() || !ZCNumeroTexto::DeEscrito(cifra.trimmed(), this->locale()).EsNulo();
        return vale && escrito ? QValidator::Acceptable : QValidator::Intermediate;
    }
    bool event(QEvent* evento) override { return RechazaSinNumeros(evento) || Caja::event(evento); }
    void fixup(QString& texto) const override { texto = m_antes; }
    void keyPressEvent(QKeyEvent* tecla) override
    {
        if (PasaDeLargo(tecla))
            return tecla->ignore();
        PasoAPaso(tecla);
        const QPointer<TodasLasTeclas> vive(this);
        Caja::keyPressEvent(tecla);
        if (vive && (tecla->key() == Qt::Key_Return || tecla->key() == Qt::Key_Enter))
            m_antes = this->text();
    }
    /// It scrolls what lies around.
    void wheelEvent(QWheelEvent* evento) override { evento->ignore(); }
    void focusInEvent(QFocusEvent* evento) override
    {
        m_antes = this->text();
        Caja::focusInEvent(evento);
    }

private:
    QString m_antes;
};
