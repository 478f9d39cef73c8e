/*
 * Puts the model through seeded random edits and checks after each round that its rules still
 * hold. The test fills a data box, cajas[0], and an application box, cajas[1], that inherits from
 * it; then Elige picks objects and Edita deletes, moves, renames, extends or changes them, the
 * last through Cambia. Recorre gathers what is left for Pregunta and Comprueba, and the plural
 * links must match a fresh rebuild. At the end each gathered object must come through saving and
 * loading byte for byte. The random choices are drawn from azar through Hasta and Uno, so adding
 * or reordering draws changes what a seed replays.
 */
#include "core/kinds/Control.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/SeccionInforme.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/records/ZCDisenoTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"
#include "tests/core/values/Semillas.h"

#include <QCoreApplication>
#include <QRandomGenerator>
#include <QTest>

#include <memory>

/// Two boxes with objects of every kind, edited at random as by somebody at the property inspector: what is enabled is
/// set to what is offered. Whatever comes of it, what the kinds promise holds.
class TestEdiciones : public QObject
{
    Q_OBJECT
private slots:
    void theModelStaysSound_data();
    void theModelStaysSound();
    void cleanup() { GetEstibador()->CerrarAllCajas(); }

private:
    // Gives 0 to n - 1. For n of zero or less it gives 0 and draws nothing, which lets Uno take an
    // empty list.
    int Hasta(int n) { return n > 0 ? int(azar.bounded(n)) : 0; }
    template<class T>
    T Uno(const QList<T>& lista)
    {
        // QList::value answers a place out of range with a default value, so an empty list gives a
        // null pointer or an invalid QVariant, and callers have to expect that.
        return lista.value(Hasta(lista.size()));
    }
    ZCMapObjeto* Elige();
    /// What each property of each object names.
    using Mapa = QHash<QPair<const ZCMapObjeto*, int>, const ZCMapObjeto*>;
    // The keys are object addresses, so two maps can be compared only if no object was deleted
    // between them.
    Mapa Nombrados() const;
    void PonTabla(ZCMapObjeto*);
    void Edita(ZCMapObjeto*);
    void Cambia(ZCMapObjeto*, int propiedad);
    ZCFormula UnCampo(const ZCMapObjeto* tabla);

    QRandomGenerator azar;
    QList<ZCMapCaja*> cajas;
};

