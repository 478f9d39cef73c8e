/*
 * Answers which objects of a container match a kind, a table, or an origin or destination of data,
 * as pointers, identifiers or choices for a list. Each query first collects pointers in an Objetos
 * list, and the overloads for identifiers and choices hand that list to the helpers at the top. A
 * container of type tipoCaja looks tables and origins up in the index of its Tipo; other
 * containers ask the objects one by one. Results are appended, so whatever the caller's list held
 * stays in front. The pointers remain owned by the container.
 */
#include "core/model/ZCContenedorMapObjetos.h"

#include "core/model/ZCContenedorMapObjetos_tipo.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/values/ZCEnumList.h"

namespace {

using Objetos = QList<const ZCMapObjeto*>;

// The empty choice is added before the objects, so it is there even when the query found nothing.
// Its value is a default ZCIdentificadorRef also where the other choices carry what
// GetIdentificador returns.
void AnadeNinguno(ZCEnumList& items, bool ninguno)
{
    if (ninguno)
        items.addItemNinguno(QVariant::fromValue(ZCIdentificadorRef()));
}

/// One choice for each object: its place and identifier, and as value the full reference.
void AnadeReferencias(const Objetos& objetos, ZCEnumList& items, bool ninguno)
{
    AnadeNinguno(items, ninguno);
    for (const ZCMapObjeto* objeto : objetos) {
        QString texto;
        objeto->GetFullDescriptor(texto);
        items.addItem(texto, QVariant::fromValue(objeto->GetFullID()));
    }
}

/// The same with the identifier alone.
void AnadeIdentificadores(const Objetos& objetos, ZCEnumList& items, bool ninguno)
{
    AnadeNinguno(items, ninguno);
    for (const ZCMapObjeto* objeto : objetos)
        items.addItem(objeto->GetIdentificador().GetTexto(), QVariant::fromValue(objeto->GetIdentificador()));
}

void AnadeIdentificadores(const Objetos& objetos, QList<ZCIdentificadorPrimario>& ids)
{
    for (const ZCMapObjeto* objeto : objetos)
        ids.append(objeto->GetIdentificador());
}

using Extremo = EMIOrigenDeDatos (ZCMapObjeto::*)(ZCIdentificadorRef&) const;

/// The sub-objects whose origin, or destination, is the given one. It can depend on their neighbours, so all are asked.
void AnadeSegun(Extremo extremo, const ZCSubcaja& subcaja, EMIOrigenDeDatos datos, const ZCIdentificadorRef& tabla,
                Objetos& objetos)
{
    for (const ZCMapObjeto* objeto : subcaja) {
        ZCIdentificadorRef suya;
        // The call fills suya before && lets it be compared, so the order of the two tests
        // matters. One loop serves both directions because extremo points to GetOrigen or to
        // GetDestino.
        if ((objeto->*extremo)(suya) == datos && suya == tabla)
            objetos.append(objeto);
    }
}

} // namespace

void ZCContenedorMapObjetos::GetObjetos(EMITipoMapObjeto kind, Objetos& objetos) const
{
    // The list holds the user's order; the sub-box of the same kind would give the objects by
    // identifier. When the container has neither for this kind, nothing is appended.
    if (ZCMapObjeto::EsOrdenFisico(kind)) {
        if (const ZCSublista* sublista = GetSublista(kind))
            for (const ZCMapObjeto* objeto : *sublista)
                objetos.append(objeto);
    } else if (const ZCSubcaja* subcaja = GetSubcaja(kind)) {
        for (const ZCMapObjeto* objeto : *subcaja)
            objetos.append(objeto);
    }
}

void ZCContenedorMapObjetos::GetObjetos(EMITipoMapObjeto kind, const ZCIdentificadorRef& tabla, Objetos& objetos) const
{
    // This guard also protects the static_cast below: a kind that belongs to no table must not
    // reach it, because its objects need not be ZCMapObjDeTabla.
    if (!ZCMapObjeto::EsObjetoAsociadoTabla(kind))
        return;
    if (m_tipo == tipoCaja) {
        // Origenes() returns a shared pointer, and the temporary keeps the index alive until +=
        // has copied the result, even if another thread has a newer index made in the meantime.
        if (const Tipo* tipo = BuscaTipo(kind))
            objetos += tipo->Origenes()->Busca(IndiceOrigenes::porTabla, odNinguno, tabla);
        return;
    }
    Objetos todos;
    GetObjetos(kind, todos);
    for (const ZCMapObjeto* objeto : qAsConst(todos))
        if (static_cast<const ZCMapObjDeTabla*>(objeto)->GetIdTabla() == tabla)
            objetos.append(objeto);
}

void ZCContenedorMapObjetos::GetObjetos(EMITipoMapObjeto kind, ZCEnumList& items, bool ninguno) const
{
    Objetos objetos;
    GetObjetos(kind, objetos);
    AnadeReferencias(objetos, items, ninguno);
}

void ZCContenedorMapObjetos::GetObjetos(EMITipoMapObjeto kind, const ZCIdentificadorRef& tabla, ZCEnumList& items,
                                        bool ninguno) const
{
    Objetos objetos;
    GetObjetos(kind, tabla, objetos);
    AnadeReferencias(objetos, items, ninguno);
}

