/*
 * Puts the client's background work to the test against a server of its own: processes in a queue
 * or on their own thread, the reader of records, a TCP service and the window that shows them. One
 * manager, got from GetGestorMultitarea, takes the processes and reports on them. Detiene holds
 * the server and Sigue lets it go on, so a running process can be looked at while it waits. The
 * tests run in the order of their slots and share one client until cuentanALaVez logs in anew.
 */
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/background/ProcesoAparte.h"
#include "clientgui/session/background/ZCGestorMultitareaClient.h"
#include "clientgui/session/background/ZCGestorMultitareaClientWidget.h"
#include "clientgui/session/background/ZCGestorTcpServerModel.h"
#include "clientgui/session/background/ZCMultitareaColasProcesosTreeModel.h"
#include "clientgui/session/background/ZCThreadLectorClient.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/connectors/ZCGestorTcpServer.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/ProtocoloTCP.h"
#include "core/kinds/Variable.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/records/Claves.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/SinPedir.h"
#include "examples/ribera/Piezas.h"
#include "tests/clientgui/ClienteRibera.h"
#include "tests/core/values/PuertoReservado.h"

#include <QTcpSocket>
#include <QtTest>

namespace {

class Lector : public ZCThreadLectorClient
{
public:
    // Ends the thread while Trabaja is still overridden; in the base destructor the override would
    // already be gone.
    ~Lector() override { Acaba(); }

protected:
    void Trabaja() override { ProcesarColas(true); }
};

} // namespace

/// What runs beside the user: processes, queues and the reader of records.
class tst_multitarea : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cola();
    void colaParada();
    void hiloPropio();
    void loQueSeEscribe();
    void cuentanALaVez();
    void lector();
    void ventanas();
    void servicios();
    // Has to stay last: it destroys the client, and nothing logs in again after it.
    void finMientrasTrabaja();

private:
    const ZCMapObjeto* Proceso(const char* id) const
    {
        return m_cliente->GetRaiz()->GetInstancia()->m_caja->GetObjeto(moProceso, QLatin1String(id));
    }
    ZCIdentificadorRef Noche() const
    {
        return m_cliente->GetRaiz()->GetInstancia()->m_caja->GetObjeto(moCola, QLatin1String("NOCHE"))->GetFullID();
    }
    // Replaces client and data branch together. False means that the login failed or that
    // ribera.zcd has no branch; the reason in motivo is not passed on.
    bool Entra()
    {
        QString motivo;
        m_cliente = m_ribera->Entra(&motivo);
        if (!m_cliente)
            return false;
        m_datos = static_cast<ZCMainSucursalRunData*>(m_cliente->GetRaiz()->GetSucursalHija("ribera.zcd"));
        return m_datos;
    }
    std::unique_ptr<ZCProcesadorListaClient> Clientes() const
    {
        auto lista = std::make_unique<ZCProcesadorListaClient>(m_datos, ZCIdentificadorPrimario("CLIENTES"));
        ZCTabladir todos;
        m_datos->BusAll(ZCIdentificadorPrimario("CLIENTES"), todos);
        lista->SetTabladir(todos);
        return lista;
    }

    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<ClienteRun> m_cliente;
    // Belongs to m_cliente and ends with it, so Entra sets both.
    ZCMainSucursalRunData* m_datos = nullptr;
};

/// A process counts up to 40 in a variable that all share.
static void PonContador(const Solucion& solucion)
{
    ZCMapObjeto* numero = Nuevo(solucion.datos, moVariable, "NUM", "Último número");
    SetTipoVariable(numero, tvNumerico);
    // Kept on disk, so that the count outlives the restart of the server in cuentanALaVez.
    SetPersistenciaVariable(numero, perDisco);
    ZCMapObjeto* proceso = Nuevo(solucion.aplicacion, moProceso, "CUENTA", "Cuenta");
    PonVariable(proceso, "N", tvNumerico);
    // Reads NUM and writes it back plus one, for N from 1 to 40. Two processes that read the same
    // value would both write the same next one and lose a count.
    PonPasos(proceso,
             {{ciFor, {"N", "1", "N<=40", "1"}, {{ciModificarVariableGlobal, {"NUM", "$ribera.zcd@NUM+1"}, {}}}}});
}

