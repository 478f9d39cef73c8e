#pragma once

#include "core/kinds/ZCInstruInfo.h"
#include "core/process/ZCProcesador.h"

#include <QVector>

struct InstruccionLeida;

/// An instruction at work: on what it runs and what its parameters say. Parameters go from 1 to 6.
///
///     void QuitarFichaDeLista(ZCPaso& paso)
///     {
///         const unsigned int pos = unsigned(paso.entero(1));
///         if (pos >= 1 && pos <= paso.lista().GetTabladir().count())
///             paso.lista().RemoveDirAt(pos - 1, 1);
///     }
///     ...
///     {ejLista, ciQuitarFichaDeLista, QuitarFichaDeLista}, // its row at the end of the source
class ZCPaso
{
public:
    ZCPaso(ZCProcesador& p, const InstruccionLeida& i) : procesador(p), m_leida(i) {}

    ZCProcesador& procesador;

    const ZCMapObjeto* GetInstruccion() const;
    /// The processor as what it must be for the executor's command.
    ZCProcesadorFicha& ficha() const;
    ZCProcesadorLista& lista() const;
    ZCProcesador& principal() const { return *procesador.GetProcesadorPrincipal(); }

    /// As written.
    const QString& texto(int n) const;
    bool vacio(int n) const { return texto(n).isEmpty(); }
    const ZCIdentificadorPrimario& id(int n) const;
    ZCIdentificadorRef ref(int n) const;
    /// The formula itself, not its value.
    const ZCFormula& formula(int n) const;
    /// A number that was chosen from a list; 0 for any other text.
    int eleccion(int n) const { return texto(n).toInt(); }
    /// Formulas are computed, each time anew. One that fails ends the run: an empty value would be written into
    /// records.
    ZCDato valor(int n) const;
    /// The whole part of the value.
    int entero(int n) const;

    /// Writes a result into the local variable that the parameter names. Nothing without a name or such a variable.
    void escribe(int n, const ZCDato& resultado) const;
    /// Whether there is anything in the instruction's block that does something.
    bool tieneBloque() const;
    /// Runs the instruction's block; the child's or, without an argument, where the instruction runs itself.
    void ejecutaBloque() const { ejecutaBloque(procesador); }
    void ejecutaBloque(ZCProcesador&) const;
    /// Makes a new processor the child of this one, runs the block on it and deletes it. Null runs nothing.
    void ejecutaBloqueEnHijo(ZCProcesador*) const;
    /// Whether the transaction is still the one in which a record was locked. A block may undo it, and its records then
    /// stay as they were.
    bool sigueEn(unsigned int trn) const { return principal().m_nTransaccion == trn; }
    bool hayQueFinalizar() const { return procesador.HayQueFinalizar(); }

private:
    const InstruccionLeida& m_leida;
};

/// Who executes a command. The first four are asked in this order, the last two are those of the processor itself.
enum EEjecutor : int { ejBasico = 0, ejSoloCliente, ejIntercomunicador, ejFicha, ejLista, ejNumero };

using Ejecutor = void (*)(ZCPaso&);

struct FilaEjecutor
{
    EEjecutor quien;
    EMIComandoInstruccion comando;
    Ejecutor funcion;
    /// It reaches out of the run, to the computer or what lies beyond it: ZCProcesador::PuedeSalir is asked first.
    bool fuera = false;
};

/// Adds the commands that other libraries execute: a static object in their source. A later row replaces an earlier
/// one.
struct RegistraEjecutores
{
    explicit RegistraEjecutores(const QVector<FilaEjecutor>&);
};

// The commands that each file executes. A new file is added here and to the list in Ejecutores.cpp, nowhere else.
QVector<FilaEjecutor> EjecutoresApi();
QVector<FilaEjecutor> EjecutoresBasesDatos();
QVector<FilaEjecutor> EjecutoresCampos();
QVector<FilaEjecutor> EjecutoresCargar();
QVector<FilaEjecutor> EjecutoresCestas();
QVector<FilaEjecutor> EjecutoresConfiguracion();
QVector<FilaEjecutor> EjecutoresDialogos();
QVector<FilaEjecutor> EjecutoresDirectorios();
QVector<FilaEjecutor> EjecutoresFicheros();
QVector<FilaEjecutor> EjecutoresFichas();
QVector<FilaEjecutor> EjecutoresFlujo();
QVector<FilaEjecutor> EjecutoresInternet();
QVector<FilaEjecutor> EjecutoresInterpretes();
QVector<FilaEjecutor> EjecutoresListas();
QVector<FilaEjecutor> EjecutoresObjetos();
QVector<FilaEjecutor> EjecutoresProcesos();
QVector<FilaEjecutor> EjecutoresSdz();
QVector<FilaEjecutor> EjecutoresSerie();
QVector<FilaEjecutor> EjecutoresSistema();
QVector<FilaEjecutor> EjecutoresTcp();
QVector<FilaEjecutor> EjecutoresVariables();

/// Null when the command is not one of theirs.
Ejecutor BuscaEjecutor(EEjecutor, EMIComandoInstruccion);
bool SaleFuera(EMIComandoInstruccion);
