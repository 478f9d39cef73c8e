/*
 * Converts record pipes whose formulas were stored as a bare list into the present list of fields
 * with formulas.
 */
#include "core/kinds/ResolucionTubo.h"
#include "core/kinds/TuboFicha.h"
#include "core/kinds/ZCVersionAnterior.h"

static constexpr EMITipoDeDato _aMapTuboFichaVersion0000[] = {tdReferencia, tdReferencia, tdListaFormulas};

static void TuboFichaDe0A1(const ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos)
{
    // The fields depend on the target table, which is read from the new values and must therefore
    // be there already.
    nuevos.ValorPropio<ZCListaCampoFormula>(TuboFicha_ResolucionCamposEnDestino) =
        ReparteFormulas(nuevos.Valor<ZCIdentificadorRef>(TuboFicha_TablaDestino),
                        viejos.Valor<QList<ZCFormula>>(TuboFicha_ResolucionCamposEnDestino));
}

constexpr ZCVersionAnterior versionesTuboFicha[] = {
    {_aMapTuboFichaVersion0000, nullptr, TuboFichaDe0A1},
};
