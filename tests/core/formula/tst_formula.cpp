/*
 * Checks formulas from their text alone: how ZCFormula classifies, compacts and compiles it, which
 * messages a bad text yields, what result a compiled formula promises, and how renames rewrite it.
 * Most tests come in pairs: the _data slot fills a table, and its partner runs once per row,
 * fetching the columns by name. Nearly everything passes through GetCompilada(), whose error,
 * steps and fields are then inspected. Helpers that work beside formulas, for parameters, escapes,
 * lists and argument conversion, are tested the same way. The last test feeds random and oversized
 * texts through compiling, calculating, verifying and renaming.
 */
#include "core/formula/ArgumentosFormula.h"
#include "core/formula/FormulaCompilada.h"
#include "core/formula/OperadoresFormula.h"
#include "core/formula/ResultadoFormula.h"
#include "core/formula/ZCCalculador.h"
#include "core/model/ZCFormula.h"

#include <QDataStream>
#include <QtTest>

#include <random>

// Lets a ZCDato travel inside a QVariant, which the "valor" column of argumentos_data() and its
// QFETCH rely on.
Q_DECLARE_METATYPE(ZCDato)

/// What a formula's text says by itself: its kind, its names, its errors; and what renames do to it.
class tst_formula : public QObject
{
    Q_OBJECT
private slots:
    // Qt Test finds these slots through the meta-object and runs them in this order. A slot ending
    // in _data is called just before its namesake and must keep exactly that name, or the test
    // would run without its rows.
    void texto();
    void flujo();
    void clase_data();
    void clase();
    void campos_data();
    void campos();
    void errores_data();
    void errores();
    void plegado_data();
    void plegado();
    void resultado_data();
    void resultado();
    void operaciones();
    void parametros_data();
    void parametros();
    void escapes();
    void argumentos_data();
    void argumentos();
    void listas_data();
    void listas();
    void divideEntreDiez();
    void renombra_data();
    void renombra();
    void catalogo();
    void textoAlAzar();
};

static ZCIdentificadorRef Ref(const QByteArray& texto)
{
    ZCIdentificadorRef ref;
    ref.SetID(texto);
    return ref;
}

// Turns identifiers into plain strings, keeping order and repeats, so a failed comparison involves
// readable names.
static QStringList Textos(const QList<ZCIdentificadorPrimario>& ids)
{
    QStringList textos;
    for (const ZCIdentificadorPrimario& id : ids)
        textos += id.GetTexto();
    return textos;
}

void tst_formula::texto()
{
    // The constructor drops blanks at both ends, while SetFormula keeps the trailing one. The two
    // checks pin down that difference.
    ZCFormula formula(QStringLiteral("  1 + 2 "));
    QCOMPARE(formula.GetTexto(), QStringLiteral("1 + 2"));
    formula.SetFormula(QStringLiteral("1 + 2 "));
    QCOMPARE(formula.GetTexto(), QStringLiteral("1 + 2 "));

    const ZCFormula copia = formula;
    // Addresses are compared, not contents: a copy must hand out the very same compiled object
    // instead of compiling again.
    QCOMPARE(&copia.GetCompilada(), &ZCFormula(copia).GetCompilada());
    // Because the compiled object is shared, changing the original must detach it. The copy still
    // has to answer for "1 + 2".
    formula.SetFormula(QStringLiteral("#A"));
    QCOMPARE(formula.GetTipo(), ZCFormula::campo);
    QCOMPARE(copia.GetTipo(), ZCFormula::otra);
    QVERIFY(formula != copia);

    // JavaScript is stored as ordinary text behind a mark, with the leading blank removed. The
    // getter takes the mark off again, and a blank script leaves the formula empty rather than
    // holding a lone mark.
    formula.SetFormulaJavaScript(QStringLiteral(" a+b"));
    QCOMPARE(formula.GetTexto(), QStringLiteral("/*JAVASCRIPT*/a+b"));
    QCOMPARE(formula.GetFormulaJavaScript(), QStringLiteral("a+b"));
    QCOMPARE(formula.AnalizaTipoLenguaje(), 1);
    formula.SetFormulaJavaScript(QStringLiteral(" "));
    QVERIFY(formula.isEmpty());
}

void tst_formula::flujo()
{
    QByteArray bytes;
    QDataStream salida(&bytes, QIODevice::WriteOnly);
    // The second item is written as a plain QString and read back as a formula, so both must share
    // one stream format. Its outer blanks survive, which means that reading does not trim as the
    // constructor does.
    salida << ZCFormula(QStringLiteral("#A")) << QStringLiteral(" #B ");
    ZCFormula a(QStringLiteral("1+1")), b;
    // Compiles "1+1" beforehand, so that reading "#A" over it has a stale result to discard. Were
    // it kept, the kind would still be that of a sum.
    a.Parse();
    QDataStream entrada(bytes);
    entrada >> a >> b;
    QCOMPARE(a.GetTipo(), ZCFormula::campo);
    QCOMPARE(b.GetTexto(), QStringLiteral(" #B "));
}

