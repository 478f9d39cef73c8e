/*
 * Starts a real local server in a temporary folder, installs the sample solution there, lets one
 * day of work run, and then compares what the server has stored with sums worked out again from
 * the basic records. The test functions share that server, one session and the same records, and
 * Qt Test runs them in the order of their declaration, so what one leaves behind is there for the
 * next. That is why many of them delete or set back what they have written. Tests that install the
 * solution again or change the password drop the session first and open a new one afterwards. The
 * last step closes the server and counts what is left in its log, so it depends on what the tests
 * before it have provoked.
 */
#include "core/model/ZCMapCaja.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/store/ZCInstanciaApp.h"
#include "core/store/ZCInstanciaDatos.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Instalacion.h"
#include "examples/ribera/Jornada.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/ServidorLocal.h"
#include "examples/ribera/Solucion.h"

#include <QtTest>

#include <future>
#include <map>

/// The sample solution on a real server: what a day of work leaves behind, against sums that are made here from the
/// lines, payments and movements alone, in whole cents.
class tst_jornada : public QObject
{
    Q_OBJECT
private slots:
    // A slot whose name ends in _data is no test of its own: it fills the table of rows for the
    // slot of the same name, which then runs once for each row. The place in this list matters.
    // dia() and facturas() compare with the summary taken in initTestCase(), so they have to stay
    // ahead of the tests that write invoices, payments or movements.
    void initTestCase();
    void dia();
    void facturas();
    void clientes();
    void articulos();
    void busca_data();
    void busca();
    void preguntas();
    void reglas_data();
    void reglas();
    void loEmpezadoSigueIgual();
    void loPedidoEsDeSuCliente();
    void elCobroCambia();
    void ivaPorTipos();
    void soloSeEmiteLoCompleto();
    void unaAbiertaNoParaLasDemas();
    void loVendidoNoEsperaALoEmpezado();
    void cadaAnoTieneSusNumeros();
    void loAcordadoSeRespeta();
    void nadaPasaManana_data();
    void nadaPasaManana();
    void loQueSaleQuita_data();
    void loQueSaleQuita();
    void loRepuestoNoSePide();
    void elCodigoDeBarrasSinHuecos();
    void noFaltaLoQueNoHay();
    void loQueSeUsaSeQueda_data();
    void loQueSeUsaSeQueda();
    void loDevueltoCuadra();
    void unArticuloVendidoCambiaDeCodigo();
    void emitenVarios();
    void dosALaVez();
    void otraPassword();
    void instalacionRechazada();
    void unaFirmaNueva();
    void version_data();
    void version();
    void cleanupTestCase();

private:
    // Declared before the server and the session, so it is destroyed after them: C++ destroys
    // members in reverse order, and the folder must outlive the server that works in it.
    QTemporaryDir m_carpeta;
    // Adds an invoice in state P to the session and doesn't confirm it. The caller adds lines or
    // changes and then calls Confirma, or deletes it again.
    Ficha Borrador(const QDate& fecha, const char* cliente = "1");
    // Adds a line with the price and the tax rate that the article has now. A negative quantity
    // makes a credit, as in loDevueltoCuadra().
    Ficha Linea(const Ficha& factura, const char* articulo, int cantidad = 1);
    // Issues what can be issued as of today and returns how many invoices that were.
    int Emite()
    {
        // Ejecuta is given the access and not m_sesion, so the tests confirm their drafts before
        // they come here. What m_sesion still holds locked counts as open for the server, which
        // unaAbiertaNoParaLasDemas() makes use of.
        return Ejecuta(m_servidor->GetAcceso(), "EMITIR_FACTURAS", {ZCDato(QDate::currentDate())}).GetValor().toInt32();
    }
    /// As it is now.
    Ficha Otra(const Ficha& factura) const { return m_sesion->LeeUna("FACTURAS", "ID", factura.Texto("ID")); }

    // Stands before m_sesion, so that without an explicit reset the session would still go first
    // and the server after it.
    std::unique_ptr<ServidorLocal> m_servidor;
    std::unique_ptr<Sesion> m_sesion;
    // What the first day reported, in initTestCase(). Later calls of Trabaja return summaries of
    // their own and leave this one as it is.
    Resumen m_resumen;
};

// Whole cents, so that sums can be compared exactly. Rounding comes after the product because a
// double holds 4.95 only nearly; the result is 495. The same function turns percentages into
// hundredths of a percent: a rate of 4 becomes 400, which is the unit that PorCiento expects.
static qint64 Centimos(const Ficha& ficha, const char* campo) { return qRound64(ficha.Numero(campo).toDouble() * 100); }
/// Half a cent goes up.
static qint64 PorCiento(qint64 importe, qint64 centesimas) { return (importe * centesimas + 5000) / 10000; }

using Sumas = std::map<QString, qint64>;

