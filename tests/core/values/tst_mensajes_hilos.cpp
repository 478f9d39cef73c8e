/*
 * Uses the message manager and the helpers for mode and memory from several threads at once. Eight
 * writers share one log while the main thread reads it and changes masks; after the join the file
 * is checked line by line. The second test compares nothing and just has to come to its end.
 */
#include "core/values/MemInfo.h"
#include "core/values/ModoBetaTester.h"
#include "core/values/ZCGestorMensajes.h"

#include <QtTest>

#include <thread>

class TestMensajesHilos : public QObject
{
    Q_OBJECT
private slots:
    void ochoHilosNoPierdenNiMezclanLineas()
    {
        constexpr int nHilos = 8, nLineas = 500;
        QTemporaryDir carpeta;
        ZCGestorMensajes& gestor = *GetGestorMensajes();
        gestor.InitSalidaFichero(carpeta.filePath("%1.log"), true, "hilos");

        std::vector<std::thread> aHilos;
        for (int h = 0; h < nHilos; ++h)
            aHilos.emplace_back([&gestor, h] {
                // The length depends on the thread, 2100 characters for thread 7, so a line cut or
                // mixed with another fails the size check. Thread 0 has an empty filler, which
                // split(' ') below still returns as third part.
                const QString szRelleno(h * 300, QChar(u'ñ'));
                for (int i = 0; i < nLineas; ++i)
                    gestor.Send(QString("%1 %2 %3").arg(h).arg(i).arg(szRelleno));
            });
        // Whoever reads or changes the outputs meanwhile is in nobody's way.
        for (int i = 0; i < 20; ++i) {
            gestor.ReadFileDia(0);
            gestor.SetMascarasSinReceptor(i, i, i);
        }
        for (std::thread& hilo : aHilos)
            hilo.join();

        QVector<int> anSiguiente(nHilos, 0);
        const QStringList aLineas = gestor.ReadFile().split('\n', Qt::SkipEmptyParts);
        QCOMPARE(aLineas.size(), nHilos * nLineas);
        for (const QString& szLinea : aLineas) {
            const QStringList aCampos = szLinea.split('\t');
            QCOMPARE(aCampos.size(), 4);
            const QStringList aPartes = aCampos[3].split(' ');
            const int h = aPartes[0].toInt();
            // Threads may interleave freely, but the lines of each one must keep their order,
            // hence one counter per thread.
            QCOMPARE(aPartes[1].toInt(), anSiguiente[h]++);
            QCOMPARE(aPartes[2].size(), h * 300);
        }
    }

    void modosYMemoriaDesdeVariosHilos()
    {
        std::vector<std::thread> aHilos;
        for (int h = 0; h < 4; ++h)
            aHilos.emplace_back([] {
                for (int i = 0; i < 20; ++i) {
                    EsModoBetaTester(QString::number(i));
                    GetSizeMemoriaTotal();
                    GetPorcentajeMemoriaOcupada();
                }
            });
        for (std::thread& hilo : aHilos)
            hilo.join();
    }
};

QTEST_GUILESS_MAIN(TestMensajesHilos)
#include "tst_mensajes_hilos.moc"
