/*
 * Checks the client side of a binary protocol against a local server that follows a script: it
 * waits for given bytes, sends given bytes or cuts the link. The calls under test are wrapped in a
 * `Llamada`, which takes the server's address and turns the outcome into a short text such as "0
 * 5". The `_data` functions build tables of calls, and the test of the same name runs a row
 * against a fresh server, then compares the text, the connections or the messages shown. Later
 * tests cover lost links, refusals, cancelling and damaged answers. Messages, a temporary folder
 * and the global mail manager are shared between tests.
 */
#include "ServidorDePrueba.h"

#include "core/model/ZCMapCajaDatos.h"
#include "core/protocol/EncriptaPassword.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/RemotoDisco.h"
#include "core/protocol/RemotoRun.h"
#include "core/protocol/RemotoRunBusca.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/protocol/ZCCarpetaCompartida.h"
#include "core/protocol/ZCDosDir.h"
#include "core/protocol/ZCGestorZMailClient.h"
#include "core/protocol/ZCProgressModalDialog.h"
#include "core/protocol/ZCZatpClientSocket.h"
#include "core/protocol/ZTarea.h"
#include "core/protocol/ZUserGroupList.h"
#include "core/protocol/ZUserList.h"
#include "core/records/ZCIndiceOrdenado.h"
#include "core/records/ZCKeyArray.h"
#include "core/records/ZCMultiTabladir.h"
#include "core/records/ZCRegFileInfo.h"
#include "core/records/ZCRegistro.h"
#include "core/store/ZCInstanciaApp.h"
#include "core/store/ZCInstanciaDatos.h"
#include "core/values/ZCDato.h"
#include "core/values/ZCGestorMensajes.h"

#include <QTemporaryDir>
#include <QtTest>

using Guion = ServidorDePrueba::Guion;
/// Makes a call and tells how it ended: its result and what it has read.
using Llamada = std::function<QString(const QString& url)>;
// A std::function is not a type that QVariant knows by itself. Without this declaration the test
// tables could not hold a call in a column, nor could QFETCH take it out again.
Q_DECLARE_METATYPE(Llamada)

namespace {

// Values by hand, without the code that is tested
QByteArray U16(int n) { return QByteArray(1, char(n >> 8)) + char(n); }
// The high half goes first, which is the byte order QDataStream uses by default: U32(9) gives 00
// 00 00 09 and U32(0x10000000) gives 10 00 00 00.
QByteArray U32(quint32 n) { return U16(int(n >> 16)) + U16(int(n & 0xffff)); }
// Puts the length in bytes in front of the bytes: Con("ab") is 00 00 00 02 61 62. With an empty
// value just the four zero bytes of the length remain, the same as `fin`.
QByteArray Con(const QByteArray& bytes) { return U32(quint32(bytes.size())) + bytes; }
// Gives the bytes QDataStream writes for a QString: first the length, counted in bytes and not in
// characters, then UTF-16. Qs("a") is 00 00 00 02 00 61.
QByteArray Qs(const char* texto)
{
    QByteArray utf16;
    // Takes one character from one byte, so it serves for Latin-1 text. The cast to uchar keeps
    // bytes above 127 from turning negative and filling the high byte with ones.
    for (const char* c = texto; *c; ++c)
        utf16 += U16(uchar(*c));
    return Con(utf16);
}
// A string with two lengths, that of the record around it and its own: Texto("a") is 00 00 00 06,
// 00 00 00 02, 00 61.
QByteArray Texto(const char* texto) { return Con(Qs(texto)); }
// Status 1, followed by the number of the command that is being answered. The requests carry the
// same number as two hexadecimal digits, so the answer to "ZR19" is Ok(25), bytes 01 00 19.
QByteArray Ok(int comando) { return '\1' + U16(comando); }
template<class T>
QByteArray Registro(const T& objeto)
{
    // The bytes come from the object's own SaveBinary. Rows that use this therefore check where a
    // record stands in a message, not how it is laid out inside.
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    // The stream version decides how Qt types are written, so it is fixed here instead of
    // following the Qt that builds the test.
    s.setVersion(QDataStream::Qt_5_4);
    objeto.SaveBinary(s);
    return Con(bytes);
}
// qCompress puts the original length before the compressed data and Con adds the length of the
// whole, so a block begins with two lengths.
QByteArray Bloque(const QByteArray& datos) { return Con(qCompress(datos)); }

// Made with an explicit size, because a literal would end at its first zero. The same four bytes
// serve as a count of 0, as a length of 0 and as the end of a series of blocks, according to where
// they stand.
const QByteArray fin(4, '\0');
const QString sid = "sid";
const ZCIdentificadorPrimario cli("CLI"), idx("IDX"), pro("PRO");

QString Une(const QStringList& partes) { return partes.join(' '); }
template<class... T>
QString Dice(const T&... valores)
{
    // The arguments come in by reference and become text here, once the calls in the argument list
    // have finished. That is why a row can pass a call that fills `error` and `error` itself in
    // one go: it shows what the call has written, in whatever order the compiler evaluates them.
    // Passed by value, it could show the 99 from before.
    const auto texto = [](const auto& v) {
        if constexpr (std::is_arithmetic_v<std::decay_t<decltype(v)>>)
            return QString::number(int(v));
        else
            return QString(v);
    };
    // The braces guarantee conversion from left to right. Numbers go through int, so a bool reads
    // as 0 or 1: true and 0 give "1 0".
    return Une({texto(valores)...});
}
// Lists the record numbers in their order, as in "5,7". An empty list gives an empty text, which
// is why an expected result can be "1 " with a space at the end.
QString Numeros(const ZCTabladir& lista)
{
    QStringList numeros;
    for (quint32 n : lista.GetDirs())
        numeros << QString::number(n);
    return numeros.join(',');
}

/// A table without fields: its records are one byte.
struct Tabla
{
    Tabla()
    {
        caja.SetBloqueada(true);
        tabla = caja.NewObjeto(moTabla);
        tabla->SetIdentificadorOnly(cli, true);
    }
    ZCMapCajaDatos caja;
    // Obtained from `caja` and not deleted here, so it must not be used once the box is gone.
    ZCMapObjeto* tabla;
};

ZCRegistro Ficha(zdir n)
{
    // Static because records are built on a pointer to this table and returned by value: the table
    // has to outlive them. It is made on the first call, not while the program is still loading.
    static const Tabla t;
    ZCRegistro registro(t.tabla);
    registro.SetDir(n);
    return registro;
}
// The record as it travels: length 10, then the number in 4 bytes and 6 bytes that are the same
// for each number. FichaHex(5) starts 00 00 00 0a 00 00 00 05.
QByteArray FichaHex(int n) { return Hex("0000000a") + U32(quint32(n)) + Hex("00000001 00 00"); }
// The list of records 5 and 7: length 13, which is 4 for the count of 2, 1 for a single byte and 4
// for each number. `clave` is the key "ab" used in the searches.
const QByteArray lista57 = Hex("0000000d 00000002 00 00000005 00000007"), clave = "ab";

/// A call that fills something of type `T`.
template<class T, class Funcion, class Mira>
Llamada LeeLlamada(Funcion f, Mira mira)
{
    // `f` and `mira` are captured by copy, since the call is run from the test table long after
    // the function that built it has returned. `valor` is new in each run, so nothing is left over
    // from an earlier one.
    return [=](const QString& url) {
        T valor{};
        const int error = f(url, valor);
        // The first number is whatever `f` returns, and its sense depends on the function: those
        // that return an error code give 0 when all went well, those that return a bool give 1.
        return Dice(error, mira(valor));
    };
}
/// A search that fills a list.
template<class Funcion>
Llamada Lista(Funcion f)
{
    return LeeLlamada<ZCTabladir>(f, Numeros);
}
/// A call on record 5, which becomes what the server sends.
template<class Funcion>
Llamada ConFicha(Funcion f)
{
    return [=](const QString& url) {
        // Starting from record 5 makes both outcomes visible. If the server sends record 8 the
        // result ends in 8; if it sends none, or the call fails, it still ends in 5.
        ZCRegistro registro = Ficha(5);
        const int error = f(url, registro);
        return Dice(error, registro.GetDir());
    };
}

} // namespace

class TestRemoto : public QObject
{
    Q_OBJECT
public slots:
    // Public so that QtTest, which runs the private slots as tests, leaves it alone; it still has
    // to be a slot because it is connected by name. The second argument is dropped.
    void mensaje(const QString& texto, int) { m_mensajes << texto; }

private slots:
    void initTestCase()
    {
        // Two outputs are joined to the same slot, so a message that goes to both appears twice in
        // `m_mensajes`. The expected lists of the failure tests count on that.
        GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores | ZCGestorMensajes::SalidaDebugErrores, this,
                                           SLOT(mensaje(QString, int)));
        QVERIFY(m_carpeta.isValid());
    }
    // QtTest calls this before each test function and before each row of a table, so a test sees
    // just the messages that it caused itself.
    void init() { m_mensajes.clear(); }

    // QtTest pairs the functions by name: the one ending in `_data` fills the table, and the other
    // then runs once for each row.
    void cadaLlamadaTieneSusBytes_data();
    void cadaLlamadaTieneSusBytes()
    {
        QFETCH(QByteArray, peticion);
        QFETCH(QByteArray, respuesta);
        QFETCH(Llamada, llamada);
        QFETCH(QString, resultado);
        // One conversation, so the row is expected to manage with a single connection. The server
        // lives as long as this scope, and the call takes its address from it.
        ServidorDePrueba servidor({{Recibe(peticion), Envia(respuesta)}});
        QCOMPARE(llamada(servidor.Url()), resultado);
        // Asked after the call, when the request has been sent. An empty text means that the
        // server has no complaint about the bytes it received.
        QCOMPARE(servidor.Errores(), QByteArray());
        QCOMPARE(m_mensajes, QStringList());
    }

    void ficherosEnBloques();
    void conexionConUnaInstancia();
    void correo();
    void importacionDeUnaSolucion();

    void trasPerderElEnlace_data();
    void trasPerderElEnlace();
    void cadaFalloSeCuentaUnaVez_data();
    void cadaFalloSeCuentaUnaVez();
    void unaRegeneracionDiceQuePerdioElEnlace();
    void unaCancelacionNoSeRepite_data();
    void unaCancelacionNoSeRepite();
    void unServidorQueCallaSeCuentaUnaVez();
    void unaPeticionDemasiadoLargaNoSeEnvia();
    void sinServidor();
    void unaRespuestaDanadaNoSeCree_data();
    void unaRespuestaDanadaNoSeCree();

