/*
 * Reads the XML definition of a report into the fields of an NCReportDef and refuses it as a whole
 * if anything in it is wrong. Lee empties the object and takes one QXmlStreamReader through the
 * text: LeeInforme reads the root and hands bands and groups on to LeeBanda and LeeGrupo, and
 * LeeItem reads what stands in a band. The reader also carries the error, so the reading loops end
 * once one has been raised. Attributes are held against the table behind BuscaAtributoNCReport,
 * and Comprueba looks at the references between elements when the text itself was read without
 * error.
 */
#include "basegui/reports/NCReportDef.h"

#include "basegui/drawing/ZCDrawer.h"
#include "basegui/reports/AtributosNCReport.h"
#include "basegui/reports/ZCNCReportCustomDSProvider.h"

#include <QHash>
#include <QSet>
#include <QXmlStreamReader>

#include <cmath>

// Cuts the text at its holes and keeps for each piece where it began. "Total: {{@suma}} EUR" gives
// the text "Total: " from 0, the name "suma" from 7 and the text " EUR" from 16. A "{{" that is
// never closed ends the loop and stays in the last piece as plain text.
TextoConHuecos TextoConHuecos::De(const QString& texto)
{
    TextoConHuecos t;
    int desde = 0;
    while (desde < texto.size()) {
        const int abre = texto.indexOf(QLatin1String("{{"), desde);
        const int cierra = abre < 0 ? -1 : texto.indexOf(QLatin1String("}}"), abre + 2);
        if (cierra < 0)
            break;
        if (abre > desde)
            t.piezas.append({Pieza::Texto, texto.mid(desde, abre - desde), desde});
        // An empty hole gives no piece and so vanishes from the text. The loop is bound to a
        // member of the temporary, which keeps the whole temporary alive until the loop ends.
        for (Pieza& hueco : DeFormula(texto.mid(abre + 2, cierra - abre - 2)).piezas) {
            hueco.desde = abre;
            t.piezas.append(hueco);
        }
        desde = cierra + 2;
    }
    if (desde < texto.size())
        t.piezas.append({Pieza::Texto, texto.mid(desde), desde});
    return t;
}

TextoConHuecos TextoConHuecos::DeFormula(const QString& formula)
{
    const QString limpia = formula.trimmed();
    TextoConHuecos t;
    // Only the first character after trimming decides: " @suma " is the name "suma", while "a@b"
    // is a formula. Here `desde` stays 0; De fills it in for its holes.
    if (limpia.startsWith(QLatin1Char('@')))
        t.piezas.append({Pieza::Nombre, limpia.mid(1)});
    else if (!limpia.isEmpty())
        t.piezas.append({Pieza::Formula, limpia});
    return t;
}

void NCReportDef::setCustomDSProvider(ZCNCReportCustomDSProvider* pProvider) { m_proveedor = pProvider; }

ZCNCReportCustomDSProvider* NCReportDef::GetProveedor() const
{
    // The QPointer turns null when the provider is destroyed, so callers can get null even after
    // one was set. The cast holds because setCustomDSProvider is what fills the pointer, and it
    // needs the full class.
    return static_cast<ZCNCReportCustomDSProvider*>(m_proveedor.data());
}

const NCReportDef::Datos* NCReportDef::BuscaDatos(const QString& id) const
{
    for (const Datos& uno : datos) {
        // An empty id looks for the source without a parent, of which Comprueba lets exactly one
        // through.
        if (id.isEmpty() ? uno.padre.isEmpty() : uno.id == id)
            return &uno;
    }
    return nullptr;
}

// Puts back the same values as the initialisers in the class, so a changed default has to be
// written in both places. The provider stays, as it does not come from the text.
void NCReportDef::Vacia()
{
    titulo.clear();
    letra.clear();
    papel = QPageSize(QPageSize::A4);
    apaisado = false;
    margenes = QMarginsF(15, 15, 15, 15);
    puntos = 10;
    datos.clear();
    totales.clear();
    for (QVector<Banda>* bandas : {&cabecerasPagina, &cabeceras, &detalles, &pies, &piesPagina})
        bandas->clear();
    grupos.clear();
    m_documento = NodoNCReport();
}

