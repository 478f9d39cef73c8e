#pragma once

#include <QMap>
#include <QString>

/// `ZCFormula::CambiaNombreCajaPorIdCaja` for a text that was edited. `anterior` is the stored text from which the
/// shown one came: what it refers to stays the same, also where the name of a box says too little, since it is not
/// loaded or not the only one of its name. `elegidas` has the references that somebody has chosen from a list, as they
/// are stored, by where they begin in the shown text.
void CambiaNombreCajaPorIdCaja(const QString& mostrado, QString& guardado, const QString& anterior,
                               const QMap<int, QString>& elegidas = {});

/// A shown text, to be cut by LexicoFormula like a stored one: in the names of boxes no signs and blanks are left. Each
/// character keeps its place.
QString MostradoParaLexico(const QString& mostrado);
