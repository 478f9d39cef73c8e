/*
 * Follows messages from the shared message manager to where they end up: connected slots, the
 * standard channels, a log file or a message box. Send takes a set of output bits, and an output
 * that nobody listens to hands its message on by its own mask or the default outputs. As the
 * manager outlives each test, init() resets these two, and a test that needs a file or a title
 * sets it afterwards. The countdown of the box and the memory figures are checked on their own.
 */
#include "core/values/MemInfo.h"
#include "core/values/ZCGestorMensajes.h"
#include "core/values/ZCIdentificadorPrimario.h"
#include "core/values/ZCMessageBox.h"

#include <QAbstractButton>
#include <QtTest>

#include <thread>

#include <fcntl.h>
#include <unistd.h>

/// What the program writes to one of its standard channels while the object lives.
class Captura
{
public:
    // dup keeps the real channel under a second descriptor, and dup2 then points the channel's
    // number at the temporary file, so buffered and direct writes are both caught.
    explicit Captura(int nCanal) : m_nCanal(nCanal), m_nAntes(dup(nCanal))
    {
        m_fichero.open();
        dup2(m_fichero.handle(), nCanal);
    }
    // A failed QCOMPARE leaves the test function at once; the channel is then given back here.
    ~Captura() { Termina(); }
    QByteArray Termina()
    {
        // -1 marks a capture that has ended, so the destructor does nothing after an explicit
        // call.
        if (m_nAntes < 0)
            return QByteArray();
        // Text still in the stdio buffers must go out while the channel leads to the file; after
        // the dup2 below it would land in the real channel.
        fflush(nullptr);
        dup2(m_nAntes, m_nCanal);
        close(m_nAntes);
        m_nAntes = -1;
        // The file is opened anew by name, because the first descriptor shares its position with
        // the redirected channel and stands behind the last byte written.
        QFile leida(m_fichero.fileName());
        return leida.open(QIODevice::ReadOnly) ? leida.readAll() : QByteArray();
    }

private:
    int m_nCanal, m_nAntes;
    QTemporaryFile m_fichero;
};

// Notes each message as text|type, so one list comparison covers content, type and order.
class Oyente : public QObject
{
    Q_OBJECT
public:
    QStringList m_aOido;
public slots:
    void Oye(const QString& szMsg, int nTipo) { m_aOido += szMsg + QLatin1Char('|') + QString::number(nTipo); }
};

class TestMensajes : public QObject
{
    Q_OBJECT
    using G = ZCGestorMensajes;
    ZCGestorMensajes& m_gestor = *GetGestorMensajes();
    QTemporaryDir m_carpeta;

private slots:
    // Qt Test calls this before each data row as well, not just before each test function.
    void init()
    {
        m_gestor.Init(G::SalidaEstandar, QString());
        m_gestor.SetMascarasSinReceptor(0, 0, 0);
    }

    void cadaSalidaTieneSusOyentes()
    {
        Oyente uno, otro;
        m_gestor.ConnectOutput(G::Salida1 | G::SalidaDebug, &uno, SLOT(Oye(QString, int)));
        m_gestor.ConnectOutput(G::SalidaDebugErrores, &otro, SLOT(Oye(QString, int)));
        m_gestor.Send(G::Salida1 | G::SalidaDebugErrores, "a", "quien", G::Aviso);
        m_gestor.Send(G::SalidaDebug | G::SalidaDebugErrores, "b");
        // Each message names two outputs. The sender "quien" is put before the text on
        // SalidaDebugErrores but not on Salida1, and a message without sender or type arrives
        // bare, with type 0.
        QCOMPARE(uno.m_aOido, QStringList({"a|1", "b|0"}));
        QCOMPARE(otro.m_aOido, QStringList({"quien\n\ta|1", "b|0"}));

        // The slot may be written in either form of its arguments.
        m_gestor.DisconnectOutput(G::Salida1 | G::SalidaDebug, &uno, SLOT(Oye(const QString&, int)));
        // Once uno is disconnected the message falls back to the default set in init(), and the
        // text is expected there once although two outputs were named.
        Captura captura(STDOUT_FILENO);
        m_gestor.Send(G::Salida1 | G::SalidaDebug, "nadie");
        QCOMPARE(captura.Termina(), QByteArray("nadie"));
        QCOMPARE(uno.m_aOido.size(), 2);
    }

