/*
 * Four threads write movements to a running server at once, first on the embedded store and then
 * on PostgreSQL, and afterwards the totals in EXISTENCIAS must be exactly what the surviving
 * movements add up to. The test builds two tables whose triggers write while the totals are kept,
 * installs them, and lets the threads work in two rounds. In the first round the server is killed
 * under them and then started again; in the second they go on until enough has been committed and
 * undone. At the end the movements are read back, added up by article and compared with the stock
 * records.
 */
#include "ClusterPostgres.h"
#include "SolucionDePrueba.h"

#include "core/kinds/Actualizacion.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/protocol/RemotoRunBusca.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/store/ZCMapEstibador.h"
#include "tests/core/process/ProcesosDePrueba.h"
#include "tests/core/values/Semillas.h"

#include <QElapsedTimer>
#include <QRandomGenerator>
#include <QTest>

#include <atomic>
#include <thread>

/// A store. The first movement of an article makes its stock record, and behind each one a trigger works out its
/// amount.
class tst_totales_enteros : public QObject
{
    Q_OBJECT
private slots:
    void variosProgramas_data();
    void variosProgramas();

private:
    static int Valor(const ZCRegistro& registro, const char* campo)
    {
        return SolucionDePrueba::Campo(registro, campo).toInt();
    }
};

void tst_totales_enteros::variosProgramas_data()
{
    QTest::addColumn<bool>("postgres");
    QTest::newRow("embedded") << false;
    QTest::newRow("PostgreSQL") << true;
}

