/*
 * Makes the pages for what holds other things: group boxes, tabs, drawers, stacks, splitters, a
 * nested view, a layout, a web page and a tree that a script fills. Paginas first makes two small
 * forms on an article, and ConHojas then puts both as sheets into whichever control it is given,
 * so four pages show the same content in different containers. Guion adds the scripts of the two
 * pages that need one.
 */
#include "examples/catalogo/Catalogo.h"

#include "core/kinds/EventoSlot.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/Subcontrol.h"

// What holds other controls, other forms, and pages.

/// Two small forms on an article, to be put into others.
static void Paginas(ZCMapCaja* caja)
{
    // Made once and shared by reference, so a change here shows in the tabs, the drawers, the
    // stack and the splitter alike.
    Formulario precio(caja, "HOJA_PRECIO", "Precio", "ARTICULOS", "COBRO", 330, 110);
    precio.Columna(12, 12, 130, 160);
    precio.Campo("#COSTE");
    precio.Campo("#PRECIO");
    precio.SoloLectura("#MARGEN");
    Formulario almacen(caja, "HOJA_ALMACEN", "Almacén", "ARTICULOS", "ALMACEN", 330, 110);
    almacen.Columna(12, 12, 190, 110);
    almacen.SoloLectura("#EXISTENCIAS");
    almacen.Campo("#MINIMO");
}

// Paginas must have run on the same box, since the forms are looked up by id and used at once. The
// sheets can bear the same ids on every page because each belongs to its own control.
static void ConHojas(ZCMapObjeto* control)
{
    for (const char* id : {"HOJA_PRECIO", "HOJA_ALMACEN"}) {
        const ZCMapObjeto* formulario = Busca(control->GetCaja(), moFormulario, id);
        ZCMapObjeto* hoja = Nuevo(control, moSubcontrol, id, "");
        // The sheet is made without a name and takes those of the form, so its label follows the
        // form's title.
        hoja->SetNombres(formulario->GetNombres());
        SetFormularioSubcontrol(hoja, formulario->GetFullID());
    }
}

/// A handler that is a script.
static void Guion(Pagina& pagina, const char* id, const char* nombre, const char* guion)
{
    // The script is read as UTF-8, because the texts in it have accents, such as "Mañana".
    ZCMapObjeto* manejador = Nuevo(pagina.Objeto(), moEventoSlot, id, nombre);
    SetLenguajeEventoSlot(manejador, 1);
    SetFileScriptEventoSlot(manejador, QString::fromUtf8(guion));
}