void tst_multitarea::initTestCase()
{
    try {
        m_ribera = std::make_unique<ClienteRibera>(QStringList(), &PonContador);
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    QVERIFY(Entra());
}

void tst_multitarea::cola()
{
    ZCGestorMultitareaClient* gestor = GetGestorMultitarea();
    QCOMPARE(CreateGestorMultitarea(), gestor);
    QVERIFY(!gestor->HayThreadsEjecutandose());
    QSignalSpy cambia(gestor, &ZCGestorMultitareaClient::colasChanged);

    const auto lista = Clientes();
    ZCProcesadorFichaClient ficha(m_datos, ZCIdentificadorPrimario("CLIENTES"));
    const ZCMapObjeto* clasifica = Proceso("CLASIFICAR_CLIENTES");
    QVERIFY(!ficha.EjecutarProcesoPlano2(clasifica, Noche()));                 // it works on a list
    QVERIFY(!lista->EjecutarProcesoPlano2(clasifica, clasifica->GetFullID())); // which is no queue
    QCOMPARE(cambia.count(), 0);

    m_ribera->Peticiones();
    QVERIFY(lista->EjecutarProcesoPlano2(clasifica, Noche()) && lista->EjecutarProcesoPlano2(clasifica, Noche()));
    QCOMPARE(cambia.count(), 2);
    QVERIFY(gestor->HayThreadsEjecutandose());
    QList<ZCThreadColaProcesosClientInfo> colas;
    gestor->GetInfoColas(colas);
    QCOMPARE(colas.size(), 1);
    QVERIFY(colas.first().enMarcha && !colas.first().procesos.isEmpty());
    QTRY_VERIFY_WITH_TIMEOUT(!gestor->HayThreadsEjecutandose(), 60000);
    gestor->GetInfoColas(colas);
    QVERIFY(colas.last().procesos.isEmpty());
    QVERIFY(!m_ribera->Peticiones().isEmpty());
}

void tst_multitarea::colaParada()
{
    ZCGestorMultitareaClient* gestor = GetGestorMultitarea();
    const auto lista = Clientes();
    const auto quedan = [&] {
        QList<ZCThreadColaProcesosClientInfo> colas;
        gestor->GetInfoColas(colas);
        return colas.first().procesos.size();
    };
    m_ribera->Detiene(); // the first one waits for the server
    for (int i = 0; i < 3; ++i)
        QVERIFY(lista->EjecutarProcesoPlano2(Proceso("CLASIFICAR_CLIENTES"), Noche()));
    // Asked while the first process hangs on the held server, so the queue cannot pass to the
    // second once the server goes on. StopCola below then leaves no thread running.
    gestor->GetCola(Noche())->stop();
    m_ribera->Sigue();
    gestor->StopCola(Noche());
    QVERIFY(!gestor->HayThreadsEjecutandose());
    QVERIFY(quedan() >= 2);
    gestor->StartCola(Noche());
    QTRY_COMPARE_WITH_TIMEOUT(quedan(), 0, 60000);
}

void tst_multitarea::hiloPropio()
{
    ZCGestorMultitareaClient* gestor = GetGestorMultitarea();
    QSignalSpy cambia(gestor, &ZCGestorMultitareaClient::procesosChanged);
    ZCProcesadorSinOrigenClient nadie(m_cliente->GetRaiz(), Proceso("EMITIR_FACTURAS"));
    // CLASIFICAR_CLIENTES works on a list and this processor has no origin, so the answer is -1
    // and no change is announced; 0 below means that the process was taken.
    QCOMPARE(gestor->NewThreadProceso(&nadie, Proceso("CLASIFICAR_CLIENTES")), -1);
    QCOMPARE(cambia.count(), 0);
    QCOMPARE(gestor->NewThreadProceso(&nadie, Proceso("EMITIR_FACTURAS")), 0);
    QList<ZCThreadProcesoClientInfo> procesos;
    gestor->GetInfoProcesos(procesos);
    QCOMPARE(procesos.size(), 1);
    QVERIFY(!procesos.first().titulo.isEmpty());
    QTRY_VERIFY_WITH_TIMEOUT(!gestor->HayThreadsEjecutandose(), 60000);
    // One signal when the process came and one when it went.
    QCOMPARE(cambia.count(), 2);
}

/// Nobody gets a number that somebody else has got.
void tst_multitarea::cuentanALaVez()
{
    const auto cuenta = [this] {
        ZCDato numero;
        m_cliente->GetRaiz()->LeeVariableGlobal(Ref(m_datos->GetCaja(), moVariable, "NUM"), -1, numero);
        return numero.GetTexto();
    };
    const ZCMapObjeto* proceso = Proceso("CUENTA");
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), proceso);
    QCOMPARE(GetGestorMultitarea()->NewThreadProceso(&procesador, proceso), 0);
    // Runs in this thread while the other counts in its own, so both reach for NUM at once. 40 +
    // 40 must give 80; a lost count would give less.
    QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr));
    QTRY_VERIFY_WITH_TIMEOUT(!GetGestorMultitarea()->HayThreadsEjecutandose(), 60000);
    QCOMPARE(cuenta(), QString("80"));

    m_cliente.reset();
    m_ribera->Reinicia({"--fail", "R23=20"}); // somebody's open transaction has counted there
    QVERIFY(Entra());
    ZCProcesadorSinOrigenClient otro(m_cliente->GetRaiz(), Proceso("CUENTA"));
    // Now the process has to fail, and NUM stays at 80: none of its 40 steps may leave a trace.
    QVERIFY(!otro.EjecutarProceso(Proceso("CUENTA"), nullptr, nullptr));
    QCOMPARE(cuenta(), QString("80"));
}

