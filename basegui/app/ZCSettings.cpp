/*
 * Opens the program's settings; the application name is read at construction.
 */
#include "basegui/app/ZCSettings.h"

#include <QCoreApplication>

ZCSettings::ZCSettings(const QString& nombre, QObject* parent)
    : QSettings(QStringLiteral("Zintra"), QCoreApplication::applicationName(), parent)
{
    if (!nombre.isEmpty())
        beginGroup(nombre);
}
