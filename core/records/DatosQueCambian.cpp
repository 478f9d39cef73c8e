#include "core/records/DatosQueCambian.h"

#include "core/formula/ResultadoFormula.h"
#include "core/kinds/IndiceComplejo.h"
#include "core/kinds/ParteIndiceComplejo.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/Variable.h"
#include "core/model/ZCMapCaja.h"

#include <algorithm>

namespace {

struct LoQueCuenta
{
    EMITipoMapObjeto kind;
    QList<int> propiedades;
    QList<EMITipoMapObjeto> suyos; ///< sub-objects that count, in their order
};

const QList<LoQueCuenta>& GetLoQueCuenta()
{
    static const QList<LoQueCuenta> lista{
        {moTabla, {Tabla_Tipo, Tabla_TablaDatosPadre, Tabla_ResideEn}, {moCampo, moIndice}},
        {moCampo,
         {Campo_TipoEnlace, Campo_TablaEstaticaEnlazada, Campo_TablaEnlazada, Campo_CampoPadre, Campo_Tipo,
          Campo_Objeto, Campo_Longitud, Campo_Decimales, Campo_Signo, Campo_IndicePuntero, Campo_Resolucion},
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
    QList<const ZCMapObjeto*> objetos;
    de.GetObjetos(kind, objetos);
    if (kind == moCampo)
        objetos.erase(std::remove_if(objetos.begin(), objetos.end(),
                                     [](const ZCMapObjeto* campo) { return !GetLongitudCampo(campo); }),
                      objetos.end());
    return objetos;
}

/// What computed fields say that decide on the keys of an index, or on a part of them.
QStringList FormulasDeClaves(const ZCMapObjeto& o)
{
    ZCFormula formula;
    if (o.GetTipo() == moIndice)
        formula = GetCondicionParaIndexar(&o);
    else if (o.GetTipo() == moParteIndice)
        formula =
            GetMapCampoParte(&o) ? ZCFormula(QLatin1Char('#') + GetCampoParte(&o).GetTexto()) : GetFormulaParte(&o);
    return GetFormulasLeidas(GetTablaDelSubObjeto(&o), formula.GetCompilada());
}

bool SeGuardanIgual(const ZCMapObjeto& a, const ZCMapObjeto& b)
{
    const auto cuenta = std::find_if(GetLoQueCuenta().cbegin(), GetLoQueCuenta().cend(),
                                     [&a](const LoQueCuenta& c) { return c.kind == a.GetTipo(); });
    // Under the same name may be another one, with other contents.
    if (a.GetIdentificador() != b.GetIdentificador() || a.GetMarca() != b.GetMarca() ||
        FormulasDeClaves(a) != FormulasDeClaves(b) ||
        (a.EsObjetoAsociadoTabla() && GetIdTablaAsociada(&a) != GetIdTablaAsociada(&b)))
        return false;
    for (int i : cuenta->propiedades)
        if (!a.EsIgualDataPropiedad(i, b.GetDataPropiedad(i)))
            return false;
    for (EMITipoMapObjeto kind : cuenta->suyos) {
        const QList<const ZCMapObjeto*> deA = Contados(a, kind), deB = Contados(b, kind);
        if (!std::equal(deA.cbegin(), deA.cend(), deB.cbegin(), deB.cend(),
                        [](const ZCMapObjeto* x, const ZCMapObjeto* y) { return SeGuardanIgual(*x, *y); }))
            return false;
    }
    return true;
}

QSet<ZCIdentificadorPrimario> Distintos(EMITipoMapObjeto kind, const ZCMapCaja& antes, const ZCMapCaja& ahora)
{
    QSet<ZCIdentificadorPrimario> distintos;
    QList<ZCIdentificadorPrimario> ids;
    antes.GetIDObjetos(kind, ids);
    ahora.GetIDObjetos(kind, ids);
    for (const ZCIdentificadorPrimario& id : qAsConst(ids)) {
        const ZCMapObjeto *a = antes.GetObjeto(kind, id), *b = ahora.GetObjeto(kind, id);
        if (!a || !b || !SeGuardanIgual(*a, *b))
            distintos.insert(id);
    }
    return distintos;
}

} // namespace

DatosQueCambian::DatosQueCambian(const ZCMapCaja& antes, const ZCMapCaja& ahora)
    : tablas(Distintos(moTabla, antes, ahora)), indices(Distintos(moIndiceComplejo, antes, ahora)),
      variables(Distintos(moVariable, antes, ahora))
{
}
