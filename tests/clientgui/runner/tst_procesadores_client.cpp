/*
 * Runs processes, functions and lists of the sample solution in a client and checks what they
 * leave on the server, mostly by comparing snapshots that RegistrosDeRibera takes before and
 * after. The first test starts the server and enters the client, and the others go on with both
 * and with the records left so far, so the order of declaration matters. A Sesion of its own plays
 * the other user who changes records or keeps them busy. Where a process may ask something, a
 * timer answers the dialog, and what is told through the message manager ends up in m_mensajes.
 */
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/runner/ZCThreadLectorClientLista.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ValorTecleado.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Proceso.h"
#include "core/protocol/LlamadaZatp.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/FraseErrorZatp.h"
#include "core/values/ZCDecimalPartes.h"
#include "core/values/ZCGestorMensajes.h"
#include "examples/ribera/Jornada.h"
#include "examples/ribera/Piezas.h"
#include "tests/clientgui/ClienteRibera.h"
#include "tests/clientgui/runner/RegistrosDeRibera.h"

#include <QAbstractButton>
#include <QMessageBox>
#include <QSignalSpy>
#include <QtTest>

#include <atomic>
#include <thread>

/// Processes of the sample solution, run by a client against a real server.
class tst_procesadores_client : public QObject
{
    Q_OBJECT
private slots:
    void mismaJornada();
    void soloLasQueCumplen();
    void enElServidor();
    void listas();
    void lector();
    void pedidoPorTelefono();
    void lineasSinEsperarMas();
    void todoONada_data();
    void todoONada();
    void otraVezConLoDeAhora();
    void emiteLasDemas();
    void clasificaATodosONadie();
    // Reached by its text through SLOT. QtTest leaves it alone, because it takes parameters.
    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    /// Another thread asks what has changed, whenever something has been stored.
    QStringList Peticiones() { return m_ribera->Peticiones().filter(QRegularExpression("^(?!R25|S00)")); }

    QStringList m_mensajes;
    // Declared before the client, so that the client is destroyed first and its server afterwards.
    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<ClienteRun> m_cliente;
};

