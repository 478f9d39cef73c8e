#include "core/model/ZCFoundMapObjetos.h"
#include "core/model/ZCIdentificadorTotalConUsos.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/model/ZCMapObjeto.h"
#include "core/values/ZCEnumList.h"

#include <algorithm>
#include <memory>

namespace {

using ListaObjetos = QList<const ZCMapObjeto*>;

// Sets of kinds
bool Disparable(EMITipoMapObjeto kind) { return ZCMapObjeto::EsDisparable(kind); }
bool ManejadorCreable(EMITipoMapObjeto kind) { return Disparable(kind) && kind != moCesta; }
bool Aparcable(EMITipoMapObjeto kind) { return ZCMapObjeto::EsAparcable(kind); }

/// Calls `f` for each kind of a set, ascending.
template<class F>
void CadaTipo(bool (*conjunto)(EMITipoMapObjeto), F f)
{
    for (int kind = 0; kind < moNumeroDeTipos; ++kind)
        if (conjunto(EMITipoMapObjeto(kind)))
            f(EMITipoMapObjeto(kind));
}

ZCIdentificadorTotal IdTotal(const ZCMapObjeto* objeto)
{
    return ZCIdentificadorTotal(objeto->GetTipo(), objeto->GetFullID());
}

void QuitaLosQueNoSonPuntoInsercion(ListaObjetos& objetos)
{
    objetos.erase(std::remove_if(objetos.begin(), objetos.end(),
                                 [](const ZCMapObjeto* objeto) { return !objeto->TieneEstilo(eoPuntoDeInsercion); }),
                  objetos.end());
}

// What `consulta` appends to a list of objects, as references, as typed references or as choices. The value of the
// 'none' choice need not have the type of the others.

template<class F>
void Refs(QList<ZCIdentificadorRef>& refs, F consulta)
{
    ListaObjetos objetos;
    consulta(objetos);
    for (const ZCMapObjeto* objeto : qAsConst(objetos))
        refs.append(objeto->GetFullID());
}

template<class F>
void Totales(QList<ZCIdentificadorTotal>& totales, F consulta)
{
    ListaObjetos objetos;
    consulta(objetos);
    for (const ZCMapObjeto* objeto : qAsConst(objetos))
        totales.append(IdTotal(objeto));
}

template<class Valor, class Ninguno, class F>
void Opciones(ZCEnumList& items, bool ninguno, F consulta)
{
    if (ninguno)
        items.addItemNinguno(QVariant::fromValue(Ninguno()));
    ListaObjetos objetos;
    consulta(objetos);
    for (const ZCMapObjeto* objeto : qAsConst(objetos)) {
        QString texto;
        objeto->GetFullDescriptor(texto);
        if constexpr (std::is_same_v<Valor, ZCIdentificadorTotal>)
            items.addItem(texto, QVariant::fromValue(IdTotal(objeto)));
        else
            items.addItem(texto, QVariant::fromValue(objeto->GetFullID()));
    }
}

using Ref = ZCIdentificadorRef;
using Total = ZCIdentificadorTotal;

} // namespace

// What the box sees: its own objects and those of the boxes above it

void ZCMapCaja::GetAllObjetos(EMITipoMapObjeto kind, ListaObjetos& objetos) const
{
    for (const ZCMapCaja* caja : Familia())
        caja->GetObjetos(kind, objetos);
}

void ZCMapCaja::GetAllObjetos(EMITipoMapObjeto kind, const Ref& tabla, ListaObjetos& objetos) const
{
    for (const ZCMapCaja* caja : Familia())
        caja->GetObjetos(kind, tabla, objetos);
}

void ZCMapCaja::GetAllObjetosSegunOrigen(EMITipoMapObjeto kind, EMIOrigenDeDatos origen, const Ref& ref,
                                         ListaObjetos& objetos) const
{
    for (const ZCMapCaja* caja : Familia())
        caja->GetObjetosSegunOrigen(kind, origen, ref, objetos);
}

