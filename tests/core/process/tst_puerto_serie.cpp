/*
 * Checks serial devices at three levels: their settings as text and bytes, the device talking to a
 * test port, and process instructions that use such a device. A test port gives its name, which
 * goes at the front of the settings text, so opening the device connects the two ends. One set of
 * objects serves the whole class, and each test adds its device under another name. Several tests
 * depend on events being handled while the device waits, since both ends live in this process.
 */
#include "tests/core/process/BancoProcesos.h"
#include "tests/core/process/PuertoDePrueba.h"

#include "core/connectors/ZCGestorDispositivosSerie.h"
#include "core/connectors/ZCRunDispositivoSerie.h"
#include "core/kinds/DispositivoSerie.h"
#include "core/values/Espera.h"

#include <QSettings>
#include <QtTest>

/// Serial devices, and the instructions that use them.
class tst_puerto_serie : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase() { m_caja = GetEstibador()->NewCajaDatos(); }
    void cleanupTestCase() { GetEstibador()->CerrarAllCajas(); }
    void ajustes_data();
    void ajustes();
    void delUsuario();
    void sinCable();
    void cuelgaTrasContestar();
    void unaEtiquetaGrande();
    void conversa();

private:
    ZCMapCajaDatos* m_caja = nullptr;
};

void tst_puerto_serie::ajustes_data()
{
    QTest::addColumn<QString>("texto");
    QTest::addColumn<QString>("guardado");
    QTest::addColumn<QString>("descripcion");
    // Each row has the text given, the text read back and the description. After the port come
    // seven numbers, of which the first four after it are positions in lists: 19 shows as 115200,
    // and 0 as 50.
    const auto fila = [](const char* nombre, const char* texto, const char* guardado, const char* descripcion) {
        QTest::newRow(nombre) << QString(texto) << QString(guardado) << QString(descripcion);
    };
    fila("all", "/dev/ttyUSB0,19,3,2,0,1,2,500", "/dev/ttyUSB0,19,3,2,0,1,2,500",
         "/dev/ttyUSB0, 115200, 8, Even, 1, Hardware");
    // Numbers that are missing count as 0, and are written out when the text is read back.
    fila("only a port", "/dev/ttyS1", "/dev/ttyS1,0,0,0,0,0,0,0", "/dev/ttyS1, 50, 5, None, 1, None");
    fila("nothing", ",,,", ",0,0,0,0,0,0,0", ", 50, 5, None, 1, None");
    // The speed is kept in one byte, so 300 comes back as 300 - 256 = 44. Neither 44 nor the 7
    // after it has an entry in its list, so both are blank in the description.
    fila("not in a byte", "x,300,7,1,1,2,1,1", "x,44,7,1,1,2,1,1", "x, , , Odd, 1.5, Xon/Xoff");
}

void tst_puerto_serie::ajustes()
{
    QFETCH(QString, texto);
    ZCRunDispositivoSerie dispositivo;
    // A new device has these settings before any text is set, and InitBasico must bring back the
    // same ones below.
    QCOMPARE(dispositivo.getStringConfig(), QString("/dev/ttyS0,12,3,0,0,0,10,0"));
    dispositivo.setStringConfig(texto);
    QTEST(dispositivo.getStringConfig(), "guardado");
    QTEST(dispositivo.getDescripcion(), "descripcion");
    QByteArray bytes;
    QDataStream escribe(&bytes, QIODevice::WriteOnly);
    dispositivo.SaveBinary(escribe);
    QDataStream lee(bytes);
    ZCRunDispositivoSerie otro;
    // atEnd shows that loading reads as much as saving wrote. A byte left over would shift
    // whatever follows it in a stream.
    QVERIFY(otro.LoadBinary(lee) && lee.atEnd());
    QTEST(otro.getStringConfig(), "guardado");
    otro.InitBasico();
    QCOMPARE(otro.getStringConfig(), QString("/dev/ttyS0,12,3,0,0,0,10,0"));
}

