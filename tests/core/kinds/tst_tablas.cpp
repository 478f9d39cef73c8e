/*
 * Checks how tables, fields, links, indexes and index parts of a data box settle their own
 * properties and one another's. QTest runs init() before each test function and each data row, so
 * every run starts with a fresh box holding one empty master table, CLIENTES, and cleanup() closes
 * all boxes afterwards. The tests build objects through the Crear... helpers, change one property
 * with a setter and then read what the getters, the lists of choices or the visible and enabled
 * properties say. Functions whose name ends in _data only fill the table of cases for the test of
 * the same name. Much of what is checked is a consequence elsewhere, such as a link that changes
 * because the code it points to did, so the order of the setters inside a test matters.
 */
#include "core/kinds/Historico.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"

#include <QLocale>
#include <QSignalSpy>
#include <QTest>

using Id = ZCIdentificadorPrimario;

/// Tables, fields and indexes of one data box, made as the assistants make them.
class TestTablas : public QObject
{
    Q_OBJECT

private slots:
    void init();
    // Closes the boxes through the global store, which outlives a single test; without this the
    // box of one run would still be open when init() makes the next.
    void cleanup() { GetEstibador()->CerrarAllCajas(); }

    void lengthsFitTheAlphabet_data();
    void lengthsFitTheAlphabet();
    void aFieldWithoutALengthOfItsOwnGetsThatOfANewOne();
    void anAutomaticCodeMadeATextHasRoomForItsDigits();
    void anotherAlphabetHasRoomForTheSameTexts();
    void aTypeThatWasAMistakeLeavesNothing();
    void widthOnAScreen_data();
    void widthOnAScreen();
    void rangesFitTheBytes();
    void aComputedFieldHasTheDecimalsOfItsFormula();
    void informationTellsWhatFits();
    void propertiesThatANewFieldShows();
    void choicesOfAField();

    void linksFollowTheCodeOfTheirMaster();
    void linksFollowACodeThatIsALinkItself();
    void aLinkToATableThatIsNotLoadedStaysAsItIs();
    void indirectLinksStoreAKey();
    void aSiblingLeadsToItsOwnTable();
    void parentsOfAFieldEndEvenInACircle();
    void choicesOfTheResolution();

    void theTypeOfATableSettlesItsParent();
    void lengthOfARecord();
    void structureBlock();
    void codesOfTablesWithAParent();
    void pointersToSubMastersComeInAChain();
    void oneAutomaticPointerForEachExtension();
    void pathsOfFields_data();
    void pathsOfFields();
    void formulasThatReadThemselves();

    void keyLengths_data();
    void keyLengths();
    void theFieldOfAPartSettlesItsForm();
    void partsOfAFormula();
    void partsOfAnIndexOfWords();
    void conversionsOfAPart_data();
    void conversionsOfAPart();
    void theUsualIndexes();

private:
    // Without further arguments this gives a master table with no parent. Extensions and
    // sub-masters need the third argument to have one; a test that leaves it out gets an orphan.
    ZCMapObjeto* NuevaTabla(const char* id, EMITipoTabla tipo = ttMaestro, const ZCMapObjeto* padre = nullptr);
    static ZCMapObjeto* NuevaParte(ZCMapObjeto* indice, int longitud);
    static QStringList Ids(const ZCMapObjeto* o, EMITipoMapObjeto kind);
    static QStringList Items(const ZCMapObjeto* o, int propiedad);

    // Both pointers are set anew by init() for each run. The class frees neither of them: the box
    // comes from the store and the table from the box, so neither may be kept beyond cleanup().
    ZCMapCajaDatos* caja = nullptr;
    ZCMapObjeto* tabla = nullptr;
};

void TestTablas::init()
{
    caja = GetEstibador()->NewCajaDatos();
    caja->SetIdentificador(QStringLiteral("datos.zcd"));
    tabla = NuevaTabla("CLIENTES");
}

ZCMapObjeto* TestTablas::NuevaTabla(const char* id, EMITipoTabla tipo, const ZCMapObjeto* padre)
{
    ZCMapObjeto* nueva = caja->NewObjeto(moTabla);
    nueva->SetIdentificadorOnly(Id(id), false);
    // The type goes before the parent, because the type has a say in the parent: a table that
    // becomes a master loses the one it had, as theTypeOfATableSettlesItsParent() shows.
    SetTipoTabla(nueva, tipo);
    if (padre)
        SetIDTablaDatosPadre(nueva, padre->GetFullID());
    return nueva;
}

/// A part that takes so many bytes.
ZCMapObjeto* TestTablas::NuevaParte(ZCMapObjeto* indice, int longitud)
{
    // A formula part without conversion takes its length from what is set here, not from a field,
    // so the tests can build keys of exact sizes without making fields first.
    ZCMapObjeto* parte = CrearParteIndice(indice, mpiFormula, cpiNinguna);
    SetLongitudPorcionParte(parte, longitud);
    return parte;
}

QStringList TestTablas::Ids(const ZCMapObjeto* o, EMITipoMapObjeto kind)
{
    // The names come in the order in which the table or index holds its sub-objects, so comparing
    // the list checks the position of each one as well as its presence.
    QStringList ids;
    for (const ZCMapObjeto* sub : GetSubObjetos(o, kind))
        ids.append(sub->GetIdentificador().GetTexto());
    return ids;
}

QStringList TestTablas::Items(const ZCMapObjeto* o, int propiedad)
{
    // Only the texts are returned, as a user would read them; the values that go with them are in
    // the same ZCEnumList, which choicesOfAField() asks for directly.
    ZCEnumList items;
    o->GetItemsPropiedad(propiedad, items);
    return items.textos;
}

// Fields

void TestTablas::lengthsFitTheAlphabet_data()
{
    // The columns are the type, the bytes asked for, the bytes the field really keeps, and the
    // characters that fit in those.
    QTest::addColumn<int>("tipo");
    QTest::addColumn<int>("pedida");
    QTest::addColumn<int>("guardada");
    QTest::addColumn<int>("caracteres");
    const auto caso = [](int tipo, int pedida, int guardada, int caracteres) {
        QTest::addRow("tipo %d, %d bytes", tipo, pedida) << tipo << pedida << guardada << caracteres;
    };
    caso(tcAlfa256, 0, 1, 1);
    // Alfa128 packs 8 characters into 7 bytes, so lengths are multiples of 7. The nearest one
    // wins: 10 is 3 away from 7 and 4 away from 14, so it becomes 7, while 11 becomes 14. Nothing
    // goes below one whole group, so 3 gives 7.
    caso(tcAlfa128, 3, 7, 8);
    caso(tcAlfa128, 10, 7, 8);
    caso(tcAlfa128, 11, 14, 16);
    // Four characters take 3 bytes here, so 4 bytes go down to 3 and 5 go up to 6.
    caso(tcAlfa64, 1, 3, 4);
    caso(tcAlfa64, 4, 3, 4);
    caso(tcAlfa64, 5, 6, 8);
    // Three characters share 2 bytes. An odd length lies halfway between two even ones and goes
    // up, 7 to 8.
    caso(tcAlfa40, 1, 2, 3);
    caso(tcAlfa40, 7, 8, 12);
    // Going up would give 65536, so the greatest odd length goes down instead: 65534 bytes are
    // 32767 pairs, and three characters in each make 98301.
    caso(tcAlfa40, 65535, 65534, 98301);
    caso(tcAlfaUtf16, 7, 8, 4);
    // Numbers keep between 1 and 10 bytes and count no characters, while a date has 3 bytes and a
    // formula stores none, whatever is asked for.
    caso(tcNumerico, 0, 1, 0);
    caso(tcNumerico, 12, 10, 0);
    caso(tcFecha, 50, 3, 3);
    caso(tcFormulaAlfabetica, 50, 0, 0);
}

void TestTablas::lengthsFitTheAlphabet()
{
    QFETCH(int, tipo);
    QFETCH(int, pedida);
    // The field is made with its type first, since the type decides how the length that follows is
    // rounded.
    ZCMapObjeto* campo = CrearCampo(tabla, EMITipoCampo(tipo));
    SetLongitudCampo(campo, pedida);
    QTEST(GetLongitudCampo(campo), "guardada");
    QTEST(GetLongitudCampoEnMemoria(campo), "caracteres");

    // Whatever the row has left in the field, turning it into a date has to give exactly 3 bytes
    // and no kind of object.
    SetTipoCampo(campo, tcFecha);
    QCOMPARE(GetLongitudCampo(campo), 3);
    QCOMPARE(GetTipoCampoObjeto(campo), coNinguno);
}

