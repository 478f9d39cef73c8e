#pragma once

#include "core/values/ZCObjeto.h"

#include <QString>

class ZCSitio;

/// What an installation package says about itself. The two pictures are files of this computer: those to be packed, or
/// those that were unpacked.
class ZCInstalacionInfo : public ZCObjeto
{
public:
    using ZCObjeto::operator=;

    bool LoadBinary(QDataStream&) override;
    void SaveBinary(QDataStream&) const override;

    QString m_nombre;
    QString m_version;
    QString m_logo;
    QString m_banner;
};

/// The first file of a package: what it says about itself, and the solution that it brings.
QByteArray GrabaInstalacionInfo(const ZCInstalacionInfo&, const ZCSitio&);
/// Of an unpacked package. The pictures are given their whole paths.
bool LeeInstalacionInfo(const QString& carpeta, ZCInstalacionInfo&, ZCSitio&);
