/*
 * Checks a table's record cache without a server. Tests put copies in directly, or through
 * Respuesta objects that stand for requests under way, and then ask by number and by key what the
 * cache still answers. When a Respuesta is opened matters: a change made to a record after that
 * point makes its answer too old to be trusted. The later tests cover records read in passing,
 * numbers known to be free, and the order and accounting with which memory is given back. One test
 * leaves the cache aside and checks that the walk through a formula's links ends.
 */
#include "clientgui/session/records/CaminoCampo.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "core/model/ZCMapCaja.h"
#include "core/records/ZCRegistro.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"

#include <QTest>

#include <memory>

using Respuesta = ZCCacheRegistrosTabla::Respuesta;

/// What a cache keeps, and what it must not keep.
class tst_cache_registros : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase() { m_tabla = CreaSolucion().datos->GetObjeto(moTabla, QLatin1String("CLIENTES")); }
    // A new cache for each test, so that no copy, key or free number is carried into the next.
    void init() { m_cache = std::make_unique<ZCCacheRegistrosTabla>(m_tabla); }

    void porNumeroYPorClave();
    void clavesQueCambian();
    void loQueLlegaTarde();
    void dePaso();
    void libres();
    void haceSitio();
    void contenidos();
    void loQueLeeUnaFormulaTieneFin();

private:
    // Leaving out the NIF gives a customer that the NIF index does not take. IgualaBuffers comes
    // after both fields are set, so that it covers their values.
    ZCRegistro Cliente(zdir n, const char* codigo, const char* nif = "") const
    {
        ZCRegistro registro(m_tabla);
        registro.SetDir(n);
        registro.SetCampoCodigo(QString::fromLatin1(codigo));
        registro.SetCampo(registro.GetDiseno().PosicionCampo(m_nif), QString::fromLatin1(nif));
        registro.IgualaBuffers();
        return registro;
    }
    void Guarda(ZCRegistro registro) { m_cache->AddRegistro(registro); }
    // Lets a record without a number compute its own key, so the tests need not know how keys are
    // laid out. Answers 0 when the cache does not have the key.
    zdir Busca(const ZCIdentificadorPrimario& indice, const char* codigo, const char* nif = "") const
    {
        ZCRegistro registro = Cliente(0, codigo, nif);
        const int k = registro.GetDiseno().PosicionIndice(indice);
        registro.CalcularClaves(k);
        return m_cache->BuscaClave(indice, registro.GetKeydirArray(k)->GetClave(0));
    }
    // An empty answer means that the cache has no copy, since the tests store no customer with an
    // empty code.
    QString CodigoDe(zdir n) const
    {
        ZCRegistro registro(m_tabla);
        QString codigo;
        if (m_cache->GetRegistro(n, registro))
            registro.GetCampoCodigo(codigo);
        return codigo;
    }

    const ZCIdentificadorPrimario m_codigo{"ID"}, m_nif{"NIF"};
    const ZCMapObjeto* m_tabla = nullptr;
    std::unique_ptr<ZCCacheRegistrosTabla> m_cache;
};

/// By two links to its own table there is no end of ways.
void tst_cache_registros::loQueLeeUnaFormulaTieneFin()
{
    Tabla animales(GetEstibador()->NewCajaDatos(), "ANIMALES", "Animales", "Animal");
    animales.Codigo("Código", gclSiguiente, 5);
    animales.Enlace("PADRE", "Padre", "ANIMALES");
    animales.Enlace("MADRE", "Madre", "ANIMALES");
    // Each SANGRE reads the SANGRE of two more animals, so following the links without a stop
    // would give 2, 4, 8 ways and so on. That the constructor below returns is half of the test.
    animales.Calculado("SANGRE", "Sangre", tcFormulaNumerica, "#PADRE.SANGRE/2+#MADRE.SANGRE/2", 2);
    const CaminoCampo camino(ZCFormula("#SANGRE"), animales.Objeto());
    QVERIFY(camino.GetTablas().contains("ANIMALES") && camino.GetTablas().contains(QString()));
}

void tst_cache_registros::porNumeroYPorClave()
{
    Guarda(Cliente(7, "1", "B26000001"));
    QCOMPARE(CodigoDe(7), QStringLiteral("1"));
    QCOMPARE(Busca(m_codigo, "1"), 7u);
    QCOMPARE(Busca(m_nif, "1", "B26000001"), 7u);
    QCOMPARE(m_cache->BuscaClave(ZCIdentificadorPrimario("NAME"), QByteArray(52, '\0')), 0u); // no unique index

    // Filled beforehand so that the miss has something to wipe: the 9 must be gone from the record
    // afterwards.
    ZCRegistro registro = Cliente(9, "9");
    QVERIFY(!m_cache->GetRegistro(8, registro));
    QVERIFY(registro.IsEmpty() && !registro.GetDir());
    QVERIFY(!m_cache->GetRegistro(m_codigo, "no es una clave", registro));
}

