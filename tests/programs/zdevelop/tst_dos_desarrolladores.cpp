/*
 * Plays two developers against one server process and checks, by reading the server directly, that
 * what each saves, renames, deletes or gives up reaches the other. Each Desarrollador takes text
 * orders through Pide and answers in text, "si" and "no" among the answers; the second one signs
 * in through LineaLenta. The same binary plays either role, which main decides by its first
 * argument. The slots run in the order of their declaration and share the server, both developers
 * and m_cajas, the record of what must be saved. That order matters: some tests begin with a
 * project chosen, taken or renamed by an earlier one.
 */
#include "core/kinds/Control.h"
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCSitio.h"
#include "core/protocol/ZUser.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "examples/ribera/Instalacion.h"
#include "examples/ribera/ServidorLocal.h"
#include "tests/core/values/Semillas.h"
#include "tests/core/values/Senala.h"
#include "tests/programs/LineaLenta.h"
#include "tests/programs/zdevelop/Desarrollador.h"

#include <QCoreApplication>
#include <QDataStream>
#include <QDirIterator>
#include <QElapsedTimer>
#include <QMap>
#include <QRandomGenerator>
#include <QTemporaryDir>
#include <QTest>
#include <QTextStream>
#include <QUrl>

/// Two developers, each at a window of his own, share a solution on a real server. With the second one far
/// away: ZCL_RETRASO=150.
class TestDosDesarrolladores : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase();

    void theirMailGoesByItself();
    void whoSignsInAgainKeepsHisWork();
    void aDayTogether_data();
    void aDayTogether();
    void bothJudgeByWhatTheServerHas_data();
    void bothJudgeByWhatTheServerHas();
    void aMoveIsSavedWhole();
    void undoLeavesTheWorkOfTheOtherOne();
    void theServerIsKilledUnderUnsavedWork();
    void aSilentServerHoldsNoWindowUp();
    void whoCrashesGoesOnAtOnce();
    void aRenameFollowsTheNewProjectOfTheOtherOne();
    void whatIsGivenUpIsGivenUpInBoth();

private:
    // What the test expects of one project. Objects are keyed "kind/id", with the kind as a
    // number, which is how the orders name them and how EnServidor takes them apart.
    struct Caja
    {
        const char* id;
        QStringList objetos;            ///< that are worked on
        int quien = -1;                 ///< who edits it
        QMap<QString, QString> escrito; ///< by him, and not saved
        // The text each object must have on the server. Guarda moves escrito in here once a save
        // has been accepted, so a refused save leaves both maps as they were.
        QMap<QString, QString> guardado;
    };
    void Reinicia();
    QString Espera(Desarrollador&, const QString& orden, const QString& respuesta);
    QByteArray LeeDelServidor(const char* caja) const;
    /// What the server keeps of an object.
    QString EnServidor(const Caja&, const QString& objeto) const;
    /// The objects with errors of a project, as the server has it with the other one.
    QString ErroresEnServidor(const char* caja) const;
    void TomaLasDos(Desarrollador&);
    void DejaLasDos(Desarrollador&);
    void Comprueba(const Caja&);
    void Guarda(int quien, Caja&);

    QTemporaryDir m_carpeta;
    std::unique_ptr<ServidorLocal> m_servidor;
    std::unique_ptr<LineaLenta> m_linea; ///< of the second one
    // The first goes straight to the server with the user of the installation, the second is "ana"
    // and goes through m_linea.
    std::unique_ptr<Desarrollador> m_gente[2];
    QString m_url, m_sesion, m_password;
    // The order counts: EnServidor knows the data project by its being element 0, and
    // ErroresEnServidor takes the last one as the project that inherits.
    Caja m_cajas[2] = {{"ribera.zcd", {}, -1, {}, {}}, {"ribera.zca", {}, -1, {}, {}}};
};

