#include "core/formula/ResultadoFormula.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Historico.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/store/ZCMapEstibador.h"

#include <QScopedValueRollback>

#include <algorithm>
#include <limits>
#include <utility>

namespace {

// A link field has the type and length of what it points to, so a change of a field can reach others. One change sets
// off more of the same field: the others are looked after once, when all are done.

thread_local bool cambiando = false;
thread_local bool hayQueArreglar = false;

template<class F>
void Cambia(ZCMapObjeto* campo, F cambios)
{
    const bool exterior = !cambiando;
    {
        const QScopedValueRollback<bool> cambio(cambiando, true);
        cambios();
    }
    if (!exterior || !hayQueArreglar)
        return;
    hayQueArreglar = false;
    if (auto caja = qobject_cast<ZCMapCajaDatos*>(campo->GetCaja()))
        caja->ArreglaInfoTablas(false);
}

/// A part of an index of its table names the field.
bool EntraEnAlgunIndice(const ZCMapObjeto* campo)
{
    const ZCMapObjeto* tabla = GetTablaDelSubObjeto(campo);
    const auto entra = [campo](const ZCMapObjeto* parte) { return GetCampoParte(parte) == campo->GetIdentificador(); };
    const ZCSublista indices = tabla ? GetSubObjetos(tabla, moIndice) : ZCSublista();
    return std::any_of(indices.cbegin(), indices.cend(), [&entra](const ZCMapObjeto* indice) {
        const ZCSublista partes = GetSubObjetos(indice, moParteIndice);
        return std::any_of(partes.cbegin(), partes.cend(), entra);
    });
}

/// Links take their form from the code field, or from the key of an index, which has that of its whole fields.
void AvisaAEnlaces(const ZCMapObjeto* campo)
{
    const ZCMapObjeto* tabla = GetTablaDelSubObjeto(campo);
    hayQueArreglar = hayQueArreglar || (tabla && GetCampoCodigo(tabla) == campo) || EntraEnAlgunIndice(campo);
}

/// The plural links of the masters follow from the links that begin an index.
void AvisaAPlurales(const ZCMapObjeto* campo)
{
    ZCMapCaja* caja = EntraEnAlgunIndice(campo) ? campo->GetCaja() : nullptr;
    if (caja)
        emit caja->signalMapHistoricoAfectado();
}

/// Links whose form follows from what they point to.
bool SigueAOtro(const ZCMapObjeto* campo)
{
    const EMITipoCampoPuntero enlace = GetTipoCampoPuntero(campo);
    return enlace >= cpMaestro && enlace <= cpMaestroExtension && enlace != cpEstatica;
}

const ZCMapObjeto* GetCodigoEnlazado(const ZCMapObjeto* campo)
{
    const ZCMapObjeto* tabla = GetMapTablaEnlazada(campo);
    return tabla ? GetCampoCodigo(tabla) : nullptr;
}

/// What an "Indirecto real" link stores: a key of an index of the linked table.
int GetLongitudIndirectoReal(const ZCMapObjeto* campo)
{
    const ZCMapObjeto* indice = GetMapIndicePunteroIndirectoCampo(campo);
    return CalculaLongitudCampoAjustada(tcAlfaLatin1, indice ? GetLongitudClaveIndice(indice) : 0);
}

bool TieneDecimales(EMITipoCampo tipo) { return tipo == tcNumerico || tipo == tcBooleano || tipo == tcFormulaNumerica; }

void SigueAlEnlace(ZCMapObjeto* campo)
{
    const ZCMapObjeto* tabla = GetTablaDelSubObjeto(campo);
    switch (GetTipoCampoPuntero(campo)) {
    case cpMaestro:
        if (const ZCMapObjeto* codigo = GetCodigoEnlazado(campo)) {
            SetTipoCampo(campo, GetTipoCampo(codigo));
            if (TieneDecimales(GetTipoCampo(codigo))) {
                SetDecimalesCampo(campo, GetDecimalesCampo(codigo));
                SetSignoCampo(campo, GetSignoCampo(codigo));
            }
            SetLongitudCampo(campo, GetLongitudCampo(codigo));
        }
        break;
    case cpEstatica:
        SetTipoCampo(campo, tcAlfa256);
        SetLongitudCampo(campo, 1);
        SetDecimalesCampo(campo, 0);
        SetSignoCampo(campo, false);
        break;
    case cpIndirectoReal:
        SetTipoCampo(campo, tcAlfaLatin1);
        SetLongitudCampo(campo, GetLongitudIndirectoReal(campo));
        MarcaIndiceEnlazado(campo);
        break;
    case cpIndirectoVirtual: SetTipoCampo(campo, tcPunteroVirtual); break;
    case cpSingularPorPosicion:
    case cpSingularPorIndice:
        if (const ZCMapObjeto* plural =
                tabla ? tabla->GetObjeto(moHistorico, GetIDHistoricoDeSingularCampo(campo)) : nullptr)
            SetIDTablaEnlazada(campo, GetIDTablaHistorico(plural));
        else
            campo->ClearDataPropiedad(Campo_TablaEnlazada);
        SetTipoCampo(campo, tcPunteroVirtual);
        break;
    case cpHermanoContiguo:
        if (tabla)
            SetIDTablaEnlazada(campo, tabla->GetFullID());
        SetTipoCampo(campo, tcPunteroVirtual);
        break;
    case cpMaestroExtension:
        SetTipoCampoOnly(campo, tcPunteroVirtual);
        SetLongitudCampoOnly(campo, 0);
        break;
    default: break;
    }
}

void ArreglaCampoPadre(ZCMapObjeto* campo)
{
    if (!AdmiteCampoPadre(campo))
        campo->ClearDataPropiedad(Campo_CampoPadre);
}

void TrasCambiarEnlace(ZCMapObjeto* campo)
{
    const EMITipoCampoPuntero enlace = GetTipoCampoPuntero(campo);
    if (enlace != cpEstatica)
        campo->ClearDataPropiedad(Campo_TablaEstaticaEnlazada);
    if (enlace == cpNinguno || enlace == cpEstatica || enlace == cpHermanoContiguo)
        campo->ClearDataPropiedad(Campo_TablaEnlazada);
    if (enlace >= cpMaestro && enlace <= cpHermanoContiguo) // a master link without a table waits for it
        SigueAlEnlace(campo);
    if (enlace == cpSingularPorPosicion || enlace == cpSingularPorIndice)
        SetIDHistoricoDeSingularCampo(campo, {});
    if (enlace != cpIndirectoReal && enlace != cpIndirectoVirtual)
        SetIDIndicePunteroIndirectoCampo(campo, {});
    if (enlace != cpHermanoContiguo)
        SetIDIndiceHermanoCampo(campo, {});
    ArreglaCampoPadre(campo);
}

/// What a field was before its type changes.
struct TipoDeAntes
{
    EMITipoCampo tipo;
    int longitud;
    int letras;       ///< that it had room for
    int cifras;       ///< of the largest number
    bool loHaElegido; ///< somebody, and not what the field links to
};
thread_local TipoDeAntes tipoDeAntes{tcAlfa256, 0, 0, 0, false};

/// A length of its own goes on with the field. Nobody has chosen that of a formula, a day or a number for texts, nor
/// the bytes that texts take in another alphabet.
void AjustaAlTipo(ZCMapObjeto* campo, TipoDeAntes antes)
{
    const EMITipoCampo tipo = GetTipoCampo(campo);
    if (EsLongitudCampoFija(tipo) ||
        (!EsLongitudCampoFija(antes.tipo) && (antes.tipo != tcNumerico || tipo == tcNumerico))) {
        AjustaLongitudCampo(campo);
    } else if (antes.tipo == tcNumerico && EsCampoCodigo(campo) && GetModoGenerarClave(campo) != gclNo) {
        antes.letras = antes.cifras; // new codes fill their field
        SetLongitudCampo(campo, GetLongitudMinimaCampo(tipo));
    } else { // as a new field that gets the type
        antes.letras = int(GetDefaultLongitudCampo(tcAlfa256));
        SetLongitudCampo(campo, antes.letras);
    }
    const int letras = GetLongitudCampoEnMemoria(campo);
    if (EsCampoAlfabetico(tipo) && letras < antes.letras) {
        const qint64 bytes = (qint64(GetLongitudCampo(campo)) * antes.letras + letras - 1) / letras;
        SetLongitudCampo(campo, int(qMin<qint64>(bytes + (GetLongitudMinimaCampo(tipo) - 1) / 2, // rounded to blocks
                                                 std::numeric_limits<quint16>::max())));
    }
    if (antes.tipo == tcFormulaNumerica && tipo == tcNumerico)
        SetSignoCampo(campo, true); // without it, too, a formula gives negative numbers
}

/// What somebody makes of one field, type after type.
struct CambioDeTipo
{
    const ZCMapObjeto* campo;
    ZCIdentificadorPrimario id;
    TipoDeAntes primero;
    EMITipoCampo tipo; ///< of now
    int longitud;
};

/// Types that he has only passed, or chosen by mistake, leave nothing in the length.
void EligeTipo(ZCMapObjeto* campo, const TipoDeAntes& antes)
{
    thread_local CambioDeTipo cambio{nullptr, {}, antes, antes.tipo, 0};
    const bool sigue = cambio.campo == campo && cambio.id == campo->GetIdentificador() && cambio.tipo == antes.tipo &&
                       cambio.longitud == antes.longitud && cambio.primero.longitud;
    AjustaAlTipo(campo, antes);
    if (sigue) {
        // What a formula has given meanwhile may need more.
        const int minimo = EsCampoFormula(antes.tipo) ? GetLongitudCampo(campo) : 0;
        SetLongitudCampoOnly(campo, cambio.primero.longitud);
        AjustaAlTipo(campo, cambio.primero);
        if (GetLongitudCampo(campo) < minimo)
            SetLongitudCampo(campo, minimo);
    } else {
        cambio = {campo, campo->GetIdentificador(), antes, antes.tipo, 0};
    }
    cambio.tipo = GetTipoCampo(campo);
    cambio.longitud = GetLongitudCampo(campo);
}

bool CambiaLimites(int i)
{
    return i == Campo_Longitud || i == Campo_Decimales || i == Campo_Signo || i == Campo_Minimo;
}

/// Before the change the field had no limits, or its largest number as one.
struct LimitesDeAntes
{
    bool ninguno, elMayor;
};
thread_local LimitesDeAntes limitesDeAntes{false, false};

/// A "Mínimo" alone leaves all greater numbers, whatever the field becomes.
void SigueElMaximo(ZCMapObjeto* campo)
{
    double desde, hasta;
    CalculaRangosMinimoMaximoCampo(campo, desde, hasta);
    if (limitesDeAntes.elMayor || (limitesDeAntes.ninguno && qBound(desde, GetMinimoCampo(campo), hasta) != 0))
        SetMaximoCampo(campo, hasta);
}

/// The decimals that the formula of the field gives, `siNo` when there is none or nothing tells.
int GetDecimalesCalculados(const ZCMapObjeto* campo, int siNo)
{
    constexpr int centimos = 2; // of what has no end, as a third
    const bool calcula = GetTipoCampo(campo) == tcFormulaNumerica && TieneFormulaCampo(campo);
    const ResultadoFormula da = calcula ? GetResultadoCampo(campo) : ResultadoFormula();
    if (da.clase != ResultadoFormula::numero || da.decimales == ResultadoFormula::sinSaber)
        return siNo;
    return da.decimales == ResultadoFormula::sinFin ? centimos : da.decimales;
}

/// The fields of the table whose decimals nobody has chosen, before one of them changes what formulas give. Others than
/// that one keep those that they have: a total stays in cents when its prices get four decimals.
thread_local QList<ZCIdentificadorPrimario> sinElegir;

void BuscaSinElegir(int i, const ZCMapObjeto* campo)
{
    sinElegir.clear();
    const ZCMapObjeto* tabla = GetTablaDelSubObjeto(campo);
    if (cambiando || !tabla || (i != Campo_Formula && i != Campo_Tipo && i != Campo_Decimales))
        return;
    for (const ZCMapObjeto* otro : GetSubObjetos(tabla, moCampo))
        if ((otro == campo ? i != Campo_Decimales : !GetDecimalesCampo(otro)) &&
            GetDecimalesCampo(otro) == GetDecimalesCalculados(otro, 0))
            sinElegir += otro->GetIdentificador();
}

void TrasCambiar(int i, ZCMapObjeto* campo)
{
    const EMITipoCampo tipo = GetTipoCampo(campo);
    for (const ZCIdentificadorPrimario& id : std::exchange(sinElegir, {}))
        if (ZCMapObjeto* otro = campo->GetObjetoPadre()->GetObjeto(moCampo, id))
            SetDecimalesCampo(otro, GetDecimalesCalculados(otro, GetDecimalesCampo(otro)));
    if (tipo == tcNumerico && CambiaLimites(i))
        SigueElMaximo(campo);
    switch (i) {
    case Campo_TipoEnlace:
        TrasCambiarEnlace(campo);
        AvisaAPlurales(campo);
        break;
    case Campo_TablaEnlazada:
        if (SigueAOtro(campo))
            SigueAlEnlace(campo);
        ArreglaCampoPadre(campo);
        AvisaAPlurales(campo);
        break;
    case Campo_CampoPadre: AvisaAPlurales(campo); break;
    case Campo_Tipo:
        if (tipoDeAntes.loHaElegido)
            EligeTipo(campo, tipoDeAntes);
        else
            AjustaAlTipo(campo, tipoDeAntes);
        if (tipo != tcObjeto)
            SetTipoCampoObjeto(campo, coNinguno);
        AvisaAEnlaces(campo);
        break;
    case Campo_Longitud:
        if (GetLongitudCampo(campo) < GetLongitudMinimaCampo(tipo))
            SetLongitudCampo(campo, GetLongitudMinimaCampo(tipo));
        if (tipo == tcNumerico)
            AjustaMinimoMaximoCampo(campo);
        AvisaAEnlaces(campo);
        break;
    case Campo_Decimales:
        if (GetDecimalesCampo(campo) > 10)
            SetDecimalesCampo(campo, 10);
        AvisaAEnlaces(campo);
        break;
    case Campo_Signo: AvisaAEnlaces(campo); break;
    case Campo_Minimo:
    case Campo_Maximo: AjustaMinimoMaximoCampo(campo); break;
    case Campo_IndicePuntero:
    case Campo_Plural:
    case Campo_Resolucion:
        if (SigueAOtro(campo))
            SigueAlEnlace(campo);
        break;
    }
}

} // namespace

