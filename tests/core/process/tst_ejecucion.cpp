/*
 * Builds small processes as trees of instructions or as scripts, runs them against a simulated
 * database, and checks the records, variables, baskets and messages they leave. Each test gets six
 * accounts from the shared set-up, adds its own processes, and usually lets the simulated database
 * refuse chosen operations through a hook. That database also counts the transactions that were
 * started, confirmed and aborted, and messages are collected by a slot that notes whether a
 * transaction was open at the time. Several tests start a second run from a signal of the first,
 * or run on another thread. The shared set-up has to run before each test, because records,
 * counters and collected messages are compared as absolute values.
 */
#include "BancoProcesos.h"

#include "core/kinds/Actualizacion.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/EventoSlot.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/process/FalloEnPrestada.h"
#include "core/process/ZCGestorProcesadores.h"
#include "core/protocol/ZCZatpBlockingSocket.h"
#include "core/records/ZCMultiTabladir.h"
#include "core/values/ZCGestorMensajes.h"

#include <QMessageBox>
#include <QPushButton>
#include <QTcpServer>
#include <QTcpSocket>
#include <QTimer>
#include <QtTest>

#include <thread>

/// Whole runs: their results and transactions, what they leave, and how they end.
class tst_ejecucion : public QObject
{
    Q_OBJECT
private slots:
    // Runs once before the tests, so the connection made here serves them all. What each test
    // collects is cleared in init.
    void initTestCase()
    {
        // Both errors and debug texts reach recibe, so an empty m_mensajes means that a run has
        // reported neither. The SLOT text is matched by name and parameter types at run time: a
        // change to the signature of recibe has to be made here too, since the compiler does not
        // notice it.
        GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores | ZCGestorMensajes::SalidaDebug, this,
                                           SLOT(recibe(QString, int)));
    }
    void init();
    // Qt Test calls this after each test function and each data row, also after a failed one, so
    // the next init begins without the boxes of this one.
    void cleanup() { GetEstibador()->CerrarAllCajas(); }
    void trabajoEntero_data();
    void trabajoEntero();
    void preguntaSiReintentar_data();
    void preguntaSiReintentar();
    void totalesDeLoQueHaHecho();
    void transaccionDelQueLlama();
    void nadieEsperaALoQueSeLee();
    void loGuardadoNoSeRepite_data();
    void loGuardadoNoSeRepite();
    void cestaDevuelta_data();
    void cestaDevuelta();
    void todoONada_data();
    void todoONada();
    void unaConfirmacionVaciaNoCuenta();
    void deshacerEnUnRecorrido();
    void otraEjecucionEnMedio();
    void otraQueFallaEnMedio();
    void cadenaYRecursos();
    void loQueEstaEnUsoNoSeBorra();
    void procesosSinFin();
    void terminaSiSeLeDice();
    void terminaSiElClienteSeHaIdo();
    void loQueNadieEjecuta();
    void nadieContesta_data();
    void nadieContesta();
    void registroDeProcesadores();
    void depuracion();

public slots:
    // Qt Test takes private slots for tests, which is why this one stands among the public ones.
    void recibe(const QString& texto, int)
    {
        // m_mensajes has the bare text; m_dichos has it with the mark for an open transaction.
        m_mensajes += texto;
        // Transactions that have begun and not yet ended. With one started, none confirmed and
        // none aborted this gives 1, and the text is marked as said while records were locked.
        const int abiertas = m_mundo->iniciadas - m_mundo->confirmadas - m_mundo->abortadas;
        m_dichos += abiertas ? texto + " (con todo bloqueado)" : texto;
    }

private:
    ZCMapObjeto* NuevoProceso(const char* id, const std::vector<Paso>& pasos);
    // The full identifier of a process as text, the form in which an instruction names the process
    // that it calls. The process has to exist in m_caja already, since the result of the search is
    // used at once.
    QString Ref(const char* id) const
    {
        return m_caja->GetObjeto(moProceso, QLatin1String(id))->GetFullID().GetTexto();
    }
    QString Saldos();
    // Reads a variable after the run: the run variables stay with the processor when
    // EjecutarProceso has returned.
    static QString Texto(const ZCProcesador& procesador, const char* id)
    {
        return procesador.m_pRunVariables->GetDato(ZCIdentificadorPrimario(id))->GetTexto();
    }

    ZCMapCajaDatos* m_caja = nullptr;
    ZCMapObjeto* m_cuentas = nullptr;
    // Replaced in init, so hooks, baskets and counters that a test sets here do not reach the next
    // one.
    std::unique_ptr<MundoProcesos> m_mundo;
    QStringList m_mensajes;
    QStringList m_dichos; ///< and whether colleagues waited meanwhile
};

// Makes a process in the box of the current test and gives it the same variables whatever its
// steps are, so that steps can use T, N, X, OK and A without declaring them. The tests count on X
// starting at 0: a single X+1 has to give 1, and a 2 would show that an undone attempt had left
// its value behind.
ZCMapObjeto* tst_ejecucion::NuevoProceso(const char* id, const std::vector<Paso>& pasos)
{
    ZCMapObjeto* proceso = NuevoObjeto(m_caja, moProceso, id);
    PonVariable(proceso, "T", tvAlfabetico);
    PonVariable(proceso, "N", tvNumerico);
    PonVariable(proceso, "X", tvNumerico);
    PonVariable(proceso, "OK", tvBooleano);
    // Unlike the others this one is written and read by index, as in A[2].
    PonVariable(proceso, "A", tvNumerico, 2);
    PonInstrucciones(proceso, pasos);
    return proceso;
}

// Lays down what the expected values of the tests start from: accounts 1 to 6 with balances 10 to
// 60, no counted transactions and no messages.
void tst_ejecucion::init()
{
    m_caja = GetEstibador()->NewCajaDatos();
    m_cuentas = NuevoObjeto(m_caja, moTabla, "CUENTAS");
    // The order of the fields matters, since tests also reach them by position: ID is 0, SALDO 1,
    // LIMITE 2 and OTRA 3.
    PonCampo(m_cuentas, "ID", tcNumerico, 2);
    PonCampo(m_cuentas, "SALDO", tcNumerico, 4);
    PonCampo(m_cuentas, "LIMITE", tcNumerico, 4);
    // Links an account to another one of the same table, so that a formula can go two links deep,
    // as #CUENTA.OTRA.SALDO does.
    ZCMapObjeto* otra = PonCampo(m_cuentas, "OTRA", tcNumerico, 2);
    PonDato(otra, Campo_TipoEnlace, qint8(cpMaestro));
    PonDato(otra, Campo_TablaEnlazada, m_cuentas->GetFullID());
    // The index by which the tests load lists: table, "ID" and a value.
    PonIndice(m_cuentas, "ID", tiClaveUnica, "ID");
    m_mundo = std::make_unique<MundoProcesos>();
    const unsigned int trn = m_mundo->Inicia();
    for (int i = 1; i <= 6; ++i) {
        FichaMundo ficha(*m_mundo, m_cuentas);
        ficha.SetCampo(0, i);
        ficha.SetCampo(1, i * 10);
        // A failed check in init makes Qt Test skip the test function, so no test runs on half of
        // the accounts.
        QVERIFY(ficha.Agregar(trn));
    }
    m_mundo->Finaliza(trn);
    // The transaction that stored the accounts is taken out of the count, so that a test which
    // expects one confirmation means its own.
    m_mundo->iniciadas = m_mundo->confirmadas = 0;
    m_mensajes.clear();
}

/// "record=balance" for all that there are.
QString tst_ejecucion::Saldos()
{
    QStringList saldos;
    // The number before the equals sign is the record number, not the ID field. They agree for the
    // six accounts because they are added in the order of their IDs. With no records left the
    // result is an empty string.
    m_mundo->GetTabla(m_cuentas).RecorreAlmacenados([&](zdir n, const QByteArray& bytes) {
        ZCRegistro registro(m_cuentas);
        registro.SetBuffer(bytes);
        ZCDato saldo;
        // Field 1 is SALDO.
        registro.GetCampo(1, saldo);
        saldos += QString::number(n) + '=' + saldo.GetTexto();
    });
    return saldos.join(' ');
}

// Six cases, each run as instructions and as a script, and three more for instructions alone. An
// operation is named by its kind and record number, so "Modificar3" is the change of record 3.
void tst_ejecucion::trabajoEntero_data()
{
    QTest::addColumn<QByteArray>("cuando"); ///< the operation that the server refuses
    QTest::addColumn<int>("error");
    QTest::addColumn<int>("veces");
    QTest::addColumn<bool>("confirma");
    QTest::addColumn<bool>("bien");
    QTest::addColumn<bool>("javaScript");
    for (const bool js : {false, true}) {
        const auto fila = [js](const char* nombre) -> QTestData& {
            return QTest::addRow("%s%s", nombre, js ? ", en JavaScript" : "");
        };
        fila("sin tropiezos") << QByteArray() << 0 << 0 << true << true << js;
        fila("ocupada una vez") << QByteArray("Modificar3") << 30 << 1 << true << true << js;
        fila("ocupada dos veces") << QByteArray("Agregar0") << 30 << 2 << true << true << js;
        // Three refusals use up the attempts of a run that has nobody to ask; the two of the row
        // above still leave a third attempt, which succeeds.
        fila("ocupada siempre") << QByteArray("Modificar3") << 30 << 3 << true << false << js;
        // One refusal is enough to fail here: without somebody to ask, this error is not followed
        // by another attempt as a busy record is.
        fila("deshecha por orden") << QByteArray("Eliminar6") << 51 << 1 << true << false << js;
        // No operation is refused, but the confirmation at the end is, so everything has been
        // written by then and has to go away again.
        fila("no se confirma") << QByteArray() << 0 << 0 << false << false << js;
    }
    // The transaction holds nothing yet, and is still open. Scripts ask by themselves whether a record was busy.
    QTest::newRow("la primera, ocupada una vez") << QByteArray("LockLeer1") << 20 << 1 << true << true << false;
    QTest::newRow("la primera, ocupada siempre") << QByteArray("LockLeer1") << 20 << 3 << true << false << false;
    QTest::newRow("el alta, ocupada siempre") << QByteArray("Agregar0") << 20 << 3 << true << false << false;
}

