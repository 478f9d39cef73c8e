/*
 * Walks an object and its sub-objects and records in a tree of ZCMapErrorInfo what is empty, does
 * not exist, is not inherited or is refused by the calculator. GetErrores is the way in: it checks
 * the source and destination tables, then the properties one by one through GetErroresPropiedad,
 * then asks the kind's own hook, and at last calls itself on the sub-objects. The tables must come
 * first, because AddFalta looks for an error already recorded on the destination. The checks are
 * const and leave their results in the tree.
 */
#include "core/formula/ZCCalculador.h"
#include "core/kinds/Campo.h"
#include "core/kinds/ComponenteBusqueda.h"
#include "core/kinds/Comun.h"
#include "core/kinds/HaceFalta.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/SinEfecto.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/TraspasoCampo.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"

#include <algorithm>

// Validation: everything that would not work at run time, told where a person can mend it.

namespace {

// Wraps the out-parameter form so that the name can stand inside an expression; a number that is
// no kind gives an empty name.
QString Singular(EMITipoMapObjeto kind)
{
    QString nombre;
    ZCMapObjeto::GetMapInfoNombreSingular(kind, nombre);
    return nombre;
}

// Both texts go in through a single arg call, so a %1 or %2 that happens to stand in the
// identifier is not replaced in its turn.
QString Inexistente(EMITipoMapObjeto kind, const QString& cual)
{
    return ZCMapObjeto::tr("%1 inexistente: %2").arg(Singular(kind), cual);
}

/// Whether nothing stands in a formula, a reference or a name that a line gives to something.
bool EstaVacia(const ZCMapObjeto* o, int i)
{
    switch (o->GetTipoDeDatoPropiedad(i)) {
    case tdReferencia: return o->Propiedad<ZCIdentificadorRef>(i).IsEmpty();
    case tdReferenciaTotal: return o->Propiedad<ZCIdentificadorTotal>(i).IsEmpty();
    case tdFormula: return o->Propiedad<ZCFormula>(i).GetTexto().trimmed().isEmpty();
    // A parameter is held as text, so the type it resolves to decides: blank text counts as empty
    // for a reference, a formula or a text, while a parameter that resolves to tdBool, for
    // instance, is not empty even when its text is.
    case tdParametro: {
        const EMITipoDeDato tipo = o->ResuelveTipoDeDatoPropiedad(i);
        return (tipo == tdReferencia || tipo == tdReferenciaTotal || tipo == tdFormula || tipo == tdTexto) &&
               o->Propiedad<QString>(i).trimmed().isEmpty();
    }
    default: return false;
    }
}

// Expects a property already found empty, needed and visible, and chooses the message by the
// resolved type, so that a parameter is described as what it stands for and not as a parameter.
void AddFalta(const ZCMapObjeto* o, int i, ZCMapErrorInfo* info)
{
    const EMITipoDeDato tipo = o->ResuelveTipoDeDatoPropiedad(i);
    if (tipo != tdFormula) {
        // A line that lacks what its block works on has been told so.
        const auto& dichos = info->GetErroresPropiedades();
        // Works because GetErrores records the destination's error in this same node before it
        // reaches the properties; in the other order both messages would appear.
        if (std::none_of(dichos.begin(), dichos.end(),
                         [](const auto& dicho) { return dicho.first == ZCMapErrorInfo::destino; }))
            info->AddErrorPropiedad(i,
                                    (tipo == tdTexto ? ZCMapObjeto::tr("Sin nombre") : ZCMapObjeto::tr("Sin objeto")) +
                                        (o->GetTipo() == moControl ? ComoSeVeUnaLista(o) : QString()));
    } else if (o->ResuelveTipoEditorPropiedad(i) == teCampo) {
        info->AddErrorPropiedad(i, ZCMapObjeto::tr("Sin campo"));
    } else {
        info->AddErrorPropiedad(
            i,
            ZCMapObjeto::tr("Sin fórmula, y así da 0. Si es lo que quiere, escriba 0, o \"\" para que no haya nada"));
    }
}

} // namespace

