/*
 * Invents a random solution, installs it on a server and lets two people change its records, while
 * a model kept here predicts what must be stored. Inventa builds the real tables and the model in
 * tablas and sumas side by side; Trabaja runs the transactions; Lee reads the records back, and
 * Compara checks links, totals, triggers and indexes against them. Now and then Renueva installs a
 * changed version and works out what each total must hold after it. Amounts are compared as whole
 * hundredths. What the records alone cannot explain, such as a number written by hand, has to be
 * entered in propias.
 */
#include "SolucionDePrueba.h"

#include "core/kinds/Actualizacion.h"
#include "core/kinds/Campo.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/Historico.h"
#include "core/kinds/Indice.h"
#include "core/kinds/IndiceComplejo.h"
#include "core/kinds/ParteIndiceComplejo.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/Trigger.h"
#include "core/protocol/RemotoRunBusca.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/records/ZCKeydirArray.h"
#include "core/values/ErroresZatp.h"
#include "tests/core/process/ProcesosDePrueba.h"
#include "tests/core/values/Semillas.h"

#include <QRandomGenerator>
#include <QTest>

#include <memory>

using namespace ErrorZatp;

// One link of a table. The field `id` holds the last part of the code of a record in table `a`,
// which is an index into tablas; where that table is a sub-master, `padre` names the field with
// the part before it, which is a link too.
struct EnlaceAzar
{
    QByteArray id;
    int a;            ///< table
    QByteArray padre; ///< the link to the parent of a sub-master
    // Such a link is found by the field CLAVE of the other table, through DE_CLAVE, and not by its
    // code. It has no list of records in its master.
    bool porClave = false;
};

/// What a formula gives, worked out here: in hundredths, which a total cuts it to.
struct FormulaAzar
{
    // The server works with this text and the model with the function below. Both must say the
    // same, or a comparison fails although the server is right.
    QString texto;
    std::function<qint64(const ZCRegistro&)> valor;
};

// One component of an update: each record of table `de` that meets `condicion` adds `valor` to the
// field `total` of the record that `enlace` leads to. Several of them may feed the same total.
struct SumaAzar
{
    int de; ///< table
    EnlaceAzar enlace;
    QByteArray total;
    FormulaAzar valor, condicion;
    // Identifiers and not pointers, because a table that goes and returns is loaded as a new
    // object. Componente finds it again with these.
    ZCIdentificadorPrimario actualizacion, componente;
};

/// What the last one of a table sets in its master: the name of another one.
struct UltimoAzar
{
    int de; ///< table
    EnlaceAzar enlace, otro;
    QByteArray campo;
};

/// Behind each change of a record, a trigger writes into its master what all that name it by this link add up to.
struct ReglaAzar
{
    // While this is negative there is no rule, and Compara passes over the field R.
    int de = -1; ///< table
    EnlaceAzar enlace;
    bool cambiaOtras = false; ///< it also deletes or changes those beside
};

struct TablaAzar
{
    // Null while the table is gone. Its entry stays in tablas all the same, since links, sums and
    // updates name tables by their position there.
    ZCMapObjeto* mapa = nullptr;
    QVector<EnlaceAzar> enlaces;
    int padre = -1; ///< of a sub-master
    QList<QByteArray> totales;
    QList<QByteArray> ultimos;  ///< what the last of others has set
    bool anota = false;         ///< triggers write down whom its links lead to
    // Filled by Lee alone. Maestro returns pointers into it, so none of them may be kept beyond
    // the next Lee or Muda.
    QVector<ZCRegistro> fichas; ///< as they are stored at the moment
    int indices = 0;
    bool claveSi = false; ///< only those with SI are found by their CLAVE

    FormulaAzar calculo;   ///< what its field CALCULO gives
    // Stays at -1 when the formula reads no total, which is lower than the number of any total and
    // so passes the test in LeeCalculo.
    int total = -1;        ///< the number of one that this reads
    bool calculado = true; ///< or people write there

    QByteArray ida;                                        ///< the whole table, while it is gone
    QVector<QPair<int, ZCIdentificadorPrimario>> plurales; ///< that led to it: table, index
};

/// By the record's name and the field.
using TotalesAzar = QMap<QPair<QString, QByteArray>, qint64>;

// Rounds instead of cutting, since a decimal like 12.34 has no exact double: times 100 it might
// come out just below 1234. From here on the sums are exact in whole numbers.
static qint64 Centesimas(const ZCRegistro& registro, const char* campo)
{
    return qRound64(SolucionDePrueba::Campo(registro, campo).toDouble() * 100);
}

static bool EstaVacio(const ZCRegistro& registro, const char* campo)
{
    return registro.IsEmpty(registro.GetDiseno().PosicionCampo(Id(campo)));
}

/// A solution that nobody has thought of, and two people who work on its records at once. From time to time they leave,
/// and come back to a new version of it. Whatever they do, what is stored is what the records alone give: each total is
/// their sum and what somebody has written there, each index holds their keys, and each link leads to whom it named.
class tst_solucion_al_azar : public QObject
{
    Q_OBJECT
private slots:
    void alAzar_data() { PonSemillas(3); }

    /// In a long run each takes about a minute. `ZCL_CADA` says how many changes pass between two looks, for who
    /// searches the one at fault.
    void alAzar()
    {
        QFETCH(uint, semilla);
        const bool larga = EsPruebaLarga();
        // The short run renews when 100 and 200 of its 300 changes are done, as 300 * version / 3
        // gives. The last third then works with the final version.
        const int cambios = larga ? 2000 : 300, versiones = larga ? 5 : 2;
        const int cada = qEnvironmentVariableIsSet("ZCL_CADA") ? qEnvironmentVariableIntValue("ZCL_CADA") : 100;
        // The solution, the changes and the new versions are all drawn from this one generator.
        // One draw more or less anywhere changes all that follows for the same seed.
        azar.seed(semilla);
        // Without this the old solution would still exist while make_unique builds the new one, as
        // the assignment drops it only afterwards.
        s.reset(); // it closes all boxes
        s = std::make_unique<SolucionDePrueba>();
        Inventa();
        ServidorReal servidor;
        QVERIFY(servidor.Arranca());
        url = servidor.GetUrl();
        const quint32 instancia = s->Instala(url);
        for (QString& persona : personas) {
            persona = s->Conecta(url, instancia);
            QVERIFY2(!persona.isEmpty(), qPrintable(solucion.join('\n')));
        }
        hechos = 0;
        mal.clear();
        // One call of Trabaja adds between 1 and 8 to hechos, so the limits are compared with `<`
        // and may be overshot: with a look due at 100 and 103 changes done, the next is due at
        // 203.
        for (int siguiente = cada, version = 1; hechos < cambios;) {
            Trabaja();
            const bool renueva = version <= versiones && hechos >= cambios * version / (versiones + 1);
            // A look is also taken at the end of the run and before each renewal, whatever `cada`
            // says, so that a difference is found on the right side of a new version.
            if (hechos < siguiente && hechos < cambios && !renueva)
                continue;
            siguiente = hechos + cada;
            // This local one hides the member of the same name. Compara returns the member first
            // when Haz has noticed something during the work.
            QString mal = Compara();
            // Only when all agrees, since Renueva predicts from the records and the propias that
            // this comparison has just confirmed.
            if (renueva && mal.isEmpty()) {
                solucion += QString("Version %1, after %2 changes").arg(++version).arg(hechos);
                mal = Renueva(instancia);
            }
            if (!mal.isEmpty()) // it would be cut below
                qWarning().noquote() << (solucion + pasos).join('\n');
            QVERIFY2(mal.isEmpty(),
                     qPrintable(QString("Seed %1, after %2 changes: %3").arg(semilla).arg(hechos).arg(mal)));
        }
        QVERIFY(servidor.Para());
    }

private:
    // From 0 to caras - 1, so `if (Dado(4))` holds three times out of four and `!Dado(6)` once in
    // six.
    int Dado(int caras) { return int(azar.bounded(quint32(caras))); }
    template<class T>
    T UnoDe(const QVector<T>& todos)
    {
        // The list must not be empty, as there would be nothing at position 0. Callers test that
        // first or know it from how the list was made.
        return todos.at(Dado(todos.size()));
    }
    template<class T>
    static void Pon(ZCMapObjeto* objeto, int propiedad, const T& valor)
    {
        PonPropiedad(objeto, propiedad, valor);
        objeto->SetModified(); // or records would keep their old layout
    }

    static void PonTipo(ZCMapObjeto* campo, EMITipoCampo tipo, int longitud)
    {
        Pon(campo, Campo_Tipo, qint8(tipo));
        Pon(campo, Campo_Longitud, quint16(longitud));
    }

    // The solution

    void Inventa()
    {
        // A new row of the test starts here with an empty model. Whatever a former solution left
        // would otherwise be expected of the new one. The counter `ultimo` goes on, which does no
        // harm, as names need only differ.
        tablas.clear();
        sumas.clear();
        idas.clear();
        decimales.clear();
        propias.clear();
        apartadas.clear();
        conSuTabla.clear();
        dejadas.clear();
        relevadas.clear();
        ultimosPuestos.clear();
        hayEsperas = false;
        escritos.clear();
        ultimoTotal = -1;
        complejos.clear();
        solucion.clear();
        const int cuantas = 2 + Dado(3);
        // A number equal to cuantas or above it means that there is no such table. With 4 tables
        // and submaestra 2, nieta is either 3 or 4, that is, none. Table 0 is never chosen, so
        // there is always one that stands by itself for the others to continue.
        const int submaestra = 1 + Dado(cuantas), extension = 1 + Dado(cuantas + 1); // or none
        const int nieta = Dado(2) ? submaestra + 1 : cuantas;                        // a sub-master of the sub-master
        for (int i = 0; i < cuantas; ++i)
            InventaTabla(i == submaestra || i == nieta ? ttSubMaestro
                         : i == extension              ? ttExtension
                                                       : ttMaestro,
                         i == nieta ? submaestra : -1);
        // Links lead to the same table or to an earlier one. Going down from the last table, the
        // totals that others feed in table i already exist when its own sums are invented, and
        // have lower numbers, so that these sums may read them.
        for (int i = cuantas; i--;) // what others add to a table can be added up further
            for (const EnlaceAzar& enlace : qAsConst(tablas[i].enlaces))
                if (Dado(4))
                    InventaSuma(i, enlace);
        for (int i = 0; i < cuantas; ++i)
            InventaUltimo(i);
        for (int i = 0; i < cuantas; ++i)
            for (int k = 0; k < 3; ++k)
                InventaIndice(i);
        for (int i = 0; i < cuantas; ++i)
            if (Dado(2))
                InventaDisparadores(i);
        regla = ReglaAzar();
        if (Dado(2))
            InventaRegla(Dado(cuantas));
        // One complex index at the most: the first that is invented stops the rest.
        for (int i = 0; i < cuantas; ++i)
            for (const EnlaceAzar& enlace : qAsConst(tablas[i].enlaces))
                if (complejos.isEmpty() && !enlace.porClave && !Dado(2))
                    InventaComplejo(i, enlace);
    }