// Installs the sample, adds the second user, starts both developers and takes the texts found on
// the server as the first expected state. Both must read the same texts before any test begins.
void TestDosDesarrolladores::initTestCase()
{
    // Kinds by their numbers, as the other process reads them.
    const auto de = [](EMITipoMapObjeto kind, const char* id) {
        return QStringLiteral("%1/%2").arg(kind).arg(QLatin1String(id));
    };
    m_cajas[0].objetos = QStringList{de(moTabla, "CLIENTES"), de(moTabla, "FACTURAS"), de(moTabla, "ARTICULOS")};
    m_cajas[1].objetos =
        QStringList{de(moProceso, "REPETIR_FACTURA"), de(moFormulario, "CLIENTE"), de(moMenu, "VENTAS")};

    // Started with port 0. The address it then answers at is kept in m_url, whose port Reinicia
    // uses again.
    m_servidor = std::make_unique<ServidorLocal>(m_carpeta.filePath(QStringLiteral("muestra")), QStringLiteral("0"));
    QString dicho;
    QTextStream salida(&dicho);
    Instala(m_servidor->GetAcceso(), salida);
    // ErroresEnServidor loads into this same store of the process, so nothing of the installation
    // may stay open in it.
    GetEstibador()->CerrarAllCajas();
    const Acceso acceso = m_servidor->GetAcceso();
    m_url = acceso.url;
    m_password = acceso.password;
    QString admin;
    ZCGestorEnganchesClient* sesiones = GetGestorEnganchesClient();
    QCOMPARE(sesiones->RemotoAdminConectar(m_url, acceso.usuario, acceso.password, admin), ErrorZatp::OK);
    ZUser ana;
    ana.setName(QStringLiteral("ana"));
    ana.SetPassword(m_password);
    ana.setAdministrator(true);
    unsigned short error = 0;
    QVERIFY(RemotoAdminAddUsuario(m_url, admin, ana, &error));
    QVERIFY(RemotoAdminModUsuario(m_url, admin, ana, &error));
    sesiones->RemotoAdminDesconectar(m_url, admin, false);

    m_gente[0] = std::make_unique<Desarrollador>(m_carpeta.filePath(QStringLiteral("uno")), acceso.usuario);
    m_gente[1] = std::make_unique<Desarrollador>(m_carpeta.filePath(QStringLiteral("otra")), QStringLiteral("ana"));
    m_linea = std::make_unique<LineaLenta>(quint16(QUrl(m_url).port()));
    // Without ZCL_RETRASO the value is 0, and the line adds no delay.
    m_linea->PonRetraso(qEnvironmentVariableIntValue("ZCL_RETRASO"));
    // Differs from m_url in the port alone, so the second developer reaches the same server by way
    // of the line.
    QUrl lejos(m_url);
    lejos.setPort(m_linea->GetPuerto());
    QVERIFY(m_gente[0]->Empieza(m_url, m_password));
    QVERIFY(m_gente[1]->Empieza(lejos.toString(), m_password));
    for (Caja& caja : m_cajas)
        for (const QString& objeto : qAsConst(caja.objetos)) {
            caja.guardado[objeto] = EnServidor(caja, objeto);
            for (const auto& uno : m_gente) {
                QCOMPARE(uno->Pide(QStringLiteral("elige ") + caja.id), QString(caja.id));
                QCOMPARE(uno->Pide(QStringLiteral("lee ") + objeto), caja.guardado[objeto]);
            }
        }
}

// The receiver is given no order to connect or refresh; asking for "recibidos" again and again is
// all the test does until the mail is there.
void TestDosDesarrolladores::theirMailGoesByItself()
{
    m_gente[0]->Pide(QStringLiteral("correo ana hola"));
    QCOMPARE(Espera(*m_gente[1], QStringLiteral("recibidos"), QStringLiteral("hola")), QStringLiteral("hola"));
}

// Signs in a second time with a text written and not saved. The text must still be there, still be
// his to save, and the new sign-in must bring no message.
void TestDosDesarrolladores::whoSignsInAgainKeepsHisWork()
{
    const QString objeto = m_cajas[0].objetos.first();
    Desarrollador& uno = *m_gente[0];
    QCOMPARE(uno.Pide(QStringLiteral("elige ribera.zcd")), QStringLiteral("ribera.zcd"));
    QCOMPARE(uno.Pide(QStringLiteral("edita")), QStringLiteral("si"));
    QCOMPARE(uno.Pide(QStringLiteral("escribe %1 a-medias").arg(objeto)), QStringLiteral("si"));
    // Takes away what earlier orders have left, so that the next "mensajes" shows just what
    // "conecta" brings.
    uno.Pide(QStringLiteral("mensajes"));
    QCOMPARE(uno.Pide(QStringLiteral("conecta")), QStringLiteral("si"));
    QCOMPARE(uno.Pide(QStringLiteral("mensajes")), QString());
    QCOMPARE(uno.Pide(QStringLiteral("elige ribera.zcd")), QStringLiteral("ribera.zcd"));
    QCOMPARE(uno.Pide(QStringLiteral("lee ") + objeto), QStringLiteral("a-medias"));
    QCOMPARE(uno.Pide(QStringLiteral("guarda")), QStringLiteral("si"));
    // Entered by hand because this text did not pass through escrito; aDayTogether compares with
    // it later.
    m_cajas[0].guardado[objeto] = QStringLiteral("a-medias");
    QCOMPARE(EnServidor(m_cajas[0], objeto), QStringLiteral("a-medias"));
    QCOMPARE(uno.Pide(QStringLiteral("deja")), QStringLiteral("si"));
}

// From the outside in: first those who talk, then the line between, last the server, so that
// nobody is left talking to a peer that has gone.
void TestDosDesarrolladores::cleanupTestCase()
{
    for (auto& uno : m_gente)
        uno.reset();
    m_linea.reset();
    m_servidor.reset();
}

// Kills the server with no chance to finish anything and starts another on the same folder and
// port, so the addresses both developers hold stay good. The port is what follows the last colon,
// "4711" for an address ending in ":4711"; m_url must therefore end in it.
void TestDosDesarrolladores::Reinicia()
{
    Senala(m_servidor->GetProceso(), SIGKILL);
    m_servidor.reset();
    m_servidor = std::make_unique<ServidorLocal>(m_carpeta.filePath(QStringLiteral("muestra")),
                                                 m_url.mid(m_url.lastIndexOf(QLatin1Char(':')) + 1));
}