namespace {

/// The attributes of an element. What is wrong, or left over at the end, is an error of the definition.
class Atributos
{
public:
    // Name and attributes are copied because the reader may have moved on before the destructor
    // looks at them: for data and total, skipCurrentElement runs first.
    explicit Atributos(QXmlStreamReader& xml)
        : m_xml(xml), m_elemento(xml.name().toString()), m_atributos(xml.attributes())
    {
    }
    Atributos(const Atributos&) = delete;
    Atributos& operator=(const Atributos&) = delete;
    ~Atributos()
    {
        // Attributes without a row in the table come to light only when the object goes out of
        // scope, so the block around it decides when that is.
        for (const QXmlStreamAttribute& atributo : qAsConst(m_atributos)) {
            if (!BuscaAtributoNCReport(m_elemento, atributo.name().toString()))
                Falla(NCReportDef::tr("<%1> no tiene el atributo %2").arg(m_elemento, atributo.name().toString()));
        }
    }

    QString Texto(const char* nombre) const { return m_atributos.value(QLatin1String(nombre)).toString(); }
    bool Si(const char* nombre)
    {
        const QString texto = Texto(nombre);
        if (!texto.isEmpty() && texto != QLatin1String("yes") && texto != QLatin1String("no"))
            Falla(NCReportDef::tr("%1=\"%2\" no es ninguno de los valores posibles").arg(QLatin1String(nombre), texto));
        return texto == QLatin1String("yes");
    }
    /// Within the limits of its row.
    double Numero(const char* nombre, double defecto = 0)
    {
        const QString texto = Texto(nombre);
        const AtributoNCReport* fila = BuscaAtributoNCReport(m_elemento, QLatin1String(nombre));
        // A missing attribute gives the default, which is not itself held against the limits.
        if (texto.isEmpty() || !fila)
            return defecto;
        bool bien = false;
        const double valor = texto.toDouble(&bien);
        if (bien && std::isfinite(valor) && valor >= fila->minimo && valor <= fila->maximo)
            return valor;
        Falla(NCReportDef::tr("%1=\"%2\" tendría que estar entre %3 y %4")
                  .arg(QLatin1String(nombre), texto)
                  .arg(fila->minimo)
                  .arg(fila->maximo));
        return defecto;
    }
    QColor Color(const char* nombre, const QColor& defecto)
    {
        const QString texto = Texto(nombre);
        if (texto.isEmpty())
            return defecto;
        if (!QColor::isValidColor(texto))
            Falla(NCReportDef::tr("%1 no es un color").arg(texto));
        return QColor(texto);
    }
    /// The position of a value among those of its row.
    int Uno(const char* nombre)
    {
        const QString texto = Texto(nombre);
        const AtributoNCReport* fila = BuscaAtributoNCReport(m_elemento, QLatin1String(nombre));
        if (texto.isEmpty() || !fila)
            return 0;
        const int cual = fila->GetValores().indexOf(texto);
        if (cual < 0)
            Falla(NCReportDef::tr("%1=\"%2\" no es ninguno de los valores posibles").arg(QLatin1String(nombre), texto));
        // Callers use the result as an index into their own arrays, so an unknown value must not
        // come out as -1. A missing attribute gives 0 too, which makes the first value of a row
        // its default.
        return qMax(0, cual);
    }

private:
    void Falla(const QString& error)
    {
        // raiseError would replace an earlier message; this way the first one stays.
        if (!m_xml.hasError())
            m_xml.raiseError(error);
    }

    QXmlStreamReader& m_xml;
    const QString m_elemento;
    const QXmlStreamAttributes m_atributos;
};

NCReportDef::Lugar LugarDeNCReport(const QXmlStreamReader& xml) { return {xml.lineNumber(), xml.columnNumber()}; }

void NoEsDeAqui(QXmlStreamReader& xml)
{
    xml.raiseError(NCReportDef::tr("<%1> no va en este sitio").arg(xml.name().toString()));
}

} // namespace

