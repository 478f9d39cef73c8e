#pragma once

#include "core/protocol/ZCDosFileInfo.h"

#include <QList>
#include <QString>

class QDir;

/// The listing of a directory, here or on a server. It owns its entries.
class ZCDosDir
{
public:
    ZCDosDir() = default;
    explicit ZCDosDir(const QDir& dir) { SetDir(dir); }
    ~ZCDosDir() { clear(); }
    ZCDosDir(const ZCDosDir&) = delete;
    ZCDosDir& operator=(const ZCDosDir&) = delete;

    /// Lists a directory of this computer, with the filter and order that it carries.
    void SetDir(const QDir&);
    void clear();
    /// An empty entry at the end.
    ZCDosFileInfo* NewFileInfo();
    void QuitarSinBorrarFileInfo(ZCDosFileInfo*);

    /// Takes the path and adds the entries to those here; a broken stream adds none.
    bool LoadBinary(QDataStream&);
    void SaveBinary(QDataStream&) const;

    QString m_sPath;
    QList<ZCDosFileInfo*> m_listaFileInfo;

private:
    bool m_bBorrando = false; ///< the entries need not take themselves out
};
