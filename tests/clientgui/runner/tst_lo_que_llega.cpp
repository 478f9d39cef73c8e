/*
 * Checks that importing badly written text files keeps what can be kept and tells people about the
 * rest, and that refused changes and deletions are counted and explained. initTestCase writes two
 * text files, adds tables and processes to the Ribera example and opens a second session. A test
 * empties the tables with VACIA, discards old messages through Oido, runs a process through
 * Ejecuta, and compares the records from Fichas and the text from Oido with what is expected. The
 * path in fichero has to be set before the processes are built, since it is written into them.
 */
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/session/MotivoRechazo.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Proceso.h"
#include "core/process/PerdidasDeRun.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCGestorZMailClient.h"
#include "core/protocol/ZTarea.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Sesion.h"
#include "tests/clientgui/BancoRibera.h"

#include <QFile>
#include <QScopeGuard>
#include <QtTest>

/// What a process reads from outside is stored as it was, and what it could not do is told: in the client, on the
/// server and by a task.
class tst_lo_que_llega : public QObject, private BancoRibera
{
    Q_OBJECT
private slots:
    void initTestCase();
    void ficherosAntiguos_data();
    void ficherosAntiguos();
    void loQueNoSePuedeHacer_data();
    void loQueNoSePuedeHacer();
    void cleanupTestCase()
    {
        // The second session was opened with the access data of m_ribera, so it is closed before
        // Termina().
        m_otro.reset();
        Termina();
    }

    // Stands among the private slots, but QtTest runs only slots without parameters, so it is not
    // taken for a test. ConnectOutput finds it by its text signature, so a change of parameters
    // must also be made there.
    void recibe(const QString& texto, int) { m_mensajes << texto; }

private:
    enum EDonde { EnCliente, EnServidor, EnTarea };
    bool Ejecuta(const char* proceso, int donde);
    /// What people hear meanwhile.
    QStringList Oido(int donde);
    QStringList Fichas(const char* tabla);

    // A session apart from m_cliente. It adds the pieces and reads the results, so Fichas does not
    // depend on what the client that ran the process holds in memory.
    std::unique_ptr<Sesion> m_otro;
    // Filled by recibe and emptied by Oido, so it holds what arrived since the last call for the
    // client.
    QStringList m_mensajes;
};

static QByteArray fichero; ///< for `prepara`
constexpr int clientesNormales = 5;
constexpr int facturasPorCliente = 3;

static QByteArray Clientes()
{
    // Number, name, way of payment, since when, limit
    QByteArray lineas = "1|Ana|T30|10/12/2017|12.5\n"
                        "2|Bea|R60|2017-12-10|12,50\n"
                        "3|Carlos ½ Díaz|T60|03.12.1998|1.234,56\n"
                        "3|Un nombre que no cabe en veinte letras|CON|00/00/0000|abc\n"
                        "|Sin número|CON||\n";
    // These carry the numbers 4 to 8, but the second 3 and the empty number above have by then
    // taken 4 and 5. Each one therefore moves two places: 4 becomes 6, and 8 becomes 10.
    for (int i = 0; i < clientesNormales; ++i)
        lineas += QByteArray::number(4 + i) + "|Cliente " + QByteArray::number(i) + "|T30|31/12/2026|" +
                  QByteArray::number(i) + ".25\n";
    return lineas;
}

static QByteArray Facturas()
{
    QByteArray lineas;
    // With 5 normal customers the links run from 1 to 8 and begin again at 1. The import leaves 10
    // customers numbered from 1, so none of these 15 links is missing.
    for (int i = 0; i < clientesNormales * facturasPorCliente; ++i)
        lineas +=
            QByteArray::number(1 + i % (clientesNormales + 3)) + "|2020-01-02 08:30|" + QByteArray::number(i) + ".10\n";
    // The last invoice points to a customer that is never there, and its amount is the text that
    // the LEE_EN_VANO check looks for in the message.
    return lineas + "999999|2020-01-02 08:30|99999999999\n";
}

