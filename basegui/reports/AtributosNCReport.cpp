/*
 * Holds the vocabulary of report definitions in one static table and answers questions about it:
 * which attributes an element has, which of them bears a name, and what may stand inside an
 * element. A row lists its elements with blanks between them, so that one row can serve several.
 * The lookups hand out pointers into the table, which stay valid as long as the program runs.
 */
#include "basegui/reports/AtributosNCReport.h"

static constexpr double maximoMilimetros = 2000;
// Serves both as the elements of table rows and as the test for a band in `GetHijosNCReport`, so a
// word added here gets the common band attributes and may contain items.
static constexpr char bandasNCReport[] = "pageHeader header detail footer pageFooter";
static constexpr char itemsNCReport[] = "text picture barcode shape";

// Fields left out of a row take the defaults of the struct. A pair of element and attribute name
// should stand here once, because `BuscaAtributoNCReport` stops at the first match.
static const AtributoNCReport atributosNCReport[] = {
    {"report", "version", AtributoNCReport::Numero, 1, 1},
    {"report", "title", AtributoNCReport::Texto},
    {"report", "size", AtributoNCReport::Papel},
    {"report", "orientation", AtributoNCReport::Uno, 0, 0, "portrait landscape"},
    {"report", "margins", AtributoNCReport::Margenes},
    {"report", "font", AtributoNCReport::Letra},
    {"report", "points", AtributoNCReport::Numero, 1, 500},

    {"data", "id", AtributoNCReport::Texto},
    {"data", "model", AtributoNCReport::Modelo},
    {"data", "parent", AtributoNCReport::Datos},

    {"total", "name", AtributoNCReport::Texto},
    {"total", "of", AtributoNCReport::Formula},
    {"total", "data", AtributoNCReport::Datos},
    {"total", "group", AtributoNCReport::Grupo},
    {"total", "decimals", AtributoNCReport::Numero, 0, 6},
    {"total", "count", AtributoNCReport::SiNo},

    {"group", "id", AtributoNCReport::Texto},
    {"group", "by", AtributoNCReport::Formula},
    {"group", "newPage", AtributoNCReport::SiNo},

    {bandasNCReport, "height", AtributoNCReport::Milimetros, 0, maximoMilimetros},
    {bandasNCReport, "if", AtributoNCReport::Formula},
    {bandasNCReport, "data", AtributoNCReport::Datos},
    {bandasNCReport, "newPage", AtributoNCReport::SiNo},

    {itemsNCReport, "x", AtributoNCReport::Milimetros, 0, maximoMilimetros},
    {itemsNCReport, "y", AtributoNCReport::Milimetros, 0, maximoMilimetros},
    {itemsNCReport, "w", AtributoNCReport::Milimetros, 0, maximoMilimetros},
    {itemsNCReport, "h", AtributoNCReport::Milimetros, 0, maximoMilimetros},
    {itemsNCReport, "if", AtributoNCReport::Formula},
    {itemsNCReport, "data", AtributoNCReport::Datos},

    {"text", "font", AtributoNCReport::Letra},
    {"text", "points", AtributoNCReport::Numero, 1, 500},
    {"text", "bold", AtributoNCReport::SiNo},
    {"text", "italic", AtributoNCReport::SiNo},
    {"text", "align", AtributoNCReport::Uno, 0, 0, "left right center justify"},
    {"text", "valign", AtributoNCReport::Uno, 0, 0, "top middle bottom"},
    {"text", "grow", AtributoNCReport::SiNo},
    {"text", "rich", AtributoNCReport::SiNo},

    {"picture", "of", AtributoNCReport::Formula},
    {"picture", "fit", AtributoNCReport::Uno, 0, 0, "keep stretch original"},

    {"barcode", "kind", AtributoNCReport::Uno, 0, 0,
     "Ean13 Ean8 UPC Code39 Code39ext Interleaved25 Codabar Code128 Code11"},
    {"barcode", "zoom", AtributoNCReport::Numero, 0, 1000},

    {"shape", "kind", AtributoNCReport::Uno, 0, 0, "line box round ellipse"},
    {"shape", "line", AtributoNCReport::Milimetros, 0, maximoMilimetros},
    {"text shape", "color", AtributoNCReport::Color},
    {"text shape", "fill", AtributoNCReport::Color},
};

static QStringList PalabrasNCReport(const char* texto)
{
    return QString::fromLatin1(texto).split(QLatin1Char(' '), Qt::SkipEmptyParts);
}

// Empty for a row without words, since empty parts are skipped.
QStringList AtributoNCReport::GetValores() const { return PalabrasNCReport(valores); }

QVector<const AtributoNCReport*> GetAtributosNCReport(const QString& elemento)
{
    QVector<const AtributoNCReport*> suyos;
    // Whole words are compared, so "header" does not match "pageHeader". An element collects rows
    // from several lists: "shape" gets those of all items, its own and those of "text shape".
    for (const AtributoNCReport& atributo : atributosNCReport)
        if (PalabrasNCReport(atributo.elementos).contains(elemento))
            suyos.append(&atributo);
    return suyos;
}

const AtributoNCReport* BuscaAtributoNCReport(const QString& elemento, const QString& nombre)
{
    // The name is compared first, so that the list of elements is split only for rows of that
    // name.
    for (const AtributoNCReport& atributo : atributosNCReport)
        if (nombre == QLatin1String(atributo.nombre) && PalabrasNCReport(atributo.elementos).contains(elemento))
            return &atributo;
    return nullptr;
}

QStringList GetHijosNCReport(const QString& elemento)
{
    // Written out apart from `bandasNCReport`: a new band must be added here too before it may
    // stand in a report.
    if (elemento == QLatin1String("report"))
        return PalabrasNCReport("data total pageHeader header group detail footer pageFooter");
    if (elemento == QLatin1String("group"))
        return PalabrasNCReport("header footer");
    // Bands contain items; items themselves, "data", "total" and unknown elements get an empty
    // list.
    return PalabrasNCReport(bandasNCReport).contains(elemento) ? PalabrasNCReport(itemsNCReport) : QStringList();
}
