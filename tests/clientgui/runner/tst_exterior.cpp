/*
 * Drives processes of the sample solution through a real client and server, then checks the
 * outcome in three places: the stored records, the messages collected, and what arrived at
 * simulated counterparts (an SQLite shop, statement files, sockets, a serial port). The client
 * runs the processes, while a second session reads results and holds locks to provoke conflicts.
 * Timers play the user, because a process blocks in modal dialogs. The tests share one server, one
 * temporary folder and the saved connection settings, and several need what earlier ones left
 * behind, so the order in which the slots are declared matters.
 */
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/connectors/ZCGestorDispositivosSerie.h"
#include "core/connectors/ZCGestorDllRun.h"
#include "core/connectors/ZCGestorTcpServer.h"
#include "core/connectors/ZCRunDispositivoSerie.h"
#include "core/kinds/DllFuncion.h"
#include "core/kinds/DllFuncionParam.h"
#include "core/model/ZCBankDir.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "examples/ribera/MundoExterior.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Sesion.h"
#include "tests/clientgui/ClienteRibera.h"
#include "tests/core/process/PuertoDePrueba.h"
#include "tests/core/values/PuertoReservado.h"
#include "tests/core/values/Semillas.h"

#include <QFileDialog>
#include <QLineEdit>
#include <QMessageBox>
#include <QPushButton>
#include <QSettings>
#include <QSqlDatabase>
#include <QSqlError>
#include <QSqlQuery>
#include <QTcpServer>
#include <QTcpSocket>
#include <QTimer>
#include <QtTest>

#include <malloc.h>
#include <random>
#include <thread>

/// A day of the sample solution with the world outside: the test plays web shop, bank, scanners and label printer, and
/// knows what has to be in the records afterwards.
class tst_exterior : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    // Qt Test calls this before each test function and each data row, so a test can compare the
    // whole list with what it expects and not only look for one message in it.
    void init() { m_mensajes.clear(); }
    void cleanupTestCase();
    // Qt Test runs the slots in the order of their declaration. The service that lectores() starts
    // is still needed by muchosLectores(), and the box prueba.zca that discoDelServidor() makes is
    // looked up by unRecorridoLargoSeDeja(), loDemas() and conUnaFormulaRotaNoSaleNada(). Moving
    // one of them, or running it alone, breaks that chain.
    void pedidosDeLaWeb();
    void unaTiendaQueNoContesta();
    void loQueDejaLaMuestra();
    void cobrosDelBanco();
    void cobradoAMano();
    void cobroDevuelto();
    void elDiaQueDiceElBanco();
    void numerosASuManera();
    void cobrosAMedias();
    void etiqueta();
    void lectores();
    void muchosLectores();
    void discoDelServidor();
    void unRecorridoLargoSeDeja();
    void loDemas_data();
    void loDemas();
    void conUnaFormulaRotaNoSaleNada();
    void nadaSaleDosVecesSinPreguntar();
    // Has to stay last: it kills the server and nothing starts it again.
    void elServidorSeVaMientrasSeTraen();

public slots:
    // Connected by name to the message manager in initTestCase(), so the signature has to match
    // the SLOT text there. Ordinary messages and errors end up in the same list, one entry each,
    // in order of arrival.
    void recibe(const QString& mensaje, int) { m_mensajes += mensaje; }

private:
    QString Ruta(const char* nombre) const { return m_carpeta.filePath(nombre); }
    /// Runs it as a menu does. Whoever is asked for a file chooses this one.
    bool Corre(const ZCMapObjeto*, const QString& fichero = {});
    // Looks the process up by name in the client's own box; the other overload is for processes
    // that a test has built itself.
    bool Corre(const char* proceso, const QString& fichero = {})
    {
        return Corre(Busca(m_cliente->GetRaiz()->GetInstancia()->m_caja, moProceso, proceso), fichero);
    }
    /// What one of them hears.
    static QByteArray Pregunta(quint16 puerto, const QByteArray& linea);
    // Asks the second session, not the client, so the number is what the server gives to somebody
    // else.
    int Existencias(const QString& ean) const
    {
        return m_otro->LeeUna("ARTICULOS", "EAN", ean).Texto("EXISTENCIAS").toInt();
    }
    // Reads the notes through the client, finding the record by its address. A record that cannot
    // be read gives "?", so that a failed read is not mistaken for empty notes.
    QString Observaciones(const Ficha& factura) const
    {
        ZCDato dicho;
        const auto suya = m_cliente->NuevaFicha("FACTURAS");
        return suya->Leer(Ficha(factura).GetRegistro().GetDir()) &&
                       suya->GetCampo(QStringLiteral("OBSERVACIONES"), dicho)
                   ? dicho.GetTexto()
                   : QStringLiteral("?");
    }
    /// A statement in the shop; its first value.
    QVariant Tienda(const char* sql) const;

    // Members are destroyed in reverse order, so the folder goes after the sessions and the server
    // that use files in it. Keep it first.
    QTemporaryDir m_carpeta;
    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<ClienteRun> m_cliente;
    // A second user on the same server. It checks what the client stored, prepares records, and
    // keeps locks while a process runs. What it writes counts for the client only after
    // Confirma().
    std::unique_ptr<Sesion> m_otro;
    QStringList m_mensajes;
    // Goes into the solution's variable PUERTO_LECTORES and is also the port that the simulated
    // scanners call, so both sides agree on it.
    const PuertoReservado m_puerto;
};

void tst_exterior::initTestCase()
{
    // Set explicitly so that text which depends on the locale does not change with the machine
    // that runs the tests.
    QLocale::setDefault(QLocale(QLocale::Spanish, QLocale::Spain));
    // The client remembers here where the shop is. A path left by an earlier run would keep the
    // first import from asking for a file.
    QSettings("Tostadero La Ribera", "conexiones").clear();
    QString motivo;
    try {
        m_ribera = std::make_unique<ClienteRibera>();
        QVERIFY(QDir().mkpath(Ruta("comun/sub")));
        // QSettings may delay its writing, so sync() puts the shared folder into the file before
        // the restart makes the server read it. Without the restart the running server would not
        // know the folder "comun" that discoDelServidor() works in.
        QSettings ajustes(m_ribera->GetCarpetaServidor() + "/zserver.ini", QSettings::IniFormat);
        ajustes.setValue("carpetas/1/nombre", "comun");
        ajustes.setValue("carpetas/1/ruta", Ruta("comun"));
        ajustes.sync();
        m_ribera->Reinicia();
        m_cliente = m_ribera->Entra(&motivo);
        QVERIFY2(m_cliente, qPrintable(motivo));
        // The port has to be stored and confirmed before lectores() starts the service.
        m_otro = std::make_unique<Sesion>(m_ribera->GetAcceso());
        m_otro->PonVariable("PUERTO_LECTORES", m_puerto);
        m_otro->Confirma();
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    // Connected only now, after the login, so the list holds what the processes say. The errors
    // are included because conUnaFormulaRotaNoSaleNada() counts them.
    GetGestorMensajes()->Init(ZCGestorMensajes::Salida1, QString());
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::Salida1 | ZCGestorMensajes::SalidaErrores, this,
                                       SLOT(recibe(QString, int)));
}

void tst_exterior::cleanupTestCase()
{
    // Both sessions are closed while their server still exists; m_ribera itself goes later, with
    // the test object. The settings are cleared again so that no path into the temporary folder is
    // remembered.
    m_otro.reset();
    m_cliente.reset();
    QSettings("Tostadero La Ribera", "conexiones").clear();
}

bool tst_exterior::Corre(const ZCMapObjeto* proceso, const QString& fichero)
{
    // EjecutarProceso() does not return while a dialog is open, but the dialog's own event loop
    // still runs timers. Every 20 ms this one looks for an active file dialog, types the name and
    // accepts it. An empty name cancels instead, which is how a test plays a user who gives up.
    QTimer usuario;
    connect(&usuario, &QTimer::timeout, [&] {
        if (auto* dialogo = qobject_cast<QFileDialog*>(QApplication::activeModalWidget())) {
            dialogo->findChild<QLineEdit*>()->setText(fichero); // selectFile() leaves one that has the keyboard
            // Called by name because QFileDialog declares accept() as protected, and a direct call
            // would not compile.
            QMetaObject::invokeMethod(dialogo, fichero.isEmpty() ? "reject" : "accept");
        }
    });
    usuario.start(20);
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), proceso);
    return procesador.EjecutarProceso(proceso, nullptr, nullptr);
}

