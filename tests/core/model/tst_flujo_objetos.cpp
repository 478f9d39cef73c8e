/*
 * Pins down how map objects are written to a stream and read back. A test typically builds an
 * object, turns it into bytes with Guarda and reads these into another object with Lee; equal
 * bytes then stand for equal objects. Other tests hand the container's LoadBinary a bare section
 * of sub-objects, put together by hand, to see what it refuses and how it numbers identifiers.
 * Tests that need a box use the one that init opens, and cleanup closes it before the next test.
 */
#include "Relleno.h"

#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"

#include <QTest>

using Id = ZCIdentificadorPrimario;

class TestFlujoObjetos : public QObject
{
    Q_OBJECT

private slots:
    // QTest runs this before each test function and each data row, so no test sees the objects,
    // identifiers or modified mark left by another.
    void init() { caja = GetEstibador()->NewCajaDatos(); }
    void cleanup() { GetEstibador()->CerrarAllCajas(); }

    void theBytesOfAnObject();
    void everyKindComesBack_data();
    void everyKindComesBack();
    void chosenKindsAlone();
    void automaticObjectsAreNotWritten();
    void emptyKindsAreKept();
    void readingReplacesAndMarks();
    void aCutStreamFails();
    void damagedSections_data();
    void damagedSections();
    void takenIdentifiersAreNumbered();
    void aBadObjectIsNotFiled();
    void nestingHasAnEnd();
    void tooManyObjectsAreNotWritten();

private:
    // The kinds that belong to a table need the derived class, which takes the table reference
    // that everyKindComesBack sets through SetIdTabla.
    static std::unique_ptr<ZCMapObjeto> Crea(EMITipoMapObjeto kind)
    {
        if (ZCMapObjeto::EsObjetoAsociadoTabla(kind))
            return std::make_unique<ZCMapObjDeTabla>(nullptr, kind);
        return std::make_unique<ZCMapObjeto>(nullptr, kind);
    }
    // Success takes both a good status and an empty rest: an object that reads well but leaves
    // bytes behind counts as a failure too.
    static bool Lee(ZCMapObjeto& objeto, const QByteArray& bytes)
    {
        QDataStream s(bytes);
        s.setVersion(QDataStream::Qt_5_4);
        s >> objeto;
        return s.status() == QDataStream::Ok && s.atEnd();
    }

    ZCMapCaja* caja = nullptr;
};

void TestFlujoObjetos::theBytesOfAnObject()
{
    ZCMapObjeto* tabla = caja->NewObjeto(moTablaEstatica);
    tabla->SetComentarios(QStringLiteral("c"));
    tabla->SetEstilos(eoPrivado);
    ZCStringsMapIdiomas nombres;
    nombres.textos = {{1, QStringLiteral("a")}, {2, QStringLiteral("b")}};
    tabla->SetNombres(nombres);
    tabla->NewObjeto(moTablaEstaticaItem);
    // The whole stream is spelled out because the round trips below cannot notice a change of
    // order or width made in the writer and the reader alike.
    QCOMPARE(Guarda(*tabla).toHex(' ').toUpper(),
             QByteArray("13 CE 00 00"        // magic, version
                        " 00 01 00 0B 00 01" // one kind of sub-objects, its number, one object
                        " 13 D3 00 00 00 00" // which has none
                        " 00 00 00 01 31 00 00 00 00 00 00 00 00 FF FF FF FF" // "1", no names, no styles, no comments
                        " FF FF FF FF"                                        // its one property
                        " 00 00 00 07 54 41 42 4C 45 53 54"                   // identifier
                        " 00 00 00 02 00 00 00 02 00 00 00 02 00 62 00 00 00 01 00 00 00 02 00 61" // names, last first
                        " 00 00 00 01 00 00 00 02 00 63"));                                        // styles, comments
}

