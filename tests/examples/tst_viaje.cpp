/*
 * Takes the sample solution from one local server to another through the package ribera.zpi. The
 * tests need their order: initTestCase writes the package, otroServidor unpacks it into paquete
 * and starts m_destino, and versionNueva changes the unpacked application and installs it over the
 * first. The damaged packages are made separately. Error messages arrive through recibe and gather
 * in m_mensajes, where some tests count them, and an Aviso thrown on the way becomes a failure
 * with its text.
 */
#include "core/connectors/ZCMultiFileRun.h"
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/store/InstaladorSolucion.h"
#include "core/store/ZCInstalacionInfo.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "examples/ribera/Jornada.h"
#include "examples/ribera/Registros.h"
#include "examples/ribera/ServidorLocal.h"
#include "examples/ribera/Solucion.h"

#include <QImage>
#include <QtTest>

/// The sample solution leaves its server in one file, and works a day on another one that has never heard of it.
class tst_viaje : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void otroServidor();
    void versionNueva();
    void danados_data();
    void danados();
    void cleanupTestCase();

public slots:
    // Qt Test runs private slots as tests, so this one is public. It is connected by its signature
    // as text, which has to be kept in step with the SLOT in initTestCase.
    void recibe(const QString& mensaje, int) { m_mensajes += mensaje; }

private:
    static QString Entra(const Acceso&);
    static void Sale(const Acceso&, const QString& enganche);
    QString Ruta(const char* nombre) const { return m_carpeta.filePath(nombre); }

    QTemporaryDir m_carpeta;
    std::unique_ptr<ServidorLocal> m_destino;
    QStringList m_mensajes;
};

// Connects and returns the enganche that the later calls to this server need, and gives
// GetEstibador() the current list of sites. Sale ends the connection.
QString tst_viaje::Entra(const Acceso& acceso)
{
    QString enganche;
    QList<ZCSitio*> sitios;
    Exige(GetGestorEnganchesClient()->RemotoDevConectar(acceso.url, acceso.usuario, acceso.password, enganche, sitios),
          "entrar");
    GetEstibador()->SetSitiosDelServidor(acceso.url, sitios);
    qDeleteAll(sitios);
    return enganche;
}

void tst_viaje::Sale(const Acceso& acceso, const QString& enganche)
{
    GetGestorEnganchesClient()->RemotoDevDesconectar(acceso.url, enganche, false);
}

/// Packs it on a server that is gone afterwards.
void tst_viaje::initTestCase()
{
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(recibe(QString, int)));
    try {
        const ServidorLocal origen(Ruta("origen"), "0");
        const Acceso& acceso = origen.GetAcceso();
        SitioImportado ribera;
        ribera.sitio.nombre = "ribera";
        const Solucion solucion = CreaSolucion();
        // Each box goes in as compressed bytes, which no longer need the objects, so the boxes can
        // be closed before the installation.
        for (const ZCMapCaja* caja : {solucion.datos, solucion.aplicacion})
            ribera.cajas.append({caja->GetIdentificador(), qCompress(DatosDeCaja(caja))});
        GetEstibador()->CerrarAllCajas();
        QString motivo;
        QVERIFY2(InstaladorSolucion(acceso.url, Entra(acceso), ribera).Instala(&motivo), qPrintable(motivo));
        // Enters a second time because the list of sites from before the installation does not
        // have ribera yet; the code below takes the first site of the new list.
        const QString enganche = Entra(acceso);
        QFile nota(Ruta("Leame.txt"));
        // Four bytes, the same number that otroServidor expects when the attached file comes back
        // from the other server.
        QVERIFY(nota.open(QIODevice::WriteOnly) && nota.write("hola") == 4);
        nota.close();
        QCOMPARE(RemotoDevSitioAdjuntarFile(acceso.url, enganche, "ribera", "Leame.txt", nota.fileName()), 0);
        QImage logo(8, 8, QImage::Format_RGB32);
        logo.fill(Qt::red);
        QVERIFY(logo.save(Ruta("r.png")));

        QList<ZCSitio*> sitios;
        GetEstibador()->GetSitiosDelServidor(acceso.url, sitios);
        QCOMPARE(sitios.size(), 1);
        ZCInstalacionInfo info;
        info.m_nombre = "La Ribera";
        info.m_version = "1.0";
        info.m_logo = Ruta("r.png");
        QVERIFY(GetEstibador()->CrearInstalacion(info, sitios.first(), {}, {}, Ruta("ribera.zpi"), nullptr));
        // A picture that is not there is named, and the file of before stays.
        const QByteArray antes = QFileInfo(Ruta("ribera.zpi")).lastModified().toString(Qt::ISODateWithMs).toLatin1();
        info.m_banner = Ruta("no_hay.png");
        QVERIFY(!GetEstibador()->CrearInstalacion(info, sitios.first(), {}, {}, Ruta("ribera.zpi"), nullptr));
        // The whole list is compared, so an error reported by the steps before would fail here as
        // well.
        QCOMPARE(m_mensajes, QStringList("No se ha podido añadir el fichero: resources/banner.png"));
        QCOMPARE(QFileInfo(Ruta("ribera.zpi")).lastModified().toString(Qt::ISODateWithMs).toLatin1(), antes);
        // The pattern also matches names that go on after zpi, so a half-written file left next to
        // the package would be found.
        QCOMPARE(QDir(m_carpeta.path()).entryList({"ribera.zpi*"}).size(), 1);
        Sale(acceso, enganche);
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
}

