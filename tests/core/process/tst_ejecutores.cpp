/*
 * Runs small lists of instructions on a test world and compares what they leave behind: the text
 * T, the list, the records, files or messages. initTestCase creates the customers and orders once
 * and the later tests share them through m_mundo, so a process that writes into the customers
 * either undoes it at its end or is expected to fail. The cases for single instructions come from
 * one table, which hace_data turns into rows and hace runs. The other tests build a process with
 * NuevoProceso or call the list processor directly.
 */
#include "BancoProcesos.h"

#include "core/model/ZCMapObjDeTabla.h"
#include "core/values/ZCGestorMensajes.h"

#include <QImage>
#include <QImageReader>
#include <QTemporaryDir>
#include <QTemporaryFile>
#include <QtTest>

/// What single instructions do. Each case is a small process that writes what it sees into the text T.
class tst_ejecutores : public QObject
{
    Q_OBJECT
private slots:
    // Qt Test calls initTestCase before the other slots and cleanupTestCase after them, and runs
    // the rest in the order declared here. hace_data is no test: it supplies the rows with which
    // hace is called, once for each row.
    void initTestCase();
    void cleanupTestCase() { GetEstibador()->CerrarAllCajas(); }
    void hace_data();
    void hace();
    void maestroOcupado();
    void multipartirMiraElCodigoEntero();
    void otrosRecibenFichas();
    void camposYFicheros();
    void loQueUnaVariableNoEntiende();
    void exportarNoEstropeaLoQueHabia();
    void unDibujoEnormeSaleComoEsta();
    void unMensajeLlegaAQuienEsta();
    void ordenDeLosValores();
    void unaFormulaEquivocadaAvisaUnaVez();
    void unaFormulaEquivocadaAcabaElProceso();

public slots:
    // Connected by its text signature in initTestCase, so a change of name or parameters here
    // compiles and only fails when the test runs. The messages pile up over all the tests; one
    // that counts them has to clear m_mensajes first.
    void recibe(const QString& mensaje, int) { m_mensajes += mensaje; }

private:
    ZCMapObjeto* NuevoProceso(const std::vector<Paso>& pasos);

    ZCMapCajaDatos* m_caja = nullptr;
    ZCMapObjeto* m_clientes = nullptr;
    ZCMapObjeto* m_pedidos = nullptr;
    QString m_otro; ///< the reference of a process with variables
    MundoProcesos m_mundo;
    QStringList m_mensajes;
};

// Appends the value of a formula and a space to T. The parentheses keep the formula's own
// operators apart from the joining ones: with N at 12, Di("N+1") adds "13 ". The space is also
// added after the last value, so an expected text ends in one.
static Paso Di(const QString& formula) { return {ciSetVariableLocal, {"T", "T+(" + formula + ")+\" \""}, {}}; }

// Gives every process the same variables, so that the steps can use them without declaring them:
// two texts, two numbers, a truth value and A, an array that starts with three items. A test that
// needs another one adds it to the returned process before running it, as is done with the date F.
ZCMapObjeto* tst_ejecutores::NuevoProceso(const std::vector<Paso>& pasos)
{
    ZCMapObjeto* proceso = m_caja->NewObjeto(moProceso);
    PonVariable(proceso, "T", tvAlfabetico);
    PonVariable(proceso, "C", tvAlfabetico);
    PonVariable(proceso, "N", tvNumerico);
    PonVariable(proceso, "I", tvNumerico);
    PonVariable(proceso, "OK", tvBooleano);
    PonVariable(proceso, "A", tvNumerico, 3);
    PonInstrucciones(proceso, pasos);
    return proceso;
}

void tst_ejecutores::initTestCase()
{
    // Done before the tables are made, so whatever goes to this output from here on, even during
    // the preparation, reaches recibe.
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(recibe(QString, int)));
    m_caja = GetEstibador()->NewCajaDatos();
    m_clientes = NuevoObjeto(m_caja, moTabla, "CLIENTES");
    PonCampo(m_clientes, "ID", tcNumerico, 2);
    PonCampo(m_clientes, "NAME", tcAlfa40, 20);
    PonCampo(m_clientes, "SALDO", tcNumerico, 4, 2);
    PonDato(PonCampo(m_clientes, "DOBLE", tcFormulaNumerica, 0), Campo_Formula, ZCFormula("#SALDO*2"));
    // TOPE starts from SALDO and shows how a change spreads. ciModificarCampo with SALDO 5 makes
    // TOPE 6; ciModificarCampoOnly with SALDO 7 leaves it at 6; ciCalculaCamposDependientes then
    // brings it to 8. That is the "6 6 8" in the expected text, after the 10 of DOBLE.
    PonDato(PonCampo(m_clientes, "TOPE", tcNumerico, 4), Campo_ContenidoInicial, ZCFormula("#SALDO+1"));
    PonDato(PonCampo(m_clientes, "NOTA", tcObjeto, 8), Campo_Objeto, qint8(coTexto));
    PonDato(PonCampo(m_clientes, "FOTO", tcObjeto, 8), Campo_Objeto, qint8(coDibujo));
    ZCMapObjeto* regla = PonCampo(m_clientes, "REGLA", tcObjeto, 8);
    PonDato(regla, Campo_Objeto, qint8(coFormula));
    // The formula kept in REGLA is checked against the fields of this table. "#SALDO+1" is
    // accepted because customers have a SALDO, "#NADA+1" is refused because they have no NADA, and
    // an empty REGLA counts as correct.
    PonDato(regla, Campo_TablaEnlazada, m_clientes->GetFullID());
    PonDato(PonCampo(m_clientes, "DATOS", tcObjeto, 8), Campo_Objeto, qint8(coBinario));
    // Divides 0 by 0 for the customer with ID 1 and gives 1 for the others. Splitting the list by
    // PARTE has to put that first customer in a part of its own and keep 2 3 4 5 together,
    // although its value is no number that could be compared.
    PonDato(PonCampo(m_clientes, "PARTE", tcFormulaNumerica, 0), Campo_Formula, ZCFormula("(#ID-1)/(#ID-1)"));
    // A second drawing field, so that a drawing can be copied from FOTO within one record and then
    // exported from here.
    PonDato(PonCampo(m_clientes, "COPIA", tcObjeto, 8), Campo_Objeto, qint8(coDibujo));
    PonIndice(m_clientes, "ID", tiClaveUnica, "ID");
    // Two unique keys allow a record to clash in both. With ID 2 and the name Luis in the record
    // of Eva, ciExistenEnIndicesClaveUnica has to name both indexes, one to a line: ID and NOMBRE.
    PonIndice(m_clientes, "NOMBRE", tiClaveUnica, "NAME");

    m_pedidos = NuevosPedidos(m_caja, m_clientes);

    const unsigned int trn = m_mundo.Inicia();
    // The last two names differ only in their final word. A sort that looked at the beginning
    // alone would leave them as 4 5; the whole text puts Ruiz before Sanz, hence 2 5 4 1 3. The
    // names come back in capitals when a formula reads them, so the cases expect EVA and ANA.
    const char* const nombres[] = {"Eva", "Ana", "Luis", "Ana Belén de la Torre y Sanz",
                                   "Ana Belén de la Torre y Ruiz"};
    // ID and record number agree, so the cases can use either. SALDO falls from 50 to 10 while ID
    // rises from 1 to 5: sorting by it turns the list round to 5 4 3 2 1, and the filter
    // #SALDO>=30 leaves 1 2 3.
    for (int i = 0; i < 5; ++i) {
        FichaMundo ficha(m_mundo, m_clientes);
        ficha.SetCampo(0, i + 1);
        ficha.SetCampo(1, QString::fromUtf8(nombres[i]));
        ficha.SetCampo(2, 10 * (5 - i));
        QVERIFY(ficha.Agregar(trn));
    }
    // The remainder gives customers 1, 2 and 3 two orders each, with amounts 0 and 3, 1 and 4, 2
    // and 5. Customers 4 and 5 have none, and so they are the only ones that can be deleted: the
    // case that goes through all five deleting them finds 1 2 3 when it loads the table again.
    for (int i = 0; i < 6; ++i) {
        FichaMundo ficha(m_mundo, m_pedidos);
        ficha.SetCampo(0, i % 3 + 1);
        ficha.SetCampo(1, i);
        QVERIFY(ficha.Agregar(trn));
    }
    // The records have to be confirmed here, because the tests open transactions of their own on
    // the same world.
    QVERIFY(m_mundo.Finaliza(trn));

    ZCMapObjeto* otro = NuevoObjeto(m_caja, moProceso, "OTRO");
    PonVariable(otro, "X", tvNumerico);
    // Two items to begin with. The case of the handlers writes "hola" into item 3, which makes the
    // array grow, and then into item -1, which changes nothing. Reading L without an index gives
    // "hola" as well.
    PonVariable(otro, "L", tvAlfabetico, 2);
    // The composed reference carries the kind of object besides its identifier, and it is this
    // text that ciCrearManejadorObjeto receives. Creating a handler again under a name in use
    // starts afresh: X goes from 7 back to 0.
    ZCIdentificadorTotal(moProceso, otro->GetFullID()).GetIDCompuesto(m_otro);
}