// Repeats an order until it gives the wanted answer or two minutes have passed. The last answer is
// returned either way, so the caller's QCOMPARE can show what came instead. The order must bear
// being repeated, as "edita" does here.
QString TestDosDesarrolladores::Espera(Desarrollador& quien, const QString& orden, const QString& respuesta)
{
    QString ultima;
    (void)QTest::qWaitFor([&] { return (ultima = quien.Pide(orden)) == respuesta; }, 120000);
    return ultima;
}

// Reads a project in a session of its own, straight at m_url, so the result owes nothing to what
// either window holds in memory. If the sign-in fails the data stay empty.
QByteArray TestDosDesarrolladores::LeeDelServidor(const char* caja) const
{
    const Acceso& acceso = m_servidor->GetAcceso();
    ZCGestorEnganchesClient sesiones;
    QList<ZCSitio*> sitios;
    QString sesion;
    QByteArray datos;
    if (sesiones.RemotoDevConectar(m_url, acceso.usuario, acceso.password, sesion, sitios) == ErrorZatp::OK)
        RemotoDevCajaAbrir(m_url, sesion, QStringLiteral("ribera"), caja, datos);
    qDeleteAll(sitios);
    sesiones.RemotoDevDesconectar(m_url, sesion, false);
    return datos;
}

// Judges a project in this process, from fresh copies of both. Gives "?" if one of them cannot be
// loaded, "OK" if there are no errors, else the names sorted and joined: errors in VENTAS and
// CLIENTE give "CLIENTE VENTAS". The tests compare this text with the answer to "errores", hence
// the fixed order.
QString TestDosDesarrolladores::ErroresEnServidor(const char* caja) const
{
    QList<ZCMapCaja*> cajas;
    for (const Caja& una : m_cajas)
        cajas += GetEstibador()->LoadCajaFromData(LeeDelServidor(una.id));
    QStringList objetos;
    if (!cajas.contains(nullptr)) {
        // The last one loaded is ribera.zca, and the project it inherits from must be linked to it
        // before errors are looked for.
        GetEstibador()->LoadCajasHeredadas(cajas.last(), nullptr);
        GetEstibador()->ReinitHistoricos();
        QList<ZCMapErrorInfo*> errores;
        GetEstibador()->GetCaja(caja)->GetObjetosConErrores(errores);
        for (const ZCMapErrorInfo* error : qAsConst(errores))
            objetos += error->GetIdentificador().GetTexto();
        qDeleteAll(errores);
    }
    GetEstibador()->CerrarAllCajas();
    objetos.sort();
    // The boxes are closed by now; the list is just searched for a null pointer, and nothing in it
    // is followed.
    return cajas.contains(nullptr) ? QStringLiteral("?")
           : objetos.isEmpty()     ? QStringLiteral("OK")
                                   : objetos.join(QLatin1Char(' '));
}

// Leaves ribera.zca chosen, being the last of m_cajas; aMoveIsSavedWhole relies on that when it
// creates its constant.
void TestDosDesarrolladores::TomaLasDos(Desarrollador& uno)
{
    for (const Caja& caja : m_cajas) {
        QCOMPARE(uno.Pide(QStringLiteral("elige ") + caja.id), QString(caja.id));
        QCOMPARE(uno.Pide(QStringLiteral("edita")), QStringLiteral("si"));
    }
}

// Ends editing in both projects, whether or not he had taken each of them.
void TestDosDesarrolladores::DejaLasDos(Desarrollador& uno)
{
    for (const Caja& caja : m_cajas) {
        QCOMPARE(uno.Pide(QStringLiteral("elige ") + caja.id), QString(caja.id));
        (void)uno.Pide(QStringLiteral("ordena Dejar de editar")); // unless it has gone back by itself
        // Refused the second time, which proves that he no longer edits, whatever the first answer
        // was.
        QCOMPARE(uno.Pide(QStringLiteral("ordena Dejar de editar")), QStringLiteral("no"));
    }
}

// Gives the comments of an object, the text that "escribe" changes. An object without comments
// gives an empty string and one that does not exist gives "?", a difference aMoveIsSavedWhole
// depends on.
QString TestDosDesarrolladores::EnServidor(const Caja& caja, const QString& objeto) const
{
    const QByteArray datos = LeeDelServidor(caja.id);
    ZCMapCajaAplicacion aplicacion;
    ZCMapCajaDatos deDatos;
    // Chosen by address, not by id: the argument must be an element of m_cajas itself, as a copy
    // of the first one would be read as an application.
    ZCMapCaja& guardada = &caja == m_cajas ? static_cast<ZCMapCaja&>(deDatos) : aplicacion;
    QDataStream s(datos);
    guardada.LoadBinary(s);
    const QStringList partes = objeto.split(QLatin1Char('/'));
    const ZCMapObjeto* suyo =
        guardada.GetObjeto(EMITipoMapObjeto(partes.at(0).toInt()), ZCIdentificadorPrimario(partes.at(1).toLatin1()));
    return suyo ? suyo->GetComentarios() : QStringLiteral("?");
}

void TestDosDesarrolladores::Comprueba(const Caja& caja)
{
    for (const QString& objeto : caja.objetos)
        QCOMPARE(EnServidor(caja, objeto), caja.guardado.value(objeto));
}

