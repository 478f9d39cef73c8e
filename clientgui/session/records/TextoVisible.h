#pragma once

#include <QString>

class ZCDato;
class ZCFicha;

/// A value as people see it in lists and labels: dates and times as their editors write them.
QString TextoVisible(const ZCDato&);
/// The same of a field by its position.
QString TextoVisible(ZCFicha&, int campo);
