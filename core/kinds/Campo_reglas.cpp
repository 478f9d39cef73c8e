/*
 * Answers, property by property, what can be asked about a field: whether it can be changed or is
 * shown, which choices it has, which object it names, and which errors its design contains. Nearly
 * all answers depend on two values, the type of the field and the type of its link, and the rules
 * for both have to agree with what the link code fills in by itself. GetErroresCampo gathers the
 * checks, which add messages and change nothing in the field. The choices for the resolution also
 * serve to find its missing formulas, so both use the same order of key parts.
 */
#include "core/formula/ResultadoFormula.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Enumeraciones.h"
#include "core/kinds/Historico.h"
#include "core/kinds/Indice.h"
#include "core/kinds/ParteIndice.h"
#include "core/kinds/SinEfecto.h"
#include "core/kinds/SinRedondear.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/Variable.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/records/ZCDisenoTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"

#include <QCoreApplication>
#include <QLocale>

#include <algorithm>

namespace {

/// Parts that people make themselves are called by their number.
void AddParteConNombre(const ZCMapObjeto* parte, ZCEnumList& items)
{
    // A part made from a formula is shown by the text of the formula, another by its field. The
    // value of the item is the identifier of the part in both cases, so the text can change
    // without touching what was chosen.
    const QString lee =
        IsModoFormulaParteIndice(parte) ? GetFormulaParte(parte).GetTexto() : GetCampoParte(parte).GetTexto();
    items.addItem(lee.isEmpty() ? parte->GetIdentificador().GetTexto() : lee,
                  QVariant::fromValue(parte->GetIdentificador()));
}

/// The choices of the resolution: the key parts of the link that formulas must fill.
void AddPartesPorResolver(const ZCMapObjeto* campo, ZCEnumList& items)
{
    // Stays null for other links and for incomplete ones, and then no items are added.
    const ZCMapObjeto* indice = nullptr;
    int primera = 0;
    switch (GetTipoCampoPuntero(campo)) {
    case cpIndirectoReal:
    case cpIndirectoVirtual: indice = GetMapIndicePunteroIndirectoCampo(campo); break;
    case cpSingularPorPosicion:
    case cpSingularPorIndice: {
        // The code of the own record fills the first ones.
        const ZCMapObjeto* tabla = GetTablaDelSubObjeto(campo);
        const ZCMapObjeto* codigo = tabla ? GetIndiceCodigo(tabla) : nullptr;
        const ZCMapObjeto* plural =
            tabla ? tabla->GetObjeto(moHistorico, GetIDHistoricoDeSingularCampo(campo)) : nullptr;
        // Without the code index there is no telling how many parts are already filled, and
        // without the plural there is no index to look in.
        if (!codigo || !plural)
            return;
        // If the code has 1 part and the index of the plural has 3 to search by, the loop below
        // starts at 1 and offers the second and the third.
        primera = NumeroPartesIndice(codigo);
        const ZCMapObjeto* detalle = GetMapTablaEnlazada(campo);
        // The index belongs to the linked table and not to the table of the field; the plural only
        // names it.
        indice = detalle ? detalle->GetObjeto(moIndice, GetIndiceHistorico(plural)) : nullptr;
        break;
    }
    default: break;
    }
    const ZCDisenoTabla::Puntero diseno = indice ? ZCDisenoTabla::De(indice->GetObjetoPadre()) : nullptr;
    const ZCDisenoIndice* suyo = diseno ? diseno->BuscaIndice(indice->GetIdentificador()) : nullptr;
    // j counts in search order, and ParteParaBuscar turns it into the position of the part in the
    // index. An index without a design gives no items, because suyo is tested before each step.
    for (int j = primera; suyo && j < suyo->PartesParaBuscar(); ++j)
        AddParteConNombre(GetParteIndice(indice, suyo->ParteParaBuscar(j)), items);
}

/// What no formula gives counts as empty.
void ControlaResolucion(const ZCMapObjeto* campo, ZCMapErrorInfo* info)
{
    const EMITipoCampoPuntero enlace = GetTipoCampoPuntero(campo);
    const QList<ZCFormula>& formulas = GetFormulasDeResolucionCampo(campo);
    // all_of is also true for an empty list, so a real link without formulas passes just like one
    // whose formulas are all blank. As soon as one is written, the rest are required. A virtual
    // link gets no such exception.
    const bool seElige = enlace == cpIndirectoReal && // a stored key that people give by choosing the record
                         std::all_of(formulas.begin(), formulas.end(), [](const ZCFormula& f) { return f.isEmpty(); });
    if ((enlace != cpIndirectoReal && enlace != cpIndirectoVirtual) || seElige)
        return;
    ZCEnumList partes;
    AddPartesPorResolver(campo, partes);
    // Formula n belongs to item n, so the order of AddPartesPorResolver matters here. The list of
    // formulas may be shorter than that of parts: value(n) then gives a default formula where
    // at(n) would be out of range. With 3 parts and only the first formula written, the second and
    // third parts are reported.
    for (int n = 0; n < partes.textos.size(); ++n)
        if (formulas.value(n).isEmpty())
            info->AddErrorPropiedad(Campo_Resolucion,
                                    ZCMapObjeto::tr("Falta la fórmula de %1: el enlace solo encuentra fichas que no "
                                                    "tienen nada ahí. Si es lo que quiere, escriba \"\"")
                                        .arg(partes.textos.at(n)));
}

/// The key that a link stores is made anew with its own record only. What others say of a price on the day of a sale
/// may stay as it was then; who is known by his code, or gets a total, has to be followed.
void ControlaLecturasEnlace(const ZCMapObjeto* campo, ZCMapErrorInfo* info)
{
    const ZCMapObjeto* tabla = GetTipoCampoPuntero(campo) == cpIndirectoReal ? GetTablaDelSubObjeto(campo) : nullptr;
    const ZCMapObjeto* indice = tabla ? GetMapIndicePunteroIndirectoCampo(campo) : nullptr;
    if (!indice)
        return;
    // A link by the code index is checked in every case; one by another index only if
    // GetActualizacionDelCampo finds something for this field.
    if (!EsIndiceCodigo(indice) && !GetActualizacionDelCampo(tabla, campo))
        return;
    for (const ZCFormula& formula : GetFormulasDeResolucionCampo(campo)) {
        const LecturaAjena lectura = BuscaLecturaAjena(tabla, formula.GetCompilada(), LecturaAjena::otraFicha);
        if (!lectura.clase)
            continue;
        info->AddErrorPropiedad(
            Campo_Resolucion,
            ZCMapObjeto::tr("%1 puede cambiar sin que cambie esta ficha, y el enlace seguiría llevando adonde llevaba. "
                            "Guarde su valor en un campo, que puede ser un enlace «Maestro», y use ese campo")
                .arg(lectura.nombre));
        // One reading is enough to report the field, so the remaining formulas are not looked at.
        return;
    }
}

/// A link that leads to nobody, whatever people choose.
void ControlaAdondeLleva(const ZCMapObjeto* campo, ZCMapErrorInfo* info)
{
    const ZCMapObjeto* tabla = GetMapTablaEnlazada(campo);
    const EMITipoCampoPuntero enlace = GetTipoCampoPuntero(campo);
    // An index or a code cannot be judged without the table. Links that name no table get their
    // message in GetErroresCampo.
    if (!tabla)
        return;
    if (enlace == cpMaestro) {
        // A table whose code depends on a parent needs two things from the link: the code and the
        // parent field. The missing parent is only reported when the code exists, so there is one
        // message at a time.
        const ZCMapObjeto* padre = GetTablaPadreCodigo(tabla);
        if (!GetCampoCodigo(tabla))
            info->AddErrorPropiedad(Campo_TablaEnlazada,
                                    ZCMapObjeto::tr("No encuentra ninguna ficha de %1, que no tiene código. Llame ID "
                                                    "al campo por el que se distinguen")
                                        .arg(tabla->GetIdentificador().GetTexto()));
        else if (padre && GetIDCampoPadre(campo).IsEmpty())
            info->AddErrorPropiedad(
                Campo_CampoPadre, ZCMapObjeto::tr("Elija el enlace a %1: sin él no encuentra ninguna ficha de %2, "
                                                  "que se numeran por cada una de %1")
                                      .arg(padre->GetIdentificador().GetTexto(), tabla->GetIdentificador().GetTexto()));
    } else if (enlace == cpIndirectoReal || enlace == cpIndirectoVirtual) {
        const ZCMapObjeto* indice = GetMapIndicePunteroIndirectoCampo(campo);
        // The choices of Campo_IndicePuntero hold unique key indexes only; this reports a link
        // that names another kind all the same. A link whose index is not found gets no message
        // here.
        if (indice && GetTipoIndice(indice) != tiClaveUnica)
            info->AddErrorPropiedad(Campo_IndicePuntero,
                                    ZCMapObjeto::tr("No encuentra ninguna ficha: %1 no es de clave única")
                                        .arg(indice->GetIdentificador().GetTexto()));
    }
}

/// Records keep as much of an item's code as the field has room for.
void ControlaCodigosDeItems(const ZCMapObjeto* campo, ZCMapErrorInfo* info)
{
    const ZCMapObjeto* lista = GetTipoCampoPuntero(campo) == cpEstatica
                                   ? GetEstibador()->GetObjeto(moTablaEstatica, GetIDTablaEstaticaEnlazada(campo))
                                   : nullptr;
    if (!lista)
        return;
    for (const ZCMapObjeto* item : GetSubObjetos(lista, moTablaEstaticaItem)) {
        const QString codigo = item->GetIdentificador().GetTexto();
        // SigueAlEnlace gives static links a length of 1, so an item called AB would be stored as
        // A, which may be the code of another item.
        if (codigo.size() <= GetLongitudCampoEnMemoria(campo))
            continue;
        info->AddErrorPropiedad(
            Campo_TablaEstaticaEnlazada,
            ZCMapObjeto::tr("Quien elija el ítem %1 de %2 guardará %3, que es otro: cabe un solo carácter. Dé otro "
                            "código a ese ítem o, si hacen falta más de 35, cree una tabla con ellos y enlácela aquí")
                .arg(codigo, lista->GetIdentificador().GetTexto(), codigo.left(GetLongitudCampoEnMemoria(campo))));
        // Stops at the first item that does not fit, so a long list gives one message.
        return;
    }
}

} // namespace

