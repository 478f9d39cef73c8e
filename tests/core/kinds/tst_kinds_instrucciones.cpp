/*
 * Checks the catalogue of commands a process line can have, and how such a line depends on the
 * block around it, the lines before it and its process. The tests of the catalogue only ask
 * functions about a command number, while the others build real lines with Linea, in a process on
 * a list of customers that init sets up. What a line may hold is mostly read from the choices its
 * properties offer. Those choices depend on the origin of data at that place, so the order in
 * which a test adds its lines is part of what it checks.
 */
#include "core/kinds/Campo.h"
#include "core/kinds/Control.h"
#include "core/kinds/Dock.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/Variable.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/process/Ejecutores.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"

#include <QSet>
#include <QTest>

using Id = ZCIdentificadorPrimario;

/// The catalogue of instructions, and how the lines of a process keep themselves right.
class TestInstrucciones : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void cleanup() { GetEstibador()->CerrarAllCajas(); }

    void catalogue();
    void whatServersHave();
    void groupsOfTheCatalogue();
    void numbersOutsideTheCatalogue();

    void anotherCommandKeepsWhatMeansTheSame();
    void aBlockIsNeverEmpty();
    void parametersDeclareVariables();
    void aDisabledBlockDisablesItsLines();
    void textOfALine_data();
    void textOfALine();

    void originsFollowThePlace();
    void recordsAndObjectsOfEarlierLines();
    void objectsOfControlPaths_data();
    void objectsOfControlPaths();

    void commandsOfferedAtAPlace();
    void choicesOfParameters();
    void choicesOfEarlierNames();
    void variablesOfOtherObjects();

private:
    ZCMapObjeto* Crea(ZCContenedorMapObjetos* contenedor, EMITipoMapObjeto kind, const char* id);
    /// Appends a line. A new block has an empty one already, which the first line takes.
    ZCMapObjeto* Linea(ZCMapObjeto* bloque, EMIComandoInstruccion comando, const QStringList& parametros = {});
    ZCMapObjDeTabla* CreaProceso(const char* id, const ZCIdentificadorRef& tabla, EMIOrigenDeDatos origen);
    static QStringList Opciones(const ZCMapObjeto*, int propiedad);
    static QString Texto(const ZCIdentificadorRef& ref) { return ref.GetTexto(); }

    // The box of the tables. Its name appears after the @ in the choices, as in CLIENTES@Datos.
    ZCMapCaja* datos = nullptr;
    // The application box, in which processes, forms, baskets and queues are made. It inherits
    // datos.
    ZCMapCaja* caja = nullptr;
    ZCMapObjeto* proceso = nullptr; ///< on a list of customers
    // The full identifier rather than the table, because parameters, origins and destinations hold
    // references. Texto turns it into the text a parameter takes.
    ZCIdentificadorRef clientes;
    ZCIdentificadorRef pedidos;
};

void TestInstrucciones::init()
{
    datos = GetEstibador()->NewCajaDatos();
    datos->SetNombre(QStringLiteral("Datos"));
    caja = GetEstibador()->NewCajaAplicacion();
    caja->SetNombre(QStringLiteral("Ventas"));
    // Without this the process could not see CLIENTES and PEDIDOS, and no table would be offered
    // to its lines.
    caja->AddCajaHeredada(datos);
    ZCMapObjeto* tabla = Crea(datos, moTabla, "CLIENTES");
    clientes = tabla->GetFullID();
    pedidos = Crea(datos, moTabla, "PEDIDOS")->GetFullID();
    // The one pointer from customers to orders. ciLeerFichaMaestro follows it in
    // originsFollowThePlace, and it is the only master offered to ciCargarMaestros in
    // choicesOfParameters.
    SetIDTablaEnlazada(Crea(tabla, moCampo, "ULTIMO"), pedidos);
    SetTipoCampoPuntero(tabla->GetObjeto(moCampo, Id("ULTIMO")), cpMaestro);
    SetIDTablaEnlazada(tabla->GetObjeto(moCampo, Id("ULTIMO")), pedidos);
    proceso = CreaProceso("P", clientes, odLista);
}

// The container may be a box or an object within one, so the same helper makes tables, the fields
// of a table and the controls of a form.
ZCMapObjeto* TestInstrucciones::Crea(ZCContenedorMapObjetos* contenedor, EMITipoMapObjeto kind, const char* id)
{
    ZCMapObjeto* objeto = contenedor->NewObjeto(kind);
    objeto->SetIdentificadorOnly(Id(id), false);
    return objeto;
}

