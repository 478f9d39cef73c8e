#pragma once

#include "core/script/files/ZFicheroScript.h"

#include <memory>

class QScriptEngine;
class ZFileInfo;

/// A file as bytes in the hands of a script, with a buffer of its own whose bytes the script reads and changes one by
/// one.
class ZFile : public ZFicheroScript
{
    Q_OBJECT
public:
    /// As Qt numbers them.
    enum OpenModeFlag : int {
        OpenModeNotOpen = 0,
        OpenModeReadOnly = 1,
        OpenModeWriteOnly = 2,
        OpenModeReadWrite = 3,
        OpenModeAppend = 4,
        OpenModeTruncate = 8,
        OpenModeText = 16,
        OpenModeUnbuffered = 32
    };
    Q_ENUM(OpenModeFlag)
    enum FileError : int {
        ErrorNone,
        ErrorRead,
        ErrorWrite,
        ErrorFatal,
        ErrorResource,
        ErrorOpen,
        ErrorAbort,
        ErrorTimeOut,
        ErrorUnspecified,
        ErrorRemove,
        ErrorRename,
        ErrorPosition,
        ErrorResize,
        ErrorPermissions,
        ErrorCopy
    };
    Q_ENUM(FileError)
    enum Permission : int {
        PermissionReadOwner = 0x4000,
        PermissionWriteOwner = 0x2000,
        PermissionExeOwner = 0x1000,
        PermissionReadUser = 0x400,
        PermissionWriteUser = 0x200,
        PermissionExeUser = 0x100,
        PermissionReadGroup = 0x40,
        PermissionWriteGroup = 0x20,
        PermissionExeGroup = 0x10,
        PermissionReadOther = 4,
        PermissionWriteOther = 2,
        PermissionExeOther = 1
    };
    Q_ENUM(Permission)

    explicit ZFile(const QString& ruta);
    ~ZFile() override;

    QFile* GetFichero() { return &m_fichero; }

public slots:
    bool flush() { return m_fichero.isOpen() && m_fichero.flush(); }
    bool atEnd() const { return m_fichero.atEnd(); }
    bool isSequential() const { return m_fichero.isSequential(); }
    bool link(const QString& szLinkName);
    QString symLinkTarget() const { return m_fichero.symLinkTarget(); }
    qlonglong pos() const { return m_fichero.pos(); }
    bool seek(qlonglong nOffset) { return m_fichero.isOpen() && m_fichero.seek(nOffset); }
    /// Always the same one.
    ZFileInfo* info();

    QByteArray readAll();
    QByteArray read(qlonglong nMaxSize);
    /// With its end; 0 for a line of any length.
    QByteArray readLine(qlonglong nMaxSize = 0);
    /// The first `nBytes`, or all of them. How many were taken.
    qlonglong write(const QByteArray& ba, qlonglong nBytes = -1);

    int bufferSize() const { return m_tamano; }
    /// All bytes are 0 then. It holds no more than a byte array does.
    void setBufferSize(int nSize);
    /// How many came; 0 at the end, -1 after an error.
    qlonglong readBuffer();
    qlonglong writeBuffer(int nBytes = -1);
    /// Bytes from 128 on come with their sign, as a number from 4294967168 on. 0 outside.
    uint bufferAt(int nIndex) const;
    /// Beyond the end the bytes grow, and bufferSize stays.
    void setBufferAt(int nIndex, uint nValue);

private:
    std::unique_ptr<ZFileInfo> m_info;
    int m_tamano = 1024;
    QByteArray m_memoria; ///< of that size, until the script writes beyond it
};

void registerZFileClass(QScriptEngine*);
