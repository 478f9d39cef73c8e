/*
 * Reads a report definition from XML into a tree of nodes, and writes it back. De builds the tree
 * recursively from the tokens of a QXmlStreamReader, GetXml walks it in the same order, and the
 * attribute methods work on a list instead of a map, so that the order of attributes is kept.
 */
#include "basegui/reports/NodoNCReport.h"

#include <QXmlStreamReader>
#include <QXmlStreamWriter>

/// -1 when it is not there.
static int LugarDeAtributo(const QVector<QPair<QString, QString>>& atributos, const QString& nombre)
{
    for (int i = 0; i < atributos.size(); ++i)
        if (atributos.at(i).first == nombre)
            return i;
    return -1;
}

QString NodoNCReport::GetAtributo(const QString& nombre) const
{
    // For a missing name the index is -1, and QVector::value then gives an empty pair.
    return atributos.value(LugarDeAtributo(atributos, nombre)).second;
}

void NodoNCReport::SetAtributo(const QString& nombre, const QString& valor)
{
    const int i = LugarDeAtributo(atributos, nombre);
    if (i < 0) {
        if (!valor.isEmpty())
            atributos.append({nombre, valor});
    } else if (valor.isEmpty()) {
        atributos.remove(i);
    } else {
        atributos[i].second = valor;
    }
}

NodoNCReport* NodoNCReport::GetInforme()
{
    for (NodoNCReport& hijo : hijos)
        if (hijo.tipo == Elemento)
            return &hijo;
    return nullptr;
}

/// Whatever stands before the end of the element, or of the document. Nested too deeply, it is no report.
static void LeeHijosNCReport(QXmlStreamReader& xml, NodoNCReport& padre, int hondura)
{
    constexpr int maximo = 20;
    // The document is depth 0 and the report 1, so the 21st nested element fails. The error also
    // makes atEnd true, which ends the loops of the callers.
    if (hondura > maximo)
        xml.raiseError(QStringLiteral("depth"));
    while (!xml.atEnd()) {
        NodoNCReport nodo;
        switch (xml.readNext()) {
        case QXmlStreamReader::StartElement:
            nodo.tipo = NodoNCReport::Elemento;
            nodo.texto = xml.name().toString();
            for (const QXmlStreamAttribute& atributo : xml.attributes())
                nodo.atributos.append({atributo.name().toString(), atributo.value().toString()});
            LeeHijosNCReport(xml, nodo, hondura + 1);
            break;
        case QXmlStreamReader::Characters:
            nodo.tipo = NodoNCReport::Texto;
            nodo.texto = xml.text().toString();
            break;
        case QXmlStreamReader::Comment:
            nodo.tipo = NodoNCReport::Comentario;
            nodo.texto = xml.text().toString();
            break;
        // Closes the element that this call was made for; the caller then appends it.
        case QXmlStreamReader::EndElement: return;
        // Other tokens, such as the XML declaration, leave no node.
        default: continue;
        }
        padre.hijos.append(nodo);
    }
}

NodoNCReport NodoNCReport::De(const QByteArray& texto)
{
    QXmlStreamReader xml(texto);
    NodoNCReport documento;
    LeeHijosNCReport(xml, documento, 0);
    // A tree read up to an error is dropped whole.
    return xml.hasError() ? NodoNCReport() : documento;
}

static void EscribeNCReport(QXmlStreamWriter& xml, const NodoNCReport& nodo)
{
    switch (nodo.tipo) {
    case NodoNCReport::Texto: xml.writeCharacters(nodo.texto); return;
    case NodoNCReport::Comentario: xml.writeComment(nodo.texto); return;
    case NodoNCReport::Elemento:
        // Attributes have to follow at once. An empty element closes itself, so the end below is
        // written only for those with children.
        nodo.hijos.isEmpty() ? xml.writeEmptyElement(nodo.texto) : xml.writeStartElement(nodo.texto);
        for (const auto& atributo : nodo.atributos)
            xml.writeAttribute(atributo.first, atributo.second);
        break;
    case NodoNCReport::Documento: break;
    }
    for (const NodoNCReport& hijo : nodo.hijos)
        EscribeNCReport(xml, hijo);
    if (nodo.tipo == NodoNCReport::Elemento && !nodo.hijos.isEmpty())
        xml.writeEndElement();
}

QByteArray NodoNCReport::GetXml() const
{
    QByteArray texto;
    QXmlStreamWriter xml(&texto);
    EscribeNCReport(xml, *this);
    return texto;
}