// The same working day is done twice: once by RegistrosTrasUnaJornada and once by Trabaja, which
// here gets ejecuta to run the functions in the client. What is said and what is stored must
// agree. Started at 23:59, the test waits about a minute, until the clock is past midnight and its
// time is below 23:58 again, so that the date does not change between both runs.
void tst_procesadores_client::mismaJornada()
{
    // Both days are the same one.
    while (QTime::currentTime() > QTime(23, 58))
        QTest::qWait(1000);
    QStringList enServidor;
    QString dichoEnServidor, dicho;
    // An Aviso must not leave the test function, so its text becomes the reason of the failure.
    try {
        enServidor = RegistrosTrasUnaJornada(dichoEnServidor);
        m_ribera = std::make_unique<ClienteRibera>();
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    QString motivo;
    m_cliente = m_ribera->Entra(&motivo);
    QVERIFY2(m_cliente, qPrintable(motivo));
    // Looks the function up in ribera.zca by its identifier and runs it on a processor that lives
    // for that one call; the result comes back through valor.
    const auto ejecuta = [this](const char* id, const QList<ZCDato>& parametros) {
        ZCIdentificadorRef ref;
        ref.Componer("ribera.zca", ZCIdentificadorPrimario(id));
        const ZCMapObjeto* funcion = GetEstibador()->GetObjeto(moFuncion, ref);
        ZCDato valor;
        ZCProcesadorSinOrigenClient(m_cliente->GetRaiz(), funcion).EjecutaFuncion(parametros, valor);
        return valor;
    };
    try {
        QTextStream salida(&dicho);
        Trabaja(m_ribera->GetAcceso(), salida, ejecuta);
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    QCOMPARE(dicho, dichoEnServidor);
    const QStringList enCliente = RegistrosDeRibera(m_ribera->GetAcceso());
    // The sizes come first, so that the index below is good for both lists. Comparing one by one
    // then names the first record that differs, instead of two whole lists.
    QCOMPARE(enCliente.size(), enServidor.size());
    for (int i = 0; i < enCliente.size(); ++i)
        QCOMPARE(enCliente.at(i), enServidor.at(i));
}

/// One field of those for which a condition holds; of none when the condition fails for one of them.
void tst_procesadores_client::soloLasQueCumplen()
{
    ZCIdentificadorRef clientes;
    clientes.Componer("ribera.zcd", ZCIdentificadorPrimario("CLIENTES"));
    // The processor that loads the list is a temporary and ends with this statement, while the
    // list stays with its own owner.
    const std::unique_ptr<ZCProcesadorLista> lista(
        ZCProcesadorSinOrigenClient(m_cliente->GetRaiz(), nullptr)
            .CargarLista(clientes, ZCIdentificadorPrimario("ID"), QList<ZCDato>()));
    QVERIFY(lista && lista->GetTabladir().count() > 3);
    const ZCIdentificadorPrimario poblacion("POBLACION");
    // Moves to Soria those that fulfil the formula and returns how many records changed, followed
    // by the second line of the error, if there was one. A plain "2" therefore means two changes
    // and no error.
    const auto cambiadas = [&](const char* formula) {
        const QStringList antes = RegistrosDeRibera(m_ribera->GetAcceso());
        QString error;
        try {
            lista->AllFichasModificarCampoSi(ZCFormula(QString(formula)), poblacion, ZCDato(QString("Soria")));
        } catch (const QString& texto) {
            error = texto;
        }
        const QStringList despues = RegistrosDeRibera(m_ribera->GetAcceso());
        int n = 0;
        // The method value gives an empty text past the end, so a record that had vanished would
        // count as changed.
        for (int i = 0; i < antes.size(); ++i)
            n += antes.at(i) != despues.value(i);
        return QString::number(n) + error.section('\n', 1, 1);
    };
    // The formula fails for customer 3 alone. Customers 1 and 2 fulfil it and come earlier, yet
    // they must stay as they were: 0 changes, and the error has the formula in its second line.
    QCOMPARE(cambiadas("if(#ID=3,#NADA,1)"), QString("0if(#ID=3,#NADA,1)"));
    QCOMPARE(cambiadas("#ID<3"), QString("2"));

    // Somebody has one that is not meant; and one that the client has read is no longer as it was.
    Sesion otro(m_ribera->GetAcceso());
    // Customer 5 plays the busy one that does not fulfil the condition, and customer 3 the one
    // that changes behind the back of the client.
    Ficha abierta = otro.LeeUna("CLIENTES", "ID", "5"), ahora = otro.LeeUna("CLIENTES", "ID", "3");
    otro.Bloquea(ahora);
    // The client has read customer 3 during the calls above, before Teruel was stored.
    otro.Modifica(ahora.Pon("POBLACION", "Teruel"));
    otro.Confirma();
    otro.Bloquea(abierta);
    // The one change is customer 3, which proves that the condition was evaluated on what is
    // stored now. Customer 5 is still locked and does not get in the way, as the condition leaves
    // it out.
    QCOMPARE(cambiadas("#POBLACION=\"Teruel\""), QString("1"));
}

void tst_procesadores_client::enElServidor()
{
    QVERIFY(m_cliente);
    ZCIdentificadorRef proceso, clientes;
    proceso.Componer("ribera.zca", ZCIdentificadorPrimario("CLASIFICAR_CLIENTES"));
    clientes.Componer("ribera.zcd", ZCIdentificadorPrimario("CLIENTES"));
    const ZCMapObjeto* clasificar = GetEstibador()->GetObjeto(moProceso, proceso);
    QVERIFY(clasificar);
    const std::unique_ptr<ZCProcesadorLista> lista(
        ZCProcesadorSinOrigenClient(m_cliente->GetRaiz(), clasificar)
            .CargarLista(clientes, ZCIdentificadorPrimario("ID"), QList<ZCDato>()));
    QVERIFY(lista && lista->GetTabladir().count());

    // All lose their class; the client has read them, and the server classifies them anew.
    const QStringList antes = RegistrosDeRibera(m_ribera->GetAcceso());
    // Gives all of them a class that the process must replace, so that its work can be seen.
    lista->AllFichasModificarCampo(ZCIdentificadorPrimario("CLASE"), ZCDato(QString("X")));
    // The client now holds the first customer with class X. Without this reading, the check after
    // the process could not tell whether an old copy is still being used.
    QVERIFY(lista->LeerFicha(lista->GetTabladir().at(0)));
    QVERIFY(RegistrosDeRibera(m_ribera->GetAcceso()) != antes);
    lista->InitObjetoMain(clasificar);
    QVERIFY(lista->EjecutarProcesoPlano3(clasificar, false));
    // The process returns how many it has classified, which must be the whole list.
    QCOMPARE(lista->m_datoRetorno.GetTexto(), QString::number(lista->GetTabladir().count()));
    // Classifying again gives each customer the class it had, so the snapshot is the one from
    // before the X.
    QCOMPARE(RegistrosDeRibera(m_ribera->GetAcceso()), antes);
    QVERIFY(lista->LeerFicha(lista->GetTabladir().at(0)));
    ZCDato clase;
    lista->GetCampo(QString("CLASE"), clase);
    // The server made the change, and the client must not go on showing the X that it had read.
    QVERIFY(clase.GetTexto() != "X");

    // Who cannot have it stays as he is, and why is told.
    GetGestorMensajes()->Init(ZCGestorMensajes::Salida1, QString());
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::Salida1, this, SLOT(onMensaje(QString, int)));
    // Two customers cannot share a NIF, so this is refused and told. The snapshot is taken after
    // it, which means that the two attempts below are the ones that must leave no trace.
    lista->AllFichasModificarCampo(ZCIdentificadorPrimario("NIF"), ZCDato(QString("B26000000")));
    const QStringList conEnlaces = RegistrosDeRibera(m_ribera->GetAcceso());
    lista->AllFichasModificarCampo(ZCIdentificadorPrimario("FORMA_PAGO"), ZCDato(QString("ZZZ")));
    const std::unique_ptr<ZCClientFicha> linea = m_cliente->NuevaFicha("LINEAS");
    ZCProcesadorListaClient borradas(linea->GetSucursal(), linea->GetIDTabla());
    ZCTabladir una;
    // A line that does not exist, to see that the change is refused with the phrase for a missing
    // record.
    una.Add(999999);
    borradas.SetTabladir(una);
    borradas.AllFichasModificarCampo(ZCIdentificadorPrimario("PRECIO"), ZCDato(1));
    GetGestorMensajes()->Init(ZCGestorMensajes::SalidaEstandar, QString());
    // One message for each attempt, and not one for each record of the list.
    QCOMPARE(m_mensajes.size(), 3);
    // Taking the last message out leaves two, so that first is the one about the NIF and last the
    // one about the form of payment.
    QCOMPARE(m_mensajes.takeLast().section('\n', 1), GetFraseErrorZatp(ErrorZatp::errorFichaInexistente));
    QVERIFY2(m_mensajes.first().contains("Ya hay otra ficha con lo mismo en \"NIF\""), qPrintable(m_mensajes.first()));
    QVERIFY2(m_mensajes.last().endsWith("\n«ZZZ» no está en «Formas de pago»."), qPrintable(m_mensajes.last()));
    QCOMPARE(RegistrosDeRibera(m_ribera->GetAcceso()), conEnlaces);

    // An item of a fixed list is written as people see it.
    const ZCMapObjeto* estado =
        m_cliente->NuevaFicha("FACTURAS")->GetTabla()->GetObjeto(moCampo, ZCIdentificadorPrimario("ESTADO"));
    // The second of each pair is the code that must come out, and a null one means that the text
    // must be refused. Both "por emitir" and "p" become P, the empty text stays empty, and Q is no
    // item of the list.
    for (const auto& [escrito, debe] : {std::pair("por emitir", "P"), {"p", "P"}, {"", ""}, {"Q", nullptr}}) {
        ZCDato valor{QString(escrito)};
        // The function returns the reason for a refusal, empty when there is none, and leaves the
        // code in valor.
        QCOMPARE(HazValorParaTodas(estado, valor).isEmpty(), debe != nullptr);
        if (debe)
            QCOMPARE(valor.GetTexto(), QString(debe));
    }

    // A process of a list has nothing to work on here.
    Peticiones();
    ZCProcesadorSinOrigenClient nada(m_cliente->GetRaiz(), clasificar);
    // It has to fail in the client itself: the list of requests, emptied just before, must still
    // be empty.
    QVERIFY(!nada.EjecutarProcesoPlano3(clasificar, false));
    QCOMPARE(Peticiones(), QStringList());
}

void tst_procesadores_client::listas()
{
    QVERIFY(m_cliente);
    const std::unique_ptr<ZCClientFicha> cliente = m_cliente->NuevaFicha("CLIENTES");
    ZCProcesadorListaClient lista(cliente->GetSucursal(), cliente->GetIDTabla());
    QVERIFY(lista.EresTu(cliente->GetSucursal()->GetInstancia()->m_numero, cliente->GetIDTabla()));
    ZCTabladir todos;
    QVERIFY(cliente->GetSucursal()->BusAll(cliente->GetIDTabla(), todos));
    lista.SetTabladir(todos);
    // Whatever has been read so far is forgotten, so that filtering has to ask the server and its
    // requests can be counted.
    cliente->GetSucursal()->VaciaCaches();

    // Reading all of them costs a request for each batch.
    Peticiones();
    QVERIFY(lista.Filtrar(ZCFormula("#SALDO>0"), false, nullptr));
    const int lotes = Peticiones().size();
    // One request for each batch of 48, rounded up: 100 customers allow 100 / 48 + 1 = 3 requests.
    QVERIFY2(lotes <= int(todos.count() / 48 + 1), qPrintable(QString::number(lotes)));
    for (const quint32 n : lista.GetTabladir().GetDirs()) {
        QVERIFY(cliente->Leer(n));
        ZCDato saldo;
        cliente->GetCampo(QString("SALDO"), saldo);
        QVERIFY(saldo.GetValor() > ZCDecimal(0));
    }
    // Reading one by one what the filter has left costs no request, since filtering has already
    // brought those records.
    QCOMPARE(Peticiones(), QStringList());

    // Goes from the customers to their invoices and from these back to their customers. The same
    // number must return, so a customer with several invoices counts once, and none of the
    // filtered ones is without an invoice.
    const std::unique_ptr<ZCProcesadorLista> facturas(
        lista.CargarHistoricoTodos(ZCIdentificadorPrimario("FACTURAS_CLIENTE"), false, false));
    QVERIFY(facturas && facturas->GetTabladir().count());
    const std::unique_ptr<ZCProcesadorLista> maestros(
        facturas->CargarMaestros(ZCIdentificadorPrimario("CLIENTE"), false));
    QVERIFY(maestros);
    QCOMPARE(maestros->GetTabladir().count(), lista.GetTabladir().count());
}

/// The window never waits for the thread that reads a list ahead, and the sums are those of the list that is shown.
void tst_procesadores_client::lector()
{
    QVERIFY(m_cliente);
    const std::unique_ptr<ZCClientFicha> factura = m_cliente->NuevaFicha("FACTURAS");
    // Held by pointer, because the test destroys the list halfway, while the server is silent.
    auto lista = std::make_unique<ZCProcesadorListaClient>(factura->GetSucursal(), factura->GetIDTabla());
    ZCTabladir todas;
    QVERIFY(factura->GetSucursal()->BusAll(factura->GetIDTabla(), todas));
    // Adds up the field by reading the records one at a time, as a reference that owes nothing to
    // the reading thread.
    const auto suma = [&](const ZCTabladir& dirs) {
        ZCDecimal total(0);
        for (const quint32 n : dirs.GetDirs()) {
            ZCDato base;
            factura->Leer(n);
            factura->GetCampo(QString("BASE"), base);
            total = total + base.GetValor();
        }
        return total.toString();
    };
    ZCTabladir pocas = todas;
    pocas.Recortar(3, 5);
    const QString deTodas = suma(todas), dePocas = suma(pocas);

    const ZCFormula formula("#BASE");
    // Both branches give the same text. The condition on #BASE makes the formulas depend on a
    // field of the record.
    const ZCFormula horas("if(#BASE,\"8:30\",\"8:30\")"), kilos("if(#BASE,\"12 kg\",\"12 kg\")");
    lista->AddAcumulador(1, &formula);
    lista->AddAcumulador(2, &horas);
    lista->AddAcumulador(3, &kilos);
    // Listens before the list is set, so that no batch is missed in the count.
    QSignalSpy leidas(lista->GetLector(), &ZCThreadLectorClientLista::fichasLeidas);
    lista->SetTabladir(todas);
    // The thread reads in the background, so the sum is waited for with the event loop running.
    QTRY_COMPARE(lista->GetAcumulado(1).toString(), deTodas);
    QVERIFY(ZCDecimalPartes::EsNaN(lista->GetAcumulado(2))); // and not 8 for each
    // A text that begins with a number and goes on with a unit counts as that number: ten invoices
    // would give 120.
    QCOMPARE(lista->GetAcumulado(3), ZCDecimal(12 * todas.count()));
    // Nobody has added an accumulator 0 or 7, and asking for one gives zero.
    QVERIFY(lista->GetAcumulado(0).IsZero() && lista->GetAcumulado(7).IsZero());
    // The signal comes at most once for each batch of 48, not once for each record.
    QVERIFY2(leidas.count() <= int(todas.count() / 48 + 1), qPrintable(QString::number(leidas.count())));

    // Swaps the short list and the whole one 300 times, asks for reading ahead and lets events
    // through each time. It returns the milliseconds of the slowest turn, since a single long wait
    // is what the user would notice.
    const auto cambiaMucho = [&] {
        qint64 peor = 0;
        for (int i = 0; i < 300; ++i) {
            QElapsedTimer reloj;
            reloj.start();
            lista->SetTabladir(i % 2 ? todas : pocas);
            lista->LeeAntes(unsigned(i));
            QCoreApplication::processEvents();
            peor = qMax(peor, reloj.elapsed());
        }
        return peor;
    };
    QVERIFY(cambiaMucho() < msSinEsperar);
    // The last turn, number 299, has left the whole list in place, so batches of it may still be
    // on their way. They must not be added to the sum of the short one.
    lista->SetTabladir(pocas);
    QTRY_COMPARE(lista->GetAcumulado(1).toString(), dePocas);

    // A silent server holds up nobody, nor does the end of the list.
    factura->GetSucursal()->VaciaCaches();
    m_ribera->Detiene();
    const qint64 peor = cambiaMucho();
    QElapsedTimer reloj;
    reloj.start();
    // The end of the list is timed as well: it must not wait for a thread that is expecting an
    // answer.
    lista.reset();
    const qint64 fin = reloj.elapsed();
    // The server goes on before anything is checked, because a failed check leaves the function at
    // once and the following tests would find it stopped.
    m_ribera->Sigue();
    QVERIFY2(peor < msSinEsperar && fin < msSinEsperar, qPrintable(QString("%1 %2").arg(peor).arg(fin)));
}

/// An order keeps the prices that its customer has been told, and goes with its lines.
void tst_procesadores_client::pedidoPorTelefono()
{
    // Writes a field by its identifier, looking up its place in the design of the record.
    const auto pon = [](ZCFicha& ficha, const char* id, const auto& valor) {
        ficha.SetCampo(ficha.GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario(id)), valor);
    };
    const auto valor = [](ZCFicha& ficha, const char* ruta) {
        ZCDato dato;
        ficha.GetCampo(QString(ruta), dato);
        return dato;
    };
    auto* datos = static_cast<ZCMainSucursalRunData*>(m_cliente->GetRaiz()->GetSucursalHija("ribera.zcd"));
    const std::unique_ptr<ZCClientFicha> pedido = m_cliente->NuevaFicha("PEDIDOS");
    const std::unique_ptr<ZCClientFicha> articulo = m_cliente->NuevaFicha("ARTICULOS");
    pon(*pedido, "CLIENTE", QString("2"));
    QVERIFY(pedido->Agregar(0));
    ZCDecimal suma;
    // The price goes up by 1 after each line. With a first price of 10, the order is worth 3 * 10
    // + 4 * 11 = 74, and not 77, which it would be at the latest price of the first round.
    for (const int cantidad : {3, 4}) {
        // Read again in each round, so that the second line takes the price that the first round
        // has stored.
        QVERIFY(articulo->Leer(1));
        const ZCDecimal precio = valor(*articulo, "PRECIO").GetValor();
        const std::unique_ptr<ZCClientFicha> linea = m_cliente->NuevaFicha("LINEAS_PEDIDO");
        pon(*linea, "PEDIDO", valor(*pedido, "ID").GetTexto());
        pon(*linea, "ARTICULO", valor(*articulo, "ID").GetTexto());
        pon(*linea, "CANTIDAD", cantidad);
        QVERIFY(linea->Agregar(0));
        suma += precio * ZCDecimal(cantidad);
        pon(*articulo, "PRECIO", precio + ZCDecimal(1));
        QVERIFY(articulo->Modificar(0));
    }
    // The amount must come from the server, where the lines have been added, and not from the copy
    // that the client kept when it stored the order.
    datos->VaciaCaches();
    QVERIFY(pedido->Leer(pedido->GetDir()));
    QCOMPARE(valor(*pedido, "IMPORTE").GetValor(), suma);
    QVERIFY(pedido->Eliminar(0));
    ZCTabladir quedan;
    QVERIFY(datos->BusAll(ZCIdentificadorPrimario("LINEAS_PEDIDO"), quedan));
    // Deleting the order takes its lines along. The whole table is counted, so this also relies on
    // no other order having lines at this point.
    QCOMPARE(quedan.count(), 0u);
}