// The free line is taken only when it is the sole one and still ciLibre, so a second call on the
// same block appends. The list may be null when the block has no lines yet.
ZCMapObjeto* TestInstrucciones::Linea(ZCMapObjeto* bloque, EMIComandoInstruccion comando, const QStringList& parametros)
{
    const ZCSublista* lineas = bloque->GetSublista(moInstruccion);
    ZCMapObjeto* linea = lineas && lineas->size() == 1 && GetComandoInstruccion(lineas->first()) == ciLibre
                             ? lineas->first()
                             : bloque->NewObjeto(moInstruccion);
    // The command comes before the parameters, since it decides how many there are and what each
    // may hold. Parameters count from 1. A refused one goes unnoticed here, so tests about
    // refusals call SetParamInstruccion themselves.
    SetComandoInstruccion(linea, comando);
    for (int n = 1; n <= parametros.size(); ++n)
        SetParamInstruccion(linea, n, parametros.at(n - 1));
    return linea;
}

// An empty reference together with odNinguno makes a process without an origin, one that can be
// called from anywhere.
ZCMapObjDeTabla* TestInstrucciones::CreaProceso(const char* id, const ZCIdentificadorRef& tabla,
                                                EMIOrigenDeDatos origen)
{
    auto nuevo = static_cast<ZCMapObjDeTabla*>(Crea(caja, moProceso, id));
    nuevo->SetIdTabla(tabla);
    SetTipoOrigenProceso(nuevo, origen);
    return nuevo;
}

QStringList TestInstrucciones::Opciones(const ZCMapObjeto* objeto, int propiedad)
{
    ZCEnumList items;
    objeto->GetItemsPropiedad(propiedad, items);
    return items.textos;
}

void TestInstrucciones::catalogue()
{
    QString ruta;
    GetMimeSourceIcosComandoInstruccion(ciLibre, ruta);
    QCOMPARE(ruta, QStringLiteral(":/Resources/mti_libre.png"));
    QCOMPARE(GetTipoDeDatoParamInstruccion(ciIf, 1), tdFormula);
    QCOMPARE(GetTipoDeDatoParamInstruccion(ciIf, 2), tdNinguno);
    // One parameter that may be left out: the greatest and the least number of parameters are
    // separate entries.
    QCOMPARE(GetNumeroParametrosComandoInstruccion(ciRem), 1);
    QCOMPARE(GetNumeroMinimoParametrosComandoInstruccion(ciRem), 0);
    // Else leaves the data as they are. Calling a process gives whatever that process returns, so
    // its destination has to be worked out for each line.
    QCOMPARE(GetDestinoInstruccion(ciElse), diMismoOrigen);
    QCOMPARE(GetDestinoInstruccion(ciEjecutarProceso), diCalculado);
    QVERIFY(!DeclaraVariableLocalInstruccion(ciLibre) && DeclaraVariableLocalInstruccion(ciTCPRecibirBuffer));
    QCOMPARE(GetTipoVariableParamInstruccion(ciTCPRecibirBuffer, 1), tvAlfabetico);
    QVERIFY(TransaccionaInstruccion(ciAltaFicha) && !EsInstruccionGUI(ciAltaFicha) && EsInstruccionGUI(ciPedirDato));
    QVERIFY(AceptaOrigenListaInstruccion(ciOrdenarLista) && !AceptaOrigenFichaInstruccion(ciOrdenarLista));
    QVERIFY(EsContrasenaParamInstruccion(ciSDZConectar, 3) && !EsContrasenaParamInstruccion(ciSDZConectar, 2));
    QCOMPARE(GetDescripcionParamInstruccion(ciCestaLimpiar, 1), QStringLiteral("Identificador de cesta"));

    // A set drops equal texts, so its size matches the number of commands only if no two share a
    // description.
    QSet<QString> textos;
    for (int i = 0; i < ciNumeroDeComandos; ++i)
        textos.insert(GetDescripcionComandoInstruccion(EMIComandoInstruccion(i)));
    QCOMPARE(textos.size(), int(ciNumeroDeComandos)); // people tell the commands apart
}

/// Whoever adds a command says in its row whether servers have it, too.
void TestInstrucciones::whatServersHave()
{
    for (int i = 0; i < ciNumeroDeComandos; ++i) {
        const auto comando = EMIComandoInstruccion(i);
        const EINGruposInstrucciones grupo = GetGrupoInstrucciones(comando);
        // Pending commands are run by nobody and are left out of the check. Those of flow control
        // have no executor to look up, since the run itself carries them out, so they count as
        // present on servers.
        const bool nadie = grupo == giPendientes, elPropioRun = grupo == giControlesDeFlujo;
        const bool enServidor = elPropioRun || BuscaEjecutor(ejBasico, comando) || BuscaEjecutor(ejFicha, comando) ||
                                BuscaEjecutor(ejLista, comando) || BuscaEjecutor(ejIntercomunicador, comando);
        // Held in a variable because the message uses its bytes; it tells which row of the
        // catalogue fails.
        const QByteArray nombre = GetDescripcionComandoInstruccion(comando).toUtf8();
        // Exactly one of the two must hold: some executor knows the command, or its row says that
        // only clients have it. A new command with neither, or with both, stops here.
        QVERIFY2(nadie || enServidor != EsSoloDeClientes(comando), nombre.constData());
        QVERIFY2(!EsAdornoInstruccion(comando) || !DeclaraVariableLocalInstruccion(comando), nombre.constData());
    }
}