void tst_formula::clase_data()
{
    QTest::addColumn<QString>("texto");
    QTest::addColumn<int>("tipo");
    QTest::addColumn<QString>("compacto");
    // The text doubles as the row name, so a failure shows the formula itself. Strings go through
    // fromUtf8 because some rows hold accents or the euro sign.
    const auto fila = [](const char* texto, int tipo, const char* compacto) {
        QTest::newRow(texto) << QString::fromUtf8(texto) << tipo << QString::fromUtf8(compacto);
    };
    fila("# PRECIO", 1, "#PRECIO");
    // Names are normalised: the accent goes and the letters become capitals.
    fila("#descripción", 1, "#DESCRIPCION");
    fila("#CLI . SALDO", 2, "#CLI.SALDO");
    fila("$DB1@EJERCICIO", 3, "$DB1@EJERCICIO");
    fila("TOTAL", 4, "TOTAL");
    // The leading @ is only another way to write a local variable, so the compact text loses it.
    fila("@total", 4, "TOTAL");
    fila("/*JAVASCRIPT*/ 1 + 1", 5, "/*JAVASCRIPT*/ 1 + 1");
    fila("", 0, "");
    fila("sysListPos", 0, "sysListPos");
    fila("12.5", 0, "12.5");
    // A function applied to a field, or parentheses around it as in the next row, is enough to
    // stop it being a plain field.
    fila("#PRECIO : isEmpty()", 0, "#PRECIO:isEmpty()");
    fila("( #PRECIO )", 0, "(#PRECIO)");
    fila("~DB1@IVA", 0, "~DB1@IVA");
    fila("##EXT.CAMPO", 0, "##EXT.CAMPO");
    fila("TOTAL[1]", 0, "TOTAL[1]");
    // Blanks go outside quotes only. The escaped quote must not end the literal, or the blank
    // before d would be lost.
    fila("\"a b\" + \"c\\\" d\"", 0, "\"a b\"+\"c\\\" d\"");
    fila("#PRECIO€", 0, "#PRECIO€");
}

void tst_formula::clase()
{
    QFETCH(QString, texto);
    QFETCH(int, tipo);
    QFETCH(QString, compacto);
    const ZCFormula formula(texto);
    QCOMPARE(int(formula.GetTipo()), tipo);
    QCOMPARE(formula.GetTextoCompacto(), compacto);
    // Kinds 1 to 4 are a single field, path or variable that a value could be written to; anything
    // computed, empty or in JavaScript is not editable.
    QCOMPARE(formula.EsEditable(), tipo >= 1 && tipo <= 4);
}

void tst_formula::campos_data()
{
    QTest::addColumn<QString>("texto");
    QTest::addColumn<QStringList>("campos");
    // Only the first link of a path counts, and a repeated field is listed once, in order of first
    // appearance: ARTICULO comes from two paths but appears a single time.
    QTest::newRow("caminos") << "#ARTICULO.PRECIO*#UNIDADES+#ARTICULO.IVA" << QStringList{"ARTICULO", "UNIDADES"};
    QTest::newRow("ni extensiones ni literales") << "##E.A+\"#B\"+#C:isEmpty()" << QStringList{"C"};
    // The error at the end does not erase the fields already read.
    QTest::newRow("fórmula incompleta") << "#A+#B*" << QStringList{"A", "B"};
    // In scripts the fields come from calls on theRegister whose argument is a literal.
    // 'art.PRECIO' is cut at the dot and capitalised to ART; varToInt and the numeric argument 3
    // add nothing.
    QTest::newRow("JavaScript")
        << "/*JAVASCRIPT*/theRegister.fieldToInt(\"CANT\") + theRegister . oldFieldToDouble( 'art.PRECIO' )"
           " + theRegister.varToInt(\"X\") + theRegister.fieldToInt(3) + theRegister.isFieldEmpty(\"CANT\")"
        << QStringList{"CANT", "ART"};
}

void tst_formula::campos()
{
    QFETCH(QString, texto);
    QFETCH(QStringList, campos);
    const ZCFormula formula(texto);
    QCOMPARE(Textos(formula.GetCampos()), campos);
    // Needs at least one field in each row, since first() on an empty list is not allowed.
    const ZCIdentificadorPrimario primero(campos.first());
    QVERIFY(formula.DependeDelCampo(primero));
    // In some rows PRECIO appears, but only after a dot. Dependence looks at the first link, so
    // the answer is still no.
    QVERIFY(!formula.DependeDelCampo(ZCIdentificadorPrimario("PRECIO")));
    // The list holds no repeats, so a second entry means that a field other than the first takes
    // part.
    QCOMPARE(formula.IntervienenCamposDistintosDe(primero), campos.size() > 1);
}

