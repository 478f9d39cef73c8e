#include "basegui/editors/ZCTextEdit.h"

#include "basegui/drawing/ZCDocumento.h"

#include <QtMath>

void ZCTextEdit::SetLineas(int lineas)
{
    m_lineas = lineas;
    updateGeometry();
}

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