void ZCContenedorMapObjetos::GetIDObjetos(EMITipoMapObjeto kind, QList<ZCIdentificadorPrimario>& ids) const
{
    Objetos objetos;
    GetObjetos(kind, objetos);
    AnadeIdentificadores(objetos, ids);
}

// A kind that belongs to no table leaves ids as it was, because GetObjetos returns early.
void ZCContenedorMapObjetos::GetIDObjetos(EMITipoMapObjeto kind, const ZCIdentificadorRef& tabla,
                                          QList<ZCIdentificadorPrimario>& ids) const
{
    Objetos objetos;
    GetObjetos(kind, tabla, objetos);
    AnadeIdentificadores(objetos, ids);
}

void ZCContenedorMapObjetos::GetIDObjetos(EMITipoMapObjeto kind, ZCEnumList& items, bool ninguno) const
{
    Objetos objetos;
    GetObjetos(kind, objetos);
    AnadeIdentificadores(objetos, items, ninguno);
}

void ZCContenedorMapObjetos::GetIDObjetos(EMITipoMapObjeto kind, const ZCIdentificadorRef& tabla, ZCEnumList& items,
                                          bool ninguno) const
{
    Objetos objetos;
    GetObjetos(kind, tabla, objetos);
    AnadeIdentificadores(objetos, items, ninguno);
}

void ZCContenedorMapObjetos::GetObjetosSegunOrigen(EMITipoMapObjeto kind, EMIOrigenDeDatos datos,
                                                   const ZCIdentificadorRef& tabla, Objetos& objetos) const
{
    // A kind without a Tipo gives an empty answer and not an error, which lets the loop over
    // several kinds go on.
    const Tipo* tipo = BuscaTipo(kind);
    if (!tipo)
        return;
    // The scan in the other branch walks the sub-box, so even a kind with a user's order is given
    // by identifier there.
    if (m_tipo == tipoCaja)
        objetos += tipo->Origenes()->Busca(IndiceOrigenes::porOrigen, datos, tabla);
    else
        AnadeSegun(&ZCMapObjeto::GetOrigen, tipo->subcaja, datos, tabla, objetos);
}

void ZCContenedorMapObjetos::GetObjetosSegunOrigen(EMIOrigenDeDatos datos, const ZCIdentificadorRef& tabla,
                                                   Objetos& objetos) const
{
    // Results are grouped by kind: if the kinds yield 2, 0 and 1 matches, three pointers are
    // appended, the two of the first kind leading. In a box each kind costs one search in its own
    // index.
    for (EMITipoMapObjeto kind : GetTiposSubcajas())
        GetObjetosSegunOrigen(kind, datos, tabla, objetos);
}

void ZCContenedorMapObjetos::GetObjetosSegunOrigen(EMITipoMapObjeto kind, EMIOrigenDeDatos datos,
                                                   const ZCIdentificadorRef& tabla, ZCEnumList& items,
                                                   bool ninguno) const
{
    Objetos objetos;
    GetObjetosSegunOrigen(kind, datos, tabla, objetos);
    AnadeReferencias(objetos, items, ninguno);
}

void ZCContenedorMapObjetos::GetObjetosSegunOrigen(EMIOrigenDeDatos datos, const ZCIdentificadorRef& tabla,
                                                   ZCEnumList& items, bool ninguno) const
{
    Objetos objetos;
    GetObjetosSegunOrigen(datos, tabla, objetos);
    AnadeReferencias(objetos, items, ninguno);
}

void ZCContenedorMapObjetos::GetObjetosSegunDestino(EMITipoMapObjeto kind, EMIOrigenDeDatos datos,
                                                    const ZCIdentificadorRef& tabla, Objetos& objetos) const
{
    const Tipo* tipo = BuscaTipo(kind);
    if (!tipo)
        return;
    // porDestino and GetDestino must stay a pair, so that both branches answer the same question
    // whatever the type of the container.
    if (m_tipo == tipoCaja)
        objetos += tipo->Origenes()->Busca(IndiceOrigenes::porDestino, datos, tabla);
    else
        AnadeSegun(&ZCMapObjeto::GetDestino, tipo->subcaja, datos, tabla, objetos);
}

void ZCContenedorMapObjetos::GetObjetosSegunDestino(EMIOrigenDeDatos datos, const ZCIdentificadorRef& tabla,
                                                    Objetos& objetos) const
{
    for (EMITipoMapObjeto kind : GetTiposSubcajas())
        GetObjetosSegunDestino(kind, datos, tabla, objetos);
}

void ZCContenedorMapObjetos::GetObjetosSegunDestino(EMITipoMapObjeto kind, EMIOrigenDeDatos datos,
                                                    const ZCIdentificadorRef& tabla, ZCEnumList& items,
                                                    bool ninguno) const
{
    Objetos objetos;
    GetObjetosSegunDestino(kind, datos, tabla, objetos);
    AnadeReferencias(objetos, items, ninguno);
}

void ZCContenedorMapObjetos::GetObjetosSegunDestino(EMIOrigenDeDatos datos, const ZCIdentificadorRef& tabla,
                                                    ZCEnumList& items, bool ninguno) const
{
    Objetos objetos;
    // The pointers of all kinds are gathered first, so the empty choice is added once for the
    // whole query and not once per kind.
    GetObjetosSegunDestino(datos, tabla, objetos);
    AnadeReferencias(objetos, items, ninguno);
}
