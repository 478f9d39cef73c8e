/*
 * Builds a solution of small functions and processes, installs it on a server started for the
 * test, and runs it there through remote calls. A function collects the results of its steps as
 * text in T and returns it, to be compared with an expected string stored when the function was
 * defined. The table test runs these functions one by one, while the later tests drive
 * transactions, a raw socket and disk sessions directly. Setup fills the shared server, address,
 * session and case list, so nothing works before it. Qt Test runs the slots in the order of their
 * declaration, and the last one restarts the server with fewer permissions.
 */
#include "SolucionDePrueba.h"

#include "core/kinds/DllFuncion.h"
#include "core/kinds/DllFuncionParam.h"
#include "core/kinds/Funcion.h"
#include "core/kinds/ProtocoloTCP.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/Trigger.h"
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/protocol/ComandosZatp.h"
#include "core/protocol/RemotoDisco.h"
#include "core/protocol/RemotoRun.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "tests/core/process/ProcesosDePrueba.h"

#include <QDir>
#include <QTcpSocket>
#include <QtTest>

#include <csignal>
#include <netinet/in.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

using namespace ErrorZatp;

/// Says whatever it hears, to one after the other, on a thread of its own.
class Eco
{
public:
    // Binding with port 0, which the zeroed address holds, lets the system choose a free port;
    // getsockname then reads the choice back into the same structure.
    Eco() : m_zocalo(::socket(AF_INET, SOCK_STREAM, 0))
    {
        sockaddr_in direccion{};
        direccion.sin_family = AF_INET;
        direccion.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t largo = sizeof direccion;
        auto* const suya = reinterpret_cast<sockaddr*>(&direccion);
        if (::bind(m_zocalo, suya, largo) || ::listen(m_zocalo, 9) || ::getsockname(m_zocalo, suya, &largo))
            qFatal("no port");
        m_puerto = ntohs(direccion.sin_port);
        // The thread starts when the socket already listens and the port is known. Clients are
        // served one at a time, others waiting in the backlog, and the loop ends when accept
        // fails.
        m_hilo = std::thread([this] {
            for (int cliente = 0; (cliente = ::accept(m_zocalo, nullptr, nullptr)) >= 0; ::close(cliente)) {
                char bytes[256];
                // recv gives 0 when the client has finished and a negative number on error; both
                // lead to the close in the outer loop. MSG_NOSIGNAL keeps a vanished client from
                // ending the whole test with SIGPIPE.
                for (ssize_t n = 0; (n = ::recv(cliente, bytes, sizeof bytes, 0)) > 0;)
                    if (::send(cliente, bytes, std::size_t(n), MSG_NOSIGNAL) != n)
                        break;
            }
        });
    }
    // The shutdown makes the blocked accept return with an error, which is what ends the thread;
    // without it the join would wait for ever.
    ~Eco()
    {
        ::shutdown(m_zocalo, SHUT_RDWR);
        // The descriptor is closed only after the join, so the thread cannot call accept on a
        // number that has been closed or given to another file.
        m_hilo.join();
        ::close(m_zocalo);
    }
    // The thread holds a pointer to this object and the destructor closes the socket, so there can
    // be just one owner at one address.
    Eco(const Eco&) = delete;
    Eco& operator=(const Eco&) = delete;
    quint16 GetPuerto() const { return m_puerto; }

private:
    const int m_zocalo;
    quint16 m_puerto = 0;
    std::thread m_hilo;
};

/// What the processes of a solution do with the computer of the server on which they run, each instruction once as it
/// is meant and once with what it names missing, and what they may not.
class tst_equipo_servidor : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { QVERIFY(servidor.Para()); }
    // One row for each function that initTestCase put in the list.
    void hace_data();
    void hace();
    void unTriggerNoEsperaMucho();
    void unaEscrituraQueHaSalidoNoSeRepite();
    void sinClienteAcabaSuPrograma();
    void elDiscoConLaSesionDeTrabajo();
    // It has to stay last: it leaves the server running without the permission that the tests
    // above rely on.
    void sinPermisoNoSeToca();

private:
    void Funcion(const char* id, const std::vector<Paso>& pasos, const char* valor);
    QString Llama(const QByteArray& funcion);
    // A missing file reads as empty, so a test can poll for a file that a process has yet to
    // write.
    QByteArray Lee(const char* fichero)
    {
        QFile f(servidor.GetPath(fichero));
        return f.open(QIODevice::ReadOnly) ? f.readAll() : QByteArray();
    }

    SolucionDePrueba s;
    ServidorReal servidor;
    ZCMapCajaAplicacion* tienda = nullptr;
    quint32 instancia = 0;
    struct Caso
    {
        QByteArray funcion;
        QString valor;
    };
    // Functions in the order in which they run, each with the text it must return. Some count on
    // files left by earlier ones, such as a.txt.
    QVector<Caso> casos;
    QString url, sesion;
    Eco eco;
};

