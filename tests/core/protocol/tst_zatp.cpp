/*
 * Checks the binary protocol of the blocking socket byte by byte, in both directions. Most tests
 * give a scripted server the bytes it must receive and the replies it must send, let a socket talk
 * to it, and then ask the server for its errors. Where the socket itself must play the server, or
 * where damaged bytes are fed in, a Pareja joins both ends in one thread. A single table of values
 * with their encoded form serves the round trip test and also the one that damages replies. The
 * rest covers refused or endless replies, cancelling, progress dialogs and connecting.
 */
#include "ServidorDePrueba.h"

#include "core/model/ZCIdentificadorTotal.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/protocol/ComandosZatp.h"
#include "core/protocol/FicherosAdjuntos.h"
#include "core/protocol/ZCProgressModalDialog.h"
#include "core/protocol/ZCSitio.h"
#include "core/protocol/ZCZatpBlockingSocket.h"
#include "core/script/ZSysInfo.h"
#include "core/values/ErroresZatp.h"
#include "core/values/ZCBuffer.h"
#include "core/values/ZCDato.h"
#include "core/values/ZCIdentificadorPrimario.h"

#include <QDialog>
#include <QNetworkInterface>
#include <QProgressBar>
#include <QTcpServer>
#include <QtTest>

#include <random>

using Socket = ZCZatpBlockingSocket;
using Guion = ServidorDePrueba::Guion;
using Uso = std::function<void(Socket&)>;
// Needed for a function to be a column of test data and come back through QFETCH.
Q_DECLARE_METATYPE(Uso)

namespace {

/// A value as it travels, and how it is written and read. `lee` answers the bytes taken, -1 for another value.
struct Valor
{
    const char* nombre;
    QByteArray bytes;
    // Left empty in entries that are only read; calling it there would throw
    // std::bad_function_call.
    Uso escribe;
    std::function<int(Socket&)> lee;
};

// Builds a table entry from one value and its expected bytes. Both functions hold their own copy
// of the value, so they outlive the argument.
template<class T>
Valor De(const char* nombre, const T& valor, const char* hex)
{
    return {nombre, Hex(hex), [valor](Socket& s) { s.AddToEnvio(valor); },
            [valor](Socket& s) {
                // For an empty value the fresh object already equals the expected one, so there
                // only the number of bytes taken shows that something was read: 4 for the length
                // 00000000.
                T leido{};
                const int n = s.ReadResponse(leido);
                return leido == valor ? n : -1;
            }};
}

const std::vector<Valor>& Valores()
{
    const QDate dia(2000, 1, 1);
    ZCIdentificadorRef ref;
    ref.SetID("C@A");
    // Built once, so indexes and references into it stay good for the whole run. Lengths count the
    // bytes that follow: "abc" is 0000000a, 10 bytes, made of a 4 byte length and 6 bytes of
    // UTF-16. A null text has ffffffff as its inner length and an empty one 00000000. A
    // QStringList has one length around the whole list, while a QList<QString> has a count and
    // then a length for each text. Dates and times have a length of one byte: 01:00 is 3600000 ms,
    // 0036ee80.
    static const std::vector<Valor> valores = {
        De<unsigned short>("u16", 0x0102, "0102"),
        De<unsigned int>("u32", 0x01020304, "01020304"),
        De<unsigned long long>("u64", 0x0102030405060708, "0102030405060708"),
        De("double", -2.5, "c004000000000000"),
        De("bytes", QByteArray("ab"), "00000002 6162"),
        De("no bytes", QByteArray(), "00000000"),
        De("buffer", ZCBuffer(QByteArray("ab")), "00000002 6162"),
        De("text", QString("abc"), "0000000a 00000006 006100620063"),
        De("null text", QString(), "00000004 ffffffff"),
        De("texts", QStringList{"a", ""}, "0000000e 00000002 00000002 0061 00000000"),
        De("date", dia, "08 0000000000256859"),
        De("time", QTime(1, 0), "04 0036ee80"),
        De("date and time", QDateTime(dia, QTime(1, 0), Qt::UTC), "11 0000000000256859 006ddd00 02 00000e10"),
        De("flags", QList<bool>{true, false}, "00000002 01 00"),
        De("list of u16", QList<unsigned short>{1, 258}, "00000002 0001 0102"),
        De("list of u32", QList<unsigned int>{1}, "00000001 00000001"),
        De("list of u64", QList<unsigned long long>{1}, "00000001 0000000000000001"),
        De("list of double", QList<double>{1}, "00000001 3ff0000000000000"),
        De("single texts", QList<QString>{"a"}, "00000001 00000006 00000002 0061"),
        De("identifier", ZCIdentificadorPrimario("CLI"), "0003 434c49"),
        De("no identifier", ZCIdentificadorPrimario(), "0000"),
        De("reference", ref, "0003 434041"),
        De("typed reference", ZCIdentificadorTotal(EMITipoMapObjeto(2), ref), "0002 0003 434041"),
    };
    return valores;
}

// Puts the length in front as 4 bytes, high byte first: "ab" becomes 00000002 6162. The length
// does not count itself.
QByteArray ConLongitud(const QByteArray& bytes)
{
    QByteArray todo(4, '\0');
    qToBigEndian(quint32(bytes.size()), todo.data());
    return todo + bytes;
}

template<class T>
QByteArray Imagen(const T& objeto)
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    // The stream version decides how Qt types are encoded, and the result is compared with what
    // the socket writes, so it has to agree with the version used there.
    s.setVersion(QDataStream::Qt_5_4);
    objeto.SaveBinary(s);
    return bytes;
}