namespace {

// One row of the table. The last members may be left out, and then an empty list and no
// transaction are expected. A case on a list therefore has to state the list it ends with even
// when it does not change it, or the comparison with the empty text fails.
struct Caso
{
    const char* nombre;
    // Decides which processor hace builds: one without data, one on the record of customer 1, or
    // one on the list of all five customers.
    EMIOrigenDeDatos origen;
    // A step is an instruction, its parameters and the block it governs. The parameters are source
    // text, names or formulas, which is why a literal text needs quotes of its own inside the C++
    // string.
    std::vector<Paso> pasos;
    const char* texto;      ///< T at the end
    const char* lista = ""; ///< and the list, for a process on one
    // How many transactions the run begins, not how many it confirms. Reading, sorting or cutting
    // a list begins none, while a loop that may write or a change to a master record begins one,
    // even if the process undoes it afterwards.
    int transacciones = 0;
};

} // namespace

// The table is built anew on each call because its steps contain references that exist only once
// initTestCase has made the objects. hace_data and hace find a case by its place in it, so both
// calls must give the same cases in the same order.
static std::vector<Caso> Casos(const ZCMapObjeto* clientes, const ZCMapObjeto* pedidos, const QString& otro)
{
    // Instructions that load a list or create a basket or a record name their table by this text.
    // A basket holds one table only: in the first basket case the second ciCestaCrearLocal, for
    // orders, leaves the existing basket of customers as it was.
    const QString refClientes = clientes->GetFullID().GetTexto();
    const QString refPedidos = pedidos->GetFullID().GetTexto();
    // Marks for the branches. No expected text contains "no", so a case fails as soon as a block
    // holding noes is run. fin ends the whole process and not just the innermost block: nothing
    // after the loop or the If around it is executed.
    const Paso sies = Di("\"sí\""), noes = Di("\"no\""), fin = {ciFinalizarProceso, {}, {}};
    // ciFor tests its third parameter before each pass, and the variable keeps the value that
    // ended the loop: from 1 while N<=3 gives 1 2 3 and then 4, from 5 while N<3 gives only 5. The
    // array case starts from three zeros: 5 goes into item 0 and 9 is inserted at 1, giving 5 9 0
    // 0. Descending, item 0 is 9; ascending, item 3 is 9. Item 3 can be removed once, the second
    // attempt sets OK to 0, and emptying the array leaves size 0.
    return {
        // Flow
        {"If cierto", odNinguno, {{ciIf, {"1"}, {sies}}, {ciElseIf, {"1"}, {noes}}, {ciElse, {}, {noes}}}, "sí "},
        {"ElseIf cierto", odNinguno, {{ciIf, {"0"}, {noes}}, {ciElseIf, {"1"}, {sies}}, {ciElse, {}, {noes}}}, "sí "},
        {"Else", odNinguno, {{ciIf, {"0"}, {noes}}, {ciElseIf, {"\"a\""}, {noes}}, {ciElse, {}, {sies}}}, "sí "},
        {"Else sin If", odNinguno, {{ciElse, {}, {noes}}, {ciElseIf, {"1"}, {noes}}}, ""},
        {"Rem no cierra la cadena",
         odNinguno,
         {{ciIf, {"0"}, {noes}}, {ciLibre, {}, {}}, {ciRem, {}, {}}, {ciElse, {}, {sies}}},
         "sí "},
        {"For", odNinguno, {{ciFor, {"N", "1", "N<=3", "1"}, {Di("N")}}, Di("N")}, "1 2 3 4 "},
        {"For hacia atrás", odNinguno, {{ciFor, {"N", "2", "N>=0", "-1"}, {Di("N")}}, Di("N")}, "2 1 0 -1 "},
        {"For sin pasadas", odNinguno, {{ciFor, {"N", "5", "N<3", "1"}, {Di("N")}}, Di("N")}, "5 "},
        {"FinalizarProceso",
         odNinguno,
         {{ciIf, {"1"}, {{ciFor, {"N", "1", "1", "1"}, {Di("N"), {ciIf, {"N=2"}, {fin}}}}, noes}}, noes},
         "1 2 "},
        {"RecorrerBuffer",
         odNinguno,
         {{ciSetVariableLocal, {"C", "\"abc\""}, {}}, {ciRecorrerBuffer, {"C", "C"}, {Di("C")}}},
         "a b c "},
        {"Esperar", odNinguno, {{ciEsperar, {"0"}, {}}, {ciEsperar, {"-1"}, {}}, sies}, "sí "},

        // Variables
        {"SetVariableLocal convierte", odNinguno, {{ciSetVariableLocal, {"N", "\"12 kg\""}, {}}, Di("N+1")}, "13 "},
        {"ArraySet crece",
         odNinguno,
         {{ciArraySet, {"A", "5", "7", "OK"}, {}}, {ciArrayGetSize, {"A", "N"}, {}}, Di("N"), Di("A[5]"), Di("OK")},
         "6 7 1 "},
        {"Array: insertar, ordenar, eliminar",
         odNinguno,
         {{ciArraySet, {"A", "0", "5", ""}, {}},
          {ciArrayInsertarItem, {"A", "1", "9", "OK"}, {}},
          {ciArrayOrdenar, {"A", "1", "OK"}, {}},
          Di("A[0]"),
          {ciArrayOrdenar, {"A", "", ""}, {}},
          Di("A[3]"),
          {ciArrayEliminarItem, {"A", "3", "OK"}, {}},
          Di("OK"),
          {ciArrayEliminarItem, {"A", "3", "OK"}, {}},
          Di("OK"),
          {ciArrayEliminarAll, {"A"}, {}},
          {ciArrayGetSize, {"A", "N"}, {}},
          Di("N")},
         "9 9 1 0 0 "},
        {"lo que no es un array",
         odNinguno,
         {{ciArraySet, {"N", "0", "5", "OK"}, {}}, Di("OK"), {ciArrayGetSize, {"N", "I"}, {}}, Di("I")},
         "0 0 "},
        {"ModificarVariableGlobal",
         odNinguno,
         {{ciModificarVariableGlobal, {"CAJA@G", "\"8\"", "N"}, {}}, Di("N+$CAJA@G")},
         "16 "},

        // Lists. Positions count from 1.
        {"CortarLista", odLista, {{ciCortarLista, {"2", "3"}, {}}}, "", "3 4"},
        {"CortarLista desde el principio", odLista, {{ciCortarLista, {"2", ""}, {}}}, "", "1 2"},
        {"CortarLista hasta el final", odLista, {{ciCortarLista, {"-1", "4"}, {}}}, "", "4 5"},
        {"CortarLista fuera",
         odLista,
         {{ciCortarLista, {"2", "6"}, {}}, {ciCortarLista, {"2", "0"}, {}}},
         "",
         "1 2 3 4 5"},
        {"FiltrarLista", odLista, {{ciFiltrarLista, {"#SALDO>=30", ""}, {}}}, "", "1 2 3"},
        {"InvertirLista", odLista, {{ciInvertirLista, {}, {}}}, "", "5 4 3 2 1"},
        {"OrdenarLista", odLista, {{ciOrdenarLista, {"#SALDO+1", "#SALDO", "#NAME"}, {}}}, "", "5 4 3 2 1"},
        {"OrdenarLista mira el texto entero", odLista, {{ciOrdenarLista, {"#NAME"}, {}}}, "", "2 5 4 1 3"},
        {"OrdenarLista por una fórmula de campo", odLista, {{ciOrdenarLista, {"#DOBLE"}, {}}}, "", "5 4 3 2 1"},
        {"QuitarFichaDeLista",
         odLista,
         {{ciQuitarFichaDeLista, {"0"}, {}}, {ciQuitarFichaDeLista, {"6"}, {}}, {ciQuitarFichaDeLista, {"5"}, {}}},
         "",
         "1 2 3 4"},
        {"MultipartirLista cuando un valor no es ningún número",
         odLista,
         {{ciMultipartirLista, {"PARTE"}, {{ciRecorrerListaSoloLectura, {}, {Di("#ID")}}, Di("\"/\"")}}},
         "1 / 2 3 4 5 / ",
         "1 2 3 4 5"},
        {"MultipartirLista",
         odLista,
         {{ciMultipartirLista, {"NAME"}, {{ciRecorrerListaSoloLectura, {}, {Di("#ID")}}, Di("\"/\"")}}},
         "2 / 5 / 4 / 1 / 3 / ",
         "2 5 4 1 3"},
        {"RecorrerListaSoloLectura hasta FinalizarProceso",
         odLista,
         {{ciRecorrerListaSoloLectura, {}, {Di("#ID"), {ciIf, {"#ID=3"}, {fin}}}}},
         "1 2 3 ",
         "1 2 3 4 5"},
        {"el lugar en la lista que se recorre",
         odLista,
         {{ciCortarLista, {"2"}, {}},
          {ciRecorrerListaLecturaEscritura,
           {},
           {Di("toText(sysListPos)+\"/\"+sysListSize"),
            {ciCrearNuevaFichaMemoria, {"f", refPedidos}, {Di("sysListPos")}}}},
          {ciSeleccionarFichaPorPosicion, {"2"}, {}},
          {ciLeerFichaSeleccionada, {}, {Di("sysListPos")}}},
         "1/2 1 2/2 2 2 ",
         "1 2",
         1},
        {"ficha seleccionada",
         odLista,
         {{ciSeleccionarFichaPorPosicion, {"2"}, {}},
          {ciLeerFichaSeleccionada, {}, {Di("#NAME")}},
          {ciSeleccionarFichaPorPosicion, {"0"}, {}},
          {ciLeerFichaSeleccionada, {}, {Di("#NAME")}},
          {ciSeleccionarFichaPorPosicion, {"6"}, {}},
          {ciLeerFichaSeleccionada, {}, {Di("#NAME")}}},
         "ANA ",
         "1 2 3 4 5"},
        {"la que alguien ha seleccionado sigue siéndolo en otro sitio, y fuera de la lista ninguna",
         odLista,
         {{ciInvertirLista, {}, {}},
          {ciLeerFichaSeleccionada, {}, {Di("#ID")}},
          {ciOrdenarLista, {"#NAME"}, {}},
          {ciLeerFichaSeleccionada, {}, {Di("#ID")}},
          {ciFiltrarLista, {"#ID>1"}, {}},
          {ciLeerFichaSeleccionada, {}, {Di("#ID")}},
          {ciFiltrarLista, {"#ID>2"}, {}},
          {ciEliminarFichaSeleccionada, {}, {noes}}},
         "2 2 2 ",
         "5 4 3"},
        {"quien selecciona un lugar procesa por él la lista entera, grupo a grupo",
         odLista,
         {{ciSeleccionarFichaPorPosicion, {"1"}, {}},
          {ciFor,
           {"N", "1", "N<=2", "1"},
           {{ciLeerFichaSeleccionada, {}, {Di("#ID"), {ciSetVariableLocal, {"I", "#ID"}, {}}}},
            {ciFiltrarLista, {"#ID-I"}, {}}}},
          {ciCestaCrearLocal, {refClientes, "c"}, {}},
          {ciFor,
           {"N", "1", "N<=2", "1"},
           {{ciLeerFichaSeleccionada, {}, {Di("#ID"), {ciCestaAddFicha, {"c"}, {}}}},
            {ciCestaQuitarListaCurso, {"c"}, {}}}}},
         "1 2 3 4 ",
         "5"},
        {"AddFichaToLista",
         odLista,
         {{ciCortarLista, {"1"}, {}},
          {ciLeerFichaSeleccionada, {}, {}},
          {ciCrearNuevaFichaMemoria, {"nueva", refClientes}, {}},
          {ciAddFichaToLista, {"nueva"}, {}},
          {ciCargarLista,
           {refClientes, "ID", "3"},
           {{ciRecorrerListaSoloLectura, {}, {{ciCrearCopiaFichaMemoria, {"f"}, {}}}}}},
          {ciAddFichaToLista, {"f"}, {}},
          {ciCargarLista,
           {refPedidos, "CLI", "2"},
           {{ciRecorrerListaSoloLectura, {}, {{ciCrearCopiaFichaMemoria, {"p"}, {}}}}}},
          {ciAddFichaToLista, {"p"}, {}}},
         "",
         "1 3"},

        // Loading
        {"CargarLista",
         odNinguno,
         {{ciCargarLista, {refPedidos, "CLI", "2"}, {{ciRecorrerListaSoloLectura, {}, {Di("#IMPORTE")}}}}},
         "1 4 "},
        {"CargarHistorico de una ficha",
         odFicha,
         {{ciCargarHistorico, {"PEDIDOS_CLI"}, {{ciRecorrerListaSoloLectura, {}, {Di("#IMPORTE")}}}}},
         "0 3 "},
        {"CargarMaestros",
         odNinguno,
         {{ciCargarLista,
           {refPedidos, "CLI"},
           {{ciCargarMaestros, {"CLIENTE"}, {{ciRecorrerListaSoloLectura, {}, {Di("#ID")}}}}}}},
         "1 2 3 "},

        // Baskets
        {"cestas de fichas",
         odFicha,
         {{ciCestaCrearLocal, {refClientes, "c"}, {}},
          {ciCestaExisteFicha, {"c", "N"}, {}},
          Di("N"),
          {ciCestaAddFicha, {"c"}, {}},
          {ciCestaAddFicha, {"c"}, {}},
          {ciCestaCrearLocal, {refPedidos, "c"}, {}},
          {ciCestaProcesar, {"c"}, {{ciRecorrerListaSoloLectura, {}, {Di("#NAME")}}}},
          {ciCestaQuitarFicha, {"c"}, {}},
          {ciCestaExisteFicha, {"c", "N"}, {}},
          Di("N"),
          {ciCestaLimpiar, {"c"}, {}},
          {ciCestaExisteFicha, {"c", "N"}, {}},
          Di("N")},
         "0 EVA EVA 1 0 "},
        {"CestaProcesar guarda la lista",
         odLista,
         {{ciCestaCrearLocal, {refClientes, "c"}, {}},
          {ciCestaAddLista, {"c"}, {}},
          {ciCestaProcesar, {"c"}, {{ciFiltrarLista, {"#ID>3"}, {}}}},
          {ciCestaQuitarListaCurso, {"c"}, {}},
          {ciInvertirLista, {}, {}}},
         "",
         "3 2 1"},
        {"CestaProcesar deja lo que su bloque ha hecho con la cesta",
         odLista,
         {{ciCestaCrearLocal, {refClientes, "c"}, {}},
          {ciCestaAddLista, {"c"}, {}},
          {ciCestaProcesar,
           {"c"},
           {{ciRecorrerListaSoloLectura, {}, {{ciIf, {"#ID=5"}, {{ciCestaQuitarFicha, {"c"}, {}}}}}}}},
          {ciCestaProcesar,
           {"c"},
           {{ciRecorrerListaSoloLectura, {}, {{ciIf, {"#ID=4"}, {{ciCestaQuitarFicha, {"c"}, {}}}}}},
            {ciQuitarFichaDeLista, {"1"}, {}}}},
          {ciCestaCruzarListaCurso, {"c"}, {}}},
         "",
         "2 3"},
        {"una cesta global tiene cada ficha una vez",
         odLista,
         {{ciRecorrerListaSoloLectura,
           {},
           {{ciCestaAddFicha, {"CAJA@UNA"}, {}},
            {ciCestaAddFicha, {"CAJA@UNA"}, {}},
            {ciCestaExisteFicha, {"CAJA@UNA", "N"}, {}},
            Di("N")}}},
         "1 2 3 4 5 ",
         "1 2 3 4 5"},
        {"cesta global",
         odLista,
         {{ciCestaAddLista, {"CAJA@CESTA"}, {}},
          {ciCortarLista, {"2", "2"}, {}},
          {ciCestaQuitarLista, {"CAJA@CESTA"}, {}},
          {ciCestaAddListaCurso, {"CAJA@CESTA"}, {}},
          {ciCortarLista, {"4"}, {}},
          {ciCestaCruzarLista, {"CAJA@CESTA"}, {}},
          {ciCestaCruzarListaCurso, {"CAJA@CESTA"}, {}}},
         "",
         "1 4"},

        // Records
        {"fichas en memoria",
         odFicha,
         {{ciCrearNuevaFichaMemoria, {"f", refClientes}, {{ciModificarCampo, {"NAME", "\"Nueva\""}, {}}}},
          {ciProcesarFichaMemoria, {"f"}, {Di("#NAME")}},
          {ciCrearCopiaFichaMemoria, {"f"}, {}},
          {ciProcesarFichaMemoria,
           {"f"},
           {{ciModificarCampo, {"NAME", "\"Otra\""}, {}},
            {ciCrearNuevaFichaMemoria, {"f", refClientes}, {}},
            Di("#NAME")}},
          {ciProcesarFichaMemoria, {"no hay"}, {noes}},
          Di("#NAME")},
         "NUEVA OTRA EVA "},
        {"HaCambiadoFicha",
         odFicha,
         {{ciHaCambiadoFicha, {"OK"}, {}},
          Di("OK"),
          {ciModificarCampo, {"NAME", "\"X\""}, {}},
          {ciHaCambiadoFicha, {"OK"}, {}},
          Di("OK")},
         "0 1 "},
        {"LeerFichaMaestro",
         odNinguno,
         {{ciCargarLista,
           {refPedidos, "CLI", "3"},
           {{ciRecorrerListaSoloLectura, {}, {{ciLeerFichaMaestro, {"CLIENTE"}, {Di("#NAME")}}}}}}},
         "LUIS LUIS "},

        // Fields
        {"ModificarCampo propaga",
         odFicha,
         {{ciModificarCampo, {"SALDO", "5"}, {}},
          Di("#DOBLE"),
          Di("#TOPE"),
          {ciModificarCampoOnly, {"SALDO", "7"}, {}},
          Di("#TOPE"),
          {ciCalculaCamposDependientes, {}, {}},
          Di("#TOPE")},
         "10 6 6 8 "},
        {"GetCampo y HaCambiadoCampo",
         odFicha,
         {{ciGetCampo, {"NAME", "C"}, {}},
          Di("C"),
          {ciGetCampo, {"NADA", "N"}, {}},
          Di("N"),
          {ciModificarCampo, {"NAME", "\"Z\""}, {}},
          {ciHaCambiadoCampo, {"NAME", "OK"}, {}},
          Di("OK"),
          {ciHaCambiadoCampo, {"SALDO", "OK"}, {}},
          Di("OK"),
          {ciLimpiarCampoObjeto, {"NAME"}, {}},
          Di("#NAME")},
         "EVA 0 1 0  "},
        {"claves que ya existen",
         odFicha,
         {{ciExisteEnIndice, {"ID", "OK"}, {}},
          Di("OK"),
          {ciModificarCampo, {"ID", "99"}, {}},
          {ciExisteEnIndice, {"ID", "OK"}, {}},
          Di("OK"),
          {ciExisteEnIndice, {"NADA", "OK"}, {}},
          Di("OK"),
          {ciModificarCampo, {"ID", "2"}, {}},
          {ciModificarCampo, {"NAME", "\"Luis\""}, {}},
          {ciExisteEnIndicesClaveUnica, {"OK", "C"}, {}},
          Di("OK"),
          Di("C")},
         "1 0 0 1 ID\nNOMBRE "},

        // Writing. Nothing of it stays.
        {"ModificarFichaMaestro",
         odNinguno,
         {{ciCargarLista,
           {refPedidos, "CLI", "3"},
           {{ciRecorrerListaSoloLectura,
             {},
             {{ciModificarFichaMaestro, {"CLIENTE"}, {{ciModificarCampo, {"SALDO", "#SALDO+1"}, {}}}},
              Di("#CLIENTE.SALDO"),
              {ciLeerFichaMaestro, {"CLIENTE"}, {Di("#SALDO")}}}}}},
          {ciDeshacerTransaccion, {}, {}}},
         "31 31 32 32 ",
         "",
         1},
        {"RecorrerListaEliminandoFichas",
         odLista,
         {{ciRecorrerListaEliminandoFichas, {}, {Di("#ID")}},
          {ciCargarLista, {refClientes, "ID"}, {{ciRecorrerListaSoloLectura, {}, {Di("#ID")}}}},
          {ciDeshacerTransaccion, {}, {}}},
         "1 2 3 4 5 1 2 3 ",
         "1 2 3 4 5",
         1}, // who has orders stays
        {"ficha seleccionada que se escribe",
         odLista,
         {{ciSeleccionarFichaPorPosicion, {"5"}, {}},
          {ciModificarFichaSeleccionada, {}, {{ciModificarCampo, {"SALDO", "5"}, {}}}},
          {ciLeerFichaSeleccionada, {}, {Di("#SALDO")}},
          {ciEliminarFichaSeleccionadaSinDesactualizar, {}, {Di("#ID")}},
          {ciLeerFichaSeleccionada, {}, {noes}},
          {ciDeshacerTransaccion, {}, {}}},
         "5 5 ",
         "1 2 3 4 5",
         1},
        {"ComprobarFormulaDinamica",
         odFicha,
         {{ciComprobarFormulaDinamica, {"REGLA", "OK", "C"}, {}},
          Di("OK+C"),
          {ciModificarCampo, {"REGLA", "\"#SALDO+1\""}, {}},
          {ciComprobarFormulaDinamica, {"REGLA", "OK", "C"}, {}},
          Di("OK+C"),
          {ciModificarCampo, {"REGLA", "\"#NADA+1\""}, {}},
          {ciComprobarFormulaDinamica, {"REGLA", "OK", "C"}, {}},
          Di("OK+C")},
         "1 1 0 "},
        {"CargarHistorico de una lista",
         odLista,
         {{ciCargarHistorico, {"PEDIDOS_CLI"}, {{ciRecorrerListaSoloLectura, {}, {Di("#IMPORTE")}}}}},
         "0 3 1 4 2 5 ",
         "1 2 3 4 5"},

        // Handlers of other objects
        {"manejadores",
         odNinguno,
         {{ciCrearManejadorObjeto, {"m", otro}, {}},
          {ciSetVariableLocalObjeto, {"m", "X", "\"7 kg\""}, {}},
          {ciGetVariableLocalObjeto, {"m", "X", "N"}, {}},
          Di("N"),
          {ciSetVariableLocalObjeto_ItemArray, {"m", "L", "3", "\"hola\""}, {}},
          {ciSetVariableLocalObjeto_ItemArray, {"m", "L", "-1", "\"nada\""}, {}},
          {ciGetVariableLocalObjeto_ItemArray, {"m", "L", "3", "C"}, {}},
          Di("C"),
          {ciGetVariableLocalObjeto, {"m", "L", "C"}, {}},
          Di("C"),
          {ciGetVariableLocalObjeto, {"nadie", "X", "N"}, {}},
          {ciCrearManejadorObjeto, {"m", otro}, {}},
          {ciGetVariableLocalObjeto, {"m", "X", "N"}, {}},
          Di("N")},
         "7 hola hola 0 "},
    };
}

