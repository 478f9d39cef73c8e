/*
 * Tests what becomes of totals when a new version of a solution is installed over existing
 * records. Each test changes tables in memory, and nothing of that reaches the server until
 * Instala saves and installs it and returns what it says about totals. Agrega writes records
 * through a session of its own, and the result is checked either by Compara, which works the
 * totals out again from the records and from escrito, or by Lee, which gives the records as lines
 * of text. The tests must keep escrito up to date by hand before they call Compara.
 */
#include "SolucionDePrueba.h"

#include "core/kinds/Actualizacion.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/TraspasoCampo.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/RemotoRunBusca.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/records/Totales.h"
#include "core/values/ErroresZatp.h"
#include "tests/core/process/ProcesosDePrueba.h"

#include <QTest>

#include <thread>

using namespace ErrorZatp;

/// A company of coaches. Behind each version of its solution a total is what people have written there and what the
/// records add that are there, and a new field that records set in their coach says what the last one says.
class tst_totales_por_versiones : public QObject
{
    Q_OBJECT
private slots:
    // QtTest calls this before each row, so a row starts with its own solution, server and
    // installation. The server must be running before its address is read. The box is opened with
    // its lock under the connection in desarrollo, which Instala uses later to save and install.
    void init()
    {
        s = std::make_unique<SolucionDePrueba>();
        servidor = std::make_unique<ServidorReal>();
        QVERIFY(servidor->Arranca());
        url = servidor->GetUrl();
        instancia = s->Instala(url);
        QList<ZCSitio*> sitios;
        QByteArray caja;
        QCOMPARE(gestor.RemotoDevConectar(url, "admin", "secreto", desarrollo, sitios), OK);
        // The connection hands over a list of objects that nobody here needs, and they belong to
        // the caller.
        qDeleteAll(sitios);
        QCOMPARE(RemotoDevCajaLockAbrir(url, desarrollo, "ventas", s->GetIDCaja(), 0, caja), OK);
        escrito.clear();
    }
    // This runs after a failed row too. The server is stopped before the solution it works with is
    // destroyed, and if Para answers false the row fails.
    void cleanup()
    {
        QVERIFY(servidor->Para());
        s.reset();
    }

    /// Days add to weeks, and these to fortnights.
    void unaTablaFaltaEnMedio()
    {
        // Days 1 and 2 are in week 1 and day 3 in week 2, at 480 minutes each. The weeks get 960
        // and 480, and the fortnight has the 7 that were written plus 1440, which makes 1447.
        ZCMapObjeto* quincenas = Tabla("QUINCENAS", {"MINUTOS"});
        ZCMapObjeto* semanas = Tabla("SEMANAS", {"MINUTOS"}, quincenas);
        ZCMapObjeto* dias = Tabla("DIAS", {"MINUTOS"}, semanas);
        Suma(semanas, quincenas, "MINUTOS");
        Suma(dias, semanas, "MINUTOS");
        QCOMPARE(Instala(), QString());
        Agrega(quincenas, {{"ID", "1"}, {"MINUTOS", "7"}});
        escrito["QUINCENAS.MINUTOS 1"] = 7;
        for (const char* semana : {"1", "2"})
            Agrega(semanas, {{"ID", semana}, {"QUINCENAS", "1"}});
        for (const char* dia : {"1", "2", "3"})
            Agrega(dias, {{"ID", dia}, {"SEMANAS", dia[0] == '3' ? "2" : "1"}, {"MINUTOS", "480"}});
        Compara();

        // The weeks go, so each day needs the fortnight of its week in a link of its own; the
        // formula takes it from there while the version is installed. The old addition is deleted
        // before the new one is made, as it points to the table that goes. The fortnight must
        // still have 1447, now straight from the days.
        PonEnlace(dias, "QUINCENAS", quincenas);
        ZCMapObjeto* traspaso = dias->NewObjeto(moTraspasoCampo);
        PonPropiedad(traspaso, TraspasoCampo_CampoNuevo, Id("QUINCENAS"));
        PonPropiedad(traspaso, TraspasoCampo_Formula, ZCFormula("#SEMANAS.QUINCENAS"));
        QVERIFY(s->GetCajaDatos()->DeleteObjeto(moTabla, Id("SEMANAS")));
        dias->DeleteAllObjetos(moActualizacion);
        Suma(dias, quincenas, "MINUTOS");
        const QString dicho = Instala();
        Compara();
        QCOMPARE(dicho, QString()); // they have as many as before
    }