// Changes

bool PreSetPropiedadCampo(int i, ZCMapObjeto* campo, void* valor)
{
    BuscaSinElegir(i, campo);
    if (i == Campo_Tipo) {
        double minimo = 0, maximo = 0;
        if (GetTipoCampo(campo) == tcNumerico)
            CalculaRangosMinimoMaximoCampo(campo, minimo, maximo);
        tipoDeAntes = {GetTipoCampo(campo), GetLongitudCampo(campo), GetLongitudCampoEnMemoria(campo),
                       QString::number(maximo, 'f', 0).size(), !cambiando};
    }
    if (GetTipoCampo(campo) == tcNumerico && CambiaLimites(i)) {
        double minimo, maximo;
        CalculaRangosMinimoMaximoCampo(campo, minimo, maximo);
        limitesDeAntes = {GetMinimoCampo(campo) == 0 && GetMaximoCampo(campo) == 0,
                          GetMaximoCampo(campo) > 0 && GetMaximoCampo(campo) == maximo};
    }
    if (i == Campo_Longitud) {
        auto& longitud = *static_cast<quint16*>(valor);
        longitud = CalculaLongitudCampoAjustada(GetTipoCampo(campo), longitud);
    }
    return true;
}

void PostSetPropiedadCampo(int i, ZCMapObjeto* campo)
{
    if (i != Campo_Informacion) // computed while others read
        Cambia(campo, [=] { TrasCambiar(i, campo); });
}