/// A process beside somebody who is changing a record works on what he sees, and stores nothing of that.
void tst_multitarea::loQueSeEscribe()
{
    ZCProcesadorFichaClient articulo(m_datos, ZCIdentificadorPrimario("ARTICULOS"));
    ZCFicha& ficha = *articulo.GetFicha();
    const int nombre = ficha.GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario("NAME"));
    // Prepares the process as if it started now and gives the name it would see. The text nada
    // stands for no process prepared, and the suffix would spoil each comparison below if the copy
    // were marked as changed.
    const auto trabajaEn = [&] {
        const auto aparte = ProcesoAparte::Prepara(&articulo, Proceso("ETIQUETA"), QThread::currentThread());
        QString texto = "nada";
        if (aparte) {
            aparte->GetProcesador()->GetFicha()->GetCampo(nombre, texto);
            if (aparte->GetProcesador()->GetFicha()->GetRegistro()->HaCambiado())
                texto += " (por guardar)";
        }
        return texto;
    };
    // Nothing has been read or entered yet, so there is nothing to work on.
    QCOMPARE(trabajaEn(), QString("nada"));
    ficha.SetCampo(nombre, QString("Nuevo"));
    QCOMPARE(trabajaEn(), QString("Nuevo"));
    QVERIFY(ficha.Leer(1));
    QString guardado;
    ficha.GetCampo(nombre, guardado);
    QCOMPARE(trabajaEn(), guardado);
    ficha.SetCampo(nombre, QString("Otro"));
    QCOMPARE(trabajaEn(), QString("Otro"));
    // As long as reloj lives, to the end of the test, the process gets the stored name and not
    // Otro, which is still in the form.
    const SinPedir reloj;
    QCOMPARE(trabajaEn(), guardado);
}

void tst_multitarea::lector()
{
    const auto clave = [&](const char* tabla, const QString& codigo) {
        QByteArray bytes;
        CalcularBufferClave(m_datos->GetCaja()->GetObjeto(moTabla, QLatin1String(tabla)), ZCIdentificadorPrimario("ID"),
                            {ZCDato(codigo)}, bytes, modoBusDesde);
        return bytes;
    };
    const auto cliente = m_cliente->NuevaFicha("CLIENTES");
    m_datos->VaciaCaches();
    Lector lector;
    QSignalSpy celdilla(&lector, &ZCThreadLectorClient::celdillaLeida);
    QSignalSpy celdillas(&lector, &ZCThreadLectorClient::celdillasLeidas);
    // One customer wanted in three rows. Everything is queued before the thread starts, so that it
    // finds the requests together and can join them.
    for (const int fila : {2, 5, 9})
        lector.AddColaThreadLectorFichasMaestras(cliente.get(), clave("CLIENTES", "1"), fila, 3);
    lector.AddColaThreadLectorFichasVarias(cliente.get(), ZCIdentificadorPrimario("ID"), clave("CLIENTES", "2"), 1, 1);
    lector.AddColaThreadLectorFichasMaestras(cliente.get(), clave("CLIENTES", "99999"), 4, 4);
    m_ribera->Peticiones();
    lector.start();
    QTRY_COMPARE(celdillas.count(), 3);
    // Five cells were queued and four are told singly. The three for customer 1 also come as one
    // range, from row 2 to row 9 in column 3; the last of the three reports names no cell, with -1
    // throughout.
    QCOMPARE(celdilla.count(), 4);
    QCOMPARE(celdillas.at(0), (QVariantList{2, 3, 9, 3}));
    QCOMPARE(celdillas.at(2), (QVariantList{-1, -1, -1, -1}));
    // Counts requests that begin with R but not with R25: one has to do for the three different
    // keys.
    QCOMPARE(m_ribera->Peticiones().filter(QRegularExpression("^R(?!25)")).size(), 1);
    // The reader leaves what it has fetched in the cache of the session, where another reading
    // finds it without the server.
    QVERIFY(cliente->LeerFromCache(
        m_datos->BusKey(cliente->GetIDTabla(), ZCIdentificadorPrimario("ID"), clave("CLIENTES", "1"))));
}

