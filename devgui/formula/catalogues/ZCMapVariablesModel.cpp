/*
 * Lists the global variables offered to an origin or its local ones. The choice in `m_cuales`
 * decides both where Lee() looks and how identifiers are shown; the icon follows the type of the
 * variable.
 */
#include "devgui/formula/catalogues/ZCMapVariablesModel.h"

#include "core/kinds/Variable.h"
#include "devgui/formula/catalogues/ObjetosOfrecidos.h"

void ZCMapVariablesModel::SetOrigen(const ZCMapObjeto* origen, EMITipoVariableEditor cuales)
{
    // The choice is set first, because the reset in PonOrigen() can make a view read the list at
    // once.
    m_cuales = cuales;
    PonOrigen(origen);
}

QList<const ZCMapObjeto*> ZCMapVariablesModel::Lee(const ZCMapObjeto* origen) const
{
    QList<const ZCMapObjeto*> variables;
    if (m_cuales == tveGlobales) {
        variables = ObjetosOfrecidos(origen, moVariable);
        // Only global variables are sorted here; local ones keep the order of their ZCSubcaja.
        SortMapObjetosById(variables);
    } else if (const ZCSubcaja* locales = origen->GetVariablesLocales()) {
        for (const ZCMapObjeto* variable : *locales)
            if (SeOfreceEnFormulas(variable))
                variables.append(variable);
    }
    return variables;
}

QString ZCMapVariablesModel::GetIdVisible(const ZCMapObjeto* variable) const
{
    return m_cuales == tveGlobales ? ListaObjetosModel::GetIdVisible(variable)
                                   : variable->GetIdentificador().GetTexto();
}

QString ZCMapVariablesModel::GetRutaIcono(const ZCMapObjeto* variable) const
{
    QString ruta;
    GetMimeSourceIcosTipoVariable(GetTipoVariable(variable), ruta, GetArrayVariable(variable));
    return ruta;
}

#include "moc_ZCMapVariablesModel.cpp"