bool OnDeleteCampo(ZCMapObjeto* campo)
{
    AvisaAPlurales(campo);
    return true;
}

bool SetTipoCampo(ZCMapObjeto* campo, EMITipoCampo tipo)
{
    const bool cambiado = campo->SetDataPropiedad(Campo_Tipo, qint8(tipo));
    AjustaLongitudCampo(campo);
    return cambiado;
}

void AjustaInfoCampoPuntero(ZCMapObjeto* campo)
{
    Cambia(campo, [campo] { SigueAlEnlace(campo); });
}

bool IsOKInfoCampoPuntero(const ZCMapObjeto* campo)
{
    switch (GetTipoCampoPuntero(campo)) {
    case cpIndirectoReal: return GetLongitudCampo(campo) == GetLongitudIndirectoReal(campo);
    case cpMaestro: {
        const ZCMapObjeto* codigo = GetCodigoEnlazado(campo);
        if (!codigo)
            return false;
        const EMITipoCampo tipo = GetTipoCampo(codigo);
        return GetTipoCampo(campo) == tipo && GetLongitudCampo(campo) == GetLongitudCampo(codigo) &&
               (!TieneDecimales(tipo) || (GetDecimalesCampo(campo) == GetDecimalesCampo(codigo) &&
                                          GetSignoCampo(campo) == GetSignoCampo(codigo)));
    }
    default: return true;
    }
}

