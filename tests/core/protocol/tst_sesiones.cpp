#include "ServidorDePrueba.h"

#include "core/protocol/EncriptaPassword.h"
#include "core/protocol/EnlacesOciosos.h"
#include "core/protocol/LlamadaZatp.h"
#include "core/protocol/ServidorAusente.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCSitio.h"
#include "core/protocol/ZCSslInfo.h"
#include "core/protocol/ZCZatpBlockingSocket.h"
#include "core/protocol/ZCZatpClientSocket.h"
#include "core/values/ErroresZatp.h"
#include "core/values/Espera.h"
#include "core/values/Lectura.h"
#include "core/values/SinPedir.h"
#include "core/values/ZCGestorMensajes.h"
#include "tests/core/values/Plazos.h"

#include <QProgressBar>
#include <QtTest>

using Guion = ServidorDePrueba::Guion;

namespace {

const QByteArray ok = Hex("01 0000"), bytesSid = Hex("0000000a 00000006 007300690064");

/// A call of one command, as remote calls make it.
bool Llama(ZCZatpClientSocket& conexion, const QUrl& url, const char* enganche = "sid")
{
    if (!conexion.Conecta(url, enganche, true))
        return false;
    unsigned short error = 0;
    conexion.m_pSocket->EnviaComandoRun(45, enganche);
    conexion.m_pSocket->FinalizarEnvio();
    return conexion.m_pSocket->IsOKRespuesta(45, &error, 10);
}

const ServidorDePrueba::Paso enlaza = Recibe("ZS00 sid\n"), enlazado = Envia(ok), pregunta = Recibe("ZR2d sid\n"),
                             responde = Envia(Hex("01 002d"));

QString PathFichero()
{
    QString path;
    GetPathFileEnganchesClient(path);
    return path;
}

} // namespace

