/*
 * Makes the pages for views that show many records. It first makes the views the sample lacks,
 * such as a combo, a pad of forms, an alternator and an editable grid, and then goes through a
 * table in which each row pairs a page's texts with a chain. A chain starts with the process that
 * brings the records and ends with the view that shows them. The combo gets its page apart, as it
 * needs one line and not the whole window.
 */
#include "examples/catalogo/Catalogo.h"

#include "core/kinds/AlternadorLista.h"
#include "core/kinds/BlocFormularios.h"
#include "core/kinds/ComboBox.h"

// Ways to show the records of a list.

static ZCMapObjeto* DeArticulos(ZCMapCaja* caja, EMITipoMapObjeto kind, const char* id)
{
    // The id is also the name. The table is looked up through the box, which must already inherit
    // from the one that has it.
    return Nuevo(caja, kind, id, id, Busca(caja, moTabla, "ARTICULOS"));
}

void PaginasDeListas(ZCMapObjeto* menu)
{
    ZCMapCaja* caja = menu->GetCaja();
    const ZCIdentificadorTotal articulos = Total(caja, moProceso, "TODOS_LOS_ARTICULOS");
    const ZCIdentificadorTotal clientes = Total(caja, moProceso, "TODOS_LOS_CLIENTES");

    // The same id can serve the combo and the pad, since they are objects of different kinds.
    ZCMapObjeto* combo = DeArticulos(caja, moComboBox, "ARTICULOS");
    SetFormulaContenidoComboBox(combo, Formula("#NAME"));
    ZCMapObjeto* bloc = DeArticulos(caja, moBlocFormularios, "ARTICULOS");
    SetFormularioBlocFormularios(bloc, Ref(caja, moFormulario, "ARTICULO"));
    // Two views of the same articles, cards at position 0 and rows at 1. Both must accept the list
    // of one process, as the chain of the page has only one.
    ZCMapObjeto* alternador = DeArticulos(caja, moAlternadorLista, "ARTICULOS_VARIOS");
    SetIdObjetoAlternadorLista(alternador, 0, Total(caja, moListView, "TARJETAS"));
    SetIdObjetoAlternadorLista(alternador, 1, Total(caja, moRejilla, "ARTICULOS"));
    SetToolbarAlternadorLista(alternador, Ref(caja, moToolbar, "VISTAS"));

    ZCMapObjeto* apuntes =
        Rejilla(caja, "APUNTES", "Apuntes", "APUNTES", nullptr, {{"#ID", "Número", 80}, {"#TEXTO", "Texto", 400}});
    // Only the text can be written. The number comes from the table, which counts it up by itself.
    HazEditable(apuntes, {"#TEXTO"});

    // The rows become pages in this order. Building the table also has an effect: the last row
    // makes the process VER_APUNTES on the spot, so this must run once per box. New rows need an
    // id that no other page uses.
    const struct
    {
        const char *id, *nombre, *cuando;
        QList<ZCIdentificadorTotal> cadena;
    } paginas[] = {
        {"REJILLA",
         "Rejilla",
         "Para casi todas las listas: una fila por registro, con sumas al pie y colores donde algo urge. También para "
         "escribir muchos registros seguidos.",
         {clientes, Total(caja, moRejilla, "CLIENTES")}},
        {"REJILLA_AVANZADA",
         "Rejilla avanzada",
         "Para analizar: quien la mira agrupa, filtra, ordena y suma como quiere, sin que nadie se lo prepare.",
         {Total(caja, moProceso, "TODAS_LAS_LINEAS"), Total(caja, moTitanGrid, "VENTAS")}},
        {"LISTA",
         "Lista de iconos",
         "Para reconocer las cosas por su imagen y por un nombre corto, muchas a la vez.",
         {articulos, Total(caja, moListView, "TARJETAS")}},
        {"FICHAS",
         "Casillero",
         "Para ver de cada registro varios datos en su sitio, como en una tarjeta. Cada casilla es un formulario "
         "pequeño.",
         {articulos, Total(caja, moCasillero, "FICHAS")}},
        {"COVERFLOW",
         "Imágenes en fila",
         "Para enseñar fotografías a un cliente, una tras otra. No para buscar entre muchas.",
         {articulos, Total(caja, moCoverFlow, "CATALOGO")}},
        {"ARBOL",
         "Árbol de registros",
         "Para lo que está dentro de otra cosa de su misma tabla: familias, cuentas, lugares.",
         {Total(caja, moProceso, "VER_FAMILIAS"), Total(caja, moArbol, "FAMILIAS")}},
        {"BLOC",
         "Bloc de formularios",
         "Para pasar registros uno a uno, como las hojas de un bloc, cuando hay que revisar cada uno entero.",
         {articulos, Total(bloc)}},
        {"ALTERNADOR",
         "Alternador",
         "Para que cada cual vea la misma lista a su manera: en tarjetas, en filas, en imágenes.",
         {articulos, Total(alternador)}},
        {"LISTA_QML",
         "Lista en QML",
         "Para una lista con un aspecto que ninguna otra vista da. Hace falta alguien que escriba la página.",
         {Total(caja, moProceso, "AVISOS_POR_ATENDER"), Total(caja, moPVCListaQML, "TAREAS")}},
        {"EN_MEMORIA",
         "Tabla en memoria",
         "Para lo que sólo hace falta mientras se trabaja, como unos apuntes. No se guarda: nadie más lo ve, y al "
         "cerrar el programa no queda nada.",
         {Total(Todos(caja, "VER_APUNTES", "Apuntes", "APUNTES", "ID")), Total(apuntes)}},
    };
    // The Pagina is a temporary that ends with the statement, while the form, action and launcher
    // it made stay in the box. No table is named, so the action's chain is the form alone, and the
    // view inside brings its own records.
    for (const auto& una : paginas)
        Pagina(menu, una.id, una.nombre, una.cuando).Llena(una.cadena);
    // Placed by hand in 360 by 30, because Llena would stretch a control of one line over the
    // window.
    Pagina(menu, "COMBO", "Lista desplegable",
           "Para elegir un registro cuando sólo hay sitio para una línea y la lista es corta.")
        .Vista("MUESTRA", {Pagina::izquierda, Pagina::arriba, 360, 30}, {articulos, Total(combo)});
}