/// Both ends of a link in this thread.
struct Pareja : QTcpServer
{
    // The order matters. The system completes the connection as soon as the server listens, so the
    // client can wait for it before anybody accepts; waitForNewConnection then accepts it and
    // calls incomingConnection, which fills `servidor`. After that both ends are ready without a
    // second thread.
    Pareja()
    {
        listen(QHostAddress::LocalHost);
        cliente.connectToHost(QHostAddress::LocalHost, serverPort());
        cliente.waitForConnected();
        waitForNewConnection(5000);
    }
    // Takes the descriptor directly, in place of the QTcpSocket that QTcpServer would create, so
    // that the accepted end is the class under test.
    void incomingConnection(qintptr descriptor) override { servidor.setSocketDescriptor(descriptor); }

    QTcpSocket cliente;
    Socket servidor;
};

} // namespace

class TestZatp : public QObject
{
    Q_OBJECT
private slots:
    // A request is Z, a letter for the group, the command as two hexadecimal digits, the
    // parameters with a blank before each, and a line end. Command 11 of the run group with three
    // parameters is thus "ZR0b sid 2 3".
    void lineasDePeticion_data()
    {
        QTest::addColumn<Uso>("escribe");
        QTest::addColumn<QByteArray>("linea");
        const auto fila = [](const char* nombre, const char* linea, Uso escribe) {
            QTest::newRow(nombre) << escribe << QByteArray(linea);
        };
        fila("run", "ZR0b sid 2 3\n", [](Socket& s) { s.EnviaComandoRun(ComRun::FichaBloqueaLee, "sid", "2", "3"); });
        fila("dev", "ZD15 u\n", [](Socket& s) { s.EnviaComandoDev(ComDev::ConectarForImport, "u"); });
        fila("admin", "ZA37 u\n", [](Socket& s) { s.EnviaComandoAdmin(ComAdmin::CheckUserPassword, "u"); });
        fila("disk", "ZI0e s\n", [](Socket& s) { s.EnviaComandoDisco(ComDisco::GetAtributosFile, "s"); });
        fila("sys", "ZS00 s\n", [](Socket& s) { s.EnviaComandoSys(ComSys::MultiOn, "s"); });
        // The empty third argument still gets its blank, hence two in a row; the null one leaves
        // no trace and the parameters after it move up.
        fila("null is left out, empty is not", "ZR00 a  c\n",
             [](Socket& s) { s.EnviaComandoRun(0, "a", nullptr, "", "c"); });
        // A blank separates parameters and a line end closes the request, so inside a parameter
        // each of them travels as a tab. The receiving side turns tabs into blanks again, see
        // recibirPeticiones.
        fila("blanks and line ends", "ZR00 a\tb\tc\td\n", [](Socket& s) { s.EnviaComandoRun(0, "a b\nc\rd"); });
    }

    void lineasDePeticion()
    {
        QFETCH(Uso, escribe);
        QFETCH(QByteArray, linea);
        ServidorDePrueba servidor({{Recibe(linea)}});
        {
            Socket socket;
            QVERIFY(socket.Conecta(QUrl(servidor.Url())));
            escribe(socket);
            socket.FinalizarEnvio();
            QVERIFY(socket.Cierra());
        }
        QCOMPARE(servidor.Errores(), QByteArray());
    }

