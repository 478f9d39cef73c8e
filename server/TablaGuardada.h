#pragma once

#include "core/records/ZCIndiceOrdenado.h"

#include <QString>
#include <QVector>

#include <atomic>
#include <vector>

class ZCConexion;
class ZCDisenoTabla;
class ZCMapObjeto;
struct ZCDisenoIndice;

// The keys of an index are made of records of `tabla`, whose layout is that of a simple one.

/// What its condition and its parts read, and what that says.
QVector<const ZCMapObjeto*> GetLeidos(const ZCDisenoIndice&, const ZCMapObjeto* tabla, const ZCDisenoTabla* diseno);
QStringList GetFormulasLeidas(const ZCDisenoIndice&, const ZCMapObjeto* tabla, const ZCDisenoTabla* diseno);
/// What the keys depend on, to be compared with what they were made with.
QByteArray DisenoGuardado(const ZCDisenoIndice&, const ZCMapObjeto* tabla, const ZCDisenoTabla* diseno = nullptr);

/// An index as the database keeps it: a table of keys and record numbers, and its statements.
struct IndiceGuardado
{
    /// `letra` begins the name of its table.
    explicit IndiceGuardado(quint32 id = 0, bool unico = false, char letra = 'k');

    quint32 id;
    bool unico;
    QString busca[clUltima + 1]; ///< by EPosicionClave
    QString recorre, inserta, quita, vacia;
};

/// A table of a data box as the database keeps it: its records by number, and their indexes in the order of the table.
/// What counts upwards belongs to whoever writes at the moment.
struct TablaGuardada
{
    TablaGuardada(quint32 id, quint32 instancia, const ZCMapObjeto* tabla);

    const quint32 id;
    const quint32 instancia;
    const ZCMapObjeto* const tabla;
    std::vector<IndiceGuardado> indices;
    QString lee, leeEntre, recorre, agrega, guarda, borra;

    std::atomic<zdir> ultimo{0};       ///< the highest number that a record has ever had
    std::atomic<quint64> contenido{0}; ///< the same for the contents of object fields
};

quint32 CuentaFichas(ZCConexion&, quint32 tabla);
/// What lies beside a record; null when it is not there.
QByteArray LeeContenido(ZCConexion&, quint32 tabla, const QString& clave);

// Away with what the database has of a table, and of an index of that kind.
void BorraIndicesGuardados(ZCConexion&, quint32 tabla);
void BorraTablaGuardada(ZCConexion&, quint32 tabla);
void TiraTablaBase(ZCConexion&, char letra, quint32 id);
