#pragma once

#include <QStringList>

class ZCEnumList;

/// SQL databases outside the platform.
class ZCSqlDataBaseRun
{
public:
    /// The drivers that are installed, without other names for the same one.
    static QStringList GetAvailableDriverList();
    static QString GetDescriptionDriverSql(const QString& driver);
    /// The drivers to choose from: those that the platform knows, installed or not, then the others.
    static void GetAllDriverList(ZCEnumList&);
};