    void unaLineaDemasiadoLargaNoSale()
    {
        // One connection with an empty script: the server expects no bytes. Neither line below is
        // finished with FinalizarEnvio.
        ServidorDePrueba servidor(std::vector<Guion>(1));
        {
            Socket socket;
            QVERIFY(socket.Conecta(QUrl(servidor.Url())));
            // "ZR00 " takes 5 bytes and the line end 1, so 505 letters make a line of 511. One
            // letter more makes 512 and must throw.
            socket.EnviaComandoRun(0, QByteArray(511 - 6, 'x').constData()); // fits to the byte
            socket.IniciarEnvio();
            QVERIFY_EXCEPTION_THROWN(socket.EnviaComandoRun(0, QByteArray(511 - 5, 'x').constData()),
                                     ZCSocketException);
            socket.Cleanup();
        }
        QCOMPARE(servidor.Errores(), QByteArray());
    }

    void valores_data()
    {
        QTest::addColumn<int>("i");
        // The row carries an index, as Valor is not a registered metatype. It is good in the test
        // function because both use the same static table.
        for (size_t i = 0; i < Valores().size(); ++i)
            QTest::newRow(Valores()[i].nombre) << int(i);
    }

    void valores()
    {
        QFETCH(int, i);
        const Valor& valor = Valores()[size_t(i)];
        // The server expects the encoded value and sends the same bytes back, so one row checks
        // writing and reading against the same fixed bytes, and not merely against each other.
        ServidorDePrueba servidor({{Recibe(valor.bytes), Envia(valor.bytes)}});
        {
            Socket socket;
            QVERIFY(socket.Conecta(QUrl(servidor.Url())));
            valor.escribe(socket);
            socket.FinalizarEnvio();
            // A wrong value gives -1, which no size can equal, so this one comparison covers both
            // the content and the count.
            QCOMPARE(valor.lee(socket), valor.bytes.size());
        }
        QCOMPARE(servidor.Errores(), QByteArray());
    }

    void registrosYCajas()
    {
        ZCDato dato;
        dato.SetTexto("hola");
        ZCSitio sitio;
        sitio.nombre = "Ventas";
        ZSysInfo sistema;
        sistema.Init();
        ZCMapCajaDatos caja;
        caja.SetBloqueada(true);
        caja.GenerarID();
        caja.SetNombre("Clientes");
        const QByteArray registros = Hex("00000001") + ConLongitud(Imagen(dato)) + Hex("00000001") +
                                     ConLongitud(Imagen(sitio)) + ConLongitud(Imagen(sistema));
        const QByteArray bytesCaja = ConLongitud(qCompress(Imagen(caja))); // others each time that it is written
        // The records are compared byte by byte; the box is only taken as a value, since its bytes
        // cannot be foretold. The reply carries the copy that was packed above.
        ServidorDePrueba servidor({{Recibe(registros), RecibeValor(), Envia(registros + bytesCaja)}});
        {
            Socket socket;
            QVERIFY(socket.Conecta(QUrl(servidor.Url())));
            socket.AddToEnvio(QList<ZCDato>{dato});
            // The list holds a pointer to a local object, which the socket must only read from.
            socket.AddToEnvio(QList<ZCSitio*>{&sitio});
            socket.AddToEnvio(sistema);
            socket.AddToEnvio(caja);
            socket.FinalizarEnvio();

            QList<ZCDato> datos;
            QList<ZCSitio*> sitios;
            ZSysInfo sistemaLeido;
            ZCMapCajaDatos cajaLeida;
            int leidos = socket.ReadResponse(datos) + socket.ReadResponse(sitios) + socket.ReadResponse(sistemaLeido);
            ZCProgressModalDialog progreso("", "Cancelar", 1, nullptr);
            // With auto reset, QProgressDialog goes back to its start on reaching the maximum, and
            // the comparison of value and maximum below would fail.
            progreso.setAutoReset(false);
            leidos += socket.ReadResponse(cajaLeida, &progreso);
            // The count includes the lengths and the two list counts, so it must equal all that
            // the server sent.
            QCOMPARE(leidos, registros.size() + bytesCaja.size());
            QCOMPARE(datos.size(), 1);
            QCOMPARE(datos.first().GetTexto(), QString("hola"));
            QCOMPARE(sitios.size(), 1);
            QCOMPARE(sitios.first()->nombre, QString("Ventas"));
            QCOMPARE(sistemaLeido.getQtVersion(), sistema.getQtVersion());
            QCOMPARE(cajaLeida.GetNombre(), QString("Clientes"));
            QCOMPARE(progreso.value(), progreso.maximum());
            // The list that was read holds objects made by the reader; they belong to the caller.
            qDeleteAll(sitios);
        }
        QCOMPARE(servidor.Errores(), QByteArray());
    }

