/*
 * Makes three random processes for each seed over two small tables, asks ControlaCambioPerdido
 * about their lines, and tests each complaint by running the last process with and without the
 * line it blames. lineaPerdida drives this: CreaTablas lays the tables, Pasos and NuevoPaso call
 * each other to grow the tree of instructions, and Ejecuta turns a run into a list of strings that
 * can be compared. The draws from m_azar come in a fixed order, so a seed gives the same processes
 * again; one draw more or less changes everything after it. Ejecuta fills a new world each time,
 * so no run sees what another has left.
 */
#include "BancoProcesos.h"

#include "core/kinds/Actualizacion.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/SinEfecto.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "tests/core/values/Semillas.h"

#include <QRandomGenerator>
#include <QtTest>

/// Random processes that load, walk, filter, change, make, delete and call. What "Buscar errores" names in them as lost
/// does not matter: without it records and results are the same.
class tst_cambios_perdidos : public QObject
{
    Q_OBJECT
private slots:
    void lineaPerdida_data() { PonSemillas(300); }
    void lineaPerdida();
    void cleanup() { GetEstibador()->CerrarAllCajas(); }
    // Without this the test would also pass if no seed ever led to a named line and nothing had
    // been compared.
    void cleanupTestCase() { QVERIFY(m_miradas > 0); }

private:
    /// What a line works on.
    struct Lugar
    {
        // With odNinguno there is neither record nor list, but tabla may be set all the same:
        // lineaPerdida gives m_clientes to processes of all three origins.
        EMIOrigenDeDatos tipo = odNinguno;
        const ZCMapObjeto* tabla = nullptr;
    };
    template<class T>
    const T& Uno(const QList<T>& lista)
    {
        // The list must have an element, as at() needs a valid index. NuevoPaso therefore looks
        // whether posibles is empty before it draws from it.
        return lista.at(int(m_azar.bounded(lista.size())));
    }
    void CreaTablas();
    std::vector<Paso> Pasos(Lugar, int niveles);
    Paso NuevoPaso(Lugar, int niveles);
    QString Valor(Lugar);
    QStringList Ejecuta();

    QRandomGenerator m_azar;
    int m_miradas = 0; ///< lines that were named
    ZCMapCajaDatos* m_caja = nullptr;
    ZCMapObjeto *m_clientes = nullptr, *m_pedidos = nullptr;
    QList<ZCMapObjeto*> m_procesos; ///< each may call those before it
};

// SUMA ties the two tables together: it is linked through CLIENTE and applies #IMPORTE of an order
// to SALDO of a customer. So a change in one table can show up in the other, and Ejecuta has to
// compare both.
void tst_cambios_perdidos::CreaTablas()
{
    m_caja = GetEstibador()->NewCajaDatos();
    m_clientes = NuevoObjeto(m_caja, moTabla, "CLIENTES");
    PonDato(PonCampo(m_clientes, "ID", tcNumerico, 2), Campo_GeneraClave, qint8(gclSiguiente));
    PonCampo(m_clientes, "NAME", tcAlfa40, 20);
    PonCampo(m_clientes, "SALDO", tcNumerico, 6);
    PonIndice(m_clientes, "ID", tiClaveUnica, "ID");
    m_pedidos = NuevosPedidos(m_caja, m_clientes);
    ZCMapObjeto* suma = NuevoObjeto(m_pedidos, moActualizacion, "SUMA");
    PonDato(suma, Actualizacion_CampoEnlazado, ZCIdentificadorPrimario("CLIENTE"));
    ZCMapObjeto* componente = NuevoObjeto(suma, moComponenteActualizacion, "SALDO");
    PonDato(componente, ComponenteActualizacion_Campo, ZCIdentificadorPrimario("SALDO"));
    PonDato(componente, ComponenteActualizacion_Formula, ZCFormula("#IMPORTE"));
}

// A formula has to fit its place. Those that read a field are offered only with a record,
// sysListSize only with a list, and the first four anywhere. For a record of m_pedidos the choice
// is among seven: 1, 2, N, N+1, #IMPORTE, #IMPORTE+N and the script.
QString tst_cambios_perdidos::Valor(Lugar lugar)
{
    const QString campo = lugar.tabla == m_clientes ? "SALDO" : "IMPORTE";
    QStringList formulas{"1", "2", "N", "N+1"};
    if (lugar.tipo == odFicha)
        formulas += {'#' + campo, '#' + campo + "+N", "/*JAVASCRIPT*/theRegister.fieldToInt(\"" + campo + "\")"};
    else if (lugar.tipo == odLista)
        formulas += "sysListSize";
    return Uno(formulas);
}

