/*
 * Drives ZCSqlDataBaseRun against an SQLite file: directly, from several threads, from a script
 * engine and through process instructions. initTestCase creates the table PEDIDOS with the IDs 1
 * to 3, and the later tests count on these rows, so a test that changes them has to put them back.
 * Abierta gives a test its own connection to that file. The instruction tests build a process from
 * a list of Paso, run it and compare the text it has gathered in the variable DICHO.
 */
#include "core/connectors/ZCSqlDataBaseRun.h"
#include "core/values/ZCEnumList.h"
#include "tests/core/process/BancoProcesos.h"

#include <QSqlDatabase>
#include <QtTest>

#include <thread>

// Lets a list of steps travel as a test data column, which QtTest handles through the meta-type
// system.
Q_DECLARE_METATYPE(std::vector<Paso>)

/// SQL databases outside the platform, and the instructions that use them.
class tst_bases_externas : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { GetEstibador()->CerrarAllCajas(); }
    void errores();
    void filas();
    void catalogo();
    void drivers();
    void permisos_data();
    void permisos();
    void hilos();
    void scripts();
    void instrucciones_data();
    void instrucciones();

private:
    std::unique_ptr<ZCSqlDataBaseRun> Abierta() const;

    QTemporaryDir m_carpeta;
    QString m_fichero;
    ZCMapCajaDatos* m_caja = nullptr;
};

// Returns null when the connection cannot be opened. The driver name is given in lower case here
// and in capitals elsewhere; both have to work.
std::unique_ptr<ZCSqlDataBaseRun> tst_bases_externas::Abierta() const
{
    auto base = std::make_unique<ZCSqlDataBaseRun>();
    base->configure("qsqlite", m_fichero);
    return base->open({}, {}) ? std::move(base) : nullptr;
}

void tst_bases_externas::initTestCase()
{
    m_caja = GetEstibador()->NewCajaDatos();
    m_fichero = m_carpeta.filePath("tienda.db");
    const auto base = Abierta();
    QVERIFY(base);
    QVERIFY(base->executeSQL("CREATE TABLE PEDIDOS (ID INTEGER PRIMARY KEY, CLIENTE VARCHAR(30) DEFAULT 'nadie', "
                             "IMPORTE NUMERIC(8,2), DIA DATE)"));
    QVERIFY(base->executeSQL("INSERT INTO PEDIDOS VALUES (1,'Ana',10.5,'2026-12-24'),(2,'Luis',20,NULL),"
                             "(3,'Eva',30,NULL)"));
    QCOMPARE(base->numRows(), 3);
}

void tst_bases_externas::errores()
{
    ZCSqlDataBaseRun base;
    QVERIFY(!base.open({}, {}));
    QCOMPARE(base.getLastError(), QString("El driver de base de datos especificado no está disponible"));
    // There is no connection yet either, so this also fixes the order of the checks: the empty
    // text is reported first.
    QVERIFY(!base.executeSQL(QString()));
    QCOMPARE(base.getLastError(), QString("Comando SQL vacío"));
    QVERIFY(!base.executeSQL("SELECT 1"));
    QCOMPARE(base.getLastError(), QString("No existe conexión activa a ninguna base de datos"));
    base.configure("QSQLITE", m_carpeta.filePath("no/hay.db"));
    QVERIFY(!base.open({}, {}) && !base.isOpen());
    QVERIFY(base.getLastError().contains("unable to open"));
    base.configure("QSQLITE", m_fichero);
    QVERIFY(base.open({}, {}));
    QVERIFY(!base.goBeforeFirstRecord());
    QCOMPARE(base.getLastError(), QString("No existe ninguna instrucción SQL en ejecución"));
    QVERIFY(!base.executeSQL("SELECT NADA FROM PEDIDOS"));
    QVERIFY2(base.getLastError().contains("NADA"), qPrintable(base.getLastError())); // the statement's own
    QVERIFY(!base.isActive() && base.numRows() == -1 && !base.getColumn(0).isValid() && !base.getColumnCount());
    // An unknown driver makes open fail without giving up the connection that was open before.
    base.configure("QNADA", "x");
    QVERIFY(!base.open({}, {}) && base.isOpen());
}

