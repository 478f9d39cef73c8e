/*
 * Adds the sample pages for controls that show text, edit it or look it up. Some pages bind their
 * controls to variables of catalogo.zcd; others are opened on the table ARTICULOS and name its
 * fields with a leading #. The last page joins two controls through one variable, so that what is
 * picked in the first can be read in the second.
 */
#include "examples/catalogo/Catalogo.h"

// Texts: read, written, looked up.

void PaginasDeTextos(ZCMapObjeto* menu)
{
    constexpr int x = Pagina::izquierda, y = Pagina::arriba;
    ZCMapCaja* caja = menu->GetCaja();

    Pagina texto(menu, "TEXTO_ESTATICO", "Texto",
                 "Para lo que se lee y no se escribe: un rótulo, un aviso, el resultado de una fórmula.");
    texto.Rotulo("FIJO", "Los pedidos que entran antes de las doce salen el mismo día.", {x, y, 640, 24});
    // The whole text is one formula, hence the escaped quotes around its fixed parts. It reads
    // like "Hoy es lunes, 5 de enero." The single quotes keep "de" as a word; without them its d
    // would count as part of the date pattern.
    texto.Con(ctTextoEstatico, "CALCULADO", "\"Hoy es \"+formatDate(today(),\"dddd, d 'de' MMMM\")+\".\"",
              {x, y + 30, 500, 24});

    Pagina nombre(menu, "NOMBRE_DE_CAMPO", "Nombre de campo",
                  "Delante de un editor, en vez de un texto: dice cómo se llama el campo, también después de cambiarle "
                  "el nombre y en el idioma de cada uno.",
                  "ARTICULOS");
    // Campo is given nothing but a field, so the column that places the fields has to be set
    // before the first of them.
    nombre.Columna(x, y, 190, 260);
    for (const char* campo : {"#NAME", "#PRECIO", "#MINIMO"})
        nombre.Campo(campo);

    Pagina linea(menu, "EDICION_ALFABETICA", "Edición de texto",
                 "Para lo que cabe en una línea. Si el campo es de otra tabla, busca el registro mientras se escribe.",
                 "ARTICULOS");
    linea.Columna(x, y, 150, 300);
    linea.Campo("#NAME");
    // The path goes through the link FAMILIA to a field of another table, which is the case where
    // the editor searches for a record.
    linea.Campo("#FAMILIA.NAME");

    Pagina notas(menu, "CAJA_DE_TEXTO", "Caja de texto", "Para notas de varias líneas en las que no importa la letra.");
    notas.Con(ctCajaDeTexto, "NOTAS", "$catalogo.zcd@TEXTO", {x, y, 480, 140});

    Pagina enriquecido(menu, "TEXTO_ENRIQUECIDO", "Texto con formato",
                       "Para textos que se imprimen o se publican, con negrita, colores y listas.", "ARTICULOS");
    enriquecido.Crece();
    ZCMapObjeto* descripcion = enriquecido.Contenido("#DESCRIPCION", {x, y, 600, 220});
    SetBarraHerramientasControl(descripcion, brhIconos);
    SetEstilosTextoControl(descripcion, true);
    SetFormatoControl(descripcion, true);
    SetAlineacionControl(descripcion, true);
    SetNumeracionVinetasControl(descripcion, true);

    Pagina formula(menu, "EDICION_FORMULA", "Edición de fórmula",
                   "Para que quien conoce las fórmulas ponga la suya: un filtro, un descuento.");
    formula.Con(ctEdicionFormula, "FORMULA", "$catalogo.zcd@FORMULA", {x, y, 480, 26});

    Pagina fichero(menu, "SENDA_FICHERO", "Senda de fichero",
                   "Para decir qué fichero de este ordenador se lee o se escribe.");
    fichero.Con(ctEdicionSendaDeFichero, "FICHERO", "$catalogo.zcd@RUTA", {x, y, 480, 26});
    Pagina directorio(menu, "SENDA_DIRECTORIO", "Senda de carpeta",
                      "Para decir en qué carpeta de este ordenador se deja algo.");
    directorio.Con(ctEdicionSendaDeDirectorio, "CARPETA", "$catalogo.zcd@RUTA", {x, y, 480, 26});

    Pagina dato(menu, "DATO_DE_OTRA_TABLA", "Dato de otra tabla",
                "Para copiar algo de un registro sin quedar enlazado con él. Aquí se elige un cliente, y debajo queda "
                "su población.");
    // The editor is bound to a text variable and not to a customer. Customers are searched by
    // NAME, but the result formula hands over #POBLACION: picking one who lives in Sevilla leaves
    // "Sevilla" in the variable, and no link to the record.
    ZCMapObjeto* busca = dato.Con(ctDataCatcherEdit, "CLIENTE", "$catalogo.zcd@POBLACION", {x, y, 300, 26});
    SetTablaApuntadaControl(busca, Ref(caja, moTabla, "CLIENTES"));
    SetIDCampoDeLaTablaApuntadaControl(busca, Id("NAME"));
    SetFormulaResultTablaApuntadaControl(busca, Formula("#POBLACION"));
    // Reads the variable that the search writes; the two must go on naming the same one.
    dato.Con(ctTextoEstatico, "COPIADO", "$catalogo.zcd@POBLACION", {x, y + 36, 300, 24});
}