    void loGrandeSaleEnOrden()
    {
        QByteArray grande(300000, '\0');
        // The pattern repeats only after 1280 bytes (1280 * 7 / 5 = 1792 = 7 * 256), so a block
        // out of place by 4096 bytes, for instance, does not match.
        for (int i = 0; i < grande.size(); ++i)
            grande[i] = char(i * 7 / 5);
        // Small pieces stand before and after the large one: if the large one were sent past what
        // is still waiting in a buffer, the order would change. In all 100 + 4 + 300000 + 12000 +
        // 2 = 312106 bytes.
        const QByteArray todo = QByteArray(100, 'a') + ConLongitud(grande) + QByteArray(12000, 'b') + "\x01\x02";
        ServidorDePrueba servidor({{Recibe(todo), Envia(todo)}});
        {
            Socket socket;
            QVERIFY(socket.Conecta(QUrl(servidor.Url())));
            socket.AddToEnvio('a', 100);
            socket.AddToEnvio(grande);
            socket.AddToEnvio('b', 12000);
            socket.AddToEnvio(static_cast<unsigned short>(0x0102));
            socket.FinalizarEnvio();
            QByteArray leido(todo.size(), '\0');
            QCOMPARE(socket.ReadResponse(leido.data(), leido.size(), 10), todo.size());
            QVERIFY(leido == todo);
        }
        QCOMPARE(servidor.Errores(), QByteArray());
    }

    // A reply starts with a status byte and a 16 bit number. With status 1 the number is the
    // command that was answered, otherwise it is taken as the error. `sigue` tells whether the
    // connection must still be open afterwards.
    void estados_data()
    {
        QTest::addColumn<QByteArray>("respuesta");
        QTest::addColumn<int>("error");
        QTest::addColumn<bool>("sigue");
        QTest::newRow("done") << Hex("01 000b") << 0 << true;
        // The test waits for command 11 and gets 12, with a value behind it of which the reader
        // knows nothing. The link is closed so that those four bytes are not read as the next
        // reply.
        QTest::newRow("another command") << Hex("01 000c 00000001") << int(ErrorZatp::errorCierreComando) << false;
        // A refusal is complete with its code, 0x14 = 20, so nothing is left over and the
        // connection can go on.
        QTest::newRow("refused") << Hex("00 0014") << int(ErrorZatp::errorFichaOcupada) << true;
        QTest::newRow("refused with any status") << Hex("ff 0014") << int(ErrorZatp::errorFichaOcupada) << true;
        // Status 2 is followed by a text, here a null one. IsOKRespuesta does not read it: it
        // hands out 0x32 as the error and closes.
        QTest::newRow("progress that nobody asked for") << Hex("02 0032 00000004 ffffffff") << 0x32 << false;
    }

    /// A reply that cannot be read to its end must not be taken for the next one.
    void estados()
    {
        QFETCH(QByteArray, respuesta);
        QFETCH(int, error);
        QFETCH(bool, sigue);
        ServidorDePrueba servidor({{Envia(respuesta)}});
        Socket socket;
        QVERIFY(socket.Conecta(QUrl(servidor.Url())));
        // Starts at 99, so that the row without error proves that 0 was really written.
        unsigned short recibido = 99;
        QCOMPARE(socket.IsOKRespuesta(11, &recibido, 10), error == 0);
        QCOMPARE(int(recibido), error);
        QCOMPARE(socket.state() == QAbstractSocket::ConnectedState, sigue);
    }

    void operacionesLargas()
    {
        // Each connection plays one script, so the sockets below have to connect in this order.
        // The first reply holds two messages at once, progress 0x32 = 50 with the text "a" and
        // then the end of command 5; the first step must leave the second message unread.
        ServidorDePrueba servidor({{Envia(Hex("02 0032 00000006 00000002 0061  01 0005"))},
                                   {Envia(Hex("00 0027"))},
                                   {Envia(Hex("01 0006"))}});
        unsigned short error = 0, progreso = 0;
        QString texto;
        // Waits for command 5 and answers 1 for progress, 2 for the end and 0 for a failure, whose
        // reason is in `error`. The variables are shared by the three sockets.
        const auto paso = [&](Socket& s) { return s.EsperarEntretenedor(5, &error, &progreso, texto); };
        Socket larga, fallida, otra;
        QVERIFY(larga.Conecta(QUrl(servidor.Url())));
        QCOMPARE(paso(larga), 1);
        QCOMPARE(progreso, static_cast<unsigned short>(50));
        QCOMPARE(texto, QString("a"));
        QCOMPARE(paso(larga), 2);
        QCOMPARE(progreso, static_cast<unsigned short>(100));
        QCOMPARE(int(error), 0);
        QVERIFY(fallida.Conecta(QUrl(servidor.Url())));
        QCOMPARE(paso(fallida), 0);
        QCOMPARE(int(error), int(ErrorZatp::errorProceso));
        QVERIFY(otra.Conecta(QUrl(servidor.Url())));
        // The end of command 6 is no end of command 5, so it counts as a failure although its
        // status byte is 1.
        QCOMPARE(paso(otra), 0);
        QCOMPARE(int(error), int(ErrorZatp::errorCierreComando));
        QCOMPARE(progreso, static_cast<unsigned short>(100));
    }