void ZCMapCaja::GetAllObjetosSegunOrigen(EMIOrigenDeDatos origen, const Ref& ref, ListaObjetos& objetos) const
{
    for (const ZCMapCaja* caja : Familia())
        caja->GetObjetosSegunOrigen(origen, ref, objetos);
}

void ZCMapCaja::GetAllObjetosSegunDestino(EMITipoMapObjeto kind, EMIOrigenDeDatos origen, const Ref& ref,
                                          ListaObjetos& objetos) const
{
    for (const ZCMapCaja* caja : Familia())
        caja->GetObjetosSegunDestino(kind, origen, ref, objetos);
}

void ZCMapCaja::GetAllObjetosSegunDestino(EMIOrigenDeDatos origen, const Ref& ref, ListaObjetos& objetos) const
{
    for (const ZCMapCaja* caja : Familia())
        caja->GetObjetosSegunDestino(origen, ref, objetos);
}

void ZCMapCaja::GetAllObjetosPuntoInsercion(EMITipoMapObjeto kind, ListaObjetos& objetos) const
{
    GetAllObjetos(kind, objetos);
    QuitaLosQueNoSonPuntoInsercion(objetos);
}

void ZCMapCaja::GetAllObjetosPuntoInsercion(EMITipoMapObjeto kind, const Ref& tabla, ListaObjetos& objetos) const
{
    GetAllObjetos(kind, tabla, objetos);
    QuitaLosQueNoSonPuntoInsercion(objetos);
}

void ZCMapCaja::GetAllObjetosDisparables(ListaObjetos& objetos) const
{
    CadaTipo(Disparable, [&](EMITipoMapObjeto kind) { GetAllObjetos(kind, objetos); });
}

void ZCMapCaja::GetAllObjetosManejadorCreable(ListaObjetos& objetos) const
{
    CadaTipo(ManejadorCreable, [&](EMITipoMapObjeto kind) { GetAllObjetos(kind, objetos); });
}

void ZCMapCaja::GetAllObjetosAparcables(ListaObjetos& objetos) const
{
    CadaTipo(Aparcable, [&](EMITipoMapObjeto kind) { GetAllObjetos(kind, objetos); });
}

void ZCMapCaja::GetAllObjetosDisparablesSegunOrigen(EMIOrigenDeDatos origen, const Ref& ref,
                                                    ListaObjetos& objetos) const
{
    const QList<const ZCMapCaja*> familia = Familia();
    CadaTipo(Disparable, [&](EMITipoMapObjeto kind) {
        for (const ZCMapCaja* caja : familia)
            caja->GetObjetosSegunOrigen(kind, origen, ref, objetos);
    });
}

void ZCMapCaja::GetAllObjetosAparcablesSegunOrigen(EMIOrigenDeDatos origen, const Ref& ref, ListaObjetos& objetos) const
{
    const QList<const ZCMapCaja*> familia = Familia();
    CadaTipo(Aparcable, [&](EMITipoMapObjeto kind) {
        for (const ZCMapCaja* caja : familia)
            caja->GetObjetosSegunOrigen(kind, origen, ref, objetos);
    });
}

// The same as references

void ZCMapCaja::GetAllIDObjetos(EMITipoMapObjeto kind, QList<Ref>& refs) const
{
    Refs(refs, [&](ListaObjetos& l) { GetAllObjetos(kind, l); });
}

void ZCMapCaja::GetAllIDObjetos(EMITipoMapObjeto kind, const Ref& tabla, QList<Ref>& refs) const
{
    Refs(refs, [&](ListaObjetos& l) { GetAllObjetos(kind, tabla, l); });
}

void ZCMapCaja::GetAllIDObjetosDisparables(QList<Total>& totales) const
{
    Totales(totales, [&](ListaObjetos& l) { GetAllObjetosDisparables(l); });
}

void ZCMapCaja::GetAllIDObjetosManejadorCreable(QList<Total>& totales) const
{
    Totales(totales, [&](ListaObjetos& l) { GetAllObjetosManejadorCreable(l); });
}

void ZCMapCaja::GetAllIDObjetosAparcables(QList<Total>& totales) const
{
    Totales(totales, [&](ListaObjetos& l) { GetAllObjetosAparcables(l); });
}