void tst_ejecutores::hace_data()
{
    QTest::addColumn<int>("caso");
    const std::vector<Caso> casos = Casos(m_clientes, m_pedidos, m_otro);
    // Only the index travels in the row, since QFETCH would need a registered type for a whole
    // Caso. The name is what Qt Test prints and what selects a single case on its command line.
    for (std::size_t i = 0; i < casos.size(); ++i)
        QTest::newRow(casos[i].nombre) << int(i);
}

void tst_ejecutores::hace()
{
    QFETCH(int, caso);
    // Copied out of the vector, which is destroyed at the end of this statement. The texts in the
    // copy are string literals and stay valid.
    const Caso c = Casos(m_clientes, m_pedidos, m_otro)[std::size_t(caso)];
    const ZCMapObjeto* proceso = NuevoProceso(c.pasos);
    // The world is shared by all the cases and its counter keeps rising, so only the difference
    // belongs to this run.
    const int iniciadas = m_mundo.iniciadas;

    std::unique_ptr<ZCProcesador> procesador;
    switch (c.origen) {
    case odNinguno: procesador = std::make_unique<ProcesadorSinOrigenMundo>(m_mundo); break;
    case odFicha: procesador = std::make_unique<ProcesadorFichaMundo>(m_mundo, m_clientes); break;
    case odLista: procesador.reset(ProcesadorListaMundo::Todos(m_mundo, m_clientes)); break;
    }
    // A process on a record expects it to be loaded already. Record 1 is Eva, with a SALDO of 50
    // and the orders of amounts 0 and 3.
    if (c.origen == odFicha)
        QVERIFY(procesador->GetFicha()->Leer(1));
    // Counts from 0, while the instructions count from 1, so this is customer 2. A selection made
    // like this follows its record: after inverting, sorting and filtering by #ID>1 it is still 2,
    // and once the list has lost it none is selected. A place chosen by
    // ciSeleccionarFichaPorPosicion stays where it is instead. With place 1, removing the customer
    // just read brings the next one there, so the case reads 1 2 3 4 and leaves 5.
    if (auto* lista = qobject_cast<ZCProcesadorLista*>(procesador.get()))
        lista->SetPosicion(1); // as if somebody had selected it
    // Has to come before the run: the processor is given its variables for this process here, and
    // T is read from them afterwards.
    procesador->InitObjetoMain(proceso);
    QVERIFY(procesador->EjecutarProceso(proceso, nullptr, nullptr));

    QCOMPARE(procesador->m_pRunVariables->GetDato(ZCIdentificadorPrimario("T"))->GetTexto(),
             QString::fromUtf8(c.texto));
    // Checked for each case on a list, also when only T seems to matter, because the blocks work
    // on lists of their own and must give the outer one back. In the case where a basket of all
    // five is filtered by #ID>3 in its block, the basket keeps 4 5 and the list is again 1 2 3 4
    // 5; taking the basket out and inverting gives 3 2 1.
    if (const auto* lista = qobject_cast<ZCProcesadorLista*>(procesador.get())) {
        QStringList dirs;
        for (const quint32 n : lista->GetTabladir().GetDirs())
            dirs += QString::number(n);
        // Compares record numbers in their order, not only which ones are there. The global basket
        // case ends like this: the basket loses 2 3 and keeps 1 4 5, the list 2 3 takes them in
        // and is cut to 2 3 1 4, and crossing the basket with the list and then the list with the
        // basket leaves 1 4.
        QCOMPARE(dirs.join(' '), QString::fromUtf8(c.lista));
    }
    QCOMPARE(m_mundo.iniciadas - iniciadas, c.transacciones);
}

