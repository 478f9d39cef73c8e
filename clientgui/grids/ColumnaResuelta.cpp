/*
 * Reads from a column object, of a plain or an advanced grid, the contents, alignment and styles
 * of its cells, resolving formulas against the table. The constructor takes one branch for each
 * kind of grid and then adds the conditional styles, which both share.
 */
#include "clientgui/grids/ColumnaResuelta.h"

#include "core/kinds/Columna.h"
#include "core/kinds/CondicionEstilo.h"
#include "core/kinds/TitanCol.h"

ColumnaResuelta::ColumnaResuelta(const ZCMapObjeto* columna, const ZCMapObjeto* tabla) : objeto(columna)
{
    // A column of an advanced grid sets neither icon, prefix, suffix, decimals nor number format:
    // those members keep their defaults.
    if (columna->GetTipo() == moTitanCol) {
        cuerpo = ContenidoResuelto(GetContenidoCuerpoTitanCol(columna), tabla);
        alineamiento = int(GetAlineamientoTextoTitanCol(columna));
        normal.fuente = GetFuenteCuerpoTitanCol(columna).getFont();
        // Where nobody has chosen one, it is that of the desktop.
        const ZCColor& color = GetColorTextoCuerpoTitanCol(columna);
        normal.color = color == ZCColor() ? QVariant() : color.getColor();
    } else {
        cuerpo = ContenidoResuelto(GetContenidoCuerpoColumna(columna), tabla);
        icono = ContenidoResuelto(GetCampoIconoCuerpoColumna(columna), tabla);
        prefijo = ContenidoResuelto(GetPrefijoColumna(columna), tabla);
        sufijo = ContenidoResuelto(GetSufijoColumna(columna), tabla);
        decimales = ContenidoResuelto(GetDecimalesColumna(columna), tabla);
        formato = GetFormatoNumericoCuerpoColumna(columna);
        alineamiento = int(GetAlineamientoTextoCuerpo(columna));
        normal.fuente = GetFuenteCuerpoColumna(columna).getFont();
        normal.color = GetColorCuerpoColumna(columna).getColor();
    }
    PonEstilos(tabla);
}

void ColumnaResuelta::PonEstilos(const ZCMapObjeto* tabla)
{
    // Reads objeto, so it must be set before this call. The order of the subobjects is their
    // precedence: if the first and the third hold for a record, the first one wins.
    for (const ZCMapObjeto* condicion : GetSubObjetos(objeto, moCondicionEstilo)) {
        const ZCFormula& formula = GetFormulaCondicionEstilo(condicion);
        estilos.append({formula, CaminoCampo(formula, tabla), GetFuenteCondicionEstilo(condicion).getFont(),
                        GetColorTextoCondicionEstilo(condicion).getColor(),
                        GetColorFondoCondicionEstilo(condicion).getColor()});
    }
}
