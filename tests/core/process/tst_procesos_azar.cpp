/*
 * For one seed per row, builds a small set of records and two processes filled with random
 * instructions, runs the first, and checks that no transaction, loss or named temporary data
 * remains. The members that hold commands, names and formulas are the pools that parameters are
 * drawn from, so they must be filled before any instruction is made. Every choice comes from one
 * generator, reseeded at the start of a row. Other runs are started from inside the main one, and
 * a second thread stops it if it goes on too long.
 */
#include "BancoProcesos.h"

#include "core/model/ZCIdentificadorTotal.h"
#include "core/process/Ejecutores.h"
#include "core/process/ProgramaProceso.h"
#include "tests/core/values/Semillas.h"

#include <QDir>
#include <QRandomGenerator>
#include <QTemporaryDir>
#include <QtTest>

#include <thread>

/// Processes that make no sense: random instructions with random parameters, on busy records and in transactions that
/// the server undoes, with other runs in their middle. They end, and leave nothing.
class tst_procesos_azar : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void terminaYNoDejaNada_data();
    void terminaYNoDejaNada();
    // Qt calls this after every row, even one that a failed check left early, so no row finds the
    // tables of the one before.
    void cleanup() { GetEstibador()->CerrarAllCajas(); }

private:
    // Gives 0 to n - 1, so n must be positive, and a list passed to Uno must not be empty.
    int Hasta(int n) { return int(azar.bounded(n)); }
    template<class T>
    T Uno(const QList<T>& lista)
    {
        return lista.at(Hasta(lista.size()));
    }
    QString Parametro(EMIComandoInstruccion, int n);
    std::vector<Paso> Pasos(int niveles);

    QRandomGenerator azar;
    QTemporaryDir carpeta;
    QList<EMIComandoInstruccion> todos, comandos;
    QStringList ids, referencias, totales, nombres, formulas;
};

void tst_procesos_azar::initTestCase()
{
    QVERIFY(QDir::setCurrent(carpeta.path())); // instructions write files, too
    for (int comando = 0; comando < ciNumeroDeComandos; ++comando) {
        // A command goes in once for each executor that has it, so one with two executors is drawn
        // twice as often.
        for (int quien = 0; quien < ejNumero; ++quien) {
            if (comando != ciEsperar && BuscaEjecutor(EEjecutor(quien), EMIComandoInstruccion(comando)))
                todos += EMIComandoInstruccion(comando);
        }
    }
}

QString tst_procesos_azar::Parametro(EMIComandoInstruccion comando, int n)
{
    // A parameter beyond the required ones is left empty one time in three. The caller still adds
    // the empty text, so those after it keep their positions.
    if (n > GetNumeroMinimoParametrosComandoInstruccion(comando) && Hasta(3) == 0)
        return {};
    // One time in 25 the real type is ignored and the default case picks from a mixture, so an
    // instruction may get a formula where it needs a table.
    switch (Hasta(25) ? GetTipoDeDatoParamInstruccion(comando, n) : tdNinguno) {
    case tdFormula: return Uno(formulas);
    case tdIdentificador: return Uno(ids);
    case tdReferencia: return Uno(referencias);
    case tdReferenciaTotal: return Uno(totales);
    case tdTexto: return Uno(nombres);
    case tdInt8: return QString::number(Hasta(3));
    default: return Uno(ids + referencias + formulas);
    }
}

// Makes one to five steps, since i starts between 0 and 4 and counts down through 0. Each block is
// made with one level less, so Pasos(3) nests blocks at most three deep and the recursion ends.
std::vector<Paso> tst_procesos_azar::Pasos(int niveles)
{
    std::vector<Paso> pasos;
    for (int i = Hasta(5); i >= 0; --i) {
        Paso paso{Uno(comandos), {}, {}};
        for (int n = 1; n <= GetNumeroParametrosComandoInstruccion(paso.comando); ++n)
            paso.parametros += Parametro(paso.comando, n);
        // At level 0 a command that takes a block is kept, with the block empty.
        if (HayDestinoInstruccion(paso.comando) && niveles > 0)
            paso.bloque = Pasos(niveles - 1);
        pasos.push_back(paso);
    }
    return pasos;
}