/// No run does half of its work without it.
void tst_ejecutores::maestroOcupado()
{
    // The second step is there to show that it is not reached. If the run went on after failing to
    // get the master, T would hold the amount of the order.
    const ZCMapObjeto* proceso = NuevoProceso({
        {ciModificarFichaMaestro, {"CLIENTE"}, {Di("\"no\"")}},
        Di("#IMPORTE"),
    });
    // Every operation on the world now answers with an error code, as if somebody else had the
    // customer.
    m_mundo.alOperar = [](const char*, zdir) { return quint16(20); };
    ProcesadorFichaMundo procesador(m_mundo, m_pedidos);
    procesador.m_bServidor = true; // nobody to ask
    QVERIFY(procesador.m_ficha->Leer(3));
    procesador.InitObjetoMain(proceso);
    const bool bien = procesador.EjecutarProceso(proceso, nullptr, nullptr);
    // Taken away before the checks, since a failed QVERIFY leaves the function at once and the
    // following tests would find a world that refuses everything.
    m_mundo.alOperar = nullptr;
    QVERIFY(!bien);
    QCOMPARE(procesador.m_pRunVariables->GetDato(ZCIdentificadorPrimario("T"))->GetTexto(), QString());
}

/// Vineyards are numbered within each owner.
void tst_ejecutores::multipartirMiraElCodigoEntero()
{
    ZCMapObjeto* vinas = NuevoObjeto(m_caja, moTabla, "VINAS");
    PonDato(vinas, Tabla_Tipo, qint8(ttSubMaestro));
    ZCMapObjeto* pesadas = NuevoObjeto(m_caja, moTabla, "PESADAS");
    for (const ZCMapObjeto* tabla : {m_clientes, vinas}) {
        // The owner comes first in the loop, so DUENO is field 0 and VINA field 1, and DUENO
        // already exists when VINA names it as its parent.
        ZCMapObjeto* enlace = PonCampo(pesadas, tabla == vinas ? "VINA" : "DUENO", tcNumerico, 2);
        PonDato(enlace, Campo_TipoEnlace, qint8(cpMaestro));
        PonDato(enlace, Campo_TablaEnlazada, tabla->GetFullID());
        if (tabla == vinas)
            PonDato(enlace, Campo_CampoPadre, ZCIdentificadorPrimario("DUENO"));
    }
    const unsigned int trn = m_mundo.Inicia();
    // Owner and vineyard of each weighing. Vineyard 1 appears under both owners, and those are
    // different vineyards: splitting by the number alone would put records 1, 2 and 3 together.
    const int vinaDe[][2] = {{2, 1}, {1, 1}, {2, 1}, {1, 2}};
    for (const auto& pesada : vinaDe) {
        FichaMundo ficha(m_mundo, pesadas);
        ficha.SetCampo(0, pesada[0]);
        ficha.SetCampo(1, pesada[1]);
        QVERIFY(ficha.Agregar(trn));
    }
    QVERIFY(m_mundo.Finaliza(trn));
    const std::unique_ptr<ProcesadorListaMundo> lista(ProcesadorListaMundo::Todos(m_mundo, pesadas));
    QList<ZCTabladir> partes;
    QList<ZCDato> valores;
    // Fills two parallel lists, the part at a position belonging to the value at the same one. The
    // value shown is just the vineyard, while the order follows owner and vineyard: owner 1 gives
    // "1: 2" and "2: 4", and owner 2 gives "1: 1 3". So 1 appears twice.
    lista->MultiPartir(ZCIdentificadorPrimario("VINA"), partes, valores);
    QStringList dicho;
    for (int i = 0; i < partes.size(); ++i) {
        dicho << valores.at(i).GetTexto().trimmed() + ":";
        for (const quint32 n : partes.at(i).GetDirs())
            dicho.last() += ' ' + QString::number(n);
    }
    QCOMPARE(dicho, (QStringList{"1: 2", "2: 4", "1: 1 3"}));
}

