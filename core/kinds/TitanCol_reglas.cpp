/*
 * Implements the behaviour of a column that depends on its surroundings: defaults, which
 * properties show, the choices offered for each, and the lookup of related objects. Most answers
 * come from the parent grid, reached with GetObjetoPadre, and a column without one gets shorter
 * lists or nullptr. The ten object slots are treated as one chain starting at TitanCol_Objeto1 and
 * handed to shared helpers.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/Dibujo.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/TitanCol.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/values/ZCEnumList.h"

#include <QIcon>

void OnInitTitanCol(ZCMapObjeto* o)
{
    SetAnchoTitanCol(o, 32);
    SetAlineamientoTextoVerticalTitanCol(o, avCentrado);
    SetTextElideModeTitanCol(o, Qt::ElideRight);
    SetEditorFocusPolicyTitanCol(o, 256); // "Enter"
    // This -1 and the autocompletion below are repeated in TitanColDe0A1; keep both places equal
    // so old and new columns behave alike.
    SetGroupIndexTitanCol(o, -1);
    SetAutocompletarTitanCol(o, true);
}

bool IsVisiblePropiedadTitanCol(int i, ZCMapObjeto* o)
{
    const ZCMapObjeto* rejilla = o->GetObjetoPadre();
    // The null test comes first, so a column without a grid counts as having no bands.
    const bool hayBandas = rejilla && rejilla->HaySublista(moTitanBand);
    // Slots are settled before the switch: with any editor other than edtVistaDeDatos they are all
    // hidden.
    if (EsDeCadena(i, TitanCol_Objeto1))
        return GetEditorTitanCol(o) == edtVistaDeDatos && EstaLlenaCadenaHasta(o, TitanCol_Objeto1, i);
    switch (i) {
    case TitanCol_Titulo:
    case TitanCol_EditorTipo:
    case TitanCol_EditorModoFoco:
    case TitanCol_EditorSiempreVisible:
    case TitanCol_EditorAutoSeleccion:
    case TitanCol_ValorMinimo:
    case TitanCol_ValorMaximo:
    case TitanCol_ValorIncremento:
    case TitanCol_Autocompletar: return false;
    case TitanCol_BandaMadre: return hayBandas;
    case TitanCol_RowIndex:
    // A place in the rows matters only inside a band, so the grid must have bands and this column
    // must name one.
    case TitanCol_RowSpan: return hayBandas && !GetParentBandTitanCol(o).IsEmpty();
    case TitanCol_ValorNominal:
    case TitanCol_ValorCritico: return GetEditorTitanCol(o) == edtManometro;
    default: return true;
    }
}

void GetItemsPropiedadTitanCol(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    const ZCMapObjeto* rejilla = o->GetObjetoPadre();
    switch (i) {
    case TitanCol_Icono: AddObjetosVisibles(o, moDibujo, items, true); break;
    case TitanCol_EditorModoFoco:
        // Each name becomes one flag: bit 0 gives 1, bit 8 gives 256 and bit 11 gives 2048.
        for (int bit = 0; bit < _apszMOTitanColEditorFocusPolicy.numero; ++bit)
            items.addItem(_apszMOTitanColEditorFocusPolicy.Texto(bit), 1 << bit);
        break;
    case TitanCol_BandaMadre:
        if (!rejilla)
            break;
        items.addItemNinguna(QVariant::fromValue(ZCIdentificadorPrimario()));
        rejilla->GetIDObjetos(moTitanBand, items, false);
        break;
    case TitanCol_Objeto1:
        if (rejilla && o->GetCaja()) {
            // The grid's source table is fetched first because it decides which objects the box
            // offers for the first slot.
            ZCIdentificadorRef tabla;
            rejilla->GetOrigen(tabla);
            o->GetCaja()->GetAllObjetosDisparablesSegunOrigen(odFicha, tabla, items, false);
        }
        break;
    default:
        // The first slot has its own case above, so this serves TitanCol_Objeto2 to
        // TitanCol_Objeto10, whose choices follow from the chain.
        if (EsDeCadena(i, TitanCol_Objeto1))
            AddSiguientesCadena(o, TitanCol_Objeto1, i, items);
        break;
    }
}

bool IsEnableAltaTipoSubObjetoTitanCol(const ZCMapObjeto*, EMITipoMapObjeto kind) { return kind != moSubindexador; }

ZCMapObjeto* GetObjetoPropiedadTitanCol(int i, const ZCMapObjeto* o)
{
    return i == TitanCol_BandaMadre ? GetMapParentBandTitanCol(o) : GetObjetoPropiedad(i, o);
}

void GetIconoHeaderTitanCol(const ZCMapObjeto* o, QIcon& icono) { GetIconoDibujo(GetIconoHeaderTitanCol(o), icono); }

const ZCImagen* GetImagenHeaderTitanCol(const ZCMapObjeto* o) { return GetImagenDibujo(GetIconoHeaderTitanCol(o)); }

ZCMapObjeto* GetCampoPunteroContenidoTitanCol(const ZCMapObjeto* o, ZCIdentificadorPrimario* campo)
{
    return GetCampoPunteroFormula(GetContenidoCuerpoTitanCol(o), GetTablaAsociada(o), campo);
}

ZCMapObjeto* GetMapParentBandTitanCol(const ZCMapObjeto* o)
{
    const ZCMapObjeto* rejilla = o->GetObjetoPadre();
    // The identifier is searched only among the bands of the column's own grid.
    return rejilla ? rejilla->GetObjeto(moTitanBand, GetParentBandTitanCol(o)) : nullptr;
}

void GetIdObjetosTitanCol(const ZCMapObjeto* o, QList<ZCIdentificadorTotal>& ids)
{
    GetIdObjetosCadena(o, TitanCol_Objeto1, ids);
}

void SetIdObjetosTitanCol(ZCMapObjeto* o, const QList<ZCIdentificadorTotal>& ids)
{
    SetIdObjetosCadena(o, TitanCol_Objeto1, ids);
}

ZCMapObjeto* GetMapObjetoPVCFinalTitanCol(const ZCMapObjeto* o) { return GetVistaCadena(o, TitanCol_Objeto1); }
