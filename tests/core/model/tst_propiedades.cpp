/*
 * Checks what happens around the properties of a map object: which rules run when a value is set,
 * copied, cleared or computed, which values are refused, and how values are shown. Most tests use
 * Objeto, whose ZCMapInfo is built here with nine properties and its own rule functions. PreSet
 * and PostSet note their calls in one shared list, so a test can compare the exact order; the last
 * test goes through the store's own kinds instead.
 */
#include "Relleno.h"

#include "core/model/ZCColor.h"
#include "core/model/ZCFont.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCImagen.h"
#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"

#include <QTest>

// A kind of our own, so that its rules can be told from those of the store.

enum { Numero, Texto, Calculada, Opcion, Parametro, Control, Imagen, Referencia, Colores };

// Shared by all tests and emptied by init. Tests also clear it halfway, so that the calls made
// while preparing an object do not count.
static QStringList llamadas;

// Runs before a value is stored and may change it in place or refuse it by returning false. Only
// the upper end is clamped: 500 becomes 100, while -1 stays -1 and is refused.
static bool PreSet(int i, ZCMapObjeto*, void* valor)
{
    llamadas.append(QStringLiteral("pre %1").arg(i));
    if (i == Numero) {
        auto& n = *static_cast<qint32*>(valor);
        n = qMin(n, 100);
        return n >= 0;
    }
    return true;
}

// Setting Texto from here starts a second round of rules inside the first. It ends there, because
// the call for Texto does not enter the branch.
static void PostSet(int i, ZCMapObjeto* objeto)
{
    llamadas.append(QStringLiteral("post %1").arg(i));
    if (i == Numero)
        objeto->SetDataPropiedad(Texto, QString::number(qAsConst(*objeto).Propiedad<qint32>(Numero)));
}

// Stores its result through SetDataPropiedad like any other value, which is why a read of the
// computed property can show up in the list of calls.
static void AutoCalcula(int i, ZCMapObjeto* objeto)
{
    objeto->SetDataPropiedad(i, qAsConst(*objeto).Propiedad<qint32>(Numero) * 2);
}

static void GetItems(int, ZCMapObjeto*, ZCEnumList& items)
{
    items.addItem(QStringLiteral("uno"), 1);
    items.addItem(QStringLiteral("dos"), 2);
}

// Gives the same answer for whatever property it is asked about; shownForms checks that Parametro
// is resolved by it while Control keeps its own type.
static EMITipoDeDato Resuelve(int, const ZCMapObjeto*, EMITipoMapObjeto* kind, EMITipoEditor* editor)
{
    *kind = moTabla;
    *editor = teLista;
    return tdReferencia;
}

// The enumerators above are indices into this table, so both must keep the same order, and the 9
// given to PonPropiedades must follow their number.
static constexpr ZCMapPropiedad propiedades[] = {
    {"Número", tdInt32},
    {"Texto", tdTexto},
    {"Calculada", tdInt32, moNinguno, teCalculada},
    {"Opción", tdInt8},
    {"Parámetro", tdParametro},
    {"Control", tdControl},
    {"Imagen", tdImagen},
    {"Referencia", tdReferenciaTotal},
    {"Colores", tdColor},
};

static const ZCMapInfo info = [] {
    ZCMapInfo i;
    i.kind = moVariable;
    i.estilo = etMainObjeto;
    i.PonPropiedades<9>(propiedades);
    i.PreSet = PreSet;
    i.PostSet = PostSet;
    i.AutoCalcula = AutoCalcula;
    i.GetItems = GetItems;
    i.Resuelve = Resuelve;
    return i;
}();

struct Objeto : ZCMapObjeto
{
    explicit Objeto(ZCContenedorMapObjetos* contenedor = nullptr)
        : ZCMapObjeto(contenedor, info, ZCIdentificadorPrimario("X"))
    {
    }
    using ZCMapObjeto::operator=;
};

class TestPropiedades : public QObject
{
    Q_OBJECT

private slots:
    void init() { llamadas.clear(); }

