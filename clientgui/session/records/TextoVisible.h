#pragma once

#include <QString>

class ZCDato;
class ZCFicha;

/// A value as people see it in lists and labels: dates and times as their editors write them.
QString TextoVisible(const ZCDato&);
/// The same of a field by its position.
QString TextoVisible(ZCFicha&, int campo);

// Where nobody goes on with it, as on paper and in labels: numbers have the decimal sign of their language, too.
QString TextoLeido(const ZCDato&);
QString TextoLeido(ZCFicha&, int campo);
