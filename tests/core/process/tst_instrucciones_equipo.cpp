/*
 * Builds small processes out of instruction steps, runs them through a processor against a test
 * world, and judges them by the text they leave in variable T, by the files on disk and by the
 * messages they raise. Before each test init() makes a fresh working folder and empties the
 * message list, while the box m_caja and the world m_mundo live through the whole run, so records
 * and tables of earlier tests are still there. Error messages reach m_mensajes through the slot
 * recibe(), which initTestCase() connects first. The table-driven hace() covers instructions one
 * by one; the later tests cover losses on import, cancelled waits, repeated transactions and the
 * way out of the program. Hooks set on the world or on the wait function are taken off again
 * before results are compared, since a failed comparison leaves the test at once.
 */
#include "BancoProcesos.h"

#include "core/process/Ejecutores.h"
#include "core/protocol/ZCTcpBlockingSocket.h"
#include "core/records/Parecido.h"
#include "core/values/Espera.h"
#include "core/values/ZCGestorMensajes.h"

#include <QApplication>
#include <QCloseEvent>
#include <QScopeGuard>
#include <QTcpServer>
#include <QTcpSocket>
#include <QTemporaryDir>
#include <QTimer>
#include <QtTest>

#include <csignal>
#include <thread>

namespace {

/// A world in which runs may go wherever the path does not say otherwise.
class MundoVallado : public MundoProcesos
{
public:
    bool encerrado = false;
    // A path is refused when the word stands anywhere in it, so "sub/../prohibido" is refused just
    // like the plain name. The comparison is case sensitive.
    bool PuedeSalir(const QString& ruta) const override
    {
        return !encerrado && !ruta.contains(QLatin1String("prohibido"));
    }
};

// One row of the table that hace() runs. The process passes when T ends up exactly as texto,
// trailing space included, and no message has been raised.
struct CasoEquipo
{
    const char* nombre;
    std::vector<Paso> pasos;
    const char* texto; ///< T at the end
    // With odFicha the process runs on record 1 of m_clientes; with any other value it runs
    // without a record of origin.
    EMIOrigenDeDatos origen = odNinguno;
};

// Appends the value of a formula and one blank to T, so two results 1 and 0 read "1 0 " and an
// empty value shows as two blanks in a row. The parentheses let a formula such as N>0 be worked
// out before it is joined to the text.
Paso DiTexto(const QString& formula) { return {ciSetVariableLocal, {"T", "T+(" + formula + ")+\" \""}, {}}; }
// Makes a literal of the formula language by putting quotes around the text. Nothing is escaped,
// so the text itself must not contain a double quote.
QString Texto(const char* texto) { return QLatin1Char('"') + QString::fromUtf8(texto) + QLatin1Char('"'); }

} // namespace

/// What single instructions do with the computer and its user. Each case is a small process that writes what it sees
/// into the text T. It works in a folder of its own, with the file a.txt of two lines and the folder sub with two
/// files.
class tst_instrucciones_equipo : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void init();
    // Destroying the QTemporaryDir deletes the folder with all that the test left in it. The
    // process then has a working folder that is gone until the next init() sets a new one.
    void cleanup() { m_carpeta.reset(); }
    void cleanupTestCase() { GetEstibador()->CerrarAllCajas(); }
    void hace_data();
    void hace();
    void loQueLlegaDeFuera_data();
    void loQueLlegaDeFuera();
    void fechasDeOtrosIdiomas_data();
    void fechasDeOtrosIdiomas();
    void ningunaLetraSePierdeEnSilencio_data();
    void ningunaLetraSePierdeEnSilencio();
    void loPerdidoYaGuardadoSeDice();
    void loQueCambiaLoQueHabia();
    void descargaEnteraONada_data();
    void descargaEnteraONada();
    void unaEsperaSeCancela();
    void unaAplicacionSigueSinQuienLaEspera();
    void unaEsperaAcabaConSuProceso();
    void nadaSaleDosVecesSinPreguntar_data();
    void nadaSaleDosVecesSinPreguntar();
    void ningunNumeroSeSalta_data();
    void ningunNumeroSeSalta();
    void losFicherosVuelvenConLasFichas_data();
    void losFicherosVuelvenConLasFichas();
    void unParDesconectadoAcabaLaConversacion();
    void salirNoPierdeLoQueNoSeHaGuardado();

public slots:
    // Connected by its signature as text in initTestCase(), so a change of the parameters here has
    // to be made there too; the compiler would not notice a mismatch.
    void recibe(const QString& mensaje, int) { m_mensajes += mensaje; }

private:
    ZCMapObjeto* NuevoProceso(const std::vector<Paso>& pasos);
    /// T at the end.
    QString Corre(const std::vector<Paso>& pasos, ZCProcesador* llamador = nullptr);
    // Gives "-" for a file that cannot be opened, which tells a missing file from an empty one.
    static QByteArray Lee(const QString& fichero)
    {
        QFile f(fichero);
        return f.open(QIODevice::ReadOnly) ? f.readAll() : QByteArray("-");
    }
    // A failed QVERIFY returns only from this helper: the test is marked as failed but its caller
    // goes on. Opening for writing empties a file that exists, and the text is on disk when f goes
    // out of scope.
    static void Escribe(const QString& fichero, const QByteArray& texto)
    {
        QFile f(fichero);
        QVERIFY(f.open(QIODevice::WriteOnly));
        f.write(texto);
    }

    // Holds the tables and processes that the tests create. It is made once in initTestCase() and
    // closed with the other boxes at the very end, so what one test adds is there for the next.
    ZCMapCajaDatos* m_caja = nullptr;
    ZCMapObjeto *m_clientes = nullptr, *m_fechas = nullptr;
    std::unique_ptr<QTemporaryDir> m_carpeta;
    MundoVallado m_mundo;
    QStringList m_mensajes;
};

// Sets up what the tests share: the table CLIENTES with a unique index on ID, the table FECHAS, a
// script inside the box and one stored client. The message output is connected before anything
// else, so that errors of the setup are collected as well.
void tst_instrucciones_equipo::initTestCase()
{
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(recibe(QString, int)));
    m_caja = GetEstibador()->NewCajaDatos();
    m_clientes = NuevoObjeto(m_caja, moTabla, "CLIENTES");
    PonCampo(m_clientes, "ID", tcNumerico, 2);
    PonCampo(m_clientes, "NAME", tcAlfa40, 20);
    PonIndice(m_clientes, "ID", tiClaveUnica, "ID");
    m_fechas = NuevoObjeto(m_caja, moTabla, "FECHAS");
    PonCampo(m_fechas, "DIA", tcFecha, 4);
    // The value of the script is that of its last expression, 6 * 7 = 42, which the case about
    // scripts of a box looks for.
    m_caja->GetBank().NewItemFile("guion.js")->SetContenido("var x = 6; x * 7");
    // Client 1, "Eva", is the record that the case on field numbers reads. It expects "EVA" back,
    // because a tcAlfa40 field folds letters to capitals. Other tests that add clients take other
    // IDs, as the index allows each only once.
    const unsigned int trn = m_mundo.Inicia();
    FichaMundo ficha(m_mundo, m_clientes);
    ficha.SetCampo(0, 1);
    ficha.SetCampo(1, QString("Eva"));
    QVERIFY(ficha.Agregar(trn) && m_mundo.Finaliza(trn));
}

// The folder has to be current before the files are written, because they and the paths inside the
// processes are relative. Three files lie at the top (a.txt, guion, luego) and two in sub;
// descargaEnteraONada() counts those at the top, so a new file here changes its numbers.
void tst_instrucciones_equipo::init()
{
    m_carpeta = std::make_unique<QTemporaryDir>();
    QVERIFY(QDir::setCurrent(m_carpeta->path()) && QDir().mkdir("sub"));
    Escribe("a.txt", "uno\ndos\n");
    Escribe("guion", "exit 4");
    // Makes the file hecho only after a short sleep, when the process that launched it may already
    // have moved on to its next steps.
    Escribe("luego", "sleep 0.1; echo > hecho");
    Escribe("sub/x.txt", "x");
    Escribe("sub/y.dat", "yy");
    m_mensajes.clear();
}

