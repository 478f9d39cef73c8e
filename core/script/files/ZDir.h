#pragma once

#include <QDir>
#include <QObject>
#include <QStringList>

#include <memory>
#include <vector>

class QScriptEngine;
class ZFileInfo;

/// A folder of the computer in the hands of a script, and the list of what is in it. Names are relative to the folder.
class ZDir : public QObject
{
    Q_OBJECT
public:
    /// As QDir numbers them.
    enum Filter : int {
        FilterDirs = 1,
        FilterFiles = 2,
        FilterDrives = 4,
        FilterNoSymLinks = 8,
        FilterAllEntries = 7,
        FilterTypeMask = 15,
        FilterReadable = 16,
        FilterWritable = 32,
        FilterExecutable = 64,
        FilterPermissionMask = 112,
        FilterModified = 128,
        FilterHidden = 256,
        FilterSystem = 512,
        FilterAccessMask = 1008,
        FilterAllDirs = 1024,
        FilterCaseSensitive = 2048,
        FilterNoDotAndDotDot = 4096,
        FilterNoDot = 8192,
        FilterNoDotDot = 16384,
        FilterNone = -1
    };
    Q_ENUM(Filter)
    enum SortFlag : int {
        SortName = 0,
        SortTime = 1,
        SortSize = 2,
        SortUnsorted = 3,
        SortSortByMask = 3,
        SortDirsFirst = 4,
        SortReversed = 8,
        SortIgnoreCase = 16,
        SortDirsLast = 32,
        SortLocaleAware = 64,
        SortType = 128,
        SortNone = -1
    };
    Q_ENUM(SortFlag)

    explicit ZDir(const QString& ruta) : m_carpeta(ruta) {}
    ~ZDir() override;

public slots:
    bool exists() const;
    bool exists(const QString& szFileName) const;
    bool isAbsolute() const { return m_carpeta.isAbsolute(); }
    bool isRelative() const { return m_carpeta.isRelative(); }
    bool isReadable() const { return m_carpeta.isReadable(); }
    bool isRoot() const { return m_carpeta.isRoot(); }
    bool cd(const QString& szDirName) { return m_carpeta.cd(szDirName); }
    bool cdUp() { return m_carpeta.cdUp(); }
    QString absoluteFilePath(const QString& szFileName) const { return m_carpeta.absoluteFilePath(szFileName); }
    QString filePath(const QString& szFileName) const { return m_carpeta.filePath(szFileName); }
    QString relativeFilePath(const QString& szFileName) const { return m_carpeta.relativeFilePath(szFileName); }
    QString absolutePath() const { return m_carpeta.absolutePath(); }
    QString canonicalPath() const { return m_carpeta.canonicalPath(); }
    QString dirName() const { return m_carpeta.dirName(); }
    QString path() const { return m_carpeta.path(); }
    bool makeAbsolute() { return m_carpeta.makeAbsolute(); }
    bool mkdir(const QString& szDirName);
    bool mkpath(const QString& szDirPath);
    bool rmdir(const QString& szDirName);
    /// With the folders above that are empty then.
    bool rmpath(const QString& szDirPath);
    bool remove(const QString& szFileName);
    bool rename(const QString& szOldName, const QString& szNewName);

    /// Reads what is in the folder; true when there is something. The entries of the last time are gone.
    bool load(const QStringList& aszNameFilters, int nFilters = -1, int nSortFlags = -1);
    bool load(int nFilters = -1, int nSortFlags = -1);
    uint count() const { return uint(m_entradas.size()); }
    /// Null outside the list.
    ZFileInfo* entryAt(int nIndex);
    /// Reads it again as it was read last.
    void refresh();

private:
    bool Toca(const QString& nombre) const;

    QDir m_carpeta;
    QFileInfoList m_entradas;
    std::vector<std::unique_ptr<ZFileInfo>> m_entregadas; ///< by position, each made when it is asked for
    QStringList m_patrones;
    int m_filtros = -1;
    int m_orden = -1;
};

void registerZDirClass(QScriptEngine*);
