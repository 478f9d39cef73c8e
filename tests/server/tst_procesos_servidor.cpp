/*
 * Runs processes, functions, triggers and tasks on a real server and checks, through the client
 * functions, what they return, what they leave in the tables, what the server logs and which
 * letters it sends. initTestCase defines the solution as lists of steps, starts the server,
 * installs the solution and connects; the slots start by name what was defined. They share the
 * server, its tables and the connection in a, so what one commits is there for the next, and a
 * slot that stops the server has to connect again. Many leave traces in DIARIO, which Nombres
 * reads.
 */
#include "SolucionDePrueba.h"

#include "core/kinds/Actualizacion.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/Funcion.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/Trigger.h"
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/process/ZCRunVariables.h"
#include "core/protocol/LlamadaZatp.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoRun.h"
#include "core/protocol/RemotoRunBusca.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/protocol/ZCGestorZMailClient.h"
#include "core/protocol/ZTarea.h"
#include "core/protocol/ZUser.h"
#include "core/store/ZCInstanciaApp.h"
#include "core/store/ZCInstanciaDatos.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "tests/core/process/ProcesosDePrueba.h"

#include <QRegularExpression>
#include <QSqlDatabase>
#include <QSqlQuery>
#include <QTcpSocket>
#include <QTest>

#include <thread>

using namespace ErrorZatp;

namespace {

/// N, a number, and T, a text.
void PonVariables(ZCMapObjeto* objeto)
{
    PonVariable(objeto, "N", tvNumerico);
    PonVariable(objeto, "T", tvAlfabetico);
}

// N and T are made before the steps, which use them by name, so whatever is built here has both
// without declaring them.
ZCMapObjeto* Nuevo(ZCMapCaja* caja, EMITipoMapObjeto kind, const char* id, const std::vector<Paso>& pasos)
{
    ZCMapObjeto* objeto = NuevoObjeto(caja, kind, id);
    PonVariables(objeto);
    PonInstrucciones(objeto, pasos);
    return objeto;
}

} // namespace

/// What a solution defines and the server runs, through the functions of the client.
class tst_procesos_servidor : public QObject
{
    Q_OBJECT
private slots:
    // Qt Test calls the slots in this order and some depend on it. Up to sinEsperar, which commits
    // the first lasting note, several compare the whole of DIARIO with a fixed list; those after
    // it read the list beforehand and compare with that.
    void initTestCase();
    void cleanupTestCase() { QVERIFY(servidor.Para()); }
    void funcionesDesdeFuera_data();
    void funcionesDesdeFuera();
    void loQueUnProcesoAlcanza_data();
    void loQueUnProcesoAlcanza();
    void procesosDeCadaOrigen();
    void fichaOcupada();
    void transaccionDelCliente();
    void sinClienteSeAcaba_data();
    void sinClienteSeAcaba();
    void sinEsperar();
    void sinLlegarAEmpezar();
    void triggersDeCadaMomento();
    void contenidosQueVuelven_data();
    void contenidosQueVuelven();
    void cestaDeUnTrigger();
    void triggersQueSeNiegan_data();
    void triggersQueSeNiegan();
    void loQueFaltaAlFinal();
    void maestroQueSeNiega();
    void detalleQueSeNiega();
    void extensionQueSeNiega();
    void totalesEnCirculo();
    void escrituraSinFin_data();
    void escrituraSinFin();
    void cadaUnoConSuCliente();
    void contadorEntreVarios();
    void sumasEntreVarios();
    void numerosSinHuecos();
    void formulasQueFallan_data();
    void formulasQueFallan();
    void nadaQuedaAMedias_data();
    void nadaQuedaAMedias();
    void loQueNoSeDeshaceNoSeConfirma();
    void tareas();
    void loQueFallaSinVentana();
    void unaTareaQueSeSaltaAlgo();
    void tareaConUnaFichaAbierta_data();
    void tareaConUnaFichaAbierta();
    void loQueElFinalDejaAMedias_data();
    void loQueElFinalDejaAMedias();
    void cuentaDeshabilitada();

private:
    // Defines a function of the shop with the parameters N and T, in that order. With remota false
    // it can be called from formulas but not from outside.
    ZCMapObjeto* Funcion(const char* id, const std::vector<Paso>& pasos, bool remota = true);
    /// Runs the process once, in two seconds.
    ZTarea TareaPronto(const char* proceso = "APUNTA") const;
    /// What the mail has brought since the last time.
    QStringList Cartas(const QString& enganche = {}) const;
    void PonTriggers();
    ZCMapObjeto* NuevoGlobal(const char* id)
    {
        ZCMapObjeto* variable = NuevoObjeto(s.GetCajaDatos(), moVariable, id);
        PonPropiedad(variable, Variable_Tipo, qint8(tvNumerico));
        return variable;
    }
    /// The names in a table, in the order of the records.
    QStringList Nombres(const ZCMapObjeto* tabla);
    ZCRegistro Nueva(const ZCMapObjeto* tabla, const QString& nombre)
    {
        ZCRegistro registro(tabla);
        s.Pon(registro, "NAME", nombre);
        return registro;
    }
    /// Notes a name in the diary.
    std::vector<Paso> Apunta(const QString& formula)
    {
        // Two steps: make a record D of DIARIO with that formula as its name, and store it. The
        // text goes in as it is, so a constant name needs quotes of its own. diario has to exist
        // by then. Callers put their own steps before or after these, or replace the first.
        return {{ciCrearNuevaFichaMemoria,
                 {"D", diario->GetFullID().GetTexto()},
                 {{ciModificarCampo, {"NAME", formula}, {}}}},
                {ciAltaFicha, {"D"}, {}}};
    }

    SolucionDePrueba s;
    ServidorReal servidor;
    ZCMapCajaAplicacion* tienda = nullptr;
    ZCMapObjeto *diario = nullptr, *articulos = nullptr, *numerados = nullptr, *cargos = nullptr, *grupos = nullptr,
                *miembros = nullptr, *cuentas = nullptr, *sedes[2] = {};
    quint32 instancia = 0;
    static constexpr const char* rechazado = "2 cae!"; ///< by the database, while it is broken
    /// From outside: the first value that it gives, or whether it was done.
    QVariant EnLaBase(const QString& sql);
    bool RompeLaBase();
    // A function to be made on the server: its name, the steps that gather something in T, and the
    // text that T has to hold at the end.
    struct Alcance
    {
        const char* id;
        std::vector<Paso> pasos;
        const char* valor;
    };
    std::vector<Alcance> alcances;
    // Address of the server, and the connection that the tests use unless they open another. A
    // restart ends the connection, so a is set again after it.
    QString url, a;
};

ZCMapObjeto* tst_procesos_servidor::Funcion(const char* id, const std::vector<Paso>& pasos, bool remota)
{
    ZCMapObjeto* funcion = Nuevo(tienda, moFuncion, id, pasos);
    SetIdVariablesFuncion(funcion, {Id("N"), Id("T")});
    if (remota)
        funcion->SetEstilos(eoEjecutableEnRemoto);
    return funcion;
}

