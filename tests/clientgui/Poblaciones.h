#pragma once

#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"

/// For tests: a table whose records have a number and a name, and are found by both.
inline Tabla TablaConNombre(const Solucion& solucion, const char* id, const char* nombre)
{
    Tabla tabla(solucion.datos, id, id, nombre);
    tabla.Codigo("Número", gclSiguiente, 4);
    tabla.Texto("NAME", "Nombre", 32);
    tabla.Indice("ID", "Número", tiClaveUnica, {"ID"});
    tabla.Indice("NAME", "Nombre", tiAceptaRepetidas, {"NAME"});
    return tabla;
}

/// Towns, each in its province.
inline Tabla PonPoblaciones(const Solucion& solucion)
{
    TablaConNombre(solucion, "PROVINCIAS", "Provincia");
    Tabla poblaciones = TablaConNombre(solucion, "POBLACIONES", "Población");
    poblaciones.Enlace("PROVINCIA", "Provincia", "PROVINCIAS");
    poblaciones.Indice("PROVINCIA", "Provincia", tiAceptaRepetidas, {"PROVINCIA", "NAME"});
    return poblaciones;
}
