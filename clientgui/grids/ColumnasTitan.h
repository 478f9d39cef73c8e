#pragma once

#include <QFont>

class ZCMapObjeto;
class ZCPVControlTitanGrid;
class ZCProcesadorListaClient;

namespace Qtitan {
class Grid;
class GridTableColumn;
class SummaryTextEventArgs;
} // namespace Qtitan

// What an advanced grid says of its bands and columns, brought into the component.

/// To be called before the grid has its model.
void InitBandsTitan(Qtitan::Grid&, const ZCMapObjeto* rejilla, ZCProcesadorListaClient&);
void InitColumnasTitan(Qtitan::Grid&, const ZCMapObjeto* rejilla, ZCPVControlTitanGrid&);
/// Writes a sum as the field's numbers are.
void TextoSumaTitan(Qtitan::SummaryTextEventArgs&, const ZCMapObjeto* rejilla, const ZCMapObjeto* tabla);

/// The editor that a column asks for, or that fits its field. False: when it opens is left to the component.
bool InitEditorColumnaTitan(Qtitan::GridTableColumn*, const ZCMapObjeto* columna, ZCPVControlTitanGrid&);
void InitDefaultEditorColumnaParaCampo(Qtitan::GridTableColumn*, const QFont&, const ZCMapObjeto* campo, int final);
/// The component's type for an editor of a column.
int ConvertirEditorZintraToQtitan(int editor);

// One editor each.
void InitEditorColumna_Numerico(Qtitan::GridTableColumn*, const QFont&, int decimales, double minimo, double maximo);
void InitEditorColumna_EditMaestro(Qtitan::GridTableColumn*);
void InitEditorColumna_ComboBoxMaestro(Qtitan::GridTableColumn*);
void InitEditorColumna_ComboBoxMaestroEstatica(Qtitan::GridTableColumn*);
void InitEditorColumna_Manometro(Qtitan::GridTableColumn*, const QFont&, double minimo, double maximo, double nominal,
                                 double critico);
void InitEditorColumna_Reloj(Qtitan::GridTableColumn*, const QFont&);
void InitEditorColumna_BarraProgreso(Qtitan::GridTableColumn*, const QFont&, double minimo, double maximo);
void InitEditorColumna_Slider(Qtitan::GridTableColumn*, const QFont&, int minimo, int maximo);
void InitEditorColumna_VistaDatos(Qtitan::GridTableColumn*, const ZCMapObjeto* columna, ZCPVControlTitanGrid*);
