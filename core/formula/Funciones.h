#pragma once

#include "core/values/ZCDato.h"

#include <QString>

class ZCCalculador;

/// Marks of a built-in function.
enum EMarcaFuncion : quint8 {
    Impura = 0,   ///< the same arguments may give another value: clock, chance, language, machine
    Pura = 1,     ///< computed once when all its arguments are literals
    Perezosa = 2, ///< computes only the arguments that it needs; the compiler knows it, there is no body
    Externa = 4   ///< reads files: only where the host allows it, never in check mode
};

/// One row of the table of built-in functions. Formulas store names, not numbers: a row may move, a name stays for
/// good.
///
/// `tipos` has a letter for each parameter, ":" and the letter of the result. Every argument is converted by its letter
/// before the call, so a body only looks into values of that type; "" is the empty value of every letter:
///
///     n  number               t  text
///     d  date                 h  time
///     m  date-time            i  date, time or date-time
///     c  condition, 1 or 0    l  list: a text (see ParteLista), or a value that is a list of one
///     v  any value as it is
///
/// The body gets `n` arguments, at least `minimo`; what a formula leaves empty between two commas counts and is "".
/// A value that the function cannot take, or a result that does not exist, is thrown as ErrorParametro or SinResultado.
/// A pure function must not touch the evaluator.
///
/// Most bodies are functions that take Argumentos and give the result, see Cuerpo.
///
/// Each folder of functions has its file, Funciones_<folder>.cpp, with its rows and their bodies above them.
struct FuncionFormula
{
    const char* nombre;
    quint8 minimo;
    const char* tipos;
    EMarcaFuncion marca;
    void (*cuerpo)(ZCCalculador&, const ZCDato* argumentos, int n, ZCDato& resultado);
    const char* parametros;  ///< names joined by ", "; translated
    const char* descripcion; ///< translated

    int Maximo() const;
    char LetraDe(int parametro) const { return tipos[parametro]; }
    QString NombreDe(int parametro) const;
};

struct CarpetaFunciones
{
    const char* nombre;
    const FuncionFormula* filas;
    int n;

    template<int N>
    constexpr CarpetaFunciones(const char* nombre, const FuncionFormula (&filas)[N])
        : nombre(nombre), filas(filas), n(N)
    {
    }
};

/// Thrown by bodies. The message names the function and the parameter, never the value, which may be a password.
struct ErrorParametro
{
    int parametro;
};
struct SinResultado
{
};

QString TextoErrorParametro(const FuncionFormula&, int parametro);

// The table
constexpr int NumeroCarpetas = 17;
const CarpetaFunciones& CarpetaDeFunciones(int carpeta);
int PrimeraFuncion(int carpeta);
int NumeroFunciones();
const FuncionFormula& Funcion(int n);
/// -1 when there is no such function. Exact, capitals included.
int BuscaFuncion(const QString& nombre);

/// Calls a function: converts the arguments in place, runs the body and throws its errors as text (QString).
void LlamaFuncion(const FuncionFormula&, ZCCalculador&, ZCDato* argumentos, int n, ZCDato& resultado);

/// The functions that stand behind a field and ":", by number. Only the first takes a parameter.
enum EFuncionCampo : int {
    fcFormatValue,
    fcIsEmpty,
    fcIsModified,
    fcOldValue,
    fcCalcDynamicFormula,
    fcId,
    fcName,
    fcComments,
    fcType,
    fcObjectType,
    fcBufferLen,
    fcDecimals,
    fcIsSigned,
    fcMinimumValue,
    fcMaximumValue,
    fcBindType,
    fcBoundedTableId,
    fcParentFieldId,
    fcNumeroDeFunciones
};
const char* NombreFuncionCampo(int n);
/// -1 when there is no such function.
int BuscaFuncionCampo(const QString& nombre);
