/*
 * Signs a client in and out of a running test server and checks the session graph, the local
 * copies of the boxes, and what the user is told when the server refuses, dies, falls silent or
 * comes back. One ClienteRibera serves the whole run: it controls the server and hands over the
 * list of requests received, by which many tests judge the client. Tests that break or reconfigure
 * the server put it back in order, since the next ones sign in on it. Messages arrive through a
 * slot and are gathered in one list, emptied before each test and data row.
 */
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "core/kinds/Campo.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/process/ZCDatosProceso.h"
#include "core/protocol/RemotoRun.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCZatpBlockingSocket.h"
#include "core/store/CacheCajas.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/NombrePath.h"
#include "core/values/ZCGestorMensajes.h"
#include "core/values/ZCIdentificadorRef.h"
#include "tests/clientgui/ClienteRibera.h"

#include <QProcess>
#include <QTemporaryDir>
#include <QUrl>
#include <QtTest>

/// How a client signs in, gets the solution with all its boxes, goes on after the server has been away, and leaves.
class tst_entrar : public QObject
{
    Q_OBJECT
public slots:
    void mensaje(const QString& texto, int) { m_mensajes << texto; }

private slots:
    void initTestCase();
    void init() { m_mensajes.clear(); }
    void grafo();
    void motivos_data();
    void motivos();
    void instanciaNegada();
    void sinRespuesta_data();
    void sinRespuesta();
    void copias_data();
    void copias();
    void reinicio();
    void otroCertificado();
    void sinServidor_data();
    void sinServidor();

private:
    // Stays empty if the server cannot be started; initTestCase then fails and Qt Test runs none
    // of the tests, so they use it unchecked.
    std::unique_ptr<ClienteRibera> m_ribera;
    QStringList m_mensajes;
};

static ZCIdentificadorRef Ref(const char* texto)
{
    ZCIdentificadorRef ref;
    ref.SetID(texto);
    return ref;
}

static const auto cajaDatos = QStringLiteral("ribera.zcd"), cajaApp = QStringLiteral("ribera.zca");

void tst_entrar::initTestCase()
{
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores | ZCGestorMensajes::Salida2, this,
                                       SLOT(mensaje(QString, int)));
    try {
        m_ribera = std::make_unique<ClienteRibera>();
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
}

void tst_entrar::grafo()
{
    QString motivo;
    std::unique_ptr<ClienteRun> cliente = m_ribera->Entra(&motivo);
    QVERIFY2(cliente, qPrintable(motivo));
    ZCMainSucursalRunApp* raiz = cliente->GetRaiz();
    QCOMPARE(raiz->GetInstancia()->m_idCaja, cajaApp);
    QCOMPARE(raiz->GetSucursalHija(cajaApp), static_cast<ZCMainSucursalRun*>(raiz));
    ZCMainSucursalRun* datos = raiz->GetSucursalHija(cajaDatos);
    QVERIFY(datos && datos->EsDatos() && datos->GetRaiz() == raiz);
    QCOMPARE(raiz->GetSucursalHija(datos->GetInstancia()->m_numero), datos);
    QCOMPARE(datos->GetNombreUsuario(), QString("admin"));
    QVERIFY(datos->GetUsuario().isAdministrator());
    QVERIFY(static_cast<ZCMainSucursalRunData*>(datos)->GetMapTabla(Ref("ribera.zcd@CLIENTES")));
    QVERIFY(!static_cast<ZCMainSucursalRunData*>(datos)->GetMapTabla(Ref("ribera.zca@CLIENTES")));

    // A variable that the server keeps, from any session of the graph
    const ZCIdentificadorRef contador = Ref("ribera.zcd@ULTIMO_COBRO"), nada = Ref("ribera.zca@ULTIMO_COBRO");
    ZCDato valor;
    QVERIFY(raiz->LeeVariableGlobal(contador, -1, valor));
    raiz->SetVariableGlobal(contador, ZCDato(ZCDecimal(valor.GetValor() + 1)));
    QCOMPARE(raiz->GetVariableGlobal(contador)->GetValor(), valor.GetValor() + 1);
    // A run that is undone takes its number back, once.
    const ZCDato escrito(ZCDecimal(valor.GetValor() + 1)), antes(ZCDecimal(valor.GetValor()));
    // The old value goes back only while the variable still holds what the run wrote. From 7 the
    // run writes 8, and the first call finds 8 and restores 7. The second call also expects 8 but
    // finds 7, so its 0 must not get in.
    raiz->GetDatosProceso().ReponVariable(contador, -1, escrito, antes);
    QCOMPARE(raiz->GetVariableGlobal(contador)->GetValor(), valor.GetValor());
    raiz->GetDatosProceso().ReponVariable(contador, -1, escrito, ZCDato(ZCDecimal(0)));
    QCOMPARE(raiz->GetVariableGlobal(contador)->GetValor(), valor.GetValor());
    QVERIFY(!raiz->GetVariableGlobal(nada) && !raiz->LeeVariableGlobal(nada, -1, valor));
    QList<ZCRunVariables*> variables;
    raiz->GetAllRunVariables(variables);
    // Application and data are separate sessions, yet there is one set of variables for the whole
    // graph.
    QCOMPARE(variables.size(), 1);

    // Destroying the client is the sign-out. It must leave no root in the manager, nothing to
    // refresh and no enganche kept for this address.
    cliente.reset();
    QVERIFY(!GetGestorSucursalesRun()->m_raiz);
    QVERIFY(!GetGestorSucursalesRun()->RunControlRefrescoSucursalRaiz());
    QVERIFY(GetGestorEnganchesClient()->GetEnganche(m_ribera->GetAcceso().url).m_sEnganche.isEmpty());
    QCOMPARE(m_ribera->Peticiones().filter(QRegularExpression("^R05")).size(), 2);
    QCOMPARE(m_mensajes, QStringList());
}