void tst_formula::errores_data()
{
    QTest::addColumn<QString>("texto");
    QTest::addColumn<QString>("error");
    const auto fila = [](const char* texto, const char* error) {
        QTest::newRow(texto) << QString::fromUtf8(texto) << QString::fromUtf8(error);
    };
    fila("12,5", "Error. Símbolo desconocido: ,");
    fila("*3", "Error. Símbolo desconocido: *");
    // After a complete operand only an operator can follow. The message quotes the whole name
    // here, but just the opening quote in the next row.
    fila("(1)#A", "Error. Símbolo desconocido: #A");
    fila("(1)\"clave\"", "Error. Símbolo desconocido: \"");
    fila("1)", "Error. Símbolo desconocido: )");
    fila("#A:B", "Error. Símbolo desconocido: B");
    fila("1.2.3+1", "Error. Símbolo desconocido: 1.2.3");
    fila("#", "Error. Símbolo desconocido: #");
    fila("3*", "Error: Falta un operando después de *");
    // The first operator left without its operand is blamed, not the one that follows it.
    fila("3*/2", "Error: Falta un operando después de *");
    fila("a==b", "Error: Aquí se escribe un solo =");
    fila("round(2*)", "Error: Falta un operando después de *");
    fila("()", "Error: Falta un operando después de (");
    // The inner pair is closed, so the message is about the outer parenthesis. For a call, as in
    // the next row, the function name is shown with it.
    fila("(3*(4+5)", "Error: Falta cerrar (");
    fila("round(2,", "Error: Falta cerrar round(");
    fila("LISTA[1", "Error: Falta cerrar [");
    fila("1+\"dos", "Error: Falta cerrar \"");
    fila("redondea(2)", "Error: Función inexistente redondea");
    // Function names are matched with their exact case, unlike field names.
    fila("Round(2)", "Error: Función inexistente Round");
    fila("#A:vacio()", "Error: Función inexistente vacio");
    fila("fun:SUMA(1)", "Error: Función inexistente SUMA");
    fila("round()", "Error: Número de parámetros incorrecto en round");
    fila("round(1,2,3)", "Error: Número de parámetros incorrecto en round");
    fila("if(1,2)", "Error: Número de parámetros incorrecto en if");
    fila("ifError(1,2,3)", "Error: Número de parámetros incorrecto en ifError");
    fila("choose(1)", "Error: Número de parámetros incorrecto en choose");
    fila("#A:formatValue()", "Error: Número de parámetros incorrecto en formatValue");
    fila("rfc:F(\"url\",\"id\",\"u\")", "Error: Número de parámetros incorrecto en F");
    fila("~IVA", "Error: Constante inexistente IVA");
    fila("$TOTAL", "Error: Variable inexistente TOTAL");
    fila("#A..B", "Error: Campo inexistente A..B");
    fila("#A.", "Error: Campo inexistente A.");
}

void tst_formula::errores()
{
    QFETCH(QString, texto);
    QFETCH(QString, error);
    const ZCFormula formula(texto);
    QCOMPARE(formula.GetCompilada().error.GetTexto(), error);
    // A text with an error falls back to the general kind even when it begins like a field, as
    // "#A." does.
    QCOMPARE(formula.GetTipo(), ZCFormula::otra);
}

/// What needs nothing but the text is computed once.
void tst_formula::plegado_data()
{
    QTest::addColumn<QString>("texto");
    QTest::addColumn<int>("pasos");
    // Every operand is a constant, so the whole expression, comparison included, shrinks to one
    // step holding the result.
    QTest::newRow("números") << "2+3*-4=5/(1+1)" << 1;
    QTest::newRow("textos") << "\"a\"+\"b\"+\"c\"" << 1;
    QTest::newRow("número y texto") << "2+\"3\"" << 3;
    // Only the parenthesis can be computed beforehand: field, 3 and product remain, where five
    // steps would be needed without folding.
    QTest::newRow("con un campo") << "#A*(1+2)" << 3;
    QTest::newRow("a los dos lados de un salto") << "#A&1+2" << 4;
}

void tst_formula::plegado()
{
    QFETCH(QString, texto);
    QFETCH(int, pasos);
    QCOMPARE(ZCFormula(texto).GetCompilada().pasos.size(), pasos);
}

using Resultado = ResultadoFormula;

/// "#N2" is a number with two decimals, "#T" a text, and the variables are called the same; nothing is known of others.
static Resultado DeNombre(const QString& nombre)
{
    // The digits after N are the decimals: "N2" gives 2. Without valid digits toInt() returns 0,
    // so such a name is a whole number.
    if (nombre.startsWith(QLatin1Char('N')))
        return {Resultado::numero, nombre.mid(1).toInt()};
    return {nombre == QLatin1String("T") ? Resultado::texto : Resultado::desconocido};
}

// The first lookup answers for field paths, the second for bare words such as N2 or T. The third
// entry is left empty.
static const NombresDeFormula NombresPrueba = {
    [](const FormulaCompilada::Ruta& ruta) { return DeNombre(ruta.texto); },
    [](const FormulaCompilada::Palabra& palabra) { return DeNombre(palabra.id.GetTexto()); },
    {}};

