/*
 * Builds small table definitions in memory and checks what the model derives from the links
 * between them: plurals (moHistorico objects) and extension fields in a master, the choices of
 * updates and triggers, and the key lengths and search tables of complex indexes. Each test starts
 * from the box, CLIENTES and FACTURAS that init makes, and adds pointers, indexes or further boxes
 * to them. Plurals come about in three ways here: at once by a direct call, when the event loop
 * runs after a change, or for all boxes through ReinitHistoricos. A test that changes a link must
 * therefore use the matching way before it looks at the master.
 */
#include "ObjetosDePrueba.h"

#include "core/kinds/Actualizacion.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/Historico.h"
#include "core/kinds/IndiceComplejo.h"
#include "core/kinds/ParteIndiceComplejo.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"
#include "core/values/ZCGestorMensajes.h"

#include <QSignalSpy>
#include <QTest>

using Id = ZCIdentificadorPrimario;

/// What ties tables to each other: plural links, complex indexes, updates and triggers.
class TestEnlaces : public QObject
{
    Q_OBJECT

private slots:
    // Qt Test calls this before each test function and before each row of a data-driven one, so
    // each row also gets tables of its own.
    void init();
    // Runs after each test even when a check has failed, so a test need not close the further
    // boxes it makes.
    void cleanup() { GetEstibador()->CerrarAllCajas(); }

    void anIndexGivesTheMasterItsPlurals();
    void theChainOfPointersEndsAtTheFirstOtherPart();
    void extensionsTakeOverThePlurals();
    void aPluralIsNamedAfterItsTableAndIndex();
    void derivedNamesFollowARename();
    void aBoxKeepsTheNamesOfItsOwnLinks();
    void linksFollowWhatChangesInAnotherBox();
    void changesThatTouchThePlurals();
    void pluralsFollowNamesThatMeanSomething();
    void whatIsMadeAnewTakesItsPlace();

    void updatesFollowALink();
    void componentsChangeFieldsOfTheLinkedTable();
    void oneTriggerOfEachType();

    // Qt Test finds the rows of a test by the suffix _data, so the two names have to change
    // together.
    void keyLengthsOfComplexIndexes_data();
    void keyLengthsOfComplexIndexes();
    void theSearchTableIsReachedThroughLinks();
    void partsBehindALink();

public slots:
    // Connected by its name through SLOT(), so the name and the parameter types must match the
    // text avisa(QString, int); Qt reads const QString& as QString there. It has parameters and is
    // not private, so Qt Test does not run it as a test.
    void avisa(const QString&, int) { ++avisos; }

private:
    ZCMapObjeto* NuevaMaestra(const char* id);
    ZCMapObjeto* Puntero(ZCMapObjeto* tabla, EMITipoCampoPuntero enlace, const char* id);

    // Set anew by init and closed through the estibador in cleanup; no test deletes it.
    ZCMapCajaDatos* caja = nullptr;
    // Two tests delete this table and go on with a new one. The pointer is not cleared then, so it
    // must not be used after the delete.
    ZCMapObjeto* clientes = nullptr;
    ZCMapObjeto* facturas = nullptr;
    // Not reset by init, and the same test object serves the whole run.
    // theSearchTableIsReachedThroughLinks expects exactly 4, which holds as long as no other test
    // connects avisa.
    int avisos = 0;
};

void TestEnlaces::init()
{
    caja = GetEstibador()->NewCajaDatos();
    // aBoxKeepsTheNamesOfItsOwnLinks relies on this identifier: a.zcd, b.zcd, c.zcd and d.zcd all
    // sort before datos.zcd, the last because a dot comes before a letter.
    caja->SetIdentificador(QStringLiteral("datos.zcd"));
    clientes = NuevaMaestra("CLIENTES");
    facturas = NuevaMaestra("FACTURAS");
}

// The two fields made here show up in the tests as ID and NAME. The name for people is the
// identifier in lower case, so FACTURAS is called "facturas", which is how the names of its
// plurals begin.
ZCMapObjeto* TestEnlaces::NuevaMaestra(const char* id)
{
    ZCMapObjeto* tabla = Nuevo(caja, moTabla, id);
    tabla->SetNombres(ZCStringsMapIdiomas(QString(id).toLower()));
    CrearCampoCodigo(tabla, gclNo);
    CrearCampoNombre(tabla);
    return tabla;
}

// Starts as a numeric field and then becomes a pointer of the kind given. No linked table is set;
// a caller that needs one adds it with SetIDTablaEnlazada.
ZCMapObjeto* TestEnlaces::Puntero(ZCMapObjeto* tabla, EMITipoCampoPuntero enlace, const char* id)
{
    ZCMapObjeto* campo = CrearCampo(tabla, tcNumerico, id);
    SetTipoCampoPuntero(campo, enlace);
    return campo;
}

// Plural links