// A step that appends the value of a formula and a space to T. Every expected text therefore ends
// in a space, a boolean shows as 1 or 0, and an empty value leaves just its space: 7 followed by
// nothing gives "7  ".
static Paso Di(const QString& formula) { return {ciSetVariableLocal, {"T", "T+(" + formula + ")+\" \""}, {}}; }

static void PonVariablesEquipo(ZCMapObjeto* objeto)
{
    PonVariable(objeto, "N", tvNumerico);
    PonVariable(objeto, "T", tvAlfabetico);
    PonVariable(objeto, "C", tvAlfabetico);
    PonVariable(objeto, "OK", tvBooleano);
}

/// It gets the port of the server in N, and answers with T.
void tst_equipo_servidor::Funcion(const char* id, const std::vector<Paso>& pasos, const char* valor)
{
    ZCMapObjeto* funcion = NuevoObjeto(tienda, moFuncion, id);
    PonVariablesEquipo(funcion);
    PonInstrucciones(funcion, pasos);
    // The return comes after the given steps, when T has everything they appended.
    PonInstrucciones(funcion, {{ciSetDatoRetornoProceso, {"T"}, {}}});
    // N is the parameter, but many steps also use it for results; a function that needs the port
    // must read it before overwriting it.
    SetIdVariablesFuncion(funcion, {Id("N")});
    funcion->SetEstilos(eoEjecutableEnRemoto);
    casos.append({id, QString::fromUtf8(valor)});
}

