#pragma once

#include "core/values/ZCDato.h"

#include <QList>

class ZCIdentificadorPrimario;

/// The binding of one outside library that a project names.
class ZCDllRun
{
public:
    virtual ~ZCDllRun() = default;

    /// Calls a function of the library, with one argument for each parameter that the project declares.
    virtual ZCDato RunFuncion(const ZCIdentificadorPrimario& funcion, const QList<ZCDato>& argumentos) = 0;
};
