/*
 * Checks tables of records in memory: searches by key, word and field, then codes, unique keys,
 * triggers, totals kept in masters, and what follows when a code changes. The tests describe their
 * tables in a CajaDePrueba, keep the records in a BaseDePrueba and write through fichas, mostly by
 * way of Agrega and Modifica, which answer 0 or the number of the error. Records are numbered from
 * 1 in the order in which they are added, and the expected lists rely on that. A test plays the
 * triggers of a table through alDisparar and counts its writes with escrituras. Error messages
 * arrive in m_dicho, which is emptied before each test.
 */
#include "BaseDePrueba.h"

#include "core/kinds/Actualizacion.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/Historico.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/records/Claves.h"
#include "core/records/ZCKeyArray.h"
#include "core/values/Empaqueta.h"
#include "core/values/ErroresZatp.h"
#include "core/values/ZCGestorMensajes.h"

#include <QRandomGenerator>
#include <QTest>

#include <algorithm>

using Dirs = QVector<quint32>;
// Lets porDondeSeHallan carry lists of field names in a column of its data.
Q_DECLARE_METATYPE(QList<const char*>)

/// Searches in a table, and what adding, modifying and deleting its records
/// sets off.
class tst_tabla_registros : public QObject
{
    Q_OBJECT
public slots:
    // Public on purpose: QTest runs private slots as tests, and this one just receives the
    // messages.
    void dicho(const QString& texto, int) { m_dicho += texto; }

private slots:
    void initTestCase()
    {
        GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(dicho(QString, int)));
        GetGestorMensajes()->Init(ZCGestorMensajes::SalidaErrores, QString());
    }
    // QTest calls this before each test function and each row of its data, so a test can count the
    // messages from zero.
    void init() { m_dicho.clear(); }
    void posiciones();
    void partesYLimites();
    void palabras();
    void trozosDeCualquierLargo();
    void campos();
    void numerosSinLlenar();
    void cadaFichaUnaVez();
    void codigosAutomaticos();
    void codigosAMano();
    void codigosDeSubmaestro();
    void codigosAManoDeSubmaestro();
    void clavesUnicas();
    void condicionParaIndexar();
    void condicionQueElDiaCambia_data();
    void condicionQueElDiaCambia();
    void claveUnicaQueElDiaCambia();
    void clavesUnicasConCondicion();
    void contenidosIndexados();
    void disparadores();
    void soloLoCambiado();
    void escritasEntretanto_data();
    void escritasEntretanto();
    void calculadosComoGuardados_data();
    void calculadosComoGuardados();
    void calculadosQueSeQuedan();
    void maestros();
    void loQueEscribenDetras_data();
    void loQueEscribenDetras();
    void codigoQueEscribenDetras();
    void maestroQueCambiaSusLineas();
    void quienHablaElUltimo();
    void totalesQueNoCaben();
    void totalesQueNoBajanDeCero();
    void totalesEnCirculo();
    void codigoCambiado();
    void codigoCambiadoConActualizaciones();
    void codigoCambiadoDeQuienRecibeOtraFicha_data();
    void codigoCambiadoDeQuienRecibeOtraFicha();
    void codigoCambiadoConDisparadores_data();
    void codigoCambiadoConDisparadores();
    void codigoCambiadoDeQuienSeNombraASiMisma();
    void otroPadreDeQuienSeNombraASiMismo();
    void codigoCambiadoEnClavesDeOtros();
    void codigoCambiadoConExtensiones();
    void codigoCambiadoDelPadre();
    void codigoCambiadoDelAbuelo_data();
    void codigoCambiadoDelAbuelo();
    void totalesPorOtraClave_data();
    void totalesPorOtraClave();
    void porDondeSeHallan_data();
    void porDondeSeHallan();
    void unaFichaSeVaConLasQueLaExtienden();
    void unaFichaSeVaUnaVez();
    void numerosDeBorrados();
    void repone();

private:
    QStringList m_dicho;
};

namespace {

// Writes straight into the memory of the property, so T has to be the very type that is kept
// there. That is why callers cast to qint8 or quint8 or wrap a name in Id: a plain int would write
// over what lies behind a property of one byte.
template<class T>
void PonPropiedad(ZCMapObjeto* objeto, int propiedad, const T& valor)
{
    *static_cast<T*>(objeto->GetDataPropiedad(propiedad)) = valor;
    // The write above goes past the object, so it has to be told that it has changed.
    objeto->SetModified();
}

/// A table that extends the records of another one, with the field by which those find them.
ZCMapObjeto* TablaExtension(CajaDePrueba& caja, const char* id, ZCMapObjeto* padre, const ZCMapObjeto* abuelo = nullptr)
{
    // With abuelo the extended table is itself below another one. Its records are then found by
    // two fields, so PROV is added first, the link ID is resolved below it, and the unique key
    // begins with PROV.
    ZCMapObjeto* tabla = caja.Tabla(id, ttExtension);
    if (abuelo)
        PonEnlace(tabla, "PROV", abuelo);
    PonEnlace(tabla, "ID", padre, abuelo ? "PROV" : "");
    PonCampo(tabla, {"NOTA", tcAlfa256, 10});
    PonIndice(tabla, "ID", tiClaveUnica, abuelo ? QList<const char*>{"PROV", "ID"} : QList<const char*>{"ID"});
    // Also changes the definition of padre: it gets a virtual field without width that points to
    // the extension. The tests read through it, as in "EXTENSION.NOTA".
    ZCMapObjeto* campo = PonCampo(padre, {"EXTENSION", tcPunteroVirtual, 0});
    PonPropiedad(campo, Campo_TipoEnlace, qint8(cpMaestroExtension));
    PonPropiedad(campo, Campo_TablaEnlazada, tabla->GetFullID());
    return tabla;
}

ZCMapObjeto* TablaConCodigo(CajaDePrueba& caja, const char* id, EMITipoTabla tipo = ttMaestro,
                            EMIModoGenerarClaves modo = gclNo)
{
    // ID is field 0 and NAME field 1; the lists of values given to Agrega count on that. Whatever
    // the caller adds comes from field 2 on.
    ZCMapObjeto* tabla = caja.Tabla(id, tipo);
    PonPropiedad(PonCampo(tabla, {"ID", tcAlfa40, 2}), Campo_GeneraClave, qint8(modo));
    PonCampo(tabla, {"NAME", tcAlfa256, 20});
    // The key of a submaster has to begin with its parent field, which does not exist yet. The
    // caller adds the link, names it as Campo_CampoPadre of ID and then makes the index.
    if (tipo != ttSubMaestro)
        PonIndice(tabla, "ID", tiClaveUnica, {"ID"});
    return tabla;
}

/// The error of adding a record with these texts, 0 for none; the record keeps
/// its values.
int Agrega(FichaDePrueba& ficha, const QStringList& valores)
{
    // Values go to the fields by position. A list that is shorter than the table leaves the other
    // fields as Init has made them, so {"A"} sets the code alone.
    ficha.Init();
    ficha.GetRegistro()->SetError(0);
    for (int i = 0; i < valores.size(); ++i)
        ficha.SetCampo(i, valores.at(i));
    return ficha.Agregar(1) ? 0 : ficha.GetRegistro()->GetError();
}

/// Adds the record's IMPORTE to a field of its master.
void PonSuma(ZCMapObjeto* tabla, const char* enlace, const char* total, const char* formula = "#IMPORTE")
{
    // Each call makes an update object of its own, so two calls for one link give two updates with
    // one component each. Tests that need several components in one update add them by hand, and
    // those that need an absolute value overwrite the mode.
    ZCMapObjeto* actualizacion = tabla->NewObjeto(moActualizacion);
    PonPropiedad(actualizacion, Actualizacion_CampoEnlazado, Id(enlace));
    ZCMapObjeto* componente = actualizacion->NewObjeto(moComponenteActualizacion);
    PonPropiedad(componente, ComponenteActualizacion_Campo, Id(total));
    PonPropiedad(componente, ComponenteActualizacion_Modo, qint8(actAcumular));
    PonPropiedad(componente, ComponenteActualizacion_Formula, ZCFormula(formula));
}

bool TieneErrores(const ZCMapObjeto* objeto)
{
    ZCMapErrorInfo errores(objeto->GetTipo(), objeto->GetIdentificador(), nullptr);
    objeto->GetErrores(&errores);
    return errores.TieneErrores();
}

/// Today, until a day passes.
class Hoy
{
public:
    // The sign in these zone names is turned round: Etc/GMT+12 is twelve hours behind UTC, and
    // Etc/GMT-14 fourteen ahead. Between them lie 26 hours, so Pasa makes today at least one day
    // later at whatever hour the test runs. At 12:00 UTC on the 10th it is the 10th before and the
    // 11th after; at 11:00 UTC it goes from the 9th to the 11th.
    Hoy()
    {
        qputenv("TZ", "Etc/GMT+12");
        m_dia = QDate::currentDate();
    }
    // Puts the zone back for the tests that follow. A null value means that TZ was not set at all,
    // which is not the same as set to nothing.
    ~Hoy() { m_zona.isNull() ? qunsetenv("TZ") : qputenv("TZ", m_zona); }
    static void Pasa() { qputenv("TZ", "Etc/GMT-14"); }
    QString En(int dias) const { return m_dia.addDays(dias).toString(Qt::ISODate); }

private:
    // Is initialised before the constructor's body runs, so it holds the zone from before the
    // change.
    const QByteArray m_zona = qgetenv("TZ");
    QDate m_dia;
};

// Changes the record that the ficha holds at that moment, from an earlier Leer or Agrega, and does
// not read it again. After a refusal the value stays in the ficha, so most tests read before they
// go on.
int Modifica(FichaDePrueba& ficha, const char* campo, const char* valor)
{
    ficha.GetRegistro()->SetError(0);
    ficha.Pon(campo, valor);
    return ficha.Modificar(1) ? 0 : ficha.GetRegistro()->GetError();
}

} // namespace

void tst_tabla_registros::posiciones()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* tabla = TablaConCodigo(caja, "T");
    const TablaDePrueba& t = base.Tabla(tabla);
    const auto busca = [&](int posicion, const char* codigo) {
        QByteArray clave;
        CalcularBufferClave(tabla, Id("ID"), {QString::fromLatin1(codigo)}, clave, modoBusParte);
        return int(t.BusKeyCual(EPosicionClave(posicion), Id("ID"), clave));
    };
    // In an empty table no position finds anything, not even the first or the last.
    for (int posicion = clIgual; posicion <= clUltima; ++posicion)
        QCOMPARE(busca(posicion, "M"), 0);
    FichaDePrueba ficha(base, tabla);
    for (const char* codigo : {"F", "M", "C"}) // 1, 2, 3
        QCOMPARE(Agrega(ficha, {codigo, codigo}), 0);
    // The records F, M and C have the numbers 1, 2 and 3, and their key order is C, F, M. The
    // columns are equal, greater, less, equal or greater, equal or less, first and last. For G,
    // which is not there, equal gives 0, greater gives 2 (M) and less gives 1 (F).
    const struct
    {
        const char* codigo;
        int esperado[7];
    } casos[] = {{"F", {1, 2, 3, 1, 1, 3, 2}},
                 {"G", {0, 2, 1, 2, 1, 3, 2}},
                 {"A", {0, 3, 0, 3, 0, 3, 2}},
                 {"Z", {0, 0, 2, 0, 2, 3, 2}}};
    for (const auto& caso : casos)
        for (int posicion = clIgual; posicion <= clUltima; ++posicion)
            QCOMPARE(busca(posicion, caso.codigo), caso.esperado[posicion]);
    // A position behind the last one finds nothing, although F is there. So does an index that the
    // table does not have.
    QCOMPARE(busca(7, "F"), 0);
    QCOMPARE(t.BusKeyCual(clPrimera, Id("NADA"), {}), 0u);
    QCOMPARE(t.BusKeyCual(clIgualOMayor, Id("ID"), QByteArray(9, 'x')),
             0u); // longer than any key

    ZCRegistro registro(tabla);
    // Nothing is less than an empty key, and the record gets error 22 for that. The last position
    // does not look at the key, so there the same empty one serves.
    QVERIFY(!t.BusLeeCual(clMenor, Id("ID"), {}, registro));
    QCOMPARE(int(registro.GetError()), 22);
    QVERIFY(t.BusLeeCual(clUltima, Id("ID"), {}, registro));
    QCOMPARE(registro.GetDir(), 2u);
    // A record that has just been read counts as unchanged.
    QVERIFY(!registro.HaCambiado(0));
}

void tst_tabla_registros::partesYLimites()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* tabla = TablaConCodigo(caja, "T");
    PonIndice(tabla, "NAME", tiAceptaRepetidas, {"NAME"});
    FichaDePrueba ficha(base, tabla);
    // In the order of NAME they are azul (3), rojo (2) and rosa (1 and 4). Where keys are equal,
    // the number decides.
    for (const char* datos : {"A/rosa", "B/rojo", "C/azul", "D/rosa"})
        QCOMPARE(Agrega(ficha, QString(datos).split('/')), 0);
    const TablaDePrueba& t = base.Tabla(tabla);
    const auto clave = [&](const char* texto, E_ModoBus modo) {
        QByteArray bytes;
        CalcularBufferClave(tabla, Id("NAME"), {QString::fromLatin1(texto)}, bytes, modo);
        return bytes;
    };
    ZCTabladir lista;
    // The key of "ro" is cut to its first two bytes, so it is the beginning of both rojo and rosa.
    // An empty part is the beginning of everything.
    QVERIFY(t.BusTdParte(Id("NAME"), clave("ro", modoBusParte).left(2), lista));
    QCOMPARE(lista.GetDirs(), (Dirs{2, 1, 4}));
    QVERIFY(t.BusTdParte(Id("NAME"), {}, lista));
    QCOMPARE(lista.GetDirs(), (Dirs{3, 2, 1, 4}));
    // The mode decides how the rest of a key is filled: from the lower end of rojo to the upper
    // end of rosa both words are inside. With the modes exchanged the range runs from behind rojo
    // to before rosa, and nothing is left. A range without records still answers true; a missing
    // index answers false.
    QVERIFY(t.BusTdLimites(Id("NAME"), clave("rojo", modoBusDesde), clave("rosa", modoBusHasta), lista));
    QCOMPARE(lista.count(), 3u);
    QVERIFY(t.BusTdLimites(Id("NAME"), clave("rojo", modoBusHasta), clave("rosa", modoBusDesde), lista));
    QCOMPARE(lista.count(), 0u);
    QVERIFY(!t.BusTdParte(Id("NADA"), {}, lista));
    QVERIFY(t.BusAll(lista));
    QCOMPARE(lista.GetDirs(), (Dirs{1, 2, 3, 4}));

    ZCKeydirArray entradas;
    QVERIFY(t.Indice(Id("NAME")).BusTkParte(clave("azul", modoBusParte), entradas));
    QCOMPARE(entradas.GetDir(0), 3u);
    ZCKeyArray claves(2), faltan(2);
    QByteArray c, z;
    CalcularBufferClave(tabla, Id("ID"), {QStringLiteral("C")}, c, modoBusParte);
    CalcularBufferClave(tabla, Id("ID"), {QStringLiteral("Z")}, z, modoBusParte);
    claves.Add(z);
    claves.Add(c);
    // One key without a record is enough for the answer false, but the others are looked up all
    // the same: C gives record 3, and Z comes back in faltan.
    QVERIFY(!t.BusKeyMulti(Id("ID"), claves, lista, &faltan));
    QCOMPARE(lista.GetDirs(), Dirs{3});
    QCOMPARE(faltan.at(0), z);
}

void tst_tabla_registros::palabras()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* tabla = TablaConCodigo(caja, "T");
    PonIndice(tabla, "WORDS", tiPalabras, {"NAME"});
    PonIndice(tabla, "PARTS", tiTrozosDePalabras, {"NAME"});
    FichaDePrueba ficha(base, tabla);
    for (const char* datos : {"A/Camión rojo", "B/coche azul", "C/coche rojo", "D/bici"})
        QCOMPARE(Agrega(ficha, QString::fromUtf8(datos).split('/')), 0);
    const TablaDePrueba& t = base.Tabla(tabla);
    ZCTabladir lista;
    // With true a record needs all the words, whatever their case and whatever stands between
    // them: coche has 2 and 3, rojo has 1 and 3, so 3 is left.
    QVERIFY(t.BusTdPalabras(Id("WORDS"), QStringLiteral("ROJO, coche"), true, lista));
    QCOMPARE(lista.GetDirs(), Dirs{3});
    // With false one word is enough. Accents do not count, so camion finds Camión. The result
    // comes in the order of the keys, azul before camion, and not in that of the numbers.
    QVERIFY(t.BusTdPalabras(Id("WORDS"), QStringLiteral("azul camion"), false, lista));
    QCOMPARE(lista.GetDirs(), (Dirs{2, 1}));
    // The index of words takes whole words; "coch" is none. A piece such as "och" needs the index
    // of pieces, and an index that is not of words answers false.
    QVERIFY(!t.BusTdPalabras(Id("WORDS"), QStringLiteral("coch"), true, lista));
    QVERIFY(t.BusTdTrozosPalabras(Id("PARTS"), QStringLiteral("och"), lista));
    QCOMPARE(lista.GetDirs(), (Dirs{2, 3}));
    QVERIFY(!t.BusTdPalabras(Id("ID"), QStringLiteral("coche"), true, lista));
}

/// Whatever piece of a word people type, no record that has it is missing.
void tst_tabla_registros::trozosDeCualquierLargo()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* tabla = TablaConCodigo(caja, "T");
    PonIndice(tabla, "PARTS", tiTrozosDePalabras, {"NAME"});
    FichaDePrueba ficha(base, tabla);
    // A fixed seed, so each run has the same names and pieces and a failure can be repeated.
    QRandomGenerator azar(11);
    QStringList nombres{"MOLINILLO MANUAL", "TE VERDE", "115-560"};
    const auto palabra = [&azar] {
        QString letras;
        // Words of 1 to 9 characters out of only 11, so that many names share their short pieces.
        for (int n = 1 + azar.bounded(9); n; --n)
            letras += QStringLiteral("AEIOLNRST19").at(azar.bounded(11));
        return letras;
    };
    while (nombres.size() < 120)
        nombres += palabra() + ' ' + palabra();
    for (int i = 0; i < nombres.size(); ++i)
        QCOMPARE(Agrega(ficha, {QString::number(i), nombres.at(i)}), 0);
    const TablaDePrueba& t = base.Tabla(tabla);
    ZCTabladir lista;
    const auto halla = [&](const QString& trozos) {
        t.BusTdTrozosPalabras(Id("PARTS"), trozos, lista);
        return lista.GetDirs();
    };
    // The random names have no M, so this one can be compared exactly. The two below could have
    // company, so they just have to contain their record.
    QCOMPARE(halla("molinillo m"), Dirs{1});
    QVERIFY(halla("té v").contains(2));
    QVERIFY(halla("115-56").contains(3));
    for (int vez = 0; vez < 200; ++vez) {
        const QString de = nombres.at(azar.bounded(nombres.size())).section(' ', 0, 0);
        // A piece of 1 to 7 characters, shorter where the word ends before.
        const QString trozo = de.mid(azar.bounded(de.size()), 1 + azar.bounded(7));
        const Dirs halladas = halla(trozo);
        // Record i + 1 has name i. One that contains the piece has to be found whatever its
        // length. One that does not has to stay out just for pieces of up to three characters.
        for (int i = 0; i < nombres.size(); ++i) {
            const bool esta = halladas.contains(quint32(i + 1));
            // Longer ones may have their pieces in another order.
            if (nombres.at(i).contains(trozo) ? !esta : trozo.size() <= 3 && esta)
                QFAIL(qPrintable(trozo + ": " + nombres.at(i)));
        }
    }
}

