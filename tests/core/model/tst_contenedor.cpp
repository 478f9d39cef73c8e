/*
 * Checks how containers of model objects number, order, find, rename, copy and delete their
 * children, and what they signal while doing so. QtTest calls init() before a test function or
 * data row and cleanup() after it, so each starts with a fresh data box holding the table CLIENTES
 * and an empty application box. Crea() adds a child under a chosen identifier and Orden() reads
 * the children back as text; the cases change the tree and compare the two. Many cases first call
 * SetUnModified(), because building the fixture already counts as a change, and some then take the
 * lock away with SetBloqueada(false).
 */
#include "core/kinds/Proceso.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"

#include <QSignalSpy>
#include <QTest>

using Id = ZCIdentificadorPrimario;

class TestContenedor : public QObject
{
    Q_OBJECT

private slots:
    void init();
    // Runs even when a case fails: a failed QCOMPARE only returns from the test function, so boxes
    // never leak into the next case.
    void cleanup() { GetEstibador()->CerrarAllCajas(); }

    void newObjectsAreNumbered();
    void numbersAreFoundWithoutCountingFromTheStart();
    void aTakenTriggerKeepsItsMoment();
    void itemsOfAStaticTableKeepOneCharacter();
    void theUsersOrder();
    void positionsFollowEveryChange();
    void deleting();
    void deletingTellsWhoListens();
    void renaming();
    void onlyFreeIdentifiersAreGiven();
    void copyingChangesNothingButTheCopy();
    void aPartMayReplaceItsOwner();
    void copiesKeepTheirTable();
    void modifiedClimbsToTheBox();
    void automaticObjectsNeedNoLock();
    void withoutTheLockNothingChanges_data();
    void withoutTheLockNothingChanges();
    void breakPoints();
    void namesAndPlaces();
    void queriesAppend();
    void listsByOriginFollowChanges();
    void sorting();

private:
    static QStringList Orden(const ZCContenedorMapObjetos* contenedor, EMITipoMapObjeto kind);
    ZCMapObjeto* Crea(ZCContenedorMapObjetos* contenedor, EMITipoMapObjeto kind, const char* id);

    // The estibador makes both boxes and closes them in cleanup(); tabla is a child of datos.
    // init() sets all three anew, so a case may delete or rename tabla without harm to the next.
    ZCMapCajaDatos* datos = nullptr;
    ZCMapCajaAplicacion* aplicacion = nullptr;
    ZCMapObjeto* tabla = nullptr;
};

void TestContenedor::init()
{
    datos = GetEstibador()->NewCajaDatos();
    aplicacion = GetEstibador()->NewCajaAplicacion();
    tabla = Crea(datos, moTabla, "CLIENTES");
}

// The object is born with an automatic identifier and then gets the wanted one. The false asks for
// exactly that identifier, with no number added, and the result is not checked, so pass one that
// is free among its siblings.
ZCMapObjeto* TestContenedor::Crea(ZCContenedorMapObjetos* contenedor, EMITipoMapObjeto kind, const char* id)
{
    ZCMapObjeto* objeto = contenedor->NewObjeto(kind);
    objeto->SetIdentificadorOnly(Id(id), false);
    return objeto;
}

// Reads through GetObjetos() and not through the sublist, so it also works for kinds that have no
// physical order.
QStringList TestContenedor::Orden(const ZCContenedorMapObjetos* contenedor, EMITipoMapObjeto kind)
{
    QList<const ZCMapObjeto*> objetos;
    contenedor->GetObjetos(kind, objetos);
    QStringList ids;
    for (const ZCMapObjeto* objeto : qAsConst(objetos))
        ids.append(objeto->GetIdentificador().GetTexto());
    return ids;
}

// The first child gets the bare name of its kind, later ones the lowest free number from 1. Gaps
// are filled again: once CAMPO1 is deleted the next field is CAMPO1, not CAMPO3, and once CAMPO is
// deleted the bare name comes back.
void TestContenedor::newObjectsAreNumbered()
{
    tabla->NewObjeto(moCampo);
    ZCMapObjeto* segundo = tabla->NewObjeto(moCampo);
    QCOMPARE(Orden(tabla, moCampo), QStringList({"CAMPO", "CAMPO1"}));
    QCOMPARE(tabla->NewObjeto(moCampo)->GetIdentificador(), Id("CAMPO2"));
    tabla->DeleteObjeto(segundo);
    QCOMPARE(tabla->NewObjeto(moCampo)->GetIdentificador(), Id("CAMPO1"));
    tabla->DeleteObjeto(moCampo, Id("CAMPO"));
    QCOMPARE(tabla->NewObjeto(moCampo)->GetIdentificador(), Id("CAMPO"));
}