    void rulesRunAroundAChange();
    void equalValuesAndOtherTypesChangeNothing();
    void storingAlone();
    void computedProperties();
    void copyingAndClearing();
    void shownForms();
    void whatAnInsertionPointHides();
    void numbersThatAreNoProperty();
    void everyTypeIsKept_data();
    void everyTypeIsKept();
};

void TestPropiedades::rulesRunAroundAChange()
{
    Objeto objeto;
    QVERIFY(objeto.SetDataPropiedad(Numero, 500));
    QCOMPARE(qAsConst(objeto).Propiedad<qint32>(Numero), 100); // as the rule left it
    QCOMPARE(qAsConst(objeto).Propiedad<QString>(Texto), QStringLiteral("100"));
    // PostSet notes its call before it sets Texto, so "post 0" comes ahead of the nested "pre 1"
    // and "post 1".
    QCOMPARE(llamadas, QStringList({"pre 0", "post 0", "pre 1", "post 1"}));
    QVERIFY(objeto.IsModified());

    objeto.SetUnModified();
    QVERIFY(!objeto.SetDataPropiedad(Numero, -1)); // refused
    QCOMPARE(qAsConst(objeto).Propiedad<qint32>(Numero), 100);
    QVERIFY(!objeto.IsModified());
}

void TestPropiedades::equalValuesAndOtherTypesChangeNothing()
{
    Objeto objeto;
    // A new object holds 0 and an empty text, so these two are equal values. The three that follow
    // have the wrong type and are not converted, not even a short to a qint32. Both checks come
    // before PreSet, as the empty list of calls shows.
    QVERIFY(!objeto.SetDataPropiedad(Numero, 0));
    QVERIFY(!objeto.SetDataPropiedad(Texto, QString()));
    QVERIFY(!objeto.SetDataPropiedad(Numero, short(3)));
    QVERIFY(!objeto.SetDataPropiedad(Numero, QStringLiteral("3")));
    QVERIFY(!objeto.SetDataPropiedad(Texto, QStringList(QStringLiteral("a"))));
    QVERIFY(llamadas.isEmpty());
    QVERIFY(!objeto.IsModified());
    QVERIFY(objeto.SetDataPropiedad(Parametro, QStringLiteral("a"))); // kinds of text take a text
    QVERIFY(objeto.SetDataPropiedad(Control, QStringLiteral("a")));

    llamadas.clear();
    const ZCImagen imagen(qAsConst(objeto).Propiedad<ZCImagen>(Imagen));
    QVERIFY(objeto.SetDataPropiedad(Imagen, imagen)); // pictures are not compared
    QCOMPARE(llamadas, QStringList({"pre 6", "post 6"}));
}

void TestPropiedades::storingAlone()
{
    ZCMapCaja* caja = GetEstibador()->NewCajaDatos();
    caja->SetUnModified();
    caja->SetBloqueada(false);
    Objeto objeto(caja);
    // SetDataPropiedadOnly still asks PreSet, but runs no PostSet and leaves the object
    // unmodified. The equal value in the second call is turned away before PreSet, hence a single
    // entry.
    QVERIFY(objeto.SetDataPropiedadOnly(Numero, 7));
    QVERIFY(!objeto.SetDataPropiedadOnly(Numero, 7));
    QCOMPARE(llamadas, QStringList({"pre 0"}));
    QVERIFY(!objeto.IsModified());
    // The object lives on the stack, so it is detached before the box it points to is closed.
    objeto.SetContenedor(nullptr);
    GetEstibador()->CerrarAllCajas();
}

