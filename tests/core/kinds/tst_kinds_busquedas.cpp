/*
 * Builds small sets of tables, indexes, forms and grids, and asks the objects that refer to them
 * what they offer. Tables live in a data box, and an application box inherits it, so that objects
 * in either can point at the same tables. Most checks take one of three forms: which properties
 * are visible, which items a property lets the user choose, and which table its fields and
 * formulas refer to. Setting one property often changes or empties another, so the order of the
 * setters within a test matters. The schema tests look for ways from table to table along pointer
 * fields and plurals.
 */
#include "ObjetosDePrueba.h"

#include "core/kinds/Busqueda.h"
#include "core/kinds/Cesta.h"
#include "core/kinds/ComponenteBusqueda.h"
#include "core/kinds/Esquema.h"
#include "core/kinds/EsquemaItem.h"
#include "core/kinds/FichaExtension.h"
#include "core/kinds/Historico.h"
#include "core/kinds/IndiceComplejo.h"
#include "core/kinds/IndiceLocalizador.h"
#include "core/kinds/Localizador.h"
#include "core/kinds/Lupa.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/ResolucionTubo.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/TraspasoCampo.h"
#include "core/kinds/TuboFicha.h"
#include "core/kinds/TuboLista.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"

#include <QTest>

using Id = ZCIdentificadorPrimario;
using Sendas = QList<QList<const ZCMapObjeto*>>;

/// What finds records, collects them, passes them on and shows how tables hang together.
class TestBusquedas : public QObject
{
    Q_OBJECT

private slots:
    void init();
    // init makes boxes with the same identifiers again before the next test, so those of the
    // finished test are closed here.
    void cleanup() { GetEstibador()->CerrarAllCajas(); }

    void aSearchOpensFormsInApplicationsOnly();
    void propertiesOfAComponent_data();
    void propertiesOfAComponent();
    void limitsOfAComponent_data();
    void limitsOfAComponent();
    void aComponentHasOneIndex();

    void choicesOfAnIndexOfALocator();
    void gridsAndForms();

    void fieldsThatAPipeFills();
    void pipesInDataAndApplicationBoxes();

    void transfersOfAField();
    void extensionRecords();
    void theUsualExtension();

    void waysBetweenTables();
    void waysInAMeshOfTablesAreCut();
    void schemasThatShowATable();
    void propertiesOfAnItem_data();
    void propertiesOfAnItem();

private:
    ZCMapObjeto* NuevoIndice(EMITipoIndice tipo, const char* id);
    static void Muestra(ZCMapObjeto* esquema, const ZCMapObjeto* tabla);

    // All four are set anew by init for each test. The two tables belong to datos, and caja
    // reaches them because it inherits that box.
    ZCMapCajaDatos* datos = nullptr;
    ZCMapCajaAplicacion* caja = nullptr;
    ZCMapObjeto* clientes = nullptr;
    ZCMapObjeto* facturas = nullptr;
};

void TestBusquedas::init()
{
    datos = GetEstibador()->NewCajaDatos();
    datos->SetIdentificador(QStringLiteral("datos.zcd"));
    caja = GetEstibador()->NewCajaAplicacion();
    caja->SetIdentificador(QStringLiteral("ventas.zca"));
    // Without this the application box would not know the tables, and the searches, pipes and
    // forms made in it could not refer to them.
    caja->AddCajaHeredada(datos);
    clientes = Nuevo(datos, moTabla, "CLIENTES");
    facturas = Nuevo(datos, moTabla, "FACTURAS");
    for (ZCMapObjeto* tabla : {clientes, facturas}) {
        // These two calls make the fields ID and NAME, in this order, which is the order the lists
        // of fields in the tests expect.
        CrearCampoCodigo(tabla, gclNo);
        CrearCampoNombre(tabla);
    }
}

/// With parts P0 to P3, and two alternative keys.
ZCMapObjeto* TestBusquedas::NuevoIndice(EMITipoIndice tipo, const char* id)
{
    ZCMapObjeto* indice = Nuevo(clientes, moIndice, id);
    SetTipoIndice(indice, tipo);
    // With two keys, P0 and P1 are alternatives for the same place in the index. For
    // tiMultiplesClaves a search therefore asks for P0, P2 and P3, while the other types take no
    // notice of the number.
    SetNumeroClavesIndice(indice, 2);
    for (const char* parte : {"P0", "P1", "P2", "P3"})
        Nuevo(indice, moParteIndice, parte);
    return indice;
}

// Searches