void tst_tabla_registros::campos()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* tabla = caja.Tabla("T");
    PonCampo(tabla, {"N", tcNumerico, 2, 0, true});
    FichaDePrueba ficha(base, tabla);
    for (const char* n : {"5", "-3", "12", "5"})
        QCOMPARE(Agrega(ficha, {n}), 0);
    // Lets the record turn a number into the bytes of the field, so the search gets them in the
    // form in which they are stored. It changes the record in the ficha and nothing in the table.
    const auto bytes = [&](int n) {
        QByteArray valor;
        ficha.GetRegistro()->SetCampo(0, n);
        ficha.GetRegistro()->GetCampoBuffer(0, valor);
        return valor;
    };
    ZCTabladir lista;
    QVERIFY(base.Tabla(tabla).BusCampoIgual(Id("N"), bytes(5), lista));
    QCOMPARE(lista.GetDirs(), (Dirs{1, 4}));
    // No index is needed here. From -10 to 5 lie 5, -3 and 5, so the minus sign is taken into
    // account, and the numbers come in ascending order. A field that does not exist answers false.
    QVERIFY(base.Tabla(tabla).BusCampoLimites(Id("N"), bytes(-10), bytes(5), lista));
    QCOMPARE(lista.GetDirs(), (Dirs{1, 2, 4}));
    QVERIFY(!base.Tabla(tabla).BusCampoIgual(Id("M"), bytes(5), lista));
}

void tst_tabla_registros::numerosSinLlenar()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* tabla = caja.Tabla("T");
    PonCampo(tabla, {"A", tcNumerico, 2, 0, true});
    PonCampo(tabla, {"B", tcNumerico, 2, 0, true});
    PonIndice(tabla, "AB", tiAceptaRepetidas, {"A", "B"});
    ZCMapObjeto* tras = PonIndice(tabla, "TEL", tiMultiplesClaves, {"A", "B"}); // one place, then B
    PonPropiedad(tras, Indice_NumeroClaves, quint8(1));
    // Stands for a field that is left alone; 9 is not among the other values, so the two cannot be
    // confused.
    const int vacio = 9;
    const QVector<int> valores = {-300, -1, vacio, 0, 1, 300};
    FichaDePrueba ficha(base, tabla);
    QVector<QPair<int, int>> fichas;
    for (const int a : valores) {
        // Six values for A and six for B give 36 records, with a and b not filled in among them.
        for (const int b : valores) {
            ficha.Init();
            if (a != vacio)
                ficha.GetRegistro()->SetCampo(0, a);
            if (b != vacio)
                ficha.GetRegistro()->SetCampo(1, b);
            QVERIFY(ficha.Agregar(0));
            // In the expected lists a number that nobody has filled in counts as 0.
            fichas.append({a == vacio ? 0 : a, b == vacio ? 0 : b});
        }
    }
    const TablaDePrueba& t = base.Tabla(tabla);
    const auto busca = [&](const char* indice, const QList<ZCDato>& desde, const QList<ZCDato>& hasta) {
        QByteArray a, b;
        CalcularBufferClave(tabla, Id(indice), desde, a, modoBusDesde);
        CalcularBufferClave(tabla, Id(indice), hasta, b, modoBusHasta);
        ZCTabladir lista;
        t.BusTdLimites(Id(indice), a, b, lista);
        return lista.GetDirs();
    };
    // Works out the expected records from the plain numbers, in ascending order. The index answers
    // in the order of its keys, so those results are sorted before they are compared.
    const auto cumplen = [&](const auto& condicion) {
        Dirs dirs;
        for (int i = 0; i < fichas.size(); ++i)
            if (condicion(fichas.at(i).first, fichas.at(i).second))
                dirs.append(zdir(i + 1));
        return dirs;
    };
    const auto ordenados = [](Dirs dirs) {
        std::sort(dirs.begin(), dirs.end());
        return dirs;
    };
    const Dirs todas = busca("AB", {}, {});
    QCOMPARE(todas.size(), fichas.size());
    // The key order has to be the order of the numbers, with -300 before -1 and 0. Bytes of
    // negative numbers compared as they are would put them behind.
    QVERIFY(std::is_sorted(todas.begin(), todas.end(),
                           [&](zdir a, zdir b) { return fichas.at(int(a) - 1).first < fichas.at(int(b) - 1).first; }));
    // These lie on the stored values, beside them and outside, such as -301 below the least one.
    // The loop also gives pairs with y below x, where nothing may be found.
    const QVector<int> limites = {-301, -300, -2, -1, 0, 1, 2, 300};
    for (const int x : limites) {
        const auto hasta = cumplen([=](int a, int) { return a <= x; });
        QCOMPARE(ordenados(busca("AB", {}, {x})), hasta);
        const auto desde = cumplen([=](int a, int) { return a >= x; });
        QCOMPARE(ordenados(busca("AB", {x}, {})), desde);
        for (const int y : limites) {
            const auto entre = cumplen([=](int a, int) { return a >= x && a <= y; });
            QCOMPARE(ordenados(busca("AB", {x}, {y})), entre);
            // A is fixed and B has limits. Records that have left A empty belong to A = 0 as well.
            const auto segundo = cumplen([=](int a, int b) { return a == 0 && b >= x && b <= y; });
            QCOMPARE(ordenados(busca("AB", {0, x}, {0, y})), segundo);
            const auto trasLugar = cumplen([=](int a, int b) { return a == -1 && b >= x && b <= y; });
            QCOMPARE(ordenados(busca("TEL", {-1, x}, {-1, y})), trasLugar);

            // The field search takes packed numbers of the width of the field, two bytes, and
            // answers in the order of the records, so here nothing has to be sorted.
            QByteArray minimo(2, '\0'), maximo(2, '\0');
            EmpaquetaNumero(x, minimo.data(), 2);
            EmpaquetaNumero(y, maximo.data(), 2);
            ZCTabladir lista;
            QVERIFY(t.BusCampoLimites(Id("A"), minimo, maximo, lista));
            QCOMPARE(lista.GetDirs(), entre);
        }
    }

    // An empty link is not the record 0.
    ZCMapObjeto* lineas = caja.Tabla("LINEAS");
    ZCMapObjeto* maestra = caja.Tabla("MAESTRA");
    PonCampo(maestra, {"ID", tcNumerico, 2, 0, true});
    PonEnlace(lineas, "M", maestra);
    PonIndice(lineas, "M", tiAceptaRepetidas, {"M"});
    FichaDePrueba linea(base, lineas);
    // Record 1 leaves the link empty, and record 2 names the code 0. A search for 0 may find the
    // second alone.
    QVERIFY(linea.Agregar(0));
    linea.GetRegistro()->SetCampo(0, 0);
    QVERIFY(linea.Agregar(0));
    QByteArray clave;
    CalcularBufferClave(lineas, Id("M"), {0}, clave, modoBusParte);
    ZCTabladir lista;
    QVERIFY(base.Tabla(lineas).BusTdParte(Id("M"), clave, lista));
    QCOMPARE(lista.GetDirs(), Dirs{2});
}

void tst_tabla_registros::cadaFichaUnaVez()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* tabla = caja.Tabla("T");
    PonCampo(tabla, {"TEL", tcAlfaLatin1, 4});
    PonCampo(tabla, {"MOVIL", tcAlfaLatin1, 4});
    PonPropiedad(PonIndice(tabla, "TEL", tiMultiplesClaves, {"TEL", "MOVIL"}), Indice_NumeroClaves, quint8(2));
    PonIndice(tabla, "PALABRAS", tiPalabras, {"TEL", "MOVIL"});
    FichaDePrueba ficha(base, tabla);
    for (const char* datos : {"91/61", "95/60", "62/"})
        QCOMPARE(Agrega(ficha, QString(datos).split('/')), 0);
    ZCTabladir lista;
    for (const char* indice : {"TEL", "PALABRAS"}) {
        // The keys in order are 60 (2), 61 (1), 62 (3), 91 (1) and 95 (2). Records 1 and 2 are met
        // twice and stay where they were met first, which gives 2, 1, 3. Four bytes of FF lie
        // above all these keys.
        QVERIFY(base.Tabla(tabla).BusTdLimites(Id(indice), {}, QByteArray(4, '\xFF'), lista));
        QCOMPARE(lista.GetDirs(), (Dirs{2, 1, 3}));
    }
}

void tst_tabla_registros::codigosAutomaticos()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    FichaDePrueba ficha(base, TablaConCodigo(caja, "T", ttMaestro, gclSiguiente));
    // Empty, free, taken, past the last one.
    const QStringList dados{"", "005", "005", "ZZZ", ""};
    // A given code is kept while it is free. The second 005 is taken, so the record gets the one
    // after the last, 006. Behind ZZZ there is none, and the empty code is refused with 33.
    const QStringList esperados{"001", "005", "006", "ZZZ", ""};
    for (int n = 0; n < dados.size(); ++n) {
        QCOMPARE(Agrega(ficha, {dados.at(n)}), esperados.at(n).isEmpty() ? 33 : 0);
        QCOMPARE(ficha.Texto("ID"), esperados.at(n));
    }
    // A short code is the last one for ever, and the one after it is soon taken.
    FichaDePrueba otra(base, TablaConCodigo(caja, "T2", ttMaestro, gclSiguiente));
    // "5" sorts behind "001" and behind whatever begins with 0, so it stays the last one. The next
    // would always be 006, and from the second time on the search has to go past those that are
    // taken.
    for (const char* codigo : {"001", "5"})
        QCOMPARE(Agrega(otra, {codigo}), 0);
    for (int codigo = 6; codigo < 100; ++codigo) {
        QCOMPARE(Agrega(otra, {""}), 0);
        // Codes count in base 36 with three places: 10 is 00A and 99 is 02R.
        QCOMPARE(otra.Texto("ID"), QString::number(codigo, 36).toUpper().rightJustified(3, '0'));
    }
    // Who keeps a table in memory has no counters.
    ZCMapObjeto* enMemoria = TablaConCodigo(caja, "T3", ttMaestro, gclContador);
    PonPropiedad(enMemoria, Tabla_ResideEn, qint8(rtMemoria));
    FichaDePrueba suya(base, enMemoria);
    for (const char* codigo : {"001", "002"}) {
        // A counter that is kept elsewhere is not needed here: the codes still begin with 001 and
        // go on.
        QCOMPARE(Agrega(suya, {""}), 0);
        QCOMPARE(suya.Texto("ID"), QString(codigo));
    }
    // Where the first one is short, they were numbers, or the field has become longer: the next one stands last.
    const QList<QStringList> cortos{{"1", "6", "7", "8", "9", "A"},
                                    {"0", "Y", "Z", "Z0", "Z1"},
                                    {"5", "ZZ", "ZZ0"},
                                    {"01", "02", "03"},
                                    {"1", "ZZY", "ZZZ", ""}};
    for (const QStringList& codigos : cortos) {
        // The second code is part of the table's name because it differs in all the lists, so that
        // each list gets a table of its own.
        FichaDePrueba corta(base, TablaConCodigo(caja, qPrintable("C" + codigos.at(1)), ttMaestro, gclSiguiente));
        for (int n = 0; n < codigos.size(); ++n) {
            QCOMPARE(Agrega(corta, {n < 2 ? codigos.at(n) : QString()}), codigos.at(n).isEmpty() ? 33 : 0);
            QCOMPARE(corta.Texto("ID"), codigos.at(n));
        }
    }
    // A day is a code as well.
    ZCMapObjeto* dias = caja.Tabla("DIAS");
    PonPropiedad(PonCampo(dias, {"ID", tcFecha, 3}), Campo_GeneraClave, qint8(gclSiguiente));
    PonIndice(dias, "ID", tiClaveUnica, {"ID"});
    FichaDePrueba dia(base, dias);
    QCOMPARE(Agrega(dia, {""}), 0);
    // The day given by hand becomes the last one, and the next is the 29th, as 2024 is a leap
    // year.
    QCOMPARE(Agrega(dia, {"2024-02-28"}), 0);
    QCOMPARE(Agrega(dia, {""}), 0);
    QDate fecha;
    dia.GetCampo(0, fecha);
    QCOMPARE(fecha, QDate(2024, 2, 29));
}

void tst_tabla_registros::codigosAMano()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* tabla = TablaConCodigo(caja, "T");
    FichaDePrueba ficha(base, tabla);
    // Without automatic codes an empty one is refused with 33 and one that is taken with 32.
    QCOMPARE(Agrega(ficha, {""}), 33);
    QCOMPARE(Agrega(ficha, {"A"}), 0);
    QCOMPARE(Agrega(ficha, {"A"}), 32);
    QCOMPARE(Agrega(ficha, {"B"}), 0);
    // The ficha still holds record 2. Both changes are refused; B, set once more, is what is
    // stored, so it is no clash with itself, and the field counts as unchanged.
    QCOMPARE(Modifica(ficha, "ID", ""), 33);
    QCOMPARE(Modifica(ficha, "ID", "A"), 32);
    QCOMPARE(Modifica(ficha, "ID", "B"), 0);
    QVERIFY(!ficha.HaCambiado(0));
    // A refused add leaves the record the number it had.
    QVERIFY(!ficha.Agregar(1));
    QCOMPARE(ficha.GetRegistro()->GetDir(), 2u);
    // No record has the number 9, so the change is refused with 22.
    ficha.GetRegistro()->SetDir(9);
    QCOMPARE(Modifica(ficha, "ID", "C"), 22);
    // An index that takes repeated keys takes repeated codes.
    ZCMapObjeto* repetidos = caja.Tabla("T2");
    PonCampo(repetidos, {"ID", tcAlfa40, 2});
    PonIndice(repetidos, "ID", tiAceptaRepetidas, {"ID"});
    FichaDePrueba repetida(base, repetidos);
    QCOMPARE(Agrega(repetida, {"A"}), 0);
    QCOMPARE(Agrega(repetida, {"A"}), 0);
}

void tst_tabla_registros::codigosDeSubmaestro()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* provincias = TablaConCodigo(caja, "PROVINCIAS");
    ZCMapObjeto* ciudades = TablaConCodigo(caja, "CIUDADES", ttSubMaestro, gclSiguiente);
    PonEnlace(ciudades, "PROV", provincias);
    // With PROV as the parent of ID the codes are counted below each province on its own. No
    // province is stored in this test, and the cities are taken all the same.
    PonPropiedad(ciudades->GetObjeto(moCampo, Id("ID")), Campo_CampoPadre, Id("PROV"));
    PonIndice(ciudades, "ID", tiClaveUnica, {"PROV", "ID"});
    FichaDePrueba ciudad(base, ciudades);
    QStringList codigos;
    // A gets 001, 002 and 003, and B in between begins with 001 again. The fields are ID, NAME and
    // PROV, so the province stands third.
    for (const char* provincia : {"A", "A", "B", "A"}) {
        QCOMPARE(Agrega(ciudad, {"", "", provincia}), 0);
        codigos.append(ciudad.Texto("ID"));
    }
    QCOMPARE(codigos, (QStringList{"001", "002", "001", "003"}));
    // Without a parent there is nothing to count below, so no code can be given.
    QCOMPARE(Agrega(ciudad, {"", "", ""}), 33);
    // Under another parent a record gets the next code there.
    QVERIFY(ciudad.Leer(4));
    // Record 4 was 003 below A. B has just 001, so there it becomes 002.
    QCOMPARE(Modifica(ciudad, "PROV", "B"), 0);
    QCOMPARE(ciudad.Texto("ID"), QStringLiteral("002"));
    // Below another one they go on as they have begun there.
    QCOMPARE(Agrega(ciudad, {"5", "", "C"}), 0);
    for (const char* codigo : {"6", "7", "8"}) {
        QCOMPARE(Agrega(ciudad, {"", "", "C"}), 0);
        QCOMPARE(ciudad.Texto("ID"), QString::fromLatin1(codigo));
    }
}

/// Shelves are called as people say, below their cellar.
void tst_tabla_registros::codigosAManoDeSubmaestro()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* bodegas = TablaConCodigo(caja, "BODEGAS");
    ZCMapObjeto* estantes = TablaConCodigo(caja, "ESTANTES", ttSubMaestro);
    PonEnlace(estantes, "BODEGA", bodegas);
    PonPropiedad(estantes->GetObjeto(moCampo, Id("ID")), Campo_CampoPadre, Id("BODEGA"));
    PonIndice(estantes, "ID", tiClaveUnica, {"BODEGA", "ID"});
    FichaDePrueba estante(base, estantes);
    for (const char* datos : {"A01//1", "A02//1", "A01//2"})
        QCOMPARE(Agrega(estante, QString(datos).split('/')), 0);
    QVERIFY(estante.Leer(1));
    // A01 exists below 2 already. A code that was given by hand is not replaced by another, so the
    // move is refused with 32; A02 is free there and moves with its code.
    QCOMPARE(Modifica(estante, "BODEGA", "2"), 32);
    QVERIFY(estante.Leer(2));
    QCOMPARE(Modifica(estante, "BODEGA", "2"), 0);
    QCOMPARE(estante.Texto("BODEGA") + estante.Texto("ID"), QString("2A02"));
}

void tst_tabla_registros::clavesUnicas()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* tabla = TablaConCodigo(caja, "T");
    PonIndice(tabla, "NIF", tiClaveUnica, {"NAME"});
    FichaDePrueba ficha(base, tabla);
    QCOMPARE(Agrega(ficha, {"A", "x"}), 0);
    // 34 stands for a unique key that is not the code. Where the code is taken as well, 34 is
    // still the answer; 32 comes when the code alone is taken.
    QCOMPARE(Agrega(ficha, {"B", "x"}), 34);
    QCOMPARE(Agrega(ficha, {"A", "x"}), 34);
    QCOMPARE(Agrega(ficha, {"A", "y"}), 32);
    QCOMPARE(Agrega(ficha, {"B", "y"}), 0);
    QCOMPARE(Modifica(ficha, "NAME", "x"), 34);
    QList<ZCMapObjeto*> indices;
    // The ficha holds record 2 with the refused name x, so the one index in which another record
    // has its key is NIF.
    QVERIFY(ficha.ExisteEnIndicesClaveUnica(indices)); // its own code is not another's
    QCOMPARE(indices.size(), 1);
    QCOMPARE(indices.first()->GetIdentificador(), Id("NIF"));
    // Indices are counted from 0: 1 is NIF, and 2 does not exist, which answers false.
    QVERIFY(ficha.ExisteEnIndice(1) && !ficha.ExisteEnIndice(2));
    // The refused change has left nothing behind.
    ZCRegistro registro(tabla);
    // y of record 2 is still the last key. If the refused change had taken it out, record 1 with x
    // would be found here.
    QVERIFY(base.Tabla(tabla).BusLeeCual(clUltima, Id("NIF"), {}, registro));
    QCOMPARE(registro.GetDir(), 2u);
}

