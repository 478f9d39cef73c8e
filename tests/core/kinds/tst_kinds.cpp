/*
 * Pins down the static table that describes each kind of object, and the functions that answer
 * from it by kind and property number. The first test walks every row for consistency; those after
 * it check chosen values, among them the neutral answers to numbers that are no kind. Accelerator
 * keys and numeric ranges are plain calculations checked against worked results. The last test
 * builds a small tree of objects in an application box, because a script path is put together from
 * the owners of an object.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/Enumeraciones.h"
#include "core/kinds/EventoSlot.h"
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/values/ZCEnumList.h"

#include <QTest>

class TestKinds : public QObject
{
    Q_OBJECT

private slots:
    void everyRowIsWholeAndConsistent();
    void aPropertyIsReadAsWhatItIs();
    void textsAndPathsOfAKind();
    void aNumberThatIsNoKindAnswersNeutrally();
    void acceleratorKeys();
    void rangesOfNumbers_data();
    void rangesOfNumbers();
    void scriptsOfObjects();
};

void TestKinds::everyRowIsWholeAndConsistent()
{
    // The table is indexed directly by kind, so the order of its rows has to follow the
    // enumeration. A row out of place would describe another kind.
    for (int kind = 0; kind < moNumeroDeTipos; ++kind) {
        const ZCMapInfo& info = *_apMapinfoObjetos[kind];
        QCOMPARE(int(info.kind), kind);
        QVERIFY(info.singular && info.plural && info.idDefecto && info.icono);
        QVERIFY(info.estilo & (etMainObjeto | etSubObjeto));
        for (int i = 0; i < info.numPropiedades; ++i) {
            const ZCMapPropiedad& p = info.propiedades[i];
            QVERIFY2(p.nombre && *p.nombre, info.singular);
            // A property that refers to no kind holds moNinguno; any other value must be a real
            // kind.
            QVERIFY2(p.kind == moNinguno || EsTipoMapObjeto(p.kind), p.nombre);
            QVERIFY2(!p.nombres || p.nombres->numero > 1, p.nombre);
        }
        // The entries are kinds too and serve as indexes into the same table, where their rows
        // must carry the sub-object flag.
        for (int i = 0; i < info.numSubobjetos; ++i)
            QVERIFY2(_apMapinfoObjetos[info.subobjetos[i]]->estilo & etSubObjeto, info.singular);
    }
}

void TestKinds::aPropertyIsReadAsWhatItIs()
{
    const ZCMapObjeto evento(nullptr, moEventoSlot);
    // The typed null pointers only pick the overload of TipoDeDatoDe; there is no value behind
    // them.
    QVERIFY(evento.SeGuardaComo(EventoSlot_Lenguaje, TipoDeDatoDe(static_cast<const qint8*>(nullptr))));
    QVERIFY(!evento.SeGuardaComo(EventoSlot_Lenguaje, TipoDeDatoDe(static_cast<const bool*>(nullptr))));
    const ZCMapObjeto instruccion(nullptr, moInstruccion); // its parameters are texts of a type of their own
    QVERIFY(instruccion.SeGuardaComo(1, TipoDeDatoDe(static_cast<const QString*>(nullptr))));
}

void TestKinds::textsAndPathsOfAKind()
{
    QString s;
    ZCMapObjeto::GetNombrePropiedad(moTabla, 6, s);
    QCOMPARE(s, QStringLiteral("Número de indices"));
    // Number 6 is the last property of a table, so 7 gives an empty text. The negative numbers -1
    // and -2 still have names.
    ZCMapObjeto::GetNombrePropiedad(moTabla, 7, s);
    QCOMPARE(s, QString());
    ZCMapObjeto::GetNombrePropiedad(moTabla, -1, s);
    QCOMPARE(s, QStringLiteral("Origen"));
    ZCMapObjeto::GetNombrePropiedad(moTabla, -2, s);
    QCOMPARE(s, QStringLiteral("Destino"));
    ZCMapObjeto::GetMapInfoMimeSourceIcos(moTabla, s, 2);
    QCOMPARE(s, QStringLiteral(":/Resources/mo_tabla_g.png"));
    ZCMapObjeto::GetMapInfoMimeSourceIcos(moTabla, s, 5);
    QCOMPARE(s, QStringLiteral(":/Resources/mo_tabla.png"));
    ZCMapObjeto::GetMapInfoHtml(moTabla, s);
    QCOMPARE(s, QStringLiteral(":/Resources/mo_tabla.html"));
    QStringList estilos;
    ZCMapObjeto::GetDescripcionesEstilos(estilos);
    QCOMPARE(estilos.size(), 18);
    QCOMPARE(ZCMapObjeto::GetIndexTipoSubObjeto(moTabla, moVariable), 5);
}

void TestKinds::aNumberThatIsNoKindAnswersNeutrally()
{
    for (const EMITipoMapObjeto kind : {moNinguno, moNumeroDeTipos, EMITipoMapObjeto(65535)}) {
        // Starts with a text, so that the first getter has to clear it and cannot just leave it
        // alone.
        QString s = "x";
        ZCMapObjeto::GetNombrePropiedad(kind, 0, s);
        QCOMPARE(s, QString());
        ZCMapObjeto::GetMapInfoDefaultID(kind, s);
        QCOMPARE(s, QString());
        ZCMapObjeto::GetMapInfoHtml(kind, s);
        QCOMPARE(s, QStringLiteral(":/Resources/maptipos.html"));
        QCOMPARE(int(ZCMapObjeto::GetMapInfoMagicNumber(kind)), 65535);
        QCOMPARE(int(ZCMapObjeto::GetMapInfoMagicVer(kind)), 65535);
        QCOMPARE(int(ZCMapObjeto::GetMapInfoEstilo(kind)), 0);
        QCOMPARE(ZCMapObjeto::GetNumeroPropiedades(kind), 0);
        QCOMPARE(ZCMapObjeto::GetTipoDeDatoPropiedad(kind, 0), tdNinguno);
        QCOMPARE(ZCMapObjeto::GetTipoSubObjeto(kind, 0), moNinguno);
        QVERIFY(!ZCMapObjeto::EsSubObjetoDelObjeto(kind, moCampo));
        QVERIFY(!GetMapPropiedad(kind));
    }
}

void TestKinds::acceleratorKeys()
{
    ZCEnumList teclas;
    CargaEnumConTeclasAceleradoras(teclas);
    QCOMPARE(teclas.textos.size(), 57);
    QCOMPARE(teclas.textos.mid(2, 4), QStringList({"Tabulador", "Return", "Enter", "Escape"}));
    // Texts and values run in parallel: the slice above starts at 2, so position 4 is "Enter".
    QCOMPARE(teclas.valores[4].toInt(), 54);

    QCOMPARE(CalculaTeclaQt(taNinguna, caTecla), 0);
    // The Qt modifier is added to the Qt key: 0x04000000 for Control plus 0x53 for S. Below,
    // Control and Shift give 0x06000000, and F5 adds 0x01000034.
    QCOMPARE(CalculaTeclaQt(taS, caControl), 0x04000053);
    QCOMPARE(CalculaTeclaQt(taF5, caControlShift), 0x07000034);
}

void TestKinds::rangesOfNumbers_data()
{
    QTest::addColumn<int>("bytes");
    QTest::addColumn<bool>("signo");
    QTest::addColumn<int>("decimales");
    QTest::addColumn<double>("minimo");
    QTest::addColumn<double>("maximo");
    QTest::newRow("one byte") << 1 << false << 0 << 0.0 << 255.0;
    // The lowest value is -127 and not -128, so that the range is symmetric.
    QTest::newRow("as far below zero as above") << 1 << true << 0 << -127.0 << 127.0;
    // Two bytes with sign reach 32767, and two decimals divide that by 100, giving 327.67.
    QTest::newRow("decimals") << 2 << true << 2 << -327.67 << 327.67;
}

void TestKinds::rangesOfNumbers()
{
    QFETCH(int, bytes);
    QFETCH(bool, signo);
    QFETCH(int, decimales);
    double minimo = 0, maximo = 0;
    CalculaRangosMinimoMaximo(bytes, signo, decimales, minimo, maximo);
    QTEST(minimo, "minimo");
    QTEST(maximo, "maximo");
}

void TestKinds::scriptsOfObjects()
{
    ZCMapCajaAplicacion caja;
    caja.SetBloqueada(true);
    caja.SetAlias("ventas");
    ZCMapObjeto* formulario = caja.NewObjeto(moFormulario);
    QVERIFY(formulario->SetIdentificador(ZCIdentificadorPrimario("CLIENTES"), true));
    ZCMapObjeto* evento = formulario->NewObjeto(moEventoSlot);
    QVERIFY(evento->SetIdentificador(ZCIdentificadorPrimario("AL_PULSAR"), true));
    QVERIFY(SetLenguajeEventoSlot(evento, 1));

    QString senda;
    // The path joins the alias of the box, the identifier of the form and that of the event with
    // slashes.
    GetPathFileScript(evento, senda);
    QCOMPARE(senda, QStringLiteral("ventas/CLIENTES/AL_PULSAR"));
    QCOMPARE(GetLenguajeScript(evento), 1);
    // A form has no script of its own, and senda still holds the path of the event, so the call
    // must empty it.
    GetPathFileScript(formulario, senda);
    QCOMPARE(senda, QString());
}

QTEST_GUILESS_MAIN(TestKinds)
#include "tst_kinds.moc"
