/*
 * Turns a data type known only at run time into the C++ type of its stored values. The caller
 * hands over a callable that takes any `TipoGuardado`, such as a generic lambda, and reads `tipo`
 * from it. Its body is compiled once for each type listed here, so it must be valid for all of
 * them. The argument is an empty tag, so no value is built just to name its type.
 */
#pragma once

#include "core/model/ZCColor.h"
#include "core/model/ZCFont.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCImagen.h"
#include "core/model/ZCMapObjeto.h"

#include <QRegion>

/// Stands for a type.
template<class T>
struct TipoGuardado
{
    using tipo = T;
};

// A forgotten type does not compile.
#pragma GCC diagnostic push
#pragma GCC diagnostic error "-Wswitch"

/// Calls `f` with the type in which the values of a data type are stored; for one that stores nothing, not at all.
template<class F>
void ConTipoGuardado(EMITipoDeDato tipo, F&& f)
{
    // There is no default, as one would silence the error for a missing case. `return f(...)` in a
    // void function compiles only while `f` returns void.
    switch (tipo) {
    case tdIdentificador: return f(TipoGuardado<ZCIdentificadorPrimario>());
    case tdReferencia: return f(TipoGuardado<ZCIdentificadorRef>());
    case tdReferenciaTotal: return f(TipoGuardado<ZCIdentificadorTotal>());
    case tdTextosIdiomas: return f(TipoGuardado<ZCStringsMapIdiomas>());
    // These four share one instantiation; a callable that must tell them apart needs `tipo`
    // itself.
    case tdTexto:
    case tdParametro:
    case tdControl:
    case tdScript: return f(TipoGuardado<QString>());
    case tdListaTextos: return f(TipoGuardado<QStringList>());
    case tdFormula: return f(TipoGuardado<ZCFormula>());
    case tdListaFormulas: return f(TipoGuardado<QList<ZCFormula>>());
    case tdBool: return f(TipoGuardado<bool>());
    case tdDouble: return f(TipoGuardado<double>());
    case tdInt8: return f(TipoGuardado<qint8>());
    case tdUInt8: return f(TipoGuardado<quint8>());
    case tdInt16: return f(TipoGuardado<qint16>());
    case tdUInt16: return f(TipoGuardado<quint16>());
    case tdInt32: return f(TipoGuardado<qint32>());
    case tdUInt32: return f(TipoGuardado<quint32>());
    case tdColor: return f(TipoGuardado<ZCColor>());
    case tdFont: return f(TipoGuardado<ZCFont>());
    case tdImagen: return f(TipoGuardado<ZCImagen>());
    case tdRegion: return f(TipoGuardado<QRegion>());
    case tdListaCampoFormula: return f(TipoGuardado<ZCListaCampoFormula>());
    case tdNinguno:
    case tdVacio16:
    case tdVacio17:
    case tdNumeroDeTipos: return;
    }
}

#pragma GCC diagnostic pop
