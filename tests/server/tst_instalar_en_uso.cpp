/*
 * Runs a real server inside the test program on a temporary folder, installs a data project on it,
 * and checks who is in the way when a changed version is to be installed. A test typically opens
 * sessions with Abre, saves a changed box with Guarda, and compares the code that Instala returns;
 * Calla ages a session so that nobody has to sleep. The slots share one server and run in the
 * order of their declaration, so versions, tables and fields left by one are what the next starts
 * from. The development session made at the start does the saving, and the last test lets it be
 * closed, so a test that saves has to stand before that one.
 */
#include "SolucionDePrueba.h"

#include "core/kinds/Actualizacion.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/Trigger.h"
#include "core/kinds/Variable.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/protocol/EncriptaPassword.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "server/ZCPeticion.h"
#include "server/ZCServidor.h"

#include <QTest>
#include <QThread>

using Cambio = void (*)(ZCMapCaja&);
// QTest stores the columns of a data table in QVariant, which takes a function pointer only once
// its type is declared as a metatype.
Q_DECLARE_METATYPE(Cambio)

/// Who has to leave before a new version is installed, and how long somebody stands in the way who is not there any
/// more. The server is in this program, so that the tests can let its sessions grow old.
class tst_instalar_en_uso : public QObject
{
    Q_OBJECT
private slots:
    // The account has to exist before the development session, which is opened for it, and the
    // site before a box is saved into it. The number of the instance is known only after the first
    // installation, which nobody can hold up because no Run session is open yet.
    void initTestCase()
    {
        servidor = std::make_unique<ZCServidor>(carpeta.path());
        servidor->Carga();
        ZUser admin;
        admin.m_nombre = QStringLiteral("admin");
        admin.m_password = QString::fromLatin1(EncriptaPassword("secreto"));
        admin.setAdministrator(true);
        cuenta = servidor->usuarios.Agrega(admin);
        desarrollo = Abre(ZCSesion::Desarrollo);
        ZCSitio sitio;
        sitio.nombre = QStringLiteral("ventas");
        servidor->cajas.CreaSitio(sitio);
        {
            SolucionDePrueba solucion; // its box is in the store that the server is about to use
            id = solucion.GetIDCaja();
            servidor->cajas.Guarda("ventas", id, qCompress(solucion.GetCaja()), desarrollo);
        }
        QCOMPARE(Instala(), quint16(ErrorZatp::OK));
        instancia = servidor->instancias.GetDatos().first().m_numero;
    }
    // The server goes here, while the temporary folder under its path still exists; the folder
    // itself is removed with the test object.
    void cleanupTestCase() { servidor.reset(); }