void TestFlujoObjetos::everyKindComesBack_data()
{
    QTest::addColumn<int>("kind");
    for (int kind = 0; kind < moNumeroDeTipos; ++kind)
        QTest::newRow(_apMapinfoObjetos[kind]->singular) << kind;
}

void TestFlujoObjetos::everyKindComesBack()
{
    QFETCH(int, kind);
    const auto crea = [kind] { return Crea(EMITipoMapObjeto(kind)); };
    const auto objeto = crea();
    RellenaArbol(objeto.get(), 2);
    if (auto* deTabla = dynamic_cast<ZCMapObjDeTabla*>(objeto.get())) {
        ZCIdentificadorRef tabla;
        tabla.SetID("caja@TABLA");
        deTabla->SetIdTabla(tabla);
    }
    const QByteArray bytes = Guarda(*objeto);

    const auto leido = crea();
    QVERIFY(Lee(*leido, bytes));
    QCOMPARE(Guarda(*leido), bytes);
    // Equal bytes would also come out if a value were lost in writing, so the values themselves
    // are compared too. Computed properties and pictures are left out.
    for (int i = 0; i < objeto->GetNumeroPropiedades(); ++i)
        if (objeto->GetTipoEditorPropiedad(i) != teCalculada && objeto->GetTipoDeDatoPropiedad(i) != tdImagen)
            QVERIFY(leido->EsIgualDataPropiedad(i, qAsConst(*objeto).GetDataPropiedad(i)));

    const auto copia = crea();
    copia->SetIgualA_Especial(*objeto);
    QCOMPARE(Guarda(*copia), bytes);
    QVERIFY(Lee(*leido, Guarda(*crea()))); // nothing stays of what was there
    QCOMPARE(Guarda(*leido), Guarda(*crea()));
}

void TestFlujoObjetos::chosenKindsAlone()
{
    ZCMapObjeto* tabla = caja->NewObjeto(moTabla);
    for (EMITipoMapObjeto kind : {moCampo, moIndice, moVariable, moTrigger})
        tabla->NewObjeto(kind);
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    // Indices are asked for before fields, and the table has no docks; what comes back is fields,
    // then indices. Reading into the same table also drops its variable and its trigger, since
    // they are not in the bytes.
    tabla->SaveBinaryEspecial(s, {moIndice, moCampo, moDock});
    QVERIFY(Lee(*tabla, bytes));
    QCOMPARE(tabla->GetTiposSubcajas(), QList<EMITipoMapObjeto>({moCampo, moIndice}));
}

void TestFlujoObjetos::automaticObjectsAreNotWritten()
{
    ZCMapObjeto* tabla = caja->NewObjeto(moTabla);
    QCOMPARE(GuardaSeccion(*tabla).toHex(), QByteArray("0000"));
    tabla->NewObjeto(moHistorico);
    QCOMPARE(GuardaSeccion(*tabla).toHex(), QByteArray("0000"));
    tabla->NewObjetoAuto(moCampo);
    // One kind, number 1, no objects: the automatic field is left out but its kind is still
    // listed. The moHistorico object above did not even bring its kind into the section.
    QCOMPARE(GuardaSeccion(*tabla).toHex(), QByteArray("000100010000"));
}

void TestFlujoObjetos::emptyKindsAreKept()
{
    ZCMapObjeto* tabla = caja->NewObjeto(moTabla);
    // Making an index and deleting it leaves an empty sub-box behind, which must survive the round
    // trip.
    tabla->DeleteObjeto(tabla->NewObjeto(moIndice));
    const QByteArray bytes = Guarda(*tabla);
    ZCMapObjeto leida(nullptr, moTabla);
    QVERIFY(Lee(leida, bytes));
    QVERIFY(leida.HaySubcaja(moIndice));
    QCOMPARE(Guarda(leida), bytes);
}

