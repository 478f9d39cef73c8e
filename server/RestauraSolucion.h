#pragma once

class QString;
class ZCConexion;
class ZCServidor;

/// Puts the boxes of a solution, their records and variables back as they are in the attached database `copia`. The
/// server has its boxes loaded, and starts anew afterwards.
///
/// Since the copy was made others may have got the numbers of its instances and tables: it gets those of the boxes that
/// are here, or free ones. Boxes that it does not have stay. So do the contents of tables and variables that have come
/// since, perhaps from another solution: they wait for a version that has them again (Aparcado).
void RestauraSolucion(ZCServidor&, ZCConexion&, const QString& solucion);