void TestInstrucciones::groupsOfTheCatalogue()
{
    // Walks the tree of groups level by level. The list grows while it is read, so the loop goes
    // by index and compares with the current size each time.
    QList<int> grupos{giRaiz};
    QList<EMIComandoInstruccion> comandos, ofrecidos;
    for (int i = 0; i < grupos.size(); ++i) {
        QList<int> subgrupos;
        GetSubgruposDelGrupoInstruccion(EINGruposInstrucciones(grupos.at(i)), subgrupos);
        // The same list is passed each time, and the total below is right only because the call
        // replaces its contents.
        GetInstruccionesDelGrupo(EINGruposInstrucciones(grupos.at(i)), comandos);
        // A group holds either further groups or commands, not both, so each command is reached in
        // one place.
        QVERIFY(subgrupos.isEmpty() || comandos.isEmpty());
        grupos += subgrupos;
        ofrecidos += comandos;
    }
    // The pending group does not hang from the root and is counted on its own. Together with those
    // offered, the sum must be the whole catalogue, so a command in no group, or in two, would
    // upset it.
    GetInstruccionesDelGrupo(giPendientes, comandos); // those that are not offered
    QCOMPARE(ofrecidos.size() + comandos.size(), int(ciNumeroDeComandos));
    QList<int> subgrupos;
    GetSubgruposDelGrupoInstruccion(giInterfaz, subgrupos);
    QCOMPARE(subgrupos, (QList<int>{18, 19, 20, 21, 22, 24, 25, 39}));
    QCOMPARE(GetDescripcionGrupoInstrucciones(giTransacciones), QStringLiteral("Transacciones"));
}

void TestInstrucciones::numbersOutsideTheCatalogue()
{
    // The numbers just before the first command and just after the last. The text x shows that the
    // path is really emptied and not merely left alone.
    for (int i : {-1, int(ciNumeroDeComandos)}) {
        const auto comando = EMIComandoInstruccion(i);
        QString ruta = QStringLiteral("x");
        GetMimeSourceIcosComandoInstruccion(comando, ruta);
        QVERIFY(ruta.isEmpty() && GetDescripcionComandoInstruccion(comando).isEmpty());
        QVERIFY(!AceptaOrigenNingunoInstruccion(comando) && !HayDestinoInstruccion(comando));
        QCOMPARE(GetNumeroParametrosComandoInstruccion(comando), 0);
    }
    // Parameters go from 1 to 6, so 0 and 7 are the nearest wrong numbers.
    for (int n : {0, 7}) {
        QCOMPARE(GetTipoDeDatoParamInstruccion(ciIf, n), tdNinguno);
        QCOMPARE(GetDescripcionParamInstruccion(ciIf, n), QString());
    }
    QVERIFY(!AceptaOrigenComandoInstruccion(ciLibre, EMIOrigenDeDatos(3)));
}

void TestInstrucciones::anotherCommandKeepsWhatMeansTheSame()
{
    // The message has four parameters, of which three are given; the fourth can be edited though
    // it is empty, and the fifth does not exist.
    ZCMapObjeto* linea = Linea(proceso, ciMensaje, {"\"Hola\"", "1", "5"});
    QVERIFY(linea->IsEnablePropiedad(Instruccion_Parametro4) && !linea->IsEnablePropiedad(Instruccion_Parametro5));
    // The first parameter is a formula in both commands and is kept. The 1 and the 5 have no place
    // in an If and are emptied. The change to ciGetCampo empties the formula as well, since its
    // first parameter is something else.
    SetComandoInstruccion(linea, ciIf); // a formula too
    QCOMPARE(GetParamInstruccion(linea, 1), QStringLiteral("\"Hola\""));
    QVERIFY(IsEmptyParamInstruccion(linea, 2) && IsEmptyParamInstruccion(linea, 3));
    SetComandoInstruccion(linea, ciGetCampo);
    QVERIFY(IsEmptyParamInstruccion(linea, 1));
    // Numbers outside 1 to 6 are refused when written and read as empty, without touching the
    // others.
    QVERIFY(!SetParamInstruccion(linea, 7, QStringLiteral("x")) && !SetParamInstruccion(linea, 0, QStringLiteral("x")));
    QVERIFY(IsEmptyParamInstruccion(linea, 0) && IsEmptyParamInstruccion(linea, 1) &&
            IsEmptyParamInstruccion(linea, 7));
}