bool IsEnablePropiedadCampo(int i, ZCMapObjeto* campo)
{
    const EMITipoCampo tipo = GetTipoCampo(campo);
    const EMITipoCampoPuntero enlace = GetTipoCampoPuntero(campo);
    switch (i) {
    // A formula field computes its value and a code field identifies its record, so neither can be
    // turned into a link.
    case Campo_TipoEnlace: return !EsCampoFormula(tipo) && !EsCampoCodigo(campo);
    case Campo_TablaEnlazada:
        switch (enlace) {
        case cpNinguno:
            // Without a link, a table can be chosen only for an object field that holds a formula.
            if (tipo != tcObjeto || GetTipoCampoObjeto(campo) != coFormula)
                return false;
            break;
        // A static link has its list in another property. The other three take their table from
        // the plural or from the table of the field itself, as GetIDTablaEnlazada does, so a
        // choice here would have no effect.
        case cpEstatica:
        case cpSingularPorPosicion:
        case cpSingularPorIndice:
        case cpHermanoContiguo: return false;
        default: break;
        }
        // Reached by the cases that left the inner switch with break; the code field is still
        // refused.
        return !EsCampoCodigo(campo);
    case Campo_CampoPadre: return AdmiteCampoPadre(campo);
    // A linked field gets its type from the link, and SigueAlEnlace would write over another one.
    // The length below follows the same rule.
    case Campo_Tipo: return enlace == cpNinguno;
    case Campo_Longitud: return !EsLongitudCampoFija(tipo) && enlace == cpNinguno;
    default: return true;
    }
}