void TestEnlaces::anIndexGivesTheMasterItsPlurals()
{
    // CrearEnlace makes both the pointer field and an index on it, each named after the master.
    // The index accepts repeated keys, as many invoices may belong to one customer. With false as
    // the last argument the plurals are left out, hence the count of 0 below; with true they are
    // made at once.
    ZCMapObjeto* puntero = CrearEnlace(clientes, facturas, false);
    QCOMPARE(Ids(facturas, moCampo), (QStringList{"ID", "NAME", "CLIENTES"}));
    QCOMPARE(GetMapTablaEnlazada(puntero), clientes);
    QCOMPARE(Ids(facturas, moIndice), QStringList{"CLIENTES"});
    QCOMPARE(GetTipoIndice(facturas, 0), tiAceptaRepetidas);
    QCOMPARE(NumeroHistoricos(clientes), 0);

    // The pointer has to be the first part: the plural hangs on that part, and the date behind it
    // only orders the invoices of a customer. So part 0 gets a link to the plural and part 1 gets
    // none.
    ZCMapObjeto* porFecha = Nuevo(facturas, moIndice, "FECHA");
    porFecha->SetNombres(ZCStringsMapIdiomas("por fecha"));
    CrearParteIndiceCampoCompleto(porFecha, puntero);
    CrearParteIndiceCampoCompleto(porFecha, CrearCampo(facturas, tcFecha, "FECHA"));
    // Clears the mark left by making the fields and the index, so that the check after the loop
    // shows that deriving plurals does not count as a change to the box.
    caja->SetUnModified();
    for (int vez = 0; vez < 2; ++vez) { // the second time there is nothing to make
        CrearHistoricosEnLosMaestrosDe(facturas);
        QCOMPARE(Ids(clientes, moHistorico), (QStringList{"FACTURAS_CLIENTES", "FACTURAS_FECHA"}));
        QVERIFY(GetParteIndice(porFecha, 0)->GetEnlaceHistorico());
        QVERIFY(!GetParteIndice(porFecha, 1)->GetEnlaceHistorico());
    }
    QVERIFY(!caja->IsModified());
    const ZCMapObjeto* segundo = clientes->GetObjeto(moHistorico, Id("FACTURAS_FECHA"));
    // The name is put together from the table's and the index's own names, "facturas" and "por
    // fecha", while the identifier joins their identifiers: FACTURAS_FECHA.
    QCOMPARE(segundo->GetNombre(), QString("facturas: por fecha"));
    QVERIFY(!EsHistoricoHeredado(segundo));
    // The master comes first and the detail second. Turned round there is nothing to find, and a
    // null detail table simply gives false.
    QCOMPARE(GetNumeroHistoricosEntreLasTablas(clientes, facturas), 2);
    QVERIFY(!HayHistoricosEntreLasTablas(facturas, clientes) && !HayHistoricosEntreLasTablas(clientes, nullptr));
    Id hallado;
    // The search goes by detail table and index identifier, not by the plural's own identifier,
    // which comes back in the last argument.
    QVERIFY(BuscaHistoricoTabla(clientes, facturas->GetFullID(), Id("FECHA"), hallado));
    QCOMPARE(hallado, segundo->GetIdentificador());
    QVERIFY(!BuscaHistoricoTabla(clientes, facturas->GetFullID(), Id("OTRO"), hallado));
    ZCEnumList items;
    GetAllHistoricosTabla(clientes, items);
    QCOMPARE(items.textos, Ids(clientes, moHistorico));

    // Only what was derived goes away. The pointer field CLIENTES was made on its own account and
    // stays, so the plurals could be derived again from it.
    caja->LimpiarHistoricos();
    QCOMPARE(NumeroHistoricos(clientes), 0);
    QVERIFY(GetCampoByIDPrimario(facturas, Id("CLIENTES")));
}

void TestEnlaces::theChainOfPointersEndsAtTheFirstOtherPart()
{
    // A submaster's records belong to a record of its data parent, so a link to CENTROS also goes
    // through CLIENTES. CrearEnlace provides a CLIENTES field in FACTURAS for that, which is
    // fetched further down, and one index gives both masters a plural of the same name.
    ZCMapObjeto* centros = Nuevo(caja, moTabla, "CENTROS");
    SetTipoTabla(centros, ttSubMaestro);
    SetIDTablaDatosPadre(centros, clientes->GetFullID());
    CrearCampoCodigo(centros, gclNo);
    CrearEnlace(centros, facturas, true);
    QCOMPARE(Ids(clientes, moHistorico), QStringList{"FACTURAS_CENTROS"});
    QCOMPARE(Ids(centros, moHistorico), QStringList{"FACTURAS_CENTROS"});

    // A second pointer whose parent is not the one before, and one behind a field.
    ZCMapObjeto* articulos = NuevaMaestra("ARTICULOS");
    ZCMapObjeto* articulo = CrearCampoPuntero(facturas, articulos, -1);
    // CLIENTES followed by ARTICULOS: the second pointer is no submaster of the first, so the
    // chain stops before it. Only part 0 bears on a plural, and ARTICULOS gets none.
    ZCMapObjeto* indice = Nuevo(facturas, moIndice, "MIXTO");
    CrearParteIndiceCampoCompleto(indice, GetCampoByIDPrimario(facturas, Id("CLIENTES")));
    ZCMapObjeto* segunda = CrearParteIndiceCampoCompleto(indice, articulo);
    CrearHistoricosAlIndice(indice);
    QVERIFY(AfectaMapHistorico(GetParteIndice(indice, 0)) && !AfectaMapHistorico(segunda));
    // Here a plain field comes first, so the chain ends before it has begun. The pointer to
    // ARTICULOS behind it counts for nothing, and no FACTURAS_NOMBRE turns up in a master.
    indice = Nuevo(facturas, moIndice, "NOMBRE");
    CrearParteIndiceCampoCompleto(indice, GetCampoNombre(facturas));
    CrearParteIndiceCampoCompleto(indice, articulo);
    CrearHistoricosAlIndice(indice);
    QCOMPARE(NumeroHistoricos(articulos), 0);
    QCOMPARE(Ids(clientes, moHistorico), (QStringList{"FACTURAS_CENTROS", "FACTURAS_MIXTO"}));
}

