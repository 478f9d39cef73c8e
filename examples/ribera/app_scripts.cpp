/*
 * Puts a small JavaScript library and two help files into the bank of the box, and ties a script
 * to the form CLIENTE. AplicacionScripts stores comun/clientes.js and then calls AjustaNif, whose
 * script includes that file by its path, so folder and file name have to agree in both places. The
 * form has to exist before, as it is looked up here and not made.
 */
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"

#include "core/kinds/EventoConnect.h"
#include "core/kinds/EventoSlot.h"
#include "core/model/ZCBankDir.h"

// What scripts share, an event of a form that is answered by one, and a page for those who ask about classes.

static const char* const funcionesDeClientes = R"js(// What scripts about customers have in common.

// The class of a customer before whom others make this part of the sales: 0.8 is 80 %.
function claseDeCliente(parte) {
    return parte < 0.8 ? "A" : parte < 0.95 ? "B" : "C";
}

// A tax number as it is kept: b-26.123.456 is B26123456.
function comoNif(texto) {
    return texto.toUpperCase().replace(/[\s.\-]/g, "");
}
)js";

// Writes field and control only when comoNif changes something: b-26.123.456 becomes B26123456,
// and leaving the control again does nothing.
static const char* const ajustaNif = R"js(#include "(CurrentProject)/comun/clientes.js"

var nif = comoNif(theSender.text);
if (nif !== theSender.text) {
    theRegisterIn.setField("NIF", nif);
    theSender.text = nif;
}
)js";

// The 80 % and the 15 % are the limits 0.8 and 0.95 of claseDeCliente. Change them together.
static const char* const paginaDeClases = R"html(<!DOCTYPE html>
<html lang="es">
<head>
<meta charset="utf-8">
<title>Las clases de clientes</title>
<link rel="stylesheet" href="estilo.css">
</head>
<body>
<h1>Las clases de clientes</h1>
<p>Al cerrar el día se mira quién hace las ventas:</p>
<table>
<tr><th>A</th><td>los que juntos hacen el 80 %</td></tr>
<tr><th>B</th><td>los del 15 % siguiente</td></tr>
<tr><th>C</th><td>los demás</td></tr>
</table>
</body>
</html>
)html";

static const char* const estiloDePaginas = R"css(body {
    font-family: sans-serif;
    color: #3c2a1e;
    margin: 2em;
}
h1 {
    color: #7a5c48;
}
th {
    padding-right: 1em;
}
)css";

static void AjustaNif(ZCMapCaja* caja)
{
    ZCMapObjeto* cliente = caja->GetObjeto(moFormulario, Id("CLIENTE"));
    ZCMapObjeto* manejador = Nuevo(cliente, moEventoSlot, "AJUSTA_NIF", "Escribe el NIF como se guarda");
    SetLenguajeEventoSlot(manejador, 1);
    SetFileScriptEventoSlot(manejador, QString::fromUtf8(ajustaNif));
    // The connection finds its slot by id, so it has to name the AJUSTA_NIF made above.
    ZCMapObjeto* conexion = cliente->NewObjeto(moEventoConnect);
    SetIDCompuestoControlEventoConnect(conexion, QStringLiteral("NIF"));
    SetSignalEventoConnect(conexion, sgPierdeFoco);
    SetIDSlotEventoConnect(conexion, Id("AJUSTA_NIF"));
}

void AplicacionScripts(ZCMapCaja* caja)
{
    caja->GetBank()
        .NewItemDir(QStringLiteral("comun"))
        ->NewItemFile(QStringLiteral("clientes.js"))
        ->SetContenido(funcionesDeClientes);
    // The page links estilo.css without a path, so both files have to lie in this folder.
    ZCBankDir* ayuda = caja->GetBank().NewItemDir(QStringLiteral("ayuda"));
    ayuda->NewItemFile(QStringLiteral("clases.html"))->SetContenido(paginaDeClases);
    ayuda->NewItemFile(QStringLiteral("estilo.css"))->SetContenido(estiloDePaginas);
    AjustaNif(caja);
}