bool IsVisiblePropiedadCampo(int i, ZCMapObjeto* campo)
{
    const EMITipoCampo tipo = GetTipoCampo(campo);
    const EMITipoCampoPuntero enlace = GetTipoCampoPuntero(campo);
    switch (i) {
    case Campo_TablaEstaticaEnlazada: return enlace == cpEstatica;
    // These three are hidden whatever the field is.
    case Campo_DarAltaSiNoExiste:
    case Campo_PedirConfirmacionAlta:
    case Campo_TuboFichaParaAlta: return false;
    case Campo_Objeto: return tipo == tcObjeto && enlace == cpNinguno;
    // A singular link by position keeps in this property the formula of the position, although its
    // type is not a formula.
    case Campo_Formula: return EsCampoFormula(tipo) || enlace == cpSingularPorPosicion;
    case Campo_ContenidoInicial:
        return !EsCampoFormula(tipo) && tipo != tcObjeto &&
               (enlace == cpNinguno || enlace == cpMaestro || enlace == cpEstatica || enlace == cpMaestroExtension);
    // A linked number is left out because its decimals and sign follow the code that it points to.
    case Campo_Decimales:
    case Campo_Signo:
    case Campo_Minimo:
    case Campo_Maximo: return (tipo == tcNumerico || tipo == tcFormulaNumerica) && enlace == cpNinguno;
    case Campo_GeneraClave: return EsCampoCodigo(campo) && GetTipoTabla(GetTablaDelSubObjeto(campo)) != ttExtension;
    case Campo_IndiceHermano:
    case Campo_PartesComunes:
    case Campo_Direccion: return enlace == cpHermanoContiguo;
    case Campo_IndicePuntero: return enlace == cpIndirectoReal || enlace == cpIndirectoVirtual;
    case Campo_Plural: return enlace == cpSingularPorPosicion || enlace == cpSingularPorIndice;
    case Campo_ModoBuscar: return enlace == cpSingularPorIndice;
    case Campo_Resolucion:
        return enlace == cpIndirectoReal || enlace == cpIndirectoVirtual || enlace == cpSingularPorIndice;
    // The variable matters only while the keys come from a counter, so it shows and hides with
    // Campo_GeneraClave.
    case Campo_VariableContador: return EsCampoCodigo(campo) && GetModoGenerarClave(campo) == gclContador;
    default: return true;
    }
}

