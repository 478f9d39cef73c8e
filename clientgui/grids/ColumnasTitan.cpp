/*
 * Carries the bands and columns of an advanced grid's object into the Qtitan component, and writes
 * its summaries. Bands and columns are set up once, while the text of a sum is worked out for each
 * summary event it is given.
 */
#include "clientgui/grids/ColumnasTitan.h"

#include "basegui/grid/Grid.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/records/TextoVisible.h"
#include "core/kinds/Campo.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/TitanBand.h"
#include "core/kinds/TitanCol.h"
#include "core/kinds/TitanGrid.h"
#include "devgui/widgets/AspectoTitanGrid.h"

#include <QLocale>

using namespace Qtitan;

void InitBandsTitan(Grid& rejilla, const ZCMapObjeto* objeto, ZCProcesadorListaClient& lista)
{
    InitBandasTitan(rejilla, objeto, [&lista](const ZCMapObjeto* banda) {
        const ZCFormula& titulo = GetContenidoTitanBand(banda);
        // A band without a title formula shows its own name.
        return titulo.isEmpty() ? banda->GetNombre() : TextoLeido(lista.CalcularFormula(titulo));
    });
}

void InitColumnasTitan(Grid& rejilla, const ZCMapObjeto* objeto, ZCPVControlTitanGrid& control)
{
    for (int i = 0; i < NumeroColumnasTitanGrid(objeto); ++i) {
        const ZCMapObjeto* suya = GetColumnaTitanGrid(objeto, i);
        GridTableColumn* columna = rejilla.rootView()->getColumn(i);
        // Columns are matched by position, so the first one missing in the component ends the
        // loop.
        if (!columna)
            break;
        InitColumnaTitan(*columna, suya);
        // False leaves the component's own way of opening the editor untouched.
        if (InitEditorColumnaTitan(columna, suya, control))
            InitActivacionTitan(*columna, suya);
    }
}

void TextoSumaTitan(SummaryTextEventArgs& suma, const ZCMapObjeto* rejilla, const ZCMapObjeto* tabla)
{
    const ZCMapObjeto* columna = GetColumnaTitanGrid(rejilla, suma.column());
    int final = 0;
    const ZCMapObjeto* campo = columna ? GetCampoFormula(GetContenidoCuerpoTitanCol(columna), tabla, final) : nullptr;
    // No field counts as tcObjeto, which the next test turns away, so GetDecimalesCampo below gets
    // a real field.
    const EMITipoCampo tipo = campo ? GetTipoCampo(campo) : tcObjeto;
    if (final || (tipo != tcNumerico && tipo != tcBooleano && tipo != tcFormulaNumerica) || !suma.value().isValid() ||
        GridModelController::EsSinLeer(suma.value()))
        return;
    // With two decimals, 1234.5 reads 1,234.50 in an English locale.
    const QString valor = QLocale().toString(suma.value().toDouble(), 'f', GetDecimalesCampo(campo));
    const QString nombre = GridSummary::NombreDe(suma.type());
    if (!nombre.isEmpty())
        suma.setText(nombre + '=' + valor);
    else if (suma.type() == SummaryCount)
        suma.setText(valor);
}
