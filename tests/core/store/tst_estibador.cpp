/*
 * Exercises the estibador, the one store through which boxes are found, loaded, saved and closed,
 * with real files below a temporary HOME. Before each test init makes a data box with the table P
 * and an empty application box, and cleanup closes whatever is loaded. Files in the solution
 * "pruebas" stay from one test to the next, so tests that leave extra boxes there remove them.
 * What the estibador tells the user is collected in mensajes, which many tests count. Saves are
 * made to fail with a file size limit, and a forked child plays the other program.
 */
#include "core/kinds/Historico.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/protocol/ZCSitio.h"
#include "core/store/DesdeCaja.h"
#include "core/store/GuardaAparte.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"

#include <QDir>
#include <QSignalSpy>
#include <QTemporaryDir>
#include <QTest>

#include <csignal>
#include <memory>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

using Id = ZCIdentificadorPrimario;

class TestEstibador : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    void init();
    void cleanup() { GetEstibador()->CerrarAllCajas(); }

    void objectsByReference_data();
    void objectsByReference();
    void foundObjectsGoWithTheirNames();
    void boxesByTheirNames();
    void aliasesOfOtherSolutions();
    void scriptReferences();
    void readableForms();
    void filesOfABank();
    void boxesComeAndGo();
    void renamesReachTheBoxesThatInherit();

    void aSolutionLoadsTheSameInEveryOrder_data();
    void aSolutionLoadsTheSameInEveryOrder();
    void tenBoxesLoadTheSameInEveryOrder();
    void aMissingBoxIsToldOnceAndFoundLater();
    void inheritedBoxesOfOtherSolutions();
    void boxesThatCannotBeLoaded();
    void aSaveThatFailsLosesNothing();
    void aSaveThatIsKilledLeavesTheOldBox();
    void aSaveKeepsWhatAnotherProgramHasSaved();
    void oneBoxForEachIdentifier();
    void includesOfScripts();
    void movedTablesKeepTheirReferences();
    void solutionsOfThisDisk();
    void whatWasPutAsideOfAServersSolutionStays();
    void solutionsOfAServer();

    // QtTest runs only private slots without parameters as tests, so this one is left alone. It
    // has to be a slot because initTestCase connects it by name.
    void Anota(const QString& mensaje, int) { mensajes.append(mensaje); }

private:
    ZCMapCajaDatos* NuevaCaja(const QString& id);
    static ZCMapObjeto* NuevaTabla(ZCMapCaja* caja, const char* id);
    static QStringList Plurales(const char* caja, const char* tabla);
    static ZCMapCajaDatos* Carga(const QString& id);
    void HazRombo();

    // Lives as long as the test object, so saved files outlast the single test.
    QTemporaryDir casa;
    QStringList mensajes;
    // Made anew by init and gone once their boxes are closed. A test that calls HazRombo or
    // CerrarAllCajas must not use them afterwards.
    ZCMapCaja* datos = nullptr;
    ZCMapCaja* aplicacion = nullptr;
    ZCMapObjeto* tabla = nullptr;
};

namespace {

// Outlives all boxes that point to it. It is not handed to CrearSitio, so the estibador does not
// own it.
ZCSitio sitio;

ZCMapCaja* Caja(const char* id) { return GetEstibador()->GetCaja(QLatin1String(id)); }

} // namespace

void TestEstibador::initTestCase()
{
    QVERIFY(casa.isValid());
    // Set before any path is asked for, so that nothing is written to the real home folder.
    qputenv("HOME", casa.path().toLocal8Bit());
    sitio.nombre = QStringLiteral("pruebas");
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Anota(QString, int)));
}

void TestEstibador::init()
{
    mensajes.clear();
    datos = GetEstibador()->NewCajaDatos();
    datos->SetIdentificador(QStringLiteral("caja1.zcd"));
    datos->SetAlias(QStringLiteral("ventas"));
    datos->SetNombre(QStringLiteral("Ventas"));
    aplicacion = GetEstibador()->NewCajaAplicacion();
    tabla = datos->NewObjeto(moTabla);
    tabla->SetIdentificadorOnly(Id("P"), false);
    // Field and index share the name TOTAL, and only the index has a child. The second table,
    // P_TOTAL, resembles the path P.TOTAL and must not be taken for it.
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
    // This kind of reference names its box by identifier only. Aliases are for the texts that
    // scripts use, as scriptReferences shows.
    QTest::newRow("by alias") << int(moTabla) << QByteArray("ventas@P") << "";
    QTest::newRow("without box") << int(moTabla) << QByteArray("@P") << "";
    QTest::newRow("box not loaded") << int(moTabla) << QByteArray("otra.zcd@P") << "";
    QTest::newRow("empty") << int(moTabla) << QByteArray() << "";
    QTest::newRow("a path, not P_TOTAL") << int(moCampo) << QByteArray("caja1.zcd@P.TOTAL") << "P.TOTAL@Ventas";
    QTest::newRow("a path names no table") << int(moTabla) << QByteArray("caja1.zcd@P.TOTAL") << "";
    // P has two children called TOTAL. The field has nothing below it, so the search has to go on
    // to the index, whose part is 1.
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
    // Stays empty when nothing is found, which is what the rows without a result expect.
    QString hallado;
    if (objeto)
        objeto->GetFullDescriptor(hallado);
    QTEST(hallado, "hallado");
}