// Each process gets the same five variables, so steps can be put together freely: T collects the
// result, C takes texts, N numbers, OK the outcome of an instruction and F a date.
ZCMapObjeto* tst_instrucciones_equipo::NuevoProceso(const std::vector<Paso>& pasos)
{
    ZCMapObjeto* proceso = m_caja->NewObjeto(moProceso);
    PonVariable(proceso, "T", tvAlfabetico);
    PonVariable(proceso, "C", tvAlfabetico);
    PonVariable(proceso, "N", tvNumerico);
    PonVariable(proceso, "OK", tvBooleano);
    PonVariable(proceso, "F", tvFecha);
    PonInstrucciones(proceso, pasos);
    return proceso;
}

// Runs a new process and returns its T even if the run failed, because the result of
// EjecutarProceso is not looked at. Tests that care about failure look at m_mensajes. With a
// llamador the run counts as one left there by another processor.
QString tst_instrucciones_equipo::Corre(const std::vector<Paso>& pasos, ZCProcesador* llamador)
{
    const ZCMapObjeto* proceso = NuevoProceso(pasos);
    ProcesadorSinOrigenMundo procesador(m_mundo);
    procesador.m_llamador = llamador;
    procesador.InitObjetoMain(proceso);
    procesador.EjecutarProceso(proceso, nullptr, nullptr);
    return procesador.m_pRunVariables->GetDato(ZCIdentificadorPrimario("T"))->GetTexto();
}