void TestEnlaces::extensionsTakeOverThePlurals()
{
    // An extension shares its codes with the table it extends. The index on its code therefore
    // gives CLIENTES a field EXTENSION_BANCOS for the one matching record, not a plural, and the
    // list of plurals holds only FACTURAS_CLIENTES.
    ZCMapObjeto* bancos = Nuevo(caja, moTabla, "BANCOS");
    SetTipoTabla(bancos, ttExtension);
    SetIDTablaDatosPadre(bancos, clientes->GetFullID());
    CrearCampoCodigo(bancos, gclNo);
    CrearIndiceCodigo(bancos);
    CrearEnlace(clientes, facturas, true);
    CrearHistoricosEnLosMaestrosDe(bancos);
    QCOMPARE(Ids(clientes, moHistorico), QStringList{"FACTURAS_CLIENTES"});
    QVERIFY(GetCampoByIDPrimario(clientes, Id("EXTENSION_BANCOS")));

    // The extension takes over the plurals of its parent under the same identifiers. The second
    // turn must find them there already and add no FACTURAS_CLIENTES twice.
    for (int vez = 0; vez < 2; ++vez)
        HeredarHistoricosTablaExtension(bancos);
    QCOMPARE(Ids(bancos, moHistorico), QStringList{"FACTURAS_CLIENTES"});
    QVERIFY(EsHistoricoHeredado(bancos->GetObjeto(moHistorico, Id("FACTURAS_CLIENTES"))));
    HeredarHistoricosTablaExtension(facturas); // no parent
    QCOMPARE(NumeroHistoricos(facturas), 0);
    // This pointer is a field apart from the code, so many banks may name one customer, and an
    // ordinary plural comes about beside the extension field.
    CrearEnlace(clientes, bancos, true); // of whom it names beside its code
    QCOMPARE(Ids(clientes, moHistorico), (QStringList{"BANCOS_CLIENTES", "FACTURAS_CLIENTES"}));
    // With another parent, BANCOS is no longer the extension of CLIENTES, although its code still
    // points there. The index on the code then counts as an ordinary link and gives the plural
    // BANCOS_ID.
    SetIDTablaDatosPadre(bancos, facturas->GetFullID()); // its codes are still those of customers
    CrearHistoricosEnLosMaestrosDe(bancos);
    QVERIFY(Ids(clientes, moHistorico).contains("BANCOS_ID"));

    // Clearing a master also removes the extension fields derived in it, not only its plurals, so
    // just the two fields from NuevaMaestra are left.
    LimpiarHistoricos(clientes);
    QCOMPARE(Ids(clientes, moCampo), (QStringList{"ID", "NAME"}));
    QCOMPARE(NumeroHistoricos(clientes), 0);
}

void TestEnlaces::aPluralIsNamedAfterItsTableAndIndex()
{
    Nuevo(facturas, moIndice, "FECHA");
    // A plural made by hand takes its name from two properties. With only the table set it keeps
    // the identifier it was born with; once the index is set too, it becomes table, underscore,
    // index.
    ZCMapObjeto* plural = clientes->NewObjeto(moHistorico);
    const Id antes = plural->GetIdentificador();
    SetIDTablaHistorico(plural, facturas->GetFullID());
    QCOMPARE(plural->GetIdentificador(), antes);
    SetIndiceHistorico(plural, Id("FECHA"));
    QCOMPARE(plural->GetIdentificador(), Id("FACTURAS_FECHA"));
    QCOMPARE(plural->GetObjetoPropiedad(Historico_Indice), GetIndice(facturas, 0));
    QCOMPARE(plural->GetObjetoPropiedad(Historico_TablaEnlazada), facturas);
    QCOMPARE(Items(plural, Historico_Indice), QStringList{"FECHA"});
    // Tables are offered as identifier@box name. Nothing follows the @ because init gives the box
    // an identifier but no name.
    QCOMPARE(Items(plural, Historico_TablaEnlazada), (QStringList{"CLIENTES@", "FACTURAS@"}));
    QCOMPARE(TablaDe(plural, Historico_Indice), facturas->GetFullID());

    ZCIdentificadorRef otra;
    // A reference to a table in a box that is not open. The identifier can still be made from the
    // text of the reference, T_FECHA, but there is no table in which to look up the index, so the
    // property has neither an object nor choices.
    otra.SetID("otra.zcd@T");
    SetIDTablaHistorico(plural, otra);
    QCOMPARE(plural->GetIdentificador(), Id("T_FECHA"));
    QVERIFY(!plural->GetObjetoPropiedad(Historico_Indice) && Items(plural, Historico_Indice).isEmpty());
}

void TestEnlaces::derivedNamesFollowARename()
{
    // The details lie in another box, of which the masters know nothing.
    ZCMapCajaDatos* otra = GetEstibador()->NewCajaDatos();
    // The inheritance lets tables of the new box link to CLIENTES. The derived plurals and fields
    // still appear in CLIENTES, in a box that does not inherit this one.
    otra->AddCajaHeredada(caja);
    ZCMapObjeto* pedidos = Nuevo(otra, moTabla, "PEDIDOS");
    CrearCampoCodigo(pedidos, gclNo);
    CrearEnlace(clientes, pedidos, true);
    ZCMapObjeto* bancos = Nuevo(otra, moTabla, "BANCOS");
    SetTipoTabla(bancos, ttExtension);
    SetIDTablaDatosPadre(bancos, clientes->GetFullID());
    CrearCampoNombre(bancos);
    CrearCampoAutoPunteroTablaExtension(bancos);

    // Two things in the master refer to derived names: a field that names a plural, and a formula
    // that goes through an extension field. Both hold the name itself, so they would point at
    // nothing if a rename of the detail did not reach them.
    ZCMapObjeto* ultimo = Puntero(clientes, cpSingularPorPosicion, "ULTIMO");
    ultimo->SetDataPropiedadOnly(Campo_Plural, Id("PEDIDOS_CLIENTES"));
    ZCMapObjeto* banco = CrearCampo(clientes, tcFormulaAlfabetica, "BANCO");
    banco->SetDataPropiedadOnly(Campo_Formula, ZCFormula("#EXTENSION_BANCOS.NAME"));
    QCOMPARE(ultimo->GetObjetoPropiedad(Campo_Plural), clientes->GetObjeto(moHistorico, Id("PEDIDOS_CLIENTES")));

    // Renaming the table changes the first half of the plural's name and renaming the index the
    // second: PEDIDOS_CLIENTES, ENCARGOS_CLIENTES, ENCARGOS_DUENO. The field that names the plural
    // must follow at each step.
    QVERIFY(pedidos->SetIdentificador(Id("ENCARGOS"), false));
    QCOMPARE(GetIDHistoricoDeSingularCampo(ultimo), Id("ENCARGOS_CLIENTES"));
    QVERIFY(GetIndice(pedidos, 0)->SetIdentificador(Id("DUENO"), false));
    QCOMPARE(GetIDHistoricoDeSingularCampo(ultimo), Id("ENCARGOS_DUENO"));
    QVERIFY(bancos->SetIdentificador(Id("ENTIDADES"), false));
    QCOMPARE(banco->Propiedad<ZCFormula>(Campo_Formula).GetTexto(), QStringLiteral("#EXTENSION_ENTIDADES.NAME"));

    for (int vez = 0; vez < 2; ++vez) { // derived anew, they have the same names
        QCOMPARE(Ids(clientes, moHistorico), QStringList{"ENCARGOS_DUENO"});
        QVERIFY(ultimo->GetObjetoPropiedad(Campo_Plural));
        GetEstibador()->ReinitHistoricos();
    }
}