void TestEstibador::foundObjectsGoWithTheirNames()
{
    // Asks twice, because a second answer may come from what the first one left behind. If the two
    // differ the result is null, and the check that uses it fails.
    const auto hallado = [](const char* ref) {
        ZCIdentificadorRef id;
        id.SetID(ref);
        const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(moTabla, id);
        return objeto == GetEstibador()->GetObjeto(moTabla, id) ? objeto : nullptr; // the second time at once
    };
    QCOMPARE(hallado("caja1.zcd@P"), tabla);
    // From here on each step makes an answer already given invalid: the table is renamed, its box
    // is renamed, the table is deleted, then all of them, and last the box is closed. The old name
    // must stop working at once and the new one must work.
    QVERIFY(tabla->SetIdentificadorOnly(Id("Q"), false));
    QVERIFY(!hallado("caja1.zcd@P"));
    QCOMPARE(hallado("caja1.zcd@Q"), tabla);
    const ZCMapObjeto* otra = datos->NewObjeto(moTabla);
    QCOMPARE(hallado(otra->GetFullID().GetID().constData()), otra);
    datos->SetIdentificador("caja2.zcd");
    QVERIFY(!hallado("caja1.zcd@Q"));
    QCOMPARE(hallado("caja2.zcd@Q"), tabla);
    QVERIFY(datos->DeleteObjeto(tabla));
    QVERIFY(!hallado("caja2.zcd@Q"));
    QVERIFY(hallado("caja2.zcd@P_TOTAL"));
    datos->DeleteAllObjetos();
    QVERIFY(!hallado("caja2.zcd@P_TOTAL"));
    datos->NewObjeto(moTabla)->SetIdentificadorOnly(Id("P"), false);
    QVERIFY(hallado("caja2.zcd@P"));
    // A modified box refuses to be closed, so the mark is taken away first.
    datos->SetUnModified();
    QVERIFY(GetEstibador()->CerrarCaja(datos));
    QVERIFY(!hallado("caja2.zcd@P"));
}

void TestEstibador::boxesByTheirNames()
{
    const ZCMapEstibador* estibador = GetEstibador();
    QCOMPARE(estibador->GetCaja(QStringLiteral("caja1.zcd")), datos);
    QCOMPARE(estibador->GetCajaByAlias(QStringLiteral("ventas")), datos);
    // An alias is no identifier: each of the two functions knows only its own kind of name.
    QVERIFY(!estibador->GetCaja(QStringLiteral("ventas")));
    QVERIFY(!estibador->GetCaja(QString()) && !estibador->GetCajaByAlias(QString()));
    // An empty path means the object itself.
    QCOMPARE(estibador->GetControl(tabla, QString()), tabla);
    QVERIFY(!estibador->GetControl(nullptr, QString()));

    aplicacion->SetAlias(QStringLiteral("ventas")); // data boxes go first
    QCOMPARE(estibador->GetCajaByAlias(QStringLiteral("ventas")), datos);
    datos->SetAlias(QStringLiteral("compras"));
    QCOMPARE(estibador->GetCajaByAlias(QStringLiteral("ventas")), aplicacion);
    datos->SetIdentificador(QStringLiteral("caja2.zcd"));
    QVERIFY(!estibador->GetCaja(QStringLiteral("caja1.zcd")));
    // The full identifier follows the new name of the box, and the search by it must do so too.
    QCOMPARE(estibador->GetObjeto(moTabla, tabla->GetFullID()), tabla);
}

/// A server has several solutions, and who copies one copies its aliases.
void TestEstibador::aliasesOfOtherSolutions()
{
    // Together with the box from init there are now three with the alias "ventas". Only the
    // application box made here inherits the other new one.
    ZCMapCajaDatos* const otra = GetEstibador()->NewCajaDatos();
    ZCMapCajaAplicacion* const suya = GetEstibador()->NewCajaAplicacion();
    suya->AddCajaHeredada(otra);
    for (ZCMapCaja* caja : {static_cast<ZCMapCaja*>(otra), static_cast<ZCMapCaja*>(suya)})
        caja->SetAlias(QStringLiteral("ventas"));
    const auto hallada = [] { return GetEstibador()->GetCajaByAlias(QStringLiteral("ventas")); };
    for (const ZCMapCaja* desde : {static_cast<ZCMapCaja*>(otra), static_cast<ZCMapCaja*>(suya)}) {
        // While this object lives, aliases are looked up from the given box. Both starting points
        // lead to the new data box: the first is that box, and the second inherits it. The effect
        // ends with the loop body, so the last check finds the first data box again.
        const DesdeCaja suyas(desde);
        QCOMPARE(hallada(), otra);
    }
    QCOMPARE(hallada(), datos);
}

void TestEstibador::scriptReferences()
{
    const ZCMapEstibador* estibador = GetEstibador();
    // A script names the box by alias or identifier and the object in upper or lower case. Two
    // slashes are no valid path to an object here, although ConvertStringToIdRef accepts them
    // below.
    QCOMPARE(estibador->GetObjeto(moTabla, QStringLiteral("ventas/p")), tabla);
    QCOMPARE(estibador->GetObjeto(moTabla, QStringLiteral("caja1.zcd/P")), tabla);
    QVERIFY(!estibador->GetObjeto(moTabla, QStringLiteral("ventas//P")));
    aplicacion->SetAlias(QStringLiteral("caja1.zcd")); // the alias of one is the identifier of another
    QCOMPARE(estibador->GetObjeto(moTabla, QStringLiteral("caja1.zcd/P")), tabla);

    ZCIdentificadorRef ref;
    // The conversion needs a loaded box but no existing object: "mi tabla" becomes MI_TABLA
    // although there is no such table.
    QVERIFY(estibador->ConvertStringToIdRef(QStringLiteral("ventas//mi tabla"), ref));
    QCOMPARE(ref.GetTexto(), QStringLiteral("caja1.zcd@MI_TABLA"));
    // An unknown box and a path with a third part are refused, and the reference keeps its former
    // value.
    QVERIFY(!estibador->ConvertStringToIdRef(QStringLiteral("otra/P"), ref));
    QVERIFY(!estibador->ConvertStringToIdRef(QStringLiteral("ventas/P/X"), ref));
    QCOMPARE(ref.GetTexto(), QStringLiteral("caja1.zcd@MI_TABLA"));
}

void TestEstibador::readableForms()
{
    const ZCMapEstibador* estibador = GetEstibador();
    QCOMPARE(estibador->ObtenerIDLegible(tabla->GetFullID()), QStringLiteral("P@Ventas"));
    // An unknown box is shown as a question mark, while a name without a box stays as it is. For
    // paths of files, below, an unknown box leaves the whole text unchanged.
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
    // The box is handed over even when its file does not exist. It is set to null when the box
    // itself is not found, which lets the caller tell the two cases apart.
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
    // A box cannot be loaded while another with its identifier is there.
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
    // The closed box leaves an empty place in the list of its heir instead of shortening it, so
    // the order is kept and the place can be filled when the box comes back.
    QCOMPARE(aplicacion->GetCajasHeredadas(), QList<ZCMapCaja*>({nullptr}));

    QSignalSpy nuevas(GetEstibador(), &ZCMapEstibador::signalCajaAdded);
    const ZCMapCaja* leida = GetEstibador()->LoadCajaFromData(bytes);
    QCOMPARE(nuevas.size(), 1);
    QVERIFY(leida && !leida->IsModified() && !leida->EstaBloqueada());
    // Five new boxes and the one read again; the first was closed.
    QCOMPARE(GetEstibador()->GetCajasDatos().size(), 6);
    QVERIFY(GetEstibador()->GetObjeto(moTabla, QStringLiteral("ventas/P")));
}