// The reference is split into box and identifier, and just the box counts: it must be this
// object's own or one it inherits from. A reference without a box part, or an object that is in no
// box, gives false. The kind plays no part.
bool ZCMapObjeto::IsObjetoVisible(EMITipoMapObjeto, const ZCIdentificadorRef& ref) const
{
    const ZCMapCaja* caja = GetCaja();
    QString otra;
    ZCIdentificadorPrimario id;
    ref.Partir(otra, id);
    return caja && !otra.isEmpty() && (otra == caja->GetIdentificador() || caja->HeredasDeLaCaja_Recursivo(otra));
}

// Expects a reference whose object is known to exist, since the message speaks of inheritance
// alone. Objects of an automatic kind are exempt.
void ZCMapObjeto::ControlaErrorObjetoNoVisible(int i, EMITipoMapObjeto kind, const ZCIdentificadorRef& ref,
                                               ZCMapErrorInfo* info) const
{
    if (!EsObjetoAuto() && !IsObjetoVisible(kind, ref))
        info->AddErrorPropiedad(i, ZCMapObjeto::tr("%1 %2 no heredado").arg(Singular(kind), ref.GetTexto()));
}

// Existence is tested before visibility, so a reference yields one message at most. An empty one
// passes in silence: if it was needed, AddFalta has spoken of it before.
void ZCMapObjeto::ControlaErrorReferencia(int i, EMITipoMapObjeto kind, const ZCIdentificadorRef& ref,
                                          ZCMapErrorInfo* info) const
{
    if (ref.IsEmpty())
        return;
    if (GetEstibador()->GetObjeto(kind, ref))
        ControlaErrorObjetoNoVisible(i, kind, ref, info);
    else
        info->AddErrorPropiedad(i, Inexistente(kind, ref.ObtenerIDLegible()));
}

// Each formula goes through three checks and stops at the first that complains, so it adds one
// error at most. With numeradas the message starts with the position counted from 1, empty
// formulas included: if the first two are empty and the third is wrong, the message says Nº 3.
void ZCMapObjeto::GetErroresFormulas(int i, const QList<ZCFormula>& formulas, bool numeradas,
                                     ZCMapErrorInfo* info) const
{
    const ZCMapCaja* caja = GetCaja();
    std::unique_ptr<ZCCalculador> calculador;
    for (int n = 0; n < formulas.size(); ++n) {
        if (formulas.at(n).isEmpty())
            continue;
        // Built at the first formula that is not empty and then shared by the rest, so a list of
        // empty ones needs no calculator. The checking flag is set before the first Verificar.
        if (!calculador) {
            calculador = std::make_unique<ZCCalculador>(GetObjetoPrincipal(), GetMapTablaPropiedad(i));
            calculador->m_bComprobacion = true;
        }
        ZCFormula resuelta;
        QString error;
        // The replaced text is used when one of these two calls returns true, and the second is
        // tried only if the first does not. Just the calculator receives it; the checks before and
        // after look at the formula as it was written.
        const bool otra = (caja && caja->ResolverMacrosJavaScript_Formula(formulas.at(n), resuelta)) ||
                          (GetTipo() == moTraspasoCampo && SinCampoViejoTraspasoCampo(this, resuelta));
        const ZCMapObjeto* buscado =
            GetTipo() == moComponenteBusqueda && numeradas ? GetCampoBuscadoComponenteBusqueda(this, n) : nullptr;
        // The order matters: each step runs, and may overwrite error, only if the one before it
        // found nothing, so the text reported is that of the step that failed.
        if (!(error = GetMalEntendida(formulas.at(n), GetMapTablaPropiedad(i), this, buscado)).isEmpty() ||
            !calculador->Verificar(otra ? resuelta : formulas.at(n), error) ||
            !(error = GetSinEfectoFormula(formulas.at(n), GetMapTablaPropiedad(i), this, info)).isEmpty())
            info->AddErrorPropiedad(i, numeradas ? ZCMapObjeto::tr("Nº %1 / %2").arg(QString::number(n + 1), error)
                                                 : error);
    }
}