private:
    QString Local(const char* nombre) const { return m_carpeta.filePath(nombre); }
    QByteArray Contenido(const char* nombre) const
    {
        // A missing file gives "no file" instead of nothing, so that comparing with an empty
        // QByteArray proves that an empty file was really written.
        QFile fichero(Local(nombre));
        return fichero.open(QIODevice::ReadOnly) ? fichero.readAll() : QByteArray("no file");
    }
    void Escribe(const char* nombre, const QByteArray& bytes) const
    {
        QFile fichero(Local(nombre));
        // QVERIFY returns from this helper alone. The test is marked as failed, but the caller
        // goes on with its next line.
        QVERIFY(fichero.open(QIODevice::WriteOnly));
        // The file is closed when `fichero` goes out of scope, so the bytes are on disk before the
        // call under test opens it.
        fichero.write(bytes);
    }

    QStringList m_mensajes;
    // Deleted with its contents when the test object is destroyed. Its files stay from one test to
    // the next, so a test writes the ones whose previous content matters to it.
    QTemporaryDir m_carpeta;
};

void TestRemoto::cadaLlamadaTieneSusBytes_data()
{
    QTest::addColumn<QByteArray>("peticion");
    QTest::addColumn<QByteArray>("respuesta");
    QTest::addColumn<Llamada>("llamada");
    QTest::addColumn<QString>("resultado");
    // A row reads as a dialogue: what the client must send, what the server answers, the call and
    // its outcome as text.
    const auto fila = [](const char* nombre, const QByteArray& peticion, const QByteArray& respuesta,
                         const Llamada& llamada, const char* resultado) {
        QTest::newRow(nombre) << peticion << respuesta << llamada << QString(resultado);
    };
    const auto texto = [](const ZCDato& dato) { return dato.GetTexto(); };
    const auto tal = [](const auto& v) { return v; };
    const auto cuantos = [](const auto& lista) { return lista.size(); };
    // The digest of the password comes from the same function that the calls use, so these rows
    // check its place in the request and not its value. In `limites` the first key has a length
    // and the second has none: 00 00 00 02 61 62 63 64. `progreso` is a message with status 2,
    // number 0x32 and an empty text, which may come before the real answer.
    const QByteArray resumen = EncriptaPassword("p"), k2 = Con(clave), limites = k2 + "cd",
                     progreso = Hex("02 0032") + Texto("");
    const QByteArray dato7 = Registro(ZCDato(7));

    // Transactions, variables and processes
    fila("begin", "ZR19 sid\n" + Texto("t"), Ok(25) + U32(9),
         LeeLlamada<unsigned>([](auto& u, auto& v) { return RemotoRunTrnIni(u, sid, "t", v); }, tal), "0 9");
    // The number 255 of the transaction is sent in hexadecimal, as "ff". A request is a line of
    // words separated by spaces and ended by a line feed; binary data, if there is any, follows
    // it.
    fila(
        "commit", "ZR1a sid ff\n", Ok(26), [](auto& u) { return Dice(RemotoRunTrnFin(u, sid, 255)); }, "0");
    // The locks that are handed on go at the end of the same line, also in hexadecimal: 256
    // becomes "100" and the 26 of FAM becomes "1a".
    fila(
        "commit, handing locks on", "ZR1a sid ff 100 FAM 1a\n", Ok(26),
        [](auto& u) {
            return Dice(RemotoRunTrnFin(u, sid, 255, {256, {{ZCIdentificadorPrimario("FAM"), 26}}}));
        },
        "0");
    fila(
        "abort", "ZR1b sid ff\n", Ok(27), [](auto& u) { return Dice(RemotoRunTrnAbort(u, sid, 255)); }, "0");
    fila("operations", "ZR3a sid ff\n", Ok(58) + U32(3),
         LeeLlamada<unsigned>([](auto& u, auto& v) { return RemotoRunTrnNumeroOperaciones(u, sid, 255, v); }, tal),
         "0 3");
    fila(
        "back to so many", "ZR3e sid ff 1a\n", Ok(62),
        [](auto& u) { return Dice(RemotoRunTrnVuelve(u, sid, 255, 26)); }, "0");
    fila(
        "session alive", "ZR2d sid\n", Ok(45), [](auto& u) { return Dice(RemotoRunIsEngancheActivo(u, sid)); }, "0");
    // Index -1 stands for the variable as a whole, and the request then leaves the index out.
    fila("read a variable", "ZR22 sid PRO\n", Ok(34) + dato7,
         LeeLlamada<ZCDato>([](auto& u, auto& v) { return RemotoRunVariableGet(u, sid, pro, -1, v); }, texto), "0 7");
    // The index of the element is written in decimal, unlike the transaction numbers: 12 goes as
    // "12", where hexadecimal would give "c".
    fila(
        "write an element", "ZR23 sid PRO 12\n" + dato7, Ok(35),
        [](auto& u) { return Dice(RemotoRunVariableSet(u, sid, pro, 12, ZCDato(7))); }, "0");
    // The "a" is the 10 passed as third argument and the "v" announces that variables follow the
    // line; without them a "0" stands there. The two progress messages must be passed over
    // although the call has nowhere to show them.
    fila("process with variables and a record", "ZR30 sid a PRO v\n" + Con("vv") + FichaHex(5),
         progreso + progreso + Ok(48) + dato7 + Con("ww") + '\1' + FichaHex(8), ConFicha([](auto& u, ZCRegistro& r) {
             QByteArray variables = "vv";
             ZCDato resultado;
             const int error = RemotoRunProcesoFicha(u, sid, 10, pro, Ficha(5), &variables, resultado, &r, nullptr);
             // The other two results are checked inside the call, since the text has room for one
             // value. If either is wrong, 1000 is added and the row shows "1000 8" instead of "0
             // 8".
             return error + (variables == "ww" && resultado == ZCDato(7) ? 0 : 1000);
         }),
         "0 8");
    // After the result comes a byte that tells what else is sent: 0 nothing, 1 a record, 2 a list.
    // Here a list arrives and the call gave no place for it, so it has to be read and dropped
    // without an error.
    fila("process whose list nobody wants", "ZR31 sid 0 PRO 0\n" + lista57, Ok(49) + dato7 + '\2' + lista57,
         LeeLlamada<ZCDato>(
             [](auto& u, auto& v) {
                 ZCTabladir lista;
                 lista.Add(5), lista.Add(7);
                 return RemotoRunProcesoLista(u, sid, 0, pro, lista, nullptr, v, nullptr, nullptr);
             },
             texto),
         "0 7");
    fila("process without origin", "ZR2f sid 0 PRO 0\n", Ok(47) + dato7 + '\0',
         LeeLlamada<ZCDato>(
             [](auto& u, auto& v) { return RemotoRunProcesoSinOrigen(u, sid, 0, pro, nullptr, v, nullptr, nullptr); },
             texto),
         "0 7");
    // The queued variant sends the same variables and record, but its answer is a bare status:
    // neither the result nor the changed variables come back.
    fila(
        "queued process", "ZR3c sid PRO v raiz\n" + Con("vv") + FichaHex(5), Ok(60),
        [](auto& u) {
            const QByteArray variables = "vv";
            return Dice(RemotoRunProcesoFichaAsincrono(u, sid, "raiz", pro, Ficha(5), &variables));
        },
        "0");
    fila(
        "queued process without origin", "ZR3b sid PRO 0 raiz\n", Ok(59),
        [](auto& u) { return Dice(RemotoRunProcesoSinOrigenAsincrono(u, sid, "raiz", pro, nullptr)); }, "0");
    fila(
        "queued process of a list", "ZR3d sid PRO 0 raiz\n" + lista57, Ok(61),
        [](auto& u) {
            ZCTabladir lista;
            lista.Add(5), lista.Add(7);
            return Dice(RemotoRunProcesoListaAsincrono(u, sid, "raiz", pro, lista, nullptr));
        },
        "0");
    // With no session to refer to, the line carries the box, the user and the digest of the
    // password. The arguments follow as a count, 1 here, and the values.
    fila("function without a session", "ZR2e CLI PRO ana " + resumen + '\n' + U32(1) + dato7, progreso + Ok(46) + dato7,
         LeeLlamada<ZCDato>(
             [](auto& u, auto& v) {
                 // A value that no answer gives. If the call forgot to set the error, the row
                 // would show 99 and not pass as a success.
                 unsigned short error = 99;
                 RemotoRunFuncionRemota(u, cli, pro, "ana", "p", {ZCDato(7)}, v, error);
                 return error;
             },
             texto),
         "0 7");

    // Records
    fila("read", "ZR08 sid CLI\n" + U32(5), Ok(8) + FichaHex(5),
         ConFicha([](auto& u, auto& r) { return RemotoRunFichaLee(u, sid, r); }), "0 5");
    // The records come one at a time, each after a byte 1, and a byte 0 closes the series. The
    // same `r` is filled again for each one, so its number has to be noted inside the callback.
    fila(
        "read several", "ZR09 sid CLI\n" + lista57, Ok(9) + '\1' + FichaHex(5) + '\1' + FichaHex(7) + '\0',
        [](auto& u) {
            ZCTabladir lista, leidas;
            lista.Add(5), lista.Add(7);
            ZCRegistro r = Ficha(0);
            const int error = RemotoRunFichaMultiLee(u, sid, lista, r, [&] { leidas.Add(r.GetDir()); });
            return Dice(error, Numeros(leidas));
        },
        "0 5,7");
    fila("lock", "ZR0b sid ff CLI\n" + U32(5), Ok(11) + FichaHex(5),
         ConFicha([](auto& u, auto& r) { return RemotoRunFichaBloqueaLee(u, sid, 255, r); }), "0 5");
    // The server answers with the record as it was stored. The caller's record becomes that one,
    // and its number passes from 5 to 6.
    fila("add", "ZR0d sid ff CLI\n" + FichaHex(5), progreso + Ok(13) + FichaHex(6),
         ConFicha([](auto& u, auto& r) { return RemotoRunFichaAlta(u, sid, 255, r); }), "0 6");
    fila("delete", "ZR0e sid ff CLI\n" + U32(5), Ok(14),
         ConFicha([](auto& u, auto& r) { return RemotoRunFichaBaja(u, sid, 255, r); }), "0 5");
    // The extra "0" is sent just when the last argument is false; the row above, which leaves it
    // at its default, sends a shorter line.
    fila("delete without masters", "ZR0e sid ff CLI 0\n" + U32(5), Ok(14),
         ConFicha([](auto& u, auto& r) { return RemotoRunFichaBaja(u, sid, 255, r, false); }), "0 5");
    // A byte 0 after the status says that no record follows, so the caller keeps its own. In the
    // next row a byte 1 brings record 6, which replaces it.
    fila("modify", "ZR0f sid ff CLI\n" + FichaHex(5), Ok(15) + '\0',
         ConFicha([](auto& u, auto& r) { return RemotoRunFichaModificacion(u, sid, 255, r); }), "0 5");
    fila("modify without a lock", "ZR10 sid CLI\n" + FichaHex(5) + '\0', Ok(16) + '\1' + FichaHex(6),
         ConFicha([](auto& u, auto& r) { return RemotoRunFichaModificacionNoSegura(u, sid, r); }), "0 6");
    // The count and the length of the name take 16 bits here, not the 32 of most other rows: 00
    // 01, 00 03 and the three letters.
    fila("unique keys", "ZR2c sid CLI\n" + FichaHex(5), Ok(44) + U16(1) + U16(3) + "IDX",
         LeeLlamada<QList<ZCIdentificadorPrimario>>(
             [](auto& u, auto& v) { return RemotoRunExisteEnIndicesClaveUnica(u, sid, Ficha(5), v); },
             [](auto& v) { return v.value(0).GetTexto(); }),
         "0 IDX");
    fila("content", "ZR11 sid CLI TXT1\n", Ok(17) + Con("xyz"),
         LeeLlamada<ZCBuffer>([](auto& u, auto& v) { return RemotoRunContGetObjeto(u, sid, cli, "TXT1", v); },
                              [](auto& v) { return QString::fromLatin1(v.GetBytes()); }),
         "0 xyz");
    // Two contents are asked for and the server sends one. The callback runs for "b" alone, so the
    // text is its name and content together, "bxyz", and a missing content is no error.
    fila("contents", "ZR27 sid CLI\n" + Con(U32(2) + Qs("a") + Qs("b")), Ok(39) + '\1' + Texto("b") + Con("xyz") + '\0',
         LeeLlamada<QString>(
             [](auto& u, auto& v) {
                 return RemotoRunContMultiGetObjeto(u, sid, cli, {"a", "b"}, [&v](auto& clave, auto& contenido) {
                     v += clave + QString::fromLatin1(contenido.GetBytes());
                 });
             },
             tal),
         "0 bxyz");
    fila("file of a table", "ZR21 sid CLI\n", Ok(33) + Registro(ZCRegFileInfo()),
         LeeLlamada<ZCRegFileInfo>([](auto& u, auto& v) { return RemotoRunUtilGetInfoTabla(u, sid, cli, v); },
                                   [](auto& v) { return v.m_version; }),
         "0 1");
    // The progress message has number 0x21, which is 33, and text "0 IDX". The callback joins them
    // without a space, hence "330 IDX" after the 0 of the result.
    fila("regenerate indexes", "ZR1f sid CLI\n", Hex("02 0021") + Texto("0 IDX") + Ok(31),
         LeeLlamada<QString>(
             [](auto& u, auto& v) {
                 return RemotoRunUtilRegenIndicesTabla(u, sid, cli, [&](int n, const QString& t) {
                     v += QString::number(n) + t;
                     return true;
                 });
             },
             tal),
         "0 330 IDX");
    fila(
        "regenerate data", "ZR1d sid CLI\n", Ok(29),
        [](auto& u) { return Dice(RemotoRunUtilRegenAreaDatosTabla(u, sid, cli)); }, "0");
    // The callback returns false at the first progress message, and the call ends with 2 without
    // waiting for the final status, which the script does not send.
    fila(
        "regenerate, and stop listening", "ZR33 sid IDX\n", progreso,
        [](auto& u) {
            return Dice(RemotoRunUtilRegenIndiceComplejo(u, sid, idx, [](int, const QString&) { return false; }));
        },
        "2");

    // Searches
    fila("key", "ZR12 sid CLI IDX\n" + k2, Ok(18) + U32(5) + Con("ab"),
         LeeLlamada<zdir>([](auto& u, auto& v) { return RemotoRunKeyBusca(u, sid, cli, idx, clave, SinPosicion, v); },
                          tal),
         "0 5");
    // The position travels as a number at the end of the line, 1 for clMayor. The key that was
    // found need not be the one asked for: "zz" comes back and is handed over through the last
    // argument.
    fila("key at a position", "ZR12 sid CLI IDX 1\n" + k2, Ok(18) + U32(5) + Con("zz"),
         LeeLlamada<QByteArray>(
             [](auto& u, auto& v) {
                 zdir n = 0;
                 return RemotoRunKeyBusca(u, sid, cli, idx, clave, clMayor, n, &v);
             },
             tal),
         "0 zz");
    fila("record of a key", "ZR13 sid CLI IDX 6\n" + k2, Ok(19) + FichaHex(7),
         ConFicha([](auto& u, auto& r) { return RemotoRunKeyBuscaLeeFicha(u, sid, idx, clave, clUltima, r); }), "0 7");
    fila("locked record of a key", "ZR2b sid ff CLI IDX\n" + k2, Ok(43) + FichaHex(7),
         ConFicha([](auto& u, auto& r) { return RemotoRunKeyBuscaLockLeeFicha(u, sid, 255, idx, clave, r); }), "0 7");
    // The 2 is the argument given to ZCKeyArray below and the 1 is the count of keys in it; then
    // comes the key with its length.
    const QByteArray claves = Con(U32(2) + U32(1) + k2);
    const auto unaClave = [] {
        ZCKeyArray claves(2);
        claves.Add(clave);
        return claves;
    };
    fila("several keys", "ZR14 sid CLI IDX\n" + claves, Ok(20) + lista57,
         Lista([=](auto& u, auto& l) { return RemotoRunKeyBuscaMultiFicha(u, sid, cli, idx, unaClave(), l); }),
         "0 5,7");
    // The answer has two parts: the records that were found, closed by a byte 0, and the keys that
    // had no record.
    fila("records of several keys", "ZR15 sid CLI IDX\n" + claves, Ok(21) + '\1' + FichaHex(7) + '\0' + claves,
         Lista([=](auto& u, auto& l) {
             ZCRegistro r = Ficha(0);
             ZCKeyArray faltan;
             int leidas = 0;
             // Put in beforehand to show that the call adds to the list and does not empty it: 3
             // is still there in front of the 7 that was read.
             l.Add(3);
             const int error = RemotoRunKeyBuscaMultiLeeFicha(
                 u, sid, idx, unaClave(), r, [&] { ++leidas; }, l, faltan);
             return error + (faltan.Contiene(clave) && leidas == 1 ? 0 : 1000);
         }),
         "0 3,7");
    fila("between limits", "ZR16 sid CLI IDX\n" + limites, Ok(22) + lista57,
         Lista([](auto& u, auto& l) { return RemotoRunKeyBuscaEntreLimites(u, sid, cli, idx, clave, "cd", l); }),
         "0 5,7");
    fila("keys between limits", "ZR26 sid CLI IDX\n" + limites, Ok(38) + Con('\0' + U32(2) + U32(1) + "ab" + U32(5)),
         LeeLlamada<ZCKeydirArray>(
             [](auto& u, auto& l) { return RemotoRunKeyBuscaTkEntreLimites(u, sid, cli, idx, clave, "cd", l); },
             [](auto& l) { return l.GetDir(0); }),
         "0 5");
    // The "1" asks for records with all the words. The row for complex indexes below passes false
    // and sends "0", for any of them.
    fila("all words", "ZR17 sid CLI IDX 1\n" + Texto("a b"), Ok(23) + lista57,
         Lista([](auto& u, auto& l) { return RemotoRunKeyBuscaPorPalabras(u, sid, cli, idx, "a b", true, l); }),
         "0 5,7");
    fila("pieces of words", "ZR18 sid CLI IDX\n" + Texto("a b"), Ok(24) + lista57,
         Lista([](auto& u, auto& l) { return RemotoRunKeyBuscaPorTrozos(u, sid, cli, idx, "a b", l); }), "0 5,7");
    fila("all records", "ZR28 sid CLI\n", Ok(40) + lista57,
         Lista([](auto& u, auto& l) { return RemotoRunBuscaAll(u, sid, cli, l); }), "0 5,7");
    fila("field equal", "ZR29 sid CLI PRO\n" + k2, Ok(41) + lista57,
         Lista([](auto& u, auto& l) { return RemotoRunBuscaCampoIgual(u, sid, cli, pro, clave, l); }), "0 5,7");
    fila("field between limits", "ZR2a sid CLI PRO\n" + limites, Ok(42) + lista57,
         Lista([](auto& u, auto& l) { return RemotoRunBuscaCampoLimites(u, sid, cli, pro, clave, "cd", l); }), "0 5,7");
    // This answer has the number of the record and then a key of length 0, which must be accepted
    // as well.
    fila("complex: key", "ZR34 sid IDX 5\n" + k2, Ok(52) + U32(5) + fin,
         LeeLlamada<zdir>([](auto& u, auto& v) { return RemotoRunKeyBuscaIC(u, sid, idx, clave, clPrimera, v); }, tal),
         "0 5");
    fila("complex: record", "ZR35 sid IDX\n" + k2, Ok(53) + FichaHex(7),
         ConFicha([](auto& u, auto& r) { return RemotoRunKeyBuscaLeeFichaIC(u, sid, idx, clave, SinPosicion, r); }),
         "0 7");
    fila("complex: locked record", "ZR36 sid ff IDX\n" + k2, Ok(54) + FichaHex(7),
         ConFicha([](auto& u, auto& r) { return RemotoRunKeyBuscaLockLeeFichaIC(u, sid, 255, idx, clave, r); }), "0 7");
    fila("complex: between limits", "ZR37 sid IDX\n" + limites, Ok(55) + lista57,
         Lista([](auto& u, auto& l) { return RemotoRunKeyBuscaEntreLimitesIC(u, sid, idx, clave, "cd", l); }), "0 5,7");
    fila("complex: any word", "ZR38 sid IDX 0\n" + Texto("a b"), Ok(56) + lista57,
         Lista([](auto& u, auto& l) { return RemotoRunKeyBuscaPorPalabrasIC(u, sid, idx, "a b", false, l); }), "0 5,7");
    fila("complex: pieces of words", "ZR39 sid IDX\n" + Texto("a b"), Ok(57) + lista57,
         Lista([](auto& u, auto& l) { return RemotoRunKeyBuscaPorTrozosIC(u, sid, idx, "a b", l); }), "0 5,7");

    // Administration
    using Error = unsigned short;
    ZCInstanciaDatos datos;
    datos.m_numero = 12;
    // From here on many functions return a bool, so success shows as 1. The list has one element,
    // and its number 12 follows.
    fila("data instances", "ZR06 sid 1 t\n", Ok(6) + U32(1) + Registro(datos),
         LeeLlamada<QList<ZCInstanciaDatos>>(
             [](auto& u, auto& v) { return RemotoRunGetInstanciasDatos(u, sid, "t", v, true); },
             [](auto& v) { return v.value(0).m_numero; }),
         "1 12");
    fila("application instances", "ZR07 sid\n", Ok(7) + fin,
         LeeLlamada<QList<ZCInstanciaApp>>([](auto& u, auto& v) { return RemotoRunGetInstanciasApp(u, sid, v); },
                                           cuantos),
         "1 0");
    fila(
        "current user", "ZR32 sid\n", Ok(50) + Registro(ZUser(4)),
        [](auto& u) {
            ZUser usuario;
            const bool bien = RemotoRunGetCurrentUser(u, sid, usuario);
            return Dice(bien, usuario.id());
        },
        "1 4");
    static const ZUser ana(3); // its bytes hold the moment in which it was made
    // Static like the user above, so that the lambdas can use both without capturing them, after
    // this function has returned.
    static const ZTarea tarea;
    fila(
        "add a user", "ZA04 sid\n" + Registro(ana), Ok(4) + U32(17),
        [](auto& u) {
            Error error = 99;
            // The call works on a copy because it writes the number given by the server, 17, into
            // the user. `ana` must keep her 3, since other rows are built with her.
            ZUser usuario(ana);
            RemotoAdminAddUsuario(u, sid, usuario, &error);
            return Dice(error, usuario.id());
        },
        "0 17");
    fila(
        "user by name", "ZA05 sid ana 1\n", Ok(5) + Registro(ana),
        [](auto& u) {
            Error error = 99;
            ZUser usuario;
            RemotoAdminGetUsuario(u, sid, "ana", true, usuario, &error);
            return Dice(error, usuario.id());
        },
        "0 3");
    // The directory ends up in the global mail manager and not in a value of the caller, so the
    // row looks for eva there. If she is not found, the row shows 0 instead of 41.
    fila(
        "directory of users", "ZA03 sid\n",
        Ok(3) +
            [] {
                ZCUsuariosDir dir;
                ZCUsuariosEntry eva(41);
                eva.m_nombre = "eva";
                dir.AddUsuario(eva);
                return Registro(dir);
            }(),
        [](auto& u) {
            const bool bien = GetGestorZMailClient()->RemotoAdminLoadUsersAndGroups(u, sid);
            const ZCUsuariosEntry* eva = GetGestorZMailClient()->GetUsuarios().GetUsuario("eva");
            return Dice(bien, eva ? eva->m_codigo : 0);
        },
        "1 41");
    fila(
        "delete a user", "ZA06 sid 3\n", Ok(6),
        [](auto& u) {
            Error error = 99;
            ZUser usuario(ana);
            return Dice(RemotoAdminDelUsuario(u, sid, usuario, &error), error);
        },
        "1 0");
    fila(
        "users of a group", "ZA35 sid 8\n", Ok(53) + U32(1) + Registro(ana),
        [](auto& u) {
            Error error = 99;
            ZUserList lista;
            // The list holds a user before the call. A size of 1 afterwards proves that it was
            // emptied before the answer was put in.
            lista.newUser();
            RemotoAdminGetUsuariosDelGrupo(u, sid, 8, &lista, &error);
            return Dice(error, lista.size(), lista.GetLista().value(0)->id());
        },
        "0 1 3");
    fila(
        "groups", "ZA0c sid\n", Ok(12) + U32(1) + Registro(ZUserGroup(8)),
        [](auto& u) {
            Error error = 99;
            ZUserGroupList lista;
            RemotoAdminLoadGruposUsuarios(u, sid, lista, &error);
            return Dice(error, lista.GetLista().value(0)->id());
        },
        "0 8");
    fila(
        "group by name", "ZA0e sid ventas 1\n", Ok(14) + Registro(ZUserGroup(8)),
        [](auto& u) {
            Error error = 99;
            ZUserGroup grupo;
            const bool bien = RemotoAdminGetGrupoUsuarios(u, sid, "ventas", true, grupo, &error);
            return Dice(bien, error, grupo.id());
        },
        "1 0 8");
    fila("solutions", "ZA38 sid\n", Ok(56) + U32(2) + Texto("a") + Texto("b"),
         LeeLlamada<QStringList>(
             [](auto& u, auto& v) {
                 Error error = 99;
                 RemotoAdminGetAllSolutions(u, sid, v, &error);
                 return error;
             },
             [](auto& v) { return v.join(','); }),
         "0 a,b");
    fila(
        "install a solution", "ZA2f sid sol\n", Ok(47) + U32(1) + Registro(datos) + U32(1) + Registro(ZCInstanciaApp()),
        [](auto& u) {
            Error error = 99;
            QList<ZCInstanciaDatos> d;
            QList<ZCInstanciaApp> a;
            RemotoAdminInstalarSolucion(u, sid, "sol", d, a, &error);
            return Dice(error, d.size(), a.size());
        },
        "0 1 1");
    fila(
        "change the password", "ZA30 sid " + EncriptaPassword("") + ' ' + resumen + '\n', Ok(48),
        [](auto& u) {
            Error error = 99;
            return Dice(RemotoAdminChangePassword(u, sid, "", "p", &error), error);
        },
        "1 0");
    // Status 3 is a refusal and carries a 16-bit code. This function returns the code itself, 46,
    // and shows no message for it.
    fila(
        "state of the user", "ZA31 sid\n", '\3' + U16(46),
        [](auto& u) { return Dice(RemotoAdminCheckEstadoUser(u, sid)); }, "46");
    // A space would split the name into two words of the line, so "mi sol" is sent with a tab in
    // place of the space.
    fila(
        "permission", "ZA34 sid mi\tsol ff\n", Ok(52),
        [](auto& u) { return Dice(RemotoAdminCheckPermisoSolucion(u, sid, "mi sol", 255)); }, "1");
    // A refused password is an ordinary answer here: the result is false, the code is 5, and the
    // test requires that no message is shown.
    fila(
        "password of a user", "ZA37 ana " + resumen + '\n', '\3' + U16(5),
        [](auto& u) {
            Error error = 99;
            return Dice(RemotoAdminCheckUsuarioPassword(u, "ana", "p", &error), error);
        },
        "0 5");
    fila(
        "add a task", "ZA3a sid\n" + Registro(tarea), Ok(58) + U32(17),
        [](auto& u) {
            Error error = 99;
            ZTarea nueva = tarea;
            RemotoAdminAddTarea(u, sid, nueva, &error);
            return Dice(error, nueva.m_codigo);
        },
        "0 17");
    fila(
        "modify a task", "ZA3d sid\n" + Registro(tarea), Ok(61),
        [](auto& u) {
            Error error = 99;
            return Dice(RemotoAdminModTarea(u, sid, tarea, &error), error);
        },
        "1 0");
    // The answer holds the percentage, 40, and the two lists, each with its count: none in the
    // first and one task in the second.
    fila(
        "tasks in the background", "ZA3f sid raiz\n", Ok(63) + U32(40) + fin + U32(1) + Registro(ZTareaDinamica()),
        [](auto& u) {
            QList<ZTareaDinamica*> a, b;
            unsigned int porCiento = 0;
            const bool bien = RemotoRunLoadInfoTareasDinamicas(u, sid, "raiz", a, b, &porCiento);
            // The sizes are taken before the tasks are deleted. The caller has to delete what it
            // gets in the lists.
            const QString resultado = Dice(bien, a.size(), b.size(), porCiento);
            qDeleteAll(b);
            return resultado;
        },
        "1 0 1 40");

    fila(
        "add a group", "ZA0d sid\n" + Registro(ZUserGroup(0)), Ok(13) + U32(17),
        [](auto& u) {
            Error error = 99;
            ZUserGroup grupo(0);
            RemotoAdminAddGrupoUsuarios(u, sid, grupo, &error);
            return Dice(error, grupo.id());
        },
        "0 17");
    fila(
        "task", "ZA3b sid 4\n", Ok(59) + Registro(ZTarea(4)),
        [](auto& u) {
            Error error = 99;
            ZTarea leida;
            RemotoAdminGetTarea(u, sid, "4", leida, &error);
            return Dice(error, leida.m_codigo);
        },
        "0 4");
    // What is answered by its status alone
    const auto orden = [&](const char* nombre, const QByteArray& peticion, int comando,
                           const std::function<bool(const QString&, Error*)>& llama) {
        // Captures `llama` by copy: it is a reference parameter of `orden`, and the temporary
        // behind it is gone by the time the table is run.
        const Llamada llamada = [llama](auto& u) {
            Error error = 99;
            const bool bien = llama(u, &error);
            return Dice(bien, error);
        };
        fila(nombre, peticion, Ok(comando), llamada, "1 0");
    };
    orden("modify a user", "ZA07 sid\n" + Registro(ana), 7,
          [](auto& u, auto* error) { return RemotoAdminModUsuario(u, sid, ana, error); });
    orden("modify a group", "ZA10 sid\n" + Registro(ZUserGroup(8)), 16,
          [](auto& u, auto* error) { return RemotoAdminModGrupoUsuarios(u, sid, ZUserGroup(8), error); });
    orden("delete a group", "ZA0f sid 8\n", 15,
          [](auto& u, auto* error) { return RemotoAdminDelGrupoUsuarios(u, sid, ZUserGroup(8), error); });
    orden("delete a task", "ZA3c sid 4\n", 60,
          [](auto& u, auto* error) { return RemotoAdminDelTarea(u, sid, "4", error); });

    // Files
    fila(
        "shared folders", "ZI02 sid 10\n", Ok(2) + U32(1) + Con(Qs("c") + Qs("/c") + U32(0x10000000)),
        LeeLlamada<QList<ZCCarpetaCompartida*>>([](auto& u, auto& v) { return RemotoDiscoLoadCarpetas(u, sid, 16, v); },
                                                [](auto& v) {
                                                    // The path is copied out first, because the next
                                                    // line deletes the folder that holds it.
                                                    const QString path = v.value(0)->m_sPath;
                                                    qDeleteAll(v);
                                                    return path;
                                                }),
        "1 /c");
    // The same function name as in the row above, but the type of the list picks the command:
    // folders ask with "ZI02", names alone with "ZI03".
    fila("their names", "ZI03 sid 2\n", Ok(3) + Con(U32(1) + Qs("c")),
         LeeLlamada<QStringList>([](auto& u, auto& v) { return RemotoDiscoLoadCarpetas(u, sid, 2, v); },
                                 [](auto& v) { return v.join(','); }),
         "1 c");
    // QDir::NoFilter is -1, which is written as sixteen f digits; QDir::Name is 0. The path in the
    // answer replaces the one that was asked for, so "/x" turns into "/srv/x".
    fila(
        "directory", "ZI04 sid ffffffffffffffff 0\n" + Texto("/x"), Ok(4) + Con(Qs("/srv/x") + fin + fin),
        [](auto& u) {
            ZCDosDir dir;
            dir.m_sPath = "/x";
            return Dice(RemotoDiscoLoadDir(u, sid, dir, QDir::NoFilter, QDir::Name), dir.m_sPath);
        },
        "1 /srv/x");
    // The status is followed by two bytes for the two names, 01 and 00, and the call gives 1.
    fila(
        "delete files", "ZI08 sid\n" + Con(U32(2) + Qs("a") + Qs("b")), Ok(8) + Hex("01 00"),
        [](auto& u) {
            return Dice(RemotoDiscoDeleteFileList(u, sid, {"a", "b"}));
        },
        "1");
    fila(
        "rename a file", "ZI09 sid\n" + Texto("a") + Texto("b"), Ok(9),
        [](auto& u) { return Dice(RemotoDiscoRenameFile(u, sid, "a", "b")); }, "1");
    fila(
        "delete a file", "ZI07 sid\n" + Texto("a"), Ok(7),
        [](auto& u) { return Dice(RemotoDiscoDeleteFile(u, sid, "a")); }, "1");
    fila(
        "delete a directory", "ZI0b sid\n" + Texto("a"), Ok(11),
        [](auto& u) { return Dice(RemotoDiscoDeleteDir(u, sid, "a")); }, "1");
    fila(
        "rename a directory", "ZI0c sid\n" + Texto("a") + Texto("b"), Ok(12),
        [](auto& u) { return Dice(RemotoDiscoRenameDir(u, sid, "a", "b")); }, "1");
    fila("make a directory", "ZI0a sid 1\n" + Texto("a"), Ok(10) + Texto("b"),
         LeeLlamada<QString>([](auto& u, auto& v) { return RemotoDiscoCreateDir(u, sid, "a", true, v); }, tal), "1 b");
    // The mask keeps the two lowest bits of the attributes, which are what this row expects for
    // the root directory. Other bits may depend on the machine and are left out.
    fila("attributes", "ZI0e sid\n" + Texto("a"), Ok(14) + Registro(ZCDosFileInfoMini(QFileInfo("/"))),
         LeeLlamada<ZCDosFileInfoMini>([](auto& u, auto& v) { return RemotoDiscoGetAtributosFile(u, sid, "a", v); },
                                       [](auto& v) { return v.m_nAtributos & 3; }),
         "1 3");

    // Development
    ZCSitio sitio;
    sitio.nombre = "sol";
    fila(
        "create a solution", "ZD02 sid sol\n" + Registro(sitio), Ok(2) + Registro(sitio),
        [=](auto& u) {
            ZCSitio guardado;
            return Dice(RemotoDevSitiosCrear(u, sid, sitio, guardado), guardado.nombre);
        },
        "0 sol");
    fila(
        "modify a solution", "ZD0e sid\n" + Registro(sitio), Ok(14) + Registro(sitio),
        [=](auto& u) {
            ZCSitio guardado;
            return Dice(RemotoDevSitioMod(u, sid, sitio, guardado), guardado.nombre);
        },
        "0 sol");
    fila("solutions of a developer", "ZD03 sid\n", Ok(3) + U32(1) + Registro(sitio),
         LeeLlamada<QList<ZCSitio*>>([](auto& u, auto& v) { return RemotoDevSitiosCargar(u, sid, v); },
                                     [](auto& v) {
                                         const QString nombre = v.value(0)->nombre;
                                         qDeleteAll(v);
                                         return nombre;
                                     }),
         "0 sol");
    ZCMapCajaDatos caja;
    caja.SetBloqueada(true);
    caja.GenerarID();
    QByteArray cabecera;
    QDataStream s(&cabecera, QIODevice::WriteOnly);
    s.setVersion(QDataStream::Qt_5_4);
    // Writes just the header of the box, which is enough for a directory of boxes. It has no
    // length of its own, so the row adds one with Con.
    caja.SaveBinaryInfoDir(s);
    // After the status come the permission, the count of boxes, the header, the mark that it is
    // locked and the name of who locks it. The identifier is captured by value because `caja` does
    // not outlive this function.
    fila(
        "boxes of a solution", "ZD04 sid sol\n", Ok(4) + '\1' + U32(1) + Con(cabecera) + '\1' + Texto("ana"),
        [id = caja.GetIdentificador()](auto& u) {
            bool puede = false;
            std::vector<std::unique_ptr<ZCMapCaja>> cajas;
            const int error = RemotoDevSitioLoadDir(u, sid, "sol", puede, cajas);
            return Dice(error, puede, cajas.size(), cajas.at(0)->GetIdentificador() == id, cajas.at(0)->EstaBloqueada(),
                        cajas.at(0)->GetQuienBloquea());
        },
        "0 1 1 1 1 ana");
    fila("open a data box", "ZD06 sid sol a.zcd\n", Ok(6) + Bloque("caja"),
         LeeLlamada<QByteArray>([](auto& u, auto& v) { return RemotoDevCajaAbrir(u, sid, "sol", "a.zcd", v); }, tal),
         "0 caja");
    // The command depends on the extension and on whether the box is locked: opening "a.zcd" sends
    // "ZD06", locking it "ZD05" and locking "a.zca" "ZD07". The 31 goes as "1f".
    fila("lock an application box", "ZD07 sid sol a.zca 1f\n", Ok(7) + '\1' + Bloque("caja"),
         LeeLlamada<QByteArray>([](auto& u, auto& v) { return RemotoDevCajaLockAbrir(u, sid, "sol", "a.zca", 31, v); },
                                tal),
         "0 caja");
    // A byte 0 says that the copy of the caller is current, so no box is sent. The call still
    // succeeds and leaves the data empty, hence "0 " with nothing after the space.
    fila("lock a current box", "ZD05 sid sol a.zcd 1f\n", Ok(5) + '\0',
         LeeLlamada<QByteArray>([](auto& u, auto& v) { return RemotoDevCajaLockAbrir(u, sid, "sol", "a.zcd", 31, v); },
                                tal),
         "0 ");
    fila(
        "save a box", "ZD0a sid sol a.zca 1\n" + Bloque("caja"), Ok(10),
        [](auto& u) { return Dice(RemotoDevCajaGuardar(u, sid, "sol", "a.zca", true, "caja")); }, "0");
    fila(
        "give a box back", "ZD0b sid a.zcd\n", Ok(11),
        [](auto& u) { return Dice(RemotoDevCajaUnlock(u, sid, "a.zcd")); }, "0");
    fila(
        "delete a box", "ZD11 sid sol a.zcd\n", Ok(17),
        [](auto& u) { return Dice(RemotoDevCajaDel(u, sid, "sol", "a.zcd")); }, "0");
    fila(
        "delete a solution", "ZD0d sid sol\n", Ok(13), [](auto& u) { return Dice(RemotoDevSitioDel(u, sid, "sol")); },
        "0");
    // The names of who locks and the numbers come as two separate lists in the order of the boxes,
    // so element 0 of both belongs to "a.zcd".
    fila(
        "who locks", "ZD13 sid 1\n" + Con(U32(1) + Qs("a.zcd")), Ok(19) + Con(U32(1) + Qs("ana")) + U32(1) + U32(31),
        [](auto& u) {
            QStringList quienes;
            QList<unsigned int> builds;
            const int error = RemotoDevRefresh(u, sid, {"a.zcd"}, quienes, builds);
            return Dice(error, quienes.value(0), builds.value(0));
        },
        "0 ana 31");
}

