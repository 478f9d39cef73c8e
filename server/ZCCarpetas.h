#pragma once

#include "core/protocol/ZCCarpetaCompartida.h"

#include <QList>

/// The folders that the administrator shares, from the settings file. Clients name a file by the name of its folder and
/// the path below it, and never get out of it, whatever links there are.
class ZCCarpetas
{
public:
    void Carga(const QString& ajustes);

    const QList<ZCCarpetaCompartida>& GetTodas() const { return m_carpetas; }
    /// Where a client's path leads; refuses one that names no folder or leaves it. `carpeta` receives the name of the
    /// folder, and the path need not exist.
    QString GetRuta(const QString& path, QString& carpeta) const;

private:
    QList<ZCCarpetaCompartida> m_carpetas;
};