    /// A process copies the visits to the workshop, and then they go.
    void otraTablaTomaElRelevo_data()
    {
        QTest::addColumn<bool>("sumabaAntes");
        QTest::addColumn<QString>("alIrse");
        QTest::addColumn<QString>("alVolver");
        QTest::newRow("it begins to add") << false << ""
                                          << "";
        QTest::newRow("it has added before")
            << true << "COCHES, TALLER, que conserva lo que sumaba VISITAS: 2 registros"
            << "";
    }
    void otraTablaTomaElRelevo()
    {
        QFETCH(bool, sumabaAntes);
        QFETCH(QString, alIrse);
        QFETCH(QString, alVolver);
        ZCMapObjeto* coches = Tabla("COCHES", {"TALLER"});
        ZCMapObjeto* visitas = Tabla("VISITAS", {"IMPORTE"}, coches);
        // The amounts of the visits go into a field with another name, so people can write in
        // TALLER what no visit accounts for, here 12 for coach 1.
        Suma(visitas, coches, "TALLER", "IMPORTE");
        QCOMPARE(Instala(), QString());
        Agrega(coches, {{"ID", "1"}, {"TALLER", "12"}});
        escrito["COCHES.TALLER 1"] = 12;
        Agrega(coches, {{"ID", "2"}});
        ZCMapObjeto* gastos = Tabla("GASTOS", {"IMPORTE"}, coches);
        if (sumabaAntes)
            Suma(gastos, coches, "TALLER", "IMPORTE");
        QCOMPARE(Instala(), QString());
        // Both tables get equal records: two of 100 for coach 1 and one for coach 2. If the
        // expenses do not add yet, coach 1 has 12 + 200 = 212. If they do, it has 12 + 200 + 200 =
        // 412, and coach 2 has 200.
        for (const ZCMapObjeto* tabla : {visitas, gastos})
            for (const char* id : {"1", "2", "3"})
                Agrega(tabla, {{"ID", id}, {"COCHES", id[0] == '3' ? "2" : "1"}, {"IMPORTE", "100"}});
        Compara();

        // The image has to be taken while the table is still in the box, since it is what brings
        // the visits back further down.
        const QByteArray antes = Imagen(visitas);
        QVERIFY(s->GetCajaDatos()->DeleteObjeto(moTabla, Id("VISITAS")));
        if (!sumabaAntes)
            Suma(gastos, coches, "TALLER", "IMPORTE");
        // What the visits added stays in the totals without records behind it, so it moves to
        // escrito: coach 1 keeps 412, of which 212 are now there and 200 come from the expenses.
        // If the expenses only begin to add now, they take the place of the visits and the total
        // stays at 212.
        if (sumabaAntes) { // nobody can know which of them are the same
            escrito["COCHES.TALLER 1"] += 200;
            escrito["COCHES.TALLER 2"] += 100;
        }
        const QString dicho = Instala();
        Compara();
        QCOMPARE(dicho, alIrse);

        // Its maker wants the old one back.
        QDataStream flujo(antes);
        QVERIFY(s->GetCajaDatos()->LoadBinaryNewObjeto(moTabla, flujo));
        QVERIFY(s->GetCajaDatos()->DeleteObjeto(moTabla, Id("GASTOS")));
        // The numbers are the ones escrito has already: again one table has left 200 and 100
        // behind, and Compara adds the records of the other.
        if (sumabaAntes)
            escrito = {{"COCHES.TALLER 1", 12 + 200}, {"COCHES.TALLER 2", 100}};
        const QString dichoAlVolver = Instala();
        Compara();
        QCOMPARE(dichoAlVolver, alVolver);
    }

    /// Three coaches of two fleets; the last one came twice, with 3 wheels.
    void soloSeDiceLoQueCambia_data()
    {
        QTest::addColumn<QString>("suma");
        QTest::addColumn<QString>("precio");
        QTest::addColumn<QString>("dicho");
        // Before the change a visit gives 8 * 2 + 2 = 18, and the second one of coach 3 gives 16 +
        // 3 = 19. So the coaches have 18, 18 and 37, and the fleets 36 and 37. With min(#RUEDAS,2)
        // that second visit gives 18, and just coach 3 and fleet 2 fall to 36.
        const QString deUno = "COCHES, TALLER, que suma otra cosa: 1 registro\n"
                              "FLOTAS, TALLER, que suma otra cosa: 1 registro";
        QTest::newRow("only written differently") << "#RUEDAS + #precio"
                                                  << ""
                                                  << "";
        QTest::newRow("...where it is computed") << "#PRECIO+#RUEDAS"
                                                 << "#HORAS+#HORAS"
                                                 << "";
        QTest::newRow("one changes") << "#PRECIO+min(#RUEDAS,2)"
                                     << "" << deUno;
        // The sum keeps its formula, but the price it reads changes: max(16, 14) is still 16 for
        // two wheels, while three give max(16, 21) = 21. Coach 3 goes from 37 to 42, and fleet 2
        // with it.
        QTest::newRow("...where it is computed") << "#PRECIO+#RUEDAS"
                                                 << "max(#HORAS*2,#RUEDAS*7)" << deUno;
        QTest::newRow("all change") << "#RUEDAS"
                                    << ""
                                    << "COCHES, TALLER, que suma otra cosa: 3 registros\n"
                                       "FLOTAS, TALLER, que suma otra cosa: 2 registros";
        QTest::newRow("by a new field") << "#DOBLE"
                                        << ""
                                        << "COCHES, TALLER, que suma otra cosa: 3 registros\n"
                                           "FLOTAS, TALLER, que suma otra cosa: 2 registros";
        // EXTRAS has no formula in the first version and gets #HORAS in the second, so each visit
        // adds 8 more: the coaches have 26, 26 and 53, the fleets 52 and 53.
        QTest::newRow("by one that gets its formula") << "#PRECIO+#RUEDAS+#EXTRAS"
                                                      << ""
                                                      << "COCHES, TALLER, que suma otra cosa: 3 registros\n"
                                                         "FLOTAS, TALLER, que suma otra cosa: 2 registros";
    }
    void soloSeDiceLoQueCambia()
    {
        QFETCH(QString, suma);
        QFETCH(QString, precio);
        ZCMapObjeto* flotas = Tabla("FLOTAS", {"TALLER"});
        ZCMapObjeto* coches = Tabla("COCHES", {"TALLER"}, flotas);
        ZCMapObjeto* visitas = Tabla("VISITAS", {"HORAS", "RUEDAS"}, coches);
        ZCMapObjeto* calculado = PonCampo(visitas, {"PRECIO", tcFormulaNumerica, 0, 0, false, "#HORAS*2"});
        ZCMapObjeto* extras = PonCampo(visitas, {"EXTRAS", tcFormulaNumerica});
        Suma(coches, flotas, "TALLER");
        // Suma writes a formula with the name of the total, TALLER, which the visits do not have.
        // It has to be replaced before the first installation.
        ZCMapObjeto* componente = Suma(visitas, coches, "TALLER");
        PonPropiedad(componente, ComponenteActualizacion_Formula, ZCFormula("#PRECIO+#RUEDAS"));
        QCOMPARE(Instala(), QString());
        for (const char* flota : {"1", "2"})
            Agrega(flotas, {{"ID", flota}});
        for (const char* coche : {"1", "2", "3"})
            Agrega(coches, {{"ID", coche}, {"FLOTAS", coche[0] == '3' ? "2" : "1"}});
        for (const char* visita : {"1", "2", "3", "4"})
            Agrega(visitas, {{"ID", visita},
                             {"COCHES", visita[0] == '4' ? "3" : visita},
                             {"HORAS", "8"},
                             {"RUEDAS", visita[0] == '4' ? "3" : "2"}});
        const QStringList antes = Lee(coches) + Lee(flotas);

        PonCampo(visitas, {"DOBLE", tcFormulaNumerica, 0, 0, false, "#HORAS*4"});
        PonPropiedad(extras, Campo_Formula, ZCFormula("#HORAS"));
        PonPropiedad(componente, ComponenteActualizacion_Formula, ZCFormula(suma));
        if (!precio.isEmpty())
            PonPropiedad(calculado, Campo_Formula, ZCFormula(precio));
        const QString dicho = Instala();
        // The message is held against the records themselves. A record has changed if its line was
        // not there before; lines of coaches have three fields and those of fleets two, so they
        // cannot be taken for one another.
        int cambian = 0, dichos = 0;
        for (const QString& ficha : Lee(coches) + Lee(flotas))
            cambian += !antes.contains(ficha);
        // The number stands behind the colon: "3 registros" and "2 registros" make 5. An empty
        // message splits into one empty line, which counts as 0.
        for (const QString& linea : dicho.split('\n'))
            dichos += linea.section(": ", 1).section(' ', 0, 0).toInt();
        QCOMPARE(dichos, cambian);
        QTEST(dicho, "dicho");
    }