// Called once for the names of the rows and once more for each row that runs. The arguments only
// fill in identifiers, so the number and order of the cases stay the same; hace() relies on that
// when it picks a case by its index.
static std::vector<CasoEquipo> CasosEquipo(const QString& clientes, const QString& caja)
{
    // The text "no" marks steps that must not be reached, such as the block of a file that cannot
    // be opened; "sí" marks those that must be.
    const Paso ok = DiTexto("OK"), c = DiTexto("C"), n = DiTexto("N"), si = DiTexto("\"sí\""), no = DiTexto("\"no\"");
    const QString a = Texto("a.txt"), b = Texto("b.txt"), falta = Texto("falta"), sub = Texto("sub");
    // Runs the block while the file is open under the name f. The cases show mode 0 reading, 1
    // reading and appending, 2 writing anew, 3 appending, and 4 refused. OK is set again when the
    // block ends: in the case that expects "1 uno dos 0 1 0 " the third read leaves 0, the OK
    // after the block is 1, and reading from the closed file gives 0.
    const auto abre = [&](const char* modo, const QString& fichero, std::vector<Paso> bloque) {
        return Paso{ciFicheroAbrir, {"f", fichero, modo, "OK"}, std::move(bloque)};
    };
    // Puts the next line into C, and 0 into OK when there is none left, which is also how the
    // loops over a file end.
    const Paso lee = {ciFicheroLeerLinea, {"f", "C", "OK"}, {}};
    const auto graba = [](const char* texto) { return Paso{ciFicheroGrabarLinea, {"f", Texto(texto), "OK"}, {}}; };
    // The value goes to N, the success to OK and the error text to C. The case of a failing script
    // takes the first 16 characters of C, which is just the length of "Error en script:".
    const auto evalua = [](const char* guion) {
        return Paso{ciJSEvaluarInterprete, {"js", Texto(guion), "N", "OK", "C"}, {}};
    };
    // The block runs for each entry found, with its path in C and OK telling whether it is a
    // folder. The filter "*.dat,s*" gives "1 0 ": first the folder sub, then sub/y.dat inside it.
    // Names are ordered without regard to case, with Ñ among the letters, and a copy made during
    // the walk does not turn up in it.
    const auto recorre = [](const QString& filtro, const char* recursivo, std::vector<Paso> bloque) {
        return Paso{ciRecorrerDirectorio, {Texto("."), filtro, recursivo, "C", "OK"}, std::move(bloque)};
    };
    // N receives the raw wait status and not the exit code: "exit 3" gives 3 * 256 = 768, and a
    // shell killed by signal 9 gives 9.
    const auto orden = [](const char* texto) { return Paso{ciEjecutarComandoSistema, {Texto(texto), "N"}, {}}; };
    // Modes "" and 0 wait and give the exit code itself, so "exit 4" gives 4, and a program that
    // does not exist gives -2. Mode 1 does not wait, and N only says whether the program could be
    // started, 1 or 0.
    const auto lanza = [](const char* modo, const char* programa, const char* argumentos) {
        return Paso{ciLanzarAplicacion, {modo, Texto(programa), Texto(argumentos), "N"}, {}};
    };
    // The last parameter is the value to store, the variable that receives one, or empty for a
    // deletion.
    const auto ajuste = [](EMIComandoInstruccion comando, const QString& clave, const QString& cuarto) {
        return Paso{comando, {Texto("Casa"), Texto("prueba"), clave, cuarto}, {}};
    };
    // The key lies inside a group, so deleting "grupo" takes it along and the next read gives 0.
    // Before that, -3.9 is stored as -3, which is also how it reads back as text, and the text
    // "12" reads back as the number 12.
    const QString clave = Texto("grupo/clave");
    // The formula "1/(" cannot be evaluated. It stands in these cases where an instruction has to
    // give up before it works out its argument, such as writing to a file opened for reading or
    // setting field -1. In the field case, 1.7 is cut to field 1, field 2 does not exist and gives
    // an empty name, and an unknown table gives -1. The wait for hecho goes on while
    // (1-OK)*(400-N) is not zero, so 399 rounds of 50 ms, about 20 seconds, are its limit.
    return {
        // Files
        {"un fichero se copia, pero no encima de otro",
         {{ciCopiarFichero, {a, b, "OK"}, {}}, ok, {ciCopiarFichero, {b, Texto("sub/x.txt"), "OK"}, {}}, ok},
         "1 0 "},
        {"un fichero se mueve una vez",
         {{ciRenombrarFichero, {a, Texto("sub/a"), "OK"}, {}}, ok, {ciRenombrarFichero, {a, b, "OK"}, {}}, ok},
         "1 0 "},
        {"se eliminan ficheros y no carpetas",
         {{ciEliminarFichero, {a, "OK"}, {}}, ok, {ciEliminarFichero, {sub, "OK"}, {}}, ok},
         "1 0 "},
        {"qué existe",
         {{ciExisteFichero, {a, "OK", "N"}, {}},
          ok,
          n,
          {ciExisteFichero, {sub, "OK"}, {}},
          ok,
          {ciExisteFichero, {falta, "OK", "N"}, {}},
          ok,
          n},
         "1 8 1 0 0 "},
        {"de lo que falta no se sabe nada",
         {{ciGetAtributosFichero, {a, "F", "", "N"}, {}},
          DiTexto("year(F)>2000"),
          {ciGetAtributosFichero, {falta, "F", "", "N"}, {}},
          n},
         "1 8 "},
        {"se leen las líneas de un fichero",
         {abre("", a, {ok, lee, c, lee, c, lee, ok}), ok, lee, ok},
         "1 uno dos 0 1 0 "},
        {"modos: lo que falta no se lee", {abre("0", falta, {no}), ok, abre("4", a, {no}), ok}, "0 0 "},
        {"se escribe al final", {abre("3", a, {graba("tres")}), abre("0", a, {lee, lee, lee, c})}, "tres "},
        {"se escribe desde cero", {abre("2", a, {graba("ñu"), ok}), abre("0", a, {lee, c, lee, ok})}, "1 ñu 0 "},
        {"quien ha leído escribe al final, y sigue leyendo lo que había",
         {abre("2", b,
               {{ciFor, {"N", "1", "N<=3000", "1"}, {{ciFicheroGrabarLinea, {"f", "toText(N+1000000)", "OK"}, {}}}}}),
          abre("1", b, {lee, graba("fin"), lee, c, {ciFor, {"N", "2", "OK", "1"}, {lee}}, n}),
          abre("0", b, {{ciFor, {"N", "0", "C!\"fin\"", "1"}, {lee}}, n})},
         "1000002 3001 3001 "},
        {"lo que se escribe en ISO-8859-1 tiene el euro, y los códigos para aparatos",
         {{ciFicheroAbrir, {"f", b, "2", "OK", "ISO-8859-1"}, {graba("5 € – ñ\xc2\x82")}},
          {ciFicheroAbrir, {"f", b, "0", "OK", "windows-1252"}, {lee, c}}},
         "5 € – ñ‚ "},
        {"donde solo se lee no se escribe ni se calcula",
         {abre("0", a, {{ciFicheroGrabarLinea, {"f", "1/(", "OK"}, {}}, ok})},
         "0 "},
        {"un nombre en uso no vacía el fichero",
         {abre("0", a, {abre("2", a, {no}), ok, lee, c}), ok, abre("0", a, {lee, c})},
         "0 uno 1 uno "},

        // Folders
        {"carpetas: crear",
         {{ciCrearDirectorio, {sub, "1", "OK"}, {}},
          ok,
          {ciCrearDirectorio, {Texto("p/q"), "0", "OK"}, {}},
          ok,
          {ciCrearDirectorio, {Texto("p/q"), "1", "OK"}, {}},
          ok,
          {ciCrearDirectorio, {"\"\"", "1", "OK"}, {}},
          ok},
         "0 0 1 0 "},
        {"carpetas: eliminar las vacías",
         {{ciEliminarDirectorio, {sub, "1", "OK"}, {}},
          ok,
          {ciCrearDirectorio, {Texto("sub/q/r"), "1", "OK"}, {}},
          {ciEliminarDirectorio, {Texto("sub/q/r"), "1", "OK"}, {}},
          ok,
          {ciExisteFichero, {Texto("sub/q"), "OK"}, {}},
          ok,
          {ciEliminarDirectorio, {a, "0", "OK"}, {}},
          ok},
         "0 1 0 0 "},
        {"carpetas: renombrar",
         {{ciRenombrarDirectorio, {sub, Texto("otra"), "OK"}, {}},
          ok,
          {ciRenombrarDirectorio, {a, b, "OK"}, {}},
          ok,
          {ciCrearDirectorio, {sub, "0", "OK"}, {}},
          {ciRenombrarDirectorio, {Texto("otra"), sub, "OK"}, {}},
          ok},
         "1 0 0 "},
        {"la carpeta de trabajo",
         {{ciCambiarDirectorioPorDefecto, {falta, "OK"}, {}},
          ok,
          {ciCambiarDirectorioPorDefecto, {sub, "OK"}, {}},
          ok,
          {ciExisteFichero, {Texto("x.txt"), "OK"}, {}},
          ok},
         "0 1 1 "},
        {"un recorrido mira los nombres", {recorre(Texto("B*,A.TXT"), "0", {c, ok})}, "./a.txt 0 "},
        {"un recorrido va por nombres, y cada carpeta delante de lo suyo",
         {{ciCopiarFichero, {a, Texto("Sub b.txt"), "OK"}, {}},
          {ciCopiarFichero, {a, Texto("Ñu.txt"), "OK"}, {}},
          {ciCopiarFichero, {a, Texto("z.txt"), "OK"}, {}},
          {ciCopiarFichero, {a, Texto("B.txt"), "OK"}, {}},
          recorre(Texto("*.txt, sub"), "1", {c})},
         "./a.txt ./B.txt ./Ñu.txt ./sub ./sub/x.txt ./Sub b.txt ./z.txt "},
        {"un recorrido entra en todas las carpetas", {recorre(Texto("*.dat,s*"), "1", {DiTexto("OK")})}, "1 0 "},
        {"sin filtro no hay nada", {recorre("\"\"", "0", {no}), recorre("\"\"", "1", {no})}, ""},
        {"un recorrido no encuentra lo que él mismo copia",
         {recorre(Texto("*.txt"), "0", {{ciCopiarFichero, {"C", "C+\".txt\"", "OK"}, {}}, c})},
         "./a.txt "},
        {"un recorrido se acaba cuando se le dice",
         {recorre(Texto("*"), "0", {si, {ciFinalizarProceso, {}, {}}}), no},
         "sí "},

        // Settings
        {"ajustes: números y textos",
         {ajuste(ciSettingsSetInt, clave, "-3.9"), ajuste(ciSettingsGetInt, clave, "N"), n,
          ajuste(ciSettingsGetString, clave, "C"), c, ajuste(ciSettingsSetString, clave, Texto("12")),
          ajuste(ciSettingsGetInt, clave, "N"), n, ajuste(ciSettingsDeleteKey, Texto("grupo"), ""),
          ajuste(ciSettingsGetInt, clave, "N"), n},
         "-3 -3 12 0 "},
        {"ajustes: sin clave no cambia nada",
         {{ciSetVariableLocal, {"N", "5"}, {}}, ajuste(ciSettingsGetInt, "\"\"", "N"), n},
         "5 "},

        // System
        {"el estado de una orden", {orden("exit 3"), n, orden("kill -9 $$"), n, orden("test -f a.txt"), n}, "768 9 0 "},
        {"un programa al que se espera",
         {lanza("", "sh", "guion"), n, lanza("0", "test", "-f a.txt"), n, lanza("0", "test", "-f falta"), n,
          lanza("0", "no-hay-tal-programa", ""), n},
         "4 0 1 -2 "},
        {"un programa al que no se espera",
         {lanza("1", "true", ""), n, lanza("1", "no-hay-tal-programa", ""), n},
         "1 0 "},
        {"sigue después del proceso",
         {lanza("1", "sh", "luego"),
          n,
          {ciFor,
           {"N", "1", "(1-OK)*(400-N)", "1"},
           {{ciEsperar, {"50"}, {}}, {ciExisteFichero, {Texto("hecho"), "OK"}, {}}}},
          ok},
         "1 1 "},
        {"memoria y pantalla",
         {{ciGetEstadoMemoria, {"N"}, {}},
          DiTexto("N>0"),
          {ciGetInfoPantalla, {"N", "N"}, {}},
          DiTexto("N>1"),
          {ciSetFechaHora, {"1/(", "1"}, {}},
          si},
         "1 1 sí "},

        // Fields by their number
        {"campos por número",
         {{ciAPIZINGetNumeroCampos, {clientes, "N"}, {}},
          n,
          {ciAPIZINGetNumeroCampoPorID, {clientes, "NAME", "N"}, {}},
          n,
          {ciAPIZINGetCampoNombrePorNum, {clientes, "1.7", "C"}, {}},
          c,
          {ciAPIZINGetCampoNombrePorID, {clientes, "ID", "C"}, {}},
          c,
          {ciAPIZINGetCampoNombrePorNum, {clientes, "2", "C"}, {}},
          c,
          {ciAPIZINGetNumeroCampoPorID, {"X@NADA", "ID", "N"}, {}},
          n,
          {ciAPIZINGetCampoPorNum, {"1", "C"}, {}},
          c,
          {ciAPIZINSetCampoPorNum, {"-1", "1/("}, {}},
          {ciAPIZINSetCampoPorNum, {"1", Texto("Ana")}, {}},
          DiTexto("#NAME")},
         "2 1 NAME ID  -1 EVA ANA ",
         odFicha},

        // Interpreters
        {"un intérprete recuerda",
         {{ciJSCrearInterprete, {"js"}, {}},
          {ciJSSetProperty, {"js", Texto("x"), "2"}, {}},
          evalua("x * 21"),
          DiTexto("N=42"),
          ok,
          {ciJSSetProperty, {"js", Texto("x"), Texto("12")}, {}},
          evalua("typeof x == 'string'"),
          n,
          {ciJSCrearInterprete, {"js"}, {}},
          evalua("typeof x == 'undefined'"),
          n},
         "1 1 1 1 "},
        {"un script que falla no acaba el proceso",
         {{ciJSCrearInterprete, {"js"}, {}}, evalua("nada()"), ok, DiTexto("left(C, 16)"), evalua("[1]"), ok, n},
         "0 Error en script: 1 0 "},
        {"sin intérprete no se evalúa nada", {evalua("1"), ok, n}, "0 0 "},
        {"un script de una caja",
         {{ciJSCrearInterprete, {"js"}, {}},
          {ciJSEvaluarInterprete_FileScript, {"js", caja + "/guion.js", "N", "OK"}, {}},
          DiTexto("N=42"),
          {ciJSEvaluarInterprete_FileScript, {"js", caja + "/falta.js", "N", "OK"}, {}},
          ok},
         "1 1 "},

        // Where it may not go
        {"donde no puede entrar no hay nada",
         {{ciCopiarFichero, {a, Texto("prohibido"), "OK"}, {}},
          ok,
          {ciCrearDirectorio, {Texto("prohibido"), "0", "OK"}, {}},
          ok,
          abre("2", Texto("sub/../prohibido"), {no}),
          ok},
         "0 0 0 "},
    };
}

