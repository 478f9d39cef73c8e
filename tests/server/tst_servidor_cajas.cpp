/*
 * Drives the box store against a real server through one session, while a second session of the
 * same user locks, changes and saves the same boxes. The tests run in the order they are declared
 * and build on each other: the first creates the boxes kept in cajas and leaves some of them
 * locked, and the last deletes the solution. Error messages are gathered in mensajes, and the
 * server's request log shows what was really asked of it. Pointers in cajas belong to the store,
 * so an entry is replaced or dropped when its box is closed.
 */
#include "ServidorReal.h"

#include "core/model/ZCMapObjDeTabla.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/store/AperturaSolucion.h"
#include "core/store/CacheCajas.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/NombrePath.h"
#include "core/values/ZCGestorMensajes.h"

#include <QDir>
#include <QRegularExpression>
#include <QTest>

using IdDeCaja = ZCIdentificadorPrimario;

/// The box store with the boxes of a server, and somebody else who works on the same ones.
class tst_servidor_cajas : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase()
    {
        QVERIFY(casa.isValid());
        // HOME is moved to a temporary folder before the solution is created, so that what is kept
        // under it stays out of the real home of whoever runs the tests.
        qputenv("HOME", casa.path().toLocal8Bit());
        GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Anota(QString, int)));
        QVERIFY(servidor.Arranca({"--log-requests", servidor.GetPath("peticiones")}));
        QList<ZCSitio*> sitios;
        // mio is the session the store works with, and suyo below is that of the colleague. Both
        // enter as admin, so a lock is told apart by its session and not by its user.
        QCOMPARE(GetGestorEnganchesClient()->RemotoDevConectar(servidor.GetUrl(), "admin", "secreto", mio, sitios),
                 ErrorZatp::OK);
        QCOMPARE(otro.RemotoDevConectar(servidor.GetUrl(), "admin", "secreto", suyo, sitios), ErrorZatp::OK);
        QVERIFY(sitios.isEmpty());
        sitio = new ZCSitio;
        sitio->nombre = "ventas";
        sitio->servidor = servidor.GetUrl();
        sitio->estilo = 0;
        QVERIFY(estibador->CrearSitio(sitio));
    }
    void cleanupTestCase()
    {
        // The boxes are closed while the server still runs.
        estibador->CerrarAllCajas();
        QVERIFY(servidor.Para());
    }

    // Renaming a table must change the boxes that refer to it. There are four cases: mia is
    // already locked here, nueva has a newer build on the server, ajena is locked by the colleague
    // and sola does not refer to the table.
    void aRenameReachesWhatCanBeLocked()
    {
        ZCMapCajaDatos* datos = estibador->NewCajaDatos(sitio);
        ZCMapObjeto* tabla = datos->NewObjeto(moTabla);
        tabla->SetIdentificadorOnly(IdDeCaja("P"), false);
        QVERIFY(estibador->SaveCajaDatos(datos, false));
        QCOMPARE(datos->GetBuild(), 1u);
        for (const char* nombre : {"mia", "nueva", "ajena", "sola"}) {
            ZCMapCajaAplicacion* caja = estibador->NewCajaAplicacion(sitio);
            caja->SetNombre(nombre);
            caja->AddCajaHeredada(datos);
            if (caja->GetNombre() != "sola")
                static_cast<ZCMapObjDeTabla*>(caja->NewObjeto(moRejilla))->SetIdTabla(tabla->GetFullID());
            // The second argument tells whether the lock is released after saving, so only mia
            // stays locked here.
            QVERIFY(estibador->SaveCajaAplicacion(caja, caja->GetNombre() != "mia"));
            cajas[nombre] = caja;
        }
        ModificaOtro(cajas["nueva"], "de otro", true);
        ModificaOtro(cajas["ajena"], "suya", false); // and keeps the lock

        // Kept from before the rename, since ajena must go on pointing to the old identifier.
        const ZCIdentificadorRef antes = tabla->GetFullID();
        QVERIFY(tabla->SetIdentificador(IdDeCaja("CLIENTES"), false));
        QCOMPARE(TablaDe("mia"), tabla->GetFullID());
        QCOMPARE(TablaDe("nueva"), tabla->GetFullID());
        // The colleague's comment shows that nueva was read again before it was locked and
        // changed. Otherwise saving it would overwrite the newer build with the old contents.
        QCOMPARE(cajas["nueva"]->GetComentarios(), QString("de otro"));
        QVERIFY(cajas["nueva"]->EstaBloqueada() && cajas["nueva"]->IsModified());
        QCOMPARE(TablaDe("ajena"), antes);
        QVERIFY(!cajas["ajena"]->IsModified() && !cajas["ajena"]->EstaBloqueada());
        QCOMPARE(cajas["ajena"]->GetQuienBloquea(), QString("admin"));
        // Only ajena could not be changed, and that is told once.
        QCOMPARE(mensajes.size(), 1);
        QVERIFY(mensajes.first().contains("ajena") && mensajes.first().endsWith("Proyecto no modificado"));
        QVERIFY(!cajas["sola"]->EstaBloqueada());
        QVERIFY(estibador->SaveCajaAplicacion(cajas["nueva"], false));
        // Build 1 was the first save, 2 the colleague's and 3 this one. The box stays locked,
        // which the test of the lost session needs later.
        QCOMPARE(cajas["nueva"]->GetBuild(), 3u);
    }

    void theServersFolder()
    {
        QList<ZCMapCaja*> cabeceras;
        QVERIFY(estibador->LoadDirSitio(sitio, cabeceras));
        // The data box and the four application boxes.
        QCOMPARE(cabeceras.size(), 5);
        for (const ZCMapCaja* caja : qAsConst(cabeceras))
            if (caja->GetNombre() == "ajena")
                QVERIFY(caja->EstaBloqueada() && caja->GetQuienBloquea() == "admin");
        // The headers belong to the caller, here and in the other tests that list a folder.
        qDeleteAll(cabeceras);
        const QString id = cajas["sola"]->GetIdentificador();
        QVERIFY(estibador->CerrarCaja(cajas["sola"]));
        cajas["sola"] = estibador->LoadCajaAplicacion(sitio, id, "sola", nullptr);
        // Loading sola must also find the data box it inherits from, as a null entry would stand
        // for one that was not found.
        QVERIFY(cajas["sola"] && !cajas["sola"]->GetCajasHeredadas().contains(nullptr));
    }

    /// What is fetched when a solution is opened again.
    void onlyNewProjectsAreFetched_data()
    {
        // antes names what is done to the box or its local copy between two openings, and pide the
        // commands that the second opening may send. D08 is expected just in the rows where the
        // local copy cannot serve.
        QTest::addColumn<QString>("antes");
        QTest::addColumn<QString>("pide");
        QTest::newRow("nothing new") << ""
                                     << "D04";
        QTest::newRow("a colleague has saved") << "colega"
                                               << "D04 D08";
        QTest::newRow("saved here") << "guarda"
                                    << "D04";
        QTest::newRow("a damaged copy") << "estropea"
                                        << "D04 D08";
        QTest::newRow("a copy of another moment") << "atrasa"
                                                  << "D04 D08";
        // The colleague saves here too, but taking the lock already brings the new build, so the
        // opening that follows need not fetch it again.
        QTest::newRow("fetched with the lock") << "bloquea"
                                               << "D04";
    }

    void onlyNewProjectsAreFetched()
    {
        QFETCH(QString, antes);
        QFETCH(QString, pide);
        const QString id = cajas["sola"]->GetIdentificador();
        // Closes the box and opens it again as people do. The folder is loaded twice while one
        // AperturaSolucion is alive, yet every row expects a single D04.
        const auto abre = [&] {
            QVERIFY(estibador->CerrarCaja(cajas["sola"]));
            const AperturaSolucion apertura;
            QList<ZCMapCaja*> cabeceras;
            for (int i = 0; i < 2; ++i) // for the list that people see, and for what is opened
                QVERIFY(estibador->LoadDirSitio(sitio, cabeceras));
            qDeleteAll(cabeceras);
            cajas["sola"] = estibador->LoadCajaAplicacion(sitio, id, "sola", nullptr);
            QVERIFY(cajas["sola"]);
        };
        // This first opening brings the local copy up to date, so that the second one shows only
        // the effect of antes.
        abre();
        QString comentario = cajas["sola"]->GetComentarios(), carpeta;
        if (antes == "colega" || antes == "bloquea")
            ModificaOtro(cajas["sola"], comentario = "de otro: " + antes, true);
        if (antes == "guarda" || antes == "bloquea") {
            bool releida = false;
            QVERIFY(estibador->BloquearCaja(cajas["sola"], true, releida));
            // The lock has to read the box again only if somebody else has saved it meanwhile.
            QCOMPARE(releida, antes == "bloquea");
        }
        if (antes == "guarda") {
            cajas["sola"]->SetComentarios(comentario = "mio");
            QVERIFY(estibador->SaveCajaAplicacion(cajas["sola"], true));
        }
        QVERIFY(estibador->DesbloquearCaja(cajas["sola"]) && GetPathDirCacheProyectos(sitio->servidor, carpeta));
        // The copy has the name of the box with its last three characters changed to zha. Cutting
        // off its last 9 bytes leaves a file that cannot be read whole.
        if (antes == "estropea")
            Escribe(carpeta + id.chopped(3) + "zha", Lee(carpeta + id.chopped(3) + "zha").chopped(9));
        if (antes == "atrasa") { // as by a server that has gone back to a copy
            ZCMapCajaAplicacion otra(*cajas["sola"]);
            // The build number stays the same and only its time moves by one second, so a
            // comparison of numbers alone would take this copy for the right one.
            otra.SetBuild(otra.GetBuild(), otra.GetFechaBuild().addSecs(1));
            QByteArray datos;
            QDataStream s(&datos, QIODevice::WriteOnly);
            otra.SaveBinary(s);
            QVERIFY(GuardaProyectoEnCache(sitio->servidor, id, datos));
        }
        // The log grows through all the tests, so only the commands after this point are compared.
        const int vistas = Peticiones().size();
        abre();
        QCOMPARE(Peticiones().mid(vistas).join(' '), pide);
        // The right commands are not enough: the contents must be the latest ones too, whether
        // they came from the copy or from the server.
        QCOMPARE(cajas["sola"]->GetComentarios(), comentario);
        QVERIFY(!cajas["sola"]->EsAutoProtegida());
    }

    // A session is lost with unsaved changes in nueva, and somebody else saves the same box before
    // the next session begins. Repairing the locks must take the server's version and put the
    // local work aside in a file.
    void aLostSessionLosesNoWork()
    {
        ZCMapCajaAplicacion* caja = cajas["nueva"];
        caja->SetComentarios("mi trabajo");
        // Ending the session releases its locks on the server, though the box still counts as
        // locked here. That is why the colleague can lock and save it next.
        QCOMPARE(GetGestorEnganchesClient()->RemotoDevDesconectar(servidor.GetUrl(), mio, true), ErrorZatp::OK);
        ModificaOtro(caja, "mientras tanto", true);
        QList<ZCSitio*> sitios;
        QCOMPARE(GetGestorEnganchesClient()->RemotoDevConectar(servidor.GetUrl(), "admin", "secreto", mio, sitios),
                 ErrorZatp::OK);
        estibador->SetSitiosDelServidor(servidor.GetUrl(), sitios);
        qDeleteAll(sitios);

        // This box has never been saved, so the server knows nothing of it, and the repair must
        // leave it locked.
        ZCMapCajaDatos* sinGuardar = estibador->NewCajaDatos(sitio);
        QVERIFY(estibador->RepararBloqueosCajas(servidor.GetUrl()));
        QVERIFY(caja->EstaBloqueada() && !caja->IsModified());
        QCOMPARE(caja->GetComentarios(), QString("mientras tanto"));
        QVERIFY(sinGuardar->EstaBloqueada());

        QString carpeta;
        QVERIFY(sitio->GetPathLocal(carpeta));
        // The work put aside is in the local folder of the solution, under the identifier of the
        // box followed by a dot and an ending. There must be just one such file.
        const QStringList aparte = QDir(carpeta).entryList({caja->GetIdentificador() + ".*"}, QDir::Files);
        QCOMPARE(aparte.size(), 1);
        QFile fichero(carpeta + aparte.first());
        QVERIFY(fichero.open(QIODevice::ReadOnly));
        QDataStream s(&fichero);
        ZCMapCajaAplicacion guardada;
        QVERIFY(guardada.LoadBinary(s));
        QCOMPARE(guardada.GetComentarios(), QString("mi trabajo"));
    }

    /// It goes on from a copy, where a colleague has saved a build with the number of the one that is loaded here.
    void aServerGoesBackToACopy()
    {
        ZCMapCajaAplicacion* caja = cajas["sola"];
        QVERIFY(!caja->EstaBloqueada());
        // With 0 builds added, the colleague saves under the same number and only the time
        // differs. The lock below must still read the box again, or work would go on from the old
        // contents.
        ModificaOtro(caja, "tras la copia", true, 0);
        QVERIFY(estibador->RepararBloqueosCajas(servidor.GetUrl()));
        bool releida = false;
        QVERIFY(estibador->BloquearCaja(caja, true, releida));
        QCOMPARE(caja->GetComentarios(), QString("tras la copia"));
        QVERIFY(releida && estibador->DesbloquearCaja(caja));
    }

    /// The server does what it is asked, and the link is cut before the answer has come.
    void lostAnswers()
    {
        ServidorReal cortado;
        // Each option names a command, the moment of the failure and how many times it happens.
        // The count matters, because the later calls have to get through.
        QVERIFY(cortado.Arranca({"--fail", "D09=antes*1", "--fail", "D05=durante*2"}));
        const QString url = cortado.GetUrl();
        QList<ZCSitio*> sitios;
        QString uno, dos;
        QCOMPARE(GetGestorEnganchesClient()->RemotoDevConectar(url, "admin", "secreto", uno, sitios), ErrorZatp::OK);
        QCOMPARE(otro.RemotoDevConectar(url, "admin", "secreto", dos, sitios), ErrorZatp::OK);
        auto* compras = new ZCSitio(*sitio);
        compras->nombre = "compras";
        compras->servidor = url;
        QVERIFY(estibador->CrearSitio(compras));

        ZCMapCajaDatos* caja = estibador->NewCajaDatos(compras);
        QVERIFY(estibador->SaveCajaDatos(caja, true));
        // The save succeeds in spite of the cut, and the build is 1, so it was not counted twice.
        QCOMPARE(caja->GetBuild(), 1u);
        QVERIFY(!caja->IsModified() && !caja->EstaBloqueada());

        bool releida = false;
        // The lock is not obtained, and the store must not believe that it was.
        QVERIFY(!estibador->BloquearCaja(caja, true, releida) && !releida && !caja->EstaBloqueada());
        QByteArray datos;
        // The colleague can lock the box at once, which shows that the failed attempt left no lock
        // on the server. It is released again so that the second attempt here can succeed.
        QCOMPARE(RemotoDevCajaLockAbrir(url, dos, "compras", caja->GetIdentificador(), 0, datos), ErrorZatp::OK);
        QCOMPARE(RemotoDevCajaUnlock(url, dos, caja->GetIdentificador()), ErrorZatp::OK);
        QVERIFY(estibador->BloquearCaja(caja, true, releida) && !releida);
        QVERIFY(estibador->CerrarCaja(caja));
        QVERIFY(cortado.Para());
    }

    void filesAndDetailsOfASolution()
    {
        const QString origen = casa.filePath("tarifa.txt"), vuelta = casa.filePath("vuelta.txt");
        const QByteArray texto(300000, 't');
        Escribe(origen, texto);
        QVERIFY(estibador->AdjuntarFichero(sitio, origen));
        QVERIFY(estibador->LoadFicheroAdjunto(sitio, "tarifa.txt", vuelta));
        QCOMPARE(Lee(vuelta), texto);
        mensajes.clear();
        // The name leads out of the folder of the solution, the next one does not exist on the
        // server, and the last file is not on this disk. Each must fail with one message.
        QVERIFY(!estibador->LoadFicheroAdjunto(sitio, "../zserver.ini", vuelta));
        QVERIFY(!estibador->LoadFicheroAdjunto(sitio, "nada.txt", vuelta));
        QVERIFY(!estibador->AdjuntarFichero(sitio, casa.filePath("nada.txt")));
        QCOMPARE(mensajes.size(), 3);
        // The failed loads have left the file of the earlier load as it was.
        QCOMPARE(Lee(vuelta), texto);

        // Set to 0 so that the check after saving can tell that a new number has come back.
        sitio->build = 0;
        sitio->version = "2.1";
        QVERIFY(estibador->ModificarSitio(sitio));
        QVERIFY(sitio->build); // the server counts them
        QList<ZCSitio*> suyos;
        // Read through the other session, so the version comes from the server and not from the
        // object changed here.
        QCOMPARE(RemotoDevSitiosCargar(servidor.GetUrl(), suyo, suyos), ErrorZatp::OK);
        QCOMPARE(suyos.size(), 1);
        QCOMPARE(suyos.first()->version, QString("2.1"));
        qDeleteAll(suyos);
    }

    void aSolutionIsImported_data()
    {
        QTest::addColumn<bool>("enDisco");
        QTest::newRow("to this disk") << true;
        QTest::newRow("to another server") << false;
    }

    // Copies the whole solution from the server to this disk or to a second server, and compares
    // its boxes and its attached file. It needs tarifa.txt, attached by the test before.
    void aSolutionIsImported()
    {
        QFETCH(bool, enDisco);
        ServidorReal otroServidor;
        ZCSitio nuevo;
        nuevo.nombre = "copia";
        QList<ZCSitio*> sitios;
        QString sesion, lectura;
        if (!enDisco) {
            QVERIFY(otroServidor.Arranca());
            nuevo.estilo = 0;
            nuevo.servidor = otroServidor.GetUrl();
            QCOMPARE(GetGestorEnganchesClient()->RemotoDevConectar(nuevo.servidor, "admin", "secreto", sesion, sitios),
                     ErrorZatp::OK);
        }
        // The import reads with a session of its own, apart from the one the store works with.
        QCOMPARE(otro.RemotoDevConectarForImport(servidor.GetUrl(), "admin", "secreto", lectura, sitios),
                 ErrorZatp::OK);
        qDeleteAll(sitios);
        mensajes.clear();
        QVERIFY(estibador->ImportarSitio(servidor.GetUrl(), lectura, *sitio, nuevo));
        QVERIFY(nuevo.estilo & ZCSitio::esImportado && nuevo.EsLocal() == enDisco);
        QCOMPARE(nuevo.importadoDe, servidor.GetUrl());
        QCOMPARE(mensajes, QStringList());

        // An imported solution is added at the end of the list of the store.
        ZCSitio* copia = estibador->GetSitios().constLast();
        QVERIFY(copia->nombre == "copia" && copia->servidor == nuevo.servidor);
        QStringList ids[2];
        const ZCSitio* const dos[] = {sitio, copia};
        for (int i = 0; i < 2; ++i) {
            QList<ZCMapCaja*> cabeceras;
            QVERIFY(estibador->LoadDirSitio(const_cast<ZCSitio*>(dos[i]), cabeceras));
            for (const ZCMapCaja* caja : qAsConst(cabeceras))
                ids[i].append(caja->GetIdentificador());
            qDeleteAll(cabeceras);
        }
        QCOMPARE(ids[0].size(), 5);
        // The boxes keep their identifiers, and the folder lists them in the same order.
        QCOMPARE(ids[1], ids[0]);
        const QString vuelta = casa.filePath("importado.txt");
        QVERIFY(estibador->LoadFicheroAdjunto(copia, "tarifa.txt", vuelta));
        QCOMPARE(Lee(vuelta), QByteArray(300000, 't'));

        // The name is taken now, and what is there stays.
        ZCSitio repetido(nuevo);
        // The refused imports must not touch the copy that has the name, which the attached file
        // shows by still being there.
        QVERIFY(!estibador->ImportarSitio(servidor.GetUrl(), lectura, *sitio, repetido));
        QVERIFY(!estibador->ImportarSitio(servidor.GetUrl(), "no session", *sitio, repetido));
        QVERIFY(estibador->LoadFicheroAdjunto(copia, "tarifa.txt", vuelta));
        // A loaded box has this identifier, but it is of the other solution.
        QVERIFY(!estibador->EliminarCaja(copia, cajas["mia"]->GetIdentificador()));
        // The next row uses the same name, so the copy has to go first.
        QVERIFY(estibador->EliminarSitio(copia));
        // The second server was started only when the copy did not go to disk.
        QVERIFY(enDisco || otroServidor.Para());
    }

    // Deleting is refused while something is loaded here or locked by others, and allowed once
    // nobody uses it. This has to be the last test, as it removes the solution.
    void whatIsNotLoadedCanBeDeleted()
    {
        const QString id = cajas["sola"]->GetIdentificador();
        QVERIFY(!estibador->EliminarCaja(sitio, id) && !estibador->EliminarSitio(sitio));
        // take removes the entry too, so the map does not keep a pointer to a closed box.
        QVERIFY(estibador->CerrarCaja(cajas.take("sola")));
        QVERIFY(estibador->EliminarCaja(sitio, id));
        mensajes.clear();
        QVERIFY(!estibador->EliminarCaja(sitio, id));
        QVERIFY(!estibador->LoadCajaAplicacion(sitio, id, "sola", nullptr));
        // Deleting and loading a box that is gone give one message each.
        QCOMPARE(mensajes.size(), 2);

        estibador->CerrarAllCajas();
        cajas.clear();
        QVERIFY(!estibador->EliminarSitio(sitio)); // somebody else still works on a box
        // The colleague has held the lock on ajena since the first test. Ending that session
        // releases it, and then the solution can be deleted.
        QCOMPARE(otro.RemotoDevDesconectar(servidor.GetUrl(), suyo, false), ErrorZatp::OK);
        QVERIFY(estibador->EliminarSitio(sitio));
        QList<ZCSitio*> sitios;
        QCOMPARE(RemotoDevSitiosCargar(servidor.GetUrl(), mio, sitios), ErrorZatp::OK);
        QVERIFY(sitios.isEmpty());
    }

    // It takes arguments, so Qt Test does not run it as a test although it is among the private
    // slots.
    void Anota(const QString& mensaje, int) { mensajes.append(mensaje); }