void MarcaIndiceEnlazado(const ZCMapObjeto* campo)
{
    ZCMapObjeto* indice =
        GetTipoCampoPuntero(campo) == cpIndirectoReal ? GetMapIndicePunteroIndirectoCampo(campo) : nullptr;
    if (indice)
        indice->SetEnlaceHistorico(true);
}

void AjustaEnlacesIndirectos(const ZCMapObjeto* indice)
{
    const ZCMapCaja* caja = indice->GetEnlaceHistorico() ? indice->GetCaja() : nullptr;
    const ZCSubcaja* tablas = caja ? caja->GetSubcaja(moTabla) : nullptr;
    if (!tablas)
        return;
    for (const ZCMapObjeto* otra : *tablas)
        for (ZCMapObjeto* campo : GetSubObjetos(otra, moCampo))
            if (GetTipoCampoPuntero(campo) == cpIndirectoReal && !IsOKInfoCampoPuntero(campo))
                AjustaInfoCampoPuntero(campo);
}

void DespiertaEnlaces(const ZCMapObjeto* tablaOCampo)
{
    auto* caja = qobject_cast<ZCMapCajaDatos*>(tablaOCampo->GetCaja());
    const bool esCampo = tablaOCampo->GetTipo() == moCampo;
    if (!caja || (esCampo && !EsCampoCodigo(tablaOCampo) && !EntraEnAlgunIndice(tablaOCampo)))
        return;
    caja->ArreglaInfoTablas(false);
    emit caja->signalMapHistoricoAfectado();
}

