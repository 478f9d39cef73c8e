/*
 * Decides when a search can have a form and reports searches that cannot find what people expect.
 * The main check compares two sides: the fields that can be written in the form, with all that
 * follows from them, and the fields that the components read through formulas and indexes. A
 * control whose field reaches no component is reported, and where the code cannot tell, it stays
 * silent.
 */
#include "core/kinds/Busqueda.h"
#include "core/kinds/ComponenteBusqueda.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Control.h"
#include "core/kinds/LoEscrito.h"
#include "core/kinds/ParteIndice.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/records/ZCDisenoTabla.h"
#include "core/store/ZCMapEstibador.h"

#include <algorithm>

bool IsVisiblePropiedadBusqueda(int i, ZCMapObjeto* busqueda)
{
    // The form is shown just for a search in the box of the application; the other properties are
    // visible everywhere.
    return i != Busqueda_Formulario || EstaEnCajaAplicacion(busqueda);
}

void GetItemsPropiedadBusqueda(int i, ZCMapObjeto* busqueda, ZCEnumList& items)
{
    if (i == Busqueda_Formulario)
        AddObjetosVisibles(busqueda, moFormulario, GetIdTablaAsociada(busqueda), items, true);
}

/// The field, and all that is computed or filled in from it while people write there.
static QList<const ZCMapObjeto*> GetLoQueSigue(const ZCMapObjeto* campo)
{
    const ZCMapObjeto* tabla = campo->GetObjetoPadre();
    const ZCDisenoTabla::Puntero diseno = ZCDisenoTabla::De(tabla);
    // Positions still to be followed as well as those already seen; the list starts with the field
    // itself.
    QList<int> campos{diseno->PosicionCampo(campo->GetIdentificador())};
    QList<const ZCMapObjeto*> todos{campo};
    // The list grows inside the loop and its size is read again each time, so indirect dependents
    // are reached too.
    for (int i = 0; i < campos.size(); ++i)
        if (const ZCDisenoTabla::Campo* leido = diseno->BuscaCampo(campos.at(i)))
            for (const ZCDisenoTabla::Dependiente& lector : leido->dependientes)
                if (!campos.contains(lector.campo)) {
                    // The test before it keeps circles from going on for ever. If A feeds B, B
                    // feeds C and C feeds A, the list ends as A, B, C.
                    campos.append(lector.campo);
                    todos.append(tabla->GetObjeto(moCampo, diseno->GetCampo(lector.campo).id));
                }
    return todos;
}

/// Whether a component looks for what stands in this field. One without a formula takes the field of its index.
static bool LeeElCampo(const ZCMapObjeto* componente, const ZCMapObjeto* campo)
{
    const auto lee = [campo](const ZCFormula& formula) {
        // A formula with another language type than 0 counts as reading the field, which avoids an
        // error that may not be true.
        return formula.AnalizaTipoLenguaje() != 0 || formula.DependeDelCampo(campo->GetIdentificador());
    };
    // Looked up in the table of the field, so an index that is not there gives null.
    const ZCMapObjeto* indice = campo->GetObjetoPadre()->GetObjeto(moIndice, GetIndiceComponenteBusqueda(componente));
    // These two formulas count whatever the index is, so they come before the tests on it.
    if (lee(GetCondicionActivoComponenteBusqueda(componente)) || lee(GetTodasLasPalabrasComponenteBusqueda(componente)))
        return true;
    // A component that goes through the whole file does not use its limits, except with an index
    // of words.
    if (!indice || (GetModoComponenteBusqueda(componente) == busTodoElFichero && !EsDePalabrasIndice(indice)))
        return false;
    for (const QList<ZCFormula>& limite : {GetFormulasLimiteInicialComponenteBusqueda(componente),
                                           GetFormulasLimiteFinalComponenteBusqueda(componente)}) {
        const int partes = NumeroPartesIndice(indice);
        // Covers the longer of the two. With three parts and one formula, position 0 uses the
        // formula and positions 1 and 2 the parts of the index; positions beyond the parts have a
        // formula or nothing.
        for (int i = 0; i < qMax(partes, limite.size()); ++i) {
            const ZCMapObjeto* parte = i < partes ? GetParteIndice(indice, i) : nullptr;
            // A formula at this position replaces the part, so the field of the part is looked at
            // only where the formula is absent or empty.
            if (i < limite.size() && !limite.at(i).isEmpty()
                    ? lee(limite.at(i))
                    : parte && (GetMapCampoParte(parte) == campo || lee(GetFormulaParte(parte))))
                return true;
        }
    }
    return false;
}