/// With 20,000 instructions a count from "1" for each would take minutes.
void TestContenedor::numbersAreFoundWithoutCountingFromTheStart()
{
    // Instructions are named by the number alone, so the first is "1" and not a kind name.
    ZCMapObjeto* proceso = datos->NewObjeto(moProceso);
    constexpr int n = 20000;
    for (int i = 1; i <= n; ++i)
        QCOMPARE(proceso->NewObjeto(moInstruccion)->GetIdentificador(), Id(QByteArray::number(i)));
    // Positions count from 0 and identifiers from 1: "20000" must be at 19999 and "19901" at
    // 19900. Looking near the end makes a linear search show.
    for (int i = 0; i < 100; ++i)
        QCOMPARE(proceso->LocalizaIdObjeto(moInstruccion, Id(QByteArray::number(n - i))), n - i - 1);

    const ZCMapObjeto copia(*proceso); // each takes its own number at once
    // The copy holds 1 to 20000, all in use in proceso, so the added instructions must move on to
    // 20001 and beyond; the last of them ends as 40000.
    proceso->CopiaObjetos(copia);      // each is taken
    QCOMPARE(Orden(proceso, moInstruccion).last(), QString::number(2 * n));
}

// For triggers the number follows an underscore: with M2 taken the next ones become M2_1 and M2_2.
// Joined directly, as fields do when B becomes B2, the result would be M21 and the 2 could no
// longer be told apart.
void TestContenedor::aTakenTriggerKeepsItsMoment()
{
    Crea(tabla, moTrigger, "M2");
    ZCMapObjeto* otro = tabla->NewObjeto(moTrigger);
    QVERIFY(otro->SetIdentificadorOnly(Id("M2"), true));
    QCOMPARE(otro->GetIdentificador(), Id("M2_1"));
    QVERIFY(tabla->NewObjeto(moTrigger)->SetIdentificadorOnly(Id("M2"), true));
    QVERIFY(tabla->GetObjeto(moTrigger, Id("M2_2")));
}

// Items count 1 to 9 and then A to Z, which gives 35 identifiers of one character. Only the 36th
// needs two, so the joined text ends in "Z10".
void TestContenedor::itemsOfAStaticTableKeepOneCharacter()
{
    ZCMapObjeto* estados = Crea(datos, moTablaEstatica, "ESTADOS");
    QByteArray ids;
    for (int i = 0; i < 36; ++i)
        ids += estados->NewObjeto(moTablaEstaticaItem)->GetIdentificador().GetID();
    QCOMPARE(ids, QByteArray("123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ10"));

    // With B free again, item 7 asks for the taken A and lets the container choose. It gets B, the
    // next free character, and not A with a number behind it.
    estados->DeleteObjeto(moTablaEstaticaItem, Id("B"));
    ZCMapObjeto* otro = estados->GetObjeto(moTablaEstaticaItem, Id("7"));
    QVERIFY(otro->SetIdentificador(Id("A"), true));
    QCOMPARE(otro->GetIdentificador(), Id("B"));
}

void TestContenedor::theUsersOrder()
{
    for (const char* id : {"A", "B", "C"})
        Crea(tabla, moCampo, id);
    // An index inside the list inserts before that position, so X lands between A and B. Indexes
    // outside it, 99 as well as -5, append at the end instead of failing.
    tabla->InsertNewObjeto(moCampo, 1)->SetIdentificadorOnly(Id("X"), false);
    tabla->InsertNewObjeto(moCampo, 99)->SetIdentificadorOnly(Id("Y"), false);
    tabla->InsertNewObjeto(moCampo, -5)->SetIdentificadorOnly(Id("Z"), false);
    QCOMPARE(Orden(tabla, moCampo), QStringList({"A", "X", "B", "C", "Y", "Z"}));
    // The target is the position in the finished list: A is taken out of A X B C Y Z, leaving X B
    // C Y Z, and goes in at 2, which gives X B A C Y Z.
    tabla->MoverObjeto(moCampo, 0, 2);
    QCOMPARE(Orden(tabla, moCampo), QStringList({"X", "B", "A", "C", "Y", "Z"}));
    tabla->MoverObjeto(tabla->GetObjeto(moCampo, Id("Z")), 0);
    QCOMPARE(Orden(tabla, moCampo), QStringList({"Z", "X", "B", "A", "C", "Y"}));
    // Unlike an insertion, a move with a bad index does nothing. Six fields allow 0 to 5, so 6 and
    // -1 are refused, and a kind with no objects at all is no error either.
    tabla->MoverObjeto(moCampo, 0, 6);
    tabla->MoverObjeto(moCampo, -1, 0);
    tabla->MoverObjeto(moIndice, 0, 0);
    QCOMPARE(Orden(tabla, moCampo), QStringList({"Z", "X", "B", "A", "C", "Y"}));

    ZCMapObjeto* funcion = Crea(datos, moFuncion, "F"); // of no physical order
    datos->InsertNewObjeto(moFuncion, 0);
    // Without a sublist the index given to InsertNewObjeto() has no meaning and LocalizaObjeto()
    // answers -1, although the function is there and GetObjetos() returns it.
    QVERIFY(!datos->HaySublista(moFuncion));
    QCOMPARE(datos->LocalizaObjeto(funcion), -1);
    QCOMPARE(Orden(datos, moFuncion), QStringList({"F", "FUNCION"}));
}