void TestBusquedas::aSearchOpensFormsInApplicationsOnly()
{
    Nuevo(caja, moFormulario, "VER", clientes);
    // Belongs to the other table, so the search below must not offer it.
    Nuevo(caja, moFormulario, "OTRO", facturas);
    const ZCMapObjeto* busqueda = Nuevo(caja, moBusqueda, "B", clientes);
    QCOMPARE(Visibles(busqueda).size(), 3);
    QCOMPARE(Items(busqueda, Busqueda_Formulario), (QStringList{".Ninguno", "VER@"}));
    QCOMPARE(TablaDe(busqueda, Busqueda_FormulaFiltro), clientes->GetFullID());
    ZCIdentificadorRef destino;
    QCOMPARE(busqueda->GetDestino(destino), odLista);
    QCOMPARE(destino, clientes->GetFullID());
    // The same kind of object in a data box hides the form, because forms belong to the
    // application.
    QVERIFY(!Nuevo(datos, moBusqueda, "B", clientes)->IsVisiblePropiedad(Busqueda_Formulario));
}

void TestBusquedas::propertiesOfAComponent_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<int>("modo");
    QTest::addColumn<QList<int>>("visibles");
    const int entrada = ComponenteBusqueda_Modo;
    const int palabras = ComponenteBusqueda_TodasPalabras;
    const int inicial = ComponenteBusqueda_LimiteInicial;
    // In C++ final is a keyword only in certain places, so it can name a variable here.
    const int final = ComponenteBusqueda_LimiteFinal;
    // The mode decides how many limits are asked for when the index holds whole keys: none for the
    // whole file, one for a left part, two for a range.
    QTest::newRow("unique, all") << int(tiClaveUnica) << int(busTodoElFichero) << QList<int>{entrada};
    QTest::newRow("unique, left part") << int(tiClaveUnica) << int(busParteIzquierda) << QList<int>{entrada, inicial};
    QTest::newRow("unique, between limits")
        << int(tiClaveUnica) << int(busEntreLimites) << QList<int>{entrada, inicial, final};
    // With words the mode does not count: even between limits there is a single text to look for,
    // and the mode itself is hidden.
    QTest::newRow("words") << int(tiPalabras) << int(busEntreLimites) << QList<int>{palabras, inicial};
    QTest::newRow("pieces of words") << int(tiTrozosDePalabras) << int(busTodoElFichero) << QList<int>{inicial};
}

void TestBusquedas::propertiesOfAComponent()
{
    QFETCH(int, tipo);
    QFETCH(int, modo);
    NuevoIndice(EMITipoIndice(tipo), "I");
    ZCMapObjeto* busqueda = Nuevo(caja, moBusqueda, "B", clientes);
    ZCMapObjeto* primero = busqueda->NewObjeto(moComponenteBusqueda);
    // The first component has nothing before it to be combined with, so Mezcla shows up from the
    // second one on.
    QVERIFY(!primero->IsVisiblePropiedad(ComponenteBusqueda_Mezcla));
    ZCMapObjeto* componente = busqueda->NewObjeto(moComponenteBusqueda);
    QVERIFY(componente->IsVisiblePropiedad(ComponenteBusqueda_Mezcla));
    // Without an index there is no type, and -1 says so, since 0 could be taken for a type.
    QCOMPARE(GetTipoIndiceComponenteBusqueda(componente), -1);
    SetIndiceComponenteBusqueda(componente, Id("I"));
    SetModoComponenteBusqueda(componente, EMIModoComponenteBusqueda(modo));
    QCOMPARE(GetTipoIndiceComponenteBusqueda(componente), tipo);
    // The first four visible properties are the same in every row, Mezcla among them, so the rows
    // list what comes after.
    QTEST(Visibles(componente).mid(4), "visibles");
}

void TestBusquedas::limitsOfAComponent_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<QStringList>("partes");
    QTest::newRow("unique") << int(tiClaveUnica) << QStringList{"P0", "P1", "P2", "P3"};
    QTest::newRow("repeated") << int(tiAceptaRepetidas) << QStringList{"P0", "P1", "P2", "P3"};
    // P1 is missing because it is the second of the two alternative keys, and one limit stands for
    // both.
    QTest::newRow("multiple") << int(tiMultiplesClaves) << QStringList{"P0", "P2", "P3"};
    QTest::newRow("words") << int(tiPalabras) << QStringList{"P0"};
    QTest::newRow("pieces of words") << int(tiTrozosDePalabras) << QStringList{"P0"};
    // 9 is no type of index; the list of parts must come out empty instead of falling back on some
    // other type.
    QTest::newRow("no such type") << 9 << QStringList();
}

void TestBusquedas::limitsOfAComponent()
{
    QFETCH(int, tipo);
    NuevoIndice(EMITipoIndice(tipo), "I");
    // A complex index with the same type, keys and parts as the simple one, so that one expected
    // list serves for both.
    ZCMapObjeto* complejo = Nuevo(datos, moIndiceComplejo, "IC", clientes);
    SetTipoIndiceComplejo(complejo, EMITipoIndice(tipo));
    SetNumeroClavesIndiceComplejo(complejo, 2);
    for (const char* parte : {"P0", "P1", "P2", "P3"})
        Nuevo(complejo, moParteIndiceComplejo, parte);
    ZCMapObjeto* componente = Nuevo(caja, moBusqueda, "B", clientes)->NewObjeto(moComponenteBusqueda);
    // Until an index is chosen there are no parts to set limits on.
    QCOMPARE(Items(componente, ComponenteBusqueda_LimiteInicial), QStringList());
    SetIndiceComponenteBusqueda(componente, Id("I"));
    QTEST(Items(componente, ComponenteBusqueda_LimiteInicial), "partes");
    // Changing the group empties the simple index, so the limits checked next can only come from
    // the complex one.
    SetComplejidadIndiceComponenteBusqueda(componente, griComplejo);
    SetIndiceComplejoComponenteBusqueda(componente, complejo->GetFullID());
    QTEST(Items(componente, ComponenteBusqueda_LimiteFinal), "partes");
}