/// None for a formula, and the bytes of a date or a number are no letters.
void TestTablas::aFieldWithoutALengthOfItsOwnGetsThatOfANewOne()
{
    for (const EMITipoCampo antes : {tcFormulaAlfabetica, tcFormulaNumerica, tcFecha, tcBooleano, tcNumerico}) {
        // Runs through the types by their numeric value, so it counts on the order of the
        // enumeration from tcAlfa256 to tcObjeto.
        for (int tipo = tcAlfa256; tipo <= tcObjeto; ++tipo) {
            ZCMapObjeto* campo = CrearCampo(tabla, antes);
            // The field to compare with starts as a plain text that nobody has given a length.
            // When both types are the same, setting the type changes nothing, so it has to start
            // as that type too.
            ZCMapObjeto* nuevo = CrearCampo(tabla, tipo == antes ? antes : tcAlfa256);
            for (ZCMapObjeto* uno : {campo, nuevo})
                SetTipoCampo(uno, EMITipoCampo(tipo));
            QCOMPARE(GetLongitudCampo(campo), GetLongitudCampo(nuevo));
            // A numeric formula that becomes a stored number is the one case that ends up with a
            // sign, because its results may have been negative; the other starting types leave it
            // off.
            QCOMPARE(GetSignoCampo(campo), antes == tcFormulaNumerica && tipo == tcNumerico);
        }
    }
}

/// New codes fill their field with zeros.
void TestTablas::anAutomaticCodeMadeATextHasRoomForItsDigits()
{
    for (const EMITipoCampo tipo : {tcAlfa256, tcAlfa128, tcAlfa64, tcAlfa40, tcAlfaUtf16}) {
        // Each round takes a table of its own, so that every code field is the only one in its
        // table.
        ZCMapObjeto* codigo = CrearCampoCodigo(caja->NewObjeto(moTabla), gclSiguiente);
        SetLongitudCampo(codigo, 3); // up to 16777215
        SetTipoCampo(codigo, tipo);
        // 16777215 has 8 digits, so fewer than 8 characters would cut the greatest code. The upper
        // limit leaves room for whole groups: in Alfa40, for instance, 8 digits need 6 bytes,
        // which hold 9 characters.
        QVERIFY(GetLongitudCampoEnMemoria(codigo) >= 8);
        QVERIFY(GetLongitudCampoEnMemoria(codigo) <= 12);
    }
}

void TestTablas::anotherAlphabetHasRoomForTheSameTexts()
{
    for (int antes = tcAlfa256; antes <= tcAlfaUtf16; ++antes)
        for (int ahora = tcAlfa256; ahora <= tcAlfaUtf16; ++ahora) {
            ZCMapObjeto* campo = CrearCampo(tabla, EMITipoCampo(antes));
            // Characters are compared, not bytes, since the same text takes a different number of
            // bytes in each alphabet.
            const int letras = GetLongitudCampoEnMemoria(campo);
            SetTipoCampo(campo, EMITipoCampo(ahora));
            // More room than before is allowed, because packed alphabets grow by whole groups;
            // less would cut texts that fitted until now.
            QVERIFY2(GetLongitudCampoEnMemoria(campo) >= letras, qPrintable(QString("%1 to %2").arg(antes).arg(ahora)));
            // In UTF-16 each of these characters takes 2 bytes of its own, so there is no group to
            // fill and the number can be met exactly.
            if (ahora == tcAlfaUtf16)
                QCOMPARE(GetLongitudCampoEnMemoria(campo), letras); // no more than it needs
        }
}

/// Whoever chooses another type by mistake, or passes several ones, takes the old one again.
void TestTablas::aTypeThatWasAMistakeLeavesNothing()
{
    for (int tipo = tcAlfa256; tipo <= tcNumerico; ++tipo)
        for (int otro = tcAlfa256; otro <= tcFormulaNumerica; ++otro) {
            // 84 can be divided by 7, by 3 and by 2, so it is a valid length in each of the
            // alphabets and no rounding hides a loss. Numbers get 3 bytes, which lies within their
            // range of 1 to 10.
            const int longitud = tipo == tcNumerico ? 3 : 84;
            ZCMapObjeto* campo = CrearCampoCodigo(caja->NewObjeto(moTabla), gclSiguiente);
            SetTipoCampo(campo, EMITipoCampo(tipo));
            SetLongitudCampo(campo, longitud);
            // The detour passes the other type twice, with UTF-16 between, and ends with a date,
            // whose 3 bytes say nothing about the old length. To come back to exactly 84 the field
            // has to remember more than its present length.
            for (const int pasa : {otro, int(tcAlfaUtf16), otro, int(tcFecha), tipo})
                SetTipoCampo(campo, EMITipoCampo(pasa));
            QVERIFY2(GetLongitudCampo(campo) == longitud,
                     qPrintable(QString("%1 to %2: %3").arg(tipo).arg(otro).arg(GetLongitudCampo(campo))));
        }
}

void TestTablas::widthOnAScreen_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<int>("longitud");
    QTest::addColumn<int>("ancho");
    // Wide texts grow more slowly on the screen than in the record: 31 bytes get a width of 30,
    // and 60 get 40.
    QTest::newRow("a long text is squeezed") << int(tcAlfa256) << 60 << 40;
    QTest::newRow("hardly longer") << int(tcAlfa256) << 31 << 30;
    QTest::newRow("number") << int(tcNumerico) << 3 << 11;
    QTest::newRow("yes or no") << int(tcBooleano) << 1 << 4;
    QTest::newRow("date") << int(tcFecha) << 3 << 15;
    QTest::newRow("text formula") << int(tcFormulaAlfabetica) << 0 << 30;
}

void TestTablas::widthOnAScreen()
{
    QFETCH(int, tipo);
    QFETCH(int, longitud);
    ZCMapObjeto* campo = CrearCampo(tabla, EMITipoCampo(tipo));
    SetLongitudCampo(campo, longitud);
    // Decimals and sign are set on the field of every row, not on the number alone, so the widths
    // expected for texts, dates and the rest are those of fields that were given both.
    SetDecimalesCampo(campo, 2);
    SetSignoCampo(campo, true);
    QTEST(GetLongitudVisualIdealCampo(campo), "ancho");
}

void TestTablas::rangesFitTheBytes()
{
    ZCMapObjeto* campo = CrearCampo(tabla, tcNumerico);
    // One byte without sign holds 0 to 255, and with no limits set that is the range to be
    // reported.
    SetLongitudCampo(campo, 1);
    double minimo, maximo;
    GetRangosMinimoMaximoCampo(campo, minimo, maximo);
    QCOMPARE(minimo, 0.0);
    QCOMPARE(maximo, 255.0);

    // Limits are cut when they are stored: 1000 becomes 255 and -5 becomes 0, the ends of what one
    // byte holds.
    SetMaximoCampo(campo, 1000);
    QCOMPARE(GetMaximoCampo(campo), 255.0);
    SetMinimoCampo(campo, -5);
    QCOMPARE(GetMinimoCampo(campo), 0.0);
    SetMaximoCampo(campo, 100);
    // A minimum above the maximum is cut to it, so 200 ends as 100 and the range does not turn
    // round.
    SetMinimoCampo(campo, 200);
    QCOMPARE(GetMinimoCampo(campo), 100.0);
    SetMinimoCampo(campo, 1);
    SetMaximoCampo(campo, 200);
    GetRangosMinimoMaximoCampo(campo, minimo, maximo);
    QCOMPARE(minimo, 1.0);
    QCOMPARE(maximo, 200.0);

    // A "Mínimo" alone leaves what is greater, also when the field becomes another one.
    ZCMapObjeto* otro = CrearCampo(tabla, tcNumerico);
    SetLongitudCampo(otro, 1);
    SetSignoCampo(otro, true);
    SetMinimoCampo(otro, -100);
    // With no maximum set, the upper end follows the bytes: 127 for one signed byte, 32767 for
    // two. The minimum of -100 fits in both and stays.
    for (const int bytes : {1, 2}) {
        SetLongitudCampo(otro, bytes);
        GetRangosMinimoMaximoCampo(otro, minimo, maximo);
        QCOMPARE(minimo, -100.0);
        QCOMPARE(maximo, bytes == 1 ? 127.0 : 32767.0);
    }
    // Zero counts as a maximum that somebody has set, not as the lack of one, so it still holds
    // after the field grows to 3 bytes.
    SetMaximoCampo(otro, 0);
    SetLongitudCampo(otro, 3);
    QCOMPARE(GetMinimoCampo(otro), -100.0);
    QCOMPARE(GetMaximoCampo(otro), 0.0);

    SetSignoCampo(campo, true); // the bytes hold less now, whatever is stored
    GetRangosMinimoMaximoCampo(campo, minimo, maximo);
    QCOMPARE(minimo, 1.0);
    QCOMPARE(maximo, 127.0);
    // The range is worked out when it is asked for, from the stored limits and the bytes, so it
    // ends at 127 while the stored maximum is still 200. Take the range, not GetMaximoCampo(), to
    // know what fits.
    QCOMPARE(GetMaximoCampo(campo), 200.0);
    // Ten decimals are the most a field keeps; more are cut without a failure.
    SetDecimalesCampo(campo, 12);
    QCOMPARE(GetDecimalesCampo(campo), 10);
}

