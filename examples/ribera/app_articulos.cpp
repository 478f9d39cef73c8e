/*
 * Builds what people use to find, browse and edit articles: one form, several views of the same
 * table, and the actions that open them. AplicacionArticulos makes the form first, because the
 * views take it for adding, changing and deleting. Grid, picture cards, catalogue and the cards
 * from Fichas then become the four views of one AlternadorLista, with the toolbar from
 * BarraDeVistas above them. Finally, processes and searches are joined to these views in actions,
 * so that where the records come from and how they are shown can be combined freely.
 */
#include "examples/ribera/Solucion.h"
#include "examples/ribera/Vistas.h"

#include "core/kinds/AlternadorLista.h"
#include "core/kinds/BlocFormularios.h"
#include "core/kinds/Busqueda.h"
#include "core/kinds/Casillero.h"
#include "core/kinds/ComponenteBusqueda.h"
#include "core/kinds/CoverFlow.h"
#include "core/kinds/Dibujo.h"
#include "core/kinds/LanzadorAction.h"
#include "core/kinds/ListView.h"
#include "core/kinds/Rejilla.h"
#include "core/kinds/Toolbar.h"

// The articles: a list, a catalogue of pictures, and the form.

/// As many beside each other as there is room for, each with what a seller has to know on the telephone.
static const ZCMapObjeto* Fichas(ZCMapCaja* caja, const ZCIdentificadorTotal& edita)
{
    // This form is only drawn as a card and therefore has no buttons; opening an article leads to
    // `edita` instead. The photo ends at 8 + 96 = 104, the texts start 8 further on at 112 and end
    // at 282, again 8 before the edge.
    Formulario ficha(caja, "FICHA_ARTICULO", "Ficha de artículo", "ARTICULOS", "ARTICULO", 290, 120);
    ficha.Contenido("#FOTO", {8, 12, 96, 96});
    // A long name may wrap within the 52 that are kept for it, instead of being cut off after one
    // line.
    SetMultilineasControl(ficha.Titulo("#NAME", {112, 4, 170, 52}, -1), true);
    ficha.Titulo("formatNumber(#PRECIO,2)+\" €\"", {112, 58, 170, 26}, 2);
    ficha.Titulo("fill(~ribera.zca@QUEDAN,formatNumber(#EXISTENCIAS,0))", {112, 88, 170, 22}, 0);
    ZCMapObjeto* fichas = Nuevo(caja, moCasillero, "FICHAS", "Artículos en fichas", Busca(caja, moTabla, "ARTICULOS"));
    SetFormularioCasillero(fichas, ficha.Objeto()->GetFullID());
    SetTipoDeMenupopupCasillero(fichas, mpPorDefecto);
    SetComandoCasillero(fichas, casAbrirFormulario);
    SetFormularioAltaCasillero(fichas, edita);
    SetFormularioModificacionCasillero(fichas, edita);
    SetFormularioBajaCasillero(fichas, edita);
    return fichas;
}

/// Above a list that can be seen in several ways.
static ZCMapObjeto* BarraDeVistas(ZCMapCaja* caja)
{
    ZCMapObjeto* barra = Nuevo(caja, moToolbar, "VISTAS", "Vistas");
    SetEstiloToolbar(barra, tbrIconoYTextoAlLado);
    // The launcher has no action of its own: it shows the stock menu of alternative views, so a
    // view added to the AlternadorLista needs no change here.
    ZCMapObjeto* lanzador = barra->NewObjeto(moLanzadorAction);
    SetEstiloLanzadorAction(lanzador, lanMenuEnStock);
    SetMenuEnStockLanzadorAction(lanzador, stkVistasAlternativas);
    return barra;
}

