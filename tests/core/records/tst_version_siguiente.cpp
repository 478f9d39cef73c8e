/*
 * Builds a small project in memory, copies it by way of its binary form, lets a test row change
 * the copy, and checks which totals are reported as made of something else. Rows hold functions
 * rather than data, because the project they change does not exist until the test body runs.
 * Amounts flow from LINEAS into FACTURAS.TOTAL and from there into CUENTAS.SALDO, so a change
 * under the first can show in both. The formulas reach fields, links, constants, functions and
 * scripts, and most rows alter one of these without touching the sum itself.
 */
#include "TablasDePrueba.h"

#include "core/kinds/Actualizacion.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/Marcas.h"
#include "core/model/ZCBankDir.h"
#include "core/records/VersionSiguiente.h"
#include "core/store/ZCMapEstibador.h"

#include <QTest>

#include <functional>
#include <memory>

namespace {

// Writes straight through the object's property pointer with no conversion, so T has to be the
// very type the property is stored as. That is why callers spell out qint8, qint16, ZCFormula or
// ZCIdentificadorPrimario instead of passing a bare enum or text.
template<class T>
void DatoSiguiente(ZCMapObjeto* objeto, int propiedad, const T& valor)
{
    *static_cast<T*>(objeto->GetDataPropiedad(propiedad)) = valor;
}

// Every call creates a new update with a single component, even for a link and total that already
// have one. The order of calls therefore decides which update is found at index 0.
void Suma(ZCMapObjeto* tabla, const char* enlace, const char* total, const char* formula, const QString& condicion = {})
{
    ZCMapObjeto* actualizacion = tabla->NewObjeto(moActualizacion);
    DatoSiguiente(actualizacion, Actualizacion_CampoEnlazado, ZCIdentificadorPrimario(enlace));
    ZCMapObjeto* componente = actualizacion->NewObjeto(moComponenteActualizacion);
    DatoSiguiente(componente, ComponenteActualizacion_Campo, ZCIdentificadorPrimario(total));
    DatoSiguiente(componente, ComponenteActualizacion_Formula, ZCFormula(QString(formula)));
    DatoSiguiente(componente, ComponenteActualizacion_CondicionParaModificar, ZCFormula(condicion));
}

/// The next version of a project, at which each row works.
struct Siguiente
{
    ZCMapCajaDatos caja;

    /// As the loaded one.
    bool Empieza(ZCMapCajaDatos& cargada)
    {
        // Runs on the loaded project before it is written, so that whatever it leaves there is
        // also in the bytes the copy is read from.
        AseguraMarcas(cargada);
        QByteArray bytes;
        {
            // The inner block ends the writing stream before another one reads the same bytes.
            QDataStream s(&bytes, QIODevice::WriteOnly);
            cargada.SaveBinary(s);
        }
        QDataStream s(bytes);
        const bool bien = caja.LoadBinary(s);
        caja.SetBloqueada(true);
        return bien;
    }
    ZCMapObjeto* Tabla(const char* id) const { return caja.GetObjeto(moTabla, ZCIdentificadorPrimario(id)); }
    ZCMapObjeto* Campo(const char* tabla, const char* id) const
    {
        return Tabla(tabla)->GetObjeto(moCampo, ZCIdentificadorPrimario(id));
    }
    // Reaches the first update of LINEAS, the one that adds #IMPORTE under a script condition; the
    // #NO_EXISTE one comes after it.
    ZCMapObjeto* Componente() const { return GetComponenteActualizacion(GetActualizacion(Tabla("LINEAS"), 0), 0); }
    void Formula(const char* tabla, const char* campo, const QString& formula) const
    {
        DatoSiguiente(Campo(tabla, campo), Campo_Formula, ZCFormula(formula));
    }
};
using Cambio = std::function<void(Siguiente&)>;

} // namespace

// Has to stand at global scope, since it specialises a Qt template; the column of functions and
// QFETCH both need the type registered.
Q_DECLARE_METATYPE(Cambio)