bool NCReportDef::Lee(const QByteArray& texto, QString& error)
{
    Vacia();
    QXmlStreamReader xml(texto);
    // Goes through the prologue up to the root element. A DTD is refused before LeeInforme sees
    // anything, so a definition cannot declare entities of its own.
    while (!xml.hasError() && !xml.atEnd() && !xml.isStartElement()) {
        if (xml.readNext() == QXmlStreamReader::DTD)
            xml.raiseError(tr("Una definición no lleva DOCTYPE"));
    }
    if (xml.isStartElement()) {
        if (xml.name() == QLatin1String("report"))
            LeeInforme(xml);
        else
            xml.raiseError(
                tr("<%1> no es un informe de este programa: hay que hacerlo de nuevo").arg(xml.name().toString()));
    }
    // Without reading on to the end, malformed text behind the root would go unnoticed.
    while (!xml.hasError() && !xml.atEnd())
        xml.readNext(); // what stands behind the report
    // A reading error is placed where the reader stopped. Comprueba runs only after a reading
    // without errors and uses the places stored with the elements.
    error = xml.hasError() ? ErrorEn(LugarDeNCReport(xml), xml.errorString()) : Comprueba();
    if (error.isEmpty()) {
        m_documento = NodoNCReport::De(texto);
        return true;
    }
    // Drops what had been read before the error, so that after false EstaVacia holds.
    Vacia();
    return false;
}

QString NCReportDef::ErrorEn(const Lugar& lugar, const QString& error)
{
    // The message goes in last, so that something like "%1" inside it is not filled in by a later
    // arg.
    return tr("Línea %1, columna %2 de la definición: %3").arg(lugar.linea).arg(lugar.columna).arg(error);
}

void NCReportDef::LeeInforme(QXmlStreamReader& xml)
{
    {
        Atributos a(xml);
        // Read only to have its limits checked; the value is not kept.
        a.Numero("version");
        titulo = a.Texto("title");
        const QString nombrePapel = a.Texto("size");
        // Without a size the A4 set by Vacia stays. Names are compared with QPageSize::key in any
        // case, so "a4" is A4. Custom is passed over, as the name alone says nothing about
        // measurements.
        bool conocido = nombrePapel.isEmpty();
        for (int i = 0; !nombrePapel.isEmpty() && i <= QPageSize::LastPageSize; ++i) {
            const auto id = QPageSize::PageSizeId(i);
            if (id != QPageSize::Custom && nombrePapel.compare(QPageSize::key(id), Qt::CaseInsensitive) == 0) {
                papel = QPageSize(id);
                conocido = true;
            }
        }
        if (!conocido)
            xml.raiseError(tr("%1 no es un tamaño de papel").arg(nombrePapel));
        apaisado = a.Uno("orientation") == 1;
        const QStringList lados = a.Texto("margins").split(QLatin1Char(' '), Qt::SkipEmptyParts);
        if (lados.size() == 4)
            margenes = QMarginsF(lados[0].toDouble(), lados[1].toDouble(), lados[2].toDouble(), lados[3].toDouble());
        else if (!lados.isEmpty())
            xml.raiseError(tr("margins son cuatro números: izquierdo, superior, derecho e inferior"));
        const QSizeF hoja = papel.size(QPageSize::Millimeter);
        // Half the shorter side is the limit, so that two opposite margins leave room in either
        // orientation: A4 is 210 mm wide, so each margin must be below 105. Default margins of 15
        // are checked as well, which means that paper with a short side of 30 mm or less needs
        // margins of its own.
        const double menor = qMin(hoja.width(), hoja.height()) / 2;
        for (const double lado : {margenes.left(), margenes.top(), margenes.right(), margenes.bottom()}) {
            if (!(lado >= 0 && lado < menor))
                xml.raiseError(tr("Los márgenes no dejan sitio en la página"));
        }
        letra = a.Texto("font");
        puntos = a.Numero("points", puntos);
    }
    // Each branch must leave the reader on the end tag of its element, or raise an error.
    // Otherwise the next readNextStartElement would go down into that element instead of on to its
    // neighbour. From data and total only the attributes count, so any content is skipped.
    while (!xml.hasError() && xml.readNextStartElement()) {
        const QString nombre = xml.name().toString();
        if (nombre == QLatin1String("data")) {
            Atributos a(xml);
            datos.append({a.Texto("id"), a.Texto("model"), a.Texto("parent"), LugarDeNCReport(xml)});
            xml.skipCurrentElement();
        } else if (nombre == QLatin1String("total")) {
            Atributos a(xml);
            Total total;
            total.escrito = LugarDeNCReport(xml);
            total.nombre = a.Texto("name");
            total.de = a.Texto("of");
            total.datos = a.Texto("data");
            total.grupo = a.Texto("group");
            total.decimales = int(a.Numero("decimals", 2));
            total.cuenta = a.Si("count");
            totales.append(total);
            xml.skipCurrentElement();
        } else if (nombre == QLatin1String("pageHeader")) {
            cabecerasPagina.append(LeeBanda(xml));
        } else if (nombre == QLatin1String("header")) {
            cabeceras.append(LeeBanda(xml));
        } else if (nombre == QLatin1String("detail")) {
            detalles.append(LeeBanda(xml));
        } else if (nombre == QLatin1String("footer")) {
            pies.append(LeeBanda(xml));
        } else if (nombre == QLatin1String("pageFooter")) {
            piesPagina.append(LeeBanda(xml));
        } else if (nombre == QLatin1String("group")) {
            LeeGrupo(xml);
        } else {
            NoEsDeAqui(xml);
        }
    }
}

