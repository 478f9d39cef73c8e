/*
 * Writes the definition of a table as one HTML string: a heading, a line of general figures, then
 * a section for each kind of part. printTabla describes the sections as data, with a kind, a
 * picture name, widths and a function that prints one part, and printSeccion turns such a
 * description into a heading and an HTML table. The print functions append to the same string, so
 * the order of the calls is the order on the page. The picture names in the text have to match the
 * keys of IconosListadoTabla.
 */
#include "devgui/datamodel/ListadoTabla.h"

#include "core/kinds/Actualizacion.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Historico.h"
#include "core/kinds/Indice.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/Trigger.h"

// Texts go in as they are: a name may hold markup.

static void printEspacios(int n, QString& texto)
{
    for (int i = 0; i < n; ++i)
        texto += QLatin1String("&nbsp;");
}

static void printTH(const QString& nombre, QString& texto, int ancho)
{
    // The width is a percentage: for 22, the marker takes the number and the second percent sign
    // stays, which gives 22%. Zero omits the attribute and leaves the width to the layout.
    texto += ancho > 0 ? QStringLiteral("<th align=\"left\" width=\"%1%\">").arg(ancho)
                       : QStringLiteral("<th align=\"left\">");
    texto += nombre + QLatin1String("</th>");
}

static void printTHPropiedadComun(EPropiedadComun comun, QString& texto, int ancho)
{
    printTH(ZCMapObjeto::GetNombrePropiedadComun(comun), texto, ancho);
}

static void printTHPropiedad(EMITipoMapObjeto kind, int propiedad, QString& texto, int ancho)
{
    QString nombre;
    ZCMapObjeto::GetNombrePropiedad(kind, propiedad, nombre);
    printTH(nombre, texto, ancho);
}

static QString CeldaListado(const QString& contenido)
{
    return QLatin1String("<td>") + contenido + QLatin1String("</td>");
}

/// A row that begins with identifier and name.
static void printFila(const ZCMapObjeto* objeto, const QString& celdas, QString& texto)
{
    // `celdas` is appended as it stands, so the caller has to wrap each further cell itself, in
    // the order of the section's headers.
    texto += QLatin1String("<tr>") + CeldaListado(objeto->GetIdentificador().GetTexto()) +
             CeldaListado(objeto->GetNombre()) + celdas + QLatin1String("</tr>");
}

static void printCampo(const ZCMapObjeto* campo, QString& texto)
{
    QString tipo = GetDescripcionTipoCampo(campo);
    if (GetTipoCampo(campo) == tcObjeto)
        tipo += QLatin1String(" <small>") + GetDescripcionTipoCampoObjeto(campo) + QLatin1String("</small>");
    QString enlace;
    // Without a link the text stays empty, but its cell is still printed, so that the row has as
    // many cells as the header.
    const EMITipoCampoPuntero puntero = GetTipoCampoPuntero(campo);
    if (puntero != cpNinguno) {
        enlace = GetDescripcionTipoCampoPuntero(campo);
        // Which function knows the target depends on the type of link: a static one has its own,
        // and a contiguous sibling names no table. An empty name also drops the colon, leaving the
        // bare description of the link.
        const QString tabla = puntero == cpEstatica          ? GetIDLegibleTablaEstaticaEnlazada(campo)
                              : puntero == cpHermanoContiguo ? QString()
                                                             : GetIDLegibleTablaEnlazada(campo);
        if (!tabla.isEmpty())
            enlace += QLatin1String(": <small>") + tabla + QLatin1String("</small>");
    }
    printFila(campo,
              CeldaListado(tipo) + QStringLiteral("<td align=\"right\">%1</td>").arg(GetLongitudCampo(campo)) +
                  CeldaListado(enlace),
              texto);
}

static void printIndice(const ZCMapObjeto* indice, QString& texto)
{
    printFila(indice, CeldaListado(GetDescripcionTipoIndice(indice)), texto);
}

static void printHistorico(const ZCMapObjeto* historico, QString& texto)
{
    printFila(historico,
              CeldaListado(GetIDLegibleTablaHistorico(historico)) +
                  CeldaListado(GetIndiceHistorico(historico).GetTexto()),
              texto);
}

static void printActualizacion(const ZCMapObjeto* actualizacion, QString& texto)
{
    printFila(actualizacion, CeldaListado(GetCampoEnlazadoActualizacion(actualizacion).GetTexto()), texto);
}

/// The identifier of a trigger is that of its type.
static void printTrigger(const ZCMapObjeto* trigger, QString& texto)
{
    texto += QLatin1String("<tr>") + CeldaListado(GetDescripcionTipoTrigger(trigger)) +
             CeldaListado(trigger->GetNombre()) + QLatin1String("</tr>");
}