void AplicacionArticulos(ZCMapCaja* caja)
{
    const ZCMapObjeto* tabla = Busca(caja, moTabla, "ARTICULOS");

    // No form yet: MOVIMIENTO is made later, in AplicacionAlmacen, which then hands it to this
    // grid.
    Rejilla(caja, "MOVIMIENTOS_DEL_ARTICULO", "Movimientos del artículo", "MOVIMIENTOS", nullptr,
            {{"#FECHA", "Fecha", 110},
             {"#MOTIVO.NAME", "Motivo", 110},
             {"#UNIDADES", "Unidades", 96},
             {"#NOTA", "Nota", 260}});
    const ZCMapObjeto* movimientos = Plurales(caja, "VER_MOVIMIENTOS_DEL_ARTICULO", "Movimientos de un artículo",
                                              "ARTICULOS", "MOVIMIENTOS_ARTICULO");

    Formulario articulo(caja, "ARTICULO", "Artículo", "ARTICULOS", "ARTICULO", 860, 530);
    // Has to come before the first zone or field. The parts below are drawn for a margin of 16: 16
    // + 828 + 16 = 860.
    articulo.Crece();
    SetTituloOpcionalFormulario(articulo.Objeto(), Formula("ifEmpty(#NAME,~ribera.zcd@ARTICULO_NUEVO)"));
    // Its photo beside what it is and costs, and below that all that there is to say of it.
    SetEspaciadoControl(articulo.Zona("DATOS", tlHorizontal, {16, 16, 828, 240}), 16);
    // Only this zone grows in width, so a wider window gives its room to the texts and the photo
    // keeps its place at the right. 16 + 572, and the spacing of 16, lead to 604, where the photo
    // begins.
    articulo.Zona("TEXTOS", tlVertical, {16, 16, 572, 240}, Qt::Horizontal);
    articulo.Columna(16, 16, 136, 436);
    articulo.Campo("#ID", 130);
    articulo.Campo("#NAME");
    // ID and NAME fill the rows at 16 and 46, so this zone begins at 76; its height of 120 holds
    // the four rows of both columns.
    SetEspaciadoControl(articulo.Zona("CIFRAS", tlHorizontal, {16, 76, 572, 120}), 12);
    articulo.Columna(16, 76, 136, 156);
    articulo.Campo("#FAMILIA.NAME", 156);
    articulo.Campo("#EAN", 130);
    articulo.Campo("#IMPUESTO.NAME", 156);
    articulo.SoloLectura("#EXISTENCIAS", 96);
    // The first column ends at 16 + 136 + 156 = 308, and the spacing of 12 gives 320.
    articulo.Columna(320, 76, 152, 96);
    articulo.Campo("#COSTE", 96);
    articulo.Campo("#PRECIO", 96);
    articulo.SoloLectura("#MARGEN", 96);
    articulo.Campo("#MINIMO", 96);
    // Takes the width that is left over in the row, so that the two columns of figures stay
    // together at the left. The second column ends at 568; 12 further on is 580.
    articulo.Hueco("JUNTO_A_CIFRAS", {580, 76, 8, 24});
    // A long text would otherwise take height as the form grows; fixed, it leaves that to the list
    // of movements below.
    SetAltoEnLayoutControl(articulo.Contenido("#DESCRIPCION", {16, 204, 572, 52}), layFijo);
    articulo.Contenido("#FOTO", {604, 16, 240, 240});
    // Passes the article of the form to the process, which hands its movements to the grid.
    articulo.Vista("MOVIMIENTOS", {16, 264, 828, 218},
                   {Total(movimientos), Total(caja, moRejilla, "MOVIMIENTOS_DEL_ARTICULO")});
    // Starts at 124 to leave room for "Eliminar", which Botones puts at the left.
    articulo.Boton("ETIQUETA", "Etiqueta", {124, 490, 100, 28}, cmdEjecutarProceso, Total(caja, moProceso, "ETIQUETA"));
    articulo.Botones();
    articulo.Comprueba(
        {{"#ID:isEmpty()", "~ribera.zca@FALTA_CODIGO", "ID"}, {"#NAME:isEmpty()", "~ribera.zca@FALTA_NOMBRE", "NAME"}});

    ZCMapObjeto* articulos = Rejilla(caja, "ARTICULOS", "Artículos", "ARTICULOS", "ARTICULO",
                                     {{"#FOTO", "", 52},
                                      {"#ID", "Código", 80},
                                      {"#NAME", "Nombre", 244},
                                      {"#FAMILIA.NAME", "Familia", 136},
                                      {"#PRECIO", "Precio", 80},
                                      {"#MARGEN", "Margen %", 80},
                                      {"#EXISTENCIAS", "Existencias", 90},
                                      {"#MINIMO", "Mínimo", 70}});
    SetAltoCuerpoRejilla(articulos, 44);
    // The margin, which the grid above shows, is left out here, since this list drops down
    // wherever an article is chosen.
    ParaElegir(caja, "Artículos", "ARTICULOS", "ARTICULO",
               {{"#ID", "Código", 80},
                {"#NAME", "Nombre", 260},
                {"#PRECIO", "Precio", 80},
                {"#EXISTENCIAS", "Existencias", 90}});
    // Strictly below: with a minimum of 10, a stock of 9 stands out and one of 10 does not.
    Resalta(articulos, "#EXISTENCIAS", "#EXISTENCIAS<#MINIMO");

    const ZCIdentificadorTotal edita = Total(articulo.Objeto());
    ZCMapObjeto* catalogo = Nuevo(caja, moCoverFlow, "CATALOGO", "Catálogo", tabla);
    // The picture is named by the id of its field, without "#", whereas the title below is a
    // formula.
    SetIDCampoObjetoDibujoCoverFlow(catalogo, Id("FOTO"));
    SetAnchoCoverFlow(catalogo, 240);
    SetAltoCoverFlow(catalogo, 240);
    SetFormulaTituloCoverFlow(catalogo, Formula("#NAME+\" · \"+formatNumber(#PRECIO,2)+\" €\""));
    SetColorTextCoverFlow(catalogo, ZCColor(QPalette::WindowText));
    SetFormularioAltaCoverFlow(catalogo, edita);
    SetFormularioModificacionCoverFlow(catalogo, edita);
    SetFormularioBajaCoverFlow(catalogo, edita);

    // As large as the photos are shown.
    ZCMapObjeto* sinFoto = Nuevo(caja, moDibujo, "SIN_FOTO", "Artículo sin foto");
    QImage hueco(96, 96, QImage::Format_ARGB32);
    // A new QImage holds arbitrary pixels until it is filled. The transparent picture keeps the
    // place of a missing photo, so cards without one line up with the others.
    hueco.fill(Qt::transparent);
    sinFoto->SetDataPropiedad(Dibujo_Imagen, ZCImagen(hueco));
    ZCMapObjeto* tarjetas = Nuevo(caja, moListView, "TARJETAS", "Artículos con su foto", tabla);
    SetFormulaContenidoListView(tarjetas, Formula("#NAME"));
    SetCampoIconoListView(tarjetas, Formula("#FOTO"));
    SetIconoVacioListView(tarjetas, sinFoto->GetFullID());
    SetEspaciadoListView(tarjetas, 8);
    SetFormularioAltaListView(tarjetas, edita);
    SetFormularioModificacionListView(tarjetas, edita);
    SetFormularioBajaListView(tarjetas, edita);

    ZCMapObjeto* alternador = Nuevo(caja, moAlternadorLista, "ARTICULOS", "Artículos, con su foto o en lista", tabla);
    // The numbers are the positions of the views, beginning with the picture cards at 0. All four
    // show the table ARTICULOS, so any of them can take the same list of records.
    SetIdObjetoAlternadorLista(alternador, 0, Total(tarjetas));
    SetIdObjetoAlternadorLista(alternador, 1, Total(articulos));
    SetIdObjetoAlternadorLista(alternador, 2, Total(catalogo));
    SetIdObjetoAlternadorLista(alternador, 3, Total(Fichas(caja, edita)));

    SetToolbarAlternadorLista(alternador, BarraDeVistas(caja)->GetFullID());

    // The search that PorPartes makes is called ARTICULOS like its table, which is why the one
    // below needs an id of its own.
    Accion(caja, "BUSCAR_ARTICULOS", "Buscar artículos", "BUSCAR",
           {Total(PorPartes(caja, "BUSCAR_ARTICULOS", "Buscar artículos", "ARTICULOS", {{"#NAME", "TROZOS"}})),
            Total(caja, moRejilla, "ARTICULOS")},
           "Por una parte del nombre");
    // Its single component names an index and no form is set to ask for values. Two actions share
    // it: one opens the articles one by one, the other as a grid.
    ZCMapObjeto* busqueda = Nuevo(caja, moBusqueda, "POR_REPONER", "Artículos por reponer", tabla);
    SetIndiceComponenteBusqueda(Nuevo(busqueda, moComponenteBusqueda, "REPONER", "Por debajo del mínimo"),
                                Id("REPONER"));

    // The index FAMILIA gives the order by families. One process serves the grid, the catalogue
    // and the alternating views.
    const ZCMapObjeto* todos = Todos(caja, "TODOS_LOS_ARTICULOS", "Todos los artículos", "ARTICULOS", "FAMILIA");
    Accion(caja, "ARTICULOS", "Artículos", "ARTICULO", {Total(todos), Total(caja, moRejilla, "ARTICULOS")},
           "Todos los artículos, por familias");
    Accion(caja, "CATALOGO", "Catálogo", "ARTICULO", {Total(todos), Total(catalogo)}, "Los artículos en imágenes");
    Accion(caja, "TARJETAS", "Tarjetas", "ARTICULO", {Total(todos), Total(alternador)}, "Los artículos, con su foto");
    ZCMapObjeto* revisar = Nuevo(caja, moBlocFormularios, "REVISAR", "Revisar artículos", tabla);
    SetFormularioBlocFormularios(revisar, articulo.Objeto()->GetFullID());
    // Moving on to another article accepts the changes made to the current one.
    SetCambioEnFichaBlocFormularios(revisar, blocAcepta);
    Accion(caja, "REVISAR", "Revisar lo que falta", "AVISO", {Total(busqueda), Total(revisar)},
           "Los artículos por reponer, uno a uno");
    Accion(caja, "POR_REPONER", "Por reponer", "AVISO", {Total(busqueda), Total(caja, moRejilla, "ARTICULOS")},
           "Artículos por debajo de sus existencias mínimas");
}