/// Handlers of other objects and the output of the run, each of its own table only.
void tst_ejecutores::otrosRecibenFichas()
{
    // Makes a process that works on one record or on a list of the given table and returns the
    // reference with which a handler for it is created.
    const auto nuevo = [this](const char* id, const ZCMapObjeto* tabla, EMIOrigenDeDatos origen) {
        ZCMapObjeto* proceso = NuevoObjeto(m_caja, moProceso, id);
        PonDato(proceso, Proceso_Origen, qint8(origen));
        static_cast<ZCMapObjDeTabla*>(proceso)->SetIdTabla(tabla->GetFullID());
        QString ref;
        ZCIdentificadorTotal(moProceso, proceso->GetFullID()).GetIDCompuesto(ref);
        return ref;
    };
    std::vector<Paso> enFicha;
    std::vector<Paso> pasos;
    // The names choose the kind: those with CLI are on customers and the others on orders, those
    // beginning with SUS hold a list and the others a single record. Each one is offered the same
    // customer, so the two on orders must stay empty.
    for (const char* id : {"CLIENTE", "PEDIDO", "SUS_CLIENTES", "SUS_PEDIDOS"}) {
        const QString nombre = QString::fromLatin1(id);
        pasos.push_back({ciCrearManejadorObjeto,
                         {nombre, nuevo(id, nombre.contains("CLI") ? m_clientes : m_pedidos,
                                        nombre.startsWith("SUS") ? odLista : odFicha)},
                         {}});
        enFicha.push_back({ciAddFichaObjeto, {nombre}, {}});
    }
    enFicha.push_back({ciAddFichaSalida, {}, {}});
    // A local basket keeps a record as often as it is added, so this one ends up with customer 1
    // twice. It serves to see that the receiving list takes it only once.
    pasos.push_back({ciCestaCrearLocal, {m_clientes->GetFullID().GetTexto(), "dos veces"}, {}});
    pasos.push_back({ciSeleccionarFichaPorPosicion, {"1"}, {}});
    pasos.push_back(
        {ciLeerFichaSeleccionada, {}, {{ciCestaAddFicha, {"dos veces"}, {}}, {ciCestaAddFicha, {"dos veces"}, {}}}});
    pasos.push_back({ciSeleccionarFichaPorPosicion, {"4"}, {}});
    pasos.push_back({ciLeerFichaSeleccionada, {}, enFicha});
    // Three records from the third place leave 3 4 5, and the inversion makes them 5 4 3.
    // SUS_CLIENTES has 4 from the step before, so it gains 5 and 3, and then a single 1 from the
    // basket: 4 5 3 1.
    pasos.push_back({ciCortarLista, {"3", "3"}, {}});
    pasos.push_back({ciInvertirLista, {}, {}});
    pasos.push_back({ciAddListaObjeto, {"SUS_CLIENTES"}, {}});
    pasos.push_back({ciCestaProcesar, {"dos veces"}, {{ciAddListaObjeto, {"SUS_CLIENTES"}, {}}}});
    pasos.push_back({ciAddListaObjeto, {"SUS_PEDIDOS"}, {}});
    // CLIENTE holds a record and not a list, so this must leave it with customer 4.
    pasos.push_back({ciAddListaObjeto, {"CLIENTE"}, {}});
    ZCMapObjeto* proceso = NuevoProceso(pasos);
    PonDato(proceso, Proceso_TablaDestino, m_clientes->GetFullID());
    // The output is a single customer. It is set before InitObjetoMain, and the run fills it
    // through ciAddFichaSalida.
    PonDato(proceso, Proceso_Destino, qint8(odFicha));

    const std::unique_ptr<ZCProcesador> procesador(ProcesadorListaMundo::Todos(m_mundo, m_clientes));
    procesador->InitObjetoMain(proceso);
    QVERIFY(procesador->EjecutarProceso(proceso, nullptr, nullptr));
    const auto lista = [&](const char* nombre) {
        return qobject_cast<ZCProcesadorLista*>(procesador->GetObjetoMemoria(nombre))->GetTabladir().GetDirs();
    };
    QCOMPARE(procesador->GetObjetoMemoria("CLIENTE")->GetFicha()->GetRegistro()->GetDir(), 4u);
    // Record number 0 means that nothing was put into it.
    QCOMPARE(procesador->GetObjetoMemoria("PEDIDO")->GetFicha()->GetRegistro()->GetDir(), 0u);
    QCOMPARE(lista("SUS_CLIENTES"), QVector<quint32>({4, 5, 3, 1}));
    QCOMPARE(lista("SUS_PEDIDOS"), QVector<quint32>());
    QCOMPARE(procesador->m_pProcesadorSalida->GetFicha()->GetRegistro()->GetDir(), 4u);
}