    // Each row is a reply that can't be completed or understood, with the read that meets it. The
    // lengths are meant to be refused or to run out, not to be believed: a reader that first
    // allocated what they announce would ask for gigabytes.
    void respuestasImposibles_data()
    {
        QTest::addColumn<QByteArray>("respuesta");
        QTest::addColumn<Uso>("lee");
        const auto fila = [](const char* nombre, const QByteArray& respuesta, Uso lee) {
            QTest::newRow(nombre) << respuesta << lee;
        };
        const Uso bytes = [](Socket& s) {
            QByteArray v;
            s.ReadResponse(v);
        };
        const Uso textos = [](Socket& s) {
            QStringList v;
            s.ReadResponse(v);
        };
        const Uso numeros = [](Socket& s) {
            QList<unsigned int> v;
            s.ReadResponse(v);
        };
        const Uso sistema = [](Socket& s) {
            ZSysInfo v;
            s.ReadResponse(v);
        };
        const Uso caja = [](Socket& s) {
            ZCMapCajaDatos v;
            s.ReadResponse(v);
        };
        const Uso descarga = [](Socket& s) {
            QByteArray v;
            s.ReadResponseCaja(v);
        };
        fila("4 GiB", Hex("ffffffff"), bytes);
        // 0x7fffffff is the largest signed 32 bit number, so a check for negative lengths alone
        // does not catch it. Only two of the bytes follow.
        fila("2 GiB of which some come", Hex("7fffffff 0102"), bytes);
        fila("cut in a length", Hex("0000"), bytes);
        // The outer length is right, 4 bytes follow; it is the inner one that promises 8 bytes of
        // letters that are not there.
        fila("text without its letters", Hex("00000004 00000008"), [](Socket& s) {
            QString v;
            s.ReadResponse(v);
        });
        // The frame has room for the count alone, and the count speaks of 2147483647 texts.
        fila("texts that are not there", Hex("00000004 7fffffff"), textos);
        fila("more numbers than there can be", Hex("ffffffff"), numeros);
        fila("numbers that do not come", Hex("7fffffff 00000001"), numeros);
        fila("system information that is none", ConLongitud(QByteArray(257, 'x')), sistema);
        fila("an object that does not load", ConLongitud("rubbish"), [](Socket& s) {
            ZCSitio v;
            s.ReadResponse(v);
        });
        // Here the outer length is true. The false size is the one that qCompress puts before its
        // data, the first four bytes of the content.
        fila("box that claims 4 GiB", ConLongitud(Hex("ffffffff 789c030000000001")), caja);
        fila("box that is none", ConLongitud(qCompress("rubbish")), caja);
        // Announces 0x1000 = 4096 bytes and brings four.
        fila("box that is cut", Hex("00001000 00000000"), caja);
        fila("download of 4 GiB", Hex("ffffffff 0102"), descarga);
        fila("download of 2 GiB of which some comes", Hex("7ffffffd 0102"), descarga);
        fila("download that claims 4 GiB", ConLongitud(Hex("ffffffff 789c030000000001")), descarga);
        fila("download that does not decompress", ConLongitud("rubbish"), descarga);
        // This one unpacks without trouble, so the failure has to come from loading the box.
        fila("download that holds no box", ConLongitud(qCompress("rubbish")), [](Socket& s) {
            ZCMapCajaDatos v;
            s.ReadResponse(v, nullptr);
        });
        fila("silence", {}, [](Socket& s) {
            unsigned int v;
            s.ReadResponse(v, 0);
        });
    }

