#pragma once

#include <QDateTime>
#include <QFileInfo>
#include <QObject>

class QScriptEngine;

/// What a script is told of a file or folder. It belongs to whoever hands it over. Of what a run may not touch nothing
/// is known.
class ZFileInfo : public QObject
{
    Q_OBJECT
public:
    explicit ZFileInfo(const QFileInfo& info) : m_info(info) {}
    explicit ZFileInfo(const QString& ruta) { setFile(ruta); }
    explicit ZFileInfo(const QFile& fichero) { setFile(fichero.fileName()); }

    /// The class, as what others return.
    static void registra(QScriptEngine*);

public slots:
    QString absoluteFilePath() const { return m_info.absoluteFilePath(); }
    QString absolutePath() const { return m_info.absolutePath(); }
    QString baseName() const { return m_info.baseName(); }
    QString bundleName() const { return m_info.bundleName(); }
    QString canonicalFilePath() const { return m_info.canonicalFilePath(); }
    QString canonicalPath() const { return m_info.canonicalPath(); }
    QString completeBaseName() const { return m_info.completeBaseName(); }
    QString completeSuffix() const { return m_info.completeSuffix(); }
    QString fileName() const { return m_info.fileName(); }
    QString filePath() const { return m_info.filePath(); }
    QString group() const { return m_info.group(); }
    QString owner() const { return m_info.owner(); }
    QString path() const { return m_info.path(); }
    QString suffix() const { return m_info.suffix(); }
    QString symLinkTarget() const { return m_info.symLinkTarget(); }

    /// The last change of its data where the file system does not know when it was made.
    QDateTime created() const;
    QDateTime lastModified() const { return m_info.lastModified(); }
    QDateTime lastRead() const { return m_info.lastRead(); }

    bool caching() const { return m_info.caching(); }
    bool exists() const { return m_info.exists(); }
    bool isAbsolute() const { return m_info.isAbsolute(); }
    bool isBundle() const { return m_info.isBundle(); }
    bool isDir() const { return m_info.isDir(); }
    bool isExecutable() const { return m_info.isExecutable(); }
    bool isFile() const { return m_info.isFile(); }
    bool isHidden() const { return m_info.isHidden(); }
    bool isReadable() const { return m_info.isReadable(); }
    bool isRelative() const { return m_info.isRelative(); }
    bool isRoot() const { return m_info.isRoot(); }
    bool isSymLink() const { return m_info.isSymLink(); }
    bool isWritable() const { return m_info.isWritable(); }
    bool makeAbsolute() { return m_info.makeAbsolute(); }
    /// Whether all of these bits are set.
    bool permission(uint permissions) const { return m_info.permission(QFile::Permissions(int(permissions))); }

    uint groupId() const { return m_info.groupId(); }
    uint ownerId() const { return m_info.ownerId(); }
    uint permissions() const { return uint(m_info.permissions()); }
    qlonglong size() const { return m_info.size(); }

    void refresh() { m_info.refresh(); }
    void setCaching(bool bEnable) { m_info.setCaching(bEnable); }
    void setFile(const QString& szFilePath);

private:
    QFileInfo m_info;
};