/// Copies of its tables, in boxes that come first by their identifier, link to the same master.
void TestEnlaces::aBoxKeepsTheNamesOfItsOwnLinks()
{
    // The boxes form a chain: a.zcd inherits b.zcd, which inherits datos.zcd, the box of the
    // master.
    ZCMapCajaDatos* segunda = GetEstibador()->NewCajaDatos();
    segunda->SetIdentificador(QStringLiteral("b.zcd"));
    segunda->AddCajaHeredada(caja);
    ZCMapCajaDatos* ajena = GetEstibador()->NewCajaDatos();
    ajena->SetIdentificador(QStringLiteral("a.zcd"));
    ajena->AddCajaHeredada(segunda);
    const auto detalle = [this](ZCMapCajaDatos* donde, const char* id) {
        ZCMapObjeto* tabla = Nuevo(donde, moTabla, id);
        CrearCampoCodigo(tabla, gclNo);
        CrearEnlace(clientes, tabla, true);
        return tabla;
    };
    // The index on the code is needed as well as the table type and the parent; through it
    // CLIENTES gets its field for the extension.
    const auto extension = [this](ZCMapCajaDatos* donde) {
        ZCMapObjeto* tabla = Nuevo(donde, moTabla, "BANCOS");
        SetTipoTabla(tabla, ttExtension);
        SetIDTablaDatosPadre(tabla, clientes->GetFullID());
        CrearCampoCodigo(tabla, gclNo);
        CrearIndiceCodigo(tabla);
        return tabla;
    };
    // The copies are made before the originals, and their boxes also sort first. Neither order can
    // therefore be what gives the bare names to the tables in the master's own box.
    ZCMapObjeto* copia = detalle(ajena, "FACTURAS");
    ZCMapObjeto* bancosCopiados = extension(ajena);
    detalle(ajena, "AVISOS");
    CrearEnlace(clientes, facturas, true);
    ZCMapObjeto* bancos = extension(caja);
    const ZCMapObjeto* avisos = detalle(segunda, "AVISOS");
    GetEstibador()->ReinitHistoricos();
    const auto deQuien = [this](const char* plural) {
        const ZCMapObjeto* historico = clientes->GetObjeto(moHistorico, Id(plural));
        return historico ? historico->GetObjetoPropiedad(Historico_TablaEnlazada) : nullptr;
    };
    // Two details want the same name. The one in the master's box keeps FACTURAS_CLIENTES and the
    // copy gets a 1 at the end. Between two foreign boxes, as with AVISOS, the inherited one goes
    // before its heir.
    QCOMPARE(deQuien("FACTURAS_CLIENTES"), facturas);
    QCOMPARE(deQuien("FACTURAS_CLIENTES1"), copia);
    QCOMPARE(deQuien("AVISOS_CLIENTES"), avisos); // its box is inherited by the other one
    const auto extiende = [this](const char* campo) {
        return GetMapTablaEnlazada(clientes->GetObjeto(moCampo, Id(campo)));
    };
    QCOMPARE(extiende("EXTENSION_BANCOS"), bancos);
    QCOMPARE(extiende("EXTENSION_BANCOS1"), bancosCopiados);

    ZCMapObjeto* ultimo = Puntero(clientes, cpSingularPorPosicion, "ULTIMO");
    ultimo->SetDataPropiedadOnly(Campo_Plural, Id("FACTURAS_CLIENTES"));
    // The copies move away first, and the field that names FACTURAS_CLIENTES must stay with the
    // original. Then the originals take the same new names, so the clash comes back as PEDIDOS and
    // SOCIOS and has to be settled the same way.
    QVERIFY(copia->SetIdentificador(Id("PEDIDOS"), false) && bancosCopiados->SetIdentificador(Id("SOCIOS"), false));
    QCOMPARE(GetIDHistoricoDeSingularCampo(ultimo), Id("FACTURAS_CLIENTES"));
    QVERIFY(facturas->SetIdentificador(Id("PEDIDOS"), false) && bancos->SetIdentificador(Id("SOCIOS"), false));
    // The first turn checks the names as the renames left them, the second after everything has
    // been derived again; both must agree.
    for (int vez = 0; vez < 2; ++vez) {
        QCOMPARE(GetIDHistoricoDeSingularCampo(ultimo), Id("PEDIDOS_CLIENTES"));
        QCOMPARE(deQuien("PEDIDOS_CLIENTES"), facturas);
        QCOMPARE(deQuien("PEDIDOS_CLIENTES1"), copia);
        QCOMPARE(extiende("EXTENSION_SOCIOS"), bancos);
        QCOMPARE(extiende("EXTENSION_SOCIOS1"), bancosCopiados);
        GetEstibador()->ReinitHistoricos();
    }

    // Two heirs that know nothing of each other, one of which inherits one more.
    ZCMapObjeto* citas[2];
    // c.zcd also inherits b.zcd, while d.zcd inherits only the master's box. Neither inherits the
    // other, so the rule seen with AVISOS does not decide; c.zcd gets the bare name and d.zcd the
    // one with a 1.
    for (int i = 0; i < 2; ++i) {
        ZCMapCajaDatos* heredera = GetEstibador()->NewCajaDatos();
        heredera->SetIdentificador(QLatin1String(i ? "d.zcd" : "c.zcd"));
        heredera->AddCajaHeredada(caja);
        if (!i)
            heredera->AddCajaHeredada(segunda);
        citas[i] = detalle(heredera, "CITAS");
    }
    GetEstibador()->ReinitHistoricos();
    QCOMPARE(deQuien("CITAS_CLIENTES"), citas[0]);
    QCOMPARE(deQuien("CITAS_CLIENTES1"), citas[1]);
}