void ZCMapObjeto::GetErroresPropiedad(int i, ZCMapErrorInfo* info) const
{
    // Emptiness is settled first and ends the check, so a missing value is not reported a second
    // time as a nonexistent object or a bad formula.
    if (EstaVacia(this, i) && HaceFalta(this, i) && IsVisiblePropiedad(i)) {
        AddFalta(this, i, info);
        return;
    }
    const ZCMapPropiedad& propiedad = m_info->propiedades[i];
    const auto puedeFaltar = [&] { return m_info->PuedeFaltar && m_info->PuedeFaltar(i, this); };
    // GetObjetoPropiedad finds the object from the property itself; the id passed here serves for
    // the message alone.
    const auto subobjeto = [&](EMITipoMapObjeto kind, const ZCIdentificadorPrimario& id) {
        if (!GetObjetoPropiedad(i))
            info->AddErrorPropiedad(i, Inexistente(kind, id.GetTexto()));
    };
    const auto senda = [&](const QString& texto) {
        QList<const ZCMapObjeto*> hallados;
        QString error;
        if (!GetObjetoPrincipal()->AnalizarIdCompuestoControl(texto, hallados, error))
            info->AddErrorPropiedad(i, error);
    };

    switch (propiedad.tipo) {
    case tdIdentificador: {
        const auto& id = Propiedad<ZCIdentificadorPrimario>(i);
        // An empty identifier is passed over only if the kind's PuedeFaltar says so. Without that
        // hook puedeFaltar is false and the empty identifier is looked up like any other.
        if (!id.IsEmpty() || !puedeFaltar())
            subobjeto(propiedad.kind, id);
        break;
    }
    case tdReferencia: ControlaErrorReferencia(i, propiedad.kind, Propiedad<ZCIdentificadorRef>(i), info); break;
    case tdReferenciaTotal: {
        const auto& total = Propiedad<ZCIdentificadorTotal>(i);
        ControlaErrorReferencia(i, total.GetTipo(), total, info);
        break;
    }
    case tdFormula: GetErroresFormulas(i, {Propiedad<ZCFormula>(i)}, false, info); break;
    case tdListaFormulas: GetErroresFormulas(i, Propiedad<QList<ZCFormula>>(i), true, info); break;
    case tdControl: senda(Propiedad<QString>(i)); break;
    case tdListaCampoFormula: {
        const auto& pares = Propiedad<ZCListaCampoFormula>(i);
        QList<ZCFormula> formulas;
        for (const auto& par : pares)
            formulas.append(par.second);
        GetErroresFormulas(i, formulas, true, info);
        ZCIdentificadorRef destino;
        // The fields can be compared with a table just for these two kinds and when there is a
        // destination; for the rest the check of the formulas above is enough.
        if ((GetTipo() != moTuboLista && GetTipo() != moTuboFicha) || GetDestino(destino) == odNinguno)
            break;
        // A destination that is not found is passed over, since GetErrores has already reported
        // it.
        if (const ZCMapObjeto* tabla = GetEstibador()->GetObjeto(moTabla, destino))
            for (const auto& par : pares) {
                const ZCMapObjeto* campo = GetCampoByIDPrimario(tabla, par.first);
                if (!campo)
                    info->AddErrorPropiedad(i, Inexistente(moCampo, par.first.GetTexto()));
                ControlaValor({campo, par.second, GetMapTablaPropiedad(i), this}, i, info);
            }
        break;
    }
    case tdParametro: {
        const QString& texto = Propiedad<QString>(i);
        const EMITipoMapObjeto kind = ResuelveTipoMapObjetoPropiedad(i);
        // The text is converted to the type it resolves to and then meets the same checks as a
        // property stored with that type.
        switch (ResuelveTipoDeDatoPropiedad(i)) {
        case tdIdentificador: {
            const ZCIdentificadorPrimario id(texto);
            if (!id.IsEmpty() || !puedeFaltar())
                subobjeto(kind, id);
            break;
        }
        case tdReferencia: {
            ZCIdentificadorRef ref;
            ref.SetID(texto);
            ControlaErrorReferencia(i, kind, ref, info);
            break;
        }
        case tdReferenciaTotal: {
            ZCIdentificadorTotal total;
            // Text that cannot be parsed and an empty reference get the same message. This is
            // stricter than a plain reference, which may be empty here without complaint.
            if (total.SetIDCompuesto(texto) && !total.IsEmpty())
                ControlaErrorReferencia(i, total.GetTipo(), total, info);
            else
                info->AddErrorPropiedad(i, ZCMapObjeto::tr("Sin objeto"));
            break;
        }
        case tdFormula: GetErroresFormulas(i, {ZCFormula(texto)}, false, info); break;
        case tdControl: senda(texto); break;
        default: break;
        }
        break;
    }
    default: break;
    }
}