    /// A message that nobody hears takes another way, once, and never vanishes.
    void sinOyenteVaPorOtraSalida_data()
    {
        QTest::addColumn<int>("porDefecto");
        QTest::addColumn<int>("sinReceptor");
        QTest::addColumn<QByteArray>("estandar");
        QTest::addColumn<bool>("fichero");
        // Both outputs of the message are unheard, so x takes the default way twice. In the next
        // row the third mask leads one x to the file and the other still goes to the standard
        // output.
        QTest::newRow("the default outputs") << int(G::SalidaEstandar) << 0 << QByteArray("xx") << false;
        QTest::newRow("the output's own way")
            << int(G::SalidaEstandar) << int(G::SalidaFichero) << QByteArray("x") << true;
        // The default leads to SalidaErrores and the mask to Salida1, both without listeners; each
        // x must still come out once instead of going round.
        QTest::newRow("a circle ends") << int(G::SalidaErrores) << int(G::Salida1) << QByteArray("xx") << false;
        QTest::newRow("silence is possible") << 0 << 0 << QByteArray() << false;
    }
    void sinOyenteVaPorOtraSalida()
    {
        QFETCH(int, porDefecto);
        QFETCH(int, sinReceptor);
        QFETCH(QByteArray, estandar);
        QFETCH(bool, fichero);
        // The row's tag gives each row its own file, so one left by an earlier row cannot satisfy
        // the check for existence.
        const QString szPath = m_carpeta.filePath(QString("vias_%1.log").arg(QTest::currentDataTag()));
        m_gestor.InitSalidaFichero(szPath, false, QString());
        // Init has to come second: after InitSalidaFichero alone a plain Send goes to the file, as
        // lineasDelRegistroDiario() relies on.
        m_gestor.Init(porDefecto, QString());
        m_gestor.SetMascarasSinReceptor(0, 0, sinReceptor);
        {
            // The listener dies before the message is sent. Qt cuts the connections of a destroyed
            // QObject, so the outputs must count as unheard again.
            Oyente destruido;
            m_gestor.ConnectOutput(G::Salida1 | G::SalidaErrores, &destruido, SLOT(Oye(QString, int)));
        }
        Captura captura(STDOUT_FILENO);
        m_gestor.Send(G::Salida1 | G::SalidaErrores, "x");
        QCOMPARE(captura.Termina(), estandar);
        QCOMPARE(QFile::exists(szPath), fichero);
    }

    void textosDeErrores()
    {
        Oyente errores, registro;
        m_gestor.Init(G::SalidaEstandar, "programa");
        m_gestor.ConnectOutput(G::SalidaErrores, &errores, SLOT(Oye(QString, int)));
        m_gestor.ConnectOutput(G::SalidaDebugErrores, &registro, SLOT(Oye(QString, int)));
        SendMensajeError("roto", G::Critico);
        SendMensajeErrorSocket("zatp://s", "leer");
        SendMensajeErrorZatp("leer", 20, G::Aviso);
        SendMensajeErrorZatp(ZCIdentificadorPrimario("CLIENTES"), "leer", 10, G::Aviso);
        // Of the three Zatp errors this one also reaches the user, as the end of the session and
        // with type 0 although Aviso is passed; 20 and 10 appear in the log alone.
        SendMensajeErrorZatp("leer", 56, G::Aviso);
        // Names of functions and of errors are for the log.
        QCOMPARE(errores.m_aOido, QStringList({"roto|2", "Error de comunicación con zatp://s. Inténtelo otra vez.|1",
                                               "La sesión con el servidor ha terminado. Entre otra vez.|0"}));
        QCOMPARE(registro.m_aOido, QStringList({"Error de comunicación con zatp://s. Operación: leer|1",
                                                "Función: leer. Error 20: errorFichaOcupada|1",
                                                "CLIENTES. Función: leer. Error 10: errorTestigoEnganche|1",
                                                "Función: leer. Error 56: Desconocido|1"}));
    }

