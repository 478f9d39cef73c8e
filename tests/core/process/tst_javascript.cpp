/*
 * Runs small scripts as processes against a world of account records and checks what they return,
 * which errors are told and which records remain. Before each test, and each data row, init builds
 * a new box with the table CUENTAS and a MundoProcesos holding accounts 1, 2 and 3. A test then
 * defines a process with NuevoProceso, gets a processor for it and calls EjecutarProceso. Errors
 * arrive through recibe in m_mensajes, and Codigos shows what is stored in the end. Many data rows
 * use the script itself as their name, so currentDataTag gives the text to run.
 */
#include "BancoProcesos.h"
#include "tests/core/script/ServidorWeb.h"

#include "core/model/ZCMapObjDeTabla.h"
#include "core/protocol/ZCZatpBlockingSocket.h"
#include "core/script/ScriptDeObjeto.h"
#include "core/values/ErroresZatp.h"
#include "core/values/Espera.h"
#include "core/values/Lectura.h"
#include "core/values/ZCGestorMensajes.h"

#include <QAbstractButton>
#include <QImage>
#include <QLineEdit>
#include <QMessageBox>
#include <QScriptEngine>
#include <QTcpServer>
#include <QTcpSocket>
#include <QTemporaryDir>
#include <QtTest>

#include <pthread.h>

#include <thread>

/// Processes and event handlers written in JavaScript: what they find, what they leave, and how they end.
class tst_javascript : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase()
    {
        // Connected once for the whole run, since this object outlives the single tests. init
        // empties m_mensajes, so each row counts its own errors.
        GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(recibe(QString, int)));
    }
    void init();
    void cleanup() { GetEstibador()->CerrarAllCajas(); }
    void valores_data();
    void valores();
    void errores_data();
    void errores();
    void loQueSeRompeSeDeshace_data();
    void loQueSeRompeSeDeshace();
    void loLeidoEsDeFuera_data();
    void loLeidoEsDeFuera();
    void sinLeerEnUnaRespuesta();
    void soloDondePuede_data();
    void soloDondePuede();
    void faltaElFichero();
    void salida();
    void manejadorDeEventos();
    void nadaQueda();
    void cursorDeEspera();
    void terminaSiSeLeDice_data();
    void terminaSiSeLeDice();
    void elUsuarioLoDeja_data();
    void elUsuarioLoDeja();
    void dialogosDelGuion();
    void seContestaUnaVez();
    void terminaSiElClienteSeHaIdo();
    void sinFin();

public slots:
    // The level is left out. The tests compare the texts and how many there are.
    void recibe(const QString& texto, int) { m_mensajes += texto; }

private:
    // With an origin other than odNinguno the process also works on m_cuentas.
    ZCMapObjeto* NuevoProceso(const char* id, const QString& guion, EMIOrigenDeDatos origen = odNinguno);
    std::unique_ptr<ZCProcesador> NuevoProcesador(const ZCMapObjeto* proceso);
    /// Of all accounts.
    QString Codigos()
    {
        // The codes come in the order in which the world hands out its records, not sorted: one
        // row below expects "1 2 3 4 9 5".
        QStringList codigos;
        m_mundo->GetTabla(m_cuentas).RecorreAlmacenados([&](zdir, const QByteArray& bytes) {
            ZCRegistro registro(m_cuentas);
            registro.SetBuffer(bytes);
            QString codigo;
            registro.GetCampoCodigo(codigo);
            codigos += codigo;
        });
        return codigos.join(' ');
    }

    // Set by init for each row. Pointers into the box must not be kept from one test to the next,
    // as cleanup closes all boxes.
    ZCMapCajaDatos* m_caja = nullptr;
    ZCMapObjeto* m_cuentas = nullptr;
    // Made anew by init. Some tests put a world of their own in its place, which then begins
    // without the three accounts.
    std::unique_ptr<MundoProcesos> m_mundo;
    QStringList m_mensajes;
};

ZCMapObjeto* tst_javascript::NuevoProceso(const char* id, const QString& guion, EMIOrigenDeDatos origen)
{
    ZCMapObjeto* proceso = NuevoObjeto(m_caja, moProceso, id);
    // Scripts leave their mark in X. A test that expects "0" there shows that the script did not
    // get as far as its setVar.
    PonVariable(proceso, "X", tvNumerico);
    PonScript(proceso, guion);
    // A process without an origin gets no table, so it finds neither a record nor a list to read
    // from.
    if (origen != odNinguno) {
        PonDato(proceso, Proceso_Origen, qint8(origen));
        static_cast<ZCMapObjDeTabla*>(proceso)->SetIdTabla(m_cuentas->GetFullID());
    }
    return proceso;
}

/// On what the process wants, for a server.
std::unique_ptr<ZCProcesador> tst_javascript::NuevoProcesador(const ZCMapObjeto* proceso)
{
    std::unique_ptr<ZCProcesador> procesador;
    ZCIdentificadorRef tabla;
    // The processor has to fit the origin: odFicha works on one record of the accounts, odLista on
    // a list of all of them, and anything else on nothing.
    switch (proceso->GetOrigen(tabla)) {
    case odFicha: procesador = std::make_unique<ProcesadorFichaMundo>(*m_mundo, m_cuentas); break;
    case odLista: procesador.reset(ProcesadorListaMundo::Todos(*m_mundo, m_cuentas)); break;
    default: procesador = std::make_unique<ProcesadorSinOrigenMundo>(*m_mundo); break;
    }
    // Set before InitObjetoMain and before anything runs. Tests about questions, windows and the
    // cursor build their processor themselves and leave this flag alone.
    procesador->m_bServidor = true;
    procesador->InitObjetoMain(proceso);
    return procesador;
}

