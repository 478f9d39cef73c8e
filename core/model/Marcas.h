#pragma once

#include <QByteArray>
#include <QHash>
#include <QPair>
#include <QString>

class QDataStream;
class ZCMapCaja;
class ZCMapObjeto;

// Tables, their fields and global variables have a mark that they keep through renames and moves: by it a server knows
// which records are theirs. Marks are unique among brothers. An object that was stored before it had one is marked by
// its name, a newer one by random letters and digits. So are the items of fixed lists: one may get the code of another
// that is gone, and with it the records that hold that.
//
// Other objects are named outside their box, too: processes by scheduled tasks; advanced grids and their columns,
// docks, logical printers and serial devices by what each user has set. Their mark is the first name that they were
// saved with.

/// Gives a random mark to what has none yet: the object itself and the fields of a table. Other kinds get none.
void AseguraMarcas(ZCMapObjeto*);
/// To everything, before it is saved.
void AseguraMarcas(const ZCMapCaja&);
/// What has no mark yet is known by its name.
QString MarcaONombre(const ZCMapObjeto*);
/// The mark of a main object as every project can read it: a mere name stands behind its box.
QString MarcaCompleta(const ZCMapObjeto*);

/// Box and name by which settings outside know an object, whatever it is called now.
QPair<QString, QString> PrimerNombre(const ZCMapObjeto*);

/// The marks of an object and its fields, and the numbers of all its parts (below). They are read into an object that
/// has the same ones.
void GuardaMarcas(QDataStream&, const ZCMapObjeto*);
void LeeMarcas(QDataStream&, ZCMapObjeto*);

/// All marks of a box that are not names, a line for each.
QByteArray TextoMarcas(const ZCMapCaja&);
/// Marks every object of a box that has been read: by its line, or else by its name.
void PonMarcas(const ZCMapCaja&, const QByteArray& texto);

// While the program runs, an object is also known by a number that no other one gets. It keeps it when an undo makes it
// anew, when it moves into another box, and by its name when its box is read anew; a copy gets its own. Only the
// development environment asks for numbers, in one thread; what is never asked for has none.

quint32 GetMatricula(const ZCMapObjeto*);
/// The object in a box that has the number; null while it is gone.
ZCMapObjeto* GetMatriculado(quint32 matricula);
/// Makes an object and its parts those of another one, which has parts of the same names.
void PasaMatriculas(const ZCMapObjeto* de, ZCMapObjeto* a);
/// It is being deleted.
void OlvidaMatricula(const ZCMapObjeto*);

/// Around the reading of a box that was there before.
class ConservaMatriculas
{
public:
    explicit ConservaMatriculas(const ZCMapCaja&);
    ~ConservaMatriculas();
    ConservaMatriculas(const ConservaMatriculas&) = delete;
    ConservaMatriculas& operator=(const ConservaMatriculas&) = delete;

private:
    const ZCMapCaja& m_caja;
    QHash<QByteArray, quint32> m_matriculas; ///< by the names from the main object down
};