void tst_bases_externas::filas()
{
    const auto base = Abierta();
    // Counts from the current row onwards, so the result depends on where the test has left the
    // cursor.
    const auto cuenta = [&] {
        int filas = 0;
        while (base->nextRegister())
            ++filas;
        return filas;
    };
    // Setting a column to its own value still counts as a change of three rows. There is no result
    // set to walk, though.
    QVERIFY(base->executeSQL("UPDATE PEDIDOS SET IMPORTE=IMPORTE"));
    QCOMPARE(base->numRows(), 3);
    QVERIFY(!base->nextRegister());
    QVERIFY(base->executeSQL("SELECT ID, CLIENTE FROM PEDIDOS WHERE ID>1 ORDER BY ID"));
    QCOMPARE(base->numRows(), -1); // and not the three of the statement before
    QCOMPARE(base->getColumnCount(), 2);
    QCOMPARE(base->getColumnName(1), QString("CLIENTE"));
    QVERIFY(!base->getColumn(0).isValid()); // on no row yet
    QVERIFY(base->nextRegister());
    QCOMPARE(base->getColumn("cliente").toString(), QString("Luis"));
    // The statement has two columns, so 0 and 1 are the valid positions; a wrong name or position
    // gives an invalid value.
    QVERIFY(!base->getColumn("NADA").isValid() && !base->getColumn(-1).isValid() && !base->getColumn(2).isValid());
    base->goAfterLastRecord();
    QCOMPARE(cuenta(), 0);
    QVERIFY(!base->getColumn(0).isValid());
    QVERIFY(base->goBeforeFirstRecord());
    QCOMPARE(cuenta(), 2);
    // The second argument asks for a result that can only be walked forwards: going back is
    // refused, but the three rows can still be read.
    QVERIFY(base->executeSQL("SELECT * FROM PEDIDOS", true));
    QVERIFY(base->isForwardOnly() && !base->goBeforeFirstRecord());
    QVERIFY(base->getLastError().contains("'Solo avanzar'"));
    QCOMPARE(cuenta(), 3);
    base->close();
    QVERIFY(!base->isActive() && !base->nextRegister());
}

void tst_bases_externas::catalogo()
{
    const auto base = Abierta();
    QCOMPARE(base->tables(), QStringList("PEDIDOS"));
    QCOMPARE(base->fieldCount("PEDIDOS"), 4);
    QCOMPARE(base->fieldName("PEDIDOS", 2), QString("IMPORTE"));
    QCOMPARE(base->fieldType("PEDIDOS", 1), int(ZCSqlDataBaseRun::String));
    QVERIFY(base->fieldDefaultValue("PEDIDOS", 1).toString().contains("nadie"));
    QCOMPARE(base->fieldType("PEDIDOS", 9), 0);
    QCOMPARE(base->fieldCount("NADA"), 0);
    QCOMPARE(base->primaryIndexFieldCount("PEDIDOS"), 1);
    QCOMPARE(base->primaryIndexFieldName("PEDIDOS", 0), QString("ID"));
    base->close();
    // On a closed connection the catalogue answers with empty lists, 0 or -1 instead of failing.
    QVERIFY(base->tables().isEmpty());
    QCOMPARE(base->fieldCount("PEDIDOS"), 0);
    QCOMPARE(base->fieldLength("PEDIDOS", 0), -1);
}

void tst_bases_externas::drivers()
{
    ZCEnumList todos, instalados;
    ZCSqlDataBaseRun::GetAllDriverList(todos);
    ZCSqlDataBaseRun::GetAvailableDriverList(instalados);
    QCOMPARE(ZCSqlDataBaseRun::GetQtDriverList(), QStringList({"QODBC", "QPSQL", "QSQLITE"}));
    QVERIFY(ZCSqlDataBaseRun::GetAvailableDriverList().contains("QSQLITE"));
    QCOMPARE(ZCSqlDataBaseRun::GetDescriptionDriverSql("qsqlite"), QString("SQLite versión 3"));
    QCOMPARE(ZCSqlDataBaseRun::GetDescriptionDriverSql("QNADA"), QString("QNADA [plugin no disponible]"));
}