    /// 10.50 and 20.50, in an amount that loses its decimals; then a version counts them a hundred times, the visits
    /// go, and come back as they were before.
    void seDiceYSeHaceLoMismo()
    {
        ZCMapObjeto* coches = Tabla("COCHES", {});
        PonCampo(coches, {"TALLER", tcNumerico, 6, 2});
        ZCMapObjeto* visitas = Tabla("VISITAS", {}, coches);
        ZCMapObjeto* importe = PonCampo(visitas, {"IMPORTE", tcNumerico, 6, 2});
        ZCMapObjeto* componente = Suma(visitas, coches, "TALLER", "IMPORTE");
        QCOMPARE(Instala(), QString());
        Agrega(coches, {{"ID", "1"}});
        for (const char* visita : {"1", "2"})
            Agrega(visitas, {{"ID", visita}, {"COCHES", "1"}, {"IMPORTE", visita[0] == '1' ? "10.50" : "20.50"}});
        QCOMPARE(Lee(coches), QStringList{"1 31.00"});

        const QString otraCosa = "COCHES, TALLER, que suma otra cosa: 1 registro";
        // The amounts are now counted as 10 and 20, so the total goes from 31.00 to 30.00 although
        // the formula is the same. The total itself keeps its two decimals.
        PonPropiedad(importe, Campo_Decimales, quint8(0));
        importe->SetModified();
        QCOMPARE(Instala(), otraCosa);
        QCOMPARE(Lee(coches), QStringList{"1 30.00"});
        // This image is taken after the decimals have gone and before the formula counts a hundred
        // times, so the visits that come back add #IMPORTE again.
        const QByteArray suyas = Imagen(visitas);
        PonPropiedad(componente, ComponenteActualizacion_Formula, ZCFormula("#IMPORTE*100"));
        QCOMPARE(Instala(), otraCosa);
        QCOMPARE(Lee(coches), QStringList{"1 3000.00"});
        // Without visits nothing works the total out again, and 3000.00 stays. When they are back
        // it must be 30.00 and not 3030.00: what they added before they went may not count as
        // written by people.
        QVERIFY(s->GetCajaDatos()->DeleteObjeto(moTabla, Id("VISITAS")));
        QCOMPARE(Instala(), QString());
        QCOMPARE(Lee(coches), QStringList{"1 3000.00"});
        QDataStream flujo(suyas);
        QVERIFY(s->GetCajaDatos()->LoadBinaryNewObjeto(moTabla, flujo));
        QCOMPARE(Instala(), otraCosa);
        QCOMPARE(Lee(coches), QStringList{"1 30.00"});
    }

