#include "clientgui/grids/ColumnaResuelta.h"

#include "core/kinds/Columna.h"
#include "core/kinds/CondicionEstilo.h"
#include "core/kinds/TablaEstructura.h"

ContenidoResuelto::ContenidoResuelto(const ZCFormula& f, const ZCMapObjeto* tabla)
    : formula(f), camino(f, tabla), campo(GetCampoFormula(f, tabla, especial))
{
    if (f.GetTipo() == ZCFormula::campo || f.GetTipo() == ZCFormula::ruta)
        ruta = f.GetTextoCompacto().mid(1);
    if (especial)
        ruta.truncate(ruta.lastIndexOf(QLatin1Char('.')));
}

ColumnaResuelta::ColumnaResuelta(const ZCMapObjeto* columna, const ZCMapObjeto* tabla)
    : objeto(columna), cuerpo(GetContenidoCuerpoColumna(columna), tabla),
      icono(GetCampoIconoCuerpoColumna(columna), tabla), prefijo(GetPrefijoColumna(columna), tabla),
      sufijo(GetSufijoColumna(columna), tabla), decimales(GetDecimalesColumna(columna), tabla),
      formato(GetFormatoNumericoCuerpoColumna(columna)), alineamiento(int(GetAlineamientoTextoCuerpo(columna)))
{
    normal.fuente = GetFuenteCuerpoColumna(columna).getFont();
    normal.color = GetColorCuerpoColumna(columna).getColor();
    for (const ZCMapObjeto* condicion : GetSubObjetos(columna, moCondicionEstilo)) {
        const ZCFormula& formula = GetFormulaCondicionEstilo(condicion);
        estilos.append({formula, CaminoCampo(formula, tabla), GetFuenteCondicionEstilo(condicion).getFont(),
                        GetColorTextoCondicionEstilo(condicion).getColor(),
                        GetColorFondoCondicionEstilo(condicion).getColor()});
    }
}