void tst_entrar::motivos_data()
{
    QTest::addColumn<QString>("usuario");
    QTest::addColumn<QString>("aplicacion");
    QTest::addColumn<QString>("motivo");
    QTest::newRow("user") << "nadie"
                          << ""
                          << "El usuario o la contraseña no son correctos.";
    QTest::newRow("application") << "admin"
                                 << "otra.zca"
                                 << "no tiene la aplicación otra.zca";
}

void tst_entrar::motivos()
{
    QFETCH(QString, usuario);
    QFETCH(QString, aplicacion);
    QFETCH(QString, motivo);
    const Acceso& acceso = m_ribera->GetAcceso();
    QString dicho;
    QVERIFY(!ClienteRun::Entra(acceso.url, usuario, acceso.password, aplicacion, &dicho));
    QVERIFY2(dicho.contains(motivo), qPrintable(dicho));
}

/// Whoever may not reach the data does not get half a solution. Only what has begun is logged off.
void tst_entrar::instanciaNegada()
{
    m_ribera->Reinicia({"--fail", "R03=11"});
    // Drops the requests that came before, because the list gives what has arrived since it was
    // last read.
    m_ribera->Peticiones();
    QString motivo;
    const bool entra = m_ribera->Entra(&motivo) != nullptr;
    const QStringList peticiones = m_ribera->Peticiones();
    // The plain server comes back before the first check, because a failed QVERIFY leaves the
    // function at once and the next tests would meet the fault.
    m_ribera->Reinicia();
    QVERIFY(!entra);
    QCOMPARE(motivo, QString("No tiene permiso para usar esta aplicación."));
    // The client gives up at the first refusal instead of asking for another instance. What the
    // sign-in had opened is closed by one R05, against two after a complete start in grafo.
    QCOMPARE(peticiones.filter(QRegularExpression("^R03")).size(), 1);
    QCOMPARE(peticiones.filter(QRegularExpression("^R05")).size(), 1);
    QVERIFY(!GetGestorSucursalesRun()->GetIteratorSucursalesApp().hasNext());
    QVERIFY(!GetGestorSucursalesRun()->GetIteratorSucursalesDatos().hasNext());
    QCOMPARE(m_mensajes, QStringList());
}

void tst_entrar::sinRespuesta_data()
{
    QTest::addColumn<QString>("orden");
    QTest::newRow("which applications there are") << "R07";
    QTest::newRow("who the user is") << "R32";
}

/// A link that goes while the user signs in is told as such, and nobody works under an unknown name.
void tst_entrar::sinRespuesta()
{
    QFETCH(QString, orden);
    m_ribera->Reinicia({"--fail", orden + "=antes*9"});
    QString motivo;
    const bool entra = m_ribera->Entra(&motivo) != nullptr;
    m_ribera->Reinicia();
    QVERIFY(!entra);
    QVERIFY2(motivo.contains("no contesta"), qPrintable(motivo));
    QVERIFY(!GetGestorSucursalesRun()->GetIteratorSucursalesApp().hasNext());
}