void TestTablas::aComputedFieldHasTheDecimalsOfItsFormula()
{
    ZCMapObjeto* precio = CrearCampo(tabla, tcNumerico);
    precio->SetIdentificadorOnly(Id("PRECIO"), true);
    // Three decimals tell the price apart from the 2 that are given when a formula has no clear
    // number of them, as in a division.
    SetDecimalesCampo(precio, 3);
    ZCMapObjeto* campo = CrearCampo(tabla, tcFormulaNumerica);
    const struct
    {
        // The steps run on one and the same field, so each depends on what the steps before it
        // have left. Products add the decimals of both sides: a price with 3 times 1.5 with 1
        // gives 4. A division, or a name that does not exist, gives 2.
        const char* formula;
        int decimales;
        int elegidos; ///< by somebody, afterwards; -1 for none
    } pasos[] = {{"1+1", 0, -1},    {"#PRECIO*2", 3, -1}, {"#PRECIO*1.5", 4, -1}, {"#PRECIO/3", 2, -1},
                 {"#NO_HAY", 2, 0}, {"#PRECIO+1", 3, 0},  {"#PRECIO+2", 0, 1},    {"#PRECIO*0.25", 1, -1}};
    for (const auto& paso : pasos) {
        SetFormulaCampo(campo, ZCFormula(paso.formula));
        QVERIFY2(GetDecimalesCampo(campo) == paso.decimales, paso.formula);
        // Chosen after the check, so it shows in the next step. The 0 chosen while the formula
        // names a missing field does not last: the next formula gives 3. The 0 chosen for
        // #PRECIO+1 does last, and so does the 1 after it, although #PRECIO*0.25 would give 5.
        if (paso.elegidos >= 0)
            SetDecimalesCampo(campo, paso.elegidos);
    }
    ZCMapObjeto* otro = CrearCampo(tabla, tcFormulaAlfabetica); // by mistake
    SetFormulaCampo(otro, ZCFormula("#PRECIO"));
    // The formula was set while the field was still a text, so its decimals have to be worked out
    // at the change of type, or they would stay at those of a text.
    SetTipoCampo(otro, tcFormulaNumerica);
    QCOMPARE(GetDecimalesCampo(otro), 3);
    // Fewer decimals in the price take none away from a field that already has 3.
    SetDecimalesCampo(precio, 0);
    QCOMPARE(GetDecimalesCampo(otro), 3);
    // With price and formula both at 0, the field agrees with its formula again. When the price
    // goes to 2 the field follows to 2, and when it goes on to 4 the field remains at 2; the one
    // whose decimals were chosen keeps its 1 throughout.
    SetDecimalesCampo(otro, 0);
    for (const int decimales : {2, 4}) { // a total in cents stays so
        SetDecimalesCampo(precio, decimales);
        QCOMPARE(GetDecimalesCampo(otro), 2);
        QCOMPARE(GetDecimalesCampo(campo), 1);
    }
    ZCMapObjeto* repetido = CrearCampo(tabla, tcFormulaNumerica); // by "Rehacer", without consequences
    // Both values are written without running the setters, so nothing has been noted about who
    // settled the decimals. The 4 is what the formula gives at this point, and a 0 chosen
    // afterwards must be kept all the same.
    repetido->SetDataPropiedadOnly(Campo_Formula, ZCFormula("#PRECIO"));
    repetido->SetDataPropiedadOnly(Campo_Decimales, quint8(4));
    SetDecimalesCampo(repetido, 0);
    QCOMPARE(GetDecimalesCampo(repetido), 0);
}

void TestTablas::informationTellsWhatFits()
{
    // A QLocale made without arguments is a copy of the present default, kept to be put back at
    // the end: the default belongs to the whole process and the tests that follow would see it
    // changed.
    const QLocale antes;
    QLocale::setDefault(QLocale(QLocale::Spanish, QLocale::Spain));
    ZCMapObjeto* campo = CrearCampo(tabla, tcAlfa40);
    // Three characters for every 2 bytes, so 30 characters are a length of 20 bytes.
    QCOMPARE(campo->variantDataPropiedad(Campo_Informacion).toString(), QStringLiteral("Máx. 30 caracteres"));
    SetTipoCampo(campo, tcNumerico);
    SetLongitudCampo(campo, 2);
    SetSignoCampo(campo, true);
    SetDecimalesCampo(campo, 2);
    // Two signed bytes reach 32767, which with 2 decimals is 327,67. The lower end is shown as its
    // mirror, not as -327,68, and the decimal comma comes from the locale set above.
    QCOMPARE(campo->variantDataPropiedad(Campo_Informacion).toString(), QStringLiteral("-327,67 al 327,67"));
    SetTipoCampo(campo, tcFecha);
    QCOMPARE(campo->variantDataPropiedad(Campo_Informacion).toString(), QString());
    QLocale::setDefault(antes);
}

void TestTablas::propertiesThatANewFieldShows()
{
    // Gathers the visible properties by rising number, so the expected list below has to keep the
    // order of the enumeration.
    const auto visibles = [](const ZCMapObjeto* campo) {
        QList<int> lista;
        for (int i = 0; i < campo->GetNumeroPropiedades(); ++i)
            if (campo->IsVisiblePropiedad(i))
                lista.append(i);
        return lista;
    };
    const QList<int> siempre{Campo_TipoEnlace,       Campo_TablaEnlazada, Campo_CampoPadre, Campo_Tipo,
                             Campo_ContenidoInicial, Campo_Longitud,      Campo_Informacion};
    // Made with NewObjeto() and not with CrearCampo(), so the field is as bare as one just added,
    // with no name yet.
    ZCMapObjeto* campo = tabla->NewObjeto(moCampo);
    QCOMPARE(visibles(campo), siempre);
    QVERIFY(campo->IsEnablePropiedad(Campo_TipoEnlace) && campo->IsEnablePropiedad(Campo_Longitud));
    QVERIFY(!campo->IsEnablePropiedad(Campo_TablaEnlazada) && !campo->IsEnablePropiedad(Campo_CampoPadre));

    // The name ID alone turns the field into the code of its table. It then shows how keys are
    // made and may no longer be a link, since a code of a master is not one; its type can still be
    // chosen.
    campo->SetIdentificadorOnly(Id("ID"), false);
    QCOMPARE(visibles(campo).size(), siempre.size() + 1);
    QVERIFY(campo->IsVisiblePropiedad(Campo_GeneraClave) && !campo->IsVisiblePropiedad(Campo_VariableContador));
    QVERIFY(!campo->IsEnablePropiedad(Campo_TipoEnlace) && campo->IsEnablePropiedad(Campo_Tipo));
    // The variable that counts only has a meaning when codes come from a counter, so it appears
    // with that mode.
    SetModoGenerarClave(campo, gclContador);
    QVERIFY(campo->IsVisiblePropiedad(Campo_VariableContador));
    // The code of an extension repeats that of its master, so there is no key to generate and the
    // choice goes away, although the field keeps its name.
    SetTipoTabla(tabla, ttExtension);
    QVERIFY(!campo->IsVisiblePropiedad(Campo_GeneraClave));
    SetTipoTabla(tabla, ttHistorico); // its records have no code
    QVERIFY(campo->IsEnablePropiedad(Campo_TipoEnlace));

    const ZCMapObjeto* formula = CrearCampoObjeto(tabla, coFormula);
    // An object that is a formula may have a linked table, while a drawing may not; both are
    // fields of the same type, so the kind of object decides.
    QVERIFY(formula->IsEnablePropiedad(Campo_TablaEnlazada));
    QVERIFY(!CrearCampoObjeto(tabla, coDibujo)->IsEnablePropiedad(Campo_TablaEnlazada));
}

