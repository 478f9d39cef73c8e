/*
 * Plays random histories of tables against a running server and checks that no value changes from
 * one version of the design to the next without the installer telling of it. In each round Cambia
 * alters the fields, Construye writes them into the design, Instala installs it and collects what
 * was told, Comprueba reads the records again, and Escribe types new values. The model is a
 * Recuerdo for each field mark, held in its Historia. Comprueba compares the records with that
 * memory and brings it up to date, so it has to run before Escribe, which also writes into the
 * records it has read. Mismatches end up in the story of their history and are judged after the
 * last round, while a failed call ends the test earlier.
 */
#include "Leido.h"
#include "SolucionDePrueba.h"

#include "core/kinds/TraspasoCampo.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/records/ValorCampo.h"
#include "core/store/InstalacionConsultada.h"
#include "core/values/ErroresZatp.h"
#include "tests/core/process/ProcesosDePrueba.h"
#include "tests/core/values/Semillas.h"

#include <QRandomGenerator>
#include <QTest>

#include <algorithm>
#include <array>

using namespace ErrorZatp;

namespace Historias {

constexpr int fichas = 4; ///< of each table; nobody writes in the last one

/// What a field leads to, or chooses from: names by code.
struct Lugar
{
    const char* id;
    // True for a table with records of its own, which init adds through the server; false for a
    // static table, whose items are part of the design.
    bool esTabla;
    QMap<QString, QString> nombres;
};
// Forma::lugar is an index into this array, so the order matters. Codes overlap on purpose: "B" is
// Tomillo in MIELES, Brezo in ZONAS and Baja in ESTADOS, so a code that stays the same while its
// link moves still shows people another name.
const std::array<Lugar, 4> lugares{{{"MIELES", true, {{"1", "Brezo"}, {"2", "Romero"}, {"B", "Tomillo"}}},
                                    {"ZONAS", true, {{"1", "Norte"}, {"3", "Sur"}, {"B", "Brezo"}}},
                                    {"PAGADO", false, {{"0", "No"}, {"1", "Sí"}}},
                                    {"ESTADOS", false, {{"1", "Activo"}, {"2", "Romero"}, {"B", "Baja"}}}}};

// A way in which a field can be made. Fields point to the elements of the two arrays below and
// never own a copy, so two pointers are equal only for the very same form.
struct Forma
{
    const char* nombre;
    EMITipoCampo tipo;
    int longitud, decimales = 0;
    bool signo = false;
    // Index into lugares, or -1 for a field that leads nowhere.
    int lugar = -1;
    const char* formula = ""; ///< with another field of the table

    // Looks at the first character only, so a stored form needs the empty string here and not a
    // null pointer.
    bool EsCalculada() const { return *formula; }
};
// The position of a form is also the number of its field in the table FORMAS: init adds them in
// this order and Entiende finds the field by subtracting pointers. Whoever adds a form here needs
// to do nothing else for that.
const Forma guardadas[] = {{"text", tcAlfaLatin1, 20},
                           {"short text", tcAlfaLatin1, 3},
                           {"price", tcNumerico, 6, 2, true},
                           {"number", tcNumerico, 4},
                           {"day", tcFecha, 3},
                           {"hour", tcHora, 3},
                           {"moment", tcTiempo, 4},
                           {"yes or no", tcBooleano, 1},
                           {"a honey", tcAlfa40, 4, 0, false, 0},
                           {"a zone", tcAlfa40, 4, 0, false, 1},
                           {"paid, from a list", tcAlfa40, 2, 0, false, 2},
                           {"state, from a list", tcAlfa40, 2, 0, false, 3}};
// These have no field in FORMAS, so none of them may be given to Entiende. The %1 stands for the
// first stored field of the table, which Construye fills in.
const Forma calculadas[] = {{"#%1*0.21", tcFormulaNumerica, 0, 0, false, -1, "#%1*0.21"},
                            {"#%1*2, two decimals", tcFormulaNumerica, 0, 2, false, -1, "#%1*2"},
                            {"#%1", tcFormulaNumerica, 0, 0, false, -1, "#%1"},
                            {"\"Hola, \"+#%1", tcFormulaAlfabetica, 0, 0, false, -1, "\"Hola, \"+#%1"}};

using Fichas = std::array<Leido, fichas>;

Leido Lee(const ZCRegistro& ficha, int campo, const Forma& forma)
{
    // Read through a bool, so that Leido gets a yes or no and not the stored value.
    if (forma.tipo == tcBooleano) {
        bool si = false;
        ficha.GetCampo(campo, si);
        return Leido::De(si);
    }
    // People see the name and not the code: "3" reads as Sur in a zone, but has no name among the
    // honeys and is then read as the plain text "3".
    if (forma.lugar >= 0) {
        QString codigo;
        ficha.GetCampo(campo, codigo);
        const QString suyo = lugares[size_t(forma.lugar)].nombres.value(codigo);
        return suyo.isEmpty() ? Leido::De(ZCDato(codigo)) : Leido{Leido::nombre, suyo, codigo, codigo};
    }
    // A moment without a value counts as nothing read.
    if (forma.tipo == tcTiempo && ficha.IsEmpty(campo))
        return {};
    ZCDato valor;
    ficha.GetCampo(campo, valor);
    return Leido::De(valor);
}

/// With the decimals that people have seen of a computed number, or could have seen in a field that has more.
Leido Redondeado(const Leido& leido, const Forma& antes, const Forma& ahora)
{
    // A formula without decimals that becomes a price is compared with max(0, 2) = 2 decimals; one
    // with two that becomes a number without any keeps max(2, 0) = 2, so that the loss of the
    // cents shows. For a target that is not numeric only the decimals of the formula count, and
    // with none of them the value stays as it is.
    const int decimales = ahora.tipo == tcNumerico ? qMax(antes.decimales, ahora.decimales) : antes.decimales;
    return ahora.tipo == tcNumerico || antes.decimales ? leido.Redondeado(decimales) : leido;
}

/// What makers write as the formula of a "Traspaso de campo", and what that gives.
struct Receta
{
    const char* formula;
    bool deNumeros; ///< or else of texts and codes
    // Works out in the test what the server should get from the formula, so both halves of a
    // recipe have to say the same.
    Leido (*da)(const Leido&);