void tst_cache_registros::clavesQueCambian()
{
    Guarda(Cliente(1, "1", "A"));
    // The same number with another code and no NIF: the copy is replaced, so the count stays 1,
    // and both old keys must go with it.
    Guarda(Cliente(1, "2"));
    QCOMPARE(m_cache->GetNumeroRegistros(), 1u);
    QCOMPARE(Busca(m_codigo, "1"), 0u);
    QCOMPARE(Busca(m_codigo, "2"), 1u);
    QCOMPARE(Busca(m_nif, "1", "A"), 0u);
    QCOMPARE(Busca(m_nif, "2"), 0u); // the index takes no customer without one

    // Code 2 now belongs to number 2, though the copy of number 1 carries it too. Removing 1 must
    // leave the key alone, because it no longer leads to 1.
    Guarda(Cliente(2, "2")); // the other copy is old
    QVERIFY(m_cache->RemoveRegistro(1));
    QVERIFY(!m_cache->RemoveRegistro(1));
    QCOMPARE(Busca(m_codigo, "2"), 2u);
}

void tst_cache_registros::loQueLlegaTarde()
{
    ZCRegistro viejo = Cliente(1, "1");
    {
        // Opened before the newer copy is stored, so what it brings for number 1 is older than
        // what the cache has: neither the old record nor the news that it is gone may win.
        Respuesta lectura(m_cache.get());
        Guarda(Cliente(1, "2"));
        lectura.Leido(viejo);
        QCOMPARE(CodigoDe(1), QStringLiteral("2"));
        lectura.NoExiste(1);
        QVERIFY(!m_cache->EsRegistroLibre(1));
        m_cache->RemoveRegistro(1); // the server has named it
        lectura.Leido(viejo);
        QCOMPARE(CodigoDe(1), QString());
        viejo.SetDir(3);
        lectura.Leido(viejo); // nobody has touched this one
        QCOMPARE(CodigoDe(3), QStringLiteral("1"));
        // Emptying the cache counts as a change to every number, so now number 3 is refused as
        // well.
        m_cache->RemoveAllRegistros();
        lectura.Leido(viejo);
        QVERIFY(!m_cache->PuedeEnvejecer());
    }
    // Two writes that overlap. Their order on the server is unknown, so the second one makes the
    // cache forget the record instead of choosing; a read begun after both is taken again.
    Respuesta una(m_cache.get()), otra(m_cache.get());
    ZCRegistro nuevo = Cliente(1, "3");
    una.Escrito(nuevo);
    QCOMPARE(CodigoDe(1), QStringLiteral("3"));
    otra.Escrito(viejo = Cliente(1, "2")); // either may be the last
    QCOMPARE(CodigoDe(1), QString());
    Respuesta despues(m_cache.get());
    despues.Leido(nuevo);
    QCOMPARE(CodigoDe(1), QStringLiteral("3"));
}

// A record read in passing is found by its number but not by its keys, and it gives way to one
// stored in full.
void tst_cache_registros::dePaso()
{
    const ZCRegistro uno = Cliente(1, "1"), dos = Cliente(2, "2");
    QVector<quint32> faltan;
    {
        Respuesta lectura(m_cache.get());
        lectura.LeidoDePaso(uno);
        QVERIFY(m_cache->RemoveRegistro(1)); // the server has named it
        lectura.LeidoDePaso(uno);
        QVERIFY(!m_cache->Conoce(1));
        lectura.LeidoDePaso(dos);
        lectura.NoExiste(3);
    }
    QCOMPARE(CodigoDe(2), QStringLiteral("2"));
    QCOMPARE(Busca(m_codigo, "2"), 0u);
    QVERIFY(m_cache->PuedeEnvejecer());
    Guarda(Cliente(4, "4"));
    // One entry for each number asked, in the same order. Both 1 and 3 come back empty, but 3 is
    // known not to exist, so only 1 is reported as missing.
    QCOMPARE(m_cache->GetBytes({1, 2, 3, 4}, faltan),
             (QVector<QByteArray>{{}, dos.GetBuffer(), {}, Cliente(4, "4").GetBuffer()}));
    QCOMPARE(faltan, QVector<quint32>{1});
    // A passing copy does not replace a full one, so key 4 still works; the other way round, the
    // full copy of 2 takes over and brings its key.
    Respuesta(m_cache.get()).LeidoDePaso(Cliente(4, "x"));
    QCOMPARE(Busca(m_codigo, "4"), 4u);
    Guarda(Cliente(2, "5"));
    QCOMPARE(Busca(m_codigo, "5"), 2u);
    QCOMPARE(m_cache->GetNumeroRegistros(), 2u);

    // All tables share the room.
    ZCCacheRegistrosTabla otra(m_tabla);
    {
        Respuesta lectura(&otra);
        ZCRegistro muchos = uno;
        // The room is asked of one cache while the other is being filled, which shows that they
        // share it.
        for (zdir n = 1; m_cache->CabenDePaso(1); ++n) {
            muchos.SetDir(n);
            lectura.LeidoDePaso(muchos);
        }
    }
    QVERIFY(otra.GetSizeMemoriaAreaRegistros() > 64 << 20 && otra.GetSizeMemoriaAreaRegistros() <= 128 << 20);
    Respuesta(m_cache.get()).LeidoDePaso(uno);
    QVERIFY(!m_cache->Conoce(1));
    // Passing records go together: asking for one to be removed empties this cache and frees the
    // room.
    otra.RemoveAlgunosRegistros(1);
    QCOMPARE(otra.GetNumeroRegistros(), 0u);
    Respuesta(m_cache.get()).LeidoDePaso(uno);
    // The passing record goes first, and the full copies of 2 and 4 stay.
    m_cache->RemoveAlgunosRegistros(1);
    QVERIFY(m_cache->Conoce(2) && m_cache->Conoce(4));
    QCOMPARE(m_cache->GetNumeroRegistros(), 2u);
}