void TestEnlaces::linksFollowWhatChangesInAnotherBox()
{
    ZCMapCajaDatos* heredera = GetEstibador()->NewCajaDatos();
    heredera->AddCajaHeredada(caja);
    ZCMapObjeto* visitas = Nuevo(heredera, moTabla, "VISITAS");
    const ZCMapObjeto* porCodigo = CrearEnlace(clientes, visitas, true);
    // An indirect pointer holds a key of an index of the other table. The index chosen below is
    // the one on the customer's code, so the length of this field depends on CLIENTES at second
    // hand, through VISITAS.
    ZCMapObjeto* porClave = Puntero(Nuevo(heredera, moTabla, "AVISOS"), cpIndirectoReal, "VISITA"); // made of the code
    SetIDTablaEnlazada(porClave, visitas->GetFullID());
    SetIDIndicePunteroIndirectoCampo(porClave, GetIndice(visitas, 0)->GetIdentificador());
    // From here on a change mark on the heir could only come from the refresh below, which must
    // not ask anyone to save a box they did not touch.
    heredera->SetUnModified();
    SetTipoCampo(GetCampoCodigo(clientes), tcAlfa256);
    SetLongitudCampo(GetCampoCodigo(clientes), 60);
    GetEstibador()->ReinitHistoricos();
    // The pointer takes the code's new length as it is, 60. The key contains that code and may
    // hold more, so only a lower bound is checked for it.
    QCOMPARE(GetLongitudCampo(porCodigo), 60);
    QVERIFY(IsOKInfoCampoPuntero(porCodigo) && GetLongitudCampo(porClave) >= 60 && IsOKInfoCampoPuntero(porClave));
    QVERIFY(!heredera->IsModified());
}

void TestEnlaces::changesThatTouchThePlurals()
{
    CrearEnlace(clientes, facturas, true);
    ZCMapObjeto* parte = GetParteIndice(GetIndice(facturas, 0), 0);
    // QSignalSpy records signals as they are sent, so no event loop is needed. Each step must
    // raise the count by exactly one: the part leaves the pointer, comes back to it, the pointer
    // goes to another table, and the part is deleted.
    QSignalSpy espia(caja, &ZCMapCaja::signalMapHistoricoAfectado);
    SetCampoParte(parte, Id("NAME"));
    QCOMPARE(espia.size(), 1);
    SetCampoParte(parte, Id("CLIENTES"));
    QCOMPARE(espia.size(), 2);
    SetIDTablaEnlazada(GetCampoByIDPrimario(facturas, Id("CLIENTES")), facturas->GetFullID());
    QCOMPARE(espia.size(), 3);
    delete parte;
    QCOMPARE(espia.size(), 4);
}

/// An index makes a table the extension of another one by its name, and links may wait for a table of some name.
void TestEnlaces::pluralsFollowNamesThatMeanSomething()
{
    ZCMapObjeto* bancos = Nuevo(caja, moTabla, "BANCOS");
    SetTipoTabla(bancos, ttExtension);
    SetIDTablaDatosPadre(bancos, clientes->GetFullID());
    CrearCampoCodigo(bancos, gclNo);
    ZCMapObjeto* indice = CrearIndiceCodigo(bancos);
    // Kept so that the index can get its own name back. The table counts as an extension only
    // while its code index bears this identifier, so a rename takes the field away from CLIENTES
    // and the old name brings it back.
    const ZCIdentificadorPrimario codigo = indice->GetIdentificador();
    // The extension field is brought up to date from the event loop, not within the call that
    // changed something; without this the check below would see the old state.
    QCoreApplication::processEvents();
    QVERIFY(clientes->GetObjeto(moCampo, Id("EXTENSION_BANCOS")));
    QVERIFY(indice->SetIdentificador(Id("OTRO"), false));
    QCoreApplication::processEvents();
    QVERIFY(!clientes->GetObjeto(moCampo, Id("EXTENSION_BANCOS")));
    QVERIFY(indice->SetIdentificador(codigo, false));
    QCoreApplication::processEvents();
    QVERIFY(clientes->GetObjeto(moCampo, Id("EXTENSION_BANCOS")));

    CrearEnlace(clientes, facturas, true);
    // The links follow the rename, so after the delete FACTURAS points to a missing TABLA. That is
    // also the identifier a new table is born with, so the next one made takes up the waiting
    // links without any rename.
    QVERIFY(clientes->SetIdentificador(Id("TABLA"), false));
    delete clientes;
    QCoreApplication::processEvents();
    const ZCMapObjeto* nueva = caja->NewObjeto(moTabla);
    QCOMPARE(nueva->GetIdentificador(), Id("TABLA"));
    QCoreApplication::processEvents();
    QCOMPARE(NumeroHistoricos(nueva), 1);
}