namespace {

/// All objects below a container but those that the system makes.
void Recorre(const ZCContenedorMapObjetos* contenedor, QList<ZCMapObjeto*>& objetos)
{
    for (EMITipoMapObjeto kind : contenedor->GetTiposSubcajas()) {
        for (ZCMapObjeto* objeto : *contenedor->GetSubcaja(kind)) {
            // Skipping happens before the descent, so whatever lies below an automatic object is
            // left out as well.
            if (objeto->EsObjetoAuto())
                continue;
            // A parent is listed before its children.
            objetos.append(objeto);
            Recorre(objeto, objetos);
        }
    }
}

QByteArray Guarda(const ZCMapObjeto* o)
{
    QByteArray guardado;
    QDataStream s(&guardado, QIODevice::WriteOnly);
    // The version is fixed so that the bytes can be compared; whoever reads them back must set the
    // same one.
    s.setVersion(QDataStream::Qt_5_4);
    o->SaveBinary(s);
    return guardado;
}

QStringList Plurales(const ZCMapCaja* caja)
{
    QStringList plurales;
    for (const ZCMapObjeto* tabla : *caja->GetSubcaja(moTabla))
        if (const ZCSubcaja* suyos = tabla->GetSubcaja(moHistorico))
            for (const ZCMapObjeto* plural : *suyos)
                plurales.append(tabla->GetIdentificador().GetTexto() + ':' + plural->GetIdentificador().GetTexto());
    // Lists are compared as a whole, so the order of tables and of their plural links counts too.
    return plurales;
}

/// What an editor asks of any object.
void Pregunta(const ZCMapObjeto* o)
{
    ZCIdentificadorRef tabla;
    // The answers are thrown away: the point is that each question can be put to an object in
    // whatever state the edits left it.
    for (int i = 0; i < o->GetNumeroPropiedades(); ++i) {
        o->IsVisiblePropiedad(i);
        o->GetObjetoPropiedad(i);
        o->GetDataPropiedadTextoEnum(i);
        o->GetTablaPropiedad(i, tabla);
    }
    o->GetOrigen(tabla);
    o->GetDestino(tabla);
}

// Finds the table against which the formula in property i is read. UnCampo accepts a null result.
const ZCMapObjeto* TablaDeFormula(const ZCMapObjeto* o, int i)
{
    ZCIdentificadorRef tabla;
    o->GetTablaPropiedad(i, tabla);
    return GetEstibador()->GetObjeto(moTabla, tabla);
}

/// What gives a link its form is all there.
bool HayQueSeguir(const ZCMapObjeto* enlace)
{
    // A master link takes its form from the code field of the linked table, so both must exist.
    if (GetTipoCampoPuntero(enlace) == cpMaestro) {
        const ZCMapObjeto* enlazada = GetMapTablaEnlazada(enlace);
        return enlazada && GetCampoCodigo(enlazada);
    }
    const ZCMapObjeto* indice = GetMapIndicePunteroIndirectoCampo(enlace);
    // The empty list only stands in for a missing index, which the next line turns into false. An
    // index without parts passes, since all_of is true for an empty range.
    const ZCSublista partes = indice ? GetSubObjetos(indice, moParteIndice) : ZCSublista();
    return indice && std::all_of(partes.begin(), partes.end(), GetMapCampoParte);
}

void CompruebaTabla(const ZCMapObjeto* tabla)
{
    // Fields lie end to end from position 1. With lengths 4 and 10 they start at 1 and 5, and
    // posicion ends at 15, which is also what the record length must be: one more than the sum.
    int posicion = 1;
    for (int i = 0; i < NumeroCampos(tabla); ++i) {
        const ZCMapObjeto* campo = GetCampo(tabla, i);
        const EMITipoCampo tipo = GetTipoCampo(campo);
        const int longitud = GetLongitudCampo(campo);
        QCOMPARE(GetPosBufCampo(tabla, i), posicion);
        posicion += longitud;
        const bool sinForma = tipo == tcAlfa256 && longitud == 0; // nobody has given it one yet
        QVERIFY(sinForma || longitud >= GetLongitudMinimaCampo(tipo));
        // Adjusting a stored length again must not change it, which shows that it was already
        // adjusted when it was set.
        QVERIFY(sinForma || longitud == CalculaLongitudCampoAjustada(tipo, longitud));
        // Edits may delete the linked table, its code field or the index, so the link's form is
        // only checked while these are there.
        if (HayQueSeguir(campo))
            QVERIFY(IsOKInfoCampoPuntero(campo));
    }
    QCOMPARE(int(GetLongitudRegistro(tabla)), posicion);
    for (int k = 0; k < NumeroIndices(tabla); ++k) {
        const ZCMapObjeto* indice = GetIndice(tabla, k);
        // The key length is reached in two ways, from the table's design and from the index
        // object, and both must agree after any edit.
        QCOMPARE(ZCDisenoTabla::De(tabla)->BuscaIndice(k)->longitud, GetLongitudClaveIndice(indice));
        for (const ZCMapObjeto* parte : GetSubObjetos(indice, moParteIndice)) {
            if (EsDePalabrasIndice(indice))
                QCOMPARE(GetModoParteIndice(parte), mpiCampoCompleto);
            // Where a formula part has a fixed portion, that portion decides its real length,
            // whatever the formula yields.
            if (IsModoFormulaParteIndice(parte) && IsPorcionFijaDeFormulaParte(parte))
                QCOMPARE(GetLongitudRealParte(parte), GetPorcionFijaDeFormulaParte(parte));
        }
    }
}

/// Only a menu of one's own is named; objects in a row have no gap.
void CompruebaCadenas(const ZCMapObjeto* o)
{
    const EMITipoMapObjeto kind = o->GetTipo();
    // Starts at 1 because each property is looked at together with the one before it.
    for (int i = 1; i < o->GetNumeroPropiedades(); ++i) {
        QString nombre, anterior;
        // The rules below find their properties by these texts, so renaming such a property means
        // changing the text here too.
        ZCMapObjeto::GetNombrePropiedad(kind, i, nombre);
        ZCMapObjeto::GetNombrePropiedad(kind, i - 1, anterior);
        // The type is stored just before the menu. Only type 2 allows a menu to be named; with
        // another one the reference must be empty.
        if (nombre == "Menú de contexto" && anterior == "Tipo de menú de contexto")
            QVERIFY(o->Propiedad<qint8>(i - 1) == 2 || o->Propiedad<ZCIdentificadorRef>(i).IsEmpty());
        // Comparing neighbours is enough for the whole row: if "Objeto 2" is empty, "Objeto 3"
        // must be empty, and so on. Report controls are exempt.
        if (nombre.startsWith("Objeto ") && anterior.startsWith("Objeto ") && kind != moControlInforme)
            QVERIFY(!o->Propiedad<ZCIdentificadorTotal>(i - 1).IsEmpty() ||
                    o->Propiedad<ZCIdentificadorTotal>(i).IsEmpty());
    }
}

void Comprueba(const ZCMapObjeto* o)
{
    CompruebaCadenas(o);
    switch (o->GetTipo()) {
    case moControl: QVERIFY(!o->GetNumeroObjetos(moSubcontrol) || ContieneSubformulariosControl(o)); break;
    case moTabla: CompruebaTabla(o); break;
    case moInstruccion:
        QVERIFY(!GetDescripcionInstruccion(o).isEmpty());
        // This holds both ways: a command with a destination has instructions below it, and one
        // without has none.
        QCOMPARE(o->GetNumeroObjetos(moInstruccion) > 0, HayDestinoInstruccion(GetComandoInstruccion(o)));
        break;
    case moSeccionInforme:
        // Sections must stay sorted by type, so each is compared with its predecessor. The first
        // one asks for place -1, and the check is passed over when that gives null.
        if (const ZCMapObjeto* anterior =
                GetSubObjeto(o->GetObjetoPadre(), moSeccionInforme, o->GetObjetoPadre()->LocalizaObjeto(o) - 1))
            QVERIFY(GetTipoSeccionInforme(anterior) <= GetTipoSeccionInforme(o));
        break;
    default: break;
    }
}

} // namespace

