#pragma once

#include <QByteArray>
#include <QPair>
#include <QString>

class QDataStream;
class ZCMapCaja;
class ZCMapObjeto;

// Tables, their fields and global variables have a mark that they keep through renames and moves: by it a server knows
// which records are theirs. Marks are unique among brothers. An object that was stored before it had one is marked by
// its name, a newer one by random letters and digits.
//
// Other objects are named outside their box, too: processes by scheduled tasks; advanced grids and their columns,
// docks, logical printers and serial devices by what each user has set. Their mark is the first name that they were
// saved with.

/// Gives a random mark to what has none yet: the object itself and the fields of a table. Other kinds get none.
void AseguraMarcas(ZCMapObjeto*);
/// To everything, before it is saved.
void AseguraMarcas(const ZCMapCaja&);
/// The mark of a main object as every project can read it: a mere name stands behind its box.
QString MarcaCompleta(const ZCMapObjeto*);

/// Box and name by which settings outside know an object, whatever it is called now.
QPair<QString, QString> PrimerNombre(const ZCMapObjeto*);

/// The marks of an object and its fields. They are read into an object that has the same fields.
void GuardaMarcas(QDataStream&, const ZCMapObjeto*);
void LeeMarcas(QDataStream&, ZCMapObjeto*);

/// All marks of a box that are not names, a line for each.
QByteArray TextoMarcas(const ZCMapCaja&);
/// Marks every object of a box that has been read: by its line, or else by its name.
void PonMarcas(const ZCMapCaja&, const QByteArray& texto);
