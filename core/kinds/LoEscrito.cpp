/*
 * Answers, from the definitions alone, where what a user types ends up and who else writes a
 * field. One group of functions looks at a control: whether it can be typed in, and whether its
 * text is stored, picks a record or is read by the form's events. Another looks through the
 * updates of tables to find those that accumulate into a field. The last walks all application
 * forms to find controls that show a field closed, or only half of a moment. They share no state
 * and change nothing.
 */
#include "core/kinds/LoEscrito.h"

#include "core/formula/FormulaNombres.h"
#include "core/formula/ResultadoFormula.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/Control.h"
#include "core/kinds/EventoSlot.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapCaja.h"
#include "core/script/ScriptDeObjeto.h"
#include "core/store/ZCMapEstibador.h"

#include <algorithm>

// True if the form has a subobject of this kind that satisfies the condition. A missing form or a
// form without that kind gives false, so callers need not check.
template<class F>
static bool HayDe(const ZCMapObjeto* formulario, EMITipoMapObjeto kind, F cumple)
{
    const ZCSubcaja* todos = formulario ? formulario->GetSubcaja(kind) : nullptr;
    return todos && std::any_of(todos->begin(), todos->end(), cumple);
}

/// What its events and scripts name they may read, whatever the control shows.
static bool LoNombraSuFormulario(const ZCMapObjeto* control)
{
    const ZCMapObjeto* formulario = control->GetObjetoPadre();
    return HayDe(formulario, moEventoConnect,
                 [control](const ZCMapObjeto* evento) { return evento->UsasElObjeto(control); }) ||
           HayDe(formulario, moEventoSlot, [control](const ZCMapObjeto* manejador) {
               // Language 0 can be asked directly whether it uses the control. For the others
               // there is only the text of the script, which is searched for a possible mention of
               // the identifier.
               return GetLenguajeEventoSlot(manejador) == 0
                          ? manejador->UsasElObjeto(control)
                          : FormulaNombres::PuedeNombrar(TextoDelScript(manejador, QString()),
                                                         control->GetIdentificador().GetID());
           });
}

/// Only these links store which record has been chosen: the others find it by themselves. A search of its own hands it
/// to scripts, unless it has a content to write.
static bool EligeFicha(const ZCMapObjeto* control)
{
    switch (GetTipoControl(control)) {
    // With a result formula, the search writes its own content, so it does not count as a choice
    // of record.
    case ctDataCatcherEdit: return !TieneFormulaResultTablaApuntadaControl(control);
    case ctEdicionAlfabetica:
    case ctEdicionNumerica:
    case ctComboBox:
    case ctListBox: {
        const ZCMapObjeto* enlace = GetCampoPunteroContenidoControl(control, nullptr);
        const EMITipoCampoPuntero tipo = enlace ? GetTipoCampoPuntero(enlace) : cpNinguno;
        // The other kinds of link, and a control with no link at all, give false.
        return tipo == cpMaestro || tipo == cpIndirectoReal;
    }
    default: return false;
    }
}

bool SeEscribeEnControl(const ZCMapObjeto* control)
{
    // Numeric edits are accepted even where the general test says no.
    return PuedeEditarCampoOrVariableControl(control) || GetTipoControl(control) == ctEdicionNumerica;
}

bool GuardaLoEscritoControl(const ZCMapObjeto* control)
{
    if (!SeEscribeEnControl(control))
        return false;
    const ZCFormula& contenido = GetFormulaContenidoControl(control);
    // Starts from the content type: a path is presumed not to be stored, and every other type is
    // presumed stored until the field below says otherwise.
    bool seGuarda = contenido.GetTipo() != ZCFormula::ruta; // an expression stays open, for scripts
    const ZCMapObjeto* tabla = contenido.GetTipo() == ZCFormula::campo ? GetMapTablaDelControl(control) : nullptr;
    if (tabla) {
        const ZCMapObjeto* campo = GetCampoByIDPrimario(tabla, contenido.GetCampos().value(0));
        // A field that is missing, calculated by a formula or a virtual pointer keeps nothing of
        // its own. Without a table this check is skipped and the presumption stands.
        seGuarda = campo && !EsCampoFormula(GetTipoCampo(campo)) && GetTipoCampo(campo) != tcPunteroVirtual;
    }
    // Even if the content does not store the text, it is kept when it picks a record or when an
    // event may read it. The search through the events comes last, so it runs only if needed.
    return seGuarda || EligeFicha(control) || LoNombraSuFormulario(control);
}

