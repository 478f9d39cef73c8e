/*
 * Runs formulas, plain and JavaScript, through the calculator and compares the result, the last
 * error and the messages sent out. The fixture builds one shared map of tables, fields, variables
 * and a function in box DB1, and later tests add objects of their own to it. A test usually makes
 * an Entorno, which joins local variables to a calculator that answers fields from maps, so values
 * are known beforehand. In the table-driven tests the name of a row is often the input itself,
 * read back through currentDataTag. Messages reach the slot recibe, and init empties the list
 * before every row.
 */
#include "core/connectors/ZCGestorDllRun.h"
#include "core/formula/ArgumentosFormula.h"
#include "core/kinds/Campo.h"
#include "core/kinds/FichaExtension.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/Variable.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/process/ZCCalculadorRun.h"
#include "core/process/ZCRunVariables.h"
#include "core/records/ZCRegistro.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Espera.h"
#include "core/values/ZCGestorMensajes.h"

#include <QtTest>

#include <functional>
#include <stdexcept>
#include <thread>

/// Of the address sanitizer: calls back for everything that is allocated and freed.
extern "C" __attribute__((weak)) int __sanitizer_install_malloc_and_free_hooks(void (*)(const volatile void*, size_t),
                                                                               void (*)(const volatile void*));

static ZCIdentificadorPrimario Id(const char* texto) { return ZCIdentificadorPrimario(texto); }

// The container creates the object, and the pointer comes back just so that the caller can set it
// up or nest others in it. Nothing here deletes it: it goes with DeleteObjeto or when
// cleanupTestCase closes the boxes.
static ZCMapObjeto* Nuevo(ZCContenedorMapObjetos* en, EMITipoMapObjeto kind, const char* id)
{
    ZCMapObjeto* objeto = en->NewObjeto(kind);
    objeto->SetIdentificador(Id(id), false);
    return objeto;
}

/// Answers fields from a table of values, and fields that are formulas by computing them.
class CalculadorConValores : public ZCCalculadorRun
{
public:
    using ZCCalculadorRun::ZCCalculadorRun;

    // Keyed by the whole path as the formula names it, so "CLI.SALDO" is one entry and no link is
    // followed to find it.
    QMap<QString, ZCDato> valores;
    // Looked up before valores: a path present in both is computed, not read.
    QMap<QString, ZCFormula> formulas;
    // Counts the calls of GetCampo, nested ones and those of IsEmptyCampo included, so that tests
    // can put a limit on repeated work.
    int lecturas = 0;
    // Called after the count and before the lookup; a test makes it throw in order to see how an
    // exception crosses the script engine.
    std::function<void()> alLeer;
    // Not owned. What it points to must outlive the calculations, and null means that scripts have
    // no theApp.
    QObject* aplicacion = nullptr;

    QObject* GetAppForJavaScript() override { return aplicacion; }
    using ZCCalculador::GetCampo;
    // A formula field is computed by this same calculator, so nested formulas share its error
    // state and nesting limit; that is what lets the tests build fields that read each other.
    ZCDato GetCampo(const QString& ruta) override
    {
        ++lecturas;
        if (alLeer)
            alLeer();
        if (formulas.contains(ruta))
            return Calcular(formulas.value(ruta));
        if (!valores.contains(ruta))
            throwErrorCampoInexistente(ruta);
        return valores.value(ruta);
    }
    // Goes through GetCampo, so asking whether a formula field is empty computes it, and an
    // unknown path is an error here too.
    bool IsEmptyCampo(const QString& ruta) override { return GetCampo(ruta).IsEmpty(); }

    using ZCCalculador::GetVariableGlobal;
    // Knows one variable, whose value is 2024; hence "$DB1@EJERCICIO+1" gives 2025. Any other name
    // ends in the error for a variable that does not exist.
    ZCDato GetVariableGlobal(const ZCIdentificadorRef& ref) override
    {
        if (ref.GetID() != "DB1@EJERCICIO")
            throwErrorVariableInexistente(ref.GetTexto());
        return ZCDato(2024);
    }
    // Answers the index itself, so "$DB1@LISTA[2]" is 2 although the map has no global LISTA, only
    // the local one of F. Other names go on to the base class.
    ZCDato GetVariableGlobal(const ZCIdentificadorRef& ref, int indice) override
    {
        return ref.GetID() == "DB1@LISTA" ? ZCDato(indice) : ZCCalculador::GetVariableGlobal(ref, indice);
    }
    // Makes the number of arguments visible in the result: a hundred for each, plus the first.
    // "F(#UNIDADES,,2)" has three, the blank one counted, so 300 + 3 gives 303.
    ZCDato RunMapFuncion(const ZCMapObjeto*, QList<ZCDato>& argumentos) override
    {
        return ZCDato(argumentos.size() * 100) += argumentos.value(0);
    }
};

class tst_calculador : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    // QtTest calls this before each test function and each data row, not between the passes of a
    // loop; tests that loop clear the list themselves.
    void init() { m_mensajes.clear(); }
    void casos_data();
    void casos();
    void errores_data();
    void errores();
    void mientrasSeEscribeNoSeEsperaAOtros();
    void verifica_data();
    void verifica();
    void libreriasExternas();
    void javaScript_data();
    void javaScript();
    void diaSinMedianoche();
    void ambitoDeJavaScript();
    void rastroDeJavaScript_data();
    void rastroDeJavaScript();
    void sumarUnoEnJavaScript();
    void tablasQueSeVan();
    void loQueEscribenEnFichas_data();
    void loQueEscribenEnFichas();
    void loQueNoAcabaEnUnaFicha();
    void loQueIncluyeJavaScript();
    void excepcionEnJavaScript();
    void camposQueSeLeenEntreSi();
    void camposEnJavaScriptQueSeLeenEntreSi();
    void avisos();
    void campos();
    void funcionesDeCampo_data();
    void funcionesDeCampo();
    void fichasDeExtension();
    void registro();
    void numerosSinMemoria();
    void renombraCampo_data();
    void renombraCampo();
    void objetosNombrados();
    void nombresDeCaja_data();
    void nombresDeCaja();
    void cleanupTestCase() { GetEstibador()->CerrarAllCajas(); }

public slots:
    // Connected by name with SLOT, so it has to stay a slot with these parameter types; the number
    // that comes along is not needed.
    void recibe(const QString& mensaje, int) { m_mensajes += mensaje; }

private:
    QStringList m_mensajes;
    ZCMapObjeto* m_articulos = nullptr;
    ZCMapObjeto* m_funcion = nullptr;
};

void tst_calculador::initTestCase()
{
    // Two boxes, the name of one being the beginning of the name of the other once ".dat" is
    // added. nombresDeCaja needs that to see that the whole name is matched.
    ZCMapCaja* caja = GetEstibador()->NewCajaDatos();
    caja->SetIdentificador(QStringLiteral("DB1"));
    caja->SetNombre(QStringLiteral("mis datos"));
    ZCMapCaja* copia = GetEstibador()->NewCajaDatos();
    copia->SetIdentificador(QStringLiteral("DB2"));
    copia->SetNombre(QStringLiteral("mis datos.dat-2 (copia)"));
    // The text given as the name of the constant is what formulas read as its value:
    // "~DB1@IVA/100" works out as 21/100.
    Nuevo(caja, moConstante, "IVA")->SetNombres(ZCStringsMapIdiomas(QStringLiteral("21")));
    // The object has to exist for checks and for listing the objects of a formula; the value 2024
    // comes from CalculadorConValores, not from here.
    SetTipoVariable(Nuevo(caja, moVariable, "EJERCICIO"), tvNumerico);

    ZCMapObjeto* clientes = Nuevo(caja, moTabla, "CLIENTES");
    SetTipoCampoOnly(Nuevo(clientes, moCampo, "SALDO"), tcNumerico);
    m_articulos = Nuevo(caja, moTabla, "ARTICULOS");
    for (const char* id : {"PRECIO", "UNIDADES", "DESCUENTO", "CERO"})
        SetTipoCampoOnly(Nuevo(m_articulos, moCampo, id), tcNumerico);
    m_articulos->GetObjeto(moCampo, Id("PRECIO"))->SetNombres(ZCStringsMapIdiomas(QStringLiteral("Precio")));
    SetTipoCampoOnly(Nuevo(m_articulos, moCampo, "REF"), tcAlfa128);
    SetTipoCampoOnly(Nuevo(m_articulos, moCampo, "ALTA"), tcFecha);
    SetTipoCampoOnly(Nuevo(m_articulos, moCampo, "BAJA"), tcFecha);
    // A link to the master table CLIENTES, which is what makes "#CLI.SALDO" a path that can be
    // resolved from ARTICULOS.
    ZCMapObjeto* cli = Nuevo(m_articulos, moCampo, "CLI");
    SetTipoCampoPuntero(cli, cpMaestro);
    SetIDTablaEnlazada(cli, clientes->GetFullID());

    // The settings that funcionesDeCampo reads back one by one. With two decimals the limits -20
    // and 99.5 come out as "-20.00" and "99.50".
    ZCMapObjeto* peso = Nuevo(m_articulos, moCampo, "PESO");
    SetTipoCampoOnly(peso, tcNumerico);
    SetLongitudCampo(peso, 3);
    SetDecimalesCampo(peso, 2);
    SetSignoCampo(peso, true);
    SetMinimoCampo(peso, -20);
    SetMaximoCampo(peso, 99.5);
    peso->SetNombres(ZCStringsMapIdiomas(QStringLiteral("Peso")));
    peso->SetComentarios(QStringLiteral("En kilos"));
    // Object fields tied to ARTICULOS itself. That tie lets the text in REGLA be computed as a
    // formula over a record of this table, which does not happen with REF.
    for (const char* id : {"REGLA", "FICHA"}) {
        ZCMapObjeto* campo = Nuevo(m_articulos, moCampo, id);
        SetTipoCampoOnly(campo, tcObjeto);
        SetIDTablaEnlazada(campo, m_articulos->GetFullID());
    }
    SetIDCampoPadre(cli, Id("PESO"));

    m_funcion = Nuevo(caja, moFuncion, "F");
    SetTipoVariable(Nuevo(m_funcion, moVariable, "TOTAL"), tvNumerico);
    ZCMapObjeto* lista = Nuevo(m_funcion, moVariable, "LISTA");
    SetTipoVariable(lista, tvNumerico);
    // Three elements, so the valid indices are 0 to 2.
    SetArrayVariable(lista, true);
    SetDimensionesVariable(lista, 3);

    // Without this connection m_mensajes would stay empty, and the checks that there are no
    // messages would prove nothing.
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(recibe(QString, int)));
}

