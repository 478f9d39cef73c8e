/*
 * Tries out serial port settings in three places: the line editor with its dialog, the dialog that
 * stores them for this computer, and the terminal that talks to a port. Settings travel as one
 * string of comma-separated fields, the port first and the timeout last, as seconds and then
 * milliseconds. The tests share one device object made in initTestCase. The editor must leave this
 * computer's stored settings alone, while the configuration dialog writes them.
 */
#include "core/connectors/ZCRunDispositivoSerie.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/serial/ZCDlgConfigSerialPort.h"
#include "devgui/editors/serial/ZCDlgTestSerialPort.h"
#include "devgui/editors/serial/ZCEditBrowserSerialPort.h"
#include "tests/core/process/PuertoDePrueba.h"

#include <QComboBox>
#include <QDoubleSpinBox>
#include <QLineEdit>
#include <QPushButton>
#include <QSettings>
#include <QTextEdit>
#include <QToolButton>
#include <QtTest>

static void Foto(QWidget& dialogo, const char* nombre)
{
    // Pictures are taken only when FOTOS names a folder, so an ordinary run writes none.
    if (!qEnvironmentVariableIsEmpty("FOTOS"))
        dialogo.grab().save(qEnvironmentVariable("FOTOS") + '/' + nombre + ".png");
}

/// The settings of serial devices, chosen and tried out.
class tst_dialogo_serie : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { GetEstibador()->CerrarAllCajas(); }
    void elige_data();
    void elige();
    void enEsteOrdenador();
    void prueba();

private:
    ZCMapObjeto* m_objeto = nullptr;
};

void tst_dialogo_serie::initTestCase()
{
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    m_objeto = caja->NewObjeto(moDispositivoSerie);
    m_objeto->SetNombres(ZCStringsMapIdiomas(QStringLiteral("Balanza")));
}

void tst_dialogo_serie::elige_data()
{
    QTest::addColumn<int>("plataforma");
    QTest::addColumn<QString>("antes");
    QTest::addColumn<QString>("despues");
    QTest::newRow("POSIX, new") << 2 << ""
                                << "/dev/ttyS0,12,3,0,0,0,10,0";
    QTest::newRow("Windows, new") << 1 << ""
                                  << "COM1,12,3,0,0,0,10,0";
    QTest::newRow("stays as it was") << 2 << "/dev/ttyUSB1,19,3,2,2,1,5,250"
                                     << "/dev/ttyUSB1,19,3,2,2,1,5,250";
    QTest::newRow("not in the lists") << 2 << "/dev/ttyACM0,77,3,0,0,0,120,0"
                                      << "/dev/ttyACM0,77,3,0,0,0,120,0";
    // The timeout is 1.001 seconds in all; rounding it to two decimals on the way through the
    // dialog would bring back 1,0.
    QTest::newRow("one millisecond") << 2 << "/dev/ttyS3,12,3,0,0,0,1,1"
                                     << "/dev/ttyS3,12,3,0,0,0,1,1";
}

void tst_dialogo_serie::elige()
{
    QFETCH(int, plataforma);
    QFETCH(QString, antes);
    QFETCH(QString, despues);
    ZCEditBrowserSerialPort editor;
    editor.m_plataforma = plataforma;
    editor.Init(m_objeto, antes);
    // Cancelling comes first, while the editor still holds the old string, and must leave it as it
    // was.
    for (const bool acepta : {false, true}) {
        // Queued before the click, because the click does not return while the modal dialog is
        // open; the dialog's own event loop runs this.
        QTimer::singleShot(0, [acepta] {
            auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget());
            QVERIFY(dialogo);
            acepta ? dialogo->accept() : dialogo->reject();
        });
        editor.m_boton->click();
        QCOMPARE(editor.GetConfiguracion(), acepta ? despues : antes);
    }
    ZCRunDispositivoSerie muestra;
    muestra.setStringConfig(despues);
    QCOMPARE(editor.text(), muestra.getDescripcion());
    QVERIFY(QSettings("Zintra", "SerialPorts").allKeys().isEmpty());
}

void tst_dialogo_serie::enEsteOrdenador()
{
    const auto dispositivo = GetGestorDispositivosSerie()->NewDispositivoSerie(m_objeto);
    ZCDlgConfigSerialPort dialogo(m_objeto, nullptr);
    QCOMPARE(dialogo.windowTitle(), QString("Configuración de: Balanza"));
    auto* timeout = dialogo.findChild<QDoubleSpinBox*>();
    QCOMPARE(timeout->value(), 10.0);
    // 2.5 seconds must come out as the last two fields, 2 and 500.
    timeout->setValue(2.5);
    dialogo.findChild<QComboBox*>()->setCurrentIndex(4);
    Foto(dialogo, "puerto_serie");
    dialogo.accept();
    QCOMPARE(dispositivo->getStringConfig(), QString("/dev/ttyUSB0,12,3,0,0,0,2,500"));
    const auto otra = GetGestorDispositivosSerie()->NewDispositivoSerie(m_objeto);
    otra->LoadSettings();
    QCOMPARE(otra->getStringConfig(), dispositivo->getStringConfig());
    // The test named elige demands an empty store, so a later run would fail on what accept left
    // here.
    QSettings("Zintra", "SerialPorts").clear();
}

void tst_dialogo_serie::prueba()
{
    // The literal is split because the a that follows is a hexadecimal digit and would be read as
    // part of the escape. The byte F1 is ñ in ISO-8859-1 and malformed in UTF-8 here, hence the
    // replacement character expected below.
    PuertoDePrueba puerto("ma\xf1"
                          "ana ");
    const auto dispositivo = GetGestorDispositivosSerie()->NewDispositivoSerie(m_objeto);
    dispositivo->setStringConfig(puerto.GetNombre() + ",12,3,0,0,0,0,60");
    {
        ZCDlgTestSerialPort terminal(nullptr);
        QVERIFY(terminal.Init(m_objeto));
        auto* codecs = terminal.findChild<QComboBox*>();
        QCOMPARE(codecs->itemText(0), QString("UTF-8"));
        auto* recibido = terminal.findChild<QTextEdit*>();
        codecs->setCurrentIndex(0);
        for (int i = 0; i < 2; ++i) {
            terminal.findChild<QLineEdit*>()->setText("ñ\\r");
            terminal.slot_send();
        }
        QCOMPARE(puerto.llegado, QByteArray("\xc3\xb1\r\xc3\xb1\r"));
        QVERIFY(recibido->toPlainText().endsWith(QString("ma\ufffdana ma\ufffdana ")));
        Foto(terminal, "terminal_serie");
        // Choosing an index from code does not emit activated, which Qt keeps for the user's own
        // choice, so the signal is sent by hand.
        codecs->setCurrentIndex(codecs->findText("ISO-8859-1"));
        emit codecs->activated(codecs->currentIndex());
        QCOMPARE(recibido->toPlainText(), QString("mañana "));
        QVERIFY(dispositivo->isOpen());
    }
    // The terminal opened the device, and its destruction at the end of the block has to close it.
    QVERIFY(!dispositivo->isOpen());
}

QTEST_MAIN(tst_dialogo_serie)
#include "tst_dialogo_serie.moc"
