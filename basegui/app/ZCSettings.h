#pragma once

#include <QSettings>

/// Settings of the running program under the organisation "Zintra", opened on a group when a name is given.
class ZCSettings : public QSettings
{
    Q_OBJECT
public:
    explicit ZCSettings(const QString& nombre = QString(), QObject* parent = nullptr);
};