// Defines the solution on top of SolucionDePrueba, then starts the server and installs it. Steps
// and formulas name objects by text, so they may mention one that is created further down, such as
// CESTA or TOTAL; where a pointer is used, as with diario in Apunta, the object has to be there
// already. All definitions come before Instala, since that hands the solution to the server.
void tst_procesos_servidor::initTestCase()
{
    const QString clientes = s.clientes->GetFullID().GetTexto();
    tienda = GetEstibador()->NewCajaAplicacion();
    tienda->SetNombre("Tienda");
    // From outside the application is found by this alias, in capitals or not: "mi tienda" works
    // and "tienda" gives errorInstanciaDesconocida. Formulas use its identifier instead.
    tienda->SetAlias("Mi tienda");
    tienda->AddCajaHeredada(s.GetCajaDatos());
    s.aplicaciones.append(tienda);
    Funcion("DOBLE", {{ciSetDatoRetornoProceso, {"N*2"}, {}}});
    Funcion("SECRETA", {{ciSetDatoRetornoProceso, {"N"}, {}}}, false);
    Funcion("NIEGA", {{ciSetRetornoProcesoNo, {}, {}}});
    // Adds N customers with that name and gives the balance of those there are then.
    Funcion("ALTAS", {{ciFor,
                       {"N", "N", "N>0", "0-1"},
                       {{ciCrearNuevaFichaMemoria,
                         {"F", clientes},
                         {{ciModificarCampo, {"NAME", "T"}, {}}, {ciModificarCampo, {"SALDO", "N*10"}, {}}}},
                        {ciAltaFicha, {"F"}, {}}}},
                      {ciCargarLista,
                       {clientes, "NAME", "T"},
                       {{ciRecorrerListaSoloLectura, {}, {{ciSetVariableLocal, {"N", "N+#SALDO"}, {}}}}}},
                      {ciSetDatoRetornoProceso, {"N"}, {}}});
    // The notes of a customer in a copy of him that has never looked at them.
    const std::vector<Paso> copia = {{ciCrearCopiaFichaMemoria, {"C"}, {}}};
    // Makes a customer Copiado with notes, copies him into C without reading the notes, and stores
    // the copy as Copia. Emptying ID keeps the copy from carrying the code of its original. The
    // value is read from the stored copy, so it is "notas" only if the notes were copied along.
    Funcion("COPIA",
            {{ciCrearNuevaFichaMemoria,
              {"F", clientes},
              {{ciModificarCampo, {"NAME", "\"Copiado\""}, {}}, {ciModificarCampo, {"NOTAS", "\"notas\""}, {}}}},
             {ciAltaFicha, {"F"}, {}},
             {ciCargarLista, {clientes, "NAME", "\"Copiado\""}, {{ciRecorrerListaSoloLectura, {}, copia}}},
             {ciProcesarFichaMemoria,
              {"C"},
              {{ciModificarCampo, {"ID", "\"\""}, {}}, {ciModificarCampo, {"NAME", "\"Copia\""}, {}}}},
             {ciAltaFicha, {"C"}, {}},
             {ciCargarLista,
              {clientes, "NAME", "\"Copia\""},
              {{ciRecorrerListaSoloLectura, {}, {{ciSetDatoRetornoProceso, {"#NOTAS"}, {}}}}}}});
    // Works on the customer that COPIA has left, so it has to be called after it. The notes are
    // emptied without having been read, and the list is gone through again to see what is there.
    // The text before #NOTAS shows that a record was found, even with empty notes.
    Funcion("LIMPIA", {{ciCargarLista,
                        {clientes, "NAME", "\"Copiado\""},
                        {{ciRecorrerListaLecturaEscritura, {}, {{ciLimpiarCampoObjeto, {"NOTAS"}, {}}}},
                         {ciRecorrerListaSoloLectura, {}, {{ciSetDatoRetornoProceso, {"\"notas: \"+#NOTAS"}, {}}}}}}});
    // The second one meets what the first has changed.
    const Paso subeUna{ciCargarLista,
                       {clientes, "NAME", "\"Ocupada\""},
                       {{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"SALDO", "#SALDO+1"}, {}}}}}};
    Funcion("SUBE_UNA", {subeUna});
    // Changes the customers called Ocupada and then, still running, calls a function that wants to
    // change them again. fichaOcupada expects this to fail.
    Funcion("TROPIEZA",
            {subeUna, {ciSetVariableLocal, {"N", "fun:" + tienda->GetIdentificador() + "@SUBE_UNA(0,T)"}, {}}});
    // An order adds to the balance of its customer, which has been looked at before.
    const QString pedidos = s.pedidos->GetFullID().GetTexto();
    // The amount is computed from the balance of the customer, which is 0 then, so the customer
    // has been read before the order of 5 is stored. The step under ciAltaFicha reads the balance
    // again and has to find 5, not the 0 seen before.
    Funcion("PIDE", {{ciCrearNuevaFichaMemoria, {"F", clientes}, {{ciModificarCampo, {"ID", "\"PIDE\""}, {}}}},
                     {ciAltaFicha, {"F"}, {}},
                     {ciCrearNuevaFichaMemoria,
                      {"P", pedidos},
                      {{ciModificarCampo, {"ID", "\"PIDE\""}, {}},
                       {ciModificarCampo, {"CLIENTE", "\"PIDE\""}, {}},
                       {ciModificarCampo, {"IMPORTE", "#CLIENTE.SALDO+5"}, {}}}},
                     {ciAltaFicha, {"P"}, {{ciSetDatoRetornoProceso, {"#CLIENTE.SALDO"}, {}}}}});

    // What they find, one after the other, goes into T. Zoe Mar has the orders Z1 and Z2 of 5 and 6.
    GetEstibador()->ReinitHistoricos();
    // Steps that store an order of 5 for the customer PIDE. codigo is a formula, so it brings its
    // own quotes. The customer has to be there already; the function PIDE leaves him.
    const auto pide = [&](const char* codigo) {
        return std::vector<Paso>{{ciCrearNuevaFichaMemoria,
                                  {"P", pedidos},
                                  {{ciModificarCampo, {"ID", codigo}, {}},
                                   {ciModificarCampo, {"CLIENTE", "\"PIDE\""}, {}},
                                   {ciModificarCampo, {"IMPORTE", "5"}, {}}}},
                                 {ciAltaFicha, {"P"}, {}}};
    };
    // The customers have no field NADIE, so this formula fails when something reads it, as
    // MAL_FORMULA does through the link of an order.
    PonCampo(s.clientes, {"MALA", tcFormulaNumerica, 0, 0, false, "#NADIE+1"});
    // The same behind the back of a record that is changed afterwards.
    std::vector<Paso> marca = pide("\"MARCA\"");
    // By now the order has raised the stored balance from 5 to 10, while the record being gone
    // through was read before that. Writing the new name must not bring the 5 back, so MARCA has
    // to give "marcado 10".
    marca.push_back({ciModificarCampo, {"NAME", "\"marcado\""}, {}});
    const QStringList suCodigo{clientes, "ID", "\"PIDE\""};
    Funcion("MARCA", {{ciCargarLista, suCodigo, {{ciRecorrerListaLecturaEscritura, {}, marca}}},
                      {ciCargarLista,
                       suCodigo,
                       {{ciRecorrerListaSoloLectura, {}, {{ciSetDatoRetornoProceso, {"#NAME+\" \"+#SALDO"}, {}}}}}}});
    const QString porNombre = s.GetIDCaja() + "@POR_NOMBRE", total = s.GetIDCaja() + "@TOTAL",
                  nota = NuevoObjeto(s.GetCajaDatos(), moVariable, "NOTA")->GetFullID().GetTexto(),
                  cesta = tienda->GetIdentificador() + "@CESTA",
                  plural = s.clientes->GetSubcaja(moHistorico)->first()->GetIdentificador().GetTexto();
    // Goes through a list and adds the field and a space to T for each record, which gives texts
    // such as "Z1 Z2 ".
    const auto junta = [](const char* campo) {
        return Paso{
            ciRecorrerListaSoloLectura, {}, {{ciSetVariableLocal, {"T", QStringLiteral("T+%1+\" \"").arg(campo)}, {}}}};
    };
    const auto zoes = [&](const Paso& paso) { return Paso{ciCargarLista, {clientes, "PALABRAS", "\"zoe\""}, {paso}}; };
    const auto suyos = [&](const Paso& paso) {
        return Paso{ciCargarListaIndiceComplejo, {porNombre, "\"Zoe Mar\""}, {paso}};
    };
    const auto pedido = [&](const Paso& paso) {
        return Paso{ciCargarLista, {pedidos, "ID", "\"Z1\""}, {{ciRecorrerListaSoloLectura, {}, {paso}}}};
    };
    // The condition of lee holds for any record, so CONTADO gives the variable TOTAL and the
    // branch with the unknown NADIE is not taken. VECES sets TOTAL and reads CONTADO twice in one
    // formula: PONE(1,0) gives 0 and CONTADO 1, then PONE(2,0) gives 0 and CONTADO 2, so
    // 0+1+10*(0+2) = 21. A CONTADO kept from the first time would give 11.
    const QString lee = "if(1=1,$" + total + ",#NADIE.X)",
                  pone = "fun:" + tienda->GetIdentificador() + "@PONE(%1,0)+#CLIENTE.CONTADO",
                  veces = pone.arg(1) + "+10*(" + pone.arg(2) + ")";
    PonCampo(s.clientes, {"CONTADO", tcFormulaNumerica, 0, 0, false, lee.toLatin1().constData()});
    PonCampo(s.pedidos, {"VECES", tcFormulaNumerica, 0, 0, false, veces.toLatin1().constData()});
    Funcion("PONE", {{ciModificarVariableGlobal, {total, "N"}, {}}, {ciSetDatoRetornoProceso, {"0"}, {}}});
    PonCampo(s.pedidos, {"SUYO", tcFormulaNumerica, 0, 0, false, "#CLIENTE.SALDO"});
    // The product with 0 adds nothing to the value, but makes the formula read the balance of the
    // customer as well.
    const QString llama = "fun:" + tienda->GetIdentificador() + "@SUBE_SALDO(0,0)+0*#CLIENTE.SALDO";
    PonCampo(s.pedidos, {"SUBE", tcFormulaNumerica, 0, 0, false, llama.toLatin1().constData()});
    // Reads SUYO of Z1 into N, adds 1 to the stored balances of both Zoes and gives the difference
    // to SUYO read again: 1 when the second reading sees the change, 0 if it repeated the first.
    Funcion("SUBE_SALDO", {pedido({ciSetVariableLocal, {"N", "#SUYO"}, {}}),
                           zoes({ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"SALDO", "#SALDO+1"}, {}}}}),
                           pedido({ciSetDatoRetornoProceso, {"#SUYO-N"}, {}})});
    // The order counts: MAESTRO reads 5+6 = 11 as the balance of Zoe Mar, and SUBE raises it
    // later. The spaces at the end of the expected texts come from junta, which puts one after
    // each record.
    alcances = {{"PALABRAS", {zoes(junta("#NAME"))}, "Zoe Mar Zoe Sol "},
                {"COMPLEJO", {suyos(junta("#ID"))}, "Z1 Z2 "},
                {"MAESTROS", {suyos({ciCargarMaestros, {"CLIENTE"}, {junta("#NAME")}})}, "Zoe Mar "},
                {"MAESTRO",
                 {suyos({ciRecorrerListaSoloLectura,
                         {},
                         {{ciLeerFichaMaestro, {"CLIENTE"}, {{ciSetVariableLocal, {"T", "#SALDO"}, {}}}}}})},
                 "11"},
                {"PLURALES", {zoes({ciCargarHistorico, {plural}, {junta("#ID")}})}, "Z1 Z2 "},
                {"GLOBAL",
                 {{ciModificarVariableGlobal, {total, "7"}, {}}, {ciSetVariableLocal, {"T", "$" + total + "+1"}, {}}},
                 "8"},
                {"GLOBAL_SIN_TIPO", // a text, as new variables are
                 {{ciModificarVariableGlobal, {nota, "7"}, {}}, {ciSetVariableLocal, {"T", "$" + nota + "+1"}, {}}},
                 "8"},
                {"ENCESTA",
                 {zoes({ciCestaAddLista, {cesta}, {}}),
                  {ciCestaProcesar, {cesta}, {junta("#NAME")}},
                  {ciCestaLimpiar, {cesta}, {}}},
                 "Zoe Mar Zoe Sol "},
                {"LLAMA", {{ciSetVariableLocal, {"T", "fun:" + tienda->GetIdentificador() + "@DOBLE(4)"}, {}}}, "8"},
                // A function that a field calls finds what it has written itself.
                {"SUBE", {pedido({ciSetVariableLocal, {"T", "#SUBE"}, {}})}, "1"},
                {"VECES", {pedido({ciSetVariableLocal, {"T", "#VECES"}, {}})}, "21"}};
    for (const Alcance& alcance : alcances) {
        std::vector<Paso> pasos = alcance.pasos;
        pasos.push_back({ciSetDatoRetornoProceso, {"T"}, {}});
        Funcion(alcance.id, pasos);
    }
    static_cast<ZCMapObjDeTabla*>(NuevoObjeto(tienda, moCesta, "CESTA"))->SetIdTabla(s.clientes->GetFullID());
    NuevoGlobal("TOTAL");

    // A small master table: ID is a number that the server generates, with a unique index, and
    // NAME a text of 20 characters. TRAE needs that limit, since its text is longer.
    const auto tabla = [this](const char* id) {
        ZCMapObjeto* nueva = s.GetCajaDatos()->NewObjeto(moTabla);
        nueva->SetIdentificadorOnly(Id(id), true);
        PonPropiedad(nueva, Tabla_Tipo, qint8(ttMaestro));
        PonPropiedad(PonCampo(nueva, {"ID", tcNumerico, 4}), Campo_GeneraClave, qint8(gclSiguiente));
        PonCampo(nueva, {"NAME", tcAlfaLatin1, 20});
        PonIndice(nueva, "ID", tiClaveUnica, {"ID"});
        return nueva;
    };
    diario = tabla("DIARIO");
    articulos = tabla("ARTICULOS");
    numerados = tabla("NUMERADOS");
    grupos = tabla("GRUPOS");
    miembros = tabla("MIEMBROS");
    PonEnlace(miembros, "GRUPO", grupos);
    PonIndice(miembros, "GRUPO", tiAceptaRepetidas, {"GRUPO"});
    for (ZCMapObjeto*& extension : sedes) { // of the groups
        extension = tabla(&extension == &sedes[0] ? "SEDES_A" : "SEDES_B");
        PonPropiedad(extension, Tabla_Tipo, qint8(ttExtension));
        PonPropiedad(extension, Tabla_TablaDatosPadre, grupos->GetFullID());
        // An extension carries the code of the group it extends, 77 for all three records in
        // extensionQueSeNiega, so it must not generate one.
        PonPropiedad(extension->GetObjeto(moCampo, Id("ID")), Campo_GeneraClave, qint8(gclNo));
    }
    // Comes after the tables of articles, groups, members and extensions, because their pointers
    // are used there.
    PonTriggers();

    cuentas = tabla("CUENTAS");
    PonCampo(cuentas, {"TOTAL", tcNumerico, 4});
    PonEnlace(cuentas, "SUPERIOR", cuentas);
    // An account adds its TOTAL to that of the account in SUPERIOR: with 5 in the lower of two,
    // the upper one shows 5. Two accounts above each other would go on adding without end, which
    // totalesEnCirculo tries.
    ZCMapObjeto* sube = cuentas->NewObjeto(moActualizacion);
    SetCampoEnlazadoActualizacion(sube, Id("SUPERIOR"));
    ZCMapObjeto* suma = sube->NewObjeto(moComponenteActualizacion);
    SetIDCampoComponenteActualizacion(suma, Id("TOTAL"));
    SetFormulaValorComponenteActualizacion(suma, ZCFormula("#TOTAL"));

    // What it adds to its customer is computed by a function.
    cargos = tabla("CARGOS");
    PonEnlace(cargos, "CLIENTE", s.clientes);
    // Spins for ever when T is "gira", because the condition of the loop is the constant 1 and the
    // step is 0. For other names it does nothing.
    Funcion("GIRA", {{ciIf, {"T=\"gira\""}, {{ciFor, {"N", "0", "1", "0"}, {}}}}}, false);
    // The formula of this update calls GIRA with the name of the charge, so a charge called gira
    // keeps the server busy while it is being stored.
    ZCMapObjeto* actualizacion = cargos->NewObjeto(moActualizacion);
    SetCampoEnlazadoActualizacion(actualizacion, Id("CLIENTE"));
    ZCMapObjeto* componente = actualizacion->NewObjeto(moComponenteActualizacion);
    SetIDCampoComponenteActualizacion(componente, Id("SALDO"));
    SetFormulaValorComponenteActualizacion(componente,
                                           ZCFormula("fun:" + tienda->GetIdentificador() + "@GIRA(0,#NAME)"));

    const ZCMapObjeto* contador = NuevoGlobal("CONTADOR");
    ZCMapObjeto* codigo = numerados->GetObjeto(moCampo, Id("ID"));
    // Replaces the generation that tabla has set: the codes now come from the variable CONTADOR,
    // whose value contadorEntreVarios compares with the number of records added.
    PonPropiedad(codigo, Campo_GeneraClave, qint8(gclContador));
    PonPropiedad(codigo, Campo_VariableContador, contador->GetFullID());

    // Makes a process in the data box. A null origen means that it belongs to no table; otherwise
    // tipo tells whether it is given a record or a list of that table.
    const auto proceso = [this](const char* id, const ZCMapObjeto* origen, EMIOrigenDeDatos tipo,
                                const std::vector<Paso>& pasos) {
        auto nuevo = static_cast<ZCMapObjDeTabla*>(Nuevo(s.GetCajaDatos(), moProceso, id, pasos));
        if (origen)
            nuevo->SetIdTabla(origen->GetFullID());
        PonPropiedad(nuevo, Proceso_Origen, qint8(tipo));
        return nuevo;
    };
    // Without variables T is empty and N is 0, so the note it leaves is "0", which the tests look
    // for.
    proceso("APUNTA", nullptr, odNinguno, Apunta("T+N"));
    // Adds to the balance in memory, and hands the record over.
    ZCMapObjeto* ficha = proceso("SUBE", s.clientes, odFicha,
                                 {{ciModificarCampo, {"SALDO", "#SALDO+N"}, {}},
                                  {ciSetVariableLocal, {"T", "#NAME"}, {}},
                                  {ciAddFichaSalida, {}, {}},
                                  {ciSetDatoRetornoProceso, {"#SALDO"}, {}}});
    PonPropiedad(ficha, Proceso_TablaDestino, s.clientes->GetFullID());
    PonPropiedad(ficha, Proceso_Destino, qint8(odFicha));
    // Adds to the stored balances, and hands over the records with more than 15.
    ZCMapObjeto* lista =
        proceso("SUBEN", s.clientes, odLista,
                {{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"SALDO", "#SALDO+N"}, {}}}},
                 {ciFiltrarLista, {"#SALDO>15"}, {}},
                 {ciAddListaSalida, {}, {}}});
    PonPropiedad(lista, Proceso_TablaDestino, s.clientes->GetFullID());
    PonPropiedad(lista, Proceso_Destino, qint8(odLista));
    std::vector<Paso> sinFin = Apunta("\"sin fin\"");
    // Start 0, condition 1, step 0: the loop has no end, and the note before it stays uncommitted
    // meanwhile.
    sinFin.push_back({ciFor, {"N", "0", "1", "0"}, {}});
    proceso("SINFIN", nullptr, odNinguno, sinFin);
    // The same note, followed by a long wait instead of the loop.
    sinFin.back() = {ciEsperar, {"600000"}, {}};
    proceso("ESPERA", nullptr, odNinguno, sinFin);
    // Takes the next number, and marks a customer with it.
    NuevoGlobal("NUMERO");
    const QString numero = s.GetIDCaja() + "@NUMERO";
    // The number is taken and stored before the customer is marked. Both belong to one run, so
    // when the customer is busy the new value of NUMERO has to go back too, as numerosSinHuecos
    // checks.
    proceso("NUMERA", nullptr, odNinguno,
            {{ciSetVariableLocal, {"N", "$" + numero + "+1"}, {}},
             {ciModificarVariableGlobal, {numero, "N"}, {}},
             {ciCargarLista,
              {clientes, "ID", "\"NUMERA\""},
              {{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"SALDO", "N"}, {}}}}}},
             {ciSetDatoRetornoProceso, {"N"}, {}}});
    // Formulas that fail in the middle of a run.
    const QString mala = "fun:" + tienda->GetIdentificador() + "@MALA()";
    // Reads a variable that does not exist, so it fails when it is called, and the failure has to
    // reach whoever has called it by way of mala.
    Funcion("MALA", {{ciSetVariableLocal, {"N", "$" + s.GetIDCaja() + "@NADIE"}, {}}}, false);
    // Four processes that go through a list of orders and write the amount from a formula, each
    // with its own way of failing. formulasQueFallan expects the amount to stay as it was.
    for (const auto& formula : std::vector<std::pair<const char*, QString>>{
             {"MAL_CAMPO", "#CLIENTE.NADIE"},
             {"MAL_FORMULA", "#CLIENTE.MALA"},
             {"MAL_FUNCION", mala},
             {"MAL_SERVIDOR", "rfc:NADIE(\"zatp://127.0.0.1:1\",\"a\",\"b\",\"secreto\")"}})
        proceso(formula.first, s.pedidos, odLista,
                {{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"IMPORTE", formula.second}, {}}}}});
    proceso("MAL_SOLO", nullptr, odNinguno, {{ciSetVariableLocal, {"N", mala}, {}}});
    std::vector<Paso> trae = Apunta("T");
    // Goes first: the note after it takes its name from T, which this step fills with column 0 of
    // the row.
    trae.insert(trae.begin(), {ciBDGetColumnaPorNum, {"b", "0", "T"}, {}});
    // The 37 characters of the text do not fit into the 20 of NAME. The process goes on with
    // something lost, and the letter that loQueFallaSinVentana reads says "final: 1".
    proceso("TRAE", nullptr, odNinguno,
            {{ciBDCrearManejador, {"b", "QSQLITE", "\":memory:\""}, {}},
             {ciBDConectar,
              {"b", "", ""},
              {{ciBDSql,
                {"b", "\"SELECT 'un texto que no cabe en veinte letras'\"", "N"},
                {{ciBDRecorrerLista, {"b"}, trae}}}}}});
    // Loses the same, stores nothing, and says no.
    trae.pop_back();
    // The letter about the loss has to come although the process ends with a no, which by itself
    // sends none.
    proceso("TRAEYNO", nullptr, odNinguno,
            {{ciBDCrearManejador, {"b", "QSQLITE", "\":memory:\""}, {}},
             {ciBDConectar,
              {"b", "", ""},
              {{ciBDSql,
                {"b", "\"SELECT 'un texto que no cabe en veinte letras'\"", "N"},
                {{ciBDRecorrerLista, {"b"}, trae}}}}},
             {ciSetRetornoProcesoNo, {}, {}}});
    // A trigger puts the article into a basket, and the one who has added it fails.
    proceso("ENCESTAYFALLA", nullptr, odNinguno,
            {{ciCrearNuevaFichaMemoria,
              {"A", articulos->GetFullID().GetTexto()},
              {{ciModificarCampo, {"NAME", "\"cesta\""}, {}}}},
             {ciAltaFicha, {"A"}, {}},
             {ciSetVariableLocal, {"N", mala}, {}}});
    proceso("ENLACESTA", nullptr, odNinguno,
            {{ciCestaProcesar, {cesta}, {{ciSetDatoRetornoProceso, {"sysListSize"}, {}}}}});
    std::vector<Paso> tarda = Apunta("\"tarda\"");
    tarda.push_back({ciEsperar, {"2500"}, {}});
    proceso("TARDA", nullptr, odNinguno, tarda);
    // Just fills time: it keeps the queue of a connection busy, so that what is sent after it has
    // to wait.
    proceso("RATO", nullptr, odNinguno, {{ciEsperar, {"2500"}, {}}});
    // Common beginning of three scripts: it opens a transaction and adds a record called "sin
    // fin", without ending the transaction. What each script appends decides what becomes of the
    // record.
    const QString guion = QStringLiteral("theRoot.beginTrans('guion'); var d = new ZRegister(theRoot);"
                                         "d.setTable('%1'); d.setField('NAME', 'sin fin'); d.addRegister();")
                              .arg(s.GetIDCaja() + "/DIARIO");
    // Takes the record back, but the last expression still gives its name, and that is the value
    // of the process.
    PonScript(proceso("GUION", nullptr, odNinguno, {}), guion + "theRoot.rollbackTrans(); d.fieldToString('NAME')");
    PonScript(proceso("GUIONSINFIN", nullptr, odNinguno, {}), guion + "while (true) {}");
    // Writes to CLIENTES instead of DIARIO and commits before it calls a function that does not
    // exist. The record is therefore there to stay when the script fails.
    PonScript(proceso("GUIONROTO", nullptr, odNinguno, {}),
              QString(guion).replace("DIARIO", "CLIENTES") + "theRoot.commitTrans(); noexiste();");
    proceso("LLAMAROTO", nullptr, odNinguno, {{ciEjecutarProceso, {s.GetIDCaja() + "@GUIONROTO", "0"}, {}}});
    proceso("DICENO", nullptr, odNinguno, {{ciSetRetornoProcesoNo, {}, {}}});
    // choose picks the name by N, so the five rounds try a, no, no, b and no. The trigger of
    // ARTICULOS refuses the three called no, and "a!" and "b!" are left.
    std::vector<Paso> cinco = {{ciCrearNuevaFichaMemoria,
                                {"A", articulos->GetFullID().GetTexto()},
                                {{ciModificarCampo, {"NAME", "choose(N,\"a\",\"no\",\"no\",\"b\",\"no\")"}, {}}}},
                               {ciAltaFicha, {"A"}, {}}};
    proceso("CINCO", nullptr, odNinguno, {{ciFor, {"N", "1", "N<=5", "1"}, cinco}});
    // Notes something and then meets the customer Ocupada. When a client holds him the whole run
    // is undone and nothing of it remains, so a task with it may be tried again.
    std::vector<Paso> vence = Apunta("\"vence\"");
    vence.push_back(subeUna);
    proceso("VENCE", nullptr, odNinguno, vence);
    // The function stores for good.
    vence[0] = {ciSetVariableLocal, {"N", "fun:" + tienda->GetIdentificador() + "@ALTAS(1,\"vence\")"}, {}};
    // ALTAS is called with 1 and "vence", and its customer stays stored when the rest fails, so
    // this one must not be repeated.
    proceso("GUARDAYVENCE", nullptr, odNinguno, vence);
    proceso("SALTA", nullptr, odNinguno, {{ciTuboFicha, {"APUNTES"}, {}}});
    QString apunta;
    // Takes the compound text of APUNTA for DISPARA, so APUNTA has to be defined before this
    // point.
    ZCIdentificadorTotal(moProceso, s.GetCajaDatos()->GetObjeto(moProceso, Id("APUNTA"))->GetFullID())
        .GetIDCompuesto(apunta);
    // DISPARA, REGENERA and IMPRIME ask for things that the server leaves out, which makes a task
    // with them done in part. ADORNA just hides and sounds something, and counts as done.
    proceso("DISPARA", nullptr, odNinguno,
            {{ciCrearManejadorObjeto, {"uno", apunta}, {}}, {ciDispararObjeto, {"uno", "0"}, {}}});
    proceso("REGENERA", nullptr, odNinguno, {{ciRegenerarIndicesTabla, {s.clientes->GetFullID().GetTexto()}, {}}});
    PonScript(proceso("IMPRIME", nullptr, odNinguno, {}), "theApp.printReport(new ZRegisterList(theRoot), 'a/b')");
    proceso("ADORNA", nullptr, odNinguno, {{ciInterfazHide, {""}, {}}, {ciEmitirSonido, {}, {}}});
    // Does not end, but commits a record in each round. What it has stored before it is stopped
    // stays, so a task with it cannot simply be run again.
    PonScript(
        proceso("INSISTE", nullptr, odNinguno, {}),
        QStringLiteral("while (true) { theRoot.beginTrans('otra'); var d = new ZRegister(theRoot);"
                       "d.setTable('%1'); d.setField('NAME', 'insiste'); d.addRegister(); theRoot.commitTrans(); }")
            .arg(s.GetIDCaja() + "/DIARIO"));
    // Reads the balance and writes it back with 1 more, inside one transaction. It gives 1 when
    // modifyRegister has succeeded and 0 otherwise, so the caller can count the sums that were
    // really made.
    PonScript(proceso("SUMA", nullptr, odNinguno, {}),
              QStringLiteral("theRoot.beginTrans('suma'); var c = new ZRegister(theRoot); c.setTable('%1');"
                             "c.readRegister('ID', ['SUMA'], ZRegister.SearchThis);"
                             "c.setField('SALDO', c.fieldToDouble('SALDO') + 1);"
                             "var bien = c.modifyRegister(); theRoot.commitTrans(); bien ? 1 : 0")
                  .arg(s.GetIDCaja() + "/CLIENTES"));
    std::vector<Paso> dos = Apunta("\"uno\"");
    // The name is what RompeLaBase makes the database refuse, so with the database broken DOS has
    // already written "uno" when its second note fails.
    const std::vector<Paso> malo = Apunta(QStringLiteral("\"%1\"").arg(rechazado));
    dos.insert(dos.end(), malo.begin(), malo.end());
    proceso("DOS", nullptr, odNinguno, dos);
    std::vector<Paso> sigueSinFin = Apunta("\"uno\"");
    // Calls itself after each note, so it goes deeper without end until the server stops it with
    // errorOperacion.
    sigueSinFin.push_back({ciEjecutarProceso, {s.GetIDCaja() + "@ENSIMISMO", "0"}, {}});
    proceso("ENSIMISMO", nullptr, odNinguno, sigueSinFin);
    std::vector<Paso> deshace = Apunta("\"no\"");
    // Undoes the transaction it runs in. If that is one of the client, the client loses it as
    // well, as transaccionDelCliente shows.
    deshace.push_back({ciDeshacerTransaccion, {}, {}});
    proceso("DESHACE", nullptr, odNinguno, deshace);

    QVERIFY(servidor.Arranca());
    url = servidor.GetUrl();
    GetGestorZMailClient()->AbreCuenta(url, "admin"); // what arrives twice is dropped there
    instancia = s.Instala(url);
    QVERIFY(instancia);
    a = s.Conecta(url, instancia);
    QVERIFY(!a.isEmpty());
}