    void respuestasImposibles()
    {
        QFETCH(QByteArray, respuesta);
        QFETCH(Uso, lee);
        Guion guion{Envia(respuesta)};
        // After the bytes the link is cut, so a read that wants more ends at once. The empty reply
        // leaves it open: there it is the time limit of the read that has to end it.
        if (!respuesta.isEmpty())
            guion.push_back(Corta());
        ServidorDePrueba servidor({guion});
        Socket socket;
        QVERIFY(socket.Conecta(QUrl(servidor.Url())));
        QVERIFY_EXCEPTION_THROWN(lee(socket), ZCSocketException);
    }

    /// Whatever is wrong with a reply, it ends as a value or as an exception, soon.
    void respuestasDanadas()
    {
        constexpr int vueltas = 100;
        // A fixed seed: mt19937 gives the same sequence everywhere, so a failing round can be
        // repeated.
        std::mt19937 azar(20250);
        // Answers 0 to n - 1, and n must not be 0. The shortest entry in the table has two bytes,
        // so the sizes passed below are never 0.
        const auto hasta = [&azar](int n) { return int(azar() % uint(n)); };
        ZCMapCajaDatos caja;
        caja.SetBloqueada(true);
        caja.SetNombre("Clientes");
        std::vector<Valor> valores = Valores();
        // Reads through the base class, which chooses the overload for a box that travels without
        // compression. This entry and the two after it have no writer.
        valores.push_back({"box", ConLongitud(Imagen(caja)), {}, [](Socket& s) {
                               ZCMapCajaDatos leida;
                               return s.ReadResponse(static_cast<ZCMapCaja&>(leida));
                           }});
        // The same box, compressed and read through the overload that takes a progress dialog,
        // here without one.
        valores.push_back({"download", ConLongitud(qCompress(Imagen(caja))), {}, [](Socket& s) {
                               ZCMapCajaDatos leida;
                               return s.ReadResponse(leida, nullptr);
                           }});
        valores.push_back({"data", Hex("00000001") + ConLongitud(Imagen(ZCDato())), {}, [](Socket& s) {
                               QList<ZCDato> leidos;
                               return s.ReadResponse(leidos);
                           }});
        int rechazadas = 0;
        for (int i = 0; i < vueltas; ++i)
            for (const Valor& valor : valores) {
                QByteArray bytes = valor.bytes;
                // One to three bytes get a random value. The place may repeat and the value may be
                // the old one, so some replies stay whole.
                for (int cambios = 1 + hasta(3); cambios > 0; --cambios)
                    bytes[hasta(bytes.size())] = char(azar());
                // About one reply in four is also cut, perhaps down to nothing.
                if (hasta(4) == 0)
                    bytes.truncate(hasta(bytes.size()));
                // A new link each time, so that bytes left over from one damaged reply do not
                // reach the next.
                Pareja p;
                p.cliente.write(bytes);
                p.cliente.flush();
                // Closes once the bytes are written, so a read that asks for more than there is
                // fails without waiting for its time limit.
                p.cliente.disconnectFromHost();
                try {
                    // The result is ignored, as a damaged value may still be readable. An
                    // exception of another type is not caught here and fails the test.
                    valor.lee(p.servidor);
                } catch (const ZCSocketException&) {
                    ++rechazadas;
                }
            }
        // There are 2600 replies in all. More than 100 must be refused, or the damage would not be
        // reaching the readers.
        QVERIFY(rechazadas > vueltas);
    }

    /// The kernel's files claim a page and hold a few letters, as one that shrinks while it is sent.
    void unAdjuntoQueMenguaCortaElEnvio()
    {
        const QString mengua = "/sys/devices/system/cpu/online";
        // A file that does not exist has size 0, so systems without it skip the test too.
        if (QFileInfo(mengua).size() < 1024)
            QSKIP("no such file here");
        Pareja p;
        QVERIFY_EXCEPTION_THROWN(EnviaFicheroAdjunto(p.servidor, "a", mengua), ZCSocketException);
    }

    void cancelarUnaLecturaLargaCortaElEnlace()
    {
        // Announces 0x100000 bytes, 1 MiB, and sends 5000. The read is then still waiting when the
        // cancel comes.
        ServidorDePrueba servidor({{Envia(Hex("00100000") + QByteArray(5000, 'x'))}});
        Socket socket;
        QVERIFY(socket.Conecta(QUrl(servidor.Url())));
        ZCProgressModalDialog progreso("Leyendo", "Cancelar", 1, nullptr);
        progreso.presentar();
        // The timer can only fire if the read lets events through while it waits.
        QTimer::singleShot(150, &progreso, &QProgressDialog::cancel);
        ZCMapCajaDatos caja;
        QVERIFY_EXCEPTION_THROWN(socket.ReadResponse(caja, &progreso), ZCSocketException);
        // The rest of the box could still arrive and would be taken for the next reply, so
        // cancelling has to end the connection.
        QCOMPARE(socket.state(), QAbstractSocket::UnconnectedState);
        QCOMPARE(progreso.maximum(), 0x100000);
    }

