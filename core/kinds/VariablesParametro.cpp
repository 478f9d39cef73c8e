#include "core/kinds/VariablesParametro.h"

#include "core/kinds/Comun.h"
#include "core/values/ZCEnumList.h"

const ZCIdentificadorPrimario& GetVariableParametro(const ZCMapObjeto* o, int primera, int n)
{
    static const ZCIdentificadorPrimario ninguna;
    return n >= 0 && n < MaximoVariablesParametro ? o->Propiedad<ZCIdentificadorPrimario>(primera + n) : ninguna;
}

bool SetVariableParametro(ZCMapObjeto* o, int primera, int n, const ZCIdentificadorPrimario& variable)
{
    return n >= 0 && n < MaximoVariablesParametro && o->SetDataPropiedad(primera + n, variable);
}

void GetVariablesParametro(const ZCMapObjeto* o, int primera, QList<ZCIdentificadorPrimario>& variables)
{
    variables.clear();
    for (int n = 0; n < MaximoVariablesParametro; ++n) {
        const auto& id = o->Propiedad<ZCIdentificadorPrimario>(primera + n);
        if (id.IsEmpty())
            return;
        variables.append(id);
    }
}

int NumeroVariablesParametro(const ZCMapObjeto* o, int primera)
{
    QList<ZCIdentificadorPrimario> variables;
    GetVariablesParametro(o, primera, variables);
    return variables.size();
}

void SetVariablesParametro(ZCMapObjeto* o, int primera, const QList<ZCIdentificadorPrimario>& variables)
{
    for (int n = 0; n < MaximoVariablesParametro; ++n)
        o->SetDataPropiedad(primera + n, variables.value(n));
}

void PostSetVariableParametro(int i, ZCMapObjeto* o, int primera)
{
    const bool haySiguiente = i >= primera && i < primera + MaximoVariablesParametro - 1;
    if (haySiguiente && qAsConst(*o).Propiedad<ZCIdentificadorPrimario>(i).IsEmpty())
        o->SetDataPropiedad(i + 1, ZCIdentificadorPrimario());
}

void AddItemsVariableParametro(int i, const ZCMapObjeto* o, int primera, const ZCMapObjeto* propietario,
                               ZCEnumList& items)
{
    if (i < primera || i >= primera + MaximoVariablesParametro)
        return;
    QList<ZCIdentificadorPrimario> usadas;
    GetVariablesParametro(o, primera, usadas);
    usadas.removeAll(o->Propiedad<ZCIdentificadorPrimario>(i));

    items.addItemNinguno(QVariant::fromValue(ZCIdentificadorPrimario()));
    QList<const ZCMapObjeto*> variables;
    propietario->GetObjetos(moVariable, variables);
    for (const ZCMapObjeto* variable : qAsConst(variables))
        if (!usadas.contains(variable->GetIdentificador()))
            AddItemID(variable, items);
}

bool EsUltimaVariableParametro(int i, const ZCMapObjeto* o)
{
    return o->GetTipoMapObjetoPropiedad(i) == moVariable &&
           (i == o->GetNumeroPropiedades() - 1 || !o->IsVisiblePropiedad(i + 1));
}