/// The values that the formulas of the tables below read.
struct Entorno
{
    // Declared before the calculator, which keeps a pointer to it: members are destroyed in
    // reverse order, so the variables outlive their user. For the same reason an Entorno must not
    // be copied, as the copy would point into the first one.
    ZCRunVariables variables;
    CalculadorConValores calculador;

    Entorno(const ZCMapObjeto* principal, const ZCMapObjeto* tabla) : variables(principal), calculador(principal, tabla)
    {
        // Set from text to keep both decimals: "12.50" has a scale of two, and results such as
        // "25.00" and "33.750" depend on it.
        ZCDecimal precio;
        precio.setFromString(QStringLiteral("12.50"));
        // REF is a text that looks like a number, to tell joining from adding. VACIA, HORA and
        // TIEMPO are not fields of the table in the map; they exist for this calculator alone.
        calculador.valores = {{"PRECIO", precio},
                              {"UNIDADES", 3},
                              {"DESCUENTO", 10},
                              {"CERO", 0},
                              {"REF", QString("12")},
                              {"ALTA", QDate(2024, 3, 15)},
                              {"BAJA", QDate(2024, 4, 1)},
                              {"CLI.SALDO", -5},
                              {"VACIA", QDate()},
                              {"HORA", QTime(23, 59, 50)},
                              {"TIEMPO", QDateTime(QDate(2024, 3, 15), QTime(10, 0))}};
        // TOTAL is 7 and LISTA holds 4, 5 and 6, so "LISTA[1]+TOTAL" is 5 + 7 = 12.
        variables.SetDato(Id("TOTAL"), 7);
        for (int i = 0; i < 3; ++i)
            variables.SetDato(Id("LISTA"), i, 4 + i);
        calculador.m_variables = &variables;
        // This system variable is what formulas call sysListPos and scripts get from listPos();
        // with TOTAL it gives 7 + 5 = 12.
        calculador.SetVariableSistema(1, 5U);
    }
};

void tst_calculador::casos_data()
{
    QTest::addColumn<QString>("resultado");
    const auto fila = [](const char* formula, const char* resultado) {
        QTest::newRow(formula) << QString::fromUtf8(resultado);
    };
    // Scales add up in a product: 12.50*3 is 37.50, times 0.9 is 33.750, with three decimals.
    fila("#PRECIO*#UNIDADES*(1-#DESCUENTO/100)", "33.750");
    fila("2+3*4=14", "1");
    fila("10-4-3", "3");
    // And binds tighter than or: true | (false & false) is 1, while going from left to right would
    // give 0.
    fila("1=1|0=1&0=1", "1");
    fila("-#DESCUENTO+1", "-9");
    fila("2*-3", "-6");
    fila("-7%2", "-1");
    fila("7-3>=4&4<=3+1", "1");
    fila("- -\"5\"+1", "6");
    fila("\"Total: \"+2*3", "Total: 6");
    fila("\"Total: \"+0.00000012", "Total: 0.00000012");
    // A subtraction keeps the larger scale, so even zero comes out with eight decimals, and never
    // in exponent form.
    fila("\"\"+(0.50000000-0.5)", "0.00000000");
    // The left operand decides what + does. With a number there, the text gives the number it
    // begins with: 6 + 4 is 10. With a text there, as in "Total: ", the two are joined.
    fila("2*3+\"4 uds\"", "10");
    // Comparison follows the left operand as well: "10" comes before "9" as text, and in the next
    // row 9 is less than 10 as a number. Both give 1, for different reasons.
    fila("\"10\"<9", "1");
    fila("9<\"10\"", "1");
    // REF is the text "12", so + joins it to "122", whereas * and - in the next rows have no
    // meaning for text and calculate.
    fila("#REF+2", "122");
    fila("#REF*2", "24");
    fila("#REF-2", "10");
    fila("~DB1@IVA/100*#PRECIO", "2.6250");
    fila("~DB1@iva", "21");
    fila("#ALTA+17", "2024-04-01");
    fila("#BAJA-#ALTA", "17");
    fila("#BAJA-17", "2024-03-15");
    fila("#BAJA-#VACIA", "0");
    // Times count in seconds and wrap at midnight: ten seconds bring 23:59:50 to 00:00:00, and the
    // other ten to 00:00:10.
    fila("#HORA+20", "00:00:10");
    fila("#HORA-3600", "22:59:50");
    // Only the time of day of TIEMPO takes part: 86390 seconds less 36000 is 50390.
    fila("#HORA-#TIEMPO", "50390");
    // With a date and time, + adds seconds but - with a number takes away days, as the next row
    // shows: 90 is a minute and a half, 2 is two days.
    fila("#TIEMPO+90", "2024-03-15T10:01:30");
    fila("#TIEMPO-2", "2024-03-13T10:00:00");
    fila("#TIEMPO-#ALTA", "36000");
    // Operators without a meaning for dates and times leave the left operand as it is, even a
    // division by zero.
    fila("#ALTA*2", "2024-03-15");
    fila("#HORA/0", "23:59:50");
    fila("#TIEMPO%7", "2024-03-15T10:00:00");
    fila("(#ALTA<#BAJA)+(#TIEMPO>#ALTA)+(#HORA>=\"23:59\")", "3");
    fila("#CERO=0|#PRECIO/#CERO>4", "1");
    fila("1/0", "Infinity");
    fila("LISTA[1]+TOTAL", "12");
    fila("LISTA[TOTAL-7]", "4");
    // A whole array, read without an index, becomes its elements joined by semicolons.
    fila("LISTA", "4;5;6");
    fila("@total+sysListPos", "12");
    fila("$DB1@EJERCICIO+1", "2025");
    // Hexadecimal, binary and a decimal without its leading zero: 255 + 5 + 0.5.
    fila("0xFF+0b101+.5", "260.5");
    fila("1 000", "1000");
    // Blanks within a field name and the case of its letters do not matter, so this reads PRECIO.
    fila("# pre cio * 2", "25.00");
    fila("#CLI.SALDO", "-5");
    // In a literal, \x takes four hexadecimal digits, here those of ñ, and \c stands for a
    // quotation mark.
    fila("\"di \\\"hola\\\"\\x00F1\\cX\"", "di \"hola\"ñ\"X");
    fila("", "0");
    // A numeric zero counts as empty, so the sum is 1 + 0.
    fila("#CERO:isEmpty()+#PRECIO:isEmpty()", "1");
    fila("#PRECIO:name()+#CLI.SALDO:id()+#PRECIO:objectType()", "PrecioSALDO-1");
    fila("fun:DB1@F(#UNIDADES,,2)", "303");
    // NADA does not exist. The row passes because just the chosen branch is evaluated, and the
    // same holds for the rows of choose, ifEmpty and ifError that name it.
    fila("if(#CERO=0,\"sí\",#NADA)", "sí");
    fila("if(#CERO,#NADA,if(1,2,3)+1)", "3");
    fila("choose(2,#NADA,\"baja\",#NADA)", "baja");
    // The first argument of choose is a position that starts at 1, so this picks 2 and the sum is
    // 1 + 2*3.
    fila("1+choose(1,2)*3", "7");
    fila("ifEmpty(\"\",\"sin datos\")", "sin datos");
    fila("ifEmpty(#REF,#NADA)", "12");
    // Position 9 does not exist, so the second argument is used; in it the inner ifError falls
    // back to 5, and 5 + 1 is 6. Neither handled error is left in GetUltimoError.
    fila("ifError(choose(9,1),ifError(#NADA,5)+1)", "6");
    fila("2*ifError(3+#NADA,4)+ifError(1,#NADA)", "9");
}

