/*
 * Works through the day of the sample solution again for each way of running a process, and
 * compares what it says and the records it leaves with a reference run. The setup makes the
 * reference once. Each row then adds a process per function to the solution, enters as a client
 * and passes ejecuta to Trabaja. For each call, ejecuta writes the parameters into global
 * variables, starts the process and waits for the variable HECHO to carry the number of that call.
 */
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/session/background/ZCGestorMultitareaClient.h"
#include "core/kinds/Variable.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/store/ZCInstanciaApp.h"
#include "core/store/ZCInstanciaDatos.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Jornada.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"
#include "tests/clientgui/ClienteRibera.h"
#include "tests/clientgui/runner/RegistrosDeRibera.h"

#include <QtTest>

/// A day of the sample solution leaves the same records when a client has its processes run elsewhere.
class tst_modos_ejecucion : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void mismaJornada_data();
    void mismaJornada();

private:
    // The reference, filled by initTestCase and only read afterwards.
    QString m_dicho;
    QStringList m_registros;
};

void tst_modos_ejecucion::initTestCase()
{
    try {
        // A failure here arrives as an Aviso, which is turned into a failed test, as exceptions
        // must not leave a test function.
        m_registros = RegistrosTrasUnaJornada(m_dicho);
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
}

// Each process does one thing: it sets HECHO to the number of the call, a colon and the result of
// its function. The fourth call with a result of 12 leaves "4:12".
static void PonProcesos(ZCMapCaja* caja)
{
    // The formulas name variables of ribera.zcd, so that box has to be among those inherited.
    caja->SetCajasHeredadas({GetEstibador()->GetCaja("ribera.zcd")});
    // The digit is the position of the parameter and the letter its kind, T for text and N for a
    // number. No function may take N1 as an argument, because it carries the number of the call.
    const std::pair<const char*, const char*> funciones[] = {{"VENDER", "$ribera.zcd@T1,$ribera.zcd@T2,$ribera.zcd@N3"},
                                                             {"EMITIR_FACTURAS", "today()"},
                                                             {"COBRAR", "$ribera.zcd@T1,$ribera.zcd@N2,$ribera.zcd@T3"},
                                                             {"RECONTAR", "$ribera.zcd@T1,$ribera.zcd@N2"},
                                                             {"CERRAR_DIA", ""}};
    for (const auto& funcion : funciones) {
        const QByteArray llamada = QByteArray("toText($ribera.zcd@N1)+\":\"+toText(fun:ribera.zca@") + funcion.first +
                                   '(' + funcion.second + "))";
        PonPasos(Nuevo(caja, moProceso, (QByteArray("DIA_") + funcion.first).constData(), "Del día"),
                 {{ciModificarVariableGlobal, {"HECHO", llamada.constData()}, {}}});
    }
}

static void PonVariables(ZCMapCaja* caja)
{
    for (const char* id : {"HECHO", "T1", "T2", "T3", "N1", "N2", "N3"}) {
        // The first letter decides the type: those with N are numbers with two decimals, and the
        // rest, HECHO included, are text.
        ZCMapObjeto* variable = Nuevo(caja, moVariable, id, id);
        SetTipoVariable(variable, *id == 'N' ? tvNumerico : tvAlfabetico);
        SetDecimalesVariable(variable, *id == 'N' ? 2 : 0);
        SetPersistenciaVariable(variable, perDisco);
    }
}

/// A process for each function of the day. Queues take no variables along, and nobody hands a value over when it is not
/// waited for: both are global variables, the value behind the number of the call, which is N1.
static void AmpliaSolucion(const Acceso& acceso)
{
    const QString nombre = "ribera", que = "No se puede cambiar la solución";
    GetEstibador()->CerrarAllCajas();
    const QString desarrollo = EntraADesarrollar(acceso, que);
    // Each box is fetched from the server with its lock, changed in memory and sent back. The
    // build goes up before it is saved, so that the changed box has a higher one than the box it
    // replaces.
    const auto cambia = [&](const char* id, const std::function<void(ZCMapCaja*)>& f) {
        QByteArray datos;
        Exige(RemotoDevCajaLockAbrir(acceso.url, desarrollo, nombre, id, 0, datos), que);
        ZCMapCaja* caja = GetEstibador()->LoadCajaFromData(datos);
        caja->SetBloqueada(true);
        f(caja);
        caja->SetBuild(caja->GetBuild() + 1, QDateTime::currentDateTime());
        Exige(RemotoDevCajaGuardar(acceso.url, desarrollo, nombre, id, true, DatosDeCaja(caja)), que);
    };
    // The data come first, because the processes refer to the variables added here.
    cambia("ribera.zcd", PonVariables);
    cambia("ribera.zca", PonProcesos);
    // The edited copies are dropped, so that the client does not come upon them under the same
    // names.
    GetEstibador()->CerrarAllCajas();
    QList<ZCInstanciaDatos> instanciasDatos;
    QList<ZCInstanciaApp> instanciasApp;
    unsigned short error = 0;
    // Installed only after both boxes are saved, since they depend on each other.
    if (!RemotoAdminInstalarSolucion(acceso.url, desarrollo, nombre, instanciasDatos, instanciasApp, &error))
        throw Aviso{GetDescripcionErrorZatp(error)};
    GetGestorEnganchesClient()->RemotoDevDesconectar(acceso.url, desarrollo, false);
}

enum EDonde { EnHilo, EnCola, EnServidor, EnServidorSinEsperar };

void tst_modos_ejecucion::mismaJornada_data()
{
    QTest::addColumn<int>("donde");
    QTest::newRow("in a thread") << int(EnHilo);
    QTest::newRow("in a queue") << int(EnCola);
    QTest::newRow("on the server") << int(EnServidor);
    QTest::newRow("on the server, without waiting") << int(EnServidorSinEsperar);
}

// The answer says whether the process could be started, and not that it has finished. An empty
// reference to a queue stands for a thread, and an unknown mode is a failure.
static bool Lanza(ZCProcesador& procesador, const ZCMapObjeto* proceso, int donde)
{
    const ZCIdentificadorRef cola = Ref(proceso->GetCaja(), moCola, "NOCHE");
    switch (donde) {
    case EnHilo: return procesador.EjecutarProcesoPlano2(proceso, ZCIdentificadorRef());
    case EnCola: return procesador.EjecutarProcesoPlano2(proceso, cola);
    case EnServidor: return procesador.EjecutarProcesoPlano3(proceso, true);
    case EnServidorSinEsperar: return procesador.EjecutarProcesoPlano4(proceso, true);
    default: return false;
    }
}

void tst_modos_ejecucion::mismaJornada()
{
    QFETCH(int, donde);
    QString dicho;
    try {
        const ClienteRibera ribera;
        // Before the client enters, as it has to find the new processes and variables installed.
        AmpliaSolucion(ribera.GetAcceso());
        QString motivo;
        const std::unique_ptr<ClienteRun> cliente = ribera.Entra(&motivo);
        if (!cliente)
            throw Aviso{motivo};
        ZCMainSucursalRunApp* raiz = cliente->GetRaiz();
        const ZCMainSucursalRun* sucursalDatos = raiz->GetSucursalHija("ribera.zcd");
        const ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
        // Started in every row, though only the row for the queue sends it anything.
        GetGestorMultitarea()->StartCola(Ref(caja, moCola, "NOCHE"));
        int llamada = 0;
        const auto ejecuta = [&](const char* funcion, const QList<ZCDato>& parametros) {
            const ZCMapObjeto* proceso = Busca(caja, moProceso, (QByteArray("DIA_") + funcion).constData());
            ZCProcesadorSinOrigenClient procesador(raiz, proceso);
            const auto pon = [&](char tipo, int i, const ZCDato& valor) {
                const QByteArray id = tipo + QByteArray::number(i);
                Exige(RemotoRunVariableSet(sucursalDatos->GetServidor(), sucursalDatos->GetEnganche(),
                                           Id(id.constData()), -1, valor),
                      "No se puede escribir la variable");
            };
            // Each parameter is written both as text and as a number, and the process reads the
            // one it needs. The second goes to T2 and N2.
            for (int i = 0; i < parametros.size(); ++i) {
                pon('T', i + 1, parametros.at(i).GetTexto());
                pon('N', i + 1, parametros.at(i).GetValor());
            }
            // Must come after the loop, which has put the first parameter into N1 too.
            pon('N', 1, ++llamada);
            if (!Lanza(procesador, proceso, donde))
                throw Aviso{QString("%1 no se ejecuta").arg(funcion)};
            const QString numero = QString::number(llamada) + ':';
            ZCDato hecho;
            // A result left by an earlier call has another number: while call 12 is awaited,
            // "11:5" does not begin with "12:". The threads must have ended as well, as one may
            // still be at work after it has written HECHO.
            const auto acabado = [&] {
                RemotoRunVariableGet(sucursalDatos->GetServidor(), sucursalDatos->GetEnganche(), Id("HECHO"), -1,
                                     hecho);
                return hecho.GetTexto().startsWith(numero) && !GetGestorMultitarea()->HayThreadsEjecutandose();
            };
            if (!QTest::qWaitFor(acabado, 60000))
                throw Aviso{QString("%1 no acaba: %2").arg(funcion, hecho.GetTexto())};
            // What follows the prefix is the result: from "12:30", mid(3) leaves 30.
            return ZCDato(ZCDecimal(qPrintable(hecho.GetTexto().mid(numero.size()))));
        };
        QTextStream salida(&dicho);
        Trabaja(ribera.GetAcceso(), salida, ejecuta);
        const QStringList registros = RegistrosDeRibera(ribera.GetAcceso());
        // The sizes are compared first, so that the loop stays within both lists. Going one by one
        // shows the first record that differs.
        QCOMPARE(registros.size(), m_registros.size());
        for (int i = 0; i < registros.size(); ++i)
            QCOMPARE(registros.at(i), m_registros.at(i));
    } catch (const Aviso& aviso) {
        GetEstibador()->CerrarAllCajas();
        QFAIL(qPrintable(aviso.texto));
    }
    // Here the client and the server connection of the block above are already destroyed, so
    // nothing of theirs still uses the boxes.
    GetEstibador()->CerrarAllCajas();
    QCOMPARE(dicho, m_dicho);
}

QTEST_MAIN(tst_modos_ejecucion)
#include "tst_modos_ejecucion.moc"
