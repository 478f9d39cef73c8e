/*
 * A text editor that judges its text by a ZCLetras, evens out what is pasted or dropped, and can
 * have its height set in lines. What does not fit stays in the text; GetMotivo gives the reason.
 */
#include "basegui/editors/ZCTextEdit.h"

#include "basegui/drawing/ZCDocumento.h"

#include <QMimeData>
#include <QtMath>

void ZCTextEdit::SetLetras(const ZCLetras& letras)
{
    m_letras = letras;
    // As lines of text have it, for whoever paints the frame.
    connect(this, &QTextEdit::textChanged, this, [this] { setProperty("acceptableInput", GetMotivo().isEmpty()); });
}

QString ZCTextEdit::GetMotivo() const
{
    return m_letras.longitud || m_letras.admite ? m_letras.Motivo(toPlainText()) : QString();
}

void ZCTextEdit::insertFromMimeData(const QMimeData* datos)
{
    // Without `iguala` Qt inserts as usual, formats included. Otherwise only plain text goes in,
    // with all breaks turned into '\n' before `iguala` changes it in place.
    if (!m_letras.iguala || !datos->hasText()) {
        QTextEdit::insertFromMimeData(datos);
        return;
    }
    QString texto = datos->text();
    for (const QChar salto : {QChar(QChar::LineSeparator), QChar(QChar::ParagraphSeparator), QChar('\v')})
        texto.replace(salto, '\n');
    m_letras.iguala(texto);
    QMimeData iguales;
    iguales.setText(texto);
    QTextEdit::insertFromMimeData(&iguales);
}

void ZCTextEdit::SetLineas(int lineas)
{
    m_lineas = lineas;
    updateGeometry();
}

// Three lines of 16 with a document margin of 4 and a frame of 1 make 48 + 8 + 2 = 58; the
// minimum, one line, is 26.
int ZCTextEdit::AltoLineas(int lineas) const
{
    return lineas * fontMetrics().lineSpacing() + 2 * qCeil(document()->documentMargin()) + 2 * frameWidth();
}

QSize ZCTextEdit::sizeHint() const
{
    return m_lineas > 0 ? QSize(QTextEdit::sizeHint().width(), AltoLineas(m_lineas)) : QTextEdit::sizeHint();
}

QSize ZCTextEdit::minimumSizeHint() const
{
    return m_lineas > 0 ? QSize(QTextEdit::minimumSizeHint().width(), AltoLineas(1)) : QTextEdit::minimumSizeHint();
}

QVariant ZCTextEdit::loadResource(int tipo, const QUrl& url) { return ZCDocumento::GetRecurso(tipo, url); }