void tst_javascript::init()
{
    // The table must have its fields and indices before the world stores records of it, so the
    // definition comes first and the accounts last.
    m_caja = GetEstibador()->NewCajaDatos();
    m_cuentas = NuevoObjeto(m_caja, moTabla, "CUENTAS");
    PonCampo(m_cuentas, "ID", tcNumerico, 2);
    // ID is the unique key, while DIA accepts the same date more than once.
    PonIndice(m_cuentas, "ID", tiClaveUnica, "ID");
    PonCampo(m_cuentas, "DIA", tcFecha, 3);
    PonIndice(m_cuentas, "DIA", tiAceptaRepetidas, "DIA");
    m_mundo = std::make_unique<MundoProcesos>();
    const unsigned int trn = m_mundo->Inicia();
    // Accounts 1, 2 and 3, all in one transaction and without a date. The expected "1 2 3" and the
    // list sizes in the tests rest on these.
    for (int i = 1; i <= 3; ++i) {
        FichaMundo ficha(*m_mundo, m_cuentas);
        ficha.SetCampo(0, i);
        QVERIFY(ficha.Agregar(trn));
    }
    QVERIFY(m_mundo->Finaliza(trn));
    // Last, so that nothing said during the preparation counts against the test.
    m_mensajes.clear();
}

void tst_javascript::valores_data()
{
    QTest::addColumn<QString>("valor");
    QTest::addColumn<int>("origen");
    // The script is the name of the row, and valores runs that name. A failing row therefore shows
    // its own script.
    const auto fila = [](const char* guion, const char* valor, EMIOrigenDeDatos origen = odNinguno) {
        QTest::newRow(guion) << QString::fromUtf8(valor) << int(origen);
    };
    // The result is compared as text: true reads "1", a fraction has six decimals, and an object
    // that is no plain value gives "0".
    fila("1 < 2", "1");
    fila("6 * 7", "42");
    fila("0.1 + 0.2", "0.300000");
    fila("'así'", "así");
    fila("({})", "0");
    fila("theRoot", "0");
    // What is there
    fila("typeof confirm + typeof prompt + typeof theSender", "undefinedundefinedundefined");
    // The empty text in front turns the sum into text, so a null parent widget reads "null" and
    // the comparison after it "true".
    fila("'' + theParentWidget + (theRoot.dataView() === null)", "nulltrue");
    // A name that did not exist would throw a ReferenceError while the array is built. The length
    // 11 thus proves that all eleven are there.
    fila("[ZRegister, ZRegisterList, ZProjectInfo, ZObjectInfo, ZTableInfo, ZSysInfo, ZByteArray, ZFont, importClass,"
         " importApi, alert].length",
         "11");
    // typeof does not throw for an unknown name, so what is missing without an origin can be asked
    // for without ending the script.
    fila("typeof theRegisterIn + typeof theRegisterListIn", "undefinedundefined");
    fila("var f = new ZFont('Sans'); f.setWeight(ZFont.Bold); f.setStyle(ZFont.StyleItalic); f.bold() && f.italic()",
         "1");
    // With a record as origin there is no list. The record is new, so its ID is empty both in
    // theRegisterIn and in the content of theRoot: "undefined", "true" and "true" in a row.
    fila("typeof theRegisterListIn + theRegisterIn.isFieldEmpty('ID') + theRoot.content().isFieldEmpty('ID')",
         "undefinedtruetrue", odFicha);
    // Summer time has begun and ended otherwise in other years.
    fila("var r = theRegisterIn, d = new Date(1965, 5, 12); theRoot.beginTrans('a'); r.setField('ID', 4);"
         " r.setField('DIA', d); r.addRegister(); theRoot.commitTrans();"
         "[r.readRegister('DIA', [d], 0), r.fieldToString('DIA'), r.fieldToDate('DIA') - d].join()",
         "true,12 Jun 1965,0", odFicha);
    // A date must come back as the same instant, both when it was stored and when it is the
    // default for a missing key. Each difference is then 0.
    fila("importClass('ZSettings'); var s = new ZSettings('casa', 'dias'), d = new Date(1965, 5, 12);"
         " s.setValue('d', d); [s.value('d') - d, s.value('no', d) - d].join()",
         "0,0");
    // The first part is text, so the two sizes are joined to it and not added: "undefined" and 3
    // and 3 give "undefined33".
    fila("typeof theRegisterIn + theRegisterListIn.size() + theRoot.content().size()", "undefined33", odLista);
}

void tst_javascript::valores()
{
    QFETCH(QString, valor);
    QFETCH(int, origen);
    const ZCMapObjeto* proceso =
        NuevoProceso("P", QString::fromUtf8(QTest::currentDataTag()), EMIOrigenDeDatos(origen));
    const auto procesador = NuevoProcesador(proceso);
    QVERIFY(procesador->EjecutarProceso(proceso, nullptr, nullptr));
    // Looked at before the value, so that a failing script shows its error and not just a wrong
    // result.
    QCOMPARE(m_mensajes, QStringList());
    QCOMPARE(procesador->m_datoRetorno.GetTexto(), valor);
}

