/*
 * Checks the lists of record numbers and of keys: what their operations leave behind, how they are
 * ordered, and the exact bytes of their streams. ZCTabladir is compared with tables of expected
 * results and with a plain QVector that goes through the same random changes. The stream cases run
 * through ComprobarFlujo, which uses Guarda and Carga to go there and back with one stream
 * version. Sorted mode is tested apart, as Add then chooses the place itself.
 */
#include "core/kinds/Indice.h"
#include "core/records/ZCKeyArray.h"
#include "core/records/ZCKeydirArray.h"
#include "core/records/ZCMultiTabladir.h"
#include "core/records/ZCRegFileInfo.h"
#include "core/values/Flujo.h"

#include <QRandomGenerator>
#include <QTest>

#include <algorithm>
#include <ctime>

using Dirs = QVector<quint32>;

Q_DECLARE_METATYPE(Dirs)

namespace {

ZCTabladir Lista(const Dirs& dirs)
{
    ZCTabladir lista;
    lista.SetDirs(dirs);
    return lista;
}

template<class T>
QByteArray Guarda(const T& valor)
{
    QByteArray bytes;
    QDataStream salida(&bytes, QIODevice::WriteOnly);
    salida.setVersion(VersionFlujo);
    valor.SaveBinary(salida);
    return bytes;
}

template<class T>
bool Carga(T& valor, const QByteArray& bytes)
{
    QDataStream entrada(bytes);
    entrada.setVersion(VersionFlujo);
    return valor.LoadBinary(entrada);
}

/// What a stream gives back is what went in, and a stream cut anywhere is refused.
template<class T>
void ComprobarFlujo(const T& valor, T otro, const QByteArray& esperado)
{
    const QByteArray bytes = Guarda(valor);
    // A failing QCOMPARE or QVERIFY returns from this helper alone; the test slot that called it
    // goes on with its next line.
    QCOMPARE(bytes.toHex(), esperado.toLower());
    QVERIFY(Carga(otro, bytes));
    QCOMPARE(Guarda(otro), bytes);
    for (int n = 0; n < bytes.size(); ++n)
        QVERIFY2(!Carga(otro, bytes.left(n)), qPrintable(QString::number(n)));
}

} // namespace

class tst_listas : public QObject
{
    Q_OBJECT
private slots:
    void operaciones_data();
    void operaciones();
    void contraModelo();
    void ordenada();
    void cienMilAltas();
    void flujos();
    void claves();
    void ordenar();
};

void tst_listas::operaciones_data()
{
    QTest::addColumn<Dirs>("lista");
    QTest::addColumn<char>("operacion");
    QTest::addColumn<Dirs>("resultado");
    // The second list is always {9, 1, 3}. Crossing keeps the order and the repetitions of the
    // list itself when that is the longer one, so 3 comes out twice here; the shorter {3, 9} in
    // the next row comes out in the order of the other.
    QTest::newRow("cross, own order") << Dirs{7, 3, 9, 3} << 'x' << Dirs{3, 9, 3};
    QTest::newRow("cross, other's order") << Dirs{3, 9} << 'x' << Dirs{9, 3};
    QTest::newRow("add") << Dirs{7, 3, 9} << '+' << Dirs{7, 3, 9, 1};
    // With true as second argument of Anadir the numbers that both lists have move to the front in
    // their own order (3, 9), then come the rest (7) and the new ones (1).
    QTest::newRow("add, common in front") << Dirs{7, 3, 9} << '^' << Dirs{3, 9, 7, 1};
    QTest::newRow("add to an empty one") << Dirs{} << '+' << Dirs{9, 1, 3};
    QTest::newRow("subtract") << Dirs{7, 3, 9} << '-' << Dirs{7};
}

void tst_listas::operaciones()
{
    QFETCH(Dirs, lista);
    QFETCH(char, operacion);
    QFETCH(Dirs, resultado);
    ZCTabladir l = Lista(lista);
    const ZCTabladir otra = Lista({9, 1, 3});
    const unsigned int n = operacion == 'x'   ? l.Cruzar(otra)
                           : operacion == '-' ? l.Quitar(otra)
                                              : l.Anadir(otra, operacion == '^');
    QCOMPARE(l.GetDirs(), resultado);
    QCOMPARE(n, unsigned(resultado.size()));
    QCOMPARE(otra.GetDirs(), (Dirs{9, 1, 3}));
}