/// Who adds lines waits for each of them, and not once more for what he reads of their customer meanwhile.
void tst_procesadores_client::lineasSinEsperarMas()
{
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    caja->SetIdentificador("lineas.zca");
    // Inheriting from the box of the sample makes its tables available to the new process without
    // touching the sample itself.
    caja->AddCajaHeredada(GetEstibador()->GetCaja("ribera.zca"));
    ZCMapObjeto* proceso = Nuevo(caja, moProceso, "LINEAS", "Líneas", Busca(caja, moTabla, "PEDIDOS"));
    SetTipoOrigenProceso(proceso, odFicha);
    for (const char* id : {"P", "T"})
        PonVariable(proceso, id, tvAlfabetico);
    PonVariable(proceso, "N", tvNumerico);
    // Leaves 0 in N when the order of the line has an amount. It is used on a line in memory
    // twice, before and after the others are stored.
    const Paso mira{ciSetVariableLocal, {"N", "#PEDIDO.IMPORTE:isEmpty()"}, {}};
    // The line "otra" stays in memory and is not stored. Between its two looks at the order, the
    // loop stores 20 lines and reads, in each turn, the customer and the name of his form of
    // payment.
    PonPasos(proceso,
             {{ciSetVariableLocal, {"P", "#ID"}, {}},
              {ciCrearNuevaFichaMemoria, {"otra", "LINEAS_PEDIDO"}, {{ciModificarCampo, {"PEDIDO", "P"}, {}}, mira}},
              {ciFor,
               {"N", "1", "N<=20", "1"},
               {{ciSetVariableLocal, {"T", "#CLIENTE.NAME+#CLIENTE.FORMA_PAGO.NAME"}, {}},
                {ciCrearNuevaFichaMemoria,
                 {"linea", "LINEAS_PEDIDO"},
                 {{ciModificarCampo, {"PEDIDO", "P"}, {}}, {ciModificarCampo, {"PRECIO", "1"}, {}}}},
                {ciAltaFicha, {"linea"}, {}}}},
              {ciProcesarFichaMemoria, {"otra"}, {mira}}});
    const std::unique_ptr<ZCClientFicha> pedido = m_cliente->NuevaFicha("PEDIDOS");
    pedido->SetCampo(pedido->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario("CLIENTE")),
                     QString("2"));
    QVERIFY(pedido->Agregar(0));
    ZCProcesadorFichaClient procesador(pedido->GetSucursal(), pedido->GetIDTabla());
    // The processor works on the record it holds, so the order is read into it before the process
    // starts.
    QVERIFY(procesador.GetFicha()->Leer(pedido->GetDir()));
    procesador.InitObjetoMain(proceso);
    const unsigned int antes = LlamadaZatp::GetHechas();
    QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr));
    const unsigned int esperas = LlamadaZatp::GetHechas() - antes;
    // Each of the 20 stored lines costs one wait, which leaves fewer than ten for all other
    // readings. Asking again for the customer in each turn would already take it to 40.
    QVERIFY2(esperas >= 20 && esperas < 30, qPrintable(QString::number(esperas)));
    // The loop ends with N above 20, so this 0 can only come from the last look at the order.
    QCOMPARE(procesador.m_pRunVariables->GetDato(ZCIdentificadorPrimario("N"))->GetValor(), ZCDecimal(0));
    ZCDato importe;
    pedido->GetSucursal()->VaciaCaches();
    QVERIFY(pedido->Leer(pedido->GetDir()));
    pedido->GetCampo(QString("IMPORTE"), importe);
    // Twenty lines at a price of 1 add up to 20, with the quantity as a new line brings it; "otra"
    // is not among them.
    QCOMPARE(importe.GetValor(), ZCDecimal(20));
    // The order is removed and the box closed, so that the following tests find neither.
    QVERIFY(pedido->Eliminar(0));
    GetEstibador()->CerrarCaja(caja);
}

