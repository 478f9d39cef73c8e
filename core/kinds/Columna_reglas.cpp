/*
 * Holds the rules of a column: what it starts with, which properties show, what they may contain
 * and which editor its cells get. Much depends on the parent grid and on the field that the body
 * formula names, so the questions go from the column to its grid or table and from there to the
 * field. Nothing is cached: each call works from the current properties.
 */
#include "core/kinds/Columna.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Rejilla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"

#include <QFontInfo>
#include <QFontMetrics>
#include <QGuiApplication>

// Both the grid and the column must allow it.
static bool EsEditable(const ZCMapObjeto* o)
{
    // A column without a grid yet has no parent and counts as not editable.
    const ZCMapObjeto* rejilla = o->GetObjetoPadre();
    return rejilla && EsEditableRejilla(rejilla) && EsEditableCuerpoColumna(o);
}

// Compares the calculated editor, so a column left at edcPorDefecto over a numeric field passes
// for edcNumerico as well.
static bool EsEditableCon(const ZCMapObjeto* o, std::initializer_list<EMITipoEditorColumna> editores)
{
    if (!EsEditable(o))
        return false;
    const EMITipoEditorColumna editor = CalculaTipoEditorCuerpoColumna(o);
    return std::find(editores.begin(), editores.end(), editor) != editores.end();
}

// Asks the object which table property i refers to, then fetches it. Callers test the result for
// null.
static ZCMapObjeto* GetTablaDePropiedad(int i, const ZCMapObjeto* o)
{
    ZCIdentificadorRef tabla;
    o->GetTablaPropiedad(i, tabla);
    return GetEstibador()->GetObjeto(moTabla, tabla);
}

/// Of the application's font, also where it is set in pixels. Programs without a screen have none.
static int GetPuntosFuente()
{
    // QFont gives -1 as its point size when it is set in pixels, so QFontInfo is asked instead.
    // The cast yields null under a plain QCoreApplication or none at all, and fonts are then left
    // alone.
    const int puntos =
        qobject_cast<QGuiApplication*>(QCoreApplication::instance()) ? QFontInfo(QFont()).pointSize() : 0;
    return puntos > 0 ? puntos : 9;
}

void OnInitColumna(ZCMapObjeto* o)
{
    // The width follows the font: 9 points give 117 and 10 points give 130.
    SetAnchoColumna(o, 13 * GetPuntosFuente());
    // A palette role instead of a fixed colour.
    SetColorTextoCabeceraColumna(o, ZCColor(QPalette::Text));
    SetColorCuerpoColumna(o, ZCColor(QPalette::Text));
    // Written directly, with the cast to qint8 done by hand, since this property has no setter of
    // its own.
    o->SetDataPropiedad(Columna_TipoMenuContexto, qint8(mpPorDefecto));
    SetAutocompletarColumna(o, true);
}

bool IsVisiblePropiedadColumna(int i, ZCMapObjeto* o)
{
    switch (i) {
    // This first group is hidden whatever the state of the column.
    case Columna_AnchoRedimensionable:
    case Columna_AcumuladorCuerpo:
    case Columna_ToolTip:
    case Columna_FichaExtension:
    case Columna_Minimo:
    case Columna_Maximo:
    case Columna_Contrasena:
    case Columna_Mascara:
    case Columna_TipoMenuContexto:
    case Columna_MenuContexto:
    case Columna_AspectoDibujo: return false;
    // Asks only the grid. With EsEditable the switch would vanish as soon as it was turned off,
    // and could not be turned on again.
    case Columna_EditableCuerpo: return o->GetObjetoPadre() && EsEditableRejilla(o->GetObjetoPadre());
    case Columna_CondicionParaEditarCuerpo:
    case Columna_TipoEditorCuerpo:
    case Columna_TipoMenuEdicion: return EsEditable(o);
    case Columna_MenuEdicionCuerpo: return EsEditable(o) && GetTipoMenuEdicionCuerpoColumna(o) != mecNinguno;
    case Columna_ContenidoPie: {
        const EMITipoContenidoPieColumna pie = GetTipoContenidoPieColumna(o);
        // A sum or an empty footer has no content to write, so the property shows only for the
        // other three kinds.
        return EsPieActivoColumnaRejilla(o) &&
               (pie == pieTexto || pie == pieFormulaAbsoluta || pie == pieFormulaAcumulable);
    }
    case Columna_FuenteTextoPie:
    case Columna_AlineamientoHorizontalTextoPie:
    case Columna_AlineamientoVerticalTextoPie:
    case Columna_FormatoNumericoPie:
    case Columna_DecimalesPie:
    case Columna_TipoContenidoPie: return EsPieActivoColumnaRejilla(o);
    case Columna_ValorIncremento: return EsEditableCon(o, {edcNumerico});
    case Columna_TipoBotones: return EsEditableCon(o, {edcNumerico, edcBoundFieldEdit, edcDataCatcherEdit});
    case Columna_Prefijo:
    case Columna_Sufijo: {
        // No field means no prefix: an empty body formula gives null here.
        const ZCMapObjeto* campo = GetMapCampoContenidoColumna(o);
        return campo && (GetTipoCampo(campo) == tcNumerico || GetTipoCampo(campo) == tcFormulaNumerica);
    }
    case Columna_Autocompletar:
    case Columna_VistaDatosLista: return EsEditableCon(o, {edcBoundFieldEdit, edcDataCatcherEdit});
    case Columna_ModoValidarEnlazado: return EsEditableCon(o, {edcBoundFieldEdit});
    case Columna_TablaApuntada:
    case Columna_CampoVisible:
    case Columna_AsignarAContenido:
    case Columna_ContenidoInicial:
    // The stored choice is enough here, because the default calculation never yields
    // edcDataCatcherEdit.
    case Columna_CampoModificable: return EsEditable(o) && GetTipoEditorCuerpoColumna(o) == edcDataCatcherEdit;
    default: return true;
    }
}

