/*
 * Puts the same random insertions and removals into a ZCIndiceMemoria and a std::map and asks both
 * the same questions after each step. The map is the model: its answers are what Inserta, Quita
 * and the kinds of Busca must give, with 0 for nothing found. At the end Recorre has to hand out
 * the entries in the map's order. The generator has a fixed seed, so a failure comes back on the
 * next run.
 */
#include "core/records/ZCIndiceOrdenado.h"

#include <QTest>

#include <map>
#include <random>

/// An index in memory beside a map, with so many keys that it keeps them in several pieces.
class tst_indice_memoria : public QObject
{
    Q_OBJECT
private slots:
    void comoUnMapa_data();
    void comoUnMapa();
};

void tst_indice_memoria::comoUnMapa_data()
{
    QTest::addColumn<int>("longitud");
    QTest::addColumn<bool>("enOrden");
    QTest::newRow("short keys") << 4 << false;
    QTest::newRow("long keys") << 300 << false;
    QTest::newRow("ascending") << 40 << true;
    QTest::newRow("longer than a piece") << 9000 << false;
}

void tst_indice_memoria::comoUnMapa()
{
    QFETCH(int, longitud);
    QFETCH(bool, enOrden);
    std::minstd_rand azar(7);
    std::map<QByteArray, zdir> mapa;
    ZCIndiceMemoria indice;
    const int pasos = longitud > 1000 ? 200 : 6000;
    // Writes n into the first four bytes with the highest first, so that keys sort as their
    // numbers do: 258 begins with 00 00 01 02. The rest stays zero.
    const auto clave = [&](quint32 n) {
        QByteArray bytes(longitud, '\0');
        for (int i = 3; i >= 0; --i, n >>= 8)
            bytes[i] = char(n);
        return bytes;
    };
    for (int i = 0; i < pasos; ++i) {
        const QByteArray una = clave(enOrden && i % 3 ? quint32(i) : azar() % quint32(pasos * 2));
        if (i % 4) {
            QCOMPARE(indice.Inserta(una, zdir(i)), mapa.insert({una, zdir(i)}).second);
        } else {
            const auto suya = mapa.find(una);
            // No entry has the value pasos, so this removal must fail even where the key exists.
            // The next line may pass 0 for a missing key because step 0 removes, and 0 is
            // therefore never inserted.
            QVERIFY(!indice.Quita(una, zdir(pasos)));
            QCOMPARE(indice.Quita(una, suya == mapa.end() ? 0 : suya->second), suya != mapa.end());
            if (suya != mapa.end())
                mapa.erase(suya);
        }
        const QByteArray otra = clave(azar() % quint32(pasos * 2));
        const auto desde = mapa.lower_bound(otra), detras = mapa.upper_bound(otra);
        const auto antes = [&](auto lugar) { return lugar == mapa.begin() ? 0 : std::prev(lugar)->second; };
        const auto en = [&](auto lugar) { return lugar == mapa.end() ? 0 : lugar->second; };
        const bool hay = desde != detras;
        QCOMPARE(indice.Busca(clIgual, otra), hay ? desde->second : 0);
        QCOMPARE(indice.Busca(clMayor, otra), en(detras));
        QCOMPARE(indice.Busca(clMenor, otra), antes(desde));
        QCOMPARE(indice.Busca(clIgualOMayor, otra), en(desde));
        QCOMPARE(indice.Busca(clIgualOMenor, otra), hay ? desde->second : antes(desde));
        QCOMPARE(indice.Busca(clPrimera, {}), en(mapa.begin()));
        QCOMPARE(indice.Busca(clUltima, {}), antes(mapa.end()));
    }
    auto siguiente = mapa.begin();
    indice.Recorre(QByteArray(longitud, '\0'), QByteArray(longitud, '\xFF'), [&](const char* una, zdir n) {
        const bool bien =
            siguiente != mapa.end() && QByteArray(una, longitud) == siguiente->first && n == siguiente->second;
        ++siguiente;
        return bien;
    });
    QVERIFY(siguiente == mapa.end());
}

QTEST_APPLESS_MAIN(tst_indice_memoria)
#include "tst_indice_memoria.moc"
