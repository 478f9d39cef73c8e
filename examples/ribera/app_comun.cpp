/*
 * Builds the small tables that other data refer to, with one helper, Ajuste, that gives each table
 * its form, grid, list and action. AplicacionComun calls it three times and adds a combo box and a
 * tree for the families, which reuse the form and the list that Ajuste made for them.
 */
#include "examples/ribera/Solucion.h"
#include "examples/ribera/Vistas.h"

#include "core/kinds/Arbol.h"
#include "core/kinds/ComboBox.h"

// What is set up once and seldom changes: families of articles, taxes, terms of payment.

/// A list of all records and a form for one, which go by the name of their table. A code that formulas name stays.
static void Ajuste(ZCMapCaja* caja, const char* tabla, const char* plural, const char* singular, const char* icono,
                   const std::vector<ColumnaRejilla>& campos, bool codigoFijo = false)
{
    Formulario ficha(caja, tabla, singular, tabla, icono, 504, Formulario::Alto(int(campos.size())));
    ficha.Pequeno();
    ficha.Columna(16, 16, 232, 240);
    for (const ColumnaRejilla& campo : campos)
        ficha.Campo(campo.formula, campo.ancho);
    // The control ID exists only because the loop above made it, so the fields have to include
    // #ID. The formula looks at the stored value: in a new record it is empty and the code can be
    // typed, afterwards the control is read-only.
    if (codigoFijo)
        SetSoloLecturaControl(ficha.Objeto()->GetObjeto(moControl, Id("ID")), Formula("#ID:oldValue()!\"\""));
    ficha.Botones();
    ficha.Comprueba(
        {{"#ID:isEmpty()", "~ribera.zca@FALTA_CODIGO", "ID"}, {"#NAME:isEmpty()", "~ribera.zca@FALTA_NOMBRE", "NAME"}});
    Rejilla(caja, tabla, plural, tabla, tabla, campos);
    // For FAMILIAS this gives VER_FAMILIAS, the name by which the action of the tree finds the
    // list.
    const QByteArray todos = QByteArray("VER_") + tabla;
    const ZCMapObjeto* lista = Todos(caja, todos.constData(), plural, tabla, "ID");
    Accion(caja, tabla, plural, icono, {Total(lista), Total(caja, moRejilla, tabla)});
}

void AplicacionComun(ZCMapCaja* caja)
{
    Ajuste(caja, "FAMILIAS", "Familias de artículos", "Familia de artículos", "ARTICULO",
           {{"#ID", "Código", 80}, {"#NAME", "Nombre", 240}});
    ZCMapObjeto* familias = Nuevo(caja, moComboBox, "FAMILIAS", "Familia", Busca(caja, moTabla, "FAMILIAS"));
    SetFormulaContenidoComboBox(familias, Formula("#ID+\" · \"+#NAME"));

    const ZCIdentificadorTotal edita = Total(caja, moFormulario, "FAMILIAS");
    ZCMapObjeto* arbol =
        Nuevo(caja, moArbol, "FAMILIAS", "Familias de artículos, en árbol", Busca(caja, moTabla, "FAMILIAS"));
    SetVerBotonesArbol(arbol, true);
    SetVerImagenesArbol(arbol, true);
    // One form serves to add, change and delete, the same that the grid of families uses.
    SetFormularioAltaArbol(arbol, edita);
    SetFormularioModificacionArbol(arbol, edita);
    SetFormularioBajaArbol(arbol, edita);
    Accion(caja, "ARBOL_FAMILIAS", "Árbol de familias", "ARTICULO",
           {Total(caja, moProceso, "VER_FAMILIAS"), Total(arbol)}, "Las familias, con las que hay en cada una");

    Ajuste(caja, "IMPUESTOS", "Tipos de IVA", "Tipo de IVA", "FACTURA",
           {{"#ID", "Código", 80}, {"#NAME", "Nombre", 240}, {"#TIPO", "Porcentaje", 90}}, true);
    Ajuste(caja, "FORMAS_PAGO", "Formas de pago", "Forma de pago", "COBRO",
           {{"#ID", "Código", 80}, {"#NAME", "Nombre", 240}, {"#DIAS", "Días", 80}}, true);
}
