#include "SolucionDePrueba.h"

#include "core/kinds/Actualizacion.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/Trigger.h"
#include "core/protocol/RemotoRunBusca.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/FraseErrorZatp.h"
#include "tests/core/process/ProcesosDePrueba.h"
#include "tests/core/values/Semillas.h"

#include <QElapsedTimer>
#include <QRandomGenerator>
#include <QTest>

#include <array>
#include <mutex>
#include <thread>

using namespace ErrorZatp;

/// A harbour. A stay hands its last day on to the places where its boats lie, and no two lie at one berth.
class tst_reglas_enteras : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { QVERIFY(servidor.Para()); }
    void quienRehusaLoDice_data();
    void quienRehusaLoDice();
    void loQueSeDejaDetras();
    void todoONada();
    void niUnaPlazaDosVeces();
    void detrasSeLeeElTotalDeAhora();

private:
    ZCMapObjeto* Tabla(const char* id, const QVector<DatosCampo>& campos);
    // The map is ordered by the address of its keys, not by their text, so the fields are set in
    // no dependable order. That does no harm while no value depends on another.
    static ZCRegistro Nueva(const ZCMapObjeto* tabla, const QMap<const char*, int>& valores)
    {
        ZCRegistro registro(tabla);
        for (auto i = valores.begin(); i != valores.end(); ++i)
            SolucionDePrueba::Pon(registro, i.key(), QString::number(i.value()));
        return registro;
    }
    static int Valor(const ZCRegistro& registro, const char* campo)
    {
        return SolucionDePrueba::Campo(registro, campo).toInt();
    }
    QVector<ZCRegistro> Todas(const ZCMapObjeto* tabla) const;
    /// A stay from one day to another, with a boat at each of the berths.
    int Ocupa(const QString& enganche, int desde, int hasta, const QVector<int>& amarres) const;
    /// Why it could not; empty when it is done.
    QString Alarga(const QString& enganche, ZCRegistro estancia, int hasta) const;
    void PonBarcos();
    /// Two programs work until there is enough to look at, however busy the machine is.
    static bool Sigue(const QElapsedTimer& reloj, int hechas, int rehusadas)
    {
        // With 11 done and 11 refused the loop ends after 2 seconds, or 60 in a long run. With 11
        // and 10 it goes on, but never starts another round after 60 seconds, and the caller's
        // check of both counts then fails.
        const int segundos = EsPruebaLarga() ? 60 : 2, maximo = 60;
        return reloj.elapsed() < (hechas > 10 && rehusadas > 10 ? segundos : maximo) * 1000;
    }

    // Both the rule on TRAYECTOS and the counting in niUnaPlazaDosVeces take the limit from here,
    // so the two cannot drift apart.
    static constexpr int plazasDeBarco = 6;
    SolucionDePrueba s;
    ServidorReal servidor;
    // Filled in by initTestCase and PonBarcos before any test runs. The helpers build and read
    // records with them, and nothing in this class deletes them.
    ZCMapObjeto *estancias = nullptr, *atraques = nullptr;
    ZCMapObjeto *trayectos = nullptr, *billetes = nullptr, *plazas = nullptr, *bultos = nullptr;
    quint32 instancia = 0;
    QString url, a;
};

// The server gives the ID when a record is added, so callers leave it unset and read it from the
// record after the addition, as Ocupa does to link its berths.
ZCMapObjeto* tst_reglas_enteras::Tabla(const char* id, const QVector<DatosCampo>& campos)
{
    ZCMapObjeto* tabla = NuevoObjeto(s.GetCajaDatos(), moTabla, id);
    PonPropiedad(tabla, Tabla_Tipo, qint8(ttMaestro));
    PonPropiedad(PonCampo(tabla, {"ID", tcNumerico, 4}), Campo_GeneraClave, qint8(gclSiguiente));
    for (const DatosCampo& campo : campos)
        PonCampo(tabla, campo);
    PonIndice(tabla, "ID", tiClaveUnica, {"ID"});
    return tabla;
}

