/*
 * Pins down the text rules, the order and the binary form of identifiers and of the references
 * built from them. Free text is normalised to an identifier, a box and an identifier are joined
 * with '@' to a reference, and a kind is added to make a typed reference, which the last test
 * resolves to a live object. That test alone needs shared state, a box made through
 * GetEstibador(); the others work on local values.
 */
#include "core/model/ZCIdentificadorTotalConUsos.h"
#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCIdentificadorPrimario.h"

#include <QtTest>

namespace {

// T can be named by the caller to pass a derived value as its base, as streams() does; the
// operator<< is then chosen for the base type.
template<class T>
QByteArray Flujo(const T& valor)
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    s << valor;
    return bytes;
}

// The result of SetID is dropped, so a refused text yields an empty reference instead of a failed
// test.
ZCIdentificadorRef Ref(const QString& texto)
{
    ZCIdentificadorRef ref;
    ref.SetID(texto);
    return ref;
}

} // namespace

class TestIdentificadores : public QObject
{
    Q_OBJECT
private slots:
    void textBecomesIdentifier_data()
    {
        QTest::addColumn<QString>("texto");
        QTest::addColumn<QString>("id");
        // Outer blanks vanish and an inner run of them counts as one underscore. In the next row
        // blank, hyphen and blank give one underscore each, hence three.
        QTest::newRow("blanks") << "  mi   tabla "
                                << "MI_TABLA";
        QTest::newRow("separators") << "a - b"
                                    << "A___B";
        QTest::newRow("all separators") << "a,b-c.d/e:f;g"
                                        << "A_B_C_D_E_F_G";
        QTest::newRow("enye") << "Niño. Pérez"
                              << "NIÑO__PEREZ";
        QTest::newRow("cedilla") << "Çaça"
                                 << "ÇAÇA";
        QTest::newRow("accents") << "ÁÀÄÂéèëêÍÌÏÎóòöôÚÙÜÛ"
                                 << "AAAAEEEEIIIIOOOOUUUU";
        // Letters with a tilde or a ring are dropped, not reduced to their base letter as accented
        // ones are; Ñ is kept.
        QTest::newRow("tildes and rings") << "ÃrbolåõÕ"
                                          << "RBOL";
        QTest::newRow("outside Latin-1") << "€uro"
                                         << "URO";
        QTest::newRow("brackets") << "(x)"
                                  << "X";
        QTest::newRow("nothing left") << "¿?"
                                      << "";
    }
    void textBecomesIdentifier()
    {
        QFETCH(QString, texto);
        QFETCH(QString, id);
        const ZCIdentificadorPrimario primario(texto);
        QCOMPARE(primario.GetTexto(), id);
        QVERIFY(ZCIdentificadorPrimario::IsOK(primario.GetTexto()));
        // An input is valid as it stands just when normalising would not change it. In the present
        // rows the text always differs from its identifier, so false is expected here, while the
        // normalised form must pass, the empty one included.
        QCOMPARE(ZCIdentificadorPrimario::IsOK(texto), texto == id);
    }

    void numbersGoUp_data()
    {
        QTest::addColumn<QString>("id");
        QTest::addColumn<QString>("siguiente");
        // The digits at the end are read as a number and written back plus one, so A007 loses its
        // zeros and becomes A8. A name without digits gets 1. Where the next number would not fit
        // an int, as after 2147483647, the count starts again at 1.
        for (const auto& [id, siguiente] :
             std::initializer_list<std::pair<const char*, const char*>>{{"CLIENTES", "CLIENTES1"},
                                                                        {"X9", "X10"},
                                                                        {"A007", "A8"},
                                                                        {"123", "124"},
                                                                        {"", "1"},
                                                                        {"A2147483646", "A2147483647"},
                                                                        {"A2147483647", "A1"},
                                                                        {"A99999999999", "A1"}})
            QTest::newRow(*id ? id : "empty") << id << siguiente;
    }
    void numbersGoUp()
    {
        QFETCH(QString, id);
        ZCIdentificadorPrimario primario(id);
        primario.AddNumerador();
        QTEST(primario.GetTexto(), "siguiente");
    }