class TestSesiones : public QObject
{
    Q_OBJECT
public slots:
    void mensaje(const QString& texto, int) { m_mensajes << texto; }

private slots:
    void initTestCase()
    {
        GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores | ZCGestorMensajes::Salida2, this,
                                           SLOT(mensaje(QString, int)));
    }

    void init()
    {
        m_mensajes.clear();
        ZCZatpClientSocket::m_bSocketsEnvolventesAutomaticos = false;
        GetGestorEnganchesClient()->DeleteAllEnganches();
        GetGestorEnganchesClient()->DeleteAllSslInfo();
    }

    void sinCompartirCadaLlamadaTieneSuSocket()
    {
        const Guion llamada{pregunta, responde};
        ServidorDePrueba servidor({llamada, llamada});
        ZCZatpClientSocket conexion;
        for (int i = 0; i < 2; ++i) {
            QVERIFY(Llama(conexion, servidor.Url()));
            QVERIFY(conexion.Cierra());
        }
        QCOMPARE(servidor.Conexiones(), 2);
        QCOMPARE(servidor.Errores(), QByteArray());
    }

    void unSocketCompartidoSirveUnaLlamadaTrasOtra()
    {
        ZCZatpClientSocket::m_bSocketsEnvolventesAutomaticos = true;
        ServidorDePrueba servidor({
            {enlaza, enlazado, pregunta, responde, pregunta, responde},
            {pregunta, responde}, // a call inside another one has a link of its own
            {Recibe("ZS00 otra\n"), enlazado, Recibe("ZR2d otra\n"), responde},
        });
        const QUrl url(servidor.Url());
        {
            ZCZatpClientSocket primera, segunda, interior, tercera;
            QVERIFY(Llama(primera, url));
            QVERIFY(primera.Cierra());
            QCOMPARE(servidor.Conexiones(), 1);
            QVERIFY(Llama(segunda, url));
            QCOMPARE(servidor.Conexiones(), 1);
            QVERIFY(!interior.CierraIfConnectado(url, "sid")); // it is in use
            QVERIFY(Llama(interior, url));
            QVERIFY(interior.Cierra());
            QCOMPARE(servidor.Conexiones(), 2);

            segunda.Cleanup();
            QVERIFY(segunda.Cierra());
            QVERIFY(Llama(tercera, url, "otra"));
            QVERIFY(tercera.Cierra());
            QVERIFY(tercera.CierraIfConnectado(url, "otra"));
            QVERIFY(!tercera.CierraIfConnectado(url, "otra"));
        }
        ZCZatpClientSocket::SocketEnvolventeOut(url);
        QCOMPARE(servidor.Conexiones(), 3);
        QCOMPARE(servidor.Errores(), QByteArray());
    }

    /// A thread that begins goes on with the link of one that has ended. Two never share one, and nobody gets one that
    /// is down. When such a link fails at the first request, the next one goes over a new link.
    void unHiloSigueConElEnlaceDeOtro_data()
    {
        QTest::addColumn<int>("certificado");
        QTest::newRow("plain") << 0;
        QTest::newRow("encrypted") << 1;
    }
    void unHiloSigueConElEnlaceDeOtro()
    {
        QFETCH(const int, certificado);
        ZCZatpClientSocket::m_bSocketsEnvolventesAutomaticos = true;
        const Guion una{enlaza, enlazado, pregunta, responde},
            falla{enlaza, enlazado, pregunta, responde, pregunta, Corta()};
        std::vector<Guion> guiones{
            {enlaza, enlazado, pregunta, responde, pregunta, responde, Corta()}, una, una, falla, falla, una, una};
        guiones.insert(guiones.begin(), size_t(certificado), Guion()); // people have yet to trust it
        ServidorDePrueba servidor(guiones, certificado);
        const QUrl url(servidor.Url());
        if (certificado)
            QVERIFY(!ZCZatpBlockingSocket().Conecta(url) && ZCZatpBlockingSocket::AddExcepcionSsl(servidor.Url()));
        const auto conexiones = [&] { return servidor.Conexiones() - certificado; };
        const auto llaman = [&url](int cuantos) {
            std::atomic<int> bien{0}, conEnlace{0};
            std::vector<std::thread> hilos;
            for (int i = 0; i < cuantos; ++i)
                hilos.emplace_back([&] {
                    ZCZatpClientSocket conexion;
                    bien += Llama(conexion, url);
                    for (++conEnlace; conEnlace < cuantos;)
                        QThread::msleep(1);
                    conexion.Cierra();
                    EnlacesOciosos::Deja();
                });
            for (std::thread& hilo : hilos)
                hilo.join();
            return int(bien);
        };
        QCOMPARE(llaman(1), 1);
        QCOMPARE(llaman(1), 1);
        QCOMPARE(conexiones(), 1);
        servidor.Espera(1); // and then cuts it
        QCOMPARE(llaman(2), 2);
        QCOMPARE(conexiones(), 3);
        EnlacesOciosos::Cierra();
        QCOMPARE(llaman(2), 2);
        QCOMPARE(conexiones(), 5);
        for (const int nueva : {6, 7}) {
            int resultado = -100;
            std::thread([&] {
                LlamadaZatp llamada(LlamadaZatp::Repite, GrupoRun, ComRun::IsEngancheActivo, servidor.Url(), "sid");
                resultado = llamada.Haz();
            }).join();
            QCOMPARE(resultado, int(LlamadaZatp::Hecha));
            QCOMPARE(conexiones(), nueva);
        }
        EnlacesOciosos::Cierra();
        QCOMPARE(servidor.Errores(), QByteArray());
    }

    void unaLlamadaAbandonadaNoDejaSuRespuesta()
    {
        ZCZatpClientSocket::m_bSocketsEnvolventesAutomaticos = true;
        ServidorDePrueba servidor(
            {{enlaza, enlazado, pregunta, Calla(200), responde}, {enlaza, enlazado, pregunta, responde}});
        const QUrl url(servidor.Url());
        {
            ZCZatpClientSocket abandonada;
            QVERIFY(abandonada.Conecta(url, "sid", true));
            abandonada.m_pSocket->EnviaComandoRun(45, "sid");
            abandonada.m_pSocket->FinalizarEnvio();
        }
        ZCZatpClientSocket conexion;
        QVERIFY(Llama(conexion, url));
        conexion.Cierra();
        QCOMPARE(servidor.Conexiones(), 2);
        ZCZatpClientSocket::SocketEnvolventeOut(url);
        QCOMPARE(servidor.Errores(), QByteArray());
    }

    /// Behind that a server ends the link, but the client may not have heard of it yet.
    void trasUnComandoDesconocidoHayOtroEnlace()
    {
        ZCZatpClientSocket::m_bSocketsEnvolventesAutomaticos = true;
        ServidorDePrueba servidor(
            {{enlaza, enlazado, pregunta, Envia(Hex("03 0003"))}, {enlaza, enlazado, pregunta, responde}});
        for (const int resultado : {int(ErrorZatp::errorComando), int(LlamadaZatp::Hecha)}) {
            LlamadaZatp llamada(LlamadaZatp::UnaVez, GrupoRun, ComRun::IsEngancheActivo, servidor.Url(), "sid");
            const PlazoDeEspera plazo(1000);
            QCOMPARE(llamada.Haz(), resultado);
        }
        ZCZatpClientSocket::SocketEnvolventeOut(servidor.Url());
        QCOMPARE(servidor.Errores(), QByteArray());
    }

    /// The server works on a request that has been sent ahead. Each call gets its own answer, whatever comes between.
    void unaPeticionAdelantada()
    {
        ZCZatpClientSocket::m_bSocketsEnvolventesAutomaticos = true;
        const auto dice = [](char n) { return Envia(Hex("01 002d") + n); };
        ServidorDePrueba servidor({
            {enlaza, enlazado, pregunta, dice(1), pregunta, dice(2), pregunta, dice(3), pregunta, dice(4)},
            {enlaza, enlazado, pregunta, dice(5), pregunta, Corta()}, // for who asks meanwhile
            {enlaza, enlazado, pregunta, dice(6), pregunta, dice(7)}, // asked again, then not taken
            {enlaza, enlazado, pregunta, dice(8), pregunta, Calla(1000)},
        });
        const auto llamada = [&] {
            return LlamadaZatp(LlamadaZatp::Repite, GrupoRun, ComRun::IsEngancheActivo, servidor.Url(), "sid");
        };
        const auto respuesta = [](LlamadaZatp&& esta) {
            char n = 0;
            const int resultado =
                esta.Haz({}, [&](ZCZatpBlockingSocket& socket) { return socket.ReadResponse(&n, 1, 10) == 1; });
            return resultado ? resultado : int(n);
        };
        QCOMPARE(respuesta(llamada()), 1);
        const auto adelanta = [&](int entretanto) {
            LlamadaZatp adelantada = llamada();
            adelantada.Adelanta();
            if (entretanto && respuesta(llamada()) != entretanto)
                return -100;
            return respuesta(std::move(adelantada));
        };
        QCOMPARE(adelanta(0), 2);
        QCOMPARE(respuesta(llamada()), 3);
        QCOMPARE(servidor.Conexiones(), 1);
        QCOMPARE(adelanta(5), 4);
        QCOMPARE(servidor.Conexiones(), 2);
        QCOMPARE(adelanta(0), 6);
        {
            LlamadaZatp olvidada = llamada();
            olvidada.Adelanta();
            servidor.Espera(2);
        }
        QCOMPARE(respuesta(llamada()), 8);
        SetFuncionEspera([](const QString&, int) { return false; });
        const int abandonada = adelanta(0);
        SetFuncionEspera(nullptr);
        QCOMPARE(abandonada, int(LlamadaZatp::Interrumpida));
        QCOMPARE(servidor.Conexiones(), 4);
        ZCZatpClientSocket::SocketEnvolventeOut(servidor.Url());
        QCOMPARE(servidor.Errores(), QByteArray());
    }

    void unEnlaceQueYaNoSirveSeRehace_data()
    {
        QTest::addColumn<QByteArray>("resto");
        QTest::addColumn<bool>("cortado");
        QTest::newRow("closed by the server") << QByteArray() << true;
        QTest::newRow("bytes that nobody read") << QByteArray("x") << false;
        QTest::newRow("both") << QByteArray("x") << true;
    }

    void unEnlaceQueYaNoSirveSeRehace()
    {
        QFETCH(QByteArray, resto);
        QFETCH(bool, cortado);
        ZCZatpClientSocket::m_bSocketsEnvolventesAutomaticos = true;
        Guion primero{enlaza, enlazado, pregunta, responde};
        if (!resto.isEmpty())
            primero.push_back(Envia(resto));
        if (cortado)
            primero.push_back(Corta());
        ServidorDePrueba servidor({primero, {enlaza, enlazado, pregunta, responde}});
        ZCZatpClientSocket conexion;
        QVERIFY(Llama(conexion, servidor.Url()));
        QVERIFY(conexion.Cierra());
        servidor.Espera(1); // for what comes after the reply; no events run
        QVERIFY(Llama(conexion, servidor.Url()));
        QVERIFY(conexion.Cierra());
        ZCZatpClientSocket::SocketEnvolventeOut(servidor.Url());
        QCOMPARE(servidor.Errores(), QByteArray());
    }

    void unaSesionRechazadaNoDejaUnSocketSinSesion()
    {
        ZCZatpClientSocket::m_bSocketsEnvolventesAutomaticos = true;
        const auto rechaza = Envia(Hex("00 000a"));
        ServidorDePrueba servidor({
            {enlaza, rechaza}, // the call goes on with its own link: its answer tells what is wrong
            {pregunta, responde},
            {enlaza, enlazado, pregunta, responde, Corta()},
            {enlaza, rechaza}, // so it does when the shared one is connected anew
            {pregunta, responde},
            {enlaza, enlazado, pregunta, responde},
        });
        ZCZatpClientSocket conexion;
        for (int i = 0; i < 2; ++i) {
            QVERIFY(Llama(conexion, servidor.Url()));
            QVERIFY(conexion.Cierra());
        }
        servidor.Espera(3);
        for (int i = 0; i < 2; ++i) {
            QVERIFY(Llama(conexion, servidor.Url()));
            QVERIFY(conexion.Cierra());
        }
        QCOMPARE(m_mensajes, QStringList());
        ZCZatpClientSocket::SocketEnvolventeOut(servidor.Url());
        QCOMPARE(servidor.Errores(), QByteArray());
    }

    void unServidorAusenteSeDiceUnaVez()
    {
        ZCZatpClientSocket::m_avisaUnaVez = true;
        const QUrl ausente = ServidorDePrueba({}).Url(); // gone at once
        ZCZatpClientSocket conexion;
        for (int i = 0; i < 3; ++i)
            QVERIFY(!conexion.Conecta(ausente, "sid", true));
        ZCZatpClientSocket::m_avisaUnaVez = false;
        QCOMPARE(m_mensajes.size(), 1);
        m_mensajes.clear();
        // Elsewhere that holds for what asks by itself, and not for people.
        const QUrl otro = ServidorDePrueba({}).Url();
        for (const bool alguien : {false, false, false, true, true})
            QVERIFY(!conexion.Conecta(otro, "sid", alguien));
        QCOMPARE(m_mensajes.size(), 3);
    }

    void unNombreSeBuscaMientrasSeQuiera()
    {
        ServidorDePrueba servidor({{pregunta, responde}});
        ZCZatpClientSocket conexion;
        QVERIFY(Llama(conexion, servidor.Url().replace("127.0.0.1", "localhost")));
        conexion.Cierra();
        SetFuncionEspera([](const QString&, int) { return false; });
        QElapsedTimer reloj;
        reloj.start();
        QVERIFY(!conexion.Conecta(QUrl("zatp://no-hay.invalid"), "sid", true));
        SetFuncionEspera(nullptr);
        QVERIFY2(reloj.elapsed() < msSinEsperar, qPrintable(QString::number(reloj.elapsed())));
    }

    void quienEsperaPuedeDejarlo_data()
    {
        QTest::addColumn<bool>("gotea");
        QTest::newRow("silence") << false;
        QTest::newRow("a byte now and then") << true;
    }

    void quienEsperaPuedeDejarlo()
    {
        QFETCH(bool, gotea);
        Guion guion{pregunta}; // and no answer, or one without end
        for (int i = 0; gotea && i < 60; ++i)
            guion.insert(guion.end(), {Envia(i ? "x" : Hex("01 002d 0000ffff")), Calla(20)});
        ServidorDePrueba servidor({guion});
        static int preguntas;
        preguntas = 0;
        SetFuncionEspera([](const QString& aQue, int) {
            ++preguntas;
            return aQue.contains("127.0.0.1") && preguntas < 3;
        });
        QElapsedTimer reloj;
        reloj.start();
        LlamadaZatp llamada(LlamadaZatp::Repite, GrupoRun, ComRun::IsEngancheActivo, servidor.Url(), "sid");
        QByteArray bytes;
        const Lectura lectura;
        QCOMPARE(int(llamada.Haz({}, RecibeValores(bytes))), int(LlamadaZatp::Interrumpida));
        SetFuncionEspera(nullptr);
        QVERIFY(lectura.Abandonada() && LlamadaZatp::SeHaAbandonado());
        QCOMPARE(preguntas, 3);
        QVERIFY2(reloj.elapsed() < msSinEsperar, qPrintable(QString::number(reloj.elapsed())));
    }

    void loQueNadieHaPedidoSeDeja_data()
    {
        QTest::addColumn<bool>("run");
        QTest::addColumn<bool>("contesta");
        QTest::addColumn<int>("resultado");
        QTest::newRow("a view looks anew") << false << true << int(LlamadaZatp::Interrumpida);
        QTest::newRow("a clock's run, of a slow server") << true << true << int(LlamadaZatp::Hecha);
        QTest::newRow("a clock's run, of a silent one") << true << false << int(LlamadaZatp::Interrumpida);
    }

    /// Somebody types while the answer takes its time.
    void loQueNadieHaPedidoSeDeja()
    {
        QFETCH(bool, run);
        QFETCH(bool, contesta);
        const Guion otro = contesta ? Guion{pregunta, responde} : Guion{pregunta};
        ServidorDePrueba servidor(
            {{pregunta, Calla(contesta ? 1500 : 0), contesta ? responde : Envia({})}, otro, otro, otro});
        const SinPedir porSuCuenta;
        const auto entero = run ? std::make_unique<SinPedir::Entero>() : nullptr;
        SetFuncionEspera([](const QString&, int) { return !EsperaDejable::SeDeja(); });
        LlamadaZatp llamada(LlamadaZatp::Repite, GrupoRun, ComRun::IsEngancheActivo, servidor.Url(), "sid");
        const int hecha = llamada.Haz();
        SetFuncionEspera(nullptr);
        QTEST(hecha, "resultado");
    }

    void losAvisosNoMuestranLaPassword()
    {
        const QString url = ServidorDePrueba({}).Url().replace("://", "://ana:secreto@"); // gone at once
        ZCZatpClientSocket conexion;
        for (bool bMensajeError : {true, false}) {
            m_mensajes.clear();
            QVERIFY(!conexion.Conecta(url, "sid", bMensajeError));
            QCOMPARE(m_mensajes.size(), 1);
            QVERIFY(
                m_mensajes.first().startsWith("¡Atención! No se ha podido conectar al servidor zatp://ana@127.0.0.1"));
        }
        m_mensajes.clear();
        SendMensajeErrorSocket("zatp://ana:secreto@casa:690", "Leer");
        QCOMPARE(m_mensajes, QStringList("Error de comunicación con zatp://ana@casa:690. Inténtelo otra vez."));
    }

    void entradas()
    {
        const QByteArray digest = EncriptaPassword("clave");
        QCOMPARE(digest.size(), 40);
        const QByteArray quien = " ana\tm " + digest;
        const QByteArray sitios = Hex("00000001 00000011 31d0 0001 00000002 0056 01 00000002 0058");
        const auto entra = [&](const char* comando, const QByteArray& linea, const QByteArray& respuesta) {
            return Guion{Recibe(comando + linea + '\n'), RecibeValor(), Envia(respuesta)};
        };
        ServidorDePrueba servidor({
            entra("ZR00", quien, ok + bytesSid),
            entra("ZD00", quien, ok + bytesSid + sitios),
            entra("ZD15", quien, Hex("01 0015") + bytesSid + sitios),
            entra("ZA00", quien, ok + bytesSid),
            entra("ZI00", quien, ok + bytesSid),
            entra("ZR00", quien + " ventas/alta", ok + bytesSid + Hex("00000007") + bytesSid + bytesSid),
            entra("ZR00", quien, Hex("00 0005")),
            entra("ZR00", quien, Hex("00 0000")),
            entra("ZR00", quien, Hex("02 0000")),
            entra("ZD00", quien, ok + bytesSid + sitios.left(12)),
        });
        const QString url = servidor.Url(), usuario = "ana m", password = "clave";
        ZCGestorEnganchesClient& gestor = *GetGestorEnganchesClient();
        QList<ZCSitio*> lista;
        QString enganche;
        const auto entrado = [&](int codigo) {
            const ZCEngancheClient e = gestor.GetEnganche(url);
            const bool bien =
                codigo == 0 && enganche == "sid" && e.m_sEnganche == "sid" && e.m_sUsuario == usuario && e.m_bConectado;
            gestor.NewEnganche(url);
            enganche.clear();
            return bien;
        };
        QVERIFY(entrado(gestor.RemotoRunConectar(url, usuario, password, enganche)));
        QCOMPARE(int(gestor.RemotoDevConectar(url, usuario, password, enganche, lista)), 0);
        QCOMPARE(gestor.GetEnganche(url).m_sPassword, password);
        QVERIFY(entrado(0));
        QVERIFY(entrado(gestor.RemotoDevConectarForImport(url, usuario, password, enganche, lista)));
        QCOMPARE(lista.size(), 2);
        QCOMPARE(lista.first()->servidor, url);
        QVERIFY(!lista.first()->EsLocal());
        QVERIFY(entrado(gestor.RemotoAdminConectar(url, usuario, password, enganche)));
        QVERIFY(entrado(gestor.RemotoDiscoConectar(url, usuario, password, enganche)));

        QString servidorLeido, usuarioLeido, texto1, texto2;
        unsigned int numero = 0;
        QUrl completa(url + "/ventas/alta");
        completa.setUserName(usuario);
        completa.setPassword(password);
        QVERIFY(
            entrado(gestor.RemotoRunConectar(completa, servidorLeido, usuarioLeido, enganche, numero, texto1, texto2)));
        QCOMPARE(servidorLeido, url);
        QCOMPARE(usuarioLeido, usuario);
        QCOMPARE(numero, 7u);
        QCOMPARE(texto1 + texto2, QString("sidsid"));
        QCOMPARE(int(gestor.RemotoRunConectar(QUrl("http://a@b/c"), servidorLeido, usuarioLeido, enganche, numero,
                                              texto1, texto2)),
                 int(ErrorZatp::errorComando));

        // What fails changes nothing.
        QCOMPARE(int(gestor.RemotoRunConectar(url, usuario, password, enganche)), int(ErrorZatp::errorUsuarioPassword));
        for (int sinMotivo = 0; sinMotivo < 2; ++sinMotivo)
            QCOMPARE(int(gestor.RemotoRunConectar(url, usuario, password, enganche)), int(ErrorZatp::errorDesconocido));
        servidor.Errores();
        QCOMPARE(int(gestor.RemotoAdminConectar(url, usuario, password, enganche)), int(ErrorZatp::errorSocket));
        QVERIFY(enganche.isEmpty());
        QVERIFY(!gestor.GetEnganche(url).m_bConectado);
        QVERIFY(m_mensajes.isEmpty());
        qDeleteAll(lista);
    }

    void salidas()
    {
        const auto sale = Recibe("ZR05 sid\n");
        ServidorDePrueba servidor({
            {Recibe("ZR05 hija\n"), Envia(Hex("01 0005"))},
            {sale, Envia(Hex("00 002d"))},
            {sale, Corta()},
            {sale, Envia(Hex("01 0005"))},
            {Recibe("ZI0d sid\n"), Corta()},
            {Recibe("ZI0d sid\n"), Corta()},
            {Recibe("ZD0c sid\n"), Envia(Hex("01 000c"))},
        });
        const QString url = servidor.Url();
        ZCGestorEnganchesClient& gestor = *GetGestorEnganchesClient();
        gestor.NewEnganche(url, "ana", "sid");
        QCOMPARE(int(gestor.RemotoRunDesconectar(url, "hija", false)), 0);
        QCOMPARE(gestor.GetEnganche(url).m_sUsuario, QString("ana")); // the login is another session
        GetGestorMensajes()->Init(ZCGestorMensajes::Salida2, QString());
        QCOMPARE(int(gestor.RemotoRunDesconectar(url, "sid", false)), int(ErrorZatp::errorEngancheConTareasEnCurso));
        GetGestorMensajes()->Init(ZCGestorMensajes::SalidaEstandar, QString());
        QCOMPARE(m_mensajes, QStringList("Todavía hay procesos en marcha. Espere a que acaben."));
        m_mensajes.clear();
        QCOMPARE(int(gestor.RemotoRunDesconectar(url, "sid", true)), 0);
        QCOMPARE(gestor.GetEnganche(url).m_sEnganche, QString("sid"));
        QVERIFY(m_mensajes.isEmpty());
        QCOMPARE(int(gestor.RemotoDiscoDesconectar(url, "sid", false)), int(ErrorZatp::errorSocket));
        QCOMPARE(m_mensajes, QStringList{"Error de comunicación con " + url + ". Inténtelo otra vez."});
        gestor.NewEnganche("zatp://otro"); // without a session there is nothing to send
        gestor.RemotoDevDesconectarAll();
        QStringList servidores;
        gestor.GetServidores(servidores);
        QVERIFY(servidores.isEmpty());
        QCOMPARE(servidor.Errores(), QByteArray());
    }

    void validarUnaSesion()
    {
        const auto valida = Recibe("ZD01 sid ana\n");
        ServidorDePrueba servidor({{valida, Envia(Hex("01 0001"))}, {valida, Envia(Hex("00 000a"))}, {Corta()}});
        for (bool valido : {true, false, false})
            QCOMPARE(GetGestorEnganchesClient()->RemotoDevEsValidoEnganche(servidor.Url(), "ana", "sid"), valido);
    }

    void elFicheroGuardaLasSesiones()
    {
        ZCGestorEnganchesClient& gestor = *GetGestorEnganchesClient();
        QFile::remove(PathFichero());
        QVERIFY(!gestor.LoadFile());
        gestor.NewEnganche("b", "ana", "s");
        gestor.SetServidores({"a", "b"});
        gestor.SetPassword("b", "secreto");
        QVERIFY(gestor.SaveFile());
        QFile fichero(PathFichero());
        QVERIFY(fichero.open(QIODevice::ReadOnly));
        const QByteArray bytes = fichero.readAll();
        QCOMPARE(bytes, Hex("11a08412 00000010 00 0002  00000002 0061 ffffffff ffffffff"
                            "00000002 0062 00000006 0061006e0061 00000002 0073"));
        QCOMPARE(fichero.permissions() & (QFile::ReadGroup | QFile::ReadOther), QFile::Permissions());

        gestor.DeleteAllEnganches();
        QVERIFY(gestor.LoadFile());
        QCOMPARE(gestor.GetEnganche("b").m_sUsuario, QString("ana"));
        QStringList servidores;
        gestor.GetServidores(servidores);
        QCOMPARE(servidores, (QStringList{"a", "b"}));
        gestor.GetServidoresConectados(servidores);
        QVERIFY(servidores.isEmpty());
    }

    void ficherosQueNoValen_data()
    {
        QTest::addColumn<QByteArray>("bytes");
        QTest::addColumn<bool>("bien");
        QTest::addColumn<int>("sesiones");
        QTest::newRow("another file") << Hex("11a08413 00000010 00 0000") << false << 0;
        QTest::newRow("older streams") << Hex("11a08412 00000006 00 0000") << false << 0;
        QTest::newRow("newer streams") << Hex("11a08412 00000fff 00 0000") << false << 0;
        QTest::newRow("newer format") << Hex("11a08412 00000010 01 0000") << false << 0;
        QTest::newRow("no session") << Hex("11a08412 00000010 00 0000") << true << 0;
        QTest::newRow("cut") << Hex("11a08412 00000010 00 ffff  00000002 0061 ffffffff ffffffff 00000002") << true << 1;
    }

    void ficherosQueNoValen()
    {
        QFETCH(QByteArray, bytes);
        QFETCH(bool, bien);
        QFETCH(int, sesiones);
        QString carpeta;
        GetPathDirSitios(carpeta);
        QDir().mkpath(carpeta);
        QFile fichero(PathFichero());
        QVERIFY(fichero.open(QIODevice::WriteOnly));
        fichero.write(bytes);
        fichero.close();
        QCOMPARE(GetGestorEnganchesClient()->LoadFile(), bien);
        QStringList servidores;
        GetGestorEnganchesClient()->GetServidores(servidores);
        QCOMPARE(servidores.size(), sesiones);
    }

    /// Whatever answers there, and however long it goes on.
    void quienNoAcabaDeContestarNoLlenaLaMemoria()
    {
        const Guion entra{Recibe("ZR00 ana " + EncriptaPassword("x") + '\n'), RecibeValor(),
                          Envia(ok + QByteArray::fromHex("00020000") + QByteArray(0x20000, 'x'))};
        ServidorDePrueba servidor({entra});
        QString enganche;
        QCOMPARE(int(GetGestorEnganchesClient()->RemotoRunConectar(servidor.Url(), "ana", "x", enganche)),
                 int(ErrorZatp::errorSocket));
        QVERIFY(enganche.isEmpty());

        // Nor does a list that is read before anybody works there.
        const Guion lista{Recibe("ZR07 sid\n"), Envia(Hex("01 0007 7fffffff") + QByteArray(0x2000, '\0'))};
        ServidorDePrueba otro({lista});
        LlamadaZatp llamada(LlamadaZatp::UnaVez, GrupoRun, ComRun::GetInstanciasApp, otro.Url(), "sid");
        llamada.m_maximo = 0x1000;
        QList<QByteArray> instancias;
        QCOMPARE(llamada.Haz({}, RecibeValores(instancias)), int(LlamadaZatp::EnlacePerdido));
        QCOMPARE(otro.Errores(), QByteArray());
    }

    void unCertificadoAceptadoQueCambiaSeRechaza()
    {
        const Guion entra{Recibe("ZR00 ana " + EncriptaPassword("x") + '\n'), RecibeValor(), Envia(ok + bytesSid)};
        ServidorDePrueba servidor({{}, entra, entra}, 1), impostor({{}, {}, {}, {}}, 2);
        ZCGestorEnganchesClient& gestor = *GetGestorEnganchesClient();
        const QString url = servidor.Url();
        QString enganche;
        QProgressBar barra;
        const auto conecta = [&] { return int(gestor.RemotoRunConectar(url, "ana", "x", enganche, &barra)); };
        QCOMPARE(conecta(), int(ErrorZatp::errorSocket));
        const ZCSslInfo* info = gestor.GetSslInfo(url);
        QVERIFY(info && !info->sslErrors().isEmpty());
        QCOMPARE(info->peerCertificateChainCount(), 1);
        auto* certificado = qobject_cast<ZSslCertificate*>(info->peerCertificateChain(0));
        QCOMPARE(certificado->subjectInfo("CN"), QStringList{"prueba1"});
        QCOMPARE(certificado->digest().size(), 47);
        QCOMPARE(certificado->digest(QCryptographicHash::Sha1).size(), 59);
        QVERIFY(!info->peerCertificateChain(-1) && !info->peerCertificateChain(1));

        QVERIFY(ZCZatpBlockingSocket::AddExcepcionSsl(url));
        QVERIFY(!ZCZatpBlockingSocket::AddExcepcionSsl(url));
        QCOMPARE(conecta(), 0);
        QCOMPARE(conecta(), 0);
        QVERIFY(!qobject_cast<ZSslCipher*>(gestor.GetSslInfo(url)->sessionCipher())->isNull());

        // The same address shows another certificate: what was accepted for one is not for the other.
        QSettings excepciones("Zintra", "SslExceptions");
        QString clave, claveImpostor;
        ZCZatpBlockingSocket::GetServerSinProtocolo(url, clave);
        ZCZatpBlockingSocket::GetServerSinProtocolo(impostor.Url(), claveImpostor);
        QVERIFY(!excepciones.value(clave).toString().isEmpty());
        excepciones.setValue(claveImpostor, excepciones.value(clave));
        excepciones.sync();
        for (int i = 0; i < 2; ++i)
            QCOMPARE(int(gestor.RemotoRunConectar(impostor.Url(), "ana", "x", enganche)), int(ErrorZatp::errorSocket));
        QVERIFY(!ZCZatpBlockingSocket::EsExcepcionSsl(impostor.Url()));
        const QString aviso = ZCZatpBlockingSocket::GetAvisoCertificado(impostor.Url());
        const QSslCertificate suyo = gestor.GetSslInfo(impostor.Url())->GetCertificado();
        for (const QSslCertificate& visto : {gestor.GetSslInfo(url)->GetCertificado(), suyo})
            QVERIFY2(aviso.contains(ZCSslInfo::fingerPrintify(visto.digest(QCryptographicHash::Sha256))),
                     qPrintable(aviso));
        m_mensajes.clear();
        // At work, where an outage is told once: that somebody else answers now is more than that.
        ZCZatpClientSocket::m_avisaUnaVez = true;
        QVERIFY(EsNoticiaServidorAusente(impostor.Url()));
        ZCZatpClientSocket conexion;
        for (int i = 0; i < 2; ++i)
            QVERIFY(!conexion.Conecta(impostor.Url(), "x", true));
        ZCZatpClientSocket::m_avisaUnaVez = false;
        QCOMPARE(m_mensajes, QStringList(aviso));
        // What the user sees is what he accepts.
        QVERIFY(ZCZatpBlockingSocket::AddExcepcionSsl(impostor.Url(), suyo));
        QVERIFY(ZCZatpBlockingSocket::EsExcepcionSsl(impostor.Url()));
        QVERIFY(ZCZatpBlockingSocket::GetAvisoCertificado(impostor.Url()).isEmpty());
        // Where nobody answers any more there is no impostor.
        QString ida;
        const auto avisa = [&] {
            gestor.RemotoRunConectar(ida, "ana", "x", enganche);
            return !ZCZatpBlockingSocket::GetAvisoCertificado(ida).isEmpty();
        };
        {
            ServidorDePrueba otro({{}}, 2);
            ida = otro.Url();
            ZCZatpBlockingSocket::GetServerSinProtocolo(ida, clave);
            excepciones.setValue(clave, QString(64, 'a'));
            excepciones.sync();
            QVERIFY(avisa());
        }
        QVERIFY(!avisa());
        QCOMPARE(servidor.Errores() + impostor.Errores(), QByteArray());
    }

    void losSocketsCompartidosVanTambienPorTls()
    {
        ZCZatpClientSocket::m_bSocketsEnvolventesAutomaticos = true;
        ServidorDePrueba servidor({{enlaza, enlazado, pregunta, responde, pregunta, responde, Corta()},
                                   {enlaza, enlazado, pregunta, responde}},
                                  1);
        const QUrl url(servidor.Url());
        ZCZatpBlockingSocket::AddExcepcionSsl(url);
        ZCZatpClientSocket conexion;
        for (int i = 1; i <= 3; ++i) {
            QVERIFY(Llama(conexion, url));
            QVERIFY(conexion.Cierra());
            QCOMPARE(servidor.Conexiones(), i < 3 ? 1 : 2);
            if (i == 2)
                servidor.Espera(1);
        }
        ZCZatpClientSocket::SocketEnvolventeOut(url);
        QCOMPARE(servidor.Errores(), QByteArray());
    }

    void direcciones()
    {
        using Socket = ZCZatpBlockingSocket;
        QString servidor;
        Socket::GetServerSinProtocolo("ZATPS://a:1", servidor);
        QCOMPARE(servidor, QString("a:1"));
        QVERIFY(Socket::IsServerConProtocolo("Zatp://a"));
        QVERIFY(!Socket::IsServerConProtocolo("a"));
        QVERIFY(!Socket::AddExcepcionSsl(QUrl("zatp://a")));
        QVERIFY(!Socket::EsExcepcionSsl(QUrl("zatp://a")));
    }

    void cleanupTestCase()
    {
        GetGestorEnganchesClient()->DeleteAllSslInfo();
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    }

private:
    QStringList m_mensajes;
};

QTEST_MAIN(TestSesiones)
#include "tst_sesiones.moc"