void tst_tabla_registros::condicionParaIndexar()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* tabla = TablaConCodigo(caja, "T");
    PonPropiedad(PonIndice(tabla, "ACTIVOS", tiAceptaRepetidas, {"NAME"}), Indice_CondicionParaIndexar,
                 ZCFormula("#NAME!\"\""));
    FichaDePrueba ficha(base, tabla);
    const auto indexados = [&] {
        ZCTabladir lista;
        base.Tabla(tabla).BusTdParte(Id("ACTIVOS"), {}, lista);
        return lista.GetDirs();
    };
    // Goes through the ways a record can meet the condition: it stays out with an empty name,
    // enters with x, stays in with another key, and leaves when the name is emptied. Building the
    // indices again has to give the same as keeping them up to date.
    QCOMPARE(Agrega(ficha, {"A", ""}), 0);
    QCOMPARE(indexados(), Dirs());
    QCOMPARE(Modifica(ficha, "NAME", "x"), 0);
    QCOMPARE(indexados(), Dirs{1});
    QCOMPARE(Modifica(ficha, "NAME", "y"), 0);
    QCOMPARE(Modifica(ficha, "NAME", ""), 0);
    QCOMPARE(indexados(), Dirs());
    QCOMPARE(Modifica(ficha, "NAME", "z"), 0);
    base.Tabla(tabla).RegeneraIndices();
    QCOMPARE(indexados(), Dirs{1});
}

void tst_tabla_registros::condicionQueElDiaCambia_data()
{
    QTest::addColumn<QString>("condicion");
    QTest::addColumn<int>("dia"); // of the lesson, from the first day on
    QTest::addColumn<int>("otro");
    QTest::addColumn<Dirs>("antes");
    QTest::addColumn<Dirs>("despues");
    // In the first two rows the stored lesson is in the index although its condition no longer
    // holds, so the old key has to go even if the condition, asked today, says that it was never
    // there. In the third the record has no key yet and has to get one.
    QTest::newRow("it is over, and put off") << "#FECHA>=today()" << 0 << 9 << Dirs{1} << Dirs{1};
    QTest::newRow("it is over, and moved further back") << "#FECHA>=today()" << 0 << -9 << Dirs{1} << Dirs();
    QTest::newRow("its day has come") << "#FECHA<=today()" << 1 << 1 << Dirs() << Dirs{1};
}

/// Nobody stores a lesson because a day has gone by.
void tst_tabla_registros::condicionQueElDiaCambia()
{
    QFETCH(QString, condicion);
    QFETCH(int, dia);
    QFETCH(int, otro);
    QFETCH(Dirs, antes);
    QFETCH(Dirs, despues);
    const Hoy hoy;
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* tabla = TablaConCodigo(caja, "CLASES");
    PonCampo(tabla, {"FECHA", tcFecha, 3});
    PonPropiedad(PonIndice(tabla, "PROXIMAS", tiAceptaRepetidas, {"FECHA"}), Indice_CondicionParaIndexar,
                 ZCFormula(condicion));
    // Reads the entries themselves. A list of records names a record once however many keys it
    // has, so an old key left behind would not be seen in it; here it would show as a second 1.
    const auto proximas = [&] {
        ZCTabladir lista;
        ZCKeydirArray entradas;
        base.Tabla(tabla).Indice(Id("PROXIMAS")).BusTkParte({}, entradas);
        for (unsigned int i = 0; i < entradas.count(); ++i)
            lista.Add(entradas.GetDir(i));
        return lista.GetDirs();
    };
    FichaDePrueba clase(base, tabla);
    QCOMPARE(Agrega(clase, {"A", "", hoy.En(dia)}), 0);
    QCOMPARE(proximas(), antes);
    Hoy::Pasa();
    // First a change that does not touch FECHA, although the condition has a new answer by then.
    // After it FECHA itself changes.
    QCOMPARE(Modifica(clase, "NAME", "x"), 0);
    QCOMPARE(Modifica(clase, "FECHA", hoy.En(otro).toLatin1().constData()), 0);
    QCOMPARE(proximas(), despues);
}

/// Two that share a key meet when the day of both has come.
void tst_tabla_registros::claveUnicaQueElDiaCambia()
{
    const Hoy hoy;
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* turnos = TablaConCodigo(caja, "TURNOS");
    PonCampo(turnos, {"FECHA", tcFecha, 3});
    PonPropiedad(PonIndice(turnos, "ABIERTO", tiClaveUnica, {"NAME"}), Indice_CondicionParaIndexar,
                 ZCFormula("#FECHA<=today()"));
    FichaDePrueba turno(base, turnos);
    // Both are for tomorrow, so neither is in the index and their common name does not clash.
    for (const char* codigo : {"A", "B"})
        QCOMPARE(Agrega(turno, {codigo, "caja 1", hoy.En(1)}), 0);
    Hoy::Pasa();
    QVERIFY(turno.Leer(1));
    // Record 1 enters the index with this change. The second change finds its key there and must
    // not take it for another's. Record 2 wants to enter later and is refused with 34.
    QCOMPARE(Modifica(turno, "ID", "C"), 0);
    QCOMPARE(Modifica(turno, "ID", "D"), 0);
    QVERIFY(turno.Leer(2));
    QCOMPARE(Modifica(turno, "ID", "E"), 34);
}

void tst_tabla_registros::clavesUnicasConCondicion()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* tabla = TablaConCodigo(caja, "T");
    PonCampo(tabla, {"ACTIVO", tcAlfa256, 1});
    PonPropiedad(PonIndice(tabla, "ACTIVOS", tiClaveUnica, {"NAME"}), Indice_CondicionParaIndexar,
                 ZCFormula("#ACTIVO!\"\""));
    FichaDePrueba ficha(base, tabla);
    QCOMPARE(Agrega(ficha, {"A", "x", "1"}), 0);
    QCOMPARE(Agrega(ficha, {"B", "x", "1"}), 34);
    // The same name passes with ACTIVO empty, since the record has no key in that index. Both ways
    // of asking have to answer no for it, the ficha's and the table's.
    QCOMPARE(Agrega(ficha, {"B", "x", ""}), 0);
    QVERIFY(!ficha.ExisteEnIndice(1) && !base.Tabla(tabla).ExisteEnIndice(*ficha.GetRegistro(), 1));
    // It clashes once it enters the index, though its key stays.
    QCOMPARE(Modifica(ficha, "ACTIVO", "1"), 34);
    QVERIFY(ficha.Leer(2));
    QCOMPARE(Modifica(ficha, "ID", "C"), 0);

    // A trigger that lets its own record in finds it there.
    ZCMapObjeto* notas = caja.Tabla("NOTAS");
    ZCMapObjeto* enlace = PonCampo(notas, {"QUIEN", tcAlfa256, 20});
    PonPropiedad(enlace, Campo_TipoEnlace, qint8(cpIndirectoReal));
    PonPropiedad(enlace, Campo_TablaEnlazada, tabla->GetFullID());
    PonPropiedad(enlace, Campo_IndicePuntero, Id("ACTIVOS"));
    CrearTriggerTabla(tabla, trgAltaInterno);
    QString hallada;
    // QUIEN finds its record through the index ACTIVOS. The record at work arrives with ACTIVO
    // empty, and the trigger sets it. The note must then find D by the name z while the add is
    // still going on.
    base.Tabla(tabla).alDisparar = [&](const ZCMapObjeto*, ZCRegistro* registro) {
        FichaDePrueba nota(base, notas);
        registro->SetCampo(2, QStringLiteral("1"));
        nota.Pon("QUIEN", "z");
        hallada = nota.Texto("QUIEN.ID");
        return true;
    };
    QCOMPARE(Agrega(ficha, {"D", "z", ""}), 0);
    QCOMPARE(hallada, QString("D"));

    // Records that share a key all the same can still be changed elsewhere.
    ZCMapObjeto* otra = TablaConCodigo(caja, "T2");
    PonCampo(otra, {"NOTA", tcAlfa256, 5});
    PonIndice(otra, "NAME", tiClaveUnica, {"NAME"});
    FichaDePrueba repetida(base, otra);
    QCOMPARE(Agrega(repetida, {"A", "x"}), 0);
    QCOMPARE(Agrega(repetida, {"B", "b"}), 0);
    // Repon stores record 2 with the name of record 1 without asking whether the key is free. The
    // change of NOTA leaves that key as it is, so it must not be refused for it.
    repetida.Pon("NAME", "x");
    base.Tabla(otra).Repon(2, repetida.GetRegistro()); // as an earlier version has left it
    QVERIFY(repetida.Leer(2));
    QCOMPARE(Modifica(repetida, "NOTA", "z"), 0);
}

void tst_tabla_registros::contenidosIndexados()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* clientes = TablaConCodigo(caja, "CLIENTES");
    PonCampo(clientes, {"NOTAS", tcNumerico, 2});
    ZCMapObjeto* tabla = TablaConCodigo(caja, "T");
    PonPropiedad(PonCampo(tabla, {"TEXTO", tcObjeto, 8}), Campo_Objeto, qint8(coTexto));
    PonEnlace(tabla, "CLIENTE", clientes);
    PonIndice(tabla, "PALABRAS", tiPalabras, {"TEXTO"});
    ZCMapObjeto* actualizacion = tabla->NewObjeto(moActualizacion);
    PonPropiedad(actualizacion, Actualizacion_CampoEnlazado, Id("CLIENTE"));
    ZCMapObjeto* componente = actualizacion->NewObjeto(moComponenteActualizacion);
    PonPropiedad(componente, ComponenteActualizacion_Campo, Id("NOTAS"));
    PonPropiedad(componente, ComponenteActualizacion_Modo, qint8(actAcumular));
    PonPropiedad(componente, ComponenteActualizacion_Formula, ZCFormula("1"));
    // Each record with a text counts 1 in NOTAS of its customer. Whether it had a text before has
    // to be known as well, or the 1 would not be taken back.
    PonPropiedad(componente, ComponenteActualizacion_CondicionParaModificar, ZCFormula("#TEXTO!\"\""));

    FichaDePrueba cliente(base, clientes);
    QCOMPARE(Agrega(cliente, {"A"}), 0);
    FichaDePrueba ficha(base, tabla);
    // Stored without any content.
    ficha.Pon("ID", "1");
    ficha.Pon("CLIENTE", "A");
    QVERIFY(ficha.Agregar(1));
    const auto palabra = [&](const char* texto) {
        ZCTabladir lista;
        base.Tabla(tabla).BusTdPalabras(Id("PALABRAS"), QString::fromLatin1(texto), true, lista);
        return lista.count() == 1;
    };
    const struct
    {
        const char* texto;
        bool rojo, azul;
        // From rojo to azul the old word has to leave the index, and the count stays at 1: one off
        // and one on. The empty text takes both the word and the count away.
        const char* notas;
    } casos[] = {{"rojo", true, false, "1"}, {"azul", false, true, "1"}, {"", false, false, "0"}};
    for (const auto& caso : casos) {
        // As a client sends it: with the content that changes and no other.
        QVERIFY(ficha.Leer(1));
        // Takes the old text out of the record that was read. Its old words and its old
        // contribution then have to come from what the table has stored.
        ficha.GetRegistro()->EliminarCampoObjeto(Id("TEXTO"));
        QCOMPARE(Modifica(ficha, "TEXTO", caso.texto), 0);
        QCOMPARE(palabra("rojo"), caso.rojo);
        QCOMPARE(palabra("azul"), caso.azul);
        QVERIFY(cliente.Leer(1));
        QCOMPARE(cliente.Texto("NOTAS"), QString::fromLatin1(caso.notas));
    }
}

void tst_tabla_registros::disparadores()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* tabla = TablaConCodigo(caja, "T");
    // Makes the nine triggers, from A1 to A3 for adding, M1 to M3 for changing and B1 to B3 for
    // deleting.
    for (int tipo = trgAltaAnterior; tipo <= trgBajaPosterior; ++tipo)
        tabla->NewObjeto(moTrigger)->SetIdentificadorOnly(GetIDTrigger(EMITipoTrigger(tipo)), false);
    QStringList vistos;
    QString rechaza;
    base.Tabla(tabla).alDisparar = [&](const ZCMapObjeto* trigger, ZCRegistro* registro) {
        const QString id = trigger->GetIdentificador().GetTexto();
        vistos.append(id);
        // The second trigger of each kind writes its own name into NAME, so the stored record
        // tells which one ran last.
        if (id.endsWith('2'))
            registro->SetCampo(1, id);
        return id != rechaza;
    };
    FichaDePrueba ficha(base, tabla);
    QCOMPARE(Agrega(ficha, {"A", "x"}), 0);
    QVERIFY(ficha.Leer(1));
    QCOMPARE(ficha.Texto("NAME"),
             QStringLiteral("A2")); // what a trigger changes is stored
    QCOMPARE(Modifica(ficha, "NAME", "y"), 0);
    QVERIFY(ficha.Leer(1));
    QCOMPARE(ficha.Texto("NAME"), QStringLiteral("M2"));
    // Refuses a change, a deletion and an add by their first trigger. The error is 36 in the three
    // cases, and the stored record stays as M2 has left it.
    for (const char* id : {"M1", "B1", "A1"}) {
        rechaza = QString::fromLatin1(id);
        if (*id == 'B')
            QVERIFY(!ficha.Eliminar(1));
        else
            QCOMPARE(*id == 'A' ? Agrega(ficha, {"C"}) : Modifica(ficha, "NAME", "z"), 36);
        QCOMPARE(int(ficha.GetRegistro()->GetError()), 36);
        QVERIFY(ficha.Leer(1));
        QCOMPARE(ficha.Texto("NAME"), QStringLiteral("M2"));
    }
    rechaza.clear();
    QVERIFY(ficha.Eliminar(1));
    // Three triggers for the add and three for the change. Then M1, B1 and A1 stand alone, as a
    // refusal keeps the later ones from running. The last deletion runs its three.
    QCOMPARE(vistos.join(' '), QStringLiteral("A1 A2 A3 M1 M2 M3 M1 B1 A1 B1 B2 B3"));
}

void tst_tabla_registros::soloLoCambiado()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* tabla = TablaConCodigo(caja, "T");
    PonPropiedad(PonCampo(tabla, {"NOTAS", tcObjeto, 8}), Campo_Objeto, qint8(coTexto));
    FichaDePrueba mia(base, tabla), suya(base, tabla);
    QCOMPARE(Agrega(mia, {"A", "x"}), 0);
    // Gives both fichas a fresh copy of the same record, as two people would have it.
    const auto vuelveALeer = [&] { return mia.Leer(1) && suya.Leer(1); };
    QVERIFY(vuelveALeer());
    QCOMPARE(Modifica(suya, "NAME", "y"), 0);
    // mia still has x as NAME, but has changed NOTAS alone. Just that is written, so the y of the
    // other one survives, and mia has it as well after storing. The same goes for the code B that
    // suya writes without knowing the notes.
    QCOMPARE(Modifica(mia, "NOTAS", "n"), 0);
    QCOMPARE(mia.Texto("NAME"), QStringLiteral("y"));
    QCOMPARE(Modifica(suya, "ID", "B"), 0);
    QVERIFY(vuelveALeer());
    QCOMPARE(mia.Texto("ID") + mia.Texto("NAME") + mia.Texto("NOTAS"), QStringLiteral("Byn"));

    // The same field: without a lock nothing is written, however often it is tried.
    QCOMPARE(Modifica(suya, "NAME", "z"), 0);
    mia.Pon("NAME", "w");
    for (int i = 0; i < 2; ++i) {
        // Both have changed NAME, so the answer is 23, and mia keeps its w. It is tried twice,
        // because a first refusal that took over the stored value would let the second one
        // through.
        QVERIFY(!base.Tabla(tabla).ModificarRegistro(1, mia.GetRegistro(), false));
        QCOMPARE(int(mia.GetRegistro()->GetError()), 23);
        QCOMPARE(mia.Texto("NAME"), QStringLiteral("w"));
    }
    // The ordinary way of storing takes w over the z that was written meanwhile.
    QVERIFY(mia.Modificar(1));
    QVERIFY(suya.Leer(1));
    QCOMPARE(suya.Texto("NAME"), QStringLiteral("w"));
}

void tst_tabla_registros::escritasEntretanto_data()
{
    QTest::addColumn<QString>("trigger");
    for (const char* id : {"A2", "A3", "M1", "M2", "M3"})
        QTest::newRow(id) << QString(id);
}

void tst_tabla_registros::escritasEntretanto()
{
    // A trigger adds to the stored record, as an order does to its customer, and changes the one at work as well.
    QFETCH(QString, trigger);
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* tabla = TablaConCodigo(caja, "T");
    PonCampo(tabla, {"SALDO", tcNumerico, 2});
    for (int tipo = trgAltaAnterior; tipo <= trgBajaPosterior; ++tipo)
        tabla->NewObjeto(moTrigger)->SetIdentificadorOnly(GetIDTrigger(EMITipoTrigger(tipo)), false);
    bool dentro = false;
    base.Tabla(tabla).alDisparar = [&](const ZCMapObjeto* disparado, ZCRegistro* registro) {
        // The change inside fires triggers of the same table again; without dentro it would call
        // itself without end.
        if (dentro || disparado->GetIdentificador().GetTexto() != trigger)
            return true;
        dentro = true;
        FichaDePrueba otra(base, tabla);
        // Also holds for A2: the record of an add can be read and changed by its number while that
        // trigger runs.
        const bool bien = otra.Leer(1) && Modifica(otra, "SALDO", "7") == 0;
        registro->SetCampo(1, QStringLiteral("t"));
        dentro = false;
        return bien;
    };
    FichaDePrueba ficha(base, tabla);
    QCOMPARE(Agrega(ficha, {"A", "x"}), 0);
    QCOMPARE(Modifica(ficha, "ID", "B"), 0);
    // The first round looks at the ficha as the operations have left it, the second at what is
    // stored. Both have to have the code, the t of the record at work and the 7 written behind its
    // back.
    for (int vez = 0; vez < 2; ++vez) {
        QCOMPARE(ficha.Texto("ID") + ficha.Texto("NAME") + ficha.Texto("SALDO"), QStringLiteral("Bt7"));
        QVERIFY(ficha.Leer(1));
    }
}