void NCReportDef::LeeGrupo(QXmlStreamReader& xml)
{
    Grupo grupo;
    grupo.escrito = LugarDeNCReport(xml);
    {
        // The block ends before the children are read, so an unknown attribute stops the group at
        // its own tag. LeeBanda and LeeItem do the same.
        Atributos a(xml);
        grupo.id = a.Texto("id");
        grupo.por = a.Texto("by");
        grupo.paginaNueva = a.Si("newPage");
    }
    while (!xml.hasError() && xml.readNextStartElement()) {
        if (xml.name() == QLatin1String("header"))
            grupo.cabeceras.append(LeeBanda(xml));
        else if (xml.name() == QLatin1String("footer"))
            grupo.pies.append(LeeBanda(xml));
        else
            NoEsDeAqui(xml);
    }
    grupos.append(grupo);
}

NCReportDef::Banda NCReportDef::LeeBanda(QXmlStreamReader& xml)
{
    Banda banda;
    banda.escrito = LugarDeNCReport(xml);
    {
        Atributos a(xml);
        banda.alto = a.Numero("height");
        banda.si = a.Texto("if");
        banda.datos = a.Texto("data");
        banda.paginaNueva = a.Si("newPage");
    }
    while (!xml.hasError() && xml.readNextStartElement()) {
        // The data source of the band goes along as the default for its items. One item that grows
        // is enough to make the band grow. LeeItem returns an item even after an error, so last()
        // always has one.
        banda.items.append(LeeItem(xml, banda.datos));
        banda.crece = banda.crece || banda.items.last().crece;
    }
    return banda;
}

NCReportDef::Item NCReportDef::LeeItem(QXmlStreamReader& xml, const QString& datosBanda)
{
    Item item;
    item.escrito = LugarDeNCReport(xml);
    const QString nombre = xml.name().toString();
    // Bands of every kind take the children that the table gives for detail. A name added there
    // without a branch below would be read as a figure.
    if (!GetHijosNCReport(QStringLiteral("detail")).contains(nombre)) {
        NoEsDeAqui(xml);
        return item;
    }
    QString de;
    {
        Atributos a(xml);
        item.lugar = QRectF(a.Numero("x"), a.Numero("y"), a.Numero("w"), a.Numero("h"));
        item.si = a.Texto("if");
        item.datos = a.Texto("data");
        if (item.datos.isEmpty())
            item.datos = datosBanda;
        if (nombre == QLatin1String("text")) {
            item.letra = a.Texto("font");
            item.puntos = a.Numero("points");
            item.negrita = a.Si("bold");
            item.cursiva = a.Si("italic");
            item.color = a.Color("color", Qt::black);
            item.fondo = a.Color("fill", QColor());
            // These arrays must have the order and the length of the values in the attribute
            // table, because Uno gives a position in that row. Position 0, left and top, also
            // serves when the attribute is missing.
            static const int horizontal[] = {Qt::AlignLeft, Qt::AlignRight, Qt::AlignHCenter, Qt::AlignJustify};
            static const int vertical[] = {Qt::AlignTop, Qt::AlignVCenter, Qt::AlignBottom};
            item.alineacion = horizontal[a.Uno("align")] | vertical[a.Uno("valign")];
            item.crece = a.Si("grow");
            item.enriquecido = a.Si("rich");
        } else if (nombre == QLatin1String("picture")) {
            item.tipo = Item::Dibujo;
            de = a.Texto("of");
            static const int aspectos[] = {ZCDrawer::Proporcionar, ZCDrawer::Estirar, ZCDrawer::Original};
            item.aspecto = aspectos[a.Uno("fit")];
        } else if (nombre == QLatin1String("barcode")) {
            item.tipo = Item::CodigoBarras;
            item.clase = a.Uno("kind");
            item.zoom = int(a.Numero("zoom", 100));
        } else {
            item.tipo = Item::Figura;
            static const int figuras[] = {ZCDrawer::LineaHorizontal, ZCDrawer::Rectangulo,
                                          ZCDrawer::RectanguloRedondeado, ZCDrawer::Elipse};
            item.clase = figuras[a.Uno("kind")];
            // A line gets its direction from its rectangle: w=0 and h=40 makes it vertical, while
            // w=40 and h=0, or equal sides, leave it horizontal.
            if (item.clase == ZCDrawer::LineaHorizontal && item.lugar.height() > item.lugar.width())
                item.clase = ZCDrawer::LineaVertical;
            item.linea = a.Numero("line", item.linea);
            item.color = a.Color("color", Qt::black);
            item.fondo = a.Color("fill", Qt::transparent);
        }
    }
    // Stops on the end tag, and raises an error if there is an element inside. After a failed
    // attribute it gives an empty text, which is why the picture below asks hasError before
    // complaining.
    const QString contenido = xml.readElementText();
    // Without `of` the content is the image itself and is decoded right here; fromBase64 passes
    // over line breaks and blanks. With `of` the content is ignored and the formula or name is
    // kept for later.
    if (item.tipo == Item::Dibujo && de.isEmpty()) {
        item.imagen = QImage::fromData(QByteArray::fromBase64(contenido.toLatin1()));
        if (item.imagen.isNull() && !xml.hasError())
            xml.raiseError(tr("El contenido de <picture> no es un dibujo en base64"));
    } else {
        item.contenido = item.tipo == Item::Dibujo ? TextoConHuecos::DeFormula(de) : TextoConHuecos::De(contenido);
    }
    return item;
}