/// What the instructions below do, but for the called processes that hand over records.
static const char* const trabajoEnJavaScript = R"(
function nueva() { var l = new ZRegisterList(theRoot); l.setTable(tabla); return l; }
theRoot.setTitle('Trabajo');
var lista = theRegisterListIn, x = theRoot.varToInt('X') + 1, t = theRoot.varToString('T') + 'a', i;
theRoot.setVar('X', x);
theRoot.setVar('A', 2, x);
for (i = 1; i <= 3; i++) {
    t += i == 2 ? 'dos' : i == 3 ? 'tres' : 'uno';
    theRoot.setProgress(i * 10);
}
var todas = nueva(), ricas = nueva();
todas.append(lista);
for (i = 0; i < lista.size(); i++)
    if (lista.readAt(i).fieldToInt('SALDO') >= 40)
        ricas.append(lista.readAt(i));
ricas.invert();
for (i = 0; i < ricas.size(); i++)
    t += ricas.readAt(i).fieldToInt('ID');
todas.remove(ricas);
t += ricas.size() > 0 ? 1 : 0;
t += theRoot.runProcess(caja + '/NIEGA') ? 1 : 0;

theRoot.beginTrans('Trabajo');
todas.sort('SALDO');
for (i = 0; i < todas.size(); i++) {
    var r = todas.readLockingAt(i), saldo = r.fieldToInt('SALDO') + x;
    r.setField('SALDO', r.fieldToInt('ID') == 2 ? saldo * 2 : saldo);
    r.modifyRegister();
}
r = lista.readLockingAt(5);
t += ' borra ' + r.fieldToInt('ID');
r.deleteRegister();
r = new ZRegister(theRoot);
r.setTable(tabla);
r.setField('ID', 7);
r.setField('SALDO', theRoot.varToInt('A', 2) + 70);
r.addRegister();
t += ' alta ' + r.fieldToInt('ID');
var hallada = nueva();
hallada.load('ID', [7]);
t += ':' + hallada.readAt(0).fieldToInt('SALDO');
while (lista.size() > 2)
    lista.removeAt(2);
theRoot.setVar('T', t);
x
)";

/// Loops, conditions, a called process with an output, baskets, lists, records in memory and transactions, fifty
/// instructions in all, and the same as a script. Whatever the server does on the way, all of it happens once or not at
/// all.
void tst_ejecucion::trabajoEntero()
{
    QFETCH(QByteArray, cuando);
    QFETCH(int, error);
    QFETCH(int, veces);
    QFETCH(bool, confirma);
    QFETCH(bool, bien);
    QFETCH(bool, javaScript);
    const QString tabla = m_cuentas->GetFullID().GetTexto();

    // Hands over the accounts whose balance is at least 40.
    ZCMapObjeto* ricas = NuevoProceso("RICAS", {
                                                   {ciSetVariableLocal, {"X", "X+1"}, {}},
                                                   {ciFiltrarLista, {"#SALDO>=40"}, {}},
                                                   {ciAddListaSalida, {}, {}},
                                                   {ciSetDatoRetornoProceso, {"\"de ricas\""}, {}},
                                                   {ciIf, {"X!1"}, {{ciSetRetornoProcesoNo, {}, {}}}},
                                               });
    // Declares that the process hands over a list of accounts, which the block under the call in
    // TRABAJO then works on.
    PonDato(ricas, Proceso_TablaDestino, m_cuentas->GetFullID());
    PonDato(ricas, Proceso_Destino, qint8(odLista));
    // Works on the record of its caller.
    NuevoProceso("DOBLA", {{ciModificarCampo, {"SALDO", "#SALDO*2"}, {}}, {ciForzarTransaccion, {}, {}}});
    // Its answer sets the OK of the caller to 0 and keeps the block under the call from running,
    // so "mal" must not show up in T. The step behind the answer is still carried out.
    NuevoProceso("NIEGA", {{ciSetRetornoProcesoNo, {}, {}}, {ciSetVariableLocal, {"N", "99"}, {}}});

    // T records the path. It becomes "a", then "unodostres" from the loop, "654" from the inverted
    // list of RICAS, 1 for its OK and 0 for that of NIEGA. Accounts 4 to 6 leave the basket, so 1
    // to 3 get X=1 added: 11, 21 and 31, and DOBLA turns the 21 into 42. Then record 6 is deleted
    // and account 7 is added with A[2]+70, which is 71. The last loop has no end of its own and
    // finishes the process at N=6, before "no llega".
    ZCMapObjeto* proceso = NuevoProceso(
        "TRABAJO", {
                       {ciRem, {"El trabajo"}, {}},
                       {ciTitularTransaccion, {"\"Trabajo\""}, {}},
                       {ciSetVariableLocal, {"X", "X+1"}, {}},
                       {ciSetVariableLocal, {"T", "T+\"a\""}, {}},
                       {ciArraySet, {"A", "2", "X", "OK"}, {}},
                       {ciFor,
                        {"N", "1", "N<=3", "1"},
                        {{ciIf, {"N=2"}, {{ciSetVariableLocal, {"T", "T+\"dos\""}, {}}}},
                         {ciElseIf, {"N=3"}, {{ciSetVariableLocal, {"T", "T+\"tres\""}, {}}}},
                         {ciElse, {}, {{ciSetVariableLocal, {"T", "T+\"uno\""}, {}}}},
                         {ciSetPorcentajeHecho, {"N*10"}, {}}}},
                       {ciCestaCrearLocal, {tabla, "todas"}, {}},
                       {ciCestaAddLista, {"todas"}, {}},
                       {ciEjecutarProceso,
                        {Ref("RICAS"), "0", "OK"},
                        {{ciInvertirLista, {}, {}},
                         {ciRecorrerListaSoloLectura, {}, {{ciSetVariableLocal, {"T", "T+#ID"}, {}}}},
                         {ciCestaQuitarLista, {"todas"}, {}}}},
                       {ciSetVariableLocal, {"T", "T+OK"}, {}},
                       {ciEjecutarProceso, {Ref("NIEGA"), "0", "OK"}, {{ciSetVariableLocal, {"T", "T+\"mal\""}, {}}}},
                       {ciSetVariableLocal, {"T", "T+OK"}, {}},
                       {ciEjecutarProceso, {tabla, "0", "OK"}, {{ciSetVariableLocal, {"T", "T+\"mal\""}, {}}}},
                       {ciCestaProcesar,
                        {"todas"},
                        {{ciOrdenarLista, {"#SALDO"}, {}},
                         {ciRecorrerListaLecturaEscritura,
                          {},
                          {{ciModificarCampo, {"SALDO", "#SALDO+X"}, {}},
                           {ciIf, {"#ID=2"}, {{ciEjecutarProceso, {Ref("DOBLA"), "0", "OK"}, {}}}},
                           {ciCestaAddFicha, {"todas"}, {}}}}}},
                       {ciSeleccionarFichaPorPosicion, {"6"}, {}},
                       {ciEliminarFichaSeleccionada, {}, {{ciSetVariableLocal, {"T", "T+\" borra \"+#ID"}, {}}}},
                       {ciCrearNuevaFichaMemoria,
                        {"nueva", tabla},
                        {{ciModificarCampo, {"ID", "7"}, {}}, {ciModificarCampo, {"SALDO", "A[2]+70"}, {}}}},
                       {ciAltaFicha, {"nueva"}, {{ciSetVariableLocal, {"T", "T+\" alta \"+#ID"}, {}}}},
                       {ciCargarLista,
                        {tabla, "ID", "7"},
                        {{ciRecorrerListaSoloLectura, {}, {{ciSetVariableLocal, {"T", "T+\":\"+#SALDO"}, {}}}}}},
                       {ciSetDatoRetornoProceso, {"X"}, {}},
                       {ciCortarLista, {"2", "1"}, {}},
                       {ciFor, {"N", "0", "1", "1"}, {{ciIf, {"N>5"}, {{ciFinalizarProceso, {}, {}}}}}},
                       {ciSetVariableLocal, {"T", "\"no llega\""}, {}},
                   });
    // The script replaces the instructions and has to leave the same records and variables. Its
    // positions count from 0 where those of the instructions count from 1: readLockingAt(5) is
    // position "6". Its last line is the bare x, and the value expected as the return of the run
    // is 1 in both forms.
    if (javaScript) {
        const QString caja = m_caja->GetIdentificador();
        PonScript(proceso, QStringLiteral("var caja = '%1', tabla = '%1/CUENTAS';").arg(caja) + trabajoEnJavaScript);
        // The script takes its list from theRegisterListIn, so the process has to declare a list
        // of accounts as its origin.
        PonDato(proceso, Proceso_Origen, qint8(odLista));
        static_cast<ZCMapObjDeTabla*>(proceso)->SetIdTabla(m_cuentas->GetFullID());
    }

    m_mundo->confirma = confirma;
    // The hook is asked about each operation: 0 lets it pass, and another number refuses it with
    // that error. The count goes down only when the name matches, because && does not reach
    // veces-- otherwise. So "ocupada dos veces" refuses the operation in two attempts and lets the
    // third go on.
    m_mundo->alOperar = [&](const char* operacion, zdir n) {
        return cuando == operacion + QByteArray::number(n) && veces-- > 0 ? quint16(error) : quint16(0);
    };
    const std::unique_ptr<ProcesadorListaMundo> procesador(ProcesadorListaMundo::Todos(*m_mundo, m_cuentas));
    procesador->m_bServidor = true; // nobody to ask
    procesador->InitObjetoMain(proceso);
    QSignalSpy titulos(procesador.get(), &ZCProcesador::titleChanged);
    QCOMPARE(procesador->EjecutarProceso(proceso, nullptr, nullptr), bien);

    QCOMPARE(procesador->m_nTransaccion, 0u);
    // Checked for successes and failures alike, before the paths part.
    QCOMPARE(m_mundo->perdidas, 0);
    if (!bien) {
        // A failed run has to leave the balances of init. Account 6 is deleted and account 7 added
        // late in the process, so their state shows whether late steps were undone too.
        QCOMPARE(Saldos(), QStringLiteral("1=10 2=20 3=30 4=40 5=50 6=60"));
        QVERIFY(!procesador->m_bTransaccionFinalizada);
        return;
    }
    // 1 and 3 have gone up by one, 2 is (20+1)*2, 4 and 5 were taken out of the basket, 6 is
    // deleted and 7 is new. A second pass over the same records, after an attempt that was not
    // undone, would give other numbers.
    QCOMPARE(Saldos(), QStringLiteral("1=11 2=42 3=31 4=40 5=50 7=71"));
    QCOMPARE(Texto(*procesador, "T"), QStringLiteral("aunodostres65410 borra 6 alta 7:71"));
    // Still 1 after up to three attempts: each one starts again from the variables as they were
    // before the run. The X+1 of RICAS does not show either, as a called process has its own
    // variables.
    QCOMPARE(Texto(*procesador, "X"), QStringLiteral("1"));
    QCOMPARE(procesador->m_datoRetorno.GetTexto(), QStringLiteral("1"));
    // The list was cut to two records at the end, while the six it began with had been used until
    // then.
    QCOMPARE(procesador->GetTabladir().count(), 2u);
    // From the last round of the loop, where N*10 is 30.
    QCOMPARE(procesador->m_nPorcentaje.load(), 30);
    QCOMPARE(titulos.last().first().toString(), QStringLiteral("Trabajo"));
    QVERIFY(procesador->m_bTransaccionFinalizada);
    QCOMPARE(m_mundo->confirmadas, 1);
    ZCIdentificadorRef cesta;
    // Local baskets and records in memory end with the run, although the processor lives on.
    QVERIFY(!procesador->GetCestaLocal("todas", cesta));
    QVERIFY(!procesador->GetFichaMemoria("nueva"));
    QVERIFY(m_mensajes.isEmpty());
}