void TestPropiedades::computedProperties()
{
    Objeto objeto;
    objeto.SetDataPropiedadOnly(Numero, 21);
    llamadas.clear();
    // Reading is what computes: AutoCalcula stores 21 * 2, with PostSet but without PreSet. The
    // two reads that follow compute 42 again, find it equal and add no call.
    QCOMPARE(qAsConst(objeto).Propiedad<qint32>(Calculada), 42);
    QCOMPARE(llamadas, QStringList({"post 2"}));
    QCOMPARE(objeto.variantDataPropiedad(Calculada), QVariant(42));
    const qint32 valor = 42;
    QVERIFY(objeto.EsIgualDataPropiedad(Calculada, &valor));
    QCOMPARE(llamadas.size(), 1); // an equal value is not stored again
    // The set succeeds without marking the object, since a computed value is no content of its
    // own.
    QVERIFY(objeto.SetDataPropiedad(Calculada, 5));
    QVERIFY(!objeto.IsModified());
    QVERIFY(objeto.IsVisiblePropiedad(Calculada) && !objeto.IsEnablePropiedad(Calculada));

    Objeto otro;
    otro.SetDataPropiedadOnly(Numero, 1);
    // Neither the copied 42 nor the clearing lasts: the next read computes 1 * 2 from this
    // object's own number.
    otro.SetDataPropiedadFrom(Calculada, &objeto);
    otro.ClearDataPropiedad(Calculada);
    QCOMPARE(qAsConst(otro).Propiedad<qint32>(Calculada), 2);
}

void TestPropiedades::copyingAndClearing()
{
    Objeto objeto;
    ZCIdentificadorRef ref;
    ref.SetID("caja@TABLA");
    objeto.SetDataPropiedad(Referencia, ZCIdentificadorTotal(moTabla, ref));
    objeto.SetDataPropiedad(Numero, 3);

    Objeto otro;
    llamadas.clear();
    // A copied value skips PreSet, having passed it in the source, but PostSet runs, so Texto
    // follows the number.
    otro.SetDataPropiedadFrom(Numero, &objeto);
    QCOMPARE(llamadas, QStringList({"post 0", "pre 1", "post 1"}));
    QVERIFY(otro.IsModified());
    otro = objeto;
    QCOMPARE(qAsConst(otro).Propiedad<ZCIdentificadorTotal>(Referencia), ZCIdentificadorTotal(moTabla, ref));

    otro.SetUnModified();
    // Clearing does not mark the object as modified. A total reference loses its identifier but
    // keeps its kind, and the source of the copy must stay untouched.
    for (int i = 0; i < otro.GetNumeroPropiedades(); ++i)
        otro.ClearDataPropiedad(i);
    QVERIFY(!otro.IsModified());
    QCOMPARE(qAsConst(otro).Propiedad<qint32>(Numero), 0);
    QVERIFY(qAsConst(otro).Propiedad<ZCIdentificadorTotal>(Referencia).IsEmpty());
    QCOMPARE(qAsConst(otro).Propiedad<ZCIdentificadorTotal>(Referencia).GetTipo(), moTabla); // the kind stays
    QCOMPARE(qAsConst(objeto).Propiedad<qint32>(Numero), 3);
}

void TestPropiedades::shownForms()
{
    Objeto objeto;
    QCOMPARE(objeto.GetDataPropiedadTextoEnum(Opcion), QString()); // no item has 0
    objeto.SetDataPropiedad(Opcion, qint8(2));
    QCOMPARE(objeto.GetDataPropiedadTextoEnum(Opcion), QStringLiteral("dos"));
    objeto.SetDataPropiedad(Opcion, qint8(-1));
    QCOMPARE(objeto.GetDataPropiedadTextoEnum(Opcion), QString());
    QCOMPARE(objeto.variantDataPropiedad(Opcion), QVariant(-1));
    // The parameter holds a text, yet "1" is matched with the item numbered 1.
    objeto.SetDataPropiedad(Parametro, QStringLiteral("1"));
    QCOMPARE(objeto.GetDataPropiedadTextoEnum(Parametro), QStringLiteral("uno"));
    QCOMPARE(objeto.GetDataPropiedadDescripcionString(Parametro), QStringLiteral("uno"));
    QCOMPARE(objeto.GetDataPropiedadDescripcionString(Control), QString());
    objeto.SetDataPropiedad(Colores, ZCColor(QColor(Qt::red)));
    QCOMPARE(objeto.variantDataPropiedad(Colores).value<QColor>(), QColor(Qt::red));
    QVERIFY(!objeto.variantDataPropiedad(Imagen).isValid());

    QCOMPARE(objeto.ResuelveTipoDeDatoPropiedad(Parametro), tdReferencia);
    QCOMPARE(objeto.ResuelveTipoMapObjetoPropiedad(Parametro), moTabla);
    QCOMPARE(objeto.ResuelveTipoEditorPropiedad(Parametro), teLista);
    QCOMPARE(objeto.ResuelveTipoDeDatoPropiedad(Control), tdControl);
}