bool SeBuscaPor(const ZCMapObjeto* tabla, const ZCIdentificadorPrimario& campo)
{
    QList<ZCIdentificadorPrimario> padres;
    const ZCMapObjeto* codigo = GetCampoCodigo(tabla);
    // Either the field has an index, or the table's code has ancestor fields and the first of them
    // has a complete index. The list of ancestors is checked before constFirst, which must not be
    // called on an empty list.
    return GetIndiceDelCampo(tabla, campo) || (codigo && GetIDCamposAscendientes(codigo, padres) && !padres.isEmpty() &&
                                               GetIndiceCompletoDelCampo(tabla, padres.constFirst()));
}

bool SoloMuestraEnlazada(const ZCMapObjeto* control)
{
    ZCIdentificadorPrimario visible;
    const ZCMapObjeto* enlace = GetCampoPunteroContenidoControl(control, &visible);
    // Without a link, or without a visible field of the linked record, there is nothing linked to
    // show.
    if (!enlace || visible.IsEmpty())
        return false;
    const ZCMapObjeto* tabla = GetMapTablaEnlazada(enlace);
    const ZCMapObjeto* campo = GetCampoByIDPrimario(tabla, visible);
    const ZCMapObjeto* clave =
        GetTipoCampoPuntero(enlace) == cpIndirectoReal ? GetMapIndicePunteroIndirectoCampo(enlace) : nullptr;
    const ZCSublista partes = clave ? GetSubObjetos(clave, moParteIndice) : ZCSublista();
    // A key counts only if it has a single part: an index on the visible field alone qualifies,
    // one on that field plus another does not.
    const bool esClave = partes.size() == 1 && GetCampoParte(partes.first()) == visible;
    // Typing can find the record if the visible field is its key, code or name and the table can
    // be searched by it; failing either, the control only shows. A name without a usable index
    // therefore gives true.
    return !(esClave || EsCampoCodigo(campo) || EsCampoNombre(campo)) || !SeBuscaPor(tabla, visible);
}

bool SumaEnCampo(const ZCMapObjeto* tabla, const ZCMapObjeto* campo, bool soloSiDa)
{
    // Judges the compiled value by its sign: a result that is known to be negative does not count
    // as giving, anything else does.
    const auto da = [tabla](const ZCMapObjeto* componente) {
        return GetResultado(GetFormulaValorComponenteActualizacion(componente).GetCompilada(),
                            {CamposDeTabla(tabla), {}, {}})
                   .signos != ResultadoFormula::menos;
    };
    const auto loSuma = [&](const ZCMapObjeto* componente) {
        // The field identifier alone is not enough, since another table may use the same one; the
        // linked table must match too. The sign is worked out last, and only when soloSiDa asks
        // for it.
        return GetIDCampoComponenteActualizacion(componente) == campo->GetIdentificador() &&
               GetModoComponenteActualizacion(componente) == actAcumular &&
               GetMapTablaCampoEnlazadoCompAct(componente) == GetTablaDelSubObjeto(campo) &&
               (!soloSiDa || da(componente));
    };
    const ZCSublista actualizaciones = GetSubObjetos(tabla, moActualizacion);
    return std::any_of(actualizaciones.begin(), actualizaciones.end(), [&](const ZCMapObjeto* actualizacion) {
        const ZCSublista componentes = GetSubObjetos(actualizacion, moComponenteActualizacion);
        return std::any_of(componentes.begin(), componentes.end(), loSuma);
    });
}

