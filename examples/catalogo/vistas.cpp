/*
 * Adds the pages for forms, chained views, panels and reports, and for two tools that open from a
 * button. The first six are rows of a table, each with a chain of two objects: a process that
 * brings the records and the view that shows them. The QML form is the only view made here, by
 * Tarjeta, while that table is being filled. The others are looked up by kind and name in the box
 * of the menu, so they have to be in its reach.
 */
#include "examples/catalogo/Catalogo.h"

#include "core/kinds/FormularioQML.h"
#include "core/kinds/Multipanel.h"
#include "core/model/ZCBankDir.h"

// Views that join others, show one record, or paper.

static const char* const tarjeta = R"qml(import QtQuick 2.15

Rectangle {
    width: 420; height: 220
    color: paleta.window
    SystemPalette { id: paleta }
    Rectangle {
        anchors.centerIn: parent
        width: 360; height: 150; radius: 10
        color: paleta.base; border.color: paleta.mid
        Column {
            anchors.centerIn: parent; spacing: 10
            Text { text: theRegisterIn.fieldToString("NAME"); font.pixelSize: 20; font.bold: true; color: paleta.text }
            Text { text: theRegisterIn.fieldToString("DIRECCION"); font.pixelSize: 14; color: paleta.text }
            Text { text: theRegisterIn.fieldToString("POBLACION"); font.pixelSize: 14; color: paleta.text }
        }
    }
}
)qml";

// Stores the QML text as a file inside the box and makes a form over CLIENTES that points to it.
// Each call adds another folder, file and form, so it is meant to run once for a box.
static ZCMapObjeto* Tarjeta(ZCMapCaja* caja)
{
    ZCBankDir* paginas = caja->GetBank().NewItemDir(QStringLiteral("paginas"));
    paginas->SetParaDiscoCliente(true);
    // The QML names NAME, DIRECCION and POBLACION as plain text. The compiler does not notice when
    // one of these fields is renamed in the table.
    paginas->NewItemFile(QStringLiteral("tarjeta.qml"))->SetContenido(tarjeta);
    ZCMapObjeto* formulario =
        Nuevo(caja, moFormularioQML, "TARJETA", "Tarjeta de un cliente", Busca(caja, moTabla, "CLIENTES"));
    // The path repeats by hand the name of the box, the folder and the file made above. Change one
    // of them and this has to follow, or the form will look for a page that is not there.
    SetPathFileScriptFormularioQML(formulario, QStringLiteral("catalogo.zca/paginas/tarjeta.qml"));
    SetResizeModeFormularioQML(formulario, rqExpandir);
    return formulario;
}

void PaginasDeVistas(ZCMapObjeto* menu)
{
    ZCMapCaja* caja = menu->GetCaja();
    const ZCIdentificadorTotal clientes = Total(caja, moProceso, "TODOS_LOS_CLIENTES");
    // One letter apart from the one above: this process feeds the pages that show a single record,
    // while "clientes" feeds the chained views, which begin with a list.
    const ZCIdentificadorTotal cliente = Total(caja, moProceso, "CLIENTES");
    const struct
    {
        const char *id, *nombre, *cuando;
        // In the order in which they are chained: first the process, then the view that receives
        // its records.
        QList<ZCIdentificadorTotal> cadena;
    } paginas[] = {
        {"FORMULARIO",
         "Formulario",
         "Para un registro entero, con cada campo en su sitio. Es lo que se abre al dar de alta, modificar o eliminar.",
         {cliente, Total(caja, moFormulario, "CLIENTE")}},
        {"FORMULARIO_QML",
         "Formulario en QML",
         "Para enseñar un registro con un aspecto libre. Lo que se repite cada día va mejor en un formulario.",
         {cliente, Total(Tarjeta(caja))}},
        {"MULTIVISTA",
         "Vistas encadenadas",
         "Para seguir un hilo sin abrir ventanas: lo que se elige en una vista decide lo que sale en la siguiente.",
         {clientes, Total(caja, moMultiVista, "COMPRAS")}},
        {"MULTIVISTA_ARBOL",
         "Vistas encadenadas, en árbol",
         "Para el mismo hilo en poco sitio, cuando de cada cosa basta una línea.",
         {clientes, Total(caja, moMultiVista, "ARBOL_COMPRAS")}},
        {"MULTIPANEL",
         "Multipanel",
         "Para comparar: la misma lista partida por un campo, con un panel para cada parte.",
         {Total(caja, moProceso, "TODOS_LOS_ARTICULOS"), Total(caja, moMultipanel, "REPONER")}},
        {"INFORME",
         "Informe",
         "Para lo que se imprime o se manda. Aquí se ve antes de gastar papel.",
         {Total(caja, moProceso, "TODOS_LOS_ARTICULOS"), Total(caja, moInforme, "TARIFA")}},
    };
    for (const auto& una : paginas)
        Pagina(menu, una.id, una.nombre, una.cuando).Llena(una.cadena);

    // These have a window of their own.
    const int x = Pagina::izquierda, y = Pagina::arriba;
    Pagina asistente(menu, "ASISTENTE", "Asistente",
                     "Para lo que se hace pocas veces y en orden: una pregunta en cada paso, y al final lo elegido.");
    asistente.Boton("ABRE", "Repetir una factura", {x, y, 200, 32}, cmdAccion, Total(caja, moAction, "REPETIR"),
                    "FACTURA");
    Pagina localizador(menu, "LOCALIZADOR", "Localizador",
                       "Para hallar un registro por lo que se sepa de él: el nombre, un teléfono, el NIF.", "FACTURAS");
    localizador.Columna(x, y, 120, 300);
    localizador.Campo("#CLIENTE.NAME");
    ZCMapObjeto* boton = localizador.Boton("ABRE", "Localizar un cliente", {x + 430, y - 4, 200, 32},
                                           cmdLocalizarMaestro, Total(caja, moLocalizador, "CLIENTES"), "BUSCAR");
    // The command is tied to CLIENTE, the same link that the column shows through #CLIENTE.NAME.
    // Were they different, a customer found with the button would not be the one shown beside it.
    SetIDCampoComandoControl(boton, Id("CLIENTE"));
}
