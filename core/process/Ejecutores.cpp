/*
 * Gives instructions access to their parameters and finds the function that executes a command.
 * `ZCPaso` takes the parameters from the instruction as read, computes those that are formulas,
 * writes results into variables and runs blocks. The functions lie in one table, filled on first
 * use from the lists of the other sources and extended by `RegistraEjecutores`; `BuscaEjecutor`
 * and `SaleFuera` look into it by command.
 */
#include "core/process/Ejecutores.h"

#include "core/formula/FormulaCompilada.h"
#include "core/kinds/Instruccion.h"
#include "core/model/ZCMapObjeto.h"
#include "core/process/CalculaOFalla.h"
#include "core/process/PerdidasDeRun.h"
#include "core/process/ProgramaProceso.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"

#include <algorithm>

const ZCMapObjeto* ZCPaso::GetInstruccion() const { return m_leida.objeto; }
// The casts check nothing: `ficha` may be asked only on a processor of that type, and `lista`
// likewise.
ZCProcesadorFicha& ZCPaso::ficha() const { return static_cast<ZCProcesadorFicha&>(procesador); }
ZCProcesadorLista& ZCPaso::lista() const { return static_cast<ZCProcesadorLista&>(procesador); }

const QString& ZCPaso::texto(int n) const { return m_leida.GetParametro(n).texto; }
const ZCIdentificadorPrimario& ZCPaso::id(int n) const { return m_leida.GetParametro(n).id; }

const ZCFormula& ZCPaso::formula(int n) const { return m_leida.GetParametro(n).formula; }

ZCIdentificadorRef ZCPaso::ref(int n) const
{
    ZCIdentificadorRef ref;
    ref.SetID(texto(n));
    return ref;
}

ZCDato ZCPaso::valor(int n) const
{
    const InstruccionLeida::Parametro& parametro = m_leida.GetParametro(n);
    if (!parametro.esFormula)
        return ZCDato(parametro.texto);
    // Names and numbers in so many words are what most parameters are.
    const FormulaCompilada& compilada = parametro.formula.GetCompilada();
    // A single step that is a literal needs no calculator: its `i` is the place in `literales`. A
    // formula with a compile error goes on to `CalculaOFalla` instead.
    if (!compilada.error && compilada.pasos.size() == 1 && compilada.pasos.first().codigo == FormulaCompilada::literal)
        return compilada.literales.at(compilada.pasos.first().i);
    return CalculaOFalla(procesador, parametro.formula, m_leida.objeto);
}

int ZCPaso::entero(int n) const { return valor(n).GetValor().toInt32(); }

void ZCPaso::escribe(int n, const ZCDato& resultado) const
{
    if (vacio(n) || !procesador.m_pRunVariables)
        return;
    procesador.m_pRunVariables->SetDato(id(n), resultado);
    // Read back because the variable may hold something else than the text it was given; both are
    // handed on. Without such a variable nothing is noted.
    ZCDato queda;
    if (resultado.GetTipo() == ZCDato::Texto && procesador.m_pRunVariables->LeeDato(id(n), queda))
        PerdidasDeRun::AnotaVariable(queda, resultado.GetTexto());
}

bool ZCPaso::tieneBloque() const
{
    // Remarks, free lines and deactivated instructions count as nothing: a block of two remarks
    // gives false, as does an empty one.
    const ProgramaProceso::Bloque& bloque = ProgramaProceso::Este().GetBloque(m_leida.objeto);
    return std::any_of(bloque.cbegin(), bloque.cend(), [](const InstruccionLeida* instruccion) {
        return instruccion->comando != ciLibre && instruccion->comando != ciRem &&
               !GetDesactivadaInstruccion(instruccion->objeto);
    });
}

void ZCPaso::ejecutaBloque(ZCProcesador& p) const { p.EjecutarSubProceso(m_leida.objeto); }

void ZCPaso::ejecutaBloqueEnHijo(ZCProcesador* hijo) const
{
    // Takes the child before anything can fail, so that it is deleted also when the block throws.
    const ZCProcesadorDestroyer destructor(hijo);
    if (!hijo)
        return;
    if (hijo->m_pProcesadorPadre != &procesador)
        hijo->SetProcesadorPadre(&procesador);
    ejecutaBloque(*hijo);
}

struct TablaEjecutores
{
    std::array<std::array<Ejecutor, ciNumeroDeComandos>, ejNumero> funciones;
    // One flag per command, whoever executes it: the row noted last decides, so all rows of a
    // command must agree.
    std::array<bool, ciNumeroDeComandos> fuera;
};

static void Anota(TablaEjecutores& tabla, const QVector<FilaEjecutor>& filas)
{
    for (const FilaEjecutor& fila : filas) {
        tabla.funciones[std::size_t(fila.quien)][std::size_t(fila.comando)] = fila.funcion;
        tabla.fuera[std::size_t(fila.comando)] = fila.fuera;
    }
}

static TablaEjecutores& GetTablaEjecutores()
{
    // Built at the first call, so that static `RegistraEjecutores` objects find it filled in
    // whatever order the sources are initialized, and their rows replace these.
    static TablaEjecutores tabla = [] {
        // Starts with null functions and false flags, which is what a command without a row keeps.
        TablaEjecutores t{};
        for (const auto& filas :
             {EjecutoresApi(),         EjecutoresBasesDatos(),    EjecutoresCampos(),   EjecutoresCargar(),
              EjecutoresCestas(),      EjecutoresConfiguracion(), EjecutoresDialogos(), EjecutoresDirectorios(),
              EjecutoresFicheros(),    EjecutoresFichas(),        EjecutoresFlujo(),    EjecutoresInternet(),
              EjecutoresInterpretes(), EjecutoresListas(),        EjecutoresObjetos(),  EjecutoresProcesos(),
              EjecutoresSdz(),         EjecutoresSerie(),         EjecutoresSistema(),  EjecutoresTcp(),
              EjecutoresVariables()})
            Anota(t, filas);
        return t;
    }();
    return tabla;
}

RegistraEjecutores::RegistraEjecutores(const QVector<FilaEjecutor>& filas) { Anota(GetTablaEjecutores(), filas); }

// Keeps a number outside the table from becoming an index; `ciNumeroDeComandos` itself is already
// outside.
static bool EsComando(EMIComandoInstruccion comando) { return comando >= 0 && comando < ciNumeroDeComandos; }

Ejecutor BuscaEjecutor(EEjecutor quien, EMIComandoInstruccion comando)
{
    return EsComando(comando) ? GetTablaEjecutores().funciones[std::size_t(quien)][std::size_t(comando)] : nullptr;
}

bool SaleFuera(EMIComandoInstruccion comando)
{
    return EsComando(comando) && GetTablaEjecutores().fuera[std::size_t(comando)];
}