void tst_calculador::casos()
{
    QFETCH(QString, resultado);
    Entorno entorno(m_funcion, m_articulos);
    const ZCDato valor = entorno.calculador.Calcular(ZCFormula(QString::fromUtf8(QTest::currentDataTag())));
    QCOMPARE(entorno.calculador.GetUltimoError(), QString());
    // Types beyond Texto, such as dates, are compared in their plain form, "2024-04-01"; GetTexto
    // would write them for people, as "15 Mar 2024".
    QCOMPARE(valor.GetTipo() > ZCDato::Texto ? TextoPlano(valor) : valor.GetTexto(), resultado);
    QVERIFY(m_mensajes.isEmpty());
}

void tst_calculador::errores_data()
{
    QTest::addColumn<QString>("error");
    const auto fila = [](const char* formula, const char* error) {
        QTest::newRow(formula) << QString::fromUtf8(error);
    };
    fila("12,5", "Error. Símbolo desconocido: ,");
    fila("3*", "Error: Falta un operando después de *");
    fila("#PRECIOS+1", "Error: Campo inexistente PRECIOS");
    // The message repeats the name as it was written in the formula, in its own case.
    fila("#precios+1", "Error: Campo inexistente precios");
    // When both arguments fail, ifError itself is blamed, and not the division inside.
    fila("ifError(#PRECIO/#CERO,#UNIDADES/#CERO)", "Error: Parámetro otro incorrecto en ifError");
    fila("#PRECIOS:id()", "Error: Campo inexistente PRECIOS");
    fila("TOTALES+1", "Error. Símbolo desconocido: TOTALES");
    fila("TOTAL[0]", "Error: Variable inexistente TOTAL[0]");
    fila("LISTA[0-1]", "Error: Variable inexistente LISTA[-1]");
    // An index too large for an integer is reported as -1, the same as the negative one in the row
    // before.
    fila("LISTA[99999999999]", "Error: Variable inexistente LISTA[-1]");
    fila("~DB1@PVP", "Error: Constante inexistente DB1@PVP");
    fila("$DB1@NADA", "Error: Variable inexistente DB1@NADA");
    fila("fun:DB1@G()", "Error: Función inexistente DB1@G");
    fila("dll:DB1@LIB.F()", "Error: Librería externa inexistente DB1@LIB");
    // Nobody is expected to listen on that port of the local machine, so the call fails without
    // any outside service.
    fila("rfc:F(\"zatp://127.0.0.1:1\",\"c\",\"u\",\"clave\",5)", "Error: La función remota F no ha respondido");
    fila("choose(3,\"a\",\"b\")", "Error: Parámetro posición incorrecto en choose");
    fila("round(\"12a\")", "Error: Parámetro x incorrecto en round");
    fila("readText(\"/etc/passwd\")", "Error: readText no puede leer ficheros aquí");
    fila("/*JAVASCRIPT*/1;\nnada", "Error en script: ReferenceError: Can't find variable: nada\n<global>() at 2");
    fila("/*JAVASCRIPT*/1;\n\nvar x = ;", "Error en script: SyntaxError: Parse error\n<global>() at 3");
}

void tst_calculador::errores()
{
    QFETCH(QString, error);
    Entorno entorno(m_funcion, m_articulos);
    const ZCDato valor = entorno.calculador.Calcular(ZCFormula(QString::fromUtf8(QTest::currentDataTag())));
    QCOMPARE(entorno.calculador.GetUltimoError(), error);
    QVERIFY(valor.IsEmpty());
    // The message adds a second line that says where the formula was computed: the main object and
    // the name of its box. GetUltimoError holds the first line alone.
    QCOMPARE(m_mensajes, QStringList(error + "\nF@mis datos"));
    // A calculation that goes well clears the error of the one before; callers have to read it
    // before they compute again.
    entorno.calculador.Calcular(ZCFormula(QStringLiteral("1")));
    QCOMPARE(entorno.calculador.GetUltimoError(), QString());
}

void tst_calculador::mientrasSeEscribeNoSeEsperaAOtros()
{
    // Has to be a named variable: the limit of 2000 ms holds while the object lives, and the
    // calculation must fall within that time. The same call without it, in errores_data, ends in
    // another message.
    const PlazoDeEspera escritura(2000);
    Entorno entorno(m_funcion, m_articulos);
    entorno.calculador.Calcular(ZCFormula(QStringLiteral("rfc:F(\"zatp://127.0.0.1:1\",\"c\",\"u\",\"clave\",5)")));
    QVERIFY(entorno.calculador.GetUltimoError().contains("F no ha respondido en dos segundos"));
}

void tst_calculador::verifica_data()
{
    // An empty error means that the formula has to pass the check.
    QTest::addColumn<QString>("error");
    const auto fila = [](const char* formula, const char* error) {
        QTest::newRow(formula) << QString::fromUtf8(error);
    };
    fila("", "");
    // Index 5 is beyond the three elements of LISTA and still passes: the check looks at whether a
    // variable can take an index, not at the bounds.
    fila("#PRECIO*2+#CLI.SALDO+TOTAL+LISTA[5]+$DB1@EJERCICIO+~DB1@IVA", "");
    // Unlike a calculation, a check looks into parts that would not be evaluated: 1=1 already
    // settles the or, yet the unknown field on its right is reported. The rows with if(1,2,...)
    // rely on the same.
    fila("1=1|#PRECIOS>1", "Error: Campo inexistente PRECIOS");
    fila("#CLI.NADA", "Error: Campo inexistente CLI.NADA");
    fila("#PRECIO:oldValue()+#CLI.SALDO:isModified()+#CLI.SALDO:oldValue()", "Error: Campo inexistente CLI.SALDO");
    fila("##NADA.PRECIO", "Error: Campo inexistente NADA.PRECIO");
    fila("if(1,2,TOTAL[0])", "Error: Variable inexistente TOTAL[0]");
    fila("if(1,2,sysListPos[0])", "Error. Símbolo desconocido: sysListPos");
    fila("if(1,2,$DB1@EJERCICIO[0])", "Error: Variable inexistente DB1@EJERCICIO[0]");
    fila("if(1,2,TOTALES)", "Error. Símbolo desconocido: TOTALES");
    fila("if(1,2,~DB1@PVP)", "Error: Constante inexistente DB1@PVP");
    fila("if(1,2,$DB1@NADA)", "Error: Variable inexistente DB1@NADA");
    fila("if(1,2,fun:DB1@G())", "Error: Función inexistente DB1@G");
    // Functions and remote calls are checked for their form but not run; nothing tries to connect
    // here.
    fila("fun:DB1@F(1)+rfc:F(\"u\",\"i\",\"n\",\"c\")", "");
    fila("3*", "Error: Falta un operando después de *");
    // A wrong value counts only when the formula wrote it itself.
    fila("choose(3,\"a\",\"b\")", "Error: Parámetro posición incorrecto en choose");
    fila("choose(#PRECIO+9,\"a\",\"b\")", "");
    fila("readText(\"/no/existe\")", "");
    // A script is parsed and not executed, otherwise this row would never end; nor does the
    // included file have to exist.
    fila("/*JAVASCRIPT*/#include \"a.js\"\nwhile (true) {}", "");
}

