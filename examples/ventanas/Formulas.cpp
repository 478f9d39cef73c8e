/*
 * Registers three windows for writing formulas: the editor dialog with an expression, the same
 * dialog with a JavaScript text, and an assistant that contains an editor. They share one form and
 * one table as origin, looked up once here and captured as pointers. In all three the origin is
 * set before the formula.
 */
#include "examples/ventanas/Ventanas.h"

#include "core/model/ZCFormula.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "devgui/formula/ZCDlgFormula.h"
#include "devgui/formula/ZCEditFormula.h"
#include "devgui/formula/ZCEditorFormulasDlg.h"
#include "examples/ribera/Solucion.h"

/// Where formulas are written.
void VentanasFormulas(const Solucion& solucion, ListaVentanas& ventanas)
{
    const ZCMapObjeto* formulario = solucion.aplicacion->GetObjeto(moFormulario, QLatin1String("FACTURA"));
    const ZCMapObjeto* tabla = solucion.datos->GetObjeto(moTabla, QLatin1String("FACTURAS"));
    // Writes a reference to a constant as a tilde followed by its full identifier. The constant
    // must exist in the data box, because the lookup result is used at once.
    const auto constante = [&solucion](const char* id) {
        return QLatin1Char('~') + solucion.datos->GetObjeto(moConstante, QLatin1String(id))->GetFullID().GetTexto();
    };
    const QString formula =
        QStringLiteral("if(#ESTADO=\"P\",\n   %1,\n   %2 + \" \" + #FECHA:formatValue(\"dd/MM/yyyy\") + "
                       "\" \" + left(#CLIENTE.NIF, 4) + sysUserName)")
            .arg(constante("TEXTO_BORRADOR"), constante("TEXTO_FACTURA"));
    // The marker comment stands at the very start of the text. The divisor turns milliseconds into
    // days: 24 * 60 * 60 * 1000 = 86400000.
    const QString script = QStringLiteral("/*JAVASCRIPT*/// Los días que quedan\nvar hoy = new Date();\n"
                                          "if (theRegister.isFieldEmpty(\"VENCIMIENTO\"))\n    0;\nelse\n"
                                          "    (theRegister.fieldToDate(\"VENCIMIENTO\") - hoy) / 86400000;\n");
    const struct
    {
        const char *fichero, *titulo;
        QString formula;
    } dialogos[] = {
        {"formulas", "Editor de fórmulas", formula},
        {"formulas_script", "Editor de fórmulas: JavaScript", script},
    };
    // Although d is a reference, the closure captures a copy of the element, so it keeps its
    // formula after the local array is gone.
    for (const auto& d : dialogos)
        ventanas += {d.fichero, QString::fromUtf8(d.titulo), [=] {
                         auto* dialogo = new ZCEditorFormulasDlg;
                         dialogo->SetOrigen(formulario, tabla);
                         dialogo->SetFormula(ZCFormula(d.formula));
                         return dialogo;
                     }};
    ventanas += {QStringLiteral("formulas_ventana"), QStringLiteral("Asistente para la edición de fórmulas"), [=] {
                     auto* dialogo = new ZCDlgFormula;
                     dialogo->GetEditor()->SetOrigen(formulario, tabla);
                     dialogo->GetEditor()->SetFormula(ZCFormula(formula));
                     dialogo->GetEditor()->OnActivaCampos();
                     dialogo->GetEditor()->OnActivaFunciones();
                     return dialogo;
                 }};
}
