#pragma once

#include <QString>

class QWidget;
class ZCFormula;
class ZCMapObjeto;

/// What checking a formula has brought to light.
struct PruebaFormula
{
    QString error;     ///< empty when all is well
    QString resultado; ///< of a trial without a record; empty for a script, which is not run
    /// Where the shown text is at fault; -1 when nobody can tell.
    int desde = -1;
    int largo = 0;
};

/// Whether a formula's names and syntax are right. `mostrado` is its text as people see it.
PruebaFormula CompruebaFormula(const ZCFormula&, const QString& mostrado, const ZCMapObjeto* origen,
                               const ZCMapObjeto* tabla);

/// Tells an error in a box, before a formula is accepted. True when one wants to go on editing.
bool PideSeguirEditando(const QString& error, int tipo, QWidget* padre);