// All tables and rules have to be laid before Instala, as the server works with what is installed
// there. The rule before a change of a stay keeps the new last day in H, because inside the loop
// over the berths #HASTA is the field of the berth. Writing each berth sets off the berth's own
// rule, so a stay can be refused by a record the caller never sent.
void tst_reglas_enteras::initTestCase()
{
    estancias = Tabla("ESTANCIAS", {{"DESDE", tcNumerico, 4}, {"HASTA", tcNumerico, 4}});
    atraques = Tabla("ATRAQUES", {{"AMARRE", tcNumerico, 4}, {"DESDE", tcNumerico, 4}, {"HASTA", tcNumerico, 4}});
    PonEnlace(atraques, "ESTANCIA", estancias);
    PonIndice(atraques, "ESTANCIA", tiAceptaRepetidas, {"ESTANCIA"});
    PonIndice(atraques, "AMARRE", tiAceptaRepetidas, {"AMARRE"});
    // Comes after the link from ATRAQUES to ESTANCIAS and before the next line, which takes the
    // first history of ESTANCIAS: the list of berths of one stay.
    GetEstibador()->ReinitHistoricos();
    const QString suyos = estancias->GetSubcaja(moHistorico)->first()->GetIdentificador().GetTexto();
    for (ZCMapObjeto* tabla : {estancias, atraques})
        for (const char* variable : {"D", "H", "I", "OTRO"})
            PonVariable(tabla, variable, tvNumerico);

    // Refuses the change but leaves the transaction open, unlike ciDeshacerTransaccion, which
    // undoes it whole. Alarga tells the two apart. It is a list for use as the body of a branch;
    // no.front() is the same step for a place among others.
    const std::vector<Paso> no = {{ciSetRetornoProcesoNo, {}, {}}};
    // One that accepts tells something, too. Behind the day 900 whoever cleans up deletes what nobody may.
    PonInstrucciones(
        CrearTriggerTabla(estancias, trgModificacionAnterior),
        {{ciSetVariableLocal, {"H", "#HASTA"}, {}},
         {ciIf, {"#HASTA=666"}, no},
         {ciElseIf, {"#HASTA=555"}, {{ciModificarCampo, {"HASTA", "choose(9,1)"}, {}}}},
         {ciElseIf, {"#HASTA=444"}, {{ciMensaje, {"\"Ese día no se abre\""}, {}}, {ciDeshacerTransaccion, {}, {}}}},
         {ciElseIf, {"#HASTA=333"}, {{ciDeshacerTransaccion, {}, {}}}},
         {ciElseIf, {"#HASTA=777"}, {{ciMensaje, {"\"Ese día está cerrado\""}, {}}, no.front()}},
         {ciElse,
          {},
          {{ciMensaje, {"\"Se alarga la estancia \"+#ID"}, {}},
           {ciCargarHistorico,
            {suyos},
            {{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"HASTA", "H"}, {}}}}}}}}});
    // Runs when the berths have already been given the new day. For 901 it tries to delete them,
    // the deletion rule of ATRAQUES refuses, and the berths must go back to their old day along
    // with the stay.
    PonInstrucciones(
        CrearTriggerTabla(estancias, trgModificacionPosterior),
        {{ciIf, {"#HASTA>900"}, {{ciCargarHistorico, {suyos}, {{ciRecorrerListaEliminandoFichas, {}, {}}}}}}});
    for (const EMITipoTrigger tipo : {trgAltaAnterior, trgModificacionAnterior})
        PonInstrucciones(
            CrearTriggerTabla(atraques, tipo),
            {{ciIf, {"#HASTA=888"}, no},
             {ciIf, {"#HASTA=222"}, {{ciMensaje, {"\"Ahí no\""}, {}}, {ciDeshacerTransaccion, {}, {}}}},
             {ciSetVariableLocal, {"D", "#DESDE"}, {}},
             {ciSetVariableLocal, {"H", "#HASTA"}, {}},
             {ciSetVariableLocal, {"I", "#ID"}, {}},
             {ciCargarLista,
              {atraques->GetFullID().GetTexto(), "AMARRE", "#AMARRE"},
              {{ciRecorrerListaSoloLectura,
                {},
                {{ciIf, {"#ID!I&#DESDE<H&#HASTA>D"}, {{ciSetVariableLocal, {"OTRO", "1"}, {}}}}}}}},
             {ciIf, {"OTRO"}, {{ciMensaje, {"\"El amarre \"+#AMARRE+\" está ocupado\""}, {}}, no.front()}}});
    // No berth can ever be deleted. loQueSeDejaDetras relies on this to get a refusal from a rule
    // that runs behind the change.
    PonInstrucciones(CrearTriggerTabla(atraques, trgBajaAnterior), no);

    PonBarcos();

    QVERIFY(servidor.Arranca());
    url = servidor.GetUrl();
    instancia = s.Instala(url);
    QVERIFY(instancia);
    a = s.Conecta(url, instancia);
    QVERIFY(!a.isEmpty());
}