void TestEnlaces::whatIsMadeAnewTakesItsPlace()
{
    ZCMapObjeto* puntero = CrearEnlace(clientes, facturas, true);
    delete clientes;
    ZCMapObjeto* nueva = caja->NewObjeto(moTabla);
    // The code is in place before the table gets its name: once it is called CLIENTES the pointer
    // finds it, and its type and length are checked against this code without the event loop
    // having run.
    SetLongitudCampo(CrearCampoCodigo(nueva, gclNo), 5);
    QVERIFY(nueva->SetIdentificador(Id("CLIENTES"), false));
    QCOMPARE(GetMapTablaEnlazada(puntero), nueva);
    QVERIFY(IsOKInfoCampoPuntero(puntero));
    QCoreApplication::processEvents();
    QCOMPARE(Ids(nueva, moHistorico), QStringList{"FACTURAS_CLIENTES"});

    // The index stays when its field goes, and only the plural is lost. A pointer later given the
    // same identifier fits that part again, and the plural returns without anyone making an index.
    facturas->DeleteObjeto(puntero);
    QCoreApplication::processEvents();
    QCOMPARE(NumeroHistoricos(nueva), 0);
    puntero = Puntero(facturas, cpMaestro, "OTRO");
    SetIDTablaEnlazada(puntero, nueva->GetFullID());
    QVERIFY(puntero->SetIdentificador(Id("CLIENTES"), false));
    QCoreApplication::processEvents();
    QCOMPARE(Ids(nueva, moHistorico), QStringList{"FACTURAS_CLIENTES"});
}

// Updates and triggers

void TestEnlaces::updatesFollowALink()
{
    CrearCampoPuntero(facturas, clientes, -1);
    // One pointer of each sort, to see which an update may follow: the master, the real indirect
    // one and the next sibling are offered, while the static one, the virtual one and the previous
    // sibling are not.
    Puntero(facturas, cpEstatica, "ESTADO");
    Puntero(facturas, cpIndirectoReal, "REAL");
    Puntero(facturas, cpIndirectoVirtual, "VIRTUAL");
    SetDireccionHermanoCampo(Puntero(facturas, cpHermanoContiguo, "SIGUIENTE"), dirSiguiente);
    SetDireccionHermanoCampo(Puntero(facturas, cpHermanoContiguo, "ANTERIOR"), dirAnterior);
    ZCMapObjeto* actualizacion = facturas->NewObjeto(moActualizacion);
    QCOMPARE(Items(actualizacion, Actualizacion_CampoEnlazado), (QStringList{"CLIENTES", "REAL", "SIGUIENTE"}));

    SetCampoEnlazadoActualizacion(actualizacion, Id("CLIENTES"));
    QCOMPARE(Visibles(actualizacion), QList<int>{Actualizacion_CampoEnlazado});
    QCOMPARE(Items(actualizacion, Actualizacion_CampoEnlazadoContrario), QStringList());
    // Siblings are linked both ways, so this choice makes a second property visible, in which the
    // link back is picked. A link to a master has no such counterpart and shows only the first
    // property.
    SetCampoEnlazadoActualizacion(actualizacion, Id("SIGUIENTE"));
    QCOMPARE(Visibles(actualizacion).size(), 2);
    QCOMPARE(Items(actualizacion, Actualizacion_CampoEnlazadoContrario), QStringList{"ANTERIOR"});
    const ZCMapObjeto* campo = GetCampoByIDPrimario(facturas, Id("SIGUIENTE"));
    QCOMPARE(actualizacion->GetObjetoPropiedad(Actualizacion_CampoEnlazado), campo);
    QCOMPARE(GetActualizacionDelCampo(facturas, campo), actualizacion);
    QVERIFY(!GetActualizacionDelCampo(facturas, GetCampo(facturas, 0)));
    QCOMPARE(TablaDe(actualizacion, Actualizacion_CampoEnlazado), facturas->GetFullID());
}

void TestEnlaces::componentsChangeFieldsOfTheLinkedTable()
{
    // These three, with ID and NAME, cover the sorts of field an update may meet. Only NAME and
    // SALDO are offered as targets: the code, the formula and the picture are left out.
    CrearCampo(clientes, tcNumerico, "SALDO");
    CrearCampo(clientes, tcFormulaNumerica, "TOTAL");
    CrearCampoObjeto(clientes, coDibujo, "FOTO");
    CrearCampoPuntero(facturas, clientes, -1);
    ZCMapObjeto* actualizacion = facturas->NewObjeto(moActualizacion);
    ZCMapObjeto* componente = actualizacion->NewObjeto(moComponenteActualizacion);
    QCOMPARE(GetComponenteActualizacion(actualizacion, 0), componente);
    // Without a linked field the component does not know which table it changes, so it gives null,
    // no choices and an empty reference.
    QVERIFY(!GetMapTablaCampoEnlazadoCompAct(componente));
    QVERIFY(Items(componente, ComponenteActualizacion_Campo).isEmpty());
    QVERIFY(TablaDe(componente, ComponenteActualizacion_Campo).IsEmpty());

    SetCampoEnlazadoActualizacion(actualizacion, Id("CLIENTES"));
    QCOMPARE(GetMapTablaCampoEnlazadoCompAct(componente), clientes);
    // The two properties look in different tables: the field to change lies in the linked table,
    // but the formula is read in the table that owns the update.
    QCOMPARE(TablaDe(componente, ComponenteActualizacion_Campo), clientes->GetFullID());
    QCOMPARE(TablaDe(componente, ComponenteActualizacion_Formula), facturas->GetFullID());
    QCOMPARE(Items(componente, ComponenteActualizacion_Campo), (QStringList{"NAME", "SALDO"}));
    QCOMPARE(Items(componente, ComponenteActualizacion_Modo), QStringList());

    // Choosing the field sets the mode as well. A number can be accumulated and starts so; a text
    // allows only the absolute value, so moving on to NAME must also replace the mode left from
    // SALDO.
    SetIDCampoComponenteActualizacion(componente, Id("SALDO"));
    QCOMPARE(GetModoComponenteActualizacion(componente), actAcumular);
    QCOMPARE(Items(componente, ComponenteActualizacion_Modo), (QStringList{"Acumular", "Valor absoluto"}));
    SetIDCampoComponenteActualizacion(componente, Id("NAME"));
    QCOMPARE(GetModoComponenteActualizacion(componente), actValorAbsoluto);
    QCOMPARE(Items(componente, ComponenteActualizacion_Modo), QStringList{"Valor absoluto"});
    QCOMPARE(componente->GetObjetoPropiedad(ComponenteActualizacion_Campo), GetCampoNombre(clientes));
}