void tst_formula::resultado_data()
{
    QTest::addColumn<QString>("formula");
    QTest::addColumn<int>("clase");
    QTest::addColumn<int>("decimales");
    const auto numero = [](const char* formula, int decimales) {
        QTest::newRow(formula) << QString::fromUtf8(formula) << int(Resultado::numero) << decimales;
    };
    const auto otro = [](const char* formula, int clase) {
        // Decimals mean nothing for a text or an unknown result, and these rows expect 0 there.
        QTest::newRow(formula) << QString::fromUtf8(formula) << clase << 0;
    };
    numero("#N2", 2);
    // Trailing zeros do not count, so 1.250 has two decimals.
    numero("1.250", 2);
    // A sum or difference takes the largest count, here max(2, 3, 1) = 3. A product adds them up:
    // the next row gives 2 + 3 + 1 = 6.
    numero("#N2+#N3-#N1", 3);
    numero("#N2*#N3*1.5", 6);
    numero("-(#N2*N3)", 5);
    numero("N2[#N1]+1", 2);
    // A division by 3 may never end, whereas dividing by 100 just moves the point: in the next row
    // 2 + 2 = 4.
    numero("#N2/3", Resultado::sinFin);
    numero("#N2/100", 4);
    // From the inside out: #N1/100 has 1 + 2 = 3 decimals, 1 minus that keeps 3, and the product
    // has 2 + 3 = 5.
    numero("#N2*(1-#N1/100)", 5);
    numero("#N2%#N1", 2);
    numero("#N2>#N3", 0);
    numero("#N2&#N3|#T", 0);
    numero("if(#T=\"a\",#N2*#N1,0)", 3);
    // Any branch may be the one taken, so the largest count wins: choose gives max(1, 4, 2) = 4
    // with its selector left out, and adding #N2 keeps 4.
    numero("if(#N0,1,choose(#N0,#N1,#N4,#N2))+#N2", 4);
    numero("ifEmpty(#N1,ifError(#N2/#N0,0))", Resultado::sinFin);
    numero("round(#N2*#N3,2)", 2);
    // Rounding never adds decimals: the result is the smaller of what the value has and what is
    // asked for, here min(1, 2) = 1.
    numero("round(#N1,2)", 1);
    numero("round(#X/#Y)", 0);
    // The number of decimals depends on a field, so the result is surely a number but its count
    // cannot be told from the text.
    numero("round(#N3,if(#N0,1,2))", Resultado::sinSaber);
    numero("cut(#N2/3,1)*#N2", 3);
    numero("ceiling(#N3,0.05)", 2);
    numero("max(#N1,#N3,0)", 3);
    numero("divide(#N1,#N1,0)", Resultado::sinFin);
    numero("length(#T)", Resultado::sinSaber);
    // A product is a number whatever #X holds; only its decimals stay unknown. With + in "#X+1"
    // not even the class is known, since + also joins texts.
    numero("#N2*#X", Resultado::sinSaber);
    numero("#T*2", Resultado::sinSaber);
    numero("#X:isEmpty()", 0);
    otro("#T", Resultado::texto);
    otro("#T+#N2", Resultado::texto);
    // Evaluated from left to right: the empty text turns the first sum into a text, and that makes
    // the second one a text too.
    otro("\"\"+#N2+1", Resultado::texto);
    otro("upper(#X)", Resultado::texto);
    otro("#N2:formatValue(\"0\")", Resultado::texto);
    otro("#X", Resultado::desconocido);
    otro("#X+1", Resultado::desconocido);
    otro("$DB1@GLOBAL", Resultado::desconocido);
    otro("if(#N0,#T,#N2)", Resultado::desconocido);
    otro("today()", Resultado::desconocido);
    otro("", Resultado::desconocido);
    otro("#N2+", Resultado::desconocido);
    otro("/*JAVASCRIPT*/1+1", Resultado::desconocido);
}

void tst_formula::resultado()
{
    QFETCH(QString, formula);
    const Resultado r = GetResultado(ZCFormula(formula).GetCompilada(), NombresPrueba);
    // QTEST compares with the named column of the current row, so these two columns need no
    // QFETCH.
    QTEST(int(r.clase), "clase");
    QTEST(r.decimales, "decimales");
}

void tst_formula::operaciones()
{
    QVector<OperacionFormula> lista;
    // The optional list receives each operator with the results of its two operands, in the order
    // written: T<10, T+1, #N2/10. The if itself adds no entry.
    GetResultado(ZCFormula(QStringLiteral("if(T<10,T+1,#N2/10)")).GetCompilada(), NombresPrueba, &lista);
    QCOMPARE(lista.size(), 3);
    QCOMPARE(lista[0].codigo, FormulaCompilada::menor);
    QCOMPARE(lista[1].codigo, FormulaCompilada::suma);
    QCOMPARE(lista[1].izquierda.clase, Resultado::texto);
    QCOMPARE(lista[1].derecha.clase, Resultado::numero);
    QCOMPARE(lista[2].codigo, FormulaCompilada::cociente);
    QCOMPARE(lista[2].izquierda.decimales, 2);
}