void TestContenedor::positionsFollowEveryChange()
{
    for (int i = 0; i < 6; ++i)
        tabla->NewObjeto(moCampo);
    // Checks the way back from object to position against the sublist itself, for each element,
    // and the count too. It fetches the sublist afresh on each call, so it sees the state after
    // the latest change.
    const auto concuerdan = [this] {
        const ZCSublista* lista = tabla->GetSublista(moCampo);
        for (int i = 0; i < lista->size(); ++i)
            if (tabla->LocalizaObjeto(lista->at(i)) != i)
                return false;
        return tabla->GetNumeroObjetos(moCampo) == lista->size();
    };
    QVERIFY(concuerdan());
    tabla->InsertNewObjeto(moCampo, 2);
    QVERIFY(concuerdan());
    tabla->MoverObjeto(moCampo, 5, 1);
    QVERIFY(concuerdan());
    // Takes one field from the middle, one from the front and one from the end of seven. The first
    // two shift the positions of those behind them, which a remembered position would miss.
    tabla->DeleteObjeto(tabla->GetSublista(moCampo)->at(4));
    tabla->DeleteObjeto(tabla->GetSublista(moCampo)->at(0));
    tabla->DeleteObjeto(tabla->GetSublista(moCampo)->last());
    QVERIFY(concuerdan());
    // A rename must leave the object in its place, here 0, and make it findable under the new
    // identifier at once.
    tabla->GetSublista(moCampo)->first()->SetIdentificador(Id("OTRO"), false);
    QVERIFY(concuerdan());
    QCOMPARE(tabla->LocalizaIdObjeto(moCampo, Id("OTRO")), 0);
    QCOMPARE(tabla->LocalizaIdObjeto(moCampo, Id("AUSENTE")), -1);
}

void TestContenedor::deleting()
{
    // Asking for a kind that has no objects, or deleting all of that kind, must not create an
    // empty subcaja as a side effect.
    QVERIFY(!tabla->GetSubcaja(moIndice));
    QVERIFY(!tabla->GetSublista(moIndice));
    tabla->DeleteAllObjetos(moIndice);
    QVERIFY(!tabla->HaySubcaja(moIndice));

    // A kind can be absent, or present but empty, and the two differ. Deleting the last index by
    // identifier leaves the empty subcaja, while DeleteAllObjetos() with the kind removes the
    // subcaja as well.
    tabla->NewObjeto(moIndice);
    QVERIFY(tabla->DeleteObjeto(moIndice, Id("INDICE")));
    QVERIFY(!tabla->DeleteObjeto(moIndice, Id("INDICE")));
    QVERIFY(tabla->HaySubcaja(moIndice)); // empty, and written so
    tabla->DeleteAllObjetos(moIndice);
    QVERIFY(!tabla->HaySubcaja(moIndice));

    tabla->NewObjeto(moIndice);
    tabla->NewObjeto(moCampo);
    // Without a kind the call drops the subcajas of all kinds, so no type is listed afterwards.
    tabla->DeleteAllObjetos();
    QVERIFY(tabla->GetTiposSubcajas().isEmpty());
}

void TestContenedor::deletingTellsWhoListens()
{
    ZCMapObjeto* indice = tabla->NewObjeto(moIndice);
    ZCMapObjeto* parte = indice->NewObjeto(moParteIndice);
    parte->SetEnlaceHistorico(true);
    QList<ZCMapObjeto*> borrados;
    // The lambda holds the local list by reference while the estibador outlives this function, so
    // the connection has to end before the function returns.
    connect(GetEstibador(), &ZCMapEstibador::signalObjetoDeleted, this,
            [&](ZCMapObjeto* objeto) { borrados.append(objeto); });
    QSignalSpy enlaces(datos, &ZCMapCaja::signalMapHistoricoAfectado);
    // Taken before the deletion, in the expected order of the signals: owner first, then its parts
    // downwards. Afterwards these pointers serve only for comparing addresses and must not be
    // followed.
    const QList<ZCMapObjeto*> todos = {tabla, indice, parte};
    datos->DeleteObjeto(tabla);
    // Stands before the comparisons because a failed one returns at once, and cleanup() could then
    // reach a list that no longer exists.
    GetEstibador()->disconnect(this);
    QCOMPARE(borrados, todos);
    QCOMPARE(enlaces.size(), 2); // the table, and the part that made a link
    QVERIFY(!datos->GetObjeto(moTabla, Id("CLIENTES")));
}