void tst_procesadores_client::todoONada_data()
{
    QTest::addColumn<QString>("que");
    QTest::addColumn<int>("ocupada"); ///< the article, by its place
    // True when the process runs in a thread of its own instead of the one of the window.
    QTest::addColumn<bool>("enCola");
    QTest::addColumn<bool>("propia"); ///< another window of the same client has it
    QTest::newRow("all, the first is busy") << "todas" << 0 << false << false;
    QTest::newRow("all, one in the middle") << "todas" << 7 << true << false;
    // A negative place means the last article.
    QTest::newRow("all, the last") << "todas" << -1 << true << true;
    QTest::newRow("one") << "una" << 0 << true << false;
    QTest::newRow("a master") << "maestro" << 0 << false << true;
    QTest::newRow("a new record whose master is busy") << "alta" << 0 << true << false;
}

/// A process that meets a busy record does nothing, and says which one it was.
void tst_procesadores_client::todoONada()
{
    QFETCH(QString, que);
    QFETCH(int, ocupada);
    QFETCH(bool, enCola);
    QFETCH(bool, propia);
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    caja->SetIdentificador("ocupadas.zca");
    caja->AddCajaHeredada(GetEstibador()->GetCaja("ribera.zca"));
    // Adds 1 to what is stored, so that a second pass over the same record would show in the
    // result.
    const std::vector<Paso> suma{{ciModificarCampo, {"MINIMO", "#MINIMO+1"}, {}}};
    // Makes a step that loads a table ordered by ID, selects its first record and does the given
    // step with it.
    const auto primera = [](const char* tabla, const Paso& paso) {
        return Paso{ciCargarLista, {tabla, "ID"}, {{ciSeleccionarFichaPorPosicion, {"1"}, {}}, paso}};
    };
    // Adds a movement for the selected article. The article itself is not modified by any step,
    // but it is the master of the new record.
    const std::vector<Paso> alta{
        {ciSetVariableLocal, {"T", "#ID"}, {}},
        {ciCrearNuevaFichaMemoria,
         {"m", "MOVIMIENTOS"},
         {{ciModificarCampo, {"ARTICULO", "T"}, {}}, {ciModificarCampo, {"UNIDADES", "1"}, {}}}},
        {ciAltaFicha, {"m"}, {}}};
    // A second step on another table. It must not be done either when the first one meets the busy
    // record.
    const Paso marca =
        primera("CLIENTES", {ciModificarFichaSeleccionada, {}, {{ciModificarCampo, {"POBLACION", "\"Ávila\""}, {}}}});
    const std::vector<std::pair<QString, Paso>> trabajos{
        {"todas", {ciCargarLista, {"ARTICULOS", "ID"}, {{ciRecorrerListaLecturaEscritura, {}, suma}}}},
        {"una", primera("ARTICULOS", {ciModificarFichaSeleccionada, {}, suma})},
        {"maestro", primera("LINEAS", {ciLeerFichaSeleccionada, {}, {{ciModificarFichaMaestro, {"ARTICULO"}, suma}}})},
        {"alta", primera("ARTICULOS", {ciLeerFichaSeleccionada, {}, alta})}};
    const auto trabajo = std::find_if(trabajos.begin(), trabajos.end(), [&](const auto& t) { return t.first == que; });
    ZCMapObjeto* proceso = Nuevo(caja, moProceso, "TRABAJO", "Trabajo");
    PonVariable(proceso, "T", tvAlfabetico);
    PonPasos(proceso, {trabajo->second, marca});

    Sesion otro(m_ribera->GetAcceso());
    const QList<Ficha> articulos = otro.Lee("ARTICULOS", "ID");
    // The record kept busy must be the one that the process will reach: for "maestro" the article
    // of the first line, otherwise the article in the given place.
    Ficha suya = que == "maestro" ? otro.LeeUna("ARTICULOS", "ID", otro.Lee("LINEAS", "ID").first().Texto("ARTICULO"))
                                  : articulos.at(ocupada < 0 ? articulos.size() - 1 : ocupada);
    const std::unique_ptr<ZCClientFicha> mia = m_cliente->NuevaFicha("ARTICULOS");
    // Kept until the end, as the same number is needed to let the record go.
    unsigned int trn = 0;
    if (propia)
        QVERIFY(m_cliente->GetRaiz()->IniciarTransaccion("otra ventana", &trn) &&
                mia->LockLeer(suya.GetRegistro().GetDir(), trn));
    else
        otro.Bloquea(suya);

    QStringList dicho;
    QTimer usuario; // who does not want to try again
    connect(&usuario, &QTimer::timeout, [&] {
        if (auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget())) {
            dicho += pregunta->text();
            pregunta->button(QMessageBox::No)->click();
        }
    });
    usuario.start(20);
    m_mensajes.clear();
    GetGestorMensajes()->Init(ZCGestorMensajes::Salida1, QString());
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::Salida1 | ZCGestorMensajes::SalidaErrores, this,
                                       SLOT(onMensaje(QString, int)));
    // Runs the process once, with a new processor, and tells whether it succeeded. Here bien is -1
    // while it runs, then 0 or 1; it is atomic because another thread writes it.
    const auto corre = [&] {
        std::atomic<int> bien{-1};
        const auto trabaja = [&] {
            ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), proceso);
            bien = procesador.EjecutarProceso(proceso, nullptr, nullptr);
        };
        if (!enCola) {
            trabaja();
            return bien == 1;
        }
        std::thread hilo(trabaja);
        // Waits with the event loop running, so that the timer can still answer and messages
        // arrive while the thread works.
        QTest::qWaitFor([&] { return bien >= 0; }, 60000);
        // Needed also when the wait has run out: destroying a thread that has not been joined ends
        // the program.
        hilo.join();
        return bien == 1;
    };
    const QStringList antes = RegistrosDeRibera(m_ribera->GetAcceso());
    QVERIFY(!corre());
    // Neither the records before the busy one nor the mark on the customer may have been stored.
    QCOMPARE(RegistrosDeRibera(m_ribera->GetAcceso()), antes);
    // A message can arrive through the event loop after the process has ended.
    QTRY_VERIFY(!(dicho + m_mensajes).isEmpty());
    m_mensajes.removeDuplicates(); // each output brings it
    // The reason is told once, either in the question or in a message, whichever way the process
    // was run.
    QCOMPARE((dicho + m_mensajes).size(), 1);
    const QString motivo = (dicho + m_mensajes).first(), codigo = suya.Texto("ID");
    QVERIFY2(motivo.contains(codigo + " de Artículos") && motivo.contains("otra ventana") == propia,
             qPrintable(motivo));

    // Once the record is free, the same process must succeed, which shows that the failed attempt
    // has left nothing locked.
    if (propia)
        m_cliente->GetRaiz()->FinalizarTransaccion(trn);
    else
        otro.Confirma();
    QVERIFY(corre());
    QVERIFY(RegistrosDeRibera(m_ribera->GetAcceso()) != antes);
    GetGestorMensajes()->Init(ZCGestorMensajes::SalidaEstandar, QString());
    GetEstibador()->CerrarCaja(caja);
}