// The order matters: folders, settings file and solution are complete before the server starts,
// and the solution is installed before a session is opened on it.
void tst_equipo_servidor::initTestCase()
{
    tienda = GetEstibador()->NewCajaAplicacion();
    tienda->SetNombre("Tienda");
    tienda->SetAlias("tienda");
    tienda->AddCajaHeredada(s.GetCajaDatos());
    s.aplicaciones.append(tienda);

    // Beside the data lies a folder for everybody, with a way into the data.
    for (const char* carpeta : {"datos", "comun/sub"})
        QVERIFY(QDir().mkpath(servidor.GetPath(carpeta)));
    QVERIFY(QFile::link(servidor.GetPath("datos"), servidor.GetPath("comun/enlace")));
    QFile ini(servidor.GetPath("datos/zserver.ini"));
    QVERIFY(ini.open(QIODevice::WriteOnly));
    // The doubled backslashes write the keys 1\nombre and 1\ruta, the form in which QSettings
    // keeps the items of an array. They publish the folder under the name comun, which the disk
    // tests use.
    ini.write("[carpetas]\n1\\nombre=comun\n1\\ruta=" + servidor.GetPath("comun").toUtf8() + "\n");
    ini.close();
    QFile texto(servidor.GetPath("comun/a.txt"));
    QVERIFY(texto.open(QIODevice::WriteOnly) && texto.write("hola\n") == 5);
    texto.close();

    // The quotes make the path a text literal within a formula.
    const auto ruta = [&](const char* nombre) { return '"' + servidor.GetPath(nombre) + '"'; };
    const QString clientes = s.clientes->GetFullID().GetTexto();
    const QString a = ruta("comun/a.txt"), b = ruta("comun/b.txt"), falta = ruta("comun/falta");
    // The step "no" stands in blocks that must not be entered; if one is, the word turns up in T
    // and the comparison fails.
    const Paso ok = Di("OK"), n = Di("N"), c = Di("C"), no = Di("\"no\"");
    // The answers in order: line written 1, read back hola, missing file 0, copy 1, copy of a
    // missing file 0, rename 1, delete 1. Then b.txt no longer exists, 0, because the rename took
    // it away, and a.txt has 5 bytes, "hola" and its line end. Opening with 2 thus replaces the
    // old contents; appending would give 10.
    Funcion("FICHEROS",
            {{ciFicheroAbrir, {"f", a, "2", "OK"}, {{ciFicheroGrabarLinea, {"f", "\"hola\"", "OK"}, {}}, ok}},
             {ciFicheroAbrir, {"f", a, "0", "OK"}, {{ciFicheroLeerLinea, {"f", "C", "OK"}, {}}, c}},
             {ciFicheroAbrir, {"f", falta, "0", "OK"}, {no}},
             ok,
             {ciCopiarFichero, {a, b, "OK"}, {}},
             ok,
             {ciCopiarFichero, {falta, b, "OK"}, {}},
             ok,
             {ciRenombrarFichero, {b, ruta("comun/c.txt"), "OK"}, {}},
             ok,
             {ciEliminarFichero, {ruta("comun/c.txt"), "OK"}, {}},
             ok,
             {ciExisteFichero, {b, "OK"}, {}},
             ok,
             {ciGetAtributosFichero, {a, "", "", "N"}, {}},
             n},
            "1 hola 0 1 0 1 1 0 5 ");
    // The pattern s* meets only sub, so the block adds a single 1. Changing the default directory
    // answers 0 although the folder exists.
    Funcion("CARPETAS",
            {{ciCrearDirectorio, {ruta("comun/x"), "0", "OK"}, {}},
             ok,
             {ciRenombrarDirectorio, {ruta("comun/x"), ruta("comun/y"), "OK"}, {}},
             ok,
             {ciEliminarDirectorio, {ruta("comun/y"), "0", "OK"}, {}},
             ok,
             {ciRecorrerDirectorio, {ruta("comun"), "\"s*\"", "0", "C", "OK"}, {ok}},
             {ciCambiarDirectorioPorDefecto, {ruta("comun"), "OK"}, {}},
             ok},
            "1 1 1 1 0 ");
    // Each way into the data folder must answer 0: the plain path, the link, a file URL, and a
    // path with dots. As comun/nada does not exist, that path leads to datos/nuevo only if it is
    // shortened as text; hace checks that no such file appears. The listing must not enter its
    // block either.
    Funcion("DATOS",
            {{ciCopiarFichero, {ruta("datos/zserver.ini"), b, "OK"}, {}},
             ok,
             {ciFicheroAbrir, {"f", ruta("comun/enlace/zserver.ini"), "0", "OK"}, {no}},
             ok,
             {ciFicheroAbrir, {"f", ruta("comun/nada/../../datos/nuevo"), "2", "OK"}, {no}},
             ok,
             {ciGetFicheroURL, {"\"file://" + servidor.GetPath("datos/zserver.ini") + '"', b, "OK"}, {}},
             ok,
             {ciRecorrerDirectorio, {ruta("comun"), "\"*.ini,enlace\"", "1", "C", "OK"}, {no}},
             {ciExisteFichero, {ruta("datos/zserver.db"), "OK"}, {}},
             ok},
            "0 0 0 0 0 ");
    // Nothing is expected to listen on port 1. The download fails with 0, and the file named as
    // its target must still be there, 1.
    Funcion("INTERNET",
            {{ciGetFicheroURL, {"\"http://127.0.0.1:1/\"", a, "OK"}, {}}, ok, {ciExisteFichero, {a, "OK"}, {}}, ok},
            "0 1 ");
    // An exit code of 3 comes back as the wait status, 3 * 256 = 768, while a launched program
    // gives its plain exit code, here 0. A program that cannot be started gives -2. The sound,
    // screen and clock steps add nothing to T, so they only show that the run gets past them.
    Funcion("PROGRAMAS",
            {{ciEjecutarComandoSistema, {"\"exit 3\"", "N"}, {}},
             n,
             {ciLanzarAplicacion, {"0", "\"test\"", "\"-d /\"", "N"}, {}},
             n,
             {ciLanzarAplicacion, {"0", "\"no-hay-tal-programa\"", "", "N"}, {}},
             n,
             {ciReproducirSonido, {a}, {}},
             {ciGetEstadoMemoria, {"N"}, {}},
             Di("N>0"),
             {ciGetInfoPantalla, {"N"}, {}},
             {ciSetFechaHora, {"1", "1"}, {}}},
            "768 0 -2 1 ");
    Funcion("AJUSTES",
            {{ciSettingsSetInt, {"\"Casa\"", "\"prueba\"", "\"n\"", "7"}, {}},
             {ciSettingsGetInt, {"\"Casa\"", "\"prueba\"", "\"n\"", "N"}, {}},
             n,
             {ciSettingsGetString, {"\"Casa\"", "\"prueba\"", "\"falta\"", "C"}, {}},
             c},
            "7  ");
    // 'a'+1 joins to a1 in JavaScript. Evaluating in an interpreter that was never created answers
    // 0 and does not stop the function.
    Funcion("GUIONES",
            {{ciJSCrearInterprete, {"js"}, {}},
             {ciJSEvaluarInterprete, {"js", "\"'a'+1\"", "C", "OK"}, {}},
             ok,
             c,
             {ciJSEvaluarInterprete, {"otro", "1", "C", "OK"}, {}},
             ok},
            "1 a1 0 ");
    // Builds a step that runs a statement on the handler B and leaves a count in N; the block runs
    // for a statement that succeeds.
    const auto sql = [](const QString& orden, const std::vector<Paso>& bloque = {}) {
        return Paso{ciBDSql, {"B", '"' + orden + '"', "N"}, bloque};
    };
    // The insert counts 1 row and the select reads back 5. Attaching the server's own database
    // fails, so N is -1 and the block is skipped. The first connection reports 1, and connecting
    // straight to that database reports 0.
    Funcion("BASES",
            {{ciBDCrearManejador, {"B", "QSQLITE", ruta("comun/t.db")}, {}},
             {ciBDConectar,
              {"B", "", "", "OK", "C"},
              {sql("CREATE TABLE T (A)"), sql("INSERT INTO T VALUES (5)", {n}),
               sql("SELECT A FROM T", {{ciBDRecorrerLista, {"B"}, {{ciBDGetColumnaPorNum, {"B", "0", "N"}, {}}, n}}}),
               sql("ATTACH '" + servidor.GetPath("datos/zserver.db") + "' AS Z", {no}), n}},
             ok,
             {ciBDCrearManejador, {"B", "QSQLITE", ruta("datos/zserver.db")}, {}},
             {ciBDConectar, {"B", "", "", "OK", "C"}, {no}},
             ok},
            "1 5 -1 1 0 ");
    ZCMapObjeto* libreria = NuevoObjeto(tienda, moDll, "LIBC");
    libreria->SetNombres(ZCStringsMapIdiomas(QString("libc.so.6")));
    ZCMapObjeto* valorAbsoluto = NuevoObjeto(libreria, moDllFuncion, "ABS");
    valorAbsoluto->SetNombres(ZCStringsMapIdiomas(QString("abs")));
    PonPropiedad(valorAbsoluto, DllFuncion_Retorno, qint8(dllInt));
    PonPropiedad(NuevoObjeto(valorAbsoluto, moDllFuncionParam, "N"), DllFuncionParam_Tipo, qint8(dllInt));
    // The argument 0-4 is -4, so abs returns 4. sinPermisoNoSeToca calls this function again and
    // expects any other answer.
    Funcion("LIBRERIA", {Di("dll:" + libreria->GetFullID().GetTexto() + ".ABS(0-4)")}, "4 ");
    // SALDO is field 2. C is then asked for the name of that field and afterwards for the unknown
    // NADA, which must leave it empty: hence the two spaces after the 2. An unknown table has 0
    // fields.
    Funcion("CAMPOS",
            {{ciAPIZINGetNumeroCampoPorID, {clientes, "SALDO", "N"}, {}},
             n,
             {ciAPIZINGetCampoNombrePorNum, {clientes, "N", "C"}, {}},
             {ciAPIZINGetCampoNombrePorID, {clientes, "NADA", "C"}, {}},
             c,
             {ciAPIZINGetNumeroCampos, {"X@NADA", "N"}, {}},
             n,
             {ciCrearNuevaFichaMemoria,
              {"f", clientes},
              {{ciAPIZINSetCampoPorNum, {"1", "\"Eva\""}, {}}, {ciAPIZINGetCampoPorNum, {"1", "C"}, {}}, c}}},
            "2  0 Eva ");
    // The script lies in the bank of the application and gets x from the property set below, so 6
    // * 7 gives 42.
    tienda->GetBank().NewItemFile("guion.js")->SetContenido("x * 7");
    Funcion("GUION_DE_CAJA",
            {{ciJSCrearInterprete, {"js"}, {}},
             {ciJSSetProperty, {"js", "\"x\"", "6"}, {}},
             {ciJSEvaluarInterprete_FileScript, {"js", tienda->GetIdentificador() + "/guion.js", "N", "OK"}, {}},
             Di("N=42"),
             {ciJSEvaluarInterprete_FileScript, {"otro", tienda->GetIdentificador() + "/guion.js", "N", "OK"}, {}},
             ok},
            "1 0 ");
    // Columns are numbered from 0, so number 1 is DOS, and the search by name ignores case. Ending
    // the walk in its first round keeps the 4 of the second row out of T. Outside the connection
    // the count is 0.
    Funcion(
        "COLUMNAS",
        {{ciBDCrearManejador, {"B", "QSQLITE", "\":memory:\""}, {}},
         {ciBDConectar,
          {"B", "", ""},
          {sql(
              "SELECT 1 AS UNO, 2 AS DOS UNION SELECT 3, 4",
              {{ciBDGetNumColumnas, {"B", "N"}, {}},
               n,
               {ciBDGetNombreColumnaPorNum, {"B", "1", "C"}, {}},
               c,
               {ciBDRecorrerLista,
                {"B"},
                {{ciBDGetColumnaPorNombre, {"B", "\"dos\"", "N"}, {}}, n, {ciBDFinalizarRecorrerLista, {"B"}, {}}}}})}},
         {ciBDGetNumColumnas, {"B", "N"}, {}},
         n},
        "2 DOS 2 0 ");
    Funcion("OTROS_AJUSTES",
            {{ciSettingsSetString, {"\"Casa\"", "\"prueba\"", "\"t\"", "\"sí\""}, {}},
             {ciSettingsGetString, {"\"Casa\"", "\"prueba\"", "\"t\"", "C"}, {}},
             c,
             {ciSettingsDeleteKey, {"\"Casa\"", "\"prueba\"", "\"t\""}, {}},
             {ciSettingsGetString, {"\"Casa\"", "\"prueba\"", "\"t\"", "C"}, {}},
             c},
            "sí  ");

    // Services and serial devices are the clients'. A conversation with somebody else's service is not.
    ZCMapObjeto* balanza = NuevoObjeto(tienda, moDispositivoSerie, "BALANZA");
    const QString peso = balanza->GetFullID().GetTexto();
    ZCMapObjeto* protocolo = NuevoObjeto(tienda, moProtocoloTCP, "ECO");
    // The port is known only at run time, so it goes into the protocol as a formula.
    SetFormulaPuertoProtocoloTCP(protocolo, ZCFormula(QString::number(eco.GetPuerto())));
    PonVariablesEquipo(protocolo);
    ZCMapObjeto* cliente = GetIntercomunicadorProtocoloTCP(protocolo, comCliente);
    // The echo returns what was sent, so each receive must take exactly its share: of "abc;" the
    // first read takes 2 bytes, ab, and the next goes on to the semicolon, c;. The number 300 is
    // 0x012C and is read with the opposite byte order, 0x2C01 = 11265. 5000000000 does not fit in
    // 32 bits. T here belongs to the protocol, so it is saved in a file for CONVERSA to read.
    PonInstrucciones(
        cliente ? cliente : CrearIntercomunicadorProtocoloTCP(protocolo, comCliente),
        {{ciTCPEnviarLinea, {"\"hola\"", "9"}, {}},
         {ciTCPRecibirLinea, {"C", "9"}, {}},
         Di("left(C,4)"),
         {ciTCPEnviarBuffer, {"\"abc;\"", "4", "9"}, {}},
         {ciTCPRecibirBuffer, {"C", "2", "9"}, {}},
         c,
         {ciTCPRecibirHasta, {"C", "\";\"", "9"}, {}},
         c,
         {ciTCPEnviarByte, {"7", "9"}, {}},
         {ciTCPRecibirByte, {"N", "9"}, {}},
         n,
         {ciTCPEnviarUInt16, {"300", "0", "9"}, {}},
         {ciTCPRecibirUInt16, {"N", "1", "9"}, {}},
         n,
         {ciTCPEnviarUInt32, {"70000", "0", "9"}, {}},
         {ciTCPRecibirUInt32, {"N", "0", "9"}, {}},
         n,
         {ciTCPEnviarUInt64, {"5000000000", "1", "9"}, {}},
         {ciTCPRecibirUInt64, {"N", "1", "9"}, {}},
         n,
         {ciTCPEnviarFichero, {a, "9"}, {}},
         {ciTCPRecibirFichero, {ruta("comun/eco"), "9"}, {}},
         {ciFicheroAbrir, {"f", ruta("comun/dicho"), "2", "OK"}, {{ciFicheroGrabarLinea, {"f", "T", "OK"}, {}}}}});
    const QString ref = protocolo->GetFullID().GetTexto();
    // The host alone uses the port of the protocol, while ":1" overrides it and fails. The 5 is
    // the size of the echoed file. The seven zeros are that failed connection, three service steps
    // and three serial ones.
    Funcion("CONVERSA",
            {{ciTCPEjecutarFuncionCliente, {ref, "\"127.0.0.1\"", "", "OK"}, {}},
             ok,
             {ciFicheroAbrir, {"f", ruta("comun/dicho"), "0", "OK"}, {{ciFicheroLeerLinea, {"f", "C", "OK"}, {}}, c}},
             {ciExisteFichero, {ruta("comun/eco"), "OK", "N"}, {}},
             n,
             {ciTCPEjecutarFuncionCliente, {ref, "\"127.0.0.1:1\"", "", "OK"}, {}},
             ok,
             {ciTCPIniciarServicio, {ref, "OK"}, {}},
             ok,
             {ciTCPServicioEsIniciado, {ref, "OK"}, {}},
             ok,
             {ciTCPTerminarServicio, {ref, "OK"}, {}},
             ok,
             {ciTCPTerminarTodosLosServicios, {}, {}},
             {ciSerialPortAbrir, {peso, "OK"}, {}},
             ok,
             {ciSerialPortEnviar, {peso, "\"x\"", "OK"}, {}},
             ok,
             {ciSerialPortRecibir, {peso, "C", "OK"}, {}},
             ok,
             {ciSerialPortCerrar, {peso}, {}}},
            "1 hola ab c; 7 11265 70000 5000000000  5 0 0 0 0 0 0 0 ");
    // Six steps that the server declines, after which the function still reaches its last one.
    // hace looks for exactly six such lines in the log, so a step added here changes that count.
    Funcion("DIALOGOS",
            {{ciPedirDato, {"\"¿?\"", "C", "1"}, {}},
             {ciPregunta, {"\"¿?\"", "OK"}, {}},
             {ciVentanaSeleccionFichero, {"C", "OK"}, {}},
             {ciVentanaSeleccionDirectorio, {"C", "OK"}, {}},
             {ciEmitirSonido, {}, {}},
             {ciAplicacionSalir, {"1"}, {}},
             Di("\"sigue\"")},
            "sigue ");
    // The function connects to the very server it runs on, whose port arrives in N.
    const QString yo = "\"127.0.0.1:\"+N", fichero = "\"comun/sub/s.txt\"";
    // Without a connection, or with a wrong password, nothing is added. The inner connection
    // deletes a file not yet there, 0, and its end leaves the outer one working. In the listing,
    // OK tells folders, 1, from files, 0. The import into the data folder gives 0. After the
    // rename and the delete, the update finds no source, 0, and the last delete has no connection,
    // 0.
    Funcion("DISCO",
            {{ciSDZRecorrerCarpetas, {"2", "C"}, {no}},
             {ciSDZConectar, {yo, "\"admin\"", "\"otra\""}, {no}},
             {ciSDZConectar,
              {yo, "\"admin\"", "\"secreto\""},
              {{ciSDZRecorrerCarpetas, {"2", "C"}, {c}},
               {ciSDZConectar, {yo, "\"admin\"", "\"secreto\""}, {{ciSDZEliminarFichero, {fichero, "OK"}, {}}, ok}},
               {ciSDZExportarFichero, {a, fichero, "OK"}, {}},
               ok,
               {ciSDZGetAtributosFichero, {fichero, "", "", "N", "", "OK"}, {}},
               n,
               {ciSDZRecorrerDirectorio, {"\"comun/sub\"", "C", "OK"}, {c, ok}},
               {ciSDZImportarFichero, {fichero, b, "OK"}, {}},
               ok,
               {ciSDZImportarFichero, {fichero, ruta("datos/robado"), "OK"}, {}},
               ok,
               {ciSDZRenombrarFichero, {fichero, "\"comun/sub/t.txt\"", "OK"}, {}},
               ok,
               {ciSDZEliminarFichero, {"\"comun/sub/t.txt\"", "OK"}, {}},
               ok,
               {ciSDZActualizarFichero, {fichero, b, "OK"}, {}},
               ok}},
             {ciSDZEliminarFichero, {fichero, "OK"}, {}},
             ok},
            "comun 0 1 5 . 1 .. 1 s.txt 0 1 0 1 1 0 0 ");

    ZCMapObjeto* proceso = NuevoObjeto(s.GetCajaDatos(), moProceso, "PROGRAMA");
    PonPropiedad(proceso, Proceso_Origen, qint8(odNinguno));
    PonVariablesEquipo(proceso);
    // The shell writes its own process number and then sleeps far longer than
    // sinClienteAcabaSuPrograma waits for it to vanish.
    PonInstrucciones(
        proceso, {{ciEjecutarComandoSistema, {"\"echo $$ > " + servidor.GetPath("comun/pid") + "; sleep 60\""}, {}}});

    // Runs before a customer is added and acts on two names only. For "linea" it appends to the
    // file first and touches the record FIJO afterwards, so the line is already written when the
    // record proves busy. Mode 3 appends, so a second run would show as a second line.
    PonInstrucciones(
        CrearTriggerTabla(s.clientes, trgAltaAnterior),
        {{ciIf, {"#NAME=\"lento\""}, {{ciEsperar, {"600000"}, {}}}},
         {ciIf,
          {"#NAME=\"linea\""},
          {{ciFicheroAbrir, {"f", ruta("comun/lineas"), "3"}, {{ciFicheroGrabarLinea, {"f", "\"x\""}, {}}}},
           {ciCargarLista,
            {s.clientes->GetFullID().GetTexto(), "ID", "\"FIJO\""},
            {{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"SALDO", "1"}, {}}}}}}}}});

    QVERIFY(servidor.Arranca());
    url = servidor.GetUrl();
    instancia = s.Instala(url);
    QVERIFY(instancia);
    sesion = s.Conecta(url, instancia);
    QVERIFY(!sesion.isEmpty());
}