/// People write there, and find the same as without. An event or script of the form may read it.
static void ControlaLoBuscado(const ZCMapObjeto* o, ZCMapErrorInfo* info)
{
    const ZCMapObjeto* formulario = GetEstibador()->GetObjeto(moFormulario, GetFormularioBusqueda(o));
    const ZCSublista componentes = GetSubObjetos(o, moComponenteBusqueda);
    // Gives up without an error where the answer is not certain: events of the form may use what
    // is written, and an index that is not griNormal is not judged here.
    if (!formulario || componentes.isEmpty() || formulario->GetNumeroObjetos(moEventoSlot) ||
        std::any_of(componentes.cbegin(), componentes.cend(), [](const ZCMapObjeto* componente) {
            return GetComplejidadIndiceComponenteBusqueda(componente) != griNormal;
        }))
        return;
    for (const ZCMapObjeto* control : GetSubObjetos(formulario, moControl)) {
        int especial = 0;
        const ZCFormula& contenido = GetFormulaContenidoControl(control);
        const ZCMapObjeto* enlace = GetCampoPunteroFormula(contenido, GetTablaAsociada(o), nullptr);
        // A field that serves as pointer in the formula goes before the field that the formula
        // ends in, since the pointer belongs to the table of the search.
        const ZCMapObjeto* campo = enlace ? enlace : GetCampoFormula(contenido, GetTablaAsociada(o), especial);
        // Leaves out fields of other tables and controls in which nobody writes. Any read-only
        // condition is enough to skip the control, even one that would not hold at times.
        if (!campo || campo->GetObjetoPadre() != GetTablaAsociada(o) || !SeEscribeEnControl(control) ||
            !GetSoloLecturaControl(control).isEmpty())
            continue;
        const QList<const ZCMapObjeto*> leidos = GetLoQueSigue(campo);
        // One component that reads one of the fields is enough. If a name is written and a second
        // field is computed from it, an index on the second field avoids the error.
        if (std::none_of(componentes.cbegin(), componentes.cend(), [&leidos](const ZCMapObjeto* componente) {
                return std::any_of(leidos.cbegin(), leidos.cend(),
                                   [componente](const ZCMapObjeto* leido) { return LeeElCampo(componente, leido); });
            }))
            info->AddErrorPropiedad(
                Busqueda_Formulario,
                ZCMapObjeto::tr("Lo que se escriba en %1 no busca nada: ningún componente lo lee. Añada uno con un "
                                "índice de ese campo, o quite de %2 el control")
                    .arg(campo->GetIdentificador().GetTexto(), formulario->GetIdentificador().GetTexto()));
    }
}

/// An index of words finds what somebody writes.
static bool FaltanLasPalabras(const ZCMapObjeto* componente)
{
    const int tipo = GetTipoIndiceComponenteBusqueda(componente);
    const QList<ZCFormula>& limite = GetFormulasLimiteInicialComponenteBusqueda(componente);
    // True as well for a component with no limit formulas, since all_of holds for an empty list.
    return (tipo == tiPalabras || tipo == tiTrozosDePalabras) &&
           std::all_of(limite.cbegin(), limite.cend(), [](const ZCFormula& formula) { return formula.isEmpty(); });
}

void GetErroresBusqueda(const ZCMapObjeto* o, ZCMapErrorInfo* info)
{
    ControlaMismaTabla(o, Busqueda_Formulario, moFormulario, GetFormularioBusqueda(o),
                       ZCMapObjeto::tr("No pertenece a la misma tabla que la búsqueda"), info);
    // Without components this is the one error about finding: the test for words has nothing to go
    // through, and ControlaLoBuscado returns early.
    if (o->GetNumeroObjetos(moComponenteBusqueda) == 0)
        info->AddErrorPropiedad(ZCMapErrorInfo::destino,
                                ZCMapObjeto::tr("No encuentra ninguna ficha: le falta un componente con su índice"));
    const ZCSublista componentes = GetSubObjetos(o, moComponenteBusqueda);
    // With a form, somebody can write the words, so this applies just to searches without one. The
    // error goes to the destination, as no single property is wrong.
    if (GetFormularioBusqueda(o).IsEmpty() && std::any_of(componentes.cbegin(), componentes.cend(), FaltanLasPalabras))
        info->AddErrorPropiedad(
            ZCMapErrorInfo::destino,
            ZCMapObjeto::tr("Un índice de palabras no encuentra nada si nadie las escribe: elija un "
                            "«Formulario» con ese campo o, para ver todas las fichas, otro índice"));
    ControlaLoBuscado(o, info);
}
