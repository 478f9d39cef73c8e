/*
 * Finds, box by box, which tables, complex indexes and variables the next version would store
 * otherwise. GetDatosQueCambian goes through the loaded data boxes and lets Comparacion set each
 * beside its successor. A list of rows by kind says which properties and sub-objects matter, and
 * the comparison descends by it from a table to its fields, indexes and parts. Formulas are not
 * compared as text here but handed to VersionSiguiente, which knows both versions. Tables with
 * triggers and those touched by changed totals are added afterwards, as their own definition may
 * be the same.
 */
#include "core/records/DatosQueCambian.h"

#include "core/kinds/IndiceComplejo.h"
#include "core/kinds/ParteIndiceComplejo.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/Variable.h"
#include "core/model/ZCMapCaja.h"
#include "core/records/VersionSiguiente.h"
#include "core/store/ZCMapEstibador.h"

#include <algorithm>

namespace {

// One row for each kind that is compared. Whatever kind stands in a `suyos` or is passed to
// Distintos needs a row of its own, as SeGuardanIgual uses what it finds without asking whether
// there was one.
struct LoQueCuenta
{
    EMITipoMapObjeto kind;
    QList<int> propiedades;
    QList<EMITipoMapObjeto> suyos; ///< sub-objects that count, in their order
};

const QList<LoQueCuenta>& GetLoQueCuenta()
{
    // Built once, at the first call, so that iterators taken from separate calls belong to the
    // same list. A property that is missing from a row can change without its object being
    // reported for it.
    static const QList<LoQueCuenta> lista{
        {moTabla, {Tabla_Tipo, Tabla_TablaDatosPadre, Tabla_ResideEn}, {moCampo, moIndice}},
        {moCampo,
         {Campo_TipoEnlace, Campo_TablaEstaticaEnlazada, Campo_TablaEnlazada, Campo_CampoPadre, Campo_Objeto,
          Campo_IndicePuntero, Campo_Resolucion},
         {}},
        {moIndice,
         {Indice_TipoIndice, Indice_CondicionParaIndexar, Indice_ListaNegra, Indice_NumeroClaves},
         {moParteIndice}},
        {moParteIndice,
         {ParteIndice_Modo, ParteIndice_Campo, ParteIndice_Formula, ParteIndice_Longitud, ParteIndice_Conversion,
          ParteIndice_Decimales, ParteIndice_Signo},
         {}},
        {moIndiceComplejo,
         {IndiceComplejo_TablaParaBusquedas, IndiceComplejo_TipoIndice, IndiceComplejo_CondicionParaIndexar,
          IndiceComplejo_ListaNegra, IndiceComplejo_NumeroClaves, IndiceComplejo_ResolucionDir},
         {moParteIndiceComplejo}},
        {moParteIndiceComplejo,
         {ParteIndiceComplejo_Modo, ParteIndiceComplejo_Campo, ParteIndiceComplejo_Formula,
          ParteIndiceComplejo_Longitud, ParteIndiceComplejo_Conversion, ParteIndiceComplejo_Decimales,
          ParteIndiceComplejo_Signo},
         {}},
        {moVariable,
         {Variable_Persistencia, Variable_Tipo, Variable_Array, Variable_Dimensiones, Variable_Decimales,
          Variable_Signo},
         {}},
    };
    return lista;
}

/// Fields without bytes of their own are computed, and some are only there while a solution is loaded.
QList<const ZCMapObjeto*> Contados(const ZCMapObjeto& de, EMITipoMapObjeto kind)
{
    // Objects are later paired by position, so a computed field must not take a place: stored A,
    // computed B, stored C gives A and C, just as a table without B does.
    QList<const ZCMapObjeto*> objetos;
    de.GetObjetos(kind, objetos);
    if (kind == moCampo)
        objetos.erase(std::remove_if(objetos.begin(), objetos.end(),
                                     [](const ZCMapObjeto* campo) { return !GetLongitudCampo(campo); }),
                      objetos.end());
    return objetos;
}

/// Those that decide on what is stored: the keys of an index, and those by which a link finds its master.
QList<ZCFormula> FormulasQueGuardan(const ZCMapObjeto& o)
{
    // SeGuardanIgual pairs these by position, so their order must be the same for both versions.
    // Kinds without such formulas give an empty list, and two empty lists are equal.
    switch (o.GetTipo()) {
    case moCampo: return GetFormulasDeResolucionCampo(&o);
    case moIndice: return {GetCondicionParaIndexar(&o)};
    case moParteIndice:
        // A part that is a field is written as a formula that names it, so that both sorts of part
        // go through the same comparison.
        return {GetMapCampoParte(&o) ? ZCFormula(QLatin1Char('#') + GetCampoParte(&o).GetTexto())
                                     : GetFormulaParte(&o)};
    case moIndiceComplejo: return {GetCondicionParaIndexarComplejo(&o), GetFormulaResolucionDirIndiceComplejo(&o)};
    case moParteIndiceComplejo: return {GetCampoParteIndiceComplejo(&o), GetFormulaParteIndiceComplejo(&o)};
    default: return {};
    }
}

// The table from which formulas are read. A complex index is no table, so its primary one is
// looked up among the loaded objects; hence the object given must be the loaded one.
const ZCMapObjeto* TablaDeFormulas(const ZCMapObjeto& o)
{
    const ZCMapObjeto* principal = o.GetObjetoPrincipal();
    return principal->GetTipo() == moIndiceComplejo
               ? GetEstibador()->GetObjeto(moTabla, GetTablaPrimariaIndiceComplejo(principal))
               : principal;
}

/// Objects of a loaded box beside those of its next version.
class Comparacion
{
public:
    // Only a reference is kept: the version must live longer than this object.
    explicit Comparacion(const VersionSiguiente& version) : m_version(version) {}

