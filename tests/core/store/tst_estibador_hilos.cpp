/*
 * Seven threads keep looking up fifty tables and their box by alias, while the main thread loads
 * and closes another box 200 times from the same bytes. Each look-up must give the pointer noted
 * before the threads began.
 */
#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"

#include <QTest>

#include <atomic>
#include <thread>

/// Look-ups go on while boxes come and go.
class TestEstibadorHilos : public QObject
{
    Q_OBJECT
private slots:
    void searchesWhileBoxesAreLoaded();
};

void TestEstibadorHilos::searchesWhileBoxesAreLoaded()
{
    ZCMapEstibador* const estibador = GetEstibador();
    ZCMapCajaDatos* datos = estibador->NewCajaDatos();
    datos->SetAlias(QStringLiteral("ventas"));
    QVector<ZCIdentificadorRef> refs;
    QVector<ZCMapObjeto*> tablas;
    for (int t = 0; t < 50; ++t) {
        tablas.append(datos->NewObjeto(moTabla));
        refs.append(tablas.last()->GetFullID());
    }
    ZCMapCajaAplicacion otra;
    otra.SetBloqueada(true);
    otra.SetIdentificador(QStringLiteral("otra.zca"));
    otra.NewObjeto(moProceso);
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    otra.SaveBinary(s);

    std::atomic<int> fallos{0};
    std::atomic<bool> fin{false};
    std::vector<std::thread> hilos;
    for (int h = 0; h < 7; ++h)
        hilos.emplace_back([&] {
            // The index wraps at 50, so `at(i)` stays in range, and `at` never detaches the shared
            // vectors. A pass adds at most 1 to `fallos`, even if both look-ups miss.
            for (int i = 0; !fin; i = (i + 1) % 50)
                fallos += estibador->GetObjeto(moTabla, refs.at(i)) != tablas.at(i) ||
                          estibador->GetCajaByAlias(QStringLiteral("ventas")) != datos;
        });
    int cargadas = 0;
    for (int i = 0; i < 200; ++i)
        if (ZCMapCaja* caja = estibador->LoadCajaFromData(bytes))
            cargadas += estibador->CerrarCaja(caja);
    // Must come before the joins, which would otherwise wait forever.
    fin = true;
    for (std::thread& hilo : hilos)
        hilo.join();
    // Compared only after the joins: a failed QCOMPARE returns at once, and destroying a joinable
    // std::thread ends the program.
    QCOMPARE(cargadas, 200);
    QCOMPARE(int(fallos), 0);
    estibador->CerrarAllCajas();
}

QTEST_MAIN(TestEstibadorHilos)
#include "tst_estibador_hilos.moc"
