#pragma once

#include "core/values/Fallo.h"
#include "server/ZCBaseDatos.h"

#include <QVector>

#include <functional>

class ZCServidor;
struct EnlacesRestaurados;
class ZTarea;

/// Copies of the data, made while everybody goes on working. A copy is a data folder: boxes, records and attached files
/// as they all were at one moment. It appears when it is whole, under the time at which it was begun.
///
/// Of a task, the second text is the folder that receives the copy, named as clients do (a shared folder and the path
/// below it); without one it is the first that is shared for copies. The type says what the copy holds:
/// - CopiaCompleta: everything. `zserver --data COPY` goes on from there.
/// - CopiaSinHerencia: the solution of the box that the object of the task names, with its boxes, files, records and
///   variables. Of the solutions that it inherits there are neither boxes nor records. It can be restored to a server
///   that has those.
/// - CopiaDelSistema: accounts, groups, tasks and settings: a server without solutions.
class ZCCopias
{
public:
    explicit ZCCopias(ZCServidor& servidor) : m_servidor(servidor) {}

    // Both throw a `Fallo` that says what to do about it.

    /// One at a time. `anota` may write to the copy before it appears, unless it is one of a solution.
    QString Haz(const ZTarea&, const std::function<void(ZCConexion&)>& anota);
    /// Puts the solution of such a copy back, in place of what the server has of it. Nobody may work meanwhile, and the
    /// server has to be started anew. `sigue` learns what no longer fits what other solutions have, and may give it up.
    void Restaura(const QString& copia, const std::function<bool(const EnlacesRestaurados&)>& sigue);

private:
    /// The tables of the database that a copy holds, each with a condition for its rows, or none.
    using Partes = QVector<QPair<QString, QString>>;

    QString GetDestino(const QString& pedido) const;
    QString GetSolucion(const ZTarea&) const;
    /// On the disk where the server works, a copy must not take the last room.
    void CompruebaSitio(const QString& destino) const;
    /// A server that ends makes no copies.
    void CompruebaMarcha() const;
    static Partes GetPartes(ZCConexion&, int tipo, const QString& solucion);
    void CopiaBase(const ZTarea&, const QString& solucion, const QString& carpeta, const QString& enlaces) const;
    void CopiaAjustes(const QString& carpeta) const;

    ZCServidor& m_servidor;
    std::mutex m_mutex;
};