void tst_calculador::verifica()
{
    QFETCH(QString, error);
    // The base calculator, with nothing but the map behind it, so that the names are checked
    // against the real definitions.
    ZCCalculador calculador(m_funcion, m_articulos);
    QString hallado;
    QCOMPARE(calculador.Verificar(ZCFormula(QString::fromUtf8(QTest::currentDataTag())), hallado), error.isEmpty());
    QCOMPARE(hallado, error);
    // Verificar has to leave the checking mode when it is done, also after an error, since in that
    // mode messages and values differ. The error comes back through the parameter and nothing is
    // sent out.
    QVERIFY(!calculador.m_bComprobacion);
    QVERIFY(m_mensajes.isEmpty());
    QVERIFY(!calculador.Verificar(ZCFormula(QStringLiteral("/*JAVASCRIPT*/var x = ;")), hallado));
    QVERIFY(hallado.startsWith(QStringLiteral("Error en script: ")));

    // An evaluator that answers by itself: its stand-ins do not blame the formula, its arrays need no whole value.
    Entorno entorno(m_funcion, m_articulos);
    entorno.calculador.valores[QStringLiteral("BAJA")] = ZCDato(QString());
    QVERIFY(entorno.calculador.Verificar(ZCFormula(QStringLiteral("date(#BAJA,1,1)")), hallado));
    QVERIFY(entorno.calculador.Verificar(ZCFormula(QStringLiteral("$DB1@LISTA[2]")), hallado));
}

void tst_calculador::libreriasExternas()
{
    // Answers with the name of the function followed by its first argument, and reports success
    // for exactly one argument. "SUMA(2+3)" therefore gives "SUMA5", which shows that arguments
    // are computed before the call.
    struct Enlace : ZCDllRun
    {
        bool RunFuncion(const ZCIdentificadorPrimario& funcion, const ZCDato* argumentos, int n, ZCDato& valor) override
        {
            valor.SetTexto(funcion.GetTexto() + argumentos[0].GetTexto());
            return n == 1;
        }
    };
    ZCMapObjeto* libreria = Nuevo(GetEstibador()->GetCaja(QStringLiteral("DB1")), moDll, "LIBEXT");
    Nuevo(Nuevo(libreria, moDllFuncion, "SUMA"), moDllFuncionParam, "P");
    Entorno entorno(m_funcion, m_articulos);
    const ZCFormula formula(QStringLiteral("dll:DB1@LIBEXT.SUMA(2+3)"));
    // The library is in the map but nothing has been linked to it yet, which gives the same error
    // as a library that is not in the map.
    entorno.calculador.Calcular(formula);
    QCOMPARE(entorno.calculador.GetUltimoError(), QStringLiteral("Error: Librería externa inexistente DB1@LIBEXT"));
    // The manager takes ownership of the link and finds it by the full id of the library.
    GetGestorRunDll()->SetDllRun(libreria->GetFullID(), std::make_unique<Enlace>());
    QCOMPARE(entorno.calculador.Calcular(formula).GetTexto(), QStringLiteral("SUMA5"));
    // The manager outlasts this test, so the link is taken out again instead of leaving one behind
    // for the tests that follow.
    GetGestorRunDll()->SetDllRun(libreria->GetFullID(), nullptr);
}

void tst_calculador::javaScript_data()
{
    QTest::addColumn<QString>("resultado");
    const auto fila = [](const char* cuerpo, const char* resultado) {
        QTest::newRow(cuerpo) << QString::fromUtf8(resultado);
    };
    // A number with a fraction comes back from a script with six decimals; whole ones, as in the
    // next row, have none.
    fila("theRegister.fieldToDouble('PRECIO') * theRegister.fieldToInt('UNIDADES')", "37.500000");
    fila("theRegister.varToInt('TOTAL') + theRegister.listPos()", "12");
    fila("'a' + theRegister.fieldToString('REF')", "a12");
    fila("theRegister.fieldToDate('ALTA')", "15 Mar 2024");
    // A date that the script changes comes back as date and time, while the one in the row before,
    // returned untouched, is still a plain date.
    fila("var d = theRegister.fieldToDate('ALTA'); d.setHours(5); d", "2024-03-15T05:00:00.000");
    // Months start at 0 in JavaScript, so 2 is March.
    fila("new Date(2024, 2, 15)", "2024-03-15T00:00:00.000");
    fila("theRegister.fieldToTime('HORA')", "23:59:50");
    fila("typeof theRegister.deleteLater", "undefined");
    fila("1 > 0", "1");
    fila("({a: 1})", "0");
    // In a script an unknown field is no error: as text it is empty and as a number it is 0,
    // joined to "0".
    fila("theRegister.fieldToString('NADA') + theRegister.fieldToInt('NADA')", "0");
    fila("theRegister.isFieldEmpty('VACIA') && !theRegister.isFieldEmpty('SERIE')", "1");
    // A field that is a formula in its turn, and one inside a function.
    fila("var x = 1; function f() { return theRegister.fieldToInt('SERIE'); } f() + f() + x", "15");
    fila("typeof ZRegister + typeof ZTableInfo + typeof ZSysInfo + typeof ZByteArray + typeof theApp",
         "functionfunctionfunctionundefinedundefined");
}

void tst_calculador::javaScript()
{
    QFETCH(QString, resultado);
    Entorno entorno(m_funcion, m_articulos);
    entorno.calculador.formulas = {{"SERIE", ZCFormula(QStringLiteral("/*JAVASCRIPT*/var x = 7; x"))}};
    ZCFormula formula;
    // Takes the body alone; the marker that the other tests write by hand is not part of the row.
    formula.SetFormulaJavaScript(QString::fromUtf8(QTest::currentDataTag()));
    const ZCDato valor = entorno.calculador.Calcular(formula);
    QCOMPARE(entorno.calculador.GetUltimoError(), QString());
    // Date and time are compared with their milliseconds, which GetTexto need not show.
    QCOMPARE(valor.GetTipo() == ZCDato::Tiempo ? valor.GetTiempo().toString(Qt::ISODateWithMs) : valor.GetTexto(),
             resultado);
    QVERIFY(m_mensajes.isEmpty());
}

/// In some countries summer begins with the day, at one o'clock.
void tst_calculador::diaSinMedianoche()
{
    // A null value means that TZ was not set, which differs from set and empty; the guard restores
    // each case in its own way, even when a comparison leaves the test early.
    const QByteArray zona = qgetenv("TZ");
    const auto vuelve = qScopeGuard([&] {
        zona.isNull() ? qunsetenv("TZ") : qputenv("TZ", zona);
        tzset();
    });
    qputenv("TZ", "America/Havana");
    // The C library keeps the zone it has read, so it has to be told to read TZ again.
    tzset();
    Entorno entorno(m_funcion, m_articulos);
    // On this day the clocks in Havana went from 0:00 to 1:00, so a script date cannot stand at
    // midnight. It still has to come back as a plain date and on the same day.
    entorno.calculador.valores[QStringLiteral("ALTA")] = QDate(2024, 3, 10);
    const ZCFormula formula(QStringLiteral("/*JAVASCRIPT*/theRegister.fieldToDate('ALTA')"));
    QCOMPARE(entorno.calculador.Calcular(formula).GetTexto(), QStringLiteral("10 Mar 2024"));
}

/// What a script declares or sets is gone with it; what the program is may change.
void tst_calculador::ambitoDeJavaScript()
{
    Entorno entorno(m_funcion, m_articulos);
    const auto calcula = [&](const char* cuerpo) {
        return entorno.calculador.Calcular(ZCFormula(QLatin1String("/*JAVASCRIPT*/") + QLatin1String(cuerpo)))
            .GetTexto();
    };
    // The second pass is the real test: a z left over from the first would make 2, and a
    // theRegister that was still 1 would have the type "number".
    for (int i = 0; i < 2; ++i) {
        QCOMPARE(calcula("z=(typeof z==\"undefined\"?0:z)+1; z"), QStringLiteral("1"));
        QCOMPARE(calcula("var t = typeof theRegister + typeof f; function f() {} theRegister = 1; t"),
                 QStringLiteral("objectfunction"));
    }
    QCOMPARE(calcula("typeof f"), QStringLiteral("undefined"));

    QObject uno, otro;
    uno.setObjectName(QStringLiteral("uno"));
    otro.setObjectName(QStringLiteral("otro"));
    // The same calculator gets another application between scripts, so theApp must be looked up
    // for each calculation and not kept from the first.
    for (QObject* aplicacion : {&uno, &otro}) {
        entorno.calculador.aplicacion = aplicacion;
        QCOMPARE(calcula("theApp.objectName + typeof ZApp"), aplicacion->objectName() + QStringLiteral("function"));
    }
    entorno.calculador.aplicacion = nullptr;
    QCOMPARE(calcula("typeof theApp"), QStringLiteral("undefined"));

    // Deep nesting is read, or refused, but never too much.
    const QString hondo = QStringLiteral("/*JAVASCRIPT*/") + QStringLiteral("(function(){").repeated(400) +
                          QStringLiteral("})").repeated(400);
    QString error;
    QVERIFY(entorno.calculador.Verificar(ZCFormula(hondo), error));
    entorno.calculador.Verificar(ZCFormula(QStringLiteral("/*JAVASCRIPT*/") + QString(100000, QLatin1Char('('))),
                                 error);
    QVERIFY(error.startsWith(QStringLiteral("Error en script: ")));
    // Recursion without end has to stop as an error of the script, and the trace that goes with it
    // is cut short.
    calcula("function f() { return f(); } f()");
    error = entorno.calculador.GetUltimoError();
    QVERIFY(
        error.startsWith(QStringLiteral("Error en script: RangeError: Maximum call stack size exceeded.\nf() at 1")));
    QVERIFY(error.size() < 1000); // for people to read
}

