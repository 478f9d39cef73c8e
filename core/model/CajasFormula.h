#pragma once

#include <QString>

/// `ZCFormula::CambiaNombreCajaPorIdCaja` for a text that was edited. `anterior` is the stored text from which the
/// shown one came: what it refers to stays the same, also where the name of a box says too little, since it is not
/// loaded or not the only one of its name.
void CambiaNombreCajaPorIdCaja(const QString& mostrado, QString& guardado, const QString& anterior);

/// A shown text, to be cut by LexicoFormula like a stored one: in the names of boxes no signs and blanks are left. Each
/// character keeps its place.
QString MostradoParaLexico(const QString& mostrado);
