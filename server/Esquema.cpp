#include "server/Esquema.h"

#include "server/ZCBaseDatos.h"

using T = TablaServidor;

// clang-format off
const std::vector<TablaServidor> tablasServidor = {
    {"esquema", T::DelSistema, "(version {numero} NOT NULL)"},

    // Who works here, and what runs by itself.
    {"usuarios", T::DelSistema, "(codigo {entero} PRIMARY KEY, datos {bytes} NOT NULL)"},
    {"grupos", T::DelSistema, "(codigo {entero} PRIMARY KEY, datos {bytes} NOT NULL)"},
    {"claves_usuarios", T::DelSistema,
     "(codigo {entero} PRIMARY KEY, sal {bytes} NOT NULL, vueltas {numero} NOT NULL, resumen {bytes} NOT NULL)"},
    {"tareas", T::DelSistema, "(codigo {entero} PRIMARY KEY, datos {bytes} NOT NULL)"},
    {"realizadas", T::DelSistema, "(tarea {numero}, debida {numero}, datos {bytes} NOT NULL, PRIMARY KEY (tarea, debida))"},
    {"correo", T::SoloCompleta, "(usuario {numero}, orden {numero}, datos {bytes} NOT NULL, PRIMARY KEY (usuario, orden))"},
    // Processes that wait for their turn.
    {"encargos", T::SoloCompleta, "(numero {entero} PRIMARY KEY, usuario {numero} NOT NULL, proceso VARCHAR NOT NULL)"},

    // Solutions with their installed copies, tables and variables.
    {"variables", T::DeSolucion,
     "(variable VARCHAR, indice {numero}, valor {bytes} NOT NULL, PRIMARY KEY (variable, indice))",
     "substr(variable, 1, instr(variable, '@') - 1) IN {cajas}"},
    // A content that a transaction has replaced dies with the transaction, and lives on when that is undone.
    {"contenidos", T::DeSolucion,
     "(tabla {numero}, clave VARCHAR, datos {bytes} NOT NULL, muerto {numero} NOT NULL DEFAULT 0, PRIMARY KEY (tabla, clave))",
     "tabla IN {tablas}", "CREATE INDEX IF NOT EXISTS contenidos_muertos ON contenidos (muerto) WHERE muerto<>0"},
    // What records have lost with a field, or when it became shorter: by the field's name or what is left of it.
    {"conservados", T::DeSolucion,
     "(tabla {numero}, campo VARCHAR, n {numero}, valor {bytes} NOT NULL, PRIMARY KEY (tabla, campo, n))",
     "tabla IN {tablas}"},
    // What a table had added to totals when one of the two went: by the mark of the total, and master. Number 0 stands
    // for the total, with the links to it, and without a total for a table that has gone.
    {"aportes", T::DeSolucion,
     "(tabla {numero}, total VARCHAR, n {numero}, valor {bytes} NOT NULL, PRIMARY KEY (tabla, total, n))",
     "tabla IN {tablas}"},
    {"indices", T::DeSolucion,
     "(id {entero} PRIMARY KEY, tabla {numero} NOT NULL, indice VARCHAR NOT NULL, diseno {bytes}, UNIQUE (tabla, indice))",
     "tabla IN {tablas}"},
    {"tablas", T::DeSolucion,
     "(id {entero} PRIMARY KEY, instancia {numero} NOT NULL, tabla VARCHAR NOT NULL, ultimo {numero} NOT NULL DEFAULT 0, "
     "contenido {numero} NOT NULL DEFAULT 0, diseno {bytes}, UNIQUE (instancia, tabla))",
     "instancia IN {instancias}"},
    {"instancias", T::DeSolucion,
     "(numero {entero} PRIMARY KEY, caja VARCHAR NOT NULL UNIQUE, build {numero} NOT NULL, instancia {bytes} NOT NULL, "
     "datos {bytes} NOT NULL)",
     "caja IN {cajas}"},
    {"cajas", T::DeSolucion,
     "(id VARCHAR PRIMARY KEY, sitio VARCHAR NOT NULL, build {numero} NOT NULL, cabecera {bytes} NOT NULL, "
     "datos {bytes} NOT NULL)",
     "sitio={sitio}"},
    {"sitios", T::DeSolucion, "(nombre VARCHAR PRIMARY KEY, datos {bytes} NOT NULL)", "nombre={sitio}"},

    // The highest numbers of what has been removed: a copy may bring that back, so nobody else gets them.
    {"numeros", T::SoloCompleta, "(tabla VARCHAR PRIMARY KEY, ultimo {numero} NOT NULL)"},

    // What takes open transactions back. The copy of a solution does so at once, and keeps none.
    {"deshacer", T::SoloCompleta,
     "(trn {numero}, paso {numero}, datos {bytes} NOT NULL, PRIMARY KEY (trn, paso)) {sinfila}"},
    // The last transactions that were committed, for clients that have lost the answer.
    {"finalizadas", T::SoloCompleta, "(orden {entero} PRIMARY KEY, trn {numero} NOT NULL)"},

    // Complex indexes, which can be made anew from the records.
    {"complejos", T::SoloCompleta, "(id {entero} PRIMARY KEY, indice VARCHAR NOT NULL UNIQUE, diseno {bytes})"},
    {"cambiadas", T::SoloCompleta, "(tabla {numero}, n {numero}, PRIMARY KEY (tabla, n)) {sinfila}"},
    // The records that the keys of a primary one have read; number 0 stands for any of the table.
    {"leidas", T::SoloCompleta,
     "(indice {numero}, tabla {numero}, n {numero}, primario {numero}, PRIMARY KEY (tabla, n, indice, primario)) {sinfila}",
     nullptr, "CREATE INDEX IF NOT EXISTS leidas_primario ON leidas (indice, primario)"},
};
// clang-format on

void CreaTabla(const ZCBaseDatos& base, ZCConexion& conexion, const TablaServidor& tabla)
{
    conexion.Haz(base.Dialecto(QStringLiteral("CREATE TABLE IF NOT EXISTS %1 %2")
                                   .arg(QLatin1String(tabla.nombre), QLatin1String(tabla.columnas))));
    if (tabla.indices)
        conexion.Haz(QLatin1String(tabla.indices));
}

void CreaTablas(const ZCBaseDatos& base, ZCConexion& conexion)
{
    for (const TablaServidor& tabla : tablasServidor)
        CreaTabla(base, conexion, tabla);
}
