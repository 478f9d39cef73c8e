#pragma once

#include <QObject>
#include <QPointer>
#include <QScriptable>
#include <QStringList>
#include <QVector>

class QIODevice;
class QScriptEngine;
class QTextCodec;
class QXmlStreamWriter;
class ZCZintraRegisterListObjectForScript;

/// Writes the records of a script's list as an XML document: an element for each record, and in it one for each column
/// that the script has named.
class ZXmlWriter : public QObject, protected QScriptable
{
    Q_OBJECT
public:
    explicit ZXmlWriter(ZCZintraRegisterListObjectForScript* lista);

    void clear();

public slots:
    void setDocType(const QString& szType) { m_tipo = szType; }
    /// Each lies in the one before.
    void addInitialTag(const QString& szTag) { m_iniciales += szTag; }
    void setRowTag(const QString& szTag) { m_etiquetaFila = szTag; }
    void addField(const QString& szTag, const QString& szIdCampoCompuesto);
    /// Computed with each record.
    void addFormula(const QString& szTag, const QString& szFormula);
    void setAutoFormatting(bool bSet) { m_porLineas = bSet; }
    /// Blanks; tabs when it is negative.
    void setAutoFormattingIndent(int nSpacesOrTabs);
    /// An unknown name changes nothing.
    void setCodec(const QString& szCodecName);
    QString codec() const;

    /// True when all of it has been written; else an older file stays.
    bool writeFile(const QString& szPath);
    /// The bytes of the document, each as a character.
    QString writeToString();

private:
    struct Columna
    {
        QString etiqueta;
        bool esCampo;
        QString origen; ///< a field path or a formula
    };

    bool Escribe(QIODevice&);
    void EscribeFilas(QXmlStreamWriter&);

    const QPointer<ZCZintraRegisterListObjectForScript> m_lista;
    QTextCodec* m_codec;
    bool m_porLineas = true;
    int m_sangria = 4;
    QString m_tipo;
    QStringList m_iniciales;
    QString m_etiquetaFila;
    QVector<Columna> m_columnas;
};

void registerZXmlWriterClass(QScriptEngine*);