void TestEstibador::renamesReachTheBoxesThatInherit()
{
    aplicacion->AddCajaHeredada(datos);
    aplicacion->SetCajasHeredadas({datos});
    ZCMapCaja* ajena = GetEstibador()->NewCajaAplicacion();
    // Both grids point to the same table, but only the first box inherits the table's box. Both
    // start unmodified and unlocked, so any change made by the renaming can be seen.
    for (ZCMapCaja* caja : {aplicacion, ajena}) {
        static_cast<ZCMapObjDeTabla*>(caja->NewObjeto(moRejilla))->SetIdTabla(tabla->GetFullID());
        caja->SetUnModified();
        caja->SetBloqueada(false);
    }
    // A copy, which keeps the old name for the comparison after the renaming.
    const ZCIdentificadorRef antes = tabla->GetFullID();
    QVERIFY(tabla->SetIdentificador(Id("CLIENTES"), false));
    // The grid has followed the new name, and REJILLA is the name it was given when created. To
    // write the change, its box was locked and marked as modified; the box that does not inherit
    // was left untouched.
    QCOMPARE(GetTablaAsociada(aplicacion->GetObjeto(moRejilla, Id("REJILLA"))), tabla);
    QVERIFY(aplicacion->EstaBloqueada() && aplicacion->IsModified());
    QCOMPARE(GetIdTablaAsociada(ajena->GetObjeto(moRejilla, Id("REJILLA"))), antes);
    QVERIFY(!ajena->EstaBloqueada() && !ajena->IsModified());
}

ZCMapCajaDatos* TestEstibador::NuevaCaja(const QString& id)
{
    ZCMapCajaDatos* caja = GetEstibador()->NewCajaDatos(&sitio);
    caja->SetIdentificador(id);
    // The name matters: aMissingBoxIsToldOnceAndFoundLater looks for "Caja d.zcd" in the message.
    caja->SetNombre(QStringLiteral("Caja ") + id);
    return caja;
}

ZCMapObjeto* TestEstibador::NuevaTabla(ZCMapCaja* caja, const char* id)
{
    ZCMapObjeto* tabla = caja->NewObjeto(moTabla);
    tabla->SetIdentificadorOnly(Id(id), false);
    CrearCampoCodigo(tabla, gclNo);
    CrearIndiceCodigo(tabla);
    return tabla;
}

// Gives the names under which a table sees the tables linked to it, such as FACTURAS_CLIENTES for
// invoices that belong to clients. A table without such a list gives an empty one. Box and table
// must be loaded.
QStringList TestEstibador::Plurales(const char* caja, const char* tabla)
{
    QStringList ids;
    if (const ZCSubcaja* plurales = Caja(caja)->GetObjeto(moTabla, Id(tabla))->GetSubcaja(moHistorico))
        for (const ZCMapObjeto* plural : *plurales)
            ids.append(plural->GetIdentificador().GetTexto());
    return ids;
}

ZCMapCajaDatos* TestEstibador::Carga(const QString& id)
{
    return GetEstibador()->LoadCajaDatos(&sitio, id, id, nullptr);
}

/// a inherits b and c, both inherit d, and d inherits a. Invoices of b belong to clients of d, and banks of c extend
/// them.
void TestEstibador::HazRombo()
{
    QMap<char, ZCMapCajaDatos*> cajas;
    for (const char id : {'a', 'b', 'c', 'd'})
        cajas[id] = NuevaCaja(QLatin1Char(id) + QStringLiteral(".zcd"));
    ZCMapObjeto* clientes = NuevaTabla(cajas['d'], "CLIENTES");
    // The link gives FACTURAS an index called CLIENTES, which aSolutionLoadsTheSameInEveryOrder
    // deletes later to undo it.
    CrearEnlace(clientes, NuevaTabla(cajas['b'], "FACTURAS"), true);
    ZCMapObjeto* bancos = NuevaTabla(cajas['c'], "BANCOS");
    SetTipoTabla(bancos, ttExtension);
    SetIDTablaDatosPadre(bancos, clientes->GetFullID());
    // Each pair is an heir and the box it inherits. The order counts for a, which must list b
    // before c after loading as well. The last pair closes the circle.
    for (const auto& [hija, madre] : {std::pair('a', 'b'), {'a', 'c'}, {'b', 'd'}, {'c', 'd'}, {'d', 'a'}})
        cajas[hija]->AddCajaHeredada(cajas[madre]);
    for (ZCMapCajaDatos* caja : qAsConst(cajas))
        QVERIFY(GetEstibador()->SaveCajaDatos(caja, true));
    // The tests have to start from the files. This also closes the boxes that init made.
    GetEstibador()->CerrarAllCajas();
}

void TestEstibador::aSolutionLoadsTheSameInEveryOrder_data()
{
    QTest::addColumn<QString>("orden");
    for (const char* orden : {"abcd", "dcba", "bdac", "cadb"})
        QTest::newRow(orden) << orden;
}

