#include "core/kinds/ResolucionTubo.h"
#include "core/kinds/TuboLista.h"
#include "core/kinds/ZCVersionAnterior.h"

// clang-format off
static constexpr EMITipoDeDato _aMapTuboListaVersion0000[] = {
    tdReferencia, tdBool, tdBool, tdReferencia, tdListaFormulas, tdBool, tdIdentificador, tdReferencia
};
// clang-format on

static void TuboListaDe0A1(const ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos)
{
    nuevos.ValorPropio<ZCListaCampoFormula>(TuboLista_ResolucionCamposEnDestino) =
        ReparteFormulas(nuevos.Valor<ZCIdentificadorRef>(TuboLista_TablaDestino),
                        viejos.Valor<QList<ZCFormula>>(TuboLista_ResolucionCamposEnDestino));
}

static constexpr ZCVersionAnterior versionesTuboLista[] = {
    {_aMapTuboListaVersion0000, nullptr, TuboListaDe0A1},
};

const EMITipoDeDato* GetInfoVersion_MigracionTuboLista(const ZCMapObjeto*, quint16 version, int& count)
{
    return GetInfoVersion(versionesTuboLista, version, count);
}

bool Do_MigracionTuboLista(const ZCMapObjeto* o, quint16 version, ZCValoresPropiedades& viejos,
                           ZCValoresPropiedades& nuevos)
{
    return Migra(versionesTuboLista, o, version, viejos, nuevos);
}