void tst_javascript::errores_data()
{
    QTest::addColumn<QString>("mensaje");
    QTest::newRow("theRoot.setVar('X', 1);\nfunction f() {\n  nada.x;\n}\nf();")
        << "Error en script: ReferenceError: Can't find variable: nada\nf() at %1:3\n<global>() at %1:5";
    // A syntax error is found before anything runs, yet it must name its own line, the third, and
    // not the first.
    QTest::newRow("theRoot.setVar('X', 1);\n\nvar x = ;")
        << "Error en script: SyntaxError: Parse error\n<global>() at %1:3";
}

/// Who has started it hears no.
void tst_javascript::errores()
{
    QFETCH(QString, mensaje);
    const ZCMapObjeto* proceso = NuevoProceso("P", QString::fromUtf8(QTest::currentDataTag()));
    const auto procesador = NuevoProcesador(proceso);
    QVERIFY(!procesador->EjecutarProceso(proceso, nullptr, nullptr));
    // The path is known once the process exists, so it is put into the expected text here.
    QCOMPARE(m_mensajes, QStringList(mensaje.replace("%1", GetSendaScript(proceso))));

    // A process without a script file is no error: it ends well and adds nothing to the one
    // message from above.
    PonDato(NuevoProceso("SIN_GUION", QString()), Proceso_FicheroScript, QString());
    const ZCMapObjeto* sinGuion = m_caja->GetObjeto(moProceso, QLatin1String("SIN_GUION"));
    QVERIFY(NuevoProcesador(sinGuion)->EjecutarProceso(sinGuion, nullptr, nullptr));
    QCOMPARE(m_mensajes.size(), 1);
}

void tst_javascript::loQueSeRompeSeDeshace_data()
{
    QTest::addColumn<QString>("codigos");
    QTest::addColumn<bool>("bien");
    // The name nada is unknown and throws at the end, so account 4 goes with the transaction it
    // was added in.
    QTest::newRow("empieza('a'); alta(4); nada") << "1 2 3" << false;
    // What has been committed stays: 4 belongs to the finished 'a', while 5 belongs to 'b', which
    // was still open at the error.
    QTest::newRow("empieza('a'); alta(4); theRoot.commitTrans(); empieza('b'); alta(5); nada") << "1 2 3 4" << false;
    // An error that the script catches itself does not count. The script comes to its end, and the
    // transaction it left open is kept.
    QTest::newRow("empieza('a'); try { nada } catch (e) {} alta(4)") << "1 2 3 4" << true;
    // The transaction of who has called it is his, and he goes on.
    QTest::newRow("empieza('a'); alta(4); if (!rota()) alta(5)") << "1 2 3 4 9 5" << true;
    // Here no transaction is open when ROTA is called, so the one it begins is its own and account
    // 9 goes with it. In the row above, 9 was added within the caller's 'a' and stays.
    QTest::newRow("if (!rota()) { empieza('a'); alta(4) }") << "1 2 3 4" << true;
}

/// Nothing stays of a transaction that a script has begun and not come to the end of.
void tst_javascript::loQueSeRompeSeDeshace()
{
    QFETCH(QString, codigos);
    QFETCH(bool, bien);
    // Both processes get the same helpers. arg replaces each %1 with the identifier of the box,
    // since a script names a table by box and table.
    const QString funciones =
        QStringLiteral("function empieza(t) { theRoot.beginTrans(t); }"
                       "function alta(n) { var r = new ZRegister(theRoot); r.setTable('%1/CUENTAS');"
                       " r.setField('ID', n); r.addRegister(); }"
                       "function rota() { return theRoot.runProcess('%1/ROTA'); }")
            .arg(QString(m_caja->GetIdentificador()));
    // Adds account 9 and then fails each time, so runProcess gives the caller a false value.
    NuevoProceso("ROTA", funciones + "empieza('r'); alta(9); nada");
    const ZCMapObjeto* proceso = NuevoProceso("P", funciones + QTest::currentDataTag());
    const auto procesador = NuevoProcesador(proceso);
    QCOMPARE(procesador->EjecutarProceso(proceso, nullptr, nullptr), bien);
    QCOMPARE(Codigos(), codigos);
}

void tst_javascript::loLeidoEsDeFuera_data()
{
    QTest::addColumn<bool>("seDice");
    QTest::newRow("'12,50'") << false; // the maker's own
    // The script does ask the server, but what it returns is its own literal: 12 between a
    // no-break space and a space. Having read something from outside is not enough for a message.
    QTest::newRow("(function() { importClass('XMLHttpRequest'); var x = new XMLHttpRequest; x.open('GET', url, false);"
                  " x.send(); return '\\u00a012 '; })()")
        << false;
    // The same request, but now the answer itself, "12,50", goes into the field.
    QTest::newRow("(function() { importClass('XMLHttpRequest'); var x = new XMLHttpRequest; x.open('GET', url, false);"
                  " x.send(); return x.responseText; })()")
        << true;
    // Text from a database counts as foreign too, even when the query holds it as a literal.
    QTest::newRow("(function() { importClass('ZSqlDatabase'); var b = new ZSqlDatabase;"
                  " b.configure('QSQLITE', ':memory:'); b.open('', ''); b.executeSQL(\"SELECT '12,50'\");"
                  " b.nextRegister(); return b.getColumn(0); })()")
        << true;
}

