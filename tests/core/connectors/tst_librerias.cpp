/*
 * Declares functions of the C and the maths library as project objects, binds them and checks what
 * comes back from calls with many kinds of value. The order matters: Libreria and Declara build
 * the description, InitFromEstibador or a ZCDllRun turns it into a binding, and only then can a
 * formula or RunFuncion call it. The binding has to outlive the description, which several tests
 * delete first. Errors reach the tests in two ways, through m_error from the formula and through
 * messages collected by recibe.
 */
#include "core/connectors/ZCGestorDllRun.h"
#include "core/kinds/DllFuncion.h"
#include "core/kinds/DllFuncionParam.h"
#include "core/model/ZCFormula.h"
#include "core/process/ZCCalculadorRun.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/NombrePath.h"
#include "core/values/ZCGestorMensajes.h"
#include "tests/core/process/ProcesosDePrueba.h"

#include <QtTest>

#include <thread>

Q_DECLARE_METATYPE(std::vector<int>)

/// Functions of outside libraries, called from formulas. The C library has one for each kind of value.
class tst_librerias : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { GetEstibador()->CerrarAllCajas(); }
    void llamadas_data();
    void llamadas();
    void declaraciones_data();
    void declaraciones();
    void donde();
    void muchosHilos();

public slots:
    // Has to be a slot with this signature, because ConnectOutput is given its name as text in
    // initTestCase.
    void recibe(const QString& mensaje, int) { m_mensajes += mensaje; }

private:
    ZCMapObjeto* Libreria(const char* id, const char* fichero);
    static void Declara(ZCMapObjeto* libreria, const char* id, const char* simbolo, int retorno,
                        const std::vector<int>& parametros);
    QString Calcula(const QString& formula);

    ZCMapCaja* m_caja = nullptr;
    QStringList m_mensajes;
    QString m_error;
};

void tst_librerias::initTestCase()
{
    m_caja = GetEstibador()->NewCajaAplicacion();
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(recibe(QString, int)));
}

ZCMapObjeto* tst_librerias::Libreria(const char* id, const char* fichero)
{
    ZCMapObjeto* libreria = NuevoObjeto(m_caja, moDll, id);
    libreria->SetNombres(ZCStringsMapIdiomas(QString(fichero)));
    return libreria;
}

// id is the name that formulas use, simbolo the one looked up in the library, so "F" can stand for
// abs. The parameters become P0, P1 and so on, created in the order of the arguments.
void tst_librerias::Declara(ZCMapObjeto* libreria, const char* id, const char* simbolo, int retorno,
                            const std::vector<int>& parametros)
{
    ZCMapObjeto* funcion = NuevoObjeto(libreria, moDllFuncion, id);
    funcion->SetNombres(ZCStringsMapIdiomas(QString(simbolo)));
    PonDato(funcion, DllFuncion_Retorno, qint8(retorno));
    for (size_t i = 0; i < parametros.size(); ++i)
        PonDato(NuevoObjeto(funcion, moDllFuncionParam, ("P" + std::to_string(i)).c_str()), DllFuncionParam_Tipo,
                qint8(parametros[i]));
}

QString tst_librerias::Calcula(const QString& formula)
{
    // The formula is evaluated from the first library in the box, so one must be there: callers
    // delete theirs only after the calculation.
    ZCCalculadorRun calculador(m_caja->GetObjetoEn(moDll, 0));
    const ZCDato valor = calculador.Calcular(ZCFormula(formula));
    m_error = calculador.GetUltimoError();
    // The apostrophe marks a text, so that the text '6 cannot be taken for the number 6.
    return (valor.GetTipo() == ZCDato::Texto ? "'" : "") + valor.GetTexto();
}