// The numbers of failures differ, but both rows expect two questions. The first error asks at
// once: failure, question, failure, question, success. A busy record is first tried three times
// without a word, so four failures give a question after the third and another after the fourth.
void tst_ejecucion::preguntaSiReintentar_data()
{
    QTest::addColumn<int>("error");
    QTest::addColumn<int>("fallos"); ///< the attempts that fail before one goes well
    QTest::addColumn<QString>("pregunta");
    QTest::newRow("deshecha por orden") << 51 << 2
                                        << QStringLiteral("La transacción P ha sido deshecha\n\n¿Reintentar?");
    QTest::newRow("ocupada") << 30 << 4
                             << QStringLiteral("La transacción P ha sido deshecha\n\nMotivo: fichas ocupadas por otra "
                                               "transacción\n\n¿Reintentar?");
}

void tst_ejecucion::preguntaSiReintentar()
{
    QFETCH(int, error);
    QFETCH(int, fallos);
    QFETCH(QString, pregunta);
    const ZCMapObjeto* proceso =
        NuevoProceso("P", {{ciSetVariableLocal, {"X", "X+1"}, {}}, {ciRecorrerListaLecturaEscritura, {}, {}}});
    // Whatever the operation is, it is refused as long as failures are left, so an attempt ends at
    // its first operation on a record.
    m_mundo->alOperar = [&](const char*, zdir) { return fallos-- > 0 ? quint16(error) : quint16(0); };
    QStringList preguntas;
    QTimer contesta;
    // The question is modal and holds EjecutarProceso until it is answered. The timer still fires
    // in the event loop of the box, notes the text and presses Yes. The cast leaves other modal
    // widgets alone and gives null when there is none.
    connect(&contesta, &QTimer::timeout, this, [&preguntas] {
        if (auto* caja = qobject_cast<QMessageBox*>(QApplication::activeModalWidget())) {
            preguntas += caja->text();
            caja->button(QMessageBox::Yes)->click();
        }
    });
    contesta.start(5);
    const std::unique_ptr<ProcesadorListaMundo> procesador(ProcesadorListaMundo::Todos(*m_mundo, m_cuentas));
    procesador->InitObjetoMain(proceso);
    QVERIFY(procesador->EjecutarProceso(proceso, nullptr, nullptr));
    QCOMPARE(preguntas, QStringList() << pregunta << pregunta);
    // Five attempts at most have each added 1 to X, and one of them counts.
    QCOMPARE(Texto(*procesador, "X"), QStringLiteral("1"));
    // A cursor set for the time of the run must be gone after the questions as well.
    QVERIFY(!QGuiApplication::overrideCursor());
}

/// Who has made the lines of a record reads what they add up to.
void tst_ejecucion::totalesDeLoQueHaHecho()
{
    // Each line stored in APUNTES updates the account that its CUENTA names: its amount is added
    // to SALDO, and OTRA is set to it. With amounts of 5, three lines raise a balance by 15 and
    // leave OTRA at 5.
    ZCMapObjeto* apuntes = NuevoObjeto(m_caja, moTabla, "APUNTES");
    PonCampo(apuntes, "IMPORTE", tcNumerico, 4);
    ZCMapObjeto* enlace = PonCampo(apuntes, "CUENTA", tcNumerico, 2);
    PonDato(enlace, Campo_TipoEnlace, qint8(cpMaestro));
    PonDato(enlace, Campo_TablaEnlazada, m_cuentas->GetFullID());
    ZCMapObjeto* suma = apuntes->NewObjeto(moActualizacion);
    PonDato(suma, Actualizacion_CampoEnlazado, ZCIdentificadorPrimario("CUENTA"));
    ZCMapObjeto* ultima = suma->NewObjeto(moComponenteActualizacion);
    // Sets the field instead of adding to it, so after three lines OTRA is 5 and not 15.
    SetModoComponenteActualizacion(ultima, actValorAbsoluto);
    PonDato(ultima, ComponenteActualizacion_Campo, ZCIdentificadorPrimario("OTRA"));
    PonDato(ultima, ComponenteActualizacion_Formula, ZCFormula("#IMPORTE"));
    suma = suma->NewObjeto(moComponenteActualizacion);
    PonDato(suma, ComponenteActualizacion_Campo, ZCIdentificadorPrimario("SALDO"));
    PonDato(suma, ComponenteActualizacion_Formula, ZCFormula("#IMPORTE"));

    const QString cuentas = m_cuentas->GetFullID().GetTexto();
    // Stores three lines of 5 for the account whose number is in X. The record in memory is made
    // anew in each round under the same name.
    const Paso apunta{ciFor,
                      {"N", "1", "N<=3", "1"},
                      {{ciCrearNuevaFichaMemoria,
                        {"apunte", apuntes->GetFullID().GetTexto()},
                        {{ciModificarCampo, {"IMPORTE", "5"}, {}}, {ciModificarCampo, {"CUENTA", "X"}, {}}}},
                       {ciAltaFicha, {"apunte"}, {}}}};
    const Paso lee{ciSetVariableLocal, {"T", "T+#SALDO+\" \""}, {}};
    const Paso leeMaestro{ciSetVariableLocal, {"T", "T+#CUENTA.SALDO+\" \""}, {}};
    const auto cuenta = [](const char* cual) { return Paso{ciSetVariableLocal, {"X", cual}, {}}; };
    // In T, account 1 reads 10+15=25 and account 2 reads 20+15=35. The new account 9 reads 15, and
    // 30 after three more lines. The line in memory sees the same 30 through its link and 45 after
    // the next three. Then SALDO is set to 100 by hand, and the lines stored for account 1 after
    // that must not change what the process itself has written.
    ZCMapObjeto* proceso = NuevoProceso(
        "APUNTA",
        {cuenta("1"),
         apunta,
         lee, // its own record
         {ciCargarLista, {cuentas, "ID", "2"}, {{ciRecorrerListaSoloLectura, {}, {cuenta("2"), apunta, lee}}}},
         {ciCrearNuevaFichaMemoria, {"nueva", cuentas}, {{ciModificarCampo, {"ID", "9"}, {}}}},
         {ciAltaFicha, {"nueva"}, {cuenta("9"), apunta, lee}},
         apunta,
         {ciProcesarFichaMemoria, {"nueva"}, {lee}},
         {ciProcesarFichaMemoria, {"apunte"}, {leeMaestro, apunta, leeMaestro}},
         {ciModificarCampo, {"SALDO", "100"}, {}}, // what it has written stays
         cuenta("1"),
         apunta,
         lee});
    ProcesadorFichaMundo procesador(*m_mundo, m_cuentas);
    QVERIFY(procesador.GetFicha()->Leer(1));
    procesador.InitObjetoMain(proceso);
    QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr));
    QCOMPARE(Texto(procesador, "T"), QString("25 35 15 30 30 45 100 "));

    // What somebody is writing behind a link stays, too.
    ZCMapObjeto* detras = NuevoProceso(
        "DETRAS", {cuenta("1"), leeMaestro, apunta, leeMaestro, {ciSetVariableLocal, {"T", "T+#CUENTA.LIMITE"}, {}}});
    ProcesadorFichaMundo apunte(*m_mundo, apuntes);
    QVERIFY(apunte.GetFicha()->Leer(1));
    // Writes 7 into LIMITE, field 2, of the account behind the link, without storing it. The run
    // then has to show the fresh balance of 55 beside this unsaved 7.
    apunte.GetFicha()->TicarMaestro(ZCIdentificadorPrimario("CUENTA"))->SetCampo(2, 7);
    apunte.InitObjetoMain(detras);
    QVERIFY(apunte.EjecutarProceso(detras, nullptr, nullptr));
    QCOMPARE(Texto(apunte, "T"), QString("40 55 7"));

    // A link that they write leads on to the record of now.
    ZCMapObjeto* lejos = NuevoProceso("LEJOS", {{ciModificarCampo, {"CUENTA", "6"}, {}},
                                                leeMaestro,
                                                cuenta("6"),
                                                apunta,
                                                {ciSetVariableLocal, {"T", "T+#CUENTA.OTRA.SALDO"}, {}}});
    // Makes the same processor ready for another process, which starts with an empty T. The link
    // is turned to account 6, so the first value is 60. The three lines then set the OTRA of
    // account 6 to 5, and the last formula follows that to account 5 and its 50.
    apunte.InitObjetoMain(lejos);
    QVERIFY(apunte.EjecutarProceso(lejos, nullptr, nullptr));
    QCOMPARE(Texto(apunte, "T"), QString("60 50"));
}