// The same as choice lists

void ZCMapCaja::GetAllObjetos(EMITipoMapObjeto kind, ZCEnumList& items, bool ninguno) const
{
    Opciones<Ref, Ref>(items, ninguno, [&](ListaObjetos& l) { GetAllObjetos(kind, l); });
}

void ZCMapCaja::GetAllObjetos(EMITipoMapObjeto kind, const Ref& tabla, ZCEnumList& items, bool ninguno) const
{
    Opciones<Ref, Ref>(items, ninguno, [&](ListaObjetos& l) { GetAllObjetos(kind, tabla, l); });
}

void ZCMapCaja::GetAllObjetosIdTotal(EMITipoMapObjeto kind, ZCEnumList& items, bool ninguno) const
{
    Opciones<Total, Ref>(items, ninguno, [&](ListaObjetos& l) { GetAllObjetos(kind, l); });
}

void ZCMapCaja::GetAllObjetosIdTotal(EMITipoMapObjeto kind, const Ref& tabla, ZCEnumList& items, bool ninguno) const
{
    Opciones<Total, Ref>(items, ninguno, [&](ListaObjetos& l) { GetAllObjetos(kind, tabla, l); });
}

void ZCMapCaja::GetAllObjetosPuntoInsercion(EMITipoMapObjeto kind, const Ref& tabla, ZCEnumList& items,
                                            bool ninguno) const
{
    Opciones<Ref, Ref>(items, ninguno, [&](ListaObjetos& l) { GetAllObjetosPuntoInsercion(kind, tabla, l); });
}

void ZCMapCaja::GetAllObjetosPuntoInsercionIdTotal(EMITipoMapObjeto kind, const Ref& tabla, ZCEnumList& items,
                                                   bool ninguno) const
{
    Opciones<Total, Ref>(items, ninguno, [&](ListaObjetos& l) { GetAllObjetosPuntoInsercion(kind, tabla, l); });
}

void ZCMapCaja::GetAllObjetosDisparables(ZCEnumList& items, bool ninguno) const
{
    Opciones<Total, Total>(items, ninguno, [&](ListaObjetos& l) { GetAllObjetosDisparables(l); });
}

void ZCMapCaja::GetAllObjetosManejadorCreable(ZCEnumList& items, bool ninguno) const
{
    Opciones<Total, Total>(items, ninguno, [&](ListaObjetos& l) { GetAllObjetosManejadorCreable(l); });
}

void ZCMapCaja::GetAllObjetosAparcables(ZCEnumList& items, bool ninguno) const
{
    Opciones<Total, Total>(items, ninguno, [&](ListaObjetos& l) { GetAllObjetosAparcables(l); });
}

void ZCMapCaja::GetAllObjetosDisparablesSegunOrigen(EMIOrigenDeDatos origen, const Ref& ref, ZCEnumList& items,
                                                    bool ninguno) const
{
    Opciones<Total, Total>(items, ninguno,
                           [&](ListaObjetos& l) { GetAllObjetosDisparablesSegunOrigen(origen, ref, l); });
}

void ZCMapCaja::GetAllObjetosAparcablesSegunOrigen(EMIOrigenDeDatos origen, const Ref& ref, ZCEnumList& items,
                                                   bool ninguno) const
{
    Opciones<Total, Total>(items, ninguno,
                           [&](ListaObjetos& l) { GetAllObjetosAparcablesSegunOrigen(origen, ref, l); });
}

void ZCMapCaja::GetAllObjetosSegunOrigen(EMITipoMapObjeto kind, EMIOrigenDeDatos origen, const Ref& ref,
                                         ZCEnumList& items, bool ninguno) const
{
    Opciones<Ref, Ref>(items, ninguno, [&](ListaObjetos& l) { GetAllObjetosSegunOrigen(kind, origen, ref, l); });
}

void ZCMapCaja::GetAllObjetosSegunOrigen(EMIOrigenDeDatos origen, const Ref& ref, ZCEnumList& items, bool ninguno) const
{
    Opciones<Ref, Ref>(items, ninguno, [&](ListaObjetos& l) { GetAllObjetosSegunOrigen(origen, ref, l); });
}