// Files travel as a series of compressed blocks closed by a length of 0. The six conversations are
// used up in order, one for each call, so the calls below must keep the order of the script.
void TestRemoto::ficherosEnBloques()
{
    Escribe("sube", "0123456789");
    Escribe("nada", "");
    ServidorDePrueba servidor({
        {Recibe("ZI05 sid\n" + Texto("/r")), Envia(Ok(5) + Bloque("uno") + Bloque("dos") + Bloque("tres") + fin)},
        {Recibe("ZI05 sid\n" + Texto("/r")), Envia(Ok(5) + fin)},
        {Recibe("ZI06 sid 1\n" + Texto("/r") + Bloque("0123456789") + fin), Envia(Ok(6))},
        {Recibe("ZI06 sid 0\n" + Texto("/r") + fin), Envia(Ok(6))},
        {Recibe("ZD14 sid sol f\n"), Envia(Ok(20) + Bloque("adjunto") + fin)},
        {Recibe("ZD12 sid sol\n" + Texto("f") + Bloque("0123456789") + fin), Envia(Ok(18))},
    });
    const QString url = servidor.Url();
    QVERIFY(RemotoDiscoReadFile(url, sid, "/r", Local("baja")));
    QCOMPARE(Contenido("baja"), QByteArray("unodostres"));
    // An answer without blocks must leave an empty file. The content of the first download has to
    // be gone, not kept.
    QVERIFY(RemotoDiscoReadFile(url, sid, "/r", Local("baja")));
    QCOMPARE(Contenido("baja"), QByteArray());
    QVERIFY(RemotoDiscoWriteFile(url, sid, Local("sube"), "/r", true));
    // An empty file sends no block, just the closing zeros; the "0" in its request is the false of
    // the last argument.
    QVERIFY(RemotoDiscoWriteFile(url, sid, Local("nada"), "/r", false));
    QCOMPARE(RemotoDevLoadFicheroAdjunto(url, sid, "sol", "f", Local("baja")), ushort(0));
    QCOMPARE(Contenido("baja"), QByteArray("adjunto"));
    QCOMPARE(RemotoDevSitioAdjuntarFile(url, sid, "sol", "f", Local("sube")), ushort(0));
    QCOMPARE(servidor.Errores(), QByteArray());
    QCOMPARE(m_mensajes, QStringList());

    // Comes last because no conversation is left for it: a file that cannot be read has to fail
    // before a request is needed, with one message.
    QVERIFY(!RemotoDiscoWriteFile(url, sid, Local("no hay"), "/r", true));
    QCOMPARE(m_mensajes, QStringList("No se puede leer el fichero"));
}

