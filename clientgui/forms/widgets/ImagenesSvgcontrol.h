#pragma once

#include <QByteArray>
#include <QList>
#include <QString>

/// The pictures of an SVG control object ("box/identifier"), in the order of its slots; those that are not set are
/// empty. False when there is no such object.
bool GetImagenesSvgcontrol(const QString& idRef, QList<QByteArray>& imagenes);