void tst_listas::contraModelo()
{
    QRandomGenerator azar(7);
    const auto dirs = [&azar](int n, quint32 hasta) {
        Dirs d(n);
        for (quint32& dir : d)
            dir = 1 + azar.bounded(hasta);
        return d;
    };
    for (int vuelta = 0; vuelta < 60; ++vuelta) {
        // Dense and sparse numbers, short lists and such as are long enough for an index.
        const quint32 hasta = vuelta % 2 ? 4000 : 0x7FFFFFFF;
        Dirs modelo = dirs(int(azar.bounded(3000)), hasta);
        ZCTabladir lista = Lista(modelo);
        for (int paso = 0; paso < 60; ++paso) {
            const quint32 n = azar.bounded(2) && !modelo.isEmpty() ? modelo.at(int(azar.bounded(modelo.size())))
                                                                   : 1 + azar.bounded(hasta);
            QCOMPARE(lista.LocalizarDir(n), modelo.indexOf(n));
            QCOMPARE(lista.Contiene(n), modelo.contains(n));
            // pos may equal the size, one past the last entry: RemoveAt must then remove nothing
            // and SetAt must change nothing. A removal of 3 near the end takes just what is left.
            const int pos = int(azar.bounded(modelo.size() + 1));
            switch (azar.bounded(4)) {
            case 0:
                modelo.append(n);
                QCOMPARE(lista.Add(n), modelo.size() - 1);
                break;
            case 1:
                modelo.remove(pos, std::min(3, modelo.size() - pos));
                lista.RemoveAt(unsigned(pos), 3);
                break;
            case 2:
                if (pos < modelo.size())
                    modelo[pos] = n;
                lista.SetAt(unsigned(pos), n);
                break;
            default:
                std::reverse(modelo.begin(), modelo.end());
                lista.Invertir();
                break;
            }
        }
        QCOMPARE(lista.GetDirs(), modelo);

        const Dirs otra = dirs(int(azar.bounded(3000)), hasta);
        Dirs faltan, quedan, comunes;
        for (quint32 n : otra)
            if (!modelo.contains(n) && !faltan.contains(n))
                faltan.append(n);
        for (quint32 n : qAsConst(modelo))
            (otra.contains(n) ? comunes : quedan).append(n);
        // Anadir appends the missing numbers in ascending order and once each, but an empty list
        // takes them in the order in which the other has them.
        if (!modelo.isEmpty())
            std::sort(faltan.begin(), faltan.end());
        ZCTabladir suma = lista, resta = lista, cruce = lista;
        suma.Anadir(Lista(otra), false);
        resta.Quitar(Lista(otra));
        cruce.Cruzar(Lista(otra));
        QCOMPARE(suma.GetDirs(), modelo + faltan);
        QCOMPARE(resta.GetDirs(), quedan);
        // Where the other list is longer the result follows its order, so comunes, built in the
        // model's order, would not match.
        if (modelo.size() >= otra.size())
            QCOMPARE(cruce.GetDirs(), comunes);
        // suma, resta and cruce began as copies; changing them must not reach the list that they
        // were copied from.
        QCOMPARE(lista.GetDirs(), modelo);
    }
}

void tst_listas::ordenada()
{
    ZCTabladir lista = Lista({5, 2, 9});
    lista.SetOrdenado(true);
    // Sorted, the list is 2, 5, 9, so 4 goes to position 1; with it inside, 12 goes to position 4.
    QCOMPARE(lista.Add(4), 1);
    QCOMPARE(lista.Add(12), 4);
    QCOMPARE(lista.GetDirs(), (Dirs{2, 4, 5, 9, 12}));
    QCOMPARE(lista.DondeLaTienes(9), 3);
    QCOMPARE(lista.DondeLaTienes(6), -1);
    lista.Anadir(Lista({20, 3, 5}), true);
    QCOMPARE(lista.GetDirs(), (Dirs{2, 3, 4, 5, 9, 12, 20}));
    lista.Recortar(1, 3);
    lista.Recortar(7, 1);
    QCOMPARE(lista.GetDirs(), (Dirs{3, 4, 5}));
    QVERIFY(lista.EstaOrdenado());
    lista.LiberarAllBloques();
    QVERIFY(lista.EstaOrdenado());
    QCOMPARE(lista.at(0), 0u);
    lista.SetDirs({3, 1, 2});
    lista.Invertir();
    QVERIFY(!lista.EstaOrdenado());
    // Invertir has ended the sorted mode, so Add puts the 1 at the end, although the list has one
    // already.
    QCOMPARE(lista.Add(1), 3);
}

void tst_listas::cienMilAltas()
{
    const std::clock_t empieza = std::clock();
    ZCTabladir lista;
    // The numbers fall, and each is looked up before it is added. Searching from the front each
    // time would take some 5,000,000,000 comparisons, against a limit of 2 seconds of std::clock.
    for (quint32 n = 100000; n; --n)
        if (lista.LocalizarDir(n * 7) < 0)
            lista.Add(n * 7);
    QCOMPARE(lista.count(), 100000u);
    QVERIFY((std::clock() - empieza) / CLOCKS_PER_SEC < 2);
}