void TestInstrucciones::aBlockIsNeverEmpty()
{
    // The If already has one free line when it is made. The For takes that one and the Rem is
    // added as the second.
    ZCMapObjeto* bloque = Linea(proceso, ciIf, {"1"});
    QCOMPARE(bloque->GetNumeroObjetos(moInstruccion), 1);
    ZCMapObjeto* primera = Linea(bloque, ciFor, {"N", "1", "N<3", "1"});
    ZCMapObjeto* segunda = Linea(bloque, ciRem);
    QVERIFY(bloque->DeleteObjeto(segunda));
    // The last line of a block cannot go. It is turned back into a free line and loses its
    // parameters and the lines inside it, so the pointer stays valid.
    QVERIFY(!bloque->DeleteObjeto(primera)); // emptied instead
    QCOMPARE(bloque->GetNumeroObjetos(moInstruccion), 1);
    QCOMPARE(GetComandoInstruccion(primera), ciLibre);
    QVERIFY(IsEmptyParamInstruccion(primera, 1) && primera->GetNumeroObjetos(moInstruccion) == 0);
    // A command that is no block takes away the lines beneath, so neither primera nor the line
    // within it may be used from here on.
    SetComandoInstruccion(bloque, ciSetVariableLocal);
    QCOMPARE(bloque->GetNumeroObjetos(moInstruccion), 0);
    QCOMPARE(GetProcesoInstruccion(bloque), proceso);
}

void TestInstrucciones::parametersDeclareVariables()
{
    ZCMapObjeto* bloque = Linea(proceso, ciIf, {"1"});
    // Naming a variable is enough to declare it. It goes to the process and not to the If, its
    // identifier is put in capitals, and its type comes from the catalogue: total becomes the
    // number TOTAL.
    Linea(bloque, ciArrayGetSize, {"LISTA", "total"});
    const ZCMapObjeto* total = proceso->GetObjeto(moVariable, Id("TOTAL"));
    QVERIFY(total);
    QCOMPARE(GetTipoVariable(total), tvNumerico);
    QCOMPARE(GetPersistenciaVariable(total), perMemoria);
    QCOMPARE(GetTipoVariable(proceso->GetObjeto(moVariable, Id("LISTA"))), tvAlfabetico);

    ZCMapObjeto* linea = Linea(proceso, ciFicheroLeerLinea, {"F", "LINEA"});
    // The variable exists with another type, so the parameter is refused and keeps its old value.
    // Setting a local variable takes either type, and there TOTAL is accepted without a new
    // declaration, which leaves three: TOTAL, LISTA and LINEA.
    QVERIFY(!SetParamInstruccion(linea, 2, QStringLiteral("TOTAL"))); // a number, where a text is needed
    QCOMPARE(GetParamInstruccion(linea, 2), QStringLiteral("LINEA"));
    QVERIFY(SetParamInstruccion(Linea(proceso, ciSetVariableLocal), 1, QStringLiteral("TOTAL")));
    QCOMPARE(proceso->GetNumeroObjetos(moVariable), 3);
    QCOMPARE(linea->GetObjetoPropiedad(2), proceso->GetObjeto(moVariable, Id("LINEA")));
    // Only the variables of the type needed are offered, after an empty choice, so the number
    // TOTAL is missing.
    QCOMPARE(Opciones(linea, 2), (QStringList{"", "LINEA", "LISTA"}));
}

void TestInstrucciones::aDisabledBlockDisablesItsLines()
{
    ZCMapObjeto* bloque = Linea(proceso, ciFor);
    Linea(bloque, ciRem);
    SetDesactivadaInstruccion(bloque, true);
    // A line added to a disabled block is born disabled, and it comes back with the block, because
    // it was not switched off by itself.
    const ZCMapObjeto* nueva = bloque->NewObjeto(moInstruccion);
    QVERIFY(GetDesactivadaInstruccion(bloque->GetSublista(moInstruccion)->first()) && GetDesactivadaInstruccion(nueva));
    SetDesactivadaInstruccion(bloque, false);
    QVERIFY(!GetDesactivadaInstruccion(nueva));

    // What had been off by itself stays off, also when the block around it has gone off and on between.
    ZCMapObjeto* dentro = Linea(bloque, ciFor);
    ZCMapObjeto* vieja = Linea(dentro, ciRem);
    SetDesactivadaInstruccion(vieja, true);
    // The inner block is put off, then on, by itself, and each time the outer one goes off and on
    // around it. The inner block must come back as it was before, and the old line within stays
    // off both times.
    for (const bool desactivada : {true, false}) {
        SetDesactivadaInstruccion(dentro, desactivada);
        SetDesactivadaInstruccion(bloque, true);
        SetDesactivadaInstruccion(bloque, false);
        QCOMPARE(GetDesactivadaInstruccion(dentro), desactivada);
        QVERIFY(GetDesactivadaInstruccion(vieja) && !GetDesactivadaInstruccion(nueva));
    }
    // Once its own mark is gone, nothing of it may be left: when the outer block goes off and on
    // again, the line comes back with it.
    SetDesactivadaInstruccion(vieja, false);
    SetDesactivadaInstruccion(bloque, true);
    SetDesactivadaInstruccion(bloque, false);
    QVERIFY(!GetDesactivadaInstruccion(vieja));
}