/// Statements open files, too.
void tst_bases_externas::permisos_data()
{
    QTest::addColumn<QString>("sql");
    QTest::addColumn<bool>("puede");
    const auto fila = [](const char* sql, bool puede) { QTest::newRow(sql) << QString(sql) << puede; };
    fila("ATTACH DATABASE '%1/libre.db' AS otra", true);
    fila("ATTACH ':memory:' AS otra", true);
    // The keywords stand inside a string literal here, so no file is opened and the statement has
    // to pass.
    fila("SELECT 'ATTACH x INTO y'", true);
    fila("VACUUM", true);
    // SQLite wants the target of VACUUM INTO to be missing or empty, so another allowed row needs
    // another file name.
    fila("VACUUM INTO '%1/libre2.db'", true);
    fila("ATTACH DATABASE '%1/secreta.db' AS otra", false);
    fila("attach'%1/secreta.db'as otra", false);
    fila(" /* a */ ;-- b\n ATTACH '%1/secreta.db' AS otra", false);
    // In a URI %74 is the letter t, so this opens secreta.db although the text does not contain
    // that name. It has to be refused all the same.
    fila("ATTACH 'file:%1/secre%74a.db?mode=ro' AS otra", false);
    // The name only comes together when the expression is evaluated, so no single literal shows
    // it.
    fila("ATTACH '%1/secr'||'eta.db' AS otra", false);
    fila("ATTACH \"%1/secreta.db\" AS otra", false);
    fila("VACUUM main INTO '%1/secreta.db'", false);
}

void tst_bases_externas::permisos()
{
    QFETCH(QString, sql);
    const auto base = Abierta();
    // Stands in for the caller's decision about a path; here it refuses whatever contains
    // "secreta".
    base->m_puedeAbrir = [](const QString& ruta) { return !ruta.contains("secreta"); };
    QTEST(base->executeSQL(sql.replace("%1", m_carpeta.path())), "puede");
    // ATTACH and VACUUM INTO would create the file, so its absence shows that the refusal came
    // before the statement ran.
    QVERIFY(!QFile::exists(m_carpeta.filePath("secreta.db")));
    base->configure("QSQLITE", m_carpeta.filePath("secreta.db"));
    QVERIFY(!base->open({}, {}));
    QVERIFY(base->getLastError().contains("secreta.db"));
}

void tst_bases_externas::hilos()
{
    // The threads only count, and the comparison waits until they have been joined. Each round
    // opens a connection of its own, since a Qt connection belongs to the thread that made it; 8
    // threads of 20 rounds give 160.
    std::atomic<int> bien{0};
    std::vector<std::thread> hilos;
    for (int h = 0; h < 8; ++h)
        hilos.emplace_back([&] {
            for (int i = 0; i < 20; ++i) {
                const auto base = Abierta();
                bien += base && base->executeSQL("SELECT COUNT(*) FROM PEDIDOS") && base->nextRegister() &&
                        base->getColumn(0).toInt() == 3;
            }
        });
    for (std::thread& hilo : hilos)
        hilo.join();
    QCOMPARE(bien.load(), 160);
}

void tst_bases_externas::scripts()
{
    const int antes = QSqlDatabase::connectionNames().size();
    {
        QScriptEngine motor;
        registerZSqlDatabaseClass(&motor);
        motor.globalObject().setProperty("fichero", m_fichero);
        // The text is built piece by piece: "true" from open, then name and amount of each row,
        // then 10 as the value of ZSqlDatabase.String. The closing "undefined" shows that a script
        // cannot see m_puedeAbrir.
        const QScriptValue valor =
            motor.evaluate("var b = new ZSqlDatabase; b.configure('QSQLITE', fichero); var t = '' + b.open('', '');"
                           "b.executeSQL('SELECT CLIENTE, IMPORTE FROM PEDIDOS ORDER BY ID');"
                           "while (b.nextRegister()) t += b.getColumn(0) + b.getColumn('IMPORTE');"
                           "t + ZSqlDatabase.String + typeof b.m_puedeAbrir");
        QCOMPARE(valor.toString(), QString("trueAna10.5Luis20Eva3010undefined"));
        QCOMPARE(QSqlDatabase::connectionNames().size(), antes + 1);
    }
    // The connection lasted as long as the script's object and must be gone with the engine.
    QCOMPARE(QSqlDatabase::connectionNames().size(), antes);
}

