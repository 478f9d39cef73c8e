/*
 * Measures how much the client asks of its server and sets upper limits to it. The requests come
 * from the record of the test server, which starts afresh whenever it is read, so each step reads
 * it once to throw away what came before and once to count. The last test counts finished calls in
 * the client instead, with a slow line in between. Login, window and lists are real, and
 * recordForms works in the window that fromTheLoginToTheMainList has opened.
 */
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "core/protocol/LlamadaZatp.h"
#include "programs/zclient/ZCClientApplication.h"
#include "programs/zclient/ZCClientWindow.h"
#include "tests/clientgui/ClienteRibera.h"
#include "tests/programs/LineaLenta.h"
#include "tests/programs/zclient/Persona.h"

#include <QApplication>
#include <QTableView>
#include <QToolBar>
#include <QToolButton>
#include <QUrl>
#include <QtTest>

/// How often the client waits for the server. On a slow line nothing else counts.
class TestPeticionesCliente : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    void cleanupTestCase();
    void fromTheLoginToTheMainList();
    void recordForms_data();
    void recordForms();
    void waits();

private:
    /// Without the question for changes, which a thread asks from time to time, and for which nobody waits.
    QStringList Peticiones() { return m_servidor->Peticiones().filter(QRegularExpression("^(?!R25)")); }
    // Port 0 stands for the server's own; another one leads through a line in between. Who calls
    // it has to look at m_cliente, which stays null if the login fails.
    void Entra(quint16 puerto = 0);
    QTableView* AbreLista(const QString& texto);
    static bool EstaLlena(const QTableView* tabla);

    // Members go in reverse order, so the window goes before the client whose plain pointer it was
    // given, and the client before its server.
    std::unique_ptr<ZCClientApplication> m_aplicacion;
    std::unique_ptr<ClienteRibera> m_servidor;
    std::unique_ptr<ClienteRun> m_cliente;
    std::unique_ptr<ZCClientWindow> m_ventana;
};

void TestPeticionesCliente::initTestCase()
{
    m_aplicacion = std::make_unique<ZCClientApplication>();
    m_servidor = std::make_unique<ClienteRibera>();
    Entra(); // what the client keeps of the solution is there from now on
    QVERIFY(m_cliente);
}

void TestPeticionesCliente::cleanupTestCase()
{
    m_ventana.reset();
    m_cliente.reset();
    m_servidor.reset();
}

/// As the program does it.
void TestPeticionesCliente::Entra(quint16 puerto)
{
    // The window first, as it was built on a plain pointer to the client.
    m_ventana.reset();
    m_cliente.reset();
    // Read and thrown away, so that the farewell of the old session does not count for the new
    // one.
    m_servidor->Peticiones();
    QUrl url(m_servidor->GetAcceso().url);
    if (puerto)
        url.setPort(puerto);
    url.setUserName(m_servidor->GetAcceso().usuario);
    // Decoded mode takes a percent sign in the password as it is: "a%20b" stays these five
    // characters and does not become "a b". toEncoded() then writes it so that it can be read
    // back.
    url.setPassword(m_servidor->GetAcceso().password, QUrl::DecodedMode);
    // Has to be set before the login below, which is given no address otherwise.
    qputenv("ZCLIENT_DIRECCION", url.toEncoded());
    ZCClientApplication::Entrada entrada;
    if (m_aplicacion->Entra(entrada))
        m_cliente =
            ClienteRun::Continua(entrada.servidor, entrada.usuario, entrada.enganche, entrada.aplicacion, nullptr);
}

// Tells whether the rows in sight have their data; a cell shows "..." until then. A table without
// rows counts as full, so who expects rows has to ask for them as well.
bool TestPeticionesCliente::EstaLlena(const QTableView* tabla)
{
    // Stops at the first row that begins below the table. Unscrolled, with rows of 30 in a height
    // of 300, it looks at rows 0 to 9, and what is further down may still be missing.
    for (int fila = 0; fila < tabla->model()->rowCount() && tabla->rowViewportPosition(fila) < tabla->height(); ++fila)
        for (int columna = 0; columna < tabla->model()->columnCount(); ++columna)
            if (tabla->model()->index(fila, columna).data() == QVariant("..."))
                return false;
    return true;
}

// Presses the button of the toolbar with this text and waits up to a minute until the list can be
// read. It wants more than one row, so a list with a single record ends in null, just as one that
// never fills.
QTableView* TestPeticionesCliente::AbreLista(const QString& texto)
{
    for (QToolButton* boton : m_ventana->findChild<QToolBar*>()->findChildren<QToolButton*>())
        if (boton->text() == texto)
            QTest::mouseClick(boton, Qt::LeftButton);
    auto* tabla = m_ventana->GetCurrentView()->findChild<QTableView*>();
    return tabla && QTest::qWaitFor([tabla] { return tabla->model()->rowCount() > 1 && EstaLlena(tabla); }, 60000)
               ? tabla
               : nullptr;
}