void TestEstibador::aSolutionLoadsTheSameInEveryOrder()
{
    QFETCH(QString, orden);
    HazRombo();
    // The circle reaches all four boxes from each of them, so the first load may bring in the
    // rest. Loading one that is already there must still give it back, unmodified.
    for (const QChar id : orden) {
        const ZCMapCaja* caja = Carga(id + QStringLiteral(".zcd"));
        QVERIFY(caja && !caja->IsModified());
    }
    QCOMPARE(GetEstibador()->GetCajasDatos().size(), 4);
    QCOMPARE(Caja("a.zcd")->GetCajasHeredadas(), (QList<ZCMapCaja*>{Caja("b.zcd"), Caja("c.zcd")}));
    QCOMPARE(Caja("b.zcd")->GetCajasHeredadas(), QList<ZCMapCaja*>{Caja("d.zcd")});
    QCOMPARE(Caja("d.zcd")->GetCajasHeredadas(), QList<ZCMapCaja*>{Caja("a.zcd")});

    // The second time the lists have been built again by ReinitHistoricos and must come out the
    // same, without duplicates. BANCOS extends CLIENTES and therefore sees the same invoices.
    for (int vez = 0; vez < 2; ++vez) {
        QCOMPARE(Plurales("d.zcd", "CLIENTES"), QStringList{"FACTURAS_CLIENTES"});
        QCOMPARE(Plurales("c.zcd", "BANCOS"), QStringList{"FACTURAS_CLIENTES"});
        GetEstibador()->ReinitHistoricos();
    }
    for (const ZCMapCaja* caja : GetEstibador()->GetCajasDatos())
        QVERIFY(!caja->IsModified() && !caja->EstaBloqueada());

    bool releida = false;
    // Loading leaves boxes unlocked, and this one has to be locked before it is changed. Nothing
    // was saved in between, so it need not be read again.
    QVERIFY(GetEstibador()->BloquearCaja(Caja("b.zcd"), true, releida) && !releida);
    QVERIFY(Caja("b.zcd")->GetObjeto(moTabla, Id("FACTURAS"))->DeleteObjeto(moIndice, Id("CLIENTES")));
    // The lists are brought up to date through the event loop, so this check waits. After it the
    // second one can compare at once.
    QTRY_COMPARE(Plurales("d.zcd", "CLIENTES"), QStringList());
    QCOMPARE(Plurales("c.zcd", "BANCOS"), QStringList());
    QCOMPARE(mensajes, QStringList());
}

void TestEstibador::tenBoxesLoadTheSameInEveryOrder()
{
    // Two diamonds, 0 to 3 and 4 to 7, in a circle that 8 and 9 close.
    static const char* const herencias[] = {"12", "3", "3", "4", "56", "7", "7", "8", "9", "0"};
    const auto id = [](QChar caja) { return caja + QStringLiteral(".zcd"); };
    QList<ZCMapCajaDatos*> cajas;
    for (int i = 0; i < 10; ++i)
        cajas.append(NuevaCaja(id(QChar('0' + i))));
    // Clients and two extensions, with details in four boxes, two of which give theirs the same name.
    ZCMapObjeto* clientes = NuevaTabla(cajas.at(7), "CLIENTES");
    // The extensions lie in boxes 3 and 2 and their base table in box 7, so the loader has to
    // cross from one diamond to the other to join them.
    for (const auto& [caja, extension] : {std::pair(3, "BANCOS"), {2, "SOCIOS"}}) {
        ZCMapObjeto* tabla = NuevaTabla(cajas.at(caja), extension);
        SetTipoTabla(tabla, ttExtension);
        SetIDTablaDatosPadre(tabla, clientes->GetFullID());
    }
    for (const auto& [caja, detalle] : {std::pair(9, "LINEAS"), {1, "LINEAS"}, {5, "FACTURAS"}, {7, "AVISOS"}})
        CrearEnlace(clientes, NuevaTabla(cajas.at(caja), detalle), true);
    for (int i = 0; i < 10; ++i) {
        for (const char* madre = herencias[i]; *madre; ++madre)
            cajas.at(i)->AddCajaHeredada(cajas.at(*madre - '0'));
        QVERIFY(GetEstibador()->SaveCajaDatos(cajas.at(i), true));
    }

    QString orden = QStringLiteral("0123456789");
    QStringList primera;
    for (int vez = 0; vez < 20; ++vez) {
        GetEstibador()->CerrarAllCajas();
        for (const QChar caja : qAsConst(orden))
            QVERIFY(Carga(id(caja)));
        // One flat list holds what may depend on the order: inherited boxes, linked tables with
        // their identifiers, and fields. Texts are compared in sequence, so a different order
        // among them fails as well.
        QStringList cargado;
        for (int i = 0; i < 10; ++i) {
            const ZCMapCaja* caja = GetEstibador()->GetCaja(id(QChar('0' + i)));
            QVERIFY(caja && !caja->IsModified() && !caja->EstaBloqueada());
            for (const ZCMapCaja* heredada : caja->GetCajasHeredadas())
                cargado.append(heredada ? heredada->GetIdentificador() : QString());
        }
        for (const char* senda : {"7.zcd/CLIENTES", "3.zcd/BANCOS", "2.zcd/SOCIOS"}) {
            const ZCMapObjeto* tabla = GetEstibador()->GetObjeto(moTabla, senda);
            for (const ZCMapObjeto* plural : *tabla->GetSubcaja(moHistorico))
                cargado.append(plural->GetIdentificador().GetTexto() + ' ' + GetIDTablaHistorico(plural).GetTexto());
            for (const ZCMapObjeto* campo : *tabla->GetSublista(moCampo))
                cargado.append(campo->GetIdentificador().GetTexto());
        }
        // The first round sets the measure for the other 19.
        if (!vez)
            primera = cargado;
        QCOMPARE(cargado, primera);
        // Each box comes first once, then the other way round.
        orden = vez == 9 ? QStringLiteral("9876543210") : orden.mid(1) + orden.left(1);
    }
    // Clients and both extensions, three tables, each see the LINEAS of two boxes, which makes six
    // entries. Equal names in different boxes must not hide one another.
    QCOMPARE(primera.filter(QStringLiteral("LINEAS")).size(), 3 * 2);
    GetEstibador()->CerrarAllCajas();
    // A loaded box cannot be deleted, hence the closing above. boxesThatCannotBeLoaded later
    // expects only a to d in this folder, so these ten have to go.
    for (const QChar caja : qAsConst(orden))
        QVERIFY(GetEstibador()->EliminarCaja(&sitio, id(caja)));
    QCOMPARE(mensajes, QStringList());
}