void TestInstrucciones::textOfALine_data()
{
    QTest::addColumn<int>("comando");
    QTest::addColumn<QStringList>("parametros");
    QTest::addColumn<QString>("texto");
    // Texts are read as UTF-8, so the rows can be written as plain literals.
    const auto fila = [](const char* nombre, int comando, const QStringList& parametros, const char* texto) {
        QTest::newRow(nombre) << comando << parametros << QString::fromUtf8(texto);
    };
    fila("no parameters", ciElse, {}, "Else");
    // Parameters without a value still take their place: three of the four are empty, which leaves
    // three commas with nothing between them.
    fila("empty parameters", ciMensaje, {"\"Hola\""}, "Mensaje ( \"Hola\", , ,  )");
    // A choice is stored as its number and shown as its text. The choices count from 0, so 2 is
    // the third, Stop.
    fila("choice", ciMensaje, {"A", "2", "5", "B"}, "Mensaje ( A, Stop, 5, B )");
    // Flags are shown as binary digits: 5 becomes 101.
    fila("flags", ciInterfazMainWindowDockSetFeatures, {"D", "5"}, "Interfaz: Set dock features ( D, 101 )");
    fila("name that nobody declares", ciProcesarFichaMemoria, {"R"}, "Procesar ficha en memoria ( R )");
    fila("reference", ciRegenerarDatosTabla, {"%1"}, "Regenerar area de datos de la tabla ( CLIENTES@Datos,  )");
}

void TestInstrucciones::textOfALine()
{
    QFETCH(int, comando);
    QFETCH(QStringList, parametros);
    // Qt Test collects the rows before init runs, so the reference to CLIENTES is not known there.
    // The rows hold %1 in its place, and the text is put in here.
    parametros.replaceInStrings(QStringLiteral("%1"), Texto(clientes));
    QTEST(GetDescripcionInstruccion(Linea(proceso, EMIComandoInstruccion(comando), parametros)), "texto");
}

void TestInstrucciones::originsFollowThePlace()
{
    const auto origen = [](const ZCMapObjeto* linea) {
        ZCIdentificadorRef tabla;
        const EMIOrigenDeDatos tipo = linea->GetOrigen(tabla);
        return qMakePair(tipo, tabla);
    };
    // Adds a line inside the block and tells which data it works on. The origin belongs to the
    // place and not to the command, so a remark will do.
    const auto dentro = [&](ZCMapObjeto* bloque) { return origen(Linea(bloque, ciRem)); };
    QCOMPARE(dentro(proceso), qMakePair(odLista, clientes));
    // Inside a walk over the list the lines see one record at a time; the table stays the same.
    // The For within it passes the record on as it is.
    ZCMapObjeto* paseo = Linea(proceso, ciRecorrerListaSoloLectura);
    QCOMPARE(dentro(paseo), qMakePair(odFicha, clientes));
    ZCMapObjeto* bucle = Linea(paseo, ciFor);
    QCOMPARE(dentro(bucle), qMakePair(odFicha, clientes));
    // Commands that fetch data change the origin for the lines below them: a loaded list gives the
    // list of orders, and reading the master over ULTIMO gives the one order it points to.
    QCOMPARE(dentro(Linea(bucle, ciCargarLista, {Texto(pedidos)})), qMakePair(odLista, pedidos));
    QCOMPARE(dentro(Linea(bucle, ciLeerFichaMaestro, {"ULTIMO"})), qMakePair(odFicha, pedidos));
    QCOMPARE(dentro(Linea(proceso, ciMultipartirLista)), qMakePair(odLista, clientes));

    ZCMapObjeto* otro = CreaProceso("OTRO", {}, odNinguno);
    // A process without a destination leaves the caller's record in force. Once it is given one,
    // the lines under the call follow without being touched, and a process that cannot be found
    // leaves them without data.
    ZCMapObjeto* llamada = Linea(paseo, ciEjecutarProceso, {Texto(otro->GetFullID())});
    QCOMPARE(dentro(llamada), qMakePair(odFicha, clientes));
    SetTablaDestinoProceso(otro, pedidos);
    SetTipoDestinoProceso(otro, odLista);
    QCOMPARE(dentro(llamada), qMakePair(odLista, pedidos));
    QCOMPARE(dentro(Linea(paseo, ciEjecutarProceso, {"nada@NADA"})), qMakePair(odNinguno, ZCIdentificadorRef()));
}