void tst_formula::parametros_data()
{
    QTest::addColumn<QString>("texto");
    QTest::addColumn<QStringList>("formulas");
    // Commas inside parentheses or quotes do not split, and empty parameters are kept, including
    // the one after the last comma: five parts in all.
    QTest::newRow("vacíos") << "a,,f(1,2),\"x,y\"," << QStringList{"a", "", "f(1,2)", "\"x,y\""};
    QTest::newRow("corchetes y comillas escapadas")
        << "L[max(1,2)],\"\\\",\",b" << QStringList{"L[max(1,2)]", "\"\\\",\"", "b"};
    // With a parenthesis left open, the rest of the text stays together as one last part.
    QTest::newRow("sin cerrar") << "a,f(1,b" << QStringList{"a", "f(1,b"};
    QTest::newRow("nada") << "" << QStringList();
}

void tst_formula::parametros()
{
    QFETCH(QString, texto);
    QFETCH(QStringList, formulas);
    // Starts with an entry in the list, which must be gone afterwards: the split replaces the
    // contents rather than adding to them.
    QList<ZCFormula> partes{ZCFormula(QStringLiteral("resto"))};
    ZCCalculador::SplitParametrosFormula(texto, partes);
    QStringList textos;
    for (const ZCFormula& parte : partes)
        textos += parte.GetTexto();
    QCOMPARE(textos, formulas);
}

void tst_formula::escapes()
{
    // \c gives a double quote and \x takes four hexadecimal digits, so \x00F1 is ñ. An unknown
    // escape keeps its letter, invalid digits give the null character but are still consumed, as
    // the | after them shows, and a lone backslash at the end disappears.
    QCOMPARE(
        ZCCalculador::ConvierteSecuenciasDeEscape(QStringLiteral("\\\\ \\a\\b\\f\\n\\r\\t\\v \\c\\x00F1\\q\\xzz11|\\")),
        QStringLiteral("\\ \a\b\f\n\r\t\v \"ñq") + QChar(0) + QLatin1Char('|'));
}

/// What functions take: the letter of a parameter, a value, and how it arrives.
void tst_formula::argumentos_data()
{
    QTest::addColumn<QString>("letras");
    QTest::addColumn<ZCDato>("valor");
    QTest::addColumn<QString>("resultado"); // "-": refused
    // Each letter of the first argument is tried with the same value and must give the same
    // result, so one row covers several kinds of parameter.
    const auto fila = [](const char* letras, const ZCDato& valor, const char* resultado) {
        QTest::newRow(qPrintable(QLatin1String(letras) + QLatin1Char(' ') + TextoPlano(valor)))
            << QString(letras) << valor << QString::fromUtf8(resultado);
    };
    const auto texto = [](const char* t) { return ZCDato(QString::fromUtf8(t)); };
    const auto numero = [](const char* t) { return ZCDato(ZCDecimal(t)); };
    const QDate fecha(2026, 3, 15);
    fila("n", texto("-1.50"), "-1.5");
    fila("n", texto(""), "0");
    fila("ndhmi", texto("12a"), "-");
    // Text with an exponent is refused as a number, although a ZCDecimal can be built from one, as
    // further rows do.
    fila("n", texto("1E5"), "-");
    fila("n", fecha, "-");
    // Dividing by zero yields a value that none of these parameters takes, not even the one for
    // text.
    fila("ntl", ZCDecimal(1) / ZCDecimal(0), "-");
    fila("t", numero("0.250"), "0.25");
    // Numbers become text without an exponent and without trailing zeros, however large or small
    // they are.
    fila("t", numero("1E+3"), "1000");
    fila("t", numero("-1.5E-9"), "-0.0000000015");
    fila("tl", fecha, "2026-03-15");
    fila("t", QDateTime(fecha, QTime(8, 5)), "2026-03-15T08:05:00");
    fila("di", texto("15/3/2026"), "2026-03-15");
    fila("dmi", texto("30/02/2026"), "-");
    fila("dmi", texto("15/3/26"), "-");
    // A number is read as a date by its digits, year, month and day: 20260315 is 15 March 2026.
    // The next row has the right form but no such day, and 0 stands for an empty date.
    fila("d", numero("20260315"), "2026-03-15");
    fila("d", numero("20260230"), "-");
    fila("dmi", numero("0"), "");
    fila("d", QDateTime(fecha, QTime(8, 5)), "2026-03-15");
    fila("hi", texto("8:05"), "08:05:00");
    fila("hi", texto("25:00"), "-");
    // A number given as a time counts seconds: 61 is one minute and one second.
    fila("h", numero("61"), "00:01:01");
    fila("mi", texto("2026-03-15 08:05"), "2026-03-15T08:05:00");
    fila("m", fecha, "2026-03-15T00:00:00");
    fila("c", texto("3 kg"), "1");
    fila("v", texto("3 kg"), "3 kg");
}

void tst_formula::argumentos()
{
    QFETCH(QString, letras);
    QFETCH(ZCDato, valor);
    QFETCH(QString, resultado);
    for (const QChar letra : letras) {
        // The conversion overwrites its argument, so each letter must start from a fresh copy.
        ZCDato convertido = valor;
        const bool admite = ConvierteArgumento(letra.toLatin1(), convertido);
        QCOMPARE(admite ? TextoPlano(convertido) : QStringLiteral("-"), resultado);
    }
}