void tst_calculador::rastroDeJavaScript_data()
{
    // Each row has two scripts: its name is the first, which changes something, and despues is the
    // second, whose result must be as if the first had not run.
    QTest::addColumn<QString>("despues");
    QTest::addColumn<QString>("resultado");
    const auto fila = [](const char* cambia, const char* despues, const char* resultado) {
        QTest::newRow(cambia) << QString::fromLatin1(despues) << QString::fromLatin1(resultado);
    };
    fila("String.prototype.trim = function() { return 'X'; }", "' a '.trim()", "a");
    // The name of the property is put together at run time, so the change cannot be seen by
    // looking for the word in the text of the script.
    fila("''['con' + 'structor'].prototype.nueva = 1", "typeof ''.nueva", "undefined");
    fila("Array.prototype.__proto__ = {nueva: 1}", "typeof [].nueva", "undefined");
    fila("Array.prototype.push(5)", "typeof [][0]", "undefined");
    fila("Math.nueva = 1", "typeof Math.nueva", "undefined");
    fila("Object.defineProperty(Object.prototype, 'fija', {value: 1})", "typeof ({}).fija", "undefined");
    fila("theRegister.fieldToString = function() { return 'X'; }", "theRegister.fieldToString('REF')", "12");
    fila("theRegister.__proto__.nueva = 1", "typeof theRegister.nueva", "undefined");
    fila("theRegister.tableInfo().nueva = 1", "typeof theRegister.tableInfo().nueva", "undefined");
    fila("theApp.nueva = 1", "typeof theApp.nueva", "undefined");
    fila("theApp.__proto__.nueva = 1", "typeof theApp.nueva", "undefined");
    fila("with (theRegister) fieldToString = function() { return 'X'; }", "theRegister.fieldToString('REF')", "12");
    fila("delete Object.getPrototypeOf(this).theApp", "typeof theApp", "object");
    // Here ++ stands before a longer expression and its target is the property at the end of it, a
    // change that is harder to recognise than an assignment.
    fila("++{a: theRegister}.a.nueva", "typeof theRegister.nueva", "undefined");
    fila("function f() { return theRegister; } ++new f().nueva", "typeof theRegister.nueva", "undefined");
    // The opposite case: a script may still give its own objects a toString, and it has to work.
    fila("1", "var o = {}; o.toString = function() { return 'suya'; }; '' + o", "suya");
}

/// What a formula changes in the objects that all share ends with it.
void tst_calculador::rastroDeJavaScript()
{
    QFETCH(QString, despues);
    Entorno entorno(m_funcion, m_articulos);
    // Some rows write to theApp, so there must be one; the test object itself will do.
    entorno.calculador.aplicacion = this;
    const QString js = QStringLiteral("/*JAVASCRIPT*/");
    // Both scripts go through the same calculator, one after the other. The result of the first
    // does not matter, only what it leaves behind.
    entorno.calculador.Calcular(ZCFormula(js + QLatin1String(QTest::currentDataTag())));
    QTEST(entorno.calculador.Calcular(ZCFormula(js + despues)).GetTexto(), "resultado");
}

/// Another thread takes tables away for a new version of a solution, and others come to where they were.
void tst_calculador::tablasQueSeVan()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja(QStringLiteral("DB1"));
    const ZCFormula formula(QStringLiteral("/*JAVASCRIPT*/theRegister.tableInfo().id()"));
    QSet<const void*> lugares;
    // The set holds i addresses at the start of pass i as long as all were different. The first
    // repeated address leaves it one short and ends the loop, but only after that pass has
    // compared the id: something remembered by address would answer with the id of the deleted
    // table.
    for (int i = 0; i < 100 && lugares.size() == i; ++i) {
        const QString id = QStringLiteral("T%1").arg(i);
        ZCMapObjeto* tabla = Nuevo(caja, moTabla, qPrintable(id));
        // Kept as a number to compare, never followed, because the table is gone by the end of the
        // pass.
        lugares += tabla->GetTableInfo();
        QCOMPARE(Entorno(m_funcion, tabla).calculador.Calcular(formula).GetTexto(), id);
        // Joined at once, so the deletion happens in another thread but never at the same time as
        // a calculation.
        std::thread([&] { caja->DeleteObjeto(tabla); }).join();
    }
    // The sanitizer holds back freed memory for a while, so addresses may not come round again and
    // the case would not have been tried.
    if (lugares.size() == 100)
        QSKIP("no table has come to the place of another, as under the address sanitizer");
}

/// A variable of its own is nothing that has to be cleaned up.
void tst_calculador::sumarUnoEnJavaScript()
{
    Entorno entorno(m_funcion, m_articulos);
    const auto mejor = [&](const char* cuerpo) {
        const ZCFormula formula(QStringLiteral("/*JAVASCRIPT*/var i = 0; %1; i").arg(cuerpo));
        qint64 ns = std::numeric_limits<qint64>::max();
        // The best of ten rounds is kept, since other work on the machine can make a round slower
        // but not faster.
        for (int vuelta = 0; vuelta < 10; ++vuelta) {
            QElapsedTimer reloj;
            reloj.start();
            for (int n = 0; n < 50; ++n)
                entorno.calculador.Calcular(formula);
            ns = qMin(ns, reloj.nsecsElapsed());
        }
        return ns;
    };
    const qint64 detras = mejor("i++"), delante = mejor("++i");
    // Compares the two forms with each other and not with a fixed time, so the speed of the
    // machine does not matter; a factor of three leaves room for noise.
    QVERIFY2(delante < 3 * detras, qPrintable(QString("%1, %2").arg(delante).arg(detras)));
}

void tst_calculador::loQueEscribenEnFichas_data()
{
    QTest::addColumn<QString>("cambia");
    // Different ways to write the same kind of change: with comments or a byte order mark in the
    // middle, through with, with ++ on a call, by deleting, or on what the scripts share.
    for (const char* cambia :
         {"r.fieldToString = f", "r.fieldToString/**/= f", "r./**/fieldToString = f", "with (r) fieldToString = f",
          "r.field\xEF\xBB\xBFToString = f", "++f().fieldToString", "delete Object.getPrototypeOf(this).theRegister",
          "Object.getPrototypeOf(this).Math = 1", "r.tableInfo().id = f"})
        QTest::newRow(cambia) << QString::fromUtf8(cambia);
}

/// The scripts of the solution may do more than what somebody has written into a record: it changes nothing for those
/// that it reads, nor for the one that has asked for it.
void tst_calculador::loQueEscribenEnFichas()
{
    QFETCH(QString, cambia);
    Entorno entorno(m_funcion, m_articulos);
    const QString js = QStringLiteral("/*JAVASCRIPT*/");
    const QString suyo =
        QStringLiteral("theRegister.fieldToString('REF') + Math.abs(-1) + theRegister.tableInfo().id()");
    // The length applies to the last part alone: "12" joined to 1 and to 9, the length of
    // "ARTICULOS", makes "1219".
    entorno.calculador.formulas[QStringLiteral("CALCULO")] = ZCFormula(js + suyo + ".length");
    // This script, stored in the field, makes its change first and then reads CALCULO, whose
    // script must see nothing of it.
    entorno.calculador.valores[QStringLiteral("REGLA")] = ZCDato(
        js + QStringLiteral("var r = theRegister; function f() { return r; } %1; r.fieldToInt('CALCULO')").arg(cambia));
    const ZCFormula formula(js + QStringLiteral("theRegister.calcDynamicFormula('REGLA') + ") + suyo);
    // The rule gives 1219, and the script that asked for it adds "12", 1 and "ARTICULOS" of its
    // own. A change that leaked would show in the first half or in the second.
    QCOMPARE(entorno.calculador.Calcular(formula).GetTexto(), QStringLiteral("1219121ARTICULOS"));
}