// Runs a function with the server's port as its one argument. A failed call returns "error" and
// its number, so that the comparison shows the cause.
QString tst_equipo_servidor::Llama(const QByteArray& funcion)
{
    ZCDato valor{QString()};
    unsigned short error = 0;
    RemotoRunFuncionRemota(url, Id("tienda"), ZCIdentificadorPrimario(QString(funcion)), "admin", "secreto",
                           {ZCDato(int(servidor.GetPuerto()))}, valor, error);
    return error ? QStringLiteral("error %1").arg(error) : valor.GetTexto();
}

void tst_equipo_servidor::hace_data()
{
    QTest::addColumn<int>("caso");
    for (int i = 0; i < casos.size(); ++i)
        QTest::newRow(casos.at(i).funcion.constData()) << i;
}

void tst_equipo_servidor::hace()
{
    QFETCH(int, caso);
    const QString valor = Llama(casos.at(caso).funcion);
    // The server's output is printed first, because a failing QCOMPARE leaves the function at
    // once.
    if (valor != casos.at(caso).valor)
        qWarning("%s", qPrintable(servidor.GetSalida()));
    QCOMPARE(valor, casos.at(caso).valor);
    QVERIFY(!QFile::exists(servidor.GetPath("datos/nuevo")) && !QFile::exists(servidor.GetPath("datos/robado")));
    if (casos.at(caso).funcion == "DIALOGOS") {
        QString salida;
        // The expression is evaluated again at each poll, so the output is accumulated: the six
        // lines may arrive in several pieces.
        QTRY_COMPARE_WITH_TIMEOUT((salida += servidor.GetSalida()).count("no se ejecuta en este contexto"), 6, 60000);
    }
}