/// A selected process stays selected while others come and go.
void tst_multitarea::ventanas()
{
    const auto lista = Clientes();
    ZCGestorMultitareaClientWidget monitor(m_cliente->GetRaiz());
    monitor.resize(800, 520);
    monitor.show();
    QAbstractItemModel* colas = monitor.findChild<ZCMultitareaColasProcesosTreeModel*>();
    const QModelIndex noche = colas->index(0, 0);
    QCOMPARE(colas->index(0, 2).data().toString(), QString("Detenida"));
    // Empty caches make the process ask the held server, so the first one stays running while the
    // rows are checked.
    m_datos->VaciaCaches();
    m_ribera->Detiene();
    for (int i = 0; i < 3; ++i)
        QVERIFY(lista->EjecutarProcesoPlano2(Proceso("CLASIFICAR_CLIENTES"), Noche()));
    // Started without a queue, this one does not enter NOCHE, whose rows stay at three.
    QVERIFY(lista->EjecutarProcesoPlano2(Proceso("CLASIFICAR_CLIENTES"), {}));
    QTRY_COMPARE(colas->rowCount(noche), 3);
    QCOMPARE(colas->index(0, 2, noche).data().toString(), QString("Ejecutando"));
    QCOMPARE(colas->index(1, 2, noche).data().toString(), QString("En espera"));
    // Starts in row 1 and has to move to row 0 when the first process ends, still with the same id
    // in column 1. It turns invalid when its own process has gone, which the check below allows.
    const QPersistentModelIndex segundo = colas->index(1, 0, noche);
    const QVariant id = colas->index(1, 1, noche).data();
    m_ribera->Sigue();
    QTRY_VERIFY_WITH_TIMEOUT(colas->rowCount(noche) < 3, 60000);
    QVERIFY(!segundo.isValid() || segundo.sibling(segundo.row(), 1).data() == id);
    QTRY_COMPARE_WITH_TIMEOUT(colas->rowCount(noche), 0, 60000);
}

/// A hand-held scanner asks the client, and the window tells that somebody does.
void tst_multitarea::servicios()
{
    const PuertoReservado puerto;
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    const auto nuevo = [](ZCContenedorMapObjetos* donde, EMITipoMapObjeto kind, const char* id) {
        ZCMapObjeto* objeto = donde->NewObjeto(kind);
        objeto->SetIdentificadorOnly(ZCIdentificadorPrimario(id), true);
        objeto->SetNombres(ZCStringsMapIdiomas(QString::fromLatin1(id)));
        return objeto;
    };
    ZCMapObjeto* protocolo = nuevo(caja, moProtocoloTCP, "LECTORES");
    SetFormulaPuertoProtocoloTCP(protocolo, ZCFormula(QString::number(puerto)));
    *static_cast<qint8*>(nuevo(protocolo, moVariable, "T")->GetDataPropiedad(Variable_Tipo)) = tvAlfabetico;
    ZCMapObjeto* extremo = GetIntercomunicadorProtocoloTCP(protocolo, comServidor);
    if (!extremo)
        extremo = CrearIntercomunicadorProtocoloTCP(protocolo, comServidor);
    // The service reads a line into T and answers with it: 8410 comes back as visto 8410. The
    // command number travels as text and is turned back into a number below.
    const QStringList pasos[] = {{QString::number(ciTCPRecibirLinea), "T", "20"},
                                 {QString::number(ciTCPEnviarLinea), "\"visto \"+T", "20"}};
    for (const QStringList& paso : pasos) {
        ZCMapObjeto* instruccion = extremo->NewObjeto(moInstruccion);
        *static_cast<qint16*>(instruccion->GetDataPropiedad(Instruccion_Comando)) = paso[0].toShort();
        for (int n = 0; n < 2; ++n)
            *static_cast<QString*>(instruccion->GetDataPropiedad(Instruccion_Parametro1 + n)) = paso[n + 1];
    }

    ZCGestorMultitareaClientWidget monitor(m_cliente->GetRaiz());
    monitor.resize(800, 520);
    monitor.show();
    const auto* servicios = monitor.findChild<ZCGestorTcpServerModel*>();
    QCOMPARE(servicios->rowCount(), 0);
    auto* procesador = new ZCProcesadorSinOrigenClient(m_cliente->GetRaiz(), protocolo);
    QVERIFY(GetGestorTcpServer()->StartProtocolo(procesador));
    QTcpSocket lector;
    const QSignalSpy acabada(&lector, &QTcpSocket::disconnected);
    lector.connectToHost(QHostAddress::LocalHost, puerto);
    // The socket keeps this until the connection stands, so there is no need to wait for it first.
    lector.write("8410\n");
    // After its two steps the service closes the connection; by then the whole answer has arrived.
    QTRY_VERIFY_WITH_TIMEOUT(!acabada.isEmpty(), 60000);
    QCOMPARE(lector.readAll(), QByteArray("visto 8410\n"));
    QTRY_COMPARE(servicios->rowCount(), 1);
    QTRY_COMPARE(servicios->index(0, 3).data().toInt(), 1);
    QCOMPARE(servicios->index(0, 0).data().toInt(), int(puerto));
    QCOMPARE(servicios->index(0, 1).data().toString(), QString("LECTORES"));
    QVERIFY(GetGestorTcpServer()->StopProtocolo(protocolo));
    QTRY_COMPARE(servicios->rowCount(), 0);
}