/// A called process has the transaction of its caller, whose matter its end is.
void tst_ejecucion::transaccionDelQueLlama()
{
    // It undoes what its caller has changed so far and opens a transaction again, in which the
    // caller then goes on.
    NuevoProceso("DESHACE", {{ciDeshacerTransaccion, {}, {}}, {ciForzarTransaccion, {}, {}}});
    // Its X is its own: the X+1 here must not show up in the X of the caller, which is compared
    // below.
    NuevoProceso("FALLA", {{ciSetVariableLocal, {"X", "X+1"}, {}}, {ciRecorrerListaEliminandoFichas, {}, {}}});
    const ZCMapObjeto* proceso =
        NuevoProceso("P", {
                              {ciSeleccionarFichaPorPosicion, {"1"}, {}},
                              {ciModificarFichaSeleccionada, {}, {{ciModificarCampo, {"SALDO", "1"}, {}}}},
                              {ciEjecutarProceso, {Ref("DESHACE"), "0", "OK"}, {}},
                              {ciSeleccionarFichaPorPosicion, {"2"}, {}},
                              {ciModificarFichaSeleccionada, {}, {{ciModificarCampo, {"SALDO", "2"}, {}}}},
                              {ciSetVariableLocal, {"X", "X+1"}, {}},
                              {ciEjecutarProceso, {Ref("FALLA"), "0", "OK"}, {}},
                          });
    int fallos = 1;
    // The only refusal is the first deletion of record 4, inside FALLA. It has to bring about a
    // new attempt of P from its first step, not of FALLA alone.
    m_mundo->alOperar = [&fallos](const char* operacion, zdir n) {
        return operacion == QByteArray("Eliminar") && n == 4 && fallos-- > 0 ? quint16(30) : quint16(0);
    };
    const std::unique_ptr<ProcesadorListaMundo> procesador(ProcesadorListaMundo::Todos(*m_mundo, m_cuentas));
    procesador->InitObjetoMain(proceso);
    QVERIFY(procesador->EjecutarProceso(proceso, nullptr, nullptr));
    QCOMPARE(m_mundo->perdidas, 0);
    // Two transactions for each attempt, one before DESHACE and one from it, and two attempts.
    // Only the last of the four is confirmed.
    QCOMPARE(m_mundo->iniciadas, 4);
    QCOMPARE(m_mundo->confirmadas, 1);
    // FALLA has deleted all six records in the second attempt, which leaves nothing to list.
    QCOMPARE(Saldos(), QString());
    QCOMPARE(Texto(*procesador, "X"), QStringLiteral("1"));
}

/// What a run says at its end keeps nobody from its records, and is true. Whatever follows comes after it has been
/// read.
void tst_ejecucion::nadieEsperaALoQueSeLee()
{
    // Says "a"; the other step is work that still has to be done after the message. Whether a
    // message may wait for the confirmation depends on what can follow it.
    const Paso dice{ciMensaje, {"\"a\"", "0"}, {}}, sigue{ciSetVariableLocal, {"X", "1"}, {}};
    const auto llama = [&](const char* id) { return Paso{ciEjecutarProceso, {Ref(id), "0"}, {}}; };
    const QString libre = "a", bloqueado = "a (con todo bloqueado)";
    NuevoProceso("LLAMADO", {dice});
    NuevoProceso("SCRIPT", {});
    // The script names something that does not exist, so it breaks off with an error of the script
    // engine.
    PonScript(m_caja->GetObjeto(moProceso, QLatin1String("SCRIPT")), "no.hay");
    // A message with nothing left to do after it is said when the transaction has ended, and so
    // comes without the mark. If work follows, it is said at once, with the records locked. A
    // condition may stand behind it as long as its result cannot change while somebody reads: X=1
    // can wait, now() cannot. When the end is undone, "a" is not said at all, but the error is.
    const struct
    {
        const char* nombre;
        std::vector<Paso> pasos;
        QStringList dichos;
    } casos[] = {
        {"as its last line", {dice}, {libre}},
        {"twice", {dice, dice}, {libre, libre}},
        {"within an If", {{ciIf, {"X=0"}, {dice}}, {ciElse, {}, {sigue}}}, {libre}},
        {"before an If that does not hold", {dice, {ciIf, {"X=1"}, {sigue}}}, {libre}},
        {"before the end", {dice, {ciSetRetornoProcesoNo, {}, {}}, {ciFinalizarProceso, {}, {}}, sigue}, {libre}},
        {"in a loop", {{ciFor, {"N", "1", "N<=2", "1"}, {dice}}}, {libre, libre}},
        {"in a process that it calls", {llama("LLAMADO")}, {libre}},
        {"something follows", {dice, sigue}, {bloqueado}},
        {"something follows in who calls it", {llama("LLAMADO"), sigue}, {bloqueado}},
        {"a condition that changes while he reads", {dice, {ciIf, {"now()=\"\""}, {sigue}}}, {bloqueado}},
        {"the end is undone", {dice, {ciIf, {"NADIE=1"}, {sigue}}}, {"P: Error. Símbolo desconocido: NADIE"}},
        {"a script breaks off", {llama("SCRIPT")}, {"Error en script: ReferenceError: Can't find variable: no"}},
    };
    // Messages go out as errors to recibe for the length of this test. The call after the loop
    // sets the output back for the tests that follow.
    GetGestorMensajes()->Init(ZCGestorMensajes::SalidaErrores, {});
    for (const auto& caso : casos) {
        // Each case starts with an open transaction, since without one no message could keep
        // anybody waiting.
        std::vector<Paso> pasos{{ciForzarTransaccion, {}, {}}};
        pasos.insert(pasos.end(), caso.pasos.begin(), caso.pasos.end());
        const ZCMapObjeto* proceso = NuevoProceso("P", pasos);
        // m_dichos is not cleared in init, and each case compares the whole list.
        m_dichos.clear();
        ProcesadorSinOrigenMundo procesador(*m_mundo, proceso);
        procesador.EjecutarProceso(proceso, nullptr, nullptr);
        // Leaves the first line of each message, so that further lines of an error need not be
        // listed in the cases.
        for (QString& dicho : m_dichos)
            dicho = dicho.section('\n', 0, 0);
        QVERIFY2(m_dichos == caso.dichos, qPrintable(caso.nombre + (": " + m_dichos.join(" | "))));
    }
    GetGestorMensajes()->Init(ZCGestorMensajes::SalidaEstandar, {});
}

void tst_ejecucion::loGuardadoNoSeRepite_data()
{
    QTest::addColumn<int>("quien");
    QTest::newRow("otro proceso") << 0;
    QTest::newRow("un guion") << 1;
    QTest::newRow("una función en una fórmula") << 2;
}

/// What a run, or one that it has called, has committed would be stored twice by another attempt.
void tst_ejecucion::loGuardadoNoSeRepite()
{
    QFETCH(int, quien);
    // Adds 1 to account 1 and has no transaction from its caller, so it confirms its own before P
    // writes anything. The process, the script and the function below do the same work.
    const std::vector<Paso> suma{
        {ciCargarLista,
         {m_cuentas->GetFullID().GetTexto().toLatin1().constData(), "ID", "1"},
         {{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"SALDO", "#SALDO+1"}, {}}}}}}};
    ZCMapObjeto* otro = NuevoProceso("OTRO", suma);
    ZCMapObjeto* funcion = NuevoObjeto(m_caja, moFuncion, "F");
    PonInstrucciones(funcion, suma);
    if (quien == 1)
        PonScript(otro,
                  QStringLiteral("var l = new ZRegisterList(theRoot); l.setTable('%1/CUENTAS'); l.load('ID', [1]);"
                                 "theRoot.beginTrans('x'); var r = l.readLockingAt(0);"
                                 "r.setField('SALDO', r.fieldToInt('SALDO') + 1); r.modifyRegister();"
                                 "theRoot.commitTrans();")
                      .arg(QString(m_caja->GetIdentificador())));
    // A call of the function written as a formula, so that storing records happens while a value
    // for X is being worked out.
    const QByteArray llama = "fun:" + funcion->GetFullID().GetTexto().toLatin1() + "()";
    const ZCMapObjeto* proceso =
        NuevoProceso("P", {quien == 2 ? Paso{ciSetVariableLocal, {"X", llama.constData()}, {}}
                                      : Paso{ciEjecutarProceso, {Ref("OTRO"), "0", "OK"}, {}},
                           {ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"SALDO", "0"}, {}}}}});
    // Record 3 is refused each time. P has set accounts 1 and 2 to 0 by then, and this has to be
    // undone, while the 11 that was confirmed earlier stays.
    m_mundo->alOperar = [](const char* operacion, zdir n) {
        return operacion == QByteArray("LockLeer") && n == 3 ? quint16(30) : quint16(0);
    };
    const std::unique_ptr<ProcesadorListaMundo> procesador(ProcesadorListaMundo::Todos(*m_mundo, m_cuentas));
    procesador->InitObjetoMain(proceso);
    // The processor is not told that it runs on a server, so a busy record could lead to a
    // question. No timer answers here, and a question would hold the test.
    QVERIFY(!procesador->EjecutarProceso(proceso, nullptr, nullptr)); // and nobody is asked
    QCOMPARE(Saldos(), QStringLiteral("1=11 2=20 3=30 4=40 5=50 6=60"));
    // The reason given has to say that something was stored before; the whole text is shown if it
    // does not.
    QVERIFY2(procesador->m_fallo.contains("antes"), qPrintable(procesador->m_fallo));
}