void TestBusquedas::aComponentHasOneIndex()
{
    const ZCMapObjeto* indice = NuevoIndice(tiClaveUnica, "I");
    ZCMapObjeto* complejo = Nuevo(datos, moIndiceComplejo, "IC", facturas);
    // The index belongs to facturas but is searched from clientes. This second table is what makes
    // it eligible for a search on clientes.
    SetTablaBusquedasIndiceComplejo(complejo, clientes->GetFullID());
    // Belongs to clientes, but no table to search from is set for it, so it is not offered below.
    // The owner alone is not enough.
    Nuevo(datos, moIndiceComplejo, "OTRO", clientes);
    ZCMapObjeto* componente = Nuevo(caja, moBusqueda, "B", clientes)->NewObjeto(moComponenteBusqueda);
    QCOMPARE(Items(componente, ComponenteBusqueda_Indice), QStringList{"I"});
    QCOMPARE(Items(componente, ComponenteBusqueda_IndiceComplejo), QStringList{"IC@"});
    QCOMPARE(TablaDe(componente, ComponenteBusqueda_LimiteFinal), clientes->GetFullID());

    SetIndiceComponenteBusqueda(componente, Id("I"));
    QCOMPARE(componente->GetObjetoPropiedad(ComponenteBusqueda_Indice), indice);
    SetComplejidadIndiceComponenteBusqueda(componente, griComplejo);
    QVERIFY(GetIndiceComponenteBusqueda(componente).IsEmpty());
    SetIndiceComplejoComponenteBusqueda(componente, complejo->GetFullID());
    QCOMPARE(componente->GetObjetoPropiedad(ComponenteBusqueda_IndiceComplejo), complejo);
    SetComplejidadIndiceComponenteBusqueda(componente, griNormal);
    QVERIFY(GetIndiceComplejoComponenteBusqueda(componente).IsEmpty());

    // A component outside any search has no table to ask, so the answers must be neutral: -1, no
    // items and an empty reference.
    const ZCMapObjeto suelto(nullptr, moComponenteBusqueda);
    QCOMPARE(GetTipoIndiceComponenteBusqueda(&suelto), -1);
    QVERIFY(Items(&suelto, ComponenteBusqueda_Indice).isEmpty());
    QVERIFY(TablaDe(&suelto, ComponenteBusqueda_CondicionActivo).IsEmpty());
}

// Lookups, locators, baskets