/// People hear of a number that has not been understood when it comes from another program.
void tst_javascript::loLeidoEsDeFuera()
{
    QFETCH(bool, seDice);
    ServidorWeb servidor;
    servidor.respuestas = {{"/si", ServidorWeb::Bien("12,50")}};
    // The three texts are put in by one call of arg, so a percent sign within the script of the
    // row would not be replaced in turn.
    const ZCMapObjeto* proceso =
        NuevoProceso("P", QStringLiteral("var url = '%1', r = new ZRegister(theRoot); r.setTable('%2/CUENTAS');"
                                         "r.setField('ID', %3); r.fieldToInt('ID')")
                              .arg(QString::fromLatin1(servidor.Url("/si")), QString(m_caja->GetIdentificador()),
                                   QString::fromUtf8(QTest::currentDataTag())));
    ProcesadorSinOrigenMundo procesador(*m_mundo, proceso);
    procesador.m_bServidor = true;
    QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr));
    // The number is cut at the comma in all rows, 12 from "12,50". What differs is whether someone
    // is told.
    QCOMPARE(procesador.m_datoRetorno.GetTexto(), QString("12"));
    QCOMPARE(m_mensajes.size(), seDice ? 1 : 0);
    // The message gives how many texts were not understood, here 1, and the first of them.
    QVERIFY(!seDice || m_mensajes.first().endsWith(": 1. El primero: 12,50"));
}

/// What could not be read when an answer came is not taken for nothing.
void tst_javascript::sinLeerEnUnaRespuesta()
{
    // A world in which each search fails to read: it notes the error and answers that nothing was
    // found, which by itself looks just like an empty result.
    struct Mundo : MundoProcesos
    {
        bool Busca(const ZCMapObjeto*, const QList<ZCDato>&, ZCTabladir&) override
        {
            Lectura::AnotaSinLeer(ErrorZatp::errorDiscoLectura);
            return false;
        }
    };
    // This new world has no accounts, so an empty Codigos below means that nothing was added.
    m_mundo = std::make_unique<Mundo>();
    ServidorWeb servidor;
    servidor.respuestas = {{"/si", ServidorWeb::Bien("9")}};
    // send does not wait, so the handler runs during waitForRequestComplete. There the list comes
    // out empty and the script adds account 9, believing it to be missing. The process must fail
    // and undo that, although the read error arose within a callback.
    const ZCMapObjeto* proceso = NuevoProceso(
        "P", QStringLiteral("importClass('XMLHttpRequest'); theRoot.beginTrans('a'); var x = new XMLHttpRequest;"
                            "x.onreadystatechange = function() { if (x.readyState < 4) return;"
                            " var l = new ZRegisterList(theRoot), r = new ZRegister(theRoot);"
                            " l.setTable('%1/CUENTAS'); r.setTable('%1/CUENTAS'); l.load('ID', [9]);"
                            " r.setField('ID', 9); if (!l.size()) r.addRegister(); };"
                            "x.open('GET', '%2'); x.send(); x.waitForRequestComplete(); theRoot.commitTrans();")
                 .arg(QString(m_caja->GetIdentificador()), QString::fromLatin1(servidor.Url("/si"))));
    ProcesadorSinOrigenMundo procesador(*m_mundo, proceso);
    QVERIFY(!procesador.EjecutarProceso(proceso, nullptr, nullptr));
    QCOMPARE(Codigos(), QString());
    // A single request shows that the script was not run a second time.
    QCOMPARE(servidor.peticiones.size(), 1);
}

void tst_javascript::soloDondePuede_data()
{
    QTest::addColumn<QString>("guion"); ///< writes the file `ruta`, and answers what it reads there
    // The last expression is the result of the process, so it says whether the file could be read
    // back after the attempt to write it.
    QTest::newRow("picture") << "importClass('ZImage'); var i = new ZImage, j = new ZImage;"
                                "i.load(dibujo); i.save(ruta, 'png'); j.load(ruta)";
    QTest::newRow("list") << "var l = new ZRegisterList(theRoot), m = new ZRegisterList(theRoot);"
                             "l.setTable(tabla); l.saveToFile(ruta); m.loadFromFile(ruta)";
}

/// A server keeps its own files to itself, whatever a script reads or writes them with.
void tst_javascript::soloDondePuede()
{
    struct Mundo : MundoProcesos
    {
        // Forbids paths by a word in them, which lets one folder hold both the allowed file and
        // the forbidden one.
        bool PuedeSalir(const QString& ruta) const override { return !ruta.contains("prohibido"); }
    };
    m_mundo = std::make_unique<Mundo>();
    QFETCH(QString, guion);
    const QTemporaryDir carpeta;
    // A real picture, so that loading it can succeed and the result depends on ruta.
    QImage dibujo(4, 4, QImage::Format_RGB32);
    dibujo.fill(Qt::red);
    QVERIFY(dibujo.save(carpeta.filePath("dibujo.png")));
    for (const bool puede : {true, false}) {
        const QString ruta = carpeta.filePath(puede ? "suyo" : "prohibido");
        // Both processes live in the same box, hence the two identifiers P and Q.
        const ZCMapObjeto* proceso = NuevoProceso(
            puede ? "P" : "Q", QStringLiteral("var ruta = '%1', dibujo = '%2', tabla = '%3/CUENTAS'; ")
                                       .arg(ruta, carpeta.filePath("dibujo.png"), QString(m_caja->GetIdentificador())) +
                                   guion);
        ProcesadorSinOrigenMundo procesador(*m_mundo, proceso);
        procesador.m_bServidor = true;
        // A refusal does not end the script. The call answers 0 and the process itself ends well.
        QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr));
        QCOMPARE(procesador.m_datoRetorno.GetTexto(), QString(puede ? "1" : "0"));
        // Looks at the disk as well, because a 0 from reading would not show whether something had
        // been written.
        QCOMPARE(QFile::exists(ruta), puede);
    }
}