void TestRemoto::conexionConUnaInstancia()
{
    // In this answer an attachment is not compressed. A byte 1 announces it, and after the last
    // one a byte 0 closes the series.
    const auto adjunto = [](const char* nombre, const QByteArray& bytes) {
        return '\1' + Texto(nombre) + U32(0) + Con(bytes);
    };
    ZCInstanciaApp instancia;
    instancia.m_numero = 255;
    instancia.m_herencias = {{"b.zcd", 3}};
    // The answer for an application starts with the name of a session, which replaces the one used
    // to connect: "otro" instead of "sid". The answer for data has none.
    ServidorDePrueba servidor(
        {{Recibe("ZR04 sid ff 1 1f\n"),
          Envia(Ok(4) + Texto("otro") + Registro(instancia) + Bloque("caja") + adjunto("f", "xyz") +
                adjunto("../fuera", "mal") + adjunto("vacio", "") + '\0')},
         {Recibe("ZR03 sid 3 0 0\n"), Envia(Ok(3) + Registro(ZCInstanciaDatos()) + Bloque("datos") + '\0')}});
    ZCInstanciaApp leida;
    ConexionInstancia conexion;
    QCOMPARE(RemotoRunReConectarApp(servidor.Url(), sid, 255, true, 31, Local("adjuntos"), leida, conexion), ushort(0));
    QCOMPARE(leida.m_numero, 255u);
    QCOMPARE(leida.m_herencias, instancia.m_herencias);
    QCOMPARE(conexion.enganche, QString("otro"));
    QCOMPARE(conexion.caja, QByteArray("caja"));
    QCOMPARE(conexion.ipRemota, QString("127.0.0.1"));
    QCOMPARE(Contenido("adjuntos/f"), QByteArray("xyz"));
    QCOMPARE(Contenido("adjuntos/vacio"), QByteArray());
    // "../fuera" inside "adjuntos" would land here, one level up. It must not be written, yet the
    // call succeeds and the attachment after it is saved.
    QVERIFY(!QFile::exists(Local("fuera")));
    ZCInstanciaDatos datos;
    QCOMPARE(RemotoRunReConectarDatos(servidor.Url(), sid, 3, false, 0, Local("adjuntos"), datos, conexion), ushort(0));
    QCOMPARE(conexion.caja, QByteArray("datos"));
    QCOMPARE(servidor.Errores(), QByteArray());
}