/// Nobody else writes meanwhile.
void tst_equipo_servidor::unTriggerNoEsperaMucho()
{
    QElapsedTimer reloj;
    reloj.start();
    unsigned int trn = 0;
    QCOMPARE(RemotoRunTrnIni(url, sesion, "lento", trn), OK);
    ZCRegistro lento = s.Cliente("lento");
    QCOMPARE(RemotoRunFichaAlta(url, sesion, trn, lento), OK);
    // The lower limit shows that the trigger really began its long wait, and the upper one that
    // the server cut it short, though the insert still succeeds.
    QVERIFY(reloj.elapsed() >= 1900 && reloj.elapsed() < 20000);
    QCOMPARE(RemotoRunTrnAbort(url, sesion, trn), OK);
    QString salida;
    QTRY_VERIFY((salida += servidor.GetSalida()).contains("en cola"));
}

/// Its trigger has written a line when it meets a busy record, which is free a moment later.
void tst_equipo_servidor::unaEscrituraQueHaSalidoNoSeRepite()
{
    unsigned int suya = 0, trn = 0;
    ZCRegistro fijo = s.Cliente("Fijo", "FIJO"), linea = s.Cliente("linea");
    QCOMPARE(RemotoRunTrnIni(url, sesion, "alta", suya), OK);
    QCOMPARE(RemotoRunFichaAlta(url, sesion, suya, fijo), OK);
    QCOMPARE(RemotoRunTrnFin(url, sesion, suya), OK);
    QCOMPARE(RemotoRunTrnIni(url, sesion, "edita", suya), OK);
    QCOMPARE(RemotoRunFichaBloqueaLee(url, sesion, suya, fijo), OK);
    // The record is locked by the first session, so the insert needs a second one to find it busy.
    const QString otra = s.Conecta(url, instancia);
    QCOMPARE(RemotoRunTrnIni(url, otra, "linea", trn), OK);
    // Frees the record half a second later. A server that tried the insert again would then
    // succeed and write the line twice.
    std::thread suelta([&] {
        QThread::msleep(500);
        RemotoRunTrnFin(url, sesion, suya);
    });
    // The result is kept and checked after the join: a failing check returns from the function,
    // and destroying a thread not yet joined would end the program.
    const unsigned short error = RemotoRunFichaAlta(url, otra, trn, linea);
    suelta.join();
    QVERIFY(error != OK);
    QCOMPARE(Lee("comun/lineas"), QByteArray("x\n"));
    QString salida;
    QTRY_VERIFY((salida += servidor.GetSalida()).contains("no se repite"));
}