    // The rows form a chain, because each one changes the version that the row before has left.
    // DOBLE, NETO and DEBE are created in one row and changed in a later one, so a row that is
    // moved or run alone may not find its field.
    void onlyWhatRecordsConsistOfWaits_data()
    {
        QTest::addColumn<Cambio>("cambio");
        QTest::addColumn<bool>("espera");
        // The values are streamed in the order of the addColumn calls, not in that of the
        // parameters. The changes are plain function pointers, so the lambdas in the rows cannot
        // capture anything.
        const auto fila = [](const char* que, bool espera, Cambio cambio) { QTest::newRow(que) << cambio << espera; };
        fila("a process", false, [](ZCMapCaja& caja) { caja.NewObjeto(moProceso); });
        fila("a caption", false,
             [](ZCMapCaja& caja) { Campo(caja, "NAME")->SetNombres(ZCStringsMapIdiomas("Apellidos")); });
        fila("an initial content", false,
             [](ZCMapCaja& caja) { PonPropiedad(Campo(caja, "NAME"), Campo_ContenidoInicial, ZCFormula("\"x\"")); });
        fila("a computed field", false, [](ZCMapCaja& caja) {
            PonCampo(Tabla(caja), {"DOBLE", tcFormulaNumerica, 0, 0, false, "#SALDO*2"});
        });
        // DOBLE comes from the row before. Its values are computed and nothing adds them up, so
        // another formula leaves the records as they are.
        fila("one that nobody adds up", false,
             [](ZCMapCaja& caja) { PonPropiedad(Campo(caja, "DOBLE"), Campo_Formula, ZCFormula("#SALDO*3")); });
        // NETO alone would be one more computed field. What makes this wait is that the update
        // component of PEDIDOS now takes its value from it, which alters the totals kept in the
        // customers.
        fila("what orders add to their customer", true, [](ZCMapCaja& caja) {
            PonCampo(Tabla(caja, "PEDIDOS"), {"NETO", tcFormulaNumerica, 0, 2, true, "#IMPORTE*2"});
            SetFormulaValorComponenteActualizacion(
                GetComponenteActualizacion(Tabla(caja, "PEDIDOS")->GetObjetoEn(moActualizacion, 0), 0),
                ZCFormula("#NETO"));
        });
        // The update component still says #NETO and is not touched, but the formula behind that
        // name changes, and with it what orders add. The dependency has to be followed through the
        // field.
        fila("what the field says that they add", true, [](ZCMapCaja& caja) {
            PonPropiedad(Tabla(caja, "PEDIDOS")->GetObjeto(moCampo, Id("NETO")), Campo_Formula, ZCFormula("#IMPORTE"));
        });
        fila("a trigger", false, [](ZCMapCaja& caja) { CrearTriggerTabla(Tabla(caja), trgAltaAnterior); });
        // The same kind of change to DOBLE made nobody wait a few rows above. Since then CLIENTES
        // has got a trigger, and what a trigger reads from the field may end up in a record.
        fila("what it may store", true,
             [](ZCMapCaja& caja) { PonPropiedad(Campo(caja, "DOBLE"), Campo_Formula, ZCFormula("#SALDO*2")); });
        fila("a longer field", true,
             [](ZCMapCaja& caja) { PonPropiedad(Campo(caja, "NAME"), Campo_Longitud, quint16(30)); });
        fila("another field", true, [](ZCMapCaja& caja) { PonCampo(Tabla(caja), {"CIUDAD", tcAlfaLatin1, 10}); });
        fila("another field under the same name", true, [](ZCMapCaja& caja) { Campo(caja, "NAME")->SetMarca("otra"); });
        fila("a link that leads elsewhere", true, [](ZCMapCaja& caja) {
            PonPropiedad(Tabla(caja, "PEDIDOS")->GetObjeto(moCampo, Id("CLIENTE")), Campo_TablaEnlazada,
                         Tabla(caja, "PEDIDOS")->GetFullID());
        });
        fila("an index", true, [](ZCMapCaja& caja) { PonIndice(Tabla(caja), "SALDO", tiAceptaRepetidas, {"SALDO"}); });
        fila("the condition of an index", true, [](ZCMapCaja& caja) {
            PonPropiedad(Tabla(caja)->GetObjeto(moIndice, Id("NAME")), Indice_CondicionParaIndexar,
                         ZCFormula("#SALDO>0"));
        });
        // A computed field needs no wait by itself; here the condition of the index on NAME
        // depends on it, which decides what records are indexed.
        fila("an index by a computed field", true, [](ZCMapCaja& caja) {
            PonCampo(Tabla(caja), {"DEBE", tcFormulaNumerica, 0, 0, false, "#SALDO"});
            PonPropiedad(Tabla(caja)->GetObjeto(moIndice, Id("NAME")), Indice_CondicionParaIndexar,
                         ZCFormula("#DEBE>0"));
        });
        // Only the formula of DEBE changes, yet the index condition #DEBE>0 from the row before
        // reads it.
        fila("what that field says", true,
             [](ZCMapCaja& caja) { PonPropiedad(Campo(caja, "DEBE"), Campo_Formula, ZCFormula("#SALDO*2")); });
        fila("a part of a complex index", true, [](ZCMapCaja& caja) {
            caja.GetObjeto(moIndiceComplejo, Id("POR_NOMBRE"))->NewObjeto(moParteIndiceComplejo);
        });
        fila("a variable", true, [](ZCMapCaja& caja) { caja.NewObjeto(moVariable); });
        // This is the last row because the ones above still need PEDIDOS; the later tests do
        // without it.
        fila("a table that goes", true, [](ZCMapCaja& caja) { caja.DeleteObjeto(Tabla(caja, "PEDIDOS")); });
    }

