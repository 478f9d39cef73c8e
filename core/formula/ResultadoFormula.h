#pragma once

#include "core/formula/FormulaCompilada.h"
#include "core/model/emi.h"
#include "core/store/ScriptEntero.h"

class ZCMapObjeto;

/// What a formula gives, as far as its steps tell.
struct ResultadoFormula
{
    enum Clase : quint8 { desconocido, texto, numero };
    static constexpr int sinFin = 255;
    static constexpr int sinSaber = -1;

    /// What else is known of something that is neither text nor plain number.
    enum Tiempo : quint8 { sinTiempo, fecha, momento, segundos, hora }; ///< seconds: from a date to a moment

    /// On which sides of 0 a number lies, both or none, while people write amounts without a minus.
    enum Signos : quint8 { cero = 0, mas = 1, menos = 2 };

    Clase clase = desconocido;
    int decimales = 0; ///< of a number; sinFin when there may be any number of them, sinSaber when nothing tells
    Tiempo tiempo = sinTiempo;
    quint8 signos = mas;
};

/// What the caller knows of the names in it. A function that is not given knows nothing.
struct NombresDeFormula
{
    std::function<ResultadoFormula(const FormulaCompilada::Ruta&)> campo;
    /// Also of an element, when the variable is an array.
    std::function<ResultadoFormula(const FormulaCompilada::Palabra&)> variable;
    std::function<ResultadoFormula(const ZCIdentificadorRef&)> variableGlobal;
};

/// A value on its way through the steps.
struct OperandoFormula : ResultadoFormula
{
    const ZCDato* literal = nullptr; ///< when the formula says the value itself; it lives as long as that
    int paso = -1;                   ///< the last that has made it
};

/// An operator, and what stands on both sides of it. between() and isOneOf() compare likewise.
struct OperacionFormula
{
    FormulaCompilada::Codigo codigo; ///< from suma to menorIgual, or decideFalso for "&" and decideCierto for "|"
    OperandoFormula izquierda, derecha;
    /// Seconds from a date to a moment are compared with a number that somebody has meant as days.
    bool segundosComoDias = false;
    int paso = 0;

    bool Compara() const { return codigo >= FormulaCompilada::igual && codigo <= FormulaCompilada::menorIgual; }
    bool ComparaOrden() const { return codigo >= FormulaCompilada::mayor && codigo <= FormulaCompilada::menorIgual; }
};

/// Computes nothing. The operators come in the order of the steps, the same for all names; those between literals make
/// none. Nothing is known of a wrong formula and of a script.
OperandoFormula GetResultado(const FormulaCompilada&, const NombresDeFormula&,
                             QVector<OperacionFormula>* operaciones = nullptr);

/// The field that an operand is, in a formula over records of the table; null for anything else.
const ZCMapObjeto* GetCampoLeido(const FormulaCompilada&, const ZCMapObjeto* tabla, const OperandoFormula&);
/// What a field holds.
ResultadoFormula GetResultadoCampo(const ZCMapObjeto* campo);
/// Answers for the fields that a formula of this table may name, also through links. A formula field has what its
/// formula gives; nothing is known of one that reads itself.
std::function<ResultadoFormula(const FormulaCompilada::Ruta&)> CamposDeTabla(const ZCMapObjeto* tabla);

/// What a field or formula of the table names, in the version of the project that the table belongs to, if it is of
/// that project.
const ZCMapObjeto* BuscaLeido(const ZCMapObjeto* tabla, EMITipoMapObjeto, const ZCIdentificadorRef&);

/// What a formula over records of the table reads, and what that reads in its turn: fields and the links that lead to
/// them, constants, fixed lists of which it shows the names, and functions and processes of the solution. Of a script
/// as much as it asks for by name.
QVector<const ZCMapObjeto*> GetLeidos(const ZCMapObjeto* tabla, const FormulaCompilada&);
/// The same without what computed fields read.
QVector<const ZCMapObjeto*> GetLeidosDirectos(const ZCMapObjeto* tabla, const FormulaCompilada&);
/// What such an object says of its own: nothing for a stored field. `cajas` finds the files that its script includes;
/// without it they are those of the loaded projects.
QStringList GetTextoLeido(const ZCMapObjeto* leido, const BuscaCaja& cajas = {});
/// What stands for the files that the formula includes, if it is a script that does so.
QStringList GetTextoIncluido(const ZCMapObjeto* tabla, const FormulaCompilada&, const BuscaCaja& cajas = {});
/// All that is said by what the formula reads.
QStringList GetFormulasLeidas(const ZCMapObjeto* tabla, const FormulaCompilada&);

/// What a formula over a record reads that may change though the record stays as it is.
struct LecturaAjena
{
    enum Clase : quint8 {
        ninguna = 0,
        otraFicha = 1, ///< behind a link
        reloj = 2,     ///< or chance
        variable = 4,  ///< a global one
        funcion = 8,   ///< of the solution, of a library or of another server: nobody knows what it reads
        carga = 16     ///< a function of the solution that loads records
    };
    Clase clase = ninguna;
    QString nombre; ///< as it is written
};

/// The first of these classes in a formula over records of the table, or in a computed field that it reads. Names of
/// static tables stay, and nothing is known of a script.
LecturaAjena BuscaLecturaAjena(const ZCMapObjeto* tabla, const FormulaCompilada&, int clases);
/// Whether a formula may give a number below 0: by a minus, by a field with a sign, or by two moments of which somebody
/// has typed the second too early.
bool PuedeSerNegativa(const ZCMapObjeto* tabla, const FormulaCompilada&);