void tst_bases_externas::instrucciones_data()
{
    QTest::addColumn<std::vector<Paso>>("pasos");
    QTest::addColumn<QString>("dicho");
    const auto fila = [](const char* nombre, const std::vector<Paso>& pasos, const char* dicho) {
        QTest::newRow(nombre) << pasos << QString::fromUtf8(dicho);
    };
    // Appends the value of a formula to DICHO. di("\"x\"") becomes DICHO+"x"; numbers go through
    // toText so that they are joined as text.
    const auto di = [](const char* formula) {
        return Paso{ciSetVariableLocal, {"DICHO", QString("DICHO+") + formula}, {}};
    };
    // The SQL text is itself a formula, hence the quotes around it. N receives the number of rows,
    // or -1 on failure, and the block runs only if the statement succeeded.
    const auto sql = [](const char* texto, const std::vector<Paso>& bloque, const char* soloAvanza = "") {
        return Paso{ciBDSql, {"B", QString("\"%1\"").arg(texto), "N", soloAvanza}, bloque};
    };
    const auto conecta = [](const std::vector<Paso>& bloque) {
        return Paso{ciBDConectar, {"B", "", "", "OK", "T"}, bloque};
    };
    const Paso recorre{
        ciBDRecorrerLista, {"B"}, {{ciBDGetColumnaPorNombre, {"B", "\"CLIENTE\"", "T"}, {}}, di("T+\" \"")}};

    // The second walk starts again at the first row. T holds the last name by then, and on leaving
    // the connection block it is overwritten with the message.
    fila("walks twice", {conecta({sql("SELECT * FROM PEDIDOS ORDER BY ID", {recorre, recorre})}), di("toText(OK)+T")},
         "Ana Luis Eva Ana Luis Eva 1Conectado correctamente");
    // With "1" as the last parameter the result cannot go back, so the second walk finds nothing.
    fila("only forward", {conecta({sql("SELECT * FROM PEDIDOS ORDER BY ID", {recorre, recorre}, "1")})},
         "Ana Luis Eva ");
    // The instruction does not break off the current row: the step behind it still runs, and then
    // the other two rows are skipped.
    fila("ends after this row",
         {conecta({sql("SELECT * FROM PEDIDOS ORDER BY ID",
                       {{ciBDRecorrerLista, {"B"}, {{ciBDFinalizarRecorrerLista, {"B"}, {}}, di("\"x\"")}}})})},
         "x");
    // The inner SELECT uses the same handle and replaces the rows being walked. It finds none, so
    // the outer walk ends after its first row.
    fila("another statement within a row",
         {conecta({sql("SELECT * FROM PEDIDOS ORDER BY ID",
                       {{ciBDRecorrerLista, {"B"}, {di("\"x\""), sql("SELECT * FROM PEDIDOS WHERE ID>9", {})}}})})},
         "x");
    // Each row comes once, though it meets the condition again afterwards.
    fila("rows marked one by one",
         {conecta({sql("SELECT * FROM PEDIDOS WHERE ID<100 ORDER BY ID",
                       {{ciBDRecorrerLista,
                         {"B"},
                         {{ciBDGetColumnaPorNombre, {"B", "\"ID\"", "T"}, {}},
                          {ciBDSql, {"B", "\"UPDATE PEDIDOS SET ID=ID+10 WHERE ID=\"+T", "N"}, {di("toText(N)")}},
                          {ciBDGetColumnaPorNombre, {"B", "\"CLIENTE\"", "T"}, {}},
                          di("T+\" \"")}}}),
                   sql("UPDATE PEDIDOS SET ID=ID-10", {})})},
         "1Ana 1Luis 1Eva ");
    // Two columns; the one at position 1 is DIA; the amount 20 doubled is 40; position 2 does not
    // exist and gives 0. ID 2 is found because the row before this one takes its ten off the IDs
    // again.
    fila("columns",
         {conecta(
             {sql("SELECT IMPORTE, DIA FROM PEDIDOS WHERE ID=2", {{ciBDRecorrerLista,
                                                                   {"B"},
                                                                   {{ciBDGetNumColumnas, {"B", "N"}, {}},
                                                                    di("toText(N)+\" \""),
                                                                    {ciBDGetNombreColumnaPorNum, {"B", "1", "T"}, {}},
                                                                    di("T+\" \""),
                                                                    {ciBDGetColumnaPorNum, {"B", "0", "N"}, {}},
                                                                    di("toText(N*2)+\" \""),
                                                                    {ciBDGetColumnaPorNum, {"B", "2", "N"}, {}},
                                                                    di("toText(N)")}}})})},
         "2 DIA 40 0");
    fila("rows changed", {conecta({sql("UPDATE PEDIDOS SET IMPORTE=IMPORTE", {di("toText(N)")})})}, "3");
    fila("failed statement", {conecta({sql("NADA", {di("\"no\"")}), di("toText(N)")})}, "-1");
    // The handle exists but was never connected: the statement skips its block and sets N to -1,
    // and the walk does nothing.
    fila("not connected", {sql("SELECT 1", {di("\"no\"")}), recorre, di("toText(N)")}, "-1");
    fila("no handle", {{ciBDConectar, {"Z", "", "", "OK", "T"}, {di("\"no\"")}}, di("toText(OK)+T")},
         "0El manejador de base de datos 'Z' no ha sido inicializado");
    fila("no driver",
         {{ciBDCrearManejador, {"Z", "QNADA", "\"x\""}, {}},
          {ciBDConectar, {"Z", "", "", "OK", "T"}, {di("\"no\"")}},
          di("toText(OK)+T")},
         "0El driver de base de datos especificado no está disponible");
    // OK and T are written only when the block has ended: within it they are still 0 and empty,
    // which adds "0", and afterwards OK adds "1".
    fila("set after the block", {conecta({di("toText(OK)+T")}), di("toText(OK)")}, "01");
    fila("ends with the process",
         {conecta({sql("SELECT * FROM PEDIDOS",
                       {{ciBDRecorrerLista, {"B"}, {di("\"x\""), {ciFinalizarProceso, {}, {}}}}})})},
         "x");
}