static void PonImportacion(const Solucion& solucion)
{
    Tabla clientes(solucion.datos, "ANTIGUOS", "Clientes antiguos", "Cliente antiguo");
    clientes.Codigo("Número", gclSiguiente, 6);
    // A length of 21 keeps 24 characters in this type of field: the long name is expected back as
    // "Un nombre que no cabe en".
    clientes.Texto("NAME", "Nombre", 21, tcAlfa128);
    clientes.Enlace("FORMA_PAGO", "Forma de pago", "FORMAS_PAGO");
    clientes.Simple("ALTA", "Desde", tcFecha);
    clientes.Dinero("LIMITE", "Límite");
    clientes.Indice("ID", "Número", tiClaveUnica, {"ID"});
    Tabla facturas(solucion.datos, "ANTIGUAS", "Facturas antiguas", "Factura antigua");
    facturas.Codigo("Número", gclSiguiente, 6);
    facturas.Enlace("CLIENTE", "Cliente", "ANTIGUOS");
    facturas.Simple("CUANDO", "Cuándo", tcTiempo);
    facturas.Dinero("IMPORTE", "Importe");
    facturas.Indice("ID", "Número", tiClaveUnica, {"ID"});

    // Invoices go before customers and boxes before pieces, because a piece that still has boxes
    // is not deleted, as the check of BORRA shows.
    ZCMapObjeto* borra = Nuevo(solucion.aplicacion, moProceso, "VACIA", "Vaciar");
    for (const char* tabla : {"ANTIGUAS", "ANTIGUOS", "CAJAS", "PIEZAS"})
        PonPasos(borra, {{ciCargarLista, {tabla, "ID"}, {{ciRecorrerListaEliminandoFichas, {}, {}}}}});

    // Builds the steps that open one file and turn each line into a record. OK takes the result of
    // the opening and then of each reading, and it is also the condition of the loop, so the loop
    // ends when no line is left. The inner condition keeps the failed last reading from adding a
    // record.
    const auto lee = [&](const char* sufijo, const char* tabla, const std::vector<const char*>& campos) {
        static QList<QByteArray> textos; // for whoever keeps only where they are
        // Paso takes plain pointers, so the built texts have to outlive this call. Growth of the
        // list does not move the bytes of a QByteArray, so pointers given out earlier stay valid.
        const auto guarda = [](const QByteArray& texto) { return (textos << texto).last().constData(); };
        std::vector<Paso> pone;
        // listItem counts from 1 and the vector from 0: ID, at position 0, takes item 1 of the
        // line. The order of the names must be the order of the columns in the file.
        for (int i = 0; i < int(campos.size()); ++i)
            pone.push_back(
                {ciModificarCampo,
                 {campos[size_t(i)], guarda("listItem(listSplit(LINEA,\"|\")," + QByteArray::number(i + 1) + ")")},
                 {}});
        return Paso{ciFicheroAbrir,
                    {"f", guarda('"' + fichero + sufijo + '"'), "0", "OK", "UTF-8"},
                    {{ciFor,
                      {"N", "1", "OK", "1"},
                      {{ciFicheroLeerLinea, {"f", "LINEA", "OK"}, {}},
                       {ciIf, {"OK"}, {{ciCrearNuevaFichaMemoria, {"n", tabla}, pone}, {ciAltaFicha, {"n"}, {}}}}}}}};
    };
    ZCMapObjeto* pasos = Nuevo(solucion.aplicacion, moProceso, "LEE", "Leer");
    PonVariable(pasos, "OK", tvBooleano);
    PonVariable(pasos, "N", tvNumerico);
    PonVariable(pasos, "LINEA", tvAlfabetico);
    PonPasos(pasos, {lee("1", "ANTIGUOS", {"ID", "NAME", "FORMA_PAGO", "ALTA", "LIMITE"}),
                     lee("2", "ANTIGUAS", {"CLIENTE", "CUANDO", "IMPORTE"})});
    PonPasos(Nuevo(solucion.aplicacion, moProceso, "DESHACE", "Deshacer"), {{ciDeshacerTransaccion, {}, {}}});
    // Reads the invoices as LEE does and then undoes the transaction, so there are losses in
    // reading but no stored records.
    pasos = Nuevo(solucion.aplicacion, moProceso, "LEE_EN_VANO", "Leer en vano");
    PonVariable(pasos, "OK", tvBooleano);
    PonVariable(pasos, "N", tvNumerico);
    PonVariable(pasos, "LINEA", tvAlfabetico);
    PonPasos(pasos,
             {lee("2", "ANTIGUAS", {"CLIENTE", "CUANDO", "IMPORTE"}), {ciEjecutarProceso, {"DESHACE", "0"}, {}}});

    // The same import as LEE, written as a script, so that both can be held to the same results.
    // Every line of the files ends in a newline, so split leaves an empty last item, which the
    // loop skips with length - 1. Customers are read before invoices, as in LEE, so that the links
    // find them.
    solucion.aplicacion->GetBank().NewItemFile("lee.js")->SetContenido(
        "importClass('ZTextFile'); theRoot.beginTrans('lee');"
        "function lee(ruta, tabla, campos) {"
        " var f = new ZTextFile('" +
        fichero +
        "' + ruta); f.open(1); var lineas = f.readAll().split('\\n'); f.close();"
        " for (var i = 0; i < lineas.length - 1; ++i) {"
        "  var r = new ZRegister(theRoot), v = lineas[i].split('|'); r.setTable('ribera.zcd/' + tabla);"
        "  for (var j = 0; j < campos.length; ++j) r.setField(campos[j], v[j]);"
        "  r.addRegister(); } }"
        "lee('1', 'ANTIGUOS', ['ID', 'NAME', 'FORMA_PAGO', 'ALTA', 'LIMITE']);"
        "lee('2', 'ANTIGUAS', ['CLIENTE', 'CUANDO', 'IMPORTE']); theRoot.commitTrans(); 1");
    ZCMapObjeto* guion = Nuevo(solucion.aplicacion, moProceso, "LEE_GUION", "Leer por guion");
    SetLenguajeProceso(guion, 1);
    SetPathFileScriptProceso(guion, "(CurrentProject)/lee.js");
}

