/*
 * Makes a formula from a script's text, turning box names into ids unless the text is already in
 * stored form.
 */
#include "core/script/FormulaDeScript.h"

#include "core/formula/FormulaNombres.h"
#include "core/store/ZCMapEstibador.h"

ZCFormula FormulaDeScript(const QString& texto)
{
    for (FormulaNombres nombres(texto); nombres.Siguiente();) {
        const QString nombre = nombres.GetNombre();
        const int arroba = nombre.indexOf(QLatin1Char('@'));
        // One name whose part before the @ finds a box settles it for the whole text, which is
        // then kept unchanged.
        if (arroba > 0 && GetEstibador()->GetCaja(nombre.left(arroba)))
            return ZCFormula(texto);
    }
    QString guardada;
    ZCFormula::CambiaNombreCajaPorIdCaja(texto, guardada);
    return ZCFormula(guardada);
}