/// Where nobody can give it up, what has no end is ended, and the script that has asked for it goes on.
void tst_calculador::loQueNoAcabaEnUnaFicha()
{
    QString resultado;
    // Runs outside the main thread, where nobody can interrupt the script. The result is written
    // there and read after join, so it needs no lock.
    std::thread hilo([&] {
        Entorno entorno(m_funcion, m_articulos);
        entorno.calculador.valores[QStringLiteral("REGLA")] = ZCDato(QStringLiteral("/*JAVASCRIPT*/while (true) {}"));
        // If the endless rule threw into this script, x would still be 'nada' and the result
        // "nada1". "1" shows that the call returned something empty and that the script went on.
        const ZCFormula formula(QStringLiteral(
            "/*JAVASCRIPT*/var x = 'nada'; try { x = theRegister.calcDynamicFormula('REGLA'); } catch (e) {} x + 1"));
        resultado = entorno.calculador.Calcular(formula).GetTexto();
    });
    hilo.join();
    QCOMPARE(resultado, QStringLiteral("1"));
}

void tst_calculador::loQueIncluyeJavaScript()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja(QStringLiteral("DB1"));
    ZCBankFile* fichero = caja->GetBank().NewItemFile(QStringLiteral("iva.js"));
    Entorno entorno(m_funcion, m_articulos);
    // The formula is built once and its text never changes, so the second result can come only
    // from the new contents of the file.
    const ZCFormula formula(QStringLiteral("/*JAVASCRIPT*/#include \"(CurrentProject)/iva.js\"\niva(100)"));
    for (const char* tipo : {"21", "10"}) {
        // iva(100) is 100 * 21 / 100 = 21 in the first pass and 10 in the second. SetModified
        // comes after the new contents and before the calculation.
        fichero->SetContenido(QByteArray("function iva(x) { return x * ") + tipo + " / 100; }");
        fichero->SetModified();
        QCOMPARE(entorno.calculador.Calcular(formula).GetTexto(), QString::fromLatin1(tipo));
    }
}

/// It reaches who asked for the formula, and the script does no more.
void tst_calculador::excepcionEnJavaScript()
{
    Entorno entorno(m_funcion, m_articulos);
    CalculadorConValores& calculador = entorno.calculador;
    calculador.alLeer = [] { throw std::runtime_error("fuera"); };
    // The script tries to catch what the first read throws and then reads twice more. A count of
    // one proves that neither its catch block nor its last line got to read a field.
    const ZCFormula formula(QStringLiteral(
        "/*JAVASCRIPT*/function f() { return theRegister.fieldToInt('PRECIO'); } try { f(); } catch (e) { f(); } f()"));
    QVERIFY_EXCEPTION_THROWN(calculador.Calcular(formula), std::runtime_error);
    QCOMPARE(calculador.lecturas, 1);
    // The same calculator has to work again after the exception; 12.50 read as an integer is 12.
    calculador.alLeer = nullptr;
    QCOMPARE(calculador.Calcular(formula).GetTexto(), QStringLiteral("12"));
}

void tst_calculador::camposEnJavaScriptQueSeLeenEntreSi()
{
    // Reads the other field twice, the second time inside try, so a script that could swallow the
    // nesting error would go on and give a value.
    const QString guion = QStringLiteral("/*JAVASCRIPT*/function f() { return theRegister.fieldToInt('%1'); }"
                                         "var x = f(); try { x += f(); } catch (e) {} x");
    // A is a script in both passes; B is once a script and once a plain formula, since the nesting
    // has to be noticed across both kinds.
    for (const QString& b : {guion.arg("A"), QStringLiteral("#A+#A")}) {
        m_mensajes.clear();
        Entorno entorno(m_funcion, m_articulos);
        entorno.calculador.formulas = {{"A", ZCFormula(guion.arg("B"))}, {"B", ZCFormula(b)}};
        QVERIFY(entorno.calculador.Calcular(ZCFormula(QStringLiteral("#A"))).IsEmpty());
        QCOMPARE(entorno.calculador.GetUltimoError(), QStringLiteral("Error: Fórmulas demasiado anidadas"));
        QVERIFY(m_mensajes.size() <= 1);
        // With two reads at each level the work would double with the depth; the limit shows that
        // reading stops once the nesting error has come up.
        QVERIFY(entorno.calculador.lecturas < 1000);
    }

    // One that fails says so wherever it is read, also when it has worked inside of others before.
    const QString lee = QStringLiteral("/*JAVASCRIPT*/theRegister.fieldToInt('%1')");
    Entorno entorno(m_funcion, m_articulos);
    entorno.calculador.formulas = {
        {"A", ZCFormula(QStringLiteral("/*JAVASCRIPT*/theRegister.fieldToInt('CERO') ? nada.x : 7"))},
        {"B", ZCFormula(lee.arg("A"))}};
    // With CERO at 0 the script in A gives 7, read through B. With 1 it fails: read by a formula,
    // the error stays in GetUltimoError; read by a script, the value is 0 and the outer
    // calculation has no error of its own.
    for (const auto& [cero, lectura] : {std::pair(0, lee.arg("B")), {1, QStringLiteral("#A")}, {1, lee.arg("A")}}) {
        entorno.calculador.valores["CERO"] = ZCDato(cero);
        QCOMPARE(entorno.calculador.Calcular(ZCFormula(lectura)).GetTexto(), QString(cero ? "0" : "7"));
        QCOMPARE(entorno.calculador.GetUltimoError().isEmpty(), lectura != "#A");
    }
}

void tst_calculador::camposQueSeLeenEntreSi()
{
    Entorno entorno(m_funcion, m_articulos);
    // B wraps one of its reads in ifError, which must not turn the nesting error into a 1.
    entorno.calculador.formulas = {{"A", ZCFormula(QStringLiteral("#B+#B"))},
                                   {"B", ZCFormula(QStringLiteral("#A*#A+ifError(#A,1)"))}};
    // Three calculations, as for three cells of a grid: each of them gives the error, yet together
    // they send one message.
    for (int celda = 0; celda < 3; ++celda) {
        QVERIFY(entorno.calculador.Calcular(ZCFormula(QStringLiteral("#A"))).IsEmpty());
        QCOMPARE(entorno.calculador.GetUltimoError(), QStringLiteral("Error: Fórmulas demasiado anidadas"));
    }
    QVERIFY(entorno.calculador.lecturas < 1000);
    QCOMPARE(m_mensajes.size(), 1);
    QCOMPARE(entorno.calculador.Calcular(ZCFormula(QStringLiteral("#PRECIO"))).GetTexto(), QStringLiteral("12.50"));
    // A different error is reported again, and so are two messages in all.
    entorno.calculador.Calcular(ZCFormula(QStringLiteral("4*")));
    QCOMPARE(m_mensajes.size(), 2);

    // A check before does not keep the next one quiet.
    entorno.calculador.formulas = {{"PRECIO", ZCFormula(QStringLiteral("#CERO+#CERO"))},
                                   {"CERO", ZCFormula(QStringLiteral("#PRECIO-#PRECIO"))}};
    QString error;
    // PRECIO and CERO read each other, so the check meets the nesting error too. The list is
    // cleared after it, and the calculation must still send its own message.
    entorno.calculador.Verificar(ZCFormula(QStringLiteral("#PRECIO*3")), error);
    m_mensajes.clear();
    entorno.calculador.Calcular(ZCFormula(QStringLiteral("#PRECIO*2")));
    QCOMPARE(m_mensajes.size(), 1);
}

/// A grid computes a wrong formula for every cell: one message will do. In the editor every try counts.
void tst_calculador::avisos()
{
    Entorno entorno(m_funcion, m_articulos);
    const ZCFormula formula(QStringLiteral("#PRECIOS>1"));
    for (int i = 0; i < 1000; ++i)
        entorno.calculador.Calcular(formula);
    QCOMPARE(m_mensajes.size(), 1);
    // The error of a formula field is its own, and can be seen from outside.
    entorno.calculador.formulas = {{"MAL", ZCFormula(QStringLiteral("1/#NADA"))}};
    // The failed field counts as nothing in the sum, so the result is 12.50, while GetUltimoError
    // tells what went wrong inside it.
    QCOMPARE(entorno.calculador.Calcular(ZCFormula(QStringLiteral("#MAL+#PRECIO"))).GetTexto(),
             QStringLiteral("12.50"));
    QCOMPARE(entorno.calculador.GetUltimoError(), QStringLiteral("Error: Campo inexistente NADA"));
    QCOMPARE(m_mensajes.size(), 2);

    // In checking mode repeats are not held back: two equal errors add two messages, 2 + 2 = 4,
    // and they lack the line that says where.
    entorno.calculador.m_bComprobacion = true;
    entorno.calculador.Calcular(formula);
    entorno.calculador.Calcular(formula);
    QCOMPARE(m_mensajes.size(), 4);
    QCOMPARE(m_mensajes.last(), QStringLiteral("Error: Campo inexistente PRECIOS"));
    // The same formula gives 12 in casos_data: what is computed in checking mode is not a value to
    // show.
    QCOMPARE(entorno.calculador.Calcular(ZCFormula(QStringLiteral("LISTA[1]+TOTAL"))).GetTexto(), QStringLiteral("11"));
}

