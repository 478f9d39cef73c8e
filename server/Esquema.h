#pragma once

#include <vector>

class ZCBaseDatos;
class ZCConexion;

/// A table of the server's database, besides those that each table and index of a solution gets for its records.
struct TablaServidor
{
    /// The copies that hold it, besides the complete ones, which hold everything.
    enum ECopia { SoloCompleta, DelSistema, DeSolucion };

    const char* nombre;
    ECopia copia;
    const char* columnas;          ///< and what follows them, in the spelling of ZCBaseDatos::Dialecto
    const char* suyas = nullptr;   ///< DeSolucion: the rows of one, by one of {sitio}, {cajas}, {instancias}, {tablas}
    const char* indices = nullptr; ///< a statement that makes one more index
};

/// All of them. In those of a solution, what others are found by comes last.
extern const std::vector<TablaServidor> tablasServidor;

/// Makes those that are not there.
void CreaTablas(const ZCBaseDatos&, ZCConexion&);
void CreaTabla(const ZCBaseDatos&, ZCConexion&, const TablaServidor&);
