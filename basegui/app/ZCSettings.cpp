#include "basegui/app/ZCSettings.h"

#include <QCoreApplication>

ZCSettings::ZCSettings(const QString& szNombre, QObject* pParent)
    : QSettings(QStringLiteral("Zintra"), QCoreApplication::applicationName(), pParent)
{
    if (!szNombre.isEmpty())
        beginGroup(szNombre);
}
