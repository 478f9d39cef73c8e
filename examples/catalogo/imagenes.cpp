/*
 * Makes the pages for pictures and for drawn controls. PaginasDeImagenes shows a fixed drawing, a
 * photograph from a record, an animation read from a path and a vector drawing in two sizes, then
 * calls Dibujados for the controls whose parts are drawings. Traza turns a fragment of SVG into an
 * object of the box and returns its reference, which lets several controls share one drawing.
 */
#include "examples/catalogo/Catalogo.h"

#include "core/kinds/Svg.h"
#include "core/kinds/Svgcontrol.h"

// Pictures, and controls that are drawn.

QByteArray PeliculaDeMuestra()
{
    // The picture is kept as base64 in adjacent literals, which the compiler joins into one. Each
    // call decodes it into new bytes, and the caller writes them to disk.
    return QByteArray::fromBase64(
        "R0lGODlhPAAoAPEAAObi1nhIKMhQKP///yH/C05FVFNDQVBFMi4wAwEAAAAh+QQAHgAAACwAAAAAPAAoAAACb4SPqcvtD6OctNqLs968+w+G"
        "4kh6wYmiJZW26Qq58gk3810r954f+98D/Hi5IbBmJMKSOCRTVny6otKXs6q6YgPUbW/L/XqD2KDvaUYw0wkje9F8y+f0nOCOz+v3/L7/Dxgo"
        "OEhYaHiImKi4yNhYAAAh+QQAHgAAACwAAAAAPAAoAAACb4SPqcvtD6OctNqLs968+w+G4kiWVYCmqTmprso+74zGDI3bCc7rBg/0AXu2YTBm"
        "JLKSOSRzVny+olKYs7q6YgPUrW7L/XqFVd9BakYw07she9F8y+f0iOCOz+v3/L7/DxgoOEhYaHiImKi4yNhYAAA7");
}

// Gives each fragment the same square of 100 by 100, so parts laid over one another line up. The
// fragment is put in as it stands and must be valid SVG, with its attributes in single quotes to
// match the rest.
static ZCIdentificadorRef Traza(ZCMapCaja* caja, const char* id, const char* dibujo)
{
    ZCMapObjeto* svg = Nuevo(caja, moSvg, id, id);
    SetImagenSvg(svg, QByteArray("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 100 100' width='100' "
                                 "height='100'>") +
                          dibujo + "</svg>");
    return svg->GetFullID();
}

