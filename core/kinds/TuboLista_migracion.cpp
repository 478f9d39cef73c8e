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

constexpr ZCVersionAnterior versionesTuboLista[] = {
    {_aMapTuboListaVersion0000, nullptr, TuboListaDe0A1},
};
