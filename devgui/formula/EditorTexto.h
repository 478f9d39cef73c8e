#pragma once

#include <QMap>
#include <QString>

class QAction;
class QTextEdit;
class QWidget;

// What the editors of formulas do with their text.

/// To cut, copy, paste, undo and redo, in this order. The window connects them.
QList<QAction*> CreaAccionesEdicion(QWidget* ventana);
/// With all its characters; ends of line are line feeds.
QString GetTextoEscrito(const QTextEdit*);
void SeleccionaEnEditor(QTextEdit*, int desde, int largo);
/// In place of the selection. `referencia` is the text's reference as it is stored, or empty.
void InsertaEnEditor(QTextEdit*, const QString& insertado, const QString& referencia);
/// The references that were inserted and are still there, by where they begin. An undo takes them away and brings them
/// back with their texts.
QMap<int, QString> GetReferenciasElegidas(const QTextEdit*);