    DatosQueCambian Compara(const ZCMapCaja& antes, const ZCMapCaja& ahora) const
    {
        // The order is that of the members of DatosQueCambian. All three have the same type, so
        // the compiler would not notice two that change places.
        DatosQueCambian cambian{Distintos(moTabla, antes, ahora), Distintos(moIndiceComplejo, antes, ahora),
                                Distintos(moVariable, antes, ahora)};
        QList<const ZCMapObjeto*> tablas;
        antes.GetObjetos(moTabla, tablas);
        for (const ZCMapObjeto* tabla : qAsConst(tablas))
            if (GuardaOtroCalculo(tabla))
                cambian.tablas.insert(tabla->GetIdentificador());
        return cambian;
    }

private:
    // `a` is the loaded object and `b` its counterpart. The first difference ends the comparison;
    // the recursion ends at kinds whose row has no sub-objects.
    bool SeGuardanIgual(const ZCMapObjeto& a, const ZCMapObjeto& b) const
    {
        const auto cuenta = std::find_if(GetLoQueCuenta().cbegin(), GetLoQueCuenta().cend(),
                                         [&a](const LoQueCuenta& c) { return c.kind == a.GetTipo(); });
        // Under the same name may be another one, with other contents.
        if (a.GetIdentificador() != b.GetIdentificador() || a.GetMarca() != b.GetMarca() ||
            (a.EsObjetoAsociadoTabla() && GetIdTablaAsociada(&a) != GetIdTablaAsociada(&b)))
            return false;
        for (int i : cuenta->propiedades)
            if (!a.EsIgualDataPropiedad(i, b.GetDataPropiedad(i)))
                return false;
        // The row of fields holds links and the like but no length, so the form of a field is
        // asked for separately.
        if (a.GetTipo() == moCampo && !m_version.TieneLaMismaForma(&a, &b))
            return false;
        const QList<ZCFormula> deA = FormulasQueGuardan(a), deB = FormulasQueGuardan(b);
        const ZCMapObjeto* tabla = TablaDeFormulas(a);
        // With both ends given, lists of unlike size are different, and nothing is read beyond the
        // shorter one.
        if (!std::equal(deA.cbegin(), deA.cend(), deB.cbegin(), deB.cend(),
                        [&](const ZCFormula& x, const ZCFormula& y) { return m_version.EsLaMisma(tabla, x, y); }))
            return false;
        // Order counts as well: fields A, B that become B, A are paired as A with B, whose
        // identifiers differ, and the table is reported.
        return std::all_of(cuenta->suyos.cbegin(), cuenta->suyos.cend(), [&](EMITipoMapObjeto kind) {
            const QList<const ZCMapObjeto*> suyosA = Contados(a, kind), suyosB = Contados(b, kind);
            return std::equal(suyosA.cbegin(), suyosA.cend(), suyosB.cbegin(), suyosB.cend(),
                              [this](const ZCMapObjeto* x, const ZCMapObjeto* y) { return SeGuardanIgual(*x, *y); });
        });
    }