void TestPeticionesCliente::fromTheLoginToTheMainList()
{
    Entra();
    QVERIFY(m_cliente);
    // Read before the window exists, so these are the requests of the login alone. Those of the
    // start page and of the list are added below.
    QStringList peticiones = Peticiones();
    m_ventana = std::make_unique<ZCClientWindow>(m_cliente.get());
    m_ventana->show();
    QVERIFY(QTest::qWaitForWindowActive(m_ventana.get()));
    const QStringList cifras = Peticiones();
    QVERIFY2(cifras.filter("CIFRAS_DEL_DIA").size() == 1, qPrintable(cifras.join('\n')));
    peticiones += cifras;
    QVERIFY(AbreLista(QStringLiteral("Clientes")));
    peticiones += Peticiones();
    // Guards the limit below, which a record that has missed everything would meet, too.
    QVERIFY(peticiones.size() > 3);
    // Seven of them are for the two lists of the start page.
    QVERIFY2(peticiones.size() <= 17, qPrintable(peticiones.join('\n')));
    // Leaves the start page in front, from which recordForms opens its lists.
    m_ventana->closeView();
}

void TestPeticionesCliente::recordForms_data()
{
    QTest::addColumn<QString>("lista");
    QTest::newRow("customer") << QStringLiteral("Clientes");
    QTest::newRow("article") << QStringLiteral("Artículos");
    QTest::newRow("invoice") << QStringLiteral("Facturas");
}

/// What looks for records or reads them is needed once; all that comes on top is at most three.
void TestPeticionesCliente::recordForms()
{
    QFETCH(QString, lista);
    QTableView* tabla = AbreLista(lista);
    QVERIFY(tabla);
    // Done when half a second has passed without a request. Reading empties the record, so nothing
    // of the list is left to be counted for the form.
    QVERIFY(QTest::qWaitFor(
        [this] { // pictures may still be on their way
            QTest::qWait(500);
            return Peticiones().isEmpty();
        },
        60000));
    const QPoint lugar = tabla->visualRect(tabla->model()->index(0, 1)).center();
    QTest::mouseClick(tabla->viewport(), Qt::LeftButton, Qt::NoModifier, lugar);
    QTest::mouseDClick(tabla->viewport(), Qt::LeftButton, Qt::NoModifier, lugar);
    const auto* formulario = m_ventana->GetCurrentView()->findChild<ZCPVControlFormulario*>();
    QVERIFY(formulario);
    const auto* plurales = formulario->findChild<QTableView*>();
    // A form without a table of its own has nothing more to wait for.
    QTRY_VERIFY_WITH_TIMEOUT(!plurales || EstaLlena(plurales), 60000);
    QStringList peticiones = Peticiones();
    // However many there are, they count as one, for their number depends on how the threads meet.
    if (peticiones.removeAll(QStringLiteral("S00"))) // threads open their links side by side
        peticiones << QStringLiteral("S00");
    QStringList registros = peticiones.filter(QRegularExpression("^R(08|09|0b|1[1-6]|27)"));
    // Doubles are dropped here but not in the total, so asking twice for the same uses up one of
    // the three. With eight requests, five of this kind and two of those equal, 4 + 3 = 7 are
    // allowed, and the test fails.
    registros.removeDuplicates();
    QVERIFY(!registros.isEmpty());
    QVERIFY2(peticiones.size() <= registros.size() + 3, qPrintable(peticiones.join('\n')));
    // The form first, then the list beneath it, so that the next row starts from the start page.
    m_ventana->closeView();
    m_ventana->closeView();
}