void TestEstibador::aMissingBoxIsToldOnceAndFoundLater()
{
    HazRombo();
    QString carpeta;
    // The file stays in the folder under another name, so that it can be put back later.
    QVERIFY(sitio.GetPathLocal(carpeta) && QFile::rename(carpeta + "d.zcd", carpeta + "fuera"));
    QVERIFY(Carga("a.zcd"));
    // The missing box leaves an empty place. Both b and c ask for it, yet there is one message,
    // which names it once.
    QCOMPARE(Caja("b.zcd")->GetCajasHeredadas(), QList<ZCMapCaja*>{nullptr});
    QCOMPARE(mensajes.size(), 1);
    QCOMPARE(mensajes.first().count("Caja d.zcd"), 1);

    QVERIFY(QFile::rename(carpeta + "fuera", carpeta + "d.zcd"));
    // Loading d by itself also fills the places that b and c kept for it, and the links between
    // the tables across the boxes are made good. No further message comes.
    ZCMapCaja* d = Carga("d.zcd");
    QVERIFY(d);
    QCOMPARE(Caja("b.zcd")->GetCajasHeredadas(), QList<ZCMapCaja*>{d});
    QCOMPARE(Caja("c.zcd")->GetCajasHeredadas(), QList<ZCMapCaja*>{d});
    QCOMPARE(Plurales("c.zcd", "BANCOS"), QStringList{"FACTURAS_CLIENTES"});
    QCOMPARE(mensajes.size(), 1);
}

void TestEstibador::inheritedBoxesOfOtherSolutions()
{
    ZCMapEstibador* const estibador = GetEstibador();
    ZCMapCajaDatos* hija = NuevaCaja("hija.zcd");
    for (const char* nombre : {"comun", "privada"}) { // one of the two lends its boxes
        auto* otra = new ZCSitio;
        otra->nombre = nombre;
        // Only "comun" is marked as shared. The other solution differs in nothing but this and its
        // name.
        if (*nombre == 'c')
            otra->estilo |= ZCSitio::esCompartido;
        // Once accepted, the solution belongs to the estibador, so it is not deleted here.
        QVERIFY(estibador->CrearSitio(otra));
        ZCMapCajaDatos* caja = estibador->NewCajaDatos(otra);
        caja->SetIdentificador(nombre + QStringLiteral(".zcd"));
        caja->SetNombre(nombre);
        hija->AddCajaHeredada(caja);
        QVERIFY(estibador->SaveCajaDatos(caja, true));
    }
    QVERIFY(estibador->SaveCajaDatos(hija, true));
    estibador->CerrarAllCajas();

    // This way of loading brings in the box alone, although it inherits two.
    QVERIFY(estibador->LoadCajaDatosSinHerencia(&sitio, "hija.zcd", "hija", nullptr));
    QCOMPARE(estibador->GetCajasDatos().size(), 1);
    estibador->CerrarAllCajas();

    hija = Carga("hija.zcd");
    QVERIFY(hija && Caja("comun.zcd"));
    // The box of the shared solution is loaded from there. The other leaves an empty place, and
    // the only message ends with its name.
    QCOMPARE(hija->GetCajasHeredadas(), (QList<ZCMapCaja*>{Caja("comun.zcd"), nullptr}));
    QCOMPARE(Caja("comun.zcd")->GetSitio()->nombre, QString("comun"));
    QCOMPARE(mensajes.size(), 1);
    QVERIFY(mensajes.first().endsWith("\n\nprivada"));
    estibador->CerrarAllCajas();
    // Removed for the sake of boxesThatCannotBeLoaded, which lists this folder.
    QVERIFY(estibador->EliminarCaja(&sitio, "hija.zcd"));
}

void TestEstibador::boxesThatCannotBeLoaded()
{
    HazRombo();
    QString carpeta;
    QVERIFY(sitio.GetPathLocal(carpeta));
    // Four ways to fail are prepared: a path that leads out of the folder, a file whose content
    // carries the identifier a.zcd, one cut to 700 bytes, and, with no file at all, an empty and
    // an unknown name. Each must give no box and exactly one message.
    QVERIFY(QFile::copy(carpeta + "a.zcd", carpeta + "../x.zcd"));
    QVERIFY(QFile::copy(carpeta + "a.zcd", carpeta + "otra.zcd")); // says that it is another
    QVERIFY(QFile::copy(carpeta + "a.zcd", carpeta + "corta.zcd"));
    QVERIFY(QFile::resize(carpeta + "corta.zcd", 700));
    int avisos = 0;
    for (const char* id : {"../x.zcd", "", "otra.zcd", "corta.zcd", "nada.zcd"}) {
        QVERIFY(!Carga(id));
        QCOMPARE(mensajes.size(), ++avisos);
    }
    QVERIFY(!GetEstibador()->EliminarCaja(&sitio, "../x.zcd") && QFile::exists(carpeta + "../x.zcd"));
    QVERIFY(GetEstibador()->GetCajasDatos().isEmpty());

    QList<ZCMapCaja*> cabeceras;
    // The folder list is built from the files. The cut one and the one with a foreign identifier
    // are left out, so four remain, and the caller has to delete the headers it gets.
    QVERIFY(GetEstibador()->LoadDirSitio(&sitio, cabeceras));
    QStringList ids;
    for (const ZCMapCaja* caja : qAsConst(cabeceras))
        ids.append(caja->GetIdentificador());
    qDeleteAll(cabeceras);
    QCOMPARE(ids, (QStringList{"a.zcd", "b.zcd", "c.zcd", "d.zcd"}));

    QVERIFY(Carga("a.zcd"));
    // A copy of the solution under another name. The box is already loaded from the first one, so
    // it must not be handed out as belonging to this.
    ZCSitio ajeno(sitio);
    ajeno.nombre = "ajeno";
    QVERIFY(!GetEstibador()->LoadCajaDatos(&ajeno, "a.zcd", "a", nullptr)); // a save would hit the wrong one
    QVERIFY(!GetEstibador()->LoadCajaAplicacion(&sitio, "a.zcd", "a", nullptr));
    for (const char* nombre : {"../x.zcd", "otra.zcd", "corta.zcd"})
        QVERIFY(QFile::remove(carpeta + nombre));
}