/// Ships call at ports on the way: behind each change of a ticket stands a seat for each leg of its trip.
void tst_reglas_enteras::PonBarcos()
{
    trayectos = Tabla("TRAYECTOS", {{"OCUPADAS", tcNumerico, 4}, {"KILOS", tcNumerico, 4}});
    billetes = Tabla("BILLETES", {{"DESDE", tcNumerico, 4}, {"HASTA", tcNumerico, 4}});
    plazas = Tabla("PLAZAS", {});
    PonEnlace(plazas, "BILLETE", billetes);
    PonEnlace(plazas, "TRAYECTO", trayectos);
    PonIndice(plazas, "BILLETE", tiAceptaRepetidas, {"BILLETE"});
    bultos = Tabla("BULTOS", {{"KILOS", tcNumerico, 4}});
    PonEnlace(bultos, "TRAYECTO", trayectos);
    // Makes each record of the table add the value of the formula to a field of the TRAYECTO it
    // links to. A seat adds 1 to OCUPADAS, a load adds its own KILOS.
    const auto suma = [](ZCMapObjeto* tabla, const char* campo, const char* formula) {
        ZCMapObjeto* actualizacion = tabla->NewObjeto(moActualizacion);
        SetCampoEnlazadoActualizacion(actualizacion, Id("TRAYECTO"));
        ZCMapObjeto* componente = actualizacion->NewObjeto(moComponenteActualizacion);
        SetIDCampoComponenteActualizacion(componente, Id(campo));
        SetFormulaValorComponenteActualizacion(componente, ZCFormula(QLatin1String(formula)));
    };
    suma(plazas, "OCUPADAS", "1");
    suma(bultos, "KILOS", "#KILOS");
    GetEstibador()->ReinitHistoricos();
    // What a rule has looked at before the change is not what another one finds behind it.
    PonInstrucciones(CrearTriggerTabla(bultos, trgAltaAnterior),
                     {{ciIf, {"#TRAYECTO.KILOS>100"}, {{ciSetRetornoProcesoNo, {}, {}}}}});
    // The same condition as in the rule before, but now the total has the new load in it. With 60
    // stored and 41 added, the first rule sees 60 and lets it pass; this one sees 101 and undoes
    // the transaction.
    PonInstrucciones(
        CrearTriggerTabla(bultos, trgAltaPosterior),
        {{ciIf, {"#TRAYECTO.KILOS>100"}, {{ciMensaje, {"\"Pesa demasiado\""}, {}}, {ciDeshacerTransaccion, {}, {}}}}});
    for (const char* variable : {"T", "H", "I"})
        PonVariable(billetes, variable, tvNumerico);

    // Nobody changes TRAYECTOS directly here: the rule is set off when a new seat raises OCUPADAS.
    // The sixth seat passes, and the seventh makes 7>6 and is refused, which refuses the ticket
    // too.
    PonInstrucciones(CrearTriggerTabla(trayectos, trgModificacionAnterior),
                     {{ciIf,
                       {QStringLiteral("#OCUPADAS>%1").arg(plazasDeBarco)},
                       {{ciMensaje, {"\"No quedan plazas\""}, {}}, {ciSetRetornoProcesoNo, {}, {}}}}});
    // Deletes the seats of the ticket, found through its history; PLAZAS is the only table linked
    // to BILLETES. Each deleted seat also takes its 1 off OCUPADAS.
    const Paso libera = {ciCargarHistorico,
                         {billetes->GetSubcaja(moHistorico)->first()->GetIdentificador().GetTexto()},
                         {{ciRecorrerListaEliminandoFichas, {}, {}}}};
    const std::vector<Paso> reserva = {
        {ciSetVariableLocal, {"I", "#ID"}, {}},
        {ciSetVariableLocal, {"H", "#HASTA"}, {}},
        {ciFor,
         {"T", "#DESDE", "T<H", "1"},
         {{ciCrearNuevaFichaMemoria,
           {"plaza", plazas->GetFullID().GetTexto()},
           {{ciModificarCampo, {"BILLETE", "I"}, {}}, {ciModificarCampo, {"TRAYECTO", "T"}, {}}}},
          {ciAltaFicha, {"plaza"}, {}}}}};
    PonInstrucciones(CrearTriggerTabla(billetes, trgAltaPosterior), reserva);
    // The old seats are given back before the new ones are taken. Otherwise a ticket that keeps a
    // leg on a full ship would count twice there and be refused for its own seat.
    ZCMapObjeto* mueve = CrearTriggerTabla(billetes, trgModificacionPosterior);
    PonInstrucciones(mueve, {libera});
    PonInstrucciones(mueve, reserva);
    // Before the deletion, while the ticket is still there to lead to its seats.
    PonInstrucciones(CrearTriggerTabla(billetes, trgBajaAnterior), {libera});
}

