#pragma once

#include <QFont>

class ZCMapObjeto;
class ZCProcesadorListaClient;

namespace Qtitan {
class Grid;
class GridTableColumn;
class SummaryTextEventArgs;
} // namespace Qtitan

// What an advanced grid says of its bands and columns, brought into the component.

/// Before the model.
void InitBandsTitan(Qtitan::Grid&, const ZCMapObjeto* rejilla, ZCProcesadorListaClient&);
void InitOpcionesTitan(Qtitan::Grid&, const ZCMapObjeto* rejilla);
void InitColumnasTitan(Qtitan::Grid&, const ZCMapObjeto* rejilla, const ZCMapObjeto* tabla);
/// Writes a sum as the field's numbers are.
void TextoSumaTitan(Qtitan::SummaryTextEventArgs&, const ZCMapObjeto* rejilla, const ZCMapObjeto* tabla);

/// Numbers with the decimals of their field.
void InitEditorColumna_Numerico(Qtitan::GridTableColumn*, const QFont&, int decimales, double minimo, double maximo);
void InitDefaultEditorColumnaParaCampo(Qtitan::GridTableColumn*, const QFont&, const ZCMapObjeto* campo, int final);
/// The component's type for an editor of a column.
int ConvertirEditorZintraToQtitan(int editor);
