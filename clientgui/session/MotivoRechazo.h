#pragma once

#include "core/values/Fallo.h"
#include "core/values/ZCIdentificadorPrimario.h"

#include <QList>
#include <QString>

class ZCFicha;
class ZCTransaccionException;

/// Why a record was not written, for whoever typed it.
struct Rechazo
{
    QString frase; ///< empty when the user has been told already
    QList<ZCIdentificadorPrimario> campos;
};

/// From the code with which the server refused to write the record. `almacenada`, as it is now, tells what another user
/// has changed.
Rechazo MotivoRechazo(const Fallo&, ZCFicha& ficha, ZCFicha* almacenada = nullptr);
/// For who has just got the code.
Rechazo MotivoRechazo(int codigo, ZCFicha& ficha, ZCFicha* almacenada = nullptr);
/// For a record that its user goes on with: when somebody else has changed the same fields, his values count from now
/// on as those that were read, so that one may insist on one's own.
Rechazo MotivoParaInsistir(const Fallo&, ZCFicha& ficha);
/// Why a run or a handler has ended; empty when the user has been told already.
QString MotivoRechazo(const ZCTransaccionException&);
/// Before it is written: the links that somebody has chosen follow their records to the codes of now. Tells of one
/// whose record is gone; without a phrase when none is.
Rechazo EnlazaConMostrados(ZCFicha&);
/// Nobody has chosen another one since.
Rechazo MotivoSinMaestro(const ZCFicha&, const ZCIdentificadorPrimario& campo);