private:
    static void Escribe(const QString& path, const QByteArray& bytes)
    {
        QFile fichero(path);
        QVERIFY(fichero.open(QIODevice::WriteOnly) && fichero.write(bytes) == bytes.size());
    }
    // A file that cannot be opened gives an empty array, just like an empty file.
    static QByteArray Lee(const QString& path)
    {
        QFile fichero(path);
        return fichero.open(QIODevice::ReadOnly) ? fichero.readAll() : QByteArray();
    }
    /// The commands that the server has been given.
    QStringList Peticiones()
    {
        QStringList ordenes;
        // Takes the code without the Z before it: "ZD04 " in the log gives D04. The codes come out
        // in the order of the log.
        static const QRegularExpression orden("Z(D[0-9a-f]{2}) ");
        const QByteArray bytes = Lee(servidor.GetPath("peticiones"));
        // Given with its size, the text does not end at a zero byte, and Latin-1 turns each byte
        // into one character.
        const QString anotado = QString::fromLatin1(bytes.constData(), bytes.size());
        for (auto i = orden.globalMatch(anotado); i.hasNext();)
            ordenes += i.next().captured(1);
        return ordenes;
    }
    ZCIdentificadorRef TablaDe(const char* nombre)
    {
        return GetIdTablaAsociada(cajas[nombre]->GetObjeto(moRejilla, IdDeCaja("REJILLA")));
    }

    /// The other session saves the box with a comment of its own.
    void ModificaOtro(const ZCMapCaja* caja, const QString& comentario, bool desbloquear, quint32 builds = 1)
    {
        const QString url = servidor.GetUrl(), id = caja->GetIdentificador();
        QByteArray datos;
        // The lock and the contents come in one call, so what is changed below is what the server
        // has now.
        QCOMPARE(RemotoDevCajaLockAbrir(url, suyo, "ventas", id, 0, datos), ErrorZatp::OK);
        ZCMapCajaAplicacion suya;
        QDataStream lee(datos);
        QVERIFY(suya.LoadBinary(lee));
        if (!desbloquear)
            return;
        suya.SetBloqueada(true);
        suya.SetComentarios(comentario);
        suya.SetBuild(suya.GetBuild() + builds, QDateTime::currentDateTime());
        QByteArray nueva;
        QDataStream escribe(&nueva, QIODevice::WriteOnly);
        suya.SaveBinary(escribe);
        QCOMPARE(RemotoDevCajaGuardar(url, suyo, "ventas", id, true, nueva), ErrorZatp::OK);
    }

    ZCMapEstibador* const estibador = GetEstibador();
    ServidorReal servidor;
    QTemporaryDir casa;
    ZCGestorEnganchesClient otro;
    QString mio, suyo;
    ZCSitio* sitio = nullptr;
    QMap<QString, ZCMapCajaAplicacion*> cajas;
    QStringList mensajes;
};

QTEST_MAIN(tst_servidor_cajas)
#include "tst_servidor_cajas.moc"