/// What he has set on his computer wins over what the solution says.
void tst_puerto_serie::delUsuario()
{
    ZCMapObjeto* objeto = NuevoObjeto(m_caja, moDispositivoSerie, "BALANZA");
    SetConfiguracionPOSIXDispositivoSerie(objeto, "/dev/ttyS2,12,3,0,0,0,1,0");
    // Builds the devices again and looks this one up afresh, so what it returns shows the settings
    // as a new start would find them.
    const auto construye = [&] {
        GetGestorDispositivosSerie()->ConstruirDispositivos(m_caja);
        return GetGestorDispositivosSerie()->GetDispositivo(objeto->GetFullID());
    };
    const auto balanza = construye();
    QCOMPARE(balanza->m_puerto, QString("/dev/ttyS2"));
    balanza->m_puerto = "/dev/ttyUSB1";
    balanza->SaveSettings();
    // The port is the one saved, and the numbers are unchanged from the solution.
    QCOMPARE(construye()->getStringConfig(), QString("/dev/ttyUSB1,12,3,0,0,0,1,0"));
    // With the saved settings gone, the solution's port counts again, and nothing is left for the
    // next run of the test.
    QSettings("Zintra", "SerialPorts").clear();
    QCOMPARE(construye()->m_puerto, QString("/dev/ttyS2"));
}

/// Silence is an answer, but not that of a cable that is out.
void tst_puerto_serie::sinCable()
{
    auto puerto = std::make_unique<PuertoDePrueba>(QByteArray());
    const ZCMapObjeto* objeto = NuevoObjeto(m_caja, moDispositivoSerie, "BASCULA");
    const auto dispositivo = GetGestorDispositivosSerie()->NewDispositivoSerie(objeto);
    dispositivo->setStringConfig(puerto->GetNombre() + ",12,3,0,0,0,0,100");
    QVERIFY(dispositivo->open());
    // The port is there but has nothing to say, and the receive still succeeds. Once the port is
    // destroyed the same call fails, and the device closes itself.
    QVERIFY(dispositivo->receiveDataSincrono());
    puerto.reset();
    QVERIFY(!dispositivo->receiveDataSincrono());
    QVERIFY(!dispositivo->isOpen());
}

/// A device that sends its weight and hangs up has sent it.
void tst_puerto_serie::cuelgaTrasContestar()
{
    auto puerto = std::make_unique<PuertoDePrueba>("12,5 kg");
    const ZCMapObjeto* objeto = NuevoObjeto(m_caja, moDispositivoSerie, "BALANZA_WIFI");
    const auto dispositivo = GetGestorDispositivosSerie()->NewDispositivoSerie(objeto);
    dispositivo->setStringConfig(puerto->GetNombre() + ",12,3,0,0,0,60,0");
    QVERIFY(dispositivo->open() && dispositivo->sendData(QByteArray("?")));
    // The port goes away while the receive below is waiting. The lambda holds puerto by reference,
    // so it has to fire before this method returns.
    QTimer::singleShot(300, this, [&] { puerto.reset(); });
    QVERIFY(dispositivo->receiveDataSincrono());
    QString texto;
    QVERIFY(dispositivo->getDataReceived(texto));
    QCOMPARE(texto, QString("12,5 kg"));
    // What had arrived was delivered once. With nothing more to read and no other end, this
    // receive fails.
    QVERIFY(!dispositivo->receiveDataSincrono());
}