void tst_tabla_registros::calculadosComoGuardados_data()
{
    QTest::addColumn<int>("calculado");
    QTest::addColumn<int>("guardado");
    QTest::addColumn<QString>("formula");
    QTest::addColumn<QString>("valor");
    // One row for each formula: the calculated type, the stored type to compare it with, and the
    // value that the stored field gets by hand.
    const auto casos = [](int calculado, int guardado, const char* valor, const QVector<const char*>& formulas) {
        for (const char* formula : formulas)
            QTest::addRow("%d: %s", calculado, formula) << calculado << guardado << formula << valor;
    };
    // A moment in a date field loses its hour, and a text becomes a date. In the rows below, a
    // date in a field for moments becomes midnight, and a text such as " 2015 " becomes a number.
    casos(tcFormulaFecha, tcFecha, "2024-03-15",
          {"#MOMENTO", "#DIA", "\"2024-03-15\"", "\"2024-03-15T10:30:00\"", "\"2024-03-15 10:30\"",
           "/*JAVASCRIPT*/theRegister.fieldToDateTime(\"MOMENTO\")", "/*JAVASCRIPT*/theRegister.fieldToDate(\"DIA\")",
           "/*JAVASCRIPT*/\"2024-03-15\""});
    casos(tcFormulaFecha, tcFecha, "", {"#SIN", "/*JAVASCRIPT*/theRegister.fieldToDateTime(\"SIN\")"});
    casos(tcFormulaTiempo, tcTiempo, "2024-03-15T00:00:00",
          {"#DIA", "\"2024-03-15\"", "\"2024-03-15T00:00:00\"", "/*JAVASCRIPT*/theRegister.fieldToDate(\"DIA\")"});
    casos(tcFormulaTiempo, tcTiempo, "2024-03-15T10:30:00", {"#MOMENTO", "\"2024-03-15T10:30:00\""});
    casos(tcFormulaNumerica, tcNumerico, "2015",
          {"#TEXTO", "left(#TEXTO,4)", "2015", "\" 2015 \"", "/*JAVASCRIPT*/theRegister.fieldToString(\"TEXTO\")"});
    casos(tcFormulaNumerica, tcNumerico, "-0.5", {"\"-0.5\"", "0-1/2"});
    casos(tcFormulaAlfabetica, tcAlfa256, "2015", {"#TEXTO", "left(#TEXTO,4)"});
}

/// Whoever reckons with a calculated field goes by its type, as with a stored one.
void tst_tabla_registros::calculadosComoGuardados()
{
    QFETCH(int, calculado);
    QFETCH(int, guardado);
    QFETCH(QString, formula);
    QFETCH(QString, valor);
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* clientes = TablaConCodigo(caja, "CLIENTES");
    PonCampo(clientes, {"SUMAC", tcNumerico, 6, 2, true});
    PonCampo(clientes, {"SUMAG", tcNumerico, 6, 2, true});
    ZCMapObjeto* tabla = caja.Tabla("LOTES", ttHistorico);
    PonEnlace(tabla, "CLIENTE", clientes);
    PonCampo(tabla, {"DIA", tcFecha, 3});
    PonCampo(tabla, {"MOMENTO", tcTiempo, 4});
    PonCampo(tabla, {"TEXTO", tcAlfa256, 10});
    // G is stored and C is calculated, with the same kind of value and the same decimals. C comes
    // last, so the values given to Agrega fill CLIENTE, DIA, MOMENTO, TEXTO and G; SIN stays empty
    // for the formulas that ask for it.
    PonCampo(tabla, {"G", EMITipoCampo(guardado),
                     guardado == tcFecha     ? 3
                     : guardado == tcAlfa256 ? 10
                                             : 4,
                     guardado == tcNumerico ? 2 : 0, true});
    PonCampo(tabla, {"SIN", tcTiempo, 4});
    const QByteArray suya = formula.toUtf8();
    PonCampo(tabla, {"C", EMITipoCampo(calculado), 0, guardado == tcNumerico ? 2 : 0, true, suya.constData()});
    const bool esNumero = guardado == tcNumerico;
    // What the conditions answer is of no matter in itself. C0 has to hold the same records as G0,
    // and C1 the same as G1. For 2015 the first holds, as 2020 is below 2022, and the second does
    // not.
    const char* condiciones[] = {esNumero ? "#%1+5<2022" : "#%1+1826<today()", esNumero ? "#%1+5>2022" : "#%1+5>#DIA"};
    for (const char* campo : {"C", "G"}) {
        const QByteArray total = campo[0] == 'C' ? "SUMAC" : "SUMAG";
        PonSuma(tabla, "CLIENTE", total.constData(),
                QStringLiteral("if(#%1+5>#DIA,1,0)+#%1/1000").arg(campo).toUtf8().constData());
        for (int i = 0; i < 2; ++i)
            PonPropiedad(PonIndice(tabla, (campo + QByteArray::number(i)).constData(), tiAceptaRepetidas, {campo}),
                         Indice_CondicionParaIndexar, ZCFormula(QString(condiciones[i]).arg(campo)));
    }
    FichaDePrueba cliente(base, clientes), ficha(base, tabla);
    QCOMPARE(Agrega(cliente, {"A"}), 0);
    QCOMPARE(Agrega(ficha, {"A", "2024-03-15", "2024-03-15T10:30:00", "2015", valor}), 0);

    // One calculator works on the bare record and the other belongs to the ficha, so both ways of
    // reaching a field are asked.
    ZCCalculador delRegistro(ficha.GetRegistro());
    for (ZCCalculador* calculador : {&delRegistro, ficha.GetCalculador()}) {
        for (const char* pregunta :
             {"#%1", "#%1+5", "#%1-5", "#%1*2", "#%1<#DIA", "#%1=#DIA", "#%1>#MOMENTO", "#%1=#MOMENTO", "#%1=2015",
              "#%1>3", "\"\"+#%1", "#DIA-#%1", "#%1:isEmpty()", "#%1:formatValue(\"dd/MM/yyyy hh:mm\")",
              "/*JAVASCRIPT*/theRegister.fieldToString(\"%1\")", "/*JAVASCRIPT*/theRegister.fieldToDouble(\"%1\")",
              "/*JAVASCRIPT*/theRegister.fieldToDateTime(\"%1\")"}) {
            const ZCDato delCalculado = calculador->Calcular(ZCFormula(QString(pregunta).arg('C')));
            const ZCDato delGuardado = calculador->Calcular(ZCFormula(QString(pregunta).arg('G')));
            // The type is compared too, because what a later step of a formula makes of a value
            // depends on it.
            QVERIFY2(delCalculado.GetTipo() == delGuardado.GetTipo() && delCalculado == delGuardado,
                     qPrintable(QStringLiteral("%1: %2 (%3), and stored %4 (%5)")
                                    .arg(pregunta, delCalculado.GetTexto(), QString::number(delCalculado.GetTipo()),
                                         delGuardado.GetTexto(), QString::number(delGuardado.GetTipo()))));
        }
    }
    for (int i = 0; i < 2; ++i) {
        ZCTabladir c, g;
        base.Tabla(tabla).BusTdParte(Id(("C" + QByteArray::number(i)).constData()), {}, c);
        base.Tabla(tabla).BusTdParte(Id(("G" + QByteArray::number(i)).constData()), {}, g);
        QCOMPARE(c.GetDirs(), g.GetDirs());
    }
    // The totals in the master have been reckoned with C and with G by the same formula and have
    // to agree.
    QVERIFY(cliente.Leer(1));
    QCOMPARE(cliente.Texto("SUMAC"), cliente.Texto("SUMAG"));
}

/// What a type cannot hold, and what solutions have reckoned with as it is.
void tst_tabla_registros::calculadosQueSeQuedan()
{
    CajaDePrueba caja;
    ZCMapObjeto* tabla = caja.Tabla("T");
    const std::pair<EMITipoCampo, const char*> casos[] = {
        {tcFormulaNumerica, "1/3"},          {tcFormulaNumerica, "\"12/03\""},
        {tcFormulaNumerica, "\"\""},         {tcFormulaNumerica, "today()"},
        {tcFormulaAlfabetica, "2+3"},        {tcFormulaFecha, "\"pronto\""},
        {tcFormulaFecha, "20240315"},        {tcFormulaFecha, "0"},
        {tcFormulaTiempo, "\"2024-13-45\""}, {tcFormulaFecha, "\"15/03/24\""}};
    // The fields are called F0, F1 and so on, by the place of the case in the list, which is also
    // their position in the record.
    for (const auto& caso : casos)
        PonCampo(tabla,
                 {("F" + QByteArray::number(int(&caso - casos))).constData(), caso.first, 0, 2, true, caso.second});
    const ZCRegistro registro(tabla);
    for (const auto& caso : casos) {
        ZCDato valor;
        registro.GetCampo(int(&caso - casos), valor);
        // The expected value is that of the formula alone, without a field around it. So 1/3 is
        // not cut to the two decimals of its field, and today() in a numeric field stays what the
        // formula gives.
        const ZCDato suyo = ZCCalculador(&registro).Calcular(ZCFormula(caso.second));
        QVERIFY2(valor.GetTipo() == suyo.GetTipo() && valor == suyo, caso.second);
    }
}

void tst_tabla_registros::maestros()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* clientes = TablaConCodigo(caja, "CLIENTES");
    PonCampo(clientes, {"SALDO", tcNumerico, 4, 2, true});
    PonCampo(clientes, {"ULTIMA", tcFecha, 3});
    PonCampo(clientes, {"ENVIADAS", tcNumerico, 2});
    ZCMapObjeto* facturas = caja.Tabla("FACTURAS", ttHistorico);
    PonEnlace(facturas, "CLIENTE", clientes);
    PonCampo(facturas, {"IMPORTE", tcNumerico, 4, 3, true});
    PonCampo(facturas, {"FECHA", tcFecha, 3});
    PonCampo(facturas, {"ENVIO", tcTiempo, 4});
    PonIndice(facturas, "CLIENTE", tiAceptaRepetidas, {"CLIENTE"});
    ZCMapObjeto* actualizacion = facturas->NewObjeto(moActualizacion);
    PonPropiedad(actualizacion, Actualizacion_CampoEnlazado, Id("CLIENTE"));
    const auto componente = [&](const char* campo, EMIModoComponenteActualizacion modo, const char* formula,
                                const char* condicion) {
        ZCMapObjeto* c = actualizacion->NewObjeto(moComponenteActualizacion);
        PonPropiedad(c, ComponenteActualizacion_Campo, Id(campo));
        PonPropiedad(c, ComponenteActualizacion_Modo, qint8(modo));
        PonPropiedad(c, ComponenteActualizacion_Formula, ZCFormula(formula));
        PonPropiedad(c, ComponenteActualizacion_CondicionParaModificar, ZCFormula(condicion));
    };
    // Three components in one update: a sum with a condition, the last value, and a count of the
    // invoices whose ENVIO is filled in.
    componente("SALDO", actAcumular, "#IMPORTE", "#IMPORTE>1");
    componente("ULTIMA", actValorAbsoluto, "#FECHA", "");
    componente("ENVIADAS", actAcumular, "1", "#ENVIO");

    FichaDePrueba cliente(base, clientes);
    QCOMPARE(Agrega(cliente, {"A"}), 0);
    QCOMPARE(Agrega(cliente, {"B"}), 0);
    const auto saldo = [&](int n) {
        cliente.Leer(unsigned(n));
        return cliente.Texto("SALDO");
    };
    FichaDePrueba factura(base, facturas);
    QCOMPARE(Agrega(factura, {"A", "10.559", "2024-01-02"}), 0);
    // The invoice has three decimals and the total two: 10.559 counts as 10.55 and is not rounded
    // up.
    QCOMPARE(saldo(1), QStringLiteral("10.55"));
    QCOMPARE(cliente.GetRegistro()->GetDiseno().NumeroCampos(), 5);
    QVERIFY(!cliente.IsEmpty(3));
    QCOMPARE(Agrega(factura, {"A", "1", "2024-01-03", "2024-01-04T10:00"}),
             0); // the condition does not hold
    QCOMPARE(saldo(1), QStringLiteral("10.55"));
    QCOMPARE(cliente.Texto("ENVIADAS"), QStringLiteral("1")); // a moment that nobody has filled in says no
    QVERIFY(factura.Leer(1));
    const int antes = base.Tabla(clientes).escrituras;
    // What is taken back has to be the 10.55 that went in. With 10.559 the total would be 10.55 -
    // 10.559 + 4, which is cut to 3.99.
    QCOMPARE(Modifica(factura, "IMPORTE", "4"), 0);
    QCOMPARE(saldo(1), QStringLiteral("4"));
    QCOMPARE(base.Tabla(clientes).escrituras,
             antes + 1); // both contributions in one go
    QCOMPARE(Modifica(factura, "CLIENTE", "B"), 0);
    QCOMPARE(saldo(1) + '/' + saldo(2), QStringLiteral("0/4"));
    // An older copy of the record does not spoil the sums.
    FichaDePrueba copia(base, facturas);
    // copia has read 4, while 7 is stored when it writes its 5. The 7 has to be taken back, which
    // gives 5; going by its own 4 would give 7 - 4 + 5 = 8.
    QVERIFY(copia.Leer(1));
    QCOMPARE(Modifica(factura, "IMPORTE", "7"), 0);
    QCOMPARE(Modifica(copia, "IMPORTE", "5"), 0);
    QCOMPARE(saldo(2), QStringLiteral("5"));
    // Deletes the invoice but leaves its amount with the customer, so the total stays at 5.
    QVERIFY(factura.Leer(1) && factura.EliminarSinDesactualizar(1));
    QCOMPARE(saldo(2), QStringLiteral("5"));
    QVERIFY(factura.Leer(2) && factura.Eliminar(1));

    // What a master refuses is refused, and can be tried again as it was.
    CrearTriggerTabla(clientes, trgModificacionAnterior);
    base.Tabla(clientes).alDisparar = [](const ZCMapObjeto*, ZCRegistro*) { return false; };
    // The invoice makes its customer change, and the trigger there says no. The error of the
    // master becomes that of the invoice, which gets no number. The same ficha can then be added
    // as it is, and the total goes to 8.
    QCOMPARE(Agrega(factura, {"B", "3"}), 36);
    QCOMPARE(factura.GetRegistro()->GetDir(), 0u);
    base.Tabla(clientes).alDisparar = nullptr;
    QVERIFY(factura.Agregar(1));
    base.Tabla(clientes).alDisparar = [](const ZCMapObjeto*, ZCRegistro*) { return false; };
    QCOMPARE(Modifica(factura, "IMPORTE", "4"), 36);
    // After a refused change the field still counts as changed, so it is not lost for a second
    // try.
    QVERIFY(factura.GetRegistro()->HaCambiado(1));
    QVERIFY(!factura.Eliminar(1));
    QCOMPARE(int(factura.GetRegistro()->GetError()), 36);
    QCOMPARE(saldo(2), QStringLiteral("8"));
    base.Tabla(clientes).alDisparar = nullptr;

    // Nor is a record taken whose contribution cannot be computed. Which formula it was is told once.
    componente("SALDO", actAcumular, "#NADA+1", "#IMPORTE=5");
    componente("SALDO", actAcumular, "#IMPORTE", "#OTRO=5");
    // With 5 the condition of the first component holds, and its formula asks for a field that
    // does not exist. With 6 that component is passed over, and the condition of the second one
    // fails instead. The message has the formula in its second line; taking it out leaves the list
    // empty for the next round.
    for (const char* importe : {"5", "6"}) {
        QCOMPARE(Agrega(factura, {"B", importe}), 36);
        QCOMPARE(factura.GetRegistro()->GetDir(), 0u);
        QCOMPARE(m_dicho.size(), 1);
        const QString formula = m_dicho.takeFirst().section('\n', 1, 1);
        QCOMPARE(formula, QString(*importe == '5' ? "#NADA+1" : "#OTRO=5"));
    }
    QCOMPARE(saldo(2), QStringLiteral("8"));
}

void tst_tabla_registros::loQueEscribenDetras_data()
{
    QTest::addColumn<int>("trigger");
    QTest::addColumn<QString>("que");
    QTest::addColumn<int>("error");
    QTest::addColumn<QString>("totales"); // of the orders A, B and C, and of what is to be paid
    for (const EMITipoTrigger trigger : {trgAltaInterno, trgAltaPosterior}) {
        const struct
        {
            const char* que;
            int error;
            const char* totales;
        } casos[] = {{"IMPORTE=60", 0, "67 0"},
                     {"PEDIDO=B", 0, "7 5"},
                     {"NAME=uno", 34, ""},
                     {"NAME=uno=no", 36, ""}, // refused by itself, before it has written the rest
                     {"ID=1", 32, ""},
                     {"ID=", 33, ""},
                     {"pays", 0, "17 0/10"},
                     {"pays twice", 0, "22 0/10 15"},
                     {"orders", 0, "7 0 5"},
                     {"deletes", 0, "7 0"},
                     {"leaves its amount", 0, "12 0"}};
        for (const auto& caso : casos)
            QTest::addRow("%s %s", GetIDTrigger(trigger).GetID().constData(), caso.que)
                << int(trigger) << QString(caso.que) << caso.error << QString(caso.totales);
    }
}

/// A trigger behind the change writes into its own record, and makes others that read it.
void tst_tabla_registros::loQueEscribenDetras()
{
    QFETCH(int, trigger);
    QFETCH(QString, que);
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* pedidos = TablaConCodigo(caja, "PEDIDOS");
    PonCampo(pedidos, {"TOTAL", tcNumerico, 4});
    ZCMapObjeto* lineas = TablaConCodigo(caja, "LINEAS");
    PonEnlace(lineas, "PEDIDO", pedidos);
    PonCampo(lineas, {"IMPORTE", tcNumerico, 4});
    PonIndice(lineas, "NAME", tiClaveUnica, {"NAME"});
    PonIndice(lineas, "PEDIDO", tiAceptaRepetidas, {"PEDIDO"});
    PonPlural(pedidos, lineas, "PEDIDO");
    PonSuma(lineas, "PEDIDO", "TOTAL");
    ZCMapObjeto* pagos = caja.Tabla("PAGOS");
    PonEnlace(pagos, "LINEA", lineas);
    PonCampo(pagos, {"IMPORTE", tcNumerico, 4});
    FichaDePrueba pedido(base, pedidos), linea(base, lineas), pago(base, pagos);
    for (const char* codigo : {"A", "B"})
        QCOMPARE(Agrega(pedido, {codigo}), 0);
    QCOMPARE(Agrega(linea, {"1", "uno", "A", "7"}), 0);

    const bool seVa = que == "deletes" || que == "leaves its amount";
    CrearTriggerTabla(lineas, EMITipoTrigger(trigger));
    base.Tabla(lineas).alDisparar = [&](const ZCMapObjeto*, ZCRegistro* registro) {
        FichaDePrueba suya(base, lineas), nuevo(base, pagos);
        // suya works on the record of the operation itself, so what it sets is what the trigger
        // leaves to be stored.
        suya.SetRegistroExterno(registro);
        for (int veces = que == "pays" ? 1 : que == "pays twice" ? 2 : 0; veces; --veces) {
            suya.Pon("IMPORTE", QString::number(suya.Texto("IMPORTE").toInt() + 5));
            nuevo.Init();
            nuevo.Pon("LINEA", suya.Texto("ID"));
            // The payment reads the amount through its link to the line and not from suya. It has
            // to get the 10 or 15 just set, though the operation on the line is not finished.
            nuevo.Pon("IMPORTE", nuevo.Texto("LINEA.IMPORTE"));
            nuevo.Agregar(1);
        }
        if (que == "orders") {
            // The line names order C before that order exists. C is added afterwards and has to
            // end with the 5 once, not twice.
            suya.Pon("PEDIDO", "C");
            Agrega(pedido, {"C"});
        } else if (seVa) {
            // Deletes the very record whose add is still going on, through another ficha.
            FichaDePrueba otra(base, lineas);
            otra.Leer(registro->GetDir());
            que == "deletes" ? otra.Eliminar(1) : otra.EliminarSinDesactualizar(1);
        } else if (que.contains('=')) {
            // The name of the field stands before the first =, its value behind it. A third piece
            // "no" makes the trigger refuse after it has written.
            suya.Pon(que.section('=', 0, 0).toLatin1().constData(), que.section('=', 1, 1));
        }
        return !que.endsWith("=no");
    };
    const auto todos = [](FichaDePrueba& ficha, const char* campo) {
        QStringList valores;
        for (unsigned int n = 1; ficha.Leer(n); ++n)
            valores += ficha.Texto(campo);
        return valores.join(' ');
    };
    QTEST(Agrega(linea, {"2", "dos", "A", "5"}), "error");
    if (linea.GetRegistro()->GetError())
        return;
    const QString pagado = todos(pago, "IMPORTE");
    QTEST(todos(pedido, "TOTAL") + (pagado.isEmpty() ? "" : '/' + pagado), "totales");
    QCOMPARE(linea.Leer(2), !seVa);
    QCOMPARE(linea.Eliminar(1), !seVa);
    QCOMPARE(todos(pedido, "TOTAL").section(' ', 0, 1), QString(que == "leaves its amount" ? "12 0" : "7 0"));
}