// The reading fills the same record again for each address, so the callback has to copy it into
// the list.
QVector<ZCRegistro> tst_reglas_enteras::Todas(const ZCMapObjeto* tabla) const
{
    ZCTabladir dirs;
    QVector<ZCRegistro> todas;
    ZCRegistro una(tabla);
    RemotoRunBuscaAll(url, a, tabla->GetIdentificador(), dirs);
    RemotoRunFichaMultiLee(url, a, dirs, una, [&] { todas << una; });
    return todas;
}

// Returns zero when everything is stored, otherwise the first error. The stay goes first because
// its ID, given by the server, is what the berths link to. After an error nothing more is sent and
// the transaction is aborted, so a taken berth leaves no stay behind.
int tst_reglas_enteras::Ocupa(const QString& enganche, int desde, int hasta, const QVector<int>& amarres) const
{
    unsigned int trn = 0;
    ZCRegistro estancia = Nueva(estancias, {{"DESDE", desde}, {"HASTA", hasta}});
    int error = RemotoRunTrnIni(url, enganche, "ocupa", trn);
    if (!error)
        error = RemotoRunFichaAlta(url, enganche, trn, estancia);
    for (const int amarre : amarres) {
        ZCRegistro atraque = Nueva(
            atraques, {{"ESTANCIA", Valor(estancia, "ID")}, {"AMARRE", amarre}, {"DESDE", desde}, {"HASTA", hasta}});
        if (!error)
            error = RemotoRunFichaAlta(url, enganche, trn, atraque);
    }
    const int fin = error ? RemotoRunTrnAbort(url, enganche, trn) : RemotoRunTrnFin(url, enganche, trn);
    return error ? error : fin;
}

// The stay is passed by value, as the locked read brings its stored state up to date before HASTA
// is set. Besides a rule's sentence it may return "ocupada", when the transaction or the lock is
// not to be had, or "deshecha", when the end of the transaction is not what the error calls for.
QString tst_reglas_enteras::Alarga(const QString& enganche, ZCRegistro estancia, int hasta) const
{
    unsigned int trn = 0;
    if (RemotoRunTrnIni(url, enganche, "alarga", trn) || RemotoRunFichaBloqueaLee(url, enganche, trn, estancia))
        return "ocupada";
    SolucionDePrueba::Pon(estancia, "HASTA", QString::number(hasta));
    const unsigned short error = RemotoRunFichaModificacion(url, enganche, trn, estancia);
    const QString frase = error ? GetFraseRechazo(error) : QString();
    // Whoever goes on with something else stores no half of it either.
    const bool sigue = error != errorTransaccionDeshechaPorOrdenExpresa;
    // After success or a plain refusal the transaction must still end well; after an express
    // undoing its end must fail. Any other pairing gives "deshecha", which matches no expected
    // sentence.
    return sigue == !RemotoRunTrnFin(url, enganche, trn) ? frase : "deshecha";
}

