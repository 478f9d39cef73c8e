/*
 * Reads and writes a file as text through a QTextStream on the QFile of the base class. The stream
 * buffers on its own, so close and resize flush it before they act on the file. A codec that the
 * script chose is remembered across openings.
 */
#include "core/script/files/ZTextFile.h"

#include "core/script/RegistraClaseScript.h"
#include "core/script/files/FicherosScript.h"
#include "core/values/CodecDeTexto.h"

#include <QTextCodec>

bool ZTextFile::open(uint nMode)
{
    if (!ZFicheroScript::open(nMode))
        return false;
    // Nothing is left of what was read before. That also forgets the codec.
    m_texto.setDevice(&m_fichero);
    // The script's codec comes first. Otherwise CodecParaLeer chooses one for a file that is only
    // read, and a writable file keeps the default of the stream.
    if (m_codec)
        m_texto.setCodec(ConTodosLosSignos(m_codec));
    else if (!m_fichero.isWritable())
        m_texto.setCodec(CodecParaLeer(m_fichero.fileName(), m_texto.codec()));
    return true;
}

void ZTextFile::close()
{
    flush();
    m_fichero.close();
}

bool ZTextFile::resize(qlonglong nSize)
{
    // Text still in the stream would otherwise reach the file after its size was set.
    flush();
    return ZFicheroScript::resize(nSize);
}

void ZTextFile::flush()
{
    if (m_fichero.isWritable())
        m_texto.flush();
}

bool ZTextFile::seek(qlonglong nOffset) { return m_fichero.isOpen() && nOffset >= 0 && m_texto.seek(nOffset); }

QString ZTextFile::readLine(qlonglong nMaxlen)
{
    return m_fichero.isReadable() && nMaxlen >= 0 ? m_texto.readLine(nMaxlen) : QString();
}

void ZTextFile::write(const QString& szText)
{
    if (!m_fichero.isWritable())
        return;
    AnotaEscrito();
    m_texto << ConSusCodigos(szText, m_texto.codec());
}

// The script's own codec is named first, as the stream holds what ConTodosLosSignos returned for
// it.
QString ZTextFile::codec() const { return QString::fromLatin1((m_codec ? m_codec : m_texto.codec())->name()); }

void ZTextFile::setCodec(const QString& szCodecName)
{
    if (QTextCodec* codec = QTextCodec::codecForName(szCodecName.toLatin1()))
        m_texto.setCodec(ConTodosLosSignos(m_codec = codec));
}

void registerZTextFileClass(QScriptEngine* motor)
{
    RegistraClaseScript<ZTextFile>(motor, "ZTextFile", NuevoConRuta<ZTextFile>);
}

#include "moc_ZTextFile.cpp"
