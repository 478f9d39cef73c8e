/*
 * Gives a script the bytes of a file, either as byte arrays or through a buffer kept in the
 * object. readBuffer fills the bytes that bufferAt and setBufferAt address, and writeBuffer passes
 * them to write, so both ways of writing share its checks and its call to AnotaEscrito. Without a
 * file open for reading, reads give an empty array or -1.
 */
#include "core/script/files/ZFile.h"

#include "core/script/RegistraClaseScript.h"
#include "core/script/ZByteArrayClass.h"
#include "core/script/files/FicherosScript.h"
#include "core/script/files/ZFileInfo.h"

ZFile::ZFile(const QString& ruta) : ZFicheroScript(ruta), m_memoria(m_tamano, '\0') {}
ZFile::~ZFile() = default;

bool ZFile::link(const QString& szLinkName)
{
    return AnotaSi(Toca() && PuedeTocar(szLinkName) && m_fichero.link(szLinkName));
}

ZFileInfo* ZFile::info()
{
    if (!m_info)
        m_info = std::make_unique<ZFileInfo>(m_fichero);
    return m_info.get();
}

// Reading and writing

QByteArray ZFile::readAll() { return m_fichero.isReadable() ? m_fichero.readAll() : QByteArray(); }

QByteArray ZFile::read(qlonglong nMaxSize)
{
    if (!m_fichero.isReadable() || nMaxSize <= 0)
        return {};
    // Qt makes room for all that is asked for, whatever is there.
    const qint64 quedan = m_fichero.isSequential() ? ZByteArrayClass::tamanoMaximo : m_fichero.size() - m_fichero.pos();
    // With 10 bytes left, a request for 1000 reads 10. At the end or beyond it quedan is not
    // positive, and the result is empty.
    return quedan > 0 ? m_fichero.read(std::min<qint64>({nMaxSize, quedan, ZByteArrayClass::tamanoMaximo}))
                      : QByteArray();
}

QByteArray ZFile::readLine(qlonglong nMaxSize)
{
    return m_fichero.isReadable() && nMaxSize >= 0 ? m_fichero.readLine(nMaxSize) : QByteArray();
}

qlonglong ZFile::write(const QByteArray& ba, qlonglong nBytes)
{
    // Of 5 bytes, nBytes 9 takes 5 and -3 takes none; only -1 means all.
    const qint64 cuantos = nBytes == -1 ? ba.size() : qBound<qint64>(0, nBytes, ba.size());
    // This comes before the check for writing, so writing nothing to a closed file gives 0, not
    // -1.
    if (!cuantos)
        return 0;
    if (!m_fichero.isWritable())
        return -1;
    AnotaEscrito();
    return m_fichero.write(ba.constData(), cuantos);
}

// The buffer

void ZFile::setBufferSize(int nSize)
{
    if (nSize < 0 || nSize > ZByteArrayClass::tamanoMaximo)
        return;
    // Both change together, as readBuffer fills m_memoria up to m_tamano bytes.
    m_tamano = nSize;
    m_memoria = QByteArray(nSize, '\0');
}

qlonglong ZFile::readBuffer()
{
    return m_fichero.isReadable() ? m_fichero.read(m_memoria.data(), m_tamano) : qint64(-1);
}

qlonglong ZFile::writeBuffer(int nBytes)
{
    // Bytes that setBufferAt added beyond m_tamano are not written.
    return write(m_memoria, nBytes < 0 || nBytes > m_tamano ? m_tamano : nBytes);
}

uint ZFile::bufferAt(int nIndex) const
{
    return nIndex >= 0 && nIndex < m_memoria.size() ? uint(int(qint8(m_memoria.at(nIndex)))) : 0;
}

void ZFile::setBufferAt(int nIndex, uint nValue)
{
    if (nIndex < 0 || nIndex >= ZByteArrayClass::tamanoMaximo)
        return;
    // From 1024 bytes, index 1030 appends 7 zeros.
    if (nIndex >= m_memoria.size())
        m_memoria.append(QByteArray(nIndex + 1 - m_memoria.size(), '\0'));
    m_memoria[nIndex] = char(uchar(nValue & 0xFF));
}

void registerZFileClass(QScriptEngine* motor)
{
    ZFileInfo::registra(motor);
    RegistraClaseScript<ZFile>(motor, "ZFile", NuevoConRuta<ZFile>);
}

#include "moc_ZFile.cpp"