void tst_bases_externas::instrucciones()
{
    QFETCH(std::vector<Paso>, pasos);
    ZCMapObjeto* proceso = NuevoObjeto(m_caja, moProceso, "P");
    PonVariable(proceso, "OK", tvBooleano);
    PonVariable(proceso, "T", tvAlfabetico);
    PonVariable(proceso, "N", tvNumerico);
    PonVariable(proceso, "DICHO", tvAlfabetico);
    // Put before the steps of each row, so that they can all refer to the handle "B".
    pasos.insert(pasos.begin(), {ciBDCrearManejador, {"B", "qsqlite", QString("\"%1\"").arg(m_fichero)}, {}});
    PonInstrucciones(proceso, pasos);
    const int conexiones = QSqlDatabase::connectionNames().size();
    {
        MundoProcesos mundo;
        ProcesadorSinOrigenMundo procesador(mundo, proceso);
        procesador.EjecutarProceso(proceso, nullptr, nullptr);
        QTEST(procesador.m_pRunVariables->GetDato(ZCIdentificadorPrimario("DICHO"))->GetTexto(), "dicho");
        // procesador is still alive here, so it is the end of the process that has to close the
        // connections, even when ciFinalizarProceso cuts it short.
        QCOMPARE(QSqlDatabase::connectionNames().size(), conexiones);
    }
    // The box is shared by the rows, so the process has to go before the next one creates its own
    // "P".
    m_caja->DeleteObjeto(proceso);
}

QTEST_GUILESS_MAIN(tst_bases_externas)
#include "tst_bases_externas.moc"