// The rows run in this order, and some use what an earlier one has stored: LIMPIA the customer of
// COPIA, and MARCA the customer and the balance of 5 that PIDE leaves.
void tst_procesos_servidor::funcionesDesdeFuera_data()
{
    QTest::addColumn<QString>("caja");
    QTest::addColumn<QString>("funcion");
    QTest::addColumn<QString>("password");
    QTest::addColumn<int>("error");
    QTest::addColumn<QString>("valor");
    QTest::newRow("runs") << "mi tienda"
                          << "DOBLE"
                          << "secreto" << int(OK) << "42";
    // N counts from 21 down to 1 and each customer gets 10 times N, so the balances add up to
    // 10*(21*22/2) = 2310. N is 0 when the loop ends, and the sum starts from there.
    QTest::newRow("works on records") << "mi tienda"
                                      << "ALTAS"
                                      << "secreto" << int(OK) << "2310";
    QTest::newRow("copies what a record holds") << "mi tienda"
                                                << "COPIA"
                                                << "secreto" << int(OK) << "notas";
    QTest::newRow("empties what nobody has looked at") << "mi tienda"
                                                       << "LIMPIA"
                                                       << "secreto" << int(OK) << "notas: ";
    QTest::newRow("sees what a record does to its master") << "mi tienda"
                                                           << "PIDE"
                                                           << "secreto" << int(OK) << "5";
    // The order of PIDE has left 5, and the one of MARCA adds another 5.
    QTest::newRow("keeps what others have changed in a record") << "mi tienda"
                                                                << "MARCA"
                                                                << "secreto" << int(OK) << "marcado 10";
    // The same answer as for a function that does not exist.
    QTest::newRow("not from outside") << "mi tienda"
                                      << "SECRETA"
                                      << "secreto" << int(errorNoExiste) << "";
    QTest::newRow("no such function") << "mi tienda"
                                      << "OTRA"
                                      << "secreto" << int(errorNoExiste) << "";
    QTest::newRow("no such box") << "tienda"
                                 << "DOBLE"
                                 << "secreto" << int(errorInstanciaDesconocida) << "";
    QTest::newRow("password") << "mi tienda"
                              << "DOBLE"
                              << "otro" << int(errorUsuarioPassword) << "";
    QTest::newRow("says no") << "mi tienda"
                             << "NIEGA"
                             << "secreto" << int(errorProceso) << "";
}

// Calls each function with 21 for N and "Ana" for T, also those that do not use them. The call
// returns true just when the code is OK, and the code itself is compared as well.
void tst_procesos_servidor::funcionesDesdeFuera()
{
    QFETCH(QString, caja);
    QFETCH(QString, funcion);
    QFETCH(QString, password);
    QFETCH(int, error);
    ZCDato valor{QString()};
    unsigned short codigo = 0;
    QCOMPARE(RemotoRunFuncionRemota(url, ZCIdentificadorPrimario(caja), ZCIdentificadorPrimario(funcion), "admin",
                                    password, {ZCDato(21), ZCDato(QString("Ana"))}, valor, codigo),
             error == OK);
    QCOMPARE(int(codigo), error);
    QTEST(valor.GetTexto(), "valor");
}

// Reads the records of a table through the connection a and gives their names. Those of a
// transaction that is still open are included, and the tests that look at DIARIO before an abort
// rely on it. A failed call gives "?", which no expected list contains, so it does not pass for an
// empty table.
QStringList tst_procesos_servidor::Nombres(const ZCMapObjeto* tabla)
{
    ZCTabladir todas;
    QStringList nombres;
    ZCRegistro leido(tabla);
    if (RemotoRunBuscaAll(url, a, tabla->GetIdentificador(), todas) ||
        RemotoRunFichaMultiLee(url, a, todas, leido, [&] { nombres << s.Campo(leido, "NAME"); }))
        return {"?"};
    return nombres;
}

