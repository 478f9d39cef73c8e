/*
 * Holds the rules of an update component: which table each property refers to, which fields and
 * modes can be chosen, and which combinations are reported as errors. Most of them start from the
 * parent update, whose link leads to the table with the field that changes, called the total when
 * values are accumulated in it. The error check is the longest path. It treats an absolute value
 * like any other value given to a field, and looks at an accumulated one for whatever would stop
 * the total from being the sum of its records.
 */
#include "core/formula/ResultadoFormula.h"
#include "core/formula/RutaFormula.h"
#include "core/kinds/Actualizacion.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/SinEfecto.h"
#include "core/kinds/SinRedondear.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapErrorInfo.h"

namespace {

/// The link field that the update follows.
const ZCMapObjeto* GetEnlace(const ZCMapObjeto* componente)
{
    // A component without a parent has no link, and the null passes on through
    // GetMapTablaCampoEnlazadoCompAct and GetMapCampo.
    const ZCMapObjeto* actualizacion = componente->GetObjetoPadre();
    return actualizacion ? GetMapCampoEnlazadoActualizacion(actualizacion) : nullptr;
}

// Goes from the component to the link, then to the linked table, and there looks for the
// identifier. Null when any of these steps fails, so callers have to test it.
ZCMapObjeto* GetMapCampo(const ZCMapObjeto* componente)
{
    const ZCMapObjeto* tabla = GetMapTablaCampoEnlazadoCompAct(componente);
    return tabla ? GetCampoByIDPrimario(tabla, GetIDCampoComponenteActualizacion(componente)) : nullptr;
}

bool EsModificable(const ZCMapObjeto* campo)
{
    // An update does not offer a field that is worked out by a formula, an object or a code.
    const EMITipoCampo tipo = GetTipoCampo(campo);
    return !EsCampoFormula(tipo) && tipo != tcObjeto && !EsCampoCodigo(campo);
}

/// The formula field that brings more decimals than a total takes, when it is enough to round that one.
const FormulaCompilada::Ruta* BuscaQueRedondear(const ZCMapObjeto* tabla, const ZCFormula& formula, int decimales)
{
    // Works out the decimals of the formula again as if each formula field with too many were
    // already rounded. With a total of 2 decimals, a sum of a field with 2 and a formula field
    // with 4 comes down to 2, and that formula field is returned. If a stored field has the 4,
    // nothing is lowered and the answer is null. The result points to a path of the formula, which
    // has to outlive it.
    const FormulaCompilada::Ruta* culpable = nullptr;
    const auto redondeado = [&, campos = CamposDeTabla(tabla)](const FormulaCompilada::Ruta& ruta) {
        ResultadoFormula r = campos(ruta);
        const ZCMapObjeto* campo = r.decimales > decimales ? ResuelveRuta(tabla, ruta.texto).campo : nullptr;
        if (campo && EsCampoFormula(GetTipoCampo(campo))) {
            r.decimales = decimales;
            // Keeps the first one met, even when several were lowered.
            culpable = culpable ? culpable : &ruta;
        }
        return r;
    };
    // Still too many decimals means that rounding formula fields is not enough, so no field is
    // blamed.
    return GetResultado(formula.GetCompilada(), {redondeado, {}, {}}).decimales > decimales ? nullptr : culpable;
}

/// What a record gives is taken back later as it is worked out then.
void ControlaLecturas(const ZCMapObjeto* tabla, const ZCMapObjeto* componente, ZCMapErrorInfo* info)
{
    // Sources that can change while the record stays the same. If a record added 10 and its
    // formula gives 12 when it is taken back, the total ends 2 short.
    constexpr int queCambian =
        LecturaAjena::otraFicha | LecturaAjena::reloj | LecturaAjena::variable | LecturaAjena::carga;
    // The condition counts as much as the formula: if it held when the record was added and no
    // longer holds later, the amount is never taken back.
    for (const int i : {int(ComponenteActualizacion_Formula), int(ComponenteActualizacion_CondicionParaModificar)}) {
        const ZCFormula& formula = componente->Propiedad<ZCFormula>(i);
        const LecturaAjena lectura = BuscaLecturaAjena(tabla, formula.GetCompilada(), queCambian);
        if (!lectura.clase)
            continue;
        const QVector<const ZCMapObjeto*> leidos = GetLeidos(tabla, formula.GetCompilada());
        // A link to the adjacent sibling gets its own advice, because putting another record in
        // between changes what it reads. All that the formula reads is searched, not just the
        // reading named in the message.
        const bool deVecina = std::any_of(leidos.begin(), leidos.end(), [](const ZCMapObjeto* leido) {
            return leido->GetTipo() == moCampo && GetTipoCampoPuntero(leido) == cpHermanoContiguo;
        });
        // The property decides first: a condition gets the first text even when it reads a
        // neighbour.
        const QString error =
            i != ComponenteActualizacion_Formula
                ? ZCMapObjeto::tr("%1 puede cambiar sin que cambie la ficha, y el total no sería la suma. Guarde su "
                                  "valor en un campo, y pregunte por ese campo")
            : deVecina ? ZCMapObjeto::tr("%1 cambia cuando se intercala otra ficha, y el total no sería la suma. En la "
                                         "tabla del total, lea la primera y la última con enlaces «Singular de plural "
                                         "por índice», y réstelas en un campo de fórmula")
                       : ZCMapObjeto::tr("%1 puede cambiar sin que cambie la ficha, y el total no sería la suma. "
                                         "Guarde su valor en un campo, y sume ese campo");
        info->AddErrorPropiedad(i, error.arg(lectura.nombre));
    }
}

} // namespace

