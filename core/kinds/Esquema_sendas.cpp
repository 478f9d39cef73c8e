/*
 * Finds the ways between two tables by following links: pointer fields of a table and its plurals.
 * AddTabla must run for the start and for all permitted tables before Busca, which walks depth
 * first over the collected links and backs out of each step. A reverse search from the end keeps
 * the walk out of dead ends.
 */
#include "core/kinds/Esquema.h"
#include "core/kinds/EsquemaItem.h"
#include "core/kinds/Historico.h"
#include "core/kinds/TablaEstructura.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"

#include <QCoreApplication>
#include <QHash>
#include <QSet>
#include <QVector>

// The ways from one table to another through the tables of a schema.

namespace {

/// More ways than anybody looks through. Their number doubles with every few tables.
constexpr int maximoSendas = 1000;

// Keeps references to the caller's lists, so both must outlive it.
class BuscadorSendas
{
public:
    using Tabla = const ZCMapObjeto*;
    using Senda = QList<const ZCMapObjeto*>;

    // The limit counts new ways only: with 5 ways already in the list, it stops at 1005.
    BuscadorSendas(Tabla hasta, QList<Senda>& sendas, Senda& senda)
        : m_hasta(hasta), m_sendas(sendas), m_senda(senda), m_tope(sendas.size() + maximoSendas)
    {
    }

    void AddTabla(Tabla tabla)
    {
        // A table shown by two items of the schema is permitted twice but read once; otherwise its
        // links, and the ways through them, would double.
        if (m_enlaces.contains(tabla))
            return;
        QVector<Enlace>& enlaces = m_enlaces[tabla];
        const auto sigue = [&](const ZCMapObjeto* enlace, Tabla enlazada) {
            if (!enlazada)
                return;
            enlaces.append(Enlace{enlace, enlazada});
            // The reverse direction, for GetTablasQueLlegan.
            m_origenes[enlazada].append(tabla);
        };
        for (const ZCMapObjeto* campo : GetSubObjetos(tabla, moCampo)) {
            const EMITipoCampoPuntero tipo = GetTipoCampoPuntero(campo);
            // Two fields that point to the same table give two links, and so two separate ways.
            if (tipo == cpMaestro || tipo == cpIndirectoReal || tipo == cpIndirectoVirtual)
                sigue(campo, GetMapTablaEnlazada(campo));
        }
        if (const ZCSubcaja* plurales = tabla->GetSubcaja(moHistorico))
            for (const ZCMapObjeto* plural : *plurales)
                sigue(plural, GetEstibador()->GetObjeto(moTabla, GetIDTablaHistorico(plural)));
    }

    /// No way leads through a table twice.
    void Busca(Tabla tabla)
    {
        m_pasadas.insert(tabla);
        // Computed anew on each visit, because the tables already passed block some of the routes.
        const QSet<Tabla> llegan = GetTablasQueLlegan();
        for (const Enlace& enlace : m_enlaces.value(tabla)) {
            if (m_cortada)
                break;
            m_senda.append(enlace.objeto);
            // Tested before `llegan`, which never holds the end. The end therefore needs no
            // AddTabla of its own.
            if (enlace.tabla == m_hasta)
                AddSenda();
            else if (llegan.contains(enlace.tabla))
                Busca(enlace.tabla);
            // Undoes the append, so `senda` leaves as it came, even when the search is cut.
            m_senda.removeLast();
        }
        // Other ways may pass through this table again.
        m_pasadas.remove(tabla);
    }

    bool EstaCortada() const { return m_cortada; }

private:
    struct Enlace
    {
        const ZCMapObjeto* objeto;
        Tabla tabla;
    };

    void AddSenda()
    {
        // Set by the way after the last that fits: exactly 1000 ways are not cut, the 1001st is
        // dropped and sets the flag.
        m_cortada = m_sendas.size() == m_tope;
        if (!m_cortada)
            m_sendas.append(m_senda);
    }

    /// The tables from which the end can still be reached. Only these are entered, so that each visit finds a way.
    QSet<Tabla> GetTablasQueLlegan() const
    {
        QSet<Tabla> llegan;
        QList<Tabla> pendientes{m_hasta};
        while (!pendientes.isEmpty()) {
            for (Tabla origen : m_origenes.value(pendientes.takeLast())) {
                // An origin is always a table that was added, so a linked table outside the
                // permitted ones is never entered. The last test also keeps cycles from running
                // forever.
                if (origen == m_hasta || m_pasadas.contains(origen) || llegan.contains(origen))
                    continue;
                llegan.insert(origen);
                pendientes.append(origen);
            }
        }
        return llegan;
    }

    const Tabla m_hasta;
    QList<Senda>& m_sendas;
    Senda& m_senda;
    const int m_tope;
    bool m_cortada = false;
    QHash<Tabla, QVector<Enlace>> m_enlaces;
    QHash<Tabla, QVector<Tabla>> m_origenes;
    QSet<Tabla> m_pasadas;
};

} // namespace

void BuscaSenda(const ZCMapObjeto* tabla, const ZCMapObjeto* hasta, const QList<const ZCMapObjeto*>& permitidas,
                QList<QList<const ZCMapObjeto*>>& sendas, QList<const ZCMapObjeto*>& senda)
{
    BuscadorSendas buscador(hasta, sendas, senda);
    // The start is added even if it is not among the permitted tables.
    buscador.AddTabla(tabla);
    for (const ZCMapObjeto* permitida : permitidas)
        buscador.AddTabla(permitida);
    buscador.Busca(tabla);
    if (buscador.EstaCortada())
        SendMensajeError(
            QCoreApplication::translate("Map", "Hay más de %1 caminos entre las dos tablas: sólo se dan los primeros")
                .arg(maximoSendas));
}

int GetSendaEntreTablas(const ZCMapObjeto* esquema, const ZCMapObjeto* desde, const ZCMapObjeto* hasta,
                        QList<QList<const ZCMapObjeto*>>& sendas)
{
    QList<const ZCMapObjeto*> permitidas;
    // Table items whose table is not found in the store are passed over.
    for (const ZCMapObjeto* item : GetSubObjetos(esquema, moEsquemaItem))
        if (GetTipoEsquemaItem(item) == esqTabla)
            if (const ZCMapObjeto* tabla = GetEstibador()->GetObjeto(moTabla, GetTablaEsquemaItem(item)))
                permitidas.append(tabla);
    QList<const ZCMapObjeto*> senda;
    BuscaSenda(desde, hasta, permitidas, sendas, senda);
    return sendas.size();
}