    // Links are tcAlfa40 too, so the text recipes take them. Dates, hours, moments, booleans and
    // computed fields suit no recipe, and Traspasa then falls back on a transfer by name.
    bool SirvePara(const Forma& forma) const
    {
        return deNumeros ? forma.tipo == tcNumerico : forma.tipo == tcAlfaLatin1 || forma.tipo == tcAlfa40;
    }
};
// Nothing becomes an empty text, so "Hola, " is still put before it and the comparison with "B"
// gives "2".
QString GetEscrito(const Leido& leido) { return leido.clase == Leido::nada ? QString() : leido.valor.GetTexto(); }
// With 12.50 the first one gives 12.50 * 0.21 = 2.625, which QueEmpieza rounds later to the
// decimals of the field that receives it. The last one gives "1" for "B" and "2" for whatever
// else, nothing included.
const Receta recetas[] = {
    {"#%1*0.21", true,
     [](const Leido& leido) { return Leido::De(ZCDato(leido.valor.GetValor() * ZCDecimal("0.21"))); }},
    {"\"Hola, \"+#%1", false, [](const Leido& leido) { return Leido::De(ZCDato("Hola, " + GetEscrito(leido))); }},
    {"if(#%1=\"B\",\"1\",\"2\")", false,
     [](const Leido& leido) { return Leido::De(ZCDato(QString(GetEscrito(leido) == "B" ? "1" : "2"))); }}};

// A field within one version. The mark says which field it is through all versions and the name is
// only what it is called now, so a rename keeps the mark, and a field made anew under an old name
// gets another one. A transfer is written either in `viejo` or as a recipe, not in both.
struct Campo
{
    QString marca, nombre;
    const Forma* forma = nullptr;
    QString viejo;                  ///< of its "Traspaso de campo"
    const Receta* receta = nullptr; ///< or that over the field with the mark `de`
    QString de = {}, formula = {};  ///< ...as it was written
};
// Gives a pointer into the vector itself, or null. It holds only while nobody adds, removes or
// detaches there.
const Campo* Busca(const QVector<Campo>& campos, const QString& marca)
{
    const auto campo =
        std::find_if(campos.cbegin(), campos.cend(), [&marca](const Campo& c) { return c.marca == marca; });
    return campo == campos.cend() ? nullptr : &*campo;
}

/// What a field is to people, whatever its length.
QString QueEs(const Forma& forma)
{
    // So "text" and "short text" are the same, as are "price" and "number", while "a honey" and "a
    // zone" differ although both are tcAlfa40.
    return forma.lugar < 0 ? QString::number(forma.tipo) : QString(lugares[size_t(forma.lugar)].id);
}

/// What people know of a field.
struct Recuerdo
{
    // The form in which `leido` was read; null until Relee has seen the field once.
    const Forma* forma = nullptr;
    // One reading for each record. Escribe and Relee replace it, and the next version is measured
    // against it.
    Fichas leido;                                   ///< last
    std::array<QVector<Leido>, fichas> leidos;      ///< ever
    // The key is what QueEs gives for the earlier form. Escribe empties it when the value changes,
    // and Relee when the field leads elsewhere, is computed, or nothing was kept.
    std::array<QMap<QString, Leido>, fichas> tenia; ///< last as something else, while nobody has written since
    QString comienzo;                               ///< the transfer with which it has begun, when it was new
};

/// A table, and what has become of it.
struct Historia
{
    QString id;
    // Its own generator, so the changes and answers of one table do not hang on how many numbers
    // the others have drawn.
    QRandomGenerator azar;
    ZCMapObjeto* tabla = nullptr;
    // The fields of this version, those of the version installed before, and those that have gone
    // and may come back. Code below compares pointers into `antes`, so it must stay untouched
    // between one Cambia and the next.
    QVector<Campo> campos, antes, idos;
    QMap<QString, Recuerdo> recuerdos, anteriores; ///< by mark; the latter of the version before
    QVector<QVector<Campo>> versiones;             ///< all that have been installed
    QMap<QString, Recuerdo> traspasos;             ///< what fields begin with in this one, by mark
    // Filled by Comprueba, changed by Escribe. They are built on `tabla`, so Construye drops them
    // before it deletes that.
    std::vector<ZCRegistro> registros;
    QStringList marcadas;                  ///< fields that go on, before anybody has said what one has become
    QMultiMap<QString, const Forma*> tuvo; ///< as what somebody has read something there, by mark
    // The last mark given. It only grows, so a mark is never used for two fields.
    int marcas = 0;
    // How proposals are answered in this version: 0 leaves them as they come, 1 accepts, 2 accepts
    // about half by a hash of the old name, 3 refuses.
    int responde = 0;
    QStringList relato; ///< up to what went wrong
    bool falla = false;

    void Cuenta(const QString& que)
    {
        // Nothing is added after the first failure, so that each story ends with what went wrong
        // first.
        if (!falla)
            relato += que;
    }
    void Falla(const QString& que)
    {
        // The line has to go in before the flag is set, or Cuenta would drop it.
        Cuenta("  => " + que);
        falla = true;
    }
};

} // namespace Historias

using namespace Historias;

/// What people have read before a new version, they read afterwards, or were told. Tables get one version after the
/// other, side by side; people write in them, and somebody installs them and gives answers. What it knows of a record
/// is what people have read and written there.
class tst_versiones_al_azar : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase() { QLocale::setDefault(QLocale(QLocale::Spanish, QLocale::Spain)); } // as the server has it
    // Leaves a server with the linked tables installed and filled, and a developer who holds the
    // lock of the box, since each Instala begins by saving into it.
    void init()
    {
        s = std::make_unique<SolucionDePrueba>();
        servidor = std::make_unique<ServidorReal>();
        QVERIFY(servidor->Arranca());
        url = servidor->GetUrl();
        for (const Lugar& lugar : lugares) {
            ZCMapObjeto* objeto = NuevoObjeto(s->GetCajaDatos(), lugar.esTabla ? moTabla : moTablaEstatica, lugar.id);
            if (lugar.esTabla) {
                PonCampo(objeto, {"ID", tcAlfa40, 4});
                PonCampo(objeto, {"NAME", tcAlfaLatin1, 20});
                PonIndice(objeto, "ID", tiClaveUnica, {"ID"});
                continue;
            }
            // The items of a static table are part of the design, so they are there as soon as it
            // is installed.
            for (auto item = lugar.nombres.cbegin(); item != lugar.nombres.cend(); ++item)
                NuevoObjeto(objeto, moTablaEstaticaItem, item.key().toLatin1().constData())
                    ->SetNombres(ZCStringsMapIdiomas(*item));
        }
        // Only Entiende uses this table, and only on this side: it puts a value into a field of
        // the wanted form and looks at what has become of it.
        formas = NuevoObjeto(s->GetCajaDatos(), moTabla, "FORMAS");
        for (const Forma& forma : guardadas)
            PonCampo(formas, {("F" + QByteArray::number(int(&forma - guardadas))).constData(), forma.tipo,
                              forma.longitud, forma.decimales, forma.signo});
        instancia = s->Instala(url);
        QVERIFY(instancia);
        QList<ZCSitio*> sitios;
        QCOMPARE(gestor.RemotoDevConectar(url, "admin", "secreto", desarrollo, sitios), OK);
        // The list of places is ours to free, and nothing here needs it.
        qDeleteAll(sitios);
        QByteArray caja;
        QCOMPARE(RemotoDevCajaLockAbrir(url, desarrollo, "ventas", s->GetIDCaja(), 0, caja), OK);
        // Only the true tables get records; the condition of the inner loop skips the static ones.
        // Their codes have to exist before any history points to them.
        Trabaja([this] {
            for (const Lugar& lugar : lugares)
                for (auto item = lugar.nombres.cbegin(); lugar.esTabla && item != lugar.nombres.cend(); ++item) {
                    ZCRegistro ficha(s->GetCajaDatos()->GetObjeto(moTabla, Id(lugar.id)));
                    s->Pon(ficha, "ID", item.key());
                    s->Pon(ficha, "NAME", *item);
                    QCOMPARE(RemotoRunFichaAlta(url, enganche, trn, ficha), OK);
                }
        });
    }
    void cleanup()
    {
        // The server stops before the solution that it was working with is thrown away.
        QVERIFY(servidor->Para());
        s.reset();
    }

    void nadaCambiaEnSilencio_data() { PonSemillas(2); }
    void nadaCambiaEnSilencio()
    {
        QFETCH(uint, semilla);
        // Draws what concerns all tables at once: how many versions there are, who installs and
        // whether values are kept. A seed repeats the whole run.
        QRandomGenerator azar(semilla);
        std::vector<Historia> historias(40);
        for (size_t i = 0; i < historias.size(); ++i) {
            Historia& h = historias[i];
            h.id = QStringLiteral("H%1").arg(i);
            // Forty histories fit into the hundred numbers that each seed has: seed 3 uses 300 to
            // 339, seed 4 begins at 400.
            h.azar.seed(semilla * 100 + uint(i));
            // Two or three fields to begin with, all of them stored; computed ones come only with
            // later versions.
            for (int n = 2 + h.azar.bounded(2); n; --n)
                h.campos.append({Marca(h), NombreLibre(h), Una(h, guardadas), {}});
        }
        // Three to eight changes after version 0, so four to nine installations.
        const int versiones = 3 + azar.bounded(6);
        for (int version = 0; version <= versiones; ++version) {
            for (Historia& h : historias) {
                // The first version has nothing before it, so `antes` is empty there and no
                // transfer is written.
                if (version)
                    Cambia(h);
                Construye(h);
            }
            // False about once in six times. Instala sets it back to true when nobody is there to
            // be asked, so Comprueba has to get the value after that call.
            bool conserva = azar.bounded(6);
            CambiosInstalacion dichos;
            Instala(version ? azar.bounded(3) : sinNadie, historias, dichos, conserva);
            // A failed QCOMPARE in a helper leaves only that helper, so the test has to stop here
            // itself. What Falla notes does not count for this.
            if (QTest::currentTestFailed())
                return;
            Trabaja([&] {
                for (Historia& h : historias) {
                    if (!version)
                        Estrena(h);
                    // First what the new version has done to the old values, then new ones. The
                    // other way round, nobody could tell a lost value from one that was
                    // overwritten.
                    Comprueba(h, dichos, conserva);
                    Escribe(h);
                }
            });
            if (QTest::currentTestFailed())
                return;
        }
        QStringList fallos;
        for (const Historia& h : historias)
            if (h.falla)
                fallos += h.relato.join('\n');
        // The shortest story comes first, being the easiest one to follow.
        std::sort(fallos.begin(), fallos.end(), [](const QString& a, const QString& b) { return a.size() < b.size(); });
        for (const QString& fallo : qAsConst(fallos))
            qInfo("%s\n", qPrintable(fallo));
        QVERIFY2(fallos.isEmpty(), qPrintable(QString("%1 of %2 histories").arg(fallos.size()).arg(historias.size())));
    }