/// It takes a little at a time, longer in all than the device is given for silence.
void tst_puerto_serie::unaEtiquetaGrande()
{
    // Static because the waiting function captures nothing, and set to 0 apart because a static
    // keeps its value between calls.
    static int vistazos;
    vistazos = 0;
    // Called while the device waits. It lets the test port read, and returns false from the 1000th
    // call on, which tells the sender to give up.
    SetFuncionEspera([](const QString&, int) {
        for (int i = 0; i < 20; ++i)
            QCoreApplication::processEvents(); // the other end reads
        return ++vistazos < 1000;
    });
    // A failed check returns from the method at once, and the guard still removes the waiting
    // function, so later tests do not run with it.
    const auto calla = qScopeGuard([] { SetFuncionEspera(nullptr); });
    PuertoDePrueba puerto{QByteArray()};
    const ZCMapObjeto* objeto = NuevoObjeto(m_caja, moDispositivoSerie, "ETIQUETAS");
    const auto dispositivo = GetGestorDispositivosSerie()->NewDispositivoSerie(objeto);
    dispositivo->setStringConfig(puerto.GetNombre() + ",12,3,0,0,0,0,20");
    QVERIFY(dispositivo->open());
    QByteArray etiqueta;
    // The numbers 0 to 19999, one per line, make 108890 bytes. As each line differs, a piece lost,
    // repeated or out of place shows in the comparison.
    for (int i = 0; i < 20000; ++i)
        etiqueta += QByteArray::number(i) + '\n';
    QVERIFY(dispositivo->sendData(etiqueta));
    // Bytes may still be on their way when sendData returns, so the size is waited for before the
    // content is compared.
    QTRY_COMPARE(puerto.llegado.size(), etiqueta.size());
    QCOMPARE(puerto.llegado, etiqueta);
    // Who gives up is told that it is not all.
    vistazos = 999;
    // The first wait raises the count from 999 to 1000, which is no longer below the limit, so
    // sending stops there.
    QVERIFY(!dispositivo->sendData(etiqueta));
}

void tst_puerto_serie::conversa()
{
    // The length is given because the text has a zero in it: 7 bytes, the zero and 5 more make 13.
    // What the process receives ends before the zero.
    PuertoDePrueba puerto(QByteArray("12,5 kg\0resto", 13));
    const ZCMapObjeto* objeto = NuevoObjeto(m_caja, moDispositivoSerie, "PESO");
    const auto dispositivo = GetGestorDispositivosSerie()->NewDispositivoSerie(objeto);
    dispositivo->setStringConfig(puerto.GetNombre() + ",12,3,0,0,0,0,100");

    ZCMapObjeto* proceso = NuevoObjeto(m_caja, moProceso, "PESA");
    PonVariable(proceso, "OK", tvBooleano);
    PonVariable(proceso, "T", tvAlfabetico);
    PonVariable(proceso, "HECHO", tvAlfabetico);
    const QString peso = objeto->GetFullID().GetTexto();
    // Adds the current OK to HECHO as one digit, so the text records the results in order.
    const Paso anota{ciSetVariableLocal, {"HECHO", "HECHO+toText(OK)"}, {}};
    // The digits are 0 for receiving while closed, 0 for a device that does not exist, 1 each for
    // opening, sending and receiving, and 0 for sending after the close. The second opening, with
    // another encoding, comes while the device is open and changes how the next text is sent.
    PonInstrucciones(proceso, {{ciSerialPortRecibir, {peso, "T", "OK"}, {}},
                               anota, // closed
                               {ciSerialPortAbrir, {"NADIE", "OK", "UTF-8"}, {}},
                               anota,
                               {ciSerialPortAbrir, {peso, "OK"}, {}},
                               anota,
                               {ciSerialPortEnviar, {peso, "\"P\u00e9\"", "OK"}, {}},
                               anota,
                               {ciSerialPortRecibir, {peso, "T", "OK"}, {}},
                               anota,
                               {ciSerialPortAbrir, {peso, "OK", "ISO-8859-1"}, {}},
                               {ciSerialPortEnviar, {peso, "\"é\"", "OK"}, {}},
                               {ciSerialPortCerrar, {peso}, {}},
                               {ciSerialPortEnviar, {peso, "\"x\"", "OK"}, {}},
                               anota,
                               {ciSetDatoRetornoProceso, {"HECHO+\" \"+T"}, {}}});
    MundoProcesos mundo;
    ProcesadorSinOrigenMundo procesador(mundo, proceso);
    // The process succeeds although some instructions fail, as they report it through OK.
    QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr));
    QCOMPARE(procesador.m_datoRetorno.GetTexto(), QString("001110 12,5 kg"));
    // The same letter arrives as two bytes, C3 A9, after the first opening and as one, E9, after
    // the second. The "x" sent after the close must not appear.
    QTRY_COMPARE(puerto.llegado, QByteArray("P\xc3\xa9\xe9"));
}

QTEST_GUILESS_MAIN(tst_puerto_serie)
#include "tst_puerto_serie.moc"