void TestEnlaces::oneTriggerOfEachType()
{
    ZCMapObjeto* trigger = CrearTriggerTabla(clientes, trgModificacionInterno);
    QCOMPARE(trigger->GetIdentificador(), Id("M2"));
    // A table has at most one trigger of each type, so asking again gives the one that exists. The
    // identifier M2 comes from the type.
    QCOMPARE(CrearTriggerTabla(clientes, trgModificacionInterno), trigger);
    QCOMPARE(GetTriggerTabla(clientes, trgModificacionInterno), trigger);
    QVERIFY(!GetTriggerTabla(clientes, trgModificacionPosterior));
    QCOMPARE(trigger->variantDataPropiedad(Trigger_Tipo).toString(),
             QString("Modificación: Interno a una modificación de ficha"));
    ZCIdentificadorRef origen;
    QCOMPARE(trigger->GetOrigen(origen), odFicha);
    QCOMPARE(origen, clientes->GetFullID());

    ZCEnumList libres;
    GetTriggersSinUsarTabla(clientes, libres);
    // Of the numbers 0 to 8 only 4 is missing, the type of the trigger just made.
    QCOMPARE(libres.valores, (QVariantList{0, 1, 2, 3, 5, 6, 7, 8}));

    ZCMapObjeto* otro = clientes->NewObjeto(moTrigger);
    SetIDTrigger(otro, trgModificacionInterno); // taken: it becomes no other type
    QCOMPARE(GetTipoTrigger(otro), trgNinguno);
    QCOMPARE(otro->variantDataPropiedad(Trigger_Tipo).toString(), QString("Ninguno"));
}

// Complex indexes

void TestEnlaces::keyLengthsOfComplexIndexes_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<QList<int>>("partes");
    QTest::addColumn<bool>("otraTabla");
    QTest::addColumn<int>("longitud");
    // The parts add up to 10 and a unique key needs no more. Repeated keys add 4 for the index's
    // own table and 8 when it searches another one: 14 and 18. With two keys the parts 8, 12 and 4
    // of the multiple index come to 12 instead of 24, and the same 4 or 8 gives 16 or 20.
    QTest::newRow("unique") << int(tiClaveUnica) << QList<int>{4, 6} << true << 10;
    QTest::newRow("repeated") << int(tiAceptaRepetidas) << QList<int>{4, 6} << false << 14;
    QTest::newRow("repeated, for another table") << int(tiAceptaRepetidas) << QList<int>{4, 6} << true << 18;
    QTest::newRow("multiple") << int(tiMultiplesClaves) << QList<int>{8, 12, 4} << false << 16;
    QTest::newRow("multiple, for another table") << int(tiMultiplesClaves) << QList<int>{8, 12, 4} << true << 20;
    QTest::newRow("words") << int(tiPalabras) << QList<int>{20} << false << 10;
}

void TestEnlaces::keyLengthsOfComplexIndexes()
{
    QFETCH(int, tipo);
    QFETCH(QList<int>, partes);
    QFETCH(bool, otraTabla);
    ZCMapObjeto* indice = Nuevo(caja, moIndiceComplejo, "IC", facturas);
    QCOMPARE(GetNumeroClavesIndiceComplejo(indice), 1);
    SetTipoIndiceComplejo(indice, EMITipoIndice(tipo));
    SetNumeroClavesIndiceComplejo(indice, 2);
    SetTablaBusquedasIndiceComplejo(indice, (otraTabla ? clientes : facturas)->GetFullID());
    for (int longitud : partes) {
        ZCMapObjeto* parte = indice->NewObjeto(moParteIndiceComplejo);
        // The parts have no field from which a length could come, so formula mode is set first and
        // the length is then given outright.
        SetModoParteIndiceComplejo(parte, mpiFormula);
        SetLongitudPorcionParteIndiceComplejo(parte, longitud);
    }
    QTEST(GetLongitudClaveIndiceComplejo(indice), "longitud");
    QTEST(indice->variantDataPropiedad(IndiceComplejo_LongitudClave).toInt(), "longitud");
    // An index that collects records of one table under another is statistical, unless its keys
    // are unique.
    QCOMPARE(EsEstadisticoIndiceComplejo(indice), otraTabla && tipo != tiClaveUnica);
    if (tipo == tiMultiplesClaves) {
        QCOMPARE(SumaLongitudPartesIndiceComplejoMultiplesClaves(indice, 3), 12);
        QCOMPARE(GetParteLongitudClaveIndiceComplejo(indice, 3), 12);
        QCOMPARE(GetParteLongitudClaveIndiceComplejo(indice, 1), 8);
        QCOMPARE(PartesRealesParaBuscarIndiceComplejo(indice), 2);
    }
}