void TestContenedor::renaming()
{
    ZCMapObjeto* campo = Crea(tabla, moCampo, "A");
    Crea(tabla, moCampo, "B");
    Crea(tabla, moCampo, "B1");
    datos->SetUnModified();
    // Three refusals: the identifier it already has, an empty one, and a taken one when no number
    // may be added. None of them may mark the box as modified.
    QVERIFY(!campo->SetIdentificador(Id("A"), true));
    QVERIFY(!campo->SetIdentificador(Id(), true));
    QVERIFY(!campo->SetIdentificador(Id("B"), false));
    QVERIFY(!datos->IsModified());
    // With true a taken identifier gets the next free number. B and B1 exist, so the field becomes
    // B2, and the lookup must know the new identifier and forget the old one.
    QVERIFY(campo->SetIdentificador(Id("B"), true));
    QCOMPARE(campo->GetIdentificador(), Id("B2"));
    QVERIFY(datos->IsModified());
    QCOMPARE(tabla->GetObjeto(moCampo, Id("B2")), campo);
    QVERIFY(!tabla->GetObjeto(moCampo, Id("A")));

    // An object without a container still gets the name of its kind, but both ways of renaming it
    // are refused, even for an identifier nobody uses.
    ZCMapObjeto suelto(nullptr, moCampo);
    QCOMPARE(suelto.GetIdentificador(), Id("CAMPO"));
    QVERIFY(!suelto.SetIdentificador(Id("C"), true));
    QVERIFY(!suelto.SetIdentificadorOnly(Id("C"), true));
}

void TestContenedor::onlyFreeIdentifiersAreGiven()
{
    ZCMapObjeto* a1 = Crea(tabla, moCampo, "A1");
    Crea(tabla, moCampo, "A");
    QVERIFY(a1->SetIdentificadorOnly(Id("A"), true)); // its own number is passed over
    QCOMPARE(a1->GetIdentificador(), Id("A2"));
    // A1 became free when the object turned into A2, so it can go back to it.
    QVERIFY(a1->SetIdentificadorOnly(Id("A1"), false));
}

void TestContenedor::copyingChangesNothingButTheCopy()
{
    Crea(tabla, moCampo, "NOMBRE")->SetComentarios(QStringLiteral("de pila"));
    Crea(tabla, moVariable, "TOTAL");
    // The grid refers to the table by its full identifier. It is there to show that copying the
    // table does not redirect references held by others, nor mark the box that holds them.
    ZCMapObjDeTabla* rejilla = static_cast<ZCMapObjDeTabla*>(Crea(aplicacion, moRejilla, "R"));
    rejilla->SetIdTabla(tabla->GetFullID());
    datos->SetUnModified();
    aplicacion->SetUnModified();

    // A copy made this way belongs to no container, but its own children must point to the copy as
    // their parent and not to the original.
    const ZCMapObjeto copia(*tabla);
    QVERIFY(!copia.GetContenedor());
    QCOMPARE(copia.GetObjeto(moCampo, Id("NOMBRE"))->GetComentarios(), QStringLiteral("de pila"));
    QCOMPARE(copia.GetObjeto(moCampo, Id("NOMBRE"))->GetObjetoPadre(), &copia);
    const ZCMapCajaDatos otra(*datos);
    QCOMPARE(otra.GetNumeroObjetos(moTabla), 1);
    QVERIFY(!datos->IsModified());
    QVERIFY(!aplicacion->IsModified());
    QCOMPARE(rejilla->GetIdTabla(), tabla->GetFullID());

    ZCMapObjeto* nueva = datos->NewObjeto(moTabla);
    // The new table takes over the content and wants the identifier too. As CLIENTES is in use
    // next to it, it becomes CLIENTES1, and the grid must keep pointing to the original.
    nueva->SetIgualA_Especial(*tabla);
    QCOMPARE(nueva->GetIdentificador(), Id("CLIENTES1"));
    QCOMPARE(Orden(nueva, moCampo), QStringList({"NOMBRE"}));
    QCOMPARE(rejilla->GetIdTabla(), tabla->GetFullID());
}