void PostSetPropiedadColumna(int i, ZCMapObjeto* o)
{
    // Without this a hidden menu reference would stay behind in the column.
    if (i == Columna_TipoMenuEdicion && GetTipoMenuEdicionCuerpoColumna(o) == mecNinguno)
        SetMenuEdicionCuerpoColumna(o, ZCIdentificadorRef());
    // The total of prices is one, and is written as they are.
    const ZCMapObjeto* campo = i == Columna_TipoContenidoPie && GetTipoContenidoPieColumna(o) == pieSuma
                                   ? GetMapCampoContenidoColumna(o)
                                   : nullptr;
    // Zero is taken as untouched. With a field of 2 decimals, a footer at 0 goes to 2, while one
    // at 3 stays at 3.
    if (campo && GetNumeroDecimalesPieColumna(o) == 0)
        SetNumeroDecimalesPieColumna(o, GetDecimalesCampo(campo));
    // The same idea for the next three: only a footer still at fnNinguno, left or top takes over
    // the value of the body.
    if (campo && GetFormatoNumericoPieColumna(o) == fnNinguno)
        SetFormatoNumericoPieColumna(o, GetFormatoNumericoCuerpoColumna(o));
    if (campo && GetAlineamientoHorizontalTextoPie(o) == ahIzquierda)
        SetAlineamientoHorizontalTextoPie(o, GetAlineamientoHorizontalTextoCuerpo(o));
    if (campo && GetAlineamientoVerticalTextoPie(o) == avArriba)
        SetAlineamientoVerticalTextoPie(o, GetAlineamientoVerticalTextoCuerpo(o));
}

void GetTablaPropiedadColumna(int i, ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    switch (i) {
    case Columna_CondicionVisible:
    case Columna_ContenidoCabecera:
    case Columna_ContenidoCuerpo:
    case Columna_IconoCuerpo:
    case Columna_CondicionParaEditarCuerpo:
    case Columna_ContenidoPie:
    case Columna_Prefijo:
    case Columna_Sufijo:
    case Columna_NumeroDecimales:
    case Columna_ContenidoInicial:
    // These formulas and the modifiable field speak of the table associated with the column.
    case Columna_CampoModificable: tabla = GetIdTablaAsociada(o); break;
    case Columna_CampoVisible:
    case Columna_AsignarAContenido: tabla = GetTablaApuntadaColumna(o); break;
    // Emptied explicitly, so that the caller does not keep a table from an earlier question.
    default: tabla = ZCIdentificadorRef(); break;
    }
}

void GetItemsPropiedadColumna(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    switch (i) {
    case Columna_TipoAncho: // nobody makes "Adaptado al contenido" any more
        for (int ancho : {ancInteractivo, ancFijo, ancMaximoDisponible})
            _apszMOColumnaTiposAncho.AddItem(ancho, items);
        break;
    case Columna_MenuEdicionCuerpo: AddObjetosVisibles(o, moMenu, items, true); break;
    case Columna_VistaDatosLista: {
        const EMITipoEditorColumna editor = CalculaTipoEditorCuerpoColumna(o);
        // The pointer is looked up only for a bound field; for other editors it stays null and the
        // first branch below is skipped.
        const ZCMapObjeto* puntero =
            editor == edcBoundFieldEdit ? GetCampoPunteroContenidoColumna(o, nullptr) : nullptr;
        ZCIdentificadorRef tabla;
        // Pointers of another kind than cpMaestro leave the table empty, and then no list is
        // offered.
        if (puntero && GetTipoCampoPuntero(puntero) == cpMaestro)
            tabla = GetIDTablaEnlazada(puntero);
        else if (editor == edcDataCatcherEdit)
            tabla = GetTablaApuntadaColumna(o);
        if (!tabla.IsEmpty())
            AddObjetosAparcables(o, odLista, tabla, items);
        break;
    }
    case Columna_TablaApuntada: AddObjetosVisibles(o, moTabla, items); break;
    case Columna_CampoVisible:
    case Columna_CampoModificable:
        // Without a table there are no fields to offer, and the list stays as it was.
        if (const ZCMapObjeto* tabla = GetTablaDePropiedad(i, o))
            tabla->GetIDObjetos(moCampo, items, false);
        break;
    default: break;
    }
}