/// Lines add what they cost to their invoice, if they are served: by a price list behind a link, a computed amount and
/// a constant.
class tst_version_siguiente : public QObject
{
    Q_OBJECT
private slots:
    void totalesQueCambian_data()
    {
        QTest::addColumn<Cambio>("cambia");
        QTest::addColumn<QString>("totales");

        const auto id = [](const char* texto) { return ZCIdentificadorPrimario(texto); };
        // The result is compared as one joined text, so the order counts too: TOTAL first, then
        // SALDO, which is fed by #TOTAL.
        const QString total = "FACTURAS.TOTAL CUENTAS.SALDO"; // the one adds up the other
        QTest::newRow("nothing") << Cambio([](Siguiente&) {}) << "";
        QTest::newRow("a caption") << Cambio([](Siguiente& s) {
            s.Campo("LINEAS", "IMPORTE")->SetNombres(ZCStringsMapIdiomas(QString("Lo que cuesta")));
        }) << "";
        QTest::newRow("what a line adds") << Cambio([](Siguiente& s) {
            DatoSiguiente(s.Componente(), ComponenteActualizacion_Formula, ZCFormula(QString("#IMPORTE*2")));
        }) << total;
        QTest::newRow("which lines add") << Cambio([](Siguiente& s) {
            DatoSiguiente(s.Componente(), ComponenteActualizacion_CondicionParaModificar, ZCFormula(QString("")));
        }) << total;
        QTest::newRow("what a computed field gives")
            << Cambio([](Siguiente& s) { s.Formula("LINEAS", "IMPORTE", "#CANTIDAD"); }) << total;
        // Only the type changes; the formula text stays as it was.
        QTest::newRow("how it gives it") << Cambio([](Siguiente& s) {
            DatoSiguiente(s.Campo("LINEAS", "IMPORTE"), Campo_Tipo, qint8(tcFormulaAlfabetica));
        }) << total;
        // PRECIO goes from #COSTE*3 to #COSTE*2. Nothing in LINEAS changes: IMPORTE reads it as
        // #TARIFA.PRECIO, so the difference is found only by following the link.
        QTest::newRow("a computed field behind a link")
            << Cambio([](Siguiente& s) { s.Formula("TARIFAS", "PRECIO", "#COSTE*2"); }) << total;
        QTest::newRow("whom a link on the way finds") << Cambio([id](Siguiente& s) {
            DatoSiguiente(s.Tabla("TARIFAS")->GetObjeto(moIndice, id("ID")), Indice_CondicionParaIndexar,
                          ZCFormula(QString("#COSTE")));
        }) << total;
        QTest::newRow("in which field the code behind a link begins") << Cambio([id](Siguiente& s) {
            DatoSiguiente(s.Campo("LINEAS", "FACTURA"), Campo_CampoPadre, id("TARIFA"));
        }) << total;
        QTest::newRow("that it finds nobody any more") << Cambio([id](Siguiente& s) {
            DatoSiguiente(s.Tabla("TARIFAS")->GetObjeto(moIndice, id("ID")), Indice_TipoIndice,
                          qint8(tiAceptaRepetidas));
        }) << total;
        // NOTA is computed from CANTIDAD as IMPORTE is, but no sum reads it.
        QTest::newRow("one that nobody adds up")
            << Cambio([](Siguiente& s) { s.Formula("LINEAS", "NOTA", "#CANTIDAD*2"); }) << "";
        QTest::newRow("a constant") << Cambio([id](Siguiente& s) {
            s.caja.GetObjeto(moConstante, id("IVA"))->SetNombres(ZCStringsMapIdiomas(QString("1.10")));
        }) << total;
        QTest::newRow("a function of the solution")
            << Cambio([id](Siguiente& s) { s.caja.GetObjeto(moFuncion, id("PORTES"))->NewObjeto(moInstruccion); })
            << total;
        // Neither constant is named in IMPORTE: PORTE is returned by the function PORTES, which
        // IMPORTE calls, and MINIMO is asked for inside the script condition. The captured
        // pointers are to string literals, so they still hold when the row runs later.
        for (const char* constante : {"PORTE", "MINIMO"})
            QTest::newRow(constante) << Cambio([id, constante](Siguiente& s) {
                s.caja.GetObjeto(moConstante, id(constante))->SetNombres(ZCStringsMapIdiomas(QString("7")));
            }) << total;
        // servidas.js is included by the condition of the sum, while portes.js is reached from
        // IMPORTE through PORTES and the process it runs.
        for (const char* fichero : {"servidas.js", "portes.js"})
            QTest::newRow(fichero) << Cambio([fichero](Siguiente& s) {
                static_cast<ZCBankFile*>(s.caja.GetBank().GetItemFromPath(fichero))->SetContenido("var gratis = 2;");
            }) << total;
        // SERVIDA appears only as a quoted name within the script, in fieldToInt.
        QTest::newRow("what a script asks of its record") << Cambio([](Siguiente& s) {
            DatoSiguiente(s.Campo("LINEAS", "SERVIDA"), Campo_Tipo, qint8(tcFormulaNumerica));
        }) << total;
        // The formula is rewritten along with the name, so its text differs while it still reads
        // the same field.
        QTest::newRow("another name for a field") << Cambio([id](Siguiente& s) {
            s.Campo("LINEAS", "CANTIDAD")->SetIdentificadorOnly(id("UNIDADES"), true);
            const QString antes = GetFormulaCampo(s.Campo("LINEAS", "IMPORTE")).GetTexto();
            s.Formula("LINEAS", "IMPORTE", QString(antes).replace("CANTIDAD", "UNIDADES"));
        }) << "";
        // The opposite case: the text of IMPORTE stays the same but now names what was OTRA.
        // CANTIDAD is renamed first to free the name.
        QTest::newRow("another field of that name") << Cambio([id](Siguiente& s) {
            s.Campo("LINEAS", "CANTIDAD")->SetIdentificadorOnly(id("X"), true);
            s.Campo("LINEAS", "OTRA")->SetIdentificadorOnly(id("CANTIDAD"), true);
        }) << total;
        QTest::newRow("a computed field that people write")
            << Cambio([](Siguiente& s) { DatoSiguiente(s.Campo("LINEAS", "IMPORTE"), Campo_Tipo, qint8(tcNumerico)); })
            << "";
        QTest::newRow("a written field that is computed") << Cambio([](Siguiente& s) {
            DatoSiguiente(s.Campo("LINEAS", "CANTIDAD"), Campo_Tipo, qint8(tcFormulaNumerica));
        }) << total;
        // The field is made before the sum that names it. It has no counterpart in the loaded
        // project, hence the plus sign.
        QTest::newRow("a new total") << Cambio([](Siguiente& s) {
            PonCampo(s.Tabla("FACTURAS"), {"UNIDADES", tcNumerico, 4});
            Suma(s.Tabla("LINEAS"), "FACTURA", "UNIDADES", "#CANTIDAD");
        }) << "+FACTURAS.UNIDADES";
        // The update in FACTURAS stays, yet SALDO is expected as well, because it adds up the
        // TOTAL that lost its lines.
        QTest::newRow("a total that is written no longer")
            << Cambio([](Siguiente& s) { s.Tabla("LINEAS")->DeleteAllObjetos(moActualizacion); }) << total;
        QTest::newRow("the lines go") << Cambio([id](Siguiente& s) { s.caja.DeleteObjeto(s.Tabla("LINEAS")); }) << "";
        // The link must exist before the sum that goes through it. TOTAL itself is in both
        // versions, so it carries no plus sign.
        QTest::newRow("and others begin to add in their place") << Cambio([id](Siguiente& s) {
            s.caja.DeleteObjeto(s.Tabla("LINEAS"));
            PonEnlace(s.Tabla("TARIFAS"), "FACTURA", s.Tabla("FACTURAS"));
            Suma(s.Tabla("TARIFAS"), "FACTURA", "TOTAL", "#COSTE");
        }) << total;
    }