    QSet<ZCIdentificadorPrimario> Distintos(EMITipoMapObjeto kind, const ZCMapCaja& antes, const ZCMapCaja& ahora) const
    {
        QSet<ZCIdentificadorPrimario> distintos;
        QList<ZCIdentificadorPrimario> ids;
        antes.GetIDObjetos(kind, ids);
        ahora.GetIDObjetos(kind, ids);
        // An identifier that both boxes have may come up twice, which does no harm in a set. One
        // that only a single box has finds null on the other side and is different.
        for (const ZCIdentificadorPrimario& id : qAsConst(ids)) {
            const ZCMapObjeto *a = antes.GetObjeto(kind, id), *b = ahora.GetObjeto(kind, id);
            if (!a || !b || !SeGuardanIgual(*a, *b))
                distintos.insert(id);
        }
        return distintos;
    }

    /// Triggers store what they read, which may be any computed field.
    bool GuardaOtroCalculo(const ZCMapObjeto* tabla) const
    {
        const ZCMapObjeto* ahora = m_version.GetSucesor(tabla);
        // A table without a successor needs no answer here, as Distintos reports those that only
        // one box has. Triggers on either side are enough to go on.
        if (!ahora || (!tabla->GetNumeroObjetos(moTrigger) && !ahora->GetNumeroObjetos(moTrigger)))
            return false;
        // Each side names its own field, as the successor's identifier is taken from the
        // successor.
        const auto lee = [](const ZCMapObjeto* campo) {
            return ZCFormula(QLatin1Char('#') + campo->GetIdentificador().GetTexto());
        };
        const ZCSublista campos = GetSubObjetos(tabla, moCampo);
        return std::any_of(campos.cbegin(), campos.cend(), [&](const ZCMapObjeto* campo) {
            const ZCMapObjeto* suyo = m_version.GetSucesor(campo);
            // Stored fields are left to SeGuardanIgual; this looks at the computed ones, which
            // Contados may have dropped. One that has no successor counts as changed, since a
            // trigger may have read it.
            return EsCampoFormula(GetTipoCampo(campo)) && (!suyo || !m_version.EsLaMisma(tabla, lee(campo), lee(suyo)));
        });
    }

    const VersionSiguiente& m_version;
};

} // namespace

DatosQueCambian DatosQueCambian::Todos(const ZCMapCaja& caja)
{
    // Nothing is compared: every identifier of the kind is taken.
    const auto todos = [&caja](EMITipoMapObjeto kind) {
        QList<ZCIdentificadorPrimario> ids;
        caja.GetIDObjetos(kind, ids);
        return QSet<ZCIdentificadorPrimario>(ids.cbegin(), ids.cend());
    };
    return {todos(moTabla), todos(moIndiceComplejo), todos(moVariable)};
}

QMap<QString, DatosQueCambian> GetDatosQueCambian(const QMap<QString, const ZCMapCaja*>& siguientes)
{
    // Must be declared before `comparacion`, which refers to it.
    const VersionSiguiente version(siguientes);
    const Comparacion comparacion(version);
    QMap<QString, DatosQueCambian> todos;
    for (const ZCMapCaja* caja : GetEstibador()->GetCajasDatos()) {
        // A box without a next version is set beside itself. Its properties are then equal, but
        // its formulas may still differ, as they can read from a box that does change.
        const DatosQueCambian suyos = comparacion.Compara(*caja, *siguientes.value(caja->GetIdentificador(), caja));
        if (!suyos.isEmpty())
            todos.insert(caja->GetIdentificador(), suyos);
    }
    // A changed total concerns the tables listed with it and, if it existed before, also the table
    // that holds it. A new one has no `antes`.
    for (const VersionSiguiente::Total& total : version.GetTotalesQueCambian()) {
        QVector<const ZCMapObjeto*> tablas = total.tablas;
        if (total.antes)
            tablas.append(GetTablaDelSubObjeto(total.antes));
        // The table may lie in a box that was left out above for having no differences; the index
        // operator then makes its entry.
        for (const ZCMapObjeto* tabla : qAsConst(tablas))
            todos[tabla->GetCaja()->GetIdentificador()].tablas.insert(tabla->GetIdentificador());
    }
    return todos;
}