/// How many answers the window waits for, one after the other, while somebody far away writes invoices and a customer.
void TestPeticionesCliente::waits()
{
    LineaLenta linea(quint16(QUrl(m_servidor->GetAcceso().url).port()));
    // Declared after the line, so it runs before the line goes, also when a check leaves the
    // function early.
    const auto sale = qScopeGuard([this] { // while there is a line
        m_ventana.reset();
        m_cliente.reset();
    });
    Entra(linea.GetPuerto());
    QVERIFY(m_cliente);
    m_ventana = std::make_unique<ZCClientWindow>(m_cliente.get());
    m_ventana->show();
    QVERIFY(QTest::qWaitForWindowActive(m_ventana.get()));
    // Slow only from here on, as login and start page are not measured.
    linea.PonRetraso(50);
    Persona yo;
    yo.PonVentana(m_ventana.get());
    // Goes straight to the server and comes before the first count, so it spoils none. Three
    // articles are needed below.
    const QList<Ficha> articulos = Sesion(m_servidor->GetAcceso()).Lee("ARTICULOS", "EAN");
    const auto titulo = [this] { return m_ventana->GetCurrentView()->m_szTitulo; };
    // For each step the number of calls, one entry for each time it was done.
    QMap<QByteArray, QList<int>> esperas;
    unsigned int antes = 0;
    const auto empieza = [&] {
        QTest::qWait(500); // what is on its way does not count for the next step
        antes = LlamadaZatp::GetHechas();
    };
    const auto acaba = [&](const char* paso) { esperas[paso] << int(LlamadaZatp::GetHechas() - antes); };
    constexpr int facturas = 10;
    for (int factura = 0; factura < facturas; ++factura) {
        empieza();
        QVERIFY(yo.Pulsa("Nueva factura"));
        QTRY_VERIFY_WITH_TIMEOUT(titulo().startsWith("Factura por emitir"), Persona::mucho);
        acaba("new invoice");
        yo.Escribe(yo.Control("CLIENTE_NAME"), "Bar La Estación");
        yo.Tecla(Qt::Key_Tab);
        QVERIFY(yo.Pulsa("Añadir línea"));
        const auto* lineas = yo.Control("LINEAS")->findChild<QTableView*>();
        for (int n = 0; n < 3; ++n) {
            const int filas = lineas->model()->rowCount();
            empieza();
            yo.Teclea(articulos.at(n).Texto("EAN")); // as a scanner does
            yo.Tecla(Qt::Key_Tab);
            yo.Tecla(Qt::Key_Tab);
            // The article has to come over the slow line first. Typed before the cursor has
            // reached the quantity, the 3 would land in another cell.
            QTRY_COMPARE_WITH_TIMEOUT(lineas->currentIndex().column(), 4, Persona::mucho);
            yo.Teclea("3");
            yo.Tecla(Qt::Key_Return);
            QTRY_COMPARE_WITH_TIMEOUT(lineas->model()->rowCount(), filas + 1, Persona::mucho);
            acaba("line");
        }
        yo.Tecla(Qt::Key_Escape);
        empieza();
        QVERIFY(yo.Pulsa("Emitir"));
        QTRY_VERIFY_WITH_TIMEOUT(titulo().startsWith("Factura 20"), Persona::mucho);
        const auto* emitidas = yo.Control("LINEAS")->findChild<QTableView*>();
        QTRY_VERIFY_WITH_TIMEOUT(emitidas->model()->rowCount() >= 3 && EstaLlena(emitidas), Persona::mucho);
        acaba("issue");
        m_ventana->closeView();
    }
    QVERIFY(AbreLista("Clientes"));
    Persona::ClicEnFila(m_ventana->GetCurrentView()->findChild<QTableView*>(), 0, 1);
    yo.Tecla(Qt::Key_Return);
    QTRY_VERIFY_WITH_TIMEOUT(yo.Control("POBLACION"), Persona::mucho);
    yo.Escribe(yo.Control("POBLACION"), "Haro");
    // The measurement begins after the typing, so what counts is accepting the form and coming
    // back to the list.
    empieza();
    QVERIFY(yo.Pulsa("Aceptar"));
    QTRY_COMPARE_WITH_TIMEOUT(titulo(), QString("Clientes"), Persona::mucho);
    acaba("customer");
    const QMap<QByteArray, int> maximos{{"new invoice", 1}, {"line", 5}, {"issue", 11}, {"customer", 1}};
    for (auto i = maximos.cbegin(); i != maximos.cend(); ++i) {
        // A step that was never measured gets an empty list here, and the check below fails for
        // it.
        const QList<int>& suyas = esperas[i.key()];
        const auto sobran = std::count_if(suyas.cbegin(), suyas.cend(), [&](int n) { return n > i.value(); });
        QString dichas;
        // The QDebug ends with this statement, and its text is complete in the string by then.
        QDebug(&dichas) << i.key() << suyas;
        // Ten invoices give ten measurements of "new invoice" and "issue", of which one may be
        // over the limit: 1 * 10 <= 10, but 2 * 10 is too much. Of the thirty lines three may, and
        // the single customer may not.
        QVERIFY2(!suyas.isEmpty() && sobran * 10 <= suyas.size(),
                 qPrintable(dichas)); // one in ten meets a busy machine
    }
}

QTEST_MAIN(TestPeticionesCliente)
#include "tst_peticiones_cliente.moc"