// Only the index of a case travels through the data table. The identifiers can stay empty here
// because no process is built from these cases, just their names are taken.
void tst_instrucciones_equipo::hace_data()
{
    QTest::addColumn<int>("caso");
    int i = 0;
    for (const CasoEquipo& caso : CasosEquipo({}, {}))
        QTest::newRow(caso.nombre) << i++;
}

void tst_instrucciones_equipo::hace()
{
    QFETCH(int, caso);
    // The case is copied out of the list, which is gone after this statement. Its character
    // pointers stay valid because they point to string literals.
    const CasoEquipo c = CasosEquipo(m_clientes->GetFullID().GetTexto(), m_caja->GetIdentificador())[std::size_t(caso)];
    const ZCMapObjeto* proceso = NuevoProceso(c.pasos);
    std::unique_ptr<ZCProcesador> procesador;
    if (c.origen == odFicha)
        procesador = std::make_unique<ProcesadorFichaMundo>(m_mundo, m_clientes);
    else
        procesador = std::make_unique<ProcesadorSinOrigenMundo>(m_mundo);
    // The first half of the condition keeps GetFicha() from being asked of a processor that runs
    // without a record.
    QVERIFY(c.origen != odFicha || procesador->GetFicha()->Leer(1));
    procesador->InitObjetoMain(proceso);
    // A failed run shows the collected messages, which usually name the cause better than the
    // comparison of T would.
    QVERIFY2(procesador->EjecutarProceso(proceso, nullptr, nullptr), qPrintable(m_mensajes.join('\n')));
    QCOMPARE(procesador->m_pRunVariables->GetDato(ZCIdentificadorPrimario("T"))->GetTexto(),
             QString::fromUtf8(c.texto));
    // An instruction that fails reports it in OK and must not bother the user, so even the cases
    // full of failures expect silence.
    QCOMPARE(m_mensajes, QStringList());
}

// nombres holds what the table should contain afterwards, in the order of storage and joined by
// '|'. perdidas holds pieces that the single message has to contain; an empty list means that
// there must be no message.
void tst_instrucciones_equipo::loQueLlegaDeFuera_data()
{
    QTest::addColumn<QByteArray>("bytes"); ///< of a file; or a statement for another database
    QTest::addColumn<QString>("nombres");
    QTest::addColumn<QStringList>("perdidas");
    const QString cortados = "final: ", ilegibles = "letras que no se han podido leer: ", rechazadas = "guardado: ";
    // The literal is split after the escape because the following "a" is a hexadecimal digit and
    // would otherwise become part of it. The file is opened as UTF-8 in all rows, yet here the
    // accents are expected to arrive.
    QTest::newRow("windows-1252") << QByteArray("Mar\xed"
                                                "a L\xf3pez\nCaf\xe9")
                                  << "María López|Café" << QStringList();
    QTest::newRow("utf-8") << QByteArray("Mar\xc3\xad"
                                         "a L\xc3\xb3pez\nCaf\xc3\xa9")
                           << "María López|Café" << QStringList();
    // The first line has proper UTF-8 sequences, so the lone byte at the end is not taken for
    // another encoding. It becomes U+FFFD and counts as one letter that could not be read.
    QTest::newRow("utf-8 with a bad byte") << QByteArray("Mar\xc3\xad"
                                                         "a L\xc3\xb3pez\nCaf\xe9\n")
                                           << QString("María López|Caf\uFFFD") << QStringList(ilegibles + '1');
    // The field has 30 bytes of UTF-16, which is 15 characters, so "Un nombre que no cabe" is
    // stored as "Un nombre que n" and counts as one cut text. Of the three "Eva" the unique index
    // lets in the first, and two are rejected.
    QTest::newRow("too long, and twice") << QByteArray("Un nombre que no cabe\nEva\nEva\nEva\n")
                                         << "Un nombre que n|Eva" << QStringList{cortados + '1', rechazadas + '2'};
    QTest::newRow("from a database")
        << QByteArray("SELECT 'Eva' UNION ALL SELECT 'Un nombre que no cabe' UNION ALL SELECT 'Eva'")
        << "Eva|Un nombre que n" << QStringList{cortados + '1', rechazadas + '1'};
    // DEBE has no sign, so -45 cannot be kept there and is told with its value. NAME takes the
    // same line as text and keeps it whole.
    QTest::newRow("a refund for a field without a sign")
        << QByteArray("-45,00\n12,50\n") << "-45,00|12,50" << QStringList("en 0: 1. El primero: -45");
}