// Opens the shop afresh for one statement and closes it again, so the test leaves no lock on the
// file while a process works with it. A statement without rows gives an invalid QVariant. Any SQL
// error ends the whole program through qFatal(), since this function has no way to fail a single
// test.
QVariant tst_exterior::Tienda(const char* sql) const
{
    QVariant valor;
    {
        // The inner block makes the database handle and the query go out of scope before
        // removeDatabase(), which would otherwise warn that the connection is still in use.
        QSqlDatabase tienda = QSqlDatabase::addDatabase("QSQLITE", "tienda");
        tienda.setDatabaseName(Ruta("tienda.db"));
        if (!tienda.open())
            qFatal("%s", qPrintable(tienda.lastError().text()));
        QSqlQuery orden(tienda);
        if (!orden.exec(QString::fromUtf8(sql)))
            qFatal("%s: %s", sql, qPrintable(orden.lastError().text()));
        if (orden.next())
            valor = orden.value(0);
    }
    QSqlDatabase::removeDatabase("tienda");
    return valor;
}

void tst_exterior::pedidosDeLaWeb()
{
    // The first two articles in order of EAN. The stock is noted now because an import must leave
    // it alone.
    const Ficha uno = m_otro->Lee("ARTICULOS", "EAN").at(0), otro = m_otro->Lee("ARTICULOS", "EAN").at(1);
    const Ficha cliente = m_otro->LeeUna("CLIENTES", "ID", "3");
    const int habia = uno.Texto("EXISTENCIAS").toInt();
    Tienda("CREATE TABLE pedidos (id INTEGER PRIMARY KEY, nif TEXT, recogido INTEGER DEFAULT 0)");
    Tienda("CREATE TABLE lineas (pedido INTEGER, ean TEXT, unidades INTEGER)");
    // Order 1 is already fetched and must be ignored, 2 carries the tax number of customer 3, and
    // 3 has a number that no customer has. In the lines below, order 2 takes 3 and 2 units of the
    // two known articles, and order 3 takes 1 known unit and 4 of the unknown article 84.
    Tienda(
        qPrintable(QString("INSERT INTO pedidos VALUES (1,'x',1),(2,'%1',0),(3,'72X',0)").arg(cliente.Texto("NIF"))));
    Tienda(qPrintable(QString("INSERT INTO lineas VALUES (1,'%1',9),(2,'%1',3),(2,'%2',2),(3,'%1',1),(3,'84',4)")
                          .arg(uno.Texto("EAN"), otro.Texto("EAN"))));
    const int antes = m_otro->Lee("FACTURAS", "POR_EMITIR").size();
    // Another file is no shop without orders, and the next time one is asked for again.
    QFile otra(Ruta("otra.db"));
    // The file stays open here, so flush() is what makes its content visible to the process that
    // reads it next.
    QVERIFY(otra.open(QIODevice::WriteOnly) && otra.write("Nada") && otra.flush());
    QVERIFY(Corre("PEDIDOS_WEB", otra.fileName()));
    QCOMPARE(m_mensajes, QStringList("No están los pedidos de la tienda en " + otra.fileName()));
    m_mensajes.clear();
    QVERIFY2(Corre("PEDIDOS_WEB", Ruta("tienda.db")), qPrintable(m_mensajes.join('\n')));
    QCOMPARE(m_mensajes, QStringList("Pedidos que han llegado de la web: 2"));
    QCOMPARE(Tienda("SELECT COUNT(*) FROM pedidos WHERE recogido=0").toInt(), 0);

    const QList<Ficha> facturas = m_otro->Lee("FACTURAS", "ID");
    QCOMPARE(m_otro->Lee("FACTURAS", "POR_EMITIR").size(), antes + 2);
    // In order of ID the two new invoices are the last ones, in the order in which the shop
    // numbers its orders: 2, then 3.
    const Ficha& suya = facturas.at(facturas.size() - 2);
    const Ficha& nueva = facturas.last();
    QCOMPARE(suya.Texto("CLIENTE"), QString("3"));
    // Compared in whole cents, as sums of doubles are rarely exact. With prices of 4.50 and 2.00
    // both sides give 1750: 17.50 * 100, and 4.50 * 300 + 2.00 * 200.
    QCOMPARE(qRound64(suya.Numero("BASE").toDouble() * 100),
             qRound64(uno.Numero("PRECIO").toDouble() * 300 + otro.Numero("PRECIO").toDouble() * 200));
    // An unknown tax number does not stop the import. The invoice is left without a customer and
    // its notes name the order and the number, so that somebody can complete it.
    QVERIFY(nueva.Numero("CLIENTE").IsZero());
    // Joining both texts also proves that the invoice of the known customer has no notes.
    QCOMPARE(Observaciones(suya) + Observaciones(nueva), QString("Pedido 3 de la web. NIF 72X"));
    const QList<Ficha> lineas = m_otro->Lee("LINEAS", "ID", nueva.Texto("ID"));
    QCOMPARE(lineas.size(), 2);
    QCOMPARE(lineas.last().Texto("CONCEPTO"), QString("Artículo desconocido 84"));
    QCOMPARE(lineas.last().Texto("CANTIDAD"), QString("4"));
    QCOMPARE(Existencias(uno.Texto("EAN")), habia); // until they are issued

    // Nothing comes twice, and the computer remembers where the shop is.
    m_mensajes.clear();
    // No file is passed, so a dialog would be cancelled and the message about zero orders would
    // not come. Getting it shows that the remembered path was used.
    QVERIFY(Corre("PEDIDOS_WEB"));
    QCOMPARE(m_mensajes, QStringList("Pedidos que han llegado de la web: 0"));
    QCOMPARE(m_otro->Lee("FACTURAS", "ID").size(), facturas.size());
}

/// What cannot be told there does not count here.
void tst_exterior::unaTiendaQueNoContesta()
{
    Tienda("INSERT INTO pedidos VALUES (4,'x',0)");
    Tienda("INSERT INTO lineas VALUES (4,'999',1)");
    // RAISE(ABORT) makes the UPDATE that marks the orders fail. The invoices made for them must go
    // too; otherwise the same orders would be invoiced again at the next import.
    Tienda("CREATE TRIGGER cerrada BEFORE UPDATE ON pedidos BEGIN SELECT RAISE(ABORT, 'cerrada'); END");
    const int antes = m_otro->Lee("FACTURAS", "ID").size();
    QVERIFY(Corre("PEDIDOS_WEB"));
    QCOMPARE(m_mensajes, QStringList("La tienda no da los pedidos por recogidos. No se ha traído ninguno."));
    QCOMPARE(m_otro->Lee("FACTURAS", "ID").size(), antes);
    // The order is still waiting in the shop, so the next run brings it exactly once.
    Tienda("DROP TRIGGER cerrada");
    QVERIFY(Corre("PEDIDOS_WEB"));
    QCOMPARE(m_otro->Lee("FACTURAS", "ID").size(), antes + 1);

    // Somebody else has fetched one of them meanwhile.
    Tienda("INSERT INTO pedidos VALUES (5,'x',0),(6,'x',0)");
    Tienda("INSERT INTO lineas VALUES (5,'999',1),(6,'999',1)");
    // RAISE(IGNORE) skips the row without any error: the UPDATE succeeds but changes fewer rows
    // than were asked for. Order 6 could have been marked, yet it must stay open as well, because
    // the import goes through whole or not at all.
    Tienda("CREATE TRIGGER suyo BEFORE UPDATE ON pedidos WHEN OLD.id=5 BEGIN SELECT RAISE(IGNORE); END");
    QVERIFY(Corre("PEDIDOS_WEB"));
    QCOMPARE(m_otro->Lee("FACTURAS", "ID").size(), antes + 1);
    QCOMPARE(Tienda("SELECT COUNT(*) FROM pedidos WHERE recogido=0").toInt(), 2);
    Tienda("DROP TRIGGER suyo");
}

/// What is not stored here waits in the shop.
void tst_exterior::elServidorSeVaMientrasSeTraen()
{
    // Order 7 is the one watched. The settings are cleared because loQueDejaLaMuestra() left them
    // pointing to another shop.
    Tienda("INSERT INTO pedidos VALUES (7,'x',0)");
    Tienda("INSERT INTO lineas VALUES (7,'999',1)");
    QSettings("Tostadero La Ribera", "conexiones").clear();
    // Who reads in the shop holds up whoever marks something there.
    std::thread otro([this] {
        {
            // The connection is opened, used and removed inside this thread, as Qt allows a
            // connection to be used only by the thread that made it.
            QSqlDatabase tienda = QSqlDatabase::addDatabase("QSQLITE", "lector");
            tienda.setDatabaseName(Ruta("tienda.db"));
            tienda.open();
            QSqlQuery lee("SELECT id FROM pedidos", tienda);
            // A SELECT that has been stepped but not finished keeps SQLite's shared lock, and a
            // writer cannot commit against it. The import is thus held at the shop for two
            // seconds, and the server dies before the block ends and frees the lock. Changing this
            // order would let the import finish first.
            lee.next();
            QThread::sleep(2);
            m_ribera->Mata();
        }
        QSqlDatabase::removeDatabase("lector");
    });
    // The result is not checked; what counts is the mark in the shop. It is read after join(),
    // when the other thread has let go of the file.
    Corre("PEDIDOS_WEB", Ruta("tienda.db"));
    otro.join();
    QCOMPARE(Tienda("SELECT recogido FROM pedidos WHERE id=7").toInt(), 0);
}