void TestBusquedas::choicesOfAnIndexOfALocator()
{
    ZCMapObjeto* porNombre = CrearIndiceNombre(clientes);
    NuevoIndice(tiPalabras, "PALABRAS");
    // A is made before B, yet the list expected further down has B first.
    for (const char* id : {"A", "B"})
        SetTablaBusquedasIndiceComplejo(Nuevo(datos, moIndiceComplejo, id, facturas), clientes->GetFullID());
    const ZCMapObjeto* formulario = Nuevo(caja, moFormulario, "PERSONAL", clientes);
    ZCMapObjeto* indice = Nuevo(caja, moLocalizador, "L", clientes)->NewObjeto(moIndiceLocalizador);
    // The complex index is not among the visible properties, because the group starts as the
    // normal one.
    QCOMPARE(Visibles(indice),
             (QList<int>{IndiceLocalizador_GrupoIndices, IndiceLocalizador_Indice,
                         IndiceLocalizador_FormularioPersonalizacion, IndiceLocalizador_ResolucionPartesIndice}));
    QCOMPARE(Items(indice, IndiceLocalizador_Indice), (QStringList{"NAME", "PALABRAS"}));
    QCOMPARE(Items(indice, IndiceLocalizador_IndiceComplejo), (QStringList{"B", "A"}));
    QCOMPARE(Items(indice, IndiceLocalizador_FormularioPersonalizacion), (QStringList{".Ninguno", "PERSONAL@"}));
    // With a simple index the form shows records of the table of the locator. This changes once
    // the group is complex.
    QCOMPARE(TablaDe(indice, IndiceLocalizador_FormularioPersonalizacion), clientes->GetFullID());

    SetIndiceIndiceLocalizador(indice, Id("NAME"));
    QCOMPARE(GetMapIndiceIndiceLocalizador(indice), porNombre);
    QCOMPARE(indice->GetObjetoPropiedad(IndiceLocalizador_Indice), porNombre);
    // The formulas are given per part of the index, and the index by name has one part, NAME.
    QCOMPARE(Items(indice, IndiceLocalizador_ResolucionPartesIndice), QStringList{"NAME"});
    SetFormularioIndiceLocalizador(indice, formulario->GetFullID());
    SetFormulasDeResolucionIndiceLocalizador(indice, {ZCFormula("\"A\"")});
    // Formulas written for the parts of one index mean nothing for another, so choosing a
    // different index drops them. An index of words has no parts to resolve, and the property
    // disappears as well.
    SetIndiceIndiceLocalizador(indice, Id("PALABRAS"));
    QVERIFY(GetFormulasDeResolucionIndiceLocalizador(indice).isEmpty());
    QVERIFY(!indice->IsVisiblePropiedad(IndiceLocalizador_ResolucionPartesIndice));

    // The group changes before any complex index is chosen. In between there is no table for the
    // form, so its list shrinks to the entry for none, and there are no parts either, though their
    // property is visible again.
    SetComplejidadIndiceIndiceLocalizador(indice, griComplejo);
    QVERIFY(GetIndiceIndiceLocalizador(indice).IsEmpty());
    QVERIFY(Items(indice, IndiceLocalizador_ResolucionPartesIndice).isEmpty());
    QVERIFY(indice->IsVisiblePropiedad(IndiceLocalizador_ResolucionPartesIndice));
    QCOMPARE(Items(indice, IndiceLocalizador_FormularioPersonalizacion), QStringList{".Ninguno"});
    QVERIFY(TablaDe(indice, IndiceLocalizador_FormularioPersonalizacion).IsEmpty());
    // The table for the form is now the one that owns the complex index, facturas, and not
    // clientes, from which it is searched.
    SetIndiceComplejoIndiceLocalizador(indice, datos->GetObjeto(moIndiceComplejo, Id("A"))->GetFullID());
    QCOMPARE(TablaDe(indice, IndiceLocalizador_FormularioPersonalizacion), facturas->GetFullID());
}

void TestBusquedas::gridsAndForms()
{
    Nuevo(caja, moRejilla, "R", clientes);
    // A grid on another table, there to show that the locator and the basket offer grids on their
    // own table.
    Nuevo(caja, moRejilla, "OTRA", facturas);
    Nuevo(caja, moFormulario, "F", clientes);
    const ZCMapObjeto* localizador = Nuevo(caja, moLocalizador, "L", clientes);
    QCOMPARE(Items(localizador, Localizador_Rejilla), QStringList{"R@"});
    QCOMPARE(Visibles(localizador), (QList<int>{Localizador_Rejilla, Localizador_TodosIndices}));
    QCOMPARE(Items(Nuevo(caja, moCesta, "C", clientes), Cesta_Rejilla), QStringList{"R@"});
    const ZCMapObjeto* lupa = Nuevo(caja, moLupa, "L", clientes);
    // A lookup can do without a form, hence the entry for none, which the lists of grids above
    // lack.
    QCOMPARE(Items(lupa, Lupa_Formulario), (QStringList{".Ninguno", "F@"}));
    QCOMPARE(TablaDe(lupa, Lupa_FormulaFiltro), clientes->GetFullID());
}

// Pipes

void TestBusquedas::fieldsThatAPipeFills()
{
    // Neither this calculated field nor the sibling pointer below can be filled from outside, so
    // both must be missing from the lists of the pipes. The pointer to clientes is an ordinary
    // value and stays.
    CrearCampo(facturas, tcFormulaNumerica, "TOTAL");
    SetTipoCampoPuntero(CrearCampo(facturas, tcNumerico, "ANTERIOR"), cpHermanoContiguo);
    CrearCampoPuntero(facturas, clientes, -1);
    ZCMapObjeto* lista = Nuevo(caja, moTuboLista, "TL", clientes);
    ZCMapObjeto* ficha = Nuevo(caja, moTuboFicha, "TF", clientes);
    // What can be filled depends on the destination table, so there is nothing to list before it
    // is set.
    QVERIFY(Items(lista, TuboLista_ResolucionCamposEnDestino).isEmpty());
    SetTablaDestinoTuboLista(lista, facturas->GetFullID());
    SetTablaDestinoTuboFicha(ficha, facturas->GetFullID());
    const QStringList validos{"ID", "NAME", "CLIENTES"};
    QCOMPARE(Items(lista, TuboLista_ResolucionCamposEnDestino), validos);
    QCOMPARE(Items(ficha, TuboFicha_ResolucionCamposEnDestino), validos);
    // The fields listed are those of the destination, but the formulas that fill them are worked
    // out on the records of the source table.
    QCOMPARE(TablaDe(lista, TuboLista_ResolucionCamposEnDestino), clientes->GetFullID());
    QCOMPARE(TablaDe(ficha, TuboFicha_ResolucionCamposEnDestino), clientes->GetFullID());

    ZCIdentificadorRef destino;
    // Both pipes lead to facturas; they differ in that one ends in a list and the other in a
    // single record.
    QCOMPARE(lista->GetDestino(destino), odLista);
    QCOMPARE(destino, facturas->GetFullID());
    QCOMPARE(ficha->GetDestino(destino), odFicha);
    QCOMPARE(destino, facturas->GetFullID());
}

