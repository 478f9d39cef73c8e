/*
 * Checks that what one process copies can be pasted by another through the X clipboard. The same
 * executable plays three roles: started plainly it runs the test, which brings up a private Xvfb
 * and then starts itself again, first as "copia" and then as "pega". These report on stdout, one
 * result per line, and the test reads the lines in that order. The copying process must stay alive
 * with its event loop running while the other pastes, so it quits only once the file named in FIN
 * exists.
 */
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/pickers/ZCPortaPapelesMap.h"
#include "devgui/pickers/clipboard/ZCMimeDataMap.h"

#include <QApplication>
#include <QClipboard>
#include <QDir>
#include <QFile>
#include <QProcess>
#include <QTimer>
#include <QtTest>

#include <cstdio>

/// One program copies and another one, which has another solution open, pastes: both on a display of their own.
class TestDosProgramas : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    void whatOneCopiesTheOtherPastes();

private:
    // Blocks until a whole line has come, for up to 60 seconds of silence. If the process ends or
    // says nothing, the rest or an empty array is returned, so the caller's comparison fails
    // instead of hanging.
    static QByteArray Linea(QProcess& proceso)
    {
        while (!proceso.canReadLine() && proceso.waitForReadyRead(60000)) {
        }
        return proceso.readLine().trimmed();
    }
    void Arranca(QProcess&, const QString& papel);

    QProcess m_pantalla;
    QString m_display;
};

namespace {

ZCMapObjeto* CreaTabla(ZCMapCaja* caja, const char* id)
{
    ZCMapObjeto* tabla = caja->NewObjeto(moTabla);
    tabla->SetIdentificadorOnly(ZCIdentificadorPrimario(id), false);
    return tabla;
}

void Di(const QByteArray& texto)
{
    std::puts(texto.constData());
    // Into a pipe stdout is buffered, so without this the test would wait for a line still held
    // here.
    std::fflush(stdout);
}

/// Counts how often somebody wants the objects.
class DatosContados : public ZCMimeDataMap
{
public:
    using ZCMimeDataMap::ZCMimeDataMap;
    static int veces;

protected:
    QVariant retrieveData(const QString& formato, QVariant::Type tipo) const override
    {
        veces += formato == QLatin1String(GetMimeType(formatoObjetos));
        return ZCMimeDataMap::retrieveData(formato, tipo);
    }
};
int DatosContados::veces = 0;

int Copia()
{
    ZCMapCaja* caja = GetEstibador()->NewCajaDatos();
    ZCPortaPapelesMap().CopiarFrom({CreaTabla(caja, "CLIENTES"), CreaTabla(caja, "FACTURAS")});
    QGuiApplication::clipboard()->setMimeData(new DatosContados(QGuiApplication::clipboard()->mimeData()));
    // From here on only requests that pass through the wrapper just put on the clipboard are
    // counted.
    DatosContados::veces = 0;
    Di("copiado");
    // Whoever asks for the data is answered by the event loop.
    QTimer fin;
    QObject::connect(&fin, &QTimer::timeout, [] {
        if (QFile::exists(qEnvironmentVariable("FIN")))
            QCoreApplication::quit();
    });
    fin.start(50);
    QApplication::exec();
    Di(QByteArray::number(DatosContados::veces));
    return 0;
}

int Pega()
{
    ZCMapCaja* caja = GetEstibador()->NewCajaDatos();
    CreaTabla(caja, "CLIENTES");
    const ZCPortaPapelesMap papeles;
    int puede = 0;
    for (int i = 0; i < 1000; ++i) {
        // Reaches 1000 only if not a single question was refused.
        puede += papeles.EsValidoParaContenedor(caja, true);
        QCoreApplication::processEvents();
    }
    Di(QByteArray::number(puede));
    QList<ZCMapObjeto*> pegados;
    papeles.PegarTo(caja, -1, &pegados, nullptr, nullptr, false);
    QByteArray ids;
    for (const ZCMapObjeto* objeto : qAsConst(pegados))
        ids += objeto->GetIdentificador().GetID() + ' ';
    Di(ids);
    return 0;
}

} // namespace

void TestDosProgramas::initTestCase()
{
    // With -displayfd 1 the server picks a free display and writes its number to stdout, which is
    // read below.
    m_pantalla.start(QStringLiteral("Xvfb"), {"-displayfd", "1", "-screen", "0", "800x600x24", "-nolisten", "tcp"});
    if (!m_pantalla.waitForStarted())
        QSKIP("There is no Xvfb here.");
    m_display = ':' + Linea(m_pantalla);
    QVERIFY(m_display.size() > 1);
}

void TestDosProgramas::Arranca(QProcess& proceso, const QString& papel)
{
    QProcessEnvironment entorno = QProcessEnvironment::systemEnvironment();
    entorno.insert(QStringLiteral("DISPLAY"), m_display);
    entorno.insert(QStringLiteral("QT_QPA_PLATFORM"), QStringLiteral("xcb"));
    entorno.insert(QStringLiteral("FIN"), QDir::home().filePath(QStringLiteral("fin")));
    proceso.setProcessEnvironment(entorno);
    proceso.setProcessChannelMode(QProcess::ForwardedErrorChannel);
    proceso.start(QCoreApplication::applicationFilePath(), {papel});
}

void TestDosProgramas::whatOneCopiesTheOtherPastes()
{
    QProcess uno, otro;
    Arranca(uno, QStringLiteral("copia"));
    QCOMPARE(Linea(uno), QByteArray("copiado"));
    Arranca(otro, QStringLiteral("pega"));
    QCOMPARE(Linea(otro), QByteArray("1000"));
    // The name CLIENTES is taken there, so its copy gets a 1; FACTURAS is free. Linea trims the
    // trailing space.
    QCOMPARE(Linea(otro), QByteArray("CLIENTES1 FACTURAS"));
    QVERIFY(otro.waitForFinished());

    // Tells Copia to quit, but not before the other process has finished with its data.
    QFile fin(QDir::home().filePath(QStringLiteral("fin")));
    QVERIFY(fin.open(QIODevice::WriteOnly));
    QCOMPARE(Linea(uno), QByteArray("2")); // once for all the questions, once to paste
    QVERIFY(uno.waitForFinished());
    m_pantalla.terminate();
    m_pantalla.waitForFinished();
}

int main(int argc, char** argv)
{
    const QByteArray papel = argc > 1 ? argv[1] : "";
    // The roles need a clipboard and so a QApplication; the test itself runs without a display.
    if (papel == "copia" || papel == "pega") {
        const QApplication app(argc, argv);
        return papel == "copia" ? Copia() : Pega();
    }
    const QCoreApplication app(argc, argv);
    TestDosProgramas prueba;
    return QTest::qExec(&prueba, argc, argv);
}

#include "tst_dos_programas.moc"
