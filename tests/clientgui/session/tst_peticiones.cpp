/*
 * Checks how many requests the client sends for lists, and in which order, by reading what the
 * server has noted. Peticiones hands over the notes and begins anew, so a call whose result is
 * dropped marks the point from which a test counts. Each test signs in a client, empties or fills
 * its caches as needed, lets a ZCProcesadorListaClient or a background reader work, and then looks
 * at both the result and the requests. The first two put their own records on the shared server;
 * the others start it again, with faults or behind a slow line.
 */
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCThreadLectorClientLista.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/background/ZCThreadLectorClient.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/values/Espera.h"
#include "core/values/ZCDecimalPartes.h"
#include "tests/clientgui/ClienteRibera.h"
#include "tests/programs/LineaLenta.h"

#include <QtTest>

#include <algorithm>
#include <random>

namespace {

// A reader that only works off its queues. Acaba is called in this destructor and not left to the
// base, because by then the Trabaja given here would be gone while the thread might still need it.
class LectorLista : public ZCThreadLectorClient
{
public:
    ~LectorLista() override { Acaba(); }

protected:
    void Trabaja() override { ProcesarColas(true); }
};

} // namespace

/// What a list costs over a slow line: its search, one request for each batch of records, and one for all masters.
class tst_peticiones : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { m_ribera.reset(); }
    void lista();
    void listaLarga();
    void loQueNoSeLee();
    void losNombresAntesQueLasFotos();

private:
    std::unique_ptr<ClienteRibera> m_ribera;
};