/// The files that the sample solution's own program writes for whoever tries these commands.
void tst_exterior::loQueDejaLaMuestra()
{
    // Forgets the shop used so far, so that the import asks for a file and gets the sample's one.
    QSettings("Tostadero La Ribera", "conexiones").clear();
    QVERIFY(QDir().mkpath(Ruta("muestra")));
    QString dicho;
    QTextStream salida(&dicho);
    try {
        // Written twice into the same folder, as on two successive days, before anything is read.
        // The 4 orders and 2 payments expected below are for both rounds together.
        for (int dia = 0; dia < 2; ++dia)
            PonMundoExterior(Ruta("muestra"), m_ribera->GetAcceso(), salida);
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    QVERIFY(Corre("PEDIDOS_WEB", Ruta("muestra/tienda.db")));
    QVERIFY(Corre("COBROS_BANCO", Ruta("muestra/extracto.csv")));
    QCOMPARE(m_mensajes, QStringList({"Pedidos que han llegado de la web: 4", "Cobros anotados: 2"}));
    for (const Ficha& factura : m_otro->Lee("FACTURAS", "ID").mid(m_otro->Lee("FACTURAS", "ID").size() - 4))
        QVERIFY(!factura.Numero("CLIENTE").IsZero() && factura.Numero("BASE") > ZCDecimal(0));
}

void tst_exterior::cobrosDelBanco()
{
    // The first invoice gets paid in full, the second in part, and the third later receives a
    // payment that is moved to it. Hence at least three.
    const QList<Ficha> pendientes = m_otro->Lee("FACTURAS", "PENDIENTES");
    QVERIFY(pendientes.size() > 2);
    // Writes an amount as the statement has it, with two decimals and a comma: 1234.5 becomes
    // 1234,50.
    const auto importe = [](const Ficha& factura) {
        return QString::number(factura.Numero("PENDIENTE").toDouble(), 'f', 2).replace('.', ',');
    };
    const QString una = pendientes.at(0).Texto("NUMERO"), otra = pendientes.at(1).Texto("NUMERO");
    const auto escribe = [this](const QString& lineas) {
        QFile extracto(Ruta("extracto.csv"));
        return extracto.open(QIODevice::WriteOnly) && extracto.write(lineas.toUtf8()) > 0;
    };
    // %2 puts a null character in the middle of the text. The line has to be matched to its
    // invoice, and recognised when it comes again, in spite of it.
    const QString aCuenta = QString("02/12/2026;1,00;A CUENTA%2 %1\n").arg(otra, QChar('\0'));
    const QString resto("03/12/2026;5,00;Alquiler\n"), deMas = QString("04/12/2026;99999,00;%1\n").arg(otra);
    // Four lines, one for each outcome: one that settles its invoice, one on account, one that
    // names no invoice, and one for more than is owed. Only the first two are noted, and the
    // others come back word for word. The É and € check that text outside ASCII does no harm.
    QVERIFY(escribe(QString("01/12/2026;%1;PAGO FRA %2 CAFÉ €\n").arg(importe(pendientes.at(0)), una) + aCuenta +
                    resto + deMas));
    const int antes = m_otro->Lee("COBROS", "ID").size();
    QVERIFY(Corre("COBROS_BANCO", Ruta("extracto.csv")));
    QCOMPARE(m_mensajes, QStringList(QString("Cobros anotados: 2\n\nNo se sabe qué factura pagan:\n"
                                             "03/12/2026;5,00;Alquiler\n\n"
                                             "Son más de lo que queda por pagar:\n04/12/2026;99999,00;%1")
                                         .arg(otra)));
    QVERIFY(m_otro->LeeUna("FACTURAS", "NUMERO", una).Numero("PENDIENTE").IsZero());
    QCOMPARE(m_otro->LeeUna("FACTURAS", "NUMERO", otra).Numero("PENDIENTE").toString(),
             (pendientes.at(1).Numero("PENDIENTE") - ZCDecimal(1)).toString());
    QCOMPARE(m_otro->Lee("COBROS", "ID").size(), antes + 2);
    // On the day that the bank says, unless that has not come yet.
    QCOMPARE(m_otro->Lee("COBROS", "ID").last().Fecha("FECHA"), qMin(QDate(2026, 12, 2), QDate::currentDate()));

    // Read again it pays nothing again, but for what has come another time.
    const auto lee = [&](int cobros, const QString& sobran) {
        m_mensajes.clear();
        const QString dicho =
            QString("Cobros anotados: %1\n\nNo se sabe qué factura pagan:\n%2").arg(cobros).arg(sobran);
        return Corre("COBROS_BANCO", Ruta("extracto.csv")) && m_mensajes == QStringList(dicho.trimmed());
    };
    QVERIFY(escribe(aCuenta + resto));
    QVERIFY2(lee(0, resto), qPrintable(m_mensajes.join('|')));
    // The process takes neither the line with quoted fields nor the one whose amount is a word,
    // though both name a real invoice. It must hand them back unchanged and not guess.
    const QString raras = QString("\"05/12/2026\";\"3,00\";\"%1\"\n06/12/2026;tres;%1\n").arg(otra);
    // The same line three times, one of them noted already, so two are new. With the first payment
    // that makes 3 euros less to pay in all.
    QVERIFY(escribe(aCuenta + raras + aCuenta + aCuenta));
    QVERIFY2(lee(2, raras), qPrintable(m_mensajes.join('|')));
    QCOMPARE(m_otro->LeeUna("FACTURAS", "NUMERO", otra).Numero("PENDIENTE").toString(),
             (pendientes.at(1).Numero("PENDIENTE") - ZCDecimal(3)).toString());
    // Also when the customer had meant another invoice.
    Ficha movido = m_otro->Lee("COBROS", "ID").last();
    m_otro->Bloquea(movido);
    m_otro->Modifica(movido.Pon("FACTURA", pendientes.at(2).Texto("ID")));
    m_otro->Confirma();
    QVERIFY2(lee(0, raras), qPrintable(m_mensajes.join('|')));

    m_mensajes.clear();
    QVERIFY(Corre("COBROS_BANCO")); // given up
    QCOMPARE(m_mensajes, QStringList());
}

/// A colleague may have noted a transfer by hand before the statement is read.
void tst_exterior::cobradoAMano()
{
    const Ficha factura = m_otro->Lee("FACTURAS", "PENDIENTES").last();
    const QString numero = factura.Texto("NUMERO");
    const QDate hoy = QDate::currentDate();
    // A payment typed by hand, and how many the first reading of a matching line must add. A
    // transfer ("T") from today or three days ago is taken for the same money, so 0. One from
    // thirty days ago, or one with medium "E", is not, so 1. The amounts differ so that no case
    // can match another one's payment.
    struct
    {
        const char* medio;
        int dias;
        const char* importe;
        int anotados;
    } const casos[]{{"T", 0, "0.11", 0}, {"T", 3, "0.12", 0}, {"T", 30, "0.13", 1}, {"E", 0, "0.14", 1}};
    QFile extracto(Ruta("extracto.csv"));
    for (const auto& caso : casos) {
        Ficha cobro = m_otro->Nueva("COBROS");
        cobro.Pon("FACTURA", factura.Texto("ID")).Pon("FECHA", hoy.addDays(-caso.dias)).Pon("MEDIO", caso.medio);
        m_otro->Agrega(cobro.Pon("IMPORTE", ZCDecimal(caso.importe)));
        m_otro->Confirma();
        const QString linea = QString("%1;%2;%3\n").arg(hoy.toString("dd/MM/yyyy"), caso.importe, numero);
        // Once more it is the same payment, and two equal lines are two.
        for (const auto& [veces, anotados] : {std::pair(1, caso.anotados), {1, 0}, {2, 1}}) {
            QVERIFY(extracto.open(QIODevice::WriteOnly) &&
                    extracto.write(linea.repeated(veces).replace('.', ',').toUtf8()) > 0);
            // Closing writes the buffered text out before the process opens the file; the next
            // open() with WriteOnly empties it again.
            extracto.close();
            m_mensajes.clear();
            QVERIFY(Corre("COBROS_BANCO", Ruta("extracto.csv")));
            // The line is put before both sides only so that a failure shows which case it was.
            QCOMPARE(linea + m_mensajes.join('|'), linea + QString("Cobros anotados: %1").arg(anotados));
        }
    }
}

/// A direct debit that comes back is open again, whatever the bank's next statements repeat.
void tst_exterior::cobroDevuelto()
{
    const Ficha factura = m_otro->Lee("FACTURAS", "PENDIENTES").last();
    QFile extracto(Ruta("extracto.csv"));
    QVERIFY(extracto.open(QIODevice::WriteOnly) &&
            extracto.write("09/12/2026;0,21;" + factura.Texto("NUMERO").toUtf8()) > 0);
    extracto.close();
    QVERIFY(Corre("COBROS_BANCO", Ruta("extracto.csv")));
    // The payment just noted has the highest ID. The unusual amount 0.21 confirms that it is the
    // right one before it is changed.
    Ficha cobro = m_otro->Lee("COBROS", "ID").last();
    QCOMPARE(cobro.Numero("IMPORTE"), ZCDecimal("0.21"));
    m_otro->Bloquea(cobro);
    // Deleting has to be refused by a trigger. The payment is the only memory of its statement
    // line, and without it the next reading would collect the money again.
    try {
        m_otro->Elimina(cobro);
        QFAIL("nobody would know its line again");
    } catch (const Aviso& aviso) {
        QCOMPARE(aviso.error, ErrorZatp::errorFichaRechazadoPorTrigger);
    }
    // The way to undo a payment: with amount zero the invoice owes everything again, while the
    // record stays and still accounts for its line.
    m_otro->Modifica(cobro.Pon("IMPORTE", 0));
    m_otro->Confirma();
    for (int semana = 0; semana < 2; ++semana)
        QVERIFY(Corre("COBROS_BANCO", Ruta("extracto.csv")));
    // The list covers all three readings, as it is not cleared in between: one payment, then none
    // twice.
    QCOMPARE(m_mensajes, QStringList({"Cobros anotados: 1", "Cobros anotados: 0", "Cobros anotados: 0"}));
    QCOMPARE(m_otro->LeeUna("FACTURAS", "ID", factura.Texto("ID")).Numero("PENDIENTE"), factura.Numero("PENDIENTE"));
}

/// Each bank has its own way to write it.
void tst_exterior::elDiaQueDiceElBanco()
{
    const QString numero = m_otro->Lee("FACTURAS", "PENDIENTES").last().Texto("NUMERO");
    const QDate dia(2026, 11, 9), hoy = QDate::currentDate();
    // The first six spell 9 November 2026 in different ways, day before month except in the ISO
    // form, with two or four digits for the year. 31 November does not exist and the last is
    // empty; both fall back to today. All eight texts differ, so equal amounts for the same
    // invoice still count as eight payments.
    const std::vector<std::pair<const char*, QDate>> casos{
        {"09/11/2026", dia}, {"2026-11-09", dia}, {"09-11-2026", dia}, {"9.11.2026", dia},
        {"09/11/26", dia},   {"9-11-26", dia},    {"31/11/2026", hoy}, {"", hoy}};
    QFile extracto(Ruta("extracto.csv"));
    QVERIFY(extracto.open(QIODevice::WriteOnly));
    for (const auto& caso : casos)
        extracto.write(QString("%1;0,01;%2\n").arg(caso.first, numero).toUtf8());
    extracto.close();
    QVERIFY(Corre("COBROS_BANCO", Ruta("extracto.csv")));
    QCOMPARE(m_mensajes, QStringList(QString("Cobros anotados: %1").arg(casos.size())));
    const QList<Ficha> cobros = m_otro->Lee("COBROS", "ID");
    // The new payments are the last ones by ID, in the order of the lines. With 8 cases, case 0 is
    // at size - 8 and case 7 at size - 1.
    for (size_t i = 0; i < casos.size(); ++i)
        QVERIFY2(cobros.at(cobros.size() - int(casos.size() - i)).Fecha("FECHA") == casos[i].second, casos[i].first);
}

/// The number is the first thing that a firm changes.
void tst_exterior::numerosASuManera()
{
    // Numbers that are easily misread. The first looks like part of a date, and the statement text
    // adds a real date before it and a full stop after it.
    const QStringList numeros{"13-2027", "FRA-2027-00013"};
    QFile extracto(Ruta("extracto.csv"));
    QVERIFY(extracto.open(QIODevice::WriteOnly));
    for (const QString& numero : numeros) {
        Ficha factura = m_otro->Nueva("FACTURAS");
        factura.Pon("CLIENTE", 1).Pon("FECHA", QDate::currentDate()).Pon("VENCIMIENTO", QDate::currentDate());
        m_otro->Agrega(factura.Pon("FORMA_PAGO", "CON").Pon("ESTADO", "P"));
        // The line is added while the invoice is still in state "P"; the change to "E" and the
        // number come afterwards. One unit at 20 leaves enough to pay for the 1,00 of the
        // statement.
        const Ficha linea = m_otro->Nueva("LINEAS").Pon("FACTURA", factura.Texto("ID")).Pon("ID", 1);
        m_otro->Agrega(Ficha(linea).Pon("CANTIDAD", 1).Pon("PRECIO", 20));
        m_otro->Bloquea(factura);
        m_otro->Modifica(factura.Pon("ESTADO", "E").Pon("NUMERO", numero));
        extracto.write(QString("02-01-2027;1,00;El 2/1/2027 s/fra. %1.\n").arg(numero).toUtf8());
    }
    // Until this the new invoices belong to an open transaction, and the process could not take
    // them as settled facts.
    m_otro->Confirma();
    extracto.close();
    QVERIFY(Corre("COBROS_BANCO", Ruta("extracto.csv")));
    QCOMPARE(m_mensajes, QStringList("Cobros anotados: 2"));
    for (const QString& numero : numeros)
        QCOMPARE(m_otro->LeeUna("FACTURAS", "NUMERO", numero).Numero("COBRADO"), ZCDecimal(1));
}

/// What somebody else has read and not finished may still be undone: nobody takes it for paid.
void tst_exterior::cobrosAMedias()
{
    // The invoice whose payment another session is about to enter while the process reads the same
    // line.
    const Ficha factura = m_otro->Lee("FACTURAS", "PENDIENTES").last();
    const QString linea = "07/12/2026;1,00;" + factura.Texto("NUMERO");
    QFile extracto(Ruta("extracto.csv"));
    // The empty line at the end must be passed over without a word; the message below does not
    // mention it.
    QVERIFY(extracto.open(QIODevice::WriteOnly) && extracto.write(linea.toUtf8() + "\n\n") > 0);
    extracto.close();
    auto alguien = std::make_unique<Sesion>(m_ribera->GetAcceso());
    Ficha cobro = alguien->Nueva("COBROS");
    // APUNTE keeps the statement line as it came, which is how a later reading knows it. Here it
    // is written but not confirmed, so the process may neither count the line as paid nor note it
    // a second time. It reports it as open instead.
    cobro.Pon("FACTURA", factura.Texto("ID")).Pon("IMPORTE", 1).Pon("MEDIO", "T").Pon("APUNTE", linea);
    alguien->Agrega(cobro);
    QVERIFY(Corre("COBROS_BANCO", Ruta("extracto.csv")));
    QCOMPARE(m_mensajes, QStringList("Cobros anotados: 0\n\nSus facturas están abiertas, aquí o en otro puesto. "
                                     "Ciérrelas y lea el extracto otra vez:\n" +
                                     linea));
    // Ends the session without Confirma(), so its payment is dropped and the line is free again.
    alguien.reset();
    m_mensajes.clear();
    QVERIFY(Corre("COBROS_BANCO", Ruta("extracto.csv")));
    QCOMPARE(m_mensajes, QStringList("Cobros anotados: 1"));

    // One invoice in the middle of the statement is open elsewhere: all others are paid.
    const QList<Ficha> pendientes = m_otro->Lee("FACTURAS", "PENDIENTES");
    QVERIFY(pendientes.size() > 3);
    QStringList lineas;
    // Four different invoices, with index 2 the locked one, so there are lines both before and
    // after the obstacle.
    for (int i = 0; i < 4; ++i)
        lineas.append("08/12/2026;0,01;" + pendientes.at(i).Texto("NUMERO"));
    QVERIFY(extracto.open(QIODevice::WriteOnly) && extracto.write(lineas.join('\n').toUtf8()) > 0);
    extracto.close();
    Ficha abierta = pendientes.at(2);
    m_otro->Bloquea(abierta);
    m_mensajes.clear();
    QVERIFY(Corre("COBROS_BANCO", Ruta("extracto.csv")));
    // Frees the lock. The first reading noted 3 and returned the third line; the second finds
    // those 3 already there and adds only the missing 1.
    m_otro->Confirma();
    QCOMPARE(m_mensajes, QStringList("Cobros anotados: 3\n\nSus facturas están abiertas, aquí o en otro puesto. "
                                     "Ciérrelas y lea el extracto otra vez:\n" +
                                     lineas.at(2)));
    m_mensajes.clear();
    QVERIFY(Corre("COBROS_BANCO", Ruta("extracto.csv")));
    QCOMPARE(m_mensajes, QStringList("Cobros anotados: 1"));
}

void tst_exterior::etiqueta()
{
    // The device is looked up by box and name in the manager that the client also uses, so
    // changing its port here redirects what the process prints.
    ZCIdentificadorRef ref;
    ref.Componer("ribera.zca", Id("ETIQUETADORA"));
    const auto impresora = GetGestorDispositivosSerie()->GetDispositivo(ref);
    QVERIFY(impresora); // the client has made it
    PuertoDePrueba puerto("");
    const ZCMapObjeto* proceso = Busca(m_cliente->GetRaiz()->GetInstancia()->m_caja, moProceso, "ETIQUETA");
    // First a port that does not exist, then the simulated one. The same process must complain
    // once and then print, so a failure may not leave the device unusable.
    for (const QString& nombre : {Ruta("no_hay"), puerto.GetNombre()}) {
        impresora->m_puerto = nombre;
        // A new record for each round, because the processor takes ownership of it.
        auto articulo = m_cliente->NuevaFicha("ARTICULOS");
        QVERIFY(articulo->Leer(1));
        ZCProcesadorFichaClient procesador(std::move(articulo));
        procesador.InitObjetoMain(proceso);
        QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr));
    }
    QCOMPARE(m_mensajes, QStringList("La impresora de etiquetas no contesta. ¿Está encendida y conectada?"));
    // The bytes arrive after the process has returned. The label ends with a form feed, so that is
    // what to wait for.
    QTRY_VERIFY_WITH_TIMEOUT(puerto.llegado.endsWith('\f'), 60000);
    for (Ficha& articulo : m_otro->Lee("ARTICULOS", "ID")) {
        if (articulo.GetRegistro().GetDir() != 1)
            continue;
        const double iva = m_otro->LeeUna("IMPUESTOS", "ID", articulo.Texto("IMPUESTO")).Numero("TIPO").toDouble();
        // Price with tax in cents, rounded half up by adding 0.5 and cutting off. 1.25 with 10 %
        // gives 137.5 and so 138. The extra 1e-6 rescues halves that come out a hair too small in
        // binary.
        const int centimos = int(articulo.Numero("PRECIO").toDouble() * (100 + iva) + 0.5 + 1e-6);
        // Commas become points on both sides, so the decimal sign does not matter; the name is
        // changed too because it may contain commas. The cents are padded to two digits: 405 is
        // printed as 4.05.
        QCOMPARE(QString::fromUtf8(puerto.llegado).replace(',', '.'), QString("%1\n%2.%3 EUR\n%4\f")
                                                                          .arg(articulo.Texto("NAME").replace(',', '.'))
                                                                          .arg(centimos / 100)
                                                                          .arg(centimos % 100, 2, 10, QChar('0'))
                                                                          .arg(articulo.Texto("EAN")));
    }
}