TestEdiciones::Mapa TestEdiciones::Nombrados() const
{
    Mapa nombrados;
    QList<ZCMapObjeto*> objetos;
    for (const ZCMapCaja* caja : cajas)
        Recorre(caja, objetos);
    for (const ZCMapObjeto* o : qAsConst(objetos)) {
        for (int i = 0; i < o->GetNumeroPropiedades(); ++i) {
            const ZCMapObjeto* nombrado = o->GetObjetoPropiedad(i);
            // A formula property that names no object directly is followed as a path of fields
            // through the linked tables.
            if (!nombrado && o->GetTipoDeDatoPropiedad(i) == tdFormula) {
                const ZCFormula& formula = o->Propiedad<ZCFormula>(i);
                QList<ZCMapObjeto*> campos;
                GetCampoDescompuestoFormula(formula, TablaDeFormula(o, i), campos);
                // A path has one field more than it has dots: "#A.B" has one dot and needs two
                // fields. With another count it did not resolve as a plain path and is left out.
                if (campos.size() == formula.GetTexto().count('.') + 1)
                    nombrado = campos.last();
            }
            // Only names that resolve are recorded, so a comparison asks nothing of those that
            // were already broken.
            if (nombrado)
                nombrados.insert({o, i}, nombrado);
        }
    }
    return nombrados;
}