void tst_javascript::faltaElFichero()
{
    ZCMapObjeto* proceso = NuevoProceso("P", "1");
    // Replaces the script file that NuevoProceso has set with one that was never made.
    PonDato(proceso, Proceso_FicheroScript, QStringLiteral("(CurrentProject)/falta.js"));
    QVERIFY(!NuevoProcesador(proceso)->EjecutarProceso(proceso, nullptr, nullptr));
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY2(m_mensajes.constFirst().contains("falta.js"), qPrintable(m_mensajes.constFirst()));
}

void tst_javascript::salida()
{
    // Three accounts are appended and one removed, which leaves two. setProgress in between sets
    // off the event handler, and the script must still find its output and its variables
    // afterwards.
    ZCMapObjeto* proceso = NuevoProceso("P",
                                        "theRegisterListOut.append(theRegisterListIn); theRegisterListOut.removeAt(0); "
                                        "theRoot.setProgress(50); theRegisterListOut.varToInt('X')",
                                        odLista);
    // The target table and the target kind together give the process an output list.
    PonDato(proceso, Proceso_TablaDestino, m_cuentas->GetFullID());
    PonDato(proceso, Proceso_Destino, qint8(odLista));
    PonScript(NuevoObjeto(proceso, moEventoSlot, "E"), "theRegisterListOut.size()");
    const auto procesador = NuevoProcesador(proceso);
    // Set from outside before the run, so the 5 that is returned shows that the script sees the
    // variables of its processor.
    procesador->m_pRunVariables->SetDato(ZCIdentificadorPrimario("X"), 5);
    // An event handler that runs in its middle gives the output back.
    connect(procesador.get(), &ZCProcesador::progressChanged, this,
            [&] { procesador->EjecutarEventoSlot(ZCIdentificadorPrimario("E"), nullptr, false); });
    QVERIFY(procesador->EjecutarProceso(proceso, nullptr, nullptr));
    QCOMPARE(procesador->m_datoRetorno.GetTexto(), QStringLiteral("5"));
    const auto* lista = qobject_cast<ZCProcesadorLista*>(procesador->m_pProcesadorSalida);
    // The output must stay behind without a parent once the process has ended.
    QVERIFY(lista && !lista->m_pProcesadorPadre);
    QCOMPARE(lista->GetTabladir().count(), 2u);
}

/// It sees what it includes as it is now, and keeps the text that people wrote.
void tst_javascript::manejadorDeEventos()
{
    ZCMapObjeto* proceso = NuevoProceso("P", QString());
    // The handler is an object within the process and is called by its identifier, PULSADO.
    ZCMapObjeto* evento = NuevoObjeto(proceso, moEventoSlot, "PULSADO");
    const QString guion =
        QStringLiteral("#include \"(CurrentProject)/f.js\"\ntheRoot.setVar('X', f(theSender.objectName))");
    PonScript(evento, guion);
    ZCBankFile* fichero = m_caja->GetBank().NewItemFile("f.js");
    QObject boton;
    // The script reads this name through theSender and passes it on as x, so the sender takes part
    // in the result.
    boton.setObjectName("12");
    const auto procesador = NuevoProcesador(proceso);
    // 12 * 24 / 12 gives 24, then 12 * 36 / 12 gives 36. Just the included file changes between
    // the turns, so a kept copy of the first text would fail the second.
    for (const char* valor : {"24", "36"}) {
        fichero->SetContenido(QByteArray("function f(x) { return x * ") + valor + " / 12; }");
        QVERIFY(procesador->EjecutarEventoSlot(ZCIdentificadorPrimario("PULSADO"), &boton, true));
        QCOMPARE(m_mensajes, QStringList());
        QCOMPARE(procesador->m_pRunVariables->GetDato(ZCIdentificadorPrimario("X"))->GetTexto(), QLatin1String(valor));
    }
    // The stored text still has its #include line. The included code must not find its way into
    // it.
    QCOMPARE(GetFileScriptEventoSlot(evento), guion);

    // One that is broken refuses nothing, and leaves nothing half done.
    PonScript(evento,
              QStringLiteral("theRoot.beginTrans('e'); var r = new ZRegister(theRoot); r.setTable('%1/CUENTAS');"
                             "r.setField('ID', 9); r.addRegister(); nada")
                  .arg(QString(m_caja->GetIdentificador())));
    // Unlike a process, the handler answers true even though its script has failed. The error is
    // told once, and account 9 is undone.
    QVERIFY(procesador->EjecutarEventoSlot(ZCIdentificadorPrimario("PULSADO"), &boton, true));
    QCOMPARE(m_mensajes.size(), 1);
    QCOMPARE(Codigos(), QString("1 2 3"));
}