void TestEstibador::aSaveThatFailsLosesNothing()
{
    ZCMapCajaDatos* caja = NuevaCaja("llena.zcd");
    // The text makes the file large enough for the limit of 20,000 bytes below to strike in the
    // middle of writing.
    caja->SetComentarios(QString(50000, 'x'));
    // With false the box stays locked after saving; with true, as further down, the lock is given
    // up.
    QVERIFY(GetEstibador()->SaveCajaDatos(caja, false));
    QCOMPARE(caja->GetBuild(), 1u);
    QVERIFY(!caja->IsModified() && caja->EstaBloqueada());
    QString ruta;
    QVERIFY(caja->GetPathLocal(ruta));
    const auto bytes = [&ruta] {
        QFile fichero(ruta);
        return fichero.open(QIODevice::ReadOnly) ? fichero.readAll() : QByteArray();
    };
    const QByteArray antes = bytes();
    const QDateTime fecha = caja->GetFechaBuild();

    caja->SetNombre("Otro");
    rlimit limite;
    getrlimit(RLIMIT_FSIZE, &limite);
    // Ignored, the signal no longer ends the process, and writing beyond the limit returns an
    // error instead.
    std::signal(SIGXFSZ, SIG_IGN);
    int avisos = 0;
    for (const int cabe : {0, 20000, antes.size() - 100}) { // the disk is full at the start, in between, at the end
        const rlimit lleno{rlim_t(cabe), limite.rlim_max};
        setrlimit(RLIMIT_FSIZE, &lleno);
        const bool guardada = GetEstibador()->SaveCajaDatos(caja, true);
        // Taken back before any check, because a failing check leaves the function at once.
        setrlimit(RLIMIT_FSIZE, &limite);
        QVERIFY(!guardada);
        QCOMPARE(mensajes.size(), ++avisos);
        // After each failure all is as before: the box counts as modified and locked, build number
        // and date have been put back, and the file has the same bytes. The next attempt therefore
        // starts from the same state.
        QVERIFY(caja->IsModified() && caja->EstaBloqueada());
        QCOMPARE(caja->GetBuild(), 1u);
        QCOMPARE(caja->GetFechaBuild(), fecha);
        QVERIFY(!antes.isEmpty() && bytes() == antes);
    }

    QVERIFY(GetEstibador()->SaveCajaDatos(caja, true));
    QVERIFY(!caja->EstaBloqueada() && bytes() != antes);
    // The last save gave up the lock, and an unlocked box is not saved.
    QVERIFY(!GetEstibador()->SaveCajaDatos(caja, false));
    QVERIFY(mensajes.last().startsWith("No se ha podido bloquear el proyecto: Otro"));
}

void TestEstibador::aSaveThatIsKilledLeavesTheOldBox()
{
    ZCMapCajaDatos* caja = NuevaCaja("viva.zcd");
    caja->SetComentarios(QString(50000, 'x'));
    QVERIFY(GetEstibador()->SaveCajaDatos(caja, false));
    caja->SetNombre("Otro");

    // The child gets a copy of the loaded box and of the changed name. Whatever happens to it
    // leaves the parent's memory alone.
    const pid_t hijo = fork();
    if (hijo == 0) {
        // Set back explicitly, since a child inherits signals that are ignored, and the test
        // before this one ignores it. The limit may be final here, because the process does not
        // outlive it.
        std::signal(SIGXFSZ, SIG_DFL); // the 20,001st byte ends the process
        const rlimit lleno{20000, 20000};
        setrlimit(RLIMIT_FSIZE, &lleno);
        GetEstibador()->SaveCajaDatos(caja, true);
        // Reached only if the limit did not strike. It ends the child without exit handlers and
        // keeps it from running the remaining tests; the parent then sees no signal and fails.
        _exit(0);
    }
    int fin = 0;
    QCOMPARE(waitpid(hijo, &fin, 0), hijo);
    QVERIFY(WIFSIGNALED(fin) && WTERMSIG(fin) == SIGXFSZ);

    QString ruta;
    QVERIFY(caja->GetPathLocal(ruta));
    QFile fichero(ruta);
    QVERIFY(fichero.open(QIODevice::ReadOnly));
    QDataStream s(&fichero);
    ZCMapCajaDatos leida;
    // The file must load completely and have nothing after its end, so no part of the interrupted
    // write is in it.
    QVERIFY(leida.LoadBinary(s) && s.atEnd());
    QCOMPARE(leida.GetComentarios().size(), 50000);
    QVERIFY(leida.GetNombre() != "Otro");
    // What the killed process left behind must not stand in the way of the next save.
    QVERIFY(GetEstibador()->SaveCajaDatos(caja, true));
}

void TestEstibador::aSaveKeepsWhatAnotherProgramHasSaved()
{
    ZCMapCajaDatos* caja = NuevaCaja("dos.zcd");
    QVERIFY(GetEstibador()->SaveCajaDatos(caja, false));
    QString ruta;
    QVERIFY(caja->GetPathLocal(ruta));
    const auto lee = [](const QString& de) {
        auto leida = std::make_unique<ZCMapCajaDatos>();
        QFile fichero(de);
        QDataStream s(&fichero);
        // The file is opened first and read only if that worked. A box that cannot be read gives
        // null.
        return fichero.open(QIODevice::ReadOnly) && leida->LoadBinary(s) ? std::move(leida) : nullptr;
    };
    const pid_t hijo = fork(); // the other one has loaded the same
    if (hijo == 0) {
        caja->SetNombre("Suya");
        // The result travels as the exit status. It is checked as 0 below, which also rules out an
        // end by a signal.
        _exit(GetEstibador()->SaveCajaDatos(caja, true) ? 0 : 1);
    }
    int fin = 0;
    QCOMPARE(waitpid(hijo, &fin, 0), hijo);
    QCOMPARE(fin, 0);

    caja->SetNombre("Mía");
    // The file has changed since this process last saved it, so the save is refused rather than
    // overwriting the other's work. The box stays modified and locked.
    QVERIFY(!GetEstibador()->SaveCajaDatos(caja, true));
    QVERIFY(caja->IsModified() && caja->EstaBloqueada());
    QCOMPARE(lee(ruta)->GetNombre(), QString("Suya"));
    QCOMPARE(mensajes.size(), 1);
    // The message ends with the path of the file where the own version was put aside. Both
    // versions survive: "Suya" in the usual place and "Mía" there.
    const QString aparte = mensajes.first().section(": ", -1);
    QVERIFY2(lee(aparte), qPrintable(mensajes.first()));
    QCOMPARE(lee(aparte)->GetNombre(), QString("Mía"));
}