    void lineasDelRegistroDiario()
    {
        const QString szHoy = QDate::currentDate().toString("yyMMdd");
        const QString szAyer = QDate::currentDate().addDays(-1).toString("yyMMdd");
        // With true as second argument the %1 of the path is replaced by the day as yyMMdd;
        // GetPathFileDia counts days from today, so -1 is yesterday.
        m_gestor.InitSalidaFichero(m_carpeta.filePath("diario_%1.log"), true, "ñandú");
        QCOMPARE(m_gestor.GetPathFileHoy(), m_carpeta.filePath("diario_" + szHoy + ".log"));
        QCOMPARE(m_gestor.GetPathFileDia(-1), m_carpeta.filePath("diario_" + szAyer + ".log"));
        // The %1 inside a message is plain text and must not be taken for a placeholder, and the €
        // has to survive writing and reading although Latin-1 lacks it.
        m_gestor.Send("100%1 €", G::Critico);
        m_gestor.Send("dos", "otro");
        // A line is type, time, sender and text, parted by tabs. Without a sender the name given
        // to InitSalidaFichero stands in its place.
        const QRegularExpression esperado(
            "^2\t\\d{4}-\\d\\d-\\d\\dT\\d\\d:\\d\\d:\\d\\d\tñandú\t100%1 €\n0\t[^\t]+\totro\tdos\n$");
        QVERIFY2(esperado.match(m_gestor.ReadFile()).hasMatch(), qPrintable(m_gestor.ReadFile()));
        QCOMPARE(m_gestor.ReadFileDia(0), m_gestor.ReadFile());
        // There is no file for yesterday in the fresh folder, and that reads as an empty text, not
        // as an error line.
        QCOMPARE(m_gestor.ReadFileDia(-1), QString());
    }

    void unRegistroEnormeSeLeePorElFinal()
    {
        constexpr int nMax = 5 * 1024 * 1024;
        const QString szPath = m_carpeta.filePath("enorme.log");
        m_gestor.InitSalidaFichero(szPath, false, QString());
        QFile fichero(szPath);
        QVERIFY(fichero.open(QIODevice::WriteOnly));
        // The two short pieces are 8 bytes each, so 8 + (nMax - 16) + 8 fills the limit exactly
        // and the file is still read whole.
        fichero.write("primera\n" + QByteArray(nMax - 16, 'x') + "\nultima\n");
        fichero.flush();
        QCOMPARE(m_gestor.ReadFileDia(0).size(), nMax);
        // One byte beyond the limit: the reading now starts with an error line, "primera" is gone
        // altogether, and the x line, "ultima" and "!" make up the four.
        fichero.write("!");
        fichero.flush();
        const QStringList aLineas = m_gestor.ReadFileDia(0).split('\n');
        QCOMPARE(aLineas.size(), 4);
        QVERIFY(aLineas[0].startsWith("0\t" + QDate::currentDate().toString(Qt::ISODate) + "\tError\tError cargando"));
        QCOMPARE(aLineas[2], QString("ultima"));
    }

    /// A log that cannot be written is told once, and again when it failed anew after having worked.
    void discoLlenoOCarpetaQueNoAdmite()
    {
        const QString szBueno = m_carpeta.filePath("vuelve.log");
        // Three ways to fail: a device that opens but reports a full disk on writing, a folder
        // that does not exist, and no path at all.
        for (const QString& szPath : {QString("/dev/full"), m_carpeta.filePath("no/existe.log"), QString()}) {
            m_gestor.InitSalidaFichero(szPath, false, QString());
            Captura captura(STDERR_FILENO);
            for (int i = 0; i < 3; ++i)
                m_gestor.Send("perdida");
            const QByteArray dicho = captura.Termina();
            // Three lost messages give one complaint, and the next path gets its own, since
            // InitSalidaFichero starts afresh.
            QCOMPARE(dicho.count('\n'), 1);
            QVERIFY2(dicho.contains("No se puede escribir en el fichero de mensajes " + szPath.toUtf8()),
                     dicho.constData());
        }
        m_gestor.InitSalidaFichero(szBueno, false, QString());
        m_gestor.Send("llega");
        QVERIFY(m_gestor.ReadFile().endsWith("llega\n"));
    }