    /// Only visits of class 1 count. A version has other classes, and then the one before comes again.
    void loQueVuelveCuenta_data()
    {
        QTest::addColumn<bool>("unica");
        QTest::addColumn<QString>("dicho");
        QTest::addColumn<QString>("queda");
        QTest::newRow("for its total") << false << "COCHES, TALLER, que suma otra cosa: 1 registro"
                                       << "1 107";
        QTest::newRow("for a key that two would share") << true << "not installed"
                                                        << "1 7";
    }
    void loQueVuelveCuenta()
    {
        QFETCH(bool, unica);
        ZCMapObjeto* coches = Tabla("COCHES", {"TALLER"});
        ZCMapObjeto* visitas = Tabla("VISITAS", {"IMPORTE"}, coches);
        Suma(visitas, coches, "TALLER", "IMPORTE", "#CLASE=\"1\"");
        ZCMapObjeto* clase = PonCampo(visitas, {"CLASE", tcAlfa40, 2});
        // Each call makes a new static table and points the field to it. That is why the way back,
        // further down, looks CLASES up instead of calling this again.
        const auto elige = [&](const char* lista) {
            PonPropiedad(clase, Campo_TipoEnlace, qint8(cpEstatica));
            PonPropiedad(clase, Campo_TablaEstaticaEnlazada,
                         NuevoObjeto(s->GetCajaDatos(), moTablaEstatica, lista)->GetFullID());
        };
        elige("CLASES");
        if (unica)
            PonIndice(visitas, "CLASE", tiClaveUnica, {"CLASE"});
        QCOMPARE(Instala(), QString());
        Agrega(coches, {{"ID", "1"}});
        Agrega(visitas, {{"ID", "1"}, {"COCHES", "1"}, {"IMPORTE", "100"}, {"CLASE", "1"}});
        QCOMPARE(Lee(coches), QStringList{"1 100"});

        elige("OTRAS");
        // The visit that is there gets class 3 under the new list, so it no longer meets the
        // condition and the total falls from 100 to 0. The second visit, of class 1, then brings
        // it to 7.
        ZCMapObjeto* traspaso = visitas->NewObjeto(moTraspasoCampo);
        PonPropiedad(traspaso, TraspasoCampo_CampoNuevo, Id("CLASE"));
        PonPropiedad(traspaso, TraspasoCampo_Formula, ZCFormula("\"3\""));
        QCOMPARE(Instala(), QString("COCHES, TALLER, que suma otra cosa: 1 registro"));
        Agrega(visitas, {{"ID", "2"}, {"COCHES", "1"}, {"IMPORTE", "7"}, {"CLASE", "1"}});
        QCOMPARE(Lee(coches), QStringList{"1 7"});

        // With the old list the first visit has class 1 again, and both count: 100 + 7 = 107. If
        // the class is a unique key, two visits would now share it, so the version is refused and
        // the total stays at 7.
        PonPropiedad(clase, Campo_TablaEstaticaEnlazada,
                     s->GetCajaDatos()->GetObjeto(moTablaEstatica, Id("CLASES"))->GetFullID());
        visitas->DeleteAllObjetos(moTraspasoCampo);
        const QString dicho = Instala();
        QTEST(Lee(coches).join('\n'), "queda");
        QTEST(dicho, "dicho");
    }

    /// The plates have their key under another name: no two coaches are without one.
    void unNombreNuevoSePreguntaAntesDeSumar()
    {
        ZCMapObjeto* coches = Tabla("COCHES", {"TALLER"});
        PonCampo(coches, {"PLACA", tcAlfa40, 8});
        PonIndice(coches, "PLACA", tiClaveUnica, {"PLACA"});
        ZCMapObjeto* visitas = Tabla("VISITAS", {"IMPORTE"}, coches);
        ZCMapObjeto* componente = Suma(visitas, coches, "TALLER", "IMPORTE");
        QCOMPARE(Instala(), QString());
        for (const char* coche : {"1", "2", "3"})
            Agrega(coches, {{"ID", coche}, {"PLACA", coche}});
        Agrega(visitas, {{"ID", "1"}, {"COCHES", "3"}, {"IMPORTE", "100"}});

        // The index goes before the field it is made of, and && keeps that order.
        QVERIFY(coches->DeleteObjeto(moIndice, Id("PLACA")) && coches->DeleteObjeto(moCampo, Id("PLACA")));
        PonCampo(coches, {"MATRICULA", tcAlfa40, 8})->SetMarca("nueva");
        PonIndice(coches, "MATRICULA", tiClaveUnica, {"MATRICULA"});
        PonPropiedad(componente, ComponenteActualizacion_Formula, ZCFormula("#IMPORTE*2"));
        QCOMPARE(Instala(), QString("COCHES, TALLER, que suma otra cosa: 1 registro"));
        // The fields come as ID, TALLER and MATRICULA, the new one last. Each coach has its old
        // plate under the new name, so the unique key holds, and the one visit counts 100 * 2 =
        // 200.
        QCOMPARE(Lee(coches), (QStringList{"1 0 1", "2 0 2", "3 200 3"}));
    }

    /// Eva's line waits for Ana, who has the coach until her visits are complete.
    void nadiePierdeUnaLinea_data()
    {
        QTest::addColumn<bool>("instala");
        QTest::newRow("while a maker asks what becomes of totals") << false;
        QTest::newRow("while he installs a process") << true;
    }
    void nadiePierdeUnaLinea()
    {
        QFETCH(bool, instala);
        ZCMapObjeto* coches = Tabla("COCHES", {"TALLER"});
        ZCMapObjeto* visitas = Tabla("VISITAS", {"IMPORTE"}, coches);
        ZCMapObjeto* componente = Suma(visitas, coches, "TALLER", "IMPORTE");
        QCOMPARE(Instala(), QString());
        Agrega(coches, {{"ID", "1"}});
        // A new process leaves the tables alone, while the other formula would change the total.
        // Either way the box is just saved here, so the server has something to compare when it is
        // asked below.
        if (instala)
            s->GetCajaDatos()->NewObjeto(moProceso);
        else
            PonPropiedad(componente, ComponenteActualizacion_Formula, ZCFormula("#IMPORTE*2"));
        QCOMPARE(RemotoDevCajaGuardar(url, desarrollo, "ventas", s->GetIDCaja(), false, s->GetCaja()), OK);

        const QString ana = s->Conecta(url, instancia), eva = s->Conecta(url, instancia);
        unsigned int deAna = 0, deEva = 0;
        QCOMPARE(RemotoRunTrnIni(url, ana, "visitas", deAna), OK);
        QCOMPARE(RemotoRunTrnIni(url, eva, "visita", deEva), OK);
        const auto agrega = [&](const QString& quien, unsigned int trn, const char* id) {
            ZCRegistro visita(visitas);
            for (const auto& [campo, valor] : {std::pair{"ID", id}, {"COCHES", "1"}, {"IMPORTE", "100"}})
                s->Pon(visita, campo, valor);
            return RemotoRunFichaAlta(url, quien, trn, visita);
        };
        QCOMPARE(agrega(ana, deAna, "1"), OK);
        // Both begin with an error, so a thread that has not written its result cannot pass for a
        // success. They may be read only after the threads are joined.
        unsigned short suya = errorSocket, hecha = errorSocket;
        std::thread espera([&] { suya = agrega(eva, deEva, "2"); });
        // The pauses give Eva time to be waiting for the coach, and then the installation time to
        // begin, before Ana goes on.
        QTest::qSleep(100);
        RespuestaInstalacion respuesta;
        std::thread pregunta([&] {
            hecha = RemotoAdminPreparaInstalacion(url, desarrollo, "ventas", instala, true, {}, {}, respuesta);
        });
        QTest::qSleep(100);
        // Ana has to add and finish before Eva's thread is joined, because Eva waits for her. The
        // results are kept and compared after both joins: a QCOMPARE that fails returns, and a
        // joinable thread may not be destroyed.
        const unsigned short otra = agrega(ana, deAna, "3"), fin = RemotoRunTrnFin(url, ana, deAna);
        espera.join();
        pregunta.join();
        QCOMPARE(otra, OK);
        QCOMPARE(fin, OK);
        QCOMPARE(suya, OK);
        QCOMPARE(hecha, OK);
        QCOMPARE(respuesta.instalada, instala);
        QCOMPARE(RemotoRunTrnFin(url, eva, deEva), OK);
        // Three visits of 100 with the formula that was installed first. The doubled one was just
        // asked about, so 600 would be wrong.
        QCOMPARE(Lee(coches), QStringList{"1 300"});
    }

