#pragma once

#include <QString>

/// How a definition names its models: a table and, for a sub-report, the process that makes its list.
class ZCNCReportDesigner
{
public:
    static QString ComponerIdModelo(const QString& tabla, const QString& proceso)
    {
        return tabla + QLatin1Char('|') + proceso;
    }
    static void DescomponerIdModelo(const QString& id, QString& tabla, QString& proceso)
    {
        const int barra = id.indexOf(QLatin1Char('|'));
        tabla = id.left(barra);
        proceso = barra < 0 ? QString() : id.mid(barra + 1);
    }
    /// The bar codes are linked: there is no place to look for them.
    static QString GetZintPath() { return {}; }
};
