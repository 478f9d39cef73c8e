/*
 * Finds the ways through a schema from the list `m_desde` to another table, puts them into words
 * and walks them. Busca returns paths of links, shortest first; Describe and GetNombre name such a
 * path, and Recorre loads one list after another along it. All three of these ask DeUnaFicha
 * whether the first step starts from the current record or from the whole list.
 */
#include "clientgui/runner/SendasEsquema.h"

#include "core/kinds/Campo.h"
#include "core/kinds/Esquema.h"
#include "core/kinds/EsquemaItem.h"
#include "core/kinds/Historico.h"
#include "core/kinds/Tabla.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Textos.h"

#include <algorithm>

namespace {

const ZCMapObjeto* LlevaA(const ZCMapObjeto* enlace)
{
    return GetEstibador()->GetObjeto(moTabla, enlace->GetTipo() == moHistorico ? GetIDTablaHistorico(enlace)
                                                                               : GetIDTablaEnlazada(enlace));
}

QString Plano(QString texto)
{
    QuitarAcentos(texto);
    return texto.toCaseFolded();
}

QString Singular(const ZCMapObjeto* tabla) { return GetNombreSingularTabla(tabla).GetCurrentString(true); }

/// The table, and the link when it is called otherwise.
QString Nombre(const ZCMapObjeto* enlace)
{
    // A table Clientes with the singular Cliente, reached by a link CLIENTES or Cliente, is just
    // called Clientes; through a link Pagador it becomes Clientes (Pagador). Accents and case do
    // not count.
    const ZCMapObjeto* tabla = LlevaA(enlace);
    const QString nombre = Plano(enlace->GetNombre());
    if (!tabla || nombre == Plano(tabla->GetNombre()) || nombre == Plano(Singular(tabla)))
        return tabla ? tabla->GetNombre() : enlace->GetNombre();
    return QStringLiteral("%1 (%2)").arg(tabla->GetNombre(), enlace->GetNombre());
}

} // namespace

QList<SendasEsquema::Senda> SendasEsquema::Busca(const ZCMapObjeto* hasta) const
{
    QList<Senda> sendas;
    GetSendaEntreTablas(m_esquema, m_desde.GetTabla(), hasta, sendas);
    // Stable, so paths of equal length keep the order in which they were found.
    std::stable_sort(sendas.begin(), sendas.end(), [](const Senda& a, const Senda& b) { return a.size() < b.size(); });
    return sendas;
}

/// Plural records of the current record, not of all.
bool SendasEsquema::DeUnaFicha(const Senda& senda) const
{
    // Only the first link matters: a path that begins with another kind of link starts from the
    // whole list, even when there is a current record.
    return !senda.isEmpty() && senda.first()->GetTipo() == moHistorico && m_desde.GetPosicion() >= 0 &&
           m_desde.GetPosicion() < int(m_desde.GetTabladir().count());
}

QString SendasEsquema::Describe(const Senda& senda) const
{
    QStringList pasos;
    // Prepended, because the sentence begins at the far end: from Facturas over Clientes to
    // Pedidos it reads "Pedidos" de los "Clientes" de los "Facturas". GetNombre keeps the order of
    // the path instead.
    for (const ZCMapObjeto* enlace : senda)
        pasos.prepend('"' + Nombre(enlace) + '"');
    const ZCMapObjeto* tabla = m_desde.GetTabla();
    const QString camino = pasos.join(tr(" de los "));
    return DeUnaFicha(senda) ? tr("%1 del \"%2\"").arg(camino, Singular(tabla))
                             : tr("%1 de los \"%2\"").arg(camino, tabla->GetNombre());
}

QString SendasEsquema::GetNombre(const Senda& senda) const
{
    QStringList pasos{DeUnaFicha(senda) ? Singular(m_desde.GetTabla()) : m_desde.GetTabla()->GetNombre()};
    for (const ZCMapObjeto* enlace : senda)
        pasos += Nombre(enlace);
    return pasos.join(QStringLiteral(" -> "));
}

ZCProcesadorLista* SendasEsquema::Recorre(const Senda& senda) const
{
    std::unique_ptr<ZCProcesadorLista> alcanzada;
    for (const ZCMapObjeto* enlace : senda) {
        // The first step starts from m_desde, which is not owned here; later ones start from the
        // list reached last.
        ZCProcesadorLista& lista = alcanzada ? *alcanzada : m_desde;
        const ZCIdentificadorPrimario& id = enlace->GetIdentificador();
        ZCProcesadorLista* siguiente;
        if (enlace->GetTipo() != moHistorico)
            siguiente = lista.CargarMaestros(id, false);
        else if (!alcanzada && DeUnaFicha(senda))
            siguiente = lista.CargarHistorico(lista.GetPosicion(), id, true);
        else
            siguiente = lista.CargarHistoricoTodos(id, true, false);
        // Frees the previous list only now, after the next one has been loaded from it.
        alcanzada.reset(siguiente);
        if (!alcanzada)
            return nullptr;
    }
    const ZCMapObjeto* nodo = alcanzada ? GetNodoTablaEnEsquema(m_esquema, alcanzada->GetTabla()) : nullptr;
    if (alcanzada)
        alcanzada->InitObjetoMain(nodo ? GetIDObjetoPVCEsquemaItem(nodo).GetMapObjeto() : nullptr);
    // The caller owns the list. An empty path gives null, as no list has been reached.
    return alcanzada.release();
}