/// Twenty pieces. Three have boxes, which are theirs.
static void PonPiezas(const Solucion& solucion)
{
    Tabla piezas(solucion.datos, "PIEZAS", "Piezas", "Pieza");
    piezas.Codigo("Número", gclSiguiente, 4);
    piezas.Texto("NAME", "Nombre", 20);
    piezas.Indice("ID", "Número", tiClaveUnica, {"ID"});
    // The unique name is what makes CAMBIA fail on pieces 2 and 3, which both ask for the name of
    // piece 1.
    piezas.Indice("NAME", "Nombre", tiClaveUnica, {"NAME"});
    // Refuses a change when the new name is "no" or the piece is number 7. CAMBIA meets the first
    // case with piece 4. It assigns nothing to piece 7, which must therefore not be counted as a
    // refusal.
    piezas.Disparador(trgModificacionAnterior, {{ciIf, {"#NAME=\"no\" | #ID=7"}, {{ciSetRetornoProcesoNo, {}, {}}}}});
    Tabla cajas(solucion.datos, "CAJAS", "Cajas", "Caja");
    cajas.Codigo("Número", gclSiguiente, 4);
    cajas.Enlace("PIEZA", "Pieza", "PIEZAS");
    cajas.Indice("ID", "Número", tiClaveUnica, {"ID"});
    cajas.Indice("PIEZA", "Pieza", tiAceptaRepetidas, {"PIEZA"});

    const auto todas = [](const Paso& paso) { return Paso{ciCargarLista, {"PIEZAS", "ID"}, {paso}}; };
    // Wraps one step in a list of all the pieces in order of ID, so "the first" in a message is
    // the one with the lowest number.
    const auto quita = [](const char* cual) {
        // When the condition holds, loads a list with just the current piece and deletes it, while
        // the outer loop is still standing on that record.
        return Paso{
            ciIf, {cual}, {{ciCargarLista, {"PIEZAS", "ID", "#ID"}, {{ciRecorrerListaEliminandoFichas, {}, {}}}}}};
    };
    // Of the twenty pieces, 2 and 3 ask for a repeated name and 4 is stopped by the trigger, which
    // makes three refusals. Piece 6 is deleted in the middle of its own turn, 1, 5 and 7 are left
    // alone, and those from 8 on become "otra 8", "otra 9" and so on.
    PonPasos(Nuevo(solucion.aplicacion, moProceso, "CAMBIA", "Cambiar piezas"),
             {todas({ciRecorrerListaLecturaEscritura,
                     {},
                     {{ciIf, {"#ID=2 | #ID=3"}, {{ciModificarCampo, {"NAME", "\"pieza 1\""}, {}}}},
                      {ciIf, {"#ID=4"}, {{ciModificarCampo, {"NAME", "\"no\""}, {}}}},
                      {ciIf, {"#ID>7"}, {{ciModificarCampo, {"NAME", "\"otra \"+#ID"}, {}}}},
                      quita("#ID=6")}})});
    // The loop deletes each piece, but number 8 is already deleted by its own step. That must not
    // count as a failure, unlike 12, 13 and 18, which are kept by their boxes.
    PonPasos(Nuevo(solucion.aplicacion, moProceso, "BORRA", "Eliminar piezas"),
             {todas({ciRecorrerListaEliminandoFichas, {}, {quita("#ID=8")}})});
}

