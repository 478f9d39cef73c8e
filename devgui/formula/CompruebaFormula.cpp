/*
 * Checks a formula and finds the place in its shown text to mark when something is wrong.
 * CompruebaFormula resolves macros, has ZCCalculador verify the result and then either locates the
 * error, by name for a formula or by line and column for a script, or runs a trial calculation. A
 * last check for misread formulas may replace the error. PideSeguirEditando is separate: it puts
 * an error to the user and returns the decision.
 */
#include "devgui/formula/CompruebaFormula.h"

#include "core/formula/FormulaCompilada.h"
#include "core/formula/LexicoFormula.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/SinEfecto.h"
#include "core/model/CajasFormula.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "core/script/SintaxisScript.h"

#include <QCoreApplication>
#include <QMessageBox>
#include <QPushButton>

/// Marks the last place of the sign or name with which the message ends.
static void MarcaError(const QString& mostrado, PruebaFormula& prueba)
{
    // The name is taken from the error's last word: "~BOX@RATE" loses "~" here and "BOX@" below,
    // leaving "RATE". One prefix is removed at most, and "##" is tried before "#", which would
    // otherwise leave a sign behind.
    QString nombre = prueba.error.section(QLatin1Char(' '), -1);
    for (const char* prefijo : {"##", "#", "$", "~", "fun:", "dll:", "rfc:"})
        if (nombre.size() > 1 && nombre.startsWith(QLatin1String(prefijo))) {
            nombre.remove(0, int(qstrlen(prefijo)));
            break;
        }
    // Stored references begin with the box, shown ones end with it.
    nombre = nombre.section(QLatin1Char('@'), -1);
    LexicoFormula lexico(MostradoParaLexico(mostrado), true);
    for (LexicoFormula::Pieza p = lexico.Siguiente(); p.clase != LexicoFormula::fin; p = lexico.Siguiente()) {
        if (p.largo == 0 || p.clase == LexicoFormula::literal)
            continue;
        const QString texto = lexico.GetTexto(p).toString();
        if (texto.section(QLatin1Char('@'), 0, 0).compare(nombre, Qt::CaseInsensitive) != 0)
            continue;
        prueba.desde = lexico.PosicionOriginal(p.inicio);
        // The lexer reads a converted text, so positions are mapped back to the shown one. The end
        // comes from the piece's last character: with unchanged positions, a piece at 4 of length
        // 3 gives 6 + 1 - 4 = 3. Without a match, desde stays -1.
        prueba.largo = lexico.PosicionOriginal(p.inicio + p.largo - 1) + 1 - prueba.desde;
    }
}

static void MarcaErrorDeScript(const QString& script, PruebaFormula& prueba)
{
    const SintaxisScript sintaxis = CompruebaSintaxis(script);
    if (sintaxis.estado == SintaxisScript::correcto)
        return;
    int inicio = 0;
    for (int linea = 1; linea < sintaxis.linea && inicio >= 0; ++linea)
        inicio = script.indexOf(QLatin1Char('\n'), inicio) + 1;
    prueba.desde = qMin(inicio + sintaxis.columna - 1, script.size());
}

PruebaFormula CompruebaFormula(const ZCFormula& escrita, const QString& mostrado, const ZCMapObjeto* origen,
                               const ZCMapObjeto* tabla)
{
    PruebaFormula prueba;
    if (escrita.isEmpty())
        return prueba;
    ZCFormula formula;
    const ZCMapCaja* caja = origen ? origen->GetCaja() : nullptr;
    // Without a box, or when macros cannot be resolved, the formula is checked as written.
    if (!caja || !caja->ResolverMacrosJavaScript_Formula(escrita, formula))
        formula = escrita;
    const bool script = formula.AnalizaTipoLenguaje();
    ZCCalculador calculador(origen, tabla);
    calculador.m_callaErrores = true;
    if (!calculador.Verificar(formula, prueba.error)) {
        if (script)
            MarcaErrorDeScript(mostrado, prueba);
        else
            MarcaError(mostrado, prueba);
        const auto& palabras = formula.GetCompilada().palabras;
        // An error that ends in one of the formula's own words may come from a text without
        // quotes, so a hint is added. MarcaError has to run before this, as it reads the last word
        // of the error.
        if (std::any_of(palabras.cbegin(), palabras.cend(),
                        [&](const auto& palabra) { return prueba.error.endsWith(' ' + palabra.texto); }))
            prueba.error += '\n' + QCoreApplication::translate("ZCEditorFormulasDlg",
                                                               "Un texto va entre comillas, como en #NAME=\"Ana\".");
    } else if (!script) {
        calculador.m_bComprobacion = true;
        prueba.resultado = calculador.Calcular(formula).GetTexto();
    }
    const QString malEntendida = origen ? GetMalEntendida(formula, tabla, origen) : QString();
    // This outranks an earlier error and also applies to a formula that passed, so error and
    // resultado can both be filled.
    if (!malEntendida.isEmpty())
        prueba.error = malEntendida;
    return prueba;
}

bool PideSeguirEditando(const QString& error, int tipo, QWidget* padre)
{
    static const QMessageBox::Icon iconos[] = {QMessageBox::Information, QMessageBox::Warning, QMessageBox::Critical};
    QMessageBox caja(tipo >= 0 && tipo < 3 ? iconos[tipo] : QMessageBox::NoIcon,
                     QCoreApplication::translate("ZCEditorFormulasDlg", "Errores encontrados en fórmula"), error,
                     QMessageBox::Ok, padre);
    QPushButton* sigue = caja.addButton(QCoreApplication::translate("ZCEditorFormulasDlg", "Continuar editando"),
                                        QMessageBox::RejectRole);
    // Enter keeps editing, and so does Escape, since this is the one button with the reject role.
    caja.setDefaultButton(sigue);
    caja.exec();
    return caja.clickedButton() == sigue;
}