// The rows share one stay and build on each other. The first moves its end from 20 to 15, and the
// others must leave it there. A %1 stands for the ID of the berth whose rule refuses.
void tst_reglas_enteras::quienRehusaLoDice_data()
{
    QTest::addColumn<int>("hasta");
    QTest::addColumn<QString>("frase");
    QTest::newRow("nobody") << 15 << QString();
    QTest::newRow("its own rule") << 777 << "Ese día está cerrado";
    QTest::newRow("its own rule, which says nothing") << 666 << "No cumple una regla de la aplicación.";
    // Berth 1 is free until 25 and takes the new day first; berth 2 is taken from 20 to 30 and
    // refuses. So this row also shows that a berth already changed is put back.
    QTest::newRow("the rule of another record") << 25 << "La ficha %1 de ATRAQUES: El amarre 2 está ocupado";
    QTest::newRow("its own rule, which fails")
        << 555
        << GetFraseErrorZatp(errorProceso) +
               "\nModificación: Anterior a una modificación de ficha (ESTANCIAS): Error: Parámetro posición "
               "incorrecto en choose\nchoose(9,1)\nESTANCIAS.M1.3.1@Ventas";
    QTest::newRow("its own rule, which undoes the transaction") << 444 << "Ese día no se abre";
    QTest::newRow("that undoes it without a word") << 333 << "No cumple una regla de la aplicación.";
    QTest::newRow("that of another record undoes it") << 222 << "La ficha %1 de ATRAQUES: Ahí no";
    QTest::newRow("that says nothing") << 888 << "La ficha %1 de ATRAQUES no cumple una regla.";
}

void tst_reglas_enteras::quienRehusaLoDice()
{
    QFETCH(int, hasta);
    QFETCH(QString, frase);
    // Static, so the two stays are laid only for the first row. They share berth 2, one leaving on
    // day 20 as the other comes.
    static const bool ocupados = !Ocupa(a, 10, 20, {1, 2}) && !Ocupa(a, 20, 30, {2, 3});
    QVERIFY(ocupados);
    const ZCRegistro estancia = Todas(estancias).first();
    // The two berths of the first stay, in the order they were added: 1, then 2.
    const QVector<ZCRegistro> suyos = Todas(atraques).mid(0, 2);
    const int antes = Valor(estancia, "HASTA");
    QCOMPARE(Alarga(a, estancia, hasta),
             frase.contains("%1") ? frase.arg(Valor(suyos.at(hasta == 25 ? 1 : 0), "ID")) : frase);
    // Whatever the outcome, the stay and both its berths must show the same day.
    const int ahora = frase.isEmpty() ? hasta : antes;
    QCOMPARE(Valor(Todas(estancias).first(), "HASTA"), ahora);
    for (int i = 0; i < suyos.size(); ++i)
        QCOMPARE(Valor(Todas(atraques).at(i), "HASTA"), ahora);
}

/// Behind a change, too, it is stored with all that its rules want, or not at all.
void tst_reglas_enteras::loQueSeDejaDetras()
{
    // Berth 9 is used by nobody else, so no crossing of days can refuse the change before the
    // deletion is tried.
    QCOMPARE(Ocupa(a, 1, 2, {9}), int(OK));
    QCOMPARE(Alarga(a, Todas(estancias).last(), 901),
             QStringLiteral("La ficha %1 de ATRAQUES no cumple una regla.").arg(Valor(Todas(atraques).last(), "ID")));
    QCOMPARE(Valor(Todas(estancias).last(), "HASTA"), 2);
}

