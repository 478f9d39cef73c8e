/*
 * Writes and issues invoices through the client window over a line that can be slow, lose answers
 * or be cut, while other sessions compete for the same records. Facturador does the typing:
 * EntraPor signs in through a LineaLenta, Empieza opens an invoice with its first line,
 * EscribeLinea adds more and Emite issues it. The tests inherit these steps, and the program also
 * starts itself as a child with the argument "emite" to have several issuers at once. Parent and
 * child then talk in single lines over standard input and output.
 */
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/records/ZCFicha.h"
#include "examples/ribera/Jornada.h"
#include "examples/ribera/Sesion.h"
#include "tests/core/values/Semillas.h"
#include "tests/programs/LineaLenta.h"
#include "tests/programs/zclient/BancoCliente.h"

#include <QProcess>
#include <QTextStream>

#include <algorithm>
#include <atomic>
#include <thread>

/// Writes invoices.
class Facturador : protected BancoCliente
{
public:
    /// For the program of one of those who issue together.
    int Emite(const QStringList& donde);

protected:
    QTableView* Lineas() const { return m_yo.Control("LINEAS")->findChild<QTableView*>(); }
    // Needs an open form whose LINEAS control is a VistaDeRejilla: the result of the cast is used
    // at once.
    bool Editando() const
    {
        return dynamic_cast<VistaDeRejilla*>(m_yo.Formulario()->GetControlPVC(QString("LINEAS")))->EstaEditando();
    }
    /// Behind a line of so many milliseconds each way.
    QString EntraPor(const Acceso&, int ms);
    bool Empieza();
    /// The n-th, from 0 on. What could not be sent stays, and is accepted again. `antes` of the first time.
    bool EscribeLinea(int n, const std::function<void()>& antes = {});
    /// Until it is issued, or refused.
    bool Emite(int veces);

    // The client only knows the port of this object. Destroying it cuts the line, and a new one on
    // the same port brings the line back without a new sign-in.
    std::unique_ptr<LineaLenta> m_linea;
};

// Gives an empty text on success, else the reason. The delay is set last, so signing in and
// opening the window are not slowed by it.
QString Facturador::EntraPor(const Acceso& acceso, int ms)
{
    m_linea = std::make_unique<LineaLenta>(quint16(QUrl(acceso.url).port()));
    QString motivo;
    m_cliente = ClienteRun::Entra(QStringLiteral("zatp://127.0.0.1:%1").arg(m_linea->GetPuerto()), acceso.usuario,
                                  acceso.password, {}, &motivo);
    if (m_cliente)
        motivo = AbreVentana();
    m_linea->PonRetraso(ms);
    Atiende();
    return motivo;
}

bool Facturador::Empieza()
{
    if (!m_yo.Pulsa("Nueva factura") ||
        !QTest::qWaitFor([this] { return Titulo() == "Factura por emitir"; }, Persona::mucho))
        return false;
    m_yo.Escribe(m_yo.Control("CLIENTE_NAME"), "Cafetería El");
    m_yo.Tecla(Qt::Key_Tab);
    return EscribeLinea(0);
}

// Line n is written in row n, so the grid needs n + 1 rows first. It is stored once a further row
// appears or editing has ended: for n = 0 it starts with 1 row and waits for 2.
bool Facturador::EscribeLinea(int n, const std::function<void()>& antes)
{
    // After an accepted line the next row is usually there already, and nothing is pressed.
    // Otherwise the button gets up to four tries of 5 seconds.
    for (int i = 0; i < 4 && Lineas()->model()->rowCount() <= n; ++i) {
        m_yo.Pulsa("Añadir línea");
        QTest::qWaitFor([&] { return Lineas()->model()->rowCount() > n; }, 5000);
    }
    m_yo.Tecla(Qt::Key_Tab);
    m_yo.Teclea("GRA001");
    m_yo.Tecla(Qt::Key_Tab);
    // The quantity may only be typed once the cursor stands in column 4, or the "1" would land in
    // another cell.
    if (!QTest::qWaitFor([this] { return Lineas()->currentIndex().column() == 4; }, 20000))
        return false;
    m_yo.Teclea("1");
    // All is typed but not yet accepted, so a line cut here is missing just when the row has to be
    // stored.
    if (antes)
        antes();
    const auto hecho = [&] { return Lineas()->model()->rowCount() > n + 1 || !Editando(); };
    // Return is pressed again only while the row is still not accepted, up to ten times with 15
    // seconds each.
    for (int i = 0; i < 10 && !hecho(); ++i) {
        m_yo.Tecla(Qt::Key_Return);
        QTest::qWaitFor(hecho, 15000);
    }
    return hecho();
}