void TestBusquedas::pipesInDataAndApplicationBoxes()
{
    Nuevo(caja, moFormulario, "FC", clientes);
    Nuevo(caja, moFormulario, "FF", facturas);
    const ZCMapObjeto* campo = CrearCampoPuntero(facturas, clientes, -1);
    // The casts give both elements the same type, without which the braced list could not be
    // deduced.
    for (ZCMapCaja* de : {static_cast<ZCMapCaja*>(datos), static_cast<ZCMapCaja*>(caja)}) {
        ZCMapObjeto* tubo = Nuevo(de, moTuboLista, "T", clientes);
        // The two extra properties in the application box depend on forms, which a data box does
        // not have.
        QCOMPARE(Visibles(tubo).size(), de == caja ? 5 : 3);
        // Creating masters brings in the form for the master table, but again in an application
        // box alone.
        SetAltaDeMaestroEnDestinoTuboLista(tubo, true);
        QCOMPARE(tubo->IsVisiblePropiedad(TuboLista_FormularioTablaMaestra), de == caja);
        QCOMPARE(Visibles(Nuevo(de, moTuboFicha, "T", clientes)).size(), de == caja ? 2 : 1);
    }
    ZCMapObjeto* tubo = caja->GetObjeto(moTuboLista, Id("T"));
    QCOMPARE(Items(tubo, TuboLista_TablaDestino), (QStringList{"CLIENTES@", "FACTURAS@"}));
    SetTablaDestinoTuboLista(tubo, facturas->GetFullID());
    QCOMPARE(Items(tubo, TuboLista_CampoEnlazadoATablaMaestraEnDestino), QStringList{"CLIENTES"});
    // The master table is known through the field that links to it. No field is chosen yet, so not
    // even the entry for none is offered.
    QVERIFY(Items(tubo, TuboLista_FormularioTablaMaestra).isEmpty());
    SetCampoEnlazadoEnDestinoTuboLista(tubo, Id("CLIENTES"));
    QCOMPARE(tubo->GetObjetoPropiedad(TuboLista_CampoEnlazadoATablaMaestraEnDestino), campo);
    // The field itself lives in the destination table, although it points at clientes.
    QCOMPARE(TablaDe(tubo, TuboLista_CampoEnlazadoATablaMaestraEnDestino), facturas->GetFullID());
    // Two different tables are at work here: the form for the master is on clientes, where the
    // link leads, and the form that asks for data is on facturas, the destination.
    QCOMPARE(Items(tubo, TuboLista_FormularioTablaMaestra), (QStringList{".Ninguno", "FC@"}));
    QCOMPARE(Items(tubo, TuboLista_FormularioPeticionDatosDestino), (QStringList{".Ninguno", "FF@"}));
}

// Transfers and extensions

void TestBusquedas::transfersOfAField()
{
    // The text is filled in beforehand to show that a failed search leaves it untouched.
    QString viejo("antes");
    const ZCFormula* formula = nullptr;
    QVERIFY(!GetTraspasoDeCampo(clientes, Id("NAME"), viejo, &formula));
    QCOMPARE(viejo, QString("antes"));
    // Two transfers for the same new field. The first in the list wins, so the old name found is
    // NOMBRE.
    for (const char* texto : {"NOMBRE", "OTRO"}) {
        ZCMapObjeto* traspaso = clientes->NewObjeto(moTraspasoCampo);
        traspaso->SetDataPropiedad(TraspasoCampo_CampoNuevo, Id("NAME"));
        traspaso->SetDataPropiedad(TraspasoCampo_CampoViejo, QString(texto));
    }
    QVERIFY(GetTraspasoDeCampo(clientes, Id("NAME"), viejo, &formula));
    QCOMPARE(viejo, QString("NOMBRE"));
    // A transfer without a formula gives a null pointer, so the caller has to check it even when
    // the result is true.
    QVERIFY(!formula);
    ZCMapObjeto* traspaso = clientes->GetSublista(moTraspasoCampo)->first();
    SetFormulaTraspasoCampo(traspaso, ZCFormula("\"A\""));
    QVERIFY(GetTraspasoDeCampo(clientes, Id("NAME"), viejo, &formula));
    // The pointer leads to the formula kept inside the transfer, not to a copy, so it is not valid
    // beyond the life of that object.
    QCOMPARE(formula, &GetFormulaTraspasoCampo(traspaso));
    QCOMPARE(Items(traspaso, TraspasoCampo_CampoNuevo), (QStringList{"ID", "NAME"}));
    QCOMPARE(traspaso->GetObjetoPropiedad(TraspasoCampo_CampoNuevo), GetCampoNombre(clientes));
    QCOMPARE(TablaDe(traspaso, TraspasoCampo_Formula), clientes->GetFullID());

    // What has gone from the table behind a link is no field that is missing.
    traspaso = facturas->NewObjeto(moTraspasoCampo);
    traspaso->SetDataPropiedad(TraspasoCampo_CampoNuevo, Id("PAIS"));
    SetFormulaTraspasoCampo(traspaso, ZCFormula("if(#CLIENTES.PAIS=\"\",#CLIENTES.NAME,#CLIENTES.PAIS)"));
    ZCFormula verificable;
    // A plain name without a table in front does not count as a field behind a link, so nothing is
    // taken out of the formula.
    traspaso->SetDataPropiedad(TraspasoCampo_CampoViejo, QString("PAIS"));
    QVERIFY(!SinCampoViejoTraspasoCampo(traspaso, verificable));
    // Case and accents do not matter in the match: clientes.País stands for #CLIENTES.PAIS. Both
    // mentions of it turn into #PAIS in the formula to be verified, while #CLIENTES.NAME stays as
    // it is.
    traspaso->SetDataPropiedad(TraspasoCampo_CampoViejo, QString("clientes.País"));
    QVERIFY(SinCampoViejoTraspasoCampo(traspaso, verificable));
    QCOMPARE(verificable.GetTexto(), QString("if(#PAIS=\"\",#CLIENTES.NAME,#PAIS)"));
}