/// Texts come with their accents, and what does not arrive is told once, with its number.
void tst_instrucciones_equipo::loQueLlegaDeFuera()
{
    QFETCH(QByteArray, bytes);
    QFETCH(QString, nombres);
    QFETCH(QStringList, perdidas);
    // Each row gets a table of its own, so its unique index starts empty and rows do not reject
    // the names of one another.
    static int n = 0;
    ZCMapObjeto* tabla = NuevoObjeto(m_caja, moTabla, ("LLEGADOS" + QByteArray::number(++n)).constData());
    PonCampo(tabla, "NAME", tcAlfaUtf16, 30);
    // Both fields go without a sign. DEBE is filled from the line read, QUEDA by a calculation.
    for (const char* id : {"DEBE", "QUEDA"})
        PonDato(PonCampo(tabla, id, tcNumerico, 8), Campo_Signo, false);
    PonIndice(tabla, "NAME", tiClaveUnica, "NAME");
    // QUEDA goes from 0 to -1 in each record and cannot hold that, yet the rows without losses
    // expect no message: what the process has calculated itself is not counted as lost on its way
    // in.
    const Paso nueva{ciCrearNuevaFichaMemoria,
                     {"n", tabla->GetFullID().GetTexto()},
                     {{ciModificarCampo, {"NAME", "C"}, {}},
                      {ciModificarCampo, {"QUEDA", "#QUEDA-1"}, {}},
                      {ciModificarCampo, {"DEBE", "if(isNumber(C,\",\"),toNumber(C,\",\"),0)"}, {}}}};
    const Paso alta{ciAltaFicha, {"n"}, {}};
    // The loop ends when a read fails, and the ciIf keeps that last failed read from being stored
    // as one more record.
    std::vector<Paso> pasos{{ciFicheroAbrir,
                             {"f", Texto("llega.txt"), "0", "OK", "UTF-8"},
                             {{ciFor,
                               {"N", "1", "OK", "1"},
                               {{ciFicheroLeerLinea, {"f", "C", "OK"}, {}}, {ciIf, {"OK"}, {nueva, alta}}}}}}};
    // For a statement the same record steps run once for each row of a query on an SQLite database
    // in memory, with column 0 in the place of the line.
    if (bytes.startsWith("SELECT"))
        pasos = {{ciBDCrearManejador, {"b", "QSQLITE", Texto(":memory:")}, {}},
                 {ciBDConectar,
                  {"b", "", ""},
                  {{ciBDSql,
                    {"b", Texto(bytes.constData()), "N"},
                    {{ciBDRecorrerLista, {"b"}, {{ciBDGetColumnaPorNum, {"b", "0", "C"}, {}}, nueva, alta}}}}}}};
    Escribe("llega.txt", bytes);
    Corre(pasos);
    QStringList hay;
    // Looks at the stored records themselves, because the process may have held a longer text than
    // the field could keep.
    m_mundo.GetTabla(tabla).RecorreAlmacenados([&](zdir, const QByteArray& registro) {
        ZCRegistro leido(tabla);
        leido.SetBuffer(registro);
        QString nombre;
        leido.GetCampo(0, nombre);
        hay += nombre;
    });
    QCOMPARE(hay.join('|'), nombres);
    // However many losses of different kinds there are, they come together in one message.
    QCOMPARE(m_mensajes.size(), perdidas.isEmpty() ? 0 : 1);
    for (const QString& perdida : perdidas)
        QVERIFY2(m_mensajes.first().contains(perdida), qPrintable(m_mensajes.first()));

    // In the background, where the one that has left it there is not at work. All are there already.
    ProcesadorSinOrigenMundo lanzador(m_mundo);
    m_mensajes.clear();
    // The same input once more, now with a caller. The unique index rejects all of it, so even the
    // rows that lost nothing the first time must give one message.
    Corre(pasos, &lanzador);
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY2(m_mensajes.first().contains("guardado: "), qPrintable(m_mensajes.first()));
}

// The name of each row is also the content of the file that is read. A trailing "?" in the
// expected text stands for a message, and a lone "?" for a date that was not accepted at all.
void tst_instrucciones_equipo::fechasDeOtrosIdiomas_data()
{
    QTest::addColumn<QString>("enCastellano");
    QTest::addColumn<QString>("enIngles");
    // With four digits for the year, the day comes first in both languages and nobody is told. The
    // next rows show what a short year or an impossible month changes.
    QTest::newRow("10/12/2017") << "2017-12-10"
                                << "2017-12-10";
    QTest::newRow("2017-12-10 08:30") << "2017-12-10"
                                      << "2017-12-10";
    QTest::newRow("31/12/17") << "2017-12-31"
                              << "2017-12-31";
    // Both readings are possible here. Spanish takes the day first, 10 December; English takes the
    // month first, 12 October, and says so. In the row before, 31 can only be a day, so both
    // languages agree.
    QTest::newRow("10/12/17") << "2017-12-10"
                              << "2017-10-12?";
    QTest::newRow("12/31/2017") << "?"
                                << "2017-12-31?";
    QTest::newRow("03.12.1998") << "?"
                                << "?";
    // Zeros stand for no date: the field stays empty and no message is raised.
    QTest::newRow("00/00/0000") << ""
                                << "";
}

/// "?": people hear of it.
void tst_instrucciones_equipo::fechasDeOtrosIdiomas()
{
    // Puts the locale back on each way out, also when a comparison fails and returns early. Later
    // tests would otherwise run with the language of this one.
    const auto deVuelta = qScopeGuard([antes = QLocale()] { QLocale::setDefault(antes); });
    // The text goes into the date field and comes back from it into F, so T shows what the field
    // has understood. The record is only built in memory and not added to the table.
    const Paso nueva{ciCrearNuevaFichaMemoria,
                     {"n", m_fechas->GetFullID().GetTexto()},
                     {{ciModificarCampo, {"DIA", "C"}, {}}, {ciGetCampo, {"DIA", "F"}, {}}}};
    const std::vector<Paso> pasos{
        {ciFicheroAbrir,
         {"f", Texto("llega.txt"), "0", "OK", "UTF-8"},
         {{ciFicheroLeerLinea, {"f", "C", "OK"}, {}}, nueva, {ciSetVariableLocal, {"T", "toText(F)"}, {}}}}};
    Escribe("llega.txt", QTest::currentDataTag());
    for (const char* idioma : {"es_ES", "en_US"}) {
        QLocale::setDefault(QLocale(idioma));
        m_mensajes.clear();
        QString leida = Corre(pasos);
        if (!m_mensajes.isEmpty())
            leida += '?';
        // Both names begin with "e", so it takes the second letter to tell them apart.
        if (*idioma == 'e' && idioma[1] == 's')
            QTEST(leida, "enCastellano");
        else
            QTEST(leida, "enIngles");
    }
}

// Each row is one kind of text field. They differ in the letters they can hold, so the same texts
// suffer different losses in each.
void tst_instrucciones_equipo::ningunaLetraSePierdeEnSilencio_data()
{
    QTest::addColumn<int>("tipo");
    QTest::newRow("40") << int(tcAlfa40);
    QTest::newRow("64") << int(tcAlfa64);
    QTest::newRow("128") << int(tcAlfa128);
    QTest::newRow("256") << int(tcAlfa256);
    QTest::newRow("latin-1") << int(tcAlfaLatin1);
    QTest::newRow("utf-16") << int(tcAlfaUtf16);
}

/// A text is there as it was, but for what the alphabet folds, or people hear of it.
void tst_instrucciones_equipo::ningunaLetraSePierdeEnSilencio()
{
    QFETCH(int, tipo);
    static int n = 0;
    ZCMapObjeto* tabla = NuevoObjeto(m_caja, moTabla, ("ALFABETO" + QByteArray::number(++n)).constData());
    // 30 bytes of UTF-16 are 15 characters. The long name and the digits behind a long run of
    // blanks are there to run out of room.
    PonCampo(tabla, "NAME", EMITipoCampo(tipo), tipo == tcAlfaUtf16 ? 30 : 14);
    zdir ultima = 0;
    int perdidos = 0;
    for (const char* dado : {"Eva", "María", "João", "Łukasz", "Groß €5", "Иван", "Un nombre que no cabe", "L’Eau – 3",
                             "                                        000123"}) {
        m_mensajes.clear();
        Escribe("llega.txt", dado);
        Corre({{ciFicheroAbrir,
                {"f", Texto("llega.txt"), "0", "OK", "UTF-8"},
                {{ciFicheroLeerLinea, {"f", "C", "OK"}, {}},
                 {ciCrearNuevaFichaMemoria,
                  {"n", tabla->GetFullID().GetTexto()},
                  {{ciModificarCampo, {"NAME", "C"}, {}}}},
                 {ciAltaFicha, {"n"}, {}}}},
               {ciSetRetornoProcesoNo, {}, {}}});
        FichaMundo ficha(m_mundo, tabla);
        // The table is new and each run stores one record, so the record of the current text is
        // simply the next number, starting at 1.
        QVERIFY(ficha.Leer(++ultima));
        QString guardado;
        ficha.GetRegistro()->GetCampo(0, guardado);
        const QString suyo = QString::fromUtf8(dado);
        // A field that lacks these has their like.
        const auto sencillo = [](QString texto) {
            // Applied to both sides, so a curly apostrophe stored as a straight one, or a dash
            // stored as a hyphen, does not count as a loss.
            return texto.replace(QChar(0x2019), '\'').replace(QChar(0x2013), '-');
        };
        // The check works in both directions: a text that arrives whole must raise no message, and
        // a damaged one must raise at least one. parecidoPlegado lets through what differs only by
        // the folding of the alphabet.
        const bool entero = Parecido(sencillo(guardado), sencillo(suyo)) >= parecidoPlegado;
        QVERIFY2(m_mensajes.isEmpty() == entero, qPrintable(suyo + " -> " + guardado + ": " + m_mensajes.join('|')));
        perdidos += !entero;
    }
    // Makes sure that some text was really lost with this kind of field. Otherwise the loop would
    // never have checked that a loss is told.
    QVERIFY(perdidos > 0);
}