// Follows one outgoing mail through four exchanges. It must stay pending until an exchange ends
// well and then not be sent again, so the order of calls and checks matters.
void TestRemoto::correo()
{
    ZCGestorZMailClient& gestor = *GetGestorZMailClient();
    QSignalSpy enviados(&gestor, &ZCGestorZMailClient::zmailSended);
    QSignalSpy recibidos(&gestor, &ZCGestorZMailClient::zmailReceived);
    QStringList alertas;
    connect(&gestor, &ZCGestorZMailClient::zmailAlertReceived, this, [&](ZCZatpMail* m) { alertas << m->m_asunto; });
    ZCZatpMail mensaje, alerta;
    mensaje.m_asunto = "uno";
    alerta.m_asunto = "dos";
    alerta.m_tipo = ZCZatpMail::Alerta;
    // Lists of mails with their count in front: one goes out and two come in, an ordinary one and
    // an alert.
    const QByteArray sale = U32(1) + Registro(mensaje), entra = U32(2) + Registro(mensaje) + Registro(alerta);
    ServidorDePrueba servidor({
        {Recibe("ZA33 sid\n" + sale), Envia(Ok(51) + U32(2) + Registro(mensaje)), Corta()},
        {Recibe("ZR25 sid\n" + fin), Envia(Ok(37) + Con(U32(1) + Con("CLI") + lista57.mid(4)) + fin)},
        {Recibe("ZR25 sid\n" + sale), Envia(Ok(37) + entra)},
        {Recibe("ZA33 sid\n" + fin), Envia(Ok(51) + fin)},
    });
    const QString url = servidor.Url();
    gestor.EnviarZMail(mensaje);

    QCOMPARE(RemotoAdminSendReceiveZMail(url, sid), ushort(1)); // it broke off after the first of two
    // The link broke before the answer was complete, so the mail does not count as sent and goes
    // out again in the third conversation. The one that arrived whole is kept.
    QCOMPARE(enviados.size(), 0);
    QCOMPARE(recibidos.size(), 1);
    ZCMultiTabladir cambios;
    QCOMPARE(RemotoRunControlRefrescoDatos(url, sid, false, cambios), ushort(0)); // not the root: takes no mail along
    QCOMPARE(Numeros(*cambios.GetTabladir(cli)), QString("5,7"));
    QCOMPARE(enviados.size(), 0);
    QCOMPARE(RemotoRunControlRefrescoApp(url, sid, true), ushort(0));
    QCOMPARE(enviados.size(), 1);
    // The alert has a signal of its own, so of the two mails that came in just one is counted
    // here, 1 + 1 = 2.
    QCOMPARE(recibidos.size(), 2);
    QCOMPARE(alertas, QStringList("dos"));
    QCOMPARE(RemotoAdminSendReceiveZMail(url, sid), ushort(0));
    // Nothing was pending and nothing arrived: the sum is still 1 sent and 2 received.
    QCOMPARE(enviados.size() + recibidos.size(), 3);
    QCOMPARE(servidor.Errores(), QByteArray());
    QCOMPARE(m_mensajes, QStringList());

    QList<ZCZatpMail*> lista;
    gestor.GetZMailsRecibidos(lista);
    // The alert is stored with the others, so there are three although `recibidos` heard two.
    QCOMPARE(lista.size(), 3);
    // `mensaje` is the mail that was sent and is not among those received. It must be ignored,
    // which leaves one mail read and not two.
    gestor.SetZMailsLeidos({lista.at(0), &mensaje});
    lista.clear();
    gestor.GetZMailsLeidos(lista);
    QCOMPARE(lista.size(), 1);
}

