/*
 * Put on the stack around code that rewrites a field: the constructor notes text, selection and
 * scroll position, and the destructor finds the same place in the new text. In between, the field
 * may be destroyed, which the QPointer notices.
 */
#include "clientgui/runner/CursorQueda.h"

#include <QLineEdit>
#include <QScrollBar>
#include <QTextEdit>

bool CursorQueda::TieneTeclado(const QWidget* campo)
{
    const QWidget* foco = campo ? campo->window()->focusWidget() : nullptr;
    return foco && (campo == foco || campo->isAncestorOf(foco));
}

CursorQueda::CursorQueda(QWidget* campo)
{
    if (!TieneTeclado(campo))
        return;
    if (const auto* linea = qobject_cast<QLineEdit*>(campo)) {
        m_texto = linea->text();
        m_hasta = linea->cursorPosition();
        // A line gives its selection from left to right. If the cursor is at the left end, the
        // selection was made backwards and its anchor is the right end.
        const bool haciaAtras = linea->selectionStart() == m_hasta;
        m_desde = !linea->hasSelectedText() ? m_hasta : haciaAtras ? linea->selectionEnd() : linea->selectionStart();
    } else if (const auto* caja = qobject_cast<QTextEdit*>(campo)) {
        m_texto = caja->toPlainText();
        m_desde = caja->textCursor().anchor();
        m_hasta = caja->textCursor().position();
        m_arriba = caja->verticalScrollBar()->value();
    } else {
        return;
    }
    // Set last, so that for any other widget it stays null and the destructor does nothing.
    m_campo = campo;
}

int CursorQueda::Lugar(int antes, const QString& texto) const
{
    const QStringRef detras = m_texto.midRef(antes);
    // With the cursor before the 34 of 1234, a new text 1.234 still ends in 34 and gives 5 - 2 =
    // 3. At the end nothing follows, which matches any text and gives its end.
    return texto.endsWith(detras, Qt::CaseInsensitive) ? texto.size() - detras.size() : qMin(antes, texto.size());
}

CursorQueda::~CursorQueda()
{
    // Whoever has put it elsewhere than Qt does has meant that.
    const auto loHaPuestoQt = [](int cursor, int largo) { return cursor == 0 || cursor == largo; };
    if (auto* linea = qobject_cast<QLineEdit*>(m_campo)) {
        const QString texto = linea->text();
        if (linea->hasSelectedText() || !loHaPuestoQt(linea->cursorPosition(), texto.size()))
            return;
        const int desde = Lugar(m_desde, texto), hasta = Lugar(m_hasta, texto);
        linea->setCursorPosition(hasta);
        // The length is negative for a backward selection, which leaves the cursor at its left end
        // again.
        if (desde != hasta)
            linea->setSelection(desde, hasta - desde);
    } else if (auto* caja = qobject_cast<QTextEdit*>(m_campo)) {
        const QString texto = caja->toPlainText();
        QTextCursor cursor = caja->textCursor();
        if (cursor.hasSelection() || !loHaPuestoQt(cursor.position(), texto.size()))
            return;
        cursor.setPosition(Lugar(m_desde, texto));
        cursor.setPosition(Lugar(m_hasta, texto), QTextCursor::KeepAnchor);
        caja->setTextCursor(cursor);
        // Comes after setTextCursor(), which scrolls to the cursor.
        caja->verticalScrollBar()->setValue(m_arriba);
    }
}