    void laCajaCuentaYPulsaSuBoton()
    {
        ZCMessageBox caja(QMessageBox::Warning, "Aviso", "texto", QMessageBox::Yes | QMessageBox::No, nullptr, 3);
        caja.setDefaultButton(QMessageBox::No);
        caja.show();
        QCOMPARE(caja.windowTitle(), QString("Aviso ( Tiempo restante: 3 ) "));
        // The test plays the timer itself; no event loop runs here, so no real tick can interfere.
        // The third call brings 3 down to 0 and presses the default button.
        caja.onTimerEvent();
        caja.setWindowTitle("Otro");
        // A new title replaces the text but keeps the countdown behind it, until ClearTimer()
        // leaves the title alone.
        QCOMPARE(caja.windowTitle(), QString("Otro ( Tiempo restante: 2 ) "));
        caja.onTimerEvent();
        caja.onTimerEvent();
        QVERIFY(!caja.isVisible());
        QCOMPARE(caja.standardButton(caja.clickedButton()), QMessageBox::No);
        caja.ClearTimer();
        QCOMPARE(caja.windowTitle(), QString("Otro"));

        QElapsedTimer reloj;
        reloj.start();
        QCOMPARE(ZCMessageBox::question(nullptr, "t", "x", 1, QMessageBox::Yes | QMessageBox::No, QMessageBox::No),
                 QMessageBox::No);
        // The 100 ms below the full second allow for a timer that fires a little early.
        QVERIFY(reloj.elapsed() >= 900);
    }

    /// Other threads do not wait, and their boxes come one after the other.
    void cajasDeOtrosHilos()
    {
        m_gestor.Init(G::SalidaCaja, "titulo");
        auto nRespuesta = QMessageBox::NoButton;
        std::thread otro([&] {
            for (const char* pszMsg : {"una", "dos", "tres"})
                m_gestor.Send(pszMsg);
            m_gestor.Send("fuera de tipo", G::ETipoMensaje(7));
            nRespuesta = ZCMessageBox::question(nullptr, "pregunta", "¿sí?");
        });
        // The main thread handles no events while it waits here, so a Send or question that waited
        // for its box would never return. The question therefore answers Cancel at once and its
        // box comes later.
        otro.join();
        QCOMPARE(nRespuesta, QMessageBox::Cancel);
        QVERIFY(!QApplication::activeModalWidget());

        QStringList aCajas;
        QTimer usuario;
        // Plays the user: the timer also fires inside the event loop of an open box, notes it and
        // clicks Ok, which lets the next one appear.
        connect(&usuario, &QTimer::timeout, [&] {
            if (auto* pCaja = qobject_cast<QMessageBox*>(QApplication::activeModalWidget())) {
                aCajas += pCaja->windowTitle() + QLatin1Char(':') + pCaja->text();
                pCaja->button(QMessageBox::Ok)->click();
            }
        });
        usuario.start(20);
        // Five calls lead to four boxes, as the message of type 7, outside the enumeration, gets
        // none.
        QTRY_COMPARE(aCajas.size(), 4);
        QCOMPARE(aCajas, QStringList({"titulo:una", "titulo:dos", "titulo:tres", "pregunta:¿sí?"}));
    }

    void memoria()
    {
        tagMEMINFO info;
        QVERIFY(GetMemInfo(info));
        QVERIFY(info.libre > 0 && info.ocupada > 0);
        QCOMPARE(info.total, info.libre + info.ocupada);
        QCOMPARE(GetSizeMemoriaTotal(), qint64(info.total));
        // The values are free, used and total: 1 of 3 is 33 percent. Below, 1 of 8 is 12.5 and
        // rounds to 13, and a total of 0 gives 0 instead of a division by it.
        QCOMPARE(CalculaPorcentajeMemoriaOcupada({2, 1, 3}), 33);
        QCOMPARE(CalculaPorcentajeMemoriaDisponible({2, 1, 3}), 67);
        QCOMPARE(CalculaPorcentajeMemoriaOcupada({7, 1, 8}), 13);
        QCOMPARE(CalculaPorcentajeMemoriaOcupada({0, 0, 0}), 0);
    }
};

QTEST_MAIN(TestMensajes)
#include "tst_mensajes.moc"