// Makes the rows from alcances and then stores what they look for: Zoe Mar with the orders Z1 of 5
// and Z2 of 6, and Zoe Sol without orders. Qt Test calls this once, before the first row.
void tst_procesos_servidor::loQueUnProcesoAlcanza_data()
{
    QTest::addColumn<QByteArray>("funcion");
    QTest::addColumn<QString>("valor");
    for (const Alcance& alcance : alcances)
        QTest::newRow(alcance.id) << QByteArray(alcance.id) << QString(alcance.valor);
    unsigned int trn = 0;
    RemotoRunTrnIni(url, a, "zoes", trn);
    ZCRegistro mar = s.Cliente("Zoe Mar"), sol = s.Cliente("Zoe Sol");
    RemotoRunFichaAlta(url, a, trn, mar);
    RemotoRunFichaAlta(url, a, trn, sol);
    // The customer has been stored by now, so mar holds the code under which the orders can point
    // to it.
    ZCRegistro uno = s.Pedido("Z1", s.Campo(mar, "ID"), 5), dos = s.Pedido("Z2", s.Campo(mar, "ID"), 6);
    RemotoRunFichaAlta(url, a, trn, uno);
    RemotoRunFichaAlta(url, a, trn, dos);
    RemotoRunTrnFin(url, a, trn);
}

void tst_procesos_servidor::loQueUnProcesoAlcanza()
{
    QFETCH(QByteArray, funcion);
    ZCDato valor{QString()};
    unsigned short error = 0;
    QVERIFY(RemotoRunFuncionRemota(url, Id("MI TIENDA"), ZCIdentificadorPrimario(funcion), "admin", "secreto", {},
                                   valor, error));
    QTEST(valor.GetTexto(), "valor");
}

// One process for each kind of origin: a record, a list and none. SUBE and SUBEN work on Berta,
// with a balance of 10, and Carlos, without one; the rest checks what reaches the caller from
// scripts and processes that fail, refuse or get the wrong origin.
void tst_procesos_servidor::procesosDeCadaOrigen()
{
    ZCRegistro cliente = s.Cliente("Berta");
    s.Pon(cliente, "SALDO", "10");
    ZCRegistro otro = s.Cliente("Carlos");
    unsigned int trn = 0;
    QCOMPARE(RemotoRunTrnIni(url, a, "altas", trn), OK);
    QCOMPARE(RemotoRunFichaAlta(url, a, trn, cliente), OK);
    QCOMPARE(RemotoRunFichaAlta(url, a, trn, otro), OK);
    QCOMPARE(RemotoRunTrnFin(url, a, trn), OK);

    // Variables go there and come back; only the changed ones.
    ZCRunVariables variables(s.GetCajaDatos()->GetObjeto(moProceso, Id("SUBE")));
    variables.SetDato(Id("N"), ZCDato(5));
    QByteArray bloque;
    variables.SaveVariablesModificadas(bloque);
    ZCDato valor;
    ZCRegistro salida(s.clientes);
    // bloque goes there with N = 5 and comes back with what the process has set, here T. SUBE adds
    // to the balance in memory, 10+5 = 15, and what returns in salida is still the same record,
    // with the same GetDir.
    QCOMPARE(RemotoRunProcesoFicha(url, a, 0, Id("SUBE"), cliente, &bloque, valor, &salida, nullptr), OK);
    QCOMPARE(valor.GetTexto(), QString("15"));
    QCOMPARE(s.Campo(salida, "SALDO"), QString("15.00"));
    QCOMPARE(salida.GetDir(), cliente.GetDir());
    variables.LoadVariablesModificadas(bloque);
    QCOMPARE(variables.GetDato(Id("T"))->GetTexto(), QString("Berta"));

    variables.SetDato(Id("N"), ZCDato(7));
    variables.SaveVariablesModificadas(bloque);
    ZCTabladir lista, quedan;
    lista.Add(cliente.GetDir());
    lista.Add(otro.GetDir());
    // Both balances are stored, but the filter keeps those above 15: Berta with 10+7 = 17 comes
    // back in quedan, Carlos with 0+7 = 7 does not.
    QCOMPARE(RemotoRunProcesoLista(url, a, 0, Id("SUBEN"), lista, &bloque, valor, nullptr, &quedan), OK);
    QCOMPARE(quedan.GetDirs(), (QVector<quint32>{cliente.GetDir()}));
    QCOMPARE(RemotoRunFichaLee(url, a, otro), OK);
    QCOMPARE(s.Campo(otro, "SALDO"), QString("7.00"));

    QCOMPARE(RemotoRunProcesoSinOrigen(url, a, 0, Id("GUION"), nullptr, valor, nullptr, nullptr), OK);
    QCOMPARE(valor.GetTexto(), QString("sin fin"));
    // What a broken one has written stays, but it does not count as done.
    const int antes = Nombres(s.clientes).size();
    QCOMPARE(RemotoRunProcesoSinOrigen(url, a, 0, Id("GUIONROTO"), nullptr, valor, nullptr, nullptr), errorOperacion);
    QCOMPARE(Nombres(s.clientes).size(), antes + 1);
    // Whoever has called it has heard no, and has not failed. People read what has happened.
    Cartas();
    QCOMPARE(RemotoRunProcesoSinOrigen(url, a, 0, Id("LLAMAROTO"), nullptr, valor, nullptr, nullptr), OK);
    const QString carta = Cartas().join('|');
    QVERIFY2(carta.contains("LLAMAROTO") && carta.contains("noexiste"), qPrintable(carta));
    // As older servers tell it: clients call that no failure.
    QCOMPARE(RemotoRunProcesoSinOrigen(url, a, 0, Id("DICENO"), nullptr, valor, nullptr, nullptr), errorProceso);
    // SUBE wants a record as its origin and gets none.
    QCOMPARE(RemotoRunProcesoSinOrigen(url, a, 0, Id("SUBE"), nullptr, valor, nullptr, nullptr), errorNoCoincideOrigen);
    QCOMPARE(RemotoRunProcesoSinOrigen(url, a, 0, Id("NADIE"), nullptr, valor, nullptr, nullptr), errorNoExiste);
}

/// Who asked for the process is told that he may try again, and the log says why it was undone.
void tst_procesos_servidor::fichaOcupada()
{
    ZCRegistro cliente = s.Cliente("Ocupada");
    unsigned int trn = 0;
    QCOMPARE(RemotoRunTrnIni(url, a, "alta", trn), OK);
    QCOMPARE(RemotoRunFichaAlta(url, a, trn, cliente), OK);
    QCOMPARE(RemotoRunTrnFin(url, a, trn), OK);
    ZCTabladir lista;
    lista.Add(cliente.GetDir());

    QCOMPARE(RemotoRunTrnIni(url, a, "edita", trn), OK);
    // From here the transaction of a holds the record, until RemotoRunTrnFin further down.
    QCOMPARE(RemotoRunFichaBloqueaLee(url, a, trn, cliente), OK);
    servidor.GetSalida();
    // A connection of its own, though the user is the same admin: the record is held against other
    // connections, not just other users.
    const QString otra = s.Conecta(url, instancia);
    const auto sube = [&] {
        ZCDato valor;
        return int(RemotoRunProcesoLista(url, otra, 0, Id("SUBEN"), lista, nullptr, valor, nullptr, nullptr));
    };
    QCOMPARE(sube(), int(errorTransaccionDeshechaPorFichaOcupada));
    QString salida;
    // The log may arrive in pieces, so they are gathered until the whole message is there.
    QTRY_VERIFY_WITH_TIMEOUT((salida += servidor.GetSalida()).contains("fichas ocupadas por otra transacción"), 20000);
    QVERIFY2(salida.contains(QRegularExpression("La ficha \\S+ de .*está ocupada: la tiene admin")),
             qPrintable(salida));
    QCOMPARE(RemotoRunTrnFin(url, a, trn), OK);
    QCOMPARE(sube(), int(OK));

    // Nobody else has it when a function meets what its own process has changed.
    ZCDato valor;
    unsigned short codigo = 0;
    // TROPIEZA holds the record itself when SUBE_UNA asks for it, and waits for SUBE_UNA
    // meanwhile, so waiting for the record could not end well. The call fails, and the log gives
    // another reason than before.
    QVERIFY(!RemotoRunFuncionRemota(url, Id("MI TIENDA"), Id("TROPIEZA"), "admin", "secreto", {}, valor, codigo));
    QTRY_VERIFY_WITH_TIMEOUT((salida += servidor.GetSalida()).contains("la ha cambiado el proceso que espera a este"),
                             20000);
}

// A process can run in a transaction of the client, whose number it is given, or with 0 in one of
// its own. In the first case its note can be read at once and goes with the client's abort.
void tst_procesos_servidor::transaccionDelCliente()
{
    ZCDato valor;
    unsigned int trn = 0;
    QCOMPARE(RemotoRunTrnIni(url, a, "suya", trn), OK);
    QCOMPARE(RemotoRunProcesoSinOrigen(url, a, trn, Id("APUNTA"), nullptr, valor, nullptr, nullptr), OK);
    QCOMPARE(Nombres(diario), QStringList("0"));
    QCOMPARE(RemotoRunTrnAbort(url, a, trn), OK);
    QCOMPARE(Nombres(diario), QStringList());

    QCOMPARE(RemotoRunTrnIni(url, a, "otra", trn), OK);
    // The process undoes the transaction of the client, which does not exist any more afterwards:
    // ending it or running something in it gives errorTransaccionDesconocida.
    QCOMPARE(RemotoRunProcesoSinOrigen(url, a, trn, Id("DESHACE"), nullptr, valor, nullptr, nullptr),
             errorTransaccionDeshechaPorOrdenExpresa);
    QCOMPARE(RemotoRunTrnFin(url, a, trn), errorTransaccionDesconocida);
    QCOMPARE(RemotoRunProcesoSinOrigen(url, a, trn, Id("APUNTA"), nullptr, valor, nullptr, nullptr),
             errorTransaccionDesconocida);
    // With 0 it undoes just its own work, and that is no error.
    QCOMPARE(RemotoRunProcesoSinOrigen(url, a, 0, Id("DESHACE"), nullptr, valor, nullptr, nullptr), OK);
    QCOMPARE(Nombres(diario), QStringList());
}

void tst_procesos_servidor::sinClienteSeAcaba_data()
{
    QTest::addColumn<QByteArray>("proceso");
    QTest::newRow("cancels an endless loop") << QByteArray("SINFIN");
    QTest::newRow("leaves one that waits") << QByteArray("ESPERA");
    QTest::newRow("leaves an endless script") << QByteArray("GUIONSINFIN");
}

// Starts an endless process and goes away. The process has written "sin fin" without committing
// it, so an empty DIARIO at the end shows that the server has ended it and undone its work.
void tst_procesos_servidor::sinClienteSeAcaba()
{
    QFETCH(QByteArray, proceso);
    if (proceso == "SINFIN") {
        LlamadaZatp llamada(LlamadaZatp::UnaVez, GrupoRun, ComRun::RunProcesoSinOrigen, url, a, {"0", proceso, "0"});
        int avisos = 0;
        // Returns true for the first four notices and false for the fifth, which interrupts the
        // call.
        llamada.m_progreso = [&](int, const QString&) { return ++avisos < 5; };
        QCOMPARE(llamada.Haz(), int(LlamadaZatp::Interrumpida));
    } else {
        // A plain socket that sends the request and does not read the answer. It is closed when it
        // goes out of scope at the end of this block, and that is how the client leaves.
        QTcpSocket cliente;
        cliente.connectToHost("127.0.0.1", servidor.GetPuerto());
        QVERIFY(cliente.waitForConnected());
        cliente.write("ZR2f " + a.toLatin1() + " 0 " + proceso + " 0\n");
        QVERIFY(cliente.waitForBytesWritten());
        // Waits until the process is under way, or the installation below would be tried too early
        // to be refused.
        QTRY_COMPARE_WITH_TIMEOUT(Nombres(diario), QStringList("sin fin"), 60000);
        // Nobody changes the boxes under it.
        ZCGestorEnganchesClient gestor;
        QString admin;
        QList<ZCInstanciaDatos> datos;
        QList<ZCInstanciaApp> apps;
        unsigned short error = 0;
        QCOMPARE(int(gestor.RemotoAdminConectar(url, "admin", "secreto", admin)), 0);
        QVERIFY(!RemotoAdminInstalarSolucion(url, admin, "ventas", datos, apps, &error));
        QCOMPARE(error, errorInstanciaConTareasEjecutandose);
    }
    QTRY_COMPARE_WITH_TIMEOUT(Nombres(diario), QStringList(), 60000);
}

// The process runs after the call has returned. A name that does not exist is still refused at
// once, while how the others ended is read from the lists of tasks.
void tst_procesos_servidor::sinEsperar()
{
    QCOMPARE(RemotoRunProcesoSinOrigenAsincrono(url, a, a, Id("APUNTA"), nullptr), OK);
    QCOMPARE(RemotoRunProcesoSinOrigenAsincrono(url, a, a, Id("NADIE"), nullptr), errorNoExiste);
    QTRY_COMPARE_WITH_TIMEOUT(Nombres(diario), QStringList("0"), 60000);
    QList<ZTareaDinamica*> espera, empezadas;
    unsigned int porCiento = 0;
    // Loads both lists again and gives the name of the first task begun, or an empty text while it
    // has not finished. The tasks come as plain pointers that this test deletes, so the old ones
    // go before the lists are loaded anew.
    const auto ultima = [&] {
        qDeleteAll(espera + empezadas);
        espera.clear();
        empezadas.clear();
        RemotoRunLoadInfoTareasDinamicas(url, a, a, espera, empezadas, &porCiento);
        return empezadas.isEmpty() || empezadas.first()->m_fin.isNull() ? QString() : empezadas.first()->m_nombre;
    };
    QTRY_COMPARE_WITH_TIMEOUT(ultima(), QString("APUNTA"), 60000);
    QCOMPARE(int(empezadas.first()->m_error), int(OK));
    QVERIFY(espera.isEmpty());
    // The window looks for the one that runs where the list begins.
    QCOMPARE(RemotoRunProcesoSinOrigenAsincrono(url, a, a, Id("RATO"), nullptr), OK);
    QTRY_COMPARE_WITH_TIMEOUT(ultima(), QString("RATO"), 60000);
    // The newest comes first, so APUNTA, begun before, is at the end.
    QCOMPARE(empezadas.last()->m_nombre, QString("APUNTA"));
    qDeleteAll(empezadas);
}