// Two threads, each with its own connection, open stays or ask for another last day on a few
// shared berths. What they meet on the way is only counted; the proof is in the stored records,
// read once both have ended.
void tst_reglas_enteras::todoONada()
{
    constexpr int programas = 2, amarres = 6, dias = 60;
    std::atomic<int> hechas{0}, rehusadas{0};
    std::vector<std::thread> hilos;
    for (int i = 0; i < programas; ++i)
        hilos.emplace_back([&, i] {
            const QString enganche = s.Conecta(url, instancia);
            QRandomGenerator azar(quint32(i + 1));
            QElapsedTimer reloj;
            for (reloj.start(); Sigue(reloj, hechas, rehusadas);) {
                const int desde = 1000 + azar.bounded(dias), hasta = desde + 1 + azar.bounded(5);
                ZCRegistro estancia(estancias);
                estancia.SetDir(1 + azar.bounded(200u));
                // Reads a stay by a random address. If there is none, or it belongs to the earlier
                // tests with their days below 1000, a new one is made. The order counts: DESDE is
                // looked at only after a read that succeeded.
                const bool nueva = azar.bounded(3) == 0 || RemotoRunFichaLee(url, enganche, estancia) ||
                                   Valor(estancia, "DESDE") < 1000;
                const int amarre = azar.bounded(amarres);
                // A new stay takes two neighbouring berths, going round at the end: 5 gives 105
                // and 100. A stay may so find its first berth free and its second taken, which is
                // when a half stored one would show.
                const bool bien =
                    nueva ? !Ocupa(enganche, desde, hasta, {100 + amarre, 100 + (amarre + 1) % amarres})
                          : Alarga(enganche, estancia, Valor(estancia, "DESDE") + 1 + azar.bounded(9)).isEmpty();
                ++(bien ? hechas : rehusadas);
            }
        });
    for (std::thread& hilo : hilos)
        hilo.join();

    QMap<int, int> salidas;
    for (const ZCRegistro& estancia : Todas(estancias))
        salidas[Valor(estancia, "ID")] = Valor(estancia, "HASTA");
    QVector<ZCRegistro> todos;
    for (const ZCRegistro& atraque : Todas(atraques))
        if (Valor(atraque, "DESDE") >= 1000)
            todos << atraque;
    int distintas = 0, dobles = 0;
    for (int i = 0; i < todos.size(); ++i) {
        const auto valor = [&](int cual, const char* campo) { return Valor(todos.at(cual), campo); };
        // A berth whose stay is missing counts as well, since value() gives 0 for it and no last
        // day here is 0.
        distintas += valor(i, "HASTA") != salidas.value(valor(i, "ESTANCIA"));
        // Looks at each pair once, with the same half-open days as the rule: 1000 to 1005 and 1005
        // to 1007 do not cross.
        for (int j = 0; j < i; ++j)
            dobles += valor(i, "AMARRE") == valor(j, "AMARRE") && valor(i, "DESDE") < valor(j, "HASTA") &&
                      valor(j, "DESDE") < valor(i, "HASTA");
    }
    qInfo("%d changes, %d refused; of %d places %d disagree with their stay, and %d are taken twice", hechas.load(),
          rehusadas.load(), todos.size(), distintas, dobles);
    QVERIFY(hechas > 10 && rehusadas > 10);
    QCOMPARE(distintas, 0);
    QCOMPARE(dobles, 0);
}