// Where a link leads

ZCIdentificadorRef GetIDTablaEnlazada(const ZCMapObjeto* campo)
{
    const auto& enlazada = campo->Propiedad<ZCIdentificadorRef>(Campo_TablaEnlazada);
    const EMITipoCampoPuntero enlace = GetTipoCampoPuntero(campo);
    if (enlace != cpHermanoContiguo && enlace != cpSingularPorPosicion && enlace != cpSingularPorIndice)
        return enlazada;
    const ZCMapObjeto* tabla = GetTablaDelSubObjeto(campo);
    if (enlace != cpHermanoContiguo) {
        // A field that was copied before that table still names the one where it came from.
        const ZCMapObjeto* plural =
            tabla ? tabla->GetObjeto(moHistorico, GetIDHistoricoDeSingularCampo(campo)) : nullptr;
        return plural ? GetIDTablaHistorico(plural) : enlazada;
    }
    QString caja;
    ZCIdentificadorPrimario id;
    enlazada.Partir(caja, id);
    return id.IsEmpty() && tabla ? tabla->GetFullID() : enlazada;
}

ZCMapObjeto* GetMapTablaEnlazada(const ZCMapObjeto* campo)
{
    return GetEstibador()->GetObjeto(moTabla, GetIDTablaEnlazada(campo));
}

