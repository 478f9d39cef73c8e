/*
 * Tests internal mail with real client processes against one server. The program starts itself
 * again for each client: main sees the word "corresponsal" and runs Atiende, which logs in and
 * obeys orders read from its standard input. On the test's side a Corresponsal writes one order
 * per line and waits for the answer line that begins with "=". Clients with the same user and home
 * folder share what is stored on disk, and the server and homes last for the whole run, so a test
 * has to leave eva's received mail read where a later one compares the full list.
 */
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCGestorZMailClient.h"
#include "core/protocol/ZUser.h"
#include "tests/clientgui/ClienteRibera.h"

#include <QApplication>
#include <QDir>
#include <QTimer>
#include <QtTest>

#include <cstdio>
#include <poll.h>
#include <unistd.h>

/// Internal mail between clients, each a process of its own: what is written arrives once, and what has arrived stays,
/// however the clients and the server end.
class tst_correo_clientes : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void arrivesHoweverItsWriterEnds_data();
    void arrivesHoweverItsWriterEnds();
    void whatWasNotReadIsThereNextTime();
    void twoProgramsOfOneUserShareTheirMail();
    void eachComputerOfOneUserGetsAll();
    void aDiskThatTakesNothingStopsNoMail();

private:
    std::unique_ptr<ClienteRibera> m_ribera;
    // Outlives the single clients, which is how a later process finds what an earlier one stored.
    QTemporaryDir m_casas;
};

namespace {

/// Somebody at a client, which does one thing after the other.
class Corresponsal
{
public:
    // All four variables point below the given folder, so a client stays out of the real home, and
    // the pair of folder and user decides who shares files. Only the error channel is forwarded,
    // because the answers are read from standard output.
    Corresponsal(const Acceso& acceso, const QString& usuario, const QString& casa)
    {
        QProcessEnvironment entorno = QProcessEnvironment::systemEnvironment();
        for (const char* variable : {"HOME", "XDG_DATA_HOME", "XDG_CONFIG_HOME", "XDG_CACHE_HOME"})
            entorno.insert(variable, casa + '/' + usuario);
        m_proceso.setProcessEnvironment(entorno);
        m_proceso.setProcessChannelMode(QProcess::ForwardedErrorChannel);
        m_proceso.start(QCoreApplication::applicationFilePath(),
                        {"corresponsal", acceso.url, usuario, usuario == "admin" ? acceso.password : "suya"});
    }
    ~Corresponsal() { Cierra(); }

    /// "escribe WHOM SUBJECT", "intercambia", "lee", or one of the lists: "enviar", "enviados", "recibidos", "leidos".
    QString Haz(const QString& orden)
    {
        m_proceso.write(orden.toUtf8() + '\n');
        // Looks for a complete line before waiting, since a line already buffered would not wake
        // waitForReadyRead. Other output of the client is skipped. The two minutes hold for each
        // wait; a client that ends or stays silent gives "?", which no comparison here expects.
        while (m_proceso.canReadLine() || m_proceso.waitForReadyRead(120000)) {
            while (m_proceso.canReadLine())
                if (const QByteArray linea = m_proceso.readLine().trimmed(); linea.startsWith('='))
                    return QString::fromUtf8(linea.mid(1));
        }
        return "?";
    }
    /// Answers how long it took, in milliseconds.
    qint64 Cierra()
    {
        QElapsedTimer reloj;
        reloj.start();
        // The end of its input is what tells Atiende to return, so the client leaves in the
        // regular way and can still finish its work.
        m_proceso.closeWriteChannel();
        m_proceso.waitForFinished(120000);
        return reloj.elapsed();
    }
    // The client gets no chance to tidy up, so what survives is what had already reached the disk
    // or the server.
    void Mata()
    {
        m_proceso.kill();
        m_proceso.waitForFinished();
    }

private:
    QProcess m_proceso;
};

QString Asuntos(void (ZCGestorZMailClient::*lista)(QList<ZCZatpMail*>&) const)
{
    QList<ZCZatpMail*> mensajes;
    (GetGestorZMailClient()->*lista)(mensajes);
    // Joined by spaces and split again by the tests, so a subject must not contain one.
    QStringList asuntos;
    for (const ZCZatpMail* mensaje : mensajes)
        asuntos << mensaje->m_asunto;
    return asuntos.join(' ');
}

// Answers the subjects of a list, the result of an exchange as a number, or an empty text. The
// empty text is printed too, so Haz returns once the order has been carried out.
QString Obedece(const ClienteRun& cliente, const QStringList& orden)
{
    ZCGestorZMailClient& gestor = *GetGestorZMailClient();
    const QString que = orden.value(0);
    if (que == "escribe") {
        ZCZatpMail mensaje;
        mensaje.m_destinatario.m_usuario = orden.value(1);
        mensaje.m_asunto = orden.value(2);
        gestor.EnviarZMail(mensaje);
    } else if (que == "intercambia") {
        return QString::number(
            RemotoAdminSendReceiveZMail(cliente.GetRaiz()->GetServidor(), cliente.GetRaiz()->GetEnganche()));
    } else if (que == "lee") {
        // Marks everything received as read, which moves it from "recibidos" to "leidos".
        QList<ZCZatpMail*> recibidos;
        gestor.GetZMailsRecibidos(recibidos);
        gestor.SetZMailsLeidos(recibidos);
    }
    return que == "enviar"      ? Asuntos(&ZCGestorZMailClient::GetZMailsEnviar)
           : que == "enviados"  ? Asuntos(&ZCGestorZMailClient::GetZMailsEnviados)
           : que == "recibidos" ? Asuntos(&ZCGestorZMailClient::GetZMailsRecibidos)
           : que == "leidos"    ? Asuntos(&ZCGestorZMailClient::GetZMailsLeidos)
                                : QString();
}

int Atiende(const QStringList& argumentos)
{
    QString motivo;
    const auto cliente = ClienteRun::Entra(argumentos.value(2), argumentos.value(3), argumentos.value(4), {}, &motivo);
    if (!cliente) {
        std::fprintf(stderr, "%s\n", qPrintable(motivo));
        return 1;
    }
    QByteArray oido;
    for (;;) {
        // Lets the client's events run between orders. The poll that follows does not block, so
        // network and timers are served while no order comes.
        QTest::qWait(10);
        pollfd entrada{STDIN_FILENO, POLLIN, 0};
        if (poll(&entrada, 1, 0) <= 0)
            continue;
        char trozo[1000];
        const ssize_t leidos = read(STDIN_FILENO, trozo, sizeof trozo);
        // The test has closed the pipe; returning destroys the client in the regular way.
        if (leidos <= 0)
            return 0;
        oido.append(trozo, int(leidos));
        // A read may bring half an order or several at once, so bytes are kept until their line is
        // complete.
        for (int fin; (fin = oido.indexOf('\n')) >= 0; oido.remove(0, fin + 1)) {
            // The newline in front makes "=" the start of a line even after unfinished output. The
            // flush is needed because output to a pipe is held back.
            std::printf("\n=%s\n", qPrintable(Obedece(*cliente, QString::fromUtf8(oido.left(fin)).split(' '))));
            std::fflush(stdout);
        }
    }
}

} // namespace