// Tells whether info ends up with errors. A disabled instruction gives false at once, and what
// hangs from it is not looked at.
bool ZCMapObjeto::GetErrores(ZCMapErrorInfo* info) const
{
    if (GetTipo() == moInstruccion && GetDesactivadaInstruccion(this))
        return false;

    // Adds one message at most for each side. With odNinguno the object works on no table there,
    // so an empty reference is right; instructions are exempt from the inheritance check.
    const auto compruebaTabla = [&](int i, EMIOrigenDeDatos origen, const ZCIdentificadorRef& tabla) {
        if (origen == odNinguno)
            return;
        if (tabla.IsEmpty())
            info->AddErrorPropiedad(i, ZCMapObjeto::tr("sin tabla"));
        else if (!GetEstibador()->GetObjeto(moTabla, tabla))
            info->AddErrorPropiedad(
                i, ZCMapObjeto::tr("Tabla inexistente: %2").replace(QLatin1String("%2"), tabla.ObtenerIDLegible()));
        else if (GetTipo() != moInstruccion)
            ControlaErrorObjetoNoVisible(i, moTabla, tabla, info);
    };
    ZCIdentificadorRef origen, destino;
    const EMIOrigenDeDatos tipoOrigen = GetOrigen(origen);
    compruebaTabla(ZCMapErrorInfo::origen, tipoOrigen, origen);
    const EMIOrigenDeDatos tipoDestino = GetDestino(destino);
    compruebaTabla(ZCMapErrorInfo::destino, tipoDestino, destino);

    // IsEnablePropiedad leaves out computed, hidden and disabled properties, so a value left
    // behind in one of them raises no error.
    for (int i = 0; i < m_info->numPropiedades; ++i)
        if (IsEnablePropiedad(i) || m_info->propiedades[i].tipo == tdListaCampoFormula) // which has its own editor
            GetErroresPropiedad(i, info);
    if (m_info->GetErrores)
        m_info->GetErrores(this, info);

    for (int t = 0; t < m_info->numSubobjetos; ++t)
        if (const ZCSubcaja* subcaja = GetSubcaja(m_info->subobjetos[t]))
            for (const ZCMapObjeto* sub : *subcaja) {
                // The node has to exist before the check, which writes in it, and is taken away
                // again if nothing was found, so that a sub-object without errors leaves no branch
                // in the tree.
                ZCMapErrorInfo* nodo = info->AddSubObjeto(sub->GetTipo(), sub->GetIdentificador());
                if (!sub->GetErrores(nodo))
                    info->DelSubObjeto(nodo);
            }
    return info->TieneErrores();
}