// Sends one line and waits for the other side to hang up, which marks the end of the answer.
// qWaitFor() keeps the event loop running meanwhile. A connection still open after 60 seconds
// gives "nada", which no caller expects, so a hanging service fails the comparison.
QByteArray tst_exterior::Pregunta(quint16 puerto, const QByteArray& linea)
{
    QTcpSocket lector;
    lector.connectToHost(QHostAddress::LocalHost, puerto);
    lector.write(linea + "\r\n");
    return QTest::qWaitFor([&] { return lector.state() == QAbstractSocket::UnconnectedState; }, 60000)
               ? lector.readAll()
               : QByteArray("nada");
}

void tst_exterior::lectores()
{
    QVERIFY(Corre("ATENDER_LECTORES"));
    QCOMPARE(m_mensajes, QStringList("Se atiende a los lectores del almacén"));
    const Ficha articulo = m_otro->Lee("ARTICULOS", "EAN").last();
    const QByteArray ean = articulo.Texto("EAN").toUtf8();
    const int habia = articulo.Texto("EXISTENCIAS").toInt();
    const QByteArray nombre = articulo.Texto("NAME").toLatin1() + ';';
    QCOMPARE(Pregunta(m_puerto, ean), nombre + QByteArray::number(habia) + '\n');
    // Half a code must not find the article that begins with it.
    QCOMPARE(Pregunta(m_puerto, ean.left(6)), QByteArray("?\n"));
    QCOMPARE(Pregunta(m_puerto, ""), QByteArray("?\n"));
    // Who has not counted any, or too many to be true, changes nothing.
    for (const char* contados : {"=", "=ok", "=-3", "=3,5", "=8400026000010"})
        QCOMPARE(Pregunta(m_puerto, ean + contados), QByteArray("?\n"));
    QCOMPARE(Existencias(ean), habia);
    // The answer to a count still shows the stock from before it. The new stock may be stored a
    // little later, hence the waiting on the next line.
    QCOMPARE(Pregunta(m_puerto, ean + '=' + QByteArray::number(habia + 5)), nombre + QByteArray::number(habia) + '\n');
    QTRY_COMPARE_WITH_TIMEOUT(Existencias(ean), habia + 5, 60000);
    QCOMPARE(Pregunta(m_puerto, ean), nombre + QByteArray::number(habia + 5) + '\n');
    // What cannot be stored now is not answered as if it were.
    Ficha abierto = m_otro->LeeUna("ARTICULOS", "EAN", articulo.Texto("EAN"));
    // The second session's lock stops the article from being changed. The scanner has to hear "?"
    // so that its user knows the count was not taken; Confirma() then frees the record for later
    // tests.
    m_otro->Bloquea(abierto);
    QCOMPARE(Pregunta(m_puerto, ean + "=1"), QByteArray("?\n"));
    m_otro->Confirma();
}

