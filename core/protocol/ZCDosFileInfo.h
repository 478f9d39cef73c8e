#pragma once

#include "core/protocol/ZCDosFileInfoMini.h"

#include <QString>

class ZCDosDir;

/// An entry of the listing of a directory. Deleting it takes it out of its listing.
class ZCDosFileInfo : public ZCDosFileInfoMini
{
public:
    /// `dir` is not null. The listing's own functions add the entries that they make.
    explicit ZCDosFileInfo(ZCDosDir* dir, const QString& nombre = {}) : m_pDir(dir), m_sNombre(nombre) {}
    ZCDosFileInfo(ZCDosDir* dir, const QFileInfo& info) : m_pDir(dir) { SetFileInfo(info); }
    ~ZCDosFileInfo();
    ZCDosFileInfo(const ZCDosFileInfo&) = delete;
    ZCDosFileInfo& operator=(const ZCDosFileInfo&) = delete;

    void SetFileInfo(const QFileInfo&);

    // By the text of the path: there need not be such a file here.
    QString GetAbsolutePath() const;
    QString GetBaseName() const;
    QString GetCompleteBaseName() const;
    QString GetSuffix() const;
    QString GetCompleteSuffix() const;

    void GetMimeSourceIcos(QString& icono) const;

    bool LoadBinary(QDataStream&);
    void SaveBinary(QDataStream&) const;

    ZCDosDir* m_pDir;
    QString m_sNombre;
};