// Saves the project he has chosen, so "elige" must have come before. On refusal his messages go
// into the failure, and the check returns before the record is touched.
void TestDosDesarrolladores::Guarda(int quien, Caja& caja)
{
    const QString guardada = m_gente[quien]->Pide(QStringLiteral("guarda"));
    QVERIFY2(guardada == QStringLiteral("si"),
             qPrintable(guardada + ": " + m_gente[quien]->Pide(QStringLiteral("mensajes"))));
    for (auto i = caja.escrito.cbegin(); i != caja.escrito.cend(); ++i)
        caja.guardado[i.key()] = i.value();
    caja.escrito.clear();
}

// Supplies the seed that both random tests fetch.
void TestDosDesarrolladores::aDayTogether_data() { PonSemillas(1); }

// A random walk over who acts, on which project and on which object, checked against m_cajas. What
// a step does follows from who holds the project: nobody, the other one, or he himself. The draws
// come from the seed alone, so a row repeats the same steps.
void TestDosDesarrolladores::aDayTogether()
{
    QFETCH(uint, semilla);
    QRandomGenerator azar(semilla);
    int rechazos = 0, relevos = 0;
    // At least 25 steps, and on until there have been two refusals and two takeovers: with one
    // refusal after 25 steps it continues. The limit of 400 inside ends a walk that does not get
    // there.
    for (int paso = 0; paso < 25 || (rechazos < 2 || relevos < 2); ++paso) {
        QVERIFY(paso < 400);
        const int quien = int(azar.bounded(2));
        Desarrollador& uno = *m_gente[quien];
        Desarrollador& otro = *m_gente[1 - quien];
        Caja& caja = m_cajas[azar.bounded(2)];
        const QString objeto = caja.objetos.at(int(azar.bounded(caja.objetos.size())));
        QCOMPARE(uno.Pide(QStringLiteral("elige ") + caja.id), QString(caja.id));
        if (caja.quien < 0) {
            // Free: he gets it as the last one has left it, and is where he was.
            uno.Pide(QStringLiteral("abre ") + caja.objetos.first());
            uno.Pide(QStringLiteral("lee ") + objeto);
            // Noted before "edita", because taking the project can bring newer content; afterwards
            // he must be back at this same place, though perhaps not at once.
            const QString lugar = uno.Pide(QStringLiteral("lugar"));
            QCOMPARE(uno.Pide(QStringLiteral("edita")), QStringLiteral("si"));
            QCOMPARE(Espera(uno, QStringLiteral("lugar"), lugar), lugar);
            caja.quien = quien;
            ++relevos;
            // Every object is compared, not just the one drawn, since the other one may have saved
            // several of them.
            for (const QString& suyo : qAsConst(caja.objetos))
                QCOMPARE(uno.Pide(QStringLiteral("lee ") + suyo), caja.guardado.value(suyo));
        } else if (caja.quien != quien) {
            // Taken: he hears by whom, once, and can read everything.
            QCOMPARE(Espera(uno, QStringLiteral("quien"), otro.GetUsuario()), otro.GetUsuario());
            QCOMPARE(uno.Pide(QStringLiteral("mensajes")), QString());
            QCOMPARE(uno.Pide(QStringLiteral("edita")), QStringLiteral("no"));
            const QString motivo = uno.Pide(QStringLiteral("mensajes"));
            QVERIFY2(motivo.contains(otro.GetUsuario()) && !motivo.contains(QStringLiteral("||")), qPrintable(motivo));
            QVERIFY(uno.Pide(QStringLiteral("lee ") + objeto) != QStringLiteral("no"));
            QCOMPARE(uno.Pide(QStringLiteral("escribe %1 x").arg(objeto)), QStringLiteral("no"));
            ++rechazos;
        } else if (azar.bounded(3)) {
            // Two draws in three land here, as bounded(3) gives 0, 1 or 2 and 0 goes on to the
            // saving below. The text holds user, seed and step, "ana-7-12" for instance, so no two
            // writes of a walk are alike.
            const QString texto = QStringLiteral("%1-%2-%3").arg(uno.GetUsuario()).arg(semilla).arg(paso);
            QCOMPARE(uno.Pide(QStringLiteral("escribe %1 %2").arg(objeto, texto)), QStringLiteral("si"));
            caja.escrito[objeto] = texto;
            QCOMPARE(uno.Pide(QStringLiteral("lee ") + objeto), texto);
        } else {
            // Saving comes before the draw for leaving, so a project is given back with nothing
            // unsaved, and the next one to take it can be held to guardado.
            if (!caja.escrito.isEmpty())
                Guarda(quien, caja);
            if (azar.bounded(2)) {
                QCOMPARE(uno.Pide(QStringLiteral("deja")), QStringLiteral("si"));
                caja.quien = -1;
            }
        }
        // A failed check inside Guarda returns from Guarda alone; without this the walk would go
        // on with a wrong record.
        if (QTest::currentTestFailed())
            return;
    }
    // Saves and frees what the walk has left taken, for the next tests begin with "edita", and
    // then compares every object with the server.
    for (Caja& caja : m_cajas) {
        if (caja.quien >= 0) {
            m_gente[caja.quien]->Pide(QStringLiteral("elige ") + caja.id);
            if (!caja.escrito.isEmpty())
                Guarda(caja.quien, caja);
            QCOMPARE(m_gente[caja.quien]->Pide(QStringLiteral("deja")), QStringLiteral("si"));
            caja.quien = -1;
        }
        Comprueba(caja);
    }
}