// Text cannot be added up, so choosing an alphabetic field moves the mode to the absolute value.
// Choosing a numeric field afterwards leaves the mode as it is.
void PostSetPropiedadComponenteActualizacion(int i, ZCMapObjeto* componente)
{
    const ZCMapObjeto* campo = i == ComponenteActualizacion_Campo ? GetMapCampo(componente) : nullptr;
    if (campo && EsCampoAlfabetico(GetTipoCampo(campo)))
        SetModoComponenteActualizacion(componente, actValorAbsoluto);
}

// The field is chosen in the linked table, but the two formulas are written from the table that
// owns the update. When the link or the parent is missing, ref keeps what it had.
void GetTablaPropiedadComponenteActualizacion(int i, ZCMapObjeto* componente, ZCIdentificadorRef& ref)
{
    if (i == ComponenteActualizacion_Campo) {
        if (const ZCMapObjeto* enlace = GetEnlace(componente))
            ref = GetIDTablaEnlazada(enlace);
    } else if (i == ComponenteActualizacion_CondicionParaModificar || i == ComponenteActualizacion_Formula) {
        const ZCMapObjeto* actualizacion = componente->GetObjetoPadre();
        const ZCMapObjeto* tabla = actualizacion ? GetTablaDelSubObjeto(actualizacion) : nullptr;
        if (tabla)
            ref = tabla->GetFullID();
    }
}

void GetItemsPropiedadComponenteActualizacion(int i, ZCMapObjeto* componente, ZCEnumList& items)
{
    if (i == ComponenteActualizacion_Campo) {
        if (const ZCMapObjeto* tabla = GetMapTablaCampoEnlazadoCompAct(componente))
            for (const ZCMapObjeto* campo : GetSubObjetos(tabla, moCampo))
                if (EsModificable(campo))
                    AddItemID(campo, items);
    } else if (i == ComponenteActualizacion_Modo) {
        const ZCMapObjeto* campo = GetMapCampo(componente);
        // An alphabetic field is offered only the absolute value, in agreement with
        // PostSetPropiedadComponenteActualizacion; without a field no mode is offered.
        if (campo && !EsCampoAlfabetico(GetTipoCampo(campo)))
            _apszMOCompActModos.AddItem(actAcumular, items);
        if (campo)
            _apszMOCompActModos.AddItem(actValorAbsoluto, items);
    }
}

ZCMapObjeto* GetObjetoPropiedadComponenteActualizacion(int i, const ZCMapObjeto* componente)
{
    return i == ComponenteActualizacion_Campo ? GetMapCampo(componente) : nullptr;
}

ZCMapObjeto* GetMapTablaCampoEnlazadoCompAct(const ZCMapObjeto* componente)
{
    const ZCMapObjeto* enlace = GetEnlace(componente);
    return enlace ? GetMapTablaEnlazada(enlace) : nullptr;
}