/// Those that wait for their turn when the server ends do not run any more, and their user hears of it.
void tst_procesos_servidor::sinLlegarAEmpezar()
{
    const QStringList antes = Nombres(diario);
    // RATO keeps the queue busy, so both APUNTA are still waiting when the server stops.
    for (const char* proceso : {"RATO", "APUNTA", "APUNTA"})
        QCOMPARE(RemotoRunProcesoSinOrigenAsincrono(url, a, a, Id(proceso), nullptr), OK);
    QVERIFY(servidor.Para());
    // Two restarts: the first brings one letter that lists both processes, the second brings none.
    // The connection is made anew each time, since the old one ended with the server.
    for (int aviso = 1; aviso >= 0; --aviso) { // once
        QVERIFY(servidor.Arranca());
        a = s.Conecta(url, instancia);
        const QStringList cartas = Cartas();
        QCOMPARE(cartas.size(), aviso);
        if (aviso)
            QVERIFY2(cartas.first().endsWith("\nAPUNTA\nAPUNTA"), qPrintable(cartas.first()));
        if (aviso)
            QVERIFY(servidor.Para());
    }
    QCOMPARE(Nombres(diario), antes);
}

// Gives ARTICULOS a trigger of each type from trgAltaAnterior to trgBajaPosterior, which notes its
// number and the name of the article in DIARIO, so the notes show which ran and in what order.
// Some names make a trigger refuse, spin, undo or write elsewhere, and a test chooses by the name
// of the article it adds. Other tables get triggers that refuse or change certain records.
void tst_procesos_servidor::PonTriggers()
{
    PonVariables(articulos);
    for (int tipo = trgAltaAnterior; tipo <= trgBajaPosterior; ++tipo) {
        std::vector<Paso> pasos = Apunta("T");
        // Has to come before the note, which takes its text from T: type 0 and an article a give
        // "0 a".
        pasos.insert(pasos.begin(), {ciSetVariableLocal, {"T", QStringLiteral("\"%1 \"+#NAME").arg(tipo)}, {}});
        if (tipo == trgAltaAnterior) {
            pasos.push_back({ciIf, {"#NAME=\"no\""}, {{ciSetRetornoProcesoNo, {}, {}}}});
            pasos.push_back({ciIf, {"#NAME=\"gira\""}, {{ciFor, {"N", "0", "1", "0"}, {}}}});
            pasos.push_back({ciIf, {"#NAME=\"deshace\""}, {{ciDeshacerTransaccion, {}, {}}}});
        } else if (tipo == trgAltaInterno) {
            // The note comes before the change, so this type still writes "1 a" and the later ones
            // see "a!". That is why the names compared below end in an exclamation mark.
            pasos.push_back({ciModificarCampo, {"NAME", "#NAME+\"!\""}, {}});
        } else if (tipo == trgAltaPosterior) {
            pasos.push_back(
                {ciIf, {"#NAME=\"cesta!\""}, {{ciCestaAddFicha, {tienda->GetIdentificador() + "@CESTA"}, {}}}});
            // An article called eco adds another eco, whose trigger adds the next, until the
            // server refuses. One called bueno adds an article called no, which the trigger of
            // type trgAltaAnterior does not let in.
            for (const char* otro : {"eco", "no"})
                pasos.push_back({ciIf,
                                 {*otro == 'e' ? "#NAME=\"eco!\"" : "#NAME=\"bueno!\""},
                                 {{ciCrearNuevaFichaMemoria,
                                   {"E", articulos->GetFullID().GetTexto()},
                                   {{ciModificarCampo, {"NAME", QStringLiteral("\"%1\"").arg(otro)}, {}}}},
                                  {ciAltaFicha, {"E"}, {}}}});
            // Gives the group 1 the code 50, which the members that point to it have to follow.
            pasos.push_back({ciIf,
                             {"#NAME=\"agrupa!\""},
                             {{ciCargarLista,
                               {grupos->GetFullID().GetTexto(), "ID", "1"},
                               {{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"ID", "50"}, {}}}}}}}});
            pasos.push_back({ciIf,
                             {"#NAME=\"disuelve!\""},
                             {{ciCargarLista,
                               {grupos->GetFullID().GetTexto(), "ID", "77"},
                               {{ciRecorrerListaEliminandoFichas, {}, {}}}}}});
            // The amount would bring the balance of the customer NIEGA from 0 to 666, the value
            // that the trigger of the customers refuses.
            pasos.push_back({ciIf,
                             {"#NAME=\"pide!\""},
                             {{ciCrearNuevaFichaMemoria,
                               {"E", s.pedidos->GetFullID().GetTexto()},
                               {{ciModificarCampo, {"ID", "\"MAL\""}, {}},
                                {ciModificarCampo, {"CLIENTE", "\"NIEGA\""}, {}},
                                {ciModificarCampo, {"IMPORTE", "666"}, {}}}},
                              {ciAltaFicha, {"E"}, {}}}});
        }
        PonInstrucciones(CrearTriggerTabla(articulos, EMITipoTrigger(tipo)), pasos);
    }
    // A member called no refuses to be changed, and that includes a new code for the group it
    // belongs to.
    PonInstrucciones(CrearTriggerTabla(miembros, trgModificacionAnterior),
                     {{ciIf, {"#NAME=\"no\""}, {{ciSetRetornoProcesoNo, {}, {}}}}});
    // Any deletion in SEDES_B is refused, while SEDES_A has no trigger.
    PonInstrucciones(CrearTriggerTabla(sedes[1], trgBajaAnterior), {{ciSetRetornoProcesoNo, {}, {}}});
    // Works on the record being stored, both when it is added and when it is changed, so the
    // client has to hear of the new notes.
    for (const EMITipoTrigger tipo : {trgAltaInterno, trgModificacionInterno})
        PonInstrucciones(CrearTriggerTabla(s.clientes, tipo),
                         {{ciIf, {"#NAME=\"tacha\""}, {{ciModificarCampo, {"NOTAS", "\"tachado\""}, {}}}},
                          {ciIf, {"#NAME=\"borra\""}, {{ciModificarCampo, {"NOTAS", "\"\""}, {}}}}});
    // Changes the notes by loading the stored record again under its own code, instead of through
    // the one in hand.
    PonInstrucciones(CrearTriggerTabla(s.clientes, trgAltaPosterior),
                     {{ciIf,
                       {"#NAME=\"otro\""},
                       {{ciCargarLista,
                         {s.clientes->GetFullID().GetTexto(), "ID", "#ID"},
                         {{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"NOTAS", "\"suyo\""}, {}}}}}}}}});
    // A balance of exactly 666 is refused, whoever causes it; in the tests it is the orders, by
    // adding their amount.
    PonInstrucciones(CrearTriggerTabla(s.clientes, trgModificacionAnterior),
                     {{ciIf, {"#SALDO=666"}, {{ciSetRetornoProcesoNo, {}, {}}}}});
}

// Adding, changing and deleting set off three types each, numbered from 0 to 8. The name becomes
// "a!" in type 1 after its note, hence "0 a", "1 a" and "2 a!"; the triggers for changing and
// deleting leave the name b alone.
void tst_procesos_servidor::triggersDeCadaMomento()
{
    const QStringList antes = Nombres(diario);
    unsigned int trn = 0;
    QCOMPARE(RemotoRunTrnIni(url, a, "triggers", trn), OK);
    ZCRegistro articulo = Nueva(articulos, "a");
    QCOMPARE(int(RemotoRunFichaAlta(url, a, trn, articulo)), int(OK));
    QCOMPARE(s.Campo(articulo, "NAME"), QString("a!"));
    s.Pon(articulo, "NAME", "b");
    QCOMPARE(int(RemotoRunFichaModificacion(url, a, trn, articulo)), int(OK));
    QCOMPARE(int(RemotoRunFichaBaja(url, a, trn, articulo, true)), int(OK));
    QCOMPARE(Nombres(diario).mid(antes.size()).join(','), QString("0 a,1 a,2 a!,3 b,4 b,5 b,6 b,7 b,8 b"));
    QCOMPARE(RemotoRunTrnAbort(url, a, trn), OK);
    QCOMPARE(Nombres(diario), antes);
}

void tst_procesos_servidor::contenidosQueVuelven_data()
{
    QTest::addColumn<QString>("nombre");
    QTest::addColumn<QString>("notas");
    QTest::newRow("as they were sent") << "deja"
                                       << "mío";
    QTest::newRow("changed by a trigger") << "tacha"
                                          << "tachado";
    QTest::newRow("emptied by a trigger") << "borra"
                                          << "";
    QTest::newRow("changed by way of another record") << "otro"
                                                      << "suyo";
}

/// Whoever has written a record knows what it holds then, but only what he does not have yet travels.
void tst_procesos_servidor::contenidosQueVuelven()
{
    QFETCH(QString, nombre);
    QFETCH(QString, notas);
    // A dash stands for notes that the record does not carry at all, which is not the same as
    // empty ones.
    const auto lasNotas = [](const ZCRegistro& registro) {
        QString texto = "-";
        if (const ZCCampoObjeto* contenido = registro.GetCampoObjeto(Id("NOTAS")))
            contenido->GetTexto(texto);
        return texto;
    };
    unsigned int trn = 0;
    QCOMPARE(RemotoRunTrnIni(url, a, "contenidos", trn), OK);
    ZCRegistro cliente = s.Cliente(nombre, "CONT"), respuesta(s.clientes);
    cliente.NewCampoObjeto(Id("NOTAS"))->SetTexto("mío");
    // Calls the server directly instead of through RemotoRunFichaAlta, to see the bare answer in a
    // record apart from the one sent. Notes that no trigger has changed are missing from it, hence
    // the dash.
    QCOMPARE(LlamadaZatp(LlamadaZatp::UnaVez, GrupoRun, ComRun::FichaAlta, url, a,
                         {ParametroHex(trn), s.clientes->GetIdentificador().GetID()})
                 .Pide(EnviaValores(cliente), RecibeValores(respuesta)),
             OK);
    QCOMPARE(lasNotas(respuesta), notas == "mío" ? QString("-") : notas);
    // Frees the code CONT, so that the same customer can be added once more, now by the usual
    // function.
    QCOMPARE(RemotoRunFichaBaja(url, a, trn, respuesta), OK);
    QCOMPARE(RemotoRunFichaAlta(url, a, trn, cliente), OK);
    QCOMPARE(lasNotas(cliente), notas);
    if (nombre != "otro") {
        cliente.NewCampoObjeto(Id("NOTAS"))->SetTexto("mío");
        QCOMPARE(RemotoRunFichaModificacion(url, a, trn, cliente), OK);
        QCOMPARE(lasNotas(cliente), notas);
    }
    QCOMPARE(RemotoRunTrnAbort(url, a, trn), OK);
}

/// It goes back with the process that has set the trigger off, whose request has long ended.
void tst_procesos_servidor::cestaDeUnTrigger()
{
    const QStringList antes = Nombres(articulos);
    ZCDato valor;
    // The article is added, its trigger puts it into the basket, and then the process fails in
    // MALA. Both have to be undone, so ENLACESTA counts 0.
    QCOMPARE(RemotoRunProcesoSinOrigen(url, a, 0, Id("ENCESTAYFALLA"), nullptr, valor, nullptr, nullptr),
             errorOperacion);
    QCOMPARE(Nombres(articulos), antes);
    QCOMPARE(RemotoRunProcesoSinOrigen(url, a, 0, Id("ENLACESTA"), nullptr, valor, nullptr, nullptr), OK);
    QCOMPARE(valor.GetTexto(), QString("0"));
}

void tst_procesos_servidor::triggersQueSeNiegan_data()
{
    QTest::addColumn<QString>("nombre");
    QTest::addColumn<int>("error");
    QTest::newRow("refuses") << "no" << int(errorFichaRechazadoPorTrigger);
    QTest::newRow("undoes the transaction") << "deshace" << int(errorTransaccionDeshechaPorOrdenExpresa);
    QTest::newRow("sets itself off") << "eco" << int(errorProceso);
}

// Adds three articles in one transaction: one that passes, one refused because of what its trigger
// does, and the one of the row. A refusal takes back the record and the notes of its triggers and
// leaves the transaction open; an explicit undo ends it.
void tst_procesos_servidor::triggersQueSeNiegan()
{
    QFETCH(QString, nombre);
    QFETCH(int, error);
    const QStringList antes = Nombres(diario);
    unsigned int trn = 0;
    QCOMPARE(RemotoRunTrnIni(url, a, "triggers", trn), OK);
    ZCRegistro uno = Nueva(articulos, "uno"), bueno = Nueva(articulos, "bueno"), malo = Nueva(articulos, nombre);
    QCOMPARE(RemotoRunFichaAlta(url, a, trn, uno), OK);
    // One of its triggers tries to add one that is refused: nothing of either is left.
    QCOMPARE(RemotoRunFichaAlta(url, a, trn, bueno), errorFichaRechazadoPorTrigger);
    QCOMPARE(Nombres(diario).mid(antes.size()), (QStringList{"0 uno", "1 uno", "2 uno!"}));
    QCOMPARE(int(RemotoRunFichaAlta(url, a, trn, malo)), error);
    // What came before it stands, unless all is undone.
    const bool deshecha = error == errorTransaccionDeshechaPorOrdenExpresa;
    // The whole table is compared, so the tests before this one must leave ARTICULOS empty.
    QCOMPARE(Nombres(articulos), deshecha ? QStringList() : QStringList("uno!"));
    QCOMPARE(RemotoRunTrnAbort(url, a, trn), deshecha ? errorTransaccionDesconocida : OK);
    QCOMPARE(Nombres(diario), antes);
}