/// Nobody waits for a server that has stopped.
void tst_multitarea::finMientrasTrabaja()
{
    // Confirms the transaction on a thread of its own, as the call gets no answer while the server
    // is held. Like Lector it ends the thread in its own destructor.
    class Confirma : public HiloCliente
    {
    public:
        Confirma(ZCMainSucursalRunData* datos, unsigned int trn) : m_datos(datos), m_trn(trn) {}
        ~Confirma() override { Acaba(); }

    private:
        void Trabaja() override { m_datos->FinalizarTransaccion(m_trn); }

        ZCMainSucursalRunData* const m_datos;
        const unsigned int m_trn;
    };
    unsigned int trn = 0;
    QVERIFY(m_datos->IniciarTransaccion("fin", &trn));
    const auto cliente = m_cliente->NuevaFicha("CLIENTES");
    const int poblacion = cliente->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario("POBLACION"));
    // Both records stay locked by the transaction until it ends.
    for (const zdir n : {3, 4}) {
        QVERIFY(cliente->LockLeer(n, trn));
        cliente->SetCampo(poblacion, QString("Finisterre"));
        QVERIFY(cliente->Modificar(trn));
    }
    // Made before the server is held, as finding the customers needs an answer.
    const auto lista = Clientes();
    m_datos->VaciaCaches();
    m_ribera->Detiene();
    Confirma confirma(m_datos, trn);
    confirma.start();
    QVERIFY(lista->EjecutarProcesoPlano2(Proceso("CLASIFICAR_CLIENTES"), Noche()));
    QVERIFY(lista->EjecutarProcesoPlano2(Proceso("CLASIFICAR_CLIENTES"), {}));
    QTest::qWait(200); // all have asked by then; a stopped server does not tell
    QElapsedTimer reloj;
    reloj.start();
    // Three threads wait for the held server: the confirmation, the queue and the process without
    // a queue. Destroying the client has to get by without that answer, so Sigue comes only after
    // the time is taken.
    m_cliente.reset();
    const qint64 ms = reloj.elapsed();
    m_ribera->Sigue();
    QVERIFY2(ms < msSinEsperar, qPrintable(QString::number(ms)));
    QVERIFY(!GetGestorMultitarea());

    // The transaction counts whole or not at all, and holds nothing any more.
    Sesion otro(m_ribera->GetAcceso());
    QStringList poblaciones;
    const auto lee = [&](zdir n) {
        Ficha suya = otro.Nueva("CLIENTES");
        suya.GetRegistro().SetDir(n);
        // While the former transaction still holds the record, locking it throws; QTRY_VERIFY then
        // tries again until it is free or the time is up.
        try {
            otro.Bloquea(suya);
        } catch (const Aviso&) {
            return false;
        }
        poblaciones << suya.Texto("POBLACION");
        return true;
    };
    QTRY_VERIFY(lee(3));
    QTRY_VERIFY(lee(4));
    QCOMPARE(poblaciones.at(0) == "Finisterre", poblaciones.at(1) == "Finisterre");
}

QTEST_MAIN(tst_multitarea)
#include "tst_multitarea.moc"
