/*
 * Adds sample pages to a menu for controls that take or show numbers, dates and times. Each page
 * is a Pagina, made with its id, title and advice and then given its controls. Most controls are
 * bound to a variable of catalogo.zcd, and several pages name the same one: the number editor and
 * the gauges use NUMERO, the date editor and the calendar use FECHA. The clocks name no variable.
 */
#include "examples/catalogo/Catalogo.h"

// Numbers, dates and times, written or turned, and what only shows them.

void PaginasDeNumeros(ZCMapObjeto* menu)
{
    constexpr int x = Pagina::izquierda, y = Pagina::arriba;
    Pagina numero(menu, "EDICION_NUMERICA", "Edición de número",
                  "Para cantidades e importes. Las flechas suben y bajan, y lo que no es un número no entra.");
    numero.Con(ctEdicionNumerica, "NUMERO", "$catalogo.zcd@NUMERO", {x, y, 160, 26});

    Pagina fecha(menu, "EDICION_FECHA", "Edición de fecha",
                 "Para escribir una fecha. El calendario del botón ayuda cuando importa el día de la semana.");
    fecha.Con(ctEdicionFecha, "FECHA", "$catalogo.zcd@FECHA", {x, y, 160, 26})
        ->SetDataPropiedad(Control_Opciones, qint8(1));
    Pagina hora(menu, "EDICION_HORA", "Edición de hora", "Para una hora del día: una entrega, un turno.");
    hora.Con(ctEdicionHora, "HORA", "$catalogo.zcd@HORA", {x, y, 120, 26});
    Pagina tiempo(menu, "EDICION_FECHA_HORA", "Edición de fecha y hora",
                  "Para un momento exacto, cuando el día y la hora van juntos: una cita, una llamada.");
    tiempo.Con(ctEdicionFechaHora, "TIEMPO", "$catalogo.zcd@TIEMPO", {x, y, 240, 26});
    Pagina calendario(menu, "CALENDARIO", "Calendario",
                      "Para planear: el mes entero a la vista. Ocupa mucho; para una fecha suelta basta un editor.");
    calendario.Con(ctCalendario, "FECHA", "$catalogo.zcd@FECHA", {x, y, 320, 220});
}

void PaginasDeMedidores(ZCMapObjeto* menu)
{
    constexpr int x = Pagina::izquierda, y = Pagina::arriba;
    // What differs between the gauge pages. The loop below does the rest, so a new gauge needs
    // only a row here, with a size that stays clear of the label at x + 420.
    const struct
    {
        EMITipoControl tipo;
        const char *id, *nombre, *cuando;
        QSize lugar;
    } medidores[] = {
        {ctDeslizador,
         "DESLIZADOR",
         "Deslizador",
         "Para un número que se ajusta a ojo entre dos extremos: un volumen, un zoom.",
         {360, 40}},
        {ctDial, "DIAL", "Dial", "Como el deslizador, cuando hay más sitio a lo alto que a lo ancho.", {120, 120}},
        {ctRueda, "RUEDA", "Rueda", "Para afinar un número en muy poco sitio.", {200, 24}},
        {ctBarraDeProgreso,
         "BARRA_DE_PROGRESO",
         "Barra de progreso",
         "Para ver cuánto va hecho de algo que tiene un final.",
         {360, 26}},
        {ctManometro,
         "MANOMETRO",
         "Manómetro",
         "Para una cifra que se vigila: dice de un vistazo si está en la zona buena o en la mala.",
         {220, 220}},
        {ctTermometro,
         "TERMOMETRO",
         "Termómetro",
         "Para lo mismo en una columna estrecha, o para varias cifras una junto a otra.",
         {90, 260}},
    };
    for (const auto& uno : medidores) {
        Pagina pagina(menu, uno.id, uno.nombre, uno.cuando);
        // The table gives only a size; the corner is the same for every gauge.
        ZCMapObjeto* medidor = pagina.Con(uno.tipo, "MUESTRA", "$catalogo.zcd@NUMERO", {QPoint(x, y), uno.lugar});
        medidor->SetDataPropiedad(Control_Minimo, 0.);
        medidor->SetDataPropiedad(Control_Maximo, 100.);
        // Only some of these controls have a critical value, so the control is asked instead of
        // listing types. Both marks must lie within the 0 to 100 set above: 60 is the nominal
        // value and 85 the critical one.
        if (medidor->IsVisiblePropiedad(Control_ValorCritico)) {
            SetValorNominalControl(medidor, 60);
            SetValorCriticoControl(medidor, 85);
        }
        // The same number, to be changed.
        pagina.Rotulo("N_NUMERO", "El mismo número:", {x + 420, y, 160, 26});
        // Bound to the variable that the gauge shows. The label ends at x + 580 and the editor
        // starts 5 further on; the widest gauge ends at x + 360.
        pagina.Con(ctEdicionNumerica, "NUMERO", "$catalogo.zcd@NUMERO", {x + 585, y, 100, 26});
    }
    Pagina reloj(menu, "RELOJ", "Reloj", "Para la hora de aquí, o la de otro lugar con el que se trabaja.");
    reloj.Pon(ctReloj, "AQUI", "", {x, y + 30, 180, 180});
    reloj.Rotulo("N_AQUI", "Aquí", {x, y, 180, 24});
    // Tokyo is 9 hours ahead of UTC all year round, so a plain number is enough here.
    reloj.Con(ctReloj, "TOKIO", "9", {x + 220, y + 30, 180, 180});
    reloj.Rotulo("N_TOKIO", "Tokio", {x + 220, y, 180, 24});
}
