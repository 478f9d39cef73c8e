/*
 * Turns the internal names of report elements, attributes and values into the words people read.
 * One constant table pairs each name with a Spanish source text; the lookup walks it from the top
 * and translates the text of the row that matches. The list is flat: it does not say whether a
 * name belongs to an element, an attribute or a value, so one name has one wording wherever it is
 * used.
 */
#include "basegui/reports/designer/TextosNCReport.h"

#include <QCoreApplication>

// QT_TRANSLATE_NOOP leaves the literal as it is and marks it for lupdate, so the rows hold
// untranslated texts and need no translator to be installed yet. Names must stay unique because
// the first match wins: a second row for "text" would not be reached.
static const struct
{
    // Compared with case: "pageHeader" is found, "pageheader" is not.
    const char* nombre;
    // Also the key of the translation, so rows with the same text share one: "x" and "left" both
    // read "Izquierda", and a translator cannot tell them apart.
    const char* texto;
} textosNCReport[] = {
    {"report", QT_TRANSLATE_NOOP("TextosNCReport", "Informe")},
    {"data", QT_TRANSLATE_NOOP("TextosNCReport", "Datos")},
    {"total", QT_TRANSLATE_NOOP("TextosNCReport", "Total")},
    {"group", QT_TRANSLATE_NOOP("TextosNCReport", "Grupo")},
    {"pageHeader", QT_TRANSLATE_NOOP("TextosNCReport", "Cabecera de página")},
    {"header", QT_TRANSLATE_NOOP("TextosNCReport", "Cabecera")},
    {"detail", QT_TRANSLATE_NOOP("TextosNCReport", "Detalle")},
    {"footer", QT_TRANSLATE_NOOP("TextosNCReport", "Pie")},
    {"pageFooter", QT_TRANSLATE_NOOP("TextosNCReport", "Pie de página")},
    {"text", QT_TRANSLATE_NOOP("TextosNCReport", "Texto")},
    {"picture", QT_TRANSLATE_NOOP("TextosNCReport", "Dibujo")},
    {"barcode", QT_TRANSLATE_NOOP("TextosNCReport", "Código de barras")},
    {"shape", QT_TRANSLATE_NOOP("TextosNCReport", "Figura")},

    {"title", QT_TRANSLATE_NOOP("TextosNCReport", "Título")},
    {"size", QT_TRANSLATE_NOOP("TextosNCReport", "Papel")},
    {"orientation", QT_TRANSLATE_NOOP("TextosNCReport", "Orientación")},
    {"portrait", QT_TRANSLATE_NOOP("TextosNCReport", "Vertical")},
    {"landscape", QT_TRANSLATE_NOOP("TextosNCReport", "Apaisado")},
    {"margins", QT_TRANSLATE_NOOP("TextosNCReport", "Márgenes")},
    {"font", QT_TRANSLATE_NOOP("TextosNCReport", "Letra")},
    {"points", QT_TRANSLATE_NOOP("TextosNCReport", "Tamaño de letra")},
    {"id", QT_TRANSLATE_NOOP("TextosNCReport", "Identificador")},
    {"name", QT_TRANSLATE_NOOP("TextosNCReport", "Nombre")},
    {"model", QT_TRANSLATE_NOOP("TextosNCReport", "Modelo")},
    {"parent", QT_TRANSLATE_NOOP("TextosNCReport", "Datos padre")},
    {"of", QT_TRANSLATE_NOOP("TextosNCReport", "Fórmula")},
    {"by", QT_TRANSLATE_NOOP("TextosNCReport", "Agrupar por")},
    {"decimals", QT_TRANSLATE_NOOP("TextosNCReport", "Decimales")},
    {"count", QT_TRANSLATE_NOOP("TextosNCReport", "Contar")},
    {"newPage", QT_TRANSLATE_NOOP("TextosNCReport", "En página nueva")},
    {"height", QT_TRANSLATE_NOOP("TextosNCReport", "Alto")},
    {"if", QT_TRANSLATE_NOOP("TextosNCReport", "Imprimir si")},
    {"x", QT_TRANSLATE_NOOP("TextosNCReport", "Izquierda")},
    {"y", QT_TRANSLATE_NOOP("TextosNCReport", "Arriba")},
    {"w", QT_TRANSLATE_NOOP("TextosNCReport", "Ancho")},
    {"h", QT_TRANSLATE_NOOP("TextosNCReport", "Alto")},
    {"bold", QT_TRANSLATE_NOOP("TextosNCReport", "Negrita")},
    {"italic", QT_TRANSLATE_NOOP("TextosNCReport", "Cursiva")},
    {"align", QT_TRANSLATE_NOOP("TextosNCReport", "Alineación")},
    {"left", QT_TRANSLATE_NOOP("TextosNCReport", "Izquierda")},
    {"right", QT_TRANSLATE_NOOP("TextosNCReport", "Derecha")},
    {"center", QT_TRANSLATE_NOOP("TextosNCReport", "Centro")},
    {"justify", QT_TRANSLATE_NOOP("TextosNCReport", "Justificada")},
    {"valign", QT_TRANSLATE_NOOP("TextosNCReport", "Alineación vertical")},
    {"top", QT_TRANSLATE_NOOP("TextosNCReport", "Arriba")},
    {"middle", QT_TRANSLATE_NOOP("TextosNCReport", "En medio")},
    {"bottom", QT_TRANSLATE_NOOP("TextosNCReport", "Abajo")},
    {"grow", QT_TRANSLATE_NOOP("TextosNCReport", "Crece con el texto")},
    {"rich", QT_TRANSLATE_NOOP("TextosNCReport", "Texto enriquecido")},
    {"fit", QT_TRANSLATE_NOOP("TextosNCReport", "Ajuste")},
    {"keep", QT_TRANSLATE_NOOP("TextosNCReport", "Proporcionado")},
    {"stretch", QT_TRANSLATE_NOOP("TextosNCReport", "Estirado")},
    {"original", QT_TRANSLATE_NOOP("TextosNCReport", "Tamaño original")},
    {"kind", QT_TRANSLATE_NOOP("TextosNCReport", "Tipo")},
    {"zoom", QT_TRANSLATE_NOOP("TextosNCReport", "Ampliación (%)")},
    {"line", QT_TRANSLATE_NOOP("TextosNCReport", "Línea")},
    {"box", QT_TRANSLATE_NOOP("TextosNCReport", "Rectángulo")},
    {"round", QT_TRANSLATE_NOOP("TextosNCReport", "Rectángulo redondeado")},
    {"ellipse", QT_TRANSLATE_NOOP("TextosNCReport", "Elipse")},
    {"color", QT_TRANSLATE_NOOP("TextosNCReport", "Color")},
    {"fill", QT_TRANSLATE_NOOP("TextosNCReport", "Color de fondo")},
};

// Translates at each call and keeps nothing, so a translator installed later counts from the next
// call on; labels already filled keep their old words.
QString TextoNCReport(const QString& nombre)
{
    // The context given to translate() has to be the one that marks the rows, or no translation is
    // found and the Spanish text comes out.
    for (const auto& fila : textosNCReport)
        if (nombre == QLatin1String(fila.nombre))
            return QCoreApplication::translate("TextosNCReport", fila.texto);
    // An element without a row is still labelled, by its own name; an empty name matches no row
    // and comes back empty.
    return nombre;
}
