/*
 * Runs formulas so that a failure comes out as an exception and not as an ordinary result.
 * Calculating and filtering silence the calculator and look at its last error afterwards; copying
 * asks a `Lectura` whether everything could be read. Filtering first brings the list up to date
 * through `TomaParaElegir`.
 */
#include "core/process/CalculaOFalla.h"

#include "core/formula/ZCCalculador.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/records/ZCFicha.h"
#include "core/values/FraseErrorZatp.h"
#include "core/values/Lectura.h"

#include <QElapsedTimer>
#include <QScopedValueRollback>

ZCDato CalculaOFalla(ZCProcesador& procesador, const ZCFormula& formula, const ZCMapObjeto* objeto)
{
    ZCCalculador& calculador = *procesador.m_pCalculador;
    // Put back on every way out, also by the throw below.
    const QScopedValueRollback<bool> calla(calculador.m_callaErrores, true);
    const ZCDato valor = procesador.CalcularFormula(formula);
    if (!calculador.GetUltimoError().isEmpty())
        throw calculador.GetErrorDe(formula, objeto);
    return valor;
}

bool CopiaOFalla(ZCFicha& origen, const ZCFormula& formula, ZCFicha& destino, int campo)
{
    // Made before the copy, to notice what cannot be read during it.
    const Lectura lectura;
    const bool copiado = destino.CopiaContenido(campo, formula, origen);
    if (copiado && !lectura.Completa())
        throw GetFraseErrorZatp(lectura.GetMotivo());
    return copiado;
}

void TomaParaElegir(ZCProcesadorLista& lista)
{
    constexpr int ahoraMismo = 1000; // milliseconds
    // One clock per thread, whatever the list. Inside a function, a call 600 ms after the last
    // taking returns at once; one after 1200 ms takes the records anew.
    static thread_local QElapsedTimer tomado;
    const ZCProcesador& raiz = *lista.GetProcesadorPrincipal();
    const bool enFormula = raiz.m_callaError && raiz.m_pMOMain && raiz.m_pMOMain->GetTipo() == moFuncion;
    if (enFormula && tomado.isValid() && !tomado.hasExpired(ahoraMismo))
        return;
    lista.TomaLoDeAhora();
    tomado.start();
}

bool FiltraOFalla(ZCProcesadorLista& lista, const ZCFormula& formula, const ZCMapObjeto* objeto, bool dialogo,
                  QWidget* padre)
{
    ZCCalculador& calculador = *lista.GetListaExterna()->m_pCalculador;
    const QScopedValueRollback<bool> calla(calculador.m_callaErrores, true);
    TomaParaElegir(lista);
    const bool hecho = lista.Filtrar(formula, dialogo, padre);
    // Only the error tells a failed formula from a dialog that was given up, as both return false.
    if (!hecho && !calculador.GetUltimoError().isEmpty())
        throw calculador.GetErrorDe(formula, objeto);
    return hecho;
}