void tst_procesos_azar::terminaYNoDejaNada_data() { PonSemillas(250); }

void tst_procesos_azar::terminaYNoDejaNada()
{
    QFETCH(uint, semilla);
    // Seeding here, not once for the whole test, lets a row make the same choices when it is run
    // alone.
    azar.seed(semilla);
    // A few commands, so that they meet.
    comandos = {ciIf, ciElse, ciElseIf};
    // Twelve draws join the three fixed commands, and the same one may come up again.
    while (comandos.size() < 15)
        comandos += Uno(todos);

    ZCMapCajaDatos* caja = GetEstibador()->NewCajaDatos();
    ZCMapObjeto* clientes = NuevoObjeto(caja, moTabla, "CLIENTES");
    PonCampo(clientes, "ID", tcNumerico, 2);
    PonCampo(clientes, "NAME", tcAlfa40, 20);
    PonDato(PonCampo(clientes, "DOBLE", tcFormulaNumerica, 0), Campo_Formula, ZCFormula("#ID*2"));
    PonDato(PonCampo(clientes, "FOTO", tcObjeto, 8), Campo_Objeto, qint8(coDibujo));
    PonIndice(clientes, "ID", tiClaveUnica, "ID");
    ZCMapObjeto* pedidos = NuevoObjeto(caja, moTabla, "PEDIDOS");
    ZCMapObjeto* cliente = PonCampo(pedidos, "CLIENTE", tcNumerico, 2);
    PonDato(cliente, Campo_TipoEnlace, qint8(cpMaestro));
    PonDato(cliente, Campo_TablaEnlazada, clientes->GetFullID());
    PonIndice(pedidos, "CLIENTE", tiAceptaRepetidas, "CLIENTE");

    MundoProcesos mundo;
    const unsigned int trn = mundo.Inicia();
    // Both tables get the numbers 1 to 4 in their first field, so order 3 points to customer 3 and
    // the link has a record to find.
    for (const ZCMapObjeto* tabla : {clientes, pedidos}) {
        for (int i = 1; i <= 4; ++i) {
            FichaMundo ficha(mundo, tabla);
            ficha.SetCampo(0, i);
            QVERIFY(ficha.Agregar(trn));
        }
    }
    QVERIFY(mundo.Finaliza(trn));

    // Both processes exist before either has instructions, so that the instructions can name
    // either of them, even the one they are in.
    const QList<ZCMapObjeto*> objetos = {NuevoObjeto(caja, moProceso, "P"), NuevoObjeto(caja, moProceso, "Q")};
    // "nada" names nothing here, and stands in the pools to try references that cannot be
    // resolved.
    ids = QStringList{"ID", "NAME", "DOBLE", "FOTO", "CLIENTE", "N", "T", "A", "nada"};
    referencias = QStringList{clientes->GetFullID().GetTexto(), pedidos->GetFullID().GetTexto(), "nada"};
    totales = QStringList{"nada"};
    nombres = QStringList{"a", "b", "CAJA@CESTA"};
    const QString fichero = '"' + carpeta.filePath("f.png") + '"';
    formulas = QStringList{"1",     "0",     "-1",    "1e30",          "\"\"",  "\"3 kg\"", "1+",
                           "N",     "N+1",   "N<3",   "T+T",           "A[1]",  "A[N]",     "#ID",
                           "#ID>2", "#ID/0", "#NAME", "#CLIENTE.NAME", "#nada", fichero,    fichero};
    for (ZCMapObjeto* objeto : objetos) {
        PonVariable(objeto, "N", tvNumerico);
        PonVariable(objeto, "T", tvAlfabetico);
        PonVariable(objeto, "A", tvNumerico, 2);
        referencias += objeto->GetFullID().GetTexto();
        QString total;
        ZCIdentificadorTotal(objeto->GetTipo(), objeto->GetFullID()).GetIDCompuesto(total);
        totales += total;
    }
    // A loop of its own, because Pasos draws from referencias and totales. Inside the loop above,
    // P would be filled before Q was in those lists.
    for (ZCMapObjeto* objeto : objetos)
        PonInstrucciones(objeto, Pasos(3));
    PonDato(objetos[1], Proceso_TablaDestino, clientes->GetFullID());
    PonDato(objetos[1], Proceso_Destino, qint8(Hasta(3)));
    PonInstrucciones(NuevoObjeto(objetos[0], moEventoSlot, "E"), Pasos(2));

    std::unique_ptr<ZCProcesador> procesador;
    // The three constants must cover the remainders 0 to 2. There is no default, and with no match
    // procesador would be null when it is used below.
    switch (semilla % 3) {
    case odNinguno: procesador = std::make_unique<ProcesadorSinOrigenMundo>(mundo); break;
    case odFicha: procesador = std::make_unique<ProcesadorFichaMundo>(mundo, clientes); break;
    case odLista: procesador.reset(ProcesadorListaMundo::Todos(mundo, clientes)); break;
    }
    procesador->m_bServidor = true;
    procesador->InitObjetoMain(objetos[0]);
    // Nine answers in twelve are 0 and the others are error codes. It is set after the first
    // records are committed, so that their inserts do not meet those errors.
    mundo.alOperar = [this](const char*, zdir) { return Uno(QList<quint16>{0, 0, 0, 0, 0, 0, 0, 0, 0, 20, 30, 51}); };
    int enMedio = 3;
    // At most three runs are started in the middle of a row. The count drops before the inner run
    // begins, so signals from that run use up the same three and the nesting has an end.
    connect(procesador.get(), &ZCProcesador::progressChanged, this, [&] {
        if (enMedio-- <= 0)
            return;
        try {
            if (Hasta(2))
                procesador->EjecutarProceso(Uno(objetos), nullptr, nullptr);
            else
                procesador->EjecutarEventoSlot(ZCIdentificadorPrimario("E"), nullptr, Hasta(2));
        } catch (const ZCTransaccionException&) {
            // Nothing passes through a signal. The run around this one begins another transaction.
            procesador->AbortarTransaccion();
        }
    });

    // Random instructions may loop for ever, so the thread raises parada after about 100 ms, 20
    // waits of 5, or sooner if fin is set. A run that reaches that limit may stop at a different
    // point with the same seed.
    std::atomic<bool> parada{false}, fin{false};
    ProgramaProceso::Este().SetParada(&parada);
    std::thread guarda([&] {
        for (int i = 0; i < 20 && !fin; ++i)
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
        parada = true;
    });
    // The result is not looked at, because a random process may well fail. What counts is that it
    // returns and what it leaves.
    procesador->EjecutarProceso(objetos[0], nullptr, nullptr);
    fin = true;
    // The thread uses parada and fin by reference, so it is joined before they go, and the pointer
    // to parada is taken back for the same reason.
    guarda.join();
    ProgramaProceso::Este().SetParada(nullptr);

    QCOMPARE(procesador->m_nTransaccion, 0u);
    QCOMPARE(mundo.perdidas, 0);
    ZCIdentificadorRef tabla;
    // These are the names that text parameters draw from, so a list or record that an instruction
    // made under one of them would be found here.
    for (const QString& nombre : qAsConst(nombres))
        QVERIFY(!procesador->GetCestaLocal(nombre, tabla) && !procesador->GetFichaMemoria(nombre));
    QVERIFY(!procesador->EstaEnMarcha());
}

QTEST_MAIN(tst_procesos_azar)
#include "tst_procesos_azar.moc"