void tst_ejecutores::camposYFicheros()
{
    const QTemporaryDir carpeta;
    // The path goes into the process as a formula, so it is wrapped in quotes to be read as a
    // text.
    const auto senda = [&carpeta](const char* nombre) { return '"' + carpeta.filePath(nombre) + '"'; };
    QImage foto(4, 3, QImage::Format_RGB32);
    foto.fill(Qt::red);
    QVERIFY(foto.save(carpeta.filePath("foto.png")));
    QFile datos(carpeta.filePath("datos"));
    // The length is given because the data contains a zero byte, at which a plain C string would
    // end. A binary field has to keep it, and all three bytes are compared at the end.
    QVERIFY(datos.open(QIODevice::WriteOnly) && datos.write("a\0b", 3) == 3);
    datos.close();

    // Each Di("OK") reports the step before it. The zeros expected are a suffix that is no picture
    // format, data that is no drawing put into FOTO, a text file that does not exist and a NOTA
    // that has been emptied. The 4 and 3 are the width and height of the drawing.
    const ZCMapObjeto* proceso = NuevoProceso({
        {ciImportarDibujo, {"FOTO", senda("foto.png"), "OK"}, {}},
        Di("OK"),
        {ciGetAtributosDibujo, {"FOTO", "N", "I", ""}, {}},
        Di("N"),
        Di("I"),
        {ciExportarDibujo, {"FOTO", senda("sale.png"), "OK"}, {}},
        Di("OK"),
        {ciExportarDibujo, {"FOTO", senda("sale.nada"), "OK"}, {}},
        Di("OK"),
        {ciModificarCampo, {"COPIA", "#FOTO"}, {}},
        {ciExportarDibujo, {"COPIA", senda("copia.png"), "OK"}, {}},
        Di("OK"),
        {ciImportarBinario, {"DATOS", senda("datos"), "OK"}, {}},
        Di("OK"),
        {ciExportarBinario, {"DATOS", senda("sale"), "OK"}, {}},
        Di("OK"),
        {ciImportarBinario, {"FOTO", senda("datos"), "OK"}, {}},
        Di("OK"),
        {ciImportarTexto, {"NOTA", senda("datos"), "OK"}, {}},
        Di("OK"),
        {ciImportarTexto, {"NOTA", senda("no hay"), "OK"}, {}},
        Di("OK"),
        {ciModificarCampo, {"NOTA", "\"una nota\""}, {}},
        {ciExportarTexto, {"NOTA", senda("nota.txt"), "OK"}, {}},
        Di("OK"),
        {ciLimpiarCampoObjeto, {"NOTA"}, {}},
        {ciExportarTexto, {"NOTA", senda("nada.txt"), "OK"}, {}},
        Di("OK"),
    });
    ProcesadorFichaMundo procesador(m_mundo, m_clientes);
    QVERIFY(procesador.m_ficha->Leer(2));
    procesador.InitObjetoMain(proceso);
    QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr));
    QCOMPARE(procesador.m_pRunVariables->GetDato(ZCIdentificadorPrimario("T"))->GetTexto(),
             QStringLiteral("1 4 3 1 0 1 1 1 0 1 0 1 0 "));
    QCOMPARE(QImage(carpeta.filePath("sale.png")).size(), foto.size());
    QCOMPARE(QImage(carpeta.filePath("copia.png")), QImage(carpeta.filePath("sale.png")));
    QFile sale(carpeta.filePath("sale"));
    QVERIFY(sale.open(QIODevice::ReadOnly));
    QCOMPARE(sale.readAll(), QByteArray("a\0b", 3));
    QFile nota(carpeta.filePath("nota.txt"));
    QVERIFY(nota.open(QIODevice::ReadOnly));
    QCOMPARE(nota.readAll(), QByteArray("una nota"));
    // Exporting an empty field not only reports 0 but also leaves no empty file behind.
    QVERIFY(!QFile::exists(carpeta.filePath("nada.txt")));
}

