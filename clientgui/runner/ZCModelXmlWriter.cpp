/*
 * Turns a table model into XML: a format picked by number supplies the outer and row elements, and
 * the column titles supply the names inside each row. writeFile leads: it keeps the format, has
 * CreaColumnas decide which columns go out and under which names, and then has writeItem write row
 * by row. CreaColumnas must come first, as writeItem walks the list that it fills. TextoExportado
 * stands apart and turns a single value into text, with dates and times in the user's locale.
 */
#include "clientgui/runner/ZCModelXmlWriter.h"

#include "basegui/editors/ZCFormatoFecha.h"
#include "core/values/Textos.h"
#include "core/values/ZCDato.h"

#include <QAbstractItemModel>

namespace {

struct FormatoXml
{
    const char* descripcion;
    QStringList cabecera; ///< from the outermost one on
    const char* fila;
    const char* columna;
};

const QList<FormatoXml>& FormatosXml()
{
    static const QList<FormatoXml> formatos = {{"Database", {"database", "table"}, "row", "column"}};
    return formatos;
}

// A number outside the list, negative ones included, gives an empty format, so the getters answer
// with empty text and zero header tags.
FormatoXml GetFormatoXml(int n) { return FormatosXml().value(n, {"", {}, "", ""}); }

/// Without the characters that XML does not know, not even in a reference.
QString TextoXml(QString texto)
{
    // Goes backwards, so that a removal does not shift the characters still to be checked. A
    // surrogate stays only beside its other half.
    for (int i = texto.size() - 1; i >= 0; --i) {
        const ushort c = texto.at(i).unicode();
        const bool sola = texto.at(i).isSurrogate() &&
                          !(texto.at(i).isHighSurrogate() ? i + 1 < texto.size() && texto.at(i + 1).isLowSurrogate()
                                                          : i > 0 && texto.at(i - 1).isHighSurrogate());
        if ((c < 0x20 && c != '\t' && c != '\n' && c != '\r') || c >= 0xFFFE || sola)
            texto.remove(i, 1);
    }
    return texto;
}

} // namespace

QString TextoExportado(const ZCDato& valor)
{
    switch (valor.GetTipo()) {
    case ZCDato::Fecha: return QLocale().toString(valor.GetFecha(), ZCFormatoFecha::DeLocale(true, false));
    case ZCDato::Tiempo: return QLocale().toString(valor.GetTiempo(), ZCFormatoFecha::DeLocale(true, true));
    default: return valor.GetTexto();
    }
}

ZCModelXmlWriter::ZCModelXmlWriter(QAbstractItemModel* modelo) : m_modelo(modelo) { m_xml.setAutoFormatting(true); }

QString ZCModelXmlWriter::GetFormato_Descripcion(int nFormato) const { return GetFormatoXml(nFormato).descripcion; }
int ZCModelXmlWriter::GetFormato_NumeroHeaderTags(int nFormato) const
{
    return GetFormatoXml(nFormato).cabecera.size();
}
QString ZCModelXmlWriter::GetFormato_HeaderTag(int nFormato, int n) const
{
    return GetFormatoXml(nFormato).cabecera.value(n);
}
QString ZCModelXmlWriter::GetFormato_RowTag(int nFormato) const { return GetFormatoXml(nFormato).fila; }
QString ZCModelXmlWriter::GetFormato_ColumnTag(int nFormato) const { return GetFormatoXml(nFormato).columna; }

void ZCModelXmlWriter::CreaColumnas()
{
    m_columnas.clear();
    for (int i = 0; i < m_modelo->columnCount(); ++i) {
        if (m_seEscribe && !m_seEscribe(i))
            continue;
        QString titulo = m_modelo->headerData(i, Qt::Horizontal).toString();
        // Must come before the filter below, which drops every letter outside ASCII instead of
        // replacing it. A title such as "2 Total" becomes "2Total" there and "_2Total" in the end.
        QuitarAcentos(titulo);
        QString nombre;
        for (const QChar c : qAsConst(titulo)) {
            if (c.isLetterOrNumber() && c.unicode() < 0x80)
                nombre += c;
        }
        // Counts by the column's place in the model, not among those written: if column 0 is left
        // out, an untitled column 1 is still "column2".
        if (nombre.isEmpty())
            nombre = GetFormato_ColumnTag(m_formato) + QString::number(i + 1);
        else if (nombre.at(0).isDigit())
            nombre.prepend('_'); // no name begins with one
        m_columnas.append({i, nombre});
    }
}

void ZCModelXmlWriter::writeItem(int fila)
{
    // A model that does not answer this role gives empty elements, not missing ones.
    constexpr int rolExportar = Qt::UserRole + 55;
    m_xml.writeStartElement(GetFormato_RowTag(m_formato));
    for (const auto& [columna, nombre] : qAsConst(m_columnas))
        m_xml.writeTextElement(nombre, TextoXml(m_modelo->index(fila, columna).data(rolExportar).toString()));
    m_xml.writeEndElement();
}

bool ZCModelXmlWriter::writeFile(QIODevice* fichero, int nFormato)
{
    m_formato = nFormato;
    CreaColumnas();
    m_xml.setDevice(fichero);
    m_xml.writeStartDocument();
    for (int i = 0; i < GetFormato_NumeroHeaderTags(nFormato); ++i)
        m_xml.writeStartElement(GetFormato_HeaderTag(nFormato, i));
    // An m_filas that is set but empty writes no rows; only an unset one means the whole model.
    // Here i counts rows written, and m_filas says which row of the model each one is.
    for (int i = 0; i < (m_filas ? m_filas->size() : m_modelo->rowCount()); ++i) {
        if (m_antesDeFila && !m_antesDeFila(i))
            return false;
        writeItem(m_filas ? m_filas->at(i) : i);
    }
    // Also closes the header elements, which were opened above without end calls of their own.
    m_xml.writeEndDocument();
    return !m_xml.hasError();
}
