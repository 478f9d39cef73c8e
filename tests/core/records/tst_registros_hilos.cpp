/*
 * Lets eight threads work at once on records of one table definition, and counts the rounds in
 * which a value, a copy or a number of keys comes out wrong. The definition and the list of
 * numbers are finished before the threads start; the counter is what the threads write in common,
 * so it is atomic.
 */
#include "TablasDePrueba.h"

#include "core/records/ZCRegistro.h"

#include <QTest>

#include <atomic>
#include <thread>
#include <vector>

/// Eight threads with records of their own, of one table that none of them has
/// met before.
class tst_registros_hilos : public QObject
{
    Q_OBJECT
private slots:
    void ochoHilos();
};

void tst_registros_hilos::ochoHilos()
{
    CajaDePrueba caja;
    ZCMapObjeto* tabla = caja.Tabla("T");
    PonCampo(tabla, {"ID", tcAlfa40, 4});
    PonCampo(tabla, {"NAME", tcAlfa256, 20});
    PonCampo(tabla, {"PRECIO", tcNumerico, 4, 2, true});
    PonCampo(tabla, {"CANT", tcNumerico, 2});
    PonCampo(tabla, {"IMPORTE", tcFormulaNumerica, 0, 2, false, "#PRECIO*#CANT"});
    PonIndice(tabla, "ID", tiClaveUnica, {"ID"});
    PonIndice(tabla, "WORDS", tiPalabras, {"NAME"});
    ZCMapObjeto* porImporte = PonIndice(tabla, "IMPORTE", tiAceptaRepetidas, {});
    PonParte(porImporte, mpiFormula, cpiNumero, 6, "", "#IMPORTE", 2, true);
    ZCTabladir lista;
    for (quint32 n = 1; n <= 2000; ++n)
        lista.Add(n * 3);

    std::atomic<int> mal{0};
    std::vector<std::thread> hilos;
    for (int h = 0; h < 8; ++h)
        hilos.emplace_back([&, h] {
            for (int vuelta = 0; vuelta < 200; ++vuelta) {
                ZCRegistro registro(tabla);
                // Runs from 0 to 1599 without repeats: thread 7 in round 199 has 7 * 200 + 199.
                const int n = h * 200 + vuelta;
                registro.SetDir(zdir(n + 1));
                registro.SetCampo(1, QStringLiteral("pieza %1").arg(n));
                registro.SetCampo(2, ZCDecimal("1.25"));
                registro.SetCampo(3, n);
                ZCDecimal importe;
                registro.GetCampo(4, importe);
                const ZCRegistro copia(registro);
                // The word index gives two keys, one for "pieza" and one for the number. The list
                // holds 3 to 6000 in threes, so 0 has to be ruled out although 0 % 3 is 0.
                if (importe != ZCDecimal("1.25") * n || copia != registro || registro.CalcularClaves(0) != 1 ||
                    registro.CalcularClaves(1) != 2 || registro.CalcularClaves(2) != 1 ||
                    lista.Contiene(zdir(n)) != (n && n % 3 == 0))
                    ++mal;
            }
        });
    for (std::thread& hilo : hilos)
        hilo.join();
    QCOMPARE(mal.load(), 0);
}

QTEST_GUILESS_MAIN(tst_registros_hilos)
#include "tst_registros_hilos.moc"