void tst_ejecucion::cestaDevuelta_data()
{
    QTest::addColumn<bool>("llamado");
    QTest::addColumn<bool>("ajena");
    QTest::addColumn<bool>("sinTransaccion");
    QTest::newRow("vaciada") << false << false << false;
    QTest::newRow("vaciada por otro proceso") << true << false << false;
    QTest::newRow("otro la ha cambiado mientras") << false << true << false;
    QTest::newRow("un error antes de escribir nada") << true << false << true;
}

/// A run that is undone leaves the global baskets as they were, unless somebody else has changed them since.
void tst_ejecucion::cestaDevuelta()
{
    QFETCH(bool, llamado);
    QFETCH(bool, ajena);
    QFETCH(bool, sinTransaccion);
    ZCMapObjeto* cesta = NuevoObjeto(m_caja, moCesta, "C");
    const QByteArray id = cesta->GetFullID().GetTexto().toLatin1();
    // Empties the global basket and fills it with the list of the process, so that 9 is replaced
    // by 1 to 6 before the run fails.
    const std::vector<Paso> vacia{{ciCestaLimpiar, {id.constData()}, {}}, {ciCestaAddLista, {id.constData()}, {}}};
    NuevoProceso("VACIA", vacia);
    std::vector<Paso> pasos = vacia;
    if (llamado)
        pasos = {{ciEjecutarProceso, {Ref("VACIA"), "0", "OK"}, {}}};
    // The formula names something unknown, so the run fails without having asked for any record;
    // the other step fails at its first one.
    pasos.push_back(sinTransaccion ? Paso{ciFiltrarLista, {"#NADIE>1"}, {}}
                                   : Paso{ciRecorrerListaLecturaEscritura, {}, {}});
    const ZCMapObjeto* proceso = NuevoProceso("P", pasos);
    ZCTabladir& lista = m_mundo->cestas[cesta->GetFullID()];
    lista.Add(9);
    // Plays somebody else who adds 7 in the middle of the run, after the basket has been filled.
    // Restoring it to 9 would then lose that change.
    m_mundo->alOperar = [&](const char*, zdir) {
        if (ajena && !lista.Contiene(7))
            lista.Add(7);
        return quint16(30);
    };
    const std::unique_ptr<ProcesadorListaMundo> procesador(ProcesadorListaMundo::Todos(*m_mundo, m_cuentas));
    procesador->m_bServidor = true; // nobody to ask
    procesador->InitObjetoMain(proceso);
    QVERIFY(!procesador->EjecutarProceso(proceso, nullptr, nullptr));
    // Without interference the basket holds its 9 again. With it, the contents stay as they are: 1
    // to 6 from the run and 7 from the other one.
    QCOMPARE(lista.GetDirs(), ajena ? QVector<quint32>({1, 2, 3, 4, 5, 6, 7}) : QVector<quint32>({9}));
}

// Four ways of starting the same work, each with three kinds of trouble, give twelve rows.
void tst_ejecucion::todoONada_data()
{
    QTest::addColumn<int>("quien");
    QTest::addColumn<int>("fallos"); ///< of a busy record; -1: a wrong formula
    const char* const quienes[] = {"sola", "llamada por un proceso", "llamada por un guion", "en un formulario"};
    for (int quien = 0; quien < int(std::size(quienes)); ++quien) {
        QTest::addRow("%s: ocupada un momento", quienes[quien]) << quien << 1;
        QTest::addRow("%s: ocupada mucho tiempo", quienes[quien]) << quien << 99;
        QTest::addRow("%s: fórmula equivocada", quienes[quien]) << quien << -1;
    }
}

/// Records and basket are as before, or all is done.
void tst_ejecucion::todoONada()
{
    QFETCH(int, quien);
    QFETCH(int, fallos);
    const QByteArray tabla = m_cuentas->GetFullID().GetTexto().toLatin1();
    ZCMapObjeto* cesta = NuevoObjeto(m_caja, moCesta, "C");
    const QByteArray id = cesta->GetFullID().GetTexto().toLatin1();
    const Paso cambia{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"SALDO", "99"}, {}}}};
    std::vector<Paso> ultimo{cambia};
    if (fallos < 0)
        ultimo = {{ciFiltrarLista, {"#NADIE>1"}, {}}};
    // Changes account 1, empties the basket and fails at account 6, so there is a stored record
    // and a changed basket to restore when the trouble comes.
    ZCMapObjeto* trabajo = NuevoProceso("TRABAJO", {{ciCargarLista, {tabla.constData(), "ID", "1"}, {cambia}},
                                                    {ciCestaLimpiar, {id.constData()}, {}},
                                                    {ciCargarLista, {tabla.constData(), "ID", "6"}, ultimo}});
    const ZCMapObjeto* proceso = trabajo;
    // The caller opens the transaction and TRABAJO works within it, so a failure inside has to
    // take the whole of P back.
    if (quien == 1) {
        proceso = NuevoProceso("P", {{ciForzarTransaccion, {}, {}}, {ciEjecutarProceso, {Ref("TRABAJO"), "0"}, {}}});
    } else if (quien == 2) {
        ZCMapObjeto* guion = NuevoProceso("P", {});
        PonScript(guion, QStringLiteral("theRoot.beginTrans('t'); theRoot.runProcess('%1/TRABAJO'); 1")
                             .arg(QString(m_caja->GetIdentificador())));
        proceso = guion;
    }
    ZCTabladir& lista = m_mundo->cestas[cesta->GetFullID()];
    lista.Add(1);
    m_mundo->alOperar = [&](const char*, zdir n) { return n == 6 && fallos-- > 0 ? quint16(30) : quint16(0); };
    // Has to be worked out before the run, because the hook counts the same fallos down. One
    // refusal is overcome by another attempt, except in a lent transaction, which the run cannot
    // begin again itself.
    const bool bien = fallos == 1 && quien != 3;

    ProcesadorSinOrigenMundo procesador(*m_mundo, proceso);
    procesador.m_bServidor = quien != 3; // nobody to ask
    // The handler below captures nothing and reaches the simulated database through this static
    // pointer, which is set again for each row.
    static MundoProcesos* mundo = nullptr;
    mundo = m_mundo.get();
    unsigned int trn = 0;
    // The form has its own transaction and lends it to the run. When the run fails, it is the
    // handler of the lender that aborts it.
    if (quien == 3) {
        procesador.m_nTransaccion = trn = m_mundo->Inicia();
        alFallarEnPrestada = [](unsigned int suya) { mundo->Aborta(suya); };
    }
    bool dice = false;
    try {
        dice = procesador.EjecutarProceso(proceso, nullptr, nullptr);
    } catch (const ZCTransaccionException&) { // for whoever has lent the transaction
        QVERIFY(quien == 3);
    }
    // Set back before the comparisons, since a failed one leaves the function at once and the
    // handler would still be there for the next test.
    alFallarEnPrestada = nullptr;
    QCOMPARE(dice, bien);
    QCOMPARE(Saldos(),
             bien ? QStringLiteral("1=99 2=20 3=30 4=40 5=50 6=99") : QStringLiteral("1=10 2=20 3=30 4=40 5=50 6=60"));
    // The basket had one record: it is empty if the work was done and has that record again if
    // not.
    QCOMPARE(lista.count(), bien ? 0u : 1u);
}

/// A process that finds nothing to do does not keep the one that has called it from trying again, nor from finding the
/// basket as it was.
void tst_ejecucion::unaConfirmacionVaciaNoCuenta()
{
    ZCMapObjeto* cesta = NuevoObjeto(m_caja, moCesta, "C");
    const QByteArray id = cesta->GetFullID().GetTexto().toLatin1();
    // Opens a transaction and does nothing in it. Its confirmation stores no record, so it must
    // not count as work that forbids another attempt.
    NuevoProceso("NADA", {{ciForzarTransaccion, {}, {}}});
    const ZCMapObjeto* proceso = NuevoProceso("P", {{ciCestaAddLista, {id.constData()}, {}},
                                                    {ciEjecutarProceso, {Ref("NADA"), "0"}, {}},
                                                    {ciRecorrerListaLecturaEscritura, {}, {}}});
    int fallos = 1;
    // The first operation on a record is refused once, which is after the basket was filled and
    // NADA has ended.
    m_mundo->alOperar = [&](const char*, zdir) { return fallos-- > 0 ? quint16(30) : quint16(0); };
    const std::unique_ptr<ProcesadorListaMundo> procesador(ProcesadorListaMundo::Todos(*m_mundo, m_cuentas));
    procesador->InitObjetoMain(proceso);
    QVERIFY(procesador->EjecutarProceso(proceso, nullptr, nullptr));
    QCOMPARE(m_mundo->cestas[cesta->GetFullID()].count(), 6u);
    // No message at all: the second attempt succeeds without the user hearing of the first.
    QVERIFY(m_mensajes.isEmpty());
}