// Counts the entries of a /proc folder. Descriptors of sockets and pipes are links without a real
// target, and Qt lists those only with QDir::System. Reading /proc/self/fd opens a descriptor
// itself, but that happens in each measurement and so cancels out.
static int CuantosHay(const char* carpeta)
{
    return QDir(carpeta).entryList(QDir::AllEntries | QDir::System | QDir::NoDotAndDotDot).size();
}

/// What is in use; nothing is known of it under the address sanitizer.
static int KilosEnUso() { return int(mallinfo2().uordblks / 1024); }

/// They ask, fall silent and break off at random, while the service ends and begins again; in a long run two hundred of
/// them, for a minute.
void tst_exterior::muchosLectores()
{
    // Zero stands for the short run, which ends by number of conversations and not by time.
    const int segundos = EsPruebaLarga() ? 60 : 0;
    const int cuantos = segundos ? 200 : 20;
    const QByteArray ean = m_otro->Lee("ARTICULOS", "EAN").last().Texto("EAN").toUtf8();
    // The reference answer, fetched while nobody else is asking. It must contain a semicolon, as
    // "?" would mean that the article or the service is missing.
    const QByteArray respuesta = Pregunta(m_puerto, ean);
    QVERIFY(respuesta.contains(';'));
    // Measured while the service of lectores() is running. At the end it is stopped, so the counts
    // may be lower than these but not higher.
    const int hilos = CuantosHay("/proc/self/task"), ficheros = CuantosHay("/proc/self/fd");
    const int memoria = KilosEnUso();
    // A fixed seed gives the same sequence of choices in every run, though the timing of the
    // network still varies.
    std::mt19937 azar{3};
    struct Lector
    {
        std::unique_ptr<QTcpSocket> socket;
        // Whether this one has sent a code. The silent ones have no answer to check when their
        // connection ends.
        bool pregunta = false;
    };
    std::vector<Lector> lectores(static_cast<size_t>(cuantos));
    int contestados = 0, conversaciones = 0, paradas = 0;
    QElapsedTimer reloj, servicio;
    reloj.start();
    servicio.start();
    // The short run goes on until there have been 100 conversations (5 * 20) and 20 answers; the
    // long one until its 60 seconds are over.
    while (segundos ? reloj.elapsed() < segundos * 1000 : conversaciones < 5 * cuantos || contestados < cuantos) {
        for (Lector& lector : lectores) {
            const bool acabado = lector.socket && lector.socket->state() == QAbstractSocket::UnconnectedState;
            if (acabado && lector.pregunta) {
                const QByteArray oido = lector.socket->readAll();
                // An empty answer is allowed, since a restart may cut a connection. Part of an
                // answer, or a different one, is not.
                QVERIFY2(oido.isEmpty() || oido == respuesta, oido.constData());
                contestados += !oido.isEmpty();
            }
            // Some lose their patience.
            if (!lector.socket || acabado || azar() % 400 == 0) {
                lector.socket = std::make_unique<QTcpSocket>();
                lector.socket->connectToHost(QHostAddress::LocalHost, m_puerto);
                // A remainder of 0 means silence, so about a third connect and send nothing, and
                // the service has to cope with them as well.
                lector.pregunta = azar() % 3;
                if (lector.pregunta)
                    lector.socket->write(ean + '\n');
                ++conversaciones;
            }
        }
        // Lets the sockets make progress but waits no more than 5 ms, so that the loop keeps its
        // pace.
        QCoreApplication::processEvents(QEventLoop::AllEvents, 5);
        if (segundos && servicio.elapsed() > 10000) {
            // The command is a switch: the first call ends the service and the second begins it
            // again.
            QVERIFY(Corre("ATENDER_LECTORES") && Corre("ATENDER_LECTORES"));
            ++paradas;
            servicio.start();
        }
        // Keeps a short run from going on for ever when answers stop coming; the check after the
        // loop then fails.
        if (!segundos && reloj.elapsed() > 120000)
            break;
    }
    QVERIFY(contestados >= cuantos);
    // The test's own sockets go first, or their descriptors would be counted as leftovers of the
    // service.
    lectores.clear();
    GetGestorTcpServer()->Acaba();
    // The service's own socket has gone, too.
    QTRY_VERIFY_WITH_TIMEOUT(CuantosHay("/proc/self/task") <= hilos, 60000);
    QTRY_VERIFY_WITH_TIMEOUT(CuantosHay("/proc/self/fd") <= ficheros, 60000);
    // Memory is only reported. Allocators keep and reuse blocks, so a fixed limit would fail
    // without cause.
    qInfo("%d conversations, %d answered, %d restarts, %d KB more", conversaciones, contestados, paradas,
          KilosEnUso() - memoria);
}