// Accepting a line leaves a new row in edit, which Escape gives up first. The button "Cobrar" is
// the sign that the invoice is issued; a message ends the wait for one try early.
bool Facturador::Emite(int veces)
{
    if (Editando())
        m_yo.Tecla(Qt::Key_Escape);
    const auto hecho = [this] { return m_yo.Boton("Cobrar") != nullptr; };
    for (int i = 0; i < veces && !hecho(); ++i) {
        m_yo.Pulsa("Emitir");
        QTest::qWaitFor([&] { return hecho() || !m_mensajes.isEmpty(); }, 20000);
    }
    return QTest::qWaitFor(hecho, 1000);
}

// The child's side of the talk: it says "ya" when an invoice is written, waits for "emite", and
// answers with the number or with the messages. `donde` holds url, user and password, in this
// order.
int Facturador::Emite(const QStringList& donde)
{
    m_aplicacion = std::make_unique<ZCClientApplication>();
    m_aplicacion->SetCurrentLocale(QLocale(QStringLiteral("es_ES")), false);
    QTextStream entrada(stdin), salida(stdout);
    bool bien = EntraPor({donde.value(0), donde.value(1), donde.value(2)}, 50).isEmpty();
    while (bien && Empieza()) {
        salida << "ya" << Qt::endl;
        // At the end of input readLine gives an empty text, so closing the channel ends the child
        // too.
        if (entrada.readLine() != "emite")
            break;
        // Emite stops waiting as soon as there is a message, so an old one would cut the new
        // attempt short.
        m_mensajes.clear();
        bien = Emite(1);
        const ZCFicha* factura = m_yo.Formulario()->GetFicha();
        QString numero;
        factura->GetRegistro()->GetCampo(
            factura->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario("NUMERO")), numero);
        // The parent reads one line for each answer, so line breaks within messages have to go.
        salida << (bien ? numero : m_mensajes.join(' ').replace('\n', ' ')) << Qt::endl;
        m_yo.Pulsa("Cerrar");
        // Empieza waits for this same title, and would take a form that is still closing for the
        // new one.
        bien = bien && QTest::qWaitFor([this] { return Titulo() != "Factura por emitir"; }, 20000);
    }
    m_mira.stop();
    CierraVistas();
    Sale();
    return 0;
}

/// Somebody writes an invoice, issues it and leaves it open. Colleagues who want it all the time never get it, whatever
/// becomes of the line, and have it as soon as it is closed.
class tst_solo_suya : public QObject, private Facturador
{
    Q_OBJECT
private slots:
    void initTestCase()
    {
        const QString motivo = Arranca();
        QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    }
    void nadieTieneLaFacturaAbierta_data();
    void nadieTieneLaFacturaAbierta();
    void quienesEmitenALaVez();
    void quienCancelaLeeLoQueHaPasado();
    void laCerradaSinLineaQuedaLibre();
    void laDeUnProgramaMuertoQuedaLibre();
    void cleanupTestCase() { Termina(); }
};

// When it gives true, `otro` has locked the record itself, so callers end with Confirma. Any Aviso
// counts as not free, whatever its cause.
static bool Libre(Sesion& otro, Ficha& ficha)
{
    try {
        otro.Bloquea(ficha);
        return true;
    } catch (const Aviso&) {
        return false;
    }
}

void tst_solo_suya::nadieTieneLaFacturaAbierta_data()
{
    QTest::addColumn<int>("ms"); // each way
    QTest::addColumn<QStringList>("falla");
    QTest::addColumn<int>("corte"); // seconds without a line
    const bool todas = EsPruebaLarga();
    if (todas)
        for (const int ms : {0, 300})
            QTest::addRow("%d ms", ms) << ms << QStringList() << 0;
    QTest::newRow("50 ms") << 50 << QStringList() << 0;
    QTest::newRow("commits and answers are lost")
        << 10 << QStringList{"--fail", "R1a=antes*4", "--fail", "R1a=despues*4"} << 0;
    QTest::newRow("the lock behind a commit has no answer") << 10 << QStringList{"--fail", "R0b=antes*2"} << 0;
    if (todas)
        QTest::newRow("the line is cut") << 50 << QStringList() << 10;
}