void tst_entrar::copias_data()
{
    QTest::addColumn<QByteArray>("cambio");
    QTest::addColumn<bool>("sirve");
    QTest::newRow("good") << QByteArray() << true;
    QTest::newRow("good, with another version loaded") << QByteArray("otra") << true;
    QTest::newRow("good, with another server's loaded") << QByteArray("otro servidor") << true;
    QTest::newRow("good, but without the pages that came with it") << QByteArray("sin páginas") << true;
    QTest::newRow("gone") << QByteArray("borra") << false;
    QTest::newRow("cut") << QByteArray("corta") << false;
    QTest::newRow("damaged") << QByteArray("estropea") << false;
    QTest::newRow("of another box") << QByteArray("ajena") << false;
    QTest::newRow("of a newer version") << QByteArray("nueva") << false;
    QTest::newRow("cut inside, behind a good header") << QByteArray("incompleta") << false;
    QTest::newRow("same build of a server that is gone") << QByteArray("otra fecha") << false;
}

/// A second start fetches no box, and asks each instance once. A copy that cannot be used is fetched again.
void tst_entrar::copias()
{
    QFETCH(QByteArray, cambio);
    QFETCH(bool, sirve);
    const QString url = m_ribera->GetAcceso().url;
    // The client dies at the end of this statement and so signs out, but it leaves the copies on
    // disk and the boxes in memory for the steps below.
    QVERIFY(m_ribera->Entra());
    QString path, ajena;
    QVERIFY(GetPathFileCajaEnCache(url, cajaDatos, path) && GetPathFileCajaEnCache(url, cajaApp, ajena));
    const QByteArray buena = [&] {
        QFile f(path);
        return f.open(QIODevice::ReadOnly) ? f.readAll() : QByteArray();
    }();
    QVERIFY(!buena.isEmpty());
    QByteArray mala = buena;
    // A halved file and one with a changed byte are already broken as compressed data. The other
    // bad copies are compressed anew, so they unpack well and the fault has to be noticed in the
    // contents.
    if (cambio == "corta")
        mala.chop(buena.size() / 2);
    else if (cambio == "estropea")
        mala[buena.size() / 2] = char(mala.at(buena.size() / 2) ^ 0x55);
    else if (cambio == "incompleta")
        mala = qCompress(qUncompress(buena).left(qUncompress(buena).size() / 2));
    else if (cambio == "nueva") {
        QByteArray datos = qUncompress(buena);
        datos[6] = char(0x7f); // the format, behind mark and version of the stream
        mala = qCompress(datos);
    } else if (cambio == "otra fecha") {
        // The copy keeps its build number but is dated one day back, so the number alone would let
        // it pass for the server's.
        ZCMapCajaDatos suya;
        QVERIFY(LoadCajaDatosFromCache(url, cajaDatos, &suya));
        suya.SetBuild(suya.GetBuild(), suya.GetFechaBuild().addDays(-1));
        QByteArray datos;
        QDataStream s(&datos, QIODevice::WriteOnly);
        suya.SaveBinary(s);
        mala = qCompress(datos);
    } else if (cambio == "ajena")
        mala = qCompress(qUncompress([&] {
            QFile f(ajena);
            f.open(QIODevice::ReadOnly);
            return f.readAll();
        }()));
    QString paginas;
    QVERIFY(GetPathDirQML(url, paginas));
    const QString pagina = paginas + "ribera.zca/paginas/tareas.qml";
    QVERIFY(QFile::exists(pagina));
    if (cambio == "sin páginas")
        QVERIFY(QDir(paginas).removeRecursively());
    if (cambio == "borra") {
        QVERIFY(QFile::remove(path));
    } else if (!cambio.isEmpty()) {
        // Rows that leave the copy alone come here as well, but mala still equals buena and the
        // same bytes are written back.
        QFile f(path);
        QVERIFY(f.open(QIODevice::WriteOnly) && f.write(mala) == mala.size());
    }
    constexpr quint32 otroBuild = ~0U;
    // Two rows leave a wrong box loaded, which the next sign-in must not take for the right one.
    // The others close all boxes, so that the copy on disk is needed; cargada must not be used
    // after that.
    ZCMapCaja* cargada = GetEstibador()->GetCaja(cajaDatos);
    if (cambio == "otra")
        cargada->SetBuild(otroBuild, {});
    else if (cambio == "otro servidor")
        cargada->SetBuild(cargada->GetBuild(), cargada->GetFechaBuild().addDays(-1));
    else
        GetEstibador()->CerrarAllCajas();
    m_ribera->Peticiones();

    const std::unique_ptr<ClienteRun> cliente = m_ribera->Entra();
    QVERIFY(cliente);
    ZCMainSucursalRun* datos = cliente->GetRaiz()->GetSucursalHija(cajaDatos);
    QVERIFY(
        static_cast<ZCMainSucursalRunData*>(datos)->GetCaja()->GetObjeto(moTabla, ZCIdentificadorPrimario("LINEAS")));
    QVERIFY(datos->GetInstancia()->m_caja->GetBuild() < otroBuild);
    // 43200 seconds are twelve hours. A box that had kept the date set one day back would be at
    // least 86400 seconds old and fail here.
    QVERIFY(datos->GetInstancia()->m_caja->GetFechaBuild().secsTo(QDateTime::currentDateTime()) < 43200);
    const QStringList conexiones = m_ribera->Peticiones().filter(QRegularExpression("^R0[34]"));
    // These two look right at first: the copy is offered to the server, turns out useless, and a
    // third request follows. The other bad ones are found out before anything is offered, so two
    // requests do, one for each instance.
    const bool pareceBuena = cambio == "incompleta" || cambio == "otra fecha";
    QCOMPARE(conexiones.size(), pareceBuena ? 3 : 2);
    const QRegularExpression conCopia("^R03 \\S+ 1 [1-9a-f]");
    QCOMPARE(!conexiones.filter(conCopia).isEmpty(), sirve || pareceBuena);
    ZCMapCajaDatos otra;
    QVERIFY(LoadCajaDatosFromCache(url, cajaDatos, &otra));
    QVERIFY(otra.EsAutoProtegida());
    QVERIFY(QFile::exists(pagina));
    QCOMPARE(m_mensajes, QStringList());
}