/// Two programs sell, move and give back tickets on ships that are nearly full.
void tst_reglas_enteras::niUnaPlazaDosVeces()
{
    constexpr int programas = 2, tramos = 6;
    unsigned int trn = 0;
    QCOMPARE(RemotoRunTrnIni(url, a, "barcos", trn), OK);
    for (int i = 0; i < tramos; ++i) {
        ZCRegistro trayecto(trayectos);
        QCOMPARE(RemotoRunFichaAlta(url, a, trn, trayecto), OK);
        // Tickets name their legs by number, so the IDs have to be 1 to 6 exactly.
        QCOMPARE(Valor(trayecto, "ID"), i + 1);
    }
    QCOMPARE(RemotoRunTrnFin(url, a, trn), OK);

    // At most so many seats are taken on each leg, and have been since the last change of each program has begun.
    using Tramos = std::array<int, tramos + 1>;
    std::mutex cerrojo;
    // Slot 0 stays unused, as legs are numbered from 1. The count is raised before the server is
    // asked for a seat and lowered only after the transaction has ended, so it is never below what
    // is really taken.
    Tramos tomadas{};
    std::array<Tramos, programas> maximo{};
    // Starts the maximum of this program afresh from the present counts, then raises that of every
    // program on the new legs. A program still waiting for its answer so learns of seats asked for
    // meanwhile. One lock covers it all, as both threads write to both arrays.
    const auto toma = [&](int programa, const QSet<int>& cuales) {
        const std::lock_guard<std::mutex> guarda(cerrojo);
        for (const int t : cuales)
            ++tomadas[size_t(t)];
        maximo[size_t(programa)] = tomadas;
        for (Tramos& uno : maximo)
            for (const int t : cuales)
                uno[size_t(t)] = std::max(uno[size_t(t)], tomadas[size_t(t)]);
    };
    const auto deja = [&](const QSet<int>& cuales) {
        const std::lock_guard<std::mutex> guarda(cerrojo);
        for (const int t : cuales)
            --tomadas[size_t(t)];
    };
    // Must follow the same bounds as the loop in the rule that adds the seats, because the final
    // check compares the two.
    const auto deBillete = [](const ZCRegistro& billete) {
        QSet<int> suyos;
        for (int t = Valor(billete, "DESDE"); t < Valor(billete, "HASTA"); ++t)
            suyos << t;
        return suyos;
    };

    std::atomic<int> hechas{0}, rehusadas{0}, ocupadas{0}, conSitio{0}, raras{0};
    std::vector<std::thread> hilos;
    for (int i = 0; i < programas; ++i)
        hilos.emplace_back([&, i] {
            const QString enganche = s.Conecta(url, instancia);
            QRandomGenerator azar(quint32(i + 1));
            QElapsedTimer reloj;
            for (reloj.start(); Sigue(reloj, hechas, rehusadas);) {
                const int desde = 1 + azar.bounded(tramos);
                // HASTA lies between DESDE+1 and 7. From 6 only 7 is possible, which is leg 6
                // alone; from 1 it may be anything from 2 to 7.
                const QMap<const char*, int> viaje{{"DESDE", desde},
                                                   {"HASTA", desde + 1 + azar.bounded(tramos + 1 - desde)}};
                ZCRegistro billete = Nueva(billetes, viaje);
                // 0 gives a ticket back, 1 moves one, and 2 to 4 sell a new one. Sales outnumber
                // returns, which keeps the ships nearly full.
                const int que = azar.bounded(5);
                unsigned int suya = 0;
                RemotoRunTrnIni(url, enganche, "billete", suya);
                // The legs wanted are worked out now, before the locked read replaces the values
                // of the ticket with the stored ones.
                QSet<int> antes, ahora = deBillete(billete);
                if (que < 2) {
                    billete.SetDir(1 + azar.bounded(uint(hechas) + 1));
                    // There may be no ticket at that address, or the other program may hold it.
                    // Such a round counts neither as done nor as refused.
                    if (RemotoRunFichaBloqueaLee(url, enganche, suya, billete)) {
                        RemotoRunTrnAbort(url, enganche, suya);
                        continue;
                    }
                    antes = deBillete(billete);
                    for (auto v = viaje.begin(); v != viaje.end(); ++v)
                        SolucionDePrueba::Pon(billete, v.key(), QString::number(v.value()));
                }
                if (que == 0)
                    ahora.clear();
                // Only legs not held before need a seat. Moving a ticket from 2-4 to 3-5 asks for
                // leg 4, keeps 3 and later gives back 2.
                const QSet<int> nuevos = ahora - antes;
                toma(i, nuevos);
                unsigned short error = que == 0   ? RemotoRunFichaBaja(url, enganche, suya, billete)
                                       : que == 1 ? RemotoRunFichaModificacion(url, enganche, suya, billete)
                                                  : RemotoRunFichaAlta(url, enganche, suya, billete);
                const QString frase = error ? GetFraseRechazo(error) : QString();
                // When the change went well, the error becomes that of ending the transaction, so
                // it counts as done only if it is stored as well.
                error ? RemotoRunTrnAbort(url, enganche, suya) : error = RemotoRunTrnFin(url, enganche, suya);
                // A refusal is fair if one of the new legs may have gone over the limit while this
                // program was asking. Six seats taken and this one make 7. If no leg got beyond 6,
                // there was room.
                const bool llena = std::any_of(nuevos.cbegin(), nuevos.cend(), [&](int t) {
                    const std::lock_guard<std::mutex> guarda(cerrojo);
                    return maximo[size_t(i)][size_t(t)] > plazasDeBarco;
                });
                // A failed change gives back what it asked for, a stored one the legs it left.
                // This has to come after the transaction has ended, or the count could fall below
                // the seats still taken.
                deja(error ? nuevos : antes - ahora);
                if (!error) {
                    ++hechas;
                } else if (error == errorFichaRechazadoPorTrigger) {
                    ++rehusadas;
                    conSitio += !llena;
                    raras += !frase.startsWith("La ficha ") || !frase.endsWith(" de TRAYECTOS: No quedan plazas");
                } else {
                    ++ocupadas;
                }
            }
        });
    for (std::thread& hilo : hilos)
        hilo.join();

    QMap<int, QSet<int>> deCada;
    QMap<int, int> enCada;
    for (const ZCRegistro& plaza : Todas(plazas)) {
        deCada[Valor(plaza, "BILLETE")] << Valor(plaza, "TRAYECTO");
        ++enCada[Valor(plaza, "TRAYECTO")];
    }
    const QVector<ZCRegistro> vendidos = Todas(billetes);
    // Each ticket must have seats on exactly its own legs. take() removes what has been matched,
    // so whatever remains belongs to no ticket.
    for (const ZCRegistro& billete : vendidos)
        QCOMPARE(deCada.take(Valor(billete, "ID")), deBillete(billete));
    QVERIFY(deCada.isEmpty()); // nobody has a seat without a ticket
    for (const ZCRegistro& trayecto : Todas(trayectos)) {
        // Counted from the seats themselves, 0 for a leg without any, to check the total that the
        // server keeps.
        const int n = enCada.value(Valor(trayecto, "ID"));
        QCOMPARE(Valor(trayecto, "OCUPADAS"), n);
        QVERIFY(n <= plazasDeBarco);
    }
    qInfo("%d changes, %d refused, %d busy; %d tickets", hechas.load(), rehusadas.load(), ocupadas.load(),
          vendidos.size());
    QVERIFY(hechas > 10 && rehusadas > 10);
    QCOMPARE(conSitio.load(), 0);
    QCOMPARE(raras.load(), 0);
}