/// Nobody waits for each record: its user reads at the end how many are missing.
void tst_procesos_servidor::loQueFaltaAlFinal()
{
    // Empties the mailbox, so that the letter read below belongs to this run.
    Cartas();
    unsigned int trn = 0;
    ZCDato valor;
    QCOMPARE(RemotoRunTrnIni(url, a, "cinco", trn), OK);
    // OK although three of its five records were refused; nothing but the letter tells of them.
    QCOMPARE(RemotoRunProcesoSinOrigen(url, a, trn, Id("CINCO"), nullptr, valor, nullptr, nullptr), OK);
    QCOMPARE(Nombres(articulos), (QStringList{"a!", "b!"}));
    const QString carta = Cartas().join('|');
    QVERIFY2(carta.contains("Fichas que no se han guardado: 3. La primera: No cumple una regla de la aplicación."),
             qPrintable(carta));
    QCOMPARE(RemotoRunTrnAbort(url, a, trn), OK);
}

/// An order that its customer does not take is not stored either: the balance would be wrong from then on.
void tst_procesos_servidor::maestroQueSeNiega()
{
    unsigned int trn = 0;
    QCOMPARE(RemotoRunTrnIni(url, a, "niega", trn), OK);
    ZCRegistro cliente = s.Cliente("Niega", "NIEGA");
    QCOMPARE(RemotoRunFichaAlta(url, a, trn, cliente), OK);
    ZCRegistro pedido = s.Pedido("MAL", "NIEGA", 666);
    const auto hay = [&] {
        ZCTabladir suyos;
        RemotoRunBuscaAll(url, a, s.pedidos->GetIdentificador(), suyos);
        return int(suyos.count());
    };
    const int antes = hay();
    QCOMPARE(RemotoRunFichaAlta(url, a, trn, pedido), errorFichaRechazadoPorTrigger);
    QCOMPARE(hay(), antes);
    // Nor when a trigger orders it, and its own record goes with it.
    ZCRegistro articulo = Nueva(articulos, "pide");
    QCOMPARE(RemotoRunFichaAlta(url, a, trn, articulo), errorFichaRechazadoPorTrigger);
    QCOMPARE(hay(), antes);
    s.Pon(pedido, "IMPORTE", "5");
    QCOMPARE(RemotoRunFichaAlta(url, a, trn, pedido), OK);
    s.Pon(pedido, "IMPORTE", "666");
    // The old 5 is taken off and 666 added, so the customer would again get 666. The change is
    // refused and the stored amount stays 5.
    QCOMPARE(RemotoRunFichaModificacion(url, a, trn, pedido), errorFichaRechazadoPorTrigger);
    QCOMPARE(RemotoRunFichaLee(url, a, pedido), OK);
    QCOMPARE(s.Campo(pedido, "IMPORTE").toDouble(), 5.);
    QCOMPARE(RemotoRunTrnAbort(url, a, trn), OK);
}

/// A trigger gives a record another code, and one of those that point to it does not take that: the others keep theirs.
void tst_procesos_servidor::detalleQueSeNiega()
{
    unsigned int trn = 0;
    QCOMPARE(RemotoRunTrnIni(url, a, "agrupa", trn), OK);
    ZCRegistro grupo = Nueva(grupos, "uno"), uno = Nueva(miembros, "si"), otro = Nueva(miembros, "no");
    QCOMPARE(RemotoRunFichaAlta(url, a, trn, grupo), OK);
    for (ZCRegistro* miembro : {&uno, &otro}) {
        // 1 is the code that the group has got, and the one that the trigger of the article looks
        // for.
        s.Pon(*miembro, "GRUPO", "1");
        QCOMPARE(RemotoRunFichaAlta(url, a, trn, *miembro), OK);
    }
    ZCRegistro articulo = Nueva(articulos, "agrupa");
    // The trigger changes the code of the group from 1 to 50. The member called no refuses to
    // follow, so the group and the member si have to be back at 1.
    QCOMPARE(RemotoRunFichaAlta(url, a, trn, articulo), errorFichaRechazadoPorTrigger);
    QCOMPARE(RemotoRunFichaLee(url, a, grupo), OK);
    QCOMPARE(RemotoRunFichaLee(url, a, uno), OK);
    QCOMPARE(s.Campo(grupo, "ID"), QString("1"));
    QCOMPARE(s.Campo(uno, "GRUPO"), QString("1"));
    QCOMPARE(RemotoRunTrnAbort(url, a, trn), OK);
}

/// A trigger deletes a record, and the second of those that extend it does not go: nor does the first.
void tst_procesos_servidor::extensionQueSeNiega()
{
    unsigned int trn = 0;
    QCOMPARE(RemotoRunTrnIni(url, a, "disuelve", trn), OK);
    QVector<ZCRegistro> juntas{Nueva(grupos, "uno"), Nueva(sedes[0], "una"), Nueva(sedes[1], "otra")};
    for (ZCRegistro& una : juntas) {
        // The same code in the three tables makes the other two records extensions of the group.
        s.Pon(una, "ID", "77");
        QCOMPARE(RemotoRunFichaAlta(url, a, trn, una), OK);
    }
    ZCRegistro articulo = Nueva(articulos, "disuelve");
    QCOMPARE(RemotoRunFichaAlta(url, a, trn, articulo), errorFichaRechazadoPorTrigger);
    for (ZCRegistro& una : juntas)
        QCOMPARE(RemotoRunFichaLee(url, a, una), OK);
    QCOMPARE(RemotoRunFichaBaja(url, a, trn, juntas.first()), errorFichaRechazadoPorTrigger);
    QCOMPARE(RemotoRunTrnAbort(url, a, trn), OK);
}

/// Somebody puts two accounts above each other: that is refused, and the server goes on.
void tst_procesos_servidor::totalesEnCirculo()
{
    unsigned int trn = 0;
    QCOMPARE(RemotoRunTrnIni(url, a, "circulo", trn), OK);
    ZCRegistro arriba = Nueva(cuentas, "arriba"), abajo = Nueva(cuentas, "abajo");
    QCOMPARE(RemotoRunFichaAlta(url, a, trn, arriba), OK);
    s.Pon(abajo, "SUPERIOR", s.Campo(arriba, "ID"));
    s.Pon(abajo, "TOTAL", "5");
    QCOMPARE(RemotoRunFichaAlta(url, a, trn, abajo), OK);
    // The total on the server has gone from 0 to 5 since arriba was added, so it is read again
    // before it is changed and sent.
    QCOMPARE(RemotoRunFichaLee(url, a, arriba), OK);
    s.Pon(arriba, "SUPERIOR", s.Campo(abajo, "ID"));
    // Now each account would add to the other without end. The change is refused and the total
    // stays 5.
    QCOMPARE(RemotoRunFichaModificacion(url, a, trn, arriba), errorFichaRechazadoPorTrigger);
    QCOMPARE(RemotoRunFichaLee(url, a, arriba), OK);
    QCOMPARE(s.Campo(arriba, "TOTAL").toDouble(), 5.);
    QCOMPARE(RemotoRunTrnAbort(url, a, trn), OK);
}

void tst_procesos_servidor::escrituraSinFin_data()
{
    QTest::addColumn<ZCMapObjeto*>("tabla");
    QTest::newRow("in a trigger") << articulos;
    QTest::newRow("in a formula") << cargos;
}

// Sends a record whose storing does not end, waits in vain for an answer and cuts the connection.
// After that the same transaction has to accept another article, and nothing of the first may be
// left.
void tst_procesos_servidor::escrituraSinFin()
{
    // Nobody can write meanwhile, but only until the client has gone.
    QFETCH(ZCMapObjeto*, tabla);
    const QStringList antes = Nombres(articulos);
    unsigned int trn = 0;
    QCOMPARE(RemotoRunTrnIni(url, a, "gira", trn), OK);
    ZCRegistro gira = Nueva(tabla, "gira");
    if (tabla == cargos) {
        ZCRegistro ana = s.Cliente("Ana");
        QCOMPARE(RemotoRunFichaAlta(url, a, trn, ana), OK);
        s.Pon(gira, "CLIENTE", s.Campo(ana, "ID"));
    }
    // Used directly so that the call can be left half way; RemotoRunFichaAlta would wait for the
    // answer.
    ZCZatpBlockingSocket cliente;
    cliente.connectToHost("127.0.0.1", servidor.GetPuerto());
    QVERIFY(cliente.waitForConnected());
    cliente.EnviaComando(GrupoRun, ComRun::FichaAlta,
                         {a.toLatin1(), ParametroHex(trn), tabla->GetIdentificador().GetTexto().toLatin1()});
    cliente.AddToEnvio(gira);
    cliente.FinalizarEnvio();
    QVERIFY(!cliente.waitForReadyRead(1000));
    cliente.abort();
    ZCRegistro otro = Nueva(articulos, "otro");
    QCOMPARE(RemotoRunFichaAlta(url, a, trn, otro), OK);
    QCOMPARE(Nombres(articulos), antes + QStringList("otro!"));
    QCOMPARE(Nombres(cargos), QStringList());
    QCOMPARE(RemotoRunTrnAbort(url, a, trn), OK);
}

void tst_procesos_servidor::cadaUnoConSuCliente()
{
    // Whoever commits may write for others as well, and their links end while he goes on.
    constexpr int otros = 8, colas = 12, procesos = 1;
    std::atomic<bool> basta{false};
    std::vector<std::thread> hilos;
    for (int i = 0; i < otros; ++i)
        hilos.emplace_back([&] {
            const QString enganche = s.Conecta(url, instancia);
            while (!basta) {
                ZCRegistro registro = Nueva(diario, "otro");
                unsigned int trn = 0;
                RemotoRunTrnIni(url, enganche, "otro", trn);
                RemotoRunFichaAlta(url, enganche, trn, registro);
                RemotoRunTrnAbort(url, enganche, trn);
            }
        });
    QStringList raices;
    for (int i = 0; i < colas; ++i) {
        raices << s.Conecta(url, instancia);
        for (int n = 0; n < procesos; ++n)
            RemotoRunProcesoSinOrigenAsincrono(url, raices.last(), raices.last(), Id("APUNTA"), nullptr);
        RemotoRunProcesoSinOrigenAsincrono(url, raices.last(), raices.last(), Id("RATO"), nullptr);
    }
    // Error codes of the processes that have begun, in all the queues; with acabados just of those
    // that have ended. The tasks loaded are deleted before the next queue is read.
    const auto errores = [&](bool acabados) {
        QVector<int> codigos;
        for (const QString& raiz : qAsConst(raices)) {
            QList<ZTareaDinamica*> espera, empezadas;
            unsigned int porCiento = 0;
            RemotoRunLoadInfoTareasDinamicas(url, raiz, raiz, espera, empezadas, &porCiento);
            for (const ZTareaDinamica* tarea : qAsConst(empezadas))
                if (!acabados || !tarea->m_fin.isNull())
                    codigos << tarea->m_error;
            qDeleteAll(espera);
            qDeleteAll(empezadas);
        }
        return codigos;
    };
    // 12 queues with one APUNTA and one RATO each make 24.
    constexpr int todos = colas * (procesos + 1);
    QTRY_COMPARE_WITH_TIMEOUT(errores(false).size(), todos, 60000);
    basta = true;
    for (std::thread& hilo : hilos)
        hilo.join();
    QTRY_COMPARE_WITH_TIMEOUT(errores(true).size(), todos, 60000);
    QCOMPARE(errores(true), QVector<int>(todos, OK));
}

// Six clients add 25 records each at the same time. 150 different codes and a counter of 150 show
// that no number was given twice and none was lost.
void tst_procesos_servidor::contadorEntreVarios()
{
    constexpr int clientes = 6, altas = 25;
    std::vector<std::thread> hilos;
    std::mutex mutex;
    QSet<QString> codigos;
    for (int i = 0; i < clientes; ++i)
        hilos.emplace_back([&] {
            const QString enganche = s.Conecta(url, instancia);
            for (int n = 0; n < altas; ++n) {
                ZCRegistro registro = Nueva(numerados, "n");
                unsigned int trn = 0;
                // A thread that meets an error just ends. Its codes are then missing, and the
                // count after the joins fails.
                if (RemotoRunTrnIni(url, enganche, "n", trn))
                    return;
                quint16 error = RemotoRunFichaAlta(url, enganche, trn, registro);
                // Another client is in the way, so the same addition is tried again in the same
                // transaction until it gets through.
                while (error == errorFichaOcupada) // for longer than the server waits
                    error = RemotoRunFichaAlta(url, enganche, trn, registro);
                if (error || RemotoRunTrnFin(url, enganche, trn))
                    return;
                // Guards codigos, which all the threads fill.
                const std::lock_guard<std::mutex> cierre(mutex);
                codigos.insert(s.Campo(registro, "ID"));
            }
        });
    for (std::thread& hilo : hilos)
        hilo.join();
    QCOMPARE(codigos.size(), clientes * altas);
    ZCDato valor;
    QCOMPARE(RemotoRunVariableGet(url, a, Id("CONTADOR"), -1, valor), OK);
    QCOMPARE(valor.GetTexto(), QString::number(clientes * altas));
}

// Four clients run the script SUMA 25 times each on one customer. Runs may fail, so what counts is
// sumadas, the number of those that reported 1: a balance below it would mean a lost sum, and one
// above it a sum that was made but not reported.
void tst_procesos_servidor::sumasEntreVarios()
{
    ZCRegistro cliente = s.Cliente("Sumas", "SUMA");
    unsigned int trn = 0;
    QCOMPARE(RemotoRunTrnIni(url, a, "suma", trn), OK);
    QCOMPARE(RemotoRunFichaAlta(url, a, trn, cliente), OK);
    QCOMPARE(RemotoRunTrnFin(url, a, trn), OK);
    std::atomic<int> sumadas{0};
    std::vector<std::thread> hilos;
    for (int i = 0; i < 4; ++i)
        hilos.emplace_back([&] {
            const QString enganche = s.Conecta(url, instancia);
            ZCDato valor;
            for (int n = 0; n < 25; ++n)
                if (!RemotoRunProcesoSinOrigen(url, enganche, 0, Id("SUMA"), nullptr, valor, nullptr, nullptr))
                    sumadas += valor.GetValor().toInt32();
        });
    for (std::thread& hilo : hilos)
        hilo.join();
    QCOMPARE(RemotoRunFichaLee(url, a, cliente), OK);
    QVERIFY(sumadas > 0);
    QCOMPARE(s.Campo(cliente, "SALDO").toDouble(), double(sumadas));
}