void GetTablaPropiedadCampo(int i, ZCMapObjeto* campo, ZCIdentificadorRef& ref)
{
    const ZCMapObjeto* tabla = GetTablaDelSubObjeto(campo);
    // These formulas are written in terms of the table that holds the field. For other properties
    // ref stays as the caller gave it.
    if (tabla && (i == Campo_Formula || i == Campo_ContenidoInicial || i == Campo_Resolucion))
        ref = tabla->GetFullID();
}

void GetItemsPropiedadCampo(int i, ZCMapObjeto* campo, ZCEnumList& items)
{
    const EMITipoCampoPuntero enlace = GetTipoCampoPuntero(campo);
    const ZCMapObjeto* tabla = GetTablaDelSubObjeto(campo);
    switch (i) {
    case Campo_TipoEnlace:
        for (int v = cpNinguno; v < cpMaestroExtension; ++v) // the last one is made by the system alone
            _apszMOCampoTiposPunteros.AddItem(v, items);
        break;
    case Campo_TablaEstaticaEnlazada: AddObjetosVisibles(campo, moTablaEstatica, items); break;
    case Campo_TablaEnlazada:
        for (const ZCMapObjeto* enlazada : GetObjetosVisibles(campo, moTabla))
            if (enlace == cpIndirectoReal || enlace == cpIndirectoVirtual || EsTablaMaestra(enlazada))
                AddItemRef(enlazada, items);
        items.Sort();
        break;
    case Campo_CampoPadre:
        if (tabla)
            for (const ZCMapObjeto* otro : GetSubObjetos(tabla, moCampo))
                if (otro != campo && GetTipoCampoPuntero(otro) == cpMaestro)
                    AddItemID(otro, items);
        break;
    case Campo_Tipo:
        for (int v = tcAlfa256; v <= tcPunteroVirtual; ++v)
            if (v != tcFormulaPlural && v != tcFormulaDinamica)
                _apszMOCampoTipos.AddItem(v, items);
        break;
    case Campo_GeneraClave: {
        // A field without a table is treated as one of a ttMaestro table and gets the three modes.
        const EMITipoTabla tipo = tabla ? GetTipoTabla(tabla) : ttMaestro;
        // An extension gets no modes, in line with IsVisiblePropiedadCampo, which hides the
        // property there.
        if (tipo == ttExtension)
            break;
        _apszMOCampoModosGenerarClave.AddItem(gclNo, items);
        _apszMOCampoModosGenerarClave.AddItem(gclSiguiente, items);
        if (tipo != ttSubMaestro)
            _apszMOCampoModosGenerarClave.AddItem(gclContador, items);
        break;
    }
    case Campo_IndiceHermano:
        if (tabla)
            for (const ZCMapObjeto* indice : GetSubObjetos(tabla, moIndice))
                if (GetTipoIndice(indice) != tiPalabras && GetTipoIndice(indice) != tiTrozosDePalabras)
                    AddItemID(indice, items);
        break;
    case Campo_IndicePuntero:
        // The index is looked for in the linked table, so there are no choices until that table is
        // found.
        if (const ZCMapObjeto* enlazada = GetMapTablaEnlazada(campo))
            for (const ZCMapObjeto* indice : GetSubObjetos(enlazada, moIndice))
                if (GetTipoIndice(indice) == tiClaveUnica)
                    AddItemID(indice, items);
        break;
    case Campo_Plural:
        if (tabla)
            tabla->GetIDObjetos(moHistorico, items, false);
        break;
    case Campo_Resolucion: AddPartesPorResolver(campo, items); break;
    case Campo_VariableContador:
        for (const ZCMapObjeto* variable : GetObjetosVisibles(campo, moVariable))
            if (GetTipoVariable(variable) == tvNumerico && GetPersistenciaVariable(variable) == perDisco)
                AddItemRef(variable, items);
        items.Sort();
        break;
    }
}

