/*
 * Runs sessions against a real server to see when an open transaction in one of them has to hold
 * back another that writes a customer, or a record that names the customer's code. initTestCase()
 * adds two tables to the solution, installs it and opens the sessions a and b, which the tests
 * share. alAzar() lets further sessions act at random through Haz() and has Compara() judge the
 * stored data once their transactions are closed; the other tests follow fixed steps and compare
 * error codes. Records stay stored between tests, so fresh customers come from Nuevo() and fresh
 * numbers from Siguiente().
 */
#include "SolucionDePrueba.h"

#include "core/kinds/Tabla.h"
#include "core/protocol/RemotoRunBusca.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/store/ZCInstanciaDatos.h"
#include "core/values/ErroresZatp.h"
#include "tests/core/values/Semillas.h"

#include <QRandomGenerator>
#include <QTest>

#include <future>

using namespace ErrorZatp;

/// Two people write records that belong together, and either may commit or give up.
class tst_maestros_ajenos : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase()
    {
        centros = Tabla("CENTROS", ttSubMaestro);
        PonEnlace(centros, "CLIENTE", s.clientes);
        PonPropiedad(PonCampo(centros, {"ID", tcAlfa40, 2}), Campo_CampoPadre, Id("CLIENTE"));
        // The unique key is the pair, so two customers may each have a centro "1".
        PonIndice(centros, "ID", tiClaveUnica, {"CLIENTE", "ID"});
        // A reparto has the customer's code as its own ID, and that ID is unique. So a change of
        // the customer's code can run into a reparto that already has the new one.
        repartos = Tabla("REPARTOS", ttExtension);
        PonCampo(repartos, {"ID", tcAlfa40, 4});
        PonIndice(repartos, "ID", tiClaveUnica, {"ID"});
        // PARA is a plain field without a link. It stays as written when a customer's code
        // changes, and so shows later whose the detail was meant to be.
        for (ZCMapObjeto* tabla : {s.pedidos, centros, repartos})
            PonCampo(tabla, {"PARA", tcAlfaLatin1, 20});
        QVERIFY(servidor.Arranca());
        url = servidor.GetUrl();
        // The new tables and fields have to be complete before this, and Conecta() needs the
        // instance number that comes back.
        instancia = s.Instala(url);
        a = s.Conecta(url, instancia);
        b = s.Conecta(url, instancia);
        QVERIFY(!a.isEmpty() && !b.isEmpty());
    }
    void cleanupTestCase() { QVERIFY(servidor.Para()); }

    void unaFichaNuevaNoTieneDetallesDeOtrosHastaQueSeConfirma()
    {
        // Within its own transaction a may give the new customer an order at once, but b has to
        // stay out while the customer may still vanish. Either ending lets b's order in, even the
        // abort, after which no such customer exists; only Lee() tells the two apart.
        for (const bool confirma : {true, false}) {
            const unsigned int trn = Inicia(a);
            ZCRegistro cliente = s.Cliente("Ana");
            QCOMPARE(RemotoRunFichaAlta(url, a, trn, cliente), OK);
            QCOMPARE(Pide(a, trn, Codigo(cliente)), OK);
            QCOMPARE(Pide(b, Codigo(cliente)), errorFichaOcupada);
            QCOMPARE(Termina(a, trn, confirma), OK);
            QCOMPARE(Pide(b, Codigo(cliente)), OK); // an import may bring orders first
            QCOMPARE(Lee(s.clientes, cliente.GetDir()), confirma ? OK : errorFichaInexistente);
        }
    }

    void quienCambiaOtraCosaNoDetieneANadie()
    {
        ZCRegistro cliente = Nuevo();
        const unsigned int trn = Inicia(a);
        QCOMPARE(RemotoRunFichaBloqueaLee(url, a, trn, cliente), OK);
        // The code stays the same whichever way a ends, so orders may go on naming it. An amount
        // other than 0 would have to change SALDO in the very record that a holds.
        s.Pon(cliente, "NAME", "Berta");
        QCOMPARE(RemotoRunFichaModificacion(url, a, trn, cliente), OK);
        QCOMPARE(Pide(b, Codigo(cliente), 0), OK); // it adds nothing to the balance
        QCOMPARE(RemotoRunTrnAbort(url, a, trn), OK);
    }

    void unCodigoCambiadoOQuitadoPuedeVolver()
    {
        for (const bool borra : {true, false}) {
            ZCRegistro cliente = Nuevo();
            const QString antes = Codigo(cliente);
            const unsigned int trn = Inicia(a);
            QCOMPARE(RemotoRunFichaBloqueaLee(url, a, trn, cliente), OK);
            // In the deletion only the copy held here gets this ID, so the server has no claim on
            // 0NUEVO and b may use it. In the modification the record itself takes it.
            s.Pon(cliente, "ID", "0NUEVO");
            QCOMPARE(borra ? RemotoRunFichaBaja(url, a, trn, cliente)
                           : RemotoRunFichaModificacion(url, a, trn, cliente),
                     OK);
            // The old code is occupied in both cases, since an abort brings it back. The new one
            // is occupied only if a commit would make it the customer's.
            QCOMPARE(Pide(b, antes, 0), errorFichaOcupada);
            QCOMPARE(Pide(b, "0NUEVO", 0), borra ? OK : errorFichaOcupada);
            QCOMPARE(RemotoRunTrnAbort(url, a, trn), OK);
            QCOMPARE(Pide(b, antes, 0), OK);
        }
    }

    void unMaestroNoSeVaMientrasPuedenVolverSusDetalles()
    {
        // The order leaves its customer either by being deleted or by losing its CLIENTE. Both
        // must count as a detail that an abort can bring back.
        for (const bool borra : {true, false}) {
            ZCRegistro cliente = Nuevo();
            ZCRegistro pedido = s.Pedido(Siguiente(), Codigo(cliente), 0),
                       otro = s.Pedido(Siguiente(), Codigo(cliente), 0);
            unsigned int trn = Inicia(a);
            QCOMPARE(RemotoRunFichaAlta(url, a, trn, pedido), OK);
            QCOMPARE(RemotoRunFichaAlta(url, a, trn, otro), OK);
            QCOMPARE(RemotoRunTrnFin(url, a, trn), OK);

            // Each of two people takes one away, and neither is in the other's way.
            trn = Inicia(a);
            QCOMPARE(RemotoRunFichaBloqueaLee(url, a, trn, pedido), OK);
            s.Pon(pedido, "CLIENTE", "");
            QCOMPARE(borra ? RemotoRunFichaBaja(url, a, trn, pedido) : RemotoRunFichaModificacion(url, a, trn, pedido),
                     OK);
            const unsigned int suya = Inicia(b);
            QCOMPARE(RemotoRunFichaBaja(url, b, suya, otro), OK);
            QCOMPARE(RemotoRunTrnFin(url, b, suya), OK);
            // One order is gone for good and the other only until a decides, so the customer
            // cannot go yet. After the abort that order is back, and the answer changes from
            // occupied to errorFichaTieneHistoricos.
            QCOMPARE(Borra(b, cliente), errorFichaOcupada);
            QCOMPARE(RemotoRunTrnAbort(url, a, trn), OK);
            QCOMPARE(Borra(b, cliente), errorFichaTieneHistoricos);
            QCOMPARE(Borra(b, pedido), OK);
            QCOMPARE(Borra(b, cliente), OK);
        }
    }

    /// Forms start processes that write for their new record.
    void enUnaMismaEntradaNadieEspera()
    {
        ZCGestorEnganchesClient gestor;
        QString raiz;
        QCOMPARE(gestor.RemotoRunConectar(url, "admin", "secreto", raiz), OK);
        QStringList sesiones;
        for (int i = 0; i < 2; ++i) {
            ZCInstanciaDatos datos;
            ConexionInstancia conexion;
            // Both sessions are opened from the one raiz. That lets the second write an order for
            // a customer the first has not committed, where b gets errorFichaOcupada from a.
            QCOMPARE(RemotoRunReConectarDatos(url, raiz, instancia, true, 0, QString(), datos, conexion), OK);
            sesiones << conexion.enganche;
        }
        const unsigned int trn = Inicia(sesiones.first());
        ZCRegistro cliente = s.Cliente("Ana");
        QCOMPARE(RemotoRunFichaAlta(url, sesiones.first(), trn, cliente), OK);
        QCOMPARE(Pide(sesiones.last(), Codigo(cliente), 0), OK);
        QCOMPARE(RemotoRunTrnFin(url, sesiones.first(), trn), OK);
    }

    void nadieHeredaLoQueDejaOtro()
    {
        // An order, a branch and a delivery name the codes that would come next.
        const ZCRegistro ultimo = Nuevo();
        // Gives the code n places after the last customer's, counted on a copy so that ultimo
        // stays as it is.
        const auto codigo = [&ultimo](unsigned int n) {
            ZCRegistro otro(ultimo);
            otro.IncrementaCampo(otro.GetDiseno().GetCampoCodigo(), n);
            return Codigo(otro);
        };
        QCOMPARE(Pide(b, codigo(1)), OK);
        ZCRegistro reparto(repartos);
        s.Pon(reparto, "ID", codigo(2));
        const unsigned int trn = Inicia(b);
        QCOMPARE(RemotoRunFichaAlta(url, b, trn, reparto), OK);
        QCOMPARE(RemotoRunTrnFin(url, b, trn), OK);
        // Somebody takes the delivery away, and thinks better of it.
        const unsigned int quita = Inicia(b);
        QCOMPARE(RemotoRunFichaBaja(url, b, quita, reparto), OK);
        // A new customer must not get a code that something already names. codigo(1) is in a
        // stored order, and codigo(2) in a reparto whose deletion may still be undone, so
        // codigo(3) is next. The deletion has to stay open until this has run.
        QCOMPARE(Codigo(Nuevo()), codigo(3));
        QCOMPARE(RemotoRunTrnAbort(url, b, quita), OK);

        // What was undone leaves no gap.
        const unsigned int otra = Inicia(a);
        ZCRegistro cliente = s.Cliente("Ana");
        QCOMPARE(RemotoRunFichaAlta(url, a, otra, cliente), OK);
        QCOMPARE(Pide(a, otra, Codigo(cliente)), OK);
        QCOMPARE(RemotoRunTrnAbort(url, a, otra), OK);
        // codigo(3) was the last one kept. The customer after it was undone together with its
        // order, so nothing names codigo(4) and it is given out.
        QCOMPARE(Codigo(Nuevo()), codigo(4));
    }

    /// She leaves it, and he has waited for her.
    void quienEsperaAUnMaestroQueSeVaEmpiezaDeNuevo_data()
    {
        QTest::addColumn<int>("que");
        QTest::addRow("eliminado") << 0;
        QTest::addRow("con otro código") << 1;
        QTest::addRow("nuevo, y deshecho") << 2;
        QTest::addRow("en uso, y eliminado") << 3;
    }
    void quienEsperaAUnMaestroQueSeVaEmpiezaDeNuevo()
    {
        QFETCH(int, que);
        // In case 2 the customer exists only in a's open transaction; in the others it is stored
        // and a holds it locked.
        ZCRegistro cliente = que == 2 ? s.Cliente("Ana") : Nuevo();
        const unsigned int trn = Inicia(a);
        if (que == 2)
            QCOMPARE(RemotoRunFichaAlta(url, a, trn, cliente), OK);
        else
            QCOMPARE(RemotoRunFichaBloqueaLee(url, a, trn, cliente), OK);
        // Taken before cambia(), which overwrites the ID in case 1; b must ask for the old code.
        const QString codigo = Codigo(cliente);
        const auto cambia = [&] {
            if (que == 1)
                s.Pon(cliente, "ID", "0YOTRO");
            return que == 1   ? RemotoRunFichaModificacion(url, a, trn, cliente)
                   : que == 2 ? quint16(OK)
                              : RemotoRunFichaBaja(url, a, trn, cliente);
        };
        // In cases 0 to 2 nothing more changes before a ends. In case 3 the customer is only
        // locked when b asks, and is deleted while he waits.
        if (que < 3)
            QCOMPARE(cambia(), OK);
        // Sent from another thread because it may wait until this one ends a's transaction.
        // Siguiente() advances a plain counter, so nothing here may call it before pedido.get().
        std::future<unsigned short> pedido = std::async(std::launch::async, [&] { return Pide(b, codigo); });
        // Gives the order time to reach the server and wait there. If a were done first, the order
        // would simply be accepted, as the last line of the test shows.
        QTest::qWait(300);
        if (que == 3)
            QCOMPARE(cambia(), OK);
        QCOMPARE(Termina(a, trn, que != 2), OK);
        // The code is free by now, but the customer he was waiting for is gone, so the order is
        // refused instead of being stored under a code that means nobody.
        QCOMPARE(pedido.get(), errorFichaOcupada);
        QCOMPARE(Pide(b, codigo), OK); // he means it
    }

    void loQueExtiendeAUnaFichaSigueASuCodigo()
    {
        ZCRegistro cliente = Nuevo(), reparto(repartos), otro(repartos);
        const auto reparte = [&](ZCRegistro& suyo, unsigned int trn, const QString& codigo) {
            s.Pon(suyo, "ID", codigo);
            return RemotoRunFichaAlta(url, a, trn, suyo);
        };
        const auto cambia = [&](unsigned int trn, const QString& codigo) {
            RemotoRunFichaBloqueaLee(url, a, trn, cliente);
            s.Pon(cliente, "ID", codigo);
            return RemotoRunFichaModificacion(url, a, trn, cliente);
        };
        unsigned int trn = Inicia(a);
        QCOMPARE(reparte(reparto, trn, Codigo(cliente)), OK);
        QCOMPARE(reparte(otro, trn, "0AJENO"), OK);
        QCOMPARE(RemotoRunTrnFin(url, a, trn), OK);

        trn = Inicia(a);
        QCOMPARE(cambia(trn, "0MIO"), OK);
        // Nobody has written to this reparto since it was stored; its ID has followed the customer
        // within the same transaction.
        QCOMPARE(RemotoRunFichaLee(url, a, reparto), OK);
        QCOMPARE(s.Campo(reparto, "ID"), QString("0MIO"));
        // otro already has 0AJENO, so the customer's own reparto cannot take it too. The refusal
        // does not end the transaction, which goes on below.
        QCOMPARE(cambia(trn, "0AJENO"), errorCodigoYaExiste);
        // A copy that has been made for the new code stays beside it.
        ZCRegistro copia(repartos);
        QCOMPARE(reparte(copia, trn, "0COPIA"), OK);
        QCOMPARE(cambia(trn, "0COPIA"), OK);
        QCOMPARE(RemotoRunTrnAbort(url, a, trn), OK);
    }

    void unSubmaestroNecesitaASuPadre()
    {
        const unsigned int trn = Inicia(a);
        ZCRegistro centro(centros);
        // No customer has this code. An order would be accepted all the same, but a centro is
        // refused; the transaction can still be used afterwards.
        s.Pon(centro, "CLIENTE", "0NADIE");
        s.Pon(centro, "ID", "1");
        QCOMPARE(RemotoRunFichaAlta(url, a, trn, centro), errorFichaInexistente);
        ZCRegistro cliente = s.Cliente("Ana");
        QCOMPARE(RemotoRunFichaAlta(url, a, trn, cliente), OK);
        s.Pon(centro, "CLIENTE", Codigo(cliente));
        QCOMPARE(RemotoRunFichaAlta(url, a, trn, centro), OK);
        // Both get another code together.
        s.Pon(cliente, "ID", "0OTRO");
        QCOMPARE(RemotoRunFichaModificacion(url, a, trn, cliente), OK);
        QCOMPARE(RemotoRunFichaLee(url, a, centro), OK);
        QCOMPARE(s.Campo(centro, "CLIENTE"), Codigo(cliente));
        QCOMPARE(RemotoRunTrnAbort(url, a, trn), OK);
    }

    void alAzar_data() { PonSemillas(2); }

    /// Two or three people do whatever comes to their minds. Each detail says by name whose it is.
    void alAzar()
    {
        QFETCH(uint, semilla);
        // Both lengths are multiples of 50, so the last step, 149 or 999, ends with a check of the
        // data.
        const int pasos = EsPruebaLarga() ? 1000 : 150;
        QRandomGenerator azar(semilla);
        // An even seed gives two people, an odd one three.
        QVector<Persona> personas(2 + int(semilla % 2));
        for (Persona& una : personas) {
            una.enganche = s.Conecta(url, instancia);
            // Nuevo() names it "Ana", which keeps it out of vistos below, so nobody else picks it.
            una.suya = Nuevo().GetDir();
        }
        QMap<int, int> respuestas;
        for (int paso = 0; paso < pasos; ++paso) {
            Persona& yo = personas[int(azar.bounded(quint32(personas.size())))];
            if (!yo.trn) {
                yo.trn = Inicia(yo.enganche);
                // Who holds something himself is not kept waiting for long.
                ZCRegistro suya(s.clientes);
                suya.SetDir(yo.suya);
                // bounded(8) gives 0 about once in eight times, and then the transaction starts
                // without a lock of its own.
                if (azar.bounded(8))
                    RemotoRunFichaBloqueaLee(url, yo.enganche, yo.trn, suya);
            }
            QVector<ZCRegistro> vistos;
            for (const ZCRegistro& cliente : Todos(s.clientes))
                if (s.Campo(cliente, "NAME").startsWith("Cliente "))
                    vistos.append(cliente);
            for (const Persona& otra : qAsConst(personas))
                if (&otra != &yo)
                    vistos += otra.borrados; // they may still come back
            const unsigned short error = Haz(yo, vistos, azar);
            ++respuestas[error];
            // The server has already undone the whole transaction, so its number is of no more
            // use. This person's next turn starts a new one.
            if (error == errorTransaccionDeshechaPorFichaOcupada)
                yo.Olvida();
            if (paso % 50 < 49)
                continue;
            // Compara() can judge only what is settled, so everyone commits or gives up first, at
            // random. Whoever has no transaction passes 0, and the answer is ignored.
            for (Persona& una : personas) {
                Termina(una.enganche, una.trn, azar.bounded(2));
                una.Olvida();
            }
            const QString mal = Compara();
            QVERIFY2(mal.isEmpty(), qPrintable(QString("step %1: %2").arg(paso).arg(mal)));
        }
        // A run in which nearly everything is refused would prove little: of 150 answers, more
        // than 50 must be OK.
        QVERIFY(respuestas.value(OK) > pasos / 3);
        if (EsPruebaLarga())
            qInfo() << respuestas;
    }