void tst_equipo_servidor::sinClienteAcabaSuPrograma()
{
    QTcpSocket cliente;
    cliente.connectToHost("127.0.0.1", servidor.GetPuerto());
    QVERIFY(cliente.waitForConnected());
    // The request is written by hand on a plain socket, so that the test can break the connection
    // while the process runs.
    cliente.write("ZR2f " + sesion.toLatin1() + " 0 PROGRAMA 0\n");
    QVERIFY(cliente.waitForBytesWritten());
    // The line end shows that the number has been written whole.
    QTRY_VERIFY_WITH_TIMEOUT(Lee("comun/pid").endsWith('\n'), 30000);
    const pid_t proceso = Lee("comun/pid").trimmed().toInt();
    // Signal 0 delivers nothing and only tells whether the process exists.
    QVERIFY(::kill(proceso, 0) == 0);
    cliente.abort();
    // The sleep of 60 seconds cannot have ended by itself within this limit. A dead process that
    // nobody has waited for still counts as existing, so it must also be reaped.
    QTRY_VERIFY_WITH_TIMEOUT(::kill(proceso, 0) != 0, 10000);
}

void tst_equipo_servidor::elDiscoConLaSesionDeTrabajo()
{
    QStringList carpetas;
    // The session opened for running processes is accepted for the disk as well.
    QVERIFY(RemotoDiscoLoadCarpetas(url, sesion, 2, carpetas));
    QCOMPARE(carpetas, QStringList("comun"));
    // A login to the disk of the same server is another session, and leaves the first one known.
    ZCGestorEnganchesClient gestor;
    QString trabajo, disco;
    QCOMPARE(int(gestor.RemotoRunConectar(url, "admin", "secreto", trabajo)), 0);
    QCOMPARE(int(gestor.RemotoDiscoConectar(url, "admin", "secreto", disco)), 0);
    QVERIFY(disco != trabajo);
    // The manager keeps one session for the address, and it must remain the work session both
    // after the disk login and after the disk logout.
    QCOMPARE(gestor.GetEnganche(url).m_sEnganche, trabajo);
    QCOMPARE(int(gestor.RemotoDiscoDesconectar(url, disco, false)), 0);
    QCOMPARE(gestor.GetEnganche(url).m_sEnganche, trabajo);
    QCOMPARE(int(gestor.RemotoRunDesconectar(url, trabajo, false)), 0);
}