    /// Somebody goes back to the version without coaches for a day.
    void laMaestraFaltaUnDia_data()
    {
        QTest::addColumn<QString>("ademas");
        QTest::newRow("and nothing else") << "";
        QTest::newRow("another table that adds to them goes for good") << "gastos";
        QTest::newRow("the link to them is made anew") << "enlace";
        QTest::newRow("the visits go, too, and come back first") << "visitas";
        QTest::newRow("the visits add by another link, too, when they are back") << "otro";
    }
    void laMaestraFaltaUnDia()
    {
        QFETCH(QString, ademas);
        ZCMapObjeto* coches = Tabla("COCHES", {"TALLER"});
        ZCMapObjeto* visitas = Tabla("VISITAS", {"IMPORTE"}, coches);
        ZCMapObjeto* gastos = Tabla("GASTOS", {"IMPORTE"}, coches);
        for (ZCMapObjeto* tabla : {visitas, gastos})
            Suma(tabla, coches, "TALLER", "IMPORTE");
        QCOMPARE(Instala(), QString());
        // Coach 1 gets to 12 + 100 + 50 = 162, and coach 2 has the 12 that were written.
        for (const char* coche : {"1", "2"})
            Agrega(coches, {{"ID", coche}, {"TALLER", "12"}});
        escrito = {{"COCHES.TALLER 1", 12}, {"COCHES.TALLER 2", 12}};
        Agrega(visitas, {{"ID", "1"}, {"COCHES", "1"}, {"IMPORTE", "100"}});
        Agrega(gastos, {{"ID", "1"}, {"COCHES", "1"}, {"IMPORTE", "50"}});
        Compara();

        const QByteArray suyos = Imagen(coches);
        // The coaches cannot go while something points to them. The field COCHES stays in both
        // tables as a plain one, so the records still say which coach they belong to.
        for (ZCMapObjeto* tabla : {visitas, gastos}) {
            tabla->DeleteAllObjetos(moActualizacion);
            PonPropiedad(tabla->GetObjeto(moCampo, Id("COCHES")), Campo_TipoEnlace, qint8(cpNinguno));
            PonPropiedad(tabla->GetObjeto(moCampo, Id("COCHES")), Campo_TablaEnlazada, ZCIdentificadorRef());
        }
        QVERIFY(s->GetCajaDatos()->DeleteObjeto(moTabla, Id("COCHES")));
        if (ademas == "enlace")
            QVERIFY(visitas->DeleteObjeto(moCampo, Id("COCHES")));
        // The image is taken after the link has been undone, so the visits can come back into a
        // version that has no coaches.
        const QByteArray suyas = Imagen(visitas);
        if (ademas == "visitas") {
            QVERIFY(s->GetCajaDatos()->DeleteObjeto(moTabla, Id("VISITAS")));
            QCOMPARE(Instala(), QString());
            QDataStream flujo(suyas);
            visitas = s->GetCajaDatos()->LoadBinaryNewObjeto(moTabla, flujo);
        }
        QCOMPARE(Instala(), QString());
        // This is written while there are no coaches. When they return it must count as well, so
        // that coach 2 has 12 + 50, and 100 more if the second visit is added.
        Agrega(gastos, {{"ID", "2"}, {"COCHES", "2"}, {"IMPORTE", "50"}});
        if (ademas == "gastos") {
            QVERIFY(s->GetCajaDatos()->DeleteObjeto(moTabla, Id("GASTOS")));
            // With false the expenses are not kept. Their 50 for coach 1 had reached the total and
            // stay in it, but the 50 for coach 2 never did, so escrito grows just for coach 1.
            QCOMPARE(Instala(false), QString());
            escrito["COCHES.TALLER 1"] += 50;
        }
        if (ademas == "enlace")
            escrito["COCHES.TALLER 1"] += 100; // nobody chooses the coaches of old visits again
        else
            Agrega(visitas, {{"ID", "2"}, {"COCHES", "2"}, {"IMPORTE", "100"}});

        QDataStream flujo(suyos);
        coches = s->GetCajaDatos()->LoadBinaryNewObjeto(moTabla, flujo);
        for (ZCMapObjeto* tabla : {visitas, s->GetCajaDatos()->GetObjeto(moTabla, Id("GASTOS"))}) {
            if (!tabla)
                continue;
            // The new link gets another name, COCHE, and is empty in the old visit. Where COCHES
            // is still there it is turned into a link again, with the values it has.
            const char* id = ademas == "enlace" && tabla == visitas ? "COCHE" : "COCHES";
            ZCMapObjeto* coche = tabla->GetObjeto(moCampo, Id(id));
            if (!coche)
                coche = PonEnlace(tabla, id, coches);
            PonPropiedad(coche, Campo_TipoEnlace, qint8(cpMaestro));
            PonPropiedad(coche, Campo_TablaEnlazada, coches->GetFullID());
            // Suma links by the name of the master table, which is wrong for COCHE. It returns the
            // component, so its parent is the object that has to be pointed to the right field.
            SetCampoEnlazadoActualizacion(Suma(tabla, coches, "TALLER", "IMPORTE")->GetObjetoPadre(), Id(id));
        }
        // No record has a trailer yet, so the second sum must add nothing, and what the first one
        // adds may not be counted twice.
        if (ademas == "otro") {
            PonEnlace(visitas, "REMOLQUE", coches);
            SetCampoEnlazadoActualizacion(Suma(visitas, coches, "TALLER", "IMPORTE")->GetObjetoPadre(), Id("REMOLQUE"));
        }
        QCOMPARE(Instala(), QString());
        Compara();
    }