    void referencesAreChecked()
    {
        // The part before '@' may hold blanks and lower case, as "caja min" does; the part behind
        // it may not. Box and '@' can both be missing, and the empty text is valid too.
        for (const char* bueno : {"", "caja min@CLIENTES", "@X", "X", "B@FORM.CONTROL_1"})
            QVERIFY2(ZCIdentificadorRef::IsOK(bueno), bueno);
        ZCIdentificadorRef ref = Ref("BOX@A");
        for (const char* malo : {"B@a", "B@A B", "B@A-B", "B@A@B", "a"}) {
            QVERIFY2(!ref.SetID(malo), malo);
            // A refused text must leave the former reference in place, so BOX@A is expected after
            // each bad one.
            QCOMPARE(ref.GetID(), QByteArray("BOX@A"));
        }
        // White space around the reference is cut off, the line break included, before the text is
        // checked.
        QVERIFY(ref.SetID("  BOX@B\n"));
        QCOMPARE(ref.GetID(), QByteArray("BOX@B"));
    }

    void referencesAreSplitAndJoined_data()
    {
        QTest::addColumn<QString>("ref");
        QTest::addColumn<QString>("caja");
        QTest::addColumn<QString>("id");
        QTest::addColumn<QStringList>("partes");
        QTest::newRow("no box") << "X.Y"
                                << ""
                                << "X_Y" << QStringList{"X", "Y"};
        QTest::newRow("empty box") << "@X"
                                   << ""
                                   << "X" << QStringList{"X"};
        QTest::newRow("box") << "BOX@X"
                             << "BOX"
                             << "X" << QStringList{"X"};
        // The same path is read in two ways: as one identifier each dot turns into an underscore,
        // A__B_, while as a list the inner empty part stays and the one behind the last dot is
        // left out.
        QTest::newRow("path") << "BOX@A..B."
                              << "BOX"
                              << "A__B_" << QStringList{"A", "", "B"};
        QTest::newRow("nothing") << ""
                                 << ""
                                 << "" << QStringList();
    }
    void referencesAreSplitAndJoined()
    {
        QFETCH(QString, ref);
        QFETCH(QStringList, partes);
        // The old contents show what Partir does with its targets: the box is overwritten, even by
        // an empty text when the reference has none, but the elements are appended behind
        // "before".
        QString caja = "before", caja2 = "before";
        ZCIdentificadorPrimario id;
        QStringList elementos{"before"};
        const ZCIdentificadorRef referencia = Ref(ref);
        referencia.Partir(caja, id);
        referencia.Partir(caja2, elementos);
        QTEST(caja, "caja");
        QTEST(caja2, "caja");
        QTEST(id.GetTexto(), "id");
        QCOMPARE(elementos, QStringList{"before"} + partes);

        ZCIdentificadorRef otra;
        QVERIFY(otra.Componer(caja, id));
        // Componer writes the '@' even for an empty box, so X.Y does not come back as it was but
        // as @X_Y or, from its parts, as @X.Y.
        QCOMPARE(otra.GetTexto(), caja + '@' + id.GetTexto());
        QVERIFY(otra.Componer(caja, partes));
        QCOMPARE(otra.GetTexto(), caja + '@' + partes.join('.'));
    }

    void fieldPathsAreSplitAndJoined()
    {
        // Unlike Partir, PartirIDCampo empties the list first, so "before" is gone afterwards. The
        // last dot yields no part and is therefore missing from the path joined again.
        QStringList partes{"before"};
        PartirIDCampo("CLIENTE..nombre.", partes);
        QCOMPARE(partes, (QStringList{"CLIENTE", "", "nombre"}));
        QString camino;
        ComponerIDCampo(partes, camino);
        QCOMPARE(camino, QString("CLIENTE..nombre"));
    }