/// Whoever has kept the record of a process busy has stored it, and the next attempt counts on from there.
void tst_procesadores_client::otraVezConLoDeAhora()
{
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    caja->SetIdentificador("cuenta.zca");
    caja->AddCajaHeredada(GetEstibador()->GetCaja("ribera.zca"));
    ZCMapObjeto* proceso =
        Nuevo(caja, moProceso, "CUENTA", "Cuenta", Busca(GetEstibador()->GetCaja("ribera.zca"), moTabla, "ARTICULOS"));
    SetTipoOrigenProceso(proceso, odFicha);
    PonVariable(proceso, "N", tvNumerico);
    PonVariable(proceso, "T", tvAlfabetico);
    // N is worked out from the record the process was started on, and is then written to the same
    // article through a list, which is where the lock is met.
    PonPasos(proceso, {{ciSetVariableLocal, {"N", "#MINIMO+1"}, {}},
                       {ciSetVariableLocal, {"T", "#ID"}, {}},
                       {ciCargarLista,
                        {"ARTICULOS", "ID", "T"},
                        {{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"MINIMO", "N"}, {}}}}}}});
    Sesion otro(m_ribera->GetAcceso());
    Ficha suya = otro.Lee("ARTICULOS", "ID").first();
    const std::unique_ptr<ZCClientFicha> mia = m_cliente->NuevaFicha("ARTICULOS");
    // The client reads the article before it changes, so that it holds the old minimum when the
    // process starts.
    QVERIFY(mia->Leer(suya.GetRegistro().GetDir()));
    otro.Bloquea(suya);
    const int habia = suya.Texto("MINIMO").toInt();

    QTimer usuario;
    connect(&usuario, &QTimer::timeout, [&] {
        auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
        if (!pregunta)
            return;
        // The other user stores his change and lets the record go while the question is open, and
        // then the answer is to try again.
        otro.Modifica(suya.Pon("MINIMO", habia + 1));
        otro.Confirma();
        pregunta->button(QMessageBox::Yes)->click();
    });
    usuario.start(20);
    ZCProcesadorFichaClient procesador(mia.get());
    // The process starts from the copy that is about to become old.
    procesador.GetFicha()->CopyFrom(mia.get());
    procesador.InitObjetoMain(proceso);
    QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr));
    // With a minimum of 5, the first attempt works out 6, the other user stores 6, and the second
    // attempt must give 7. Repeating just the writing would leave 6.
    QCOMPARE(otro.Lee("ARTICULOS", "ID").first().Texto("MINIMO").toInt(), habia + 2);
    GetEstibador()->CerrarCaja(caja);
}

