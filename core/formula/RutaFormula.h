#pragma once

#include "core/formula/FormulaCompilada.h"
#include "core/kinds/Campo.h"
#include "core/store/ZCMapEstibador.h"

/// Where a path of fields ends: on a field, or on the name or the icon of the item that a link to a static table holds;
/// then `campo` is that link.
struct FinDeRuta
{
    enum Que : quint8 { valor, nombreItem, iconoItem };
    const ZCMapObjeto* campo = nullptr;
    Que que = valor;
};

/// Follows a path from a table through the links of its fields, as far as the tables are loaded. `visita` gets the
/// number of each element, the table in which it is looked for, and its field, null when there is none.
template<class Visita>
FinDeRuta RecorreRuta(const ZCMapObjeto* tabla, const QStringList& elementos, Visita visita)
{
    for (int i = 0; tabla && i < elementos.size(); ++i) {
        const ZCMapObjeto* campo = tabla->GetObjeto(moCampo, LeeIdentificadorFormula(elementos.at(i)));
        visita(i, tabla, campo);
        if (!campo)
            return {};
        if (i + 1 == elementos.size())
            return {campo, FinDeRuta::valor};
        switch (GetTipoCampoPuntero(campo)) {
        case cpNinguno: return {};
        case cpEstatica: {
            const QString siguiente = elementos.at(i + 1).toUpper();
            if (i + 2 == elementos.size() && siguiente == QLatin1String("NAME"))
                return {campo, FinDeRuta::nombreItem};
            if (i + 2 == elementos.size() && siguiente == QLatin1String("ICON"))
                return {campo, FinDeRuta::iconoItem};
            return {};
        }
        default: tabla = GetEstibador()->GetObjeto(moTabla, GetIDTablaEnlazada(campo)); break;
        }
    }
    return {};
}

inline FinDeRuta ResuelveRuta(const ZCMapObjeto* tabla, const QString& ruta)
{
    return RecorreRuta(tabla, ruta.split(QLatin1Char('.')), [](int, const ZCMapObjeto*, const ZCMapObjeto*) {});
}
