#pragma once

#include "core/script/files/ZFicheroScript.h"

#include <QTextStream>

class QScriptEngine;
class QTextCodec;

/// A file as text in the hands of a script. What is written reaches the file with `flush` and `close`.
class ZTextFile : public ZFicheroScript
{
    Q_OBJECT
public:
    explicit ZTextFile(const QString& ruta) : ZFicheroScript(ruta), m_texto(&m_fichero) {}

public slots:
    bool open(uint nMode) override;
    void close() override;
    bool resize(qlonglong nSize) override;

    bool atEnd() const { return !m_fichero.isOpen() || m_texto.atEnd(); }
    void flush();
    qlonglong pos() const { return m_fichero.isOpen() ? m_texto.pos() : 0; }
    bool seek(qlonglong nOffset);
    QString readAll() { return m_fichero.isReadable() ? m_texto.readAll() : QString(); }
    /// Without its end; 0 for a line of any length.
    QString readLine(qlonglong nMaxlen = 0);
    void write(const QString& szText);
    QString codec() const;
    /// An unknown name changes nothing.
    void setCodec(const QString& szCodecName);

private:
    QTextStream m_texto;
    QTextCodec* m_codec = nullptr; ///< that of the script; without one the file itself says it
};

void registerZTextFileClass(QScriptEngine*);
