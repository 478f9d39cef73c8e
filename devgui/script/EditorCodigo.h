#pragma once

#include <QByteArray>
#include <QColor>
#include <QString>

class QPalette;
class QsciScintilla;

// What every editor of source code has in common.

/// Sets an editor up for the kind of file that the extension names ("js", "qml", "css"...; any other is plain text):
/// colours, completion, folding, indentation. The defaults are those that ZCEditScript keeps. Call it once for an
/// editor, before it gets its text.
void PreparaEditorCodigo(QsciScintilla* editor, const QString& extension);

/// The marks of what can be folded, a QsciScintilla::FoldStyle.
void PonPliegues(QsciScintilla* editor, int estilo);

/// A colour that was chosen for white paper, as it stands there; on dark desktops the same hue, lighter.
QColor ColorCodigo(const QColor& color, const QPalette& paleta);

/// The text as UTF-8, without a detour. Valid until the editor changes.
QByteArray GetTextoEditor(const QsciScintilla* editor);
/// Brings the text up to date by replacing only what differs, also in a read-only editor: cursor, folding and undo
/// stay.
void PonTextoEditor(QsciScintilla* editor, const QByteArray& utf8);