// If the installation or the first day throws, QFAIL shows the text of the Aviso. Qt Test runs no
// test function after a failed initTestCase(), so the others can rely on the server, the summary
// and the session.
void tst_jornada::initTestCase()
{
    QTextStream salida(stdout);
    try {
        // The subfolder name is used again below: other programs are started with it as their data
        // folder, and cleanupTestCase() reads the log from it.
        m_servidor = std::make_unique<ServidorLocal>(m_carpeta.filePath("muestra"), "0");
        Instala(m_servidor->GetAcceso(), salida);
        m_resumen = Trabaja(m_servidor->GetAcceso(), salida);
        // Opened once the solution is installed and the day is over. The tests that install again
        // keep to the same order and have no session open meanwhile.
        m_sesion = std::make_unique<Sesion>(m_servidor->GetAcceso());
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    // The file with the password may be read and written by its owner alone. The mask picks the
    // bits of group and others, and none of them may be set.
    const QFile clave(m_servidor->GetFicheroPassword());
    QCOMPARE(clave.permissions() & (QFile::ReadGroup | QFile::WriteGroup | QFile::ReadOther | QFile::WriteOther), 0);
}

void tst_jornada::dia()
{
    // Four customers were served, each got one invoice, and the numbers go on where they had stopped.
    QCOMPARE(m_resumen.facturas.size(), 4);
    // Counts the invoices dated in the current year, those of the day included, since the numbers
    // begin again with each year.
    int emitidas = 0;
    for (const Ficha& factura : m_sesion->Lee("FACTURAS", "NUMERO"))
        emitidas += factura.Fecha("FECHA").year() == QDate::currentDate().year();
    // The part behind the hyphen is the number within the year. With 50 invoices this year the
    // four of the day must carry 47, 48, 49 and 50, in the order in which the summary lists them:
    // 50 - 3 + 0 is 47.
    for (int i = 0; i < 4; ++i)
        QCOMPARE(m_resumen.facturas.at(i).section('-', 1).toInt(), emitidas - 3 + i);
    // The day leaves no draft waiting, the invoice named as paid owes nothing, and the newest
    // movement is the recount of the article in the summary, which took two units away.
    QVERIFY(m_sesion->Lee("FACTURAS", "POR_EMITIR").isEmpty());
    QCOMPARE(Centimos(m_sesion->LeeUna("FACTURAS", "NUMERO", m_resumen.cobrada), "PENDIENTE"), 0);
    const Ficha ultimo = m_sesion->Lee("MOVIMIENTOS", "ID").last();
    QCOMPARE(ultimo.Texto("ARTICULO"), m_resumen.recontado);
    QCOMPARE(ultimo.Texto("UNIDADES"), QStringLiteral("-2"));
}

void tst_jornada::facturas()
{
    // Net amounts, tax and payments, in cents by invoice ID. The operator [] of a map makes a zero
    // for a key it doesn't have, so an invoice without payments is compared with 0.
    Sumas bases, cuotas, cobros;
    std::map<std::pair<QString, qint64>, qint64> porTipo;
    for (const Ficha& linea : m_sesion->Lee("LINEAS", "ID")) {
        const qint64 bruto = Centimos(linea, "PRECIO") * linea.Texto("CANTIDAD").toInt();
        // The discount is taken off as the percentage that remains, and the line is rounded here,
        // once. With 5 % off, 10000 - 500 gives 9500, and 1000 cents become (1000 * 9500 + 5000) /
        // 10000 = 950.
        const qint64 importe = PorCiento(bruto, 10000 - Centimos(linea, "DESCUENTO"));
        bases[linea.Texto("FACTURA")] += importe;
        // Kept apart by invoice and rate, because tax is rounded once on the sum of each rate and
        // not line by line. ivaPorTipos() shows where the two ways differ.
        porTipo[{linea.Texto("FACTURA"), Centimos(linea, "IVA")}] += importe;
    }
    for (const auto& [tipo, base] : porTipo)
        cuotas[tipo.first] += PorCiento(base, tipo.second);
    for (const Ficha& cobro : m_sesion->Lee("COBROS", "ID"))
        cobros[cobro.Texto("FACTURA")] += Centimos(cobro, "IMPORTE");
    const QList<Ficha> todas = m_sesion->Lee("FACTURAS", "ID");
    // Without this a nearly empty table would pass, as the loop below would have little or nothing
    // to compare.
    QVERIFY(todas.size() > 40);
    qint64 pendiente = 0;
    for (const Ficha& factura : todas) {
        const QString id = factura.Texto("ID");
        QCOMPARE(Centimos(factura, "BASE"), bases[id]);
        QCOMPARE(Centimos(factura, "CUOTA"), cuotas[id]);
        QCOMPARE(Centimos(factura, "COBRADO"), cobros[id]);
        pendiente += bases[id] + cuotas[id] - cobros[id];
    }
    // The summary's figure for what is owed must match the sum over the invoices. This holds only
    // while nobody has written invoices or payments since initTestCase().
    QCOMPARE(qRound64(m_resumen.pendiente.toDouble() * 100), pendiente);
}

void tst_jornada::clientes()
{
    // The totals kept with each customer are compared with those of his invoices. The invoices
    // themselves were checked against lines and payments in facturas().
    Sumas facturado, cobrado;
    for (const Ficha& factura : m_sesion->Lee("FACTURAS", "NUMERO")) {
        facturado[factura.Texto("CLIENTE")] += Centimos(factura, "TOTAL");
        cobrado[factura.Texto("CLIENTE")] += Centimos(factura, "COBRADO");
    }
    qint64 total = 0, deClaseA = 0;
    for (const Ficha& cliente : m_sesion->Lee("CLIENTES", "ID")) {
        QCOMPARE(Centimos(cliente, "FACTURADO"), facturado[cliente.Texto("ID")]);
        QCOMPARE(Centimos(cliente, "COBRADO"), cobrado[cliente.Texto("ID")]);
        total += Centimos(cliente, "FACTURADO");
        deClaseA += cliente.Texto("CLASE") == "A" ? Centimos(cliente, "FACTURADO") : 0;
    }
    // Customers of class A make up at least 80 % of the turnover, but not the whole of it. Whole
    // numbers avoid a division: with a total of 1000, 800 * 10 >= 1000 * 8 just holds, and 1000
    // itself would fail.
    QVERIFY(deClaseA * 10 >= total * 8 && deClaseA < total);
}

void tst_jornada::articulos()
{
    // Stock is what movements brought or took, less what invoice lines sold. An article with 50
    // units moved in and 12 sold must show 38.
    Sumas unidades, avisos;
    for (const Ficha& movimiento : m_sesion->Lee("MOVIMIENTOS", "ID"))
        unidades[movimiento.Texto("ARTICULO")] += movimiento.Texto("UNIDADES").toInt();
    for (const Ficha& linea : m_sesion->Lee("LINEAS", "ID"))
        unidades[linea.Texto("ARTICULO")] -= linea.Texto("CANTIDAD").toInt();
    for (const Ficha& aviso : m_sesion->Lee("AVISOS", "ID"))
        ++avisos[aviso.Texto("ARTICULO")];
    for (const Ficha& articulo : m_sesion->Lee("ARTICULOS", "ID")) {
        const qint64 quedan = unidades[articulo.Texto("ID")];
        QCOMPARE(articulo.Texto("EXISTENCIAS").toLongLong(), quedan);
        // One notice for each time that an article fell below its minimum; none has been restocked.
        QCOMPARE(avisos[articulo.Texto("ID")], qint64(quedan < articulo.Texto("MINIMO").toInt()));
    }
}

void tst_jornada::busca_data()
{
    QTest::addColumn<QString>("tabla");
    QTest::addColumn<QString>("indice");
    QTest::addColumn<QString>("valor");
    QTest::addColumn<QStringList>("hallados");
    // Converts the value from UTF-8, since some rows search with accents. Table and index names
    // are plain ASCII and go in as they are.
    const auto fila = [](const char* que, const char* tabla, const char* indice, const char* valor,
                         const QStringList& hallados) {
        QTest::newRow(que) << tabla << indice << QString::fromUtf8(valor) << hallados;
    };
    fila("clave única", "CLIENTES", "NIF", "16507919Z", {"1"});
    // The order of the expected IDs counts, because busca() compares whole lists. Here it is the
    // order in which the index delivers them, not that of the IDs.
    fila("repetidas", "CLIENTES", "POBLACION", "Haro", {"4", "5", "34", "21"});
    fila("palabras", "CLIENTES", "PALABRAS", "moderno café", {"4"});
    // A piece from the middle of a name is enough for this index. The two rows after this one find
    // the same customer by either of his two numbers through a single index.
    fila("trozos", "ARTICULOS", "TROZOS", "irgach", {"GRA002", "MOL002"});
    fila("teléfono", "CLIENTES", "TELEFONOS", "941555007", {"7"});
    fila("móvil", "CLIENTES", "TELEFONOS", "600555007", {"7"});
}

/// Every type of index, by the names that people know.
void tst_jornada::busca()
{
    QFETCH(QString, tabla);
    QFETCH(QString, indice);
    QFETCH(QString, valor);
    QFETCH(QStringList, hallados);
    QStringList ids;
    // Lee takes the names as C strings. The temporary byte arrays live until the call is done,
    // which is long enough here, but a pointer to them must not be kept in a variable.
    for (const Ficha& ficha : m_sesion->Lee(tabla.toLatin1().constData(), indice.toLatin1().constData(), valor))
        ids.append(ficha.Texto("ID"));
    QCOMPARE(ids, hallados);
}

/// Through links from a customer to the last invoice, and from a line to the customer of its invoice.
void tst_jornada::preguntas()
{
    // The invoice with the highest number is also the latest of its customer, so the function
    // ULTIMA_COMPRA on the server has to answer with its date.
    const Ficha factura = m_sesion->Lee("FACTURAS", "NUMERO").last();
    const QString cliente = factura.Texto("CLIENTE");
    QCOMPARE(Ejecuta(m_servidor->GetAcceso(), "ULTIMA_COMPRA", {ZCDato(cliente)}).GetFecha(), factura.Fecha("FECHA"));

    // Given an invoice ID, the index ID of LINEAS returns the lines of that invoice. The count
    // below relies on it to add up what the customer has bought of this article over his invoices.
    const QString articulo = m_sesion->Lee("LINEAS", "ID", factura.Texto("ID")).first().Texto("ARTICULO");
    int unidades = 0;
    for (const Ficha& suya : m_sesion->Lee("FACTURAS", "CLIENTE", cliente))
        for (const Ficha& linea : m_sesion->Lee("LINEAS", "ID", suya.Texto("ID")))
            unidades += linea.Texto("ARTICULO") == articulo ? linea.Texto("CANTIDAD").toInt() : 0;
    QCOMPARE(Ejecuta(m_servidor->GetAcceso(), "COMPRADO", {ZCDato(cliente), ZCDato(articulo)}).GetTexto(),
             QString::number(unidades));
}

void tst_jornada::reglas_data()
{
    QTest::addColumn<QString>("tabla");
    QTest::addColumn<QString>("campo");
    QTest::addColumn<QString>("valor");
    // Rows for LINEAS and COBROS add a new record to the last invoice; rows for FACTURAS change
    // that invoice itself. Each breaks one rule, so that the refusal can be put down to it.
    QTest::newRow("una factura emitida no cambia") << "LINEAS"
                                                   << "ARTICULO"
                                                   << "GRA001";
    QTest::newRow("nadie paga de más") << "COBROS"
                                       << "IMPORTE"
                                       << "1000000";
    QTest::newRow("ni nada") << "COBROS"
                             << "IMPORTE"
                             << "0";
    QTest::newRow("ni es de otro cliente") << "FACTURAS"
                                           << "CLIENTE"
                                           << "40";
    QTest::newRow("ni se llamaba de otra manera") << "FACTURAS"
                                                  << "NOMBRE"
                                                  << "Otro";
}

/// What the triggers refuse.
void tst_jornada::reglas()
{
    QFETCH(QString, tabla);
    QFETCH(QString, campo);
    QFETCH(QString, valor);
    Ficha factura = m_sesion->Lee("FACTURAS", "NUMERO").last();
    try {
        if (tabla == "FACTURAS") {
            // Setting the customer that is there already would change nothing and prove nothing,
            // so the row has to bring another one.
            QVERIFY(factura.Texto("CLIENTE") != valor);
            m_sesion->Bloquea(factura);
            m_sesion->Modifica(factura.Pon(campo.toLatin1().constData(), valor));
        } else {
            Ficha nueva = m_sesion->Nueva(tabla.toLatin1().constData());
            nueva.Pon("FACTURA", factura.Texto("ID")).Pon(campo.toLatin1().constData(), valor);
            m_sesion->Agrega(nueva);
        }
        QFAIL("aceptada");
    } catch (const Aviso& aviso) {
        // Only a refusal by a trigger will do. If the record were turned down for another reason,
        // such as a lock, the test would fail here and not pass by accident.
        QCOMPARE(aviso.error, ErrorZatp::errorFichaRechazadoPorTrigger);
    }
}

/// However many days pass, what somebody has begun waits for him: also when all customers have something open.
void tst_jornada::loEmpezadoSigueIgual()
{
    // First only the last customer has a draft, and three days in a row still issue four invoices
    // each. Then every customer has one, and a day issues none, because nobody is left whose work
    // isn't already begun.
    const QList<Ficha> clientes = m_sesion->Lee("CLIENTES", "ID");
    for (const bool todos : {false, true}) {
        QList<Ficha> empezadas;
        for (int i = todos ? 0 : clientes.size() - 1; i < clientes.size(); ++i) {
            empezadas += Borrador(QDate::currentDate(), clientes.at(i).Texto("ID").toLatin1().constData());
            Linea(empezadas.last(), "GRA001");
        }
        // Trabaja is given the access and not this session, so the drafts are confirmed first.
        m_sesion->Confirma();
        for (int dia = 0; dia < (todos ? 1 : 3); ++dia) {
            QString dicho;
            QTextStream salida(&dicho);
            QCOMPARE(Trabaja(m_servidor->GetAcceso(), salida).facturas.size(), todos ? 0 : 4);
        }
        // The drafts must be as they were, in state P and with their single line. Deleting them
        // frees the customers for the days that later tests let run.
        for (Ficha& factura : empezadas) {
            QCOMPARE(Otra(factura).Texto("ESTADO"), QString("P"));
            QCOMPARE(m_sesion->Lee("LINEAS", "ID", factura.Texto("ID")).size(), 1);
            m_sesion->Bloquea(factura);
            m_sesion->Elimina(factura);
        }
        m_sesion->Confirma();
    }
}

/// Nobody deletes whom, or what, an order is about: the next new customer would get it.
void tst_jornada::loPedidoEsDeSuCliente()
{
    Ficha cliente = m_sesion->Nueva("CLIENTES"), articulo = m_sesion->Nueva("ARTICULOS");
    m_sesion->Agrega(cliente.Pon("NAME", "Llama por primera vez"));
    m_sesion->Agrega(articulo.Pon("ID", "NUEVO").Pon("NAME", "Aún sin vender"));
    Ficha pedido = m_sesion->Nueva("PEDIDOS"), linea = m_sesion->Nueva("LINEAS_PEDIDO");
    m_sesion->Agrega(pedido.Pon("CLIENTE", cliente.Texto("ID")));
    m_sesion->Agrega(linea.Pon("PEDIDO", pedido.Texto("ID")).Pon("ARTICULO", "NUEVO"));
    m_sesion->Confirma();
    // Customer and article are each held by the order, one by its head and one by its line, and
    // both must be refused with the error for records that others refer to.
    for (Ficha* suya : {&cliente, &articulo}) {
        try {
            m_sesion->Bloquea(*suya);
            m_sesion->Elimina(*suya);
            QFAIL("eliminada");
        } catch (const Aviso& aviso) {
            QCOMPARE(aviso.error, ErrorZatp::errorFichaTieneHistoricos);
        }
    }
    // The order goes first, since the other two can't be deleted as long as it is there. Its line
    // isn't deleted here by itself: it goes with the order, or the article would still be held.
    for (Ficha* suya : {&pedido, &articulo, &cliente}) {
        m_sesion->Bloquea(*suya);
        m_sesion->Elimina(*suya);
    }
    m_sesion->Confirma();
}

/// A stored payment is bound by what the others have left open. The bank may take back all of it.
void tst_jornada::elCobroCambia()
{
    const Ficha factura = m_sesion->Lee("FACTURAS", "PENDIENTES").last();
    const ZCDecimal total = factura.Numero("PENDIENTE");
    Ficha cobro = m_sesion->Nueva("COBROS");
    m_sesion->Agrega(cobro.Pon("FACTURA", factura.Texto("ID")).Pon("IMPORTE", ZCDecimal(1)).Pon("MEDIO", "E"));
    m_sesion->Confirma();
    // The payment's own old amount doesn't count against it. If 50 is open before the payment, 51
    // is refused, 0 and 50 are accepted although 1 was stored at first, and the last case, 2,
    // leaves 48 open. A change to zero is allowed, while reglas() shows that a new payment of zero
    // is not.
    const struct
    {
        ZCDecimal importe;
        bool vale;
    } casos[] = {{total + ZCDecimal(1), false}, {ZCDecimal(0), true}, {total, true}, {ZCDecimal(2), true}};
    for (const auto& caso : casos) {
        // Locked again in each round, as every round ends with Confirma. After a refusal the local
        // record still carries the refused amount, which the next Pon replaces.
        m_sesion->Bloquea(cobro);
        bool vale = true;
        try {
            m_sesion->Modifica(cobro.Pon("IMPORTE", caso.importe));
        } catch (const Aviso& aviso) {
            QCOMPARE(aviso.error, ErrorZatp::errorFichaRechazadoPorTrigger);
            vale = false;
        }
        m_sesion->Confirma();
        QVERIFY2(vale == caso.vale, qPrintable(caso.importe.toString()));
    }
    QCOMPARE(Otra(factura).Numero("PENDIENTE"), total - ZCDecimal(2));
    // Deleted so that the invoice owes again what it did before the test.
    m_sesion->Bloquea(cobro);
    m_sesion->Elimina(cobro);
    m_sesion->Confirma();
}

Ficha tst_jornada::Borrador(const QDate& fecha, const char* cliente)
{
    // State P is a draft: it has no number from here, and the tests that want one issue it later
    // through Emite or by setting state E.
    Ficha factura = m_sesion->Nueva("FACTURAS");
    factura.Pon("FECHA", fecha).Pon("ESTADO", "P").Pon("CLIENTE", cliente);
    m_sesion->Agrega(factura);
    return factura;
}

Ficha tst_jornada::Linea(const Ficha& factura, const char* articulo, int cantidad)
{
    // A line carries its own price and rate, so both are looked up here: the price in the article,
    // the rate in the tax record that the article names.
    const Ficha suyo = m_sesion->LeeUna("ARTICULOS", "ID", articulo);
    const Ficha impuesto = m_sesion->LeeUna("IMPUESTOS", "ID", suyo.Texto("IMPUESTO"));
    Ficha linea = m_sesion->Nueva("LINEAS");
    linea.Pon("FACTURA", factura.Texto("ID")).Pon("ARTICULO", articulo).Pon("CANTIDAD", cantidad);
    m_sesion->Agrega(linea.Pon("PRECIO", suyo.Numero("PRECIO")).Pon("IVA", impuesto.Numero("TIPO")));
    return linea;
}

/// Each rate is rounded once, also after lines were changed and removed.
void tst_jornada::ivaPorTipos()
{
    // Nothing is confirmed until the end. Otra reads through the same session, which sees its own
    // changes at once, so the sums can be checked after each step.
    Ficha factura = Borrador(QDate::currentDate());
    QList<Ficha> lineas;
    for (int i = 0; i < 4; ++i)
        lineas << Linea(factura, "MOL001"); // 4.95
    // Four times 4.95 is 19.80, and 10 % of it is 1.98. Rounded line by line it would be 0.50 four
    // times, 2.00.
    QCOMPARE(Centimos(Otra(factura), "CUOTA"), 198);
    lineas << Linea(factura, "LIB001") << Linea(factura, "MOL001"); // 18.75 at 4 %
    // Five times 4.95 is 24.75, whose tax of 2.475 goes up to 2.48. The 18.75 at 4 % add 0.75,
    // rounded separately.
    QCOMPARE(Centimos(Otra(factura), "CUOTA"), 248 + 75);
    // With two units in the first line there are six in all: 29.70 and 2.97 of tax. Index 4 below
    // is the LIB001 line, so deleting it takes away the 0.75 and its whole rate.
    m_sesion->Bloquea(lineas[0]);
    m_sesion->Modifica(lineas[0].Pon("CANTIDAD", 2));
    QCOMPARE(Centimos(Otra(factura), "CUOTA"), 297 + 75);
    m_sesion->Elimina(lineas[4]);
    QCOMPARE(Centimos(Otra(factura), "CUOTA"), 297);
    QCOMPARE(Centimos(Otra(factura), "BASE"), 2970);
    // A draft goes with its lines.
    factura = Otra(factura);
    m_sesion->Elimina(factura);
    m_sesion->Confirma();
    QVERIFY(m_sesion->Lee("LINEAS", "ID", factura.Texto("ID")).isEmpty());
}

/// With its customer, lines that say what is sold or for how much, and a date that has come.
void tst_jornada::soloSeEmiteLoCompleto()
{
    // Customer 0 stands for none. The draft is completed one step at a time, and Emite must return
    // 0 until the last thing it lacks is there: a customer, then lines, then a price for each
    // line, then a date that isn't ahead.
    Ficha factura = Borrador(QDate::currentDate(), "0");
    m_sesion->Confirma();
    const auto estado = [&] { return Otra(factura).Texto("ESTADO"); };
    QCOMPARE(Emite(), 0);
    m_sesion->Bloquea(factura);
    m_sesion->Modifica(factura.Pon("CLIENTE", "1"));
    m_sesion->Confirma();
    QCOMPARE(Emite(), 0);
    Linea(factura, "GRA001");
    // Has a text and a quantity but no price, so it holds back the whole invoice although the
    // other line is complete.
    Ficha linea = m_sesion->Nueva("LINEAS");
    m_sesion->Agrega(linea.Pon("FACTURA", factura.Texto("ID")).Pon("CONCEPTO", "No se sabe").Pon("CANTIDAD", 1));
    m_sesion->Confirma();
    QCOMPARE(Emite(), 0);
    QCOMPARE(estado(), QString("P"));
    m_sesion->Bloquea(linea);
    // Not confirmed by itself: the first round of the loop stores the price together with the date
    // of tomorrow.
    m_sesion->Modifica(linea.Pon("PRECIO", ZCDecimal(3)));
    // What belongs into the next month waits for it.
    for (int dias : {1, 0}) {
        const QDate fecha = QDate::currentDate().addDays(dias);
        m_sesion->Bloquea(factura);
        m_sesion->Modifica(factura.Pon("FECHA", fecha).Pon("VENCIMIENTO", fecha));
        m_sesion->Confirma();
        // Tomorrow's date gives 1 - 1 = 0 invoices, today's gives 1 - 0 = 1. The due date moves
        // along, because one that lies before the invoice date is refused.
        QCOMPARE(Emite(), 1 - dias);
    }
    QCOMPARE(estado(), QString("E"));
}

void tst_jornada::unaAbiertaNoParaLasDemas()
{
    Ficha abierta = Borrador(QDate::currentDate());
    Linea(abierta, "GRA001");
    Linea(Borrador(QDate::currentDate(), "2"), "GRA002");
    m_sesion->Confirma();
    // This session keeps the lock while Emite runs in another one. The locked draft is passed over
    // and the other is issued. After Confirma lets go of it, the second call issues it. The server
    // logs this once, and cleanupTestCase() counts on that.
    m_sesion->Bloquea(abierta);
    QCOMPARE(Emite(), 1);
    QCOMPARE(Otra(abierta).Texto("ESTADO"), QString("P"));
    m_sesion->Confirma();
    QCOMPARE(Emite(), 1);
}

/// What a till sells is issued, also to a customer for whom somebody has left an invoice half written, and written one
/// for another month.
void tst_jornada::loVendidoNoEsperaALoEmpezado()
{
    Ficha empezada = Borrador(QDate::currentDate(), "3");
    Linea(empezada, "GRA001");
    m_sesion->Bloquea(empezada);
    // A_MEDIAS keeps a complete draft, dated today, from being issued until somebody sets it back
    // to 0.
    m_sesion->Modifica(empezada.Pon("A_MEDIAS", 1));
    Ficha otroMes = Borrador(QDate::currentDate().addDays(30), "3");
    m_sesion->Confirma();
    Ejecuta(m_servidor->GetAcceso(), "VENDER", {ZCDato(3), ZCDato(QString("GRA002")), ZCDato(1)});
    // Exactly one: the sale. Had it been put into the half-written draft or the one for the other
    // month, none would have been issued.
    QCOMPARE(Emite(), 1);
    m_sesion->Bloquea(otroMes);
    m_sesion->Elimina(otroMes);
    m_sesion->Confirma();
    QCOMPARE(Otra(empezada).Texto("ESTADO"), QString("P"));
    m_sesion->Bloquea(empezada);
    m_sesion->Modifica(empezada.Pon("A_MEDIAS", 0));
    m_sesion->Confirma();
    QCOMPARE(Emite(), 1);
}

/// In whatever order they are issued; none with a date that has not come yet.
void tst_jornada::cadaAnoTieneSusNumeros()
{
    // The last day of the year before last, a year from which the sample brings no invoice, so its
    // numbers begin at 1.
    const QDate hoy = QDate::currentDate(), antes(hoy.year() - 2, 12, 31);
    // Issues by setting state E directly and not through Emite. The number is read from the same
    // record, which has it after the change.
    const auto emite = [this](const QDate& fecha) {
        Ficha factura = Borrador(fecha);
        Linea(factura, "GRA001");
        m_sesion->Bloquea(factura);
        m_sesion->Modifica(factura.Pon("ESTADO", "E"));
        m_sesion->Confirma();
        return factura.Texto("NUMERO");
    };
    // The numbers of today's year are already in use, so the test takes the next one as its
    // starting point and counts on from there.
    const int ultima = emite(hoy).section('-', 1).toInt();
    const auto numero = [](const QDate& fecha, int n) {
        return QString("%1-%2").arg(fecha.year()).arg(n, 4, 10, QLatin1Char('0'));
    };
    QCOMPARE(emite(antes), numero(antes, 1));
    QCOMPARE(emite(hoy), numero(hoy, ultima + 1));
    // The two years are taken in turn, and each goes on from its own last number: 1 and 2 in the
    // old one, while the current one advances by one for each invoice of its own.
    QCOMPARE(emite(antes), numero(antes, 2));
    try {
        emite(hoy.addDays(2)); // who is ahead of the server by some hours may have tomorrow already
        QFAIL("aceptada");
    } catch (const Aviso& aviso) {
        QCOMPARE(aviso.error, ErrorZatp::errorFichaRechazadoPorTrigger);
    }
    // The refused invoice has used up no number: the next one follows directly on the last that
    // was issued.
    QCOMPARE(emite(hoy), numero(hoy, ultima + 2));
}

/// An invoice is issued with the due date that its customer knows, unless that is over; never with one before its date.
void tst_jornada::loAcordadoSeRespeta()
{
    const QDate hoy = QDate::currentDate(), antes = hoy.addDays(-5);
    // The drafts are dated five days ago. 25 is just that date plus the 30 days of the terms, so
    // issuing counts them again from today and gives 30. 77 was agreed separately and stays. -3 is
    // over and becomes 30. -6 lies before the invoice's own date, so that draft isn't issued and
    // keeps its date.
    const struct
    {
        int vence, despues; ///< days from today; terms of 30 days
    } casos[] = {{25, 30}, {77, 77}, {-3, 30}, {-6, -6}};
    Emite(); // what others have left
    QList<Ficha> facturas;
    for (const auto& caso : casos) {
        Ficha factura = Borrador(antes);
        Linea(factura, "GRA001");
        m_sesion->Bloquea(factura);
        m_sesion->Modifica(factura.Pon("FORMA_PAGO", "T30").Pon("VENCIMIENTO", hoy.addDays(caso.vence)));
        facturas += factura;
    }
    m_sesion->Confirma();
    // Three of the four. Below, a due date ahead of today serves as the sign that the draft was
    // one of them.
    QCOMPARE(Emite(), 3);
    for (int i = 0; i < facturas.size(); ++i) {
        QCOMPARE(Otra(facturas[i]).Fecha("VENCIMIENTO"), hoy.addDays(casos[i].despues));
        QCOMPARE(Otra(facturas[i]).Texto("ESTADO") == "E", casos[i].despues > 0);
    }
    // Setting state E by hand gets no further than Emite did. The lock taken for the attempt is
    // still held after the refusal, so the record can be deleted at once.
    Ficha& imposible = facturas.last();
    try {
        m_sesion->Bloquea(imposible);
        m_sesion->Modifica(imposible.Pon("ESTADO", "E"));
        QFAIL("aceptada");
    } catch (const Aviso& aviso) {
        QCOMPARE(aviso.error, ErrorZatp::errorFichaRechazadoPorTrigger);
    }
    m_sesion->Elimina(imposible);
    m_sesion->Confirma();
}

void tst_jornada::nadaPasaManana_data()
{
    QTest::addColumn<QString>("tabla");
    for (const char* tabla : {"COBROS", "MOVIMIENTOS"})
        QTest::newRow(tabla) << tabla;
}

/// Nor is anything moved there; who is ahead of the server by some hours may have tomorrow already.
void tst_jornada::nadaPasaManana()
{
    QFETCH(QString, tabla);
    const QDate hoy = QDate::currentDate();
    // Says whether the triggers let something through. Another error isn't taken for their
    // refusal, so the checks that expect one would fail on it.
    const auto vale = [&](const std::function<void()>& haz) {
        try {
            haz();
            return true;
        } catch (const Aviso& aviso) {
            return aviso.error != ErrorZatp::errorFichaRechazadoPorTrigger;
        }
    };
    const auto nueva = [&](const QDate& fecha) {
        Ficha ficha = m_sesion->Nueva(tabla.toLatin1().constData());
        // A payment needs an invoice that still owes something and an amount other than zero.
        // Without them it would be refused for that and not for its date.
        if (tabla == "COBROS")
            ficha.Pon("FACTURA", m_sesion->Lee("FACTURAS", "PENDIENTES").last().Texto("ID")).Pon("IMPORTE", 1);
        return ficha.Pon("FECHA", fecha);
    };
    // One day ahead is accepted and two are not. The same limit is then tried on a change: the
    // accepted record can't be moved two days ahead, but can be moved to today.
    Ficha lejana = nueva(hoy.addDays(2)), cercana = nueva(hoy.addDays(1));
    QVERIFY(!vale([&] { m_sesion->Agrega(lejana); }));
    QVERIFY(vale([&] { m_sesion->Agrega(cercana); }));
    QVERIFY(!vale([&] { m_sesion->Modifica(cercana.Pon("FECHA", hoy.addDays(2))); }));
    QVERIFY(vale([&] { m_sesion->Modifica(cercana.Pon("FECHA", hoy)); }));
    // Deleted before Confirma, so nothing of this test remains in the tables.
    m_sesion->Elimina(cercana);
    m_sesion->Confirma();
}

void tst_jornada::loQueSaleQuita_data()
{
    QTest::addColumn<QString>("motivo");
    QTest::newRow("lost") << "M";
    QTest::newRow("back to the supplier") << "D";
}

void tst_jornada::loQueSaleQuita()
{
    QFETCH(QString, motivo);
    Ficha merma = m_sesion->Nueva("MOVIMIENTOS"), crece = m_sesion->Nueva("MOVIMIENTOS");
    m_sesion->Agrega(merma.Pon("ARTICULO", "GRA002").Pon("MOTIVO", motivo).Pon("UNIDADES", -3));
    // A positive number with such a reason must be refused both in a new record and in the change
    // of one that was accepted.
    for (const bool nueva : {true, false}) {
        try {
            // The change is made on a copy of merma, which itself keeps the values that were
            // accepted and is deleted with them below.
            if (nueva)
                m_sesion->Agrega(crece.Pon("ARTICULO", "GRA002").Pon("MOTIVO", motivo).Pon("UNIDADES", 3));
            else
                m_sesion->Modifica(Ficha(merma).Pon("UNIDADES", 3));
            QFAIL("aceptada");
        } catch (const Aviso& aviso) {
            QCOMPARE(aviso.error, ErrorZatp::errorFichaRechazadoPorTrigger);
        }
    }
    m_sesion->Elimina(merma);
    m_sesion->Confirma();
}

/// What has come since is not on the list of what has to be ordered.
void tst_jornada::loRepuestoNoSePide()
{
    const int avisos = m_sesion->Lee("AVISOS", "POR_ATENDER").size();
    const int hay = m_sesion->LeeUna("ARTICULOS", "ID", "GRA002").Texto("EXISTENCIAS").toInt();
    // The first movement takes away the whole stock, the second brings it back. With 20 units in
    // stock, -20 leaves 0 and one more notice to attend to, and +20 returns the list to its old
    // length.
    for (const int unidades : {-hay, hay}) {
        Ficha movimiento = m_sesion->Nueva("MOVIMIENTOS");
        m_sesion->Agrega(movimiento.Pon("ARTICULO", "GRA002").Pon("UNIDADES", unidades));
        m_sesion->Confirma();
        QCOMPARE(m_sesion->Lee("AVISOS", "POR_ATENDER").size(), avisos + (unidades < 0));
    }
    // Nor what is enough since somebody has changed his mind.
    Ficha articulo = m_sesion->LeeUna("ARTICULOS", "ID", "GRA002");
    const int antes = articulo.Texto("MINIMO").toInt();
    // The same from the other side: a minimum one above the stock makes a notice, and the old
    // minimum withdraws it. The comparisons with 0 and with hay add 1 to the expected count in the
    // first round only.
    for (const int minimo : {hay + 1, antes}) {
        m_sesion->Bloquea(articulo);
        m_sesion->Modifica(articulo.Pon("MINIMO", minimo));
        m_sesion->Confirma();
        QCOMPARE(m_sesion->Lee("AVISOS", "POR_ATENDER").size(), avisos + (minimo > hay));
    }
}

/// As scanners send it, however people have copied it.
void tst_jornada::elCodigoDeBarrasSinHuecos()
{
    Ficha articulo = m_sesion->Nueva("ARTICULOS");
    // Stored with blanks, searched without them: the record is found only if they have been taken
    // out on the way into the index.
    m_sesion->Agrega(articulo.Pon("ID", "HUECOS").Pon("EAN", "8 412345 67890"));
    QCOMPARE(m_sesion->LeeUna("ARTICULOS", "EAN", "841234567890").Texto("ID"), QString("HUECOS"));
    m_sesion->Elimina(articulo);
    m_sesion->Confirma();
}

/// The day misses packets only where there are some.
void tst_jornada::noFaltaLoQueNoHay()
{
    const QList<Ficha> articulos = m_sesion->Lee("ARTICULOS", "NAME");
    // Works out which article, by name order, has its turn for the recount. The 1 stands for the
    // movement that this test adds itself. With 100 movements and 30 articles that is 101 % 30,
    // the article at index 11.
    const int turno = (m_sesion->Lee("MOVIMIENTOS", "ID").size() + 1) % articulos.size();
    const QString agotado = articulos.at(turno).Texto("ID");
    const int hay = articulos.at(turno).Texto("EXISTENCIAS").toInt();
    Ficha merma = m_sesion->Nueva("MOVIMIENTOS");
    // Leaves a single unit, hay + (1 - hay) = 1. A recount takes two away, as dia() has seen, so
    // the day must pass on to another article and still name one.
    m_sesion->Agrega(merma.Pon("ARTICULO", agotado).Pon("UNIDADES", 1 - hay).Pon("FECHA", QDate::currentDate()));
    m_sesion->Confirma();
    QString dicho;
    QTextStream salida(&dicho);
    const QString recontado = Trabaja(m_servidor->GetAcceso(), salida).recontado;
    QVERIFY(!recontado.isEmpty() && recontado != agotado);
}

void tst_jornada::loQueSeUsaSeQueda_data()
{
    QTest::addColumn<QString>("tabla");
    QTest::addColumn<QString>("codigo");
    QTest::newRow("IVA") << "IMPUESTOS"
                         << "GEN";
    QTest::newRow("forma de pago") << "FORMAS_PAGO"
                                   << "R60";
}

void tst_jornada::loQueSeUsaSeQueda()
{
    QFETCH(QString, tabla);
    QFETCH(QString, codigo);
    Ficha ficha = m_sesion->LeeUna(tabla.toLatin1().constData(), "ID", codigo);
    // The lock succeeds, so the refusal comes from the records that use this one and not from
    // somebody who has it open. Confirma lets go of it at the end.
    m_sesion->Bloquea(ficha);
    try {
        m_sesion->Elimina(ficha);
        QFAIL("eliminada");
    } catch (const Aviso& aviso) {
        QCOMPARE(aviso.error, ErrorZatp::errorFichaTieneHistoricos);
    }
    m_sesion->Confirma();
}

/// What is given back is paid, too. Then all say the same of what is owed; a draft is owed by nobody.
void tst_jornada::loDevueltoCuadra()
{
    // Stays a draft until the sums have been compared, so that its amount would show up if one of
    // them counted it.
    const Ficha borrador = Borrador(QDate::currentDate(), "2");
    Linea(borrador, "GRA001");
    Ficha abono = Borrador(QDate::currentDate(), "3");
    Linea(abono, "GRA001", -2);
    m_sesion->Bloquea(abono);
    m_sesion->Modifica(abono.Pon("ESTADO", "E"));
    m_sesion->Confirma();
    const ZCDecimal total = Otra(abono).Numero("TOTAL");
    // Two units given back, at 18.15 each with tax.
    QCOMPARE(total.toString(), QString("-36.3"));
    // Payments of a credit are negative and can't go beyond what is left. A positive one, zero and
    // -37.3 are refused. -35.3 is accepted and leaves -1, so -2 is too much, -1 settles it, and
    // after that another -1 has nothing left to pay. The cases build on each other, so their order
    // matters.
    const struct
    {
        ZCDecimal importe;
        bool vale;
    } casos[] = {{ZCDecimal(1), false},        {total - ZCDecimal(1), false}, {ZCDecimal(0), false},
                 {total + ZCDecimal(1), true}, {ZCDecimal(-2), false},        {ZCDecimal(-1), true},
                 {ZCDecimal(-1), false}};
    for (const auto& caso : casos) {
        Ficha cobro = m_sesion->Nueva("COBROS");
        cobro.Pon("FACTURA", abono.Texto("ID")).Pon("IMPORTE", caso.importe).Pon("MEDIO", "E");
        bool vale = true;
        try {
            m_sesion->Agrega(cobro);
        } catch (const Aviso& aviso) {
            QCOMPARE(aviso.error, ErrorZatp::errorFichaRechazadoPorTrigger);
            vale = false;
        }
        m_sesion->Confirma();
        QVERIFY2(vale == caso.vale, qPrintable(caso.importe.toString()));
    }
    const auto suma = [this](const char* tabla, const char* campo) {
        qint64 centimos = 0;
        for (const Ficha& ficha : m_sesion->Lee(tabla, "ID"))
            centimos += Centimos(ficha, campo);
        return centimos;
    };
    // Three sources must agree: the figure that closes the day, the open amounts of the invoices
    // and the balances of the customers.
    const ZCDecimal quedan = Ejecuta(m_servidor->GetAcceso(), "CERRAR_DIA", {}).GetValor();
    QCOMPARE(suma("FACTURAS", "PENDIENTE"), qRound64(quedan.toDouble() * 100));
    QCOMPARE(suma("CLIENTES", "SALDO"), suma("FACTURAS", "PENDIENTE"));
    Ficha sobra = Otra(borrador);
    m_sesion->Bloquea(sobra);
    m_sesion->Elimina(sobra);
    m_sesion->Confirma();
}

/// Its lines, movements and notices follow, and no sum changes. Nobody puts another article into an issued invoice.
void tst_jornada::unArticuloVendidoCambiaDeCodigo()
{
    // One with a notice.
    const QString viejo = m_sesion->Lee("AVISOS", "ID").last().Texto("ARTICULO"), nuevo("NUE001");
    Ficha articulo = m_sesion->LeeUna("ARTICULOS", "ID", viejo);
    const QString existencias = articulo.Texto("EXISTENCIAS");
    // How many lines, movements and notices carry a code, in this order.
    const auto suyas = [this](const QString& codigo) {
        QList<int> cuantas;
        for (const char* tabla : {"LINEAS", "MOVIMIENTOS", "AVISOS"})
            cuantas += m_sesion->Lee(tabla, "ARTICULO", codigo).size();
        return cuantas;
    };
    const QList<int> habia = suyas(viejo);
    // The article must have records in all three tables, or the test couldn't tell whether those
    // of an empty one follow.
    QVERIFY(!habia.contains(0));
    m_sesion->Bloquea(articulo);
    m_sesion->Modifica(articulo.Pon("ID", nuevo));
    m_sesion->Confirma();
    QCOMPARE(suyas(viejo), QList<int>({0, 0, 0}));
    QCOMPARE(suyas(nuevo), habia);
    QCOMPARE(m_sesion->LeeUna("ARTICULOS", "ID", nuevo).Texto("EXISTENCIAS"), existencias);
    Ficha linea = m_sesion->Lee("LINEAS", "ARTICULO", nuevo).last();
    // Neither another article nor an empty one is accepted in the line, although the change of
    // code has just altered the same field there.
    for (const char* otro : {"GRA001", ""}) {
        try {
            m_sesion->Bloquea(linea);
            m_sesion->Modifica(linea.Pon("ARTICULO", otro));
            QFAIL("aceptada");
        } catch (const Aviso& aviso) {
            QCOMPARE(aviso.error, ErrorZatp::errorFichaRechazadoPorTrigger);
        }
        m_sesion->Confirma();
    }
    QString dicho;
    QTextStream salida(&dicho);
    // A day still finds its way with the new code and issues its four invoices.
    QCOMPARE(Trabaja(m_servidor->GetAcceso(), salida).facturas.size(), 4);
}

/// However many issue invoices at the same time, each gets one number, and none is left out.
void tst_jornada::emitenVarios()
{
    const QString articulo = m_sesion->Lee("ARTICULOS", "ID").first().Texto("ID");
    // Runs in several threads at once, so it goes through Ejecuta with the access and leaves
    // m_sesion alone. A thread may well issue what another has sold.
    const auto trabaja = [this, articulo](int cliente) {
        for (int i = 0; i < 4; ++i) {
            Ejecuta(m_servidor->GetAcceso(), "VENDER", {ZCDato(cliente), ZCDato(articulo), ZCDato(1)});
            Ejecuta(m_servidor->GetAcceso(), "EMITIR_FACTURAS", {ZCDato(QDate::currentDate())});
        }
    };
    std::vector<std::future<void>> personas;
    // Five customers with four sales each make 20 calls to sell and 20 to issue, mixed as they
    // come.
    for (int cliente = 1; cliente <= 5; ++cliente)
        personas.push_back(std::async(std::launch::async, trabaja, cliente));
    // Waits for each thread before the shared session reads again. get() also throws here what was
    // thrown in the thread, which would otherwise go unnoticed.
    for (std::future<void>& persona : personas)
        persona.get();
    QHash<QString, int> numeros; // of each year
    // Read in the order of the numbers, each must be one more than the one before it in its year,
    // beginning at 1. After 7, a second 7 fails because 8 is expected, and so does a 9, which
    // would mean a gap.
    for (const Ficha& factura : m_sesion->Lee("FACTURAS", "NUMERO"))
        QCOMPARE(factura.Texto("NUMERO").section('-', 1).toInt(), ++numeros[factura.Texto("NUMERO").left(4)]);
}

/// Whoever finds the folder in use works with the server that is there.
void tst_jornada::dosALaVez()
{
    m_servidor->Abre();
    const int antes = m_sesion->Lee("FACTURAS", "ID").size();
    // A second program on the same data folder, while this test's server is running in it. Its
    // output and errors are merged so that a failure shows both.
    QProcess otra;
    otra.setProcessChannelMode(QProcess::MergedChannels);
    otra.start(QCoreApplication::applicationDirPath() + "/ribera", {"--data", m_carpeta.filePath("muestra")});
    QVERIFY(otra.waitForFinished(60000));
    QVERIFY2(otra.exitCode() == 0, otra.readAll().constData());
    // Read through the session of this test: the four new invoices are on the same server and not
    // on one of the other program's own.
    QCOMPARE(m_sesion->Lee("FACTURAS", "ID").size(), antes + 4);
}

/// Who has given the account another password in the client says it once, and finds all that he has written.
void tst_jornada::otraPassword()
{
    const Acceso& acceso = m_servidor->GetAcceso();
    // Logs in with the old password to get a session and changes it there. The checks inside a
    // lambda return from the lambda alone: a failure is recorded, but the test function goes on.
    const auto cambia = [&acceso](const QString& de, const QString& a) {
        QString sesion;
        unsigned short error = 0;
        QCOMPARE(GetGestorEnganchesClient()->RemotoAdminConectar(acceso.url, acceso.usuario, de, sesion),
                 ErrorZatp::OK);
        QVERIFY(RemotoAdminChangePassword(acceso.url, sesion, de, a, &error));
    };
    const int antes = m_sesion->Lee("FACTURAS", "ID").size();
    m_sesion.reset();
    cambia(acceso.password, "contraseña");
    // Collects the output until the program ends or is silent for 60 seconds. The prompt has no
    // line end, so it is recognized by what the output ends with, and the new password is then
    // written to the program.
    const auto corre = [this](const QString& programa, const QStringList& argumentos) {
        QProcess ribera;
        ribera.setProcessChannelMode(QProcess::MergedChannels);
        ribera.start(programa, argumentos);
        QByteArray dicho;
        while (ribera.waitForReadyRead(60000)) {
            dicho += ribera.readAll();
            if (dicho.endsWith("nueva: "))
                ribera.write("contraseña\n");
        }
        return QString::fromUtf8(dicho);
    };
    const QString ribera = QCoreApplication::applicationDirPath() + "/ribera";
    const QString datos = m_carpeta.filePath("muestra");
    // Started without a terminal the program can't ask. It must say what is wrong, and it adds no
    // invoices.
    QString dicho = corre(ribera, {"--data", datos});
    QVERIFY2(dicho.contains("clave"), qPrintable(dicho));
    // script gives the program a terminal. The first run asks for the password and the second
    // doesn't, so the program must have kept the answer.
    for (const bool pregunta : {true, false}) { // on a terminal
        dicho = corre("script", {"-qec", ribera + " --data " + datos, "/dev/null"});
        QVERIFY2(dicho.contains("Facturas emitidas: 4") && dicho.contains("Escriba la nueva") == pregunta,
                 qPrintable(dicho));
    }
    // Puts the server back to the password that m_servidor still holds, and then the file, which
    // the program has written anew. Both have to agree for the tests that follow.
    cambia("contraseña", acceso.password);
    QFile clave(m_servidor->GetFicheroPassword());
    QVERIFY(clave.open(QIODevice::WriteOnly) && clave.write(acceso.password.toLatin1()) > 0);
    clave.close();
    m_sesion = std::make_unique<Sesion>(acceso);
    // Two runs with four invoices each, and none from the run that couldn't log in.
    QCOMPARE(m_sesion->Lee("FACTURAS", "ID").size(), antes + 8);
}

/// Somebody has a box of the solution open: the day goes on with what the server has.
void tst_jornada::instalacionRechazada()
{
    const Acceso& acceso = m_servidor->GetAcceso();
    m_sesion.reset();
    GetEstibador()->CerrarAllCajas();
    // A second development session, which locks the box of the solution as somebody at work on it
    // would.
    const QString otro = EntraADesarrollar(acceso, "otro");
    QByteArray datos;
    QCOMPARE(RemotoDevCajaLockAbrir(acceso.url, otro, "ribera", "ribera.zcd", 0, datos), ErrorZatp::OK);
    QString dicho;
    QTextStream salida(&dicho);
    try {
        // The extra field makes the solution differ from what the server has, so that there is
        // something to install and the lock gets in the way.
        Instala(acceso, salida, [](const Solucion& solucion) {
            ZCMapObjeto* facturas = solucion.datos->GetObjeto(moTabla, ZCIdentificadorPrimario("FACTURAS"));
            facturas->NewObjeto(moCampo)->SetIdentificadorOnly(ZCIdentificadorPrimario("NUEVO"), true);
            return QList<ZCMapCaja*>();
        });
        QFAIL("instalada");
    } catch (const Aviso& aviso) {
        QVERIFY(!aviso.texto.isEmpty());
    }
    // A refused installation doesn't stop the day: it works with the solution that the server
    // already has.
    QCOMPARE(Trabaja(acceso, salida).facturas.size(), 4);
    // Ends the other development session, so that later installations can have the box.
    GetGestorEnganchesClient()->RemotoDevDesconectar(acceso.url, otro, false);
    m_sesion = std::make_unique<Sesion>(acceso);
}

/// Whoever begins without the sample's records has his own alone, whatever he writes first.
void tst_jornada::unaFirmaNueva()
{
    const Acceso& acceso = m_servidor->GetAcceso();
    // Runs the administration tool with one order for the solution. It gets its answers on
    // standard input, which is then closed so that it can't wait for more. True only if it ended
    // in time and with exit code 0.
    const auto administra = [&acceso](const char* orden) {
        QProcess zadmin;
        zadmin.start(QCoreApplication::applicationDirPath() + "/zadmin",
                     {"--server", acceso.url, "--user", acceso.usuario, orden, "ribera"});
        zadmin.write(acceso.password.toUtf8() + "\nribera\n");
        zadmin.closeWriteChannel();
        return zadmin.waitForFinished(60000) && !zadmin.exitCode();
    };
    QString dicho;
    QTextStream salida(&dicho);
    // Drops the session and the loaded boxes before it installs, and opens a new session on the
    // result. The optional function may change the solution first.
    const auto instala = [&](const std::function<QList<ZCMapCaja*>(const Solucion&)>& cambia = {}) {
        m_sesion.reset();
        GetEstibador()->CerrarAllCajas();
        Instala(acceso, salida, cambia);
        m_sesion = std::make_unique<Sesion>(acceso);
    };
    // Uninstalling and installing again leaves the solution without records, not even those of the
    // sample.
    const auto vacia = [&] {
        m_sesion.reset();
        QVERIFY(administra("desinstala") && administra("instala"));
        m_sesion = std::make_unique<Sesion>(acceso);
    };
    // In the midst of a year it goes on with its own numbers.
    const QString ano = QDate::currentDate().toString("yyyy");
    // The constant holds the first number itself, not the last one used: the first invoice gets
    // 0119 and the second 0120.
    instala([&ano](const Solucion& solucion) {
        solucion.datos->GetObjeto(moConstante, Id("PRIMERA_FACTURA"))
            ->SetNombres(Textos((ano + "-0119").toUtf8().constData()));
        return QList<ZCMapCaja*>();
    });
    vacia();
    for (const char* numero : {"-0119", "-0120"}) {
        Ficha factura = m_sesion->Nueva("FACTURAS");
        m_sesion->Agrega(factura.Pon("FECHA", QDate::currentDate()).Pon("ESTADO", "E"));
        m_sesion->Confirma();
        QCOMPARE(m_sesion->Lee("FACTURAS", "NUMERO").last().Texto("NUMERO"), ano + numero);
    }

    // Emptied once more, as the two invoices above would count as records of its owner.
    vacia();
    Ficha cliente = m_sesion->Nueva("CLIENTES");
    m_sesion->Agrega(cliente.Pon("NAME", "El primero"));
    m_sesion->Confirma();
    // One customer is enough for the installation to add none of the sample's records. The day
    // then sells nothing and says nothing, and there are no tax records either.
    instala();
    dicho.clear();
    QVERIFY(Trabaja(acceso, salida).facturas.isEmpty() && dicho.isEmpty());
    QVERIFY(m_sesion->Lee("IMPUESTOS", "ID").isEmpty());
    // With the only record gone the solution is empty again, and the same installation now brings
    // the sample's records, which the days below need.
    cliente = m_sesion->Lee("CLIENTES", "ID").first();
    m_sesion->Bloquea(cliente);
    m_sesion->Elimina(cliente);
    m_sesion->Confirma();
    instala();

    // Beside the sample's, too: its days sell nothing to others, nor of theirs, and take no money from them.
    for (Ficha suya : {m_sesion->Nueva("CLIENTES").Pon("NAME", "El primero").Pon("NIF", "1R"),
                       m_sesion->Nueva("ARTICULOS").Pon("ID", "AAA").Pon("NAME", "A").Pon("IMPUESTO", "RED"),
                       m_sesion->Nueva("MOVIMIENTOS").Pon("ARTICULO", "AAA").Pon("UNIDADES", 50)})
        m_sesion->Agrega(suya);
    m_sesion->Confirma();
    // Twelve days with four invoices each. In 48 invoices neither the added customer nor the added
    // article may turn up, so he is billed nothing and the 50 units are still there.
    for (int dia = 0; dia < 12; ++dia)
        QCOMPARE(Trabaja(acceso, salida).facturas.size(), 4);
    QVERIFY(m_sesion->LeeUna("CLIENTES", "NIF", "1R").Numero("FACTURADO").IsZero());
    QCOMPARE(m_sesion->LeeUna("ARTICULOS", "ID", "AAA").Texto("EXISTENCIAS"), QString("50"));
}

void tst_jornada::version_data()
{
    QTest::addColumn<QString>("autor");
    QTest::addColumn<bool>("cambia");
    // This row has to be the first. Its installation puts back the fields and the index that
    // version() takes out, so the second row can take them out again. After the second row they
    // stay away.
    QTest::newRow("de la muestra") << "" << true;
    QTest::newRow("con cambios de otros") << " de Marta" << false;
}

/// A solution that is older than the program is brought up to date, with its records; what people have made of it
/// stays, and the day writes nothing when it can't read what it needs.
void tst_jornada::version()
{
    QFETCH(QString, autor);
    QFETCH(bool, cambia);
    const Acceso& acceso = m_servidor->GetAcceso();
    // Noted before the box is changed, to show afterwards that neither the change nor the update
    // has touched the records.
    const int movimientos = m_sesion->Lee("MOVIMIENTOS", "ID").size();
    const QString existencias = m_sesion->LeeUna("ARTICULOS", "ID", "GRA001").Texto("EXISTENCIAS");
    m_sesion.reset();
    GetEstibador()->CerrarAllCajas();

    const QString nombre = "ribera";
    QString desarrollo;
    QList<ZCSitio*> sitios;
    QByteArray datos;
    QCOMPARE(
        GetGestorEnganchesClient()->RemotoDevConectar(acceso.url, acceso.usuario, acceso.password, desarrollo, sitios),
        ErrorZatp::OK);
    // The call fills the list with objects that belong to the caller. The test has no use for them
    // and deletes them.
    qDeleteAll(sitios);
    QCOMPARE(RemotoDevCajaLockAbrir(acceso.url, desarrollo, nombre, "ribera.zcd", 0, datos), ErrorZatp::OK);
    ZCMapCaja* otra = GetEstibador()->LoadCajaFromData(datos);
    otra->SetBloqueada(true);
    // Makes the solution look older: two fields are missing and an index has another name. NOTA
    // tells later whether the update was made; CLASE and NUMERO are what the day can't do without.
    QVERIFY(otra->GetObjeto(moTabla, ZCIdentificadorPrimario("MOVIMIENTOS"))
                ->DeleteObjeto(moCampo, ZCIdentificadorPrimario("NOTA")));
    QVERIFY(otra->GetObjeto(moTabla, ZCIdentificadorPrimario("CLIENTES"))
                ->DeleteObjeto(moCampo, ZCIdentificadorPrimario("CLASE")));
    QVERIFY(otra->GetObjeto(moTabla, ZCIdentificadorPrimario("FACTURAS"))
                ->GetObjeto(moIndice, ZCIdentificadorPrimario("NUMERO"))
                ->SetIdentificador(ZCIdentificadorPrimario("POR_NUMERO"), false));
    // The version takes the build as it is before the next line raises it: with build 7 it reads
    // 1.7 and the build becomes 8. What the row appends is what marks the second solution as
    // changed by somebody else.
    otra->SetVersion(QStringLiteral("1.%1").arg(otra->GetBuild()) + autor);
    otra->SetBuild(otra->GetBuild() + 1, QDateTime::currentDateTime());
    QCOMPARE(RemotoDevCajaGuardar(acceso.url, desarrollo, nombre, "ribera.zcd", true, DatosDeCaja(otra)),
             ErrorZatp::OK);
    GetEstibador()->CerrarAllCajas();
    QList<ZCInstanciaDatos> instanciasDatos;
    QList<ZCInstanciaApp> instanciasApp;
    unsigned short error = 0;
    // Saving the box isn't enough: the existing data takes on the changed design only when the
    // solution is installed.
    QVERIFY2(RemotoAdminInstalarSolucion(acceso.url, desarrollo, nombre, instanciasDatos, instanciasApp, &error),
             qPrintable(GetDescripcionErrorZatp(error)));
    GetGestorEnganchesClient()->RemotoDevDesconectar(acceso.url, desarrollo, false);

    // In the first row Instala reports a change once and then no more. In the second it reports
    // none either time, since it leaves a solution that others have changed.
    for (const bool instala : {cambia, false}) { // once is enough
        QString dicho;
        QTextStream salida(&dicho);
        Instala(acceso, salida);
        GetEstibador()->CerrarAllCajas();
        QCOMPARE(dicho.contains("ha cambiado"), instala);
    }
    m_sesion = std::make_unique<Sesion>(acceso);
    Ficha nueva = m_sesion->Nueva("MOVIMIENTOS");
    // The position is negative when the record has no such field, so NOTA must be back in the
    // first row and still missing in the second.
    QCOMPARE(nueva.GetRegistro().GetDiseno().PosicionCampo(ZCIdentificadorPrimario("NOTA")) >= 0, cambia);
    QCOMPARE(m_sesion->Lee("MOVIMIENTOS", "ID").size(), movimientos);
    QCOMPARE(m_sesion->LeeUna("ARTICULOS", "ID", "GRA001").Texto("EXISTENCIAS"), existencias);
    if (cambia)
        return;
    // Only the row with changes by others gets here. The program must end with code 1, name the
    // field and the index that it misses, and leave invoices and movements as they were.
    const int facturas = m_sesion->Lee("FACTURAS", "ID").size();
    QProcess ribera;
    ribera.start(QCoreApplication::applicationDirPath() + "/ribera", {"--data", m_carpeta.filePath("muestra")});
    QVERIFY(ribera.waitForFinished(60000));
    QCOMPARE(ribera.exitCode(), 1);
    const QString dicho = QString::fromUtf8(ribera.readAllStandardError());
    QVERIFY2(dicho.contains("CLASE de Clientes") && dicho.contains("NUMERO de Facturas"), qPrintable(dicho));
    QCOMPARE(m_sesion->Lee("FACTURAS", "ID").size(), facturas);
    QCOMPARE(m_sesion->Lee("MOVIMIENTOS", "ID").size(), movimientos);
}

void tst_jornada::cleanupTestCase()
{
    // The session closes before its server, and the server before its log is read, so that its
    // last lines are in the file too.
    m_sesion.reset();
    m_servidor.reset();
    GetEstibador()->CerrarAllCajas();
    // The server had nothing to complain of, to its end, but for the invoice that was open and the old password. Its
    // rules have told whom they refuse.
    QFile registro(m_carpeta.filePath("muestra/servidor.log"));
    QVERIFY(registro.open(QIODevice::ReadOnly));
    QString dicho = QString::fromUtf8(registro.readAll());
    // Takes out the lines in which the triggers explain a refusal, known by how their text begins
    // after date and time. MultilineOption lets the pattern match at the start of every line, not
    // just of the file.
    dicho.remove(QRegularExpression(
        "^[-0-9]+ [:0-9]+ (La factura está|Una factura|Lo que se pierde|El importe ha|El vencimiento es|Esa fecha).*\n",
        QRegularExpression::MultilineOption));
    // The counts hold for a run of the whole class. A test that makes the server write another
    // line, or a run of single functions, changes them.
    QVERIFY2(dicho.count('\n') == 4 && dicho.count("ocupadas por otra") == 1 && dicho.count(" no entra ") == 2,
             qPrintable(dicho));
}

// Creates a QCoreApplication and no graphical one. The tests need it to find the programs that lie
// beside this one.
QTEST_GUILESS_MAIN(tst_jornada)
#include "tst_jornada.moc"