    /// ...or to the one without a total that adds to others.
    void elTotalDeEnMedioFaltaUnDia()
    {
        ZCMapObjeto* flotas = Tabla("FLOTAS", {"TALLER"});
        ZCMapObjeto* coches = Tabla("COCHES", {"TALLER"}, flotas);
        ZCMapObjeto* visitas = Tabla("VISITAS", {"TALLER"}, coches);
        Suma(coches, flotas, "TALLER");
        Suma(visitas, coches, "TALLER");
        QCOMPARE(Instala(), QString());
        Agrega(flotas, {{"ID", "1"}, {"TALLER", "7"}});
        escrito["FLOTAS.TALLER 1"] = 7;
        Agrega(coches, {{"ID", "1"}, {"FLOTAS", "1"}});
        Agrega(visitas, {{"ID", "1"}, {"COCHES", "1"}, {"TALLER", "100"}});
        // The coach has 100 from its visit, and the fleet 7 + 100 = 107.
        Compara();

        const QByteArray suyos = Imagen(coches), suyas = Imagen(visitas);
        coches->DeleteAllObjetos(moActualizacion);
        visitas->DeleteAllObjetos(moActualizacion);
        QVERIFY(coches->DeleteObjeto(moCampo, Id("TALLER")));
        QCOMPARE(Instala(), QString());
        // The visits go first, as they link to the coaches, and the images are loaded the other
        // way round, so the coaches are there when the visits come.
        for (const char* id : {"VISITAS", "COCHES"})
            QVERIFY(s->GetCajaDatos()->DeleteObjeto(moTabla, Id(id)));
        for (const QByteArray& imagen : {suyos, suyas}) {
            QDataStream flujo(imagen);
            QVERIFY(s->GetCajaDatos()->LoadBinaryNewObjeto(moTabla, flujo));
        }
        // The fleet still has the 100 that came through the coach. The coach gets its total back
        // from the visit, but adding that to the fleet again would make 207, so the fleet stays at
        // 107 and the message says so.
        QCOMPARE(Instala(), QString("FLOTAS, TALLER, que sigue con lo que tiene y solo suma lo nuevo (un campo nuevo "
                                    "empezaría con la suma): 1 registro"));
        Compara();
    }