void TestTablas::choicesOfAField()
{
    NuevaTabla("APUNTES", ttHistorico);
    ZCMapObjeto* campo = CrearCampo(tabla, tcAlfa256);
    const QStringList tipos = Items(campo, Campo_Tipo);
    QCOMPARE(tipos.size(), 17);
    QVERIFY(!tipos.contains("Fórmula plural") && !tipos.contains("Fórmula dinámica"));
    QCOMPARE(Items(campo, Campo_TipoEnlace).size(), 8);
    // A plain field is offered CLIENTES but not APUNTES, a table without codes to point to. An
    // indirect link finds its record through an index, so it may lead to either; the list comes by
    // name, not in the order of creation.
    QCOMPARE(Items(campo, Campo_TablaEnlazada), QStringList{"CLIENTES@"});
    SetTipoCampoPuntero(campo, cpIndirectoReal);
    QCOMPARE(Items(campo, Campo_TablaEnlazada), (QStringList{"APUNTES@", "CLIENTES@"}));
    ZCEnumList tablas;
    campo->GetItemsPropiedad(Campo_TablaEnlazada, tablas);
    // The values have to compare equal to a full ID inside a QVariant, not just look the same as
    // text. The index is 1 because APUNTES sorts before CLIENTES.
    QCOMPARE(tablas.valores.indexOf(QVariant::fromValue(tabla->GetFullID())), 1); // as an editor finds the current one

    QCOMPARE(Items(campo, Campo_GeneraClave).size(), 3);
    // The choices come from the type of the table: a master has three, a sub-master two and an
    // extension none.
    SetTipoTabla(tabla, ttSubMaestro);
    QCOMPARE(Items(campo, Campo_GeneraClave), (QStringList{"No", "Siguiente al último"}));
    SetTipoTabla(tabla, ttExtension);
    QCOMPARE(Items(campo, Campo_GeneraClave), QStringList());
}

// Links

void TestTablas::linksFollowTheCodeOfTheirMaster()
{
    ZCMapObjeto* codigo = CrearCampoCodigo(tabla, gclSiguiente);
    SetLongitudCampo(codigo, 4);
    SetSignoCampo(codigo, true);
    SetDecimalesCampo(codigo, 2);
    // The -1 puts the new field at the end. The link takes its name from the table it points to,
    // and its type, length, sign and decimals from the code there.
    ZCMapObjeto* enlace = CrearCampoPuntero(NuevaTabla("ALBARANES", ttHistorico), tabla, -1);
    QCOMPARE(enlace->GetIdentificador(), Id("CLIENTES"));
    QCOMPARE(GetTipoCampo(enlace), tcNumerico);
    QCOMPARE(GetLongitudCampo(enlace), 4);
    QVERIFY(GetSignoCampo(enlace));
    QCOMPARE(GetDecimalesCampo(enlace), 2);

    // The link already exists now, so these changes have to travel from the code to it. Otherwise
    // records would hold links of another size or type than the codes they refer to.
    SetLongitudCampo(codigo, 5);
    QCOMPARE(GetLongitudCampo(enlace), 5);
    SetTipoCampo(codigo, tcAlfa128);
    QCOMPARE(GetTipoCampo(enlace), tcAlfa128);
    QCOMPARE(GetLongitudCampo(enlace), GetLongitudCampo(codigo));

    // A virtual link stores nothing, so its length is 0, but it does not forget its table; going
    // back to a master link needs no new choice.
    SetTipoCampoPuntero(enlace, cpIndirectoVirtual);
    QCOMPARE(GetLongitudCampo(enlace), 0);
    SetTipoCampoPuntero(enlace, cpMaestro); // its table is still there
    QVERIFY(IsOKInfoCampoPuntero(enlace));

    // Only giving up the link altogether clears the linked table.
    SetTipoCampoPuntero(enlace, cpNinguno);
    QVERIFY(GetIDTablaEnlazada(enlace).IsEmpty());
}

void TestTablas::linksFollowACodeThatIsALinkItself()
{
    ZCMapObjeto* codigo = CrearCampoCodigo(tabla, gclNo);
    ZCMapObjeto* extension = NuevaTabla("BANCOS", ttExtension, tabla);
    const ZCMapObjeto* codigoExtension = CrearCampoCodigo(extension, gclNo);
    // The repair visits this one first.
    const ZCMapObjeto* enlace = CrearCampoPuntero(NuevaTabla("APUNTES", ttHistorico), extension, -1);
    // The change has two steps to go: from the code of CLIENTES to the code of BANCOS, which is a
    // link to it, and from there to the link in APUNTES. Stopping after the first would leave the
    // last one at the old length.
    SetLongitudCampo(codigo, 7);
    QCOMPARE(GetLongitudCampo(codigoExtension), 7);
    QCOMPARE(GetLongitudCampo(enlace), 7);
    // False means that nothing was left to repair, so the setters had already brought the whole
    // chain up to date.
    QVERIFY(!caja->ArreglaInfoTablas(true));
}

void TestTablas::aLinkToATableThatIsNotLoadedStaysAsItIs()
{
    ZCMapObjeto* campo = CrearCampo(tabla, tcAlfa256);
    SetTipoCampoPuntero(campo, cpMaestro);
    ZCIdentificadorRef ref;
    // The ID names another box, which is not open here, so there is no code to compare the link
    // with.
    ref.SetID("otra.zcd@ARTICULOS");
    SetIDTablaEnlazada(campo, ref);
    QVERIFY(!IsOKInfoCampoPuntero(campo));
    // Cleared first, so that IsModified() afterwards tells of the repair alone and not of the
    // building above.
    caja->SetUnModified();
    QVERIFY(!caja->ArreglaInfoTablas(true));
    QVERIFY(!caja->IsModified());
    // The length of a new text field, untouched: guessing another one would spoil a link that is
    // right as soon as its table is loaded.
    QCOMPARE(GetLongitudCampo(campo), 40);
}

void TestTablas::indirectLinksStoreAKey()
{
    ZCMapObjeto* articulos = NuevaTabla("ARTICULOS");
    ZCMapObjeto* referencia = CrearCampo(articulos, tcAlfa256, "Referencia");
    SetLongitudCampo(referencia, 12);
    ZCMapObjeto* indice = CrearIndice(articulos, tiClaveUnica);
    CrearParteIndiceCampoCompleto(indice, referencia);

    ZCMapObjeto* campo = CrearCampo(tabla, tcNumerico);
    SetTipoCampoPuntero(campo, cpIndirectoReal);
    SetIDTablaEnlazada(campo, articulos->GetFullID());
    // An indirect link holds the key of an index, whatever the field was before, so the number
    // becomes a text of bytes. Until an index is chosen there is no key to measure and it keeps 1
    // byte.
    QCOMPARE(GetTipoCampo(campo), tcAlfaLatin1);
    QCOMPARE(GetLongitudCampo(campo), 1);
    QVERIFY(IsOKInfoCampoPuntero(campo)); // nothing to repair in a link without index
    QCOMPARE(Items(campo, Campo_IndicePuntero), Ids(articulos, moIndice));

    // From here on the length is that of the key: 12 bytes for the only part, then 20 when the
    // field behind that part grows.
    SetIDIndicePunteroIndirectoCampo(campo, indice->GetIdentificador());
    QCOMPARE(GetLongitudCampo(campo), 12);
    QCOMPARE(campo->GetObjetoPropiedad(Campo_IndicePuntero), indice);
    QCOMPARE(Items(campo, Campo_Resolucion), QStringList{"REFERENCIA"});
    SetLongitudCampo(referencia, 20);
    QCOMPARE(GetLongitudCampo(campo), 20);

    // Whatever changes the key changes what is stored.
    ZCMapObjeto* parte = CrearParteIndiceCampoCompleto(indice, CrearCampo(articulos, tcNumerico, "Talla"));
    QCOMPARE(GetLongitudCampo(campo), 23);
    SetTipoIndice(indice, tiAceptaRepetidas);
    QCOMPARE(GetLongitudCampo(campo), 27);
    SetTipoIndice(indice, tiClaveUnica);
    SetModoParteIndice(parte, mpiFormula);
    SetLongitudPorcionParte(parte, 5);
    QCOMPARE(GetLongitudCampo(campo), 25);
    QVERIFY(indice->DeleteObjeto(parte));
    QCOMPARE(GetLongitudCampo(campo), 20);
    QVERIFY(!caja->ArreglaInfoTablas(true));

    SetTipoCampoPuntero(campo, cpIndirectoVirtual);
    QCOMPARE(GetTipoCampo(campo), tcPunteroVirtual);
    QCOMPARE(GetLongitudCampo(campo), 0);
}

