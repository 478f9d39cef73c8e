/*
 * Builds a CLIENTES table and ten tables that point to it, lets eight threads turn all eleven into
 * text at the same moment, and compares the results. The main thread does all the building before
 * the first thread starts and closes the boxes only after the joins, so the threads meet on
 * nothing but the const getters that Lee calls. Any value those getters work out on first use is
 * thus asked for by several threads at once.
 */
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"

#include <QTest>

#include <atomic>
#include <thread>
#include <vector>

/// Queues, background work and sessions read the same loaded tables.
class TestTablasHilos : public QObject
{
    Q_OBJECT

private slots:
    void threadsReadTheSameTables();
};

/// Everything that the records, the editors and the searches ask of a table.
static QString Lee(const ZCMapObjeto* tabla)
{
    QStringList leido{QString::number(GetLongitudRegistro(tabla))};
    const auto anade = [&leido](const ZCMapObjeto* o) {
        for (int i = 0; i < o->GetNumeroPropiedades(); ++i) {
            ZCEnumList items;
            o->GetItemsPropiedad(i, items);
            leido << o->variantDataPropiedad(i).toString() << items.textos << QString::number(o->IsEnablePropiedad(i));
        }
    };
    anade(tabla);
    for (int i = 0; i < NumeroCampos(tabla); ++i) {
        const ZCMapObjeto* campo = GetCampo(tabla, i);
        leido << QString::number(GetPosBufCampo(tabla, i)) << GetIDTablaEnlazada(campo).GetTexto();
        anade(campo);
    }
    for (int i = 0; i < NumeroIndices(tabla); ++i) {
        const ZCMapObjeto* indice = GetIndice(tabla, i);
        leido << QString::number(GetLongitudClaveIndice(indice));
        anade(indice);
        // Part 0 is asked for without a count, so an index given to Lee needs at least one part.
        anade(GetParteIndice(indice, 0));
    }
    int especial;
    // Has to stay the last entry: the test looks for its "1" at the end of the joined text.
    leido << QString::number(GetCampoByIDCompuesto(tabla, "CLIENTES.NAME", especial) != nullptr);
    return leido.join('|');
}

void TestTablasHilos::threadsReadTheSameTables()
{
    ZCMapCajaDatos* caja = GetEstibador()->NewCajaDatos();
    ZCMapObjeto* clientes = caja->NewObjeto(moTabla);
    clientes->SetIdentificadorOnly(ZCIdentificadorPrimario("CLIENTES"), false);
    CrearCampoCodigo(clientes, gclSiguiente);
    CrearCampoNombre(clientes);
    CrearIndiceCodigo(clientes);
    CrearIndiceNombre(clientes);
    std::vector<const ZCMapObjeto*> tablas{clientes};
    for (int i = 0; i < 10; ++i) {
        ZCMapObjeto* tabla = caja->NewObjeto(moTabla);
        CrearCampoPuntero(tabla, clientes, -1);
        ZCMapObjeto* anterior = CrearCampo(tabla, tcNumerico, "ANTERIOR");
        SetTipoCampoPuntero(anterior, cpHermanoContiguo);
        anterior->ClearDataPropiedad(Campo_TablaEnlazada);
        SetContenidoInicialCampo(CrearCampo(tabla, tcAlfa40, "CIUDAD"), ZCFormula("#CLIENTES.NAME"));
        CrearParteIndiceCampoCompleto(CrearIndice(tabla, tiAceptaRepetidas), GetCampo(tabla, 0));
        tablas.push_back(tabla);
    }

    // All begin at the same time, when nothing has been computed yet.
    std::atomic<int> faltan{8};
    // Sized once and never resized, so each thread keeps a valid reference to a list of its own
    // and needs no lock. The size must equal the start value of faltan, or the threads would wait
    // for arrivals that never come.
    std::vector<QStringList> leido(8);
    std::vector<std::thread> hilos;
    for (QStringList& suyo : leido)
        hilos.emplace_back([&] {
            --faltan;
            while (faltan)
                std::this_thread::yield();
            for (const ZCMapObjeto* tabla : tablas)
                suyo.append(Lee(tabla));
        });
    for (std::thread& hilo : hilos)
        hilo.join();
    for (const QStringList& suyo : leido)
        QCOMPARE(suyo, leido.front());
    // Equal lists could still be equally wrong, so this checks that the tenth linked table did
    // find CLIENTES.NAME.
    QVERIFY(leido.front().constLast().endsWith("|1"));
    GetEstibador()->CerrarAllCajas();
}

QTEST_GUILESS_MAIN(TestTablasHilos)
#include "tst_tablas_hilos.moc"
