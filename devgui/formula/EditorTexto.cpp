/*
 * Helpers for the text editors in which formulas are written: the usual editing actions, the plain
 * text, selecting a range, and inserting text that remembers its reference. That memory lies in
 * the character format: InsertaEnEditor stores the reference with a running number, and
 * GetReferenciasElegidas collects them again by position.
 */
#include "devgui/formula/EditorTexto.h"

#include "basegui/app/ZCAction.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QCoreApplication>
#include <QTextBlock>
#include <QTextCursor>
#include <QTextDocument>
#include <QTextEdit>

static const struct
{
    ZCGestorRecursos::EIdIcono icono;
    const char* texto;
    QKeySequence::StandardKey tecla;
    const char* ayuda;
} accionesEdicion[] = {
    {ZCGestorRecursos::tg_cortar, QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Cor&tar"), QKeySequence::Cut,
     QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Mueve al portapapeles el elemento seleccionado")},
    {ZCGestorRecursos::tg_copiar, QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "&Copiar"), QKeySequence::Copy,
     QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Copia al portapapeles el elemento seleccionado")},
    {ZCGestorRecursos::tg_pegar, QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "&Pegar"), QKeySequence::Paste,
     QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Inserta el contenido del portapapeles")},
    {ZCGestorRecursos::tg_deshacer, QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "&Deshacer cambios"), QKeySequence::Undo,
     QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Deshacer escritura")},
    {ZCGestorRecursos::tg_rehacer, QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "&Rehacer cambios"), QKeySequence::Redo,
     QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Rehacer escritura")},
};

// The actions belong to the window and come in the order of the table. They are not connected
// here, which is left to the caller.
QList<QAction*> CreaAccionesEdicion(QWidget* ventana)
{
    QList<QAction*> acciones;
    for (const auto& fila : accionesEdicion) {
        auto* accion = new ZCAction(GetGestorRecursos()->GetIcono(fila.icono),
                                    QCoreApplication::translate("ZCEditorFormulasDlg", fila.texto), ventana);
        accion->SetShortcut(fila.tecla, Qt::WindowShortcut, true);
        accion->setStatusTip(QCoreApplication::translate("ZCEditorFormulasDlg", fila.ayuda));
        acciones.append(accion);
    }
    return acciones;
}

QString GetTextoEscrito(const QTextEdit* editor)
{
    // Unlike toPlainText, the raw text keeps non-breaking spaces. Each replacement swaps one
    // character for one, so positions in the result match those of the document.
    QString texto = editor->document()->toRawText();
    return texto.replace(QChar::ParagraphSeparator, QLatin1Char('\n')).replace(QChar::LineSeparator, QLatin1Char('\n'));
}

void SeleccionaEnEditor(QTextEdit* editor, int desde, int largo)
{
    // The count includes the final paragraph separator: "abc" counts 4, so the last cursor
    // position is 3. A range from 2 with length 5 is cut to 2..3, and a desde of -1 with length 0
    // puts the cursor at the start.
    const int fin = editor->document()->characterCount() - 1;
    QTextCursor cursor = editor->textCursor();
    cursor.setPosition(qBound(0, desde, fin));
    cursor.setPosition(qBound(0, desde + largo, fin), QTextCursor::KeepAnchor);
    editor->setTextCursor(cursor);
}

// What a piece of text refers to, and which insertion it was, so that two of them side by side remain two
constexpr int propiedadReferencia = QTextFormat::UserProperty + 1;
constexpr int propiedadInsercion = QTextFormat::UserProperty + 2;

void InsertaEnEditor(QTextEdit* editor, const QString& insertado, const QString& referencia)
{
    // Shared by all editors and raised before use, so numbers start at 1 and 0 can mean text
    // without a reference.
    static int insercion = 0;
    QTextCharFormat formato;
    if (!referencia.isEmpty()) {
        formato.setProperty(propiedadReferencia, referencia);
        formato.setProperty(propiedadInsercion, ++insercion);
    }
    // Passing the format even when it is empty keeps plain text from taking on the reference at
    // the cursor.
    editor->textCursor().insertText(insertado, formato);
}

QMap<int, QString> GetReferenciasElegidas(const QTextEdit* editor)
{
    QMap<int, QString> elegidas;
    int ultima = 0;
    for (QTextBlock bloque = editor->document()->begin(); bloque.isValid(); bloque = bloque.next())
        for (auto i = bloque.begin(); !i.atEnd(); ++i) {
            const QTextCharFormat formato = i.fragment().charFormat();
            const int insercion = formato.intProperty(propiedadInsercion);
            // One insertion may be split into several fragments, so consecutive ones with the same
            // number count once. Plain text in between resets ultima: the numbers 5, 5, 0, 5 give
            // entries for the first and the fourth fragment.
            if (insercion != 0 && insercion != ultima)
                elegidas.insert(i.fragment().position(), formato.stringProperty(propiedadReferencia));
            ultima = insercion;
        }
    return elegidas;
}