const ZCMapObjeto* GetTablaQueSumaCampo(const ZCMapObjeto* campo, bool soloSiDa)
{
    for (const ZCMapCaja* caja : GetEstibador()->GetCajasDatos()) {
        const ZCSubcaja* tablas = caja->GetSubcaja(moTabla);
        // The conditional produces a temporary list, empty if the box has no tables, which the
        // range for keeps alive. The pointer returned is an element of it, so it does not depend
        // on the temporary.
        for (const ZCMapObjeto* tabla : tablas ? *tablas : ZCSubcaja())
            if (SumaEnCampo(tabla, campo, soloSiDa))
                return tabla;
    }
    return nullptr;
}

bool SeEscribeSoloCampo(const ZCMapObjeto* campo)
{
    // The cheap test on the field type goes first; the other may visit every table of the data
    // boxes.
    return EsCampoFormula(GetTipoCampo(campo)) || GetTablaQueSumaCampo(campo);
}

// Collects the names of the forms that satisfy the condition, in the order of the application
// boxes; the list is empty if none does.
template<class F>
static QStringList GetFormulariosCon(F cumple)
{
    QStringList nombres;
    for (const ZCMapCaja* caja : GetEstibador()->GetCajasAplicacion()) {
        const ZCSubcaja* formularios = caja->GetSubcaja(moFormulario);
        for (const ZCMapObjeto* formulario : formularios ? *formularios : ZCSubcaja())
            if (cumple(formulario))
                nombres.append(formulario->GetNombre());
    }
    return nombres;
}

static bool MuestraElCampo(const ZCMapObjeto* control, const ZCMapObjeto* campo)
{
    const ZCFormula& contenido = GetFormulaContenidoControl(control);
    // Only a direct field content counts, not a path or an expression. The table is compared
    // because field identifiers are not taken as unique across tables.
    return contenido.GetTipo() == ZCFormula::campo && contenido.GetCampos().value(0) == campo->GetIdentificador() &&
           GetMapTablaDelControl(control) == GetTablaDelSubObjeto(campo);
}

static bool EstaCerrado(const ZCMapObjeto* control)
{
    // Only the literal text 1 counts as closed. A formula that might evaluate to true leaves the
    // control open here, as its result depends on the record.
    return GetSoloLecturaControl(control).GetTexto() == QLatin1String("1");
}

QStringList GetFormulariosQueCierran(const ZCMapObjeto* campo)
{
    return GetFormulariosCon([campo](const ZCMapObjeto* formulario) {
        return HayDe(formulario, moControl, [campo](const ZCMapObjeto* control) {
            // The test on the text goes before the one that resolves the table. One closed control
            // is enough to list the form, even if another shows the field open.
            return EstaCerrado(control) && MuestraElCampo(control, campo);
        });
    });
}

QStringList GetFormulariosConMedioMomento(const ZCMapObjeto* campo)
{
    return GetFormulariosCon([campo](const ZCMapObjeto* formulario) {
        const auto escribe = [=](std::initializer_list<EMITipoControl> tipos) {
            return HayDe(formulario, moControl, [&](const ZCMapObjeto* control) {
                return std::find(tipos.begin(), tipos.end(), GetTipoControl(control)) != tipos.end() &&
                       !EstaCerrado(control) && MuestraElCampo(control, campo);
            });
        };
        // A form is listed if it lets the user write just one half. With an open date and no time
        // the comparison is true against false, so it is listed; with both, or neither, the sides
        // are equal and it is not. A control for date and time together covers both halves, and a
        // calendar counts as a date.
        return !escribe({ctEdicionFechaHora}) && escribe({ctEdicionFecha, ctCalendario}) != escribe({ctEdicionHora});
    });
}