/// Outside any "SDZ: Conectar" a client works on the disk of its server.
void tst_exterior::discoDelServidor()
{
    QFile local(Ruta("local.txt"));
    QVERIFY(local.open(QIODevice::WriteOnly) && local.write("hola") == 4);
    local.close();
    // A box of its own that inherits from ribera.zca, so its processes can use the sample's
    // objects without changing them. Later tests find it by its name.
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    caja->SetIdentificador("prueba.zca");
    caja->AddCajaHeredada(GetEstibador()->GetCaja("ribera.zca"));
    ZCMapObjeto* proceso = Nuevo(caja, moProceso, "DISCO", "Disco");
    PonVariable(proceso, "N", tvNumerico);
    PonVariable(proceso, "OK", tvBooleano);
    // Parameters are formulas, so a path has to carry its own quotes to be read as text.
    const QByteArray de = '"' + local.fileName().toUtf8() + '"', a = '"' + Ruta("vuelta.txt").toUtf8() + '"';
    const QByteArray yo = '"' + m_ribera->GetAcceso().url.toUtf8() + '"';
    const QByteArray clave = '"' + m_ribera->GetAcceso().password.toUtf8() + '"';
    // Steps used again and again: each adds a result and a space to T, which thus becomes a log of
    // the run in order.
    const Paso ok{ciSetVariableLocal, {"T", "T+toText(OK)+\" \""}, {}}, c{ciSetVariableLocal, {"T", "T+C+\" \""}, {}};
    PonPasos(proceso, {{ciSDZRecorrerCarpetas, {"2", "C"}, {c}},
                       {ciSDZExportarFichero, {de.constData(), "\"comun/sub/s.txt\"", "OK"}, {}},
                       ok,
                       {ciSDZConectar,
                        {yo.constData(), "\"admin\"", clave.constData()},
                        {{ciSDZRenombrarFichero, {"\"comun/sub/s.txt\"", "\"comun/t.txt\"", "OK"}, {}}, ok}},
                       {ciSDZGetAtributosFichero, {"\"comun/t.txt\"", "", "", "N", "", "OK"}, {}},
                       {ciSetVariableLocal, {"T", "T+toText(N)+\" \""}, {}},
                       {ciSDZRecorrerDirectorio, {"\"comun\"", "C", "OK"}, {c}},
                       {ciSDZImportarFichero, {"\"comun/t.txt\"", a.constData(), "OK"}, {}},
                       ok,
                       {ciSDZEliminarFichero, {"\"comun/t.txt\"", "OK"}, {}},
                       ok,
                       {ciSDZImportarFichero, {"\"comun/t.txt\"", a.constData(), "OK"}, {}},
                       ok,
                       {ciSetDatoRetornoProceso, {"T"}, {}}});
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), proceso);
    QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr));
    // In order: the shared folder "comun"; export 1; renaming inside an explicit connection 1;
    // size 4; the listing "." ".." "sub" "t.txt"; import 1; deletion 1; and 0 for importing the
    // deleted file. The renamed file is seen outside the connection because both ways lead to the
    // same server.
    QCOMPARE(procesador.m_datoRetorno.GetTexto(), QString("comun 1 1 4 . .. sub t.txt 1 1 0 "));
    QFile vuelta(Ruta("vuelta.txt"));
    QVERIFY(vuelta.open(QIODevice::ReadOnly));
    // The second import failed, and it must not have emptied the copy that the first one made.
    QCOMPARE(vuelta.readAll(), QByteArray("hola"));
}

/// A walk through a million rows of another database: the window lives, and the run ends when it is told to.
void tst_exterior::unRecorridoLargoSeDeja()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("prueba.zca");
    QVERIFY(caja);
    ZCMapObjeto* proceso = Nuevo(caja, moProceso, "LARGO", "Largo");
    PonVariable(proceso, "N", tvNumerico);
    // The recursive query yields its hundred million rows one by one, without a table. N receives
    // the number of the current row, so it tells afterwards how far the walk came.
    PonPasos(proceso, {{ciBDCrearManejador, {"b", "QSQLITE", "\":memory:\""}, {}},
                       {ciBDConectar,
                        {"b", "", ""},
                        {{ciBDSql,
                          {"b",
                           "\"WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i+1 FROM n WHERE i<100000000) "
                           "SELECT i FROM n\"",
                           "N", "1"},
                          {{ciBDRecorrerLista, {"b"}, {{ciBDGetColumnaPorNum, {"b", "0", "N"}, {}}}}}}}}});
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), proceso);
    QWidget ventana;
    int pulsos = 0;
    QTimer reloj;
    // These ticks arrive only if the walk lets events through. On the fifth, after about 100 ms,
    // the run is told to stop.
    connect(&reloj, &QTimer::timeout, [&] {
        if (++pulsos == 5)
            procesador.m_parada = true;
    });
    reloj.start(20);
    procesador.EjecutarProceso(proceso, &ventana, nullptr);
    // Exactly five: fewer would mean that the window was frozen or the walk had ended early, more
    // that it went on after being told to stop. The row count then confirms that it had begun and
    // was cut short.
    QCOMPARE(pulsos, 5);
    const int filas = procesador.m_pRunVariables->GetDato(Id("N"))->GetValor().toInt32();
    QVERIFY(filas > 0 && filas < 100000000);
}

/// Instructions that the day does not need. Each case adds what it sees to T, in a folder with the file a.txt.
struct CasoExterior
{
    const char* nombre;
    std::vector<Paso> pasos;
    // What T must hold at the end, with the results in the order of the steps.
    const char* texto;
};

