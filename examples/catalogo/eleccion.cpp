/*
 * Makes the pages for choosing and for giving orders: check box, radio buttons, combo, list,
 * button and menu tree. The check box and the radio buttons work on variables of the values box,
 * while the combo and the lists work on fields of the customer that the page loads. Buttons and
 * the menu tree refer to actions and to a menu by id.
 */
#include "examples/catalogo/Catalogo.h"

// One of several, yes or no, and what somebody orders.

void PaginasDeEleccion(ZCMapObjeto* menu)
{
    constexpr int x = Pagina::izquierda, y = Pagina::arriba;
    ZCMapCaja* caja = menu->GetCaja();

    Pagina check(menu, "BOTON_DE_CHECK", "Casilla", "Para un sí o un no que no depende de nada más.");
    check.Pon(ctBotonDeCheck, "AVISAR", "Llamar antes de ir", {x, y, 240, 24});
    // The variable is shared, so the drawn switches on the pages of pictures follow this box.
    SetContenidoControl(check.Objeto()->GetObjeto(moControl, Id("AVISAR")), Formula("$catalogo.zcd@SI"));

    Pagina radio(menu, "BOTON_DE_RADIO", "Botones de opción",
                 "Para elegir entre dos a cinco cosas que conviene ver todas a la vez.");
    const char* const opciones[][2] = {{"A", "Por la mañana"}, {"B", "Por la tarde"}, {"C", "Da igual"}};
    // All three have the same content, and what tells them apart is the value each stands for. The
    // cover sets LETRA to "B", which is the second. They stand 28 apart, at 110, 138 and 166.
    for (int i = 0; i < 3; ++i) {
        ZCMapObjeto* boton = radio.Pon(ctBotonDeRadio, opciones[i][0], opciones[i][1], {x, y + 28 * i, 240, 24});
        SetContenidoControl(boton, Formula("$catalogo.zcd@LETRA"));
        boton->SetDataPropiedad(Control_Valor, QString::fromLatin1(opciones[i][0]));
    }

    Pagina combo(
        menu, "COMBO_BOX", "Desplegable",
        "Para elegir entre unas pocas cosas conocidas sin gastar sitio: de una lista fija o de una tabla corta.",
        "CLIENTES");
    combo.Columna(x, y, 150, 200);
    combo.Campo("#TIPO");
    combo.Nombre("#FORMA_PAGO", {x, y + 30, 150, 24});
    // Takes the name of the related record and stands where the field's own editor would, to the
    // right of the label.
    combo.Con(ctComboBox, "FORMA", "#FORMA_PAGO.NAME", {x + 150, y + 30, 200, 24});

    Pagina lista(menu, "LIST_BOX", "Lista", "Como el desplegable, cuando hay sitio para ver lo que se puede elegir.",
                 "CLIENTES");
    lista.Con(ctListBox, "TIPO", "#TIPO", {x, y, 200, 130});
    lista.Con(ctListBox, "FORMA", "#FORMA_PAGO.NAME", {x + 220, y, 200, 130});

    Pagina boton(menu, "BOTON", "Botón",
                 "Para mandar algo: abrir una vista, ejecutar un proceso, guardar. Con icono se encuentra antes.");
    boton.Boton("ABRE", "Clientes", {x, y, 160, 32}, cmdAccion, Total(caja, moAction, "CLIENTES"), "CLIENTE");
    // The condition is a constant zero, so this button stays disabled whatever the record or the
    // values.
    SetCondicionActivoControl(boton.Boton("AHORA_NO", "Ahora no se puede", {x + 176, y, 160, 32}, cmdAceptar),
                              Formula("0"));

    Pagina arbol(menu, "MENU_ARBOLADO", "Menú en árbol",
                 "Para tener a mano muchas órdenes, ordenadas por temas, junto a lo que se está haciendo.");
    ZCMapObjeto* ordenes = arbol.Pon(ctMenuArbolado, "ORDENES", "", {x, y, 260, 330});
    // The tree shows a menu that is not made here, so its orders are those of the working
    // application.
    SetIdObjetoComandoControl(ordenes, Total(caja, moMenu, "TAREAS"));
    ordenes->SetEstilos(eoSimpleClickDispara);
}