// Gathers the commands that make sense in the place, draws one and then fills in its parameters
// and block. A command that stands in the list more than once is drawn more often: without record
// or list and at niveles 0, two of three entries are ciSetVariableLocal. Commands with a block are
// added only while niveles is above 0, and each block gets one level less, which ends the
// recursion with Pasos.
Paso tst_cambios_perdidos::NuevoPaso(Lugar aqui, int niveles)
{
    const auto ref = [](const ZCMapObjeto* objeto) { return objeto->GetFullID().GetTexto(); };
    const bool clientes = aqui.tabla == m_clientes;
    const auto bloque = [&](EMIOrigenDeDatos tipo, const ZCMapObjeto* tabla) {
        return Pasos({tipo, tabla}, niveles - 1);
    };
    QList<EMIComandoInstruccion> comandos{ciSetVariableLocal, ciSetVariableLocal, ciEjecutarProceso};
    if (niveles > 0)
        comandos += {ciIf, ciElse, ciFor, ciCargarLista, ciCrearNuevaFichaMemoria, ciAltaFicha, ciProcesarFichaMemoria};
    if (aqui.tipo == odFicha) {
        comandos += {ciModificarCampo, ciModificarCampo, ciModificarCampo, ciModificarCampoOnly, ciAddFichaSalida};
        if (niveles > 0)
            comandos += {ciCrearCopiaFichaMemoria, clientes ? ciCargarHistorico : ciLeerFichaMaestro,
                         clientes ? ciCargarHistorico : ciModificarFichaMaestro};
    } else if (aqui.tipo == odLista) {
        comandos +=
            {ciFiltrarLista, ciOrdenarLista, ciCortarLista, ciInvertirLista, ciAddListaSalida, ciAddFichaToLista};
        if (niveles > 0)
            comandos += {ciRecorrerListaSoloLectura, ciRecorrerListaLecturaEscritura, ciRecorrerListaEliminandoFichas,
                         ciLeerFichaSeleccionada,    ciModificarFichaSeleccionada,    ciEliminarFichaSeleccionada};
    }
    const EMIComandoInstruccion comando = Uno(comandos);
    // This and the condition are drawn whatever the command is, even where it has no use for them.
    // Moving them into the cases would give each seed other processes.
    const QString ficha = Uno(QStringList{"a", "b"}); // one for each table
    const ZCMapObjeto* suTabla = ficha == "a" ? m_clientes : m_pedidos;
    const QString condicion = Uno(QStringList{"N=1", "N<2", "1"});
    switch (comando) {
    // A process without origin can be called from anywhere, one with a record or list only where
    // the place has the same kind and the table is m_clientes, which all processes are given. The
    // first process finds nobody to call and gets a ciRem instead.
    case ciEjecutarProceso: {
        QStringList posibles;
        for (const ZCMapObjeto* proceso : m_procesos)
            if (GetTipoOrigenProceso(proceso) == odNinguno ||
                (GetTipoOrigenProceso(proceso) == aqui.tipo && aqui.tabla == m_clientes))
                posibles += ref(proceso);
        return posibles.isEmpty() ? Paso{ciRem, {}, {}} : Paso{comando, {Uno(posibles), "0"}, {}};
    }
    case ciIf: return {comando, {condicion}, bloque(aqui.tipo, aqui.tabla)};
    case ciElse: return {comando, {}, bloque(aqui.tipo, aqui.tabla)};
    case ciFor: return {comando, {"I", "1", "I<3", "1"}, bloque(aqui.tipo, aqui.tabla)};
    case ciCargarLista: {
        const ZCMapObjeto* tabla = Uno(QList<ZCMapObjeto*>{m_clientes, m_pedidos});
        return {comando, {ref(tabla), tabla == m_clientes ? "ID" : "CLI"}, bloque(odLista, tabla)};
    }
    case ciCrearNuevaFichaMemoria: return {comando, {ficha, ref(suTabla)}, bloque(odFicha, suTabla)};
    case ciCrearCopiaFichaMemoria: return {comando, {clientes ? "a" : "b"}, bloque(odFicha, aqui.tabla)};
    case ciAltaFicha:
    case ciProcesarFichaMemoria: return {comando, {ficha}, bloque(odFicha, suTabla)};
    case ciModificarCampo:
    case ciModificarCampoOnly: return {comando, {clientes ? "SALDO" : "IMPORTE", Valor(aqui)}, {}};
    case ciCargarHistorico: return {comando, {"PEDIDOS_CLI"}, bloque(odLista, m_pedidos)};
    case ciLeerFichaMaestro:
    case ciModificarFichaMaestro: return {comando, {"CLIENTE"}, bloque(odFicha, m_clientes)};
    case ciFiltrarLista: return {comando, {clientes ? "#ID>N" : "#IMPORTE>N"}, {}};
    case ciOrdenarLista: return {comando, {clientes ? "#SALDO" : "#IMPORTE"}, {}};
    case ciCortarLista: return {comando, {"2"}, {}};
    case ciAddFichaToLista: return {comando, {clientes ? "a" : "b"}, {}};
    case ciAddFichaSalida:
    case ciAddListaSalida:
    case ciInvertirLista: return {comando, {}, {}};
    case ciSetVariableLocal: return {comando, {"N", Valor(aqui)}, {}};
    // Comes here for the six commands that a list adds when niveles is above 0. A command put into
    // the lists above without a case of its own would land here as well, with no parameters and
    // the block of a record.
    default: return {comando, {}, bloque(odFicha, aqui.tabla)}; // of a record in the list
    }
}

