#pragma once

#include "core/model/ZCMapCaja.h"

#include <map>
#include <memory>
#include <utility>
#include <vector>

/// While one stands, a server is asked only once which boxes a solution has, and a box is read from its copy on this
/// disk when that is of the build and date told there. For whoever signs in and opens a solution, for as long as that
/// takes; another one inside it shares what it knows.
class AperturaSolucion
{
public:
    AperturaSolucion();
    ~AperturaSolucion();
    AperturaSolucion(const AperturaSolucion&) = delete;
    AperturaSolucion& operator=(const AperturaSolucion&) = delete;

    /// The boxes of a server's solution: headers with their locks.
    struct Lista
    {
        bool puedeCrearCajas = false;
        std::vector<std::unique_ptr<ZCMapCaja>> cajas;
    };
    /// Null when the server does not tell them.
    Lista* GetLista(const ZCSitio&) const;
    /// The stream of a box; empty when the server has to be asked for it, and when nobody opens a solution.
    static QByteArray LeeCopia(const ZCSitio&, const QString& id);

private:
    AperturaSolucion* const m_fuera;                       ///< null for the outermost, which has the lists
    std::map<std::pair<QString, QString>, Lista> m_listas; ///< by server and solution
};