void tst_formula::listas_data()
{
    QTest::addColumn<QString>("lista");
    QTest::addColumn<QString>("elementos");
    QTest::addColumn<int>("tipo");
    QTest::newRow("vacía") << ""
                           << "" << -1;
    // Elements are trimmed and empty ones keep their place, so the list has three. The blank one
    // does not stop it being numeric.
    QTest::newRow("números") << " 10; ;2.50"
                             << "10||2.50" << int(ZCDato::Numero);
    // The leading zero would be lost in a number, so 010 stays a text.
    QTest::newRow("códigos") << "010;2"
                             << "010|2" << int(ZCDato::Texto);
    QTest::newRow("fechas") << "2026-03-15;2026-04-01"
                            << "20260315|20260401" << int(ZCDato::Fecha);
    QTest::newRow("escapes") << "a\\\\;b\\;c"
                             << "a\\|b;c" << int(ZCDato::Texto);
}

void tst_formula::listas()
{
    QFETCH(QString, lista);
    QFETCH(QString, elementos);
    QFETCH(int, tipo);
    const QList<ZCDato> partes = ParteLista(lista);
    QStringList textos;
    // Dates are compared by their stored value, written as in 20260315, the rest by their text.
    for (const ZCDato& parte : partes)
        textos += parte.GetTipo() == ZCDato::Fecha ? parte.GetValor().toString() : parte.GetTexto();
    QCOMPARE(textos.join(QLatin1Char('|')), elementos);
    QCOMPARE(partes.isEmpty() ? -1 : partes.first().GetTipo(), tipo);
    // Joining has to escape what splitting unescapes. Otherwise b;c would come back as two
    // elements and the count would grow.
    QCOMPARE(ParteLista(UneLista(partes)).size(), partes.size());
}

void tst_formula::divideEntreDiez()
{
    // The fixed seed gives the same numbers on each run, so a failure can be repeated.
    std::mt19937_64 azar(1);
    for (int i = 0; i < 30000; ++i) {
        // Every third number is negative, every seventh has 0 as its whole part, and the decimals
        // end in zero, so signs, small values and trailing zeros are all mixed.
        const QString texto =
            QStringLiteral("%1%2.%3").arg(i % 3 ? "" : "-").arg(azar() % 100000 * (i % 7)).arg(azar() % 1000 * 10);
        // Every eleventh number gets an exponent, to cover values whose last digit lies to the
        // left of the units.
        const ZCDecimal x(qPrintable(i % 11 ? texto : texto + "E+9"));
        const int n = 1 + int(azar() % 19);
        const ZCDecimal potencia(qPrintable(QLatin1Char('1') + QString(n, '0')));
        // The shortcut must match the ordinary division by 1 followed by n zeros, with n from 1 to
        // 19. Comparing strings also demands the same written form, not just an equal value.
        QCOMPARE(DivideEntreDiez(x, n).toString(), (x / potencia).toString());
    }
}

void tst_formula::renombra_data()
{
    QTest::addColumn<char>("clase");
    QTest::addColumn<QByteArray>("viejo");
    QTest::addColumn<QByteArray>("nuevo");
    QTest::addColumn<QString>("texto");
    QTest::addColumn<QString>("resultado"); // empty: nothing to change
    const auto fila = [](const char* nombre, char clase, const char* viejo, const char* nuevo, const char* texto,
                         const char* resultado) {
        QTest::newRow(nombre) << clase << QByteArray(viejo) << QByteArray(nuevo) << QString::fromUtf8(texto)
                              << QString::fromUtf8(resultado);
    };
    fila("local", 'L', "TOTAL", "SUMA", "TOTAL + $DB1@TOTAL+\"TOTAL\"", "SUMA + $DB1@TOTAL+\"TOTAL\"");
    // The name is recognised through the blank inside it and the small letters. The @ and the
    // inner spacing stay as typed, while the outer blanks are already gone through the
    // constructor.
    fila("local con arroba, blancos y minúsculas", 'L', "TOTAL", "SUMA", " 1+ @to tal [ 2 ] ", "1+ @SUMA [ 2 ]");
    // The same name in another role, as a function, field or constant, is not the local variable,
    // so nothing changes.
    fila("ni función ni número ni campo", 'L', "MAX", "SUMA", "max(1)+#MAX+~DB1@MAX+fun:DB1@MAX(1)", "");
    fila("global", '$', "DB1@TOTAL", "DB2@SUMA", "$ DB1@Total\t[ 1 ]+TOTAL+~DB1@TOTAL",
         "$ DB2@SUMA\t[ 1 ]+TOTAL+~DB1@TOTAL");
    // Whole names are compared: IVA2 begins with IVA but stays, and both real uses are replaced.
    fila("constante", '~', "DB1@IVA", "DB1@TASA", "~DB1@IVA*2+~DB1@IVA2+~DB1@IVA", "~DB1@TASA*2+~DB1@IVA2+~DB1@TASA");
    fila("función", 'f', "DB1@F", "DB1@G", "fun:DB1@F( fun:DB1@F() )", "fun:DB1@G( fun:DB1@G() )");
    // The box name contains a dot itself, so the first dot cannot be taken as the one that
    // separates library and function.
    fila("librería en caja con punto", 'd', "x.zca@LIB", "x.zca@MATES", "dll:x.zca@LIB.SUMA(1)",
         "dll:x.zca@MATES.SUMA(1)");
    // The old name carries its library and the new one is the bare function. The SUMA of another
    // library, nested as a parameter, is left alone.
    fila("función de librería", 'F', "x.zca@LIB.SUMA", "RESTA", "dll:x.zca@LIB.SUMA(dll:x.zca@OTRA.SUMA())",
         "dll:x.zca@LIB.RESTA(dll:x.zca@OTRA.SUMA())");
    // Only the part between ## and the dot is renamed. The field after the dot and the plain field
    // #EXT share its name but are different things.
    fila("ficha de extensión", 'E', "EXT", "NUEVA", "## EXT . EXT+#EXT", "## NUEVA . EXT+#EXT");
    fila("JavaScript", 'L', "TOTAL", "SUMA", "/*JAVASCRIPT*/TOTAL", "");
}