/// Drafts that somebody has open wait, without a question.
void tst_procesadores_client::emiteLasDemas()
{
    Sesion otro(m_ribera->GetAcceso());
    for (int i = 0; i < 4; ++i) {
        Ficha factura = otro.Nueva("FACTURAS");
        // The invoice is added before its line, which needs the ID of the invoice.
        otro.Agrega(factura.Pon("CLIENTE", "1")
                        .Pon("ESTADO", "P")
                        .Pon("FORMA_PAGO", otro.Lee("FORMAS_PAGO", "ID").first().Texto("ID")));
        Ficha linea = otro.Nueva("LINEAS");
        otro.Agrega(
            linea.Pon("FACTURA", factura.Texto("ID")).Pon("CONCEPTO", "Café").Pon("CANTIDAD", 1).Pon("PRECIO", 2));
    }
    otro.Confirma();
    QList<Ficha> borradores = otro.Lee("FACTURAS", "POR_EMITIR");
    const int habia = borradores.size();
    QVERIFY(habia >= 4);
    // With four drafts, those in places 0 and 2 are busy and those in 1 and 3 are free. There is a
    // free one after each busy one, so stopping at the first busy draft would be noticed.
    otro.Bloquea(borradores[habia - 4]);
    otro.Bloquea(borradores[habia - 2]);
    int preguntas = 0;
    QTimer usuario;
    connect(&usuario, &QTimer::timeout, [&] {
        if (auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget())) {
            ++preguntas;
            pregunta->button(QMessageBox::No)->click();
        }
    });
    usuario.start(20);
    ZCIdentificadorRef ref;
    ref.Componer("ribera.zca", ZCIdentificadorPrimario("EMITIR_FACTURAS"));
    ZCDato emitidas;
    QVERIFY(ZCProcesadorSinOrigenClient(m_cliente->GetRaiz(), GetEstibador()->GetObjeto(moFuncion, ref))
                .EjecutaFuncion({ZCDato(QDate::currentDate())}, emitidas));
    QCOMPARE(preguntas, 0);
    // At least four drafts less the two busy ones.
    QVERIFY(emitidas.GetValor().toInt32() >= 2);
    const QList<Ficha> quedan = otro.Lee("FACTURAS", "POR_EMITIR");
    // What is left must match what the function says it has issued, and the two busy ones must be
    // among it.
    QCOMPARE(quedan.size(), habia - emitidas.GetValor().toInt32());
    for (Ficha* abierta : {&borradores[habia - 4], &borradores[habia - 2]})
        QVERIFY(std::any_of(quedan.begin(), quedan.end(),
                            [&](const Ficha& f) { return f.Texto("ID") == abierta->Texto("ID"); }));
}

