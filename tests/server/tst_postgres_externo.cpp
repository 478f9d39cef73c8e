/*
 * Checks the database connector against a real PostgreSQL server held by ClusterPostgres, first
 * through the instructions of a process and then through the connector itself. initTestCase fills
 * one table with 5000 rows; the slots, which Qt Test runs in the order of their declaration, read
 * it over connections that Abierta makes for them. One slot has to give up on a server that does
 * not answer, and the last one stops the cluster and starts it again.
 */
#include "ClusterPostgres.h"

#include "core/connectors/ZCSqlDataBaseRun.h"
#include "tests/core/process/BancoProcesos.h"

#include <QTcpServer>
#include <QtTest>

/// A database of other people's on a server of its own, through the instructions of a process.
class tst_postgres_externo : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { GetEstibador()->CerrarAllCajas(); }
    void recorre();
    void filas();
    void unServidorMudo();
    void elServidorSeVa();

private:
    // Gives a new connection to the database of the cluster, or null when it cannot be opened, so
    // callers check the pointer first.
    std::unique_ptr<ZCSqlDataBaseRun> Abierta() const
    {
        auto base = std::make_unique<ZCSqlDataBaseRun>();
        base->configure("qpsql", "postgres", {}, m_cluster->GetAcceso().servidor);
        return base->open("postgres", {}) ? std::move(base) : nullptr;
    }

    std::unique_ptr<ClusterPostgres> m_cluster;
};

void tst_postgres_externo::initTestCase()
{
    m_cluster = std::make_unique<ClusterPostgres>();
    // Qt Test leaves out the other test functions when initTestCase skips, so none of them meets a
    // cluster that is not there.
    if (!m_cluster->Hay())
        QSKIP("This test needs PostgreSQL.");
    const auto base = Abierta();
    QVERIFY(base);
    QVERIFY2(
        base->executeSQL("CREATE TABLE pedidos (id SERIAL PRIMARY KEY, cliente VARCHAR(30), importe NUMERIC(12,2), "
                         "dia DATE, hora TIMESTAMP, pagado BOOLEAN, nota TEXT)"),
        qPrintable(base->getLastError()));
    // Row i holds i + 0.35, the day i days after 2026-12-01, and true for even i. The column nota
    // is left out and stays NULL, which filas relies on.
    QVERIFY(
        base->executeSQL("INSERT INTO pedidos (cliente, importe, dia, hora, pagado) SELECT 'Señor ' || i, i + 0.35, "
                         "DATE '2026-12-01' + i, TIMESTAMP '2026-12-01 10:30:00', i % 2 = 0 "
                         "FROM generate_series(1, 5000) i"));
    QCOMPARE(base->numRows(), 5000);
}

void tst_postgres_externo::recorre()
{
    ZCMapCajaDatos* caja = GetEstibador()->NewCajaDatos();
    ZCMapObjeto* proceso = NuevoObjeto(caja, moProceso, "P");
    for (const char* id : {"N", "FILAS", "SUMA", "PAGADOS"})
        PonVariable(proceso, id, tvNumerico);
    PonVariable(proceso, "OK", tvBooleano);
    PonVariable(proceso, "F", tvFecha);
    PonVariable(proceso, "T", tvAlfabetico);
    // Reads one column of the current row into a variable; the name goes in with quotes of its
    // own, as a text within a formula.
    const auto columna = [](const char* nombre, const char* variable) {
        return Paso{ciBDGetColumnaPorNombre, {"b", QString("\"%1\"").arg(nombre), variable}, {}};
    };
    PonInstrucciones(
        proceso,
        {{ciBDCrearManejador, {"b", "QPSQL", "\"postgres\"", "", '"' + m_cluster->GetAcceso().servidor + '"'}, {}},
         {ciBDConectar,
          {"b", "\"postgres\"", "", "OK", "T"},
          {{ciBDSql,
            {"b", "\"SELECT * FROM pedidos ORDER BY id\"", "FILAS"},
            {{ciBDRecorrerLista,
              {"b"},
              {columna("importe", "N"),
               {ciSetVariableLocal, {"SUMA", "SUMA+N"}, {}},
               columna("pagado", "N"),
               {ciSetVariableLocal, {"PAGADOS", "PAGADOS+N"}, {}},
               columna("dia", "F"),
               columna("cliente", "T")}}}},
           {ciSetVariableLocal, {"T", "T+\" \"+toText(year(F))+\" \"+toText(FILAS)"}, {}},
           {ciSetDatoRetornoProceso, {"T+\" \"+toText(SUMA)+\" \"+toText(PAGADOS)"}, {}}}}});
    MundoProcesos mundo;
    ProcesadorSinOrigenMundo procesador(mundo, proceso);
    QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr));
    // The name is that of the last row. 2026-12-01 plus 5000 days falls in 2040, the amounts add
    // up to 5000*5001/2 + 5000*0.35 = 12504250, and a true pagado reaches N as 1, which gives 2500
    // for the even rows.
    QCOMPARE(procesador.m_datoRetorno.GetTexto(), QString::fromUtf8("Señor 5000 2040 5000 12504250 2500"));
}

