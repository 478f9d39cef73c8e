#pragma once

class QString;
class ZCProcesador;

/// Runs a process over what a script has in hand: a copy of its record or list, the record that its list has selected,
/// or nothing, as the process wants. What hinders it is told to the user. `contexto` is that of the translations.
bool EjecutaProcesoDeScript(ZCProcesador* procesador, const QString& senda, const char* contexto);