    void compoundTextHoldsKindAndReference()
    {
        QString texto = "before";
        ZCIdentificadorTotal total;
        // A total without a reference has no compound text; the call fails and leaves its target
        // alone.
        QVERIFY(!total.GetIDCompuesto(texto));
        QCOMPARE(texto, QString("before"));
        // The kind is written in lower case hexadecimal and filled up with blanks to four
        // characters, then the reference follows: 82 is 0x52 and gives "52  BOX@X".
        for (const auto& [kind, compuesto] : std::initializer_list<std::pair<int, const char*>>{
                 {0, "0   BOX@X"}, {10, "a   BOX@X"}, {82, "52  BOX@X"}}) {
            QVERIFY(ZCIdentificadorTotal(EMITipoMapObjeto(kind), Ref("BOX@X")).GetIDCompuesto(texto));
            QCOMPARE(texto, QString(compuesto));
            QVERIFY(total.SetIDCompuesto(texto));
            QCOMPARE(int(total.GetTipo()), kind);
            QCOMPARE(total.GetID(), QByteArray("BOX@X"));
        }
        // Both texts are refused, one for its missing reference and one for its lower case, and
        // total still holds kind 82 and BOX@X from the last round of the loop.
        QVERIFY(!total.SetIDCompuesto("1a  "));
        QVERIFY(!total.SetIDCompuesto("1a  BOX@x"));
        QCOMPARE(total, ZCIdentificadorTotal(moFichaExtension, Ref("BOX@X")));
        // A kind that is no hexadecimal number does not make the text invalid; it is read as
        // moTabla.
        QVERIFY(total.SetIDCompuesto("zz  BOX@X"));
        QCOMPARE(total.GetTipo(), moTabla);
    }

    void orderIsThatOfTheBytes()
    {
        const ZCIdentificadorPrimario a("A"), ab("AB"), b("B"), enye(QString("Ñ"));
        // Ñ sorts behind B because its Latin-1 byte, 0xD1, is the greater one; no alphabet of a
        // language is used.
        QVERIFY(a < ab && ab < b && b < enye && enye > a && a <= a && a >= a && a != ab);
        QVERIFY(Ref("A@X") < Ref("A@XY"));
        // The kind is compared before the reference: 2 with Z comes before 3 with A.
        QVERIFY(ZCIdentificadorTotal(EMITipoMapObjeto(2), Ref("Z")) <
                ZCIdentificadorTotal(EMITipoMapObjeto(3), Ref("A")));
        QVERIFY(ZCIdentificadorTotal() < ZCIdentificadorTotal(moTabla, {}));
    }

    void streams()
    {
        // This is how QDataStream writes a null QByteArray. Other identifiers are a length of 32
        // bits and Latin-1 bytes, so "ñu" gives 2, d1 and 55.
        QCOMPARE(Flujo(ZCIdentificadorPrimario()), QByteArray::fromHex("ffffffff"));
        QCOMPARE(Flujo(ZCIdentificadorPrimario(QString("ñu"))), QByteArray::fromHex("00000002d155"));
        QCOMPARE(Flujo(Ref("B@X")), QByteArray::fromHex("00000003424058"));

        // A typed reference keeps its kind behind its base.
        const ZCIdentificadorTotal total(moProceso, Ref("B@X"));
        // Although it is streamed as its base, the value also writes its kind, the last two bytes
        // 0022. The usos of the type read back below are not in these bytes and stay empty.
        const QByteArray bytes = Flujo<ZCIdentificadorRef>(total);
        QCOMPARE(bytes, QByteArray::fromHex("000000034240580022"));
        ZCIdentificadorTotalConUsos leido;
        QDataStream s(bytes);
        s >> leido;
        QVERIFY(leido == total);
        QVERIFY(leido.usos.isEmpty());
    }

    void referencesFindTheirObjects()
    {
        // An unknown box is shown as '?' in the readable form, and the typed reference finds no
        // object.
        QCOMPARE(Ref("NADA@X").ObtenerIDLegible(), QString("X@?"));
        QVERIFY(!ZCIdentificadorTotal(moProceso, Ref("NADA@X")).GetMapObjeto());

        ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
        caja->SetNombre("Ventas");
        const ZCMapObjeto* proceso = caja->NewObjeto(moProceso);
        ZCIdentificadorRef ref;
        // The reference is made from the identifier of the box, whereas the readable text below
        // shows its name, Ventas.
        QVERIFY(ref.Componer(caja->GetIdentificador(), proceso->GetIdentificador()));
        const ZCIdentificadorTotal total(moProceso, ref);
        QCOMPARE(total.GetMapObjeto(), proceso);
        QCOMPARE(total.ObtenerIDLegibleConTipoObjeto(),
                 "Proceso " + proceso->GetIdentificador().GetTexto() + "@Ventas");
        GetEstibador()->CerrarAllCajas();
    }
};

QTEST_GUILESS_MAIN(TestIdentificadores)
#include "tst_identificadores.moc"