/// The code of a part is made of its group and a number, and its movements go with it.
void tst_tabla_registros::codigoQueEscribenDetras()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* piezas = TablaConCodigo(caja, "PIEZAS");
    PonCampo(piezas, {"GRUPO", tcAlfa256, 1});
    PonCampo(piezas, {"TOTAL", tcNumerico, 4});
    ZCMapObjeto* movimientos = caja.Tabla("MOVIMIENTOS", ttHistorico);
    PonEnlace(movimientos, "PIEZA", piezas);
    PonCampo(movimientos, {"IMPORTE", tcNumerico, 4});
    PonIndice(movimientos, "PIEZA", tiAceptaRepetidas, {"PIEZA"});
    PonPlural(piezas, movimientos, "PIEZA");
    PonSuma(movimientos, "PIEZA", "TOTAL");
    FichaDePrueba pieza(base, piezas), movimiento(base, movimientos);
    QCOMPARE(Agrega(pieza, {"A1", "", "A"}), 0);
    QCOMPARE(Agrega(movimiento, {"A1", "3"}), 0);
    CrearTriggerTabla(piezas, trgModificacionInterno);
    base.Tabla(piezas).alDisparar = [](const ZCMapObjeto*, ZCRegistro* registro) {
        QString grupo;
        registro->GetCampo(2, grupo);
        // The change of GRUPO becomes a change of code while the operation is already on its way.
        registro->SetCampoCodigo(grupo + '1');
        return true;
    };
    QVERIFY(pieza.Leer(1));
    QCOMPARE(Modifica(pieza, "GRUPO", "B"), 0);
    QVERIFY(movimiento.Leer(1));
    // The movement has followed to B1 and finds its part there, with the total of 3 neither lost
    // nor doubled. As it hangs on the part, the part cannot be deleted.
    QCOMPARE(pieza.Texto("ID") + movimiento.Texto("PIEZA") + movimiento.Texto("PIEZA.TOTAL"), QString("B1B13"));
    QVERIFY(!pieza.Eliminar(1));
}

/// Whoever changes an order gives its lines their price.
void tst_tabla_registros::maestroQueCambiaSusLineas()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* pedidos = TablaConCodigo(caja, "PEDIDOS");
    PonCampo(pedidos, {"TOTAL", tcNumerico, 4, 2});
    PonCampo(pedidos, {"HORAS", tcHora, 3});
    PonCampo(pedidos, {"ENTREGA", tcFecha, 3});
    ZCMapObjeto* lineas = caja.Tabla("LINEAS");
    PonEnlace(lineas, "PEDIDO", pedidos);
    PonCampo(lineas, {"IMPORTE", tcNumerico, 4});
    PonCampo(lineas, {"PRECIO", tcNumerico, 4});
    PonSuma(lineas, "PEDIDO", "TOTAL", "#IMPORTE*#PRECIO");
    PonSuma(lineas, "PEDIDO", "HORAS", "#IMPORTE*#PRECIO*60");
    PonSuma(lineas, "PEDIDO", "ENTREGA", "#PRECIO");
    FichaDePrueba pedido(base, pedidos), linea(base, lineas);
    QCOMPARE(Agrega(pedido, {"A", "", "", "", "2024-01-01"}), 0);
    CrearTriggerTabla(pedidos, trgModificacionAnterior);
    // Changing a line changes the order's totals, which fires this trigger again. It comes to an
    // end because lines that have the price 3 already are passed over.
    base.Tabla(pedidos).alDisparar = [&](const ZCMapObjeto*, ZCRegistro*) {
        FichaDePrueba otra(base, lineas);
        for (unsigned int n = 1; otra.Leer(n); ++n)
            if (otra.Texto("PRECIO") != "3" && Modifica(otra, "PRECIO", "3"))
                return false;
        return true;
    };
    for (const char* cantidad : {"2", "5"})
        QCOMPARE(Agrega(linea, {"A", cantidad, "1"}), 0);
    QVERIFY(pedido.Leer(1));
    // The lines count 2 * 3 and 5 * 3, together 21. HORAS gets 21 * 60 seconds, which are 21
    // minutes. ENTREGA begins on 1 January and gets 3 days from each line, which leads to the 7th.
    // The price 1 that the lines came with must not be left in these sums.
    QCOMPARE(pedido.Texto("TOTAL") + ' ' + pedido.Texto("HORAS") + ' ' + pedido.Texto("ENTREGA"),
             QString("21 00:21:00 7 Jan 2024"));
}

/// A customer knows the day of the visit that was noted last.
void tst_tabla_registros::quienHablaElUltimo()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* clientes = TablaConCodigo(caja, "CLIENTES");
    PonCampo(clientes, {"VISITAS", tcNumerico, 4});
    PonCampo(clientes, {"HORAS", tcNumerico, 4});
    PonCampo(clientes, {"ULTIMA", tcFecha, 3});
    ZCMapObjeto* visitas = caja.Tabla("VISITAS");
    PonEnlace(visitas, "CLIENTE", clientes);
    PonCampo(visitas, {"HORAS", tcNumerico, 4});
    PonCampo(visitas, {"DIA", tcFecha, 3});
    PonIndice(visitas, "CLIENTE", tiAceptaRepetidas, {"CLIENTE"});
    PonPlural(clientes, visitas, "CLIENTE");
    PonSuma(visitas, "CLIENTE", "VISITAS", "1");
    for (const char* campo : {"HORAS", "ULTIMA"}) {
        // Joins the update that PonSuma has just made, so one update counts the visits, adds their
        // hours and keeps the day.
        ZCMapObjeto* componente = visitas->GetObjetoEn(moActualizacion, 0)->NewObjeto(moComponenteActualizacion);
        PonPropiedad(componente, ComponenteActualizacion_Campo, Id(campo));
        PonPropiedad(componente, ComponenteActualizacion_Modo, qint8(*campo == 'H' ? actAcumular : actValorAbsoluto));
        PonPropiedad(componente, ComponenteActualizacion_Formula, ZCFormula(*campo == 'H' ? "#HORAS" : "#DIA"));
    }
    FichaDePrueba cliente(base, clientes), visita(base, visitas);
    // Gives visits, hours and the day of the month of ULTIMA, or ? where there is no such
    // customer.
    const auto sabe = [&](unsigned int n) {
        return cliente.Leer(n) ? cliente.Texto("VISITAS") + '/' + cliente.Texto("HORAS") + '/' +
                                     cliente.Texto("ULTIMA").section(' ', 0, 0)
                               : QString("?");
    };
    // Some have been noted before their customer.
    for (const char* dia : {"2024-04-07", "2024-04-05"})
        QCOMPARE(Agrega(visita, {"C", "2", dia}), 0);
    QCOMPARE(Agrega(cliente, {"C"}), 0);
    // The new customer gets what its two visits are worth. The day is the 5th, of the visit that
    // was noted last, and not the 7th, which is later.
    QCOMPARE(sabe(1), QString("2/4/5"));
    QVERIFY(visita.Eliminar(1) && visita.Leer(1) && visita.Eliminar(1) && cliente.Eliminar(1));

    for (const char* codigo : {"A", "B"})
        QCOMPARE(Agrega(cliente, {codigo}), 0);
    for (const char* dia : {"01", "02", "03", "04"})
        QCOMPARE(Agrega(visita, {"A", "2", QString("2024-05-") + dia}), 0);
    QCOMPARE(sabe(2), QString("4/8/4"));
    // The customers A and B have the numbers 2 and 3, and the four visits 3 to 6, because the
    // deleted ones before them do not give their numbers back. Visit 3 is the oldest of the four:
    // its hours change the sum to 11, but its day does not replace the 4th.
    QVERIFY(visita.Leer(3));
    QCOMPARE(Modifica(visita, "HORAS", "5"), 0);
    QCOMPARE(sabe(2), QString("4/11/4"));
    QVERIFY(visita.Eliminar(1));
    QCOMPARE(sabe(2), QString("3/6/4"));
    QVERIFY(visita.Leer(4));
    // The second visit goes to B, takes its count and its hours with it and is the last one there.
    // A keeps the 4th.
    QCOMPARE(Modifica(visita, "CLIENTE", "B"), 0);
    QCOMPARE(sabe(2) + ' ' + sabe(3), QString("2/4/4 1/2/2"));
    QVERIFY(visita.Leer(5));
    // Here the day itself changes, so this visit is the one that spoke last, although it was not
    // noted last.
    QCOMPARE(Modifica(visita, "DIA", "2024-05-09"), 0);
    QCOMPARE(sabe(2), QString("2/4/9"));
}

/// A total that was cut once would be wrong for ever.
void tst_tabla_registros::totalesQueNoCaben()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* clientes = TablaConCodigo(caja, "CLIENTES");
    PonCampo(clientes, {"SALDO", tcNumerico, 2, 0, true}); // up to 32767
    PonCampo(clientes, {"EXISTENCIAS", tcNumerico, 2});
    ZCMapObjeto* facturas = caja.Tabla("FACTURAS", ttHistorico);
    PonEnlace(facturas, "CLIENTE", clientes);
    PonCampo(facturas, {"IMPORTE", tcNumerico, 4, 0, true});
    ZCMapObjeto* actualizacion = facturas->NewObjeto(moActualizacion);
    PonPropiedad(actualizacion, Actualizacion_CampoEnlazado, Id("CLIENTE"));
    for (const auto& [campo, formula] : {std::pair{"SALDO", "#IMPORTE"}, std::pair{"EXISTENCIAS", "-#IMPORTE"}}) {
        ZCMapObjeto* componente = actualizacion->NewObjeto(moComponenteActualizacion);
        PonPropiedad(componente, ComponenteActualizacion_Campo, Id(campo));
        PonPropiedad(componente, ComponenteActualizacion_Modo, qint8(actAcumular));
        PonPropiedad(componente, ComponenteActualizacion_Formula, ZCFormula(formula));
    }

    FichaDePrueba cliente(base, clientes);
    QCOMPARE(Agrega(cliente, {"A"}), 0);
    const auto totales = [&] {
        cliente.Leer(1);
        return cliente.Texto("SALDO") + '/' + cliente.Texto("EXISTENCIAS");
    };
    FichaDePrueba factura(base, facturas);
    QCOMPARE(Agrega(factura, {"A", "30000"}), 0);
    // EXISTENCIAS takes no sign and gets minus 30000. It stays at 0, and the invoice is taken all
    // the same, unlike with a total that would pass its upper end.
    QCOMPARE(totales(), QString("30000/0")); // who counts his stock below nothing stays there
    // 30000 + 2768 is 32768, one too many. 30000 - 62768 is -32768, one below the least, which is
    // -32767 here. The last one is far out. All are refused with 36, and the message names SALDO.
    for (const char* importe : {"2768", "-62768", "1000000000"}) {
        QCOMPARE(Agrega(factura, {"A", importe}), 36);
        QCOMPARE(m_dicho.size(), 1);
        QVERIFY2(m_dicho.first().contains("SALDO"), qPrintable(m_dicho.takeFirst()));
        QCOMPARE(totales(), QString("30000/0"));
    }
    m_dicho.clear();
    QVERIFY(factura.Leer(1));
    // Were the new amount added before the old one is taken back, 62767 would not fit.
    QCOMPARE(Modifica(factura, "IMPORTE", "32767"), 0); // what it gave before goes first
    QCOMPARE(Modifica(factura, "IMPORTE", "32768"), 36);
    QCOMPARE(totales(), QString("32767/0"));

    // One that is wrong already does not keep anybody from correcting what made it so.
    QCOMPARE(Modifica(cliente, "SALDO", "-32767"), 0);
    QVERIFY(factura.Leer(1));
    QCOMPARE(Modifica(factura, "IMPORTE", "5"), 0);
    QCOMPARE(totales().section('/', 0, 0), QString("-32767")); // which is its least
    QVERIFY(factura.Eliminar(1));
}

/// What has gone on from a tank is not there any more when a delivery is corrected.
void tst_tabla_registros::totalesQueNoBajanDeCero()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* depositos = TablaConCodigo(caja, "DEPOSITOS");
    PonCampo(depositos, {"MATRICULA", tcAlfa40, 2});
    PonCampo(depositos, {"LITROS", tcNumerico, 4});
    PonCampo(depositos, {"VALOR", tcNumerico, 4});
    PonCampo(depositos, {"PRECIO", tcNumerico, 4, 2});
    PonIndice(depositos, "MATRICULA", tiClaveUnica, {"MATRICULA"});
    ZCMapObjeto* movimientos = TablaConCodigo(caja, "MOVIMIENTOS");
    PonCampo(movimientos, {"DEPOSITO", tcAlfaLatin1, 3});
    ZCMapObjeto* enlace = movimientos->GetObjeto(moCampo, Id("DEPOSITO"));
    PonPropiedad(enlace, Campo_TipoEnlace, qint8(cpIndirectoReal));
    PonPropiedad(enlace, Campo_TablaEnlazada, depositos->GetFullID());
    PonPropiedad(enlace, Campo_IndicePuntero, Id("MATRICULA"));
    // The plate in DEPOSITO is not typed in but worked out from NAME of the movement, and the
    // index MATRICULA finds the tank by it. That is why mueve sets NAME to A.
    PonPropiedad(enlace, Campo_Resolucion, QList<ZCFormula>{ZCFormula("#NAME")});
    PonCampo(movimientos, {"ENTRAN", tcNumerico, 4, 0, true});
    PonCampo(movimientos, {"EUROS", tcNumerico, 4, 0, true});
    PonCampo(movimientos, {"SALEN", tcNumerico, 4});
    PonIndice(movimientos, "DEPOSITO", tiAceptaRepetidas, {"DEPOSITO"});
    ZCMapObjeto* actualizacion = movimientos->NewObjeto(moActualizacion);
    PonPropiedad(actualizacion, Actualizacion_CampoEnlazado, Id("DEPOSITO"));
    // The price is reckoned from LITROS and VALOR of the tank, so it has to use what the two
    // components before it have just made of them.
    for (const auto& [campo, modo, formula] :
         {std::tuple{"LITROS", actAcumular, "#ENTRAN"}, std::tuple{"VALOR", actAcumular, "#EUROS"},
          std::tuple{"PRECIO", actValorAbsoluto, "#DEPOSITO.VALOR/#DEPOSITO.LITROS"}}) {
        ZCMapObjeto* componente = actualizacion->NewObjeto(moComponenteActualizacion);
        PonPropiedad(componente, ComponenteActualizacion_Campo, Id(campo));
        PonPropiedad(componente, ComponenteActualizacion_Modo, qint8(modo));
        PonPropiedad(componente, ComponenteActualizacion_Formula, ZCFormula(formula));
    }
    PonSuma(movimientos, "DEPOSITO", "LITROS", "-#SALEN");
    FichaDePrueba deposito(base, depositos), movimiento(base, movimientos);
    for (const char* codigo : {"A", "B"})
        QCOMPARE(Agrega(deposito, {codigo, "", codigo}), 0);
    const auto esta = [&](unsigned int n) {
        return deposito.Leer(n) ? deposito.Texto("LITROS") + '/' + deposito.Texto("PRECIO") : QString("?");
    };
    const auto mueve = [&](const char* codigo, const char* litros, const char* euros) {
        movimiento.Init();
        for (const auto& [campo, valor] :
             {std::pair{"ID", codigo}, std::pair{"NAME", "A"}, std::pair{"ENTRAN", litros}, std::pair{"EUROS", euros}})
            movimiento.Pon(campo, valor);
        return movimiento.Agregar(1);
    };
    QVERIFY(mueve("1", "1500", "3000"));
    QVERIFY(mueve("2", "-800", "-1600"));
    // 1500 - 800 litres and 3000 - 1600 euros make 700 and 1400, at a price of 2.
    QCOMPARE(esta(1), QString("700/2"));
    QVERIFY(movimiento.Leer(1));
    // Taking back 1500 from 700 gives -800 on the way. Held at 0 there, the result would be 1400;
    // with the new amount added first to last it is 600. The price is 1400 / 600, cut to 2.33.
    QCOMPARE(Modifica(movimiento, "ENTRAN", "1400"), 0);
    QCOMPARE(esta(1), QString("600/2.33"));

    // The plate passes to another tank, whichever of its movements comes first.
    QVERIFY(movimiento.Leer(2));
    QVERIFY(movimiento.Eliminar(1));
    // The outgoing movement is made anew, so that it has a higher number than the other one.
    QVERIFY(mueve("3", "-800", "-1600"));
    QVERIFY(deposito.Leer(1));
    // The movements with plate A leave tank 1, which passes below nothing before it ends at 0: 600
    // - 1400 + 800. When tank 2 takes the plate, they come to it with 1400 - 800 = 600.
    QCOMPARE(Modifica(deposito, "MATRICULA", "C"), 0);
    QVERIFY(deposito.Leer(2));
    QCOMPARE(Modifica(deposito, "MATRICULA", "A"), 0);
    QCOMPARE(esta(1).section('/', 0, 0) + ' ' + esta(2).section('/', 0, 0), QString("0 600"));

    // What came in and went out by one line, each in an update of its own.
    QVERIFY(mueve("4", "2000", "0"));
    // Tank 2 has 600 + 2000 - 1900 = 700. Then the line changes to 200 in and 100 out. The first
    // update alone would give 700 - 2000 + 200 = -1100, and the second brings back 1900 - 100,
    // which makes 700 again. Neither may be cut off by itself.
    QCOMPARE(Modifica(movimiento, "SALEN", "1900"), 0);
    movimiento.Pon("ENTRAN", "200");
    QCOMPARE(Modifica(movimiento, "SALEN", "100"), 0);
    QCOMPARE(esta(2).section('/', 0, 0), QString("700"));
}

