#pragma once

#include <QCoreApplication>
#include <QMap>
#include <QPalette>

class QDataStream;

/// The palettes that a box defines, by name. Colours refer to them as "box:palette".
class ZCGestorPaletas
{
    Q_DECLARE_TR_FUNCTIONS(ZCGestorPaletas)
public:
    QMap<QString, QPalette> paletas;

    /// Null when there is none of that name. Valid until the set is changed.
    const QPalette* getPaleta(const QString& nombre) const;
    bool delPaleta(const QString& nombre) { return paletas.remove(nombre) > 0; }

    static QString getDescripcionColorRole(QPalette::ColorRole rol);
    /// "palette@name of the box", or the define as it stands when its box is not loaded.
    static QString GetDescripcionPaleta(const QString& define);
};

QDataStream& operator<<(QDataStream&, const ZCGestorPaletas&);
QDataStream& operator>>(QDataStream&, ZCGestorPaletas&);