/// Some of what they write is undone, and the server is killed in the midst of it.
void tst_totales_enteros::variosProgramas()
{
    QFETCH(bool, postgres);
    const std::unique_ptr<ClusterPostgres> cluster = postgres ? std::make_unique<ClusterPostgres>() : nullptr;
    if (cluster && !cluster->Hay())
        QSKIP("no PostgreSQL here");
    SolucionDePrueba s;
    ZCMapObjeto* existencias = NuevoObjeto(s.GetCajaDatos(), moTabla, "EXISTENCIAS");
    ZCMapObjeto* movimientos = NuevoObjeto(s.GetCajaDatos(), moTabla, "MOVIMIENTOS");
    for (ZCMapObjeto* tabla : {existencias, movimientos}) {
        PonPropiedad(tabla, Tabla_Tipo, qint8(ttMaestro));
        // Movements have their key generated, so the threads need not agree on one. A stock record
        // has none generated, because the trigger gives it the article number as its ID.
        PonPropiedad(PonCampo(tabla, {"ID", tcNumerico, 4}), Campo_GeneraClave,
                     qint8(tabla == movimientos ? gclSiguiente : gclNo));
        PonIndice(tabla, "ID", tiClaveUnica, {"ID"});
        for (const char* campo : {"CANTIDAD", "IMPORTE"})
            PonCampo(tabla, {campo, tcNumerico, 4, 0, true});
    }
    PonCampo(movimientos, {"PRECIO", tcNumerico, 4});
    PonEnlace(movimientos, "ARTICULO", existencias);
    PonIndice(movimientos, "ARTICULO", tiAceptaRepetidas, {"ARTICULO"});
    ZCMapObjeto* actualizacion = movimientos->NewObjeto(moActualizacion);
    PonPropiedad(actualizacion, Actualizacion_CampoEnlazado, Id("ARTICULO"));
    for (const char* campo : {"CANTIDAD", "IMPORTE"}) {
        ZCMapObjeto* componente = actualizacion->NewObjeto(moComponenteActualizacion);
        PonPropiedad(componente, ComponenteActualizacion_Campo, Id(campo));
        PonPropiedad(componente, ComponenteActualizacion_Formula, ZCFormula(QString("#") + campo));
    }
    GetEstibador()->ReinitHistoricos();
    PonVariable(movimientos, "A", tvNumerico);
    // Adding and modifying get the same steps, since both can name an article that has no stock
    // record yet. The number goes through the local A into the ID of a record made in memory,
    // which is then added.
    for (const EMITipoTrigger tipo : {trgAltaInterno, trgModificacionInterno})
        PonInstrucciones(CrearTriggerTabla(movimientos, tipo), {{ciSetVariableLocal, {"A", "#ARTICULO"}, {}},
                                                                {ciCrearNuevaFichaMemoria,
                                                                 {"nueva", existencias->GetFullID().GetTexto()},
                                                                 {{ciModificarCampo, {"ID", "A"}, {}}}},
                                                                {ciAltaFicha, {"nueva"}, {}}});
    // The amount is written by a second change behind the first, and its total must follow that
    // one too: a movement of 3 at 5 that becomes 4 at 5 goes from 15 to 20, and its article gains
    // 5.
    for (const EMITipoTrigger tipo : {trgAltaPosterior, trgModificacionPosterior})
        PonInstrucciones(CrearTriggerTabla(movimientos, tipo),
                         {{ciModificarCampo, {"IMPORTE", "#CANTIDAD*#PRECIO"}, {}}});

    ServidorReal servidor;
    // This must be in the environment before the server starts. The PostgreSQL row comes last, so
    // the setting does not reach the embedded one.
    if (cluster)
        qputenv("ZSERVER_INI", cluster->GetAjustes().toLocal8Bit());
    QVERIFY(servidor.Arranca());
    const quint32 instancia = s.Instala(servidor.GetUrl());
    QVERIFY(instancia);

    constexpr int programas = 4, articulos = 6;
    const int ms = EsPruebaLarga() ? 60000 : 2000;
    std::atomic<int> hechas{0}, deshechas{0};
    const auto trabaja = [&](int programa, int tramo) {
        const QString url = servidor.GetUrl(), a = s.Conecta(url, instancia);
        // Each thread and round has its own seed, 0 to 3 and then 10 to 13, so no two of them make
        // the same choices.
        QRandomGenerator azar(quint32(10 * tramo + programa));
        QElapsedTimer reloj;
        // On a busy machine it takes longer until enough has happened.
        const auto falta = [&] { return tramo && (hechas <= 10 || deshechas <= 5) && !reloj.hasExpired(60000); };
        for (reloj.start(); reloj.elapsed() < ms / 2 || falta();) {
            unsigned int trn = 0;
            int error = RemotoRunTrnIni(url, a, "mueve", trn);
            if (error) // the server is gone
                return;
            for (int n = 1 + azar.bounded(4); n && !error; --n) {
                ZCRegistro registro(movimientos);
                registro.SetDir(1 + azar.bounded(500u));
                // 0 and 1 add, 2 deletes, 3 and 4 modify. When the record drawn cannot be read and
                // locked, the step becomes an addition with a fresh record, so early rounds fill
                // the table.
                const int que = azar.bounded(5);
                const bool esta = que > 1 && !RemotoRunFichaBloqueaLee(url, a, trn, registro);
                if (!esta)
                    registro = ZCRegistro(movimientos);
                for (const auto& [campo, hasta] : {std::pair{"CANTIDAD", 9}, {"PRECIO", 9}, {"ARTICULO", articulos}})
                    SolucionDePrueba::Pon(registro, campo, QString::number(1 + azar.bounded(hasta)));
                error = !esta      ? RemotoRunFichaAlta(url, a, trn, registro)
                        : que == 2 ? RemotoRunFichaBaja(url, a, trn, registro)
                                   : RemotoRunFichaModificacion(url, a, trn, registro);
            }
            // An error undoes the whole transaction, and so does one draw in four. A commit that
            // fails counts as undone; the counters do not enter the totals, which are worked out
            // from what is stored.
            const bool deshace = error || azar.bounded(4) == 0;
            error = deshace ? RemotoRunTrnAbort(url, a, trn) : RemotoRunTrnFin(url, a, trn);
            ++(deshace || error ? deshechas : hechas);
        }
    };
    for (int tramo = 0; tramo < 2; ++tramo) {
        std::vector<std::thread> hilos;
        for (int i = 0; i < programas; ++i)
            hilos.emplace_back(trabaja, i, tramo);
        if (!tramo) {
            QTest::qWait(ms / 3);
            servidor.Mata();
        }
        // The threads are joined before QVERIFY, which returns when it fails: destroying a thread
        // that is still joinable would end the program.
        for (std::thread& hilo : hilos)
            hilo.join();
        if (!tramo)
            QVERIFY(servidor.Arranca());
    }

    const QString a = s.Conecta(servidor.GetUrl(), instancia);
    const auto todas = [&](const ZCMapObjeto* tabla, const auto& f) {
        ZCTabladir dirs;
        ZCRegistro una(tabla);
        RemotoRunBuscaAll(servidor.GetUrl(), a, tabla->GetIdentificador(), dirs);
        RemotoRunFichaMultiLee(servidor.GetUrl(), a, dirs, una, [&] { f(una); });
    };
    QMap<int, QPair<int, int>> debe, hay;
    todas(movimientos, [&](const ZCRegistro& movimiento) {
        QCOMPARE(Valor(movimiento, "IMPORTE"), Valor(movimiento, "CANTIDAD") * Valor(movimiento, "PRECIO"));
        auto& suyo = debe[Valor(movimiento, "ARTICULO")];
        suyo = {suyo.first + Valor(movimiento, "CANTIDAD"), suyo.second + Valor(movimiento, "IMPORTE")};
    });
    todas(existencias, [&](const ZCRegistro& articulo) {
        hay[Valor(articulo, "ID")] = {Valor(articulo, "CANTIDAD"), Valor(articulo, "IMPORTE")};
    });
    qInfo("%d transactions, %d undone", hechas.load(), deshechas.load());
    QVERIFY(hechas > 10 && deshechas > 5);
    // An article without movements or stock record gives a pair of zeros on both sides, so it
    // compares equal.
    for (int i = 1; i <= articulos; ++i)
        QCOMPARE(hay.value(i), debe.value(i));
}

QTEST_GUILESS_MAIN(tst_totales_enteros)
#include "tst_totales_enteros.moc"