/// A price without its cents and a day that is none are told. A heading has lost nothing, nor have whole numbers.
void tst_ejecutores::loQueUnaVariableNoEntiende()
{
    QTemporaryFile fichero;
    // Flushed because the process opens the file by its name while this object still holds it
    // open, and would not see what is waiting in the buffer.
    QVERIFY(fichero.open() &&
            fichero.write("Precio;Desde\n12,50;31-12-2026\n1.000,00;00/00/0000\n7.25;2026-12-31\n5,00 €;\n") > 0 &&
            fichero.flush());
    // OK is set when the file is opened and again by each line read, and it is the condition of
    // the loop, which therefore ends with the file. N takes what is before the semicolon and F
    // what comes after it, so both variables are tried with each line, the heading included.
    ZCMapObjeto* proceso = NuevoProceso({{ciFicheroAbrir,
                                          {"f", '"' + fichero.fileName() + '"', "0", "OK"},
                                          {{ciFor,
                                            {"I", "1", "OK", "1"},
                                            {{ciFicheroLeerLinea, {"f", "C", "OK"}, {}},
                                             {ciSetVariableLocal, {"N", "before(C,\";\")"}, {}},
                                             {ciSetVariableLocal, {"F", "after(C,\";\")"}, {}}}}}}});
    // NuevoProceso gives no date variable, so F is added here, before a processor is created for
    // the process.
    PonVariable(proceso, "F", tvFecha);
    ProcesadorSinOrigenMundo procesador(m_mundo, proceso);
    m_mensajes.clear();
    QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr));
    // The values that lost something are counted and reported together with the first of them.
    // That is 12,50 and not Precio, although the heading is assigned to N before it.
    QVERIFY2(m_mensajes.join('|').contains("estaban escritos: 3. El primero: 12,50"), qPrintable(m_mensajes.join('|')));
}

void tst_ejecutores::exportarNoEstropeaLoQueHabia()
{
    const QTemporaryDir carpeta;
    QFile fichero(carpeta.filePath("foto.nada"));
    // The suffix is no picture format, so the export has to fail, and what the file already
    // contains shows whether it was opened for writing before that was known.
    QVERIFY(fichero.open(QIODevice::WriteOnly) && fichero.write("antes") == 5);
    fichero.close();
    QImage foto(2, 2, QImage::Format_RGB32);
    foto.fill(Qt::blue);
    const ZCMapObjeto* proceso = NuevoProceso({{ciExportarDibujo, {"FOTO", '"' + fichero.fileName() + '"', "OK"}, {}}});
    ProcesadorFichaMundo procesador(m_mundo, m_clientes);
    // The drawing is put straight into the record, without reading one from the table, because the
    // process looks at nothing but FOTO.
    procesador.m_ficha->GetRegistro()->NewCampoObjeto(ZCIdentificadorPrimario("FOTO"))->SetImage(foto);
    procesador.InitObjetoMain(proceso);
    QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr));
    QVERIFY(procesador.m_pRunVariables->GetDato(ZCIdentificadorPrimario("OK"))->IsEmpty());
    QVERIFY(fichero.open(QIODevice::ReadOnly));
    QCOMPARE(fichero.readAll(), QByteArray("antes"));
}

void tst_ejecutores::unDibujoEnormeSaleComoEsta()
{
    const QTemporaryDir carpeta;
    // The suffix in capitals has to be recognised too.
    const QString jpg = carpeta.filePath("foto.JPG"), png = carpeta.filePath("foto.png");
    const ZCMapObjeto* proceso = NuevoProceso({{ciExportarDibujo, {"FOTO", '"' + jpg + '"', "OK"}, {}},
                                               Di("OK"),
                                               {ciExportarDibujo, {"FOTO", '"' + png + '"', "OK"}, {}},
                                               Di("OK")});
    // Almost seventy million pixels, one byte each. The JPEG is expected to come out in full size,
    // while the PNG is refused with OK at 0 and no file.
    QImage escaneo(7016, 9921, QImage::Format_Grayscale8);
    escaneo.fill(Qt::gray);
    ProcesadorFichaMundo procesador(m_mundo, m_clientes);
    procesador.m_ficha->GetRegistro()->NewCampoObjeto(ZCIdentificadorPrimario("FOTO"))->SetImage(escaneo);
    procesador.InitObjetoMain(proceso);
    QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr));
    QCOMPARE(procesador.m_pRunVariables->GetDato(ZCIdentificadorPrimario("T"))->GetTexto(), QStringLiteral("1 0 "));
    // Asks the reader for the size, which a JPEG states in its header, so the big picture need not
    // be decoded again.
    QCOMPARE(QImageReader(jpg).size(), escaneo.size());
    QVERIFY(!QFile::exists(png));
}

void tst_ejecutores::unMensajeLlegaAQuienEsta()
{
    m_mensajes.clear();
    GetGestorMensajes()->Init(ZCGestorMensajes::SalidaErrores, QString());
    // The first message is a formula: with N at 3, plural picks the second word and puts the
    // number before it, "3 facturas". The second has a title as its last parameter, which does not
    // form part of the text received.
    const ZCMapObjeto* proceso = NuevoProceso({{ciSetVariableLocal, {"N", "3"}, {}},
                                               {ciMensaje, {"plural(N,\"factura\",\"facturas\")", "1"}, {}},
                                               {ciMensaje, {"\"Fin\"", "0", "2", "\"Cierre\""}, {}}});
    ProcesadorFichaMundo procesador(m_mundo, m_clientes);
    procesador.InitObjetoMain(proceso);
    QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr));
    GetGestorMensajes()->Init(ZCGestorMensajes::SalidaEstandar, QString());
    QCOMPARE(m_mensajes, QStringList({"3 facturas", "Fin"}));
}