void TestFlujoObjetos::readingReplacesAndMarks()
{
    ZCMapObjeto* tabla = caja->NewObjeto(moTabla);
    const QByteArray vacia = Guarda(*tabla);
    caja->SetUnModified();
    // Reading the content that is already there must not mark the box; further down, the same
    // bytes take a field away and so must mark it.
    QVERIFY(Lee(*tabla, vacia));
    QVERIFY(!caja->IsModified());
    tabla->NewObjeto(moCampo);
    caja->SetUnModified();
    QVERIFY(Lee(*tabla, vacia));
    QVERIFY(!tabla->HaySubcaja(moCampo));
    QVERIFY(caja->IsModified());

    ZCMapObjeto* otra = caja->NewObjeto(moTabla);
    QVERIFY(Lee(*otra, vacia)); // an identifier that is taken
    // The bytes carry the identifier of the first table, which still holds it, so the object read
    // gets a numbered one. The box must then find it under TABLA2 and nothing under TABLA1.
    QCOMPARE(otra->GetIdentificador(), Id("TABLA2"));
    QCOMPARE(caja->GetObjeto(moTabla, Id("TABLA2")), otra);
    QVERIFY(!caja->GetObjeto(moTabla, Id("TABLA1")));
}

void TestFlujoObjetos::aCutStreamFails()
{
    ZCMapObjeto control(nullptr, moControl);
    RellenaArbol(&control, 1);
    const QByteArray bytes = Guarda(control);
    // Tries each proper prefix, from no bytes to all but the last, with a fresh object each time;
    // the message names the length that was wrongly accepted.
    for (int n = 0; n < bytes.size(); ++n) {
        ZCMapObjeto leido(nullptr, moControl);
        QVERIFY2(!Lee(leido, bytes.left(n)), qPrintable(QString::number(n)));
    }
}

void TestFlujoObjetos::damagedSections_data()
{
    QTest::addColumn<QByteArray>("bytes");
    // The rows are hex text: the number of kinds, then a kind and its number of objects, then the
    // magic and version of an object. 0053 is 83, and FFFF is -1 as a signed 16-bit number.
    QTest::newRow("kind 83") << QByteArray("0001 0053 0000");
    QTest::newRow("kind -1") << QByteArray("0001 FFFF 0000");
    QTest::newRow("another magic") << QByteArray("0001 0001 0001 13EC 0000 0000 0000");
    QTest::newRow("a later version") << QByteArray("0001 0001 0001 139C 0001 0000 0000");
    QTest::newRow("kinds that do not come") << QByteArray("FFFF");
    QTest::newRow("objects that do not come") << QByteArray("0001 0001 FFFF");

    QByteArray campo = Guarda(ZCMapObjeto(nullptr, moCampo)); // it ends with a list of formulas and a reference
    // The last eight bytes are the count of formulas and the reference, four each. The count
    // becomes 4294967295 with only four bytes after it, so reading has to end in failure when the
    // stream runs out.
    campo.replace(campo.size() - 8, 4, "\xFF\xFF\xFF\xFF");
    QTest::newRow("a list of four thousand million formulas") << "000100010001" + campo.toHex();
}

void TestFlujoObjetos::damagedSections()
{
    QFETCH(QByteArray, bytes);
    ZCMapObjeto tabla(nullptr, moTabla);
    bytes = QByteArray::fromHex(bytes);
    QDataStream s(bytes);
    // The qualified call runs the container's reader alone, which expects a section and not the
    // header of the table. After the failure no half-read field may stay behind.
    QVERIFY(!tabla.ZCContenedorMapObjetos::LoadBinary(s));
    QCOMPARE(tabla.GetNumeroObjetos(moCampo), 0);
}

