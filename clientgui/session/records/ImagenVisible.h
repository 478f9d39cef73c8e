#pragma once

#include <QImage>

class ZCCampoObjeto;

/// The stored picture as a view shows it. In place of one that would fill the memory stands a note that says so. Who
/// keeps many of them says how many points a side needs at most.
QImage ImagenVisible(const ZCCampoObjeto&, int lado = 0);
/// The same for the bytes of a picture that a text brings along.
QImage ImagenVisible(const QByteArray&);