/// The user reads once that his session has ended, and goes on with a new one.
void tst_entrar::reinicio()
{
    const std::unique_ptr<ClienteRun> cliente = m_ribera->Entra();
    QVERIFY(cliente);
    ZCMainSucursalRun* datos = cliente->GetRaiz()->GetSucursalHija(cajaDatos);
    QSignalSpy caducado(cliente.get(), &ClienteRun::engancheCaducado);
    m_ribera->Mata();
    for (int i = 0; i < 3; ++i)
        QVERIFY(!datos->IsEngancheActivo());
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY(m_mensajes.first().startsWith("¡Atención! No se ha podido conectar al servidor"));
    // A server that cannot be reached has not said that the session is over, so the client does
    // not report it as ended yet.
    QCOMPARE(caducado.size(), 0);

    m_ribera->Reinicia();
    m_mensajes.clear();
    // The restarted server knows none of the old sessions. Data and root both meet that, but the
    // signal concerns the whole client and comes once. The cast gives the list a single element
    // type.
    for (ZCMainSucursalRun* s : {datos, static_cast<ZCMainSucursalRun*>(cliente->GetRaiz()), datos})
        QVERIFY(!s->IsEngancheActivo());
    QCOMPARE(caducado.size(), 1);
    QCOMPARE(m_mensajes, QStringList()); // it is the same outage

    const Acceso& acceso = m_ribera->GetAcceso();
    QString enganche;
    QCOMPARE(GetGestorEnganchesClient()->RemotoRunConectar(acceso.url, acceso.usuario, acceso.password, enganche),
             ushort(0));
    m_mensajes.clear();
    QVERIFY(cliente->Renueva(enganche));
    QVERIFY(datos->IsEngancheActivo() && cliente->GetRaiz()->IsEngancheActivo());
    // The root takes the given enganche itself, while the data session gets another of its own.
    QCOMPARE(cliente->GetRaiz()->GetEnganche(), enganche);
    QVERIFY(datos->GetEnganche() != enganche);
    QCOMPARE(m_mensajes, QStringList());

    // Nor does another version of the solution matter, unless it keeps the records otherwise.
    ZCMapCaja* caja = datos->GetInstancia()->m_caja;
    const quint32 build = caja->GetBuild();
    // The build is changed in the client's loaded box, not on the server. The second pass puts the
    // number back but leaves the date empty.
    for (const quint32 otro : {build + 1, build}) {
        caja->SetBuild(otro, {});
        QVERIFY(cliente->Renueva(enganche));
    }
    ZCMapObjeto* campo = caja->GetObjeto(moTabla, ZCIdentificadorPrimario("CLIENTES"))
                             ->GetObjeto(moCampo, ZCIdentificadorPrimario("NAME"));
    // A NAME eight places longer gives CLIENTES another record layout, so its records no longer
    // fit those of the server. Renewal must be refused even in the second pass, where the build
    // number is the old one again.
    SetLongitudCampoOnly(campo, GetLongitudCampo(campo) + 8);
    for (const quint32 otro : {build + 1, build}) {
        caja->SetBuild(otro, {});
        QCOMPARE(GetGestorEnganchesClient()->RemotoRunConectar(acceso.url, acceso.usuario, acceso.password, enganche),
                 ushort(0));
        QString motivo;
        QVERIFY(!cliente->Renueva(enganche, &motivo));
        QVERIFY2(motivo.startsWith("La aplicación ha cambiado"), qPrintable(motivo));
    }
    caja->SetUnModified();
}