/// A script that would pass over a customer whom somebody has open ends with his name.
void tst_procesadores_client::clasificaATodosONadie()
{
    ZCIdentificadorRef proceso, clientes;
    proceso.Componer("ribera.zca", ZCIdentificadorPrimario("CLASIFICAR_CLIENTES"));
    clientes.Componer("ribera.zcd", ZCIdentificadorPrimario("CLIENTES"));
    const ZCMapObjeto* clasificar = GetEstibador()->GetObjeto(moProceso, proceso);
    const std::unique_ptr<ZCProcesadorLista> lista(
        ZCProcesadorSinOrigenClient(m_cliente->GetRaiz(), clasificar)
            .CargarLista(clientes, ZCIdentificadorPrimario("ID"), QList<ZCDato>()));
    // Without a class to replace, a run that does everything and one that does nothing would leave
    // the same records.
    lista->AllFichasModificarCampo(ZCIdentificadorPrimario("CLASE"), ZCDato(QString("X")));
    lista->InitObjetoMain(clasificar);
    // The script begins with whoever buys most.
    Sesion otro(m_ribera->GetAcceso());
    QList<Ficha> todos = otro.Lee("CLIENTES", "ID");
    Ficha& mejor = *std::max_element(todos.begin(), todos.end(), [](const Ficha& a, const Ficha& b) {
        return a.Numero("FACTURADO") < b.Numero("FACTURADO");
    });
    otro.Bloquea(mejor);
    const QStringList antes = RegistrosDeRibera(m_ribera->GetAcceso());
    m_mensajes.clear();
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(onMensaje(QString, int)));
    // The result is not used: the records and the message tell how it went.
    lista->EjecutarProceso(clasificar, nullptr, nullptr);
    QCOMPARE(RegistrosDeRibera(m_ribera->GetAcceso()), antes);
    // Waited for, since the message may come through the event loop after the call has returned.
    QTRY_VERIFY2(m_mensajes.join('|').contains(mejor.Texto("NAME")), qPrintable(m_mensajes.join('|')));
    otro.Confirma();
    // With the customer free again, the same list and process do their work, so the earlier stop
    // was due to him alone.
    lista->EjecutarProceso(clasificar, nullptr, nullptr);
    QVERIFY(RegistrosDeRibera(m_ribera->GetAcceso()) != antes);
}

QTEST_MAIN(tst_procesadores_client)
#include "tst_procesadores_client.moc"