void TestTablas::aSiblingLeadsToItsOwnTable()
{
    ZCMapObjeto* campo = CrearCampo(tabla, tcNumerico);
    SetTipoCampoPuntero(campo, cpHermanoContiguo);
    QCOMPARE(GetIDTablaEnlazada(campo), tabla->GetFullID());
    campo->ClearDataPropiedad(Campo_TablaEnlazada); // as old boxes have it
    // The getter answers with the field's own table even when none is stored, and the line below
    // checks that asking has not written it into the property.
    QCOMPARE(GetIDTablaEnlazada(campo), tabla->GetFullID());
    QVERIFY(qAsConst(*campo).Propiedad<ZCIdentificadorRef>(Campo_TablaEnlazada).IsEmpty());
    // An index of words gives no single place to each record, so it is not offered for finding the
    // next one; only that of the code is.
    CrearIndice(tabla, tiPalabras);
    CrearIndiceCodigo(tabla);
    QCOMPARE(Items(campo, Campo_IndiceHermano), QStringList{"ID"});
}

void TestTablas::parentsOfAFieldEndEvenInACircle()
{
    ZCMapObjeto* pais = CrearCampo(tabla, tcNumerico, "PAIS");
    ZCMapObjeto* provincia = CrearCampo(tabla, tcNumerico, "PROVINCIA");
    ZCMapObjeto* ciudad = CrearCampo(tabla, tcNumerico, "CIUDAD");
    SetIDCampoPadre(ciudad, Id("PROVINCIA"));
    SetIDCampoPadre(provincia, Id("PAIS"));
    QList<Id> ids;
    QVERIFY(GetIDCamposAscendientes(ciudad, ids));
    // The outermost parent comes first and the field itself is left out. Index parts are built in
    // this order, so it also settles how a key is sorted.
    QCOMPARE(ids, (QList<Id>{Id("PAIS"), Id("PROVINCIA")}));
    ids.clear();
    // No parent at all is a success with an empty list, while a parent whose field is missing is a
    // failure; callers have to look at the result and not at the list.
    QVERIFY(GetIDCamposAscendientes(pais, ids) && ids.isEmpty());
    SetIDCampoPadre(pais, Id("FALTA"));
    QVERIFY(!GetIDCamposAscendientes(ciudad, ids));

    // Now CIUDAD, PROVINCIA and PAIS lead round to CIUDAD again. The search must stop there and
    // report failure, with the two parents it met on the way still in the list.
    SetIDCampoPadre(pais, Id("CIUDAD"));
    ids.clear();
    QVERIFY(!GetIDCamposAscendientes(ciudad, ids));
    QCOMPARE(ids.size(), 2);
    // Adding a part for a field puts its parents before it. Even in a circle each field comes once
    // and the one asked for comes last.
    CrearParteIndiceCampoCompleto(CrearIndice(tabla, tiClaveUnica), ciudad);
    QCOMPARE(Ids(GetIndice(tabla, 0), moParteIndice), (QStringList{"PAIS", "PROVINCIA", "CIUDAD"}));
}

void TestTablas::choicesOfTheResolution()
{
    CrearCampoCodigo(tabla, gclNo);
    CrearIndiceCodigo(tabla);
    ZCMapObjeto* facturas = NuevaTabla("FACTURAS");
    ZCMapObjeto* indice = CrearIndice(facturas, tiClaveUnica);
    // The link to CLIENTES is the first part, so all invoices of one client lie together in the
    // index; this is what lets the index serve as the plural of a client.
    CrearParteIndiceCampoCompleto(indice, CrearCampoPuntero(facturas, tabla, -1));
    for (const char* nombre : {"FECHA", "NUMERO"})
        CrearParteIndiceCampoCompleto(indice, CrearCampo(facturas, tcNumerico, nombre));
    ZCMapObjeto* plural = tabla->NewObjetoAuto(moHistorico);
    SetIDTablaHistorico(plural, facturas->GetFullID());
    SetIndiceHistorico(plural, indice->GetIdentificador());

    ZCMapObjeto* campo = CrearCampo(tabla, tcNumerico, "ULTIMA");
    SetTipoCampoPuntero(campo, cpSingularPorIndice);
    QCOMPARE(Items(campo, Campo_Plural), QStringList{plural->GetIdentificador().GetTexto()});
    // The field picks one record out of the plural, so choosing the plural also settles the linked
    // table: the one whose records the plural lists.
    SetIDHistoricoDeSingularCampo(campo, plural->GetIdentificador());
    QCOMPARE(GetIDTablaEnlazada(campo), facturas->GetFullID());
    // Written without consequences, so the stored table is wrong on purpose. The getter has to go
    // by the plural and not by this property.
    campo->SetDataPropiedadOnly(Campo_TablaEnlazada, tabla->GetFullID()); // as it was where it was copied
    QCOMPARE(GetIDTablaEnlazada(campo), facturas->GetFullID());
    // The link to the client is fixed by the record at hand, so only the parts after it are left
    // to be resolved.
    QCOMPARE(Items(campo, Campo_Resolucion), (QStringList{"FECHA", "NUMERO"}));
    SetFormulasDeResolucionCampo(campo, {ZCFormula("#NAME")});
    const ZCMapObjeto* nombre = CrearCampoNombre(tabla);
    // The field depends on NAME because its resolution formula reads it, and on the code because
    // that fills the first part of the key. A change in either may lead to another invoice.
    QVERIFY(CampoPunteroIndirectoDependeDelCampo(campo, nombre));
    QVERIFY(CampoPunteroSingularDePluralDependeDelCampo(campo, nombre));
    QVERIFY(CampoPunteroSingularDePluralDependeDelCampo(campo, GetCampoCodigo(tabla)));
    QVERIFY(!CampoPunteroSingularDePluralDependeDelCampo(campo, campo));
}

// Tables

void TestTablas::theTypeOfATableSettlesItsParent()
{
    NuevaTabla("APUNTES", ttHistorico);
    ZCMapObjeto* hija = NuevaTabla("HIJA", ttExtension, tabla);
    // An extension may be given another parent, but its type is no longer open to the user. The
    // code can still change it, as the next steps do.
    QVERIFY(!hija->IsEnablePropiedad(Tabla_Tipo) && hija->IsEnablePropiedad(Tabla_TablaDatosPadre));
    // APUNTES is left out because it has no codes to extend; the table itself is among the
    // choices.
    QCOMPARE(Items(hija, Tabla_TablaDatosPadre), (QStringList{"CLIENTES@", "HIJA@"}));
    // An extension and a sub-master both need a parent, so changing from one to the other keeps
    // it.
    SetTipoTabla(hija, ttSubMaestro);
    QCOMPARE(GetMapTablaDatosPadre(hija), tabla);

    ZCMapObjeto* nieta = NuevaTabla("NIETA", ttSubMaestro, hija);
    QList<const ZCMapObjeto*> ascendientes;
    GetAllAscendientesTabla(nieta, ascendientes);
    // The nearest parent comes first, the opposite of GetIDCamposAscendientes().
    QCOMPARE(ascendientes, (QList<const ZCMapObjeto*>{hija, tabla}));
    SetIDTablaDatosPadre(hija, nieta->GetFullID());
    // HIJA and NIETA are now each other's parent, so the search has to end before it comes back to
    // NIETA. The list still holds two tables from the call above, and finding just one shows that
    // the function starts it afresh.
    GetAllAscendientesTabla(nieta, ascendientes);
    QCOMPARE(ascendientes, QList<const ZCMapObjeto*>{hija});

    SetTipoTabla(hija, ttMaestro);
    QVERIFY(GetIDTablaDatosPadre(hija).IsEmpty());
}