ZCMapObjeto* GetMapIndicePunteroIndirectoCampo(const ZCMapObjeto* campo)
{
    const ZCMapObjeto* tabla = GetMapTablaEnlazada(campo);
    return tabla ? tabla->GetObjeto(moIndice, GetIDIndicePunteroIndirectoCampo(campo)) : nullptr;
}

QString GetIDLegibleTablaEnlazada(const ZCMapObjeto* campo) { return GetIDTablaEnlazada(campo).ObtenerIDLegible(); }

QString GetIDLegibleTablaEstaticaEnlazada(const ZCMapObjeto* campo)
{
    return GetIDTablaEstaticaEnlazada(campo).ObtenerIDLegible();
}

bool AdmiteCampoPadre(const ZCMapObjeto* campo)
{
    const ZCMapObjeto* codigo = GetTipoCampoPuntero(campo) == cpMaestro ? GetCodigoEnlazado(campo) : nullptr;
    return codigo && !GetIDCampoPadre(codigo).IsEmpty();
}

ZCMapObjeto* GetMapCampoPadre(const ZCMapObjeto* campo)
{
    const ZCMapObjeto* tabla = GetTablaDelSubObjeto(campo);
    return tabla ? GetCampoByIDPrimario(tabla, GetIDCampoPadre(campo)) : nullptr;
}

bool GetIDCamposAscendientes(const ZCMapObjeto* campo, QList<ZCIdentificadorPrimario>& ids)
{
    const QList<ZCMapObjeto*> padres = GetCadena(campo, GetMapCampoPadre);
    for (const ZCMapObjeto* padre : padres)
        ids.prepend(padre->GetIdentificador());
    return GetIDCampoPadre(padres.isEmpty() ? campo : padres.constLast()).IsEmpty();
}

// What to compute again when a field has changed

static bool AlgunaDependeDelCampo(const QList<ZCFormula>& formulas, const ZCMapObjeto* campo)
{
    return std::any_of(formulas.cbegin(), formulas.cend(), [campo](const ZCFormula& formula) {
        return formula.DependeDelCampo(campo->GetIdentificador());
    });
}

bool DependeDeOtrosCampos(const ZCMapObjeto* campo)
{
    return GetContenidoInicialCampo(campo).IntervienenCamposDistintosDe(campo->GetIdentificador());
}

bool CampoPunteroIndirectoDependeDelCampo(const ZCMapObjeto* puntero, const ZCMapObjeto* campo)
{
    return AlgunaDependeDelCampo(GetFormulasDeResolucionCampo(puntero), campo);
}

bool CampoPunteroSingularDePluralDependeDelCampo(const ZCMapObjeto* puntero, const ZCMapObjeto* campo)
{
    if (EsCampoCodigo(campo))
        return true;
    const ZCMapObjeto* tabla = GetTablaDelSubObjeto(puntero);
    const ZCMapObjeto* codigo = tabla ? GetIndiceCodigo(tabla) : nullptr;
    if (!codigo)
        return false;
    return AfectaElCampoEnIndice(codigo, campo->GetIdentificador()) ||
           (GetTipoCampoPuntero(puntero) == cpSingularPorIndice &&
            AlgunaDependeDelCampo(GetFormulasDeResolucionCampo(puntero), campo));
}