    QByteArray Nombre(int i) const { return tablas.at(i).mapa->GetIdentificador().GetID(); }

    /// Without a `padre` a sub-master continues any table that stands by itself.
    void InventaTabla(EMITipoTabla tipo, int padre)
    {
        // The position that this table will have in tablas. The entry is appended before the
        // fields and links are made, because Nombre and Anota look it up, and because a link may
        // lead to the table itself.
        const int i = tablas.size();
        ZCMapObjeto* mapa = s->GetCajaDatos()->NewObjeto(moTabla);
        mapa->SetIdentificadorOnly(Id(("T" + QByteArray::number(i)).constData()), true);
        tablas.append(TablaAzar());
        tablas.last().mapa = mapa;
        QVector<int> sencillas, maestras;
        // Only earlier tables can be continued. Neither list is empty for a table that needs it,
        // as table 0 is a plain master.
        for (int j = 0; j < i; ++j) {
            if (GetTipoTabla(tablas.at(j).mapa) == ttMaestro)
                sencillas.append(j);
            if (GetTipoTabla(tablas.at(j).mapa) != ttExtension)
                maestras.append(j);
        }
        PonPropiedad(mapa, Tabla_Tipo, qint8(tipo));
        solucion += QString("%1 (%2)").arg(QString(Nombre(i))).arg(tipo);
        // An extension has the same code as the table it extends, but each part of it is a link:
        // to the table itself by ID, and to its parents by DE and DE_DE.
        if (tipo == ttExtension) {
            padre = UnoDe(maestras);
            // The tables from the topmost parent down to the one extended, in the same order as
            // the fields that CamposDelCodigo gives. Both lists have the same length, so the loop
            // can take one of each.
            QVector<int> tambien{padre};
            while (tablas.at(tambien.constFirst()).padre >= 0)
                tambien.prepend(tablas.at(tambien.constFirst()).padre);
            QByteArray anterior;
            for (const QByteArray& id : CamposDelCodigo(padre)) {
                const int suya = tambien.takeFirst();
                PonEnlace(mapa, id.constData(), tablas.at(suya).mapa, anterior.constData());
                Anota(i, {id, suya, anterior});
                anterior = id;
            }
            // In the table extended, a virtual pointer leads back to the extension: table 3 is
            // reached by its field X3.
            ZCMapObjeto* campo =
                PonCampo(tablas.at(padre).mapa, {("X" + QByteArray::number(i)).constData(), tcPunteroVirtual, 0});
            PonPropiedad(campo, Campo_TipoEnlace, qint8(cpMaestroExtension));
            PonPropiedad(campo, Campo_TablaEnlazada, mapa->GetFullID());
        } else {
            PonCampo(mapa, {"ID", tcAlfa40, 4});
        }
        PonCampo(mapa, {"NAME", tcAlfaLatin1, 10});
        PonCampo(mapa, {"CLAVE", tcAlfa40, 4});
        PonCampo(mapa, {"NOTA", tcAlfaLatin1, 20});
        PonCampo(mapa, {"A", tcNumerico, 4, 2, true});
        PonCampo(mapa, {"B", tcNumerico, 2});
        PonCampo(mapa, {"F", tcNumerico, 2});
        PonCampo(mapa, {"SI", tcBooleano, 1});
        PonCampo(mapa, {"MOMENTO", tcTiempo, 6});
        PonCampo(mapa, {"HORA", tcHora, 3});
        PonCampo(mapa, {"CALCULO", tcFormulaNumerica, 0, 2, true, "#A+2*#B"});
        // The twin of the formula in the field above. InventaCalculo replaces both together.
        tablas.last().calculo = {"#A+2*#B",
                                 [](const ZCRegistro& r) { return Centesimas(r, "A") + 2 * Centesimas(r, "B"); }};
        // Its code is the parent's followed by its own ID. DE holds the parent's ID, and below a
        // sub-master DE_DE holds that of the parent's parent, so a third level has the key DE_DE,
        // DE, ID.
        if (tipo == ttSubMaestro) {
            padre = padre < 0 ? UnoDe(sencillas) : padre;
            const int abuela = tablas.at(padre).padre;
            QList<const char*> partes{"DE", "ID"};
            if (abuela >= 0) {
                PonEnlace(mapa, "DE_DE", tablas.at(abuela).mapa);
                PonPlural(tablas.at(abuela).mapa, mapa, "ID");
                Anota(i, {"DE_DE", abuela, {}});
                partes.prepend("DE_DE");
            }
            PonEnlace(mapa, "DE", tablas.at(padre).mapa, abuela < 0 ? "" : "DE_DE");
            PonPropiedad(mapa->GetObjeto(moCampo, Id("ID")), Campo_CampoPadre, Id("DE"));
            PonIndice(mapa, "ID", tiClaveUnica, partes);
            PonPlural(tablas.at(padre).mapa, mapa, "ID");
            // This has to be set before the links below are invented: a link from a sub-master to
            // itself needs the parent's code as well, and InventaEnlace learns that from here.
            tablas[i].padre = padre;
            Anota(i, {"DE", padre, abuela < 0 ? QByteArray() : QByteArray("DE_DE")});
        } else {
            const QList<QByteArray> codigo = tipo == ttExtension ? CamposDelCodigo(padre) : QList<QByteArray>{"ID"};
            QList<const char*> partes;
            // The parts are bare pointers into the byte arrays of `codigo`, which must therefore
            // outlive them.
            for (const QByteArray& campo : codigo)
                partes.append(campo.constData());
            PonIndice(mapa, "ID", tiClaveUnica, partes);
        }
        // Table 0 gets up to two links, the others one to three. The numbers count down to E0, so
        // a table that has any of them has E0.
        for (int e = Dado(3) + (i ? 1 : 0); e--;) {
            // What extends a sub-master is found through that one alone.
            const int a = Dado(i + 1);
            // The first link of an extension is ID when it extends a plain table, but DE or DE_DE
            // when its code has several parts. Its own `padre` stays at -1, so InventaEnlace would
            // name it by ID alone; the link goes to table 0 instead.
            const bool extiende =
                GetTipoTabla(tablas.at(a).mapa) == ttExtension && tablas.at(a).enlaces.constFirst().id != "ID";
            InventaEnlace(i, extiende ? 0 : a, "E" + QByteArray::number(e));
        }
        const auto directo = [&](const char* id) {
            return std::any_of(tablas.at(i).enlaces.cbegin(), tablas.at(i).enlaces.cend(),
                               [id](const EnlaceAzar& enlace) { return enlace.id == id && enlace.padre.isEmpty(); });
        };
        // An index that gives two keys for one record, one by each link. It only takes links whose
        // code is a single field, as each of its parts is a whole key.
        if (directo("E0") && directo("E1"))
            SetNumeroClavesIndice(PonIndice(mapa, "AMBOS", tiMultiplesClaves, {"E0", "E1"}), 2);
        // By key only earlier tables are named, never the table itself.
        if (i && !Dado(2))
            InventaEnlacePorClave(i, Dado(i));
    }

    // Besides noting the link in the model, adds the field SU_ with its name. Apunta writes there
    // the NAME of the record it has chosen, and Compara later holds against it whom the codes lead
    // to. A parent must be noted before the link that names it.
    void Anota(int i, const EnlaceAzar& enlace)
    {
        PonCampo(tablas[i].mapa, {("SU_" + enlace.id).constData(), tcAlfaLatin1, 10});
        tablas[i].enlaces.append(enlace);
        solucion +=
            QString("  %1%2 -> %3")
                .arg(QString(enlace.id), QString(enlace.porClave ? " (by key)" : ""), QString(Nombre(enlace.a)));
    }

    void InventaEnlace(int i, int a, const QByteArray& id)
    {
        ZCMapObjeto* mapa = tablas.at(i).mapa;
        QByteArray padre;
        // A link to a sub-master needs one to its parent first, and so on upwards. For E0 to a
        // third level this gives DE_DE_E0, DE_E0 and E0, each with its own index.
        if (tablas.at(a).padre >= 0) {
            padre = "DE_" + id;
            InventaEnlace(i, tablas.at(a).padre, padre);
        }
        // The link itself is not noted yet, so it is handed over whole. Its parents are already
        // there through the call above.
        const QList<QByteArray> codigo = CamposDelCodigo(i, {id, a, padre});
        QList<const char*> partes;
        for (const QByteArray& campo : codigo)
            partes.append(campo.constData());
        PonEnlace(mapa, id.constData(), tablas.at(a).mapa, padre.constData());
        ZCMapObjeto* indice = PonIndice(mapa, id.constData(), tiAceptaRepetidas, partes);
        // An index with a condition, so that records enter it and leave it as their link is set or
        // emptied.
        if (id == "E0") // those without the link need not be in it
            SetCondicionParaIndexar(indice, ZCFormula(QStringLiteral("#E0!\"\"")));
        PonPlural(tablas.at(a).mapa, mapa, id.constData());
        Anota(i, {id, a, padre});
    }

    /// In which fields a record of the table names one of another: the codes of its parents, then its own.
    QList<QByteArray> CamposDelCodigo(int i, const EnlaceAzar& enlace) const
    {
        QList<QByteArray> campos{enlace.id};
        // Each turn puts the next parent in front: from E0 to DE_E0, E0. The loop ends only
        // because each parent named is among the links of the table; one that was missing would
        // leave `padre` as it is and go on for ever.
        for (QByteArray padre = enlace.padre; !padre.isEmpty();) {
            campos.prepend(padre);
            for (const EnlaceAzar& otro : tablas.at(i).enlaces)
                if (otro.id == campos.constFirst())
                    padre = otro.padre;
        }
        return campos;
    }
    /// The same of its own code.
    QList<QByteArray> CamposDelCodigo(int i) const
    {
        // Three levels are the most that Inventa makes, so two steps upwards are enough.
        const int padre = tablas.at(i).padre;
        return padre < 0                    ? QList<QByteArray>{"ID"}
               : tablas.at(padre).padre < 0 ? QList<QByteArray>{"DE", "ID"}
                                            : QList<QByteArray>{"DE_DE", "DE", "ID"};
    }

    // The table named gets one unique index by CLAVE, shared by all who link to it that way. The
    // field K is worked out from DE_CLAVE.
    void InventaEnlacePorClave(int i, int a)
    {
        ZCMapObjeto* maestra = tablas.at(a).mapa;
        if (!maestra->GetObjeto(moIndice, Id("CLAVE")))
            PonIndice(maestra, "CLAVE", tiClaveUnica, {"CLAVE"});
        ZCMapObjeto* mapa = tablas.at(i).mapa;
        PonCampo(mapa, {"DE_CLAVE", tcAlfa40, 4});
        ZCMapObjeto* enlace = PonCampo(mapa, {"K", tcAlfaLatin1, 4});
        PonPropiedad(enlace, Campo_TipoEnlace, qint8(cpIndirectoReal));
        PonPropiedad(enlace, Campo_TablaEnlazada, maestra->GetFullID());
        PonPropiedad(enlace, Campo_IndicePuntero, Id("CLAVE"));
        PonPropiedad(enlace, Campo_Resolucion, QList<ZCFormula>{ZCFormula("#DE_CLAVE")});
        PonIndice(mapa, "K", tiAceptaRepetidas, {"K"});
        Anota(i, {"K", a, {}, true});
    }