ZCMapObjeto* GetObjetoPropiedadCampo(int i, const ZCMapObjeto* campo)
{
    // The general lookup goes first. What remains are properties that store an identifier without
    // its table, which has to be worked out from the field.
    if (ZCMapObjeto* objeto = GetObjetoPropiedad(i, campo))
        return objeto;
    const ZCMapObjeto* tabla = nullptr;
    switch (i) {
    case Campo_CampoPadre:
    case Campo_IndiceHermano:
    case Campo_Plural: tabla = GetTablaDelSubObjeto(campo); break;
    // This index lives in the linked table; the three above are in the table of the field. Mixing
    // them up would look for the identifier in the wrong table.
    case Campo_IndicePuntero: tabla = GetMapTablaEnlazada(campo); break;
    }
    return tabla ? tabla->GetObjeto(campo->GetTipoMapObjetoPropiedad(i), campo->Propiedad<ZCIdentificadorPrimario>(i))
                 : nullptr;
}

void AutoCalculaPropiedadCampo(int i, ZCMapObjeto* campo)
{
    if (i != Campo_Informacion)
        return;
    // Stays empty for types that are neither alphabetic nor numeric, and storing it then clears
    // the text left by an earlier type.
    QString texto;
    const EMITipoCampo tipo = GetTipoCampo(campo);
    if (EsCampoAlfabetico(tipo)) {
        // Shows characters and not bytes: 30 bytes in blocks of 3 bytes for 4 characters give 40.
        texto = QCoreApplication::translate("ZCMapInfoCampoFun", "Máx. %1 caracteres")
                    .arg(GetLongitudCampoEnMemoria(campo));
    } else if (tipo == tcNumerico) {
        double minimo, maximo;
        CalculaRangosMinimoMaximoCampo(campo, minimo, maximo);
        // Both ends are written with the decimals of the field and the separators of the user's
        // locale.
        const auto numero = [decimales = GetDecimalesCampo(campo)](double v) {
            return QLocale().toString(v, 'f', decimales);
        };
        texto = QCoreApplication::translate("ZCMapInfoCampoFun", "%1 al %2").arg(numero(minimo), numero(maximo));
    }
    // PostSetPropiedadCampo passes over Campo_Informacion, so this text does not set off the
    // adjustments that follow other changes.
    campo->SetDataPropiedad(i, texto);
}

