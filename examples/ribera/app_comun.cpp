#include "examples/ribera/Solucion.h"
#include "examples/ribera/Vistas.h"

// What is set up once and seldom changes: families of articles, taxes, terms of payment.

/// A list of all records and a form for one, which go by the name of their table.
static void Ajuste(ZCMapCaja* caja, const char* tabla, const char* plural, const char* singular, const char* icono,
                   const std::vector<ColumnaRejilla>& campos)
{
    Formulario ficha(caja, tabla, singular, tabla, icono, 460, 70 + int(campos.size()) * Formulario::fila);
    ficha.Columna(16, 16, 196, 232);
    for (const ColumnaRejilla& campo : campos)
        ficha.Campo(campo.formula, campo.ancho);
    ficha.Botones();
    Rejilla(caja, tabla, plural, tabla, tabla, campos);
    const QByteArray todos = QByteArray("VER_") + tabla;
    const ZCMapObjeto* lista = Todos(caja, todos.constData(), plural, tabla, "ID");
    Accion(caja, tabla, plural, icono, {Total(lista), Total(caja, moRejilla, tabla)});
}

void AplicacionComun(ZCMapCaja* caja)
{
    Ajuste(caja, "FAMILIAS", "Familias de artículos", "Familia de artículos", "ARTICULO",
           {{"#ID", "Código", 80}, {"#NAME", "Nombre", 240}});
    Ajuste(caja, "IMPUESTOS", "Tipos de IVA", "Tipo de IVA", "FACTURA",
           {{"#ID", "Código", 80}, {"#NAME", "Nombre", 240}, {"#TIPO", "Porcentaje", 90}});
    Ajuste(caja, "FORMAS_PAGO", "Formas de pago", "Forma de pago", "COBRO",
           {{"#ID", "Código", 80}, {"#NAME", "Nombre", 240}, {"#DIAS", "Días", 80}});
}