    // Of "S12" it gives 12. Lower numbers were invented earlier, and that order is what keeps
    // formulas from reading each other in a circle.
    static int Numero(const QByteArray& total) { return total.mid(1).toInt(); }
    /// A sum may read what has a lower number: none reads itself.
    bool LeeCalculo(int i, int numero) const { return !tablas.at(i).calculado || tablas.at(i).total < numero; }
    // What the record shows there: worked out by the model while the field has a formula, and read
    // from the record while people write it.
    qint64 Calculo(int i, const ZCRegistro& r) const
    {
        return tablas.at(i).calculado ? tablas.at(i).calculo.valor(r) : Centesimas(r, "CALCULO");
    }

    // Gives 1 or 0, not hundredths. Five of ten draws give no condition, and so does the one for
    // CALCULO when the total with that number might read itself through it.
    FormulaAzar InventaCondicion(int i, int numero)
    {
        switch (Dado(10)) {
        case 0: return {"#SI", [](const ZCRegistro& r) { return qint64(SolucionDePrueba::Campo(r, "SI") == "1"); }};
        case 1: return {"#A>5", [](const ZCRegistro& r) { return qint64(Centesimas(r, "A") > 500); }};
        case 2: return {"#MOMENTO", [](const ZCRegistro& r) { return qint64(!EstaVacio(r, "MOMENTO")); }};
        case 3:
            // The formula counts the time in seconds: 36000 are ten hours, so 10:00 itself does
            // not meet it and 11:00 does.
            return {"#HORA>36000", [](const ZCRegistro& r) {
                        QTime hora;
                        r.GetCampo(r.GetDiseno().PosicionCampo(Id("HORA")), hora);
                        return qint64(!EstaVacio(r, "HORA") && hora > QTime(10, 0));
                    }};
        case 4:
            // The function keeps the number of the table and not its formula, so it follows when
            // InventaCalculo puts another one there later.
            if (LeeCalculo(i, numero))
                return {"#CALCULO<20", [this, i](const ZCRegistro& r) { return qint64(Calculo(i, r) < 2000); }};
            [[fallthrough]];
        default: return {{}, [](const ZCRegistro&) { return qint64(1); }};
        }
    }

    /// Of the total with that number.
    FormulaAzar InventaValor(int i, int numero)
    {
        QVector<EnlaceAzar> maestros;
        for (const EnlaceAzar& enlace : qAsConst(tablas[i].enlaces))
            if (!enlace.porClave)
                maestros.append(enlace);
        // A draw that cannot be had falls to the next: from CALCULO to a total, then to a field of
        // the master, and at last to #A, which is always possible.
        switch (Dado(8)) {
        case 0: return {"1", [](const ZCRegistro&) { return qint64(100); }};
        // Both factors are in hundredths, so their product is divided by 100 once: 12.34 by 3 is
        // 1234 * 300 / 100 = 3702, that is 37.02.
        case 1: return {"#A*#B", [](const ZCRegistro& r) { return Centesimas(r, "A") * Centesimas(r, "B") / 100; }};
        case 2: return {"#A/4", [](const ZCRegistro& r) { return Centesimas(r, "A") / 4; }};
        case 3:
            if (LeeCalculo(i, numero))
                return {"#CALCULO", [this, i](const ZCRegistro& r) { return Calculo(i, r); }};
            [[fallthrough]];
        case 4:
        case 5:
            if (const QByteArray total = UnTotal(i, numero); !total.isEmpty())
                return {'#' + total, [total](const ZCRegistro& r) { return Centesimas(r, total.constData()); }};
            [[fallthrough]];
        case 6:
            // F is written only when a record is added, so what a record adds does not change
            // behind its back. Once some record names a code that nobody had, its master may
            // appear later and bring an F that the sum has not seen; then this is not drawn.
            if (!maestros.isEmpty() && !hayEsperas) {
                const EnlaceAzar enlace = UnoDe(maestros);
                return {'#' + enlace.id + ".F*#B", [this, i, enlace](const ZCRegistro& r) {
                            const ZCRegistro* maestro = Maestro(i, r, enlace);
                            // Who has no master, or one that is not there, reads nothing and adds
                            // 0.
                            return maestro ? Centesimas(*maestro, "F") * Centesimas(r, "B") / 100 : 0;
                        }};
            }
            [[fallthrough]];
        default: return {"#A", [](const ZCRegistro& r) { return Centesimas(r, "A"); }};
        }
    }

    /// One of the table below a number, or nothing.
    QByteArray UnTotal(int i, int numero)
    {
        // Total S5 may read S0 to S4 of its own table, but neither itself nor a later one.
        QVector<QByteArray> antes;
        for (const QByteArray& total : qAsConst(tablas[i].totales))
            if (Numero(total) < numero)
                antes.append(total);
        return antes.isEmpty() ? QByteArray() : UnoDe(antes);
    }

    SumaAzar InventaSuma(int i, const EnlaceAzar& enlace, const QByteArray& total)
    {
        // Inside braces the value is drawn before the condition, in the order written. As
        // arguments of a call their order would be open, and a seed could give another solution
        // elsewhere.
        return {i, enlace, total, InventaValor(i, Numero(total)), InventaCondicion(i, Numero(total)), {}, {}};
    }
    void InventaSuma(int i, const EnlaceAzar& enlace)
    {
        // One or two components. The second one goes into the same total half of the time, so that
        // one update adds twice to one field.
        QVector<SumaAzar> suyas;
        for (int c = 1 + Dado(2); c--;)
            suyas.append(InventaSuma(i, enlace,
                                     !suyas.isEmpty() && Dado(2) ? suyas.constFirst().total
                                                                 : "S" + QByteArray::number(++ultimoTotal)));
        PonSumas(suyas);
    }

    /// In one update.
    void PonSumas(QVector<SumaAzar> suyas)
    {
        // All of the list must come from one table and by one link, as the update is made from the
        // first alone.
        ZCMapObjeto* actualizacion = tablas.at(suyas.constFirst().de).mapa->NewObjeto(moActualizacion);
        SetCampoEnlazadoActualizacion(actualizacion, Id(suyas.constFirst().enlace.id.constData()));
        for (SumaAzar& suma : suyas) {
            // Only for a total that the master does not have now. When another table takes over an
            // existing one, its field stays as it is, with the decimals it has.
            if (!tablas.at(suma.enlace.a).totales.contains(suma.total)) {
                ZCMapObjeto* maestra = tablas.at(suma.enlace.a).mapa;
                // A total that CambiaTotal had turned into a computed field is still there as a
                // field. It becomes a number again instead of being made twice.
                if (ZCMapObjeto* calculado = maestra->GetObjeto(moCampo, Id(suma.total.constData())))
                    PonTipo(calculado, tcNumerico, 8), Pon(calculado, Campo_Decimales, quint8(2));
                else
                    PonCampo(maestra, {suma.total.constData(), tcNumerico, 8, 2, true});
                tablas[suma.enlace.a].totales.append(suma.total);
                decimales[suma.total] = 2;
            }
            ZCMapObjeto* componente = actualizacion->NewObjeto(moComponenteActualizacion);
            SetIDCampoComponenteActualizacion(componente, Id(suma.total.constData()));
            // Written into the caller's list by reference, before PonFormulas looks the component
            // up and before the list is added to `sumas`.
            suma.actualizacion = actualizacion->GetIdentificador();
            suma.componente = componente->GetIdentificador();
            PonFormulas(suma);
        }
        sumas += suyas;
    }
    // Only for a table that is there: while it is gone, its map is null and its components cannot
    // be reached.
    ZCMapObjeto* Componente(const SumaAzar& suma) const
    {
        return tablas.at(suma.de)
            .mapa->GetObjeto(moActualizacion, suma.actualizacion)
            ->GetObjeto(moComponenteActualizacion, suma.componente);
    }
    void PonFormulas(const SumaAzar& suma)
    {
        Pon(Componente(suma), ComponenteActualizacion_Formula, ZCFormula(suma.valor.texto));
        Pon(Componente(suma), ComponenteActualizacion_CondicionParaModificar, ZCFormula(suma.condicion.texto));
        solucion += QString("%1.%2 of %3: %4 if %5")
                        .arg(QString(Nombre(suma.enlace.a)), QString(suma.total),
                             QString(Nombre(suma.de) + '.' + suma.enlace.id), suma.valor.texto, suma.condicion.texto);
    }

    /// Who comes last by one link names somebody by another in the master.
    void InventaUltimo(int i)
    {
        // Two links by code are needed: one leads to the master that is written to, the other to
        // the one whose name is taken there.
        QVector<EnlaceAzar> maestros;
        for (const EnlaceAzar& enlace : qAsConst(tablas[i].enlaces))
            if (!enlace.porClave)
                maestros.append(enlace);
        if (maestros.size() < 2 || Dado(2))
            return;
        // Taking the first one out of the list makes sure that the second is another link.
        const EnlaceAzar enlace = maestros.takeAt(Dado(maestros.size())), otro = UnoDe(maestros);
        // The list only grows within a solution, so its size gives a name that no other field has.
        const QByteArray campo = "U" + QByteArray::number(ultimosPuestos.size());
        ultimosPuestos.append({i, enlace, otro, campo});
        PonCampo(tablas.at(enlace.a).mapa, {campo.constData(), tcAlfaLatin1, 10});
        tablas[enlace.a].ultimos.append(campo);
        ZCMapObjeto* actualizacion = tablas.at(i).mapa->NewObjeto(moActualizacion);
        SetCampoEnlazadoActualizacion(actualizacion, Id(enlace.id.constData()));
        ZCMapObjeto* componente = actualizacion->NewObjeto(moComponenteActualizacion);
        SetIDCampoComponenteActualizacion(componente, Id(campo.constData()));
        SetFormulaValorComponenteActualizacion(componente, ZCFormula('#' + otro.id + ".NAME"));
        // The value replaces what was there instead of being added, so the field shows whoever
        // came last.
        PonPropiedad(componente, ComponenteActualizacion_Modo, qint8(actValorAbsoluto));
        solucion +=
            QString("%1.%2 set by %3: %4")
                .arg(QString(Nombre(enlace.a)), QString(campo), QString(Nombre(i) + '.' + enlace.id), QString(otro.id));
    }