private:
    struct Persona
    {
        QString enganche;
        zdir suya = 0; ///< of no interest to others
        // 0 while none is open; alAzar() starts one before the next action.
        unsigned int trn = 0;
        QVector<ZCRegistro> borrados{}; ///< customers, in the open transaction

        void Olvida()
        {
            trn = 0;
            borrados.clear();
        }
    };

    QVector<ZCRegistro> Todos(const ZCMapObjeto* tabla)
    {
        // Searches first and then reads what was found, through session a whoever is acting. Each
        // record arrives in the same uno, so the callback has to store a copy.
        ZCTabladir lista;
        QVector<ZCRegistro> todos;
        ZCRegistro uno(tabla);
        RemotoRunBuscaAll(url, a, tabla->GetIdentificador(), lista);
        RemotoRunFichaMultiLee(url, a, lista, uno, [&] { todos.append(uno); });
        return todos;
    }

    /// One thing that comes to somebody's mind; the server's answer.
    unsigned short Haz(Persona& yo, const QVector<ZCRegistro>& clientes, QRandomGenerator& azar)
    {
        // The list must not be empty: clientes has at least 8 entries by then, and detalles is
        // tested beforehand.
        const auto elige = [&azar](const QVector<ZCRegistro>& de) {
            return de.at(int(azar.bounded(quint32(de.size()))));
        };
        const auto alta = [&](ZCRegistro registro) { return RemotoRunFichaAlta(url, yo.enganche, yo.trn, registro); };
        // Link and PARA have to change together, or Compara() reports the detail. The name serves
        // as proof because Haz() gives each customer a new one and never changes it, while the
        // code may change.
        const auto de = [](ZCRegistro detalle, const char* enlace, const ZCRegistro& cliente) {
            SolucionDePrueba::Pon(detalle, enlace, Codigo(cliente));
            SolucionDePrueba::Pon(detalle, "PARA", SolucionDePrueba::Campo(cliente, "NAME"));
            return detalle;
        };
        // Locks and reads first, so that f works on the server's present record and not on the
        // older copy from the list. If that fails, f is not run.
        const auto cambia = [&](ZCRegistro registro, const std::function<void(ZCRegistro&)>& f) {
            const unsigned short error = RemotoRunFichaBloqueaLee(url, yo.enganche, yo.trn, registro);
            if (error)
                return error;
            f(registro);
            return RemotoRunFichaModificacion(url, yo.enganche, yo.trn, registro);
        };
        // With fewer than 8 customers another one is added. Otherwise 0 and 1 add a customer, 2 to
        // 4 an order, 5 a centro and 6 a reparto; 7 changes a code, 8 to 10 delete a customer, 11
        // to 13 touch a detail, 14 commits and 15 aborts.
        const int que = clientes.size() < 8 ? 0 : int(azar.bounded(16));
        if (que < 2)
            return alta(s.Cliente("Cliente " + Siguiente()));
        const ZCRegistro cliente = elige(clientes);
        if (que < 5)
            return alta(de(s.Pedido(Siguiente(), {}, int(azar.bounded(9))), "CLIENTE", cliente));
        if (que == 5) {
            ZCRegistro centro = de(ZCRegistro(centros), "CLIENTE", cliente);
            s.Pon(centro, "ID", Siguiente());
            return alta(centro);
        }
        if (que == 6)
            return alta(de(ZCRegistro(repartos), "ID", cliente));
        if (que == 7)
            return cambia(cliente, [this](ZCRegistro& suyo) { s.Pon(suyo, "ID", "0" + Siguiente()); });
        if (que < 11) {
            const unsigned short error = RemotoRunFichaBaja(url, yo.enganche, yo.trn, cliente);
            // Only an accepted deletion is kept, so that others go on choosing this customer while
            // an abort may restore it.
            if (!error)
                yo.borrados.append(cliente);
            return error;
        }
        if (que < 14) {
            // 11 takes an order, 12 a centro and 13 a reparto.
            const QVector<ZCRegistro> detalles =
                Todos(QVector<ZCMapObjeto*>{s.pedidos, centros, repartos}.at(que - 11));
            if (detalles.isEmpty())
                return OK;
            const ZCRegistro detalle = elige(detalles);
            // Half the time an order gets a newly drawn customer instead of being deleted, and its
            // amount must then move from one balance to the other.
            if (que == 11 && azar.bounded(2))
                return cambia(detalle, [&](ZCRegistro& suyo) { suyo = de(suyo, "CLIENTE", cliente); });
            return RemotoRunFichaBaja(url, yo.enganche, yo.trn, detalle);
        }
        const unsigned short error = Termina(yo.enganche, yo.trn, que == 14);
        yo.Olvida();
        return error;
    }

    /// With nobody at work: whose detail belongs to nobody or to somebody else, and who has a wrong balance.
    QString Compara()
    {
        QMap<QString, ZCRegistro> clientes;
        QMap<QString, double> saldos;
        for (const ZCRegistro& cliente : Todos(s.clientes))
            clientes.insert(Codigo(cliente), cliente);
        for (const ZCMapObjeto* tabla : {s.pedidos, centros, repartos}) {
            const char* enlace = tabla == repartos ? "ID" : "CLIENTE";
            for (const ZCRegistro& detalle : Todos(tabla)) {
                // Haz() always fills PARA. If it is empty the record comes from another test,
                // where an order may name a customer who does not exist.
                const QString codigo = s.Campo(detalle, enlace), para = s.Campo(detalle, "PARA");
                const auto suyo = clientes.constFind(codigo);
                // What was left behind may name a code that nobody gets any more.
                if (para.isEmpty() || (tabla == repartos && suyo == clientes.constEnd()))
                    continue;
                const QString tiene = suyo == clientes.constEnd() ? "nobody" : s.Campo(*suyo, "NAME");
                if (tiene != para)
                    return QString("%1 of \"%2\" belongs to %3 (%4)")
                        .arg(tabla->GetIdentificador().GetTexto(), para, tiene, codigo);
                if (tabla == s.pedidos)
                    saldos[codigo] += s.Campo(detalle, "IMPORTE").toDouble();
            }
        }
        // The doubles can be compared exactly because Haz() writes whole amounts from 0 to 8:
        // orders of 3 and 5 must give 8. Without orders value() gives 0.
        for (const ZCRegistro& cliente : qAsConst(clientes))
            if (s.Campo(cliente, "NAME").startsWith("Cliente ") &&
                s.Campo(cliente, "SALDO").toDouble() != saldos.value(Codigo(cliente)))
                return QString("%1 has a balance of %2, not %3")
                    .arg(s.Campo(cliente, "NAME"), s.Campo(cliente, "SALDO"))
                    .arg(saldos.value(Codigo(cliente)));
        // Empty means that nothing is wrong; otherwise the text tells of the first mismatch found.
        return {};
    }

    ZCMapObjeto* Tabla(const char* id, EMITipoTabla tipo)
    {
        ZCMapObjeto* tabla = s.GetCajaDatos()->NewObjeto(moTabla);
        tabla->SetIdentificadorOnly(Id(id), true);
        PonPropiedad(tabla, Tabla_Tipo, qint8(tipo));
        // Both new tables hang from clientes; whether they behave as submaster or extension
        // depends on tipo.
        PonPropiedad(tabla, Tabla_TablaDatosPadre, s.clientes->GetFullID());
        return tabla;
    }

    static QString Codigo(const ZCRegistro& registro) { return SolucionDePrueba::Campo(registro, "ID"); }
    QString Siguiente() { return QString::number(++ultimoPedido); }

    unsigned int Inicia(const QString& enganche)
    {
        unsigned int trn = 0;
        RemotoRunTrnIni(url, enganche, "prueba", trn);
        return trn;
    }
    unsigned short Termina(const QString& enganche, unsigned int trn, bool confirma)
    {
        return confirma ? RemotoRunTrnFin(url, enganche, trn) : RemotoRunTrnAbort(url, enganche, trn);
    }
    unsigned short Pide(const QString& enganche, unsigned int trn, const QString& cliente)
    {
        // Leaves the caller's transaction open whatever the answer, so the caller has to end it.
        ZCRegistro pedido = s.Pedido(Siguiente(), cliente, 1);
        return RemotoRunFichaAlta(url, enganche, trn, pedido);
    }
    /// A new order, stored for good.
    unsigned short Pide(const QString& enganche, const QString& cliente, double importe = 1)
    {
        const unsigned int trn = Inicia(enganche);
        ZCRegistro pedido = s.Pedido(Siguiente(), cliente, importe);
        const unsigned short error = RemotoRunFichaAlta(url, enganche, trn, pedido);
        // Commits if the order was accepted and aborts if not, so that no transaction stays open.
        // The answer returned is the one to the order, not to this ending.
        Termina(enganche, trn, !error);
        return error;
    }
    unsigned short Borra(const QString& enganche, ZCRegistro registro)
    {
        const unsigned int trn = Inicia(enganche);
        const unsigned short error = RemotoRunFichaBaja(url, enganche, trn, registro);
        // Ended either way here too, so that a refused deletion does not hold up the steps after
        // it.
        Termina(enganche, trn, !error);
        return error;
    }
    unsigned short Lee(const ZCMapObjeto* tabla, zdir n)
    {
        ZCRegistro registro(tabla);
        registro.SetDir(n);
        return RemotoRunFichaLee(url, a, registro);
    }
    ZCRegistro Nuevo()
    {
        // Uses a transaction of its own in session a, so the tests call it while a has none open.
        // They read code and dir from the record returned.
        const unsigned int trn = Inicia(a);
        ZCRegistro cliente = s.Cliente("Ana");
        RemotoRunFichaAlta(url, a, trn, cliente);
        RemotoRunTrnFin(url, a, trn);
        return cliente;
    }

    ServidorReal servidor;
    SolucionDePrueba s;
    ZCMapObjeto* centros = nullptr;
    ZCMapObjeto* repartos = nullptr;
    QString url, a, b;
    quint32 instancia = 0;
    // Feeds Siguiente(), which numbers not only orders but also the centros, names and changed
    // codes in Haz(). It is never reset, because earlier tests leave their orders stored.
    int ultimoPedido = 0;
};

// Needs no display. The moc file has to be included below because the Q_OBJECT class is declared
// in a .cpp.
QTEST_GUILESS_MAIN(tst_maestros_ajenos)
#include "tst_maestros_ajenos.moc"