static const std::vector<CasoExterior>& CasosExteriores()
{
    const auto di = [](const char* formula) { return Paso{ciSetVariableLocal, {"T", formula}, {}}; };
    // Each appends its value and a space, so an empty value shows as two spaces in a row. That is
    // how a field name that is not found appears in "campos y columnas".
    const Paso ok = di("T+toText(OK)+\" \""), n = di("T+toText(N)+\" \""), c = di("T+C+\" \"");
    const char* const a = "\"a.txt\"";
    const char* const falta = "\"falta\"";
    // Two results need explaining. In "equipo", 768 is the wait status of a shell that ended with
    // 3 (3 * 256), 0 comes from "test -f a.txt" and -2 from a program that cannot be started. In
    // "campos y columnas" the last DOS comes from the walk over two rows, and it appears only once
    // there because the walk is ended at the first.
    static const std::vector<CasoExterior> casos{
        {"ficheros",
         {{ciCopiarFichero, {a, "\"b.txt\"", "OK"}, {}},
          ok,
          {ciRenombrarFichero, {"\"b.txt\"", "\"c.txt\"", "OK"}, {}},
          ok,
          {ciGetAtributosFichero, {"\"c.txt\"", "", "", "N"}, {}},
          n,
          {ciEliminarFichero, {"\"c.txt\"", "OK"}, {}},
          ok,
          {ciEliminarFichero, {"\"c.txt\"", "OK"}, {}},
          ok,
          {ciExisteFichero, {falta, "OK"}, {}},
          ok},
         "1 1 5 1 0 0 "},
        {"carpetas",
         {{ciCrearDirectorio, {"\"x/y\"", "1", "OK"}, {}},
          ok,
          {ciRenombrarDirectorio, {"\"x/y\"", "\"x/z\"", "OK"}, {}},
          ok,
          {ciRecorrerDirectorio, {"\"x\"", "\"z\"", "0", "C", "OK"}, {c, ok}},
          {ciCambiarDirectorioPorDefecto, {falta, "OK"}, {}},
          ok,
          {ciCambiarDirectorioPorDefecto, {"\".\"", "OK"}, {}},
          ok,
          {ciEliminarDirectorio, {"\"x/z\"", "0", "OK"}, {}},
          ok},
         "1 1 x/z 1 0 1 1 "},
        {"equipo",
         {{ciEjecutarComandoSistema, {"\"exit 3\"", "N"}, {}},
          n,
          {ciLanzarAplicacion, {"0", "\"test\"", "\"-f a.txt\"", "N"}, {}},
          n,
          {ciLanzarAplicacion, {"0", "\"no-hay-tal-programa\"", "", "N"}, {}},
          n,
          {ciGetEstadoMemoria, {"N"}, {}},
          {ciGetInfoPantalla, {"", "N"}, {}},
          di("T+toText(N>1)+\" \""),
          {ciReproducirSonido, {falta}, {}},
          {ciEmitirSonido, {}, {}},
          {ciSetFechaHora, {"1", "1"}, {}},
          {ciGetFicheroURL, {"\"http://127.0.0.1:1/\"", a, "OK"}, {}},
          ok},
         "768 0 -2 1 0 "},
        {"guiones y ajustes",
         {{ciJSCrearInterprete, {"js"}, {}},
          {ciJSSetProperty, {"js", "\"x\"", "6"}, {}},
          {ciJSEvaluarInterprete, {"js", "\"x*7\"", "N", "OK"}, {}},
          n,
          {ciJSEvaluarInterprete_FileScript, {"js", "prueba.zca/guion.js", "N", "OK"}, {}},
          n,
          {ciJSEvaluarInterprete, {"otro", "\"1\"", "N", "OK"}, {}},
          ok,
          {ciSettingsSetInt, {"\"Casa\"", "\"prueba\"", "\"n\"", "7"}, {}},
          {ciSettingsGetInt, {"\"Casa\"", "\"prueba\"", "\"n\"", "N"}, {}},
          n,
          {ciSettingsDeleteKey, {"\"Casa\"", "\"prueba\"", "\"n\""}, {}},
          {ciSettingsGetInt, {"\"Casa\"", "\"prueba\"", "\"n\"", "N"}, {}},
          n},
         "42 12 0 7 0 "},
        {"campos y columnas",
         {{ciAPIZINGetNumeroCampoPorID, {"FAMILIAS", "NAME", "N"}, {}},
          {ciAPIZINGetCampoNombrePorNum, {"FAMILIAS", "N", "C"}, {}},
          c,
          {ciAPIZINGetCampoNombrePorID, {"FAMILIAS", "NADA", "C"}, {}},
          c,
          {ciAPIZINGetNumeroCampos, {"FAMILIAS", "N"}, {}},
          n,
          {ciCrearNuevaFichaMemoria,
           {"f", "FAMILIAS"},
           {{ciAPIZINSetCampoPorNum, {"1", "\"Cacao\""}, {}}, {ciAPIZINGetCampoPorNum, {"1", "C"}, {}}, c}},
          {ciBDCrearManejador, {"b", "QSQLITE", "\":memory:\""}, {}},
          {ciBDConectar,
           {"b", "", ""},
           {{ciBDSql,
             {"b", "\"SELECT 1 AS UNO, 2 AS DOS UNION SELECT 3, 4\"", "N"},
             {{ciBDGetNumColumnas, {"b", "N"}, {}},
              n,
              {ciBDGetNombreColumnaPorNum, {"b", "1", "C"}, {}},
              c,
              {ciBDRecorrerLista, {"b"}, {c, {ciBDFinalizarRecorrerLista, {"b"}, {}}}}}}}}},
         "Nombre  2 Cacao 2 DOS DOS "},
        {"sin nadie al otro lado",
         {{ciTCPEjecutarFuncionCliente, {"LECTORES", "\"127.0.0.1:1\"", "", "OK"}, {}},
          ok,
          {ciTCPTerminarServicio, {"LECTORES", "OK"}, {}},
          ok,
          {ciTCPTerminarTodosLosServicios, {}, {}},
          {ciSerialPortRecibir, {"ETIQUETADORA", "C", "OK"}, {}},
          ok,
          {ciSDZActualizarFichero, {falta, a, "OK"}, {}},
          ok},
         "0 0 0 0 "},
        {"preguntas",
         {{ciPregunta, {"\"¿Sí?\"", "OK"}, {}},
          ok,
          {ciPedirDato, {"\"¿Qué?\"", "C", "1", "", "OK"}, {}},
          ok,
          {ciVentanaSeleccionDirectorio, {"C", "OK"}, {}},
          ok,
          {ciSerialPortConfigurar, {"ETIQUETADORA", "OK"}, {}},
          ok},
         "0 0 0 0 "}};
    // Built on the first call and kept, so the row names and indexes of loDemas_data() fit the
    // cases that loDemas() takes.
    return casos;
}

void tst_exterior::loDemas_data()
{
    // Only the index travels as test data, which spares registering the step type with Qt's
    // meta-type system.
    QTest::addColumn<int>("caso");
    int i = 0;
    for (const CasoExterior& caso : CasosExteriores())
        QTest::newRow(caso.nombre) << i++;
}

void tst_exterior::loDemas()
{
    QFETCH(int, caso);
    const CasoExterior& suyo = CasosExteriores()[static_cast<size_t>(caso)];
    // The cases use relative names such as a.txt, so they run inside the temporary folder. The old
    // one is restored before the first check after the run, because a failing QVERIFY returns at
    // once.
    const QString antes = QDir::currentPath();
    QVERIFY(QDir::setCurrent(m_carpeta.path()));
    QFile fichero("a.txt");
    // Five bytes, which is the size that the case "ficheros" expects to read back from its copy.
    QVERIFY(fichero.open(QIODevice::WriteOnly) && fichero.write("hola\n") == 5);
    fichero.close();
    ZCMapCaja* caja = GetEstibador()->GetCaja("prueba.zca");
    QVERIFY(caja);
    // The script is stored once, with row 0, and used by "guiones y ajustes" in a later row. There
    // x is 6, so "x * 2" gives the expected 12.
    if (!caso)
        caja->GetBank().NewItemFile("guion.js")->SetContenido("x * 2");
    // The box lives on between rows, so each process gets a name of its own, such as DEMAS0.
    ZCMapObjeto* proceso = Nuevo(caja, moProceso, ("DEMAS" + QByteArray::number(caso)).constData(), "Lo demás");
    PonVariable(proceso, "N", tvNumerico);
    PonVariable(proceso, "OK", tvBooleano);
    PonPasos(proceso, suyo.pasos);
    QTimer usuario; // who wants none of it
    connect(&usuario, &QTimer::timeout, [] {
        if (auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget()))
            dialogo->reject();
    });
    usuario.start(20);
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), proceso);
    const bool bien = procesador.EjecutarProceso(proceso, nullptr, nullptr);
    QDir::setCurrent(antes);
    QVERIFY(bien);
    QCOMPARE(procesador.m_pRunVariables->GetDato(Id("T"))->GetTexto(), QString::fromUtf8(suyo.texto));
    // These steps report failure through their result variable alone; a message to the user would
    // be one too many.
    QCOMPARE(m_mensajes, QStringList());
}

