/*
 * Takes size, flags and dates from a QFileInfo, or moves them through a stream.
 */
#include "core/protocol/ZCDosFileInfoMini.h"

#include "core/values/Momento.h"

#include <QDataStream>
#include <QFileInfo>

void ZCDosFileInfoMini::SetFileInfo(const QFileInfo& info)
{
    m_nSize = info.size();
    // Several flags can be set at once: QFileInfo follows links, so a link to a directory gets
    // both Enlace and Directorio.
    m_nAtributos = (info.isDir() ? Directorio : 0) | (info.isRoot() ? Raiz : 0) | (info.isFile() ? Fichero : 0) |
                   (info.isExecutable() ? Ejecutable : 0) | (info.isSymLink() ? Enlace : 0) |
                   (info.isHidden() ? Oculto : 0) | (info.isReadable() ? Legible : 0) |
                   (info.isWritable() ? Escribible : 0) | (info.caching() ? EnCache : 0);
    m_dtCreacion = info.birthTime();
    if (!m_dtCreacion.isValid()) // not every file system keeps it
        m_dtCreacion = info.metadataChangeTime();
    m_dtModificacion = info.lastModified();
    m_dtLectura = info.lastRead();
}

bool ZCDosFileInfoMini::LoadBinary(QDataStream& s)
{
    s >> m_nSize >> m_nAtributos;
    m_dtCreacion = LeeMomento(s);
    m_dtModificacion = LeeMomento(s);
    m_dtLectura = LeeMomento(s);
    return s.status() == QDataStream::Ok;
}

void ZCDosFileInfoMini::SaveBinary(QDataStream& s) const
{
    s << m_nSize << m_nAtributos;
    // LoadBinary reads the dates in this same order; if two were swapped here the stream would
    // still load, with the wrong dates.
    for (const QDateTime& momento : {m_dtCreacion, m_dtModificacion, m_dtLectura})
        EscribeMomento(s, momento);
}