void TestRemoto::importacionDeUnaSolucion()
{
    ZCSitio sitio, nuevo;
    sitio.nombre = "sol";
    nuevo.nombre = "copia";
    // One box and one attachment. The same bytes serve as the answer to the first step and as the
    // request of the second, so what was saved to disk must come out again unchanged and in the
    // same order.
    const QByteArray resto = U32(1) + Texto("a.zcd") + Bloque("caja") + U32(1) + Texto("f") + Bloque("adjunto") + fin;
    ServidorDePrueba servidor({
        {Recibe("ZD0f sid sol\n"), Envia(Ok(15) + Registro(sitio) + resto)},
        {Recibe("ZD10 sid copia\n" + Registro(nuevo) + resto), Envia(Ok(16) + Registro(nuevo))},
        {Recibe("ZD0f sid sol\n"), Envia(Ok(15) + Registro(sitio) + fin + U32(1) + Texto("../f") + fin)},
    });
    SitioImportado importado;
    QCOMPARE(RemotoDevSitioImportarPaso1(servidor.Url(), sid, "sol", m_carpeta.path(), importado), ushort(0));
    // Changing the solution between the steps is what makes it a copy: the second request carries
    // the new name and data with the old boxes.
    importado.sitio = nuevo;
    QCOMPARE(RemotoDevSitioImportarPaso2(servidor.Url(), sid, m_carpeta.path(), importado, sitio), ushort(0));
    QCOMPARE(sitio.nombre, QString("copia"));
    // An attachment named "../f" would be written outside the folder, so the whole import is given
    // up with error 2.
    QCOMPARE(RemotoDevSitioImportarPaso1(servidor.Url(), sid, "sol", m_carpeta.path(), importado), ushort(2));
    QCOMPARE(servidor.Errores(), QByteArray());
}