void TestEstibador::oneBoxForEachIdentifier()
{
    // Arrives without content, and is filled from what the client has kept.
    ZCMapCaja* segunda = GetEstibador()->NewCajaDatos();
    segunda->SetIdentificador("caja1.zcd");
    // The second box with the same identifier gives way to the first and is no longer in the list,
    // so its pointer must not be used after this. A box that is alone with its identifier comes
    // back itself.
    QCOMPARE(GetEstibador()->UnificaCaja(segunda), datos);
    QCOMPARE(GetEstibador()->UnificaCaja(datos), datos);
    QCOMPARE(GetEstibador()->GetCajasDatos(), QList<ZCMapCaja*>{datos});
    QCOMPARE(GetEstibador()->GetObjeto(moTabla, QStringLiteral("ventas/P")), tabla);
}

void TestEstibador::includesOfScripts()
{
    ZCBankDir& bank = datos->GetBank();
    ZCBankDir* lib = bank.NewItemDir("lib");
    const auto fichero = [](ZCBankDir* carpeta, const char* nombre, const QByteArray& texto) {
        ZCBankFile* nuevo = carpeta->NewItemFile(QString(nombre));
        nuevo->SetContenido(texto);
        return nuevo;
    };
    fichero(lib, "b.js", "b();");
    // The text after the closing quote is ignored, and "(CurrentProject)" stands for the box in
    // which the file lies.
    ZCBankFile* a = fichero(lib, "a.js", "// a\n#include \"(CurrentProject)/lib/b.js\" x\na();\n");
    // Including the folder lib takes its files that end in .js in lower case. This one is passed
    // over, and so is the subfolder created next.
    fichero(lib, "c.JS", "c();");
    fichero(lib->NewItemDir("sub"), "d.js", "d();");
    // Directives may follow a comment, but not a statement. The file includes itself, a missing
    // file and nothing at all, and these three lines vanish without a trace. The last directive
    // comes after m(); and stays as plain text.
    const QByteArray texto = " /* m */\r\n#include \"caja1.zcd/lib\"\n#include \"caja1.zcd/m.js\"\n"
                             "#include \"caja1.zcd/no.js\"\n#include\nm();\n#include \"caja1.zcd/lib/b.js\"";
    ZCBankFile* m = fichero(&bank, "m.js", texto);

    // The expected text follows the order in which the bank keeps its items. b.js appears twice,
    // once through a.js and once by itself, so repeated files are not left out. An included text
    // without a final line break gets one.
    QByteArray enOrden;
    for (const ZCBankItem* item : lib->GetItems())
        enOrden += item->GetNombre() == "a.js" ? "// a\nb();\na();\n" : item->GetNombre() == "b.js" ? "b();\n" : "";
    const QByteArray resto = "m();\n#include \"caja1.zcd/lib/b.js\""; // no directive after the first statement
    QByteArray salida;
    // The second call may be answered from what the first one kept, and must give the same.
    for (int vez = 0; vez < 2; ++vez) {
        QCOMPARE(GetEstibador()->GetFileScriptConIncludesResueltos("caja1.zcd/m.js", salida),
                 " /* m */\r\n" + enOrden + resto);
        QCOMPARE(salida, " /* m */\r\n" + enOrden + resto);
    }
    QCOMPARE(m->GetContenido(), texto);

    // A change in a file that is only included must reach the text of the one that includes it, so
    // a kept result has to be given up.
    a->CambiaContenido("nueva();");
    QVERIFY(GetEstibador()->GetFileScriptConIncludesResueltos("caja1.zcd/m.js", salida).contains("nueva();\n"));
    QVERIFY(GetEstibador()->GetFileScriptConIncludesResueltos("caja1.zcd/no.js", salida).isEmpty());

    const QByteArray suelto = "#include \"(CurrentProject)/lib/b.js\"\nx";
    // A text outside any bank needs the box as an argument to resolve "(CurrentProject)". In edit
    // mode the directive is removed and nothing takes its place.
    QCOMPARE(GetEstibador()->ResolverIncludesFileScript(suelto, datos), QByteArray("b();\nx"));
    QCOMPARE(GetEstibador()->ResolverIncludesFileScript_ModoEdicion(suelto), QByteArray("x"));
}

void TestEstibador::movedTablesKeepTheirReferences()
{
    ZCMapCajaDatos* destino = GetEstibador()->NewCajaDatos();
    // Takes the name P in the target box, so the moved table has to get another.
    NuevaTabla(destino, "P");
    ZCMapObjeto* rejilla = aplicacion->NewObjeto(moRejilla);
    static_cast<ZCMapObjDeTabla*>(rejilla)->SetIdTabla(tabla->GetFullID());
    QVERIFY(!GetEstibador()->MoverMapObjeto(tabla, aplicacion)); // no place for tables
    destino->SetBloqueada(false);
    QVERIFY(!GetEstibador()->MoverMapObjeto(tabla, destino));
    destino->SetBloqueada(true);
    // Work goes on with the object returned here. It has its fields and is gone from the old box.
    const ZCMapObjeto* movida = GetEstibador()->MoverMapObjeto(tabla, destino);
    QVERIFY(movida && movida->GetCaja() == destino && movida->GetObjeto(moCampo, Id("TOTAL")));
    QVERIFY(movida->GetIdentificador() != Id("P")); // taken
    QVERIFY(!datos->GetObjeto(moTabla, Id("P")));
    // The grid has followed the table to another box and another name at once. Unlike with a
    // renaming, its box need not inherit either of the two.
    QCOMPARE(GetTablaAsociada(rejilla), movida);
}