void tst_postgres_externo::filas()
{
    const auto base = Abierta();
    QVERIFY(base);
    QVERIFY(base->executeSQL("SELECT id, nota, hora FROM pedidos ORDER BY id LIMIT 2"));
    QCOMPARE(base->numRows(), 2);
    // Two rounds, since after goBeforeFirstRecord the same rows have to come again from the first.
    for (int vez = 0; vez < 2; ++vez) {
        QVERIFY(base->nextRegister());
        QVERIFY(base->getColumn("nota").isNull());
        QCOMPARE(base->getColumn("HORA").toDateTime().time(), QTime(10, 30));
        QVERIFY(base->nextRegister() && !base->nextRegister());
        QVERIFY(base->goBeforeFirstRecord());
    }
    QVERIFY(!base->executeSQL("SELECT nada FROM pedidos"));
    QVERIFY2(base->getLastError().contains("nada"), qPrintable(base->getLastError()));
    // A failed statement leaves the connection as it was.
    QVERIFY(base->executeSQL("UPDATE pedidos SET nota = 'x' WHERE id < 4", true));
    // Rows 1, 2 and 3: after an UPDATE numRows counts the rows changed.
    QCOMPARE(base->numRows(), 3);
    QCOMPARE(base->tables(), QStringList("pedidos"));
    QCOMPARE(base->fieldName("pedidos", 2), QString("importe"));
    QCOMPARE(base->primaryIndexFieldName("pedidos", 0), QString("id"));
    ZCSqlDataBaseRun mala;
    mala.configure("QPSQL", "no_hay", {}, m_cluster->GetAcceso().servidor);
    QVERIFY(!mala.open("postgres", {}));
    QVERIFY2(mala.getLastError().contains("no_hay"), qPrintable(mala.getLastError()));
}

/// Or the window would stand still for good.
void tst_postgres_externo::unServidorMudo()
{
    // Listens, but nothing here accepts or answers, so the client waits for a reply that does not
    // come.
    QTcpServer mudo;
    QVERIFY(mudo.listen(QHostAddress::LocalHost));
    ZCSqlDataBaseRun base;
    base.configure("QPSQL", "postgres", {}, "127.0.0.1", mudo.serverPort());
    QElapsedTimer reloj;
    reloj.start();
    QVERIFY(!base.open("postgres", {}));
    QVERIFY2(reloj.elapsed() < 20000 && !base.getLastError().isEmpty(), qPrintable(base.getLastError()));
}

void tst_postgres_externo::elServidorSeVa()
{
    const auto base = Abierta();
    QVERIFY(base);
    QVERIFY(base->executeSQL("SELECT id FROM pedidos"));
    QVERIFY(base->nextRegister());
    QVERIFY(m_cluster->Para());
    // The connection was open and in use when the server stopped. The loss has to show as an error
    // text, -1 rows and no next row.
    QVERIFY(!base->executeSQL("SELECT id FROM pedidos"));
    QVERIFY(!base->getLastError().isEmpty() && base->numRows() == -1 && !base->nextRegister());
    QVERIFY(!base->open("postgres", {}));
    QVERIFY(m_cluster->Arranca());
    // The same object can be opened again, and the table has outlived the restart.
    QVERIFY(base->open("postgres", {}) && base->executeSQL("SELECT id FROM pedidos") && base->nextRegister());
}

QTEST_GUILESS_MAIN(tst_postgres_externo)
#include "tst_postgres_externo.moc"