// `intentos` tells which calls may be repeated. A read or a search can be asked twice without
// harm. After a change the client cannot know whether the server carried it out before the link
// broke, and a second attempt might do it twice, so there is just one.
void TestRemoto::trasPerderElEnlace_data()
{
    QTest::addColumn<Llamada>("llamada");
    QTest::addColumn<int>("intentos");
    QTest::addColumn<QString>("resultado");
    const auto fila = [](const char* nombre, int intentos, const Llamada& llamada, const char* resultado) {
        QTest::newRow(nombre) << llamada << intentos << QString(resultado);
    };
    fila("read", 2, ConFicha([](auto& u, auto& r) { return RemotoRunFichaLee(u, sid, r); }), "1 5");
    fila("search", 2, Lista([](auto& u, auto& l) { return RemotoRunBuscaAll(u, sid, cli, l); }), "1 ");
    fila("add", 1, ConFicha([](auto& u, auto& r) { return RemotoRunFichaAlta(u, sid, 1, r); }), "1 5");
    fila("modify", 1, ConFicha([](auto& u, auto& r) { return RemotoRunFichaModificacionNoSegura(u, sid, r); }), "1 5");
    fila("delete", 1, ConFicha([](auto& u, auto& r) { return RemotoRunFichaBaja(u, sid, 1, r); }), "1 5");
    fila(
        "commit", 1, [](auto& u) { return Dice(RemotoRunTrnFin(u, sid, 1)); }, "1");
    // Saves repeating the part that reads the value. In "1 0" the 1 is the error and the 0 is the
    // text of a ZCDato that received nothing.
    const auto proceso = [](auto llama) {
        return LeeLlamada<ZCDato>([=](auto& u, auto& v) { return llama(u, v); }, [](auto& v) { return v.GetTexto(); });
    };
    fila("process", 1, proceso([](auto& u, auto& v) {
             return RemotoRunProcesoSinOrigen(u, sid, 0, pro, nullptr, v, nullptr, nullptr);
         }),
         "1 0");
    fila("process of a record", 1, proceso([](auto& u, auto& v) {
             return RemotoRunProcesoFicha(u, sid, 0, pro, Ficha(5), nullptr, v, nullptr, nullptr);
         }),
         "1 0");
    fila("process of a list", 1, proceso([](auto& u, auto& v) {
             return RemotoRunProcesoLista(u, sid, 0, pro, ZCTabladir(), nullptr, v, nullptr, nullptr);
         }),
         "1 0");
    fila(
        "queued process", 1,
        [](auto& u) { return Dice(RemotoRunProcesoSinOrigenAsincrono(u, sid, "raiz", pro, nullptr)); }, "1");
    fila(
        "queued process of a record", 1,
        [](auto& u) { return Dice(RemotoRunProcesoFichaAsincrono(u, sid, "raiz", pro, Ficha(5), nullptr)); }, "1");
    fila(
        "queued process of a list", 1,
        [](auto& u) { return Dice(RemotoRunProcesoListaAsincrono(u, sid, "raiz", pro, ZCTabladir(), nullptr)); }, "1");
    fila(
        "save a box", 1, [](auto& u) { return Dice(RemotoDevCajaGuardar(u, sid, "s", "a.zcd", true, "x")); }, "1");
}

void TestRemoto::trasPerderElEnlace()
{
    QFETCH(Llamada, llamada);
    QFETCH(int, intentos);
    QFETCH(QString, resultado);
    // One conversation more than the two attempts at most expected, so that a third attempt would
    // be counted and make the test fail.
    ServidorDePrueba servidor({{Recibe("Z"), Corta()}, {Recibe("Z"), Corta()}, {Recibe("Z"), Corta()}});
    QCOMPARE(llamada(servidor.Url()), resultado);
    QCOMPARE(servidor.Conexiones(), intentos);
    QCOMPARE(m_mensajes, QStringList());
}

void TestRemoto::cadaFalloSeCuentaUnaVez_data()
{
    QTest::addColumn<Llamada>("llamada");
    QTest::addColumn<QByteArray>("respuesta");
    QTest::addColumn<QString>("resultado");
    QTest::addColumn<QStringList>("mensajes");
    const Llamada baja = [](auto& u) {
        unsigned short error = 99;
        return Dice(RemotoAdminDelUsuario(u, sid, "3", &error), error);
    };
    const Llamada borra = [](auto& u) { return Dice(RemotoDiscoDeleteDir(u, sid, "a")); };
    // The address of the server changes with each run, so the expected texts say URL and the test
    // puts that word into the messages before comparing.
    const QString dicho = "Error de comunicación con URL. Inténtelo otra vez.";
    const QString roto = "Error de comunicación con URL. Operación: ";
    const auto fila = [](const char* nombre, const Llamada& llamada, const QByteArray& respuesta, const char* resultado,
                         const QStringList& mensajes) {
        QTest::newRow(nombre) << llamada << respuesta << QString(resultado) << mensajes;
    };
    // The text depends on the kind of call as well as on the code: 9 is a missing user here and a
    // missing file or directory further down.
    fila("no such user", baja, '\3' + U16(9), "0 9", {"Usuario inexistente"});
    fila("user with sessions", baja, '\3' + U16(29), "0 29", {"Ese usuario está trabajando."});
    fila("not allowed", baja, '\3' + U16(11), "0 11", {"Función: RemotoAdminDelUsuario. Error 11: errorNoAutorizado"});
    fila("answer to another command", baja, Ok(7), "0 2",
         {"Función: RemotoAdminDelUsuario. Error 2: errorCierreComando"});
    fila("lost link", baja, {}, "0 1", {dicho, roto + "RemotoAdminDelUsuario"});
    // A refusal with code 0 would look like success to a caller that checks just the code, so it
    // must become 37.
    fila("refusal without a reason", baja, '\3' + U16(0), "0 37",
         {"Función: RemotoAdminDelUsuario. Error 37: errorDesconocido"});
    fila("no such directory", borra, '\3' + U16(9), "0", {"Fichero o directorio inexistente"});
    fila("code without a text", borra, '\3' + U16(13), "0", {"Lo está modificando otra persona."});
    fila("directory, lost link", borra, {}, "0",
         {dicho, roto + "RemotoDiscoDeleteDir", "Error en la comunicación con el servidor"});
}

void TestRemoto::cadaFalloSeCuentaUnaVez()
{
    QFETCH(Llamada, llamada);
    QFETCH(QByteArray, respuesta);
    QFETCH(QString, resultado);
    QFETCH(QStringList, mensajes);
    // The same conversation is offered twice, for the calls that connect again when the link is
    // lost.
    const Guion guion{Recibe("Z"), Envia(respuesta), Corta()};
    ServidorDePrueba servidor({guion, guion});
    QCOMPARE(llamada(servidor.Url()), resultado);
    // What goes to the screen and to the log is heard twice here.
    QCOMPARE(m_mensajes.replaceInStrings(servidor.Url(), "URL"), mensajes);
}

// The second attempt is answered well, but the result is still 1: the caller must learn that the
// link was lost on the way, even though the work was asked for again.
void TestRemoto::unaRegeneracionDiceQuePerdioElEnlace()
{
    ServidorDePrueba servidor({{Recibe("ZR1d sid CLI\n"), Corta()}, {Recibe("ZR1d sid CLI\n"), Envia(Ok(29))}});
    QCOMPARE(int(RemotoRunUtilRegenAreaDatosTabla(servidor.Url(), sid, cli)), 1);
    QCOMPARE(servidor.Errores(), QByteArray());
    QCOMPARE(servidor.Conexiones(), 2);
}

void TestRemoto::unaCancelacionNoSeRepite_data()
{
    QTest::addColumn<bool>("compartido");
    QTest::newRow("link of the call") << false;
    QTest::newRow("shared link") << true;
}