void TestTablas::lengthOfARecord()
{
    // A record without fields already takes 1 byte, so the first field starts at position 1 and
    // not at 0.
    QCOMPARE(GetLongitudRegistro(tabla), 1u);
    CrearCampo(tabla, tcAlfa256);
    CrearCampo(tabla, tcFecha);
    ZCMapObjeto* objeto = CrearCampo(tabla, tcObjeto);
    // The sum is 1 + 40 for the text + 3 for the date + 8 for the object = 52.
    QCOMPARE(GetLongitudRegistro(tabla), 52u);
    QCOMPARE(tabla->variantDataPropiedad(Tabla_LongitudRegistro).toInt(), 52);
    QCOMPARE(tabla->variantDataPropiedad(Tabla_NumeroCampos).toInt(), 3);
    QCOMPARE(GetPosBufCampo(tabla, 0), 1);
    // Positions add up what lies before the field: 1 + 40 + 3 = 44, and 1 + 10 + 3 = 14 once the
    // text is shortened.
    QCOMPARE(GetPosBufCampo(tabla, 2), 44);
    SetLongitudCampo(GetCampo(tabla, 0), 10);
    QCOMPARE(GetPosBufCampo(tabla, 2), 14);
    // Moving the object to the front shifts the others: the date is now behind 1 + 8 + 10 = 19.
    // Positions follow the order of the fields, so moving one changes where the others are found
    // in a record.
    tabla->MoverObjeto(objeto, 0);
    QCOMPARE(GetPosBufCampo(tabla, 2), 19);
    // Asking beyond either end gives no field, a length of 0 and a type of 0 instead of a failure.
    QVERIFY(!GetCampo(tabla, 3) && !GetCampo(tabla, -1));
    QVERIFY(!GetLongitudCampo(tabla, 3) && !GetTipoIndice(tabla, 0));
}

void TestTablas::structureBlock()
{
    CrearCampoCodigo(tabla, gclNo);
    CrearIndiceCodigo(tabla);
    // Neither a field nor an index: it is here to show that the block leaves such sub-objects out
    // of its counts.
    tabla->NewObjeto(moVariable);
    QByteArray bloque;
    CalculaPostCabeceraTabla(tabla, bloque);
    QCOMPARE(bloque.left(4).toHex(), QByteArray("ec13ffff"));
    // Works on the same byte array, in place. The start of the block is therefore compared once as
    // stored and once decoded.
    DecodificaPostCabeceraTabla(bloque);
    // Magic, version; fields and indexes alone, one of each.
    QCOMPARE(bloque.left(10).toHex(), QByteArray("13ec0000000200010001"));
}

void TestTablas::codesOfTablesWithAParent()
{
    CrearCampoCodigo(tabla, gclSiguiente);
    ZCMapObjeto* centros = NuevaTabla("CENTROS", ttSubMaestro, tabla);
    // The code of a sub-master counts only within its parent, so two fields are made: a link to
    // CLIENTES first and then ID, with the link as its parent field. The function returns the
    // second. The index of the code needs both parts, as ID alone may repeat.
    const ZCMapObjeto* codigo = CrearCampoCodigo(centros, gclSiguiente);
    QCOMPARE(Ids(centros, moCampo), (QStringList{"CLIENTES", "ID"}));
    QCOMPARE(GetTipoCampo(codigo), tcNumerico);
    QCOMPARE(GetIDCampoPadre(codigo), Id("CLIENTES"));
    QCOMPARE(Ids(CrearIndiceCodigo(centros), moParteIndice), (QStringList{"CLIENTES", "ID"}));

    ZCMapObjeto* extension = NuevaTabla("BANCOS", ttExtension, tabla);
    // An extension shares the code of its master, so one field is enough: ID is itself the link,
    // even though automatic codes were asked for.
    QCOMPARE(GetTipoCampoPuntero(CrearCampoCodigo(extension, gclSiguiente)), cpMaestro);
    QCOMPARE(Ids(extension, moCampo), QStringList{"ID"});

    ZCMapObjeto* huerfana = NuevaTabla("HUERFANA", ttSubMaestro);
    // A sub-master without a parent has nothing for its first field to point to. The function
    // returns none and leaves the table without a half-made code.
    QVERIFY(!CrearCampoCodigo(huerfana, gclNo));
    QCOMPARE(NumeroCampos(huerfana), 0);
}

void TestTablas::pointersToSubMastersComeInAChain()
{
    CrearCampoCodigo(tabla, gclNo);
    ZCMapObjeto* centros = NuevaTabla("CENTROS", ttSubMaestro, tabla);
    CrearCampoCodigo(centros, gclNo);
    ZCMapObjeto* plantas = NuevaTabla("PLANTAS", ttSubMaestro, centros);
    CrearCampoCodigo(plantas, gclNo);
    ZCMapObjeto* salas = NuevaTabla("SALAS");
    CrearCampoNombre(salas);
    CrearCampo(salas, tcFecha, "ALTA");
    // PLANTAS needs the codes of CLIENTES and CENTROS to be found, so three links are put in from
    // position 1 on, outermost first, and ALTA moves behind them. The function returns the last,
    // which is the one asked for.
    ZCMapObjeto* enlace = CrearCampoPuntero(salas, plantas, 1);
    QCOMPARE(enlace->GetIdentificador(), Id("PLANTAS"));
    QCOMPARE(Ids(salas, moCampo), (QStringList{"NAME", "CLIENTES", "CENTROS", "PLANTAS", "ALTA"}));
    QList<Id> padres;
    QVERIFY(GetIDCamposAscendientes(enlace, padres));
    QCOMPARE(padres, (QList<Id>{Id("CLIENTES"), Id("CENTROS")}));
    // Only the links before it can be its parents; the name, the date and the field itself are not
    // offered.
    QCOMPARE(Items(enlace, Campo_CampoPadre), (QStringList{"CLIENTES", "CENTROS"}));

    // CENTROS and PLANTAS are now each other's parent, but their code fields were made before and
    // still lead to CLIENTES. The chain has to be built from those, so it ends in spite of the
    // circle.
    SetIDTablaDatosPadre(centros, plantas->GetFullID()); // too late for the codes
    ZCMapObjeto* obras = NuevaTabla("OBRAS", ttExtension, plantas);
    CrearCampoCodigo(obras, gclNo);
    CrearCampoPuntero(salas, obras, -1);
    // The first five fields are those from before. CLIENTES and CENTROS are taken already, so the
    // new links get a 1 behind their names, and OBRAS is free and stays as it is.
    QCOMPARE(Ids(salas, moCampo).mid(5), (QStringList{"CLIENTES1", "CENTROS1", "OBRAS"}));
}

void TestTablas::oneAutomaticPointerForEachExtension()
{
    ZCMapObjeto* extension = NuevaTabla("BANCOS", ttExtension, tabla);
    caja->SetUnModified();
    // The extension is given, but the field is made in its parent table. Automatic fields are not
    // the user's work, so the box must not count as modified.
    const ZCMapObjeto* campo = CrearCampoAutoPunteroTablaExtension(extension);
    QVERIFY(campo && campo->EsObjetoAuto() && !caja->IsModified());
    QCOMPARE(campo->GetIdentificador(), Id("EXTENSION_BANCOS"));
    QCOMPARE(GetTipoCampo(campo), tcPunteroVirtual);
    QCOMPARE(GetMapTablaEnlazada(campo), extension);
    // The pointer is virtual and takes no bytes, so the record of CLIENTES stays as long as an
    // empty one.
    QCOMPARE(GetLongitudRegistro(tabla), 1u);
    // Nothing is made when the extension already has its pointer, nor for a table that is no
    // extension, so callers may ask again without piling up fields.
    QVERIFY(!CrearCampoAutoPunteroTablaExtension(extension));
    QVERIFY(!CrearCampoAutoPunteroTablaExtension(tabla));
}

void TestTablas::pathsOfFields_data()
{
    QTest::addColumn<QString>("camino");
    QTest::addColumn<QString>("campo");
    // Tells what is read of the field found: 0 for its value, 1 for the name and 2 for the icon of
    // a static item. A path that leads nowhere has an empty field and 0.
    QTest::addColumn<int>("especial");
    QTest::newRow("field") << "NAME"
                           << "NAME" << 0;
    QTest::newRow("through a master") << "CLIENTES.NAME"
                                      << "NAME" << 0;
    QTest::newRow("name of a static item") << "CLIENTES.ESTADO.NAME"
                                           << "ESTADO" << 1;
    QTest::newRow("icon of a static item") << "CLIENTES.ESTADO.ICON"
                                           << "ESTADO" << 2;
    // A static item offers its name and its icon but no fields, so no path goes on behind it.
    QTest::newRow("on behind a static item") << "CLIENTES.ESTADO.CLIENTES"
                                             << "" << 0;
    QTest::newRow("small letters") << "CLIENTES.name"
                                   << "" << 0;
    QTest::newRow("no such field") << "CLIENTES.FALTA"
                                   << "" << 0;
    QTest::newRow("through no pointer") << "NAME.NAME"
                                        << "" << 0;
    QTest::newRow("empty") << ""
                           << "" << 0;
}

