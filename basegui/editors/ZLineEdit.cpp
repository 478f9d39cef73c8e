#include "basegui/editors/ZLineEdit.h"

#include <QValidator>

namespace {

class ValidadorLetras : public QValidator
{
public:
    ValidadorLetras(const ZCLetras& letras, QLineEdit* linea) : QValidator(linea), m_letras(letras), m_linea(linea) {}

    State validate(QString& texto, int&) const override
    {
        if (!m_linea->inputMask().isEmpty())
            return Acceptable;
        m_letras.Iguala(texto);
        return m_letras.Motivo(texto).isEmpty() ? Acceptable : Intermediate;
    }

private:
    const ZCLetras m_letras;
    const QLineEdit* const m_linea;
};

} // namespace

void ZLineEdit::SetLetras(const ZCLetras& letras)
{
    m_letras = letras;
    delete validator();
    setValidator(new ValidadorLetras(letras, this));
}

QString ZLineEdit::GetMotivo() const { return inputMask().isEmpty() ? m_letras.Motivo(text()) : QString(); }