void TestContenedor::aPartMayReplaceItsOwner()
{
    // The source of the assignment lies inside its target, so replacing the children of fuera
    // removes the very object being copied. The content must be secured first, and dentro may not
    // be used after the assignment.
    ZCMapObjeto* fuera = datos->NewObjeto(moProceso)->NewObjeto(moInstruccion);
    ZCMapObjeto* dentro = fuera->NewObjeto(moInstruccion);
    dentro->SetComentarios(QStringLiteral("dentro"));
    dentro->NewObjeto(moInstruccion);
    *fuera = *dentro;
    QCOMPARE(fuera->GetComentarios(), QStringLiteral("dentro"));
    // The one instruction left is the child that dentro had, now directly under fuera. Assigning
    // an object to itself afterwards must not lose it.
    QCOMPARE(fuera->GetNumeroObjetos(moInstruccion), 1);
    *fuera = *fuera;
    QCOMPARE(fuera->GetNumeroObjetos(moInstruccion), 1);
}

void TestContenedor::copiesKeepTheirTable()
{
    auto* formulario = static_cast<ZCMapObjDeTabla*>(aplicacion->NewObjeto(moFormulario));
    formulario->SetIdTabla(tabla->GetFullID());
    // The control has no table set on it; the answer comes from the form above it. A table as such
    // has no associated table and gives null.
    const ZCMapObjeto* control = formulario->NewObjeto(moControl);
    QCOMPARE(GetIdTablaAsociada(control), tabla->GetFullID());
    QCOMPARE(GetTablaAsociada(control), tabla);
    QCOMPARE(GetTablaAsociada(tabla), nullptr);

    const ZCMapCajaAplicacion copia(*aplicacion);
    QCOMPARE(GetIdTablaAsociada(copia.GetObjeto(moFormulario, Id("FORMULARIO"))), tabla->GetFullID());
    // The assignment below runs through the base class ZCMapObjeto, yet the table, which is set
    // through ZCMapObjDeTabla, has to come across as well.
    ZCMapObjeto* otro = aplicacion->NewObjeto(moFormulario);
    *otro = static_cast<const ZCMapObjeto&>(*formulario);
    QCOMPARE(GetIdTablaAsociada(otro), tabla->GetFullID());
}

void TestContenedor::modifiedClimbsToTheBox()
{
    ZCMapObjeto* campo = tabla->NewObjeto(moCampo);
    datos->SetUnModified();
    QVERIFY(!datos->IsModified() && !tabla->IsModified() && !campo->IsModified());
    QSignalSpy cambios(datos, &ZCMapCaja::modifiedStateChanged);
    campo->SetComentarios(QStringLiteral("x"));
    QVERIFY(datos->IsModified() && tabla->IsModified() && campo->IsModified());
    // One change marks field, table and box, but the box signals only once. The list of last
    // modified objects names the table, the direct child of the box, and not the field.
    QCOMPARE(cambios.size(), 1);
    QCOMPARE(datos->GetUltimosObjetosModificados().value(0), tabla);
    datos->SetUnModified();
    tabla->DeleteObjeto(campo);
    QVERIFY(datos->IsModified());
    datos->SetUnModified();
    *tabla = ZCMapObjeto(*tabla); // equal, but the box cannot know
    QVERIFY(datos->IsModified());
}

void TestContenedor::automaticObjectsNeedNoLock()
{
    datos->SetUnModified();
    // From here on ordinary changes would be refused. Automatic objects may still be created,
    // changed, renamed and deleted, and none of it counts as a modification of the table or the
    // box.
    datos->SetBloqueada(false);
    ZCMapObjeto* campo = tabla->NewObjetoAuto(moCampo);
    QVERIFY(campo->EsObjetoAuto());
    campo->SetComentarios(QStringLiteral("x"));
    QVERIFY(campo->SetIdentificador(Id("MAESTRO"), false));
    tabla->NewObjeto(moHistorico); // automatic by its kind
    QVERIFY(!tabla->GetObjeto(moHistorico, Id("HISTORICO"))->TieneEstilo(eoAuto));
    tabla->DeleteObjeto(campo);
    tabla->DeleteAllObjetos(moHistorico);
    QVERIFY(!datos->IsModified() && !tabla->IsModified());
}

using Cambio = void (*)(ZCMapObjeto* tabla, ZCMapObjeto* campo);
// Lets the function pointer travel through the QVariant behind addColumn() and QFETCH. The lambdas
// of the rows capture nothing, which is what allows them to turn into a Cambio.
Q_DECLARE_METATYPE(Cambio)