void tst_viaje::otroServidor()
{
    ZCInstalacionInfo info;
    QVERIFY(GetEstibador()->LeerInstalacion(Ruta("ribera.zpi"), Ruta("paquete"), info));
    QCOMPARE(info.m_nombre + info.m_version, QString("La Ribera1.0"));
    // The logo has to be a picture that can be read where it was unpacked. The banner is empty, as
    // the attempt that had one wrote no package.
    QVERIFY(!QImage(info.m_logo).isNull() && info.m_banner.isEmpty());
    QTextStream salida(stdout);
    try {
        // Kept in a member because versionNueva goes on with this server and its records.
        m_destino = std::make_unique<ServidorLocal>(Ruta("destino"), "0");
        const Acceso& acceso = m_destino->GetAcceso();
        const QString enganche = Entra(acceso);
        InstaladorSolucion instalador(acceso.url, enganche, Ruta("paquete"));
        QStringList pasos;
        // The comma notes the step and then returns true, which lets the installation go on; false
        // would stop it, as versionNueva does.
        instalador.m_avisa = [&](const QString& paso, int) { return pasos += paso, true; };
        QString motivo;
        QVERIFY2(instalador.Instala(&motivo), qPrintable(motivo));
        QCOMPARE(pasos.size(), 2);
        QCOMPARE(instalador.GetInstanciasDatos().size(), 1);
        QCOMPARE(instalador.GetInstanciasApp().size(), 1);
        QCOMPARE(RemotoDevLoadFicheroAdjunto(acceso.url, enganche, "ribera", "Leame.txt", Ruta("vuelta.txt")), 0);
        QCOMPARE(QFileInfo(Ruta("vuelta.txt")).size(), 4);
        Sale(acceso, enganche);

        {
            // The block ends this session once the records are in, before the working day begins.
            Sesion sesion(acceso);
            PonRegistros(sesion);
        }
        const Resumen dia = Trabaja(acceso, salida);
        QCOMPARE(dia.facturas.size(), 4);
        QVERIFY(dia.pendiente > 0);
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
}

/// A newer version takes the place of the old one, all of it or nothing, and the records stay.
void tst_viaje::versionNueva()
{
    // Without the server of otroServidor there is nothing to replace, and the lines below would go
    // through a null pointer.
    QVERIFY(m_destino);
    const QString ruta = Ruta("paquete/cajas/ribera.zca");
    QFile fichero(ruta);
    QVERIFY(fichero.open(QIODevice::ReadWrite));
    quint32 build = 0;
    {
        ZCMapCajaAplicacion caja;
        QDataStream s(&fichero);
        QVERIFY(caja.LoadBinary(s));
        // The number before the change. The server has to show one more later on.
        build = caja.GetBuild();
        caja.SetBloqueada(true);
        caja.SetComentarios("Nueva");
        // Reading has left the stream at the end, so the file is emptied and written again from
        // its start through that same stream.
        fichero.resize(0);
        fichero.seek(0);
        caja.SaveBinary(s);
        // Closing writes out what is still in the buffer; the installer reads this file by its
        // path and has to find all of it.
        fichero.close();
    }
    try {
        const Acceso& acceso = m_destino->GetAcceso();
        // Opens a session for each count, so it gives what the server has at that moment.
        const auto facturas = [&] { return Sesion(acceso).Lee("FACTURAS", "ID").size(); };
        // Reads the application as the server has it now, returns its comments and puts its build
        // into suyo.
        const auto comentarios = [&](const QString& enganche, quint32& suyo) {
            QByteArray datos;
            Exige(RemotoDevCajaAbrir(acceso.url, enganche, "ribera", "ribera.zca", datos), "leer");
            QDataStream s(datos);
            ZCMapCajaAplicacion caja;
            caja.LoadBinary(s);
            suyo = caja.GetBuild();
            return caja.GetComentarios();
        };
        const int antes = facturas();
        // The second connection is made through a client object of its own, so the server takes it
        // for another person. Only its enganche is needed afterwards.
        const QString enganche = Entra(acceso), otro = [&] {
            QString e;
            QList<ZCSitio*> sitios;
            ZCGestorEnganchesClient aparte;
            Exige(aparte.RemotoDevConectar(acceso.url, acceso.usuario, acceso.password, e, sitios), "entrar");
            qDeleteAll(sitios);
            return e;
        }();
        QByteArray datos;
        quint32 suyo = 0;
        QString motivo;
        InstaladorSolucion instalador(acceso.url, enganche, Ruta("paquete"));
        // The other person holds the data box, while what is new lies in the application box.
        QCOMPARE(RemotoDevCajaLockAbrir(acceso.url, otro, "ribera", "ribera.zcd", 0, datos), 0);
        QVERIFY(!instalador.Instala(&motivo));
        QVERIFY2(motivo.contains("ribera.zcd") && motivo.contains("otra persona"), qPrintable(motivo));
        // One locked box holds back the whole version: the application, which nobody had locked,
        // is still the old one.
        QVERIFY(comentarios(enganche, suyo) != "Nueva");
        QCOMPARE(RemotoDevCajaUnlock(acceso.url, otro, "ribera.zcd"), 0);

        // Stopped before it is installed, it goes on from there.
        instalador.m_avisa = [](const QString&, int porCiento) { return porCiento < 90; };
        QVERIFY(!instalador.Instala(&motivo));
        QCOMPARE(comentarios(enganche, suyo), QString("Nueva"));
        QCOMPARE(suyo, build + 1);
        instalador.m_avisa = nullptr;
        QVERIFY2(instalador.Instala(&motivo), qPrintable(motivo));
        comentarios(enganche, suyo);
        // Going on does not save the box a second time: with build 5 in the old package, the
        // server has 6 after the stop and still 6 at the end.
        QCOMPARE(suyo, build + 1);
        // Nothing is left locked.
        QCOMPARE(RemotoDevCajaLockAbrir(acceso.url, otro, "ribera", "ribera.zca", 0, datos), 0);
        Sale(acceso, otro);
        Sale(acceso, enganche);
        QCOMPARE(facturas(), antes);
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
}

void tst_viaje::danados_data()
{
    QTest::addColumn<QString>("nombre");
    // How many bytes are cut off the end of the finished package.
    QTest::addColumn<int>("corta");
    QTest::newRow("ends too early") << "cajas/x.zcd" << 1;
    QTest::newRow("leads out of the folder") << "../fuera" << 0;
    QTest::newRow("begins at the root") << "/tmp/fuera" << 0;
    // The package is whole and its path is harmless, but it holds one box and no description of
    // the installation.
    QTest::newRow("says nothing about itself") << "cajas/x.zcd" << 0;
}

void tst_viaje::danados()
{
    QFETCH(QString, nombre);
    QFETCH(int, corta);
    // Each row starts a new package; otherwise the file of the row before would still be in it.
    QFile::remove(Ruta("malo.zpi"));
    // The writer is a temporary and is gone at the end of this line, before the file is opened
    // again to be shortened.
    QVERIFY(ZCMultiFileRun(Ruta("malo.zpi")).AgregarFile(QByteArray("contenido"), nombre, -1));
    QFile fichero(Ruta("malo.zpi"));
    QVERIFY(fichero.resize(fichero.size() - corta));
    m_mensajes.clear();
    ZCInstalacionInfo info;
    // It unpacks one folder deeper, into malo/dentro, so that ../fuera would come out as
    // malo/fuera, which is looked for below.
    QVERIFY(!GetEstibador()->LeerInstalacion(Ruta("malo.zpi"), Ruta("malo/dentro"), info));
    // Exactly one message for each package: a refusal says why, and says it once.
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY(!QFile::exists(Ruta("malo/fuera")) && !QFile::exists("/tmp/fuera"));
}

void tst_viaje::cleanupTestCase()
{
    GetEstibador()->CerrarAllCajas();
    // The server ends here, while the folder it works in still exists; m_carpeta deletes it
    // afterwards.
    m_destino.reset();
}

QTEST_GUILESS_MAIN(tst_viaje)
#include "tst_viaje.moc"
