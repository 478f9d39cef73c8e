#include "devgui/formula/EditorTexto.h"

#include "devgui/formula/ZCTextoFormula.h"

#include <QTextCursor>
#include <QTextDocument>
#include <QTextEdit>

QString GetTextoEscrito(const QTextEdit* editor)
{
    QString texto = editor->document()->toRawText();
    return texto.replace(QChar::ParagraphSeparator, QLatin1Char('\n')).replace(QChar::LineSeparator, QLatin1Char('\n'));
}

void SeleccionaEnEditor(QTextEdit* editor, int desde, int largo)
{
    const int fin = editor->document()->characterCount() - 1;
    QTextCursor cursor = editor->textCursor();
    cursor.setPosition(qBound(0, desde, fin));
    cursor.setPosition(qBound(0, desde + largo, fin), QTextCursor::KeepAnchor);
    editor->setTextCursor(cursor);
}

void InsertaEnEditor(QTextEdit* editor, const QString& insertado, const QString& referencia, ZCTextoFormula& texto)
{
    QTextCursor cursor = editor->textCursor();
    const int inicio = cursor.selectionStart();
    if (!referencia.isEmpty())
        texto.Inserta(GetTextoEscrito(editor).remove(inicio, cursor.selectionEnd() - inicio), inicio, referencia);
    cursor.insertText(insertado);
}
