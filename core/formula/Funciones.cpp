/*
 * Joins the folders of built-in functions into one table, numbered from 0, and calls its
 * functions. The index is built on first use and then only read; numbers, names and rows are
 * looked up through it. LlamaFuncion is the way into a body: it converts the arguments, runs the
 * body, checks the result and turns failures into translated messages. The functions that stand
 * behind a field have a separate list of names at the end.
 */
#include "core/formula/Funciones.h"

#include "core/formula/ArgumentosFormula.h"
#include "core/formula/TextosFormula.h"
#include "core/values/ZCDecimalPartes.h"

#include <QCoreApplication>
#include <QHash>
#include <QVector>

#include <algorithm>
#include <array>
#include <cstring>
#include <iterator>

// A const object at namespace level is private to its source file unless it is declared extern.
extern const CarpetaFunciones FuncionesCondiciones, FuncionesRedondeo, FuncionesMatematicas, FuncionesListas,
    FuncionesEstadistica, FuncionesPartesTexto, FuncionesBuscarTexto, FuncionesPresentarTexto, FuncionesFechas,
    FuncionesCalendario, FuncionesHoras, FuncionesConversion, FuncionesComercio, FuncionesFinanzas, FuncionesCodigos,
    FuncionesIntercambio, FuncionesSistema;

namespace {

// The position is the folder's number and decides the numbers of its functions. All NumeroCarpetas
// places must be filled, as Indice follows every pointer.
const CarpetaFunciones* const Carpetas[NumeroCarpetas] = {
    &FuncionesCondiciones, &FuncionesRedondeo,    &FuncionesMatematicas,    &FuncionesListas,   &FuncionesEstadistica,
    &FuncionesPartesTexto, &FuncionesBuscarTexto, &FuncionesPresentarTexto, &FuncionesFechas,   &FuncionesCalendario,
    &FuncionesHoras,       &FuncionesConversion,  &FuncionesComercio,       &FuncionesFinanzas, &FuncionesCodigos,
    &FuncionesIntercambio, &FuncionesSistema};

/// The rows of all folders under one numbering, and their names.
struct Indice
{
    // Number of each folder's first row: if folder 0 had 10 rows, folder 1 would begin at 10.
    std::array<int, NumeroCarpetas> primeras;
    QVector<const FuncionFormula*> filas;
    QHash<QString, int> porNombre;

    Indice()
    {
        for (int carpeta = 0; carpeta < NumeroCarpetas; ++carpeta) {
            primeras[carpeta] = filas.size();
            for (int i = 0; i < Carpetas[carpeta]->n; ++i) {
                const FuncionFormula& fila = Carpetas[carpeta]->filas[i];
                // The size before the append is the number this row is about to get, so the name
                // goes in first. Should a name come twice, the later row answers to it.
                porNombre.insert(QString::fromLatin1(fila.nombre), filas.size());
                filas.append(&fila);
            }
        }
    }
};

const Indice& GetIndice()
{
    // C++ builds a local static once, even when several threads arrive together.
    static const Indice indice;
    return indice;
}

QString TraduceFuncion(const char* texto) { return QCoreApplication::translate("ZCCalculador", texto); }

} // namespace

// Counts the letters before the colon: "nt:t" gives 2 and ":n" gives 0. `tipos` must have a colon.
int FuncionFormula::Maximo() const { return int(std::strchr(tipos, ':') - tipos); }

QString FuncionFormula::NombreDe(int parametro) const
{
    // Picks the name by its position, from 0, in the translated list, so a translation must keep
    // the order and the ", " between names.
    return *parametros ? TraduceFuncion(parametros).section(QLatin1String(", "), parametro, parametro) : QString();
}

QString TextoErrorParametro(const FuncionFormula& funcion, int parametro)
{
    // Both values go into one arg call, so a percent sign in the first is not taken for a place of
    // the second.
    return TraduceFuncion(QT_TRANSLATE_NOOP("ZCCalculador", "Error: Parámetro %2 incorrecto en %1"))
        .arg(QString::fromLatin1(funcion.nombre), funcion.NombreDe(parametro));
}

const CarpetaFunciones& CarpetaDeFunciones(int carpeta) { return *Carpetas[carpeta]; }
int PrimeraFuncion(int carpeta) { return GetIndice().primeras[carpeta]; }
int NumeroFunciones() { return GetIndice().filas.size(); }
const FuncionFormula& Funcion(int n) { return *GetIndice().filas.at(n); }
int BuscaFuncion(const QString& nombre) { return GetIndice().porNombre.value(nombre, -1); }

// `n` must not exceed Maximo, or LetraDe would read past the parameters' letters. Rows marked
// Perezosa have no body and must not come here.
void LlamaFuncion(const FuncionFormula& funcion, ZCCalculador& calculador, ZCDato* argumentos, int n, ZCDato& resultado)
{
    // Conversion stops at the first argument that fails; those before it stay converted in the
    // caller's array.
    for (int i = 0; i < n; ++i) {
        if (!ConvierteArgumento(funcion.LetraDe(i), argumentos[i]))
            throw TextoErrorParametro(funcion, i);
    }
    try {
        funcion.cuerpo(calculador, argumentos, n, resultado);
        if (const ZCDecimal* numero = resultado.GetNumero()) {
            // Thrown inside the try, so an infinite result gets the same message as a body that
            // throws SinResultado itself.
            if (!ZCDecimalPartes::EsFinito(*numero))
                throw SinResultado();
            // Whatever form of zero the body gave, a plain 0 goes out.
            if (numero->IsZero())
                resultado.SetValor(0);
        } else if (resultado.GetTipo() == ZCDato::Texto && resultado.GetTexto().size() > MaximoTextoFormula) {
            // A text of exactly MaximoTextoFormula characters still passes.
            throw SinResultado();
        }
    } catch (const ErrorParametro& error) {
        throw TextoErrorParametro(funcion, error.parametro);
    } catch (const SinResultado&) {
        throw TraduceFuncion(QT_TRANSLATE_NOOP("ZCCalculador", "Error: %1 no tiene resultado"))
            .arg(QString::fromLatin1(funcion.nombre));
    }
}

// Follows the order of EFuncionCampo, where "isEmpty" is 1 like fcIsEmpty. A name out of place
// would call another function.
static const char* const FuncionesCampo[fcNumeroDeFunciones] = {
    "formatValue", "isEmpty",      "isModified",   "oldValue",   "calcDynamicFormula", "id",
    "name",        "comments",     "type",         "objectType", "bufferLen",          "decimals",
    "isSigned",    "minimumValue", "maximumValue", "bindType",   "boundedTableId",     "parentFieldId"};

// Does not check n, which must be below fcNumeroDeFunciones.
const char* NombreFuncionCampo(int n) { return FuncionesCampo[n]; }

int BuscaFuncionCampo(const QString& nombre)
{
    const auto fin = std::end(FuncionesCampo);
    // Capitals count: "isempty" is not found and gives -1.
    const auto hallada =
        std::find_if(std::begin(FuncionesCampo), fin, [&nombre](const char* f) { return nombre == QLatin1String(f); });
    return hallada == fin ? -1 : int(hallada - std::begin(FuncionesCampo));
}