/// Each formula of whatever reaches out is broken once: the run ends with one message before anything has left.
void tst_exterior::conUnaFormulaRotaNoSaleNada()
{
    // Listens on a free port that the web, server and database steps below are given. Any
    // connection shows that a step went out in spite of its broken formula.
    QTcpServer alguien; // whom nobody is to call
    QVERIFY(alguien.listen(QHostAddress::LocalHost));
    const QByteArray puerto = QByteArray::number(alguien.serverPort());
    // "sale" is what a step would leave behind if it acted, and "hay" is a file that must survive
    // the deleting and renaming steps.
    const QByteArray sale = '"' + Ruta("sale").toUtf8() + '"', hay = '"' + Ruta("hay").toUtf8() + '"';
    const QByteArray toca = "\"touch " + Ruta("sale").toUtf8() + '"', web = "\"http://127.0.0.1:" + puerto + "/\"";
    const QByteArray servidor = "\"zatp://127.0.0.1:" + puerto + '"',
                     base = "\"ATTACH '" + Ruta("sale").toUtf8() + "' AS S\"";
    QFile fichero(Ruta("hay"));
    QVERIFY(fichero.open(QIODevice::WriteOnly));
    ZCMapCaja* caja = GetEstibador()->GetCaja("prueba.zca");
    QVERIFY(caja);
    // Declares mkdir of the C library as a function that formulas can call. Here working out the
    // formula is itself the act that reaches outside.
    ZCMapObjeto* libreria = Nuevo(caja, moDll, "LIBC", "libc.so.6");
    ZCMapObjeto* carpeta = Nuevo(libreria, moDllFuncion, "CARPETA", "mkdir");
    SetRetornoDllFuncion(carpeta, dllInt);
    SetTipoDllFuncionParam(Nuevo(carpeta, moDllFuncionParam, "RUTA", ""), dllPunteroChar);
    SetTipoDllFuncionParam(Nuevo(carpeta, moDllFuncionParam, "MODO", ""), dllInt);
    // Comes after the declarations above and before the first formula that calls the function.
    GetGestorRunDll()->InitFromEstibador({});
    const QByteArray enLibreria = "dll:" + libreria->GetFullID().GetTexto().toUtf8() + ".CARPETA(" + sale;
    // In the bad one the first argument is sound and the second is not, so the function must not
    // be called until all its arguments are known. 511 is octal 777.
    const QByteArray bien = enLibreria + ",511)", mal = enLibreria + ",511+NADA)";
    ZCMapObjeto* crea = Nuevo(caja, moProceso, "CREA", "Crea");
    PonPasos(crea, {{ciSetDatoRetornoProceso, {bien.constData()}, {}}});
    // The counterpart of the test: with a sound formula the folder does appear, since rmdir()
    // succeeds only if it is there. It also clears the trace before the broken ones run.
    QVERIFY(Corre(crea) && QDir().rmdir(Ruta("sale")));

    const std::vector<Paso> salidas{
        {ciEjecutarComandoSistema, {toca.constData(), "N"}, {}},
        {ciLanzarAplicacion, {"0", "\"touch\"", sale.constData(), "N"}, {}},
        {ciLanzarAplicacion, {"1", "\"touch\"", sale.constData(), "N"}, {}},
        {ciEjecutarDocumento, {web.constData(), "OK"}, {}},
        {ciGetFicheroURL, {web.constData(), sale.constData(), "OK"}, {}},
        {ciCopiarFichero, {hay.constData(), sale.constData(), "OK"}, {}},
        {ciRenombrarFichero, {hay.constData(), sale.constData(), "OK"}, {}},
        {ciEliminarFichero, {hay.constData(), "OK"}, {}},
        {ciCrearDirectorio, {sale.constData(), "1", "OK"}, {}},
        {ciFicheroAbrir, {"f", sale.constData(), "2", "OK"}, {}},
        {ciSDZConectar, {servidor.constData(), "\"yo\"", "\"x\""}, {}},
        {ciSDZExportarFichero, {hay.constData(), "\"comun/sale\"", "OK"}, {}},
        {ciSDZImportarFichero, {"\"comun/sub\"", sale.constData(), "OK"}, {}},
        {ciSerialPortEnviar, {"ETIQUETADORA", "\"x\"", "OK"}, {}},
        {ciBDCrearManejador, {"b", "QPSQL", "\"b\"", "\"\"", "\"127.0.0.1\"", puerto.constData()}, {}},
        {ciBDConectar, {"b", "\"yo\"", "\"x\"", "OK"}, {}},
        {ciBDSql, {"b", base.constData(), "N", "1"}, {}}};
    std::vector<Paso> rotas{{ciSetVariableLocal, {"N", mal.constData()}, {}}};
    // Makes one copy of a step for each of its formula parameters, with only that one replaced by
    // a name that does not exist. Parameters of other kinds, such as variables and handles, are
    // left alone. n counts from 1 for the lookup and from 0 in the vector.
    for (const Paso& paso : salidas) {
        for (int n = 1; n <= int(paso.parametros.size()); ++n) {
            if (GetTipoDeDatoParamInstruccion(paso.comando, n) != tdFormula)
                continue;
            rotas.push_back(paso);
            rotas.back().parametros[std::size_t(n - 1)] = "NADA+1";
        }
    }
    // Guards against a loop that finds no formulas, with which the test would pass without testing
    // much.
    QVERIFY(rotas.size() > salidas.size());
    int i = 0;
    for (const Paso& rota : rotas) {
        ZCMapObjeto* proceso = Nuevo(caja, moProceso, ("ROTA" + QByteArray::number(++i)).constData(), "Rota");
        PonVariable(proceso, "N", tvNumerico);
        PonVariable(proceso, "OK", tvBooleano);
        // The second step would say "sigue" if the run went on after the error. Exactly one
        // message, naming NADA, therefore proves that it stopped there.
        PonPasos(proceso, {rota, {ciMensaje, {"\"sigue\"", "0"}, {}}});
        m_mensajes.clear();
        const bool corre = Corre(proceso);
        const QString cual = GetDescripcionComandoInstruccion(rota.comando) + ": " + m_mensajes.join('|');
        QVERIFY2(!corre && m_mensajes.size() == 1 && m_mensajes.first().contains("NADA"), qPrintable(cual));
        QVERIFY2(!QFileInfo::exists(Ruta("sale")) && QFileInfo::exists(Ruta("hay")), qPrintable(cual));
        // The folder "comun" is the server's, so this covers the export. Waiting 0 ms only asks
        // whether somebody has already called.
        QVERIFY2(!QFileInfo::exists(Ruta("comun/sale")) && !alguien.waitForNewConnection(0), qPrintable(cual));
    }
}

/// The server finds a record busy three times. What has left by then leaves again only when the user says so.
void tst_exterior::nadaSaleDosVecesSinPreguntar()
{
    // Both sessions are closed before their server is restarted, and the boxes as well, so that
    // the new client loads them afresh. m_otro stays empty from here on; the tests that follow
    // must do without it.
    m_otro.reset();
    m_cliente.reset();
    GetEstibador()->CerrarAllCajas();
    constexpr int ocupada = ErrorZatp::errorTransaccionDeshechaPorFichaOcupada;
    // Makes the server answer with this error three times and then work normally, so the fourth
    // attempt succeeds.
    m_ribera->Reinicia({"--fail", QString("R0d=%1*3").arg(ocupada)});
    QString motivo;
    m_cliente = m_ribera->Entra(&motivo);
    QVERIFY2(m_cliente, qPrintable(motivo));
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    caja->SetIdentificador("envios.zca");
    caja->AddCajaHeredada(GetEstibador()->GetCaja("ribera.zca"));
    ZCMapObjeto* proceso = Nuevo(caja, moProceso, "ENVIA", "Envía");
    PonVariable(proceso, "OK", tvBooleano);
    PonVariable(proceso, "N", tvNumerico);
    Tienda("CREATE TABLE envios (n INTEGER)");
    const QByteArray tienda = '"' + Ruta("tienda.db").toUtf8() + '"';
    const QByteArray orden = "\"echo x >> " + Ruta("llamadas").toUtf8() + '"';
    // Three ways out come before the new record: a row in another database, a shell command and a
    // byte to the printer. None of them can be undone when the server rejects the transaction, so
    // a repeated run sends them again. That is why the user has to be asked.
    PonPasos(proceso, {{ciBDCrearManejador, {"b", "QSQLITE", tienda.constData()}, {}},
                       {ciBDConectar, {"b", "", ""}, {{ciBDSql, {"b", "\"INSERT INTO envios VALUES (1)\"", "N"}, {}}}},
                       {ciEjecutarComandoSistema, {orden.constData(), "N"}, {}},
                       {ciSerialPortAbrir, {"ETIQUETADORA", "OK"}, {}},
                       {ciSerialPortEnviar, {"ETIQUETADORA", "\"x\"", "OK"}, {}},
                       {ciSerialPortCerrar, {"ETIQUETADORA"}, {}},
                       {ciCrearNuevaFichaMemoria, {"m", "MOVIMIENTOS"}, {{ciModificarCampo, {"UNIDADES", "1"}, {}}}},
                       {ciAltaFicha, {"m"}, {}}});
    ZCIdentificadorRef ref;
    ref.Componer("ribera.zca", Id("ETIQUETADORA"));
    PuertoDePrueba puerto("");
    // Set after the new login, so that the device in use is the one that gets the simulated port.
    GetGestorDispositivosSerie()->GetDispositivo(ref)->m_puerto = puerto.GetNombre();
    int preguntas = 0;
    QTimer usuario;
    // Plays a user who agrees to each repetition, and counts how often the question came.
    connect(&usuario, &QTimer::timeout, [&] {
        if (auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget())) {
            ++preguntas;
            pregunta->button(QMessageBox::Yes)->click();
        }
    });
    usuario.start(20);
    QVERIFY(Corre(proceso));
    // Three refusals mean three questions and four runs in all. Each run leaves one mark per way
    // out: 4 rows in the shop, "xxxx" at the printer and four lines in the file.
    QCOMPARE(preguntas, 3);
    QCOMPARE(Tienda("SELECT COUNT(*) FROM envios").toInt(), 4);
    QTRY_COMPARE_WITH_TIMEOUT(puerto.llegado, QByteArray("xxxx"), 60000);
    QFile llamadas(Ruta("llamadas"));
    QVERIFY(llamadas.open(QIODevice::ReadOnly));
    QCOMPARE(llamadas.readAll(), QByteArray("x\nx\nx\nx\n"));
}

QTEST_MAIN(tst_exterior)
#include "tst_exterior.moc"