/// Accounts add up in the one above them, and somebody puts two above each other.
void tst_tabla_registros::totalesEnCirculo()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* cuentas = TablaConCodigo(caja, "CUENTAS");
    PonCampo(cuentas, {"IMPORTE", tcNumerico, 4});
    PonEnlace(cuentas, "SUPERIOR", cuentas);
    PonSuma(cuentas, "SUPERIOR", "IMPORTE");
    FichaDePrueba cuenta(base, cuentas);
    QCOMPARE(Agrega(cuenta, {"A"}), 0);
    QCOMPARE(Agrega(cuenta, {"B", "", "", "A"}), 0);
    // The 5 of C goes to B, and as IMPORTE of B changes, on to A.
    QCOMPARE(Agrega(cuenta, {"C", "", "5", "B"}), 0);
    QVERIFY(cuenta.Leer(1));
    QCOMPARE(cuenta.Texto("IMPORTE"), QStringLiteral("5"));
    // With A below B the sum would run round for ever. The change is refused with 36, and the
    // message names the table.
    QCOMPARE(Modifica(cuenta, "SUPERIOR", "B"), 36);
    QVERIFY2(m_dicho.join(QString()).contains("CUENTAS"), qPrintable(m_dicho.join(QString())));
}

void tst_tabla_registros::codigoCambiado()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* clientes = TablaConCodigo(caja, "CLIENTES");
    ZCMapObjeto* facturas = caja.Tabla("FACTURAS", ttHistorico);
    PonEnlace(facturas, "CLIENTE", clientes);
    PonIndice(facturas, "CLIENTE", tiAceptaRepetidas, {"CLIENTE"});
    PonPlural(clientes, facturas, "CLIENTE");
    FichaDePrueba cliente(base, clientes);
    QCOMPARE(Agrega(cliente, {"A", "Ana"}), 0);
    QCOMPARE(Agrega(cliente, {"B", "Bea"}), 0);
    FichaDePrueba factura(base, facturas);
    for (const char* codigo : {"B", "A", "B"})
        QCOMPARE(Agrega(factura, {codigo}), 0);
    // Triggers of those that follow find their master by its new code, and each record once.
    QStringList leidos;
    facturas->NewObjeto(moTrigger)->SetIdentificadorOnly(GetIDTrigger(trgModificacionAnterior), false);
    base.Tabla(facturas).alDisparar = [&](const ZCMapObjeto*, ZCRegistro* registro) {
        FichaDePrueba suya(base, facturas);
        suya.SetRegistroExterno(registro);
        ZCTabladir todos;
        base.Tabla(clientes).BusTdParte(Id("ID"), {}, todos);
        // Notes what an invoice sees while it follows: the code, the name read through the link,
        // and how many customers the index of codes has. CBea2 says that C leads to Bea and that
        // there is not an old key beside the new one.
        leidos += suya.Texto("CLIENTE") + suya.Texto("CLIENTE.NAME") + QString::number(todos.count());
        return true;
    };
    // The second is busy: nothing is written, and nobody runs.
    const auto escritas = [&] { return base.Tabla(clientes).escrituras + base.Tabla(facturas).escrituras; };
    const int antes = escritas();
    // There are just two customers, so number 3 is the last invoice. The exception comes when the
    // first one could have been written already, and the unchanged count of writes shows that the
    // records are locked before anything is stored.
    base.alBloquear = [](const ZCMapObjeto*, zdir n) {
        if (n == 3)
            throw int(ErrorZatp::errorFichaOcupada);
    };
    QVERIFY_EXCEPTION_THROWN(Modifica(cliente, "ID", "C"), int);
    base.alBloquear = nullptr;
    QCOMPARE(escritas(), antes);
    QCOMPARE(leidos, QStringList());
    QCOMPARE(Modifica(cliente, "ID", "C"), 0);
    QCOMPARE(leidos, (QStringList{"CBea2", "CBea2"}));
    QString codigos;
    for (unsigned int n = 1; n <= 3; ++n)
        codigos += factura.Leer(n) ? factura.Texto("CLIENTE") : QStringLiteral("?");
    QCOMPARE(codigos, QStringLiteral("CAC"));
    // Two invoices hang on the customer, so the deletion is refused with 21. It works when both
    // are gone; the invoice of A does not matter.
    QVERIFY(!cliente.Eliminar(1));
    QCOMPARE(int(cliente.GetRegistro()->GetError()), 21);
    QVERIFY(factura.Leer(1) && factura.Eliminar(1) && factura.Leer(3) && factura.Eliminar(1));
    QVERIFY(cliente.Eliminar(1));
}

void tst_tabla_registros::codigoCambiadoConActualizaciones()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    const auto acumula = [](ZCMapObjeto* tabla, const char* enlace, const char* formula, const char* total = "SALDO") {
        ZCMapObjeto* actualizacion = tabla->NewObjeto(moActualizacion);
        PonPropiedad(actualizacion, Actualizacion_CampoEnlazado, Id(enlace));
        ZCMapObjeto* componente = actualizacion->NewObjeto(moComponenteActualizacion);
        PonPropiedad(componente, ComponenteActualizacion_Campo, Id(total));
        PonPropiedad(componente, ComponenteActualizacion_Modo, qint8(actAcumular));
        PonPropiedad(componente, ComponenteActualizacion_Formula, ZCFormula(formula));
    };
    ZCMapObjeto* grupos = TablaConCodigo(caja, "GRUPOS");
    PonCampo(grupos, {"SALDO", tcNumerico, 2});
    PonCampo(grupos, {"TASAS", tcNumerico, 2});
    ZCMapObjeto* clientes = TablaConCodigo(caja, "CLIENTES");
    PonCampo(clientes, {"SALDO", tcNumerico, 2});
    PonEnlace(clientes, "GRUPO", grupos);
    PonCampo(clientes, {"TASA", tcNumerico, 2});
    PonIndice(clientes, "SALDO", tiAceptaRepetidas, {"SALDO"});
    acumula(clientes, "GRUPO", "#SALDO");
    ZCMapObjeto* facturas = caja.Tabla("FACTURAS", ttHistorico);
    PonEnlace(facturas, "CLIENTE", clientes);
    PonCampo(facturas, {"IMPORTE", tcNumerico, 2});
    PonIndice(facturas, "CLIENTE", tiAceptaRepetidas, {"CLIENTE"});
    PonPlural(clientes, facturas, "CLIENTE");
    acumula(facturas, "CLIENTE", "#IMPORTE");
    PonEnlace(facturas, "GRUPO", grupos);
    // Reads TASA through the customer whose code changes. It has to be found both when the old
    // contribution is taken back and when the new one is given, or TASAS would not stay at 3.
    acumula(facturas, "GRUPO", "#CLIENTE.TASA", "TASAS");

    FichaDePrueba grupo(base, grupos);
    QCOMPARE(Agrega(grupo, {"G"}), 0);
    FichaDePrueba cliente(base, clientes);
    QCOMPARE(Agrega(cliente, {"A", "", "", "G", "3"}), 0);
    FichaDePrueba factura(base, facturas);
    QCOMPARE(Agrega(factura, {"A", "7", "G"}), 0);
    QVERIFY(cliente.Leer(1));
    QCOMPARE(Modifica(cliente, "ID", "B"), 0);
    QVERIFY(cliente.Leer(1));
    // An invoice gives 7 to its customer, and the customer gives its balance to the group. With
    // the new code the 7 has to arrive once at both levels, not 0 and not 14.
    QCOMPARE(cliente.Texto("SALDO"), QStringLiteral("7"));
    QVERIFY(grupo.Leer(1));
    QCOMPARE(grupo.Texto("SALDO") + '/' + grupo.Texto("TASAS"), QStringLiteral("7/3"));
    // The index holds the stored value and no other.
    ZCKeydirArray entradas;
    QVERIFY(base.Tabla(clientes).Indice(Id("SALDO")).BusTkParte({}, entradas));
    // A total written while the customer itself is being stored could leave a key of the old
    // balance behind, so the single entry is compared with the key of the record that was read.
    QCOMPARE(entradas.count(), 1u);
    QVERIFY(cliente.GetRegistro()->CalcularClaves(1));
    QCOMPARE(entradas.GetClave(0), cliente.GetRegistro()->GetKeydirArray(1)->GetClave(0));
}

void tst_tabla_registros::codigoCambiadoDeQuienRecibeOtraFicha_data()
{
    QTest::addColumn<QString>("comprador");
    QTest::addColumn<QString>("saldos");
    // saldos lists the balances of person 1 and person 2 and then the buyer. In the first row the
    // bid of A still means the same person after A has become C, so the lot stays with B. In the
    // second the formula gives B for A but C for C, so the new code gives the lot to another
    // person.
    QTest::newRow("sold to somebody else meanwhile") << "#PERSONA"
                                                     << "0 9 B";
    QTest::newRow("meant for who has that code") << "if(#PERSONA=\"C\",#PERSONA,\"B\")"
                                                 << "8 0 C";
}

/// Each bid says whose the lot is. Who gets another code has bid.
void tst_tabla_registros::codigoCambiadoDeQuienRecibeOtraFicha()
{
    QFETCH(QString, comprador);
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* personas = TablaConCodigo(caja, "PERSONAS");
    PonCampo(personas, {"SALDO", tcNumerico, 2});
    PonCampo(personas, {"TASA", tcNumerico, 2});
    ZCMapObjeto* lotes = TablaConCodigo(caja, "LOTES");
    PonEnlace(lotes, "COMPRADOR", personas);
    PonCampo(lotes, {"IMPORTE", tcNumerico, 2});
    PonIndice(lotes, "COMPRADOR", tiAceptaRepetidas, {"COMPRADOR"});
    PonPlural(personas, lotes, "COMPRADOR");
    PonSuma(lotes, "COMPRADOR", "SALDO", "#IMPORTE+#COMPRADOR.TASA");
    ZCMapObjeto* pujas = caja.Tabla("PUJAS", ttHistorico);
    PonEnlace(pujas, "LOTE", lotes);
    PonEnlace(pujas, "PERSONA", personas);
    PonIndice(pujas, "PERSONA", tiAceptaRepetidas, {"PERSONA"});
    PonPlural(personas, pujas, "PERSONA");
    PonSuma(pujas, "LOTE", "COMPRADOR", comprador.toLatin1().constData());
    // PonSuma makes a sum; here the component has to put the buyer in place of the old one.
    PonPropiedad(pujas->GetObjetoEn(moActualizacion, 0)->GetObjetoEn(moComponenteActualizacion, 0),
                 ComponenteActualizacion_Modo, qint8(actValorAbsoluto));

    FichaDePrueba persona(base, personas), lote(base, lotes), puja(base, pujas);
    QCOMPARE(Agrega(persona, {"A", "", "", "1"}), 0);
    QCOMPARE(Agrega(persona, {"B", "", "", "2"}), 0);
    QCOMPARE(Agrega(lote, {"L", "", "B", "7"}), 0);
    QCOMPARE(Agrega(puja, {"L", "A"}), 0);
    const auto saldos = [&] {
        QString texto;
        for (const unsigned int n : {1u, 2u})
            texto += persona.Leer(n) ? persona.Texto("SALDO") + ' ' : QStringLiteral("? ");
        return lote.Leer(1) ? texto + lote.Texto("COMPRADOR") : texto;
    };
    QCOMPARE(Modifica(lote, "COMPRADOR", "A"), 0);
    // The lot costs 7 plus the rate of its buyer: 8 for person 1 with rate 1, and 9 for person 2
    // with rate 2. Who loses the lot goes back to 0.
    QCOMPARE(saldos(), QStringLiteral("8 0 A"));
    QCOMPARE(Modifica(lote, "COMPRADOR", "B"), 0);
    QCOMPARE(saldos(), QStringLiteral("0 9 B"));
    QVERIFY(persona.Leer(1));
    QCOMPARE(Modifica(persona, "ID", "C"), 0);
    QTEST(saldos(), "saldos");
}

void tst_tabla_registros::codigoCambiadoConDisparadores_data()
{
    QTest::addColumn<int>("trigger");
    QTest::addColumn<QString>("que");
    for (const EMITipoTrigger trigger : {trgModificacionAnterior, trgModificacionInterno, trgModificacionPosterior})
        for (const char* que : {"adds up", "deletes", "changes", "adds"})
            QTest::addRow("%s %s", GetIDTrigger(trigger).GetID().constData(), que) << int(trigger) << QString(que);
}

/// Behind each change of a package, its delivery note gets the weight of all that are on it, and empty packages go, get
/// a weight, or one more comes to them.
void tst_tabla_registros::codigoCambiadoConDisparadores()
{
    QFETCH(int, trigger);
    QFETCH(QString, que);
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* albaranes = TablaConCodigo(caja, "ALBARANES");
    PonCampo(albaranes, {"PESO", tcNumerico, 4});
    PonCampo(albaranes, {"TOTAL", tcNumerico, 4});
    ZCMapObjeto* bultos = TablaConCodigo(caja, "BULTOS", ttSubMaestro);
    PonEnlace(bultos, "ALBARAN", albaranes);
    PonPropiedad(bultos->GetObjeto(moCampo, Id("ID")), Campo_CampoPadre, Id("ALBARAN"));
    PonCampo(bultos, {"IMPORTE", tcNumerico, 4});
    PonCampo(bultos, {"ETIQUETAS", tcNumerico, 2});
    PonIndice(bultos, "ID", tiClaveUnica, {"ALBARAN", "ID"});
    PonIndice(bultos, "PESO", tiAceptaRepetidas, {"ALBARAN", "IMPORTE"});
    PonPlural(albaranes, bultos, "ID");
    PonSuma(bultos, "ALBARAN", "TOTAL");
    ZCMapObjeto* etiquetas = TablaConCodigo(caja, "ETIQUETAS");
    PonEnlace(etiquetas, "ALBARAN", albaranes);
    PonEnlace(etiquetas, "BULTO", bultos, "ALBARAN");
    PonIndice(etiquetas, "BULTO", tiAceptaRepetidas, {"ALBARAN", "BULTO"});
    PonPlural(bultos, etiquetas, "BULTO");
    PonSuma(etiquetas, "BULTO", "ETIQUETAS", "1");

    FichaDePrueba albaran(base, albaranes), bulto(base, bultos), etiqueta(base, etiquetas);
    for (const char* codigo : {"A", "C"})
        QCOMPARE(Agrega(albaran, {codigo}), 0);
    for (const auto& [codigo, peso] : {std::pair{"1", "10"}, {"2", "20"}, {"3", "30"}, {"4", "0"}})
        QCOMPARE(Agrega(bulto, {codigo, "", "A", peso}), 0);
    QCOMPARE(Agrega(etiqueta, {"1", "", "A", "2"}), 0);
    // The list of the packages of a note, as its plural gives it. CargarHistorico also hands over
    // an object that is not needed here and has to be deleted.
    const auto suyos = [&](ZCFicha& nota) {
        ZCTabladir lista;
        delete nota.CargarHistorico(ComponerIDHistorico(Id("BULTOS"), Id("ID")), lista, false);
        return lista.GetDirs();
    };
    const auto pesan = [&](ZCFicha& nota) {
        int peso = 0;
        FichaDePrueba uno(base, bultos);
        for (const unsigned int n : suyos(nota))
            peso += uno.Leer(n) ? uno.Texto("IMPORTE").toInt() : 0;
        return QByteArray::number(peso);
    };
    CrearTriggerTabla(bultos, EMITipoTrigger(trigger));
    base.Tabla(bultos).alDisparar = [&](const ZCMapObjeto*, ZCRegistro* registro) {
        FichaDePrueba suya(base, bultos), otro(base, bultos), nota(base, albaranes);
        suya.SetRegistroExterno(registro);
        // The package already has the new code of its note, so the note has to be found by it. If
        // it is not, the trigger refuses and the whole change fails.
        ZCFicha* maestro = suya.TicarMaestro(Id("ALBARAN"));
        if (!maestro || !nota.Leer(maestro->GetRegistro()->GetDir()) ||
            (que == "adds" && suyos(nota).size() < 5 && Agrega(otro, {"9", "", nota.Texto("ID"), "7"})))
            return false;
        for (const unsigned int n : suyos(nota))
            if (n != registro->GetDir() && otro.Leer(n) && otro.Texto("IMPORTE") == "0" &&
                ((que == "deletes" && !otro.Eliminar(1)) || (que == "changes" && Modifica(otro, "IMPORTE", "5"))))
                return false;
        return nota.Leer(nota.GetRegistro()->GetDir()) && Modifica(nota, "PESO", pesan(nota).constData()) == 0;
    };
    QVERIFY(albaran.Leer(1));
    QCOMPARE(Modifica(albaran, "ID", "B"), 0);
    // 10 + 20 + 30 + 0 is 60. The empty package with 5 makes it 65, and one more with 7 makes it
    // 67. Deleting the empty one changes nothing.
    const QString peso = que == "changes" ? "65" : que == "adds" ? "67" : "60";
    // The triggers wrote PESO into the stored note while its own change was going on, and the
    // ficha has to show that value too.
    QCOMPARE(albaran.Texto("PESO"), peso);
    QVERIFY(albaran.Leer(1));
    QCOMPARE(albaran.Texto("PESO") + '/' + albaran.Texto("TOTAL"), peso + '/' + peso);
    QVERIFY(etiqueta.Leer(1));
    QCOMPARE(etiqueta.Texto("ALBARAN") + etiqueta.Texto("BULTO.ETIQUETAS"), QString("B1"));
    // Compares the entries of each index with those that building it anew gives, so a key left
    // over from an old code or weight would be seen.
    for (const ZCMapObjeto* tabla : {albaranes, bultos, etiquetas})
        for (int k = 0; k < ZCDisenoTabla::De(tabla)->NumeroIndices(); ++k) {
            const auto claves = [&] {
                QStringList todas;
                ZCKeydirArray entradas;
                base.Tabla(tabla).Indice(k).BusTkParte({}, entradas);
                for (unsigned int i = 0; i < entradas.count(); ++i)
                    todas += Hex(entradas.GetClave(i)) + '=' + QString::number(entradas.GetDir(i));
                return todas;
            };
            const QStringList antes = claves();
            base.Tabla(tabla).RegeneraIndices();
            QCOMPARE(antes, claves());
        }

    // What has gone can come again, and the note can go once it is empty.
    base.Tabla(bultos).alDisparar = nullptr;
    if (que == "deletes")
        QCOMPARE(Agrega(bulto, {"4", "", "B"}), 0);
    QVERIFY(etiqueta.Eliminar(1));
    for (const unsigned int n : suyos(albaran))
        QVERIFY(bulto.Leer(n) && bulto.Eliminar(1));
    QVERIFY(albaran.Leer(1));
    QCOMPARE(albaran.Texto("TOTAL"), QString("0"));
    QVERIFY(albaran.Eliminar(1));

    // A package that was left behind has the code of one that would come: nothing is written.
    QVERIFY(albaran.Leer(2));
    // Z has no note yet, but a package 1 stands below it. Were C to become Z, its own package 1
    // would have the same key, so the change is refused with 32.
    for (const char* codigo : {"C", "Z"})
        QCOMPARE(Agrega(bulto, {"1", "", codigo, "1"}), 0);
    const int escrituras = base.Tabla(bultos).escrituras + base.Tabla(albaranes).escrituras;
    QCOMPARE(Modifica(albaran, "ID", "Z"), 32);
    QCOMPARE(base.Tabla(bultos).escrituras + base.Tabla(albaranes).escrituras, escrituras);
}