void TestBusquedas::extensionRecords()
{
    CrearCampoPuntero(facturas, clientes, -1);
    ZCMapObjeto* estados = Nuevo(datos, moTablaEstatica, "ESTADOS");
    // A pointer to a static table is no candidate for an extension, so the list below holds
    // CLIENTES alone.
    CrearCampoPunteroEstatica(facturas, estados);
    ZCMapObjeto* formulario = Nuevo(caja, moFormulario, "F", facturas);
    ZCMapObjeto* extension = formulario->NewObjeto(moFichaExtension);
    QCOMPARE(Items(extension, FichaExtension_CampoPuntero), QStringList{"CLIENTES"});
    // The extension takes its identifier from the field. When a second one uses the same field, a
    // number is appended to keep them apart: CLIENTES1.
    SetCampoPunteroFichaExtension(extension, Id("CLIENTES"));
    QCOMPARE(extension->GetIdentificador(), Id("CLIENTES"));
    QCOMPARE(GetTablaFichaExtension(extension), clientes);
    QCOMPARE(extension->variantDataPropiedad(FichaExtension_Tabla).toString(), QString("datos.zcd@CLIENTES"));
    QCOMPARE(extension->GetObjetoPropiedad(FichaExtension_CampoPuntero),
             GetCampoByIDPrimario(facturas, Id("CLIENTES")));
    ZCMapObjeto* otra = formulario->NewObjeto(moFichaExtension);
    SetCampoPunteroFichaExtension(otra, Id("CLIENTES"));
    QCOMPARE(otra->GetIdentificador(), Id("CLIENTES1"));

    QCOMPARE(Items(extension, FichaExtension_AltaFichaPrincipal).size(), 3);
    QCOMPARE(Items(extension, FichaExtension_BajaFichaPrincipal),
             (QStringList{"Previo a la operación principal", "Baja ficha extensión permitida"}));
    // 9 is 1 + 8, so two flags are set: working before the main operation, and permission for
    // operation 2 of the extension when the main one is 0.
    SetFlagsAltaFichaExtension(extension, 9);
    QVERIFY(EsPreFichaExtensionOnOperacion(extension, 0) && !EsPreFichaExtensionOnOperacion(extension, 1));
    QVERIFY(hayPermisoOperacionFichaExtension(extension, 0, 2));
    // In turn: an operation without its flag, two numbers out of range for the extension, a main
    // operation whose own flags are not set, and a main operation out of range. The first element
    // gives the type that the braced ones take.
    for (const auto& [operacion, suya] : {std::pair(0, 0), {0, 3}, {0, -1}, {1, 2}, {3, 0}})
        QVERIFY(!hayPermisoOperacionFichaExtension(extension, operacion, suya));

    // An extension finds its table through a field or through a process. After the change of mode
    // there is no process yet, so it has no table, whatever field was set before.
    SetModoFichaExtension(extension, extProceso);
    QVERIFY(!extension->IsVisiblePropiedad(FichaExtension_CampoPuntero));
    QVERIFY(extension->IsVisiblePropiedad(FichaExtension_Proceso) && !GetTablaFichaExtension(extension));
    ZCMapObjeto* proceso = Nuevo(caja, moProceso, "P", facturas);
    // The extension works on the destination of the process, clientes, and not on facturas, where
    // the process starts.
    proceso->SetDataPropiedad(Proceso_TablaDestino, clientes->GetFullID());
    SetIdProcesoFichaExtension(extension, proceso->GetFullID());
    QCOMPARE(GetTablaFichaExtension(extension), clientes);
}