void tst_lo_que_llega::initTestCase()
{
    // Static, so the folder outlives this function: the processes open the files in later tests.
    static const QTemporaryDir carpeta;
    fichero = QFile::encodeName(carpeta.filePath("antiguos"));
    for (const auto& [sufijo, bytes] : {std::pair("1", Clientes()), std::pair("2", Facturas())}) {
        QFile f(QFile::decodeName(fichero + sufijo));
        QVERIFY(f.open(QIODevice::WriteOnly) && f.write(bytes) == bytes.size());
    }
    // Set before ArrancaRibera, because a program inherits the environment as it is when it
    // starts.
    qputenv("LC_ALL", "C.UTF-8"); // for the server
    const QString motivo = ArrancaRibera({}, [](const Solucion& solucion) {
        PonPiezas(solucion);
        PonImportacion(solucion);
    });
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_otro = std::make_unique<Sesion>(m_ribera->GetAcceso());
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(recibe(QString, int)));
}

// For a task, true means only that the task was accepted, not that it has run. Its effects come
// later, so callers wait for the message before they look at the records.
bool tst_lo_que_llega::Ejecuta(const char* id, int donde)
{
    const ZCMapObjeto* proceso = Busca(GetEstibador()->GetCaja("ribera.zca"), moProceso, id);
    if (donde == EnTarea) {
        ZCGestorEnganchesClient gestor;
        QString admin;
        unsigned short error = 0;
        // Date and time are both taken from this one value, so they agree even when the second
        // added crosses midnight.
        const QDateTime pronto = QDateTime::currentDateTimeUtc().addSecs(1);
        ZTarea tarea;
        tarea.m_nombre = id;
        tarea.m_tipo = ZTarea::EjecutarProceso;
        tarea.m_objeto = Total(proceso);
        tarea.m_plan = ZTarea::UnaSolaVez;
        tarea.m_fecha = pronto.date();
        tarea.m_hora = pronto.time();
        const Acceso& acceso = m_ribera->GetAcceso();
        return !gestor.RemotoAdminConectar(acceso.url, acceso.usuario, acceso.password, admin) &&
               RemotoAdminAddTarea(acceso.url, admin, tarea, &error);
    }
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), proceso);
    return donde == EnServidor ? procesador.EjecutarProcesoPlano3(proceso, false)
                               : procesador.EjecutarProceso(proceso, nullptr, nullptr);
}

QStringList tst_lo_que_llega::Oido(int donde)
{
    // Hands over the messages and leaves the list empty in one step, so none is told twice.
    if (donde == EnCliente)
        return std::exchange(m_mensajes, {});
    QList<ZCZatpMail*> cartas;
    QStringList textos;
    const ZCMainSucursalRun* raiz = m_cliente->GetRaiz();
    // A failed exchange of mail gives a text that no check expects. As the list is then not empty,
    // waiting stops at once and the test fails showing "?".
    if (RemotoAdminSendReceiveZMail(raiz->GetServidor(), raiz->GetEnganche()))
        return {"?"};
    GetGestorZMailClient()->GetZMailsRecibidos(cartas);
    for (const ZCZatpMail* carta : qAsConst(cartas))
        textos << carta->m_asunto + '\n' + carta->m_texto;
    // The texts are copied first and the letters marked as read afterwards, so that a later call
    // brings only new ones.
    GetGestorZMailClient()->SetZMailsLeidos(cartas);
    return textos;
}