private:
    // What makers do

    static QString Marca(Historia& h) { return QStringLiteral("m%1").arg(++h.marcas); }
    // Six letters for four fields at most, so the loop ends, and names are few enough that a new
    // field often gets the name of one that has gone. A field still in the table keeps its own
    // letter taken.
    static QString NombreLibre(Historia& h)
    {
        for (;;) {
            const QString nombre(QChar('A' + h.azar.bounded(6)));
            if (std::none_of(h.campos.cbegin(), h.campos.cend(), [&](const Campo& c) { return c.nombre == nombre; }))
                return nombre;
        }
    }
    // The size comes from the array itself, and the result points into it, as the comparisons of
    // forms need.
    template<int n>
    static const Forma* Una(Historia& h, const Forma (&formas)[n])
    {
        return &formas[h.azar.bounded(n)];
    }

    // Makes the next version from the last one. Nothing is sent here, and the transfers chosen
    // count only once Construye has gone through them.
    static void Cambia(Historia& h)
    {
        h.antes = h.campos;
        for (const Campo& campo : qAsConst(h.antes)) {
            const Fichas& leido = h.recuerdos[campo.marca].leido;
            // Notes the stored form in which somebody has read something in at least one record.
            // Escribe asks for this later, when a field goes back to a link or type that it had.
            if (!campo.forma->EsCalculada() &&
                !std::all_of(leido.cbegin(), leido.cend(), [](const Leido& l) { return l.EsNada(); }))
                h.tuvo.insert(campo.marca, campo.forma);
        }
        h.versiones.append(h.antes);
        h.traspasos.clear();
        h.responde = h.azar.bounded(4);
        // Only what was installed can come back. A field made and removed within the same round
        // was never seen by anybody.
        const auto seVa = [&h](const Campo& campo) {
            if (const Campo* instalado = Busca(h.antes, campo.marca))
                h.idos.append(*instalado);
        };
        if (h.azar.bounded(4) == 0) { // the last one was wrong, or the one before that
            // The version just installed is among them, so this may also change nothing at all.
            h.campos = h.versiones.at(h.azar.bounded(h.versiones.size()));
            // Whatever the older version lacks goes, as if somebody had removed it.
            for (const Campo& campo : qAsConst(h.antes))
                if (!Busca(h.campos, campo.marca))
                    seVa(campo);
            return;
        }
        // One or two changes, which may fall on the same field. Of eleven draws four give another
        // stored form, two a formula, and the other five cases one each.
        for (int cambios = 1 + h.azar.bounded(2); cambios; --cambios) {
            const int i = h.azar.bounded(h.campos.size());
            Campo& campo = h.campos[i];
            switch (h.azar.bounded(11)) {
            case 0:
            case 1:
            case 2:
            case 3:
                campo.forma = Una(h, guardadas);
                if (h.azar.bounded(2))
                    Traspasa(h, campo);
                break;
            case 4:
            case 5: campo.forma = Una(h, calculadas); break;
            case 6: campo.nombre = NombreLibre(h); break;
            // With a single field this swaps its name with itself and changes nothing.
            case 7: std::swap(campo.nombre, h.campos[(i + 1) % h.campos.size()].nombre); break;
            case 8:
                // A table keeps at least one field. The field is noted as gone first, since
                // `campo` refers to the element that is removed.
                if (h.campos.size() > 1) {
                    seVa(campo);
                    h.campos.removeAt(i);
                }
                break;
            case 9: // made anew, under the old name or another one
                seVa(campo);
                // A braced list is evaluated from left to right, so the random numbers are drawn
                // in a fixed order and a seed gives the same history again. The new mark is what
                // makes this another field, even with the same name and form.
                campo = {Marca(h),
                         h.azar.bounded(2) ? campo.nombre : NombreLibre(h),
                         h.azar.bounded(2) ? campo.forma : Una(h, guardadas),
                         {}};
                if (h.azar.bounded(2) && !campo.forma->EsCalculada())
                    Traspasa(h, campo);
                break;
            case 10:
                // Four fields at most, which is also what NombreLibre counts on. If its name has
                // been taken meanwhile, it comes back under a free one.
                if (!h.idos.isEmpty() && h.campos.size() < 4) {
                    Campo vuelve = h.idos.takeAt(h.azar.bounded(h.idos.size()));
                    if (std::any_of(h.campos.cbegin(), h.campos.cend(),
                                    [&](const Campo& c) { return c.nombre == vuelve.nombre; }))
                        vuelve.nombre = NombreLibre(h);
                    vuelve.receta = nullptr; // it has what it held
                    vuelve.viejo.clear();
                    h.campos.append(vuelve);
                }
                break;
            }
        }
    }

    /// The field is to begin with what another one holds, or a formula makes of that.
    static void Traspasa(Historia& h, Campo& campo)
    {
        // Taken from the installed version, because a transfer reads the values that are there
        // before the new one.
        const Campo& viejo = h.antes.at(h.azar.bounded(h.antes.size()));
        const Receta& receta = recetas[h.azar.bounded(int(std::size(recetas)))];
        // A price suits "#%1*0.21", and over a field A that is written as "#A*0.21". Where the
        // recipe does not suit the source, the transfer just names the old field.
        campo.receta = receta.SirvePara(*viejo.forma) ? &receta : nullptr;
        // Kept as a mark, so that the formula can be written again when the source gets another
        // name.
        campo.de = viejo.marca;
        campo.viejo = campo.receta ? QString() : viejo.nombre;
        campo.formula = campo.receta ? QString(receta.formula).replace("%1", viejo.nombre) : QString();
    }

    /// What its transfer says, whatever the field is called that it reads.
    static QString GetDicho(const QVector<Campo>& campos, const Campo& campo)
    {
        // Gives "=A" for a plain transfer. For a recipe it is the formula with the mark of its
        // source, so that a rename of the source does not make it look like another transfer; once
        // the source has gone only the written text is left. Empty means that there is none.
        return !campo.receta             ? campo.viejo.isEmpty() ? QString() : '=' + campo.viejo
               : Busca(campos, campo.de) ? campo.receta->formula + campo.de
                                         : campo.formula;
    }

    /// Writes its transfer with the names that fields have by now, and notes what that gives if it counts. One with
    /// which a new field has begun does not count for it again; one that makes something else of a field does each
    /// time.
    static void Escribe(Historia& h, Campo& campo)
    {
        // The field itself in the installed version or, for a new mark, the namesake that it takes
        // over from.
        const Campo* instalado = Busca(h.antes, campo.marca);
        const Campo* antes = instalado ? instalado : Tocayo(h, campo);
        // A recipe finds its source by mark, a plain transfer finds it by its old name in the loop
        // below. It stays null if the installed version has neither.
        const Campo* leido = campo.receta ? Busca(h.antes, campo.de) : nullptr;
        for (const Campo& otro : qAsConst(h.antes))
            if (!campo.receta && otro.nombre == campo.viejo)
                leido = &otro;
        const auto hereda = [&](const Campo& otro) { return otro.nombre == leido->nombre; };
        // The source may have been renamed in this very version, and then the formula has to say
        // the new name.
        if (const Campo* sigue = campo.receta ? Busca(h.campos, campo.de) : nullptr)
            campo.formula = QString(campo.receta->formula).replace("%1", sigue->nombre);
        const QString dicho = GetDicho(h.campos, campo);
        // The same transfer as in the version before: both of the same kind, and either the same
        // by marks or written alike. It has done its work and is not expected to do it again.
        const bool sigueDicho = antes && !dicho.isEmpty() && !campo.receta == !antes->receta &&
                                (GetDicho(h.antes, *antes) == dicho ||
                                 (campo.receta ? antes->formula == campo.formula : antes->viejo == campo.viejo));
        if (dicho.isEmpty() || sigueDicho || campo.forma->EsCalculada())
            return;
        // Who has written there before it was computed, or led elsewhere, is asked first, or has that back.
        const auto suyas = h.tuvo.values(antes ? antes->marca : QString());
        // A field in the installed version gets its old values back if it was computed or led to
        // another table, and somebody had once read it with a link that agrees with the new one. A
        // field that is not there comes back if people remember its mark at all.
        const bool vuelve = antes ? (antes->forma->EsCalculada() || !MismaTabla(*antes->forma, *campo.forma)) &&
                                        std::any_of(suyas.cbegin(), suyas.cend(),
                                                    [&](const Forma* f) { return MismaTabla(*f, *campo.forma); })
                                  : h.recuerdos.contains(campo.marca);
        // No name leads to one that goes when another one takes its name; and an older version may read another type.
        const bool seLee =
            leido && (!campo.receta ||
                      (campo.receta->SirvePara(*leido->forma) &&
                       (Busca(h.campos, campo.de) || std::none_of(h.campos.cbegin(), h.campos.cend(), hereda))));
        // Takes the transfer out of the field itself, so Construye does not write it into the
        // design either.
        if (vuelve || !seLee) {
            campo.receta = nullptr;
            campo.viejo.clear();
            return;
        }
        // From here on the transfer stays in the design but nothing is expected of it: it reads
        // the field itself, or the field remains the same thing to people, or it had begun with
        // this same transfer.
        const bool esElMismo = antes == leido && !campo.receta && MismaTabla(*antes->forma, *campo.forma);
        if (esElMismo || (antes && (QueEs(*antes->forma) == QueEs(*campo.forma) ||
                                    h.recuerdos.value(antes->marca).comienzo == dicho)))
            return;
        // What the field should begin with: the values people last read in the source, with the
        // form they had there. Relee compares the records with this after the installation.
        Recuerdo& suyo = h.traspasos[campo.marca];
        suyo.forma = leido->forma;
        suyo.leido = h.recuerdos.value(leido->marca).leido;
        suyo.comienzo = antes ? QString() : dicho;
        // Runs the recipe over the remembered values and not over the records, so the expectation
        // does not depend on the server.
        if (campo.receta)
            std::transform(suyo.leido.begin(), suyo.leido.end(), suyo.leido.begin(), campo.receta->da);
    }

    // Builds the table from scratch. The object is new in each version, but the marks of the table
    // and of its fields are those of before, and only the marks tell what goes on.
    void Construye(Historia& h)
    {
        // Records first, table afterwards, since they are built on it.
        h.registros.clear();
        if (h.tabla)
            QVERIFY(s->GetCajaDatos()->DeleteObjeto(moTabla, h.tabla->GetIdentificador()));
        h.tabla = NuevoObjeto(s->GetCajaDatos(), moTabla, h.id.toLatin1().constData());
        h.tabla->SetMarca("m" + h.id);
        QStringList suyos;
        h.marcadas.clear();
        for (const Campo& campo : qAsConst(h.campos)) {
            const Campo* antes = Busca(h.antes, campo.marca);
            // A stored field that becomes computed is left out, so Tocayo may find it for a new
            // field of the same name. The list has to be complete before the loop below, as
            // Escribe calls Tocayo.
            if (!antes || antes->forma->EsCalculada() || !campo.forma->EsCalculada())
                h.marcadas += campo.marca;
        }
        for (Campo& campo : h.campos)
            if (!h.antes.isEmpty())
                Escribe(h, campo);
        // The formulas read the first field that is stored, so none of them reads another formula
        // or itself.
        const auto otro = std::find_if(h.campos.cbegin(), h.campos.cend(),
                                       [](const Campo& campo) { return !campo.forma->EsCalculada(); });
        for (const Campo& campo : qAsConst(h.campos)) {
            const Forma& forma = *campo.forma;
            QString formula = QString::fromLatin1(forma.formula);
            // With a stored field A, "#%1*0.21" becomes "#A*0.21". If all fields are computed
            // there is nothing to read, and it becomes "7*0.21".
            formula = otro == h.campos.cend() ? formula.replace("#%1", "7") : formula.replace("%1", otro->nombre);
            ZCMapObjeto* objeto = PonCampo(h.tabla, {campo.nombre.toLatin1().constData(), forma.tipo, forma.longitud,
                                                     forma.decimales, forma.signo, formula.toLatin1().constData()});
            objeto->SetMarca(campo.marca);
            // Static tables and true ones are linked through different properties, so both the
            // kind of link and the target depend on esTabla.
            if (forma.lugar >= 0) {
                const Lugar& lugar = lugares[size_t(forma.lugar)];
                const ZCMapObjeto* suyo =
                    s->GetCajaDatos()->GetObjeto(lugar.esTabla ? moTabla : moTablaEstatica, Id(lugar.id));
                PonPropiedad(objeto, Campo_TipoEnlace, qint8(lugar.esTabla ? cpMaestro : cpEstatica));
                PonPropiedad(objeto, lugar.esTabla ? Campo_TablaEnlazada : Campo_TablaEstaticaEnlazada,
                             suyo->GetFullID());
                objeto->SetModified();
            }
            const QString dice = campo.receta ? campo.formula : campo.viejo;
            // Written even when nothing is expected of it, since makers leave old transfers in a
            // design, and those must not do their work twice.
            if (!dice.isEmpty()) {
                ZCMapObjeto* traspaso = h.tabla->NewObjeto(moTraspasoCampo);
                PonPropiedad(traspaso, TraspasoCampo_CampoNuevo, Id(campo.nombre.toLatin1().constData()));
                if (campo.receta)
                    PonPropiedad(traspaso, TraspasoCampo_Formula, ZCFormula(dice));
                else
                    PonPropiedad(traspaso, TraspasoCampo_CampoViejo, dice);
            }
            // In the story, "from" is a transfer that should give something now, and one in
            // brackets is written but should do nothing.
            suyos += QStringLiteral("%1 (%2): %3").arg(campo.nombre, campo.marca, QString(forma.nombre)) +
                     (dice.isEmpty()                      ? QString()
                      : h.traspasos.contains(campo.marca) ? " from " + dice
                                                          : " (from " + dice + ")");
        }
        h.Cuenta("- " + suyos.join(", "));
    }

    // What installs

    enum Modo { sinNadie, enDialogo, enTerminal };
    // Installs in one of three ways and leaves in `dichos` what was told, with the answers. With
    // sinNadie it also sets `seConserva`, as nobody can say otherwise.
    void Instala(int como, const std::vector<Historia>& historias, CambiosInstalacion& dichos, bool& seConserva)
    {
        QCOMPARE(RemotoDevCajaGuardar(url, desarrollo, "ventas", s->GetIDCaja(), false, s->GetCaja()), OK);
        InstalacionConsultada instalacion(url, desarrollo, "ventas");
        if (como == enTerminal) // nobody edits the project
            QCOMPARE(RemotoDevCajaUnlock(url, desarrollo, s->GetIDCaja()), OK);
        // Called while Instala runs below, so the references it holds are still good. It answers
        // the proposals as each history has decided and keeps a copy with the answers in it.
        if (como != sinNadie)
            instalacion.m_pregunta = [&](CambiosInstalacion& cambios, bool& conserva) {
                conserva = seConserva;
                for (ZCCambioInstalacion& cambio : cambios) {
                    const auto suya = std::find_if(historias.begin(), historias.end(),
                                                   [&](const Historia& h) { return h.id == cambio.tabla; });
                    // With `responde` at 0 the answer stays as it was proposed. The hash gives the
                    // same answer for the same old name within a run, whatever the order of the
                    // lines.
                    if (cambio.EsPropuesta() && suya != historias.end() && suya->responde)
                        cambio.aceptado = suya->responde == 1 || (suya->responde == 2 && qHash(cambio.antes) % 2);
                }
                dichos = cambios;
                return true;
            };
        else { // all is kept
            seConserva = true;
            // Nobody is asked on this way, so the changes are fetched beforehand; once installed,
            // the new version is no longer a change.
            RespuestaInstalacion respuesta;
            QCOMPARE(RemotoAdminPreparaInstalacion(url, desarrollo, "ventas", false, true, {}, {}, respuesta), OK);
            dichos = respuesta.cambios;
        }
        QCOMPARE(instalacion.Instala(), OK);
        // The box was given up above, so it is locked again, for this check and for the next save.
        // The local copy takes over its build.
        if (como == enTerminal) { // the server writes into it what somebody has said
            QByteArray datos;
            ZCMapCajaDatos caja;
            QCOMPARE(RemotoDevCajaLockAbrir(url, desarrollo, "ventas", s->GetIDCaja(), 0, datos), OK);
            QDataStream flujo(datos);
            QVERIFY(caja.LoadBinary(flujo));
            s->GetCajaDatos()->SetBuild(caja.GetBuild(), QDateTime::currentDateTime());
            // An accepted answer that carries a mark must be found in the stored box, on the field
            // that the first line of its text names.
            for (const ZCCambioInstalacion& dicho : qAsConst(dichos))
                if (dicho.aceptado && !dicho.marca.isEmpty())
                    QCOMPARE(caja.GetObjeto(moTabla, ZCIdentificadorPrimario(dicho.tabla))
                                 ->GetObjeto(moCampo, ZCIdentificadorPrimario(dicho.texto.section('\n', 0, 0)))
                                 ->GetMarca(),
                             dicho.marca);
        }
        if (como != sinNadie)
            return;
        // Without anybody to answer, a proposal counts as accepted only if EsSuyo says so.
        for (ZCCambioInstalacion& cambio : dichos)
            cambio.aceptado = cambio.EsSuyo();
        // Keeps only the lines that the installation itself reports in GetQuitado, each in the
        // wording that belongs to its answer: its own text if accepted, that of the loss if not.
        dichos.erase(std::remove_if(dichos.begin(), dichos.end(),
                                    [&](const ZCCambioInstalacion& cambio) {
                                        return !instalacion.GetQuitado().contains(
                                            cambio.aceptado ? cambio.GetTexto() : cambio.GetPerdida().GetTexto());
                                    }),
                     dichos.end());
    }

    // What people do

    template<class F>
    void Trabaja(F f)
    {
        // Opens the session and the transaction that the calls inside `f` use through `enganche`
        // and `trn`. A failure inside `f` does not leave this function, so both are still closed.
        enganche = s->Conecta(url, instancia);
        QCOMPARE(RemotoRunTrnIni(url, enganche, "prueba", trn), OK);
        f();
        QCOMPARE(RemotoRunTrnFin(url, enganche, trn), OK);
        QCOMPARE(gestor.RemotoRunDesconectar(url, enganche, false), OK);
    }

    void Estrena(Historia& h)
    {
        // Nobody has typed anything in these yet. They are the first in a new table, and Comprueba
        // asks for them by the numbers 1 to `fichas`.
        for (int n = 0; n < fichas; ++n) {
            ZCRegistro ficha(h.tabla);
            VaciaHoras(ficha);
            QCOMPARE(RemotoRunFichaAlta(url, enganche, trn, ficha), OK);
        }
    }

    void Escribe(Historia& h)
    {
        // One list for all types, so a date may land in a number and a name in an hour. What
        // counts is not what was typed but what the field has made of it, which is read back.
        static const QStringList valores{"0",
                                         "1",
                                         "2",
                                         "5",
                                         "B",
                                         "00123",
                                         "12.50",
                                         "0:00",
                                         "10:20",
                                         "2024-02-01",
                                         "2024-02-01T00:00:00",
                                         "No",
                                         "Si",
                                         "-3.25",
                                         "Ana María",
                                         "Berta y Carla",
                                         ""};
        for (size_t n = 0; n + 1 < fichas; ++n) {
            ZCRegistro& ficha = h.registros[n];
            QStringList escritos;
            for (int i = 0; i < h.campos.size(); ++i) {
                const Forma& forma = *h.campos.at(i).forma;
                // Two of three fields are passed over, so values of several versions stay side by
                // side.
                if (forma.EsCalculada() || h.azar.bounded(3))
                    continue;
                // Once for each record, and before the first field is set.
                if (escritos.isEmpty())
                    QCOMPARE(RemotoRunFichaBloqueaLee(url, enganche, trn, ficha), OK);
                // A link gets only codes that its table has.
                const QStringList codigos =
                    forma.lugar < 0 ? valores : QStringList(lugares[size_t(forma.lugar)].nombres.keys());
                // Fields were added to the table in the order of `campos`, so the index is the
                // same in both.
                ficha.SetCampo(i, codigos.at(h.azar.bounded(codigos.size())));
                const Leido ahora = Lee(ficha, i, forma);
                Recuerdo& suyo = h.recuerdos[h.campos.at(i).marca];
                // Typing the same value again leaves alone what the field had as something else;
                // another value puts an end to that.
                if (Compara(suyo.leido[n], ahora) != igual)
                    suyo.tenia[n].clear();
                suyo.leido[n] = ahora;
                escritos += h.campos.at(i).nombre + "=" + ahora.dice;
            }
            if (escritos.isEmpty())
                continue;
            QCOMPARE(RemotoRunFichaModificacion(url, enganche, trn, ficha), OK);
            h.Cuenta(QStringLiteral("    %1 writes %2").arg(n + 1).arg(escritos.join(", ")));
            // Read from the record after it was saved, since a formula may depend on what has just
            // been typed.
            for (int i = 0; i < h.campos.size(); ++i) // what is computed has changed with it
                if (h.campos.at(i).forma->EsCalculada())
                    h.recuerdos[h.campos.at(i).marca].leido[n] = Lee(ficha, i, *h.campos.at(i).forma);
        }
    }

    // What they read

    /// What has become of a field that people know, in each record.
    struct Cambio
    {
        QString antes, ahora; ///< its names; empty while it is not there
        // The first have to be told by some line. The second may be told or not, and either is
        // accepted.
        QVector<QPair<Leido, Leido>> distintos, dudosos;

        // What reads the same is not noted at all.
        void Anota(const Leido& leia, const Leido& lee, Parecido parecido)
        {
            if (parecido != igual)
                (parecido == distinto ? distintos : dudosos).append({leia, lee});
        }
        bool TieneEjemplo(const ZCCambioInstalacion& dicho) const
        {
            const QStringList lineas = dicho.texto.split('\n');
            const auto casos = distintos + dudosos;
            // Only lines about cut values carry an example: its first line is the value before,
            // the second the one after, and both must match the same record.
            return dicho.tipo != ZCCambioInstalacion::ValoresCortados ||
                   std::any_of(casos.cbegin(), casos.cend(), [&lineas](const QPair<Leido, Leido>& caso) {
                       return caso.first.EsEjemplo(lineas.value(0)) && caso.second.EsEjemplo(lineas.value(1));
                   });
        }
        bool LoNombra(const ZCCambioInstalacion& dicho) const
        {
            // Only the first line of each text is a name.
            const QString suyo = dicho.campo.section('\n', 0, 0), nuevo = dicho.texto.section('\n', 0, 0);
            switch (dicho.tipo) {
            case ZCCambioInstalacion::ValoresCortados: return suyo == ahora;
            // A rename is named by its new name. The old one counts as well, unless the line is
            // about what somebody had typed there himself.
            case ZCCambioInstalacion::CampoRenombrado: return nuevo == ahora || (suyo == antes && !dicho.EsSuyo());
            // The name may be followed by a remark, as in "B, que sigue como está", so only what
            // stands before the comma counts.
            default: return !antes.isEmpty() && suyo.section(',', 0, 0) == antes;
            }
        }
    };

    // Holds the lines told against the records in both directions: each change needs a line, and
    // each line that is not a proposal needs a change. It also carries the memory over to the new
    // version.
    void Comprueba(Historia& h, const CambiosInstalacion& todos, bool conserva)
    {
        CambiosInstalacion dichos;
        if (!conserva)
            h.Cuenta("    nothing is kept");
        for (const ZCCambioInstalacion& dicho : todos) {
            if (dicho.tabla != h.id)
                continue;
            dichos += dicho;
            h.Cuenta("    told: " + dicho.GetTexto() + (dicho.EsPropuesta() ? dicho.aceptado ? " Yes" : " No" : ""));
            // Whoever says what a field has become goes on with that.
            for (Campo& campo : h.campos)
                if (dicho.aceptado && !dicho.marca.isEmpty() && dicho.texto.section('\n', 0, 0) == campo.nombre)
                    campo.marca = dicho.marca;
        }
        h.registros.clear();
        ZCRegistro ficha(h.tabla);
        ZCTabladir todas;
        // Records are numbered from 1, while the arrays count from 0.
        for (zdir n = 1; n <= fichas; ++n)
            todas.Add(n);
        QCOMPARE(RemotoRunFichaMultiLee(url, enganche, todas, ficha, [&] { h.registros.push_back(ficha); }), OK);
        // The rest indexes `registros` up to `fichas`, so a missing record has to stop it here.
        QCOMPARE(h.registros.size(), size_t(fichas));

        // Relee changes the memories one field after the other, and a field may need what another
        // one had before, so the old state is kept apart.
        h.anteriores = h.recuerdos;
        QVector<Cambio> cambios;
        for (int i = 0; i < h.campos.size(); ++i)
            cambios += Relee(h, i, conserva, dichos);
        // Fields no longer there, each with all that it held. Left out are those nobody remembers,
        // the computed ones, and those whose namesake begins with a transfer, because Relee
        // answers for these.
        for (const Campo& ido : qAsConst(h.antes)) {
            const bool relevado = std::any_of(h.campos.cbegin(), h.campos.cend(), [&](const Campo& campo) {
                return h.traspasos.contains(campo.marca) && Tocayo(h, campo) == &ido;
            });
            if (Busca(h.campos, ido.marca) || !h.recuerdos.contains(ido.marca) || ido.forma->EsCalculada() || relevado)
                continue;
            Cambio cambio{ido.nombre, {}, {}, {}};
            // An empty value is no loss. If a new field begins with all of it, it may be told but
            // need not be.
            for (const Leido& leia : h.recuerdos[ido.marca].leido)
                cambio.Anota(leia, {}, leia.EsNada() ? igual : Pasa(h, ido) ? dudoso : distinto);
            cambios += cambio;
        }
        // The main rule: a value that differs without a line that names its field is a failure,
        // and the story ends with one example.
        for (const Cambio& cambio : qAsConst(cambios))
            if (!cambio.distintos.isEmpty() &&
                std::none_of(dichos.cbegin(), dichos.cend(),
                             [&](const ZCCambioInstalacion& dicho) { return cambio.LoNombra(dicho); }))
                h.Falla(QStringLiteral("%1: «%2», then «%3»")
                            .arg(cambio.ahora.isEmpty() ? cambio.antes : cambio.ahora,
                                 cambio.distintos.first().first.dice, cambio.distintos.first().second.dice));
        // A line may say what a field would have, had nobody wanted other values there.
        const auto tomaOtros = [&dichos](const ZCCambioInstalacion& linea) {
            return std::any_of(dichos.cbegin(), dichos.cend(), [&linea](const ZCCambioInstalacion& dicho) {
                return dicho.aceptado && !dicho.marca.isEmpty() && dicho.texto.section('\n', 0, 0) == linea.campo;
            });
        };
        // What a transfer cannot read is told of a new field, and of all records.
        const auto noSePasa = [](const ZCCambioInstalacion& dicho) {
            return dicho.campo.contains("Traspaso de campo");
        };
        // The same transfer, written as in the version before. What it does to a field that stays
        // has been told already.
        const auto yaDicho = [&h](const Campo& campo) {
            const Campo* antes = Busca(h.antes, campo.marca);
            return antes && !antes->receta == !campo.receta &&
                   (campo.receta ? antes->formula == campo.formula : antes->viejo == campo.viejo);
        };
        for (const Campo& campo : qAsConst(h.campos))
            for (const ZCCambioInstalacion& dicho : qAsConst(dichos))
                if (dicho.campo.startsWith(campo.nombre + ", que sigue como está") && yaDicho(campo))
                    h.Falla("told again: " + dicho.GetTexto());
        // Now the other way round: a line must fit a field that has changed, with a number of
        // records that can be true.
        for (const ZCCambioInstalacion& dicho : qAsConst(dichos))
            if (!dicho.EsPropuesta() && !tomaOtros(dicho) && !noSePasa(dicho) &&
                std::none_of(cambios.cbegin(), cambios.cend(), [&](const Cambio& cambio) {
                    // What comes back from before a formula has a question of its own.
                    int preguntados = 0;
                    for (const ZCCambioInstalacion& otro : qAsConst(dichos))
                        preguntados += otro.EsPropuesta() && cambio.LoNombra(otro) ? int(otro.registros) : 0;
                    int n = 0; // an item that means something else has a line of its own
                    for (const ZCCambioInstalacion& otro : qAsConst(dichos))
                        n += otro.tipo == dicho.tipo && otro.campo == dicho.campo ? int(otro.registros) : 0;
                    // With three records that differ, one in doubt and one covered by a question,
                    // the lines together may speak of 3 - 1 = 2 up to 3 + 1 = 4 records.
                    return cambio.LoNombra(dicho) && n >= cambio.distintos.size() - preguntados &&
                           n <= cambio.distintos.size() + cambio.dudosos.size() && cambio.TieneEjemplo(dicho);
                }))
                h.Falla("told in vain, or of others: " + dicho.GetTexto());
        // Nothing was kept of them, so if one comes back it has to be treated as new.
        for (const Campo& ido : qAsConst(h.antes))
            if (!conserva && !ido.forma->EsCalculada() && !Busca(h.campos, ido.marca)) // else it had gone before
                h.recuerdos.remove(ido.marca);
        // From the end, as removing one moves those behind it. What is left has gone, is
        // remembered and was kept, and Cambia may bring it back.
        for (int i = h.idos.size(); i--;)
            if (Busca(h.campos, h.idos.at(i).marca) || !h.recuerdos.contains(h.idos.at(i).marca) || !conserva)
                h.idos.removeAt(i);
    }

    /// Whether a new field begins with all that this one had.
    static bool Pasa(const Historia& h, const Campo& viejo)
    {
        // Only plain transfers have the old name in `viejo`. A formula makes something else of the
        // value, so it does not excuse its loss.
        return std::any_of(h.campos.cbegin(), h.campos.cend(), [&](const Campo& campo) {
            return h.traspasos.contains(campo.marca) && campo.viejo == viejo.nombre;
        });
    }

    /// What people read in a field now, beside what they remember.
    QVector<Cambio> Relee(Historia& h, int i, bool conserva, const CambiosInstalacion& dichos) const
    {
        const Campo& campo = h.campos.at(i);
        const Forma& forma = *campo.forma;
        // Null if the field was not in the installed version, be it new or coming back; `esNuevo`
        // tells these two apart.
        const Campo* antes = Busca(h.antes, campo.marca);
        const bool esNuevo = !h.recuerdos.contains(campo.marca);
        bool empieza = h.traspasos.contains(campo.marca);
        if (esNuevo) {
            antes = Tocayo(h, campo);
            // A new mark takes over the memory of its namesake if it has one, or else what its
            // transfer gives. It comes from `anteriores`, as the current memory may already have
            // been changed by another field.
            h.recuerdos[campo.marca] = antes     ? h.anteriores.value(antes->marca)
                                       : empieza ? h.traspasos.value(campo.marca)
                                                 : Recuerdo();
            if (antes && !antes->forma->EsCalculada() &&
                !Busca(h.campos, antes->marca)) // else the old one may come back
                h.recuerdos.remove(antes->marca);
            // Somebody wants what a field had that goes on as a formula.
            for (const ZCCambioInstalacion& dicho : dichos)
                for (const Campo& viejo : qAsConst(h.antes))
                    if (dicho.tipo == ZCCambioInstalacion::CampoRenombrado && dicho.aceptado && dicho.marca.isEmpty() &&
                        dicho.campo == viejo.nombre && dicho.texto == campo.nombre && !dicho.EsSuyo()) {
                        antes = &viejo;
                        h.recuerdos[campo.marca] = h.anteriores.value(viejo.marca);
                        empieza = false;
                    }
        }
        // Who is asked whether he wants back what he had typed there gets that, or what he sees.
        const bool preguntado = std::any_of(dichos.cbegin(), dichos.cend(), [&](const ZCCambioInstalacion& dicho) {
            return dicho.EsSuyo() && dicho.campo.section('\n', 0, 0) == campo.nombre;
        });
        // A field that comes back keeps what it held, and one about which somebody was asked
        // follows the answer, so the transfer is not checked for either.
        empieza = empieza && (antes || esNuevo) && !preguntado;
        const auto queda = [&](size_t n) { return QueEmpieza(h, campo, n); };
        const bool sigue = antes && !antes->forma->EsCalculada() && !forma.EsCalculada() &&
                           MismaTabla(*antes->forma, forma); // else it leads elsewhere, or was not stored
        Recuerdo& suyo = h.recuerdos[campo.marca];
        const bool seCalculaba = suyo.forma && suyo.forma->EsCalculada();
        Cambio cambio{antes ? antes->nombre : QString(), campo.nombre, {}, {}};
        Cambio deOtra{{}, campo.nombre, {}, {}}; // a link that leads elsewhere has a line for what it begins with, too
        // A refused offer means that old values must not be expected back; they are forgotten
        // below.
        const bool dijoNo = std::any_of(dichos.cbegin(), dichos.cend(), [&](const ZCCambioInstalacion& dicho) {
            return dicho.EsSuyo() && !dicho.aceptado && cambio.LoNombra(dicho);
        });
        // What was typed in a field that is computed from now on goes on in a new one that takes its name.
        const bool sigueEnOtro = std::any_of(h.campos.cbegin(), h.campos.cend(), [&](const Campo& otro) {
            // That other field takes over the typed values and answers for them, so the loss is
            // not counted here again.
            return antes && !h.anteriores.contains(otro.marca) && Tocayo(h, otro) == antes;
        });
        // What comes back takes the place of what was computed under its name, or begins as its transfer says.
        const Campo* origen = nullptr;
        // Only for a field that people remember but that was not in the installed version.
        for (const Campo& viejo : qAsConst(h.antes))
            if (!antes && !esNuevo &&
                (viejo.nombre == campo.viejo || (&viejo == Tocayo(h, campo) && viejo.forma->EsCalculada())))
                origen = &viejo;
        for (size_t n = 0; n < fichas; ++n) {
            const Leido ahora = Lee(h.registros[n], i, forma);
            // What people expect to see: the start that the transfer gives, if nothing was there
            // before, or else their last reading, rounded if it was a computed number.
            const Leido leia = empieza && !antes ? queda(n)
                               : seCalculaba     ? Redondeado(suyo.leido[n], *suyo.forma, forma)
                                                 : suyo.leido[n];
            // Never more than dudoso, so a line about it is accepted but none is demanded.
            if (h.traspasos.contains(campo.marca))
                deOtra.Anota(queda(n), ahora, qMin(dudoso, Compara(queda(n), ahora)));
            if (empieza) {
                // A recipe may give more decimals than a numeric field shows, so the expected
                // value is rounded to those of the field before comparing.
                const Leido da =
                    campo.receta && forma.tipo == tcNumerico ? queda(n).Redondeado(forma.decimales) : queda(n);
                const Leido debe = da.EsNada() ? Leido() : Entiende(forma, da);
                if (Compara(debe, ahora) == distinto)
                    h.Falla(QStringLiteral("%1 begins with «%2», and not with «%3»")
                                .arg(campo.nombre, ahora.dice, debe.dice));
                suyo.leidos[n] << queda(n);
            }
            // Whoever makes of a field again what it was gets back what it held.
            const QString queEs = QueEs(forma), queEra = suyo.forma ? QueEs(*suyo.forma) : queEs;
            // For example a text that became a price and is now a text again, with nobody writing
            // in between.
            if (sigue && !empieza && !preguntado && queEra != queEs && suyo.tenia[n].contains(queEs)) {
                const Leido debe = Entiende(forma, suyo.tenia[n].value(queEs));
                // Somebody may have last seen only "Ana" of "Ana María" in a short text. If the
                // field now shows the whole name, that is accepted, since it was read once and
                // begins with what was remembered.
                const bool entero = std::any_of(suyo.leidos[n].cbegin(), suyo.leidos[n].cend(), [&](const Leido& todo) {
                    return Compara(todo, ahora) == igual && todo.dice.startsWith(debe.dice); // which had been cut
                });
                if (Compara(debe, ahora) == distinto && !entero)
                    h.Falla(QStringLiteral("%1 has «%2» again, and not «%3»").arg(campo.nombre, ahora.dice, debe.dice));
                suyo.leidos[n] << suyo.tenia[n].value(queEs); // of which there may have been a rest meanwhile
            }
            // A link to another table, a formula, or an installation that keeps nothing ends all
            // hope of getting old values back.
            if (!sigue || !conserva)
                suyo.tenia[n].clear();
            else if (queEra != queEs)
                suyo.tenia[n].insert(queEra, leia);
            suyo.tenia[n].remove(queEs);
            // What was cut comes back whole, unless somebody has written there since.
            const auto vuelve = [&](const Leido& entero) {
                // Say "Ana María" was last seen as "Ana" in a field of three characters. It counts
                // as coming back if the whole differs from "Ana", the field now shows the whole or
                // what its form makes of it, and the old form makes "Ana" of it.
                return Compara(entero, leia) != igual &&
                       (Compara(entero, ahora) == igual || Compara(Entiende(forma, entero), ahora) == igual) &&
                       Compara(Entiende(*suyo.forma, entero), leia) == igual;
            };
            if (forma.EsCalculada()) { // what somebody has written there goes, whatever the formula says
                // A field that was computed before has nothing typed to lose, and an empty one
                // neither. If a transfer took the value along, or it happens to read the same, it
                // is only in doubt.
                if (antes && !seCalculaba && !leia.EsNada() && !sigueEnOtro)
                    cambio.Anota(leia, ahora, Compara(leia, ahora) == igual || Pasa(h, *antes) ? dudoso : distinto);
            } else if (origen) {
                // People last saw the other field under this name or in this transfer, so a change
                // against that may be told, but need not be.
                const Leido suya = Redondeado(h.anteriores[origen->marca].leido[n], *origen->forma, forma);
                cambio.Anota(suya, ahora, qMin(dudoso, Compara(suya, ahora)));
            } else if (antes || esNuevo || suyo.forma == &forma) { // and not back again as something else
                // True only between the two tables with records, as MismaTabla has it.
                const bool esOtro = suyo.forma && !MismaTabla(*suyo.forma, forma); // whatever has the same name there
                const bool pasa = antes && esOtro && (leia.EsNada() || Pasa(h, *antes));
                const bool esSuyo =
                    suyo.forma && !seCalculaba && std::any_of(suyo.leidos[n].cbegin(), suyo.leidos[n].cend(), vuelve);
                // Even with the same name it is another thing there, so it counts as dudoso at
                // least. This and the qMin beside it rest on the order igual, dudoso, distinto.
                const Parecido parecido =
                    esOtro && !leia.EsNada() ? qMax(dudoso, Compara(leia, ahora)) : Compara(leia, ahora);
                cambio.Anota(leia, ahora, esSuyo || pasa ? qMin(dudoso, parecido) : parecido);
            }
            // Nobody gets back what he has refused, or what was not kept. Who wants a field to have what it had, and
            // cannot see it there yet, refuses nothing: that stays kept.
            const bool sigueGuardado = !antes && !esNuevo && ahora.EsNada();
            const bool sePierde = !conserva && !sigueGuardado && !leia.EsNada() && Compara(leia, ahora) == distinto;
            // From here on an old value that shows up again is a change that has to be told, and
            // no longer one that comes back.
            if (dijoNo || (sePierde && !seCalculaba))
                suyo.leidos[n].clear();
            if (!sePierde && !empieza)
                suyo.leidos[n] << leia;
            if (!antes && h.traspasos.contains(campo.marca) && Compara(Entiende(forma, queda(n)), ahora) == igual)
                suyo.leidos[n] << queda(n); // it came back with nothing of its own, and has begun with that
            suyo.leidos[n] << ahora;
            suyo.leido[n] = ahora;
        }
        // Only after the loop, which needs the former form for rounding, for `tenia` and for what
        // had been cut.
        suyo.forma = &forma;
        return {cambio, deOtra};
    }

    /// What a transfer gives, with the cents that a formula has.
    static Leido QueEmpieza(const Historia& h, const Campo& campo, size_t n)
    {
        // Call it only for a field that `traspasos` has: otherwise `forma` is null, and a plain
        // transfer reads through it.
        const Recuerdo da = h.traspasos.value(campo.marca);
        Leido suyo = da.leido[n];
        // At least two decimals, so 12.50 * 0.21 = 2.625 is taken with two of them even for a
        // field that shows none.
        if (campo.receta && campo.forma->tipo == tcNumerico)
            suyo = suyo.Redondeado(qMax(2, campo.forma->decimales));
        else if (!campo.receta && da.forma->EsCalculada())
            suyo = Redondeado(suyo, *da.forma, *campo.forma);
        // A plain transfer from a computed field with decimals hands over what people saw, so if
        // rounding changes nothing the reading is passed on as it was.
        const bool comoSeVeia = !campo.receta && da.forma->EsCalculada() && da.forma->decimales;
        if (comoSeVeia && suyo.dice == da.leido[n].dice)
            return da.leido[n];
        if (suyo.clase == Leido::numero && !comoSeVeia) // without zeros behind the point
            suyo.valor = ZCDato(ZCDecimal(suyo.dice.toLatin1().constData()));
        return suyo;
    }

    /// What a field makes of a value.
    Leido Entiende(const Forma& forma, const Leido& leido) const
    {
        // Works only for an element of `guardadas`; the distance to its start is the number of the
        // field in FORMAS.
        const int campo = int(&forma - guardadas);
        ZCRegistro ficha(formas);
        VaciaHoras(ficha);
        // For nothing the field is left as a new record has it, instead of writing an empty value
        // into it.
        if (leido.clase != Leido::nada)
            ficha.SetCampo(campo, leido.valor);
        return Lee(ficha, campo, forma);
    }

    /// A new field under the name of one that goes is that one for everybody, if it has its type or begins with what
    /// that has computed.
    static const Campo* Tocayo(const Historia& h, const Campo& campo)
    {
        // Gives a pointer into `antes`, which callers compare with others from there. A field
        // whose mark goes on is passed over, because then the new one only shares its name.
        for (const Campo& viejo : qAsConst(h.antes))
            if (viejo.nombre == campo.nombre && !h.marcadas.contains(viejo.marca) &&
                (viejo.forma->EsCalculada() ||
                 (viejo.forma->tipo == campo.forma->tipo && MismaTabla(*viejo.forma, *campo.forma))))
                return &viejo;
        return nullptr;
    }
    static bool MismaTabla(const Forma& a, const Forma& b)
    {
        // Plain fields and static lists count as -1 and agree with everything, so only MIELES
        // against ZONAS is another table.
        const auto tabla = [](const Forma& f) {
            return f.lugar >= 0 && lugares[size_t(f.lugar)].esTabla ? f.lugar : -1;
        };
        return tabla(a) == tabla(b) || tabla(a) < 0 || tabla(b) < 0;
    }

    std::unique_ptr<ServidorReal> servidor;
    std::unique_ptr<SolucionDePrueba> s;
    ZCMapObjeto* formas = nullptr; ///< a table with a field of each
    ZCGestorEnganchesClient gestor;
    // `desarrollo` is the session of the developer, open from init on; `enganche` is that of the
    // people who work, and a new one in each Trabaja.
    QString url, desarrollo, enganche;
    unsigned int trn = 0;
    quint32 instancia = 0;
};

// Runs without a graphical application. The .moc has to be included below because the class with
// Q_OBJECT is in this same source.
QTEST_GUILESS_MAIN(tst_versiones_al_azar)
#include "tst_versiones_al_azar.moc"
