#include "basegui/editors/ZCTextEdit.h"

#include <QtMath>

void ZCTextEdit::SetLineas(int nLineas)
{
    m_nLineas = nLineas;
    updateGeometry();
}

int ZCTextEdit::AltoLineas(int nLineas) const
{
    return nLineas * fontMetrics().lineSpacing() + 2 * qCeil(document()->documentMargin()) + 2 * frameWidth();
}

QSize ZCTextEdit::sizeHint() const
{
    return m_nLineas > 0 ? QSize(QTextEdit::sizeHint().width(), AltoLineas(m_nLineas)) : QTextEdit::sizeHint();
}

QSize ZCTextEdit::minimumSizeHint() const
{
    return m_nLineas > 0 ? QSize(QTextEdit::minimumSizeHint().width(), AltoLineas(1)) : QTextEdit::minimumSizeHint();
}