// First one run that fails, then many at once. The number that a failed run has taken must be
// given again, so in the end NUMERO equals the count of successful runs.
void tst_procesos_servidor::numerosSinHuecos()
{
    const auto numera = [&](const QString& enganche, ZCDato& valor) {
        return RemotoRunProcesoSinOrigen(url, enganche, 0, Id("NUMERA"), nullptr, valor, nullptr, nullptr);
    };
    const auto ultimo = [&] {
        ZCDato valor;
        RemotoRunVariableGet(url, a, Id("NUMERO"), -1, valor);
        return valor.GetValor().toInt32();
    };
    // Somebody has the customer: the run is undone, and its number is still to be had.
    ZCRegistro cliente = s.Cliente("Numera", "NUMERA");
    unsigned int trn = 0;
    ZCDato valor;
    QCOMPARE(RemotoRunTrnIni(url, a, "numera", trn), OK);
    // Added but not committed, so the record belongs to this transaction, and NUMERA, which runs
    // in another, cannot mark it.
    QCOMPARE(RemotoRunFichaAlta(url, a, trn, cliente), OK);
    QCOMPARE(int(numera(a, valor)), int(errorTransaccionDeshechaPorFichaOcupada));
    QCOMPARE(ultimo(), 0);
    QCOMPARE(RemotoRunTrnFin(url, a, trn), OK);

    constexpr int clientes = 6, veces = 20;
    std::vector<std::thread> hilos;
    std::mutex mutex;
    QSet<int> numeros;
    for (int i = 0; i < clientes; ++i)
        hilos.emplace_back([&] {
            const QString enganche = s.Conecta(url, instancia);
            for (int n = 0; n < veces; ++n) {
                ZCDato suyo;
                quint16 error = 0;
                // A busy customer undoes the whole run, so it can be repeated as if it had not
                // been.
                while ((error = numera(enganche, suyo)) == errorTransaccionDeshechaPorFichaOcupada) {
                }
                if (error)
                    return;
                const std::lock_guard<std::mutex> cierre(mutex);
                numeros.insert(suyo.GetValor().toInt32());
            }
        });
    for (std::thread& hilo : hilos)
        hilo.join();
    // 6 clients with 20 runs give 120 different numbers, and the last one is 120, so there are no
    // gaps.
    QCOMPARE(numeros.size(), clientes * veces);
    QCOMPARE(ultimo(), clientes * veces);
}

void tst_procesos_servidor::formulasQueFallan_data()
{
    QTest::addColumn<QByteArray>("proceso");
    QTest::newRow("no such field behind a link") << QByteArray("MAL_CAMPO");
    QTest::newRow("formula field behind a link") << QByteArray("MAL_FORMULA");
    QTest::newRow("function of the solution") << QByteArray("MAL_FUNCION");
    QTest::newRow("server that does not answer") << QByteArray("MAL_SERVIDOR");
}

// Runs the process over one order of 5 that has a customer. The error has to reach the client and
// the amount stays 5.00, so a failed formula is not taken for 0 or for an empty value.
void tst_procesos_servidor::formulasQueFallan()
{
    QFETCH(QByteArray, proceso);
    // Four letters from the name of the process make a different code in each row: CAMP, FORM,
    // FUNC and SERV.
    ZCRegistro cliente = s.Cliente("Mala"), pedido = s.Pedido(QString::fromLatin1(proceso.mid(4, 4)), "", 5);
    unsigned int trn = 0;
    QCOMPARE(RemotoRunTrnIni(url, a, "mal", trn), OK);
    QCOMPARE(RemotoRunFichaAlta(url, a, trn, cliente), OK);
    s.Pon(pedido, "CLIENTE", s.Campo(cliente, "ID"));
    QCOMPARE(RemotoRunFichaAlta(url, a, trn, pedido), OK);
    QCOMPARE(RemotoRunTrnFin(url, a, trn), OK);
    ZCTabladir lista;
    lista.Add(pedido.GetDir());
    ZCDato valor;
    QCOMPARE(int(RemotoRunProcesoLista(url, a, 0, ZCIdentificadorPrimario(proceso), lista, nullptr, valor, nullptr,
                                       nullptr)),
             int(errorOperacion));
    QCOMPARE(RemotoRunFichaLee(url, a, pedido), OK);
    QCOMPARE(s.Campo(pedido, "IMPORTE"), QString("5.00"));
}

// Works on the database file of the server from this program, while the server may have it open.
// The inner block matters: Qt wants the query and the connection gone before removeDatabase. A
// statement without rows gives whether it was executed, a query its first value.
QVariant tst_procesos_servidor::EnLaBase(const QString& sql)
{
    QVariant valor;
    {
        QSqlDatabase base = QSqlDatabase::addDatabase("QSQLITE", "rota");
        base.setDatabaseName(servidor.GetPath("datos/zserver.db"));
        // Waits up to 20 seconds when the server has the file locked, instead of failing at once.
        base.setConnectOptions("QSQLITE_BUSY_TIMEOUT=20000");
        base.open();
        QSqlQuery consulta(base);
        valor = consulta.exec(sql);
        if (consulta.next())
            valor = consulta.value(0);
    }
    QSqlDatabase::removeDatabase("rota");
    return valor;
}

// Puts a trigger on the table in which the database keeps DIARIO, r followed by its number in
// tablas, that aborts the insertion of a record with rechazado in its data. The inner EnLaBase is
// finished before the outer one begins, so both can use the same connection name.
bool tst_procesos_servidor::RompeLaBase()
{
    return EnLaBase(QStringLiteral("CREATE TRIGGER rota BEFORE INSERT ON r%1 WHEN instr(NEW.datos, "
                                   "CAST('%2' AS BLOB)) BEGIN SELECT RAISE(ABORT, 'rota'); END")
                        .arg(EnLaBase("SELECT id FROM tablas WHERE tabla='DIARIO'").toInt())
                        .arg(rechazado))
        .toBool();
}

void tst_procesos_servidor::nadaQuedaAMedias_data()
{
    QTest::addColumn<int>("error");
    QTest::newRow("process that the database stops") << int(errorDiscoEscritura);
    QTest::newRow("process without end") << int(errorOperacion);
    QTest::newRow("trigger") << int(errorDiscoEscritura);
}

/// What a request has written before it failed goes, and what the client had written in the same transaction stays.
void tst_procesos_servidor::nadaQuedaAMedias()
{
    if (qEnvironmentVariableIsSet("ZSERVER_INI"))
        QSKIP("only the embedded database is broken here");
    QFETCH(int, error);
    // The name of the row tells how to cause the failure, since two rows share the same error.
    const QString fila = QTest::currentDataTag();
    const QStringList antes = Nombres(diario), vendidos = Nombres(articulos);
    unsigned int trn = 0;
    QCOMPARE(RemotoRunTrnIni(url, a, "suya", trn), OK);
    ZCRegistro suya = Nueva(diario, "suya");
    QCOMPARE(RemotoRunFichaAlta(url, a, trn, suya), OK);

    QVERIFY(RompeLaBase());
    ZCDato valor;
    // Its trigger of type 2 notes "2 cae!", which is the text in rechazado. The notes of types 0
    // and 1 are written before that and have to go again.
    ZCRegistro articulo = Nueva(articulos, "cae");
    QCOMPARE(int(fila == "trigger"
                     ? RemotoRunFichaAlta(url, a, trn, articulo)
                     : RemotoRunProcesoSinOrigen(url, a, trn, Id(error == errorOperacion ? "ENSIMISMO" : "DOS"),
                                                 nullptr, valor, nullptr, nullptr)),
             error);
    QVERIFY(EnLaBase("DROP TRIGGER rota").toBool());
    QCOMPARE(Nombres(diario), antes + QStringList("suya"));
    QCOMPARE(Nombres(articulos), vendidos);
    // The transaction has survived the failed request and can still be ended normally.
    QCOMPARE(RemotoRunTrnFin(url, a, trn), OK);
    QCOMPARE(Nombres(diario), antes + QStringList("suya"));
}

/// A full disk takes nothing back either. Until it does, nobody may commit the half that is there.
void tst_procesos_servidor::loQueNoSeDeshaceNoSeConfirma()
{
    if (qEnvironmentVariableIsSet("ZSERVER_INI"))
        QSKIP("only the embedded database is broken here");
    const QStringList antes = Nombres(diario);
    unsigned int trn = 0;
    ZCDato valor;
    QCOMPARE(RemotoRunTrnIni(url, a, "suya", trn), OK);
    QVERIFY(RompeLaBase());
    // Keeps rows from being deleted from deshacer, so the server cannot complete the undo of DOS
    // either.
    QVERIFY(
        EnLaBase("CREATE TRIGGER llena BEFORE DELETE ON deshacer BEGIN SELECT RAISE(ABORT, 'llena'); END").toBool());
    QCOMPARE(RemotoRunProcesoSinOrigen(url, a, trn, Id("DOS"), nullptr, valor, nullptr, nullptr), errorDiscoEscritura);
    QVERIFY(EnLaBase("DROP TRIGGER llena").toBool() && EnLaBase("DROP TRIGGER rota").toBool());
    // The client finds its transaction gone, so it cannot commit what DOS had written halfway.
    QCOMPARE(RemotoRunTrnFin(url, a, trn), errorTransaccionDesconocida);
    // With both triggers dropped the server manages the undo by itself after a while.
    QTRY_COMPARE_WITH_TIMEOUT(Nombres(diario), antes, 60000);
}

// Date and time are in UTC, and tareas puts them together again as such. The server does not know
// the task until RemotoAdminAddTarea, so callers may still change its name or plan.
ZTarea tst_procesos_servidor::TareaPronto(const char* proceso) const
{
    const QDateTime pronto = QDateTime::currentDateTimeUtc().addSecs(2);
    ZTarea tarea;
    tarea.m_nombre = "apunta";
    tarea.m_tipo = ZTarea::EjecutarProceso;
    tarea.m_objeto = ZCIdentificadorTotal(moProceso, s.GetCajaDatos()->GetObjeto(moProceso, Id(proceso))->GetFullID());
    tarea.m_plan = ZTarea::UnaSolaVez;
    tarea.m_fecha = pronto.date();
    tarea.m_hora = pronto.time();
    return tarea;
}

void tst_procesos_servidor::tareas()
{
    const QStringList antes = Nombres(diario);
    ZCGestorEnganchesClient gestor;
    QString admin;
    QCOMPARE(int(gestor.RemotoAdminConectar(url, "admin", "secreto", admin)), 0);
    unsigned short error = 0;
    ZTarea tarea = TareaPronto();
    QVERIFY(RemotoAdminAddTarea(url, admin, tarea, &error));
    // The server is not there when it is due.
    QVERIFY(servidor.Para());
    // Lets the moment pass while the server is stopped. The task has to be made up for after the
    // start.
    QTRY_VERIFY(QDateTime::currentDateTimeUtc() > QDateTime(tarea.m_fecha, tarea.m_hora, Qt::UTC));
    QVERIFY(servidor.Arranca());
    a = s.Conecta(url, instancia);
    QTRY_COMPARE_WITH_TIMEOUT(Nombres(diario), antes + QStringList("0"), 60000);
    QCOMPARE(int(gestor.RemotoAdminConectar(url, "admin", "secreto", admin)), 0);
    // The number of runs, or 0 as long as another run is planned or the task cannot be read.
    const auto veces = [&] {
        ZTarea leida;
        return RemotoAdminGetTarea(url, admin, QString::number(tarea.m_codigo), leida, &error) &&
                       leida.m_siguiente.isNull()
                   ? leida.m_numeroServidor
                   : 0;
    };
    QTRY_COMPARE_WITH_TIMEOUT(veces(), 1, 60000);
    QTest::qWait(2500); // a second time would look like that of any later task
    QCOMPARE(Nombres(diario), antes + QStringList("0"));
}

// Fetches the mail, gives the texts and marks the letters as read, so the next call finds just
// newer ones. Tests therefore call it at their start to throw old letters away. Without enganche
// it uses a; a failure gives "?".
QStringList tst_procesos_servidor::Cartas(const QString& enganche) const
{
    QList<ZCZatpMail*> recibidos;
    QStringList textos;
    if (RemotoAdminSendReceiveZMail(url, enganche.isEmpty() ? a : enganche) != OK)
        return {"?"};
    GetGestorZMailClient()->GetZMailsRecibidos(recibidos);
    for (const ZCZatpMail* carta : qAsConst(recibidos))
        textos.append(carta->m_texto);
    GetGestorZMailClient()->SetZMailsLeidos(recibidos);
    return textos;
}