/// Controls whose parts are drawings of the solution.
static void Dibujados(ZCMapObjeto* menu)
{
    constexpr int x = Pagina::izquierda, y = Pagina::arriba;
    ZCMapCaja* caja = menu->GetCaja();
    // Each part is made once, before the table of controls that refers to it.
    const ZCIdentificadorRef apagado = Traza(caja, "APAGADO", "<circle cx='50' cy='50' r='46' fill='#8a9098'/>");
    const ZCIdentificadorRef encendido = Traza(caja, "ENCENDIDO", "<circle cx='50' cy='50' r='46' fill='#35964a'/>");
    const ZCIdentificadorRef pulsado = Traza(caja, "PULSADO", "<circle cx='50' cy='50' r='42' fill='#24703a'/>");
    const ZCIdentificadorRef carril =
        Traza(caja, "CARRIL", "<rect x='2' y='28' width='96' height='44' rx='22' fill='#8a9098'/>");
    const ZCIdentificadorRef carrilVerde =
        Traza(caja, "CARRIL_VERDE", "<rect x='2' y='28' width='96' height='44' rx='22' fill='#35964a'/>");
    // Drawn at the left end of the rail, 25 across, and used for both states of the switch.
    const ZCIdentificadorRef pomo = Traza(caja, "POMO", "<circle cx='25' cy='50' r='18' fill='#fff'/>");
    const ZCIdentificadorRef esfera =
        Traza(caja, "ESFERA", "<circle cx='50' cy='50' r='47' fill='#fbf7f0' stroke='#6b3f22' stroke-width='4'/>");
    // Drawn upright with its foot at the centre of the square, about which it has to turn.
    const ZCIdentificadorRef aguja = Traza(caja, "AGUJA", "<path d='M47 52L50 12L53 52z' fill='#c0392b'/>");
    const ZCIdentificadorRef eje = Traza(caja, "EJE", "<circle cx='50' cy='50' r='6' fill='#6b3f22'/>");
    // The order of the parts matters, as their position becomes their number below. An added
    // control needs its parts in the order its type expects.
    const struct
    {
        EMITipoControl tipo;
        const char *id, *nombre, *cuando, *valor;
        std::vector<ZCIdentificadorRef> partes;
    } controles[] = {
        {ctBotonSvg,
         "BOTON_SVG",
         "Botón dibujado",
         "Para un botón con la forma de lo que manda: un enchufe, una mesa.",
         "",
         {apagado, encendido, pulsado}},
        {ctInterruptorSvg,
         "INTERRUPTOR_SVG",
         "Interruptor dibujado",
         "Para algo que está encendido o apagado y se ve desde lejos.",
         "$catalogo.zcd@SI",
         {apagado, encendido}},
        {ctSwitchSvg,
         "SWITCH_SVG",
         "Conmutador dibujado",
         "Para lo mismo, con un mando que se desliza de un lado al otro.",
         "$catalogo.zcd@SI",
         {carril, carrilVerde, pomo, pomo}},
        {ctRelojIndicadorSvg,
         "INDICADOR_SVG",
         "Indicador dibujado",
         "Para una cifra en una esfera propia: la de una máquina, la de una báscula.",
         "$catalogo.zcd@NUMERO",
         {esfera, aguja, eje}},
    };
    for (const auto& uno : controles) {
        ZCMapObjeto* piezas = Nuevo(caja, moSvgcontrol, uno.id, uno.nombre);
        SetTipoControlSvgcontrol(piezas, uno.tipo);
        // The parts count from 1 while the list counts from 0: for the indicator the dial is 1,
        // the needle 2 and the axis 3.
        for (size_t i = 0; i < uno.partes.size(); ++i)
            SetSvgSvgcontrol(piezas, int(i) + 1, uno.partes[i]);
        // The origin 50, 50 is the centre of the square that Traza sets. Another viewBox there
        // would need another origin here.
        SetXOrigenSvgcontrol(piezas, 50);
        SetYOrigenSvgcontrol(piezas, 50);
        SetMaximoSvgcontrol(piezas, 100);
        // The two ends lie 240 degrees apart, evenly on both sides of upright.
        SetAnguloInicioSvgcontrol(piezas, -120);
        SetAnguloFinSvgcontrol(piezas, 120);
        Pagina pagina(menu, uno.id, uno.nombre, uno.cuando);
        ZCMapObjeto* control = pagina.Con(uno.tipo, "MUESTRA", uno.valor, {x, y, 160, 160});
        // Ties the control on the page to the set of parts made above; without it the control
        // would have no drawings.
        SetIdObjetoControl(control, 0, Total(piezas));
        // A double, as the point after 100 says, and equal to the maximum of the parts so that
        // both agree on the scale.
        control->SetDataPropiedad(Control_Maximo, 100.);
        // The indicator only shows a value, so its page gets a slider on the same variable to move
        // it.
        if (uno.tipo == ctRelojIndicadorSvg)
            pagina.Con(ctDeslizador, "NUMERO", "$catalogo.zcd@NUMERO", {x, y + 176, 160, 30});
    }
}

void PaginasDeImagenes(ZCMapObjeto* menu, const QString& pelicula)
{
    constexpr int x = Pagina::izquierda, y = Pagina::arriba;
    ZCMapCaja* caja = menu->GetCaja();

    Pagina dibujo(menu, "DIBUJO", "Dibujo", "Para una imagen que es siempre la misma: un logotipo, un icono grande.");
    dibujo.Dibujo("LOGO", {x, y, 160, 160});

    Pagina foto(menu, "FOTO", "Imagen de un registro",
                "Para la fotografía que guarda cada registro. El botón la toma de un fichero o de la cámara, y la "
                "retoca.",
                "ARTICULOS");
    SetTipoMenuBotonControl(foto.Contenido("#FOTO", {x, y, 300, 300}), btnDerecha);

    Pagina movida(menu, "PELICULA", "Película", "Para una animación corta: lo que está en marcha, cómo se hace algo.");
    ZCMapObjeto* bola = movida.Pon(ctPelicula, "BOLA", "", {x, y, 120, 80});
    // The path goes in as a quoted text of a formula, so it must hold no double quote. It has to
    // point to a file the client can read.
    SetContenidoControl(bola, ZCFormula('"' + pelicula + '"'));

    Pagina svg(menu, "IMAGEN_SVG", "Imagen vectorial",
               "Para planos y logotipos que tienen que verse nítidos en cualquier tamaño.");
    // One drawing serves both sizes, 60 and 280, which shows that it stays sharp.
    const ZCIdentificadorRef taza = Traza(
        caja, "TAZA",
        "<path d='M18 36h52v24a22 22 0 0 1-22 22h-8a22 22 0 0 1-22-22z' fill='#6b3f22'/><path d='M70 44h6a10 10 0 "
        "0 1 0 20h-7' fill='none' stroke='#6b3f22' stroke-width='6'/><path d='M34 28c-5-6 5-10 0-16M48 28c-5-6 5-10 "
        "0-16' fill='none' stroke='#c8a27a' stroke-width='4'/>");
    SetSvgControl(svg.Pon(ctImagenSvg, "PEQUENA", "", {x, y, 60, 60}), taza);
    SetSvgControl(svg.Pon(ctImagenSvg, "GRANDE", "", {x + 90, y, 280, 280}), taza);
    // These pages go into the same menu, after the ones above.
    Dibujados(menu);
}
