#pragma once

#include "core/records/ZCDisenoTabla.h"
#include "core/records/ZCKeydirArray.h"
#include "core/values/ZCDato.h"

class ZCFicha;

// Index keys: bytes whose order is the order of the values. Client, tables in memory and server make them here, those
// of a record and those to search with.

/// Where the keys of a record take their values from.
class ZCLectorClaves
{
public:
    virtual ~ZCLectorClaves() = default;

    /// Copies the first stored bytes of the part's field, which has that many at least.
    virtual void LeeBytes(const ZCDisenoParte&, char* destino, int n) = 0;
    virtual ZCDato LeeValor(const ZCDisenoParte&) = 0;
    /// What the words of an index are taken from.
    virtual QString LeeTexto(const ZCDisenoParte&) = 0;
};

/// Packs a value into the bytes of a part, which the caller has filled with zeros. `longitud` is that of the part
/// unless the place is a longer one.
void EmpaquetaParte(const ZCDisenoParte&, const ZCDato& valor, char* destino, int longitud = -1);

/// All keys of a record with its number.
void CalculaClaves(const ZCDisenoIndice&, ZCLectorClaves&, zdir n, ZCKeydirArray& claves);
/// Those of a complex index, whose parts may lie in other records; none when no record is found to enter.
void CalculaClaves(const ZCDisenoIndice&, ZCFicha&, ZCKeydirArray& claves);

/// The words that an index of words or of pieces of words finds in a text, packed and each once.
QVector<QByteArray> PalabrasParaIndexar(const ZCDisenoIndice&, const QString& texto);

/// What a key to search with holds behind the given values.
enum E_ModoBus : int {
    modoBusParte = 0, ///< nothing
    modoBusDesde = 1, ///< the lowest bytes, to the end of the key
    modoBusHasta = 2  ///< the highest
};

/// A key to search with, of the first values of an index. The result is the length that the values cover, -1 when there
/// is no such index.
int CalcularBufferClave(const ZCMapObjeto* tabla, const ZCIdentificadorPrimario& indice, const QList<ZCDato>& valores,
                        QByteArray& clave, E_ModoBus modo);
/// The same for a complex index.
int CalcularBufferClaveIC(const ZCMapObjeto* indice, const QList<ZCDato>& valores, QByteArray& clave, E_ModoBus modo);
int CalcularBufferClave(const ZCDisenoIndice&, const QList<ZCDato>& valores, QByteArray& clave, E_ModoBus modo);

/// What people have typed for a part: who types a day where the index has moments means that day, and not its first
/// second.
ZCDato ComoDia(const ZCDato& tecleado, const ZCDisenoParte&);
/// A day that stands last, where the index has moments, becomes its last second: up to there it is that day. False when
/// none does, and the values are what they say.
bool HastaFinDelDia(const ZCDisenoIndice&, QList<ZCDato>& valores);

/// What finds the records of an index, also a complex one, that begin with some values: the beginning of their keys,
/// or the words of an index that holds words or pieces of them.
struct ClaveBuscada
{
    ClaveBuscada(const ZCMapObjeto* indice, const QList<ZCDato>& valores);

    bool palabras = false;
    bool trozos = false;
    QString texto;
    QByteArray clave;
    QByteArray hasta; ///< the keys from `clave` on up to this one, unless it is empty
    /// No record can have them: a code is longer than the field that the index holds as a whole. The keys would find
    /// who has its beginning.
    bool nadie = false;
};