void TestDosDesarrolladores::bothJudgeByWhatTheServerHas_data() { aDayTogether_data(); }

/// They take turns. What each has made, renamed and deleted the other one finds, and both hear of the same errors.
void TestDosDesarrolladores::bothJudgeByWhatTheServerHas()
{
    QFETCH(uint, semilla);
    QRandomGenerator azar(semilla);
    const auto de = [](EMITipoMapObjeto kind, const QString& id) { return QStringLiteral("%1/%2").arg(kind).arg(id); };
    const QString clientes = de(moTabla, QStringLiteral("CLIENTES")), datos = QStringLiteral("elige ribera.zcd"),
                  gestion = QStringLiteral("elige ribera.zca");
    // Static because the renames stay on the server: a further row of data must begin with the
    // names the previous one left.
    static QString poblacion = QStringLiteral("POBLACION"), tabla = QStringLiteral("AVISOS"); // as they are called now
    // The fields made here and not yet deleted. The last of them is the one that gets used by the
    // other project, or deleted.
    QStringList nuevos, constantes;
    for (int turno = 0; turno < 8; ++turno) {
        Desarrollador& uno = *m_gente[turno % 2];
        // Errors of both projects before the turn; a rename may not change them, as every use has
        // to follow the new name.
        const QString antes = ErroresEnServidor("ribera.zca") + ErroresEnServidor("ribera.zcd");
        const QString nombre = QStringLiteral("N%1_%2").arg(semilla).arg(turno);
        // Turns 0 to 4 go through the cases in order, later ones draw from 0 to 6, where 5 and 6
        // both make a constant. With no field left a turn creates one whatever was drawn: turn 0
        // makes the field, turn 1 uses it, turn 4 deletes it, so turn 5 makes another.
        const int que = turno < 5 ? turno : int(azar.bounded(7));
        uno.Pide(datos);
        QCOMPARE(uno.Pide(QStringLiteral("edita")), QStringLiteral("si"));
        bool renombra = false;
        if (que == 0 || nuevos.isEmpty()) {
            // The new field comes with a name of its own, which the answer tells; it is needed to
            // address the field for the rename.
            const QString campo = uno.Pide(QStringLiteral("crea %1 %2").arg(moCampo).arg(clientes));
            QVERIFY(!campo.isEmpty());
            QCOMPARE(uno.Pide(QStringLiteral("renombra %1>%2 %3").arg(clientes, de(moCampo, campo), nombre)), nombre);
            nuevos += nombre;
        } else if (que == 1) { // used by the other project
            // Makes a control of ribera.zca depend on the newest field. When case 4 deletes that
            // field, the error has to show in a project that was not the one worked on.
            uno.Pide(gestion);
            QCOMPARE(uno.Pide(QStringLiteral("edita")), QStringLiteral("si"));
            const QString control = de(moFormulario, QStringLiteral("CLIENTE")) + '>' + de(moControl, "POBLACION");
            QCOMPARE(
                uno.Pide(QStringLiteral("pon %1 %2 #%3").arg(control).arg(Control_CondicionVisible).arg(nuevos.last())),
                QStringLiteral("si"));
        } else if (que == 2 || que == 3) { // taken the first time, though the other one has just saved
            renombra = true;
            // A reference, so that the new name ends up in the static variable, while camino keeps
            // the old one for the check after the undo.
            QString& vieja = que == 2 ? poblacion : tabla;
            const QString camino = que == 2 ? clientes + '>' + de(moCampo, vieja) : de(moTabla, vieja);
            const QString donde = azar.bounded(2) ? QString()
                                  : que == 2      ? QStringLiteral(" ventana")
                                                  : QStringLiteral(" objetos");
            // Runs once or twice. If the draw says so, the rename is undone, the old path must
            // exist again, and the second round renames for good; either way it ends renamed.
            for (bool deshace = azar.bounded(2);; deshace = false) {
                QCOMPARE(uno.Pide(QStringLiteral("renombra %1 %2%3").arg(camino, nombre, donde)), nombre);
                if (!deshace)
                    break;
                uno.Pide(QStringLiteral("deshaz"));
                QCOMPARE(uno.Pide(QStringLiteral("hay ") + camino), QStringLiteral("si"));
            }
            vieja = nombre;
        } else if (que == 4) { // also one that is used; it still comes back after a search for errors
            const QString camino = clientes + '>' + de(moCampo, nuevos.last());
            // The answer is laid down before "borra" and withdrawn with "nada" afterwards, so that
            // it does not stand for later orders.
            uno.Pide(QStringLiteral("pulsara si"));
            // The first round deletes, searches for errors and undoes; the second deletes and
            // leaves it so.
            for (const QString& otraVez : {QStringLiteral("si"), QStringLiteral("no")}) {
                QCOMPARE(uno.Pide(QStringLiteral("borra ") + camino), QStringLiteral("si"));
                (void)uno.Pide(QStringLiteral("errores"));
                if (otraVez == QLatin1String("no"))
                    break;
                uno.Pide(QStringLiteral("deshaz"));
                QCOMPARE(uno.Pide(QStringLiteral("hay ") + camino), QStringLiteral("si"));
            }
            uno.Pide(QStringLiteral("pulsara nada"));
            nuevos.removeLast();
        } else {
            uno.Pide(gestion);
            QCOMPARE(uno.Pide(QStringLiteral("edita")), QStringLiteral("si"));
            const QString constante = uno.Pide(QStringLiteral("crea %1").arg(moConstante));
            QCOMPARE(uno.Pide(QStringLiteral("renombra %1 %2").arg(de(moConstante, constante), nombre)), nombre);
        }
        // In one project alone: what belongs to it goes along.
        QCOMPARE(uno.Pide(QStringLiteral("guarda")), QStringLiteral("si"));
        // Also right where just one project was taken, as the first answer to each order to leave
        // is ignored.
        DejaLasDos(uno);
        if (QTest::currentTestFailed())
            return;
        // Judged anew from what was saved; each developer, the one who saved and the other, must
        // come to exactly these texts by either way of asking.
        const QString gestionMal = ErroresEnServidor("ribera.zca"), datosMal = ErroresEnServidor("ribera.zcd");
        if (renombra)
            QCOMPARE(gestionMal + datosMal, antes);
        for (const auto& persona : m_gente) {
            const QString donde = azar.bounded(2) ? QStringLiteral("errores") : QStringLiteral("errores panel");
            persona->Pide(gestion);
            QCOMPARE(persona->Pide(donde), gestionMal);
            persona->Pide(datos);
            QCOMPARE(persona->Pide(donde), datosMal);
        }
        if (gestionMal != QLatin1String("OK")) {
            Desarrollador& otro = *m_gente[1 - turno % 2];
            otro.Pide(QStringLiteral("mensajes"));
            otro.Pide(QStringLiteral("ordena Instalar la solución"));
            // Installing with errors must name the first faulty object: from "CLIENTE VENTAS" the
            // section is "CLIENTE".
            QVERIFY(otro.Pide(QStringLiteral("mensajes")).contains(gestionMal.section(QLatin1Char(' '), 0, 0)));
        }
    }
}