// Works in stages, each one narrowing the case: absolute values leave first, then dates and totals
// that are not numeric, and only numeric totals reach the checks of sign and decimals. Several
// errors can be added for one component.
void GetErroresComponenteActualizacion(const ZCMapObjeto* componente, ZCMapErrorInfo* info)
{
    const ZCMapObjeto* total = GetMapCampo(componente);
    const ZCMapObjeto* actualizacion = componente->GetObjetoPadre();
    const ZCMapObjeto* tabla = actualizacion ? GetTablaDelSubObjeto(actualizacion) : nullptr;
    if (!tabla || !total)
        return;
    // An absolute value replaces what the field had and nothing is taken back from it later, so
    // the checks on sums do not apply.
    if (GetModoComponenteActualizacion(componente) != actAcumular) {
        ControlaValor({total, GetFormulaValorComponenteActualizacion(componente), tabla, componente},
                      ComponenteActualizacion_Formula, info);
        return;
    }
    ControlaLecturas(tabla, componente, info);
    // The linked table cannot be null here, because total was found in it. When both tables are in
    // memory they vanish together and there is nothing to report.
    if (GetResidenciaTabla(tabla) == rtMemoria &&
        GetResidenciaTabla(GetMapTablaCampoEnlazadoCompAct(componente)) != rtMemoria)
        info->AddErrorPropiedad(
            ComponenteActualizacion_Campo,
            ZCMapObjeto::tr("Al cerrar el programa desaparecen estas fichas, que están en memoria, y lo que han sumado "
                            "en el campo %1 se queda. Súmelo en una tabla en memoria")
                .arg(total->GetIdentificador().GetTexto()));
    if (GetTipoCampo(total) == tcHora)
        AvisaHorasSumadas(total, ComponenteActualizacion_Campo, info);
    const ZCFormula formula = GetFormulaValorComponenteActualizacion(componente);
    // Describes what the formula yields, its kind of time and its decimals, without a record at
    // hand.
    const ResultadoFormula sumando = GetResultado(formula.GetCompilada(), {CamposDeTabla(tabla), {}, {}});
    const bool esFecha = sumando.tiempo == ResultadoFormula::fecha || sumando.tiempo == ResultadoFormula::momento;
    // Relies on the order of the field types: everything from tcNumerico to tcTiempo counts as a
    // number or a time. The error goes to the mode, since changing it is the way out.
    if (esFecha && GetTipoCampo(total) >= tcNumerico && GetTipoCampo(total) <= tcTiempo)
        info->AddErrorPropiedad(
            ComponenteActualizacion_Modo,
            ZCMapObjeto::tr("Las fechas no se suman. «Valor absoluto» guarda la de la última ficha que se guarde; la "
                            "más reciente se lee con un enlace «Singular de plural por índice»"));
    if (esFecha || GetTipoCampo(total) != tcNumerico)
        return;
    // A field without sign cannot go below zero: taking 8 from a 5 would lose 3, and the total
    // would no longer match its records.
    if (!GetSignoCampo(total) && PuedeSerNegativa(tabla, formula.GetCompilada()))
        info->AddErrorPropiedad(ComponenteActualizacion_Formula,
                                ZCMapObjeto::tr("Puede quitar al campo %1 más de lo que tiene, y lo que falte se "
                                                "pierde. Ponga «Signo» a ese campo, o rechace la ficha en un trigger")
                                    .arg(total->GetIdentificador().GetTexto()));
    // What a total takes is cut to its decimals.
    const int decimales = GetDecimalesCampo(total);
    // With 2 decimals in the total, a record that gives 0.005 adds 0.00, and a hundred of them
    // lose 0.50.
    if (sumando.decimales <= decimales)
        return;
    // With a culprit, the advice shows how to round the formula of that field, under the name
    // written in this one; without it, how to round the formula of the component itself.
    const FormulaCompilada::Ruta* ruta = BuscaQueRedondear(tabla, formula, decimales);
    info->AddErrorPropiedad(ComponenteActualizacion_Formula,
                            ruta ? GetComoRedondear(total, GetFormulaCampo(ResuelveRuta(tabla, ruta->texto).campo),
                                                    ruta->escrita, decimales)
                                 : GetComoRedondear(total, formula, {}, decimales));
}
