#pragma once

#include "core/values/ZCIdentificadorPrimario.h"

#include <QSet>

class ZCMapObjeto;

// What a process will do, told from its lines. Of a script nobody knows. Whoever adds an instruction finds here who has
// to know it.

/// Whether an object stores something in records, or has it done.
bool CambiaFichas(const ZCMapObjeto*);
/// Whether nothing remains of a process but what it hands over. In doubt something does.
bool SoloEntrega(const ZCMapObjeto* proceso);
/// Whether it only looks up what it hands over, so that it can run unasked: others might ask or write something.
bool SoloCarga(const ZCMapObjeto* proceso);
/// Whether a handler does nothing but check, and tell what it thinks; `acepta`: it accepts the form, too.
bool SoloComprueba(const ZCMapObjeto* manejador, bool acepta);
/// Whether behind this line its process adds the record in memory of that name, whatever it finds meanwhile: until then
/// it decides nothing but by what the variable `respuesta` holds. `cambia`: the fields that it writes before.
bool SeAnadeDetras(const ZCMapObjeto* linea, const QString& nombre, const QString& respuesta,
                   QSet<ZCIdentificadorPrimario>& cambia);