/// Whichever of the two projects is saved, the server has a constant once that has gone from one to the other.
void TestDosDesarrolladores::aMoveIsSavedWhole()
{
    Desarrollador& uno = *m_gente[0];
    for (const Caja& guardada : m_cajas) {
        // One name for each round, LIMITE_ZCD and then LIMITE_ZCA, so the constant moved first
        // does not get in the way of the second.
        const QString nombre = QStringLiteral("LIMITE_%1").arg(QLatin1String(guardada.id).right(3)).toUpper();
        TomaLasDos(uno);
        const QString constante = uno.Pide(QStringLiteral("crea %1").arg(moConstante));
        const QString camino = QStringLiteral("%1/%2").arg(moConstante).arg(nombre);
        QCOMPARE(uno.Pide(QStringLiteral("renombra %1/%2 %3").arg(moConstante).arg(constante, nombre)), nombre);
        QCOMPARE(uno.Pide(QStringLiteral("guarda")), QStringLiteral("si"));
        QCOMPARE(uno.Pide(QStringLiteral("lee ") + camino), QString());
        QCOMPARE(uno.Pide(QStringLiteral("ordena Mover a un proyecto heredado...")), QStringLiteral("si"));
        // The one thing that differs between the rounds: the project from which the move is saved.
        uno.Pide(QStringLiteral("elige ") + guardada.id);
        QCOMPARE(uno.Pide(QStringLiteral("guarda")), QStringLiteral("si"));
        DejaLasDos(uno);
        // Empty means that the constant is there without comments, "?" that it is not there: it
        // must have arrived in the one and gone from the other.
        QCOMPARE(EnServidor(m_cajas[0], camino), QString());
        QCOMPARE(EnServidor(m_cajas[1], camino), QStringLiteral("?"));
    }
}

// The first developer writes, then the second, then the first again. In the last turn he still may
// have his own step of turn 0 to undo; three undos must leave "turno-1", saved by the other one,
// as it is.
void TestDosDesarrolladores::undoLeavesTheWorkOfTheOtherOne()
{
    Caja& caja = m_cajas[1];
    const QString objeto = caja.objetos.first();
    for (int turno = 0; turno < 3; ++turno) {
        const int quien = turno % 2;
        Desarrollador& uno = *m_gente[quien];
        QCOMPARE(uno.Pide(QStringLiteral("elige ") + caja.id), QString(caja.id));
        uno.Pide(QStringLiteral("abre ") + objeto);
        QCOMPARE(uno.Pide(QStringLiteral("edita")), QStringLiteral("si"));
        for (int i = 0; turno > 0 && i < 3; ++i) // what he did before the other one came
            uno.Pide(QStringLiteral("deshaz"));
        QCOMPARE(uno.Pide(QStringLiteral("lee ") + objeto), caja.guardado.value(objeto));
        const QString texto = QStringLiteral("turno-%1").arg(turno);
        caja.escrito[objeto] = texto;
        QCOMPARE(uno.Pide(QStringLiteral("escribe %1 %2").arg(objeto, texto)), QStringLiteral("si"));
        Guarda(quien, caja);
        QCOMPARE(uno.Pide(QStringLiteral("deja")), QStringLiteral("si"));
    }
    Comprueba(caja);
}