void tst_formula::renombra()
{
    QFETCH(char, clase);
    QFETCH(QByteArray, viejo);
    QFETCH(QByteArray, nuevo);
    QFETCH(QString, texto);
    QFETCH(QString, resultado);
    ZCCalculador calculador(static_cast<const ZCMapObjeto*>(nullptr));
    const ZCFormula formula(texto);
    const ZCIdentificadorRef refViejo = Ref(viejo), refNuevo = Ref(nuevo);
    const ZCIdentificadorPrimario idViejo(viejo), idNuevo(nuevo);
    // A recognisable text, to prove that the output formula is not touched when there is nothing
    // to change.
    ZCFormula nueva(QStringLiteral("intacta"));
    bool cambia = false;
    // The letter of the row picks the kind of name. Variables, constants and functions that live
    // in a box take a Ref on both sides; a library function takes a Ref for the old name and a
    // plain identifier for the new one.
    switch (clase) {
    case 'L': cambia = calculador.OnChangeIDVariableLocal(&formula, idViejo, idNuevo, nueva); break;
    case '$': cambia = calculador.OnChangeIDVariableGlobal(&formula, refViejo, refNuevo, nueva); break;
    case '~': cambia = calculador.OnChangeIDConstante(&formula, refViejo, refNuevo, nueva); break;
    case 'f': cambia = calculador.OnChangeIDFuncion(&formula, refViejo, refNuevo, nueva); break;
    case 'd': cambia = calculador.OnChangeIDDll(&formula, refViejo, refNuevo, nueva); break;
    case 'F': cambia = calculador.OnChangeIDFuncionDll(&formula, refViejo, idNuevo, nueva); break;
    case 'E': cambia = calculador.OnChangeIDFichaExtension(&formula, idViejo, idNuevo, nueva); break;
    }
    QCOMPARE(cambia, !resultado.isEmpty());
    QCOMPARE(nueva.GetTexto(), cambia ? resultado : QStringLiteral("intacta"));
}

void tst_formula::catalogo()
{
    // The temporary string lives until the call returns, so the pointer into it is valid for the
    // whole search.
    const auto averigua = [](const char* texto) { return ZCCalculador::AveriguaFuncion(QString(texto).constData()); };
    QCOMPARE(ZCCalculador::GetSintaxFunc(averigua("cut(x)")), QStringLiteral("cut(x, [decimales])"));
    QCOMPARE(ZCCalculador::GetSintaxFunc(averigua("random()")), QStringLiteral("random()"));
    QCOMPARE(ZCCalculador::GetSintaxFuncCampo(0), QStringLiteral("formatValue(formatString)"));
    QCOMPARE(ZCCalculador::GetSintaxFuncCampo(1), QStringLiteral("isEmpty()"));

    int siguiente = 0;
    // Folders must cover the function indexes without gaps or overlaps: each one starts right
    // after the last function of the previous one.
    for (int carpeta = 0; carpeta < 17; ++carpeta) {
        QVERIFY(!ZCCalculador::GetNameCarpeta(carpeta).isEmpty());
        QCOMPARE(ZCCalculador::GetFirstFuncionCarpeta(carpeta), siguiente);
        siguiente = ZCCalculador::GetLastFuncionCarpeta(carpeta) + 1;
    }
    // The last index reached has a name and the next has none, so the folders also cover the table
    // to its end.
    QVERIFY(!ZCCalculador::GetNameFunc(siguiente - 1).isEmpty());
    QCOMPARE(ZCCalculador::GetNameFunc(siguiente), QString());
    QCOMPARE(ZCCalculador::GetFirstFuncionCarpeta(17), -1);

    QCOMPARE(ZCCalculador::GetNameFunc(averigua("cut(x)")), QStringLiteral("cut"));
    // A function is recognised only at the very start of the text, with its exact case and
    // followed at once by the parenthesis; otherwise the answer is -1.
    QCOMPARE(averigua("cut"), -1);
    QCOMPARE(averigua("1+cut(x)"), -1);
    QCOMPARE(averigua("Cut(x)"), -1);
    QCOMPARE(ZCCalculador::AveriguaFuncionCampo(QString("isEmpty()").constData()), 1);
    QCOMPARE(ZCCalculador::AveriguaFuncionCampo(QString("isEmpty ()").constData()), -1);

    QString operadores;
    for (int i = 0; i < 11; ++i)
        operadores += QChar(ZCCalculador::GetUnicodeOperador(i));
    // Past the last operator the result is -1 turned into an unsigned 16-bit value, that is 65535.
    QCOMPARE(ZCCalculador::GetUnicodeOperador(11), ushort(-1));
    QCOMPARE(operadores, QStringLiteral("+-*/%=!><&|"));
    QCOMPARE(ZCCalculador::GetDescripcionOperador(10), QStringLiteral("Operador O"));
    QCOMPARE(ZCCalculador::GetIDVariableSistema(7), QStringLiteral("sysInterchangeDat"));
    QCOMPARE(ZCCalculador::GetNombreFuncionJavaScriptVariableSistema(5), QStringLiteral("clientCachePath"));
}