/// Neither after an error nor after the end of a transaction, which no script can hold up.
void tst_javascript::nadaQueda()
{
    // Runs the script as usual and then notes the engine and three objects of it while they still
    // exist.
    struct Procesador : ProcesadorListaMundo
    {
        using ProcesadorListaMundo::ProcesadorListaMundo;
        // A QPointer becomes null when its object is destroyed, which is what the end of the test
        // asks for. It is mutable because EjecutaScript is const.
        mutable QList<QPointer<QObject>> hechos;
        QScriptValue EjecutaScript(QScriptEngine& motor, const QString& texto, const QString& senda) const override
        {
            const QScriptValue valor = ProcesadorListaMundo::EjecutaScript(motor, texto, senda);
            hechos += &motor;
            for (const char* nombre : {"theRoot", "theRegisterListIn", "nuevo"})
                hechos += motor.globalObject().property(nombre).toQObject();
            return valor;
        }
    };
    // The try hides the failure of addRegister from the script, which then goes on to count in X
    // and ends with an error of its own.
    const ZCMapObjeto* proceso = NuevoProceso(
        "P",
        "theRoot.beginTrans('t'); var nuevo = new ZRegister(theRoot); nuevo.setTable('" + m_caja->GetIdentificador() +
            "/CUENTAS'); nuevo.setField('ID', 9); try { nuevo.addRegister(); } catch (e) {}"
            "theRoot.setVar('X', theRoot.varToInt('X') + 1); nada",
        odLista);
    int operaciones = 0;
    // The first operation fails with 30 and the later ones succeed. That failure ends the
    // transaction, and the process is run once more.
    m_mundo->alOperar = [&operaciones](const char*, zdir) { return quint16(++operaciones == 1 ? 30 : 0); };
    Procesador procesador(*m_mundo, m_cuentas);
    procesador.m_bServidor = true;
    procesador.InitObjetoMain(proceso);
    QVERIFY(!procesador.EjecutarProceso(proceso, nullptr, nullptr));
    QCOMPARE(operaciones, 2);
    // X is 1 and not 2, so the second run began with the variables as they were before the first.
    QCOMPARE(procesador.m_pRunVariables->GetDato(ZCIdentificadorPrimario("X"))->GetTexto(), QStringLiteral("1"));
    QCOMPARE(Codigos(), QStringLiteral("1 2 3"));
    QCOMPARE(m_mensajes.size(), 1);
    // Each run notes four objects, the engine and three more, so 8 means two runs.
    QCOMPARE(procesador.hechos.size(), 8);
    for (const QPointer<QObject>& hecho : procesador.hechos)
        QVERIFY(!hecho);
}

void tst_javascript::cursorDeEspera()
{
    struct Procesador : ProcesadorSinOrigenMundo
    {
        using ProcesadorSinOrigenMundo::ProcesadorSinOrigenMundo;
        // Starts as true, so the test also fails if the script is never run.
        mutable bool conCursor = true;
        QScriptValue EjecutaScript(QScriptEngine& motor, const QString& texto, const QString& senda) const override
        {
            // Looked at just before the script starts: a wait cursor must be gone by then, as the
            // script may open dialogs. overrideCursor gives null when none is set.
            conCursor = QGuiApplication::overrideCursor();
            return ProcesadorSinOrigenMundo::EjecutaScript(motor, texto, senda);
        }
    };
    // typeof throws nothing, so the one message comes from nada.
    const ZCMapObjeto* proceso = NuevoProceso("P", "typeof confirm + typeof prompt + nada");
    Procesador procesador(*m_mundo, proceso);
    QVERIFY(!procesador.EjecutarProceso(proceso, nullptr, nullptr));
    QVERIFY(!procesador.conCursor);
    QVERIFY(!QGuiApplication::overrideCursor());
    QCOMPARE(m_mensajes.size(), 1);
}

void tst_javascript::terminaSiSeLeDice_data()
{
    QTest::addColumn<QString>("guion");
    QTest::addColumn<bool>("gui");
    // An exception alone does not stop this script: catch swallows it, finally loops again, and
    // the outer loop starts over.
    const char* const noSeDeja = "while (true) try { while (true); } catch (e) {} finally { while (true); }";
    QTest::newRow("en la interfaz") << noSeDeja << true;
    QTest::newRow("en otro hilo") << noSeDeja << false;
    // An empty block has no statement at which the script could be interrupted, so it is tried
    // apart from the loop above.
    QTest::newRow("sin sentencias") << "while (true) {}" << false;
    QTest::newRow("sin sentencias, en la interfaz") << "while (true) {}" << true;
    QTest::newRow("en una fórmula") << "theRoot.calcFormulaZintra('/*JAVASCRIPT*/while (true) {}')" << false;
    // When the inner process is ended, the outer one must end too. Otherwise it would go on and
    // set X to 1.
    QTest::newRow("en otro proceso") << "theRoot.runProcess('%1/SINFIN'); theRoot.setVar('X', 1)" << false;
}