void ZCMapCaja::GetAllObjetosSegunDestino(EMITipoMapObjeto kind, EMIOrigenDeDatos origen, const Ref& ref,
                                          ZCEnumList& items, bool ninguno) const
{
    Opciones<Ref, Ref>(items, ninguno, [&](ListaObjetos& l) { GetAllObjetosSegunDestino(kind, origen, ref, l); });
}

void ZCMapCaja::GetAllObjetosSegunDestino(EMIOrigenDeDatos origen, const Ref& ref, ZCEnumList& items,
                                          bool ninguno) const
{
    Opciones<Ref, Ref>(items, ninguno, [&](ListaObjetos& l) { GetAllObjetosSegunDestino(origen, ref, l); });
}

// Analyses of this box alone

void ZCMapCaja::GetObjetosParaInsertarEn(EMITipoMapObjeto kind, const Ref& destino, ListaObjetos& objetos) const
{
    if (const ZCSubcaja* subcaja = GetSubcaja(kind))
        for (const ZCMapObjeto* objeto : *subcaja)
            if (objeto->GetSubObjetoInsertarEn(destino))
                objetos.append(objeto);
}

void ZCMapCaja::GetObjetosQueUsanElScript(const QString& senda, QList<Total>& usuarios) const
{
    CadaObjeto([&](const ZCMapObjeto* objeto) {
        if (objeto->UsasElScript(senda))
            usuarios.append(IdTotal(objeto));
    });
}

void ZCMapCaja::GetObjetosQueLoUsan(const Total& usado, QList<Total>& usuarios) const
{
    CadaObjeto([&](const ZCMapObjeto* objeto) {
        if (objeto->UsasElObjeto(usado))
            usuarios.append(IdTotal(objeto));
    });
}

void ZCMapCaja::GetObjetosQueLoUsan(const ZCMapObjeto* usado, QList<Total>& usuarios) const
{
    CadaObjeto([&](const ZCMapObjeto* objeto) {
        if (objeto->UsasElObjeto(usado))
            usuarios.append(IdTotal(objeto));
    });
}

void ZCMapCaja::GetObjetosQueLoUsan(const Total& usado, QList<ZCIdentificadorTotalConUsos>& usuarios) const
{
    CadaObjeto([&](const ZCMapObjeto* objeto) {
        ZCIdentificadorTotalConUsos usuario;
        if (objeto->UsasElObjeto(usado, usuario))
            usuarios.append(usuario);
    });
}

void ZCMapCaja::GetObjetosQueLoUsan(const ZCMapObjeto* usado, QList<ZCIdentificadorTotalConUsos>& usuarios) const
{
    CadaObjeto([&](const ZCMapObjeto* objeto) {
        ZCIdentificadorTotalConUsos usuario;
        if (objeto->UsasElObjeto(usado, usuario))
            usuarios.append(usuario);
    });
}

bool ZCMapCaja::GetObjetosConErrores(QList<ZCMapErrorInfo*>& errores) const
{
    CadaObjeto([&](const ZCMapObjeto* objeto) {
        auto nodo = std::make_unique<ZCMapErrorInfo>(objeto->GetTipo(), objeto->GetIdentificador(), nullptr);
        if (objeto->GetErrores(nodo.get()))
            errores.append(nodo.release());
    });
    return !errores.isEmpty();
}

void ZCMapCaja::GetObjetosByContent(const QString& texto, ZCFoundMapObjetos& hallados, Qt::CaseSensitivity cs) const
{
    for (EMITipoMapObjeto kind : GetTiposSubcajas()) {
        ListaObjetos objetos;
        GetObjetos(kind, objetos);
        for (const ZCMapObjeto* objeto : qAsConst(objetos))
            objeto->GetObjetosByContent(texto, hallados, cs);
    }
}

void ZCMapCaja::GetAllObjetosByContent(const QString& texto, ZCFoundMapObjetos& hallados, Qt::CaseSensitivity cs) const
{
    for (const ZCMapCaja* caja : Familia())
        caja->GetObjetosByContent(texto, hallados, cs);
}