void TestBusquedas::theUsualExtension()
{
    ZCMapObjeto* bancos = Nuevo(datos, moTabla, "BANCOS");
    SetTipoTabla(bancos, ttExtension);
    // The parent is what the extension record will lead to. It is reached through the code field
    // ID of bancos, which is why the extension ends up with that identifier.
    SetIDTablaDatosPadre(bancos, clientes->GetFullID());
    CrearCampoCodigo(bancos, gclNo);
    const ZCMapObjeto* extension =
        CreateFichaExtensionParaFormularioDeTablaExtension(Nuevo(caja, moFormulario, "FB", bancos));
    QVERIFY(extension);
    QCOMPARE(extension->GetIdentificador(), Id("ID"));
    QCOMPARE(GetTablaFichaExtension(extension), clientes);
    // Creating and modifying get the same two flags, 1 + 8, and deleting gets none.
    QCOMPARE(GetFlagsAltaFichaExtension(extension), 9);
    QCOMPARE(GetFlagsBajaFichaExtension(extension), 0);
    QCOMPARE(GetFlagsModificacionFichaExtension(extension), 9);

    ZCMapObjeto* formulario = Nuevo(caja, moFormulario, "FC", clientes);
    // The table of this form is not an extension, so the function returns null and must leave no
    // half-made record in the form, as the next line checks. Anything that is not a form is turned
    // down too.
    QVERIFY(!CreateFichaExtensionParaFormularioDeTablaExtension(formulario));
    QCOMPARE(formulario->GetNumeroObjetos(moFichaExtension), 0);
    QVERIFY(!CreateFichaExtensionParaFormularioDeTablaExtension(clientes));
}

// Schemas

void TestBusquedas::Muestra(ZCMapObjeto* esquema, const ZCMapObjeto* tabla)
{
    // The schema needs both the type and the table: an item that lacks its table shows nothing, as
    // schemasThatShowATable checks.
    ZCMapObjeto* item = esquema->NewObjeto(moEsquemaItem);
    SetTipoEsquemaItem(item, esqTabla);
    SetTablaEsquemaItem(item, tabla->GetFullID());
}

void TestBusquedas::waysBetweenTables()
{
    ZCMapObjeto* a = Nuevo(datos, moTabla, "A");
    ZCMapObjeto* b = Nuevo(datos, moTabla, "B");
    ZCMapObjeto* c = Nuevo(datos, moTabla, "C");
    // Two ways lead from A to C: f1 and f2 through B, and f3 directly. The tests below open and
    // close them by what the schema shows.
    const ZCMapObjeto* f1 = CrearCampoPuntero(a, b, -1);
    const ZCMapObjeto* f2 = CrearCampoPuntero(b, c, -1);
    const ZCMapObjeto* f3 = CrearCampoPuntero(a, c, -1);
    // A pointer to a sibling stays within its own table and must not count as a way from A to A.
    SetTipoCampoPuntero(CrearCampo(a, tcNumerico, "HERMANO"), cpHermanoContiguo);
    ZCMapObjeto* esquema = Nuevo(caja, moEsquema, "E");
    QCOMPARE(GetSizeEsquema(esquema), QSizeF(1200, 1200));
    Sendas sendas;
    // B is not in the schema yet, so the way through it is closed. The two ends, A and C, need not
    // be shown.
    QCOMPARE(GetSendaEntreTablas(esquema, a, c, sendas), 1);
    QCOMPARE(sendas, (Sendas{{f3}}));
    sendas.clear();
    QCOMPARE(GetSendaEntreTablas(esquema, a, a, sendas), 0);

    Muestra(esquema, b);
    // With B in the schema the longer way opens, and it comes first because the fields are
    // followed in the order they were created.
    QCOMPARE(GetSendaEntreTablas(esquema, a, c, sendas), 2);
    QCOMPARE(sendas, (Sendas{{f1, f2}, {f3}}));
    sendas.clear();
    // A plural is also a link between tables, and its way is listed after those of the pointer
    // fields.
    ZCMapObjeto* plural = a->NewObjeto(moHistorico);
    SetIDTablaHistorico(plural, c->GetFullID());
    QCOMPARE(GetSendaEntreTablas(esquema, a, c, sendas), 3);
    QCOMPARE(sendas.last(), QList<const ZCMapObjeto*>{plural});
    sendas.clear();
    // The field back from B closes a circle, so A can now be reached from itself, though a table
    // does not count as already being there.
    const ZCMapObjeto* vuelta = CrearCampoPuntero(b, a, -1);
    QCOMPARE(GetSendaEntreTablas(esquema, a, a, sendas), 1);
    QCOMPARE(sendas, (Sendas{{f1, vuelta}}));
}