// The loop counts down to 0 inclusive, so there is at least one step: 1 to 4 in a block, and 4 to
// 7 at the outermost level, which is told by niveles being 3. The pairs that write down N come on
// top of that.
std::vector<Paso> tst_cambios_perdidos::Pasos(Lugar lugar, int niveles)
{
    std::vector<Paso> pasos;
    for (int i = int(m_azar.bounded(4)) + (niveles == 3 ? 3 : 0); i >= 0; --i) {
        pasos.push_back(NuevoPaso(lugar, niveles));
        // T gathers the values of N one behind the other, so a difference early in the run can
        // still be seen at the end, after N has been set anew.
        if (m_azar.bounded(3) == 0) // what is seen of the run
            pasos.insert(pasos.end(), {{ciSetVariableLocal, {"N", Valor(lugar)}, {}},
                                       {ciSetVariableLocal, {"T", "T+toText(N)+\" \""}, {}}});
    }
    return pasos;
}

/// The last of the processes, with records that are the same each time. Gives what there is afterwards: all records,
/// and what the run has seen and hands over.
QStringList tst_cambios_perdidos::Ejecuta()
{
    MundoProcesos mundo;
    const unsigned int trn = mundo.Inicia();
    // The customers come first, since the orders are linked to them. They get ID 1 to 4 with SALDO
    // 0, 2, 4, 1. The five orders, i from 4 to 8, get 2, 3, 1, 2, 3 in field 0 and 3, 0, 2, 4, 1
    // in field 1.
    for (int i = 0; i < 9; ++i) {
        FichaMundo ficha(mundo, i < 4 ? m_clientes : m_pedidos);
        ficha.SetCampo(0, i < 4 ? i + 1 : i % 3 + 1);
        ficha.SetCampo(i < 4 ? 2 : 1, i * 7 % 5);
        ficha.Agregar(trn);
    }
    mundo.Finaliza(trn);
    const ZCMapObjeto* proceso = m_procesos.last();
    std::unique_ptr<ZCProcesador> procesador;
    // The last process is started directly, so it must be given here what a caller would hand it:
    // nothing, a record of the customers that has been read, or the list of them all.
    switch (GetTipoOrigenProceso(proceso)) {
    case odNinguno: procesador = std::make_unique<ProcesadorSinOrigenMundo>(mundo); break;
    case odFicha:
        procesador = std::make_unique<ProcesadorFichaMundo>(mundo, m_clientes);
        procesador->GetFicha()->Leer(2);
        break;
    case odLista: procesador.reset(ProcesadorListaMundo::Todos(mundo, m_clientes)); break;
    }
    procesador->m_bServidor = true;
    procesador->InitObjetoMain(proceso);
    // Success or failure goes first into the result, so a line that decides whether the run
    // succeeds is not taken for a lost one.
    QStringList hay{procesador->EjecutarProceso(proceso, nullptr, nullptr) ? "bien" : "mal",
                    procesador->m_pRunVariables->GetDato(ZCIdentificadorPrimario("T"))->GetTexto()};
    for (const ZCMapObjeto* tabla : {m_clientes, m_pedidos})
        for (const auto& registro : mundo.GetTabla(tabla).Copia()) {
            // A place without a record still adds the name of its table. So it also counts where a
            // record is missing, not just which ones are left.
            hay += tabla->GetIdentificador().GetTexto();
            for (int i = 0; registro && i < tabla->GetNumeroObjetos(moCampo); ++i) {
                QString valor;
                registro->GetCampo(i, valor);
                hay.last() += ' ' + valor;
            }
        }
    // What is handed over is compared by record numbers and in their order. If the output is no
    // list, the cast gives null and nothing is added.
    if (const auto* salida = qobject_cast<ZCProcesadorLista*>(procesador->m_pProcesadorSalida))
        for (const quint32 n : salida->GetTabladir().GetDirs())
            hay += QString::number(n);
    return hay;
}