/// All that the records of a table hold, without what links find.
QStringList tst_lo_que_llega::Fichas(const char* tabla)
{
    // One text for each record, in order of ID, with the fields joined by "|" in the order of the
    // table's design. The number comes first, which is why callers can cut it off with section.
    QStringList fichas;
    for (Ficha& ficha : m_otro->Lee(tabla, "ID")) {
        QStringList valores;
        for (int i = 0; i < ficha.GetRegistro().GetDiseno().NumeroCampos(); ++i) {
            QString valor;
            ficha.GetRegistro().GetCampo(i, valor);
            valores << valor;
        }
        fichas << valores.join('|');
    }
    return fichas;
}

void tst_lo_que_llega::ficherosAntiguos_data()
{
    QTest::addColumn<QByteArray>("proceso");
    QTest::addColumn<int>("donde");
    QTest::addColumn<QLocale>("idioma");
    // Two languages, two places and two processes make eight rows. The expected values are the
    // same in all of them, so the language must not change how dates and amounts are read.
    for (const char* idioma : {"es_ES", "en_US"})
        for (const int donde : {EnCliente, EnServidor})
            for (const char* proceso : {"LEE", "LEE_GUION"})
                QTest::addRow("%s, %s, %s", proceso, donde == EnCliente ? "client" : "server", idioma)
                    << QByteArray(proceso) << donde << QLocale(idioma);
}

void tst_lo_que_llega::ficherosAntiguos()
{
    QFETCH(QByteArray, proceso);
    QFETCH(int, donde);
    QFETCH(QLocale, idioma);
    QLocale::setDefault(idioma);
    // A failed QVERIFY or QCOMPARE returns from the function, so the language is put back by a
    // guard and not by a last line.
    const auto deVuelta = qScopeGuard([] { QLocale::setDefault(QLocale("es_ES")); });
    QVERIFY(Ejecuta("VACIA", EnServidor));
    // Drops what emptying the tables or an earlier row may have left, since exactly one message is
    // expected below.
    Oido(donde);
    QVERIFY(Ejecuta(proceso.constData(), donde));
    const QStringList clientes = Fichas("ANTIGUOS"), facturas = Fichas("ANTIGUAS");
    // What cannot be read is stored empty or in part: "12,50" gives 12.00, "1.234,56" gives 1.23,
    // "abc" gives 0.00 and "03.12.1998" gives no date. The character ½ becomes a space, hence
    // three spaces in a row after Carlos.
    QCOMPARE(clientes.mid(0, 6).join('\n'), QString::fromUtf8("1|Ana|T30|2017-12-10|12.50\n"
                                                              "2|Bea|R60|2017-12-10|12.00\n"
                                                              "3|Carlos   Díaz|T60||1.23\n"
                                                              "4|Un nombre que no cabe en|CON||0.00\n"
                                                              "5|Sin número|CON||0.00\n"
                                                              "6|Cliente 0|T30|2026-12-31|0.25"));
    QCOMPARE(clientes.size(), clientesNormales + 5);
    // Fifteen plus one: the invoice whose customer does not exist is stored too, and only told.
    QCOMPARE(facturas.size(), clientesNormales * facturasPorCliente + 1);
    QCOMPARE(facturas.first().section('|', 1), QString("1|2020-01-02T08:30:00|0.10"));

    QStringList oido;
    QTest::qWaitFor([&] { return !(oido += Oido(donde)).isEmpty(); }, 30000);
    QCOMPARE(oido.size(), 1);
    // The repeated 3 and the five normal customers get another number, which makes 6. The line
    // without a number is not among them, as it had none to lose.
    const QByteArray cambiados = "otra: " + QByteArray::number(clientesNormales + 1) + ". La primera: 3 → 4";
    // The two links that do not exist are the way of payment T60 and the customer 999999.
    for (const char* parte : {cambiados.constData(), "todavía no existen: 2. El primero: T60",
                              "estaban escritos: 5. El primero: 12,50", "final: 1", "en blanco: 1 (½)"})
        QVERIFY2(oido.first().contains(QString::fromUtf8(parte)), qPrintable(oido.first()));
}