    /// Which may say why nothing goes on.
    void elProgresoNoTapaUnMensaje()
    {
        ZCProgressModalDialog progreso("Leyendo", "Cancelar", 1, nullptr);
        QDialog mensaje;
        mensaje.setModal(true);
        mensaje.show();
        progreso.presentar();
        // With a modal dialog in sight, presentar must not show the progress at once, but only
        // after that dialog has gone. QTRY_VERIFY lets events run while it waits for this.
        QVERIFY(!progreso.isVisible());
        mensaje.hide();
        QTRY_VERIFY(progreso.isVisible());
    }

    /// It is for web pages, and knows no way to a server of the house.
    void elProxyDelEntornoNoCuenta()
    {
        const QList<QHostAddress> direcciones = QNetworkInterface::allAddresses();
        // Qt looks for no proxy when the host is a loopback address, so with one of those the test
        // would pass whatever Conecta does.
        const auto otra = std::find_if(direcciones.begin(), direcciones.end(), [](const QHostAddress& direccion) {
            return !direccion.isLoopback() && direccion.protocol() == QAbstractSocket::IPv4Protocol;
        });
        if (otra == direcciones.end())
            QSKIP("this computer has no address but its own");
        QTcpServer servidor;
        QVERIFY(servidor.listen(*otra));
        qputenv("http_proxy", "http://127.0.0.1:9");
        // A failing QVERIFY returns from the function; the guard removes the variable then too, so
        // the tests that follow don't inherit it.
        const auto quita = qScopeGuard([] { qunsetenv("http_proxy"); });
        QProgressBar barra;
        // Once without a bar and once with one, as Conecta must ignore the proxy in both cases.
        // The server never accepts: the system completes the connections by itself.
        for (QProgressBar* una : {static_cast<QProgressBar*>(nullptr), &barra}) {
            Socket socket;
            QVERIFY(socket.Conecta(
                QUrl(QStringLiteral("zatp://%1:%2").arg(otra->toString()).arg(servidor.serverPort())), una));
        }
    }

    void conectarConBarra()
    {
        ServidorDePrueba servidor(std::vector<Guion>(2));
        Socket socket;
        QProgressBar barra;
        QVERIFY(socket.Conecta(QUrl(servidor.Url()), &barra));
        QCOMPARE(barra.value(), barra.maximum());

        auto* const efimera = new QProgressBar;
        // The bar is deleted as soon as events run, which happens while Conecta is still
        // connecting. It must notice that the bar has gone, answer false and leave the socket
        // unconnected.
        QTimer::singleShot(0, efimera, [efimera] { delete efimera; });
        Socket otro;
        QVERIFY(!otro.Conecta(QUrl(servidor.Url()), efimera));
        QCOMPARE(otro.state(), QAbstractSocket::UnconnectedState);
    }

    void enterosYLineasDeOtrosProtocolos()
    {
        ServidorDePrueba servidor(
            {{Recibe(Hex("0102 0201 04030201")), Envia("\x01"), Calla(30), Envia(Hex("02030405")), Envia("abc\nde")}});
        {
            Socket socket;
            QVERIFY(socket.Conecta(QUrl(servidor.Url())));
            socket.Send(static_cast<unsigned short>(0x0102), QSysInfo::BigEndian, 5);
            socket.Send(static_cast<unsigned short>(0x0102), QSysInfo::LittleEndian, 5);
            socket.Send(0x01020304u, QSysInfo::LittleEndian, 5);
            unsigned int n = 0;
            QCOMPARE(socket.Receive(n, QSysInfo::BigEndian, 5), 4);
            QCOMPARE(n, 0x01020304u);
            QByteArray linea;
            char resto = 0;
            socket.Receive(&resto, 1, 5);
            QCOMPARE(resto, '\x05');
            // The line end is part of the line and of the count; "de" stays unread.
            QCOMPARE(socket.ReceiveHasta(linea, '\n', 5), 4);
            QCOMPARE(linea, QByteArray("abc\n"));
            // Only "de" is left, with no line end to find.
            QVERIFY_EXCEPTION_THROWN(socket.ReceiveHasta(linea, '\n', 5, 1), ZCSocketException);
        }
        QCOMPARE(servidor.Errores(), QByteArray());
    }