void TestContenedor::withoutTheLockNothingChanges_data()
{
    QTest::addColumn<Cambio>("cambio");
    // True where the call must throw, false for the two renames, which signal no error by
    // exception and simply leave the identifier as it was.
    QTest::addColumn<bool>("lanza");
    // QtTest fills the table before init() has run, so a row cannot use the members tabla or
    // datos; each change receives its objects as arguments later.
    const auto fila = [](const char* nombre, bool lanza, Cambio cambio) { QTest::newRow(nombre) << cambio << lanza; };
    fila("new", true, [](ZCMapObjeto* tabla, ZCMapObjeto*) { tabla->NewObjeto(moCampo); });
    fila("insert in the box", true,
         [](ZCMapObjeto* tabla, ZCMapObjeto*) { tabla->GetCaja()->InsertNewObjeto(moTabla, 0); });
    fila("delete", true, [](ZCMapObjeto* tabla, ZCMapObjeto* campo) { tabla->DeleteObjeto(campo); });
    fila("delete the kind", true, [](ZCMapObjeto* tabla, ZCMapObjeto*) { tabla->DeleteAllObjetos(moCampo); });
    fila("delete all", true, [](ZCMapObjeto* tabla, ZCMapObjeto*) { tabla->GetCaja()->DeleteAllObjetos(); });
    fila("move", true, [](ZCMapObjeto* tabla, ZCMapObjeto*) { tabla->MoverObjeto(moCampo, 0, 1); });
    fila("names", true,
         [](ZCMapObjeto*, ZCMapObjeto* campo) { campo->SetNombres(ZCStringsMapIdiomas(QStringLiteral("x"))); });
    fila("comments", true, [](ZCMapObjeto*, ZCMapObjeto* campo) { campo->SetComentarios(QStringLiteral("x")); });
    fila("styles", true, [](ZCMapObjeto*, ZCMapObjeto* campo) { campo->SetEstilos(eoPrivado); });
    fila("property", true, [](ZCMapObjeto*, ZCMapObjeto* campo) { campo->SetDataPropiedad(4, true); });
    fila("property from another", true,
         [](ZCMapObjeto*, ZCMapObjeto* campo) { campo->SetDataPropiedadFrom(4, campo); });
    fila("assign", true, [](ZCMapObjeto* tabla, ZCMapObjeto*) { *tabla = ZCMapObjeto(nullptr, moTabla); });
    fila("rename", false, [](ZCMapObjeto*, ZCMapObjeto* campo) { campo->SetIdentificador(Id("X"), false); });
    fila("rename alone", false, [](ZCMapObjeto*, ZCMapObjeto* campo) { campo->SetIdentificadorOnly(Id("X"), false); });
}

void TestContenedor::withoutTheLockNothingChanges()
{
    QFETCH(Cambio, cambio);
    QFETCH(bool, lanza);
    ZCMapObjeto* campo = Crea(tabla, moCampo, "A");
    // The second field gives the "move" row a valid target; with A alone, moving from 0 to 1 would
    // do nothing even with the lock.
    Crea(tabla, moCampo, "B");
    datos->SetUnModified();
    datos->SetBloqueada(false);
    // Writes the whole content of the box as bytes, so a change anywhere in the tree shows without
    // comparing it piece by piece. Naming the base class calls its SaveBinary() even if the box
    // has its own.
    const auto bytes = [this] {
        QByteArray todo;
        QDataStream s(&todo, QIODevice::WriteOnly);
        datos->ZCContenedorMapObjetos::SaveBinary(s);
        return todo;
    };
    const QByteArray antes = bytes();
    bool lanzado = false;
    // Only a thrown C string is expected. Its text is compared, not its address, and another text
    // leaves lanzado false, so a row that must throw fails.
    try {
        cambio(tabla, campo);
    } catch (const char* motivo) {
        lanzado = qstrcmp(motivo, "not locked") == 0;
    }
    QCOMPARE(lanzado, lanza);
    QCOMPARE(bytes(), antes);
    QVERIFY(!datos->IsModified() && !tabla->IsModified());
}

void TestContenedor::breakPoints()
{
    ZCMapObjeto* proceso = datos->NewObjeto(moProceso);
    // Two levels deep, so both the search and the removal have to go down the tree.
    ZCMapObjeto* instruccion = proceso->NewObjeto(moInstruccion)->NewObjeto(moInstruccion);
    QVERIFY(!datos->HayBreakPoints());
    instruccion->SetEstilos(eoPuntoInterrupcion | eoPrivado);
    QVERIFY(datos->HayBreakPoints() && proceso->HayBreakPoints() && !tabla->HayBreakPoints());
    // Clears only the break point bit and leaves the other styles, here eoPrivado. The result
    // tells whether there was anything to remove, so the second call, on the box, gives false.
    QVERIFY(proceso->RemoveAllBreakPoints());
    QCOMPARE(instruccion->GetEstilos(), qint32(eoPrivado));
    QVERIFY(!datos->RemoveAllBreakPoints());
}