/// A process that was left here, and a task that fails again and again. To say no is no failure.
void tst_procesos_servidor::loQueFallaSinVentana()
{
    Cartas();
    // Eight processes in one queue, five letters. DICENO and APUNTA send none, and the two runs of
    // SALTA share one; the others send one each, in the order in which they ran.
    for (const char* proceso : {"DICENO", "MAL_SOLO", "TRAE", "TRAEYNO", "SALTA", "SALTA", "GUIONROTO", "APUNTA"})
        QCOMPARE(RemotoRunProcesoSinOrigenAsincrono(url, a, a, Id(proceso), nullptr), OK);
    QStringList cartas;
    QTRY_VERIFY_WITH_TIMEOUT((cartas += Cartas()).size() > 4, 60000);
    QVERIFY2(cartas.size() == 5, qPrintable(cartas.join("\n---\n")));
    QVERIFY2(cartas.first().contains("MAL_SOLO") && cartas.first().contains("NADIE"), qPrintable(cartas.first()));
    for (int i : {1, 2})
        QVERIFY2(cartas.at(i).contains("TRAE") && cartas.at(i).contains("final: 1"), qPrintable(cartas.at(i)));
    QVERIFY2(cartas.at(3).contains("SALTA") && cartas.at(3).contains("APUNTES"), qPrintable(cartas.at(3)));
    QVERIFY2(cartas.last().contains("noexiste") && cartas.last().contains(".js:1"), qPrintable(cartas.last()));

    ZCGestorEnganchesClient gestor;
    QString admin;
    QCOMPARE(int(gestor.RemotoAdminConectar(url, "admin", "secreto", admin)), 0);
    unsigned short error = 0;
    ZTarea copia;
    copia.m_nombre = "copia de cada noche";
    copia.m_texto2 = "no_hay";
    copia.m_plan = ZTarea::Periodico;
    // As a periodic task it runs again after this time, one second, so that several failures come
    // together quickly.
    copia.m_hora = QTime(0, 0, 1);
    ZTarea niega = TareaPronto("DICENO");
    niega.m_nombre = "dice que no";
    ZTarea pierde = TareaPronto("TRAEYNO"); // always the same
    pierde.m_nombre = "pierde siempre lo mismo";
    pierde.m_plan = copia.m_plan;
    pierde.m_hora = copia.m_hora;
    QVERIFY(RemotoAdminAddTarea(url, admin, copia, &error) && RemotoAdminAddTarea(url, admin, niega, &error) &&
            RemotoAdminAddTarea(url, admin, pierde, &error));
    const auto lee = [&](const ZTarea& tarea) {
        ZTarea leida;
        return RemotoAdminGetTarea(url, admin, QString::number(tarea.m_codigo), leida, &error) ? leida : ZTarea();
    };
    // More than two runs of both periodic tasks, so that a letter for each run would show in the
    // count below.
    QTRY_VERIFY_WITH_TIMEOUT(
        lee(copia).m_numeroServidor > 2 && lee(niega).m_numeroServidor == 1 && lee(pierde).m_numeroServidor > 2, 60000);
    QCOMPARE(int(lee(copia).GetUltimaVez()), int(ZTarea::Fallada));
    QCOMPARE(int(lee(niega).GetUltimaVez()), int(ZTarea::Hecha));
    cartas = Cartas();
    QCOMPARE(cartas.size(), 2); // each once a day
    QCOMPARE(cartas.filter(copia.m_nombre).size(), 1);
    QCOMPARE(cartas.filter("final: 1").size(), 1);
    // Periodic tasks would go on running and failing during the other tests.
    QVERIFY(RemotoAdminDelTarea(url, admin, QString::number(copia.m_codigo), &error));
    QVERIFY(RemotoAdminDelTarea(url, admin, QString::number(pierde.m_codigo), &error));
}

/// A task that has left out a line says so, unless that only shows something.
void tst_procesos_servidor::unaTareaQueSeSaltaAlgo()
{
    Cartas();
    ZCGestorEnganchesClient gestor;
    QString admin;
    QCOMPARE(int(gestor.RemotoAdminConectar(url, "admin", "secreto", admin)), 0);
    unsigned short error = 0;
    for (const char* proceso : {"DISPARA", "REGENERA", "IMPRIME", "ADORNA"}) {
        ZTarea tarea = TareaPronto(proceso);
        tarea.m_nombre = proceso;
        QVERIFY(RemotoAdminAddTarea(url, admin, tarea, &error));
        ZTarea leida;
        QTRY_VERIFY_WITH_TIMEOUT(RemotoAdminGetTarea(url, admin, QString::number(tarea.m_codigo), leida, &error) &&
                                     leida.m_numeroServidor == 1,
                                 60000);
        const bool adorna = QByteArray(proceso) == "ADORNA";
        QCOMPARE(int(leida.GetUltimaVez()), int(adorna ? ZTarea::Hecha : ZTarea::HechaEnParte));
        QVERIFY(leida.GetDiaDeAviso() < QDate::currentDate()); // it has not failed
        QCOMPARE(Cartas().filter(proceso).size(), adorna ? 0 : 1);
    }
}

void tst_procesos_servidor::tareaConUnaFichaAbierta_data()
{
    QTest::addColumn<int>("plan");
    QTest::addColumn<QString>("proceso");
    QTest::addColumn<int>("espera"); ///< for the next run, in minutes at most; 0 for none
    // VENCE leaves nothing behind and is tried again within 10 minutes, even when its plan is to
    // run once; GUARDAYVENCE has stored a customer and is not.
    QTest::newRow("once") << int(ZTarea::UnaSolaVez) << "VENCE" << 10;
    QTest::newRow("each night") << int(ZTarea::Semanal) << "VENCE" << 10;
    QTest::newRow("has stored something") << int(ZTarea::UnaSolaVez) << "GUARDAYVENCE" << 0;
}

/// Somebody has gone home with it. What has left nothing behind is soon tried again.
void tst_procesos_servidor::tareaConUnaFichaAbierta()
{
    QFETCH(int, plan);
    QFETCH(QString, proceso);
    QFETCH(int, espera);
    Cartas();
    ZCRegistro cliente = s.Cliente("Ocupada");
    unsigned int trn = 0;
    QCOMPARE(RemotoRunTrnIni(url, a, "alta", trn), OK);
    QCOMPARE(RemotoRunFichaAlta(url, a, trn, cliente), OK);
    QCOMPARE(RemotoRunTrnFin(url, a, trn), OK);
    QCOMPARE(RemotoRunTrnIni(url, a, "edita", trn), OK);
    QCOMPARE(RemotoRunFichaBloqueaLee(url, a, trn, cliente), OK);

    ZCGestorEnganchesClient gestor;
    QString admin;
    QCOMPARE(int(gestor.RemotoAdminConectar(url, "admin", "secreto", admin)), 0);
    unsigned short error = 0;
    ZTarea tarea = TareaPronto(proceso.toLatin1().constData());
    tarea.m_nombre = QTest::currentDataTag();
    tarea.m_plan = quint8(plan);
    // Seven bits set, one for each day, so that the weekly plan can start today.
    tarea.m_diasSemana = 0x7f;
    QVERIFY(RemotoAdminAddTarea(url, admin, tarea, &error));
    ZTarea leida;
    QTRY_VERIFY_WITH_TIMEOUT(RemotoAdminGetTarea(url, admin, QString::number(tarea.m_codigo), leida, &error) &&
                                 leida.m_numeroServidor == 1,
                             60000);
    QCOMPARE(int(leida.GetUltimaVez()), int(ZTarea::Fallada));
    // A next run is planned just when the row gives a wait, and it lies within that many minutes.
    // The letter says "otra vez cada" in the same cases.
    QCOMPARE(leida.m_siguiente.isValid(), espera > 0);
    QVERIFY(leida.m_siguiente <= QDateTime::currentDateTimeUtc().addSecs(espera * 60));
    const QString cartas = Cartas().join('|');
    QVERIFY2(cartas.contains(tarea.m_nombre) && cartas.contains("otra vez cada") == (espera > 0), qPrintable(cartas));
    QCOMPARE(RemotoRunTrnFin(url, a, trn), OK);
    // With the customer free again, a task that is still planned would otherwise run during a
    // later test.
    QVERIFY(RemotoAdminDelTarea(url, admin, QString::number(tarea.m_codigo), &error));
}

void tst_procesos_servidor::loQueElFinalDejaAMedias_data()
{
    QTest::addColumn<bool>("seguido"); ///< it stores one record after the other, or all at its end
    QTest::addColumn<bool>("mata");
    // Two ways of ending the server, and for each a task that commits again and again and one that
    // commits at its end: four rows.
    for (const bool mata : {false, true}) {
        QTest::addRow("%s, one by one", mata ? "killed" : "ended") << true << mata;
        QTest::addRow("%s, all or nothing", mata ? "killed" : "ended") << false << mata;
    }
}

/// A task, and a process that was left here: each is done once and whole, or its owner hears of it.
void tst_procesos_servidor::loQueElFinalDejaAMedias()
{
    QFETCH(bool, seguido);
    QFETCH(bool, mata);
    Cartas();
    ZCGestorEnganchesClient gestor;
    QString admin;
    QCOMPARE(int(gestor.RemotoAdminConectar(url, "admin", "secreto", admin)), 0);
    unsigned short error = 0;
    // INSISTE has committed records when the server ends, so it is not repeated and counts as
    // interrupted. TARDA has committed nothing; its note is undone, and after the restart it is
    // run again and done.
    ZTarea tarea = TareaPronto(seguido ? "INSISTE" : "TARDA");
    tarea.m_nombre = QString("tarea %1%2").arg(seguido).arg(mata);
    QVERIFY(RemotoAdminAddTarea(url, admin, tarea, &error));
    QCOMPARE(RemotoRunProcesoSinOrigenAsincrono(url, a, a, Id("ESPERA"), nullptr), OK);
    const QString suyo = seguido ? "insiste" : "tarda";
    // Rows before this one may have left notes of the same name, so the test counts from here.
    const int antes = Nombres(diario).count(suyo);
    // The first new note shows that the task is under way, which is the moment to end the server.
    QTRY_VERIFY_WITH_TIMEOUT(Nombres(diario).count(suyo) > antes, 60000);
    mata ? servidor.Mata() : void(servidor.Para());
    QVERIFY(servidor.Arranca());
    a = s.Conecta(url, instancia);
    QCOMPARE(int(gestor.RemotoAdminConectar(url, "admin", "secreto", admin)), 0);
    const auto lee = [&] {
        ZTarea leida;
        return RemotoAdminGetTarea(url, admin, QString::number(tarea.m_codigo), leida, &error) ? leida : ZTarea();
    };
    QTRY_COMPARE_WITH_TIMEOUT(lee().m_numeroServidor, 1, 60000);
    QCOMPARE(int(lee().GetUltimaVez()), int(seguido ? ZTarea::Interrumpida : ZTarea::Hecha));
    const QString cartas = Cartas().join('|');
    // The letters name the task just when it was interrupted, while the one about ESPERA comes in
    // all rows.
    QCOMPARE(cartas.contains(tarea.m_nombre), seguido);
    QVERIFY2(cartas.contains("ESPERA") && cartas.contains("mientras"), qPrintable(cartas));
    const int hechas = Nombres(diario).count(suyo);
    if (!seguido)
        QCOMPARE(hechas, antes + 1);
    QTest::qWait(1500);
    QCOMPARE(Nombres(diario).count(suyo), hechas); // it is not run again
}

// The account of an administrator eva is disabled while she has a process running and another
// waiting, and later a task of hers falls due. The server has to end the first and not begin the
// others, and the letter about the task has to reach someone who can still read it.
void tst_procesos_servidor::cuentaDeshabilitada()
{
    ZCGestorEnganchesClient gestor;
    QString admin;
    QCOMPARE(int(gestor.RemotoAdminConectar(url, "admin", "secreto", admin)), 0);
    unsigned short error = 0;
    ZUser eva;
    eva.setName("eva");
    eva.SetPassword("suya");
    eva.setAdministrator(true);
    QVERIFY(RemotoAdminAddUsuario(url, admin, eva, &error));
    const QString suya = s.Conecta(url, instancia, "eva", "suya");
    // What the server leaves out it tells each of those who have asked for it.
    ZCDato valor;
    for (const QString& quien : {a, suya})
        QCOMPARE(RemotoRunProcesoSinOrigen(url, quien, 0, Id("SALTA"), nullptr, valor, nullptr, nullptr), OK);
    QVERIFY(Cartas(suya).join('|').contains("SALTA"));
    // INSISTE does not end, so APUNTA waits behind it in the same queue.
    QCOMPARE(RemotoRunProcesoSinOrigenAsincrono(url, suya, suya, Id("INSISTE"), nullptr), OK);
    QCOMPARE(RemotoRunProcesoSinOrigenAsincrono(url, suya, suya, Id("APUNTA"), nullptr), OK);
    QTRY_VERIFY_WITH_TIMEOUT(Nombres(diario).contains("insiste"), 60000);

    // The process under way begins no other transaction, and ends; the next one and a task do not begin.
    eva.setAccountDisabled(true);
    QVERIFY(RemotoAdminModUsuario(url, admin, eva, &error));
    const QStringList antes = Nombres(diario);
    // Asks for an installation to learn from its refusal whether a task is still running.
    const auto enMarcha = [&] {
        QList<ZCInstanciaDatos> datos;
        QList<ZCInstanciaApp> apps;
        return !RemotoAdminInstalarSolucion(url, admin, "ventas", datos, apps, &error) &&
               error == errorInstanciaConTareasEjecutandose;
    };
    QTRY_VERIFY_WITH_TIMEOUT(!enMarcha(), 60000);
    servidor.GetSalida();
    ZTarea tarea = TareaPronto();
    tarea.m_nombre = "de eva";
    // Makes the task hers, so that her account decides whether it may run.
    tarea.m_numero1 = qint32(eva.m_codigo);
    QVERIFY(RemotoAdminAddTarea(url, admin, tarea, &error));
    QString salida;
    QTRY_VERIFY_WITH_TIMEOUT((salida += servidor.GetSalida()).contains("de eva ha fallado: errorUsuarioBloqueado"),
                             60000);
    // She does not read her letters any more: whoever looks after the server gets this one.
    QString cartas;
    QTRY_VERIFY_WITH_TIMEOUT((cartas += Cartas().join('|')).contains("de eva"), 60000);
    // Neither the waiting APUNTA nor the task has written anything since the account was disabled.
    QCOMPARE(Nombres(diario), antes);
}

QTEST_GUILESS_MAIN(tst_procesos_servidor)
#include "tst_procesos_servidor.moc"