/// What has been done so far is undone, the record in hand with it. The walk goes on in another transaction.
void tst_ejecucion::deshacerEnUnRecorrido()
{
    // The deletion of record 6 is undone within its own block. The walk then adds 1 to accounts 1
    // to 3 and undoes that at ID 3, so they are back at 10, 20 and 30. It goes on with 4 to 6,
    // which end at 41, 51 and 61; the last of them shows that record 6 is there again.
    const ZCMapObjeto* proceso = NuevoProceso(
        "P", {{ciSeleccionarFichaPorPosicion, {"6"}, {}},
              {ciEliminarFichaSeleccionada, {}, {{ciDeshacerTransaccion, {}, {}}, {ciForzarTransaccion, {}, {}}}},
              {ciRecorrerListaLecturaEscritura,
               {},
               {{ciModificarCampo, {"SALDO", "#SALDO+1"}, {}}, {ciIf, {"#ID=3"}, {{ciDeshacerTransaccion, {}, {}}}}}}});
    const std::unique_ptr<ProcesadorListaMundo> procesador(ProcesadorListaMundo::Todos(*m_mundo, m_cuentas));
    procesador->InitObjetoMain(proceso);
    QVERIFY(procesador->EjecutarProceso(proceso, nullptr, nullptr));
    QCOMPARE(Saldos(), QStringLiteral("1=10 2=20 3=30 4=41 5=51 6=61"));
    QCOMPARE(m_mundo->perdidas, 0);
}

/// What a script of a view does while the process of that view runs.
void tst_ejecucion::otraEjecucionEnMedio()
{
    const QString tabla = m_cuentas->GetFullID().GetTexto();
    // Uses a basket name, an output list and a return value, just as P does, so that anything
    // shared between the two runs would show in the results of P.
    ZCMapObjeto* otro = NuevoProceso("OTRO", {{ciCestaAddLista, {"c"}, {}},
                                              {ciAddListaSalida, {}, {}},
                                              {ciSetDatoRetornoProceso, {"\"otro\""}, {}},
                                              {ciSetRetornoProcesoNo, {}, {}},
                                              {ciFinalizarProceso, {}, {}}});
    ZCMapObjeto* proceso = NuevoProceso("P", {{ciCestaCrearLocal, {tabla, "c"}, {}},
                                              {ciCortarLista, {"2"}, {}},
                                              {ciAddListaSalida, {}, {}},
                                              {ciSetDatoRetornoProceso, {"\"uno\""}, {}},
                                              {ciSetPorcentajeHecho, {"50"}, {}},
                                              {ciAddListaSalida, {}, {}},
                                              {ciCestaProcesar, {"c"}, {{ciSetVariableLocal, {"X", "X+1"}, {}}}}});
    for (ZCMapObjeto* p : {otro, proceso}) {
        PonDato(p, Proceso_TablaDestino, m_cuentas->GetFullID());
        PonDato(p, Proceso_Destino, qint8(odLista));
    }
    const std::unique_ptr<ProcesadorListaMundo> procesador(ProcesadorListaMundo::Todos(*m_mundo, m_cuentas));
    procesador->InitObjetoMain(proceso);
    unsigned int salida = 0;
    // Setting the percentage emits this signal in the middle of P, and OTRO then runs on the same
    // processor. OTRO sets no percentage itself, so the slot is not entered again.
    connect(procesador.get(), &ZCProcesador::progressChanged, this, [&] {
        QVERIFY(!procesador->EjecutarProceso(otro, nullptr, nullptr));
        // Takes over the output of the inner run, and the pointer is cleared so that the processor
        // does not refer to it once it is deleted. P goes on to make its own output afterwards.
        const std::unique_ptr<ZCProcesador> suya(procesador->m_pProcesadorSalida);
        procesador->m_pProcesadorSalida = nullptr;
        salida = qobject_cast<ZCProcesadorLista*>(suya.get())->GetTabladir().count();
    });
    QVERIFY(procesador->EjecutarProceso(proceso, nullptr, nullptr));
    QCOMPARE(salida, 2u);
    QCOMPARE(procesador->m_datoRetorno.GetTexto(), QStringLiteral("uno"));
    // P adds its list, cut to two records, before and after the interruption, and still hands over
    // two.
    QCOMPARE(qobject_cast<ZCProcesadorLista*>(procesador->m_pProcesadorSalida)->GetTabladir().count(), 2u);
    QCOMPARE(Texto(*procesador, "X"), QStringLiteral("1"));
}

/// The first one knows nothing of it, and keeps what it has put into the basket.
void tst_ejecucion::otraQueFallaEnMedio()
{
    ZCMapObjeto* cesta = NuevoObjeto(m_caja, moCesta, "C");
    const QByteArray id = cesta->GetFullID().GetTexto().toLatin1();
    // Empties the basket that P has just filled and then fails on an unknown name, so its change
    // has to be taken back to the six records of P and not to the empty basket from before P.
    const ZCMapObjeto* otro =
        NuevoProceso("OTRO", {{ciCestaLimpiar, {id.constData()}, {}}, {ciFiltrarLista, {"#NADIE>1"}, {}}});
    const ZCMapObjeto* proceso = NuevoProceso("P", {{ciCestaAddLista, {id.constData()}, {}},
                                                    {ciSetPorcentajeHecho, {"50"}, {}},
                                                    {ciSetDatoRetornoProceso, {"\"uno\""}, {}}});
    const std::unique_ptr<ProcesadorListaMundo> procesador(ProcesadorListaMundo::Todos(*m_mundo, m_cuentas));
    procesador->InitObjetoMain(proceso);
    connect(procesador.get(), &ZCProcesador::progressChanged, this,
            [&] { QVERIFY(!procesador->EjecutarProceso(otro, nullptr, nullptr)); });
    QVERIFY(procesador->EjecutarProceso(proceso, nullptr, nullptr));
    // The error belongs to the inner run: it is reported once, and the outer run ends without a
    // reason for failure.
    QVERIFY(procesador->m_fallo.isEmpty());
    QCOMPARE(m_mensajes.size(), 1);
    QCOMPARE(m_mundo->cestas[cesta->GetFullID()].count(), 6u);
}

void tst_ejecucion::cadenaYRecursos()
{
    ProcesadorSinOrigenMundo raiz(*m_mundo, NuevoProceso("P", {}));
    ZCIdentificadorRef tabla;
    {
        // The child lives only in this block. What is looked up in the root afterwards has to have
        // survived it.
        const std::unique_ptr<ZCProcesador> hijo(raiz.CrearSubProcesadorFicha(m_cuentas->GetFullID()));
        // The same object, not an equal one: a variable that a child writes is seen by the root
        // and by the formulas of both.
        QCOMPARE(hijo->m_pRunVariables, raiz.m_pRunVariables);
        QCOMPARE(hijo->m_pCalculador->m_variables, raiz.m_pRunVariables);
        hijo->AddCestaLocal("c", m_cuentas->GetFullID(), ZCTabladir());
        QVERIFY(hijo->CrearNuevaFichaMemoria("f", m_cuentas->GetFullID()));
        QVERIFY(hijo->AddFicheroTexto("t", std::make_shared<QTextStream>()));
        // The name is taken although the file was added through the child, as the two look in the
        // same place.
        QVERIFY(!raiz.AddFicheroTexto("t", std::make_shared<QTextStream>()));
        hijo->m_szServidorSDZ = "zatp://otro";
        hijo->m_szEngancheSDZ = "E";
        QString servidor, enganche;
        // This setting is different: it is found from the child that has it, but not from the root
        // above it.
        QVERIFY(hijo->GetEngancheSDZ(servidor, enganche) && !raiz.GetEngancheSDZ(servidor, enganche));
    }
    QVERIFY(raiz.GetCestaLocal("c", tabla) && tabla == m_cuentas->GetFullID());
    QVERIFY(raiz.GetFichaMemoria("f") && raiz.GetFicheroTexto("t") && raiz.m_pRunVariables);

    raiz.m_pRunVariables->SetDato(ZCIdentificadorPrimario("X"), 5);
    ProcesadorSinOrigenMundo otra(*m_mundo, raiz.m_pMOMain);
    // Takes the values over into the variables of another processor of the same process, which is
    // how a run on another thread gets them in nadieContesta.
    otra.SetDatosVariablesFrom(&raiz);
    QCOMPARE(Texto(otra, "X"), QStringLiteral("5"));
    raiz.InitObjetoMain(nullptr);
    // Without a process there are no run variables, so the pointer is null and must not be used
    // until the next InitObjetoMain.
    QVERIFY(!raiz.m_pRunVariables);
}