void TestContenedor::namesAndPlaces()
{
    datos->SetNombre(QStringLiteral("Ventas"));
    tabla->SetNombres(ZCStringsMapIdiomas(QStringLiteral("Clientes")));
    ZCMapObjeto* campo = Crea(tabla, moCampo, "NIF");
    QString texto;
    campo->GetFullNombre(texto);
    // The field has no name, so nothing stands between the dot and the @. The descriptor below
    // uses the identifiers instead and keeps only the box by name.
    QCOMPARE(texto, QStringLiteral("Clientes.@Ventas"));
    campo->GetFullDescriptor(texto);
    QCOMPARE(texto, QStringLiteral("CLIENTES.NIF@Ventas"));
    QCOMPARE(campo->GetFullID().GetTexto(), datos->GetIdentificador() + QStringLiteral("@CLIENTES.NIF"));
    // The reference for JavaScript leaves out the table and starts with the box, by its identifier
    // until an alias is set and by the alias from then on.
    QCOMPARE(campo->GetIdRefForJavaScript(), datos->GetIdentificador() + QStringLiteral("/NIF"));
    datos->SetAlias(QStringLiteral("ventas"));
    QCOMPARE(campo->GetIdRefForJavaScript(), QStringLiteral("ventas/NIF"));
    // A copy outside any container has neither box nor table to mention, so only "@NIF" remains.
    QCOMPARE(ZCMapObjeto(*campo).GetFullID().GetTexto(), QStringLiteral("@NIF"));

    QCOMPARE(campo->GetCaja(), datos);
    QCOMPARE(campo->GetObjetoPrincipal(), tabla);
    QVERIFY(campo->EsDescendienteDe(tabla) && !tabla->EsDescendienteDe(tabla));
    QCOMPARE(campo->GetFirstObjetoAscendienteEditableMDI(), tabla);
    ZCMapObjeto* trigger = tabla->NewObjeto(moTrigger);
    // The nearest ancestor wins: for the instruction that is the trigger, although the table above
    // it would qualify too, as the field has just shown.
    QCOMPARE(trigger->NewObjeto(moInstruccion)->GetFirstObjetoAscendienteEditableMDI(), trigger);
}

void TestContenedor::queriesAppend()
{
    Crea(datos, moTabla, "AGENTES");
    Crea(aplicacion, moRejilla, "R1");
    auto* rejilla = static_cast<ZCMapObjDeTabla*>(Crea(aplicacion, moRejilla, "R2"));
    rejilla->SetIdTabla(tabla->GetFullID());

    QList<const ZCMapObjeto*> objetos;
    // The query adds to the list and does not clear it: two tables asked for twice make 4. Callers
    // that want a fresh result clear the list themselves.
    datos->GetObjetos(moTabla, objetos);
    datos->GetObjetos(moTabla, objetos);
    QCOMPARE(objetos.size(), 4);
    objetos.clear();
    datos->GetObjetos(moTabla, ZCIdentificadorRef(), objetos); // bound to no table
    QVERIFY(objetos.isEmpty());
    // Three different queries lead to the same grid, so it is in the list three times; R1, bound
    // to no table, is in none of them.
    aplicacion->GetObjetos(moRejilla, tabla->GetFullID(), objetos);
    aplicacion->GetObjetosSegunOrigen(odLista, tabla->GetFullID(), objetos);
    aplicacion->GetObjetosSegunDestino(moRejilla, odLista, tabla->GetFullID(), objetos);
    QCOMPARE(objetos, QList<const ZCMapObjeto*>({rejilla, rejilla, rejilla}));

    ZCEnumList items;
    // The true puts the entry for none first, with an empty reference as its value. The tables
    // follow in the user's order, not alphabetically: CLIENTES was made before AGENTES.
    datos->GetIDObjetos(moTabla, items, true);
    QCOMPARE(items.textos, QStringList({".Ninguno", "CLIENTES", "AGENTES"}));
    QVERIFY(items.valores.at(0).value<ZCIdentificadorRef>().IsEmpty());
    QCOMPARE(items.valores.at(1).value<Id>(), Id("CLIENTES"));
    aplicacion->GetObjetosSegunOrigen(moRejilla, odLista, ZCIdentificadorRef(), items, false);
    QCOMPARE(items.valores.last().value<ZCIdentificadorRef>(), aplicacion->GetObjeto(moRejilla, Id("R1"))->GetFullID());
}