    // New fields that records set, instead of adding to them, are filled from the records that are
    // there already. Which record is the last goes by their order and not by the dates in them,
    // and those that do not meet the condition are passed over.
    void laUltimaVisita()
    {
        ZCMapObjeto* flotas = Tabla("FLOTAS", {});
        ZCMapObjeto* coches = Tabla("COCHES", {}, flotas);
        PonCampo(coches, {"NOTA", tcAlfaLatin1, 20});
        ZCMapObjeto* visitas = Tabla("VISITAS", {"KM"}, coches);
        PonCampo(visitas, {"DIA", tcFecha, 3});
        PonCampo(visitas, {"TALLER", tcAlfaLatin1, 20});
        QCOMPARE(Instala(), QString());
        Agrega(flotas, {{"ID", "1"}});
        for (const char* coche : {"1", "2", "3"})
            Agrega(coches, {{"ID", coche}, {"FLOTAS", "1"}, {"NOTA", "azul"}});
        const char* const todas[][5] = {{"1", "2", "2026-03-01", "500", "Norte"},
                                        {"2", "1", "2026-05-01", "900", "Sur"},
                                        {"3", "1", "2026-04-01", "800", ""},
                                        {"4", "1", "2026-06-01", "0", "Este"}};
        for (const auto& visita : todas)
            Agrega(visitas, {{"ID", visita[0]},
                             {"COCHES", visita[1]},
                             {"DIA", visita[2]},
                             {"KM", visita[3]},
                             {"TALLER", visita[4]}});

        PonCampo(coches, {"ULTIMA", tcFecha, 3});
        PonCampo(coches, {"KM", tcNumerico, 4});
        PonCampo(coches, {"DONDE", tcAlfaLatin1, 20});
        PonCampo(coches, {"PRIMERO", tcAlfaLatin1, 20});
        PonCampo(flotas, {"ULTIMA", tcFecha, 3});
        PonCampo(flotas, {"KM", tcNumerico, 4});
        ZCMapObjeto* traspaso = coches->NewObjeto(moTraspasoCampo);
        PonPropiedad(traspaso, TraspasoCampo_CampoNuevo, Id("PRIMERO"));
        PonPropiedad(traspaso, TraspasoCampo_CampoViejo, QString("NOTA"));
        // The condition #KM leaves out visits without kilometres. PRIMERO is filled from NOTA by
        // its own transfer, and NOTA is not new, so both keep "azul" whatever the visits say.
        for (const auto& [campo, valor] :
             {std::pair{"ULTIMA", "DIA"}, {"KM", "KM"}, {"DONDE", "TALLER"}, {"PRIMERO", "TALLER"}, {"NOTA", "TALLER"}})
            PonPropiedad(Suma(visitas, coches, campo, valor, "#KM"), ComponenteActualizacion_Modo,
                         qint8(actValorAbsoluto));
        PonPropiedad(Suma(coches, flotas, "ULTIMA", nullptr, "#ULTIMA"), ComponenteActualizacion_Modo,
                     qint8(actValorAbsoluto));
        Suma(coches, flotas, "KM");
        QCOMPARE(Instala(), QString());
        // For coach 1 visit 4 has 0 km, so visit 3 decides: its date is 2026-04-01, though visit 2
        // has a later one, and its empty workshop leaves DONDE empty. Coach 3 has no visits, and
        // its new fields stay empty or 0.
        QCOMPARE(Lee(coches), (QStringList{"1 1 azul 2026-04-01 800  azul", "2 1 azul 2026-03-01 500 Norte azul",
                                           "3 1 azul  0  azul"}));
        // Coach 2 is the last one with a date, so the fleet takes 2026-03-01 from it. The
        // kilometres are added and not set: 800 + 500 = 1300.
        QCOMPARE(Lee(flotas), QStringList{"1 2026-03-01 1300"}); // the last coach has not been there

        // Nobody knows on which day a coach came, or whether before a driver.
        ZCMapObjeto* conductores = Tabla("CONDUCTORES", {}, flotas);
        QCOMPARE(Instala(), QString());
        Agrega(conductores, {{"ID", "7"}, {"FLOTAS", "1"}});
        PonCampo(flotas, {"CAMBIO", tcFecha, 3});
        PonCampo(flotas, {"NUEVO", tcAlfa40, 4});
        for (ZCMapObjeto* tabla : {coches, conductores})
            PonPropiedad(Suma(tabla, flotas, "NUEVO", "ID"), ComponenteActualizacion_Modo, qint8(actValorAbsoluto));
        ZCMapObjeto* cambio = Suma(coches, flotas, "CAMBIO");
        PonPropiedad(cambio, ComponenteActualizacion_Modo, qint8(actValorAbsoluto));
        PonPropiedad(cambio, ComponenteActualizacion_Formula, ZCFormula("today()"));
        QCOMPARE(Instala(), QString());
        // The line ends in two empty fields. NUEVO is set by two tables whose records have no
        // order between them, and today() would give the day of the installation, so neither is
        // filled.
        QCOMPARE(Lee(flotas), QStringList{"1 2026-03-01 1300  "});
    }

private:
    /// With numbers, and links that are called as their table.
    ZCMapObjeto* Tabla(const char* id, const QList<const char*>& numeros, const ZCMapObjeto* maestra = nullptr)
    {
        // The order of the fields is ID, link, numbers, and the lines that the tests expect from
        // Lee depend on it.
        ZCMapObjeto* tabla = NuevoObjeto(s->GetCajaDatos(), moTabla, id);
        PonCampo(tabla, {"ID", tcAlfa40, 4});
        PonIndice(tabla, "ID", tiClaveUnica, {"ID"});
        if (maestra)
            PonEnlace(tabla, maestra->GetIdentificador().GetTexto().toLatin1().constData(), maestra);
        for (const char* numero : numeros)
            PonCampo(tabla, {numero, tcNumerico, 4, 0, true});
        return tabla;
    }
    // Makes an update of its own in the table for each call, with one component that adds a field
    // to a total of the master. Without a field it takes the one called like the total. The
    // component is returned so that a test can give it another formula or mode before it installs.
    static ZCMapObjeto* Suma(ZCMapObjeto* tabla, const ZCMapObjeto* maestra, const char* total,
                             const char* campo = nullptr, const char* condicion = "")
    {
        ZCMapObjeto* actualizacion = tabla->NewObjeto(moActualizacion);
        SetCampoEnlazadoActualizacion(actualizacion, maestra->GetIdentificador());
        ZCMapObjeto* componente = actualizacion->NewObjeto(moComponenteActualizacion);
        PonPropiedad(componente, ComponenteActualizacion_Campo, Id(total));
        PonPropiedad(componente, ComponenteActualizacion_Formula, ZCFormula(QString("#") + (campo ? campo : total)));
        PonPropiedad(componente, ComponenteActualizacion_CondicionParaModificar, ZCFormula(QString(condicion)));
        return componente;
    }
    // Writes the table with all it contains into bytes, which a test reads back with
    // LoadBinaryNewObjeto. The pointer it returns is a new one, and later code has to use that.
    static QByteArray Imagen(const ZCMapObjeto* tabla)
    {
        QByteArray datos;
        QDataStream flujo(&datos, QIODevice::WriteOnly);
        tabla->SaveBinary(flujo);
        return datos;
    }

