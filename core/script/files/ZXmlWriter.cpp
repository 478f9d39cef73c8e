/*
 * Turns a list of records into an XML document. The script first names the document type, the
 * outer tags, the row tag and the columns; writeFile and writeToString then both run Escribe,
 * which writes the frame and has EscribeFilas fill it. An error in a formula leaves the rows as an
 * exception within LlamadaScript. A request to end the thread stops the rows early and makes the
 * result false.
 */
#include "core/script/files/ZXmlWriter.h"

#include "core/formula/ZCCalculador.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/script/FormulaDeScript.h"
#include "core/script/LlamadaScript.h"
#include "core/script/RegistraClaseScript.h"
#include "core/script/ZCZintraRegisterListObjectForScript.h"
#include "core/script/ZRegister.h"
#include "core/script/files/FicherosScript.h"
#include "core/values/EscribeFichero.h"

#include <QBuffer>
#include <QTextCodec>
#include <QXmlStreamWriter>

// The codec starts as UTF-8 and setCodec ignores unknown names, so codec() has one to name.
ZXmlWriter::ZXmlWriter(ZCZintraRegisterListObjectForScript* lista)
    : m_lista(lista), m_codec(QTextCodec::codecForName("UTF-8"))
{
    clear();
}

void ZXmlWriter::clear()
{
    // Only the layout is reset: the list, the codec and the indentation stay as they are.
    m_tipo.clear();
    m_iniciales.clear();
    m_columnas.clear();
    m_etiquetaFila = QStringLiteral("row");
}

void ZXmlWriter::addField(const QString& szTag, const QString& szIdCampoCompuesto)
{
    // The flag tells EscribeFilas to read origen as a field path, not as a formula. Fields and
    // formulas share one vector, so their elements come out in the order in which they were added.
    m_columnas.append({szTag, true, szIdCampoCompuesto});
}

void ZXmlWriter::addFormula(const QString& szTag, const QString& szFormula)
{
    m_columnas.append({szTag, false, szFormula});
}

void ZXmlWriter::setAutoFormattingIndent(int nSpacesOrTabs)
{
    constexpr int maximo = 100;
    // 250 becomes 100 and -250 becomes -100; the sign remains, as it chooses between blanks and
    // tabs.
    m_sangria = qBound(-maximo, nSpacesOrTabs, maximo);
}

void ZXmlWriter::setCodec(const QString& szCodecName)
{
    if (QTextCodec* codec = QTextCodec::codecForName(szCodecName.toLatin1()))
        m_codec = codec;
}

QString ZXmlWriter::codec() const { return QString::fromLatin1(m_codec->name()); }

void ZXmlWriter::EscribeFilas(QXmlStreamWriter& xml)
{
    // The list is held by a QPointer and belongs to others, so its existence and its size are
    // asked again for each row.
    for (int i = 0; m_lista && i < m_lista->size() && !ZCProcesador::HayQueFinalizarHilo(); ++i) {
        ZRegister* const ficha = m_lista->readAt(i);
        xml.writeStartElement(m_etiquetaFila);
        for (const Columna& columna : qAsConst(m_columnas)) {
            QString texto;
            // Without a record, or without a calculator for a formula, the text stays empty. The
            // element is written all the same, so each row has the same columns.
            if (ficha && columna.esCampo)
                texto = ficha->fieldToString(columna.origen);
            else if (ZCCalculador* calculador = ficha ? ficha->GetCalculador() : nullptr) {
                texto = calculador->Calcular(FormulaDeScript(columna.origen)).GetTexto();
                if (!calculador->GetUltimoError().isEmpty())
                    throw calculador->GetUltimoError(); // no file lacks what it says
            }
            xml.writeStartElement(columna.etiqueta);
            xml.writeCharacters(texto);
            xml.writeEndElement();
        }
        xml.writeEndElement();
    }
}

bool ZXmlWriter::Escribe(QIODevice& destino)
{
    ZCProcesadorLista* const procesador = m_lista ? m_lista->GetProcesador() : nullptr;
    std::exception_ptr sinRun;
    // The exception slot is that of the main processor of the list. Without a list or a processor,
    // the local one stands in for this call.
    std::exception_ptr& aparcada = procesador ? procesador->GetProcesadorPrincipal()->m_excepcionScript : sinRun;
    QXmlStreamWriter xml(&destino);
    xml.setCodec(m_codec);
    xml.setAutoFormatting(m_porLineas);
    xml.setAutoFormattingIndent(m_sangria);
    return LlamadaScript(*this, aparcada, [&] {
        xml.writeStartDocument();
        if (!m_tipo.isEmpty())
            xml.writeDTD(QLatin1String("<!DOCTYPE ") + m_tipo + QLatin1Char('>'));
        for (const QString& etiqueta : qAsConst(m_iniciales))
            xml.writeStartElement(etiqueta);
        EscribeFilas(xml);
        // Closes the initial tags too, which is why they have no writeEndElement of their own.
        xml.writeEndDocument();
        // A document cut short by the end of the thread is still well formed, so the writer
        // reports no error; the thread has to be asked again.
        return !xml.hasError() && !ZCProcesador::HayQueFinalizarHilo();
    });
}

bool ZXmlWriter::writeFile(const QString& szPath)
{
    // The list is checked first, so that no file is begun without one.
    return m_lista && PuedeTocar(szPath) &&
           EscribeFichero(szPath, [this](QIODevice& destino) { return Escribe(destino); });
}

QString ZXmlWriter::writeToString()
{
    QBuffer memoria;
    memoria.open(QIODevice::WriteOnly | QIODevice::Text);
    return m_lista && Escribe(memoria) ? QString::fromLatin1(memoria.data().constData()) : QString();
}

static QScriptValue NuevoEscritorXml(QScriptContext* contexto, QScriptEngine* motor)
{
    // An argument that is no such list gives null. The writer is still made, but writeFile then
    // returns false and writeToString an empty text.
    auto* lista = qobject_cast<ZCZintraRegisterListObjectForScript*>(contexto->argument(0).toQObject());
    return motor->newQObject(new ZXmlWriter(lista), QScriptEngine::ScriptOwnership);
}

void registerZXmlWriterClass(QScriptEngine* motor)
{
    RegistraClaseScript<ZXmlWriter>(motor, "ZXmlWriter", NuevoEscritorXml);
}

#include "moc_ZXmlWriter.cpp"