void tst_librerias::llamadas_data()
{
    QTest::addColumn<QString>("simbolo");
    QTest::addColumn<int>("retorno");
    QTest::addColumn<std::vector<int>>("parametros");
    QTest::addColumn<QString>("argumentos");
    QTest::addColumn<QString>("valor");
    const auto fila = [](const char* nombre, const char* simbolo, int retorno, const std::vector<int>& parametros,
                         const char* argumentos, const char* valor) {
        QTest::newRow(nombre) << simbolo << retorno << parametros << argumentos << valor;
    };
    // The C library's own idea of the types is wider in some rows: what counts is what goes over.
    fila("char", "toupper", dllChar, {dllChar}, "\"abc\"", "'A");
    // A number is turned into text first and its first character goes over: 65 gives "6", not the
    // letter with code 65.
    fila("char of a number", "toupper", dllUChar, {dllUChar}, "65", "'6");
    // 65535 has all 16 bits set and stays the same when its bytes are swapped; read as signed it
    // is -1.
    fila("short", "htons", dllShort, {dllUShort}, "65535", "-1");
    fila("unsigned short", "htons", dllUShort, {dllShort}, "-1", "65535");
    fila("int", "abs", dllInt, {dllInt}, "-7.9", "7");
    // The number is beyond the int range and goes over as 0. Cut to 32 bits it would have given
    // 1294967296 instead.
    fila("int that is none", "abs", dllInt, {dllInt}, "3000000000", "0");
    fila("unsigned int", "htonl", dllUInt, {dllUInt}, "4294967295", "4294967295");
    fila("unsigned int, negative", "htonl", dllUInt, {dllUInt}, "0-1", "4294967295");
    fila("long", "labs", dllLong, {dllLong}, "0-5000000000", "5000000000");
    fila("unsigned long", "labs", dllULong, {dllULong}, "5000000000", "5000000000");
    fila("long long", "llabs", dllLongLong, {dllLongLong}, "0-9000000000000000000", "9000000000000000000");
    fila("all bits", "strtoull", dllULongLong, {dllPunteroChar, dllPunteroLong, dllInt},
         "\"18446744073709551615\",0,10", "18446744073709551615");
    // Whatever is not zero is true: -0.5 goes over as 1, while cutting off the decimals first
    // would give 0.
    fila("bool", "abs", dllBool, {dllBool}, "0-0.5", "1");
    fila("double", "fabs", dllDouble, {dllDouble}, "0-0.1", "0.100000");
    fila("float", "fabsf", dllFloat, {dllFloat}, "0-2.5", "2.500000");
    // The length of 3 shows one byte for each character; in UTF-8 the ñ would take two and give 4.
    fila("text", "strlen", dllLong, {dllPunteroChar}, "\"abñ\"", "3");
    // strchr returns a pointer into its own argument, so the argument must stay alive until the
    // result has been read.
    fila("text back", "strchr", dllPunteroChar, {dllPunteroUChar, dllInt}, "\"hola, tú\",44", "', tú");
    fila("no text back", "getenv", dllPunteroChar, {dllPunteroChar}, "\"NO_HAY\"", "'");
    fila("no number back", "getenv", dllPunteroInt, {dllPunteroChar}, "\"NO_HAY\"", "0");
    fila("pointer to a number", "memcmp", dllInt, {dllPunteroInt, dllPunteroUInt, dllLong}, "7,7,4", "0");
    fila("pointer to a long", "memcmp", dllInt, {dllPunteroLong, dllPunteroLongLong, dllLong},
         "5000000000,5000000000,8", "0");
    // The number lies in memory as two bytes of 255. memchr finds the first at once and returns
    // the start, from where the whole 65535 is read back.
    fila("number behind a pointer", "memchr", dllPunteroUShort, {dllPunteroUShort, dllInt, dllLong}, "65535,255,2",
         "65535");
    // modf writes 3 through the pointer, but only its result, the fraction, comes back to the
    // formula.
    fila("what is written is lost", "modf", dllDouble, {dllDouble, dllPunteroDouble}, "3.25,9", "0.250000");
    fila("pointer ignored", "strchr", dllPunteroVoid, {dllPunteroVoid, dllInt}, "\"a\",97", "0");
    // A dllVoid parameter uses up its argument without passing it on, so abs receives the -6 and
    // not the 5.
    fila("parameter of no type", "abs", dllInt, {dllVoid, dllInt}, "5,0-6", "6");
    fila("result of no type", "abs", 99, {dllInt}, "5", "0");
    fila("no such symbol", "no_hay_tal", dllInt, {}, "", "0");
}

void tst_librerias::llamadas()
{
    QFETCH(QString, simbolo);
    QFETCH(int, retorno);
    QFETCH(std::vector<int>, parametros);
    QFETCH(QString, argumentos);
    const bool deMates = simbolo.startsWith("fabs") || simbolo == "modf";
    ZCMapObjeto* libreria = Libreria("LIB", deMates ? "libm.so.6" : "libc.so.6");
    Declara(libreria, "F", qPrintable(simbolo), retorno, parametros);
    // Binds what is declared at this moment, so it has to come after Declara and before the
    // formula.
    GetGestorRunDll()->InitFromEstibador(QString());
    const QString valor = Calcula(QStringLiteral("dll:%1.F(%2)").arg(libreria->GetFullID().GetTexto(), argumentos));
    // Comes before the comparisons, as a failing one returns at once and would leave "LIB" in the
    // box for the next row.
    m_caja->DeleteObjeto(libreria);
    QCOMPARE(m_error, QString());
    QTEST(valor, "valor");
}

void tst_librerias::declaraciones_data()
{
    QTest::addColumn<bool>("conLosDatos");
    QTest::newRow("in an application") << false;
    QTest::newRow("with the data") << true;
}

