#pragma once

#include <QString>

#include <functional>

class ZCMapObjeto;

namespace Qtitan {
class Grid;
class GridTableColumn;
} // namespace Qtitan

// How an advanced grid looks, as its object says: in the client and while it is designed.

/// Whether it has bands; its view is then another one. True when the view is new.
bool InitVistaTitan(Qtitan::Grid&, const ZCMapObjeto* rejilla);
/// Before the model. `titulo` is what stands over the columns of a band.
void InitBandasTitan(Qtitan::Grid&, const ZCMapObjeto* rejilla,
                     const std::function<QString(const ZCMapObjeto*)>& titulo);
void InitOpcionesTitan(Qtitan::Grid&, const ZCMapObjeto* rejilla);
/// All but its editor.
void InitColumnaTitan(Qtitan::GridTableColumn&, const ZCMapObjeto* columna);
/// When its editor opens.
void InitActivacionTitan(Qtitan::GridTableColumn&, const ZCMapObjeto* columna);