void tst_calculador::campos()
{
    ZCCalculador calculador(m_funcion, m_articulos);
    // Without a record the base calculator makes up a value of the right type: a text field
    // answers with its own id, a date field with a date.
    QCOMPARE(calculador.GetCampo(QStringLiteral("REF")).GetTexto(), QStringLiteral("REF"));
    QCOMPARE(calculador.GetCampo(QStringLiteral("ALTA")).GetTipo(), int(ZCDato::Fecha));
    QCOMPARE(calculador.GetOldCampo(-1).IsEmpty(), true);
    QCOMPARE(calculador.GetVariableSistema(4).GetTipo(), int(ZCDato::Texto));
    QCOMPARE(calculador.GetVariableSistema(0).GetTipo(), int(ZCDato::Numero));
    QVERIFY(calculador.GetVariableLocal(Id("TOTAL")));
    QVERIFY(!calculador.GetVariableLocal(Id("NADA")));
    // A field alone has a length of its own; as soon as something is calculated the result gets
    // the general one, 15.
    QVERIFY(ZCFormula(QStringLiteral("#REF")).GetLenResultado(m_articulos) != 15);
    QCOMPARE(ZCFormula(QStringLiteral("#REF+1")).GetLenResultado(m_articulos), 15);
}

void tst_calculador::funcionesDeCampo_data()
{
    QTest::addColumn<QString>("resultado");
    const auto fila = [](const char* formula, const char* resultado) {
        QTest::newRow(formula) << QString::fromUtf8(resultado);
    };
    fila("#PESO:id()+#PESO:name()+#PESO:comments()", "PESOPesoEn kilos");
    fila("#PESO:type()", "6");
    fila("#PESO:objectType()", "-1");
    fila("#FICHA:objectType()", "0");
    fila("#PESO:bufferLen()", "3");
    fila("#PESO:decimals()", "2");
    fila("#PESO:isSigned()", "1");
    fila("#PESO:minimumValue()", "-20.00");
    fila("#PESO:maximumValue()", "99.50");
    fila("#CLI:bindType()", "1");
    fila("#CLI:boundedTableId()", "DB1@CLIENTES");
    fila("#CLI:parentFieldId()", "PESO");
    // Its text is a formula only when it is written for records of this table.
    fila("#REGLA:calcDynamicFormula()", "25.00");
    // REF holds "12", but it is not an object field for this table, so its text is not computed
    // and the result is 0.
    fila("#REF:calcDynamicFormula()", "0");
}

void tst_calculador::funcionesDeCampo()
{
    QFETCH(QString, resultado);
    Entorno entorno(m_funcion, m_articulos);
    entorno.calculador.valores[QStringLiteral("REGLA")] = ZCDato(QStringLiteral("#PRECIO*2"));
    const ZCDato valor = entorno.calculador.Calcular(ZCFormula(QString::fromUtf8(QTest::currentDataTag())));
    QCOMPARE(entorno.calculador.GetUltimoError(), QString());
    QCOMPARE(valor.GetTexto(), resultado);
}

/// The other records of a form, by their names there.
void tst_calculador::fichasDeExtension()
{
    ZCMapObjeto* formulario = Nuevo(GetEstibador()->GetCaja(QStringLiteral("DB1")), moFormulario, "FORM");
    static_cast<ZCMapObjDeTabla*>(formulario)->SetIdTabla(m_articulos->GetFullID());
    ZCMapObjeto* extension = Nuevo(formulario, moFichaExtension, "OTRA");
    SetCampoPunteroFichaExtension(extension, Id("CLI"));
    // Given once more after the link field has been set, so that the record answers to OTRA
    // whatever that setter does with the name.
    extension->SetIdentificador(Id("OTRA"), false);
    ZCCalculador calculador(formulario, m_articulos);
    const auto calcula = [&calculador](const char* formula) {
        return TextoPlano(calculador.Calcular(ZCFormula(QLatin1String(formula))));
    };
    // The base calculator answers a numeric field with 1, so 1*5 is 5, and formatValue joined to
    // the id gives "1SALDO".
    QCOMPARE(calcula("##OTRA.SALDO*5"), QStringLiteral("5"));
    QCOMPARE(calcula("##OTRA.SALDO:formatValue(\"\")+##otra.saldo:id()"), QStringLiteral("1SALDO"));
    QCOMPARE(calcula("##OTRA.SALDO:isEmpty()+##OTRA.SALDO:isModified()"), QStringLiteral("0"));
    QCOMPARE(calculador.GetUltimoError(), QString());
    calcula("##OTRA.PRECIO");
    QCOMPARE(calculador.GetUltimoError(), QStringLiteral("Error: Campo inexistente OTRA.PRECIO"));

    const ZCFormula formula(QStringLiteral("#SALDO+##OTRA . SALDO+##OTRA.SALDO:id()"));
    ZCFormula nueva;
    ZCIdentificadorRef saldo;
    QVERIFY(saldo.SetID(QStringLiteral("DB1@CLIENTES.SALDO")));
    // Just the SALDO reached through OTRA belongs to CLIENTES, because OTRA follows the link CLI.
    // The bare "#SALDO" is left alone, and so are the blanks around the dot.
    QVERIFY(calculador.OnChangeIDCampo(&formula, saldo, Id("DEBE"), nueva));
    QCOMPARE(nueva.GetTexto(), QStringLiteral("#SALDO+##OTRA . DEBE+##OTRA.DEBE:id()"));
}

/// Over a record: its own fields, those of before, the names of static items, and nothing that lies behind a link.
void tst_calculador::registro()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja(QStringLiteral("DB1"));
    ZCMapObjeto* estados = Nuevo(caja, moTablaEstatica, "ESTADOS");
    Nuevo(estados, moTablaEstaticaItem, "A")->SetNombres(ZCStringsMapIdiomas(QStringLiteral("Activo")));
    ZCMapObjeto* tabla = Nuevo(caja, moTabla, "PEDIDOS");
    // The order of creation sets the positions used by SetCampo below: PRECIO is 0, DOBLE 1, the
    // link to ESTADOS 2 and ALTA 3.
    ZCMapObjeto* precio = CrearCampo(tabla, tcNumerico, QStringLiteral("PRECIO"));
    SetDecimalesCampo(precio, 2);
    SetFormulaCampo(CrearCampo(tabla, tcFormulaNumerica, QStringLiteral("DOBLE")),
                    ZCFormula(QStringLiteral("#PRECIO*2")));
    CrearCampoPunteroEstatica(tabla, estados);
    CrearCampo(tabla, tcFecha, QStringLiteral("ALTA"));

    ZCRegistro registro(tabla);
    registro.SetCampo(0, ZCDecimal("12.50"));
    registro.SetCampo(2, QStringLiteral("A"));
    registro.SetCampo(3, QDate(2024, 3, 15));
    // Makes the present values those of before. PRECIO changes to 3 only afterwards, so oldValue
    // is 12.50 and the sum is 15.5.
    registro.IgualaBuffers();
    registro.SetCampo(0, 3);
    ZCCalculador calculador(&registro);
    const auto calcula = [&calculador](const char* formula) {
        return TextoPlano(calculador.Calcular(ZCFormula(QString::fromUtf8(formula))));
    };
    QCOMPARE(calcula("#PRECIO+#PRECIO:oldValue()"), QStringLiteral("15.5"));
    QCOMPARE(calcula("#DOBLE"), QStringLiteral("6"));
    QCOMPARE(calcula("#ESTADOS.NAME+#ALTA:formatValue(\"dd/MM\")"), QStringLiteral("Activo15/03"));
    // PRECIO has changed, and DOBLE with it as it is computed from PRECIO; ALTA has not: 1 + 1 +
    // 0.
    QCOMPARE(calcula("#PRECIO:isModified()+#DOBLE:isModified()+#ALTA:isModified()"), QStringLiteral("2"));
    QCOMPARE(calcula("#PRECIO:isEmpty()+#DOBLE:isEmpty()"), QStringLiteral("0"));
    QCOMPARE(calculador.GetUltimoError(), QString());
    for (const char* campo : {"PRECIOS", "ESTADOS.NADA", "PRECIO.NAME"}) {
        calculador.Calcular(ZCFormula(QLatin1Char('#') + QLatin1String(campo)));
        QCOMPARE(calculador.GetUltimoError(), QStringLiteral("Error: Campo inexistente ") + QLatin1String(campo));
    }
    // The map has this variable, but a calculator made from just a record has nowhere to take its
    // value from.
    calculador.Calcular(ZCFormula(QStringLiteral("$DB1@EJERCICIO")));
    QCOMPARE(calculador.GetUltimoError(), QStringLiteral("Error: Variable inexistente DB1@EJERCICIO"));

    // A formula keeps its place in the layout only as long as there is that layout.
    calcula("#PRECIO");
    SetDecimalesCampo(precio, 1);
    ZCDisenoTabla::Olvida(tabla);
    ZCRegistro otro(tabla);
    otro.SetCampo(0, ZCDecimal("0.5"));
    registro = otro;
    QCOMPARE(calcula("#PRECIO"), QStringLiteral("0.5"));
}