void TestPropiedades::whatAnInsertionPointHides()
{
    Objeto objeto;
    QVERIFY(objeto.IsVisiblePropiedad(Numero) && objeto.IsEnablePropiedad(Numero));
    objeto.SetEstilos(eoPuntoDeInsercion);
    QVERIFY(!objeto.IsVisiblePropiedad(Numero) && !objeto.IsEnablePropiedad(Numero));
}

void TestPropiedades::numbersThatAreNoProperty()
{
    Objeto objeto;
    // One index just below the range and one just past it, here -1 and 9. Each accessor has to
    // answer with its empty value, and GetTablaPropiedad must also empty the reference it is
    // given, which is why that starts as "A".
    for (int i : {-1, objeto.GetNumeroPropiedades()}) {
        QVERIFY(!objeto.SetDataPropiedad(i, 1));
        QVERIFY(!objeto.EsIgualDataPropiedad(i, &i));
        QVERIFY(!objeto.variantDataPropiedad(i).isValid());
        QVERIFY(!objeto.IsEnablePropiedad(i) && !objeto.IsVisiblePropiedad(i));
        QVERIFY(!objeto.GetObjetoPropiedad(i));
        QCOMPARE(objeto.GetDataPropiedadTextoEnum(i), QString());
        QCOMPARE(objeto.ResuelveTipoDeDatoPropiedad(i), tdNinguno);
        QCOMPARE(objeto.ResuelveTipoMapObjetoPropiedad(i), moNinguno);
        ZCIdentificadorRef tabla;
        tabla.SetID("A");
        objeto.GetTablaPropiedad(i, tabla);
        QVERIFY(tabla.IsEmpty());
        objeto.ClearDataPropiedad(i);
    }
}

void TestPropiedades::everyTypeIsKept_data()
{
    QTest::addColumn<int>("tipo");
    for (int tipo = 0; tipo < tdNumeroDeTipos; ++tipo)
        if (tipo != tdVacio16 && tipo != tdVacio17 && tipo != tdRegion) // no kind has one
            QTest::addRow("%d", tipo) << tipo;
}

void TestPropiedades::everyTypeIsKept()
{
    QFETCH(int, tipo);
    int vistas = 0;
    for (const ZCMapInfo* kind : _apMapinfoObjetos) {
        ZCMapObjeto objeto(nullptr, kind->kind);
        // Copied before Rellena runs, so it keeps the default values for comparison.
        const ZCMapObjeto vacio(objeto);
        Rellena(&objeto);
        for (int i = 0; i < kind->numPropiedades; ++i) {
            if (kind->propiedades[i].tipo != tipo || kind->propiedades[i].editor == teCalculada)
                continue;
            ++vistas;
            QVERIFY(objeto.EsIgualDataPropiedad(i, qAsConst(objeto).GetDataPropiedad(i)));
            // Rellena has to give each property something other than its default, or this fails.
            QVERIFY(!objeto.EsIgualDataPropiedad(i, vacio.GetDataPropiedad(i)));
            objeto.ClearDataPropiedad(i);
            // A cleared total reference keeps its kind and so may differ from the default.
            if (tipo != tdReferenciaTotal)
                QVERIFY(objeto.EsIgualDataPropiedad(i, vacio.GetDataPropiedad(i)));
        }
    }
    // Without this, a type that no kind uses would pass with nothing checked. A new type therefore
    // needs a property in some kind or a place among the exceptions of the data function.
    QVERIFY(vistas > 0);
}

QTEST_MAIN(TestPropiedades)
#include "tst_propiedades.moc"