void TestInstrucciones::recordsAndObjectsOfEarlierLines()
{
    // Gives the table of the record, list or basket that a line works on, or an empty reference if
    // the name it uses leads nowhere.
    const auto tabla = [](ZCMapObjeto* linea) {
        ZCIdentificadorRef ref;
        GetTablaDestinoInstruccion(linea, ref);
        return ref;
    };
    ZCMapObjeto* bloque = Linea(proceso, ciIf, {"1"});
    // The record is made inside the If, yet a later line outside it can use the name.
    Linea(bloque, ciCrearNuevaFichaMemoria, {"R", Texto(pedidos)});
    ZCMapObjeto* alta = Linea(proceso, ciAltaFicha, {"R"});
    QCOMPARE(tabla(alta), pedidos);
    ZCMapObjeto* paseo = Linea(proceso, ciRecorrerListaSoloLectura);
    Linea(paseo, ciCrearCopiaFichaMemoria, {"R"});
    // Two lines made a record R: the one of orders in the If, and the copy of a customer in the
    // walk. Looking back from here, the copy is the nearer one.
    QCOMPARE(tabla(Linea(Linea(paseo, ciFor), ciAltaFicha, {"R"})), clientes); // the nearest
    QCOMPARE(tabla(alta), pedidos);                                            // never a later one
    // S is made only by the next line, so at this point the name means nothing.
    QCOMPARE(tabla(Linea(proceso, ciAltaFicha, {"S"})), ZCIdentificadorRef());
    Linea(proceso, ciCrearNuevaFichaMemoria, {"S", Texto(pedidos)});
    // With no line to start from, the search covers the whole process. The copy in the walk also
    // names R but is another command, so the line inside the If is found.
    QCOMPARE(BuscaInstruccionPrevia(ciCrearNuevaFichaMemoria, nullptr, 1, QStringLiteral("R"), proceso),
             bloque->GetSublista(moInstruccion)->first());

    SetTablaDestinoProceso(proceso, pedidos);
    // The name drop needs no earlier line: it stands for the record the process itself gives back,
    // so its table is that of the destination. It must be written in small letters; Drop is a name
    // like any other and finds nothing.
    ZCMapObjeto* drop = Linea(proceso, ciProcesarFichaMemoria, {"drop"});
    QCOMPARE(tabla(drop), pedidos);
    SetTipoDestinoProceso(proceso, odFicha);
    QCOMPARE(GetDescripcionInstruccion(drop), QStringLiteral("Procesar ficha en memoria ( Ficha drop )"));
    QCOMPARE(tabla(Linea(proceso, ciProcesarFichaMemoria, {"Drop"})), ZCIdentificadorRef());

    Linea(proceso, ciCestaCrearLocal, {Texto(pedidos), "C"});
    QCOMPARE(tabla(Linea(proceso, ciCestaProcesar, {"C"})), pedidos);
    // A basket may also be an object of the box instead of a local one made by an earlier line.
    // The line then holds its full identifier, and the table comes from the object.
    auto cesta = static_cast<ZCMapObjDeTabla*>(Crea(caja, moCesta, "CESTA"));
    cesta->SetIdTabla(clientes);
    QCOMPARE(tabla(Linea(proceso, ciCestaProcesar, {Texto(cesta->GetFullID())})), clientes);
}

void TestInstrucciones::objectsOfControlPaths_data()
{
    // Paths are read from left to right, control by control. The second column is the identifier
    // of the object reached, or empty for none.
    QTest::addColumn<QString>("senda");
    QTest::addColumn<QString>("objeto");
    QTest::newRow("the form itself") << ""
                                     << "F";
    QTest::newRow("control that shows nothing") << "NIF"
                                                << "";
    QTest::newRow("view") << "VISTA"
                          << "R";
    // An unknown control falls back on the form where the search stood, while a known control that
    // shows nothing gives no object.
    QTest::newRow("control that does not exist") << "OTRO"
                                                 << "F";
    QTest::newRow("forms without the one meant") << "PESTANAS"
                                                 << "";
    QTest::newRow("form in a control") << "PESTANAS.UNA"
                                       << "DENTRO";
    // Step by step: PESTANAS is a control of F, its subcontrol UNA shows the form DENTRO, and
    // LISTA in that form shows the grid R.
    QTest::newRow("view in a form in a control") << "PESTANAS.UNA.LISTA"
                                                 << "R";
    // A dot at the front leaves the form and starts at a frame, whose docks take the place of
    // controls. An unknown dock gives the frame itself; an unknown frame gives nothing.
    QTest::newRow("frame and dock") << ".MARCO.IZQUIERDA"
                                    << "R";
    QTest::newRow("dock that does not exist") << ".MARCO.OTRO"
                                              << "MARCO";
    QTest::newRow("frame that does not exist") << ".OTRO.IZQUIERDA"
                                               << "";
}