/// Another process has stored it before this one fails.
void tst_instrucciones_equipo::loPerdidoYaGuardadoSeDice()
{
    ZCMapObjeto* tabla = NuevoObjeto(m_caja, moTabla, "CORTA");
    // 6 bytes leave room for 3 characters, so "Evangelina" loses its end.
    PonCampo(tabla, "NAME", tcAlfaUtf16, 6);
    Escribe("llega.txt", "Evangelina");
    const ZCMapObjeto* importa = NuevoProceso(
        {{ciFicheroAbrir,
          {"f", Texto("llega.txt"), "0", "OK"},
          {{ciFicheroLeerLinea, {"f", "C", "OK"}, {}},
           {ciCrearNuevaFichaMemoria, {"n", tabla->GetFullID().GetTexto()}, {{ciModificarCampo, {"NAME", "C"}, {}}}},
           {ciAltaFicha, {"n"}, {}}}}});
    // The import runs as a process of its own and its record is stored. The next step of the outer
    // process then fails on a formula that cannot be evaluated.
    Corre({{ciEjecutarProceso, {importa->GetFullID().GetTexto(), "0", "OK"}, {}},
           {ciSetVariableLocal, {"C", "1/("}, {}}});
    // One message is the error of the outer process, the other the cut text of the import. The
    // record stays although the outer process failed, which is why its loss still has to be told.
    QCOMPARE(m_mensajes.size(), 2);
    QCOMPARE(m_mensajes.filter("final: 1").size(), 1);
    QCOMPARE(m_mundo.GetTabla(tabla).GetNumeroRegistros(), 1u);
}

/// A list that brings those up to date which are there already.
void tst_instrucciones_equipo::loQueCambiaLoQueHabia()
{
    ZCMapObjeto* tabla = NuevoObjeto(m_caja, moTabla, "PONERALDIA");
    PonCampo(tabla, "NAME", tcAlfaUtf16, 30);
    PonIndice(tabla, "NAME", tiClaveUnica, "NAME");
    // The process sets NAME to "Eva" in all three records. The one of Eva keeps its value, while
    // Ana and Luz would collide with it in the unique index, which makes the 2 in the expected
    // message.
    for (const char* nombre : {"Ana", "Eva", "Luz"}) {
        FichaMundo ficha(m_mundo, tabla);
        ficha.SetCampo(0, QString(nombre));
        QVERIFY(ficha.Agregar(m_mundo.Inicia()));
    }
    Escribe("llega.txt", "Eva\n");
    Corre({{ciFicheroAbrir,
            {"f", Texto("llega.txt"), "0", "OK"},
            {{ciFicheroLeerLinea, {"f", "C", "OK"}, {}},
             {ciCargarLista,
              {tabla->GetFullID().GetTexto(), "NAME"},
              {{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"NAME", "C"}, {}}}}}}}}});
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY2(m_mensajes.first().contains("guardado: 2"), qPrintable(m_mensajes.first()));
}

void tst_instrucciones_equipo::descargaEnteraONada_data()
{
    QTest::addColumn<QByteArray>("respuesta");
    QTest::addColumn<bool>("bien");
    QTest::newRow("a file") << QByteArray("HTTP/1.1 200 OK\r\nContent-Length: 6\r\n\r\ncuerpo") << true;
    QTest::newRow("an error page") << QByteArray("HTTP/1.1 404 No\r\nContent-Length: 5\r\n\r\nfallo") << false;
    // Announces 99 bytes and closes after 6, so the download must notice that the length does not
    // match.
    QTest::newRow("a link that breaks") << QByteArray("HTTP/1.1 200 OK\r\nContent-Length: 99\r\n\r\ncuerpo") << false;
    QTest::newRow("a way to the files of the computer")
        << QByteArray("HTTP/1.1 302 Va\r\nLocation: file:///etc/passwd\r\nContent-Length: 0\r\n\r\n") << false;
    // An empty answer makes the server stay silent, and only the wait function of the test can end
    // the download.
    QTest::newRow("silence, until the user has had enough") << QByteArray() << false;
}

void tst_instrucciones_equipo::descargaEnteraONada()
{
    QFETCH(QByteArray, respuesta);
    QFETCH(bool, bien);
    // The server lives in the same thread as the process under test. It can only answer because
    // the instruction lets events be handled while it waits.
    QTcpServer servidor;
    QVERIFY(servidor.listen(QHostAddress::LocalHost));
    connect(&servidor, &QTcpServer::newConnection, [&] {
        QTcpSocket* socket = servidor.nextPendingConnection();
        connect(socket, &QTcpSocket::readyRead, [socket, respuesta] {
            if (respuesta.isEmpty())
                return;
            socket->write(respuesta);
            socket->disconnectFromHost();
        });
    });
    const QString url = QStringLiteral("\"http://127.0.0.1:%1/\"").arg(servidor.serverPort());
    // The function gets the time waited so far and returns false when the wait is to end, here
    // after half a second.
    SetFuncionEspera([](const QString&, int ms) { return ms < 500; });
    // Downloads once over a file that exists and once to a new name. A failure must leave the old
    // content of the first untouched and must not create the second.
    const QString texto = Corre({{ciGetFicheroURL, {url, Texto("a.txt"), "OK"}, {}},
                                 DiTexto("OK"),
                                 {ciGetFicheroURL, {url, Texto("nuevo"), "OK"}, {}},
                                 DiTexto("OK")});
    // Has to happen before the comparisons: a failed one returns at once and would leave the
    // half-second limit to the tests that follow.
    SetFuncionEspera(nullptr);
    QCOMPARE(texto, QString(bien ? "1 1 " : "0 0 "));
    QCOMPARE(Lee("a.txt"), QByteArray(bien ? "cuerpo" : "uno\ndos\n"));
    QCOMPARE(Lee("nuevo"), QByteArray(bien ? "cuerpo" : "-"));
    // The three files from init(), and the new one if all went well. A partial download left under
    // some other name would show up here.
    QCOMPARE(QDir().entryList(QDir::Files).size(), bien ? 4 : 3);
}

/// What a program has started goes with it.
static bool EstaVivo(const QByteArray& proceso) { return ::kill(proceso.trimmed().toInt(), 0) == 0; }
// Writes the process number of the shell to uno and that of its child to dos. The rename to tres
// comes last, so once tres exists both numbers are complete. The final wait keeps the shell alive
// as long as its child.
static const char OrdenLarga[] = "echo $$ > uno; sleep 60 & echo $! > dos; mv dos tres; wait";