/// A record or a handler may be replaced by the block that runs on it.
void tst_ejecucion::loQueEstaEnUsoNoSeBorra()
{
    const QString tabla = m_cuentas->GetFullID().GetTexto();
    // The inner step replaces "f" while the block of the first "f" still runs. That block has to
    // go on reading its own record, so N is 5. The step after it finds the new record under the
    // name and sets X to 6.
    const ZCMapObjeto* proceso =
        NuevoProceso("P", {{ciCrearNuevaFichaMemoria,
                            {"f", tabla},
                            {{ciModificarCampo, {"ID", "5"}, {}},
                             {ciCrearNuevaFichaMemoria, {"f", tabla}, {{ciModificarCampo, {"ID", "6"}, {}}}},
                             {ciSetVariableLocal, {"N", "#ID"}, {}}}},
                           {ciProcesarFichaMemoria, {"f"}, {{ciSetVariableLocal, {"X", "#ID"}, {}}}}});
    ProcesadorSinOrigenMundo procesador(*m_mundo, proceso);
    QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr));
    QCOMPARE(Texto(procesador, "N") + Texto(procesador, "X"), QStringLiteral("56"));

    // Nor does a whole run in the middle of an event handler take away what the handler works on.
    PonInstrucciones(NuevoObjeto(m_caja->GetObjeto(moProceso, QLatin1String("P")), moEventoSlot, "E"),
                     {{ciCrearNuevaFichaMemoria,
                       {"f", tabla},
                       {{ciModificarCampo, {"ID", "7"}, {}},
                        {ciSetPorcentajeHecho, {"1"}, {}},
                        {ciSetVariableLocal, {"N", "#ID"}, {}}}}});
    // Starts all of P while the handler is working on its own "f". P replaces the record of that
    // name twice, and yet the handler has to read 7 from its own one when it goes on.
    connect(&procesador, &ZCProcesador::progressChanged, this,
            [&] { QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr)); });
    QVERIFY(procesador.EjecutarEventoSlot(ZCIdentificadorPrimario("E"), nullptr, false));
    // N is the 7 that the handler wrote after the inner run, and X the 6 which that run left.
    QCOMPARE(Texto(procesador, "N") + Texto(procesador, "X"), QStringLiteral("76"));
}

void tst_ejecucion::procesosSinFin()
{
    // One that calls itself again and again, at every level; and one that does so through blocks and functions.
    ZCMapObjeto* proceso = NuevoProceso("P", {});
    // The loop makes this more than a plain recursion. If reaching the limit ended just the
    // deepest call, each level above would go on to its second and third call, and the work would
    // grow threefold per level. The failure has to end the whole run.
    PonInstrucciones(proceso, {{ciForzarTransaccion, {}, {}},
                               {ciFor, {"N", "1", "N<=3", "1"}, {{ciEjecutarProceso, {Ref("P"), "0", "OK"}, {}}}}});
    ProcesadorSinOrigenMundo procesador(*m_mundo, proceso);
    QVERIFY(!procesador.EjecutarProceso(proceso, nullptr, nullptr));
    // One message and one abort, however many levels there were.
    QCOMPARE(m_mensajes.size(), 1);
    QCOMPARE(m_mundo->abortadas, 1);
    QCOMPARE(m_mundo->confirmadas, 0);

    ZCMapObjeto* funcion = NuevoObjeto(m_caja, moFuncion, "F");
    // The function returns its own value plus one, so it recurs through formulas and not through
    // calls of processes. The result is not compared: the point is that the run comes back.
    PonInstrucciones(funcion, {{ciSetDatoRetornoProceso, {"fun:" + funcion->GetFullID().GetTexto() + "()+1"}, {}}});
    ProcesadorSinOrigenMundo(*m_mundo, funcion).EjecutarProceso(funcion, nullptr, nullptr);

    // The thread is as good as new.
    const ZCMapObjeto* otro = NuevoProceso("OTRO", {{ciSetVariableLocal, {"X", "1"}, {}}});
    ProcesadorSinOrigenMundo despues(*m_mundo, otro);
    QVERIFY(despues.EjecutarProceso(otro, nullptr, nullptr));
    QCOMPARE(Texto(despues, "X"), QStringLiteral("1"));
}

void tst_ejecucion::terminaSiSeLeDice()
{
    // The loop is in a process that another one has called: it is the first that gets told.
    NuevoProceso("SINFIN", {{ciFor, {"N", "0", "1", "0"}, {}}});
    const ZCMapObjeto* proceso =
        NuevoProceso("P", {{ciEjecutarProceso, {Ref("SINFIN"), "0", "OK"}, {}}, {ciSetVariableLocal, {"X", "1"}, {}}});
    ProcesadorSinOrigenMundo procesador(*m_mundo, proceso);
    std::atomic<bool> corre{false};
    connect(
        &procesador, &ZCProcesador::titleChanged, this, [&corre] { corre = true; }, Qt::DirectConnection);
    // Waits until the run has announced a title and then a little longer, so that the stop comes
    // from another thread while the loop is turning. It is set on the processor of the caller and
    // has to reach the called process.
    std::thread otro([&] {
        while (!corre)
            std::this_thread::yield();
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        procesador.m_parada = true;
    });
    procesador.EjecutarProceso(proceso, nullptr, nullptr);
    otro.join();
    // The step behind the call has not been carried out, so the stop has ended the caller too and
    // not just the loop.
    QCOMPARE(Texto(procesador, "X"), QStringLiteral("0"));

    // A run inside, as events start them, does not take it back.
    const ZCMapObjeto* dentro = NuevoProceso("DENTRO", {{ciSetVariableLocal, {"Y", "1"}, {}}});
    const ZCMapObjeto* fuera =
        NuevoProceso("FUERA", {{ciTitularTransaccion, {"\"ya\""}, {}}, {ciSetVariableLocal, {"X", "1"}, {}}});
    ProcesadorSinOrigenMundo parado(*m_mundo, fuera);
    // Titles other than "ya" are passed over, so that a title announced by the inner run does not
    // start yet another one.
    connect(&parado, &ZCProcesador::titleChanged, this, [&](const QString& titulo) {
        if (titulo != QLatin1String("ya"))
            return;
        // The stop is asked for before the inner run begins. If a run cleared it at its start or
        // end, FUERA would go on and set X to 1.
        parado.m_parada = true;
        parado.EjecutarProceso(dentro, nullptr, nullptr);
    });
    parado.EjecutarProceso(fuera, nullptr, nullptr);
    QCOMPARE(Texto(parado, "X"), QStringLiteral("0"));

    // Nor is an undone transaction tried again then.
    const ZCMapObjeto* escribe = NuevoProceso("ESCRIBE", {{ciRecorrerListaLecturaEscritura, {}, {}}});
    const std::unique_ptr<ProcesadorListaMundo> lista(ProcesadorListaMundo::Todos(*m_mundo, m_cuentas));
    lista->InitObjetoMain(escribe);
    // Asks the run to end and refuses the record in the same moment. A busy record would otherwise
    // be tried again, which would show as a second transaction started.
    m_mundo->alOperar = [&lista](const char*, zdir) {
        lista->m_bFinalizar = true;
        return quint16(30);
    };
    QVERIFY(!lista->EjecutarProceso(escribe, nullptr, nullptr));
    QCOMPARE(m_mundo->iniciadas, 1);
}

void tst_ejecucion::terminaSiElClienteSeHaIdo()
{
    // A real connection on the local host, so that the loss of the client is noticed as it would
    // be on a server: this socket is the side of the run, and cliente is the other end.
    QTcpServer servidor;
    QVERIFY(servidor.listen(QHostAddress::LocalHost));
    ZCZatpBlockingSocket socket;
    socket.connectToHost(servidor.serverAddress(), servidor.serverPort());
    QVERIFY(socket.waitForConnected() && servidor.waitForNewConnection(30000));
    QTcpSocket* cliente = servidor.nextPendingConnection();

    // With X at 0 the loop ends at 200; with X at 1 its condition holds for good. So the same
    // process serves for a run that ends and for one that only the lost client can end.
    const ZCMapObjeto* proceso = NuevoProceso(
        "P",
        {{ciForzarTransaccion, {}, {}}, {ciSetPorcentajeHecho, {"7"}, {}}, {ciFor, {"N", "1", "N<200|X", "1"}, {}}});
    ProcesadorSinOrigenMundo procesador(*m_mundo, proceso);
    // From here on the runs of this test have a client who is kept informed while they work.
    m_mundo->entretenido = &socket;
    QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr));
    QVERIFY(cliente->waitForReadyRead());
    // The length is given because the literal contains a zero byte, at which a QByteArray made
    // from the pointer alone would stop.
    QCOMPARE(cliente->readAll().left(3), QByteArray("\x02\x00\x07", 3));

    // Closes the connection from the side of the client, before the run whose loop has no end.
    delete cliente;
    procesador.m_pRunVariables->SetDato(ZCIdentificadorPrimario("X"), 1);
    QVERIFY(!procesador.EjecutarProceso(proceso, nullptr, nullptr));
    // The transaction opened by the first step is aborted; the earlier run, with the client still
    // there, has added nothing to this count.
    QCOMPARE(m_mundo->abortadas, 1);

    // A called process notices it first.
    NuevoProceso("SINFIN", {{ciFor, {"N", "0", "1", "0"}, {}}});
    const ZCMapObjeto* otro = NuevoProceso(
        "OTRO", {{ciEjecutarProceso, {Ref("SINFIN"), "0", "OK"}, {}}, {ciSetVariableLocal, {"X", "1"}, {}}});
    ProcesadorSinOrigenMundo llamador(*m_mundo, otro);
    QVERIFY(!llamador.EjecutarProceso(otro, nullptr, nullptr));
    // The called process ends because of the lost client, and its caller must not carry on as
    // after an ordinary return.
    QCOMPARE(Texto(llamador, "X"), QStringLiteral("0"));
}

void tst_ejecucion::loQueNadieEjecuta()
{
    const ZCMapObjeto* proceso =
        NuevoProceso("P", {{ciEmailIniciarConexionRecibir, {"\"h\"", "\"yo\"", "\"secreto\""}, {}},
                           {ciRecorrerListaSoloLectura, {}, {}},
                           {ciSetVariableLocal, {"X", "1"}, {}}});
    // Off the GUI thread nothing is shown, and graphical commands do nothing.
    std::thread([&] {
        ProcesadorSinOrigenMundo procesador(*m_mundo, proceso);
        QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr));
        QCOMPARE(Texto(procesador, "X"), QStringLiteral("1"));
    }).join();
    // Keeps the event loop turning until the texts from the other thread have arrived.
    QTRY_COMPARE(m_mensajes.size(), 2);
    QVERIFY(m_mensajes.first().contains("El comando de instrucción no se ejecuta en este contexto: "));
    // The message repeats the arguments of the instruction but leaves out the third one, the
    // password.
    QVERIFY(m_mensajes.first().contains("\"yo\"") && !m_mensajes.first().contains("secreto"));
}

