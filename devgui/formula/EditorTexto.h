#pragma once

#include <QString>

class QTextEdit;
class ZCTextoFormula;

// What the editors of formulas do with their text.

/// With all its characters; ends of line are line feeds.
QString GetTextoEscrito(const QTextEdit*);
void SeleccionaEnEditor(QTextEdit*, int desde, int largo);
/// In place of the selection. `referencia` is the text's reference as it is stored, or empty; `texto` learns it.
void InsertaEnEditor(QTextEdit*, const QString& insertado, const QString& referencia, ZCTextoFormula& texto);