void TestRemoto::unaCancelacionNoSeRepite()
{
    QFETCH(bool, compartido);
    // Announces a block of 0x00100000 bytes, 1048576, and sends 5000. The read has to wait for the
    // rest, which gives the cancellation time to arrive.
    Guion caja{Recibe("ZD06 sid\n"), Envia(Ok(ComDev::CajaDatosAbrir) + Hex("00100000") + QByteArray(5000, 'x'))};
    Guion siguiente{Recibe("ZR2d sid\n"), Envia(Ok(ComRun::IsEngancheActivo))};
    // A shared link begins with an exchange of its own, which goes before the first request in
    // both conversations.
    if (compartido)
        for (Guion* guion : {&caja, &siguiente})
            guion->insert(guion->begin(), {Recibe("ZS00 sid\n"), Envia(Ok(ComSys::MultiOn))});
    ServidorDePrueba servidor({caja, siguiente});
    // A static setting that reaches the calls of the whole program, so it is put back before the
    // test ends.
    ZCZatpClientSocket::m_bSocketsEnvolventesAutomaticos = compartido;
    ZCProgressModalDialog progreso("Leyendo", "Cancelar", 1, nullptr);
    progreso.presentar();
    // Cancels from the event loop after 150 ms, while the call is already waiting for the missing
    // bytes.
    QTimer::singleShot(150, &progreso, &QProgressDialog::cancel);
    LlamadaZatp llamada(LlamadaZatp::Repite, GrupoDev, ComDev::CajaDatosAbrir, servidor.Url(), sid);
    QByteArray datos;
    QCOMPARE(llamada.Haz({}, [&](ZCZatpBlockingSocket& s) { return s.ReadResponseCaja(datos, &progreso) > 0; }),
             int(LlamadaZatp::Interrumpida));
    QVERIFY(!llamada.SePerdioEnlace());
    // The call was made with Repite, so a lost link would have been tried again. A cancellation is
    // not one, and there must be no second connection.
    QCOMPARE(servidor.Conexiones(), 1);

    // The rest of the reply is nobody's: the next call has a link of its own.
    QCOMPARE(int(RemotoRunIsEngancheActivo(servidor.Url(), sid)), int(ErrorZatp::OK));
    QCOMPARE(servidor.Conexiones(), 2);
    ZCZatpClientSocket::m_bSocketsEnvolventesAutomaticos = false;
    // Lets go of the shared link, if there is one. It has to come before the next line, which
    // waits for the links to close.
    ZCZatpClientSocket::SocketEnvolventeOut(QUrl(servidor.Url()));
    QCOMPARE(servidor.Errores(), QByteArray()); // waits until the links are closed
}

void TestRemoto::unServidorQueCallaSeCuentaUnaVez()
{
    // The server takes the request and then says nothing. The second conversation is there so that
    // a repeated attempt would show in the count of connections.
    ServidorDePrueba servidor({{Recibe("ZA06 sid 3\n")}, {Recibe("Z")}});
    LlamadaZatp llamada(LlamadaZatp::UnaVez, GrupoAdmin, ComAdmin::UserDel, servidor.Url(), sid, {"3"});
    // Shortens the wait for the answer to one second, so that the test does not have to sit
    // through the usual one.
    llamada.m_segundos = 1;
    unsigned short error = 99;
    QVERIFY(!HazLlamadaAdmin(llamada, "Borra", &error));
    QCOMPARE(int(error), int(ErrorZatp::errorSocket));
    const QString roto = "Error de comunicación con " + servidor.Url();
    QCOMPARE(m_mensajes, QStringList({roto + ". Inténtelo otra vez.", roto + ". Operación: Borra"})); // for the log
    QCOMPARE(servidor.Conexiones(), 1);
}

// The length is checked after connecting and before sending: the server sees two connections
// without a byte on them. Both calls end with code 3, but the admin call adds a line of its own.
void TestRemoto::unaPeticionDemasiadoLargaNoSeEnvia()
{
    ServidorDePrueba servidor({{}, {}, {}});
    const QString larga(600, 'x');
    const QStringList aviso("La petición al servidor es demasiado larga");
    QByteArray datos;
    QCOMPARE(int(RemotoDevCajaAbrir(servidor.Url(), sid, larga, "a.zcd", datos)), int(ErrorZatp::errorComando));
    QCOMPARE(m_mensajes, aviso);
    unsigned short error = 99;
    QVERIFY(!RemotoAdminDelUsuario(servidor.Url(), sid, larga, &error));
    QCOMPARE(m_mensajes,
             aviso + aviso + QStringList("Función: RemotoAdminDelUsuario. Error 3: errorComando")); // for the log
    QTRY_COMPARE(servidor.Conexiones(), 2); // one for each: nothing was said on them
    QCOMPARE(servidor.Errores(), QByteArray());
}

// Nobody is expected to listen on this port. The result differs from one function to another, so
// the values are fixed one by one; the first four calls show one notice each.
void TestRemoto::sinServidor()
{
    const QString url = "zatp://127.0.0.1:1";
    const QStringList aviso("¡Atención! No se ha podido conectar al servidor " + url);
    unsigned short error = 99;
    ZUserList usuarios;
    usuarios.newUser();
    QVERIFY(!RemotoAdminGetAllUsuarios(url, sid, &usuarios, &error));
    QCOMPARE(error, ushort(0));
    // The list had a user before the call. It is emptied even though no connection was made, so
    // old users are not taken for an answer.
    QCOMPARE(usuarios.size(), 0);
    QCOMPARE(m_mensajes, aviso);
    QCOMPARE(RemotoAdminCheckEstadoUser(url, sid), ushort(1));
    QCOMPARE(m_mensajes, aviso + aviso);
    QVERIFY(!RemotoDiscoDeleteFile(url, sid, "a"));
    QCOMPARE(RemotoRunIsEngancheActivo(url, sid), ushort(31));
    QCOMPARE(m_mensajes, aviso + aviso + aviso + aviso);

    // The calls from here on must fail without a message and leave it to the caller to tell; a
    // value passed in, such as the 5, stays as it was.
    m_mensajes.clear();
    ZCDato resultado(5);
    QVERIFY(!RemotoRunFuncionRemota(url, cli, pro, "ana", "p", {}, resultado, error));
    QCOMPARE(error, ushort(0));
    QCOMPARE(resultado, ZCDato(5));
    QVERIFY(!RemotoAdminCheckUsuarioPassword(url, "ana", "p", &error));
    QCOMPARE(error, ushort(1));
    QCOMPARE(RemotoAdminSendReceiveZMail(url, sid), ushort(1));
    QCOMPARE(m_mensajes, QStringList());
}

// The calls here are written so that "0" means that nothing of the damaged answer was accepted: an
// empty list, a result other than OK, or a file that is still the old one.
void TestRemoto::unaRespuestaDanadaNoSeCree_data()
{
    QTest::addColumn<Llamada>("llamada");
    QTest::addColumn<QByteArray>("respuesta");
    const auto fila = [](const char* nombre, const QByteArray& respuesta, const Llamada& llamada) {
        QTest::newRow(nombre) << llamada << respuesta;
    };
    const Llamada carpetas = [](auto& u) {
        QList<ZCCarpetaCompartida*> lista;
        RemotoDiscoLoadCarpetas(u, sid, 1, lista);
        return Dice(lista.size());
    };
    const Llamada dir = [](auto& u) {
        ZCDosDir d;
        RemotoDiscoLoadDir(u, sid, d, QDir::NoFilter, QDir::Name);
        return Dice(d.m_listaFileInfo.size());
    };
    const QByteArray carpeta = Con(Qs("c") + Qs("/c") + U32(1));
    // Three folders are announced and two arrive whole. Those two must be dropped as well: a
    // partial list could be taken for a complete one.
    fila("list that ends too soon", Ok(2) + U32(3) + carpeta + carpeta, carpetas);
    fila("list of 4 thousand million", Ok(2) + U32(0xffffffff), carpetas);
    fila("record of 4 GiB", Ok(2) + U32(1) + U32(0xfffffff0), carpetas);
    // The last number is the count of entries, a million with no bytes behind it. It must not be
    // believed when making room for them.
    fila("directory with more entries than bytes", Ok(4) + Con(Qs("/c") + U32(0) + U32(1000000)), dir);
    // 0xffffffff read as a signed number is -1, which would pass a check that looks just for
    // counts that are too large.
    fila("directory with a negative count", Ok(4) + Con(Qs("/c") + U32(0xffffffff) + U32(0xffffffff)), dir);
    // Length 11 where the records of `Ficha` have 10: the data has one byte more than the table of
    // the caller.
    fila("record of another table", Ok(8) + Hex("0000000b 00000005 00000002 0000 00"), [](auto& u) {
        ZCRegistro r = Ficha(5);
        return Dice(RemotoRunFichaLee(u, sid, r) == 0);
    });
    fila("file that does not decompress", Ok(5) + Con("rubbish") + fin, [this](auto& u) {
        // Written before the call, so the row can tell whether a failed download has touched the
        // file that was there. The comparison gives 0 when it is intact.
        Escribe("viejo", "entero");
        RemotoDiscoReadFile(u, sid, "/r", Local("viejo"));
        return Dice(Contenido("viejo") != "entero");
    });
    // The block itself is good, but the link is cut before the closing zeros. A file without its
    // end must not replace the old one.
    fila("file that breaks off", Ok(5) + Bloque("mitad"), [this](auto& u) {
        Escribe("viejo", "entero");
        RemotoDiscoReadFile(u, sid, "/r", Local("viejo"));
        return Dice(Contenido("viejo") != "entero");
    });
    fila("box that does not decompress", Ok(6) + Con("rubbish"), [](auto& u) {
        QByteArray datos;
        return Dice(RemotoDevCajaAbrir(u, sid, "s", "a.zcd", datos) == 0);
    });
    // The byte 1 promises a newer box and the block is empty. Accepting it would leave the caller
    // with an empty box and no error.
    fila("newer box that holds nothing", Ok(5) + '\1' + Bloque(""), [](auto& u) {
        QByteArray datos;
        return Dice(RemotoDevCajaLockAbrir(u, sid, "s", "a.zcd", 1, datos) == 0);
    });
}

void TestRemoto::unaRespuestaDanadaNoSeCree()
{
    QFETCH(Llamada, llamada);
    QFETCH(QByteArray, respuesta);
    const Guion guion{Recibe("Z"), Envia(respuesta), Corta()};
    ServidorDePrueba servidor({guion, guion});
    QCOMPARE(llamada(servidor.Url()), QString("0"));
    // A damaged answer is treated like a lost link: the call asks once more, gets the same bytes
    // and then gives up.
    QCOMPARE(servidor.Conexiones(), 2);
}

// Supplies `main` with the Qt application object, which the progress dialog and the timers need.
// The moc output is included after it because the class with Q_OBJECT is defined in a .cpp.
QTEST_MAIN(TestRemoto)
#include "tst_remoto.moc"