void tst_peticiones::initTestCase()
{
    try {
        m_ribera = std::make_unique<ClienteRibera>();
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
}

void tst_peticiones::lista()
{
    // Each master serves 25 records: record 41 points to X1, as do 1 and 81. Asked for row by row,
    // the names would cost far more than one request.
    constexpr int registros = 1000, maestros = 40;
    try {
        Sesion otro(m_ribera->GetAcceso());
        for (int i = 0; i < maestros; ++i) {
            Ficha articulo = otro.Nueva("ARTICULOS");
            articulo.Pon("ID", QString("X%1").arg(i)).Pon("NAME", QString("Artículo %1").arg(i));
            otro.Agrega(articulo);
        }
        for (int i = 0; i < registros; ++i) {
            Ficha aviso = otro.Nueva("AVISOS");
            aviso.Pon("ARTICULO", QString("X%1").arg(i % maestros));
            otro.Agrega(aviso);
        }
        otro.Confirma();
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    const std::unique_ptr<ClienteRun> cliente = m_ribera->Entra();
    QVERIFY(cliente);
    auto* datos = static_cast<ZCMainSucursalRunData*>(cliente->GetRaiz()->GetSucursalHija("ribera.zcd"));
    m_ribera->Peticiones();

    const ZCIdentificadorPrimario avisos("AVISOS"), enlace("ARTICULO");
    ZCProcesadorListaClient lista(datos, avisos);
    ZCTabladir todos;
    QVERIFY(datos->BusTdParte(avisos, ZCIdentificadorPrimario("ID"), {}, todos));
    QVERIFY(todos.count() >= registros);
    lista.SetTabladir(todos);
    int lotes = 0;
    // OptimizaLecturas reads one batch from pos on and returns where the next begins, so the
    // rounds of this loop are the number of batches.
    for (unsigned int pos = 0; pos < todos.count(); ++lotes)
        pos = lista.OptimizaLecturas(pos);

    const std::unique_ptr<ZCClientFicha> articulo = cliente->NuevaFicha("ARTICULOS");
    // Paints as a view does, from the caches alone, and returns how many rows have found the name
    // of their master. Given a reader, it queues the masters that are missing; given null, it only
    // looks.
    const auto pinta = [&](LectorLista* lector) {
        int nombres = 0;
        const std::unique_ptr<ZCClientFicha> fila = cliente->NuevaFicha("AVISOS");
        for (int i = 0; i < int(todos.count()); ++i) {
            QByteArray clave;
            bool hallada = false;
            if (fila->LeerFromCache(todos.at(unsigned(i))) && fila->TicarMaestroFromCache(enlace, clave, hallada) &&
                hallada)
                ++nombres;
            else if (lector)
                lector->AddColaThreadLectorFichasMaestras(articulo.get(), clave, i, 1);
        }
        return nombres;
    };
    LectorLista lector;
    QCOMPARE(pinta(&lector), 0);
    // Started only when all rows have queued their master; a reader already running could take the
    // first few and need more than one request.
    lector.start();
    QTRY_COMPARE(pinta(nullptr), int(todos.count()));
    QTRY_VERIFY(!lector.EstaEnMarcha());
    const QStringList peticiones = m_ribera->Peticiones().filter(QRegularExpression("^R"));
    // The search, the batches and the masters: with 5 batches, 7 requests. Five is the most
    // allowed, so a batch must bring at least 200 records on average.
    QVERIFY2(peticiones.size() == 1 + lotes + 1, qPrintable(peticiones.join('\n')));
    QVERIFY2(lotes <= 5, qPrintable(QString::number(lotes)));
}

/// What walks through a long list once asks for many records at a time, in any order, and finds what it would find one
/// by one.
void tst_peticiones::listaLarga()
{
    // EXISTENCIAS runs from 1 to 7 and begins again: record 6 gets 7, record 7 gets 1. Sorting and
    // filtering may take two requests each, 4 in all.
    constexpr int registros = 4500, distintos = 7, tramos = 2;
    ZCTabladir todos;
    try {
        Sesion otro(m_ribera->GetAcceso());
        for (int i = 0; i < registros; ++i) {
            Ficha aviso = otro.Nueva("AVISOS");
            aviso.Pon("EXISTENCIAS", i % distintos + 1);
            otro.Agrega(aviso);
            todos.Add(aviso.GetRegistro().GetDir());
        }
        otro.Confirma();
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    const std::unique_ptr<ClienteRun> cliente = m_ribera->Entra();
    QVERIFY(cliente);
    auto* datos = static_cast<ZCMainSucursalRunData*>(cliente->GetRaiz()->GetSucursalHija("ribera.zcd"));
    const ZCIdentificadorPrimario avisos("AVISOS");
    QHash<zdir, int> valores;
    const std::unique_ptr<ZCClientFicha> ficha = cliente->NuevaFicha("AVISOS");
    const int campo = ficha->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario("EXISTENCIAS"));
    int suma = 0;
    for (const quint32 n : todos.GetDirs()) {
        ZCDecimal valor;
        QVERIFY(ficha->Leer(n));
        ficha->GetRegistro()->GetCampo(campo, valor);
        suma += valores[n] = valor.toInt32();
    }
    // One stands in the list twice, and one does not exist.
    std::mt19937 azar(1);
    QVector<quint32> dirs = todos.GetDirs();
    dirs << dirs.first() << dirs.last() + 100;
    std::shuffle(dirs.begin(), dirs.end(), azar);
    ZCTabladir lista;
    lista.SetDirs(dirs);
    dirs.removeOne(todos.GetDirs().last() + 100);
    // Some 640 records share each value, so the order among equals matters: Ordenar must be stable
    // too, or the comparison below fails.
    std::stable_sort(dirs.begin(), dirs.end(), [&](quint32 a, quint32 b) { return valores[a] < valores[b]; });

    // The loop above has read each record; without this the processor would find them at hand and
    // the count would prove nothing.
    datos->VaciaCaches();
    m_ribera->Peticiones();
    ZCProcesadorListaClient procesador(datos, avisos);
    procesador.SetTabladir(lista);
    QVERIFY(procesador.Ordenar(QString("EXISTENCIAS"), false, nullptr));
    QVERIFY(procesador.GetTabladir().GetDirs() == dirs);
    QVERIFY(procesador.Filtrar(ZCFormula("#EXISTENCIAS=3"), false, nullptr));
    dirs.erase(std::remove_if(dirs.begin(), dirs.end(), [&](quint32 n) { return valores[n] != 3; }), dirs.end());
    QVERIFY(procesador.GetTabladir().GetDirs() == dirs);
    const QStringList peticiones = m_ribera->Peticiones().filter("AVISOS");
    QVERIFY2(peticiones.size() <= 2 * tramos, qPrintable(peticiones.join('\n')));

    // Who gives up a silent server keeps the list as it was.
    for (const bool filtra : {false, true}) {
        procesador.SetTabladir(todos);
        datos->VaciaCaches();
        m_ribera->Detiene();
        SetFuncionEspera([](const QString&, int) { return false; });
        const bool hecha = filtra ? procesador.Filtrar(ZCFormula("#EXISTENCIAS=3"), false, nullptr)
                                  : procesador.Ordenar(QString("EXISTENCIAS"), false, nullptr);
        SetFuncionEspera(nullptr);
        m_ribera->Sigue();
        // Checked only after the wait function is reset and the server goes on, since a failing
        // QVERIFY returns at once and would leave both changed for the next test.
        QVERIFY(!hecha);
        QVERIFY(procesador.GetTabladir() == todos);
    }

    // The footers of a view, in whose list one record stands twice
    const quint32 repetida = todos.GetDirs().last();
    todos.Add(repetida);
    const ZCFormula formula("#EXISTENCIAS");
    procesador.AddAcumulador(1, &formula);
    procesador.SetTabladir(todos);
    // The values add up to 642 * 28 + 21 = 17997. The last record has 4499 % 7 + 1 = 6 and counts
    // twice, which makes 18003.
    QTRY_COMPARE_WITH_TIMEOUT(procesador.GetAcumulado(1), ZCDecimal(suma + valores[repetida]), 60000);
    QTRY_VERIFY_WITH_TIMEOUT(!procesador.GetLector()->isRunning(), 60000);
    m_ribera->Peticiones();
    // Needs no request, as the records read for the total are still in the cache.
    QVERIFY(procesador.Ordenar(QString("EXISTENCIAS"), false, nullptr));
    QCOMPARE(m_ribera->Peticiones().filter("AVISOS"), QStringList());
}

/// A list that needs masters which the server refuses keeps its order, and without one of its records there is no
/// total.
void tst_peticiones::loQueNoSeLee()
{
    const ZCIdentificadorPrimario avisos("AVISOS");
    const ZCFormula formula("#EXISTENCIAS");
    for (const bool suma : {false, true}) {
        m_ribera->Reinicia(suma ? QStringList{"--fail", "R09=24", "--fail", "R08=24*1"}
                                : QStringList{"--fail", "R13=24*1"});
        const std::unique_ptr<ClienteRun> cliente = m_ribera->Entra();
        QVERIFY(cliente);
        auto* datos = static_cast<ZCMainSucursalRunData*>(cliente->GetRaiz()->GetSucursalHija("ribera.zcd"));
        ZCTabladir todos;
        QVERIFY(datos->BusTdParte(avisos, ZCIdentificadorPrimario("ID"), {}, todos));
        ZCProcesadorListaClient procesador(datos, avisos);
        if (suma)
            procesador.AddAcumulador(1, &formula);
        procesador.SetTabladir(todos);
        if (suma) {
            // One refused record makes the whole total NaN; a sum of the others would look like a
            // true one.
            QTRY_VERIFY(ZCDecimalPartes::EsNaN(procesador.GetAcumulado(1)));
        } else {
            QVERIFY(!procesador.Ordenar(QString("ARTICULO.NAME"), false, nullptr));
            QVERIFY(procesador.GetTabladir() == todos);
        }
    }
}

/// Over a slow line pictures come few at a time, and whatever else a list shows does not wait for them.
void tst_peticiones::losNombresAntesQueLasFotos()
{
    constexpr int fotos = 20, msDeIda = 600;
    m_ribera->Reinicia();
    const Acceso& acceso = m_ribera->GetAcceso();
    QUrl url(acceso.url);
    // The client is sent to the port of this line, which passes everything on to the server. It
    // has no delay until the client is in, so that only the reading is slow.
    LineaLenta linea(quint16(url.port()));
    url.setPort(linea.GetPuerto());
    linea.PonRetraso(0);
    const std::unique_ptr<ClienteRun> cliente =
        ClienteRun::Entra(url.toString(), acceso.usuario, acceso.password, {}, nullptr);
    QVERIFY(cliente);
    const std::unique_ptr<ZCClientFicha> articulo = cliente->NuevaFicha("ARTICULOS");
    LectorLista lector;
    // The pictures, JPG00000 to JPG00019, are queued before the name; served in the order of
    // arrival, they would go first.
    for (int i = 0; i < fotos; ++i)
        lector.AddColaThreadLectorObjetos(articulo.get(), QString("JPG%1").arg(i, 5, 10, QChar('0')), i, 1);
    lector.AddColaThreadLectorFichasMaestras(articulo.get(), "A", 0, 2);
    m_ribera->Peticiones();
    linea.PonRetraso(msDeIda);
    lector.start();
    QTRY_VERIFY_WITH_TIMEOUT(!lector.EstaEnMarcha(), 60000);
    const QStringList peticiones = m_ribera->Peticiones().filter(QRegularExpression("^R(?!25)"));
    // Exactly one request is not an R27, and it comes first: the master. At least three R27
    // follow, so the twenty pictures do not go in a single request.
    QVERIFY2(peticiones.size() >= 4 && !peticiones.first().startsWith("R27") &&
                 peticiones.filter("R27").size() == peticiones.size() - 1,
             qPrintable(peticiones.join('\n')));
}

QTEST_MAIN(tst_peticiones)
#include "tst_peticiones.moc"
