#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"

#include <QSignalSpy>
#include <QTest>

using Id = ZCIdentificadorPrimario;

class TestEstibador : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void cleanup() { GetEstibador()->CerrarAllCajas(); }

    void objectsByReference_data();
    void objectsByReference();
    void boxesByTheirNames();
    void scriptReferences();
    void readableForms();
    void filesOfABank();
    void boxesComeAndGo();
    void renamesReachTheBoxesThatInherit();

private:
    ZCMapCaja* datos = nullptr;
    ZCMapCaja* aplicacion = nullptr;
    ZCMapObjeto* tabla = nullptr;
};

void TestEstibador::init()
{
    datos = GetEstibador()->NewCajaDatos();
    datos->SetIdentificador(QStringLiteral("caja1.zcd"));
    datos->SetAlias(QStringLiteral("ventas"));
    datos->SetNombre(QStringLiteral("Ventas"));
    aplicacion = GetEstibador()->NewCajaAplicacion();
    tabla = datos->NewObjeto(moTabla);
    tabla->SetIdentificadorOnly(Id("P"), false);
    tabla->NewObjeto(moCampo)->SetIdentificadorOnly(Id("TOTAL"), false);
    tabla->NewObjeto(moIndice)->SetIdentificadorOnly(Id("TOTAL"), false);
    tabla->GetObjeto(moIndice, Id("TOTAL"))->NewObjeto(moParteIndice);
    datos->NewObjeto(moTabla)->SetIdentificadorOnly(Id("P_TOTAL"), false);
}

void TestEstibador::objectsByReference_data()
{
    QTest::addColumn<int>("kind");
    QTest::addColumn<QByteArray>("ref");
    QTest::addColumn<QString>("hallado");
    QTest::newRow("main object") << int(moTabla) << QByteArray("caja1.zcd@P") << "P@Ventas";
    QTest::newRow("of another kind") << int(moFuncion) << QByteArray("caja1.zcd@P") << "";
    QTest::newRow("by alias") << int(moTabla) << QByteArray("ventas@P") << "";
    QTest::newRow("without box") << int(moTabla) << QByteArray("@P") << "";
    QTest::newRow("box not loaded") << int(moTabla) << QByteArray("otra.zcd@P") << "";
    QTest::newRow("empty") << int(moTabla) << QByteArray() << "";
    QTest::newRow("a path, not P_TOTAL") << int(moCampo) << QByteArray("caja1.zcd@P.TOTAL") << "P.TOTAL@Ventas";
    QTest::newRow("a path names no table") << int(moTabla) << QByteArray("caja1.zcd@P.TOTAL") << "";
    QTest::newRow("through the owner that leads on")
        << int(moParteIndice) << QByteArray("caja1.zcd@P.TOTAL.1") << "P.TOTAL.1@Ventas";
}

void TestEstibador::objectsByReference()
{
    QFETCH(int, kind);
    QFETCH(QByteArray, ref);
    ZCIdentificadorRef id;
    QVERIFY(id.SetID(ref));
    const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(EMITipoMapObjeto(kind), id);
    QString hallado;
    if (objeto)
        objeto->GetFullDescriptor(hallado);
    QTEST(hallado, "hallado");
}

void TestEstibador::boxesByTheirNames()
{
    const ZCMapEstibador* estibador = GetEstibador();
    QCOMPARE(estibador->GetCaja(QStringLiteral("caja1.zcd")), datos);
    QCOMPARE(estibador->GetCajaByAlias(QStringLiteral("ventas")), datos);
    QVERIFY(!estibador->GetCaja(QStringLiteral("ventas")));
    QVERIFY(!estibador->GetCaja(QString()) && !estibador->GetCajaByAlias(QString()));

    aplicacion->SetAlias(QStringLiteral("ventas")); // data boxes go first
    QCOMPARE(estibador->GetCajaByAlias(QStringLiteral("ventas")), datos);
    datos->SetAlias(QStringLiteral("compras"));
    QCOMPARE(estibador->GetCajaByAlias(QStringLiteral("ventas")), aplicacion);
    datos->SetIdentificador(QStringLiteral("caja2.zcd"));
    QVERIFY(!estibador->GetCaja(QStringLiteral("caja1.zcd")));
    QCOMPARE(estibador->GetObjeto(moTabla, tabla->GetFullID()), tabla);
}

void TestEstibador::scriptReferences()
{
    const ZCMapEstibador* estibador = GetEstibador();
    QCOMPARE(estibador->GetObjeto(moTabla, QStringLiteral("ventas/p")), tabla);
    QCOMPARE(estibador->GetObjeto(moTabla, QStringLiteral("caja1.zcd/P")), tabla);
    QVERIFY(!estibador->GetObjeto(moTabla, QStringLiteral("ventas//P")));
    aplicacion->SetAlias(QStringLiteral("caja1.zcd")); // the alias of one is the identifier of another
    QCOMPARE(estibador->GetObjeto(moTabla, QStringLiteral("caja1.zcd/P")), tabla);

    ZCIdentificadorRef ref;
    QVERIFY(estibador->ConvertStringToIdRef(QStringLiteral("ventas//mi tabla"), ref));
    QCOMPARE(ref.GetTexto(), QStringLiteral("caja1.zcd@MI_TABLA"));
    QVERIFY(!estibador->ConvertStringToIdRef(QStringLiteral("otra/P"), ref));
    QVERIFY(!estibador->ConvertStringToIdRef(QStringLiteral("ventas/P/X"), ref));
    QCOMPARE(ref.GetTexto(), QStringLiteral("caja1.zcd@MI_TABLA"));
}