/// What is lost where a line is named: itself, what a called process changes in its copy of a list, or the last change
/// of the record that its block is given.
static const ZCMapObjeto* GetPerdida(const ZCMapObjeto* linea)
{
    const EMIComandoInstruccion comando = GetComandoInstruccion(linea);
    if (CambiaLoDeSuLugar(comando, odFicha) || CambiaLoDeSuLugar(comando, odLista))
        return linea;
    const ZCMapObjeto* perdida = nullptr;
    // The line to blame is inside the called process, so several calls of it lead to the same one.
    // A process that is not given a list has no such copy, and the answer is null.
    if (comando == ciEjecutarProceso) {
        const ZCMapObjeto* proceso = linea->GetObjetoPropiedad(Instruccion_Parametro1);
        return GetTipoOrigenProceso(proceso) == odLista ? GetCambioSinGuardar(proceso, false) : nullptr;
    }
    // The callback returns false to go on with the search, so a later match replaces an earlier
    // one. Asking for the giver leaves out changes in nested blocks that work on another record.
    BuscaLinea(linea, [&](const ZCMapObjeto* una) {
        if (CambiaLoDeSuLugar(GetComandoInstruccion(una), odFicha) && GetDadorInstruccion(una) == linea)
            perdida = una;
        return false;
    });
    return perdida;
}

void tst_cambios_perdidos::lineaPerdida()
{
    QFETCH(uint, semilla);
    m_azar.seed(semilla);
    CreaTablas();
    // After the previous seed cleanup has closed the boxes, so the old pointers must be gone
    // before NuevoPaso looks for processes to call.
    m_procesos.clear();
    for (const char* id : {"P", "Q", "R"}) {
        ZCMapObjeto* proceso = NuevoObjeto(m_caja, moProceso, id);
        PonVariable(proceso, "N", tvNumerico);
        PonVariable(proceso, "I", tvNumerico);
        PonVariable(proceso, "T", tvAlfabetico);
        // The cast relies on the three origins having the values 0 to 2.
        const Lugar lugar{EMIOrigenDeDatos(m_azar.bounded(3)), m_clientes};
        SetTipoOrigenProceso(proceso, lugar.tipo);
        static_cast<ZCMapObjDeTabla*>(proceso)->SetIdTabla(m_clientes->GetFullID());
        PonDato(proceso, Proceso_TablaDestino, m_clientes->GetFullID());
        PonDato(proceso, Proceso_Destino, qint8(odLista));
        PonInstrucciones(proceso, Pasos(lugar, 3));
        // Only now, when its instructions are made, can the process be chosen for a call. So none
        // calls itself and the calls cannot go round in circles.
        m_procesos.append(proceso);
    }
    // Nobody looks at the record or list that the last one has been given.
    QMap<const ZCMapObjeto*, QString> perdidas{{GetCambioSinGuardar(m_procesos.last(), false), "sin guardar"}};
    for (const ZCMapObjeto* proceso : qAsConst(m_procesos))
        BuscaLinea(proceso, [&](const ZCMapObjeto* linea) {
            // A new one for each line, so that an error found in it belongs to this line and to no
            // earlier one.
            ZCMapErrorInfo info(moInstruccion, linea->GetIdentificador(), nullptr);
            ControlaCambioPerdido(linea, &info);
            if (info.TieneErrores())
                perdidas[GetPerdida(linea)] = info.GetErroresPropiedades().constFirst().second;
            return false;
        });
    // GetPerdida gives null where it finds no line to blame, and there is nothing to switch off
    // then. Complaints that lead to the same line share one entry, with the message of the last.
    perdidas.remove(nullptr);
    const QStringList hay = Ejecuta();
    for (auto i = perdidas.cbegin(); i != perdidas.cend(); ++i) {
        ++m_miradas;
        auto* const linea = const_cast<ZCMapObjeto*>(i.key());
        SetDesactivadaInstruccion(linea, true);
        const QStringList sinElla = Ejecuta();
        // Switched on again before the comparison, because QVERIFY2 leaves the function when it
        // fails, and because each line is tried alone against the full run.
        SetDesactivadaInstruccion(linea, false);
        QVERIFY2(sinElla == hay, qPrintable(i.value() + '\n' + GetDescripcionInstruccion(linea) + '\n' + hay.join('|') +
                                            '\n' + sinElla.join('|')));
    }
}

QTEST_GUILESS_MAIN(tst_cambios_perdidos)
#include "tst_cambios_perdidos.moc"
