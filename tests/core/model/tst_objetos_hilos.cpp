/*
 * Lets eight threads read one loaded box at the same time while the main thread loads and closes
 * another. LeeTodo turns all it reads of an object and its descendants into one sum, so threads
 * that saw the same data end with the same number, whatever table they began with.
 */
#include "Relleno.h"

#include "core/model/ZCMapObjDeTabla.h"
#include "core/script/ZCInfoObjectForScript.h"
#include "core/script/ZCInfoProjectForScript.h"
#include "core/script/ZCInfoTableObjectForScript.h"
#include "core/store/ZCMapEstibador.h"

#include <QTest>

#include <atomic>
#include <thread>
#include <vector>

class TestObjetosHilos : public QObject
{
    Q_OBJECT

private slots:
    void eightThreadsReadOneBox();
};

/// All that can be asked of an object and of what lies below it.
static int LeeTodo(const ZCMapObjeto* objeto)
{
    // Adds 1 when the lookup by full identifier leads back to this very object, so a failed lookup
    // changes the sum.
    int leido = GetEstibador()->GetObjeto(objeto->GetTipo(), objeto->GetFullID()) == objeto;
    QString texto;
    objeto->GetFullDescriptor(texto);
    leido += texto.size() + objeto->ManejaProgressBar() + objeto->GetContenedor()->LocalizaObjeto(objeto);
    leido += objeto->GetObjectInfo()->id().size();
    QList<const ZCMapObjeto*> hermanos;
    objeto->GetContenedor()->GetObjetosSegunOrigen(objeto->GetTipo(), odNinguno, ZCIdentificadorRef(), hermanos);
    leido += hermanos.size();
    for (int i = 0; i < objeto->GetNumeroPropiedades(); ++i)
        leido += objeto->variantDataPropiedad(i).toString().size() +
                 objeto->EsIgualDataPropiedad(i, objeto->GetDataPropiedad(i));
    for (EMITipoMapObjeto kind : objeto->GetTiposSubcajas())
        for (const ZCMapObjeto* sub : *objeto->GetSubcaja(kind))
            leido += LeeTodo(sub);
    return leido;
}

void TestObjetosHilos::eightThreadsReadOneBox()
{
    const auto caja = [](int tablas) {
        ZCMapCaja* nueva = GetEstibador()->NewCajaDatos();
        for (int i = 0; i < tablas; ++i)
            RellenaArbol(nueva->InsertNewObjeto(moTabla, 0), 2);
        QByteArray bytes;
        QDataStream s(&bytes, QIODevice::WriteOnly);
        nueva->SaveBinary(s);
        GetEstibador()->CerrarAllCajas();
        return bytes;
    };
    // Both byte arrays must be made before the shared box is loaded, because the lambda closes all
    // boxes when it is done.
    const QByteArray leida = caja(8);
    const QByteArray otra = caja(1);
    const ZCMapCaja* comun = GetEstibador()->LoadCajaFromData(leida);
    QVERIFY(comun);
    const ZCSublista* tablas = comun->GetSublista(moTabla);

    std::atomic<int> quedan{8};
    // Each thread adds to its own element only, and the main thread reads them after the joins, so
    // the sums need no lock.
    std::vector<int> leido(8);
    std::vector<std::thread> hilos;
    for (int h = 0; h < 8; ++h) {
        hilos.emplace_back([&, h] {
            for (int i = 0; i < 8; ++i) {
                // Thread 3 visits tables 3, 4, 5, 6, 7, 0, 1, 2: each thread covers all eight
                // once.
                leido[size_t(h)] += LeeTodo(tablas->at((h + i) % 8)); // each begins elsewhere
                leido[size_t(h)] += comun->GetProjectInfo()->allTableInfo(i)->fieldCount();
            }
            --quedan;
        });
    }
    while (quedan) { // meanwhile boxes come and go
        QVERIFY(GetEstibador()->CerrarCaja(GetEstibador()->LoadCajaFromData(otra)));
        QCOMPARE(GetEstibador()->GetCajasDatos().size(), 1);
    }
    for (std::thread& hilo : hilos)
        hilo.join();
    QCOMPARE(leido, std::vector<int>(8, leido.front()));
    // Equal sums of nothing would pass the comparison above; this shows that much was read.
    QVERIFY(leido.front() > 1000);
    GetEstibador()->CerrarAllCajas();
}

QTEST_MAIN(TestObjetosHilos)
#include "tst_objetos_hilos.moc"