/// What is wrong with a call is what the project says of it.
void tst_librerias::declaraciones()
{
    QFETCH(bool, conLosDatos);
    // Puts the old box back at the end of the function, even when a check fails and returns early.
    const QScopedValueRollback<ZCMapCaja*> caja(m_caja, conLosDatos ? GetEstibador()->NewCajaDatos() : m_caja);
    ZCMapObjeto* libreria = Libreria("LIB2", "libc.so.6");
    Declara(libreria, "F", "abs", dllInt, {dllInt});
    const QString ref = libreria->GetFullID().GetTexto();
    Calcula("dll:" + ref + ".F(1)");
    QCOMPARE(m_error, "Error: Librería externa inexistente " + ref); // not bound yet
    GetGestorRunDll()->InitFromEstibador(QString());
    QCOMPARE(Calcula("dll:" + ref + ".F(0-1)"), QString("1"));
    // One argument too many: the error has to name the function, as it does for the undeclared G
    // below.
    Calcula("dll:" + ref + ".F(1,2)");
    QVERIFY2(m_error.contains(ref + ".F"), qPrintable(m_error));
    Calcula("dll:" + ref + ".G(1)");
    QVERIFY2(m_error.contains(ref + ".G"), qPrintable(m_error));
    // A binding does not need its object any more.
    const ZCIdentificadorRef suya = libreria->GetFullID();
    m_caja->DeleteObjeto(libreria);
    QCOMPARE(GetGestorRunDll()->GetDllRun(suya)->RunFuncion(ZCIdentificadorPrimario("F"), {ZCDato(-3)}).GetTexto(),
             QString("3"));
}

/// What came with the solution first, then what the computer has. A library that is nowhere is told once.
void tst_librerias::donde()
{
    const QString servidor("zatp://servidor1:690");
    AseguraDirCacheCajas(servidor);
    QString carpeta, fuera;
    QVERIFY(GetPathDirCacheCajasServer(servidor, carpeta));
    QVERIFY(carpeta.endsWith("cacherun/servidor1_690/"));
    QCOMPARE(QFile::permissions(carpeta) &
                 (QFile::ReadGroup | QFile::WriteGroup | QFile::WriteOther | QFile::ReadOther),
             QFile::Permissions());
    GetPathDirCacheCajas(fuera);
    QString libm;
    for (const char* donde :
         {"/lib/x86_64-linux-gnu/libm.so.6", "/lib/aarch64-linux-gnu/libm.so.6", "/lib64/libm.so.6"})
        libm = libm.isEmpty() && QFile::exists(donde) ? QString(donde) : libm;
    // "traida" is to be found as libtraida.so in the server's own directory. The other copy gives
    // "../ajena" a real file to reach for, so that only the rule against leaving that directory
    // can keep it out.
    QVERIFY(QFile::copy(libm, carpeta + "libtraida.so") && QFile::copy(libm, fuera + "libajena.so"));
    const struct
    {
        const char* fichero;
        bool hay;
    } casos[] = {{"traida", true}, {"libm.so.6", true}, {"../ajena", false}, {"no_hay", false}};
    for (const auto& caso : casos) {
        m_mensajes.clear();
        ZCMapObjeto* libreria = Libreria("LIB3", caso.fichero);
        Declara(libreria, "F", "fabs", dllDouble, {dllDouble});
        ZCDllRun enlace(libreria, servidor);
        m_caja->DeleteObjeto(libreria);
        // The second call must fail as quietly as it returns 0: the message is expected once for
        // the two.
        for (int vez = 0; vez < 2; ++vez)
            QCOMPARE(enlace.RunFuncion(ZCIdentificadorPrimario("F"), {ZCDato(-1)}).GetTexto(),
                     QString(caso.hay ? "1.000000" : "0"));
        QCOMPARE(m_mensajes,
                 caso.hay ? QStringList()
                          : QStringList(
                                QString("No se ha podido cargar la librería\nNombre: %1\nID: LIB3").arg(caso.fichero)));
    }
}

void tst_librerias::muchosHilos()
{
    ZCMapObjeto* libreria = Libreria("LIB4", "libc.so.6");
    // F0, F2 and so on call labs, the odd ones abs. With 20 functions and 200 rounds each thread
    // calls every function ten times, so that first uses of a function can meet.
    for (int i = 0; i < 20; ++i)
        Declara(libreria, qPrintable(QString("F%1").arg(i)), i % 2 ? "abs" : "labs", dllLong, {dllLong});
    ZCDllRun enlace(libreria, QString());
    m_caja->DeleteObjeto(libreria);
    std::atomic<int> malas{0};
    std::vector<std::thread> hilos;
    for (int h = 0; h < 8; ++h)
        hilos.emplace_back([&] {
            // Calling with -i must return i, so each call has its own expected value and a mix-up
            // between threads is counted.
            for (int i = 0; i < 200; ++i)
                malas += enlace.RunFuncion(ZCIdentificadorPrimario("F" + QByteArray::number(i % 20)), {ZCDato(-i)})
                             .GetValor()
                             .toInt32() != i;
        });
    for (std::thread& hilo : hilos)
        hilo.join();
    QCOMPARE(malas.load(), 0);
}

QTEST_GUILESS_MAIN(tst_librerias)
#include "tst_librerias.moc"
