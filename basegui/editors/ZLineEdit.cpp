#include "basegui/editors/ZLineEdit.h"

#include <QValidator>

namespace {

class ValidadorLetras : public QValidator
{
public:
    ValidadorLetras(const ZCLetras& letras, QLineEdit* linea) : QValidator(linea), m_letras(letras), m_linea(linea) {}

    State validate(QString& texto, int& cursor) const override
    {
        if (!m_linea->inputMask().isEmpty() || (m_letras.lee && !m_linea->isModified()))
            return Acceptable;
        QString antes = texto.left(cursor);
        Iguala(antes);
        Iguala(texto);
        cursor = qMin(antes.size(), texto.size());
        return m_letras.Motivo(texto).isEmpty() ? Acceptable : Intermediate;
    }

private:
    /// A line shows a break as a space, and none at its end, where spreadsheets put one.
    void Iguala(QString& texto) const
    {
        texto.remove('\r');
        while (texto.endsWith('\n'))
            texto.chop(1);
        texto.replace('\n', ' ');
        if (m_letras.iguala)
            m_letras.iguala(texto);
    }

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

QString ZLineEdit::GetMotivo() const
{
    // A value that is no text may be shown in another way than it is written.
    const bool juzga = inputMask().isEmpty() && (!m_letras.lee || isModified());
    return juzga ? m_letras.Motivo(text()) : QString();
}
