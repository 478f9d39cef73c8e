/*
 * Runs a real server process and talks to it through the client calls, as an administrator and as
 * the plain user eva, checking error codes as well as effects. Qt Test runs the slots in the order
 * they are declared, and they build on each other. The accounts, the group ventas and eva's second
 * password come from cuentasYGrupos and serve the mail, solution and folder slots, and
 * carpetasCompartidas sends the manual.txt that solucionesYCajas wrote. The slot with damaged
 * requests stays last, since it replays the log of all the others and may leave the
 * administrator's account unusable.
 */
#include "SolucionDePrueba.h"

#include "core/protocol/EncriptaPassword.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/RemotoDisco.h"
#include "core/protocol/RemotoRunBusca.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/protocol/ZCDosDir.h"
#include "core/protocol/ZCDosFileInfoMini.h"
#include "core/protocol/ZCGestorZMailClient.h"
#include "core/protocol/ZTarea.h"
#include "core/protocol/ZUserGroupList.h"
#include "core/protocol/ZUserList.h"
#include "core/store/ZCInstanciaDatos.h"
#include "core/values/ErroresZatp.h"

#include <QDir>
#include <QTcpSocket>
#include <QTest>

#include <random>

using namespace ErrorZatp;

/// Who may do what: administration, solutions, mail and shared folders.
class tst_servidor_personas : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase()
    {
        // Folders, link and settings are made before Arranca, so that the server finds them when
        // it starts.
        QVERIFY(QDir().mkpath(servidor.GetPath("datos")));
        QVERIFY(QDir().mkpath(servidor.GetPath("compartida/dentro")));
        // A link inside the shared folder that leads out to the data folder; carpetasCompartidas
        // lists it and then tries to read through it.
        QFile::link(servidor.GetPath("datos"), servidor.GetPath("compartida/fuga"));
        QFile ajustes(servidor.GetPath("datos/zserver.ini"));
        QVERIFY(ajustes.open(QIODevice::WriteOnly));
        // The doubled backslashes leave one in the file, so the first entry reads 1\nombre and
        // 1\ruta. The second entry shares the data folder itself and is marked as copias; eva's
        // group never gets it.
        ajustes.write("[carpetas]\n1\\nombre=Facturación\n1\\ruta=" + servidor.GetPath("compartida").toUtf8() +
                      "\n2\\nombre=Copias\n2\\ruta=" + servidor.GetPath("datos").toUtf8() + "\n2\\copias=true\n");
        ajustes.close();
        // The log of requests is what peticionesDanadas reads back at the end. The planted failure
        // strikes once, and correo counts on it: its first fetch of mail fails and the second
        // works.
        QVERIFY(servidor.Arranca({"--log-requests", servidor.GetPath("peticiones"), "--fail", "A33=durante*1"}));
        url = servidor.GetUrl();
        instancia = s.Instala(url);
        QVERIFY(instancia);
        // This session stays open for the whole class; every slot passes it when it acts as
        // administrator.
        QCOMPARE(g.RemotoAdminConectar(url, "admin", "secreto", admin), OK);
    }
    void cleanupTestCase() { QVERIFY(servidor.Para()); }

    void cuentasYGrupos()
    {
        unsigned short error = 0;
        ZUserGroup grupo;
        grupo.setName("ventas");
        grupo.setEditPermission("ventas", ZUserGroup::SolutionFlagView);
        grupo.addAuthorizedSharedFolder(QString::fromUtf8("Facturación"));
        // The group goes first because eva is tied to it by number, and the call leaves the number
        // the server gave in the object. The check on otro.id() further down rests on the same
        // effect.
        QVERIFY(RemotoAdminAddGrupoUsuarios(url, admin, grupo, &error));
        ZUser eva;
        eva.setName("eva");
        eva.SetPassword("suya");
        eva.addGroup(grupo.id());
        QVERIFY(RemotoAdminAddUsuario(url, admin, eva, &error));
        // The same object a second time is refused by its name; nothing is overwritten.
        QVERIFY(!RemotoAdminAddUsuario(url, admin, eva, &error));
        QCOMPARE(error, errorYaExiste);

        // The password never comes back, and an empty one changes nothing.
        ZUser leida;
        QVERIFY(RemotoAdminGetUsuario(url, admin, "eva", true, leida, &error));
        QVERIFY(leida.m_password.isEmpty());
        leida.setFullName("Eva Sanz");
        // leida carries the empty password that has just been read. The login on the next line
        // still works with the first one, which proves that saving the record did not wipe it.
        QVERIFY(RemotoAdminModUsuario(url, admin, leida, &error));
        QCOMPARE(g.RemotoRunConectar(url, "eva", "suya", run), OK);
        QVERIFY(RemotoAdminChangePassword(url, run, "suya", "nueva", &error));
        // The old password has stopped counting, so a second change that starts from it fails. The
        // session opened with it stays good, as CheckEstadoUser shows for run.
        QVERIFY(!RemotoAdminChangePassword(url, run, "suya", "otra", &error));
        QVERIFY(RemotoAdminCheckUsuarioPassword(url, "eva", "nueva", &error));
        QCOMPARE(RemotoAdminCheckEstadoUser(url, run), OK);

        ZUserList usuarios;
        QVERIFY(!RemotoAdminGetAllUsuarios(url, run, &usuarios, &error));
        QCOMPARE(error, errorNoAutorizado);
        // The group has one member, eva. Her own session was refused the list of all users just
        // before, while the administrator may ask.
        QVERIFY(RemotoAdminGetUsuariosDelGrupo(url, admin, grupo.id(), &usuarios, &error));
        QCOMPARE(usuarios.size(), 1);
        // The run session is still open, and a user with open sessions cannot be deleted. So eva
        // survives for the slots that follow.
        QVERIFY(!RemotoAdminDelUsuario(url, admin, leida, &error));
        QCOMPARE(error, errorUsuarioConEnganches);

        ZUserGroup otro;
        otro.setName("otro");
        ZUserGroupList grupos;
        QVERIFY(RemotoAdminAddGrupoUsuarios(url, admin, otro, &error));
        QVERIFY(RemotoAdminLoadGruposUsuarios(url, admin, grupos, &error));
        QCOMPARE(grupos.size(), 2);
        QVERIFY(RemotoAdminGetGrupoUsuarios(url, admin, "otro", true, otro, &error));
        // Taking a name that another group holds is refused in a change just as in a new group.
        // The name is put back afterwards because the same object is added again below and must
        // not clash with ventas.
        otro.m_nombre = "ventas";
        QVERIFY(!RemotoAdminModGrupoUsuarios(url, admin, otro, &error));
        QCOMPARE(error, errorYaExiste);
        otro.m_nombre = "otro";
        QVERIFY(RemotoAdminDelGrupoUsuarios(url, admin, QString::number(otro.id()), &error));
        // Who comes later is not taken for him.
        const auto borrado = otro.id();
        QVERIFY(RemotoAdminAddGrupoUsuarios(url, admin, otro, &error));
        QVERIFY(otro.id() != borrado);
        QVERIFY(RemotoAdminDelGrupoUsuarios(url, admin, QString::number(otro.id()), &error));
        QVERIFY(!RemotoAdminGetGrupoUsuarios(url, admin, "otro", true, otro, &error));
        QCOMPARE(error, errorNoExiste);
        QStringList soluciones;
        // The answer depends on who asks: eva sees just the solution for which her group holds a
        // permission.
        QVERIFY(RemotoAdminGetAllSolutions(url, run, soluciones, &error));
        QCOMPARE(soluciones, QStringList("ventas"));

        QVERIFY(RemotoAdminCheckPermisoSolucion(url, run, "ventas", ZUserGroup::SolutionFlagView));
        QVERIFY(!RemotoAdminCheckPermisoSolucion(url, run, "ventas", ZUserGroup::SolutionFlagEdit));
        // Neither may she run what nobody has given her.
        ZCInstanciaDatos datos;
        ConexionInstancia conexion;
        // Being allowed to view the solution is not enough to open its data. The same call with
        // the same session succeeds after the group has been given the instance, so rights are
        // looked up at the time of the call and need no new login.
        QCOMPARE(RemotoRunReConectarDatos(url, run, instancia, true, 0, QString(), datos, conexion), errorNoAutorizado);
        grupo.addDataPermission(instancia);
        QVERIFY(RemotoAdminModGrupoUsuarios(url, admin, grupo, &error));
        QCOMPARE(RemotoRunReConectarDatos(url, run, instancia, true, 0, QString(), datos, conexion), OK);
    }

    // Both sides of the rule for names: 200 characters get in and 201 do not, accented letters of
    // Latin-1 get in and Ł, which lies outside it, does not. Tab and line feed are refused too.
    // Users and groups are held to the same rule.
    void conCadaNombreSeEntra()
    {
        unsigned short error = 0;
        for (const QString& nombre : {QString("Íñigo Núñez"), QString(200, 'x')}) {
            ZUser usuario;
            usuario.setName(nombre);
            usuario.SetPassword("suya");
            QVERIFY(RemotoAdminAddUsuario(url, admin, usuario, &error));
            QString suyo;
            QCOMPARE(g.RemotoRunConectar(url, nombre, "suya", suyo), OK);
            // The session has to be closed first, or the deletion would fail as it does for eva in
            // cuentasYGrupos.
            QCOMPARE(g.RemotoRunDesconectar(url, suyo, false), OK);
            QVERIFY(RemotoAdminDelUsuario(url, admin, usuario, &error));
        }
        ZUser usuario;
        ZUserGroup grupo;
        for (const QString& nombre :
             {QString::fromUtf8("Łukasz"), QString("a\tb"), QString("a\nb"), QString(201, 'x')}) {
            usuario.setName(nombre);
            QVERIFY(!RemotoAdminAddUsuario(url, admin, usuario, &error));
            QCOMPARE(error, errorCodigoNoValido);
            grupo.setName(nombre);
            QVERIFY(!RemotoAdminAddGrupoUsuarios(url, admin, grupo, &error));
            QCOMPARE(error, errorCodigoNoValido);
        }
    }

    // Takes a task through its life: add, read, rename, delete, and a last read that must fail.
    // The code that the add leaves in tarea is the key for the later calls.
    void tareas()
    {
        unsigned short error = 0;
        ZTarea tarea;
        tarea.m_nombre = "copia";
        QVERIFY(RemotoAdminAddTarea(url, admin, tarea, &error));
        ZTarea leida;
        QVERIFY(RemotoAdminGetTarea(url, admin, QString::number(tarea.m_codigo), leida, &error));
        // The test gave nothing but a name, yet the task that comes back must already have its
        // next run, and in the future. The comparison is in UTC.
        QVERIFY(leida.m_siguiente > QDateTime::currentDateTimeUtc());
        leida.m_nombre = "copia diaria";
        QVERIFY(RemotoAdminModTarea(url, admin, leida, &error));
        QVERIFY(RemotoAdminGetTarea(url, admin, QString::number(tarea.m_codigo), leida, &error));
        QCOMPARE(leida.m_nombre, QString("copia diaria"));
        QVERIFY(RemotoAdminDelTarea(url, admin, QString::number(tarea.m_codigo), &error));
        QVERIFY(!RemotoAdminGetTarea(url, admin, QString::number(tarea.m_codigo), leida, &error));
    }

    void correo()
    {
        // Only hands the message to the client's mail manager, with neither address nor session.
        // It travels with the next call that exchanges mail, and the account of that call's
        // session becomes the sender, whatever is written here.
        const auto envia = [](const QString& a, const QString& asunto, const QString& texto = {}) {
            ZCZatpMail mensaje;
            mensaje.m_remitente.m_usuario = "admin"; // whoever it is
            mensaje.m_destinatario.m_usuario = a;
            mensaje.m_asunto = asunto;
            mensaje.m_texto = texto;
            GetGestorZMailClient()->EnviarZMail(mensaje);
        };
        // One exchange in both directions for the given session: what is queued goes out and what
        // waits comes in. The result lists "sender: subject" in order of arrival, is empty when
        // nothing came, and is "?" when the call failed.
        const auto llegan = [this](const QString& enganche) {
            if (RemotoAdminSendReceiveZMail(url, enganche) != OK)
                return QStringLiteral("?");
            QList<ZCZatpMail*> recibidos;
            GetGestorZMailClient()->GetZMailsRecibidos(recibidos);
            // Marked as read so that the next call reports just what is new. The messages are
            // still used below, so they stay with the manager and are not deleted here.
            GetGestorZMailClient()->SetZMailsLeidos(recibidos);
            QStringList textos;
            for (const ZCZatpMail* mensaje : recibidos)
                textos << mensaje->m_remitente.m_usuario + ": " + mensaje->m_asunto;
            return textos.join(", ");
        };
        // As programs do it: what the server sends again, since it was not sure, is dropped.
        GetGestorZMailClient()->AbreCuenta(url, "admin");
        envia("admin", "hola");
        // This refresh, made with eva's session, is what carries "hola" to the server. That is why
        // it arrives as "eva: hola" although envia wrote another sender.
        QCOMPARE(RemotoRunControlRefrescoApp(url, run, true), OK);
        // The three calls together show that a broken answer neither loses nor doubles a message:
        // the first fails, the second brings it, the third finds nothing.
        QCOMPARE(llegan(admin), QString("?")); // the link breaks in the middle of the answer
        QCOMPARE(llegan(admin), QString("eva: hola"));
        QCOMPARE(llegan(admin), QString());

        envia("ventas", "a todos");
        envia("nadie", "a nadie");
        envia("", "sin más");
        // One call sends all three messages and brings back the two notices. The group ventas
        // exists, so its message waits for eva; an unknown name and an empty one both come back to
        // the sender with the subject.
        QCOMPARE(llegan(admin), QString("admin: No se ha entregado: a nadie, admin: No se ha entregado: sin más"));
        QCOMPARE(llegan(run), QString("admin: a todos"));

        // Who has got a lot gets it in portions.
        for (const char* asunto : {"1", "2", "3", "4"}) {
            // Each text has 3 << 20, that is 3,145,728 characters. They are sent one by one, and
            // eva then gets three in one answer and the fourth in the next, none lost and all in
            // order.
            envia("eva", asunto, QString(3 << 20, 'x'));
            QCOMPARE(llegan(admin), QString());
        }
        QCOMPARE(llegan(run), QString("admin: 1, admin: 2, admin: 3"));
        QCOMPARE(llegan(run), QString("admin: 4"));

        // Copies for a whole group keep everybody waiting.
        unsigned short error = 0;
        QList<ZUser> compradores;
        // Twelve more members, so with eva a message to ventas means thirteen copies, or 39 Mi
        // characters for the text sent below. The earlier short message to the same group went
        // through, so it is the total that matters.
        for (int i = 0; i < 12; ++i) {
            ZUser uno;
            ZUserGroup ventas;
            QVERIFY(RemotoAdminGetGrupoUsuarios(url, admin, "ventas", true, ventas, &error));
            uno.setName(QStringLiteral("v%1").arg(i));
            uno.SetPassword("suya");
            uno.addGroup(ventas.id());
            QVERIFY(RemotoAdminAddUsuario(url, admin, uno, &error));
            // Copied after the add, so that the copy has whatever the server filled in and can be
            // used for the deletion.
            compradores.append(uno);
        }
        envia("ventas", "largo", QString(3 << 20, 'x'));
        QCOMPARE(llegan(admin), QString("admin: No se ha entregado: largo"));
        // The refusal covers the whole group: eva, who would have had room for one copy, gets none
        // either.
        QCOMPARE(llegan(run), QString());
        for (ZUser& uno : compradores)
            QVERIFY(RemotoAdminDelUsuario(url, admin, uno, &error));

        // Nobody fills the server through the box of somebody who does not read.
        for (int i = 0; i < 8; ++i) {
            envia("eva", QString::number(i), QString(3 << 20, 'x'));
            // Messages 0 to 4 are kept, 15 Mi characters in all; 5, 6 and 7 come back to the
            // sender at once.
            QCOMPARE(llegan(admin), i < 5 ? QString() : QStringLiteral("admin: No se ha entregado: %1").arg(i));
        }
        // Fetches portion after portion until an empty answer. The message sent afterwards is
        // accepted, so what counts is what still waits in the box and not what has ever been sent
        // to it.
        while (!llegan(run).isEmpty()) {
        }
        envia("eva", "otra vez");
        QCOMPARE(llegan(admin), QString());
        QCOMPARE(llegan(run), QString("admin: otra vez"));
    }

    void solucionesYCajas()
    {
        QString a, b;
        QList<ZCSitio*> sitios;
        // a is the administrator's development session and b is eva's, who may view ventas but not
        // edit it. Most checks below put the same call to both.
        QCOMPARE(g.RemotoDevConectar(url, "admin", "secreto", a, sitios), OK);
        QCOMPARE(sitios.size(), 1);
        qDeleteAll(sitios);
        // The caller owns the solutions it is handed. Once deleted, their pointers must leave the
        // list before it is used again, or the next qDeleteAll could meet them a second time.
        sitios.clear();
        QCOMPARE(g.RemotoDevConectar(url, "eva", "nueva", b, sitios), OK);
        QCOMPARE(sitios.size(), 1);
        qDeleteAll(sitios);

        ZCSitio sitio;
        sitio.nombre = "ventas";
        QCOMPARE(RemotoDevSitiosCrear(url, a, sitio, sitio), errorYaExiste);
        QCOMPARE(RemotoDevSitiosCrear(url, b, sitio, sitio), errorNoAutorizado);
        // A session is valid only together with the name of its owner.
        QVERIFY(g.RemotoDevEsValidoEnganche(url, "eva", b));
        QVERIFY(!g.RemotoDevEsValidoEnganche(url, "admin", b));
        ZCSitio guardado;
        QCOMPARE(RemotoDevSitioMod(url, b, sitio, guardado), errorNoAutorizado);
        QCOMPARE(RemotoDevSitioMod(url, a, sitio, guardado), OK);
        QCOMPARE(guardado.nombre, QString("ventas"));
        // As a folder name this would mean the parent folder, so it is no name for a solution, not
        // even for an administrator.
        sitio.nombre = "..";
        QCOMPARE(RemotoDevSitiosCrear(url, a, sitio, sitio), errorCrearSolucion);

        QByteArray datos;
        // Starts as true so that the check for false below proves that the call has written it.
        bool crea = true;
        std::vector<std::unique_ptr<ZCMapCaja>> cajas;
        // Locks and opens in one step. The 1 is the build the caller already has; as the server
        // has the same one, which RemotoDevRefresh confirms below, no contents are sent.
        QCOMPARE(RemotoDevCajaLockAbrir(url, a, "ventas", s.GetIDCaja(), 1, datos), OK);
        QVERIFY(datos.isEmpty()); // current
        QCOMPARE(RemotoDevCajaLockAbrir(url, b, "ventas", s.GetIDCaja(), 1, datos), errorNoAutorizado);
        QCOMPARE(RemotoDevSitioLoadDir(url, b, "ventas", crea, cajas), OK);
        QVERIFY(!crea);
        QCOMPARE(cajas.size(), size_t(1));
        // Viewing is enough to see that somebody holds the lock, and who.
        QVERIFY(cajas[0]->EstaBloqueada());
        QCOMPARE(cajas[0]->GetQuienBloquea(), QString("admin"));
        QStringList quienes;
        QList<unsigned int> builds;
        // Both answers run parallel to the list of names asked for. An unknown name is no error:
        // it gets an empty owner and build 0, so the positions still match.
        QCOMPARE(RemotoDevRefresh(url, b, {s.GetIDCaja(), "nada.zcd"}, quienes, builds), OK);
        QCOMPARE(quienes, (QStringList{"admin", ""}));
        QCOMPARE(builds, (QList<unsigned int>{1, 0}));
        // Contents that cannot be read as a caja are refused even to the holder of the lock. The
        // lock outlives the refusal, since the first unlock succeeds and only the second finds
        // nothing to release.
        QCOMPARE(RemotoDevCajaGuardar(url, a, "ventas", s.GetIDCaja(), false, "basura"), errorOperacion);
        QCOMPARE(RemotoDevCajaUnlock(url, a, s.GetIDCaja()), OK);
        QCOMPARE(RemotoDevCajaUnlock(url, a, s.GetIDCaja()), errorCajaSinBloquear);
        // The instance installed in initTestCase uses this caja, so neither the caja nor its
        // solution can go, whoever asks.
        QCOMPARE(RemotoDevCajaDel(url, a, "ventas", s.GetIDCaja()), errorHayCajasConInstancias);
        QCOMPARE(RemotoDevSitioDel(url, a, "ventas"), errorHayCajasConInstancias);

        // With its attached files to another server.
        QFile manual(servidor.GetPath("manual.txt"));
        QVERIFY(manual.open(QIODevice::WriteOnly));
        manual.write("texto");
        manual.close();
        // The name for the attachment must not lead out of its folder. The local file is there
        // both times, so the name alone makes the difference.
        QCOMPARE(RemotoDevSitioAdjuntarFile(url, a, "ventas", "../manual.txt", manual.fileName()), errorNoExiste);
        QCOMPARE(RemotoDevSitioAdjuntarFile(url, a, "ventas", "manual.txt", manual.fileName()), OK);
        QTemporaryDir paso;
        SitioImportado importado;
        // The first step brings the solution from this server into a local folder, the second
        // uploads it from there to the other. Both need the same paso and importado, while address
        // and session change between them.
        QCOMPARE(RemotoDevSitioImportarPaso1(url, a, "ventas", paso.path(), importado), OK);
        ServidorReal otro;
        QVERIFY(otro.Arranca());
        QString c;
        // The pointers left from eva's login were deleted above, so they must go before the list
        // is filled again.
        sitios.clear();
        QCOMPARE(g.RemotoDevConectar(otro.GetUrl(), "admin", "secreto", c, sitios), OK);
        QCOMPARE(RemotoDevSitioImportarPaso2(otro.GetUrl(), c, paso.path(), importado, sitio), OK);
        QCOMPARE(RemotoDevCajaAbrir(otro.GetUrl(), c, "ventas", s.GetIDCaja(), datos), OK);
        QCOMPARE(RemotoDevLoadFicheroAdjunto(otro.GetUrl(), c, "ventas", "manual.txt", paso.filePath("vuelta")), OK);
        // The five bytes of "texto", after the way from the first server through the local folder
        // to the second and back.
        QCOMPARE(QFileInfo(paso.filePath("vuelta")).size(), 5);
        // Here the deletion works, because no instance was installed on this server.
        QCOMPARE(RemotoDevSitioDel(otro.GetUrl(), c, "ventas"), OK);
        QVERIFY(otro.Para());
    }

    void carpetasCompartidas()
    {
        const QString carpeta = QString::fromUtf8("Facturación");
        QString disco, creado;
        QCOMPARE(g.RemotoDiscoConectar(url, "eva", "nueva", disco), OK);
        QStringList nombres;
        QVERIFY(RemotoDiscoLoadCarpetas(url, disco, 2, nombres));
        // Copias is configured too but not authorised for eva's group, so it does not even show up
        // in the list.
        QCOMPARE(nombres, QStringList(carpeta));
        // The last argument allows overwriting: the first write creates the file, the second is
        // refused because it exists, and the third replaces it.
        QVERIFY(RemotoDiscoWriteFile(url, disco, servidor.GetPath("manual.txt"), carpeta + "/dentro/uno.txt", false));
        QVERIFY(!RemotoDiscoWriteFile(url, disco, servidor.GetPath("manual.txt"), carpeta + "/dentro/uno.txt", false));
        QVERIFY(RemotoDiscoWriteFile(url, disco, servidor.GetPath("manual.txt"), carpeta + "/dentro/uno.txt", true));
        // The new name is a bare one, not a path; the file stays in its folder.
        QVERIFY(RemotoDiscoRenameFile(url, disco, carpeta + "/dentro/uno.txt", "dos.txt"));
        ZCDosFileInfoMini info;
        QVERIFY(RemotoDiscoGetAtributosFile(url, disco, carpeta + "/dentro/dos.txt", info));
        QCOMPARE(info.m_nSize, 5);
        QVERIFY(RemotoDiscoReadFile(url, disco, carpeta + "/dentro/dos.txt", servidor.GetPath("leido")));
        // Creates the missing parent as well. After the renaming, c still holds b, so the deletion
        // at the end shows that a folder goes with its contents.
        QVERIFY(RemotoDiscoCreateDir(url, disco, carpeta + "/a/b", true, creado));
        QVERIFY(RemotoDiscoRenameDir(url, disco, carpeta + "/a", "c"));
        ZCDosDir dir;
        dir.m_sPath = carpeta;
        QVERIFY(RemotoDiscoLoadDir(url, disco, dir, QDir::AllEntries | QDir::NoDotAndDotDot, QDir::Name));
        QStringList entradas;
        for (const ZCDosFileInfo* entrada : dir.m_listaFileInfo)
            entradas << entrada->m_sNombre;
        // The order comes from QDir::Name. The link is listed like any other entry, though nothing
        // can be read through it.
        QCOMPARE(entradas, (QStringList{"c", "dentro", "fuga"}));
        QVERIFY(RemotoDiscoDeleteFile(url, disco, carpeta + "/dentro/dos.txt"));
        QVERIFY(RemotoDiscoWriteFile(url, disco, servidor.GetPath("manual.txt"), carpeta + "/tres.txt", false));
        QVERIFY(RemotoDiscoDeleteFileList(url, disco, {carpeta + "/tres.txt"}));
        QVERIFY(!RemotoDiscoGetAtributosFile(url, disco, carpeta + "/tres.txt", info));
        QVERIFY(RemotoDiscoDeleteDir(url, disco, carpeta + "/c"));

        // Ways out of the folder: straight up, through the link, up again after going down, and
        // the folder itself where a file is expected.
        for (const char* fuera : {"/../datos/zserver.db", "/fuga/zserver.db", "/dentro/../../datos/zserver.db", ""})
            QVERIFY2(!RemotoDiscoReadFile(url, disco, carpeta + fuera, servidor.GetPath("robado")), fuera);
        QVERIFY(!RemotoDiscoReadFile(url, disco, "Copias/zserver.db", servidor.GetPath("robado")));
        // None of the refused reads may leave a file behind, not even an empty one.
        QVERIFY(!QFile::exists(servidor.GetPath("robado")));
    }

    /// Every request of this test again, with damage.
    void peticionesDanadas()
    {
        // The calls up to the log add requests for transactions, records and searches, so that the
        // damaged ones cover them too.
        const QString datos = s.Conecta(url, instancia);
        unsigned int trn = 0;
        QCOMPARE(RemotoRunTrnIni(url, datos, "prueba", trn), OK);
        ZCRegistro cliente = s.Cliente("Ana Gil");
        cliente.NewCampoObjeto(Id("NOTAS"))->SetTexto("texto");
        QCOMPARE(RemotoRunFichaAlta(url, datos, trn, cliente), OK);
        QCOMPARE(RemotoRunFichaBloqueaLee(url, datos, trn, cliente), OK);
        QCOMPARE(RemotoRunFichaModificacion(url, datos, trn, cliente), OK);
        QCOMPARE(RemotoRunTrnFin(url, datos, trn), OK);
        ZCTabladir lista;
        lista.Add(1);
        QCOMPARE(RemotoRunFichaMultiLee(url, datos, lista, cliente, [] {}), OK);
        s.Pon(cliente, "NAME", "Ana");
        QCOMPARE(RemotoRunFichaModificacionNoSegura(url, datos, cliente), OK);
        QCOMPARE(RemotoRunKeyBuscaPorPalabras(url, datos, Id("CLIENTES"), Id("PALABRAS"), "ana", true, lista), OK);
        QCOMPARE(RemotoRunBuscaCampoLimites(url, datos, Id("CLIENTES"), Id("ID"), "aaaa", "zzzz", lista), OK);

        QFile registro(servidor.GetPath("peticiones"));
        QVERIFY(registro.open(QIODevice::ReadOnly));
        const QByteArray bytes = registro.readAll();
        QVector<int> lineas;
        // Finds where requests begin: a Z followed by a group letter and not preceded by a letter
        // or digit. The cast to uchar is needed because isalnum is undefined for negative values,
        // and the log holds raw bytes.
        for (int i = bytes.indexOf('Z'); i >= 0; i = bytes.indexOf('Z', i + 1))
            if (QByteArray("RDAIS").contains(bytes.at(i + 1)) && (!i || !isalnum(uchar(bytes.at(i - 1)))))
                lineas.append(i);
        // Makes sure that the log was written and understood; with no starting points the choice
        // below would divide by zero.
        QVERIFY(lineas.size() > 50);
        // The fixed seed gives the same sequence of numbers on every run.
        std::mt19937 azar(10);
        for (int vez = 0; vez < 300; ++vez) {
            const int desde = lineas.at(int(azar() % unsigned(lineas.size())));
            // Between 20 and 419 bytes from the start of a request, so a piece may break off in
            // the middle or run on into the next ones.
            QByteArray peticion = bytes.mid(desde, 20 + int(azar() % 400));
            // The log has no identifiers of sessions; without one nothing would come through.
            const int valores = peticion.indexOf('\n') + 1;
            // The log has asterisks in place of a session, as many as a session is long. Requests
            // of group R get the data session and the rest the administrator's.
            peticion.replace(QByteArray(datos.size(), '*'), (peticion.at(1) == 'R' ? datos : admin).toLatin1());
            // Changes up to three bytes, and only after the first line, so command and session
            // stay whole and the damage reaches the code that reads the values. Without a line
            // feed valores is 0 and any byte may change.
            for (int n = int(azar() % 4); n > 0 && valores < peticion.size(); --n)
                peticion[valores + int(azar() % unsigned(peticion.size() - valores))] = char(azar());
            QTcpSocket socket;
            socket.connectToHost("127.0.0.1", servidor.GetPuerto());
            QVERIFY(socket.waitForConnected());
            socket.write(peticion);
            socket.waitForBytesWritten();
            // One client in four waits a moment for the answer; the others leave at once, which
            // makes the server write to links that are already closed.
            if (vez % 4 == 0)
                socket.waitForReadyRead(20);
        }
        // It answers. What was sent in the administrator's name may have locked or changed the account.
        QString otra;
        const int respuesta = g.RemotoAdminConectar(url, "admin", "secreto", otra);
        QVERIFY2(respuesta == OK || respuesta == errorUsuarioPassword || respuesta == errorUsuarioBloqueado,
                 qPrintable(QString::number(respuesta)));
    }

private:
    ServidorReal servidor;
    SolucionDePrueba s;
    ZCGestorEnganchesClient g;
    // The administrator's session is opened in initTestCase and eva's in cuentasYGrupos; both are
    // used until the end of the class.
    QString url, admin, run;
    quint32 instancia = 0;
};

QTEST_GUILESS_MAIN(tst_servidor_personas)
#include "tst_servidor_personas.moc"