    // `comando` and `parametros` are what the call must leave behind, also when it fails. A line
    // with a known group still gives its number and parameters; -1 and "?" mean that the variables
    // were not touched.
    void recibirPeticiones_data()
    {
        QTest::addColumn<QByteArray>("linea");
        QTest::addColumn<bool>("bien");
        QTest::addColumn<int>("comando");
        QTest::addColumn<QStringList>("parametros");
        // 0x30 is command 48. The tab comes back as a blank inside the parameter, and the byte f1
        // is read as Latin-1.
        QTest::newRow("parameters") << QByteArray("ZA30 sid a\tb \xf1\n") << true << 48
                                    << QStringList{"sid", "a b", "ñ"};
        // The blank before the line end announces a parameter, so there is one and it is empty.
        QTest::newRow("empty parameter") << QByteArray("ZR05 \n") << true << 5 << QStringList{""};
        QTest::newRow("too few") << QByteArray("ZR00\n") << false << 0 << QStringList{};
        QTest::newRow("no number") << QByteArray("ZRg0 a\n") << false << 0 << QStringList{"a"};
        QTest::newRow("no command") << QByteArray("ZS02 a\n") << false << 2 << QStringList{"a"};
        QTest::newRow("no group") << QByteArray("ZX00 a\n") << false << -1 << QStringList{"?"};
        QTest::newRow("no request") << QByteArray("GET / HTTP/1.0\n") << false << -1 << QStringList{"?"};
        QTest::newRow("nothing") << QByteArray("\n") << false << -1 << QStringList{"?"};
    }

    void recibirPeticiones()
    {
        QFETCH(QByteArray, linea);
        QFETCH(bool, bien);
        QFETCH(int, comando);
        QFETCH(QStringList, parametros);
        Pareja p;
        // Two bytes follow each line, the refused ones as well: the number read at the end proves
        // that the line was consumed to its end and no further.
        p.cliente.write(linea + Hex("0102"));
        p.cliente.waitForBytesWritten();
        int grupo = -1, recibido = -1;
        QStringList recibidos{"?"};
        QCOMPARE(p.servidor.RecibeComando(grupo, recibido, recibidos), bien);
        QCOMPARE(recibido, comando);
        QCOMPARE(recibidos, parametros);
        unsigned short valor = 0;
        p.servidor.ReadResponse(valor); // the values follow
        QCOMPARE(valor, static_cast<unsigned short>(0x0102));
    }

    void lineasLargas()
    {
        Pareja p;
        // The first line has 600 bytes with its end. A buffer of 512 takes 511 of them, and the
        // second call brings the other 89.
        p.cliente.write(QByteArray(599, 'x') + '\n' + QByteArray(2000, 'y'));
        p.cliente.waitForBytesWritten();
        char linea[512];
        QCOMPARE(p.servidor.ReadHeaderLine(linea, sizeof linea, 5), 511);
        QCOMPARE(p.servidor.ReadHeaderLine(linea, sizeof linea, 5), 89);
        // 2000 bytes without a line end: this must throw, not hand out another 511.
        QVERIFY_EXCEPTION_THROWN(p.servidor.ReadHeaderLine(linea, sizeof linea, 5), ZCSocketException);
    }

    void tablas()
    {
        QCOMPARE(Socket::GetDescripcionGrupo(GrupoDisco), QString("Disk"));
        QCOMPARE(Socket::GetDescripcionGrupo(5), QString("?"));
        QCOMPARE(Socket::GetDescripcionComando(GrupoRun, 61), QString("RunProcesoListaAsincrono"));
        QCOMPARE(Socket::GetDescripcionComando(GrupoRun, 999), QString("?"));
        QCOMPARE(Socket::GetDescripcionComando(GrupoAdmin, 48), QString("CambiarContraseña"));
        QCOMPARE(Socket::GetMensajeError(55), QString("errorCopiarInstancia"));
        // Codes without a name, below, between and above the known ones, all give the same text.
        for (int codigo : {-1, 41, 56, 99})
            QCOMPARE(Socket::GetMensajeError(codigo), QString("Desconocido"));
        QCOMPARE(Socket::GetNumeroMinimoParametrosComando(GrupoAdmin, ComAdmin::InstanciaResolverHerencia), 5);
        QVERIFY(Socket().EsFirstParamEnganche(GrupoSys, ComSys::MultiOn));
        QVERIFY(!Socket().EsFirstParamEnganche(GrupoRun, ComRun::RunFuncionRemota));
    }
};

QTEST_MAIN(TestZatp)
#include "tst_zatp.moc"