    // The list of people is taken before installing, since it depends on the difference between
    // the saved and the installed version. With espera true it must hold exactly one entry and
    // Instala must refuse; with false it is empty and Instala succeeds with eva still open.
    void onlyWhatRecordsConsistOfWaits()
    {
        QFETCH(Cambio, cambio);
        QFETCH(bool, espera);
        const Sesion eva = Abre(ZCSesion::Run);
        eva->instancia = instancia;
        Guarda(cambio);
        const QList<ZCEngancheInfo> quienes = servidor->instancias.QuienTrabaja("ventas");
        QCOMPARE(quienes.size(), int(espera));
        QCOMPARE(Instala(), quint16(espera ? ErrorZatp::errorInstanciaConEnganches : ErrorZatp::OK));
        if (espera) {
            QCOMPARE(quienes.first().m_sTexto, QString("admin"));
            QCOMPARE(quienes.first().m_sTexto2, QString("Ventas"));
            QCOMPARE(quienes.first().m_dtFecha1, eva->inicio);
            QVERIFY(!quienes.first().m_bIndicador);
        }
        // Neither a refusal nor an installation that needs no wait may throw out a session that is
        // still alive.
        QVERIFY(!eva->cerrada);
        servidor->sesiones.Cierra(eva);
        // For a row that had to wait this is the real installation, so that the next row starts
        // with nothing pending.
        QCOMPARE(Instala(), quint16(ErrorZatp::OK));
    }

    /// Another solution counts its visits in these customers.
    void whoseTotalsChangeWaitsToo()
    {
        // Makes a change out of a formula. The first time it builds the table VISITAS with a link
        // to the installed CLIENTES and an update that adds to SALDO; later it finds the table and
        // replaces the formula only. The pointer is captured by value, which is enough because the
        // callers pass string literals.
        const auto cambia = [this](const char* formula) {
            return [this, formula](ZCMapCaja& caja) {
                ZCMapObjeto* visitas = Tabla(caja, "VISITAS");
                if (!visitas) {
                    visitas = caja.NewObjeto(moTabla);
                    visitas->SetIdentificadorOnly(Id("VISITAS"), true);
                    const ZCMapObjeto* clientes = servidor->instancias.GetTabla(instancia, Id("CLIENTES"));
                    PonEnlace(visitas, "CLIENTE", clientes);
                    PonCampo(visitas, {"HORAS", tcNumerico, 4});
                    SetCampoEnlazadoActualizacion(visitas->NewObjeto(moActualizacion), Id("CLIENTE"));
                    SetIDCampoComponenteActualizacion(
                        visitas->GetObjetoEn(moActualizacion, 0)->NewObjeto(moComponenteActualizacion), Id("SALDO"));
                }
                SetFormulaValorComponenteActualizacion(
                    GetComponenteActualizacion(visitas->GetObjetoEn(moActualizacion, 0), 0), ZCFormula(formula));
            };
        };
        ZCSitio sitio;
        sitio.nombre = QStringLiteral("visitas");
        servidor->cajas.CreaSitio(sitio);
        ZCMapCajaDatos* nueva = GetEstibador()->NewCajaDatos();
        // The identifier is kept in a variable because the box is closed below, once its bytes
        // have been written to memory.
        const QString suya = nueva->GetIdentificador();
        nueva->AddCajaHeredada(GetEstibador()->GetCaja(id));
        QByteArray datos;
        QDataStream flujo(&datos, QIODevice::WriteOnly);
        nueva->SaveBinary(flujo);
        GetEstibador()->CerrarCaja(nueva);
        servidor->cajas.Guarda("visitas", suya, qCompress(datos), desarrollo);
        Guarda(cambia("#HORAS"), 1, suya, "visitas");
        QCOMPARE(Instala("visitas"), quint16(ErrorZatp::OK));
        const Sesion eva = Abre(ZCSesion::Run);
        // Eva works in the instance of ventas, not in one of visitas. She still holds up visitas,
        // because its update changes totals in the customers she has open.
        eva->instancia = instancia;
        Guarda(cambia("#HORAS*2"), 1, suya, "visitas");
        QCOMPARE(servidor->instancias.QuienTrabaja("visitas").size(), 1);
        QCOMPARE(Instala("visitas"), quint16(ErrorZatp::errorInstanciaConEnganches));
        servidor->sesiones.Cierra(eva);
        QCOMPARE(Instala("visitas"), quint16(ErrorZatp::OK));

        // A maker who asks needs the boxes for himself where totals may change, and else stops nobody.
        const auto acabaMientrasTrabajan = [this] {
            auto trabajan = servidor->LeeCajas();
            const std::unique_ptr<QThread> hilo(
                QThread::create([this] { servidor->instancias.GetCambiosDe("visitas", {}); }));
            hilo->start();
            const bool acaba = hilo->wait(1500);
            trabajan.unlock();
            return hilo->wait() && acaba;
        };
        Guarda(cambia("#HORAS*3"), 1, suya, "visitas");
        QVERIFY(!acabaMientrasTrabajan());
        QCOMPARE(Instala("visitas"), quint16(ErrorZatp::OK));
        // A new field in VISITAS leaves the update formula alone, so no total changes and the
        // question is answered beside the readers.
        Guarda(
            [](ZCMapCaja& caja) {
                PonCampo(Tabla(caja, "VISITAS"), {"NOTA", tcAlfaLatin1, 10});
            },
            1, suya, "visitas");
        QVERIFY(acabaMientrasTrabajan());
        QCOMPARE(Instala("visitas"), quint16(ErrorZatp::OK));
    }