void TestInstrucciones::objectsOfControlPaths()
{
    const auto control = [this](ZCMapObjeto* formulario, const char* id, EMITipoControl tipo) {
        ZCMapObjeto* nuevo = Crea(formulario, moControl, id);
        nuevo->SetDataPropiedadOnly(Control_Tipo, qint8(tipo));
        return nuevo;
    };
    auto formulario = static_cast<ZCMapObjDeTabla*>(Crea(caja, moFormulario, "F"));
    formulario->SetIdTabla(clientes);
    auto rejilla = static_cast<ZCMapObjDeTabla*>(Crea(caja, moRejilla, "R"));
    rejilla->SetIdTabla(pedidos);
    const ZCIdentificadorTotal total(moRejilla, rejilla->GetFullID());
    control(formulario, "NIF", ctEdicionAlfabetica);
    SetIdObjetoControl(control(formulario, "VISTA", ctVistaDeDatos), 0, total);
    ZCMapObjeto* dentro = Crea(caja, moFormulario, "DENTRO");
    SetIdObjetoControl(control(dentro, "LISTA", ctVistaDeDatos), 0, total);
    ZCMapObjeto* una = Crea(control(formulario, "PESTANAS", ctSeparadorDeFormularios), moSubcontrol, "UNA");
    una->SetDataPropiedadOnly(0, dentro->GetFullID());
    // The frame is an object of the box and has no tie to the form, so only a path with a dot at
    // the front leads to it.
    SetIdObjetoDock(Crea(Crea(caja, moMarco, "MARCO"), moDock, "IZQUIERDA"), total);

    QFETCH(QString, senda);
    // The line lies in an event handler of F, which is why a path without a dot starts from that
    // form.
    ZCMapObjeto* manejador = Crea(formulario, moEventoSlot, "E");
    const ZCMapObjeto* objeto = GetMapObjetoByIdCompuestoControl(Linea(manejador, ciInterfazProcesarPVC, {senda}));
    QTEST(objeto ? objeto->GetIdentificador().GetTexto() : QString(), "objeto");
}

void TestInstrucciones::commandsOfferedAtAPlace()
{
    const auto ofrece = [](const ZCMapObjeto* linea, EMIComandoInstruccion comando) {
        return Opciones(linea, Instruccion_Comando).contains(GetDescripcionComandoInstruccion(comando));
    };
    ZCMapObjeto* linea = Linea(proceso, ciRem);
    // The process works on a list, so a command for lists is offered and one that reads a field of
    // a record is not. Those that belong to connections, dialogs or other places are missing too.
    QVERIFY(ofrece(linea, ciOrdenarLista) && !ofrece(linea, ciGetCampo));
    QVERIFY(!ofrece(linea, ciTCPEnviarLinea) && !ofrece(linea, ciInterfazAceptar) && !ofrece(linea, ciPuntoAborto));
    QVERIFY(!ofrece(linea, ciAddListaSalida));
    // Adding to the list that is given back makes sense only once the process has a list as its
    // destination.
    SetTablaDestinoProceso(proceso, clientes);
    SetTipoDestinoProceso(proceso, odLista);
    QVERIFY(ofrece(linea, ciAddListaSalida));
    QVERIFY(!Opciones(linea, Instruccion_Comando).contains(".Ninguna"));
    // The command is accepted even though it does not fit here, and the choices then begin with an
    // entry for none. While the command fits, that entry is missing.
    SetComandoInstruccion(linea, ciGetCampo);
    QCOMPARE(Opciones(linea, Instruccion_Comando).first(), QStringLiteral(".Ninguna"));

    // Without a line there is no place to judge, so the command is allowed.
    QVERIFY(GetPermiteComandoInstruccion(nullptr, ciTCPEnviarLinea));
    ZCMapObjeto* protocolo = Crea(caja, moProtocoloTCP, "TCP");
    // The protocol comes with its two ends ready-made, so the client is fetched and not created.
    QVERIFY(ofrece(Linea(protocolo->GetObjeto(moIntercomunicador, Id("CLIENT")), ciRem), ciTCPEnviarLinea));
}