void tst_ejecutores::ordenDeLosValores()
{
    ZCMapObjeto* tabla = NuevoObjeto(m_caja, moTabla, "ORDEN");
    PonCampo(tabla, "NAME", tcAlfaUtf16, 100);
    PonDato(PonCampo(tabla, "N", tcNumerico, 4, 2), Campo_Signo, true);
    PonCampo(tabla, "H", tcHora, 3);
    // A third rarely has an exact value, so this column shows that calculated numbers are ordered
    // like the stored ones: 5 before 5.01 also after the division.
    PonDato(PonCampo(tabla, "TERCIO", tcFormulaNumerica, 0), Campo_Formula, ZCFormula("#N/3"));
    ZCMapObjeto* enlace = PonCampo(tabla, "CLIENTE", tcNumerico, 2);
    PonDato(enlace, Campo_TipoEnlace, qint8(cpMaestro));
    PonDato(enlace, Campo_TablaEnlazada, m_clientes->GetFullID());
    const struct
    {
        const char* nombre;
        const char* n;
        // QTime() and {} are not the same here. The first is a valid QVariant with a null time,
        // which is written into the field; the second is not valid, and the field is left alone.
        // Both have to be sorted as no time, before 8:00.
        QVariant hora;
        // 0 stands for no customer. Customer 1 is Eva with 50 and customer 5 is the last Ana with
        // 10, so by name as well as by SALDO record 3 comes before 2 and 6.
        int cliente;
    } fichas[] = {{"Comunidad de propietarios Zorrilla 12", nullptr, QTime(), 0},
                  {"comunidad de propietarios Álamo 3", "-5", QTime(23, 59), 1},
                  {"COMUNIDAD DE PROPIETARIOS ALAMO 3", "5.01", QTime(8, 0), 5},
                  {"Ñu", "0", {}, 0},
                  {"Nuria", nullptr, {}, 0},
                  {"comunidad de propietarios Álamo 3", "5", QTime(8, 0), 1}};
    const unsigned int trn = m_mundo.Inicia();
    for (const auto& datos : fichas) {
        FichaMundo ficha(m_mundo, tabla);
        ficha.SetCampo(0, QString::fromUtf8(datos.nombre));
        if (datos.n)
            ficha.SetCampo(1, QString(datos.n));
        if (datos.hora.isValid())
            ficha.GetRegistro()->SetCampo(2, datos.hora.toTime());
        if (datos.cliente)
            ficha.SetCampo(4, datos.cliente);
        QVERIFY(ficha.Agregar(trn));
    }
    QVERIFY(m_mundo.Finaliza(trn));
    const std::unique_ptr<ProcesadorListaMundo> lista(ProcesadorListaMundo::Todos(m_mundo, tabla));
    const ZCTabladir todas = lista->GetTabladir();
    // Records that compare equal keep the order they had, as 2 and 6 do with the same name.
    // Capitals do not matter, and Álamo comes right after ALAMO and not after Zorrilla. An empty N
    // counts as 0, so 1 4 5 stay together between -5 and 5. The last formula gives 5, 25 and 25.02
    // for records 2, 6 and 3: ordered as text, 25 would come before 5.
    const std::pair<const char*, QVector<quint32>> ordenes[] = {{"#NAME", {3, 2, 6, 1, 5, 4}},
                                                                {"#NAME+\"\"", {3, 2, 6, 1, 5, 4}},
                                                                {"#N", {2, 1, 4, 5, 6, 3}},
                                                                {"#TERCIO", {2, 1, 4, 5, 6, 3}},
                                                                {"#N*1", {2, 1, 4, 5, 6, 3}},
                                                                {"#H", {1, 4, 5, 3, 6, 2}},
                                                                {"#CLIENTE.SALDO", {1, 4, 5, 3, 2, 6}},
                                                                {"#CLIENTE.NAME", {1, 4, 5, 3, 2, 6}},
                                                                {"if(#N,#N*2+15,\"\")", {1, 4, 5, 2, 6, 3}}};
    for (const auto& [formula, orden] : ordenes) {
        // Each sort starts from the order of the table. Otherwise equal records would keep the
        // order of the previous formula and the result would depend on the sequence of the cases.
        lista->SetTabladir(todas);
        QVERIFY(lista->Ordenar(ZCFormula(formula), false, nullptr));
        QVERIFY2(lista->GetTabladir().GetDirs() == orden, formula);
    }
    lista->SetTabladir(todas);
    // By several fields, the later one decides only where the earlier ones are equal: 1 5 4 have
    // no customer and go by name, then 2 and 6 with customer 1, then 3 with customer 5.
    QVERIFY(lista->Ordenar(QStringList{"CLIENTE", "NAME"}, false, nullptr));
    QCOMPARE(lista->GetTabladir().GetDirs(), (QVector<quint32>{1, 5, 4, 2, 6, 3}));
}

void tst_ejecutores::unaFormulaEquivocadaAvisaUnaVez()
{
    m_mensajes.clear();
    const std::unique_ptr<ProcesadorListaMundo> lista(ProcesadorListaMundo::Todos(m_mundo, m_clientes));
    const QVector<quint32> antes = lista->GetTabladir().GetDirs();
    // The formula names a field that does not exist and there are five records to apply it to, but
    // a single message is expected. The false result tells the caller that the list has not been
    // filtered.
    QVERIFY(!lista->Filtrar(ZCFormula("#SALDOS>1"), false, nullptr));
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY(m_mensajes.first().startsWith("Error: Campo inexistente SALDOS"));
    QVERIFY(!lista->Ordenar(ZCFormula("1/#SALDOS"), false, nullptr));
    QCOMPARE(m_mensajes.size(), 2);
    // Neither the failed filter nor the failed sort may leave the list half done.
    QCOMPARE(lista->GetTabladir().GetDirs(), antes);
}

void tst_ejecutores::unaFormulaEquivocadaAcabaElProceso()
{
    // Makes an object whose only step fails while it runs: error() raises the text "#NADIE", the
    // same one that the wrong field name puts into the message in the other cases. So one check
    // serves for all of them.
    const auto conError = [this](EMITipoMapObjeto kind, const char* id) {
        ZCMapObjeto* objeto = NuevoObjeto(m_caja, kind, id);
        PonVariable(objeto, "N", tvNumerico);
        PonInstrucciones(objeto, {{ciSetVariableLocal, {"N", "error(\"#NADIE\")"}, {}}});
        return objeto->GetFullID().GetTexto();
    };
    const QString funcion = "fun:" + conError(moFuncion, "MALA") + "()";
    const QString proceso = conError(moProceso, "MALO");
    // Changes SALDO before the step that fails, so that there is already something to undo when
    // the process ends.
    const auto modifica = [](const Paso& paso) {
        return Paso{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"SALDO", "1"}, {}}, paso}};
    };
    const Paso anota{ciModificarCampo, {"TOPE", "1"}, {}};
    const struct
    {
        const char* nombre;
        // In the second filter only customer 3 meets the unknown field, after 1 and 2 have been
        // judged without trouble. If the failure were taken for a false condition, the deleting
        // loop would go on with the customers that passed. The condition case likewise fails at
        // customer 2, when customer 1 has already been changed.
        std::vector<Paso> pasos; ///< they write into the records with what the formula gives, or have done so before
    } casos[] = {
        {"filter", {{ciFiltrarLista, {"#NADIE>1"}, {}}, {ciRecorrerListaEliminandoFichas, {}, {}}}},
        {"filter, in one record",
         {{ciFiltrarLista, {"if(#ID=3,#NADIE,#ID>1)"}, {}}, {ciRecorrerListaEliminandoFichas, {}, {}}}},
        {"value", {modifica({ciModificarCampo, {"TOPE", "#NADIE*2"}, {}})}},
        {"condition", {modifica({ciIf, {"#ID=2&#NADIE>0"}, {anota}})}},
        {"function", {modifica({ciModificarCampo, {"TOPE", funcion}, {}})}},
        {"process in the same transaction", {modifica({ciEjecutarProceso, {proceso, "0", "OK"}, {}})}},
    };
    // Joins the contents of all the customer records into one text. A place without a record gives
    // a dash, so a deleted one is noticed too and does not shift into its neighbour unseen.
    const auto registros = [this] {
        QByteArray bytes;
        for (const auto& registro : m_mundo.GetTabla(m_clientes).Copia())
            bytes += registro ? registro->GetBuffer() : QByteArray("-");
        return bytes;
    };
    const QByteArray antes = registros();
    for (const auto& caso : casos) {
        const std::unique_ptr<ProcesadorListaMundo> lista(ProcesadorListaMundo::Todos(m_mundo, m_clientes));
        const ZCMapObjeto* objeto = NuevoProceso(caso.pasos);
        lista->InitObjetoMain(objeto);
        // Cleared for each case, because exactly one message is expected: the error must not be
        // repeated by the loop, by the function or process that raised it and again by the one
        // that called it.
        m_mensajes.clear();
        QVERIFY2(!lista->EjecutarProceso(objeto, nullptr, nullptr), caso.nombre);
        // Compared byte by byte with the state before all the cases, so a change left behind by
        // one of them would show at once.
        QVERIFY2(registros() == antes, caso.nombre);
        QVERIFY2(m_mensajes.size() == 1 && m_mensajes.first().contains("#NADIE"), qPrintable(m_mensajes.join('|')));
    }
}

QTEST_MAIN(tst_ejecutores)
#include "tst_ejecutores.moc"