/// Whatever is named must be there, and the data sources are a tree.
QString NCReportDef::Comprueba() const
{
    constexpr int maximo = 8;
    // Depth counts from 1. The root finds 0 for its empty parent, since an empty id never gets in,
    // its child gets 2, and a chain of eight is the longest that passes.
    QHash<QString, int> hondura; // of each data source
    int raices = 0;
    for (const Datos& uno : datos) {
        // A parent stands before its children, so that no two can wait for each other.
        if (uno.id.isEmpty() || hondura.contains(uno.id) || (!uno.padre.isEmpty() && !hondura.contains(uno.padre)))
            return ErrorEn(uno.escrito,
                           tr("<data> %1 no tiene un nombre propio, o un padre que vaya delante").arg(uno.id));
        raices += uno.padre.isEmpty();
        if (raices > 1)
            break;
        hondura.insert(uno.id, hondura.value(uno.padre) + 1);
        if (hondura.value(uno.id) > maximo)
            return ErrorEn(uno.escrito, tr("<data> %1 tiene demasiados padres").arg(uno.id));
    }
    if (raices != 1)
        return ErrorEn(datos.isEmpty() ? Lugar{1, 1} : datos.last().escrito,
                       tr("Exactamente un <data> ha de estar sin parent: el de las filas del informe"));
    QString error;
    const auto conoce = [&](const QString& id, const Lugar& donde) {
        // An empty id passes, as it stands for no particular source. The loops below run on after
        // an error, but only the first is kept; totals are looked at before bands.
        if (error.isEmpty() && !id.isEmpty() && !hondura.contains(id))
            error = ErrorEn(donde, tr("No hay ningún <data> que se llame %1").arg(id));
    };
    QSet<QString> idsGrupos;
    // Pointers to the lists, not copies; they stay valid because nothing changes the lists while
    // this const method runs.
    QVector<const QVector<Banda>*> todas{&cabecerasPagina, &cabeceras, &detalles, &pies, &piesPagina};
    for (const Grupo& grupo : grupos) {
        idsGrupos.insert(grupo.id);
        todas << &grupo.cabeceras << &grupo.pies;
    }
    for (const Total& total : totales) {
        conoce(total.datos, total.escrito);
        if (error.isEmpty() && !total.grupo.isEmpty() && !idsGrupos.contains(total.grupo))
            error = ErrorEn(total.escrito, tr("No hay ningún <group> que se llame %1").arg(total.grupo));
    }
    for (const QVector<Banda>* bandas : qAsConst(todas)) {
        for (const Banda& banda : *bandas) {
            conoce(banda.datos, banda.escrito);
            for (const Item& item : banda.items)
                conoce(item.datos, item.escrito);
        }
    }
    return error;
}

#include "moc_NCReportDef.cpp"