void PaginasDeContenedores(ZCMapObjeto* menu)
{
    constexpr int x = Pagina::izquierda, y = Pagina::arriba;
    ZCMapCaja* caja = menu->GetCaja();
    // Before any ConHojas, which looks for these two forms.
    Paginas(caja);

    Pagina grupo(menu, "CAJA_DE_GRUPO", "Caja de grupo",
                 "Para que se vea qué campos van juntos, cuando un formulario tiene muchos.", "ARTICULOS");
    // The boxes only frame an area; the fields are placed over them by position. The first column
    // starts 16 to the right of its box and 30 below its top, clear of the caption, and so does
    // the second: x + 366 against x + 350.
    grupo.Pon(ctCajaDeGrupo, "G_PRECIO", "Precio", {x, y, 330, 130});
    grupo.Pon(ctCajaDeGrupo, "G_ALMACEN", "Almacén", {x + 350, y, 330, 130});
    grupo.Columna(x + 16, y + 30, 130, 160);
    grupo.Campo("#COSTE");
    grupo.Campo("#PRECIO");
    grupo.SoloLectura("#MARGEN");
    grupo.Columna(x + 366, y + 30, 190, 110);
    grupo.SoloLectura("#EXISTENCIAS");
    grupo.Campo("#MINIMO");

    Pagina pestanas(menu, "PESTANAS", "Pestañas",
                    "Para repartir un registro en partes que no se miran a la vez. Lo que siempre hace falta queda "
                    "fuera de ellas.",
                    "ARTICULOS");
    ConHojas(pestanas.Pon(ctSeparadorDeFormularios, "HOJAS", "", {x, y, 420, 180}));

    Pagina cajones(menu, "CAJA_DE_FORMULARIOS", "Cajones",
                   "Como las pestañas, una debajo de otra: para partes con nombre largo en una columna estrecha.",
                   "ARTICULOS");
    ConHojas(cajones.Pon(ctCajaDeFormularios, "HOJAS", "", {x, y, 360, 230}));

    Pagina pila(menu, "PILA", "Pila de formularios",
                "Para que otra cosa decida qué parte se ve: un botón, un dato del registro.", "ARTICULOS");
    // The button is kept at hand because the handler it runs does not exist yet. It gets its id
    // after Guion has made it.
    ZCMapObjeto* pasa = pila.Boton("OTRA", "La otra hoja", {x, y, 140, 28}, cmdEjecutarManejador);
    ConHojas(pila.Pon(ctPilaDeFormularios, "HOJAS", "", {x, y + 40, 360, 130}));
    // With two sheets, 1 - currentIndex goes from 0 to 1 and from 1 back to 0. A third sheet in
    // ConHojas would need another sum here.
    Guion(pila, "PASA", "Pasa a la otra hoja",
          "var hojas = theRoot.dataView().control(\"HOJAS\");\nhojas.setCurrentIndex(1 - hojas.currentIndex);\n");
    SetIDEventoComandoControl(pasa, Id("PASA"));

    Pagina divisor(menu, "SPLITTER", "Divisor",
                   "Para dos partes que compiten por el sitio: cada cual mueve la raya a su gusto.", "ARTICULOS");
    ConHojas(divisor.Pon(ctSplitter, "HOJAS", "", {x, y, 700, 150}));

    Pagina vista(menu, "VISTA_DE_DATOS", "Vista de datos",
                 "Para enseñar dentro de un formulario lo que cuelga del registro: las facturas de un cliente.",
                 "CLIENTES");
    // Before the field and the view are placed, so that only the page's texts get a fixed height.
    vista.Crece();
    vista.Columna(x, y, 90, 300);
    vista.SoloLectura("#NAME");
    // The process finds the invoices of the customer on the page, and the grid shows them.
    vista.Vista("FACTURAS", {x, y + 36, 700, 260},
                {Total(caja, moProceso, "VER_FACTURAS_DEL_CLIENTE"), Total(caja, moRejilla, "FACTURAS_DEL_CLIENTE")});

    Pagina sitio(
        menu, "LAYOUT", "Layout y espaciador",
        "Para que los controles se repartan el sitio al cambiar el tamaño de la ventana. El espaciador empuja a "
        "los demás hacia un lado.");
    sitio.Crece();
    // The row is 700 wide and holds what follows: a button of 220, a gap of 240 and a button of
    // 220, with 10 between them. The gap takes up the spare width, which keeps the buttons at the
    // two ends.
    sitio.Zona("FILA", tlHorizontal, {x, y, 700, 40});
    sitio.Boton("UNO", "Pegado a la izquierda", {x, y, 220, 30}, cmdAccion, Total(caja, moAction, "CLIENTES"));
    sitio.Hueco("HUECO", {x + 230, y, 240, 30});
    sitio.Boton("DOS", "Pegado a la derecha", {x + 480, y, 220, 30}, cmdAccion, Total(caja, moAction, "ARTICULOS"));

    Pagina html(menu, "VISOR_HTML", "Página web",
                "Para una página propia hecha con los datos, o una de la red en la que se confía.", "ARTICULOS");
    html.Crece();
    // The page is a formula that joins HTML with fields of the article. Attributes use single
    // quotes, since double quotes delimit the texts of the formula. The price gets two decimals
    // and the stock none.
    ZCMapObjeto* visor =
        html.Con(ctVisorHtml, "PAGINA",
                 "\"<body style='font-family: sans-serif; margin: 2em'><h2>\"+#NAME+\"</h2><p>Cuesta <b>\"+"
                 "formatNumber(#PRECIO,2)+\" €</b> y quedan \"+formatNumber(#EXISTENCIAS,0)+\".</p></body>\"",
                 {x, y, 700, 300});
    visor->SetDataPropiedad(Control_Opciones, qint8(1));
    SetBarraHerramientasControl(visor, brhNinguna);

    Pagina arbol(menu, "ARBOL_DE_SCRIPT", "Árbol de un script",
                 "Para un árbol con ramas de distintas tablas, o de ninguna. Lo llena un script.");
    arbol.Pon(ctTreeWidget, "ARBOL", "", {x, y, 420, 300});
    // Column 0 holds the shift and column 1 the person, so "Mañana" becomes a branch with Elena
    // and Luis below it.
    Guion(arbol, "LLENA", "Llena el árbol",
          "var arbol = theRoot.dataView().control(\"ARBOL\");\narbol.setHeaderLabels([\"Turno\", \"Quién\"]);\n"
          "var turnos = { \"Mañana\": [\"Elena\", \"Luis\"], \"Tarde\": [\"Marta\"] };\n"
          "for (var turno in turnos) {\n    var rama = arbol.addTopLevelItem();\n    rama.setText(0, turno);\n"
          "    turnos[turno].forEach(function (quien) { rama.addChild().setText(1, quien); });\n}\n"
          "arbol.expandAll();\n");
    // No steps are given here: the work is in the script of the same id, which runs once the form
    // is ready.
    arbol.Al("", sgPostInicializado, "LLENA", "", {});
}