void tst_cache_registros::libres()
{
    Guarda(Cliente(5, "5"));
    Respuesta(m_cache.get()).NoExiste(5);
    QVERIFY(m_cache->EsRegistroLibre(5));
    QCOMPARE(CodigoDe(5), QString());
    // There is no copy to remove, hence false, but the mark that 5 is free is dropped all the
    // same.
    QVERIFY(!m_cache->RemoveRegistro(5));
    QVERIFY(!m_cache->EsRegistroLibre(5));
    m_cache->AddRegistroLibre(5);
    Guarda(Cliente(5, "5"));
    QVERIFY(!m_cache->EsRegistroLibre(5));
}

void tst_cache_registros::haceSitio()
{
    for (const zdir n : {2, 4, 6, 8, 10})
        Guarda(Cliente(n, "1"));
    // Takes 2 and 4. The next removal does not start again from the lowest number, or it would
    // leave 10 and not 2.
    m_cache->RemoveAlgunosRegistros(2);
    QVERIFY(m_cache->Conoce(6) && m_cache->Conoce(8) && m_cache->Conoce(10));
    QCOMPARE(m_cache->GetNumeroRegistros(), 3u);
    for (const zdir n : {2, 4})
        Guarda(Cliente(n, "1"));
    m_cache->RemoveAlgunosRegistros(4); // goes on behind 4 and comes round
    QVERIFY(m_cache->Conoce(2));
    QCOMPARE(m_cache->GetNumeroRegistros(), 1u);
    m_cache->RemoveAlgunosRegistros(1);
    QCOMPARE(m_cache->GetSizeMemoriaAreaRegistros(), 0);
}

void tst_cache_registros::contenidos()
{
    constexpr int maximo = 32 << 20;
    ZCCampoObjeto objeto;
    // Each call refills the same object, so the reference holds the latest size asked for until
    // something else is loaded into it.
    const auto deBytes = [&](int n) -> const ZCCampoObjeto& {
        objeto.SetContenido(ZCBuffer(QByteArray(n, 'x')));
        return objeto;
    };
    m_cache->AddCampoObjeto(QStringLiteral("a"), deBytes(maximo));
    // Each content is charged 17 bytes beyond its own, whatever the length of its name.
    QCOMPARE(m_cache->GetSizeMemoriaAreaObjetos(), maximo + 17);
    m_cache->AddCampoObjeto(QStringLiteral("a"), deBytes(3));
    // One byte above the limit is not kept, so the total stays at the 20 bytes of "a".
    m_cache->AddCampoObjeto(QStringLiteral("b"), deBytes(maximo + 1));
    QCOMPARE(m_cache->GetSizeMemoriaAreaObjetos(), 3 + 17);
    // The object still holds the content just refused; this way in takes it, as the successful
    // removal shows.
    m_cache->InsertNewCampoObjeto(QStringLiteral("b"), objeto);
    QVERIFY(m_cache->RemoveCampoObjeto(QStringLiteral("b")));
    QVERIFY(!m_cache->GetCampoObjeto(QStringLiteral("b"), objeto));

    for (int i = 0; i < 249; ++i)
        m_cache->AddCampoObjeto(QString::number(i), deBytes(1));
    // With "a" there are 250 contents, and one call drops three of the small ones: 20 + 246 * 18 =
    // 4448 bytes are left.
    m_cache->RemoveAlgunCampoObjeto();
    QCOMPARE(m_cache->GetSizeMemoriaAreaObjetos(), 3 + 17 + 246 * 18);
    QVERIFY(m_cache->GetCampoObjeto(QStringLiteral("a"), objeto));
    QCOMPARE(objeto.GetContenido().size(), 3);
    m_cache->RemoveAll();
    QCOMPARE(m_cache->GetNumeroCampoObjetos(), 0u);
}

QTEST_GUILESS_MAIN(tst_cache_registros)
#include "tst_cache_registros.moc"