void tst_listas::flujos()
{
    ZCTabladir lista = Lista({7, 256});
    ComprobarFlujo(lista, ZCTabladir(),
                   "00000002"
                   "00"
                   "0000000700000100");
    lista.SetOrdenado(true);
    ComprobarFlujo(lista, ZCTabladir(),
                   "00000002"
                   "01"
                   "0000000700000100");

    // B is made before A, yet the stream has A first: the lists are written in the order of their
    // identifiers. The empty list of A is written too.
    ZCMultiTabladir multi;
    multi.GetTabladir(ZCIdentificadorPrimario("B"))->Add(2);
    multi.GetTabladir(ZCIdentificadorPrimario("A"));
    ComprobarFlujo(multi, ZCMultiTabladir(),
                   "00000002"
                   "0000000141"
                   "0000000000"
                   "0000000142"
                   "000000010000000002");

    ZCKeyArray claves(2);
    claves.Add("ab");
    claves.Add("c");
    ComprobarFlujo(claves, ZCKeyArray(),
                   "00000002"
                   "00000002"
                   "000000026162"
                   "0000000163");

    // Keys here have a fixed length, so 6162 stands without a length of its own, followed by the
    // record number 5; ZCKeyArray above writes a length before each key.
    ZCKeydirArray entradas(tiAceptaRepetidas, 2);
    entradas.Add("ab", 5);
    ComprobarFlujo(entradas, ZCKeydirArray(),
                   "03"
                   "00000002"
                   "00000001"
                   "6162"
                   "00000005");

    ZCRegFileInfo info;
    ZCRegFileInfo::CalculaFilename(0, "T", info.m_fichero);
    info.m_siguiente = 4;
    ComprobarFlujo(info, ZCRegFileInfo(),
                   "0100FFFF"
                   "0000000A0054002E006400610074"
                   "00000000"
                   "00000004"
                   "00000000000000000000000000000000");

    // Counts that no stream can bear out are refused before anything is sized by them.
    ZCKeydirArray otras;
    QVERIFY(!Carga(lista, QByteArray::fromHex("FFFFFFFF00")));
    QVERIFY(!Carga(multi, QByteArray::fromHex("FFFFFFFF00")));
    QVERIFY(!Carga(claves, QByteArray::fromHex("00000002FFFFFFFF")));
    QVERIFY(!Carga(otras, QByteArray::fromHex("00FFFFFFFF0000000100000000")));
    QCOMPARE(lista.count(), 0u);
}

void tst_listas::claves()
{
    ZCKeyArray claves(4);
    for (const char* clave : {"uno", "dos", "uno", "tres"})
        claves.Add(clave);
    int pos = 7;
    // A key that is not found leaves pos as it was; one that occurs twice is found at its first
    // place.
    QVERIFY(!claves.Contiene("cinco", &pos));
    QCOMPARE(pos, 7);
    QVERIFY(claves.Contiene("uno", &pos));
    QCOMPARE(pos, 0);
    ZCKeyArray fuera(4);
    fuera.Add("uno");
    claves.RemoveKeys(fuera);
    QCOMPARE(claves.count(), 2u);
    QVERIFY(claves.Contiene("tres", &pos));
    QCOMPARE(pos, 1);
    QCOMPARE(claves.Keylen(), 4);
}

void tst_listas::ordenar()
{
    QRandomGenerator azar(3);
    ZCKeydirArray entradas(tiClaveUnica, 9);
    QVector<QPair<QByteArray, quint32>> modelo;
    for (quint32 n = 1; n <= 5000; ++n) {
        // Few keys, so that many are equal, and some that differ in their last byte alone.
        QByteArray clave(9, char(azar.bounded(4) * 80));
        // The bytes can be 0 and can be above 127, so the order must neither stop at a zero byte
        // nor take bytes as signed.
        clave[8] = char(azar.bounded(3) * 100);
        entradas.Add(clave.constData(), n);
        modelo.append({clave, n});
    }
    std::stable_sort(modelo.begin(), modelo.end(),
                     [](const auto& a, const auto& b) { return qstrcmp(a.first, b.first) < 0; });
    ZCKeydirArray avisada = entradas;
    entradas.Ordenar();
    QVector<int> avisos;
    avisada.Ordenar([&avisos](int porciento) { avisos.append(porciento); });
    ZCTabladir lista;
    lista.SetOrdenado(true);
    // LlenaTabladir gives the numbers in the order of the keys, even into a list that is in sorted
    // mode, and the second call replaces what the first one put there.
    entradas.LlenaTabladir(&lista);
    Dirs esperado;
    for (const auto& entrada : modelo)
        esperado.append(entrada.second);
    QCOMPARE(lista.GetDirs(), esperado);
    avisada.LlenaTabladir(&lista);
    QCOMPARE(lista.GetDirs(), esperado);
    QVERIFY(avisos.size() > 10 && avisos.last() < 100);
    // Finds a pair where the later value is not larger, so the percentages must strictly rise.
    QVERIFY(std::adjacent_find(avisos.cbegin(), avisos.cend(), std::greater_equal<>()) == avisos.cend());
}

QTEST_GUILESS_MAIN(tst_listas)
#include "tst_listas.moc"