void tst_solo_suya::nadieTieneLaFacturaAbierta()
{
    QFETCH(int, ms);
    QFETCH(QStringList, falla);
    QFETCH(int, corte);
    m_mensajes.clear();
    // The server must be restarted before signing in, so that the window talks to the one that has
    // the failures.
    if (!falla.isEmpty())
        m_ribera->Reinicia(falla);
    const Acceso& acceso = m_ribera->GetAcceso();
    QCOMPARE(EntraPor(acceso, ms), QString());

    // One issues whatever is free, the other one double-clicks it as soon as it is there.
    std::atomic<bool> fin{false};
    std::atomic<int> pedidas{0}, conseguidas{0}, emisiones{0};
    // Tries to issue all that is pending, over and over. Were the open invoice not locked, its
    // state would leave "P" under the user's hands.
    std::thread emite([&] {
        while (!fin)
            try {
                Ejecuta(acceso, "EMITIR_FACTURAS", {ZCDato(QDate::currentDate())});
                ++emisiones;
            } catch (const Aviso&) {
            }
    });
    std::thread quiere;
    // A failed check returns from the test at once, and destroying a thread that is still joinable
    // ends the program. `quiere` starts later, so it may have nothing to join.
    const auto acaba = qScopeGuard([&] {
        fin = true;
        emite.join();
        if (quiere.joinable())
            quiere.join();
    });
    QVERIFY(Empieza());
    QString codigo;
    m_yo.Formulario()->GetFicha()->GetRegistro()->GetCampoCodigo(codigo);
    const auto estado = [&] { return Sesion(acceso).LeeUna("FACTURAS", "ID", codigo).Texto("ESTADO"); };
    QCOMPARE(estado(), QString("P"));
    quiere = std::thread([&] {
        Sesion suya(acceso);
        Ficha factura = suya.LeeUna("FACTURAS", "ID", codigo);
        while (!fin)
            try {
                ++pedidas;
                suya.Bloquea(factura);
                ++conseguidas;
                suya.Confirma();
            } catch (const Aviso&) {
            }
    });
    const int lineas = EsPruebaLarga() ? 20 : 4;
    for (int n = 1; n < lineas; ++n) {
        if (corte && n == lineas / 2) {
            std::thread vuelve;
            const bool escrita = EscribeLinea(n, [&] {
                const quint16 suyo = m_linea->GetPuerto();
                m_linea.reset();
                // `suyo` is copied because the callback returns while this thread still sleeps.
                // EscribeLinea goes on waiting for the row meanwhile.
                vuelve = std::thread([&, suyo] {
                    std::this_thread::sleep_for(std::chrono::seconds(corte));
                    m_linea = std::make_unique<LineaLenta>(quint16(QUrl(acceso.url).port()), suyo);
                    m_linea->PonRetraso(ms);
                });
            });
            vuelve.join();
            QVERIFY2(escrita, qPrintable(m_mensajes.join(" | ")));
        } else {
            QVERIFY2(EscribeLinea(n), qPrintable(m_mensajes.join(" | ")));
        }
        QCOMPARE(conseguidas, 0);
    }
    QCOMPARE(estado(), QString("P"));
    QVERIFY2(Emite(4), qPrintable(m_mensajes.join(" | ")));
    QCOMPARE(estado(), QString("E"));
    // Gives the colleague time to ask for the invoice while it is issued but still open.
    QTest::qWait(1500);
    qInfo("%d lines, %d requests, %d runs: got it %d times; read: %s", lineas, int(pedidas), int(emisiones),
          int(conseguidas), qPrintable(m_mensajes.join(" | ")));
    QCOMPARE(conseguidas, 0);
    // Without enough requests, having got it 0 times would prove nothing.
    QVERIFY(pedidas > 2);
    // Repeated attempts must not have stored a line twice, nor the empty row at the end.
    QCOMPARE(Sesion(acceso).Lee("LINEAS", "ID", codigo).size(), lineas);
    QVERIFY(m_yo.Pulsa("Cerrar"));
    QTRY_VERIFY_WITH_TIMEOUT(conseguidas, 5000);
    m_mira.stop();
    m_linea->PonRetraso(0);
    Sale();
}