void TestTablas::pathsOfFields()
{
    QFETCH(QString, camino);
    QFETCH(QString, campo);
    CrearCampoCodigo(tabla, gclNo);
    CrearCampoNombre(tabla);
    ZCMapObjeto* estados = caja->NewObjeto(moTablaEstatica);
    estados->SetIdentificadorOnly(Id("ESTADO"), false);
    CrearCampoPunteroEstatica(tabla, estados);
    ZCMapObjeto* facturas = NuevaTabla("FACTURAS");
    CrearCampoNombre(facturas);
    CrearCampoPuntero(facturas, tabla, -1);

    // Starts with a value that no case expects, so the check below also shows that the function
    // sets it when it finds nothing.
    int especial = -1;
    const ZCMapObjeto* hallado = GetCampoByIDCompuesto(facturas, camino, especial);
    QCOMPARE(hallado ? hallado->GetIdentificador().GetTexto() : QString(), campo);
    QTEST(especial, "especial");

    if (campo.isEmpty())
        return;
    QList<ZCMapObjeto*> cadena;
    // The same path written as a formula has to agree with the search above, and its chain of
    // fields has to end with the same field.
    QCOMPARE(GetCampoDescompuestoFormula(ZCFormula("#" + camino), facturas, cadena), especial);
    QCOMPARE(cadena.constLast(), hallado);
    Id subcampo;
    const ZCMapObjeto* puntero = GetCampoPunteroFormula(ZCFormula("#" + camino), facturas, &subcampo);
    // GetCampoPunteroFormula() answers only for one pointer and one field behind it. For NAME
    // alone, or for a path of three names, both the pointer and the subfield stay empty.
    const bool unSalto = camino.count('.') == 1;
    QCOMPARE(puntero ? puntero->GetIdentificador() : Id(), unSalto ? Id("CLIENTES") : Id());
    QCOMPARE(subcampo, unSalto ? Id("NAME") : Id());
}

void TestTablas::formulasThatReadThemselves()
{
    ZCMapObjeto* total = CrearCampo(tabla, tcFormulaNumerica, "TOTAL");
    ZCMapObjeto* base = CrearCampo(tabla, tcNumerico, "BASE");
    ZCMapObjeto* precio = CrearCampo(tabla, tcNumerico, "PRECIO");
    SetFormulaCampo(total, ZCFormula("#BASE*2+#PRECIO"));
    QVERIFY(EsOK_ControlRedundanciaFormulasCampo(total));
    SetContenidoInicialCampo(base, ZCFormula("#PRECIO"));
    SetContenidoInicialCampo(precio, ZCFormula("#BASE"));
    // BASE and PRECIO read each other, and TOTAL reads both but neither leads back to it. The
    // question is whether a field reaches itself, not whether it meets a circle on the way.
    QVERIFY(EsOK_ControlRedundanciaFormulasCampo(total)); // the others turn round without it
    QVERIFY(!EsOK_ControlRedundanciaFormulasCampo(base));
    // Now PRECIO reads TOTAL and TOTAL reads PRECIO, so the circle includes it. The call by
    // position means the same field, the first one made.
    SetContenidoInicialCampo(precio, ZCFormula("#TOTAL"));
    QVERIFY(!EsOK_ControlRedundanciaFormulasCampo(tabla, 0));
    // This goes by the initial content of a field: PRECIO has one that reads another field, while
    // TOTAL counts as not depending, though its formula reads two.
    QVERIFY(DependeDeOtrosCampos(precio) && !DependeDeOtrosCampos(total));
}

// Indexes

void TestTablas::keyLengths_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<int>("clave");
    QTest::addColumn<int>("dosPartes");
    QTest::addColumn<int>("paraBuscar");
    // The parts are of 8, 12 and 4 bytes: 24 together, and 20 for the first two. All three serve
    // to search.
    QTest::newRow("one key") << int(tiClaveUnica) << 24 << 20 << 3;
    // Repeated keys need 4 bytes more to tell them apart; these belong to the whole key and not to
    // its first parts.
    QTest::newRow("repeated keys") << int(tiAceptaRepetidas) << 28 << 20 << 3;
    // The first two parts take turns in one place, which has to be as long as the longer: 12. With
    // the 4 of the last part and the 4 for repeated keys this makes 20, and a search has 2 places
    // to fill.
    QTest::newRow("two parts share a place") << int(tiMultiplesClaves) << 20 << 12 << 2;
    // For words and their pieces the length is fixed by the type of index and the lengths of the
    // parts do not count.
    QTest::newRow("words") << int(tiPalabras) << 10 << 10 << 1;
    QTest::newRow("pieces of words") << int(tiTrozosDePalabras) << 6 << 6 << 1;
}

void TestTablas::keyLengths()
{
    QFETCH(int, tipo);
    // Made with several keys so that the number of keys can be set to 2; the type of the row comes
    // afterwards. The other types then have to ignore that number, which is why a unique key still
    // has 24 bytes.
    ZCMapObjeto* indice = CrearIndice(tabla, tiMultiplesClaves);
    QCOMPARE(GetNumeroClavesIndice(indice), 1);
    SetNumeroClavesIndice(indice, 2);
    for (int longitud : {8, 12, 4})
        NuevaParte(indice, longitud);
    SetTipoIndice(indice, EMITipoIndice(tipo));
    QTEST(GetLongitudClaveIndice(indice), "clave");
    QTEST(indice->variantDataPropiedad(Indice_LongitudClave).toInt(), "clave");
    QTEST(GetParteLongitudClaveIndice(indice, 2), "dosPartes");
    QCOMPARE(GetParteLongitudClaveIndice(indice, 0), 0);
    QTEST(PartesRealesParaBuscarIndice(indice), "paraBuscar");
    QCOMPARE(indice->IsVisiblePropiedad(Indice_ListaNegra), tipo == tiPalabras);
    // An index has at least one key, so 0 becomes 1.
    SetNumeroClavesIndice(indice, 0);
    QCOMPARE(GetNumeroClavesIndice(indice), 1);
    SetListaNegra(indice, {"de"});
    // Words are compared whole and without regard to capitals: DE is found by "de", and d is not.
    QVERIFY(EstaEnListaNegra(indice, "DE") && !EstaEnListaNegra(indice, "d"));
}

void TestTablas::theFieldOfAPartSettlesItsForm()
{
    CrearCampo(tabla, tcAlfa256, "CIUDAD");
    ZCMapObjeto* indice = CrearIndice(tabla, tiClaveUnica);
    ZCMapObjeto* parte = CrearParteIndice(indice, mpiCampoPorcion, cpiAlfa40);
    // With no field to be named after, a part is called by its number.
    QCOMPARE(parte->GetIdentificador(), Id("1"));
    // Choosing a field starts the part afresh: the portion and the Alfa40 conversion asked for
    // above give way to the complete field, its 40 bytes and no conversion.
    SetCampoParte(parte, Id("CIUDAD"));
    QCOMPARE(parte->GetIdentificador(), Id("CIUDAD"));
    QCOMPARE(GetModoParteIndice(parte), mpiCampoCompleto);
    QCOMPARE(GetLongitudPorcionParte(parte), 40);
    QCOMPARE(GetConversionParteIndice(parte), cpiNinguna);
    QCOMPARE(parte->GetObjetoPropiedad(ParteIndice_Campo), GetCampo(tabla, 0));

    SetModoParteIndice(parte, mpiCampoPorcion);
    // A part of no bytes would sort nothing, so 1 is the least.
    SetLongitudPorcionParte(parte, 0);
    QCOMPARE(GetLongitudRealParte(parte), 1);
    // More than the field has is no portion any longer, so the part turns into the complete field
    // with its 40 bytes.
    SetLongitudPorcionParte(parte, 50);
    QCOMPARE(GetModoParteIndice(parte), mpiCampoCompleto);
    QCOMPARE(GetLongitudPorcionParte(parte), 40);
    SetLongitudCampo(GetCampo(tabla, 0), 30);
    // A complete field is measured when asked, so the part shrinks with its field.
    QCOMPARE(GetLongitudRealParte(parte), 30);
    QCOMPARE(GetLongitudMaxParte(parte), 255 - 30 - 40);

    QSignalSpy afectado(caja, &ZCMapCaja::signalMapHistoricoAfectado);
    // No field has this name, and it does not matter here: the spy counts the signals of a change
    // of field. Without the link to a plural nothing is told, and with it one change gives one
    // signal.
    SetCampoParte(parte, Id("OTRO"));
    QCOMPARE(afectado.size(), 0);
    parte->SetEnlaceHistorico(true);
    SetCampoParte(parte, Id("CIUDAD"));
    QCOMPARE(afectado.size(), 1);
}

