#include "basegui/editors/ZLineEdit.h"

#include <QClipboard>
#include <QGuiApplication>
#include <QKeyEvent>
#include <QValidator>

namespace {

/// A line shows a break as a space, and none at its end, where spreadsheets put one; they put tabs between their cells.
void Iguala(const ZCLetras& letras, QString& texto)
{
    texto.remove('\r');
    while (texto.endsWith('\n'))
        texto.chop(1);
    texto.replace('\n', ' ');
    if (letras.iguala) {
        texto.replace('\t', ' ');
        letras.iguala(texto);
    }
}

class ValidadorLetras : public QValidator
{
public:
    ValidadorLetras(const ZCLetras& letras, QLineEdit* linea) : QValidator(linea), m_letras(letras), m_linea(linea) {}

    State validate(QString& texto, int& cursor) const override
    {
        if (!m_linea->inputMask().isEmpty() || (m_letras.lee && !m_linea->isModified()))
            return Acceptable;
        QString antes = texto.left(cursor);
        Iguala(m_letras, antes);
        Iguala(m_letras, texto);
        cursor = qMin(antes.size(), texto.size());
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

QString ZLineEdit::GetMotivo() const
{
    // A value that is no text may be shown in another way than it is written.
    const bool juzga = inputMask().isEmpty() && (!m_letras.lee || isModified());
    return juzga ? m_letras.Motivo(text()) : QString();
}

void ZLineEdit::paste()
{
    const QString copiado = QGuiApplication::clipboard()->text();
    QString texto = copiado;
    Iguala(m_letras, texto);
    if (texto == copiado || !inputMask().isEmpty()) {
        QLineEdit::paste();
        return;
    }
    // Where the cursor has moved, a step of Ctrl+Z ends.
    const auto aparta = [this] {
        const int aqui = cursorPosition();
        setCursorPosition(aqui ? aqui - 1 : 1);
        setCursorPosition(aqui);
    };
    if (!hasSelectedText())
        aparta();
    insert(texto);
    aparta();
}

void ZLineEdit::keyPressEvent(QKeyEvent* tecla)
{
    // With Ctrl and Shift it is what the mouse has marked.
    const bool pega =
        tecla->matches(QKeySequence::Paste) && tecla->modifiers() != (Qt::ControlModifier | Qt::ShiftModifier);
    if (pega && !isReadOnly())
        paste();
    else
        QLineEdit::keyPressEvent(tecla);
    if (tecla->matches(QKeySequence::MoveToEndOfLine))
        VuelveALoEscrito();
}

void ZLineEdit::mousePressEvent(QMouseEvent* raton)
{
    QLineEdit::mousePressEvent(raton);
    VuelveALoEscrito();
}

void ZLineEdit::VuelveALoEscrito()
{
    if (inputMask().isEmpty() || hasSelectedText())
        return;
    QLineEdit vacia;
    vacia.setInputMask(inputMask());
    const QString huecos = vacia.displayText();
    const QString escrito = displayText();
    int fin = qMin(escrito.size(), huecos.size());
    while (fin > 0 && escrito.at(fin - 1) == huecos.at(fin - 1))
        --fin;
    if (cursorPosition() <= fin)
        return;
    // From the left it goes on over a separator.
    setCursorPosition(0);
    setCursorPosition(fin);
}