/// Each gets his number, and there is no gap between them.
void tst_solo_suya::quienesEmitenALaVez()
{
    const bool todas = EsPruebaLarga();
    const int personas = todas ? 5 : 3, veces = todas ? 10 : 2;
    // Without arguments, so the failures of the earlier rows no longer apply.
    m_ribera->Reinicia();
    const Acceso& acceso = m_ribera->GetAcceso();
    std::vector<std::unique_ptr<QProcess>> programas;
    for (int i = 0; i < personas; ++i) {
        programas.push_back(std::make_unique<QProcess>());
        programas.back()->setProcessChannelMode(QProcess::ForwardedErrorChannel);
        programas.back()->start(QCoreApplication::applicationFilePath(),
                                {"emite", acceso.url, acceso.usuario, acceso.password});
    }
    // Waits for a whole line; gives an empty or partial text if the child ends or stays silent too
    // long.
    const auto dice = [](QProcess& programa) {
        while (!programa.canReadLine() && programa.waitForReadyRead(Persona::mucho)) {
        }
        return QString::fromUtf8(programa.readLine().trimmed());
    };
    int anterior = 0;
    for (int vez = 0; vez < veces; ++vez) {
        // All must have said "ya" before the first is told to issue, so that they really do it
        // together.
        for (const auto& programa : programas)
            QCOMPARE(dice(*programa), QString("ya"));
        for (const auto& programa : programas)
            programa->write("emite\n");
        QList<int> numeros;
        QStringList dicho;
        for (const auto& programa : programas) {
            dicho << dice(*programa);
            // Only what follows the last hyphen counts: "-0012" at the end gives 12. A text
            // without a number there gives 0, which the check below refuses.
            numeros << dicho.last().section('-', -1).toInt();
        }
        std::sort(numeros.begin(), numeros.end());
        for (int i = 0; i < personas; ++i) {
            // Sorted, because who comes first is open. If three get 5, 6 and 7, the next round
            // must give 8, 9 and 10; a duplicate fails as well as a gap.
            QVERIFY2(numeros.at(i) && (!anterior || numeros.at(i) == anterior + 1), qPrintable(dicho.join(" | ")));
            anterior = numeros.at(i);
        }
    }
    for (const auto& programa : programas) {
        programa->closeWriteChannel();
        QVERIFY(programa->waitForFinished(Persona::mucho));
    }
}

/// Some of the invoices have been issued by then, and he reads neither another figure nor a wrong reason.
void tst_solo_suya::quienCancelaLeeLoQueHaPasado()
{
    const int cuantas = EsPruebaLarga() ? 30 : 10;
    const Acceso& acceso = m_ribera->GetAcceso();
    // Issues what earlier tests left pending, so the count below is of this test's invoices alone.
    Ejecuta(acceso, "EMITIR_FACTURAS", {ZCDato(QDate::currentDate())});
    Sesion otro(acceso);
    for (int i = 0; i < cuantas; ++i) {
        Ficha factura = otro.Nueva("FACTURAS");
        factura.Pon("CLIENTE", "3").Pon("FECHA", QDate::currentDate()).Pon("ESTADO", "P");
        factura.Pon("VENCIMIENTO", QDate::currentDate().addDays(30));
        otro.Agrega(factura);
        Ficha linea = otro.Nueva("LINEAS");
        linea.Pon("FACTURA", factura.Texto("ID")).Pon("CONCEPTO", "Cata").Pon("CANTIDAD", 1).Pon("PRECIO", 10);
        otro.Agrega(linea);
        otro.Confirma();
    }
    QCOMPARE(EntraPor(acceso, 50), QString());
    m_mira.stop();
    QElapsedTimer desde;
    QTimer cancela;
    // The clock is invalid until the question is answered, so no earlier wait is cancelled. From
    // then on it lets 3 seconds pass.
    connect(&cancela, &QTimer::timeout, this, [&desde] {
        auto* espera = qobject_cast<ZCEsperaServidor*>(QApplication::activeModalWidget());
        if (espera && desde.isValid() && desde.hasExpired(3000))
            espera->reject();
    });
    cancela.start(20);
    QString dicho;
    // The usual answer is wrapped to start the clock just before "Yes" is given.
    const auto pregunta = m_yo.Responde(QMessageBox::Yes);
    m_yo.Despues({{pregunta.cuando,
                   [&] {
                       desde.start();
                       pregunta.que();
                   }},
                  m_yo.Responde(QMessageBox::Ok, &dicho)});
    QVERIFY(m_yo.Menu("Ventas", "Emitir facturas"));
    QCOMPARE(m_yo.Pendiente(), QString());
    cancela.stop();
    const int emitidas = cuantas - otro.Lee("FACTURAS", "POR_EMITIR").size();
    qInfo("%d of %d issued; read: %s", emitidas, cuantas, qPrintable(dicho));
    // Cancelling must fall between the first and the last invoice, or the message would not be put
    // to the test. With 6 of 10 still pending, 4 were issued.
    QVERIFY(emitidas > 0 && emitidas < cuantas);
    QCOMPARE(dicho, QString("Se ha cancelado antes de terminar.\n\nLo que ya se había guardado sigue guardado."));
    QVERIFY(!QApplication::activeModalWidget());
    m_linea->PonRetraso(0);
    Sale();
}