// Each holds one project with unsaved text when the server dies; the number stands for both the
// person and his project. Neither is told to connect again, so "guarda" itself has to get through
// to the new process.
void TestDosDesarrolladores::theServerIsKilledUnderUnsavedWork()
{
    for (int quien : {0, 1}) {
        Caja& caja = m_cajas[quien];
        m_gente[quien]->Pide(QStringLiteral("mensajes"));
        QCOMPARE(m_gente[quien]->Pide(QStringLiteral("elige ") + caja.id), QString(caja.id));
        QCOMPARE(m_gente[quien]->Pide(QStringLiteral("edita")), QStringLiteral("si"));
        m_gente[quien]->Pide(QStringLiteral("mensajes")); // that a newer box has come
        caja.escrito[caja.objetos.first()] = QStringLiteral("a-pesar-de-todo");
        QCOMPARE(m_gente[quien]->Pide(QStringLiteral("escribe %1 a-pesar-de-todo").arg(caja.objetos.first())),
                 QStringLiteral("si"));
    }
    Reinicia();
    for (int quien : {0, 1}) {
        Guarda(quien, m_cajas[quien]);
        QCOMPARE(m_gente[quien]->Pide(QStringLiteral("mensajes")), QString()); // nobody was asked anything
        Comprueba(m_cajas[quien]);
        QCOMPARE(m_gente[quien]->Pide(QStringLiteral("deja")), QStringLiteral("si"));
    }
}

// A stopped process keeps its connections open, so the callers get silence instead of an error.
// Each reads from the project he chose in theServerIsKilledUnderUnsavedWork, which therefore has
// to run before.
void TestDosDesarrolladores::aSilentServerHoldsNoWindowUp()
{
    Senala(m_servidor->GetProceso(), SIGSTOP);
    // Both can go on reading. What one of them asks for, he can give up.
    for (const auto& uno : m_gente)
        QVERIFY(uno->Pide(QStringLiteral("lee ") + m_cajas[uno == m_gente[1]].objetos.last()) != QStringLiteral("no"));
    QElapsedTimer reloj;
    reloj.start();
    // Cannot be answered "OK" while the server is silent, and must come back within 30 seconds.
    const QString errores = m_gente[1]->Pide(QStringLiteral("errores"));
    const qint64 esperado = reloj.elapsed();
    // Laid down beforehand, so that the wait for "edita" is given up; withdrawn right after it.
    m_gente[0]->Pide(QStringLiteral("abandona"));
    const QString tomada = m_gente[0]->Pide(QStringLiteral("edita"));
    m_gente[0]->Pide(QStringLiteral("abandona no"));
    // Goes before the checks, because a failed one returns at once and would leave the server
    // stopped for the tests that follow.
    Senala(m_servidor->GetProceso(), SIGCONT);
    QCOMPARE(tomada, QStringLiteral("no"));
    QVERIFY2(errores != QLatin1String("OK") && esperado < 30000, qPrintable(QString::number(esperado)));
    m_gente[0]->Pide(QStringLiteral("mensajes"));
    // Tried repeatedly, as the server may need a while to catch up. The project then stays taken:
    // whoCrashesGoesOnAtOnce writes in it without an "edita" of its own.
    const QString despues = Espera(*m_gente[0], QStringLiteral("edita"), QStringLiteral("si"));
    QVERIFY2(despues == QStringLiteral("si"), qPrintable(m_gente[0]->Pide(QStringLiteral("mensajes"))));
    m_cajas[0].quien = 0;
}

/// With what he had not saved.
void TestDosDesarrolladores::whoCrashesGoesOnAtOnce()
{
    const QString objeto = m_cajas[0].objetos.first();
    QCOMPARE(m_gente[0]->Pide(QStringLiteral("escribe %1 sin-guardar").arg(objeto)), QStringLiteral("si"));
    // With the other project, which uses the field
    QString errores;
    // Kept to compare with after the recovery, so it has to be a real judgement; "?" would mean
    // that a project could not be read.
    QTRY_VERIFY((errores = ErroresEnServidor("ribera.zca")) != QLatin1String("?"));
    QCOMPARE(m_gente[0]->Pide(QStringLiteral("renombra %1>%2/TELEFONO FIJO").arg(objeto).arg(moCampo)),
             QStringLiteral("FIJO"));
    // Lists what lies beside the projects in his folder, hidden files too. The pattern asks for a
    // further suffix, so ribera.zcd itself does not count.
    const auto ficheros = [this] {
        QStringList suyos;
        for (QDirIterator i(m_carpeta.filePath(QStringLiteral("uno")), {QStringLiteral("ribera.zc?.*")},
                            QDir::Files | QDir::Hidden, QDirIterator::Subdirectories);
             i.hasNext();)
            suyos += i.next();
        suyos.sort();
        return suyos;
    };
    const QStringList antes = ficheros();
    // He may not be killed before these files are there, since the unsaved work has to outlive the
    // process; hence the wait of up to 70 seconds.
    QTRY_COMPARE_WITH_TIMEOUT(ficheros().size(), antes.size() + 4, 70000);
    m_gente[0]->Mata();
    QVERIFY(m_gente[0]->Empieza(m_url, m_password));
    QCOMPARE(m_gente[0]->Pide(QStringLiteral("elige ribera.zcd")), QStringLiteral("ribera.zcd"));
    // The answer to the offer that "edita" is going to make, so it has to be given first.
    m_gente[0]->Pide(QStringLiteral("pulsara Recuperarlos"));
    QCOMPARE(m_gente[0]->Pide(QStringLiteral("edita")), QStringLiteral("si"));
    QVERIFY(m_gente[0]->Pide(QStringLiteral("mensajes")).contains(QStringLiteral("sin guardar")));
    QCOMPARE(m_gente[0]->Pide(QStringLiteral("lee ") + objeto), QStringLiteral("sin-guardar"));
    // Recorded once it has come back; Guarda then makes it the text expected on the server.
    m_cajas[0].escrito[objeto] = QStringLiteral("sin-guardar");
    Guarda(0, m_cajas[0]);
    Comprueba(m_cajas[0]);
    // The rename touched ribera.zca as well. Had just one of the projects been recovered and
    // saved, its use of TELEFONO would no longer fit and the errors would differ.
    QCOMPARE(ErroresEnServidor("ribera.zca"), errores);
    DejaLasDos(*m_gente[0]);
    m_gente[0]->Pide(QStringLiteral("elige ribera.zcd"));
    QCOMPARE(ficheros().size(), antes.size() + 2); // what stood there before
    // Nothing is offered twice.
    QCOMPARE(m_gente[0]->Pide(QStringLiteral("edita")), QStringLiteral("si"));
    QCOMPARE(m_gente[0]->Pide(QStringLiteral("mensajes")), QString());
    QCOMPARE(m_gente[0]->Pide(QStringLiteral("deja")), QStringLiteral("si"));
}