/// Half of the time something of the tables, often of the views that have much in them.
ZCMapObjeto* TestEdiciones::Elige()
{
    // Three entries of six are tables. The last is any kind at all, even one that no box holds,
    // and then the result is null.
    const EMITipoMapObjeto kind = Uno(QList<EMITipoMapObjeto>{moTabla, moTabla, moTabla, moFormulario, moRejilla,
                                                              EMITipoMapObjeto(Hasta(moNumeroDeTipos))});
    QList<ZCMapObjeto*> objetos;
    for (const ZCMapCaja* caja : qAsConst(cajas))
        if (const ZCSubcaja* subcaja = caja->GetSubcaja(kind))
            objetos += subcaja->values();
    ZCMapObjeto* o = nullptr;
    // The first step is taken whenever there is something to pick. After that the walk goes one
    // level deeper three times in four, until a level has no objects.
    while (!objetos.isEmpty() && (!o || Hasta(4))) {
        o = Uno(objetos);
        objetos.clear();
        // Only children of one randomly chosen kind are candidates for the next level.
        if (const QList<EMITipoMapObjeto> kinds = o->GetTiposSubcajas(); !kinds.isEmpty())
            for (ZCMapObjeto* sub : *o->GetSubcaja(Uno(kinds)))
                if (!sub->EsObjetoAuto())
                    objetos.append(sub);
    }
    return o;
}

void TestEdiciones::PonTabla(ZCMapObjeto* o)
{
    // The check must come first, since the cast itself is unchecked. Uno has to find a table,
    // which holds because Edita deletes an object at the top of a box only while more than three
    // of its kind are there.
    if (o->EsObjetoAsociadoTabla())
        static_cast<ZCMapObjDeTabla*>(o)->SetIdTabla(Uno(cajas[0]->GetSubcaja(moTabla)->values())->GetFullID());
}

void TestEdiciones::Edita(ZCMapObjeto* o)
{
    const EMITipoMapObjeto kind = o->GetTipo();
    ZCContenedorMapObjetos* contenedor = o->GetContenedor();
    // Of twelve draws, 0 deletes, 1 moves, 2 renames, 3 to 5 add a child, and the other six change
    // properties.
    switch (Hasta(12)) {
    case 0:
        // An object with a parent may go at any time; one at the top of a box only while more than
        // three of its kind are there.
        if (o->GetObjetoPadre() || contenedor->GetNumeroObjetos(kind) > 3)
            contenedor->DeleteObjeto(o);
        return;
    case 1: // sections find their place themselves; who moves parts sees to the plural links
        if (kind != moSeccionInforme && kind != moParteIndice)
            contenedor->MoverObjeto(o, Hasta(contenedor->GetNumeroObjetos(kind)));
        return;
    case 2:
        if (!o->EsIdentificadorDisabled()) {
            // Renaming must carry along whatever refers to the object, so each name that resolved
            // before has to lead to the same object afterwards.
            const Mapa nombrados = Nombrados();
            // With only N0 to N19 to choose from, clashes with names already in use do come up.
            o->SetIdentificador(ZCIdentificadorPrimario(QStringLiteral("N%1").arg(Hasta(20))), true);
            const Mapa despues = Nombrados();
            for (auto it = nombrados.begin(); it != nombrados.end(); ++it)
                if (it.key().first != o) // a field may not read itself
                    QCOMPARE(despues.value(it.key()), it.value());
        }
        return;
    // The object is given a table first and then goes on to receive a child like cases 4 and 5.
    case 3: PonTabla(o); Q_FALLTHROUGH();
    case 4:
    case 5: {
        const EMITipoMapObjeto sub = o->GetTipoSubObjeto(Hasta(o->GetNumeroTiposSubObjetos()));
        // An instruction goes below another only if that one's command has a destination, the rule
        // Comprueba tests. Controls and action launchers are let in without asking the parent.
        const bool cabe = sub == moInstruccion
                              ? kind != moInstruccion || HayDestinoInstruccion(GetComandoInstruccion(o))
                              : o->IsEnableAltaTipoSubObjeto(sub) || sub == moControl || sub == moLanzadorAction;
        // At most six children of a kind are added, which keeps the model from growing without
        // end.
        if (cabe && o->GetNumeroObjetos(sub) < 6)
            o->NewObjeto(sub);
        return;
    }
    default:
        for (int veces = 0; veces < 10; ++veces) {
            const int i = Hasta(o->GetNumeroPropiedades());
            // more often what names something
            if (o->IsEnablePropiedad(i) && (veces == 0 || o->GetTipoDeDatoPropiedad(i) <= tdListaFormulas))
                Cambia(o, i);
        }
    }
}