/// The server has not heard that he has closed it, and hears of it as soon as the line is back.
void tst_solo_suya::laCerradaSinLineaQuedaLibre()
{
    const Acceso& acceso = m_ribera->GetAcceso();
    QCOMPARE(EntraPor(acceso, 0), QString());
    QVERIFY(Empieza() && Emite(1));
    Sesion otro(acceso);
    Ficha factura = otro.Lee("FACTURAS", "ID").last();
    const quint16 puerto = m_linea->GetPuerto();
    m_linea.reset();
    QVERIFY(m_yo.Pulsa("Cerrar"));
    QTRY_VERIFY_WITH_TIMEOUT(!Titulo().startsWith("Factura 20"), Persona::mucho);
    // The form is gone, but the server still holds the lock, as the line was cut before closing.
    QVERIFY(!Libre(otro, factura));
    m_linea = std::make_unique<LineaLenta>(quint16(QUrl(acceso.url).port()), puerto);
    QElapsedTimer reloj;
    reloj.start();
    bool libre = false;
    while (!libre && !reloj.hasExpired(15000)) {
        QTest::qWait(1000); // the program works while nobody asks
        libre = Libre(otro, factura);
    }
    QVERIFY(libre);
    qInfo("free %lld ms after the line is back", reloj.elapsed());
    otro.Confirma();
    m_mira.stop();
    Sale();
}

/// His program has gone without a word, while he was writing an invoice.
void tst_solo_suya::laDeUnProgramaMuertoQuedaLibre()
{
    if (!EsPruebaLarga())
        QSKIP("It takes more than a minute.");
    const Acceso& acceso = m_ribera->GetAcceso();
    QProcess programa;
    programa.start(QCoreApplication::applicationFilePath(), {"emite", acceso.url, acceso.usuario, acceso.password});
    // After "ya" the child sits waiting for input with its invoice open, and is killed in that
    // state.
    while (!programa.readAll().contains("ya") && programa.waitForReadyRead(Persona::mucho)) {
    }
    Sesion otro(acceso);
    Ficha factura = otro.Lee("FACTURAS", "ID").last();
    QVERIFY(!Libre(otro, factura));
    programa.kill();
    QElapsedTimer reloj;
    reloj.start();
    QTRY_VERIFY_WITH_TIMEOUT(Libre(otro, factura), 120000);
    qInfo("free after %lld s", reloj.elapsed() / 1000);
    otro.Confirma();
}

int main(int argc, char** argv)
{
    QApplication aplicacion(argc, argv);
    // The child needs the QApplication as well, for its window. `mid(2)` drops the program name
    // and "emite".
    if (argc > 1 && !qstrcmp(argv[1], "emite"))
        return Facturador().Emite(aplicacion.arguments().mid(2));
    tst_solo_suya prueba;
    return QTest::qExec(&prueba, argc, argv);
}
#include "tst_solo_suya.moc"