/// Whatever is pasted into an editor: it compiles or gives a message, and blanks never matter.
void tst_formula::textoAlAzar()
{
    // Complete pieces are mixed with ones that open something and never close it, so joining them
    // at random gives both valid and broken formulas.
    static const char* const piezas[] = {
        "(",      ")",        "[",       "]",    ",",    ":",    "\"",        "\\",    "+",  "-",   "*",
        "/",      "%",        "=",       "!",    ">",    "<",    "&",         "|",     "#",  "##",  "$",
        "~",      "@",        ".",       " ",    "\n",   "A",    "B.C",       "DB1@X", "12", "0xF", "if(",
        "round(", "ifError(", "choose(", "fun:", "dll:", "rfc:", "isEmpty()", "ñ",     "€"};
    std::mt19937 azar(20240315);
    for (int i = 0; i < 20000; ++i) {
        QString texto;
        // Draws from 0 to 23 pieces, so the empty formula is tried as well.
        for (int n = int(azar() % 24); n > 0; --n)
            texto += QString::fromUtf8(piezas[azar() % std::size(piezas)]);
        ZCFormula formula;
        formula.SetFormula(texto);
        const FormulaCompilada& compilada = formula.GetCompilada();
        QVERIFY2(!compilada.error || !compilada.error.GetTexto().isEmpty(), qPrintable(texto));
        ZCCalculador calculador(static_cast<const ZCMapObjeto*>(nullptr));
        // Only what compiles is calculated. The value is ignored; the call just has to come back.
        if (!compilada.error)
            calculador.Calcular(formula);
        QString error;
        const bool bien = calculador.Verificar(formula, error);
        // The return value and the message must agree: success leaves the message empty, and
        // failure has to explain itself.
        QVERIFY2(bien == error.isEmpty(), qPrintable(texto));
        ZCFormula nueva;
        calculador.OnChangeIDVariableLocal(&formula, ZCIdentificadorPrimario("A"), ZCIdentificadorPrimario("A"), nueva);
    }
    QString bytes;
    // Arbitrary 16-bit units, which can include null characters and halves of surrogate pairs.
    // Nothing is compared: parsing only has to finish.
    for (int i = 0; i < 100000; ++i)
        bytes += QChar(ushort(azar()));
    ZCFormula(bytes).Parse();

    // Nesting of 200 levels is accepted; a million parentheses, or 100000 open indexes, must end
    // in a message instead of exhausting the stack.
    QVERIFY(!ZCFormula(QString(200, '(') + '1' + QString(200, ')')).GetCompilada().error);
    QVERIFY(ZCFormula(QString(100000, 'a') + '(').GetCompilada().error.GetTexto().size() < 300); // fits a message
    const QString anidada = QStringLiteral("Error: Fórmulas demasiado anidadas");
    QCOMPARE(ZCFormula(QString(1000000, '(')).GetCompilada().error.GetTexto(), anidada);
    QCOMPARE(ZCFormula(QStringLiteral("A[").repeated(100000)).GetCompilada().error.GetTexto(), anidada);
    // Length alone is not nesting: a long run of signs, or a long chain of sums and products, has
    // to compile however many terms it has.
    QVERIFY(!ZCFormula(QString(1000001, '-') + "#A").GetCompilada().error);
    QVERIFY(!ZCFormula("#A" + QStringLiteral("+#A*2").repeated(100000)).GetCompilada().error);
    // Each term names a different field, from #A0 to #A99999, so none may be merged or lost in the
    // list.
    QString distintos = QStringLiteral("0");
    for (int i = 0; i < 100000; ++i)
        distintos += QStringLiteral("+#A%1").arg(i);
    QCOMPARE(ZCFormula(distintos).GetCompilada().campos.size(), 100000);
}

// Creates a QCoreApplication rather than a graphical one, so the tests run without a display.
QTEST_GUILESS_MAIN(tst_formula)
#include "tst_formula.moc"
