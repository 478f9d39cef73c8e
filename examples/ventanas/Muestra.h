#pragma once

#include <QString>

class QWidget;
class ZCFormula;
class ZCMapObjeto;

// Windows are shown without records: each field gets a value that suits it.

/// What a formula might show for a record of the table; texts and constants are what they are.
QString TextoDeMuestra(const ZCFormula& formula, const ZCMapObjeto* tabla, int numero = 0);
/// Fills the widget of a control.
void PonMuestra(const ZCMapObjeto* control, QWidget* widget);
