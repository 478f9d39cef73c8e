/*
 * Holds the size, the attribute bits and three dates of a file, filled from a QFileInfo or a
 * stream.
 */
#pragma once

#include <QDateTime>

class QDataStream;
class QFileInfo;

/// Size, attributes and dates of a file or directory, here or on a server.
class ZCDosFileInfoMini
{
public:
    // Each value is a bit of its own, so a readable directory has 0x001 | 0x040 = 0x041. The
    // number is streamed as it is, so both ends need the same values.
    enum EAtributo : qint32 {
        Directorio = 0x001,
        Raiz = 0x002,
        Fichero = 0x004,
        Ejecutable = 0x008,
        Enlace = 0x010,
        Oculto = 0x020,
        Legible = 0x040,
        Escribible = 0x080,
        EnCache = 0x100
    };

    ZCDosFileInfoMini() = default;
    explicit ZCDosFileInfoMini(const QFileInfo& info) { SetFileInfo(info); }
    void SetFileInfo(const QFileInfo&);

    bool LoadBinary(QDataStream&);
    void SaveBinary(QDataStream&) const;

    qint64 m_nSize = 0;
    qint32 m_nAtributos = 0;
    QDateTime m_dtCreacion;
    QDateTime m_dtModificacion;
    QDateTime m_dtLectura;
};