void tst_reglas_enteras::detrasSeLeeElTotalDeAhora()
{
    // Returns the ID of the new record as text, or the sentence of the refusal. One comparison can
    // so expect either, and toInt() turns a sentence into 0.
    const auto carga = [&](const ZCMapObjeto* tabla, const QMap<const char*, int>& valores) {
        unsigned int trn = 0;
        ZCRegistro nueva = Nueva(tabla, valores);
        const unsigned short error = RemotoRunTrnIni(url, a, "carga", trn) + RemotoRunFichaAlta(url, a, trn, nueva);
        const QString frase = error ? GetFraseRechazo(error) : SolucionDePrueba::Campo(nueva, "ID");
        RemotoRunTrnFin(url, a, trn);
        return frase;
    };
    const int barco = carga(trayectos, {}).toInt();
    QVERIFY(barco);
    QCOMPARE(carga(bultos, {{"TRAYECTO", barco}, {"KILOS", 60}}), QString("1"));
    QCOMPARE(carga(bultos, {{"TRAYECTO", barco}, {"KILOS", 41}}), QString("Pesa demasiado"));
    // The refused load must not have left its 41 in the total.
    QCOMPARE(Valor(Todas(trayectos).last(), "KILOS"), 60);
}

QTEST_GUILESS_MAIN(tst_reglas_enteras)
#include "tst_reglas_enteras.moc"