namespace {

struct CabeceraListado
{
    int propiedad; ///< of the kind of the section; the common ones come before all of these
    // A percentage, as printTH takes it; 0 sets none, as for Campo_Longitud.
    int ancho;
};

// One section as data. The cells that `print` writes must agree with the headers in number and
// order: identifier, name, then one for each entry of `cabeceras`.
struct SeccionListado
{
    EMITipoMapObjeto kind;
    const char* icono;
    int anchoId;
    int anchoNombre;
    QVector<CabeceraListado> cabeceras;
    void (*print)(const ZCMapObjeto*, QString&);
};

QList<const ZCMapObjeto*> GetPartesListado(const ZCMapObjeto* tabla, EMITipoMapObjeto kind)
{
    QList<const ZCMapObjeto*> partes;
    if (kind != moTrigger) {
        tabla->GetObjetos(kind, partes);
        return partes;
    }
    // Triggers are asked for type by type, so they come in the order of the enum, and a type
    // without a trigger adds nothing. The loop needs the values from trgAltaAnterior to
    // trgBajaPosterior to be consecutive.
    for (int tipo = trgAltaAnterior; tipo <= trgBajaPosterior; ++tipo)
        if (const ZCMapObjeto* trigger = GetTriggerTabla(tabla, EMITipoTrigger(tipo)))
            partes.append(trigger);
    return partes;
}

void printSeccion(const ZCMapObjeto* tabla, const SeccionListado& seccion, QString& texto)
{
    const QList<const ZCMapObjeto*> partes = GetPartesListado(tabla, seccion.kind);
    // A kind without parts gets no heading either. The exception is moHistorico: if the table has
    // a subcaja for it, heading and column titles appear even with no rows below.
    if (partes.isEmpty() && !(seccion.kind == moHistorico && tabla->HaySubcaja(moHistorico)))
        return;
    QString plural;
    ZCMapObjeto::GetMapInfoNombrePlural(seccion.kind, plural);
    texto += QStringLiteral("<h4><img src=\"%1\" width=\"16\" height=\"16\"> ").arg(QLatin1String(seccion.icono));
    texto += plural + QLatin1String("</h4><table border=\"0\"><tr></tr><tr>");
    printTHPropiedadComun(pcIdentificador, texto, seccion.anchoId);
    printTHPropiedadComun(pcNombre, texto, seccion.anchoNombre);
    // For triggers this list is empty, and the table has just the two common columns.
    for (const CabeceraListado& cabecera : seccion.cabeceras)
        printTHPropiedad(seccion.kind, cabecera.propiedad, texto, cabecera.ancho);
    texto += QLatin1String("</tr>");
    for (const ZCMapObjeto* parte : partes)
        seccion.print(parte, texto);
    texto += QLatin1String("</table><br>");
}

} // namespace

QString printTabla(ZCMapObjeto* tabla, const QString& titulo)
{
    QString texto = QStringLiteral("<html><body><h2><img src=\"iTabla\" width=\"16\" height=\"16\"> ");
    texto += titulo + QLatin1String("</h2>");
    // Pairs each figure with the property whose name labels it, so the labels come from the same
    // source as the column titles of the sections.
    const struct
    {
        int propiedad;
        QString valor;
    } generales[] = {{Tabla_Tipo, GetDescripcionTipoTabla(tabla)},
                     {Tabla_ResideEn, GetDescripcionResidenciaTabla(tabla)},
                     {Tabla_LongitudRegistro, QString::number(GetLongitudRegistro(tabla))},
                     {Tabla_NumeroCampos, QString::number(NumeroCampos(tabla))},
                     {Tabla_NumeroIndices, QString::number(NumeroIndices(tabla))}};
    for (const auto& general : generales) {
        // Everything after the first figure is set off by four nonbreaking spaces, since HTML
        // would collapse ordinary ones. The figures share one line.
        if (general.propiedad != Tabla_Tipo)
            printEspacios(4, texto);
        QString nombre;
        ZCMapObjeto::GetNombrePropiedad(moTabla, general.propiedad, nombre);
        texto += nombre + QLatin1String(": <b>") + general.valor + QLatin1String("</b>");
    }
    // The order here is the order on the page. In the field section the fixed widths add up to 22
    // + 20 + 18 + 28 = 88 percent, and the length column, given as 0, can take the rest. A new
    // section also needs its picture in IconosListadoTabla.
    const SeccionListado secciones[] = {
        {moCampo, "iCampo", 22, 20, {{Campo_Tipo, 18}, {Campo_Longitud, 0}, {Campo_TipoEnlace, 28}}, printCampo},
        {moIndice, "iIndice", 22, 20, {{Indice_TipoIndice, 20}}, printIndice},
        {moHistorico, "iHist", 22, 20, {{Historico_TablaEnlazada, 20}, {Historico_Indice, 20}}, printHistorico},
        {moActualizacion, "iActua", 22, 20, {{Actualizacion_CampoEnlazado, 20}}, printActualizacion},
        {moTrigger, "iTrigger", 40, 40, {}, printTrigger}};
    for (const SeccionListado& seccion : secciones)
        printSeccion(tabla, seccion, texto);
    return texto + QLatin1String("</body></html>");
}

QHash<QString, QString> IconosListadoTabla()
{
    static const struct
    {
        const char* nombre;
        EMITipoMapObjeto kind;
    } iconos[] = {{"iTabla", moTabla},    {"iCampo", moCampo},         {"iIndice", moIndice},
                  {"iHist", moHistorico}, {"iActua", moActualizacion}, {"iTrigger", moTrigger}};
    QHash<QString, QString> rutas;
    // The subscript creates the entry and hands over a reference to it, so the path is written
    // straight into the hash.
    for (const auto& icono : iconos)
        ZCMapObjeto::GetMapInfoMimeSourceIcos(icono.kind, rutas[QLatin1String(icono.nombre)], 0);
    return rutas;
}