/// Which has come since he opened the solution.
void TestDosDesarrolladores::aRenameFollowsTheNewProjectOfTheOtherOne()
{
    Desarrollador& uno = *m_gente[0];
    Desarrollador& otra = *m_gente[1];
    otra.Pide(QStringLiteral("elige ribera.zcd"));
    // Made while the first developer already has the solution open; the answer is the name of the
    // new project.
    const QString nuevo = otra.Pide(QStringLiteral("proyecto CLIENTES NIF"));
    uno.Pide(QStringLiteral("elige ribera.zcd"));
    QCOMPARE(uno.Pide(QStringLiteral("edita")), QStringLiteral("si"));
    const QString campo = QStringLiteral("%1/CLIENTES>%2/").arg(moTabla).arg(moCampo);
    // There and back again, so the field is called NIF at the end, as whatIsGivenUpIsGivenUpInBoth
    // expects.
    for (const auto& [viejo, despues] : {std::pair("NIF", "CIF"), std::pair("CIF", "NIF")}) {
        QCOMPARE(uno.Pide(QStringLiteral("renombra %1%2 %3").arg(campo, viejo, despues)), QString(despues));
        QCOMPARE(uno.Pide(QStringLiteral("guarda")), QStringLiteral("si"));
        QCOMPARE(otra.Pide(QStringLiteral("elige ") + nuevo), nuevo);
        // No errors in the new project means that the rename has reached it, although the one who
        // renamed has not opened it.
        QCOMPARE(otra.Pide(QStringLiteral("errores")), QStringLiteral("OK"));
    }
    DejaLasDos(uno);
    QCOMPARE(uno.Pide(QStringLiteral("elige ") + nuevo), nuevo); // he can open it, too
}

/// The last one: he closes the solution.
void TestDosDesarrolladores::whatIsGivenUpIsGivenUpInBoth()
{
    const QString errores = ErroresEnServidor("ribera.zca");
    m_gente[0]->Pide(QStringLiteral("elige ribera.zcd"));
    QCOMPARE(m_gente[0]->Pide(QStringLiteral("edita")), QStringLiteral("si"));
    // The path by the old name: used to rename the field, and again to see that the old name still
    // stands for the other one.
    const QString campo = QStringLiteral("%1/CLIENTES>%2/NIF").arg(moTabla).arg(moCampo);
    QCOMPARE(m_gente[0]->Pide(QStringLiteral("renombra %1 CIF").arg(campo)), QStringLiteral("CIF"));
    m_gente[0]->Pide(QStringLiteral("pulsara descarta"));
    QCOMPARE(m_gente[0]->Pide(QStringLiteral("ordena Cerrar solución")), QStringLiteral("si"));
    // Succeeds just if closing the solution has set both projects free.
    TomaLasDos(*m_gente[1]);
    m_gente[1]->Pide(QStringLiteral("elige ribera.zcd"));
    QCOMPARE(m_gente[1]->Pide(QStringLiteral("hay ") + campo), QStringLiteral("si"));
    DejaLasDos(*m_gente[1]);
    QCOMPARE(ErroresEnServidor("ribera.zca"), errores);
}

int main(int argc, char** argv)
{
    // Decided before an application object is made, as a process can have but one at a time;
    // Atiende gets the arguments as they came.
    if (argc > 1 && qstrcmp(argv[1], "desarrolla") == 0)
        return Desarrollador::Atiende(argc, argv);
    const QCoreApplication qt(argc, argv);
    TestDosDesarrolladores prueba;
    return QTest::qExec(&prueba, argc, argv);
}

#include "tst_dos_desarrolladores.moc"