/// A process that asks for a value would go on with none.
void tst_ejecucion::nadieContesta_data()
{
    QTest::addColumn<QString>("antes"); ///< what the process itself writes into the variable
    QTest::addColumn<QString>("siHaContestado");
    QTest::addColumn<int>("traido");   ///< by a process that has run on the server for it
    QTest::addColumn<QString>("mira"); ///< behind the question; without a value it takes 5
    QTest::addColumn<int>("queda");    ///< -1: it does not go on
    QTest::newRow("without a value") << QString() << QString() << 0 << QString() << -1;
    QTest::newRow("with its own") << "0" << QString() << 0 << QString() << 0;
    QTest::newRow("with the server's") << QString() << QString() << 7 << QString() << 7;
    QTest::newRow("it can tell that nobody has answered") << QString() << "OK" << 0 << QString() << 0;
    QTest::newRow("it looks whether there is one") << QString() << QString() << 0 << "N=0" << 5;
    QTest::newRow("it compares a record with it") << QString() << QString() << 0 << "#SALDO>N" << 5;
    QTest::newRow("it looks for a large one") << QString() << QString() << 0 << "N>100" << -1;
    QTest::newRow("it only adds the value") << QString() << QString() << 0 << QString() << 1;
}

void tst_ejecucion::nadieContesta()
{
    QFETCH(QString, antes);
    QFETCH(QString, siHaContestado);
    QFETCH(int, traido);
    QFETCH(QString, mira);
    QFETCH(int, queda);
    const bool sigue = queda >= 0;
    // Changes the balance before the question, so that a run which does not go on has something to
    // undo.
    std::vector<Paso> pasos = {{ciModificarCampo, {"SALDO", "1"}, {}},
                               {ciPedirDato, {"\"¿Qué saldo?\"", "N", "0", "", siHaContestado}, {}},
                               {ciModificarCampo, {"SALDO", queda == 1 ? "#SALDO+N" : "N"}, {}}};
    // A null string means that the row has no such step. Otherwise the condition goes in between
    // the question and the last step.
    if (!mira.isNull())
        pasos.insert(pasos.end() - 1, {ciIf, {mira}, {{ciSetVariableLocal, {"N", "5"}, {}}}});
    // Goes in front of everything, so that the process has written N itself before it asks.
    if (!antes.isNull())
        pasos.insert(pasos.begin(), {ciSetVariableLocal, {"N", antes}, {}});
    const ZCMapObjeto* proceso = NuevoProceso("P", {{ciRecorrerListaLecturaEscritura, {}, pasos}});
    const std::unique_ptr<ProcesadorListaMundo> lanzador(ProcesadorListaMundo::Todos(*m_mundo, m_cuentas));
    lanzador->InitObjetoMain(proceso); // whose variables it takes along
    // Away from the GUI thread no dialog can be shown, so the question has nobody to answer it.
    std::thread([&] {
        const std::unique_ptr<ProcesadorListaMundo> procesador(ProcesadorListaMundo::Todos(*m_mundo, m_cuentas));
        procesador->InitObjetoMain(proceso);
        procesador->SetDatosVariablesFrom(lanzador.get());
        if (traido)
            *procesador->m_pRunVariables->GetDato(ZCIdentificadorPrimario("N")) = ZCDato(traido);
        QCOMPARE(procesador->EjecutarProceso(proceso, nullptr, nullptr), sigue);
    }).join();
    // One call of arg replaces each %1 in the string, so all six accounts are expected with the
    // same balance.
    QCOMPARE(Saldos(), sigue ? QString("1=%1 2=%1 3=%1 4=%1 5=%1 6=%1").arg(queda) : "1=10 2=20 3=30 4=40 5=50 6=60");
    // The error has to be there exactly when the run has not gone on.
    QTRY_COMPARE(m_mensajes.join('|').contains("nadie puede contestar a «¿Qué saldo?»"), !sigue);
}

void tst_ejecucion::registroDeProcesadores()
{
    // A list that listens to changes and answers for instance 3 and its own table, so that the
    // manager can find it.
    struct Lista : ProcesadorListaMundo
    {
        Lista(MundoProcesos& m, const ZCMapObjeto* tabla) : ProcesadorListaMundo(m, tabla) { m_bEscuchaCambios = true; }
        // Leaves the manager while the object is still a Lista. In the destructor of the base
        // class a virtual call no longer reaches EresTu of this class.
        ~Lista() override { GetGestorProcesadores()->SaleProcesador(this); }
        bool EresTu(unsigned int instancia, const ZCIdentificadorPrimario& tabla) const override
        {
            return instancia == 3 && tabla == GetTabla()->GetIdentificador();
        }
    };
    const ZCGestorProcesadores& gestor = *GetGestorProcesadores();
    const ZCIdentificadorPrimario id = m_cuentas->GetIdentificador();
    QVERIFY(!gestor.HayProcesadoresLista(3, id));
    {
        Lista lista(*m_mundo, m_cuentas);
        Lista interna(*m_mundo, m_cuentas);
        // Codes are given out in sequence, one for each processor as it is made.
        QCOMPARE(interna.m_nCodigo, lista.m_nCodigo + 1);
        QVERIFY(gestor.HayProcesadoresLista(3, id) && !gestor.HayProcesadoresLista(4, id));

        // Records added to the inner list from here on go into the outer one as well; one that is
        // already there is refused with -1 and adds nothing to either count.
        interna.SetProcesadorExterno(&lista);
        interna.AddDir(4);
        interna.AddDir(2);
        QCOMPARE(interna.AddDir(4), -1);
        QCOMPARE(lista.GetTabladir().count(), 2u);
        QSignalSpy cambios(&lista, &ZCProcesador::fichaChanged);
        // Record 2 is in the list and 9 is not, so the notice about both has to give one signal,
        // for 2.
        ZCMultiTabladir multi;
        multi.GetTabladir(id)->Add(2);
        multi.GetTabladir(id)->Add(9);
        gestor.NotificacionRefresco(3, multi);
        QTRY_COMPARE(cambios.size(), 1);
        QCOMPARE(cambios.first().first().toUInt(), 2u);
    }
    // Both lists have gone out of scope and have left the manager.
    QVERIFY(!gestor.HayProcesadoresLista(3, id));
}

void tst_ejecucion::depuracion()
{
    NuevoProceso("OTRO", {{ciSetVariableLocal, {"X", "2"}, {}}});
    // The first assertion does not hold and stops the run. While it is stopped, the handler
    // switches off the second step and asks for a stop at the fourth, the call of OTRO. There it
    // asks to go into the called process, whose first step is the third stop. The last assertion
    // holds and stops nothing.
    ZCMapObjeto* proceso = NuevoProceso("P", {{ciDebugAssert, {"1=2"}, {}},
                                              {ciSetVariableLocal, {"X", "5"}, {}},
                                              {ciMensajeToDebugOutput, {"\"aquí\""}, {}},
                                              {ciEjecutarProceso, {Ref("OTRO"), "0", "OK"}, {}},
                                              {ciDebugAssert, {"1"}, {}}});
    // Positions count from 0: this is the step that sets X to 5.
    ZCMapObjeto* pone = proceso->GetSublista(moInstruccion)->at(1);
    QList<const ZCMapObjeto*> paradas;
    const auto conexion =
        connect(GetGestorProcesadores(), &ZCGestorProcesadores::signalStopDebug, this,
                [&](ZCProcesador* procesador, const ZCMapObjeto* instruccion) {
                    // The run waits for this handler to return, so what it changes here already
                    // applies to the next instruction.
                    paradas += instruccion;
                    if (paradas.size() == 1) {
                        PonDato(pone, Instruccion_Desactivada, true);
                        procesador->debugSetStopNextInstruccion(proceso->GetSublista(moInstruccion)->at(3));
                    } else if (paradas.size() == 2) {
                        procesador->debugSetEntrarEnOtroProceso(true);
                    }
                });
    ZCProcesador::m_bDebugMode = true;
    ProcesadorSinOrigenMundo procesador(*m_mundo, proceso);
    const bool bien = procesador.EjecutarProceso(proceso, nullptr, nullptr);
    // The mode is static and holds for every processor, so it is switched off before the first
    // check that could leave the function.
    ZCProcesador::m_bDebugMode = false;
    // The manager lives longer than this test, and the handler refers to local variables of it.
    disconnect(conexion);
    QVERIFY(bien);
    const ZCMapObjeto* enOtro = m_caja->GetObjeto(moProceso, QLatin1String("OTRO"))->GetSublista(moInstruccion)->at(0);
    QCOMPARE(paradas, (QList<const ZCMapObjeto*>{proceso->GetSublista(moInstruccion)->at(0),
                                                 proceso->GetSublista(moInstruccion)->at(3), enOtro}));
    // The step with 5 was switched off, and the 2 of OTRO stays in its own variables.
    QCOMPARE(Texto(procesador, "X"), QStringLiteral("0"));
    // One message for the failed assertion and one for the debug text.
    QCOMPARE(m_mensajes.size(), 2);
    QVERIFY(m_mensajes.last().contains("aquí"));
}

// Supplies main with the application object that the message boxes and signals need. The moc file
// is included below because the class with Q_OBJECT is defined in this source file and not in a
// header.
QTEST_MAIN(tst_ejecucion)
#include "tst_ejecucion.moc"
