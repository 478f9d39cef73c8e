/*
 * Offers a QXmlStreamReader to scripts. Input comes from a constructor, from added data or from a
 * file; readNext and its relatives move to a token, and the getters describe that token until the
 * next move. Enumerations cross to the script as plain numbers, so those declared here have to
 * match those of Qt.
 */
#pragma once

#include <QObject>
#include <QScriptValue>
#include <QScriptable>
#include <QXmlStreamReader>

class QScriptEngine;
class ZFile;

/// Reads XML token by token for a script: what it is given as bytes or text, or a file that the script has opened.
class ZXmlReader : public QObject, protected QScriptable
{
    Q_OBJECT
public:
    // In the order of QXmlStreamReader::Error, because error() passes Qt's number on unchanged.
    enum Error : int { NoError, UnexpectedElementError, CustomError, NotWellFormedError, PrematureEndOfDocumentError };
    Q_ENUM(Error)
    enum ReadElementTextBehaviour : int { ErrorOnUnexpectedElement, IncludeChildElements, SkipChildElements };
    Q_ENUM(ReadElementTextBehaviour)
    enum TokenType : int {
        // The order is that of QXmlStreamReader::TokenType, which makes StartElement 4. An entry
        // moved or inserted would make the is... methods below answer for the wrong token.
        NoToken,
        Invalid,
        StartDocument,
        EndDocument,
        StartElement,
        EndElement,
        Characters,
        Comment,
        DTD,
        EntityReference,
        ProcessingInstruction
    };
    Q_ENUM(TokenType)

    ZXmlReader() = default;
    explicit ZXmlReader(const QByteArray& datos) : m_lector(datos) {}
    explicit ZXmlReader(const QString& texto) : m_lector(texto) {}

public slots:
    // Data can come in pieces: after PrematureEndOfDocumentError, more of it lets the reading go
    // on. Qt takes none while a device is set, so a file has to be taken away first.
    void addDataBuffer(const QByteArray& data) { m_lector.addData(data); }
    void addDataString(const QString& szData) { m_lector.addData(szData); }
    /// Goes on with what the file holds from its position on. Null takes the last file away.
    void setFile(ZFile* pFile);

    // Gives 1, Invalid, once an error has occurred.
    int readNext() { return m_lector.readNext(); }
    // False at the end of the current element as well as after an error, which lets a loop walk
    // over the children of one element.
    bool readNextStartElement() { return m_lector.readNextStartElement(); }
    // Reads to the end of the current element. A loop with readNextStartElement needs this for
    // children it does not read, or it would go down into them.
    void skipCurrentElement() { m_lector.skipCurrentElement(); }
    /// As a ReadElementTextBehaviour says.
    QString readElementText(int behaviour = ErrorOnUnexpectedElement);
    // Also true after an error that cannot be recovered from, so a loop that ends here has to ask
    // hasError.
    bool atEnd() const { return m_lector.atEnd(); }
    void clear();

    int tokenType() const { return m_lector.tokenType(); }
    QString tokenString() const { return m_lector.tokenString(); }
    // This and the other text getters copy, since Qt returns references into data of the reader
    // that may not outlast the next token.
    QString name() const { return m_lector.name().toString(); }
    QString qualifiedName() const { return m_lector.qualifiedName().toString(); }
    QString namespaceUri() const { return m_lector.namespaceUri().toString(); }
    QString prefix() const { return m_lector.prefix().toString(); }
    // Filled for characters, comments, a DTD and entity references; for the text of a whole
    // element there is readElementText.
    QString text() const { return m_lector.text().toString(); }
    /// Empty when the element has no such attribute.
    QString attributeValue(const QString& szQualifiedName) const;
    QString processingInstructionData() const { return m_lector.processingInstructionData().toString(); }
    QString processingInstructionTarget() const { return m_lector.processingInstructionTarget().toString(); }
    QString documentEncoding() const { return m_lector.documentEncoding().toString(); }
    QString documentVersion() const { return m_lector.documentVersion().toString(); }
    QString dtdName() const { return m_lector.dtdName().toString(); }
    QString dtdPublicId() const { return m_lector.dtdPublicId().toString(); }
    QString dtdSystemId() const { return m_lector.dtdSystemId().toString(); }
    bool isCDATA() const { return m_lector.isCDATA(); }
    bool isWhitespace() const { return m_lector.isWhitespace(); }
    bool isStandaloneDocument() const { return m_lector.isStandaloneDocument(); }
    qlonglong characterOffset() const { return m_lector.characterOffset(); }
    qlonglong lineNumber() const { return m_lector.lineNumber(); }
    qlonglong columnNumber() const { return m_lector.columnNumber(); }

    int error() const { return m_lector.error(); }
    bool hasError() const { return m_lector.hasError(); }
    QString errorString() const { return m_lector.errorString(); }
    // The error becomes CustomError (2), and the reader stays at Invalid, even with an empty
    // message.
    void raiseError(const QString& szMessage = QString()) { m_lector.raiseError(szMessage); }

    bool isStartDocument() const { return tokenType() == StartDocument; }
    bool isEndDocument() const { return tokenType() == EndDocument; }
    bool isStartElement() const { return tokenType() == StartElement; }
    bool isEndElement() const { return tokenType() == EndElement; }
    bool isCharacters() const { return tokenType() == Characters; }
    bool isComment() const { return tokenType() == Comment; }
    bool isDTD() const { return tokenType() == DTD; }
    bool isEntityReference() const { return tokenType() == EntityReference; }
    bool isProcessingInstruction() const { return tokenType() == ProcessingInstruction; }

private:
    void SueltaFichero();

    QXmlStreamReader m_lector;
    QScriptValue m_fichero; ///< so that the engine does not collect it
    // Kept so that SueltaFichero can cut it. Otherwise the end of an earlier file would take the
    // device away from the one now being read.
    QMetaObject::Connection m_alMorir;
};

void registerZXmlReaderClass(QScriptEngine*);