    /// What somebody reads before of totals; they are installed all the same.
    QString Instala(bool conserva = true)
    {
        // The server is asked twice. The first call just tells what would change, and the lines
        // about totals are taken from it before the second one overwrites the answer.
        RespuestaInstalacion respuesta;
        QStringList textos;
        if (RemotoDevCajaGuardar(url, desarrollo, "ventas", s->GetIDCaja(), false, s->GetCaja()) ||
            RemotoAdminPreparaInstalacion(url, desarrollo, "ventas", false, conserva, {}, {}, respuesta))
            return "error";
        for (const ZCCambioInstalacion& cambio : qAsConst(respuesta.cambios))
            if (cambio.tipo == ZCCambioInstalacion::CampoQueSigue)
                textos += cambio.GetTexto();
        // The changes go back as they came, which accepts them. They are copied, because the same
        // call writes its answer into the object they are in.
        if (RemotoAdminPreparaInstalacion(url, desarrollo, "ventas", true, conserva, QList(respuesta.cambios), {},
                                          respuesta) ||
            !respuesta.instalada)
            return "not installed";
        return textos.join('\n');
    }

    // Adds one record in a session and a transaction of its own, so it is committed and its totals
    // can be read when this returns. A QCOMPARE that fails here leaves just this method, and the
    // test goes on.
    void Agrega(const ZCMapObjeto* tabla, const QList<QPair<const char*, const char*>>& valores)
    {
        ZCRegistro ficha(tabla);
        for (const auto& [campo, valor] : valores)
            s->Pon(ficha, campo, valor);
        const QString enganche = s->Conecta(url, instancia);
        unsigned int trn = 0;
        QCOMPARE(RemotoRunTrnIni(url, enganche, "prueba", trn), OK);
        QCOMPARE(RemotoRunFichaAlta(url, enganche, trn, ficha), OK);
        QCOMPARE(RemotoRunTrnFin(url, enganche, trn), OK);
        gestor.RemotoRunDesconectar(url, enganche, false);
    }
    // One record is filled again for each that is read, so the callback has to append a copy.
    QVector<ZCRegistro> LeeFichas(const ZCMapObjeto* tabla)
    {
        const QString enganche = s->Conecta(url, instancia);
        ZCTabladir todas;
        ZCRegistro ficha(tabla);
        QVector<ZCRegistro> fichas;
        RemotoRunBuscaAll(url, enganche, tabla->GetIdentificador(), todas);
        RemotoRunFichaMultiLee(url, enganche, todas, ficha, [&] { fichas.append(ficha); });
        gestor.RemotoRunDesconectar(url, enganche, false);
        return fichas;
    }
    // Gives a line for each record, with its fields in the order of the design and a space between
    // them. An empty field is kept, so "800  azul" has one between its two spaces.
    QStringList Lee(const ZCMapObjeto* tabla)
    {
        QStringList fichas;
        for (const ZCRegistro& ficha : LeeFichas(tabla)) {
            QStringList campos;
            for (int i = 0; i < ficha.GetDiseno().NumeroCampos(); ++i) {
                campos += QString();
                ficha.GetCampo(i, campos.last());
            }
            fichas += campos.join(' ');
        }
        return fichas;
    }

    /// Each total with what people have written there and the fields that records add.
    void Compara()
    {
        // What is due starts with what was written, under keys such as "COCHES.TALLER 1". A master
        // record that nothing adds to and that is not in escrito would be missing here but found
        // below, even with 0, so tests have to give it one or the other.
        QMap<QString, double> debe = escrito, hay;
        QList<const ZCMapObjeto*> tablas;
        s->GetCajaDatos()->GetObjetos(moTabla, tablas);
        const auto lugar = [](const Sumando& suma, const QString& codigo) {
            return suma.total->GetObjetoPadre()->GetIdentificador().GetTexto() + '.' +
                   suma.total->GetIdentificador().GetTexto() + ' ' + codigo;
        };
        for (const ZCMapObjeto* tabla : qAsConst(tablas))
            for (const Sumando& suma : GetSumandos(tabla)) {
                // Just the first field of the formula is added, and the condition is not looked
                // at. Sums that compute something or count under a condition have to be checked
                // with Lee instead.
                const QByteArray campo =
                    GetFormulaValorComponenteActualizacion(suma.componente).GetCampos().first().GetID();
                for (const ZCRegistro& ficha : LeeFichas(tabla)) {
                    const QString codigo = s->Campo(ficha, suma.enlace->GetIdentificador().GetID().constData());
                    // A record without a link adds to nothing. Several tables can add to the same
                    // total, so this one is summed, while the total that was read is simply set
                    // below.
                    if (!codigo.isEmpty())
                        debe[lugar(suma, codigo)] += s->Campo(ficha, campo.constData()).toDouble();
                }
                for (const ZCRegistro& maestra : LeeFichas(suma.total->GetObjetoPadre()))
                    hay[lugar(suma, s->Campo(maestra, "ID"))] =
                        s->Campo(maestra, suma.total->GetIdentificador().GetID().constData()).toDouble();
            }
        const auto texto = [](const QMap<QString, double>& totales) {
            QStringList todos;
            for (auto total = totales.cbegin(); total != totales.cend(); ++total)
                todos += QString("%1: %2").arg(total.key()).arg(*total);
            return todos.join(", ");
        };
        // Both maps are sorted by key, so equal totals give equal texts, and a failure shows them
        // together.
        QCOMPARE(texto(hay), texto(debe));
    }

    // Both are made anew in init, together with the address and the connections that depend on
    // them; gestor is the one that serves all rows.
    std::unique_ptr<ServidorReal> servidor;
    std::unique_ptr<SolucionDePrueba> s;
    ZCGestorEnganchesClient gestor;
    QString url, desarrollo;
    quint32 instancia = 0;
    QMap<QString, double> escrito; ///< by people, or left behind by a table that has gone
};

QTEST_GUILESS_MAIN(tst_totales_por_versiones)
#include "tst_totales_por_versiones.moc"