/// The account at the top is above itself, and counts itself.
void tst_tabla_registros::codigoCambiadoDeQuienSeNombraASiMisma()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* cuentas = TablaConCodigo(caja, "CUENTAS");
    PonEnlace(cuentas, "SUPERIOR", cuentas);
    PonCampo(cuentas, {"TOTAL", tcNumerico, 4});
    PonIndice(cuentas, "SUPERIOR", tiAceptaRepetidas, {"SUPERIOR"});
    PonPlural(cuentas, cuentas, "SUPERIOR");
    PonSuma(cuentas, "SUPERIOR", "TOTAL", "1");
    FichaDePrueba cuenta(base, cuentas);
    for (const char* datos : {"A//A", "B//A", "C//"})
        QCOMPARE(Agrega(cuenta, QString(datos).split('/')), 0);
    CrearTriggerTabla(cuentas, trgModificacionPosterior);
    int movidas = 0;
    base.Tabla(cuentas).alDisparar = [&](const ZCMapObjeto*, ZCRegistro* registro) {
        // Counts the accounts whose SUPERIOR has changed as far as a trigger can see. A link that
        // just follows the new code still names the same account and must not count.
        movidas += registro->HaCambiado(2);
        return true;
    };
    const auto todas = [&] {
        QStringList textos;
        for (unsigned int n = 1; n <= 3; ++n)
            textos += cuenta.Leer(n) ? cuenta.Texto("ID") + cuenta.Texto("SUPERIOR") + cuenta.Texto("TOTAL") : "?";
        return textos.join(' ');
    };
    // A has itself and B below it, which makes 2.
    QCOMPARE(todas(), QString("AA2 BA0 C0"));
    QVERIFY(cuenta.Leer(1));
    QCOMPARE(Modifica(cuenta, "ID", "Z"), 0);
    QCOMPARE(todas(), QString("ZZ2 BZ0 C0"));
    QCOMPARE(movidas, 0);
    // At once below another one.
    QVERIFY(cuenta.Leer(1));
    // Code and superior change in one step. B follows to Y and is the only one left below it, and
    // C gets 1. The link of the account to itself must not be taken along to Y, because it has
    // been given another value.
    cuenta.Pon("SUPERIOR", "C");
    QCOMPARE(Modifica(cuenta, "ID", "Y"), 0);
    QCOMPARE(todas(), QString("YC1 BY0 C1"));
    // It can go when no other one is below it.
    QVERIFY(cuenta.Leer(1));
    // Back below itself, the account cannot go because B is below it. When B is below itself
    // instead, each names nobody but itself, and that does not keep it from being deleted.
    QCOMPARE(Modifica(cuenta, "SUPERIOR", "Y"), 0);
    QVERIFY(!cuenta.Eliminar(1));
    QVERIFY(cuenta.Leer(2));
    QCOMPARE(Modifica(cuenta, "SUPERIOR", "B"), 0);
    for (const unsigned int n : {2, 1}) {
        QVERIFY(cuenta.Leer(n));
        QVERIFY(cuenta.Eliminar(1));
    }
    QCOMPARE(todas(), QString("? ? C0"));
}

/// A repair that has to be done again names itself, and the vehicle counts that.
void tst_tabla_registros::otroPadreDeQuienSeNombraASiMismo()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* vehiculos = TablaConCodigo(caja, "VEHICULOS");
    PonCampo(vehiculos, {"TOTAL", tcNumerico, 4});
    ZCMapObjeto* partes = TablaConCodigo(caja, "PARTES", ttSubMaestro);
    PonEnlace(partes, "VEHICULO", vehiculos);
    PonPropiedad(partes->GetObjeto(moCampo, Id("ID")), Campo_CampoPadre, Id("VEHICULO"));
    PonEnlace(partes, "OTRO", vehiculos);
    PonEnlace(partes, "REPITE", partes, "OTRO");
    PonIndice(partes, "ID", tiClaveUnica, {"VEHICULO", "ID"});
    PonIndice(partes, "REPITE", tiAceptaRepetidas, {"OTRO", "REPITE"});
    PonPlural(vehiculos, partes, "ID");
    PonPlural(partes, partes, "REPITE");
    PonSuma(partes, "OTRO", "TOTAL", "1");
    FichaDePrueba vehiculo(base, vehiculos), parte(base, partes);
    for (const char* codigo : {"A", "B"})
        QCOMPARE(Agrega(vehiculo, {codigo}), 0);
    QCOMPARE(Agrega(parte, {"1", "", "A", "A", "1"}), 0);
    // The repair names itself by OTRO and REPITE together. With the move both have to change to
    // where it stands now. The count goes from vehicle 1, which ends at 0, to vehicle 2, which
    // ends at 1.
    QCOMPARE(Modifica(parte, "VEHICULO", "B"), 0);
    QCOMPARE(parte.Texto("OTRO") + parte.Texto("REPITE"), "B" + parte.Texto("ID"));
    for (const unsigned int n : {1, 2}) {
        QVERIFY(vehiculo.Leer(n));
        QCOMPARE(vehiculo.Texto("TOTAL"), QString::number(n - 1));
    }
}

/// Lines name a repair by its vehicle and its ticket, which is a key of its own.
void tst_tabla_registros::codigoCambiadoEnClavesDeOtros()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* vehiculos = TablaConCodigo(caja, "VEHICULOS");
    ZCMapObjeto* partes = TablaConCodigo(caja, "PARTES");
    PonEnlace(partes, "VEHICULO", vehiculos);
    PonCampo(partes, {"VALE", tcAlfa40, 2});
    PonCampo(partes, {"TOTAL", tcNumerico, 4});
    PonIndice(partes, "VALE", tiClaveUnica, {"VEHICULO", "VALE"});
    ZCMapObjeto* lineas = TablaConCodigo(caja, "LINEAS");
    PonEnlace(lineas, "VEHICULO", vehiculos);
    PonCampo(lineas, {"VALE", tcAlfa40, 2});
    PonCampo(lineas, {"IMPORTE", tcNumerico, 4});
    // Holds the key of the index VALE, which is the two bytes of the vehicle and the two of the
    // ticket. The formulas of Campo_Resolucion say what it is made of.
    ZCMapObjeto* parte = PonCampo(lineas, {"PARTE", tcAlfaLatin1, 4});
    PonPropiedad(parte, Campo_TipoEnlace, qint8(cpIndirectoReal));
    PonPropiedad(parte, Campo_TablaEnlazada, partes->GetFullID());
    PonPropiedad(parte, Campo_IndicePuntero, Id("VALE"));
    PonPropiedad(parte, Campo_Resolucion, QList<ZCFormula>{ZCFormula("#VEHICULO.ID"), ZCFormula("#VALE")});
    PonIndice(lineas, "PARTE", tiAceptaRepetidas, {"PARTE"});
    PonSuma(lineas, "PARTE", "TOTAL");
    for (ZCMapObjeto* tabla : {partes, lineas}) {
        PonIndice(tabla, "VEHICULO", tiAceptaRepetidas, {"VEHICULO"});
        PonPlural(vehiculos, tabla, "VEHICULO");
    }
    FichaDePrueba vehiculo(base, vehiculos), uno(base, partes), linea(base, lineas);
    for (const char* codigo : {"A", "B"}) {
        QCOMPARE(Agrega(vehiculo, {codigo}), 0);
        QCOMPARE(Agrega(uno, {codigo, "", codigo, "7"}), 0);
        QCOMPARE(Agrega(linea, {codigo, "", codigo, "7", "12"}), 0);
    }
    const auto totales = [&] {
        QStringList todos;
        for (unsigned int n = 1; uno.Leer(n); ++n)
            todos += uno.Texto("VEHICULO") + uno.Texto("TOTAL");
        return todos.join(' ');
    };
    QCOMPARE(totales(), QString("A12 B12"));
    QVERIFY(vehiculo.Leer(1));
    // The vehicle's code is inside the key of the repair and inside PARTE of the line. Both have
    // to change together, or the line would no longer find its repair and its 12 would be lost or
    // left behind.
    QCOMPARE(Modifica(vehiculo, "ID", "C"), 0);
    QCOMPARE(totales(), QString("C12 B12"));
    QVERIFY(linea.Leer(1));
    QCOMPARE(linea.Texto("PARTE.VEHICULO"), QString("C"));
    // Shows that the line still gives back its amount to the right repair after the change.
    QVERIFY(linea.Eliminar(1));
    QCOMPARE(totales(), QString("C0 B12"));
}

void tst_tabla_registros::codigoCambiadoConExtensiones()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* clientes = TablaConCodigo(caja, "CLIENTES");
    ZCMapObjeto* repartos = TablaExtension(caja, "REPARTOS", clientes);
    ZCMapObjeto* paradas = caja.Tabla("PARADAS", ttHistorico);
    PonEnlace(paradas, "REPARTO", repartos);
    PonIndice(paradas, "REPARTO", tiAceptaRepetidas, {"REPARTO"});
    PonPlural(repartos, paradas, "REPARTO");
    FichaDePrueba cliente(base, clientes), reparto(base, repartos), parada(base, paradas);
    for (const char* codigo : {"A", "B"})
        QCOMPARE(Agrega(cliente, {codigo}), 0);
    QCOMPARE(Agrega(reparto, {"A", "de A"}), 0);
    // An extension without a customer, kept for the code X that is tried below.
    QCOMPARE(Agrega(reparto, {"X", "de nadie"}), 0);
    QCOMPARE(Agrega(parada, {"A"}), 0);
    const auto nota = [&](unsigned int n) {
        return cliente.Leer(n) ? cliente.Texto("EXTENSION.NOTA") : QStringLiteral("?");
    };

    QVERIFY(cliente.Leer(1));
    // The new code is in the ficha but not stored, and the extension is still found by the old
    // one. After storing, the extension and the stop that hangs on it have gone to C.
    cliente.Pon("ID", "C");
    QCOMPARE(cliente.Texto("EXTENSION.NOTA"), QStringLiteral("de A")); // it is not C yet
    QVERIFY(cliente.Modificar(1));
    QCOMPARE(nota(1), QStringLiteral("de A"));
    QVERIFY(parada.Leer(1));
    QCOMPARE(parada.Texto("REPARTO"), QStringLiteral("C"));

    // Nobody gets what belongs to another code in place of his own.
    QCOMPARE(Modifica(cliente, "ID", "X"), 32);
    QVERIFY2(m_dicho.join(QString()).contains("REPARTOS"), qPrintable(m_dicho.join(QString())));
    QCOMPARE(nota(1), QStringLiteral("de A"));
    QVERIFY(cliente.Leer(2));
    // Customer 2 has no extension of its own, so nothing clashes, and it gets the one that was
    // waiting for X.
    QCOMPARE(Modifica(cliente, "ID", "X"), 0);
    QCOMPARE(nota(2), QStringLiteral("de nadie"));
}

void tst_tabla_registros::codigoCambiadoDelPadre()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* provincias = TablaConCodigo(caja, "PROVINCIAS");
    ZCMapObjeto* ciudades = TablaConCodigo(caja, "CIUDADES", ttSubMaestro, gclSiguiente);
    PonEnlace(ciudades, "PROV", provincias);
    PonPropiedad(ciudades->GetObjeto(moCampo, Id("ID")), Campo_CampoPadre, Id("PROV"));
    PonIndice(ciudades, "ID", tiClaveUnica, {"PROV", "ID"});
    ZCMapObjeto* censos = TablaExtension(caja, "CENSOS", ciudades, provincias);
    // The census is reached from the province and also from the city that it extends. It has to
    // change its code once, in whichever order the two are visited.
    PonPlural(provincias, censos, "ID"); // before those that it extends
    PonPlural(provincias, ciudades, "ID");

    FichaDePrueba provincia(base, provincias), ciudad(base, ciudades), censo(base, censos);
    for (const char* codigo : {"A", "B"}) {
        QCOMPARE(Agrega(provincia, {codigo}), 0);
        QCOMPARE(Agrega(ciudad, {"", "", codigo}), 0);
        QCOMPARE(Agrega(censo, {codigo, "001", codigo}), 0);
    }
    QVERIFY(provincia.Leer(1));
    QCOMPARE(Modifica(provincia, "ID", "Z"), 0);
    QVERIFY(ciudad.Leer(1));
    // NOTA still has the A that it was given, so ZA means that city and census have both arrived
    // at Z. The other province stays as it was, with BB.
    QCOMPARE(ciudad.Texto("PROV") + ciudad.Texto("EXTENSION.NOTA"), QStringLiteral("ZA"));
    QVERIFY(ciudad.Leer(2));
    QCOMPARE(ciudad.Texto("PROV") + ciudad.Texto("EXTENSION.NOTA"), QStringLiteral("BB"));
}

void tst_tabla_registros::codigoCambiadoDelAbuelo_data()
{
    QTest::addColumn<QByteArray>("lineas");
    QTest::addColumn<QByteArray>("viajes");
    QTest::addColumn<bool>("indices");
    // By their names the tables of lines and trips stand before, between or behind CONDUCTORES and
    // PARTES. A_VIAJES comes before both, D_VIAJES between them, and VIAJES and Z_LINEAS after.
    QTest::addRow("the third level first") << QByteArray("LINEAS") << QByteArray("A_VIAJES") << true;
    QTest::addRow("the third level last") << QByteArray("Z_LINEAS") << QByteArray("VIAJES") << true;
    QTest::addRow("between the two that a trip names") << QByteArray("LINEAS") << QByteArray("D_VIAJES") << true;
    QTest::addRow("trips are found by their vehicle alone") << QByteArray("LINEAS") << QByteArray("A_VIAJES") << false;
}

/// Vehicles have repairs and drivers, repairs have lines, and a trip names a repair and a driver of one vehicle.
void tst_tabla_registros::codigoCambiadoDelAbuelo()
{
    QFETCH(QByteArray, lineas);
    QFETCH(QByteArray, viajes);
    QFETCH(bool, indices);
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* vehiculos = TablaConCodigo(caja, "VEHICULOS");
    PonCampo(vehiculos, {"TOTAL", tcNumerico, 4});
    PonCampo(vehiculos, {"HORA", tcNumerico, 2});
    const auto submaestro = [&](const char* id) {
        ZCMapObjeto* tabla = TablaConCodigo(caja, id, ttSubMaestro, gclSiguiente);
        PonEnlace(tabla, "VEHICULO", vehiculos);
        PonPropiedad(tabla->GetObjeto(moCampo, Id("ID")), Campo_CampoPadre, Id("VEHICULO"));
        PonIndice(tabla, "ID", tiClaveUnica, {"VEHICULO", "ID"});
        PonPlural(vehiculos, tabla, "ID");
        PonCampo(tabla, {"TOTAL", tcNumerico, 4});
        return tabla;
    };
    ZCMapObjeto* partes = submaestro("PARTES");
    PonCampo(partes, {"COSTE", tcNumerico, 4});
    ZCMapObjeto* conductores = submaestro("CONDUCTORES");
    const auto detalle = [&](const char* id, const QVector<QPair<const char*, ZCMapObjeto*>>& enlaces) {
        ZCMapObjeto* tabla = caja.Tabla(id, ttHistorico);
        PonEnlace(tabla, "VEHICULO", vehiculos);
        PonCampo(tabla, {"IMPORTE", tcNumerico, 4});
        PonIndice(tabla, "VEHICULO", tiAceptaRepetidas, {"VEHICULO"});
        PonPlural(vehiculos, tabla, "VEHICULO");
        PonSuma(tabla, "VEHICULO", "TOTAL");
        for (const auto& [enlace, maestra] : enlaces) {
            PonEnlace(tabla, enlace, maestra, "VEHICULO");
            // Without the indices a trip can be reached from its vehicle alone, not from its
            // repair or its driver. The sums towards those two are there all the same.
            if (indices || id != viajes) {
                PonIndice(tabla, enlace, tiAceptaRepetidas, {"VEHICULO", enlace});
                PonPlural(maestra, tabla, enlace);
            }
            PonSuma(tabla, enlace, "TOTAL");
            if (maestra == partes)
                PonSuma(tabla, enlace, "COSTE", "#IMPORTE*#VEHICULO.HORA");
        }
        return tabla;
    };
    FichaDePrueba vehiculo(base, vehiculos), parte(base, partes), conductor(base, conductores),
        linea(base, detalle(lineas.constData(), {{"PARTE", partes}})),
        viaje(base, detalle(viajes.constData(), {{"CONDUCTOR", conductores}, {"PARTE", partes}}));
    // The price HORA of a vehicle is its code, 2 or 3. Each gets the repairs 1 and 5 and the
    // drivers 1 and 5. One line gives 10 to repair 5, and one trip gives 7 to driver 1 and repair
    // 5, so vehicle and repair have 17 and the driver 7.
    for (const char* codigo : {"2", "3"}) {
        QCOMPARE(Agrega(vehiculo, {codigo, "", "", codigo}), 0);
        for (const char* numero : {"1", "5"}) {
            QCOMPARE(Agrega(parte, {numero, "", codigo}), 0);
            QCOMPARE(Agrega(conductor, {numero, "", codigo}), 0);
        }
        QCOMPARE(Agrega(linea, {codigo, "10", "5"}), 0);
        QCOMPARE(Agrega(viaje, {codigo, "7", "1", "5"}), 0);
    }
    const auto todo = [&](unsigned int v) {
        const auto lee = [](FichaDePrueba& ficha, unsigned int n, const QVector<const char*>& campos) {
            QStringList valores;
            for (const char* campo : campos)
                valores += ficha.Leer(n) ? ficha.Texto(campo) : QStringLiteral("?");
            return valores.join('/');
        };
        // Vehicle v has the second repair of its pair, number 2 * v, and the first driver, number
        // 2 * v - 1.
        return QStringList{lee(vehiculo, v, {"ID", "TOTAL"}), lee(parte, 2 * v, {"VEHICULO", "ID", "TOTAL"}),
                           lee(conductor, 2 * v - 1, {"VEHICULO", "ID", "TOTAL"}),
                           lee(linea, v, {"VEHICULO", "PARTE", "PARTE.TOTAL"}),
                           lee(viaje, v, {"VEHICULO", "PARTE", "CONDUCTOR", "PARTE.TOTAL", "CONDUCTOR.TOTAL"})}
            .join(' ');
    };
    // Triggers of a trip find both that it names below the vehicle, whichever comes first.
    ZCMapObjeto* conDisparador = const_cast<ZCMapObjeto*>(viaje.GetTabla());
    conDisparador->NewObjeto(moTrigger)->SetIdentificadorOnly(GetIDTrigger(trgModificacionAnterior), false);
    QSet<QString> leidos;
    base.Tabla(conDisparador).alDisparar = [&](const ZCMapObjeto*, ZCRegistro* registro) {
        FichaDePrueba suya(base, conDisparador);
        suya.SetRegistroExterno(registro);
        leidos += suya.Texto("VEHICULO.HORA") + suya.Texto("PARTE.TOTAL") + suya.Texto("CONDUCTOR.TOTAL");
        return true;
    };
    QVERIFY(vehiculo.Leer(1));
    QCOMPARE(Modifica(vehiculo, "ID", "18"), 0);
    // 2, 17 and 7 written together: price, total of the repair and total of the driver. As this is
    // a set, one entry means that the trigger has seen the same each time, and no total halfway
    // through the change.
    QCOMPARE(QStringList(leidos.values()).join(QLatin1Char(' ')), QString("2177"));
    QCOMPARE(todo(1), QString("18/17 18/5/17 18/1/7 18/5/17 18/5/1/17/7"));
    QCOMPARE(todo(2), QString("3/17 3/5/17 3/1/7 3/5/17 3/5/1/17/7"));
    if (!indices)
        return;

    // Who is moved to another master gets a new number there, and takes his lines along.
    QVERIFY(parte.Leer(2));
    // Vehicle 3 has the repairs 1 and 5, so this one becomes 6 there.
    QCOMPARE(Modifica(parte, "VEHICULO", "3"), 0);
    QVERIFY(linea.Leer(1));
    QCOMPARE(linea.Texto("VEHICULO") + '/' + linea.Texto("PARTE") + '/' + linea.Texto("PARTE.TOTAL"),
             QString("3/6/17"));
    // The line and the trip have moved with the repair. Their 17 now cost 17 * 3 = 51, where they
    // had cost 17 * 2 = 34.
    QCOMPARE(linea.Texto("PARTE.COSTE"), QString("51")); // 17 at the price of that one
    QVERIFY(vehiculo.Leer(1));
    // What the line and the trip gave has left vehicle 1, and vehicle 2 has 17 of its own and the
    // 17 that came.
    QCOMPARE(vehiculo.Texto("TOTAL"), QString("0"));
    QVERIFY(vehiculo.Leer(2));
    QCOMPARE(vehiculo.Texto("TOTAL"), QString("34"));
}

