/*
 * Checks that threads can evaluate one shared const formula at the same time, each with a
 * calculator of its own. Every thread sets its own index as list position and compares the result
 * with the number expected; the matches add up in an atomic counter that is read after all joins.
 * One test uses built-in functions and the other a script.
 */
#include "core/formula/ZCCalculador.h"
#include "core/model/ZCFormula.h"

#include <QtTest>

#include <thread>
#include <vector>

/// Formulas belong to loaded boxes, which threads read without a lock.
class tst_formula_hilos : public QObject
{
    Q_OBJECT
private slots:
    void unaFormulaEnOchoHilos();
    void enJavaScript();
};

void tst_formula_hilos::unaFormulaEnOchoHilos()
{
    constexpr int Hilos = 8, Vueltas = 50;
    const ZCFormula mala(QStringLiteral("#NADA"));
    for (int vuelta = 0; vuelta < Vueltas; ++vuelta) {
        // choose(9,1) has no ninth value, so ifError gives vuelta: in round 3, thread 5 expects
        // 3*2+5 = 11.
        const ZCFormula formula(QStringLiteral("ifError(choose(9,1),%1)*2+sysListPos").arg(vuelta));
        std::atomic<int> bien{0};
        std::vector<std::thread> hilos;
        for (int i = 0; i < Hilos; ++i) {
            hilos.emplace_back([&, i] {
                const ZCFormula copia = formula;
                ZCCalculador calculador(static_cast<const ZCMapObjeto*>(nullptr));
                calculador.SetVariableSistema(1, unsigned(i));
                const int esperado = vuelta * 2 + i;
                calculador.Calcular(mala);
                if (calculador.Calcular(formula).GetValor() == esperado &&
                    calculador.Calcular(copia).GetValor() == esperado)
                    ++bien;
            });
        }
        for (std::thread& hilo : hilos)
            hilo.join();
        QCOMPARE(bien.load(), Hilos);
    }
}

/// Each thread has an engine, and the same formula for all.
void tst_formula_hilos::enJavaScript()
{
    const ZCFormula formula(QStringLiteral("/*JAVASCRIPT*/var n = theRegister.listPos(); n * 2"));
    std::atomic<int> bien{0};
    std::vector<std::thread> hilos;
    for (int i = 0; i < 4; ++i) {
        hilos.emplace_back([&, i] {
            ZCCalculador calculador(static_cast<const ZCMapObjeto*>(nullptr));
            calculador.SetVariableSistema(1, unsigned(i));
            for (int vuelta = 0; vuelta < 50; ++vuelta)
                bien += calculador.Calcular(formula).GetValor() == i * 2;
        });
    }
    // Drops the scripts while the threads may still be calculating, so they can meet it in the
    // middle of their work.
    for (int vuelta = 0; vuelta < 50; ++vuelta)
        ZCCalculador::OlvidaScripts();
    for (std::thread& hilo : hilos)
        hilo.join();
    // 4 threads by 50 rounds, one point for each right result.
    QCOMPARE(bien.load(), 200);
}

QTEST_GUILESS_MAIN(tst_formula_hilos)
#include "tst_formula_hilos.moc"