    void recordsThatAreMovedWaitToo()
    {
        const Sesion eva = Abre(ZCSesion::Run);
        eva->instancia = instancia;
        ZCCambioInstalacion nombre; // what somebody has said of another name
        nombre.aceptado = true;
        QCOMPARE(servidor->instancias.QuienTrabaja("ventas").size(), 0);
        // No new version has been saved since the last installation, so eva counts solely because
        // of the accepted change that is handed in.
        QCOMPARE(servidor->instancias.QuienTrabaja("ventas", {nombre}).size(), 1);
        servidor->sesiones.Cierra(eva);
    }

    /// Two people have made different ones from the same version.
    void anotherBuildOfTheSameNumberWaitsToo()
    {
        const Sesion eva = Abre(ZCSesion::Run);
        eva->instancia = instancia;
        // With 0 builds the number stays equal to the installed one, and the box differs just in
        // content and date. An equal number must not pass for an equal version.
        Guarda([](ZCMapCaja& caja) { PonCampo(Tabla(caja), {"WEB", tcAlfaLatin1, 10}); }, 0);
        QCOMPARE(Instala(), quint16(ErrorZatp::errorInstanciaConEnganches));
        servidor->sesiones.Cierra(eva);
        QCOMPARE(Instala(), quint16(ErrorZatp::OK));
    }

    void theQuietestLoginMakesRoom()
    {
        // The second session is a child of the first, and the third stands alone. Only the first
        // is aged, so the child can be closed for no other reason than its parent.
        const Sesion callada = Abre(ZCSesion::Run), suya = Abre(ZCSesion::Run, callada), otra = Abre(ZCSesion::Run);
        Calla(callada, 3000);
        QVector<Sesion> muchas;
        // With N sessions open the loop opens 10001 - N more, which would make 10001. Exactly two
        // are missing afterwards, the quiet login and its child, hence the 9999 below.
        for (int i = servidor->sesiones.GetTodas().size(); i <= 10000; ++i)
            muchas.append(Abre(ZCSesion::Run));
        QVERIFY(callada->cerrada && suya->cerrada && !otra->cerrada && !desarrollo->cerrada);
        QCOMPARE(servidor->sesiones.GetTodas().size(), 9999);
        // Clears away the thousands of Run sessions but spares the development one, which the
        // following tests save with.
        servidor->sesiones.Expulsa([](const ZCSesion& sesion) { return sesion.tipo == ZCSesion::Run; });
    }

    void nobodyOpensTransactionsWithoutEnd()
    {
        const Sesion eva = Abre(ZCSesion::Run);
        int abiertas = 0;
        try {
            // Inicia may end the loop by returning zero or by throwing Rechazo. The bound of 10000
            // only keeps the test finite if neither happens; the expected limit is 5000.
            while (abiertas < 10000 && servidor->transacciones.Inicia(eva))
                ++abiertas;
        } catch (const Rechazo&) {
        }
        QCOMPARE(abiertas, 5000);
        servidor->sesiones.Cierra(eva);
        const Sesion otra = Abre(ZCSesion::Run);
        QVERIFY(servidor->transacciones.Inicia(otra));
        servidor->sesiones.Cierra(otra);
    }

    void aVanishedClientStopsCounting()
    {
        // What clients do: the login works with the application, and opens its data within it.
        const Sesion raiz = Abre(ZCSesion::Run), datos = Abre(ZCSesion::Run, raiz);
        datos->instancia = instancia;
        Guarda([](ZCMapCaja& caja) { PonCampo(Tabla(caja), {"FAX", tcAlfaLatin1, 10}); });
        // The child has been silent for 70 seconds, but its root for just 50, and that still
        // counts as present. At 61 seconds for the root both are taken for gone, so the limit of a
        // login lies in between and is judged by the most recent sign of life within it. The
        // installation then closes both.
        Calla(datos, 70);
        Calla(raiz, 50); // it has been heard of elsewhere
        QCOMPARE(Instala(), quint16(ErrorZatp::errorInstanciaConEnganches));
        Calla(raiz, 61);
        QCOMPARE(servidor->instancias.QuienTrabaja("ventas").size(), 0);
        QCOMPARE(Instala(), quint16(ErrorZatp::OK));
        QVERIFY(raiz->cerrada && datos->cerrada);
    }

