/*
 * Finds the row of functions with which a form makes, fills and reads back a control. Controls
 * whose content is a link field are looked at first, as they may need a row of their own. The
 * others are found by using their type as an index into a table. The rows are constants defined
 * elsewhere, so what is passed around is their address, and two rows can be compared by it.
 */
#include "clientgui/forms/TiposControl.h"

#include "core/kinds/Campo.h"

/// A link to another record has editors of its own, and one to a fixed list that of its line: it knows the items.
static const TipoDeControl* GetTipoEnlazado(EMITipoControl tipo)
{
    // Null here does not mean a control without a widget: the caller then goes on to the general
    // table.
    switch (tipo) {
    case ctEdicionAlfabetica:
    case ctEdicionNumerica: return &tipoEnlace;
    case ctComboBox: return &tipoEnlaceCombo;
    case ctListBox: return &tipoEnlaceLista;
    default: return nullptr;
    }
}

const TipoDeControl* GetTipoDeControl(const ZCMapObjeto* control)
{
    const EMITipoControl tipo = GetTipoControl(control);
    const TipoDeControl* enlazado = GetTipoEnlazado(tipo);
    // Just the types with a row for links are asked for a link field; for the others the question
    // is left out.
    const ZCMapObjeto* enlace = enlazado ? GetCampoPunteroContenidoControl(control, nullptr) : nullptr;
    // An edit control takes the link row for every kind of link. A combo or list box does so
    // unless the link is cpEstatica: then it falls through to the table and gets its plain row.
    if (enlace && (enlazado == &tipoEnlace || GetTipoCampoPuntero(enlace) != cpEstatica))
        return enlazado;
    // In the order of EMITipoControl.
    static const TipoDeControl* const tipos[] = {&tipoDibujo,
                                                 &tipoCajaDeGrupo,
                                                 &tipoTexto,
                                                 &tipoNombreDeCampo,
                                                 &tipoEdicionAlfabetica,
                                                 &tipoBoton,
                                                 &tipoRadio,
                                                 &tipoCheck,
                                                 &tipoEdicionNumerica,
                                                 &tipoCalendario,
                                                 &tipoBarraDeProgreso,
                                                 &tipoDeslizador,
                                                 &tipoDial,
                                                 &tipoSeparador,
                                                 &tipoComboBox,
                                                 &tipoListBox,
                                                 &tipoVistaDeDatos,
                                                 &tipoCajaDeFormularios,
                                                 &tipoCajaDeTexto,
                                                 &tipoPelicula,
                                                 &tipoVisorHtml,
                                                 &tipoObjetoDibujo,
                                                 nullptr,
                                                 nullptr,
                                                 &tipoEdicionFechaHora,
                                                 &tipoEdicionFecha,
                                                 &tipoEdicionHora,
                                                 &tipoCajaDeTexto,
                                                 &tipoPila,
                                                 &tipoReloj,
                                                 &tipoManometro,
                                                 &tipoTermometro,
                                                 &tipoRueda,
                                                 &tipoImagenSvg,
                                                 &tipoBotonSvg,
                                                 &tipoInterruptorSvg,
                                                 &tipoSwitchSvg,
                                                 &tipoRelojIndicadorSvg,
                                                 &tipoMenuArbolado,
                                                 &tipoEdicionFormula,
                                                 &tipoSendaDeFichero,
                                                 &tipoSendaDeDirectorio,
                                                 &tipoSplitter,
                                                 &tipoDataCatcher,
                                                 &tipoArbol};
    // This catches a type added to the enumeration without a row, but not two rows in the wrong
    // order. The null entries at 22 and 23 must stay, since without them each later type would get
    // the row of its neighbour.
    static_assert(std::size(tipos) == ctNumeroDeTipos);
    // A number outside the table is answered with null, as for a type without a row. With 45
    // entries, 44 gives tipoArbol, while 45 and -1 give null.
    return tipo >= 0 && size_t(tipo) < std::size(tipos) ? tipos[tipo] : nullptr;
}
