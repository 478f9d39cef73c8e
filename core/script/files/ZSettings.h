#pragma once

#include <QObject>
#include <QVariant>

#include <memory>

class QScriptEngine;
class QSettings;

/// Values that scripts keep between their runs, in the settings of the user on this computer.
class ZSettings : public QObject
{
    Q_OBJECT
public:
    /// Keeps nothing.
    ZSettings();
    ZSettings(const QString& organizacion, const QString& programa, QObject* padre = nullptr);
    ~ZSettings() override;

public slots:
    void setValue(const QString& szKey, const QVariant& value);
    QVariant value(const QString& szKey, const QVariant& defaultValue = QVariant()) const;

private:
    std::unique_ptr<QSettings> m_ajustes;
};

void registerZSettingsClass(QScriptEngine*);