    void aTransactionHoldsUpOnlyWhatItHasTouched()
    {
        // This session gets no instance, so it can be in the way only through its transaction.
        const Sesion otra = Abre(ZCSesion::Run);
        const quint32 trn = servidor->transacciones.Inicia(otra);
        // Records a change to record 1 of a table in the transaction, in the order of a real
        // write: note it, commit, then count it. The table is looked up on each call, as ALMACENES
        // does not exist before the installation below.
        const auto toca = [&](const char* tabla) {
            const TablaGuardada* suya =
                servidor->instancias.GetTabla(servidor->instancias.GetTabla(instancia, Id(tabla)));
            ZCBaseDatos::Escritura escritura(servidor->base);
            servidor->transacciones.Anota(escritura, trn, {{CambioDeshacible::Ficha, suya->id, 1, {}}});
            escritura.Confirma();
            servidor->transacciones.Cuenta(trn);
        };
        Guarda([](ZCMapCaja& caja) {
            ZCMapObjeto* tabla = caja.NewObjeto(moTabla);
            tabla->SetIdentificadorOnly(Id("ALMACENES"), true);
            PonCampo(tabla, {"ID", tcAlfa40, 4});
        });
        QCOMPARE(Instala(), quint16(ErrorZatp::OK));
        // From here on the transaction has touched ALMACENES, while the next version changes
        // CLIENTES, so it installs. After CLIENTES is touched as well, a further field there has
        // to wait until the transaction is aborted.
        toca("ALMACENES");
        Guarda([](ZCMapCaja& caja) { PonCampo(Tabla(caja), {"TELEX", tcAlfaLatin1, 10}); });
        QCOMPARE(Instala(), quint16(ErrorZatp::OK));
        toca("CLIENTES");
        Guarda([](ZCMapCaja& caja) { PonCampo(Tabla(caja), {"MOVIL", tcAlfaLatin1, 10}); });
        QCOMPARE(servidor->instancias.QuienTrabaja("ventas").size(), 1);
        QCOMPARE(Instala(), quint16(ErrorZatp::errorInstanciaConEnganches));
        servidor->transacciones.Aborta(trn, otra);
        QCOMPARE(Instala(), quint16(ErrorZatp::OK));
        servidor->sesiones.Cierra(otra);
    }

    /// Another link of the client may do it while the write is on its way.
    void whoEndsATransactionKeepsWhatHasJustBeenWritten()
    {
        const Sesion otra = Abre(ZCSesion::Run);
        const quint32 trn = servidor->transacciones.Inicia(otra);
        {
            ZCBaseDatos::Escritura escritura(servidor->base);
            servidor->transacciones.Anota(escritura, trn, {{CambioDeshacible::Variable, 0, 0, {}, "x"}});
            escritura.Confirma();
        }
        // Cuenta is left out on purpose, so the transaction ends between the commit and the
        // counting. The undo entry must be gone from the table deshacer all the same, which the
        // query checks directly.
        servidor->transacciones.Finaliza(trn, otra); // before the write is counted
        ZCBaseDatos::ConexionLectora lectura(servidor->base);
        QVERIFY(!ZCConsulta(lectura, "SELECT trn FROM deshacer WHERE trn=?", trn).Siguiente());
        servidor->sesiones.Cierra(otra);
    }

    /// Processes that wait for their turn would fill the memory.
    void whatARequestLeavesBehindCountsForItsLogin()
    {
        const Sesion otra = Abre(ZCSesion::Run);
        std::shared_ptr<const void> retenido;
        {
            ZCZatpBlockingSocket enlace;
            ZCPeticion peticion(*servidor, enlace);
            peticion.sesion = otra;
            peticion.SetMaximo(100);
            peticion.Recibe(60);
            // The request counts 60 bytes for its session and is destroyed at the end of the
            // block. The handle keeps them counted, so recibiendo stays at 60 and returns to 0
            // only when the handle is released.
            retenido = peticion.Retiene();
        }
        QCOMPARE(otra->recibiendo.load(), qint64(60));
        retenido.reset();
        QCOMPARE(otra->recibiendo.load(), qint64(0));
        servidor->sesiones.Cierra(otra);
    }