void tst_lo_que_llega::loQueNoSePuedeHacer_data()
{
    QTest::addColumn<int>("donde");
    // The cast is needed because QtTest compares the type of the value with that of the column,
    // which is int and not EDonde.
    QTest::newRow("client") << int(EnCliente);
    QTest::newRow("server") << int(EnServidor);
    QTest::newRow("task") << int(EnTarea);
}

/// People read how many, and why the first. Nothing of those that were left as they were, or that the process has
/// deleted itself.
void tst_lo_que_llega::loQueNoSePuedeHacer()
{
    QFETCH(int, donde);
    QVERIFY(Ejecuta("VACIA", EnServidor));
    for (int i = 1; i <= 20; ++i) {
        m_otro->Agrega(m_otro->Nueva("PIEZAS").Pon("ID", i).Pon("NAME", QStringLiteral("pieza %1").arg(i)));
        // These three pieces cannot be deleted later, and 12 is the first that the message of
        // BORRA has to name.
        if (i == 12 || i == 13 || i == 18)
            m_otro->Agrega(m_otro->Nueva("CAJAS").Pon("PIEZA", i));
    }
    m_otro->Confirma();

    // A new one with both taken gets another number, so that this is not the reason.
    unsigned int trn = 0;
    const auto nueva = m_cliente->NuevaFicha("PIEZAS");
    nueva->GetRegistro()->SetCampo(nueva->GetRegistro()->GetDiseno().PosicionCampo(Id("ID")), 1);
    nueva->GetRegistro()->SetCampo(nueva->GetRegistro()->GetDiseno().PosicionCampo(Id("NAME")), QString("pieza 2"));
    QVERIFY(m_cliente->GetRaiz()->IniciarTransaccion("nueva", &trn) && !nueva->Agregar(trn));
    const QString motivo = MotivoRechazo(nueva->GetRegistro()->GetError(), *nueva).frase;
    QVERIFY2(motivo.contains("lo mismo en \"Nombre\""), qPrintable(motivo));
    // The rejected addition leaves its transaction open, so it is closed here before the processes
    // under test change the same table.
    QVERIFY(m_cliente->GetRaiz()->AbortarTransaccion(trn));

    Oido(donde);
    // Gives an empty text when the process fails or nothing is heard in 30 seconds, so the check
    // that follows fails. Several messages are joined with "--", which lets a caller see that
    // there was more than one.
    const auto oye = [&](const char* proceso) {
        QStringList oido;
        if (Ejecuta(proceso, donde))
            QTest::qWaitFor([&] { return !(oido += Oido(donde)).isEmpty(); }, 30000);
        return oido.join("\n--\n");
    };
    QString oido = oye("CAMBIA");
    QVERIFY2(oido.contains("cambiar: 3. La primera: Pieza 2 (pieza 2): ") && oido.contains("repetir"),
             qPrintable(oido));
    QVERIFY2(!oido.contains("leído") && !oido.contains("--"), qPrintable(oido));
    // Refused pieces keep their old names, 6 is gone, and 7 is untouched.
    QCOMPARE(Fichas("PIEZAS").mid(0, 7).join(' '),
             QString("1|pieza 1 2|pieza 2 3|pieza 3 4|pieza 4 5|pieza 5 7|pieza 7 8|otra 8"));
    // Runs only for the client. While a PorReloj is alive, the first run of CAMBIA gives one
    // message and the second, with the same refusals, gives none. Oido is called before reloj
    // ends.
    for (int dichos = 1; donde == EnCliente && dichos >= 0; --dichos) {
        const PerdidasDeRun::PorReloj reloj;
        Ejecuta("CAMBIA", donde);
        QCOMPARE(Oido(donde).size(), dichos);
    }
    oido = oye("BORRA");
    QVERIFY2(oido.contains("eliminar: 3. La primera: Pieza 12 (otra 12): "), qPrintable(oido));
    // Only 12, 13 and 18 are left.
    QCOMPARE(Fichas("PIEZAS").size(), 3);
    // No invoice is there whose customer could be missing.
    oido = oye("LEE_EN_VANO");
    // The customers have been empty since VACIA, so every stored invoice would have a missing
    // link. As the process undoes its work, only the amount that could not be read is told.
    QVERIFY2(oido.contains("99999999999") && !oido.contains("no existen"), qPrintable(oido));
}

QTEST_MAIN(tst_lo_que_llega)
#include "tst_lo_que_llega.moc"