void tst_javascript::terminaSiSeLeDice()
{
    QFETCH(QString, guion);
    QFETCH(bool, gui);
    NuevoProceso("SINFIN", "for (;;) {}");
    const ZCMapObjeto* proceso = NuevoProceso("P", guion.replace("%1", m_caja->GetIdentificador()));
    const auto procesador = NuevoProcesador(proceso);
    // Written by the thread that runs the process and read by the one that stops it, hence atomic.
    std::atomic<bool> corre{false};
    // Direct, so that the slot runs in the thread of the process. A queued call would wait for the
    // event loop of the main thread, which may itself be waiting for corre in termina.
    connect(
        procesador.get(), &ZCProcesador::titleChanged, this, [&corre] { corre = true; }, Qt::DirectConnection);
    // Being told to finish is not a failure: the process answers true and no message appears.
    const auto ejecuta = [&] { QVERIFY(procesador->EjecutarProceso(proceso, nullptr, nullptr)); };
    const auto termina = [&] {
        // Waits until the process has begun, and a little longer so that the script is likely to
        // be in its loop, before asking it to finish.
        while (!corre)
            std::this_thread::yield();
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        procesador->m_bFinalizar = true;
    };
    // One job goes to the new thread and the other stays here. With gui the process runs in the
    // main thread and is stopped from the other; without it, the other way round.
    std::thread otro(gui ? std::function<void()>(termina) : ejecuta);
    gui ? ejecuta() : termina();
    // The results may be read once both threads are done.
    otro.join();
    QCOMPARE(m_mensajes, QStringList());
    QCOMPARE(procesador->m_pRunVariables->GetDato(ZCIdentificadorPrimario("X"))->GetTexto(), QStringLiteral("0"));
}

namespace {

// Pregunta keeps its count and its window here, so a test sets both before it installs the
// function.
int preguntas = 0;
QLineEdit* campo = nullptr;

/// Types into the window behind, and gives up at the third question.
bool Pregunta(const QString&, int ms)
{
    QTest::keyClicks(campo, "x");
    // True means go on waiting. Below 1000 ms the count is not touched; from there on the answers
    // are true, true and, at the third call, false.
    return ms < 1000 || ++preguntas < 3;
}

} // namespace

void tst_javascript::elUsuarioLoDeja_data()
{
    QTest::addColumn<QString>("guion");
    QTest::newRow("con sentencias") << "theRoot.beginTrans(''); while (true);";
    QTest::newRow("sin sentencias") << "theRoot.beginTrans(''); while (true) {}";
    // Ending the inner process must end the outer one as well, so X is never set to 1.
    QTest::newRow("en otro proceso")
        << "theRoot.beginTrans(''); theRoot.runProcess('%1/SINFIN'); theRoot.setVar('X', 1)";
}

void tst_javascript::elUsuarioLoDeja()
{
    QFETCH(QString, guion);
    NuevoProceso("SINFIN", "for (;;) {}");
    const ZCMapObjeto* proceso = NuevoProceso("P", guion.replace("%1", m_caja->GetIdentificador()));
    QLineEdit ventana;
    ventana.show();
    campo = &ventana;
    preguntas = 0;
    // Installed for this run and removed before the first check, because a failing check leaves
    // the function at once and would pass Pregunta on to later tests.
    SetFuncionEspera(Pregunta);
    ProcesadorSinOrigenMundo procesador(*m_mundo, proceso);
    const bool bien = procesador.EjecutarProceso(proceso, nullptr, nullptr);
    SetFuncionEspera(nullptr);
    QVERIFY(!bien);
    QCOMPARE(preguntas, 3);
    // The transaction that the script had begun is aborted, and just once, also when the loop is
    // in an inner process.
    QCOMPARE(m_mundo->abortadas, 1);
    // The keys that Pregunta typed while the script was working must not reach the window.
    QCOMPARE(ventana.text(), QString());
    QCOMPARE(m_mensajes, QStringList());
    QCOMPARE(procesador.m_pRunVariables->GetDato(ZCIdentificadorPrimario("X"))->GetTexto(), QStringLiteral("0"));
}

/// They take as long as the user wants, and hear him; what another window misses meanwhile does not end the script.
void tst_javascript::dialogosDelGuion()
{
    // The loop after the dialog and the wait gives the script time to be interrupted, if either
    // had been counted as its own work or the noted read error as its failure.
    const ZCMapObjeto* proceso =
        NuevoProceso("P", "if (confirm('?')) theRoot.setProgress(5); for (var i = 0; i < 100000; i++) { i += 0; }");
    ProcesadorSinOrigenMundo procesador(*m_mundo, proceso);
    QLineEdit ventana;
    campo = &ventana;
    preguntas = 0;
    SetFuncionEspera(Pregunta);
    // Runs in the middle of the script, during setProgress. The window opens here and must receive
    // its keys, unlike one that is typed into while a script is busy.
    connect(&procesador, &ZCProcesador::progressChanged, this, [&] {
        ventana.show();
        QTest::qWait(1500); // longer than a script may work unasked
        QTest::keyClicks(&ventana, "hola");
    });
    QTimer usuario;
    // confirm runs an event loop of its own, in which this timer fires and presses the button. The
    // read error noted just before stands for one that arises elsewhere while the dialog is open.
    connect(&usuario, &QTimer::timeout, this, [] {
        if (auto* caja = qobject_cast<QMessageBox*>(QApplication::activeModalWidget())) {
            Lectura::AnotaSinLeer(ErrorZatp::errorDiscoLectura);
            caja->button(QMessageBox::Yes)->click();
        }
    });
    usuario.start(20);
    const bool bien = procesador.EjecutarProceso(proceso, nullptr, nullptr);
    SetFuncionEspera(nullptr);
    QVERIFY(bien);
    // No question was asked, so neither the time in the dialog nor the 1500 ms counted as work.
    QCOMPARE(preguntas, 0);
    QCOMPARE(ventana.text(), QStringLiteral("hola"));
}