void TestEstibador::readableForms()
{
    const ZCMapEstibador* estibador = GetEstibador();
    QCOMPARE(estibador->ObtenerIDLegible(tabla->GetFullID()), QStringLiteral("P@Ventas"));
    QCOMPARE(estibador->ObtenerIDLegible(QStringLiteral("otra@P")), QStringLiteral("P@?"));
    QCOMPARE(estibador->ObtenerIDLegible(QStringLiteral("P")), QStringLiteral("P"));
    QCOMPARE(estibador->ObtenerPathLegibleFileScript(QStringLiteral("caja1.zcd/js/a.js")),
             QStringLiteral("Ventas/js/a.js"));
    QCOMPARE(estibador->ObtenerPathLegibleFileScript(QStringLiteral("otra/a.js")), QStringLiteral("otra/a.js"));
}

void TestEstibador::filesOfABank()
{
    ZCBankItem* fichero = datos->GetBank().NewItemDir(QStringLiteral("js"))->NewItemFile(QStringLiteral("a.js"));
    ZCMapCaja* suya = nullptr;
    QCOMPARE(GetEstibador()->GetFileScript(QStringLiteral("caja1.zcd/js/a.js"), &suya), fichero);
    QCOMPARE(suya, datos);
    QVERIFY(!GetEstibador()->GetFileScript(QStringLiteral("caja1.zcd/js/b.js"), &suya));
    QCOMPARE(suya, datos);
    QVERIFY(!GetEstibador()->GetFileScript(QStringLiteral("/js/a.js"), &suya));
    QVERIFY(!suya);
}

void TestEstibador::boxesComeAndGo()
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    datos->SaveBinary(s);
    QVERIFY(!GetEstibador()->LoadCajaFromData(bytes)); // it is there
    QVERIFY(!GetEstibador()->LoadCajaFromData(bytes.left(bytes.size() / 2)));
    aplicacion->AddCajaHeredada(datos);
    aplicacion->SetCajasHeredadas({datos});

    for (int i = 0; i < 5; ++i) // within a millisecond, and each has its own identifier
        QVERIFY(GetEstibador()->NewCajaDatos());

    QVERIFY(!GetEstibador()->CerrarCaja(datos)); // modified
    datos->SetUnModified();
    QSignalSpy cerradas(GetEstibador(), &ZCMapEstibador::signalCajaDeleted);
    QVERIFY(GetEstibador()->CerrarCaja(datos));
    QCOMPARE(cerradas.size(), 1);
    QCOMPARE(aplicacion->GetCajasHeredadas(), QList<ZCMapCaja*>({nullptr}));

    QSignalSpy nuevas(GetEstibador(), &ZCMapEstibador::signalCajaAdded);
    const ZCMapCaja* leida = GetEstibador()->LoadCajaFromData(bytes);
    QCOMPARE(nuevas.size(), 1);
    QVERIFY(leida && !leida->IsModified() && !leida->EstaBloqueada());
    QCOMPARE(GetEstibador()->GetCajasDatos().size(), 6);
    QVERIFY(GetEstibador()->GetObjeto(moTabla, QStringLiteral("ventas/P")));
}

void TestEstibador::renamesReachTheBoxesThatInherit()
{
    aplicacion->AddCajaHeredada(datos);
    aplicacion->SetCajasHeredadas({datos});
    ZCMapCaja* ajena = GetEstibador()->NewCajaAplicacion();
    for (ZCMapCaja* caja : {aplicacion, ajena}) {
        static_cast<ZCMapObjDeTabla*>(caja->NewObjeto(moRejilla))->SetIdTabla(tabla->GetFullID());
        caja->SetUnModified();
        caja->SetBloqueada(false);
    }
    const ZCIdentificadorRef antes = tabla->GetFullID();
    QVERIFY(tabla->SetIdentificador(Id("CLIENTES"), false));
    QCOMPARE(GetTablaAsociada(aplicacion->GetObjeto(moRejilla, Id("REJILLA"))), tabla);
    QVERIFY(aplicacion->EstaBloqueada() && aplicacion->IsModified());
    QCOMPARE(GetIdTablaAsociada(ajena->GetObjeto(moRejilla, Id("REJILLA"))), antes);
    QVERIFY(!ajena->EstaBloqueada() && !ajena->IsModified());
}

QTEST_MAIN(TestEstibador)
#include "tst_estibador.moc"