/// It had been accepted by the user. Where he signs in he can accept the new one.
void tst_entrar::otroCertificado()
{
    const QTemporaryDir carpeta;
    const QString certificado = carpeta.filePath("c.pem"), clave = carpeta.filePath("k.pem");
    const auto arranca = [&] {
        // Makes a new key and certificate at each call, under the same two file names. The first
        // call gives the one that the user accepted, the second the stranger. With -nodes the key
        // has no password, so the server can read it unattended.
        const QStringList nuevo{"req",   "-x509",    "-newkey", "rsa:2048", "-nodes", "-days",    "2",
                                "-subj", "/CN=otro", "-keyout", clave,      "-out",   certificado};
        if (QProcess::execute("openssl", nuevo) == 0)
            m_ribera->Reinicia({"--certificate", certificado, "--key", clave});
    };
    arranca();
    const Acceso& acceso = m_ribera->GetAcceso();
    const QString url = QString(acceso.url).replace("zatp:", "zatps:");
    QVERIFY(ZCZatpBlockingSocket::AddExcepcionSsl(QUrl(url), QSslCertificate()));
    const std::unique_ptr<ClienteRun> cliente = ClienteRun::Entra(url, acceso.usuario, acceso.password);
    QVERIFY(cliente);
    QSignalSpy caducado(cliente.get(), &ClienteRun::engancheCaducado);
    arranca();
    QVERIFY(!cliente->GetRaiz()->IsEngancheActivo());
    // Unlike a server that is away, one with another certificate counts as the end of the session,
    // and the signal says so.
    QCOMPARE(caducado.size(), 1);
    m_ribera->Reinicia();
}

void tst_entrar::sinServidor_data()
{
    QTest::addColumn<bool>("muerto");
    QTest::newRow("killed") << true;
    // The server is halted but not ended, so the goodbye meets no refusal, just no answer, and the
    // client itself has to stop waiting.
    QTest::newRow("silent") << false;
}

/// The end is quick and quiet, whatever the server does.
void tst_entrar::sinServidor()
{
    QFETCH(bool, muerto);
    std::unique_ptr<ClienteRun> cliente = m_ribera->Entra();
    QVERIFY(cliente);
    // The status bar may be told, if the link is known to be gone by then; its window goes, too.
    GetGestorMensajes()->DisconnectOutput(ZCGestorMensajes::Salida2, this, SLOT(mensaje(QString, int)));
    if (muerto)
        m_ribera->Mata();
    else
        m_ribera->Detiene();
    QElapsedTimer reloj;
    reloj.start();
    cliente.reset();
    // The time is read before the server is brought back, so that its start is not counted. The
    // checks come after both, so that a failed one does not leave the server dead or halted.
    const qint64 ms = reloj.elapsed();
    if (muerto)
        m_ribera->Reinicia();
    else
        m_ribera->Sigue();
    QVERIFY2(ms < msSinEsperar, qPrintable(QString::number(ms)));
    QVERIFY2(m_mensajes.isEmpty(), qPrintable(m_mensajes.join("|")));
}

QTEST_MAIN(tst_entrar)
#include "tst_entrar.moc"