void TestBusquedas::waysInAMeshOfTablesAreCut()
{
    // Each table leads to every other: more ways than could ever be listed, and as many dead ends.
    ZCMapObjeto* esquema = Nuevo(caja, moEsquema, "E");
    QList<ZCMapObjeto*> tablas;
    for (int i = 0; i < 20; ++i) {
        // The temporary byte array lasts until the call has returned, long enough for the text to
        // be read.
        tablas.append(Nuevo(datos, moTabla, "T" + QByteArray::number(i)));
        Muestra(esquema, tablas.last());
    }
    for (ZCMapObjeto* tabla : qAsConst(tablas)) {
        for (const ZCMapObjeto* otra : qAsConst(tablas)) {
            // 20 tables with 19 plurals each make 380 links, none of a table to itself.
            ZCMapObjeto* plural = otra != tabla ? tabla->NewObjeto(moHistorico) : nullptr;
            if (plural)
                plural->SetDataPropiedadOnly(0, otra->GetFullID());
        }
    }
    Sendas sendas;
    // The list is cut at 1000 ways. Without a limit the search would not end in any useful time.
    QCOMPARE(GetSendaEntreTablas(esquema, tablas.first(), tablas.last(), sendas), 1000);
    sendas.clear();
    // No link leads to clientes, so a limit on the ways found would never be reached. The search
    // must also give up on dead ends, and then answers 0.
    QCOMPARE(GetSendaEntreTablas(esquema, tablas.first(), clientes, sendas), 0);
}

void TestBusquedas::schemasThatShowATable()
{
    ZCMapObjeto* publico = Nuevo(datos, moEsquema, "PUBLICO");
    ZCMapObjeto* privado = Nuevo(caja, moEsquema, "PRIVADO");
    privado->SetEstilos(eoPrivado);
    for (ZCMapObjeto* esquema : {publico, privado}) {
        // An item for a table with no table set. An empty reference must not match it, and the
        // search for clientes must pass over it to the item added after.
        SetTipoEsquemaItem(esquema->NewObjeto(moEsquemaItem), esqTabla);
        QVERIFY(!GetNodoTablaEnEsquema(esquema, ZCIdentificadorRef()));
        Muestra(esquema, clientes);
        QCOMPARE(GetNodoTablaEnEsquema(esquema, clientes), esquema->GetSublista(moEsquemaItem)->last());
    }
    QVERIFY(!TieneNodoTablaEnEsquema(publico, facturas) && !TieneNodoTablaEnEsquema(nullptr, clientes));
    QList<const ZCMapObjeto*> esquemas;
    // With true, private schemas are left out; with false, both come, that of the data box first.
    GetAllEsquemasConNodoTabla(clientes, true, esquemas);
    QCOMPARE(esquemas, QList<const ZCMapObjeto*>{publico});
    esquemas.clear();
    GetAllEsquemasConNodoTabla(clientes, false, esquemas);
    QCOMPARE(esquemas, (QList<const ZCMapObjeto*>{publico, privado}));
}

void TestBusquedas::propertiesOfAnItem_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<QList<int>>("visibles");
    // The numbers are the positions of the properties of an item, in ascending order; each type
    // shows its own selection.
    QTest::newRow("text") << int(esqTexto) << QList<int>{0, 1, 2, 10, 11};
    QTest::newRow("picture") << int(esqDibujo) << QList<int>{0, 1, 2, 5};
    QTest::newRow("table") << int(esqTabla) << QList<int>{0, 1, 2, 4, 5, 7, 10, 11, 12, 13, 14};
    QTest::newRow("process") << int(esqProceso) << QList<int>{0, 6, 13, 14};
    QTest::newRow("image") << int(esqImagenSvg) << QList<int>{0, 1, 2, 7};
}

void TestBusquedas::propertiesOfAnItem()
{
    QFETCH(int, tipo);
    ZCMapObjeto* item = Nuevo(caja, moEsquema, "E")->NewObjeto(moEsquemaItem);
    SetTipoEsquemaItem(item, EMITipoEsquemaItem(tipo));
    QTEST(Visibles(item), "visibles");
    SetRectEsquemaItem(item, QRectF(1, 2, 3, 4));
    QCOMPARE(GetRectEsquemaItem(item), QRectF(1, 2, 3, 4));

    const ZCMapObjeto* svg = Nuevo(datos, moSvg, "S");
    Nuevo(caja, moRejilla, "R", clientes);
    SetTablaEsquemaItem(item, clientes->GetFullID());
    SetSvgEsquemaItem(item, svg->GetFullID());
    QVERIFY(item->IsVisiblePropiedad(EsquemaItem_Ancho));
    // The table was set before the svg, yet in every row the property leads to the svg.
    QCOMPARE(item->GetObjetoPropiedad(EsquemaItem_Objeto), svg);
    // Only tables and images have something to choose from. For an image there is one svg in the
    // boxes, S, hence 1.
    const int objetos = tipo == esqTabla ? 2 : tipo == esqImagenSvg ? 1 : 0;
    QCOMPARE(Items(item, EsquemaItem_Objeto).size(), objetos);
}

QTEST_GUILESS_MAIN(TestBusquedas)
#include "tst_kinds_busquedas.moc"