void TestContenedor::listsByOriginFollowChanges()
{
    aplicacion->AddCajaHeredada(datos);
    const ZCIdentificadorRef clientes = tabla->GetFullID();
    // Joins the identifiers in the order the query gives them, so that a comparison checks both
    // which objects are listed and how they are sorted.
    const auto enLista = [&](EMITipoMapObjeto kind, EMIOrigenDeDatos origen, const ZCIdentificadorRef& ref) {
        QList<const ZCMapObjeto*> objetos;
        aplicacion->GetObjetosSegunOrigen(kind, origen, ref, objetos);
        QByteArrayList ids;
        for (const ZCMapObjeto* objeto : qAsConst(objetos))
            ids.append(objeto->GetIdentificador().GetID());
        return ids.join(' ');
    };
    auto* b = static_cast<ZCMapObjDeTabla*>(Crea(aplicacion, moProceso, "B"));
    QCOMPARE(enLista(moProceso, odNinguno, {}), QByteArray("B"));
    // A is created after B but listed before it: these lists are sorted by identifier.
    Crea(aplicacion, moProceso, "A");
    QCOMPARE(enLista(moProceso, odNinguno, {}), QByteArray("A B"));
    // Setting the table and the origin must move B from one list to another at once, with nothing
    // left behind in the old one.
    b->SetIdTabla(clientes);
    SetTipoOrigenProceso(b, odFicha);
    QCOMPARE(enLista(moProceso, odFicha, clientes), QByteArray("B"));
    QCOMPARE(enLista(moProceso, odNinguno, {}), QByteArray("A"));
    SetTipoOrigenProceso(b, odLista);
    QCOMPARE(enLista(moProceso, odFicha, clientes), QByteArray());
    QCOMPARE(enLista(moProceso, odLista, clientes), QByteArray("B"));

    // B follows the renamed table. The local clientes is a copy of the old reference, so asking
    // with it now finds nothing.
    tabla->SetIdentificador(Id("SOCIOS"), false);
    QCOMPARE(enLista(moProceso, odLista, clientes), QByteArray());
    QCOMPARE(enLista(moProceso, odLista, tabla->GetFullID()), QByteArray("B"));
    // A takes over B's table and origin, and B's identifier with a number, so it joins the list as
    // B1. Renaming B to C then changes the order as well.
    aplicacion->GetObjeto(moProceso, Id("A"))->SetIgualA_Especial(*b);
    QCOMPARE(enLista(moProceso, odLista, tabla->GetFullID()), QByteArray("B B1"));
    b->SetIdentificador(Id("C"), false);
    QCOMPARE(enLista(moProceso, odLista, tabla->GetFullID()), QByteArray("B1 C"));
    aplicacion->DeleteObjeto(b);
    QCOMPARE(enLista(moProceso, odLista, tabla->GetFullID()), QByteArray("B1"));
    aplicacion->DeleteAllObjetos(moProceso);
    QCOMPARE(enLista(moProceso, odLista, tabla->GetFullID()), QByteArray());
}

void TestContenedor::sorting()
{
    QList<const ZCMapObjeto*> objetos;
    for (const char* id : {"D", "B", "A"})
        objetos.append(Crea(tabla, moCampo, id));
    // The objects were created as non-const by Crea(), so the cast is allowed. Now D is called
    // "a", A is called "c", and B has no name.
    const_cast<ZCMapObjeto*>(objetos.at(0))->SetNombres(ZCStringsMapIdiomas(QStringLiteral("a")));
    const_cast<ZCMapObjeto*>(objetos.at(2))->SetNombres(ZCStringsMapIdiomas(QStringLiteral("c")));
    const QList<const ZCMapObjeto*> porNombre = objetos; // a, B, c
    SortMapObjetosById(objetos);
    QCOMPARE(objetos.first()->GetIdentificador(), Id("A"));
    SortMapObjetosByIdRef(objetos);
    QCOMPARE(objetos.last()->GetIdentificador(), Id("D"));
    // B is sorted by its identifier for want of a name, and without regard to case; by character
    // code "B" would come before "a". Sorting by name alone puts the nameless B first.
    SortMapObjetosByNameOrId(objetos);
    QCOMPARE(objetos, porNombre);
    SortMapObjetosByName(objetos);
    QCOMPARE(objetos.first()->GetIdentificador(), Id("B"));
}

QTEST_MAIN(TestContenedor)
#include "tst_contenedor.moc"