void tst_correo_clientes::initTestCase()
{
    try {
        m_ribera = std::make_unique<ClienteRibera>();
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    const Acceso& acceso = m_ribera->GetAcceso();
    QString enganche;
    QVERIFY(!GetGestorEnganchesClient()->RemotoAdminConectar(acceso.url, acceso.usuario, acceso.password, enganche));
    ZUser eva;
    eva.setName("eva");
    eva.SetPassword("suya");
    eva.setAdministrator(true);
    unsigned short error = 0;
    QVERIFY(RemotoAdminAddUsuario(acceso.url, enganche, eva, &error));
}

void tst_correo_clientes::arrivesHoweverItsWriterEnds_data()
{
    QTest::addColumn<QString>("como");
    // The row name is also the subject of the mail, so each row can recognise its own.
    for (const char* como : {"closed", "killed", "server-away"})
        QTest::newRow(como) << como;
}

void tst_correo_clientes::arrivesHoweverItsWriterEnds()
{
    QFETCH(QString, como);
    const Acceso& acceso = m_ribera->GetAcceso();
    {
        Corresponsal admin(acceso, "admin", m_casas.path());
        QCOMPARE(admin.Haz("enviar"), QString());
        // Stopped before the mail is written, so that it cannot leave the client while this one
        // runs.
        if (como == "server-away")
            m_ribera->Detiene();
        admin.Haz("escribe eva " + como);
        if (como == "killed")
            admin.Mata();
        // Closing must be quick in all three cases, also with the server stopped.
        QVERIFY(admin.Cierra() < msSinEsperar);
    }
    if (como == "server-away")
        m_ribera->Sigue();
    // The mail may still lie in admin's folder, and another client of the same user has to send
    // it. Each retry is a new exchange. A client closed normally gets no such help: its mail must
    // already be on its way.
    if (como != "closed") {
        Corresponsal admin(acceso, "admin", m_casas.path());
        QTRY_COMPARE_WITH_TIMEOUT(admin.Haz("intercambia"), QString("0"), 60000);
        QTRY_COMPARE_WITH_TIMEOUT(admin.Haz("enviar"), QString(), 60000);
        QVERIFY(admin.Haz("enviados").split(' ').contains(como));
    }
    Corresponsal eva(acceso, "eva", m_casas.path());
    QCOMPARE(eva.Haz("intercambia"), QString("0"));
    QCOMPARE(eva.Haz("recibidos"), como); // once
    // Leaves nothing received for the next row, which compares the whole list.
    eva.Haz("lee");
}

void tst_correo_clientes::whatWasNotReadIsThereNextTime()
{
    const Acceso& acceso = m_ribera->GetAcceso();
    // The temporary client is closed at the end of the statement, before eva comes in.
    Corresponsal(acceso, "admin", m_casas.path()).Haz("escribe eva manana");
    // The first round finds the mail received, marks it read and is killed; the second finds it
    // among the read ones. So both states must be stored without a regular end.
    for (const char* lista : {"recibidos", "leidos"}) {
        Corresponsal eva(acceso, "eva", m_casas.path());
        QCOMPARE(eva.Haz("intercambia"), QString("0"));
        QVERIFY(eva.Haz(lista).split(' ').contains("manana"));
        eva.Haz("lee");
        eva.Mata();
    }
}

void tst_correo_clientes::twoProgramsOfOneUserShareTheirMail()
{
    const Acceso& acceso = m_ribera->GetAcceso();
    Corresponsal admin(acceso, "admin", m_casas.path());
    Corresponsal una(acceso, "eva", m_casas.path()), otra(acceso, "eva", m_casas.path());
    una.Haz("escribe admin ida");
    otra.Haz("escribe admin vuelta");
    for (Corresponsal* quien : {&una, &otra, &admin})
        QCOMPARE(quien->Haz("intercambia"), QString("0"));
    QStringList llegados = admin.Haz("recibidos").split(' ');
    // Which of the two arrives first is not settled.
    llegados.sort();
    QCOMPARE(llegados, (QStringList{"ida", "vuelta"}));
    admin.Haz("escribe eva ambas");
    for (Corresponsal* quien : {&admin, &una, &otra})
        QCOMPARE(quien->Haz("intercambia"), QString("0"));
    QCOMPARE(una.Haz("recibidos"), QString("ambas"));
    QCOMPARE(otra.Haz("recibidos"), QString("ambas"));
    // Read in one program, the mail is no longer new in the other after its next exchange.
    una.Haz("lee");
    QCOMPARE(otra.Haz("intercambia"), QString("0"));
    QCOMPARE(otra.Haz("recibidos"), QString());
}

void tst_correo_clientes::eachComputerOfOneUserGetsAll()
{
    const Acceso& acceso = m_ribera->GetAcceso();
    Corresponsal admin(acceso, "admin", m_casas.path());
    // Two homes for one user act as two computers with separate stores.
    Corresponsal oficina(acceso, "eva", m_casas.path() + "/oficina"), casa(acceso, "eva", m_casas.path() + "/casa");
    for (Corresponsal* quien : {&oficina, &casa}) {
        QCOMPARE(quien->Haz("intercambia"), QString("0"));
        quien->Haz("lee"); // what a client that was killed has left
    }
    QStringList todas;
    for (int n = 0; n < 10; ++n) {
        todas << QString::number(n);
        admin.Haz("escribe eva " + todas.last());
        // casa fetches at 0, 3, 6 and 9, oficina at the other numbers, so each has mails that the
        // other fetched first.
        for (Corresponsal* quien : {&admin, n % 3 ? &oficina : &casa})
            QCOMPARE(quien->Haz("intercambia"), QString("0"));
    }
    // oficina is asked again after casa, to see that nothing was taken away or delivered twice.
    for (Corresponsal* quien : {&oficina, &casa, &oficina})
        QTRY_COMPARE((quien->Haz("intercambia"), quien->Haz("recibidos")), todas.join(' '));
    // A computer that first connects now gets none of the earlier mail.
    Corresponsal otra(acceso, "eva", m_casas.path() + "/otra");
    QCOMPARE(otra.Haz("intercambia"), QString("0"));
    QCOMPARE(otra.Haz("recibidos"), QString());
}

void tst_correo_clientes::aDiskThatTakesNothingStopsNoMail()
{
    const Acceso& acceso = m_ribera->GetAcceso();
    const QTemporaryDir llena;
    QVERIFY(QDir(llena.path()).mkpath("admin"));
    // A plain file takes the place of the folder, so the client cannot create it and has to keep
    // the mail in memory.
    QFile estorba(llena.filePath("admin/zintra")); // where its folder would be
    QVERIFY(estorba.open(QIODevice::WriteOnly));
    Corresponsal admin(acceso, "admin", llena.path()), eva(acceso, "eva", m_casas.path());
    admin.Haz("escribe eva sin-disco");
    QCOMPARE(admin.Haz("enviar"), QString("sin-disco"));
    QCOMPARE(admin.Haz("intercambia"), QString("0"));
    QCOMPARE(admin.Haz("enviados"), QString("sin-disco"));
    QCOMPARE(eva.Haz("intercambia"), QString("0"));
    QVERIFY(eva.Haz("recibidos").split(' ').contains("sin-disco"));
}

int main(int argc, char** argv)
{
    QApplication aplicacion(argc, argv);
    // Decided before any test object exists, since a client process must not run the tests itself.
    if (aplicacion.arguments().value(1) == "corresponsal")
        return Atiende(aplicacion.arguments());
    tst_correo_clientes prueba;
    return QTest::qExec(&prueba, argc, argv);
}

#include "tst_correo_clientes.moc"