    void InventaIndice(int i)
    {
        // The numbers run without gaps from I0, which lets CambiaAlgo pick one of them by a draw
        // below `indices`.
        const QByteArray id = "I" + QByteArray::number(tablas[i].indices++);
        const EMITipoIndice tipo = UnoDe(
            QVector<EMITipoIndice>{tiClaveUnica, tiAceptaRepetidas, tiMultiplesClaves, tiPalabras, tiTrozosDePalabras});
        QList<const char*> partes;
        // The parts suit the kind of index. The unique one begins with NAME, which differs in each
        // record, so that it never refuses one by itself.
        if (tipo == tiPalabras || tipo == tiTrozosDePalabras)
            partes = {"NOTA"};
        else if (tipo == tiMultiplesClaves)
            partes = {"CLAVE", "ID", "A"};
        else if (tipo == tiClaveUnica)
            partes = {"NAME", "HORA"};
        else
            partes = {UnoDe(QVector<const char*>{"A", "SI", "MOMENTO", "HORA", "NOTA"}), "B"};
        ZCMapObjeto* indice = PonIndice(tablas.at(i).mapa, id.constData(), tipo, partes);
        if (tipo == tiMultiplesClaves)
            PonPropiedad(indice, Indice_NumeroClaves, quint8(2));
        // A part that comes from a computed field, which in turn may read a total. The key then
        // changes when another record adds to that total.
        if (tipo == tiAceptaRepetidas && Dado(2))
            PonParte(indice, mpiFormula, cpiNumero, 6, "", "#CALCULO*2", 2, true);
        // No total reads an index, so the condition may use CALCULO whatever that reads.
        const FormulaAzar condicion = InventaCondicion(i, std::numeric_limits<int>::max());
        PonPropiedad(indice, Indice_CondicionParaIndexar, ZCFormula(condicion.texto));
        QString texto = QString("%1 by").arg(QString(Nombre(i) + '.' + id));
        for (const char* parte : qAsConst(partes))
            texto += QString(" ") + parte;
        solucion += texto + " if " + condicion.texto;
    }

    // Before a record is added or changed, a trigger copies the NAME at the other end of each link
    // by code into a field V_. Compara holds it against SU_, which shows whether the trigger
    // already saw the new link.
    void InventaDisparadores(int i)
    {
        std::vector<Paso> pasos;
        for (const EnlaceAzar& enlace : qAsConst(tablas[i].enlaces)) {
            if (enlace.porClave)
                continue;
            const QByteArray visto = "V_" + enlace.id;
            PonCampo(tablas.at(i).mapa, {visto.constData(), tcAlfaLatin1, 10});
            pasos.push_back({ciModificarCampo, {visto, '#' + enlace.id + ".NAME"}, {}});
        }
        for (const EMITipoTrigger tipo : {trgAltaAnterior, trgModificacionAnterior})
            PonInstrucciones(CrearTriggerTabla(tablas.at(i).mapa, tipo), pasos);
        tablas[i].anota = true;
        solucion += QString("%1 writes down its masters").arg(QString(Nombre(i)));
    }