void TestTablas::partsOfAFormula()
{
    ZCMapObjeto* parte = NuevaParte(CrearIndice(tabla, tiClaveUnica), 250);
    // The reckoning of the test before, 255 less the length of the part and less 40, would give
    // -35 here; the answer stops at 0.
    QCOMPARE(GetLongitudMaxParte(parte), 0);
    QVERIFY(parte->IsVisiblePropiedad(ParteIndice_Formula) && !parte->IsVisiblePropiedad(ParteIndice_Campo));
    QVERIFY(parte->IsEnablePropiedad(ParteIndice_Longitud) && !parte->IsVisiblePropiedad(ParteIndice_Signo));
    SetConversionParteIndice(parte, cpiNumero);
    QVERIFY(parte->IsVisiblePropiedad(ParteIndice_Decimales) && parte->IsVisiblePropiedad(ParteIndice_Signo));
    // A time always takes 4 bytes, so the 250 set before no longer count and the length cannot be
    // edited.
    SetConversionParteIndice(parte, cpiTiempo);
    QCOMPARE(GetLongitudRealParte(parte), 4);
    QVERIFY(!parte->IsEnablePropiedad(ParteIndice_Longitud));

    // The conversion has to survive a visit to the other mode: a length of 8 is set there, and
    // back in the formula the part has the 4 bytes of a time again.
    SetModoParteIndice(parte, mpiCampoPorcion);
    SetLongitudPorcionParte(parte, 8);
    SetModoParteIndice(parte, mpiFormula);
    QCOMPARE(GetLongitudRealParte(parte), 4);
}

void TestTablas::partsOfAnIndexOfWords()
{
    ZCMapObjeto* indice = CrearIndice(tabla, tiClaveUnica);
    const ZCMapObjeto* parte = NuevaParte(indice, 5);
    // An index of words takes whole fields apart, so its parts cannot be formulas. Those it
    // already has are changed with the type, and one added later is changed as it is made,
    // whatever mode is asked for.
    SetTipoIndice(indice, tiPalabras);
    QCOMPARE(GetModoParteIndice(parte), mpiCampoCompleto);
    QCOMPARE(GetModoParteIndice(CrearParteIndice(indice, mpiFormula, cpiNinguna)), mpiCampoCompleto);
    QVERIFY(!parte->IsEnablePropiedad(ParteIndice_Modo));
    QVERIFY(parte->IsVisiblePropiedad(ParteIndice_Campo));
    for (int i : {ParteIndice_Formula, ParteIndice_Longitud, ParteIndice_LongitudReal, ParteIndice_Conversion})
        QVERIFY(!parte->IsVisiblePropiedad(i));
}

void TestTablas::conversionsOfAPart_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<QStringList>("conversiones");
    // A text can only be turned into a narrower alphabet, so each one offers those after it.
    // Alfa40 has none left, and a number may become any of the others.
    QTest::newRow("the narrowest") << int(tcAlfa40) << QStringList{"Ninguna"};
    QTest::newRow("narrower ones") << int(tcAlfa128) << QStringList{"Ninguna", "Alfa 64", "Alfa 40"};
    QTest::newRow("all texts") << int(tcAlfaLatin1)
                               << QStringList{"Ninguna", "Alfa 256", "Alfa 128", "Alfa 64", "Alfa 40"};
    QTest::newRow("number") << int(tcNumerico) << QStringList{"Ninguna",  "Número",   "Fecha",   "Hora",   "Tiempo",
                                                              "Alfa 256", "Alfa 128", "Alfa 64", "Alfa 40"};
}

void TestTablas::conversionsOfAPart()
{
    QFETCH(int, tipo);
    ZCMapObjeto* campo = CrearCampo(tabla, EMITipoCampo(tipo));
    const ZCMapObjeto* parte = CrearParteIndiceCampoCompleto(CrearIndice(tabla, tiClaveUnica), campo);
    QTEST(Items(parte, ParteIndice_Conversion), "conversiones");
}

void TestTablas::theUsualIndexes()
{
    QVERIFY(!TieneIndiceNombre(tabla) && !TieneIndiceCodigo(tabla));
    CrearCampoCodigo(tabla, gclNo);
    CrearCampoNombre(tabla);
    ZCMapObjeto* palabras = CrearIndicePalabras(tabla);
    QCOMPARE(NumeroPartesIndice(palabras), 1);
    // The words index does hold NAME, but it cannot list records by their full name, so it must
    // not pass for the name index.
    QVERIFY(!TieneIndiceNombre(tabla)); // those of words do not count
    ZCMapObjeto* nombre = CrearIndiceNombre(tabla);
    const ZCMapObjeto* parte = GetParteIndice(nombre, 0);
    QCOMPARE(GetModoParteIndice(parte), mpiCampoPorcion);
    QCOMPARE(GetConversionParteIndice(parte), cpiAlfa64);
    // Twelve bytes in Alfa64 hold the first 16 characters of the name, not the whole of it.
    QCOMPARE(GetLongitudRealParte(parte), 12);
    // The index is recognised by what its parts hold, so another name does not hide it. It is
    // number 1, behind the one of words.
    nombre->SetIdentificadorOnly(Id("OTRO"), false);
    QCOMPARE(GetIndiceNombre(tabla), nombre);
    QCOMPARE(GetNumeroIndiceNombre(tabla), 1);
    // A portion of the field, converted besides, cannot tell two long names apart, so this index
    // does not count as one of the complete field.
    QVERIFY(!GetIndiceCompletoDelCampo(tabla, Id("NAME")));

    ZCMapObjeto* codigo = CrearIndiceCodigo(tabla);
    QCOMPARE(GetNumeroIndiceCompletoDelCampo(tabla, Id("ID")), 2);
    // With a condition, some records may be missing from the index. It no longer counts as
    // complete, and the number is -1, but it can still be found as an index of the field.
    SetCondicionParaIndexar(codigo, ZCFormula("#NAME"));
    QCOMPARE(GetNumeroIndiceCompletoDelCampo(tabla, Id("ID")), -1);
    QCOMPARE(GetIndiceDelCampo(tabla, Id("ID")), codigo);
    // A field affects an index through its condition as well as through its parts: a new NAME may
    // bring a record into the index of codes or take it out.
    QVERIFY(AfectaElCampoEnIndice(codigo, Id("NAME")) && !AfectaElCampoEnIndice(nombre, Id("ID")));

    QVERIFY(!AfectaAlgunCampoObjetoEnAlgunIndice(tabla));
    ZCMapObjeto* notas = CrearCampoObjeto(tabla, coTexto, "Notas");
    // The formula is the only thing that leads from the index to the object field, so the check
    // has to read formulas and not just the fields of the parts.
    SetFormulaParte(NuevaParte(codigo, 5), ZCFormula("#NOTAS"));
    QVERIFY(AfectaAlgunCampoObjetoEnAlgunIndice(tabla));
    QVERIFY(AfectaElCampoEnAlgunIndice(tabla, notas->GetIdentificador()));
    QString icono;
    GetMimeSourceIcosIndice(codigo, icono);
    QCOMPARE(icono, QStringLiteral(":/Resources/mtc_codigo.png"));
    GetMimeSourceIcosCampo(notas, icono);
    QCOMPARE(icono, QStringLiteral(":/Resources/mto_texto.png"));
}

// Runs with a core application and no window system, so the tests work on a machine without a
// screen. The generated .moc has to be included after this class because it is declared in a .cpp.
QTEST_GUILESS_MAIN(TestTablas)
#include "tst_tablas.moc"