void TestInstrucciones::choicesOfParameters()
{
    // The position in this list is the value stored, which is why textOfALine writes 2 for Stop.
    QCOMPARE(Opciones(Linea(proceso, ciMensaje), 2), (QStringList{"Exclamación", "Información", "Stop"}));
    QCOMPARE(Opciones(Linea(proceso, ciMensaje), 5), QStringList());
    QCOMPARE(Opciones(Linea(proceso, ciMensaje), Instruccion_Desactivada), QStringList());
    QCOMPARE(Opciones(Linea(proceso, ciCargarLista), 1), (QStringList{"CLIENTES@Datos", "PEDIDOS@Datos"}));
    QVERIFY(Opciones(Linea(proceso, ciFicheroAbrir), 5).contains("UTF-8"));
    QVERIFY(Opciones(Linea(proceso, ciBDCrearManejador), 2).contains("SQLite versión 3"));
    QCOMPARE(Opciones(Linea(proceso, ciCargarMaestros), 1), QStringList("ULTIMO"));

    CreaProceso("DE_FICHA", clientes, odFicha);
    CreaProceso("SUELTO", {}, odNinguno);
    Crea(caja, moCola, "COLA");
    // Inside the walk the origin is one customer. A process on such a record fits, as does one
    // without an origin; P works on the list and is left out.
    ZCMapObjeto* llamada = Linea(Linea(proceso, ciRecorrerListaSoloLectura), ciEjecutarProceso);
    QCOMPARE(Opciones(llamada, 1), (QStringList{"DE_FICHA@Ventas", "SUELTO@Ventas"}));
    QCOMPARE(Opciones(llamada, 5), QStringList(".Ninguno"));
    // A queue can be chosen only after the second parameter is set to 1; until then just the entry
    // for none is offered.
    SetParamInstruccion(llamada, 2, QStringLiteral("1"));
    QCOMPARE(Opciones(llamada, 5), (QStringList{".Ninguno", "COLA@Ventas"}));
}

void TestInstrucciones::choicesOfEarlierNames()
{
    Linea(proceso, ciBDCrearManejador, {"BD"});
    // The same name inside an If counts as one more declaration, and the choices list both without
    // joining them.
    Linea(Linea(proceso, ciIf), ciBDCrearManejador, {"BD"});
    QCOMPARE(Opciones(Linea(proceso, ciBDConectar), 1), (QStringList{"BD", "BD"}));

    Linea(proceso, ciCestaCrearLocal, {Texto(clientes), "C"});
    Linea(proceso, ciCestaCrearLocal, {Texto(pedidos), "D"});
    static_cast<ZCMapObjDeTabla*>(Crea(caja, moCesta, "CESTA"))->SetIdTabla(clientes);
    // The list at this place is one of customers, so baskets of customers fit, local or not, and D
    // with its orders does not. Processing a basket takes one of any table.
    QCOMPARE(Opciones(Linea(proceso, ciCestaAddLista), 1), (QStringList{"C", "CESTA@Ventas"}));
    QCOMPARE(Opciones(Linea(proceso, ciCestaProcesar), 1), (QStringList{"C", "CESTA@Ventas", "D"}));
    // Only baskets of the box will do here; the local ones are not offered.
    QCOMPARE(Opciones(Linea(proceso, ciCestaMensaje), 1), QStringList("CESTA@Ventas"));
}

void TestInstrucciones::variablesOfOtherObjects()
{
    ZCMapObjeto* otro = CreaProceso("OTRO", {}, odNinguno);
    Crea(otro, moVariable, "UNO");
    SetArrayVariable(Crea(otro, moVariable, "VARIOS"), true);
    QString compuesto;
    ZCIdentificadorTotal(moProceso, otro->GetFullID()).GetIDCompuesto(compuesto);
    // The handle M remembers which object it was made for. Later lines that name M look for
    // variables in OTRO and not in their own process.
    Linea(proceso, ciCrearManejadorObjeto, {"M", compuesto});

    ZCMapObjeto* lee = Linea(proceso, ciGetVariableLocalObjeto, {"M", "UNO"});
    QCOMPARE(Opciones(lee, 1), QStringList("M"));
    // Single variables and arrays are kept apart: this command offers only UNO, the one for items
    // of an array only VARIOS.
    QCOMPARE(Opciones(lee, 2), QStringList("UNO"));
    QCOMPARE(lee->GetObjetoPropiedad(2), otro->GetObjeto(moVariable, Id("UNO")));
    // Naming a variable of another object must not declare it here, unlike the parameters in
    // parametersDeclareVariables.
    QVERIFY(!proceso->GetObjeto(moVariable, Id("UNO")));
    QCOMPARE(Opciones(Linea(proceso, ciSetVariableLocalObjeto_ItemArray, {"M"}), 2), QStringList("VARIOS"));
    QCOMPARE(Opciones(Linea(proceso, ciDispararObjeto, {"M"}), 2).size(), 3);
    // No line makes a handle X, so there is no object whose events could be offered, and a single
    // text says so.
    QCOMPARE(Opciones(Linea(proceso, ciDispararObjeto, {"X"}), 2), QStringList("No aplicable"));
}

QTEST_MAIN(TestInstrucciones)
#include "tst_kinds_instrucciones.moc"
