#include "core/values/ZCGestorPaletas.h"

#include <QDataStream>

const QPalette* ZCGestorPaletas::getPaleta(const QString& nombre) const
{
    const auto it = paletas.constFind(nombre);
    return it == paletas.constEnd() ? nullptr : &it.value();
}

QString ZCGestorPaletas::getDescripcionColorRole(QPalette::ColorRole) { return {}; }
QString ZCGestorPaletas::GetDescripcionPaleta(const QString& define) { return define; }

QDataStream& operator<<(QDataStream& s, const ZCGestorPaletas& g) { return s << g.paletas; }
QDataStream& operator>>(QDataStream& s, ZCGestorPaletas& g) { return s >> g.paletas; }