/// Once a formula has been linked to a layout, numbers take nothing from the heap, and the text is not looked at again.
void tst_calculador::numerosSinMemoria()
{
    // Static because the hooks are plain function pointers, so their lambdas cannot capture
    // anything.
    static int reservas;
    // The symbol is weak and therefore null without the sanitizer; it has to be tested before it
    // is called.
    if (!__sanitizer_install_malloc_and_free_hooks ||
        !__sanitizer_install_malloc_and_free_hooks([](const volatile void*, size_t) { ++reservas; },
                                                   [](const volatile void*) {}))
        QSKIP("needs the address sanitizer");
    ZCMapObjeto* tabla = Nuevo(GetEstibador()->GetCaja(QStringLiteral("DB1")), moTabla, "LINEAS");
    for (const char* id : {"PRICE", "QUANTITY", "DISCOUNT"})
        SetDecimalesCampo(CrearCampo(tabla, tcNumerico, QLatin1String(id)), 2);
    ZCRegistro registro(tabla);
    for (int i = 0; i < 3; ++i)
        registro.SetCampo(i, ZCDecimal("12.50"));
    ZCCalculador calculador(&registro);
    for (const char* texto : {"#PRICE*#QUANTITY*(1-#DISCOUNT/100)", "-#PRICE%7+#QUANTITY/3>=4&#DISCOUNT!0|sysListPos=2",
                              "if(#PRICE>100,#PRICE,ifError(#QUANTITY,0))", "round(#PRICE*1.21,2)+abs(#DISCOUNT)"}) {
        const ZCFormula formula{QLatin1String(texto)};
        // The first calculation may allocate, as it reads and links the formula; counting starts
        // after it.
        const ZCDecimal primero = calculador.Calcular(formula).GetValor();
        const int antes = reservas;
        bool iguales = true;
        // The results are gathered in a bool and checked after the count is taken, so that the
        // test macros add no allocations of their own to it.
        for (int i = 0; i < 100; ++i)
            iguales &= *calculador.Calcular(formula).GetNumero() == primero;
        const int suyas = reservas - antes;
        QVERIFY(iguales);
        QVERIFY2(suyas == 0, qPrintable(QStringLiteral("%1: %2").arg(QLatin1String(texto)).arg(suyas)));
    }
    // Shows that the hooks were really called; otherwise a count of zero would mean nothing.
    QVERIFY(reservas > 0);
}

void tst_calculador::renombraCampo_data()
{
    QTest::addColumn<QString>("campo");
    QTest::addColumn<QString>("texto");
    QTest::addColumn<QString>("resultado");
    // Every mention of the field is renamed, whatever its case or blanks, but PRECIO without # is
    // not a field and stays.
    QTest::newRow("propio") << "DB1@ARTICULOS.PRECIO"
                            << "# precio * #PRECIO:id()+PRECIO"
                            << "# NUEVO * #NUEVO:id()+PRECIO";
    QTest::newRow("tras un enlace") << "DB1@CLIENTES.SALDO"
                                    << "#SALDO+#CLI . SALDO"
                                    << "#SALDO+#CLI . NUEVO";
    QTest::newRow("el enlace") << "DB1@ARTICULOS.CLI"
                               << "#CLI.SALDO"
                               << "#NUEVO.SALDO";
    // CLIENTES.PRECIO is not the PRECIO of ARTICULOS, so nothing changes: the call returns false
    // and the new formula stays empty.
    QTest::newRow("de otra tabla") << "DB1@CLIENTES.PRECIO"
                                   << "#PRECIO+#CLI.SALDO"
                                   << "";
}

void tst_calculador::renombraCampo()
{
    QFETCH(QString, campo);
    QFETCH(QString, texto);
    QFETCH(QString, resultado);
    ZCCalculador calculador(m_funcion, m_articulos);
    ZCIdentificadorRef ref;
    QVERIFY(ref.SetID(campo));
    const ZCFormula formula(texto);
    ZCFormula nueva;
    QCOMPARE(calculador.OnChangeIDCampo(&formula, ref, Id("NUEVO"), nueva), !resultado.isEmpty());
    QCOMPARE(nueva.GetTexto(), resultado);
}

void tst_calculador::objetosNombrados()
{
    const auto nombres = [](const QList<const ZCMapObjeto*>& objetos) {
        QStringList textos;
        for (const ZCMapObjeto* objeto : objetos)
            textos += objeto->GetIdentificador().GetTexto();
        return textos.join(QLatin1Char(' '));
    };
    ZCCalculador calculador(m_funcion, m_articulos);
    const ZCFormula formula(QStringLiteral(
        "~DB1@IVA+$DB1@EJERCICIO*fun:DB1@F(~DB1@IVA, ~DB1@NADA) + #CLI.SALDO + TOTAL+sysListPos+LISTA[1]"));
    QList<const ZCMapObjeto*> objetos;
    calculador.GetMainObjetosFormula(formula, objetos);
    // Objects come in the order of the text and with repeats, arguments of functions included; the
    // unknown NADA is left out.
    QCOMPARE(nombres(objetos), QStringLiteral("IVA EJERCICIO F IVA"));
    objetos.clear();
    calculador.GetCamposFormula(formula, objetos);
    // A path gives both the link and the field behind it. sysListPos is missing from the next list
    // because it is not a variable of F.
    QCOMPARE(nombres(objetos), QStringLiteral("CLI SALDO"));
    objetos.clear();
    calculador.GetVariablesLocalesFormula(formula, objetos);
    QCOMPARE(nombres(objetos), QStringLiteral("TOTAL LISTA"));
}

void tst_calculador::nombresDeCaja_data()
{
    // Formulas are stored with the id of the box in front, "DB1@IVA", and shown with the object
    // first and the name of the box after it, "IVA@mis datos.dat".
    QTest::addColumn<QString>("guardado");
    QTest::addColumn<QString>("mostrado");
    QTest::newRow("constante") << "~DB1@IVA*2"
                               << "~IVA@mis datos.dat*2";
    QTest::newRow("varias")
        << "fun:DB1@F($DB1@EJERCICIO[1], \"~DB1@IVA\")+dll:DB1@LIB.G(1)"
        << "fun:F@mis datos.dat($EJERCICIO@mis datos.dat[1], \"~DB1@IVA\")+dll:LIB.G@mis datos.dat(1)";
    // This name begins with the whole name of the other box and has signs that could be operators,
    // so the longest name that fits has to win and "-1" must stay outside it.
    QTest::newRow("nombre con signos") << "2*~DB2@IVA-1"
                                       << "2*~IVA@mis datos.dat-2 (copia).dat-1";
    QTest::newRow("sin caja cargada") << "~?@IVA+1"
                                      << "~IVA@?+1";
    // A name without a box, a field and the inside of a literal are no references to a box, so the
    // text stays the same both ways.
    QTest::newRow("sin referencias") << "~IVA*#DB1+\"x@mis datos.dat\""
                                     << "~IVA*#DB1+\"x@mis datos.dat\"";
    QTest::newRow("JavaScript") << "/*JAVASCRIPT*/~DB1@IVA"
                                << "/*JAVASCRIPT*/~DB1@IVA";
}

void tst_calculador::nombresDeCaja()
{
    QFETCH(QString, guardado);
    QFETCH(QString, mostrado);
    QString resultado;
    // Both directions are checked on each row, so what is shown can be turned back into exactly
    // what was stored.
    ZCFormula::CambiaIdCajaPorNombreCaja(guardado, resultado);
    QCOMPARE(resultado, mostrado);
    ZCFormula::CambiaNombreCajaPorIdCaja(mostrado, resultado);
    QCOMPARE(resultado, guardado);
    // The name of a box that is not loaded has no id to go back to, so "?" takes its place and the
    // rest of the reference is kept.
    ZCFormula::CambiaNombreCajaPorIdCaja(QStringLiteral("~IVA@otros datos-2.dat*2"), resultado);
    QCOMPARE(resultado, QStringLiteral("~?@IVA*2"));
}

// Starts the tests with a QCoreApplication, so they need no display. The moc file comes after the
// class because Q_OBJECT is used in a source file and not in a header.
QTEST_GUILESS_MAIN(tst_calculador)
#include "tst_calculador.moc"