void TestEstibador::solutionsOfThisDisk()
{
    ZCMapEstibador* estibador = GetEstibador();
    // Held here until the estibador accepts it. A refused solution still belongs to the caller, an
    // accepted one to the estibador, hence the release below.
    auto nueva = std::make_unique<ZCSitio>();
    nueva->nombre = "../fuera";
    QVERIFY(!estibador->CrearSitio(nueva.get()));
    nueva->nombre = "nueva";
    QVERIFY(estibador->CrearSitio(nueva.get()));
    ZCSitio* suya = nueva.release();
    QVERIFY(estibador->GetSitios().contains(suya));
    QVERIFY(estibador->LoadSitios());
    const int cuantas = estibador->GetSitios().size();
    // Loading adds what is not yet known and must not enter known solutions a second time.
    QVERIFY(estibador->LoadSitios()); // all known
    QCOMPARE(estibador->GetSitios().size(), cuantas);

    // A folder that comes from another computer, or out of a copy. Unsaved work of a server's solution makes none.
    QString cajas;
    GetPathDirSitios(cajas);
    // Both files are empty, so only their names count. The dated name marks work put aside and
    // makes no solution, while uno.zcd makes one that is called like its folder.
    for (const char* ruta : {"remota/uno.zcd.20270101120000", "traida/uno.zcd"}) {
        QFile fichero(cajas + ruta);
        QVERIFY(QDir().mkpath(QFileInfo(fichero).path()) && fichero.open(QIODevice::WriteOnly));
    }
    QVERIFY(estibador->LoadSitios());
    QCOMPARE(estibador->GetSitios().size(), cuantas + 1);
    QCOMPARE(estibador->GetSitios().last()->nombre, QString("traida"));

    const QString origen = casa.filePath("leeme.txt"), vuelta = casa.filePath("vuelta.txt");
    QFile fichero(origen);
    QVERIFY(fichero.open(QIODevice::WriteOnly) && fichero.write("hola") == 4);
    // Closing writes out the buffered text before the file is attached.
    fichero.close();
    QVERIFY(estibador->AdjuntarFichero(suya, origen));
    QVERIFY(estibador->LoadFicheroAdjunto(suya, "leeme.txt", vuelta));
    QFile leido(vuelta);
    QVERIFY(leido.open(QIODevice::ReadOnly));
    QCOMPARE(leido.readAll(), QByteArray("hola"));

    ZCMapCajaDatos* caja = estibador->NewCajaDatos(suya);
    const QString id = caja->GetIdentificador();
    QVERIFY(estibador->SaveCajaDatos(caja, true));
    QList<ZCSitio*> cargadas;
    estibador->GetSitiosCargados(cargadas);
    QCOMPARE(cargadas, QList<ZCSitio*>{suya});
    // While one of its boxes is loaded, neither the solution nor that box can be deleted.
    QVERIFY(!estibador->EliminarSitio(suya) && !estibador->EliminarCaja(suya, id));
    QVERIFY(estibador->CerrarCaja(caja));

    // The list is lost, the solutions are not.
    QString lista;
    GetPathFileSitios(lista);
    // Cut to five bytes, the list cannot be read, and LoadSitios says so. The solutions must be
    // known all the same. "pruebas" was not created through CrearSitio, so its boxes from earlier
    // tests are what makes it known.
    QVERIFY(QFile::resize(lista, 5));
    QVERIFY(!estibador->LoadSitios());
    QStringList nombres;
    for (const ZCSitio* otra : estibador->GetSitios())
        nombres.append(otra->nombre);
    QVERIFY(nombres.contains("pruebas"));

    QVERIFY(estibador->EliminarCaja(suya, id));
    QString carpeta;
    // The path has to be asked for while the solution exists. Deleting its last box leaves the
    // folder, which goes only with the solution.
    QVERIFY(suya->GetPathLocal(carpeta) && QFile::exists(carpeta));
    QVERIFY(estibador->EliminarSitio(suya) && !QFile::exists(carpeta));
}

/// When one of this disk goes that is called the same.
void TestEstibador::whatWasPutAsideOfAServersSolutionStays()
{
    ZCMapEstibador* estibador = GetEstibador();
    auto* local = new ZCSitio;
    local->nombre = "club";
    QVERIFY(estibador->CrearSitio(local));
    ZCMapCajaDatos* caja = estibador->NewCajaDatos(local);
    QVERIFY(estibador->SaveCajaDatos(caja, true) && estibador->CerrarCaja(caja));
    ZCSitio instalada;
    instalada.nombre = "club";
    estibador->SetSitiosDelServidor("zatp://b", {&instalada});
    QList<ZCSitio*> remotas;
    estibador->GetSitiosDelServidor("zatp://b", remotas);
    ZCMapCajaDatos suya;
    // The box belongs to the server's solution, which has the same name as the one on this disk.
    suya.SetSitio(remotas.first());
    QString apartada, carpeta;
    CopiaViva viva;
    QVERIFY(GuardaAparte(suya, apartada) && viva.Guarda(suya));
    // Asked for before the solution is deleted, since the object cannot be used afterwards.
    QVERIFY(local->GetPathLocal(carpeta));
    QVERIFY(estibador->EliminarSitio(local));
    // Both the copy put aside and the live one survive the deletion of the local solution. Of that
    // solution itself no box remains in the folder.
    QVERIFY(QFile::exists(apartada) && QFile::exists(viva.GetRuta()) && CopiaViva::EsViva(viva.GetRuta()));
    QCOMPARE(QDir(carpeta).entryList({"*.zcd"}, QDir::Files), QStringList());
}

void TestEstibador::solutionsOfAServer()
{
    ZCSitio ventas, compras;
    ventas.nombre = "ventas";
    compras.nombre = "compras";
    GetEstibador()->SetSitiosDelServidor("zatp://a", {&ventas, &compras});
    QList<ZCSitio*> antes, despues;
    GetEstibador()->GetSitiosDelServidor("zatp://a", antes);
    QCOMPARE(antes.size(), 2);
    // A mark made on this side, which the next list from the server must not erase.
    antes.first()->visible = true;
    ventas.version = "2";
    // The second list replaces the first: "compras" drops out, and "ventas" keeps its object, so
    // pointers to it stay valid. It takes the new version and remains visible.
    GetEstibador()->SetSitiosDelServidor("zatp://a", {&ventas});
    GetEstibador()->GetSitiosDelServidor("zatp://a", despues);
    QCOMPARE(despues, QList<ZCSitio*>{antes.first()});
    QVERIFY(despues.first()->version == "2" && despues.first()->visible && !despues.first()->EsLocal());
    QVERIFY(GetEstibador()->GetServidores().contains("zatp://a"));
}

QTEST_MAIN(TestEstibador)
#include "tst_estibador.moc"