/// A field of the table, or one that it links to.
ZCFormula TestEdiciones::UnCampo(const ZCMapObjeto* tabla)
{
    // Gives "#FIELD", or two times in three "#FIELD.OTHER" if the field links to a table that has
    // fields. Without a table or a field the formula is empty.
    const ZCMapObjeto* campo = tabla ? Uno(GetSubObjetos(tabla, moCampo)) : nullptr;
    if (!campo)
        return {};
    QString texto = '#' + campo->GetIdentificador().GetTexto();
    if (const ZCMapObjeto* enlazada = Hasta(3) ? GetMapTablaEnlazada(campo) : nullptr)
        if (const ZCMapObjeto* suyo = Uno(GetSubObjetos(enlazada, moCampo)))
            texto += '.' + suyo->GetIdentificador().GetTexto();
    return ZCFormula(texto);
}

void TestEdiciones::Cambia(ZCMapObjeto* o, int i)
{
    static const QList<ZCFormula> formulas{ZCFormula(), ZCFormula("#NAME"), ZCFormula("#ID+1"), ZCFormula("\"A\"")};
    ZCEnumList items;
    o->GetItemsPropiedad(i, items);
    // Invalid when nothing is offered. The identifier and reference cases then store a default
    // value, which empties the property.
    const QVariant elegido = Uno(items.valores);
    // Without an offer n runs from -2 to 27. The casts below wrap negative numbers for unsigned
    // types: -1 becomes 255 in a quint8.
    const int n = elegido.isValid() ? elegido.toInt() : Hasta(30) - 2;
    switch (o->GetTipoDeDatoPropiedad(i)) {
    case tdIdentificador: o->SetDataPropiedad(i, elegido.value<ZCIdentificadorPrimario>()); break;
    case tdReferencia: o->SetDataPropiedad(i, elegido.value<ZCIdentificadorRef>()); break;
    case tdReferenciaTotal: o->SetDataPropiedad(i, elegido.value<ZCIdentificadorTotal>()); break;
    // A parameter is stored as text, so identifiers and references are turned into theirs first.
    // With nothing offered it becomes one of V0 to V3.
    case tdParametro:
        if (elegido.canConvert<ZCIdentificadorPrimario>())
            o->SetDataPropiedad(i, elegido.value<ZCIdentificadorPrimario>().GetTexto());
        else if (elegido.canConvert<ZCIdentificadorRef>())
            o->SetDataPropiedad(i, elegido.value<ZCIdentificadorRef>().GetTexto());
        else
            o->SetDataPropiedad(i, elegido.isValid() ? elegido.toString() : QStringLiteral("V%1").arg(Hasta(4)));
        break;
    case tdControl: o->SetDataPropiedad(i, elegido.value<ZCIdentificadorPrimario>().GetTexto()); break;
    case tdTexto: o->SetDataPropiedad(i, elegido.toString()); break;
    // Two times in three a path that fits the property's own table, otherwise one of the fixed
    // formulas, which may not suit it.
    case tdFormula: o->SetDataPropiedad(i, Hasta(3) ? UnCampo(TablaDeFormula(o, i)) : Uno(formulas)); break;
    case tdListaFormulas: o->SetDataPropiedad(i, QList<ZCFormula>{Uno(formulas), Uno(formulas)}); break;
    case tdBool: o->SetDataPropiedad(i, Hasta(2) == 1); break;
    case tdDouble: o->SetDataPropiedad(i, double(Hasta(2000) - 1000)); break;
    case tdInt8: o->SetDataPropiedad(i, qint8(n)); break;
    case tdUInt8: o->SetDataPropiedad(i, quint8(n)); break;
    case tdInt16: o->SetDataPropiedad(i, qint16(n)); break;
    case tdUInt16: o->SetDataPropiedad(i, quint16(n)); break;
    case tdInt32: o->SetDataPropiedad(i, qint32(n)); break;
    case tdUInt32: o->SetDataPropiedad(i, quint32(n)); break;
    default: break;
    }
}