/// The run goes on, and the log names each instruction.
void tst_equipo_servidor::sinPermisoNoSeToca()
{
    // The settings are changed while the server is stopped and take effect with the new start.
    // Llama goes on using the address from initTestCase, so the server must come back there.
    QVERIFY(servidor.Para());
    QFile ini(servidor.GetPath("datos/zserver.ini"));
    QVERIFY(ini.open(QIODevice::Append));
    ini.write("[procesos]\nequipo=false\n");
    ini.close();
    QVERIFY(servidor.Arranca());
    // The setting steps are skipped and N still holds the port it came with, followed by the empty
    // C. Scripts, in the next line, are not affected.
    QCOMPARE(Llama("AJUSTES"), QString::number(servidor.GetPuerto()) + "  ");
    QCOMPARE(Llama("GUIONES"), QString("1 a1 0 "));
    QVERIFY(Llama("LIBRERIA") != "4 ");
    QString salida;
    // AJUSTES alone has three such steps, hence at least 3.
    QTRY_VERIFY((salida += servidor.GetSalida()).count("no se ejecuta en este contexto") >= 3);
}

// Runs with a QCoreApplication, so the test needs no display.
QTEST_GUILESS_MAIN(tst_equipo_servidor)
#include "tst_equipo_servidor.moc"
