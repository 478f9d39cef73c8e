#pragma once

#include "ModeloAlAzar.h"

#include "core/kinds/Trigger.h"
#include "tests/core/process/ProcesosDePrueba.h"

namespace AlAzar {

extern const char* const nombresTablas[];
extern const char* const nombresCampos[];

/// The tables of a case, in a box.
class Esquema
{
public:
    Esquema(ZCMapCaja*, const QVector<Regla>& reglas);
    const ZCMapObjeto* GetTabla(int tabla) const { return m_tablas[tabla]; }

private:
    ZCMapObjeto* m_tablas[NumeroTablas];
};

/// What a trigger can do, in the solution and in the model.
struct Accion
{
    const char* nombre;
    int tablas, momentos; ///< in which it makes sense, as bits
    bool propia;          ///< writes into its own record only
    // Null for what a table does by itself.
    std::vector<Paso> (*pasos)(const Esquema&, int tabla);
    Error (*hace)(Modelo&, Ficha&, int momento);
};
extern const std::vector<Accion> acciones;

QString Describe(const Regla&);

} // namespace AlAzar