ZCMapObjeto* GetObjetoPropiedadColumna(int i, const ZCMapObjeto* o)
{
    // These two hold only a primary identifier, which has to be looked up within its table. The
    // rest goes the general way.
    if (i != Columna_CampoVisible && i != Columna_CampoModificable)
        return GetObjetoPropiedad(i, o);
    const ZCMapObjeto* tabla = GetTablaDePropiedad(i, o);
    // Reading by i serves both properties, as they store the same type.
    return tabla ? GetCampoByIDPrimario(tabla, o->Propiedad<ZCIdentificadorPrimario>(i)) : nullptr;
}

int GetResizeModeQtColumna(const ZCMapObjeto* o)
{
    switch (GetTipoAnchoColumna(o)) {
    // The numbers are those of QHeaderView: 2 is Fixed, 1 is Stretch and 0 is Interactive.
    // ancAdaptadoAlContenido falls under the default and gives 0.
    case ancFijo: return 2;
    case ancMaximoDisponible: return 1;
    default: return 0;
    }
}

bool EsPieActivoColumnaRejilla(const ZCMapObjeto* o)
{
    return o->GetObjetoPadre() && EsPieActivoRejilla(o->GetObjetoPadre());
}

// Editors

EMITipoEditorColumna CalculaTipoEditorCuerpoColumna(const ZCMapObjeto* o)
{
    const EMITipoEditorColumna editor = GetTipoEditorCuerpoColumna(o);
    return editor != edcPorDefecto ? editor : CalculaTipoEditorDefaultCuerpoColumna(o);
}

EMITipoEditorColumna CalculaTipoEditorDefaultCuerpoColumna(const ZCMapObjeto* o)
{
    const ZCMapObjeto* campo = GetMapCampoContenidoColumna(o);
    if (!campo)
        return edcNinguno;
    // The link is tested first: a text field reached through a pointer gets edcBoundFieldEdit, the
    // same field in the own table edcAlfabetico.
    return GetCampoPunteroContenidoColumna(o, nullptr) ? edcBoundFieldEdit : GetTipoEditorDeCampo(campo);
}

EMITipoEditorColumna GetTipoEditorDeCampo(const ZCMapObjeto* campo)
{
    switch (GetTipoCampo(campo)) {
    case tcAlfa256:
    case tcAlfa128:
    case tcAlfa64:
    case tcAlfa40:
    case tcAlfaLatin1:
    case tcAlfaUtf16: return edcAlfabetico;
    case tcNumerico: return edcNumerico;
    case tcFecha: return edcFecha;
    case tcHora: return edcHora;
    case tcTiempo: return edcFechaHora;
    case tcBooleano: return edcComboBox;
    case tcObjeto:
        // An object field says little by itself, so its own subtype decides.
        switch (GetTipoCampoObjeto(campo)) {
        case coDibujo: return edcImageEdit;
        case coTexto:
        case coTextoEnriquecido: return edcTextEditBrowser;
        case coFormula: return edcFormula;
        default: return edcNinguno;
        }
    default: return edcNinguno;
    }
}

// Content

static ZCMapObjeto* GetCampoQueMuestra(const ZCFormula& formula, const ZCMapObjeto* o)
{
    // GetCampoFormula demands this output, but its value is not used here.
    int especial;
    return formula.isEmpty() ? nullptr : GetCampoFormula(formula, GetTablaAsociada(o), especial);
}

ZCMapObjeto* GetMapCampoContenidoColumna(const ZCMapObjeto* o)
{
    return GetCampoQueMuestra(GetContenidoCuerpoColumna(o), o);
}

ZCMapObjeto* GetMapCampoIconoColumna(const ZCMapObjeto* o)
{
    return GetCampoQueMuestra(GetCampoIconoCuerpoColumna(o), o);
}

ZCMapObjeto* GetCampoPunteroContenidoColumna(const ZCMapObjeto* o, ZCIdentificadorPrimario* campo)
{
    // Passing nullptr for campo is allowed and is what callers do when they only want to know
    // whether there is a link.
    return GetCampoPunteroFormula(GetContenidoCuerpoColumna(o), GetTablaAsociada(o), campo);
}

unsigned int CalculaAnchoContenidoColumna(const ZCMapObjeto* o)
{
    const QFontMetrics letra(GetFuenteCuerpoColumna(o).getFont());
    // Length of the result in characters times the width of a zero in the body font: 12 characters
    // at 7 pixels give 84. It is an estimate, with no margin added.
    return GetContenidoCuerpoColumna(o).GetLenResultado(GetTablaAsociada(o)) *
           letra.horizontalAdvance(QLatin1Char('0'));
}