void TestFlujoObjetos::takenIdentifiersAreNumbered()
{
    ZCMapObjeto campo(nullptr, moCampo, Id("A"));
    const QByteArray uno = Guarda(campo);
    // One kind, fields, three objects, all with the identifier A. The third ends up at position 2
    // as A2, and the single object read afterwards becomes A3.
    QByteArray seccion = QByteArray::fromHex("0001 0001 0003") + uno + uno + uno;
    QDataStream s(seccion);
    ZCMapObjeto* tabla = caja->NewObjeto(moTabla);
    QVERIFY(tabla->ZCContenedorMapObjetos::LoadBinary(s));
    QCOMPARE(tabla->GetNumeroObjetos(moCampo), 3);
    QCOMPARE(tabla->LocalizaIdObjeto(moCampo, Id("A2")), 2);

    QDataStream otro(uno);
    caja->SetUnModified();
    QCOMPARE(tabla->LoadBinaryNewObjeto(moCampo, otro)->GetIdentificador(), Id("A3"));
    QVERIFY(caja->IsModified());
}

void TestFlujoObjetos::aBadObjectIsNotFiled()
{
    ZCMapObjeto* tabla = caja->NewObjeto(moTabla);
    const QByteArray bytes = Guarda(*tabla);
    caja->SetUnModified();
    QDataStream cortado(bytes.left(bytes.size() - 1));
    QVERIFY(!caja->LoadBinaryNewObjeto(moTabla, cortado));
    QDataStream s(bytes);
    QVERIFY(!caja->LoadBinaryNewObjeto(moCampo, s));
    // A refusal because of the kind leaves the stream where it was, so a caller can still read the
    // object as something else.
    QVERIFY(s.device()->pos() == 0);
    QVERIFY(!caja->IsModified());
    QCOMPARE(caja->GetNumeroObjetos(moTabla), 1);
    // The refused object carried the same identifier as the table in the box; dropping it must not
    // take the table's entry out of the project.
    QVERIFY(caja->GetProyecto().GetItem(moTabla, tabla->GetIdentificador()));
}

void TestFlujoObjetos::nestingHasAnEnd()
{
    // Writes the openings of all levels first, each a section with one instruction, then an empty
    // section for the innermost, then the remainder of each object from the inside out. The mid(6)
    // cuts off magic, version and the empty section, two bytes each, which the loop and the last
    // count have already supplied.
    const auto anidada = [](int niveles) {
        QByteArray bytes;
        QDataStream s(&bytes, QIODevice::WriteOnly);
        const ZCMapInfo& info = *_apMapinfoObjetos[moInstruccion];
        for (int i = 0; i < niveles; ++i)
            s << quint16(1) << moInstruccion << quint16(1) << info.magic << info.GetVersion();
        s << quint16(0);
        const ZCMapObjeto vacia(nullptr, moInstruccion, Id("1"));
        const QByteArray resto = Guarda(vacia).mid(6);
        return bytes + resto.repeated(niveles);
    };
    ZCMapObjeto proceso(nullptr, moProceso);
    QByteArray bytes = anidada(255);
    QDataStream s(bytes);
    QVERIFY(proceso.ZCContenedorMapObjetos::LoadBinary(s));
    QVERIFY(s.atEnd());
    // Depth comes from the data, so the reader needs a limit of its own: 255 levels must pass, and
    // 100000 must be refused instead of using up the stack.
    bytes = anidada(100000);
    QDataStream honda(bytes);
    QVERIFY(!proceso.ZCContenedorMapObjetos::LoadBinary(honda));
}

void TestFlujoObjetos::tooManyObjectsAreNotWritten()
{
    ZCMapObjeto tabla(nullptr, moTablaEstatica);
    // The count of objects takes 16 bits, so 65535 is the most it can hold and 65536 would be
    // written as 0. The writer has to report failure through the stream's status.
    for (int i = 0; i < 65536; ++i)
        tabla.NewObjeto(moTablaEstaticaItem);
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    tabla.SaveBinary(s);
    QCOMPARE(s.status(), QDataStream::WriteFailed);
}

QTEST_MAIN(TestFlujoObjetos)
#include "tst_flujo_objetos.moc"