void tst_instrucciones_equipo::unaEsperaSeCancela()
{
    // Lets the command run until both process numbers are on disk, then cancels. An earlier
    // cancellation would leave nothing to check.
    SetFuncionEspera([](const QString&, int) { return !QFile::exists("tres"); });
    QElapsedTimer reloj;
    reloj.start();
    const QString texto = Corre({{ciEjecutarComandoSistema, {Texto(OrdenLarga), "N"}, {}}, DiTexto("N")});
    SetFuncionEspera([](const QString&, int) { return false; });
    // A cancelled pause only ends the pause; the process goes on to its next step and writes "sí".
    const QString otro = Corre({{ciEsperar, {"60000"}, {}}, DiTexto("\"sí\"")});
    SetFuncionEspera(nullptr);
    QCOMPARE(texto, QString("-1 "));
    QCOMPARE(otro, QString::fromUtf8("sí "));
    // Either wait would take 60 seconds if the cancellation did not work.
    QVERIFY(reloj.elapsed() < 20000);
    // Signal 0 sends nothing and only asks whether the process exists. A missing file reads as
    // "-", which becomes process 0, the own group, and counts as alive, so a missing number cannot
    // make this pass. The retry gives the system time to clear away the ended processes.
    QTRY_VERIFY(!EstaVivo(Lee("uno")) && !EstaVivo(Lee("tres")));
}

/// Somebody goes back to the client while he writes a letter, and on with the letter.
void tst_instrucciones_equipo::unaAplicacionSigueSinQuienLaEspera()
{
    // The script waits for the file acabada and then renames it. The file guardada can therefore
    // only appear if the program is still running after the process has stopped waiting for it.
    Escribe("carta", "until [ -e acabada ]; do sleep 0.1; done; mv acabada guardada");
    SetFuncionEspera([](const QString&, int) { return false; });
    const QString texto = Corre({{ciLanzarAplicacion, {"0", Texto("sh"), Texto("carta"), "N"}, {}}, DiTexto("N")});
    SetFuncionEspera(nullptr);
    // Lets the script finish before anything is compared, so that it does not loop on if the
    // comparison fails.
    Escribe("acabada", {});
    QCOMPARE(texto, QString("-1 "));
    QTRY_VERIFY_WITH_TIMEOUT(QFile::exists("guardada"), 20000);
}

void tst_instrucciones_equipo::unaEsperaAcabaConSuProceso()
{
    const ZCMapObjeto* proceso =
        NuevoProceso({{ciEjecutarComandoSistema, {Texto(OrdenLarga), "N"}, {}}, DiTexto("\"no\"")});
    ProcesadorSinOrigenMundo procesador(m_mundo);
    procesador.InitObjetoMain(proceso);
    // The run needs a thread of its own because it blocks in the command, while this one waits for
    // the command to be under way and then sets m_parada.
    std::thread otro([&] { procesador.EjecutarProceso(proceso, nullptr, nullptr); });
    const bool empezado = QTest::qWaitFor([] { return QFile::exists("tres"); }, 30000);
    procesador.m_parada = true;
    // The thread must be joined before the first check. A failed QVERIFY would return and destroy
    // a thread that can still be joined, which ends the whole program.
    otro.join();
    QVERIFY(empezado);
    QTRY_VERIFY(!EstaVivo(Lee("uno")) && !EstaVivo(Lee("tres")));
    // T is empty because a stopped run does not reach the step after the command, unlike a wait
    // that the user cancels.
    QCOMPARE(procesador.m_pRunVariables->GetDato(ZCIdentificadorPrimario("T"))->GetTexto(), QString());
}

// In both rows the first operation on the records is refused. What differs is whether writing the
// file a second time would change the result: appending would leave two lines x, writing anew
// leaves just one.
void tst_instrucciones_equipo::nadaSaleDosVecesSinPreguntar_data()
{
    QTest::addColumn<QString>("modo");
    QTest::addColumn<QByteArray>("contenido");
    QTest::newRow("a line at the end is written once") << "3" << QByteArray("uno\ndos\nx\n");
    QTest::newRow("a file that is written anew is tried again") << "2" << QByteArray("x\n");
}

void tst_instrucciones_equipo::nadaSaleDosVecesSinPreguntar()
{
    QFETCH(QString, modo);
    QFETCH(QByteArray, contenido);
    const ZCMapObjeto* proceso = NuevoProceso(
        {{ciFicheroAbrir, {"f", Texto("a.txt"), modo, "OK"}, {{ciFicheroGrabarLinea, {"f", Texto("x"), "OK"}, {}}}},
         {ciCrearNuevaFichaMemoria, {"r", m_clientes->GetFullID().GetTexto()}, {{ciModificarCampo, {"ID", "7"}, {}}}},
         {ciAltaFicha, {"r"}, {}}});
    int veces = 0;
    // Refuses the first operation as if somebody else held the record, which undoes the
    // transaction, and accepts the later ones.
    m_mundo.alOperar = [&](const char*, zdir) {
        return ++veces == 1 ? quint16(ErrorZatp::errorTransaccionDeshechaPorFichaOcupada) : quint16(0);
    };
    ProcesadorSinOrigenMundo procesador(m_mundo);
    procesador.InitObjetoMain(proceso);
    procesador.m_bServidor = true;
    const bool bien = procesador.EjecutarProceso(proceso, nullptr, nullptr);
    // The function refers to local variables of this test, while m_mundo lives on, so it must not
    // stay behind.
    m_mundo.alOperar = nullptr;
    const bool unaVez = modo == "3";
    // After an append the run is not tried again: it fails with one message after a single
    // operation. With the file written anew it is repeated in silence and succeeds at the second
    // operation.
    QCOMPARE(bien, !unaVez);
    QCOMPARE(veces, unaVez ? 1 : 2);
    QCOMPARE(m_mensajes.size(), unaVez ? 1 : 0);
    QCOMPARE(Lee("a.txt"), contenido);
}

void tst_instrucciones_equipo::ningunNumeroSeSalta_data()
{
    QTest::addColumn<bool>("deshace"); // at the end
    QTest::addColumn<int>("otro");     // what somebody else writes meanwhile
    QTest::addColumn<int>("queda");
    // The variable starts at 5. The first attempt is refused and must give its 1 back, so the
    // second ends at 6 and not at 7.
    QTest::newRow("a run that is tried again counts once") << false << 0 << 6;
    QTest::newRow("one that is undone does not count") << true << 0 << 5;
    // Somebody else sets 20 between the attempts. The second one has to count from there, 20 + 1 =
    // 21, instead of putting the old 5 back.
    QTest::newRow("what another one has written stays") << false << 20 << 21;
}

/// Numbers that a client takes from a global variable belong to its transaction.
void tst_instrucciones_equipo::ningunNumeroSeSalta()
{
    QFETCH(bool, deshace);
    QFETCH(int, otro);
    QFETCH(int, queda);
    ZCIdentificadorRef contador;
    contador.SetID(QByteArray("CAJA@G"));
    m_mundo.globales[contador] = ZCDato(5);
    // The ID is made from the row, which gives 112, 111 and 142, so the clients of the three rows
    // do not collide in the unique index of the shared table.
    std::vector<Paso> pasos = {{ciModificarVariableGlobal, {"CAJA@G", "$CAJA@G+1", ""}, {}},
                               {ciCrearNuevaFichaMemoria,
                                {"r", m_clientes->GetFullID().GetTexto()},
                                {{ciModificarCampo, {"ID", QString::number(100 + 2 * queda + deshace)}, {}}}},
                               {ciAltaFicha, {"r"}, {}}};
    if (deshace)
        pasos.push_back({ciDeshacerTransaccion, {}, {}});
    const ZCMapObjeto* proceso = NuevoProceso(pasos);
    int veces = 0;
    // The value of the other one is written at the moment of the refusal, after the first attempt
    // has read 5 and before the second begins.
    m_mundo.alOperar = [&](const char*, zdir) {
        if (++veces > 1)
            return quint16(0);
        if (otro)
            m_mundo.globales[contador] = ZCDato(otro);
        return quint16(ErrorZatp::errorTransaccionDeshechaPorFichaOcupada);
    };
    ProcesadorSinOrigenMundo procesador(m_mundo);
    procesador.InitObjetoMain(proceso);
    procesador.EjecutarProceso(proceso, nullptr, nullptr);
    m_mundo.alOperar = nullptr;
    QCOMPARE(veces, 2);
    QCOMPARE(m_mundo.globales[contador].GetValor().toInt32(), queda);
}