/// A record turns out to be busy after the answer.
void tst_javascript::seContestaUnaVez()
{
    // The question comes before the transaction. If the process began again after the busy record,
    // the user would have to answer it a second time.
    const ZCMapObjeto* proceso = NuevoProceso("P",
                                              "confirm('¿Sigue?'); theRoot.beginTrans('');"
                                              "var r = theRegisterListIn.readLockingAt(0);"
                                              "r.setField('ID', 9); r.modifyRegister();",
                                              odLista);
    bool ocupada = true;
    m_mundo->alOperar = [&](const char* operacion, zdir) {
        // Just the first "Modificar" is refused. exchange is reached for that operation alone and
        // clears ocupada, so a later attempt would succeed.
        return !qstrcmp(operacion, "Modificar") && std::exchange(ocupada, false)
                   ? quint16(ErrorZatp::errorTransaccionDeshechaPorFichaOcupada)
                   : quint16(0);
    };
    int veces = 0;
    QTimer usuario;
    connect(&usuario, &QTimer::timeout, this, [&] {
        if (auto* caja = qobject_cast<QMessageBox*>(QApplication::activeModalWidget())) {
            // Two kinds of box can appear: the question of the script is counted and gets Yes, any
            // other gets No.
            const bool suya = caja->text() == QStringLiteral("¿Sigue?");
            veces += suya;
            caja->button(suya ? QMessageBox::Yes : QMessageBox::No)->click();
        }
    });
    usuario.start(20);
    const std::unique_ptr<ProcesadorListaMundo> procesador(ProcesadorListaMundo::Todos(*m_mundo, m_cuentas));
    procesador->InitObjetoMain(proceso);
    QVERIFY(!procesador->EjecutarProceso(proceso, nullptr, nullptr));
    // Proves that the script came as far as modifying the record; without that, a single question
    // would say nothing.
    QVERIFY(!ocupada);
    QCOMPARE(veces, 1);
}

void tst_javascript::terminaSiElClienteSeHaIdo()
{
    QTcpServer servidor;
    QVERIFY(servidor.listen(QHostAddress::LocalHost));
    ZCZatpBlockingSocket socket;
    socket.connectToHost(servidor.serverAddress(), servidor.serverPort());
    // Both ends must be connected before the pending connection can be taken. Deleting it then
    // closes the side of the client.
    QVERIFY(socket.waitForConnected() && servidor.waitForNewConnection(30000));
    delete servidor.nextPendingConnection();
    const ZCMapObjeto* proceso = NuevoProceso("P", "theRoot.beginTrans(''); while (true);");
    ProcesadorSinOrigenMundo procesador(*m_mundo, proceso);
    // Ties the work of the world to this socket, whose other end has gone. The endless script must
    // notice that and end with its transaction aborted.
    m_mundo->entretenido = &socket;
    QVERIFY(!procesador.EjecutarProceso(proceso, nullptr, nullptr));
    QCOMPARE(m_mundo->abortadas, 1);
}

/// Neither recursion of a script nor processes that run themselves bring the program down, not even in a small stack.
void tst_javascript::sinFin()
{
    // P runs itself twice. If reaching the limit ended just the innermost process, each level
    // would start a second call and the number of runs would double with every level.
    const QString yo =
        QStringLiteral("theRoot.runProcess('%1/P'); theRoot.runProcess('%1/P');").arg(m_caja->GetIdentificador());
    NuevoProceso("P", yo);
    NuevoProceso("F", "function f() { f(); } f()");
    // Recursion through built-in functions: turning g into text sorts an array, and the comparison
    // turns g into text again. This uses the native stack as well as that of the script.
    NuevoProceso("G",
                 "var g = { toString: function () { return [2, 1].sort(function () { return '' + g; }); } }; '' + g");
    // Captures nothing, so that it can be passed to pthread_create as a plain function. The test
    // object comes in through the argument.
    const auto ejecuta = [](void* test) -> void* {
        auto* t = static_cast<tst_javascript*>(test);
        for (const char* id : {"F", "G", "P"}) {
            const ZCMapObjeto* proceso = t->m_caja->GetObjeto(moProceso, QLatin1String(id));
            t->NuevoProcesador(proceso)->EjecutarProceso(proceso, nullptr, nullptr);
        }
        return nullptr;
    };
    // std::thread offers no way to choose the stack size, so the thread is made with pthread and
    // gets 1 << 20 bytes, which is 1 MiB.
    pthread_attr_t atributos;
    pthread_t hilo;
    pthread_attr_init(&atributos);
    pthread_attr_setstacksize(&atributos, 1 << 20);
    QCOMPARE(pthread_create(&hilo, &atributos, ejecuta, this), 0);
    pthread_join(hilo, nullptr);
    pthread_attr_destroy(&atributos);
    // Lets the event loop run while it waits, so messages from the other thread still arrive.
    // Three are expected, one for each process, however deep it went.
    QTRY_COMPARE(m_mensajes.size(), 3);
    // Sorting makes the check independent of the order: "Demasiados" comes before the two that
    // begin with "Error".
    m_mensajes.sort();
    QVERIFY(m_mensajes.first().startsWith("Demasiados procesos uno dentro de otro"));
    QVERIFY(m_mensajes.last().startsWith("Error en script: RangeError: "));
}

// Makes the application object that the windows, message boxes and cursor checks above need.
QTEST_MAIN(tst_javascript)
#include "tst_javascript.moc"