    /// Its link must stay: nobody tells the master that a record leaves.
    void InventaRegla(int i)
    {
        QVector<EnlaceAzar> maestros;
        // Left out are the link ID of an extension, which is its own code, and links that are the
        // parent of others, since choosing a record by the lower link changes them as well.
        for (const EnlaceAzar& enlace : qAsConst(tablas[i].enlaces))
            if (!enlace.porClave && enlace.id != "ID" &&
                std::none_of(tablas[i].enlaces.cbegin(), tablas[i].enlaces.cend(),
                             [&](const EnlaceAzar& otro) { return otro.padre == enlace.id; }))
                maestros.append(enlace);
        if (maestros.isEmpty())
            return;
        regla = {i, UnoDe(maestros), false};
        ZCMapObjeto* maestra = tablas.at(regla.enlace.a).mapa;
        PonCampo(maestra, {"R", tcNumerico, 8, 2, true});
        // The list of records in the master is named by table and index, as in T2_E0. The link DE
        // has no index of its own and goes by the index ID, so there it is T2_ID.
        const QString suyas = Nombre(i) + '_' + (regla.enlace.id == "DE" ? QByteArray("ID") : regla.enlace.id);
        // The process goes through the list of the master and adds up A in a variable, then stores
        // that in R. It counts anew each time instead of adding differences.
        std::vector<Paso> pasos{{ciCargarHistorico,
                                 {suyas},
                                 {{ciRecorrerListaSoloLectura, {}, {{ciSetVariableLocal, {"SUMA", "SUMA+#A"}, {}}}}}},
                                {ciModificarCampo, {"R", "SUMA"}, {}}};
        const int que = Dado(3);
        // Put in front, so that the sum is taken after others have been deleted or changed. Those
        // changed get 3 in B and no longer fit #B=0, which lets the rule come to rest.
        if (que)
            pasos.insert(
                pasos.begin(),
                {ciCargarHistorico,
                 {suyas},
                 {{ciFiltrarLista, {"#B=0"}, {}},
                  que == 1 ? Paso{ciRecorrerListaEliminandoFichas, {}, {}}
                           : Paso{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"B", "3"}, {}}}}}});
        regla.cambiaOtras = que;
        auto suma = static_cast<ZCMapObjDeTabla*>(s->GetCajaDatos()->NewObjeto(moProceso));
        suma->SetIdentificadorOnly(Id("REGLA"), true);
        suma->SetIdTabla(maestra->GetFullID());
        SetTipoOrigenProceso(suma, odFicha);
        PonVariable(suma, "SUMA", tvNumerico);
        PonInstrucciones(suma, pasos);
        // Adding, changing and deleting all have to bring R up to date. Which of the two moments
        // each one uses is drawn, as R must come out the same.
        for (const auto& [interno, posterior] : {std::pair{trgAltaInterno, trgAltaPosterior},
                                                 {trgModificacionInterno, trgModificacionPosterior},
                                                 {trgBajaInterno, trgBajaPosterior}})
            PonInstrucciones(CrearTriggerTabla(tablas.at(i).mapa, Dado(2) ? interno : posterior),
                             {{ciModificarFichaMaestro,
                               {regla.enlace.id},
                               {{ciEjecutarProceso, {suma->GetFullID().GetTexto(), "0"}, {}}}}});
        solucion += QString("%1.R by a trigger of %2.%3: #A%4")
                        .arg(QString(Nombre(regla.enlace.a)), QString(Nombre(i)), QString(regla.enlace.id),
                             QStringList{"", ", deletes others", ", changes others"}.at(que));
    }

    // The key is the NOTA of the master, not of the record indexed, so a change in one record
    // moves the keys of all that name it.
    void InventaComplejo(int i, const EnlaceAzar& enlace)
    {
        auto complejo = static_cast<ZCMapObjDeTabla*>(s->GetCajaDatos()->NewObjeto(moIndiceComplejo));
        complejo->SetIdentificadorOnly(Id("COMPLEJO"), true);
        complejo->SetIdTabla(tablas.at(i).mapa->GetFullID());
        PonPropiedad(complejo, IndiceComplejo_TablaParaBusquedas, tablas.at(i).mapa->GetFullID());
        PonPropiedad(complejo, IndiceComplejo_TipoIndice, qint8(tiAceptaRepetidas));
        PonPropiedad(complejo->NewObjeto(moParteIndiceComplejo), ParteIndiceComplejo_Campo,
                     ZCFormula('#' + enlace.id + ".NOTA"));
        complejos.append(complejo);
        solucion += QString("Complex: %1.%2.NOTA").arg(QString(Nombre(i)), QString(enlace.id));
    }

    // The next versions

    bool HayIdas() const
    {
        return std::any_of(tablas.cbegin(), tablas.cend(), [](const TablaAzar& tabla) { return !tabla.mapa; });
    }

    /// Both leave, and come back to another version. What is wrong then, or nothing.
    QString Renueva(quint32 instancia)
    {
        // Has to come before both leave, since it works with the connection of the first. It reads
        // all records again if it has changed something.
        Cuenta();
        for (const QString& persona : personas)
            gestor.RemotoRunDesconectar(url, persona, false);
        QVector<int> mudables;
        for (int i = 0; i < tablas.size(); ++i)
            if (PuedeMudar(i))
                mudables.append(i);
        // Even when some table can go or return, that happens only one time in three.
        const int mudada = mudables.isEmpty() || Dado(3) ? -1 : UnoDe(mudables);
        // Of the rest each total keeps its own part, and gets what the records add now.
        const TotalesAzar tenian = Guardados(), sumaban = Sumas(mudada), todasSumaban = Sumas();
        const QSet<QByteArray> conSuma = ConSuma(mudada);
        // The first has what each record shows in CALCULO, computed or not. The second has only
        // what people have written and is not empty.
        const QMap<QString, qint64> mostraban = Calculos(false), tenianEscrito = Calculos(true);
        QVector<bool> calculados;
        for (const TablaAzar& tabla : qAsConst(tablas))
            calculados.append(tabla.calculado);
        const int ultimosDeAntes = ultimosPuestos.size();
        if (mudada >= 0)
            Muda(mudada, tenian);
        const QSet<QByteArray> relevados = relevadas.value(mudada); // of which that table leaves nothing, or has left
        // Taken after Muda, so that only what CambiaAlgo does counts as a change of the table that
        // has come back.
        const QVector<SumaAzar> sumasDeAntes = sumas;
        for (int n = 1 + Dado(4); n--;)
            CambiaAlgo(tenian, sumaban);
        QSet<QByteArray> rehechos; // to which it adds something else, now that it is back
        // A sum counts as the same only if its component and both its formulas are. Without a
        // table moved, mudada is -1 and none fits.
        for (const SumaAzar& suma : qAsConst(sumas))
            if (suma.de == mudada && tablas.at(mudada).mapa &&
                std::none_of(sumasDeAntes.cbegin(), sumasDeAntes.cend(), [&suma](const SumaAzar& antes) {
                    return antes.componente == suma.componente && antes.actualizacion == suma.actualizacion &&
                           antes.de == suma.de && antes.valor.texto == suma.valor.texto &&
                           antes.condicion.texto == suma.condicion.texto;
                }))
                rehechos.insert(suma.total);
        if (!s->Renueva(url))
            return "It could not be installed";
        for (QString& persona : personas)
            persona = s->Conecta(url, instancia);
        Lee();

        const TotalesAzar hay = Guardados(), suman = Sumas(mudada), todas = Sumas();
        const QSet<QByteArray> sumanAhora = ConSuma(mudada);
        propias.clear();
        QSet<QByteArray> vueltos;
        // What each total must hold now. One that was there keeps its number and gets the
        // difference of its sum: with 12 stored and a sum that went from 10 to 15, it must be 17.
        // The cases below are for totals that were not there, or that a moving table adds to.
        for (auto it = hay.cbegin(); it != hay.cend(); ++it) {
            const QByteArray& total = it.key().second;
            // For a total that is new or has returned: what it had of its own, plus the full sum.
            // One that was away together with its table is not summed again, as apartadas holds
            // all it had.
            qint64 debe = apartadas.value(it.key()) + (conSuTabla.contains(total) ? 0 : todas.value(it.key()));
            // The difference counts only if somebody added to it both before and now. A total that
            // loses the last who fed it keeps its number, and one that gets its first keeps what
            // it had.
            if (tenian.contains(it.key()))
                debe = tenian.value(it.key()) + (conSuma.contains(total) && sumanAhora.contains(total)
                                                     ? suman.value(it.key()) - sumaban.value(it.key())
                                                     : 0);
            // The table that has returned adds by another formula than when it left. What it left
            // behind is taken out, and what its records give now comes in.
            if (tenian.contains(it.key()) && rehechos.contains(total))
                debe += todas.value(it.key()) - suman.value(it.key()) - dejadas.value(mudada).value(it.key());
            // Others took this total over when the table left, so nothing of that table stayed
            // behind, and the difference is taken over all tables, the moving one included.
            if (tenian.contains(it.key()) && relevados.contains(total))
                debe = tenian.value(it.key()) + todas.value(it.key()) - todasSumaban.value(it.key());
            // The number of decimals may have changed in this version, and then the stored value
            // loses its last digits too.
            debe = Corta(debe, total);
            if (*it != debe)
                return QString("%1 has %2 in %3, not %4, and had %5 before")
                    .arg(it.key().first)
                    .arg(double(*it) / 100)
                    .arg(QString(total))
                    .arg(double(debe) / 100)
                    .arg(double(tenian.value(it.key())) / 100);
            // Whatever the records do not explain is the total's own from now on, including what a
            // cut has left. Compara expects just this beside the sum.
            propias[it.key()] = debe - todas.value(it.key());
            vueltos.insert(total);
        }
        // Those seen again are no longer away. Those of tables that are still gone stay marked for
        // a later version.
        conSuTabla -= vueltos;
        for (int i = 0; i < tablas.size(); ++i)
            if (tablas.at(i).mapa) {
                dejadas.remove(i);
                relevadas.remove(i);
            }
        if (const QString mal = ComparaUltimos(ultimosDeAntes); !mal.isEmpty())
            return mal;
        for (int i = 0; i < tablas.size(); ++i)
            for (const ZCRegistro& uno : qAsConst(tablas[i].fichas)) {
                const QString nombre = Campo(uno, "NAME");
                // A field that was computed until now must show what people had once written
                // there, or else the last number computed. One that was written already must not
                // have changed.
                const qint64 debe =
                    calculados.at(i) ? escritos.value(nombre, mostraban.value(nombre)) : tenianEscrito.value(nombre);
                // Records that were not there before the change, as those of a table that has just
                // returned, have nothing to be compared with.
                if (!tablas.at(i).calculado && mostraban.contains(nombre) && Calculo(i, uno) != debe)
                    return QString("%1 shows %2 in CALCULO, not %3")
                        .arg(nombre, Campo(uno, "CALCULO"))
                        .arg(double(debe) / 100);
            }
        // Only after the comparison, which needs the older numbers. They are kept for the day when
        // the field is computed for a while and then written again.
        for (auto it = tenianEscrito.cbegin(); it != tenianEscrito.cend(); ++it)
            escritos[it.key()] = *it;
        // The new version must pass the full comparison as well, now with the propias just worked
        // out.
        return Compara();
    }

    /// New fields that the last record sets: nobody has worked with them yet, and so it is the last one by number.
    QString ComparaUltimos(int desde) const
    {
        for (const UltimoAzar& ultimo : ultimosPuestos.mid(desde)) {
            // A copy, so that sorting it does not disturb the model. In the sorted order a later
            // record overwrites an earlier one in the map, and the highest number wins.
            QVector<ZCRegistro> fichas = tablas.at(ultimo.de).fichas;
            std::sort(fichas.begin(), fichas.end(),
                      [](const ZCRegistro& a, const ZCRegistro& b) { return a.GetDir() < b.GetDir(); });
            QMap<QString, QString> debe;
            for (const ZCRegistro& uno : qAsConst(fichas))
                if (const ZCRegistro* maestro = Maestro(ultimo.de, uno, ultimo.enlace)) {
                    const ZCRegistro* otro = Maestro(ultimo.de, uno, ultimo.otro);
                    debe[Campo(*maestro, "NAME")] = otro ? Campo(*otro, "NAME") : QString();
                }
            // Masters that nobody names are looked at too: for them the map gives an empty text,
            // and so must the field.
            for (const ZCRegistro& maestro : tablas.at(ultimo.enlace.a).fichas)
                if (Campo(maestro, ultimo.campo) != debe.value(Campo(maestro, "NAME")))
                    return QString("%1 has \"%2\" in %3, not \"%4\"")
                        .arg(Campo(maestro, "NAME"), Campo(maestro, ultimo.campo), QString(ultimo.campo),
                             debe.value(Campo(maestro, "NAME")));
        }
        return {};
    }

    /// What each record shows there, or only what somebody has written.
    QMap<QString, qint64> Calculos(bool escritos) const
    {
        QMap<QString, qint64> todos;
        for (int i = 0; i < tablas.size(); ++i)
            for (const ZCRegistro& uno : tablas.at(i).fichas)
                if (!escritos || (!tablas.at(i).calculado && !EstaVacio(uno, "CALCULO")))
                    todos[Campo(uno, "NAME")] = Calculo(i, uno);
        return todos;
    }

    /// A total as its field holds it.
    qint64 Corta(qint64 centesimas, const QByteArray& total) const
    {
        // With 0, 1 or 2 decimals the steps are 100, 10 and 1 hundredths: 1234 becomes 1200, 1230
        // or 1234. The division cuts towards zero, so -1234 with one decimal is -1230.
        const int paso = QVector<int>{100, 10, 1}.at(decimales.value(total));
        return centesimas / paso * paso;
    }

    TotalesAzar Guardados() const
    {
        // Tables that are gone have no records here and so are missing from the result. Renueva
        // tells by that which totals were there.
        TotalesAzar todos;
        for (const TablaAzar& tabla : tablas)
            for (const ZCRegistro& uno : tabla.fichas)
                for (const QByteArray& total : tabla.totales)
                    todos[{Campo(uno, "NAME"), total}] = Centesimas(uno, total.constData());
        return todos;
    }

    QSet<QByteArray> ConSuma(int menos) const
    {
        // A table that is gone does not count, although its sums stay in the list.
        QSet<QByteArray> totales;
        for (const SumaAzar& suma : sumas)
            if (suma.de != menos && tablas.at(suma.de).mapa)
                totales.insert(suma.total);
        return totales;
    }

    /// What the records add, but for those of a table.
    TotalesAzar Sumas(int menos = -1) const
    {
        TotalesAzar totales;
        for (const SumaAzar& suma : sumas)
            if (suma.de != menos)
                for (const ZCRegistro& uno : tablas.at(suma.de).fichas)
                    if (const ZCRegistro* maestro = Maestro(suma.de, uno, suma.enlace))
                        totales[{Campo(*maestro, "NAME"), suma.total}] +=
                            suma.condicion.valor(uno) ? Corta(suma.valor.valor(uno), suma.total) : 0;
        return totales;
    }

    /// Somebody writes into a total what he has counted.
    void Cuenta()
    {
        const int i = Dado(tablas.size());
        const TablaAzar& tabla = tablas.at(i);
        ZCRegistro uno(tabla.mapa);
        unsigned int trn = 0;
        // The transaction is begun last, when there is a record and a total to write to. If
        // anything before it fails, there is nothing to close.
        if (!tabla.mapa || tabla.totales.isEmpty() || !Elige(personas[0], i, uno) ||
            RemotoRunTrnIni(url, personas[0], "prueba", trn))
            return;
        const QByteArray total = UnoDe(tabla.totales.toVector());
        // Reads the record again under the lock, so that 7 is added to what the total holds at
        // that moment.
        if (!RemotoRunFichaBloqueaLee(url, personas[0], trn, uno)) {
            Pon(uno, total, QString::number(double(Centesimas(uno, total.constData())) / 100 + 7));
            // A whole number, so the decimals of the total do not touch it. It enters propias only
            // if the server has taken the change.
            if (!RemotoRunFichaModificacion(url, personas[0], trn, uno))
                propias[{Campo(uno, "NAME"), total}] += 700;
        }
        RemotoRunTrnFin(url, personas[0], trn);
        Lee();
    }

    /// It is gone, or none of the others needs it.
    bool PuedeMudar(int i) const
    {
        const ZCMapObjeto* mapa = tablas.at(i).mapa;
        const auto leva = [&](const EnlaceAzar& enlace) { return enlace.a == i; };
        // No other table may have a link to it, for that would lead nowhere while it is away.
        for (int j = 0; j < tablas.size(); ++j)
            if (j != i && std::any_of(tablas.at(j).enlaces.cbegin(), tablas.at(j).enlaces.cend(), leva))
                return false;
        // A rule that deletes or changes records of its own table could remove some that the
        // absent table still names. Tables with such links stay.
        const auto nombraBorradas = [&](const EnlaceAzar& enlace) { return regla.cambiaOtras && enlace.a == regla.de; };
        const auto& suyos = tablas.at(i).enlaces;
        return !mapa || (GetTipoTabla(mapa) != ttExtension && i != regla.de &&
                         std::none_of(suyos.cbegin(), suyos.cend(), nombraBorradas) &&
                         std::none_of(complejos.cbegin(), complejos.cend(), [mapa](const ZCMapObjeto* complejo) {
                             return GetIdTablaAsociada(complejo) == mapa->GetFullID();
                         }));
    }

    /// Goes with its records, or returns with them.
    void Muda(int i, const TotalesAzar& tenian)
    {
        TablaAzar& tabla = tablas[i];
        solucion +=
            QString("%1 %2").arg(QString(tabla.mapa ? Nombre(i) : "A table")).arg(tabla.mapa ? "goes" : "returns");
        // Loaded with all its fields, indexes and updates from what was saved. Its lists in the
        // masters were taken out and have to be made again. Its records come back with the next
        // Lee.
        if (!tabla.mapa) {
            QDataStream flujo(tabla.ida);
            tabla.mapa = s->GetCajaDatos()->LoadBinaryNewObjeto(moTabla, flujo);
            for (const auto& plural : qAsConst(tabla.plurales))
                PonPlural(tablas.at(plural.first).mapa, tabla.mapa, plural.second.GetID().constData());
            return;
        }
        // All that its totals hold is put aside, sums included, because it is expected back
        // unchanged.
        for (const ZCRegistro& uno : qAsConst(tabla.fichas))
            for (const QByteArray& total : qAsConst(tabla.totales))
                apartadas[{Campo(uno, "NAME"), total}] = tenian.value({Campo(uno, "NAME"), total});
        for (const QByteArray& total : qAsConst(tabla.totales))
            conSuTabla.insert(total);
        // What its records had added to each total is the difference between all sums and those
        // without it. This must be done while its records are still in the model.
        const TotalesAzar todas = Sumas(), otras = Sumas(i);
        for (auto it = todas.cbegin(); it != todas.cend(); ++it)
            dejadas[i][it.key()] = *it - otras.value(it.key());
        if (Dado(2))
            Releva(i);
        tabla.fichas.clear();
        tabla.plurales.clear();
        // The other tables must not keep a list of records of a table that no longer exists. Table
        // and index are noted, so that the lists can be made again.
        for (int j = 0; j < tablas.size(); ++j) {
            QList<const ZCMapObjeto*> plurales;
            if (j != i && tablas.at(j).mapa)
                tablas.at(j).mapa->GetObjetos(moHistorico, plurales);
            for (const ZCMapObjeto* plural : qAsConst(plurales))
                if (GetIDTablaHistorico(plural) == tabla.mapa->GetFullID()) {
                    tabla.plurales.append({j, GetIndiceHistorico(plural)});
                    tablas.at(j).mapa->DeleteObjeto(moHistorico, plural->GetIdentificador());
                }
        }
        // The stream writes into `ida`, and the table is deleted only after it has been saved
        // there.
        QDataStream flujo(&(tabla.ida = QByteArray()), QIODevice::WriteOnly);
        tabla.mapa->SaveBinary(flujo);
        s->GetCajaDatos()->DeleteObjeto(tabla.mapa);
        tabla.mapa = nullptr;
    }

    /// Others begin to add where a table goes, which leaves nothing there then.
    void Releva(int i)
    {
        // A copy, since PonSumas adds to the list while this goes through it.
        const QVector<SumaAzar> suyas = sumas;
        for (const SumaAzar& suya : suyas)
            for (int j = 0; suya.de == i && !relevadas[i].contains(suya.total) && j < tablas.size(); ++j)
                for (const EnlaceAzar& enlace :
                     j == i || !tablas.at(j).mapa ? QVector<EnlaceAzar>() : tablas[j].enlaces)
                    if (enlace.a == suya.enlace.a && !relevadas[i].contains(suya.total) &&
                        std::none_of(suyas.cbegin(), suyas.cend(),
                                     [&](const SumaAzar& otra) { return otra.de == j && otra.total == suya.total; })) {
                        PonSumas({InventaSuma(j, enlace, suya.total)});
                        relevadas[i].insert(suya.total);
                    }
        // Nothing of these totals is left behind by the table, so nothing may be taken out when it
        // returns.
        for (const QPair<QString, QByteArray>& total : dejadas.value(i).keys())
            if (relevadas[i].contains(total.second))
                dejadas[i].remove(total);
    }

    // One change drawn for one table. It alters the solution and the model together; what it does
    // to the numbers stored is checked by Renueva once the new version is installed.
    void CambiaAlgo(const TotalesAzar& tenian, const TotalesAzar& sumaban)
    {
        const int i = Dado(tablas.size());
        TablaAzar& tabla = tablas[i];
        if (!tabla.mapa)
            return;
        ZCMapObjeto* calculo = tabla.mapa->GetObjeto(moCampo, Id("CALCULO"));
        switch (Dado(10)) {
        case 0: InventaIndice(i); break;
        case 1: {
            ZCMapObjeto* clave = tabla.mapa->GetObjeto(moIndice, Id("CLAVE"));
            // Maestro obeys claveSi from then on. It happens once for a table, and not while
            // another is away.
            if (clave && !tabla.claveSi && !HayIdas() && !Dado(2)) { // for good, as others may have the same key then
                tabla.claveSi = true;
                Pon(clave, Indice_CondicionParaIndexar, ZCFormula("#SI"));
                solucion += QString("%1.CLAVE if #SI").arg(QString(Nombre(i)));
                break;
            }
            // Inventa gives each table three of these indexes, so there is always one to pick.
            const QByteArray id = "I" + QByteArray::number(Dado(tabla.indices));
            const FormulaAzar condicion = InventaCondicion(i, std::numeric_limits<int>::max());
            Pon(tabla.mapa->GetObjeto(moIndice, Id(id.constData())), Indice_CondicionParaIndexar,
                ZCFormula(condicion.texto));
            solucion += QString("%1.%2 if %3").arg(QString(Nombre(i)), QString(id), condicion.texto);
            break;
        }
        case 2: { // links follow it, but for those of a table that is not there
            const char* cual = tabla.mapa->GetObjeto(moIndice, Id("CLAVE")) && Dado(2) ? "CLAVE" : "ID";
            ZCMapObjeto* codigo = tabla.mapa->GetObjeto(moCampo, Id(cual));
            // From 4 the field may grow to 6 and then to 8, where it ends. In an extension the ID
            // is a link, whose length is that of the table it names.
            if (HayIdas() || GetTipoTabla(tabla.mapa) == ttExtension || GetLongitudCampo(codigo) > 6)
                break;
            SetLongitudCampo(codigo, GetLongitudCampo(codigo) + 2);
            solucion += QString("%1.%2 is longer").arg(QString(Nombre(i)), cual);
            break;
        }
        case 3:
            if (!tabla.enlaces.isEmpty())
                InventaSuma(i, UnoDe(tabla.enlaces));
            break;
        case 4:
            for (SumaAzar& suma : sumas)
                if (suma.de == i && !Dado(2)) {
                    // The component stays the same and gets other formulas. The identifiers are
                    // carried over because PonFormulas finds it by them.
                    suma = {i,
                            suma.enlace,
                            suma.total,
                            InventaValor(i, Numero(suma.total)),
                            InventaCondicion(i, Numero(suma.total)),
                            suma.actualizacion,
                            suma.componente};
                    PonFormulas(suma);
                }
            break;
        case 5: InventaCalculo(i); break;
        case 6: // people write from now on what was computed, or the other way round
            // A length of 0 goes with the formula and 6 with the number. PonValores tells by the
            // length whether people may write there.
            tabla.calculado = !tabla.calculado;
            PonTipo(calculo, tabla.calculado ? tcFormulaNumerica : tcNumerico, tabla.calculado ? 0 : 6);
            solucion += QString("%1.CALCULO is written").arg(QString(Nombre(i)));
            if (tabla.calculado)
                InventaCalculo(i);
            break;
        case 7: CambiaTotal(i, tenian, sumaban); break;
        case 8:
            if (const QByteArray total = UnTotal(i, std::numeric_limits<int>::max()); !total.isEmpty()) {
                // Corta reads this from now on, both for the number stored and for what each
                // record adds.
                decimales[total] = Dado(3);
                Pon(tabla.mapa->GetObjeto(moCampo, Id(total.constData())), Campo_Decimales, quint8(decimales[total]));
                solucion +=
                    QString("%1.%2 with %3 decimals").arg(QString(Nombre(i)), QString(total)).arg(decimales[total]);
            }
            break;
        case 9: InventaUltimo(i); break;
        }
    }

    void InventaCalculo(int i)
    {
        TablaAzar& tabla = tablas[i];
        // The lowest number among the totals whose sum reads CALCULO here. If S3 does, CALCULO may
        // read only S0 to S2; S3 itself would close a circle.
        int numero = std::numeric_limits<int>::max();
        for (const SumaAzar& suma : qAsConst(sumas))
            if (suma.de == i && (suma.valor.texto + suma.condicion.texto).contains("CALCULO"))
                numero = qMin(numero, Numero(suma.total));
        const QByteArray total = UnTotal(i, numero);
        // Reset first, since only the case that reads a total sets it again.
        tabla.total = -1;
        switch (Dado(4)) {
        case 0:
            if (!total.isEmpty()) {
                tabla.total = Numero(total);
                tabla.calculo = {'#' + total + "+#A", [total](const ZCRegistro& r) {
                                     return Centesimas(r, total.constData()) + Centesimas(r, "A");
                                 }};
                break;
            }
            [[fallthrough]];
        case 1:
            tabla.calculo = {"#A-#B", [](const ZCRegistro& r) { return Centesimas(r, "A") - Centesimas(r, "B"); }};
            break;
        case 2: tabla.calculo = {"#B*3", [](const ZCRegistro& r) { return Centesimas(r, "B") * 3; }}; break;
        default:
            tabla.calculo = {"#A+2*#B",
                             [](const ZCRegistro& r) { return Centesimas(r, "A") + 2 * Centesimas(r, "B"); }};
        }
        Pon(tabla.mapa->GetObjeto(moCampo, Id("CALCULO")), Campo_Formula, ZCFormula(tabla.calculo.texto));
        solucion += QString("%1.CALCULO: %2").arg(QString(Nombre(i)), tabla.calculo.texto);
    }

    /// One goes, or returns with what it had of its own.
    void CambiaTotal(int i, const TotalesAzar& tenian, const TotalesAzar& sumaban)
    {
        TablaAzar& tabla = tablas[i];
        // One that is away comes first. It can return only if the table that fed it is there, as
        // its update is made in that table.
        const auto vuelve = std::find_if(
            idas.begin(), idas.end(), [&](const SumaAzar& ida) { return ida.enlace.a == i && tablas.at(ida.de).mapa; });
        if (vuelve != idas.end()) {
            solucion += QString("%1 returns").arg(QString(vuelve->total));
            // It keeps its name and so its number, but gets new formulas. Renueva expects what
            // apartadas holds for it plus the new sum.
            PonSumas({InventaSuma(vuelve->de, vuelve->enlace, vuelve->total)});
            idas.erase(vuelve);
            return;
        }
        const QByteArray total = UnTotal(i, std::numeric_limits<int>::max());
        // It has to stay if another sum reads it, or if a table that is away adds to it, whose
        // component cannot be deleted now.
        const auto lee = [&](const SumaAzar& suma) {
            return suma.valor.texto == '#' + total || (suma.total == total && !tablas.at(suma.de).mapa);
        };
        if (total.isEmpty() || tabla.total == Numero(total) || std::any_of(sumas.cbegin(), sumas.cend(), lee))
            return;
        for (const ZCRegistro& uno : qAsConst(tabla.fichas)) {
            const QPair<QString, QByteArray> suyo{Campo(uno, "NAME"), total};
            // Its own part is what it held less its sum, as the sum is added in full when it
            // returns.
            if (tenian.contains(suyo))
                apartadas[suyo] = tenian.value(suyo) - sumaban.value(suyo);
            for (const TotalesAzar& dejada : qAsConst(dejadas)) // by a table that has just come back
                apartadas[suyo] -= dejada.value(suyo);
        }
        // From the end, as entries are removed on the way. Several components may feed this total,
        // but one of them is enough to bring it back later.
        for (int n = sumas.size(); n--;)
            if (sumas.at(n).total == total) {
                ZCMapObjeto* componente = Componente(sumas.at(n));
                componente->GetContenedor()->DeleteObjeto(componente);
                if (idas.isEmpty() || idas.constLast().total != total)
                    idas.append(sumas.at(n));
                sumas.removeAt(n);
            }
        // One time in three the field stays and becomes a computed one; otherwise it is deleted.
        // Either way it leaves `totales`, so it is compared no longer.
        const bool calcula = !Dado(3);
        if (calcula)
            PonTipo(tabla.mapa->GetObjeto(moCampo, Id(total.constData())), tcFormulaNumerica, 0);
        else
            tabla.mapa->DeleteObjeto(moCampo, Id(total.constData()));
        tabla.totales.removeOne(total);
        solucion += QString("%1 %2").arg(QString(total), calcula ? "is computed" : "goes");
    }

    // The work

    /// One person's transaction, or those of both at the same time. A quarter is undone.
    void Trabaja()
    {
        const bool juntos = !Dado(6); // who finds a record busy waits a second
        const int uno = Dado(2);
        // Zero means that this person has no transaction, because it was not the turn or it could
        // not be begun. The loops below pass over it.
        unsigned int trn[2] = {0, 0};
        pasos.clear();
        for (int p = 0; p < 2; ++p)
            if (juntos || p == uno)
                RemotoRunTrnIni(url, personas[p], "prueba", trn[p]);
        // With both at work their steps alternate within open transactions, so that each meets the
        // locks of the other.
        for (int n = 1 + Dado(4); n--;)
            for (int p = 0; p < 2; ++p)
                if (trn[p]) {
                    // The entry must be there before Haz is called, which writes its details into
                    // the last one.
                    pasos += QString("%1: ").arg(p);
                    const unsigned short error = Haz(personas[p], trn[p]);
                    // An error is only noted. Repeated codes and busy records are to be expected,
                    // and a refused change counts in hechos like any other; what matters is that
                    // the records agree afterwards.
                    pasos.last() += QString(" = %1").arg(error);
                    ++hechos;
                }
        for (int p = 0; p < 2; ++p)
            if (trn[p]) {
                const bool confirma = Dado(4);
                const unsigned short error =
                    confirma ? RemotoRunTrnFin(url, personas[p], trn[p]) : RemotoRunTrnAbort(url, personas[p], trn[p]);
                pasos += QString("%1: %2 = %3").arg(p).arg(confirma ? "done" : "undone").arg(error);
            }
    }

    static void Pon(ZCRegistro& registro, const QByteArray& id, const QString& valor)
    {
        SolucionDePrueba::Pon(registro, id.constData(), valor);
    }
    static QString Campo(const ZCRegistro& registro, const QByteArray& id)
    {
        return SolucionDePrueba::Campo(registro, id.constData());
    }

    // False if the table has no records or the one drawn cannot be read. It takes no lock, so who
    // wants to change the record must read it again with one.
    bool Elige(const QString& persona, int i, ZCRegistro& registro)
    {
        ZCTabladir lista;
        RemotoRunBuscaAll(url, persona, tablas.at(i).mapa->GetIdentificador(), lista);
        if (!lista.count())
            return false;
        registro.SetDir(lista.at(azar.bounded(lista.count())));
        return !RemotoRunFichaLee(url, persona, registro);
    }

    /// To one of its master table, to nobody, or to a code that somebody may get later.
    void Apunta(const QString& persona, int i, ZCRegistro& registro, const EnlaceAzar& enlace)
    {
        if (enlace.porClave) {
            Pon(registro, "DE_CLAVE", "M" + QString::number(Dado(40)));
            QByteArray clave;
            registro.GetCampoBuffer(registro.GetDiseno().PosicionCampo(Id("DE_CLAVE")), clave);
            // K gets the same bytes that its formula would give from DE_CLAVE. No name is noted
            // for this kind of link.
            registro.SetCampoFromBuffer(registro.GetDiseno().PosicionCampo(Id("K")), clave);
            return;
        }
        ZCRegistro maestro(tablas.at(enlace.a).mapa);
        // The links ID and DE are part of the record's own code and so always look for a master.
        // The others are left without one in a fifth of the cases.
        const bool hay = (enlace.id == "ID" || enlace.id == "DE" || Dado(5)) && Elige(persona, enlace.a, maestro);
        // Both lists run from the topmost parent down and have the same length: DE_E0 and E0 here
        // take DE and ID from there.
        const QList<QByteArray> campos = CamposDelCodigo(i, enlace), codigo = CamposDelCodigo(enlace.a);
        // What a sum reads of its master must not change, nor does a rule hear of one that comes.
        const auto loLee = [&](const SumaAzar& suma) {
            return suma.de == i && std::any_of(campos.cbegin(), campos.cend(), [&](const QByteArray& campo) {
                       return suma.valor.texto.startsWith('#' + campo + '.');
                   });
        };
        const bool espera = !hay && (regla.de != i || regla.enlace.id != enlace.id) &&
                            std::none_of(sumas.cbegin(), sumas.cend(), loLee) && !Dado(3);
        // Once set it stays for the whole solution. It keeps InventaValor from reading masters and
        // Haz from comparing who came last.
        hayEsperas = hayEsperas || espera;
        for (int c = 0; c < campos.size(); ++c)
            Pon(registro, campos.at(c),
                hay      ? Campo(maestro, codigo.at(c))
                : espera ? QString::number(1 + Dado(60))
                         : QString());
        // The mark "?" tells Compara not to check this link, as nobody can say whether a master
        // will turn up for the code.
        Pon(registro, "SU_" + enlace.id, hay ? Campo(maestro, "NAME") : espera ? "?" : QString());
    }

    void PonValores(ZCRegistro& registro, bool todos)
    {
        // A new record gets all of its values. In a change each one is touched only one time in
        // three, so that many combinations come about.
        const auto toca = [&] { return todos || !Dado(3); };
        const auto posicion = [&](const char* id) { return registro.GetDiseno().PosicionCampo(Id(id)); };
        if (toca())
            Pon(registro, "A", QString::number((Dado(9000) - 2000) / 100.0));
        if (toca())
            Pon(registro, "B", QString::number(Dado(9)));
        // The length is 0 while the field is computed, and then nothing can be written there.
        if (registro.GetDiseno().GetCampo(posicion("CALCULO")).longitud && toca())
            Pon(registro, "CALCULO", QString::number((Dado(9000) - 2000) / 100.0));
        if (toca())
            Pon(registro, "SI", QString::number(Dado(2)));
        if (toca())
            Pon(registro, "NOTA", UnoDe(QVector<QString>{"", "rojo", "azul claro", "rojo y azul", "verde"}));
        if (toca())
            registro.SetCampo(posicion("MOMENTO"),
                              Dado(2) ? QDateTime(QDate(2024, 1, 1 + Dado(28)), QTime(Dado(24), 30)) : QDateTime());
        if (toca())
            registro.SetCampo(posicion("HORA"), Dado(3) ? QTime(Dado(24), 0) : QTime());
    }

    /// To another one, or two change theirs for each other.
    unsigned short CambiaCodigo(const QString& persona, unsigned int trn, int i, ZCRegistro& registro)
    {
        const auto pon = [&](ZCRegistro& uno, const QString& codigo) {
            pasos.last() += QString("%1 now %2 ").arg(Campo(uno, "NAME"), codigo);
            // Reading under the lock refreshes the record, so the new code is the only thing that
            // changes. After an error nothing is stored.
            const unsigned short error = RemotoRunFichaBloqueaLee(url, persona, trn, uno);
            Pon(uno, "ID", codigo);
            return error ? error : RemotoRunFichaModificacion(url, persona, trn, uno);
        };
        ZCRegistro otro(tablas.at(i).mapa);
        if (Dado(3) || !Elige(persona, i, otro) || otro.GetDir() == registro.GetDir())
            return pon(registro, QString::number(1 + Dado(60)));
        // Both codes are copied before the first step, because the records change on the way.
        const QString uno = Campo(registro, "ID"), dos = Campo(otro, "ID");
        // The code is unique, so the two cannot simply be exchanged. With 5 and 9, the first goes
        // to X, the second to 5, and then the first to 9. An error ends it at that step.
        for (const auto& [cual, codigo] : {std::pair{&registro, QString("X")}, {&otro, uno}, {&registro, dos}})
            if (const unsigned short error = pon(*cual, codigo))
                return error;
        return 0;
    }

    unsigned short Haz(const QString& persona, unsigned int trn)
    {
        // One step of a person, whose error is returned. Of twelve draws four add a record, three
        // change values, two move a link, and one each changes the code, the key CLAVE or deletes.
        const int i = Dado(tablas.size());
        const TablaAzar& tabla = tablas.at(i);
        if (!tabla.mapa)
            return errorOperacion;
        const EMITipoTabla tipo = GetTipoTabla(tabla.mapa);
        ZCRegistro registro(tabla.mapa);
        const int que = Dado(12);
        if (que < 4) {
            const QString codigo = QString::number(1 + Dado(60));
            // Only 60 codes and 40 keys are in use, so that repeated ones come up often, and so do
            // codes that an earlier record was waiting for.
            Pon(registro, "ID", codigo);
            // The name must differ in each record, since totals, CALCULO and links are all
            // compared by it. The counter goes up even if the record is refused.
            Pon(registro, "NAME", "N" + QString::number(++ultimo));
            Pon(registro, "CLAVE", "M" + QString::number(Dado(40)));
            Pon(registro, "F", QString::number(Dado(9)));
            PonValores(registro, true);
            // In the order noted, parents before the links below them. The lower link writes the
            // parents' fields again, so that the whole code comes from one record.
            for (const EnlaceAzar& enlace : tabla.enlaces)
                Apunta(persona, i, registro, enlace);
            pasos.last() +=
                QString("add %1 %2 %3").arg(QString(Nombre(i)), Campo(registro, "ID"), Campo(registro, "NAME"));
            return RemotoRunFichaAlta(url, persona, trn, registro);
        }
        if (!Elige(persona, i, registro))
            return errorFichaInexistente;
        pasos.last() += QString("%1 %2 %3: ").arg(QString(Nombre(i)), Campo(registro, "ID"), Campo(registro, "NAME"));
        if (que > 6 && HayIdas()) // records that nobody sees would go on naming another code
            return errorOperacion;
        if (que == 11) {
            pasos.last() += "delete";
            return RemotoRunFichaBaja(url, persona, trn, registro);
        }
        // Another person may have changed the record since it was picked. Without reading it anew
        // under the lock, the older values would be written back.
        if (const unsigned short error = RemotoRunFichaBloqueaLee(url, persona, trn, registro))
            return error;
        if (que < 7) {
            PonValores(registro, false);
        } else if (que < 9 && !tabla.enlaces.isEmpty()) {
            const EnlaceAzar enlace = UnoDe(tabla.enlaces);
            // Who moves to another parent of a link below it would name somebody else there.
            for (const EnlaceAzar& hijo : tabla.enlaces)
                if (hijo.padre == enlace.id)
                    return errorOperacion;
            // The trigger only tells the master named now, so the one left behind would keep the
            // old sum in R.
            if (regla.de == i && regla.enlace.id == enlace.id)
                return errorOperacion;
            Apunta(persona, i, registro, enlace);
            pasos.last() += QString("%1 to %2").arg(QString(enlace.id), Campo(registro, enlace.id));
        } else if (que < 10 && tipo != ttExtension) {
            const QStringList antes = Ultimos(persona);
            const unsigned short error = CambiaCodigo(persona, trn, i, registro);
            // A new code renames the record but does not make it the last of its master. The check
            // is left out where a rule changes other records too, or where the code may be one
            // that somebody waits for. The first difference is kept until Compara returns it.
            if (!error && !regla.cambiaOtras && !hayEsperas && Ultimos(persona) != antes && mal.isEmpty())
                mal = "another code has changed who came last: " + pasos.last() + '\n' + antes.join(' ') + '\n' +
                      Ultimos(persona).join(' ');
            return error;
        } else {
            Pon(registro, "CLAVE", "M" + QString::number(Dado(40)));
            pasos.last() += "key " + Campo(registro, "CLAVE");
        }
        return RemotoRunFichaModificacion(url, persona, trn, registro);
    }

    // What is stored

    QStringList Ultimos(const QString& persona) const
    {
        QStringList todos;
        for (const TablaAzar& tabla : tablas) {
            ZCTabladir lista;
            if (!tabla.mapa)
                continue;
            ZCRegistro uno(tabla.mapa);
            // Without such fields the list stays empty, and nothing of that table is shown.
            if (!tabla.ultimos.isEmpty())
                RemotoRunBuscaAll(url, persona, tabla.mapa->GetIdentificador(), lista);
            RemotoRunFichaMultiLee(url, persona, lista, uno, [&] {
                for (const QByteArray& campo : tabla.ultimos)
                    todos += Campo(uno, "NAME") + ':' + Campo(uno, campo);
            });
        }
        return todos;
    }

    // Follows a link within the model, by comparing codes and not through the server. Null if the
    // link is empty or leads to nobody; a table that is gone has no records and so also gives
    // null.
    const ZCRegistro* Maestro(int i, const ZCRegistro& registro, const EnlaceAzar& enlace) const
    {
        const TablaAzar& maestra = tablas.at(enlace.a);
        const QList<QByteArray> campos = enlace.porClave ? QList<QByteArray>{"DE_CLAVE"} : CamposDelCodigo(i, enlace);
        const QList<QByteArray> codigo = enlace.porClave ? QList<QByteArray>{"CLAVE"} : CamposDelCodigo(enlace.a);
        for (const ZCRegistro& uno : maestra.fichas) {
            // The last field is the code proper: if it is empty there is no link, whatever the
            // parents' fields hold. By key, only records with SI count where the index has that
            // condition.
            bool es = !Campo(registro, campos.constLast()).isEmpty() &&
                      (!enlace.porClave || !maestra.claveSi || Campo(uno, "SI") == "1");
            for (int c = 0; es && c < campos.size(); ++c)
                es = Campo(registro, campos.at(c)) == Campo(uno, codigo.at(c));
            if (es)
                return &uno;
        }
        return nullptr;
    }

    void Lee()
    {
        for (TablaAzar& tabla : tablas) {
            // Emptied for absent tables as well, so that no record from an earlier version is
            // left.
            tabla.fichas.clear();
            if (!tabla.mapa)
                continue;
            ZCTabladir lista;
            ZCRegistro uno(tabla.mapa);
            RemotoRunBuscaAll(url, personas[0], tabla.mapa->GetIdentificador(), lista);
            RemotoRunFichaMultiLee(url, personas[0], lista, uno, [&] { tabla.fichas.append(uno); });
        }
    }

    /// What is wrong, or nothing.
    QString Compara()
    {
        if (!mal.isEmpty())
            return mal;
        // All that follows is compared with this one reading, which is also what Renueva starts
        // from.
        Lee();
        for (int i = 0; i < tablas.size(); ++i)
            for (const ZCRegistro& uno : qAsConst(tablas[i].fichas))
                for (const EnlaceAzar& enlace : qAsConst(tablas[i].enlaces)) {
                    const ZCRegistro* maestro = Maestro(i, uno, enlace);
                    // Who moves to another one takes its parents along.
                    const bool padre = std::any_of(tablas[i].enlaces.cbegin(), tablas[i].enlaces.cend(),
                                                   [&](const EnlaceAzar& otro) { return otro.padre == enlace.id; });
                    if (Campo(uno, "SU_" + enlace.id) == "?")
                        continue;
                    // The codes must lead to the record whose name was noted when the link was
                    // set, even if its code has changed in the meantime. This shows that links
                    // follow a new code.
                    if (!enlace.porClave && !padre &&
                        (maestro ? Campo(*maestro, "NAME") : QString()) != Campo(uno, "SU_" + enlace.id))
                        return QString("%1 %2 names %3 by %4, not \"%5\"")
                            .arg(QString(Nombre(i)), Campo(uno, "NAME"), maestro ? Campo(*maestro, "NAME") : "nobody",
                                 QString(enlace.id), Campo(uno, "SU_" + enlace.id));
                    if (!enlace.porClave && !padre && tablas.at(i).anota &&
                        Campo(uno, "V_" + enlace.id) != Campo(uno, "SU_" + enlace.id))
                        return QString("A trigger of %1 %2 read \"%3\" by %4, not \"%5\"")
                            .arg(QString(Nombre(i)), Campo(uno, "NAME"), Campo(uno, "V_" + enlace.id),
                                 QString(enlace.id), Campo(uno, "SU_" + enlace.id));
                }
        const TotalesAzar hay = Guardados(), suman = Sumas();
        // Exact, as both sides are whole hundredths. A total without an entry in either map counts
        // as 0 there.
        for (auto it = hay.cbegin(); it != hay.cend(); ++it)
            if (*it != suman.value(it.key()) + propias.value(it.key()))
                return QString("%1 has %2 in %3, not %4 + %5")
                    .arg(it.key().first)
                    .arg(double(*it) / 100)
                    .arg(QString(it.key().second))
                    .arg(double(suman.value(it.key())) / 100)
                    .arg(double(propias.value(it.key())) / 100);
        for (const ZCRegistro& uno : regla.de < 0 ? QVector<ZCRegistro>() : tablas.at(regla.enlace.a).fichas) {
            qint64 suma = 0;
            for (const ZCRegistro& suya : qAsConst(tablas[regla.de].fichas))
                suma += Maestro(regla.de, suya, regla.enlace) == &uno ? Centesimas(suya, "A") : 0;
            if (Centesimas(uno, "R") != suma)
                return QString("A trigger has given %1 %2 the sum %3, not %4")
                    .arg(QString(Nombre(regla.enlace.a)), Campo(uno, "NAME"), Campo(uno, "R"))
                    .arg(double(suma) / 100);
        }
        for (int i = 0; i < tablas.size(); ++i) {
            if (!tablas.at(i).mapa)
                continue;
            const ZCIdentificadorPrimario tabla = tablas.at(i).mapa->GetIdentificador();
            // The indexes kept up to date with each change must have the same keys as those built
            // anew from the records. Any difference was there before, and the text shows both
            // states.
            const QVector<QByteArray> antes = Claves(tablas.at(i).mapa);
            if (RemotoRunUtilRegenIndicesTabla(url, personas[0], tabla))
                return "no new indexes";
            const QVector<QByteArray> despues = Claves(tablas.at(i).mapa);
            for (int k = 0; k < antes.size(); ++k)
                if (antes.at(k) != despues.at(k))
                    return QString("%1.%2 had %3 instead of %4")
                        .arg(tabla.GetTexto(), ZCDisenoTabla::De(tablas.at(i).mapa)->BuscaIndice(k)->id.GetTexto(),
                             antes.at(k), despues.at(k));
        }
        for (const ZCMapObjeto* complejo : qAsConst(complejos)) {
            const auto todas = [&] {
                ZCTabladir lista;
                // From an empty key up to one of the highest bytes, so that no record is left out.
                // The records are compared in the order found, not only as a set.
                RemotoRunKeyBuscaEntreLimitesIC(url, personas[0], complejo->GetIdentificador(), {},
                                                QByteArray(40, '\xFF'), lista);
                return lista.GetDirs();
            };
            const auto antes = todas();
            if (RemotoRunUtilRegenIndiceComplejo(url, personas[0], complejo->GetIdentificador()))
                return "no new complex index";
            if (antes != todas())
                return "the complex index had other records";
        }
        return {};
    }

    /// Of each index, with the records behind them.
    QVector<QByteArray> Claves(const ZCMapObjeto* tabla)
    {
        QVector<QByteArray> todas;
        const ZCDisenoTabla::Puntero diseno = ZCDisenoTabla::De(tabla);
        for (int k = 0; k < diseno->NumeroIndices(); ++k) {
            const ZCDisenoIndice& indice = *diseno->BuscaIndice(k);
            ZCKeydirArray claves;
            // The limits have the full length of the index, all lowest and all highest bytes, and
            // so take in each of its keys.
            RemotoRunKeyBuscaTkEntreLimites(url, personas[0], tabla->GetIdentificador(), indice.id,
                                            QByteArray(indice.longitud, '\0'), QByteArray(indice.longitud, '\xFF'),
                                            claves);
            QByteArray texto;
            // The number of the record goes with its key, so that a right key that leads to the
            // wrong record is noticed too.
            for (unsigned int n = 0; n < claves.count(); ++n)
                texto += claves.GetClave(n).toHex() + '=' + QByteArray::number(claves.GetDir(n)) + ' ';
            todas.append(texto);
        }
        return todas;
    }

    QRandomGenerator azar;
    std::unique_ptr<SolucionDePrueba> s;
    // Entries are never taken out while a solution lasts, as all the others refer to them by
    // position.
    QVector<TablaAzar> tablas;
    QVector<SumaAzar> sumas, idas; ///< of the totals that have gone
    // By the total's name alone, which suffices because the numbers run over all tables. Corta
    // needs an entry for each total.
    QMap<QByteArray, int> decimales;
    TotalesAzar propias, apartadas;        ///< what totals hold besides their sum, and what those had that are gone
    QSet<QByteArray> conSuTabla;           ///< which of them went with their table, and return as they were
    QMap<int, TotalesAzar> dejadas;        ///< what tables that are gone have added
    QMap<int, QSet<QByteArray>> relevadas; ///< ...and of which totals others have taken over
    QVector<UltimoAzar> ultimosPuestos;
    QMap<QString, qint64> escritos; ///< in CALCULO before it was computed again, by the record's name
    ReglaAzar regla;
    // The solution in `s` holds the objects. These pointers mean nothing once it is replaced, and
    // Inventa clears them.
    QVector<const ZCMapObjeto*> complejos;
    QStringList solucion, pasos; ///< of the last transactions
    QString mal;                 ///< what has been seen in their midst
    QString url, personas[2];
    // The last number used, for names of records and for totals. The latter starts at -1 so that
    // the first total is S0.
    int hechos = 0, ultimo = 0, ultimoTotal = -1;
    bool hayEsperas = false; ///< records name codes that nobody had
    ZCGestorEnganchesClient gestor;
};

QTEST_GUILESS_MAIN(tst_solucion_al_azar)
#include "tst_solucion_al_azar.moc"