// Each row tells whether the deleted file must be there again after the run. It comes back only if
// the run is undone, had records to store, found the file already there, and has let nothing else
// out.
void tst_instrucciones_equipo::losFicherosVuelvenConLasFichas_data()
{
    QTest::addColumn<int>("dias");     // that the file is old
    QTest::addColumn<bool>("sale");    // something else leaves, too
    QTest::addColumn<bool>("guarda");  // else it has no records to store
    QTest::addColumn<int>("ocupadas"); // refusals; without one it fails at its end
    QTest::addColumn<bool>("vuelve");
    QTest::newRow("the next attempt reads it, and takes it away") << 1 << false << true << 2 << false;
    QTest::newRow("undone") << 1 << false << true << 0 << true;
    // Minus one day dates the file tomorrow, later than the start of the run, so it passes for one
    // that the run has made itself.
    QTest::newRow("what it has made itself stays away") << -1 << false << true << 0 << false;
    QTest::newRow("what has been sent is not sent again") << 1 << true << true << 0 << false;
    QTest::newRow("nothing was to be stored") << 1 << false << false << 0 << false;
}

/// A run reads orders from a file, and deletes it.
void tst_instrucciones_equipo::losFicherosVuelvenConLasFichas()
{
    QFETCH(int, dias);
    QFETCH(bool, sale);
    QFETCH(bool, guarda);
    QFETCH(int, ocupadas);
    QFETCH(bool, vuelve);
    const QDateTime fecha = QDateTime::currentDateTime().addDays(-dias);
    QFile fichero("a.txt");
    // ReadWrite keeps the content, which WriteOnly alone would empty, and the time can only be set
    // while the file is open.
    QVERIFY(fichero.open(QIODevice::ReadWrite) && fichero.setFileTime(fecha, QFileDevice::FileModificationTime));
    fichero.close();
    std::vector<Paso> pasos = {
        {ciFicheroAbrir, {"f", Texto("a.txt"), "0", "OK"}, {{ciFicheroLeerLinea, {"f", "C", "OK"}, {}}}},
        {ciEliminarFichero, {Texto("a.txt"), "OK"}, {}},
        DiTexto("C"),
        {ciExisteFichero, {Texto("a.txt"), "OK"}, {}},
        DiTexto("OK")};
    // This copy goes to the front first, and ciForzarTransaccion is put before it below, so the
    // transaction is already open when the copy is made.
    if (sale)
        pasos.insert(pasos.begin(), {ciCopiarFichero, {Texto("a.txt"), Texto("enviado.txt"), "OK"}, {}});
    if (guarda) {
        pasos.insert(pasos.begin(), {ciForzarTransaccion, {}, {}});
        pasos.push_back({ciCrearNuevaFichaMemoria,
                         {"r", m_clientes->GetFullID().GetTexto()},
                         {{ciModificarCampo, {"ID", "50"}, {}}}});
        pasos.push_back({ciAltaFicha, {"r"}, {}});
    }
    // Without refusals the run has to fail in some other way, so its last step is a formula that
    // cannot be evaluated.
    if (!ocupadas)
        pasos.push_back({ciSetVariableLocal, {"N", "1/("}, {}});
    const ZCMapObjeto* proceso = NuevoProceso(pasos);
    int veces = 0;
    // With ocupadas = 2 the operations 1 and 2 are refused and the third is accepted, so the run
    // is carried out three times.
    m_mundo.alOperar = [&](const char*, zdir) {
        return ++veces <= ocupadas ? quint16(ErrorZatp::errorTransaccionDeshechaPorFichaOcupada) : quint16(0);
    };
    ProcesadorSinOrigenMundo procesador(m_mundo);
    procesador.InitObjetoMain(proceso);
    procesador.m_bServidor = true;
    const bool bien = procesador.EjecutarProceso(proceso, nullptr, nullptr);
    m_mundo.alOperar = nullptr;
    QCOMPARE(bien, ocupadas > 0);
    // The repeated run can only read "uno" if the file was put back before each new attempt. T
    // holds it once, so the variables start afresh as well. The 0 says that within the run the
    // file is gone after its deletion.
    QCOMPARE(procesador.m_pRunVariables->GetDato(ZCIdentificadorPrimario("T"))->GetTexto(), QString("uno 0 "));
    QCOMPARE(QFile::exists("a.txt"), vuelve);
    if (vuelve) {
        QCOMPARE(Lee("a.txt"), QByteArray("uno\ndos\n"));
        // The file returns with its old date and not as a newly written one.
        QCOMPARE(QFileInfo("a.txt").lastModified(), fecha);
    }
}

/// Whoever holds it hears of a lost peer, in silence, and what its run has done is undone.
void tst_instrucciones_equipo::unParDesconectadoAcabaLaConversacion()
{
    // Puts another executor in the place of ciCerrarVentana, which throws the exception of a lost
    // connection on the socket of the running processor.
    const RegistraEjecutores corte({{ejBasico, ciCerrarVentana, [](ZCPaso& paso) {
                                         throw ZCSocketException(paso.principal().m_pSocketIntercomunicador);
                                     }}});
    const ZCMapObjeto* proceso = NuevoProceso(
        {{ciCrearNuevaFichaMemoria, {"r", m_clientes->GetFullID().GetTexto()}, {{ciModificarCampo, {"ID", "8"}, {}}}},
         {ciAltaFicha, {"r"}, {}},
         {ciCerrarVentana, {}, {}}});
    // Never connected; it only has to be the socket that the exception refers to.
    ZCTcpBlockingSocket socket;
    ProcesadorSinOrigenMundo procesador(m_mundo);
    procesador.InitObjetoMain(proceso);
    procesador.m_pSocketIntercomunicador = &socket;
    // The count is taken first because the world is shared and earlier tests may have aborted
    // transactions too.
    const int abortadas = m_mundo.abortadas;
    // The exception must pass through EjecutarProceso to its caller instead of becoming an error
    // message. The record added just before is undone on the way, which the next line counts.
    QVERIFY_EXCEPTION_THROWN(procesador.EjecutarProceso(proceso, nullptr, nullptr), ZCSocketException);
    QCOMPARE(m_mundo.abortadas, abortadas + 1);
    QCOMPARE(m_mensajes, QStringList());
}

/// A window may keep the program, which ends with the given code as soon as none does.
void tst_instrucciones_equipo::salirNoPierdeLoQueNoSeHaGuardado()
{
    // Refuses to close until guardado is set, like a window with unsaved work, and counts how
    // often it has been asked.
    struct Ventana : QWidget
    {
        int preguntas = 0;
        bool guardado = false;
        void closeEvent(QCloseEvent* suceso) override
        {
            ++preguntas;
            suceso->setAccepted(guardado);
        }
    } ventana;
    ventana.show();
    QString texto;
    // The text "después" must not appear in either call: the instruction ends its process even
    // when a window keeps the program alive.
    const auto sale = [&] {
        texto += Corre({DiTexto("\"antes\""), {ciAplicacionSalir, {"3"}, {}}, DiTexto("\"después\"")});
    };
    // Started from a timer so that the instruction runs inside the event loop it is meant to end.
    // This first attempt is refused by the window, and the program goes on.
    QTimer::singleShot(0, [&] { sale(); });
    // By now the work counts as saved, so the window lets itself be closed and exec() returns the
    // code 3 that the process gave.
    QTimer::singleShot(300, [&] {
        ventana.guardado = true;
        sale();
    });
    QCOMPARE(QApplication::exec(), 3);
    QCOMPARE(ventana.preguntas, 2);
    QCOMPARE(texto, QString("antes antes "));
}

QTEST_MAIN(tst_instrucciones_equipo)
#include "tst_instrucciones_equipo.moc"