void GetMimeSourceIcosCampo(const ZCMapObjeto* campo, QString& ruta)
{
    // The order decides when several apply: a code field shows its own icon before that of a link,
    // and a link before that of its type.
    if (EsCampoCodigo(campo))
        ruta = QStringLiteral(":/Resources/mtc_codigo.png");
    else if (GetTipoCampoPuntero(campo) != cpNinguno)
        GetMimeSourceIcosTipoCampoPuntero(GetTipoCampoPuntero(campo), ruta);
    else if (GetTipoCampo(campo) == tcObjeto)
        GetMimeSourceIcosTipoCampoObjeto(GetTipoCampoObjeto(campo), ruta);
    else
        GetMimeSourceIcosTipoCampo(GetTipoCampo(campo), ruta);
}

void GetErroresCampo(const ZCMapObjeto* campo, ZCMapErrorInfo* info)
{
    // The stored properties are read directly, so the search for recursion runs only for fields
    // with something written. If both formulas exist, the message goes to the initial content.
    const bool inicial = !campo->Propiedad<ZCFormula>(Campo_ContenidoInicial).isEmpty();
    if ((inicial || !campo->Propiedad<ZCFormula>(Campo_Formula).isEmpty()) &&
        !EsOK_ControlRedundanciaFormulasCampo(campo))
        info->AddErrorPropiedad(
            inicial ? Campo_ContenidoInicial : Campo_Formula,
            ZCMapObjeto::tr(
                "El campo interviene en esta fórmula o en la de uno de los campos que intervienen (recursivo)"));
    // Formula fields are left out, as they do not show an initial content.
    if (inicial && !EsCampoFormula(GetTipoCampo(campo)))
        ControlaValor({campo, GetContenidoInicialCampo(campo), GetTablaDelSubObjeto(campo), campo},
                      Campo_ContenidoInicial, info);
    ControlaSumaDeCalculados(campo, info);
    ControlaResolucion(campo, info);
    ControlaLecturasEnlace(campo, info);
    ControlaAdondeLleva(campo, info);
    ControlaEnlaceSinIndice(campo, info);
    ControlaCodigosDeItems(campo, info);
    const int enlace = GetTipoCampoPuntero(campo);
    // This link reads its position from Campo_Formula, so an empty formula leaves it without a
    // record to choose.
    if (enlace == cpSingularPorPosicion && GetFormulaCampo(campo).isEmpty())
        info->AddErrorPropiedad(
            Campo_Formula,
            ZCMapObjeto::tr(
                "No encuentra ninguna ficha: le falta la posición. 1 es la primera, sysListSize la última"));
    // From here the link types are compared by number, so a change in the order of the enumeration
    // would move these checks to other links without any error from the compiler.
    if (enlace == 2 && campo->Propiedad<ZCIdentificadorRef>(Campo_TablaEstaticaEnlazada).IsEmpty())
        info->AddErrorPropiedad(Campo_TablaEstaticaEnlazada, ZCMapObjeto::tr("inexistente"));
    if ((enlace == 1 || enlace == 3 || enlace == 4) && GetIDTablaEnlazada(campo).IsEmpty())
        info->AddErrorPropiedad(Campo_TablaEnlazada, ZCMapObjeto::tr("inexistente"));
}