void TestEnlaces::theSearchTableIsReachedThroughLinks()
{
    ZCMapObjeto* paises = NuevaMaestra("PAISES");
    CrearCampoPuntero(facturas, clientes, -1);
    // The links now run in a circle, so the search for reachable tables must stop at those already
    // seen and list FACTURAS once. PAISES lies two links away and still has to be found.
    CrearCampoPuntero(clientes, facturas, -1);
    CrearCampoPuntero(clientes, paises, -1);
    // Made without a table on purpose. The type cannot be set and no search table is offered until
    // the index knows where its links start.
    ZCMapObjeto* indice = caja->NewObjeto(moIndiceComplejo);
    QVERIFY(!indice->IsEnablePropiedad(IndiceComplejo_TipoIndice));
    QVERIFY(Items(indice, IndiceComplejo_TablaParaBusquedas).isEmpty());
    static_cast<ZCMapObjDeTabla*>(indice)->SetIdTabla(facturas->GetFullID());
    QVERIFY(indice->IsEnablePropiedad(IndiceComplejo_TipoIndice));
    QCOMPARE(Items(indice, IndiceComplejo_TablaParaBusquedas), (QStringList{"CLIENTES@", "FACTURAS@", "PAISES@"}));
    QCOMPARE(Items(indice, IndiceComplejo_TipoIndice).size(), 5);

    SetTablaBusquedasIndiceComplejo(indice, facturas->GetFullID());
    QVERIFY(!indice->IsVisiblePropiedad(IndiceComplejo_ResolucionDir));
    // When the index searches its own table there is no way to work out. For another one a formula
    // must lead there, from FACTURAS over the pointers CLIENTES and PAISES, and it ends on the
    // pointer to the search table.
    SetTablaBusquedasIndiceComplejo(indice, paises->GetFullID());
    QVERIFY(indice->IsVisiblePropiedad(IndiceComplejo_ResolucionDir));
    const ZCFormula buena("#CLIENTES.PAISES");
    SetFormulaResolucionDirIndiceComplejo(indice, buena);
    QCOMPARE(GetCampoResolucionDirIndiceComplejo(indice), GetCampoByIDPrimario(clientes, Id("PAISES")));
    // A direct connection calls avisa within the failing call, so the count is complete at the end
    // without running the event loop.
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(avisa(QString, int)),
                                       Qt::DirectConnection);
    // Refused in turn: a path that ends at the wrong table, one that ends on a field that is no
    // pointer, an expression where a bare path is needed, and an empty formula. Each leaves the
    // good formula in place and gives one message, which makes 4.
    for (const char* mala : {"#CLIENTES", "#CLIENTES.NAME", "#CLIENTES.PAISES + 1", ""}) {
        SetFormulaResolucionDirIndiceComplejo(indice, ZCFormula(QString(mala)));
        QCOMPARE(GetFormulaResolucionDirIndiceComplejo(indice), buena);
    }
    // The test object outlives this function, so errors in later tests would still be counted if
    // it stayed connected.
    GetGestorMensajes()->DisconnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(avisa(QString, int)));
    QCOMPARE(avisos, 4);
}

void TestEnlaces::partsBehindALink()
{
    SetLongitudCampo(GetCampoNombre(clientes), 21);
    CrearCampoPuntero(facturas, clientes, -1);
    ZCMapObjeto* indice = Nuevo(caja, moIndiceComplejo, "IC", facturas);
    ZCMapObjeto* parte = indice->NewObjeto(moParteIndiceComplejo);
    SetModoParteIndiceComplejo(parte, mpiFormula);
    // A formula that is just a path to a field counts as that field: the mode goes from formula to
    // whole field, the length becomes the field's 21, and the identifier is the path with an
    // underscore, CLIENTES_NAME.
    SetCampoParteIndiceComplejo(parte, ZCFormula("#CLIENTES.NAME"));
    QCOMPARE(parte->GetIdentificador(), Id("CLIENTES_NAME"));
    QCOMPARE(GetMapCampoParteIndiceComplejo(parte), GetCampoNombre(clientes));
    QCOMPARE(GetModoParteIndiceComplejo(parte), mpiCampoCompleto);
    QCOMPARE(GetLongitudPorcionParteIndiceComplejo(parte), 21);
    QCOMPARE(parte->variantDataPropiedad(ParteIndiceComplejo_LongitudReal).toInt(), 21);
    QCOMPARE(Items(parte, ParteIndiceComplejo_Conversion), (QStringList{"Ninguna", "Alfa 64", "Alfa 40"}));
    QCOMPARE(Items(parte, ParteIndiceComplejo_Campo), QStringList());
    QCOMPARE(TablaDe(parte, ParteIndiceComplejo_Campo), facturas->GetFullID());

    SetModoParteIndiceComplejo(parte, mpiCampoPorcion);
    // A portion must be shorter than the field. 5 of 21 stands; 30 would be longer than the field,
    // so the part goes back to the whole field.
    SetLongitudPorcionParteIndiceComplejo(parte, 5);
    QCOMPARE(GetLongitudRealParteIndiceComplejo(parte), 5);
    SetLongitudPorcionParteIndiceComplejo(parte, 30);
    QCOMPARE(GetModoParteIndiceComplejo(parte), mpiCampoCompleto);
    // An index of words settles the mode of its parts by itself, so the mode is still shown but
    // can no longer be changed, and the properties for length and conversion disappear.
    SetTipoIndiceComplejo(indice, tiPalabras);
    QVERIFY(!parte->IsEnablePropiedad(ParteIndiceComplejo_Modo));
    QCOMPARE(Visibles(parte), (QList<int>{ParteIndiceComplejo_Modo, ParteIndiceComplejo_Campo}));
}

QTEST_GUILESS_MAIN(TestEnlaces)
#include "tst_kinds_enlaces.moc"
