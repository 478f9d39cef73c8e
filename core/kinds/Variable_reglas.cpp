#include "core/kinds/Variable.h"

#include "core/kinds/Enumeraciones.h"

void OnInitVariable(ZCMapObjeto* o)
{
    if (EsVariableLocal(o))
        SetPersistenciaVariable(o, perMemoria);
}

bool IsEnablePropiedadVariable(int i, ZCMapObjeto* o)
{
    switch (i) {
    case Variable_Persistencia: return EsVariableGlobal(o);
    case Variable_Dimensiones: return GetArrayVariable(o);
    case Variable_Decimales:
    case Variable_Signo:
    case Variable_Minimo:
    case Variable_Maximo: return GetTipoVariable(o) == tvNumerico;
    default: return true;
    }
}

bool IsVisiblePropiedadVariable(int i, ZCMapObjeto* o) { return i != Variable_Persistencia || EsVariableGlobal(o); }

void PostSetPropiedadVariable(int i, ZCMapObjeto* o)
{
    if (i != Variable_Array && i != Variable_Dimensiones)
        return;
    if (!GetArrayVariable(o))
        SetDimensionesVariable(o, 0);
    else if (GetDimensionesVariable(o) == 0)
        SetDimensionesVariable(o, 1);
}

void GetMimeSourceIcosTipoVariable(EMITipoVariable tipo, QString& ruta, bool array)
{
    ruta = _apszMOVariableTipos.Icono(tipo);
    if (array && !ruta.isEmpty())
        ruta.insert(ruta.size() - 4, QLatin1String("array")); // before ".png"
}

void CalculaRangosMinimoMaximoVariable(const ZCMapObjeto* o, double& minimo, double& maximo)
{
    CalculaRangosMinimoMaximo(8, GetSignoVariable(o), GetDecimalesVariable(o), minimo, maximo);
}

void GetRangosMinimoMaximoVariable(const ZCMapObjeto* o, double& minimo, double& maximo)
{
    minimo = GetMinimoVariable(o);
    maximo = GetMaximoVariable(o);
    if (maximo <= minimo)
        CalculaRangosMinimoMaximoVariable(o, minimo, maximo);
}