    /// Of the tables that the next version of a project has, those totals are named that are made of something else.
    void totalesQueCambian()
    {
        QFETCH(Cambio, cambia);
        CajaDePrueba prueba;
        ZCMapCajaDatos* caja = prueba.GetCaja();
        // References carry the project's identifier: before an @ for constants and functions,
        // before a slash for files and for the constant asked for in the script.
        const QByteArray suya = caja->GetIdentificador().toLatin1();
        for (const char* constante : {"IVA", "PORTE", "MINIMO"})
            caja->NewObjeto(moConstante)->SetIdentificadorOnly(ZCIdentificadorPrimario(constante), true);
        ZCMapObjeto* portes = caja->NewObjeto(moFuncion);
        portes->SetIdentificadorOnly(ZCIdentificadorPrimario("PORTES"), true);
        ZCMapObjeto* linea = portes->NewObjeto(moInstruccion);
        DatoSiguiente(linea, Instruccion_Comando, qint16(ciSetDatoRetornoProceso));
        DatoSiguiente(linea, Instruccion_Parametro1, QString('~' + suya + "@PORTE"));
        for (const char* fichero : {"servidas.js", "portes.js"}) // one for a formula, one for a process
            caja->GetBank().NewItemFile(fichero)->SetContenido("var gratis = 1;");
        // Made before the instruction that runs it, which needs its full identifier.
        ZCMapObjeto* proceso = caja->NewObjeto(moProceso);
        DatoSiguiente(proceso, Proceso_Lenguaje, qint8(1));
        DatoSiguiente(proceso, Proceso_FicheroScript, QString(suya + "/portes.js"));
        ZCMapObjeto* llamada = portes->NewObjeto(moInstruccion);
        DatoSiguiente(llamada, Instruccion_Comando, qint16(ciEjecutarProceso));
        DatoSiguiente(llamada, Instruccion_Parametro1, proceso->GetFullID().GetTexto());
        // Tables are built from the far end of the chain backwards, since PonEnlace takes the
        // table it leads to.
        ZCMapObjeto* cuentas = prueba.Tabla("CUENTAS");
        PonCampo(cuentas, {"ID", tcAlfa40, 4});
        PonCampo(cuentas, {"SALDO", tcNumerico, 4, 2, true});
        ZCMapObjeto* facturas = prueba.Tabla("FACTURAS");
        PonCampo(facturas, {"ID", tcAlfa40, 4});
        PonCampo(facturas, {"TOTAL", tcNumerico, 4, 2, true});
        PonEnlace(facturas, "CUENTA", cuentas);
        Suma(facturas, "CUENTA", "SALDO", "#TOTAL");
        ZCMapObjeto* tarifas = prueba.Tabla("TARIFAS");
        PonCampo(tarifas, {"ID", tcAlfa40, 4});
        PonCampo(tarifas, {"COSTE", tcNumerico, 4, 2});
        PonCampo(tarifas, {"PRECIO", tcFormulaNumerica, 0, 2, false, "#COSTE*3"});
        PonIndice(tarifas, "ID", tiClaveUnica, {"ID"});
        ZCMapObjeto* ofertas = prueba.Tabla("OFERTAS", ttExtension);
        DatoSiguiente(ofertas, Tabla_TablaDatosPadre, tarifas->GetFullID());
        PonEnlace(ofertas, "ID", tarifas);
        PonCampo(ofertas, {"MENOS", tcNumerico, 4, 2});
        PonIndice(ofertas, "ID", tiClaveUnica, {"ID"});
        GetEstibador()->ReinitHistoricos(); // the rates get a field that leads to their offer
        ZCMapObjeto* lineas = prueba.Tabla("LINEAS");
        PonEnlace(lineas, "FACTURA", facturas);
        PonEnlace(lineas, "TARIFA", tarifas);
        PonCampo(lineas, {"CANTIDAD", tcNumerico, 4, 2});
        PonCampo(lineas, {"OTRA", tcNumerico, 4, 2});
        PonCampo(lineas, {"SERVIDA", tcBooleano, 1});
        // For a project P this reads
        // #CANTIDAD*(#TARIFA.PRECIO-#TARIFA.EXTENSION_OFERTAS.MENOS)*~P@IVA+fun:P@PORTES(), which
        // brings a computed field behind a link, an extension table, a constant and a function
        // into one amount. The named variable keeps the bytes alive for constData().
        const QByteArray importe =
            "#CANTIDAD*(#TARIFA.PRECIO-#TARIFA.EXTENSION_OFERTAS.MENOS)*~" + suya + "@IVA+fun:" + suya + "@PORTES()";
        PonCampo(lineas, {"IMPORTE", tcFormulaNumerica, 0, 2, false, importe.constData()});
        PonCampo(lineas, {"NOTA", tcFormulaNumerica, 0, 2, false, "#CANTIDAD"});
        Suma(lineas, "FACTURA", "TOTAL", "#IMPORTE",
             "/*JAVASCRIPT*/#include \"" + suya +
                 "/servidas.js\"\ntheRegister.fieldToInt(\"SERVIDA\") > theApp.constant('" + suya + "/MINIMO')");
        // A further sum into the same total whose formula names a field that LINEAS lacks. The
        // copy starts out with it too, so it is no difference by itself.
        Suma(lineas, "FACTURA", "TOTAL", "#NO_EXISTE");

        Siguiente siguiente;
        // The copy is taken once the project is complete and changed only afterwards, which leaves
        // the row's change as the difference between the two.
        QVERIFY(siguiente.Empieza(*caja));
        cambia(siguiente);
        // Holds a pointer to the changed copy under the loaded project's identifier, so siguiente
        // is declared first and outlives it.
        const VersionSiguiente version({{caja->GetIdentificador(), &siguiente.caja}});
        QStringList totales;
        // A total without an earlier field gets a plus sign: a new UNIDADES in FACTURAS becomes
        // +FACTURAS.UNIDADES.
        for (const VersionSiguiente::Total& total : version.GetTotalesQueCambian())
            totales += (total.antes ? "" : "+") + total.ahora->GetObjetoPadre()->GetIdentificador().GetTexto() + '.' +
                       total.ahora->GetIdentificador().GetTexto();
        QTEST(totales.join(' '), "totales");
    }
};

// Runs without a GUI application; the moc file is included below because the Q_OBJECT class is
// defined in this source file.
QTEST_GUILESS_MAIN(tst_version_siguiente)
#include "tst_version_siguiente.moc"