    void aProjectIsTakenFromAVanishedEditor()
    {
        QVERIFY(servidor->listen(QHostAddress::LocalHost));
        const QString url = QStringLiteral("zatp://127.0.0.1:%1").arg(servidor->serverPort());
        const Sesion otro = Abre(ZCSesion::Desarrollo);
        // The remote call blocks until it is answered, and the server answers from the event loop
        // of this thread. So the call runs in another thread while this one alternates between
        // waiting 1 ms and processing events; a plain wait would never end. The locals captured by
        // reference outlive the thread, as the loop leaves only when it has finished.
        const auto edita = [&] {
            quint16 error = 0;
            QByteArray datos;
            // The server takes links in this thread.
            const std::unique_ptr<QThread> hilo(
                QThread::create([&] { error = RemotoDevCajaLockAbrir(url, otro->enganche, "ventas", id, 0, datos); }));
            hilo->start();
            while (!hilo->wait(1))
                QCoreApplication::processEvents();
            return error;
        };
        servidor->cajas.Bloquea(id, desarrollo);
        // After 110 seconds of silence the editor still keeps the lock; after 121 it loses both
        // the lock and its session, and the box passes to the one who asked. That is more patience
        // than the Run login above was given.
        Calla(desarrollo, 110);
        QCOMPARE(edita(), quint16(ErrorZatp::errorCajaBloqueada));
        Calla(desarrollo, 121);
        QCOMPARE(edita(), quint16(ErrorZatp::OK));
        QVERIFY(desarrollo->cerrada);
        QVERIFY(servidor->cajas.QuienBloquea(id) == otro);
    }

private:
    static ZCMapObjeto* Tabla(ZCMapCaja& caja, const char* tabla = "CLIENTES")
    {
        return caja.GetObjeto(moTabla, Id(tabla));
    }
    // Looks in CLIENTES only; fields of another table are reached through Tabla.
    static ZCMapObjeto* Campo(ZCMapCaja& caja, const char* campo) { return Tabla(caja)->GetObjeto(moCampo, Id(campo)); }
    // Every session belongs to the same account, which is why admin is the name expected among
    // those who work. Without a parent the session is a login of its own.
    Sesion Abre(ZCSesion::ETipo tipo, const Sesion& padre = {})
    {
        return servidor->sesiones.Abre(tipo, cuenta, "127.0.0.1", padre);
    }
    /// Nobody has asked for anything in it since then.
    static void Calla(const Sesion& sesion, int segundos)
    {
        sesion->ultima = (std::chrono::steady_clock::now() - std::chrono::seconds(segundos)).time_since_epoch().count();
    }
    /// Saves a next version of the data project.
    void Guarda(const std::function<void(ZCMapCaja&)>& cambio, quint32 builds = 1, QString suya = {},
                const QString& solucion = "ventas")
    {
        suya = suya.isEmpty() ? id : suya;
        QByteArray datos;
        Descomprime(servidor->cajas.Lee(suya), datos);
        ZCMapCajaDatos caja;
        QDataStream lee(datos);
        QVERIFY(caja.LoadBinary(lee));
        caja.SetBloqueada(true);
        cambio(caja);
        // Tests save faster than the clock tells them apart, so each save is dated one more minute
        // ahead: the third gets three minutes. That keeps the dates distinct even where the build
        // number does not move.
        caja.SetBuild(caja.GetBuild() + builds, QDateTime::currentDateTime().addSecs(60 * ++guardadas));
        QByteArray nueva;
        QDataStream escribe(&nueva, QIODevice::WriteOnly);
        caja.SaveBinary(escribe);
        servidor->cajas.Bloquea(suya, desarrollo);
        servidor->cajas.Guarda(solucion, suya, qCompress(nueva), desarrollo);
        servidor->cajas.Desbloquea(suya, desarrollo);
    }
    /// A code of the protocol.
    quint16 Instala(const QString& solucion = "ventas")
    {
        try {
            servidor->instancias.Instala(solucion, {});
            return ErrorZatp::OK;
        } catch (const Rechazo& rechazo) {
            return rechazo.error;
        }
    }

    QTemporaryDir carpeta;
    std::unique_ptr<ZCServidor> servidor;
    quint32 cuenta = 0, instancia = 0;
    int guardadas = 0;
    Sesion desarrollo;
    QString id;
};

// Supplies the QCoreApplication whose events the remote call needs, without requiring a display.
QTEST_GUILESS_MAIN(tst_instalar_en_uso)
#include "tst_instalar_en_uso.moc"