// Has to supply the column semilla that the test fetches as uint.
void TestEdiciones::theModelStaysSound_data() { PonSemillas(3); }

void TestEdiciones::theModelStaysSound()
{
    QFETCH(uint, semilla);
    // Must come before the first draw, or the run would not repeat for the same seed.
    azar.seed(semilla);
    cajas = {GetEstibador()->NewCajaDatos(), GetEstibador()->NewCajaAplicacion()};
    cajas[1]->AddCajaHeredada(cajas[0]);
    for (int i = 0; i < 3; ++i) {
        ZCMapObjeto* tabla = cajas[0]->NewObjeto(moTabla);
        CrearCampoCodigo(tabla, gclSiguiente);
        CrearCampoNombre(tabla);
        CrearIndiceCodigo(tabla);
        // The list already holds the new table, so each is linked with itself and with those
        // before it: 1 + 2 + 3 calls in all.
        for (ZCMapObjeto* maestra : cajas[0]->GetSubcaja(moTabla)->values())
            CrearEnlace(maestra, tabla, true);
    }
    // Starts each kind with one object in each box that accepts it. The tables must exist by now,
    // because PonTabla picks one of them.
    for (int kind = 0; kind < moNumeroDeTipos; ++kind)
        for (ZCMapCaja* caja : qAsConst(cajas))
            if (caja->EsTipoValidoParaContenerlo(EMITipoMapObjeto(kind)))
                PonTabla(caja->NewObjeto(EMITipoMapObjeto(kind)));

    QList<ZCMapObjeto*> objetos;
    for (int vuelta = 0; vuelta < 40; ++vuelta) {
        for (int i = 0; i < 60; ++i)
            if (ZCMapObjeto* o = Elige())
                Edita(o);
        // Gathered anew after the edits, since those may have deleted objects that the old list
        // still points to.
        objetos.clear();
        for (const ZCMapCaja* caja : qAsConst(cajas))
            Recorre(caja, objetos);
        for (const ZCMapObjeto* o : qAsConst(objetos)) {
            Pregunta(o);
            Comprueba(o);
            // A failed QVERIFY inside a helper only leaves that helper, so the test has to ask and
            // stop by itself.
            if (QTest::currentTestFailed())
                return;
        }
        QCoreApplication::processEvents(); // the plural links follow what was changed
        // Taken before the rebuild: the links kept up to date step by step must equal, in order
        // too, those made from scratch.
        const QStringList plurales = Plurales(cajas[0]);
        GetEstibador()->ReinitHistoricos();
        QCOMPARE(plurales, Plurales(cajas[0]));
    }

    // The list is still that of the last round, as no edit has run since.
    for (const ZCMapObjeto* o : qAsConst(objetos)) {
        const QByteArray guardado = Guarda(o);
        // The empty object must be of the class and kind that was saved, because LoadBinary fills
        // it and does not choose its class.
        const auto leido = o->EsObjetoAsociadoTabla() ? std::make_unique<ZCMapObjDeTabla>(nullptr, o->GetTipo())
                                                      : std::make_unique<ZCMapObjeto>(nullptr, o->GetTipo());
        QDataStream s(guardado);
        s.setVersion(QDataStream::Qt_5_4);
        QVERIFY(leido->LoadBinary(s));
        // Saving the loaded object again shows up anything that was lost or changed on the way.
        QVERIFY(Guarda(leido.get()) == guardado);
    }
    for (const ZCMapCaja* caja : qAsConst(cajas)) {
        // Random edits may well leave errors, so their number is not checked; the collected
        // entries belong to the caller, who deletes them.
        QList<ZCMapErrorInfo*> errores;
        caja->GetObjetosConErrores(errores);
        qDeleteAll(errores);
    }
}

QTEST_MAIN(TestEdiciones)
#include "tst_ediciones_azar.moc"