void tst_tabla_registros::totalesPorOtraClave_data()
{
    QTest::addColumn<bool>("indice");
    QTest::newRow("by an index") << true;
    QTest::newRow("without one") << false;
}

/// Fines name a vehicle by its plate, which passes from one to the next.
void tst_tabla_registros::totalesPorOtraClave()
{
    QFETCH(bool, indice);
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* vehiculos = TablaConCodigo(caja, "VEHICULOS");
    PonCampo(vehiculos, {"PLACA", tcAlfa40, 4});
    PonCampo(vehiculos, {"TOTAL", tcNumerico, 4});
    PonIndice(vehiculos, "PLACA", tiClaveUnica, {"PLACA"});
    ZCMapObjeto* multas = TablaConCodigo(caja, "MULTAS");
    PonCampo(multas, {"PLACA", tcAlfa40, 4});
    PonCampo(multas, {"IMPORTE", tcNumerico, 4});
    ZCMapObjeto* enlace = PonCampo(multas, {"VEHICULO", tcAlfaLatin1, 4});
    PonPropiedad(enlace, Campo_TipoEnlace, qint8(cpIndirectoReal));
    PonPropiedad(enlace, Campo_TablaEnlazada, vehiculos->GetFullID());
    PonPropiedad(enlace, Campo_IndicePuntero, Id("PLACA"));
    // The link is worked out from the plate in the fine, and so it can name a plate that no
    // vehicle has yet, such as M9.
    PonPropiedad(enlace, Campo_Resolucion, QList<ZCFormula>{ZCFormula("#PLACA")});
    if (indice)
        PonIndice(multas, "VEHICULO", tiAceptaRepetidas, {"VEHICULO"});

    FichaDePrueba vehiculo(base, vehiculos), multa(base, multas);
    const auto totales = [&] {
        QStringList todos;
        for (unsigned int n = 1; vehiculo.Leer(n); ++n)
            todos += vehiculo.Texto("TOTAL");
        return todos.join('/');
    };
    QCOMPARE(Agrega(vehiculo, {"2", "", "M1"}), 0);
    QCOMPARE(Agrega(vehiculo, {"3", "", "M3"}), 0);
    PonSuma(multas, "VEHICULO", "TOTAL"); // a later version of the solution
    QCOMPARE(Agrega(multa, {"1", "", "M1", "100"}), 0);
    QCOMPARE(Agrega(multa, {"2", "", "M1", "20"}), 0);
    QCOMPARE(Agrega(multa, {"3", "", "M9", "5"}), 0);
    QCOMPARE(totales(), QString("120/0"));
    QVERIFY(vehiculo.Leer(1));
    // Vehicle 1 loses the 120 of M1 and gets the 5 that was waiting for M9. Vehicle 2 then takes
    // M1, and the fine raised by 30 makes its total 150. This holds with and without the index.
    QCOMPARE(Modifica(vehiculo, "PLACA", "M9"), 0);
    QCOMPARE(totales(), QString("5/0"));
    QVERIFY(vehiculo.Leer(2));
    QCOMPARE(Modifica(vehiculo, "PLACA", "M1"), 0);
    QVERIFY(multa.Leer(1));
    QCOMPARE(Modifica(multa, "IMPORTE", "130"), 0);
    QCOMPARE(totales(), QString("5/150"));
    // A new one would read the whole table. Its maker is told.
    QCOMPARE(Agrega(multa, {"4", "", "M4", "7"}), 0);
    QCOMPARE(Agrega(vehiculo, {"4", "", "M4"}), 0);
    // A vehicle that is added gets the 7 of the earlier fine just where an index leads to it.
    // Without one it begins at 0, and the definition of the link reports an error.
    QCOMPARE(totales(), QString(indice ? "5/150/7" : "5/150/0"));
    QCOMPARE(TieneErrores(enlace), !indice);
}

void tst_tabla_registros::porDondeSeHallan_data()
{
    QTest::addColumn<int>("tipo"); // -1 for no index
    QTest::addColumn<QList<const char*>>("campos");
    QTest::addColumn<QString>("condicion");
    QTest::addColumn<bool>("vale");
    // The parent and the number together are the code of a site. The rows give the index these
    // fields, more or fewer of them, other conditions or another type.
    const QList<const char*> codigo{"CLIENTE", "ID"};
    QTest::newRow("whole") << int(tiClaveUnica) << codigo << "" << true;
    QTest::newRow("only those that have a code") << int(tiClaveUnica) << codigo << "#ID!\"\"" << true;
    QTest::newRow("only some by another field") << int(tiClaveUnica) << codigo << "#ABIERTA!\"\"" << false;
    QTest::newRow("with repeated keys") << int(tiAceptaRepetidas) << codigo << "" << false;
    QTest::newRow("with a second field") << int(tiClaveUnica) << codigo + QList{"NAME"} << "" << false;
    QTest::newRow("half the code") << int(tiClaveUnica) << codigo.mid(1) << "" << false;
    QTest::newRow("none") << -1 << codigo << "" << false;
}

/// Links find each record by its code and by its key, and no two have one code; or the maker of the index is told.
void tst_tabla_registros::porDondeSeHallan()
{
    QFETCH(int, tipo);
    QFETCH(QList<const char*>, campos);
    QFETCH(QString, condicion);
    QFETCH(bool, vale);
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* clientes = TablaConCodigo(caja, "CLIENTES");
    ZCMapObjeto* sedes = caja.Tabla("SEDES", ttSubMaestro);
    PonPropiedad(sedes, Tabla_TablaDatosPadre, clientes->GetFullID());
    PonEnlace(sedes, "CLIENTE", clientes);
    PonPropiedad(PonCampo(sedes, {"ID", tcAlfa40, 2}), Campo_CampoPadre, Id("CLIENTE"));
    PonCampo(sedes, {"NAME", tcAlfa256, 4});
    PonCampo(sedes, {"ABIERTA", tcAlfa256, 1});
    PonIndice(sedes, "CLIENTE", tiAceptaRepetidas, {"CLIENTE"});
    ZCMapObjeto* indice = tipo < 0 ? nullptr : PonIndice(sedes, "ID", EMITipoIndice(tipo), campos);
    if (indice)
        PonPropiedad(indice, Indice_CondicionParaIndexar, ZCFormula(condicion));
    ZCMapObjeto* visitas = TablaConCodigo(caja, "VISITAS");
    PonEnlace(visitas, "CLIENTE", clientes);
    PonEnlace(visitas, "SEDE", sedes, "CLIENTE");
    PonIndice(visitas, "SEDE", tiAceptaRepetidas, {"CLIENTE", "SEDE"});
    // The link is as long as the key of the index, or one byte where there is no index.
    ZCMapObjeto* clave = PonCampo(visitas, {"CLAVE", tcAlfaLatin1, indice ? GetLongitudClaveIndice(indice) : 1});
    PonPropiedad(clave, Campo_TipoEnlace, qint8(cpIndirectoReal));
    PonPropiedad(clave, Campo_TablaEnlazada, sedes->GetFullID());
    PonPropiedad(clave, Campo_IndicePuntero, Id("ID"));

    FichaDePrueba sede(base, sedes), visita(base, visitas);
    // The add stands before && in the lines below, so it runs even after an earlier one has
    // failed. The fourth must be refused, since A/1 exists. Repeated keys or NAME as a third field
    // would let it in, and with ID alone B/1 would already clash with A/1.
    bool bien = !Agrega(sede, {"A", "1", "uno", "S"});
    bien = !Agrega(sede, {"A", "2", "dos", ""}) && bien;
    bien = !Agrega(sede, {"B", "1", "tres", "S"}) && bien;
    bien = Agrega(sede, {"A", "1", "otra", "S"}) && bien;
    // Lets each visit name its site by the code and by the key, and reads it again in a new ficha,
    // so that the link has to be found from what is stored. With the condition on ABIERTA the
    // second site is in no index and is not found.
    for (zdir n = 1; bien && n <= 3; ++n) {
        QVERIFY(sede.Leer(n));
        visita.Init();
        visita.Pon("ID", QString::number(n));
        for (const char* enlace : {"SEDE", "CLAVE"})
            visita.SetMaestro(visita.GetRegistro()->GetDiseno().PosicionCampo(Id(enlace)), &sede);
        QVERIFY(visita.Agregar(1));
        FichaDePrueba leida(base, visitas);
        QVERIFY(leida.Leer(n));
        for (const char* enlace : {"SEDE", "CLAVE"}) {
            const ZCFicha* hallada = leida.TicarMaestro(Id(enlace));
            bien = bien && hallada && hallada->GetRegistro()->GetDir() == n;
        }
    }
    QCOMPARE(bien, vale);
    // What really works and what the check of the definitions reports have to go together, in both
    // directions.
    QCOMPARE(TieneErrores(sedes) || TieneErrores(visitas), !vale);
}

void tst_tabla_registros::unaFichaSeVaConLasQueLaExtienden()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* zonas = TablaConCodigo(caja, "ZONAS");
    PonCampo(zonas, {"TOTAL", tcNumerico, 4});
    ZCMapObjeto* clientes = TablaConCodigo(caja, "CLIENTES");
    PonEnlace(clientes, "ZONA", zonas);
    PonCampo(clientes, {"IMPORTE", tcNumerico, 4});
    PonSuma(clientes, "ZONA", "TOTAL");
    ZCMapObjeto* repartos = TablaExtension(caja, "REPARTOS", clientes);
    PonCampo(repartos, {"IMPORTE", tcNumerico, 4});
    PonSuma(repartos, "ID", "IMPORTE");
    ZCMapObjeto* paradas = caja.Tabla("PARADAS", ttHistorico);
    PonEnlace(paradas, "REPARTO", repartos);
    PonIndice(paradas, "REPARTO", tiAceptaRepetidas, {"REPARTO"});
    PonPlural(repartos, paradas, "REPARTO");
    FichaDePrueba zona(base, zonas), cliente(base, clientes), reparto(base, repartos), parada(base, paradas);
    QCOMPARE(Agrega(zona, {"Z"}), 0);
    QCOMPARE(Agrega(cliente, {"A", "", "Z", "1"}), 0);
    QCOMPARE(Agrega(reparto, {"A", "de A", "7"}), 0);
    QCOMPARE(Agrega(parada, {"A"}), 0);
    const auto total = [&] {
        zona.Leer(1);
        return zona.Texto("TOTAL");
    };
    // The customer has 1 of its own and 7 from its extension, and passes the 8 on to the zone.
    QCOMPARE(total(), QString("8"));

    // What keeps the delivery keeps the customer.
    QVERIFY(cliente.Leer(1));
    // The stop hangs on the extension and not on the customer, yet it keeps both: the answer is
    // 21, and both can still be read afterwards.
    QVERIFY(!cliente.Eliminar(1));
    QCOMPARE(int(cliente.GetRegistro()->GetError()), 21);
    QVERIFY(reparto.Leer(1) && cliente.Leer(1) && parada.Leer(1) && parada.Eliminar(1));
    QVERIFY(cliente.Eliminar(1));
    QVERIFY(!reparto.Leer(1));
    // The extension takes back its 7 from a customer that is going as well, and the zone must lose
    // the 8 exactly once.
    QCOMPARE(total(), QString("0"));
}

/// Whoever deletes it first: its masters lose what it gave them once.
void tst_tabla_registros::unaFichaSeVaUnaVez()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* zonas = TablaConCodigo(caja, "ZONAS");
    PonCampo(zonas, {"TOTAL", tcNumerico, 4});
    ZCMapObjeto* clientes = TablaConCodigo(caja, "CLIENTES");
    PonEnlace(clientes, "ZONA", zonas);
    PonCampo(clientes, {"IMPORTE", tcNumerico, 4});
    PonSuma(clientes, "ZONA", "TOTAL");
    ZCMapObjeto* repartos = TablaExtension(caja, "REPARTOS", clientes);
    repartos->NewObjeto(moTrigger)->SetIdentificadorOnly(GetIDTrigger(trgBajaAnterior), false);
    FichaDePrueba zona(base, zonas), cliente(base, clientes), reparto(base, repartos);
    int disparos = 0;
    base.Tabla(repartos).alDisparar = [&](const ZCMapObjeto*, ZCRegistro* registro) {
        FichaDePrueba suyo(base, clientes);
        // Customers and extensions have the same numbers here. Deleting the customer also deletes
        // its extension, whose trigger wants to delete the customer again. The limit of 9 makes
        // the test fail instead of running without end.
        return ++disparos < 9 && suyo.Leer(registro->GetDir()) && suyo.Eliminar(1);
    };
    QCOMPARE(Agrega(zona, {"Z"}), 0);
    for (const char* codigo : {"A", "B", "C", "D"})
        QCOMPARE(Agrega(cliente, {codigo, "", "Z", "10"}), 0);
    for (const char* codigo : {"A", "B"})
        QCOMPARE(Agrega(reparto, {codigo}), 0);
    const auto total = [&] {
        zona.Leer(1);
        return zona.Texto("TOTAL");
    };

    // Begins with the extension, whose trigger takes the customer away. The second time the
    // customer goes first. Either way the zone loses 10 once, from 40 to 30 and then to 20.
    QVERIFY(reparto.Leer(1) && reparto.Eliminar(1));
    QVERIFY(!reparto.Leer(1) && !cliente.Leer(1));
    QCOMPARE(total(), QString("30"));
    QVERIFY(cliente.Leer(2) && cliente.Eliminar(1));
    QVERIFY(!reparto.Leer(2) && !cliente.Leer(2));
    QCOMPARE(total(), QString("20"));

    FichaDePrueba otro(base, clientes);
    // Both fichas have read customer 3. The first deletes it; the second is told that it does not
    // exist, and the total goes down to 10 and no further.
    QVERIFY(cliente.Leer(3) && otro.Leer(3) && otro.Eliminar(1));
    QVERIFY(!cliente.Eliminar(1));
    QCOMPARE(int(cliente.GetRegistro()->GetError()), int(ErrorZatp::errorFichaInexistente));
    QCOMPARE(total(), QString("10"));
}

void tst_tabla_registros::numerosDeBorrados()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    FichaDePrueba ficha(base, TablaConCodigo(caja, "T", ttMaestro, gclSiguiente));
    for (int n = 0; n < 3; ++n)
        QCOMPARE(Agrega(ficha, {""}), 0);
    QVERIFY(ficha.Eliminar(1));
    QVERIFY(!ficha.Leer(3) && !ficha.Leer(9) && !ficha.Leer(0));
    QCOMPARE(Agrega(ficha, {""}), 0);
    // The number 3 is not used again, while the code is: the last one left is 002, so the next is
    // 003.
    QCOMPARE(ficha.GetRegistro()->GetDir(), 4u);
    QCOMPARE(ficha.Texto("ID"), QStringLiteral("003"));
}

/// After an exception in the middle of an operation its half goes back: record and keys.
void tst_tabla_registros::repone()
{
    CajaDePrueba caja;
    BaseDePrueba base;
    ZCMapObjeto* mapa = TablaConCodigo(caja, "T");
    TablaDePrueba& tabla = base.Tabla(mapa);
    FichaDePrueba ficha(base, mapa);
    QCOMPARE(Agrega(ficha, {"A", "uno"}), 0);
    // A copy, as the stored record itself is about to change.
    const ZCRegistro antes = *tabla.GetRegistro(1);
    const auto codigos = [&] {
        QString todos;
        ZCTabladir lista;
        // Goes through the index, so a key that was not put back would be missing, and an old one
        // left over would show its record twice or as ?.
        tabla.BusTdParte(Id("ID"), {}, lista);
        for (unsigned int i = 0; i < lista.count(); ++i)
            todos += ficha.Leer(lista.at(i)) ? ficha.Texto("ID") + ficha.Texto("NAME") + ' ' : "? ";
        return todos;
    };
    QVERIFY(ficha.Leer(1));
    QCOMPARE(Modifica(ficha, "ID", "B"), 0);
    // Puts back a changed record, and below a deleted one under its old number. B has to leave the
    // index and A to return.
    tabla.Repon(1, &antes);
    QCOMPARE(codigos(), QString("Auno "));
    QVERIFY(ficha.Eliminar(1));
    tabla.Repon(1, &antes);
    QCOMPARE(codigos(), QString("Auno "));
    QCOMPARE(Agrega(ficha, {"C", "dos"}), 0);
    // Null stands for no record: the added one goes, and its key C with it.
    tabla.Repon(2, nullptr);
    QCOMPARE(codigos(), QString("Auno "));
}

QTEST_GUILESS_MAIN(tst_tabla_registros)
#include "tst_tabla_registros.moc"
